/*
 * Moves the people of a small world, on foot and by car, and lets them use things. A wish enters
 * through go or order and becomes a waypoint path for a live person or a rough trip for the
 * others, with a drive put in between when the way is long. step runs one handler chosen by
 * sim.state, and arrive decides what follows a finished way: a car, an item, a door or the next
 * wish. The handlers share the fields order, goal, after, thenGo and wantUp on the Sim, so
 * changing one means checking who reads it next. Times and dt are in minutes, and lot-local
 * coordinates become world coordinates by adding lot.x and lot.z.
 */
import { clamp } from '#lib/numbers.ts';
import { KINDS } from '../tables/objects.ts';
import { METRICS, WAYS, yawOf } from './core.ts';
import * as House from './house.ts';
import { LANE, shiftLane } from './roads.ts';
import { heightAt } from './terrain.ts';
import type { Car, Drive, Goal, Item, Lot, Order, Point, Sim, Waypoint, World } from './types.ts';

/** Minutes between getting into a car and moving off. */
const CAR_WAIT = 1.5;
/**
 * Minutes in which sim.blend climbs from 0 to 1 after a change of clip.
 */
const BLEND_TIME = 0.35;
/**
 * Search limit for a whole near way; REFINE_LIMIT is lower because it bounds searches made in the
 * middle of a walk.
 */
const NEAR_LIMIT = 5000;
const REFINE_LIMIT = 2200;
/** From this far on one takes the car. */
const CAR_FROM = 62;
/**
 * Minutes in which seatW runs between 0 (standing) and 1 (seated), in both directions.
 */
const SIT_TIME = 0.45;
/**
 * Fastest turn in radians per minute: a step of 0.1 minutes turns somebody by at most 0.9.
 */
const TURN = 9;

/**
 * Minutes for sim.phase to grow by 1. A clip without an entry, such as 'sit' or 'use', falls back
 * to 2 where it is played.
 */
const CLIP_MINUTES: Readonly<Record<string, number>> = {
  idle: 4,
  walk: 1,
  run: 1,
  sleep: 5,
  talk: 2.4,
  dance: 1.6,
  dance2: 1.2,
};
/**
 * Distance an adult covers while the walk phase grows by 1. It is multiplied by scaleOf, so a
 * child's is 1.55 * 0.72 = 1.116 and the legs move faster at equal speed.
 */
const STRIDE = 1.55;
export const scaleOf = (sim: Sim): number =>
  ({ baby: 0.42, toddler: 0.52, child: 0.72, teen: 0.93, adult: 1, elder: 0.97 })[sim.age];

// Where one stands.

export function groundY(world: World, floor: number, lot: Lot | null, x: number, z: number): number {
  // A lot also has a garden: on the ground floor the house level counts only inside a room,
  // elsewhere the terrain does. Upper floors take the house level without asking for a room.
  if (lot) {
    const { house } = lot;
    if (floor > 0 || House.roomAt(house, 0, x - lot.x, z - lot.z) > 0) return House.floorY(house, floor);
  }
  return heightAt(world.terrain, x, z);
}

/** The lot in whose rooms somebody is. */
export const indoors = ({ lot, floor, x, z, inside, car }: Sim): Lot | null =>
  lot && !inside && !car && House.roomAt(lot.house, floor, x - lot.x, z - lot.z) > 0 ? lot : null;

/**
 * Straight-line distance, not the length of the way; whether there is a car at all is checked in
 * startDrive.
 */
export const wantsCar = (_world: World, sim: Sim, goal: Pick<Goal, 'x' | 'z'>): boolean =>
  Math.hypot(goal.x - sim.x, goal.z - sim.z) > CAR_FROM;

/**
 * Puts somebody who is inside a house before its door, so that planning starts from a real
 * position. Does nothing for people already outside, which lets go and order call it
 * unconditionally.
 */
const stepOut = (world: World, sim: Sim): void => {
  const from = sim.inside;
  if (!from) return;
  sim.inside = null;
  [sim.x, sim.z] = from.doorOut;
  sim.floor = 0;
  sim.lot = from;
  sim.y = groundY(world, 0, from, sim.x, sim.z);
  sim.state = 'idle';
};

/**
 * Asking again for the running clip changes nothing, so the handlers may call this every step
 * without restarting the movement. A real change keeps the old clip and its phase for the blend,
 * which step then drives.
 */
export function setClip(sim: Sim, clip: string): void {
  if (sim.clip === clip) return;
  sim.fromClip = sim.clip;
  sim.fromPhase = sim.phase;
  sim.clip = clip;
  sim.phase = 0;
  sim.blend = 0;
}

/** Plays a movement in place for some minutes. */
export function hold(sim: Sim, minutes: number, clip: string): void {
  // step plays this instead of the current state, so a walk pauses and later goes on with its path
  // intact. For somebody using a thing or sitting in a car the time does not run down until that
  // is over.
  sim.hold = minutes;
  sim.holdClip = clip;
}

