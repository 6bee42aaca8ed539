/*
 * Dresses a finished road network with parks, parked cars, crossings, signs, lamps and trees.
 * buildCity drives it, handing one random stream to the steps that draw from it, while choices
 * tied to a street or junction come from hashes of ids instead. Things by the road go through
 * addProp and new ground through addPatch, which keep colliders and the occupancy raster `occ` in
 * step with what is seen. Trees are first only queued in `world.planted`; planTrees turns the
 * queue into real ones at the end, once everything else has claimed its ground.
 */
import { CARS, PAINTS } from '../cars/catalogue.ts';
import { fillPoly, hash2, inPoly, type Point, polyBox, polyEdgeDist, type Rng, rng } from '../core/math.ts';
import { DISTRICTS } from '../map/districts.ts';
import { GRAVEL, PAVE, ROADS, type Style } from '../map/kinds.ts';
import { PARKS } from '../map/places.ts';
import { buildBisumuiza } from './bisumuiza.ts';
import { polyFree, rectangle } from './houses.ts';
import type { Arm, Edge, Lot, Patch, Prop, RoadNode } from './records.ts';
import { namePlates, signposts } from './signposts.ts';
import { KERB, PAVED, type World } from './world.ts';
import { buildYards } from './yards.ts';

/** What stands by the road and gives way when somebody does not. */
const softTypes = new Set(['fence', 'sign', 'bench', 'bin', 'table', 'phone', 'picnic', 'hoop', 'goal']);
/**
 * Radius of the round collider by prop type. A type missing here, such as a bench, gets 0.3;
 * fences need no entry because addProp gives them a segment.
 */
const sizes: Readonly<Record<string, number>> = {
  lamp: 0.14,
  tlight: 0.12,
  tree: 0.3,
  kiosk: 1.4,
  shelter: 0.9,
  rotunda: 3.2,
  shed: 0.8,
  ghouse: 1.3,
  pole: 0.14,
  totem: 0.9,
  pgate: 0.4,
};

/** Puts something by the road, with what one drives against. */
export function addProp(world: World, prop: Prop): Prop {
  // The same object is stored here and set as the collider's `src`, so whoever hits the collider
  // can get back to the prop.
  world.props.push(prop);
  const { type, x, z, y, yaw, len = 3 } = prop;
  const soft = softTypes.has(type);
  if (type === 'fence') {
    // Half the fence as a vector from its middle. With yaw 0 and len 4 this is (0, -2), so the
    // segment runs from z + 2 to z - 2.
    const [dx, dz] = [(Math.sin(yaw) * len) / 2, (-Math.cos(yaw) * len) / 2];
    world.addCollider({
      k: 'seg',
      x,
      z,
      x1: x - dx,
      z1: z - dz,
      x2: x + dx,
      z2: z + dz,
      r: 0.08,
      y0: y - 1,
      y1: y + 1.2,
      soft,
      src: prop,
    });
  } else
    world.addCollider({
      k: 'circ',
      x,
      z,
      r: sizes[type] ?? 0.3,
      y0: y - 1,
      y1: y + 2.6,
      soft,
      src: prop,
      ...(type === 'sign' && { sign: true }),
    });
  return prop;
}

// ── Ground ──

/** Another ground on the land: what is laid there later knows it. */
export function addPatch(world: World, patch: Patch): Patch {
  // The surface is stored one higher than its code, so that 0 can go on meaning "no patch", which
  // planTrees relies on. Occupancy changes only where the cell was 0 or 7, so roads and houses
  // under a patch keep their codes; `occ: false` lays a surface and leaves the ground open for
  // planting.
  const cover = (cell: number) => {
    world.patchSurf[cell] = patch.surf + 1;
    if (patch.occ !== false && (world.occ[cell] === 0 || world.occ[cell] === 7)) world.occ[cell] = PAVED;
  };
  if (patch.poly) fillPoly(world.raster, patch.poly, cover);
  else
    for (const [at, [x, z]] of patch.pts!.entries()) {
      // The first point is its own predecessor and draws nothing; each later one draws a strip
      // from the point before it. A path 2.6 wide with a margin of 0.5 covers 1.8 to either side
      // of its line.
      const [px, pz] = patch.pts![Math.max(0, at - 1)]!;
      if (at) world.rasterSeg(px, pz, x, z, patch.w! / 2 + (patch.margin ?? 0), cover);
    }
  world.patches.push(patch);
  return patch;
}

