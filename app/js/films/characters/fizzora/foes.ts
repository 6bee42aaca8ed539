/*
 * Models the film's creatures and effects as meshes and draws them for a given pose and time. The
 * fill functions write triangles into a builder; makeFoes has the renderer build them, and its
 * result must exist first, since the draw functions for figures and effects take it as X. They
 * work out their matrices afresh from their arguments and keep nothing between calls, so a film
 * can jump to a moment in any order. Flat effects are modelled facing +z, and billboard turns them
 * to the camera.
 */
import { K } from '#kits/films/kit.ts';
import { loft } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Axes, axesOf, type Camera } from '#lib/gpu/camera.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import type { Book, Gobbrel, Golem, Poffel, Slime, Variant } from './scene.ts';

export const COL = {
  skin: 0x7c9a58,
  woodDark: 0x5a3a24,
  hole: 0x2a2030,
  mask: 0xf6ecd8,
  maskRed: 0xc8382e,
  hair: 0xe89a2a,
  bomb: 0xe8503a,
  book: 0x3a6a9a,
  gold: 0xe8b848,
  rock: 0x8c8578,
  moss: 0x6c8a4a,
} as const;
const { skin, woodDark, hole, mask, maskRed, hair, bomb, book, gold } = COL;
const { sin: S, cos: C, PI, abs, max } = Math;
type Fill = (b: Builder) => void;
type Point = readonly number[];

const ball = (
  b: Builder,
  [x, y, z]: Point,
  [rx, ry, rz]: Point,
  colour: Colour,
  around: number,
  up: number,
  roll = 0,
): void => {
  // The roll stands after the move, so a ball turns about its own centre and not about the origin.
  // Every push needs its pop, or all that is built later would inherit this place.
  b.push(M4.translate(x!, y!, z!), M4.rotZ(roll));
  b.ellipsoid(rx!, ry!, rz!, around, up, colour);
  b.pop();
};
const box = (b: Builder, [x, y, z]: Point, [w, h, d]: Point, colour: Colour): void => {
  b.at(x!, y!, z!, () => b.box(w!, h!, d!, colour));
};

// ── Builders ──

export const gobbrelBody =
  (cloth: Colour): Fill =>
  (b) => {
    loft(
      b,
      [
        { y: 0, rx: 0.13, rz: 0.1, col: cloth },
        { y: 0.18, rx: 0.15, rz: 0.11, col: cloth },
        { y: 0.34, rx: 0.12, rz: 0.09, cz: 0.01, col: skin },
        { y: 0.38, rx: 0.06, rz: 0.05, cz: 0.02, col: skin },
      ],
      10,
      { hard: true, capTop: true, capBottom: true },
    );
    box(b, [0, 0.04, 0.1], [0.28, 0.07, 0.02], woodDark);
  };

export const gobbrelHead =
  (maskCol: Colour): Fill =>
  (b) => {
    ball(b, [0, 0, 0], [0.095, 0.1, 0.095], skin, 10, 8);
    ball(b, [0, 0, 0.04], [0.092, 0.1, 0.06], maskCol, 10, 8);
    for (const s of [-1, 1]) {
      ball(b, [0.036 * s, 0.015, 0.095], [0.02, 0.03, 0.01], hole, 6, 4);
      box(b, [0.04 * s, -0.045, 0.092], [0.012, 0.05, 0.01], hole);
    }
    // The stripe on the brow is red only if the mask has exactly the colour of mask, as in the
    // dark variant; the red and brown variants get a dark stripe.
    box(b, [0, 0.04, 0.095], [0.012, 0.05, 0.01], maskCol === mask ? maskRed : hole);
    for (let i = 0; i < 7; i++) {
      const a = (2 * PI * i) / 7;
      // Seven strands stand in an oval around the crown. Their tilts have the opposite signs to
      // those in slimeSpikes: hair leans in over the head where spikes spread outwards.
      b.push(M4.translate(0.07 * S(a), 0.085, 0.06 * C(a) - 0.02), M4.rotZ(0.5 * S(a)), M4.rotX(-0.5 * C(a)));
      K.tube(
        b,
        [
          [0, 0, 0],
          [0, 0.11, 0],
        ],
        [0.026, 0.002],
        5,
        hair,
      );
      b.pop();
    }
  };