/**
 * Yaw 0 looks along +z and a quarter turn along +x, hence atan2(x, z). A target at one's own
 * position gives no direction, so the old yaw stays.
 */
export const faceTo = (sim: Sim, x: number, z: number): void => {
  if (Math.hypot(x - sim.x, z - sim.z) > 1e-3) sim.yaw = Math.atan2(x - sim.x, z - sim.z);
};

// Going somewhere.

export function go(world: World, sim: Sim, goal: Partial<Goal> & Pick<Goal, 'x' | 'z'>): void {
  // The defaults come first so that whatever the caller gives overrides them.
  const target: Goal = { floor: 0, lot: null, enter: null, ...goal };
  if (sim.live) {
    order(world, sim, target);
    return;
  }
  stepOut(world, sim);
  if (sim.car) {
    // The car keeps to its line; what changes is where its passenger heads after getting out.
    if (sim.after) sim.after.goal = target;
    return;
  }
  // startDrive fills sim.after itself, so it may be cleared only when the way is made on foot.
  if (!startDrive(world, sim, target)) {
    sim.after = null;
    startTrip(world, sim, target);
  }
}

/** Whoever has far to go and a car walks to the street first. */
function startDrive(world: World, sim: Sim, target: Goal): boolean {
  // A goal with car set to false is always walked. A ride stands in for a car of one's own, but
  // the distance must still be long enough.
  if (target.car === false || !(sim.hasCar || target.ride) || !wantsCar(world, sim, target)) return false;
  const from = world.roads.nearest(sim.x, sim.z);
  const line = world.roads.route(from, world.roads.nearest(target.x, target.z));
  if (line.length < 2) return false;
  // The real goal waits here while the person walks to the road. arrive finds sim.after and starts
  // the car, and stepCar takes the goal up again at the end of the line.
  sim.after = { line, goal: target, ride: target.ride ?? null };
  const first: Goal = { x: from.x, z: from.z, floor: 0, lot: null, enter: null, car: false };
  if (sim.live) walkTo(world, sim, first);
  else startTrip(world, sim, first);
  return true;
}

function startTrip(world: World, sim: Sim, goal: Goal): void {
  // People outside the detailed simulation follow the rough plan directly. Without a plan they go
  // in a straight line, so a trip always ends at its goal.
  const plan = world.ground.plan(sim.x, sim.z, goal.x, goal.z);
  const points: Point[] = plan.reached ? [...plan.points] : [[goal.x, goal.z]];
  // The plan's last point gives way to the exact goal, since arrive does not move anybody there.
  points[points.length - 1] = [goal.x, goal.z];
  sim.trip = { points, i: 0 };
  sim.goal = goal;
  sim.state = 'trip';
  // A trip knows no storeys; arrive sets the goal's floor at the end.
  sim.floor = 0;
  sim.path = [];
  setClip(sim, 'walk');
}

/** Orders somebody who is simulated in detail. */
export function order(world: World, sim: Sim, wish: Order): void {
  stepOut(world, sim);
  if (sim.car) {
    // Nobody leaves a moving car. The wish replaces the goal behind the drive, or waits in thenGo,
    // which stepCar reads when there is no such goal.
    if (sim.after) sim.after.goal = wish;
    else sim.thenGo = wish;
    return;
  }
  if (sim.after) sim.keepAfter = null;
  sim.after = null;
  sim.order = wish;
  sim.stuck = 0;
  if (sim.state === 'use') {
    // Whoever uses a thing has to get up first. The order stays in sim.order, and standUp passes
    // it to begin.
    sim.wantUp = true;
    return;
  }
  begin(world, sim);
}

function begin(world: World, sim: Sim): void {
  const wish = sim.order;
  if (!wish) return;
  // An order for an item is walked however far it is; other orders may become a drive.
  if (!wish.item && startDrive(world, sim, wish)) return;
  walkTo(world, sim, wish);
}

function walkTo(world: World, sim: Sim, goal: Goal): void {
  // The path may come back empty. That is not handled here: stepWalk sees a finished path away
  // from the goal, plans once more and then gives up.
  sim.goal = goal;
  sim.path = findPath(world, sim, goal);
  sim.wp = 0;
  sim.state = 'walk';
}

/**
 * Nodes on which others stand or sit, for the searches to go around. People walking or driving are
 * left out, as they will have moved on. With a lot the nodes are local to it; without one they
 * belong to the open ground, and people on upper floors do not count.
 */
const occupied = (world: World, sim: Sim, lot: Lot | null): Set<number> => {
  const nodes = new Set<number>();
  for (const other of world.live) {
    if (other === sim || other.inside || other.state === 'drive' || other.state === 'walk') continue;
    if (lot ? other.lot !== lot : other.floor > 0) continue;
    const [x, z] = lot ? [other.x - lot.x, other.z - lot.z] : [other.x, other.z];
    nodes.add((lot ? lot.nav : world.ground).node(lot ? other.floor : 0, Math.floor(x), Math.floor(z)));
  }
  return nodes;
};

