// Five people, what they wear, and how they are built. No builder knows any of them.
import type { PortraitFace } from '#kits/films/portrait/face.ts';
import type { LensShape, PortraitHair } from '#kits/films/portrait/parts.ts';
import { BEARD, gauss, type PortraitHead, smooth } from '#kits/films/portrait/shape.ts';
import type { Dimensions } from '#kits/films/rig.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import type { Who } from './score.ts';

/**
 * A cross section at height y: half its width, half its depth, and how far its centre is shifted
 * along z.
 */
export type Ring = readonly [y: number, rx: number, rz: number, cz: number];
/**
 * The torso does not use k; a heavier body needs both a larger k and wider rings.
 */
export interface Body {
  /** Girth of arms, legs and hips. */
  k: number;
  /**
   * Bone lengths and the places of the joints. The limbs have further rings at fixed heights, such
   * as -0.18 in the upper arm and -0.2 in the thigh; a bone shorter than that would put them out
   * of order.
   */
  D: Dimensions;
  /** The torso from below, seen from the chest. */
  rings: readonly Ring[];
}

/**
 * Shared by all bodies. Variants copy it and change single values, while plain uses this very
 * object, so it must not be altered later.
 */
const lengths: Dimensions = {
  upper: 0.29,
  fore: 0.26,
  thigh: 0.44,
  shin: 0.43,
  hipX: 0.09,
  chestY: 0.24,
  shX: 0.172,
  shY: 0.15,
  neckY: 0.235,
  headY: 0.125,
};
/**
 * Rings go upwards, from hips to neck. The two highest ignore all parameters, so every body ends
 * in the same neck. A belly adds depth and also shifts the centre forward: at -0.18 one of 0.05
 * adds 0.085 in front but only 0.015 behind. The chest factor widens three rings and leaves their
 * depth alone.
 */
const torso = (wide: number, belly: number, chest = 1): Ring[] => [
  [-0.27, 0.172 * wide, 0.138 * wide + belly * 0.8, 0.004 + belly * 0.5],
  [-0.18, 0.174 * wide, 0.138 * wide + belly, 0.006 + belly * 0.7],
  [-0.08, 0.176 * wide, 0.134 * wide + belly * 0.8, 0.006 + belly * 0.6],
  [0.02, 0.188 * wide * chest, 0.13 * wide + belly * 0.35, 0.006 + belly * 0.3],
  [0.1, 0.198 * wide * chest, 0.122 * wide, 0.002],
  [0.16, 0.186 * wide * chest, 0.106 * wide, -0.004],
  [0.2, 0.13 * wide, 0.086 * wide, -0.008],
  [0.228, 0.076, 0.068, -0.006],
  [0.25, 0.06, 0.06, 0],
];

/**
 * The shoulders, shX, have to follow the width of the torso: the stout one is 1.16 wide and moves
 * them out to 0.192, the slim one has 0.9 and 0.158.
 */
export const BODIES = {
  slim: { k: 0.84, D: { ...lengths, shX: 0.158 }, rings: torso(0.9, 0) },
  plain: { k: 0.94, D: lengths, rings: torso(1, 0.012) },
  stout: { k: 1.12, D: { ...lengths, shX: 0.192, hipX: 0.1 }, rings: torso(1.16, 0.05) },
  tall: { k: 0.94, D: { ...lengths, neckY: 0.245, headY: 0.142 }, rings: torso(1, 0.012) },
  lank: { k: 0.88, D: { ...lengths, neckY: 0.245 }, rings: torso(0.94, 0.005) },
} satisfies Record<string, Body>;

/**
 * Skin, shirt and trousers are required. A missing colour means that the piece is not worn, so
 * test for undefined: black is 0 and would fail a plain truth test.
 */
