// Crates, warnings, plans and rough surfaces: what stands around explosives.
//   const FilmArt = artOf({ …my own… }, {}, [], GrennikPaints);         // `tin`, `gravel`, `crateLabel`, `danger` …
import { gradient, type Pen } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage } from '#shell/texts.ts';
import { artOf, COND, centred, gameName, HulmarArt, in1280 } from './art.ts';

export const SANS = 'Arial, "Liberation Sans", sans-serif';
const STENCIL = '"Stencil", "Stardos Stencil", "Rockwell Extra Bold", "Rockwell", "DejaVu Serif", serif';
/** The ground of title and class cards; icons are punched with it. */
export const CARD = '#2b2420';

// ── Pieces ──

type Rgb = string;
/** Small squares of two colours, faint. */
function dots(pen: Pen, w: number, h: number, seed: number, count: number, light: Rgb, dark: Rgb, size = 2): void {
  // All choices below come from this one generator in a fixed order, so an added or moved `g()`
  // call changes every speck after it.
  const g = rand(seed);
  for (let dot = 0; dot < count; dot++) {
    const colour = g() < 0.5 ? light : dark;
    // `Rgb` is a bare "r, g, b" triple because it is pasted into `rgba(…)` here; a hex colour
    // would not work. The alpha runs from 0.04 to 0.14, and a dot count can therefore be high
    // without hiding the ground.
    pen.fillStyle = `rgba(${colour}, ${(0.04 + 0.1 * g()).toFixed(3)})`;
    pen.fillRect(g() * w, g() * h, size, size);
  }
}
const disc = (pen: Pen, x: number, y: number, radius: number, colour: string) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, radius, 0, 2 * Math.PI);
  pen.fill();
};
const polygon = (pen: Pen, points: readonly (readonly number[])[], colour: string) => {
  pen.fillStyle = colour;
  pen.beginPath();
  // On an empty path the first `lineTo` acts as a `moveTo`, and `fill` closes the shape, so the
  // points need neither a special start nor a repeated end.
  for (const [x, y] of points) pen.lineTo(x!, y!);
  pen.fill();
};

/** The outline of a piece of an elliptic ring. */
export function arcBand(
  [cx, cy]: readonly [number, number],
  [ox, oy]: readonly [number, number],
  [ix, iy]: readonly [number, number],
  a0: number,
  a1: number,
  n = 28,
): [number, number][] {
  // Samples one ellipse at n + 1 angles, both ends included. As y grows downwards on a canvas,
  // growing angles run clockwise: with a0 = -π/2, a1 = π/2 and n = 28, point 0 is the top, point
  // 14 the rightmost and point 28 the bottom.
  const edge = (rx: number, ry: number) =>
    Array.from({ length: n + 1 }, (_, at): [number, number] => {
      const a = a0 + ((a1 - a0) * at) / n;
      return [cx + rx * Math.cos(a), cy + ry * Math.sin(a)];
    });
  // Out along the outer edge and back along the inner one. Without the reversal the outline would
  // cross itself and the band would fill wrongly. The default n gives 2 × 29 = 58 points.
  return [...edge(ox, oy), ...edge(ix, iy).toReversed()];
}

// Capitals with heavy feet, 100 high.
type Glyph = readonly [w: number, ...shapes: (readonly (readonly number[])[])[]];
/**
 * A rectangle from two opposite corners, as a polygon, so that glyphs can mix straight bars,
 * slanted strokes and bowls in one list.
 */
const bar = (x0: number, y0: number, x1: number, y1: number) => [
  [x0, y0],
  [x1, y0],
  [x1, y1],
  [x0, y1],
];
/**
 * An upright 22 wide whose feet stick out 8 to either side. `stem(8)` therefore fills 0 to 38 and
 * starts exactly at the glyph's left edge; `stem(68)` ends at 98, the full width of N, Н and И.
 */
const stem = (x: number) => [bar(x, 0, x + 22, 100), bar(x - 8, 0, x + 30, 13), bar(x - 8, 87, x + 30, 100)];
/**
 * The stroke is 22 thick at the sides and 16 at top and bottom, so rx must stay above 22 and ry
 * above 16 or the inner edge turns inside out.
 */
