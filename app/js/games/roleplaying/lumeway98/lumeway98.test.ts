/*
 * Plays the game by its rules and checks its story data against itself. The long tests let
 * TestPlayer go from quest to quest under playThrough; the short ones build a Game or a Journey
 * from a fixed seed, write the state they need straight into it and look at what the rules answer.
 * A new Journey may open with a talk, so tests that walk or press something first answer until
 * journey.talk is empty. A quest stands at -1 once it is done, and much of what is checked here
 * rests on that.
 */
import { expect, test } from 'vitest';
import { playThrough } from '../../../testing/driver.ts';
import { unasked } from '../../../testing/unasked.ts';
import { CHARS } from './data/chars.ts';
import { CONES } from './data/cones.ts';
import { DOCS } from './data/docs.ts';
import { ENCOUNTERS, GLENDOR, GLENDOR_TIERS } from './data/encounters.ts';
import { CHATS } from './data/extras.ts';
import { FOLK } from './data/folk.ts';
import { ITEMS } from './data/items.ts';
import { LOOKS } from './data/looks.ts';
import { PUZZLES } from './data/puzzles.ts';
import { QUESTS } from './data/quests.ts';
import { heartOf } from './data/talks/hearts.ts';
import { fightOut } from './rules/auto.ts';
import { glendorBattle, glendorReward } from './rules/extras.ts';
import { Game } from './rules/game.ts';
import { Journey } from './rules/journey.ts';
import { MAPS } from './rules/maps.ts';
import {
  ascCost,
  ascend,
  ascInfo,
  coneMerge,
  coneSalvageable,
  fixAscension,
  traceCap,
  useExp,
} from './rules/progression.ts';
import { takeSpoils } from './rules/spoils.ts';
import { TALKS } from './rules/talk.ts';
import { TestPlayer } from './test-player.ts';
import { Stroll } from './view/stroll.ts';

const sum = (values: readonly number[]): number => values.reduce((one, other) => one + other, 0);
/**
 * A chapter is also over when the whole game has ended, since then its quest may never reach -1.
 */
const chapter = (quest: string, most = 400) => ({
  name: quest,
  isDone: ({ game, ending }: TestPlayer) => game.state.quests[quest] === -1 || ending !== '',
  act: (player: TestPlayer) => void player.step(),
  most,
});

test('a curious passenger comes to the end with heroes who have learned, and to the same one however often he leaves', () => {
  const chapters = ['ticket', 'suitcase', 'stop20', 'storage', 'tunnel', 'until6', 'date', 'cake', 'terminus', 'last'];
  const left = { talk: 0, fight: 0, walk: 0 };
  const ends = [false, true].map((isLeaving) => {
    const player = new TestPlayer(7, true);
    // Leaves whenever the number of deeds divides by 7, and counts whether that fell into a fight,
    // a talk or a walk. A fight is asked for first, so a talk that is open during one counts as a
    // fight.
    const leave = ({ journey, deeds }: TestPlayer) => {
      if (!isLeaving || deeds % 7) return;
      left[journey.battle ? 'fight' : journey.talk ? 'talk' : 'walk']++;
      player.reload();
    };
    for (const quest of chapters) {
      const part = chapter(quest);
      const act = () => {
        part.act(player);
        leave(player);
      };
      playThrough(player, [{ ...part, act }], ({ game, journey }) => [
        journey.map.id,
        game.state.quests,
        journey.talk?.id,
      ]);
    }
    // The ending is read only after this loop, because the last chapter can be done while its talk
    // is still open.
    while (player.journey.talk) player.journey.answer(); // The last words come before the end.
    const { party, roster, credits } = player.game.state;
    return { ending: player.ending, heroes: party.map((key) => roster[key]!), credits, losses: player.losses };
  });
  // Both runs have the same seed and differ only in the reloading, so equal ends mean that saving
  // and loading lose nothing that matters to heroes, credits or losses. At least three reloads in
  // each of the three situations keep that comparison from being an empty one.
  const [end] = ends;
  expect(end!.ending).not.toBe('');
  expect(ends[1]).toEqual(end);
  expect(Math.min(left.talk, left.fight, left.walk)).toBeGreaterThan(2);
  // Tier lists fight with abilities as high as the phase allows: so does nearly everybody here.
  const levels = end!.heroes.flatMap(({ traces }) => traces);
  // Each hero gives one cap but four trace levels, hence the factor 4 below. Four heroes with a
  // cap of 5 could reach 80 together, and would have to be above 68.
  const caps = end!.heroes.map(({ asc = 0 }) => traceCap(asc));
  expect(Math.min(...levels)).toBeGreaterThan(1);
  expect(sum(levels)).toBeGreaterThan(4 * sum(caps) * 0.85);
});

