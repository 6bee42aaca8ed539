/*
 * Plays the rules through real game states and checks what they leave behind. Most tests begin a
 * seeded game, put heroes, objects or purses in place by hand, call a rule and compare the events
 * and the changed state. Since such edits go round the rules, several tests raise `state.ver`
 * afterwards, before they move a hero. The first test instead lets whole turns be played out, and
 * others send saves, maps and campaigns through writing and reading.
 */
import { expect, test } from 'vitest';
import { land, playTurn, war } from '../matches.ts';
import { ART_SETS, ARTIFACTS } from '../tables/artifacts.ts';
import { TOWN } from '../tables/constants.ts';
import { deliver, endTurn, step } from './adv.ts';
import * as Campaign from './campaign.ts';
import * as Contracts from './contracts.ts';
import { dismiss, heroFell, withdraw } from './fights.ts';
import { dropOut } from './goals.ts';
import { addHero, path } from './ground.ts';
import { dig, heartArea } from './heart.ts';
import * as Heroes from './heroes.ts';
import * as Holdings from './holdings.ts';
import * as MapData from './map-data.ts';
import * as MapFile from './map-file.ts';
import { newGame } from './new-game.ts';
import * as Save from './save.ts';
import * as Script from './script.ts';
import * as Towns from './towns.ts';
import type { GameEvent, GameState, Hero, MapDocument, StackPlan, Town } from './types.ts';
import { answer } from './visits.ts';

/**
 * The seed is fixed, so two games begun from equal documents start alike. Player 0 is the human
 * and player 1 the computer, which the tests below rely on when they name owners.
 */
const begin = (doc: MapDocument = land(2)): GameState => {
  const slots = [
    { human: true, faction: 'league', color: 0 },
    { human: false, faction: 'forge', color: 1 },
  ] as const;
  return newGame({ doc, seed: 4, difficulty: 'normal', slots: [...slots] }).state;
};
/**
 * Takes the first of the player's heroes and assumes that there is one; a player without heroes
 * would give undefined here.
 */
const heroOf = (state: GameState, player = 0): Hero => Heroes.heroesOf(state, player)[0]!;
const townOf = (state: GameState, player = 0): Town => Holdings.list(state, player)[0]!;
const has = (events: readonly GameEvent[], t: GameEvent['t']) => events.some((event) => event.t === t);

test('whole wars are fought, and a game that is loaded goes on to the same end', () => {
  const state = war(3);
  let loaded: GameState | null = null;
  const seen = new Set<string>();
  // The day limit ends a war that nobody wins. The war must still reach day 22, or there would be
  // no loaded game to compare at the end.
  while (!state.over && state.day <= 34) {
    // The copy is made before the turn is played, so that both games play this same turn next and
    // stay level from there on.
    if (state.day === 22 && !loaded) loaded = Save.unpack(Save.write(state));
    const player = state.turn;
    const events = playTurn(state);
    for (const { t } of events) seen.add(`${player} ${t}`);
    // Events are compared turn by turn, so a difference shows at the first turn where the games
    // part, not only at the end.
    if (loaded) expect(playTurn(loaded)).toEqual(events);
  }
  // Equal texts also cover state that no event tells of, such as the stored chance.
  expect(Save.write(loaded!)).toBe(Save.write(state));
  for (const player of [0, 1])
    for (const deed of ['built', 'recruit', 'taken', 'battle']) expect(seen).toContain(`${player} ${deed}`);
});

