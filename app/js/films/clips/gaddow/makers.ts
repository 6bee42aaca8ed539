/*
 * Adds hair, face pieces, headgear and clothes to a Builder, and paints brows, mouths, dots and
 * cloth prints with a canvas pen. Many makers are made in two steps: the outer call fixes colours
 * or sizes, and the function it returns adds the geometry when it is given a builder. Pieces on
 * the head are mostly placed by headPoint or headPatch, with yaw 0 at the face and PI at the back,
 * and a factor above 1 keeps them clear of the skin. Each push has its pop, so a maker leaves the
 * builder's matrix as it found it.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand233280 } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { MX, MY } from '../kit/cast/faces.ts';
import type { Palette } from '../kit/cast/hair.ts';
import { glow, HX, HY, HZ, headPatch, headPoint, R } from '../kit/cast/head.ts';
import type { BodyMaker, FaceColours, HeadMaker } from '../kit/cast/types.ts';

const { sin, cos, PI, abs } = Math;
const sides = [-1, 1] as const;
type Pen = CanvasRenderingContext2D;

/** A patch around the head, `k` times its size on each axis. */
const around = (
  b: Builder,
  [kx, ky, kz]: readonly [number, number, number],
  [yaw0, yaw1]: readonly [number, number],
  [low, high]: readonly [number, number],
  [columns, rows]: readonly [number, number],
  colour: Colour,
) => headPatch(b, kx * R * HX, ky * R * HY, kz * R * HZ, yaw0, yaw1, low, high, columns, rows, colour);

// ── Hair ──

export const ponytail =
  (colour: Colour) =>
  (b: Builder, { mid }: Palette): void => {
    // The tail hangs from -0.34 to -0.02 in the tilted frame and is thicker at its lower end; its
    // upper end is left open because it sits in the band.
    b.push(M4.translate(...headPoint(PI, 0.2, 1.12)), M4.rotX(0.4));
    b.prism(8, 0.028, 0.028, -0.02, 0.03, 0.03, 0.02, colour, { capTop: false });
    b.prism(8, 0.045, 0.04, -0.34, 0.026, 0.026, -0.02, mid, { capTop: false });
    b.pop();
  };

export function dreads(b: Builder, { mid, hi }: Palette): void {
  for (let i = 0; i < 14; i++) {
    // Runs from 0.42 PI to 1.58 PI, round the back of the head, so that the face stays free.
    const yaw = 0.42 * PI + (i / 13) * 1.16 * PI;
    b.push(M4.translate(...headPoint(yaw, -0.1, 1.1)), M4.rotY(yaw), M4.rotX(0.12 + 0.05 * sin(2.3 * i)));
    // The sines of i vary the length without chance, so the strands are the same at every build;
    // the lower end lies between -0.38 and -0.26. Every third strand, from the first, takes the
    // light colour.
    b.prism(5, 0.014, 0.014, -0.32 - 0.06 * sin(1.7 * i), 0.016, 0.016, 0.02, i % 3 ? mid : hi);
    b.pop();
  }
}

// ── On the face ──

/** Over the small nose that everybody has, between eyes and mouth of the cast. */
export const nose =
  (skin: number, k = 1): HeadMaker =>
  (b) => {
    const top = headPoint(0, 0.1, 1);
    const base = headPoint(0, -0.17, 1);
    // k moves the tip forward and the nostrils apart, while top and base stay where they are.
    const tip = V3.add(base, [0, 0.004, 0.024 * k]);
    const [left, right] = [headPoint(-0.14 * k, -0.21, 1), headPoint(0.14 * k, -0.21, 1)];
    const under = V3.add(base, [0, -0.012, 0.006 * k]);
    const ridge = V3.norm([0, 0.3, 1]);
    const below = V3.norm([0, -0.85, 0.5]);
    const side = (s: number) => V3.norm([0.8 * s, 0.15, 0.6]);
    const dark = shade(skin, 0.82);
    // The corners carry their own normals, and neighbouring triangles share the ridge's, so the
    // edge between them is shaded softly. The two lower triangles are darker, as an underside.
    b.tri(top, left, tip, skin, null, [ridge, side(-1), ridge]);
    b.tri(top, tip, right, skin, null, [ridge, ridge, side(1)]);
    b.tri(left, under, tip, dark, null, [side(-1), below, ridge]);
    b.tri(tip, under, right, dark, null, [ridge, below, side(1)]);
  };

