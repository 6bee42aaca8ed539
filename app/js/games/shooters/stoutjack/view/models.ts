/*
 * Describes the figures as trees of rigid parts, together with the drawing calls that give each
 * part its shape. Loading the module draws nothing: the lists hold functions, and geometry appears
 * when a caller hands a Meshes to a part's build, which draws in that part's own space. human
 * turns a Body into the common two-legged skeleton, which the hopper and the host extend with a
 * further part, while ram, scarab, brazier and mason lay out their own. MODELS then pairs each
 * breed with a list and a drawing scale, and clayOf keeps a separate flat colour per breed.
 */
import { M4 } from '#lib/gpu/matrices.ts';
import type { Meshes } from '#lib/gpu/meshes.ts';
import type { BreedId } from '../rules/records.ts';

/** A rigid part: its name, its parent's, where it hangs, and what it looks like. Everybody looks to +z. */
export interface Part {
  /**
   * Unique within one list, because p refers to it.
   */
  n: string;
  /**
   * Left out for the root. In the lists here a parent stands before its children, so one forward
   * pass can place them.
   */
  p?: string;
  /**
   * An offset from the parent's own origin, and also the joint: the shape is built around this
   * point, so turning the part swings it from here. Limbs therefore run from 0 down to negative y.
   */
  at: readonly [x: number, y: number, z: number];
  build(m: Meshes): void;
}

type Build = (m: Meshes) => void;
/**
 * Stands in where a part is needed as a joint but has no shape, since build is not optional: hips
 * without a skirt still carry the legs and the torso.
 */
const nothing: Build = () => {};

interface Body {
  skin: number;
  /**
   * Falls back to skin, and shoes fall back to legs, so a figure with neither has bare feet in the
   * skin colour. The defaults are read from left to right, so the order in human's parameter list
   * matters.
   */
  legs?: number;
  shoes?: number;
  /** Thickness of the limbs, and the height of the hips. */
  thick?: number;
  /**
   * Also sets the length of the legs, 0.47 of it each for thigh and shin. The torso and the arms
   * do not grow with it.
   */
  hips?: number;
  torso: Build;
  /**
   * Drawn into the torso part straight after torso, so it has no joint of its own and its heights
   * count from the torso's origin: a neck sits near 0.5.
   */
  head: Build;
  /**
   * Added to the right arm and measured from the shoulder. The arm is one piece without an elbow
   * and its fist is centred at -0.61, so held things start near there. handL does the same on the
   * left.
   */
  hand?: Build;
  handL?: Build;
  skirt?: Build;
}

/** Two legs, two arms and a head over a torso half a metre high. */
function human({ skin, legs = skin, shoes = legs, thick = 1, hips = 0.92, ...own }: Body): Part[] {
  // With hips at 0.92 both come to 0.4324. The shin hangs at -thigh, so a change to the thigh must
  // reach the leg's shape and the shin's offset alike, or the knee opens.
  const [thigh, shin] = [hips * 0.47, hips * 0.47];
  const leg: Build = (m) => m.cyl(0, -thigh, 0, 0.06 * thick, 0.09 * thick, thigh, 6, legs);
  const calf: Build = (m) => {
    m.cyl(0, -shin, 0, 0.045 * thick, 0.06 * thick, shin, 6, legs);
    m.cbox(0, -shin + 0.03, 0.05 * thick, 0.055 * thick, 0.035, 0.12 * thick, shoes);
  };
  const arm: Build = (m) => {
    m.cyl(0, -0.3, 0, 0.045 * thick, 0.06 * thick, 0.3, 6, skin);
    // Starts at -0.58 and is 0.3 long, so it ends at -0.28 and overlaps the upper arm by 0.02,
    // which leaves no gap at the elbow.
    m.cyl(0, -0.58, 0, 0.035 * thick, 0.045 * thick, 0.3, 6, skin);
    m.sphere(0, -0.61, 0, 0.055 * thick, 0.06 * thick, 0.055 * thick, 6, 4, skin);
  };
  return [
    { n: 'hips', at: [0, hips, 0], build: own.skirt ?? nothing },
    { n: 'legL', p: 'hips', at: [0.12 * thick, 0, 0], build: leg },
    { n: 'legR', p: 'hips', at: [-0.12 * thick, 0, 0], build: leg },
    { n: 'shinL', p: 'legL', at: [0, -thigh, 0], build: calf },
    { n: 'shinR', p: 'legR', at: [0, -thigh, 0], build: calf },
    { n: 'torso', p: 'hips', at: [0, 0.02, 0], build: (m) => (own.torso(m), own.head(m)) },
    { n: 'armL', p: 'torso', at: [0.15 + 0.11 * thick, 0.46, 0], build: (m) => (arm(m), own.handL?.(m)) },
    { n: 'armR', p: 'torso', at: [-0.15 - 0.11 * thick, 0.46, 0], build: (m) => (arm(m), own.hand?.(m)) },
  ];
}

