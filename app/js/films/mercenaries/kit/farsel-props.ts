// What the marksman has around him: rifle, kukri, his dashboard's boss, a telephone, and the clock that he wants to be rid of.
//   const P = FarselProps.build(r);
//   FarselProps.drawRifle(fx, P, M, 0.4);   drawKukri(fx, P, M, false);   drawClock(fx, P, M, { bird: 1 }, T);
// The textures are `FarselArt`'s: `mug`, `clock`, `bobbleFace`, `bobbleBase`, `phoneBox`.
import { K } from '#kits/films/kit.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import type { Drawer, Point } from './types.ts';
import { cyl } from './zippet-props.ts';

/**
 * Finds a picture by its name. What it returns, null included, goes straight into the options of
 * the draw.
 */
type Textures = (key: string) => Texture | null;

const COL = {
  pot: 0x4a6a78,
  potLid: 0x35505c,
  box: 0xa8a496,
  boxDk: 0x6e6a5e,
  hook: 0x3a3a3c,
  phone: 0x26262a,
  brass: 0xd0a04a,
  brassDk: 0x8a6428,
  tray: 0x8a9090,
  trayDk: 0x4c5252,
  butt: 0xe8dcc0,
  wheel: 0x2a2622,
  wheelHi: 0x5e5850,
  wood: 0x6a3c20,
  woodDk: 0x4a2814,
  steel: 0x3a3c40,
  steelHi: 0x70747a,
} as const;
const PLASTIC: DrawOptions = { spec: [0.7, 40], rim: 0.4 };
const METAL: DrawOptions = { spec: [0.5, 24], rim: 0.25 };

// ── Builders ──

type Section = readonly [z: number, yc: number, rx: number, ry: number, colour?: Colour];
/** A skin through sections along z. */
export function loftZ(
  b: Builder,
  sections: readonly Section[],
  sides: number,
  colour: Colour,
  caps: boolean | undefined = true,
): Builder {
  // Sets one vertex more than there are sides, the last on the place of the first, so the
  // triangles need no wrapping round. Returns the index of its first vertex.
  const ring = ([z, yc, rx, ry]: Section, own: readonly number[]) => {
    const first = b.vertexCount;
    for (let side = 0; side <= sides; side++) {
      const a = (side / sides) * 2 * Math.PI;
      const [c, s] = [Math.cos(a), Math.sin(a)];
      // Dividing by the radii gives the direction of an ellipse. The lower limit keeps a section
      // that runs to a point from dividing by zero.
      b.vertex([c * rx, yc + s * ry, z], V3.norm([c / Math.max(1e-5, rx), s / Math.max(1e-5, ry), 0]), own);
    }
    return first;
  };
  // A stretch has two rings of its own in the colour of the section where it begins, so colours
  // change sharply. The dark end of the rifle's butt covers just z -0.45 to -0.435.
  for (let at = 1; at < sections.length; at++) {
    const own = readColour(sections[at - 1]![4] ?? colour);
    const [a, d] = [ring(sections[at - 1]!, own), ring(sections[at]!, own)];
    for (let side = 0; side < sides; side++) {
      b.triangle(a + side, a + side + 1, d + side + 1);
      b.triangle(a + side, d + side + 1, d + side);
    }
  }
  // Only an explicit `false` leaves the ends open.
  if (caps === false) return b;
  for (const [section, facing] of [
    [sections[0]!, -1],
    [sections.at(-1)!, 1],
  ] as const) {
    const [z, yc, rx, ry, own = colour] = section;
    const paint = readColour(own);
    // The caps repeat their outline with normals along z; shared with the skin, the edge would be
    // shaded round. A cap takes the colour of its own section.
    const centre = b.vertex([0, yc, z], [0, 0, facing], paint);
    for (let side = 0; side <= sides; side++) {
      const a = (side / sides) * 2 * Math.PI;
      b.vertex([Math.cos(a) * rx, yc + Math.sin(a) * ry, z], [0, 0, facing], paint);
    }
    for (let side = 1; side <= sides; side++) b.triangle(centre, centre + side, centre + side + 1);
  }
  return b;
}

/** A ring in the x-y plane, or a part of one. */
export function torus(
  b: Builder,
  R: number,
  radius: number,
  n: number,
  m: number,
  colour: Colour,
  a0 = 0,
  a1 = 2 * Math.PI,
): Builder {
  const paint = readColour(colour);
  b.grid(n, m, (u, v) => {
    // `u` runs along the ring from `a0` to `a1`, `v` once around its thickness.
    const [a, e] = [a0 + (a1 - a0) * u, v * 2 * Math.PI];
    const normal = [Math.cos(a) * Math.cos(e), Math.sin(a) * Math.cos(e), Math.sin(e)];
    // From the middle of the thickness outwards: R 0.026 with radius 0.003 reaches from 0.023 to
    // 0.029.
    return b.vertex(V3.add([Math.cos(a) * R, Math.sin(a) * R, 0], V3.mul(normal, radius)), normal, paint);
  });
  return b;
}

/**
 * For walls that are seen from inside or are closed by something else.
 */
const open = { capTop: false, capBottom: false } as const;

