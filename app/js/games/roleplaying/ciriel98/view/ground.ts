/*
 * Paints the unmoving part of a field onto one canvas, choosing for each tile character what to
 * draw and taking the colours from the field's theme. The constructor only sizes the canvas, so
 * follow has to run before the canvas or fillBeyond shows anything; later calls repaint only when
 * its key has changed. A tile is either wall or floor, and on the floor come shadow, strewn things
 * and then whatever the character stands for. Walls collect their lamps in a shared list, and the
 * glows are laid on once the tiles are finished.
 */
import type { Field } from '../rules/field.ts';
import { TS } from '../rules/field-types.ts';
import { chance, glow } from './art/paint.ts';
import type { Pen } from './kit.ts';
import { HUNG, STREWN } from './strewn.ts';

/** Colours of a place seen from above. */
export interface Theme {
  /**
   * Dark and light need the form #rrggbb, because the laid floors append two digits of opacity to
   * them.
   */
  floor: readonly [base: string, dark: string, light: string];
  top: string;
  front: readonly [base: string, dark: string, light: string];
  /**
   * Names the painter in lows that draws the tile 'o'.
   */
  low: 'stall' | 'rock' | 'table' | 'crate' | 'bush' | 'pillar' | 'bench';
  /** How dark it is beyond her own light, 0 to 1, and of what colour. */
  dark?: readonly [strength: number, colour: string];
  glints?: readonly string[];
  /** How the floor is laid. */
  laid?: 'planks' | 'slabs' | 'cobbles';
  /** What one can crouch behind; reeds where nothing is said. */
  hide?: 'sheets' | 'baskets';
  /** Lamps on the walls. */
  lamps?: string;
  /** What lies about, and what hangs on the walls. */
  strewn?: string;
  /**
   * Where a wall gets one of these, it gets no lamp, since both would take the same place.
   */
  hung?: string;
  /** From above one sees tiles, and else bare stone. */
  isRoofed?: boolean;
  /** Of trodden ground among grass. */
  path?: readonly [base: string, dark: string, light: string];
}

/**
 * A field whose theme is not listed here falls back to market, so that entry has to stay. The
 * colour in dark is a bare list of red, green and blue, unlike the others.
 */
