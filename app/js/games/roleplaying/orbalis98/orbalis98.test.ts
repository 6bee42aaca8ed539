import { describe, expect, test } from 'vitest';
import { Dice } from '#lib/dice.ts';
import { openGame, playThrough } from '../../../testing/driver.ts';
import { POWERS } from './data/tables.ts';
import { TitleScreen } from './panels/title.ts';
import { loadArea } from './rules/area.ts';
import { applyLevelUp, attackBonus, defense, newPowers, saveBonus, describe as sheet } from './rules/character.ts';
import { updateCreature, updateStrikes } from './rules/combat.ts';
import { cmdAttack, cmdItem, cmdMove } from './rules/commands.ts';
import { makeCreature } from './rules/creature.ts';
import { addItem, countItem } from './rules/goods.ts';
import { kill } from './rules/harm.ts';
import { startDuel, startSkimrace, startTwentic } from './rules/minigames.ts';
import { endSkimrace, endTwentic, finishDuel } from './rules/outcomes.ts';
import { serialize } from './rules/saved.ts';
import {
  choose,
  closeDialog,
  enterNode,
  forceActive,
  runAct,
  setQuest,
  speakerOf,
  startDialog,
} from './rules/story.ts';
import { closeLoot, openContainer, takeLoot } from './rules/things.ts';
import { advise, TWENTIC_OPP, Twentic } from './rules/twentic.ts';
import { readSaves, shelf } from './stored.ts';
import { DIALOGS, QUESTS } from './story/index.ts';
import { Player } from './test-player.ts';
import { road } from './test-road.ts';
import { UI } from './ui.ts';

const classes = { broker: 'words', wayfarer: 'skill', sentinel: 'force' } as const;
const endings = ['rain', 'sale', 'chair', 'tea', 'puddle', 'tram'];

describe('played without a page', () => {
  const state = ({ game }: Player) => ({
    at: game.area?.id,
    mode: game.mode,
    quests: game.quests,
    level: game.player?.level,
    lines: game.log.slice(-6).map(({ text }) => text),
  });

  test.each(Object.entries(classes))(
    'a %s comes to every ending by %s',
    (cls, manner) => {
      endings.forEach((ending, at) => {
        const player = new Player(cls, 100 + at, endings.slice(0, 5));
        playThrough(player, road(manner, ending), state);
        expect(player.game.ending).toBe(ending);
        expect(JSON.stringify(serialize(player.game)).length).toBeLessThan(18_000); // Eight of them have room.
        if (manner === 'words') expect(player.game.stats).toMatchObject({ kills: 0, hurt: 0 });
      });
    },
    60_000,
  );

  test('who leaves in the middle of talks, fights and ways goes on from before them, and comes to the end', () => {
    const gone = new Error('gone');
    const chance = new Dice(9);
    const left: string[] = [];
    const player = new Player('sentinel', 41);
    player.atAnyMoment = () => {
      const { combat, mode } = player.game;
      const place = combat ? 'fight' : mode;
      if (left.filter((one) => one === place).length >= 6 || !chance.chance(mode === 'dialog' ? 0.05 : 0.004)) return;
      left.push(place);
      throw gone;
    };
    const restless = road('force', 'rain').map((goal) => ({
      ...goal,
      most: 40,
      act(one: Player) {
        one.run(() => one.game.isQuiet, 10);
        const quiet = serialize(one.game);
        try {
          goal.act(one);
        } catch (error) {
          if (error !== gone) throw error;
          one.takeUp(quiet);
        }
      },
    }));
    playThrough(player, restless, state);
    expect(player.game.ending).toBe('rain');
    expect(new Set(left)).toEqual(new Set(['dialog', 'fight', 'play']));
  });

  test('whoever has a word for everybody ends every errand', () => {
    const player = new Player('broker', 101);
    player.atAnyMoment = () => {
      for (const c of player.game.partyCreatures()) if (!c.dead) c.hp = c.maxHp; // Fights are fought elsewhere.
    };
    const goals = road('words', 'rain');
    const pause = goals.findIndex(({ name }) => name === 'the contract');
    playThrough(player, goals.slice(0, pause), state);
    for (let round = 0; round < 2; round++) {
      player.roam('dessa', 'priliv');
      player.roam('hugg', 'mirt');
    }
    player.roam('una', 'tolm');
    // What companions wish for they want to see themselves.
    for (const [who, area, whom, ...words] of [
      ['hugg', 'bakery_row', 'brunn', 'Хугг испёк'],
      ['tolm', 'orbit_dock', 'tish', 'Толм, это ваш почерк', 'договор о море'],
      ['priliv', 'orbit_dock', 'pah', 'Прилив-3, поможешь'],
      ['priliv', 'quay', 'priliv', 'погод', 'Я никому не скажу'],
    ] as const) {
      runAct(player.game, `active ${who}`);
      player.go(area);
      player.talk(whom, ...words);
    }
    runAct(player.game, 'active una');
    player.go('lift');
    player.use(player.thing('Панель лифта'));
    player.answer(['Вот он', 'Вы не теряли']);
    runAct(player.game, 'active priliv');
    player.go('velt_hall');
    player.talk('velt', 'Прилив-3, это ответ', 'Прилив-3 хочет', 'Дать ему');
    playThrough(player, goals.slice(pause), state);
    const { quests } = player.game;
    expect(Object.keys(QUESTS).filter((id) => !QUESTS[id]!.end.includes(quests[id]!))).toEqual([]);
  });

  test('the same seed and choices give the same end', () => {
    const play = () => {
      const player = new Player('sentinel', 7);
      playThrough(player, road('force', 'rain'), state);
      const { stats, time, credits, xp } = player.game;
      return { stats, time, credits, xp };
    };
    expect(play()).toEqual(play());
  });
});

