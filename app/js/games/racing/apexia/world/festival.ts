/*
 * Places the festival site, hidden barns, market and airfield, and later the ramps, posters and
 * boards. Most things pass through put, which records a piece and, if it is solid, adds a collider
 * and marks the ground; room looks for a free place by that same raster and by the colliders, so
 * whatever comes first keeps its spot. The work is split in two: buildGrounds claims large areas
 * before the streets are furnished, while buildFestival needs the shelters and crossings that
 * furnishing leaves behind.
 */
import { fillPoly, hash2, type Point, polyBox, segDist } from '../core/math.ts';
import { BARNS, BOARDS, STUNTS } from '../festival/stunts.ts';
import { PAVE } from '../map/kinds.ts';
import { rectangle } from './houses.ts';
import type { Building, Landmark, Piece, Prop } from './records.ts';
import { RAMP, type World } from './world.ts';

type Kind = Piece['kind'];
interface More {
  n?: number;
  theme?: string;
  /** Of what one drives against, along and across; none for what hangs. */
  solid?: readonly [number, number];
  /**
   * Height of the collider above the ground, 3 if not given. Without `solid` it has no effect.
   */
  high?: number;
}

/** What is large has its place before streets get their furniture. */
export function* buildGrounds(world: World): Generator<number> {
  site(world);
  barns(world);
  yield 0.5;
  // Expects the landmark to exist, so the landmarks must have been built before.
  const mark = (type: string) => world.landmarks.find((one) => one.type === type)!;
  market(world, mark('market'));
  airfield(world, mark('terminal'));
}

/** Posters, ramps and boards stand where there is still room. */
export function* buildFestival(world: World): Generator<number> {
  ramps(world);
  yield 0.1;
  posters(world);
  yield 0.8;
  boards(world);
}

function put(
  world: World,
  kind: Kind,
  [x, z]: Point,
  yaw: number,
  { n = 0, theme = 'any', solid, high = 3 }: More = {},
): Piece {
  // Pieces start at the height of the land. A caller that needs another sets `y` on the piece it
  // gets back, which moves the piece alone: the collider has already been given its heights.
  const y = world.terrainH(x, z);
  // The seed comes from the rounded position, so a piece looks the same in each build as long as
  // it stays where it is.
  const piece: Piece = {
    kind,
    x,
    y,
    z,
    yaw,
    n,
    theme,
    seed: Math.floor(hash2(Math.round(x), Math.round(z), 7) * 4096),
  };
  world.pieces.push(piece);
  if (!solid) return piece;
  const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
  const [hx, hz] = solid;
  world.addCollider({ k: 'box', x, z, hx, hz, c, s, y0: y - 1, y1: y + high });
  // Marks a metre more than the solid part on each side, which keeps later trees and lots from
  // touching it.
  fillPoly(world.raster, rectangle(x, z, c, s, hx * 2 + 2, hz * 2 + 2), (cell) => {
    if (!taken.has(world.occ[cell]!)) world.occ[cell] = 4;
  });
  return piece;
}
/** Carriageway, pavement and houses stay what they are. */
const taken = new Set([1, 2, 3]);

/** The nearest place with nothing in it, all round from where it is wanted. */
function room(
  world: World,
  x: number,
  z: number,
  yaw: number,
  [w, d]: readonly [number, number],
  most: number,
): Point | null {
  const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
  // The colliders are tested with discs as wide as the short side, set along the long one. For 28
  // by 5 the radius is 2.5 and the centres run from -11.5 in steps of 2.5; a square needs one disc
  // only.
  const [r, long] = [Math.min(w, d) / 2, Math.max(w, d) / 2];
  const [ax, az] = w > d ? [c, s] : [-s, c];
  const isFree = (cx: number, cz: number) => {
    let free = world.terrainH(cx, cz) > 0.5;
    // Only these four codes count as free. The raster shows ground already claimed, the discs
    // after it what stands there without a mark, such as a lamp.
    fillPoly(world.raster, rectangle(cx, cz, c, s, w, d), (cell) => {
      if (![0, 6, 7, 8].includes(world.occ[cell]!)) free = false;
    });
    for (let at = r - long; free && at <= long - r + 0.01; at += r)
      free = isBare(world, [cx + ax * at, cz + az * at], r);
    return free;
  };
  // Tries the wanted place, then twelve directions on rings 4 m apart. With `most` at 16 that
  // makes up to 49 places, and the first free one is taken.
  for (let away = 0; away <= most; away += 4) {
    const count = away ? 12 : 1;
    for (let k = 0; k < count; k++) {
      const angle = (k / count) * 2 * Math.PI;
      const spot: Point = [x + Math.cos(angle) * away, z + Math.sin(angle) * away];
      if (isFree(...spot)) return spot;
    }
  }
  return null;
}
/** A place in the frame of something that stands at an angle. */
const beside = ({ x, z, yaw }: { x: number; z: number; yaw: number }, lx: number, lz: number): Point => [
  x + lx * Math.cos(yaw) - lz * Math.sin(yaw),
  z + lx * Math.sin(yaw) + lz * Math.cos(yaw),
];

