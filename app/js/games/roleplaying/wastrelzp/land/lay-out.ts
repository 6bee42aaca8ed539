/*
 * Turns coordinates set by hand into the plain record that WorldMap later decodes. Small functions
 * answer for one point how far the water is, which district it lies in and what covers it; layOut
 * asks them for every cell and height sample. Houses walks the streets and keeps a lot only where
 * it clears roads, water, sites and earlier houses. The random numbers come from a fixed seed and
 * are drawn in turn, so the order of streets, rows and draws decides where houses stand. North is
 * towards negative z, and lengths are metres.
 */
import {
  boxOf,
  clamp,
  hash2,
  lerp,
  noise2,
  type Point,
  type Poly,
  pointInPoly,
  rect,
  rng,
  SpatialHash,
  segDist,
  smooth,
} from '../rules/core.ts';
import { COVER, type Geo } from './map.ts';
import { BLAST, SITES, siteToWorld } from './sites.ts';

/**
 * The map runs from -2048 to 2048 on both axes: 512 cells of 8 m a side, and 64 height steps of 64
 * m.
 */
const half = 2048;
const cell = 8;
const side = (2 * half) / cell;
const demStep = 64;

/** The river from the north: places of its middle, and half its width there. */
const river: readonly (readonly [number, number, number])[] = [
  [520, -2200, 210],
  [250, -1780, 205],
  [-100, -1470, 195],
  [-500, -1270, 175],
  [-950, -1060, 155],
  [-1260, -700, 145],
  [-1350, -250, 160],
  [-1385, 300, 360],
  [-1390, 900, 370],
  [-1260, 1420, 300],
  [-1110, 1800, 170],
  [-1060, 2200, 170],
];
/**
 * One ring, down the eastern bank and back up the western one. The order matters because shore
 * joins each point to the next, and the last to the first.
 */
const island: Poly = [
  ...([
    [-1370, 100],
    [-1290, 165],
    [-1205, 290],
    [-1160, 520],
    [-1150, 780],
    [-1190, 1030],
    [-1270, 1240],
  ] as Point[]),
  ...([
    [-1360, 1330],
    [-1450, 1240],
    [-1530, 1020],
    [-1585, 760],
    [-1580, 500],
    [-1520, 270],
    [-1440, 150],
  ] as Point[]),
];

/**
 * The width is the whole roadway, and flags hold 'b' for a bridge and 'd' for dirt, as WorldMap
 * reads them.
 */
interface Way {
  name: string;
  width: number;
  flags: string;
  pts: Point[];
}
/**
 * Places are split at single spaces, so a doubled space would add a point without a z.
 */
const way = (name: string, width: number, places: string, flags = ''): Way => ({
  name,
  width,
  flags,
  pts: places.split(' ').map((place) => place.split(',').map(Number) as unknown as Point),
});
/**
 * Flags hold for a whole way, so a street that runs onto a bridge is two ways of one name that
 * share a point, as the dam does at -157,-1040. The order counts too: earlier streets get their
 * houses first within each row.
 */
