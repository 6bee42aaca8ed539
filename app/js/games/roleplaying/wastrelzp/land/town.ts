/*
 * Turns the lots of a land map into a furnished town: styled and damaged houses, trees, site
 * pieces, entrances, paths and bushes. The constructor runs in a fixed order, because each step
 * reads what the earlier ones left: trees keep off the houses, the hooks add pieces, then
 * entrances, then paths that start at those entrances, and bushes fill what is still free. Hooks
 * are registered when modules load and run in the order of registration, so one pushed after a
 * town is built has no effect on it. Planting draws from seeded generators, which makes the order
 * of draws part of the result.
 */
import {
  clamp,
  hash2,
  noise2,
  type Point,
  pointInPoly,
  polyCentroid,
  type Rng,
  rng,
  SpatialHash,
  segDist,
} from '../rules/core.ts';
import { INTERIORS } from '../story/interiors.ts';
import { COVER, type Lot, type WorldMap } from './map.ts';
import { type Piece, sitePieces } from './pieces.ts';
import { BLAST, SITES, siteToWorld } from './sites.ts';

export interface Style {
  /** Width of one module of the front. */
  mod: number;
  /** Height of a floor. */
  h: number;
  /**
   * The two wall materials; fac is undefined for kinds such as 'log' and 'silo', so readers must
   * cope without it.
   */
  plain: string;
  fac: string | undefined;
  ground?: string;
  roof: 'flat' | 'gable' | 'dome' | 'tent' | 'saw';
  roofMat?: string;
  cornice?: boolean;
}
/**
 * Keyed by the kind of a lot. The 'brick' entry has to stay, as styleOf falls back on it for a
 * kind not listed here.
 */
export const STYLES: Readonly<Record<string, Style>> = {
  panel: { mod: 3.2, h: 2.8, plain: 'panel', fac: 'panel', roof: 'flat' },
  tower: { mod: 3.2, h: 2.8, plain: 'panel', fac: 'balcony', roof: 'flat' },
  brick: { mod: 3, h: 3, plain: 'brickWhite', fac: 'morvelWhite', roof: 'flat' },
  stalin: { mod: 3.6, h: 3.5, plain: 'plasterYellow', fac: 'stalin', ground: 'shop', roof: 'flat', cornice: true },
  office: { mod: 3.4, h: 3.3, plain: 'plasterGrey', fac: 'modern', roof: 'flat', cornice: true },
  clinic: { mod: 3.2, h: 3.4, plain: 'plasterYellow', fac: 'stalin', roof: 'flat', cornice: true },
  school: { mod: 3.4, h: 3.3, plain: 'brickRed', fac: 'morvelRed', roof: 'flat' },
  cottage: { mod: 3, h: 2.7, plain: 'plasterWhite', fac: 'hata', roof: 'gable', roofMat: 'slate' },
  log: { mod: 2.6, h: 3, plain: 'logs', fac: undefined, roof: 'gable', roofMat: 'thatch' },
  works: { mod: 5, h: 9, plain: 'brickRed', fac: 'works', roof: 'saw' },
  turbine: { mod: 5, h: 11, plain: 'granite', fac: 'works', roof: 'flat', cornice: true },
  market: { mod: 4, h: 7, plain: 'plasterGrey', fac: 'modern', roof: 'gable', roofMat: 'roofTin' },
  circus: { mod: 4, h: 7, plain: 'plasterWhite', fac: 'modern', roof: 'tent', roofMat: 'awning' },
  dome: { mod: 4, h: 6, plain: 'plasterGrey', fac: 'modern', roof: 'dome', roofMat: 'roofTin' },
  cinema: { mod: 4, h: 4.5, plain: 'plasterWhite', fac: 'modern', roof: 'flat', cornice: true },
  glass: { mod: 3, h: 4, plain: 'glass', fac: undefined, roof: 'gable', roofMat: 'glass' },
  silo: { mod: 5, h: 30, plain: 'concrete', fac: undefined, roof: 'flat' },
  booth: { mod: 3, h: 2.7, plain: 'wood', fac: undefined, roof: 'gable', roofMat: 'roofTin' },
};

/**
 * A copy of the lot with its style added; near the blast its floors may be fewer than the lot's
 * own.
 */
export interface Building extends Lot {
  S: Style;
  seed: number;
  damage: number;
  /** Where it stands on the ground, and its top. */
  y: number;
  /**
   * Floors times floor height above y, with no allowance for the roof: two floors of 'clinic' on y
   * 10 give 16.8.
   */
  top: number;
}
/**
 * The field building holds the id of a house in the town, and to holds the id of an interior. The
 * four sign fields are set together or not at all.
 */
