// Sheets with letters only.
import { ease, lerp } from '#kits/films/frame.ts';
import { signs } from '#kits/films/signs.ts';
import { rand } from '#lib/gpu/chance.ts';
import { clamp } from '#lib/numbers.ts';
import {
  blobs,
  brush,
  checker,
  dots,
  HAND,
  HEAVY,
  hatch,
  JP,
  logo,
  type Pen,
  SHEET,
  scrawl,
  shape,
  solid,
  stroke,
  type TypeLook,
} from './art.ts';
import type { Shot } from './shots.ts';

export const TITLE = 'モコりぽんで森雲さん';
/**
 * Progress of `lt` from `a` to `b`, held at the ends by `clamp`: `seg(0.03, 0, 0.12)` is 0.25. The
 * two bounds must differ, since their distance is the divisor.
 */
export const seg = (lt: number, a: number, b: number): number => clamp((lt - a) / (b - a));
/**
 * Both bounds are excluded, so two windows that meet at 0.3 are both shut at exactly 0.3.
 */
const between = (lt: number, a: number, b: number) => a < lt && lt < b;

/** Everybody who made it is called after what happens at its end. */
export const CREDITS = {
  sound: 'ハナ・ススリ',
  sfx: 'クシャ・ミオ',
  coop: 'コショウ・フル',
  exec: 'ハナ・カミ',
  anim: 'ズビ・ズバオ',
} as const;
export type Tag = readonly [x: number, y: number, job: string, name: string];
export function tags(pen: Pen, list: readonly Tag[], colour: string): void {
  for (const [x, y, job, name] of list) {
    // `x` is the left edge, but `signs` is given a centre, so half of an estimated width is added.
    // Four signs at size 11 count as 4 * 11 * 1.08 = 47.52 wide, and with `x` 14 their centre is
    // 37.76. The spread counts whole characters rather than UTF-16 units.
    const write = (text: string, top: number, size: number) =>
      signs(pen, text, x + ([...text].length * size * 1.08) / 2, top + size / 2, size, colour, { weight: 0.13 });
    write(job, y, 11);
    write(name, y + 15, 15);
  }
}
export const coop: readonly Tag[] = [[14, 14, '原作協力', CREDITS.coop]];

export const RAINBOW = [
  '#f02a3c',
  '#ff8a1a',
  '#f5e020',
  '#48d030',
  '#10c8b8',
  '#2a80ff',
  '#8a48ff',
  '#ff50c0',
] as const;

/** The title in small, strewn over the sheet. */
export function sprinkle(pen: Pen, text: string, colour: string, seed: number): void {
  // A fresh generator for each call makes the same seed strew the words in the same way. An added
  // or moved `g()` call would shift what comes after it.
  const g = rand(seed);
  for (let row = 0; row < 7; row++)
    for (let column = 0; column < 3; column++) {
      pen.save();
      // Odd rows are pushed 90 to the right so that the words don't stand in columns. Row 1,
      // column 2 starts from 542, 68 before the random parts are added.
      pen.translate(-20 + column * 236 + (row % 2) * 90 + g() * 60, 12 + row * 56 + g() * 26);
      pen.rotate((g() - 0.5) * 0.7);
      signs(pen, text, 0, 0, 13 + 6 * g(), colour, { weight: 0.13 });
      pen.restore();
    }
}

// ── Written with a brush ──

export const mokoriponde: Shot = (_, lt) => ({
  bg: '#000000',
  front(pen, { f }) {
    const colour = lt < 0.2 ? '#e8d418' : '#c8108c';
    // The step number is the seed, so the rough edge changes from step to step but is the same
    // whenever one step is painted again.
    brush(pen, 'MOKORIPONDE', 320, 186, 70, colour, { seed: f, font: HAND, fw: 700, dry: 0.7, jitter: 4 });
    if (lt < 0.12)
      stroke(pen, shape('380,-10 372,120 352,260 330,380'), { color: '#e8d418', width: 22, amp: 4, seed: f });
  },
});

