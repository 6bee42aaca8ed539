/*
 * Raises the town and then keeps its days going. create and createDummy are generators that yield
 * the share done and return a World, and finishNow runs such work through without a pause. From
 * then on step moves the clock each frame: on two countdowns it settles who has a body and sends
 * people where their day plan puts them, then it lets everybody move and gives idle neighbours in
 * view something to do. Layout and people are drawn from a fixed seed, later choices from the
 * world itself, which serves as dice through its rs.
 */
import { rowAt } from '#kits/games/calendar.ts';
import { Nearby } from '#kits/games/nearby.ts';
import { FAMILIES } from '../tables/families.ts';
import { KINDS } from '../tables/objects.ts';
import { choose, DAY_MINUTES, type Dice, METRICS, roll, WAYS } from './core.ts';
import * as House from './house.ts';
import { assignTown, isWorkday } from './jobs.ts';
import { createLot, decorate, plots } from './lots.ts';
import { bringLoved } from './loved.ts';
import { randomTraits } from './moods.ts';
import { TownNav } from './nav.ts';
import { fresh } from './opps.ts';
import { populate } from './people.ts';
import type { Raised } from './plans.ts';
import { acquaint } from './rel.ts';
import { Roads } from './roads.ts';
import { sampleLot } from './sample.ts';
import { init } from './services.ts';
import { go, hold, orderItem, release, stepAll, toBusiness, toLive } from './sim.ts';
import { createTerrain, isOpenLand, PAINT, type Terrain } from './terrain.ts';
import type { Door, Goal, House as HouseRecord, Item, Lot, Point, Sim, World } from './types.ts';

const LEVELS_EVERY = 1;
const TICK = 2;
const LIVE_RADIUS = 34;
const LIVE_KEEP = 44;
const LIVE_LIMIT = 46;
const PLANS_PER_TICK = 7;
const DUMMY_STEP = 4;
/** The town is one fixed town; only what happens in it follows the game's seed. */
const TOWN_SEED = 1998;

/**
 * The counts are aims: scatter may give up before it reaches them.
 */
const greens: readonly (readonly [kind: string, count: number])[] = [
  ['m_pine', 560],
  ['m_tree', 260],
  ['m_birch', 260],
  ['m_maple', 120],
  ['m_willow', 60],
  ['m_bush', 240],
  ['rock', 90],
];

type Parts = Pick<World, 'terrain' | 'lots' | 'ground' | 'dollhome' | 'doors' | 'greens'>;
/** A town on its first morning, before anything has happened. */
function worldOf(parts: Parts, seed: number): World {
  // Both countdowns start at 0, so the first step settles bodies and plans at once. The clock
  // starts at 415 minutes, which is 6:55.
  const world: World = {
    ...parts,
    clock: 6 * 60 + 55,
    day: 0,
    tickLeft: 0,
    levelsLeft: 0,
    rs: seed,
    seed,
    focusX: 190,
    focusZ: 190,
    live: [],
    family: [],
    roads: new Roads(),
    cars: [],
    changed: new Set(),
    events: [],
    reflag: new Set(),
    reskin: new Set(),
    funds: 0,
    socialDay: 0,
    party: null,
    rels: new Map(),
    spots: [],
    spotHour: -1,
    books: [],
    opps: fresh(seed),
    news: [],
    service: undefined as never,
    shared: [],
    coupons: [],
  };
  // init takes the world itself, so the field stays undefined until the rest of the record exists.
  world.service = init(world);
  return world;
}