const clay = 0xc8703c;
/**
 * Colours come as a packed number or as a list of components. The fourth is negative here and in
 * bronze, 1 in glow, and absent in the mason's bricks.
 */
const gold = [0.92, 0.7, 0.22, -0.5];
const glow = (r: number, g: number, b: number) => [r, g, b, 1];
const eyes = (m: Meshes, y: number, z: number, apart: number, r: number, colour: readonly number[] | number) => {
  // Mirrored about x = 0 and flattened to 0.6 of r in depth, so that they lie on the face instead
  // of bulging out of it.
  for (const x of [-apart, apart]) m.sphere(x, y, z, r, r, r * 0.6, 6, 4, colour);
};

/** Several rings over each other: jars, horns, crowns. */
function lathe(
  m: Meshes,
  x: number,
  y: number,
  z: number,
  rings: readonly (readonly [y: number, r: number, colour?: number | readonly number[]])[],
  sides: number,
  colour: number | readonly number[],
): void {
  // Dropping the first ring shifts the index by one, so rings[at] is the ring below the current
  // one and n rings give n - 1 bands. A single ring or none draws nothing. Rings must be listed
  // from the bottom up, or the band's height turns negative.
  rings.slice(1).forEach(([top, r, own], at) => {
    const [low, r0] = rings[at]!;
    // A ring's own colour paints the band that ends at it, not the one above. In the runner's jar
    // [0.2, 0.19, 0x2a7a8a] follows [0.06, 0.13], so the coloured band runs from 0.06 to 0.2. A
    // colour on the first ring is never used.
    m.cyl(x, y + low, z, r0, r, top - low, sides, own ?? colour, false);
  });
}

const kilt =
  (colour: number, r = 0.2, h = 0.36): Build =>
  (m) => {
    // Reaches 0.05 above the hips while the torso starts at 0.02, so the two overlap and the waist
    // stays closed when the torso leans. With r = 0.2 the hem is 0.24 wide in radius and the waist
    // 0.164.
    m.cyl(0, -h, 0, r * 1.2, r * 0.82, h + 0.05, 8, colour);
    m.cbox(0, -h * 0.45, r * 0.98, 0.05, h * 0.42, 0.015, 0xd8a838);
  };

/** A jar with two slits for a face, and a letter in its bag. */
const runner = human({
  skin: 0x3a2a20,
  legs: 0x4a3526,
  shoes: 0xd0a050,
  skirt: kilt(0xf0e6cc),
  torso(m) {
    m.cyl(0, 0, 0, 0.13, 0.2, 0.5, 8, 0x4a3324);
    m.with(M4.chain(M4.translate(0, 0.26, 0), M4.rotZ(0.7)), (s) => s.cbox(0, 0, 0, 0.03, 0.34, 0.19, 0xb03a28));
    m.cbox(-0.2, 0.02, 0.05, 0.05, 0.11, 0.14, 0x8a5a30);
    m.cbox(-0.21, 0.15, 0.06, 0.012, 0.07, 0.09, 0xf8f0d8);
  },
  head(m) {
    // The jar stands on the torso's top at 0.5 and ends at 0.97. With the hips at 0.92 and the
    // torso 0.02 above them, that puts the rim at 1.91, the height to which scale refers.
    lathe(
      m,
      0,
      0.5,
      0,
      [
        [0, 0.07],
        [0.06, 0.13],
        [0.2, 0.19, 0x2a7a8a],
        [0.25, 0.19],
        [0.36, 0.12],
        [0.42, 0.08, 0x2a7a8a],
        [0.47, 0.12],
      ],
      10,
      clay,
    );
    // Lies just under the jar's rim and slightly inside it, 0.11 against 0.12, so it looks like a
    // dark opening.
    m.cyl(0, 0.955, 0, 0.11, 0.02, 0.01, 8, 0x201410);
    eyes(m, 0.72, 0.175, 0.07, 0.036, glow(1, 0.9, 0.4));
    m.cbox(0, 0.61, 0.165, 0.06, 0.012, 0.02, 0x201410);
    // The sign of the angle follows the side, which makes the two handles mirror images.
    for (const x of [-0.19, 0.19])
      m.with(M4.chain(M4.translate(x, 0.8, 0), M4.rotZ(x > 0 ? 0.5 : -0.5)), (h) =>
        h.cbox(0, 0, 0, 0.02, 0.09, 0.025, clay),
      );
  },
});