export const ways: readonly Way[] = [
  way('проспект Обелона', 24, '-150,-930 -130,-640 -10,-300 250,60 620,430 1040,830 1500,1280 1990,1740'),
  way(
    'набережная',
    12,
    '-150,-930 -400,-1040 -850,-860 -1065,-600 -1130,-240 -960,130 -950,290 -940,560 -930,860 -925,1150 -860,1560 -850,2000',
  ),
  way('улица Вознесенская', 11, '-985,-700 -560,-760 -140,-760'),
  way('улица Школьная', 10, '-1095,-420 -560,-440 -70,-440'),
  way('улица Канатная', 10, '-1105,-170 -560,-215 60,-215'),
  way('улица Тенистая', 10, '-975,90 -500,70 250,60'),
  way('улица Кленовая', 9, '-845,-860 -835,-430 -815,100 -800,560'),
  way('улица Речная', 9, '-390,-1035 -385,-440 -370,70 -330,620'),
  way('улица Заводская', 13, '-70,-440 230,-600 700,-640 1300,-700 1980,-760'),
  way('улица Трамвайная', 12, '250,60 520,-140 700,-640 760,-1100'),
  way('улица Цирковая', 11, '620,430 860,200 1130,-20 1240,-700'),
  way('улица Вокзальная', 11, '1040,830 1240,600 1600,330 1980,200'),
  way('улица Базарная', 11, '250,60 20,330 -60,640 -330,620 -940,560'),
  way('улица Садовая', 9, '620,430 420,720 240,980 -100,1150 -925,1150'),
  way('улица Птичья', 9, '1040,830 760,1240 430,1440 330,2000'),
  way('улица Абрикосовая', 8, '-60,640 -100,1150 -60,1500 60,1990', 'd'),
  way('улица Дальняя', 8, '1500,1280 1080,1560 430,1440 -60,1500 -860,1560', 'd'),
  way('плотина', 14, '-150,-930 -157,-1040'),
  way('плотина', 14, '-157,-1040 -455,-1640', 'b'),
  way(
    'дорога на мачту',
    8,
    '-455,-1640 -700,-1600 -900,-1580 -1400,-1350 -1760,-900 -1880,-300 -1830,140 -1900,900 -1850,1990',
    'd',
  ),
  way('дорога на север', 9, '-455,-1640 -520,-1990'),
  way('Мост двух ворот', 9, '-950,290 -985,292'),
  way('Мост двух ворот', 9, '-985,292 -1222,310', 'b'),
  way('шлях', 7, '-1222,310 -1330,400 -1390,480 -1390,640 -1330,860 -1350,1010', 'd'),
];

const segments = ways.flatMap(({ pts, width, flags }) =>
  pts.slice(1).map((to, at) => ({ from: pts[at]!, to, width, isBridge: flags.includes('b') })),
);
/**
 * Distance to the nearest kerb, negative on the roadway: 10 m from the middle of a street 24 m
 * wide gives 10 - 12 = -2.
 */
const roadGap = (x: number, z: number): number =>
  Math.min(...segments.map(({ from, to, width }) => segDist(x, z, ...from, ...to).d - width / 2));

/** Negative in the water: metres to the nearest bank. */
function shore(x: number, z: number): number {
  let best = 1e9;
  for (let i = 1; i < river.length; i++) {
    const [ax, az, aw] = river[i - 1]!;
    const [bx, bz, bw] = river[i]!;
    const { d, t } = segDist(x, z, ax, az, bx, bz);
    // The half width is blended along the segment, so banks taper: midway between 210 and 205 it
    // is 207.5.
    best = Math.min(best, d - lerp(aw, bw, t));
  }
  // The noise goes in before the sign is tested, so the ragged bank is the one that parts land
  // from water.
  best += (noise2(x / 70, z / 70, 3) - 0.5) * 26;
  if (best > 0) return best;
  const isOnIsland = pointInPoly(x, z, island);
  const edge = Math.min(...island.map(([ax, az], i) => segDist(x, z, ax, az, ...island[(i + 1) % island.length]!).d));
  // Only points in the river get here. On the island the result is at least 4; beside it, the
  // nearer of river bank and island counts. With the bank 100 m off and the island 30 m off,
  // max(-100, -34) gives -34.
  return isOnIsland ? edge + 4 : Math.max(best, -edge - 4);
}

/**
 * Circles of kind, middle x, middle z and radius; they may overlap, and districtAt settles which
 * one wins.
 */
