/*
 * Plays whole stories through Player, checks single rules on a bare Game, and drives the real
 * window by keys and clicks. The long tests share one pattern: until runs the story to a condition
 * on the game state, then flags, quests or the serialized game are compared. Fixed seeds and lists
 * of wished answers steer those runs, so a change to the wording of an answer can send a run
 * elsewhere. The window test replaces the drawing calls with empty functions and goes through
 * saving, loading and reopening.
 */
import { describe, expect, test, vi } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { quickbarFor } from './front/quick-bar.ts';
import { squeeze, unfold } from './front/squeeze.ts';
import { type Manner, Player } from './player.ts';
import { Builder } from './rules/builder.ts';
import { xpForLevel } from './rules/character.ts';
import { Game } from './rules/game.ts';
import { parseTokens } from './rules/tokens.ts';
import { ORIGINS, QUESTS } from './story/index.ts';
import { ACHIEVEMENTS } from './tables/texts.ts';
import { UI } from './ui.ts';

/**
 * The spread comes last, so what a test passes replaces these defaults; a test that names nothing
 * gets a warrior of origin hn.
 */
const begin = (manner: Partial<Manner> = {}) => new Player({ origin: 'hn', cls: 'warrior', ...manner });

describe('played without a page', () => {
  // One row for each class of each origin, with the first race that origin lists. Other races are
  // not tried here.
  const beginnings = Object.entries(ORIGINS).flatMap(([origin, { classes, races }]) =>
    classes.map((cls) => [origin, cls, races[0]!] as const),
  );
  test.each(beginnings)('%s as a %s comes to the fortress', (origin, cls, race) => {
    const player = begin({ origin, cls, race });
    player.until(({ flags }) => Boolean(flags.origin_done), 60);
    const { game } = player;
    expect([game.areaId, game.party.length, game.pc.injuries]).toEqual(['karnhold', 1, []]);
    expect(game.roster).toEqual({});
  });

  test.each([
    [
      'soup',
      'dc',
      'rogue',
      'dwarf',
      '«Вельм»|Верни|Ложка нашлась|Можно|А вот и суп|Книга сходится|Проследить|Торви. Она',
    ],
    ['sword', 'mg', 'mage', 'human', 'Достать оружие|К бою|Тогда сразимся|Сжечь книгу|Книги больше|Распилить'],
    ['ember', 'dn', 'warrior', 'dwarf', 'Сесть рядом с ним|Остаться с ним|Идите, ужин|А теперь громко|Бальдр. Пусть'],
  ])(
    'to the ending %s, with a save in each chapter',
    (ending, origin, cls, race, wishes) => {
      const player = begin({ origin, cls, race, wishes: wishes.split('|'), seed: 3 });
      // The flags are listed in the order in which the story is expected to set them. Reloading
      // after each one means the next chapter is played from a restored game, so state that is not
      // saved would show up as a run that never arrives.
      for (const flag of ['kh_done', 'quest_city', 'quest_tower', 'quest_village']) {
        player.until(({ flags }) => Boolean(flags[flag]), 160);
        player.reload();
      }
      player.until(({ quests }) => quests.main! >= 14);
      if (ending === 'soup') player.use(player.find('vilda')!); // She has read the name on the spoon.
      player.until(({ flags }) => Boolean(flags.ending));
      expect(player.game.flags.ending).toBe(ending);
    },
    30_000,
  );

  test('who leaves at any moment comes back to it, and to the end', () => {
    const player = begin({ origin: 'hn', seed: 5, wishes: ['Достать оружие', 'К бою', 'Тогда сразимся'] });
    player.isRestlessAt([90, 400, 700, 1500, 2600, 4000, 6000, 8000, 11_000, 15_000]);
    player.until(({ flags }) => Boolean(flags.ending), 400);
    expect(player.game.flags.ending).toBeDefined();
  });

  test('whoever has time for everybody ends every errand and earns whatever can be earned', () => {
    const earned = new Set<string>();
    const { emit } = Game.prototype;
    // The spy sits on the prototype, so it also hears games that are created or loaded later. It
    // must be a function with its own this, and must pass on to the emit taken above: calling
    // this.emit would come back here without end.
    const heard = vi.spyOn(Game.prototype, 'emit').mockImplementation(function (this: Game, type, data) {
      if (type === 'achieve') earned.add(String(data?.id));
      emit.call(this, type, data);
    });
    const ended = new Set<string>();
    // An errand counts as ended from its done stage on: with done 3, stage 2 does not count and
    // stage 3 does. Without a done stage the limit is 0.
    const note = ({ quests }: Game) => {
      for (const [id, stage] of Object.entries(quests)) if (stage >= (QUESTS[id]!.done ?? 0)) ended.add(id);
    };
    const wishes = [
      'А кто вас научил',
      'А матушка вам',
      'Какой он был',
      'Вернуть на полку',
      'Сумка. Верни',
      'Разнести',
      'три вывески',
      'Есть кусочек',
    ];
    const beginnings = Object.entries(ORIGINS).map(([origin, { classes, races }]) => {
      const player = begin({ origin, cls: classes[0]!, race: races[0]!, wishes, seed: 3 });
      const seen = new Set<string>();
      player.until(({ areaId, quests, flags }) => {
        const chapter = `${areaId} ${quests[origin]}`;
        // The condition does work of its own: at each new pair of area and origin stage the player
        // looks round twice, until the origin is done. The pair is computed beforehand, so a stage
        // that moves during the rounds gives a new pair at the next check.
        if (!flags.origin_done && !seen.has(chapter)) for (let round = 0; round < 2; round++) player.lookAround();
        seen.add(chapter);
        return Boolean(flags.origin_done);
      });
      note(player.game);
      return player;
    });
    // Only the first beginning is played on to an ending; the others were needed for the errands
    // of their origins, already noted.
    const [player] = beginnings as [Player];
    player.until(({ quests }) => quests.main! >= 12);
    // Soroka leaves whoever says three times in a row that he will see.
    const kept = player.game.serialize();
    player.wishes = ['Посмотрим'];
    player.go('circle');
    for (let times = 0; times < 2; times++) player.use(player.find('c_magister')!);
    // Goes back to before the quarrel, so Soroka is still there for the rounds below. What was
    // earned meanwhile stays in the set, which lives outside the game.
    player.game = Game.load(kept, { headless: true, autoPause: false });
    player.wishes = wishes;
    for (const bought of ['neck_mirror', 'law_book', 'crown_paper', 'lute_string', 'lute_string'])
      player.game.give(bought);
    player.game.equipFromInv(player.game.pc, 'head', 'crown_paper');
    // Stages must not fall from row to row, since until only waits for a stage to be reached. The
    // second row with 12 therefore changes the company, not the chapter.
    for (const [chapter, ...companions] of [
      [12, 'ilda', 'rogned', 'dog'],
      [12, 'soroka', 'gamza', 'pen'],
      [13, 'ilda', 'gamza', 'soroka'],
      [14, 'rogned', 'gamza', 'pen'],
      [15, 'rogned', 'gamza', 'pen'],
    ] as const) {
      player.until(({ quests }) => quests.main! >= chapter);
      player.roam(companions);
    }
    player.go('wyrmhall');
    player.lookAround();
    player.until(({ flags }) => Boolean(flags.ending));
    note(player.game);
    heard.mockRestore();
    expect(Object.keys(QUESTS).filter((id) => !ended.has(id))).toEqual([]);
    // Both filters keep the missing ids, so a failure names them. Achievements for endings are
    // left out because this story is finished once.
    expect(Object.keys(ACHIEVEMENTS).filter((id) => !earned.has(id) && !id.startsWith('end_'))).toEqual([]);
  });

  test('the same seed and choices give the same end', () => {
    const play = () => {
      const player = begin({ seed: 11 });
      player.until(({ flags }) => Boolean(flags.origin_done), 60);
      return player.game.serialize();
    };
    expect(play()).toEqual(play());
  });

  test('a beaten party can only load', () => {
    const { game } = begin();
    game.spawn('ogre', game.pc.x + 1, game.pc.z, { lvl: 12, group: 'end' });
    game.fightGroup('end');
    // The limit of 900 steps makes a party that survives fail the check below instead of looping
    // forever.
    for (let step = 0; step < 900 && game.mode !== 'dead'; step++) game.update(0.1);
    expect([game.mode, game.canSave]).toEqual(['dead', false]);
  });
});