export function buildPot(b: Builder): Builder {
  const { pot, potLid } = COL;
  b.ellipsoid(0.08, 0.07, 0.08, 18, 10, pot);
  // Open at the top because the lid begins at 0.08, below the end of this neck at 0.085, and
  // covers it.
  b.prism(18, 0.05, 0.05, 0.055, 0.045, 0.045, 0.085, pot, { capTop: false });
  b.prism(18, 0.052, 0.052, 0.08, 0.05, 0.05, 0.102, potLid);
  b.at(0, 0.106, 0, () => b.ellipsoid(0.012, 0.01, 0.012, 8, 6, potLid));
  const handle: V[] = [
    [0.05, 0.09, 0],
    [0.11, 0.08, 0],
    [0.12, 0.02, 0],
    [0.09, -0.03, 0],
    [0.07, -0.035, 0],
  ];
  // One radius for each of the five places; the two lists have to stay equally long.
  K.tube(b, handle, [0.008, 0.009, 0.009, 0.008, 0.007], 8, potLid);
  b.at(-0.075, 0.075, 0, () => b.box(0.03, 0.01, 0.022, potLid));
  return b;
}

/** Round as a coin purse; its face is a picture. */
export function buildBobbleHead(b: Builder): Builder {
  b.grid(24, 14, (u, v) => {
    // The front is at `u` 0.5, so the middle of the picture is the face and its seam runs down the
    // back. `v` goes from the bottom at 0 to the top at 1.
    const [yaw, polar] = [(u * 2 - 1) * Math.PI, (1 - v) * Math.PI];
    const [s, c] = [Math.sin(polar), Math.cos(polar)];
    // Widens the middle and hardly touches the rest: the sixth power gives 1.12 at the widest
    // place but only 1.002 where `s` is 0.5.
    const wide = 1 + 0.12 * s ** 6;
    const place = [0.043 * wide * s * Math.sin(yaw), 0.054 * c, 0.044 * wide * s * Math.cos(yaw)];
    const normal = V3.norm([(s * Math.sin(yaw)) / 0.043, c / 0.054, (s * Math.cos(yaw)) / 0.044]);
    return b.vertex(place, normal, [1, 1, 1, 0], u, v);
  });
  return b;
}
/** The head of a department: tie, belly, and nothing to decide. */
function buildBobbleBody(b: Builder): Builder {
  const [suit, shirt, tie] = [0x2e4258, 0xf0ece0, 0xb02e28];
  b.at(0, 0.085, 0, () => b.ellipsoid(0.036, 0.042, 0.032, 16, 10, suit));
  b.at(0, 0.098, 0.022, () => b.ellipsoid(0.014, 0.026, 0.012, 10, 8, shirt));
  b.at(0, 0.092, 0.0325, () => b.ellipsoid(0.005, 0.021, 0.003, 8, 6, tie));
  // Leg, shoe, arm and hand are built twice, mirrored by the sign of x.
  for (const s of [-1, 1]) {
    b.at(s * 0.014, 0.032, 0.002, () => b.prism(8, 0.011, 0.011, -0.02, 0.013, 0.013, 0.026, 0x26303c));
    b.at(s * 0.015, 0.016, 0.009, () => b.ellipsoid(0.012, 0.008, 0.02, 8, 6, 0x1a1614));
    K.tube(
      b,
      [
        [s * 0.032, 0.108, 0],
        [s * 0.05, 0.085, 0.006],
        [s * 0.038, 0.066, 0.02],
      ],
      [0.011, 0.01, 0.009],
      8,
      suit,
    );
    b.at(s * 0.034, 0.06, 0.024, () => b.ellipsoid(0.0095, 0.0095, 0.0095, 8, 6, 0xe8b48c));
  }
  // What everything hangs on.
  K.tube(
    b,
    Array.from({ length: 33 }, (_, at): V => {
      // At 0.8 a step the 32 steps wind about four times and climb from 0.118 to 0.169. That ends
      // a little above 0.162, where `drawBobble` lets the head turn, so the end stays hidden in
      // the head.
      const a = at * 0.8;
      return [0.006 * Math.cos(a), 0.118 + at * 0.0016, 0.006 * Math.sin(a)];
    }),
    Array.from({ length: 33 }, () => 0.0014),
    4,
    0xb8b8b8,
  );
  return b;
}
function buildBobbleFeatures(b: Builder): Builder {
  // A mesh apart from the head, which carries a picture. Both are drawn with the same matrix, so
  // these places are measured from the middle of the head.
  b.at(0, -0.004, 0.049, () => b.ellipsoid(0.0085, 0.0075, 0.009, 10, 8, 0xe09a78));
  for (const s of [-1, 1]) {
    b.push(M4.translate(s * 0.0125, -0.0165, 0.046), M4.rotZ(-s * 0.28));
    b.ellipsoid(0.0135, 0.0045, 0.005, 10, 6, 0x4a3424);
    b.pop();
    // The head is 0.043 × 1.12 = 0.048 wide to each side, so the ears sit half inside it.
    b.at(s * 0.048, 0, 0, () => b.ellipsoid(0.006, 0.011, 0.008, 8, 6, 0xe8b48c));
  }
  // Three hairs, combed.
  for (const x of [-0.01, 0, 0.01])
    K.tube(
      b,
      [
        [x - 0.014, 0.05, 0.006],
        [x, 0.0585, 0.01],
        [x + 0.014, 0.052, 0.014],
      ],
      [0.0012, 0.0016, 0.0008],
      5,
      0x4a3424,
    );
  return b;
}

