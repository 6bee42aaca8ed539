/*
 * Paints the land in square pieces of 8 by 8 cells and keeps the finished canvases in a cache that
 * the caller owns. `terrain` works out which pieces lie under the view and takes each from
 * `chunk`, which paints a missing one from the bottom layer up: ground pixels, overlays, growth,
 * banks, rivers, roads and their grain. For the pixels, `spread` fills one shared array with
 * ground kinds and `edge` then looks at neighbours in it, so both must run for the same piece
 * before another is begun. A kept piece does not notice changes of the map; `repaint` has to drop
 * it.
 */
import { createSurface } from '#lib/canvas.ts';
import { speck, tilingClouds } from '#lib/noise.ts';
import * as MapData from '../rules/map-data.ts';
import { DIRS } from '../rules/path.ts';
import type { Layer, WorldMap } from '../rules/types.ts';
import { FIELDS, RIVERS, ROADS, TERRAINS } from '../tables/grounds.ts';
import { growth } from './growth.ts';

type Pen = CanvasRenderingContext2D;

/** Pixels of a cell, and cells along the side of a piece of ground that is painted once. */
export const T = 32;
export const CH = 8;
/**
 * Comes to 256, the same as `side`, so the noise tables can be read with `& 255` and meet without
 * a seam where two pieces touch.
 */
const S = T * CH;

/** Painted ground by level and place: `0:3,4`. */
export type Chunks = Map<string, HTMLCanvasElement>;
export interface Camera {
  x: number;
  y: number;
}
export interface Rect extends Camera {
  w: number;
  h: number;
}

// ── Colours: five shades for each ground, the darkest first ──

const shades: readonly (readonly string[])[] = [
  ['#3c7429', '#488432', '#56943a', '#66a242', '#7cb450'],
  ['#96883c', '#a29446', '#b0a250', '#bcae5e', '#d0c274'],
  ['#1c4824', '#24542a', '#2c6232', '#346e38', '#427c40'],
  ['#88a686', '#96b292', '#a6be9e', '#b4caac', '#c8dabe'],
  ['#c6a966', '#d0b572', '#dac27e', '#e3cd8e', '#efdca4'],
  ['#bcc0c2', '#cacccb', '#d9dad4', '#e6e6df', '#f6f6f0'],
  ['#685a47', '#766751', '#85755e', '#94846c', '#a89a80'],
  ['#383438', '#464146', '#544e53', '#625b61', '#787077'],
  ['#284638', '#345444', '#436350', '#50725a', '#688860'],
  ['#6c180a', '#9c280e', '#c8401a', '#ee6c1c', '#ffc444'],
  ['#1b3f66', '#204872', '#26527e', '#2c5c8a', '#3a6c9a'],
  ['#37322e', '#443f39', '#514b44', '#5f5850', '#736b60'],
  ['#3e3646', '#4a4254', '#585062', '#665d72', '#7a7086'],
  ['#523a5e', '#61466c', '#71537b', '#82638c', '#9c7ca6'],
];
/**
 * Packs a colour with red in the lowest byte and full alpha in the highest, the order a
 * little-endian `Uint32Array` over image data needs: `#3c7429` becomes 0xff29743c. The `>>> 0`
 * keeps it positive. With alpha set no colour is ever 0, so `edge` can use 0 for "no colour".
 */
const bits = (colour: string): number => {
  const value = Number.parseInt(colour.slice(1), 16);
  return (0xff000000 | ((value & 255) << 16) | (value & 0xff00) | (value >> 16)) >>> 0;
};
const inks = shades.map((row) => row.map(bits));
/**
 * Cell values are places in `TERRAINS`, and `shades` is read by the same number, so its rows must
 * keep that order. An id that is not found gives -1, which no pixel's kind can equal.
 */
const [water, rock, lava, sand] = ['water', 'rock', 'lava', 'sand'].map((id) =>
  TERRAINS.findIndex((one) => one.id === id),
) as [number, number, number, number];
const [foam, shallow, bank, cliff, ledge, crust] = [
  '#b8dcea',
  '#3f7ea6',
  '#8a7a4c',
  '#231f1d',
  '#8a8174',
  '#3a1610',
].map(bits) as [number, number, number, number, number, number];

// ── Noise that repeats, reckoned once ──

const side = 256;
const tables = new Map<string, Float32Array>();
function table(seed: number, cells: number): Float32Array {
  const key = `${seed} ${cells}`;
  let made = tables.get(key);
  if (!made) {
    const at = tilingClouds(seed, cells, side);
    made = new Float32Array(side * side);
    for (let y = 0; y < side; y++) for (let x = 0; x < side; x++) made[y * side + x] = at(x, y);
    tables.set(key, made);
  }
  return made;
}