export const THEMES: Readonly<Record<string, Theme>> = {
  market: {
    isRoofed: true,
    strewn: 'town',
    hung: 'town',
    floor: ['#b09c80', '#94826a', '#c8b698'],
    top: '#7c5448',
    front: ['#c8ac88', '#a08468', '#dcc4a0'],
    laid: 'cobbles',
    hide: 'baskets',
    lamps: '#ffc060',
    low: 'stall',
  },
  station: {
    strewn: 'parlour',
    hung: 'town',
    floor: ['#9c8c6c', '#847458', '#b4a484'],
    top: '#3c4c44',
    front: ['#b8ac90', '#8c8468', '#d4c8ac'],
    laid: 'planks',
    lamps: '#ffd078',
    low: 'bench',
  },
  mine: {
    strewn: 'mine',
    floor: ['#6c5a50', '#54443e', '#80695c'],
    top: '#2a2226',
    front: ['#5c4c48', '#443838', '#70605a'],
    lamps: '#ffb050',
    low: 'rock',
    dark: [0.46, '8,6,14'],
  },
  glitter: {
    strewn: 'mine',
    floor: ['#4a4060', '#3a324e', '#5a5074'],
    top: '#1e1a30',
    front: ['#3e3658', '#2c2642', '#504870'],
    low: 'rock',
    dark: [0.4, '12,8,30'],
    glints: ['#5ad0d8', '#8a9cf0', '#c884e0'],
  },
  cells: {
    strewn: 'stone',
    hung: 'stone',
    floor: ['#a4a8b0', '#8c909c', '#b8bcc0'],
    top: '#5c6070',
    front: ['#c4c8cc', '#a0a6b0', '#dcdedc'],
    laid: 'slabs',
    lamps: '#d8ecff',
    low: 'crate',
    dark: [0.34, '16,20,40'],
  },
  house: {
    strewn: 'parlour',
    hung: 'parlour',
    floor: ['#94683f', '#7c5434', '#a87c50'],
    top: '#3c2c2c',
    front: ['#b4946c', '#947452', '#c8a880'],
    laid: 'planks',
    hide: 'sheets',
    lamps: '#ffc867',
    low: 'table',
    dark: [0.6, '10,12,36'],
  },
  manor: {
    strewn: 'parlour',
    hung: 'parlour',
    floor: ['#7c4c38', '#643c2e', '#905c44'],
    top: '#34242c',
    front: ['#6c4860', '#54364a', '#845c74'],
    laid: 'planks',
    hide: 'baskets',
    lamps: '#ffe0a0',
    low: 'table',
  },
  ash: {
    strewn: 'ash',
    floor: ['#8c7468', '#74605a', '#a08878'],
    top: '#3e3234',
    front: ['#5c4a48', '#463a3c', '#706058'],
    low: 'rock',
  },
  wood: {
    strewn: 'wild',
    floor: ['#54704a', '#445e40', '#668254'],
    top: '#26382c',
    front: ['#3a5240', '#2c4032', '#4c6450'],
    low: 'bush',
  },
  garden: {
    isRoofed: true,
    strewn: 'wild',
    floor: ['#7c9c54', '#6a8848', '#94b064'],
    top: '#a4583c',
    front: ['#e4d4b4', '#c4b08c', '#f4e8cc'],
    path: ['#c0a478', '#a48a60', '#d4bc90'],
    lamps: '#ffe0a0',
    low: 'bush',
  },
  feast: {
    isRoofed: true,
    strewn: 'wild',
    floor: ['#8c9c54', '#788848', '#a4b064'],
    top: '#a4583c',
    front: ['#e4d4b4', '#c4b08c', '#f4e8cc'],
    path: ['#c0a478', '#a48a60', '#d4bc90'],
    lamps: '#ffe0a0',
    low: 'table',
    dark: [0.26, '60,24,30'],
  },
  deck: {
    strewn: 'parlour',
    floor: ['#7c6448', '#644e38', '#94785a'],
    top: '#2c2c34',
    front: ['#5c4c40', '#443830', '#70604e'],
    laid: 'planks',
    lamps: '#ffc060',
    low: 'crate',
    dark: [0.4, '8,12,34'],
  },
  nightgarden: {
    strewn: 'wild',
    floor: ['#4c6c54', '#3c5a48', '#5c8064'],
    top: '#26342c',
    front: ['#3c5440', '#2c4032', '#4c6850'],
    path: ['#8c8474', '#746c60', '#a49c88'],
    low: 'bush',
    dark: [0.44, '8,12,36'],
  },
  dream: {
    strewn: 'parlour',
    hung: 'parlour',
    floor: ['#5c5484', '#4c4470', '#70689c'],
    top: '#241e3c',
    front: ['#8478a8', '#6c608e', '#a094c4'],
    laid: 'planks',
    hide: 'sheets',
    low: 'table',
    dark: [0.5, '14,10,40'],
    glints: ['#b8c8f0'],
  },
  bank: {
    strewn: 'beach',
    floor: ['#5c6460', '#4c5450', '#707a72'],
    top: '#2c3838',
    front: ['#48564f', '#38443f', '#5c6a62'],
    low: 'crate',
    dark: [0.42, '8,10,30'],
  },
  shore: {
    strewn: 'beach',
    floor: ['#b8ac9c', '#a09488', '#ccc2b0'],
    top: '#6c7474',
    front: ['#8c9494', '#747c7c', '#a4acac'],
    low: 'rock',
  },
  city: {
    isRoofed: true,
    strewn: 'town',
    hung: 'town',
    floor: ['#a08c78', '#887664', '#b4a28c'],
    top: '#5c4440',
    front: ['#bc987c', '#9c7c64', '#d0b094'],
    laid: 'cobbles',
    hide: 'sheets',
    lamps: '#ffc060',
    low: 'crate',
  },
  citadel: {
    strewn: 'stone',
    hung: 'stone',
    floor: ['#6c7084', '#585c70', '#80849a'],
    top: '#2c2e3e',
    front: ['#54586c', '#404456', '#6a6e84'],
    laid: 'slabs',
    hide: 'baskets',
    lamps: '#ff9c58',
    low: 'pillar',
    dark: [0.3, '10,10,26'],
  },
};

