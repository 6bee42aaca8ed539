/*
 * These tests drive the war parts of the game through one World, built once before the first test
 * and shared from then on. Games are separate: most tests take a fresh Play from begin, change
 * fields of its state S by hand, and then act on it. They act in three ways: by calling one rule
 * directly, by stepping the Play at 1/30 of a second while the player rests, or by skipping whole
 * hours. The result is read back from S, from the returned answer or from an event list. Chance is
 * held still by constant rolls or by a seeded generator, so an expected number can be exact.
 */
import { beforeAll, expect, test } from 'vitest';
import { savedRandom } from '#lib/random.ts';
import { country } from '../bot/duels.ts';
import { weeks } from '../bot/war.ts';
import { member } from '../flesh/body.ts';
import { brain } from '../minds/ai.ts';
import { body as movement } from '../move/move.ts';
import type { World } from '../move/world.ts';
import { Play, rest } from '../play/play.ts';
import { start } from '../play/start.ts';
import { speak } from '../play/talk.ts';
import { news, tableWaits } from '../play/war.ts';
import type { GameEvent, Person, Team } from '../types.ts';
import { canTie, exchange, tieUp } from './captives.ts';
import * as Caravans from './caravans.ts';
import * as Deeds from './deeds.ts';
import * as Elves from './elves.ts';
import * as Guard from './guard.ts';
import { HOUSES } from './houses.ts';
import { GOODS, lineOf, logAhead, routes, SPEED, sawnSpots } from './roads.ts';
import * as Robbing from './robbing.ts';
import * as Siege from './siege.ts';
import { skip } from './step.ts';
import * as Store from './store.ts';
import * as Trees from './trees.ts';
import * as Villain from './villain.ts';
import * as War from './world.ts';

/**
 * Filled by beforeAll, which runs after the test.each tables have been evaluated. A table row
 * therefore cannot use W; only the test bodies can.
 */
let W: World;
beforeAll(() => {
  W = country();
});
/**
 * A constant roll: 0.99 fails a check of the form roll < chance unless the chance is above 0.99.
 * Its counterpart below passes such a check only when the chance is above 0.1, so a rarer event
 * would still not happen with it.
 */
const never = () => 0.99;
const always = () => 0.1;

/** A game whose war has begun. */
function begin(team: Team = 'elf', seed = 1): Play {
  const play = new Play(start(W, { side: team, hero: `${team}.m`, seed }), W);
  // The mark is set before the first step, so that this step already runs with it. Setting it
  // afterwards would leave the step to run on the opening state.
  play.S.tale.marks.intro = 6;
  play.step(1 / 30, rest());
  // The opening step may leave events behind. They are dropped so that tests which count or filter
  // play.events see only what they caused themselves.
  play.events.length = 0;
  return play;
}

// ── Carts ──

test.each([
  [2, 16.9, 0, 0],
  [2, 17, 1, 0],
  [2, 19, 1, 2 * 75 * SPEED],
  [2, 30, 1, Number.POSITIVE_INFINITY],
])('ore on day %d at %d: %d caravan, %d m on its way', (day, hour, count, s) => {
  const { S } = begin();
  // The whole record is replaced, so carts put on the road by the step in begin cannot add to the
  // count.
  S.caravans = { list: [], spawned: {}, sawn: {}, blame: [], stores: {}, heard: {} };
  Object.assign(S, { day, hour });
  Caravans.schedule(S, never);
  const own = S.caravans.list.filter(({ kind }) => kind === 'ore');
  expect(own).toHaveLength(count);
  // The ore leaves at 17. At 19 it has had two hours at 75 * SPEED metres each, and at 17 it
  // stands at 0. The row with hour 30 expects infinity, which Math.min turns into the cap of 0.6
  // of the road's length. At 16.9 there is no caravan, hence the guard.
  if (own[0]) expect(own[0].s).toBeCloseTo(Math.min(s, 0.6 * routes().ore.line.length));
});

test('marked trees stand on both sides in turn, and fall towards the road', () => {
  const road = routes().bread;
  const sides = sawnSpots().map(({ at, fall }) => {
    // The point 3.6 m from the tree in the direction of its fall, which should lie on the road.
    // The road piece is then looked up from this point rather than from the tree.
    const on = [at[0] + fall[0] * 3.6, at[1] + fall[1] * 3.6];
    // toSorted works on a copy, so the segments of the road itself keep their order. Nearness is
    // measured to the start of each segment.
    const seg = road.line.segs.toSorted(
      (a, b) => Math.hypot(a.ax - on[0]!, a.az - on[1]!) - Math.hypot(b.ax - on[0]!, b.az - on[1]!),
    )[0]!;
    // The side is the sign of the way back from road to tree, projected on the normal (-tz, tx).
    // With a road along (1, 0) and a tree falling along (0, -1), the sum is 0 + 1, so the tree
    // stands on side 1. A tree falling away from the road would show up with the wrong sign.
    return Math.sign(-fall[0] * -seg.tz + -fall[1] * seg.tx);
  });
  expect(sides).toEqual([-1, 1, -1, 1, -1, 1, -1, 1]);
});

