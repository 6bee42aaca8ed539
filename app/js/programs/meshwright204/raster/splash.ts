/*
 * Paints the splash picture into a frame buffer of its own, in slices so that the page is not held
 * up. The caller calls `work` with a deadline until it answers false. The scene comes first, row
 * by row from the top, and the name, the text and the hints are laid over it once the last row is
 * done. The name is not set in a font but built from lines and arcs, each pixel shaded by its
 * distance to the nearest stroke.
 */
import { clamp } from '#lib/numbers.ts';
import { rgbf } from './colour.ts';
import { Raster } from './raster.ts';
import { splashColour } from './splash-scene.ts';
import type { Image } from './surface.ts';

const WIDTH = 480;
const HEIGHT = 260;

/** Strokes of one thickness: lines [x1, y1, x2, y2] and arcs [x, y, radius, from, to] in units of the small letters. */
type Stroke = readonly number[];
/**
 * Half a circle, so a full one is 2 * turn. Angles run anticlockwise from the right.
 */
const turn = Math.PI;
/**
 * Holds just the letters of the name. A new letter in the name needs an entry here, or drawing it
 * throws.
 */
const letters: Record<string, { width: number; strokes: Stroke[] }> = {
  M: {
    width: 1.5,
    strokes: [
      [0, 0, 0, 1.5],
      [0, 1.5, 0.75, 0.6],
      [0.75, 0.6, 1.5, 1.5],
      [1.5, 1.5, 1.5, 0],
    ],
  },
  e: {
    width: 1,
    strokes: [
      [0, 0.5, 1, 0.5],
      [0.5, 0.5, 0.5, 0, 1.72 * turn],
    ],
  },
  s: {
    width: 0.7,
    strokes: [
      [0.36, 0.75, 0.25, 0.15 * turn, 1.5 * turn],
      [0.36, 0.25, 0.25, -0.85 * turn, 0.5 * turn],
    ],
  },
  h: {
    width: 0.9,
    strokes: [
      [0, 0, 0, 1.5],
      [0.45, 0.55, 0.45, 0, turn],
      [0.9, 0.55, 0.9, 0],
    ],
  },
  w: {
    width: 1.3,
    strokes: [
      [0, 1, 0.33, 0],
      [0.33, 0, 0.65, 0.9],
      [0.65, 0.9, 0.97, 0],
      [0.97, 0, 1.3, 1],
    ],
  },
  r: {
    width: 0.55,
    strokes: [
      [0, 0, 0, 1],
      [0.42, 0.55, 0.42, 0.45 * turn, turn],
    ],
  },
  i: {
    width: 0,
    strokes: [
      [0, 0, 0, 1],
      [0, 1.4, 0, 1.42],
    ],
  },
  g: {
    width: 1,
    strokes: [
      [0.5, 0.5, 0.5, 0, 2 * turn],
      [1, 1, 1, 0],
      [0.5, 0, 0.5, 1.08 * turn, 2 * turn],
    ],
  },
  t: {
    width: 0.5,
    strokes: [
      [0.18, 1.4, 0.18, 0.3],
      [0, 1, 0.5, 1],
      [0.48, 0.3, 0.3, turn, 1.6 * turn],
    ],
  },
};

function strokeDistance(x: number, y: number, stroke: Stroke): number {
  const [a, b, c, d, e] = stroke as [number, number, number, number, number?];
  // A fifth number marks an arc, four a line.
  if (e !== undefined) {
    const angle = Math.atan2(y - b, x - a);
    // atan2 gives −π to π, but arcs may run past that, so whole circles are added or taken away.
    // Straight below the centre of the e the angle is −0.5π; with 2π added it is 1.5π, inside 0 to
    // 1.72π.
    const inside = [-2, 0, 2, 4].some((round) => angle + round * turn >= d && angle + round * turn <= e);
    if (inside) return Math.abs(Math.hypot(x - a, y - b) - c);
    // Beyond the arc the nearer of its two ends counts, which rounds the stroke off.
    return Math.min(...[d, e].map((end) => Math.hypot(x - a - c * Math.cos(end), y - b - c * Math.sin(end))));
  }
  const [dx, dy] = [c - a, d - b];
  // The clamp gives lines round ends too, and `|| 1` turns a line without length into a dot.
  const t = clamp(((x - a) * dx + (y - b) * dy) / (dx * dx + dy * dy || 1), 0, 1);
  return Math.hypot(x - a - dx * t, y - b - dy * t);
}

