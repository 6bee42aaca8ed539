/*
 * Builds a gamer out of simple shapes: head, chest, arms and headphones, with the painted prints
 * for his two shirts. The parts draw on shared measures, so a change of size carries over from one
 * to the next. The look gathers head, arms and hair for the figure, while chest, print and
 * headphones are exported on their own. For the headphones the order counts: phonesMatrix places
 * them, and cablePoints needs that matrix to find the cup.
 */
import { headPatch } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { letters, soft } from '#kits/films/painters.ts';
import { limbTube, torsoRows } from '#kits/films/person/cloth.ts';
import { buildHair } from '#kits/films/person/hair.ts';
import { headOf } from '#kits/films/person/heads.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { type Size, sizeOf } from '#kits/films/person/sizes.ts';
import { skinOver } from '#kits/films/person/surface.ts';
import { loft, type Solved } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { chestOf, printPatch } from '../kit/pieces.ts';

export const LOOK = {
  skin: 0xeec2a8,
  curtain: 0x2c3350,
  leather: 0x1b1b20,
  leatherHi: 0xb8382c,
  metal: 0x8a8c94,
  hair: 0x1e1a20,
};

export const D: Size = sizeOf({ base: 'thin', arms: 0.86, neck: 0.86, headScale: 1.36, shX: 0.152 });
/** Radius of the head as it is built; it is shown larger. */
export const R = 0.0919;
/**
 * About 0.125, the radius after enlarging. The headphones are built from this and not from R, or
 * they would sit inside the head he is seen with.
 */
const seen = R * D.headScale;

// ── The head ──

/** Where the surface of his head lies in a direction: cheeks below the middle, a chin that comes forward, a flat back. */
export function headPt(yaw: number, pitch: number, k = 1): V {
  // A direction of length 1: yaw 0 looks along z, and a positive pitch looks up. The factor k
  // moves the point straight out from the middle of the head, so a value just above 1 lies a
  // little over the skin.
  const [x, y, z] = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
  // Both are zero on the other half of the head, so cheeks and chin grow out of the surface
  // without a step. The cheeks are widest at low = 2/3, by about 4 percent. Straight ahead and 45
  // degrees down, low and front are both 0.71, which brings the chin forward by about 8 percent.
  const [low, front] = [Math.max(0, -y), Math.max(0, z)];
  return [
    x * R * 0.95 * (1 + 0.13 * low * (1 - 0.75 * low)) * k,
    y * R * (y > 0 ? 1.04 : 1.12) * k,
    z * R * (z > 0 ? 1 + 0.24 * low * front * front : 0.93) * k,
  ];
}

export function buildHead(b: Builder): void {
  const { skin } = LOOK;
  skinOver(b, headPt, {
    yaw: [-Math.PI, Math.PI],
    pitch: [-Math.PI / 2, Math.PI / 2],
    cells: [20, 14],
    // Darker where the surface points more than about 44 degrees down, as a fixed shadow under the
    // chin.
    colour: (_, pitch) => (Math.sin(pitch) < -0.7 ? shade(skin, 0.9) : skin),
  });
  b.at(0, -0.2 * R, R, () => b.ellipsoid(0.11 * R, 0.19 * R, 0.12 * R, 7, 5, shade(skin, 0.97)));
  for (const side of [-1, 1])
    b.at(side * 0.075 * R, -0.33 * R, 1.01 * R, () =>
      b.ellipsoid(0.055 * R, 0.045 * R, 0.05 * R, 5, 4, shade(skin, 0.94)),
    );
}

// ── The chest ──

export const CHEST_RINGS = torsoRows(D).map(([y, rx, rz, cz]) => [y, rx + 0.012, rz + 0.012, cz] as const);
/**
 * Made from the same rings as the shirt, so the print follows the cloth if the rings change.
 */
export const chestAt = chestOf(CHEST_RINGS);

/** White: each shirt has its colour when it is drawn. */
export function buildChest(b: Builder): void {
  loft(
    b,
    CHEST_RINGS.map(([y, rx, rz, cz]) => ({ y, rx, rz, cz, col: 0xffffff })),
    18,
    { capBottom: true },
  );
  // Cloth lies over the shoulders, too.
  for (const side of [-1, 1])
    b.at(side * (D.shX - 0.008), D.shY - 0.008, 0, () => b.ellipsoid(0.062, 0.06, 0.062, 14, 9, 0xffffff));
  // A point on an ellipse around the neck, with angle 0 in front and the centre a little behind
  // the axis.
  const edge = (a: number, rx: number, rz: number, y: number): V => [rx * Math.sin(a), y, -0.012 + rz * Math.cos(a)];
  for (let at = 0; at < 14; at++) {
    // The collar covers 1.24 half turns, about 223 degrees, and stays open at the back. Each piece
    // ends at the angle where the next begins, so there are no gaps.
    const [a0, a1] = [at, at + 1].map((step) => -0.62 * Math.PI + (1.24 * Math.PI * step) / 14) as [number, number];
    b.quad(
      edge(a0, 0.095, 0.084, 0.34),
      edge(a1, 0.095, 0.084, 0.34),
      edge(a1, 0.072, 0.066, 0.35),
      edge(a0, 0.072, 0.066, 0.35),
      0xd8d8d8,
    );
  }
}

