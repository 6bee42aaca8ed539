/*
 * Shapes the worker in code and gives him a neck that can grow without taking his hat along.
 * buildCast turns the part builders into meshes and textures and stores them in a Cast that the
 * caller owns; solve turns a pose into matrices, working out head, hat and neck on top of the rig;
 * draw pairs the two. Building must have run to its end before the first draw, while solve needs
 * no meshes. One Cast can serve several figures, since what differs between them is in the bones
 * and the options.
 */
import { type HeadShape, headPatch, headPt } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { handMesh } from '#kits/films/person/person.ts';
import { type Dimensions, loft, type Pose, type Ring, type Solved, ZevvoRig } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { type FaceName, faces, paintFace } from './face.ts';

export const COL = {
  overalls: 0x2f5c94,
  overallsHi: 0x3d71ae,
  belt: 0x4a3020,
  buckle: 0xd8b860,
  cord: 0xd86a2a,
  shirt: 0xc8402e,
  shirtDark: 0x9a2c20,
  skin: 0xe2a27c,
  patch: 0xf2d070,
  glove: 0xe0b468,
  gloveDark: 0xb88a44,
  wrench: 0x8e99a4,
  wrenchHi: 0xc4ced8,
  hat: 0xf6c21c,
  boot: 0x4a3426,
  hair: 0x6a5040,
} as const;

/**
 * Metres between joints, read by the rig and by the limb meshes alike. The last ring of a limb is
 * placed from the same number as the next joint, so skin and bone change together; rings written
 * as plain numbers do not follow.
 */
export const D = {
  upper: 0.27,
  fore: 0.25,
  thigh: 0.4,
  shin: 0.4,
  hipX: 0.095,
  hipY: -0.03,
  chestY: 0.17,
  shX: 0.195,
  shY: 0.25,
  neckY: 0.34,
  headY: 0.17,
} satisfies Dimensions;

/**
 * Skin, hair, face, ears, moustache and nose are all placed from this one shape, so they stay on
 * its surface when it changes.
 */
const head: HeadShape = {
  rx: 0.118,
  ry: 0.142,
  rz: 0.122,
  jaw: 0.02,
  gonion: 0.34,
  chinIn: 0.03,
  chinDrop: 0.02,
  back: 1.02,
  brow: 0.004,
  cheek: 0.1,
};

const ring = (y: number, rx: number, rz: number, cz: number, col: Colour): Ring => ({ y, rx, rz, cz, col });
const round = (y: number, r: number, col: Colour): Ring => ring(y, r, r, 0, col);
const closed = { capTop: true, capBottom: true };
/** Limbs are written from the joint down; a skin begins with its lowest ring. */
const limb = (b: Builder, rings: readonly Ring[], sides = 10) => loft(b, rings.toReversed(), sides, closed);
const box = (
  b: Builder,
  at: readonly [number, number, number],
  size: readonly [number, number, number],
  colour: Colour,
) => b.at(...at, () => b.box(...size, colour));

export function buildPelvis(b: Builder): void {
  const rings = [
    ring(-0.1, 0.165, 0.125, 0, shade(COL.overalls, 0.88)),
    ring(-0.02, 0.18, 0.138, 0.005, COL.overalls),
    ring(0.06, 0.175, 0.132, 0.005, COL.overallsHi),
    ring(0.1, 0.17, 0.128, 0, COL.belt),
  ];
  loft(b, rings, 14, closed);
  box(b, [0, 0.08, 0.135], [0.065, 0.048, 0.022], COL.buckle);
  box(b, [0.15, 0.07, 0.06], [0.06, 0.09, 0.07], COL.belt);
  box(b, [-0.16, 0.05, 0.03], [0.05, 0.11, 0.08], COL.cord);
}

