/*
 * Paints the advertising posters of a racing game on a 2D canvas and packs them into one atlas,
 * from which the game picks a poster and takes its texture coordinates. Small drawing helpers
 * build the pictures. Some roof posters are registered with painters of their own; the rest come
 * from a table that a loop turns into painters for a tall, a street-wide or a roof layout. All of
 * this fills one shared record while the module loads, and the atlas is laid out from that record
 * straight after, so a poster must be registered above that point. No poster is painted until the
 * atlas canvas is asked for.
 */
import { type PictureSize, pack } from '#kits/games/atlas.ts';
import { clamp, hash2, rng } from '../core/math.ts';
import { eachPixel, type Pen } from './tex.ts';

/** On the pavement, round a column, over a street, on a roof, on a blank wall. */
export type Format = 'light' | 'column' | 'span' | 'roof' | 'wall';
/**
 * 'any' works both ways: a poster marked so suits every theme, and a request for it accepts every
 * poster of the wanted format.
 */
export type Theme = 'fest' | 'jurmala' | 'track' | 'air' | 'old' | 'centre' | 'port' | 'city' | 'any';
/**
 * Width and height in pixels that each format takes up in the atlas. The table's painters choose
 * their layout from these proportions, since a poster higher than it is wide gets the tall one, so
 * changing a size can change the layout as well.
 */
export const SIZE: Readonly<Record<Format, readonly [number, number]>> = {
  light: [188, 288],
  column: [188, 288],
  wall: [188, 282],
  roof: [502, 94],
  span: [760, 58],
};

/**
 * Options for one line of text, sizes in pixels.
 */
interface Words {
  font?: string;
  size?: number;
  weight?: number;
  style?: string;
  colour?: string;
  /**
   * Widest the text may become. Left out or 0, there is no limit.
   */
  most?: number;
  align?: CanvasTextAlign;
  shadow?: string;
  /**
   * Blur and offset have no effect unless a shadow colour is given.
   */
  blur?: number;
  offset?: number;
  /**
   * Colour of an outline drawn beneath the letters.
   */
  edge?: string;
}
/**
 * Draws a single line whose vertical middle lies on cy. Every change to the pen's state is undone
 * at the end, so fonts, shadows and scaling don't leak into the next shape.
 */
export function txt(pen: Pen, text: string, cx: number, cy: number, options: Words = {}): void {
  const {
    size = 20,
    weight = 900,
    style = 'italic',
    font = "'Arial Black', Arial",
    colour = '#fff',
    most,
    align = 'center',
  } = options;
  pen.save();
  pen.font = `${style} ${weight} ${size}px ${font}`;
  pen.textAlign = align;
  pen.textBaseline = 'middle';
  pen.translate(cx, cy);
  // Narrows text that is too wide and never stretches it: 200 pixels with a limit of 150 gives a
  // scale of 0.75, height unchanged. The font has to be set before measuring, and the origin
  // already moved to cx, so that the squeeze keeps the anchor in place. Empty text measures 0, the
  // quotient is infinite and the scale stays 1.
  if (most) pen.scale(Math.min(1, most / pen.measureText(text).width), 1);
  if (options.shadow) {
    pen.shadowColor = options.shadow;
    pen.shadowBlur = options.blur ?? 0;
    // Canvas shadow offsets ignore the current transform, so the shadow shifts by the same amount
    // even on squeezed text.
    pen.shadowOffsetX = pen.shadowOffsetY = options.offset ?? 2;
  }
  if (options.edge) {
    pen.strokeStyle = options.edge;
    pen.lineWidth = 4;
    pen.lineJoin = 'round';
    // The stroke straddles the letter's contour and the fill then covers its inner half, so about
    // 2 of the 4 pixels stay visible. Filling first would make the letters look thinner.
    pen.strokeText(text, 0, 0);
  }
  pen.fillStyle = colour;
  pen.fillText(text, 0, 0);
  pen.restore();
}
/**
 * Lays down a path with rounded corners and leaves the filling to the caller. The radius should
 * not exceed half the shorter side, or the straight edges run backwards.
 */
export function rrect(pen: Pen, x: number, y: number, w: number, h: number, r: number): void {
  pen.beginPath();
  pen.moveTo(x + r, y);
  pen.lineTo(x + w - r, y);
  pen.quadraticCurveTo(x + w, y, x + w, y + r);
  pen.lineTo(x + w, y + h - r);
  pen.quadraticCurveTo(x + w, y + h, x + w - r, y + h);
  pen.lineTo(x + r, y + h);
  pen.quadraticCurveTo(x, y + h, x, y + h - r);
  pen.lineTo(x, y + r);
  pen.quadraticCurveTo(x, y, x + r, y);
  pen.closePath();
}
/**
 * Adds one noise value to red, green and blue alike, so the brightness varies but not the tint,
 * and leaves alpha alone. With hash2 giving 0 to 1, an amount of 8 moves a channel by at most 4
 * either way.
 */
export const grain = (pen: Pen, w: number, h: number, amount: number, seed: number): void =>
  eachPixel(pen, w, h, (data, at, x, y) => {
    const n = (hash2(x, y, seed) - 0.5) * amount;
    for (let k = 0; k < 3; k++) data[at + k] = clamp(data[at + k]! + n, 0, 255);
  });
/**
 * Strokes n slanting lines whose place, length and thickness follow from the seed and the line's
 * index, so a poster looks the same each time. The second argument of hash2 separates the four
 * values; reusing one would tie, say, length to height.
 */
export function speedLines(pen: Pen, w: number, h: number, colour: string, n: number, seed: number): void {
  pen.strokeStyle = colour;
  for (let i = 0; i < n; i++) {
    const [x, y] = [hash2(i, 3, seed) * w, hash2(i, 1, seed) * h];
    // Between 0.2 and 0.7 of the width. A line that starts far to the right runs past the edge.
    const l = w * (0.2 + 0.5 * hash2(i, 2, seed));
    pen.lineWidth = 1 + 3 * hash2(i, 4, seed);
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + l, y - 0.18 * l);
    pen.stroke();
  }
}
/**
 * Filled ellipse, a circle unless ry is given. It leaves its colour in fillStyle, which some
 * callers overwrite before their next fill.
 */
const disc = (pen: Pen, colour: string | CanvasGradient, x: number, y: number, r: number, ry = r, turn = 0) => {
  pen.fillStyle = colour;
  pen.beginPath();
  // The end angle of 7 is more than a full turn of about 6.28, which canvas draws as the complete
  // ellipse.
  pen.ellipse(x, y, r, ry, turn, 0, 7);
  pen.fill();
};
/**
 * Built from back to front: rubber, tread blocks, rim, holes, hub. Each layer covers part of the
 * one before, so the order matters.
 */