test('a trunk that falls behind the first cart stops the others, too', () => {
  const { S } = begin();
  const c = Caravans.make(S, 'ore', 1, 0, never);
  const spot = sawnSpots()[3]!;
  const at = lineOf(c).length;
  S.caravans!.sawn[spot.id] = { state: 'down', t: 0, day: 1 };
  // Tries the caravan at each whole metre of its road and keeps the metres where a trunk blocks
  // it. The spread makes a copy with another s, so c itself stays at 0.
  const s = [...Array(Math.floor(at)).keys()].filter((meter) => logAhead(S, { ...c, s: meter }) !== null);
  // From nine metres before the first cart to the last of three.
  expect(s.at(-1)! - s[0]!).toBeGreaterThan(20);
});

test.each([
  ['treasury', true, -25],
  ['trade', true, -15],
  ['bread', false, 0],
] as const)('a witness of the %s, the player seen: %s', (kind, isSeen, change) => {
  const { S } = begin();
  const c = Caravans.make(S, kind, 1, 100, never);
  // The caravan is stopped by hand, and the list of who was seen decides whether the player is
  // blamed. The crew member put in below is the one who can tell.
  Object.assign(c, { state: 'stopped', seen: isSeen ? ['player', 'elf'] : ['elf'] });
  c.crew[0]!.person = member(900, 'town', 0, 0, 0, W);
  const events: GameEvent[] = [];
  Caravans.settleFar(S, c, events);
  // Matching against an array also checks its length, so exactly one witness event may have been
  // sent.
  expect(events).toMatchObject([{ kind: 'witness', player: isSeen }]);
  // An owner whose opinion has not changed may have no entry, which counts as 0.
  expect(S.relations[Caravans.ownerOf(c)] ?? 0).toBe(change);
  // A second one costs nothing more.
  Caravans.testify(S, c, ['player'], events);
  // The repeated testimony names the player in every row, even for the bread, where he was not
  // seen the first time. It still changes nothing, because this caravan has already been told
  // about.
  expect([events.length, S.relations[Caravans.ownerOf(c)] ?? 0]).toEqual([1, change]);
});

test('backs hold so much, and pass the rest on', () => {
  const { S } = begin();
  const { player } = S;
  const c = Caravans.make(S, 'ore', 1, 100, never);
  c.carts[0]!.bales = ['ore', 'ore', 'ore', 'ore', 'ore'];
  const friends = [901, 902].map((id) =>
    Object.assign(member(id, 'elf', player.mv.pos[0], player.mv.pos[2], 0, W), { squad: 'player', sack: [] }),
  );
  S.people.push(...friends);
  // Five bales and two friends: each takes two, which makes four, and the fifth stays on the cart.
  // A third bale on one back would leave the cart empty.
  expect(Robbing.friendsCarry(S, player, c, 0)).toHaveLength(2);
  expect(friends.map(({ sack }) => Robbing.cargoKg(sack))).toEqual([2 * GOODS.ore!.kg, 2 * GOODS.ore!.kg]);
  expect(c.carts[0]!.bales).toEqual(['ore']);
  // With two ore baskets already in the bag the player has reached the same limit as his friends,
  // so the last bale is refused.
  player.bag.push({ id: 'oreBasket', n: 2 });
  expect(Robbing.take(S, player, c, 0, 'ore')).toMatchObject({ ok: false });
});

test('a trunk hurts whoever stands under it, and nobody beside it', () => {
  const { S } = begin();
  const spot = sawnSpots()[0]!;
  const [x, , z] = Trees.logCentre(spot, W);
  // The direction of the fall turned by a right angle, so that an offset moves the player sideways
  // from the trunk and not along it.
  const beside = [-spot.fall[1], spot.fall[0]];
  const life = (off: number) => {
    S.player.mv.pos = [x + beside[0]! * off, 0, z + beside[1]! * off];
    // Life and stun are reset on each call, so the second measurement does not start from the
    // wounds of the first. The edge lies between the two offsets: 0.7 m costs 65 life and stuns
    // for 2, 0.85 m costs nothing.
    Object.assign(S.player.fight, { life: 100, stun: 0 });
    Trees.land(S, spot, W, []);
    return [S.player.fight.life, S.player.fight.stun];
  };
  expect([life(0.7), life(0.85)]).toEqual([
    [35, 2],
    [100, 0],
  ]);
});

