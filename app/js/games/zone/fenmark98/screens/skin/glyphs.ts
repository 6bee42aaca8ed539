/*
 * Draws the small one-colour signs of the interface from circles, polygons and bars. The helpers
 * at the top take coordinates as fractions of the sign's size, and `G` holds one drawing function
 * per sign. `drawGlyph` puts a sign on a canvas and `glyphUrl` gives it as a data URL; both go
 * through `glyphCanvas`, which paints a sign once for a given name, size and colour, adds a shadow
 * and keeps the result.
 */
import { createSurface } from '#lib/canvas.ts';

type Pen = CanvasRenderingContext2D;
/** Fills shapes around the origin, `s` large, in the pen's colour. */
type Glyph = (pen: Pen, s: number) => void;

const round = Math.PI * 2;
/**
 * Unlike the helpers below, this one takes lengths already multiplied by `s`.
 */
const disc = (pen: Pen, x: number, y: number, rx: number, ry = rx, turn = 0) => {
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, round);
  pen.fill();
};
const shape = (pen: Pen, s: number, points: readonly (readonly [number, number])[]) => {
  pen.beginPath();
  // On an empty path `lineTo` only sets the starting point, so no `moveTo` is needed.
  for (const [x, y] of points) pen.lineTo(x * s, y * s);
  pen.closePath();
  pen.fill();
};
const bar = (pen: Pen, s: number, x: number, y: number, w: number, h: number) =>
  pen.fillRect(x * s, y * s, w * s, h * s);
const line = (pen: Pen, s: number, width: number, ...points: (readonly [number, number])[]) => {
  pen.lineWidth = width * s;
  pen.lineCap = pen.lineJoin = 'round';
  // Strokes take the fill colour, so a sign is coloured by setting `fillStyle` alone.
  pen.strokeStyle = pen.fillStyle;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x * s, y * s);
  pen.stroke();
};
/** Removes what lies below. */
const cut = (pen: Pen, act: () => void) => {
  // `restore` brings back the normal way of painting, so whatever is drawn after a cut adds to the
  // sign again.
  pen.save();
  pen.shadowColor = 'transparent';
  // In this mode new paint erases by its opacity, whatever its hue; a half transparent colour
  // would leave half a hole.
  pen.globalCompositeOperation = 'destination-out';
  act();
  pen.restore();
};
const turned = (pen: Pen, angle: number, act: () => void) => {
  pen.save();
  pen.rotate(angle);
  act();
  pen.restore();
};
/**
 * The skull ends 0.01 `k` above `y` and the shoulders begin 0.01 `k` below it, which leaves a thin
 * gap between them at any scale.
 */
const head = (pen: Pen, s: number, x: number, y: number, k = 1) => {
  disc(pen, x * s, (y - 0.16 * k) * s, 0.15 * k * s);
  pen.beginPath();
  // With y pointing down, going clockwise from PI to 0 passes over the top, so this is the upper
  // half of the ellipse.
  pen.ellipse(x * s, (y + 0.3 * k) * s, 0.27 * k * s, 0.29 * k * s, 0, Math.PI, 0);
  pen.fill();
};

/**
 * Each function expects the origin in the middle and reaches at most about 0.46 of `s` to a side.
 * `satisfies` checks the functions yet keeps the exact keys, from which `GlyphName` is made.
 */
