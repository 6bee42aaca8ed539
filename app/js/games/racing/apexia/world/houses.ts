/*
 * Fills the blocks with buildings in the manner of their district: closed rows round a yard,
 * houses standing alone, or long slabs. Each way lays out a four-cornered outline with the front
 * wall first, asks polyFree whether the ground is free, and hands it to place, which settles
 * height, floors and roof and registers it through addBuilding. That marks the occupancy raster,
 * so every house limits those after it. One random stream serves all blocks, and an added draw
 * changes everything that follows. Party walls come last, since they compare the finished heights
 * of neighbours.
 */
import { clamp, fillPoly, Grid, inPoly, type Point, polyBox, polyEdgeDist, type Rng, rng, TAU } from '../core/math.ts';
import { DISTRICTS } from '../map/districts.ts';
import type { Style } from '../map/kinds.ts';
import { centreOf } from './blocks.ts';
import type { Block, Building, HouseStyle, PartyRun } from './records.ts';
import { KERB, OC, type World } from './world.ts';

/** How houses stand in a row: their widths, depth and floors. */
interface Row {
  style: HouseStyle;
  /**
   * One width is drawn from this range for a whole side, which is then divided into equal lots
   * before the marks are shifted.
   */
  width: readonly [number, number];
  depth: number;
  floors: readonly [number, number];
  /**
   * Height of one floor; place gives hansa and jugend houses a ground floor of 4 instead.
   */
  floor: number;
  /** Of all lots; the others are yards and gates. */
  fill: number;
  /**
   * A roof named several times is picked more often: three in four hansa roofs are gables.
   */
  roofs: readonly Building['roof'][];
}
const rows: Partial<Record<Style, Row>> = {
  hansa: {
    style: 'hansa',
    width: [8.5, 14],
    depth: 12,
    floors: [3, 4],
    floor: 3.1,
    fill: 0.99,
    roofs: ['gable', 'gable', 'gable', 'mansard'],
  },
  jugend: {
    style: 'jugend',
    width: [17, 27],
    depth: 14,
    floors: [4, 6],
    floor: 3.5,
    fill: 0.95,
    roofs: ['mansard', 'mansard', 'gable', 'flat'],
  },
};
/** Houses that stand alone, with a garden or a yard. */
interface Alone {
  style: HouseStyle;
  width: readonly [number, number];
  depth: readonly [number, number];
  /**
   * Distance from the side of the block inward to the front wall.
   */
  setback: readonly [number, number];
  /**
   * Free length along the side before the next house may begin.
   */
  gap: readonly [number, number];
  floors: readonly [number, number];
  floor: number;
  fill: number;
  roofs: readonly Building['roof'][];
}
/**
 * Port houses carry the style industry, so they go without a fence just as those do.
 */
const alone: Partial<Record<Style, Alone>> = {
  wood: {
    style: 'wood',
    width: [10, 17],
    depth: [9, 11],
    setback: [0.6, 2.5],
    gap: [3, 9],
    floors: [1, 3],
    floor: 3.2,
    fill: 0.92,
    roofs: ['gable', 'gable', 'hip'],
  },
  villa: {
    style: 'villa',
    width: [10, 15],
    depth: [9, 12],
    setback: [5, 10],
    gap: [9, 18],
    floors: [2, 2],
    floor: 3.2,
    fill: 0.9,
    roofs: ['gable', 'hip', 'hip'],
  },
  garden: {
    style: 'garden',
    width: [5, 7.5],
    depth: [4.5, 6],
    setback: [4, 8],
    gap: [10, 16],
    floors: [1, 1],
    floor: 2.8,
    fill: 0.88,
    roofs: ['gable'],
  },
  industry: {
    style: 'industry',
    width: [26, 58],
    depth: [18, 30],
    setback: [2, 9],
    gap: [8, 26],
    floors: [2, 4],
    floor: 4,
    fill: 0.86,
    roofs: ['flat', 'saw', 'gable'],
  },
  port: {
    style: 'industry',
    width: [30, 66],
    depth: [16, 26],
    setback: [3, 12],
    gap: [10, 34],
    floors: [2, 3],
    floor: 4.4,
    fill: 0.8,
    roofs: ['gable', 'flat', 'saw'],
  },
};