// ── What the festival has built ──

function ramps(world: World): void {
  for (const { id, kind, at } of STUNTS) {
    if (kind !== 'jump') continue;
    // A jump within 60 m of a road is moved onto it and follows its direction; any other stays
    // where it is and faces -z.
    const road = world.nearestRoad(...at!, 60);
    const [x0, z0] = road ? [road.x, road.z] : at!;
    const [fx, fz] = road ? [road.tx, road.tz] : [0, -1];
    // By the right kerb, so that whoever does not want to fly drives past.
    const aside = road ? Math.max(0, road.e.hw - RAMP.w / 2 - 0.2) : 0;
    // (-fz, fx) points to the right of the heading: for (0, -1) it is (1, 0).
    const [x, z] = [x0 - fz * aside, z0 + fx * aside];
    const yaw = Math.atan2(fx, -fz);
    const y = world.ground(x, z, 10000, false);
    // No solid size is given, since a box would stop the car. The slope is entered in
    // `world.ramps` instead.
    put(world, 'ramp', [x, z], yaw).y = y;
    world.jumps.set(id, [x, z]);
    // The square reaches as far as the ramp's length in each direction, so it holds the ramp's
    // whole length however it is turned.
    const reach = RAMP.len / 2 + RAMP.back;
    world.ramps.add({ x, y, z, fx, fz }, x - reach, z - reach, x + reach, z + reach);
  }
}

function barns(world: World): void {
  for (const { car, door } of BARNS) {
    const road = world.nearestRoad(...door, 200);
    // Local -z is the front, and this yaw turns it towards the road.
    const yaw = road ? Math.atan2(road.x - door[0], door[1] - road.z) : 0;
    // The barn's middle is wanted 9 m behind the given door. If nothing is free within 240 m, it
    // stands on the door's own position.
    const [x, z] = room(world, ...beside({ x: door[0], z: door[1], yaw }, 0, 9), yaw, [12, 16], 240) ?? door;
    const y = put(world, 'barn', [x, z], yaw, { theme: car }).y;
    // Three walls; whoever has found it may drive in.
    for (const [lx, lz, hx, hz] of [
      [-4, 0, 0.15, 6],
      [4, 0, 0.15, 6],
      [0, 6, 4, 0.15],
    ] as const) {
      // The side walls are 8 m apart and the back wall is at local z = 6; nothing closes the side
      // at -6.
      const [cx, cz] = beside({ x, z, yaw }, lx, lz);
      world.addCollider({ k: 'box', x: cx, z: cz, hx, hz, c: Math.cos(yaw), s: Math.sin(yaw), y0: y - 1, y1: y + 4 });
    }
    // No tree grows before the door.
    const front = beside({ x, z, yaw }, 0, -18);
    // The first area runs from 12 m behind the middle to 12 m before it, the second from 10 to 26
    // m before it, so they overlap and leave no strip between.
    for (const [at, wide, deep] of [
      [[x, z], 12, 24],
      [front, 8, 16],
    ] as const)
      fillPoly(world.raster, rectangle(...(at as Point), Math.cos(yaw), Math.sin(yaw), wide, deep), (cell) => {
        if (!taken.has(world.occ[cell]!)) world.occ[cell] = 4;
      });
    // The barn may have been moved, so the door is worked out anew: 2 m outside the open front.
    world.barns.push({ car, door: beside({ x, z, yaw }, 0, -8) });
  }
}

