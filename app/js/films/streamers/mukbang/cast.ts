/*
 * Models a heavy, bearded man and hands him to the film kit as a `PersonLook`. `headPt` gives the
 * surface of the head, and skin, painted mask, hair and beard are each laid over it at their own
 * scale, so that they nest instead of cutting through each other. The trunk does likewise:
 * `CHEST_RINGS` feed both the shirt and the patch with the print. Mask and print stay out of
 * `eater`, since film.ts draws them over him with textures.
 */
import { lerp } from '#kits/films/frame.ts';
import { letters } from '#kits/films/painters.ts';
import { torsoRows } from '#kits/films/person/cloth.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { type Size, sizeOf } from '#kits/films/person/sizes.ts';
import { normalOf, skinOver, strandOver } from '#kits/films/person/surface.ts';
import { loft, type Pose, type Ring, type Solved, solve as solveBones } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { chestOf, printPatch } from '../kit/pieces.ts';
import { FACE } from './face.ts';

export const LOOK = {
  skin: 0xe2ac88,
  skinDk: 0xb98262,
  brow: 0x33241a,
  tee: 0x3d7a72,
  teeDk: 0x2f605a,
  pants: 0x3a3c46,
  pantsHi: 0x4c4e5a,
  slide: 0x2a4a8a,
};
/** A colour with the share that shines by itself. */
export const rgb = (colour: number, e = 0): readonly [number, number, number, number] => {
  const [red, green, blue] = readColour(colour);
  return [red, green, blue, e];
};
/**
 * Head and mask shine by the same share; with two different ones the border of the mask would
 * show.
 */
const own = 0.25;

/** Somebody who can cook, and has. */
export const D: Size = sizeOf({
  base: 'big',
  chest: 0.2,
  waist: 0.212,
  hips: 0.2,
  depth: 0.145,
  belly: 0.075,
  shX: 0.184,
  hipX: 0.108,
  neck: 1.6,
  neckY: 0.392,
  headY: 0.182,
  headScale: 1.36,
  arms: 1.2,
  hands: 1.14,
});
/**
 * Bones must be solved with the sizes that the meshes use: the legs take their lengths from `D`,
 * and the feet, which are pieces of their own, would otherwise miss their ends.
 */
export const solve = (pose: Pose): Solved => solveBones(pose, D);

// ── The head ──

/** Radius of the head as it is built; it is shown larger. */
export const R = 0.0835;

/**
 * A unit vector: yaw 0 and pitch 0 look along +z, a positive yaw turns to +x, a positive pitch
 * looks up.
 */
export const headDir = (yaw: number, pitch: number): V => [
  Math.cos(pitch) * Math.sin(yaw),
  Math.sin(pitch),
  Math.cos(pitch) * Math.cos(yaw),
];
/** One sphere: wide jowls, a long jaw, a chin that comes forward. */
export function headPt(yaw: number, pitch: number, k = 1): V {
  const [x, y, z] = headDir(yaw, pitch);
  const [low, front] = [Math.max(0, -y), Math.max(0, z)];
  // Zero above the middle, so the skull keeps its width. It peaks near 0.42 when `low` is 0.83,
  // which widens the head there by some 4 percent.
  const jowl = low * (1 - 0.6 * low);
  // The halves have factors of their own, yet meet without a step, as the coordinate itself is 0
  // at the border. Downwards the head reaches 1.52 R, or 0.127, upwards 1.12 R, or 0.094.
  return [
    x * 0.98 * R * (1 + 0.1 * jowl) * k,
    y * R * (y > 0 ? 1.12 : 1.52) * k,
    z * R * (z > 0 ? 1 + 0.26 * low * front * front : 0.95) * k,
  ];
}
export const headNormal = (yaw: number, pitch: number): V => normalOf(headPt, yaw, pitch);