test('oxen, people, wounds and bells go to sleep and wake', () => {
  const { S } = begin();
  const c = Caravans.make(S, 'trade', 1, 200, never);
  Caravans.wake(S, c, W, never);
  c.state = 'go';
  expect(Caravans.hears(S, Caravans.whereIs(c))).toHaveLength(1);
  // Bells belong to the single cart, so each one has to be silenced before the moving caravan can
  // no longer be heard.
  for (const cart of c.carts) cart.bells = false;
  expect(Caravans.hears(S, Caravans.whereIs(c))).toHaveLength(0);
  const [driver] = Caravans.crewOf(S, c) as [Person];
  driver.fight.life = 40;
  // The second cart loses its ox while the caravan is awake. Sleeping and waking must not bring a
  // new one: two beasts come back, and canGo names the ox as what holds the caravan up.
  S.beasts = S.beasts.filter(({ id }) => id !== c.carts[1]!.beast);
  Caravans.sleep(S, c);
  expect(Caravans.crewOf(S, c)).toEqual([]);
  Caravans.wake(S, c, W, never);
  expect([driver.fight.life, Caravans.beastsOf(S, c).length, Caravans.canGo(S, c)]).toEqual([40, 2, 'ox']);
  c.state = 'stopped';
  c.carts[0]!.animal.dead = true;
  expect(Robbing.lead(S, c)).toEqual({ ok: false, why: 'Вол убит: телегу не увести' });
});

// ── Groups ──

test('a group of five that wakes with a crew of seven keeps the first five', () => {
  const { S } = begin();
  const group = War.launch(S, 'villain', 'patrol', [900, 1300], [930, 1180], 5)!;
  const crew = Array.from({ length: 7 }, (_, at) => member(910 + at, 'villain', 0, 0, 0, W));
  // The group gets a copy of the list, so crew keeps all seven here whatever waking does to the
  // group's own list.
  group.crew = [...crew];
  War.wake(S, group, W);
  expect(War.marchers(S, group.id).map(({ id }) => id)).toEqual([910, 911, 912, 913, 914]);
  // Whoever is knocked out when the group goes to sleep is not counted among those who march on,
  // so n drops from 5 to 4.
  crew[0]!.fight.down = 'ko';
  War.sleep(S, group);
  expect([group.n, group.live]).toEqual([4, false]);
});

test('nobody sets out with nobody', () => {
  const { S } = begin();
  const { length } = S.world!.reports;
  // A group of zero is refused with undefined, and no report is written about it. Callers must
  // therefore expect that launch can return nothing.
  expect(War.launch(S, 'elf', 'partisans', [0, 0], [9, 9], 0)).toBeUndefined();
  expect(S.world!.reports).toHaveLength(length);
});

test.each([
  [9, 60, 0, 'Вербовка: никого не нашли'],
  [900, 90, 0, 'Вербовка: никого не нашли'],
  [25, 60, 2, 'Вербовка: пришли 2 чел.'],
])('with %d silver and %d men, %d recruits come', (silver, men, n, text) => {
  // The rows show two separate limits. Nine silver is too little for one recruit and 25 pays for
  // two, while a side that has 90 men gets none even with 900 silver.
  const { S } = begin();
  const { villain } = S.world!.sides;
  Object.assign(villain, { men });
  villain.stock.silver = silver;
  const group = War.launch(S, 'villain', 'recruit', [228, 236], [800, 953], 3)!;
  War.recruit(S, group, W, always, []);
  expect([villain.men - men, S.world!.reports.at(-1)!.text]).toEqual([n, text]);
});

test('old reports are dropped, and none of them is told again', () => {
  const play = begin();
  const { S } = play;
  S.world!.reports = [];
  War.report(S, 'elf', 'старое', [0, 0], 2);
  // The first call, made without a marker, announces nothing and only returns where to go on from.
  // That is why the old report is not among the toasts later.
  let seen = news(play, undefined);
  S.day += 8;
  War.report(S, 'elf', 'новое', [0, 0], 2);
  // After the old report is dropped the list has one entry again, just as when seen was taken. A
  // marker made of the list's length could not tell the new report from the old one.
  War.forgetWar(S);
  seen = news(play, seen);
  const said = () => play.events.filter(({ kind }) => kind === 'toast').map(({ text }) => text);
  expect([S.world!.reports.length, said()]).toEqual([1, ['Донесение: новое']]);
  // Asking again with the marker of the last call must add no second toast.
  news(play, seen);
  expect(said()).toHaveLength(1);
});

// ── Korni ──

test.each([
  [11, 11, 'lost'],
  [18, 9, 'hold'],
  [18, 8, 'burnt'],
  [40, 2, 'lost'],
])('%d people and %d houses: %s', (people, houses, id) => {
  const { S } = begin();
  S.world!.sides.elf.people = people;
  // The houses from this index on are burnt, so the number in the table is how many still stand.
  // Nine standing with 18 people is a hold, eight is burnt; too few people or too few houses is
  // lost whatever the other number says.
  for (const house of HOUSES.slice(houses)) S.village!.houses[house]!.burnt = true;
  expect(Elves.ending(S).id).toBe(id);
  const first = Elves.finish(S);
  const { length } = S.world!.reports;
  // Finishing twice must give the very same object and write no further report, so the length is
  // taken after the first call.
  expect([Elves.finish(S) === first, S.world!.reports.length]).toEqual([true, length]);
});