test('two pieces of a set of three give only half of it, and a copy counts once', () => {
  const state = begin();
  const hero = heroOf(state);
  const set = ART_SETS.kurgan!;
  const [first, second, third] = set.items as [string, string, string];
  // Dresses the hero in just these pieces and tells whether his gear gives more than the pieces do
  // by themselves: first for an effect of the half set, then for one that only the full set has.
  const wear = (...arts: string[]) => {
    // Slots and bag are both emptied, or pieces from the call before would count towards the set.
    for (const slot of Object.keys(hero.arts)) hero.arts[slot as keyof Hero['arts']] = null;
    hero.bag = [];
    for (const art of arts) Heroes.giveArt(hero, art);
    Heroes.wearBest(hero);
    const own = arts.map((art) => ARTIFACTS[art]!.fx as Record<string, number>);
    const key = Object.keys(set.two)[0]!;
    // The effect must be missing from the half set, as otherwise two pieces would already raise it
    // and the second answer would say nothing about the full set.
    const full = Object.keys(set.full).find((one) => !(one in set.two))!;
    // What the pieces give singly is summed up first; anything above that must come from the set,
    // provided nothing else about the hero adds to the same effect.
    const plain = (name: string) => own.reduce((sum, gives) => sum + (gives[name] ?? 0), 0);
    const whole = Heroes.gear(hero) as Record<string, number>;
    return [(whole[key] ?? 0) > plain(key), (whole[full] ?? 0) > plain(full)];
  };
  expect([wear(first), wear(first, second), wear(first, second, third)]).toEqual([
    [false, false],
    [true, false],
    [true, true],
  ]);
});

test('who walks on water, and what it costs', () => {
  const state = begin();
  const hero = heroOf(state);
  // A cost of 0 means closed ground, so without help the hero cannot enter water at all.
  expect(Heroes.overGround(state, hero, 'water')).toBe(0);
  const art = Object.values(ARTIFACTS).find(({ fx }) => fx.water)!;
  Heroes.giveArt(hero, art.id);
  Heroes.wearBest(hero);
  expect(Heroes.overGround(state, hero, 'water')).toBe(1.5);
  // This hero is given no artefact, so water has to open to him through his class, faction or
  // army.
  const sailor = addHero(state, {
    owner: 0,
    hid: null,
    cls: 'diver',
    faction: 'tide',
    l: 0,
    c: 20,
    r: 20,
    army: [{ unit: 'crab', count: 5 }],
  });
  expect(Heroes.overGround(state, sailor, 'water')).toBeGreaterThan(0);
});

test('a contract holds on its last day, and not one day longer', () => {
  const state = begin();
  const town = townOf(state);
  // Put in directly instead of built, which leaves out the price and the town's one building a
  // day.
  town.built.push('hall2');
  expect(Contracts.board(state, town).length).toBeGreaterThan(0);
  const { deal } = Contracts.take(state, town, 0);
  const events: GameEvent[] = [];
  // On the last day itself the sweep must leave the deal alone and report nothing; one day later
  // the same call takes it away and reports it as late.
  state.day = deal!.until;
  Contracts.sweep(state, events);
  expect([state.players[0]!.deals.length, events]).toEqual([1, []]);
  state.day++;
  Contracts.sweep(state, events);
  expect([state.players[0]!.deals.length, events[0]]).toEqual([
    0,
    { t: 'dealLost', player: 0, kind: deal!.kind, late: true },
  ]);

  // Fills the player's deals up to the limit with copies that differ in their id. The refusal must
  // then leave the offer on the board, so its length is compared too.
  state.players[0]!.deals = Array.from({ length: TOWN.contract.active }, (_, id) => ({ ...deal!, id }));
  const before = town.board!.length;
  expect([Contracts.take(state, town, 0).ok, town.board!.length]).toEqual([false, before]);
  // A bounty on a target that does not exist gives null and not a deal.
  expect(Contracts.grant(state, 0, ['bounty', 'nobody', '100'])).toBe(null);
});

