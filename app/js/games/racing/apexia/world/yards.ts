import { fillPoly, hash2, type Point, polyEdgeDist, type Rng, rng } from '../core/math.ts';
import { DISTRICTS } from '../map/districts.ts';
import { ASPHALT, GRAVEL, PAVE } from '../map/kinds.ts';
import { PARKS } from '../map/places.ts';
import { centreOf } from './blocks.ts';
import { addPatch, addProp } from './city.ts';
import { polyFree, rectangle } from './houses.ts';
import type { Struct } from './records.ts';
import type { World } from './world.ts';

/** Metres along and across: what each kind takes, for one piece of it. */
const sizes: Readonly<Record<Struct['type'], (n: number) => readonly [number, number]>> = {
  garages: (n) => [n * 3.1, 6.2],
  stack: (n) => [n * 6.4, 12.6],
  timber: (n) => [n * 6, 5],
  heap: (n) => [n * 2, n * 2],
  tank: (n) => [n * 2, n * 2],
  plane: () => [30, 32],
  fountain: (n) => [n * 2, n * 2],
};

/** Puts something large down where the ground is free, with the direction of its length. */
export function addStruct(world: World, struct: Omit<Struct, 'y'>, gap = 3): Struct | null {
  const { type, x, z, yaw, n } = struct;
  const [w, d] = sizes[type](n);
  const [tx, tz] = [Math.cos(yaw), Math.sin(yaw)];
  if (!polyFree(world, rectangle(x, z, tx, tz, w + gap * 2, d + gap * 2))) return null;
  fillPoly(world.raster, rectangle(x, z, tx, tz, w + 2, d + 2), (cell) => (world.occ[cell] = 4));
  const y = world.terrainH(x, z);
  const full = { ...struct, y };
  world.structs.push(full);
  const isRound = type === 'heap' || type === 'tank' || type === 'fountain';
  world.addCollider(
    isRound
      ? { k: 'circ', x, z, r: n, y0: y - 2, y1: y + (type === 'fountain' ? 1 : 8), src: full }
      : { k: 'box', x, z, hx: w / 2, hz: d / 2, c: tx, s: tz, y0: y - 2, y1: y + 4, src: full },
  );
  return full;
}

// ── Quays and works ──

const goods = {
  port: ['stack', 'stack', 'stack', 'timber', 'timber', 'heap', 'tank'],
  industry: ['stack', 'timber', 'heap', 'tank', 'garages'],
} as const;

/** What is loaded, stored and forgotten, in line with the nearest street. */
function storage(world: World, random: Rng): void {
  const { b } = world;
  const step = 27;
  for (let z = b.z0 + 30; z < b.z1 - 30; z += step) {
    for (let x = b.x0 + 30; x < b.x1 - 30; x += step) {
      const style = DISTRICTS[world.districtOf[world.gi(x, z)]! - 1]?.style;
      if ((style !== 'port' && style !== 'industry') || !random.chance(style === 'port' ? 0.8 : 0.4)) continue;
      const type = random.pick(goods[style]);
      const [px, pz] = [x + random.range(-4, 4), z + random.range(-4, 4)];
      const road = world.nearestRoad(px, pz, 240);
      const yaw = road ? Math.atan2(road.tz, road.tx) : 0.3;
      const n =
        type === 'stack'
          ? random.int(2, 4)
          : type === 'garages'
            ? random.int(4, 8)
            : type === 'timber'
              ? 2
              : random.int(5, 8);
      addStruct(world, { type, x: px, z: pz, yaw, n, seed: random.int(1, 9999) }, 2.4);
    }
  }
}

/** Long rows of tin doors behind the slabs: half of them hold a car, the others a life. */
function garages(world: World, random: Rng): void {
  for (const { poly, area, district, park } of world.blocks) {
    if (DISTRICTS[district - 1]?.style !== 'panel' || park || area < 7000 || !random.chance(0.7)) continue;
    const [a, c] = [poly[0]!, poly[Math.min(2, poly.length - 1)]!];
    const along = Math.atan2(c[1] - a[1], c[0] - a[0]);
    const [cx, cz] = centreOf(poly);
    const spread = Math.sqrt(area) * 0.42;
    for (let tries = 0; tries < 12; tries++) {
      const [x, z] = [cx + random.range(-1, 1) * spread, cz + random.range(-1, 1) * spread];
      if (polyEdgeDist(x, z, poly) < 12) continue;
      const n = random.int(5, 11);
      const row = addStruct(world, { type: 'garages', x, z, yaw: along, n, seed: random.int(1, 9999) }, 5);
      if (!row) continue;
      const [nx, nz] = [Math.sin(along), -Math.cos(along)];
      const yard = rectangle(x + nx * 6, z + nz * 6, Math.cos(along), Math.sin(along), n * 3.1 + 3, 5.6);
      addPatch(world, { kind: 'asphalt', poly: yard, surf: ASPHALT });
      break;
    }
  }
}

