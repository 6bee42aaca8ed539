// The man who walks, and everybody whom he passes: one set of builders, and a record for each of them.

import { type Row, rowAt, torsoRows } from '#kits/films/person/cloth.ts';
import { type Grip, handMesh } from '#kits/films/person/person.ts';
import { type Size, sizeOf } from '#kits/films/person/sizes.ts';
import {
  type EyeName,
  eyeRegion,
  eyeStates,
  eyesPainter,
  facePainter,
  type PortraitFace,
} from '#kits/films/portrait/face.ts';
import type { PortraitHead } from '#kits/films/portrait/shape.ts';
import { loft, type Pose, posture, type Solved, solve } from '#kits/films/rig.ts';
import { handset, umbrella } from '#kits/films/things/household.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import type { ExtraId, ExtraPose, Thing } from './extras.ts';
import { chair } from './office.ts';
import {
  buildBriefcase,
  buildFeatures,
  buildFoot,
  buildFore,
  buildGlasses,
  buildHair,
  buildShin,
  buildSkin,
  buildThigh,
  buildUpper,
  type Clothes,
  collarBand,
  drawWires,
  type Hair,
  type HairStyle,
  type Head,
  hairTex,
  lapel,
  segment,
  shell,
} from './tailor.ts';

/**
 * LOOKS is a Record over these ids, so an extra added in the extras file without a look here fails
 * to compile.
 */
export type LookId = ExtraId | 'skerrow';
/**
 * The optional fields switch parts on: no tie means no strip is built, and a missing iris or smile
 * falls back to the defaults in faceOf.
 */
interface Look extends Clothes {
  /** Of a mouth that is shut. */
  smile?: number;
  head: Head;
  hair: Hair;
  /**
   * A plain number rather than a Colour, because css has to turn it into a hex string for the
   * painted face.
   */
  skin: number;
  size: Size;
  tie?: Colour;
  glasses?: boolean;
  /**
   * Unlike glasses, which are built into the features mesh, wires are drawn anew with the solved
   * pose at each draw.
   */
  wires?: boolean;
  iris?: string;
  beard?: string;
}

const head: Head = {
  rx: 0.077,
  ry: 0.112,
  rz: 0.096,
  jaw: 0.24,
  chinIn: 0.12,
  chinDrop: 0.08,
  back: 1.04,
  brow: 0.004,
  cheek: 0.03,
};
const hair = (style: HairStyle, col: number): Hair => ({ style, col, hi: shade(col, 1.45), dk: shade(col, 0.55) });
/**
 * Shared by both builds. It is spread before the person's own values, so anything in a look wins;
 * woman also replaces four of these with slightly smaller ones.
 */
const base = { thigh: 0.44, shin: 0.44, headScale: 1.22, headY: 0.145 };
const man = (own: Partial<Size> = {}) => sizeOf({ base: 'man', ...base, shX: 0.14, chest: 0.182, ...own });
const woman = (own: Partial<Size> = {}) =>
  sizeOf({ base: 'woman', ...base, thigh: 0.43, shin: 0.43, headScale: 1.18, headY: 0.14, ...own });
const her: Head = { ...head, rx: 0.073, ry: 0.108, jaw: 0.3, chinIn: 0.1, brow: 0.001, cheek: 0.04 };

/**
 * The colour of a skirt comes from pants, since buildHips knows no other. Where coat and suit are
 * both given, as for finger, the chest gets both layers but the hips get the coat alone.
 */