describe('the rules', () => {
  test('a hero who grows alone uses all he has learnt by level 13', () => {
    const { game } = begin();
    game.giveXp(xpForLevel(13));
    const { pc } = game;
    expect([pc.lvl, pc.abilities.length, pc.points]).toEqual([13, 14, { attr: 0, talent: 0, skill: 0 }]);
    game.give('bomb_glue');
    expect(quickbarFor(game, pc)).toEqual(
      expect.arrayContaining([...pc.abilities.map((id) => `ab:${id}`), 'item:poultice_lesser', 'item:bomb_glue']),
    );
  });

  test('each temper takes on somebody else', () => {
    const { game } = begin();
    const [ilda, soroka] = [game.join('ilda'), game.join('soroka')];
    const at = (x: number, lvl: number) => game.spawn('soldier', game.pc.x + x, game.pc.z, { lvl, group: 'temper' });
    const [aimed, bully, large] = [at(-3, 2), at(3, 2), at(5, 9)];
    Object.assign(game.pc, { target: aimed.uid });
    Object.assign(soroka, { hp: 5 });
    // Each temper now has its own bait: the hero's target for default, the one who attacks the
    // weakened Soroka for defensive, the foe of level 9 for aggressive.
    Object.assign(bully, { target: soroka.uid });
    const choice = (behavior: string) => game.choosesFoe(Object.assign(ilda, { behavior }));
    expect(['default', 'defensive', 'aggressive'].map(choice)).toEqual([aimed, bully, large]);
  });

  test('Rogned mends what a fight has left', () => {
    const { game } = begin();
    game.startDialog('rogned', game.join('rogned'));
    game.pc.injuries = ['knee'];
    while (game.moreLines()) game.advance();
    game.choose(0);
    expect(game.pc.injuries).toEqual([]);
  });

  // The rows stand on the edges: 25 is already friendly while 24 is neutral, and -25 is already
  // cool.
  test.each([
    [75, 'Обожание'],
    [25, 'Дружелюбие'],
    [24, 'Нейтрально'],
    [-25, 'Прохладно'],
    [-75, 'Враждебность'],
  ])('approval %i is %s', (approval, word) => {
    expect(begin().game.approvalWord(approval)).toBe(word);
  });

  test('foes of level 4 carry twice the money', () => {
    const { game } = begin();
    // With chance fixed at 0 the gold depends on the level alone. Object.assign carries over the
    // properties that the old next function had.
    game.rng.next = Object.assign(() => 0, game.rng.next);
    expect(game.rollLoot('chest', 4).gold).toBe(24);
    expect(game.rollLoot('chest', 0).gold).toBe(12);
  });

  test('a ramp has a corner at each cell', () => {
    const b = new Builder(8, 4);
    b.ground('grass').ramp(1, 1, 4, 1, 'x', 0, 2);
    // Corners are stored in rows of w + 1, here 9, so corner 3 of row 1 is at 9 + 3 = 12. Four
    // cells have five corners, and a rise of 2 makes 0.5 a cell.
    const corner = (x: number) => b.hv[1 * (b.w + 1) + x];
    expect([1, 2, 3, 4, 5].map(corner)).toEqual([0, 0.5, 1, 1.5, 2]);
  });

  test('who falls far behind appears at his place', () => {
    const { game } = begin();
    game.goto('brevarth', 'start');
    game.finishGoto();
    const c = game.join('soroka');
    // At 41 away, a single step of 0.05 could not bring her within 4 on foot, so passing means
    // that she was moved there.
    game.placeEnt(c, game.leader!.x, game.leader!.z - 41);
    game.followLeader(c, 1, 0.05);
    expect(Math.hypot(c.x - game.leader!.x, c.z - game.leader!.z)).toBeLessThan(4);
  });

  test('a chest that was emptied is empty on the next visit and after a load', () => {
    const player = begin();
    const { game } = player;
    // Looked up afresh through player.game on each call, so the check never relies on a chest
    // object from before the journey or the reload.
    const chest = () => player.game.objs.find(({ t, lock }) => t === 'box' && !lock)!;
    game.openBox(chest());
    game.takeLoot();
    game.closeLoot();
    game.goto('karnhold', 'start');
    game.finishGoto();
    player.settle();
    game.goto('coldcrest', 'start');
    game.finishGoto();
    expect(chest().empty).toBe(true);
    player.reload();
    expect(chest().empty).toBe(true);
  });

  test('a deed that closes the talk ends it', () => {
    const { game } = begin();
    game.startDialog('hn_gran', null);
    game.act('close');
    expect([game.dialog, game.mode]).toEqual([null, 'play']);
  });

  test('three times "we shall see", and nobody tracks', () => {
    const { game } = begin();
    game.join('soroka');
    // The other answer breaks the row: the count goes 1, 0, 1, 2, and she stays. One more makes 3.
    // Counting all of them would have lost her a word earlier.
    for (const word of ['Посмотрим.', 'Иду.', 'Посмотрим.', 'Посмотрим.']) game.weighWords(word);
    expect(game.flags.soroka_gone).toBeUndefined();
    game.weighWords('Посмотрим.');
    expect(game.party.some(({ key }) => key === 'soroka')).toBe(false);
  });

  test('names that the player types stay text', () => {
    const { game } = begin();
    game.pc.name = '{g:<b>x</b>|y}';
    // The name has the shape of a token itself, so it must go in without being expanded again.
    expect(game.subst('Здравствуй, {name}!')).toBe('Здравствуй, {g:<b>x</b>|y}!');
  });

  test('tokens of an answer', () => {
    const reply = parseTokens('end ?quest.spoon>=2 !give:bread:2 %persuade:8:failed', {
      label: '',
      conds: [],
      acts: [],
    });
    expect(reply).toMatchObject({
      to: 'end',
      conds: ['quest.spoon>=2'],
      acts: ['give:bread:2'],
      check: { kind: 'persuade', dc: 8, fail: 'failed' },
    });
  });
});

