import { K } from '#kits/films/kit.ts';
import { basisM, type Dimensions, loft, type Pose, type Ring, type Solved, solve } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { FACE_H, FACE_W, type FaceRecord, type FaceTones, faceKey, facePatch, paintFace } from '../kit/drawn-face.ts';
import { headGrid, hp, lock } from '../kit/heads.ts';

export const D = {
  upper: 0.225,
  fore: 0.205,
  thigh: 0.335,
  shin: 0.335,
  hipX: 0.075,
  hipY: -0.03,
  chestY: 0.13,
  shX: 0.122,
  shY: 0.172,
  neckY: 0.215,
  headY: 0.15,
} satisfies Dimensions;
export const R = 0.115;

export const COL = {
  skin: 0xf6cdb0,
  hairDark: 0x2a1a2c,
  gold: 0xe8b040,
  goldLight: 0xfbe08a,
  red: 0xc4203a,
  redBright: 0xf03a4c,
  redDark: 0x6a1426,
  white: 0xfaf4ea,
  black: 0x1a141c,
  navy: 0x263a74,
  shadow: 0x2a1a3c,
  shadowRed: 0xa01c4a,
} as const;
export type Mode = 'stage' | 'school' | 'shadow';
type Part = (b: Builder) => void;

const outfits = {
  stage: { skirt: COL.red, hem: COL.gold, sleeve: COL.red, fore: COL.white, trim: COL.red, skin: COL.skin },
  school: { skirt: COL.navy, hem: COL.white, sleeve: COL.white, fore: COL.white, trim: COL.navy, skin: COL.skin },
  shadow: {
    skirt: COL.shadow,
    hem: COL.shadowRed,
    sleeve: COL.shadow,
    fore: COL.shadow,
    trim: COL.shadowRed,
    skin: COL.shadow,
  },
} as const;
const outfitOf = (mode?: string) => outfits[mode as Mode] ?? outfits.stage;

const ring = (y: number, rx: number, rz: number, col: Colour): Ring => ({ y, rx, rz, cz: 0, col });
const round = (y: number, r: number, col: Colour) => ring(y, r, r, col);
const hard = { hard: true, capTop: true, capBottom: true };
const ball = (b: Builder, at: readonly number[], r: number, around: number, up: number, colour: Colour) =>
  b.at(at[0]!, at[1]!, at[2]!, () => b.ellipsoid(r, r, r, around, up, colour));
const box = (b: Builder, at: readonly number[], size: readonly number[], colour: Colour, turn = M4.ident()) =>
  b
    .push(M4.translate(at[0]!, at[1]!, at[2]!), turn)
    .box(size[0]!, size[1]!, size[2]!, colour)
    .pop();
const rod = (
  b: Builder,
  from: readonly number[],
  to: readonly number[],
  r0: number,
  r1: number,
  n: number,
  c: Colour,
) => K.tube(b, [from, to], [r0, r1], n, c);

export const buildHeadBase =
  (R: number): Part =>
  (b) => {
    const [across, up] = [24, 16];
    for (let column = 0; column < across; column++) {
      for (let row = 0; row < up; row++) {
        const yaw = -Math.PI + ((column + 0.5) / across) * 2 * Math.PI;
        const pitch = -Math.PI / 2 + ((row + 0.5) / up) * Math.PI;
        const colour = pitch > 0.36 || Math.abs(yaw) > 1.38 ? COL.hairDark : COL.skin;
        const [dy, dp] = [Math.PI / across, Math.PI / up / 2];
        headGrid(b, R, yaw - dy, yaw + dy, pitch - dp, pitch + dp, 1, 1, colour);
      }
    }
    for (const s of [1, -1]) {
      ball(b, [s * 0.9 * R, -0.1 * R, -0.04 * R], 0.12 * R, 6, 5, COL.skin);
      ball(b, [s * 0.9 * R, -0.25 * R, -0.01 * R], 0.014, 6, 5, COL.gold);
      ball(b, [s * 0.9 * R, -0.3 * R, -0.01 * R], 0.01, 6, 5, COL.redBright);
    }
  };