export const LOOKS: Record<LookId, Look> = {
  skerrow: {
    smile: 1,
    size: man({ shX: 0.144, chest: 0.188 }),
    head: { ...head, gonion: 0.16, jaw: 0.18, chinDrop: 0.1 },
    hair: hair('slick', 0x3a2a1c),
    skin: 0xe8b492,
    body: 'man',
    suit: 0x2c4a78,
    shirt: 0xf6f4ee,
    tie: 0xe0a028,
    pants: 0x28436c,
    shoe: 0x2a1a12,
    wires: true,
    iris: '#3f6a9a',
  },
  pusher: {
    size: man(),
    head,
    hair: hair('part', 0x8a5a2c),
    skin: 0xf0c09c,
    body: 'man',
    shirt: 0xa8d0e0,
    tie: 0xb83a2c,
    pants: 0x5a5248,
    shoe: 0x3a2a1e,
  },
  tied: {
    size: man({ belly: 0.03 }),
    head: { ...head, rx: 0.082 },
    hair: hair('short', 0x2a2420),
    skin: 0xd89a74,
    body: 'man',
    shirt: 0xf0e6b8,
    pants: 0x3c4a3c,
    shoe: 0x2a2018,
    glasses: true,
  },
  tower: {
    size: woman(),
    head: her,
    hair: hair('bob', 0xb8642c),
    skin: 0xf4ccb0,
    body: 'woman',
    shirt: 0xd8485c,
    skirt: true,
    legs: 0xe0b498,
    pants: 0x3a3a50,
    shoe: 0x8a2a34,
  },
  sinking: {
    size: woman(),
    head: her,
    hair: hair('bob', 0x3a2620),
    skin: 0xe8b898,
    body: 'woman',
    suit: 0x6a8a4a,
    shirt: 0xf8f0dc,
    skirt: true,
    legs: 0xd8a888,
    pants: 0x54703a,
    shoe: 0x2a2a20,
    glasses: true,
  },
  cord: {
    size: man(),
    head,
    hair: hair('part', 0xc8a058),
    skin: 0xf2c8aa,
    body: 'man',
    shirt: 0xe6ecd8,
    tie: 0x3a5a7a,
    pants: 0x4a4440,
    shoe: 0x2c2018,
  },
  dangling: {
    size: man(),
    head,
    hair: hair('short', 0x4a3a2a),
    skin: 0xe0a884,
    body: 'man',
    shirt: 0xd8702c,
    pants: 0x3f6a9a,
    shoe: 0xc89a3a,
  },
  finger: {
    size: man({ waist: 0.118 }),
    head,
    hair: hair('part', 0x8a8a88),
    skin: 0xecc0a0,
    body: 'man',
    coat: { col: 0x8a7048 },
    suit: 0x5a5a60,
    shirt: 0xf4f4f0,
    tie: 0x2f6a5c,
    pants: 0x4c4c54,
    shoe: 0x221a16,
    glasses: true,
  },
  rained: {
    size: woman(),
    head: her,
    hair: hair('bob', 0xe0b050),
    skin: 0xf6d0b4,
    body: 'woman',
    shirt: 0x5aa8a8,
    skirt: true,
    legs: 0xe4b89c,
    pants: 0x2f4a5c,
    shoe: 0x24405a,
  },
  balloon: {
    size: man({ belly: 0.02 }),
    head: { ...head, rx: 0.084 },
    hair: hair('short', 0xa8481c),
    skin: 0xf4bc98,
    body: 'man',
    shirt: 0xc8d86a,
    tie: 0x6a3a7a,
    pants: 0x5c4a3c,
    shoe: 0x3a241a,
  },
  cake: {
    size: woman(),
    head: her,
    hair: hair('bob', 0x6a3a8a),
    skin: 0xecbc9c,
    body: 'woman',
    shirt: 0xf0c0d0,
    skirt: true,
    legs: 0xdcac90,
    pants: 0xa83a5c,
    shoe: 0xa83a5c,
  },
  late: {
    size: man(),
    head,
    hair: hair('short', 0x2a1c14),
    skin: 0xc88a60,
    body: 'man',
    suit: 0x9a5a3a,
    shirt: 0xf4ecd8,
    tie: 0x3a3a44,
    pants: 0x84492e,
    shoe: 0x2a1a12,
  },
};

/** The painted face lies on the head by angles alone, so that the kit's painter suits these heads, too. */
const portraitOf = ({ rx, ry }: Head): PortraitHead => ({
  size: 512,
  rx,
  ry,
  eyeX: 0.42,
  eyeY: 0.06,
  mouth: -0.5,
  corner: 0.32,
  nose: { top: 0.1, tip: -0.22, base: -0.31, root: 0, len: 0, bw: 0.08, w: 0.15, wing: 0 },
});
/**
 * Padding keeps six digits when the red part is small: 0x0a1b2c prints as "a1b2c", which would not
 * be a valid colour without its leading zero.
 */
