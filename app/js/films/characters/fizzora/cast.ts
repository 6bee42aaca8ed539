/*
 * Models the body parts of two figures and a few props, dresses a kit Person as the third figure,
 * and draws them all in given poses. makeCast builds every mesh and texture once, and the draw
 * functions take its result. Each of them solves a pose into matrices, draws the parts with these,
 * and adds the head through drawHead. Parts are modelled around their own joint, and the lengths
 * of the limbs come from the same tables in the poses module, so mesh and skeleton have to change
 * together. Lengths are in metres.
 */
import { K } from '#kits/films/kit.ts';
import { Person } from '#kits/films/person/person.ts';
import { loft, type Ring, type Solved } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { drawHead, fizzoraHair, type Head, harluneHair, makeHead, tarvessaHair } from './heads.ts';
import { D, solveFizzora, solveTarvessa, TARVESSA } from './poses.ts';
import type { Bust, FizzoraPose, Standing, TarvessaPose } from './scene.ts';
import { bookLabel, clockFace } from './textures.ts';

export const COL = {
  cream: 0xfdf0dc,
  red: 0xd8322e,
  redDark: 0xa8242a,
  brown: 0x9a5e34,
  brownDark: 0x6e3f24,
  boot: 0x7a4628,
  white: 0xfaf6f0,
  skin: 0xffd8bd,
  gold: 0xf4b832,
  coat: 0xf2f0f4,
  coatLining: 0x3f9ab0,
  glove: 0x2e3448,
  cuff: 0xe4e2ea,
  tarvessaSkin: 0xf4d2bc,
  bootBlack: 0x23242e,
} as const;

const { sin: S, cos: C, abs } = Math;
type Fill = (b: Builder) => void;
/** Height, half width, half depth, colour, and how far its middle lies forward. */
type Row = readonly [y: number, rx: number, rz: number, col: Colour, cz?: number];
const ring = ([y, rx, rz, col, cz = 0]: Row): Ring => ({ y, rx, rz, cz, col });
const round = (y: number, radius: number, col: Colour): Ring => ({ y, rx: radius, rz: radius, col });
const boxAt = (b: Builder, [x, y, z]: readonly number[], [w, h, d]: readonly number[], colour: Colour): void => {
  b.at(x!, y!, z!, () => b.box(w!, h!, d!, colour));
};
/**
 * Takes radii, whereas boxAt takes full sizes. The roll is applied after the move, so the ball
 * turns about its own centre and not about the joint.
 */
const ballAt = (
  b: Builder,
  [x, y, z]: readonly number[],
  [rx, ry, rz]: readonly number[],
  colour: Colour,
  around = 8,
  up = 6,
  roll = 0,
): void => {
  b.push(M4.translate(x!, y!, z!), M4.rotZ(roll));
  b.ellipsoid(rx!, ry!, rz!, around, up, colour);
  b.pop();
};

/** A band of cloth around a neck, lined. */
export function standingCollar(
  b: Builder,
  y0: number,
  y1: number,
  r0: number,
  r1: number,
  a0: number,
  a1: number,
  outer: Colour,
  inner: Colour,
): void {
  // Angle 0 points forward along +z and grows towards +x. A collar from 0.35 to 2π - 0.35
  // therefore leaves a gap of 0.7 rad, about 40 degrees, at the throat.
  const at = (angle: number, y: number, radius: number) => [S(angle) * radius, y, C(angle) * radius];
  for (let i = 0; i < 14; i++) {
    const [a, c] = [0, 1].map((more) => a0 + ((a1 - a0) * (i + more)) / 14) as [number, number];
    b.quad(at(a, y0, r0), at(c, y0, r0), at(c, y1, r1), at(a, y1, r1), outer);
    // The lining is a second wall at 94 percent of the radius, with its corners in the opposite
    // order so that it faces the neck.
    const [q0, q1] = [r0 * 0.94, r1 * 0.94];
    b.quad(at(c, y0, q0), at(a, y0, q0), at(a, y1, q1), at(c, y1, q1), inner);
  }
}