export function buildHead(b: Builder): void {
  const { skin, skinDk } = LOOK;
  skinOver(b, headPt, {
    yaw: [-Math.PI, Math.PI],
    pitch: [-Math.PI / 2, Math.PI / 2],
    cells: [22, 14],
    colour: (_, pitch) => rgb(Math.sin(pitch) < -0.75 ? skinDk : skin, own),
  });
  const feature = (at: V, radii: V, [around, along]: readonly [number, number], tone: number, turn = 0) => {
    b.push(M4.translate(...at), M4.rotY(turn));
    b.ellipsoid(radii[0] * R, radii[1] * R, radii[2] * R, around, along, rgb(shade(skin, tone), own)).pop();
  };
  feature(V3.sub(headPt(0, -0.26), [0, 0, 0.012]), [0.16, 0.22, 0.15], [8, 6], 0.98);
  for (const side of [-1, 1]) {
    feature(V3.sub(headPt(side * 0.13, -0.34), [0, 0, 0.01]), [0.075, 0.06, 0.07], [6, 4], 0.95);
    feature(V3.add(headPt(side * 1.48, 0.02), [side * 0.006, 0, -0.004]), [0.12, 0.3, 0.2], [7, 5], 0.9, side * 0.3);
  }
}

/** The part of the head that carries the painted face. */
export function buildFace(b: Builder): void {
  const { Y0, Y1, P0, P1 } = FACE;
  skinOver(b, headPt, {
    yaw: [Y0, Y1],
    pitch: [P0, P1],
    cells: [22, 20],
    scale: 1.004,
    colour: [1, 1, 1, own],
    // Linear in yaw and pitch, because face.ts paints in those same angles: yaw 0 falls on u 0.5
    // and pitch -0.15 on v 0.5.
    uv: (yaw, pitch) => [(yaw - Y0) / (Y1 - Y0), (pitch - P0) / (P1 - P0)],
  });
}

/**
 * Yaw from the front, then the pitch of the edge. The yaws must rise, since `hairline` takes the
 * first that reaches its own.
 */
const hairLine = [
  [0, 0.86],
  [0.3, 0.9],
  [0.75, 0.7],
  [1.25, 0.28],
  [1.9, -0.02],
  [2.8, -0.36],
] as const;
/** How far down the hair comes. */
export function hairline(yaw: number): number {
  const a = Math.abs(yaw);
  const next = hairLine.findIndex(([at]) => at >= a);
  // Only yaw 0 finds the first entry, and past 2.8 none is found, so the nape keeps the last
  // pitch. In between, yaw 0.5 lies 0.44 of the way from 0.3 to 0.75 and gives 0.81.
  if (next <= 0) return next === 0 ? hairLine[0][1] : hairLine.at(-1)![1];
  const [[a0, low], [a1, high]] = [hairLine[next - 1]!, hairLine[next]!];
  return lerp(low, high, (a - a0) / (a1 - a0));
}

export function buildHair(b: Builder): void {
  const { brow } = LOOK;
  skinOver(b, headPt, {
    yaw: [-Math.PI, Math.PI],
    pitch: [hairline, Math.PI / 2],
    cells: [34, 8],
    // Starts at 1.012, just above the mask, and reaches 1.082 about 0.31 above the hairline, so
    // the hair swells out of the skin without a ledge.
    scale: (yaw, pitch) => 1.012 + 0.07 * clamp((pitch - hairline(yaw)) * 3.2),
    colour: (yaw, pitch) => rgb(shade(brow, 1 + 0.14 * Math.sin(yaw * 21 + pitch * 5)), 0.1),
  });
  const g = rand(19);
  for (let at = 0; at < 24; at++) {
    const yaw = (at / 23 - 0.5) * 2.1;
    strandOver(b, headPt, {
      yaw,
      top: 1.3 - g() * 0.2,
      tip: hairline(yaw) + 0.02 + g() * 0.1,
      width: 0.1,
      scale: [1.07, 1.06 + g() * 0.03],
      bulge: 0.035,
      curl: 0.18 + g() * 0.16,
      colour: shade(brow, 1 + g() * 0.4),
      rows: 4,
    });
  }
}

