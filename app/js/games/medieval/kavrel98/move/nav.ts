/*
 * Finds walking ways through a world. Ground is judged in cells of one metre, kept in tiles of 32
 * by 32 that are computed on first use and then cached per world, so later changes of the world do
 * not reach a tile already made. Door cells are overridden by portals, whose points lead through
 * the frame. A route runs A* over this grid for short ways, and for long ones joins a Dijkstra
 * search over the road graph to a grid search at either end. Found cells are then thinned to the
 * points where a straight walk has to turn.
 */
import { segDist } from '../../kit/segments.ts';
import { METRICS, SIZE } from '../core.ts';
import { eachNear } from '../land/flora.ts';
import { BRIDGE, ROADS } from '../land/places.ts';
import { town } from '../land/town.ts';
import type { Side, Spot } from '../types.ts';
import type { World } from './world.ts';

/**
 * Shifting a cell coordinate by this gives its tile, and masking with TILE - 1 its place inside:
 * cell 70 lies in tile 2 at place 6.
 */
export const SHIFT = 5;
export const TILE = 1 << SHIFT;
const size = SIZE;
/**
 * Tiles in one row of the map; a tile's key is its row times this plus its column.
 */
const nt = SIZE / TILE;

export const FREE = 0;
export const BUSH = 1;
export const WALL = 2;

/** Points of a cell that are tried: its middle, then +x, −x, +z and −z. */
export const SAMPLES: readonly Spot[] = [
  [0, 0],
  [0.32, 0],
  [-0.32, 0],
  [0, 0.32],
  [0, -0.32],
];
/** Which parts of both cells a lane needs. */
export const LANE_X = [1, 1 << 3, 1 << 4];
/**
 * Entry 0 needs the middle of both cells, entries 1 and 2 the samples at +x and −x. The order has
 * to match the offsets in lanes, because makeTile uses the lane's index as a bit number and links
 * reads it back.
 */
export const LANE_Z = [1, 1 << 1, 1 << 2];
/**
 * Sideways offsets of the three lanes by which a border between two cells may be crossed.
 */
const lanes = [0, 0.32, -0.32];

/** Below so many metres one first tries without roads. */
export const NEAR = 70;

interface Tile {
  /**
   * FREE, BUSH or WALL for each cell, row by row as inTile counts them.
   */
  cells: Uint8Array;
  /**
   * Bit mask of the SAMPLES with room: bit 0 is the middle, and 31 means that all five are open.
   */
  open: Uint8Array;
  /**
   * Bits 0–2 are the lanes into the neighbour at +x, bits 3–5 those into the neighbour at +z.
   * Steps towards −x or −z are looked up in the neighbour, so every border is stored once.
   */
  edges: Uint8Array;
  /**
   * Index of the first open sample, which is where point puts a walker in this cell.
   */
  spot: Uint8Array;
}
interface Node {
  x: number;
  z: number;
  /**
   * Roads go both ways, so graph enters each piece at both of its ends.
   */
  out: { to: number; len: number; trail: boolean }[];
}
export interface NavGrid {
  W: World;
  size: number;
  nt: number;
  tiles: Map<number, Tile>;
  /**
   * Keyed by j * size + i over the whole map, unlike the places within a tile. A cell listed here
   * counts as free whatever its samples say.
   */
  portal: Map<number, Spot>;
  /**
   * Filled by the first call of graph.
   */
  nodes?: Node[];
}
export interface WayOptions {
  side?: Side | undefined;
  avoid?: readonly { at: Spot; r: number }[];
}
/**
 * The points leave out the start. With road set, ok may be false while pts still holds a way along
 * the road.
 */
export interface Route {
  ok: boolean;
  pts: Spot[];
  road: boolean;
}

/**
 * Held weakly, so a grid goes away together with its world.
 */
const grids = new WeakMap<World, NavGrid>();

