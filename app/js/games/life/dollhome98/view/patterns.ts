/*
 * Paints the surfaces of house walls, floors and roofs, and the town's signs, as square canvases,
 * together with a byte table that ties each style to its colour, canvas and scale. paintStyles
 * does one pattern per step and then all the signs at once. Canvases and table belong together:
 * the table stores places in the list of layers, patterns first and signs after them, so neither
 * order may change alone.
 */
import { mulberry32 } from '#lib/random.ts';
import { furnitureSurfaces, noise } from '../../kit/surfaces.ts';
import { STYLES } from '../tables/styles.ts';
import { LANDMARKS, SIGNS_EACH } from './landmarks.ts';

type Pen = CanvasRenderingContext2D;
/**
 * Pixels along a canvas. It must stay a power of two, because the renderer takes its logarithm to
 * count the mipmap levels.
 */
const SIDE = 256;

/**
 * Without a rectangle it covers the whole tile, as patterns are drawn in a space of 64 by 64.
 */
const fill = (pen: Pen, colour: string, x = 0, y = 0, w = 64, h = 64): void => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};
const speckled = (pen: Pen, base: string, strength: number, seed: number, size = 1): void =>
  noise(pen, 64, 64, base, strength, seed, size);

/**
 * Mostly near white and grey, because the shader multiplies a pattern by the style's own colour.
 * Random ones use fixed seeds and come out the same on every run.
 */
const own: Readonly<Record<string, (pen: Pen) => void>> = {
  plain: (pen) => speckled(pen, '#fafafa', 0.03, 3, 2),
  plaster: (pen) => speckled(pen, '#f4f4f2', 0.1, 4, 2),
  siding: (pen) => {
    speckled(pen, '#fbfbfa', 0.03, 5, 2);
    // Four boards of 16: a light upper edge, and a dark gap over the last 1.5.
    for (let y = 0; y < 64; y += 16) {
      fill(pen, 'rgba(40,44,60,0.2)', 0, y + 14.5, 64, 1.5);
      fill(pen, 'rgba(255,255,255,0.7)', 0, y, 64, 1);
    }
  },
  stone: (pen) => {
    fill(pen, '#c4c0ba');
    const draw = mulberry32(8);
    // Odd rows are shifted by half a stone, so columns start at -1 to fill the gap this leaves at
    // the left edge.
    for (let row = 0; row < 4; row++)
      for (let at = -1; at < 4; at++) {
        // Greys from 214 to 249, with slightly less green and blue for warmth.
        const tone = 214 + Math.floor(draw() * 36);
        fill(pen, `rgb(${tone},${tone - 2},${tone - 6})`, at * 20 + (row % 2) * 10 + 0.8, row * 16 + 0.8, 18.4, 14.4);
      }
  },
  gravel: (pen) => speckled(pen, '#e2e0dc', 0.34, 9, 2),
  wood: (pen) => furnitureSurfaces.wood!(pen, 64, 64),
  boards: (pen) => {
    furnitureSurfaces.wood!(pen, 64, 64);
    const draw = mulberry32(11);
    for (let at = 0; at < 8; at++) {
      fill(pen, `rgba(60,30,10,${draw() * 0.16})`, at * 8, 0, 8, 64);
      fill(pen, 'rgba(40,20,8,0.35)', at * 8, 0, 0.7, 64);
      fill(pen, 'rgba(40,20,8,0.3)', at * 8, Math.floor(draw() * 64), 8, 0.7);
    }
  },
  shingles: (pen) => {
    fill(pen, '#d8d8d8');
    const draw = mulberry32(12);
    for (let row = 0; row < 8; row++)
      for (let at = -1; at < 8; at++) {
        const tone = 205 + Math.floor(draw() * 50);
        fill(pen, `rgb(${tone},${tone},${tone})`, at * 8 + (row % 2) * 4 + 0.3, row * 8, 7.4, 7.4);
        fill(pen, 'rgba(0,0,0,0.22)', at * 8 + (row % 2) * 4, row * 8 + 6.8, 8, 1.2);
      }
  },
  checker: (pen) => {
    fill(pen, '#ffffff');
    for (const [x, y] of [
      [0, 0],
      [32, 32],
    ] as const)
      fill(pen, '#c6c4bf', x, y, 32, 32);
    // Joints are drawn at 0 and 32 only; the line at 64 comes from the next repeat.
    fill(pen, 'rgba(90,90,90,0.25)', 0, 0, 64, 0.8);
    fill(pen, 'rgba(90,90,90,0.25)', 0, 0, 0.8, 64);
    fill(pen, 'rgba(90,90,90,0.25)', 0, 32, 64, 0.8);
    fill(pen, 'rgba(90,90,90,0.25)', 32, 0, 0.8, 64);
  },
  carpet: (pen) => speckled(pen, '#ececec', 0.16, 14, 1),
  stripes: (pen) => {
    speckled(pen, '#fdfdfc', 0.03, 15, 2);
    for (let x = 0; x < 64; x += 16) fill(pen, 'rgba(80,60,40,0.1)', x, 0, 8, 64);
  },
  dots: (pen) => {
    fill(pen, '#fbfbfb');
    pen.fillStyle = 'rgba(70,90,120,0.22)';
    for (let row = 0; row < 4; row++)
      for (let at = 0; at < 4; at++) {
        pen.beginPath();
        // An end angle of 7 is more than a full turn (about 6.283), so the circle closes.
        pen.arc(at * 16 + (row % 2) * 8 + 4, row * 16 + 8, 2, 0, 7);
        pen.fill();
      }
  },
  glass: (pen) => fill(pen, '#ffffff'),
};