/** What of the beard stands out: below the mouth, and up to the ears. */
export function buildBeard(b: Builder): void {
  // Level at -0.84 under the mouth, then climbing to -0.02 at yaw 1.26; halfway, at 0.8, it is
  // -0.43. The mouth is painted on the mask, which this relief covers, so the edge has to stay
  // below it.
  const upper = (yaw: number) => {
    const a = Math.abs(yaw);
    return a < 0.34 ? -0.84 : lerp(-0.84, -0.02, clamp((a - 0.34) / 0.92));
  };
  skinOver(b, headPt, {
    yaw: [-1.6, 1.6],
    pitch: [-1.5, upper],
    cells: [28, 8],
    scale: (yaw, pitch) => 1.008 + 0.075 * clamp((upper(yaw) - pitch) * 2.4),
    colour: (yaw, pitch) => rgb(shade(LOOK.brow, 1.02 + 0.18 * Math.sin(yaw * 27 + pitch * 6)), 0.1),
  });
}

// ── The trunk ──

const layer = 0.007;
export const CHEST_RINGS = torsoRows(D).map(([y, rx, rz, cz]) => [y, rx + layer, rz + layer, cz] as const);
export const WAIST = -D.chestY + 0.02;
export const chestAt = chestOf(CHEST_RINGS);

export function buildChest(b: Builder): void {
  const { pants, tee, teeDk } = LOOK;
  const rows: Ring[] = [];
  let isAbove = false;
  for (const [y, rx, rz, cz] of CHEST_RINGS) {
    // Happens once, before the first ring above the waist, so the rings must run from bottom to
    // top. Two rings at one height make the flat step of the hem; a ring exactly at `WAIST` still
    // counts as trousers.
    if (!isAbove && y > WAIST) {
      isAbove = true;
      const at = chestAt(WAIST);
      // The hem of the shirt hangs over the trousers.
      rows.push(
        { y: WAIST, ...at, col: pants },
        { y: WAIST, rx: at.rx * 1.03, rz: at.rz * 1.03, cz: at.cz, col: teeDk },
      );
    }
    rows.push({ y, rx, rz, cz, col: isAbove ? tee : pants });
  }
  loft(b, rows, 16, { capBottom: true, capTop: true, hard: true });
  const edge = (a: number, rx: number, rz: number, cz: number, y: number): V => [
    rx * Math.sin(a),
    y,
    cz + rz * Math.cos(a),
  ];
  for (let at = 0; at < 14; at++) {
    // Angles count from the front: -0.6π to 0.6π closes the neckline in front and at the sides and
    // leaves it open behind. Neighbours work out their shared edge from the same step, so no gap
    // opens between them.
    const [a0, a1] = [at, at + 1].map((step) => (-0.6 + (1.2 * step) / 14) * Math.PI) as [number, number];
    b.quad(
      edge(a0, 0.13, 0.115, -0.008, 0.37),
      edge(a1, 0.13, 0.115, -0.008, 0.37),
      edge(a1, 0.098, 0.09, -0.005, 0.385),
      edge(a0, 0.098, 0.09, -0.005, 0.385),
      tee,
    );
  }
}

export const buildPrintPatch = (b: Builder): void =>
  printPatch(b, chestAt, { from: 0.06, to: 0.32, angle: 0.95, cells: [14, 8], off: 1.012, colour: [1, 1, 1, 0] });

export const printTex: TexturePainter = (pen, w, h) => {
  // The ground stays transparent; film.ts draws the patch with blending, and the shirt shows
  // between the letters.
  pen.clearRect(0, 0, w, h);
  const ink = '#f4ead0';
  letters(pen, 'ДОБАВКА', w / 2, h * 0.42, h * 0.2, ink, { width: w * 0.6, font: '"Arial Black", Arial, sans-serif' });
  letters(pen, 'БУДЕТ', w / 2, h * 0.62, h * 0.16, ink, { width: w * 0.5 });
  // A ladle, crossed with another one.
  pen.strokeStyle = ink;
  pen.lineWidth = h * 0.022;
  pen.lineCap = 'round';
  for (const side of [-1, 1]) {
    pen.beginPath();
    pen.moveTo(w / 2 - side * w * 0.1, h * 0.24);
    pen.lineTo(w / 2 + side * w * 0.09, h * 0.06);
    pen.stroke();
    pen.fillStyle = ink;
    pen.beginPath();
    pen.arc(w / 2 - side * w * 0.105, h * 0.25, h * 0.04, 0, 2 * Math.PI);
    pen.fill();
  }
};

