// The inspector: a ginger tabby who tastes last.
import { K } from '#kits/films/kit.ts';
import { loft } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';

export interface CatState {
  /**
   * Where he stands, for all parts alike. His nose points along +z, and y 0 is the ground under
   * his paws.
   */
  M: Matrix;
  /** How far he has walked, in radians of a step. */
  ph?: number;
  /**
   * Turns the head alone, in radians about the upright axis; the body keeps its direction.
   */
  look?: number;
  /**
   * Added to a resting tilt of 0.25 radians. Positive lowers the nose.
   */
  nod?: number;
  /** 0 closed to 1 open. */
  eyes?: number;
  /** In the dark one sees only these. */
  glowing?: boolean;
  /** How far his tongue is out. */
  tongue?: number;
  /** Lies with his paws under him. */
  loaf?: boolean;
}

const white = 0xffffff;
function buildBody(b: Builder): void {
  // Rings stand upright; the whole is laid down, with the chest to the front.
  b.push(M4.rotX(Math.PI / 2));
  const rings = [
    [-0.24, 0.045, 0.05],
    [-0.2, 0.082, 0.085],
    [-0.1, 0.096, 0.1],
    [0.02, 0.09, 0.092],
    [0.13, 0.08, 0.084],
    [0.22, 0.064, 0.068],
    [0.27, 0.04, 0.045],
  ] as const;
  loft(
    b,
    rings.map(([y, rx, rz]) => ({ y, rx, rz, col: white })),
    16,
    { capBottom: true, capTop: true, uv: [1, 1] },
  );
  b.pop();
}
function buildHead(b: Builder): void {
  b.ellipsoid(0.073, 0.063, 0.066, 18, 12, white);
  for (const side of [-1, 1]) {
    b.at(side * 0.034, -0.018, 0.028, () => b.ellipsoid(0.034, 0.03, 0.034, 10, 7, white));
    // Ears lean outwards by 0.3 and a little back. The pink triangles in `buildFace` repeat this
    // tilt from a place 0.008 further forward, so a change here belongs there too.
    b.push(M4.translate(side * 0.044, 0.052, -0.006), M4.rotZ(-side * 0.3), M4.rotX(-0.1));
    b.prism(4, 0.029, 0.013, -0.012, 0.002, 0.002, 0.05, white, { phase: Math.PI / 4 });
    b.pop();
  }
}
function buildFace(b: Builder): void {
  for (const side of [-1, 1]) {
    b.at(side * 0.018, -0.024, 0.058, () => b.ellipsoid(0.021, 0.017, 0.016, 10, 7, 0xf6e8d2));
    b.push(M4.translate(side * 0.044, 0.056, 0.002), M4.rotZ(-side * 0.3), M4.rotX(-0.1));
    b.tri([-0.015, -0.01, 0.009], [0.015, -0.01, 0.009], [0, 0.028, 0.005], 0xe8a090);
    b.pop();
    // A positive fall lets a whisker droop: 0.16 ends about 0.022 below its root, −0.12 ends about
    // 0.017 above it.
    for (const fall of [-0.12, 0.02, 0.16])
      K.tube(
        b,
        [
          [side * 0.026, -0.022, 0.068],
          [side * 0.1, -0.022 - fall * 0.14, 0.062],
        ],
        [0.0008, 0.0004],
        3,
        0xfaf6ee,
      );
  }
  b.at(0, -0.012, 0.071, () => b.ellipsoid(0.008, 0.006, 0.006, 8, 5, 0xd8786a));
  b.at(0, -0.044, 0.044, () => b.ellipsoid(0.022, 0.013, 0.02, 8, 5, 0xf6e8d2));
}
/** Unit eyes with narrow pupils; lids come down over them. */
const buildEyes =
  (own: number) =>
  (b: Builder): void => {
    for (const side of [-1, 1]) {
      b.push(M4.translate(side * 0.029, 0.012, 0.053), M4.rotY(side * 0.42));
      // The fourth part of the colour is all that tells the `eyes` mesh (0.25) from the `glow`
      // mesh (1); their shapes are the same.
      b.ellipsoid(0.0165, 0.0165, 0.009, 12, 8, [0.62, 0.86, 0.3, own]);
      b.at(0, 0, 0.0062, () => b.ellipsoid(0.0042, 0.0125, 0.004, 8, 6, 0x0c0a08));
      b.at(-0.005, 0.006, 0.0085, () => b.ellipsoid(0.0028, 0.0028, 0.0014, 5, 4, [1, 1, 1, 1]));
      b.pop();
    }
  };
const buildLids = (b: Builder): void => {
  for (const side of [-1, 1]) {
    // Same place and turn as in `buildEyes`, or the lids would miss the eyes. They are a little
    // larger: 0.0105 deep, where the pupil reaches forward to 0.0062 + 0.004 = 0.0102, so a closed
    // lid just covers it.
    b.push(M4.translate(side * 0.029, 0.012, 0.053), M4.rotY(side * 0.42));
    b.ellipsoid(0.018, 0.018, 0.0105, 12, 8, 0xb87a38);
    b.pop();
  }
};
/**
 * Hangs from its hip at height 0, so that a turn about x swings it. `draw` puts the hip at 0.18
 * and shortens the leg to 0.85: the paw's underside, 0.215 down, comes to 0.18 − 0.183, just about
 * the ground.
 */