// ── Gardens ──

/** Whoever has a hut has beds, a shed, and mostly a greenhouse. */
function gardens(world: World): void {
  for (const { id, style, x, z, tx, tz, d, poly } of world.buildings) {
    if (style !== 'garden' && !(style === 'wood' && hash2(id, 3, 17) < 0.16)) continue;
    const [fx, fz] = [(poly[0]![0] + poly[1]![0]) / 2 - x, (poly[0]![1] + poly[1]![1]) / 2 - z];
    const away = Math.hypot(fx, fz) || 1;
    const place = (type: string, side: number, back: number, w: number, deep: number) => {
      const [px, pz] = [x + tx * side - (fx / away) * back, z + tz * side - (fz / away) * back];
      const ground = rectangle(px, pz, tx, tz, w, deep);
      if (!polyFree(world, ground)) return;
      fillPoly(world.raster, ground, (cell) => (world.occ[cell] = 4));
      addProp(world, { type, x: px, z: pz, y: world.terrainH(px, pz), yaw: Math.atan2(tz, tx) });
    };
    const turn = hash2(id, 5, 17) < 0.5 ? 1 : -1;
    place('beds', 1.6 * turn, d / 2 + 5, 5, 6);
    if (hash2(id, 6, 17) < 0.62) place('ghouse', -3.2 * turn, d / 2 + 5.4, 4, 6);
    if (hash2(id, 7, 17) < 0.7) place('shed', 5.4 * turn, d / 2 + 2, 3, 3);
  }
}

// ── Squares and parks ──

const stalls = ['prese', 'ziedi', 'saldejums', 'kvass', 'tabaka', 'ceburek', 'loto', 'augli'] as const;

/** Something to look at in the middle, and round it what one sits on and buys at. */
function squares(world: World, random: Rng): void {
  for (const { poly, plaza } of PARKS) {
    if (!plaza) continue;
    const [cx, cz] = centreOf(poly);
    const isRoomy = polyEdgeDist(cx, cz, poly) > 13;
    if (isRoomy) addStruct(world, { type: 'fountain', x: cx, z: cz, yaw: 0, n: 4.4, seed: 1 }, 1);
    for (const [at, [ax, az]] of poly.entries()) {
      const [bx, bz] = poly[(at + 1) % poly.length]!;
      const length = Math.hypot(bx - ax, bz - az);
      const [tx, tz] = [(bx - ax) / length, (bz - az) / length];
      const inward = (cx - ax) * -tz + (cz - az) * tx > 0 ? 1 : -1;
      for (let s = 9; s < length - 8; s += random.range(7, 15)) {
        const [x, z] = [ax + tx * s - tz * 5.4 * inward, az + tz * s + tx * 5.4 * inward];
        const type = random.pick(['bench', 'table', 'table', 'kiosk', 'bin', 'bench']);
        if (!polyFree(world, rectangle(x, z, tx, tz, 3.4, 3.4))) continue;
        const yaw = Math.atan2(-tz * inward, -tx * inward);
        addProp(world, { type, x, z, y: world.terrainH(x, z) + 0.07, yaw, kind: random.pick(stalls) });
      }
    }
  }
}

