/*
 * Runs the elf village through the war: who stands where, when the horn is due, what the stock
 * holds, how the first cart is met and how the story ends. state() makes the village record on
 * first use, and the other steps change it in place beside the elf head counts of the war record.
 * run() does its quick work on each call and its slower decisions when a tick of 0.5 runs out.
 * RULES hands the shared roster code this village's posts, dress and deaths. introRun() moves a
 * step number from 0 up to 5 by looking at the events it is given, and falls back to 0 when a cart
 * is missed.
 */
import type { Random } from '#lib/random.ts';
import { between } from '#lib/random.ts';
import { apart, farFrom } from '../core.ts';
import { strawman } from '../flesh/body.ts';
import { fighter } from '../flesh/combat-record.ts';
import { isStraw, teamOf } from '../flesh/souls.ts';
import { buildingOf, FIRES, MARKED_TREE, WELLS } from '../land/places.ts';
import { town } from '../land/town.ts';
import { captive } from '../minds/ai.ts';
import { body as movement } from '../move/move.ts';
import type { World } from '../move/world.ts';
import { MORNING } from '../play/goals.ts';
import { isBowlThief } from '../play/intro.ts';
import { ENDINGS } from '../tables/endings.ts';
import { ELF_MEN, ELF_WOMEN, KEYS } from '../tables/rosters.ts';
import type { Act, GameEvent, Person, Place, Player, Side, Spot, State } from '../types.ts';
import * as Caravans from './caravans.ts';
import { fireStep, trapStep } from './fires.ts';
import { freshHouses, HOUSES, intact, smokeOver } from './houses.ts';
import { routes, sawnSpots } from './roads.ts';
import { census, corpses, folkRow, lieAt, mendRows, personOf, register, roomAt, routine } from './roster.ts';
import { JOBS, respect } from './store.ts';
import type { CaravanKind, Ending, Village, Villager } from './types.ts';
import * as War from './world.ts';

export const CENTRE: Spot = [438, 864];
/** Where the plans of the assault are dropped. */
export const PLAN_DROP: Spot = [1128, 704];
/** The villain's ladders and logs lie beside the woodcutters' hut. */
export const STACK: Spot = [574, 462];
const fire = FIRES.find(({ id }) => id === 'korni')!.at;

/**
 * Key people come first, so their index matches their place in KEYS.elf. The rest are worked out
 * from the index alone, without a random draw, so that each new game begins with the same 44 rows.
 */
function roster(): Villager[] {
  const rows = KEYS.elf.map(
    (key, i): Villager => ({ ...folkRow(i, key, key), house: 'ryabina', job: 'key', fighter: false }),
  );
  // The made-up rows are spread over the remaining houses by index. Ryabina already holds the key
  // people, and nobody on this roll is given yasen.
  const free = HOUSES.filter((id) => id !== 'ryabina' && id !== 'yasen');
  const next = { m: 0, f: 0 };
  // The count starts at 1, so the test against 18 lets at most 17 rows become fighters. Indices
  // divisible by five stay villagers even while there is room.
  let fighters = 1;
  while (rows.length < 44) {
    const i = rows.length;
    const fig = i % 2 ? 'f' : 'm';
    const list = fig === 'f' ? ELF_WOMEN : ELF_MEN;
    const isFighter = fighters < 18 && i % 5 !== 0;
    if (isFighter) fighters++;
    rows.push({
      i,
      name: list[next[fig]++ % list.length]![0],
      fig,
      role: isFighter ? 'fighter' : 'villager',
      house: free[i % free.length]!,
      job: isFighter ? (i % 3 ? 'watch' : 'hunt') : JOBS[i % 4]!,
      fighter: isFighter,
      alive: true,
      debt: 0,
      wound: null,
      away: false,
    });
  }
  return rows;
}

/**
 * Creates the record once and hands back the same object afterwards, so callers may change it
 * directly. A tick of 0 lets the first run() go straight on to its slow part.
 */
