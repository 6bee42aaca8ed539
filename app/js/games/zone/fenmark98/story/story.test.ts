/*
 * Plays the story on a flat test land and checks that its tables, talks and quests fit together.
 * Some tests only compare tables, so that no id points at nothing; others drive a real `Game`
 * through talks, usables and ticks and look at flags, bag and relations afterwards. Each test
 * builds its own game with `newGame`, so none depends on another. Objects are mostly used by
 * calling `act` directly, which skips their `when` condition, and that is why `when` is checked
 * separately where it matters.
 */
import { expect, test } from 'vitest';
import { unasked } from '../../../../testing/unasked.ts';
import { flatLand } from '../bot/flat-land.ts';
import { damageActor, spawnLairs } from '../rules/actors.ts';
import { addItem, countItem, hasItem, makeItem } from '../rules/bag.ts';
import { startEmission } from '../rules/emission.ts';
import { Game } from '../rules/game.ts';
import { ITEMS, UPGRADES } from '../rules/items.ts';
import { serialize } from '../rules/saves.ts';
import { completeQuest, dialogChoose, dialogView, questList, startDialog } from '../rules/story.ts';
import { price } from '../rules/trade.ts';
import { sounds } from '../sound/sounds.ts';
import { DIALOGS } from './dialogs.ts';
import { figuresOf, updateFigures } from './figures.ts';
import { NOTICES, openNotices } from './notices.ts';
import { PEOPLE } from './people.ts';
import { QUESTS } from './quests.ts';
import { STASHES } from './stashes.ts';
import { TRADERS } from './traders.ts';
import { isOverlooked, WONDERS, wondersTouched } from './wonders.ts';

/**
 * A fixed seed makes chance repeat itself from run to run. The events left by the constructor are
 * dropped, so a test sees only what it caused itself.
 */
const newGame = () => {
  const markers = {
    tutorial_bus: { x: 846, y: 646, z: 0 },
    crate_blackbox: { x: 304, y: 764, z: 0 },
    transmitter: { x: 562, y: 892, z: 0 },
  };
  const game = new Game(flatLand(markers), { seed: 4 });
  game.events = [];
  return game;
};
const use = (game: Game, id: string) => game.usables.find((one) => one.id === id)!.act(game);
/**
 * Returning an empty array drops every event that is not a message, while a string is kept whole,
 * since `flatMap` flattens arrays only.
 */
const said = (game: Game) => game.events.flatMap((event) => (event.type === 'msg' ? event.text : []));

test('whatever the tables name exists', () => {
  // Collects the offending ids instead of a yes or no, so a failure names them.
  const missing = [
    ...PEOPLE.filter(({ dialog }) => !DIALOGS[dialog]).map(({ dialog }) => dialog),
    ...[...STASHES.flatMap(({ items }) => items), ...Object.values(TRADERS).flatMap(({ stock }) => stock)].flatMap(
      ([id]) => (ITEMS[id] ? [] : id),
    ),
    ...Object.keys(TRADERS).filter((id) => !PEOPLE.some((person) => person.id === id)),
  ];
  expect(missing).toEqual([]);
});

test('no conversation leads nowhere', () => {
  const game = newGame();
  // Words that may stand in `next` without being a node: they close the talk or lead to another
  // window.
  const ends = new Set(['end', 'trade', 'upgrade', 'repair']);
  const errors = PEOPLE.flatMap(({ id, dialog }) => {
    const actor = game.person(id)!;
    const { nodes, start } = DIALOGS[dialog]!(game, actor);
    // At least one answer in each node must have no condition. If all had one, they might all be
    // hidden at once and the player would be stuck in the talk.
    const wrong = Object.entries(nodes).flatMap(([name, { text, opts }]) => [
      ...(opts.some(({ cond }) => !cond) ? [] : [`${dialog}.${name}: one may be left without an answer`]),
      ...opts
        .filter(({ next }) => !nodes[next] && !ends.has(next))
        .map(({ next }) => `${dialog}.${name}: ${next} is missing`),
      ...((typeof text === 'function' ? text(actor, game) : text) ? [] : [`${dialog}.${name}: silence`]),
    ]);
    return nodes[start] ? wrong : [...wrong, `${dialog} begins at ${start}`];
  });
  expect(errors).toEqual([]);
});