export interface Entrance {
  building: string;
  to: string;
  x: number;
  z: number;
  y: number;
  yaw: number;
  sign?: string;
  signY?: number;
  signW?: number;
  signH?: number;
}
export const SPECIES = ['dead', 'willow', 'poplar', 'oak', 'acacia', 'pine', 'maple', 'chestnut', 'apricot'] as const;
export type Species = (typeof SPECIES)[number];
export type Shrub = 'bush' | 'lilac';
/**
 * Trees and bushes share this shape but live in separate lists; only trees enter treeHash.
 */
export interface Tree {
  x: number;
  z: number;
  s: Species | Shrub;
  k: number;
  a: number;
}

/** What later files add to the finished town. */
export const TOWN_HOOKS: ((town: Town) => void)[] = [
  (town) => {
    town.pieces.push(...sitePieces());
  },
];

/**
 * The chance that one cell of the 9 metre planting grid tries for a tree, before treeOK has its
 * say. A cover class not listed counts as 0.
 */
const thickness: Readonly<Record<number, number>> = {
  [COVER.wood]: 0.62,
  [COVER.park]: 0.34,
  [COVER.wetland]: 0.3,
  [COVER.garden]: 0.16,
  [COVER.urban]: 0.12,
  [COVER.cemetery]: 0.22,
  [COVER.works]: 0.03,
  [COVER.grass]: 0.035,
  [COVER.field]: 0.008,
  [COVER.rubble]: 0.05,
};

/** How often a bush stands there; one walks through it. */
const bushy: Readonly<Record<number, number>> = {
  [COVER.wood]: 0.26,
  [COVER.park]: 0.24,
  [COVER.wetland]: 0.2,
  [COVER.garden]: 0.2,
  [COVER.urban]: 0.07,
  [COVER.cemetery]: 0.22,
  [COVER.grass]: 0.045,
  [COVER.works]: 0.03,
  [COVER.field]: 0.006,
};

/** Houses with their styles, trees, pieces and doors on the land. */
export class Town {
  readonly map: WorldMap;
  readonly seed: number;
  /**
   * Segments of the road with this exact name, bridges left out.
   */
  readonly avenue: [Point, Point][] = [];
  readonly buildings: Building[] = [];
  readonly bHash = new SpatialHash<Building>(24);
  readonly trees: Tree[] = [];
  readonly bushes: Tree[] = [];
  readonly treeHash = new SpatialHash<Tree>(16);
  readonly pieces: Piece[] = [];
  readonly entrances: Entrance[] = [];

  /**
   * Houses must be in bHash before the trees are placed, since treeOK asks buildingAt. Bushes come
   * after the hooks because they need the paths and entrances.
   */
  constructor(map: WorldMap, seed = 77) {
    this.map = map;
    this.seed = seed;
    for (const { name, bridge, pts } of map.roads)
      if (name === 'проспект Обелона' && !bridge)
        for (let i = 1; i < pts.length; i++) this.avenue.push([pts[i - 1]!, pts[i]!]);
    for (const lot of map.buildings) {
      const building = this.styleOf(lot);
      this.buildings.push(building);
      const [x0, z0, x1, z1] = lot.box;
      // The extra metre lets a point just outside the walls still find the house, which padded
      // queries depend on.
      this.bHash.insert(building, x0 - 1, z0 - 1, x1 + 1, z1 + 1);
    }
    this.placeTrees();
    for (const hook of TOWN_HOOKS) hook(this);
    this.placeBushes();
  }