export function state(S: State): Village {
  S.village ??= {
    houses: freshHouses(),
    people: roster(),
    live: false,
    upgrades: {},
    traps: [],
    oak: [],
    task: null,
    next: 1,
    stock: { silver: 20, food: 30, wood: 24, cloth: 6, herbs: 6 },
    version: 0,
    alarm: false,
    horn: false,
    autoTraps: 0,
    hourSet: '',
    daily: 0,
    tick: 0,
  };
  return S.village;
}

// ── Who is where ──

const around = ([x, z]: Spot, i: number, r: number): Spot => [
  x + Math.cos(i * 2.4) * (r + (i % 4)),
  z + Math.sin(i * 2.4) * (r + (i % 4)),
];
/**
 * Yaw 0 looks towards smaller z and a quarter turn towards larger x: from [0, 0] to [1, 0] this
 * gives atan2(1, 0), half of pi.
 */
const facing = (at: Spot, to: Spot) => Math.atan2(to[0] - at[0], at[1] - to[1]);
/**
 * A job without an entry here, such as hunt, is shown by post() as plain standing.
 */
const works: Readonly<Record<string, string>> = { weave: 'sew', carve: 'hammer', herbs: 'hoe', water: 'carry' };

/**
 * The first case that fits wins: alarm, watch, night, meal, and work last. Spots are derived from
 * the row's index, so the same row asks for the same place at the same hour, while neighbours are
 * fanned out by 2.4 radians and one of four distances.
 */
function post(row: Villager, S: State, W: World): Act {
  const { i, house, job } = row;
  const hour = S.hour;
  const isBurnt = S.village?.houses[house]?.burnt;
  const [bx, bz] = [buildingOf(house)!.x, buildingOf(house)!.z];
  // A house without a door in the town plan falls back to the building's own coordinates.
  const door = town(W.terrain).doors[house]?.at ?? [bx, bz];
  const stand = (at: Spot, to: Spot, more: Partial<Act> = {}): Act => {
    const spot = roomAt(W, at);
    return { kind: 'stand', post: spot, face: facing(spot, to), ...more };
  };
  if (S.village?.alarm) {
    if (row.fighter) {
      const spot = around(CENTRE, i, 34);
      // Doubling the spot and taking away the centre gives a point beyond the spot, so the fighter
      // looks outwards. With the centre at x 438 and a spot at 472 he faces 506.
      return stand(spot, [spot[0] * 2 - CENTRE[0], spot[1] * 2 - CENTRE[1]]);
    }
    return stand(around([430, 874], i, 7), CENTRE);
  }
  const isNight = hour < 6 || hour >= 22;
  // By day the whole watch stands from 7 to 20, at night only those with i % 3 === 1. Between 6
  // and 7, and from 20 to 22, they fall through to the meal below.
  const isOnWatch = job === 'watch' && (isNight ? i % 3 === 1 : hour >= 7 && hour < 20);
  if (isOnWatch) {
    const spot = around(CENTRE, i, 52);
    return stand(spot, [spot[0] * 2 - CENTRE[0], spot[1] * 2 - CENTRE[1]]);
  }
  if (isNight) {
    // This return must stay ahead of the lookup below, which reads the house from the town plan
    // without a check. The homeless and those of the nest houses sleep round the fire instead.
    if (isBurnt || house.startsWith('nest')) return lieAt(W, around(fire, i, 5.5), i);
    const { at, rot } = town(W.terrain).houses[house]!;
    // Beds form a grid of four by three around the middle of the house: i = 6 gives u = 0.75 and v
    // = 0. The sine and cosine then turn the grid with the house.
    const [u, v] = [((i % 4) - 1.5) * 1.5, (Math.floor(i / 4) % 3) - 1];
    const [s, c] = [Math.sin(rot), Math.cos(rot)];
    return lieAt(W, [at[0] + u * c - v * s, at[1] + u * s + v * c], rot);
  }
  // Night has already returned, so the first test means 6 to 8 and the last one 19 to 22. At noon
  // just the even indices eat, while the odd ones stay at work.
  const isMeal = hour < 8 || (hour >= 12 && hour < 13.5 && i % 2 === 0) || hour >= 19;
  if (isMeal) return stand(around(fire, i, i % 2 ? 4 : 6.5), fire);
  const where: Readonly<Record<string, Spot>> = {
    hunt: around([474, 900], i, 18),
    weave: around([door[0], door[1]], i, 2.4),
    carve: around([door[0], door[1]], i, 3.2),
    herbs: around([416, 872], i, 15),
    water: around(WELLS[2]!, i, 2.6),
  };
  // Jobs that are not in the table, such as key, get a place 20 to 23 from the centre.
  const at = where[job] ?? around(CENTRE, i, 20);
  return stand(
    at,
    job === 'water' ? WELLS[2]! : [at[0] + 1, at[1]],
    works[job] ? { kind: 'work', job: works[job]! } : {},
  );
}