/** Registers it and takes its ground. */
export function addBuilding(world: World, building: Omit<Building, 'id' | 'party'>): Building {
  const full: Building = { ...building, id: world.buildings.length, party: [] };
  world.buildings.push(full);
  // A 3 keeps later houses off this ground, and floraOk accepts only 0 and 7, so no plant comes
  // here either.
  fillPoly(world.raster, full.poly, (cell) => (world.occ[cell] = 3));
  // The farthest corner from the middle, so that the circle holds the whole outline.
  const r = Math.max(...full.poly.map(([x, z]) => Math.hypot(x - full.x, z - full.z)));
  world.addCollider({
    k: 'poly',
    pts: full.poly,
    x: full.x,
    z: full.z,
    r,
    y0: full.y - 3,
    y1: full.y + full.h,
    src: full,
  });
  return full;
}

/** A rectangle by its middle, its direction, and its size along and across it. */
export const rectangle = (x: number, z: number, tx: number, tz: number, w: number, d: number): Point[] =>
  (
    [
      [-1, -1],
      [1, -1],
      [1, 1],
      [-1, 1],
    ] as const
  ).map(([u, v]): Point => [x + (tx * u * w - tz * v * d) / 2, z + (tz * u * w + tx * v * d) / 2]);

/**
 * Free means at least 20 from the edge of the map, every covered cell empty or of the allowed
 * kind, and each corner on ground above 1.2. The height is asked at the corners only.
 */
export function polyFree(world: World, poly: readonly Point[], allowed = 0): boolean {
  const { b } = world;
  if (poly.some(([x, z]) => Math.min(x - b.x0, b.x1 - x, z - b.z0, b.z1 - z) < 20)) return false;
  let isFree = true;
  fillPoly(world.raster, poly, (cell) => {
    if (world.occ[cell] !== 0 && world.occ[cell] !== allowed) isFree = false;
  });
  return isFree && poly.every(([x, z]) => world.sample(world.h, x, z) > 1.2);
}
const shrunk = (poly: readonly Point[], by: number): Point[] => {
  const [cx, cz] = centreOf(poly);
  return poly.map(([x, z]): Point => {
    // A corner nearer than by lands on the middle instead of passing it. With by 3, a corner 12
    // away comes to 9, and one 2 away to 0.
    const k = 1 - by / Math.max(by, Math.hypot(x - cx, z - cz));
    return [cx + (x - cx) * k, cz + (z - cz) * k];
  });
};

/** The highest ground before its street faces: nobody climbs over his threshold. */
export function streetLevel(world: World, poly: readonly Point[], faces: string, base: number): number {
  let top = base;
  const [mx, mz] = centreOf(poly);
  for (let at = 0; at < poly.length; at++) {
    if (faces[at] !== 's') continue;
    const [a, b] = [poly[at]!, poly[(at + 1) % poly.length]!];
    const length = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
    let [nx, nz] = [-(b[1] - a[1]) / length, (b[0] - a[0]) / length];
    // Turns the normal away from the middle of the house, whichever way round the outline runs.
    if ((mx - a[0]) * nx + (mz - a[1]) * nz > 0) [nx, nz] = [-nx, -nz];
    for (let k = 0; k <= 6; k++) {
      // Seven probes, from 4 to 96 percent of the wall and 0.7 before it. They avoid the very
      // corners, where a neighbour or a side street begins.
      const t = 0.04 + (0.92 * k) / 6;
      const [x, z] = [a[0] + (b[0] - a[0]) * t + nx * 0.7, a[1] + (b[1] - a[1]) * t + nz * 0.7];
      const y = world.ground(x, z, 10000, false);
      // lastSurf and lastEdge belong to the ground call just above, so no other query may come
      // between.
      top = Math.max(top, y + (world.lastSurf === 1 && !world.lastEdge ? 0.16 : 0));
    }
  }
  return top;
}

