/*
 * Computes most of its pictures pixel by pixel: a function turns x and y into a colour, often by
 * bending the coordinates with noise or by looking up a table of colour stops. Shapes such as
 * rings, grid lines and stitches are then stroked over that ground. Clips, shadows and dashes stay
 * on the shared context until they are undone, so the painters reset them before they go on or
 * return.
 */
import { clamp, smooth } from '../../../lib/numbers.ts';
import type { Random } from '../../../lib/random.ts';
import {
  blend,
  type Colour,
  type Context,
  clouds,
  css,
  dot,
  fillPixels,
  glow,
  height,
  noise,
  ramp,
  type Stop,
  sky,
  starFlare,
  stars,
  width,
} from '../brush.ts';

/**
 * In radians, about 17 degrees. The rings are turned by its negative, which lifts their right-hand
 * end.
 */
const ringTilt = 0.3;

/** A striped giant with rings in front of a violet mist, and the flare of a lens that space does not have. */
export function paintNebulon(context: Context, random: Random): void {
  fillPixels(context, (x, y) => {
    const [u, v] = [x / 340, y / 340];
    const bend = clouds(u, v + 3, 81, 4);
    // The first noise shifts the place where the second is read, which pulls the gas into curls.
    // The shift has opposite signs in the two directions.
    const gas = clouds(u + 2 * bend, v - 1.5 * bend, 82, 5);
    const green = smooth(0.45, 0.75, clouds(u * 0.8 + bend, v * 0.8, 83, 4));
    const mist = blend([96, 24, 160], [12, 164, 150], green);
    return blend(
      [3, 2, 14],
      mist,
      clamp((gas - 0.27) * 2.9) * smooth(1.3, 0.2, Math.hypot((x - 330) / 640, (y - 250) / 520)),
    );
  });
  stars(context, random, 760);

  const [cx, cy, radius] = [694, 440, 190];
  glow(context, cx, cy, radius * 1.9, [255, 150, 80], 0.3);
  // The order makes the rings pass round the planet: the upper half first, then the disc, then the
  // lower half in front of it.
  paintRings(context, cx, cy, radius, Math.PI);
  fillPixels(
    planetOn(context, cx, cy, radius),
    (x, y) => {
      const [dx, dy] = [(x - cx) / radius, (y - cy) / radius];
      // Treats the disc as a ball and finds the depth of its surface. In the corners of the square
      // the sum is negative, and the square root would give NaN without the limit at 0.
      const dz = Math.sqrt(Math.max(0, 1 - dx * dx - dy * dy));
      const across = dx * Math.sin(-ringTilt) + dy * Math.cos(-ringTilt);
      const swirl = noise(dx * 3 + 9, across * 22, 85) * 0.1;
      const band = 0.5 + 0.5 * Math.sin((across + swirl) * 21);
      const colour = blend([255, 206, 140], [196, 92, 58], band);
      // The light comes from the upper left and a little from the front: the middle of the disc
      // gets 0.46, and the added 0.03 keeps the far side from going fully black.
      const light = clamp(-dx * 0.72 - dy * 0.42 + dz * 0.46) + 0.03;
      const inShade = 1 - 0.55 * smooth(0.07, 0.02, Math.abs(across - 0.16));
      return [colour[0] * light * inShade, colour[1] * light * inShade, colour[2] * light * inShade];
    },
    { x: cx - radius, y: cy - radius, w: 2 * radius, h: 2 * radius, coarse: 1 },
  );
  // Pairs with the save in planetOn. Without it the near rings would be cut off at the edge of the
  // disc.
  context.restore();
  paintRings(context, cx, cy, radius, 0);
  dot(context, 408, 566, 15, '#8a94a8');
  dot(context, 412, 569, 14, '#262c3c');
  paintLensFlare(context, 196, 150);
}

function planetOn(context: Context, x: number, y: number, radius: number): Context {
  // Leaves the clip in force and the state saved, so the caller has to restore once when the
  // planet is done.
  context.save();
  context.beginPath();
  context.arc(x, y, radius, 0, 2 * Math.PI);
  context.clip();
  return context;
}

/** Half of the rings: the far one before the planet is painted, the near one after it. */
function paintRings(context: Context, x: number, y: number, radius: number, from: number): void {
  context.save();
  context.translate(x, y);
  context.rotate(-ringTilt);
  for (let ring = 1.32; ring < 2.1; ring += 0.0095) {
    const strength = noise(ring * 26, 3, 88) * smooth(1.3, 1.42, ring) * smooth(2.1, 1.9, ring);
    // Between 1.72 and 1.77 the rings nearly vanish, which leaves a dark gap.
    context.strokeStyle = css([255, 214, 170], ring > 1.72 && ring < 1.77 ? 0.04 : strength * 0.85);
    context.lineWidth = 2.2;
    context.beginPath();
    context.ellipse(0, 0, radius * ring, radius * ring * 0.2, 0, from, from + Math.PI);
    context.stroke();
  }
  context.restore();
}

