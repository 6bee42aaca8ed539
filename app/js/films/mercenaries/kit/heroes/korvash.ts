/*
 * Puts together a figure in a long coat and helmet from builders in neighbouring modules, with a
 * face described here. The plain hero from heroOf handles the bones, the face and the hands; the
 * exported one adds a skirt that is bent anew for each draw, chin straps that hang from the head,
 * and grenades. Solve must run before draw, because it replaces the thighs that the rest of the
 * figure is drawn with. The skirt's vertex buffer is shared state inside the parts and is
 * overwritten on every draw.
 */
import { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { type BodyParts, bodyLoft, handShapes, heroOf } from '../body.ts';
import { bothEyes, buildEar, type HeadForm, smoothstep } from '../head.ts';
import { buildGrenade, buildTorso, GRENADE_SLOTS, grenadeRest } from '../korvash-coat.ts';
import { buildChinStrap, buildHelmet, chinStrapM } from '../korvash-helmet.ts';
import { buildFoot, buildFore, buildHips, buildShin, buildThigh, buildUpper } from '../korvash-limbs.ts';
import { COL, D } from '../korvash-measures.ts';
import { buildSkirt, moveSkirt } from '../korvash-skirt.ts';
import { thighOf } from '../thighs.ts';
import type { Drawer, HeroLook, HeroModule, HeroOptions, Point } from '../types.ts';

// The rocket trooper: a long coat, a helmet that spares him the view, and grenades for every occasion.

export { tarqColours } from '../korvash-measures.ts';

const HAND_POSES = {
  ...handShapes,
  /** Into somebody's chest, for every word that matters. */
  poke: handShapes.point,
};

// ── Head ──

const head: HeadForm = {
  rx: 0.111,
  ry: 0.132,
  rz: 0.112,
  narrow: -0.06,
  chin: 0.021,
  brow: 0.009,
  cheek: 0.006,
  lips: 0.0042,
  mouth: -0.46,
  droop: 0.05,
  MW: 0.42,
  nose: { root: 0.2, tip: -0.12, out: 0.029, back: 0.1, wings: 0.155, bend: -0.03, hump: 0.003 },
  EYE_R: 0.0168,
  eyes: bothEyes({ a: 0.31, p: 0.135, sink: 0.92, ahead: [0.1, 0, 1], open: [1.05, 0.8] }),
  cavity: [0.07, 0.044, 0.04],
  lid: 0x9c6044,
  lash: 0x34201a,
  // A cleft chin.
  relief: (a, p) => -0.004 * Math.exp(-((a / 0.035) ** 2)) * smoothstep(-1.12, -0.98, p) * smoothstep(-0.72, -0.82, p),
  skin: {
    base: '#d09468',
    blush: '#b04c34',
    lips: '#a05a48',
    iris: '#6a7a4a',
    brows: { colour: '#3a281a', thick: 0.04, up: 0.2, arch: 0.01, tail: 0.04 },
    stubble: {
      colour: '#4a3c30',
      alpha: 0.7,
      // Both branches give -0.29 at 0.5, so the line turns up towards the ears without a step.
      top: (a) => (Math.abs(a) < 0.5 ? -0.24 - 0.1 * Math.abs(a) : -0.29 + 0.5 * (Math.abs(a) - 0.5)),
    },
    cropped: {
      colour: '#3a2c1e',
      alpha: 0.6,
      edge: (a) => (Math.abs(a) < 1.1 ? 0.72 : 0.72 - 1.7 * (Math.abs(a) - 1.1)),
    },
    more(skin) {
      // Two stitches for each medal that he awards himself.
      const scar = (from: Point, to: Point) => {
        // Each scar is drawn twice along the same path: a broad pale line, then a thin dark one
        // down its middle. The other order would bury the dark one.
        skin.line([from as [number, number], to as [number, number]], '#f0bc9a', 0.85, skin.w * 0.004);
        skin.line([from as [number, number], to as [number, number]], '#86402e', 0.5, skin.w * 0.0016);
      };
      scar([-0.62, -0.16], [-0.46, -0.34]);
      for (const k of [0.25, 0.55, 0.85]) {
        // Walks along the long scar by the share k; at 0.25 this is (-0.58, -0.205). The short
        // strokes run almost at right angles to it, so they read as stitches.
        const [a, p] = [-0.62 + 0.16 * k, -0.16 - 0.18 * k];
        scar([a - 0.03, p - 0.025], [a + 0.03, p + 0.025]);
      }
      // The helmet has left its mark, and soot below it.
      for (let a = -1.2; a <= 1.2; a += 0.12) skin.blob(a, 0.12, 0.14, 0.1, '#2a1c16', 0.2);
      skin.blob(0.5, -0.3, 0.16, 0.1, '#241a16', 0.28);
      skin.blob(-0.2, -0.86, 0.14, 0.08, '#241a16', 0.22);
    },
  },
};

// ── The whole man ──

export interface KorvashParts extends BodyParts {
  skirt: Mesh;
  /**
   * Working copy of the skirt's vertices, rewritten by moveSkirt and then sent to the mesh. It
   * belongs to one set of parts, so every figure drawn with them has to recompute it first.
   */
  skirtData: Float32Array<ArrayBuffer>;
  strap: Mesh;
  grenade: Mesh;
}
export interface GrenadeEntry {
  /** Without a place it is nowhere to be seen. */
  M?: ArrayLike<number> | null;
  /** Which of those on his chest it was: that place is empty then. */
  slot?: number;
}
export interface KorvashLook extends HeroLook {
  /** Grenades that have left their places. */
  grenades?: readonly GrenadeEntry[];
}

const plain = heroOf({
  COL,
  D,
  HAND_POSES,
  elbows: { eL: [0.75, -0.55, -0.35], eR: [-0.75, -0.55, -0.35] },
  hand: ({ glove, skin }) => ({ size: 1.28, thick: 1.14, palm: glove!, fingers: glove!, tips: skin!, cuff: glove! }),
  bones: {
    chest: buildTorso,
    pelvis: buildHips,
    upperL: buildUpper,
    upperR: buildUpper,
    foreL: buildFore,
    foreR: buildFore,
    thighL: buildThigh,
    thighR: buildThigh,
    shinL: buildShin,
    shinR: buildShin,
    footL: buildFoot,
    footR: buildFoot,
    neck: (b, { skin }) =>
      bodyLoft(
        b,
        [
          { y: -0.1, rx: 0.11, rz: 0.1, cz: -0.01 },
          { y: -0.03, rx: 0.09, rz: 0.082, cz: -0.014 },
          { y: 0.03, rx: 0.086, rz: 0.074, cz: -0.022 },
          { y: 0.07, rx: 0.074, rz: 0.05, cz: -0.04 },
        ],
        18,
        skin!,
      ),
    head: (b, colours) => {
      for (const k of [1, -1] as const) buildEar(b, k, [0.112, 0, -0.008], colours.skin!, 0xa05a40, 0.9);
      buildHelmet(b, colours);
    },
  },
  head,
  skin: ({ skin }) => ({ base: `#${skin!.toString(16).padStart(6, '0')}` }),
});

export const VossikKorvash: HeroModule<KorvashParts, HeroOptions, KorvashLook> = {
  ...plain,
  solve(pose) {
    const m = plain.solve(pose);
    // Both thighs are derived from the finished pose m, so neither sees the other's replacement.
    return { ...m, thighL: thighOf(m, 'L')!, thighR: thighOf(m, 'R')! };
  },
  handMesh: (parts, side, pose) => plain.handMesh(parts, side, pose),
  build(r: Renderer): KorvashParts {
    const parts = plain.build(r);
    // The skirt gets a builder of its own, because its raw vertices are needed after the mesh is
    // made.
    const skirtBuilder = new Builder();
    buildSkirt(skirtBuilder, parts.colours);
    return {
      ...parts,
      skirt: r.movingMesh(skirtBuilder),
      skirtData: skirtBuilder.vertexData.slice(),
      strap: r.build((b) => buildChinStrap(b, parts.colours)),
      grenade: r.build((b) => buildGrenade(b, parts.colours)),
    };
  },
  draw(target: Drawer, parts, look): void {
    const { m, opts = {}, grenades = [] } = look;
    plain.draw(target, parts, look);
    const common: DrawOptions = { ...(opts.pre && { pre: opts.pre }), ...(opts.tint && { tint: opts.tint }) };
    // The order matters: bend the vertices to this pose, upload them, then draw. Otherwise the
    // coat would show the pose of an earlier draw.
    moveSkirt(parts.skirtData, m);
    parts.r.move(parts.skirt, parts.skirtData);
    // No matrix is passed, since the vertices have already been placed by the pose.
    target.draw(parts.skirt, null, { spec: [0.08, 10], rim: 0.25, backDark: true, ...common });
    for (const side of ['L', 'R'] as const) target.draw(parts.strap, chinStrapM(m.head, side), common);
    const metal: DrawOptions = { spec: [0.35, 18], rim: 0.2, ...common };
    // Entries without a slot add undefined to the set, which matches no number and so empties no
    // place.
    const gone = new Set(grenades.map(({ slot }) => slot));
    // Grenades still on the chest ride on its bone. With grenades set to [{ slot: 1 }], place 1
    // stays empty and, as there is no M, nothing is drawn for it elsewhere either.
    for (let slot = 0; slot < GRENADE_SLOTS.length; slot++)
      if (!gone.has(slot)) target.draw(parts.grenade, M4.mul(m.chest, grenadeRest(slot)), metal);
    for (const { M } of grenades) if (M) target.draw(parts.grenade, M, metal);
  },
};
