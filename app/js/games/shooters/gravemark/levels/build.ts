/*
 * Turns a GameMap, a set of polygons that may nest and overlap, into a playable Level. The polygon
 * edges are cut wherever they meet, and each piece with a different sector on either side becomes
 * a line with one or two sides. Builder then links sectors to lines and neighbours, hands out
 * specials, fits the plates and passes the segs to buildTree. Lines, sides and sectors refer to
 * one another by array index, so none may be removed or reordered once added. The last two
 * functions locate points, one through the tree, the other through a sector's lines.
 */
import type { Area, Blockmap, Box, GameMap, Level, Line, Plate, Sector, Seg, Side, Special } from '../rules/records.ts';
import { innermost, outlineOf, type Point, segBox, sideOf } from './geometry.ts';
import { buildTree } from './tree.ts';

const CELL = 128;
/** How far beside a line we look for the sector there. */
const BESIDE = 0.25;
/**
 * Default tolerance in map units. It is wider than the 1/256 grid that cut points are rounded to,
 * so points one grid step apart (about 0.004) count as the same.
 */
const NEAR = 0.01;
const MISFIT = 5;

interface Piece {
  from: Point;
  to: Point;
}

const same = (one: Point, other: Point) => Math.abs(one[0] - other[0]) < NEAR && Math.abs(one[1] - other[1]) < NEAR;

/** Where on an edge a point lies, from 0 to 1; undefined beside it. */
function shareOn({ from, to }: Piece, [x, y]: Point, tolerance = NEAR): number | undefined {
  const dx = to[0] - from[0];
  const dy = to[1] - from[1];
  const length = Math.hypot(dx, dy);
  if (Math.abs(sideOf(x, y, from[0], from[1], dx, dy)) / length > tolerance) return undefined;
  // Projects the point onto the edge. An edge whose ends coincide gives NaN here, which fails both
  // comparisons below and comes back as undefined.
  const share = ((x - from[0]) * dx + (y - from[1]) * dy) / length ** 2;
  return share > -tolerance / length && share < 1 + tolerance / length ? share : undefined;
}

function crossing(one: Piece, other: Piece): number | undefined {
  const dx = one.to[0] - one.from[0];
  const dy = one.to[1] - one.from[1];
  const otherX = other.to[0] - other.from[0];
  const otherY = other.to[1] - other.from[1];
  const determinant = dx * otherY - dy * otherX;
  // Parallel edges have no single crossing. Where they overlap, cutEdges finds the cuts by asking
  // shareOn about the ends of each.
  if (Math.abs(determinant) < 1e-9) return undefined;
  const awayX = other.from[0] - one.from[0];
  const awayY = other.from[1] - one.from[1];
  const share = (awayX * otherY - awayY * otherX) / determinant;
  const otherShare = (awayX * dy - awayY * dx) / determinant;
  return share > 0 && share < 1 && otherShare >= 0 && otherShare <= 1 ? share : undefined;
}