/** A skin through rings that is open: from one angle to another only. */
export function partialLoft(b: Builder, rings: readonly Ring[], a0: number, a1: number, sides: number): void {
  for (let row = 0; row + 1 < rings.length; row++) {
    const [low, high] = [rings[row]!, rings[row + 1]!];
    for (let side = 0; side < sides; side++) {
      const [u0, u1] = [0, 1].map((more) => a0 + ((a1 - a0) * (side + more)) / sides) as [number, number];
      // Only y, rx and rz of a ring are read, so a ring with a forward shift would still come out
      // centred. Each band takes the colour of its lower ring, and the colour of the topmost ring
      // never shows. Fewer than two rings draw nothing.
      const at = ({ y, rx, rz }: Ring, u: number) => [S(u) * rx, y, C(u) * rz];
      const out = [u0, u1, u1, u0].map((u) => [S(u), 0, C(u)]);
      b.quad(at(low, u0), at(low, u1), at(high, u1), at(high, u0), low.col, null, out);
    }
  }
}

// ── The child ──

const { cream, red, redDark, brown, brownDark, boot, white, skin, gold } = COL;

export const fizzoraPelvis: Fill = (b) => {
  const skirt: Row[] = [
    [-0.11, 0.17, 0.15, cream],
    [-0.095, 0.158, 0.138, red],
    [-0.03, 0.125, 0.105, red],
    [0.035, 0.092, 0.072, red],
  ];
  loft(b, skirt.map(ring), 16, { hard: true, capTop: true });
  const shorts: Row[] = [
    [-0.16, 0.115, 0.1, cream],
    [-0.08, 0.1, 0.085, cream],
    [0, 0.085, 0.07, cream],
  ];
  loft(b, shorts.map(ring), 14, { hard: true, capBottom: true });
  // At this height the skirt is about 0.13 deep, so z = 0.15 puts the patch in front of the cloth.
  boxAt(b, [0, -0.08, 0.15], [0.07, 0.07, 0.004], cream);
};

const fizzoraTorso: Fill = (b) => {
  const rows: Row[] = [
    [-0.075, 0.09, 0.07, red],
    [-0.02, 0.091, 0.072, red],
    [0.04, 0.088, 0.068, red],
    [0.075, 0.068, 0.055, red],
    [0.095, 0.04, 0.038, skin],
    [0.13, 0.034, 0.034, skin],
  ];
  loft(b, rows.map(ring), 16, { capTop: true, capBottom: true });
  // The collar spans 0.068 to 0.1 and so hides most of the change from dress to skin between 0.075
  // and 0.095. The golden bow sits in its front gap.
  standingCollar(b, 0.068, 0.1, 0.074, 0.062, 0.35, 2 * Math.PI - 0.35, cream, red);
  for (const side of [-1, 1]) ballAt(b, [0.02 * side, 0.068, 0.072], [0.02, 0.013, 0.01], gold, 8, 5, 0.4 * side);
  ballAt(b, [0, 0.066, 0.076], [0.009, 0.009, 0.009], 0xfff0c0, 8, 5);
  for (const y of [0.03, -0.005]) ballAt(b, [0, y, 0.07], [0.008, 0.008, 0.006], cream, 8, 5);
};

/**
 * The joint lies at the origin and the limb hangs down to -L, with the rings listed from the
 * bottom up; the other limbs follow the same plan. Heights given as fractions of L keep glove and
 * cuff in proportion if the length changes. The ball at the origin fills the elbow when the arm
 * bends.
 */