export function tyre(pen: Pen, cx: number, cy: number, r: number): void {
  disc(pen, '#141414', cx, cy, r);
  // One tread block every 360 / 28, or about 12.9 degrees. Each reaches from 0.84 r to r, and is
  // 0.1 r thick against a spacing of about 0.22 r at the edge, which leaves a dark gap between
  // blocks.
  for (let k = 0; k < 28; k++) {
    pen.save();
    pen.translate(cx, cy);
    pen.rotate((k / 28) * 2 * Math.PI);
    pen.fillStyle = '#262626';
    pen.fillRect(0.84 * r, -0.05 * r, 0.16 * r, 0.1 * r);
    pen.restore();
  }
  // Gradient points are in canvas coordinates, not relative to the shape, so they have to include
  // cx and cy.
  const rim = pen.createRadialGradient(cx, cy, 0.2 * r, cx, cy, 0.6 * r);
  rim.addColorStop(0, '#e8e8e8');
  rim.addColorStop(0.7, '#9a9ea4');
  rim.addColorStop(1, '#5a5e64');
  disc(pen, rim, cx, cy, 0.6 * r);
  for (let k = 0; k < 5; k++) {
    const a = (k / 5) * 2 * Math.PI;
    // Turning the ellipse by a points its long axis outwards. The hole then spans 0.24 r to 0.48 r
    // from the centre and stays inside the rim of 0.6 r.
    disc(pen, '#2a2c30', cx + Math.cos(a) * 0.36 * r, cy + Math.sin(a) * 0.36 * r, 0.12 * r, 0.07 * r, a);
  }
  disc(pen, '#d0d4d8', cx, cy, 0.12 * r);
}
/**
 * s is half the length of the fuselage. The shape is defined level with its nose to the right, and
 * the negative rotation lifts the nose by about 10 degrees.
 */
export function plane(pen: Pen, cx: number, cy: number, s: number, colour: string): void {
  pen.save();
  pen.translate(cx, cy);
  pen.rotate(-0.18);
  disc(pen, colour, 0, 0, s, 0.11 * s);
  const wing = (points: readonly (readonly [number, number])[]) => {
    pen.fillStyle = colour;
    pen.beginPath();
    // After beginPath the first lineTo acts as a moveTo, and fill closes the outline, so the list
    // of points is enough. Several shapes below rely on the same thing.
    for (const [x, y] of points) pen.lineTo(x * s, y * s);
    pen.fill();
  };
  wing([
    [0.15, 0],
    [-0.35, 0.5],
    [-0.5, 0.5],
    [-0.2, 0],
  ]);
  wing([
    [0.15, -0.02],
    [-0.3, -0.3],
    [-0.42, -0.3],
    [-0.2, -0.02],
  ]);
  wing([
    [-0.72, -0.04],
    [-1, -0.42],
    [-0.88, -0.42],
    [-0.5, -0.06],
  ]);
  // Windows from -0.45 s to 0.59 s along the body. They come last because the wings would
  // otherwise paint over some of them.
  for (let k = 0; k < 9; k++) disc(pen, 'rgba(40,60,90,0.6)', (-0.45 + k * 0.13) * s, -0.025 * s, 0.022 * s);
  pen.restore();
}
/**
 * Draws n pairs of arcs, one to the right and one to the left, each about 80 degrees wide. Outer
 * arcs get thicker and fainter.
 */
export function waves(pen: Pen, cx: number, cy: number, n: number, r0: number, step: number, colour: string): void {
  pen.strokeStyle = colour;
  pen.lineCap = 'round';
  for (let i = 0; i < n; i++) {
    pen.lineWidth = 3 + 0.6 * i;
    // Dividing by n + 1 keeps the outermost arc visible: with n = 5 the opacity falls from 1 to
    // about 0.33 and never reaches 0.
    pen.globalAlpha = 1 - i / (n + 1);
    for (const way of [0, Math.PI]) {
      pen.beginPath();
      pen.arc(cx, cy, r0 + i * step, way - 0.7, way + 0.7);
      pen.stroke();
    }
  }
  // The pen isn't saved here, so opacity must be put back or everything drawn later would be
  // faint. Any opacity the caller had set is lost, and the round line caps remain.
  pen.globalAlpha = 1;
}
/**
 * s is half the height; the tip lies s above cy and the point s below it.
 */
export function bolt(pen: Pen, cx: number, cy: number, s: number, colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [x, y] of [
    [0.15, -1],
    [-0.45, 0.1],
    [-0.02, 0.1],
    [-0.2, 1],
    [0.48, -0.18],
    [0.06, -0.18],
  ] as const)
    pen.lineTo(cx + x * s, cy + y * s);
  pen.fill();
}
/**
 * x0 and y0 mark the lower left corner, unlike the helpers that take a centre.
 */
export function skyline(pen: Pen, x0: number, y0: number, w: number, h: number, colour: string): void {
  // Pairs of distance along the width and height above the base, both from 0 to 1 and in order
  // from left to right. A repeated distance, as at 0.33 and 0.345, makes a vertical wall.
  const tops: readonly (readonly [number, number])[] = [
    [0, 0.18],
    [0.04, 0.24],
    [0.07, 0.2],
    [0.11, 0.28],
    [0.13, 0.3],
    [0.145, 0.6],
    [0.155, 0.95],
    [0.165, 0.6],
    [0.18, 0.3],
    [0.22, 0.26],
    [0.26, 0.32],
    [0.3, 0.26],
    [0.33, 0.28],
    [0.33, 0.66],
    [0.345, 0.66],
    [0.345, 0.28],
    [0.4, 0.24],
    [0.45, 0.34],
    [0.5, 0.3],
    [0.535, 0.36],
    [0.542, 0.66],
    [0.55, 1],
    [0.558, 0.66],
    [0.57, 0.34],
    [0.62, 0.28],
    [0.68, 0.3],
    [0.7, 0.3],
    [0.74, 0.48],
    [0.78, 0.3],
    [0.85, 0.28],
    [0.868, 0.42],
    [0.875, 0.72],
    [0.884, 0.4],
    [1, 0.2],
  ];
  pen.fillStyle = colour;
  pen.beginPath();
  pen.moveTo(x0, y0);
  // Canvas y grows downwards, so heights are subtracted from the base.
  for (const [u, v] of tops) pen.lineTo(x0 + u * w, y0 - v * h);
  pen.lineTo(x0 + w, y0);
  pen.fill();
}
/**
 * s is half the width of the outer ellipse. The dish is painted on the rim, and the fish on the
 * dish.
 */