/**
 * `edge` looks as far as 9 pixels away, so the kinds are reckoned for 10 more on every side. With
 * a smaller rim those looks would slip into a neighbouring row or off the array.
 */
const rim = 10;
const wide = S + rim * 2;
/**
 * Working space shared by all pieces; each call of `spread` overwrites the whole of it.
 */
const kinds = new Uint8Array(wide * wide);

/** Which ground each pixel has: borders between cells are torn by noise. */
function spread(map: WorldMap, ground: Layer, left: number, top: number): void {
  const [across, down] = [table(11, 16), table(12, 16)];
  for (let y = 0; y < wide; y++) {
    const wy = top + y - rim;
    for (let x = 0; x < wide; x++) {
      const wx = left + x - rim;
      const at = (wy & 255) * side + (wx & 255);
      // Noise moves the place that is looked up, not the pixel: at `wx` 25 a value of 0.9 adds 12,
      // and 37 falls in column 1 instead of 0. Clamping repeats the outermost cells beyond the
      // map, so no shore appears along its border.
      const c = Math.max(0, Math.min(map.w - 1, Math.floor((wx + (across[at]! - 0.5) * 30) / T)));
      const r = Math.max(0, Math.min(map.h - 1, Math.floor((wy + (down[at]! - 0.5) * 30) / T)));
      kinds[y * wide + x] = ground[r * map.w + c]!;
    }
  }
}

/** The colour of a pixel on a shore, at a cliff or beside lava; 0 elsewhere. */
function edge(at: number, kind: number, grain: number): number {
  const near = (dx: number, dy: number) => kinds[at + dy * wide + dx]!;
  // True when at least one of the four pixels `far` away is `other`, or, with `wanted` false, is
  // something else.
  const meets = (far: number, wanted: boolean, other: number) =>
    (near(far, 0) === other) === wanted ||
    (near(-far, 0) === other) === wanted ||
    (near(0, far) === other) === wanted ||
    (near(0, -far) === other) === wanted;
  if (kind === water) {
    // The narrow band has to be asked first, since a pixel within 2 of the shore also passes the
    // test for 8.
    if (meets(2, false, water)) return grain > 0.3 ? foam : shallow;
    return meets(8, false, water) && grain > 0.35 ? shallow : 0;
  }
  if (kind === lava) return meets(3, false, lava) ? crust : 0;
  if (kind === rock) {
    // On a straight lower border the last 9 rows of rock become its face. The lowest 2 are plain
    // cliff; above them a grain over 0.62 lets the second darkest rock shade through.
    if (near(0, 9) !== rock) return near(0, 2) === rock ? (grain > 0.62 ? inks[rock]![1]! : cliff) : cliff;
    return near(0, -2) === rock ? 0 : ledge;
  }
  // Rock, lava and water have already returned, and sand is left out, so beaches run into the
  // water without a bank.
  if (kind !== sand && meets(2, true, water)) return bank;
  return near(0, -3) === rock && grain > 0.25 ? inks[kind]![0]! : 0;
}

function groundPicture(map: WorldMap, level: number, cx: number, cy: number): HTMLCanvasElement {
  const { canvas, context: pen } = createSurface(S, S);
  const [left, top] = [cx * S, cy * S];
  spread(map, map.ter[level]!, left, top);
  const picture = pen.createImageData(S, S);
  const pixels = new Uint32Array(picture.data.buffer);
  const [large, middle, fine] = [table(1, 5), table(2, 20), table(3, 85)];
  // Pieces at the right and lower border may be only partly on the map: with 20 columns, piece 2
  // starts at pixel 512 and paints 128 columns. The rest stays transparent.
  const [right, bottom] = [Math.min(S, map.w * T - left), Math.min(S, map.h * T - top)];
  for (let y = 0; y < bottom; y++) {
    for (let x = 0; x < right; x++) {
      const [wx, wy] = [left + x, top + y];
      const at = (y + rim) * wide + x + rim;
      const kind = kinds[at]!;
      const grain = fine[(wy & 255) * side + (wx & 255)]!;
      const slow = large[(((wy * 5) >> 3) & 255) * side + (((wx * 5) >> 3) & 255)]!;
      const mid = middle[(wy & 255) * side + ((wx + (wy >> 8) * 71) & 255)]!;
      // Three sizes of noise add up to a shade number. With all three at 0.5 the sum is 1.9, cut
      // down to shade 1; sums outside 0 to 4 are held to the darkest or lightest shade.
      const light = slow * 2.3 + mid * 1.5 + grain * 1.5 - 0.75;
      pixels[y * S + x] = edge(at, kind, grain) || inks[kind]![light < 0 ? 0 : light > 4 ? 4 : light | 0]!;
    }
  }
  pen.putImageData(picture, 0, 0);
  return canvas;
}

