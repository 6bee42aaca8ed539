import { headPatch } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { letters } from '#kits/films/painters.ts';
import { torsoRows } from '#kits/films/person/cloth.ts';
import { buildHair } from '#kits/films/person/hair.ts';
import { headOf } from '#kits/films/person/heads.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { type Size, sizeOf } from '#kits/films/person/sizes.ts';
import { basisM, loft, type Solved } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { chestOf, printPatch, softBox } from '../kit/pieces.ts';

export const LOOK = { skin: 0xe6b294, tee: 0x23262e, shoes: 0x4a6a8e, cord: 0x1a1a1e, hair: 0x6a4426, jeans: 0x3c5478 };

export const size: Size = sizeOf({
  base: 'man',
  chest: 0.19,
  waist: 0.178,
  hips: 0.162,
  depth: 0.116,
  belly: 0.045,
  neck: 1.12,
  arms: 1.12,
  legs: 1.14,
  shX: 0.166,
});
/** Radius of the head as it is seen, and the length of an upper arm. */
export const D = { head: 0.125, upper: size.upper };
/** Heads are built small and drawn larger. */
const R = D.head / size.headScale;

const cloth = 0.007;
export const CHEST_RINGS = torsoRows(size).map(([y, rx, rz, cz]) => [y, rx + cloth, rz + cloth, cz] as const);
export const chestAt = chestOf(CHEST_RINGS);

export function buildHead(b: Builder): void {
  const { skin } = LOOK;
  b.ellipsoid(0.95 * R, 1.08 * R, R, 14, 10, skin);
  // A jaw that is longer than the skull.
  b.at(0, -0.68 * R, 0.3 * R, () => b.ellipsoid(0.74 * R, 0.42 * R, 0.66 * R, 12, 6, skin));
  for (const side of [-1, 1])
    b.at(side * 0.94 * R, -0.06 * R, -0.04 * R, () =>
      b.ellipsoid(0.12 * R, 0.24 * R, 0.17 * R, 6, 4, shade(skin, 0.9)),
    );
  b.at(0, -0.1 * R, 0.98 * R, () => b.ellipsoid(0.16 * R, 0.2 * R, 0.16 * R, 6, 4, shade(skin, 0.96)));
}

/** Skull and jaw as one skin, on which the face moves. */
const shape = {
  rx: 0.0879,
  ry: 0.1035,
  rz: 0.0925,
  jaw: -0.476,
  gonion: 0,
  chinIn: -0.733,
  chinDrop: 0.056,
  brow: 0.002,
  cheek: 0.03,
};

/** Hangs from the shoulder: a short sleeve with a step at its hem. */
export function buildUpper(b: Builder): void {
  const { tee, skin } = LOOK;
  b.ellipsoid(0.072, 0.07, 0.072, 8, 5, tee);
  const rings = [
    [-D.upper - 0.01, 0.047, 0.05, skin],
    [-0.2, 0.056, 0.059, skin],
    [-0.13, 0.058, 0.061, skin],
    [-0.13, 0.066, 0.068, tee],
    [-0.04, 0.071, 0.073, tee],
    [0.03, 0.068, 0.07, tee],
  ] as const;
  loft(
    b,
    rings.map(([y, rx, rz, col]) => ({ y, rx, rz, col })),
    10,
    { capBottom: true },
  );
}

const buildFore = (b: Builder) =>
  loft(
    b,
    [
      [-size.fore - 0.01, 0.031, 0.034],
      [-size.fore * 0.55, 0.041, 0.043],
      [-0.05, 0.048, 0.05],
      [0.02, 0.046, 0.048],
    ].map(([y, rx, rz]) => ({ y: y! - size.upper, rx: rx!, rz: rz!, col: LOOK.skin })),
    10,
    { capBottom: true },
  );

export type HandGrip = 'open' | 'fist' | 'mic';
export function buildHand(b: Builder, side: 'L' | 'R', grip: HandGrip): void {
  const inward = side === 'L' ? -1 : 1;
  const { skin } = LOOK;
  b.at(0, -0.04, 0, () => softBox(b, 0.026, 0.078, 0.072, skin));
  if (grip === 'open') {
    b.at(0, -0.098, 0, () => softBox(b, 0.022, 0.05, 0.068, skin));
    b.at(0.007 * inward, -0.126, 0, () => softBox(b, 0.019, 0.021, 0.062, shade(skin, 0.97)));
  } else b.at(0.012 * inward, -0.088, 0, () => softBox(b, 0.044, 0.042, 0.07, skin));
  b.push(M4.translate(0.009 * inward, -0.026, 0.043), M4.rotX(-0.5));
  b.at(0, -0.022, 0, () => softBox(b, 0.019, 0.044, 0.019, skin));
  b.pop();
}

export function buildFoot(b: Builder): void {
  const { shoes } = LOOK;
  // As high as all feet stand: else the sole would be in the floor.
  b.push(M4.translate(0, 0.017, 0));
  b.at(0, -0.04, 0, () => b.ellipsoid(0.05, 0.045, 0.055, 7, 4, shoes));
  // A sock up into the trousers: lying down, he shows that there is something between them and the shoe.
  b.at(0, 0.02, 0, () => b.ellipsoid(0.04, 0.11, 0.042, 10, 6, 0xe9e6dc));
  b.at(0, -0.065, 0.06, () => {
    b.box(0.095, 0.06, 0.2, shoes, { faces: { bottom: [0.82, 0.82, 0.84, 0] } });
    b.at(0, 0, 0.11, () => b.ellipsoid(0.048, 0.03, 0.045, 7, 3, shoes));
  });
  b.pop();
}