test('a town builds once a day, asks for a branch, and sells to those who can pay', () => {
  const state = begin();
  const town = townOf(state);
  const { res } = state.players[0]!;
  // With plenty of everything, none of the refusals below can come from the price.
  Object.assign(res, { gold: 90000, wood: 99, ore: 99, moonsilver: 99, amber: 99, salt: 99, ember: 99 });
  town.built.push('dwell2');
  // The plain upgrade is refused because a branch has to be chosen. The refusal does not use up
  // the day's building, as `hall2` can still be built right after it.
  expect(Towns.build(state, town, 'dwell2u').ok).toBe(false);
  expect(Towns.build(state, town, 'hall2').ok).toBe(true);
  // The day is now used up: the state of another building says so, and an attempt to build the
  // market fails.
  expect([Towns.state(state, town, 'dwell1u').s, Towns.build(state, town, 'market').ok]).toEqual(['today', false]);
  const [offer] = town.tavern;
  expect(offer).toBeTruthy();
  // Brings the player to the limit of heroes, starting from however many he has, so that the limit
  // alone stands in the way of hiring.
  for (let count = Heroes.heroesOf(state, 0).length; count < TOWN.maxHeroes; count++)
    addHero(state, {
      owner: 0,
      hid: null,
      cls: 'captain',
      l: 0,
      c: count,
      r: 0,
      army: [{ unit: 'militia', count: 1 }],
    });
  const gold = res.gold;
  // A refused hire must cost nothing and leave the same hero on offer.
  expect([Towns.hireFor(state, town, 0, 0).ok, res.gold, town.tavern[0]]).toEqual([false, gold, offer]);
});

test('whoever loses passes on what the winner can carry', () => {
  const state = begin();
  const [winner, loser] = [heroOf(state), heroOf(state, 1)];
  const arts = Object.values(ARTIFACTS)
    .filter(({ scroll }) => !scroll)
    .slice(0, 4);
  // The bag is cleared so that the four pieces given next are what the loser has to pass on.
  loser.bag = [];
  for (const { id } of arts) Heroes.giveArt(loser, id);
  const room = winner.bag.length;
  const events: GameEvent[] = [];
  heroFell(state, loser, winner, events);
  const looted = events.find((event) => event.t === 'looted');
  // Loot may be worn at once or land in the bag, so both are searched, and only for the four
  // pieces; what the winner owned before does not count.
  const carried = [...Heroes.worn(winner), ...winner.bag].filter((id) => arts.some((art) => art.id === id));
  expect(looted).toMatchObject({ hero: winner.id, count: carried.length });
  // Taking loot must not push out what the winner already had in his bag.
  expect(winner.bag.length).toBeGreaterThanOrEqual(room);
  expect(has(events, 'lost') || loser.away).toBe(true);
});

test('a way leads up to a guard, and no way past it', () => {
  const doc = MapFile.blank({ w: 48, players: 2 });
  const put = (t: string, c: number, r: number, more = {}) =>
    MapData.add(doc.map, { t, l: 0, c, r, owner: -1, ...more });
  doc.players[0]!.town = put('town', 4, 4).id;
  doc.players[1]!.town = put('town', 38, 38).id;
  // A wall of rock fills column 20 except for row 20, and the wolves stand in that gap. The only
  // way east leads through them.
  MapData.paint(doc.map, 0, 'rock', (c, r) => c === 20 && r !== 20);
  put('monster', 20, 20, { unit: 'wolves', count: 4 });
  const state = begin(doc);
  const hero = heroOf(state);
  Object.assign(hero, { c: 16, r: 20, steps: 20 });
  state.ver++;
  // The goal lies beyond the guard, so there must be no way at all, even for a hero who knows the
  // whole map.
  expect(path(state, hero, 26, 20, { knowsAll: true })).toBe(null);
  const way = path(state, hero, 20, 20, { knowsAll: true })!;
  // From column 16 the steps go to 17, 18 and 19. The way ends beside the guard, not on its cell.
  expect([way.kind, way.steps.length]).toEqual(['attack', 3]);
  // Walking the three steps is enough to meet the guard, since the last one ends next to it.
  const told = way.steps.flatMap(({ c, r }) => step(state, hero, c, r).ev);
  expect(has(told, 'battle') || has(told, 'pending')).toBe(true);
  // The right side is read after `endTurn` has run: a turn with an open question gives no events,
  // and one without gives some.
  expect(endTurn(state).length > 0).toBe(state.pending === null);
});