  private styleOf(lot: Lot): Building {
    const S = STYLES[lot.kind] ?? STYLES.brick!;
    const [x, z] = polyCentroid(lot.poly);
    // Taken from the place and the town's seed, not from a running count, so adding a lot
    // elsewhere leaves this value alone.
    const seed = Math.floor(hash2(Math.round(x), Math.round(z), this.seed) * 255);
    // 1 at the blast, 0 at 900 metres and negative beyond. At 450 metres it is 0.5, which makes
    // the damage 0.55 - 0.3 = 0.25 before noise.
    const near = 1 - Math.hypot(x - BLAST[0], z - BLAST[1]) / 900;
    const damage = lot.id ? 0.1 : clamp(near * 1.1 + noise2(x / 90, z / 90, 9) * 0.7 - 0.3, 0, 1);
    const heights = lot.poly.map(([px, pz]) => this.map.groundH(px, pz));
    // Halfway between the lowest and highest corner: with ground at 10 and 12 the house stands at
    // 11, sunk on one side and raised on the other.
    const y = (Math.min(...heights) + Math.max(...heights)) / 2;
    // By the place of the blast nothing has kept its upper floors.
    const floors = near > 0.62 && !lot.id ? 1 + Math.floor(lot.floors * (1 - near)) : lot.floors;
    // The cut applies within 342 metres, to lots without an id, and leaves at least one floor.
    // Nine floors at 180 metres, where near is 0.8, become 1 + floor(1.8) = 2. The top must use
    // this reduced count, not the lot's.
    return { ...lot, floors, S, seed, damage, y, top: y + floors * S.h };
  }

  /**
   * The hash gives candidates, the box rejects cheaply, and the outline decides. With a pad, a
   * point outside also counts when it is nearer than pad to a wall; the modulo closes the outline
   * from last corner to first.
   */
  buildingAt(x: number, z: number, pad = 0): Building | undefined {
    return this.bHash.at(x, z).find(({ box, poly }) => {
      if (x < box[0] - pad || z < box[1] - pad || x > box[2] + pad || z > box[3] + pad) return false;
      if (pointInPoly(x, z, poly)) return true;
      return pad > 0 && poly.some(([ax, az], i) => segDist(x, z, ax, az, ...poly[(i + 1) % poly.length]!).d < pad);
    });
  }

  /** Whether a way runs there, where nothing grows. */
  isTrodden(x: number, z: number): boolean {
    // The index is built once, on the first call, from the paths known then. A call before the
    // hooks have run would freeze it without their paths, and paths pushed later are not seen.
    if (!this.ways) {
      this.ways = new SpatialHash<Piece>(32);
      for (const piece of this.pieces)
        if (piece.kind === 'path') {
          // A path without an end point counts as a spot, and one without a width as 2.4 wide.
          // Growing the box by the full width covers the reach tested below, half the width plus
          // 0.15.
          const { x2 = piece.x, z2 = piece.z, w = 2.4 } = piece;
          const [x0, x1] = [Math.min(piece.x, x2) - w, Math.max(piece.x, x2) + w];
          this.ways.insert(piece, x0, Math.min(piece.z, z2) - w, x1, Math.max(piece.z, z2) + w);
        }
    }
    return this.ways
      .at(x, z)
      .some(({ x: px, z: pz, x2 = px, z2 = pz, w = 2.4 }) => segDist(x, z, px, pz, x2, z2).d < w / 2 + 0.15);
  }
  private ways: SpatialHash<Piece> | undefined;

  /**
   * The first rule that fits wins, so nearness to water outranks wood or park. Branches use
   * different numbers of draws; reordering them changes not just this species but the trees
   * planted after it.
   */
  treeSpecies(x: number, z: number, coverClass: number, draw: () => number): Species {
    // The distance is tested first, so no draw is spent farther out. Inside the circle the next
    // line adds its share too: 0.55 + 0.45 * 0.07 makes about 58 percent dead.
    if (Math.hypot(x - BLAST[0], z - BLAST[1]) < 520 && draw() < 0.55) return 'dead';
    if (draw() < 0.07) return 'dead';
    // A cell with no distance on record counts as far from water.
    const water = this.map.distWater[this.map.cellIndex(x, z)] ?? 999;
    if (water < 14 || coverClass === COVER.wetland) return draw() < 0.75 ? 'willow' : 'poplar';
    if (coverClass === COVER.wood) {
      const r = draw();
      // The limits are cumulative: oak 50 percent, acacia 22, pine 12, maple 10, poplar 6.
      return r < 0.5 ? 'oak' : r < 0.72 ? 'acacia' : r < 0.84 ? 'pine' : r < 0.94 ? 'maple' : 'poplar';
    }
    if (coverClass === COVER.urban || coverClass === COVER.park || coverClass === COVER.cemetery) {
      const r = draw();
      return r < 0.35 ? 'chestnut' : r < 0.6 ? 'acacia' : r < 0.8 ? 'poplar' : 'maple';
    }
    if (coverClass === COVER.garden) return draw() < 0.7 ? 'apricot' : 'acacia';
    return draw() < 0.5 ? 'acacia' : 'oak';
  }