export function tin(pen: Pen, cx: number, cy: number, s: number): void {
  const rim = pen.createLinearGradient(cx - s, cy - s, cx + s, cy + s);
  for (const [at, colour] of [
    [0, '#8a6a1a'],
    [0.5, '#f4d46a'],
    [1, '#8a6a1a'],
  ] as const)
    rim.addColorStop(at, colour);
  disc(pen, rim, cx, cy, s, 0.55 * s);
  disc(pen, '#e8d8a8', cx, cy, 0.86 * s, 0.44 * s);
  for (let k = 0; k < 6; k++) {
    // Six rows from -0.3 s to 0.3 s. They are 0.12 s apart while a fish is 0.14 s high, so each
    // slightly overlaps the one above.
    const y = cy + (-0.3 + 0.12 * k) * s;
    // Made anew for every fish because a gradient stays at fixed canvas coordinates; a shared one
    // would shade only a single row properly.
    const fish = pen.createLinearGradient(cx, y - 0.07 * s, cx, y + 0.07 * s);
    for (const [at, colour] of [
      [0, '#6a4a1c'],
      [0.4, '#c8a050'],
      [1, '#6a4a1c'],
    ] as const)
      fish.addColorStop(at, colour);
    disc(pen, fish, cx, y, 0.72 * s, 0.07 * s);
    pen.fillStyle = '#3a2410';
    pen.beginPath();
    pen.moveTo(cx + 0.66 * s, y);
    pen.lineTo(cx + 0.8 * s, y - 0.06 * s);
    pen.lineTo(cx + 0.8 * s, y + 0.06 * s);
    pen.fill();
  }
}
/**
 * dir flips the x coordinates alone: 1 points right, -1 points left. s is half the length.
 */
export function arrow(pen: Pen, cx: number, cy: number, s: number, dir: 1 | -1, colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [x, y] of [
    [-1, -0.28],
    [0.2, -0.28],
    [0.2, -0.62],
    [1, 0],
    [0.2, 0.62],
    [0.2, 0.28],
    [-1, 0.28],
  ] as const)
    pen.lineTo(cx + x * s * dir, cy + y * s);
  pen.fill();
}
/**
 * A one-colour silhouette, s being half its length.
 */
export function car(pen: Pen, cx: number, cy: number, s: number, colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [x, y] of [
    [-1, 0.16],
    [-0.98, -0.06],
    [-0.62, -0.12],
    [-0.34, -0.36],
    [0.26, -0.36],
    [0.56, -0.1],
    [0.96, -0.02],
    [1, 0.16],
  ] as const)
    pen.lineTo(cx + x * s, cy + y * s);
  pen.fill();
  // The wheels are centred on the lower edge of the body at 0.16 s, so their lower halves stick
  // out, down to 0.33 s below cy.
  for (const x of [-0.58, 0.6]) disc(pen, colour, cx + x * s, cy + 0.16 * s, 0.17 * s);
}
/**
 * Title with a smaller line below it, both sized from h. The title may be at most 5.4 h wide; the
 * lower line has no limit.
 */
function emblem(pen: Pen, cx: number, cy: number, h: number, sub: string): void {
  txt(pen, 'APEXIA', cx, cy, { size: h, shadow: 'rgba(0,0,0,0.45)', most: h * 5.4 });
  txt(pen, sub, cx, cy + h * 0.82, { size: h * 0.38, colour: '#ffe08a' });
}
/**
 * Covers the whole poster, so it has to be called before anything else is drawn.
 */
const fest = (pen: Pen, w: number, h: number) => {
  ground(pen, w, h, ['#e6146e', '#ff5a3a', '#ffb41e']);
  speedLines(pen, w, h, 'rgba(255,255,255,0.22)', 16, 5);
};
/**
 * Fills the poster with evenly spaced colours, from top to bottom or from left to right with a
 * slight slant.
 */
function ground(pen: Pen, w: number, h: number, colours: readonly string[], isDown = false): void {
  const fill = isDown ? pen.createLinearGradient(0, 0, 0, h) : pen.createLinearGradient(0, 0, w, h * 0.4);
  // Three colours land at 0, 0.5 and 1. A single colour is put at 0, because 0 / 0 gives NaN and
  // addColorStop throws on that.
  for (const [at, colour] of colours.entries())
    fill.addColorStop(colours.length > 1 ? at / (colours.length - 1) : 0, colour);
  pen.fillStyle = fill;
  pen.fillRect(0, 0, w, h);
}

/**
 * Painters treat 0, 0 as the poster's upper left corner and scale to the w and h they receive.
 */
type Draw = (pen: Pen, w: number, h: number) => void;
interface Ad {
  format: Format;
  theme: Theme;
  draw: Draw;
}
/**
 * Filled in the order of the calls below. That order matters beyond the atlas: the seeded choice
 * goes by position in the list of ids, so adding or moving a poster can change what appears at
 * existing places.
 */
const ads: Record<string, Ad> = {};
/**
 * Stores the painter without running it. A second call with the same id silently replaces the
 * first poster.
 */
const own = (id: string, format: Format, theme: Theme, draw: Draw) => (ads[id] = { format, theme, draw });

// ── On roofs, each by hand ──