/**
 * Samples occupancy at even distances from a to c, both ends included, and fails at the first cell
 * that `ok` refuses or that lies off the raster. For 10 m at the usual step it takes 7 parts, so 8
 * samples. At least one part is used, which keeps the division sound when both points are the
 * same.
 */
export function lineFree(world: World, a: Point, c: Point, ok: (code: number) => boolean, step = 1.5): boolean {
  const count = Math.max(1, Math.ceil(Math.hypot(c[0] - a[0], c[1] - a[1]) / step));
  for (let k = 0; k <= count; k++) {
    const cell = world.oi(a[0] + ((c[0] - a[0]) * k) / count, a[1] + ((c[1] - a[1]) * k) / count);
    if (cell < 0 || !ok(world.occ[cell]!)) return false;
  }
  return true;
}

// ── Cars that stand ──

const streetCars = CARS.filter(
  ({ id, rarity, sh }) => (rarity === 'common' || id.startsWith('t_')) && sh.len < 5.4 && id !== 't_ambulance',
).map(({ id }) => id);

/**
 * Takes two or three draws from the stream: the model, whether it keeps its catalogue colour, and
 * a paint if it does not. Adding a draw here changes everything built later from the same stream.
 * The pool must not be empty, and its ids must exist in CARS.
 */
export function parkCar(
  world: World,
  x: number,
  z: number,
  fx: number,
  fz: number,
  pool: readonly string[],
  random: Rng,
  lot: string,
) {
  const id = pool[Math.floor(random() * pool.length)]!;
  const car = CARS.find((one) => one.id === id)!;
  const col = random() < 0.45 ? car.col : PAINTS[Math.floor(random() * PAINTS.length)]!;
  // Yaw 0 looks towards -z, so a heading of (0, -1) gives 0. Other yaws taken from a direction in
  // this world follow the same rule.
  const yaw = Math.atan2(fx, -fz);
  const y = world.terrainH(x, z);
  const parked = { id, x, z, y, yaw, col, lot };
  world.parked.push(parked);
  const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
  world.addCollider({
    k: 'box',
    x,
    z,
    hx: car.sh.wid / 2 + 0.08,
    hz: car.sh.len / 2 + 0.08,
    c,
    s,
    y0: y - 1,
    y1: y + 1.6,
    src: parked,
  });
  return parked;
}

/** So many bays as fit, with white lines between them. */
export function baysAlong(
  world: World,
  { x, z, tx, tz, len, dep, id = 'city' }: Lot,
  random: Rng,
  pool: readonly string[],
  fill: number,
): void {
  // Bays are 2.6 wide and centred on the lot: a length of 14 gives 5 bays, with lines from u =
  // -6.5 to 6.5. What is left over stays empty at both ends.
  const count = Math.floor(len / 2.6);
  const [nx, nz] = [-tz, tx];
  const half = dep / 2 - 0.5;
  // Runs once more than there are bays, since 5 bays need 6 lines. A lot too short for a bay still
  // gets one line, but no car.
  for (let k = 0; k <= count; k++) {
    const u = -1.3 * count + 2.6 * k;
    const [px, pz] = [x + tx * u, z + tz * u];
    world.paint.push({ a: [px - nx * half, pz - nz * half], b: [px + nx * half, pz + nz * half], w: 0.12, col: 'w' });
    // The last line has no bay behind it. For the others a draw above `fill` leaves the bay empty;
    // a car stands 1.3 past its line, nose to either side.
    if (k === count || random() > fill) continue;
    const sign = random() < 0.5 ? 1 : -1;
    parkCar(world, x + tx * (u + 1.3), z + tz * (u + 1.3), nx * sign, nz * sign, pool, random, id);
  }
}