  /**
   * The radius sets both distances: r from a wall and 1.4 * r from the next tree, so the default
   * 1.6 keeps trees 2.24 metres apart.
   */
  treeOK(x: number, z: number, r = 1.6): boolean {
    const { map } = this;
    const index = map.cellIndex(x, z);
    // The index is negative off the map, so it has to be tested before the arrays are read.
    if (index < 0 || map.cover[index] === COVER.water || map.roadMask[index]) return false;
    if (map.groundH(x, z) < 0.25 || map.normal(x, z)[1] < 0.8) return false;
    if (this.buildingAt(x, z, r)) return false;
    return !this.treeHash.at(x, z).some((tree) => Math.hypot(tree.x - x, tree.z - z) < 1.4 * r);
  }

  /** Along walls and between trees; they come last, when ways and squares are known. */
  private placeBushes(): void {
    const { map } = this;
    // A generator of its own, so the number of draws spent on trees does not shift the bushes.
    const draw: Rng = rng(this.seed + 5);
    const gap = 6;
    for (let z = map.z0 + gap; z < map.z1 - gap; z += gap)
      for (let x = map.x0 + gap; x < map.x1 - gap; x += gap) {
        const [bx, bz] = [x + draw.range(-2.8, 2.8), z + draw.range(-2.8, 2.8)];
        const cover = map.cover[map.cellIndex(bx, bz)]!;
        // They keep together.
        const chance = (bushy[cover] ?? 0) * (0.3 + 1.5 * noise2(bx / 23, bz / 23, 31));
        // One draw serves two limits. Below chance a bush may stand anywhere; from there up to six
        // times chance it needs a house within 3.2 metres. In urban cover with noise 0.5 the
        // limits are 0.0735 and 0.441, so bushes gather along walls.
        const luck = draw();
        // The cheap tests come first, as this loop runs over the whole map. Nothing is planted
        // within 420 metres of the blast.
        if (luck >= chance * 6 || Math.hypot(bx - BLAST[0], bz - BLAST[1]) < 420) continue;
        const isByWall = luck >= chance && !!this.buildingAt(bx, bz, 3.2);
        // The radius of 1.1 keeps a bush off the wall it grows beside.
        if ((luck >= chance && !isByWall) || !this.treeOK(bx, bz, 1.1) || this.isTrodden(bx, bz)) continue;
        // Leaves a square of 4 metres to each side of a door open.
        if (this.entrances.some((door) => Math.abs(door.x - bx) < 4 && Math.abs(door.z - bz) < 4)) continue;
        const s = draw() < 0.16 && cover !== COVER.wood ? 'lilac' : 'bush';
        this.bushes.push({ x: bx, z: bz, s, k: draw.range(0.6, 1.3), a: draw() * 6.28 });
      }
  }

  private placeTrees(): void {
    const { map } = this;
    const draw: Rng = rng(this.seed);
    const gap = 9;
    // Fetched here because the hooks have not run yet and this.pieces is still empty; without it
    // trees could grow through the site pieces.
    const pieces = sitePieces();
    for (let z = map.z0 + gap; z < map.z1 - gap; z += gap)
      for (let x = map.x0 + gap; x < map.x1 - gap; x += gap) {
        // Neighbouring cells can bring two trees within a metre of each other, so treeOK still has
        // to check the spacing.
        const [tx, tz] = [x + draw.range(-4, 4), z + draw.range(-4, 4)];
        const cover = map.cover[map.cellIndex(tx, tz)]!;
        if (draw() >= (thickness[cover] ?? 0) || !this.treeOK(tx, tz)) continue;
        if (pieces.some((one) => Math.abs(one.x - tx) < 5 && Math.abs(one.z - tz) < 5)) continue;
        const tree = {
          x: tx,
          z: tz,
          s: this.treeSpecies(tx, tz, cover, draw),
          k: draw.range(0.75, 1.25),
          a: draw() * 6.28,
        };
        this.trees.push(tree);
        // The margin of 3 has to stay above the largest spacing treeOK tests here, 2.24, or a
        // close neighbour could be missed.
        this.treeHash.insert(tree, tx - 3, tz - 3, tx + 3, tz + 3);
      }
  }
}