const bowl = (cx: number, cy: number, rx: number, ry: number, a0: number, a1: number) =>
  arcBand([cx, cy], [rx, ry], [rx - 22, ry - 16], a0, a1);
const half = Math.PI / 2;
/**
 * Each entry holds its width first, then polygons that may overlap. Latin E and K and Cyrillic Е
 * and К look the same but are different keys: a word has to be spelled in the alphabet it means,
 * or its letters will not be found. A change to one twin has to be repeated in the other.
 */
export const SLAB: Readonly<Record<string, Glyph>> = {
  ' ': [34],
  G: [84, bowl(42, 50, 42, 50, 0.22 * Math.PI, 1.78 * Math.PI), bar(48, 48, 84, 62), bar(62, 48, 84, 92)],
  R: [
    88,
    ...stem(8),
    bowl(34, 28, 44, 28, -half, half),
    bar(24, 0, 36, 16),
    bar(24, 40, 36, 56),
    [
      [36, 54],
      [58, 50],
      [88, 100],
      [60, 100],
    ],
  ],
  E: [
    76,
    ...stem(8),
    bar(20, 0, 76, 16),
    bar(64, 0, 76, 28),
    bar(20, 42, 60, 57),
    bar(20, 84, 76, 100),
    bar(64, 72, 76, 100),
  ],
  N: [
    98,
    ...stem(8),
    ...stem(68),
    [
      [8, 0],
      [34, 0],
      [90, 100],
      [64, 100],
    ],
  ],
  I: [46, ...stem(12)],
  K: [
    94,
    ...stem(8),
    [
      [28, 52],
      [62, 0],
      [90, 0],
      [46, 64],
    ],
    [
      [38, 50],
      [58, 40],
      [94, 100],
      [66, 100],
    ],
  ],
  Г: [76, ...stem(8), bar(20, 0, 76, 16), bar(62, 0, 76, 34)],
  Р: [80, ...stem(8), bowl(34, 30, 46, 30, -half, half), bar(24, 0, 36, 16), bar(24, 44, 36, 60)],
  Е: [
    76,
    ...stem(8),
    bar(20, 0, 76, 16),
    bar(64, 0, 76, 28),
    bar(20, 42, 60, 57),
    bar(20, 84, 76, 100),
    bar(64, 72, 76, 100),
  ],
  Н: [98, ...stem(8), ...stem(68), bar(28, 42, 72, 58)],
  И: [
    98,
    ...stem(8),
    ...stem(68),
    [
      [64, 0],
      [90, 0],
      [34, 100],
      [8, 100],
    ],
  ],
  К: [
    94,
    ...stem(8),
    [
      [28, 52],
      [62, 0],
      [90, 0],
      [46, 64],
    ],
    [
      [38, 50],
      [58, 40],
      [94, 100],
      [66, 100],
    ],
  ],
};

/** How wide a word of slabs is, and the word itself. */
export function slabWord(
  pen: Pen,
  word: string,
  x: number,
  y: number,
  h: number,
  gap: number,
  colour: string,
  stretch = 1,
): number {
  // `x` is the left edge and `y` the top of the letters, not a baseline, because glyph coordinates
  // count down from 0 to 100.
  let at = x;
  for (const letter of word) {
    // A letter without a glyph becomes a blank 34 wide, so an unknown character leaves a hole in
    // the word instead of stopping the drawing.
    const [w, ...shapes] = SLAB[letter] ?? SLAB[' ']!;
    // Shapes are filled one by one, so where they overlap a translucent colour would show darker
    // patches; opaque colours hide the joints.
    for (const shape of shapes)
      polygon(
        pen,
        shape.map(([px, py]) => [at + (px! * stretch * h) / 100, y + (py! * h) / 100]),
        colour,
      );
    // The gap follows the last letter too and is part of the returned width. "GR" with h = 50, gap
    // = 6 and stretch = 1 moves on by 45 and then 47, which returns 92. `stretch` widens letters
    // and gaps alike but leaves the height alone.
    at += ((w + gap) * stretch * h) / 100;
  }
  return at - x;
}