const districts = [
  ['panel', -560, -480, 620],
  ['panel', 60, -260, 420],
  ['panel', 380, 200, 460],
  ['panel', -480, 230, 420],
  ['panel', 880, 330, 420],
  ['works', 1000, -720, 620],
  ['panel', 500, -380, 320],
  ['cottage', -300, 900, 520],
  ['cottage', 150, 1450, 640],
  ['panel', 1250, 820, 380],
  ['cottage', 1500, 1500, 460],
  ['cottage', 700, 1000, 420],
  ['cottage', -1850, 0, 420],
  ['cottage', -760, -1750, 340],
] as const;
/**
 * Compares distance as a share of the radius, so a wide district reaches further. At 300 m from a
 * circle of 620 the share is 0.48, which beats 250 m from one of 420, at 0.6. A share of 1 or more
 * belongs to no district and gives the empty string.
 */
function districtAt(x: number, z: number): string {
  let [best, kind] = [1, ''];
  for (const [name, cx, cz, r] of districts) {
    const share = Math.hypot(x - cx, z - cz) / r;
    if (share < best) [best, kind] = [share, name];
  }
  return kind;
}

/**
 * Keeps street houses off the sites. Lots that belong to a site are not asked, as houses adds them
 * without calling fits.
 */
const onSite = (x: number, z: number, pad = 0): boolean =>
  SITES.some((one) => Math.hypot(x - one.x, z - one.z) < one.clear + pad);

/**
 * The first test that holds wins, so the order is the priority: water before rubble, rubble before
 * the bank, and single places before the districts around them.
 */
function coverAt(x: number, z: number): number {
  const gap = shore(x, z);
  if (gap < 0) return COVER.water;
  const wild = noise2(x / 160, z / 160, 11);
  if (Math.hypot(x - BLAST[0], z - BLAST[1]) < 170 + wild * 60) return COVER.rubble;
  if (gap < 14) return wild > 0.6 ? COVER.wetland : COVER.sand;
  if (Math.hypot(x + 1385, z - 175) < 90) return COVER.rock;
  // Water is already ruled out here. With no western limit, the box takes in the far bank at the
  // same z as well as the island.
  if (x < -1130 && z > 90 && z < 1340) return wild > 0.42 ? COVER.wood : COVER.grass;
  if (Math.hypot(x - 1420, z - 90) < 75) return COVER.cemetery;
  if (Math.hypot(x + 620, z - 760) < 190) return COVER.park;
  // The second test makes a green strip along the water, from 34 to 86 m inland.
  if (Math.hypot(x + 900, z + 100) < 70 || Math.abs(gap - 60) < 26) return COVER.park;
  const kind = districtAt(x, z);
  if (kind === 'works') return COVER.works;
  if (kind === 'cottage') return COVER.garden;
  if (kind) return COVER.urban;
  return wild > 0.66 ? COVER.wood : wild > 0.4 ? COVER.field : COVER.grass;
}

/**
 * Each run is a value byte and then its length in groups of seven bits, lowest first, with the top
 * bit set while more follow. A run of 300 is written as 172, 2. Runs end with their row, and
 * decodeCover counts on that.
 */
function encode(rows: readonly Uint8Array[]): string {
  const bytes: number[] = [];
  for (const row of rows)
    for (let c = 0; c < row.length; ) {
      let n = 1;
      // Past the end of the row the read gives undefined, which equals no byte, so the run stops
      // there.
      while (row[c + n] === row[c]) n++;
      bytes.push(row[c]!);
      for (let rest = n; ; rest = Math.floor(rest / 128)) {
        bytes.push((rest & 127) | (rest > 127 ? 128 : 0));
        if (rest <= 127) break;
      }
      c += n;
    }
  // btoa takes only characters below 256, so each byte becomes one character.
  return btoa(bytes.map((byte) => String.fromCharCode(byte)).join(''));
}

/**
 * Size is the length along the street and then the depth; id stays empty for houses that row
 * places.
 */
interface House {
  kind: string;
  floors: number;
  at: Point;
  size: [number, number];
  yaw: number;
  id: string;
}

/** Houses along both sides of the streets, and in their yards. */
class Houses {
  readonly list: House[] = [];
  /**
   * Holds the outlines of the houses in list, so that fits looks only at near ones. Both must be
   * filled together, as add does.
   */
  private readonly hash = new SpatialHash<Poly>(64);
  /**
   * One sequence serves all houses, so an added or dropped draw changes every house after it.
   */
  private readonly random = rng(1998);

