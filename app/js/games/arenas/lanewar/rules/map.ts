/*
 * Lays out the land of a match and answers where one can stand, how high the ground is and which
 * way leads somewhere. Camps, structures, side paths and shops are written down for team 0 and
 * turned around the middle for team 1. A map first sets its spots and structures, then cliffs and
 * heights on a fine grid of cells, then trees on a coarser grid of slots; later maps copy the
 * ground and trees of the first. Walking tests read both grids, and the path search runs on slots
 * and is then straightened with those same walking tests.
 */
import { type Point, Polyline } from '#kits/games/polyline.ts';
import { GridWays, straightened } from '#lib/grid-ways.ts';
import { speck } from '#lib/noise.ts';
import { CELL, GRID, type LaneName, MAP, SLOT, SN } from './numbers.ts';

export type Spot = readonly [x: number, y: number];
/**
 * The id is also the tree's index in the map's list, so trees must not be removed or reordered; a
 * felled one stays in the list with alive false.
 */
export interface Tree {
  id: number;
  x: number;
  y: number;
  alive: boolean;
  regrowAt: number;
}
/**
 * Here tier is filled for towers only and raxType for barracks only. The lane is named as it lies
 * on the map, not as the team sees it.
 */
export interface StructureSpot {
  kind: 'tower' | 'rax' | 'ancient' | 'fountain';
  team: number;
  p: Spot;
  lane: LaneName | 'base';
  tier?: number;
  raxType?: 'melee' | 'ranged';
}

/**
 * The order of the two numbers matters: plant swaps them between angle and distance so that the
 * two draws differ.
 */
export const hash2 = (i: number, j: number): number => speck(i, j, 98);

/** Soft spots from 0 to 1. */
export function vnoise(x: number, y: number): number {
  // Blends the values of the four corners around the point. The weights are smoothed so that no
  // crease shows at whole numbers: a share of 0.25 weighs 0.156, and 0.5 stays 0.5. With both
  // weights at 1 the sum comes down to d.
  const [xi, yi] = [Math.floor(x), Math.floor(y)];
  const [xf, yf] = [x - xi, y - yi];
  const [u, v] = [xf * xf * (3 - 2 * xf), yf * yf * (3 - 2 * yf)];
  const [a, b, c, d] = [hash2(xi, yi), hash2(xi + 1, yi), hash2(xi, yi + 1), hash2(xi + 1, yi + 1)];
  return a + (b - a) * u + (c - a) * v + (a - b - c + d) * u * v;
}

/**
 * Distance to the nearest piece of the line, not just to its corners. With fewer than two points
 * there is no piece, and the answer is infinity.
 */