/** The game's name, as if it were cut out of wood. */
export function smallLogo(pen: Pen, x: number, y: number, h: number): void {
  pen.font = `${h}px ${COND}`;
  pen.textAlign = 'left';
  pen.textBaseline = 'alphabetic';
  // Measuring depends on the font set above, so this has to come after it. The second word starts
  // 0.22 h behind the end of the first.
  const second = x + pen.measureText(gameName[0]).width + 0.22 * h;
  const both = (dx: number, dy: number, colour: string) => {
    pen.fillStyle = colour;
    pen.fillText(gameName[0], x + dx, y + dy);
    pen.fillText(gameName[1], second + dx, y + dy);
  };
  // Depth is made of eight shifted copies, the farthest first, so that nearer ones cover it. Copy
  // 8 lies 0.24 h to the left and 0.32 h down, copy 1 only 0.03 h and 0.04 h; the far four are
  // darker. The bright face has to come last.
  for (let i = 8; i >= 1; i--) both(-0.03 * i * h, 0.04 * i * h, i > 4 ? '#3a3632' : '#56504a');
  both(0, 0, '#d8d0c6');
}

/**
 * Lets an icon be drawn around 0, 0 in its own units and then placed and sized as a whole. The
 * save and restore also keep its fill colours from leaking into the caller's pen.
 */
const inDesign = (pen: Pen, x: number, y: number, s: number, draw: () => void) => {
  pen.save();
  pen.translate(x, y);
  pen.scale(s, s);
  draw();
  pen.restore();
};
export const launcherIcon = (pen: Pen, x: number, y: number, s: number, colour: string): void =>
  inDesign(pen, x, y, s, () => {
    pen.fillStyle = colour;
    pen.fillRect(-60, -18, 92, 30);
    pen.fillRect(32, -14, 40, 22);
    pen.fillRect(68, -20, 10, 34);
    pen.fillRect(-30, -28, 50, 12);
    const grips = [
      [-50, 10, -30, 10, -40, 52, -62, 52],
      [10, 12, 28, 12, 24, 44, 8, 44],
    ];
    // Each grip is a flat list of eight numbers, read as four x, y corners.
    for (const [a, b, c, d, e, f, g, h] of grips as number[][])
      polygon(
        pen,
        [
          [a!, b!],
          [c!, d!],
          [e!, f!],
          [g!, h!],
        ],
        colour,
      );
    // The hole is painted in the card's colour rather than cut out, so the icon only looks pierced
    // on a `CARD` ground.
    disc(pen, -22, -3, 9, CARD);
    // The slots set no colour of their own: they rely on `disc` having left the pen at `CARD`.
    // Drawing them before that disc, or after the next one, would make them vanish into the grip.
    for (const slot of [-50, -38]) pen.fillRect(slot, 18, 4, 18);
    disc(pen, 70, -26, 6, colour);
  });
export const boomIcon = (pen: Pen, x: number, y: number, s: number, colour: string): void =>
  inDesign(pen, x, y, s, () => {
    disc(pen, 0, 8, 20, colour);
    pen.fillStyle = CARD;
    // Eight squares on a circle of radius 12 around the bomb's centre at 0, 8; the -2 centres each
    // 4 × 4 square on its point. They and the strip below still use the `CARD` fill set before the
    // loop.
    for (let spot = 0; spot < 8; spot++) {
      const a = (spot / 8) * 2 * Math.PI;
      pen.fillRect(12 * Math.cos(a) - 2, 8 + 12 * Math.sin(a) - 2, 4, 4);
    }
    pen.fillRect(-20, 6, 40, 4);
    // Smoke and star come after the punched marks, so they cover those they overlap instead of
    // being pierced by them.
    for (const [px, py, radius] of [
      [18, -14, 14],
      [34, -24, 12],
      [6, -26, 10],
      [26, -2, 9],
    ] as const)
      disc(pen, px, py, radius, colour);
    const star = [
      [40, -8],
      [62, -40],
      [58, -16],
      [96, -30],
      [70, -6],
      [100, 6],
      [68, 8],
      [80, 30],
      [52, 12],
      [44, 22],
    ];
    polygon(pen, star, colour);
  });