export const buildPelvis =
  (mode?: string): Part =>
  (b) => {
    const { hem, skirt } = outfitOf(mode);
    const rings = [
      ring(-0.16, 0.175, 0.155, hem),
      ring(-0.13, 0.165, 0.145, skirt),
      ring(-0.04, 0.132, 0.112, skirt),
      ring(0.03, 0.106, 0.084, COL.black),
    ];
    loft(b, rings, 16, hard);
  };

export const buildUpperArm =
  (mode?: string): Part =>
  (b) => {
    const { sleeve } = outfitOf(mode);
    const len = D.upper;
    loft(b, [round(-len, 0.046, sleeve), round(-0.35 * len, 0.041, sleeve), round(0, 0.041, sleeve)], 10, hard);
    // Round at the shoulder, or one would look at the end of a pipe.
    ball(b, [0, 0, 0], 0.041, 12, 9, sleeve);
  };

export const buildForearm =
  (_side: 1 | -1, mode?: string): Part =>
  (b) => {
    const { fore, trim, skin } = outfitOf(mode);
    const len = D.fore;
    const rings = [
      ring(-len, 0.028, 0.026, skin),
      ring(-0.65 * len, 0.068, 0.062, trim),
      ring(-0.55 * len, 0.064, 0.058, fore),
      ring(-0.15 * len, 0.048, 0.044, fore),
      ring(0, 0.038, 0.036, skin),
    ];
    loft(b, rings, 10, hard);
  };

/** Inside the bell of a sleeve it is dark, not skin. */
export const buildCuff =
  (mode?: string): Part =>
  (b) => {
    const dark = shade(outfitOf(mode).trim, 0.5);
    loft(b, [ring(-0.93 * D.fore, 0.0375, 0.035, dark), ring(-0.655 * D.fore, 0.0685, 0.0625, dark)], 10, hard);
  };

export const buildHand =
  (s: 1 | -1): Part =>
  (b) => {
    box(b, [0, -0.022, 0], [0.038, 0.042, 0.022], COL.skin);
    box(b, [0, -0.004, 0], [0.044, 0.012, 0.026], COL.red);
    for (const x of [-0.014, -0.005, 0.005, 0.014].map((far) => s * far)) {
      rod(b, [x, -0.04, 0.002], [x, -0.076, 0.006], 0.006, 0.0048, 5, COL.skin);
      ball(b, [x, -0.076, 0.006], 0.005, 5, 4, COL.redBright);
    }
    // A thumb, on the side of the body.
    const tip = [-s * 0.034, -0.045, 0.012];
    rod(b, [-s * 0.017, -0.014, 0.004], tip, 0.0072, 0.0056, 5, COL.skin);
    ball(b, tip, 0.0058, 5, 4, COL.redBright);
  };

export const buildThigh: Part = (b) => {
  const len = D.thigh;
  loft(
    b,
    [round(-len, 0.048, COL.skin), ring(-0.4 * len, 0.058, 0.056, COL.skin), ring(0, 0.068, 0.066, COL.skin)],
    10,
    hard,
  );
  box(b, [0, -0.55 * len, 0], [0.115, 0.018, 0.115], COL.red);
  ball(b, [0.054, -0.55 * len, 0.02], 0.012, 6, 5, COL.gold);
};
export const buildShin: Part = (b) => {
  const len = D.shin;
  const rings = [
    round(-len, 0.034, COL.white),
    round(-0.35 * len, 0.042, COL.white),
    round(-0.34 * len, 0.044, COL.skin),
    round(0, 0.046, COL.skin),
  ];
  loft(b, rings, 10, hard);
};
export const buildFoot: Part = (b) => {
  box(b, [0, -0.026, 0.042], [0.066, 0.042, 0.135], COL.red);
  box(b, [0, -0.042, 0.042], [0.068, 0.016, 0.138], COL.black);
  box(b, [0, -0.006, 0.035], [0.068, 0.01, 0.024], COL.gold);
  ball(b, [0, -0.008, 0.085], 0.014, 6, 5, COL.gold);
};