/** Carries a jar larger than himself. It fizzes. */
const urn = human({
  skin: 0x28201c,
  skirt: kilt(0xb83220),
  torso: (m) => void m.cyl(0, 0, 0, 0.12, 0.18, 0.48, 8, 0x302420),
  head(m) {
    m.sphere(0, 0.62, 0, 0.12, 0.14, 0.13, 8, 6, 0x28201c);
    eyes(m, 0.64, 0.11, 0.05, 0.03, 0xffffff);
    m.cbox(0, 0.56, 0.115, 0.05, 0.014, 0.02, 0xf0e8e0);
    m.cyl(0, 0.68, 0, 0.14, 0.12, 0.06, 8, 0xb83220);
    lathe(
      m,
      0,
      0.96,
      0.05,
      [
        [0, 0.12],
        [0.08, 0.24],
        [0.3, 0.36, 0xf0c040],
        [0.38, 0.37],
        [0.5, 0.33, 0x2a2018],
        [0.62, 0.16],
        [0.7, 0.19],
      ],
      10,
      0xc83a20,
    );
    // Starts at 1.62, below the jar's rim at 0.96 + 0.7 = 1.66, so the cord comes out of the neck
    // instead of resting on it. It ends at 1.78, inside the glowing ball centred at 1.8.
    m.cyl(0, 1.62, 0.05, 0.03, 0.02, 0.16, 5, 0x403020);
    m.sphere(0, 1.8, 0.05, 0.07, 0.09, 0.07, 6, 4, glow(1, 0.85, 0.35));
  },
});

/** In green, with a sling and a bag of stones. */
const slinger = human({
  skin: 0xa87850,
  legs: 0x9a6c48,
  skirt: kilt(0x3a7a48, 0.2, 0.42),
  torso(m) {
    m.cyl(0, 0, 0, 0.15, 0.21, 0.5, 8, 0x3a7a48);
    m.sphere(0.2, 0.04, 0.02, 0.1, 0.12, 0.1, 7, 5, 0x7a5a38);
    m.cbox(0, 0.1, 0, 0.17, 0.03, 0.17, 0x6a4a28);
  },
  head(m) {
    m.sphere(0, 0.64, 0.02, 0.12, 0.14, 0.12, 8, 6, 0xa87850);
    m.cyl(0, 0.56, -0.03, 0.2, 0.06, 0.34, 8, 0x2c6038);
    eyes(m, 0.66, 0.125, 0.05, 0.025, glow(0.8, 1, 0.5));
  },
  hand(m) {
    // The cord spans -1.05 to -0.59, so its upper end is hidden in the fist and its lower end in
    // the stone at -1.06. Both belong to the arm and swing with it.
    m.cyl(0, -1.05, 0, 0.008, 0.008, 0.46, 4, 0x604020);
    m.sphere(0, -1.06, 0, 0.07, 0.07, 0.07, 6, 4, 0x8a8078);
  },
});

/** A lizard in sandals. */
const hopper: Part[] = [
  ...human({
    skin: 0x2a8a80,
    legs: 0x248078,
    shoes: 0xd0a050,
    thick: 1.25,
    hips: 0.8,
    torso(m) {
      m.sphere(0, 0.25, 0, 0.2, 0.32, 0.2, 8, 6, 0x2a8a80);
      m.sphere(0, 0.22, 0.07, 0.15, 0.27, 0.16, 8, 6, 0xd8e0a0);
    },
    head(m) {
      m.sphere(0, 0.62, 0.08, 0.14, 0.11, 0.2, 8, 6, 0x2a8a80);
      m.cbox(0, 0.56, 0.2, 0.09, 0.012, 0.09, 0xb83a48);
      for (const x of [-0.09, 0.09]) {
        m.sphere(x, 0.72, 0.08, 0.06, 0.065, 0.06, 7, 5, 0xf0d040);
        m.sphere(x, 0.73, 0.125, 0.02, 0.045, 0.02, 5, 4, 0x101010);
      }
      // Four spikes down the back, from 0.66 to 0.24, each 0.03 further behind than the one above
      // to follow the belly's curve.
      for (let at = 0; at < 4; at++) m.pyramid(0, 0.66 - at * 0.14, -0.06 - at * 0.03, 0.04, 0.12, 0xe07030);
    },
  }),
  {
    n: 'tail',
    p: 'hips',
    at: [0, 0, -0.12],
    // A separate part under the hips, so the tail can move without the torso. It is built upwards
    // along y in two pieces that meet at 0.45 with the same radius, 0.07, and the turn about x
    // leans both back together.
    build(m) {
      m.with(M4.rotX(-0.3), (t) => {
        t.cyl(0, 0, 0, 0.12, 0.07, 0.45, 7, 0x2a8a80);
        t.cyl(0, 0.45, 0, 0.07, 0.01, 0.5, 7, 0xe07030);
      });
    },
  },
];