const css = (colour: number) => `#${colour.toString(16).padStart(6, '0')}`;
/**
 * Shared by the face and the eye pictures, so that the patch over the eyes is painted with the
 * same skin and brows as the face beneath it.
 */
const faceOf = ({ skin, hair: own, body, iris = '#5a6a4a', smile = 0 }: Look): PortraitFace => ({
  smile,
  skin: css(skin),
  dark: false,
  iris,
  lips: body === 'woman' ? '#c2485a' : '#b4685a',
  brow: css(shade(own.col, 0.8)),
  browArch: body === 'woman' ? 6 : 3,
  browW: body === 'woman' ? 3 : 5,
  eyes: 1.2,
  age: 0.15,
  flush: 0.8,
  bags: 0.1,
});

/**
 * Clothes are nested shells around the same torso rows, told apart by thickness: shirt 0.005, tie
 * 0.011, suit 0.016, coat 0.032. Keep that order when changing one, or an inner layer will show
 * through an outer one.
 */
function buildBody(b: Builder, look: Look): void {
  const { size, shirt, suit, coat, tie } = look;
  const rows = torsoRows(size);
  const [low, top] = [rows[0]![0], size.neckY - 0.012];
  // The height at which the suit begins to open; below it the front stays almost closed.
  const button = look.body === 'woman' ? 0.02 : 0;
  // Tucked in: below the belt it would only look through the cloth.
  shell(b, rows, 0.005, () => 0, shirt, 20, -size.chestY + 0.065, top);
  // A row holds height, half width, half depth and the middle's offset in depth. The collar's
  // rings want the height last, hence the reordering in ring.
  const neckRow = rowAt(rows, top - 0.015);
  const ring = (wide: number, y: number) => [neckRow[1] * wide + 0.008, neckRow[2] * wide + 0.008, neckRow[3], y];
  collarBand(b, 0.2, ring(1.05, top - 0.03), ring(0.94, top + 0.03), shade(shirt, 0.94));
  const layer = (thick: number, from: number, colour: Colour, lapelTo: number) => {
    // Grows from 0.008 at the button to 0.083 at the top; halfway up it is 0.008 + 0.075 * 0.5 **
    // 0.8, about 0.051. The test for y below from is needed, since a negative number to the power
    // of 0.8 is NaN.
    const opening = (y: number) => (y < from ? 0.008 : 0.008 + 0.075 * ((y - from) / (top - from)) ** 0.8);
    shell(b, rows, thick, opening, colour, 22, low, top - 0.03);
    // The lapel is widest 0.62 of the way up, where a suit's reaches 0.012 + 0.055 = 0.067, and
    // narrows to 0.012 at the button. It takes the same opening function as the shell, so it
    // follows the cloth's edge.
    lapel(
      b,
      rows,
      thick,
      opening,
      (y) => 0.012 + lapelTo * Math.max(0, 1 - Math.abs((y - from) / (top - from) - 0.62) / 0.62),
      shade(colour, 1.2),
      from,
      top - 0.03,
      0.006,
    );
  };
  // Compared with undefined because black, 0x000000, is falsy. A coat is an object, so the plain
  // test will do there.
  if (suit !== undefined) layer(0.016, button, suit, 0.055);
  // Starting lower than the suit, at -0.06, the coat is open wider at the same height and leaves
  // the suit's front in view.
  if (coat) layer(0.032, -0.06, coat.col, 0.07);
  if (tie !== undefined) {
    // The front of the torso at a height, plus enough to clear the shirt and still lie under the
    // suit.
    const strip = (y: number) => {
      const [, , depth, middle] = rowAt(rows, y);
      return middle + depth + 0.011;
    };
    const heights = [-0.05, 0.03, 0.11, 0.19, 0.26, top - 0.03];
    // Because of slice(1), at points to the height before high: the first piece runs from -0.05 to
    // 0.03. Neighbouring pieces compute their shared edge by the same formulas and so meet without
    // a gap.
    heights.slice(1).forEach((high, at) => {
      const y = heights[at]!;
      // Half widths, tapering upwards: 0.03 at the tip, 0.0264 at 0.03, and 0.012 if it got as far
      // as 0.35.
      const [w0, w1] = [0.03 - 0.018 * ((y + 0.05) / 0.4), 0.03 - 0.018 * ((high + 0.05) / 0.4)];
      b.quad([-w0, y, strip(y)], [w0, y, strip(y)], [w1, high, strip(high)], [-w1, high, strip(high)], tie);
    });
    b.at(0, top - 0.022, strip(top - 0.03) - 0.004, () => b.ellipsoid(0.017, 0.015, 0.012, 8, 5, shade(tie, 0.82)));
  }
}
/**
 * Drawn with the pelvis while the body goes with the chest, so whatever hangs below the waist
 * belongs here. In the trousers, the rings at 0.06 and 0.061 almost coincide to give the belt a
 * sharp lower edge instead of a blend of colours.
 */