function buildChest(b: Builder): void {
  const rings = [
    ring(-0.1, 0.172, 0.13, 0.004, COL.overalls),
    ring(0, 0.184, 0.142, 0.012, COL.overalls),
    ring(0.03, 0.186, 0.142, 0.012, COL.shirt),
    ring(0.14, 0.2, 0.136, 0.006, COL.shirt),
    ring(0.23, 0.198, 0.118, 0, COL.shirt),
    ring(0.28, 0.15, 0.094, -0.004, COL.shirt),
    ring(0.325, 0.074, 0.07, -0.002, COL.shirtDark),
    ring(0.35, 0.068, 0.066, 0, COL.shirtDark),
  ];
  loft(b, rings, 18, closed);
  // Bib, pocket with a pencil, and two straps with buttons.
  b.push(M4.translate(0, 0.09, 0.142), M4.rotX(-0.03));
  b.box(0.22, 0.2, 0.026, COL.overallsHi);
  b.at(0, 0.015, 0.015, () => b.box(0.12, 0.085, 0.012, COL.overalls));
  b.at(0.035, 0.062, 0.02, () => b.box(0.009, 0.07, 0.009, COL.buckle));
  b.pop();
  for (const side of [-1, 1]) {
    // From the bib over the shoulder and down the back: z runs from 0.158 to -0.142. Multiplying x
    // by side mirrors the strap, and the two draw closer behind, from 0.088 to 0.05.
    const strap = [
      [0.088 * side, 0.17, 0.158],
      [0.1 * side, 0.225, 0.132],
      [0.108 * side, 0.272, 0.066],
      [0.104 * side, 0.285, -0.02],
      [0.08 * side, 0.2, -0.124],
      [0.05 * side, 0.02, -0.142],
    ];
    K.tube(
      b,
      strap,
      strap.map(() => 0.017),
      6,
      COL.overallsHi,
    );
    b.at(0.088 * side, 0.172, 0.172, () => b.ellipsoid(0.014, 0.014, 0.007, 9, 5, COL.buckle));
  }
}

/**
 * At the elbow the radius is 0.05, the one with which both forearms begin. The ellipsoid rounds
 * the shoulder, and the patch sits on the outer side, which is negative x for the right arm.
 */
export function buildUpperArm(b: Builder, isRight: boolean): void {
  limb(b, [
    round(0, 0.068, COL.shirt),
    round(-0.15, 0.064, COL.shirt),
    round(-0.19, 0.067, COL.shirtDark),
    round(-0.21, 0.054, COL.skin),
    round(-D.upper, 0.05, COL.skin),
  ]);
  b.ellipsoid(0.069, 0.05, 0.068, 10, 6, COL.shirt);
  box(b, [isRight ? -0.064 : 0.064, -0.09, 0], [0.016, 0.065, 0.055], COL.patch);
}

/**
 * Between -0.08 and -0.09 the radius jumps from 0.048 to 0.06, and that step is the cuff of the
 * glove.
 */
export function buildForearmR(b: Builder): void {
  limb(b, [
    round(0, 0.05, COL.skin),
    round(-0.08, 0.048, COL.skin),
    round(-0.09, 0.06, COL.gloveDark),
    round(-0.18, 0.056, COL.glove),
    round(-D.fore, 0.052, COL.glove),
  ]);
}
const buildForearmL = (b: Builder) =>
  limb(b, [
    round(0, 0.05, COL.skin),
    round(-0.08, 0.051, COL.skin),
    round(-0.18, 0.041, COL.skin),
    round(-D.fore, 0.034, COL.skin),
  ]);

export function buildHandRWithWrench(b: Builder): void {
  b.at(0, -0.05, 0.005, () => b.ellipsoid(0.048, 0.058, 0.044, 10, 6, COL.glove));
  b.at(0.035, -0.045, 0.025, () => b.ellipsoid(0.024, 0.032, 0.024, 6, 5, COL.gloveDark));
  // The four boxes of the wrench share this tilted frame and are stacked along its y axis, so
  // these angles turn the whole tool in the fist.
  b.push(M4.translate(0, -0.05, 0.02), M4.rotX(1.15), M4.rotZ(0.12));
  box(b, [0, 0.14, 0], [0.032, 0.38, 0.048], COL.wrench);
  box(b, [0, 0.28, 0], [0.044, 0.045, 0.062], COL.wrenchHi);
  box(b, [0, 0.35, 0.025], [0.046, 0.075, 0.11], COL.wrench);
  box(b, [0, 0.4, 0.035], [0.044, 0.048, 0.12], COL.wrenchHi);
  b.pop();
}