/** A line one may walk along, with what is to its right. */
class Side {
  readonly pts: readonly Point[];
  /**
   * Distance from the start to each point; it grows along the line and begins with 0. At least two
   * points are needed.
   */
  readonly s: number[] = [0];
  constructor(pts: readonly Point[]) {
    this.pts = pts;
    for (let at = 1; at < pts.length; at++)
      this.s.push(this.s[at - 1]! + Math.hypot(pts[at]![0] - pts[at - 1]![0], pts[at]![1] - pts[at - 1]![1]));
  }
  get length(): number {
    return this.s.at(-1)!;
  }
  /**
   * The clamp only chooses the segment. The distance itself is not clamped, so a straight side of
   * 10 asked for 12 gives a point 2 beyond its end. Positive inward goes to the right.
   */
  at(along: number, inward = 0): Point {
    const s = clamp(along, 0, this.length);
    let i = 0;
    while (i < this.s.length - 2 && this.s[i + 1]! < s) i++;
    const [a, b] = [this.pts[i]!, this.pts[i + 1]!];
    const length = this.s[i + 1]! - this.s[i]! || 1;
    const [tx, tz] = [(b[0] - a[0]) / length, (b[1] - a[1]) / length];
    const t = along - this.s[i]!;
    return [a[0] + tx * t - tz * inward, a[1] + tz * t + tx * inward];
  }
}

/** How sharply one turns from one side into the next, to the right above 0. */
function turnBetween(one: readonly Point[], other: readonly Point[]): number {
  const [a, b, c, d] = [one.at(-2)!, one.at(-1)!, other[0]!, other[1]!];
  const [ux, uz, vx, vz] = [b[0] - a[0], b[1] - a[1], d[0] - c[0], d[1] - c[1]];
  // The cross product gives the sign and the dot product tells sharp from blunt: from 1, 0 into 0,
  // 1 it is a quarter turn, above 0.
  return Math.atan2(ux * vz - uz * vx, ux * vx + uz * vz);
}

export function* buildHouses(world: World): Generator<number> {
  const random = rng(world.seed + 31);
  for (const [at, block] of world.blocks.entries()) {
    if (at % 30 === 29) yield at / world.blocks.length;
    // A block without a known district counts as meadow, which has no entry in either table and so
    // gets wooden houses at the end of this chain.
    const style = DISTRICTS[block.district - 1]?.style ?? 'meadow';
    if (block.park || block.area < 220) continue;
    if (style === 'panel') slabs(world, block, random);
    else if (rows[style] && block.area < 60000) perimeter(world, block, rows[style], random);
    else if (alone[style]) detached(world, block, alone[style], random);
    else if (block.area < 90000) detached(world, block, alone.wood!, random);
  }
  partyWalls(world);
}

/** Houses wall to wall round a yard, mitred at the corners. */
function perimeter(world: World, { poly, area, sides }: Block, row: Row, random: Rng): void {
  const round = poly.reduce((sum, [x, z], at) => sum + Math.hypot(x - poly.at(at - 1)![0], z - poly.at(at - 1)![1]), 0);
  // Twice the area over the circumference measures how far it is to the heart of the block, so
  // rows on opposite sides leave room. A block of 40 by 16 gives 10.97 instead of the 12 of a
  // hansa row.
  const depth = Math.min(row.depth, ((area * 2) / round) * 0.96);
  if (depth < 5) return;
  sides.forEach((pts, index) => {
    const side = new Side(pts);
    const { length } = side;
    // How much shorter the back wall is at a corner, so that two rows meet on the slant. A right
    // angle at depth 12 takes off 12. The 0.46 keeps both cuts of a side from meeting, and a turn
    // to the left takes nothing.
    const cut = (turn: number) => (turn > 0 ? Math.min(depth * Math.tan(Math.min(turn, 2.2) / 2), length * 0.46) : 0);
    const before = cut(turnBetween(sides.at(index - 1)!, pts));
    const after = cut(turnBetween(pts, sides[(index + 1) % sides.length]!));
    if (length < 7) return;
    const count = Math.max(1, Math.round(length / random.range(...row.width)));
    const marks = Array.from({ length: count + 1 }, (_, at) => (length * at) / count);
    // Only inner marks move, as the outer ones must meet the corners. Two neighbours can close in
    // by 0.36 of a lot at most, so no lot vanishes.
    for (let at = 1; at < count; at++) marks[at]! += random.range(-0.18, 0.18) * (length / count);
    for (let at = 0; at < count; at++) {
      const isEnd = at === 0 || at === count - 1;
      // The draw comes first, so it is spent on corner lots too, although they are not left out by
      // it.
      if (!random.chance(row.fill) && !isEnd) continue;
      const [from, to] = [marks[at]!, marks[at + 1]!];
      // Front wall first, then round to the back. Where a cut is longer than the lot, at least 1
      // of back wall is kept, so the outline doesn't cross itself.
      const house: Point[] = [
        side.at(from),
        side.at(to),
        side.at(at === count - 1 ? Math.max(from + 1, to - after) : to, depth),
        side.at(at === 0 ? Math.min(to - 1, from + before) : from, depth),
      ];
      // Tested smaller than it is, for a house shares its side walls with neighbours whose cells
      // are already taken.
      if (!polyFree(world, shrunk(house, 3))) continue;
      place(world, house, 'spsp', [0], row, random);
    }
  });
}