function buildHips(b: Builder, look: Look): void {
  const { size, skirt, pants, suit, coat } = look;
  const [w, d] = [size.hips, size.depth * 1.06];
  // Depth follows the width unless deep is given; the skirt uses that to reach further to the
  // front and back than to the sides.
  const ring = (y: number, k: number, col: Colour, deep = k) => ({ y, rx: w * k, rz: d * deep, col });
  if (skirt) {
    loft(
      b,
      [
        // Wide enough for a long step.
        ring(-0.4, 1.26, pants, 2.1),
        ring(-0.25, 1.24, pants, 1.85),
        ring(-0.08, 1.16, pants, 1.4),
        ring(0.05, 1.02, pants, 1.08),
        ring(0.1, 0.94, pants, 1.02),
      ],
      16,
    );
  } else
    loft(
      b,
      [
        ring(-0.12, 0.66, pants),
        ring(-0.08, 0.96, pants),
        ring(0, 1.04, pants),
        ring(0.06, 1.01, pants),
        ring(0.061, 1.03, shade(pants, 0.5)),
        ring(0.092, 1, shade(pants, 0.5)),
      ],
      14,
      { capBottom: true },
    );
  const colour = coat?.col ?? suit;
  if (colour === undefined) return;
  // The tails of a coat end at -0.5, those of a suit at -0.14.
  const low = coat ? -0.5 : -0.14;
  const rows: Row[] = [low, low / 2, 0.04].map((y) => [y, w * (y < 0 ? 1.14 : 1), d * (y < 0 ? 1.2 : 1.02), 0]);
  // The front gap widens downwards: at the hem it is 0.01 + 0.12 * 0.5 = 0.07 for a coat and about
  // 0.027 for a suit.
  shell(b, rows, coat ? 0.03 : 0.014, (y) => 0.01 + 0.12 * Math.max(0, -y), colour, 20, low, 0.04);
}

const CORD = 0xd2302a;
/**
 * Looked up by the names in a pose's things, so a name used there needs an entry here. The name
 * "mouth" is taken: drawMouth keeps its own mesh in the same map.
 */
