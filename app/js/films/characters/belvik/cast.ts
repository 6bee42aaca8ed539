import { ease, lerp } from '#kits/films/frame.ts';
import type { HeadShape } from '#kits/films/head.ts';
import type { Acting } from '#kits/films/person/person.ts';
import { type Size, sizeOf } from '#kits/films/person/sizes.ts';
import { loft, type Pose, type Ring, type Solved, solve as solveRig, tilt } from '#kits/films/rig.ts';
import { rod } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Renderer, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { Figure } from '../kit/figure.ts';

export type Who = 'belvik' | 'gavro' | 'mavette';

export const COL_B = { shirt: 0x2a2420, skin: 0xe8b490, undershirt: 0xf2eee4, shirtCollar: 0x3a322a } as const;
export const COL_G = { jacket: 0x2a4a8a, hoodie: 0xb8bcc4, jacketStripe: 0xf4f4f0, skin: 0xdca27c } as const;
export const COL_M = {
  blonde: 0xf0d070,
  skin: 0xf8d4bc,
  navy: 0x28345e,
  white: 0xf8f6f0,
  frill: 0xffffff,
  glassRim: 0x3a2a34,
} as const;

const D_BELVIK: Size = sizeOf({
  base: 'big',
  upper: 0.29,
  fore: 0.25,
  chestY: 0.24,
  shX: 0.252,
  shY: 0.17,
  neckY: 0.285,
  headY: 0.15,
  hipX: 0.12,
});
const D_MAVETTE: Size = sizeOf({
  base: 'girl',
  upper: 0.25,
  fore: 0.22,
  thigh: 0.39,
  shin: 0.39,
  shX: 0.122,
  headY: 0.15,
  headScale: 1.25,
});
export const DIMS: Partial<Record<string, Size>> = {
  belvik: D_BELVIK,
  gavro: sizeOf({ base: 'man', chestY: 0.24, shX: 0.222, shY: 0.17, neckY: 0.295, headY: 0.155, hipX: 0.1 }),
  mavette: D_MAVETTE,
};

export interface CastPose extends Pose {
  gL?: string;
  gR?: string;
  eyes?: 'open' | 'wide' | 'shut';
  mouth?: 'open' | 'wide' | 'shut';
}

/** The bones of a pose. Whoever leans forward takes his head along. */
export function solve(who: string, pose: CastPose): Solved {
  const { yaw = 0, lean = 0, roll = 0, pos = [0, 0.9, 0] } = pose;
  const fwd = pose.fwd ?? [Math.sin(yaw), -lean, Math.cos(yaw)];
  const up = pose.up ?? [Math.sin(roll) * Math.cos(yaw), Math.cos(roll), -Math.sin(roll) * Math.sin(yaw)];
  return solveRig(tilt({ ...pose, p: pos, fwd, up }), DIMS[who] ?? D_BELVIK);
}

type Cut = readonly [y: number, rx: number, rz: number, cz: number, col: Colour];
const rings = (cuts: readonly Cut[]): Ring[] => cuts.map(([y, rx, rz, cz, col]) => ({ y, rx, rz, cz, col }));
const both = { capTop: true, capBottom: true } as const;
const white: Colour = [1, 1, 1, 0.05];

// ── Mavette ──

const R = 0.1;
const ball: HeadShape = { rx: R, ry: R, rz: R, jaw: 0, gonion: 0, chinIn: 0, chinDrop: 0, back: 1, brow: 0, cheek: 0 };