/** Stage, letters and lorries, on the meadow across the river. */
function site(world: World): void {
  const { HUB } = world.map;
  const wanted = { x: -300, z: 470 };
  const yaw = Math.atan2(HUB.x - wanted.x, wanted.z - HUB.z);
  // Without room for all of it within 140 m there is no site at all: no pad, no marks and no
  // colliders.
  const spot = room(world, wanted.x, wanted.z, yaw, [64, 66], 140);
  if (!spot) return;
  const [x, z] = spot;
  const place = { x, z, yaw };
  const { y } = put(world, 'festival', spot, yaw);
  const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
  const poly = rectangle(...beside(place, 0, 4), c, s, 60, 62);
  world.festPads.push({ bb: polyBox(poly), poly, surf: PAVE });
  // Larger than the pad on every side, so trees keep a little away from the paving.
  fillPoly(world.raster, rectangle(...beside(place, 0, 2), c, s, 66, 68), (cell) => {
    if (!taken.has(world.occ[cell]!)) world.occ[cell] = 4;
  });
  // Each row is a middle in the frame of the site, then half the size along and across.
  const solid = [
    [0, 24, 13, 7],
    [0, -27, 24, 0.9],
    ...[-16, -8, 0, 8].map((at) => [-25, at, 1.3, 3.2]),
    [0, 15, 16, 0.1],
    [-17, 2, 0.1, 12],
    [17, 2, 0.1, 12],
    [-21, 18, 2.1, 0.5],
    [21, 18, 2.1, 0.5],
    [24, -21, 3.6, 3.6],
  ];
  for (const [lx, lz, hx, hz] of solid) {
    const [cx, cz] = beside(place, lx!, lz!);
    world.addCollider({ k: 'box', x: cx, z: cz, hx: hx!, hz: hz!, c, s, y0: y - 1, y1: y + 4 });
  }
}

/** Each is there for whoever has not driven through it yet. */
function boards(world: World): void {
  for (const { id, at } of BOARDS) {
    const [x, z] = world.freeSpot(...at, 2) ?? at;
    const road = world.nearestRoad(x, z, 120);
    const yaw = road ? Math.atan2(road.x - x, z - road.z) : 0;
    const y = world.ground(x, z, 10000, false);
    // Goes into `world.boards` together with its collider and not into `world.props`, so the two
    // can be found as a pair.
    const prop: Prop = { type: 'board', sign: id, x, y, z, yaw };
    const col = world.addCollider({
      k: 'circ',
      x,
      z,
      r: 1.1,
      y0: y - 1,
      y1: y + 2.4,
      soft: true,
      board: true,
      src: prop,
    });
    world.boards.push({ id, prop, col });
  }
}

// ── Market and airfield ──

function market(world: World, hall: Landmark): void {
  const { yaw } = hall;
  const add = (
    kind: Kind,
    lx: number,
    lz: number,
    turn: number,
    size: readonly [number, number],
    more: More,
    most = 40,
  ) => {
    // Places are given in the frame of the hall and searched for with the same turn they will
    // stand at. What finds no room is left out without a word.
    const spot = room(world, ...beside(hall, lx, lz), yaw + turn, size, most);
    if (spot) put(world, kind, spot, yaw + turn, more);
  };
  // Three rows of five, 9 m apart, with the middle row turned round. Stalls of 28 m stand every 32
  // m, which leaves gaps to walk through.
  for (let row = 0; row < 3; row++)
    for (let k = -2; k <= 2; k++)
      add('stalls', k * 32, 62 + row * 9, row % 2 ? Math.PI : 0, [28, 5], { n: 26, solid: [13, 0.7] }, 16);
  for (let k = -2; k <= 2; k++) add('stalls', k * 32, -60, Math.PI, [28, 5], { n: 26, solid: [13, 0.7] }, 16);
  add('autoosta', -130, 30, Math.PI / 2, [26, 12], { solid: [11, 4], high: 4 }, 90);
  for (let k = 0; k < 3; k++) add('vehicle', -115 + k * 6, 0, 0, [4, 13], { theme: 'bus', solid: [1.2, 5.4] }, 90);
  for (let k = 0; k < 4; k++)
    add('vehicle', 100, -30 + k * 14, 0, [4, 9], { theme: k % 2 ? 'van' : 'lorry', solid: [1.2, k % 2 ? 2.4 : 4.2] });
  // Here `k` is also the turn in radians, so no two crates lie at the same angle.
  for (let k = 0; k < 14; k++) add('crates', -90 + k * 13, 57, k, [2.4, 2], { solid: [0.8, 0.35], high: 0.9 }, 12);
  for (let k = 0; k < 6; k++) add('cart', -70 + k * 26, 66, k * 1.3, [2, 2.6], { solid: [0.5, 0.9], high: 0.8 }, 12);
  // Not solid, so one can drive through; the panels to its left and right are.
  add('gateway', 0, 96, 0, [16, 3], { n: 6 }, 30);
  for (const side of [-1, 1]) add('panels', side * 20, 96, 0, [22, 2], { n: 20, solid: [10, 0.1], high: 2 }, 20);
}