type Random = () => number;
/** Evenly spread over the tiles of a place, for what is rare. */
const chanceOf = (x: number, y: number, salt: number): number => {
  // A hash of the place, so the same tile gives the same number without using up a value of the
  // tile's own random sequence. Math.imul keeps the products within 32 bits, and the unsigned
  // shift makes the result at least 0 and below 1. The salt is added to y and lets one tile answer
  // several independent questions.
  const mixed = Math.imul(Math.imul(x + 1, 374761393) ^ Math.imul(y + salt, 668265263), 1274126177);
  return ((mixed ^ (mixed >>> 15)) >>> 0) / 2 ** 32;
};
const fill = (pen: Pen, x: number, y: number, w: number, h: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};

/**
 * Each paints over a finished floor tile, from its upper left corner and on a grid of 16. What
 * they leave open shows the floor.
 */
const lows: Readonly<Record<Theme['low'], (pen: Pen, x: number, y: number, r: Random) => void>> = {
  stall: (pen, x, y, r) => {
    const tone = ['#b8503c', '#5c8478', '#c8a04c', '#94587c'][Math.floor(r() * 4)]!;
    fill(pen, x, y + 6, 16, 9, '#7c5840');
    fill(pen, x, y, 16, 8, tone);
    for (const off of [2, 9]) fill(pen, x + off, y, 3, 8, '#f0e0c0');
    fill(pen, x, y + 7, 16, 1, '#00000055');
    // Four wares from three colours: the fourth takes the first colour again.
    for (let at = 0; at < 4; at++) fill(pen, x + 2 + at * 3, y + 9, 2, 2, ['#d88a3c', '#8aa84c', '#c85048'][at % 3]!);
  },
  rock: (pen, x, y, r) => {
    fill(pen, x + 2, y + 4, 12, 10, '#5c5458');
    fill(pen, x + 3, y + 3, 9, 3, '#8c8484');
    fill(pen, x + 1, y + 11, 14, 4, '#3c363c');
    if (r() < 0.5) fill(pen, x + 9, y + 1, 4, 5, '#74686c');
  },
  table: (pen, x, y, r) => {
    fill(pen, x, y + 2, 16, 10, '#a87848');
    fill(pen, x, y + 2, 16, 2, '#c89a68');
    fill(pen, x, y + 12, 16, 3, '#5c3c28');
    if (r() < 0.6) fill(pen, x + 4 + r() * 6, y + 4, 4, 3, '#e8e0cc');
  },
  bench: (pen, x, y, r) => {
    fill(pen, x, y + 2, 16, 3, '#98895a');
    fill(pen, x, y + 7, 16, 5, '#bcae78');
    fill(pen, x, y + 12, 16, 1, '#5c5238');
    for (const leg of [2, 12]) fill(pen, x + leg, y + 12, 2, 3, '#4c4434');
    if (r() < 0.7) fill(pen, x + 2 + r() * 9, y + 8, 4, 1, '#6c6248');
  },
  crate: (pen, x, y) => {
    fill(pen, x + 1, y + 1, 14, 14, '#8c6844');
    fill(pen, x + 1, y + 1, 14, 3, '#b08a5c');
    fill(pen, x + 1, y + 13, 14, 2, '#5c4028');
    fill(pen, x + 3, y + 5, 10, 1, '#6c4c34');
    fill(pen, x + 7, y + 4, 2, 9, '#6c4c34');
  },
  bush: (pen, x, y) => {
    fill(pen, x + 1, y + 4, 14, 10, '#2f4c34');
    fill(pen, x + 3, y + 2, 9, 6, '#4c7048');
    fill(pen, x + 4, y + 3, 3, 2, '#7c9c5c');
    fill(pen, x + 10, y + 8, 2, 2, '#c85048');
  },
  pillar: (pen, x, y) => {
    // Stands 5 above its tile, and its head 7, so the tile above must already be painted.
    fill(pen, x + 2, y - 5, 12, 19, '#74788c');
    fill(pen, x + 2, y - 5, 4, 19, '#9ca0b4');
    fill(pen, x + 1, y - 7, 14, 3, '#a8acbe');
    fill(pen, x + 1, y + 12, 14, 3, '#44485c');
  },
};

