/*
 * Paints the game's still pictures with canvas calls alone. painted makes a canvas and paintScene
 * fills it in layers: the drawing from scenes, the additions from details under the same id, brush
 * strokes over both, and darker corners last. Places are mostly shares of W and H, and whatever is
 * drawn later covers what came before, so the order of calls is the depth of the picture. Helpers
 * that take a seed repeat their shapes, while those that use r come out a little different at
 * every painting.
 */
import { mulberry32 } from '#lib/random.ts';
import { valueNoise } from '../rules/nav.ts';
import { make } from './parts.ts';

type Pen = CanvasRenderingContext2D;
type Scene = (c: Pen, W: number, H: number) => void;
/**
 * Places run from 0 at the top to 1 at the bottom; addColorStop throws outside that range.
 */
type Stops = readonly (readonly [at: number, colour: string])[];
/**
 * Not seeded: stars, sparks and crowds drawn with it differ between two paintings of the same
 * scene. Whatever must stay put uses mulberry32 or valueNoise.
 */
const r = Math.random;

/**
 * Fills the whole picture, so it has to come before anything that should be seen.
 */
export function sky(c: Pen, W: number, H: number, stops: Stops): void {
  const fall = c.createLinearGradient(0, 0, 0, H);
  for (const [at, colour] of stops) fall.addColorStop(at, colour);
  c.fillStyle = fall;
  c.fillRect(0, 0, W, H);
}

/** A ridge; the numbers say which one, and how many peaks it has. */
export function mountains(
  c: Pen,
  W: number,
  H: number,
  base: number,
  rise: number,
  colour: string,
  seed = 1,
  peaks = 3,
): void {
  // The outline starts in the lower left corner, follows the ridge and returns along the bottom,
  // so all below the ridge is filled. Of several ridges the farthest must therefore be painted
  // first.
  c.fillStyle = colour;
  c.beginPath();
  c.moveTo(0, H);
  // Goes one step past W, so the ridge reaches the right edge when W is no multiple of 8: at W 450
  // the last point lies at 456.
  for (let x = 0; x <= W + 8; x += 8) {
    const far = (x / W) * peaks * 2;
    // Broad shapes carry 0.7 of the height and finer ones 0.3; the other seed keeps the two from
    // rising in the same places.
    const up = valueNoise(far, 3, seed) * 0.7 + valueNoise(far * 2.7, 5, seed + 7) * 0.3;
    // A value of 0.35 lies on the base line, and 0.85 lies a full rise above it. Subtracting lifts
    // the point, because y grows downwards.
    c.lineTo(x, base - (up - 0.35) * 2 * rise);
  }
  c.lineTo(W, H);
  c.fill();
}

export function ruins(c: Pen, W: number, H: number, colour: string): void {
  c.fillStyle = colour;
  for (let at = 0; at < 9; at++) {
    // Nine walls from 0.06 W to 0.94 W. The noise takes no seed from outside, so these ruins have
    // the same outline in every picture.
    const x = (0.06 + at * 0.11) * W;
    // A noise of 0.5 makes a wall 0.21 H tall; the three points of its top then lie at 0.8, 1.1
    // and 0.7 of that, which gives the broken edge.
    const tall = H * (0.1 + 0.22 * valueNoise(at * 1.7, 1, 5));
    c.beginPath();
    c.moveTo(x, H * 0.8);
    c.lineTo(x, H * 0.8 - tall);
    c.lineTo(x + W * 0.02, H * 0.8 - tall * 0.8);
    c.lineTo(x + W * 0.035, H * 0.8 - tall * 1.1);
    c.lineTo(x + W * 0.055, H * 0.8 - tall * 0.7);
    c.lineTo(x + W * 0.055, H * 0.8);
    c.fill();
  }
  // The ground begins at 0.78 H, a little above the feet of the walls at 0.8 H, so no gap shows
  // between them.
  c.fillRect(0, H * 0.78, W, H * 0.22);
}