export const mustache =
  (colour: Colour): HeadMaker =>
  (b) => {
    for (let i = -6; i <= 6; i++) {
      const f = i / 6;
      // 1 in the middle and 0 at both ends: the middle beads are 0.012 high and sit lower, the
      // outermost are 0.008.
      const full = 1 - abs(f);
      b.at(...headPoint(0.42 * f, -0.38 - 0.03 * full, 1.03), () =>
        b.ellipsoid(0.011, 0.008 + 0.004 * full, 0.008, 6, 4, colour),
      );
    }
    for (const s of sides) {
      b.push(M4.translate(...headPoint(0.48 * s, -0.36, 1.02)), M4.rotZ(-0.5 * s));
      b.prism(5, 0.006, 0.006, 0, 0.003, 0.003, 0.03, colour);
      b.pop();
    }
  };

/** It begins below the mouth, so that one sees him sing. */
export const beard =
  (colour: Colour): HeadMaker =>
  (b) => {
    around(b, [1.05, 1.04, 1.07], [-1.35, 1.35], [-1.2, -0.66], [10, 4], colour);
    // The cheeks rise to -0.3 but leave yaw -0.6 to 0.6 open for the mouth. The pairs are written
    // out by side so that yaw runs upwards on both.
    for (const s of sides)
      around(b, [1.05, 1.04, 1.07], s < 0 ? [-1.35, -0.6] : [0.6, 1.35], [-0.66, -0.3], [5, 3], colour);
    const [x, y, z] = headPoint(0, -0.95, 1.05);
    b.at(x, y - 0.03, z - 0.01, () => b.prism(7, 0.05, 0.04, -0.14, 0.075, 0.05, 0.03, colour));
    mustache(colour)(b);
  };

/** On the line of the cast's eyes, and as large as they are. */
export const shades =
  (frame: Colour, lens: Colour, isRound = false): HeadMaker =>
  (b) => {
    const [line, k] = [0.01, 1.22];
    for (const s of sides) {
      const [x, y, z] = headPoint(0.34 * s, line, 1.1);
      const [rx, ry] = isRound ? [0.022 * k, 0.022 * k] : [0.027 * k, 0.021 * k];
      b.push(M4.translate(x, y, z + 0.006), M4.rotY(0.25 * s));
      b.ellipsoid(rx, ry, 0.006, 10, 5, lens);
      // A prism stands along y; the turn lays its axis along the line of sight, so that it rings
      // the lens. Without caps it does not cover the glass.
      b.push(M4.rotX(PI / 2));
      b.prism(12, rx + 0.001, ry + 0.001, -0.003, rx + 0.001, ry + 0.001, 0.003, frame, {
        capTop: false,
        capBottom: false,
      });
      b.pop().pop();
      // The bar along the temple, set from the head itself, hence after both frames of the lens
      // are popped.
      b.push(M4.translate(...headPoint(0.92 * s, line + 0.03, 1.07)), M4.rotY(0.9 * s));
      b.box(0.004, 0.005, 0.08, frame);
      b.pop();
    }
    const [x, y, z] = headPoint(0, line + 0.03, 1.1);
    b.at(x, y, z, () => b.box(0.024, 0.004, 0.004, frame));
  };

// ── On the head ──

export const capBack =
  (colour: number): HeadMaker =>
  (b) => {
    around(b, [1.1, 1.1, 1.1], [-PI, PI], [0.32, PI / 2], [14, 4], colour);
    const [x, y, z] = headPoint(PI, 0.3, 1.1);
    b.push(M4.translate(x, y - 0.01, z), M4.rotX(0.25));
    b.box(0.15, 0.012, 0.1, shade(colour, 0.82));
    b.pop();
    // Uses the same 1.1 as the dome, so the button sits on its top.
    b.at(0, 1.1 * R * HY, 0, () => b.ellipsoid(0.012, 0.008, 0.012, 6, 4, shade(colour, 1.2)));
  };

