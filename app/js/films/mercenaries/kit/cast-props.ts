/*
 * Builds the props from boxes, prisms, balls and tubes, as functions that draw into a Builder
 * handed to them. make gives a recipe a Smith around that builder, while a few simple props use
 * the builder directly. LABELS holds the picture faces of the paper, the sign and the van under
 * the same keys as in PROPS, placed just in front of those bodies, so the sizes in both tables
 * must change together. Recipes that push a matrix pop it again, which leaves the builder's stack
 * as they found it.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { bridge, fretNeck, guitarBody } from './cast-guns.ts';
import { bulbs, glowing } from './cast-headwear.ts';
import { around, rotX, rotY, rotZ, Smith } from './cast-shapes.ts';
import type { MercenaryCast } from './types.ts';

/**
 * A new Smith is made for each call. The void drops what the recipe returns, so a recipe may be a
 * single chained expression.
 */
const make =
  (build: (m: Smith) => unknown) =>
  (b: Builder): void =>
    void build(new Smith(b));

/** Wheels of cars: at both sides of each axle. */
function wheels(
  m: Smith,
  x: number,
  y: number,
  axles: readonly number[],
  r: number,
  half: number,
  colour: number,
): void {
  // The callers pass the same number for y and r, which puts the bottom of the tyres at height 0.
  for (const side of [-1, 1])
    for (const z of axles) {
      // An upright prism turned a quarter about z has its axis along x, like an axle.
      m.prism(12, [r, r], [side * x, y, z], [-half, half], colour, {}, rotZ(Math.PI / 2));
      // The hubcap's outer face stands 0.01 out from the tyre and its inner face is sunk 0.002
      // into it, so the two never share a plane.
      m.prism(
        10,
        [r * 0.5, r * 0.5],
        [side * (x + half + 0.004), y, z],
        [-0.006, 0.006],
        0x8a8c90,
        {},
        rotZ(Math.PI / 2),
      );
    }
}

/** A quad that a caller draws with a texture; without one it is plain paper. */
const card = (b: Builder, w: number, h: number, [x, y, z]: readonly number[], colour = 0xffffff) =>
  b.quad(
    [x! - w / 2, y! - h / 2, z!],
    [x! + w / 2, y! - h / 2, z!],
    [x! + w / 2, y! + h / 2, z!],
    [x! - w / 2, y! + h / 2, z!],
    colour,
  );

/** The faces of things that carry a picture, apart from the things. */
export const LABELS: Readonly<Record<string, (b: Builder) => void>> = {
  // The sheet in PROPS is 0.006 thick, so its front is at 0.003 and this face lies 0.001 before
  // it.
  paper: (b) => void card(b, 1, 1, [0, 0, 0.004]),
  // The board is 0.034 thick with its front at 0.017; the face floats 0.003 before it.
  sign: (b) => void card(b, 1, 1, [0, 0, 0.02]),
  van(b) {
    // Both sides read from left to right.
    const [x, low, high, z] = [1.056, 0.45, 1.85, 2.2];
    // Seen from outside, the corners go low left, low right, high right, high left, in the same
    // order as in card. On this side that starts at +z, on the other at -z; without swapping z one
    // picture would be mirrored. The 1.056 is 0.006 outside the body's half width of 1.05.
    b.quad([x, low, z], [x, low, -z], [x, high, -z], [x, high, z], 0xffffff);
    b.quad([-x, low, -z], [-x, low, z], [-x, high, z], [-x, high, -z], 0xffffff);
  },
};

/**
 * The outline starts at the root, from which dragonWing fans its triangles; the first two points
 * are also the ends of the spar. Reordering the points would break both.
 */
const wing = [
  [0, 0, 0],
  [0.42, 0.18, 0.05],
  [0.5, 0.05, -0.1],
  [0.36, -0.02, -0.2],
  [0.18, -0.02, -0.18],
] as const;

