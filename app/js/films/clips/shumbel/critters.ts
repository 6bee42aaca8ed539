/*
 * Builds and draws two small animals, a roach and a worm, out of shared meshes. The constructor
 * builds the body parts once; `draw` turns position, heading, spin and scale into one matrix, and
 * the method for the kind hangs the parts on it, joint after joint. Movement is worked out afresh
 * from `phase` on each call, so nothing about a pose is remembered between frames. Faces are the
 * exception to building up front: they are made when an expression first appears and then kept.
 */
import { DIM, type Mood, type Size } from '#kits/films/figure/bones.ts';
import { buildBrows, buildMouth, moods, mouthSteps, skinPoint } from '#kits/films/figure/face.ts';
import type { Look } from '#kits/films/figure/look.ts';
import { skinOver } from '#kits/films/person/surface.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';

export interface Critter {
  kind: 'roach' | 'worm';
  x: number;
  y: number;
  z: number;
  scale: number;
  /**
   * Radians about the upright axis; at 0 the face looks towards +z, where the eyes are built.
   */
  heading: number;
  /** Beats or steps: what its limbs follow. */
  phase: number;
  mood: Mood;
  mouth?: number;
  wide?: number;
  /** Lying flat, spinning, or starched. */
  spin?: number;
  /**
   * Read for the worm only: it takes out all bending and swaps the school bag for the collar.
   */
  isStiff?: boolean;
  /** Nobody may see it without its clothes. */
  censor?: boolean;
  /** What it wears: boots, a school bag, a collar. */
  isDressed?: boolean;
  /** Brushes its teeth, with a brush as long as itself. */
  brushes?: boolean;
}

const { cos, max, PI, sin } = Math;
const headR = 0.2;
/**
 * Brows and mouth are placed by this size, so its radius has to be the one the head's skin is
 * built with.
 */
const head: Size = { ...DIM.m!, headR };
const brown = 0x8a4a22;
const pink = 0xf08a96;
const looks: Record<Critter['kind'], Look> = {
  roach: { skin: 0xa86034, top: brown, lips: 0x5a2a14 },
  worm: { skin: pink, top: pink, lips: 0xb84860 },
};
const all = [-PI, PI] as const;

/**
 * Pupils shift inwards by 0.006, mirrored by `side`. The glint is not mirrored: it sits towards +x
 * in both eyes, as if one lamp lit them.
 */
function eyes(b: Builder, size: number, up: number, colour: Colour): void {
  for (const side of [-1, 1]) {
    b.at(0.42 * headR * side, up * headR, 0.78 * headR, () => {
      b.ellipsoid(size, size * 1.15, size * 0.8, 12, 8, [0.97, 0.97, 0.94, 0.25]);
      b.at(-0.006 * side, 0, size * 0.62, () => b.ellipsoid(size * 0.5, size * 0.56, size * 0.3, 10, 6, colour));
      b.at(size * 0.16, size * 0.22, size * 0.9, () =>
        b.ellipsoid(size * 0.13, size * 0.13, size * 0.06, 6, 4, [1, 1, 1, 1]),
      );
    });
  }
}

const skin = (yaw: number, pitch: number) => skinPoint(headR, yaw, pitch);

/**
 * Each key becomes a mesh of the same name. Parts that turn are built around their joint: a limb
 * hangs from 0 down to −0.34, so rotating its matrix swings it from the top.
 */