export const G = {
  rad(pen, s) {
    disc(pen, 0, 0, 0.12 * s);
    for (const degrees of [-90, 30, 150]) {
      const middle = (degrees * Math.PI) / 180;
      pen.beginPath();
      // 0.52 is close to 30 degrees, so each blade spans 60 and the gaps are as wide. The second
      // arc runs backwards along the inner radius, which makes the path a piece of a ring and not
      // a wedge.
      pen.arc(0, 0, 0.44 * s, middle - 0.52, middle + 0.52);
      pen.arc(0, 0, 0.18 * s, middle + 0.52, middle - 0.52, true);
      pen.fill();
    }
  },
  hunger(pen, s) {
    disc(pen, 0, 0.05 * s, 0.44 * s, 0.24 * s, -0.35);
    cut(pen, () => {
      // The slits climb to the right with the tilted body: their centres lie at 0.09, 0.02 and
      // -0.05 for `k` of -1, 0 and 1.
      for (const k of [-1, 0, 1]) disc(pen, 0.18 * k * s, (0.02 - 0.07 * k) * s, 0.04 * s, 0.14 * s, 0.55);
    });
  },
  money(pen, s) {
    bar(pen, s, -0.44, -0.24, 0.88, 0.48);
    cut(pen, () => {
      disc(pen, 0, 0, 0.13 * s);
      bar(pen, s, -0.36, -0.16, 0.08, 0.08);
      bar(pen, s, 0.28, 0.08, 0.08, 0.08);
    });
  },
  item(pen, s) {
    shape(pen, s, [
      [0, -0.42],
      [0.4, -0.2],
      [0.4, 0.24],
      [0, 0.44],
      [-0.4, 0.24],
      [-0.4, -0.2],
    ]);
    cut(pen, () => {
      // Three seams meeting in the middle make the hexagon read as a box seen from a corner.
      line(pen, s, 0.06, [-0.4, -0.2], [0, 0], [0.4, -0.2]);
      line(pen, s, 0.06, [0, 0], [0, 0.44]);
    });
  },
  w_rate(pen, s) {
    // Eight teeth, 45 degrees apart. They end at 0.26 from the middle and the disc reaches 0.3, so
    // no gap shows between them.
    for (let k = 0; k < 8; k++) turned(pen, (k * Math.PI) / 4, () => bar(pen, s, -0.07, -0.46, 0.14, 0.2));
    disc(pen, 0, 0, 0.3 * s);
    cut(pen, () => disc(pen, 0, 0, 0.12 * s));
  },
  o_plates(pen, s) {
    shape(pen, s, [
      [-0.36, -0.4],
      [0.36, -0.4],
      [0.3, 0.2],
      [0, 0.44],
      [-0.3, 0.2],
    ]);
    cut(pen, () => bar(pen, s, -0.36, -0.06, 0.72, 0.06));
  },
  pda(pen, s) {
    bar(pen, s, -0.28, -0.44, 0.56, 0.88);
    cut(pen, () => {
      bar(pen, s, -0.2, -0.34, 0.4, 0.44);
      for (const x of [-0.18, -0.04, 0.1]) bar(pen, s, x, 0.2, 0.08, 0.08);
    });
    // These lines of text stand inside the window just cut out; drawn before the cut, they would
    // be erased with it.
    bar(pen, s, -0.14, -0.26, 0.22, 0.05);
    bar(pen, s, -0.14, -0.14, 0.28, 0.05);
  },
  loc(pen, s) {
    disc(pen, 0, -0.12 * s, 0.28 * s);
    // At this height the disc is about 0.253 wide to each side, a little more than the triangle's
    // 0.24, so the two join without a step.
    shape(pen, s, [
      [-0.24, 0],
      [0.24, 0],
      [0, 0.46],
    ]);
    cut(pen, () => disc(pen, 0, -0.12 * s, 0.11 * s));
  },
  info(pen, s) {
    disc(pen, 0, 0, 0.42 * s);
    cut(pen, () => {
      disc(pen, 0, -0.2 * s, 0.07 * s);
      bar(pen, s, -0.055, -0.08, 0.11, 0.34);
    });
  },
  warn(pen, s) {
    shape(pen, s, [
      [0, -0.44],
      [0.46, 0.38],
      [-0.46, 0.38],
    ]);
    cut(pen, () => {
      bar(pen, s, -0.05, -0.16, 0.1, 0.28);
      disc(pen, 0, 0.24 * s, 0.06 * s);
    });
  },
  tasks(pen, s) {
    bar(pen, s, -0.34, -0.4, 0.68, 0.84);
    cut(pen, () => {
      for (const y of [-0.22, 0, 0.22]) {
        bar(pen, s, -0.22, y, 0.08, 0.08);
        bar(pen, s, -0.06, y, 0.3, 0.06);
      }
    });
  },
  stash(pen, s) {
    bar(pen, s, -0.42, -0.12, 0.84, 0.46);
    pen.beginPath();
    pen.ellipse(0, -0.14 * s, 0.42 * s, 0.24 * s, 0, Math.PI, 0);
    pen.fill();
    cut(pen, () => {
      bar(pen, s, -0.42, -0.1, 0.84, 0.05);
      bar(pen, s, -0.07, -0.08, 0.14, 0.16);
    });
  },
  people: (pen, s) => head(pen, s, 0, 0.05, 1.1),
  crowd(pen, s) {
    head(pen, s, -0.24, 0, 0.75);
    head(pen, s, 0.24, 0, 0.75);
    // A slightly larger head is cut out first, so the front figure keeps a clear rim against the
    // two behind it.
    cut(pen, () => head(pen, s, 0, 0.12, 1));
    head(pen, s, 0, 0.14, 0.9);
  },
  shelter(pen, s) {
    shape(pen, s, [
      [0, -0.44],
      [0.46, -0.04],
      [-0.46, -0.04],
    ]);
    bar(pen, s, -0.34, -0.04, 0.68, 0.44);
    cut(pen, () => bar(pen, s, -0.1, 0.12, 0.2, 0.28));
  },
  places(pen, s) {
    bar(pen, s, -0.32, -0.44, 0.08, 0.88);
    shape(pen, s, [
      [-0.24, -0.42],
      [0.38, -0.22],
      [-0.24, 0.02],
    ]);
  },
  news(pen, s) {
    bar(pen, s, -0.42, -0.3, 0.84, 0.6);
    cut(pen, () => line(pen, s, 0.06, [-0.42, -0.3], [0, 0.08], [0.42, -0.3]));
  },
  health(pen, s) {
    bar(pen, s, -0.13, -0.4, 0.26, 0.8);
    bar(pen, s, -0.4, -0.13, 0.8, 0.26);
  },
  stamina: (pen, s) =>
    shape(pen, s, [
      [0.1, -0.46],
      [-0.3, 0.08],
      [-0.04, 0.08],
      [-0.12, 0.46],
      [0.3, -0.1],
      [0.04, -0.1],
    ]),
  weight(pen, s) {
    shape(pen, s, [
      [-0.26, -0.16],
      [0.26, -0.16],
      [0.42, 0.42],
      [-0.42, 0.42],
    ]);
    disc(pen, 0, -0.24 * s, 0.18 * s);
    cut(pen, () => disc(pen, 0, -0.26 * s, 0.08 * s));
  },
  bleed(pen, s) {
    disc(pen, 0, 0.14 * s, 0.28 * s);
    shape(pen, s, [
      [0, -0.46],
      [0.25, 0.02],
      [-0.25, 0.02],
    ]);
  },
  time(pen, s) {
    disc(pen, 0, 0, 0.42 * s);
    cut(pen, () => line(pen, s, 0.08, [0, -0.26], [0, 0], [0.18, 0.1]));
  },
  ammo(pen, s) {
    for (const x of [-0.3, 0, 0.3]) {
      bar(pen, s, x - 0.1, -0.1, 0.2, 0.5);
      disc(pen, x * s, -0.14 * s, 0.1 * s, 0.26 * s);
    }
  },
  sleep(pen, s) {
    disc(pen, 0, 0, 0.4 * s);
    // The bite is smaller than the disc and shifted up and to the right, which leaves a crescent.
    cut(pen, () => disc(pen, 0.18 * s, -0.12 * s, 0.34 * s));
  },
  book(pen, s) {
    shape(pen, s, [
      [-0.44, -0.3],
      [0, -0.2],
      [0.44, -0.3],
      [0.44, 0.3],
      [0, 0.42],
      [-0.44, 0.3],
    ]);
    cut(pen, () => line(pen, s, 0.05, [0, -0.2], [0, 0.42]));
  },
  // Goes through a function because `G` does not exist yet while its own literal is being built;
  // naming `G.o_plates` directly would throw.
  o_armor: (pen, s) => G.o_plates(pen, s),
  o_burn(pen, s) {
    disc(pen, 0, 0.16 * s, 0.27 * s);
    shape(pen, s, [
      [-0.26, 0.12],
      [-0.14, -0.18],
      [-0.06, -0.04],
      [0.04, -0.46],
      [0.27, 0.14],
    ]);
    cut(pen, () => disc(pen, 0.02 * s, 0.26 * s, 0.1 * s, 0.14 * s));
  },
  o_shock: (pen, s) => G.stamina(pen, s),
  o_chem(pen, s) {
    bar(pen, s, -0.1, -0.44, 0.2, 0.3);
    bar(pen, s, -0.16, -0.46, 0.32, 0.08);
    shape(pen, s, [
      [-0.1, -0.16],
      [0.1, -0.16],
      [0.36, 0.4],
      [-0.36, 0.4],
    ]);
    cut(pen, () => disc(pen, 0.04 * s, 0.22 * s, 0.07 * s));
  },
} satisfies Record<string, Glyph>;