/** A room plan as text: walls, rooms, gaps, windows and marks. */
export function plan(
  W: number,
  H: number,
  o: {
    rooms: readonly (readonly [number, number, number, number, string?])[];
    gaps?: readonly (readonly [number, number, string?])[];
    win?: readonly (readonly [number, number])[];
    marks?: Readonly<Record<string, readonly [number, number]>>;
  },
): string[] {
  // Starts as solid wall and is carved in layers, each overwriting the last: rooms, gaps, windows,
  // marks. Positions are column first, and room corners are inclusive. A 5 by 3 plan with room [1,
  // 1, 3, 1] and window [2, 0] gives '##W##', '#...#', '#####'.
  const rows = Array.from({ length: H }, () => Array.from({ length: W }, () => '#'));
  for (const [c0, r0, c1, r1, ch = '.'] of o.rooms)
    for (let r = r0; r <= r1; r++) for (let c = c0; c <= c1; c++) rows[r]![c] = ch;
  for (const [c, r, ch = '.'] of o.gaps ?? []) rows[r]![c] = ch;
  for (const [c, r] of o.win ?? []) rows[r]![c] = 'W';
  // A mark's key should be a single character, since a longer one would push the rest of its row
  // out of line.
  for (const [ch, [c, r]] of Object.entries(o.marks ?? {})) rows[r]![c] = ch;
  return rows.map((row) => row.join(''));
}

/** The way into a house: in the middle of the side that looks to its yard. */
export function doorOf(town: Town, house: string, away = 0): Omit<Entrance, 'to'> | undefined {
  const building = town.buildings.find(({ id }) => id === house);
  if (!building) return undefined;
  const { c, size, yaw } = building;
  // The house must be a lot of some site; a building with another id would leave site undefined
  // and make gap throw.
  const site = SITES.find(({ lots }) => lots?.some((lot) => lot[7] === house))!;
  const [cos, sin] = [Math.cos(yaw), Math.sin(yaw)];
  // Middle of each side in the house's own frame, with the yaw of a door there. Outwards is (sin
  // yaw, -cos yaw), so the first side, at yaw 0, looks towards negative z.
  const sides = [
    [0, -size[1] / 2, yaw],
    [0, size[1] / 2, yaw + Math.PI],
    [size[0] / 2, 0, yaw + Math.PI / 2],
    [-size[0] / 2, 0, yaw - Math.PI / 2],
  ] as const;
  const places = sides.map(([lx, lz, turn]) => ({
    x: c[0] + lx * cos - lz * sin,
    z: c[1] + lx * sin + lz * cos,
    yaw: turn,
  }));
  const gap = (at: { x: number; z: number }) => Math.hypot(at.x - site.x, at.z - site.z);
  const isDeep = Math.hypot(c[0] - site.x, c[1] - site.z) < 12;
  // A house in the middle of its yard opens towards the south, where its lamps stand.
  const best = isDeep ? places[1]! : places.toSorted((a, b) => gap(a) - gap(b))[0]!;
  // The shift runs along the wall, not out from it, so several doors can share one side.
  const [x, z] = [best.x + Math.cos(best.yaw) * away, best.z + Math.sin(best.yaw) * away];
  // The ground is sampled 0.8 metres in front of the door, where one steps out, and raised by
  // 0.02.
  const y = town.map.groundH(x + Math.sin(best.yaw) * 0.8, z - Math.cos(best.yaw) * 0.8) + 0.02;
  return { building: house, x, z, y, yaw: best.yaw };
}
TOWN_HOOKS.push((town) => {
  for (const { id, house, sign } of Object.values(INTERIORS)) {
    // A house may carry a shift after a plus sign: 'kurin+3' means the door of 'kurin' moved 3
    // metres along its wall. Without the plus the shift is 0.
    const [name = '', away = '0'] = house.split('+');
    // An interior whose house is not in this town gets no entrance. A sign of 10 letters is 3.4
    // wide, and from 22 letters on the width stays at 6.
    const door = doorOf(town, name, Number(away));
    if (door)
      town.entrances.push({
        ...door,
        to: id,
        ...(sign && { sign, signY: 2.85, signW: Math.min(6, 1.2 + sign.length * 0.22), signH: 0.5 }),
      });
  }
});