/** A ram of stone, as it stood along an avenue until somebody rang. */
function ram(stone: number, horn: number | readonly number[], bell: boolean): Part[] {
  // All four legs share this function. The hoof reaches 0.7 below the joint, so with the body at
  // 0.86 and the joint 0.12 lower it ends 0.04 above the ground.
  const leg: Build = (m) => {
    m.cyl(0, -0.62, 0, 0.09, 0.14, 0.62, 7, stone);
    m.cyl(0, -0.7, 0, 0.11, 0.1, 0.1, 7, 0x3a3028);
  };
  return [
    {
      n: 'hips',
      at: [0, 0.86, 0],
      build(m) {
        m.sphere(0, 0.16, 0, 0.46, 0.42, 0.78, 10, 7, stone);
        // Fourteen tufts of wool from z = -0.6 to 0.505. The sine and cosine run at different
        // steps, which scatters them without a random source, so each build gives the same fleece.
        for (let at = 0; at < 14; at++)
          m.sphere(
            Math.sin(at * 2.4) * 0.34,
            0.3 + Math.cos(at * 1.7) * 0.16,
            -0.6 + at * 0.085,
            0.15,
            0.13,
            0.15,
            6,
            4,
            0xe8dcc0,
          );
        m.cyl(0, 0.1, -0.86, 0.05, 0.08, 0.14, 6, stone);
      },
    },
    { n: 'legFL', p: 'hips', at: [0.26, -0.12, 0.46], build: leg },
    { n: 'legFR', p: 'hips', at: [-0.26, -0.12, 0.46], build: leg },
    { n: 'legBL', p: 'hips', at: [0.26, -0.12, -0.46], build: leg },
    { n: 'legBR', p: 'hips', at: [-0.26, -0.12, -0.46], build: leg },
    {
      n: 'head',
      p: 'hips',
      at: [0, 0.34, 0.72],
      build(m) {
        m.sphere(0, 0.1, 0.12, 0.2, 0.24, 0.26, 8, 6, stone);
        m.sphere(0, -0.02, 0.34, 0.13, 0.13, 0.16, 8, 6, stone);
        eyes(m, 0.14, 0.33, 0.13, 0.045, glow(1, 0.35, 0.15));
        for (const side of [-1, 1]) {
          // Nine shrinking balls make one horn. The turn goes from -0.4 to 4.56 radians while the
          // radius falls from 0.24 to 0.144, so the curl rises over the brow, drops behind and
          // comes forward again. Meanwhile x moves out from 0.2 to 0.376, which keeps the coil
          // from running into itself, and side mirrors it.
          for (let at = 0; at < 9; at++) {
            const [turn, r] = [at * 0.62 - 0.4, 0.24 - at * 0.012];
            m.sphere(
              side * (0.2 + at * 0.022),
              0.1 + Math.cos(turn) * r,
              -0.02 - Math.sin(turn) * r,
              0.1 - at * 0.008,
              0.1 - at * 0.008,
              0.1 - at * 0.008,
              6,
              4,
              horn,
            );
          }
        }
        // Everything below this line belongs to the bell. Shapes that each ram should have must
        // come before it.
        if (!bell) return;
        m.cyl(0, -0.42, 0.14, 0.15, 0.07, 0.2, 9, gold);
        m.sphere(0, -0.43, 0.14, 0.04, 0.05, 0.04, 5, 4, 0x6a4a10);
      },
    },
  ];
}

/**
 * The root is called body here, not hips, and the six legs are part of its shape: they have no
 * joints and cannot be posed one by one.
 */
const scarab: Part[] = [
  {
    n: 'body',
    at: [0, 0.4, 0],
    build(m) {
      m.sphere(0, 0, 0, 0.3, 0.2, 0.42, 9, 6, [0.1, 0.35, 0.62, 0.25]);
      m.sphere(0, 0.02, 0.4, 0.17, 0.14, 0.15, 7, 5, 0x183048);
      eyes(m, 0.05, 0.52, 0.08, 0.05, glow(0.5, 1, 0.75));
      m.sphere(0, -0.1, -0.18, 0.2, 0.13, 0.22, 7, 5, glow(0.3, 0.95, 0.6));
      for (const z of [-0.18, 0.04, 0.24])
        for (const x of [-1, 1])
          m.with(M4.chain(M4.translate(x * 0.24, -0.12, z), M4.rotZ(x * 0.7)), (l) =>
            l.cbox(0, -0.12, 0, 0.015, 0.14, 0.015, 0x182028),
          );
      m.pyramid(0, 0, 0.54, 0.05, 0.26, 0x183048);
    },
  },
  ...[1, -1].map(
    (side): Part => ({
      n: side > 0 ? 'wingL' : 'wingR',
      p: 'body',
      at: [side * 0.08, 0.15, 0.05],
      build(m) {
        // The centre lies as far out as the half-width, 0.42, so the wing's inner edge falls on
        // the joint and it flaps from the body, not around its own middle.
        m.sphere(side * 0.42, 0, -0.08, 0.42, 0.02, 0.2, 8, 4, [0.75, 0.9, 1, 0.5]);
        m.sphere(side * 0.16, 0.03, -0.04, 0.18, 0.05, 0.32, 7, 5, [0.12, 0.5, 0.62, 0.2]);
      },
    }),
  ),
];