export const fizzoraFore: Fill = (b) => {
  const L = D.fore;
  const rows: Row[] = [
    [-L, 0.028, 0.027, brownDark],
    [-0.7 * L, 0.032, 0.031, brown],
    [-0.66 * L, 0.042, 0.04, cream],
    [-0.3 * L, 0.04, 0.038, cream],
    [0, 0.036, 0.035, red],
  ];
  loft(b, rows.map(ring), 10, { hard: true, capTop: true, capBottom: true });
  ballAt(b, [0, 0, 0], [0.036, 0.034, 0.035], red);
};
const fizzoraUpper: Fill = (b) => {
  const L = D.upper;
  loft(b, [round(-L, 0.035, red), round(-0.4 * L, 0.042, red), round(0, 0.036, red)], 10, { capTop: true });
  ballAt(b, [0, 0, 0], [0.038, 0.034, 0.037], red);
};
/**
 * Everything is centred on x = 0 and the thumb points forward, so one mesh serves for both hands.
 */
const fizzoraHand: Fill = (b) => {
  ballAt(b, [0, -0.024, 0], [0.021, 0.029, 0.026], brown, 10, 7);
  ballAt(b, [0, -0.02, 0.026], [0.011, 0.018, 0.011], brown, 7, 5);
  for (const z of [-0.014, 0, 0.014]) ballAt(b, [0, -0.047, z], [0.011, 0.015, 0.009], brown, 7, 5);
};
const fizzoraThigh: Fill = (b) => {
  const L = D.thigh;
  loft(b, [round(-L, 0.039, skin), round(-0.5 * L, 0.047, skin), round(0, 0.055, cream)], 10, { capTop: true });
  ballAt(b, [0, -L, 0], [0.039, 0.04, 0.039], skin, 10, 6);
};
export const fizzoraShin: Fill = (b) => {
  const L = D.shin;
  // The boot ends at -0.4 L and the sock starts at -0.38 L, a short step that makes a clear edge.
  // The buckle below uses the same -0.4 L and stays on that edge.
  const rows: Row[] = [
    [-L, 0.036, 0.036, boot],
    [-0.4 * L, 0.04, 0.04, boot],
    [-0.38 * L, 0.042, 0.042, white],
    [-0.1 * L, 0.04, 0.04, white],
    [0, 0.038, 0.038, skin],
  ];
  loft(b, rows.map(ring), 10, { hard: true, capTop: true, capBottom: true });
  boxAt(b, [0, -0.4 * L, 0.04], [0.05, 0.02, 0.02], brownDark);
  ballAt(b, [0, -0.4 * L, 0.05], [0.016, 0.016, 0.01], gold, 6, 4);
};
/** The sole lies 7.5 cm below the ankle. */
const fizzoraFoot: Fill = (b) => {
  ballAt(b, [0, -0.012, 0], [0.04, 0.04, 0.042], boot, 10, 7);
  ballAt(b, [0, -0.04, 0.03], [0.043, 0.034, 0.07], boot, 12, 7);
  // The underside is at -0.066 - 0.009 = -0.075. A prism takes the two radii and the height of its
  // lower end, then those of its upper end.
  b.at(0, -0.066, 0.026, () => b.prism(14, 0.044, 0.072, -0.009, 0.045, 0.073, 0.008, brownDark));
};

/**
 * Modelled in the space of the chest and drawn with the chest's matrix, so it leans with the
 * torso. Negative z is behind her back.
 */
export const fizzoraPack: Fill = (b) => {
  boxAt(b, [0, 0, -0.105], [0.2, 0.24, 0.1], brown);
  boxAt(b, [0, 0.1, -0.115], [0.21, 0.07, 0.11], brownDark);
  boxAt(b, [0, 0, -0.158], [0.12, 0.1, 0.012], redDark);
  boxAt(b, [0, 0.02, -0.16], [0.2, 0.025, 0.01], gold);
  for (const s of [-1, 1]) {
    boxAt(b, [0.075 * s, 0.05, 0.02], [0.022, 0.2, 0.14], brownDark);
    boxAt(b, [0.13 * s, -0.06, -0.1], [0.05, 0.1, 0.07], brown);
  }
  ballAt(b, [0, 0, -0.166], [0.03, 0.03, 0.012], [1, 0.3, 0.2, 0.9], 8, 5);
  ballAt(b, [0.12, -0.14, -0.1], [0.045, 0.05, 0.04], cream, 8, 6);
  ballAt(b, [0.115, -0.1, -0.1], [0.012, 0.045, 0.01], cream, 5, 4, 0.4);
  ballAt(b, [0.15, -0.1, -0.1], [0.012, 0.045, 0.01], cream, 5, 4, -0.2);
  // Her charm has seen everything and keeps smiling.
  for (const x of [0.107, 0.133]) ballAt(b, [x, -0.135, -0.139], [0.005, 0.007, 0.004], 0x3a1c18, 6, 4);
};