/** Paved or trampled squares: site, what with, from where to where, and how wide. */
const squares = [
  ['coop', 'paving', -44, 9, 32, 9, 34],
  ['coop', 'asphalt', 0, 30, 0, 84, 8],
  ['komend', 'asphalt', -28, -6, 28, -6, 16],
  ['komend', 'asphalt', 0, 4, 0, 66, 7],
  ['sich', 'dirtRoad', -18, 6, 30, 6, 20],
  ['vokzal', 'paving', -40, -8, 40, -8, 12],
  ['depo', 'asphalt', -30, 20, 40, 20, 22],
  ['zavod', 'asphalt', -20, 34, 34, 34, 26],
  ['ges', 'asphalt', -16, 6, 40, 6, 16],
  ['cirk', 'dirtRoad', -26, 34, 26, 34, 14],
  ['port', 'asphalt', -10, 0, -10, 46, 14],
  ['kino', 'paving', -14, 16, 14, 16, 12],
  ['avtobus', 'asphalt', -20, 14, 26, 14, 16],
  ['shkola', 'paving', -16, 8, 16, 8, 9],
  ['svalka', 'dirtRoad', -16, 6, 24, 6, 22],
  ['ferma', 'dirtRoad', -36, 38, 50, 38, 14],
  ['elevator', 'asphalt', -30, 20, 30, 20, 10],
  ['tank', 'paving', -9, 0, 9, 0, 18],
  ['observ', 'paving', -12, 14, 12, 14, 8],
  ['radio', 'dirtRoad', 4, 8, 22, 20, 6],
] as const;

/** Trodden ways: from the doors of a site to its middle, and from there to the next street. */
TOWN_HOOKS.push((town) => {
  // Samples the line at steps of at most 2 metres, both ends included, and keeps half a metre from
  // walls. A line of 7 metres is tested at five points.
  const isFree = (from: Point, to: Point): boolean => {
    const steps = Math.ceil(Math.hypot(to[0] - from[0], to[1] - from[1]) / 2);
    for (let i = 0; i <= steps; i++)
      if (town.buildingAt(from[0] + ((to[0] - from[0]) * i) / steps, from[1] + ((to[1] - from[1]) * i) / steps, 0.5))
        return false;
    return true;
  };
  // A blocked way is dropped, not led round the house.
  const tread = (from: Point, to: Point, w: number) => {
    if (isFree(from, to)) town.pieces.push({ kind: 'path', x: from[0], z: from[1], x2: to[0], z2: to[1], w });
  };
  for (const [id, mat, x0, z0, x1, z1, w] of squares) {
    // The ends are scaled with the site but the width is not: the first square of 'coop' runs 76
    // steps, about 59 metres, and stays 34 wide. Squares are laid without asking isFree.
    const [[x, z], [x2, z2]] = [siteToWorld(id, x0, z0), siteToWorld(id, x1, z1)];
    town.pieces.push({ kind: 'path', x, z, x2, z2, w, mat });
  }
  for (const { id, x, z, lots = [] } of SITES) {
    if (id === 'vozn' || id === 'voronka') continue;
    // Relies on the entrances, so this hook has to be registered after the one that fills them.
    const doors = town.entrances.filter(({ building }) => lots.some((lot) => lot[7] === building));
    const isOneHouse = doors.length === 1;
    // A door lies on the wall itself, where isFree would fail at once; 1.4 metres outwards the way
    // can begin.
    const starts = doors.map((door): Point => [door.x + Math.sin(door.yaw) * 1.4, door.z - Math.cos(door.yaw) * 1.4]);
    // With a single door the street way starts right in front of it. With none or several it
    // starts at the centre of the site.
    const middle: Point = isOneHouse ? starts[0]! : [x, z];
    if (!isOneHouse) for (const start of starts) tread(start, middle, 2.2);
    // 150 metres is the farthest a street may be.
    let [best, street]: [number, Point | undefined] = [150, undefined];
    for (const { bridge, pts, width } of town.map.roads)
      for (let i = 1; i < pts.length && !bridge; i++) {
        const { d, t } = segDist(...middle, ...pts[i - 1]!, ...pts[i]!);
        const [[ax, az], [bx, bz]] = [pts[i - 1]!, pts[i]!];
        const at: Point = [ax + (bx - ax) * t, az + (bz - az) * t];
        // A segment whose road already covers the middle needs no way to it.
        if (d >= best || d < width / 2) continue;
        // Ends the way half a metre inside the road's edge. For a road 8 wide and 40 metres off,
        // edge is 1 - 3.5 / 40 = 0.9125, so the way is 36.5 long.
        const edge = 1 - (width / 2 - 0.5) / d;
        const to: Point = [middle[0] + (at[0] - middle[0]) * edge, middle[1] + (at[1] - middle[1]) * edge];
        // The record is updated for open ways alone, so a nearer street behind a house does not
        // shut out a farther one that can be reached.
        if (isFree(middle, to)) [best, street] = [d, to];
      }
    if (street) tread(middle, street, 2.8);
  }
});