own('cola', 'roof', 'any', (pen, w, h) => {
  const red = pen.createRadialGradient(0.35 * w, 0.4 * h, 10, 0.35 * w, 0.4 * h, 0.8 * w);
  red.addColorStop(0, '#f0242c');
  red.addColorStop(1, '#86070c');
  pen.fillStyle = red;
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#fff';
  pen.beginPath();
  // A ribbon across the full width: the upper edge runs from left to right, the lower edge comes
  // back. It is 0.12 h thick at both ends, 0.72 to 0.84 on the left and 0.66 to 0.78 on the right.
  pen.moveTo(0, 0.72 * h);
  pen.bezierCurveTo(0.3 * w, 0.52 * h, 0.55 * w, 0.95 * h, w, 0.66 * h);
  pen.lineTo(w, 0.78 * h);
  pen.bezierCurveTo(0.55 * w, 1.05 * h, 0.3 * w, 0.62 * h, 0, 0.84 * h);
  pen.fill();
  // Middle of the bottle's base. The bars below are measured upwards from it.
  const [x, y] = [0.82 * w, 0.97 * h];
  // Each row holds a colour, half the width, and the lower and upper ends, as fractions of h. At a
  // height of 94 the first bar is about 24 pixels wide and 53 high. The second lies inside the
  // first, so it must follow it.
  for (const [colour, wide, from, to] of [
    ['#2a0a06', 0.13, 0, 0.56],
    ['#7a2a1a', 0.05, 0.06, 0.5],
    ['#3a1208', 0.055, 0.56, 0.84],
    ['#e0141c', 0.066, 0.84, 0.9],
  ] as const)
    (pen.fillStyle = colour), pen.fillRect(x - wide * h, y - to * h, 2 * wide * h, (to - from) * h);
  txt(pen, 'KV', x, y - 0.3 * h, { size: 0.15 * h });
  txt(pen, 'KVALA', 0.34 * w, 0.24 * h, { size: 0.2 * h, shadow: 'rgba(0,0,0,0.4)', most: 0.58 * w });
  txt(pen, 'KOLA', 0.34 * w, 0.45 * h, { size: 0.26 * h, shadow: 'rgba(0,0,0,0.4)', most: 0.58 * w });
  txt(pen, 'Освежает Ригу с 1996 года', 0.34 * w, 0.63 * h, {
    size: 0.07 * h,
    colour: '#ffe0e0',
    font: 'Arial',
    weight: 700,
    style: '',
    most: 0.6 * w,
  });
});
own('net', 'roof', 'city', (pen, w, h) => {
  const dark = pen.createLinearGradient(0, 0, w, 0);
  for (const [at, colour] of [
    [0, '#111'],
    [0.55, '#2a1400'],
    [1, '#e87a10'],
  ] as const)
    dark.addColorStop(at, colour);
  pen.fillStyle = dark;
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = 'rgba(232,122,16,0.15)';
  // Stripes 2 pixels high every 6 pixels, laid down before the words so they don't cross them.
  for (let y = 0; y < h; y += 6) pen.fillRect(0, y, w, 2);
  txt(pen, '@', 0.8 * w, 0.52 * h, {
    size: 0.8 * h,
    colour: '#ffb030',
    style: '',
    font: 'Arial',
    shadow: 'rgba(0,0,0,0.6)',
  });
  txt(pen, 'VADS.NET', 0.36 * w, 0.28 * h, { size: 0.17 * h, most: 0.62 * w });
  txt(pen, 'Интернет 56K · подключение за 1 день', 0.34 * w, 0.52 * h, {
    size: 0.075 * h,
    colour: '#ffcf80',
    font: 'Arial',
    weight: 700,
    style: '',
    most: 0.56 * w,
  });
  txt(pen, 'www.vads.orv', 0.36 * w, 0.74 * h, {
    size: 0.09 * h,
    style: '',
    font: "'Courier New', monospace",
    weight: 700,
    most: 0.6 * w,
  });
});
own('rallo', 'roof', 'fest', (pen, w, h) => {
  fest(pen, w, h);
  car(pen, 0.74 * w, 0.62 * h, 0.1 * w, '#161618');
  pen.fillStyle = 'rgba(255,255,255,0.3)';
  // The ground under the car. At 502 by 94 the wheels end at about 58.3 + 0.33 × 50.2 = 74.8 and
  // this line starts at 75.2. The car scales with the width and the line with the height, so other
  // proportions would pull them apart.
  pen.fillRect(0, 0.8 * h, w, 3);
  emblem(pen, 0.34 * w, 0.3 * h, 0.24 * h, 'RĪGA 2001');
  txt(pen, '27 гонок · 33 машины · финал в Межапарксе', 0.5 * w, 0.88 * h, {
    size: 0.1 * h,
    font: 'Arial',
    style: '',
    most: 0.9 * w,
  });
});
own('r800', 'roof', 'old', (pen, w, h) => {
  pen.fillStyle = '#f7f4ee';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#9e3039';
  pen.fillRect(0, 0, w, 0.12 * h);
  pen.fillRect(0, 0.88 * h, w, 0.12 * h);
  // Its base meets the top of the lower band in the same colour, so the two read as one shape. The
  // highest spire reaches 0.28 h.
  skyline(pen, 0.5 * w, 0.88 * h, 0.5 * w, 0.6 * h, '#9e3039');
  // Shared by the three lines of text. Each spreads it first, so that what follows, such as the
  // grey of the last line, overrides it.
  const serif = { colour: '#9e3039', font: 'Georgia, serif', most: 0.44 * w };
  txt(pen, 'RĪGAI', 0.26 * w, 0.34 * h, { ...serif, size: 0.15 * h });
  txt(pen, '800', 0.26 * w, 0.58 * h, { ...serif, size: 0.3 * h });
  txt(pen, '1201 — 2001', 0.26 * w, 0.79 * h, { ...serif, size: 0.08 * h, style: '', weight: 700, colour: '#3a3a3a' });
});
own('sequel', 'roof', 'centre', (pen, w, h) => {
  ground(pen, w, h, ['#008080', '#10507a', '#0a1a4a']);
  pen.fillStyle = 'rgba(255,255,255,0.08)';
  for (let k = 0; k < 12; k++) pen.fillRect(0, (k * h) / 12, w, 1);
  // Four panes round a common centre: odd indices go to the right column, and 2 and 3 to the lower
  // row, with a gap of about 4 pixels at a height of 94.
  for (const [at, colour] of ['#e8402a', '#3aa84a', '#2a6ae8', '#f0c030'].entries()) {
    pen.fillStyle = colour;
    pen.save();
    // The shear lifts y by 0.14 for each step to the right, so the panes slant upwards while their
    // sides stay vertical.
    pen.transform(1, -0.14, 0, 1, 0.8 * w, 0.46 * h);
    pen.fillRect(at % 2 ? 2 : -0.24 * h, at > 1 ? 2 : -0.22 * h, 0.22 * h, 0.2 * h);
    pen.restore();
  }
  txt(pen, 'Quorvex', 0.34 * w, 0.24 * h, {
    size: 0.1 * h,
    colour: '#e8f0ff',
    font: 'Arial',
    weight: 700,
    most: 0.6 * w,
  });
  txt(pen, 'Orvane Sequel', 0.34 * w, 0.46 * h, {
    size: 0.24 * h,
    font: "'Trebuchet MS', Arial",
    shadow: 'rgba(0,0,0,0.5)',
    most: 0.6 * w,
  });
  txt(pen, 'Домашняя редакция. Уже в продаже', 0.34 * w, 0.72 * h, {
    size: 0.068 * h,
    colour: '#ffe890',
    font: 'Arial',
    weight: 700,
    most: 0.62 * w,
  });
});
own('kelvo', 'roof', 'port', (pen, w, h) => {
  pen.fillStyle = '#080808';
  pen.fillRect(0, 0, w, h);
  const glow = pen.createRadialGradient(0.7 * w, 0.5 * h, 4, 0.7 * w, 0.5 * h, 0.8 * h);
  glow.addColorStop(0, 'rgba(160,255,40,0.5)');
  // Same colour as the inner stop with no opacity, so the glow fades without changing hue.
  glow.addColorStop(1, 'rgba(160,255,40,0)');
  pen.fillStyle = glow;
  pen.fillRect(0, 0, w, h);
  // Faint bolts alternate between 0.3 h and 0.6 h, from the middle to the right edge. The can is
  // painted afterwards and hides those behind it.
  for (let i = 0; i < 5; i++)
    bolt(pen, w * (0.5 + 0.12 * i), h * (0.3 + 0.3 * (i % 2)), 0.25 * h, 'rgba(190,255,60,0.35)');
  const can = pen.createLinearGradient(0.64 * w, 0, 0.82 * w, 0);
  for (const [at, colour] of [
    [0, '#4a8a00'],
    [0.45, '#c8ff3a'],
    [1, '#3a7000'],
  ] as const)
    can.addColorStop(at, colour);
  pen.fillStyle = can;
  rrect(pen, 0.64 * w, 0.12 * h, 0.18 * w, 0.78 * h, 12);
  pen.fill();
  bolt(pen, 0.73 * w, 0.5 * h, 0.24 * h, '#111');
  // A blurred shadow without offset surrounds the letters evenly and looks like a glow.
  txt(pen, 'KELVO', 0.3 * w, 0.38 * h, {
    size: 0.22 * h,
    colour: '#c8ff3a',
    shadow: 'rgba(160,255,40,0.8)',
    blur: 12,
    offset: 0,
    most: 0.54 * w,
  });
  txt(pen, 'Утро было вчера', 0.3 * w, 0.62 * h, { size: 0.1 * h, font: 'Arial', most: 0.54 * w });
});
own('sprot', 'roof', 'jurmala', (pen, w, h) => {
  ground(pen, w, h, ['#111', '#2a2008']);
  pen.strokeStyle = '#d4a830';
  pen.lineWidth = 4;
  pen.strokeRect(8, 8, w - 16, h - 16);
  tin(pen, 0.72 * w, 0.54 * h, 0.36 * h);
  const gold = { colour: '#f4d46a', font: 'Georgia, serif', most: 0.5 * w };
  txt(pen, 'KAIJAS', 0.3 * w, 0.3 * h, { ...gold, size: 0.15 * h });
  txt(pen, 'ŠPROTES', 0.3 * w, 0.5 * h, { ...gold, size: 0.15 * h });
  txt(pen, 'Смотрят на вас с 1892 года', 0.3 * w, 0.72 * h, {
    ...gold,
    size: 0.085 * h,
    weight: 700,
    colour: '#e8dcc0',
  });
});