/** Waypoints within one lot; none when there is no way. */
function lotPath(world: World, sim: Sim, lot: Lot, goal: Goal): Waypoint[] {
  const { nav } = lot;
  const avoid = occupied(world, sim, lot);
  // nearestFree lets a way start or end beside a blocked tile, for instance when somebody stands
  // close to furniture. A negative node means there is none.
  const start = nav.nearestFree(sim.floor, Math.floor(sim.x - lot.x), Math.floor(sim.z - lot.z));
  const end = nav.nearestFree(goal.floor, Math.floor(goal.x - lot.x), Math.floor(goal.z - lot.z));
  if (start < 0 || end < 0) return [];
  let way = nav.search(start, end, { avoid });
  // First around the people standing about, then through them, so that a crowd in a corridor does
  // not cut off a room.
  if (!way.reached) way = nav.search(start, end);
  if (!way.reached) return [];
  return nav.route([sim.x - lot.x, sim.z - lot.z], way.nodes, avoid).map((point) => ({
    ...point,
    x: point.x + lot.x,
    z: point.z + lot.z,
  }));
}

/** From storey to storey within a lot, over open ground between lots; what is left is found on arrival. */
function findPath(world: World, sim: Sim, goal: Goal): Waypoint[] {
  // A way that crosses lots is walked in stages. From upstairs the first stage ends at the foot of
  // the stair, and stepWalk then calls this again from the ground floor; once both ends lie in the
  // same lot, lotPath does the rest, upper floors included.
  const here = world.ground.lotAt(sim.x, sim.z);
  const there = goal.lot ?? world.ground.lotAt(goal.x, goal.z);
  if (here && here === there) return lotPath(world, sim, here, goal);
  if (here && sim.floor > 0) {
    const stair = here.house.stairs[0]!;
    // The entry is a tile within the lot; adding 0.5 aims at its middle.
    const [x, z] = House.stairColumns(stair)[0]!.entry;
    return lotPath(world, sim, here, { ...goal, x: here.x + x + 0.5, z: here.z + z + 0.5, floor: 0 });
  }
  const { ground } = world;
  const plan = ground.plan(sim.x, sim.z, goal.x, goal.z);
  if (!plan.reached) return [];
  if (plan.near) return finePath(world, sim, goal, NEAR_LIMIT);
  // Far goals get rough points at first. stepWalk has each refined when it is reached, which
  // spreads the cost of the search over the walk.
  return plan.points.map(([x, z]) => ({ x, z, floor: 0, slope: false, coarse: true }));
}

function finePath(world: World, sim: Sim, { x, z }: Pick<Goal, 'x' | 'z'>, limit: number): Waypoint[] {
  const { ground } = world;
  const avoid = occupied(world, sim, null);
  // World coordinates are used here, and always floor 0: upper floors are the business of lotPath.
  const start = ground.nearestFree(0, Math.floor(sim.x), Math.floor(sim.z));
  const end = ground.nearestFree(0, Math.floor(x), Math.floor(z));
  let way = ground.search(start, end, { avoid, limit });
  // Whoever is hemmed in by a crowd pushes through.
  if (!way.reached) way = ground.search(start, end, { limit });
  return ground.route([sim.x, sim.z], way.nodes, avoid);
}

/** Replaces the coarse waypoints ahead by a way on which one can really walk. */
function refine(world: World, sim: Sim): void {
  const { path, wp } = sim;
  const { ground } = world;
  // Looks at up to three rough points beyond the current one and keeps the farthest in straight
  // view, which cuts corners. With wp 2 and the point at 4 visible, entries 2 to 4 are replaced
  // together.
  let last = wp;
  for (let at = wp + 1; at < path.length && path[at]!.coarse && at < wp + 4; at++)
    if (ground.clear(0, sim.x, sim.z, path[at]!.x, path[at]!.z)) last = at;
  const target = path[last]!;
  const isSeen = ground.clear(0, sim.x, sim.z, target.x, target.z);
  const found = isSeen ? [] : finePath(world, sim, target, REFINE_LIMIT);
  // At least one point must go in, because stepWalk reads path[wp] right afterwards. When no way
  // is found, the target itself is marked as no longer coarse and is approached directly.
  path.splice(wp, last - wp + 1, ...(found.length > 0 ? found : [{ ...target, coarse: false }]));
}

// Things to use.