function airfield(world: World, terminal: Landmark): void {
  const { yaw } = terminal;
  const add = (kind: Kind, lx: number, lz: number, size: readonly [number, number], more: More = {}, turn = 0) => {
    const spot = room(world, ...beside(terminal, lx, lz), yaw + turn, size, 60);
    if (spot) put(world, kind, spot, yaw + turn, more);
  };
  add('radar', 120, 40, [7, 7], { solid: [2, 2], high: 12 });
  for (let k = 0; k < 3; k++) add('tank', -110 - k * 12, 30, [10, 10], { n: 3.6, solid: [3.4, 3.4], high: 8 });
  add('trolleys', 20, 29, [5, 2], { solid: [1.9, 0.5], high: 1.2 });
  add('trolleys', -30, 29, [5, 2], { solid: [1.9, 0.5], high: 1.2 });
  for (const x of [-140, 140]) add('windsock', x, -60, [3, 3], { solid: [0.1, 0.1], high: 6 });
  // The quarter turn lays the long side along the terminal. Each fence is 40 m long and they stand
  // every 50 m, so gaps of 10 m remain where none has been moved.
  for (let k = 0; k < 6; k++) add('afence', -125 + k * 50, 62, [3, 42], { n: 40, solid: [0.1, 20] }, Math.PI / 2);
}

// ── Posters ──

function posters(world: World): void {
  for (const { type, x, z, yaw, y } of [...world.props]) {
    if (type !== 'shelter') continue;
    // Beside the shelter in its own frame, 3.1 m from its middle, so it follows however the
    // shelter is turned.
    const at = beside({ x, z, yaw }, 3.1, 0);
    if (isBare(world, at, 0.8))
      put(world, 'light', at, yaw + Math.PI / 2, { theme: world.adTheme(...at), solid: [0.66, 0.12], high: 2.4 }).y = y;
  }
  for (const { x, z, y, tx, tz, hw, side } of world.crossings) {
    const theme = world.adTheme(x, z);
    // Needs a broad pavement and one of three themes; of the crossings left, about one in six gets
    // a column.
    if (side < 2.6 || !['old', 'centre', 'fest'].includes(theme) || hash2(Math.round(x), Math.round(z), 3) > 0.16)
      continue;
    const away = hw + side - 0.85;
    // On the pavement, 0.85 m in from its outer edge, and 3 m farther from the junction than the
    // crossing, whose direction leads away from the node.
    const at: Point = [x - tz * away + tx * 3, z + tx * away + tz * 3];
    if (isBare(world, at, 1) && !world.onCarriageway(...at, y))
      put(world, 'column', at, 0, { theme, solid: [0.6, 0.6] }).y = y + 0.1;
  }
  for (const e of world.edges) {
    if (e.kind !== 'ave' || e.bridge || e.len < 130 || hash2(e.id, 5, 1) > 0.3) continue;
    const { x, z, y, tx, tz } = world.edgePoint(e, e.len / 2);
    // The posts stand 0.6 m outside the carriageway: for hw 5 the span is 11.2 wide. Both ends
    // must be free, or nothing is hung.
    const w = 2 * e.hw + 1.2;
    const yaw = Math.atan2(tx, -tz);
    const ends = [-1, 1].map((way): Point => [x + (way * -tz * w) / 2, z + (way * tx * w) / 2]);
    if (!ends.every((end) => isBare(world, end, 0.3))) continue;
    put(world, 'span', [x, z], yaw, { n: w, theme: world.adTheme(x, z) }).y = y;
    // Only the posts stop a car; the street between them stays open.
    for (const [ex, ez] of ends) world.addCollider({ k: 'circ', x: ex, z: ez, r: 0.15, y0: y - 1, y1: y + 6 });
  }
  for (const building of world.buildings) onHouse(world, building);
}
/** Nothing stands within so many metres. */
const isBare = (world: World, [x, z]: Point, r: number) =>
  world.colliders(x - r, z - r, x + r, z + r).every((it) => {
    const [dx, dz] = [x - it.x, z - it.z];
    if (it.k === 'seg') return segDist(x, z, it.x, it.z, it.x2!, it.z2!).d > r;
    if (it.k !== 'box') return it.k === 'poly' || Math.hypot(dx, dz) > r + it.r!;
    // Turns the offset into the frame of the box and takes off half its size; a negative value
    // means within that extent. For half sizes 2 and 1, a point 5 along and 0 across gives 3 and
    // -1, so the distance is 3.
    const along = Math.abs(dx * it.c! + dz * it.s!) - it.hx!;
    const across = Math.abs(dz * it.c! - dx * it.s!) - it.hz!;
    return Math.hypot(Math.max(0, along), Math.max(0, across)) > r;
  });