function clear(colour: string): string {
  // Keeps the colour and takes away its opacity: 'rgba(130,130,190,0.22)' becomes
  // 'rgba(130,130,190,0)', so a glow fades without turning grey on the way. Only the rgb and rgba
  // notations with whole numbers are read; anything else, such as '#fff', ends in clear black.
  const [, red = '0', green = '0', blue = '0'] = /rgba?\((\d+),\s*(\d+),\s*(\d+)/.exec(colour) ?? [];
  return `rgba(${red},${green},${blue},0)`;
}
export function clouds(c: Pen, W: number, H: number, colour: string, count: number, seed: number, top = 0.5): void {
  // The four numbers of each cloud come from this one sequence, so an added or reordered draw
  // changes every cloud after it.
  const next = mulberry32(seed);
  for (let at = 0; at < count; at++) {
    // Half widths run from 60 to 300 pixels and half heights from 12 to 52, whatever the size of
    // the picture. Centres stay in the upper part that top allows.
    const [x, y, w, h] = [next() * W, next() * H * top, 60 + 240 * next(), 12 + 40 * next()];
    c.save();
    c.translate(x, y);
    // A circle of radius w is flattened to half height h. The gradient is made after the scaling
    // and is flattened with it; made before, it would not match the shape it fills in the same
    // way.
    c.scale(1, h / w);
    const soft = c.createRadialGradient(0, 0, 0, 0, 0, w);
    soft.addColorStop(0, colour);
    soft.addColorStop(1, clear(colour));
    c.fillStyle = soft;
    c.beginPath();
    c.arc(0, 0, w, 0, Math.PI * 2);
    c.fill();
    c.restore();
  }
}
/**
 * Unless told otherwise, the light fades to the clear form of its own colour. The end colour must
 * be fully clear, since the square filled below has corners outside the circle, and these take the
 * last stop.
 */
function glow(c: Pen, x: number, y: number, radius: number, colour: string, to = clear(colour)): void {
  const light = c.createRadialGradient(x, y, 0, x, y, radius);
  light.addColorStop(0, colour);
  light.addColorStop(1, to);
  c.fillStyle = light;
  c.fillRect(x - radius, y - radius, radius * 2, radius * 2);
}

export function castle(c: Pen, x: number, y: number, w: number, h: number, colour: string, burning: boolean): void {
  // The point x, y is the lower left end of the wall, and all parts rise from y. The outer towers
  // stand out beyond the wall, from x - 0.05 w to x + 1.04 w, and the middle one alone has the
  // full height h.
  c.fillStyle = colour;
  c.fillRect(x, y - 0.45 * h, w, 0.45 * h);
  c.fillRect(x - 0.05 * w, y - 0.8 * h, 0.16 * w, 0.8 * h);
  c.fillRect(x + 0.4 * w, y - h, 0.2 * w, h);
  c.fillRect(x + 0.88 * w, y - 0.75 * h, 0.16 * w, 0.75 * h);
  // Each merlon is half as wide as its step, w / 28 of w / 14, so gaps and merlons are equal.
  for (let at = 0; at < 14; at++) c.fillRect(x + (at * w) / 14, y - 0.5 * h, w / 28, 0.06 * h);
  if (burning)
    for (let at = 0; at < 8; at++) {
      const [fx, fy] = [x + r() * w, y - r() * 0.6 * h];
      // The end colour is given here so that the flames turn from orange to red as they fade.
      glow(c, fx, fy, 40, 'rgba(255,150,40,0.9)', 'rgba(255,40,0,0)');
    }
  else {
    c.fillStyle = '#e8b040';
    // These windows keep 4 by 6 pixels at any size of the castle; only their places follow it.
    for (let at = 0; at < 6; at++) c.fillRect(x + 0.1 * w + at * 0.14 * w, y - 0.3 * h, 4, 6);
  }
}

export function rider(c: Pen, x: number, y: number, scale: number): void {
  c.save();
  // Horse and rider are drawn in units of their own with the hooves at 0, so x, y is the spot on
  // the ground and scale grows the whole group from there.
  c.translate(x, y);
  c.scale(scale, scale);
  c.fillStyle = '#080506';
  c.beginPath();
  c.ellipse(0, -30, 34, 14, 0, 0, Math.PI * 2);
  c.fill();
  // Each leg starts at its own height and is exactly that tall, so all four end on the ground
  // line.
  for (const [lx, tall] of [
    [-26, 30],
    [-16, 28],
    [14, 28],
    [24, 30],
  ] as const)
    c.fillRect(lx, -tall, 5, tall);
  c.beginPath();
  c.moveTo(20, -34);
  c.lineTo(42, -58);
  c.lineTo(56, -50);
  c.lineTo(34, -26);
  c.fill();
  c.fillRect(-6, -66, 12, 30);
  c.beginPath();
  c.arc(0, -72, 7, 0, Math.PI * 2);
  c.fill();
  c.restore();
}

const shape = (c: Pen, colour: string, ...points: readonly (readonly [number, number])[]) => {
  c.fillStyle = colour;
  c.beginPath();
  // The first lineTo on an empty path only sets the starting point, so no moveTo is needed; fill
  // closes the outline by itself.
  for (const [x, y] of points) c.lineTo(x, y);
  c.fill();
};
const disc = (c: Pen, colour: string, x: number, y: number, rx: number, ry = rx) => {
  c.fillStyle = colour;
  // Without a new path, the earlier outline would be filled again in this colour.
  c.beginPath();
  c.ellipse(x, y, rx, ry, 0, 0, Math.PI * 2);
  c.fill();
};
const stars = (c: Pen, W: number, H: number, count: number) => {
  for (let at = 0; at < count; at++) {
    c.fillStyle = `rgba(255,255,255,${0.2 + r() * 0.6})`;
    // Stars stay in the upper half. They are drawn over the sky and have to precede moon, clouds
    // and hills.
    c.fillRect(r() * W, r() * H * 0.5, 1.5, 1.5);
  }
};
/** Somebody seen against the light: a head, shoulders, a coat, boots; each a little different. */
const person = (c: Pen, x: number, y: number, s: number, colour: string) => {
  // Chosen from place and size, not by chance, so somebody in a fixed place looks the same at each
  // painting. With s 1, x 100 gives 68 and kind 0, while x 103 gives 69 and kind 1. A picture of
  // another width may give him another hat. Math.abs is needed because the remainder of a negative
  // number is negative, and no kind would match.
  const kind = Math.abs(Math.round(x * 0.37 + s * 31)) % 4;
  c.save();
  // The origin is the ground between the feet, and the head ends about 67 units above it: an s of
  // 1.5 makes somebody of roughly 100 pixels.
  c.translate(x, y);
  c.scale(s, s);
  c.fillStyle = colour;
  c.beginPath();
  c.ellipse(0, -58, 7.6, 9.2, 0, 0, Math.PI * 2);
  c.rect(-3, -52, 6, 8);
  c.fill();
  shape(c, colour, [-10, -47], [10, -47], [12, -42], [7.5, -25], [9, -20], [-9, -20], [-7.5, -25], [-12, -42]);
  if (kind === 1) shape(c, colour, [-7.5, -27], [7.5, -27], [15, -1], [-15, -1]);
  // Both legs come from one set of points, mirrored by side.
  for (const side of [-1, 1]) shape(c, colour, [side * 0.8, -22], [side * 8.6, -22], [side * 7.6, 0], [side * 2.6, 0]);
  c.strokeStyle = colour;
  c.lineWidth = 4.6;
  c.lineCap = 'round';
  c.lineJoin = 'round';
  c.beginPath();
  c.moveTo(-10.5, -44);
  c.lineTo(-14.5, -33);
  c.lineTo(-12.5, -22);
  // A second moveTo starts the other arm within the same path, so one stroke draws both.
  c.moveTo(10.5, -44);
  c.lineTo(15, -34);
  // Odd kinds raise this forearm to the side; for even ones it hangs down like the other arm.
  c.lineTo(kind % 2 ? 22 : 12.5, kind % 2 ? -38 : -22);
  c.stroke();
  // What is on the head goes by kind: 2 has a pointed hat, 3 and 0 a round shape to one side or
  // the other, and 1 has a long coat instead.
  if (kind === 2) shape(c, colour, [-14, -63], [-1, -82], [14, -63]);
  if (kind === 3) disc(c, colour, 5, -66, 6, 5);
  if (kind === 0) disc(c, colour, -4, -64, 6, 6);
  c.restore();
};

interface Sitter {
  /**
   * x is a place in canvas pixels, while s is a scale; campers are given both already fitted to
   * the picture.
   */
  x: number;
  s: number;
  /**
   * Stretches the body only, not the head or what is held.
   */
  wide?: number;
  hat?: 'pointed' | 'bowler' | 'tail' | 'bun';
  holds?: 'shield' | 'bow' | 'staff' | 'bowl';
}
/** Sits on a log beside the fire; the side towards it is lit. */
function sitter(c: Pen, y: number, fire: number, { x, s, wide = 1, hat, holds }: Sitter): void {
  // The figure is drawn facing right. To the right of the fire the scale turns negative and
  // mirrors it, so everybody faces the warmth.
  const turn = x < fire ? 1 : -1;
  const draw = (colour: string, shift: number) => {
    c.save();
    c.translate(x + shift, y);
    // The stretch lies on the horizontal scale alone, so a wide sitter does not become taller.
    c.scale(s * turn * wide, s);
    c.fillStyle = colour;
    c.beginPath();
    c.moveTo(-3, -47);
    c.bezierCurveTo(-15, -44, -17, -26, -15, -6);
    c.lineTo(10, -6);
    c.bezierCurveTo(13, -18, 12, -40, 4, -47);
    c.fill();
    // The thigh, the shin, the boot.
    c.beginPath();
    c.moveTo(-12, -16);
    c.lineTo(20, -19);
    c.lineTo(25, -14);
    c.lineTo(22, 8);
    c.lineTo(29, 11);
    c.lineTo(14, 12);
    c.lineTo(14, -6);
    c.lineTo(-12, -4);
    c.fill();
    // An arm towards the warmth.
    c.beginPath();
    c.moveTo(-2, -41);
    c.lineTo(8, -40);
    c.lineTo(14, -28);
    c.lineTo(27, -30);
    c.lineTo(28, -26);
    c.lineTo(11, -22);
    c.fill();
    // Takes the stretch back before the head: at wide 1.32 the two factors give 1 again, and face,
    // hat and things in hand keep their proportions.
    c.scale(1 / wide, 1);
    disc(c, colour, 2, -56, 8, 9.5);
    shape(c, colour, [9, -58], [12.5, -54], [9, -52]);
    if (hat === 'pointed') {
      disc(c, colour, 2, -62, 16, 3.4);
      shape(c, colour, [-8, -63], [-9, -92], [11, -63]);
    }
    if (hat === 'bowler') {
      disc(c, colour, 2, -64, 11, 2.4);
      disc(c, colour, 2, -67, 7, 6);
    }
    if (hat === 'tail') shape(c, colour, [-3, -64], [-13, -58], [-20, -38], [-14, -46], [-5, -52]);
    if (hat === 'bun') disc(c, colour, -6, -62, 6);
    if (holds === 'bowl') shape(c, colour, [22, -34], [36, -34], [33, -27], [25, -27]);
    if (holds === 'staff') shape(c, colour, [27, -84], [30, -84], [26, 12], [23, 12]);
    if (holds === 'shield') disc(c, colour, -18, -10, 9, 19);
    if (holds === 'bow') {
      c.lineWidth = 2.2;
      c.strokeStyle = colour;
      c.beginPath();
      // The centre lies well behind the back, so only the near part of the circle is drawn,
      // bulging to x -10 at the sitter's back.
      c.arc(-44, -30, 34, -0.95, 0.95);
      c.stroke();
    }
    c.restore();
  };
  // The same figure is drawn twice. The bright one is moved 1.8 pixels towards the fire, and the
  // dark one then covers all of it but a thin edge on that side. In the other order the light
  // would hide the figure.
  draw('#e88a3c', turn * 1.8);
  draw('#150d10', 0);
}

interface Guest {
  turn: 1 | -1;
  face: string;
  coat: string;
  hair: string;
  /**
   * Selects headgear and beard by number: 0 a white cap, 3 a pointed hat, 6 a dark hat with a
   * brim; other values show the hair. 2 and 5 add a beard in the hair's colour.
   */
  at: number;
  isMute?: boolean;
}
/** Somebody at table, from the waist up; `at` says what is on his head and on his chin. */
function guest(c: Pen, [x, y, scale]: readonly [number, number, number], { turn, at, ...who }: Guest): void {
  c.save();
  // The origin is the middle of the coat, which is an ellipse reaching 42 units down. Guests must
  // be painted before the table, whose cloth and front hide that lower half.
  c.translate(x, y);
  c.scale(scale, scale);
  disc(c, who.coat, 0, 0, 30, 42);
  disc(c, who.face, turn * 2, -56, 14, 17);
  c.fillStyle = 'rgba(40,16,10,0.35)';
  // A shadow on the side turned away: from -14 to -6 for a guest facing right, from 6 to 14 for
  // one facing left. The extra 8 is the strip's own width, as a rectangle grows to the right.
  c.fillRect(-turn * 14 - (turn > 0 ? 0 : 8), -72, 8, 34);
  disc(c, '#2a1410', turn * 6, -58, 1.8, 2.4);
  disc(c, '#2a1410', turn * 12, -58, 1.5, 2.2);
  // The silent have a small dark oval for a mouth; the others get the lower part of a circle,
  // which reads as a smile.
  if (who.isMute) disc(c, '#5a2018', turn * 9, -46, 2.6, 3.6);
  else {
    c.strokeStyle = '#7a3424';
    c.lineWidth = 2;
    c.beginPath();
    c.arc(turn * 7, -50, 5, 0.2, 2.7);
    c.stroke();
  }
  if (at === 3) shape(c, '#4a5a8a', [-18, -66], [-6, -108], [18, -66]);
  else if (at === 0) {
    disc(c, '#f4efe4', 0, -80, 17, 11);
    c.fillStyle = '#f4efe4';
    c.fillRect(-13, -78, 26, 12);
  } else if (at === 6) {
    disc(c, '#2a2420', 0, -70, 20, 4);
    disc(c, '#2a2420', 0, -76, 12, 9);
  } else disc(c, who.hair, -turn * 2, -69, 14.5, 9);
  if (at === 2 || at === 5) disc(c, who.hair, turn * 5, -40, 11, 12);
  c.restore();
}

function pines(c: Pen, W: number, base: number, tall: number, colour: string, seed: number, gap: number): void {
  const next = mulberry32(seed);
  // Steps vary between half and one and a half gaps, so the trees do not stand in a row. The gap
  // has to be above 0, or the loop would not move on.
  for (let x = -20; x < W + 20; x += gap * (0.5 + next())) {
    // This is 0 at 0.56 W, about 0.95 at the left edge and 0.75 at the right. It scales the height
    // below, so trees near the clearing keep a quarter where those at the left edge get 1.2.
    const share = Math.abs(x / W - 0.56) * 1.7; // The clearing is open.
    const h = tall * (0.35 + next() * 0.5) * (0.25 + share);
    for (let tier = 0; tier < 4; tier++) {
      // Each of the four tiers starts 0.2 h lower than the last and is wider, from 0.09 h to 0.255
      // h to each side, so the lower ones overlap the upper.
      const [top, half] = [base - h + tier * h * 0.2, h * (0.09 + tier * 0.055)];
      shape(c, colour, [x, top], [x + half, top + h * 0.34], [x, top + h * 0.29], [x - half, top + h * 0.34]);
    }
    // The trunk ends 0.05 h below the base, which hides its foot behind whatever ground is painted
    // next.
    c.fillRect(x - 1.5, base - h * 0.2, 3, h * 0.25);
  }
}

function soupDragon(c: Pen, W: number, H: number): void {
  // Sizes were laid out for a height of 450 and grow with it: at H 900, k is 2. Places across go
  // by W, so a wider picture spreads things apart without making them larger.
  const k = H / 450;
  // The same line is used by the guests and by soupTable; moved in one of them alone, the figures
  // would float above the cloth or sink into it.
  const table = 0.72 * H;
  const scales = '#2c2230';
  // The outline runs from the table up the back, over the head and down the front. It ends on the
  // table line, so the straight closing edge is covered by the table later on.
  const neck = (colour: string, dx: number) => {
    c.fillStyle = colour;
    c.beginPath();
    c.moveTo(0.4 * W + dx, table);
    c.bezierCurveTo(0.39 * W + dx, 0.5 * H, 0.44 * W + dx, 0.42 * H, 0.46 * W + dx, 0.3 * H);
    c.bezierCurveTo(0.47 * W + dx, 0.16 * H, 0.57 * W + dx, 0.16 * H, 0.585 * W + dx, 0.27 * H);
    c.bezierCurveTo(0.63 * W + dx, 0.3 * H, 0.66 * W + dx, 0.33 * H, 0.665 * W + dx, 0.37 * H);
    c.bezierCurveTo(0.63 * W + dx, 0.41 * H, 0.59 * W + dx, 0.4 * H, 0.55 * W + dx, 0.41 * H);
    c.bezierCurveTo(0.56 * W + dx, 0.52 * H, 0.62 * W + dx, 0.58 * H, 0.62 * W + dx, table);
    c.fill();
  };
  // The warm copy lies a little to the right, and the dark one over it leaves a lit edge on that
  // side.
  neck('#d8813c', 2.5 * k);
  neck(scales, 0);
  // Two horns from the same points, the second 0.035 W farther to the right.
  for (const side of [0, 0.035])
    shape(c, '#e8d8b0', [(0.487 + side) * W, 0.21 * H], [(0.462 + side) * W, 0.09 * H], [(0.508 + side) * W, 0.19 * H]);
  // Seven spines follow the back downwards, each 0.058 H lower and 0.008 W farther left. The first
  // starts at 0.3 H and the last at about 0.65 H, still above the table.
  for (let at = 0; at < 7; at++)
    shape(
      c,
      '#5a2c34',
      [(0.452 - at * 0.008) * W, (0.3 + at * 0.058) * H],
      [(0.424 - at * 0.009) * W, (0.31 + at * 0.058) * H],
      [(0.442 - at * 0.008) * W, (0.35 + at * 0.056) * H],
    );
  disc(c, '#ffcf60', 0.565 * W, 0.262 * H, 8 * k, 9 * k);
  disc(c, '#140c0c', 0.569 * W, 0.264 * H, 3 * k, 7 * k);
  c.strokeStyle = '#e0a070';
  c.lineWidth = 2 * k;
  c.beginPath();
  c.moveTo(0.655 * W, 0.365 * H);
  c.quadraticCurveTo(0.6 * W, 0.385 * H, 0.57 * W, 0.345 * H);
  c.stroke();
  shape(
    c,
    '#f0e6d2',
    [0.43 * W, 0.5 * H],
    [0.57 * W, 0.48 * H],
    [0.545 * W, 0.66 * H],
    [0.49 * W, 0.7 * H],
    [0.44 * W, 0.64 * H],
  );
  // Two spots of soup on the napkin, so they have to follow it.
  for (const [x, y] of [
    [0.47, 0.56],
    [0.52, 0.6],
  ] as const)
    disc(c, '#c05a3c', x * W, y * H, 4 * k);
  // The arm is a thick stroke with round ends in the colour of the neck, which makes it grow out
  // of the body without a seam.
  c.strokeStyle = scales;
  c.lineWidth = 15 * k;
  c.lineCap = 'round';
  c.beginPath();
  c.moveTo(0.6 * W, 0.62 * H);
  c.quadraticCurveTo(0.69 * W, 0.62 * H, 0.7 * W, 0.5 * H);
  c.stroke();
  c.strokeStyle = '#d8a868';
  c.lineWidth = 5 * k;
  c.beginPath();
  // The handle begins below the end of the arm and passes over it, so it looks held.
  c.moveTo(0.7 * W, 0.56 * H);
  c.lineTo(0.715 * W, 0.38 * H);
  c.stroke();
  disc(c, '#e0b478', 0.718 * W, 0.345 * H, 10 * k, 15 * k);
}

function soupGuests(c: Pen, W: number, H: number): void {
  const k = H / 450;
  const table = 0.72 * H;
  // Faces, coats, hair and headgear are all picked by the number of the seat. Each list needs an
  // entry for every one of the eight seats; the ! below only silences the type check.
  const faces = ['#e8b890', '#c88a5c', '#8aa06a', '#f0c8a4', '#a8845c', '#d8a078', '#e8bd98', '#8a9a7a'];
  const coats = ['#7a2a2a', '#3a4a6a', '#4a5a3a', '#6a3a6a', '#8a5a2a', '#d8d0c0', '#2a2a3a', '#4a4a3a'];
  // Four seats on each side leave the stretch from 0.33 W to 0.77 W free for the one in the
  // middle, and all turn towards it.
  for (const [at, [x, size]] of (
    [
      [0.05, 1.2],
      [0.14, 1],
      [0.235, 1.32],
      [0.33, 0.92],
      [0.77, 1.16],
      [0.845, 0.86],
      [0.91, 1.36],
      [0.985, 1],
    ] as const
  ).entries()) {
    const hair = ['#8a4a22', '#3a2414', '#2a3418', '#e8e0d0', '#c8742a', '#3a2a20', '#1a1a22', '#3a4a2a'][at]!;
    guest(c, [x * W, table + 6 * k, size * k], {
      turn: x < 0.5 ? 1 : -1,
      face: faces[at]!,
      coat: coats[at]!,
      hair,
      at,
    });
  }
}

/** A room with a string of lanterns under its ceiling. */
function hall(c: Pen, W: number, H: number, [top, middle, bottom]: [string, string, string], warmth: string): void {
  // This covers the whole picture, so a hall has to be drawn before its guests.
  sky(c, W, H, [
    [0, top],
    [0.55, middle],
    [1, bottom],
  ]);
  glow(c, 0.5 * W, 0.42 * H, 0.55 * W, warmth);
  // Eleven lanterns from 0.04 W to 0.96 W; the sine moves them up to 0.05 H above or below 0.12 H,
  // like a slack string.
  for (let at = 0; at < 11; at++)
    lanternAt(c, (0.04 + at * 0.092) * W, (0.12 + 0.05 * Math.sin(at * 1.26)) * H, (42 * H) / 450);
}

function soupTable(c: Pen, W: number, H: number): void {
  const k = H / 450;
  // Painted after everybody who sits at it, because it hides the lower halves of the guests.
  const table = 0.72 * H;
  c.fillStyle = '#d8c4a0';
  c.fillRect(0, table, W, 0.09 * H);
  c.fillStyle = '#b89a72';
  c.fillRect(0, table + 0.075 * H, W, 0.02 * H);
  c.fillStyle = '#5a3018';
  // Taller than what is left of the picture; the canvas cuts off the rest.
  c.fillRect(0, table + 0.095 * H, W, H);
  // Eight bowls from 0.07 W to about 0.94 W, each of three flat ellipses: the rim, the soup, and a
  // pale spot on it.
  for (let at = 0; at < 8; at++) {
    const x = (0.07 + at * 0.124) * W;
    disc(c, '#f0e4c8', x, 0.755 * H, 27 * k, 9 * k);
    disc(c, '#b03428', x, 0.75 * H, 21 * k, 6 * k);
    disc(c, '#f4ece0', x + 4 * k, 0.748 * H, 5 * k, 2 * k);
    // Three faint puffs, each 17 k above the last. Adding the bowl's number to the sine makes each
    // column of steam sway differently.
    for (let puff = 0; puff < 3; puff++)
      glow(c, x + Math.sin(puff * 2 + at) * 7, 0.7 * H - puff * 17 * k, 17 * k, 'rgba(255,240,220,0.17)');
  }
  // The pot is drawn first and its soup second, so that the red ellipse closes the open top.
  shape(c, '#8a949c', [0.565 * W, 0.68 * H], [0.625 * W, 0.68 * H], [0.617 * W, 0.765 * H], [0.573 * W, 0.765 * H]);
  disc(c, '#b03428', 0.595 * W, 0.682 * H, 0.029 * W, 5 * k);
  for (const x of [0.3, 0.445, 0.68, 0.94]) disc(c, '#c88a48', x * W, 0.775 * H, 15 * k, 7 * k);
}

function campFire(c: Pen, fire: number, ground: number, k: number): void {
  // Three poles, a pot, and what keeps it warm.
  c.lineWidth = 4 * k;
  c.strokeStyle = '#1a0f0c';
  // All three poles start from one point 132 k above the ground line, and only their feet are
  // apart.
  for (const side of [-1, 0.15, 1]) {
    c.beginPath();
    c.moveTo(fire, ground - 132 * k);
    c.lineTo(fire + side * 50 * k, ground + 26 * k);
    c.stroke();
  }
  // From the widest and reddest to the narrowest and palest, so each colour leaves a border of the
  // last one around it.
  for (const [wide, tall, colour] of [
    [30, 62, '#e8541c'],
    [22, 50, '#ff9a34'],
    [13, 34, '#ffd878'],
  ] as const)
    for (const side of [-0.55, 0.5, 0]) {
      // Side tongues have 0.7 of the height, the middle one all of it and comes last. For the
      // first colour that is 43.4 k beside 62 k.
      const [x, w, h] = [fire + side * wide * k, wide * k * 0.62, tall * k * (side ? 0.7 : 1)];
      c.fillStyle = colour;
      c.beginPath();
      c.moveTo(x - w, ground + 20 * k);
      c.bezierCurveTo(
        x - w * 1.1,
        ground - h * 0.2,
        x - w * 0.1,
        ground - h * 0.4,
        x + side * 8 * k,
        ground - h + 20 * k,
      );
      c.bezierCurveTo(x + w * 0.3, ground - h * 0.3, x + w * 1.2, ground - h * 0.1, x + w, ground + 20 * k);
      c.fill();
    }
  // Two logs that mirror each other and cross in front of the flames.
  for (const lean of [-1, 1])
    shape(
      c,
      '#2a1610',
      [fire - lean * 44 * k, ground + 26 * k],
      [fire + lean * 40 * k, ground + 12 * k],
      [fire + lean * 42 * k, ground + 20 * k],
      [fire - lean * 42 * k, ground + 35 * k],
    );
  // Drawn over the flames, so that the fire seems to burn behind and under the pot.
  disc(c, '#1c1214', fire, ground - 52 * k, 27 * k, 22 * k);
  disc(c, '#a8481c', fire, ground - 70 * k, 25 * k, 6 * k);
  c.fillStyle = '#1c1214';
  c.fillRect(fire - 1.5 * k, ground - 130 * k, 3 * k, 60 * k);
  for (let at = 0; at < 46; at++) {
    const up = r();
    c.fillStyle = `rgba(255,${150 + 90 * r()},80,${0.9 - up * 0.8})`;
    // The higher a spark, the farther it may stray and the fainter it is: near the fire it is
    // within 30 k in width at an opacity of 0.9, at the top within 220 k at 0.1.
    c.fillRect(fire + (r() - 0.5) * (30 + 190 * up) * k, ground - (60 + 360 * up) * k, 2 * k, 2 * k);
  }
}

function campDog(c: Pen, fire: number, ground: number, k: number): void {
  // The dog has a spoon, and is not going to say whose.
  c.save();
  c.translate(fire + 62 * k, ground + 24 * k);
  c.scale(1.15 * k, 1.15 * k);
  // Lit like the sitters: the bright copy is 1.6 units to the left, where the fire is, and the
  // dark one covers the rest. The spoon comes after both and is drawn once.
  for (const [colour, dx] of [
    ['#f0964a', -1.6],
    ['#1a0f0e', 0],
  ] as const) {
    c.save();
    c.translate(dx, 0);
    disc(c, colour, 12, -13, 17, 11);
    disc(c, colour, -6, -25, 9.5, 8);
    shape(c, colour, [-12, -27], [-22, -22], [-20, -18], [-9, -18]);
    shape(c, colour, [-4, -32], [3, -30], [4, -18], [-1, -22]);
    shape(c, colour, [26, -18], [38, -32], [30, -12]);
    for (const x of [-2, 4, 20, 25]) c.fillRect(x, -8, 4.5, 12);
    c.restore();
  }
  c.strokeStyle = '#e8c080';
  c.lineWidth = 2.2;
  c.beginPath();
  c.moveTo(-30, -15);
  c.lineTo(-14, -19);
  c.stroke();
  disc(c, '#e8c080', -33, -14.5, 5, 3.4);
  c.restore();
}

/**
 * Each scene starts with a background over the whole canvas, directly or through hall, and then
 * works from far to near. loading_out must stay, as paintScene falls back on it.
 */
export const scenes: Readonly<Record<string, Scene>> = {
  castle_night: (c, W, H) => {
    sky(c, W, H, [
      [0, '#05060e'],
      [0.6, '#1a1428'],
      [1, '#0a0608'],
    ]);
    stars(c, W, H, 80);
    // The moon's halo is painted in details at the same 0.8 W and 0.18 H; both have to be moved
    // together.
    disc(c, '#e8e0c0', 0.8 * W, 0.18 * H, 26);
    glow(c, 0.55 * W, 0.6 * H, 0.46 * W, 'rgba(104,104,176,0.6)');
    clouds(c, W, H, 'rgba(130,130,190,0.22)', 9, 13, 0.6);
    mountains(c, W, H, 0.72 * H, 0.03 * H, '#0c0a10', 4, 3);
    castle(c, 0.3 * W, 0.75 * H, 0.5 * W, 0.4 * H, '#141018', false);
  },
  castle_fire: (c, W, H) => {
    sky(c, W, H, [
      [0, '#0a0404'],
      [0.55, '#5a1a08'],
      [1, '#1a0602'],
    ]);
    clouds(c, W, H, 'rgba(40,20,10,0.8)', 16, 3, 0.6);
    castle(c, 0.25 * W, 0.8 * H, 0.55 * W, 0.45 * H, '#100808', true);
    // Sparks keep to the span of the castle, from 0.25 W to 0.8 W, and each has a chance opacity.
    for (let at = 0; at < 60; at++) {
      c.fillStyle = `rgba(255,${120 + Math.floor(r() * 110)},40,${r()})`;
      c.fillRect((0.25 + r() * 0.55) * W, (0.4 + r() * 0.4) * H, 2, 2);
    }
  },
  road_south: (c, W, H) => {
    sky(c, W, H, [
      [0, '#4a3a5a'],
      [0.5, '#d8905a'],
      [1, '#3a2a1a'],
    ]);
    mountains(c, W, H, 0.6 * H, 0.08 * H, '#5a3a3a', 5, 4);
    mountains(c, W, H, 0.72 * H, 0.05 * H, '#2a1a14', 9, 4);
    c.fillStyle = '#6a5038';
    c.beginPath();
    // The road is 0.25 W wide at the lower edge and 0.02 W where it meets the hills, and both
    // sides bend the same way, which gives it depth.
    c.moveTo(0.45 * W, H);
    c.quadraticCurveTo(0.62 * W, 0.86 * H, 0.52 * W, 0.72 * H);
    c.lineTo(0.54 * W, 0.72 * H);
    c.quadraticCurveTo(0.72 * W, 0.86 * H, 0.7 * W, H);
    c.fill();
    // The second rider is lower and slightly larger, so he seems nearer.
    rider(c, 0.55 * W, 0.8 * H, 0.6);
    rider(c, 0.6 * W, 0.82 * H, 0.62);
  },
  karnhold: (c, W, H) => {
    sky(c, W, H, [
      [0, '#3a4a6a'],
      [0.5, '#c89868'],
      [1, '#2a2018'],
    ]);
    mountains(c, W, H, 0.5 * H, 0.1 * H, '#5a5058', 2, 4);
    ruins(c, W, H, '#3a3028');
    c.fillStyle = '#4a3a2a';
    c.fillRect(0.38 * W, 0.55 * H, 0.26 * W, 10);
    // Six posts at steps of 0.05 W, from 0.38 W to 0.63 W, carry the deck of 0.26 W above them.
    for (let at = 0; at < 6; at++) c.fillRect((0.38 + at * 0.05) * W, 0.55 * H, 6, 0.3 * H);
  },
  battle: (c, W, H) => {
    sky(c, W, H, [
      [0, '#040406'],
      [0.6, '#20181a'],
      [1, '#0a0606'],
    ]);
    mountains(c, W, H, 0.7 * H, 0.03 * H, '#0a0808', 3, 3);
    for (let at = 0; at < 120; at++) {
      const [x, y] = [r() * W, (0.72 + r() * 0.25) * H];
      c.fillStyle = r() < 0.5 ? '#1a1010' : '#2a1a18';
      c.fillRect(x, y - 16, 5, 16);
      // About one figure in twenty gets past this line and carries a flame, some six of the 120.
      if (r() >= 0.05) continue;
      c.fillStyle = 'rgba(255,120,40,0.7)';
      c.fillRect(x + 1, y - 22, 3, 5);
    }
    const fire = c.createLinearGradient(0, 0.7 * H, 0, H);
    fire.addColorStop(0, 'rgba(255,90,30,0)');
    fire.addColorStop(1, 'rgba(255,90,30,0.25)');
    c.fillStyle = fire;
    c.fillRect(0, 0.7 * H, W, 0.3 * H);
    c.strokeStyle = 'rgba(150,160,180,0.25)';
    c.beginPath();
    // All the rain is gathered in one path and stroked once. Crossing strokes therefore do not add
    // up to brighter spots, as they would if each were stroked alone.
    for (let at = 0; at < 200; at++) {
      const [x, y] = [r() * W, r() * H];
      c.moveTo(x, y);
      c.lineTo(x - 4, y + 16);
    }
    c.stroke();
  },
  tower: (c, W, H) => {
    sky(c, W, H, [
      [0, '#06080e'],
      [0.7, '#281a20'],
      [1, '#0a0606'],
    ]);
    c.save();
    c.beginPath();
    c.rect(0, 0, W, 0.4 * H);
    // Keeps the light in the upper 0.4 H. It reaches 120 pixels below 0.06 H, so the edge cuts
    // into it only when H is under about 353. The restore below is needed, or the tower too would
    // be cut off there.
    c.clip();
    glow(c, 0.5 * W, 0.06 * H, 120, 'rgba(255,150,50,0.6)');
    c.restore();
    c.fillStyle = '#16121a';
    c.fillRect(0.45 * W, 0.1 * H, 0.1 * W, 0.8 * H);
    for (let at = 0; at < 6; at++) c.fillRect((0.44 + at * 0.02) * W, 0.08 * H, 0.012 * W, 14);
    // After the tower, so the fire burns in front of its battlements.
    disc(c, '#ff9a3a', 0.5 * W, 0.06 * H, 12);
    mountains(c, W, H, 0.85 * H, 0.03 * H, '#080606', 6, 3);
  },
  joining: (c, W, H) => {
    sky(c, W, H, [
      [0, '#050308'],
      [0.5, '#1a0a14'],
      [1, '#050305'],
    ]);
    glow(c, 0.5 * W, 0.45 * H, 0.4 * W, 'rgba(120,20,40,0.35)');
    const silver = '#9a9aa8';
    shape(c, silver, [0.45 * W, 0.35 * H], [0.55 * W, 0.35 * H], [0.52 * W, 0.5 * H], [0.48 * W, 0.5 * H]);
    shape(
      c,
      silver,
      [0.48 * W, 0.5 * H],
      [0.52 * W, 0.5 * H],
      [0.505 * W, 0.56 * H],
      [0.52 * W, 0.62 * H],
      [0.56 * W, 0.66 * H],
      [0.44 * W, 0.66 * H],
      [0.48 * W, 0.62 * H],
      [0.495 * W, 0.56 * H],
    );
    // Closes the cup with its contents: the radius of 0.05 W is half the width of its upper edge,
    // and both must change together.
    disc(c, '#300', 0.5 * W, 0.35 * H, 0.05 * W, 5);
  },
  wyrmking: (c, W, H) => {
    sky(c, W, H, [
      [0, '#0a0206'],
      [0.6, '#3a0a14'],
      [1, '#0a0206'],
    ]);
    c.fillStyle = '#060204';
    c.beginPath();
    // Both wings mirror each other around 0.5 W: 0.3 answers 0.7, 0.25 answers 0.75. The additions
    // for this scene paint a larger neck and head over the middle.
    c.moveTo(0.5 * W, 0.3 * H);
    c.quadraticCurveTo(0.3 * W, 0.1 * H, 0.02 * W, 0.34 * H);
    c.quadraticCurveTo(0.25 * W, 0.38 * H, 0.42 * W, 0.62 * H);
    c.lineTo(0.58 * W, 0.62 * H);
    c.quadraticCurveTo(0.75 * W, 0.38 * H, 0.98 * W, 0.34 * H);
    c.quadraticCurveTo(0.7 * W, 0.1 * H, 0.5 * W, 0.3 * H);
    c.fill();
    disc(c, '#060204', 0.5 * W, 0.37 * H, 0.035 * W, 0.07 * H);
    c.fillStyle = '#c33';
    c.fillRect(0.48 * W, 0.36 * H, 6, 3);
    c.fillRect(0.515 * W, 0.36 * H, 6, 3);
  },
  hexmira: (c, W, H) => {
    sky(c, W, H, [
      [0, '#2a2a3a'],
      [0.6, '#8a6a58'],
      [1, '#1a1612'],
    ]);
    c.fillStyle = '#141210';
    for (let at = 0; at < 12; at++) {
      // Each pole begins at a chance height within 60 pixels, and is made long enough to reach the
      // lower edge from there.
      const top = 0.3 * H + r() * 60;
      c.fillRect(((at + 0.3) / 12) * W, top, 8, H - top);
    }
    shape(c, '#2a2018', [0.4 * W, 0.75 * H], [0.5 * W, 0.45 * H], [0.62 * W, 0.75 * H]);
    c.fillStyle = '#ffb060';
    c.fillRect(0.49 * W, 0.62 * H, 14, 18);
    c.fillStyle = 'rgba(40,50,40,0.5)';
    // Half clear and painted last, so the feet of poles and hut show through it as if in murky
    // water.
    c.fillRect(0, 0.75 * H, W, 0.25 * H);
  },
  brevarth: (c, W, H) => {
    sky(c, W, H, [
      [0, '#6a7a8a'],
      [0.6, '#c8c0b0'],
      [1, '#4a4a3a'],
    ]);
    mountains(c, W, H, 0.62 * H, 0.03 * H, '#6a7a5a', 2, 3);
    c.fillStyle = '#5a6a3a';
    c.fillRect(0, 0.66 * H, W, 0.34 * H);
    for (let at = 0; at < 7; at++) {
      // Places go by W, but a house is 50 pixels wide and its roof 60. From W 500 upwards the
      // roofs stay clear of each other.
      const x = (0.1 + at * 0.12) * W;
      c.fillStyle = '#8a7a5a';
      c.fillRect(x, 0.66 * H - 30, 50, 30);
      shape(c, '#6a5030', [x - 5, 0.66 * H - 30], [x + 25, 0.66 * H - 55], [x + 55, 0.66 * H - 30]);
    }
    c.fillStyle = '#a8a090';
    c.fillRect(0.62 * W, 0.4 * H, 40, 0.26 * H);
    shape(c, '#a8a090', [0.62 * W - 4, 0.4 * H], [0.62 * W + 20, 0.3 * H], [0.62 * W + 44, 0.4 * H]);
  },
  tanglerow: (c, W, H) => {
    sky(c, W, H, [
      [0, '#6a7a98'],
      [0.6, '#c8b8a0'],
      [1, '#3a3028'],
    ]);
    for (let at = 0; at < 9; at++) {
      c.fillStyle = at % 2 ? '#6a5a48' : '#5a4a3a';
      const top = 0.35 * H + (at % 3) * 20;
      // Houses are 10 pixels wider than their step of W / 8, so each overlaps the next and no sky
      // shows between them. Starting at -20 covers the left edge. The windows in details repeat
      // the step and the (at % 3) * 20 of the roofs.
      c.fillRect((at * W) / 8 - 20, top, W / 8 + 10, H - top);
    }
    shape(c, '#8a8a7a', [0.5 * W, 0.2 * H], [0.57 * W, 0.9 * H], [0.43 * W, 0.9 * H]);
    disc(c, '#4a6a2a', 0.5 * W, 0.3 * H, 60);
  },
  forest: (c, W, H) => {
    sky(c, W, H, [
      [0, '#4a6a8a'],
      [0.5, '#a8b890'],
      [1, '#1a2a14'],
    ]);
    // Three rows from pale to dark. Each starts 0.1 H lower, with trunks 8 pixels wider and crowns
    // 20 larger than the last, and so looks nearer.
    for (const [l, colour] of ['#3a4a30', '#2a3820', '#18220e'].entries())
      for (let at = 0; at < 18; at++) {
        const x = r() * W;
        const top = (0.2 + 0.1 * l) * H;
        c.fillStyle = colour;
        c.fillRect(x, top, 10 + 8 * l, H - top);
        // The crown sits on the middle of its trunk: 5 + 4 l is half of 10 + 8 l.
        disc(c, colour, x + 5 + 4 * l, top, 40 + 20 * l);
      }
    // Light from the upper left, laid over everything and gone at the lower right corner.
    const wash = c.createLinearGradient(0, 0, W, H);
    wash.addColorStop(0, 'rgba(255,240,180,0.25)');
    wash.addColorStop(1, 'rgba(255,240,180,0)');
    c.fillStyle = wash;
    c.fillRect(0, 0, W, H);
  },
  mirror: (c, W, H) => {
    sky(c, W, H, [
      [0, '#050808'],
      [1, '#0a1210'],
    ]);
    c.fillStyle = '#6a6a5a';
    c.fillRect(0.4 * W, 0.15 * H, 0.2 * W, 0.7 * H);
    // The gradient spans just the glass, from 0.2 H to 0.2 + 0.62 = 0.82 H, so its brightest stop
    // lies in the middle of it.
    const glass = c.createLinearGradient(0, 0.2 * H, 0, 0.82 * H);
    for (const [at, colour] of [
      [0, '#3a8a7a'],
      [0.5, '#8af0d8'],
      [1, '#2a5a50'],
    ] as const)
      glass.addColorStop(at, colour);
    c.fillStyle = glass;
    c.fillRect(0.42 * W, 0.2 * H, 0.16 * W, 0.62 * H);
    c.fillStyle = 'rgba(160,255,230,0.5)';
    // The motes reach beyond the frame on all sides, so the light seems to come out of the glass.
    for (let at = 0; at < 40; at++) c.fillRect((0.35 + r() * 0.3) * W, (0.1 + r() * 0.8) * H, 2, 2);
  },
  dunvelk: (c, W, H) => {
    sky(c, W, H, [
      [0, '#0a0604'],
      [0.6, '#3a1a0a'],
      [1, '#0a0604'],
    ]);
    for (let at = 0; at < 5; at++) {
      const x = (0.1 + at * 0.2) * W;
      c.fillStyle = '#1a100a';
      c.fillRect(x, 0, 0.06 * W, H);
      c.fillStyle = '#6a4a1a';
      c.fillRect(x, 0.3 * H, 0.06 * W, 8);
    }
    c.fillStyle = '#2a1a10';
    c.fillRect(0.4 * W, 0.3 * H, 0.2 * W, 0.55 * H);
    // Grows from nothing at half height to its strongest at the bottom, and tints pillars and gate
    // as well, since it follows them. The bright floor is put on top of it.
    const light = c.createLinearGradient(0, 0.5 * H, 0, H);
    light.addColorStop(0, 'rgba(255,100,20,0)');
    light.addColorStop(1, 'rgba(255,100,20,0.5)');
    c.fillStyle = light;
    c.fillRect(0, 0.5 * H, W, 0.5 * H);
    c.fillStyle = '#ff7a20';
    c.fillRect(0, 0.85 * H, W, 0.15 * H);
  },
  stoneways: (c, W, H) => {
    sky(c, W, H, [
      [0, '#050403'],
      [1, '#141008'],
    ]);
    // Two side walls narrow towards the back, from the full height at the edges to the stretch
    // between 0.3 H and 0.75 H. The rectangle below fills exactly the space between them, so these
    // numbers belong together.
    shape(c, '#1a1510', [0, 0], [0.35 * W, 0.3 * H], [0.35 * W, 0.75 * H], [0, H]);
    shape(c, '#1a1510', [W, 0], [0.65 * W, 0.3 * H], [0.65 * W, 0.75 * H], [W, H]);
    c.fillStyle = '#0a0806';
    c.fillRect(0.35 * W, 0.3 * H, 0.3 * W, 0.45 * H);
    c.fillStyle = '#c44';
    for (let at = 0; at < 20; at++) c.fillRect((0.37 + r() * 0.26) * W, (0.5 + r() * 0.2) * H, 2, 2);
  },
  circle: (c, W, H) => {
    sky(c, W, H, [
      [0, '#1a2030'],
      [0.6, '#6a7a8a'],
      [1, '#2a3a4a'],
    ]);
    c.fillStyle = '#3a4050';
    c.fillRect(0, 0.7 * H, W, 0.3 * H);
    c.fillStyle = '#5a6070';
    // The tower ends at 0.08 + 0.62 = 0.7 H, just where the water begins.
    c.fillRect(0.46 * W, 0.08 * H, 0.08 * W, 0.62 * H);
    shape(c, '#4a5060', [0.45 * W, 0.08 * H], [0.5 * W, 0], [0.55 * W, 0.08 * H]);
    c.fillStyle = 'rgba(200,210,230,0.3)';
    c.fillRect(0, 0.72 * H, W, 3);
  },
  fade: (c, W, H) => {
    sky(c, W, H, [
      [0, '#1a0a2a'],
      [0.5, '#3a5a4a'],
      [1, '#101818'],
    ]);
    for (let at = 0; at < 8; at++) {
      const [x, y, w] = [r() * W, r() * 0.6 * H, 40 + r() * 60];
      // Each island is a flat disc with a point hanging below it, drawn in one colour so the two
      // read as one rock.
      disc(c, '#20282a', x, y, w, 14);
      shape(c, '#20282a', [x - w * 0.6, y + 6], [x + w * 0.6, y + 6], [x, y + 50]);
    }
    shape(c, '#0a0e10', [0.48 * W, 0], [0.52 * W, 0], [0.56 * W, H], [0.44 * W, H]);
  },
  ashwarren: (c, W, H) => {
    sky(c, W, H, [
      [0, '#050403'],
      [1, '#1a140c'],
    ]);
    for (let at = 0; at < 10; at++) {
      c.fillStyle = at % 2 ? '#1e170e' : '#2a2014';
      const top = 0.4 * H + (at % 3) * 30;
      // Blocks are W / 10 wide at steps of W / 9, so a narrow gap stays open between them: 10
      // pixels at W 900.
      c.fillRect((at * W) / 9, top, W / 10, H - top);
    }
    c.fillStyle = 'rgba(200,150,60,0.4)';
    c.fillRect(0.2 * W, 0.55 * H, 6, 8);
    c.fillRect(0.7 * W, 0.6 * H, 6, 8);
  },
  proving: (c, W, H) => {
    sky(c, W, H, [
      [0, '#0a0604'],
      [0.7, '#3a2010'],
      [1, '#1a0e06'],
    ]);
    c.fillStyle = '#140c06';
    // The crowd comes before the arena. Its feet end near the rim at 0.62 H, and the two ellipses,
    // large then small, make stand and floor.
    for (let at = 0; at < 60; at++) c.fillRect((0.05 + r() * 0.9) * W, (0.45 + r() * 0.15) * H, 5, 10);
    disc(c, '#2a1a10', 0.5 * W, 0.8 * H, 0.45 * W, 0.18 * H);
    disc(c, '#4a3020', 0.5 * W, 0.8 * H, 0.35 * W, 0.12 * H);
  },

  // ── Of the game's own places ──
  wedding: (c, W, H) => {
    sky(c, W, H, [
      [0, '#3a4a78'],
      [0.55, '#e8a878'],
      [1, '#4a3a28'],
    ]);
    c.strokeStyle = '#5a4030';
    c.lineWidth = H * 0.07;
    c.beginPath();
    // The bough starts and ends 10 pixels outside the picture, so its blunt ends are not seen.
    c.moveTo(-10, 0.7 * H);
    c.quadraticCurveTo(0.5 * W, 0.86 * H, W + 10, 0.64 * H);
    c.stroke();
    for (let at = 0; at < 16; at++) {
      const x = (at / 15) * W;
      // Half a sine wave lets the string hang: 0.26 H at both edges, 0.39 H in the middle.
      // Dividing by 15 puts the first and the sixteenth lantern right on the edges.
      const y = 0.26 * H + Math.sin((at / 15) * Math.PI) * 0.13 * H;
      disc(c, ['#ffd070', '#ff8a5a', '#8ad0a0'][at % 3]!, x, y, 6, 8);
      glow(c, x, y, 34, 'rgba(255,210,120,0.4)');
    }
    // Nine guests follow the sag of the bough; the fifth, at 0.5 W, and the sixth beside him have
    // colours of their own.
    for (let at = 0; at < 9; at++)
      person(
        c,
        (0.1 + at * 0.1) * W,
        (0.76 + Math.sin((at / 8) * Math.PI) * 0.05) * H,
        1.05,
        at === 4 ? '#f4ead4' : at === 5 ? '#8a3a3a' : '#2a1c1a',
      );
  },
  soup: (c, W, H) => {
    // Hall, dragon, guests and table have to follow each other in this order: the guests may
    // overlap him, and the table hides the lower ends of all.
    hall(c, W, H, ['#20120e', '#8a4a22', '#2a140a'], 'rgba(255,180,90,0.55)');
    // He has a napkin, horns, and at last a spoon.
    soupDragon(c, W, H);
    // Whoever came.
    soupGuests(c, W, H);
    soupTable(c, W, H);
  },
  /** One half of the table talks, the other sits in rows and does not chew. */
  supper: (c, W, H) => {
    const k = H / 450;
    hall(c, W, H, ['#20120e', '#7a3f1e', '#2a140a'], 'rgba(255,180,90,0.45)');
    c.fillStyle = 'rgba(20,8,4,0.35)';
    for (let x = 0; x < W; x += 0.06 * W) c.fillRect(x, 0.1 * H, 4 * k, 0.62 * H);
    // The back row is higher, smaller and painted first. The front row starts 0.03 W farther
    // right, so the faces behind show between those in front. All of them turn left, towards the
    // family.
    for (const [row, y, size, first] of [
      [0, 0.6, 0.82, 0.59],
      [1, 0.72, 1.02, 0.62],
    ] as const)
      for (let at = 0; at < 5; at++)
        guest(c, [(first + at * 0.085) * W, y * H + 6 * k, size * k], {
          turn: -1,
          face: ['#c8beb0', '#d0c4b4'][row]!,
          coat: ['#3a3e44', '#4a5058'][row]!,
          hair: '#2a2a30',
          at: 1,
          isMute: true,
        });
    // In order: face, coat, hair, the number for headgear and beard, and size.
    const family = [
      ['#e8b890', '#5a4a7a', '#e8e0d0', 1, 1.05],
      ['#d8a078', '#3a5a8a', '#a89a88', 2, 1.4],
      ['#f0c8a4', '#8a3a4a', '#6a3a1a', 4, 1.16],
      ['#e8bd98', '#7a2a2a', '#3a2414', 5, 1.26],
      ['#f0c8a4', '#7a5a34', '#d8963a', 4, 0.98],
    ] as const;
    for (const [index, [face, coat, hair, at, size]] of family.entries())
      guest(c, [(0.06 + index * 0.108) * W, 0.72 * H + 6 * k, size * k], {
        turn: index % 2 ? -1 : 1,
        face,
        coat,
        hair,
        at,
      });
    soupTable(c, W, H);
  },
  /** The hungry weeks under the mountain are over. */
  mountainfeast: (c, W, H) => {
    const k = H / 450;
    hall(c, W, H, ['#14161c', '#5a4634', '#1c1410'], 'rgba(255,190,110,0.5)');
    // Pillars narrow downwards, from 0.07 W to 0.05 W. The capital is wider and comes second, so
    // it covers the upper end.
    for (const x of [0, 0.31, 0.62, 0.93]) {
      shape(c, '#2c2a2c', [x * W, 0.08 * H], [(x + 0.07) * W, 0.08 * H], [(x + 0.06) * W, H], [(x + 0.01) * W, H]);
      shape(c, '#3c3838', [(x - 0.02) * W, 0], [(x + 0.09) * W, 0], [(x + 0.07) * W, 0.1 * H], [x * W, 0.1 * H]);
    }
    // These serve as hair and beard together, as every guest here has 2 for headgear and beard.
    const beards = ['#8a4a22', '#c8742a', '#3a2414', '#d8d0c0', '#a8602a', '#5a3a20', '#c89a4a', '#7a3a1a'];
    const coats = ['#6a4a2a', '#4a5a3a', '#7a2a2a', '#3a4a6a'];
    // Sizes alternate between 1.14 and 1.3, and neighbours face each other in pairs. With four
    // coats for eight guests, the fifth wears what the first does.
    for (const [at, hair] of beards.entries())
      guest(c, [(0.065 + at * 0.125) * W, 0.72 * H + 12 * k, (1.14 + 0.16 * (at % 2)) * k], {
        turn: at % 2 ? -1 : 1,
        face: '#e0a880',
        coat: coats[at % 4]!,
        hair,
        at: 2,
      });
    soupTable(c, W, H);
  },
  /** He has put his chair back and left; the soup is still warm. */
  silence: (c, W, H) => {
    const k = H / 450;
    // Higher than the 0.72 H of the other tables, and this one ends at 0.66 W. The scene therefore
    // paints its own table and does not use soupTable.
    const table = 0.7 * H;
    sky(c, W, H, [
      [0, '#1c100c'],
      [0.6, '#5a3018'],
      [1, '#1a0c08'],
    ]);
    c.fillStyle = 'rgba(20,8,4,0.4)';
    for (let x = 0; x < W; x += 0.045 * W) c.fillRect(x, 0, 2.5 * k, table);
    c.fillRect(0, 0.09 * H, W, 9 * k);
    // Outside there is nothing to be heard.
    const [left, right, top, sill] = [0.69 * W, 0.86 * W, 0.14 * H, 0.78 * H];
    const fog = c.createLinearGradient(0, top, 0, sill);
    fog.addColorStop(0, '#8a9894');
    fog.addColorStop(0.7, '#c8d2c8');
    fog.addColorStop(1, '#97a298');
    c.fillStyle = '#2a160c';
    // The frame shows 13 k to the left, to the right and above, but ends at the sill, where the
    // floor begins.
    c.fillRect(left - 13 * k, top - 13 * k, right - left + 26 * k, sill - top + 13 * k);
    c.fillStyle = fog;
    c.fillRect(left, top, right - left, sill - top);
    shape(
      c,
      'rgba(90,104,98,0.55)',
      [left, 0.5 * H],
      [left + 30 * k, 0.44 * H],
      [right, 0.52 * H],
      [right, 0.6 * H],
      [left, 0.6 * H],
    );
    shape(c, 'rgba(120,128,112,0.9)', [left, 0.62 * H], [right, 0.6 * H], [right, sill], [left, sill]);
    // Stands outside: after the fog and the hills, and before the door, which might otherwise be
    // overlapped.
    person(c, 0.785 * W, 0.68 * H, 1.05 * k, '#4c5652');
    // The open door is hinged on the right edge of the opening. Its free side runs lower, by 18 k
    // above and 30 k below, which turns it towards the viewer.
    shape(
      c,
      '#3a2012',
      [right, top],
      [right + 0.075 * W, top + 18 * k],
      [right + 0.075 * W, sill + 30 * k],
      [right, sill],
    );
    disc(c, '#c8a060', right + 0.064 * W, 0.5 * H, 4 * k);
    shape(c, 'rgba(190,205,195,0.2)', [left, sill], [right, sill], [right - 0.02 * W, H], [0.5 * W, H]);
    for (const x of [0.1, 0.34, 0.57]) lanternAt(c, x * W, 0.2 * H, 80 * k);
    const who = [
      ['#e8b890', '#7a2a2a', '#e8e0d0', 1],
      ['#d8a078', '#3a4a6a', '#3a2414', 2],
      ['#f0c8a4', '#6a4a2a', '#c8742a', 4],
      ['#e8bd98', '#4a5a3a', '#8a4a22', 5],
    ] as const;
    // All four face right, towards the open door, and none of them smiles.
    for (const [index, [face, coat, hair, at]] of who.entries())
      guest(c, [(0.07 + index * 0.125) * W, table + 6 * k, (1.15 + 0.12 * (index % 2)) * k], {
        turn: 1,
        face,
        coat,
        hair,
        at,
        isMute: true,
      });
    // The empty place, and a chair that was put back politely.
    c.fillStyle = '#7a4a24';
    // The chair comes before the table, whose cloth and front hide it from 0.7 H down, so mainly
    // the back is seen.
    c.fillRect(0.565 * W, 0.5 * H, 6 * k, 0.4 * H);
    c.fillRect(0.63 * W, 0.5 * H, 6 * k, 0.4 * H);
    for (const y of [0.52, 0.58, 0.64]) c.fillRect(0.565 * W, y * H, 0.07 * W, 7 * k);
    c.fillStyle = '#d8c4a0';
    c.fillRect(0, table, 0.66 * W, 0.085 * H);
    c.fillStyle = '#b89a72';
    c.fillRect(0, table + 0.07 * H, 0.66 * W, 0.02 * H);
    c.fillStyle = '#4a2612';
    c.fillRect(0, table + 0.09 * H, 0.655 * W, H);
    // Five bowls for four guests: the last, at 0.585 W, stands in front of the empty chair. Its
    // steam is the strongest, 0.26 against 0.1.
    for (let at = 0; at < 5; at++) {
      const x = (0.085 + at * 0.125) * W;
      disc(c, '#f0e4c8', x, 0.735 * H, 25 * k, 8 * k);
      disc(c, '#b03428', x, 0.731 * H, 19 * k, 5 * k);
      for (let puff = 0; puff < 4; puff++)
        glow(
          c,
          x + Math.sin(puff * 2 + at) * 7,
          0.69 * H - puff * 18 * k,
          18 * k,
          `rgba(255,244,228,${at === 4 ? 0.26 : 0.1})`,
        );
    }
    c.strokeStyle = '#d8a868';
    c.lineWidth = 4 * k;
    c.beginPath();
    c.moveTo(0.605 * W, 0.748 * H);
    c.lineTo(0.64 * W, 0.735 * H);
    c.stroke();
    for (const x of [0.2, 0.455]) disc(c, '#c88a48', x * W, 0.752 * H, 15 * k, 7 * k);
  },
  ember: (c, W, H) => {
    sky(c, W, H, [
      [0, '#05060c'],
      [0.7, '#1c1422'],
      [1, '#08060a'],
    ]);
    stars(c, W, H, 140);
    mountains(c, W, H, 0.8 * H, 0.08 * H, '#0a080e', 8, 3);
    // The glow is wide and soft and the fire itself only 6 pixels, so the light and not the flame
    // makes the centre of the picture.
    glow(c, 0.5 * W, 0.7 * H, 0.3 * W, 'rgba(255,140,50,0.55)');
    disc(c, '#ffd080', 0.5 * W, 0.715 * H, 6);
    person(c, 0.46 * W, 0.78 * H, 1.1, '#120a0a');
    c.fillStyle = '#120a0a';
    c.fillRect(0.535 * W, 0.74 * H, 30, 14);
    disc(c, '#120a0a', 0.535 * W + 34, 0.735 * H, 8);
  },
  sword: (c, W, H) => {
    sky(c, W, H, [
      [0, '#3a1018'],
      [0.55, '#c85a2a'],
      [1, '#1a0a08'],
    ]);
    clouds(c, W, H, 'rgba(60,20,16,0.7)', 14, 12, 0.6);
    mountains(c, W, H, 0.78 * H, 0.06 * H, '#14080a', 3, 2);
    c.fillStyle = '#0c0406';
    c.beginPath();
    c.moveTo(0.12 * W, 0.84 * H);
    c.quadraticCurveTo(0.3 * W, 0.52 * H, 0.55 * W, 0.66 * H);
    c.quadraticCurveTo(0.75 * W, 0.6 * H, 0.92 * W, 0.84 * H);
    c.fill();
    // The farther right, the lower they stand, 0.012 H each time, as the hill falls away.
    for (const [at, x] of [0.32, 0.44, 0.55, 0.62].entries())
      person(c, x * W, (0.625 + at * 0.012) * H, 0.9, '#080204');
    c.strokeStyle = '#ffe8b0';
    c.lineWidth = 3;
    c.beginPath();
    // The blade starts near the second figure, at 0.44 W, and points up into the bright part of
    // the sky.
    c.moveTo(0.45 * W, 0.52 * H);
    c.lineTo(0.49 * W, 0.3 * H);
    c.stroke();
  },
  market: (c, W, H) => {
    sky(c, W, H, [
      [0, '#7a98b8'],
      [0.6, '#e8d8b0'],
      [1, '#6a5a3a'],
    ]);
    mountains(c, W, H, 0.6 * H, 0.06 * H, '#8a9a78', 6, 3);
    for (let at = 0; at < 7; at++) {
      const x = (0.02 + at * 0.145) * W;
      c.fillStyle = '#6a4a30';
      c.fillRect(x, 0.6 * H, 5, 0.22 * H);
      c.fillRect(x + 0.12 * W, 0.6 * H, 5, 0.22 * H);
      // Six stripes of 0.02 W make up the 0.12 W between the two posts. Odd ones are pale, even
      // ones take the colour of the stall, which repeats after three.
      for (let stripe = 0; stripe < 6; stripe++)
        shape(
          c,
          stripe % 2 ? '#f0e4c8' : ['#b84030', '#3a6a8a', '#5a7a3a'][at % 3]!,
          [x + stripe * 0.02 * W, 0.53 * H],
          [x + (stripe + 1) * 0.02 * W, 0.53 * H],
          [x + (stripe + 1) * 0.02 * W, 0.61 * H],
          [x + stripe * 0.02 * W, 0.61 * H],
        );
    }
    // Places and sizes are left to chance, and with the places also hats and coats, since person
    // picks them from x and s.
    for (let at = 0; at < 22; at++)
      person(
        c,
        r() * W,
        (0.84 + r() * 0.13) * H,
        0.8 + r() * 0.4,
        ['#4a3028', '#5a4a6a', '#6a3a2a', '#3a4a3a'][at % 4]!,
      );
  },
  saltcorner: (c, W, H) => {
    sky(c, W, H, [
      [0, '#4a7a98'],
      [0.55, '#f0e0c0'],
      [1, '#8a9a98'],
    ]);
    c.fillStyle = '#6a9aa4';
    c.fillRect(0, 0.56 * H, W, 0.44 * H);
    c.fillStyle = 'rgba(255,255,255,0.35)';
    for (let at = 0; at < 60; at++) c.fillRect(r() * W, (0.57 + r() * 0.4) * H, 10 + r() * 30, 1.5);
    c.fillStyle = '#2a3a44';
    c.beginPath();
    c.moveTo(0.5 * W, 0.6 * H);
    c.quadraticCurveTo(0.66 * W, 0.44 * H, 0.86 * W, 0.6 * H);
    c.fill();
    // The same curve to the right and to the left, starting from one point on the back.
    for (const s of [1, -1]) {
      c.strokeStyle = '#dff0f4';
      c.lineWidth = 3;
      c.beginPath();
      c.moveTo(0.66 * W, 0.5 * H);
      c.quadraticCurveTo((0.66 + s * 0.02) * W, 0.38 * H, (0.66 + s * 0.05) * W, 0.44 * H);
      c.stroke();
    }
    shape(c, '#5a3a28', [0.14 * W, 0.66 * H], [0.4 * W, 0.66 * H], [0.36 * W, 0.74 * H], [0.18 * W, 0.74 * H]);
    shape(c, '#e8dcc0', [0.27 * W, 0.36 * H], [0.37 * W, 0.62 * H], [0.27 * W, 0.62 * H]);
  },
  nameless: (c, W, H) => {
    sky(c, W, H, [
      [0, '#3a3a44'],
      [0.6, '#98907c'],
      [1, '#2a2a22'],
    ]);
    mountains(c, W, H, 0.74 * H, 0.04 * H, '#4a4a3c', 9, 2);
    for (let at = 0; at < 5; at++)
      glow(c, (0.15 + r() * 0.7) * W, (0.76 + r() * 0.16) * H, 30, 'rgba(140,240,180,0.6)');
    c.fillStyle = '#1c1a16';
    c.fillRect(0.7 * W, 0.5 * H, 6, 0.32 * H);
    c.fillRect(0.64 * W, 0.52 * H, 0.12 * W, 26);
    c.fillStyle = '#98907c';
    // This has the colour of the middle of the sky, so the board looks empty, with only its border
    // left.
    c.fillRect(0.65 * W, 0.54 * H, 0.1 * W, 12);
  },
  spoonwall: (c, W, H) => {
    sky(c, W, H, [
      [0, '#120c0a'],
      [1, '#2e1e14'],
    ]);
    for (let row = 0; row < 9; row++)
      for (let at = -1; at < 11; at++) {
        c.fillStyle = `rgba(${70 + r() * 26},${48 + r() * 18},${34 + r() * 10},0.6)`;
        // Odd rows are moved by half a brick. Counting from -1 fills the space this leaves at the
        // left edge, and one pixel saved on each side leaves the dark joints.
        c.fillRect((at + (row % 2) / 2) * 0.1 * W + 1, row * 0.1 * H + 1, 0.1 * W - 2, 0.1 * H - 2);
      }
    glow(c, 0.5 * W, 0.42 * H, 0.5 * W, 'rgba(255,170,80,0.42)');
    for (let at = 0; at < 17; at++) {
      const [x, y] = [(0.1 + at * 0.05) * W, (0.3 + 0.02 * Math.sin(at * 2.1)) * H];
      disc(c, '#d8b070', x, y - 0.02 * H, 2.5);
      // The nail is drawn before this line and the spoon after it, so the ninth nail, in the
      // middle at 0.5 W, stays bare.
      if (at === 8) continue; // This nail is kept for somebody.
      const tone = ['#b88a54', '#c89c64', '#a07448', '#d0aa74'][at % 4]!;
      c.fillStyle = tone;
      c.fillRect(x - 0.004 * W, y, 0.008 * W, (0.13 + 0.03 * r()) * H);
      disc(c, tone, x, y + 0.19 * H, 0.015 * W, 0.035 * H);
    }
    shape(c, '#3a2416', [0.16 * W, 0.74 * H], [0.84 * W, 0.74 * H], [0.92 * W, 0.84 * H], [0.08 * W, 0.84 * H]);
    c.fillStyle = '#24140c';
    for (const x of [0.14, 0.82]) c.fillRect(x * W, 0.84 * H, 0.04 * W, 0.16 * H);
    for (const [x, s] of [
      [0.32, 1.5],
      [0.5, 1.7],
      [0.69, 1.45],
    ] as const)
      person(c, x * W, 0.99 * H, s * (H / 460), '#0e0807');
  },
  shouts: (c, W, H) => {
    sky(c, W, H, [
      [0, '#2c2a4a'],
      [0.55, '#c87850'],
      [1, '#3a2420'],
    ]);
    clouds(c, W, H, 'rgba(255,190,140,0.3)', 9, 12, 0.45);
    // Cliffs from the farthest to the nearest: each pair reaches less far into the picture than
    // the one before and is darker, so the earlier ones stay visible behind it.
    for (const [side, colour, deep] of [
      [1, '#6a4440', 0.34],
      [-1, '#5a3838', 0.3],
      [1, '#3c2628', 0.2],
      [-1, '#321f22', 0.17],
    ] as const) {
      // Measures from the left edge for side 1 and from the right edge for -1, so one list of
      // points serves both walls.
      const edge = (at: number) => (side > 0 ? at : 1 - at) * W;
      shape(
        c,
        colour,
        [edge(0), 0.1 * H],
        [edge(deep * 0.7), 0.16 * H],
        [edge(deep), 0.4 * H],
        [edge(deep * 0.8), 0.62 * H],
        [edge(deep * 1.2), H],
        [edge(0), H],
      );
    }
    mountains(c, W, H, 0.88 * H, 0.04 * H, '#241618', 5, 3);
    // One shouts, and both walls answer.
    for (let ring = 1; ring < 8; ring++) {
      c.strokeStyle = `rgba(255,226,180,${0.5 - ring * 0.055})`;
      c.lineWidth = 3;
      // Two arcs of one radian, mirrored: the right one runs from -0.45 to 0.55, the left one from
      // pi - 0.55 to pi + 0.45. The rings fade outwards, from about 0.45 to 0.12.
      for (const turn of [-0.45, Math.PI - 0.55]) {
        c.beginPath();
        c.arc(0.5 * W, 0.68 * H, ring * 0.045 * W, turn, turn + 1);
        c.stroke();
      }
    }
    person(c, 0.5 * W, 0.9 * H, (1.9 * H) / 460, '#100a0c');
  },
  liftshaft: (c, W, H) => {
    sky(c, W, H, [
      [0, '#120a0a'],
      [0.7, '#3a1a10'],
      [1, '#c85a1c'],
    ]);
    glow(c, 0.5 * W, 1.02 * H, 0.6 * W, 'rgba(255,150,50,0.8)');
    for (const side of [0, 1])
      for (let row = 0; row < 7; row++) {
        // The walls step back from 0.24 W at the top to 0.168 W in the seventh row. The width is
        // needed twice, as the right wall is measured from W.
        const wide = (0.24 - row * 0.012) * W;
        c.fillStyle = row % 2 ? '#3c2a24' : '#33231e';
        c.fillRect(side ? W - wide : 0, row * 0.15 * H, wide, 0.15 * H);
        c.fillStyle = '#8a5a2a';
        c.fillRect(side ? W - wide : wide - 6, row * 0.15 * H + 8, 6, 0.15 * H - 16);
      }
    c.fillStyle = '#1a1210';
    // The ropes end at 0.36 H, exactly where the cage begins.
    for (const x of [0.42, 0.575]) c.fillRect(x * W, 0, 0.006 * W, 0.36 * H);
    shape(c, '#241814', [0.36 * W, 0.36 * H], [0.64 * W, 0.36 * H], [0.62 * W, 0.7 * H], [0.38 * W, 0.7 * H]);
    c.fillStyle = '#f0b050';
    c.fillRect(0.4 * W, 0.41 * H, 0.2 * W, 0.23 * H);
    for (const [at, x] of [0.425, 0.465, 0.5, 0.54, 0.58].entries())
      person(c, x * W, 0.64 * H, (0.82 + (at % 2) * 0.1) * (H / 460), '#2a1610');
    c.fillStyle = '#241814';
    // The bars follow the people, so these stand inside the cage.
    for (let at = 0; at < 6; at++) c.fillRect((0.4 + at * 0.04) * W - 1, 0.41 * H, 3, 0.23 * H);
    for (let at = 0; at < 40; at++) {
      c.fillStyle = `rgba(255,${140 + r() * 90},60,${r() * 0.8})`;
      c.fillRect((0.25 + r() * 0.5) * W, (0.4 + r() * 0.6) * H, 2, 2);
    }
  },
  aspen: (c, W, H) => {
    sky(c, W, H, [
      [0, '#6a86a8'],
      [0.5, '#f0cf98'],
      [1, '#7a5a34'],
    ]);
    for (let at = 0; at < 22; at++) {
      const x = ((at * 0.0467 + 0.01) % 1) * W;
      c.fillStyle = '#e8e2d4';
      c.fillRect(x, 0.1 * H, 5 + (at % 3) * 2, 0.66 * H);
      for (let leaf = 0; leaf < 9; leaf++)
        disc(c, ['#e0a030', '#d88428', '#e8bc4a'][leaf % 3]!, x + (r() - 0.5) * 70, (0.06 + r() * 0.26) * H, 16, 11);
    }
    c.fillStyle = '#5c5650';
    // The wall comes after the trees and hides their trunks; only what rises above 0.36 H remains
    // to be seen.
    c.fillRect(0, 0.36 * H, W, 0.42 * H);
    for (let row = 0; row < 6; row++)
      for (let at = 0; at < 15; at++) {
        c.fillStyle = `rgba(${96 + r() * 22},${90 + r() * 20},${84 + r() * 18},0.7)`;
        // Every other row is moved by about half a stone, and a fifteenth stone fills the end of
        // it. The 3 pixels and the rest of each row's height are left as joints.
        c.fillRect((at / 14 - (row % 2) * 0.035) * W, (0.365 + row * 0.069) * H, W / 14 - 3, 0.063 * H);
      }
    // A doorway without a door, and the morning on the other side.
    c.fillStyle = '#fff0c8';
    c.fillRect(0.43 * W, 0.42 * H, 0.14 * W, 0.36 * H);
    glow(c, 0.5 * W, 0.6 * H, 0.26 * W, 'rgba(255,236,180,0.7)');
    person(c, 0.475 * W, 0.78 * H, (1.35 * H) / 460, '#3a2620');
    person(c, 0.53 * W, 0.79 * H, (0.85 * H) / 460, '#3a2620');
    c.fillStyle = '#6e5630';
    c.fillRect(0, 0.78 * H, W, 0.22 * H);
    for (let at = 0; at < 24; at++) {
      // Leaves out four places, from 0.44 W to about 0.56 W, so that the way to the doorway at
      // 0.43 W to 0.57 W stays open.
      if (at > 9 && at < 14) continue;
      const x = (0.03 + at * 0.041) * W;
      disc(c, '#a4603a', x, 0.85 * H, 0.013 * W, 0.034 * H);
      disc(c, '#f4efe0', x, 0.816 * H, 0.01 * W, 0.008 * H);
    }
  },
  office: (c, W, H) => {
    sky(c, W, H, [
      [0, '#1a120c'],
      [1, '#3a2818'],
    ]);
    for (let row = 0; row < 5; row++)
      for (let at = 0; at < 14; at++) {
        const [x, y, w, h] = [(0.03 + at * 0.068) * W, (0.06 + row * 0.12) * H, 0.06 * W, 0.105 * H];
        c.fillStyle = '#6a4426';
        c.fillRect(x, y, w, h);
        c.fillStyle = '#7e5430';
        c.fillRect(x + 3, y + 3, w - 6, h - 6);
        disc(c, '#d8b060', x + w / 2, y + h * 0.62, 3);
        // A fixed pattern that marks every fifth drawer and shifts from row to row: 0, 5 and 10 in
        // the first, 1, 6 and 11 in the second. The paper starts 6 pixels above the drawer, so it
        // sticks out.
        if ((at * 7 + row * 3) % 5 === 0) {
          c.fillStyle = '#f0e8d4';
          c.fillRect(x + 8, y - 6, w - 20, 12);
        }
      }
    glow(c, 0.42 * W, 0.68 * H, 0.4 * W, 'rgba(255,200,110,0.55)');
    c.fillStyle = '#2c1a10';
    c.fillRect(0.22 * W, 0.76 * H, 0.56 * W, 0.24 * H);
    c.fillStyle = '#4a2e1a';
    c.fillRect(0.2 * W, 0.73 * H, 0.6 * W, 0.04 * H);
    shape(c, '#f4ecd8', [0.42 * W, 0.7 * H], [0.56 * W, 0.7 * H], [0.58 * W, 0.74 * H], [0.4 * W, 0.74 * H]);
    disc(c, '#1c1a2a', 0.545 * W, 0.725 * H, 5, 3);
    // A chair for him, and a high one beside it.
    c.fillStyle = '#1c100a';
    // Both chairs end at 0.73 H, at the edge of the desk. The second begins higher and is
    // narrower.
    for (const [x, y, w] of [
      [0.44, 0.48, 0.08],
      [0.62, 0.42, 0.055],
    ] as const) {
      c.fillRect(x * W, y * H, 0.008 * W, (0.73 - y) * H);
      c.fillRect((x + w) * W, y * H, 0.008 * W, (0.73 - y) * H);
      c.fillRect(x * W, (y + 0.03) * H, w * W, 0.03 * H);
      c.fillRect(x * W, (y + 0.1) * H, w * W, 0.03 * H);
    }
  },
  nightmarket: (c, W, H) => {
    sky(c, W, H, [
      [0, '#080a1c'],
      [0.6, '#24203c'],
      [1, '#14100e'],
    ]);
    stars(c, W, H, 130);
    pines(c, W, 0.66 * H, 0.5 * H, '#0a0c18', 6, 34);
    c.fillStyle = '#1a1512';
    c.fillRect(0, 0.72 * H, W, 0.28 * H);
    for (const [at, x] of [0.04, 0.27, 0.53, 0.77].entries()) {
      const [left, wide, top] = [x * W, 0.19 * W, (0.44 + (at % 2) * 0.03) * H];
      // The light is laid down before the stall, so the awning, the counter and the posts stand
      // out against it.
      glow(c, left + wide / 2, top + 0.12 * H, 0.15 * W, 'rgba(255,190,90,0.6)');
      // Lower corners are spread by 1.06 and moved 6 pixels to the left, so the awning widens
      // towards its edge. The list of colours needs one entry for each of the four stalls.
      for (let stripe = 0; stripe < 8; stripe++)
        shape(
          c,
          stripe % 2 ? '#e8dcc4' : ['#a83a34', '#3a5a8a', '#4a7a4a', '#8a4a8a'][at]!,
          [left + (stripe / 8) * wide, top],
          [left + ((stripe + 1) / 8) * wide, top],
          [left + ((stripe + 1) / 8) * wide * 1.06 - 6, top + 0.08 * H],
          [left + (stripe / 8) * wide * 1.06 - 6, top + 0.08 * H],
        );
      c.fillStyle = '#3a2416';
      c.fillRect(left, top + 0.2 * H, wide, 0.1 * H);
      c.fillRect(left, top, 5, 0.3 * H);
      c.fillRect(left + wide - 5, top, 5, 0.3 * H);
      disc(c, '#ffe0a0', left + wide / 2, top + 0.11 * H, 6, 8);
    }
    for (const [x, y, s] of [
      [0.16, 0.88, 1.2],
      [0.41, 0.93, 1.5],
      [0.47, 0.94, 1.45],
      [0.7, 0.87, 1.15],
      [0.9, 0.91, 1.3],
    ] as const)
      person(c, x * W, y * H, s * (H / 460), '#07060a');
  },
  butcher: (c, W, H) => {
    sky(c, W, H, [
      [0, '#7aa4c4'],
      [0.6, '#f0e0b8'],
      [1, '#6a8a4a'],
    ]);
    clouds(c, W, H, 'rgba(255,255,255,0.5)', 7, 31, 0.35);
    mountains(c, W, H, 0.62 * H, 0.06 * H, '#8aa878', 8, 3);
    c.fillStyle = '#7a9a50';
    c.fillRect(0, 0.7 * H, W, 0.3 * H);
    c.fillStyle = '#e8dcc0';
    c.fillRect(0.22 * W, 0.34 * H, 0.56 * W, 0.44 * H);
    c.fillStyle = '#6a4426';
    for (const x of [0.22, 0.36, 0.62, 0.765]) c.fillRect(x * W, 0.34 * H, 0.015 * W, 0.44 * H);
    // The roof runs from 0.17 W to 0.83 W and so stands out by 0.05 W beyond the house on both
    // sides.
    shape(c, '#8a4430', [0.17 * W, 0.36 * H], [0.29 * W, 0.15 * H], [0.71 * W, 0.15 * H], [0.83 * W, 0.36 * H]);
    // Four boards have hung here, each over the last.
    for (const [turn, colour] of [
      [-0.05, '#8a2a24'],
      [0.035, '#e8e4d8'],
      [-0.015, '#a83a30'],
    ] as const) {
      // Each board is turned around the same centre, and the state is restored after it, or the
      // angles would add up. Because they differ, corners of the lower boards look out from under
      // the upper ones.
      c.save();
      c.translate(0.5 * W, 0.41 * H);
      c.rotate(turn);
      c.fillStyle = colour;
      c.fillRect(-0.12 * W, -0.045 * H, 0.24 * W, 0.09 * H);
      c.restore();
    }
    c.fillStyle = '#f4ecd8';
    // Two bars cross at 0.5 W and 0.41 H, the centre of the boards.
    c.fillRect(0.488 * W, 0.382 * H, 0.024 * W, 0.056 * H);
    c.fillRect(0.477 * W, 0.398 * H, 0.046 * W, 0.024 * H);
    c.fillStyle = '#3a2416';
    c.fillRect(0.455 * W, 0.52 * H, 0.09 * W, 0.26 * H);
    for (const [x, s] of [
      [0.34, 1],
      [0.41, 0.8],
      [0.6, 0.72],
      [0.66, 1.15],
    ] as const)
      person(c, x * W, 0.85 * H, s * (H / 460), '#2a2a1c');
  },
  library: (c, W, H) => {
    sky(c, W, H, [
      [0, '#120e14'],
      [1, '#2a1c14'],
    ]);
    const colours = ['#7a2a24', '#2a4a6a', '#3a5a34', '#8a6a2a', '#5a3a5a'];
    for (let row = 0; row < 6; row++)
      for (let x = 0; x < W; ) {
        const w = 6 + r() * 10;
        // No book begins between 0.36 W and 0.64 W, where the door will stand.
        if (x < 0.36 * W || x > 0.64 * W) {
          c.fillStyle = colours[Math.floor(r() * 5)]!;
          const tall = (0.09 + r() * 0.04) * H;
          // Books differ in height but all stand on the line (row + 1) * 0.15 H, because the
          // height is taken off upwards.
          c.fillRect(x, (row + 1) * 0.15 * H - tall, w - 1, tall);
        }
        x += w;
      }
    c.fillStyle = '#6a4426';
    c.fillRect(0.38 * W, 0.14 * H, 0.24 * W, 0.86 * H);
    c.fillStyle = '#8a5c34';
    c.fillRect(0.4 * W, 0.18 * H, 0.2 * W, 0.82 * H);
    disc(c, '#d8a840', 0.57 * W, 0.58 * H, 7);
    glow(c, 0.5 * W, H, 0.4 * W, 'rgba(255,200,110,0.5)');
  },
  camp: (c, W, H) => {
    sky(c, W, H, [
      [0, '#050816'],
      [0.45, '#16203c'],
      [0.72, '#3a3450'],
      [1, '#0a080c'],
    ]);
    stars(c, W, H, 170);
    glow(c, 0.84 * W, 0.17 * H, 0.13 * W, 'rgba(210,220,255,0.28)');
    c.fillStyle = '#ece6cc';
    c.beginPath();
    // The second arc runs backwards and is a little smaller and off centre, so it cuts into the
    // first and leaves a crescent.
    c.arc(0.84 * W, 0.17 * H, 0.036 * H, 0.35, 4.1);
    c.arc(0.852 * W, 0.156 * H, 0.031 * H, 3.6, 0.75, true);
    c.fill();
    clouds(c, W, H, 'rgba(90,90,130,0.18)', 8, 21, 0.5);
    mountains(c, W, H, 0.62 * H, 0.12 * H, '#141a30', 5, 6);
    pines(c, W, 0.78 * H, 0.5 * H, '#0d1422', 4, 26);
    const [fire, ground] = [0.62 * W, 0.885 * H];
    // Light between two rows of pines: the far ones stay behind it, the nearer and taller ones
    // below stand dark against it.
    glow(c, fire, 0.83 * H, 0.44 * W, 'rgba(255,140,50,0.5)');
    pines(c, W, 0.86 * H, 0.8 * H, '#080a10', 9, 58);
    mountains(c, W, H, 0.85 * H, 0.02 * H, '#100c0e', 2, 2);
    glow(c, fire, 0.9 * H, 0.24 * W, 'rgba(255,150,60,0.62)');
    // Here the sizes are laid out for a height of 600, not for 450 as in the halls.
    const k = H / 600;
    // One log on either side: from 0.25 W to 0.08 W left of the fire, and from 0.085 W to 0.285 W
    // right of it. The sitters' places below lie within these stretches. The dark part starts 2 k
    // lower than the bright one and leaves it as a lit edge.
    for (const [x, w] of [
      [fire - 0.25 * W, 0.17 * W],
      [fire + 0.085 * W, 0.2 * W],
    ] as const) {
      c.fillStyle = '#c06a30';
      c.fillRect(x, ground - 3 * k, w, 4 * k);
      c.fillStyle = '#1a1010';
      c.fillRect(x, ground - 1 * k, w, 17 * k);
      disc(c, '#3a2018', x + w, ground + 7 * k, 5 * k, 9 * k);
    }
    const company: readonly Sitter[] = [
      { x: fire - 0.225 * W, s: 1.5 * k, wide: 1.32, hat: 'bowler' },
      { x: fire - 0.165 * W, s: 1.28 * k, hat: 'pointed', holds: 'staff' },
      { x: fire - 0.105 * W, s: 1.2 * k, holds: 'bowl' },
      { x: fire + 0.115 * W, s: 1.3 * k, hat: 'bun', holds: 'shield' },
      { x: fire + 0.18 * W, s: 1.4 * k, wide: 1.24, holds: 'bowl' },
      { x: fire + 0.25 * W, s: 1.16 * k, wide: 0.92, hat: 'tail', holds: 'bow' },
    ];
    for (const one of company) sitter(c, ground, fire, one);
    // After the company, so that flames and sparks pass in front of them; the dog then lies in
    // front of the fire.
    campFire(c, fire, ground, k);
    campDog(c, fire, ground, k);
  },
  loading_out: (c, W, H) => {
    sky(c, W, H, [
      [0, '#3a5a8a'],
      [0.55, '#e8c088'],
      [1, '#3a3a20'],
    ]);
    clouds(c, W, H, 'rgba(255,240,220,0.45)', 9, 5, 0.45);
    // Three ridges, each lower, darker and less steep than the one before, from far to near.
    mountains(c, W, H, 0.58 * H, 0.12 * H, '#7a7a8a', 3, 4);
    mountains(c, W, H, 0.7 * H, 0.08 * H, '#4a5a3a', 7, 3);
    mountains(c, W, H, 0.84 * H, 0.05 * H, '#2a3418', 2, 2);
    for (let at = 0; at < 4; at++) person(c, (0.4 + at * 0.05) * W, 0.86 * H, 0.7, '#141008');
    c.fillStyle = '#141008';
    c.fillRect(0.62 * W, 0.86 * H - 12, 20, 8);
    c.fillRect(0.62 * W + 16, 0.86 * H - 18, 8, 8);
  },
  loading_in: (c, W, H) => {
    sky(c, W, H, [
      [0, '#0c0a0c'],
      [1, '#241a14'],
    ]);
    // Counts down, so the widest and brightest arch comes first and each smaller one is set inside
    // it. Half widths go from 0.52 W to 0.16 W, and the colour from rgb(76,54,40) to
    // rgb(24,18,16).
    for (let at = 4; at >= 0; at--) {
      const half = (0.16 + at * 0.09) * W;
      c.fillStyle = `rgb(${24 + at * 13},${18 + at * 9},${16 + at * 6})`;
      c.fillRect(0.5 * W - half, (0.32 - at * 0.07) * H, half * 2, H);
      c.fillStyle = '#0c0a0a';
      c.fillRect(0.5 * W - half + 0.045 * W, (0.38 - at * 0.07) * H, half * 2 - 0.09 * W, H);
    }
    for (const x of [0.22, 0.78]) {
      glow(c, x * W, 0.42 * H, 90, 'rgba(255,160,70,0.65)');
      disc(c, '#ffd890', x * W, 0.42 * H, 5, 9);
    }
    glow(c, 0.5 * W, 0.62 * H, 80, 'rgba(255,190,110,0.5)');
  },
};

const windows = (c: Pen, x: number, y: number, w: number, h: number, share: number, colour = '#e8b050') => {
  c.fillStyle = colour;
  // Windows lie on a grid of 20 by 22 pixels with a margin, and share is the chance that one is
  // lit. A wall of 100 by 40 has five columns and two rows; at 0.3, about three of its ten windows
  // shine.
  for (let row = 0; row * 22 < h - 14; row++)
    for (let column = 0; column * 20 < w - 12; column++)
      if (r() < share) c.fillRect(x + 7 + column * 20, y + 8 + row * 22, 6, 9);
};
/**
 * Scenes further up use this, though it is defined after them. That works because they only run
 * when something is painted, after the whole module has been loaded.
 */
const lanternAt = (c: Pen, x: number, y: number, radius: number) => {
  glow(c, x, y, radius, 'rgba(255,180,90,0.55)');
  // The flame is 0.07 of the radius, 4.2 at 60, but never below 1.5, so that small lanterns keep a
  // visible core.
  disc(c, '#ffe0a0', x, y, Math.max(1.5, radius * 0.07));
};

/** What one sees on a second look: lights, smoke, people who live there. */
const details: Readonly<Record<string, Scene>> = {
  // Entries go by the ids of scenes and are painted over the finished drawing, with many of its
  // numbers repeated. Whoever moves something there has to look for its counterpart here. A scene
  // may do without an entry.
  castle_night: (c, W, H) => {
    pines(c, W, 0.86 * H, 0.4 * H, '#07060c', 3, 34);
    glow(c, 0.8 * W, 0.18 * H, 0.14 * W, 'rgba(220,225,255,0.16)');
    windows(c, 0.3 * W, 0.52 * H, 0.5 * W, 40, 0.3, '#f0b850');
    lanternAt(c, 0.52 * W, 0.74 * H, 46);
  },
  castle_fire: (c, W, H) => {
    pines(c, W, 0.9 * H, 0.44 * H, '#100504', 3, 38);
    clouds(c, W, H, 'rgba(20,8,6,0.55)', 9, 8, 0.4);
    for (let at = 0; at < 90; at++) {
      c.fillStyle = `rgba(255,${120 + r() * 110},50,${0.2 + r() * 0.6})`;
      c.fillRect((0.2 + r() * 0.62) * W, r() * 0.72 * H, 2, 2);
    }
  },
  road_south: (c, W, H) => {
    clouds(c, W, H, 'rgba(255,190,140,0.3)', 10, 3, 0.5);
    pines(c, W, 0.82 * H, 0.26 * H, '#1c1210', 5, 40);
  },
  karnhold: (c, W, H) => {
    clouds(c, W, H, 'rgba(255,220,190,0.25)', 8, 6, 0.4);
    for (let at = 0; at < 6; at++) lanternAt(c, (0.12 + at * 0.15) * W, (0.82 + (at % 2) * 0.06) * H, 44);
    for (const x of [0.42, 0.47, 0.55, 0.6]) person(c, x * W, 0.9 * H, 0.62, '#17110f');
  },
  battle: (c, W, H) => {
    glow(c, 0.5 * W, 0.95 * H, 0.5 * W, 'rgba(255,110,40,0.3)');
    // Seven poles with a pennant each. The cloth starts at the pole's x and is 34 pixels long; the
    // colours alternate.
    for (let at = 0; at < 7; at++) {
      const x = (0.08 + at * 0.14) * W;
      c.fillStyle = '#0a0608';
      c.fillRect(x, 0.52 * H, 2, 0.25 * H);
      shape(c, at % 2 ? '#5a1a18' : '#2a3048', [x, 0.53 * H], [x + 34, 0.56 * H], [x, 0.62 * H]);
    }
  },
  joining: (c, W, H) => {
    // The cup stands on a table, and those who are next have stopped joking.
    c.fillStyle = '#24101a';
    // Starts at 0.66 H, the foot of the cup in the base drawing, so that the cup stands on the
    // table.
    c.fillRect(0, 0.66 * H, W, 0.34 * H);
    c.fillStyle = '#4a1e2c';
    c.fillRect(0, 0.655 * H, W, 0.012 * H);
    glow(c, 0.5 * W, 0.67 * H, 0.16 * W, 'rgba(200,70,80,0.35)');
    for (const [x, s] of [
      [0.26, 2.1],
      [0.74, 2.2],
      [0.14, 1.9],
    ] as const) {
      // A lighter copy lies 2 pixels up and to the left, and the dark one on top leaves its edge
      // showing.
      person(c, x * W - 2, 0.98 * H - 2, s, '#7a2a38');
      person(c, x * W, 0.98 * H, s, '#14070e');
    }
    for (let at = 0; at < 5; at++)
      glow(c, 0.5 * W + Math.sin(at * 1.7) * 10, (0.34 - at * 0.06) * H, 30, 'rgba(230,120,120,0.16)');
  },
  wyrmking: (c, W, H) => {
    const k = H / 450;
    // Light from behind tells the wings' bones, the horns and the neck that bends to the only plate.
    glow(c, 0.5 * W, 0.4 * H, 0.34 * W, 'rgba(200,50,40,0.3)');
    c.strokeStyle = '#4a141c';
    c.lineWidth = 3 * k;
    // Three bones in each wing, all from one shoulder, 0.06 W beside the middle; side mirrors
    // them.
    for (const side of [-1, 1])
      for (const [x, y] of [
        [0.46, 0.35],
        [0.3, 0.42],
        [0.17, 0.5],
      ] as const) {
        c.beginPath();
        c.moveTo((0.5 + side * 0.06) * W, 0.32 * H);
        c.quadraticCurveTo((0.5 + side * x * 0.6) * W, 0.19 * H, (0.5 + side * x) * W, y * H);
        c.stroke();
      }
    const dark = '#0c0408';
    // Two passes over the same outline: first pushed outwards by 3 k in red, then in its true size
    // in black. What is left of the first is the light from behind.
    for (const [colour, out] of [
      ['#8a2a24', 3 * k],
      [dark, 0],
    ] as const) {
      c.fillStyle = colour;
      c.beginPath();
      c.moveTo(0.41 * W - out, 0.84 * H);
      c.bezierCurveTo(0.4 * W - out, 0.6 * H, 0.5 * W - out, 0.52 * H, 0.455 * W - out, 0.38 * H);
      c.bezierCurveTo(0.45 * W, 0.24 * H - out, 0.56 * W, 0.22 * H - out, 0.575 * W + out, 0.35 * H);
      c.bezierCurveTo(0.62 * W + out, 0.4 * H, 0.63 * W + out, 0.5 * H, 0.6 * W + out, 0.56 * H);
      c.bezierCurveTo(0.57 * W, 0.58 * H + out, 0.55 * W + out, 0.52 * H, 0.535 * W + out, 0.49 * H);
      c.bezierCurveTo(0.57 * W + out, 0.62 * H, 0.6 * W + out, 0.7 * H, 0.6 * W + out, 0.84 * H);
      c.fill();
      for (const x of [0.47, 0.525])
        shape(
          c,
          colour,
          [x * W - out, 0.3 * H],
          [(x - 0.045) * W - out, 0.13 * H - out],
          [(x + 0.028) * W + out, 0.27 * H],
        );
    }
    glow(c, 0.553 * W, 0.385 * H, 26 * k, 'rgba(255,170,60,0.6)');
    disc(c, '#ffc860', 0.553 * W, 0.385 * H, 6.5 * k, 4.5 * k);
    disc(c, dark, 0.555 * W, 0.387 * H, 1.8 * k, 4 * k);
    c.fillStyle = '#4a1c20';
    c.fillRect(0.1 * W, 0.84 * H, 0.8 * W, 0.03 * H);
    for (let at = 0; at < 15; at++) disc(c, '#4a2a30', (0.13 + at * 0.053) * W, 0.845 * H, 9, 2.6);
    // Larger and paler than the fifteen below it, and laid over the eighth, which is in the middle
    // as well.
    disc(c, '#b8a0a0', 0.5 * W, 0.842 * H, 14, 4);
  },
  hexmira: (c, W, H) => {
    // A top of 1 lets the clouds lie over the full height, where they look like mist.
    clouds(c, W, H, 'rgba(190,200,180,0.2)', 16, 4, 1);
    lanternAt(c, 0.5 * W, 0.66 * H, 70);
    for (let at = 0; at < 7; at++) glow(c, r() * W, (0.72 + r() * 0.2) * H, 14, 'rgba(170,255,170,0.4)');
  },
  brevarth: (c, W, H) => {
    c.fillStyle = '#7a9ab0';
    c.beginPath();
    // The upper bank runs from left to right and the lower one back again, so the fill between
    // them is the river.
    c.moveTo(0, 0.78 * H);
    c.bezierCurveTo(0.3 * W, 0.7 * H, 0.5 * W, 0.9 * H, W, 0.76 * H);
    c.lineTo(W, 0.84 * H);
    c.bezierCurveTo(0.5 * W, H, 0.3 * W, 0.79 * H, 0, 0.88 * H);
    c.fill();
    for (const x of [0.2, 0.5, 0.8]) {
      c.strokeStyle = '#6a4a30';
      c.lineWidth = 7;
      c.beginPath();
      // From 3.7 to 5.7 radians the arc stays above its centre, because angles run clockwise here;
      // only the crown of the bridge is drawn.
      c.arc(x * W, 0.9 * H, 0.09 * W, 3.7, 5.7);
      c.stroke();
    }
    for (let at = 0; at < 5; at++)
      for (let puff = 0; puff < 4; puff++)
        glow(c, (0.15 + at * 0.17) * W + puff * 5, (0.53 - puff * 0.05) * H, 14 + puff * 5, 'rgba(240,236,228,0.28)');
    for (const x of [0.44, 0.48, 0.58]) person(c, x * W, 0.75 * H, 0.42, '#3a2c24');
  },
  tanglerow: (c, W, H) => {
    for (let at = 0; at < 9; at++) windows(c, (at * W) / 8 - 14, 0.42 * H + (at % 3) * 20, W / 8, 0.4 * H, 0.34);
    // The houses stand on boughs, and below them there are only leaves.
    c.strokeStyle = '#5c4230';
    c.lineCap = 'round';
    // The boughs go from the trunk at 0.5 W outwards, given by end point and thickness.
    for (const [to, y, wide] of [
      [0.02, 0.66, 20],
      [0.98, 0.62, 22],
      [0.06, 0.86, 26],
      [0.95, 0.84, 26],
    ] as const) {
      c.lineWidth = wide;
      c.beginPath();
      c.moveTo(0.5 * W, (y + 0.12) * H);
      c.quadraticCurveTo((0.5 + to) * 0.5 * W, (y + 0.06) * H, to * W, y * H);
      c.stroke();
    }
    // The trunk is painted again over the boughs, which hides their ends in the middle.
    shape(c, '#6c4e38', [0.47 * W, 0.3 * H], [0.53 * W, 0.3 * H], [0.57 * W, H], [0.43 * W, H]);
    for (let at = 0; at < 260; at++)
      disc(
        c,
        ['#3c5a24', '#4a6a2a', '#2e4a1e', '#5c7e34'][at % 4]!,
        r() * W,
        (0.9 + r() * 0.12 + 0.04 * Math.sin(at)) * H,
        9 + r() * 14,
        6 + r() * 7,
      );
    for (const x of [0.2, 0.24, 0.72, 0.84]) person(c, x * W, 0.86 * H, 0.55, '#241a14');
    for (let at = 0; at < 130; at++) {
      // A direction and a distance of 30 to 96 pixels. Stretched by 1.5 and pressed by 0.8, this
      // makes a crown of up to 144 pixels to the side and 77 up and down.
      const [turn, away] = [r() * Math.PI * 2, 30 + r() * 66];
      disc(
        c,
        ['#4a6a2a', '#5c7e34', '#3c5a24', '#78963e'][at % 4]!,
        0.5 * W + Math.cos(turn) * away * 1.5,
        0.27 * H + Math.sin(turn) * away * 0.8,
        7 + r() * 10,
        5 + r() * 6,
      );
    }
    for (let at = 0; at < 12; at++) lanternAt(c, (0.06 + at * 0.08) * W, (0.5 + 0.05 * Math.sin(at * 1.3)) * H, 24);
  },
  forest: (c, W, H) => {
    for (let at = 0; at < 8; at++) {
      // So faint because the beams are wider at the bottom than their distance apart at the top,
      // and add up where they cross.
      c.fillStyle = 'rgba(250,245,190,0.07)';
      c.beginPath();
      c.moveTo((at * 0.14 + 0.05) * W, 0.2 * H);
      c.lineTo((at * 0.14 + 0.09) * W, 0.2 * H);
      c.lineTo(at * 0.14 * W, H);
      c.lineTo((at * 0.14 - 0.1) * W, H);
      c.fill();
    }
    for (const x of [0.46, 0.5, 0.545]) person(c, x * W, 0.94 * H, 0.8, '#1a2010');
  },
  mirror: (c, W, H) => {
    glow(c, 0.5 * W, 0.5 * H, 0.34 * W, 'rgba(110,255,220,0.22)');
    c.fillStyle = 'rgba(10,40,36,0.8)';
    c.fillRect(0.43 * W, 0.62 * H, 0.14 * W, 0.02 * H);
    // Only one small figure stands in the glass, though two large ones stand before it.
    person(c, 0.5 * W, 0.62 * H, 0.5, '#0c3a34');
    person(c, 0.46 * W, 0.99 * H, 1.7, '#040a0a');
    person(c, 0.56 * W, 0.99 * H, 1.6, '#040a0a');
  },
  dunvelk: (c, W, H) => {
    for (let at = 0; at < 5; at++) lanternAt(c, (0.18 + at * 0.16) * W, 0.42 * H, 60);
    for (let at = 0; at < 11; at++) person(c, (0.1 + at * 0.08) * W, 0.84 * H, 0.4, '#140a06');
    shape(c, '#c8923c', [0.47 * W, 0.5 * H], [0.5 * W, 0.42 * H], [0.53 * W, 0.5 * H], [0.5 * W, 0.58 * H]);
  },
  stoneways: (c, W, H) => {
    for (let at = 0; at < 4; at++) {
      // The lanterns follow the walls into the depth: four on each side move inwards and down,
      // while their light shrinks from 74 to 32.
      lanternAt(c, (0.1 + at * 0.062) * W, (0.36 + at * 0.035) * H, 74 - at * 14);
      lanternAt(c, (0.9 - at * 0.062) * W, (0.36 + at * 0.035) * H, 74 - at * 14);
    }
    c.strokeStyle = '#4a3a2c';
    c.lineWidth = 4;
    for (const side of [-1, 1]) {
      c.beginPath();
      // The rails are 0.04 W apart at the back and 0.26 W at the lower edge.
      c.moveTo((0.5 + side * 0.02) * W, 0.74 * H);
      c.lineTo((0.5 + side * 0.13) * W, H);
      c.stroke();
    }
    person(c, 0.5 * W, 0.88 * H, 0.8, '#050404');
  },
  circle: (c, W, H) => {
    clouds(c, W, H, 'rgba(200,215,240,0.22)', 10, 15, 0.6);
    windows(c, 0.468 * W, 0.2 * H, 0.07 * W, 0.44 * H, 0.6, '#ffe0a0');
    glow(c, 0.5 * W, 0.16 * H, 90, 'rgba(190,160,255,0.45)');
    for (let at = 0; at < 16; at++) {
      c.fillStyle = 'rgba(255,224,160,0.16)';
      // Chance strips of light below the waterline at 0.7 H, within the width of the tower, as its
      // windows mirrored in the water.
      c.fillRect((0.475 + r() * 0.05) * W, (0.73 + r() * 0.24) * H, 22, 2);
    }
  },
  fade: (c, W, H) => {
    for (let at = 0; at < 40; at++) glow(c, r() * W, r() * H, 4 + r() * 12, 'rgba(170,255,230,0.35)');
    person(c, 0.3 * W, 0.995 * H, 1.5, '#040a0c');
  },
  ashwarren: (c, W, H) => {
    for (let at = 0; at < 9; at++) windows(c, at * 0.111 * W, 0.62 * H, 0.1 * W, 0.3 * H, 0.3, '#e89a40');
    clouds(c, W, H, 'rgba(110,96,84,0.16)', 12, 9, 0.7);
    for (let at = 0; at < 9; at++) person(c, (0.08 + at * 0.105) * W, 0.985 * H, 0.72, '#080504');
    for (let at = 0; at < 4; at++) lanternAt(c, (0.16 + at * 0.22) * W, 0.78 * H, 58);
  },
  proving: (c, W, H) => {
    glow(c, 0.5 * W, 0.76 * H, 0.36 * W, 'rgba(255,190,110,0.2)');
    person(c, 0.42 * W, 0.87 * H, 1.3, '#1a0e08');
    person(c, 0.57 * W, 0.86 * H, 1.5, '#1a0e08');
    c.fillStyle = '#d8c8a0';
    c.fillRect(0.44 * W, 0.66 * H, 3, 0.12 * H);
    for (const x of [0.12, 0.88]) lanternAt(c, x * W, 0.46 * H, 90);
  },
  ember: (c, W, H) => {
    pines(c, W, 0.86 * H, 0.5 * H, '#06060a', 6, 48);
    for (let at = 0; at < 24; at++) {
      c.fillStyle = `rgba(255,180,90,${0.15 + r() * 0.5})`;
      // Sparks stay within 0.06 W of the fire's middle and above it, between 0.3 H and 0.68 H.
      c.fillRect((0.5 + (r() - 0.5) * 0.12) * W, (0.3 + r() * 0.38) * H, 2, 2);
    }
  },
  sword: (c, W, H) => {
    pines(c, W, 0.92 * H, 0.3 * H, '#0a0304', 6, 44);
    glow(c, 0.5 * W, 0.56 * H, 0.4 * W, 'rgba(255,150,70,0.25)');
  },
  nameless: (c, W, H) => {
    clouds(c, W, H, 'rgba(220,220,205,0.25)', 14, 11, 1);
    for (const x of [0.12, 0.24, 0.86]) {
      c.strokeStyle = '#2a2a26';
      c.lineWidth = 4;
      c.beginPath();
      c.moveTo(x * W, 0.8 * H);
      c.lineTo((x + 0.012) * W, 0.55 * H);
      // Two more moveTo calls start the branches on the trunk, so one stroke draws the whole bare
      // tree.
      c.moveTo((x + 0.006) * W, 0.66 * H);
      c.lineTo((x + 0.05) * W, 0.56 * H);
      c.moveTo((x + 0.008) * W, 0.62 * H);
      c.lineTo((x - 0.03) * W, 0.54 * H);
      c.stroke();
    }
    person(c, 0.6 * W, 0.86 * H, 0.85, '#23231f');
  },
};

/** Short strokes that follow what is there, with the drawing still showing through. */
function brush(c: Pen, W: number, H: number): void {
  const { width, height } = c.canvas;
  // The strokes need the whole canvas: getImageData counts in canvas pixels and the index below
  // uses W as the length of a row. Pictures under 200 pixels in width stay as they are drawn.
  if (width < 200 || width !== W || height !== H) return;
  // Read once before the first stroke, so each stroke takes its colour from the drawing and not
  // from strokes laid before it.
  const { data } = c.getImageData(0, 0, W, H);
  const drawn = Object.assign(document.createElement('canvas'), { width: W, height: H });
  drawn.getContext('2d')!.drawImage(c.canvas, 0, 0);
  // A fixed seed puts the strokes in the same places each time for a given size; only their
  // colours follow the picture.
  const next = mulberry32(7);
  for (const [count, size, strength] of [
    [(W * H) / 420, 11, 0.34],
    [(W * H) / 130, 4.5, 0.5],
  ] as const)
    for (let at = 0; at < count; at++) {
      const [x, y] = [next() * W, next() * H];
      // Four bytes for each pixel, row by row: at W 800, x 10.6 and y 2.3 give (2 * 800 + 10) * 4
      // = 6440. Rounding down keeps the place inside the data.
      const from = (Math.floor(y) * W + Math.floor(x)) * 4;
      const light = 0.88 + next() * 0.26;
      // Brightness varies from 0.88 to 1.14 of the sampled colour, with a cap: 250 at 1.1 would be
      // 277 and becomes 255.
      const [red, green, blue] = [0, 1, 2].map((channel) => Math.min(255, data[from + channel]! * light + 2));
      c.fillStyle = `rgba(${red},${green},${blue},${strength})`;
      c.beginPath();
      // The first two parts change slowly with the place, so neighbours lean nearly the same way;
      // the last adds up to half a radian of unrest.
      const turn = 0.5 * Math.sin(x * 0.008) + 0.7 * Math.cos(y * 0.011) + next() * 0.5;
      c.ellipse(x, y, size * (0.6 + next() * 0.8), size * 0.26, turn, 0, Math.PI * 2);
      c.fill();
    }
  // The untouched drawing goes back over the strokes at 0.62, so fine things such as eyes and
  // windows stay readable. The opacity must return to 1, since the caller still has the corners to
  // darken.
  c.globalAlpha = 0.62;
  c.drawImage(drawn, 0, 0);
  c.globalAlpha = 1;
}

/** Paints a scene over the whole canvas; an unknown one is the road. */
export function paintScene(pen: Pen, W: number, H: number, id: string): void {
  // Scenes leave line widths, caps and colours changed; the restore at the end hands the pen back
  // as it came.
  pen.save();
  pen.clearRect(0, 0, W, H);
  (scenes[id] ?? scenes.loading_out!)(pen, W, H);
  // Looked up by the id as given, so an unknown one gets the fallback drawing without any
  // additions.
  details[id]?.(pen, W, H);
  brush(pen, W, H);
  // The corners of a small painting are darker.
  const edge = pen.createRadialGradient(W / 2, H / 2, H * 0.45, W / 2, H / 2, W * 0.68);
  edge.addColorStop(0, 'rgba(0,0,0,0)');
  edge.addColorStop(1, 'rgba(0,0,0,0.45)');
  pen.fillStyle = edge;
  pen.fillRect(0, 0, W, H);
  pen.restore();
}

export function painted(width: number, height: number, id: string): HTMLCanvasElement {
  const canvas = Object.assign(make('canvas', 'ember-scene'), { width, height });
  // The canvas has exactly the size that is passed on, which is what brush asks for before it adds
  // strokes.
  paintScene(canvas.getContext('2d')!, width, height, id);
  return canvas;
}