test('scenes ask, remember, and never go round for ever', () => {
  const doc = land(2);
  doc.events = [Script.parseEvent('event day 1 -> start')!];
  doc.scenes = [
    '@start\n# Утро\nТуман.\n\n? Куда?\n* Прямо. -> on\n* По кругу. -> loop',
    '@on\n! give me gold 500\n! set way 1\nДальше пусто.',
    '@loop\n! go loop',
  ].join('\n\n');
  // Each pair holds the index of the answer and the gold it must bring. Every answer gets a new
  // game, as a scene changes the state for good.
  for (const [answer, gold] of [
    [0, 500],
    [1, 0],
  ] as const) {
    const state = begin(doc);
    const before = state.players[0]!.res.gold;
    // Goes on through the text until the scene asks something; an answer given earlier would meet
    // no choice.
    while (state.scene && !state.scene.choice) Script.advance(state);
    const events = Script.advance(state, answer);
    expect(state.players[0]!.res.gold - before).toBe(gold);
    // The scene that jumps to itself must be broken off with a note, and no scene may stay open.
    // The other answer pays 500 and still has a text to show, so its scene remains.
    expect(has(events, 'note')).toBe(answer === 1);
    expect(state.scene !== null).toBe(answer === 0);
  }
});

test('saves that cannot be read say so', () => {
  const state = begin();
  const text = Save.write(state);
  const record = JSON.parse(text) as { v?: number; S: object };
  // The copy keeps `record` whole, because the later variants are built from it and should each be
  // wrong in one thing only.
  const without = { ...record };
  delete without.v;
  // In turn: no game name, no version, a version above the current one, and a state without a map.
  for (const broken of [{}, without, { ...record, v: 99 }, { ...record, S: { ...record.S, map: null } }])
    expect(() => Save.unpack(JSON.stringify(broken))).toThrow();
  expect(Save.unpack(text)).toEqual(state);
});

test('a map that was written is read again', () => {
  const doc = land(5);
  // Sets one cell of road by hand, so that this layer surely has something to carry through
  // writing and reading.
  doc.map.road[0]![60] = 1;
  expect(MapFile.read(MapFile.write(doc))).toEqual(doc);
  expect(() => MapFile.read('{"game":"chess"}')).toThrow();
});

test('a campaign hero takes along what he has learnt, and what he was told to carry', () => {
  const mission = {
    name: 'Первая',
    doc: land(2),
    levelCap: 5,
    bonuses: [{ kind: 'res', res: { gold: 700 } }],
  } as const;
  mission.doc.players[0]!.factions = ['league'];
  // Both missions are the same object, so changes to its document, such as the hero placed below,
  // hold for the second one as well.
  const campaign = { id: 'test', name: 'Проба', hero: 'agata', ring: [], missions: [mission, mission] };
  const run = Campaign.newRun();
  const play = (index: number, bonus?: number) => {
    // The key `bonus` is left out entirely when none is chosen, which keeps it apart from the
    // bonus with index 0.
    const { state } = newGame(Campaign.setup(campaign, run, index, { seed: 3, ...(bonus !== undefined && { bonus }) }));
    return { state, hero: state.heroes.find(({ hid }) => hid === 'agata') };
  };
  mission.doc.heroes = [{ owner: 0, hid: 'agata', l: 0, c: 12, r: 20 }];
  const first = play(0, 0);
  // Two starts with one seed differ only in the bonus, so the difference in gold is exactly its
  // 700.
  expect(first.state.players[0]!.res.gold - play(0).state.players[0]!.res.gold).toBe(700);
  const hero = first.hero!;
  Heroes.addXp(hero, 3000);
  Heroes.autoUp(first.state, hero);
  for (const art of ['tinpot', 'fork']) Heroes.giveArt(hero, art);
  // Of the two pieces only the fork is named to go along. The result 1 is the index of the next
  // mission.
  expect(Campaign.finish(first.state, campaign, run, ['fork'])).toBe(1);
  const next = play(1).hero!;
  // What he has learnt is compared with the hero as he ended the first mission, which is why that
  // object is kept.
  expect([next.level, next.xp, next.skills]).toEqual([hero.level, hero.xp, hero.skills]);
  expect([...Heroes.worn(next), ...next.bag]).toEqual(['fork']);
  // After the last mission there is no next index: the result is null and the run counts as
  // finished.
  expect(Campaign.finish(play(1).state, campaign, run)).toBe(null);
  expect(run.finished).toBe(true);
});