test('whoever walks from Korni to the marked tree finds two comrades there', () => {
  const play = begin('elf');
  const { S } = play;
  for (let at = 0; at < 40; at++) play.step(1 / 30, rest());
  expect(S.village!.live).toBe(true);
  const [x, z] = sawnSpots().find(({ id }) => id === S.village!.intro!.spot)!.at;
  const [cx, cz] = Elves.CENTRE;
  // The part of the way from the centre at which 40 m are left to the tree. At a distance of 400 m
  // it is 1 - 40 / 400 = 0.9. The player is set down there, short of the tree, so that the
  // comrades are placed on his approach.
  const share = 1 - 40 / Math.hypot(x - cx, z - cz);
  S.player.mv = movement(W, cx + (x - cx) * share, cz + (z - cz) * share, 0);
  for (let at = 0; at < 10; at++) play.step(1 / 30, rest());
  const friends = S.people.filter(({ squad }) => squad === 'player');
  expect(friends.map(({ mv }) => Math.hypot(mv.pos[0] - x, mv.pos[2] - z) < 12)).toEqual([true, true]);
});

test('the horn is blown for a stranger, not for a comrade, and his talk ends with the key that began it', () => {
  const play = begin('elf');
  const { S } = play;
  const later = () => {
    for (let at = 0; at < 20; at++) play.step(1 / 30, rest());
    return S.village!.alarm;
  };
  expect(later()).toBe(false);
  const guard = play.newcomer('guard', [Elves.CENTRE[0] + 60, Elves.CENTRE[1]]);
  guard.squad = 'player';
  // The comrade is tried first. Once the horn has been blown, the alarm could no longer show that
  // a comrade leaves it silent.
  expect(later()).toBe(false);
  delete guard.squad;
  expect(later()).toBe(true);
  expect(speak(play, guard).replies.at(-1)?.say).toBe('Дальше (E)');
});

test('what the storehouse takes in it does not hand out', () => {
  // An item on both lists could be handed in and drawn again without end, so the two sets of ids
  // must not overlap.
  expect(Object.keys(Store.INTAKE).filter((id) => id in Store.ISSUE)).toEqual([]);
  const { S } = begin();
  const arrows = () => S.player.bag.find(({ id }) => id === 'arrow')!.n;
  const before = arrows();
  Store.take(S, S.player, 'arrow');
  expect(arrows()).toBe(before + 3);
});

test('44 villagers, 17 of them fighters; a stack of nine logs does not burn', () => {
  const { S } = begin();
  const { people } = S.village!;
  expect([people.length, people.filter(({ fighter }) => fighter).length]).toEqual([44, 17]);
  expect(new Set(people.map(({ name }) => name)).size).toBe(44);
  // Ladders and ram are cleared so that the logs are all that is left to burn, and nine of them
  // are not enough.
  Object.assign(S.world!.sides.villain, { ladders: 0, ram: 0 });
  S.world!.sides.villain.stock.logs = 9;
  expect(Elves.burnStack(S)).toBeNull();
});

// ── The guard ──

test.each([
  [-1.5, false, false],
  [-2, true, false],
  [-3, false, true],
])('an evening with %d in the book: stable %s, cell %s', (d, duty, jail) => {
  const { S } = begin('guard');
  S.guard!.book = [{ day: S.day, hour: 12, d, why: '' }];
  // This field holds the day whose evening was last dealt with. Zero leaves today's evening open,
  // so the call below really judges the book. The sums -1.5, -2 and -3 lead to nothing, the stable
  // and the cell, and the cell replaces the stable duty.
  S.guard!.evening = 0;
  S.hour = 21;
  Guard.evening(S, always, []);
  expect([S.guard!.duty, S.guard!.jail !== null]).toEqual([duty, jail]);
});

test('whoever sleeps from eight in the evening wakes in the cell all the same', () => {
  const { S } = begin('guard');
  S.guard!.book = [{ day: S.day, hour: 12, d: -4, why: '' }];
  S.hour = 20;
  // Ten hours from 20 end at 6 the next morning, so the evening passes inside the skip. The judged
  // evening must then be yesterday, S.day - 1, and the player must be at the cell.
  skip(S, { W, rnd: savedRandom(5) }, 10);
  expect([
    S.guard!.evening,
    Math.hypot(S.player.mv.pos[0] - Guard.PALACE.cell[0], S.player.mv.pos[2] - Guard.PALACE.cell[1]) < 5,
  ]).toEqual([S.day - 1, true]);
});