const buildThigh = (b: Builder) => {
  limb(
    b,
    [round(0.02, 0.098, COL.overalls), round(-0.16, 0.09, COL.overalls), round(-D.thigh, 0.074, COL.overalls)],
    12,
  );
  // A ball with the radius of the thigh's end and the shin's start, 0.074, fills the knee when it
  // bends.
  b.at(0, -D.thigh, 0, () => b.ellipsoid(0.074, 0.05, 0.074, 10, 6, COL.overallsHi));
};
const buildShin = (b: Builder) =>
  limb(
    b,
    [
      round(0, 0.074, COL.overallsHi),
      round(-0.1, 0.078, COL.overalls),
      round(-0.3, 0.074, COL.overalls),
      round(-0.36, 0.08, COL.overallsHi),
      round(-D.shin + 0.01, 0.078, COL.overallsHi),
    ],
    12,
  );
/**
 * The sole is centred 0.068 under the ankle and 0.02 thick, so it ends at 0.078, the height at
 * which script.ts holds the ankles. If one changes without the other, he floats or sinks.
 */
function buildBoot(b: Builder): void {
  b.prism(12, 0.062, 0.07, -0.05, 0.058, 0.062, 0.06, COL.boot);
  b.at(0, -0.03, 0.075, () => b.ellipsoid(0.062, 0.044, 0.105, 12, 7, COL.boot));
  b.at(0, -0.068, 0.05, () => b.box(0.118, 0.02, 0.25, 0x1e1a18));
}

/** Its rings are far from each other when it is long: one sees what it does. */
function buildNeckUnit(b: Builder): void {
  // 25 rings from 0 to 1 let solve stretch the mesh to a length in metres by scaling y alone,
  // which leaves the radius as it is. At rest the neck is 0.2 long, with a ring about every 8 mm;
  // stretched by 3.02 it is 3.22 long, with one about every 13 cm.
  const count = 24;
  const rings = Array.from({ length: count + 1 }, (_, at) =>
    round(at / count, 0.053 + (at % 2 ? 0.002 : 0), shade(COL.skin, at % 2 ? 0.97 : 0.87)),
  );
  loft(b, rings, 14, closed);
}

function buildHead(b: Builder): void {
  headPatch(b, head, 1, -Math.PI, Math.PI, -Math.PI / 2, Math.PI / 2, 28, 20, COL.skin);
  // What is left of his hair, and what has moved under his nose.
  headPatch(b, head, 1.05, 1.75, Math.PI * 2 - 1.75, -0.4, 0.16, 16, 5, COL.hair);
  for (const side of [-1, 1]) {
    const [x, y, z] = headPt(head, side * 1.6, -0.04);
    b.at(x + 0.006 * side, y, z, () => b.ellipsoid(0.016, 0.036, 0.024, 9, 6, shade(COL.skin, 0.95)));
    const lip = headPt(head, side * 0.2, -0.42);
    b.push(M4.translate(lip[0], lip[1], lip[2] + 0.008), M4.rotZ(-0.3 * side));
    b.ellipsoid(0.042, 0.019, 0.019, 10, 6, COL.hair);
    b.pop();
  }
  const nose = headPt(head, 0, -0.16);
  b.at(nose[0], nose[1], nose[2] + 0.014, () => b.ellipsoid(0.031, 0.029, 0.034, 12, 8, [0.93, 0.58, 0.45, -0.2]));
}