  /**
   * Checks nothing itself; row calls fits first, while lots of the sites go in as given.
   */
  add(house: House): void {
    const poly = rect(...house.at, ...house.size, house.yaw);
    this.hash.insert(poly, ...boxOf(poly));
    this.list.push(house);
  }

  /**
   * Tests nine points of the padded outline: its middle, four corners and the middles of four
   * sides. The side points catch a road or bank that passes between two corners.
   */
  fits({ at, size, yaw }: House, pad: number): boolean {
    const poly = rect(...at, size[0] + 2 * pad, size[1] + 2 * pad, yaw);
    const places = [
      at,
      ...poly,
      ...poly.map(([x, z], i): Point => {
        const [nx, nz] = poly[(i + 1) % 4]!;
        return [(x + nx) / 2, (z + nz) / 2];
      }),
    ];
    if (
      places.some(
        ([x, z]) => roadGap(x, z) < 3 || shore(x, z) < 32 || onSite(x, z) || Math.abs(x) > 2000 || Math.abs(z) > 2000,
      )
    )
      return false;
    // Corners are tested both ways, because a small house within a large outline may hold none of
    // the large one's points.
    for (const other of this.hash.query(...boxOf(poly)))
      if (places.some(([x, z]) => pointInPoly(x, z, other)) || other.some(([x, z]) => pointInPoly(x, z, poly)))
        return false;
    return true;
  }

  /**
   * Works and cottages are settled before the avenue is considered, so isAvenue changes only the
   * other districts. How many numbers are drawn depends on the branch.
   */
  private shape(kind: string, isAvenue: boolean): Pick<House, 'kind' | 'floors' | 'size'> {
    const { random } = this;
    if (kind === 'works') return { kind: 'works', floors: 1, size: [random.range(28, 54), random.range(18, 30)] };
    if (kind === 'cottage') return { kind: 'cottage', floors: 1, size: [random.range(8, 11), random.range(7, 9)] };
    if (isAvenue) return { kind: 'stalin', floors: random.int(4, 6), size: [random.range(38, 58), 15] };
    const [style, floors] = random.weighted([
      [['panel', 5], 6],
      [['tower', 9], 1.2],
      [['brick', 5], 2],
      [['brick', 3], 1],
    ] as const);
    return { kind: style, floors, size: [style === 'tower' ? 24 : random.range(34, 62), style === 'tower' ? 16 : 12] };
  }

  /** One row at this distance from the kerb. */
  row({ pts, width, name }: Way, away: number, left: number): void {
    const { random } = this;
    for (let i = 1; i < pts.length; i++) {
      const [ax, az] = pts[i - 1]!;
      const [bx, bz] = pts[i]!;
      const L = Math.hypot(bx - ax, bz - az);
      const [dx, dz] = [(bx - ax) / L, (bz - az) / L];
      // Houses keep off the corners: s starts 16 m in and stops 10 m before the end, so a segment
      // of 26 m or less gets none.
      for (let s = 16; s < L - 10; ) {
        const [x, z] = [ax + dx * s, az + dz * s];
        const kind = districtAt(x, z);
        const shape = kind && this.shape(kind, name === 'проспект Обелона' && away < 12 && kind !== 'works');
        // Outside all districts nothing is drawn from the random sequence, and the walk goes on 40
        // m.
        if (!shape) {
          s += 40;
          continue;
        }
        const middle = s + shape.size[0] / 2;
        // From the middle of the street to the middle of the house: for a street of 24 m, a
        // distance of 9 and a depth of 15 it is 12 + 9 + 7.5 = 28.5. The factor left, 1 or -1,
        // picks the side.
        const out = (width / 2 + away + shape.size[1] / 2) * left;
        // Rounded before fits sees it, so the place that is checked is the place that is written
        // out.
        const at: Point = [
          Math.round((ax + dx * middle + dz * out) * 10) / 10,
          Math.round((az + dz * middle - dx * out) * 10) / 10,
        ];
        const house: House = { ...shape, at, yaw: Math.atan2(dz, dx), id: '' };
        const isCottage = shape.kind === 'cottage';
        const gap = isCottage ? random.range(18, 40) : random.range(8, 26);
        // The chance is drawn first, whatever the other tests say. Cottages fill the rows at 9 and
        // 52 m but not the one at 96.
        if (random.chance(isCottage ? 0.8 : 0.93) && !(isCottage && away > 60) && this.fits(house, isCottage ? 5 : 6)) {
          this.add(house);
          s += shape.size[0] + gap;
        } else s += 12;
      }
    }
  }
}