export const buildKendamaMesh: Part = (b) => {
  rod(b, [0, -0.08, 0], [0, 0.08, 0], 0.012, 0.01, 8, COL.gold);
  rod(b, [-0.048, 0.01, 0], [0.048, 0.01, 0], 0.022, 0.022, 8, COL.black);
  ball(b, [0, 0.11, 0], 0.042, 10, 8, COL.redBright);
  ball(b, [0, 0.11, 0.038], 0.014, 6, 5, COL.goldLight);
};
export const buildRevolverMesh: Part = (b) => {
  box(b, [0, 0.02, 0.06], [0.026, 0.038, 0.15], COL.black);
  rod(b, [0, 0.02, -0.01], [0, 0.02, 0.05], 0.028, 0.028, 8, COL.gold);
  box(b, [0, -0.035, -0.02], [0.024, 0.08, 0.036], COL.redDark, M4.rotX(0.32));
  ball(b, [0, 0.022, 0.14], 0.014, 6, 5, COL.redBright);
};
export const buildFanMesh: Part = (b) => {
  const at = (a: number, r: number, z: number) => [r * Math.sin(a), r * Math.cos(a), z];
  for (let i = 0; i < 8; i++) {
    const [a0, a1] = [-0.85 + (1.7 * i) / 8, -0.85 + (1.7 * (i + 1)) / 8];
    const corners = [at(a0, 0.03, 0), at(a1, 0.03, 0), at(a1, 0.22, 0.01), at(a0, 0.22, 0.01)] as const;
    const normals = corners.map(() => [0, 0, 1]);
    b.quad(...corners, i % 2 ? COL.gold : COL.redBright, null, normals);
  }
};
/** What a schoolgirl has. */
const buildRuler: Part = (b) => {
  b.at(0, 0.14, 0, () => b.box(0.032, 0.32, 0.005, 0xf2d070));
  for (let mark = 0; mark < 15; mark++)
    b.at(0.009, 0.005 + mark * 0.02, 0.003, () => b.box(mark % 5 ? 0.01 : 0.016, 0.0025, 0.002, 0x5a3a1a));
};

export function drawBlossom(pen: CanvasRenderingContext2D, cx: number, cy: number, outer: number, inner: number): void {
  pen.beginPath();
  for (let i = 0; i < 10; i++) {
    const [a, r] = [(i * Math.PI) / 5 - Math.PI / 2, i % 2 ? inner : outer];
    pen.lineTo(cx + Math.cos(a) * r, cy + Math.sin(a) * r);
  }
  pen.closePath();
  pen.fill();
}
const blossom = (pen: CanvasRenderingContext2D, w: number, h: number) => {
  for (const [colour, size] of [
    ['#f03a4c', 0.48],
    ['#ffb0c0', 0.36],
    ['#fbe08a', 0.15],
  ] as const) {
    pen.fillStyle = colour;
    drawBlossom(pen, w / 2, h / 2, size * w, size * w * 0.62);
  }
};
/** Red, with blossoms of gold. */
const cloth = (pen: CanvasRenderingContext2D, w: number, h: number) => {
  pen.fillStyle = '#c4203a';
  pen.fillRect(0, 0, w, h);
  for (let at = 0; at < 12; at++) {
    pen.fillStyle = at % 3 ? '#e8b040' : '#fbe08a';
    drawBlossom(pen, ((at * 0.37 + 0.08) % 1) * w, ((at * 0.61 + 0.1) % 1) * h, w * 0.055, w * 0.026);
  }
};