test('every errand that is offered can be done with what lies in the land', () => {
  const game = newGame();
  // Sets the state directly, without anybody giving the quest, so all objectives are built from an
  // untouched game. A missing `x` then means that `towards` knows no such name.
  for (const id of Object.keys(QUESTS)) game.quests.set(id, 'active');
  expect(
    questList(game)
      .filter(({ objectives }) => objectives.some(({ x }) => x === undefined) || !objectives.length)
      .map(({ id }) => id),
  ).toEqual([]);
});

test('every errand is given, done and thanked for by whoever talks to everybody', () => {
  const game = newGame();
  const said = new Set<string>();
  const talk = (id: string) => {
    startDialog(game, game.person(id)!);
    // Talks can go round in circles, so 40 turns is the limit. The first answer not yet given is
    // taken, otherwise the last one shown.
    for (let view = dialogView(game), turn = 0; view && turn < 40; view = dialogView(game), turn++) {
      // The text of the node is part of the key, so the same answer below a changed text counts as
      // new and is tried again. The set lives through all evenings, which pushes later talks
      // towards what has opened since.
      const keyOf = (option: { text: string }) => `${id} ${view?.text} ${option.text}`;
      const answer = view.options.find((option) => !said.has(keyOf(option))) ?? view.options.at(-1)!;
      said.add(keyOf(answer));
      dialogChoose(game, answer.index);
    }
    game.closeTalk();
  };
  const found =
    'ladle quillan_case photo_plate left_boot guitar_strings spectacles buoy_lamp bell_tongue class_journal queen_bee rook serum weather_log anchor_tag frog_tape ferry_handle';
  spawnLairs(game, true);
  // Several rounds are needed because things are handed out only after the talks: an errand
  // accepted in the first evening can be thanked for in the second at the earliest, and some may
  // open only after others.
  for (let evening = 0; evening < 4; evening++) {
    for (const { id } of PEOPLE) for (let times = 0; times < 3; times++) talk(id);
    for (const id of found.split(' ')) if (!hasItem(game, id)) addItem(game, id);
    addItem(game, 'rat_tail', 10);
    // The board and the transmitter are left out because they bring on the ending and the last
    // storm, which would cut the rounds short.
    for (const { id, act } of game.usables) if (!['board', 'transmitter'].includes(id)) act(game);
    for (const beast of game.actors)
      if (beast.kind === 'chimera') damageActor(game, beast, { amount: 9999, kind: 'bullet', by: 'player' });
  }
  expect(Object.keys(QUESTS).filter((id) => !QUESTS[id]!.main && !game.isDone(id))).toEqual([]);
});

test('an answer that is hidden keeps the numbers of the others', () => {
  const game = newGame();
  startDialog(game, game.person('lukich')!);
  dialogChoose(game, 0);
  game.closeTalk();
  startDialog(game, game.person('lukich')!);
  const view = dialogView(game)!;
  const last = view.options.at(-1)!;
  // If nothing were hidden, the last index would equal the length minus one. With answers 0 to 3
  // and number 1 hidden, three are shown and the last still has index 3, which is greater than 2.
  expect(last.index).toBeGreaterThan(view.options.length - 1);
  expect(dialogChoose(game, last.index)).toEqual({ end: true });
  expect(game.talkingTo).toBe(null);
});

test('whoever comes back to the questions is not greeted a second time', () => {
  const game = newGame();
  game.quests.set('landing', 'done');
  startDialog(game, game.person('lukich')!);
  const ask = (text: string) =>
    dialogChoose(game, dialogView(game)!.options.find((option) => option.text.startsWith(text))!.index);
  expect(dialogView(game)!.text).toMatch('Пришёл');
  expect(ask('Что здесь за люди')).toMatchObject({ text: expect.stringMatching(/./) });
  expect(ask('Ещё вопрос')).toMatchObject({ speaker: 'Лукич', text: '' });
});

test('an errand pays once', () => {
  const game = newGame();
  const { money } = game.player;
  completeQuest(game, 'ladle', 100, 1);
  completeQuest(game, 'ladle', 100, 1);
  expect([game.player.money - money, game.rep, game.pda.length]).toEqual([100, 1, 1]);
});