export const slimeSpikes = (): Fill => (b) => {
  for (let i = 0; i < 9; i++) {
    const a = (2 * PI * i) / 9;
    // The foot of each spike lies on a circle of radius 0.2, and the tilt follows the same angle,
    // so all nine point away from the middle.
    b.push(M4.translate(0.2 * S(a), 0.18, 0.2 * C(a)), M4.rotZ(-0.7 * S(a)), M4.rotX(0.7 * C(a)));
    K.tube(
      b,
      [
        [0, 0, 0],
        [0, 0.3, 0],
      ],
      [0.07, 0.004],
      5,
      0xd8f4ff,
    );
    b.pop();
  }
};
/** Only the side that one sees, and a little more: through one skin one sees the world, not the other skin. */
const slimeBody: Fill = (b) => {
  b.grid(14, 12, (u, v) => {
    // Yaw covers 1.25 PI, which is 112.5 degrees to either side of +z. This is why drawSlime must
    // turn the body to the eye: from behind, the gap would show.
    const [yaw, pitch] = [(u - 0.5) * 1.25 * PI, (v - 0.5) * PI];
    const way = [S(yaw) * C(pitch), S(pitch), C(yaw) * C(pitch)];
    // Brightness rises with height, from 0.72 at the underside to 1.06 at the top.
    const k = 0.72 + 0.17 * (way[1]! + 1);
    return b.vertex([way[0]! * 0.36, way[1]! * 0.28, way[2]! * 0.35], way, [k, k, k, 0.25]);
  });
  // A light on its head, and one under its chin.
  ball(b, [-0.13, 0.19, 0.16], [0.07, 0.035, 0.05], [1, 1, 1, 0.9], 8, 5, 0.5);
  ball(b, [-0.02, 0.235, 0.14], [0.025, 0.012, 0.02], [1, 1, 1, 0.9], 6, 4, 0.2);
};

export const poffelBody = (): Fill => (b) => {
  ball(b, [0, 0, 0], [0.3, 0.27, 0.3], bomb, 14, 10);
  ball(b, [0, 0, 0], [0.26, 0.23, 0.26], [0.95, 0.38, 0.18, 0.55], 12, 8);
  for (const s of [-1, 1]) ball(b, [0.15 * s, 0.26, 0], [0.07, 0.1, 0.05], bomb, 6, 4, -0.4 * s);
  K.tube(
    b,
    [
      [0, 0.26, 0],
      [0.03, 0.34, 0],
      [0.1, 0.4, 0],
    ],
    [0.02, 0.016, 0.01],
    5,
    woodDark,
  );
  ball(b, [0.11, 0.41, 0], [0.03, 0.03, 0.03], [1, 0.9, 0.3, 1], 6, 4);
};

const bookHalf =
  (side: number): Fill =>
  (b) => {
    // The box is 0.18 wide and its centre is 0.09 out, so its inner edge lies on x = 0. A turn
    // about z therefore opens the half at the spine, which drawBook relies on.
    box(b, [0.09 * side, 0, 0], [0.18, 0.02, 0.24], book);
    box(b, [0.09 * side, 0.012, 0], [0.16, 0.012, 0.22], 0xf4e8d0);
  };
const bookSpine: Fill = (b) => ball(b, [0, 0.012, 0], [0.014, 0.014, 0.1], gold, 5, 4);

/**
 * The normal of all flat effects. As billboard maps +z to the direction towards the camera, these
 * meshes must be built facing this way.
 */
const up: Point = [0, 0, 1];
const facingUp = [up, up, up];

export const starMesh =
  (points: number, inner: number): Fill =>
  (b) => {
    const corner = (j: number) => {
      // Even corners lie on the unit circle and odd ones at inner. With 9 points there are 18
      // triangles, and corner 18 falls on corner 0 again, which closes the star.
      const [a, r] = [(2 * PI * j) / (2 * points), j % 2 ? inner : 1];
      return [S(a) * r, C(a) * r, 0];
    };
    const [centre, rim] = [
      [1, 0.95, 0.5, 1],
      [1, 0.55, 0.08, 1],
    ];
    for (let j = 0; j < 2 * points; j++)
      b.tri([0, 0, 0], corner(j), corner(j + 1), [centre, rim, rim] as Colour[], null, facingUp);
  };