test('a caravan leaves what fits and waits with the rest; who fled is hired back the next day', () => {
  const state = begin();
  const town = townOf(state);
  const kinds = ['militia', 'ringer', 'pikeman', 'crossbow', 'rider', 'lancer', 'shieldman'];
  // Seven different units take up all the places, so a new kind finds no room while a known one
  // can still join its own stack.
  town.garrison = kinds.map((unit) => ({ unit, count: 1, stars: 0, vet: 0 }));
  const caravan = {
    id: 1,
    owner: 0,
    from: town.id,
    to: town.id,
    l: 0,
    c: 1,
    r: 1,
    dir: 1 as const,
    stacks: [] as StackPlan[],
  };
  caravan.stacks = [
    { unit: 'militia', count: 5 },
    { unit: 'ogres', count: 2 },
  ];
  state.caravans.push(caravan as unknown as GameState['caravans'][number]);
  const events: GameEvent[] = [];
  deliver(state, state.caravans[0]!, town, events);
  // Five militia join the one already there and make 6. The ogres stay with the caravan, which
  // waits without any event.
  expect([town.garrison[0]!.count, state.caravans[0]!.stacks, events]).toEqual([6, [{ unit: 'ogres', count: 2 }], []]);
  // One free place is enough for the ogres; the caravan is then empty, leaves the list and reports
  // its arrival.
  town.garrison[6] = null;
  deliver(state, state.caravans[0]!, town, events);
  expect([state.caravans.length, events]).toEqual([0, [{ t: 'caravanCame', town: town.id, owner: 0 }]]);

  const hero = heroOf(state);
  state.players[0]!.res.gold = 9000;
  withdraw(state, hero, { kind: 'flee', price: 0 }, events);
  // On the day of the flight he is not yet on offer; raising the day by one is all that changes
  // before the next check.
  expect(Towns.backHeroes(state, town)).toEqual([]);
  state.day++;
  expect(Towns.backHeroes(state, town)).toEqual([hero]);
  expect([Towns.hireBack(state, town, hero.id).ok, hero.alive]).toEqual([true, true]);
});