export const buildMavetteHead =
  (radius: number) =>
  (b: Builder): void => {
    const { blonde, skin } = COL_M;
    const colourAt = (yaw: number, pitch: number) => (pitch > 0.34 || Math.abs(yaw) > 1.38 ? blonde : skin);
    for (let row = 0; row < 16; row++)
      for (let column = 0; column < 24; column++) {
        const corner = (u: number, v: number) => {
          const [yaw, pitch] = [(u / 24 - 0.5) * 2 * Math.PI, (v / 16 - 0.5) * Math.PI];
          const way: V = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
          return { point: V3.mul(way, radius), way, colour: colourAt(yaw, pitch) };
        };
        const four = [
          corner(column, row),
          corner(column + 1, row),
          corner(column + 1, row + 1),
          corner(column, row + 1),
        ];
        const [p, q, s, u] = four.map(({ point }) => point) as [V, V, V, V];
        b.quad(
          p,
          q,
          s,
          u,
          four.map(({ colour }) => colour),
          null,
          four.map(({ way }) => way),
        );
      }
    for (const side of [-1, 1])
      b.at(side * 0.9 * radius, -0.08 * radius, -0.03 * radius, () =>
        b.ellipsoid(0.12 * radius, 0.12 * radius, 0.12 * radius, 6, 5, skin),
      );
  };

/** A fringe, two bunches that hang, and what a maid wears on her hair. */
function buildMavetteHair(b: Builder): void {
  const { blonde, frill, navy } = COL_M;
  for (let lock = 0; lock < 7; lock++) {
    const yaw = (lock - 3) * 0.3;
    const at = (pitch: number, out: number): V => [
      Math.sin(yaw) * Math.cos(pitch) * R * out,
      Math.sin(pitch) * R * out,
      Math.cos(yaw) * Math.cos(pitch) * R * out,
    ];
    rod(b, [at(0.95, 1.03), at(0.6, 1.08), at(0.34 - (lock % 2) * 0.08, 1.05)], 0.019, blonde, 0.006);
  }
  for (const side of [-1, 1]) {
    rod(
      b,
      [
        [side * 0.088, 0.03, -0.03],
        [side * 0.145, 0.02, -0.035],
        [side * 0.155, -0.09, -0.02],
        [side * 0.128, -0.19, 0.01],
      ],
      0.032,
      blonde,
      0.008,
      9,
    );
    b.at(side * 0.108, 0.03, -0.032, () => b.ellipsoid(0.016, 0.026, 0.026, 8, 6, navy));
  }
  for (let i = 0; i < 11; i++) {
    const angle = (i - 5) * 0.24;
    b.at(Math.sin(angle) * 0.104, Math.cos(angle) * 0.104, 0.012, () => b.ellipsoid(0.016, 0.02, 0.009, 8, 5, frill));
  }
}

export function buildGlasses(b: Builder): void {
  const { glassRim } = COL_M;
  const bar = (x: number, y: number, w: number, h: number, d: number, z = 0) =>
    b.at(x, y, z, () => b.box(w, h, d, glassRim));
  for (const s of [-1, 1]) {
    const x = 0.036 * s;
    bar(x, 0.014, 0.052, 0.0045, 0.0045);
    bar(x, -0.014, 0.052, 0.0038, 0.004);
    for (const edge of [-0.025, 0.025]) bar(x + edge, 0, 0.004, 0.03, 0.004);
    b.quad(
      [x - 0.023, -0.012, 0.001],
      [x + 0.023, -0.012, 0.001],
      [x + 0.023, 0.012, 0.001],
      [x - 0.023, 0.012, 0.001],
      [0.78, 0.9, 0.98, 0.38],
    );
    rod(
      b,
      [
        [0.062 * s, 0.01, 0],
        [0.066 * s, 0.006, -0.11],
      ],
      0.0026,
      glassRim,
      0.0022,
      5,
    );
  }
  bar(0, 0.008, 0.022, 0.004, 0.004, 0.002);
}