/** The signs of the town's houses, one below the other. */
function paintSigns(): HTMLCanvasElement[] {
  const all = [...LANDMARKS.values()];
  const high = SIDE / SIGNS_EACH;
  // Signs keep the order of LANDMARKS: number n goes to canvas floor(n / SIGNS_EACH), band n %
  // SIGNS_EACH. Without landmarks there are no canvases.
  return Array.from({ length: Math.ceil(all.length / SIGNS_EACH) }, (_, layer) => {
    const canvas = Object.assign(document.createElement('canvas'), { width: SIDE, height: SIDE });
    const pen = canvas.getContext('2d', { willReadFrequently: true })!;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    all.slice(layer * SIGNS_EACH, (layer + 1) * SIGNS_EACH).forEach(({ sign, ground, ink }, at) => {
      fill(pen, ground, 0, at * high, SIDE, high);
      pen.strokeStyle = ink;
      pen.lineWidth = 2;
      pen.strokeRect(5, at * high + 6, SIDE - 10, high - 12);
      pen.font = '900 40px "Arial Narrow", "Liberation Sans Narrow", Arial, "Liberation Sans", sans-serif';
      const wide = pen.measureText(sign).width;
      pen.fillStyle = ink;
      pen.save();
      pen.translate(SIDE / 2, (at + 0.53) * high);
      // Squeezes or widens across only. Text 460 wide is halved to fit 230; text 100 wide would
      // grow 2.3 times but stops at 1.25. The save and restore around it keep one sign's shift
      // from adding to the next.
      pen.scale(Math.min(1.25, (SIDE - 26) / wide), 1);
      pen.fillText(sign, 0, 0);
      pen.restore();
    });
    return canvas;
  });
}

export interface Patterns {
  layers: HTMLCanvasElement[];
  table: Uint8Array;
  side: number;
}

/** The patterns of houses, in one array of textures that repeat, and the table that tells who uses which. */
export function* paintStyles(): Generator<void, Patterns> {
  // Each pattern is painted once however many styles share it, and its place in this list is its
  // layer number.
  const names = [...new Set(STYLES.map(({ pattern }) => pattern))];
  const layers: HTMLCanvasElement[] = [];
  for (const name of names) {
    const canvas = Object.assign(document.createElement('canvas'), { width: SIDE, height: SIDE });
    const pen = canvas.getContext('2d', { willReadFrequently: true })!;
    pen.scale(SIDE / 64, SIDE / 64);
    // A pattern missing here is sought among the furniture's surfaces; one found in neither leaves
    // its canvas blank.
    (own[name] ?? ((one: Pen) => furnitureSurfaces[name]?.(one, 64, 64)))(pen);
    layers.push(canvas);
    yield;
  }
  const signs = paintSigns();
  // Eight bytes a row, which are two RGBA texels. Sign rows follow the styles, one for each canvas
  // of signs rather than each sign.
  const table = new Uint8Array((STYLES.length + signs.length) * 8);
  STYLES.forEach(({ colour, pattern, size }, row) => {
    // Expects six hex digits after the sign: "#c4c0ba" gives 196, 192, 186. The size is stored in
    // tenths, so 1.5 becomes 15, and must stay at 25.5 or below to fit its byte.
    const bits = Number.parseInt(colour.slice(1), 16);
    table.set(
      [bits >> 16, (bits >> 8) & 255, bits & 255, 255, names.indexOf(pattern), Math.round(size * 10), 0, 255],
      row * 8,
    );
  });
  signs.forEach((_, at) => {
    // White and scale 1, so the sign's own colours show unchanged.
    table.set([255, 255, 255, 255, names.length + at, 10, 0, 255], (STYLES.length + at) * 8);
  });
  return { layers: [...layers, ...signs], table, side: SIDE };
}