/** Its front is white for the texture `phoneBox`, and is a mesh of its own. */
export function buildPhoneBox(b: Builder): Builder {
  const { box, boxDk, hook } = COL;
  // The front is left out because `phoneFront` lies in that very plane, at half the depth of 0.13;
  // two faces there would flicker.
  b.box(0.32, 0.36, 0.13, box, { faces: { front: null, back: boxDk, bottom: boxDk } });
  b.at(0.02, -0.29, -0.01, () => b.box(0.24, 0.22, 0.11, box));
  b.at(-0.1, -0.21, 0.02, () => b.box(0.12, 0.012, 0.12, boxDk));
  b.at(-0.165, 0.02, 0.03, () => b.box(0.012, 0.06, 0.03, hook));
  b.at(-0.18, 0.05, 0.03, () => b.box(0.03, 0.01, 0.03, hook));
  b.at(0, 0.205, 0, () => b.box(0.34, 0.05, 0.145, boxDk));
  // A dial, and a slot that has had enough coins.
  b.push(M4.translate(0.055, -0.05, 0.066), M4.rotX(Math.PI / 2));
  // The turn before it points the prism's height out of the box, so the two discs stack towards
  // the room: the large one ends at z 0.078, the small one at 0.082.
  b.prism(20, 0.052, 0.052, 0, 0.05, 0.05, 0.012, 0x2a2a2c);
  b.prism(14, 0.02, 0.02, 0.012, 0.018, 0.018, 0.016, 0xd8d0b8);
  b.pop();
  for (let hole = 0; hole < 10; hole++) {
    // Ten holes 0.52 apart take up 4.68 of the full 6.28, which leaves the gap of a dial.
    const a = 0.9 + hole * 0.52;
    // Just in front of the large disc, which ends at 0.078; any deeper and the holes would vanish
    // in it.
    b.at(0.055 + 0.036 * Math.cos(a), -0.05 + 0.036 * Math.sin(a), 0.0785, () =>
      b.ellipsoid(0.0065, 0.0065, 0.0015, 8, 4, 0xe8e0cc),
    );
  }
  b.at(-0.07, -0.05, 0.067, () => b.box(0.05, 0.075, 0.008, boxDk));
  b.at(-0.07, -0.035, 0.072, () => b.box(0.006, 0.026, 0.003, 0x0a0a0a));
  return b;
}

export function buildHandset(b: Builder): Builder {
  const { phone } = COL;
  K.tube(
    b,
    [
      [0, 0, 0],
      [0, 0.05, 0.012],
      [0, 0.11, 0.016],
      [0, 0.16, 0.012],
      [0, 0.205, 0],
    ],
    [0.011, 0.0115, 0.012, 0.0115, 0.011],
    8,
    phone,
  );
  for (const [y, tilt] of [
    [0.215, -0.5],
    [-0.01, 0.5],
  ] as const) {
    // The cups open along -z, and opposite tilts lean them towards each other.
    b.push(M4.translate(0, y, 0), M4.rotX(tilt - Math.PI / 2));
    b.prism(16, 0.017, 0.017, 0, 0.027, 0.027, 0.03, phone);
    // Only the lower cup, the one that is spoken into, has holes.
    if (tilt > 0)
      for (let hole = 0; hole < 7; hole++) {
        const [x, z] =
          hole === 6
            ? [0, 0]
            : [0.014 * Math.cos((hole * 2 * Math.PI) / 7), 0.014 * Math.sin((hole * 2 * Math.PI) / 7)];
        // The cup ends at 0.03, so the holes lie slightly proud of it.
        b.at(x, 0.0305, z, () => b.prism(8, 0.0032, 0.0032, 0, 0.0032, 0.0032, 0.0008, 0x0a0a0a));
      }
    b.pop();
  }
  return b;
}

export function buildCasing(b: Builder): Builder {
  const { brass, brassDk } = COL;
  b.prism(10, 0.0062, 0.0062, 0, 0.0058, 0.0058, 0.052, brass, { capTop: false });
  b.prism(10, 0.0068, 0.0068, -0.003, 0.0068, 0.0068, 0, brassDk, { capTop: false });
  // A dark plug shortly below the open mouth at 0.052 makes the case look empty.
  b.prism(10, 0.0058, 0.0058, 0.0505, 0.0058, 0.0058, 0.0509, 0x2a1a0a);
  return b;
}

export function buildTray(b: Builder): Builder {
  const { tray, trayDk, butt } = COL;
  b.prism(20, 0.075, 0.075, 0, 0.08, 0.08, 0.022, tray, { capTop: false });
  // Runs from the rim down to 0.008, against the direction of the outer wall, to line the inside.
  // The narrow ring after it joins both walls, and the disc closes the floor at the same 0.008 and
  // 0.066.
  b.prism(20, 0.07, 0.07, 0.022, 0.066, 0.066, 0.008, trayDk, open);
  b.prism(20, 0.08, 0.08, 0.022, 0.07, 0.07, 0.0221, tray, open);
  b.disc(0.066, 20, trayDk, 0.008);
  cyl(b, [-0.05, 0.016, -0.02], [-0.1, 0.03, -0.035], 0.006, butt, 8);
  return b;
}

export function buildWheel(b: Builder): Builder {
  const { wheel, wheelHi } = COL;
  torus(b, 0.19, 0.014, 32, 8, wheel);
  // Three directions a third of a turn apart, about 1 long. The spokes end at 0.18, inside the
  // rim, whose thickness begins at 0.176.
  for (const [x, y] of [
    [0, -1],
    [0.87, 0.5],
    [-0.87, 0.5],
  ] as const)
    cyl(b, [0.02 * x, 0.02 * y, -0.01], [0.18 * x, 0.18 * y, 0.01], 0.012, wheelHi, 8);
  b.push(M4.translate(0, 0, -0.01), M4.rotX(Math.PI / 2));
  b.prism(16, 0.045, 0.045, -0.02, 0.04, 0.04, 0.02, wheelHi);
  b.pop();
  cyl(b, [0, 0, -0.02], [0, 0, -0.5], 0.025, wheel, 12);
  return b;
}