/** A path through a park that begins on the pavement and may end at a round place. */
export function trail(
  world: World,
  points: readonly Point[],
  w: number,
  stop?: { x: number; z: number; r: number },
): Point[] {
  const pts = points.map(([x, z]): [number, number] => [x, z]);
  const first = pts[0]!;
  const road = world.nearestRoad(first[0], first[1], 40);
  if (road) {
    const [dx, dz] = [first[0] - road.x, first[1] - road.z];
    const away = Math.hypot(dx, dz);
    const out = road.e.hw + road.e.k.side - 0.3;
    if (away > 0.5) pts[0] = [road.x + (dx / away) * out, road.z + (dz / away) * out];
  }
  if (stop) {
    const last = pts.at(-1)!;
    const [dx, dz] = [last[0] - stop.x, last[1] - stop.z];
    const away = Math.hypot(dx, dz) || 1;
    pts[pts.length - 1] = [stop.x + (dx / away) * (stop.r + 0.25), stop.z + (dz / away) * (stop.r + 0.25)];
  }
  addPatch(world, { kind: 'path', pts, w, surf: GRAVEL, margin: 1 });
  world.walkways.push({ pts: pts.slice(1), w, park: 'luc' });
  return pts;
}

/** An island where the city lies on the grass. */
function lucavsala(world: World): void {
  const middle = { x: 200, z: 1120, r: 3.6 };
  const put = (type: string, x: number, z: number, yaw: number) => {
    const [w, d] = type === 'rotunda' ? [8, 8] : [4, 4];
    const ground = rectangle(x, z, Math.cos(yaw), Math.sin(yaw), w, d);
    fillPoly(world.raster, ground, (cell) => {
      if (world.occ[cell] === 0) world.occ[cell] = 4;
    });
    addProp(world, { type, x, z, y: world.terrainH(x, z), yaw });
  };
  put('rotunda', middle.x, middle.z, 1.2);
  const [gate] = trail(
    world,
    [
      [236, 1096],
      [222, 1108],
      [208, 1116],
    ],
    3,
    middle,
  ) as [Point];
  trail(
    world,
    [
      [262, 1196],
      [232, 1180],
      [212, 1150],
      [204, 1128],
    ],
    2.4,
    middle,
  );
  trail(
    world,
    [
      [218, 1010],
      [196, 1040],
      [176, 1080],
      [192, 1112],
    ],
    2.4,
    middle,
  );
  put('pgate', gate[0] - 5, gate[1] + 3.6, -0.95);
  for (const [type, x, z, yaw] of [
    ['picnic', 178, 1128, 0.3],
    ['picnic', 186, 1146, 1.1],
    ['picnic', 168, 1104, 2],
    ['swing', 222, 1140, 0.8],
    ['sandbox', 229, 1149, 0.8],
    ['goal', 168, 1172, 0.2],
    ['goal', 176, 1212, 3.34],
    ['hoop', 246, 1158, 0.5],
    ['bench', 206, 1108, 2.6],
    ['bench', 194, 1128, 5.6],
  ] as const)
    put(type, x, z, yaw);
}

/** Concrete by the terminal, and what waits on it. */
function airport(world: World, random: Rng): void {
  const [x, z, yaw] = [-2690, 1216, 0.2];
  const [tx, tz] = [Math.cos(yaw), Math.sin(yaw)];
  addPatch(world, { kind: 'apron', poly: rectangle(x, z, tx, tz, 250, 130), surf: PAVE, occ: false });
  const at = (u: number, v: number): Point => [x + tx * u - tz * v, z + tz * u + tx * v];
  for (let k = 0; k < 5; k++) {
    const [px, pz] = at(-96 + k * 46, -22);
    addStruct(world, { type: 'plane', x: px, z: pz, yaw, n: 1, seed: random.int(1, 9999) }, 1);
  }
  for (let u = -120; u <= 120; u += 30) {
    const [ax, az] = at(u, 60);
    world.paint.push({ a: at(u - 12, 40), b: at(u + 12, 40), w: 0.5, col: 'w' });
    addProp(world, { type: 'lamp', kind: 'mast', x: ax, z: az, y: world.terrainH(ax, az), yaw });
  }
  const road = world.nearestRoad(-2470, 1050, 120);
  if (!road) return;
  const off = (road.e.hw + road.e.k.side + 3) * -1;
  const [px, pz] = [road.x + road.rx * off, road.z + road.rz * off];
  addProp(world, { type: 'totem', x: px, z: pz, y: world.terrainH(px, pz), yaw: Math.atan2(-road.tx, road.tz) });
}

/** Yards, gardens, squares and islands, after the streets have taken what they need. */
export function* buildYards(world: World): Generator<number> {
  const random = rng(world.seed + 141);
  airport(world, random);
  lucavsala(world);
  squares(world, random);
  yield 0.3;
  garages(world, random);
  storage(world, random);
  yield 0.34;
  gardens(world);
}