export const PROPS: MercenaryCast['PROPS'] = {
  mushroomRed: make((m) => {
    m.prism(16, [1, 0.9], [0, 0, 0], [0, 2.7], 0xf2ead8)
      .ball([2.7, 1.35, 2.7], [0, 2.6, 0], 0xd8281e, 18, 10)
      .prism(18, [2.68, 2.4], [0, 2.6, 0], [-0.02, 0.02], 0xc8b8a0);
    // Places of the spots measured from the middle of the cap at height 2.6, and the radius of
    // each.
    for (const [x, y, z, r] of [
      [0, 1.3, 0, 0.7],
      [1.6, 1, 0.9, 0.55],
      [-1.5, 1.05, 0.8, 0.6],
      [0.4, 0.95, -1.7, 0.55],
      [-0.9, 0.85, -1.8, 0.45],
      [1.9, 0.6, -0.9, 0.45],
      [-2.1, 0.55, -0.6, 0.45],
      [0.2, 0.6, 2.2, 0.5],
    ] as const) {
      // Dividing by the cap's radii turns the place into a direction as on a ball. The spot at
      // [1.6, 1, 0.9] gives an n[1] of about 0.74 and so a lean of about 0.74 radians.
      const n = V3.norm([x / 2.7, y / 1.35, z / 2.7]);
      // Rounding can push the value a hair past 1, where acos gives NaN; the spot on the very top
      // comes out at 1.
      const lean = Math.acos(Math.max(-1, Math.min(1, n[1])));
      // The spot is first tipped towards +z, then turned to its side of the cap, then moved there.
      // The three matrices are one push, so one pop undoes them.
      m.b.push(M4.translate(x, 2.6 + y, z), rotY(Math.atan2(n[0], n[2])), rotX(lean));
      m.b.ellipsoid(r, 0.06, r, 10, 4, 0xf6f2ea).pop();
    }
  }),
  mushroomGreen: make((m) => {
    m.prism(14, [0.55, 0.5], [0, 0, 0], [0, 3.4], 0xf2ead8).ball([1.4, 0.75, 1.4], [0, 3.3, 0], 0x3aa82a, 16, 8);
    // These spots stay level: they get no lean as on the red cap.
    for (const [x, y, z, r] of [
      [0, 0.75, 0, 0.35],
      [0.9, 0.5, 0.5, 0.28],
      [-0.8, 0.5, -0.6, 0.3],
    ] as const)
      m.ball([r, 0.05, r], [x, 3.3 + y, z], 0xf6f2ea, 8, 4);
  }),
  sentry: make((m) => {
    // Three legs about a third of a circle apart. Each is turned to its own direction before it is
    // moved out, and the negative angle about x tips its top inwards, to the middle.
    for (const a of [0, 2.1, 4.2])
      m.box([0.03, 0.3, 0.03], [0.18 * Math.sin(a), 0.12, 0.18 * Math.cos(a)], 0x3a3a3c, rotY(a), rotX(-0.6));
    m.box([0.08, 0.1, 0.08], [0, 0.3, 0], 0x4a4a4c)
      .box([0.2, 0.16, 0.3], [0, 0.42, 0.02], 0x5a5c60)
      .rod(8, [0.03, 0.03], [0, 0.44, 0.22], [-0.05, 0.12], 0x2a2a2c);
    for (const side of [-1, 1]) m.box([0.02, 0.12, 0.14], [side * 0.11, 0.42, 0], 0x3a3a3c);
  }),
  sentry3: make((m) => {
    for (const a of [0, 2.1, 4.2])
      m.box([0.05, 0.42, 0.05], [0.32 * Math.sin(a), 0.18, 0.32 * Math.cos(a)], 0x2a2c30, rotY(a), rotX(-0.55));
    m.box([0.14, 0.16, 0.14], [0, 0.42, 0], 0x3a3c42).box([0.36, 0.24, 0.5], [0, 0.62, 0.02], 0x4a6aa8);
    for (const side of [-1, 1]) {
      m.box([0.12, 0.12, 0.2], [side * 0.24, 0.6, 0.18], 0x2a2c30);
      // Six thin barrels on a circle of 0.035 about the middle of each side block. They run from z
      // 0.14 to 0.58, while the block ends at 0.28.
      for (const { s, c } of around(6))
        m.rod(6, [0.012, 0.012], [side * 0.24 + 0.035 * s, 0.6 + 0.035 * c, 0.36], [-0.22, 0.22], 0x242426);
    }
    m.box([0.3, 0.2, 0.24], [0, 0.86, -0.06], 0x4a6aa8);
    // The box behind has its front at z 0.06, so these four dark squares stand 0.006 out of it.
    for (const x of [-0.07, 0.07])
      for (const y of [-0.05, 0.05]) m.box([0.06, 0.06, 0.01], [x, 0.86 + y, 0.061], 0x101012);
  }),
  sandwiches: make((m) => {
    m.prism(18, [0.26, 0.3], [0, 0, 0], [0, 0.02], 0xf2f0ea);
    const g = rand(5);
    for (let i = 0; i < 14; i++) {
      // The order of the calls decides which number becomes angle, distance or turn; one more call
      // to g would rearrange all that follows.
      const [angle, far, turn] = [g() * 2 * Math.PI, g() * 0.18, g() * Math.PI];
      // Six to a layer: 0 to 5 lie at height 0.05, 6 to 11 at 0.11 and the last two at 0.17.
      m.b.push(M4.translate(Math.sin(angle) * far, 0.05 + 0.06 * Math.floor(i / 6), Math.cos(angle) * far), rotY(turn));
      m.box([0.12, 0.025, 0.07], [0, 0, 0], 0xd6a860)
        .box([0.13, 0.012, 0.08], [0, 0.02, 0], i % 2 ? 0x5a9a3a : 0xc84a3a)
        .box([0.12, 0.022, 0.07], [0, 0.035, 0], 0xd6a860);
      m.b.pop();
    }
  }),
  pizza: make((m) => {
    m.prism(20, [0.26, 0.26], [0, 0, 0], [0, 0.02], 0xd8a050).prism(
      20,
      [0.23, 0.23],
      [0, 0.021, 0],
      [0, 0.004],
      0xc8502a,
    );
    const g = rand(9);
    for (let i = 0; i < 12; i++) {
      // Angle and distance are drawn anew for each slice, the distance scaled by 0.18 to fit the
      // sauce's radius of 0.23.
      const [angle, far] = [g() * 2 * Math.PI, g() * 0.18];
      m.prism(8, [0.022, 0.022], [Math.sin(angle) * far, 0.027, Math.cos(angle) * far], [0, 0.006], 0x8a2a1a);
    }
  }),
  van: make((m) => {
    m.box([2.1, 1.7, 4.6], [0, 1.05, 0], 0x141414)
      .box([2, 0.3, 4.4], [0, 0.3, 0], 0x0c0c0c)
      .box([2.12, 0.6, 1], [0, 1.45, 1.6], glowing(0x4ad83a, 0.6));
    wheels(m, 1, 0.36, [-1.5, 1.5], 0.36, 0.12, 0x1a1a1a);
    // The body ends at z 2.3, and the windscreen's back is at 2.301, so it does not flicker
    // against the body.
    m.box([1.8, 0.55, 0.01], [0, 1.45, 2.306], 0x2c4438).box([1.9, 0.16, 0.06], [0, 0.4, 2.32], 0x8a8c90);
    for (const side of [-1, 1]) m.ball([0.13, 0.1, 0.04], [side * 0.78, 0.72, 2.31], glowing(0xfff2c8, 0.8), 10, 6);
  }),
  jeep: make((m) => {
    m.box([1.9, 0.8, 4], [0, 0.8, 0], 0x2e4a2a).box([1.7, 0.6, 1.6], [0, 1.5, -0.4], 0x24381f);
    wheels(m, 0.95, 0.4, [-1.3, 1.3], 0.4, 0.15, 0x161616);
    // The cabin's front is at z 0.4 and the pane begins at 0.401. If the cabin moves, the pane has
    // to move with it.
    m.box([1.5, 0.42, 0.01], [0, 1.5, 0.406], 0x8aa8a8).box([1.1, 0.4, 0.02], [0, 0.85, 2.005], 0x1a2a18);
    for (const side of [-1, 1]) m.ball([0.12, 0.12, 0.05], [side * 0.74, 0.9, 2], glowing(0xfff2c8, 0.6), 10, 6);
  }),
  carRed: make((m) => {
    m.box([1.8, 0.6, 4.2], [0, 0.6, 0], 0xb8241c).box([1.6, 0.5, 2], [0, 1.1, -0.2], 0x8a1a14);
    wheels(m, 0.9, 0.32, [-1.3, 1.3], 0.32, 0.12, 0x161616);
    // The cabin is 2 long about z -0.2, so it ends at 0.8 and -1.2; the panes sit 0.006 beyond.
    // The side windows do the same with its half width of 0.8.
    for (const z of [0.806, -1.206]) m.box([1.44, 0.36, 0.01], [0, 1.12, z], 0x9ab4bc);
    for (const side of [-1, 1])
      m.box([0.01, 0.34, 1.7], [side * 0.806, 1.12, -0.2], 0x9ab4bc).ball(
        [0.14, 0.09, 0.05],
        [side * 0.66, 0.68, 2.1],
        glowing(0xfff2c8, 0.6),
        10,
        6,
      );
  }),
  arrow: make((m) => {
    m.rod(5, [0.008, 0.008], [0, 0, 0], [-0.35, 0.35], 0x8a6a42).rod(4, [0.02, 0], [0, 0, 0.37], [0, 0.06], 0x8a8a8a);
    for (const a of [0, 2.1, 4.2])
      m.box([0.004, 0.03, 0.08], [0.015 * Math.sin(a), 0.015 * Math.cos(a), -0.3], 0xd8d0c0);
  }),
  lightsCoil(b) {
    // The coil rises and falls three times on its way round, between heights 0.005 and 0.035.
    bulbs(b, (a) => [0.16 * Math.sin(a), 0.02 + 0.015 * Math.sin(3 * a), 0.16 * Math.cos(a)], [0.015, 0, 0]);
    // Without its caps the prism is an open hoop, the wire; with them it would be a flat plate.
    b.at(0, 0.02, 0, () =>
      b.prism(18, 0.16, 0.16, -0.005, 0.16, 0.16, 0.005, 0x1c2a1a, { capTop: false, capBottom: false }),
    );
  },
  dragonWing: make((m) => {
    // The five points give three triangles, each from the root to two neighbours, so the loop
    // stops one before the last point.
    for (let at = 1; at < wing.length - 1; at++) {
      const [root, one, next] = [wing[0], wing[at]!, wing[at + 1]!];
      m.b.tri(root, one, next, 0xe8a02a);
      // The underside lies a millimetre away: in one plane the two would flicker.
      const normal = V3.norm(V3.cross(V3.sub(one, root), V3.sub(next, root)));
      // With next and one swapped the triangle winds the other way, which makes it face away from
      // the upper one.
      const [a, b, c] = [root, next, one].map((point) => V3.sub(point, V3.mul(normal, 0.001)));
      m.b.tri(a!, b!, c!, 0xc8801a);
    }
    m.tube([wing[0], wing[1]], [0.02, 0.008], 5, 0x8a3ab8);
  }),
  deskLair: make((m) => {
    m.box([2.2, 0.9, 0.9], [0, 0.45, 0], 0x2a3a6a).box([2.3, 0.06, 1], [0, 0.92, 0], 0x3a4a7a);
    // The desk's top surface is at 0.95, and these are 0.24 high about 1.07, so they stand exactly
    // on it.
    for (const [x, colour] of [
      [-0.7, 0x8a2a2a],
      [-0.55, 0x2a6a3a],
      [-0.42, 0xd8c84a],
    ] as const)
      m.box([0.08, 0.24, 0.18], [x, 1.07, -0.2], colour);
    for (const x of [0.35, 0.8])
      m.box([0.4, 0.3, 0.04], [x, 1.2, -0.2], 0x1a1a1c)
        .box([0.36, 0.26, 0.002], [x, 1.2, -0.179], glowing(0x6aa8e8, 0.7))
        .box([0.06, 0.08, 0.06], [x, 1.02, -0.2], 0x1a1a1c);
  }),
  robotSpider: make((m) => {
    // The origin is the middle of the body, and the feet reach down to -0.85; a caller who wants
    // it on a floor has to raise it by that much.
    m.ball([0.32, 0.22, 0.32], [0, 0, 0], 0xe8e8e4, 14, 8)
      .ball([0.16, 0.16, 0.16], [0, -0.1, 0.22], 0x2a2a30, 12, 8)
      .ball([0.04, 0.04, 0.02], [0, -0.1, 0.375], glowing(0xff6ab8, 1));
    // Starting an eighth of a turn in puts the four legs on the diagonals, clear of the eye at the
    // front.
    for (const { s, c } of around(4, Math.PI / 4)) {
      const leg = [
        [0.25 * s, 0, 0.25 * c],
        [0.6 * s, 0.28, 0.6 * c],
        [0.78 * s, -0.45, 0.78 * c],
        [0.58 * s, -0.85, 0.58 * c],
      ] as const;
      // One radius for each point of the leg; the balls at the second and third points cover the
      // bends.
      m.tube(leg, [0.05, 0.045, 0.035, 0.018], 7, 0xe8e8e4)
        .ball([0.065, 0.065, 0.065], leg[1], 0x9a9aa0)
        .ball([0.05, 0.05, 0.05], leg[2], 0x9a9aa0);
    }
    m.prism(10, [0.05, 0.05], [0, 0, 0], [0.2, 4.2], 0x8a8a90);
  }),
  speaker: make((m) => {
    m.box([1.2, 1.2, 0.6], [0, 0.6, 0], 0x1c1c1e);
    // The cabinet's front is at z 0.3, and each smaller disc lies 0.003 before the larger one; in
    // one plane they would flicker.
    for (const x of [-0.28, 0.28])
      for (const y of [0.88, 0.32])
        m.disc(0.25, 18, [x, y, 0.301], 0x2a2a2e)
          .disc(0.18, 16, [x, y, 0.304], 0x101012)
          .disc(0.06, 12, [x, y, 0.307], 0x3a3a3e);
  }),
  deskLamp: make((m) =>
    m
      .prism(12, [0.1, 0.1], [0, 0, 0], [0, 0.03], 0x2a2a2a)
      .tube(
        [
          [0, 0.03, 0],
          [0, 0.5, 0.05],
          [0.2, 0.72, 0.1],
        ],
        0.012,
        5,
        0x2a2a2a,
      )
      .prism(12, [0.14, 0.04], [0.24, 0.7, 0.12], [-0.16, 0], 0xd8c8a0, { capBottom: false, capTop: false }, rotZ(0.6))
      .ball([0.05, 0.05, 0.05], [0.28, 0.6, 0.12], glowing(0xfff2c8, 1)),
  ),
  guitarHalfA: make((m) => {
    guitarBody(m.b, [
      [-0.25, 0.03],
      [-0.235, 0.13],
      [-0.14, 0.175],
      [-0.05, 0.14],
    ]);
    bridge(m.disc(0.045, 14, [0, -0.04, 0.056], 0x1a120c));
    // The splinters grow upwards from the body's last pair, height -0.05 and half width 0.14.
    // Changing that pair means changing this call.
    splinters(m, -0.05, 1, 0.14);
  }),
  guitarHalfB: make((m) => {
    guitarBody(m.b, [
      [-0.03, 0.12],
      [0.04, 0.105],
      [0.12, 0.13],
      [0.2, 0.105],
      [0.235, 0.03],
    ]);
    fretNeck(m);
    // The counterpart: from this half's first pair, height -0.03 and half width 0.12, the
    // splinters point down.
    splinters(m, -0.03, -1, 0.12);
  }),
  robotHand: make((m) => {
    m.box([0.12, 0.06, 0.14], [0, 0.04, 0], 0x1c1c1e);
    // Three fingers run along +z and bend down at the tips; the tube after them is the thumb, on
    // the +x side.
    for (const x of [-0.04, 0, 0.04])
      m.tube(
        [
          [x, 0.05, 0.07],
          [x, 0.05, 0.16],
          [x, 0.02, 0.22],
        ],
        [0.014, 0.012, 0.01],
        5,
        0x2a2a2c,
      );
    m.tube(
      [
        [0.06, 0.05, 0.02],
        [0.11, 0.05, 0.08],
      ],
      [0.014, 0.01],
      5,
      0x2a2a2c,
    )
      .prism(12, [0.035, 0.035], [0, 0.075, -0.02], [0, 0.01], 0xd8d8d0)
      .box([0.1, 0.07, 0.12], [0, 0.045, -0.12], 0x3a3a3c);
  }),
  raygun: make((m) => {
    // The barrel lies along z and widens from 0.03 to 0.05 towards the glowing end, with the grip
    // below its rear.
    m.rod(10, [0.03, 0.05], [0, 0, 0], [-0.2, 0.25], 0xc8a040);
    for (const z of [-0.12, 0, 0.12]) m.rod(12, [0.09, 0.09], [0, 0, z], [-0.012, 0.012], 0xb08a30);
    m.ball([0.05, 0.05, 0.05], [0, 0, 0.3], glowing(0x6ad83a, 0.6), 8, 6).box(
      [0.04, 0.12, 0.05],
      [0, -0.08, -0.12],
      0x5a3a20,
    );
  }),
  // ── Of our own design ──
  crate: make((m) => {
    // Width and height of the crate, from which its posts, rails and lid are placed; the origin is
    // on the floor in the middle.
    const [w, h] = [0.62, 0.46];
    // The inner box is smaller than the frame: its sides are at 0.295, so posts, rails and braces
    // stand out from it.
    m.box([w - 0.03, h - 0.02, w - 0.03], [0, h / 2, 0], 0x9a7444);
    for (const [sx, sz] of [
      [1, 1],
      [1, -1],
      [-1, 1],
      [-1, -1],
    ] as const)
      m.box([0.06, h, 0.06], [(sx * (w - 0.05)) / 2, h / 2, (sz * (w - 0.05)) / 2], 0x7a5a34);
    for (const y of [0.035, h - 0.03])
      for (const turn of [0, 1, 2, 3]) {
        // Turning the whole frame by quarters lets one rail, described for the +z side, serve all
        // four sides.
        m.b.push(rotY((turn * Math.PI) / 2));
        m.box([w - 0.1, 0.06, 0.02], [0, y, w / 2 - 0.004], 0x84623a);
        m.b.pop();
      }
    for (const turn of [0, 1, 2, 3]) {
      m.b.push(rotY((turn * Math.PI) / 2));
      // Neighbouring sides slant opposite ways. The outer face is at 0.31, behind that of the
      // rails at 0.316, so brace and rail do not share a plane where they cross.
      m.box([0.7, 0.05, 0.014], [0, h / 2, w / 2 - 0.007], 0x8a683e, rotZ(turn % 2 ? 0.52 : -0.52));
      m.b.pop();
    }
    // Boards 0.115 wide at steps of 0.122 leave gaps of 0.007. The middles run from -0.244 to
    // 0.244.
    for (let board = 0; board < 5; board++)
      m.box([w - 0.01, 0.02, 0.115], [0, h - 0.005, (board - 2) * 0.122], board % 2 ? 0xa8804c : 0x9c7644);
  }),
  mop: make((m) => {
    // The origin is part way up the stick, not at the floor; the strands end near -0.9.
    m.prism(8, [0.014, 0.014], [0, 0, 0], [-0.62, 0.75], 0xc09a62).prism(
      8,
      [0.03, 0.024],
      [0, 0, 0],
      [-0.68, -0.58],
      0x8a8c90,
    );
    // The remainders of at vary the strands without chance: the ends spread by 0.1, 0.13 or 0.16
    // and hang to -0.9 or -0.88.
    for (const { s, c, at } of around(14))
      m.tube(
        [
          [0.016 * s, -0.66, 0.016 * c],
          [0.07 * s, -0.74, 0.07 * c],
          [(0.1 + 0.03 * (at % 3)) * s, -0.9 + 0.02 * (at % 2), (0.1 + 0.03 * (at % 3)) * c],
        ],
        [0.012, 0.014, 0.01],
        5,
        at % 2 ? 0xe4dfd2 : 0xd0cabb,
      );
  }),
  bucket: make((m) => {
    // Outer shell, inner shell, water and rim. Neither shell has a top cap, so one can see in. At
    // the water's height the inner wall is at about 0.143 and the outer at 0.149, so the water's
    // edge of 0.146 is hidden between them.
    m.prism(14, [0.12, 0.16], [0, 0, 0], [0, 0.28], 0x5a84a0, { capTop: false })
      .prism(14, [0.114, 0.154], [0, 0, 0], [0.008, 0.276], 0x466a84, { capTop: false })
      .prism(14, [0.146, 0.146], [0, 0, 0], [0.2, 0.205], 0x9ac0c8)
      .prism(14, [0.166, 0.166], [0, 0, 0], [0.27, 0.286], 0x7aa0b8, { capTop: false, capBottom: false });
    // Nine points from one side of the rim to the other. The middle one is at [0, 0.335, 0.13], so
    // the handle is tipped over to +z rather than standing up.
    const bail = Array.from({ length: 9 }, (_, i) => {
      const a = (i / 8) * Math.PI;
      return [0.165 * Math.cos(a), 0.27 + 0.13 * Math.sin(a) * 0.5, 0.13 * Math.sin(a)];
    });
    m.tube(bail, 0.006, 5, 0xb0b4b8);
    for (const [x, z, r] of [
      [0.05, 0.04, 0.03],
      [-0.04, 0.05, 0.024],
      [-0.02, -0.06, 0.034],
    ] as const)
      m.ball([r, r * 0.6, r], [x, 0.208, z], 0xf2f6f6, 8, 5);
  }),
  paper(b) {
    // One by one in size, to match the face in LABELS, so that the same scaling fits both.
    b.box(1, 1, 0.006, 0xf0ece0);
  },
  sign(b) {
    // The extra 0.06 leaves a border of 0.03 around the face in LABELS.
    b.box(1.06, 1.06, 0.034, 0x7a5a36);
  },
  bacon: make((m) => {
    const [steps, long, half] = [24, 0.62, 0.07];
    const wave = (u: number) => 0.016 * Math.sin(u * 19);
    const stripes = [0xf2d8c0, 0xb8402c, 0xe8b898, 0xa83422, 0xf0d4ba];
    stripes.forEach((colour, at) => {
      // Sideways place of the border k of the stripes, from -0.07 at 0 to 0.07 at 5, plus a waver
      // along the length. The remainder is 0 for the two outer borders, which waver with 0.4 of
      // the strength.
      const edge = (k: number, u: number) =>
        (k / stripes.length - 0.5) * 2 * half + 0.008 * Math.sin(u * 11 + k * 2) * (k % 5 ? 1 : 0.4);
      for (let i = 0; i < steps; i++) {
        const [u, v] = [i / steps, (i + 1) / steps];
        // w runs from 0 at the upper end to 1 at the lower. A stripe's second border is the next
        // one's first, computed alike, so no gap opens between them.
        const place = (w: number, k: number, back: number) => [edge(k, w), (0.5 - w) * long, wave(w) + back];
        m.b.quad(place(v, at, 0.008), place(v, at + 1, 0.008), place(u, at + 1, 0.008), place(u, at, 0.008), colour);
        // The back goes through its corners in the opposite order, so that it faces backwards, and
        // is 0.008 behind the front.
        m.b.quad(place(u, at, 0), place(u, at + 1, 0), place(v, at + 1, 0), place(v, at, 0), shade(colour, 0.8));
      }
    });
    // The nail by which it hangs.
    m.rod(8, [0.012, 0.012], [0, long / 2 - 0.03, 0.01], [0, 0.03], 0x8a8c90);
  }),
  dragonBody: make((m) => {
    const purple = 0x8a3ab8;
    // From the tail to the neck. The tube below needs one radius for each of these seven points;
    // it is thickest, 0.115, at the fourth.
    const spine = [
      [0, 0.02, -0.95],
      [0, -0.02, -0.62],
      [0, 0, -0.3],
      [0, 0.03, 0],
      [0, 0.06, 0.24],
      [0, 0.2, 0.42],
      [0, 0.3, 0.52],
    ];
    m.tube(spine, [0.008, 0.03, 0.07, 0.115, 0.095, 0.05, 0.045], 10, purple)
      .ball([0.07, 0.06, 0.2], [0, -0.02, 0.04], 0xe8c86a, 10, 7)
      .ball([0.066, 0.058, 0.085], [0, 0.32, 0.57], purple, 12, 8)
      .ball([0.044, 0.03, 0.07], [0, 0.3, 0.66], 0x9c4cc8, 10, 6)
      .box([0.05, 0.008, 0.08], [0, 0.262, 0.64], 0xc84a5a, rotX(0.2))
      .tube(
        [
          [0, 0.02, -0.93],
          [0, 0.05, -1],
          [0, 0.02, -1.08],
        ],
        [0.006, 0.045, 0.003],
        4,
        0xe8a02a,
      );
    // Horns, eyes, nostrils and legs are described once and mirrored by the sign of x.
    for (const side of [-1, 1]) {
      m.tube(
        [
          [side * 0.03, 0.36, 0.54],
          [side * 0.05, 0.42, 0.48],
          [side * 0.045, 0.47, 0.42],
        ],
        [0.014, 0.01, 0.002],
        6,
        0xf0e0b0,
      )
        .ball([0.016, 0.018, 0.012], [side * 0.044, 0.34, 0.612], 0xf4f0d8, 8, 6)
        .ball([0.007, 0.011, 0.006], [side * 0.048, 0.34, 0.622], 0x14101a, 6, 4)
        .ball([0.006, 0.006, 0.006], [side * 0.018, 0.318, 0.722], 0x3a1a4a, 5, 4);
      for (const z of [0.16, -0.2])
        m.tube(
          [
            [side * 0.06, -0.04, z],
            [side * 0.1, -0.13, z + 0.03],
            [side * 0.09, -0.17, z + 0.09],
          ],
          [0.03, 0.022, 0.012],
          7,
          purple,
        );
    }
    for (let i = 0; i < 9; i++) {
      const z = 0.3 - i * 0.13;
      const top = 0.06 + 0.115 * Math.max(0, 1 - Math.abs(z) * 0.9);
      m.prism(4, [0.02, 0.001], [0, top - 0.02, z], [0, 0.055], 0xe8a02a);
    }
  }),
  camera: make((m) =>
    m
      .box([0.085, 0.055, 0.034], [0, 0, 0], 0x2a2a2c)
      .box([0.086, 0.018, 0.035], [0, 0.02, 0], 0xb8bcc0)
      .box([0.03, 0.014, 0.03], [0, 0.034, 0], 0xb8bcc0)
      .rod(14, [0.023, 0.021], [0, -0.004, 0.017], [0, 0.022], 0x1a1a1c)
      .rod(14, [0.016, 0.016], [0, -0.004, 0.039], [0, 0.001], 0x3a4a6a)
      .box([0.014, 0.008, 0.002], [0.027, 0.02, 0.019], glowing(0xfff8e0, 0.7))
      .prism(8, [0.005, 0.005], [-0.03, 0.03, 0], [0, 0.006], 0xc8402c),
  ),
  blueWall: make((m) => wall(m, 0x4a7ab0)),
  yellowWall: make((m) => wall(m, 0xe0b43a)),
  cone: make((m) => {
    m.box([0.36, 0.03, 0.36], [0, 0.015, 0], 0x2a2a2c);
    // Neighbouring bands take their radius from the same line, so they meet without a step: both
    // have 0.1064 at height 0.16. The tip is left with 0.0224.
    const r = (y: number) => 0.14 - y * 0.21;
    for (const [low, high, colour] of [
      [0.03, 0.16, 0xe8621e],
      [0.16, 0.27, 0xf2eee6],
      [0.27, 0.38, 0xe8621e],
      [0.38, 0.46, 0xf2eee6],
      [0.46, 0.56, 0xe8621e],
    ] as const)
      m.prism(14, [r(low), r(high)], [0, 0, 0], [low, high], colour, { capBottom: false });
  }),
};