test('second meetings make of them the heroes of the tier lists', () => {
  const player = new TestPlayer(7, true);
  playThrough(player, [{ ...chapter('last'), most: 2000 }], ({ journey }) => [journey.map.id, journey.talk?.id]);
  const { game } = player;
  // These are taken once, so the loop below sees what was won only as long as the rules write into
  // these same objects and do not replace them.
  const { party, roster, flags } = game.state;
  // All but the samovar, who belongs to an errand, have been met on the way.
  expect(GLENDOR.filter(({ id }) => !flags[`won_${id}`]).map(({ id }) => id)).toEqual(['samovar']);
  for (let round = 0; round < 16; round++)
    for (const { id } of GLENDOR) {
      // A tier is fair while its level is less than 13 above the party's average: at an average of
      // 40 that is up to level 52. The tier fought is the one the flag has reached, or the highest
      // fair one if that is lower.
      const isFair = ({ lvl }: { lvl: number }) => lvl < game.avgLevel() + 13;
      const tier = Math.min(flags[`glendor_${id}`] ?? 0, GLENDOR_TIERS.findLastIndex(isFair));
      const battle = fightOut(glendorBattle(game, id, tier));
      // A lost fight brings neither spoils nor reward; the same foe comes round again in the next
      // of the 16 rounds, when the others may have made the party stronger.
      if (!battle.result.win) continue;
      takeSpoils(game, battle, true);
      glendorReward(game, id, tier);
      player.learn();
    }
  // Each row is the level and then the four traces, and every member of the party has to arrive at
  // the same numbers.
  expect(party.map((key) => [roster[key]!.lvl, ...roster[key]!.traces])).toEqual(party.map(() => [80, 8, 8, 8, 8]));
});

test('whoever and whatever stands on a map has words, and every word leads somewhere', () => {
  // Faults are collected as texts and compared once at the end, so a single run names all the gaps
  // and not just the first.
  const missing: string[] = [];
  for (const { id, entities, rows } of Object.values(MAPS)) {
    if (new Set(rows.map((row) => row.length)).size > 1) missing.push(`${id} is ragged`);
    for (const entity of entities) {
      if (entity.type === 'npc' && (!TALKS[entity.id] || !FOLK[entity.id])) missing.push(`${id}: ${entity.id}`);
      if (entity.type === 'doc' && !DOCS[entity.id]) missing.push(`${id}: ${entity.id}`);
      // An exit carries the id of the map it leads to, and as its first argument the mark of the
      // entity where one arrives. Renaming a mark therefore breaks the exits of other maps.
      if (entity.type === 'exit' && !MAPS[entity.id]?.entities.some(({ mark }) => mark === entity.args[0]))
        missing.push(`${id}: exit ${entity.mark}`);
    }
  }
  for (const [id, { nodes, starts }] of Object.entries(TALKS)) {
    const targets = [
      ...starts.map(({ node }) => node),
      ...Object.values(nodes).flatMap(({ cont, replies }) => [cont, ...replies.map(({ to }) => to)]),
    ];
    // An empty target ends a talk without a further node, and 'nothing' is accepted as a target
    // that has none; any other name has to be a node of the same talk.
    for (const target of targets)
      if (target && target !== 'nothing' && !nodes[target]) missing.push(`${id} -> ${target}`);
  }
  for (const { entities } of Object.values(MAPS))
    for (const { type, id } of entities)
      if (type === 'switch' && !entities.some((one) => one.type === 'doc' && one.id === PUZZLES[id]!.hint))
        missing.push(`${id}: nothing here tells how it is done`);
  expect(missing).toEqual([]);
  // The counts are fixed on purpose of comparison: whoever adds or removes a character or a cone
  // has to change them here as well.
  expect([Object.keys(CHARS).length, Object.keys(CONES).length]).toEqual([42, 125]);
});