export const glintMesh = (): Fill => (b) => {
  const [c, e] = [
    [1, 1, 0.9, 1],
    [1, 0.9, 0.5, 1],
  ] as const;
  const tips = [
    [0, 1, 0],
    [1, 0, 0],
    [0, -1, 0],
    [-1, 0, 0],
  ] as const;
  tips.forEach((tip, at) => {
    const next = tips[(at + 1) % 4]!;
    // Between two arms the outline is drawn in close to the centre: from the tips (0, 1) and (1,
    // 0) the waist becomes (0.12, 0.12). A larger factor makes the arms fatter, and 0.5 would make
    // a plain square.
    const waist = V3.mul(V3.add(tip, next), 0.12);
    b.tri([0, 0, 0], tip, waist, [c, e, c], null, facingUp);
    b.tri([0, 0, 0], waist, next, [c, c, e], null, facingUp);
  });
};

export const cloverMesh = (): Fill => (b) => {
  for (let i = 0; i < 4; i++) {
    // The extra PI / 4 sets the four leaves on the diagonals, between the axes.
    const a = (2 * PI * i) / 4 + PI / 4;
    K.discXY(b, 0.5 * S(a), 0.5 * C(a), 0, 0.45, 8, [1, 0.35, 0.3, 1]);
  }
};

export const beamMesh = (): Fill => (b) => {
  const [tip, middle] = [
    [1, 0.35, 0.08, 1],
    [1, 0.92, 0.55, 1],
  ] as const;
  // Four triangles make a long lozenge from x = -1 to x = 1 and only 0.24 high, bright in the
  // middle and red at both tips. Its length of 2 is why drawBeam scales by half the length.
  for (const x of [-1, 1])
    for (const y of [-0.12, 0.12]) b.tri([x, 0, 0], [0, y, 0], [0, 0, 0], [tip, middle, middle], null, facingUp);
};

export const golemCracks = (): Fill => (b) => {
  for (const [longitude, start, length] of [
    [0.2, -0.3, 0.35],
    [-0.5, 0.2, -0.2],
    [0.9, 0.1, 0.45],
    [2.2, -0.2, 0.3],
    [-1.6, 0.35, 0.5],
    [3.4, 0, 0.4],
  ] as const) {
    const points = Array.from({ length: 6 }, (_, i) => {
      // Odd and even points are pushed apart in latitude and longitude, which makes the line
      // jagged. The first crack, for example, starts at -0.3 and ends at -0.3 + 0.35 * 1.1 =
      // 0.085.
      const la = start + ((i * length) / 5) * (i % 2 ? 1.1 : 0.9);
      const lo = longitude + (i % 2 ? 0.1 : -0.08);
      // These half-axes are each 0.01 larger than those of the big stone in golemBody, so the
      // cracks lie on its surface. Whoever resizes that stone must resize them too, or they sink
      // in or float.
      return [0.82 * S(lo) * C(la), 0.97 * S(la), 0.77 * C(lo) * C(la)];
    });
    K.tube(b, points, Array<number>(6).fill(0.03), 4, [1, 0.82, 0.2, 1]);
  }
};