/** A bowl of coals that has learned to walk. */
const brazier: Part[] = (() => {
  // Wrapped in a function called at once, so that bronze and the leg shapes stay private to this
  // figure.
  const bronze = [0.56, 0.36, 0.16, -0.6];
  const leg: Build = (m) => {
    m.cyl(0, -0.8, 0, 0.1, 0.15, 0.8, 7, bronze);
    m.sphere(0, -0.8, 0, 0.14, 0.14, 0.14, 7, 5, 0x3a2a18);
  };
  // The lower leg, with the foot attached. From the hips at 1.6 go down 0.8 for the upper leg and
  // 0.72 + 0.07 for this one: the sole ends 0.01 above the ground.
  const foot: Build = (m) => {
    m.cyl(0, -0.72, 0, 0.09, 0.1, 0.72, 7, 0x6a4420);
    m.cbox(0, -0.72, 0.12, 0.2, 0.07, 0.3, bronze);
  };
  const barrel: Build = (m) => {
    // Cylinders grow along y, and the quarter turn about x lays that axis along +z, so the values
    // below are distances forward. The glowing disc covers 1.08 to 1.12 and so stands 0.02 out of
    // the muzzle, which ends at 1.1.
    m.with(M4.rotX(Math.PI / 2), (g) => {
      g.cyl(0, -0.4, 0, 0.2, 0.2, 0.7, 9, 0x4a3420);
      g.cyl(0, 0.3, 0, 0.16, 0.22, 0.8, 9, bronze);
      g.cyl(0, 1.08, 0, 0.15, 0.15, 0.04, 9, glow(1, 0.45, 0.1));
    });
  };
  return [
    { n: 'hips', at: [0, 1.6, 0], build: (m) => void m.cbox(0, 0, 0, 0.42, 0.14, 0.24, 0x5a3a1c) },
    { n: 'legL', p: 'hips', at: [0.4, 0, 0], build: leg },
    { n: 'legR', p: 'hips', at: [-0.4, 0, 0], build: leg },
    { n: 'legLb', p: 'legL', at: [0, -0.8, 0], build: foot },
    { n: 'legRb', p: 'legR', at: [0, -0.8, 0], build: foot },
    {
      n: 'torso',
      p: 'hips',
      at: [0, 0.12, 0],
      build(m) {
        lathe(
          m,
          0,
          0,
          0,
          [
            [0, 0.25],
            [0.2, 0.6],
            [0.62, 0.78],
            [0.72, 0.82, 0x3a2412],
            [0.8, 0.74, 0x3a2412],
          ],
          12,
          bronze,
        );
        // The bed of embers lies at 0.68, below the rim at 0.8, and its radius of 0.74 fits inside
        // the bowl, which is at least 0.78 wide there.
        m.cyl(0, 0.68, 0, 0.74, 0.74, 0.02, 12, glow(0.85, 0.25, 0.06));
        // A sunflower spiral: about 2.4 radians per step, the golden angle, with a distance that
        // grows with the square root, spreads the coals evenly. It simplifies to 0.22 * sqrt(at),
        // so the first lies in the middle and the ninth at 0.62, still inside the bowl. Odd ones
        // glow.
        for (let at = 0; at < 9; at++)
          m.sphere(
            Math.sin(at * 2.4) * 0.11 * Math.sqrt(at * 4),
            0.74,
            Math.cos(at * 2.4) * 0.11 * Math.sqrt(at * 4),
            0.16,
            0.13,
            0.16,
            5,
            4,
            at % 2 ? glow(1, 0.5, 0.1) : 0x2a1a14,
          );
        eyes(m, 0.42, 0.68, 0.24, 0.1, glow(1, 0.75, 0.2));
        m.cbox(0, 0.2, 0.62, 0.22, 0.04, 0.05, 0x201008);
      },
    },
    { n: 'gunL', p: 'torso', at: [0.95, 0.34, 0.1], build: barrel },
    { n: 'gunR', p: 'torso', at: [-0.95, 0.34, 0.1], build: barrel },
  ];
})();

/** Red, tall, and heard from everywhere. */
const herald = human({
  skin: 0x8a5a3c,
  hips: 1.05,
  skirt(m) {
    // Hem at 1.05 - 1 = 0.05 above the ground, so the legs are covered. A change to hips needs the
    // same change here. The gold band is 0.01 wider than the hem so that it shows outside the
    // cloth.
    m.cyl(0, -1, 0, 0.36, 0.17, 1.05, 9, 0xb0202a);
    m.cyl(0, -1, 0, 0.37, 0.37, 0.07, 9, gold);
  },
  torso(m) {
    m.cyl(0, 0, 0, 0.16, 0.23, 0.52, 9, 0xb0202a);
    m.cyl(0, 0.4, 0, 0.27, 0.16, 0.13, 10, gold);
  },
  head(m) {
    m.sphere(0, 0.66, 0, 0.12, 0.15, 0.13, 8, 6, 0x8a5a3c);
    m.cyl(0, 0.72, 0, 0.15, 0.2, 0.42, 9, 0xf4ead0);
    m.cyl(0, 0.72, 0, 0.16, 0.16, 0.06, 9, gold);
    m.sphere(0, 1.16, 0, 0.1, 0.1, 0.1, 7, 5, gold);
    eyes(m, 0.68, 0.11, 0.05, 0.025, 0xffffff);
    // The horn is drawn with the head and so belongs to the torso; the arms do not carry it. A
    // quarter turn less 0.25 radians points it forward and a little up, and the flare starts at
    // 0.8, where the tube ends.
    m.with(M4.chain(M4.translate(0, 0.58, 0.12), M4.rotX(Math.PI / 2 - 0.25)), (h) => {
      h.cyl(0, 0, 0, 0.025, 0.035, 0.8, 7, gold);
      h.cyl(0, 0.8, 0, 0.04, 0.19, 0.3, 10, gold, false);
    });
  },
});