export const bonnet =
  (colour: number): HeadMaker =>
  (b) => {
    // Yaw goes from 1 up to 2 PI - 1, the long way round the back; the second patch closes the
    // front only above 0.62, which leaves the face open.
    around(b, [1.16, 1.14, 1.16], [1, 2 * PI - 1], [-0.8, 1.5], [10, 6], colour);
    around(b, [1.16, 1.14, 1.16], [-1, 1], [0.62, 1.5], [6, 3], colour);
    for (let i = 0; i < 12; i++) {
      const yaw = -1.05 + (i / 11) * 2.1;
      // The frill has 12 beads, 0.19 apart in yaw. Only the first and the last, at -1.05 and 1.05,
      // pass 0.95 and drop to 0.42; their neighbours at 0.86 stay up.
      b.at(...headPoint(yaw, abs(yaw) < 0.95 ? 0.66 : 0.42, 1.22), () =>
        b.ellipsoid(0.026, 0.022, 0.012, 6, 4, shade(colour, 0.95)),
      );
    }
  };

export const blindfold =
  (colour: Colour): HeadMaker =>
  (b) => {
    around(b, [1.05, 1.05, 1.08], [-PI, PI], [-0.21, 0.25], [16, 2], colour);
    const [x, y, z] = headPoint(PI, 0, 1.08);
    for (const s of sides) {
      b.at(x + 0.018 * s, y, z + 0.006, () => b.ellipsoid(0.018, 0.012, 0.008, 6, 4, colour));
      b.push(M4.translate(x + 0.01 * s, y - 0.05, z + 0.01), M4.rotZ(0.3 * s));
      b.box(0.014, 0.08, 0.004, colour);
      b.pop();
    }
  };

export function robotHead(b: Builder): void {
  b.ellipsoid(1.2 * R, 1.24 * R, 1.22 * R, 14, 9, [0.78, 0.8, 0.86, 0.15]);
  headPatch(b, 1.38 * R * HX, 1.08 * R * HY, 1.4 * R * HZ, -0.95, 0.95, -0.34, 0.06, 10, 2, [0.08, 0.1, 0.14, 0.35]);
  const strip = glow(0x60d0ff, 0.95);
  // Lies a little outside the visor, 1.43 against 1.4 in depth, and within its height. On the same
  // surface the two would flicker through each other.
  headPatch(b, 1.41 * R * HX, 1.08 * R * HY, 1.43 * R * HZ, -0.7, 0.7, -0.17, -0.11, 8, 1, strip);
  for (const s of sides) {
    b.push(M4.translate(1.18 * R * s, 0, 0), M4.rotZ(PI / 2));
    b.prism(10, 0.03, 0.03, -0.02, 0.03, 0.03, 0.02, 0x9aa0aa);
    b.pop();
  }
  b.at(0, 1.2 * R, 0, () => {
    b.prism(6, 0.006, 0.006, 0, 0.004, 0.004, 0.09, 0x8a8e96);
    b.at(0, 0.095, 0, () => b.ellipsoid(0.014, 0.014, 0.014, 6, 4, glow(0xff4040)));
  });
}

export const hoops =
  (colour: Colour): HeadMaker =>
  (b) => {
    for (const s of sides) {
      const [x, y, z] = headPoint(1.5 * s, -0.42, 1.02);
      // The ring of ten small boxes is laid out in x and y; the quarter turn makes it face
      // sideways at the ear.
      b.push(M4.translate(x + 0.006 * s, y - 0.02, z), M4.rotY(PI / 2));
      for (let i = 0; i < 10; i++) {
        const angle = (i / 10) * 2 * PI;
        b.at(0.016 * cos(angle), 0.016 * sin(angle), 0, () => b.box(0.006, 0.006, 0.004, colour));
      }
      b.pop();
    }
  };

// ── On the body ──