const stones = (b: Builder, at: Point, size: Point, colour: number, turn = 0, around = 9, high = 7): void => {
  b.push(M4.translate(at[0]!, at[1]!, at[2]!), M4.rotY(turn), M4.rotZ(turn * 0.4));
  b.ellipsoid(size[0]!, size[1]!, size[2]!, around, high, colour, {
    flat: true,
    colorAt: ([x, y, z]) => {
      const [r, g, bl] = readColour(colour);
      // A ripple of 0.12 and a rise with height of 0.12 around 0.92 keep the shade between 0.68
      // and 1.16. The turn goes into the ripple, so that stones of one colour do not all look
      // alike.
      const k = 0.92 + 0.12 * S(x * 9 + z * 7 + turn * 5) + 0.12 * (y / size[1]!);
      return [r * k, g * k, bl * k];
    },
  });
  b.pop();
};
/** A heap of rock with moss on its shoulders that holds a finger before its mouth. */
const golemBody: Fill = (b) => {
  const { rock, moss } = COL;
  stones(b, [0, 0, 0], [0.81, 0.96, 0.76], rock, 0, 14, 11);
  stones(b, [0, 1.08, 0.14], [0.44, 0.36, 0.4], 0x96907f, 0.3, 11, 8);
  stones(b, [0, 1.36, 0.06], [0.36, 0.12, 0.34], moss, 0.2);
  for (const s of [-1, 1]) {
    ball(b, [0.17 * s, 1.14, 0.5], [0.065, 0.05, 0.04], [1, 0.86, 0.3, 1], 8, 6);
    stones(b, [0.18 * s, 1.25, 0.46], [0.15, 0.055, 0.1], 0x6e685c, 0.1 * s);
    stones(b, [0.72 * s, 0.5, 0.05], [0.32, 0.28, 0.34], s > 0 ? moss : rock, 0.7 * s);
    stones(b, [0.36 * s, -0.82, 0.14], [0.32, 0.18, 0.42], 0x7a7468, 0.2 * s);
  }
  // One arm hangs, the other asks for quiet.
  stones(b, [0.95, 0.1, 0.12], [0.2, 0.34, 0.2], rock, 0.2);
  stones(b, [1, -0.36, 0.2], [0.25, 0.26, 0.27], 0x96907f, 0.5);
  stones(b, [-0.9, 0.32, 0.36], [0.2, 0.2, 0.34], rock, 0.5);
  stones(b, [-0.6, 0.44, 0.72], [0.34, 0.18, 0.2], rock, 0.35);
  stones(b, [-0.16, 0.62, 0.8], [0.22, 0.19, 0.17], 0x96907f, 0.2);
  stones(b, [0.02, 0.83, 0.74], [0.08, 0.26, 0.08], 0xc4bca6, 0.04, 8, 6);
};

/** Tongues of fire around a bright heart, one unit high. */
const flameMesh: Fill = (b) => {
  const tongue = (x: number, z: number, high: number, wide: number, low: Point, tip: Point) => {
    const rows = 5;
    b.grid(7, rows, (u, v) => {
      const a = u * 2 * PI;
      // The width starts at about 0.74 of wide, is greatest a third of the way up and closes at
      // the tip. Math.min keeps the angle from passing PI through rounding: the sine would become
      // negative there, and its power of 0.8 would be NaN.
      const width = wide * S(PI * Math.min(1, 0.24 + v * 0.76)) ** 0.8;
      const lean = 0.12 * v * v;
      // All five parts of the colour are mixed, not only the first three. The outer tongues let
      // the fifth fall from 0.9 at the foot to 0.15 at the tip.
      const colour = readColour(low.map((part, at) => part + (tip[at]! - part) * v));
      return b.vertex(
        [x * (1 - v * 0.4) + S(a) * width + lean, v * high, z * (1 - v * 0.4) + C(a) * width],
        [S(a), 0.3, C(a)],
        colour,
      );
    });
  };
  const [red, orange] = [
    [1, 0.3, 0.06, 1, 0.9],
    [1, 0.48, 0.08, 1, 0.15],
  ];
  // The tall outer tongues come first and the two bright ones of the heart last. Those at the
  // sides also draw in towards the middle, to 0.6 of their offset at the tip.
  tongue(0, 0, 1, 0.24, red, orange);
  tongue(0.17, 0.05, 0.66, 0.14, red, orange);
  tongue(-0.15, 0.1, 0.58, 0.13, red, orange);
  tongue(-0.02, -0.17, 0.62, 0.13, red, orange);
  tongue(0, 0, 0.66, 0.15, [1, 0.72, 0.14, 1, 1], [1, 0.62, 0.1, 1, 0.5]);
  tongue(0, 0, 0.4, 0.09, [1, 0.97, 0.66, 1, 1], [1, 0.85, 0.3, 1, 0.9]);
};

/** A round cloud with lumps, bright by itself. */
const burstMesh: Fill = (b) => {
  b.grid(16, 10, (u, v) => {
    const [yaw, pitch] = [u * 2 * PI, (v - 0.5) * PI];
    // Five whole waves fit around the ball, so the last column meets the first without a seam. The
    // factor C(pitch) takes the waves to nothing at the poles, where all columns share one point.
    const lump = 1 + 0.12 * S(5 * yaw) * C(pitch) + 0.08 * S(4 * pitch + 2);
    const way = [S(yaw) * C(pitch), S(pitch), C(yaw) * C(pitch)];
    const k = 0.5 + 0.5 * v;
    return b.vertex(V3.mul(way, lump), way, [1, 0.36 + 0.3 * k, 0.1 + 0.1 * k, 1]);
  });
};