/** Nothing but things in rows around one house, by which drawing is measured. */
export function* createDummy(seed: number): Generator<number, World> {
  const dice: Dice = { rs: seed };
  const kinds = Object.values(KINDS).filter(({ isHung, base }) => !isHung && base !== 'door');
  const land = createTerrain();
  let laid = land.next();
  // createTerrain yields no shares of its own, so they are made up here. The terrain arrives as
  // the value of the step that reports done.
  for (let at = 0; !laid.done; laid = land.next()) yield 0.006 * at++;
  const terrain = laid.value;
  yield 0.3;
  const lot = sampleLot();
  const greens: Item[] = [];
  for (let z = 6; z < METRICS.town - 6; z += DUMMY_STEP) {
    for (let x = 6; x < METRICS.town - 6; x += DUMMY_STEP)
      if (isOpenLand(terrain, x, z) && !(x >= lot.x && z >= lot.z && x < lot.x + lot.w && z < lot.z + lot.d))
        greens.push({
          index: greens.length,
          kind: choose(dice, kinds).id,
          floor: 0,
          x,
          z,
          facing: (x + z) & 3,
          outdoor: true,
        });
    yield 0.3 + (0.65 * z) / METRICS.town;
  }
  const doors: Door[] = [];
  hangDoors(lot, doors);
  const ground = new TownNav(terrain, [lot], []);
  return worldOf({ terrain, lots: [lot], ground, dollhome: [], doors, greens }, seed);
}

/** Raises the town; each step tells the share that is done. */
export function* create(seed: number): Generator<number, World> {
  // These dice draw lots, greens, people and traits. The seed argument goes no further than
  // worldOf, so two games with different seeds get the same houses.
  const dice: Dice = { rs: TOWN_SEED };
  const land = createTerrain();
  let laid = land.next();
  for (let at = 0; !laid.done; laid = land.next()) yield 0.006 * at++;
  const terrain = laid.value;
  yield 0.1;
  const lots: Lot[] = [];
  const plans = new Map<Lot, Raised>();
  const sites = plots();
  let homes = 0;
  for (const [index, plot] of sites.entries()) {
    // A plot without a place takes the next family in table order, so FAMILIES needs at least as
    // many entries as there are such plots.
    const members = plot.place ? [] : FAMILIES[homes++]!.members;
    const children = members.filter(({ years }) => years >= 5 && years < 25).length;
    const babies = members.filter(({ years }) => years < 5).length;
    // Grown-ups beyond the first couple are counted as children, so that they are planned for too:
    // three members of 25 or more give 0 + max(0, 3 − 0 − 0 − 2) = 1.
    const { lot, raised } = createLot(plot, index, terrain, dice, {
      couples: 1,
      children: children + Math.max(0, members.length - children - babies - 2),
      babies,
    });
    if (lot.kind === 'home' || lot.kind === 'plot' || lot.kind === 'park') decorate(lot, dice);
    lots.push(lot);
    if (raised) plans.set(lot, raised);
    yield 0.1 + (0.5 * index) / sites.length;
  }
  // Tiles that greens must not use: first those of every lot, then, as scatter goes on, those of
  // each green already placed.
  const taken = new Set<number>();
  const side = METRICS.town;
  for (const lot of lots)
    for (let z = lot.z; z < lot.z + lot.d; z++) for (let x = lot.x; x < lot.x + lot.w; x++) taken.add(x + z * side);
  const blocked: Point[] = [];
  const items: Item[] = [];
  for (const [kind, count] of greens) {
    scatter(kind, count, terrain, taken, blocked, items, dice);
    yield 0.65;
  }
  const doors: Door[] = [];
  for (const lot of lots) {
    // Door leaves and loved things go into the house before its nav is built, so the build finds
    // them there.
    hangDoors(lot, doors);
    bringLoved(lot, plans.get(lot));
    lot.nav.build();
    if (lot.index % 12 === 11) yield 0.72;
  }
  const ground = new TownNav(terrain, lots, blocked);
  yield 0.76;
  let share = 0.76;
  // The work happens between the yields of rebuildSlowly; the loop must run to its end before the
  // ground nav is complete.
  for (const _ of ground.rebuildSlowly()) yield (share += 0.005);
  refreshChunks(
    terrain,
    lots.map(({ house }) => house),
  );
  yield 0.92;
  const dollhome = populate(lots, dice);
  yield 0.95;
  // assignTown and acquaint take the world as an argument, so it has to be put together before
  // people get their traits and their place in town.
  const world = worldOf({ terrain, lots, ground, dollhome, doors, greens: items }, seed);
  for (const sim of world.dollhome) {
    sim.traits = randomTraits(dice, sim.age);
    assignTown(world, sim, dice);
  }
  acquaint(world);
  yield 1;
  return world;
}