export const apronFront =
  (colour: Colour): BodyMaker =>
  (b, { torso }) => {
    // All corners look straight ahead, so bib and straps are lit as one flat cloth. The bib has
    // fixed measures; the straps reach to 0.02 above the form's torso and so take up the
    // difference in height.
    const ahead = Array<V>(4).fill([0, 0, 1]);
    b.quad([-0.17, -0.42, 0.17], [0.17, -0.42, 0.17], [0.08, 0.32, 0.112], [-0.08, 0.32, 0.112], colour, null, ahead);
    for (const s of sides)
      b.quad(
        [0.075 * s, 0.32, 0.11],
        [0.09 * s, 0.32, 0.11],
        [0.07 * s, torso + 0.02, 0.04],
        [0.055 * s, torso + 0.02, 0.05],
        colour,
        null,
        ahead,
      );
  };

/** A slab out of a closed outline. */
export function polySlab(
  b: Builder,
  points: readonly (readonly [number, number])[],
  z0: number,
  z1: number,
  top: Colour,
  side: Colour,
): void {
  // Both faces are fans around the mean of the corners, so every edge has to be visible from
  // there; an outline that folds back past it would overlap itself. An empty outline adds nothing.
  const mean = (at: 0 | 1) => points.reduce((sum, point) => sum + point[at], 0) / points.length;
  const [cx, cy] = [mean(0), mean(1)];
  const [front, back]: [V, V] = [
    [0, 0, 1],
    [0, 0, -1],
  ];
  for (const [at, [px, py]] of points.entries()) {
    const [qx, qy] = points[(at + 1) % points.length]!;
    b.tri([cx, cy, z1], [px, py, z1], [qx, qy, z1], top, null, [front, front, front]);
    b.tri([cx, cy, z0], [qx, qy, z0], [px, py, z0], side, null, [back, back, back]);
    // Points outwards only if the outline runs counterclockwise as seen from +z: the edge from [0,
    // 0] to [1, 0] gives [0, -1, 0]. The front face also expects z1 above z0.
    const out = V3.norm([qy - py, -(qx - px), 0]);
    b.quad([px, py, z0], [qx, qy, z0], [qx, qy, z1], [px, py, z1], side, null, [out, out, out, out]);
  }
}

// ── Pieces of the face's picture ──

/** Where the cast's brows lie, and how far their inner and outer ends move. */
const BROW_LINE = 66;
/**
 * In canvas pixels, where y grows downwards: a negative number raises that end of the brow.
 */
const moved: Readonly<Record<string, readonly [number, number]>> = {
  ...Object.fromEntries(['angry', 'shout', 'grit', 'stop'].map((name) => [name, [7, -3]])),
  ...Object.fromEntries(['sad', 'dreamy'].map((name) => [name, [-6, 3]])),
  ...Object.fromEntries(['surprised', 'shock', 'belt'].map((name) => [name, [-8, -6]])),
  ...Object.fromEntries(['sing', 'kiss'].map((name) => [name, [-3, -1]])),
};
export function browOffsets(expression: string, side: number): readonly [inner: number, outer: number] {
  // Only the part before the bar moves the brows, so 'smug|sing' counts as 'smug'. Smug and sly
  // touch one side each; a name not listed leaves both ends at rest.
  const [eyes = ''] = expression.split('|');
  if (eyes === 'smug') return side > 0 ? [-5, -8] : [0, 0];
  if (eyes === 'sly') return side < 0 ? [4, 0] : [0, 0];
  return moved[eyes] ?? [0, 0];
}
export function brow(pen: Pen, { brow: colour, browW = 7 }: FaceColours, x: number, s: number, name: string): void {
  const [inner, outer] = browOffsets(name, s);
  pen.strokeStyle = colour;
  pen.lineWidth = browW;
  pen.lineCap = 'round';
  pen.beginPath();
  // s mirrors the stroke, with its inner end 17 towards the nose. For 'angry' the inner end goes
  // to 73, the control point to 66 - 6 + 2 = 62 and the outer end to 66.
  pen.moveTo(x - 17 * s, BROW_LINE + inner);
  pen.quadraticCurveTo(x + 3 * s, BROW_LINE - 6 + (inner + outer) / 2, x + 23 * s, BROW_LINE + 3 + outer);
  pen.stroke();
}