// ── All the others: a ground, a picture, and words of which the last are small ──

type Art = (pen: Pen, x: number, y: number, s: number, colour: string) => void;
/**
 * Gives every picture one signature, with x and y as its centre and s as roughly half its size, so
 * that a layout can place any of them alike. Entries that ignore the colour bring their own.
 * Checking with satisfies keeps the exact keys, which lets the table accept only names that exist
 * here.
 */
const art = {
  tyre: (pen, x, y, s) => tyre(pen, x, y, s),
  plane: (pen, x, y, s, colour) => plane(pen, x, y, s * 1.05, colour),
  waves: (pen, x, y, s, colour) => {
    // Radii from 0.3 s to 0.94 s, so the arcs keep within the common size.
    waves(pen, x, y, 5, s * 0.3, s * 0.16, colour);
    disc(pen, colour, x, y, s * 0.16);
  },
  bolt,
  tin: (pen, x, y, s) => tin(pen, x, y, s),
  car: (pen, x, y, s, colour) => car(pen, x, y, s * 1.05, colour),
  arrow: (pen, x, y, s, colour) => arrow(pen, x, y, s * 0.9, 1, colour),
  // Turns the centre into the lower left corner that skyline wants. The result spans 1.1 s to
  // either side, from 0.7 s below the centre to s above it.
  skyline: (pen, x, y, s, colour) => skyline(pen, x - s * 1.1, y + s * 0.7, s * 2.2, s * 1.7, colour),
  sun(pen, x, y, s, colour) {
    disc(pen, colour, x, y, s * 0.5);
    pen.strokeStyle = colour;
    pen.lineWidth = s * 0.08;
    for (let k = 0; k < 12; k++) {
      const a = (k / 12) * 2 * Math.PI;
      pen.beginPath();
      // Rays run from 0.62 s to 0.9 s, leaving a gap of 0.12 s round the disc.
      pen.moveTo(x + Math.cos(a) * s * 0.62, y + Math.sin(a) * s * 0.62);
      pen.lineTo(x + Math.cos(a) * s * 0.9, y + Math.sin(a) * s * 0.9);
      pen.stroke();
    }
  },
  bottle(pen, x, y, s, colour) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.roundRect(x - s * 0.28, y - s * 0.2, s * 0.56, s * 1.1, s * 0.1);
    pen.fill();
    // The neck ends 0.1 s inside the body, so no seam shows where they join.
    pen.fillRect(x - s * 0.1, y - s * 0.8, s * 0.2, s * 0.7);
    pen.fillStyle = 'rgba(255,255,255,0.85)';
    pen.fillRect(x - s * 0.28, y + s * 0.16, s * 0.56, s * 0.34);
  },
  bread(pen, x, y, s, colour) {
    disc(pen, colour, x, y, s * 0.85, s * 0.46);
    pen.strokeStyle = 'rgba(60,30,10,0.6)';
    pen.lineWidth = s * 0.05;
    for (const k of [-0.4, 0, 0.4]) {
      pen.beginPath();
      pen.moveTo(x + (k - 0.1) * s, y - s * 0.3);
      pen.lineTo(x + (k + 0.14) * s, y + s * 0.1);
      pen.stroke();
    }
  },
  glove(pen, x, y, s, colour) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.roundRect(x - s * 0.36, y - s * 0.1, s * 0.72, s * 0.8, s * 0.14);
    pen.fill();
    for (const [dx, high] of [
      [-0.27, 0.62],
      [-0.09, 0.78],
      [0.09, 0.74],
      [0.27, 0.56],
    ] as const) {
      pen.beginPath();
      // Each finger starts high × s above the centre and ends 0.1 s below it, which is 0.2 s
      // inside the palm. Their different lengths therefore all join it without a gap.
      pen.roundRect(x + dx * s - s * 0.08, y - high * s, s * 0.16, high * s + s * 0.1, s * 0.08);
      pen.fill();
    }
    disc(pen, colour, x - s * 0.46, y + s * 0.12, s * 0.12, s * 0.3, 0.5);
  },
  note(pen, x, y, s, colour) {
    disc(pen, colour, x - s * 0.36, y + s * 0.5, s * 0.26, s * 0.19, -0.4);
    disc(pen, colour, x + s * 0.4, y + s * 0.36, s * 0.26, s * 0.19, -0.4);
    pen.fillRect(x - s * 0.17, y - s * 0.6, s * 0.08, s * 1.1);
    pen.fillRect(x + s * 0.58, y - s * 0.74, s * 0.08, s * 1.1);
    pen.beginPath();
    // The beam runs from the outer edge of the left stem to that of the right one, and slopes by
    // 0.14 s to match their different tops.
    for (const [px, py] of [
      [-0.17, -0.6],
      [0.66, -0.74],
      [0.66, -0.54],
      [-0.17, -0.4],
    ] as const)
      pen.lineTo(x + px * s, y + py * s);
    pen.fill();
  },
  cup(pen, x, y, s, colour) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.roundRect(x - s * 0.5, y - s * 0.2, s * 0.9, s * 0.7, s * 0.16);
    pen.fill();
    pen.strokeStyle = colour;
    pen.lineWidth = s * 0.1;
    pen.beginPath();
    pen.arc(x + s * 0.46, y + s * 0.12, s * 0.2, -1.5, 1.5);
    pen.stroke();
    // Steam, drawn with the stroke colour and thickness set for the handle above.
    for (const k of [-0.26, 0, 0.26]) {
      pen.beginPath();
      pen.moveTo(x + k * s, y - s * 0.34);
      pen.quadraticCurveTo(x + (k + 0.12) * s, y - s * 0.52, x + k * s, y - s * 0.76);
      pen.stroke();
    }
  },
} satisfies Record<string, Art>;