function buildTorso(b: Builder, mode: Mode): void {
  const [main, edge] = {
    stage: [0xffffff, COL.gold],
    school: [COL.white, COL.navy],
    shadow: [COL.shadow, COL.shadowRed],
  }[mode]!;
  const rings = [
    ring(-0.115, 0.104, 0.08, COL.black),
    ring(-0.07, 0.098, 0.074, main!),
    ring(0.03, 0.104, 0.078, main!),
    ring(0.1, 0.114, 0.084, main!),
    ring(0.165, 0.124, 0.072, edge!),
    ring(0.185, 0.112, 0.066, mode === 'stage' ? COL.skin : main!),
    ring(0.21, 0.05, 0.044, mode === 'stage' ? COL.skin : main!),
  ];
  loft(b, rings, 16, { ...hard, uv: [3, 1] });
  if (mode === 'stage') return;
  for (const side of [-1, 1])
    b.quad([0, 0.07, 0.094], [side * 0.09, 0.19, 0.062], [side * 0.05, 0.212, 0.046], [0, 0.11, 0.094], edge!);
  ball(b, [0, 0.07, 0.1], 0.016, 8, 6, mode === 'school' ? COL.redBright : COL.shadowRed);
}

function buildHair(b: Builder): void {
  const hair = COL.hairDark;
  headGrid(b, R, -Math.PI, Math.PI, 0.5, Math.PI / 2 - 0.01, 28, 7, hair, 1.07);
  headGrid(b, R, 1.3, 2 * Math.PI - 1.3, -0.75, 0.55, 20, 8, hair, 1.06);
  const fringe = [-1.02, -0.74, -0.46, -0.2, 0.06, 0.32, 0.6, 0.9];
  fringe.forEach((yaw, at) => {
    const low = 0.16 + 0.08 * (at % 2) - (Math.abs(yaw) > 0.7 ? 0.42 : 0);
    const points = [hp(R, yaw * 0.4, 1.15), hp(R, yaw * 0.9, 0.66, 1.1), hp(R, yaw, low, 1.07)];
    lock(b, points, 0.05, 0.012, at % 2 ? hair : shade(hair, 1.35), { taper: 1.6, out: (point) => point });
  });
  for (const side of [-1, 1]) {
    const points = [hp(R, 1.15 * side, 0.5, 1.05), hp(R, 1.25 * side, -0.1, 1.1), [side * 0.088, -0.15, 0.035]];
    lock(b, points, 0.034, 0.012, hair, { taper: 1.3 });
    ball(b, hp(R, side * 1.75, 0.62, 1.16), 0.024, 10, 7, COL.redBright);
    ball(b, hp(R, side * 1.75, 0.62, 1.28), 0.014, 8, 6, COL.gold);
  }
}
/** Where her two tails hang from the head. */
const tailRoot = (side: number) => hp(R, side * 1.85, 0.6, 1.14);
const buildTail: Part = (b) => {
  for (let at = -1; at <= 1; at++) {
    const points = [
      [0, 0, 0],
      [0.05, -0.03, -0.02 + at * 0.012],
      [0.075 + at * 0.012, -0.2, -0.02 + at * 0.024],
      [0.05 + at * 0.02, -0.42 + Math.abs(at) * 0.05, 0.01 + at * 0.018],
    ];
    lock(b, points, 0.062, 0.036, at ? COL.hairDark : shade(COL.hairDark, 1.3), {
      taper: 1.7,
      swell: 0.35,
      out: () => [1, 0, 0.4],
    });
  }
};

const light: FaceTones = {
  skin: '#f6cdb0',
  under: '#e6a48c',
  ink: '#2a1420',
  nose: '#d8907a',
  brow: '#3a2230',
  iris: ['#a01c3a', '#f0705a'],
  crease: '#a8605a',
  tongue: '#e8707a',
  isGirl: true,
  slant: 0.24,
};
const dark: FaceTones = {
  ...light,
  skin: '#2a1a3c',
  under: '#22142f',
  ink: '#ff4a7a',
  nose: '#5a2a5a',
  brow: '#ff4a7a',
  iris: ['#2a1a3c', '#2a1a3c'],
  crease: '#a01c4a',
  tongue: '#2a1a3c',
};