// ── The one who waits for the book ──

const { coat, coatLining, glove, cuff, tarvessaSkin, bootBlack } = COL;

export const tarvessaUpper: Fill = (b) => {
  const L = TARVESSA.upper;
  const rows = [
    round(-L, 0.046, coat),
    round(-0.4 * L, 0.05, coat),
    round(-0.02, 0.048, coat),
    round(0.01, 0.03, coat),
  ];
  loft(b, rows, 10, { capTop: true, capBottom: true });
};
export const tarvessaFore: Fill = (b) => {
  // Rings a few millimetres apart make sharp edges: between -0.066 and -0.064 the radius jumps
  // from 0.037 of bare arm to 0.054 of rolled cuff. The glove's edge lies at fixed heights, so
  // TARVESSA.fore has to stay above 0.205, or the rings would no longer rise in order.
  const rows = [
    round(-TARVESSA.fore, 0.03, glove),
    round(-0.205, 0.035, glove),
    round(-0.2, 0.037, coatLining),
    round(-0.188, 0.037, glove),
    round(-0.175, 0.034, glove),
    round(-0.172, 0.031, tarvessaSkin),
    round(-0.066, 0.037, tarvessaSkin),
    round(-0.064, 0.054, cuff),
    round(0, 0.056, cuff),
  ];
  loft(b, rows, 10, { hard: true, capTop: true, capBottom: true });
};
/** A right hand; the left one is its mirror image. */
export const tarvessaHand: Fill = (b) => {
  boxAt(b, [0, -0.034, 0], [0.056, 0.066, 0.03], glove);
  [-0.019, -0.006, 0.007, 0.02].forEach((x, i) => {
    // The two middle fingers are the longest: the tips lie at -0.088, -0.096, -0.096 and -0.088.
    const tip = -0.1 + 0.008 * abs(i - 1.5);
    K.tube(
      b,
      [
        [x, -0.064, 0.002],
        [x, tip, 0.008],
      ],
      [0.008, 0.007],
      5,
      glove,
    );
  });
  // The thumb lies at +x, which makes this hand one-sided and is why the left one needs a mesh of
  // its own.
  K.tube(
    b,
    [
      [0.026, -0.03, 0.01],
      [0.04, -0.06, 0.024],
    ],
    [0.009, 0.007],
    5,
    glove,
  );
};
export const tarvessaThigh: Fill = (b) => {
  const L = TARVESSA.thigh;
  loft(b, [round(-L, 0.045, tarvessaSkin), round(-0.5 * L, 0.058, tarvessaSkin), round(0, 0.074, tarvessaSkin)], 12, {
    capTop: true,
  });
  ballAt(b, [0, -L, 0], [0.046, 0.05, 0.046], tarvessaSkin, 10, 6);
};
export const tarvessaShin: Fill = (b) => {
  // The boot's edge is fixed at -0.29, so the shin must be longer than that. The calf is set back
  // by 0.006.
  const rows: Row[] = [
    [-TARVESSA.shin, 0.04, 0.042, bootBlack],
    [-0.29, 0.043, 0.045, bootBlack],
    [-0.288, 0.035, 0.035, tarvessaSkin],
    [-0.14, 0.048, 0.05, tarvessaSkin, -0.006],
    [0, 0.046, 0.046, tarvessaSkin],
  ];
  loft(b, rows.map(ring), 12, { hard: true, capBottom: true });
};
const tarvessaPelvis: Fill = (b) => {
  const rows: Row[] = [
    [-0.15, 0.125, 0.11, 0x3a5a7a],
    [-0.02, 0.112, 0.09, 0x3a5a7a],
    [0.05, 0.096, 0.074, 0x3a5a7a],
  ];
  loft(b, rows.map(ring), 16, { capTop: true, capBottom: true });
};
const tarvessaTorso: Fill = (b) => {
  const shirt: Row[] = [
    [-0.12, 0.094, 0.074, 0x3f9ab0],
    [0.02, 0.1, 0.08, 0x3f9ab0],
    [0.12, 0.1, 0.07, 0x3f9ab0],
    [0.18, 0.05, 0.045, tarvessaSkin],
    [0.23, 0.038, 0.038, tarvessaSkin],
  ];
  loft(b, shirt.map(ring), 14, { capTop: true, capBottom: true });
  // The coat stands open at the front and reaches to the knees.
  const skirt: Row[] = [
    [-0.52, 0.25, 0.22, coat],
    [-0.28, 0.165, 0.14, coat],
    [-0.1, 0.118, 0.095, coat],
    [0.08, 0.122, 0.094, coat],
    [0.165, 0.1, 0.075, coat],
  ];
  // The skirt of the coat belongs to the torso and follows the chest, not the legs. It leaves 0.84
  // rad, about 48 degrees, open at the front, where the shirt shows. These rings have no forward
  // shift, as partialLoft requires.
  partialLoft(b, skirt.map(ring), 0.42, 2 * Math.PI - 0.42, 22);
  standingCollar(b, 0.13, 0.21, 0.1, 0.085, 0.6, 2 * Math.PI - 0.6, coat, coatLining);
};
const tarvessaFoot: Fill = (b) => {
  ballAt(b, [0, -0.035, 0.035], [0.042, 0.035, 0.09], bootBlack, 12, 7);
  boxAt(b, [0, -0.058, -0.03], [0.05, 0.026, 0.05], bootBlack);
};