interface Line {
  id: string;
  format: Format;
  theme: Theme;
  /**
   * At least one colour, written with six digits: the brightness test below can't read the short
   * form and throws if there is no colour at all. The picture's own colour may be short, as it
   * goes straight to the canvas.
   */
  ground: string[];
  art: keyof typeof art;
  colour: string;
  /**
   * The tall layout writes each entry on a line of its own; the others use the first alone, so a
   * title for a roof or street has to be one string, such as 'TILTS RIEPAS'.
   */
  words: [string, ...string[]];
  small: string;
}
/**
 * Ids share one record with the posters registered by hand above, so they must differ from those
 * too.
 */
const lines: readonly Line[] = [
  // Lit, on the pavement.
  {
    id: 'vilnis',
    format: 'light',
    theme: 'city',
    ground: ['#0e2a4a', '#2a7a9a'],
    art: 'waves',
    colour: '#bfe8f4',
    words: ['RADIO', 'VILNIS'],
    small: '104,9. Перчатка не найдена',
  },
  {
    id: 'tilts',
    format: 'light',
    theme: 'track',
    ground: ['#f0a020', '#d85a10'],
    art: 'tyre',
    colour: '#111',
    words: ['TILTS'],
    small: 'Шины. Круглые',
  },
  {
    id: 'rasa',
    format: 'light',
    theme: 'any',
    ground: ['#fdf4f8', '#f0b8cc'],
    art: 'bottle',
    colour: '#d83a6a',
    words: ['RASA'],
    small: 'Лимонад. Щиплет вежливо',
  },
  {
    id: 'gaisma',
    format: 'light',
    theme: 'centre',
    ground: ['#1a1a2a', '#4a2a5a'],
    art: 'sun',
    colour: '#ffd86a',
    words: ['GAISMA'],
    small: 'Лампы. Вечером виднее',
  },
  {
    id: 'maize',
    format: 'light',
    theme: 'old',
    ground: ['#f4e4c4', '#c88a4a'],
    art: 'bread',
    colour: '#7a4a22',
    words: ['LĀČA', 'RUDZI'],
    small: 'Ржаной. Держит форму',
  },
  {
    id: 'cimdi',
    format: 'light',
    theme: 'old',
    ground: ['#9e3039', '#5a1820'],
    art: 'glove',
    colour: '#f4ece0',
    words: ['CIMDI'],
    small: 'Варежки. Продаются парами',
  },
  {
    id: 'jurmala_light',
    format: 'light',
    theme: 'jurmala',
    ground: ['#8ad0e8', '#f4e0a8'],
    art: 'sun',
    colour: '#f08a2a',
    words: ['JŪRMALA'],
    small: 'Вода +17. Песок теплее',
  },
  {
    id: 'air_light',
    format: 'light',
    theme: 'air',
    ground: ['#dfe8f0', '#4a7ab0'],
    art: 'plane',
    colour: '#ffffff',
    words: ['KAIJA', 'AIR'],
    small: 'Чемодан прилетит следом',
  },
  {
    id: 'port_light',
    format: 'light',
    theme: 'port',
    ground: ['#20303a', '#5a7a84'],
    art: 'arrow',
    colour: '#f0c030',
    words: ['BURAS', 'KUĢI'],
    small: 'Паром. По средам точно',
  },
  {
    id: 'fest_light',
    format: 'light',
    theme: 'fest',
    ground: ['#e6146e', '#ff9a1e'],
    art: 'car',
    colour: '#161618',
    words: ['APEXIA', '2001'],
    small: 'Вход там, где громко',
  },
  {
    id: 'fest_light2',
    format: 'light',
    theme: 'fest',
    ground: ['#161618', '#e6146e'],
    art: 'note',
    colour: '#ffd23a',
    words: ['SKATUVE', '21:00'],
    small: 'Беруши у выхода',
  },
  {
    id: 'kafija',
    format: 'light',
    theme: 'centre',
    ground: ['#3a2418', '#8a5a34'],
    art: 'cup',
    colour: '#f4e8d4',
    words: ['RĪTS'],
    small: 'Кофе. Разбудит соседей',
  },
  {
    id: 'aptieka',
    format: 'light',
    theme: 'city',
    ground: ['#e8f4ec', '#4aa87a'],
    art: 'bottle',
    colour: '#2a7a4a',
    words: ['MELNAIS', 'BALZAMS'],
    small: 'От всего. Кроме руля',
  },
  // Round columns.
  {
    id: 'teatris',
    format: 'column',
    theme: 'centre',
    ground: ['#5a1024', '#1a0a10'],
    art: 'note',
    colour: '#e8c070',
    words: ['KAIJA', 'BEZ JŪRAS'],
    small: 'Пьеса. Чайка задерживается',
  },
  {
    id: 'koncerts',
    format: 'column',
    theme: 'old',
    ground: ['#20243a', '#5a4a7a'],
    art: 'note',
    colour: '#f4f0ff',
    words: ['ĒRĢELES'],
    small: 'Орган в Домском. Тихо не будет',
  },
  {
    id: 'cirks',
    format: 'column',
    theme: 'any',
    ground: ['#f0c030', '#e8402a'],
    art: 'sun',
    colour: '#ffffff',
    words: ['CIRKS'],
    small: 'Медведь на велосипеде просит не сигналить',
  },
  {
    id: 'kino',
    format: 'column',
    theme: 'city',
    ground: ['#0a0a0c', '#3a3a44'],
    art: 'skyline',
    colour: '#c8ccd0',
    words: ['TUMSA', 'PĀR RĪGU'],
    small: 'Кино. Все живы, почти',
  },
  {
    id: 'ligo',
    format: 'column',
    theme: 'any',
    ground: ['#2a5a2a', '#8ab04a'],
    art: 'sun',
    colour: '#f4e06a',
    words: ['LĪGO'],
    small: 'Сыр, костёр, домой пешком',
  },
  {
    id: 'tirgus',
    format: 'column',
    theme: 'port',
    ground: ['#1d4a33', '#0e2a1c'],
    art: 'tin',
    colour: '#fff',
    words: ['TIRGUS'],
    small: 'Рыба свежая. Разговоры тоже',
  },
  {
    id: 'fest_column',
    format: 'column',
    theme: 'fest',
    ground: ['#ff9a1e', '#e6146e'],
    art: 'car',
    colour: '#161618',
    words: ['27 BRAUCIENI'],
    small: 'Первая бесплатно. Остальные тоже',
  },
  {
    id: 'track_column',
    format: 'column',
    theme: 'track',
    ground: ['#f4f4f0', '#c8ccd0'],
    art: 'tyre',
    colour: '#111',
    words: ['BIĶERNIEKI'],
    small: 'По кругу, но быстрее',
  },
  // On blank walls.
  {
    id: 'wall_piens',
    format: 'wall',
    theme: 'any',
    ground: ['#dfeaf4', '#a8c8e0'],
    art: 'bottle',
    colour: '#ffffff',
    words: ['DOVREL'],
    small: 'Молоко. Корова в курсе',
  },
  {
    id: 'wall_krasa',
    format: 'wall',
    theme: 'any',
    ground: ['#e8602a', '#c83a1a'],
    art: 'arrow',
    colour: '#ffe0a0',
    words: ['KRĀSAS'],
    small: 'Краска. Стена довольна',
  },
  {
    id: 'wall_banka',
    format: 'wall',
    theme: 'any',
    ground: ['#2a3a5a', '#4a5a7a'],
    art: 'sun',
    colour: '#d8b050',
    words: ['SANTĪMS'],
    small: 'Банк. Сдача ваша',
  },
  {
    id: 'wall_saule',
    format: 'wall',
    theme: 'any',
    ground: ['#f4d46a', '#e8a030'],
    art: 'sun',
    colour: '#fff8e0',
    words: ['SAULE'],
    small: 'Мыло хозяйственное. Хозяйке нравится',
  },
  {
    id: 'wall_radio',
    format: 'wall',
    theme: 'any',
    ground: ['#6a2a3a', '#3a1420'],
    art: 'waves',
    colour: '#f0c8a0',
    words: ['ĒTERS'],
    small: 'Приёмники. Ловят и соседей',
  },
  {
    id: 'wall_alus',
    format: 'wall',
    theme: 'any',
    ground: ['#3a2a12', '#8a6422'],
    art: 'bottle',
    colour: '#e8b040',
    words: ['KALNA', 'ALUS'],
    small: 'После гаража',
  },
  {
    id: 'wall_zirgs',
    format: 'wall',
    theme: 'any',
    ground: ['#c8bca0', '#8a7a5a'],
    art: 'bread',
    colour: '#6a4a24',
    words: ['DZIRNAVAS'],
    small: 'Мука. Мельник не спит',
  },
  {
    id: 'wall_sporta',
    format: 'wall',
    theme: 'any',
    ground: ['#f4f2ea', '#d0d4d8'],
    art: 'bolt',
    colour: '#c42a1c',
    words: ['DZIRKSTELE'],
    small: 'Свечи. Не для торта',
  },
  // More roofs.
  {
    id: 'roof_riepas',
    format: 'roof',
    theme: 'track',
    ground: ['#20242a', '#4a4e54'],
    art: 'tyre',
    colour: '#111',
    words: ['TILTS RIEPAS'],
    small: 'Держимся за дорогу',
  },
  {
    id: 'roof_air',
    format: 'roof',
    theme: 'air',
    ground: ['#4a8ac0', '#c8e0f0'],
    art: 'plane',
    colour: '#ffffff',
    words: ['KAIJA AIR'],
    small: 'Рига — Таллин. Можно и пешком',
  },
  {
    id: 'roof_ziedi',
    format: 'roof',
    theme: 'any',
    ground: ['#3a7a4a', '#8ac06a'],
    art: 'sun',
    colour: '#f8e08a',
    words: ['ZIEDI 24'],
    small: 'Извиниться можно и ночью',
  },
  {
    id: 'roof_tv',
    format: 'roof',
    theme: 'city',
    ground: ['#3a2a24', '#c8202e'],
    art: 'waves',
    colour: '#ffffff',
    words: ['KOVTEL'],
    small: 'Алло',
  },
  // Over the street.
  {
    id: 'span_fest',
    format: 'span',
    theme: 'fest',
    ground: ['#e6146e', '#ff5a3a', '#ffb41e'],
    art: 'car',
    colour: '#161618',
    words: ['APEXIA RĪGA 2001'],
    small: 'Финал в Межапарксе',
  },
  {
    id: 'span_800',
    format: 'span',
    theme: 'old',
    ground: ['#9e3039', '#f7f4ee', '#9e3039'],
    art: 'skyline',
    colour: '#5a1820',
    words: ['RĪGAI 800'],
    small: 'Выглядит моложе',
  },
  {
    id: 'span_sea',
    format: 'span',
    theme: 'jurmala',
    ground: ['#2a8ac0', '#8ad0e8'],
    art: 'sun',
    colour: '#ffe08a',
    words: ['JŪRA TUR'],
    small: 'Туда',
  },
  {
    id: 'span_market',
    format: 'span',
    theme: 'port',
    ground: ['#1d4a33', '#2a6a4a'],
    art: 'tin',
    colour: '#fff',
    words: ['CENTRĀLTIRGUS'],
    small: 'Селёдка ждёт',
  },
  {
    id: 'span_song',
    format: 'span',
    theme: 'any',
    ground: ['#f4f0e0', '#e8d8a8'],
    art: 'note',
    colour: '#9e3039',
    words: ['DZIESMU SVĒTKI'],
    small: 'Поют все. Даже вы',
  },
  {
    id: 'span_slow',
    format: 'span',
    theme: 'city',
    ground: ['#f0c030', '#f4e08a'],
    art: 'arrow',
    colour: '#16181a',
    words: ['LĒNĀK'],
    small: 'Тут живут',
  },
  {
    id: 'span_air',
    format: 'span',
    theme: 'air',
    ground: ['#dfe8f0', '#8ab0d0'],
    art: 'plane',
    colour: '#2a4a7a',
    words: ['LAIMĪGU CEĻU'],
    small: 'И не забудьте утюг',
  },
  {
    id: 'span_track',
    format: 'span',
    theme: 'track',
    ground: ['#16181a', '#3a3e44'],
    art: 'tyre',
    colour: '#111',
    words: ['BIĶERNIEKU TRASE'],
    small: 'Тормоз слева от газа',
  },
  {
    id: 'span_centre',
    format: 'span',
    theme: 'centre',
    ground: ['#3a2a5a', '#7a4a9a'],
    art: 'note',
    colour: '#ffd86a',
    words: ['OPERAS NAKTS'],
    small: 'Тенор в голосе',
  },
];
/**
 * Weighted brightness from 0 to 255, light above 150. '#f0a020' gives 72 + 94.4 + 3.5, about 170,
 * and so takes dark ink; '#0e2a4a' gives about 37 and takes white.
 */