const things: Record<string, (b: Builder) => void> = {
  ream: (b) => b.box(0.24, 0.088, 0.3, 0xf6f4ec, { faces: { front: 0x4a86b8, back: 0x4a86b8 } }),
  shredder(b) {
    b.at(0, 0.3, 0, () => b.box(0.42, 0.6, 0.34, 0x4a5258));
    b.at(0, 0.66, 0, () => b.box(0.46, 0.13, 0.38, 0x2c3236));
    b.at(0, 0.73, 0, () => b.box(0.3, 0.008, 0.03, 0x08080a));
    b.at(0.16, 0.67, 0.2, () => b.box(0.03, 0.03, 0.01, [0.2, 1, 0.3, 1]));
  },
  ribbon: (b) => {
    b.at(0, -0.2, 0, () => b.box(0.055, 0.4, 0.006, 0xc8342c));
  },
  chair: (b) => chair(b, 0, 0, 0, 0xc8583c),
  // One turn of an oval in sixteen steps, climbing 0.085 on the way. A quarter round, at k = 4,
  // the point is [0.235, 0.021, 0].
  coil(b) {
    for (let at = 0; at < 16; at++) {
      const place = (k: number): V => {
        const a = (k / 16) * 2 * Math.PI;
        return [0.235 * Math.sin(a), (k / 16) * 0.085, 0.165 * Math.cos(a)];
      };
      const [p, q] = [place(at), place(at + 1)];
      b.quad(p, q, [q[0], q[1] + 0.02, q[2]], [p[0], p[1] + 0.02, p[2]], CORD);
    }
  },
  // A piece of a cord, one long and one thick.
  spring(b) {
    // Eight steps make a turn, so forty make five turns, with radius 1 and a climb of 1. That unit
    // size lets drawCord fit it between two points by length and radius.
    const place = (k: number, up: number): V => {
      const a = (k / 8) * 2 * Math.PI;
      return [Math.sin(a), k / 40 + up, Math.cos(a)];
    };
    for (let at = 0; at < 40; at++) {
      const corners = [place(at, 0), place(at + 1, 0), place(at + 1, 0.12), place(at, 0.12)] as const;
      b.quad(...corners, CORD);
      // The same corners wound the other way, giving the band a face towards the inside of the
      // coil as well.
      b.quad(corners[1], corners[0], corners[3], corners[2], CORD);
    }
  },
  handset: (b) => {
    b.push(M4.rotX(0.2));
    handset(b, CORD);
    b.pop();
  },
  hole: (b) => b.quad([-0.3, 0, -0.3], [0.3, 0, -0.3], [0.3, 0, 0.3], [-0.3, 0, 0.3], 0x16181a),
  umbrella: (b) => umbrella(b, [0xe0403c, 0xf8f0e0]),
  drop: (b) => b.ellipsoid(0.007, 0.03, 0.007, 5, 4, [0.6, 0.85, 1, 0.6]),
  // The origin sits just inside the near end, 0.19 from the centre of a half length of 0.2, so
  // scaling blows the balloon up away from that point.
  balloon: (b) => b.at(0, 0, 0.19, () => b.ellipsoid(0.18, 0.18, 0.2, 18, 12, [0.9, 0.2, 0.3, -0.8])),
  cake(b) {
    b.prism(20, 0.19, 0.19, 0, 0.19, 0.19, 0.02, 0xf4f4f0);
    b.prism(20, 0.16, 0.16, 0.02, 0.16, 0.16, 0.13, 0xf0b8c8, { topColor: 0xfff4ec });
    for (let at = 0; at < 9; at++) {
      const a = (at / 9) * 2 * Math.PI;
      b.at(0.11 * Math.sin(a), 0.13, 0.11 * Math.cos(a), () => {
        b.prism(5, 0.007, 0.007, 0, 0.007, 0.007, 0.07, at % 2 ? 0x4aa0d8 : 0xf0c030);
        // Nested in the candle's own at, so 0.09 counts from the top of the cake, not from the
        // plate.
        b.at(0, 0.09, 0, () => b.ellipsoid(0.009, 0.02, 0.009, 5, 4, [1, 0.75, 0.2, 1]));
      });
    }
  },
};

/**
 * Defaults for drawThings: unit scale, no turn, no things.
 */
const [whole, straight, none]: [V, V, readonly Thing[]] = [[1, 1, 1], [0, 0, 0], []];
const sides = ['L', 'R'] as const;
/**
 * One mesh for each kind of limb serves both left and right; the solved matrices set them apart.
 */
const limbs = { upper: buildUpper, fore: buildFore, thigh: buildThigh, shin: buildShin } as const;

interface Built {
  look: Look;
  body: Mesh;
  hips: Mesh;
  skin: Mesh;
  patch: Mesh;
  features: Mesh;
  hair: Mesh;
  foot: Mesh;
  limbs: Record<keyof typeof limbs, Mesh>;
  face: Texture;
  hairPicture: Texture;
  eyes: Map<EyeName, Texture>;
}

/**
 * Owns the meshes and textures for the cast. Looks are built on first use and kept, things are
 * built at once in the constructor, and callers pass poses through solve before drawing.
 */
export class Company {
  private readonly r: Renderer;
  private readonly built = new Map<LookId, Built>();
  private readonly things = new Map<string, Mesh>();
  private readonly cyl: Mesh;
  private readonly briefcase: Mesh;