export const RULES = register<Villager>({
  side: 'elf',
  mark: 'villager',
  counted: 'counted',
  centre: CENTRE,
  near: 165,
  far: 215,
  // Two moments with the same whole hour, alarm, burnt houses and intro step give an equal text.
  // At 14.6, with yasen burnt and no alarm, it begins "14 false yasen".
  key: (S) => {
    const { village } = S;
    const burnt = Object.entries(village?.houses ?? {}).flatMap(([id, house]) => (house.burnt ? [id] : []));
    return `${Math.floor(S.hour)} ${village?.alarm} ${burnt.join()} ${village?.intro?.step ?? ''}`;
  },
  post,
  // Fighters keep what they were given. Other villagers get a new recruit's combat record, with a
  // knife just for indices divisible by three, and lose bow, arrows and javelins from the sack.
  dress(p, row) {
    if (row.fighter) return;
    p.fight = fighter({ weapon: row.i % 3 ? null : 'knife', exp: 'recruit' });
    p.sack = p.sack.filter(({ id }) => id !== 'bow' && id !== 'arrow' && id !== 'javelin');
  },
  // Lowers the head counts of the war record, which sync() compares with the roll. Without this
  // the roll would be one short of the count after each death. Neither count goes below zero.
  died(S, row, body, events) {
    const { elf } = War.state(S).sides;
    elf.people = Math.max(0, elf.people - 1);
    if (row.fighter) elf.fighters = Math.max(0, elf.fighters - 1);
    const at: Place = [body.frames[33]!, body.frames[34]!, body.frames[35]!];
    if (S.player.team === 'elf') War.dispatch(S, 'dead', [at[0], at[2]], 1, { who: row.name });
    events.push({ kind: 'villagerDead', name: row.name, near: apart(at, S.player.mv.pos) < 30 });
  },
});

/**
 * Strikes rows off the roll until it is no longer than the war record's count, or than the number
 * of key people if that is larger. It walks from the end, so late rows go first, and passes over
 * people who are present in the world. With 44 living and a count of 41, three free rows are
 * marked dead. A count above the roll changes nothing, since nobody is brought back.
 */
function sync(S: State, village: Village): void {
  const { people } = War.state(S).sides.elf;
  const living = village.people.filter(({ alive }) => alive);
  let left = living.length;
  for (const row of living.toReversed()) {
    if (left <= Math.max(people, KEYS.elf.length)) return;
    if (row.spawned || row.folk) continue;
    row.alive = false;
    left--;
  }
}

// ── Alarm ──

/** Who may come to Korni without the horn being blown. */
const friends: ReadonlySet<Side | undefined> = new Set<Side>(['elf', 'town', 'watch']);

/**
 * The alarm is worked out afresh each time and may drop again by itself. The horn is set just on
 * the change from quiet to alarm, so a danger that lasts does not raise it twice.
 */
function alarmStep(S: State, village: Village): void {
  const before = village.alarm;
  // Only somebody who could do harm within 90 of the centre counts. Straw figures, captives, the
  // fallen and, in an elf game, the player's own squad are left out.
  const isStranger = (p: Person) =>
    !friends.has(teamOf(p)) &&
    !isStraw(p) &&
    !isBowlThief(p) && // Everybody knows him, and his hands.
    !captive(p) &&
    !p.fight.down &&
    !(S.player.team === 'elf' && p.squad === 'player') &&
    farFrom(p.mv.pos, CENTRE) < 90;
  // With the tower a marching group is noticed below 500 instead of 300. Groups that have turned
  // back or are done no longer matter.
  const reach = village.upgrades.tower ? 500 : 300;
  const comes = War.state(S).groups.some(
    ({ target, back, at, state: now }) => target === 'korni' && !back && now !== 'done' && farFrom(at, CENTRE) < reach,
  );
  const burns = Object.values(village.houses).some(({ fire: flame, burnt }) => flame > 0 && !burnt);
  // A village that is not live never raises the alarm. The search through the people comes last
  // because it is skipped once a group or a fire has settled the matter.
  village.alarm = village.live && (comes || burns || S.people.some(isStranger));
  if (village.alarm && !before) village.horn = true;
}