/** The walking grid of a world; its tiles are made where somebody looks. */
export function of(W: World): NavGrid {
  let grid = grids.get(W);
  if (!grid) {
    grid = { W, size, nt, tiles: new Map(), portal: new Map() };
    for (const [id, { at, inside }] of Object.entries(town(W.terrain).doors)) {
      const house = town(W.terrain).houses[id]!;
      if (house.floor - W.terrain.heightAt(...at) > 3) continue; // One climbs there.
      // From the step through the frame into the room.
      const [dx, dz] = [at[0] - inside[0], at[1] - inside[1]];
      const long = Math.hypot(dx, dz);
      // Steps of a quarter metre keep the line from jumping over a cell. The first point that
      // falls into a cell stays, which is the one nearest to the inside.
      for (let s = 0; s <= long; s += 0.25) {
        const point: Spot = [inside[0] + (dx * s) / long, inside[1] + (dz * s) / long];
        const key = Math.floor(point[1]) * size + Math.floor(point[0]);
        if (!grid.portal.has(key)) grid.portal.set(key, point);
      }
    }
    grids.set(W, grid);
  }
  return grid;
}

/** Where one walks: on floors, and on the bridge instead of under it. */
function levelAt({ terrain, groundAt }: World, x: number, z: number): number {
  const { from, to, width } = BRIDGE;
  // The deck is taken to run along x, from two metres before its one end to two metres past the
  // other, and half its width to either side.
  const isBridge = x > to[0] - 2 && x < from[0] + 2 && Math.abs(z - from[1]) < width / 2;
  // groundAt accepts box tops up to a step above the height it is given. Nine metres more let the
  // deck count as ground; elsewhere the small allowance keeps roofs and upper floors out.
  return groundAt(x, z, terrain.meshHeightAt(x, z) + (isBridge ? 9 : 0.55));
}

function isOpen(W: World, x: number, z: number, r: number): boolean {
  const y = levelAt(W, x, z);
  const water = W.terrain.waterAt(x, z);
  // Water up to one metre above the ground may be waded; deeper water closes the place.
  if (water > y + 1) return false;
  return W.isFree(x, z, y, r);
}

/**
 * Works out a whole tile at once, 1024 cells with five samples and up to six border points each.
 * That is the expensive part of the grid, and the reason why tileAt keeps the result.
 */
function makeTile(W: World, column: number, row: number): Tile {
  const many = TILE * TILE;
  const tile: Tile = {
    cells: new Uint8Array(many),
    open: new Uint8Array(many),
    edges: new Uint8Array(many),
    spot: new Uint8Array(many),
  };
  const { under } = W.flora;
  for (let j = 0; j < TILE; j++) {
    for (let i = 0; i < TILE; i++) {
      const at = j * TILE + i;
      const [x, z] = [column * TILE + i + 0.5, row * TILE + j + 0.5];
      let open = 0;
      SAMPLES.forEach(([dx, dz], part) => {
        if (isOpen(W, x + dx, z + dz, 0.26)) open |= 1 << part;
      });
      tile.open[at] = open;
      // findIndex answers −1 where no sample is open; the clamp keeps that out of the unsigned
      // array. Such a cell is a WALL anyway.
      tile.spot[at] = Math.max(
        0,
        SAMPLES.findIndex((_, part) => open & (1 << part)),
      );
      // Only plants of kind 1 within 0.6 m of the middle make a cell a bush.
      let isBush = false;
      eachNear(under.fine, under.X, under.Z, x, z, 0.7, (plant) => {
        if (under.KIND[plant] === 1 && Math.hypot(under.X[plant]! - x, under.Z[plant]! - z) < 0.6) isBush = true;
      });
      // A single open sample is enough to keep a cell from being a wall; whether one can get in or
      // out is left to the edges.
      tile.cells[at] = open === 0 ? WALL : isBush ? BUSH : FREE;
      const y = levelAt(W, x, z);
      let edges = 0;
      // Compares floor heights between the middles of two cells, so that a ledge closes the border
      // even where both sides have room.
      const isStep = (nx: number, nz: number) => Math.abs(levelAt(W, nx, nz) - y) > METRICS.step * 1.7;
      const [isAcross, isAlong] = [!isStep(x + 1, z), !isStep(x, z + 1)];
      for (const [lane, off] of lanes.entries()) {
        // The test point lies on the border itself, which finds thin walls that stand between two
        // cells and touch neither middle.
        if (isAcross && isOpen(W, x + 0.5, z + off, 0.24)) edges |= 1 << lane;
        // Eight is bit 3, so lane 2 along z becomes bit 5.
        if (isAlong && isOpen(W, x + off, z + 0.5, 0.24)) edges |= 8 << lane;
      }
      tile.edges[at] = edges;
    }
  }
  return tile;
}