export const buildPrintPatch = (b: Builder): void =>
  printPatch(b, chestAt, { from: -0.12, to: 0.31, angle: 1.25, cells: [14, 8], off: 1.01, colour: [1, 1, 1, 0] });

/** A soft spot in a colour given as "r,g,b". */
export const blob = soft;

/**
 * Both prints and shirtColours are keyed by this type, so a new shirt does not compile until it
 * has an entry in each.
 */
export type Shirt = 'grind' | 'vest';
/** What he wears for his viewers, and what his mother has knitted. */
export const prints: Record<Shirt, TexturePainter> = {
  grind: (pen, w, h) => {
    // Cleared first, so that what is not painted stays transparent. The sizes below are fractions
    // of the texture, and the dark eyes and teeth have to come after the light skull they lie on.
    pen.clearRect(0, 0, w, h);
    blob(pen, w * 0.5, h * 0.42, w * 0.24, h * 0.3, '150,20,30', 0.8);
    pen.fillStyle = '#e8e4dc';
    pen.beginPath();
    pen.ellipse(w * 0.5, h * 0.36, w * 0.095, h * 0.16, 0, 0, 2 * Math.PI);
    pen.fill();
    pen.fillRect(w * 0.455, h * 0.45, w * 0.09, h * 0.12);
    pen.fillStyle = '#14101a';
    for (const x of [0.463, 0.537]) {
      pen.beginPath();
      pen.ellipse(w * x, h * 0.37, w * 0.024, h * 0.042, 0, 0, 2 * Math.PI);
      pen.fill();
    }
    for (let tooth = 0; tooth < 4; tooth++) pen.fillRect(w * (0.468 + tooth * 0.02), h * 0.49, w * 0.005, h * 0.08);
    letters(pen, 'GR1ND', w / 2, h * 0.72, h * 0.17, '#e8e4dc', {
      font: 'Impact, "Arial Black", Arial, sans-serif',
      spacing: 2,
    });
  },
  vest: (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    // Taken from the width for both directions, to keep the stitches square. The lowest row is 53,
    // so the texture has to be at least 54/84 as high as it is wide, or the border is cut off.
    const stitch = w / 84;
    // Here x and y count stitches, not pixels. The 0.6 left free on each one draws the grid
    // between them.
    const row = (y: number, colour: string, rule: (x: number) => boolean) => {
      pen.fillStyle = colour;
      for (let x = 0; x < 84; x++) if (rule(x)) pen.fillRect(x * stitch, y * stitch, stitch - 0.6, stitch - 0.6);
    };
    for (const y of [6, 7, 52, 53]) row(y, '#f4efe2', (x) => (x + y) % 4 < 2);
    for (const y of [10, 49]) row(y, '#f0c040', (x) => x % 6 === 0);
    // Two deer that look at each other, stitch by stitch.
    const deer = [
      '.#...#....',
      '#.#.#.#...',
      '.#####....',
      '...##.....',
      '..####....',
      '...##.....',
      '...#######',
      '...#######',
      '...#######',
      '...#.#..#.',
      '...#.#..#.',
      '..##.#.##.',
    ];
    for (const [at, line] of deer.entries())
      for (let twice = 0; twice < 2; twice++) {
        // A sign in the pattern is two stitches wide, and each line is drawn twice, so a deer
        // takes 20 by 24 stitches. The drawn deer looks left; the one that starts at 20 is
        // mirrored to look right, towards the other at 45. Left of the start the place is negative
        // and nothing is drawn.
        const marks = (from: number, mirrored: boolean) => (x: number) => {
          const place = Math.floor((x - from) / 2);
          return place >= 0 && place < 10 && line[mirrored ? 9 - place : place] === '#';
        };
        row(17 + at * 2 + twice, '#f4efe2', marks(20, true));
        row(17 + at * 2 + twice, '#f4efe2', marks(45, false));
      }
  },
};
export const shirtColours: Record<Shirt, readonly number[]> = { grind: [0.13, 0.13, 0.16], vest: [0.62, 0.16, 0.16] };

/** A thin arm in half a sleeve. It begins at the shoulder: further in, it would come out of his chest. */
function buildArm(b: Builder): void {
  const length = D.upper + D.fore;
  const joints = [0, -D.upper] as const;
  // The arm hangs down from 0, so y is negative: the radius goes from 0.041 at the shoulder to
  // 0.025 at the wrist.
  const bare = (y: number) => 0.041 + (0.016 * y) / length;
  const wide = (y: number) => bare(y) + (y < -0.12 ? 0.012 : 0.008);
  // The same share of the arm as the sleeves value in the look below; the two should change
  // together.
  const half = -0.42 * length;
  limbTube(b, { from: half, to: 0.02, joints, radius: wide, colour: 0x26262c, isOpen: true, sides: 11 });
  // The skin begins 0.03 above the hem, so that no gap shows when one looks into the open sleeve.
  limbTube(b, { from: -length - 0.004, to: half + 0.03, joints, radius: bare, colour: LOOK.skin, sides: 11 });
}