test('orders: a duty that is due comes first, then the relief, then the escort', () => {
  const { S } = begin('guard');
  const kind = (day: number, duty = false) => {
    S.day = day;
    S.guard!.duty = duty;
    return Guard.pickOrder(S, always);
  };
  // Day 8 is asked twice: with a duty due it gives the duty, without one the relief. So the duty
  // outranks an order that the day itself would bring.
  expect([kind(8, true), kind(8), kind(3), kind(10), kind(4)]).toEqual(['duty', 'relief', 'escort', 'escort', 'gate']);
});

test('while too many are on the map nobody is struck off, and nothing hangs', () => {
  const { S } = begin('guard');
  S.player.mv = movement(W, 1180, 700, 0);
  const play = new Play(S, W);
  play.step(1 / 30, rest());
  // The count of men is set far below the number of guards present. More than 16 rows must still
  // be alive after 70 steps, so the book is not forced down to the count while the people are on
  // the map.
  S.world!.sides.guard.men = 3;
  S.world!.sides.villain.men = 3;
  for (let at = 0; at < 70; at++) play.step(1 / 30, rest());
  expect(S.guard!.people.filter(({ alive }) => alive).length).toBeGreaterThan(16);
});

test('of two ladders within reach only the first one falls', () => {
  const { S } = begin('guard');
  const ladder = (z: number) => ({
    up: true,
    top: [1151, z] as [number, number],
    at: [1148, z] as [number, number],
    back: 0,
    t: 0,
  });
  S.guard!.ladders = [ladder(680), ladder(681)];
  // Halfway between the two tops: each is 1 m away in x and 0.5 m in z. The distance is a tie, and
  // only the first ladder in the list may fall.
  S.player.mv.pos = [1152, 43, 680.5];
  Siege.pushLadder(S, S.player, W, []);
  expect(S.guard!.ladders.map(({ up }) => up)).toEqual([false, true]);
});

test.each([
  ['g-boots', 'Добыть с'],
  ['g-beer', 'Торгует Полина'],
])('errand %s tells where its things are found, and afterwards where to bring them', (id, words) => {
  const { S } = begin('guard');
  Object.assign(S, { hour: 12 });
  S.campaign!.deeds = { [id]: { state: 'open', n: 0, day: 1, t: 0 } };
  expect(Deeds.deedNow(S)!.text).toContain(words);
  const { aim, text } = Deeds.openDeeds(S)[0]!;
  // With the full number in the bag the hint changes from where to find the things to the deed's
  // own text, and its place becomes the one where they are handed over.
  if (aim.do === 'bring') S.player.bag.push({ id: aim.id, n: aim.n });
  expect(Deeds.deedNow(S)).toEqual({ text, at: aim.at });
});

/** An army of 35 before the western wall, and two ladders. */
function besieged(): Play {
  const play = begin('guard');
  const { S } = play;
  S.player.mv = movement(W, 1180, 700, 0);
  S.world!.sides.villain.ladders = 2;
  const group = War.launch(S, 'villain', 'assault', [1138, 702], War.POSTS.palace!.gate!, 35, { target: 'palace' })!;
  // The assault has to be on record before the step that follows, since the tests expect the siege
  // to be running when this function returns.
  S.world!.assault = { group: group.id, way: 'forest', day: S.day };
  play.step(1 / 30, rest());
  return play;
}

test('the last five behind the hill come, too, and whoever is on a ladder climbs on before his foe', () => {
  const play = besieged();
  const { S } = play;
  const group = S.world!.groups.at(-1)!;
  expect([S.guard!.siege, group.wait]).toEqual([true, 5]);
  const men = S.people.filter(({ stormed }) => stormed);
  const [climber] = men;
  const [x, z] = S.guard!.ladders[0]!.at;
  climber!.mv.pos = [x, W.terrain.heightAt(x, z), z];
  climber!.climb = { ladder: 0, t: 0 };
  // Ten attackers are taken off the map, which makes room for the five who wait. The slice starts
  // at 1 so that the climber, at index 0, stays.
  S.people = S.people.filter((p) => !men.slice(1, 11).includes(p));
  // A guard within arm's reach at the foot of the ladder. If fighting came before climbing, the
  // climber would turn to him and not get past x = 1153.
  S.people.push(member(S.nextId++, 'guard', x - 1.5, z, 0, W));
  for (let at = 0; at < 6 * 30; at++) play.step(1 / 30, rest());
  expect(group.wait).toBe(0);
  expect(climber!.mv.pos[0]).toBeGreaterThan(1153);
});

// ── The fort ──

test.each([
  ['yard', 'Военный стол ждёт: сначала обойти двор: пусть увидят спину'],
  ['sortie', ''],
  ['free', ''],
] as const)('at the step %s the war table answers «%s»', (step, words) => {
  const play = begin('villain');
  play.S.army!.step = step;
  play.S.player.mv.pos = [940, 8, 940];
  for (let at = 0; at < 40; at++) play.step(1 / 30, rest());
  // An empty string means that the table has nothing to wait for; otherwise the answer gives the
  // reason.
  expect(tableWaits(play)).toBe(words);
});