/** All edges of the polygons, cut wherever two of them meet, each piece once. */
function cutEdges(areas: readonly Area[], plates: readonly Plate[]): Piece[] {
  const edges = areas.flatMap(({ pts }) => pts.map((from, at) => ({ from, to: pts[(at + 1) % pts.length]! })));
  const pieces = new Map<string, Piece>();
  for (const edge of edges) {
    const length = Math.hypot(edge.to[0] - edge.from[0], edge.to[1] - edge.from[1]);
    const cuts = [0, 1];
    for (const other of edges) {
      // Compared by identity, so an equal edge from a neighbouring polygon still takes part.
      if (other === edge) continue;
      for (const end of [other.from, other.to]) {
        const share = shareOn(edge, end);
        if (share !== undefined) cuts.push(share);
      }
      const share = crossing(edge, other);
      if (share !== undefined) cuts.push(share);
    }
    for (const { at, width } of plates) {
      // A plate with a width gets its own piece of wall. Width 64 in the middle of an edge 192
      // long has share 0.5 and cuts at 1/3 and 2/3. A cut that falls beyond the end of the edge is
      // filtered out below.
      const share = width === undefined ? undefined : shareOn(edge, at, 1);
      if (share !== undefined) cuts.push(share - width! / 2 / length, share + width! / 2 / length);
    }
    // Rounding lets the same cut, computed from two different edges, end in identical coordinates
    // and so in one key: 100.3333 becomes 25685 / 256 = 100.33203125.
    const pointAt = (share: number): Point => [
      Math.round((edge.from[0] + (edge.to[0] - edge.from[0]) * share) * 256) / 256,
      Math.round((edge.from[1] + (edge.to[1] - edge.from[1]) * share) * 256) / 256,
    ];
    const points = cuts
      .filter((share) => share >= 0 && share <= 1)
      .sort((one, other) => one - other)
      .map(pointAt);
    for (let at = 1; at < points.length; at++) {
      const from = points[at - 1]!;
      const to = points[at]!;
      if (same(from, to)) continue;
      // Sorting the two ends makes the key ignore direction, so a border drawn by two neighbours
      // in opposite directions is kept once.
      const key = [from, to].map(String).sort().join(' ');
      if (!pieces.has(key)) pieces.set(key, { from, to });
    }
  }
  return [...pieces.values()];
}

/**
 * Copies the area into a fresh sector, with origFloor and origLight holding the starting values.
 * The lines, neighbours and centre stay empty until linkSectors fills them.
 */
const sectorFrom = (area: Area, index: number): Sector => ({
  index,
  tag: area.tag ?? '',
  floor: area.floor,
  ceil: area.ceil,
  origFloor: area.floor,
  light: area.light,
  origLight: area.light,
  effect: area.effect,
  floorTex: area.ground,
  ceilTex: area.roof,
  hurt: area.hurt ?? 0,
  secret: area.secret ?? false,
  lines: [],
  neighbors: [],
  center: { x: 0, y: 0 },
  box: outlineOf(area.pts).box,
  door: area.door,
  lift: area.lift,
  mapped: false,
  soundValid: 0,
});

/**
 * Good for one build only, because the arrays grow with each call and the indices count from their
 * start.
 */
class Builder {
  readonly lines: Line[] = [];
  readonly sides: Side[] = [];
  readonly specials: Special[] = [];
  readonly sectors: Sector[];
  private readonly map: GameMap;

  constructor(map: GameMap) {
    this.map = map;
    this.sectors = map.areas.map(sectorFrom);
  }

  build(): Level {
    const { areas, plates } = this.map;
    const outlines = areas.map(({ pts }) => outlineOf(pts));
    for (const { from, to } of cutEdges(areas, plates)) {
      const length = Math.hypot(to[0] - from[0], to[1] - from[1]);
      // The direction turned a quarter to the right and scaled to BESIDE; the left probe uses the
      // same vector negated.
      const rightX = ((to[1] - from[1]) / length) * BESIDE;
      const rightY = ((from[0] - to[0]) / length) * BESIDE;
      const midX = (from[0] + to[0]) / 2;
      const midY = (from[1] + to[1]) / 2;
      const right = innermost(outlines, midX + rightX, midY + rightY);
      const left = innermost(outlines, midX - rightX, midY - rightY);
      // The same sector on both sides, or none on either, means there is no border here.
      if (right === left) continue;
      // The front must be a real sector. When only the left side has one, the piece is turned
      // round, which puts that sector on its right and leaves back negative.
      if (right >= 0) this.addLine(from, to, right, left);
      else this.addLine(to, from, left, right);
    }
    this.linkSectors();
    plates.forEach((plate) => {
      this.fit(plate);
    });
    const { specials, sectors, lines, sides } = this;
    const bsp = buildTree(lines.flatMap((line) => this.segsOf(line)));
    return { sectors, lines, sides, specials, blockmap: blockmapOf(lines), bsp, validcount: 0, sky: this.map.sky };
  }