// ── Rivers and roads ──

interface Line {
  layer: 'river' | 'road';
  colours: readonly string[];
  width: number;
  /** The colour of what lies under the line and a little beside it. */
  bank?: string;
}
const rivers: Line = { layer: 'river', colours: RIVERS.map(({ color }) => color), width: 8 };
const roads: Line = { layer: 'road', colours: ROADS.map(({ color }) => color), width: 10 };

/** The ends of the half lines that lead out of a cell. */
function links(map: WorldMap, cells: Layer, c: number, r: number): (readonly [number, number])[] {
  const has = (column: number, row: number) =>
    MapData.inside(map, column, row) && cells[MapData.idx(map, column, row)] !== 0;
  // A diagonal is left out when either straight neighbour beside it carries the line too. With
  // (3,3), (4,3) and (4,4) set, the way from the first to the last goes round through (4,3)
  // instead of closing a triangle.
  return DIRS.filter(([dc, dr]) => has(c + dc, r + dr) && !(dc && dr && (has(c + dc, r) || has(c, r + dr))));
}

function lineTile(
  pen: Pen,
  map: WorldMap,
  level: number,
  [c, r]: readonly [number, number],
  [x, y]: readonly [number, number],
  { layer, colours, width, bank }: Line,
): void {
  const cells = map[layer][level];
  const kind = cells?.[MapData.idx(map, c, r)] ?? 0;
  if (!cells || kind === 0) return;
  const ends = links(map, cells, c, r);
  const wide = width + (bank ? 4 : 0);
  pen.strokeStyle = pen.fillStyle = bank ?? colours[kind]!;
  pen.lineWidth = wide;
  pen.lineCap = 'round';
  for (const [dc, dr] of ends) {
    pen.beginPath();
    pen.moveTo(x + 16, y + 16);
    // Stops at the border or corner of the cell; the neighbour paints the other half from its own
    // middle.
    pen.lineTo(x + 16 + 16 * dc, y + 16 + 16 * dr);
    pen.stroke();
  }
  if (ends.length === 0) pen.fillRect(x + 16 - wide / 2, y + 16 - wide / 2, wide, wide);
}
export const riverTile = (pen: Pen, map: WorldMap, level: number, c: number, r: number, x: number, y: number): void =>
  lineTile(pen, map, level, [c, r], [x, y], rivers);
export const roadTile = (pen: Pen, map: WorldMap, level: number, c: number, r: number, x: number, y: number): void =>
  lineTile(pen, map, level, [c, r], [x, y], roads);

/** Pebbles and ruts, ripples and ice: what makes a line a road or a river. */
function lineGrain(pen: Pen, map: WorldMap, level: number, c: number, r: number, x: number, y: number): void {
  const at = MapData.idx(map, c, r);
  const [river, road] = [map.river[level]?.[at] ?? 0, map.road[level]?.[at] ?? 0];
  if (!river && !road) return;
  const ends = links(map, (road ? map.road : map.river)[level]!, c, r);
  for (const [number, [dc, dr]] of ends.entries()) {
    for (let step = 1; step < 8; step++) {
      const chance = speck(c * 9 + step, r * 9 + number, road ? 5 : 6);
      // One chance sets both the sideways shift and the shade. On a road to the right, 0.9 at step
      // 3 gives a shift of 3, so a light mark lands 6 pixels right of the middle and 3 below it.
      const off = Math.round((chance - 0.5) * (road ? 7 : 5));
      const [px, py] = [x + 16 + dc * step * 2 + (dr ? off : 0), y + 16 + dr * step * 2 + (dc ? off : 0)];
      const light = chance > 0.55;
      if (road) pen.fillStyle = light ? 'rgba(255,244,214,0.32)' : 'rgba(50,32,16,0.3)';
      else pen.fillStyle = light ? 'rgba(230,248,255,0.42)' : 'rgba(10,30,60,0.2)';
      pen.fillRect(px, py, road === 3 ? 3 : dc ? 3 : 1, road === 3 ? 2 : dc ? 1 : 2);
    }
  }
}

// ── What lies over the ground ──