/** Has brought his own door. */
const shield = human({
  skin: 0x5a6a8a,
  legs: 0x303848,
  thick: 1.35,
  skirt: kilt(0x24304a, 0.24, 0.3),
  torso(m) {
    m.cyl(0, 0, 0, 0.2, 0.3, 0.52, 9, 0x24304a);
    for (let at = 0; at < 3; at++) m.sphere(0, 0.12 + at * 0.13, 0.27, 0.025, 0.025, 0.02, 5, 4, gold);
  },
  head(m) {
    m.sphere(0, 0.66, 0, 0.15, 0.16, 0.15, 8, 6, 0x5a6a8a);
    m.cyl(0, 0.74, 0, 0.16, 0.18, 0.14, 9, 0x24304a);
    m.cbox(0, 0.74, 0.16, 0.14, 0.012, 0.07, 0x101820);
    eyes(m, 0.67, 0.13, 0.06, 0.028, glow(1, 0.9, 0.5));
    m.cbox(0, 0.58, 0.15, 0.1, 0.03, 0.03, 0x2a2018);
  },
  handL(m) {
    // The arm points ahead, so that "down" is before him.
    m.with(M4.chain(M4.translate(-0.3, -0.68, 0.12), M4.rotX(Math.PI / 2)), (d) => {
      d.cbox(0, 0, 0, 0.52, 0.86, 0.05, 0x7a3c1c);
      for (const [x, y] of [
        [-0.24, 0.4],
        [0.24, 0.4],
        [-0.24, -0.4],
        [0.24, -0.4],
      ] as const)
        for (const z of [-0.06, 0.06]) d.cbox(x, y, z, 0.17, 0.3, 0.02, 0x9a5428);
      for (const z of [-0.1, 0.1]) {
        d.sphere(0.42, 0, z, 0.05, 0.05, 0.05, 7, 5, gold);
        d.cbox(0, 0.42, z * 0.9, 0.07, 0.04, 0.01, gold);
      }
    });
  },
});

/** A finger on its lips. */
const hush = human({
  skin: 0xb8b4a8,
  hips: 1,
  skirt(m) {
    m.cyl(0, -0.97, 0, 0.3, 0.2, 1, 10, 0xa8a498);
    // Eight folds around the robe: 0.785 is close to an eighth of a full turn.
    for (let at = 0; at < 8; at++)
      m.cyl(Math.sin(at * 0.785) * 0.25, -0.97, Math.cos(at * 0.785) * 0.25, 0.035, 0.02, 0.9, 5, 0x9a968a);
  },
  torso: (m) => void m.cyl(0, 0, 0, 0.18, 0.22, 0.52, 9, 0xb0aca0),
  head(m) {
    m.sphere(0, 0.68, 0, 0.13, 0.17, 0.14, 9, 7, 0xc4c0b4);
    // The hood's front is at -0.05 + 0.17 = 0.12 and the face's at 0.14, so only 0.02 of the face
    // comes through. Moving the hood forward or making it deeper buries the features.
    m.sphere(0, 0.7, -0.05, 0.2, 0.22, 0.17, 9, 6, 0x989488);
    m.cyl(0, 0.4, -0.08, 0.24, 0.19, 0.3, 9, 0x989488, false);
    eyes(m, 0.7, 0.12, 0.055, 0.028, 0x35322c);
    m.cbox(0, 0.6, 0.13, 0.03, 0.01, 0.01, 0x55524a);
    m.cbox(0, 0.66, 0.145, 0.014, 0.035, 0.02, 0xc4c0b4);
  },
});