/** Free tiles around an item from which nothing parts it, the nearest to a point first. */
export function placesOf(lot: Lot, item: Item, side: Point = House.frontOf(item)): Point[] {
  // Works in lot coordinates. The map is keyed by tile, so a tile touching two tiles of a large
  // item is listed once.
  const { nav, house } = lot;
  const tiles = KINDS[item.kind]!.isHung ? [[Math.floor(item.x), Math.floor(item.z)] as const] : House.tilesOf(item);
  const found = new Map<string, Point>();
  for (const [x, z] of tiles)
    WAYS.forEach(([dx, dz], way) => {
      const [nx, nz] = [x + dx, z + dz];
      // A free neighbour behind a wall is no use: one would reach for the item through it.
      const wall = House.wallBeside(house, item.floor, x, z, way);
      if (nav.isFree(item.floor, nx, nz) && !wall) found.set(`${nx},${nz}`, [nx + 0.5, nz + 0.5]);
    });
  // Hung and flat things leave room on their own tiles, so one may stand there too.
  if (KINDS[item.kind]!.isHung || KINDS[item.kind]!.isFlat)
    for (const [x, z] of tiles) if (nav.isFree(item.floor, x, z)) found.set(`${x},${z}`, [x + 0.5, z + 0.5]);
  const away = ([x, z]: Point) => Math.hypot(x - side[0], z - side[1]);
  return [...found.values()].sort((a, b) => away(a) - away(b));
}

/** The places on a seat, of which one may be taken. */
export function seatsOf(item: Item): Point[] {
  // Seats lie in a row across the facing, centred on the item: two seats sit at -0.5 and 0.5,
  // three at -1, 0 and 1. The points are local to the lot.
  const { seats } = KINDS[item.kind]!;
  const [fx, fz] = WAYS[item.facing]!;
  return Array.from({ length: seats }, (_, at) => {
    const aside = seats === 4 ? (at % 2) * 1.2 - 0.6 : at - (seats - 1) / 2;
    return [item.x - fz * aside, item.z + fx * aside] as const;
  });
}

/**
 * The place is local to the lot while sim.seat is in world coordinates, hence the subtraction.
 * Neighbouring seats of a row are 1 apart, so 0.4 tells them apart. The person given as but does
 * not block their own seat.
 */
export const isSeatTaken = (world: World, lot: Lot, item: Item, [x, z]: Point, but?: Sim): boolean =>
  world.live.some(
    ({ seat, id, lot: at }) =>
      id !== but?.id && at === lot && seat?.item === item && Math.hypot(seat.x - x - lot.x, seat.z - z - lot.z) < 0.4,
  );

/** The chair that stands before a desk or a table. */
export function chairAt(world: World, lot: Lot, item: Item, sim?: Sim): Item | undefined {
  // Both sides are compared as text: String turns a tile [3, 4] into "3,4", the same form as the
  // key built below. A chair belongs to the item if the tile it faces is one of the item's.
  const tiles = new Set(House.tilesOf(item).map(String));
  return lot.house.items.find((chair) => {
    if (KINDS[chair.kind]!.base !== 'chair' || chair.gone || chair.floor !== item.floor) return false;
    const [dx, dz] = WAYS[chair.facing]!;
    const [x, z] = [Math.floor(chair.x), Math.floor(chair.z)];
    return tiles.has(`${x + dx},${z + dz}`) && !isSeatTaken(world, lot, chair, seatsOf(chair)[0]!, sim);
  });
}

/** Sends somebody to an item, onto it where one sits or lies. False when there is no way. */
export function orderItem(world: World, sim: Sim, lot: Lot, item: Item, pose: string): boolean {
  // Prefers the nearest spot where nobody stands, and takes the nearest of all when every one is
  // occupied.
  const spots = placesOf(lot, item);
  const spot =
    spots.find(
      ([x, z]) =>
        !world.live.some(
          (other) =>
            other !== sim &&
            !other.inside &&
            other.lot === lot &&
            other.state !== 'walk' &&
            Math.hypot(other.x - lot.x - x, other.z - lot.z - z) < 0.5,
        ),
    ) ?? spots[0];
  // False means that no free tile adjoins the item. True promises no route; a blocked way shows up
  // later in stepWalk.
  if (!spot) return false;
  order(world, sim, {
    x: lot.x + spot[0],
    z: lot.z + spot[1],
    floor: item.floor,
    lot,
    enter: null,
    item,
    pose,
    car: undefined,
  });
  return true;
}

/** At the item: sits down, lies down, or turns to it. */
function startUse(world: World, sim: Sim, { item, lot }: Order): void {
  if (!item || !lot) return;
  const kind = KINDS[item.kind]!;
  sim.state = 'use';
  sim.seatW = 0;
  sim.seat = null;
  if (kind.seat > 0) {
    // When all seats are taken, the first one is shared rather than the order dropped.
    const free = seatsOf(item).find((place) => !isSeatTaken(world, lot, item, place, sim)) ?? seatsOf(item)[0]!;
    // backX and backZ keep the spot where the person stood. Sitting down and standing up slide
    // between it and the seat, and toBusiness puts people back there.
    sim.seat = {
      x: lot.x + free[0],
      z: lot.z + free[1],
      backX: sim.x,
      backZ: sim.z,
      y: kind.seat,
      yaw: yawOf(item.facing),
      item,
    };
  } else faceTo(sim, lot.x + item.x, lot.z + item.z);
  setClip(sim, sim.useClip ?? 'use');
}