// ── Meshes ──

const sides = ['L', 'R'] as const;

export interface Cast {
  fizzora: Head & Record<'pelvis' | 'torso' | 'pack' | 'upper' | 'fore' | 'hand' | 'thigh' | 'shin' | 'foot', Mesh>;
  tarvessa: Head & Record<'pelvis' | 'torso' | 'upper' | 'fore' | 'hand' | 'handL' | 'thigh' | 'shin' | 'foot', Mesh>;
  harlune: Head & { body: Person };
  book: Mesh;
  label: Texture;
  clock: Mesh;
  dial: Mesh;
  dialFace: Texture;
  pointer: Mesh;
  card: Mesh;
}

export function makeCast(r: Renderer): Cast {
  // Object.fromEntries loses the names of the keys, so the cast restores them; a part left out of
  // a list below then fails the type check against Cast.
  const meshes = <Name extends string>(fills: Record<Name, Fill>) =>
    Object.fromEntries(Object.entries(fills).map(([name, fill]) => [name, r.build(fill as Fill)])) as Record<
      Name,
      Mesh
    >;
  return {
    fizzora: {
      ...makeHead(r, 'fizzora', fizzoraHair),
      ...meshes({
        pelvis: fizzoraPelvis,
        torso: fizzoraTorso,
        pack: fizzoraPack,
        upper: fizzoraUpper,
        fore: fizzoraFore,
        hand: fizzoraHand,
        thigh: fizzoraThigh,
        shin: fizzoraShin,
        foot: fizzoraFoot,
      }),
    },
    tarvessa: {
      ...makeHead(r, 'tarvessa', tarvessaHair),
      ...meshes({
        pelvis: tarvessaPelvis,
        torso: tarvessaTorso,
        upper: tarvessaUpper,
        fore: tarvessaFore,
        hand: tarvessaHand,
        // Mirroring in x moves the thumb from +x to -x.
        handL: (b) => {
          b.push(M4.scale(-1, 1, 1));
          tarvessaHand(b);
          b.pop();
        },
        thigh: tarvessaThigh,
        shin: tarvessaShin,
        foot: tarvessaFoot,
      }),
    },
    harlune: {
      ...makeHead(r, 'harlune', harluneHair),
      body: new Person(r, {
        size: { base: 'woman', thigh: 0.52, shin: 0.52, upper: 0.29, fore: 0.26, headY: 0.15 },
        skin: 0xf6dccb,
        top: { colour: 0xe6d8ea, neck: 'collar', collar: 0xf8f2f8, bowTie: 0x8a3a6a, buttons: 0x8a3a6a },
        over: { kind: 'jacket', colour: 0x5a4a86, trim: 0x6f5ca0, lining: 0x3a2f5c, collar: 'lapels', length: 0.06 },
        legs: { kind: 'skirt', colour: 0x463a6c, length: 0.62, flare: 0.02, socks: 0x4a4258, sockHeight: 1 },
        shoes: { kind: 'heels', colour: 0x8a3a6a },
        pieces: { head: null },
      }),
    },
    book: r.build((b) => {
      b.box(0.2, 0.25, 0.034, 0xf4e8d0);
      // The covers are centred at 0.019 and 0.006 thick, so the front of the book is at z = 0.022.
      // Labels are laid on at 0.0235 and must move if the book gets thicker.
      for (const z of [-0.019, 0.019]) boxAt(b, [0, 0, z], [0.212, 0.262, 0.006], 0x3a6a9a);
      boxAt(b, [-0.106, 0, 0], [0.006, 0.262, 0.044], 0x2c5480);
    }),
    label: r.texture(256, bookLabel, { height: 320, clamp: true }),
    clock: r.build((b) => {
      // A prism stands along y; the quarter turn lays it along z, so the front of the case ends at
      // 0.018, just behind the dial at 0.02.
      b.push(M4.rotX(Math.PI / 2));
      b.prism(20, 0.062, 0.062, -0.02, 0.062, 0.062, 0.018, 0xe8a020);
      b.pop();
      for (const side of [-1, 1]) {
        ballAt(b, [0.036 * side, 0.064, 0], [0.024, 0.018, 0.022], [0.95, 0.8, 0.4, -0.5], 10, 6, -0.5 * side);
        ballAt(b, [0.038 * side, -0.064, 0], [0.008, 0.014, 0.008], 0x8a5a1a, 6, 4, 0.5 * side);
      }
      ballAt(b, [0, 0.08, 0], [0.006, 0.014, 0.006], 0x8a5a1a, 6, 4);
    }),
    dial: r.build((b) => K.discXY(b, 0, 0, 0.02, 0.054, 24, [1, 1, 1, 0.35])),
    dialFace: r.texture(256, clockFace, { clamp: true }),
    pointer: r.build((b) => b.at(0, 0.5, 0, () => b.box(0.12, 1.1, 0.02, [0.12, 0.06, 0.08, 0.3]))),
    card: r.build((b) => b.quad([-0.5, -0.5, 0], [0.5, -0.5, 0], [0.5, 0.5, 0], [-0.5, 0.5, 0], [1, 1, 1, 0.1])),
  };
}