export function planks(
  pen: Pen,
  w: number,
  h: number,
  base: string,
  count: number,
  seed: number,
  vertical = false,
): void {
  const g = rand(seed);
  pen.fillStyle = base;
  pen.fillRect(0, 0, w, h);
  // `across` is the direction in which boards are stacked, `along` the one in which they run.
  // Everything below is worked out in these two, and `fill` alone knows which of them is x.
  const [across, along] = vertical ? [w, h] : [h, w];
  const fill = (at: number, from: number, thick: number, long: number) =>
    vertical ? pen.fillRect(at, from, thick, long) : pen.fillRect(from, at, long, thick);
  // Boards share the space evenly: four of them on a height of 192 are 48 each.
  const wide = across / count;
  for (let board = 0; board < count; board++) {
    const at = board * wide;
    // A faint dark or light veil over the base makes boards differ while the base colour still
    // decides the overall tone.
    const tint = g() < 0.5 ? '40, 24, 14' : '230, 200, 160';
    pen.fillStyle = `rgba(${tint}, ${0.05 + 0.09 * g()})`;
    fill(at, 0, wide, along);
    // The seam is drawn after the tint, on the leading edge of its board. It is 2 pixels wide at
    // any picture size.
    pen.fillStyle = 'rgba(26, 16, 10, 0.6)';
    fill(at, 0, 2, along);
    for (let line = 0; line < 6; line++) {
      pen.fillStyle = `rgba(30, 18, 10, ${0.05 + 0.08 * g()})`;
      fill(at + wide * g(), 0, 1, along);
    }
  }
}
/** The side of a wooden crate: boards, and a frame around them. */
export function crateFace(pen: Pen, w: number, h: number, base: string, seed: number): void {
  planks(pen, w, h, base, 4, seed);
  pen.strokeStyle = 'rgba(40, 24, 14, 0.35)';
  pen.lineWidth = 0.02 * h;
  pen.strokeRect(0.01 * w, 0.012 * h, 0.98 * w, 0.976 * h);
  // Four nail rows sit 0.06 below the upper edges of the four boards at 0, 0.25, 0.5 and 0.75; the
  // fifth, at 0.94, holds the bottom one. Another number of boards needs other rows.
  for (const x of [0.03, 0.97])
    for (const y of [0.06, 0.31, 0.56, 0.81, 0.94]) disc(pen, x * w, y * h, 0.01 * h, '#4a3a2c');
}

function stencil(pen: Pen, text: string, x: number, y: number, size: number, colour: string, angle = 0): void {
  pen.save();
  // Moving the origin to the text's centre before rotating makes the text turn in place; the other
  // way round it would swing about the picture's corner. Angles are radians, and negative ones
  // lift the right end.
  pen.translate(x, y);
  pen.rotate(angle);
  pen.font = `bold ${size}px ${STENCIL}`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = colour;
  pen.fillText(text, 0, 0);
  pen.restore();
}

function clouds(pen: Pen, w: number, y0: number, y1: number, seed: number, alpha: number): void {
  const g = rand(seed);
  for (let cloud = 0; cloud < 70; cloud++) {
    const [x, y] = [w * g(), y0 + (y1 - y0) * g()];
    const [rx, ry] = [w * (0.04 + 0.1 * g()), (y1 - y0) * (0.08 + 0.14 * g())];
    // All random values are drawn before the copies are made, so the parts on either side of the
    // seam belong to the same cloud.
    const strength = alpha * (0.5 + 0.5 * g());
    // The sky goes around: what leaves it on one side comes in on the other.
    for (const shift of [-w, 0, w]) {
      // Skips copies that lie wholly outside. With w = 1024, x = 1000 and rx = 60, the unshifted
      // copy and the one at -24 are drawn, and the one at 2024 is dropped.
      if (x + shift + rx < 0 || x + shift - rx > w) continue;
      pen.save();
      pen.translate(x + shift, y);
      // The gradient is a circle, so the pen is squashed instead: a square of half-width rx comes
      // out as a soft ellipse rx by ry.
      pen.scale(1, ry / rx);
      const fill = pen.createRadialGradient(0, 0, 0, 0, 0, rx);
      fill.addColorStop(0, `rgba(255, 252, 250, ${strength})`);
      // The same white at zero alpha, so the edge fades out without turning grey on the way.
      fill.addColorStop(1, 'rgba(255, 252, 250, 0)');
      pen.fillStyle = fill;
      pen.fillRect(-rx, -rx, 2 * rx, 2 * rx);
      pen.restore();
    }
  }
}