// ── His weapons ──

/** The barrel looks along +z, the bolt's chamber is the origin. The bolt itself is a mesh of its own. */
function buildRifle(b: Builder): Builder {
  const { wood, woodDk, steel, steelHi } = COL;
  // Butt, grip and fore-end in one piece of wood that he oils more often than he eats.
  loftZ(
    b,
    [
      [-0.45, -0.055, 0.019, 0.064, 0x241a14],
      [-0.435, -0.055, 0.021, 0.065],
      [-0.34, -0.046, 0.02, 0.054],
      [-0.24, -0.036, 0.018, 0.038],
      [-0.17, -0.034, 0.018, 0.032],
      [-0.1, -0.022, 0.021, 0.026],
      [0.02, -0.016, 0.023, 0.026],
      [0.2, -0.01, 0.022, 0.022],
      [0.42, -0.006, 0.018, 0.017],
      [0.46, -0.004, 0.013, 0.012],
    ],
    14,
    wood,
  );
  b.push(M4.translate(0, -0.062, -0.13), M4.rotX(0.45));
  b.ellipsoid(0.017, 0.048, 0.022, 12, 8, woodDk);
  b.pop();
  // Barrel and receiver.
  b.push(M4.rotX(Math.PI / 2));
  // Within this turn the height of a prism is z of the rifle: the receiver goes from -0.11 to
  // 0.09, the barrel on to 0.72, and the ring at the muzzle overlaps its end.
  b.prism(12, 0.0165, 0.0165, -0.11, 0.0165, 0.0165, 0.09, steel);
  b.prism(12, 0.013, 0.013, 0.09, 0.0085, 0.0085, 0.72, steel);
  b.prism(12, 0.0115, 0.0115, 0.7, 0.0115, 0.0115, 0.735, steelHi);
  b.pop();
  b.at(-0.0125, 0.004, 0.01, () => b.box(0.009, 0.016, 0.06, 0x141416)); // Where cases leave.
  // `push` returns the builder, so it can stand in the call; the `pop` after it belongs to it.
  // Angles from half a turn to a whole one leave the lower half of a ring, the guard below the
  // receiver.
  torus(b.push(M4.translate(0, -0.05, -0.055), M4.rotY(Math.PI / 2)), 0.026, 0.003, 16, 6, steel, Math.PI, 2 * Math.PI);
  b.pop();
  b.at(0, -0.05, -0.055, () => b.box(0.005, 0.028, 0.006, steelHi));
  // The scope.
  for (const z of [-0.06, 0.06]) {
    b.at(0, 0.03, z, () => b.box(0.016, 0.034, 0.018, steel));
    torus(b.push(M4.translate(0, 0.058, z)), 0.0165, 0.004, 16, 6, steel);
    b.pop();
  }
  const tube: readonly Section[] = [
    [-0.17, 0.058, 0.02, 0.02],
    [-0.12, 0.058, 0.02, 0.02],
    [-0.1, 0.058, 0.0145, 0.0145],
    [0.1, 0.058, 0.0145, 0.0145],
    [0.13, 0.058, 0.024, 0.024],
    [0.2, 0.058, 0.025, 0.025],
  ];
  loftZ(b, tube, 18, 0x222428);
  b.at(0, 0.078, 0, () => b.prism(12, 0.009, 0.009, -0.006, 0.009, 0.009, 0.008, steelHi));
  // The tube is capped at 0.2, so the lens lies 0.0005 in front of it. The one at the back keeps
  // the same distance and is turned round to face the shooter.
  b.push(M4.translate(0, 0.058, 0.2005));
  K.discXY(b, 0, 0, 0, 0.022, 18, [0.35, 0.62, 0.8, -0.9]);
  b.pop();
  b.push(M4.translate(0, 0.058, -0.1705), M4.rotY(Math.PI));
  K.discXY(b, 0, 0, 0, 0.016, 18, [0.3, 0.42, 0.5, -0.9]);
  b.pop();
  // A sling that has carried more lunches than rifles.
  K.tube(
    b,
    [
      [0.01, -0.03, 0.38],
      [0.014, -0.12, 0.2],
      [0.014, -0.165, -0.05],
      [0.012, -0.12, -0.36],
    ],
    [0.006, 0.0065, 0.0065, 0.006],
    6,
    0x4a3a28,
  );
  return b;
}
function buildBolt(b: Builder): Builder {
  const { steelHi } = COL;
  b.push(M4.rotX(Math.PI / 2));
  // Built in the space of the rifle, with the same origin, so the closed bolt can be drawn with
  // the rifle's own matrix.
  b.prism(10, 0.0105, 0.0105, -0.15, 0.0105, 0.0105, -0.02, steelHi);
  b.pop();
  cyl(b, [0, 0, -0.03], [-0.042, -0.014, -0.035], [0.0055, 0.005], steelHi, 8);
  b.at(-0.048, -0.0165, -0.0355, () => b.ellipsoid(0.0125, 0.0125, 0.0125, 12, 8, steelHi));
  return b;
}
/** The knob of the bolt for a hand to take: `stroke` 1 is all the way back. */
export const boltM = (rifle: ArrayLike<number>, stroke: number): Matrix =>
  M4.chain(
    rifle,
    M4.translate(0, 0, -0.1 * Math.max(0, (stroke - 0.25) / 0.75)),
    M4.rotZ(-1.1 * Math.min(1, stroke * 4)),
  );