const bodies = {
  roachBody(b: Builder) {
    b.at(0, 0.72, 0, () => b.ellipsoid(0.2, 0.36, 0.17, 16, 12, 0xb87a44));
    for (let ring = 0; ring < 5; ring++) {
      const y = 0.46 + ring * 0.12;
      // Rings follow the belly's curve just outside it: at y = 0.46 the radius is about 0.15,
      // where the body has about 0.14. The floor of 0.1 keeps the root away from negative numbers.
      const r = 0.205 * Math.sqrt(max(0.1, 1 - ((y - 0.72) / 0.38) ** 2));
      b.prism(16, r, r * 0.87, y, r, r * 0.87, y + 0.014, 0x7a4420, { capTop: false, capBottom: false });
    }
    // Wings on the back, shining like a polished shoe.
    for (const side of [-1, 1]) {
      b.push(M4.translate(0.08 * side, 0.68, -0.1), M4.rotZ(0.1 * side));
      b.ellipsoid(0.13, 0.42, 0.11, 12, 10, shade(brown, 0.85));
      b.pop();
    }
  },
  roachHead(b: Builder) {
    skinOver(b, skin, { yaw: all, pitch: [-PI / 2, PI / 2], cells: [20, 14], colour: 0xa86034 });
    // A brown cap over the same skin, 5% larger so that the two surfaces don't coincide. Its lower
    // edge is at pitch 0.6 around the face and drops to −0.15 where the yaw passes 1 radian.
    skinOver(b, skin, {
      yaw: all,
      pitch: [(yaw) => 0.35 + (Math.abs(yaw) > 1 ? -0.5 : 0.25), PI / 2],
      cells: [20, 6],
      scale: 1.05,
      colour: brown,
    });
    eyes(b, 0.062, 0.28, 0x241408);
  },
  wormHead(b: Builder) {
    skinOver(b, skin, { yaw: all, pitch: [-PI / 2, PI / 2], cells: [20, 14], colour: pink });
    for (const side of [-1, 1])
      b.at(0.62 * headR * side, -0.18 * headR, 0.72 * headR, () => b.ellipsoid(0.035, 0.026, 0.014, 8, 6, 0xf0566a));
    eyes(b, 0.058, 0.26, 0x2a3a6a);
  },
  brush(b: Builder) {
    b.box(0.15, 0.085, 0.04, 0xf8f8f4);
    b.at(0, 0, 0.03, () => b.box(0.17, 0.045, 0.02, 0x2a8ae0));
    b.at(0.33, 0, 0.03, () => b.box(0.5, 0.035, 0.02, 0x2a8ae0));
    for (const [x, y, size] of [
      [-0.09, -0.03, 0.045],
      [0.09, -0.045, 0.05],
      [0.01, -0.06, 0.05],
      [-0.05, -0.075, 0.035],
    ] as const)
      b.at(x, y, -0.005, () => b.ellipsoid(size, size * 0.8, size * 0.7, 8, 6, [1, 1, 1, 0.3])); // Foam.
  },
  segment: (b: Builder) => b.ellipsoid(0.13, 0.085, 0.13, 14, 8, pink),
  belt: (b: Builder) => b.ellipsoid(0.137, 0.07, 0.137, 14, 8, 0xe06a7c),
  limb: (b: Builder) => b.prism(6, 0.016, 0.016, -0.34, 0.024, 0.024, 0, 0x6a3818),
  hand: (b: Builder) => b.ellipsoid(0.038, 0.034, 0.038, 8, 6, 0xf4f0e8),
  boot(b: Builder) {
    b.prism(10, 0.062, 0.062, 0, 0.07, 0.07, 0.15, 0xd82c2c, { topColor: 0x8a1818 });
    b.at(0, 0.035, 0.05, () => b.ellipsoid(0.066, 0.045, 0.11, 12, 8, 0xd82c2c));
    b.prism(10, 0.072, 0.072, 0.13, 0.074, 0.074, 0.155, 0xf4e8d0, { capTop: false, capBottom: false });
  },
  feeler(b: Builder) {
    let [x, y, z] = [0, 0, 0];
    for (let joint = 0; joint < 7; joint++) {
      // Each joint leans 0.16 more than the last, up to 0.96 radians, which gives the curve.
      // Pieces are 0.085 long but advance by 0.08, so they overlap and show no gaps at the bends.
      const lean = joint * 0.16;
      b.push(M4.translate(x, y, z), M4.rotX(lean));
      b.prism(5, 0.011, 0.011, 0, 0.009, 0.009, 0.085, 0x4a2410);
      b.pop();
      y += 0.08 * cos(lean);
      z += 0.08 * sin(lean);
    }
    b.at(x, y, z, () => b.ellipsoid(0.022, 0.022, 0.022, 8, 6, 0x4a2410));
  },
  bag(b: Builder) {
    b.box(0.24, 0.26, 0.12, 0x3a6ad8);
    b.at(0, -0.03, -0.07, () => b.box(0.18, 0.13, 0.03, 0x2a50a8));
    b.at(0, 0.1, -0.065, () => b.box(0.24, 0.05, 0.02, 0xffc83a));
  },
  collar(b: Builder) {
    b.prism(14, 0.15, 0.15, -0.03, 0.19, 0.19, 0.03, 0xffffff, { capTop: false });
    for (const side of [-1, 1]) b.at(0.045 * side, -0.03, 0.19, () => b.ellipsoid(0.045, 0.03, 0.02, 8, 6, 0x2a2a38));
  },
} satisfies Record<string, (b: Builder) => unknown>;