export type PropName = 'fan' | 'kendama' | 'revolver' | 'ruler';
export interface Dancer {
  pose: Pose;
  mode: Mode;
  face?: FaceRecord;
  /** In her right hand, or flying. */
  prop?: PropName | undefined;
  propAt?: Matrix | undefined;
  /** At the audience. */
  aims?: boolean;
  /** How far the paper blossom has come out of the muzzle, 0 to 1. */
  bloom?: number;
  /** How far her tails swing to her left and back. */
  swing?: readonly [number, number];
}

const props = {
  fan: buildFanMesh,
  kendama: buildKendamaMesh,
  revolver: buildRevolverMesh,
  ruler: buildRuler,
} satisfies Record<PropName, Part>;

/** What of a skirt lies on a lifted thigh. */
const buildLap =
  (mode: Mode): Part =>
  (b) => {
    const { skirt, hem } = outfitOf(mode);
    const rings = [
      ring(-0.175, 0.098, 0.102, hem),
      ring(-0.148, 0.096, 0.1, skirt),
      ring(-0.06, 0.09, 0.092, skirt),
      ring(0.02, 0.06, 0.066, skirt),
    ];
    loft(b, rings, 12, hard);
  };

/** A thing in a fist: its y goes on from the forearm and up, its front to where she faces. */
export function heldAt(bones: Solved, kind: PropName, aims = false): Matrix {
  const hand = bones.handR;
  const palm = M4.point(hand, [0, -0.045, 0.012]);
  const along = V3.norm(V3.mul(M4.dir(hand, [0, 1, 0]), -1));
  const front = V3.norm(M4.dir(bones.pelvis, [0, 0, 1]));
  if (aims || kind === 'revolver') {
    const z = V3.norm(V3.lerp(along, front, 0.85));
    const x = V3.norm(V3.cross([0, 1, 0], z));
    const place = basisM(palm, x, V3.cross(z, x), z);
    return kind === 'ruler' ? M4.mul(place, M4.rotX(Math.PI / 2)) : place;
  }
  const y = V3.norm(V3.add(along, [0, kind === 'kendama' ? 2.4 : 0.5, 0]));
  let x = V3.cross(y, front);
  if (V3.len(x) < 0.1) x = V3.cross(y, [0, 0, 1]);
  x = V3.norm(x);
  return basisM(palm, x, y, V3.cross(x, y));
}

export class Cast {
  private readonly r: Renderer;
  private readonly meshes = new Map<string, Mesh>();
  private readonly faces = new Map<string, Texture>();
  private readonly cloth: Texture;
  private readonly blossom: Texture;

  constructor(r: Renderer) {
    this.r = r;
    this.cloth = r.texture(128, cloth);
    this.blossom = r.texture(128, blossom, { clamp: true });
  }

  private mesh(name: string, build: Part): Mesh {
    let mesh = this.meshes.get(name);
    if (!mesh) this.meshes.set(name, (mesh = K.mesh(this.r, build)));
    return mesh;
  }

  private face(face: FaceRecord, isDark: boolean): Texture {
    const key = `${isDark} ${faceKey(face)}`;
    let texture = this.faces.get(key);
    if (!texture) {
      texture = this.r.texture(FACE_W * 2, paintFace(isDark ? dark : light, face), { height: FACE_H * 2, clamp: true });
      this.faces.set(key, texture);
    }
    return texture;
  }

  solve = (pose: Pose): Solved => solve(pose, D);