function place(
  world: World,
  poly: Point[],
  faces: string,
  front: number[],
  row: Pick<Row, 'style' | 'floors' | 'floor' | 'roofs'>,
  random: Rng,
): Building {
  const [x, z] = centreOf(poly);
  const [a, b, , d] = poly as [Point, Point, Point, Point];
  const w = Math.hypot(b[0] - a[0], b[1] - a[1]);
  // The house starts from its lowest corner, and is lifted if the street before it lies higher, so
  // it may cut into a slope but doesn't hang above it.
  const base = Math.min(...poly.map(([px, pz]) => world.sample(world.h, px, pz)));
  // For hansa with 3 floors the height below comes to 4 - 3.1 + 9.3 + 0.3 = 10.5. For the other
  // styles all floors are equally high.
  const floors = random.int(...row.floors);
  return addBuilding(world, {
    x,
    z,
    tx: (b[0] - a[0]) / w,
    tz: (b[1] - a[1]) / w,
    w,
    d: Math.hypot(d[0] - a[0], d[1] - a[1]),
    poly,
    faces,
    y: Math.max(base, streetLevel(world, poly, faces, base) - KERB),
    h: (row.style === 'hansa' || row.style === 'jugend' ? 4 - row.floor : 0) + floors * row.floor + 0.3,
    style: row.style,
    seed: Math.floor(random() * 1e6),
    front,
    roof: random.pick(row.roofs),
  });
}

function detached(world: World, block: Block, way: Alone, random: Rng): void {
  for (const pts of block.sides) {
    const side = new Side(pts);
    for (let s = random.range(2, 6); s < side.length - way.width[0]; ) {
      const w = random.range(...way.width);
      const d = random.range(...way.depth);
      const back = random.range(...way.setback);
      const house = rectangleAt(side, s, w, back, d);
      // The outline is tested larger than it is, to keep some ground free round the house.
      if (random.chance(way.fill) && s + w < side.length - 2 && polyFree(world, grown(house, 1.6))) {
        const built = place(world, house, 'ssss', [0], way, random);
        // Works on the building already registered, and brings its own random stream, so villas
        // don't shift the draws of later houses.
        if (way.style === 'villa') resortVilla(built, house);
        if (way.style !== 'industry') fenceAlong(world, side, s - 2, s + w + way.gap[0], way.style, random);
      }
      s += w + random.range(...way.gap);
    }
  }
}
/**
 * Both front corners are taken from the side, and the depth then goes off at a right angle, so the
 * house stays rectangular where the side bends.
 */