/** The two friends. */
export class Critters {
  private readonly r: Renderer;
  private readonly meshes: Record<keyof typeof bodies, Mesh>;
  /**
   * Filled by `face` and never emptied; rounding the mouth's values there is what keeps the number
   * of entries small.
   */
  private readonly faces = new Map<string, Mesh>();

  constructor(r: Renderer) {
    this.r = r;
    this.meshes = Object.fromEntries(Object.entries(bodies).map(([name, build]) => [name, r.build(build)])) as Record<
      keyof typeof bodies,
      Mesh
    >;
  }

  draw(critter: Critter, options?: DrawOptions): void {
    const { x, y, z, scale, heading, spin = 0 } = critter;
    // The rightmost matrix acts first: scale, then spin, then heading, then place. Spin therefore
    // tips the critter about its own sideways axis, whichever way it is heading, and pivots at its
    // base.
    const place = M4.chain(M4.translate(x, y, z), M4.rotY(heading), M4.rotX(spin), M4.scale(scale));
    if (critter.kind === 'roach') this.drawRoach(critter, place, options);
    else this.drawWorm(critter, place, options);
  }

  private face({ kind, mood, mouth = 0, wide = 0 }: Critter, place: Matrix, options?: DrawOptions): void {
    if (options?.flat) return;
    // Rounded to fixed steps so that a moving mouth reuses meshes. With four steps, for example,
    // 0.6 would become 0.5.
    const open = Math.round(mouth * mouthSteps.open) / mouthSteps.open;
    const width = Math.round(wide * mouthSteps.wide) / mouthSteps.wide;
    // The key must name everything that `build` reads, otherwise a mesh made for another
    // expression would be returned.
    const part = (key: string, build: (b: Builder) => void) => {
      let mesh = this.faces.get(key);
      if (!mesh) {
        const builder = new Builder();
        build(builder);
        mesh = this.r.mesh(builder);
        this.faces.set(key, mesh);
      }
      this.r.draw(mesh, place, options);
    };
    // Brows depend on kind and mood alone, so they are kept apart from the mouth and not rebuilt
    // for each of its shapes.
    part(`${kind} ${mood}`, (b) =>
      b.at(0, 0.05, -0.045, () => buildBrows(b, shade(looks[kind].skin, 0.4), head, mood)),
    );
    part(`${kind} ${open} ${width} ${mood}`, (b) => buildMouth(b, looks[kind], head, open, width, moods[mood].smile));
  }

