/*
 * Paints market goods, vehicle sides, signs and surfaces into one shared atlas, and gives the
 * texture coordinates to find them again. The region list drives everything: it sets the packing,
 * the Stall names and, through its type, which painters must exist. Coordinates depend only on the
 * packing, so they can be read before paintStalls draws anything. The random painters start from
 * fixed seeds, so their layouts repeat on each run.
 */
import { type PictureSize, pack } from '#kits/games/atlas.ts';
import { rng } from '../core/math.ts';
import { grain } from './ads.ts';
import { fillRect, lettering } from './masonry.ts';
import type { Pen } from './tex.ts';

/** What the open market and the bus station show. */
const REGIONS = [
  ['arch', 640, 56],
  ['busf', 84, 84],
  ['lorry', 200, 72],
  ['van', 160, 72],
  ['g_meat', 128, 64],
  ['g_dairy', 128, 64],
  ['g_bread', 128, 64],
  ['g_fruit', 128, 64],
  ['g_fish', 128, 64],
  ['g_flowers', 128, 64],
  ['counter', 192, 56],
  ['panel', 64, 64],
  ['times', 96, 64],
  ['autoosta', 256, 48],
  ['white', 16, 16],
] as const satisfies readonly PictureSize<string>[];
/**
 * Taken from the list, so adding a region there makes the compiler demand a matching painter in
 * PAINT.
 */
export type Stall = (typeof REGIONS)[number][0];
/**
 * Used for both packing and dividing pixels into texture shares, so the two cannot disagree.
 */
const SZ = { w: 1024, h: 512 };
export const stallAtlas = pack(REGIONS, { name: 'market', width: SZ.w, height: SZ.h, gap: 4 });
/**
 * Returns four corners as u, v pairs: left bottom, right bottom, right top, left top. Here v grows
 * downwards with the pixel rows. u0 and u1 cut out part of the width: for a region at x 100 and
 * 200 wide, 0.25 and 0.5 give 150/1024 and 200/1024.
 */
export function stallUv(id: Stall, u0 = 0, u1 = 1): number[] {
  const [x, y, w, h] = stallAtlas.regions[id];
  const [l, r, t, b] = [(x + u0 * w) / SZ.w, (x + u1 * w) / SZ.w, y / SZ.h, (y + h) / SZ.h];
  return [l, b, r, b, r, t, l, t];
}
/**
 * The middle of the 16 pixel white patch, 8 pixels from each edge, which keeps neighbouring
 * pictures out of a filtered lookup.
 */
export const stallWhite: readonly [number, number] = (() => {
  const [x, y] = stallAtlas.regions.white;
  return [(x + 8) / SZ.w, (y + 8) / SZ.h];
})();

const oval = (pen: Pen, colour: string, x: number, y: number, rx: number, ry: number, turn = 0) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 7);
  pen.fill();
};
/** Round things in rows. */
const heap = (pen: Pen, w: number, h: number, back: string, colours: readonly string[], r: number, seed: number) => {
  const random = rng(seed);
  fillRect(pen, back, 0, 0, w, h);
  const crates = 4;
  // Rows step by 1.7 radii and columns by 1.8, less than a full diameter, so the items overlap
  // like a pile. About 12 in 100 take the next crate's colour, and the last crate wraps round to
  // the first colour.
  for (let k = 0; k < crates; k++)
    for (let y = r; y < h; y += r * 1.7)
      for (let x = r; x < w / crates - 2; x += r * 1.8)
        oval(
          pen,
          colours[(k + (random() < 0.12 ? 1 : 0)) % colours.length]!,
          (k * w) / crates + x + random() * 2,
          y + random() * 2,
          r,
          r,
        );
  // Dividers come after the items, to lie over those that stray across a crate's edge.
  for (let k = 1; k < crates; k++) fillRect(pen, '#a07c4c', (k * w) / crates - 2, 0, 4, h);
  grain(pen, w, h, 14, seed + 1);
};

/**
 * Painters draw from 0, 0 to w, h, so the pen's origin must be at the picture's corner. Only van
 * uses rear.
 */