// ── Acts of the campaign ──

export function deliverPlans(S: State, P: Player): boolean {
  // Without plans in the bag, or without a campaign, the call returns false before anything has
  // changed.
  const at = P.bag.findIndex(({ id, n }) => id === 'plans' && n > 0);
  if (at < 0 || !S.campaign) return false;
  P.bag.splice(at, 1);
  S.campaign.plans = 'delivered';
  const { guard } = War.state(S).sides;
  guard.anger.elf = 0;
  guard.alarm = Math.min(3, guard.alarm + 2);
  War.report(S, 'guard', 'У ворот подброшены планы штурма Злого', PLAN_DROP, 3);
  War.dispatch(S, 'plans', PLAN_DROP, 2);
  if (P.team === 'elf') {
    respect(S, 5, 'планы');
    // Relations rise by 60 but stop at 0: -80 becomes -20, and -40 becomes 0 instead of 20.
    S.relations.guard = Math.min(0, (S.relations.guard ?? 0) + 60);
  }
  return true;
}

/**
 * Returns what lay there before the fire, or null when there is no ladder, no ram and fewer than
 * 10 logs. The logs in the answer are the former stock, not the loss: 55 logs are reported as 55
 * while 15 remain.
 */
export function burnStack(S: State): { ladders: number; ram: number; logs: number } | null {
  const { villain } = War.state(S).sides;
  const { ladders, ram, stock } = villain;
  if (!ladders && !ram && stock.logs < 10) return null;
  const had = { ladders, ram, logs: stock.logs };
  Object.assign(villain, { ladders: 0, ram: 0 });
  stock.logs = Math.max(0, stock.logs - 40);
  villain.anger.elf = (villain.anger.elf ?? 0) + 40;
  // Comes after the ladders, ram and logs have been lowered, so that whatever it works out already
  // sees the loss.
  War.readiness(S);
  smokeOver(S, STACK);
  War.report(S, 'all', 'В лагере рубщиков сгорели лестницы и таран Злого', STACK, 3);
  if (S.campaign) S.campaign.burned = S.day;
  return had;
}

/** Partisans before an army in the deep forest, once. */
export function ambushArmy(S: State, W: World, rnd: Random): boolean {
  const { campaign } = S;
  if (S.player.team !== 'elf' || campaign?.final !== 'logs' || campaign.ambushed) return false;
  const { groups, sides } = War.state(S);
  // The army has to be marching out, inside zone 3 and not yet live, that is, still just a group
  // on the map.
  const army = groups.find(
    ({ kind, state: now, back, live, at }) =>
      kind === 'assault' && now === 'go' && !back && !live && W.terrain.zoneAt(at[0], at[2]) === 3,
  );
  if (!army || sides.elf.fighters < 6) return false;
  campaign.ambushed = true;
  // Two fighters stay at home whatever the draw says: of six, four go. The ambushed mark is set
  // first, so later calls end at the top.
  const n = Math.min(sides.elf.fighters - 2, 6 + between(rnd, 0, 3));
  War.launch(S, 'elf', 'partisans', CENTRE, [army.at[0], army.at[2]], n, {});
  War.report(S, 'elf', 'Партизаны выходят навстречу войску Злого на Лесной дороге', CENTRE, 2);
  return true;
}

// ── How it ends ──

export function ending(S: State): {
  id: 'lost' | 'hold' | 'burnt';
  title: string;
  text: string;
  intact: number;
  people: number;
} {
  const houses = intact(S);
  // The war record is read without creating one; if there is none yet, the full roll of 44 is
  // taken.
  const people = S.world?.sides.elf.people ?? 44;
  // Loss is tested first and needs just one bad number. To hold, the village needs both nine whole
  // houses and 18 people, so ten houses with 17 people still end as burnt.
  const id = people < 12 || houses <= 2 ? 'lost' : houses >= 9 && people >= 18 ? 'hold' : 'burnt';
  return { id, ...ENDINGS.elf[id]!, intact: houses, people };
}