/** A place for cars beside a road, if there is room for one. */
export function lotSpot(
  world: World,
  e: Edge,
  s: number,
  side: 1 | -1,
  len: number,
  dep: number,
  gap = 0.4,
): (Lot & { side: number; e: Edge; s: number; nx: number; nz: number }) | null {
  // Keeps both ends of the lot at least 4 m from the ends of the road.
  if (s - len / 2 < 4 || s + len / 2 > e.len - 4) return null;
  const [a, b, p] = [world.edgePoint(e, s - len / 2), world.edgePoint(e, s + len / 2), world.edgePoint(e, s)];
  // The directions at both ends may differ by about ten degrees at most, as a straight lot would
  // cut into a sharper bend.
  if (a.tx * b.tx + a.tz * b.tz < 0.985) return null;
  // Distance from the middle of the road to the middle of the lot. With hw 4, pavement 2, gap 0.4
  // and depth 5.2 this is 4 + 2 + 0.4 + 2.6 = 9.
  const out = e.hw + (e.bridge ? 0 : e.k.side) + gap + dep / 2;
  const [nx, nz] = [p.rx * side, p.rz * side];
  const [x, z] = [p.x + nx * out, p.z + nz * out];
  if (world.nodeNear(x, z, len / 2 + 6) || !world.offRoad(x, z, dep / 2 + 1, e)) return null;
  let isFree = true;
  // The tested area begins 1.2 m farther out than the lot itself, so that raster cells at the edge
  // of the pavement do not refuse it, and reaches 0.4 m beyond its back. Only cells of code 0 or 7
  // count as free.
  fillPoly(world.raster, rectangle(x + nx * 0.8, z + nz * 0.8, p.tx, p.tz, len + 1, dep - 0.8), (cell) => {
    if (world.occ[cell] !== 0 && world.occ[cell] !== 7) isFree = false;
  });
  return isFree ? { x, z, tx: p.tx, tz: p.tz, len, dep, side, e, s, nx, nz } : null;
}

function layLot(world: World, lot: Lot & { nx: number; nz: number; e: Edge }, random: Rng, fill: number): void {
  const { x, z, tx, tz, len, dep, nx, nz } = lot;
  // The drive-in reaches the kerb.
  const poly = rectangle(x - nx * 0.6, z - nz * 0.6, tx, tz, len + 1, dep + 1.2);
  // Marks the cells as paved at once. The next lotSpot sees them as occupied, so each lot must be
  // laid before another place is sought.
  addPatch(world, { kind: 'asphalt', poly, surf: 2 });
  world.lots.push(lot);
  baysAlong(world, lot, random, streetCars, fill);
}

// ── Streets ──

/** People cross where the street goes on for a while behind the junction's mouth. */
export const hasCrossing = (length: number, mouth: number): boolean => length >= mouth + 14;

/** White bars where people cross. */
export function zebras(world: World): void {
  for (const node of world.nodes) {
    // Two arms are only a bend or a joint, not a junction where people cross.
    if (node.arms.length < 3) continue;
    for (const arm of node.arms) {
      const { e, mouth, hw, side, end } = arm;
      if (e.bridge || side <= 0 || (e.kind !== 'ave' && e.kind !== 'str') || !hasCrossing(e.len, mouth)) continue;
      const s = mouth + 2.6;
      // Arms measure from their node, edges from their own start, so an arm at the far end counts
      // back from the edge's length.
      const at = (away: number) => world.edgePoint(e, end ? e.len - away : away);
      // A second point one metre farther along gives a direction that leads away from the node,
      // whichever way the edge was drawn.
      const [p, q] = [at(s), at(s + 1)];
      const length = Math.hypot(q.x - p.x, q.z - p.z) || 1;
      const [tx, tz] = [(q.x - p.x) / length, (q.z - p.z) / length];
      // Bars are 3.2 long and 0.55 wide, one every 1.1 across the carriageway. For hw 4 they start
      // at -3.45 and end at 3.15, which makes seven.
      for (let lat = -hw + 0.55; lat <= hw - 0.45; lat += 1.1) {
        const [x, z] = [p.x - tz * lat, p.z + tx * lat];
        world.paint.push({
          a: [x - tx * 1.6, z - tz * 1.6],
          b: [x + tx * 1.6, z + tz * 1.6],
          w: 0.55,
          col: 'w',
          y: p.y + 0.03,
        });
      }
      // Kept for later steps too: the posters of the festival look for advertising columns' places
      // beside these crossings.
      world.crossings.push({ x: p.x, z: p.z, y: p.y, tx, tz, hw, side, A: arm });
    }
  }
}

