import { describe, expect, test } from 'vitest';
import { type Goal, openGame, playThrough } from '../../../testing/driver.ts';
import { attackBonus, defense, saveBonus, describe as sheet } from './rules/character.ts';
import { makeCreature } from './rules/creature.ts';
import { RNG } from './rules/random.ts';
import { advise, TWENTIC_OPP, Twentic } from './rules/twentic.ts';
import { Player } from './test-player.ts';
import { UI } from './ui.ts';

type Manner = 'words' | 'skill' | 'force';
const quest = (id: string, stage: number) => (player: Player) => (player.game.quests[id] ?? 0) >= stage;
const goal = (name: string, isDone: (player: Player) => boolean, act: (player: Player) => void): Goal<Player> => ({
  name,
  isDone,
  act,
  most: 12,
});

/** From the quay to the buyer, and to one of the endings. */
const road = (manner: Manner, ending: string): Goal<Player>[] => [
  goal(
    'a companion',
    (p) => 'dessa' in p.game.roster,
    (p) => p.talk('dessa_npc', 'Я по письму', 'Кто они', 'Предпочитаю', 'Договорились'),
  ),
  goal(
    'the luggage',
    (p) => !p.game.objects.some(({ n, looted }) => n === 'Ваш багаж' && !looted),
    (p) => {
      if (!p.door('Камера хранения') || !p.open('Ваш багаж')) throw new Error('The luggage stays locked');
    },
  ),
  goal('the warehouse', quest('litre', 20), (p) =>
    p.talk('quay_thug', ...(manner === 'force' ? ['Положили тапки'] : ['Возьмите двадцать', 'Я из комиссии'])),
  ),
  goal('Venn', quest('litre', 30), (p) => {
    p.game.cmdMove(16.5, 19.5);
    p.run(() => p.game.mode === 'dialog', 30);
    p.answer(['береговая охрана', 'Взять', 'Прочесть']);
  }),
  goal('the litre', quest('litre', 40), (p) => p.talk('priliv_npc', 'Никому не скажу', 'Чего вы хотите', 'Я провожу')),
  goal(
    'the ticket',
    (p) => p.game.countItem('ticket') > 0,
    (p) => p.talk('ada', 'Двое, один с ведром'),
  ),
  goal(
    'the recipe',
    (p) => p.game.countItem('old_recipe') > 0,
    (p) => {
      p.reload();
      p.go('bakery_row');
      if (!p.door('Кладовая') || !p.open('Старый буфет')) throw new Error('The pantry stays locked');
    },
  ),
  goal('the bakers', quest('bakers', 40), (p) => {
    p.talk('brunn', 'Напишите письмо');
    p.talk('ottya', 'Прочесть вслух');
  }),
  goal('the bell', quest('bell', 30), (p) => {
    p.talk('pelageya', 'Может, часы', 'Схожу');
    p.go('bell');
    p.use(p.thing('Солнечные часы'));
    p.answer(['Почему?', 'Планета']);
    p.go('bakery_row');
    p.talk('pelageya', 'Часы. Планета');
  }),
  goal('the printer of passes', quest('litre', 50), (p) => {
    p.go('parts_market');
    p.talk('om', 'Мне нужен пропуск');
  }),
  goal(
    'Hugg',
    (p) => 'hugg' in p.game.roster,
    (p) => p.talk('hugg_npc', 'Что ты тут', 'Сколько ты', 'Вот тридцать', 'Пойдём со мной'),
  ),
  goal(
    'into the office',
    (p) => p.game.flags.skorr_open === true,
    (p) => {
      p.talk('tarif', 'Как пройти');
      p.talk('doorman', 'Тариф велел');
    },
  ),
  goal('the stamp', quest('stamp', 30), (p) => {
    p.reload();
    if (manner === 'skill') {
      p.talk('lipa', 'Сколько стоит');
      p.go('skorr_office');
      p.talk('piya', 'Не хотите совесть');
      p.door('Сейфовая');
      p.talk('skorr', 'У меня ваша книга', 'Зайду');
      if (p.open('Картотека')) p.talk('skorr', 'У меня ваша книга', 'Печать. И должников');
    } else if (manner === 'words') {
      p.talk('lipa', 'Сколько стоит');
      p.go('skorr_office');
      p.talk('skorr', 'Примерьте совесть');
    } else {
      p.go('scrapyard');
      p.hunt('scrap_crab');
      p.go('parts_market');
      p.game.runAct('active hugg');
      p.shop('sim', 'Посмотрю инструмент', 'cutlass');
      p.shop('tarif', 'Купить', 'medpac', 'medpac', 'medpac', 'medpac');
      p.go('skorr_office');
      p.talk('skorr', 'или будет громко', 'Будет громко');
    }
  }),
  goal('the signature', quest('signature', 30), (p) => {
    p.reload();
    if (manner === 'skill') {
      p.go('arc');
      for (let heat = 0; heat < 8 && !p.game.flags.lena_race; heat++) {
        p.talk('skimrace_official', 'Записаться', 'Любители', 'Возьмите без взноса');
        p.race();
      }
      p.go('upper_cantina');
      p.talk('lena', 'Мне нужна подпись', 'гонку, на которую');
    } else if (manner === 'words') {
      p.go('quay');
      if (p.game.countItem('umbrella') === 0) {
        p.door('Задняя комната');
        p.open('Ящик с забытым');
      }
      p.go('upper_cantina');
      p.talk('agna', 'Это вы написали', 'Что мне');
      p.talk('lena', 'Мне нужна подпись', 'За меня просит');
    } else {
      p.go('upper_cantina');
      p.talk('lena', 'Мне нужна подпись', 'Карты. Сдавайте');
      p.cards();
    }
  }),
  goal('the pass', quest('litre', 60), (p) => {
    p.go('parts_market');
    p.talk('om');
  }),
  goal('the contract', quest('litre', 70), (p) => {
    p.go('orbit_dock');
    p.reload();
    p.talk('iya', 'Вы устали', 'Давайте подпишу');
    p.door('Архив сделок');
    if (!p.open('Папка «Море»')) throw new Error('The folder stays locked');
  }),
  goal(
    'the door of the buyer',
    (p) => p.game.flags.velt_open === true,
    (p) => p.talk('iya', 'литр у меня'),
  ),
  goal(
    'the vault',
    (p) => manner !== 'skill' || p.game.flags.kaplya_ours === true,
    (p) => {
      p.go('sea_vault');
      p.talk('kaplya', 'Что вы считаете', 'Они здесь', 'Открыть клапаны');
    },
  ),
  goal(
    ending,
    (p) => p.game.mode === 'ending',
    (p) => {
      p.go('velt_hall');
      const last = {
        rain: 'Пролить каплю',
        sale: 'продать',
        chair: 'Сесть в кресло',
        tea: 'Поставить чайник',
        puddle: 'Отдать литр Приливу',
        tram: 'Спросить у лифта',
      }[ending]!;
      const way = {
        words: ['мелкий шрифт', 'пролью одну каплю'],
        skill: ['Капля слушает'],
        force: ['громко', 'К бою'],
      }[manner];
      p.talk('velt', last, ...way);
      if (!p.game.ending) p.answer([last, 'премию себе']);
    },
  ),
];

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
        expect(JSON.stringify(player.game.serialize()).length).toBeLessThan(18_000); // Eight of them have room.
        if (manner === 'words') expect(player.game.stats).toMatchObject({ kills: 0, hurt: 0 });
      });
    },
    60_000,
  );

  test('the same seed and choices give the same end', () => {
    const play = () => {
      const player = new Player('sentinel', 7);
      playThrough(player, road('force', 'rain'), state);
      const { stats, time, credits, xp } = player.game;
      return { stats, time, credits, xp };
    };
    expect(play()).toEqual(play());
  }, 30_000);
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
      game.updateCreature(c, 0.1);
      if (c.hp < hp) lost.push(Math.round(step / 10), hp - c.hp);
    }
    expect(lost).toEqual([3, 2, 6, 2]);
  });

  test('stages rise, and only an end may follow a later one', () => {
    const game = begin();
    for (const stage of [20, 10, 31, 30, 30]) game.setQuest('bell', stage);
    expect(game.journal.filter(({ q }) => q === 'bell').map(({ s }) => s)).toEqual([20, 31, 30]);
    expect(() => game.setQuest('bell', 5)).toThrow('quest bell 5');
  });

  test('a fourth in the field takes the place of the last', () => {
    const game = begin();
    for (const pid of ['dessa', 'priliv', 'mirt']) game.runAct(`join ${pid}`);
    expect(game.active).toEqual(['player', 'dessa', 'priliv']);
    game.forceActive('mirt');
    expect(game.active).toEqual(['player', 'dessa', 'mirt']);
    expect(game.creatures.filter(({ pid }) => pid).length).toBe(3);
  });

  test('a box that was not quite emptied keeps what is left', () => {
    const game = begin();
    const open = () => {
      const box = game.objects.find(({ n }) => n === 'Ящик с забытым')!;
      game.openContainer(box);
      return box;
    };
    const before = open().items!.length;
    game.takeLoot(0);
    game.takeLoot(99);
    game.closeLoot();
    game.loadArea('bell', 'a');
    game.loadArea('quay', 'a');
    expect(open().items!.length).toBe(before - 1);
    game.takeLoot();
    expect(game.loot!.looted).toBe(true);
  });

  test('a lost wager takes no more than there is, and a match that was left takes nothing', () => {
    const game = begin();
    game.credits = 30;
    game.startTwentic('lena');
    game.endTwentic();
    expect([game.credits, game.mode, game.dialog]).toEqual([30, 'play', null]);
    game.startTwentic('lena');
    game.twentic!.winner = 'opp';
    game.endTwentic();
    expect([game.credits, game.flags.tw_last_win]).toEqual([0, false]);
  });

  test('a duel gives the party back', () => {
    const game = begin();
    game.runAct('join dessa');
    game.startDuel('duel_pim');
    expect([game.area!.id, game.active, game.duel!.countdown]).toEqual(['duel_ring', ['player'], 2.2]);
    Object.assign(game.player!, { hp: 0, effects: [{ id: 'stun', t: 3, tick: 0 }] });
    game.finishDuel(false);
    const { hp, effects } = game.player!;
    expect([game.area!.id, game.active, hp, effects]).toEqual(['upper_cantina', ['player', 'dessa'], 1, []]);
    expect([game.dialog!.id, game.dialog!.node]).toEqual(['obbu', 'lost']);
  });

  test('the best race is kept in hundredths', () => {
    const game = begin();
    const finish = (time: number) => {
      game.startSkimrace();
      Object.assign(game.skimrace!, { finished: true, time, rival: 31.456 });
      game.endSkimrace();
      game.closeDialog(true);
      return [game.vars.skimrace_best, game.flags.skimrace_last_win];
    };
    expect([finish(32), finish(31.456), finish(33)]).toEqual([
      [3200, false],
      [3146, true],
      [3146, false],
    ]);
  });

  test('neither seat of the card table has an advantage', () => {
    const rng = new RNG(5);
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
  test('from the title to the quay, saved, loaded, and to the end', () => {
    localStorage.removeItem('orvane_orbalis98_saves');
    const { game: ui, run, press, click, end } = openGame(UI, { width: 960, height: 640 });
    const clock = () => (ui.sub as unknown as { t: number }).t;
    run(0.2);
    click('Новая игра');
    click('На берег');
    expect(ui.screen).toBe('prologue');
    press('Enter');
    expect([ui.screen, ui.game!.dialog!.id]).toEqual(['game', 'arrival']);
    expect(ui.writeSave('1')).toBe(false); // Not during a talk.
    press('Digit1', 'Digit1', 'Digit2');
    expect(ui.game!.mode).toBe('play');
    for (const key of ['KeyC', 'KeyI', 'KeyJ', 'KeyM', 'KeyK']) {
      press(key);
      expect([ui.panel, ui.game!.paused]).toEqual([expect.any(String), true]);
    }
    press('Escape');
    expect([ui.panel, ui.game!.paused]).toEqual([null, false]);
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