export function buildMavettePelvis(b: Builder): void {
  const { navy, white: apron } = COL_M;
  const cuts: Cut[] = [
    [-0.22, 0.175, 0.145, 0, navy],
    [-0.1, 0.142, 0.118, 0, navy],
    [0.02, 0.11, 0.088, 0, navy],
  ];
  loft(b, rings(cuts), 16, { hard: true, ...both });
  // A little before the skirt, which bulges between its corners.
  const lift = 0.014;
  b.quad(
    [-0.11, -0.21, 0.135 + lift],
    [0.11, -0.21, 0.135 + lift],
    [0.085, 0.01, 0.092 + lift],
    [-0.085, 0.01, 0.092 + lift],
    apron,
  );
}
/** What shows below the skirt, and its frill. */
function buildPetticoat(b: Builder): void {
  const { navy, frill } = COL_M;
  const cuts: Cut[] = [
    [-0.36, 0.235, 0.215, 0, frill],
    [-0.325, 0.22, 0.2, 0, navy],
    [-0.21, 0.17, 0.141, 0, navy],
    [-0.08, 0.13, 0.106, 0, navy],
  ];
  loft(b, rings(cuts), 20, { hard: true });
  b.quad([-0.135, -0.31, 0.208], [0.135, -0.31, 0.208], [0.11, -0.205, 0.15], [-0.11, -0.205, 0.15], COL_M.white);
}
function buildMavetteTorso(b: Builder): void {
  const { navy, white: collar, skin } = COL_M;
  const cuts: Cut[] = [
    [-0.15, 0.112, 0.09, 0, navy],
    [-0.03, 0.1, 0.084, 0.004, navy],
    [0.11, 0.126, 0.102, 0.012, navy],
    [0.2, 0.128, 0.092, 0.004, navy],
    [0.262, 0.1, 0.074, 0, collar],
    [0.3, 0.05, 0.048, 0, skin],
    [0.37, 0.04, 0.042, 0, skin],
  ];
  loft(b, rings(cuts), 18, { ...both });
  b.quad([-0.06, -0.14, 0.099], [0.06, -0.14, 0.099], [0.07, 0.15, 0.121], [-0.07, 0.15, 0.121], collar);
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * 0.03, 0.235, 0.092), M4.rotZ(side * 0.5));
    b.ellipsoid(0.03, 0.014, 0.012, 8, 5, 0xc83a4a);
    b.pop();
  }
}
export function buildMavetteUpperArm(b: Builder): void {
  const { upper } = D_MAVETTE;
  const { navy, white: puff } = COL_M;
  const cuts: Cut[] = [
    [-upper, 0.034, 0.034, 0, navy],
    [-0.45 * upper, 0.042, 0.042, 0, navy],
    [-0.42 * upper, 0.056, 0.054, 0, puff],
    [-0.1 * upper, 0.062, 0.058, 0, puff],
    [0, 0.046, 0.044, 0, puff],
  ];
  loft(b, rings(cuts), 10, { hard: true, ...both });
}
export function buildMavetteForearm(b: Builder): void {
  const { fore } = D_MAVETTE;
  const { navy, white: cuff, frill } = COL_M;
  const cuts: Cut[] = [
    [-fore, 0.028, 0.026, 0, cuff],
    [-0.82 * fore, 0.036, 0.034, 0, frill],
    [-0.78 * fore, 0.034, 0.032, 0, navy],
    [0, 0.038, 0.036, 0, navy],
  ];
  loft(b, rings(cuts), 10, { hard: true, ...both });
}
export const buildMavetteHand =
  (side: number, mode: string) =>
  (b: Builder): void => {
    const { skin } = COL_M;
    const isCurled = mode === 'clasp' || mode === 'glasses';
    b.at(0, -0.024, 0, () => b.box(0.038, 0.046, 0.022, skin));
    for (const place of [-0.014, -0.005, 0.005, 0.014]) {
      const x = place * side;
      rod(b, [[x, -0.042, 0.002], isCurled ? [x, -0.068, -0.018] : [x, -0.084, -0.004]], 0.0058, skin, 0.0048, 6);
    }
    rod(
      b,
      [
        [-0.018 * side, -0.022, 0.005],
        [-0.032 * side, -0.048, 0.016],
      ],
      0.0062,
      skin,
      0.005,
      6,
    );
  };

// ── The men ──