/** Who has to wait is told by the ranks of the roads. */
export function signFor(arm: Arm, node: RoadNode): 'stop' | 'yield' | 'main' | null {
  const rank = (one: Arm) => ROADS[one.e.kind]?.rank ?? 1;
  const own = rank(arm);
  const others = node.arms.filter((one) => one !== arm).map(rank);
  const highest = others.length ? Math.max(...others) : 1;
  // A road one rank below the highest always yields. Two ranks or more below, about a third of the
  // arms get a stop sign instead; the hash of node and edge makes the same choice in each build.
  if (own < highest) return highest - own >= 2 && hash2(node.id, arm.e.id, 5) < 0.35 ? 'stop' : 'yield';
  // Among equals, only a road of rank 3 or more at a node with four arms or more is told it is the
  // main one. Equal small streets get no sign.
  if (own > highest || (own >= 3 && node.arms.length >= 4)) return 'main';
  return null;
}

/** On the right, facing whoever comes. */
function signs(world: World): void {
  for (const node of world.nodes) {
    if (node.arms.length < 3) continue;
    // Lights need at least four arms, two of them of rank 3 or higher. A lit junction gets no
    // priority signs.
    const isLit = node.arms.filter(({ e }) => ROADS[e.kind].rank >= 3).length >= 2 && node.arms.length >= 4;
    for (const arm of node.arms) {
      const { e, end, hw, side, mouth, dx, dz } = arm;
      if (e.bridge || e.len < mouth + 16 || !side) continue;
      // A wide crossing reaches farther than one of its mouths.
      const s = Math.min(e.len / 2, Math.max(mouth, node.r * 0.9) + 1.2);
      const p = world.edgePoint(e, end ? e.len - s : s);
      // He comes towards the node, so his right is the arm's left.
      const off = -(hw + 0.55) * arm.lat;
      const [x, z] = [p.x + p.rx * off, p.z + p.rz * off];
      // Near a sharp corner the place may fall on the neighbouring road; then the arm goes
      // without.
      if (!world.offRoad(x, z, 0.25, e)) continue;
      const yaw = Math.atan2(dx, -dz) + Math.PI;
      // The lamp shown depends on the axis the arm mostly follows, so arms facing each other agree
      // and the cross street shows the other.
      if (isLit)
        addProp(world, { type: 'tlight', x, z, y: p.y + KERB, yaw, go: Math.abs(dx) > Math.abs(dz) ? 'g' : 'r' });
      const sign = isLit ? null : signFor(arm, node);
      // About one sign in five is left out, by hash and not by a draw.
      if (sign && hash2(node.id, e.id, 8) < 0.8) addProp(world, { type: 'sign', sign, x, z, y: p.y + KERB, yaw });
    }
  }
}

/**
 * Compared with the whole name of the edge, so spelling and diacritics must match the map. These
 * streets count as boulevards: lindens where there is a pavement, and old lamps where there are
 * lamps, whatever the district.
 */
const lindens = new Set([
  'Brīvības gatve',
  'Elizabetes iela',
  'Kr. Valdemāra iela',
  'Mežaparka aleja',
  'Kokneses prospekts',
  'Meža prospekts',
  'Vienības gatve',
  'Slokas iela',
  'Uzvaras bulvāris',
  'Dubultu prospekts',
  'Daugavgrīvas iela',
]);