  constructor(r: Renderer) {
    this.r = r;
    // A cylinder of radius 1 and height 1, to be stretched by drawWires.
    this.cyl = r.build((b) => b.prism(5, 1, 1, 0, 1, 1, 1, 0xffffff));
    this.briefcase = r.build(buildBriefcase);
    for (const [name, build] of Object.entries(things)) this.things.set(name, r.build(build));
  }

  /**
   * Yields after each person so that the caller can spread the costly building over several steps.
   * Skipping it is allowed: of builds whatever is still absent at the first draw.
   */
  *prepare(): Generator<void> {
    for (const id of Object.keys(LOOKS) as LookId[]) {
      this.of(id);
      yield;
    }
  }

  private of(id: LookId): Built {
    const known = this.built.get(id);
    if (known) return known;
    const { r } = this;
    const look = LOOKS[id];
    // The eye region, the face picture and, later, eyesOf derive from this same shape; if they
    // differed, the patch would no longer line up with the painted face.
    const shape = portraitOf(look.head);
    const { yaws, pitches } = eyeRegion(shape);
    const built: Built = {
      look,
      body: r.build((b) => buildBody(b, look)),
      hips: r.build((b) => buildHips(b, look)),
      skin: r.build((b) => buildSkin(b, look.head)),
      patch: r.build((b) => buildSkin(b, look.head, 1.006, [...yaws], [...pitches], [16, 8])),
      features: r.build((b) => {
        buildFeatures(b, look.head, look.skin);
        // The neck belongs to the features, which are drawn without a texture, so the painted face
        // does not spill onto it.
        b.at(0, -0.15, -0.014, () => b.prism(10, 0.045, 0.045, -0.06, 0.043, 0.043, 0.08, look.skin));
        if (look.glasses) buildGlasses(b, look.head);
      }),
      hair: r.build((b) => buildHair(b, look.head, look.hair)),
      foot: r.build((b) => buildFoot(b, look)),
      limbs: Object.fromEntries(
        Object.entries(limbs).map(([name, build]) => [name, r.build((b) => build(b, look, look.size))]),
      ) as Built['limbs'],
      face: r.texture(shape.size, facePainter(shape, faceOf(look)), { height: shape.size / 2 }),
      hairPicture: r.texture(128, hairTex(look.hair), { height: 128 }),
      eyes: new Map(),
    };
    this.built.set(id, built);
    return built;
  }
  /**
   * Painted when an expression is first shown and then kept with the person, so unused expressions
   * cost nothing.
   */
  private eyesOf(built: Built, name: EyeName): Texture {
    let picture = built.eyes.get(name);
    if (!picture) {
      const shape = portraitOf(built.look.head);
      picture = this.r.texture(256, eyesPainter(shape, faceOf(built.look), eyeStates[name]), {
        height: 96,
        clamp: true,
      });
      built.eyes.set(name, picture);
    }
    return picture;
  }

  /**
   * A pose without fwd gets posture's values laid over its own. The local whole is a pose and
   * hides the unit scale of the same name.
   */
  solve(id: LookId, pose: Pose): Solved {
    const whole = pose.fwd ? pose : { ...pose, ...posture(pose) };
    return solve(whole, LOOKS[id].size);
  }