/** The patterned shirt over a belly. */
export function buildBelvikTorso(b: Builder): void {
  const cuts: Cut[] = [
    [-0.28, 0.24, 0.18, 0.01, white],
    [-0.14, 0.275, 0.215, 0.035, white],
    [0.02, 0.285, 0.22, 0.04, white],
    [0.16, 0.27, 0.195, 0.02, white],
    [0.26, 0.21, 0.145, 0, white],
  ];
  loft(b, rings(cuts), 16, { ...both, uv: [2, 1] });
}
/** What has no pattern: neck, undershirt, collar. */
export function buildBelvikNeck(b: Builder): void {
  const { skin, undershirt, shirtCollar } = COL_B;
  const cuts: Cut[] = [
    [0.26, 0.209, 0.144, 0, shirtCollar],
    [0.285, 0.15, 0.115, 0, skin],
    [0.31, 0.12, 0.095, 0, skin],
    [0.37, 0.08, 0.08, 0, skin],
  ];
  loft(b, rings(cuts), 16, { hard: true, ...both });
  b.quad([-0.065, 0.14, 0.222], [0.065, 0.14, 0.222], [0.052, 0.285, 0.136], [-0.052, 0.285, 0.136], undershirt);
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * 0.078, 0.24, 0.145), M4.rotZ(-side * 0.32));
    b.box(0.048, 0.095, 0.025, shirtCollar);
    b.pop();
  }
}
export const drawBelvikShirtTex: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#16120f';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#d8d0b4';
  for (const [x, y, radius] of [
    [0.2, 0.2, 13],
    [0.7, 0.12, 10],
    [0.45, 0.5, 14],
    [0.9, 0.55, 11],
    [0.12, 0.78, 12],
    [0.62, 0.86, 13],
  ] as const) {
    pen.beginPath();
    pen.arc(x * w, y * h, radius, 0, 2 * Math.PI);
    pen.fill();
  }
  pen.strokeStyle = '#c4bc9c';
  pen.lineWidth = 3;
  for (const [x, y] of [
    [0.3 * w, 0.68 * h],
    [0.82 * w, 0.3 * h],
  ] as const) {
    pen.beginPath();
    pen.moveTo(x, y - 15);
    pen.lineTo(x + 10, y);
    pen.lineTo(x, y + 15);
    pen.lineTo(x - 10, y);
    pen.closePath();
    pen.stroke();
  }
};

export function buildGavroTorso(b: Builder): void {
  const { jacket, hoodie, skin, jacketStripe } = COL_G;
  const cuts: Cut[] = [
    [-0.28, 0.21, 0.15, 0, jacket],
    [-0.12, 0.23, 0.165, 0.01, jacket],
    [0.04, 0.245, 0.175, 0.015, jacket],
    [0.18, 0.24, 0.165, 0.01, jacket],
    [0.27, 0.19, 0.13, 0, hoodie],
    [0.32, 0.11, 0.09, 0, skin],
  ];
  loft(b, rings(cuts), 16, { hard: true, ...both });
  b.quad([-0.05, -0.26, 0.162], [0.05, -0.26, 0.162], [0.048, 0.25, 0.165], [-0.048, 0.25, 0.165], hoodie);
  for (const side of [-1, 1]) {
    // On the slope of the shoulder: any lower, and only their corners would come out of the jacket.
    b.push(M4.translate(side * 0.14, 0.3, 0.01), M4.rotZ(-side * 0.55));
    b.box(0.11, 0.022, 0.18, jacketStripe);
    b.pop();
  }
}

export const buildManHand =
  (col: Colour, side: 'L' | 'R', mode: string) =>
  (b: Builder): void => {
    const inward = side === 'L' ? -1 : 1;
    const isOpen = mode === 'open' || mode === 'wave';
    b.at(0, -0.045, 0, () => b.box(0.085, 0.082, 0.032, col));
    for (const x of [-0.03, -0.01, 0.01, 0.03]) {
      const long = isOpen ? 0.072 : 0.045;
      b.push(M4.translate(x, -0.082, 0), M4.rotZ(isOpen ? (x / 0.03) * 0.18 : 0), M4.translate(0, -long / 2, 0));
      b.box(0.019, long, 0.022, col);
      b.pop();
    }
    b.push(M4.translate(0.048 * inward, -0.038, 0.008), M4.rotZ(0.65 * inward), M4.translate(0, -0.031, 0));
    b.box(0.022, 0.062, 0.022, col);
    b.pop();
  };