/** Ends the use of a thing: whoever sits stands up first. */
export function release(sim: Sim): void {
  // Clearing the order matters: standUp would otherwise set off for it as soon as the person is on
  // their feet.
  sim.useClip = null;
  sim.order = null;
  if (sim.state === 'use') sim.wantUp = true;
}

export function cancel(world: World, sim: Sim): void {
  // Somebody driving or inside a house cannot be stopped, and their plans stay untouched.
  if (sim.car || sim.inside) return;
  sim.useClip = null;
  if (sim.state === 'idle' && !sim.order) return;
  sim.order = null;
  sim.keepAfter = null;
  sim.after = null;
  sim.thenGo = null;
  if (sim.state === 'use') {
    sim.wantUp = true;
    return;
  }
  // Getting up has to finish, or the person would be left halfway between seat and floor.
  if (sim.state === 'standUp') return;
  sim.path = [];
  sim.goal = null;
  sim.state = 'idle';
  sim.lot = world.ground.lotAt(sim.x, sim.z);
  setClip(sim, 'idle');
}

/** Somebody who stands somewhere and has nowhere to go. */
export const atRest = () =>
  ({
    state: 'idle',
    inside: null,
    car: null,
    ride: null,
    goal: null,
    order: null,
    after: null,
    keepAfter: null,
    thenGo: null,
    trip: null,
    path: [],
    wp: 0,
    seat: null,
    seatW: 0,
    wantUp: false,
    stuck: 0,
    hold: 0,
    holdClip: null,
    useClip: null,
    visit: null,
    duty: null,
  }) satisfies Partial<Sim>;

// Levels of detail.

export function toBusiness(world: World, sim: Sim): void {
  if (!sim.live) return;
  // Has to come before the call of go below, which would otherwise treat the person as live and
  // plan in detail.
  sim.live = false;
  sim.seatW = 0;
  // The seat is given up without getting up, so the person moves to the tile beside it, from which
  // a way can start.
  if (sim.seat) [sim.x, sim.z] = [sim.seat.backX, sim.seat.backZ];
  sim.seat = null;
  sim.thenGo = null;
  sim.hold = 0;
  sim.wantUp = false;
  // Drives and stays in a house work alike at both levels and simply carry on.
  if (sim.car || sim.inside) return;
  const { order: wish, goal } = sim;
  sim.state = 'idle';
  sim.order = null;
  sim.path = [];
  // An order for an item is dropped here; a plain way is planned anew as a trip. Free people with
  // neither, standing on their own lot, vanish into the house.
  if (wish && !wish.item) go(world, sim, wish);
  else if (goal && !wish) startTrip(world, sim, goal);
  else if (sim.free && sim.lot && sim.lot === sim.home) {
    sim.inside = sim.lot;
    sim.floor = 0;
  }
}

export function toLive(world: World, sim: Sim): void {
  if (sim.live) return;
  sim.live = true;
  if (sim.inside && sim.free && !sim.inside.closed && sim.inside === sim.home) comeToLight(world, sim, sim.inside);
  // Only a running trip needs converting into a walk with waypoints. Its goal becomes the order,
  // and a drive still to come is kept.
  if (sim.car || sim.inside || sim.state !== 'trip' || !sim.goal) return;
  const { goal, after } = sim;
  sim.trip = null;
  sim.order = goal;
  const drive: Drive | null = after;
  walkTo(world, sim, goal);
  sim.after = drive;
}

/** Somebody at home is seen as soon as one looks into the house. */
function comeToLight(_world: World, sim: Sim, lot: Lot): void {
  const { nav, house } = lot;
  const rooms = House.rooms(house, 0);
  // Free ground-floor cells that belong to a room. Without any, the person stays inside.
  const inner = [...rooms.keys()].filter((cell) => rooms[cell]! > 0 && nav.free[0]![cell]);
  // The id picks the cell, so the same person turns up in the same place while the list is
  // unchanged: id 3 with 20 cells gives 111 % 20 = 11. Math.max avoids a remainder by zero.
  const cell = inner[(sim.id * 37) % Math.max(1, inner.length)];
  if (cell === undefined) return;
  sim.inside = null;
  sim.lot = lot;
  sim.floor = 0;
  // Cells are numbered row by row: with a width of 20, cell 47 lies at column 7, row 2, and 0.5
  // leads to its middle.
  sim.x = lot.x + (cell % lot.w) + 0.5;
  sim.z = lot.z + Math.floor(cell / lot.w) + 0.5;
  sim.y = House.floorY(house, 0);
  sim.state = 'idle';
  sim.idleIn = 0;
  setClip(sim, 'idle');
}

// Steps.

export function stepAll(world: World, dt: number): void {
  // People go before doors, so a door somebody stands at has its time renewed before it is counted
  // down.
  for (const sim of world.dollhome) step(world, sim, dt);
  stepDoors(world, dt);
}