test('stories: an escort harms nobody, better forms count, who fled is beaten, who left is not, and friends catch up', () => {
  const doc = land(2);
  doc.scenes = [
    'event army militia 50 -> crowd',
    'event defeat villain -> beaten',
    'event defeat robbers -> caught',
    '@caught',
    '! set caught 1',
    '@crowd',
    '! set crowd 1',
    '@beaten',
    '! set beaten 1',
    '! drop robbers',
    '! come raiders wolves 12 keep Ночная стая',
    '! recall klim',
  ].join('\n');
  const state = begin(doc);
  const [hero, villain] = [heroOf(state), heroOf(state, 1)];
  // Makes this a campaign game by hand, as `recall` below needs a companion from the ring.
  Object.assign(state, { campaign: { hero: hero.hid, ring: ['klim'], allies: {} } });
  const convoy = { t: 'monster', unit: 'ogres', count: 90, mood: 'friendly', l: 0, c: hero.c, r: hero.r + 2 } as const;
  const escort = MapData.add(state.map, { ...convoy, owner: 0 });
  state.ver++;
  // The escort stands two rows below, so this step ends right beside it. As it belongs to the
  // hero's own player, no fight may begin.
  const beside = step(state, hero, hero.c, hero.r + 1);
  expect([beside.ok, has(beside.ev, 'battle')]).toEqual([true, false]);
  MapData.add(state.map, { ...convoy, owner: -1, tag: 'robbers', c: 20 });
  // Without an owner the same ogres are a foe. The next step again ends beside them, and this time
  // it must lead to a battle.
  escort.owner = -1;
  state.ver++;
  expect(has(step(state, hero, hero.c + 1, hero.r).ev, 'battle')).toBe(true);

  // Drops the open battle, so that the story can go on without it being fought.
  state.pending = null;
  Heroes.addXp(hero, 9000);
  Heroes.autoUp(state, hero);
  hero.army[0] = { unit: 'pikeman', count: 50, stars: 0, vet: 0 }; // The better form of militia.
  villain.tag = 'villain';
  // The script sends the raiders to the place tagged `keep`; as that is a town of player 1, they
  // should belong to him.
  townOf(state, 1).tag = 'keep';
  withdraw(state, villain, { kind: 'flee', price: 0 }, []);
  Script.poll(state, []);
  // `caught` must be missing: the robbers were taken off by `drop`, which does not count as a
  // defeat, whereas the villain's flight does.
  expect(state.script.flags).toEqual({ crowd: 1, beaten: 1 });
  expect(state.heroes.find(({ hid }) => hid === 'klim')!.level).toBe(hero.level - 1);
  const raiders = state.map.objs.find(({ tag }) => tag === 'raiders')!;
  expect([raiders.name, raiders.count, raiders.owner]).toEqual(['Ночная стая', 12, 1]);
  heroFell(state, hero, null, []); // Whom the story is about comes back.
  expect([hero.alive, hero.away]).toEqual([false, true]);
});

test('the Heart is always somewhere: who leaves the game gives it back to the ground, and menhirs lead there', () => {
  const state = begin();
  const { map } = state;
  const menhirs = [1, 2, 3, 4].map((c) => MapData.add(map, { t: 'menhir', l: 0, c: c + 20, r: 3, owner: -1 }));
  // The bearer will stand in the middle of a lake covering columns and rows 29 to 35, so the Heart
  // cannot simply be left where he is.
  MapData.paint(map, 0, 'water', (c, r) => c > 28 && c < 36 && r > 28 && r < 36);
  state.ver++;
  const bearer = addHero(state, { owner: 1, cls: 'captain', c: 32, r: 32, army: [{ unit: 'militia', count: 1 }] });
  const lost = {
    'his player drops out': () => {
      Object.assign(state.players[1]!, { townless: 99 });
      for (const town of Holdings.list(state, 1)) town.owner = 0;
      dropOut(state, []);
    },
    'he is dismissed': () => dismiss(state, bearer),
    'he falls to creatures': () => heroFell(state, bearer, null, []),
  };
  // Reversed so that dropping out comes last: it takes player 1 his towns for good, while the
  // other two ways can be undone for the next round.
  for (const [how, lose] of Object.entries(lost).reverse()) {
    // Each round gives the bearer his life and the Heart back, and the map again marks it as
    // taken.
    Object.assign(bearer, { heart: true, alive: true });
    map.heart = { l: 0, c: 9, r: 9, taken: true };
    lose();
    const { heart } = map;
    // A cost above 0 means ground that can be entered, so the Heart did not end up in the water.
    expect([how, heart?.taken, MapData.groundCost(map, 0, heart!.c, heart!.r) > 0]).toEqual([how, false, true]);
    for (let count = 1; count <= menhirs.length; count++) {
      state.players[0]!.menhirs = menhirs.slice(0, count).map(({ id }) => id);
      const { c, r, size } = heartArea(state, 0)!;
      // The area begins floor(size / 2) cells before the middle: with size 4 and middle 10 it
      // covers 8 to 11.
      const isWithin = (at: number, middle: number) =>
        at >= middle - Math.floor(size / 2) && at < middle - Math.floor(size / 2) + size;
      expect([how, count, isWithin(heart!.c, c) && isWithin(heart!.r, r)]).toEqual([how, count, true]);
      // Only all four menhirs together narrow the area down to a single cell.
      expect(size === 1).toBe(count === menhirs.length);
    }
  }
  const hero = heroOf(state);
  // All menhirs are still known from the last round, so the middle of the area is the very cell of
  // the Heart. The hero gets a full day's steps for digging.
  Object.assign(hero, { ...heartArea(state, 0)!, steps: Heroes.daySteps(state, hero) });
  expect([dig(state, hero).ok, hero.heart]).toEqual([true, true]);
});