/** The blade stands up from the hand and looks forward, bent as if it had second thoughts. */
function buildKukri(b: Builder, bloody: boolean): Builder {
  const line: readonly (readonly [y: number, z: number, back: number, edge: number])[] = [
    [0.06, 0, 0.012, 0.014],
    [0.13, 0.004, 0.013, 0.017],
    [0.19, 0.018, 0.014, 0.028],
    [0.25, 0.042, 0.013, 0.034],
    [0.3, 0.072, 0.01, 0.028],
    [0.345, 0.108, 0.001, 0.002],
  ];
  for (const s of [-1, 1]) {
    for (let at = 1; at < line.length; at++) {
      const [a, c] = [line[at - 1]!, line[at]!];
      // The back is 0.003 off the middle on either side while the edge lies in the middle, so the
      // two sides meet there in a wedge.
      const back = (p: (typeof line)[number]): V => [s * 0.003, p[0], p[1] - p[2]];
      // The edge hangs a fifth of its width lower than the row says: y 0.25, z 0.042 and edge
      // 0.034 give a point at y 0.2432, z 0.076.
      const edge = (p: (typeof line)[number]): V => [0, p[0] - 0.2 * p[3], p[1] + p[3]];
      const n = V3.norm([s, 0, 0.25]);
      // The first two stretches stay bare, so the red begins at y 0.19 and goes on to the tip.
      const red = bloody && at > 2 ? 0x8a1a16 : 0xc8ccd0;
      const quad = [back(a), edge(a), edge(c), back(c)] as const;
      // Mirroring turns the order of the corners round, so one side lists them the other way for
      // both to face outwards.
      const [p, q, u, v] = s > 0 ? [quad[1], quad[0], quad[3], quad[2]] : quad;
      b.quad(p, q, u, v, [0xb4b8bc, red, red, 0xb4b8bc], null, [n, n, n, n]);
    }
  }
  b.prism(10, 0.013, 0.017, -0.065, 0.012, 0.015, 0.05, COL.woodDk);
  // The fittings overlap the ends of the grip, which runs from -0.065 to 0.05, so no gap shows
  // there.
  b.prism(10, 0.015, 0.021, 0.048, 0.015, 0.021, 0.06, COL.brass);
  b.prism(10, 0.016, 0.021, -0.075, 0.015, 0.02, -0.062, COL.brass);
  return b;
}

// ── Household ──

function buildMug(b: Builder): Builder {
  const white = 0xe4e0d6;
  // The inner wall, from the rim down. The outer one is `mugWrap`, a mesh of its own because it
  // carries the picture.
  b.prism(22, 0.041, 0.041, 0.1, 0.036, 0.036, 0.008, 0xb8b2a4, open);
  b.prism(22, 0.041, 0.041, 0, 0.041, 0.041, 0.003, white);
  b.disc(0.0385, 20, 0xb0702c, 0.08);
  // Tea with a slice of lemon that has been in there since noon.
  b.at(0.008, 0.0815, 0.01, () => b.prism(14, 0.018, 0.018, 0, 0.018, 0.018, 0.003, 0xf0d040));
  // A bit more than half a ring: its ends come back to x 0.044, and with a thickness of 0.006 they
  // reach into the wall at 0.042.
  torus(b.push(M4.translate(0.052, 0.05, 0)), 0.026, 0.006, 16, 8, white, -Math.PI / 2 - 0.3, Math.PI / 2 + 0.3);
  b.pop();
  return b;
}
const buildMugWrap = (b: Builder): Builder =>
  b.prism(26, 0.042, 0.042, 0, 0.042, 0.042, 0.1, 0xffffff, { ...open, phase: Math.PI / 2 });

/** How high each jar is filled. */
export const FILLS = { full: 0.86, low: 0.3, empty: 0 } as const;
export type Fill = keyof typeof FILLS;
const buildTea = (b: Builder): Builder => {
  const amber: Colour = [0.86, 0.58, 0.18, 0.25];
  // One unit high on purpose: `drawJar` scales y to the level of the tea.
  b.prism(18, 0.048, 0.048, 0, 0.048, 0.048, 1, amber, { topColor: [0.95, 0.7, 0.28, 0.25] });
  return b;
};
const buildJar = (b: Builder): Builder => {
  const glass = [0.85, 0.92, 0.9, -0.9];
  b.prism(18, 0.052, 0.052, 0, 0.053, 0.053, 0.15, glass);
  b.prism(18, 0.053, 0.053, 0.15, 0.042, 0.042, 0.168, glass, { capBottom: false });
  return b;
};
/**
 * Begins at 0.166, below the end of the glass at 0.168, so the two overlap.
 */
const buildLid = (b: Builder): Builder => b.prism(18, 0.046, 0.046, 0.166, 0.045, 0.045, 0.186, 0xe8e2d6);
const buildLemon = (b: Builder): Builder => {
  b.push(M4.rotX(0.5));
  b.prism(14, 0.034, 0.034, 0, 0.034, 0.034, 0.006, 0xf2d23c);
  b.prism(14, 0.028, 0.028, 0.006, 0.028, 0.028, 0.0065, 0xf8ecac);
  b.pop();
  return b;
};