/**
 * Throws the shares away and blocks until the work is done.
 */
export const finishNow = <Result>(work: Generator<number, Result>): Result => {
  let step = work.next();
  while (!step.done) step = work.next();
  return step.value;
};

function scatter(
  kind: string,
  count: number,
  terrain: Terrain,
  taken: Set<number>,
  blocked: Point[],
  items: Item[],
  dice: Dice,
): void {
  const side = METRICS.town;
  let placed = 0;
  // Two hundred tries for each one wanted, so 560 pines stop after 112000 tries even if fewer
  // found a spot. This bounds the loop when little open land is left.
  for (let tries = count * 200; tries > 0 && placed < count; tries--) {
    const x = 8 + Math.floor(roll(dice) * (side - 16));
    const z = 8 + Math.floor(roll(dice) * (side - 16));
    const at = x + z * side;
    if (taken.has(at) || !isOpenLand(terrain, x + 0.5, z + 0.5)) continue;
    // Outside the forest about one spot in ten is accepted, which gathers greens in the woods. The
    // roll is drawn on non-forest tiles alone, so a change to the terrain shifts all later draws
    // and with them the town.
    if (terrain.paint[at] !== PAINT.forest && roll(dice) > 0.1) continue;
    taken.add(at);
    // The blocked point is the tile's corner, while the item stands half a tile further in, at its
    // centre.
    blocked.push([x, z]);
    items.push({
      index: items.length,
      kind,
      floor: 0,
      x: x + 0.5,
      z: z + 0.5,
      facing: Math.floor(roll(dice) * 4),
      outdoor: true,
    });
    placed++;
  }
}

/** A leaf in each doorway that one looks through. */
function hangDoors(lot: Lot, doors: Door[]): void {
  if (lot.closed) return;
  const { house } = lot;
  house.floors.forEach((floor, k) => {
    for (const wall of floor.walls.values()) {
      if (wall.cut?.kind !== 'door') continue;
      // Equal z at both ends means the wall runs along x; the leaf hangs at its middle and takes
      // its facing from that.
      const isAlongX = wall.z0 === wall.z1;
      const item = House.addItem(house, 'door', k, (wall.x0 + wall.x1) / 2, (wall.z0 + wall.z1) / 2, isAlongX ? 2 : 1);
      // Ties the leaf to its wall, so that either can be found from the other through the Door
      // record.
      item.seg = wall;
      doors.push({ item, lot, wall, open: false, left: 0 });
    }
  });
}

/** Between which heights each chunk lies, with the houses that stand on it. */
function refreshChunks(terrain: Terrain, houses: readonly HouseRecord[]): void {
  const { chunk, town, floorStep } = METRICS;
  // Town must be a whole multiple of chunk, since the chunks array is sized by the same division.
  const n = town / chunk;
  const { heights, side, chunks } = terrain;
  for (let cz = 0; cz < n; cz++)
    for (let cx = 0; cx < n; cx++) {
      let [low, high] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
      // The upper edge is included because heights sit on corners: neighbouring chunks share that
      // row and both must count it.
      for (let z = cz * chunk; z <= (cz + 1) * chunk; z++)
        for (let x = cx * chunk; x <= (cx + 1) * chunk; x++) {
          low = Math.min(low, heights[x + z * side]!);
          high = Math.max(high, heights[x + z * side]!);
        }
      // A house that touches several chunks raises the top of each, so its upper floors stay
      // within the range of all of them.
      for (const house of houses)
        if (
          house.x <= (cx + 1) * chunk &&
          house.x + house.w >= cx * chunk &&
          house.z <= (cz + 1) * chunk &&
          house.z + house.d >= cz * chunk
        )
          high = Math.max(high, house.base + house.lift + house.floors.length * floorStep);
      // Low lies at the even place and high right after it, two numbers for each chunk.
      chunks.set([low, high], 2 * (cx + cz * n));
    }
}