test('the transmitter asks for a battery, something to tell, and the second wreck, and works once', () => {
  const game = newGame();
  // The steps build on each other in the same game: empty hands, then the battery, then the
  // recorder as well. The first word of the reply tells which condition was refused, and the third
  // refusal is for the wreck not yet visited.
  const answers = [() => {}, () => addItem(game, 'accum'), () => addItem(game, 'blackbox')].map((give) => {
    give();
    game.events = [];
    use(game, 'transmitter');
    return said(game)[0]!.split(' ')[0];
  });
  expect(answers).toEqual(['Передатчик', 'Докладывать', 'Сначала']);
  // Refused attempts must not use up the battery; only the successful call below takes it.
  expect(hasItem(game, 'accum')).toBe(true);
  use(game, 'kitehawk2');
  use(game, 'transmitter');
  expect([hasItem(game, 'accum'), game.emission.phase, game.emission.final]).toEqual([false, 'warning', true]);
  const transmitter = game.usables.find(({ id }) => id === 'transmitter')!;
  expect(transmitter.when!(game)).toBe(false);
});

test.each([
  ['unseen', false, 0, 'box_stolen'],
  ['seen', true, 0, 'box_robbed'],
  ['seen, but paid for', true, 1, 'box_stolen'],
])('the recorder is taken %s', (_, isSeen, isPaid, flag) => {
  const game = newGame();
  const crate = game.usables.find(({ id }) => id === 'crate')!;
  Object.assign(game.player, { x: crate.x, y: crate.y });
  game.setFlag('box_bought', isPaid);
  // Moves the guards 200 away along x for the unseen case and leaves them where they stand for the
  // others. The third row shows that a box already paid for is no robbery, even before witnesses.
  for (const actor of game.actors) if (actor.stationGuard) actor.x += isSeen ? 0 : 200;
  crate.act(game);
  expect([game.flag(flag), countItem(game, 'blackbox'), crate.when!(game)]).toEqual([1, 1, false]);
  expect(game.relations.merc! <= -50).toBe(flag === 'box_robbed');
});

test.each([
  ['stolen', 'theft', (game: Game) => [game.relations.merc! <= -50, game.person('tikhy')!.sit === 'sit']],
  ['bought', 'bought', (game: Game) => [price(game, makeItem(game, 'medkit'), 'buy', 'lukich') > 242, true]],
  ['earned', 'jammed', (game: Game) => (startEmission(game), [game.emission.t === 60, true])],
  [
    'earned by a trick',
    'dummy',
    (game: Game) => [game.person('sultan')!.angry, game.actors.some(({ name }) => name === 'Хмурый')],
  ],
] as const)('the recorder costs something later: %s', (_, due, costs) => {
  const game = newGame();
  // The flag holds a time, not a yes or no: the moment at which the consequence falls due. It is
  // set just ahead of now, and the ticks below carry the game past it. Each `costs` returns two
  // booleans, filled up with `true` where there is only one thing to check.
  game.setFlag(`due_${due}`, game.time + 1);
  for (let step = 0; step < 400; step++) game.tick();
  expect(costs(game)).toEqual([true, true]);
  expect(game.pda.length).toBeGreaterThan(0);
});

test('what was done before anybody asked for it leaves no errand open', () => {
  const game = newGame();
  use(game, 'crate');
  addItem(game, 'looter_pda');
  use(game, 'kitehawk2');
  for (let step = 0; step < 61; step++) game.tick();
  expect(questList(game).filter(({ id, state }) => /recorder|kitehawk3/.test(id) && state === 'active')).toEqual([]);
});

test('the ferryman, who waits with the way home, still rows and takes his tiller', () => {
  const game = newGame();
  game.quests.set('home', 'active').set('landing', 'done');
  addItem(game, 'ferry_handle');
  startDialog(game, game.person('som')!);
  const answer = (text: string) =>
    dialogChoose(game, dialogView(game)!.options.find((option) => option.text.startsWith(text))!.index);
  answer('Я о другом');
  answer('Рукоять');
  expect(game.isDone('ferry')).toBe(true);
});

test('pages on which the window was closed are there again until they were read', () => {
  const game = newGame();
  game.quests.set('home', 'active');
  use(game, 'board');
  // A round trip through the saved form, with only the world handed over. So `unread` has to be in
  // the save itself, and has to be gone from it once it was cleared.
  const again = () => Game.deserialize(serialize(game), { world: game.world });
  expect(again().unread).toMatchObject({ type: 'end', title: '«Кречет-4»' });
  game.unread = undefined;
  expect(again().unread).toBeUndefined();
});