export type GlyphName = keyof typeof G;

export function drawGlyph(pen: Pen, name: GlyphName, x: number, y: number, size: number, color: string): void {
  // Holes are cut into the glyph, not into what it is drawn on.
  const picture = glyphCanvas(name, Math.max(4, Math.ceil(size)), color);
  // `x` and `y` are the middle of the sign. Whole pixels keep it sharp: a size of 13.2 at x = 100
  // takes a canvas of 14 and starts at 93.
  pen.drawImage(picture, Math.round(x - picture.width / 2), Math.round(y - picture.height / 2));
}

/**
 * Finished canvases by name, size and colour. The same canvas is handed out again and again, so
 * callers may draw from it but not on it.
 */
const canvases = new Map<string, HTMLCanvasElement>();
const addresses = new Map<string, string>();

function glyphCanvas(name: GlyphName, size: number, color: string): HTMLCanvasElement {
  const key = `${name}|${size}|${color}`;
  const known = canvases.get(key);
  if (known) return known;
  const plain = createSurface(size, size);
  // Puts the origin in the middle, where the drawing functions expect it.
  plain.context.translate(size / 2, size / 2);
  plain.context.fillStyle = color;
  // The margin left by 0.86 holds the shadow: at size 20 a reach of 0.46 is about 8 of the 10
  // pixels to the edge.
  (G[name] as Glyph)(plain.context, size * 0.86);
  const { canvas, context } = createSurface(size, size);
  // The shadow is added while the finished sign is copied, so it follows the final outline, holes
  // included. Set on the first surface, it would fall from each part onto those drawn before.
  Object.assign(context, { shadowColor: 'rgba(0,0,0,0.8)', shadowOffsetX: 1, shadowOffsetY: 1 });
  context.drawImage(plain.canvas, 0, 0);
  canvases.set(key, canvas);
  return canvas;
}

/**
 * Encoding a canvas as a data URL is slow work, so the text is kept as well, under the same kind
 * of key.
 */
export function glyphUrl(name: GlyphName, size: number, color: string): string {
  const key = `${name}|${size}|${color}`;
  const known = addresses.get(key);
  if (known) return known;
  const address = glyphCanvas(name, size, color).toDataURL();
  addresses.set(key, address);
  return address;
}