describe('the rules', () => {
  const begin = () => {
    const { game } = new Player('sentinel', 3);
    game.drain();
    return game;
  };

  test('dexterity counts as far as the armour lets it, and effects add up', () => {
    const c = makeCreature('npc_human');
    Object.assign(c.attrs, { dex: 20 });
    expect(defense(c)).toBe(15);
    c.equip.body = 'diving_suit'; // Up to +2, and 5 by itself.
    expect(defense(c)).toBe(17);
    c.effects.push({ id: 'stun', t: 1, tick: 0 }, { id: 'stun', t: 1, tick: 0 });
    expect(defense(c)).toBe(9);
    expect([saveBonus(c, 'will'), sheet(c).weapon]).toEqual([3, '—']);
  });

  test('everything that the sea teaches can be learnt by whoever wants it', () => {
    for (const wanted of Object.keys(POWERS)) {
      const { player } = begin();
      while (player!.level < 9) {
        const powers = newPowers(player!, player!.level + 1);
        applyLevelUp(player!, { power: powers.find((id) => id === wanted) });
      }
      expect(player!.powers).toContain(wanted);
    }
  });

  test('two weapons hinder each other, less so those who are used to it', () => {
    const c = makeCreature('npc_human');
    c.equip = { r: 'baton', l: 'baton' };
    const bonuses = () => [attackBonus(c, 'r'), attackBonus(c, 'l')];
    c.feats = ['dueling'];
    expect(bonuses()).toEqual([-3, -7]);
    c.feats = ['two_weapon'];
    expect(bonuses()).toEqual([-1, -3]);
  });

  test('a plague of seven seconds hurts at the third and the sixth', () => {
    const game = begin();
    const c = game.player!;
    c.effects.push({ id: 'plague', t: 7, tick: 0 });
    const lost: number[] = [];
    for (let step = 1; step <= 100; step++) {
      const { hp } = c;
      updateCreature(game, c, 0.1);
      if (c.hp < hp) lost.push(Math.round(step / 10), hp - c.hp);
    }
    expect(lost).toEqual([3, 2, 6, 2]);
  });

  test('a rat’s bite goes on hurting until somebody has an antidote, and fells nobody by itself', () => {
    const game = begin();
    const c = game.player!;
    const rat = makeCreature('rat', { faction: 'hostile' });
    game.creatures.push(rat);
    game.rng.roll = (dice) => dice * 2; // No save holds.
    addItem(game, 'antidote');
    expect([cmdItem(game, 'antidote', c, c), countItem(game, 'antidote')]).toEqual([false, 1]);
    game.strikes.push({ t: 0, from: rat.uid, to: c.uid, hand: 'r', bonus: 99, damage: 0, keen: 1 });
    updateStrikes(game, 0.1);
    expect(c.effects.map(({ id }) => id)).toEqual(['plague']);
    c.hp = 2;
    for (let t = 0; t < 7; t += 0.1) updateCreature(game, c, 0.1);
    expect([c.hp, c.dead]).toEqual([1, false]);
    expect([cmdItem(game, 'antidote', c, c), c.effects]).toEqual([true, []]);
  });

  test('whoever does what he is told when an arm is drawn back keeps his feet, and companions do it by themselves', () => {
    for (const deed of ['strike', 'step'] as const)
      for (let seed = 1; seed <= 6; seed++) {
        const player = new Player('sentinel', seed);
        const { game } = player;
        runAct(game, 'join dessa');
        const thug = game.npc('quay_thug')!;
        Object.assign(game.player!, { x: thug.x - 1.5, z: thug.z - 1.5, feats: ['power_attack'] });
        player.isCareful = deed === 'step';
        const warned = new Set<object>();
        player.atAnyMoment = () => {
          for (const c of game.creatures) {
            if (!c.heavy?.isDrawn) warned.delete(c);
            else if (deed === 'strike' && !warned.has(c)) {
              warned.add(c);
              cmdAttack(game, c, 'power_attack');
            }
          }
        };
        startDialog(game, 'warehouse', thug);
        player.answer(['[Далее]', 'Положили тапки']);
        expect([deed, seed, game.quests.litre]).toEqual([deed, seed, 20]);
      }
  });

  test('stages rise, and only an end may follow a later one', () => {
    const game = begin();
    for (const stage of [20, 10, 31, 30, 30]) setQuest(game, 'bell', stage);
    expect(game.journal.filter(({ q }) => q === 'bell').map(({ s }) => s)).toEqual([20, 31, 30]);
    expect(() => setQuest(game, 'bell', 5)).toThrow('quest bell 5');
  });

  test('who joins in the middle of a talk goes on talking from the same place', () => {
    const game = begin();
    const dessa = game.npc('dessa_npc')!;
    const place = [dessa.x, dessa.z];
    startDialog(game, dessa.dlg!, dessa);
    runAct(game, 'join dessa');
    const speaker = game.creatures.find(({ uid }) => uid === speakerOf(game, 'self').uid);
    expect([speaker?.pid, speaker?.x, speaker?.z]).toEqual(['dessa', ...place]);
  });

  test('a fourth in the field takes the place of the last', () => {
    const game = begin();
    for (const pid of ['dessa', 'priliv', 'mirt']) runAct(game, `join ${pid}`);
    expect(game.active).toEqual(['player', 'dessa', 'priliv']);
    forceActive(game, 'mirt');
    expect(game.active).toEqual(['player', 'dessa', 'mirt']);
    expect(game.creatures.filter(({ pid }) => pid).length).toBe(3);

    loadArea(game, 'lift', 'a');
    const bench = () => game.creatures.flatMap(({ benchOf }) => benchOf ?? []);
    expect(bench()).toEqual(['priliv']);
    startDialog(game, 'priliv', game.creatures.find(({ benchOf }) => benchOf)!);
    choose(game, 0);
    choose(
      game,
      game.dialog!.replies.findIndex(({ text }) => text.startsWith('Идём')),
    );
    expect([game.active, bench(), game.dialog?.id]).toEqual([['player', 'dessa', 'priliv'], ['mirt'], undefined]);
  });

  test('a box that was not quite emptied keeps what is left', () => {
    const game = begin();
    const open = () => {
      const box = game.objects.find(({ n }) => n === 'Ящик с забытым')!;
      openContainer(game, box);
      return box;
    };
    const before = open().items!.length;
    takeLoot(game, 0);
    takeLoot(game, 99);
    closeLoot(game);
    loadArea(game, 'bell', 'a');
    loadArea(game, 'quay', 'a');
    expect(open().items!.length).toBe(before - 1);
    takeLoot(game);
    expect(game.loot!.looted).toBe(true);
  });

  test('a lost wager takes no more than there is, and a match that was left takes nothing', () => {
    const game = begin();
    game.credits = 30;
    startTwentic(game, 'lena');
    endTwentic(game);
    expect([game.credits, game.mode, game.dialog]).toEqual([30, 'play', null]);
    startTwentic(game, 'lena');
    game.twentic!.winner = 'opp';
    endTwentic(game);
    expect([game.credits, game.flags.tw_last_win]).toEqual([0, false]);
  });

  test('whoever falls at the head of the party leads it again after the fight', () => {
    const game = begin();
    runAct(game, 'join dessa');
    game.combat = true;
    kill(game, game.player!, null);
    expect(game.leaderId).toBe('dessa');
    for (let t = 0; t < 1.5; t += 0.1) game.update(0.1);
    expect([game.combat, game.leaderId, game.player!.hp]).toEqual([false, 'player', 1]);
  });

  test('a duel gives the party back', () => {
    const game = begin();
    runAct(game, 'join dessa');
    startDuel(game, 'duel_pim');
    expect([game.area!.id, game.active, game.duel!.countdown]).toEqual(['duel_ring', ['player'], 2.2]);
    Object.assign(game.player!, { hp: 0, effects: [{ id: 'stun', t: 3, tick: 0 }] });
    finishDuel(game, false);
    const { hp, effects } = game.player!;
    expect([game.area!.id, game.active, hp, effects]).toEqual(['upper_cantina', ['player', 'dessa'], 1, []]);
    expect([game.dialog!.id, game.dialog!.node]).toEqual(['obbu', 'lost']);
  });

  test('whoever forgets in the ring what the quarrel was about has lost', () => {
    const game = begin();
    startDuel(game, 'duel_pim');
    for (let t = 0; t < 2.5; t += 0.1) game.update(0.1);
    Object.assign(game.duel!.foe!, { faction: 'neutral', aggro: false });
    game.update(0.1);
    expect([game.duel, game.flags.duel_last_win, game.area!.id]).toEqual([null, true, 'upper_cantina']);
  });

  test('those who have stopped in one place step apart', () => {
    const game = begin();
    runAct(game, 'join dessa');
    const [hero, dessa] = game.partyCreatures();
    Object.assign(dessa!, { x: hero!.x, z: hero!.z });
    for (let t = 0; t < 1; t += 0.1) game.update(0.1);
    expect(Math.hypot(hero!.x - dessa!.x, hero!.z - dessa!.z)).toBeGreaterThan(0.6);
  });

  test('ways lead round a mine that was seen', () => {
    const game = begin();
    game.flags.crabs_calm = true;
    game.player!.skills.awa = 9;
    loadArea(game, 'scrapyard', 'a');
    const mine = game.objects.find(({ type }) => type === 'mine')!;
    Object.assign(game.player!, { x: mine.x - 4, z: mine.z });
    cmdMove(game, mine.x + 4, mine.z);
    for (let t = 0; t < 6; t += 0.1) game.update(0.1);
    expect([mine.found, mine.armed, game.player!.x]).toEqual([true, true, mine.x + 4]);
  });

  test('a word teaches once, and trust is not talked up', () => {
    const game = begin();
    const ask = () => {
      startDialog(game, 'passenger', null);
      choose(
        game,
        game.dialog!.replies.findIndex(({ text }) => text.startsWith('Вы едете')),
      );
      choose(game, 0);
      closeDialog(game);
      delete game.flags.pyh_out;
    };
    ask();
    const { xp, align } = game;
    ask();
    expect([game.xp, game.align]).toEqual([xp, align]);
    expect(xp).toBeGreaterThan(0);
  });

  test('whoever persuades somebody again is led on again, and has learnt from it once', () => {
    const game = begin();
    game.rng.roll = () => 20;
    const tries = Object.entries(DIALOGS).flatMap(([id, { nodes }]) =>
      Object.entries(nodes).flatMap(([node, { replies }]) =>
        replies.filter(({ check, conds }) => check && !conds.length).map((reply) => ({ id, node, reply })),
      ),
    );
    const { id, node, reply } = tries.find(({ reply }) => reply.acts.length === 0 && reply.target !== 'END')!;
    const persuade = () => {
      game.dialog = null;
      startDialog(game, id, null);
      enterNode(game, node);
      const before = game.xp;
      choose(
        game,
        game.dialog!.replies.findIndex(({ target, check }) => check && target === reply.target),
      );
      return [game.dialog!.node, game.xp > before];
    };
    expect([persuade(), persuade()]).toEqual([
      [reply.target, true],
      [reply.target, false],
    ]);
  });

  test('the best race is kept in hundredths, and won or lost by them', () => {
    const game = begin();
    const finish = (time: number) => {
      startSkimrace(game);
      Object.assign(game.skimrace!, { finished: true, time, rival: 31.456 });
      endSkimrace(game);
      closeDialog(game, true);
      return [game.vars.skimrace_best, game.flags.skimrace_last_win];
    };
    expect([finish(32), finish(31.464), finish(33)]).toEqual([
      [3200, false],
      [3146, true],
      [3146, false],
    ]);
  });

  test('neither seat of the card table has an advantage', () => {
    const rng = new Dice(5);
    const side = ['f1', 'f2', 'f3', 'f4', 'p2', 'p3', 'm2', 'm3', 'p5', 'm4'].map((id) => `card_${id}`);
    const opp = { ...TWENTIC_OPP.lena!, side };
    let wins = 0;
    for (let match = 0; match < 10_000; match++) {
      const game = new Twentic({ rng, playerSide: side, opp, oppId: 'lena', wager: 1 });
      while (!game.winner) for (const move of advise(game.seats.player, game.seats.opp)) game.play(move);
      if (game.winner === 'player') wins++;
    }
    expect(Math.abs(wins / 10_000 - 0.5)).toBeLessThan(0.03);
  });
});