test('a long game needs little room, and comes back letter by letter', () => {
  const player = begin({ origin: 'dn' });
  player.until(({ flags }) => Boolean(flags.origin_done), 60);
  // The tail adds a run of one Cyrillic letter and 400 copies of a short piece, so long repeats
  // and letters outside ASCII are covered too.
  const text = `${JSON.stringify(player.game.serialize())}аааааааа${'{"":1}'.repeat(400)}`;
  expect(unfold(squeeze(text))).toBe(text);
  expect(squeeze(text).length).toBeLessThan(text.length / 2.5);
  expect(unfold('{"v":1}')).toBe('{"v":1}');
});

test('in its window: a new game by its keys, a save, and nothing left behind', async () => {
  const { game: ui, press, run, click, end } = openGame(UI);
  Object.assign(ui.R!, { render: () => {} }); // Drawing is looked at, not tested.
  Object.assign(ui.portraits.renderer!, { renderPreview: () => {} });
  run(0.2);
  expect(ui.screen).toBe('title');
  click('Новая история');
  for (let step = 0; ui.screen !== 'game' && step < 30; step++) press('Enter');
  run(0.5);
  expect(ui.screen).toBe('game');
  for (let step = 0; ui.g!.slides && step < 9; step++) press('Enter');
  run(0.2);
  // The answer that is lit is the one that is given.
  ui.g!.startDialog('hn_gran', null);
  run(0.5);
  while (ui.g!.moreLines()) press('Enter');
  const second = ui.g!.replies()[1]!.key;
  press('ArrowDown');
  press('Enter');
  expect(ui.g!.chosen[second]).toBeTruthy();
  ui.g!.closeDialog();
  run(0.2);
  press('F5');
  // The save was made before the pause, so a fresh game object that is not paused proves that F9
  // brought back the saved state. Loading takes time, hence the wait.
  const kept = ui.g;
  press('Space');
  expect(ui.g!.paused).toBe(true);
  press('F9');
  await vi.waitFor(() => expect(ui.g).not.toBe(kept));
  run(0.5);
  expect([ui.g!.areaId, ui.g!.paused]).toEqual(['coldcrest', false]);
  end();
  // A second window shares nothing with the first but what was stored, and must still offer to
  // continue.
  const again = openGame(UI);
  Object.assign(again.game.R!, { render: () => {} });
  again.click('Продолжить');
  expect(again.game.g!.areaId).toBe('coldcrest');
  again.end();
});