function rectangleAt(side: Side, s: number, w: number, back: number, d: number): Point[] {
  const [a, b] = [side.at(s, back), side.at(s + w, back)];
  const length = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
  const [nx, nz] = [(-(b[1] - a[1]) / length) * d, ((b[0] - a[0]) / length) * d];
  return [a, b, [b[0] + nx, b[1] + nz], [a[0] + nx, a[1] + nz]];
}
const grown = (poly: readonly Point[], by: number): Point[] => {
  const [cx, cz] = centreOf(poly);
  return poly.map(([x, z]): Point => {
    // Corners move out along the diagonals, so the walls move less: with by 1.6, those of a square
    // move about 1.13.
    const away = Math.hypot(x - cx, z - cz) || 1;
    return [cx + ((x - cx) * (away + by)) / away, cz + ((z - cz) * (away + by)) / away];
  });
};

function fenceAlong(world: World, side: Side, from: number, to: number, style: HouseStyle, random: Rng): void {
  const kind = style === 'villa' ? 'picket' : random.pick(['boards', 'picket', 'mesh']);
  const start = Math.max(0.5, from);
  const end = Math.min(side.length - 0.5, to);
  // The gate is 3.4 wide and lies in the middle half of the stretch. From 2 to 6 with the gate at
  // 4, both remaining pieces are 0.3 long and are dropped.
  const gate = start + (end - start) * random.range(0.25, 0.75);
  for (const [s, t] of [
    [start, gate - 1.7],
    [gate + 1.7, end],
  ] as const) {
    const len = t - s;
    if (len < 1.5) continue;
    const [a, b] = [side.at(s, 0.4), side.at(t, 0.4)];
    const [x, z] = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2];
    const y = world.sample(world.h, x, z);
    // This yaw is a quarter turn ahead of the direction of the fence, unlike that of a hedge,
    // which lies along it.
    const prop = { type: 'fence', kind, len, x, z, y, yaw: Math.atan2(b[0] - a[0], a[1] - b[1]) };
    world.props.push(prop);
    const [x1, z1] = a;
    world.addCollider({
      k: 'seg',
      x,
      z,
      x1,
      z1,
      x2: b[0],
      z2: b[1],
      r: 0.08,
      y0: y - 1,
      y1: y + 1.2,
      soft: true,
      src: prop,
    });
  }
}

const villaFacades = ['villaA', 'woodA', 'villaA'] as const;
const villaColours = ['#f0e2b4', '#cfe0cc', '#d8e4ec', '#f2d8c4', '#e8e4d8', '#c4d4d0'] as const;
const villaRoofs = ['roof_tile', 'roof_tin', 'slate'] as const;

/** Verandas and turrets for those who came for the air. */
function resortVilla(building: Building, [a, b]: readonly Point[]): void {
  // Seeded by the place alone, so a villa on the same spot looks the same whatever was built
  // before it. The 1 keeps the seed above 0.
  const random = rng(Math.abs(Math.round(7.31 * building.x) * 131 + Math.round(3.17 * building.z)) + 1);
  building.fac = random.pick(villaFacades);
  building.col = random.pick(villaColours);
  const length = Math.hypot(b![0] - a![0], b![1] - a![1]) || 1;
  building.jv = {
    fx: (b![1] - a![1]) / length,
    fz: -(b![0] - a![0]) / length,
    veranda: random() < 0.8,
    turret: random() < 0.35,
    gable: random() < 0.6,
    roof: random.pick(villaRoofs),
  };
}