function paintLensFlare(context: Context, x: number, y: number): void {
  glow(context, x, y, 330, [255, 230, 190], 0.55);
  starFlare(context, x, y, 190);
  // Ghosts lie on the line from the flare through the middle of the canvas: 0 is the flare, 1 the
  // middle and 2 the point opposite the flare.
  const [dx, dy] = [width / 2 - x, height / 2 - y];
  for (const [at, radius, colour] of [
    [0.55, 26, [120, 255, 190]],
    [0.86, 12, [255, 190, 90]],
    [1.3, 44, [110, 140, 255]],
    [1.62, 18, [255, 110, 150]],
    [2.06, 74, [90, 220, 255]],
  ] as const) {
    dot(context, x + dx * at, y + dy * at, radius, css(colour, 0.13));
    dot(context, x + dx * at, y + dy * at, radius * 0.82, css(colour, 0.08));
  }
}

/**
 * The first and last colours are equal because the fractal goes round this table again and again;
 * a difference would show as a hard edge.
 */
const fractalColours: readonly Stop[] = [
  [0, [2, 6, 40]],
  [0.2, [12, 70, 168]],
  [0.42, [226, 250, 255]],
  [0.62, [255, 176, 20]],
  [0.84, [120, 16, 20]],
  [1, [2, 6, 40]],
];

/** A valley at the edge of the famous set. What took a night then takes a moment now. */
export function paintFractal(context: Context): void {
  const [left, top, scale] = [-0.74583, 0.12443, 0.0000115];
  fillPixels(
    context,
    (x, y) => {
      // The first two numbers are the point at the middle of the canvas, and the scale is the
      // distance from one pixel to the next.
      const [a, b] = [left + (x - width / 2) * scale, top + (y - height / 2) * scale];
      let [u, v, steps] = [0, 0, 0];
      while (u * u + v * v < 256 && steps < 420) {
        // Both new values are worked out from the old u and v before either is assigned. Two
        // separate statements would feed the new u into v.
        [u, v] = [u * u - v * v + a, 2 * u * v + b];
        steps++;
      }
      if (steps === 420) return [0, 0, 0];
      // Turns the whole step count into a smooth one. Leaving at exactly 256 after n steps gives n
      // - 1, and leaving at 65536 one step later gives n - 1 too, so there is no seam between
      // bands.
      const even = steps + 1 - Math.log2(Math.log2(u * u + v * v) / 2);
      return ramp(fractalColours, (Math.sqrt(even) * 0.42) % 1);
    },
    { coarse: 1.4 },
  );
}

const metal: readonly Stop[] = [
  [0, [6, 8, 16]],
  [0.3, [70, 84, 110]],
  [0.46, [196, 208, 226]],
  [0.52, [255, 255, 255]],
  [0.6, [120, 128, 150]],
  [0.8, [28, 32, 48]],
  [1, [96, 104, 130]],
];

/** Quicksilver: a wavy surface that shows a sky which is not there. */
export function paintMercury(context: Context): void {
  const surface = (x: number, y: number) => clouds(x / 420 + 1.6 * noise(x / 520, y / 380, 91), y / 300, 92, 2);
  fillPixels(context, (x, y) => {
    const here = surface(x, y);
    // Measures the slope by reading the surface again 4 pixels to the right and 4 down, so each
    // pixel costs three readings.
    const slope = (surface(x + 4, y) - here) * 30 + (surface(x, y + 4) - here) * 60;
    // The sine swings back and forth through the table and does not wrap, so its two ends may
    // differ.
    return ramp(metal, 0.5 + 0.5 * Math.sin(here * 16 + slope * 2.2));
  });
}

/** The year 2000 as it was expected: a sun in slices over a grid that leads there. */
export function paintGridsun(context: Context, random: Random): void {
  const horizon = 452;
  sky(
    context,
    [
      [0, [10, 4, 44]],
      [0.6, [92, 14, 112]],
      [1, [255, 92, 132]],
    ],
    0,
    horizon,
  );
  stars(context, random, 260, 260);
  const sun = context.createLinearGradient(0, 170, 0, horizon);
  sun.addColorStop(0, '#fff27a');
  sun.addColorStop(1, '#ff2e88');
  glow(context, 512, 330, 380, [255, 120, 120], 0.5);
  context.fillStyle = sun;
  context.save();
  context.beginPath();
  // Builds the clip from bands 24 apart that get thinner below 280: the one at 284 is nearly full,
  // the last one at 428 under 12 high. The clip must be set before the disc is filled.
  for (let y = 140; y < horizon; ) {
    const gap = Math.max(0, (y - 280) / 12);
    context.rect(0, y, width, 24 - gap);
    y += 24;
  }
  context.clip();
  context.beginPath();
  context.arc(512, 330, 170, 0, 2 * Math.PI);
  context.fill();
  context.restore();

  sky(
    context,
    [
      [0, [60, 4, 84]],
      [1, [8, 2, 30]],
    ],
    horizon,
  );
  context.strokeStyle = '#28e8ff';
  context.shadowColor = '#28e8ff';
  context.shadowBlur = 8;
  context.lineWidth = 1.6;
  // The whole grid is one path and one stroke, so the glow is cast once and does not pile up where
  // lines cross.
  context.beginPath();
  for (let column = -26; column <= 26; column++) {
    context.moveTo(512 + column * 22, horizon);
    context.lineTo(512 + column * 190, height);
  }
  for (let row = 0; row < 15; row++) {
    // Rows crowd together at the horizon and spread towards the viewer: row 0 lies on it, row 7
    // only about 64 below, row 14 the full 316.
    const y = horizon + 316 * (row / 14) ** 2.3;
    context.moveTo(0, y);
    context.lineTo(width, y);
  }
  context.stroke();
  context.shadowBlur = 0;
}