test('every fight is begun somewhere', () => {
  // Reads the sources as plain text, at once and not through loader functions. The file that
  // defines the encounters is left out, because every id would be found there in its own
  // definition.
  const beginners = import.meta.glob<string>(['./{data,rules}/**/*.ts', '!./data/encounters.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  expect(unasked(Object.keys(ENCOUNTERS), beginners)).toEqual([]);
});

test('every errand begins and ends, and every thing and puzzle is somewhere', () => {
  // The tables are searched as one text. JSON leaves functions out, so a command such as "quest
  // cake" is found only where it is written as data.
  const told = JSON.stringify([TALKS, MAPS, PUZZLES]);
  const isThere = (pattern: string) => new RegExp(pattern).test(told);
  const isOnMap = (id: string) => Object.values(MAPS).some(({ entities }) => entities.some((one) => one.id === id));
  const keys = Object.keys(ITEMS).filter((id) => ITEMS[id]!.kind === 'key');
  // All three lists are expected to be empty: errands without a beginning or an end, key items
  // that are neither given nor named as a whole string, and puzzles on no map. A puzzle with a
  // count of 0 need not stand anywhere.
  expect([
    Object.keys(QUESTS).filter((id) => !isThere(`\\bquest ${id}\\b`) || !isThere(`\\bdone ${id}\\b`)),
    keys.filter((id) => !isThere(`\\bgive ${id}\\b|"${id}"`)),
    Object.keys(PUZZLES).filter((id) => PUZZLES[id]!.count > 0 && !isOnMap(id)),
  ]).toEqual([[], [], []]);
});

test('cones: what takes in what, and what is salvaged', () => {
  const game = new Game({ seed: 1 });
  // Makes a new cone at each call, so no case works with one that an earlier merge has used up.
  const cone = (sup: number) => Object.assign(game.addCone('kitten'), { sup });
  // The first two numbers are added, and 5 is the most: 2 and 3 make 5, while 3 and 3 would make 6
  // and are refused.
  const cases = [
    [2, 3, 5],
    [3, 3, undefined],
    [1, 1, 2],
    [5, 1, undefined],
  ] as const;
  for (const [one, other, expected] of cases) expect(coneMerge(game, cone(one), cone(other))?.sup).toBe(expected);
  // Refused as well are a locked cone as the second one, a cone merged with itself, and two of
  // different kinds.
  const [kept, locked] = [cone(1), Object.assign(cone(1), { lock: true })];
  expect([
    coneMerge(game, kept, locked),
    coneMerge(game, kept, kept),
    coneMerge(game, kept, game.addCone('home')),
  ]).toEqual([undefined, undefined, undefined]);
  // A cone somebody wears is not salvaged, nor one that has been raised to level 9, unless the
  // last argument allows the latter.
  game.equipCone('trail', kept.uid);
  expect(coneSalvageable(game, kept)).toBe(false);
  expect(coneSalvageable(game, Object.assign(game.addCone('kitten'), { lvl: 9 }))).toBe(false);
  expect(coneSalvageable(game, Object.assign(game.addCone('kitten'), { lvl: 9 }), true)).toBe(true);
});

test('phases bring a pass every other time, and books are counted', () => {
  const game = new Game({ seed: 1 });
  game.state.tlExp = 1e6;
  const passes: number[] = [];
  for (let phase = 0; phase < 6; phase++) {
    const cost = ascCost('trail', phase)!;
    // Hands over exactly what the phase costs, so that one level below the cap the level is the
    // reason left for refusing; the step up to the cap then lets the same call succeed.
    for (const [id, count] of Object.entries(cost.items)) game.addItem(id, count);
    game.state.credits = cost.credits;
    game.state.roster.trail!.lvl = game.levelCap('trail') - 1;
    expect(ascInfo(game, 'trail')?.why).toBe('lvl');
    game.state.roster.trail!.lvl++;
    passes.push(ascend(game, 'trail')!.pass);
  }
  expect(passes).toEqual([1, 0, 1, 0, 1, 0]);
  expect(ascInfo(game, 'trail')?.why).toBe('max');
  // Puts the hero back to level 1 to try the books. Asking for three with two in the bag changes
  // nothing, while two books give 200, which is 100 each.
  game.state.roster.trail = { ...game.state.roster.trail!, lvl: 1, asc: 0 };
  game.state.credits = 1000;
  game.addItem('book1', 2);
  expect(useExp(game, 'trail', { book1: 3 })).toBeUndefined();
  expect(game.itemCount('book1')).toBe(2);
  expect(useExp(game, 'trail', { book1: 2 })).toMatchObject({ from: 1, gain: 200 });
});

test('a save from before the phases comes up to date', () => {
  const game = new Game({ seed: 1 });
  const { state } = game;
  // Makes a new state look like an old one: the version goes back to 0, the hero loses his phase,
  // and the cones below are added without level, phase or experience.
  Object.assign(state, { asv: 0, tlGot: [2] });
  state.roster.trail!.lvl = 34;
  delete state.roster.trail!.asc;
  state.inv.cones.push({ id: 'kitten', uid: 900 }, { id: 'home', uid: 901 });
  state.roster.trail!.cone = 900;
  fixAscension(game);
  expect(state.roster.trail!.asc).toBe(2);
  // Both cones are brought to the hero's level 34 and phase 2, also the second, which nobody
  // wears.
  expect(state.inv.cones.map(({ lvl, asc, exp }) => [lvl, asc, exp])).toEqual([
    [34, 2, 0],
    [34, 2, 0],
  ]);
  expect(game.itemCount('pass')).toBeGreaterThan(0);
  // A second call must not hand out the passes again, so the count is kept before it and compared
  // after.
  const { pass } = state.inv.items;
  fixAscension(game);
  expect(state.inv.items.pass).toBe(pass);
});

test('all puzzles are solved as their hints say', () => {
  const journey = new Journey(new Game({ seed: 2 }));
  // Presses the switch number `at`, counted from 0 in the order of the map's entities. It enters
  // the map anew each time, ends any talk, stands one tile below the switch and faces it, so a
  // half-solved puzzle also has to survive being left and entered again.
  const press = (puzzle: string, at: number) => {
    const map = Object.values(MAPS).find(({ entities }) => entities.some(({ id }) => id === puzzle))!;
    const entity = map.entities.filter(({ id }) => id === puzzle)[at]!;
    journey.enter(map.id, map.entities.find(({ type }) => type === 'exit')!.mark);
    while (journey.talk) journey.answer();
    const { state } = journey.game;
    Object.assign(state, { x: entity.x, y: entity.y + 1, face: faceUp });
    journey.interact();
  };
  // press reads this only when it is called, which happens after this line; calling it any earlier
  // would throw.
  const faceUp = 3;
  journey.game.state.quests.cake = -1; // Its candles burn once it has been eaten.
  // The numbers are places in the map's order, and a repeated one is a repeated press: for signals
  // the first is pressed twice, the third three times and the fourth once. Moving switches about
  // in a map's list changes the right answers.
  const answers: Readonly<Record<string, readonly number[]>> = {
    bags: [2, 0, 3, 1],
    steam: [0, 3],
    signals: [0, 0, 2, 2, 2, 3],
    hangers: [3, 0, 4, 1, 2],
    queue: [4, 1, 3, 0, 2],
    snores: [3, 4, 0, 1, 2],
    candles: [0, 2, 3, 6],
    keys: [0, 4, 2, 3, 5, 1],
    alarms: [0, 0, 1, 3, 3, 3],
  };
  for (const [puzzle, presses] of Object.entries(answers)) {
    expect(journey.puzzles.isSolved(puzzle), puzzle).toBe(false);
    for (const at of presses) press(puzzle, at);
    expect(journey.puzzles.isSolved(puzzle), puzzle).toBe(true);
  }
});

test('over tea, whoever has fought at one’s side begins in the middle: three times, and then is silent', () => {
  // Sorting makes the order irrelevant, but a name that is missing or stands there twice still
  // fails.
  expect([...heartOf, 'trail'].sort()).toEqual(Object.keys(CHARS).sort());
  const journey = new Journey(new Game({ seed: 2 }));
  while (journey.talk) journey.answer();
  const { game } = journey;
  game.join('orlec', 5);
  game.state.party = ['trail', 'orlec'];
  const before = game.specOf('orlec').maxHp;
  const heard: string[] = [];
  const talkOf = () => journey.talk?.id;
  for (let fights = 0; fights < 20; fights++) {
    // Sets the number of shared fights by hand, since nothing is fought here; so the higher maxHp
    // at the end comes from the talks.
    game.state.flags.side_orlec = fights;
    journey.enter('coach7', MAPS.coach7!.entities.find(({ type }) => type === 'anchor')!.mark);
    while (journey.talk) journey.answer();
    // Only on the first round may travel refuse, because the anchor has not been used yet then.
    expect(journey.travel('coach7') || fights === 0).toBe(true);
    const anchor = MAPS.coach7!.entities.find(({ type }) => type === 'anchor')!;
    Object.assign(game.state, { x: anchor.x, y: anchor.y + 1, face: 3 });
    journey.interact();
    const heart = talkOf();
    if (heart) heard.push(`${fights} ${heart}`);
    while (journey.talk) journey.answer();
  }
  // The talks come at 2, 6 and 12 fights. Going through all counts up to 19 also shows that none
  // is repeated in between and that nothing follows the third.
  expect(heard).toEqual(['2 heart_orlec', '6 heart_orlec', '12 heart_orlec']);
  expect(game.specOf('orlec').maxHp).toBeGreaterThan(before);
});

test('whoever presses somebody with the mouse is led there, and they talk', () => {
  const journey = new Journey(new Game({ seed: 2 }));
  while (journey.talk) journey.answer();
  const stroll = new Stroll();
  const someone = MAPS.coach7!.entities.find(({ id }) => id === 'accordion')!;
  // The press lands one tile above the person's own tile and still has to lead to them.
  expect(stroll.begin(journey, someone.x, someone.y - 1)).toBe(true);
  const talkOf = () => journey.talk?.id;
  expect(journey.hasNews('accordion')).toBe(true);
  // The limit of 60 keeps a walk that never arrives from running forever. A negative answer means
  // no step this time, and any direction given has to be one that can be walked.
  for (let step = 0; step < 60 && stroll.end; step++) {
    const face = stroll.next(journey);
    if (face >= 0) expect(journey.walk(face)).toBe(true);
  }
  expect(talkOf()).toBe('accordion');
  while (journey.talk) journey.answer();
  // Into a wall one goes as far as there is floor.
  expect(stroll.begin(journey, 0, 0)).toBe(true);
  expect(journey.isOpen(stroll.end!.x, stroll.end!.y)).toBe(true);
  expect(journey.hasNews('accordion')).toBe(false);
  // Having been talked to, the person has no news until the story moves on, which this flag stands
  // for.
  journey.game.state.flags.at = 1;
  expect(journey.hasNews('accordion')).toBe(true);
});

test('whatever stands about and whatever hangs on a wall is worth a look', () => {
  const furniture = Object.values(MAPS).flatMap(({ entities }) =>
    entities.flatMap(({ type, id }) => (type === 'decor' ? [id] : [])),
  );
  expect(furniture.filter((id) => !LOOKS[id])).toEqual([]);
  const journey = new Journey(new Game({ seed: 2 }));
  while (journey.talk) journey.answer();
  const { state } = journey.game;
  const textOf = () => journey.talk?.page.text;
  // Looks for the first '=' on the map and stands right below it, facing up, so the look is at a
  // tile of the wall and not at an entity.
  const y = MAPS.coach7!.rows.findIndex((row) => row.includes('='));
  const x = MAPS.coach7!.rows[y]!.indexOf('=');
  Object.assign(state, { x, y: y + 1, face: 3 });
  expect(journey.interact()).toBe(true);
  expect(LOOKS['=express']).toContain(textOf());
  journey.answer();
  expect(textOf()).toBeUndefined();
});

test('everybody who travels along writes once', () => {
  const writers = CHATS.map(({ who }) => who);
  expect(Object.keys(CHARS).filter((id) => id !== 'trail' && !writers.includes(id))).toEqual([]);
  // A set drops repeated names, so somebody who writes twice makes it smaller than the list.
  expect(new Set(writers).size).toBe(writers.length);
});

test('whatever people ask of a passenger can be done, on the way or afterwards', () => {
  const player = new TestPlayer(5, true);
  const { journey } = player;
  const { quests } = player.game.state;
  const errands = Object.keys(QUESTS).filter((id) => !QUESTS[id]!.isMain);
  // An errand nobody has begun is undefined and a finished one is -1; both count as not open. The
  // last check wants -1 for each, so an errand that was never offered fails too.
  const isOpen = (id: string) => quests[id] !== undefined && quests[id] !== -1;
  const people = Object.values(MAPS).flatMap(({ id: map, entities }) =>
    entities.flatMap(({ id, type }) => (type === 'npc' && !FOLK[id]?.foe ? [{ map, id }] : [])),
  );
  // The second 'terminus' finds its quest already done and serves as one more round of asking and
  // helping, for errands that open only after others.
  for (const last of ['until6', 'cake', 'terminus', 'terminus']) {
    playThrough(player, [chapter(last, 900)], () => [journey.map.id, journey.talk?.id]);
    player.game.state.flags.signals_done = 1; // A puzzle, which this player leaves alone.
    // Before the terminus has been played, the people of the last two places are left alone, as
    // the journey has not come there yet.
    const isNear = ({ map }: { map: string }) => last === 'terminus' || !['terminus', 'lastcoach'].includes(map);
    // Some ask only whom they have met, some ask twice, and some once something else is done.
    for (let times = 0; times < 3; times++)
      for (const { id } of people.filter(isNear)) for (journey.openTalk(id); journey.talk; ) journey.answer();
    for (const id of errands.filter(isOpen))
      for (let deeds = 0; deeds < 80 && isOpen(id); deeds++) {
        // The party is set again before each deed, so these four do the errand whoever the story
        // has put in. A step that answers false ends the try, and a later round may take it up
        // again.
        player.game.state.party = ['trail', 'pellin', 'ilyena', 'kestrin'];
        if (!player.step(id)) break;
      }
  }
  expect(errands.filter((id) => quests[id] !== -1)).toEqual([]);
});

test('in the tunnel people speak to whoever they wish were there, and nobody gets off', () => {
  const journey = new Journey(new Game({ seed: 2 }));
  while (journey.talk) journey.answer();
  const { state } = journey.game;
  state.met.push('map:platform');
  Object.assign(state.quests, { ticket: -1, tunnel: 1 });
  expect(journey.anchors).toEqual(['platform']);
  state.flags.dark = 1;
  // The same passenger is asked twice: first the speaker is 'dark', then 'me'. The name is read
  // before answering, because the page is gone once the talk is over.
  const speakers = ['sewing', 'sewing'].map((id) => {
    journey.openTalk(id);
    const who = journey.talk!.page.who;
    while (journey.talk) journey.answer();
    return who;
  });
  expect([speakers, journey.anchors, state.flags.heard]).toEqual([['dark', 'me'], [], 1]);
  // Later the last coach stands there, uncoupled: no arrow leads to its shut door.
  Object.assign(state.flags, { at: 3, dark: 0 });
  journey.enter('coach8', 'Y');
  // Having no exit at all passes as well; only an arrow to the last coach would fail.
  expect(journey.exitTowards('terminus')?.id).not.toBe('lastcoach');
});