export function step(world: World, sim: Sim, dt: number): void {
  if (sim.inside) {
    // Leftovers of a use or a hold are cleared, so that they do not go on once the person comes
    // out.
    if (sim.state === 'use' || sim.wantUp || sim.hold > 0) {
      sim.state = 'idle';
      sim.wantUp = false;
      sim.hold = 0;
      sim.holdClip = null;
    }
    return;
  }
  sim.blend = Math.min(1, sim.blend + dt / BLEND_TIME);
  if (sim.bubbleLeft > 0 && (sim.bubbleLeft -= dt) <= 0) sim.bubble = null;
  if (sim.hold > 0 && sim.state !== 'use' && !sim.car) {
    setClip(sim, sim.holdClip ?? 'idle');
    sim.phase += dt / (CLIP_MINUTES[sim.clip] ?? 2);
    sim.hold -= dt;
    if (sim.hold <= 0) {
      sim.hold = 0;
      sim.holdClip = null;
    }
    return;
  }
  // A drive put aside returns as soon as no order is left, before the state handler runs.
  if (sim.keepAfter && !sim.order) {
    sim.after = sim.keepAfter;
    sim.keepAfter = null;
  }
  steps[sim.state](world, sim, dt);
}

const steps: Readonly<Record<Sim['state'], (world: World, sim: Sim, dt: number) => void>> = {
  idle(_world, sim, dt) {
    if (!sim.live) return;
    setClip(sim, 'idle');
    sim.phase += dt / CLIP_MINUTES.idle!;
  },
  trip: stepTrip,
  board: stepCar,
  drive: stepCar,
  walk: stepWalk,
  use(world, sim, dt) {
    const { seat } = sim;
    // A clip asked for by the caller wins; otherwise beds mean sleeping, other seats sitting, and
    // things without a seat plain use.
    const clip = sim.useClip ?? (seat ? (KINDS[seat.item.kind]!.base === 'bed' ? 'sleep' : 'sit') : 'use');
    setClip(sim, clip);
    sim.phase += dt / (CLIP_MINUTES[clip] ?? 2);
    if (seat && !sim.wantUp) {
      sim.seatW = Math.min(1, sim.seatW + dt / SIT_TIME);
      sim.x = seat.backX + (seat.x - seat.backX) * sim.seatW;
      sim.z = seat.backZ + (seat.z - seat.backZ) * sim.seatW;
      sim.yaw = turned(sim.yaw, seat.yaw, dt);
    }
    if (!sim.wantUp) return;
    sim.wantUp = false;
    sim.state = 'standUp';
    if (seat) setClip(sim, 'walk');
    // Runs standUp at once with no time passing. Whoever has no seat can start on the next order
    // in this same step; whoever sits keeps their position until time passes.
    step(world, sim, 0);
  },
  standUp(world, sim, dt) {
    const { seat } = sim;
    sim.seatW = Math.max(0, sim.seatW - dt / SIT_TIME);
    if (seat) {
      sim.x = seat.backX + (seat.x - seat.backX) * sim.seatW;
      sim.z = seat.backZ + (seat.z - seat.backZ) * sim.seatW;
    }
    if (sim.seatW > 0 && seat) return;
    sim.seat = null;
    sim.seatW = 0;
    sim.state = 'idle';
    // A new order goes before a wish that was waiting in thenGo.
    if (sim.order) begin(world, sim);
    else if (sim.thenGo) {
      const next = sim.thenGo;
      sim.thenGo = null;
      go(world, sim, next);
    }
  },
};

/**
 * Sine and cosine bring the difference into half a turn either way, so one turns the shorter way
 * round. From 3 to -3 the difference is -6, which becomes about 0.28 instead of nearly a full
 * circle.
 */
const turned = (from: number, to: number, dt: number): number => {
  const away = Math.atan2(Math.sin(to - from), Math.cos(to - from));
  return from + clamp(away, -TURN * dt, TURN * dt);
};

function stepTrip(world: World, sim: Sim, dt: number): void {
  const { trip, goal } = sim;
  if (!trip || !goal) {
    sim.state = 'idle';
    return;
  }
  // The distance for this step is spent across as many points as it reaches. With 5 left and a
  // point 3 away, 2 remain for the next; if that is 8 away, a quarter of the stretch is walked.
  let left = METRICS.walk * dt * (goal.run ? 1.9 : 1);
  while (left > 0 && trip.i < trip.points.length) {
    const [x, z] = trip.points[trip.i]!;
    const away = Math.hypot(x - sim.x, z - sim.z);
    if (away > 1e-6) sim.yaw = Math.atan2(x - sim.x, z - sim.z);
    const share = away > left ? left / away : 1;
    sim.x += (x - sim.x) * share;
    sim.z += (z - sim.z) * share;
    left -= Math.min(left, away);
    if (share >= 1) trip.i++;
  }
  sim.phase += (METRICS.walk * dt) / (STRIDE * scaleOf(sim));
  if (trip.i < trip.points.length) return;
  sim.trip = null;
  arrive(world, sim, goal);
}