/** Lamps, trees and benches along every street. */
function furnish(world: World, random: Rng): void {
  for (const e of world.edges) {
    const { k, hw } = e;
    // The whole street takes the style of the district at its middle point, and counts as meadow
    // where there is none.
    const style = world.districtAt(...e.pts[e.pts.length >> 1]!)?.style ?? 'meadow';
    const isBoulevard = /bulvāris|krastmala/.test(e.name) || lindens.has(e.name);
    if (k.lamps && !(style === 'woods' && e.kind === 'track')) lamps(world, e, isBoulevard || style === 'hansa');
    // Bridges get lamps and nothing else.
    if (e.bridge) continue;
    // Decided once for each street by its id, so trees line all of it or none, and no draw is
    // spent on the question.
    const isGreen =
      isBoulevard ||
      (style === 'villa' && hash2(e.id, 1, 3) < 0.6) ||
      (style === 'wood' && hash2(e.id, 2, 3) < 0.22) ||
      (style === 'panel' && hash2(e.id, 3, 3) < 0.4);
    if (isGreen && k.side)
      for (let s = 16; s < e.len - 14; s += 12) {
        const p = world.edgePoint(e, s);
        for (const side of [-1, 1]) {
          const off = (hw + k.side + 1.3) * side;
          const kind = isBoulevard ? 'linden' : style === 'villa' ? 'pine' : style === 'panel' ? 'maple' : 'chestnut';
          // Only a wish: planTrees may still refuse it. The draw for the size is spent either way.
          world.planted.push({ x: p.x + p.rx * off, z: p.z + p.rz * off, kind, s: 0.8 + random() * 0.25 });
        }
      }
    if (k.side > 2 && e.len > 70 && (style === 'jugend' || style === 'hansa' || isBoulevard))
      smallThings(world, e, random);
    if (k.rank >= 2 && e.len > 110 && k.side && hash2(e.id, 4, 4) < 0.3) busStop(world, e);
  }
}

function lamps(world: World, e: Edge, isOld: boolean): void {
  const { k, hw, bridge } = e;
  const step = k.lamps!;
  const out = hw + (k.side ? 0.5 : 0.9);
  // Keeps lamps 3 m clear of the junction's mouth. Both edge and end are compared, because a road
  // that returns to its own node has two arms there; without an arm the mouth counts as 0.
  const margin = (end: 0 | 1) =>
    (world.nodes[e.nodes[end]]?.arms.find((arm) => arm.e === e && arm.end === end)?.mouth ?? 0) + 3;
  const isWide = hw > 6;
  let side = e.id % 2 ? 1 : -1;
  // Wide roads have lamps in pairs, narrow ones on alternating sides a little closer together.
  // With a step of 30, a narrow street has one every 27 m and thus every 54 m on the same side.
  for (let s = margin(0) + step * 0.3; s < e.len - margin(1); s += isWide ? step : step * 0.9, side = -side) {
    for (const own of isWide ? [-1, 1] : [side]) {
      const p = world.edgePoint(e, s);
      const [x, z] = [p.x + p.rx * out * own, p.z + p.rz * out * own];
      // On a bridge the check is skipped, as the lamps stand on the deck itself.
      if (!bridge && !world.offRoad(x, z, 0.3, e)) continue;
      // Its arm reaches over the street.
      addProp(world, {
        type: 'lamp',
        kind: isOld ? 'old' : 'mast',
        x,
        z,
        y: p.y + (k.side || bridge ? KERB : 0),
        yaw: Math.atan2(-p.rx * own, p.rz * own),
      });
    }
  }
}

const kiosks = ['prese', 'ziedi', 'saldejums', 'kvass', 'tabaka', 'ceburek', 'loto', 'augli'] as const;

function smallThings(world: World, e: Edge, random: Rng): void {
  for (let s = 22; s < e.len - 20; s += random.range(16, 34)) {
    const p = world.edgePoint(e, s);
    const side = random.chance(0.5) ? 1 : -1;
    // Listing a type twice doubles its chance: bench and bin have two in seven each, the others
    // one.
    const type = random.pick(['bench', 'bin', 'bench', 'bin', 'table', 'phone', 'kiosk']);
    const isBig = type === 'kiosk' || type === 'table';
    const off = (e.hw + e.k.side - (isBig ? 1.3 : 0.7)) * side;
    const [x, z] = [p.x + p.rx * off, p.z + p.rz * off];
    // Kiosks and tables need a pavement of 3.4. What does not fit is dropped without a second try,
    // and the walk goes on to the next place.
    if (e.k.side < (isBig ? 3.4 : 2) || !world.offRoad(x, z, 1.4, e)) continue;
    const yaw = Math.atan2(p.rx * side, -p.rz * side);
    addProp(world, {
      type,
      x,
      z,
      y: p.y + KERB,
      yaw: type === 'kiosk' ? yaw + Math.PI : yaw,
      kind: random.pick(kiosks),
    });
  }
}