const buildLeg = (b: Builder): void => {
  b.prism(9, 0.014, 0.014, -0.2, 0.026, 0.03, 0.01, white, { flat: false });
  b.at(0, -0.2, 0.01, () => b.ellipsoid(0.021, 0.015, 0.028, 9, 6, white));
};
/**
 * Runs backwards from its joint. At 0.064 it is longer than the 0.055 from one joint to the next,
 * and it starts 0.012 before its own, so a bent tail shows no gaps.
 */
const buildTail = (b: Builder): void => {
  b.push(M4.rotX(-Math.PI / 2))
    .prism(8, 0.016, 0.016, -0.012, 0.0145, 0.0145, 0.064, white, { flat: false })
    .pop();
};

export class CatDrawer {
  private readonly r: Renderer;
  /**
   * Built once and only read afterwards; one leg serves four times and one piece of tail seven
   * times in a single draw.
   */
  private readonly parts: Record<
    'body' | 'head' | 'face' | 'eyes' | 'glow' | 'lids' | 'leg' | 'tail' | 'tongue' | 'bib',
    Mesh
  >;

  constructor(r: Renderer) {
    this.r = r;
    const make = (fill: (b: Builder) => void) => r.build(fill);
    this.parts = {
      body: make(buildBody),
      head: make(buildHead),
      face: make(buildFace),
      eyes: make(buildEyes(0.25)),
      glow: make(buildEyes(1)),
      lids: make(buildLids),
      leg: make(buildLeg),
      tail: make(buildTail),
      bib: make((b) => b.at(0, -0.004, 0.246, () => b.ellipsoid(0.052, 0.06, 0.036, 14, 9, 0xf6e8d2))),
      tongue: make((b) => b.ellipsoid(0.0085, 0.015, 0.005, 8, 6, 0xe87a84)),
    };
  }

  draw(c: CatState, tabby: Texture | null, options: DrawOptions = {}): void {
    const { r, parts } = this;
    const { M, ph = 0, look = 0, nod = 0, eyes = 1, glowing, loaf, tongue = 0 } = c;
    // A flat draw takes the options as they are and leaves out bib, face, eyes, tongue and lids:
    // the outline is enough. Otherwise a caller may change the rim, but not the texture, which is
    // set last.
    const fur = options.flat ? options : { rim: 0.25, ...options, texture: tabby };
    // Lying, the body is on the ground, and the paws are under it.
    const low = loaf ? -0.115 : 0;
    const body = M4.chain(M, M4.translate(0, 0.205 + low, 0), M4.rotX(0.04));
    r.draw(parts.body, body, fur);
    if (!options.flat) r.draw(parts.bib, body, { rim: 0.2 });
    // The head bobs twice in a full round of `ph`, once for each pair of legs. Lying, it sinks by
    // only 0.55 of what the body does, about 0.063 instead of 0.115, and so stays up.
    const head = M4.chain(
      M,
      M4.translate(0, 0.225 + 0.008 * Math.sin(2 * ph) + low * 0.55, 0.27),
      M4.rotY(look),
      M4.rotX(0.25 + nod),
    );
    r.draw(parts.head, head, fur);
    if (!options.flat) {
      r.draw(parts.face, head, { rim: 0.15 });
      r.draw(parts[glowing ? 'glow' : 'eyes'], head, { spec: [0.5, 30] });
      if (tongue > 0.02)
        r.draw(
          parts.tongue,
          M4.chain(head, M4.translate(0, -0.036 - 0.012 * tongue, 0.071), M4.rotX(-0.35), M4.scale(1, tongue, 1)),
        );
      // Lids slide up as the eyes open: at 0.5 they are 0.009 higher and leave the lower part
      // free. From 0.95 on they are left out, as they would otherwise sit above the open eyes.
      if (eyes < 0.95) r.draw(parts.lids, M4.chain(head, M4.translate(0, 0.018 * eyes, 0.0006)), {});
    }
    if (!loaf) {
      // Legs across from each other share a phase, front left with back right, and the other two
      // are half a round behind: a trot.
      for (const [x, z, o] of [
        [0.045, 0.16, 0],
        [-0.045, 0.16, Math.PI],
        [0.045, -0.17, Math.PI],
        [-0.045, -0.17, 0],
      ] as const) {
        const swing = ph ? Math.sin(ph + o) * 0.4 : 0;
        r.draw(parts.leg, M4.chain(M, M4.translate(x, 0.18, z), M4.rotX(swing), M4.scale(1, 0.85, 1)), fur);
      }
    }
    // Each piece hangs on the one before, so the bends add up. Standing, the tail starts steeply
    // down at −1.1 and gains 0.32 a joint, so its end points up at about 0.8, sway aside. Lying,
    // 0.3 sideways a joint curls it round him.
    let tail = M4.chain(M, M4.translate(0, 0.24 + low, -0.24), M4.rotX(loaf ? -0.2 : -1.1));
    for (let i = 0; i < 7; i++) {
      r.draw(parts.tail, tail, fur);
      tail = M4.chain(
        tail,
        M4.translate(0, 0, -0.055),
        M4.rotX((loaf ? 0.05 : 0.32) + 0.12 * Math.sin(0.5 * ph + i)),
        M4.rotY((loaf ? 0.3 : 0) + 0.15 * Math.sin(0.7 * ph + i)),
      );
    }
  }
}