/** A broken edge. */
function splinters(m: Smith, y: number, up: 1 | -1, half: number): void {
  // Nine slivers across 86 percent of the width. The remainders vary them without chance: lengths
  // go 0.02, 0.034, 0.048, 0.062 and start again, and the depth steps through three rows.
  for (let i = 0; i < 9; i++) {
    const x = (i / 8 - 0.5) * 2 * half * 0.86;
    const long = 0.02 + 0.028 * ((i * 5) % 4) * 0.5;
    // The thin end must point away from the body, so for -1 both the radii and the heights are
    // swapped.
    m.prism(
      4,
      up > 0 ? [0.014, 0.001] : [0.001, 0.014],
      [x, y, ((i % 3) - 1) * 0.02],
      up > 0 ? [0, long] : [-long, 0],
      i % 2 ? 0xe0b878 : 0xc8985a,
    );
  }
}

/** A flat of a stage: painted in front, wood behind. */
function wall(m: Smith, colour: number): void {
  // The panel's front is at z 0.025 and the two strips reach 0.04, so they stand out from the
  // paint.
  m.box([2.4, 2.2, 0.05], [0, 1.1, 0], colour);
  m.box([2.4, 0.14, 0.02], [0, 0.07, 0.03], shade(colour, 0.72)).box(
    [2.4, 0.05, 0.02],
    [0, 2.17, 0.03],
    shade(colour, 1.15),
  );
  // The battens touch the panel's back at z -0.025.
  for (const x of [-1.1, 0, 1.1]) m.box([0.08, 2.2, 0.05], [x, 1.1, -0.05], 0x9a7648);
  // Tipped by 0.55, each brace runs from near the floor at z -0.77 up to the battens at a height
  // of about 1.2.
  for (const side of [-1, 1]) m.box([0.05, 1.4, 0.05], [side * 0.6, 0.62, -0.4], 0x8a683e, rotX(0.55));
}