function overlay(pen: Pen, kind: number, c: number, r: number, x: number, y: number): void {
  const colour = FIELDS[kind]?.color;
  if (!colour) return;
  pen.fillStyle = colour;
  // Each of the 16 flecks takes its place and strength from separate seeds, 40 to 95 in all;
  // `growth` starts at 100, so the two do not share chances.
  for (let at = 0; at < 16; at++) {
    const [a, b] = [speck(c, r, 40 + at), speck(c, r, 60 + at)];
    pen.globalAlpha = 0.35 + 0.5 * speck(c, r, 80 + at);
    const [px, py] = [Math.floor(x + a * 34 - 1), Math.floor(y + b * 34 - 1)];
    if (kind === 5) pen.fillRect(px, py, 5, 1);
    else if (kind === 4) pen.fillRect(px, py, 8, 1);
    else {
      pen.fillRect(px, py + 1, 3, 1);
      pen.fillRect(px + 1, py, 1, 3);
    }
  }
  pen.globalAlpha = 1;
}

/** The ground of a piece, painted now or before. */
export function chunk(cache: Chunks, map: WorldMap, level: number, cx: number, cy: number): HTMLCanvasElement {
  const key = `${level}:${cx},${cy}`;
  const kept = cache.get(key);
  if (kept) return kept;
  const canvas = groundPicture(map, level, cx, cy);
  const pen = canvas.getContext('2d')!;
  // Visits the cells of the piece and `margin` more around it, skipping those off the map. Places
  // are relative to the piece: for `cx` 1 and a margin of 2, columns 6 to 17 are visited and
  // column 6 lies at x -64.
  const each = (margin: number, act: (c: number, r: number, x: number, y: number) => void) => {
    for (let r = cy * CH - margin; r < (cy + 1) * CH + margin; r++)
      for (let c = cx * CH - margin; c < (cx + 1) * CH + margin; c++)
        if (MapData.inside(map, c, r)) act(c, r, (c - cx * CH) * T, (r - cy * CH) * T);
  };
  // All banks of a layer go down before its lines, or the bank of one cell would darken the
  // finished line of the next. The margin brings in banks that reach over from neighbouring
  // pieces.
  const banks = (lines: Line, bank: string) =>
    each(1, (c, r, x, y) => lineTile(pen, map, level, [c, r], [x, y], { ...lines, bank }));
  each(0, (c, r, x, y) => overlay(pen, map.over[level]?.[MapData.idx(map, c, r)] ?? 0, c, r, x, y));
  // What grows there may lean over into the next piece.
  each(2, (c, r, x, y) => growth(pen, map, level, c, r, x, y));
  banks(rivers, 'rgba(40,44,30,0.5)');
  each(0, (c, r, x, y) => riverTile(pen, map, level, c, r, x, y));
  banks(roads, 'rgba(52,36,20,0.42)');
  each(0, (c, r, x, y) => roadTile(pen, map, level, c, r, x, y));
  each(0, (c, r, x, y) => lineGrain(pen, map, level, c, r, x, y));
  cache.set(key, canvas);
  return canvas;
}

/** Draws the ground under the view; answers the keys of what it needed. */
export function terrain(
  pen: Pen,
  cache: Chunks,
  map: WorldMap,
  level: number,
  camera: Camera,
  view: Rect,
): Set<string> {
  const used = new Set<string>();
  // The `- 1` asks for the last pixel seen: a view 512 wide at camera 0 needs pieces 0 and 1, not
  // 2.
  const [left, right] = [Math.floor(camera.x / S), Math.floor((camera.x + view.w - 1) / S)];
  const [top, bottom] = [Math.floor(camera.y / S), Math.floor((camera.y + view.h - 1) / S)];
  for (let cy = top; cy <= bottom; cy++) {
    for (let cx = left; cx <= right; cx++) {
      if (cx < 0 || cy < 0 || cx * CH >= map.w || cy * CH >= map.h) continue;
      used.add(`${level}:${cx},${cy}`);
      pen.drawImage(chunk(cache, map, level, cx, cy), view.x + cx * S - camera.x, view.y + cy * S - camera.y);
    }
  }
  return used;
}

/** Lets go of pieces of which a cell has changed. */
export function repaint(cache: Chunks, cells: Iterable<{ c: number; r: number }>, level: number): void {
  // Growth is painted from two cells outside a piece, so a change can show in its neighbours. A
  // change in column 9 tests columns 7, 9 and 11 and drops pieces 0 and 1. Steps of 2 cannot jump
  // over a piece 8 cells wide.
  for (const { c, r } of cells)
    for (const dr of [-2, 0, 2])
      for (const dc of [-2, 0, 2]) cache.delete(`${level}:${Math.floor((c + dc) / CH)},${Math.floor((r + dr) / CH)}`);
}