/**
 * Expects a cell inside the map. Callers go through cellValue or isOutside first, since an index
 * outside would share its key with some other tile.
 */
function tileAt(grid: NavGrid, i: number, j: number): Tile {
  const key = (j >> SHIFT) * nt + (i >> SHIFT);
  let tile = grid.tiles.get(key);
  if (!tile) grid.tiles.set(key, (tile = makeTile(grid.W, i >> SHIFT, j >> SHIFT)));
  return tile;
}
const inTile = (i: number, j: number) => (j & (TILE - 1)) * TILE + (i & (TILE - 1));
const isOutside = (i: number, j: number) => i < 0 || j < 0 || i >= size || j >= size;

/**
 * The order matters: outside there is no tile to ask, and a portal has to win over the wall that
 * the door frame makes of its cell.
 */
export const cellValue = (grid: NavGrid, i: number, j: number): number =>
  isOutside(i, j) ? WALL : grid.portal.has(j * size + i) ? FREE : tileAt(grid, i, j).cells[inTile(i, j)]!;

export const blocked = (grid: NavGrid, x: number, z: number): boolean =>
  cellValue(grid, Math.floor(x), Math.floor(z)) === WALL;

/** Whether somebody has room at a very place of a cell. */
export function roomy(grid: NavGrid, x: number, z: number): boolean {
  const [i, j] = [Math.floor(x), Math.floor(z)];
  if (cellValue(grid, i, j) === WALL) return false;
  if (grid.portal.has(j * size + i)) return true;
  const open = tileAt(grid, i, j).open[inTile(i, j)]!;
  if (!(open & 1)) return false;
  const [fx, fz] = [x - i - 0.5, z - j - 0.5];
  // Within 0.15 m of the middle the middle sample speaks for the place.
  if (Math.abs(fx) < 0.15 && Math.abs(fz) < 0.15) return true;
  // Further out the sample on the side of the larger offset decides as well: fx = 0.3 and fz =
  // −0.1 ask for part 1, the one at +x.
  const part = Math.abs(fx) >= Math.abs(fz) ? (fx > 0 ? 1 : 2) : fz > 0 ? 3 : 4;
  return (open & (1 << part)) !== 0;
}

/** Whether one can step from a cell to its neighbour. */
export function links(grid: NavGrid, i: number, j: number, di: number, dj: number): boolean {
  // A diagonal step needs both ways round the corner, four straight steps in all. With one of them
  // closed, the walker would cut through the corner of a wall.
  if (di !== 0 && dj !== 0)
    return (
      links(grid, i, j, di, 0) &&
      links(grid, i, j, 0, dj) &&
      links(grid, i + di, j, 0, dj) &&
      links(grid, i, j + dj, di, 0)
    );
  const [ti, tj] = [i + di, j + dj];
  if (cellValue(grid, i, j) === WALL || cellValue(grid, ti, tj) === WALL) return false;
  // A portal cell links to its straight neighbours without a look at samples or lanes, as long as
  // neither is a wall.
  if (grid.portal.has(j * size + i) || grid.portal.has(tj * size + ti)) return true;
  const open = tileAt(grid, i, j).open[inTile(i, j)]! & tileAt(grid, ti, tj).open[inTile(ti, tj)]!;
  // The border is stored with the cell of the lower index, whichever way one steps.
  const [ei, ej] = [Math.min(i, ti), Math.min(j, tj)];
  const edges = tileAt(grid, ei, ej).edges[inTile(ei, ej)]! >> (di !== 0 ? 0 : 3);
  const needs = di !== 0 ? LANE_X : LANE_Z;
  // One lane is enough, but it must be open in both cells and on the border between them.
  return needs.some((parts, lane) => (open & parts) === parts && edges & (1 << lane));
}

export function point(grid: NavGrid, i: number, j: number): Spot {
  const portal = grid.portal.get(j * size + i);
  if (portal) return portal;
  const [dx, dz] = SAMPLES[tileAt(grid, i, j).spot[inTile(i, j)]!]!;
  return [i + 0.5 + dx, j + 0.5 + dz];
}