export const gamer: PersonLook = (() => {
  const look: PersonLook = {
    size: D,
    skin: LOOK.skin,
    head: {
      rx: 0.0886,
      ry: 0.0957,
      rz: 0.0959,
      jaw: -0.167,
      gonion: 0.1,
      chinIn: -0.31,
      chinDrop: 0.063,
      brow: 0,
      cheek: 0.023,
    },
    hair: ['shag', LOOK.hair],
    face: { iris: 0x5a8a5a, nose: 0.9, shadow: 0.45, browSize: 0.9 },
    top: { colour: 0x26262c, sleeves: 0.42 },
    legs: { colour: 0x34406a },
    shoes: { kind: 'sneakers', colour: 0xb8b4ac },
  };
  // Head measures and hair are both worked out from the look, so it has to exist before the pieces
  // can be added to it.
  const head = headOf(look);
  return {
    ...look,
    pieces: {
      torso: null,
      arms: { armL: buildArm, armR: buildArm },
      head: {
        head: (b) => {
          buildHead(b);
          headPatch(b, head, 1.012, -1.35, 1.35, -1.3, 1.1, 26, 22, LOOK.skin);
          // The same lump as in buildHead, more finely divided and moved forward: its tip reaches
          // 1.15 R where the other ends at 1.12 R.
          b.at(0, -0.2 * R, 1.03 * R, () => b.ellipsoid(0.11 * R, 0.19 * R, 0.12 * R, 9, 7, shade(LOOK.skin, 0.98)));
        },
      },
      hair: { head: (b) => buildHair(b, look, head) },
    },
  };
})();

// ── Headphones ──

/** The middle of the cup on his left, seen from the head. */
const cup: V = [1.17 * seen, -0.1 * seen, 0];

export function buildPhones(b: Builder): void {
  const [dark, red] = [0x24242a, 0xc8342c];
  const band = Array.from({ length: 17 }, (_, at) => {
    // Seventeen points from -90 to 90 degrees make half an ellipse over the head, 1.42 radii high
    // in the middle, with both ends at the height of the head's centre.
    const a = -Math.PI / 2 + (at * Math.PI) / 16;
    return [1.2 * seen * Math.sin(a), 1.42 * seen * Math.cos(a), 0];
  });
  K.tube(
    b,
    band,
    band.map(() => 0.014),
    7,
    dark,
  );
  for (const side of [-1, 1])
    b.at(side * cup[0], cup[1], cup[2], () => {
      b.ellipsoid(0.032, 0.07, 0.064, 12, 8, dark);
      // Reaches 0.037 outwards, past the 0.032 of the dark cup, so it shows as a red cap.
      b.at(side * 0.019, 0, 0, () => b.ellipsoid(0.018, 0.05, 0.045, 10, 7, red));
      b.at(-side * 0.016, 0, 0, () => b.ellipsoid(0.012, 0.056, 0.05, 10, 6, 0x0c0c0e));
    });
}

export interface PhonesPlace {
  phones?: 'hand' | 'neck' | 'head' | undefined;
  phonesHand?: 'L' | 'R' | undefined;
}

/**
 * Starts from the joint that carries the headphones and then shifts and turns them in that joint's
 * own frame, so the order in the chain matters. The hand is the right one unless told otherwise.
 */
export function phonesMatrix(m: Solved, { phones, phonesHand = 'R' }: PhonesPlace): Matrix {
  if (phones === 'hand')
    return M4.chain(
      m[`hand${phonesHand}`],
      M4.translate(0, -0.13, 0.02),
      M4.rotX(Math.PI / 2),
      M4.rotZ(Math.PI / 2),
      M4.translate(0, -0.9 * seen, 0),
    );
  if (phones === 'neck')
    return M4.chain(m.neck, M4.translate(0, -0.02, 0.03), M4.rotX(1.35), M4.translate(0, -0.06, 0));
  // Also the case when no place is given. Band and cups are built around the middle of the head,
  // so they need no shift here.
  return m.head;
}

/** From the cup to his belt. */
export function cablePoints(m: Solved, _place: PhonesPlace, phones: Matrix): V[] {
  // Starts 0.06 below the middle of the cup, just inside its half height of 0.07, so the end of
  // the cable is hidden. The matrix has to belong to the same pose as m, or the cable would leave
  // the cup.
  const start = M4.point(phones, [cup[0], cup[1] - 0.06, cup[2]]);
  const end = M4.point(m.pelvis, [0.12, -0.02, 0.2]);
  return Array.from({ length: 9 }, (_, at) => {
    const k = at / 8;
    // Zero at both ends and 1 in the middle, so the cable stays fixed at cup and belt and hangs
    // 0.06 lower and 0.05 further forward halfway. It is added after the matrices, so the cable
    // sags the same way however he tilts his head.
    const sag = Math.sin(k * Math.PI);
    return V3.add(V3.lerp(start, end, k), [0, -0.06 * sag, 0.05 * sag]);
  });
}