  /**
   * Expects m from solve with the same id, since limb lengths and head size differ between people.
   */
  draw(
    id: LookId,
    m: Solved,
    { gL = 'relax', gR = 'relax', eyes, talk = 0 }: { gL?: Grip; gR?: Grip; eyes: EyeName; talk?: number },
    options: DrawOptions = {},
  ): void {
    const { r } = this;
    const built = this.of(id);
    const { look } = built;
    // The caller's options come last, so a rim given there replaces 0.16.
    const cloth: DrawOptions = { rim: 0.16, ...options };
    r.draw(built.hips, m.pelvis, cloth);
    for (const side of sides) {
      for (const limb of ['thigh', 'shin'] as const) r.draw(built.limbs[limb], m[`${limb}${side}`], cloth);
      r.draw(built.foot, m[`foot${side}`], cloth);
    }
    if (id === 'dangling') return; // The rest of him is at work above the ceiling.
    r.draw(built.body, m.chest, cloth);
    for (const side of sides) {
      for (const limb of ['upper', 'fore'] as const) r.draw(built.limbs[limb], m[`${limb}${side}`], cloth);
      r.draw(handMesh(r, side, side === 'L' ? gL : gR, look.skin, look.size.hands), m[`hand${side}`], cloth);
    }
    // The scale stands to the right of the joint's matrix, so the head grows about its own joint
    // and stays where the neck puts it.
    const head = M4.chain(m.head, M4.scale(look.size.headScale));
    // With a flat colour the pictures are left off, and the eyes, open mouth and wires are not
    // drawn.
    const isFlat = options.flat !== undefined;
    r.draw(built.skin, head, isFlat ? cloth : { ...cloth, texture: built.face });
    r.draw(built.hair, head, isFlat ? cloth : { ...cloth, texture: built.hairPicture });
    r.draw(built.features, head, cloth);
    if (isFlat) return;
    r.draw(built.patch, head, { ...cloth, texture: this.eyesOf(built, eyes) });
    // Below this the painted mouth is left to show by itself.
    if (talk > 0.05) this.drawMouth(head, look.head, talk, options);
    if (look.wires) drawWires(r, this.cyl, m, look.head, options);
  }
  private drawMouth(head: Matrix, { ry, rz }: Head, open: number, options: DrawOptions): void {
    let mesh = this.things.get('mouth');
    if (!mesh)
      this.things.set(
        'mouth',
        (mesh = this.r.build((b) => b.ellipsoid(0.017, 0.013, 0.006, 12, 8, [0.24, 0.05, 0.06, 0.2]))),
      );
    // Placed by the head's own radii to sit at the front of this face. Only the height follows
    // open, capped at 1: at 0.4 the half height is 0.013 * 0.4 = 0.0052.
    this.r.draw(
      mesh,
      M4.chain(head, M4.translate(0, -0.47 * ry, 0.87 * rz), M4.scale(1, Math.min(1, open), 1)),
      options,
    );
  }

  /** A spring: the longer it is pulled, the thinner. */
  drawCord(points: readonly V[]): void {
    // Here too, at is the index of the point before. A list with fewer than two points draws
    // nothing.
    for (const [at, point] of points.slice(1).entries()) {
      const before = points[at]!;
      // A piece 0.2 long gets 0.03 - 0.006 = 0.024; from about 0.53 on, the radius stays at 0.014.
      const radius = Math.max(0.014, 0.03 - 0.03 * V3.len(V3.sub(point, before)));
      segment(this.r, this.things.get('spring')!, before, point, radius, { noCookie: true });
    }
  }
  /**
   * The grip lies a little beyond the hand's joint, in the hand's own space, and so follows its
   * tilt.
   */
  handleOf = (m: Solved): V => M4.point(m.handR, [0, -0.085, 0]);
  drawBriefcase(m: Solved, swing: number, options: DrawOptions): void {
    const [x, y, z] = this.handleOf(m);
    // Just the heading is taken from the pelvis, so a tilted hand or leaning body does not tip the
    // case.
    const yaw = Math.atan2(m.pelvis[8]!, m.pelvis[10]!);
    // Read from right to left: the case is first lowered by 0.19, so that the swing turns it about
    // its handle and not about its middle.
    this.r.draw(
      this.briefcase,
      M4.chain(M4.translate(x, y, z), M4.rotY(yaw), M4.rotX(-swing), M4.translate(0, -0.19, 0)),
      options,
    );
  }

  drawThings(m: Solved, pose: ExtraPose, options: DrawOptions): void {
    for (const [name, on, at, size = whole, turn = straight] of pose.things ?? none) {
      // A thing is scaled, turned about z, x and y in that order, and then moved, all within the
      // space of whatever holds it. The offset at is therefore not affected by size or turn.
      const place = M4.chain(
        M4.translate(...at),
        M4.rotY(turn[1]),
        M4.rotX(turn[0]),
        M4.rotZ(turn[2]),
        M4.scale(...size),
      );
      // An umbrella is held upright, whatever the hand does.
      const held =
        on === 'palmR' ? M4.translate(...M4.point(m.handR, [0, -0.07, 0])) : on === 'world' ? undefined : m[on];
      // Things in the world have no holder and use their place as it is.
      this.r.draw(this.things.get(name)!, held ? M4.mul(held, place) : place, options);
    }
  }
}