/**
 * The first ending stands: later calls return it unchanged, whatever has happened since. The same
 * object goes into the campaign and the war record.
 */
export function finish(S: State): Ending {
  const campaign = (S.campaign ??= { side: 'elf', villainName: null });
  if (campaign.ending) return campaign.ending;
  const village = state(S);
  // The rescues are copied into a new list, so names added to the campaign afterwards do not alter
  // the chronicle.
  const made: Ending = {
    ...ending(S),
    day: S.day,
    side: 'elf',
    rescues: [...(campaign.rescues ?? [])],
  };
  Object.assign(campaign, { ending: made, after: true });
  War.state(S).ending = made;
  War.report(S, 'elf', `Летопись Корней: ${made.title}`, CENTRE, 3);
  village.endingNew = true;
  return made;
}

// ── The first cart ──

export function introSpawnStraw(S: State, W: World): void {
  // One target already in the world means the set has been put up before, and a second pair would
  // only double it.
  if (S.people.some(({ role }) => role === 'target')) return;
  for (const at of [
    [470, 838],
    [476, 841],
  ] as const) {
    const [x, z] = roomAt(W, [...at]);
    S.people.push(Object.assign(strawman(S.nextId++, x, z, -Math.PI / 2, W), { role: 'target' }));
  }
  // The targets just added carry a role, so this search for a straw figure without one passes them
  // by.
  const dummy = S.people.find(({ kit, role, mv }) => kit.side === 'straw' && !role && farFrom(mv.pos, CENTRE) < 60);
  if (dummy) dummy.role = 'dummy';
  S.version++;
}

/** One cart with two recruits, a little before a marked tree. */
export function introCaravan(S: State, rnd: Random): void {
  // Takes the sawn spot nearest to the marked tree, and needs at least one to exist. introRun()
  // picks its spot by the same measure, which keeps the two in step.
  const spot = sawnSpots().toSorted(
    (a, b) =>
      Math.hypot(a.at[0] - MARKED_TREE[0], a.at[1] - MARKED_TREE[1]) -
      Math.hypot(b.at[0] - MARKED_TREE[0], b.at[1] - MARKED_TREE[1]),
  )[0]!;
  const { marks } = routes().bread;
  // The cart begins 115 short of the tree along the road, but not before the road itself: a sum of
  // 80 gives 0 rather than -35.
  const c = Caravans.make(S, 'bread', S.day, Math.max(0, marks[1]! + spot.s - 115), rnd);
  // The ordinary caravan is cut down to one cart here. The total has to agree with the six bales
  // listed below it.
  c.carts.length = 1;
  c.carts[0]!.bales = ['bread', 'bread', 'grain', 'cloth', 'bread', 'grain'];
  c.total = 6;
  c.crew = [
    { role: 'driver', side: 'town' },
    { role: 'driver', side: 'town' },
    { role: 'escort', side: 'villain', weak: true },
    { role: 'escort', side: 'villain', weak: true },
  ];
  c.intro = true;
  const village = state(S);
  // The step becomes at least 1, which tells introRun() that a cart is on its way.
  village.intro = { caravan: c.id, spot: spot.id, step: Math.max(1, village.intro?.step ?? 1) };
}

// ── What is said at the pot in the morning ──

const roads: readonly (readonly [CaravanKind, string])[] = [
  ['bread', 'Сегодня хлеб едет в форт лесной дорогой. После одиннадцати слушать бубенцы'],
  ['ore', 'К вечеру потянут руду из рудника. Охраны при ней нет, одни возницы'],
  ['treasury', 'Казна пойдёт трактом к дворцу с восьми. Четверо при ней, и все злые'],
];