  draw(
    { pose, mode, face = {}, prop, propAt, aims, bloom = 0, swing = [0, 0] }: Dancer,
    options: DrawOptions = {},
  ): void {
    const { r } = this;
    const bones = this.solve(pose);
    const isShadow = mode === 'shadow';
    // What has one build for all outfits is darkened for the shadow.
    const common: DrawOptions = { rim: 0.2, ...(isShadow && { tint: [0.2, 0.14, 0.3] }), ...options };
    const own: DrawOptions = { rim: 0.2, ...options };
    const isFlat = !!options.flat;
    r.draw(this.mesh(`pelvis ${mode}`, buildPelvis(mode)), bones.pelvis, own);
    r.draw(
      this.mesh(`torso ${mode}`, (b) => buildTorso(b, mode)),
      bones.chest,
      {
        ...own,
        ...(mode === 'stage' && !isFlat && { texture: this.cloth }),
      },
    );
    r.draw(
      this.mesh('neck', (b) => b.prism(10, 0.036, 0.034, -0.03, 0.032, 0.032, 0.09, shade(COL.skin, 0.9))),
      bones.neck,
      common,
    );
    for (const [side, s] of [
      ['L', 1],
      ['R', -1],
    ] as const) {
      r.draw(this.mesh(`upper ${mode}`, buildUpperArm(mode)), bones[`upper${side}`], own);
      r.draw(this.mesh(`fore ${mode}`, buildForearm(s, mode)), bones[`fore${side}`], own);
      r.draw(this.mesh(`cuff ${mode}`, buildCuff(mode)), bones[`fore${side}`], own);
      r.draw(this.mesh(`hand${side}`, buildHand(s)), bones[`hand${side}`], common);
      r.draw(this.mesh('thigh', buildThigh), bones[`thigh${side}`], common);
      r.draw(this.mesh(`lap ${mode}`, buildLap(mode)), bones[`thigh${side}`], own);
      r.draw(this.mesh('shin', buildShin), bones[`shin${side}`], common);
      r.draw(this.mesh('foot', buildFoot), bones[`foot${side}`], common);
      const tail = M4.chain(
        bones.head,
        M4.translate(...tailRoot(s)),
        M4.rotZ(swing[0] + s * 0.12),
        M4.rotX(swing[1]),
        M4.scale(s, 1, 1),
      );
      r.draw(this.mesh('tail', buildTail), tail, common);
    }
    r.draw(this.mesh('head', buildHeadBase(R)), bones.head, common);
    r.draw(this.mesh('hair', buildHair), bones.head, common);
    if (!isFlat) {
      const patch = this.mesh('face', (b) =>
        headGrid(b, R, -facePatch.yaw, facePatch.yaw, facePatch.low, facePatch.high, 18, 16, 0xffffff, 1.008, true),
      );
      r.draw(patch, bones.head, {
        rim: 0.1,
        ...options,
        texture: this.face(face, isShadow),
        ...(isShadow && { glows: true }),
      });
    }
    if (!prop) return;
    const place = propAt ?? heldAt(bones, prop, aims);
    r.draw(this.mesh(prop, props[prop]), place, { ...common, spec: [0.5, 20] });
    if (bloom <= 0 || prop !== 'revolver') return;
    const stick = M4.chain(place, M4.translate(0, 0.022, 0.14), M4.scale(1, 1, bloom));
    r.draw(
      this.mesh('stick', (b) => rod(b, [0, 0, 0], [0, 0, 0.16], 0.003, 0.003, 5, 0x5a9a4a)),
      stick,
      common,
    );
    const flower = M4.chain(
      place,
      M4.translate(0, 0.022, 0.14 + 0.16 * bloom),
      M4.rotZ(bloom * 4),
      M4.scale(0.12 * bloom),
    );
    r.draw(
      this.mesh('flower', (b) => K.discXY(b, 0, 0, 0, 1, 20, 0xffffff)),
      flower,
      {
        ...options,
        ...(!isFlat && { texture: this.blossom, blend: true, glows: true }),
      },
    );
  }
}
