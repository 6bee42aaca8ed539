/*
 * Lays out one atlas of walls, roofs, clocks, flags and signs, paints it on a canvas and gives
 * texture coordinates into it. REGIONS fixes each picture's name and size, and PAINT holds one
 * painter for each name; painters work in their own region's pixels, many of them through `frame`,
 * which turns heights in metres above the ground into rows. A painter hands back the rectangles
 * that are glass. `paintMarks` runs all the painters first and then lowers the alpha inside those
 * rectangles by one step. `markUv` and `WHITE` need the layout alone, so they work before anything
 * is painted.
 */
import { type PictureSize, pack } from '#kits/games/atlas.ts';
import { hash2, noise2 } from '../core/math.ts';
import {
  arch,
  bricks,
  figure,
  fillRect,
  type Glass,
  glazed,
  grime,
  lancet,
  lettering,
  oculus,
  pane,
  siding,
  weather,
} from './masonry.ts';
import { type Pen, penOf } from './tex.ts';

/** Walls, roofs and signs of everything that one knows the city by. */
export const REGIONS = [
  ['copper', 128, 128],
  ['granite', 128, 128],
  ['tiles', 128, 132],
  ['clock', 96, 96],
  ['saldra', 128, 128],
  ['brick', 208, 156],
  ['stone', 128, 128],
  ['castle', 144, 184],
  ['majori', 256, 32],
  ['bh_side', 96, 170],
  ['clere', 144, 134],
  ['dom_tower', 288, 1040],
  ['dom_aisle', 144, 268],
  ['peter_tower', 264, 940],
  ['tv_panel', 128, 516],
  ['trav', 128, 135],
  ['fm_base', 202, 156],
  ['academy', 128, 256],
  ['dz_lattice', 112, 196],
  ['nativity', 112, 214],
  ['opera', 224, 442],
  ['latvija', 112, 182],
  ['air_facade', 224, 342],
  ['station', 224, 336],
  ['mk_wing', 224, 118],
  ['mk_names', 512, 200],
  ['air_glass', 96, 96],
  ['dz_gable', 480, 190],
  ['flags', 192, 64],
  ['kovtel_tower', 256, 256],
  ['kovtel_band', 256, 96],
  ['kovtel_sign', 256, 64],
  ['bisu_wall', 210, 124],
  ['bisu_ped', 256, 80],
  ['dovrel_wall', 224, 154],
  ['dovrel_sign', 256, 64],
  ['tram_side', 372, 66],
  ['tram_front', 72, 66],
  ['white', 16, 16],
] as const satisfies readonly PictureSize<string>[];
/**
 * Taken from the list, so a new region is a type error until PAINT has a painter for it.
 */
export type Mark = (typeof REGIONS)[number][0];
const S = 2048;
const PAD = 4;
export const A = pack(REGIONS, { name: 'landmark', width: S, gap: PAD, isFlush: true, keepsOrder: true });
/**
 * The middle of the white patch, 8 pixels from each of its edges, so that filtering takes in no
 * neighbour.
 */
export const WHITE: readonly [number, number] = (() => {
  const [x, y, w, h] = A.regions.white;
  return [(x + w / 2) / S, (y + h / 2) / S];
})();
/** Coordinates of a part of a region, from its lower left corner round; shares of its width and height from below. */
export function markUv(id: Mark, left = 0, bottom = 0, right = 1, top = 1): number[] {
  const [x, y, w, h] = A.regions[id];
  // Shares 0 and 1 land on the centres of the first and last pixel, so filtering stays inside the
  // region: with w = 128 they give x + 0.5 and x + 127.5. Both axes are divided by S, which asks
  // for a picture as high as it is wide.
  const u = (share: number) => (x + 0.5 + share * (w - 1)) / S;
  const v = (share: number) => (y + 0.5 + (1 - share) * (h - 1)) / S;
  return [u(left), v(bottom), u(right), v(bottom), u(right), v(top), u(left), v(top)];
}

/** Metres of a real wall, turned into pixels. */
const frame = (pen: Pen, w: number, h: number, metres: number) => {
  // The scale comes from the width alone, so a region's height has to suit it: `castle` is 144
  // pixels for 3.6 metres, which makes 40 pixels a metre and its 184 rows 4.6 metres.
  const P = w / metres;
  // X starts at 0, so it also serves for widths; Y is flipped and offset by h, so heights are
  // multiplied by P instead.
  const X = (x: number) => x * P;
  const Y = (m: number) => h - m * P;
  return {
    P,
    X,
    Y,
    // m is the upper edge and the band hangs down from it: 4.6 with 0.3 covers 4.3 to 4.6 metres.
    band: (colour: string, m: number, t: number) => fillRect(pen, colour, 0, Y(m), w, t * P),
    box: (colour: string, x0: number, x1: number, m0: number, m1: number) =>
      fillRect(pen, colour, X(x0), Y(m1), (x1 - x0) * P, (m1 - m0) * P),
    // fw goes on unscaled, in pixels, while the positions are in metres.
    window: (x0: number, x1: number, m0: number, m1: number, colour: string, fw: number, cols: number, rows: number) =>
      pane(pen, [X(x0), Y(m1), (x1 - x0) * P, (m1 - m0) * P], colour, fw, cols, rows),
    strip: (m0: number, m1: number) => glazed(pen, 0, Y(m1), w, (m1 - m0) * P),
    pointed: (x: number, m0: number, m1: number, wide: number, colour: string, tracery: string) =>
      lancet(pen, X(x), Y(m1), Y(m0), wide * P, colour, tracery),
    round: (x: number, m0: number, m1: number, wide: number, colour: string) =>
      arch(pen, X(x), Y(m1), Y(m0), wide * P, colour),
  };
};
/**
 * The rectangles are x, y, width and height in the region's own pixels; a painter without glass
 * returns nothing.
 */