const light = (colour: string) => {
  const value = Number.parseInt(colour.slice(1), 16);
  return (value >> 16) * 0.3 + ((value >> 8) & 255) * 0.59 + (value & 255) * 0.11 > 150;
};
// Each pass has its own constants, so every stored painter keeps its own row. Two fields are
// renamed because the painter still needs the outer ground function and the art record.
for (const { id, format, theme, ground: colours, art: picture, colour, words, small } of lines)
  own(id, format, theme, (pen, w, h) => {
    const isTall = h > w;
    ground(pen, w, h, colours, isTall);
    // Judged by the colour behind the title: the first on a tall poster, otherwise the middle one,
    // or the left of two. For three colours the index is 1, so 'span_800' is measured on its pale
    // centre and gets dark ink.
    const ink = light(colours[isTall ? 0 : Math.floor((colours.length - 1) / 2)]!) ? '#1a1c22' : '#ffffff';
    if (isTall) {
      art[picture](pen, w / 2, h * 0.56, w * 0.34, colour);
      // Words sit at 0.12 and 0.245 of the height. A third would fall at 0.37, about where the top
      // of the picture is, so two are the practical limit.
      for (const [at, word] of words.entries())
        txt(pen, word, w / 2, h * (0.12 + at * 0.125), { size: w * 0.2, colour: ink, most: w * 0.88 });
      // The small text stands on the last colour, which may need the opposite ink. 'maize' has a
      // dark title on its pale top and white text below, where the brightness is just under 150.
      const foot = light(colours.at(-1)!) ? '#1a1c22' : '#ffffff';
      wrapped(pen, small, w / 2, h * 0.87, w * 0.086, foot, w * 0.86);
    } else if (format === 'span') {
      // The same picture at both ends. The title is held to 0.74 of the width, so at 760 pixels it
      // stays between about 99 and 661, clear of pictures centred at 46 and 714.
      for (const x of [0.06, 0.94]) art[picture](pen, w * x, h * 0.5, h * 0.4, colour);
      txt(pen, words[0], w * 0.5, h * 0.38, { size: h * 0.46, colour: ink, most: w * 0.74 });
      txt(pen, small, w * 0.5, h * 0.78, { size: h * 0.24, colour: ink, font: 'Arial', weight: 700, most: w * 0.7 });
    } else {
      // Picture on the right, words on the left. Text centred at 0.34 w and at most 0.6 w wide
      // ends by 0.64 w, short of the picture.
      art[picture](pen, w * 0.8, h * 0.5, h * 0.42, colour);
      txt(pen, words[0], w * 0.34, h * 0.36, { size: h * 0.34, colour: ink, most: w * 0.6 });
      txt(pen, small, w * 0.34, h * 0.7, { size: h * 0.15, colour: ink, font: 'Arial', weight: 700, most: w * 0.6 });
    }
    // Last, so that the noise lies over words and picture as well. The seed comes from the length
    // of the id, so ids of equal length share a pattern.
    grain(pen, w, h, 8, id.length + 3);
  });