test('a second ram is refused before the stock is asked', () => {
  const { S } = begin('villain');
  Object.assign(S.world!.sides.villain, { ram: 1 });
  // Both reasons for a refusal hold at once, a ram that exists and no logs. The answer shows which
  // is checked first.
  S.world!.sides.villain.stock.logs = 0;
  expect(Villain.build(S, 'ram')).toEqual({ ok: false, why: 'Таран уже есть' });
});

test('with silver for five the five most loyal are paid; a held day pays nobody, once', () => {
  const { S } = begin('villain');
  const army = S.army!.people.filter(({ army: isOne }) => isOne);
  for (const row of army.slice(12)) row.alive = false;
  S.day = 7;
  // Twelve men cost 24, so 2 each. Eleven silver pays five of them and leaves 1; the other seven
  // lose loyalty.
  S.world!.sides.villain.stock.silver = 11;
  const before = army.slice(0, 12).map(({ loyalty }) => loyalty);
  const events: GameEvent[] = [];
  Villain.payDay(S, events);
  const changes = army.slice(0, 12).map(({ loyalty }, at) => loyalty - before[at]!);
  expect([changes.filter((one) => one > 0).length, changes.filter((one) => one < 0).length]).toEqual([5, 7]);
  expect(events).toContainEqual({ kind: 'pay', paid: 5, total: 12, cost: 24 });
  Object.assign(S, { day: 14 });
  // The hold is used up by one pay day: the flag is cleared and the 1 silver left from day 7 is
  // not touched.
  S.army!.pay.held = true;
  Villain.payDay(S, events);
  expect([S.army!.pay.held, S.world!.sides.villain.stock.silver]).toEqual([false, 1]);
});

test.each([
  [50, 50],
  [100, 70],
])('flogging leaves %d at %d', (life, left) => {
  const { S } = begin('villain');
  const row = S.army!.people[10]!;
  row.wound = { life };
  Villain.punish(S, row.i, 'flog');
  // A healthy man falls from 100 to 70, but one at 50 is not taken down to 20: flogging alone does
  // not push the wounded lower.
  expect(row.wound.life).toBe(left);
});

test('a name goes into the last words as it was typed', () => {
  const { S } = begin('villain');
  // In a JavaScript replacement string these signs stand for the match and its surroundings. A
  // name put in that way would be expanded, so the text must insert it literally.
  S.player.name = "$& $' $1";
  expect(Villain.finish(S, 'fear').text).toContain("шёпотом: $& $' $1.");
});

// ── What is lost stays lost, and nobody is there twice ──

test.each(['sleeps', 'lies there', 'has marched'] as const)('a hook and a stump are there again: who %s', (how) => {
  const play = begin('guard');
  const { S } = play;
  S.player.mv = movement(W, 1180, 700, 0);
  const all = () => S.people.filter(({ name }) => name === 'Потап');
  for (let at = 0; at < 3; at++) play.step(1 / 30, rest());
  const [p] = all();
  p!.kit.cut = { lFore: 'fresh' };
  p!.kit.pros = { rShin: 'peg' };
  p!.kit.head = null;
  p!.sack = [{ id: 'silver', n: 1 }];
  // The hook, the stump and the purse must come back as they were, but an empty hand may be given
  // a club again. The shield is not replaced.
  Object.assign(p!.fight, { weapon: null, shield: false }); // They lie where the hand does.
  if (how === 'has marched') {
    const group = Guard.joinGroup(S, W, 'relief')!;
    War.wake(S, group, W);
    War.sleep(S, group);
    // A distance of 1e6 lies far beyond the road's end, so the next stepGroups brings the group
    // home without the march being played.
    Object.assign(group, { back: true, s: 1e6 });
    War.stepGroups(S, 0.1, W, never, []);
  } else if (how === 'lies there') {
    Object.assign(p!.fight, { down: 'ko', ko: 500 });
    play.step(1 / 30, rest());
  }
  S.player.mv = movement(W, 884, 950, 0);
  for (let at = 0; at < 40; at++) play.step(1 / 30, rest());
  // With the player far away nobody of that name may be left on the map. Otherwise the return
  // below could find the old person beside a new one.
  expect(all()).toHaveLength(0);
  S.player.mv = movement(W, 1180, 700, 0);
  for (let at = 0; at < 40; at++) play.step(1 / 30, rest());
  // Only the keys of the cuts are compared, since a fresh cut may change its state in the
  // meantime. One row in the expected list also means that there is one such man.
  expect(all().map(({ kit }) => [Object.keys(kit.cut), kit.pros, kit.head])).toEqual([
    [['lFore'], { rShin: 'peg' }, null],
  ]);
  expect(all()[0]!.sack).toContainEqual({ id: 'silver', n: 1 });
  expect(all()[0]!.fight).toMatchObject({ weapon: 'club', shield: false });
});