const lays: Readonly<Record<string, (pen: Pen, x: number, y: number, tones: Theme['floor'], r: Random) => void>> = {
  planks: (pen, x, y, [, dark, light], r) => {
    // Three planks of 5 with their seams in rows 4, 9 and 14; the last row of the tile keeps the
    // base colour.
    for (const row of [0, 5, 10]) {
      if (r() < 0.4) fill(pen, x, y + row, TS, 5, r() < 0.5 ? `${light}66` : `${dark}55`);
      fill(pen, x, y + row + 4, TS, 1, dark);
      if (r() < 0.4) fill(pen, x + Math.floor(r() * 15), y + row, 1, 5, dark);
    }
  },
  slabs: (pen, x, y, [, dark, light], r) => {
    if (r() < 0.3) fill(pen, x, y, TS, TS, r() < 0.5 ? `${light}55` : `${dark}55`);
    // Joints run along the lower and right edges only, so that neighbouring slabs share one line
    // instead of doubling it.
    fill(pen, x, y + 15, TS, 1, dark);
    fill(pen, x + 15, y, 1, TS, dark);
    fill(pen, x, y, TS, 1, `${light}88`);
  },
  cobbles: (pen, x, y, [, dark, light], r) => {
    for (const [row, off] of [
      [0, 0],
      [4, 3],
      [8, 0],
      [12, 3],
    ] as const) {
      // Stones are 5 wide with a gap of 1, and every second row is shifted by 3. Starting at off -
      // 3 lets a stone hang over the left edge.
      for (let column = off - 3; column < TS; column += 6) {
        const left = Math.max(0, column);
        // Cuts the stone to the tile: one that begins at -3 keeps 2 dots, one at 15 keeps 1.
        // Without this it would paint over the neighbour.
        const wide = Math.min(TS, column + 5) - left;
        // The second r() is drawn only when the first was not below 0.2, so about 20 in 100 stones
        // are bright, 24 dark and 56 faintly light.
        if (wide > 0)
          fill(pen, x + left, y + row, wide, 3, r() < 0.2 ? `${light}88` : r() < 0.3 ? `${dark}44` : `${light}33`);
      }
      fill(pen, x, y + row + 3, TS, 1, `${dark}44`);
    }
  },
};

function floorTile(pen: Pen, x: number, y: number, { floor, laid }: Theme, r: Random): void {
  const [base, dark, light] = floor;
  fill(pen, x, y, TS, TS, base);
  if (laid) {
    lays[laid]!(pen, x, y, floor, r);
    return;
  }
  for (let at = 0; at < 7; at++) {
    // A fleck begins at 13 at most and is at most 3 wide, so it ends at the tile's edge.
    fill(pen, x + Math.floor(r() * 14), y + Math.floor(r() * 15), 1 + Math.floor(r() * 3), 1, r() < 0.5 ? dark : light);
  }
  if (r() < 0.12) fill(pen, x + 3 + r() * 7, y + 4 + r() * 7, 4, 2, dark);
}