  private addLine([x1, y1]: Point, [x2, y2]: Point, front: number, back: number): void {
    const dx = x2 - x1;
    const dy = y2 - y1;
    const line: Line = { index: this.lines.length, x1, y1, x2, y2, dx, dy, front, back, sides: [], validcount: 0 };
    const start = (x1 * dx + y1 * dy) / Math.hypot(dx, dy); // Textures run on from one line of a wall to the next.
    const end = (x2 * dx + y2 * dy) / Math.hypot(dx, dy);
    line.sides.push(this.addSide(front, back, start));
    // The back side is walked from the second point to the first, so its position along the wall
    // is -end. For a line from (64, 0) to (128, 0) the front starts at 64 and the back at -128.
    if (back >= 0) line.sides.push(this.addSide(back, front, -end));
    this.lines.push(line);
  }

  private addSide(sector: number, other: number, start: number): number {
    // The upper and lower parts take the face of the area behind them, if it has one. Behind a
    // one-sided line there is no area, so the wall texture is used.
    const { wall } = this.map.areas[sector]!;
    const behind = this.map.areas[other];
    const face = behind?.face ?? wall;
    // Whoever bricked it up was in a hurry: a good eye sees that the joints do not meet.
    const offset = behind?.door?.stay && face === wall ? start + MISFIT : start;
    const isLeaf = /^(DOOR|SIGN)/.test(face); // These begin at their own edge, wherever that is.
    const index = this.sides.length;
    this.sides.push({
      index,
      sector,
      mid: other < 0 ? wall : '',
      upper: face,
      lower: face,
      offset: isLeaf ? 0 : offset,
    });
    return index;
  }

  /**
   * Needs all lines in place. Neighbours are entered once however many lines two sectors share,
   * and centre is the middle of the bounding box, which can lie outside an odd shape.
   */
  private linkSectors(): void {
    for (const { index, front, back } of this.lines) {
      this.sectors[front]!.lines.push(index);
      if (back < 0) continue;
      this.sectors[back]!.lines.push(index);
      if (!this.sectors[front]!.neighbors.includes(back)) this.sectors[front]!.neighbors.push(back);
      if (!this.sectors[back]!.neighbors.includes(front)) this.sectors[back]!.neighbors.push(front);
    }
    this.map.areas.forEach((area, index) => {
      const { box, center, lines } = this.sectors[index]!;
      center.x = (box.x1 + box.x2) / 2;
      center.y = (box.y1 + box.y2) / 2;
      const borders = lines.map((line) => this.lines[line]!).filter(({ back }) => back >= 0);
      // The order sets the priority, since give never replaces a special: enter, pad, door, lift,
      // and on a border between two areas the one listed first.
      if (area.enter) this.give(borders, { on: 'walk', deeds: area.enter });
      if (area.pad) this.give(borders, { on: 'walk', deeds: [['teleport', area.pad]], repeat: true });
      // A remote door gets no special here, so it has to be opened by a deed that names its tag.
      if (area.door && !area.door.remote) {
        const { key } = area.door;
        this.give(borders, { on: 'use', deeds: [], hand: index, key, repeat: true, monsters: !key });
      }
      if (area.lift) this.give(borders, { on: 'use', deeds: [], hand: index, repeat: true, monsters: true });
    });
  }

  /**
   * All the lines share one special object, whose id is its place in the list. An explicit
   * undefined for repeat would override the default, which is why fit passes a real boolean.
   */
  private give(lines: readonly Line[], special: Omit<Special, 'id' | 'repeat' | 'monsters'> & Partial<Special>): void {
    const full = { repeat: false, monsters: false, ...special, id: this.specials.length };
    this.specials.push(full);
    for (const line of lines) line.special ??= full;
  }