/** Long houses in the green, all along one direction, and a tower now and then. */
function slabs(world: World, block: Block, random: Rng): void {
  const { poly, sides } = block;
  // Sorted as a copy: the order of block.sides is the way round the block.
  const longest = sides.toSorted((one, other) => new Side(other).length - new Side(one).length)[0]!;
  const [a, b] = [longest[0]!, longest.at(-1)!];
  const length = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
  const isAcross = random.chance(0.4);
  const [ux, uz] = [(b[0] - a[0]) / length, (b[1] - a[1]) / length];
  const [tx, tz] = isAcross ? [-uz, ux] : [ux, uz];
  const box = polyBox(poly);
  // Half the diagonal, so the lines cover the whole block in whatever direction they run.
  const half = Math.hypot(box.x1 - box.x0, box.z1 - box.z0) / 2;
  const [cx, cz] = [(box.x0 + box.x1) / 2, (box.z0 + box.z1) / 2];
  const floors = random.pick([5, 5, 9, 9, 12]);
  for (let v = -half; v < half; v += random.range(46, 58)) {
    for (let u = -half; u < half; ) {
      const isTower = random.chance(0.14);
      const w = isTower ? 20 : random.pick([48, 60, 72]);
      const [x, z] = [cx + tx * (u + w / 2) - tz * v, cz + tz * (u + w / 2) + tx * v];
      // Steps are short where the middle lies outside or the house doesn't fit, to find the next
      // possible place, and a full house with a gap where it was built.
      if (!inPoly(x, z, poly)) {
        u += 14;
        continue;
      }
      const house = rectangle(x, z, tx, tz, w, isTower ? 18 : 12.5);
      const isIn = house.every(([px, pz]) => inPoly(px, pz, poly) && polyEdgeDist(px, pz, poly) > 8);
      if (isIn && polyFree(world, grown(house, 5))) {
        // Slabs of one block share their number of floors; only towers differ.
        const high = isTower ? random.pick([12, 16]) : floors;
        place(
          world,
          house,
          'ssss',
          [0],
          { style: 'panel', floors: [high, high], floor: 2.85, roofs: ['flat'] },
          random,
        );
        u += w + random.range(12, 26);
      } else u += 9;
    }
  }
}

// ── Party walls ──

export function partyWalls(world: World): void {
  // All outlines go into the grid before the first wall is looked at, so each house finds its
  // neighbours whatever their order.
  const grid = new Grid<Building>(32);
  for (const building of world.buildings) {
    const { x0, z0, x1, z1 } = polyBox(building.poly);
    grid.add(building, x0, z0, x1, z1);
  }
  for (const building of world.buildings)
    if (building.faces.includes('p'))
      building.party = building.poly.map((_, at) =>
        building.faces[at] === 'p' ? partyRuns(building, at, grid) : null,
      );
}

/** Which stretches of a shared wall stand free above the neighbour. */
function partyRuns(building: Building, side: number, grid: Grid<Building>): PartyRun[] {
  const { poly } = building;
  const [a, b] = [poly[side]!, poly[(side + 1) % poly.length]!];
  const length = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
  let [nx, nz] = [-(b[1] - a[1]) / length, (b[0] - a[0]) / length];
  if ((building.x - a[0]) * nx + (building.z - a[1]) * nz > 0) [nx, nz] = [-nx, -nz];
  // Probes stand at most 0.5 apart, just outside the wall, and never fewer than two.
  const count = Math.max(2, Math.ceil(length / 0.5));
  const runs: PartyRun[] = [];
  const near = grid
    .query(Math.min(a[0], b[0]) - 1, Math.min(a[1], b[1]) - 1, Math.max(a[0], b[0]) + 1, Math.max(a[1], b[1]) + 1)
    .filter(
      (other) =>
        other !== building &&
        Math.hypot(other.x - (a[0] + b[0]) / 2, other.z - (a[1] + b[1]) / 2) < length / 2 + other.w + other.d,
    );
  for (let k = 0; k < count; k++) {
    const t = (k + 0.5) / count;
    const [x, z] = [a[0] + (b[0] - a[0]) * t + nx * 0.6, a[1] + (b[1] - a[1]) * t + nz * 0.6];
    // Stays at -1e9 where no neighbour stands, so the wall is free from the ground up.
    let top = -1e9;
    for (const other of near) if (inPoly(x, z, other.poly)) top = Math.max(top, other.y + other.h);
    const run = runs.at(-1);
    // Equal heights join into one run. A wall of 10 whose neighbour covers the first 6 up to 12
    // gives 0 to 0.6 at 12, then 0.6 to 1 at -1e9.
    if (run && Math.abs(run[2] - top) < 0.05) run[1] = (k + 1) / count;
    else runs.push([k / count, (k + 1) / count, top]);
  }
  return runs;
}

/** For whoever looks for a free angle round a place. */
export const around = (count: number): number[] => Array.from({ length: count }, (_, at) => (TAU * at) / count);
/**
 * Rounded up, so the cells cover at least the distance asked for.
 */
export const cellsOf = (metres: number): number => Math.ceil(metres / OC);