const isAvoided = (x: number, z: number, { avoid }: WayOptions) =>
  avoid?.some(({ at, r }) => Math.hypot(x - at[0], z - at[1]) < r) ?? false;

/** Near walls a cell tells too little, and a doorway is passed in its middle. */
function hasRoom(grid: NavGrid, x: number, z: number, a: Spot, b: Spot): boolean {
  const [i, j] = [Math.floor(x), Math.floor(z)];
  const portal = grid.portal.get(j * size + i);
  // The portal is passed as a segment without length, which makes this the distance from the
  // walk's line to the door point. More than 0.2 m beside it means brushing the frame.
  if (portal) return segDist([...a, 0], [...b, 0], [...portal, 0], [...portal, 0]).d < 0.2;
  // With all five samples open there is no wall close by and the exact test is spared.
  return tileAt(grid, i, j).open[inTile(i, j)] === 31 || isOpen(grid.W, x, z, 0.24);
}

/** How many bushes a straight walk enters; −1 where it cannot be walked. */
export function brushOn(grid: NavGrid, a: Spot, b: Spot, options: WayOptions = {}): number {
  // Samples lie at most 0.3 m apart: a walk of 1 m is cut into four pieces of 0.25 m. The start
  // itself is not tested.
  const n = Math.max(1, Math.ceil(Math.hypot(b[0] - a[0], b[1] - a[1]) / 0.3));
  let [count, last] = [0, -1];
  for (let k = 1; k <= n; k++) {
    const [x, z] = [a[0] + ((b[0] - a[0]) * k) / n, a[1] + ((b[1] - a[1]) * k) / n];
    if (!roomy(grid, x, z) || isAvoided(x, z, options)) return -1;
    if (!hasRoom(grid, x, z, a, b)) return -1;
    const cell = Math.floor(z) * size + Math.floor(x);
    // Counts entries, not samples, so several samples in one bush cell make one bush.
    if (cell !== last && cellValue(grid, Math.floor(x), Math.floor(z)) === BUSH) count++;
    last = cell;
  }
  return count;
}

/** The nearest cell that passes, within four rings. */
export function nearestFree(
  grid: NavGrid,
  i: number,
  j: number,
  test: (i: number, j: number) => boolean = (a, b) => cellValue(grid, a, b) !== WALL,
): Spot | undefined {
  // Starts at ring 1, so the given cell itself is not considered; callers have tested it before.
  for (let ring = 1; ring <= 4; ring++) {
    let best: { cell: Spot; d: number } | undefined;
    for (let b = j - ring; b <= j + ring; b++) {
      for (let a = i - ring; a <= i + ring; a++) {
        // Looks at the border of the square only, as its inside belonged to the rings before.
        if (Math.max(Math.abs(a - i), Math.abs(b - j)) !== ring || isOutside(a, b) || !test(a, b)) continue;
        const d = (a - i) ** 2 + (b - j) ** 2;
        if (!best || d < best.d) best = { cell: [a, b], d };
      }
    }
    if (best) return best.cell;
  }
  return undefined;
}

// ── The search ──

const buffers = {
  most: 0,
  cost: new Float32Array(0),
  from: new Int32Array(0),
  seen: new Uint32Array(0),
  closed: new Uint32Array(0),
  heap: new Int32Array(0),
  rank: new Float32Array(0),
  mark: 0,
};
/** One set for all searches, never cleared between them. */
function arrays(cells: number): typeof buffers {
  // Growing replaces the arrays with zeroed ones, so the mark may start again from 0.
  if (cells > buffers.most) {
    Object.assign(buffers, {
      most: cells,
      cost: new Float32Array(cells),
      from: new Int32Array(cells),
      seen: new Uint32Array(cells),
      closed: new Uint32Array(cells),
      heap: new Int32Array(cells * 2),
      rank: new Float32Array(cells * 2),
      mark: 0,
    });
  }
  // The marks are kept in 32 bits. They are wiped before the counter can run over, or stale
  // entries would look current.
  if (buffers.mark > 4_000_000_000) {
    buffers.seen.fill(0);
    buffers.closed.fill(0);
    buffers.mark = 0;
  }
  // An entry of seen or closed counts only if it equals the current mark. Raising it makes the
  // leftovers of earlier searches invalid without clearing anything. It also means that two
  // searches must not run interleaved.
  buffers.mark++;
  return buffers;
}