describe('in its window', () => {
  const store = 'orvane_orbalis98_saves';
  const play = () => {
    const driven = openGame(UI, { width: 960, height: 640 });
    const ui = driven.game;
    const begin = (name: string) => {
      ui.startNewGame({ ...new TitleScreen(ui).spec, name });
      driven.press('Enter');
      closeDialog(ui.game!);
      driven.run(3);
    };
    return { ...driven, ui, begin };
  };

  test('whoever closes in a talk comes back to right before it, and a new game leaves the old one in the list', () => {
    localStorage.removeItem(store);
    const first = play();
    first.begin('Орна');
    first.ui.game!.gainXp(50);
    first.run(1.5);
    startDialog(first.ui.game!, 'passenger', null);
    first.ui.game!.gainXp(1);
    first.ui.handleEvents();
    first.end();

    const second = play();
    second.click('Продолжить');
    expect([second.ui.game!.xp, second.ui.game!.mode]).toEqual([50, 'play']);
    second.ui.bookmark.step(600);
    second.ui.showTitle();
    second.begin('Миро');
    startTwentic(second.ui.game!, 'lena');
    second.ui.handleEvents();
    expect(second.ui.mayClose()).toBe(false); // Nobody takes up a match again.
    second.end();
    expect(Object.values(readSaves()).map(({ roster, xp }) => [roster.player!.name, xp])).toEqual(
      expect.arrayContaining([
        ['Орна', 50],
        ['Миро', 0],
      ]),
    );
    localStorage.removeItem(store);
  });

  test('from the title to the quay, saved, loaded, and to the end', () => {
    localStorage.setItem('orvane_orbalis98_saves', '{"auto":{"v":"of another release"}}');
    const { game: ui, run, press, click, end } = openGame(UI, { width: 960, height: 640 });
    const clock = () => (ui.sub as unknown as { t: number }).t;
    run(0.2);
    click('Новая игра');
    click('На берег');
    expect(ui.screen).toBe('prologue');
    press('Enter');
    expect([ui.screen, ui.game!.dialog!.id]).toEqual(['game', 'arrival']);
    expect(ui.writeSave('1')).toBe(false); // Not during a talk.
    const helps = () => !document.querySelector<HTMLElement>('.game-panels')!.hidden;
    press('F1');
    expect(helps()).toBe(true);
    press('F1');
    expect([helps(), ui.game!.mode]).toEqual([false, 'dialog']);
    press('Digit1', 'Digit1', 'Digit2');
    expect(ui.game!.mode).toBe('play');
    run(0.1);
    expect(shelf.newest?.slot).toBe('auto'); // Whoever falls in the first fight has something to go back to.
    expect(localStorage.getItem('orvane_orbalis98_saves')).toContain('of another release');
    for (const key of ['KeyC', 'KeyI', 'KeyJ', 'KeyM', 'KeyK']) {
      press(key);
      expect([ui.side.opened, ui.game!.paused]).toEqual([expect.any(String), true]);
    }
    press('Escape');
    expect([ui.side.opened, ui.game!.paused]).toEqual([null, false]);
    expect(ui.writeSave('1', '<b>Ночь</b>')).toBe(true);
    ui.game!.credits = 0;
    ui.openSlots(false);
    expect(ui.root.querySelector('.orb-slots b')).toBeNull();
    [...ui.root.querySelectorAll('button')].find(({ textContent }) => textContent?.includes('<b>Ночь'))!.click();
    expect(ui.game!.credits).toBe(40);

    ui.game!.end('rain');
    run(2);
    press('Enter');
    expect(clock()).toBeLessThan(3);
    run(3);
    press('Enter');
    expect(clock()).toBeGreaterThanOrEqual(27);
    end();
    localStorage.removeItem('orvane_orbalis98_saves');
  });
});