/** A sign on the roof, or a picture on the wall that the neighbour does not reach. */
function onHouse(world: World, { id, poly, front, roof, y, h, x, z, party }: Building): void {
  const side = (at: number) => {
    const [a, b] = [poly[at]!, poly[(at + 1) % poly.length]!];
    const length = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
    const middle: Point = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2];
    const [nx, nz] = [(b[1] - a[1]) / length, -(b[0] - a[0]) / length];
    // Compares the normal with the way from the building's middle to the side and flips it if
    // needed, so the corners may run in either direction.
    const out = nx * (middle[0] - x) + nz * (middle[1] - z) >= 0 ? 1 : -1;
    return { a, b, length, middle, nx: nx * out, nz: nz * out };
  };
  // A house that passes this test gets a sign on the roof or nothing: even with a front too short
  // for one it does not go on to the walls.
  if (roof === 'flat' && h > 15 && front.length && hash2(id, 3, 9) < 0.05) {
    const { length, middle, nx, nz } = side(front[0]!);
    if (length > 10)
      put(world, 'roof', [middle[0] - nx * 1, middle[1] - nz * 1], Math.atan2(nx, -nz), {
        n: Math.min(18, length * 0.8),
        theme: world.adTheme(x, z),
      }).y = y + h;
    return;
  }
  if (hash2(id, 4, 9) > 0.25) return;
  for (const [at, runs] of party.entries()) {
    const { a, b, length, nx, nz } = side(at);
    for (const [from, to, top] of runs ?? []) {
      // `from` and `to` are shares of the side's length, `top` the height the neighbour reaches.
      // With y 2, h 18 and top 10, the upper 10 m are bare.
      const [wide, bare] = [(to - from) * length, y + h - Math.max(y, top)];
      // The size is held by width, bare height and a limit of 9. For 12 m by 10 m bare that is the
      // least of 8.4, 5.67 and 9; below 4 the run is passed over.
      const n = Math.min(wide * 0.7, (bare - 1.5) / 1.5, 9);
      if (n < 4) continue;
      const t = (from + to) / 2;
      const spot: Point = [a[0] + (b[0] - a[0]) * t + nx * 0.08, a[1] + (b[1] - a[1]) * t + nz * 0.08];
      // Starts 0.8 m above the neighbour's top, at 10.8 in that example, and stands 0.08 off the
      // wall so the two surfaces do not coincide.
      put(world, 'wall', spot, Math.atan2(nx, -nz), { n }).y = y + h - bare + 0.8;
      // The first run that is large enough ends the search, so a house has one picture at most.
      return;
    }
  }
}