/** The mouth of a kiss; any other is that of the cast. */
export function pucker(pen: Pen, { lip, mouth, mouthW = 1 }: FaceColours, name: string): boolean {
  // False means that nothing was drawn and the caller still needs a mouth. The last part decides,
  // so 'kiss' alone works as well as 'sad|kiss'.
  if (name.split('|').at(-1) !== 'kiss') return false;
  const oval = (y: number, rx: number, ry: number, colour: string) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(MX, y, rx, ry, 0, 0, 2 * PI);
    pen.fill();
  };
  oval(MY + 1, 9 * mouthW, 8, lip);
  pen.strokeStyle = 'rgb(0 0 0 / 30%)';
  pen.lineWidth = 1.6;
  // Four short creases, above and below at equal distance from the oval's centre at MY + 1. They
  // come after the lip and before the opening, since later paint covers earlier.
  for (const s of sides)
    for (const [from, to] of [
      [-5, -2],
      [7, 4],
    ] as const) {
      pen.beginPath();
      pen.moveTo(MX + 3 * s, MY + from);
      pen.lineTo(MX + 4 * s, MY + to);
      pen.stroke();
    }
  oval(MY + 1, 2.6, 2.2, mouth);
  return true;
}

/** Stubble and freckles; a point outside leaves the next ones where they are. */
export function dots(
  pen: Pen,
  colour: string,
  [x0, y0, x1, y1]: readonly [number, number, number, number],
  n: number,
  seed: number,
  isInside: (x: number, y: number) => boolean = () => true,
): void {
  const g = rand233280(seed);
  pen.fillStyle = colour;
  for (let i = 0; i < n; i++) {
    // Both numbers are drawn before the test, which is what keeps later dots in place. Only the
    // upper left corner is tested; the dot reaches 1.6 further right and down.
    const [x, y] = [x0 + (x1 - x0) * g(), y0 + (y1 - y0) * g()];
    if (isInside(x, y)) pen.fillRect(x, y, 1.6, 1.6);
  }
}

// ── Prints ──

const sequins = ['#ffd0e8', '#e8508e', '#9a1050', '#d62a7a', '#d62a7a'];
export const printSequins: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#c81e6e';
  pen.fillRect(0, 0, w, h);
  for (let y = 0, row = 0; y < h; y += 6, row++)
    for (let x = row % 2 ? 3 : 0; x < w; x += 6) {
      // x and y are whole numbers here, so the index is too: x 3 and y 6 give 99 % 5 = 4. Along a
      // row the index moves on by 2, so the colour listed twice fills two of every five places.
      pen.fillStyle = sequins[(7 * x + 13 * y) % 5]!;
      pen.fillRect(x, y, 4, 4);
    }
};

export const printBolt: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#1a1a1e';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#f0c820';
  pen.beginPath();
  // The first lineTo of a fresh path acts as a moveTo, and fill closes the outline, so neither is
  // written out.
  for (const [x, y] of [
    [0.58, 0.04],
    [0.22, 0.56],
    [0.46, 0.56],
    [0.36, 0.96],
    [0.8, 0.4],
    [0.54, 0.4],
  ] as const)
    pen.lineTo(x * w, y * h);
  pen.fill();
};

export const printKaftan: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#6a2a8a';
  pen.fillRect(0, 0, w, h);
  for (let row = 0; row < 4; row++)
    for (let column = 0; column < 3; column++)
      for (const [radius, colour] of [
        [0.11, '#d8b040'],
        [0.075, '#f0e6d0'],
        [0.04, '#2a6ab0'],
      ] as const) {
        pen.fillStyle = colour;
        pen.beginPath();
        pen.arc(w * (0.2 + 0.3 * column + 0.15 * (row % 2)), h * (0.14 + 0.24 * row), radius * w, 0, 2 * PI);
        pen.fill();
      }
};