// ── Drawing ──

const limbs = ['upper', 'fore', 'hand', 'thigh', 'shin', 'foot'] as const;
/**
 * A default for bodies only: options are spread after it and may override it, while heads and held
 * things get the options alone.
 */
const cloth: DrawOptions = { rim: 0.18 };

export function drawFizzora(r: Renderer, V: Cast, pose: FizzoraPose, options?: DrawOptions): Solved {
  const m = solveFizzora(pose);
  const own = V.fizzora;
  const look = { ...cloth, ...options };
  r.draw(own.pelvis, m.pelvis, look);
  r.draw(own.torso, m.chest, look);
  r.draw(own.pack, m.chest, look);
  // The names of limb and side together give the key of the matrix, such as upperL or footR.
  for (const side of sides) for (const limb of limbs) r.draw(own[limb], m[`${limb}${side}`], look);
  drawHead(r, own, m.head, pose.eyes, pose.mouth ?? 'smile', options);
  if (pose.holds) drawHeld(r, V, m, pose.holds, options);
  return m;
}

/** The book between her hands, or the alarm clock in her right one. */
function drawHeld(
  r: Renderer,
  V: Cast,
  m: Solved,
  holds: NonNullable<FizzoraPose['holds']>,
  options?: DrawOptions,
): void {
  // The test is for the key and not its value, so a book of 0 is still a book.
  if ('book' in holds) {
    const { handL, handR, chest } = m;
    const [l, rr] = [M4.point(handL, [0, -0.03, 0]), M4.point(handR, [0, -0.03, 0])];
    // The book takes its directions from the chest and its position from the midpoint of the
    // palms, written over the translation at elements 12 to 14. The matrix is copied first because
    // the solved pose is returned to the caller and must keep its chest. As holds.book goes from 0
    // to 1, the tilt goes from -0.3 to -0.04.
    const place = new Float32Array(chest);
    place.set(V3.lerp(l, rr, 0.5), 12);
    const book = M4.chain(place, M4.translate(0, 0.06, 0.012), M4.rotX(-0.3 + 0.26 * holds.book));
    r.draw(V.book, book, options);
    // The card is a unit square stretched to 0.196 by 0.245, slightly smaller than the cover. A
    // flat drawing needs the outline only, so it skips the label.
    if (!options?.flat)
      r.draw(V.card, M4.chain(book, M4.translate(0, 0, 0.0235), M4.scale(0.196, 0.245, 1)), { texture: V.label });
    return;
  }
  // The clock follows the right hand in position but the chest in direction, so turning the wrist
  // does not turn its face.
  const place = new Float32Array(m.chest);
  place.set(M4.point(m.handR, [0, -0.035, 0]), 12);
  const clock = M4.chain(place, M4.translate(0.008, 0.058, 0.018), M4.rotY(0.12));
  r.draw(V.clock, clock, options);
  if (options?.flat) return;
  r.draw(V.dial, clock, { texture: V.dialFace });
  // Minutes count from 17:00. At 30 the hour hand makes 17.5 / 12 = 1.458 turns, which shows as
  // 165 degrees, and the minute hand half a turn. The minus below makes them run clockwise for a
  // viewer in front, and the pointer has about unit length, so the scale sets the length of each
  // hand.
  const minutes = holds.clock;
  for (const [turn, length, thick] of [
    [(17 + minutes / 60) / 12, 0.026, 0.04],
    [minutes / 60, 0.04, 0.03],
  ] as const)
    r.draw(
      V.pointer,
      M4.chain(clock, M4.translate(0, 0, 0.022), M4.rotZ(-2 * Math.PI * turn), M4.scale(thick, length, 0.05)),
    );
}