test('Прохор loses his leg on the march, and there is one of him when the ten are home', () => {
  const play = begin('guard');
  const { S } = play;
  S.player.mv = movement(W, 1180, 700, 0);
  for (let at = 0; at < 3; at++) play.step(1 / 30, rest());
  const group = Guard.joinGroup(S, W, 'relief')!;
  War.wake(S, group, W);
  expect(Guard.prohor(S, [])).toBe(true);
  Object.assign(group, { state: 'done' });
  // The loop runs over the array as it was at the start, because filter builds a new one each
  // time; no marcher is skipped.
  for (const p of S.people) if (p.march) S.people = S.people.filter((one) => one !== p);
  for (let at = 0; at < 80; at++) play.step(1 / 30, rest());
  const all = S.people.filter(({ name }) => name === 'Прохор');
  expect(all.map(({ kit }) => 'rShin' in kit.cut)).toEqual([true]);
});

test('from the fort, too, somebody lies by the road; and Фрол has somebody to heal', () => {
  const play = begin('villain');
  const { S } = play;
  for (let at = 0; at < 40; at++) play.step(1 / 30, rest());
  S.campaign!.deeds = {
    'v-heal': { state: 'open', n: 0, day: 1, t: 0 },
    'v-carry': { state: 'open', n: 0, day: 1, t: 0 },
  };
  // The player stands about 43 m from the point (300, 340) checked below, near enough for the
  // wounded man to be laid out there.
  S.player.mv = movement(W, 285, 300, 0);
  for (let at = 0; at < 60; at++) play.step(1 / 30, rest());
  const near = S.bodies.filter(
    ({ cause, frames }) => cause === 'ko' && Math.hypot(frames[33]! - 300, frames[35]! - 340) < 9,
  );
  expect(near).toHaveLength(1);
  const hurt = S.army!.people.find(({ wound }) => wound?.life === 35)!;
  expect(Villain.heal(S, hurt.i)).toMatchObject({ ok: true });
});

/** Sends the second squad, and tells what it reports when it is back. */
function sent(kind: string, target: string, day: number, hour: number) {
  const play = begin('villain', 3);
  const { S } = play;
  S.player.mv = movement(W, 884, 1300, 0);
  Object.assign(S, { day, hour });
  // The soldiers are marked as not on the map and their people removed, so that the squad sets out
  // by the count alone and not from persons standing in the fort.
  for (const row of S.army!.people) if (row.army) row.spawned = false;
  S.people = S.people.filter(({ soldier }) => soldier === undefined);
  const logs = S.world!.sides.villain.stock.logs;
  expect(Villain.order(S, 1, kind, target, {})).toMatchObject({ ok: true });
  const rnd = savedRandom(4);
  // Time goes on hour by hour and stops at the first report. The limit of 96 hours keeps a squad
  // that never comes back from hanging the test.
  for (let hours = 0; hours < 96 && !S.army!.reports.length; hours++) skip(S, { W, rnd }, 1);
  return { S, told: S.army!.reports[0]!, logs: S.world!.sides.villain.stock.logs - logs };
}

test('a squad that is sent to the high road waits there, and meets the treasury', () => {
  const { told } = sent('raid', 'tract', 3, 7);
  expect(told.loot.silver).toBeGreaterThan(0);
});

test('from the mine comes iron, and not a single log', () => {
  const { told, logs } = sent('mine', 'mine', 2, 8);
  // Logs are checked twice, in the report and as the change in the stock, because the two could
  // disagree.
  expect([told.loot.iron, told.loot.logs, logs]).toEqual([10, 0, 0]);
});

test('whoever holds the outpost is not called lost', () => {
  const play = begin('villain', 3);
  const { S } = play;
  S.world!.posts.outpost!.men = 0;
  S.player.mv = movement(W, 884, 1300, 0);
  for (let at = 0; at < 3; at++) play.step(1 / 30, rest());
  Villain.order(S, 1, 'storm', 'outpost', {});
  const rnd = savedRandom(4);
  for (let hours = 0; hours < 60 && !S.army!.reports.length; hours++) skip(S, { W, rnd }, 1);
  const [told] = S.army!.reports;
  // Everyone of the 14 must be in exactly one group: back, left at the outpost, or lost. Those who
  // stay to hold it would otherwise be counted as losses.
  expect(told!.back + told!.stayed! + told!.lost.length).toBe(14);
  expect([told!.stayed! > 3, told!.lost.length < 5]).toEqual([true, true]);
});

