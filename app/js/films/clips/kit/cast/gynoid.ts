/*
 * Builds an android from rigid meshes and draws them with the matrices of a solved pose. Every
 * part is modelled around its own joint, so drawing needs no more than one matrix for each limb,
 * hip, torso and head. The meshes are built once and handed back in at every draw; the chest hatch
 * and the scanner behind it have no matrix of their own and are placed from the torso's.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { loft } from '#lib/gpu/shapes.ts';
import { clamp } from '#lib/numbers.ts';
import { glow, R } from './head.ts';
import { dimensionsOf } from './solve.ts';
import type { CastPose, Solved } from './types.ts';

const shell = 0xe8ecf4;
const joint = 0x4a5264;
const light = glow(0x4ac8ff);
/**
 * All parts are cut to these measures when the module loads, so the pose has to be solved for the
 * same body, or the limbs no longer meet at their joints.
 */
const d = dimensionsOf({ body: 'her' });

/**
 * A limb hangs from the origin down to -length. The ball hides the joint at its top, and the shell
 * stops 0.02 short to leave room for the next ball.
 */
const limb = (length: number, top: number, bottom: number) => (b: Builder) => {
  b.ellipsoid(top * 1.05, top * 1.05, top * 1.05, 10, 8, joint);
  const rings = [
    { y: -length + 0.02, rx: bottom },
    { y: -length * 0.45, rx: top * 1.08 },
    { y: -0.03, rx: top },
  ];
  loft(b, rings, 12, shell);
};

/** The parts of an android; its chest opens. */
const parts = {
  hips(b: Builder) {
    loft(
      b,
      [
        { y: -0.1, rx: 0.06, rz: 0.055 },
        { y: -0.03, rx: 0.105, rz: 0.085 },
        { y: 0.05, rx: 0.088, rz: 0.072 },
      ],
      14,
      shell,
    );
    b.prism(14, 0.09, 0.074, 0.04, 0.09, 0.074, 0.055, light, { capTop: false, capBottom: false });
  },
  torso(b: Builder) {
    loft(
      b,
      [
        { y: -0.03, rx: 0.07, rz: 0.06 },
        { y: 0.1, rx: 0.086, rz: 0.07 },
        { y: 0.27, rx: d.chest, rz: 0.1 },
        { y: d.torso * 0.86, rx: d.shoulder * 0.94, rz: 0.08 },
        { y: d.torso, rx: 0.045, rz: 0.045 },
      ],
      16,
      shell,
    );
    b.prism(10, 0.034, 0.034, d.torso - 0.01, 0.034, 0.034, d.torso + 0.09, joint, { capTop: false });
    b.at(0, 0.27, 0.1, () => b.box(0.1, 0.09, 0.05, 0x14181f));
  },
  head(b: Builder) {
    b.ellipsoid(0.9 * R, 1.14 * R, R, 20, 14, shell);
    b.at(0, 0.12 * R, 0.72 * R, () => b.ellipsoid(0.62 * R, 0.34 * R, 0.34 * R, 14, 8, 0x14181f));
    for (const side of [-1, 1]) {
      b.at(0.3 * R * side, 0.12 * R, 1.03 * R, () => b.ellipsoid(0.09 * R, 0.11 * R, 0.04 * R, 8, 6, light));
      b.at(0.92 * R * side, 0.05 * R, 0, () => b.ellipsoid(0.1 * R, 0.3 * R, 0.3 * R, 10, 8, joint));
    }
  },
  upper: limb(d.upper, 0.038, 0.03),
  fore(b: Builder) {
    limb(d.fore, 0.031, 0.024)(b);
    b.at(0, -d.fore - 0.035, 0.004, () => b.box(0.046, 0.075, 0.024, joint));
  },
  thigh: limb(d.thigh, 0.064, 0.044),
  shin(b: Builder) {
    limb(d.shin, 0.046, 0.03)(b);
    b.at(0, -d.shin - 0.02, 0.04, () => b.ellipsoid(0.04, 0.034, 0.095, 12, 8, shell));
  },
  // The origin is the hinge, near the upper edge, so that turning the matrix swings the panel
  // instead of spinning it about its middle.
  hatch(b: Builder) {
    b.at(0, -0.04, 0, () => b.box(0.11, 0.1, 0.012, shell));
    b.at(0, -0.08, 0.007, () => b.box(0.03, 0.006, 0.004, light));
  },
  scanner(b: Builder) {
    b.push(M4.rotX(Math.PI / 2));
    b.prism(12, 0.03, 0.03, -0.02, 0.022, 0.022, 0.012, joint);
    b.pop();
    b.at(0, 0, 0.013, () => b.ellipsoid(0.018, 0.018, 0.006, 10, 6, glow(0xff4a6a)));
  },
} satisfies Record<string, (b: Builder) => void>;
export type Gynoid = Record<keyof typeof parts, Mesh>;

export const buildGynoid = (r: Renderer): Gynoid =>
  Object.fromEntries(Object.entries(parts).map(([name, build]) => [name, r.build(build)])) as Gynoid;

export function drawGynoid(
  r: Renderer,
  { gynoid: g }: { gynoid: Gynoid },
  m: Solved,
  options: DrawOptions | undefined,
  pose: CastPose,
): void {
  // Flat drawing takes the options untouched; otherwise the metal sheen is a default that the
  // caller's options can override.
  const metal = options?.flat ? options : { spec: [0.6, 26], rim: 0.5, ...options };
  for (const part of ['hips', 'torso', 'head'] as const) r.draw(g[part], m[part], metal);
  for (const side of ['L', 'R'] as const)
    for (const part of ['upper', 'fore', 'thigh', 'shin'] as const) r.draw(g[part], m[`${part}${side}`], metal);
  const open = clamp(pose.hatch ?? 0);
  // The hinge sits at height 0.31, which centres the closed panel on the dark recess at 0.27.
  // Fully open is -1.9 radians, about 109 degrees, forwards and a little above level.
  const hinge = M4.chain(m.torso, M4.translate(0, 0.27, 0.134), M4.translate(0, 0.04, 0), M4.rotX(-1.9 * open));
  r.draw(g.hatch, hinge, metal);
  // The lens reaches 0.149 in front of the torso's origin, beyond the closed panel at 0.14, and
  // would show through it if drawn too early.
  if (open > 0.1 && !options?.flat) r.draw(g.scanner, M4.mul(m.torso, M4.translate(0, 0.27, 0.13)), options);
}