/** On two lines where it does not go on one. */
function wrapped(pen: Pen, text: string, x: number, y: number, size: number, colour: string, most: number): void {
  const options = { size, colour, most, font: 'Arial', weight: 700, style: '' };
  const all = text.split(' ');
  // Counts characters, not pixels; a short text that is still too wide is squeezed by txt.
  if (text.length < 20) {
    txt(pen, text, x, y, options);
    return;
  }
  let [first, at] = ['', 0];
  // Takes whole words until at least half the characters are used. 'Чемодан прилетит следом' has
  // 23: after one word there are 7, below 11.5, after two 16, so the third goes to the second
  // line. The space is decided before at is raised, which keeps one from leading the line.
  while (first.length < text.length / 2) first += `${at ? ' ' : ''}${all[at++]}`;
  txt(pen, first, x, y - size * 0.62, options);
  txt(pen, all.slice(at).join(' '), x, y + size * 0.62, options);
}

/**
 * The same object under a read-only type, not a copy.
 */
export const ADS: Readonly<Record<string, Ad>> = ads;
/**
 * Throws on an id that isn't registered.
 */
export const FMT_OF = (id: string): Format => ads[id]!.format;
/**
 * Width of the atlas in pixels. adUv divides both x and y by it, so the coordinates hold only
 * while the atlas is as high as it is wide.
 */
const S = 2048;
const PAD = 4;
/**
 * Runs once on loading and lays out what is registered by then. A poster added later would have no
 * region, and asking for its coordinates would throw.
 */
export const adAtlas = pack(
  Object.entries(ads).map(([id, { format }]): PictureSize<string> => [id, ...SIZE[format]]),
  { name: 'ad', width: S, gap: PAD },
);
/**
 * The painters run here, each time this is called. The name differs from the layout above only in
 * its capital letter.
 */
export const adatlas = (): HTMLCanvasElement =>
  adAtlas.paint((id, pen, w, h) => ads[id]!.draw(pen, w, h), { colour: '#808080', hasCorners: true });

/** The same place always shows the same poster. */
export function pick(format: Format, theme: Theme, seed: number): string {
  const all = Object.keys(ads).filter((id) => ads[id]!.format === format);
  // Posters for the theme and those for 'any' are drawn from together: 'light' with 'port' chooses
  // between 'port_light' and 'rasa'. The local name hides the registering function of the same
  // name.
  const own = all.filter((id) => theme === 'any' || ads[id]!.theme === theme || ads[id]!.theme === 'any');
  // Where nothing suits the theme, any poster of the format will do. A new generator for each call
  // makes the result depend on the arguments and the list alone, not on earlier calls.
  return rng(seed).pick(own.length ? own : all);
}
/** Coordinates of a slice of a poster, from its lower left corner round. */
export function adUv(id: string, u0 = 0, u1 = 1): number[] {
  const [x, y, w, h] = adAtlas.regions[id]!;
  // Half a pixel is kept off each edge, so that smoothed sampling doesn't mix in what lies beside
  // the poster. With x = 4 and a width of 188, the full range runs from 4.5 / 2048 to 191.5 /
  // 2048. Slices that share a bound get the same coordinate and join without a jump. y counts down
  // from the top of the canvas, which makes b larger than t.
  const [l, r, t, b] = [(x + 0.5 + u0 * (w - 1)) / S, (x + 0.5 + u1 * (w - 1)) / S, (y + 0.5) / S, (y + h - 0.5) / S];
  return [l, b, r, b, r, t, l, t];
}