/** A cloud with a kernel: blobs in three layers. */
export const lumps =
  (seed: number, core: string, middle: string, rim: string): TexturePainter =>
  (pen, w) => {
    // The generator is made inside the painter, so each painting starts from the seed again. Only
    // `w` is used, which means a square picture is expected.
    const g = rand(seed);
    const blobs = [
      [0, 0, 0.27 * w],
      ...Array.from({ length: 9 }, (_, i) => {
        // Nine blobs about 40° apart, each pushed on by up to 0.5 radians. Together with the next
        // two lines the farthest reach is 0.24 w + 0.17 w = 0.41 w, which stays inside the
        // half-width of 0.5 w.
        const a = (2 * Math.PI * i) / 9 + 0.5 * g();
        const far = w * (0.16 + 0.08 * g());
        return [far * Math.cos(a), far * Math.sin(a), w * (0.1 + 0.07 * g())];
      }),
    ] as [number, number, number][];
    // A whole layer is finished before the next begins, so the blobs melt into one shape; blob by
    // blob, rims would cut across their neighbours' cores. The scale shrinks offsets and radii
    // alike, towards the centre. No ground is filled.
    for (const [scale, colour] of [
      [1, rim],
      [0.82, middle],
      [0.55, core],
    ] as const)
      for (const [x, y, radius] of blobs) disc(pen, w / 2 + scale * x, w / 2 + scale * y, scale * radius, colour);
  };

const pointSign =
  (letter: string): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = '#ece6dc';
    pen.fillRect(0, 0, w, h);
    disc(pen, w / 2, h / 2, 0.44 * w, '#b8352a');
    // The smaller disc in the ground's colour leaves a red ring 0.08 w thick.
    disc(pen, w / 2, h / 2, 0.36 * w, '#ece6dc');
    pen.textBaseline = 'middle';
    pen.font = `bold ${0.56 * h}px ${SANS}`;
    pen.textAlign = 'center';
    pen.fillStyle = '#b8352a';
    pen.fillText(letter, 0.5 * w, 0.53 * h);
  };

const bold = (pen: Pen, text: string, x: number, y: number, size: number, colour: string, face = SANS) => {
  pen.font = `bold ${size}px ${face}`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
};

// ── Surfaces and signs ──

const concrete: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#a6a29a';
  pen.fillRect(0, 0, w, h);
  dots(pen, w, h, 410, 4200, '210, 206, 198', '70, 66, 60');
  const g = rand(411);
  for (let stain = 0; stain < 18; stain++) {
    const [x, wide, long] = [w * g(), 4 + 16 * g(), h * (0.2 + 0.6 * g())];
    const fill = pen.createLinearGradient(0, 0, 0, long);
    // Stains start at the top edge and fade out at their own length, like water marks running
    // down.
    fill.addColorStop(0, 'rgba(70, 64, 56, 0.18)');
    fill.addColorStop(1, 'rgba(70, 64, 56, 0)');
    pen.fillStyle = fill;
    pen.fillRect(x, 0, wide, long);
  }
  pen.fillStyle = 'rgba(60, 56, 50, 0.35)';
  pen.fillRect(0, h / 2, w, 2);
  pen.fillRect(w / 2, 0, 2, h);
};