// Every frame.

export function step(world: World, dt: number, fx: number, fz: number): void {
  world.clock += dt;
  // One subtraction suffices as long as dt is shorter than a day.
  if (world.clock >= DAY_MINUTES) {
    world.clock -= DAY_MINUTES;
    world.day++;
  }
  world.levelsLeft -= dt;
  // Adding the period instead of resetting keeps the remainder. After a dt of 5 the countdown
  // stands at −4 or lower, so the following steps each run it once more until it has caught up.
  if (world.levelsLeft <= 0) {
    world.levelsLeft += LEVELS_EVERY;
    syncLevels(world, fx, fz);
  }
  world.tickLeft -= dt;
  if (world.tickLeft <= 0) {
    world.tickLeft += TICK;
    tick(world);
  }
  stepAll(world, dt);
  stepTownLife(world, dt);
  // Gathered after all movement, so whoever got into or out of a car in this step is counted
  // rightly.
  world.cars = world.dollhome.filter(({ car }) => car);
}

/**
 * Held beside the world rather than in it, so the World record stays free of it, and it goes when
 * the world goes.
 */
const levels = new WeakMap<World, Nearby<Sim>>();

/** Who has a body: the household, and whoever is close to where one looks. */
export function syncLevels(world: World, fx: number, fz: number): void {
  world.focusX = fx;
  world.focusZ = fz;
  let nearby = levels.get(world);
  if (!nearby) {
    nearby = new Nearby<Sim>({
      place: ({ x, z }) => ({ x, y: z }),
      wake: (sim) => toLive(world, sim),
      sleep: (sim) => toBusiness(world, sim),
      near: LIVE_RADIUS,
      far: LIVE_KEEP,
      most: LIVE_LIMIT,
      // The player's household keeps its bodies however far away the view is.
      isAlways: ({ free }) => !free,
    });
    levels.set(world, nearby);
  }
  nearby.update(world.dollhome, { x: fx, y: fz });
  // Read off the live flags after the update, so the list must not be edited by hand: the next
  // sync replaces it.
  world.live = world.dollhome.filter(({ live }) => live);
}

/**
 * The next syncLevels finds nothing here and begins with a new Nearby.
 */
export const forgetLevels = (world: World): void => void levels.delete(world);
/** Whoever was on his way when the town was kept sets out again from where he is. */
export function goOn(world: World, sim: Sim): void {
  const { goal } = sim;
  if (sim.state !== 'trip' || !goal) return;
  // Goal and after are read before anything is reset, and after is put back once go has run, so
  // the drive that was to follow survives whatever go does with it.
  const { after } = sim;
  sim.goal = null;
  sim.state = 'idle';
  go(world, sim, { ...goal, car: false });
  sim.after = after;
}

/**
 * On a day off the rest plan counts if there is one; otherwise, and on workdays, the day plan
 * does.
 */
const planOf = ({ day, rest }: Sim, date: number) => (!isWorkday(date) && rest) || day;
const dayIndexAt = rowAt;

export function placeOf(world: World, lot: Lot, dice: Dice): Goal {
  // A park offers a random free tile away from its border. After twelve misses it is treated like
  // other lots, with the spot outside the door as the goal.
  if (lot.kind === 'park')
    for (let tries = 0; tries < 12; tries++) {
      const x = 1 + Math.floor(roll(dice) * (lot.w - 2));
      const z = 1 + Math.floor(roll(dice) * (lot.d - 2));
      if (lot.nav.isFree(0, x, z)) return { x: lot.x + x + 0.5, z: lot.z + z + 0.5, floor: 0, lot, enter: null };
    }
  const [x, z] = lot.doorOut;
  return { x, z, floor: 0, lot, enter: world ? lot : null };
}