/** A cord around the neck with something on it. */
export function buildCord(b: Builder): void {
  const points = Array.from({ length: 17 }, (_, at) => {
    const a = -0.75 * Math.PI + (at * 1.5 * Math.PI) / 16;
    return [0.085 * Math.sin(a), 0.35 - 0.045 * (1 + Math.cos(a)), 0.078 * Math.cos(a) + 0.012];
  });
  K.tube(
    b,
    points,
    points.map(() => 0.004),
    4,
    LOOK.cord,
  );
  b.at(0, 0.262, 0.1, () => b.box(0.014, 0.022, 0.006, [0.55, 0.55, 0.58, 0.3]));
}

export const buildPrint = (b: Builder): void =>
  printPatch(b, chestAt, { from: 0.07, to: 0.25, angle: 0.72, cells: [10, 6], off: 1.012, colour: [1, 1, 1, 0.2] });

export const printTex: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  const white = '#f2f2f2';
  pen.save();
  pen.translate(w / 2, 0.36 * h);
  pen.scale(1, 1.25);
  letters(pen, 'GOODPLUNTY', 0, 0, Math.round(0.3 * h), white, { width: w * 0.98 });
  pen.restore();
  // Two wings with a gap between them.
  pen.fillStyle = white;
  for (let at = 0; at < 5; at++) {
    const y = h * (0.48 + 0.065 * at);
    const half = w * (0.2 - 0.032 * at);
    for (const x of [w / 2 - half, w / 2 + 0.12 * half]) pen.fillRect(x, y, 0.88 * half, 0.035 * h);
  }
  letters(pen, 'VERY PLUNTY  ·  GOOD PLUNTY', w / 2, 0.93 * h, Math.round(0.085 * h), white);
};

const look: PersonLook = {
  size,
  skin: LOOK.skin,
  head: shape,
  hair: ['shag', LOOK.hair],
  face: { iris: 0x5a86a8, browSize: 1.15, nose: 0.9 },
  top: { colour: LOOK.tee, sleeves: 0.35 },
  legs: { colour: LOOK.jeans },
};
export const singer: PersonLook = {
  ...look,
  pieces: {
    head: {
      head: (b) => {
        buildHead(b);
        headPatch(b, headOf(look), 1.012, -1.35, 1.35, -1.35, 1.1, 26, 22, LOOK.skin);
        b.at(0, -0.1 * R, 1.01 * R, () => b.ellipsoid(0.16 * R, 0.2 * R, 0.16 * R, 9, 7, shade(LOOK.skin, 0.97)));
      },
    },
    hair: { head: (b) => buildHair(b, look, headOf(look)) },
    arms: Object.fromEntries(
      (['armL', 'armR'] as const).map((side) => [
        side,
        (b: Builder) => {
          buildUpper(b);
          buildFore(b);
        },
      ]),
    ),
    feet: { footL: buildFoot, footR: buildFoot },
    hands: null,
  },
};

// ── The microphone ──

/** Hangs on its base like a torch: its head is above, its cable comes out below. */
export function buildMic(b: Builder): void {
  b.prism(12, 0.015, 0.015, -0.17, 0.021, 0.021, 0.0, 0x1c1c20);
  b.at(0, -0.075, 0.018, () => b.box(0.01, 0.024, 0.008, 0xc8c8cc));
  b.prism(12, 0.026, 0.026, 0.0, 0.026, 0.026, 0.008, 0x8a8c94);
  b.at(0, 0.03, 0, () => b.ellipsoid(0.032, 0.034, 0.032, 12, 9, 0x5c6068));
}

export interface MicFrame {
  base: V;
  dir: V;
  m: Matrix;
}

/** Lies in the hand, and turns to the mouth as the hand comes near it. `micUp` 0 keeps it as it lies. */
export function micFrame(
  m: Pick<Solved, 'handR' | 'head'> & { pts: Pick<Solved['pts'], 'wristR'> },
  { micUp = 1 }: { micUp?: number } = {},
): MicFrame {
  const grip = M4.point(m.handR, [0.012, -0.095, 0]);
  const mouth = M4.point(m.head, [0, -0.55 * D.head, 1.25 * D.head]);
  const way = V3.sub(mouth, grip);
  const near = clamp(1.6 - 4 * V3.len(way)) * micUp;
  const along = V3.norm(V3.sub(grip, m.pts.wristR));
  const rest = V3.norm(V3.add(V3.mul(along, 0.4), M4.dir(m.handR, [0, 0, 1])));
  const dir = V3.norm(V3.add(V3.mul(rest, 1 - near), V3.mul(V3.norm(way), near)));
  const base = V3.add(grip, V3.mul(dir, 0.08));
  const side = V3.cross(dir, [0, 0, 1]);
  const x: V = V3.len(side) < 0.001 ? [1, 0, 0] : V3.norm(side);
  return { base, dir, m: basisM(base, x, dir, V3.cross(x, dir)) };
}

/** From the tail of the microphone to where its cable reaches the floor. */
export function cablePoints({ base, dir }: Pick<MicFrame, 'base' | 'dir'>, floor: V): V[] {
  const start = V3.sub(base, V3.mul(dir, 0.17));
  return Array.from({ length: 9 }, (_, at) => {
    const k = at / 8;
    const sag = 0.18 * Math.sin(k * Math.PI);
    return [
      start[0] + (floor[0] - start[0]) * k,
      start[1] + (floor[1] - start[1]) * k ** 0.7 - sag * (1 - k),
      start[2] + (floor[2] - start[2]) * k,
    ];
  });
}