const steps = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
  [1, 1],
  [1, -1],
  [-1, 1],
  [-1, -1],
] as const;
/**
 * Upper limit of heap entries taken out in one search, repeated ones included; beyond it the
 * search gives up.
 */
const most = 60_000;

/** Over the grid, in a window around both ends. */
function find(grid: NavGrid, from: Spot, to: Spot, options: WayOptions): Route {
  const fail: Route = { ok: false, pts: [], road: false };
  const start = cellFor(grid, from);
  const goal = cellFor(grid, to);
  if (!start || !goal) return fail;
  // Cells of margin around the box of both ends. With columns 100 and 120 the window covers
  // columns 66 to 153, given that the map is that wide. A way that has to swing out further is not
  // found.
  const room = 34;
  const [i0, j0] = [Math.max(0, Math.min(start[0], goal[0]) - room), Math.max(0, Math.min(start[1], goal[1]) - room)];
  const w = Math.min(size, Math.max(start[0], goal[0]) + room) - i0;
  const h = Math.min(size, Math.max(start[1], goal[1]) + room) - j0;
  const { cost, from: parent, seen, closed, heap, rank, mark } = arrays(w * h);
  const key = (i: number, j: number) => (j - j0) * w + (i - i0);
  let count = 0;
  // Binary heap with the lowest estimate on top; rank moves along with heap, index by index.
  const push = (node: number, f: number) => {
    let at = count++;
    while (at > 0) {
      const up = (at - 1) >> 1;
      if (rank[up]! <= f) break;
      heap[at] = heap[up]!;
      rank[at] = rank[up]!;
      at = up;
    }
    heap[at] = node;
    rank[at] = f;
  };
  // Needs count above 0. The last entry fills the gap at the top and sinks until no child is
  // cheaper.
  const pop = () => {
    const top = heap[0]!;
    const [node, f] = [heap[--count]!, rank[count]!];
    let at = 0;
    for (;;) {
      let down = 2 * at + 1;
      if (down >= count) break;
      if (down + 1 < count && rank[down + 1]! < rank[down]!) down++;
      if (rank[down]! >= f) break;
      heap[at] = heap[down]!;
      rank[at] = rank[down]!;
      at = down;
    }
    heap[at] = node;
    rank[at] = f;
    return top;
  };
  const end = key(...goal);
  const first = key(...start);
  cost[first] = 0;
  seen[first] = mark;
  parent[first] = -1;
  push(first, 0);
  for (let tries = 0; count > 0 && tries < most; tries++) {
    const node = pop();
    // A cell is pushed again when a cheaper way to it turns up, and its older entries stay in the
    // heap. They are dropped here.
    if (closed[node] === mark) continue;
    closed[node] = mark;
    if (node === end) {
      const cells: Spot[] = [];
      // The parent of the first cell is −1, which ends the walk back.
      for (let at = node; at >= 0; at = parent[at]!) cells.push([i0 + (at % w), j0 + Math.floor(at / w)]);
      return { ok: true, pts: [...smooth(grid, cells.reverse(), options), to], road: false };
    }
    const [i, j] = [i0 + (node % w), j0 + Math.floor(node / w)];
    for (const [di, dj] of steps) {
      const [ti, tj] = [i + di, j + dj];
      if (ti < i0 || tj < j0 || ti >= i0 + w || tj >= j0 + h) continue;
      const next = key(ti, tj);
      if (closed[next] === mark || !links(grid, i, j, di, dj) || isAvoided(ti + 0.5, tj + 0.5, options)) continue;
      // Bushes slow down everybody but elves. A straight step into one costs 3.5 instead of 1.
      const brush = cellValue(grid, ti, tj) === BUSH && options.side !== 'elf' ? 2.5 : 0;
      const price = cost[node]! + (di !== 0 && dj !== 0 ? Math.SQRT2 : 1) + brush;
      if (seen[next] === mark && price >= cost[next]!) continue;
      seen[next] = mark;
      cost[next] = price;
      parent[next] = node;
      const [dx, dz] = [Math.abs(goal[0] - ti), Math.abs(goal[1] - tj)];
      // Octile distance: 3 cells across and 1 along give 3.4142. The factor lies just below √2 −
      // 1, so the estimate does not exceed the real cost and the first arrival at the goal is the
      // cheapest.
      push(next, price + Math.max(dx, dz) + 0.4142 * Math.min(dx, dz));
    }
  }
  return fail;
}