/** What one can crouch behind. */
const hides: Readonly<Record<string, (pen: Pen, x: number, y: number, r: Random) => void>> = {
  reeds: (pen, x, y, r) => {
    for (let at = 0; at < 7; at++) {
      // Stalks are 7 to 13 high and measured up from row 15, so they differ at the top and share
      // one foot: a height of 10 begins at row 5.
      const [left, high] = [1 + at * 2, 7 + Math.floor(r() * 7)];
      fill(pen, x + left, y + 15 - high, 1, high, at % 2 ? '#8c9a54' : '#6c7c40');
    }
  },
  sheets: (pen, x, y, r) => {
    fill(pen, x, y, TS, 1, '#4c4048');
    const tone = ['#e4dccc', '#b8c8d4', '#d8b0a0'][Math.floor(r() * 3)]!;
    fill(pen, x + 1, y + 1, 13, 12, tone);
    fill(pen, x + 1, y + 1, 13, 2, '#ffffff66');
    for (const fold of [4, 9]) fill(pen, x + fold, y + 3, 1, 10, '#00000022');
  },
  baskets: (pen, x, y, r) => {
    for (const [left, top] of [
      [0, 2],
      [8, 5],
    ] as const) {
      fill(pen, x + left, y + top + 3, 8, 8, '#94703f');
      fill(pen, x + left, y + top + 2, 8, 2, '#c89c5c');
      fill(pen, x + left + 1, y + top, 6, 3, ['#8aa04c', '#c8603c', '#d8b85c'][Math.floor(r() * 3)]!);
      fill(pen, x + left, y + top + 7, 8, 1, '#6c4c2c');
    }
  },
};

/** All that does not move, painted once; a tile that changes is painted anew. */
export class Ground {
  readonly canvas = document.createElement('canvas');
  private readonly field: Field;
  private readonly theme: Theme;
  /**
   * Empty until the first call of follow, whose key contains a colon and so cannot match it.
   */
  private shown = '';
  /**
   * Filled by wall and used up by follow, in dots of the canvas rather than in tiles.
   */
  private readonly lights: (readonly [x: number, y: number, colour: string])[] = [];

  constructor(field: Field) {
    this.field = field;
    this.theme = THEMES[field.def.theme] ?? THEMES.market!;
    this.canvas.width = field.w * TS;
    this.canvas.height = field.h * TS;
  }

  /** Behind the outer walls there is more wall, and behind a hedge more hedge. */
  fillBeyond(pen: Pen, ox: number, oy: number): void {
    const { width, height } = pen.canvas;
    // The corner tile decides what is repeated. Trees reach 6 dots into the tile above them, and
    // the last row has no row below that could paint into it, so a hedge is taken from there.
    const row = this.field.tile(0, 0) === 'T' ? this.field.h - 1 : 0;
    // The remainder of a negative number is negative, hence the second one. With tiles of 16, ox =
    // 20 gives -4 and ox = -5 gives -11, so the first column begins at or just left of the edge.
    const [left, top] = [-(((ox % TS) + TS) % TS), -(((oy % TS) + TS) % TS)];
    for (let y = top - TS; y < height + TS; y += TS)
      for (let x = left; x < width; x += TS) pen.drawImage(this.canvas, 0, row * TS, TS, TS, x, y, TS, TS);
  }

  get dark(): Theme['dark'] {
    return this.theme.dark;
  }