// ── Legs and feet ──

/** Hangs from the hip; one of them has the sign of its maker. */
export function buildThigh(b: Builder, mark: boolean): void {
  const { pants } = LOOK;
  // From bottom to top, an order that holds only while `D.thigh` is above 0.28. The lowest ring
  // goes 0.02 past the knee, so thigh and shin overlap.
  const rows = [
    { y: -D.thigh - 0.02, rx: 0.085, rz: 0.09 },
    { y: -0.3, rx: 0.115, rz: 0.12 },
    { y: -0.12, rx: 0.14, rz: 0.145, cz: 0.01 },
    { y: 0.05, rx: 0.15, rz: 0.15 },
  ].map((row) => ({ ...row, col: pants }));
  loft(b, rows, 10, { capBottom: true, capTop: true });
  if (!mark) return;
  b.push(M4.translate(0.118, -0.1, 0.08), M4.rotY(0.95));
  b.tri([-0.02, -0.014, 0], [0.02, -0.014, 0], [0, 0.018, 0], [0.86, 0.84, 0.82, 0]).pop();
}

export function buildShin(b: Builder): void {
  const { pants, pantsHi } = LOOK;
  b.ellipsoid(0.085, 0.08, 0.09, 8, 5, pants);
  // The two lowest rings follow the length of the shin and the others are fixed, so `D.shin` has
  // to stay above 0.36. The ellipsoid of the knee fills the open top.
  const rows = [
    { y: -D.shin + 0.03, rx: 0.07, rz: 0.072, col: pantsHi },
    { y: -D.shin + 0.06, rx: 0.072, rz: 0.075, col: pants },
    { y: -0.3, rx: 0.078, rz: 0.082, col: pants },
    { y: -0.12, rx: 0.084, rz: 0.088, cz: 0.01, col: pants },
    { y: 0, rx: 0.086, rz: 0.09, col: pants },
  ];
  loft(b, rows, 10, { capBottom: true });
}

export function buildFoot(b: Builder): void {
  const { skin, slide } = LOOK;
  b.at(0, -0.035, 0, () => b.ellipsoid(0.044, 0.042, 0.048, 7, 4, skin));
  b.at(0, -0.07, 0.06, () => {
    b.box(0.1, 0.022, 0.27, slide);
    b.at(0, 0.024, -0.005, () => b.box(0.094, 0.03, 0.1, slide));
    b.at(0, 0.026, 0.092, () => b.ellipsoid(0.04, 0.018, 0.045, 7, 3, skin));
  });
}

/**
 * The shin hangs at the end of the thigh, inside the same leg piece. `hips` is null while the
 * chest piece carries the trousers below the waist, and `face` is null while the painted mask is
 * drawn separately.
 */
export const eater: PersonLook = (() => {
  const legOf = (side: 'L' | 'R') => ({
    [`leg${side}`]: (b: Builder) => {
      buildThigh(b, side === 'L');
      b.at(0, -D.thigh, 0, () => buildShin(b));
    },
  });
  return {
    size: D,
    skin: LOOK.skin,
    hair: 'none',
    top: { colour: LOOK.tee, sleeves: 0.36 },
    legs: { colour: LOOK.pants },
    pieces: {
      torso: { chest: buildChest },
      hips: null,
      legs: { ...legOf('L'), ...legOf('R') },
      feet: { footL: buildFoot, footR: buildFoot },
      face: null,
      head: {
        head: (b) => {
          buildHead(b);
          buildBeard(b);
        },
      },
      hair: { head: buildHair },
    },
  } satisfies PersonLook;
})();