function busStop(world: World, e: Edge): void {
  const s = e.len * 0.5;
  const p = world.edgePoint(e, s);
  // One stop for each direction, in the middle of the street. The signs stand 4 m off along the
  // road, opposite ways on the two sides, and a shelter comes only where the pavement is wider
  // than 2.6.
  for (const side of [-1, 1]) {
    const off = (e.hw + 0.55) * side;
    const back = (e.hw + e.k.side - 0.75) * side;
    const yaw = Math.atan2(p.tx * side, -p.tz * side);
    addProp(world, {
      type: 'sign',
      sign: 'bus',
      x: p.x + p.rx * off + p.tx * 4 * side,
      z: p.z + p.rz * off + p.tz * 4 * side,
      y: p.y + KERB,
      yaw: yaw + Math.PI / 2,
    });
    if (e.k.side > 2.6)
      addProp(world, {
        type: 'shelter',
        x: p.x + p.rx * back,
        z: p.z + p.rz * back,
        y: p.y + KERB,
        yaw: Math.atan2(-p.rx * side, p.rz * side),
      });
  }
}

// ── Parks, yards and woods ──

export function planTrees(world: World): void {
  for (const { x, z, kind, s, glade } of world.planted) {
    const cell = world.oi(x, z);
    if (cell < 0) continue;
    const code = world.occ[cell]!;
    // Free land only. A tree marked `glade` may also stand on code 6, as long as no patch covers
    // the cell.
    if (code !== 0 && code !== 7 && !(glade && code === 6 && !world.patchSurf[cell])) continue;
    const y = world.terrainH(x, z);
    // Nobody plants one where it hides who comes.
    if (y < 0.5 || world.nodeNear(x, z, 5) || !world.offRoad(x, z, 0.7)) continue;
    // Claims the cell, so a second tree wished for in it is refused: the one queued first wins.
    world.occ[cell] = 5;
    const tree = { x, z, y, kind, s, street: true };
    world.trees.push(tree);
    world.addCollider({ k: 'circ', x, z, r: 0.2 + 0.14 * s, y0: y - 1, y1: y + 5, src: tree });
  }
}

const parkKinds = ['linden', 'maple', 'oak', 'chestnut', 'linden', 'birch'] as const;

function parks(world: World, random: Rng): void {
  for (const park of PARKS) {
    const { poly, plaza, trees, field } = park;
    // A plaza is tiled all over but leaves occupancy alone, or planTrees would refuse every tree
    // on it.
    if (plaza) addPatch(world, { kind: 'tiles', poly, surf: PAVE, occ: false, plaza: park.id });
    else paths(world, park, random);
    if (trees === 'none') continue;
    const box = polyBox(poly);
    const step = trees === 'dense' ? 8.5 : trees === 'few' || field ? 26 : 12.5;
    for (let z = box.z0; z < box.z1; z += step) {
      for (let x = box.x0; x < box.x1; x += step) {
        // Shifts each tree by up to 0.42 of the spacing, which hides the grid. At 12.5 that is
        // 5.25 m, so two neighbours still stay at least 2 m apart.
        const [px, pz] = [x + random.range(-0.42, 0.42) * step, z + random.range(-0.42, 0.42) * step];
        if (!inPoly(px, pz, poly) || polyEdgeDist(px, pz, poly) < 3) continue;
        const isShore = world.shore[world.gi(px, pz)]! < 16;
        const kind =
          isShore && random.chance(0.5)
            ? 'willow'
            : trees === 'dense'
              ? random.pick(['pine', 'pine', 'birch', 'spruce'])
              : random.pick(parkKinds);
        world.planted.push({ x: px, z: pz, kind, s: random.range(0.8, 1.15) });
      }
    }
  }
}