  /** Paints again when a pit was filled or a bridge has come down. */
  follow(): void {
    const { field } = this;
    // The number of filled pits and the bridge are all that is compared. Anything else that comes
    // to change a tile has to enter this key, or the old picture stays.
    const state = `${field.mem().filled.length}:${field.bridgeDown}`;
    if (state === this.shown) return;
    this.shown = state;
    const pen = this.canvas.getContext('2d')!;
    // Walls add their lamps again on each repaint, and leftovers would glow twice.
    this.lights.length = 0;
    // From top to bottom, because trees and pillars reach into the row above and would be cut off
    // if that row came later. Each tile begins with an opaque fill, so translucent layers do not
    // build up over repaints.
    for (let y = 0; y < field.h; y++) for (let x = 0; x < field.w; x++) this.paint(pen, x, y);
    // Only after the last tile, since a glow spreads over its neighbours and they would paint it
    // away.
    for (const [x, y, colour] of this.lights) glow(pen, x, y, 44, colour, 0.4);
  }

  private paint(pen: Pen, column: number, line: number): void {
    const { field, theme } = this;
    // Keyed by place and field rather than drawn from one running sequence, so a tile that needs
    // more values than before does not alter the others.
    const r = chance(`${column}:${line}:${field.id}`);
    const [x, y] = [column * TS, line * TS];
    const tile = field.tile(column, line);
    if (tile === ' ') {
      fill(pen, x, y, TS, TS, theme.top);
      return;
    }
    if (tile === '#') {
      this.wall(pen, x, y, field.tile(column, line + 1), r);
      return;
    }
    floorTile(pen, x, y, theme, r);
    // The shadow at the foot of a wall comes before things and special tiles, which therefore
    // stand in front of it.
    if (field.tile(column, line - 1) === '#') fill(pen, x, y, TS, 3, '#00000044');
    const isBare = tile === '.' || tile === ',';
    // With a path in the theme, '.' is painted over again by special and would bury what lies
    // there, so only ',' is adorned. About 8 in 100 bare tiles get something.
    if (isBare && !(theme.path && tile === '.') && chanceOf(column, line, field.w) < 0.08)
      this.adorn(pen, STREWN[theme.strewn ?? ''], x, y);
    this.special(pen, tile, x, y, column, line, r);
  }

  private adorn(pen: Pen, things: (typeof STREWN)[string] | undefined, x: number, y: number): void {
    // x and y are dots here, not tiles. Without a list, or with an empty one, nothing is drawn.
    for (const [dx, dy, w, h, colour] of things?.[Math.floor(chanceOf(x, y, 7) * things.length)] ?? [])
      fill(pen, x + dx, y + dy, w, h, colour);
  }

  private wall(pen: Pen, x: number, y: number, below: string, r: Random): void {
    const { top, front, glints, lamps } = this.theme;
    // A front shows only where something other than wall or emptiness lies below; elsewhere one
    // looks down on the top.
    if (below === '#' || below === ' ') {
      this.paintTop(pen, x, y, r);
      return;
    }
    const [base, dark, light] = front;
    fill(pen, x, y, TS, TS, base);
    fill(pen, x, y, TS, 4, top);
    fill(pen, x, y + 4, TS, 1, light);
    for (const row of [8, 12]) fill(pen, x, y + row, TS, 1, dark);
    fill(pen, x + 4 + Math.floor(r() * 8), y + 5, 1, 3, dark);
    fill(pen, x + 2 + Math.floor(r() * 10), y + 9, 1, 3, dark);
    // The hash is asked first, and a hit skips the lamp along with its r(). In a theme with both,
    // about 14 in 100 fronts carry something and 13 a lamp.
    if (this.theme.hung && chanceOf(x, y, 3) < 0.14) this.adorn(pen, HUNG[this.theme.hung], x, y);
    else if (lamps && r() < 0.15) {
      fill(pen, x + 6, y + 4, 4, 2, '#2c2420');
      fill(pen, x + 6, y + 6, 4, 5, lamps);
      fill(pen, x + 7, y + 7, 2, 2, '#fffbe8');
      // The middle of the lamp just drawn, whose glow has to wait for the other tiles.
      this.lights.push([x + 8, y + 9, lamps]);
    }
    if (glints && r() < 0.6) fill(pen, x + 3 + r() * 8, y + 6 + r() * 4, 3, 5, glints[Math.floor(r() * 3)]!);
  }