export interface Outfit {
  skin: Colour;
  shirt: Colour;
  pants: Colour;
  jacket?: Colour;
  /**
   * Wins over the jacket and the shirt for the arms. A vest needs it, or its arms would have the
   * colour of the jacket.
   */
  sleeve?: Colour;
  belt?: Colour;
  tie?: Colour;
  tieKnot?: Colour;
  watch?: Colour;
  /** The jacket covers the hips; the shirt does; sleeves are short; no cuff looks out of them. */
  long?: boolean;
  untucked?: boolean;
  /**
   * Also leaves the forearms bare and takes away the band at the wrist.
   */
  short?: boolean;
  /**
   * Makes a difference only with a jacket; without one the band has the colour of the sleeve
   * anyway.
   */
  noCuff?: boolean;
  /** The tie has a texture. */
  tieTex?: boolean;
  /** Further pieces: a print on the chest, an apron, a hood on the back, a ring. */
  print?: boolean;
  apron?: Colour;
  hood?: Colour;
  /** Something white on the right sleeve. It has been there all the time. */
  chalk?: boolean;
  ring?: boolean;
}

/**
 * The shape is the geometry and the face is what is painted on it. Both must agree on the person:
 * a beard, for one, can have an entry in each.
 */
export interface Head {
  shape: PortraitHead;
  face: PortraitFace;
  hair?: PortraitHair;
  glasses?: { lens: LensShape; rims: Colour };
  mask?: boolean;
}

/**
 * Ties a wardrobe to a person. The head belongs to who, not to the look, so changing clothes
 * leaves the face alone.
 */
export interface Look {
  who: Who;
  body: keyof typeof BODIES;
  outfit: Outfit;
  /** Has walked into a door in the dark. */
  isBruised?: boolean;
}

/**
 * Makes a hairline: for a yaw, the pitch at which hair begins. It holds the front value in the
 * middle of the forehead, reaches the temple at 0.95, the ear at 1.4 and the neck at 2.4. For
 * pelgo these are 0.66, 0.52, 0.02 and -0.66. A peak pulls the line down in the middle of the
 * forehead.
 */
const line =
  (front: number, temple: number, ear: number, neck: number, peak = 0) =>
  (yaw: number): number => {
    // Left and right are the same, so only the distance from the front counts.
    const a = Math.abs(yaw);
    const high = front + (temple - front) * smooth(0.35, 0.95, a) - peak * gauss(a, 0.16);
    // Each step blends from the result of the one before, so their order cannot change. Between
    // 1.4 and 1.75 neither moves, and the line stays level around the ear.
    const side = high + (ear - high) * smooth(0.95, 1.4, a);
    return side + (neck - side) * smooth(1.75, 2.4, a);
  };

/**
 * Used for the painted face as well as for the outfits, so that hands and arms match the head.
 */
const skins = { tessom: 0xe2ac90, pelgo: 0xf0bda0, kelbrant: 0xd39a74, hadrek: 0xc08860, doctor: 0x6a4230 };
/**
 * Faces take colours as text, meshes as numbers. The padding keeps leading zeros: 0x00ff00 would
 * otherwise become #ff00, another colour altogether.
 */
const css = (colour: number): string => `#${colour.toString(16).padStart(6, '0')}`;

/**
 * Given to both the face and the hair of a head, so that the painted hair and the modelled hair
 * end on the same line.
 */
const tessomEdge = line(0.92, 0.9, 0.02, -0.62);
const pelgoEdge = line(0.66, 0.52, 0.02, -0.66);
const kelbrantEdge = line(0.78, 0.82, 0.06, -0.6, 0.16);
/**
 * Begins at 1.52, nearly at the crown, because this forehead has no end; the hair below limits it
 * further.
 */
const hadrekEdge = line(1.52, 1.45, 0.1, -0.5);
const doctorEdge = line(0.74, 0.62, 0.06, -0.5);

/**
 * As a Record over Who it must have a head for everyone who speaks, or it does not compile.
 */