/**
 * A limb hangs from the origin down to -length. Its joint is thus the point about which
 * drawGobbrel swings it, and a scale in y shortens or stretches it from there.
 */
const limb =
  (length: number, thick: number, end: Colour): Fill =>
  (b) => {
    K.tube(
      b,
      [
        [0, 0, 0],
        [0, -length, 0],
      ],
      [thick, thick * 0.8],
      7,
      skin,
    );
    ball(b, [0, -length, 0.012], [thick * 1.15, thick * 0.9, thick * 1.5], end, 8, 5);
  };
const club: Fill = (b) => {
  // The grip lies 0.19 below the origin, close to the end of an arm of 0.2, so the club can be
  // drawn with the very matrix of the arm that holds it.
  b.push(M4.translate(0, -0.19, 0), M4.rotX(1.35));
  b.prism(7, 0.014, 0.014, -0.05, 0.02, 0.02, 0.14, woodDark);
  b.prism(8, 0.022, 0.022, 0.13, 0.045, 0.045, 0.3, 0x8a5c38);
  for (let i = 0; i < 5; i++) {
    const a = i * 1.26;
    ball(b, [0.04 * S(a), 0.2 + 0.03 * (i % 2), 0.04 * C(a)], [0.012, 0.012, 0.012], 0xd8d4c8, 5, 3);
  }
  b.pop();
};

// ── Meshes ──

const cloths: Record<Variant, readonly [cloth: number, mask: number]> = {
  dark: [0x4a4668, mask],
  red: [0xa8382e, 0xe8b04a],
  brown: [0x8a6238, 0x9ac0b4],
};

export interface Foes {
  gobbrel: Record<Variant, { body: Mesh; head: Mesh }>;
  leg: Mesh;
  arm: Mesh;
  club: Mesh;
  slime: { body: Mesh; spikes: Mesh; face: Mesh; faceTex: Texture | null };
  poffel: { body: Mesh; face: Mesh; faceTex: Texture | null };
  book: { left: Mesh; right: Mesh; spine: Mesh };
  golem: Mesh;
  cracks: Mesh;
  flame: Mesh;
  burst: Mesh;
  star: Mesh;
  glint: Mesh;
  clover: Mesh;
  beam: Mesh;
}

/** A face on the front of a ball, seen from +z; its place is that of the ball. */
const facePatch =
  (rx: number, ry: number, rz: number, deep: number): Fill =>
  (b) => {
    b.grid(10, 8, (u, v) => {
      const [x, y] = [(u - 0.5) * 1.5 * rx, (v - 0.5) * 1.5 * ry];
      // The patch reaches 0.75 of each radius, so its corners lie outside the ellipse: 1 - 0.5625
      // - 0.5625 = -0.125. Without max the root there would be NaN. Taking away deep puts the
      // patch near its own origin, and the draw function adds the distance again: for a poffel 0.3
      // - 0.29 + 0.004 + 0.29 = 0.304, just before the body's 0.3.
      const z = rz * Math.sqrt(max(0, 1 - (x / rx) ** 2 - (y / ry) ** 2)) - deep + 0.004;
      return b.vertex([x, y, z], [x / rx, y / ry, 1], [1, 1, 1, 0.25], u, v);
    });
  };

/**
 * Builds every mesh and asks for both face textures, so it belongs before the first picture and
 * not into each one. A texture that is null is kept as null and handed to the renderer like that.
 */
export function makeFoes(r: Renderer, texture: (key: 'slimeFace' | 'poffelFace') => Texture | null): Foes {
  const variant = (name: Variant) => ({
    body: r.build(gobbrelBody(cloths[name][0])),
    head: r.build(gobbrelHead(cloths[name][1])),
  });
  return {
    gobbrel: { dark: variant('dark'), red: variant('red'), brown: variant('brown') },
    leg: r.build(limb(0.17, 0.042, woodDark)),
    arm: r.build(limb(0.2, 0.034, skin)),
    club: r.build(club),
    slime: {
      body: r.build(slimeBody),
      spikes: r.build(slimeSpikes()),
      face: r.build(facePatch(0.34, 0.27, 0.33, 0.3)),
      faceTex: texture('slimeFace'),
    },
    poffel: {
      body: r.build(poffelBody()),
      face: r.build(facePatch(0.3, 0.27, 0.3, 0.29)),
      faceTex: texture('poffelFace'),
    },
    book: { left: r.build(bookHalf(-1)), right: r.build(bookHalf(1)), spine: r.build(bookSpine) },
    golem: r.build(golemBody),
    cracks: r.build(golemCracks()),
    flame: r.build(flameMesh),
    burst: r.build(burstMesh),
    star: r.build(starMesh(9, 0.34)),
    glint: r.build(glintMesh()),
    clover: r.build(cloverMesh()),
    beam: r.build(beamMesh()),
  };
}