/** News of the village, and where somebody should have a look. */
export function news(S: State): void {
  const village = state(S);
  const { traces, groups } = War.state(S);
  const hurt = village.people.filter(({ alive, wound }) => alive && wound && wound.life < 70).map(({ name }) => name);
  // Four units of food are reckoned as a day, so a store of 30 lasts 7. With 3 units the result is
  // 0, though the spoken line still says 1.
  const days = Math.floor((village.stock.food ?? 0) / 4);
  const comes = groups.some(({ target, back, state: now }) => target === 'korni' && !back && now !== 'done');
  // Takes the last matching trace in the list that still has dead to find, is less than two days
  // old and lies within 420. A trace has only x and z, so a height of 0 is put between them for
  // farFrom().
  const fight = traces.findLast(
    ({ at, day, done, dead }) =>
      !done && dead.length > 0 && S.day - day < 2 && farFrom([at[0], 0, at[1]], CENTRE) < 420,
  );
  const lines = [
    comes && 'С холма видели людей с факелами. Идут сюда',
    ...roads.map(([kind, line]) => Caravans.departs(kind, S.day) && line),
    hurt.length > 0 && `У Зели лежат: ${hurt.slice(0, 4).join(', ')}`,
    days < 4 && `Еды в кладовой дня на ${Math.max(1, days)}. Малина считает ложки`,
    fight && 'Вороны с вечера кружат над одним местом. Сходить бы, посмотреть, чьи там лежат',
  ].filter((line) => typeof line === 'string');
  // The task is replaced each time: without such a fight yesterday's task disappears. The place is
  // copied so that the task does not share its array with the trace.
  village.task = fight ? { at: [...fight.at], text: 'Посмотреть, над кем кружат вороны' } : null;
  for (const line of lines) War.report(S, 'elf', line, CENTRE, 1);
}

// ── Steps ──

export function daily(S: State, rnd: Random): void {
  const village = state(S);
  const { elf } = War.state(S).sides;
  village.daily = S.day;
  // The die is thrown only when there are six fighters and fewer than four such traps, so the
  // number of random draws depends on the state.
  if (elf.fighters >= 6 && village.autoTraps < 4 && rnd() < 0.5) village.autoTraps++;
  mendRows(village.people, () => 40);
  const { stock } = village;
  stock.wood = (stock.wood ?? 0) + 6;
  // Each head eats 0.12 and 3 units come in, rounded to a tenth: 30 units with 44 people become
  // 27.72, stored as 27.7.
  stock.food = Math.max(0, Math.round(((stock.food ?? 0) - elf.people * 0.12 + 3) * 10) / 10);
  stock.herbs = (stock.herbs ?? 0) + 1;
}

export function run(S: State, dt: number, W: World, rnd: Random, events: GameEvent[]): void {
  const village = state(S);
  census(S, village, RULES, W);
  fireStep(S, dt, rnd, events);
  trapStep(S, events);
  corpses(S, village, RULES, events);
  village.tick -= dt;
  if (village.tick > 0) return;
  // The tick is set anew instead of being added to, so after a long dt the slow part runs once and
  // does not catch up.
  village.tick = 0.5;
  // The alarm is settled before routine(), so that posts given out in this step already follow it.
  alarmStep(S, village);
  routine(S, village, RULES, W);
  ambushArmy(S, W, rnd);
  sync(S, village);
}

/** Who lies in the bushes already. */
function companions(S: State, W: World, at: Spot): void {
  const village = state(S);
  // Whoever walks there from Korni leaves everybody at their morning's work: two of them have gone ahead all the same.
  const here = (row: Villager) => S.people.find(({ villager }) => villager === row.i);
  // Takes at most two living fighters who are at home, not heavily wounded and not yet in a squad.
  // With fewer candidates the player simply gets fewer companions.
  const rows = village.people
    .filter((row) => row.fighter && row.alive && !row.away && !row.wound?.heavy && !here(row)?.squad)
    .toSorted((a, b) => Number(a.spawned) - Number(b.spawned));
  for (const [k, row] of rows.slice(0, 2).entries()) {
    const spot = roomAt(W, [at[0] - 4 - k * 1.5, at[1] + 4 + k]);
    const known = here(row);
    // Somebody already in the world is moved, not made a second time. His act and brain are
    // cleared so that he drops what he was doing at home.
    const p = known ?? personOf(S, row, RULES, W, spot);
    if (known) Object.assign(known, { mv: movement(W, spot[0], spot[1], 0), act: null, brain: undefined });
    else S.people.push(p);
    p.squad = 'player';
    // Marks the row as present, which also keeps sync() from striking a companion off the roll.
    row.spawned = true;
  }
  S.squad ??= { order: 'follow', fire: false, at: null, face: 0 };
  S.version++;
}