const tin: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#8c9094';
  pen.fillRect(0, 0, w, h);
  for (let rib = 0; rib < 18; rib++) {
    const x = (rib * w) / 18;
    const fill = pen.createLinearGradient(x, 0, x + w / 18, 0);
    // Both ends of a rib have the same dark tone, so neighbours meet without a step; the light
    // sits slightly left of the middle.
    fill.addColorStop(0, 'rgba(30, 34, 40, 0.35)');
    fill.addColorStop(0.45, 'rgba(240, 240, 246, 0.2)');
    fill.addColorStop(1, 'rgba(30, 34, 40, 0.35)');
    pen.fillStyle = fill;
    pen.fillRect(x, 0, w / 18, h);
  }
  const g = rand(412);
  for (let streak = 0; streak < 90; streak++) {
    const colour = g() < 0.6 ? '120, 70, 40' : '60, 56, 50';
    const x = w * g();
    const y = h * g();
    const wide = 3 + 8 * g();
    const long = 20 + 120 * g();
    const alpha = 0.12 + 0.18 * g();
    // The gradient starts at the streak's own y, so it is strongest at the top and gone at its
    // lower end. Streaks come after the ribs and lie over them.
    const fill = pen.createLinearGradient(0, y, 0, y + long);
    fill.addColorStop(0, `rgba(${colour}, ${alpha})`);
    fill.addColorStop(1, `rgba(${colour}, 0)`);
    pen.fillStyle = fill;
    pen.fillRect(x, y, wide, long);
  }
};

const gravel: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#a49884';
  pen.fillRect(0, 0, w, h);
  const g = rand(417);
  for (let pebble = 0; pebble < 2400; pebble++) {
    // One draw decides both colour and strength: 0.5 gives a light pebble with an alpha of 0.2 to
    // 0.5, 0.8 a brown one with 0.25 to 0.55.
    const draw = g();
    const colour = draw < 0.35 ? '80, 72, 62' : draw < 0.7 ? '200, 190, 172' : '150, 130, 104';
    pen.fillStyle = `rgba(${colour}, ${(draw < 0.7 ? 0.2 : 0.25) + 0.3 * g()})`;
    const [x, y, radius] = [w * g(), h * g(), 1.5 + 3.5 * g()];
    pen.beginPath();
    // Half a turn is enough, as an ellipse looks the same after it.
    pen.ellipse(x, y, radius, radius * (0.6 + 0.4 * g()), Math.PI * g(), 0, 2 * Math.PI);
    pen.fill();
  }
};

const blueprint: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#c9cdb8';
  pen.fillRect(0, 0, w, h);
  dots(pen, w, h, 408, 700, '240, 240, 226', '80, 80, 60');
  const g = rand(409);
  pen.strokeStyle = 'rgba(70, 64, 58, 0.55)';
  pen.lineWidth = 1.5;
  for (let part = 0; part < 10; part++) {
    const [x, y, wide, high] = [w * g(), h * g(), 20 + 60 * g(), 10 + 40 * g()];
    pen.strokeRect(x, y, wide, high);
    pen.beginPath();
    // With 0.3 of the shorter side as its radius, the circle always fits inside its box.
    pen.arc(x + wide / 2, y + high / 2, 0.3 * Math.min(wide, high), 0, 2 * Math.PI);
    pen.stroke();
  }
  for (let line = 0; line < 22; line++) {
    pen.beginPath();
    pen.moveTo(w * g(), h * g());
    pen.lineTo(w * g(), h * g());
    pen.stroke();
  }
  pen.font = 'italic 12px Georgia, "DejaVu Serif", serif';
  pen.textAlign = 'left';
  pen.fillStyle = 'rgba(70, 64, 58, 0.5)';
  // Notes start in the left 80 % of the sheet, which leaves room for left-aligned text to run on.
  for (let note = 3; note <= 8; note++) pen.fillText(`kaboom ~ ${note}`, 0.8 * w * g(), h * g());
};

const crateLabel: TexturePainter = (pen, w, h) => {
  crateFace(pen, w, h, '#a88a6a', 401);
  dots(pen, w, h, 402, 900, '230, 210, 180', '60, 40, 24');
  // Positions are fractions of the picture, sizes fractions of its height: at 512 × 384, DYNAMITE
  // is centred on 256, 161 and about 65 pixels high. Print comes after boards and specks; its
  // partly transparent colours let the wood show through.
  for (const [text, x, y, size, colour, angle] of [
    ['50 LBS.', 0.2, 0.17, 0.09, 'rgba(40, 30, 24, 0.85)', 0],
    ['HIGH GRADE', 0.6, 0.21, 0.11, 'rgba(170, 60, 46, 0.55)', -0.03],
    ['DYNAMITE', 0.5, 0.42, 0.17, 'rgba(36, 28, 22, 0.92)', 0],
    ['2-4 LOAD', 0.5, 0.57, 0.08, 'rgba(36, 28, 22, 0.85)', 0],
    ['40 %', 0.5, 0.69, 0.11, 'rgba(36, 28, 22, 0.9)', 0],
    ['N° 4', 0.2, 0.86, 0.1, 'rgba(36, 28, 22, 0.85)', 0],
    ['11 X 7', 0.8, 0.86, 0.1, 'rgba(36, 28, 22, 0.85)', 0],
  ] as const)
    stencil(pen, text, x * w, y * h, size * h, colour, angle);
};