/** From corner to corner through the middle, where nothing is in the way. */
function paths(world: World, { id, poly, trees }: (typeof PARKS)[number], random: Rng): void {
  if (trees === 'dense' || id === 'luc') return;
  // The mean of the corners, which all paths of the park share as their end.
  const [cx, cz] = [
    poly.reduce((sum, [x]) => sum + x, 0) / poly.length,
    poly.reduce((sum, [, z]) => sum + z, 0) / poly.length,
  ];
  // Paved cells are allowed, since the paths laid before have already covered the middle where the
  // next one must end.
  const isFree = (code: number) => code === 0 || code === 7 || code === PAVED;
  poly.forEach(([x, z], at) => {
    const [nx, nz] = poly[(at + 1) % poly.length]!;
    // Starts take turns: the middle of a side for even corners, and for odd ones the corner
    // itself, drawn 6% inwards.
    const from: Point = at % 2 ? [x * 0.94 + cx * 0.06, z * 0.94 + cz * 0.06] : [(x + nx) / 2, (z + nz) / 2];
    const bend: Point = [(from[0] + cx) / 2 + random.range(-9, 9), (from[1] + cz) / 2 + random.range(-9, 9)];
    // Both legs must be free, or this path is left out; the others are tried all the same.
    if (!lineFree(world, from, bend, isFree) || !lineFree(world, bend, [cx, cz], isFree)) return;
    if ([from, bend, [cx, cz] as Point].some(([px, pz]) => world.terrainH(px, pz) < 1.5)) return;
    const pts = [from, bend, [cx, cz] as Point];
    addPatch(world, { kind: 'path', pts, w: 2.6, surf: GRAVEL, margin: 0.5 });
    world.walkways.push({ pts, w: 2.6, park: id });
    if (random.chance(0.7)) {
      const [bx, bz] = [bend[0] + 2.2, bend[1] + 0.4];
      if (world.occ[world.oi(bx, bz)] === 0)
        addProp(world, { type: 'bench', x: bx, z: bz, y: world.terrainH(bx, bz), yaw: random() * 6.28 });
    }
  });
}

/** Trees for each hundred square metres of a yard, and which. */
const yards: Readonly<Partial<Record<Style, readonly [number, readonly string[]]>>> = {
  hansa: [0.05, ['linden', 'maple']],
  jugend: [0.09, ['linden', 'maple', 'chestnut', 'birch']],
  wood: [0.22, ['apple', 'birch', 'maple', 'apple', 'linden']],
  panel: [0.24, ['birch', 'maple', 'linden', 'poplar', 'birch']],
  villa: [0.5, ['pine', 'pine', 'birch', 'spruce']],
  garden: [0.34, ['apple', 'apple', 'apple', 'birch']],
  industry: [0.04, ['poplar', 'birch']],
  port: [0.02, ['birch']],
  meadow: [0.03, ['birch', 'willow', 'oak']],
};

function plantYards(world: World, random: Rng): void {
  for (const { poly, area, district, park } of world.blocks) {
    // Districts are numbered from 1 in the raster and the blocks, so 0 finds no style and the
    // block is skipped.
    const style = DISTRICTS[district - 1]?.style;
    const kind = style && yards[style];
    if (!kind || park || area > 900000) continue;
    const box = polyBox(poly);
    // Counts tries, not trees. It goes by the box around the block, so points that miss the block
    // leave the density inside it as meant: a box of 100 by 80 m at 0.5 gives 40 tries.
    const count = Math.min(260, ((box.x1 - box.x0) * (box.z1 - box.z0) * kind[0]) / 100);
    for (let k = 0; k < count; k++) {
      const [x, z] = [random.range(box.x0, box.x1), random.range(box.z0, box.z1)];
      if (inPoly(x, z, poly) && polyFree(world, rectangle(x, z, 1, 0, 4, 4)))
        world.planted.push({ x, z, kind: random.pick(kind[1]), s: random.range(0.7, 1.1) });
    }
    if (style === 'panel') playground(world, poly, random);
  }
}