/** What comes at the end of a way: a car, a door, another way, or nothing. */
function arrive(world: World, sim: Sim, goal: Goal): void {
  sim.lot = goal.lot ?? world.ground.lotAt(sim.x, sim.z);
  sim.floor = goal.floor;
  sim.y = groundY(world, sim.floor, sim.lot, sim.x, sim.z);
  sim.goal = null;
  sim.path = [];
  sim.state = 'idle';
  // Comes before the order, which is left alone: the person has only reached the road, and the
  // order's real goal lies behind the drive.
  if (sim.after) {
    startCar(world, sim, sim.after);
    return;
  }
  const wish = sim.order;
  // Taken off before the use begins, or standUp would later send the person back to the same item.
  sim.order = null;
  if (wish?.item) {
    sim.order = null;
    startUse(world, sim, wish);
    return;
  }
  // Closed houses swallow whoever arrives, and open ones those not simulated in detail. A live
  // person at an open house stays visible.
  if (goal.enter && (goal.enter.closed || !sim.live || !sim.free)) {
    if (goal.enter.closed || !sim.live) {
      sim.inside = goal.enter;
      sim.lot = goal.enter;
      return;
    }
  }
  if (sim.thenGo) {
    const next = sim.thenGo;
    sim.thenGo = null;
    go(world, sim, next);
  }
}

function startCar(world: World, sim: Sim, drive: Drive): void {
  const line = shiftLane(drive.line);
  // A line of a single point uses itself as the next one. The length then falls back to 1, so the
  // direction is zero rather than a division by zero.
  const [[x, z], [nx, nz]] = [line[0]!, line[1] ?? line[0]!];
  const length = Math.hypot(nx - x, nz - z) || 1;
  sim.car = {
    line,
    i: 1,
    x,
    z,
    y: heightAt(world.terrain, x, z),
    dx: (nx - x) / length,
    dz: (nz - z) / length,
    wait: CAR_WAIT,
  };
  sim.ride = drive.ride;
  sim.state = 'board';
  sim.path = [];
  sim.trip = null;
  sim.goal = null;
}

/** Cars keep their distance to whoever drives before them on the same lane. */
function isJammed(world: World, sim: Sim, car: Car): boolean {
  return world.cars.some(({ id, car: other }) => {
    // The directions have length 1, so this product is the cosine of the angle between them:
    // oncoming and crossing cars do not count.
    if (!other || id === sim.id || other.dx * car.dx + other.dz * car.dz < 0.7) return false;
    const [x, z] = [other.x - car.x, other.z - car.z];
    // Splits the offset into a part along the lane and a part across it. For a car heading along
    // +z and another at offset (0.2, 3), ahead is 3 and aside 0.2.
    const ahead = x * car.dx + z * car.dz;
    const aside = Math.abs(x * car.dz - z * car.dx);
    return aside < LANE && ahead > 0 && ahead < 3.4;
  });
}

function stepCar(world: World, sim: Sim, dt: number): void {
  const { car, after } = sim;
  if (!car) {
    sim.state = 'idle';
    return;
  }
  if (car.wait > 0) {
    car.wait -= dt;
    return;
  }
  sim.state = 'drive';
  // Whoever is far away does not wait for others: nobody sees it.
  if (sim.live && isJammed(world, sim, car)) return;
  let left = METRICS.drive * dt;
  while (left > 0 && car.i < car.line.length) {
    const [x, z] = car.line[car.i]!;
    const away = Math.hypot(x - car.x, z - car.z);
    if (away > 1e-6) [car.dx, car.dz] = [(x - car.x) / away, (z - car.z) / away];
    const share = away > left ? left / away : 1;
    car.x += (x - car.x) * share;
    car.z += (z - car.z) * share;
    left -= Math.min(left, away);
    if (share >= 1) car.i++;
  }
  car.y = heightAt(world.terrain, car.x, car.z);
  // The passenger moves with the car, so whatever asks for their position finds the right one.
  [sim.x, sim.y, sim.z] = [car.x, car.y, car.z];
  sim.yaw = Math.atan2(car.dx, car.dz);
  if (car.i < car.line.length) return;
  sim.car = null;
  sim.ride = null;
  sim.after = null;
  sim.state = 'idle';
  sim.lot = null;
  sim.floor = 0;
  // The goal behind the drive goes before thenGo, and thenGo is emptied in either case.
  const next = after?.goal ?? sim.thenGo;
  sim.thenGo = null;
  if (!next) return;
  if (sim.live) {
    sim.order = next;
    walkTo(world, sim, { ...next, car: false });
  } else startTrip(world, sim, next);
}