test('a place whose guard joins, is let go, or runs is visited at once', () => {
  for (const [site, key] of [
    ['join', 'yes'],
    ['join', 'no'],
    ['chase', 'no'],
  ] as const) {
    const state = begin(MapFile.blank({ w: 48, players: 2 }));
    const hero = addHero(state, { owner: 0, cls: 'captain', c: 20, r: 22, army: [{ unit: 'lancer', count: 90 }] });
    const mine = MapData.add(state.map, { t: 'sawmill', l: 0, c: 19, r: 20, owner: -1 });
    const door = MapData.entry(mine)!;
    // The mood decides the question: friendly wolves offer to join, wary ones run and may be
    // chased.
    const mood = site === 'join' ? 'friendly' : 'wary';
    MapData.add(state.map, {
      t: 'monster',
      l: 0,
      c: door.c + 1,
      r: door.r,
      owner: -1,
      unit: 'wolves',
      count: 2,
      mood,
      used: site === 'join' ? 1 : 999,
    } as never);
    Object.assign(hero, { c: door.c, r: door.r + 1 });
    // Moves him to the cell diagonally before the door, two columns from the wolves. Directly
    // below the door he would already stand beside them.
    hero.c = door.c - 1;
    state.ver++;
    step(state, hero, door.c, door.r);
    expect(state.pending).toMatchObject({ site });
    // Whatever the answer, no fight follows and the mine changes hands in the same call, without
    // another step.
    expect([site, key, has(answer(state, key), 'taken'), mine.owner]).toEqual([site, key, true, 0]);
  }
});

test.each([
  ['questgate', { quest: { kind: 'res', res: { amber: 50 } } }],
  ['sealgate', { color: 2 }],
] as const)('%s stops whoever cannot pay, and opens for whoever can', (t, extra) => {
  const state = begin();
  const hero = heroOf(state);
  const [c, r] = [20, 20];
  Object.assign(hero, { c, r, steps: 20 });
  // Clears the surroundings, so that no guard or other object can disturb the two attempts.
  for (const object of state.map.objs) if (Math.hypot(object.c - c, object.r - r) < 8) object.gone = true;
  // Cloned because the table row is shared: what the rules do to the gate's quest must not reach
  // back into it.
  const gate = MapData.add(state.map, { t, owner: -1, l: 0, c: c + 1, r, ...structuredClone(extra) } as never);
  const door = MapData.entry(gate)!;
  Object.assign(hero, { c: door.c - 1, r: door.r });
  state.ver++;
  // Tries the gate once, giving the answer that the computer would choose if a question comes up,
  // and returns the hero's column and whether the gate is gone.
  const pass = () => {
    step(state, hero, door.c, door.r);
    if (state.pending && 'ai' in state.pending) answer(state, state.pending.ai);
    return [hero.c, gate.gone === true];
  };
  expect(pass()).toEqual([door.c - 1, false]);
  // Both means are handed over at once, as each gate looks only for its own: amber for the quest,
  // the seal of colour 2 for the other.
  state.players[0]!.res.amber = 50;
  state.players[0]!.seals.push(2);
  expect(pass()).toEqual([door.c, true]);
});