type Painter = (pen: Pen, w: number, h: number) => Glass[] | void;

/**
 * On an empty path the first `lineTo` acts as a `moveTo`. Colour, width and cap stay set on the
 * pen afterwards.
 */
const stroke = (pen: Pen, colour: string, wide: number, ...points: readonly (readonly [number, number])[]) => {
  pen.strokeStyle = colour;
  pen.lineWidth = wide;
  pen.lineCap = 'round';
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.stroke();
};
const disc = (pen: Pen, colour: string, x: number, y: number, r: number) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, r, 0, 7);
  pen.fill();
};

export const PAINT: Readonly<Record<Mark, Painter>> = {
  white: (pen, w, h) => fillRect(pen, '#fff', 0, 0, w, h),
  brick(pen, w, h) {
    bricks(pen, w, h, '#f0e4dc', 40, 21);
    grime(pen, w, h, 12, 23, 6);
  },
  stone(pen, w, h) {
    fillRect(pen, '#ece8e0', 0, 0, w, h);
    for (let row = 0; row < 4; row++)
      for (let k = 0; k < 3; k++) {
        // Blocks are 64 by 32 with a joint of one pixel. Odd rows start at -32, half a block to
        // the left, and three blocks still reach past 128.
        const x = k * 64 - (row % 2) * 32;
        fillRect(pen, `rgba(90,80,70,${(hash2(k, row, 15) * 0.14).toFixed(3)})`, x, row * 32, 63, 31);
      }
    for (let y = 31; y < h; y += 32) fillRect(pen, 'rgba(70,64,56,0.3)', 0, y, w, 1);
    grime(pen, w, h, 14, 17, 6);
  },
  castle(pen, w, h) {
    const f = frame(pen, w, h, 3.6);
    fillRect(pen, '#f4ead0', 0, 0, w, h);
    const glass = [f.window(1.1, 2.5, 1.1, 3.3, '#fffaf0', 3, 2, 3)];
    f.box('#d8c8a0', 0.95, 2.65, 0.95, 1.1);
    f.band('#e2d4ac', 4.6, 0.3);
    f.band('#bcae8a', 0.5, 0.5);
    grime(pen, w, h, 12, 19, 7);
    return glass;
  },
  majori(pen, w, h) {
    fillRect(pen, '#f6f2e4', 0, 0, w, h);
    lettering(pen, 'MAJORI', [w / 2, h / 2 + 1], 25, '#1a4a7a', w - 20);
  },
  copper(pen, w, h) {
    fillRect(pen, '#dbe6e0', 0, 0, w, h);
    // k picks a separate number for each property of streak i, so tone, place and size vary on
    // their own and come out the same on every run.
    const r = (i: number, k: number) => hash2(i, k, 3);
    for (let i = 0; i < 70; i++) {
      const a = (0.05 + 0.12 * r(i, 2)).toFixed(3);
      const colour = r(i, 1) < 0.5 ? `rgba(30,50,40,${a})` : `rgba(255,255,255,${a})`;
      fillRect(pen, colour, r(i, 3) * w, r(i, 4) * 0.5 * h, 1 + 3 * r(i, 5), h * (0.3 + 0.7 * r(i, 6)));
    }
    // A dark line with a light one beside it reads as a raised seam. At 16 pixels, eight seams fit
    // into 128, so the spacing carries on across copies.
    for (let x = 0; x < w; x += 16) {
      fillRect(pen, 'rgba(0,0,0,0.12)', x, 0, 1, h);
      fillRect(pen, 'rgba(255,255,255,0.3)', x + 1, 0, 1, h);
    }
    grime(pen, w, h, 16, 5, 6);
  },
  granite(pen, w, h) {
    fillRect(pen, '#b07464', 0, 0, w, h);
    for (let i = 0; i < 1400; i++) {
      // One number picks both colour and size: below 0.45 dark, below 0.8 light, the rest reddish.
      // Specks two pixels wide need v above 0.9, so they come in the last colour alone.
      const v = hash2(i, 1, 9);
      const colour = v < 0.45 ? 'rgba(40,22,18,0.4)' : v < 0.8 ? 'rgba(230,200,190,0.35)' : 'rgba(120,60,50,0.5)';
      fillRect(pen, colour, hash2(i, 2, 9) * w, hash2(i, 3, 9) * h, v > 0.9 ? 2 : 1, v > 0.95 ? 2 : 1);
    }
    // Joints on the lower and right edges alone, so slabs laid side by side show one joint and not
    // two.
    fillRect(pen, 'rgba(0,0,0,0.14)', 0, h - 2, w, 2);
    fillRect(pen, 'rgba(0,0,0,0.14)', w - 2, 0, 2, h);
  },
  tiles(pen, w, h) {
    fillRect(pen, '#e8e0d8', 0, 0, w, h);
    for (let row = 0; row * 12 < h; row++) {
      const y = row * 12;
      for (let i = -1; i * 16 < w; i++) {
        const x = 16 * i + (row % 2) * 8;
        const v = hash2(i, row, 61);
        // v sets the tone by its side of 0.5 and the strength by its distance from it: 0.2 gives
        // black at 0.06, 0.5 no tint at all.
        const a = (Math.abs(v - 0.5) * 0.2).toFixed(3);
        fillRect(pen, v < 0.5 ? `rgba(0,0,0,${a})` : `rgba(255,245,235,${a})`, x, y, 15, 11);
        fillRect(pen, 'rgba(0,0,0,0.12)', x + 15, y, 1, 12);
      }
      fillRect(pen, 'rgba(0,0,0,0.28)', 0, y + 10, w, 2);
    }
    grime(pen, w, h, 14, 63, 6);
  },
  clock(pen, w) {
    // Clearing keeps the corners transparent round the dial. The region is square, so w serves for
    // both sides.
    pen.clearRect(0, 0, w, w);
    const m = w / 2;
    const r = m - 2;
    disc(pen, '#e2b640', m, m, r);
    disc(pen, '#1d2c3a', m, m, 0.86 * r);
    for (let i = 0; i < 12; i++) {
      pen.save();
      pen.translate(m, m);
      pen.rotate((i / 12) * 2 * Math.PI);
      fillRect(pen, '#f0c850', -2, -0.7 * r - 6, 4, 12);
      pen.restore();
    }
    stroke(pen, '#f0c850', 6, [m, m], [m + 0.34 * r, m - 0.3 * r]);
    stroke(pen, '#f0c850', 4, [m, m], [m - 0.1 * r, m - 0.62 * r]);
    disc(pen, '#f0c850', m, m, 5);
  },
  saldra(pen, w, h) {
    fillRect(pen, '#e6e1d4', 0, 0, w, h);
    fillRect(pen, '#b01e2e', 0, 0, w, 24);
    lettering(pen, 'SALDRA', [w / 2, 13], 18, '#fff', w - 12);
    const [x, y] = [w / 2, 74];
    disc(pen, '#1a1a1a', x, y, 44);
    disc(pen, '#f7f3e8', x, y, 39);
    for (let i = 0; i < 12; i++) {
      const a = (i / 12) * 2 * Math.PI;
      fillRect(pen, '#1a1a1a', x + Math.cos(a) * 33 - 2, y + Math.sin(a) * 33 - 2, 4, 4);
    }
    stroke(pen, '#1a1a1a', 4, [x, y], [x, 48]);
    stroke(pen, '#1a1a1a', 4, [x, y], [x + 20, 82]);
  },
  bh_side(pen, w, h) {
    const f = frame(pen, w, h, 4);
    bricks(pen, w, h, '#b04530', f.P, 25);
    const glass = [f.window(1.3, 2.7, 0.9, 3, '#ece5d6', 3, 2, 3), f.window(1.3, 2.7, 4.4, 6.5, '#ece5d6', 3, 2, 3)];
    f.band('#ece5d6', 3.6, 0.18);
    grime(pen, w, h, 12, 31, 8);
    return glass;
  },
  clere(pen, w, h) {
    const f = frame(pen, w, h, 6);
    bricks(pen, w, h, '#9c4c37', f.P, 45);
    // Shaded strips on both edges, half a metre each; where copies meet they make one pier of a
    // metre.
    for (const x of [0, 5.5]) fillRect(pen, 'rgba(0,0,0,0.14)', f.X(x), 0, f.X(0.5), h);
    const glass = [f.pointed(3, 0.9, 5, 1.8, '#c49a7e', '#a8866c')];
    grime(pen, w, h, 12, 47, 8);
    return glass;
  },
  dom_aisle(pen, w, h) {
    const f = frame(pen, w, h, 6);
    bricks(pen, w, h, '#9a4b36', f.P, 33);
    for (const x of [0, 5.55]) fillRect(pen, 'rgba(0,0,0,0.15)', f.X(x), 0, f.X(0.45), h);
    f.band('#cdbba4', 1.2, 0.25);
    const glass = [f.pointed(3, 2.2, 10.2, 2.3, '#c49a7e', '#a8866c')];
    grime(pen, w, h, 12, 49, 9);
    return glass;
  },
  dom_tower(pen, w, h) {
    const f = frame(pen, w, h, 12);
    bricks(pen, w, h, '#a0503a', f.P, 35);
    for (const x of [0, 11.3]) fillRect(pen, 'rgba(0,0,0,0.16)', f.X(x), 0, f.X(0.7), h);
    fillRect(pen, 'rgba(255,240,225,0.1)', f.X(0.7), 0, f.X(0.25), h);
    const glass = [
      f.round(6, 0.4, 9, 3.4, '#d7c3a8'),
      f.pointed(3.6, 19, 29, 1.7, '#c9a488', '#b89a80'),
      f.pointed(8.4, 19, 29, 1.7, '#c9a488', '#b89a80'),
    ];
    for (const x of [3, 6, 9]) {
      const opening = f.round(x, 34.5, 41, 1.5, '#c9a488');
      const [ox, oy, ow, oh] = opening;
      // The dark fill starts half a width below the top, under the height of a round head, so it
      // does not spill past the curve. It is see-through paint over solid paint, so the opening
      // stays solid and still counts as glass.
      fillRect(pen, 'rgba(12,10,8,0.6)', ox, oy + ow / 2, ow, oh - ow / 2);
      glass.push(opening);
    }
    for (const m of [16.5, 32, 42.6]) f.band('#d8c4aa', m, 0.35);
    grime(pen, w, h, 14, 37, 10);
    return glass;
  },
  peter_tower(pen, w, h) {
    const f = frame(pen, w, h, 11);
    bricks(pen, w, h, '#b47762', f.P, 47);
    weather(pen, w, h, 50, 8);
    for (const x of [0, 10.45]) fillRect(pen, '#d8cfbd', f.X(x), 0, f.X(0.55), h);
    const glass: Glass[] = [];
    for (const [m0, m1] of [
      [2, 7],
      [12, 17],
      [22, 27.5],
    ] as const)
      for (const x of [3.4, 7.6]) glass.push(f.round(x, m0, m1, 1.8, '#d8cfbd'));
    for (const [m, t] of [
      [9.5, 0.45],
      [19.5, 0.45],
      [30, 0.45],
      [38.5, 0.9],
    ] as const)
      f.band('#d8cfbd', m, t);
    glass.push(oculus(pen, f.X(5.5), f.Y(33.6), 0.9 * f.P, '#d8cfbd'));
    grime(pen, w, h, 12, 53, 10);
    return glass;
  },
  tv_panel(pen, w, h) {
    // This panel shows heights from 47 to 176 metres, so it has its own scale: 516 rows for 129
    // metres are 4 a metre, and height 78 lies in row 392.
    const Y = (m: number) => ((176 - m) / 129) * h;
    fillRect(pen, '#7a2e30', 0, 0, w, h);
    for (let y = 0; y < h; y += 6) fillRect(pen, 'rgba(0,0,0,0.22)', 0, y, w, 1);
    for (let x = 0; x < w; x += 16) fillRect(pen, 'rgba(255,190,190,0.07)', x, 0, 2, h);
    grime(pen, w, h, 18, 51, 6);
    return [
      [74, 78],
      [80.5, 86],
    ].map(([m0, m1]) => {
      const glass = glazed(pen, 6, Y(m1!), w - 12, Y(m0!) - Y(m1!));
      for (let x = 6; x < w - 6; x += 9) fillRect(pen, '#c9c4bc', x, glass[1], 2, glass[3]);
      return glass;
    });
  },
  trav(pen, w, h) {
    fillRect(pen, '#ede4d0', 0, 0, w, h);
    // The noise varies along y alone, which gives level bands like layers in the stone.
    for (let y = 0; y < h; y += 2)
      fillRect(pen, `rgba(150,128,96,${(0.04 + 0.1 * noise2(0, y / 9, 13)).toFixed(3)})`, 0, y, w, 1);
    for (let y = 26; y < h; y += 27) fillRect(pen, 'rgba(90,80,60,0.18)', 0, y, w, 1);
    // Rounded the same way for the slot and its shadow, so their left edges meet. The slot is not
    // returned as glass, so its alpha is left alone.
    fillRect(pen, '#4a463e', Math.round(0.42 * w), 0, Math.round(0.16 * w), h);
    fillRect(pen, 'rgba(0,0,0,0.25)', Math.round(0.42 * w), 0, 2, h);
  },
  fm_base(pen, w, h) {
    const f = frame(pen, w, h, 8.4);
    fillRect(pen, '#e8dfcb', 0, 0, w, h);
    // Grime goes on before the relief, so the panel and its figures keep their plain colours.
    grime(pen, w, h, 12, 17, 0);
    for (let y = 0; y < h; y += 1.1 * f.P) fillRect(pen, 'rgba(0,0,0,0.08)', 0, y, w, 1);
    f.box('#d6ccb6', 0.9, 7.5, 1.3, 5.9);
    // Shadows along the inner top and left edges make the panel look sunk into the wall.
    fillRect(pen, 'rgba(0,0,0,0.12)', f.X(0.9), f.Y(5.9), f.X(6.6), 0.12 * f.P);
    fillRect(pen, 'rgba(0,0,0,0.12)', f.X(0.9), f.Y(5.9), 0.12 * f.P, 4.6 * f.P);
    for (let k = 0; k < 7; k++)
      figure(pen, f.X(1.5 + 0.9 * k), f.Y(5.3), f.Y(1.6), k % 2 ? 'rgba(166,152,128,0.95)' : 'rgba(150,138,118,0.95)');
  },
  academy(pen, w, h) {
    const f = frame(pen, w, h, 4);
    fillRect(pen, '#e4d8ba', 0, 0, w, h);
    grime(pen, w, h, 12, 83, 5);
    for (const x of [0, 3.55]) fillRect(pen, '#efe6cf', f.X(x), 0, f.X(0.45), h);
    const glass = [
      [0.8, 3.2],
      [4.8, 7.2],
    ].map(([m0, m1]) => {
      const own = f.window(1.2, 2.8, m0!, m1!, '#f2ead6', 3, 2, 3);
      // The sill starts 0.1 metre below the window, so it does not cover the frame.
      fillRect(pen, '#cdbf9c', f.X(1), f.Y(m0! - 0.1), f.X(2), 0.18 * f.P);
      return own;
    });
    f.band('#d4c49e', 4.02, 0.12);
    f.band('#d4c49e', 8, 0.12);
    return glass;
  },
  dz_lattice(pen, w, h) {
    const f = frame(pen, w, h, 4);
    siding(pen, w, h, f.P);
    const [x0, y0, ww, hh] = [f.X(0.8), f.Y(6.4), f.X(2.4), 5 * f.P];
    fillRect(pen, '#fbfbf8', x0 - 5, y0 - 5, ww + 10, hh + 10);
    glazed(pen, x0, y0, ww, hh);
    // The bars lean sideways by 0.6 of the height and overrun the window, so they are clipped to
    // it. Without the matching `restore` the clip would stay on the pen for whatever is painted
    // next.
    pen.save();
    pen.beginPath();
    pen.rect(x0, y0, ww, hh);
    pen.clip();
    for (let k = -hh; k < ww + hh; k += 14)
      for (const way of [-0.6, 0.6]) stroke(pen, '#fbfbf8', 2, [x0 + k, y0], [x0 + k + way * hh, y0 + hh]);
    pen.restore();
    return [[x0, y0, ww, hh]];
  },
  nativity(pen, w, h) {
    const f = frame(pen, w, h, 4);
    bricks(pen, w, h, '#e7cf9f', f.P, 87);
    for (let y = 0; y < h; y += 0.5 * f.P) fillRect(pen, 'rgba(160,110,60,0.16)', 0, y, w, 0.1 * f.P);
    f.band('#f4e8cf', 1.1, 0.25);
    f.band('#f4e8cf', 7.3, 0.35);
    return [f.round(2, 1.8, 6.4, 1.5, '#f7eedb')];
  },
  opera(pen, w, h) {
    const f = frame(pen, w, h, 8);
    fillRect(pen, '#f0e9d8', 0, 0, w, h);
    grime(pen, w, h, 10, 73, 4);
    for (let k = 1; k <= 10; k++) fillRect(pen, 'rgba(120,100,70,0.2)', 0, f.Y(0.6 * k), w, 1);
    const glass = [2, 6].flatMap((c) => [
      f.window(c - 0.8, c + 0.8, 2, 4.6, '#fbf7ee', 2, 2, 3),
      f.round(c, 7.6, 12.8, 1.8, '#fbf7ee'),
    ]);
    f.band('#e2d8c2', 6.6, 0.6);
    f.band('#e2d8c2', 14.4, 0.9);
    // One full pilaster in the middle and halves of 0.3 on the edges, which join to 0.6 where
    // copies meet.
    for (const [x, wide] of [
      [3.7, 0.6],
      [0, 0.3],
      [7.7, 0.3],
    ] as const)
      f.box('#f7f1e3', x, x + wide, 6.6, 14);
    for (let x = 0; x < w; x += 6) fillRect(pen, '#f7f1e3', x, f.Y(15.6), 3, f.P);
    return glass;
  },
  latvija(pen, w, h) {
    const f = frame(pen, w, h, 4);
    fillRect(pen, '#b8bcbb', 0, 0, w, h);
    grime(pen, w, h, 10, 89, 3);
    const glass = [f.strip(1.05, 3.05), f.strip(4.3, 6.3)];
    for (const [, y, , hh] of glass) for (let x = 0; x < w; x += f.P) fillRect(pen, '#a9aeae', x, y, 2, hh);
    return glass;
  },
  air_facade(pen, w, h) {
    const f = frame(pen, w, h, 8);
    fillRect(pen, '#dfe2e4', 0, 0, w, h);
    f.band('#6a6e72', 0.4, 0.4);
    const glass = [f.strip(0.4, 4.4), f.strip(6.4, 9.6)];
    // The index pairs each glass strip with its bar spacing: 1.6 metres below, which makes 5 bays
    // in 8 metres, and 1.33 above, about 6.
    for (const [at, step] of [1.6, 1.33].entries())
      for (let x = 0; x < w; x += step * f.P) fillRect(pen, '#c8ccd0', x, glass[at]![1], 2, glass[at]![3]);
    // The bands fit the gaps exactly: this one covers 4.4 to 6.4 metres, between the strips, and
    // the next 9.6 to 12.
    f.band('#c9cdd0', 6.4, 2);
    f.band('#eceeef', 12, 2.4);
    for (let x = 0; x < w; x += 2 * f.P) {
      fillRect(pen, 'rgba(0,0,0,0.1)', x, f.Y(6.4), 1, 2 * f.P);
      fillRect(pen, 'rgba(0,0,0,0.1)', x, f.Y(12), 1, 2.4 * f.P);
    }
    return glass;
  },
  station(pen, w, h) {
    const f = frame(pen, w, h, 8);
    fillRect(pen, '#cfccc4', 0, 0, w, h);
    grime(pen, w, h, 10, 91, 3);
    const glass = f.strip(0.5, 10.4);
    for (let x = 0; x < w; x += 1.33 * f.P) fillRect(pen, '#b9b6ae', x, glass[1], 3, glass[3]);
    for (const m of [4.2, 7.6]) fillRect(pen, '#b9b6ae', 0, f.Y(m), w, 3);
    return [glass];
  },
  mk_wing(pen, w, h) {
    const f = frame(pen, w, h, 8);
    bricks(pen, w, h, '#9c5a44', 2 * f.P, 87);
    fillRect(pen, '#d2c6a0', 0, 0, w, 0.45 * f.P);
    fillRect(pen, 'rgba(0,0,0,0.22)', 0, 0.45 * f.P, w, 2);
    f.band('#7c7468', 0.5, 0.5);
    return [f.window(0.9, 3.1, 1.4, 3.4, '#e6dcc0', 2, 3, 2), f.window(4.9, 7.1, 1.4, 3.4, '#e6dcc0', 2, 3, 2)];
  },
  mk_names(pen, w, h) {
    // Five signs share the region, 40 rows each, the first on top. To pick one, give `markUv`
    // shares: ZIVJU lies between bottom 0.8 and top 1.
    const row = h / 5;
    for (const [at, name] of ['ZIVJU', 'SAKŅU', 'GASTRONOMIJAS', 'PIENA', 'GAĻAS'].entries()) {
      fillRect(pen, '#1d4a33', 0, at * row, w, row);
      pen.strokeStyle = '#e8dcb8';
      pen.lineWidth = 2;
      pen.strokeRect(3, at * row + 3, w - 6, row - 6);
      lettering(pen, `${name} PAVILJONS`, [w / 2, (at + 0.5) * row + 1], 0.6 * row, '#f2e8c8', w - 28);
    }
  },
  air_glass(pen, w, h) {
    glazed(pen, 0, 0, w, h);
    fillRect(pen, 'rgba(255,255,255,0.1)', 0, 0, w, 0.3 * h);
    pen.strokeStyle = '#e6eaec';
    pen.lineWidth = 3;
    pen.strokeRect(1.5, 1.5, w - 3, h - 3);
    fillRect(pen, '#e6eaec', w / 2 - 1, 0, 2, h);
    return [[3, 3, w - 6, h - 6]];
  },
  dz_gable(pen, w, h) {
    const f = frame(pen, w, h, 24);
    siding(pen, w, h, 1.5 * f.P);
    const [x, y, r] = [f.X(12), f.Y(4.1), 2.1 * f.P];
    disc(pen, '#fbfbf8', x, y, r + 5);
    pen.beginPath();
    glazedDisc(pen, x, y, r);
    for (let k = 0; k < 16; k++) {
      const a = (k / 16) * 2 * Math.PI;
      const at = (q: number) => [x + Math.cos(a) * q, y + Math.sin(a) * q] as const;
      stroke(pen, '#fbfbf8', 3, at(0.3 * r), at(r));
    }
    // No colour or width is set here: the ring uses those the last spoke left on the pen.
    pen.beginPath();
    pen.arc(x, y, 0.3 * r, 0, 7);
    pen.stroke();
    // A square inside the circle: its corners lie 0.7 * √2, about 0.99 r, from the centre.
    return [[x - 0.7 * r, y - 0.7 * r, 1.4 * r, 1.4 * r]];
  },
  flags(pen, _w, h) {
    fillRect(pen, '#9e3039', 0, 0, 64, h);
    fillRect(pen, '#ffffff', 0, 0.4 * h, 64, 0.2 * h);
    fillRect(pen, '#1f3f9a', 64, 0, 64, h);
    for (let k = 0; k < 12; k++) {
      const a = (k / 12) * 2 * Math.PI;
      disc(pen, '#ffd700', 96 + Math.cos(a) * 17, h / 2 + Math.sin(a) * 17, 2.6);
    }
    fillRect(pen, '#2f6fb8', 128, 0, 64, h);
    for (const y of [0.36, 0.56]) fillRect(pen, '#ffffff', 128, y * h, 64, 0.08 * h);
    disc(pen, '#f0c030', 160, 0.2 * h, 7);
  },
  kovtel_tower(pen, w, h) {
    const [fl, bay] = [h / 4, w / 8];
    fillRect(pen, '#4e4138', 0, 0, w, h);
    const glass: Glass[] = [];
    for (let k = 0; k < 4; k++) {
      const y = k * fl;
      fillRect(pen, '#5f5045', 0, y, w, 0.26 * fl);
      fillRect(pen, 'rgba(0,0,0,0.32)', 0, y + 0.26 * fl - 2, w, 2);
      glass.push(glazed(pen, 0, y + 0.26 * fl, w, 0.68 * fl));
      // Nine bars for eight bays: the first and last sit astride the edges, so 3 pixels fall
      // inside at each end and copies join to a full 6.
      for (let i = 0; i <= 8; i++) fillRect(pen, '#4a3d35', i * bay - 3, y + 0.26 * fl, 6, 0.68 * fl);
      for (let i = 0; i < 8; i++)
        fillRect(pen, 'rgba(210,225,240,0.1)', i * bay + 5, y + 0.26 * fl + 3, 0.3 * bay, 0.45 * 0.68 * fl);
    }
    grime(pen, w, h, 16, 71, 8);
    return glass;
  },
  kovtel_band(pen, w, h) {
    fillRect(pen, '#5a4b41', 0, 0, w, 0.38 * h);
    fillRect(pen, 'rgba(255,240,225,0.08)', 0, 2, w, 3);
    fillRect(pen, 'rgba(0,0,0,0.38)', 0, 0.38 * h - 3, w, 3);
    const glass = glazed(pen, 0, 0.38 * h, w, 0.62 * h);
    for (let x = 0; x < w; x += 16) fillRect(pen, '#3e332c', x, glass[1], 3, glass[3]);
    for (let x = 40; x < w; x += 96) fillRect(pen, '#4b3f37', x, glass[1], 22, glass[3]);
    grime(pen, w, h, 14, 73, 4);
    return [glass];
  },
  kovtel_sign(pen, w, h) {
    fillRect(pen, '#f4f4f0', 0, 0, w, h);
    fillRect(pen, '#c8202e', 0, h - 11, w, 7);
    disc(pen, '#c8202e', 0.5 * h, 0.45 * h, 0.32 * h);
    lettering(pen, 'k', [0.5 * h, 0.45 * h - 3], 0.48 * h, '#f4f4f0');
    lettering(pen, 'KOVTEL', [0.63 * w, 0.45 * h], 0.3 * h, '#6a6e72', 0.6 * w);
  },
  bisu_wall(pen, w, h) {
    const [px, py] = [w / 7.5, h / 4.4];
    fillRect(pen, '#ecdca4', 0, 0, w, h);
    grime(pen, w, h, 10, 121, 4);
    const glass = [1.875, 5.625].map((c) => {
      const at = (x: number) => (c + x) * px;
      fillRect(pen, '#f6f2e4', at(-0.85), h - 3.55 * py, 1.7 * px, 2.8 * py);
      const own = pane(pen, [at(-0.6), h - 3.3 * py, 1.2 * px, 2.35 * py], '#fbf8ee', 2, 2, 4);
      fillRect(pen, '#f6f2e4', at(-0.95), h - 0.95 * py, 1.9 * px, 4);
      fillRect(pen, 'rgba(90,70,30,0.25)', at(-0.95), h - 0.95 * py + 4, 1.9 * px, 2);
      return own;
    });
    fillRect(pen, '#f6f2e4', 0, 0, w, 7);
    fillRect(pen, 'rgba(90,70,30,0.22)', 0, 7, w, 2);
    fillRect(pen, '#f6f2e4', 0, h - 4, w, 4);
    return glass;
  },
  bisu_ped(pen, w, h) {
    fillRect(pen, '#f6f2e4', 0, 0, w, h);
    pen.fillStyle = '#ecdca4';
    pen.beginPath();
    pen.moveTo(0.07 * w, h - 4);
    pen.lineTo(w / 2, 0.17 * h);
    pen.lineTo(0.93 * w, h - 4);
    pen.fill();
    const [x, y, r] = [w / 2, h - 6, 0.44 * h];
    const half = (radius: number) => {
      pen.beginPath();
      // From π to 0 clockwise is the upper half; `fill` closes it along the base.
      pen.arc(x, y, radius, Math.PI, 0);
      pen.fill();
    };
    pen.fillStyle = '#fbf8ee';
    half(r + 3);
    pen.fillStyle = '#4a5e6c';
    half(r);
    for (const k of [0.25, 0.5, 0.75]) {
      // Canvas angles run clockwise with y downwards, so 1.25, 1.5 and 1.75 π point up left, up
      // and up right.
      const a = Math.PI * (1 + k);
      stroke(pen, '#fbf8ee', 2, [x, y], [x + Math.cos(a) * r, y + Math.sin(a) * r]);
    }
    return [[x - 0.7 * r, y - 0.8 * r, 1.4 * r, 0.7 * r]];
  },
  dovrel_wall(pen, w, h) {
    const [px, py] = [w / 8, h / 5.5];
    fillRect(pen, '#d8d6cc', 0, 0, w, h);
    grime(pen, w, h, 12, 123, 6);
    for (const x of [0, 2, 4, 6]) fillRect(pen, 'rgba(0,0,0,0.12)', x * px, 0, 1, h);
    const glass = glazed(pen, 0, h - 3.9 * py, w, 2.4 * py);
    for (let x = 0; x < 8; x++) fillRect(pen, '#b9bcb8', x * px, glass[1], 2, glass[3]);
    fillRect(pen, '#b9bcb8', 0, glass[1] + glass[3] / 2 - 1, w, 2);
    fillRect(pen, '#2a62a8', 0, h - 5.1 * py, w, 0.5 * py);
    fillRect(pen, '#9a968c', 0, h - 0.5 * py, w, 0.5 * py);
    return [glass];
  },
  dovrel_sign(pen, w, h) {
    fillRect(pen, '#f4f4f0', 0, 0, w, h);
    fillRect(pen, '#2a62a8', 0, 0, w, 5);
    fillRect(pen, '#2a62a8', 0, h - 5, w, 5);
    // No fillStyle is set for the drop: it takes the colour the pen still holds after the bars, so
    // they have to come first.
    pen.beginPath();
    pen.moveTo(30, 10);
    pen.quadraticCurveTo(48, 36, 30, 54);
    pen.quadraticCurveTo(12, 36, 30, 10);
    pen.fill();
    lettering(pen, 'DOVREL', [w / 2 + 24, h / 2 + 2], 27, '#2a62a8', w - 72);
  },
  tram_side(pen, w, h) {
    const P = w / 12.4;
    fillRect(pen, '#f1eee2', 0, 0, w, h);
    fillRect(pen, '#c9ccd0', 0, 0, w, 4);
    fillRect(pen, '#2a5aa8', 0, 40, w, h - 40);
    fillRect(pen, '#1c3f7c', 0, 38, w, 3);
    const glass: Glass[] = [];
    // The scale is 30 pixels to the unit. Doors 1.3 wide at 0.5, 5.55 and 10.6 lie symmetrically
    // in 12.4, so they keep their places when the side is mirrored.
    for (const x of [0.5, 5.55, 10.6]) {
      fillRect(pen, '#1e3a6e', x * P, 8, 1.3 * P, h - 12);
      for (const dx of [0.08, 0.73]) glass.push(glazed(pen, (x + dx) * P, 11, 0.5 * P, 34));
    }
    for (const [a, b] of [
      [2, 3.6],
      [3.8, 5.4],
      [7.05, 8.65],
      [8.85, 10.45],
    ] as const)
      glass.push(glazed(pen, a * P, 11, (b - a) * P, 23));
    fillRect(pen, '#16181a', 0, h - 3, w, 3);
    return glass;
  },
  tram_front(pen, w, h) {
    // The stripes keep the rows of `tram_side`, 0 to 4, 38 and 40, in a region of the same height,
    // so they line up round the corner.
    fillRect(pen, '#f1eee2', 0, 0, w, h);
    fillRect(pen, '#c9ccd0', 0, 0, w, 4);
    fillRect(pen, '#16181a', 14, 5, w - 28, 9);
    lettering(pen, '10', [w / 2, 10], 9, '#ffd23a');
    const glass = glazed(pen, 6, 16, w - 12, 21);
    fillRect(pen, '#f1eee2', w / 2 - 1, 16, 2, 21);
    fillRect(pen, '#2a5aa8', 0, 40, w, h - 40);
    fillRect(pen, '#1c3f7c', 0, 38, w, 3);
    for (const x of [14, w - 14]) disc(pen, '#fff4d0', x, 49, 4.5);
    fillRect(pen, '#8a8e92', 4, h - 8, w - 8, 3);
    fillRect(pen, '#16181a', 0, h - 3, w, 3);
    return [glass];
  },
};
function glazedDisc(pen: Pen, x: number, y: number, r: number): void {
  // Called for the fill it leaves on the pen, which the disc below then uses; the patch of 2 by 2
  // is covered again. Nothing else here sets a colour, so the call has to come first.
  const [, , , ,] = glazed(pen, x - 1, y - 1, 2, 2);
  pen.beginPath();
  pen.arc(x, y, r, 0, 7);
  pen.fill();
}