/** What is left of a lemon after three months. */
function buildLemonHalf(b: Builder): Builder {
  b.ellipsoid(0.04, 0.031, 0.031, 18, 12, 0xf0ca34);
  b.at(-0.042, 0, 0, () => b.ellipsoid(0.008, 0.006, 0.006, 8, 6, 0xd8a828));
  // Lays the prisms on their side, so the cut face looks along +x.
  b.push(M4.translate(0.018, 0, 0), M4.rotZ(-Math.PI / 2));
  b.prism(18, 0.0305, 0.0305, 0, 0.0295, 0.0295, 0.012, 0xf0ca34, { topColor: 0xf8eeb4 });
  b.prism(18, 0.0255, 0.0255, 0.012, 0.0255, 0.0255, 0.0125, 0xf4dc5c);
  b.pop();
  return b;
}

// ── The clock ──

/** A chalet with its back on the wall; +z looks into the room. The dial is the origin. */
function buildClock(b: Builder): Builder {
  const [wood, dark, leaf] = [0x7a4a28, 0x52301a, 0x5a7a3a];
  // Nobody sees the side towards the wall, so it is left out. The front is at z 0.08, and the
  // strips, the dial and the hole lie slightly before it.
  b.at(0, 0.03, 0.035, () => b.box(0.22, 0.26, 0.09, wood, { faces: { back: null } }));
  for (const x of [-0.07, 0, 0.07]) b.at(x, 0.03, 0.0805, () => b.box(0.004, 0.25, 0.002, dark));
  // The two upper corners are only 0.008 apart, so this is the triangle of a gable made as a quad.
  b.quad([-0.11, 0.16, 0.08], [0.11, 0.16, 0.08], [0.004, 0.29, 0.08], [-0.004, 0.29, 0.08], wood);
  for (const s of [-1, 1]) {
    b.push(M4.translate(s * 0.073, 0.222, 0.05), M4.rotZ(s * -0.88));
    b.box(0.205, 0.018, 0.14, dark);
    b.pop();
    for (let at = 0; at < 4; at++)
      b.at(s * (0.118 - 0.004 * at), 0.13 - at * 0.055, 0.085, () => b.ellipsoid(0.017, 0.024, 0.007, 8, 5, leaf));
  }
  // The hole behind the little door.
  b.at(0, 0.178, 0.081, () => b.box(0.062, 0.066, 0.002, 0x140c08));
  // Two fir cones that pull.
  for (const [x, low] of [
    [-0.035, -0.36],
    [0.035, -0.27],
  ] as const) {
    cyl(b, [x, -0.1, 0.05], [x, low, 0.05], 0.0015, 0xb89a5a, 4);
    // A cone is 0.04 high to each side of its middle, and that is 0.035 below the chain, so the
    // chain ends inside it.
    b.at(x, low - 0.035, 0.05, () => b.ellipsoid(0.015, 0.04, 0.015, 9, 8, 0x5a4028, { flat: true }));
  }
  return b;
}
/**
 * Moved by half its width, so that the hinge is the origin and a plain turn about y opens it.
 * `drawClock` puts the hinge at x -0.031, the left edge of the hole.
 */
const buildClockDoor = (b: Builder): Builder => b.at(0.031, 0, 0, () => b.box(0.062, 0.066, 0.006, 0xb04a30));
const buildDial = (b: Builder): Builder => {
  K.discXY(b, 0, 0.02, 0.0825, 0.068, 28, 0xffffff);
  return b;
};
function buildPendulum(b: Builder): Builder {
  // Hangs from the origin, so turning the matrix swings it about its upper end.
  cyl(b, [0, 0, 0], [0, -0.17, 0], 0.0022, 0x8a6428, 5);
  b.at(0, -0.18, 0, () => b.ellipsoid(0.022, 0.028, 0.005, 10, 6, 0xb04a30));
  return b;
}
/** A wooden bird that means it. */
function buildCuckoo(b: Builder): Builder {
  const [blue, belly] = [0x3a6a90, 0xf0e0bc];
  // The bird looks along +z, the way on which `drawClock` sends it out.
  b.ellipsoid(0.019, 0.021, 0.032, 14, 9, blue);
  b.at(0, -0.006, 0.01, () => b.ellipsoid(0.0155, 0.0165, 0.024, 12, 8, belly));
  b.at(0, 0.021, 0.024, () => b.ellipsoid(0.0155, 0.0155, 0.0165, 12, 8, blue));
  b.push(M4.translate(0, 0.019, 0.036), M4.rotX(Math.PI / 2));
  b.prism(8, 0.0065, 0.0055, 0, 0.0004, 0.0004, 0.024, 0xf0a02c, { flat: true });
  b.pop();
  for (const s of [-1, 1]) {
    b.at(s * 0.0115, 0.026, 0.033, () => b.ellipsoid(0.0045, 0.0055, 0.0035, 8, 6, 0xffffff));
    b.at(s * 0.0118, 0.0265, 0.036, () => b.ellipsoid(0.002, 0.0028, 0.0015, 6, 4, 0x101010));
    // A brow: it does not like being kept waiting either.
    b.push(M4.translate(s * 0.0105, 0.0335, 0.034), M4.rotZ(s * 0.5));
    b.box(0.011, 0.0028, 0.004, 0x1e3448);
    b.pop();
    b.push(M4.translate(s * 0.02, 0.004, -0.008), M4.rotY(s * 0.3));
    b.ellipsoid(0.004, 0.013, 0.024, 8, 6, 0x2a5070);
    b.pop();
  }
  b.push(M4.translate(0, 0.004, -0.04), M4.rotX(0.25));
  b.box(0.018, 0.004, 0.03, 0x2a5070);
  b.pop();
  return b;
}
const buildSpring = (b: Builder): Builder => {
  const turns = 9;
  const line = Array.from({ length: turns * 8 + 1 }, (_, at): V => {
    const a = (at / 8) * 2 * Math.PI;
    // Nine windings on a length of exactly 1, so that scaling z alone stretches the spring to any
    // distance.
    return [0.011 * Math.cos(a), 0.011 * Math.sin(a), at / (turns * 8)];
  });
  K.tube(
    b,
    line,
    line.map(() => 0.0018),
    4,
    0xb8bcc0,
  );
  return b;
};

