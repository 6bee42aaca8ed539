/*
 * Paints the pictures of three tables into one big image and tells where each one lies. As the
 * module loads, names get cells in table order, left to right and then down. From then on tileRect
 * turns a name into pixels and uvOf turns those into shares of the whole, while atlas paints the
 * image on its first call and hands out that same array afterwards.
 */
import { groundTiles } from './ground-tiles.ts';
import { skinTiles } from './skin-tiles.ts';
import { thingTiles } from './thing-tiles.ts';
import { type Painter, T, Tile } from './tile.ts';

const columns = 32;
const rows = 16;
export const atlasSize = { width: columns * T, height: rows * T };

const painters = new Map<string, Painter>();
export const def = (name: string, painter: Painter): void => void painters.set(name, painter);
for (const table of [groundTiles, thingTiles, skinTiles])
  for (const [name, painter] of Object.entries(table)) def(name, painter);

/**
 * Cells are dealt out once, here: a later def can still replace the painter of a known name until
 * the image is painted, but a new name gets no cell.
 */
const places = new Map([...painters.keys()].map((name, at) => [name, at]));
if (places.size > columns * rows) throw new Error('The atlas is full');

export const hasTile = (name: string): boolean => places.has(name);
/** Where a picture lies, in pixels from the upper left. */
export function tileRect(name: string): { x: number; y: number } {
  const at = places.get(name);
  if (at === undefined) throw new Error(`No picture: ${name}`);
  // Place 37 is column 5 of row 1, as 37 = 32 + 5.
  return { x: (at % columns) * T, y: Math.floor(at / columns) * T };
}

const inset = 0.02; // Else a pixel of the neighbour shows at the edge.
type Corners = readonly [u0: number, v0: number, u1: number, v1: number];
const corners = new Map<string, Corners>();
/** Where it lies in the atlas, from 0 to 1. */
export function uvOf(name: string): Corners {
  const known = corners.get(name);
  if (known) return known;
  const { x, y } = tileRect(name);
  const { width, height } = atlasSize;
  const found = [(x + inset) / width, (y + inset) / height, (x + T - inset) / width, (y + T - inset) / height] as const;
  corners.set(name, found);
  return found;
}

export function paintTile(name: string): Tile {
  const at = places.get(name)!;
  // The number given to Tile hangs on the place, so a name put in earlier changes it for those
  // behind.
  const tile = new Tile(at * 131 + 7);
  painters.get(name)!(tile);
  return tile;
}

let painted: Uint8ClampedArray<ArrayBuffer> | undefined;
/** All pictures in one, painted once. */
export function atlas(): Uint8ClampedArray<ArrayBuffer> {
  if (painted) return painted;
  const { width, height } = atlasSize;
  painted = new Uint8ClampedArray(width * height * 4);
  for (const name of painters.keys()) {
    const { x, y } = tileRect(name);
    const { pixels } = paintTile(name);
    for (let row = 0; row < T; row++)
      painted.set(pixels.subarray(row * T * 4, (row + 1) * T * 4), ((y + row) * width + x) * 4);
  }
  return painted;
}