// ── Figures ──

/** Where a slime's body is, and how it breathes: as much wider as it is lower. */
export function slimePlace({ pos, t = 0, seed = 0, scale: s = 1, yaw = 0 }: Slime): Matrix {
  // q runs from 0.94 to 1.06. The seed shifts the phase, so that slimes side by side do not
  // breathe as one, and without t a slime holds still. The lift of 0.28 is half the body's height,
  // which makes pos a point on the ground.
  const q = 1 + 0.06 * S(5 * t + seed);
  return M4.chain(M4.translate(pos[0]!, pos[1]! + 0.28 * s, pos[2]!), M4.rotY(yaw), M4.scale(s / q, s * q, s / q));
}
export function drawSlime(r: Renderer, X: Foes, slime: Slime, eye: readonly number[] = [0, 1, 9]): void {
  const place = slimePlace(slime);
  const { tint = [1, 1, 1] } = slime;
  const [x, , z] = slime.pos;
  // The angle to the eye is measured in the world, but place already holds the slime's yaw, so
  // that is taken off. With the eye straight along +x and a yaw of 0.5, the body turns by 1.57 -
  // 0.5 = 1.07. Spikes and face use place alone and go on looking where the slime looks.
  const turned = Math.atan2(eye[0]! - x!, eye[2]! - z!) - (slime.yaw ?? 0);
  r.draw(X.slime.body, M4.mul(place, M4.rotY(turned)), { blend: true, alpha: 0.88, tint, spec: [0.3, 20] });
  if (slime.spiky) r.draw(X.slime.spikes, place, { tint });
  const face = M4.chain(place, M4.translate(0, 0, 0.3), M4.scale(1.1));
  r.draw(X.slime.face, face, { blend: true, texture: X.slime.faceTex, alpha: 1 });
}

export function drawPoffel(r: Renderer, X: Foes, { pos, yaw = 0, roll = 0, scale = 1 }: Poffel): void {
  const place = M4.chain(M4.translate(pos[0]!, pos[1]!, pos[2]!), M4.rotY(yaw), M4.rotZ(roll), M4.scale(scale));
  r.draw(X.poffel.body, place, { spec: [0.25, 18] });
  r.draw(X.poffel.face, M4.chain(place, M4.translate(0, 0.02, 0.29)), { blend: true, texture: X.poffel.faceTex });
}

export function drawGolem(r: Renderer, X: Foes, { pos, scale: s = 1, yaw, glow: g = 1 }: Golem): void {
  // A yaw of 0 counts as none and becomes 0.4. The lift of 0.95 brings the golem's middle up, so
  // that pos is where it stands.
  const place = M4.chain(M4.translate(pos[0]!, pos[1]! + 0.95 * s, pos[2]!), M4.rotY(yaw || 0.4), M4.scale(s));
  r.draw(X.golem, place);
  r.draw(X.cracks, place, { tint: [g, g, g], noFog: true });
}

export function drawBook(r: Renderer, X: Foes, { pos, yaw = 0, roll = 0, flap = 0, scale = 1 }: Book): void {
  // flap is a phase and not a strength: any value but 0 lets the halves swing between -0.1 and
  // 0.9, while 0 lays the book almost flat, at 0.03. Both halves rise together because their
  // angles have opposite signs.
  const beat = flap ? 0.4 + 0.5 * S(flap) : 0.03;
  const place = M4.chain(
    M4.translate(pos[0]!, pos[1]!, pos[2]!),
    M4.rotY(yaw),
    M4.rotZ(roll),
    M4.rotX(0.45),
    M4.scale(scale),
  );
  r.draw(X.book.left, M4.mul(place, M4.rotZ(-beat)));
  r.draw(X.book.right, M4.mul(place, M4.rotZ(beat)));
  r.draw(X.book.spine, place);
}