/** Light on the floor of a swimming bath. */
export function paintPool(context: Context): void {
  const tile = 96;
  fillPixels(context, (x, y) => {
    // Shifts the place where the tiles are read, so the joints waver as if seen through water.
    const [wx, wy] = [x + 22 * noise(x / 90, y / 90, 95), y + 22 * noise(x / 90 + 7, y / 90, 96)];
    const isJoint = wx % tile < 4 || wy % tile < 4;
    const base: Colour = isJoint ? [150, 226, 236] : [20, 150, 196];
    const [u, v] = [x / 120, y / 120];
    const bend = noise(u * 1.5, v * 1.5, 97) * 1.8;
    // Each noise becomes a ridge that peaks where it crosses 0.5. The high powers below thin it to
    // a bright thread: 0.9 ** 9 is about 0.39, while 0.5 ** 9 is almost nothing.
    const lines = [98, 99].map((seed) => 1 - Math.abs(noise(u * 1.7 + bend, v * 1.7 - bend, seed) * 2 - 1));
    const light = lines[0]! ** 9 * 0.8 + lines[1]! ** 12 * 0.7;
    return blend(base, [240, 255, 255], clamp(light));
  });
}

/** A pocket that somebody has scanned. */
export function paintJeans(context: Context, random: Random): void {
  fillPixels(
    context,
    (x, y) => {
      // Two light pixels in every five along a diagonal make the twill. The pattern is so fine
      // that it needs the coarseness of 1 below.
      const thread = (x + y) % 5 < 2 ? 1.16 : 0.88;
      const worn = 0.72 + 0.62 * clouds(x / 260, y / 260, 101, 4) + 0.22 * noise(x / 2, y / 14, 102);
      const light = thread * worn;
      return [46 * light, 78 * light, 132 * light];
    },
    { coarse: 1 },
  );
  // One shape serves the cloth edge and both seams. A larger inset draws the corners in, so 11
  // starts at 341, 161.
  const pocket = (inset: number): [number, number][] => [
    [330 + inset, 150 + inset],
    [694 - inset, 150 + inset],
    [694 - inset, 520 - inset / 2],
    [512, 610 - inset * 1.2],
    [330 + inset, 520 - inset / 2],
  ];
  const outline = (points: [number, number][]) => {
    context.beginPath();
    for (const [x, y] of points) context.lineTo(x, y);
    context.closePath();
  };
  // This path is used twice, for the fill and then for the dark edge.
  outline(pocket(0));
  context.fillStyle = 'rgb(10 20 50 / 0.2)';
  context.fill();
  context.strokeStyle = 'rgb(8 16 40 / 0.75)';
  context.lineWidth = 5;
  context.stroke();
  context.strokeStyle = '#e08a30';
  context.lineWidth = 3.4;
  // The dashes also apply to the curve below, which is sewn with the same thread, and are cleared
  // after it.
  context.setLineDash([13, 6]);
  for (const inset of [11, 24]) {
    outline(pocket(inset));
    context.stroke();
  }
  context.beginPath();
  context.moveTo(360, 300);
  context.quadraticCurveTo(450, 390, 512, 300);
  context.quadraticCurveTo(574, 390, 664, 300);
  context.stroke();
  context.setLineDash([]);
  for (const [x, y] of [
    [344, 164],
    [680, 164],
  ] as const) {
    // Shadow, rivet and highlight are shifted against each other, so the metal looks lit from the
    // upper left.
    dot(context, x + 2, y + 3, 11, 'rgb(0 0 0 / 0.5)');
    dot(context, x, y, 10, '#b06a34');
    dot(context, x - 2, y - 3, 5, '#f0bc88');
  }
  for (let lint = 0; lint < 90; lint++)
    dot(context, random() * width, random() * height, random() * 1.2, 'rgb(220 230 250 / 0.5)');
}