export const HEADS: Record<Who, Head> = {
  // A long face under a cloud of grey hair.
  tessom: {
    shape: {
      size: 2048,
      rx: 0.077,
      ry: 0.121,
      rz: 0.098,
      eyeX: 0.42,
      eyeY: 0.1,
      mouth: -0.52,
      corner: 0.31,
      narrow: 0.2,
      chin: 0.9,
      nose: { top: 0.12, tip: -0.25, base: -0.33, root: 0.007, len: 0.027, bw: 0.085, w: 0.17, wing: 0.004 },
      beard: BEARD.moustache,
    },
    face: {
      skin: css(skins.tessom),
      dark: false,
      iris: '#5a86a8',
      eyes: 1.12,
      lips: '#b0685c',
      brow: '#8a8680',
      browArch: 4,
      browW: 5.4,
      age: 0.9,
      wrinkles: 3,
      hair: '#a8a49c',
      edge: tessomEdge,
      flush: 0.7,
      bags: 0.8,
      beard: {
        colour: '#9a958c',
        dense: 1.6,
        length: 1.3,
        // A bent band, 5.5 to either side of its centre line; y grows downwards. In the middle
        // that line is 11 above the mouth, and it sinks by 0.008 x²: at 34, its end, it is only
        // about 1.8 above.
        inside: (x, y, { mouthY }) => Math.abs(x) < 34 && Math.abs(y - (mouthY - 11 + 0.008 * x * x)) < 5.5,
      },
    },
    hair: {
      colour: 0xb8b4ac,
      edge: tessomEdge,
      locks: 1,
      count: 64,
      seed: 3,
      // Swapped limits make the second smooth fall with the pitch: the cloud is thick at the
      // sides, up to 0.034 more, and flat on top. The squared sine adds waves but cannot go below
      // the base of 0.016.
      thick: (yaw, pitch) =>
        0.016 + 0.034 * smooth(0.5, 1.5, Math.abs(yaw)) * smooth(1.5, 0.7, pitch) + 0.012 * Math.sin(yaw * 7) ** 2,
    },
    glasses: { lens: { w: 0.021, h: 0.0185, z: 0.012 }, rims: 0x8a5a2a },
  },
  // Round, red, freckled, and always a little late.
  pelgo: {
    shape: {
      size: 2048,
      rx: 0.081,
      ry: 0.111,
      rz: 0.097,
      eyeX: 0.41,
      eyeY: 0.06,
      mouth: -0.54,
      corner: 0.33,
      narrow: 0.14,
      chin: 0.6,
      ridge: 0.6,
      cheeks: 0.35,
      nose: { top: 0.05, tip: -0.25, base: -0.34, root: 0.003, len: 0.0185, bw: 0.07, w: 0.165, wing: 0.003 },
    },
    face: {
      skin: css(skins.pelgo),
      dark: false,
      iris: '#4a9a6a',
      lips: '#c8766a',
      brow: '#b0561e',
      browArch: 5,
      browW: 4,
      age: 0.1,
      hair: '#b4541c',
      edge: pelgoEdge,
      freckles: 90,
      flush: 1,
      bags: 0.1,
      eyes: 1.12,
    },
    hair: {
      colour: 0xc8601e,
      edge: pelgoEdge,
      locks: 1,
      count: 58,
      seed: 9,
      // One tuft off the middle, around a yaw of -0.25 and a pitch of 1. The offset is what makes
      // him look uncombed; the sine adds strands of up to 0.01.
      thick: (yaw, pitch) =>
        0.014 + 0.04 * gauss(yaw + 0.25, 0.6) * gauss(pitch - 1, 0.34) + 0.01 * Math.abs(Math.sin(yaw * 6 + pitch * 4)),
    },
  },
  // Brown from a lamp, with a beard that has been drawn with a ruler.
  kelbrant: {
    shape: {
      size: 2048,
      rx: 0.079,
      ry: 0.116,
      rz: 0.099,
      eyeX: 0.4,
      eyeY: 0.09,
      mouth: -0.5,
      corner: 0.36,
      narrow: 0.24,
      chin: 1.5,
      cheeks: 0.12,
      nose: { top: 0.12, tip: -0.2, base: -0.31, root: 0.009, len: 0.025, bw: 0.075, w: 0.145, wing: 0.003 },
      beard: BEARD.goatee,
    },
    face: {
      skin: css(skins.kelbrant),
      dark: false,
      iris: '#7a5426',
      eyes: 1.1,
      lips: '#a85a4e',
      brow: '#1e1614',
      browArch: 8,
      browW: 3.6,
      age: 0.6,
      wrinkles: 1,
      hair: '#16110f',
      edge: kelbrantEdge,
      flush: 0.4,
      beard: {
        colour: '#1a1210',
        dense: 2.2,
        length: 1.2,
        // Three pieces joined into a frame around the mouth: the chin, the moustache and a narrow
        // strip at each corner.
        inside: (x, y, { mouthY, chinY, cornerX }) => {
          const a = Math.abs(x);
          // Keeps the lips free. The chin and the moustache begin outside this range anyway, so it
          // trims the inner edge of the strips.
          if (Math.abs(y - mouthY) < 6 && a < cornerX) return false;
          // Narrows towards the bottom by 0.28 for each step down: 20 below the mouth the limit is
          // cornerX - 2.6.
          const chin = y > mouthY + 7 && y < chinY + 8 && a < cornerX + 3 - (y - mouthY) * 0.28;
          return (
            chin ||
            (y > mouthY - 12 + a * 0.1 && y < mouthY - 6 && a < cornerX + 3) ||
            (a > cornerX - 1 && a < cornerX + 4 && y > mouthY - 8 && y < mouthY + 12)
          );
        },
      },
    },
    hair: {
      colour: 0x1c1614,
      edge: kelbrantEdge,
      locks: 0.35,
      count: 90,
      seed: 4,
      // Lies close to the head, and thickens towards the back by up to about 0.009.
      thick: (yaw, pitch) => 0.008 + 0.006 * gauss(pitch - 1, 0.4) + 0.003 * Math.abs(yaw),
    },
  },
  // A calm large man. He has time.
  hadrek: {
    shape: {
      size: 2048,
      rx: 0.089,
      ry: 0.117,
      rz: 0.104,
      eyeX: 0.37,
      eyeY: 0.08,
      mouth: -0.52,
      corner: 0.31,
      narrow: 0.04,
      chin: 0.7,
      ridge: 1.7,
      cheeks: 0.7,
      nose: { top: 0.1, tip: -0.24, base: -0.34, root: 0.008, len: 0.0235, bw: 0.095, w: 0.19, wing: 0.005 },
    },
    face: {
      skin: css(skins.hadrek),
      dark: false,
      iris: '#4a3018',
      lips: '#8e4e42',
      brow: '#14100e',
      browArch: 1.5,
      browW: 7.5,
      age: 0.5,
      wrinkles: 2,
      flush: 0.2,
      bags: 1,
      eyes: 0.95,
      beard: {
        colour: '#3a2c26',
        dense: 0.5,
        length: 0.6,
        // Stubble from a little under the nose downwards, except in a box around the mouth: 16 to
        // either side, from 7 above to 9 below.
        inside: (x, y, { mouthY, baseY }) => y > baseY + 4 && (Math.abs(x) > 16 || y > mouthY + 9 || y < mouthY - 7),
      },
    },
    hair: {
      colour: 0x2c2622,
      // Cut off at the value of top, so the hair has no height in front and remains as a wreath
      // from the temples to the neck, where the line is lower.
      edge: (yaw) => Math.min(0.62, hadrekEdge(yaw)),
      top: 0.62,
      locks: 0.3,
      count: 60,
      thick: () => 0.006,
    },
  },
  // He has been thinking since the first episode.
  doctor: {
    shape: {
      size: 2048,
      rx: 0.08,
      ry: 0.117,
      rz: 0.1,
      eyeX: 0.4,
      eyeY: 0.08,
      mouth: -0.51,
      corner: 0.33,
      narrow: 0.13,
      chin: 0.9,
      lips: 1.5,
      nose: { top: 0.08, tip: -0.24, base: -0.33, root: 0.005, len: 0.021, bw: 0.09, w: 0.2, wing: 0.006 },
    },
    face: {
      skin: css(skins.doctor),
      dark: true,
      iris: '#2c160c',
      eyes: 1.12,
      lips: '#7c443a',
      brow: '#d8d4cc',
      browArch: 4.5,
      browW: 4.4,
      age: 0.7,
      wrinkles: 3,
      hair: '#c8c4bc',
      edge: doctorEdge,
      flush: 0.2,
      bags: 0.5,
    },
    hair: {
      colour: 0xd8d4cc,
      edge: doctorEdge,
      locks: 0.5,
      count: 80,
      // Small curls from two crossed waves. Their product stays within -1 and 1, so the thickness
      // lies between 0.006 and 0.01 and does not reach the scalp.
      thick: (yaw, pitch) => 0.008 + 0.002 * Math.sin(yaw * 17) * Math.sin(pitch * 15),
    },
    mask: true,
  },
};