export function tick(world: World): void {
  let begun = 0;
  for (const sim of world.dollhome) {
    // Visitors and people on duty are steered elsewhere; their plan waits until that is over.
    if (!sim.day || sim.visit || sim.duty) continue;
    const plan = planOf(sim, world.day)!;
    const index = dayIndexAt(plan, world.clock);
    if (index === sim.dayIndex) continue;
    // Leaves before dayIndex is changed, so those still waiting are found again. If twenty people
    // change rows at once, 7, 7 and 6 set out over three ticks, in list order.
    if (begun >= PLANS_PER_TICK) return;
    sim.dayIndex = index;
    const lot = world.lots[plan[index]![1]]!;
    // Already there: the row counts as followed and uses up none of the tick's limit.
    if (sim.inside === lot || (sim.live && sim.lot === lot && !sim.goal)) continue;
    begun++;
    go(world, sim, placeOf(world, lot, world));
  }
}

// What neighbours do whom one can see.

const byHour: readonly (readonly [from: number, bases: readonly string[]])[] = [
  [0, ['bed']],
  [390, ['toilet', 'sink', 'stove', 'fridge', 'shower', 'mirror']],
  [
    540,
    ['sofa', 'armchair', 'kitchen_sink', 'bookshelf', 'stove', 'garden', 'computer', 'table', 'easel', 'workbench'],
  ],
  [1020, ['stove', 'fridge', 'chair', 'sofa', 'tv', 'armchair', 'stereo', 'piano', 'toybox', 'desk']],
  [
    1140,
    [
      'sofa',
      'armchair',
      'tv',
      'chair',
      'bookshelf',
      'guitar',
      'computer',
      'aquarium',
      'piano',
      'drums',
      'pool_table',
      'treadmill',
    ],
  ],
  [1350, ['bed']],
];
/**
 * Keyed by an object's base. Bases without an entry, such as desk or aquarium, get 'use' where the
 * clip is looked up.
 */
const clips: Readonly<Record<string, string>> = {
  bed: 'sleep',
  sofa: 'sitWatch',
  armchair: 'read',
  chair: 'eat',
  bench: 'sit',
  stove: 'stir',
  fridge: 'drink',
  kitchen_sink: 'wash',
  sink: 'wash',
  tv: 'watch',
  bookshelf: 'readStand',
  computer: 'use',
  mirror: 'admire',
  toilet: 'sitToilet',
  shower: 'shower',
  garden: 'dig',
  guitar: 'guitar',
  piano: 'piano',
  stereo: 'sway',
  toybox: 'play',
  swing: 'swing',
  trampoline: 'jump',
  sandbox: 'play',
  climber: 'climb',
  lounger: 'lie',
  fountain: 'throw',
  statue: 'admire',
  birdbath: 'peer',
  chess: 'think',
  picnic: 'eat',
  easel: 'paint',
  workbench: 'tinker',
  drums: 'drums',
  pool_table: 'poolShot',
  treadmill: 'runPlace',
  pinball: 'pinball',
  pond: 'peer',
  telescope: 'peer',
};
const outdoors = [
  'bench',
  'swing',
  'trampoline',
  'sandbox',
  'climber',
  'lounger',
  'fountain',
  'statue',
  'birdbath',
  'chess',
  'picnic',
  'easel',
  'piano',
  'pond',
];