export const kanaMoko: Shot = (_, lt) => ({
  bg: '#000000',
  front(pen, { f }) {
    const colour = between(lt, 0.18, 0.3) ? '#e8d000' : between(lt, 0.8, 0.93) ? '#e8ece0' : '#9fe501';
    brush(pen, 'モコ', 330, 180, 205, colour, { seed: f, dry: 1.2, jitter: 5 });
    if (between(lt, 0.3, 0.45)) {
      stroke(pen, shape('268,-20 262,380'), { color: '#9fe501', width: 16, amp: 6, seed: f });
      // Its own seed keeps this stroke from wobbling in parallel with the one before.
      stroke(pen, shape('478,-20 470,380'), { color: '#9fe501', width: 12, amp: 6, seed: f + 1 });
    }
    if (between(lt, 0.55, 0.75)) dots(pen, 196, 210, 40, 30, 9, 3, '#e8e020');
    if (between(lt, 0.8, 0.95))
      scrawl(pen, 160, 80, 360, 200, { color: '#7a9a30', width: 1.5, n: 6, steps: 14, seed: f });
  },
});

export const kanaRiponde: Shot = (_, lt) => ({
  bg: '#000000',
  front(pen, { f }) {
    // The splash stands alone: the return holds back the word until 0.16. The slanting stroke
    // further down therefore shows from 0.16 to 0.3, though its own condition names only the end.
    if (lt < 0.16) {
      blobs(pen, shape('150,140,40 260,210,30 380,120,34 500,220,44'), '#20b0e0', f);
      const splash = shape('120,100 200,260 300,120 420,300 560,100');
      stroke(pen, splash, { color: '#20b0e0', width: 10, amp: 8, seed: f });
      return;
    }
    const colour = between(lt, 0.55, 0.65) ? '#40c040' : '#9e00cc';
    brush(pen, 'りぽんで、', 322, 190, 118, colour, { seed: f, dry: 1.1, jitter: 4 });
    if (lt < 0.3) stroke(pen, shape('60,300 320,190 600,60'), { color: '#a010d8', width: 26, amp: 6, seed: f });
  },
});

export const kanaMorikumo: Shot = (_, lt) => ({
  bg: '#000000',
  front(pen, { f }) {
    // `lt` can reach 1 and `between` leaves out its upper bound, so the window ends beyond 1. With
    // 1 as its end the last picture would fall back to blue.
    const colour = between(lt, 0.92, 1.02) ? '#c030b0' : '#05b0cc';
    brush(pen, '森雲さん', 320, 186, 116, colour, { seed: f, dry: 1.1, jitter: 4 });
    if (lt < 0.14) stroke(pen, shape('200,-20 185,160 175,380'), { color: '#20c8e0', width: 40, amp: 8, seed: f });
  },
});

/**
 * Eight colours of 0.125 each fill the shot: 0.3 gives index 2. At 1 the division gives 8, one
 * past the last index, which `Math.min` brings back to 7. `lt` must not be negative.
 */
export const rainbowAt = (lt: number): string => RAINBOW[Math.min(RAINBOW.length - 1, Math.floor(lt / 0.125))]!;
export const kanaTitle: Shot = (_, lt) => ({
  bg: '#000000',
  front(pen, { f }) {
    const text = 'モコりぽんで、\n森雲さん';
    brush(pen, text, 320, 180, 76, rainbowAt(lt), { seed: f, lh: 1.2, dry: 1, jitter: 4 });
    if (lt < 0.12) stroke(pen, shape('520,-10 508,200 512,380'), { color: '#a8f020', width: 34, amp: 8, seed: f });
    if (between(lt, 0.68, 0.82)) stroke(pen, shape('80,300 300,260 560,120'), { color: '#e88020', width: 3, seed: f });
  },
});

// ── Printed large ──

export const bigType =
  (text1: string, text2: string, bg: string, slide: 0 | 1): Shot =>
  (_, lt) => ({
    bg,
    front(pen) {
      // With `slide` 1 both words move 60 to the left in the course of the shot, with 0 they rest.
      // The credit below is left out of the movement.
      const dx = -slide * lt * 60;
      solid(pen, text1, 255 + dx, 92, 232);
      solid(pen, text2, 250 + dx, 285, 232);
      tags(pen, coop, '#1a40d0');
    },
  });