/** Built by himself, out of what was left over. */
const mason: Part[] = (() => {
  // Stacks courses of brick upwards from y, the bottom edge of the wall.
  const wall = (m: Meshes, w: number, h: number, d: number, y: number) => {
    // Courses are about 0.24 high but always fill h exactly: 1.5 / 0.24 = 6.25 gives 6 courses of
    // 0.25. The minimum of 2 also prevents a division by zero for very low walls.
    const rows = Math.max(2, Math.round(h / 0.24));
    for (let row = 0; row < rows; row++) {
      // A fixed pattern of shades in place of chance. Rows 0 to 3 give remainders 0, 7, 4 and 1,
      // so k is 0.8, 1.045, 0.94 and 0.835, the same in each build.
      const k = 0.8 + ((row * 37) % 10) * 0.035;
      const inset = row % 2 ? 0.03 : 0;
      // cbox takes a centre and half-sizes, hence the halves. Taking 0.012 off each half-height
      // leaves a joint of 0.024 between courses, and odd rows are drawn in by 0.03 on each side.
      m.cbox(0, y + (row + 0.5) * (h / rows), 0, w / 2 - inset, h / rows / 2 - 0.012, d / 2 - inset, [
        0.72 * k,
        0.42 * k,
        0.27 * k,
      ]);
    }
  };
  // Puts the wall's bottom at -h, so its top meets the joint at 0. The h given here must match the
  // offset of the part hung below, as 0.8 does for the shins.
  const limb =
    (w: number, h: number): Build =>
    (m) =>
      wall(m, w, h, w, -h);
  return [
    { n: 'hips', at: [0, 1.75, 0], build: (m) => wall(m, 1.3, 0.4, 0.8, -0.2) },
    { n: 'legL', p: 'hips', at: [0.4, -0.1, 0], build: limb(0.5, 0.8) },
    { n: 'legR', p: 'hips', at: [-0.4, -0.1, 0], build: limb(0.5, 0.8) },
    { n: 'shinL', p: 'legL', at: [0, -0.8, 0], build: limb(0.62, 0.84) },
    { n: 'shinR', p: 'legR', at: [0, -0.8, 0], build: limb(0.62, 0.84) },
    {
      n: 'torso',
      p: 'hips',
      at: [0, 0.2, 0],
      build(m) {
        wall(m, 1.9, 1.5, 1.1, 0);
        wall(m, 0.8, 0.7, 0.7, 1.5);
        eyes(m, 1.9, 0.37, 0.18, 0.08, glow(1, 0.7, 0.25));
        m.cbox(0, 1.66, 0.35, 0.2, 0.03, 0.03, 0x281408);
        m.cbox(0, 2.24, 0, 0.5, 0.05, 0.45, 0xf0d040);
        m.sphere(0, 2.25, 0, 0.36, 0.24, 0.36, 9, 5, 0xf0d040);
      },
    },
    ...[1, -1].map(
      (side): Part => ({
        n: side > 0 ? 'armL' : 'armR',
        p: 'torso',
        at: [side * 1.2, 1.25, 0],
        build(m) {
          // The upper arm reaches 0.05 above the joint to close the shoulder, and the heavier
          // forearm starts exactly at its lower end, -0.95. Both are one part, so there is no
          // elbow.
          wall(m, 0.46, 1, 0.46, -0.95);
          wall(m, 0.7, 0.8, 0.7, -1.75);
        },
      }),
    ),
  ];
})();

/** Black and white, a beak, and a stack of plates. */
const steward = human({
  skin: 0x181820,
  legs: 0x181820,
  hips: 1.1,
  thick: 1.1,
  skirt(m) {
    // Two coat tails hung from just above the hips; the turn by 0.2 swings their lower ends
    // backwards, clear of the legs.
    for (const x of [-0.12, 0.12])
      m.with(M4.chain(M4.translate(x, 0, -0.16), M4.rotX(0.2)), (t) => t.cbox(0, -0.4, 0, 0.1, 0.42, 0.02, 0x181820));
  },
  torso(m) {
    m.cyl(0, 0, 0, 0.17, 0.25, 0.55, 9, 0x181820);
    m.cbox(0, 0.3, 0.2, 0.09, 0.24, 0.04, 0xf8f4ec);
    m.cbox(0, 0.5, 0.25, 0.07, 0.03, 0.02, 0xc02030);
  },
  head(m) {
    m.cyl(0, 0.52, 0, 0.07, 0.06, 0.3, 7, 0xf0ece0);
    m.sphere(0, 0.9, 0.02, 0.13, 0.13, 0.16, 8, 6, 0xf0ece0);
    // The beak bends because the drop grows with the square of the step: 0.012 at the second ball,
    // 0.192 at the fifth. The balls shrink towards the tip and are long enough in z to overlap.
    for (let at = 0; at < 5; at++)
      m.sphere(
        0,
        0.88 - at * at * 0.012,
        0.17 + at * 0.08,
        0.045 - at * 0.006,
        0.04 - at * 0.005,
        0.07,
        6,
        4,
        0x202028,
      );
    eyes(m, 0.94, 0.1, 0.11, 0.03, glow(1, 0.3, 0.2));
    m.cyl(0, 1.0, -0.02, 0.15, 0.13, 0.04, 9, gold);
  },
  handL(m) {
    // The stack grows along the arm's +z, which points up once the arm is held out ahead. With the
    // arm hanging down, the plates stand on edge.
    m.with(M4.chain(M4.translate(0, -0.66, 0), M4.rotX(Math.PI / 2)), (t) => {
      // Steps of 0.05 with plates 0.04 thick leave a thin gap between them. The remainder is 0 for
      // plates 0, 3 and 6, and those get the blue.
      for (let at = 0; at < 9; at++) t.cyl(0, 0.02 + at * 0.05, 0, 0.13, 0.24, 0.04, 10, at % 3 ? 0xf8f4ec : 0x3a70b0);
    });
  },
  hand: (m) => void m.cyl(0, -0.7, 0, 0.2, 0.2, 0.02, 10, 0xf8f4ec),
});