export function polyDist(x: number, y: number, poly: readonly Point[]): number {
  let best = Number.POSITIVE_INFINITY;
  for (let at = 1; at < poly.length; at++) {
    const [[ax, ay], [bx, by]] = [poly[at - 1] as Spot, poly[at] as Spot];
    const [dx, dy] = [bx - ax, by - ay];
    // How far along the piece the nearest spot lies, held between its ends. For (3, 4) and a piece
    // from (0, 0) to (10, 0) it is 0.3, which leaves a distance of 4. The 1 avoids dividing by
    // zero when both ends are the same.
    const share = Math.max(0, Math.min(1, ((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy || 1)));
    best = Math.min(best, Math.hypot(x - ax - dx * share, y - ay - dy * share));
  }
  return best;
}

/** The same place as the other team sees it. */
const turned = ([x, y]: Spot): Spot => [MAP - x, MAP - y];
/**
 * Given spots come first and the turned ones after, so a single spot yields a list that can be
 * read by team number.
 */
const both = (spots: readonly Spot[]): Spot[] => [...spots, ...spots.map(turned)];

/**
 * Each lane runs from team 0's base to team 1's, so team 0 walks it forwards and team 1 backwards.
 * Bot is top turned around the middle and read backwards, and mid is its own such image; moving
 * one point means moving its partner too, or one team gets the better road.
 */
const lanes: Readonly<Record<LaneName, readonly Spot[]>> = {
  top: [
    [1900, 13700],
    [1350, 12600],
    [1300, 8000],
    [1350, 3000],
    [1900, 1900],
    [3000, 1350],
    [8000, 1300],
    [12600, 1350],
    [13700, 2300],
  ],
  mid: [
    [2300, 13700],
    [5200, 10900],
    [6900, 9000],
    [8000, 8000],
    [9100, 7000],
    [10800, 5100],
    [13700, 2300],
  ],
  bot: [
    [2300, 13700],
    [3400, 14650],
    [8000, 14700],
    [13000, 14650],
    [14100, 14100],
    [14650, 13000],
    [14700, 8000],
    [14650, 3400],
    [14100, 2300],
  ],
};

/** Of team 0; those of team 1 are the same, turned around the middle. */
const towers: readonly [LaneName | 'base', number, number, number][] = [
  ['top', 1, 1520, 5300],
  ['top', 2, 1080, 8700],
  ['top', 3, 1560, 12150],
  ['mid', 1, 6420, 9830],
  ['mid', 2, 4560, 11240],
  ['mid', 3, 3080, 13180],
  ['bot', 1, 10700, 14460],
  ['bot', 2, 7300, 14920],
  ['bot', 3, 3850, 14440],
  ['base', 4, 2060, 14360],
  ['base', 4, 1640, 13940],
];
/**
 * The melee house comes first, then the ranged one; build takes them by this order.
 */
const barracks: readonly [LaneName, Spot, Spot][] = [
  ['top', [1080, 12560], [1640, 12640]],
  ['mid', [2620, 13170], [2860, 13420]],
  ['bot', [3440, 14360], [3400, 14920]],
];

/**
 * Side paths of one half. They keep trees away, and they open gaps in the cliffs around the bases
 * wherever they pass through.
 */
const paths: readonly (readonly Spot[])[] = [
  [
    [1500, 6900],
    [2700, 7700],
    [3600, 9300],
    [5000, 10600],
  ],
  [
    [2900, 7700],
    [4300, 6600],
    [5700, 6000],
    [7300, 7500],
  ],
  [
    [5600, 10800],
    [7000, 12000],
    [8700, 12700],
    [9300, 14500],
  ],
  [
    [8700, 12600],
    [10000, 11000],
    [9600, 9500],
    [8300, 8100],
  ],
];

/**
 * Pairs: each camp is followed directly by its turned twin, so [3100, 8600] comes just before
 * [12900, 7400].
 */
export const campSpots: readonly { type: string; p: Spot }[] = [
  { type: 'small', p: [3100, 8600] as const },
  { type: 'medium', p: [4300, 7700] as const },
  { type: 'large', p: [2500, 10200] as const },
  { type: 'ancient', p: [5300, 8100] as const },
  { type: 'medium', p: [6300, 12400] as const },
  { type: 'large', p: [7900, 11400] as const },
  { type: 'small', p: [8200, 13500] as const },
  { type: 'swamp', p: [10300, 12500] as const },
  { type: 'thieves', p: [5200, 12900] as const },
  { type: 'wild', p: [3000, 6100] as const },
].flatMap(({ type, p }) => [
  { type, p },
  { type, p: turned(p) },
]);

/**
 * Read by team number: [4300, 9100] for team 0 and [11700, 6900] for team 1. The courier relies on
 * this order.
 */
export const secretShops: readonly Spot[] = both([[4300, 9100]]);

/** Groves: middle, radius and number of trees, on team 0's side. */
const groves: readonly (readonly [number, number, number, number])[] = [
  [2300, 7300, 700, 10],
  [3600, 8200, 520, 9],
  [2250, 9300, 560, 10],
  [3500, 10700, 720, 15],
  [4700, 9850, 420, 8],
  [3600, 6950, 460, 8],
  [5000, 7300, 480, 9],
  [6100, 7400, 420, 8],
  [2500, 4900, 620, 12],
  [4200, 4700, 620, 11],
  [5900, 13100, 620, 13],
  [7300, 12800, 480, 9],
  [6900, 11100, 520, 10],
  [8900, 11700, 560, 10],
  [9300, 13300, 620, 11],
];

/** What the first map found out for all later ones. */
let land: Pick<GameMap, 'h' | 'block' | 'slot' | 'slotH' | 'trees'> | undefined;

/**
 * Two grids lie over the same land: GRID is 320 cells of 50 units along a side, SN is 160 slots of
 * 100, so one slot covers two by two cells.
 */
export class GameMap {
  readonly h = new Uint8Array(GRID * GRID);
  /**
   * Ground shut for good, by the rim or a cliff. What can change during a match belongs in bld.
   */
  readonly block = new Uint8Array(GRID * GRID);
  /**
   * Cells under standing structures. Building the map leaves it empty; setFootprint fills and
   * clears it.
   */
  readonly bld = new Uint8Array(GRID * GRID);
  /** The number of the slot's tree and 1; 0 for none. */
  readonly slot = new Int16Array(SN * SN);
  /**
   * Height taken at the middle of the slot, not averaged from its four cells.
   */
  readonly slotH = new Uint8Array(SN * SN);
  readonly trees: Tree[] = [];
  lanes!: Record<LaneName, readonly Point[]>;
  laneLen!: Record<LaneName, number>;
  paths!: readonly (readonly Spot[])[];
  powerRunes!: readonly Spot[];
  bountyRunes!: readonly Spot[];
  grothak!: Spot;
  fountain!: readonly Spot[];
  structures!: readonly StructureSpot[];
  private lines!: Record<LaneName, Polyline>;
  /**
   * Searches on slots. It asks isOpen, which reads the live arrays, so felled trees and changed
   * footprints need no rebuilding of the grid here.
   */
  private readonly ways = new GridWays({
    width: SN,
    height: SN,
    allowed: (column, row) => this.isOpen(column, row),
    corners: 'both',
  });

  constructor() {
    this.build();
  }

  /**
   * Meant to run once, from the constructor: trees are added to the list and not replaced, so a
   * second run would double them.
   */
  build(): void {
    this.lines = { top: new Polyline(lanes.top), mid: new Polyline(lanes.mid), bot: new Polyline(lanes.bot) };
    this.lanes = lanes;
    this.laneLen = { top: this.lines.top.length, mid: this.lines.mid.length, bot: this.lines.bot.length };
    this.paths = [...paths, ...paths.map((path) => path.map(turned))];
    this.powerRunes = [
      [4300, 4250],
      [11700, 11750],
    ];
    this.bountyRunes = both([
      [4900, 8900],
      [7600, 12100],
    ]);
    // The one spot without a twin on the other side.
    this.grothak = [5650, 5100];
    // Read by team number, like the secret shops.
    this.fountain = [
      [800, 15200],
      [15200, 800],
    ];
    this.structures = [0, 1].flatMap((team): StructureSpot[] => {
      const place = (p: Spot): Spot => (team === 0 ? p : turned(p));
      // Turning puts team 1's top structures beside the bottom lane, so the two names swap. The
      // top tower at [1520, 5300] becomes [14480, 10700], which stands by bot; mid and base keep
      // their names.
      const lane = (name: LaneName | 'base') =>
        team === 0 || name === 'mid' || name === 'base' ? name : name === 'top' ? 'bot' : 'top';
      return [
        ...towers.map(
          ([name, tier, x, y]): StructureSpot => ({ kind: 'tower', team, p: place([x, y]), lane: lane(name), tier }),
        ),
        ...barracks.flatMap(([name, melee, ranged]): StructureSpot[] => [
          { kind: 'rax', team, p: place(melee), lane: lane(name), raxType: 'melee' },
          { kind: 'rax', team, p: place(ranged), lane: lane(name), raxType: 'ranged' },
        ]),
        { kind: 'ancient', team, p: place([1560, 14440]), lane: 'base' },
        { kind: 'fountain', team, p: this.fountain[team]!, lane: 'base' },
      ];
    });
    if (land) {
      // It is the same land each time: only trees and houses change.
      this.h.set(land.h);
      this.block.set(land.block);
      this.slot.set(land.slot);
      this.slotH.set(land.slotH);
      // Copied one by one, because alive and regrowAt belong to a single match.
      this.trees.push(...land.trees.map((tree) => ({ ...tree })));
      return;
    }
    // Both steps read the side paths, and planting also reads the runes, the structures and
    // Grothak's spot, so all of these must be set before.
    this.layGround();
    this.plant();
    const { h, block, slot, slotH, trees } = this;
    // The four arrays are kept as they are, not copied, so writing into the first map's ground
    // later would change the land of the maps after it. Trees are copied for that very reason.
    land = { h, block, slot, slotH, trees: trees.map((tree) => ({ ...tree })) };
  }

  private layGround(): void {
    const ways = [...Object.values(lanes), ...this.paths];
    for (let cy = 0; cy < GRID; cy++) {
      for (let cx = 0; cx < GRID; cx++) {
        const [x, y] = [(cx + 0.5) * CELL, (cy + 0.5) * CELL];
        const at = cy * GRID + cx;
        this.h[at] = this.heightFn(x, y);
        // Distance to the rim in units. The five outermost cells give 0 to 200 and are shut; the
        // sixth gives 250 and is open.
        const edge = Math.min(cx, cy, GRID - 1 - cx, GRID - 1 - cy) * CELL;
        const fromBase = Math.min(Math.hypot(x, y - MAP), Math.hypot(x - MAP, y));
        // A ring of rock about 110 units wide stands where heightFn ends the hill, at 4200 from
        // the base corner. Lanes and paths break it within 420 units. The distance to the ways is
        // worked out only for cells already on the ring.
        const isCliff = Math.abs(fromBase - 4200) < 55 && ways.every((way) => polyDist(x, y, way) > 420);
        this.block[at] = edge < 250 || isCliff ? 1 : 0;
      }
    }
    for (let sy = 0; sy < SN; sy++)
      for (let sx = 0; sx < SN; sx++) this.slotH[sy * SN + sx] = this.heightFn((sx + 0.5) * SLOT, (sy + 0.5) * SLOT);
  }

  private plant(): void {
    const ways: readonly [readonly Point[], number][] = [
      ...Object.values(lanes).map((lane): [readonly Point[], number] => [lane, 430]),
      ...this.paths.map((path): [readonly Point[], number] => [path, 170]),
    ];
    // Circles that stay free of trees, each with its radius, so that camps, runes, shops,
    // structures and the pit can be reached.
    const kept: readonly [Spot, number][] = [
      ...campSpots.map(({ p }): [Spot, number] => [p, 330]),
      ...[...this.powerRunes, ...this.bountyRunes].map((p): [Spot, number] => [p, 220]),
      ...secretShops.map((p): [Spot, number] => [p, 300]),
      ...this.structures.map(({ p }): [Spot, number] => [p, 330]),
      [this.grothak, 620],
    ];
    // Height 1 keeps trees out of the river and off the base hills.
    const isFree = (x: number, y: number) =>
      this.heightFn(x, y) === 1 &&
      kept.every(([[px, py], away]) => Math.hypot(px - x, py - y) > away) &&
      ways.every(([way, away]) => polyDist(x, y, way) > away);
    const put = (x: number, y: number) => {
      const at = Math.floor(y / SLOT) * SN + Math.floor(x / SLOT);
      // Does nothing when the number is full, the slot is taken or the spot is not free. The
      // caller learns this only by comparing the length of the list.
      if (this.trees.length >= 300 || this.slot[at] || !isFree(x, y)) return;
      this.trees.push({ id: this.trees.length, x, y, alive: true, regrowAt: 0 });
      // The length after adding is the id and 1: the first tree has id 0 and writes 1, which
      // leaves 0 to mean no tree.
      this.slot[at] = this.trees.length;
    };
    for (const [index, [gx, gy, radius, count]] of groves.entries()) {
      // Count is the number of trees on team 0's side; four tries for each keep a crowded grove
      // from looping on.
      for (let tree = 0, tries = 0; tree < count && tries < count * 4; tries++) {
        const angle = hash2(tries, index) * 2 * Math.PI;
        // The root spreads trees evenly over the disc: a draw of 0.25 gives half the radius,
        // within which a quarter of the area lies. Without it they would crowd in the middle.
        const away = Math.sqrt(hash2(index + 50, tries)) * radius;
        // Moved to the middle of its slot: 2345 becomes 2350. The turned spot, 13650, is then the
        // middle of a slot as well.
        const spot: Spot = [
          (Math.floor((gx + Math.cos(angle) * away) / SLOT) + 0.5) * SLOT,
          (Math.floor((gy + Math.sin(angle) * away) / SLOT) + 0.5) * SLOT,
        ];
        const before = this.trees.length;
        put(...spot);
        if (this.trees.length === before) continue;
        // The twin has to pass the same tests and may be refused, for instance when the 300 are
        // full; the tree still counts.
        put(...turned(spot));
        tree++;
      }
    }
    // Single ones fill up the number.
    for (let tries = 0; this.trees.length < 300 && tries < 4000; tries++) {
      // These are not doubled on the other side. The limit on tries ends the search even if the
      // number is not reached.
      const spot: Spot = [
        (Math.floor(hash2(tries, 7) * SN) + 0.5) * SLOT,
        (Math.floor(hash2(tries, 8) * SN) + 0.5) * SLOT,
      ];
      if (Math.min(...spot, MAP - spot[0], MAP - spot[1]) > 500) put(...spot);
    }
  }

  /** 0 for the river, 1 for plain ground, 2 for the two hills of the bases. */
  heightFn(x: number, y: number): number {
    // Asked first, so a base hill wins over the river.
    if (Math.hypot(x, y - MAP) < 4200 || Math.hypot(x - MAP, y) < 4200) return 2;
    const along = x + y;
    // The river follows the diagonal from corner (0, 0) to the opposite one, and two waves bend it
    // by less than 290. At the middle of the map the bend is about 44, well under 470, so the
    // answer there is 0.
    const bend = 230 * Math.sin(along / 1700) + 60 * Math.sin(along / 610 + 1.3);
    return Math.abs(x - y - bend) < 470 && along > 1400 && along < 2 * MAP - 1400 ? 0 : 1;
  }

  heightAt(x: number, y: number): number {
    // Off the map the cell is -1, which finds nothing, and the height counts as plain ground.
    return this.h[this.cellAt(x, y)] ?? 1;
  }

  private cellAt(x: number, y: number): number {
    return x < 0 || y < 0 || x >= MAP || y >= MAP ? -1 : Math.floor(y / CELL) * GRID + Math.floor(x / CELL);
  }

  slotAt(x: number, y: number): number {
    const [sx, sy] = [Math.floor(x / SLOT), Math.floor(y / SLOT)];
    return sx < 0 || sy < 0 || sx >= SN || sy >= SN ? -1 : sy * SN + sx;
  }

  walkable(x: number, y: number): boolean {
    const cell = this.cellAt(x, y);
    // The test for a cell off the map must come first, for the slot below is worked out without
    // looking at the borders.
    if (cell < 0 || this.block[cell] || this.bld[cell]) return false;
    const tree = this.slot[Math.floor(y / SLOT) * SN + Math.floor(x / SLOT)]!;
    return tree === 0 || !this.trees[tree - 1]!.alive;
  }

  private isOpen(column: number, row: number): boolean {
    const tree = this.slot[row * SN + column]!;
    if (tree && this.trees[tree - 1]!.alive) return false;
    // First of the slot's four cells: column 3, row 5 gives 3206, and the others are 3207, 3526
    // and 3527. One shut cell shuts the whole slot, so the search is stricter here than walkable.
    const at = row * 2 * GRID + column * 2;
    const { block, bld } = this;
    const isShut = (cell: number) => block[cell]! + bld[cell]! > 0;
    return !(isShut(at) || isShut(at + 1) || isShut(at + GRID) || isShut(at + GRID + 1));
  }

  /**
   * Kinds not listed, the fountain among them, get 0 and shut no ground.
   */
  footprint({ kind }: { kind: string }): number {
    return { tower: 75, rax: 95, ancient: 170 }[kind] ?? 0;
  }

  /**
   * Marks or clears the cells whose middle lies within the radius and 20 more; a tower at [1520,
   * 5300] shuts twelve. Cells hold no count, so clearing one structure would also open ground
   * shared with another: footprints must not overlap.
   */
  setFootprint(structure: { kind: string; p: Spot }, on: boolean): void {
    const r = this.footprint(structure);
    if (!r) return;
    const [px, py] = structure.p;
    const from = (value: number) => Math.max(0, Math.floor((value - r) / CELL));
    const to = (value: number) => Math.min(GRID - 1, Math.floor((value + r) / CELL));
    for (let cy = from(py); cy <= to(py); cy++)
      for (let cx = from(px); cx <= to(px); cx++)
        if (Math.hypot((cx + 0.5) * CELL - px, (cy + 0.5) * CELL - py) <= r + 20) this.bld[cy * GRID + cx] = on ? 1 : 0;
  }

  treeAtSlot(sx: number, sy: number): Tree | undefined {
    // An empty slot holds 0 and asks for index -1, which gives undefined. Felled trees are handed
    // out too.
    return sx < 0 || sy < 0 || sx >= SN || sy >= SN ? undefined : this.trees[this.slot[sy * SN + sx]! - 1];
  }

  /**
   * Felled trees are included, so the caller has to look at alive.
   */
  treesNear(x: number, y: number, r: number): Tree[] {
    const found: Tree[] = [];
    const clamped = (value: number) => Math.max(0, Math.min(SN - 1, Math.floor(value / SLOT)));
    for (let sy = clamped(y - r); sy <= clamped(y + r); sy++) {
      for (let sx = clamped(x - r); sx <= clamped(x + r); sx++) {
        const tree = this.treeAtSlot(sx, sy);
        if (tree && Math.hypot(tree.x - x, tree.y - y) <= r) found.push(tree);
      }
    }
    return found;
  }

  /**
   * Tries rings of points from 50 units outwards, 25 apart, so the answer is near but not exactly
   * the nearest. If nothing is found up to maxR, the given place comes back though it is not
   * walkable.
   */
  nearestWalkable(x: number, y: number, maxR = 800): Spot {
    if (this.walkable(x, y)) return [x, y];
    for (let ring = CELL; ring <= maxR; ring += CELL / 2) {
      const count = Math.max(8, Math.round(ring / 20));
      for (let at = 0; at < count; at++) {
        const angle = (at / count) * 2 * Math.PI;
        const [px, py] = [x + Math.cos(angle) * ring, y + Math.sin(angle) * ring];
        if (this.walkable(px, py)) return [px, py];
      }
    }
    return [x, y];
  }

  /**
   * Here t is the share of the lane's length, 0 at team 0's end and 1 at team 1's; laneProgress is
   * the way back.
   */
  lanePoint(lane: LaneName, t: number): Spot {
    const [x = 0, y = 0] = this.lines[lane].at(t * this.laneLen[lane]);
    return [x, y];
  }

  laneProgress(lane: LaneName, x: number, y: number): [t: number, distance: number] {
    const { progress, distance } = this.lines[lane].project(x, y);
    return [progress / this.laneLen[lane], distance];
  }

  /** Whether one can walk there straight on. */
  isClear(ax: number, ay: number, bx: number, by: number): boolean {
    // Steps of at most 45 are shorter than a cell. The starting place is not tested, so a unit
    // standing on shut ground can still set out; with no distance at all the answer is true.
    const steps = Math.ceil(Math.hypot(bx - ax, by - ay) / 45);
    for (let step = 1; step <= steps; step++)
      if (!this.walkable(ax + ((bx - ax) * step) / steps, ay + ((by - ay) * step) / steps)) return false;
    return true;
  }

  /** The turns of a way; nobody is sent into a wall. */
  findPath(ax: number, ay: number, bx: number, by: number): Spot[] {
    const end = this.nearestWalkable(bx, by);
    if (this.isClear(ax, ay, ...end)) return [end];
    const place = ([x, y]: Spot) => ({ x: Math.floor(x / SLOT), y: Math.floor(y / SLOT) });
    const middle = ({ x, y }: { x: number; y: number }): Spot => [(x + 0.5) * SLOT, (y + 0.5) * SLOT];
    const from = place([ax, ay]);
    const way = this.ways.find(from, place(end), { partial: true, budget: 12_000 }) ?? [];
    // Starting from the unit's slot lets the first turns be dropped too when a later one is in
    // plain reach.
    const turns = straightened(way, from, (one, other) => this.isClear(...middle(one), ...middle(other))).map(middle);
    // The last turn is only the middle of a slot; the exact end takes its place. The list
    // therefore holds at least the end, even if the search found nothing.
    if (turns.length) turns.pop();
    return [...turns, end];
  }
}