export function drawGobbrel(r: Renderer, X: Foes, goblin: Gobbrel, options?: DrawOptions): void {
  const { pos, yaw, variant, t = 0, run = 0, raise = 0, tumble = 0, sits = false, bows = 0 } = goblin;
  const own = X.gobbrel[variant];
  // The place along x goes into the phase, so that a row of them does not run in step.
  const pace = t * 15 + pos[0]! * 3;
  const stride = 0.75 * run * S(pace);
  // A leg at an angle reaches less far down, so the hips sink with the cosine of the stride: from
  // 0.19 when standing to about 0.14 at a full stride of 0.75. Sitting puts them at 0.06, with the
  // legs stretched forward.
  const hips = sits ? 0.06 : 0.19 * C(stride) + 0.02 * run * abs(C(pace));
  // Read from the end: the figure is moved so that the point 0.42 above its ground is the origin,
  // tumbles about it and is put back. Without a tumble only the height of the hips is left.
  const root = M4.chain(
    M4.translate(pos[0]!, pos[1]!, pos[2]!),
    M4.rotY(yaw),
    M4.translate(0, 0.42, 0),
    M4.rotX(tumble),
    M4.rotZ(0.4 * tumble),
    M4.translate(0, hips - 0.42, 0),
  );
  const trunk = M4.chain(root, M4.rotX(0.18 * run + 0.3 * bows), M4.rotZ(0.06 * S(pace) * run));
  r.draw(own.body, trunk, options);
  // Masks are larger than life, so that one can read them.
  const nod = M4.chain(
    M4.translate(0, 0.5 - 0.04 * bows, 0.02 + 0.05 * bows),
    M4.rotX(0.7 * bows - 0.15 * run),
    M4.rotZ(0.1 * S(t * 3 + pos[0]!)),
  );
  r.draw(own.head, M4.chain(trunk, nod, M4.scale(1.5)), options);
  for (const side of [-1, 1]) {
    const swings = sits ? 1.45 : -side * stride;
    // The cosine has opposite signs for the two sides, so only one leg at a time is shortened, by
    // at most 30 percent.
    const lifts = run * max(0, side * C(pace));
    const leg = M4.chain(root, M4.translate(0.07 * side, 0.02, 0), M4.rotX(-swings), M4.scale(1, 1 - 0.3 * lifts, 1));
    r.draw(X.leg, leg, options);
    // A club is swung with the right hand; whoever wants to ask something lifts the left one, high.
    const asks = raise > 1.9;
    // Up to 1.9 raise belongs to the right arm, above that to the left. A raise of 1.2 gives the
    // right arm 1.35 and lets the left swing with the stride; one of 2.5 gives the left 2.65 and
    // the right only 0.25. The swing is opposite to that of the leg on the same side.
    const lifted = side < 0 ? (asks ? 0.1 : raise) : asks ? raise : 0;
    const angle = lifted + 0.15 + (lifted ? 0 : 0.7 * side * stride);
    // A raised arm must be seen beside the mask.
    const isUp = side > 0 && asks;
    const arm = M4.chain(
      trunk,
      M4.translate(0.14 * side, 0.29, 0.01),
      M4.rotZ(isUp ? -0.42 - 0.08 * S(t * 11) : 0.22 * side),
      M4.rotX(-angle),
      M4.scale(1, isUp ? 1.9 : 1, 1),
    );
    r.draw(X.arm, arm, options);
    if (side < 0 && !sits && !bows) r.draw(X.club, arm, options);
  }
}

// ── What burns and shines ──

export function billboard(pos: Point, cam: Camera | Axes, sx: number, sy: number, roll: number): Matrix {
  // Either a camera or its finished axes will do; the presence of forward tells them apart.
  // Passing the axes spares working them out for each of many sparks.
  const { right, up: above, forward } = 'forward' in cam ? cam : axesOf(cam);
  const [c, s] = [C(roll), S(roll)];
  const x = V3.mul(V3.add(V3.mul(right, c), V3.mul(above, s)), sx);
  const y = V3.mul(V3.sub(V3.mul(above, c), V3.mul(right, s)), sy);
  const z = V3.mul(forward, -1);
  // The columns are right, up, towards the camera, and the place. Only the first two are scaled,
  // as the meshes meant for this are flat. A roll of a quarter turn lays the mesh's x along the
  // camera's up.
  return new Float32Array([...x, 0, ...y, 0, ...z, 0, pos[0]!, pos[1]!, pos[2]!, 1]);
}