// ── All of it ──

const builders = {
  pot: buildPot,
  bobbleHead: buildBobbleHead,
  bobbleBody: buildBobbleBody,
  bobbleFeatures: buildBobbleFeatures,
  bobbleBase: (b: Builder) =>
    b.prism(24, 0.052, 0.052, 0, 0.047, 0.047, 0.014, 0x2a2622, { topColor: 0xffffff, capBottom: false }),
  phoneBox: buildPhoneBox,
  // Fills the front that `buildPhoneBox` leaves open: half of 0.32, 0.36 and 0.13.
  phoneFront: (b: Builder) =>
    b.quad([-0.16, -0.18, 0.065], [0.16, -0.18, 0.065], [0.16, 0.18, 0.065], [-0.16, 0.18, 0.065], 0xffffff),
  handset: buildHandset,
  casing: buildCasing,
  tray: buildTray,
  wheel: buildWheel,
  rifle: buildRifle,
  bolt: buildBolt,
  kukri: (b: Builder) => buildKukri(b, false),
  kukriBloody: (b: Builder) => buildKukri(b, true),
  mug: buildMug,
  mugWrap: buildMugWrap,
  tea: buildTea,
  jar: buildJar,
  lid: buildLid,
  lemon: buildLemon,
  lemonHalf: buildLemonHalf,
  clock: buildClock,
  clockDoor: buildClockDoor,
  dial: buildDial,
  pendulum: buildPendulum,
  cuckoo: buildCuckoo,
  spring: buildSpring,
} as const satisfies Record<string, (b: Builder) => Builder>;

/**
 * The names come from `builders`, so a new entry there is a mesh here without further ado.
 */
export type FarselPropParts = Record<keyof typeof builders, Mesh> & { r: Renderer; cord: Mesh };

function build(r: Renderer): FarselPropParts {
  // Everything is built at once, so no draw has to wait for a mesh later.
  const meshes = Object.entries(builders).map(([name, fill]) => [name, r.build(fill)] as const);
  return {
    ...(Object.fromEntries(meshes) as Record<keyof typeof builders, Mesh>),
    r,
    cord: r.movingMesh(new Builder()),
  };
}

/** The boss on the dashboard. His head swings on its spring. */
function drawBobble(
  target: Drawer,
  P: FarselPropParts,
  M: ArrayLike<number>,
  nod: Point | undefined,
  T: Textures,
): void {
  const [x, y, z] = (nod ?? [0, 0, 0]) as [number, number, number];
  target.draw(P.bobbleBase, M, { texture: T('bobbleBase'), ...PLASTIC });
  target.draw(P.bobbleBody, M, PLASTIC);
  // The head turns about the spring at 0.162 while its middle lies 0.05 higher, so a nod also
  // moves it: 0.2 about z takes it 0.01 sideways.
  const head = M4.chain(M, M4.translate(0, 0.162, 0), M4.rotZ(z), M4.rotX(x), M4.rotY(y), M4.translate(0, 0.05, 0.004));
  target.draw(P.bobbleHead, head, { texture: T('bobbleFace'), ...PLASTIC });
  target.draw(P.bobbleFeatures, head, PLASTIC);
}

function drawRifle(
  target: Drawer,
  P: FarselPropParts,
  M: ArrayLike<number>,
  stroke = 0,
  options: DrawOptions = {},
): void {
  // The caller's options come last and win over the usual look of metal.
  target.draw(P.rifle, M, { ...METAL, ...options });
  // `boltM` uses the first quarter of the stroke to turn the handle and the rest to pull: at 0.25
  // it is turned but not yet moved, at 0.625 it is 0.05 back, at 1 it is 0.1 back.
  target.draw(P.bolt, boltM(M, stroke), { ...METAL, ...options });
}
const drawKukri = (
  target: Drawer,
  P: FarselPropParts,
  M: ArrayLike<number>,
  bloody = false,
  options: DrawOptions = {},
): void => target.draw(bloody ? P.kukriBloody : P.kukri, M, { ...METAL, ...options });