/** The largest mask at his own feast; what is behind it he shows nobody. */
const host: Part[] = [
  ...human({
    skin: 0xb08048,
    hips: 1,
    thick: 1.7,
    skirt(m) {
      m.cyl(0, -0.95, 0, 0.5, 0.3, 1, 12, 0xf8f4e8);
      // Twelve stripes, 0.524 radians apart, about a twelfth of a turn. The count must stay even,
      // or two of the same colour meet where the ring closes.
      for (let at = 0; at < 12; at++)
        m.cbox(
          Math.sin(at * 0.524) * 0.42,
          -0.5,
          Math.cos(at * 0.524) * 0.42,
          0.035,
          0.36,
          0.035,
          at % 2 ? 0xb0202a : 0xf8f4e8,
        );
    },
    torso(m) {
      m.cyl(0, 0, 0, 0.3, 0.42, 0.6, 12, 0x2a4a9a);
      m.cyl(0, 0.42, 0, 0.5, 0.22, 0.2, 12, gold);
    },
    head(m) {
      m.sphere(0, 0.85, 0, 0.24, 0.28, 0.24, 10, 8, glow(1, 0.4, 0.12));
      m.cyl(0, 1.02, -0.02, 0.3, 0.4, 0.34, 12, gold, false);
      for (let at = 0; at < 8; at++)
        m.pyramid(Math.sin(at * 0.785) * 0.37, 1.34, Math.cos(at * 0.785) * 0.37, 0.07, 0.2, gold);
    },
  }),
  {
    n: 'mask',
    p: 'torso',
    at: [0, 1.12, 0.22],
    // A part of its own, so it can be moved apart from the glowing head, which is drawn with the
    // torso. The origin is near the mask's upper edge and the features lie below it: the face's
    // middle, 1.12 - 0.28 = 0.84, falls in front of the head's at 0.85, and 0.3 by 0.36 covers the
    // head's 0.24 by 0.28.
    build(m) {
      m.sphere(0, -0.28, 0.02, 0.3, 0.36, 0.1, 12, 9, gold);
      for (const x of [-0.11, 0.11]) {
        m.sphere(x, -0.2, 0.11, 0.07, 0.045, 0.03, 8, 5, 0x101820);
        m.cbox(x, -0.12, 0.115, 0.09, 0.014, 0.02, 0x2a4a9a);
      }
      m.cbox(0, -0.32, 0.13, 0.03, 0.09, 0.03, gold);
      m.sphere(0, -0.47, 0.1, 0.13, 0.04, 0.03, 8, 5, 0x6a1818);
      m.cyl(0, -0.84, 0.04, 0.04, 0.05, 0.24, 7, 0x2a4a9a);
    },
  },
];

export interface Model {
  parts: readonly Part[];
  /** How large it is drawn; the figure of a person is 1.9 metres high. */
  scale: number;
}

/**
 * The Record type makes the compiler demand an entry for each BreedId. A part list is created once
 * and shared by all figures of its breed, so state that belongs to one figure must be kept
 * elsewhere. ram is called twice and gives two independent lists.
 */
export const MODELS: Readonly<Record<BreedId, Model>> = {
  runner: { parts: runner, scale: 1 },
  urn: { parts: urn, scale: 1 },
  slinger: { parts: slinger, scale: 1.05 },
  hopper: { parts: hopper, scale: 1.1 },
  ram: { parts: ram(0xc0ac88, 0x8a7450, true), scale: 1.3 },
  scarab: { parts: scarab, scale: 1 },
  brazier: { parts: brazier, scale: 1.15 },
  herald: { parts: herald, scale: 1.08 },
  shield: { parts: shield, scale: 1.12 },
  hush: { parts: hush, scale: 1.2 },
  mason: { parts: mason, scale: 1.05 },
  bellwether: { parts: ram(0x8a8290, gold, true), scale: 3 },
  steward: { parts: steward, scale: 2.5 },
  host: { parts: host, scale: 4.4 },
};

/**
 * Kept by hand beside the models, so recolouring a figure does not change it here. The table is
 * rebuilt on each call, and the caller gets a fresh array. The cast is needed because the literals
 * are inferred as number[]; it also means that the compiler does not check for four components.
 */
export const clayOf = (kind: BreedId): readonly [number, number, number, number] =>
  ({
    runner: [0.8, 0.45, 0.25, 1],
    urn: [0.8, 0.3, 0.15, 1],
    slinger: [0.3, 0.5, 0.3, 1],
    hopper: [0.2, 0.6, 0.5, 1],
    ram: [0.8, 0.74, 0.6, 1],
    scarab: [0.3, 0.9, 0.6, 1],
    brazier: [1, 0.5, 0.15, 1],
    herald: [0.75, 0.15, 0.18, 1],
    shield: [0.5, 0.3, 0.2, 1],
    hush: [0.75, 0.73, 0.68, 1],
    mason: [0.7, 0.42, 0.28, 1],
    bellwether: [0.6, 0.58, 0.66, 1],
    steward: [0.95, 0.95, 0.95, 1],
    host: [1, 0.8, 0.3, 1],
  })[kind] as [number, number, number, number];