export function drawFlames(r: Renderer, X: Foes, list: readonly Point[], t: number): void {
  list.forEach(([x = 0, y = 0, z = 0, s = 1, seed], i) => {
    // The height flickers between 0.63 and 1.07 of s. Without a seed the place in the list sets
    // the rhythm, so a flame that leaves the list changes the flicker of those after it.
    const h = s * (0.85 + 0.22 * S(11 * t + 2.7 * (seed ?? i)));
    const place = M4.chain(M4.translate(x, y, z), M4.rotY(1.3 * t + i), M4.scale(1.1 * s, h, 1.1 * s));
    r.draw(X.flame, place, { blend: true, alpha: 0.9, noFog: true, glows: true });
  });
}

export function drawBlast(r: Renderer, X: Foes, pos: Point, size: number, k: number, cam?: Camera | Axes): void {
  // k is the progress of the blast, and outside 0 to 1 nothing is drawn, so a caller may pass it
  // unclamped. Growth is quick at first, while the fading comes late: at k = 0.5 both e and f are
  // 0.75.
  if (k < 0 || k > 1) return;
  const e = 1 - (1 - k) ** 2;
  const f = 1 - k * k;
  const at = M4.translate(pos[0]!, pos[1]!, pos[2]!);
  const shine = { additive: true, noFog: true, glows: true };
  r.draw(X.burst, M4.mul(at, M4.scale(size * e, 0.9 * size * e, size * e)), { ...shine, alpha: 0.7 * f });
  const core = M4.scale(0.55 * size * e, 0.5 * size * e, 0.55 * size * e);
  r.draw(X.burst, M4.mul(at, core), { ...shine, alpha: 0.9 * f, tint: [1, 1, 0.8] });
  if (!cam) return;
  // The star reaches beyond the cloud: 1.4 times size at k = 0.5, against 0.75 for the burst. It
  // needs a camera to face, and is left out without one.
  const z = size * (0.5 + 1.2 * e);
  r.draw(X.star, billboard(pos, cam, z, z, 0.6 * k), { blend: true, alpha: f, noFog: true, glows: true });
}

const sparkle: DrawOptions = { blend: true, noFog: true, glows: true };
/** Four arms that open and close. */
export function drawGlint(
  r: Renderer,
  X: Foes,
  [x = 0, y = 0, z = 0, size = 1, seed = 0]: Point,
  t: number,
  cam: Axes,
): void {
  const s = size * (0.75 + 0.4 * S(9 * t + 2.3 * seed));
  // The later keys win over those of sparkle, so a glint adds its light instead of being blended.
  // Its size swings between 0.35 and 1.15.
  r.draw(X.glint, billboard([x, y, z], cam, s, s, 0.3 * S(t * 2 + seed)), { ...sparkle, additive: true, blend: false });
}
export function drawClover(
  r: Renderer,
  X: Foes,
  [x = 0, y = 0, z = 0, size = 1, seed = 0]: Point,
  t: number,
  cam: Axes,
): void {
  const s = size * (1 + 0.08 * S(8 * t + seed));
  r.draw(X.clover, billboard([x, y, z], cam, s, s, 0.9 * t + seed), { ...sparkle, alpha: 0.9 });
  // The same clover again at 0.55 of the size, with the same turn, as a paler heart. It must come
  // second to lie on top of the first.
  r.draw(X.clover, billboard([x, y, z], cam, s * 0.55, s * 0.55, 0.9 * t + seed), {
    ...sparkle,
    alpha: 0.9,
    tint: [1, 2.4, 2],
  });
}
export function drawBeam(
  r: Renderer,
  X: Foes,
  [x = 0, y = 0, z = 0, length = 1, angle = 0]: Point,
  t: number,
  cam: Axes,
): void {
  // The thickness trembles between 0.1 and 0.22 of the length, and the angle shifts the phase so
  // that crossing beams differ. The given point is the middle of the beam, not its start.
  const wide = length * 0.2 * (0.8 + 0.3 * S(t * 40 + angle * 9));
  r.draw(X.beam, billboard([x, y, z], cam, length / 2, wide, angle), sparkle);
}