/** A sleeve or a leg of trousers from its joint down. */
const sleeve =
  (long: number, top: number, low: number, colour: Colour, cuff?: Colour) =>
  (b: Builder): void => {
    const cuts: Cut[] = [
      [-long - 0.004, low, low, 0, cuff ?? colour],
      [-long * 0.88, low * 1.08, low * 1.08, 0, colour],
      [-long * 0.4, lerp(low, top, 0.6), lerp(low, top, 0.6), 0, colour],
      [0, top, top, 0, colour],
      [top * 0.6, top * 0.6, top * 0.6, 0, colour],
    ];
    loft(b, rings(cuts), 12, { hard: cuff !== undefined, ...both });
  };
const shoe = (colour: Colour) => (b: Builder) => {
  b.at(0, -0.03, 0, () => b.ellipsoid(0.05, 0.05, 0.055, 10, 6, colour));
  b.at(0, -0.05, 0.05, () => b.ellipsoid(0.05, 0.036, 0.125, 12, 7, colour));
  b.at(0, -0.071, 0.05, () => b.box(0.088, 0.014, 0.24, 0xf0ece2));
};
const hips = (d: Size, colour: Colour) => (b: Builder) =>
  loft(
    b,
    rings([
      [-0.13, d.hipX * 0.9, 0.09, 0, colour],
      [-0.05, d.hipX * 1.75, 0.14, 0, colour],
      [0.08, d.hipX * 1.8, 0.14, 0, colour],
    ]),
    14,
    both,
  );

const pyjama = 0x8aa0b8;

// ── Whole people ──

/** Everybody's pieces, built once. */
export type PartSets = Record<Who, Figure>;

export function makeCast(r: Renderer): PartSets {
  const gavro = DIMS.gavro!;
  const track = COL_G.jacket;
  return {
    belvik: new Figure(
      r,
      {
        size: D_BELVIK,
        skin: COL_B.skin,
        hair: ['crop', 0x3a2a20],
        beard: ['stubble', 0x3a2a20],
        face: { iris: 0x5a4028, nose: 1.3, shadow: 0.4 },
        head: { rx: 0.096, jaw: 0, gonion: 0.34, cheek: 0.14 },
        pieces: { neck: null },
      },
      {
        pieces: {
          chest: buildBelvikNeck,
          pelvis: (b) =>
            loft(
              b,
              rings([
                [-0.15, 0.15, 0.12, 0, pyjama],
                [-0.08, 0.232, 0.175, 0.005, pyjama],
                [0.02, 0.236, 0.178, 0.012, pyjama],
              ]),
              16,
              both,
            ),
          thigh: sleeve(D_BELVIK.thigh, 0.125, 0.09, pyjama),
          shin: sleeve(D_BELVIK.shin, 0.088, 0.06, pyjama),
          upper: sleeve(D_BELVIK.upper, 0.086, 0.06, 0x1c1714, 0xd8d0b4),
          fore: sleeve(D_BELVIK.fore, 0.058, 0.042, COL_B.skin),
        },
        printed: { chest: [buildBelvikTorso, r.texture(256, drawBelvikShirtTex)] },
        hand: (mode, side) => buildManHand(COL_B.skin, side > 0 ? 'L' : 'R', mode),
      },
    ),
    gavro: new Figure(
      r,
      {
        size: gavro,
        skin: COL_G.skin,
        hair: ['short', 0x1c1816],
        beard: ['moustache', 0x1c1816],
        hat: ['cap', 0x2a4a8a],
        face: { iris: 0x3a2a1e, browSize: 1.4, nose: 1.2 },
        pieces: { neck: null },
      },
      {
        pieces: {
          chest: buildGavroTorso,
          pelvis: hips(gavro, 0x2a3046),
          upper: sleeve(gavro.upper, 0.074, 0.055, track),
          fore: sleeve(gavro.fore, 0.055, 0.044, track, COL_G.jacketStripe),
          thigh: sleeve(gavro.thigh, 0.098, 0.07, 0x2a3046),
          shin: sleeve(gavro.shin, 0.07, 0.05, 0x2a3046, COL_G.jacketStripe),
          foot: shoe(0xe8e6e0),
        },
        hand: (mode, side) => buildManHand(COL_G.skin, side > 0 ? 'L' : 'R', mode),
      },
    ),
    mavette: new Figure(
      r,
      {
        size: D_MAVETTE,
        skin: COL_M.skin,
        hair: ['none', COL_M.blonde],
        head: ball,
        face: { iris: 0x4a7ac0, brows: 0xc8a040, lashes: true, lips: 0xd8606a },
        extras: {
          head(b) {
            b.at(0, -0.022, R * 0.99, () => b.ellipsoid(0.008, 0.009, 0.01, 8, 6, COL_M.skin));
            b.at(0, 0.004, R + 0.012, () => buildGlasses(b));
          },
        },
        pieces: { neck: null, head: { head: buildMavetteHead(R) }, hair: { head: buildMavetteHair } },
      },
      {
        pieces: {
          chest: buildMavetteTorso,
          pelvis(b) {
            buildMavettePelvis(b);
            buildPetticoat(b);
          },
          upper: buildMavetteUpperArm,
          fore: buildMavetteForearm,
          thigh: sleeve(D_MAVETTE.thigh, 0.058, 0.046, COL_M.white),
          shin: sleeve(D_MAVETTE.shin, 0.048, 0.034, COL_M.white),
          foot: shoe(COL_M.navy),
        },
        hand: (mode, side) => buildMavetteHand(side, mode),
      },
    ),
  };
}