  /**
   * Dresses the first line within one unit of the plate and throws if there is none. A plate
   * without a width takes the whole line it finds.
   */
  private fit({ at, width, tex, bars, blocks, on = 'use', deeds, key, repeat }: Plate): void {
    const line = this.lines.find(
      ({ x1, y1, x2, y2 }) => shareOn({ from: [x1, y1], to: [x2, y2] }, at, 1) !== undefined,
    );
    if (!line) throw new Error(`No wall at ${at.join()} in ${this.map.id}`);
    if (deeds) {
      // Clears what linkSectors may have put here, or the plate's own deeds would not be taken up
      // by give.
      line.special = undefined;
      this.give([line], { on, deeds, key, repeat: repeat ?? false });
    }
    if (blocks) line.blocks = blocks;
    const sides = line.sides.map((side) => this.sides[side]!);
    if (bars) for (const side of sides) side.mid = bars;
    if (!tex) return;
    for (const side of sides) {
      side.upper = side.lower = tex;
      if (line.back < 0) side.mid = tex;
      // The line was cut to the plate's width, so the texture starts at its edge.
      if (width !== undefined) side.offset = 0;
    }
  }

  /**
   * One seg for each side that has a sector; the second runs backwards so that its own sector is
   * on its right too.
   */
  private segsOf({ x1, y1, x2, y2, front, back, sides }: Line): Seg[] {
    const facing = { x1, y1, x2, y2, sector: front, other: back, offset: 0, side: sides[0]! };
    if (back < 0) return [facing];
    return [facing, { x1: x2, y1: y2, x2: x1, y2: y1, sector: back, other: front, offset: 0, side: sides[1]! }];
  }
}

/**
 * Needs at least one line. The grid starts 8 units outside the lowest coordinates: for lines from
 * 0 to 300, x is -8 and w is floor(316 / 128) + 1 = 3. Cells are stored row by row.
 */
function blockmapOf(lines: readonly Line[]): Blockmap {
  const x = Math.min(...lines.map(({ x1, x2 }) => Math.min(x1, x2))) - 8;
  const y = Math.min(...lines.map(({ y1, y2 }) => Math.min(y1, y2))) - 8;
  const w = Math.floor((Math.max(...lines.map(({ x1, x2 }) => Math.max(x1, x2))) + 8 - x) / CELL) + 1;
  const h = Math.floor((Math.max(...lines.map(({ y1, y2 }) => Math.max(y1, y2))) + 8 - y) / CELL) + 1;
  const cells: number[][] = Array.from({ length: w * h }, () => []);
  for (const { index, x1, y1, x2, y2 } of lines) {
    const across = [x1, x2].map((end) => Math.floor((end - x) / CELL)).sort((one, other) => one - other);
    const down = [y1, y2].map((end) => Math.floor((end - y) / CELL)).sort((one, other) => one - other);
    for (let row = down[0]!; row <= down[1]!; row++) {
      for (let column = across[0]!; column <= across[1]!; column++) {
        const cell: Box = {
          x1: x + column * CELL,
          y1: y + row * CELL,
          x2: x + (column + 1) * CELL,
          y2: y + (row + 1) * CELL,
        };
        // The loops cover the line's whole bounding rectangle; this test drops the cells a
        // slanting line passes by.
        if (segBox(x1, y1, x2, y2, cell)) cells[row * w + column]!.push(index);
      }
    }
  }
  return { x, y, size: CELL, w, h, cells };
}

/** Makes a level to play from the polygons of a map. */
export const buildLevel = (map: GameMap): Level => new Builder(map).build();

/** The index of the sector that holds a point. */
export function pointSector({ bsp }: Pick<Level, 'bsp'>, x: number, y: number): number {
  let node = bsp;
  // A point exactly on a dividing line goes to the front.
  while (!node.leaf) node = sideOf(x, y, node.x, node.y, node.dx, node.dy) >= 0 ? node.front : node.back;
  return node.sector;
}

/** Counts how often a way to the left meets the sector's lines; a hole in it is not a part of it. */
export function pointInSectorExact({ sectors, lines }: Level, sector: number, x: number, y: number): boolean {
  let inside = false;
  for (const index of sectors[sector]!.lines) {
    const { x1, y1, y2, dx, dy } = lines[index]!;
    // Counts the lines that cross this height at a greater x. A shared end is counted for only one
    // of two lines continuing past it, and a level line fails the first test, so dy is not zero in
    // the division.
    if (y1 > y !== y2 > y && x < (dx * (y - y1)) / dy + x1) inside = !inside;
  }
  return inside;
}