function playground(world: World, poly: readonly Point[], random: Rng): void {
  const box = polyBox(poly);
  // Takes the first of 14 random places that is 14 m from the edge and free for 17 by 13 m, a
  // metre more on each side than the ground laid. If none fits, the block has no playground.
  for (let tries = 0; tries < 14; tries++) {
    const [x, z] = [random.range(box.x0, box.x1), random.range(box.z0, box.z1)];
    if (!inPoly(x, z, poly) || polyEdgeDist(x, z, poly) < 14 || !polyFree(world, rectangle(x, z, 1, 0, 17, 13)))
      continue;
    addPatch(world, { kind: 'path', poly: rectangle(x, z, 1, 0, 15, 11), surf: GRAVEL });
    const y = world.terrainH(x, z);
    for (const [type, dx, dz] of [
      ['swing', -4, 0],
      ['sandbox', 1, 2],
      ['hoop', 5, -3],
      ['bench', 0, -4.4],
    ] as const)
      addProp(world, { type, x: x + dx, z: z + dz, y, yaw: random.int(0, 3) * (Math.PI / 2) });
    return;
  }
}

/** Woods stand close by the roads, where one sees them, and thinner behind. */
function woods(world: World, random: Rng): void {
  const { b } = world;
  const step = 12;
  for (let z = b.z0 + 6; z < b.z1; z += step) {
    for (let x = b.x0 + 6; x < b.x1; x += step) {
      const sample = world.gi(x, z);
      const style = DISTRICTS[world.districtOf[sample]! - 1]?.style;
      const biome = world.biome[sample]!;
      // Dunes carry trees whatever the district. Meadows do so in patches: the hash is taken for
      // squares of 90 m, and about a quarter of these are wooded.
      const isDune = biome === 1 && world.h[sample]! > 1.9;
      if (
        style !== 'woods' &&
        !isDune &&
        !(style === 'meadow' && hash2(Math.floor(x / 90), Math.floor(z / 90), 41) < 0.24)
      )
        continue;
      // A road segment listed here, or 40 m away along either axis, counts as close by.
      const isSeen =
        world.segGrid.at(x, z).length > 0 ||
        [
          [40, 0],
          [-40, 0],
          [0, 40],
          [0, -40],
        ].some(([dx, dz]) => world.segGrid.at(x + dx!, z + dz!).length > 0);
      if (!random.chance(isSeen ? 0.86 : isDune ? 0.4 : 0.3)) continue;
      const kind = isDune ? 'dunepine' : random.pick(['pine', 'pine', 'pine', 'spruce', 'birch']);
      // A shift of at most 4 m on a grid of 12 keeps trees at least 4 m apart.
      world.planted.push({ x: x + random.range(-4, 4), z: z + random.range(-4, 4), kind, s: random.range(0.85, 1.2) });
    }
  }
}

function lots(world: World, random: Rng): void {
  for (const e of world.edges) {
    const style = world.districtAt(...e.pts[e.pts.length >> 1]!)?.style;
    if (e.bridge || !e.k.side || e.len < 60 || (style !== 'panel' && style !== 'industry' && hash2(e.id, 6, 6) > 0.16))
      continue;
    for (const side of [-1, 1] as const) {
      // The lengths are whole numbers of 2.6 m bays: 5, 7, 10 and 12. On a road of 60 m the
      // longest is cut to 30, which holds 11.
      const len = Math.min(e.len - 30, random.pick([13, 18.2, 26, 31.2]));
      const spot = lotSpot(world, e, e.len * random.range(0.3, 0.7), side, len, 5.2);
      if (spot) layLot(world, spot, random, 0.66);
    }
  }
}

/** Everything that makes streets out of roads. The order is part of the city: each step draws from the same chance. */
export function* buildCity(world: World): Generator<number> {
  // A stream of its own, set off from the world's seed, so the same seed gives the same city.
  const random = rng(world.seed + 97);
  parks(world, random);
  yield 0.15;
  lots(world, random);
  yield 0.25;
  buildBisumuiza(world);
  signposts(world);
  yield* buildYards(world);
  yield 0.37;
  namePlates(world);
  yield 0.4;
  zebras(world);
  signs(world);
  yield 0.5;
  furnish(world, random);
  yield 0.65;
  plantYards(world, random);
  yield 0.8;
  woods(world, random);
  // Must follow parks, furnish, plantYards and woods, which all fill the queue, and the lots and
  // props that take ground away from trees.
  planTrees(world);
  yield 1;
}