export const PAINT: Readonly<Record<Stall, (pen: Pen, w: number, h: number, rear?: boolean) => void>> = {
  white: (pen, w, h) => fillRect(pen, '#fff', 0, 0, w, h),
  arch(pen, w, h) {
    fillRect(pen, '#1d4a33', 0, 0, w, h);
    pen.strokeStyle = '#e8dcb8';
    pen.lineWidth = 3;
    pen.strokeRect(5, 5, w - 10, h - 10);
    // Holding the text to w - 96 leaves 48 pixels at each end, clear of the ovals, which reach 45.
    lettering(pen, 'RĪGAS CENTRĀLTIRGUS', [w / 2, h / 2 + 2], 40, '#f2e8c8', w - 96);
    for (const x of [30, w - 30]) {
      oval(pen, '#e8dcb8', x, h / 2, 15, 15);
      lettering(pen, '1930', [x, h / 2 + 1], 11, '#1d4a33');
    }
  },
  busf(pen, w, h) {
    fillRect(pen, '#f0eee6', 0, 0, w, h);
    fillRect(pen, '#16202a', 4, 12, w - 8, 26);
    fillRect(pen, 'rgba(170,200,225,0.25)', 4, 12, (w - 8) * 0.45, 26);
    // The centre post follows the reflection, so it stays one plain colour across the windscreen.
    fillRect(pen, '#f0eee6', w / 2 - 1, 12, 2, 26);
    fillRect(pen, '#101418', 14, 2, w - 28, 9);
    lettering(pen, 'RĪGA', [w / 2, 7], 8, '#ffd23a');
    fillRect(pen, '#2a2e32', 0, h - 10, w, 10);
    for (const x of [6, w - 16]) fillRect(pen, '#fff4d0', x, h - 22, 10, 7);
    fillRect(pen, '#8a8e92', 20, h - 21, w - 40, 5);
  },
  lorry(pen, w, h) {
    fillRect(pen, '#5a7088', 0, 0, w, h);
    // A dark line with a light one just beside it, every 16 pixels, reads as a ribbed side.
    for (let x = 0; x < w; x += 16) {
      fillRect(pen, 'rgba(0,0,0,0.14)', x, 0, 2, h);
      fillRect(pen, 'rgba(255,255,255,0.1)', x + 3, 0, 2, h);
    }
    fillRect(pen, 'rgba(30,40,50,0.35)', 0, h - 8, w, 8);
    lettering(pen, 'PĀRTIKA', [w / 2, h / 2 - 2], 22, '#f0f0e8', w - 20);
    grain(pen, w, h, 14, 21);
  },
  van(pen, w, h, rear = false) {
    // Mirrors a position, not the drawing, so the lettering still reads forwards. With w 160, the
    // name's centre moves from 96 to 64. The window is placed by its left edge, so it needs its
    // own sum.
    const x = (at: number) => (rear ? w - at : at);
    fillRect(pen, '#eeeee6', 0, 0, w, h);
    fillRect(pen, '#3a8a4a', 0, h - 16, w, 5);
    fillRect(pen, '#1a232c', rear ? w - 34 : 6, 6, 28, 16);
    lettering(pen, 'MAIZE', [x(0.6 * w), 0.42 * h], 18, '#3a8a4a', 0.6 * w);
    for (const at of [26, w - 24]) {
      pen.fillStyle = '#1e1e1e';
      pen.beginPath();
      // The centre lies on the bottom edge, and the upper half circle makes the wheel opening.
      pen.arc(x(at), h, 11, Math.PI, 0);
      pen.fill();
    }
  },
  g_meat(pen, w, h) {
    const random = rng(31);
    fillRect(pen, '#d8d8d2', 0, 0, w, h);
    // Two rows of six. With w 128, item 7 is second in the lower row, at px about 25.3. The random
    // calls are made in a fixed order, so adding one shifts the look of all later pieces.
    for (let i = 0; i < 12; i++) {
      const py = i < 6 ? 5 : h / 2 + 3;
      const px = 6 + ((i % 6) * (w - 12)) / 6;
      const ry = 8 + 3 * random();
      oval(pen, ['#a8302c', '#c0443a', '#8e2a2a', '#d0766a'][i % 4]!, px + 8, py + 11, 9, ry, random());
      fillRect(pen, 'rgba(255,232,220,0.75)', px + 3, py + 8 + 5 * random(), 11, 2);
    }
    grain(pen, w, h, 12, 33);
  },
  g_dairy(pen, w, h) {
    fillRect(pen, '#cfd6da', 0, 0, w, h);
    for (let i = 0; i < 5; i++) {
      // Positions are plain pixels fitted to a width of 128: the last cheese ends at 124 and the
      // last carton below at 123.
      oval(pen, i % 2 ? '#f2d270' : '#e8c050', 14 + 25 * i, 18, 10, 10);
      oval(pen, 'rgba(120,80,10,0.35)', 14 + 25 * i, 18, 3, 3);
    }
    for (let i = 0; i < 9; i++) {
      fillRect(pen, '#f6f6f2', 6 + 13.5 * i, 38, 9, 20);
      fillRect(pen, i % 3 ? '#2a6aa8' : '#c8202e', 6 + 13.5 * i, 38, 9, 5);
    }
    grain(pen, w, h, 10, 35);
  },
  g_bread(pen, w, h) {
    const random = rng(37);
    fillRect(pen, '#8a6a44', 0, 0, w, h);
    // Two rows of seven loaves. At w 128 they step by about 17.1 pixels and are 16 wide, so they
    // barely clear one another before the tilt.
    for (let i = 0; i < 14; i++) {
      const py = i < 7 ? 6 : h / 2 + 4;
      const px = 4 + ((i % 7) * (w - 8)) / 7;
      oval(pen, ['#c88a3a', '#a86a2a', '#d8a860', '#70482a'][i % 4]!, px + 8, py + 10, 8, 10, 0.4 * random());
      pen.strokeStyle = 'rgba(60,30,10,0.45)';
      pen.lineWidth = 1;
      pen.beginPath();
      pen.moveTo(px + 4, py + 6);
      pen.lineTo(px + 12, py + 14);
      pen.stroke();
    }
    grain(pen, w, h, 14, 39);
  },
  g_fruit: (pen, w, h) => heap(pen, w, h, '#6a4a2a', ['#d8402a', '#f0a030', '#8ab04a', '#c8304a'], 4, 43),
  g_fish(pen, w, h) {
    const random = rng(45);
    fillRect(pen, '#e4ecf0', 0, 0, w, h);
    for (let i = 0; i < 34; i++) {
      const [x, y] = [8 + random() * (w - 16), 5 + random() * (h - 10)];
      // The tilt stays within 0.15 radians either way, small enough that the eye can sit at a
      // fixed offset without being turned too.
      oval(pen, ['#8aa0ac', '#a8b8c0', '#c8a050'][i % 3]!, x, y, 9, 2.8, 0.3 * (random() - 0.5));
      oval(pen, '#1a2024', x - 6, y - 0.6, 0.8, 0.8);
    }
    grain(pen, w, h, 10, 47);
  },
  g_flowers: (pen, w, h) => heap(pen, w, h, '#3a6a3a', ['#e8402a', '#f4e06a', '#f4f4f0', '#c05ab0'], 4.6, 49),
  counter(pen, w, h) {
    fillRect(pen, '#e6e8e4', 0, 0, w, h);
    for (let y = 0; y < h; y += 14)
      for (let x = 0; x < w; x += 14) fillRect(pen, (x + y) % 28 ? '#dde0dc' : '#eef0ec', x, y, 13, 13);
    fillRect(pen, '#b4babe', 0, 0, w, 5);
    fillRect(pen, '#3a7a4a', 0, 5, w, 4);
    fillRect(pen, 'rgba(0,0,0,0.2)', 0, h - 5, w, 5);
    grain(pen, w, h, 10, 51);
  },
  panel(pen, w, h) {
    fillRect(pen, '#b8b4aa', 0, 0, w, h);
    fillRect(pen, 'rgba(0,0,0,0.2)', 0, 0, 3, h);
    fillRect(pen, 'rgba(0,0,0,0.2)', w - 3, 0, 3, h);
    fillRect(pen, 'rgba(0,0,0,0.2)', 0, h - 8, w, 8);
    // Filling closes the outline by itself, so no closePath is needed.
    const shape = (colour: string, points: readonly (readonly [number, number])[]) => {
      pen.fillStyle = colour;
      pen.beginPath();
      for (const [x, y] of points) pen.lineTo(x, y);
      pen.fill();
    };
    for (let i = 0; i < 3; i++)
      for (let j = 0; j < 3; j++) {
        // Nine raised diamonds, centred at 12, 32, 52 across and 10, 27, 44 down. The dark sliver
        // that follows lies under the lower right edge to give depth.
        const [x, y] = [12 + 20 * i, 10 + 17 * j];
        shape('rgba(255,255,255,0.2)', [
          [x, y - 7],
          [x + 8, y],
          [x, y + 7],
          [x - 8, y],
        ]);
        shape('rgba(0,0,0,0.18)', [
          [x, y + 7],
          [x + 8, y],
          [x + 8, y + 2],
          [x, y + 9],
        ]);
      }
    grain(pen, w, h, 22, 41);
  },
  times(pen, w, h) {
    fillRect(pen, '#f2f0e6', 0, 0, w, h);
    fillRect(pen, '#1a4a9a', 0, 0, w, 13);
    lettering(pen, 'ATIEŠANA', [w / 2, 7], 9, '#fff', w - 6);
    // Set after the heading, because lettering restores the pen's earlier font and alignment.
    pen.font = 'bold 7px Arial';
    pen.textBaseline = 'middle';
    for (const [i, [where, when]] of [
      ['JŪRMALA', '07:10'],
      ['JELGAVA', '07:40'],
      ['SIGULDA', '08:05'],
      ['LIEPĀJA', '08:30'],
      ['TALLINA', '09:00'],
      ['VIĻŅA', '09:45'],
    ].entries()) {
      // Six rows of 8.2 pixels start at 14 and end at 63.2, just inside the height of 64. A taller
      // row or a seventh one would overflow.
      fillRect(pen, i % 2 ? '#e4e2d8' : '#f2f0e6', 0, 14 + 8.2 * i, w, 8.2);
      pen.fillStyle = '#1a1a1a';
      pen.textAlign = 'left';
      pen.fillText(where!, 3, 18.5 + 8.2 * i);
      pen.textAlign = 'right';
      pen.fillText(when!, w - 3, 18.5 + 8.2 * i);
    }
  },
  autoosta(pen, w, h) {
    fillRect(pen, '#1a4a9a', 0, 0, w, h);
    lettering(pen, 'AUTOOSTA', [w / 2, h / 2 + 2], 34, '#fff', w - 16);
  },
};
/**
 * No rear flag is passed on, so the atlas holds the van in its unmirrored form.
 */
export const paintStalls = (): HTMLCanvasElement => stallAtlas.paint((id, pen, w, h) => PAINT[id](pen, w, h));