/** The cell of a place; of somebody who leans against a wall, the next one on his own side of it. */
function cellFor(grid: NavGrid, [x, z]: Spot): Spot | undefined {
  const [i, j] = [Math.floor(x), Math.floor(z)];
  const isHere = (a: number, b: number) => {
    if (cellValue(grid, a, b) === WALL) return false;
    const [px, pz] = point(grid, a, b);
    const parts = Math.ceil(Math.hypot(px - x, pz - z) / 0.2);
    // Walks from the place to the cell's point in pieces of at most 0.2 m with a very slim body,
    // so that a wall in between is noticed. Both ends are left out.
    for (let part = 1; part < parts; part++)
      if (!isOpen(grid.W, x + ((px - x) * part) / parts, z + ((pz - z) * part) / parts, 0.06)) return false;
    return true;
  };
  // Along a wall there may be room for somebody, and yet no step from there into the room: its middle has to be free.
  const isWide = (a: number, b: number) =>
    (grid.portal.has(b * size + a) || (tileAt(grid, a, b).open[inTile(a, b)]! & 1) === 1) && isHere(a, b);
  // A thin wall may go through the middle of a cell.
  if (isWide(i, j)) return [i, j];
  // Prefers a wide cell nearby, then the own cell if it can be reached, then a narrow one that
  // can.
  const beside = nearestFree(grid, i, j, isWide) ?? (isHere(i, j) ? [i, j] : nearestFree(grid, i, j, isHere));
  // The last resort ignores which side of the wall a cell is on. It stays undefined only if a
  // walled cell has nothing passable within four rings.
  return beside ?? (cellValue(grid, i, j) === WALL ? nearestFree(grid, i, j) : [i, j]);
}

/** Leaves out the points that a straight walk does not need. */
export function smooth(grid: NavGrid, cells: readonly Spot[], options: WayOptions = {}): Spot[] {
  const kept: Spot[] = [];
  const isBush = cells.map(([i, j]) => (cellValue(grid, i, j) === BUSH ? 1 : 0));
  for (let i = 0; i < cells.length - 1; ) {
    const from = point(grid, ...cells[i]!);
    let next = i + 1;
    // Tries the farthest of the next 60 cells first and takes the first straight walk that holds.
    // If none does, the walk goes on to the next cell.
    for (let j = Math.min(cells.length - 1, i + 60); j >= i + 2; j--) {
      const brush = brushOn(grid, from, point(grid, ...cells[j]!), options);
      if (brush < 0) continue;
      // A shortcut may enter one bush more than the cells it replaces: with two bush cells among
      // them, three are accepted and four are not.
      const usual =
        options.side === 'elf'
          ? Number.POSITIVE_INFINITY
          : isBush.slice(i + 1, j + 1).reduce<number>((sum, one) => sum + one, 0) + 1;
      if (brush > usual) continue;
      next = j;
      break;
    }
    // The point of the first cell is not among the results, as the walker already stands there.
    kept.push(point(grid, ...cells[next]!));
    i = next;
  }
  return kept;
}

// ── Roads ──

/** Roads that share a point of whole metres meet there. */
export function graph(grid: NavGrid): Node[] {
  if (grid.nodes) return grid.nodes;
  const nodes: Node[] = [];
  const known = new Map<string, number>();
  const nodeAt = ([x, z]: Spot) => {
    const key = `${Math.round(x)} ${Math.round(z)}`;
    // push answers the new length, so one less is the index of the new node.
    if (!known.has(key)) known.set(key, nodes.push({ x, z, out: [] }) - 1);
    return known.get(key)!;
  };
  for (const { pts, kind } of ROADS) {
    for (let at = 1; at < pts.length; at++) {
      const [a, b] = [nodeAt(pts[at - 1]!), nodeAt(pts[at]!)];
      const len = Math.hypot(nodes[a]!.x - nodes[b]!.x, nodes[a]!.z - nodes[b]!.z);
      nodes[a]!.out.push({ to: b, len, trail: kind === 'trail' });
      nodes[b]!.out.push({ to: a, len, trail: kind === 'trail' });
    }
  }
  return (grid.nodes = nodes);
}

