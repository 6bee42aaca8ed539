/*
 * Paints all icons onto one sheet while the module loads, and tells callers where each icon lies.
 * The table of rows gives a name its column and row, and both the painting and the lookup by
 * `ICON` go through the map built from it, so the two cannot drift apart. The drawings are texts
 * whose characters are looked up in a palette. The finished sheet and the lookup are then put on
 * `MW204`.
 */
import { MW204 } from '../mw204.ts';
import { blockArt } from './icons/blocks.ts';
import { buttonArt } from './icons/buttons.ts';
import { toolArt } from './icons/tools.ts';
import { viewArt } from './icons/view.ts';
import { windowArt } from './icons/windows.ts';
import type { Image } from './surface.ts';

/** Column and row of an icon on the sheet. */
export type IconAt = readonly [column: number, row: number];
export const iconAt = (column: number, row: number): IconAt => [column, row];

/** Rows of the sheet, each a list of names; a name stands where its icon lies. */
const rows: Record<number, readonly string[]> = {
  0: 'info view3d buts file ipo text oops image seq sound browse unlink newUser open copyUser home'.split(' '),
  1: 'ortho persp camera bounds wire solid shaded pivotBox pivotMedian pivotCursor pivotEach global local lock unlock'.split(
    ' ',
  ),
  2: 'ctxView ctxLamp ctxMaterial ctxTexture ctxAnim ctxGame ctxEdit ctxWorld ctxPaint ctxRadio ctxDisplay'.split(' '),
  3: 'objectMode editMode vertexPaint faceSelect propOff propOn propSharp propSmooth panView zoomView borderZoom'.split(
    ' ',
  ),
  4: 'scene object mesh curve mball lattice ika lamp cameraData material texture imageData world ipoData key textData library'.split(
    ' ',
  ),
  5: 'previewPlane previewSphere previewCube previewBack play stop'.split(' '),
  6: 'extendConstant extendLinear cyclic cyclicOffset copy paste handles'.split(' '),
  7: 'parentFolder sortAlpha sortTime sortSize longList hidden folder sceneFile pictureFile textFile otherFile'.split(
    ' ',
  ),
  8: 'full restore'.split(' '),
};

/**
 * The position of a name in its list is its column, so inserting a name moves all that follow it.
 * A name listed twice would keep only its later place.
 */
const places = new Map<string, IconAt>(
  Object.entries(rows).flatMap(([row, names]) => names.map((name, at) => [name, iconAt(at, Number(row))] as const)),
);

/** Where an icon lies on the sheet: `block.icon(ICON('home'), …)`. */
export function ICON(name: string): IconAt {
  const place = places.get(name);
  // A misspelt name fails at once instead of showing a wrong icon.
  if (!place) throw new Error(`no icon is called ${name}`);
  return place;
}

/** The drawings: 16 rows of 15 characters of this palette; a full stop is the neutral grey that tints colour. */
const palette: Record<string, number> = {
  '.': 0x999999,
  '#': 0x000000,
  d: 0x404040,
  g: 0x6e6e6e,
  l: 0xc0c0c0,
  w: 0xffffff,
  r: 0xc02828,
  R: 0xf07060,
  o: 0xd88030,
  y: 0xf0d850,
  Y: 0xfff4a8,
  n: 0x2e7d32,
  N: 0x80c878,
  b: 0x2c4c94,
  B: 0x7c9cd8,
  c: 0x58b0c0,
  p: 0x7a4a90,
  P: 0xb898cc,
  k: 0x6c4a2c,
  K: 0xb48c60,
};

/**
 * Swaps red and blue and adds full alpha, for the pixel order of the sheet: 0xc02828 becomes
 * 0xff2828c0. The final shift keeps the word unsigned.
 */
const wordOf = (colour: number): number =>
  (0xff000000 | ((colour & 255) << 16) | (colour & 0xff00) | (colour >> 16)) >>> 0;

/**
 * Cells are 20 wide and 21 high behind a margin of 3 and 34, which makes a sheet of 403 by 244.
 * Row 0 comes last in the buffer: `camera`, at column 2 of row 1, starts at x 43 and y 202.
 */
function drawSheet(): Image {
  const w = 3 + 20 * 20;
  const h = 34 + 21 * 10;
  const buf = new Uint32Array(w * h).fill(wordOf(palette['.']!));
  const art: Record<string, string> = { ...windowArt, ...viewArt, ...buttonArt, ...blockArt, ...toolArt };
  for (const [name, [column, row]] of places) {
    // A name without a drawing gives one empty line, and its cell stays grey.
    const lines = (art[name] ?? '').trim().split('\n');
    lines.forEach((line, y) => {
      for (let x = 0; x < 15; x++) {
        // Lines are trimmed, so an empty left edge must be drawn with full stops, not spaces. Past
        // the end of a short line `charAt` gives an empty string, which has no colour, and the
        // grey stays.
        const colour = palette[line.trim().charAt(x)];
        if (colour !== undefined) buf[(34 + 21 * (9 - row) + y) * w + 3 + 20 * column + x] = wordOf(colour);
      }
    });
  }
  return { w, h, buf, flipY: false };
}

// This runs during loading and has to stay below `places`, `palette` and `wordOf`, since constants
// cannot be read before their own lines have run.
MW204.iconImage = drawSheet();
MW204.ICON = ICON;

/**
 * Adds the two members to the type of the shared registry; it has no effect when the program runs.
 */
declare module '../mw204.ts' {
  interface Suite {
    iconImage: Image;
    ICON: typeof ICON;
  }
}