const fragile: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#b09a74';
  pen.fillRect(0, 0, w, h);
  dots(pen, w, h, 405, 900, '230, 214, 180', '70, 50, 30');
  pen.strokeStyle = 'rgba(70, 52, 34, 0.7)';
  pen.lineWidth = 0.06 * h;
  // The inset is taken from `h` on both axes, so the margin is equal all round: 6.4 pixels on a
  // 256 × 128 label.
  pen.strokeRect(0.05 * h, 0.05 * h, w - 0.1 * h, 0.9 * h);
  stencil(pen, 'FRAGILE', 0.5 * w, 0.52 * h, 0.3 * h, 'rgba(46, 34, 24, 0.85)', -0.06);
};

const warning: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#e8c838';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = '#2a2420';
  pen.lineWidth = 0.06 * h;
  pen.strokeRect(0.05 * h, 0.05 * h, w - 0.1 * h, 0.9 * h);
  bold(pen, 'WARNING', 0.5 * w, 0.3 * h, 0.3 * h, '#2a2420');
  bold(pen, 'HAZARD', 0.5 * w, 0.57 * h, 0.2 * h, '#2a2420');
  bold(pen, 'AREA', 0.5 * w, 0.8 * h, 0.2 * h, '#2a2420');
};

const danger: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#ece8e0';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#1c1a18';
  pen.fillRect(0, 0, w, 0.42 * h);
  pen.beginPath();
  pen.ellipse(0.5 * w, 0.21 * h, 0.4 * w, 0.15 * h, 0, 0, 2 * Math.PI);
  pen.fillStyle = '#c8281e';
  pen.fill();
  pen.strokeStyle = '#f4f0ea';
  pen.lineWidth = 3;
  // Filling does not use up the path, so the rim follows the same oval.
  pen.stroke();
  bold(pen, 'DANGER', 0.5 * w, 0.22 * h, 0.17 * h, '#f4f0ea');
  bold(pen, 'EXPLOSIVES', 0.5 * w, 0.68 * h, 0.24 * h, '#1c1a18', COND);
  // Specks come last here, so that the wear lies on the lettering as well.
  dots(pen, w, h, 420, 500, '255, 255, 255', '60, 50, 40');
};

const capture: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#b8352a';
  pen.fillRect(0, 0, w, h);
  const arrow = [
    [0.06, 0.5],
    [0.24, 0.14],
    [0.24, 0.3],
    [0.94, 0.3],
    [0.94, 0.7],
    [0.24, 0.7],
    [0.24, 0.86],
  ];
  polygon(
    pen,
    arrow.map(([x, y]) => [x! * w, y! * h]),
    '#ece6dc',
  );
  pen.textBaseline = 'middle';
  pen.textAlign = 'center';
  pen.font = `bold ${0.26 * h}px ${SANS}`;
  pen.fillStyle = '#b8352a';
  // The last argument squeezes text that is too wide. Centred on 0.6 w with at most 0.64 w, it
  // stays between 0.28 w and 0.92 w, inside the arrow's shaft.
  pen.fillText('CAPTURE POINT', 0.6 * w, 0.52 * h, 0.64 * w);
};

const chain: TexturePainter = (pen, w, h) => {
  pen.strokeStyle = 'rgb(150, 150, 146)';
  pen.lineWidth = 2.2;
  // Wires shift by a full width from top to bottom, so starts run from -w to 2 w to fill the
  // corners in both directions. A full width is eight steps, so the wires end on the same grid
  // they started from. No ground is painted between them.
  for (let i = -8; i <= 16; i++)
    for (const way of [1, -1]) {
      pen.beginPath();
      pen.moveTo((i * w) / 8, 0);
      pen.lineTo((i * w) / 8 + way * w, h);
      pen.stroke();
    }
};