  private drawRoach(critter: Critter, place: Matrix, options?: DrawOptions): void {
    const { r, meshes: m } = this;
    const { phase, mood, isDressed = true } = critter;
    // Zero at whole phases and highest halfway between, which is also when the legs are furthest
    // apart.
    const bounce = 0.03 * Math.abs(sin(PI * phase));
    const body = M4.mul(place, M4.translate(0, bounce, 0));
    const shiny = options ?? { spec: [0.7, 18], rim: 0.35 };
    r.draw(m.roachBody, body, shiny);
    const nod = M4.chain(
      body,
      M4.translate(0, 1.2, 0.02),
      M4.rotX(0.1 * sin(2 * PI * phase)),
      M4.rotZ(0.08 * sin(PI * phase)),
    );
    r.draw(m.roachHead, nod, options);
    this.face(critter, nod, options);
    for (const side of [-1, 1]) {
      // Adding `side` inside the sine puts the two feelers 2 radians out of step, so they don't
      // move as mirror images.
      const feeler = M4.chain(
        nod,
        M4.translate(0.07 * side, 0.2, 0.02),
        M4.rotZ(-side * (0.35 + 0.12 * sin(2 * PI * phase + side))),
        M4.rotX(-0.35),
      );
      r.draw(m.feeler, feeler, options);
      // Two pairs of arms: the upper one waves, the lower one stays spread at 0.8.
      for (const [row, height] of [
        [0, 0.92],
        [1, 0.72],
      ] as const) {
        // Measured from hanging straight down: a happy roach holds its upper arms between 1.4 and
        // 2.4 radians, about level or higher, while other moods keep them between 0.25 and 0.75.
        const wave =
          mood === 'happy'
            ? 1.9 + 0.5 * sin(2 * PI * phase + row * 2 + side)
            : 0.5 + 0.25 * sin(PI * phase * 2 + row * PI + side);
        const upper = M4.chain(
          body,
          M4.translate(0.17 * side, height, 0.05),
          M4.rotZ(side * (row ? 0.8 : wave)),
          M4.rotX(-0.5),
        );
        r.draw(m.limb, upper, options);
        const fore = M4.chain(upper, M4.translate(0, -0.33, 0), M4.rotX(-1.1));
        // The shortening applies to the limb's mesh only. The hand hangs on the unscaled `fore`,
        // so it keeps its shape.
        r.draw(m.limb, M4.mul(fore, M4.scale(0.9, 0.7, 0.9)), options);
        r.draw(m.hand, M4.mul(fore, M4.translate(0, -0.25, 0)), options);
      }
      // Half a turn between the sides makes the legs swing in opposition.
      const step = sin(PI * phase + (side > 0 ? 0 : PI));
      // Legs start from `place`, not from the bouncing `body`, so the feet don't hop along with
      // it. The hip is at 0.42 and the boot 0.42 below, which puts the sole on the ground when the
      // leg is upright.
      const leg = M4.chain(place, M4.translate(0.085 * side, 0.42, 0), M4.rotX(-0.45 * step));
      r.draw(m.limb, M4.mul(leg, M4.scale(1.5, 0.9, 1.5)), options);
      if (isDressed) r.draw(m.boot, M4.chain(leg, M4.translate(0, -0.42, 0), M4.rotX(0.3 * step)), options);
    }
  }

  private drawWorm(critter: Critter, place: Matrix, options?: DrawOptions): void {
    const { r, meshes: m } = this;
    const { phase, isStiff = false, isDressed = true } = critter;
    // Every bend below is multiplied by this, so 0 leaves a straight upright column.
    const life = isStiff ? 0 : 1;
    // The tail lies on the ground, the rest stands up in a wave.
    let frame = M4.chain(place, M4.translate(0, 0.09, -0.42 * life), M4.rotX((PI / 2) * life));
    const soft = options ?? { spec: [0.35, 14], rim: 0.4 };
    // `frame` is carried from segment to segment, so each turn also moves everything above it.
    for (let at = 0; at < 11; at++) {
      r.draw(at === 6 ? m.belt : m.segment, frame, soft);
      if (at === 7 && isDressed && !isStiff) r.draw(m.bag, M4.chain(frame, M4.translate(0, 0.02, -0.19)), options);
      // Four turns of −0.42 make −1.68 and undo the quarter turn (1.57) that laid the tail down,
      // leaving the body leaning slightly back.
      const rise = at < 4 ? -0.42 * life : 0;
      // The lag of 0.6 per segment sends the wave from tail to head. The last four segments add
      // 0.05 each and bring the head forward again.
      const sway = life * (0.09 * sin(2 * PI * phase * 0.5 - at * 0.6) + (at > 6 ? 0.05 : 0));
      frame = M4.chain(
        frame,
        M4.translate(0, 0.105, 0),
        M4.rotX(rise + sway),
        M4.rotZ(life * 0.09 * cos(PI * phase - at * 0.5)),
      );
    }
    const lean = M4.chain(frame, M4.translate(0, 0.1, 0.02), M4.rotX(life * 0.08 * sin(2 * PI * phase)));
    if (isStiff) r.draw(m.collar, M4.mul(frame, M4.translate(0, -0.05, 0)), options);
    r.draw(m.wormHead, lean, options);
    if (critter.brushes) {
      // Four strokes to and fro per unit of `phase`; hung on `lean`, the brush stays at the mouth
      // when the head moves.
      const rub = 0.05 * sin(PI * 8 * phase);
      r.draw(m.brush, M4.chain(lean, M4.translate(rub, -0.5 * headR, 1.02 * headR), M4.rotY(-0.25)), options);
    }
    this.face(critter, lean, options);
  }
}