/** All of it; where there is glass, a pixel is a shade less solid, and the card lights it at night. */
export function paintMarks(): HTMLCanvasElement {
  const glass = new Map<string, Glass[]>();
  const picture = A.paint((id, pen, w, h) => {
    const own = PAINT[id](pen, w, h);
    if (own) glass.set(id, own);
  });
  const pen = penOf(picture);
  for (const [id, panes] of glass) {
    const [rx, ry] = A.regions[id as Mark];
    for (const [x, y, w, h] of panes) {
      // `getImageData` ignores the pen's transform, so the region's origin is added by hand. It
      // throws on a size of 0, hence at least 1. A pane in `kovtel_tower` with y 16.64 and height
      // 43.52 becomes 17 and 43.
      const [gx, gy, gw, gh] = [
        Math.round(rx + x),
        Math.round(ry + y),
        Math.max(1, Math.floor(w)),
        Math.max(1, Math.floor(h)),
      ];
      const image = pen.getImageData(gx, gy, gw, gh);
      // Only alpha 255 drops to 254, so soft or clear pixels keep theirs and a pixel in two
      // overlapping panes is lowered once.
      for (let at = 3; at < image.data.length; at += 4) if (image.data[at] === 255) image.data[at] = 254;
      pen.putImageData(image, gx, gy);
    }
  }
  return picture;
}