function buildHardhat(b: Builder): void {
  const dome = (r: number, y: number) => Math.sqrt(Math.max(0, 1 - (y / 0.135) ** 2)) * r;
  const rings = Array.from({ length: 8 }, (_, at) => {
    // The sine crowds the rings towards the top, where the radius shrinks fastest: the first step
    // up is about 0.030, the last about 0.003. Ending at 0.134 instead of 0.135 leaves a small
    // ring of about 0.017 for the cap to close.
    const y = 0.134 * Math.sin((at / 7) * (Math.PI / 2));
    return ring(
      0.056 + y,
      Math.max(0.006, dome(0.138, y)),
      Math.max(0.006, dome(0.146, y)),
      0,
      [0.97, 0.76, 0.1, -0.5],
    );
  });
  loft(b, rings, 24, { capTop: true });
  b.at(0, 0.05, 0.018, () => b.prism(28, 0.152, 0.186, 0, 0.142, 0.158, 0.014, COL.hat));
  // The ridge, and the number of the yard.
  const ridge = Array.from({ length: 11 }, (_, at) => {
    // The angle runs from 0.1π to 0.9π, from low on the front to low on the back. At the top the
    // ridge's middle is at 0.195, just over the dome's 0.19, so it lies half sunk in the shell.
    const a = ((at / 10) * 0.8 + 0.1) * Math.PI;
    return [0, 0.06 + 0.135 * Math.sin(a), 0.148 * Math.cos(a)];
  });
  K.tube(
    b,
    ridge,
    ridge.map(() => 0.014),
    7,
    shade(COL.hat, 1.08),
  );
  b.push(M4.translate(0, 0.105, 0.142), M4.rotX(-0.35));
  b.box(0.05, 0.036, 0.012, 0xf8f4ea);
  b.box(0.012, 0.024, 0.016, 0xc8402e);
  b.pop();
}

/**
 * The keys name the meshes of a Cast. A new entry gets built without further change, but is seen
 * only once draw has a line for it.
 */
const parts = {
  pelvis: buildPelvis,
  chest: buildChest,
  neckUnit: buildNeckUnit,
  head: buildHead,
  // Lies slightly outside the skin, at 1.012, so that the two surfaces do not compete for depth.
  face: (b: Builder) => headPatch(b, head, 1.012, -0.98, 0.98, -0.98, 0.62, 18, 16, 0xffffff, [1, 1]),
  hardhat: buildHardhat,
  upperL: (b: Builder) => buildUpperArm(b, false),
  upperR: (b: Builder) => buildUpperArm(b, true),
  foreL: buildForearmL,
  foreR: buildForearmR,
  handR: buildHandRWithWrench,
  thigh: buildThigh,
  shin: buildShin,
  boot: buildBoot,
} satisfies Record<string, (b: Builder) => void>;

/**
 * The caller may hand over empty records, so these types are true only after buildCast has
 * finished. handL stands apart because it comes from handMesh and not from parts.
 */
export interface Cast {
  V: Record<keyof typeof parts | 'handL', Mesh>;
  T: Record<string, Texture>;
}

/** A weave so fine that one sees only that it is not paint. */
const weave = (pen: CanvasRenderingContext2D, w: number, h: number) => {
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = 'rgba(0,0,0,0.05)';
  for (let at = 0; at < w; at += 4) {
    pen.fillRect(at, 0, 2, h);
    pen.fillRect(0, at, w, 2);
  }
};
const plain = (pen: CanvasRenderingContext2D, w: number, h: number) => {
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, w, h);
};

/**
 * Work is done only while the caller steps the generator. The yields tell the share done: the 14
 * parts go from 1/28 to 0.5, then the left hand and the textures come in one step before the final
 * 1.
 */