const hazard: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#e0b830';
  pen.fillRect(0, 0, w, h);
  // A stripe moves `h` to the right on its way down, which makes it slant at 45°. Starting left of
  // the picture keeps the lower left corner from staying bare.
  for (let i = -4; i <= 11; i++) {
    const x = (i * w) / 6;
    const band = [
      [x, 0],
      [x + w / 12, 0],
      [x + w / 12 + h, h],
      [x + h, h],
    ];
    polygon(pen, band, '#26221e');
  }
};

const windowPanes: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#3a3c40';
  pen.fillRect(0, 0, w, h);
  const g = rand(421);
  for (let i = 0; i < 4; i++)
    for (let j = 0; j < 3; j++) {
      pen.fillStyle = `rgba(${200 + 40 * g()}, ${206 + 30 * g()}, ${214 + 30 * g()}, 0.85)`;
      // Panes are 0.2 w wide at steps of 0.235 w, so the dark ground shows through as bars of
      // 0.035 w.
      pen.fillRect((0.06 + 0.235 * i) * w, (0.06 + 0.31 * j) * h, 0.2 * w, 0.26 * h);
    }
};

const sky: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#8e8aa0'],
    [0.45, '#b4b0be'],
    [0.75, '#d6d0d2'],
    [1, '#e6dcd4'],
  ]);
  clouds(pen, w, 0.35 * h, 0.85 * h, 418, 0.55);
  // A second, narrower and stronger band over the first thickens the clouds towards the horizon.
  clouds(pen, w, 0.55 * h, 0.8 * h, 419, 0.7);
};

/**
 * Painters by name, then sizes, then a list of names. The last two refer to keys of the first, so
 * renaming a painter means changing them too.
 */
export const GrennikPaints = artOf(
  {
    plumtin(pen, w, h) {
      // The inherited picture goes first, as the captions are written over it.
      HulmarArt.DRAW.plumtin!(pen, w, h);
      in1280((design) => {
        const lines = [
          inLanguage([
            'Гранаты катятся туда, куда хотят. Изготовитель стоит в другом месте и не отвечает на вопросы.',
            'Grenades roll where they please. The maker stands elsewhere and answers no questions.',
          ]),
          inLanguage([
            'Шестая граната в комплекте считается пятой. Тостер не входит в комплект, он из него выходит.',
            'The sixth grenade in the box counts as the fifth. The toaster is not in the box: it has left it.',
          ]),
        ];
        // The texts are picked while painting, not when the module loads. They stand at 689 and
        // 709, centred on 640, the middle of the 1280 wide design.
        for (const [at, line] of lines.entries())
          centred(design, line, 640, 689 + 20 * at, `bold 15px ${SANS}`, '#ffffff');
      })(pen, w, h);
    },
    crateLabel,
    fragile,
    blueprint,
    concrete,
    tin,
    gravel,
    sky,
    warning,
    danger,
    pointA: pointSign('A'),
    pointB: pointSign('B'),
    capture,
    chain,
    hazard,
    window: windowPanes,
    boards: (pen, w, h) => planks(pen, w, h, '#8a6a4c', 6, 431),
    siding: (pen, w, h) => planks(pen, w, h, '#a8584a', 8, 432),
    // Shares its base colour with `crateLabel`, so that printed and plain sides look like one
    // crate; change both together.
    crate: (pen, w, h) => crateFace(pen, w, h, '#a88a6a', 404),
    lumpFire: lumps(441, '#fff0b0', '#ffa63a', '#c8401a'),
    lumpSmoke: lumps(442, '#8a8078', '#5c544e', '#3a342f'),
  },
  {
    plumtin: [1280, 720],
    crateLabel: [512, 384],
    crate: [256, 192],
    fragile: [256, 128],
    blueprint: [512, 320],
    concrete: [512, 512],
    gravel: [512, 512],
    sky: [1024, 512],
    warning: [256, 192],
    danger: [256, 192],
    capture: [512, 128],
    hazard: [256, 64],
  },
  ['concrete', 'tin', 'gravel', 'chain', 'boards', 'siding', 'window', 'hazard', 'sky'],
);