/** Where the rows of `puddleRows` are. */
export const puddleY = (row: number, lt: number): number => 40 * row - ((lt * 60) % 40) + 20;
/**
 * The rows lie 40 apart and climb by 60 in a shot, but the shift starts again at 40, when each row
 * has reached the place of the one above. At `lt` 0.5 row 4 is at 150, at 0.75 it is at 175. Rows
 * -1 and 9 fill the edges during the climb.
 */
export const puddleRows: Shot = (_, lt) => ({
  bg: '#f9b0fd',
  front(pen) {
    for (let row = -1; row <= 9; row++)
      solid(pen, 'PUDDLE HOP', 240, puddleY(row, lt), 36, '#fcd8fe', row === 4 ? {} : { ghost: 1.5 });
    solid(pen, 'PUDDLE HOP', 240, puddleY(4, lt), 36);
    tags(pen, coop, '#1a40d0');
  },
});

export const nightDate: Shot = (_, lt) => ({
  bg: '#20e1cf',
  front(pen) {
    // Each row lies 40 further right and 70 lower than the last. Row 0 shares its centre with the
    // large white word, which is drawn afterwards and so lies on top.
    for (let row = -2; row <= 5; row++)
      solid(pen, 'NIGHT DATE', 360 + 40 * row, 200 + 70 * row - 40 * lt, 70, '#5af8f0', { rot: -0.42, ghost: 2 });
    solid(pen, 'NIGHT DATE', 360, 200 - 40 * lt, 92, '#ffffff', { rot: -0.42 });
    tags(pen, coop, '#1a40d0');
  },
});

export const moriX = (lt: number): number => lerp(-200, 290, ease(seg(lt, 0, 0.12)));
/**
 * Starts at 0.12, the moment at which `moriX` comes to rest, so the two words arrive one after the
 * other.
 */
export const kumoX = (lt: number): number => lerp(700, 330, ease(seg(lt, 0.12, 0.2)));
export const bigMori: Shot = (_, lt) => ({
  bg: '#07fd36',
  front(pen) {
    solid(pen, 'MORI', moriX(lt), 80, 170, '#ffffff', { track: 6 });
    if (lt >= 0.12) solid(pen, 'KUMO', kumoX(lt), 270, 170, '#ffffff', { track: 6 });
  },
});

// ── Written with a marker ──

export interface MarkerLook {
  shadow?: string;
  edge?: string;
  hi?: string;
  rot?: number;
}
/**
 * Builds the letters from the bottom up: a shifted shadow, the outlined letters, the plain letters
 * and the shine. Offsets grow with `size`: at 150 the shadow lies 9 to the right and 12 down, and
 * the outline is 12 wide.
 */
export function marker(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  size: number,
  fill: string,
  { shadow = '#1a1a2a', edge = '#1a1a2a', hi = '#ffffff', rot = 0 }: MarkerLook = {},
): void {
  const type: TypeLook = { font: JP, weight: 900, skew: -0.15, rot };
  solid(pen, text, x + 0.06 * size, y + 0.08 * size, size, shadow, type);
  solid(pen, text, x, y, size, fill, { ...type, outline: edge, outlineW: 0.08 * size });
  // Filled again without an outline, to cover whatever the outline laid over the inside of the
  // letters.
  solid(pen, text, x, y, size, fill, type);
  // The shine is kept to pixels that are already painted, so the background must not be painted
  // with this pen, or the hatching would show on it as well. The restore brings back the usual
  // blending for the next caller.
  pen.save();
  pen.globalAlpha = 0.6;
  pen.globalCompositeOperation = 'source-atop'; // It shines on the letters, not beside them.
  hatch(pen, x - 1.6 * size, y - 0.45 * size, 3.2 * size, 0.35 * size, { color: hi, gap: 6, width: 2, angle: 1.1 });
  pen.restore();
}