/** From the marked tree to the storehouse. */
export function introRun(S: State, W: World, rnd: Random, heard: readonly GameEvent[], events: GameEvent[]): void {
  const village = state(S);
  if (S.player.team !== 'elf' || S.campaign?.after || (village.intro?.step ?? 0) > 4) return;
  // The story opens as soon as one of three things is true: the intro mark has reached 6, the
  // first day is over, or the morning has passed.
  const isFree = (S.tale.marks.intro ?? 0) >= 6 || S.day > 1 || S.hour > MORNING;
  if (!village.intro) {
    if (!isFree) return;
    const near = sawnSpots().toSorted(
      (a, b) =>
        Math.hypot(a.at[0] - MARKED_TREE[0], a.at[1] - MARKED_TREE[1]) -
        Math.hypot(b.at[0] - MARKED_TREE[0], b.at[1] - MARKED_TREE[1]),
    )[0]!;
    // Step 0 with caravan -1 means that the spot is chosen but no cart exists yet. It is also the
    // state to which a missed cart returns.
    village.intro = { caravan: -1, spot: near.id, step: 0 };
    introSpawnStraw(S, W);
    events.push({
      kind: 'toast',
      text: 'Комель: «Хлеб едет в форт, а живот здесь. У дерева с охрой двое наших, руки чешутся. Иди.»',
      seconds: 8,
    });
    return;
  }
  const { intro } = village;
  const spot = sawnSpots().find(({ id }) => id === intro.spot)!;
  const c = Caravans.byId(S, intro.caravan);
  const has = (kind: string) => heard.some((event) => event.kind === kind);
  if (intro.step === 0) {
    if (farFrom(S.player.mv.pos, spot.at) > 45) return;
    delete S.caravans!.sawn[spot.id];
    // This puts a new object into village.intro, so the local intro still says step 0 for the rest
    // of the call, and the last check returns.
    introCaravan(S, rnd);
    companions(S, W, spot.at);
    events.push({ kind: 'toast', text: '«Лежи, слушай. Скоро зазвенит. Топор в руку, руку к дереву.»', seconds: 6 });
  } else if (intro.step < 4 && (!c || c.done)) {
    // The cart is gone or finished. If the bales were loaded among the events just heard, the
    // story goes on; otherwise the next call within 45 of the tree makes a new cart.
    Object.assign(intro, { step: has('loaded') ? 4 : 0, caravan: -1 });
    if (intro.step === 0)
      events.push({ kind: 'toast', text: '«Проехали. Ладони пустые. Отойди, подождём следующую.»', seconds: 6 });
  } else if (has('loaded')) intro.step = Math.max(4, intro.step);
  else if (intro.step === 1 && c?.state === 'stopped') intro.step = 2;
  else if (intro.step === 2 && c) {
    // The cart stays held while one escort is able and has no tell. When none is left, the step
    // moves to 3.
    const isHeld = Caravans.crewOf(S, c).some((p) => p.role === 'escort' && Caravans.able(p) && !p.tell);
    if (!isHeld) intro.step = 3;
  }
  // Loading may have raised the step a few lines above, so loading and storing heard in the same
  // call finish the story at once.
  if (intro.step !== 4 || !has('stored')) return;
  intro.step = 5;
  respect(S, 4, 'первая телега');
  // Just the villagers are released. The squad itself is dissolved only when nobody else remains
  // in it.
  for (const p of S.people) if (p.squad === 'player' && p.villager !== undefined) delete p.squad;
  if (!S.people.some(({ squad }) => squad === 'player')) S.squad = null;
  events.push({
    kind: 'toast',
    text: 'Малина взяла мешок двумя руками, как ребёнка. «Сорок четыре рта, говорит. И один вор. Ешь первым.»',
    seconds: 8,
  });
}