test('whoever is tied walks along, is locked up at home, and has been exchanged by the next morning', () => {
  const play = begin('guard');
  const { S } = play;
  const [x, z] = Guard.PALACE.cell;
  S.player.mv = movement(W, x - 3, z + 2, 0);
  S.player.bag.push({ id: 'rope', n: 1 });
  const foe = play.newcomer('villain', [x - 4, z + 4]);
  Object.assign(foe.fight, { down: 'ko', ko: 60 });
  // The step turns the man knocked out above into an entry in S.bodies, which is what canTie and
  // tieUp work on.
  play.step(1 / 30, rest());
  const body = S.bodies.find(({ id }) => id === foe.id)!;
  expect(canTie(S, body)).toBe(true);
  tieUp(play, body);
  for (let at = 0; at < 40; at++) play.step(1 / 30, rest());
  expect(S.people.find(({ id }) => id === foe.id)?.state).toBe('jailed');
  skip(S, { W, rnd: savedRandom(5) }, 24);
  expect(S.people.some(({ id }) => id === foe.id)).toBe(false);
});

test('nobody of the town is tied, and whoever has a shop is back in it after the exchange', () => {
  const play = begin('guard');
  const { S } = play;
  S.player.bag.push({ id: 'rope', n: 1 });
  const lain = (role: string) => {
    const p = S.people.find((one) => one.role === role)!;
    // canTie wants a body and not a person, so the few fields of one are laid over a copy of him.
    // The person himself stays on his feet.
    return { ...p, who: { team: p.team, role }, cause: 'ko', ko: 9 } as unknown as Parameters<typeof canTie>[1];
  };
  expect(['gordey', 'frol'].map((role) => canTie(S, lain(role)))).toEqual([false, true]);
  const frol = S.people.find(({ role }) => role === 'frol')!;
  frol.state = 'jailed';
  exchange(S);
  // An ordinary captive is gone from the map after the exchange; this one has a place there, so he
  // stays in the list and only his state is cleared.
  expect([S.people.includes(frol), frol.state]).toEqual([true, null]);
});

// ── Three weeks ──

test('the war ends by itself; roads are clear, and saves do not grow', () => {
  const all = [3, 21].map((seed) => weeks(seed, 'elf').result);
  for (const { ending, stuck, sizes, arrived } of all) {
    expect(['hold', 'burnt', 'lost']).toContain(ending);
    expect(stuck).toBe(0);
    expect(arrived).toBeGreaterThan(5);
    // The last save may be at most 8 percent larger than the eighth, so 100 may become 107 but not
    // 108. The first ones are left out, as a young game still fills up.
    expect(sizes.at(-1)!).toBeLessThan(sizes[7]! * 1.08);
  }
});

test('whoever leads a whole caravan home has all of it in the storehouse', () => {
  const play = begin('elf');
  const { S } = play;
  const c = Caravans.make(S, 'ore', 1, 400, never);
  S.player.mv = movement(W, 462, 866, 0);
  Caravans.wake(S, c, W, never);
  Object.assign(c, { state: 'stopped', crew: [] });
  // Emptying the crew list does not take its people off the map, so the escort is removed
  // separately and nobody is left to guard the carts.
  S.people = S.people.filter(({ convoy }) => !convoy);
  c.carts.forEach((cart, at) => {
    cart.pos = [468 + at * 7, W.terrain.heightAt(468, 866), 866];
  });
  expect(Robbing.lead(S, c)).toEqual({ ok: true });
  play.step(1 / 30, rest());
  // The sum runs over all goods in the elf store, so it equals the caravan's total only if no bale
  // is lost and none is counted twice.
  expect([c.done, Object.values(S.caravans!.stores.elf!).reduce((sum, n) => sum + n, 0)]).toEqual([true, c.total]);
  expect(S.standing.respect).toBe(8);
});

test('what is taken from the first cart on its page leads home, though no step has seen it', () => {
  const play = new Play(start(W, { side: 'elf', hero: 'elf.m', seed: 8 }), W);
  play.S.tale.marks.intro = 6;
  for (let turn = 0; turn < 3; turn++) play.step(1 / 30, rest());
  const village = play.S.village!;
  Elves.introCaravan(play.S, play.rnd);
  village.intro!.step = 3;
  play.events.push({ kind: 'loaded', sort: 'bread', goods: 'bread' });
  // The event is handed on here and then cleared before the next step. The story can move from 3
  // to 4 only if this call has already taken note of it.
  play.tell(true);
  play.events.length = 0;
  play.step(1 / 30, rest());
  expect(village.intro!.step).toBe(4);
});

test('whoever follows minds a blow, unless it went astray in a fight', () => {
  const play = begin('guard');
  const friend = play.S.people.find(({ guardman }) => guardman === 12)!;
  const strike = (plan: 'fight' | 'follow') => {
    // Set anew for each strike, since a blow outside a fight takes the friend out of the squad.
    friend.squad = 'player';
    friend.brain = { ...brain(), plan };
    play.events = [{ kind: 'hit', who: 0, to: friend.id }];
    play.tell();
    return friend.squad;
  };
  expect([strike('fight'), strike('follow')]).toEqual(['player', undefined]);
});