export function drawTarvessa(r: Renderer, V: Cast, pose: TarvessaPose, options?: DrawOptions): Solved {
  const m = solveTarvessa(pose);
  const own = V.tarvessa;
  const look = { ...cloth, ...options };
  r.draw(own.pelvis, m.pelvis, look);
  r.draw(own.torso, m.chest, look);
  for (const side of sides)
    for (const limb of limbs)
      r.draw(limb === 'hand' && side === 'L' ? own.handL : own[limb], m[`${limb}${side}`], look);
  drawHead(r, own, m.head, pose.eyes, pose.mouth, options);
  return m;
}

/** Her head is a little larger than a person's of the kit would be. */
const headSize = 1.12;

/** The tall woman from head to foot. */
export function drawStanding(r: Renderer, V: Cast, pose: Standing, options?: DrawOptions): Matrix {
  const { pos, yaw = 0, headYaw = 0, pitch = 0, tilt = 0, reads = 0, stamps, scale = 1 } = pose;
  const { body } = V.harlune;
  // The sine is cut off below zero, so the hand knocks for half of each period of about 0.76 and
  // rests for the other half. At stamps = 0.19 it is near 1 and the right hand is 0.12 higher. A
  // value of 0 still counts as stamping; only undefined does not.
  const knocks = stamps === undefined ? 0 : Math.max(0, S(stamps * 8.29));
  const hands =
    stamps !== undefined
      ? { hR: [-0.12, -0.05 + 0.12 * knocks, 0.34], hL: [0.16, -0.06, 0.3] }
      : reads
        ? { hR: [-0.11, 0.09, 0.33], hL: [0.11, 0.09, 0.33] }
        : { hR: [-0.08, -0.06, 0.24], hL: [0.08, -0.06, 0.24] };
  const bones = body.solve({ ...hands, eL: [0.8, -0.6, -0.2], eR: [-0.8, -0.6, -0.2] });
  const [x, y, z] = pos as [number, number, number];
  const pre = M4.chain(M4.translate(x, y, z), M4.rotY(yaw), M4.scale(scale));
  // A shadow is thrown after her place is known.
  const placed = options?.pre ? M4.mul(options.pre, pre) : pre;
  body.draw(bones, { grips: reads ? 'hold' : 'relax' }, { ...options, pre: placed });
  // Built on pre and not on placed, since drawHead receives the options, with their own pre,
  // separately. The returned matrix therefore leaves out options.pre as well. Yaw comes before
  // pitch and tilt, so she nods in the direction she faces.
  const head = M4.chain(pre, bones.head, M4.rotY(headYaw), M4.rotX(pitch), M4.rotZ(tilt), M4.scale(headSize));
  drawHead(r, V.harlune, head, pose.eyes, pose.mouth, options);
  if (reads && !options?.flat) {
    const place = M4.chain(pre, bones.chest, M4.translate(0, 0.14, 0.4), M4.rotX(-0.45), M4.scale(1.15));
    r.draw(V.book, place);
    r.draw(V.card, M4.chain(place, M4.translate(0, 0, 0.0235), M4.scale(0.196, 0.245, 1)), { texture: V.label });
  }
  return head;
}