export interface ClockState {
  /** How far the bird is out, 1 for as long as clockmakers thought of; it can do more. */
  bird?: number;
  /** Where it flies to when it forgets itself, in the world. */
  aim?: Point;
  /**
   * Turns the pendulum by 0.3 for each unit, so -1 to 1 is a swing of about 17 degrees to either
   * side.
   */
  swing?: number;
}
function drawClock(target: Drawer, P: FarselPropParts, M: ArrayLike<number>, state: ClockState, T: Textures): void {
  const { bird = 0, aim, swing = 0 } = state;
  target.draw(P.clock, M, { spec: [0.12, 10], rim: 0.2 });
  target.draw(P.dial, M, { texture: T('clock'), rim: 0.1 });
  target.draw(P.pendulum, M4.chain(M, M4.translate(0, -0.09, 0.03), M4.rotZ(0.3 * swing)), METAL);
  // The door is fully open when the bird has come a third of its way, so it does not fly through
  // the wood.
  const away = Math.min(1, bird * 3);
  target.draw(P.clockDoor, M4.chain(M, M4.translate(-0.031, 0.178, 0.084), M4.rotY(-2.1 * away)), { spec: [0.1, 8] });
  // Behind the shut door there is nothing to see, and at 0 the way would have no length and so no
  // direction.
  if (bird <= 0.01) return;
  const from = M4.point(M as Matrix, [0, 0.172, 0.06]);
  const ahead = M4.point(M as Matrix, [0, 0.172, 0.2]);
  // With an aim the bird stops there even if `bird` goes beyond 1. Without one it may overshoot:
  // 1.5 puts it 0.21 in front of its start, not 0.14.
  const to = aim ? V3.lerp(from, aim as V, Math.min(1, bird)) : V3.lerp(from, ahead, bird);
  const way = V3.sub(to, from);
  const z = V3.norm(way);
  // Taken from the world's up, so the bird stays upright even if the clock hangs askew. A way
  // straight up or down would leave no x.
  const x = V3.norm(V3.cross([0, 1, 0], z));
  // Column by column: x, y, z and the start. The axes have length 1, so a scale in `M` does not
  // change the size of the bird.
  const turn = new Float32Array([...x, 0, ...V3.cross(z, x), 0, ...z, 0, ...from, 1]);
  // The spring is one unit long, so the length of the way as its scale makes it end at the bird.
  target.draw(P.spring, M4.mul(turn, M4.scale(1, 1, V3.len(way))), METAL);
  const size = aim ? 1 + 0.9 * Math.min(1, bird) : 1; // Anger makes large.
  target.draw(P.cuckoo, M4.chain(turn, M4.translate(0, 0, V3.len(way)), M4.scale(size)), PLASTIC);
}

/** A curly cord along places, which can be kilometres apart. */
function drawCord(target: Drawer, P: FarselPropParts, pts: readonly Point[], curl = 0.009, thick = 0.0034): void {
  const b = new Builder();
  const steps = 110;
  const along = (k: number): V => {
    const at = k * (pts.length - 1);
    // Held back so that the last place belongs to the last stretch with `f` 1. Four places at `k`
    // 0.5 give `at` 1.5, thus stretch 1 and `f` 0.5. It takes at least two places.
    const i = Math.min(pts.length - 2, Math.floor(at));
    // Beyond either end the outermost place stands in for the missing neighbour.
    const [p0, p1, p2, p3] = [pts[Math.max(0, i - 1)]!, pts[i]!, pts[i + 1]!, pts[Math.min(pts.length - 1, i + 2)]!];
    const f = at - i;
    return [0, 1, 2].map((axis) => {
      const [a, c, d, e] = [p0[axis]!, p1[axis]!, p2[axis]!, p3[axis]!];
      // A Catmull-Rom curve: 0 gives exactly `c` and 1 exactly `d`, so the cord runs through the
      // places it was given.
      return c + 0.5 * f * (d - a + f * (2 * a - 5 * c + 4 * d - e + f * (3 * (c - d) + e - a)));
    }) as V;
  };
  const line = Array.from({ length: steps + 1 }, (_, at): V => {
    const k = at / steps;
    // The curl grows over the first eighth and fades over the last, half as wide at `k` 1/16, so
    // the cord begins and ends exactly at its places.
    const ends = Math.min(1, 8 * k, 8 * (1 - k));
    // The number of windings is fixed, about 24 in 110 steps, so a longer cord has wider ones.
    const a = at * 1.35;
    return V3.add(along(k), [curl * ends * Math.cos(a), curl * ends * Math.sin(a), curl * ends * Math.sin(a + 0.8)]);
  });
  K.tube(
    b,
    line,
    line.map(() => thick),
    5,
    shade(COL.phone, 1.25),
  );
  P.r.mesh(b, P.cord);
  // The places are in the world already, so there is no matrix.
  target.draw(P.cord, null, PLASTIC);
}

function drawJar(target: Drawer, P: FarselPropParts, M: ArrayLike<number>, fill: Fill): void {
  const level = FILLS[fill];
  // An empty jar has neither tea nor lemon, and the tea is never scaled to nothing.
  if (level > 0) {
    // The tea starts at 0.006, above the bottom of the glass; full it is 0.14 × 0.86 = 0.12 high.
    // The slice follows the level and hangs a little below the surface.
    target.draw(P.tea, M4.chain(M, M4.translate(0, 0.006, 0), M4.scale(1, 0.14 * level, 1)), { spec: [0.4, 20] });
    target.draw(P.lemon, M4.chain(M, M4.translate(0.006, 0.14 * level - 0.012, 0)), { spec: [0.2, 10] });
  }
  target.draw(P.lid, M, METAL);
  // The glass is blended and comes last, as its contents must be there to be seen through it.
  target.draw(P.jar, M, { blend: true, alpha: 0.24, spec: [1, 40], rim: 0.9 });
}
function drawMug(target: Drawer, P: FarselPropParts, M: ArrayLike<number>, T: Textures): void {
  target.draw(P.mug, M, PLASTIC);
  target.draw(P.mugWrap, M, { texture: T('mug'), ...PLASTIC });
}
function drawPhoneBox(target: Drawer, P: FarselPropParts, M: ArrayLike<number>, tint: Point, T: Textures): void {
  target.draw(P.phoneBox, M, { ...METAL, tint: tint as V });
  // The same tint as the box, so that the front does not stand out from its sides.
  target.draw(P.phoneFront, M, { texture: T('phoneBox'), tint: tint as V, rim: 0.1 });
}

export const FarselProps = {
  COL,
  PLASTIC,
  METAL,
  build,
  drawBobble,
  drawRifle,
  drawKukri,
  drawClock,
  drawCord,
  drawJar,
  drawMug,
  drawPhoneBox,
} as const;