export function* buildCast(r: Renderer, cast: Cast): Generator<number> {
  const rows = Object.entries(parts);
  for (const [at, [name, make]] of rows.entries()) {
    cast.V[name as keyof typeof parts] = r.build(make);
    yield (at + 1) / rows.length / 2;
  }
  cast.V.handL = handMesh(r, 'L', 'relax', COL.skin, 1.1);
  cast.T.cloth = r.texture(64, weave);
  cast.T.skin = r.texture(8, plain);
  for (const name of Object.keys(faces) as FaceName[])
    cast.T[`face_${name}`] = r.texture(256, paintFace(name), { clamp: true });
  yield 1;
}

// ── Bones ──

export interface WorkerPose extends Pose {
  /** Metres that the neck is longer than usual, and that the hat floats over its place. */
  neckStretch?: number;
  /**
   * The lift follows the neck's own axis, so a hatLift equal to neckStretch keeps the hat on the
   * head even when the neck leans.
   */
  hatLift?: number;
}
export type WorkerSolved = Omit<Solved, 'pts'> & { hat: Matrix; neckCyl: Matrix; pts: Solved['pts'] & { hat: V } };

/** The hat stays at the place of a head on a usual neck; the head goes where the neck takes it. */
export function solve(pose: WorkerPose): WorkerSolved {
  const s = ZevvoRig.solve(pose, D);
  const { neckStretch: stretch = 0, hatLift: lift = 0 } = pose;
  const raised = M4.mul(s.neck, M4.translate(0, D.headY + stretch, 0.03));
  const hat = M4.chain(s.neck, M4.translate(0, D.headY, 0.03), M4.translate(0, lift, 0));
  // The tube starts 0.02 under the neck joint, so its top ends 0.01 past the head's origin and no
  // gap shows. The floor is for ducking: a stretch of -0.3 would give -0.1, and a negative scale
  // would turn the mesh upside down.
  const length = Math.max(0.08, D.headY + stretch + 0.03);
  // The rig's result is spread first, so that the head and points worked out here replace its own.
  return {
    ...s,
    head: raised,
    hat,
    neckCyl: M4.chain(s.neck, M4.translate(0, -0.02, 0.015), M4.scale(1, length, 1)),
    pts: { ...s.pts, head: M4.point(raised, [0, 0, 0]), hat: M4.point(hat, [0, 0.14, 0]) },
  };
}

export interface Shown extends DrawOptions {
  face?: string;
}

/**
 * The caller's options are spread last and override texture and rim, so a shadow pass can restyle
 * the figure. With the face it is the other way round: its own texture and blending win.
 */
export function draw(r: Renderer, { V, T }: Cast, s: WorkerSolved, { face = 'shut', ...more }: Shown = {}): void {
  const cloth = { texture: T.cloth!, rim: 0.2, ...more };
  const skin = { texture: T.skin!, rim: 0.16, ...more };
  r.draw(V.pelvis, s.pelvis, cloth);
  r.draw(V.chest, s.chest, cloth);
  r.draw(V.neckUnit, s.neckCyl, skin);
  r.draw(V.head, s.head, skin);
  // Blending needs the head to be drawn already, so the face follows it. A name without a texture
  // gets shut eyes. A flat figure goes without a face, which would add hardly anything to its
  // outline.
  if (!more.flat) r.draw(V.face, s.head, { ...more, texture: T[`face_${face}`] ?? T.face_shut!, blend: true });
  r.draw(V.hardhat, s.hat, { spec: [0.5, 20], ...more });
  r.draw(V.upperL, s.upperL, cloth);
  r.draw(V.upperR, s.upperR, cloth);
  r.draw(V.foreL, s.foreL, skin);
  r.draw(V.foreR, s.foreR, cloth);
  r.draw(V.handL, s.handL, skin);
  r.draw(V.handR, s.handR, cloth);
  // One mesh serves both legs; the side picks only the matrix.
  for (const side of ['L', 'R'] as const) {
    r.draw(V.thigh, s[`thigh${side}`], cloth);
    r.draw(V.shin, s[`shin${side}`], cloth);
    r.draw(V.boot, s[`foot${side}`], more);
  }
}