/** Only who speaks: the base lies at the neck, the head above it. */
export function drawBust(r: Renderer, V: Cast, kind: 'harlune', pose: Bust): void {
  const { pos, yaw = 0, headYaw = 0, pitch = 0, tilt = 0, scale = 1 } = pose;
  const own = V[kind];
  const base = M4.chain(M4.translate(pos[0]!, pos[1]!, pos[2]!), M4.rotY(yaw), M4.scale(scale));
  const head = M4.chain(base, M4.translate(0, 0.17, 0.01), M4.rotY(headYaw), M4.rotX(pitch), M4.rotZ(tilt));
  const bones = own.body.solve({ hL: [0.17, -0.28, 0.06], hR: [-0.17, -0.28, 0.06] });
  const neck = bones.pts.head;
  // Read from the bottom up: the body's head joint is moved to 0.03 above the origin, the body is
  // scaled by 0.93 / 1.12 = 0.83, and the result is raised to where the head sits. The scale is
  // needed because the head here is drawn without headSize, and a full-sized body would look too
  // large beneath it.
  const pre = M4.chain(
    base,
    M4.translate(0, 0.17, 0.01),
    M4.scale(0.93 / headSize),
    M4.translate(-neck[0], 0.03 - neck[1], -neck[2]),
  );
  own.body.draw(bones, {}, { pre });
  drawHead(r, own, head, pose.eyes, pose.mouth);
}

export const drawHarluneLegs = (
  r: Renderer,
  V: Cast,
  legs: { pos: readonly number[]; yaw: number; scale: number },
  options?: DrawOptions,
): void => {
  // Draws the whole figure, not the legs alone. The pose carries no stamps or reads, so the hands
  // rest and there is no book.
  drawStanding(r, V, legs, options);
};