function houses(): string {
  const all = new Houses();
  // Lots of the sites go in first, so street houses have to give way to them.
  for (const one of SITES)
    for (const [kind, floors, lx, lz, width, depth, yaw, id] of one.lots ?? [])
      all.add({ kind, floors, at: siteToWorld(one, lx, lz), size: [width, depth], yaw: one.yaw + yaw, id });
  // Each row is finished along every street before the next one back, so a yard house cannot take
  // the place of a neighbouring street's front row.
  for (const away of [9, 52, 96]) for (const one of ways) for (const left of [1, -1]) all.row(one, away, left);
  const short = (value: number) => `${Math.round(value * 100) / 100}`;
  return all.list
    .map(({ kind, floors, at, size, yaw, id }) =>
      [kind, floors, ...[...at, ...size, yaw].map(short), id].join(' ').trim(),
    )
    .join('\n');
}

/** Lays the land out from what is set above by hand. Its result is kept, so that streets stand still. */
export function layOut(): Geo {
  // Cover is asked at the middle of a cell, so the first one is sampled at -2044.
  const rows = Array.from({ length: side }, (_, r) =>
    Uint8Array.from({ length: side }, (_, c) => coverAt(-half + (c + 0.5) * cell, -half + (r + 0.5) * cell)),
  );
  // One more than the steps, as both edges carry a sample: 4096 / 64 + 1 = 65.
  const samples = (2 * half) / demStep + 1;
  const h = Array.from({ length: samples * samples }, (_, at) => {
    const x = -half + (at % samples) * demStep;
    const z = -half + Math.floor(at / samples) * demStep;
    const gap = Math.max(0, shore(x, z));
    const hills = noise2(x / 420, z / 420, 21) * 7 + noise2(x / 170, z / 170, 22) * 2;
    // The edges are given high to low, so the rocks stand full within 20 m and fade out by 130;
    // the crater does the same downwards.
    const rocks = 9 * smooth(130, 20, Math.hypot(x + 1385, z - 190));
    const crater = -9 * smooth(130, 20, Math.hypot(x - BLAST[0], z - BLAST[1]));
    // Ground rises with distance from the water: 2.5 at the bank and 11.5 from 500 m on, before
    // hills, rocks and crater. The hills fade in between 20 and 260 m, so banks stay low.
    const high = 2.5 + smooth(0, 500, gap) * 9 + hills * smooth(20, 260, gap) + rocks + crater;
    // Stored in tenths of a metre as whole numbers, from 6 to 600; demAt divides by ten again.
    return Math.round(10 * clamp(high + hash2(x, z, 4) * 0.3, 0.6, 60));
  });
  return {
    cover: { cell, cols: side, rows: side, rle: encode(rows) },
    bounds: [-half, -half, half, half],
    names: SITES.map(({ name, x, z }) => ({ name, x, z })),
    dem: { step: demStep, cols: samples, rows: samples, h },
    roads: ways
      .map(({ name, width, flags, pts }) => `${name}|${width}|${flags}|${pts.map((p) => p.join(',')).join(' ')}`)
      .join('\n'),
    buildings: houses(),
  };
}