export interface KanaLook {
  dx?: number;
  size?: number;
  edge?: string;
  hi?: string;
  rot?: number;
  /**
   * Places are on the sheet itself: `dx` moves the main word but not these.
   */
  ruby?: readonly (readonly [text: string, x: number, y: number])[];
  /** Two chequered bands: somebody has arrived. */
  finish?: boolean;
}
/**
 * Starts a quarter too large and settles by 0.12. Halfway, at 0.06, a size of 150 is drawn at
 * 168.75.
 */
export const popScale = (lt: number): number => 1 + (1 - seg(lt, 0, 0.12)) * 0.25;
export const kanaCard =
  (text: string, bg: string, fill: string, sprinkleCol: string, look: KanaLook = {}): Shot =>
  (_, lt) => ({
    bg,
    front(pen, { f }) {
      const { dx = 0, size = 150, edge, hi, rot = -0.04, ruby = [], finish } = look;
      // Two seeds take turns, so the small words jump between two arrangements from step to step.
      sprinkle(pen, TITLE, sprinkleCol, 7 + (f % 2));
      if (finish) for (const y of [0, 316]) checker(pen, 0, y, 640, 44, 22, '#1a1a2a');
      // `edge` and `hi` are passed on only when they are set, which leaves the defaults of
      // `marker` in force. An empty string counts as not set.
      marker(pen, text, 320 + dx, 185, size * popScale(lt), fill, { ...(edge && { edge }), ...(hi && { hi }), rot });
      for (const [small, x, y] of ruby)
        solid(pen, small, x, y, 26, fill, { font: JP, outline: '#1a1a2a', outlineW: 3 });
    },
  });

export const logoShot: Shot = (_, lt) => {
  const k = seg(lt, 0, 0.4);
  return {
    bg: '#00f7fd',
    front(pen) {
      if (k < 1) {
        pen.save();
        pen.globalAlpha = 1 - k;
        sprinkle(pen, TITLE, '#40c8f0', 11);
        pen.restore();
      }
      pen.save();
      pen.globalAlpha = ease(k);
      const scale = lerp(1.15, 1, ease(k));
      // Scales about the middle of the sheet: without the two shifts the logo would grow out of
      // the upper left corner.
      pen.translate(320, 180);
      pen.scale(scale, scale);
      pen.translate(-320, -180);
      logo(pen, ...SHEET);
      pen.restore();
    },
  };
};

// ── For other sheets ──

export function ringText(
  pen: Pen,
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  text: string,
  colour: string,
  rot: number,
): void {
  [...text].forEach((sign, k, all) => {
    // Spreads the signs evenly over the ellipse, and the added quarter turn points their feet at
    // the centre. With eight signs and `rot` 0, sign 2 is at the bottom and upside down. An empty
    // text draws nothing.
    const a = rot + (2 * Math.PI * k) / all.length;
    const look = { rot: a + Math.PI / 2, sy: 0.7, font: HEAVY };
    solid(pen, sign, cx + Math.cos(a) * rx, cy + Math.sin(a) * ry, 16, colour, look);
  });
}

export function petals(pen: Pen, lt: number, n: number, seed = 61): void {
  const g = rand(seed);
  for (let q = 0; q < n; q++) {
    // Three draws for each petal, in this order, so a larger `n` adds petals without moving the
    // earlier ones.
    const [x0, y0, speed] = [700 * g() - 30, 360 * g(), 20 + 40 * g()];
    // Follows from `lt` alone, with no state between pictures. A petal with `x0` 600 and speed 50
    // is at 620 when `lt` is 1 and comes in again at -30 when it is 2.
    const x = ((x0 + lt * speed) % 700) - 30;
    const y = (y0 + Math.sin(2 * lt + q) * 14 + 10 * lt) % 370;
    pen.save();
    pen.translate(x, y);
    pen.rotate(2 * lt + q);
    pen.fillStyle = q % 3 ? 'rgba(220,120,240,0.85)' : 'rgba(255,200,250,0.8)';
    pen.beginPath();
    pen.ellipse(0, 0, 5 + (q % 3), 3, 0, 0, 2 * Math.PI);
    pen.fill();
    pen.restore();
  }
}