function stepWalk(world: World, sim: Sim, dt: number): void {
  const { goal } = sim;
  if (!goal) {
    sim.state = 'idle';
    return;
  }
  const isRunning = goal.run ?? false;
  // Size slows people only partly: a child at 0.72 walks at about 0.92 of full speed.
  const speed = (isRunning ? METRICS.run : METRICS.walk) * (0.72 + 0.28 * scaleOf(sim));
  let left = speed * dt;
  setClip(sim, isRunning ? 'run' : 'walk');
  while (left > 0 && sim.wp < sim.path.length) {
    // Must come before the point is read, since refine replaces entries from wp on.
    if (sim.path[sim.wp]!.coarse) refine(world, sim);
    const point = sim.path[sim.wp]!;
    const away = Math.hypot(point.x - sim.x, point.z - sim.z);
    if (away > 1e-6) sim.yaw = turned(sim.yaw, Math.atan2(point.x - sim.x, point.z - sim.z), dt);
    const share = away > left ? left / away : 1;
    const before = { y: sim.y, floor: sim.floor };
    sim.x += (point.x - sim.x) * share;
    sim.z += (point.z - sim.z) * share;
    left -= Math.min(left, away);
    // On a stair the height follows the share of the stretch covered, so it arrives at the level
    // of the next waypoint together with the person.
    if (point.slope) sim.y = before.y + (groundY(world, point.floor, sim.lot, point.x, point.z) - before.y) * share;
    if (share < 1) break;
    sim.floor = point.floor;
    sim.wp++;
  }
  sim.phase += (speed * dt) / (STRIDE * scaleOf(sim) * (isRunning ? 1.5 : 1));
  sim.lot = world.ground.lotAt(sim.x, sim.z);
  // Off the stairs the height eases towards the ground by at most 3 per minute, which softens
  // thresholds. Before a sloped point this is skipped, as it would work against the climb.
  if (!sim.path[sim.wp]?.slope) {
    const floor = groundY(world, sim.floor, sim.lot, sim.x, sim.z);
    sim.y += clamp(floor - sim.y, -3 * dt, 3 * dt);
  }
  openDoor(world, sim);
  if (sim.wp < sim.path.length) return;
  if (sim.floor === goal.floor && Math.hypot(goal.x - sim.x, goal.z - sim.z) < 0.75) {
    arrive(world, sim, goal);
    return;
  }
  // One stage is behind; the next one, or somebody stands in the way.
  sim.stuck++;
  sim.path = findPath(world, sim, goal);
  sim.wp = 0;
  if (sim.stuck < 6 && sim.path.length > 0) return;
  sim.stuck = 99;
  // Read before the fields are cleared, because the drive is still needed below.
  const { after, free } = sim;
  sim.state = 'idle';
  sim.goal = null;
  sim.order = null;
  sim.after = null;
  // A neighbour who finds no way is not left standing for ever.
  if (free && goal.enter) {
    [sim.x, sim.z] = goal.enter.doorOut;
    arrive(world, sim, goal);
  } else if (after) startCar(world, sim, after);
}

// Doors.

function openDoor(world: World, sim: Sim): void {
  if (!sim.lot) return;
  for (const door of world.doors) {
    if (door.lot !== sim.lot || door.item.floor !== sim.floor) continue;
    const [x, z] = [door.lot.x + door.item.x, door.lot.z + door.item.z];
    if (Math.hypot(x - sim.x, z - sim.z) > 0.85) continue;
    if (!door.open) {
      door.open = true;
      world.changed.add(door);
    }
    // Renewed at each step while somebody is near, so the door does not close on them. The door is
    // entered in changed only when it actually opens or shuts.
    door.left = 1.2;
  }
}

function stepDoors(world: World, dt: number): void {
  for (const door of world.doors) {
    if (!door.open || (door.left -= dt) > 0) continue;
    door.open = false;
    world.changed.add(door);
  }
}

// For the picture.

/** The kind of a car and the way it looks. */
export function carSprite(dx: number, dz: number, ride: string | null, id = 0): { kind: string; facing: number } {
  // The larger part of the direction decides: 0 is -z, 1 is +x, 2 is +z, 3 is -x. So (0.6, -0.8)
  // gives 0, and a tie goes to the z axis.
  const facing = Math.abs(dx) > Math.abs(dz) ? (dx > 0 ? 1 : 3) : dz > 0 ? 2 : 0;
  const own = ['car_red', 'car_blue', 'car_wagon', 'car_blue'][id % 4]!;
  return { kind: ride === null ? own : ride === 'carpool' ? 'car_taxi' : KINDS[ride] ? ride : own, facing };
}

/** The lot whose house stands between the viewer and somebody. */
export function hiddenBy(world: World, sim: Sim, rot: number): Lot | null {
  const [vx, vz] = House.toViewer(rot);
  // Walks from the person towards the viewer in half steps. The sight line rises by tan(ELEVATION)
  // per unit, so a house hides somebody only while its floors together are higher than the line at
  // that distance.
  for (let away = 0.5; away < 30; away += 0.5) {
    const [x, z] = [sim.x + vx * away, sim.z + vz * away];
    const lot = world.ground.lotAt(x, z);
    if (!lot || lot.closed || lot.house.floors.length === 0) continue;
    if (lot.house.floors.length * METRICS.floorStep <= away * Math.tan(House.ELEVATION)) return null;
    if (House.roomAt(lot.house, 0, x - lot.x, z - lot.z) > 0) return lot;
  }
  return null;
}