test('three crews found fill their line, and the board is empty once everybody was asked', () => {
  const game = newGame();
  use(game, 'kitehawk2');
  expect(game.isActive('crews')).toBe(true);
  for (const crew of ['crew2', 'crew3', 'crew5']) game.setFlag(crew);
  for (let step = 0; step < 61; step++) game.tick();
  expect(game.isDone('crews')).toBe(true);
  expect(openNotices(game)).toHaveLength(4);
  for (const { quest } of NOTICES) game.quests.set(quest, 'done');
  expect(openNotices(game)).toEqual([]);
});

test('three backs are followed to the railway and never reached', () => {
  const game = newGame();
  use(game, 'kitehawk2');
  const { player } = game;
  let nearest = Number.POSITIVE_INFINITY;
  for (let step = 0; step < 9000 && game.flag('backs'); step++) {
    const [first] = figuresOf(game);
    const far = Math.hypot(first!.x - player.x, first!.y - player.y);
    // The first steps are not counted, which gives the figures time to take their distance before
    // the nearest approach is measured.
    if (step > 60) nearest = Math.min(nearest, far);
    // A step of 0.1 straight at the first figure: for an offset of 30 and 40 the distance is 50,
    // and the player moves by 0.06 and 0.08. `game.tick` is not called, so the figures and the
    // tick counter are advanced by hand below.
    player.x += ((first!.x - player.x) / far) * 0.1;
    player.y += ((first!.y - player.y) / far) * 0.1;
    updateFigures(game);
    game.tickN++;
  }
  expect(nearest).toBeGreaterThan(14);
  expect(Math.hypot(player.x - 556, player.y - 296)).toBeLessThan(70);
  expect(figuresOf(game)).toEqual([]);
});

test('what one finds by oneself answers once, and high places name what lies around', () => {
  const game = newGame();
  const { village } = game.world.places;
  expect(isOverlooked(game, village!)).toBe(false);
  const found = game.usables.filter(({ id }) => id.startsWith('wonder_'));
  for (const one of found) one.act(game);
  expect(isOverlooked(game, village!)).toBe(true);
  // The first number shows that every wonder is placed in the land, the second that each touch was
  // counted. The line after it asks that none can be used again.
  expect([found.length, wondersTouched(game)]).toEqual([WONDERS.length, WONDERS.length]);
  expect(found.filter((one) => one.when!(game))).toEqual([]);
});

test('whatever is heard has a sound', () => {
  const game = newGame();
  game.isInvulnerable = true;
  const heard = new Set<string>();
  // Runs, turns, shoots, throws bolts and jumps at different intervals so that many kinds of sound
  // occur. Without invulnerability the walk might end early.
  for (let step = 0; step < 9000; step++) {
    game.tick({
      forward: 1,
      side: 0,
      sprint: true,
      fire: step % 40 === 0,
      bolt: step % 300 === 0,
      turn: 0.004,
      jump: step % 500 === 0,
    });
    for (const event of game.events) if (event.type === 'sound') heard.add(event.name);
    game.events = [];
  }
  expect([...heard].filter((name) => !Object.hasOwn(sounds, name))).toEqual([]);
  // Guards against an empty success: had the run been silent, the check above would pass without
  // having tested anything.
  expect(heard.size).toBeGreaterThan(8);
});

test('every thing is to be had somewhere, and every upgrade is asked for by a rule', () => {
  // Loads the source text itself, at once and as strings. `items.ts` is excluded because it
  // defines the ids and would vouch for all of them, and the tests because a mention there gives
  // the player nothing.
  const givers = import.meta.glob<string>(
    ['./**/*.ts', '../land/**/*.ts', '../rules/*.ts', '!../rules/items.ts', '!../**/*.test.ts'],
    { query: '?raw', import: 'default', eager: true },
  );
  const effects = Object.values(UPGRADES).flatMap((all) => all.flatMap(({ fx }) => Object.keys(fx)));
  expect(unasked([...Object.keys(ITEMS), ...effects], givers)).toEqual([]);
});