  /** What is seen of walls and houses from above. */
  private paintTop(pen: Pen, x: number, y: number, r: Random): void {
    fill(pen, x, y, TS, TS, this.theme.top);
    if (!this.theme.isRoofed) {
      for (let at = 0; at < 4; at++)
        fill(pen, x + r() * 13, y + r() * 14, 2 + r() * 3, 1 + r() * 2, r() < 0.5 ? '#ffffff0e' : '#00000022');
      return;
    }
    for (const row of [0, 4, 8, 12]) {
      fill(pen, x, y + row, TS, 1, '#ffffff14');
      fill(pen, x, y + row + 3, TS, 1, '#0000002c');
      // row % 8 is 0 or 4, which shifts the joints of every second row by half a tile.
      for (const column of [0, 8]) fill(pen, x + column + (row % 8), y + row, 1, 3, '#0000001c');
      // The width shrinks with the shift: in row 4 the right one begins at 13 and is 3 wide, in
      // row 0 at 9 and 7 wide, so both end at 16.
      if (r() < 0.35) fill(pen, x + 8 * Math.floor(r() * 2) + (row % 8) + 1, y + row, 7 - (row % 8), 3, '#ffffff12');
    }
  }

  private special(pen: Pen, tile: string, x: number, y: number, column: number, line: number, r: Random): void {
    const { floor, low, hide = 'reeds' } = this.theme;
    const paints: Readonly<Record<string, () => void>> = {
      '.': () => {
        // Takes over the rest of the theme and swaps the colours alone, so a path is laid in the
        // same way as the floor.
        if (this.theme.path) floorTile(pen, x, y, { ...this.theme, floor: this.theme.path }, r);
      },
      '~': () => {
        fill(pen, x, y, TS, TS, '#0c0a12');
        // The rim appears only on the topmost tile, so pits below one another look like a single
        // one.
        if (this.field.tile(column, line - 1) !== '~') fill(pen, x, y, TS, 4, floor[1]);
      },
      _: () => {
        fill(pen, x + 1, y + 1, 14, 14, '#6c5238');
        fill(pen, x + 1, y + 4, 14, 1, '#4c3826');
        fill(pen, x + 1, y + 9, 14, 1, '#4c3826');
      },
      '=': () => {
        fill(pen, x, y, TS, TS, this.field.bridgeDown ? '#8c6844' : '#0c0a12');
        if (this.field.bridgeDown) for (const row of [3, 7, 11, 15]) fill(pen, x, y + row, TS, 1, '#5c4028');
      },
      w: () => {
        fill(pen, x, y, TS, TS, '#4c7488');
        fill(pen, x + r() * 8, y + 3 + r() * 4, 7, 1, '#a8c8d0');
        fill(pen, x + r() * 8, y + 10 + r() * 3, 5, 1, '#7ca0b0');
      },
      '^': () => {
        fill(pen, x, y, TS, TS, '#74604c');
        for (const row of [2, 6, 10, 14]) fill(pen, x, y + row, TS, 1, '#5a4838');
        fill(pen, x, y, TS, 1, '#a88c6c');
      },
      '"': () => hides[hide]!(pen, x, y, r),
      T: () => {
        fill(pen, x + 6, y + 9, 4, 6, '#3c2c24');
        for (const [row, wide] of [
          [-6, 4],
          [-2, 8],
          [2, 12],
          [6, 16],
        ] as const) {
          // Tiers of 5 every 4 rows overlap by one and widen around the middle of the tile. The
          // lowest ends at row 11 and leaves the trunk visible from there to 15.
          fill(pen, x + 8 - wide / 2, y + row, wide, 5, '#25402f');
          fill(pen, x + 8 - wide / 2, y + row, wide / 2, 2, '#3f6044');
        }
      },
      o: () => lows[low](pen, x, y, r),
    };
    // Characters without an entry, such as ',', keep the plain floor.
    paints[tile]?.();
  }
}