/** The name in round strokes, its edges softened, with a shadow behind. */
function drawName(r: Raster, left: number, base: number, size: number): void {
  let pen = left;
  // Half the width of a stroke, in pixels: 2.73 at size 26.
  const thick = size * 0.105;
  for (const letter of 'Meshwright') {
    const { width, strokes } = letters[letter]!;
    const tone = (x: number, y: number) => {
      const near = Math.min(...strokes.map((stroke) => strokeDistance((x - pen) / size, (y - base) / size, stroke)));
      // Full ink up to half a pixel inside the edge, none from half a pixel outside, and 0.5 on
      // the edge itself.
      return clamp(thick + 0.5 - near * size, 0, 1);
    };
    for (let y = base - Math.ceil(size * 0.7); y < base + size * 1.7; y++) {
      for (let x = Math.floor(pen - thick - 2); x < pen + width * size + thick + 4; x++) {
        // Looking two pixels left and up moves the shadow right and down. It is blended before the
        // ink, which must lie on top.
        const shadow = tone(x - 2, y + 2) * 0.6;
        const ink = tone(x, y);
        if (shadow > 0) r.rectBlend(x, y, x + 1, y + 1, rgbf(0.05, 0.05, 0.14), shadow);
        if (ink > 0) r.rectBlend(x, y, x + 1, y + 1, rgbf(1, 0.98, 0.93), ink);
      }
    }
    pen += (width + 0.36) * size;
  }
}

/**
 * The picture that greets the user, with what a beginner must know below. It is rendered by `work`, some rows at a time;
 * that answers false when all is done.
 */
export function splashPicture(hints: readonly string[] = []): { image: Image; work(until: number): boolean } {
  const r = new Raster(WIDTH, HEIGHT);
  r.rect(0, 0, WIDTH, HEIGHT, rgbf(0.09, 0.11, 0.22));
  // Kept between calls, so that each call goes on where the last one stopped.
  let row = HEIGHT - 1;
  const work = (until: number) => {
    for (; row >= 0; row--) {
      // `until` is a time on the clock of performance.now(). It is checked once before each row,
      // so a call may overrun by one row.
      if (performance.now() > until) return true;
      for (let x = 0; x < WIDTH; x++) {
        const sum = [0, 0, 0];
        for (const [dx, dy] of [
          [0.25, 0.1],
          [0.75, 0.6],
        ] as const) {
          // Both axes are divided by the width, so balls stay round: y runs only from about −0.54
          // to 0.54.
          const colour = splashColour(((x + dx) / WIDTH) * 2 - 1, ((row + dy) * 2 - HEIGHT) / WIDTH);
          // Each of the two samples is held to 1 before they are averaged, so that a glaring
          // highlight does not swallow the softened edge.
          for (let i = 0; i < 3; i++) sum[i]! += Math.min(1, colour[i]!) / 2;
        }
        r.px(x, row, rgbf(sum[0]!, sum[1]!, sum[2]!));
      }
    }
    // The row goes on to −2, so a further call does not blend the name and the band a second time.
    if (row === -1) {
      row--;
      drawName(r, 24, HEIGHT - 62, 26);
      const white = rgbf(1, 0.98, 0.93);
      for (const [line, text] of ['Version 2.04', '', 'Model, shade,', 'animate, render'].entries())
        r.text('helv12', text, WIDTH - 100, HEIGHT - 28 - line * 13, white);
      // Two hints make a band 36 pixels high, with baselines at 22 and 7.
      const band = hints.length * 15 + 6;
      if (hints.length > 0) r.rectBlend(0, 0, WIDTH, band, rgbf(0.05, 0.05, 0.14), 0.7);
      for (const [line, text] of hints.entries()) r.text('helv12', text, 24, band - 14 - line * 15, white);
    }
    return false;
  };
  // The image shares the buffer being painted, so the picture can be shown while it is still
  // growing.
  return { image: { w: r.w, h: r.h, buf: r.buf, flipY: false }, work };
}