function stepTownLife(world: World, dt: number): void {
  for (const sim of world.live) {
    if (!sim.free || sim.duty || sim.inside || sim.car || sim.order || sim.goal || sim.hold > 0) continue;
    const { lot } = sim;
    // Reached by those with nothing under way, so the countdown stands still during walks and
    // talks.
    if (!lot || (sim.idleIn -= dt) > 0) continue;
    // The time with an object is over: let go now and choose something new a minute later.
    if (sim.state === 'use') {
      release(sim);
      sim.idleIn = 1;
      continue;
    }
    if (sim.state !== 'idle') continue;
    // A visitor behaves as if at home in the lot he visits.
    const isHome = lot === sim.home || sim.visit !== null;
    if (!isHome && lot.kind !== 'park') continue;
    // Set before the choice is made, so that a try that leads to nothing also waits 12 to 52
    // minutes.
    sim.idleIn = 12 + roll(world) * 40;
    const partner =
      roll(world) < 0.3
        ? world.live.find(
            (one) =>
              one !== sim &&
              one.free &&
              one.lot === lot &&
              one.state === 'idle' &&
              !one.hold &&
              Math.hypot(one.x - sim.x, one.z - sim.z) < 5,
          )
        : undefined;
    if (partner) {
      chat(world, sim, partner);
      continue;
    }
    // The last row that has begun applies: at clock 600 it is the one from 540. The first row
    // starts at 0, so there is one for each minute of the day.
    const bases =
      isHome && !sim.visit
        ? byHour.findLast(([from]) => from <= world.clock)![1]
        : sim.visit
          ? ['sofa', 'armchair', 'chair', 'stereo']
          : outdoors;
    const items = lot.house.items.filter(
      ({ kind, gone, floor }) => bases.includes(KINDS[kind]!.base) && !gone && floor === 0,
    );
    // Items are placed relative to their lot and people relative to the town, hence the
    // subtraction of the lot's corner. Somebody using a thing within 1.3 tiles blocks it even
    // without a seat.
    const free = items.filter(
      (item) =>
        !world.live.some(
          (one) =>
            one.seat?.item === item ||
            (one.lot === lot &&
              one.state === 'use' &&
              Math.hypot(one.x - lot.x - item.x, one.z - lot.z - item.z) < 1.3),
        ),
    );
    const item = free.length > 0 ? choose(world, free) : undefined;
    if (!item || roll(world) < 0.2) {
      // Posing as a park makes placeOf pick a random free tile. The copy must not reach the goal,
      // since lots are compared by identity, so go gets the real lot back.
      const goal = placeOf(world, { ...lot, kind: 'park' }, world);
      // At home a tile outside any room is turned down and he stays where he is until the next
      // choice.
      if (House.roomAt(lot.house, 0, goal.x - lot.x, goal.z - lot.z) > 0 || !isHome)
        go(world, sim, { ...goal, lot, enter: null, car: false });
      continue;
    }
    sim.useClip = clips[KINDS[item.kind]!.base] ?? 'use';
    orderItem(world, sim, lot, item, sim.useClip);
    // Sleep outlasts the usual wait, so it replaces the one set above.
    if (KINDS[item.kind]!.base === 'bed') sim.idleIn = 300;
  }
}

function chat(world: World, sim: Sim, partner: Sim): void {
  const minutes = 6 + roll(world) * 10;
  const [dx, dz] = WAYS[Math.floor(roll(world) * 4)]!;
  if (Math.hypot(partner.x - sim.x, partner.z - sim.z) > 1.8) {
    go(world, sim, { x: partner.x + dx, z: partner.z + dz, lot: sim.lot, floor: sim.floor, car: false });
    // Looks again soon after the walk. No talk is promised: the next choice is drawn afresh, and
    // the partner may be busy by then.
    sim.idleIn = 3;
    return;
  }
  sim.yaw = Math.atan2(partner.x - sim.x, partner.z - sim.z);
  partner.yaw = sim.yaw + Math.PI;
  // Both are held for the same minutes, so neither is left talking alone.
  hold(sim, minutes, 'talk');
  hold(partner, minutes, roll(world) < 0.5 ? 'listenTo' : 'laugh');
}