const white = 0xeceef0;
/**
 * Several looks may share a person. The skin is written into each outfit and nothing compares it
 * with who, so take it from the same entry of skins. The names of the looks remain known to the
 * compiler for LookId, and body must be a key of BODIES.
 */
export const LOOKS = {
  tessomNavy: {
    who: 'tessom',
    body: 'lank',
    outfit: {
      skin: skins.tessom,
      shirt: 0xe4dcc8,
      pants: 0x4a4640,
      jacket: 0x26345a,
      tie: 0x8a3a34,
      watch: 0xc8a850,
      belt: 0x3a2a1e,
      long: true,
    },
  },
  tessomLab: {
    who: 'tessom',
    body: 'lank',
    outfit: {
      skin: skins.tessom,
      shirt: 0x8aa4b0,
      pants: 0x4a4640,
      jacket: white,
      tie: 0x8a3a34,
      long: true,
      noCuff: true,
    },
  },
  tessomVest: {
    who: 'tessom',
    body: 'lank',
    outfit: {
      skin: skins.tessom,
      shirt: 0xc8cfd0,
      pants: 0x5a5040,
      jacket: 0x7a5a34,
      sleeve: 0xc8cfd0,
      tie: 0x2e5a4a,
      watch: 0xc8a850,
      belt: 0x3a2a1e,
    },
  },
  pelgoJump: {
    who: 'pelgo',
    body: 'slim',
    outfit: {
      skin: skins.pelgo,
      shirt: 0x1c1e1c,
      pants: 0x46689a,
      sleeve: 0x1c1e1c,
      short: true,
      untucked: true,
      print: true,
    },
  },
  pelgoHood: {
    who: 'pelgo',
    body: 'slim',
    outfit: { skin: skins.pelgo, shirt: 0xd8a02e, pants: 0x3c4450, untucked: true, chalk: true, hood: 0xc08a20 },
  },
  pelgoLab: {
    who: 'pelgo',
    body: 'slim',
    outfit: { skin: skins.pelgo, shirt: 0x1c1e1c, pants: 0x46689a, jacket: white, long: true, noCuff: true },
  },
  pelgoWard: {
    who: 'pelgo',
    body: 'slim',
    isBruised: true,
    outfit: { skin: skins.pelgo, shirt: 0xa8c8c4, pants: 0xa8c8c4, untucked: true, short: true },
  },
  kelbrantSuit: {
    who: 'kelbrant',
    body: 'plain',
    outfit: {
      skin: skins.kelbrant,
      shirt: 0xf4d6e0,
      pants: 0x1e8a86,
      jacket: 0x24a09a,
      tieTex: true,
      tieKnot: 0xe84a7a,
      tie: 0xffd23a,
      watch: 0xf0c040,
      belt: 0xf4f0e8,
      long: true,
      ring: true,
    },
  },
  kelbrantRed: {
    who: 'kelbrant',
    body: 'plain',
    outfit: {
      skin: skins.kelbrant,
      shirt: 0xfff2d0,
      pants: 0x8a1e3a,
      jacket: 0xb82a4a,
      tie: 0x2a2a6a,
      watch: 0xf0c040,
      long: true,
      ring: true,
    },
  },
  doctor: {
    who: 'doctor',
    body: 'tall',
    outfit: {
      skin: skins.doctor,
      shirt: 0x58a89a,
      pants: 0x58a89a,
      jacket: white,
      watch: 0x303438,
      long: true,
      noCuff: true,
    },
  },
  hadrekSuit: {
    who: 'hadrek',
    body: 'stout',
    outfit: {
      skin: skins.hadrek,
      shirt: 0xf0ece2,
      pants: 0x3a3c44,
      jacket: 0x484a56,
      tie: 0x5c2434,
      watch: 0xc8c8cc,
      belt: 0x141414,
      long: true,
    },
  },
  hadrekApron: {
    who: 'hadrek',
    body: 'stout',
    outfit: { skin: skins.hadrek, shirt: 0xf0d870, pants: 0x2a2c34, short: true, apron: 0xa83226, belt: 0x141414 },
  },
} as const satisfies Record<string, Look>;
export type LookId = keyof typeof LOOKS;