/** What a road that leads past enemies costs more. */
const DETOUR = 700;

/** Roads are worth a way round; elves take the trails. */
function roads(grid: NavGrid, from: Spot, to: Spot, options: WayOptions): Spot[] {
  const nodes = graph(grid);
  const isElf = options.side === 'elf';
  const danger = nodes.map(({ x, z }) => (isAvoided(x, z, options) ? DETOUR : 0));
  // Metres beside the roads count three times, which draws the way onto a road early.
  const off = ({ x, z }: Node, [px, pz]: Spot) => 3 * Math.hypot(x - px, z - pz);
  // One may join the roads at nodes less than 260 m away. If there is none, all costs stay
  // infinite and the answer is empty.
  const cost = nodes.map((node, k) =>
    off(node, from) < 3 * 260 ? off(node, from) + danger[k]! : Number.POSITIVE_INFINITY,
  );
  const parent = nodes.map(() => -1);
  const isDone = nodes.map(() => false);
  // Dijkstra with a plain scan for the cheapest open node in place of a heap.
  for (;;) {
    let at = -1;
    cost.forEach((one, k) => {
      if (!isDone[k] && one < Number.POSITIVE_INFINITY && (at < 0 || one < cost[at]!)) at = k;
    });
    if (at < 0) break;
    isDone[at] = true;
    for (const { to: next, len, trail } of nodes[at]!.out) {
      // For those who are not elves, 100 m of trail cost as much as 125 m of road.
      const price = cost[at]! + len * (trail && !isElf ? 1.25 : 1) + danger[next]!;
      if (price < cost[next]!) [cost[next], parent[next]] = [price, at];
    }
  }
  let best = -1;
  const all = (k: number) => cost[k]! + off(nodes[k]!, to) + danger[k]!;
  nodes.forEach((_, k) => {
    if (best < 0 || all(k) < all(best)) best = k;
  });
  // Given up when the road is too dear. For ends 400 m apart the limit is 3 · 400 + 900 = 2100.
  if (best < 0 || all(best) > 3 * Math.hypot(from[0] - to[0], from[1] - to[1]) + 900) return [];
  const chain: Spot[] = [];
  for (let at = best; at >= 0; at = parent[at]!) chain.push([nodes[at]!.x, nodes[at]!.z]);
  return chain.reverse();
}

/**
 * The slice shifts the list by one, so pts[at] is the point before the current one. Lists of none
 * or one give 0.
 */
export const lengthOf = (pts: readonly Spot[]): number =>
  pts.slice(1).reduce((sum, [x, z], at) => sum + Math.hypot(x - pts[at]![0], z - pts[at]![1]), 0);

/** A way from place to place: short ones over the grid, long ones by road. */
export function route(grid: NavGrid, from: Spot, to: Spot, options: WayOptions = {}): Route {
  const d = Math.hypot(from[0] - to[0], from[1] - to[1]);
  // A road is worth its detour only on long ways.
  if (d < NEAR * 2) {
    const near = find(grid, from, to, options);
    if (near.ok) return near;
  }
  const chain = roads(grid, from, to, options);
  if (chain.length === 0)
    return d >= NEAR * 2 && d < NEAR * 4 ? find(grid, from, to, options) : { ok: false, pts: [], road: false };
  // Grid searches join both ends to the chain. Where one fails, the bare road point or the target
  // takes its place and ok turns false, so the caller still has a direction to go.
  const head = find(grid, from, chain[0]!, options);
  const tail = find(grid, chain.at(-1)!, to, options);
  return {
    ok: head.ok && tail.ok,
    pts: [...(head.ok ? head.pts : [chain[0]!]), ...chain.slice(1), ...(tail.ok ? tail.pts : [to])],
    road: true,
  };
}