export interface CastOptions {
  /** See-through, as a memory or a reflection. */
  alpha?: number;
  noFace?: boolean;
}

/** Draws one of the three; nobody else is known. */
export function draw(
  V: PartSets,
  who: string,
  m: Solved,
  pose: CastPose,
  acting: Acting = {},
  options: CastOptions & DrawOptions = {},
): void {
  const figure = (V as Partial<Record<string, Figure>>)[who];
  if (!figure) return;
  const { alpha, noFace, ...look } = options;
  const own: DrawOptions | undefined = alpha ? { ...look, blend: true, alpha } : look;
  const hide = alpha && noFace ? (['face'] as const) : [];
  const lids = { open: 0, wide: -0.9, shut: 1 }[pose.eyes ?? 'open'];
  const mouth = { shut: {}, open: { open: 0.4 }, wide: { open: 0.7, wide: 0.3 } }[pose.mouth ?? 'shut'];
  const mood = typeof acting.mood === 'object' ? acting.mood : {};
  figure.draw(m, { ...acting, mood: { ...mood, ...mouth, ...(lids !== 0 && { lids }) }, hide }, own, {
    ...(pose.gL && { L: pose.gL }),
    ...(pose.gR && { R: pose.gR }),
  });
}

// ── Gavro at the telephone ──

export const GAVRO_LEGS: Pose = {
  fL: [0.13, -0.422, 0.36],
  fR: [-0.14, -0.422, 0.3],
  kL: [0.2, 0.8, 0.7],
  kR: [-0.2, 0.8, 0.7],
};

/** So many seconds into his moment, with so much voice: he shouts, reaches for the tea, and takes his hand back. */
export function gavroDepotPose(dt: number, v: number): CastPose {
  const reach = ease(clamp((dt - 0.9) / 0.5)) * (1 - ease(clamp((dt - 2.3) / 0.5)));
  return {
    pos: [-0.55, 0.5, 0.05],
    yaw: 1.3,
    lean: 0,
    roll: 0,
    sp: [0.5, -0.15, 0],
    nk: [-0.1, 0.1, 0],
    hL: [0.26, -0.18, 0.12],
    hRw: V3.lerp([-0.45, 0.5, 0.2], [-0.22, 0.68, 0.3], reach),
    eL: [0.42, -0.1, -0.08],
    eR: [-0.42, -0.1, 0.1],
    gL: 'relax',
    gR: reach > 0.3 ? 'open' : 'relax',
    eyes: 'open',
    mouth: dt < 1.72 && v > 0.2 ? (v > 0.52 ? 'wide' : 'open') : 'shut',
    ...GAVRO_LEGS,
  };
}
