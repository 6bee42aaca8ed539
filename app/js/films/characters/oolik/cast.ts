/*
 * Keeps the looks of a film cast as data, turns them into meshes and textures, and draws posed
 * figures and the things they hold. castResources builds the props and their textures at once but
 * leaves the maps of figures and faces empty. buildCast has to be run to its end before the whole
 * cast can be seen, since drawFigure skips anybody without a figure. For a picture, solve turns a
 * pose into matrices, which drawFigure and drawProp then read, while drawFree takes a matrix as it
 * is. Face textures are painted on first use and shared through the map in the resources.
 */
import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { type Row, rowAt, torsoRows } from '#kits/films/person/cloth.ts';
import { type Grip, Person, type PersonLook } from '#kits/films/person/person.ts';
import { type Size, sizeOf } from '#kits/films/person/sizes.ts';
import { strapOver } from '#kits/films/person/surface.ts';
import { loft, type Pose, type Solved, ZevvoRig } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import * as art from './art.ts';
import * as heads from './head.ts';

type Point = readonly number[];

/**
 * The order is the order of building, and the length divides the progress that buildCast reports.
 * Who comes from this list, so a new name does not compile until LOOKS has an entry for it.
 */
export const castIds = ['oddrick', 'drovik', 'vesmi', 'tarrun', 'dunmo', 'fandro', 'wistel'] as const;
export type Who = (typeof castIds)[number];

/**
 * Kept apart from LOOKS because buildNeck paints his collar in the same shirt colour; changing it
 * here keeps shirt and collar alike.
 */
export const ODDRICK = { shirt: 0xf6f2e6, jacket: 0xb4222c, jeans: 0x2c3c5e, shoes: 0xf0ece2, sole: 0x2a2a30 } as const;

interface Look {
  head: heads.HeadShape;
  hair: number;
  skin: number;
  /**
   * One set of measures serves both the mesh and the bones: buildFigure gives it to Person and
   * solve gives it to the rig. If the two differed, the body would no longer fit its joints.
   */
  D: Size;
  face: art.FacePaint;
  nose: number;
  buildHair(b: Builder, look: heads.HairLook): void;
  /**
   * Skin, size and pieces are left out because buildFigure fills them in itself.
   */
  body: Omit<PersonLook, 'skin' | 'size' | 'pieces'>;
  /**
   * Colour of the rims, not of the glass, whose tint buildFigure sets. Left out, there are neither
   * rims nor lenses.
   */
  lenses?: Colour;
}

/**
 * Padding keeps leading zeros: 0x0a1b2c would otherwise come out as five digits, a1b2c, which is
 * no valid colour.
 */
const hex = (colour: number) => `#${colour.toString(16).padStart(6, '0')}`;
const shape = (rx: number, ry: number, rz: number, chin = 0.012, chinFwd = 0.012, jowl = 0): heads.HeadShape => ({
  rx,
  ry,
  rz,
  chin,
  chinFwd,
  jowl,
});
/** A body of the kit with a head of this film: that one is as large as it is built. */
const bodyOf = (base: NonNullable<Extract<PersonLook['size'], object>['base']>, own: Partial<Size>): Size =>
  sizeOf({ base, headScale: 1, ...own });
/**
 * What is in more wins over the defaults, the lips included. The skin number is given here and
 * again as the skin of the look; change both together, so that the paint and the skull start from
 * one tone.
 */
const faceOf = (skin: number, iris: string, brow: number, more: Partial<art.FacePaint> = {}): art.FacePaint => ({
  skin: hex(skin),
  iris,
  brow: hex(brow),
  lips: '#a8504a',
  ...more,
});
/**
 * Spread first wherever an entry has lips of its own, so that the later colour replaces this one.
 */
const lady = { lashes: true, brows: 0.7, lips: '#c83a4a' };

/** A panel that narrows downwards to a point and lies on the chest: a shirt between lapels. */
export function vee(
  b: Builder,
  rings: readonly Row[],
  yTop: number,
  yBot: number,
  wTop: number,
  colour: Colour,
  lift: number,
) {
  // Foremost point of the torso at a height: its half depth plus how far that row is shifted
  // ahead.
  const frontZ = (y: number) => {
    const [, , deep, ahead] = rowAt(rings, y);
    return deep + ahead;
  };
  // The normals look straight ahead, so the panel is lit evenly although its strips follow the
  // slope of the chest.
  const normals = Array.from({ length: 4 }, () => [0, 0, 1]);
  for (let i = 0; i < 6; i++) {
    const [y0, y1] = [lerp(yTop, yBot, i / 6), lerp(yTop, yBot, (i + 1) / 6)];
    // The width shrinks evenly to nothing. With wTop 0.036 it is 0.018 after three strips, and the
    // sixth ends at 0, so its quad closes to a triangle.
    const [w0, w1] = [wTop * (1 - i / 6), wTop * (1 - (i + 1) / 6)];
    const [z0, z1] = [frontZ(y0) + lift, frontZ(y1) + lift];
    // Corners run counter-clockwise seen from the front, which holds only while yTop is above
    // yBot.
    b.quad([-w1, y1, z1], [w1, y1, z1], [w0, y0, z0], [-w0, y0, z0], colour, null, normals);
  }
}

/**
 * Besides the meshes here, the poses lean on this table too: the height of the hips and the
 * distance of the feet come from D.
 */
export const LOOKS: Record<Who, Look> = {
  oddrick: {
    head: shape(0.108, 0.14, 0.118, 0.02, 0.018),
    hair: 0x2b2838,
    skin: 0xf2c8a4,
    D: bodyOf('thin', { headY: 0.25 }),
    face: faceOf(0xf2c8a4, '#3f7fb0', 0x1c1a26, { brows: 1.15 }),
    nose: 1.15,
    buildHair: heads.buildOddrickHair,
    body: {
      top: { colour: ODDRICK.shirt, neck: 'round' },
      over: { kind: 'jacket', colour: ODDRICK.jacket, trim: 0xf0d0a0, collar: 'lapels', open: 0.05 },
      legs: { colour: ODDRICK.jeans, belt: 0x201a18 },
      shoes: { kind: 'sneakers', colour: ODDRICK.shoes, sole: ODDRICK.sole },
    },
  },
  drovik: {
    head: shape(0.13, 0.142, 0.126, 0.016, 0.008, 0.2),
    hair: 0x6a6664,
    skin: 0xe8b090,
    D: bodyOf('big', { headY: 0.15 }),
    face: faceOf(0xe8b090, '#6a5030', 0x5a5654, { brows: 1.6 }),
    nose: 1.5,
    buildHair: heads.buildDrovikHair,
    body: {
      top: { colour: 0xf4f2ec, sleeves: 0.4, neck: 'collar', bowTie: 0xd23a3e },
      over: { kind: 'apron', colour: 0x3a8a7e },
      legs: { colour: 0x3a3e4a },
      shoes: { colour: 0x2a2624 },
    },
  },
  vesmi: {
    head: shape(0.112, 0.136, 0.116, 0.014, 0.01),
    hair: 0xf0d68c,
    skin: 0xf8d2b6,
    D: bodyOf('woman', { headY: 0.19 }),
    face: faceOf(0xf8d2b6, '#3a90a0', 0xa88040, lady),
    nose: 0.8,
    buildHair: heads.buildVesmiHair,
    body: {
      top: { colour: 0xf07aa0, sleeves: 0.25, neck: 'collar', collar: 0xffffff, buttons: 0xffffff },
      legs: { kind: 'dress', colour: 0xf07aa0, belt: 0xffffff, flare: 0.1, socks: 0xffffff },
      shoes: { kind: 'heels', colour: 0xd23a5e },
      earrings: 0xf4e0a0,
    },
  },
  tarrun: {
    head: shape(0.11, 0.136, 0.116, 0.012, 0.012),
    hair: 0x1c1412,
    skin: 0xb87a52,
    D: bodyOf('woman', { headY: 0.19, arms: 0.95 }),
    face: faceOf(0xb87a52, '#4a2a18', 0x1c1412, { ...lady, lips: '#8a3034' }),
    nose: 0.9,
    buildHair: heads.buildTarrunHair,
    body: {
      top: { colour: 0x2a8a80, sleeves: 0, neck: 'low', stripes: [[0.4, 0.55, 0xf4e04a]] },
      legs: { kind: 'tights', colour: 0x7a3a9a, belt: 0xf4e04a },
      shoes: { kind: 'sneakers', colour: 0xffffff, sole: 0x2a8a80 },
    },
  },
  dunmo: {
    head: shape(0.112, 0.142, 0.118, 0.018, 0.008),
    hair: 0x17131a,
    skin: 0xeec4a0,
    D: bodyOf('lad', { headY: 0.195 }),
    face: faceOf(0xeec4a0, '#4a4a30', 0x17131a),
    nose: 1.1,
    buildHair: heads.buildDunmoHair,
    body: {
      top: { colour: 0xf0ece0, neck: 'collar', tie: [0x6a2a3a, 0xc8a04a] },
      over: { kind: 'vest', colour: 0x8a5a34, buttons: 0xe8d0a0 },
      legs: { colour: 0x5a4a3e },
      shoes: { colour: 0x4a2e1e },
    },
    lenses: 0x2a2420,
  },
  fandro: {
    head: shape(0.116, 0.134, 0.116, 0.01, 0.01, 0.06),
    hair: 0xc5582c,
    skin: 0xfad0b0,
    D: bodyOf('lad', { headY: 0.188, belly: 0.02, waist: 0.135 }),
    face: faceOf(0xfad0b0, '#4a8a4a', 0xa84a24, { freckles: true, brows: 1.1 }),
    nose: 1,
    buildHair: heads.buildFandroHair,
    body: {
      top: {
        colour: 0xf6f2e6,
        sleeves: 0.35,
        stripes: [0.14, 0.34, 0.54, 0.74].map((at) => [at, at + 0.1, 0x2a6ab0] as const),
      },
      legs: { kind: 'shorts', colour: 0xc8a86a, length: 0.5, socks: 0xffffff },
      shoes: { kind: 'sneakers', colour: 0xd23a3e, sole: 0xffffff },
    },
  },
  wistel: {
    head: shape(0.11, 0.138, 0.116, 0.014, 0.008),
    hair: 0xdcb452,
    skin: 0xf4ccb0,
    D: bodyOf('woman', { headY: 0.19 }),
    face: faceOf(0xf4ccb0, '#5a6a8a', 0x9a7a34, { ...lady, lips: '#b04a4a' }),
    nose: 0.85,
    buildHair: heads.buildWistelHair,
    body: {
      top: { colour: 0xf8f4ea, neck: 'turtle' },
      over: { kind: 'jacket', colour: 0x3f6a4a, collar: 'none', buttons: 0xe8d8a0, open: 0.04 },
      legs: { kind: 'skirt', colour: 0x5a4a5e, socks: 0xe8d8c8 },
      shoes: { colour: 0x4a2e2e },
    },
    lenses: 0xb0303a,
  },
};

// ── Necks and glasses ──

const neckRadius = (who: Who) => (who === 'oddrick' ? 0.034 : who === 'drovik' ? 0.09 : 0.035);

/** One unit long; `neckM` stretches it. */
export function buildNeck(b: Builder, who: Who): void {
  const { skin } = LOOKS[who];
  const r = neckRadius(who);
  // Heights are shares of the neck's length, while the radii are real sizes, because neckM scales
  // y alone.
  const rings = [
    { y: -0.02, rx: r, rz: r, col: shade(skin, 0.85) },
    { y: 1, rx: 0.95 * r, rz: 0.95 * r, col: skin },
  ];
  loft(b, rings, 10, { capTop: true, capBottom: true });
  if (who !== 'oddrick') return;
  // Slightly wider than the neck and shifted ahead, yet still clear of it behind: at the bottom
  // its back lies at 0.046 - 0.006 = 0.040, outside the neck's 0.034. It ends at 0.3 of the length
  // and so grows with a longer neck.
  const collar = [
    { y: -0.02, rx: 0.05, rz: 0.046, cz: 0.006, col: ODDRICK.shirt },
    { y: 0.3, rx: 0.044, rz: 0.041, cz: 0.006, col: ODDRICK.shirt },
  ];
  loft(b, collar, 10);
}

/**
 * Centre in the space of the head, with half the width and half the height.
 */
export interface Lens {
  c: Point;
  rw: number;
  rh: number;
}
export function buildLenses(b: Builder, lenses: readonly Lens[], colour: Colour): void {
  const paint = readColour(colour);
  for (const { c, rw, rh } of lenses) {
    // The middle stands 0.002 ahead of the edge, which gives the glass a slight bulge.
    const middle = b.vertex([c[0]!, c[1]!, c[2]! + 0.002], [0, 0, 1], paint);
    // Seventeen points for sixteen wedges: the last repeats the first, so the fan closes without
    // wrapping its index.
    for (let k = 0; k <= 16; k++) {
      const a = (2 * Math.PI * k) / 16;
      b.vertex([c[0]! + Math.cos(a) * rw, c[1]! + Math.sin(a) * rh, c[2]!], [0, 0, 1], paint);
    }
    // Counts on the edge points having the indices right after the middle; no other vertex may be
    // added in between.
    for (let k = 1; k <= 16; k++) b.triangle(middle, middle + k, middle + k + 1);
  }
}

/**
 * Used for the rims and for the glass, so both sit in the same place. The order matters: buildRims
 * takes the first as the one at negative x when it lays the bridge between them.
 */
const lensesOf = ({ head }: Look): Lens[] =>
  [-1, 1].map((s) => {
    const [x, y, z] = heads.headPt(head, 0.38 * s, 0.09);
    return { c: [x * 1.04, y, z + 0.016], rw: 0.035, rh: 0.034 };
  });

function buildRims(b: Builder, look: Look): void {
  const lenses = lensesOf(look);
  for (const { c, rw, rh } of lenses) {
    // Nineteen points make eighteen pieces, and the last point meets the first to close the ring.
    const rim = Array.from({ length: 19 }, (_, k) => {
      const a = (2 * Math.PI * k) / 18;
      return [c[0]! + Math.cos(a) * rw, c[1]! + Math.sin(a) * rh, c[2]!];
    });
    K.tube(
      b,
      rim,
      rim.map(() => 0.0036),
      5,
      look.lenses!,
    );
    const side = Math.sign(c[0]!);
    const ear = heads.headPt(look.head, 1.55 * side, 0.06);
    // Runs from the outer edge of the lens to the ear. The bend in the middle is pushed out to
    // 1.06 of the ear's x, so that the bow passes beside the head instead of through it.
    const bow = [
      [c[0]! + side * rw, c[1]!, c[2]!],
      [ear[0] * 1.06, c[1]!, c[2]! - 0.05],
      [ear[0] * 1.04, ear[1], ear[2]],
    ];
    K.tube(b, bow, [0.003, 0.003, 0.003], 5, look.lenses!);
  }
  const [one, other] = lenses as [Lens, Lens];
  const bridge = [
    [one.c[0]! + one.rw, one.c[1]!, one.c[2]!],
    [0, one.c[1]! + 0.006, one.c[2]! + 0.004],
    [other.c[0]! - other.rw, other.c[1]!, other.c[2]!],
  ];
  K.tube(b, bridge, [0.003, 0.003, 0.003], 5, look.lenses!);
}

// ── Things ──

function buildBook(b: Builder): void {
  b.box(0.19, 0.26, 0.036, 0xf2ead6);
  // The boards reach out to 0.021 + 0.003 = 0.024, and the printed cover is a sheet of its own at
  // 0.0246, just far enough ahead not to flicker against them.
  for (const z of [-0.021, 0.021]) b.at(0.002, 0, z, () => b.box(0.206, 0.276, 0.006, 0xb8945e));
  b.at(-0.1, 0, 0, () => b.box(0.01, 0.276, 0.044, 0x8a6438));
}

/** Its lower end is the origin, its neck leads up, its strings look to +z. */
function buildGuitarBody(b: Builder): void {
  // Goes once around from the lower end, up the side of positive x and down the other. The last
  // point falls on the first, so the fans and the wall below close by themselves.
  const outline = Array.from({ length: 33 }, (_, at) => {
    const a = (at / 32) * 2 * Math.PI;
    // Height runs from 0 to 0.42 and back. A quarter of the way round it is 0.21, where waist and
    // taper leave 0.66 of the full 0.165, a half width of about 0.109.
    const y = 0.21 - Math.cos(a) * 0.21;
    const wide =
      0.165 * Math.sqrt(Math.abs(Math.sin(a))) * (1 - 0.32 * Math.exp(-(((y - 0.24) / 0.06) ** 2)) - 0.18 * (y / 0.42));
    // Horns beside the neck.
    const horn = y > 0.36 ? 0.05 : 0;
    // The lift fades with the sine, so the middle stays at 0.42 while the shoulders pass it: the
    // point at 13 rises from 0.385 to 0.429, which leaves a notch for the neck.
    return [Math.sign(Math.sin(a)) * wide, y + horn * Math.abs(Math.sin(a)) * 1.6];
  });
  for (const side of [1, -1]) {
    const z = 0.022 * side;
    const middle = b.vertex([0, 0.2, z], [0, 0, side], [1, 1, 1, -0.5], 0.5, 0.5);
    for (const [x, y] of outline)
      b.vertex([x!, y!, z], [x! * 2, (y! - 0.2) * 1.4, side], [1, 1, 1, -0.5], 0.5 + x! * 2.6, y! * 2.2);
    for (let at = 1; at < outline.length; at++) b.triangle(middle, middle + at, middle + at + 1);
  }
  // Closes the gap of 0.044 between front and back along the outline.
  for (let at = 1; at < outline.length; at++) {
    const [[x0, y0], [x1, y1]] = [outline[at - 1]!, outline[at]!] as [number[], number[]];
    b.quad([x0!, y0!, 0.022], [x0!, y0!, -0.022], [x1!, y1!, -0.022], [x1!, y1!, 0.022], 0xc8c0c0);
  }
}
/**
 * Has the same origin as the body, since both are drawn with one matrix. It is a separate mesh
 * because only the body is drawn with the guitar texture.
 */
function buildGuitarNeck(b: Builder): void {
  b.at(0, 0.22, 0.024, () => {
    b.box(0.13, 0.2, 0.004, 0xf8f4ec);
    for (const y of [-0.04, 0.03]) b.at(0, y, 0.005, () => b.box(0.085, 0.02, 0.008, 0x18181c));
    b.at(0, -0.1, 0.006, () => b.box(0.08, 0.014, 0.014, 0xd0d4da));
  });
  // Spans 0.36 to 0.92, so its foot overlaps the body, whose middle ends at 0.42, and no gap
  // shows.
  b.at(0, 0.64, 0.014, () => b.box(0.042, 0.56, 0.024, 0x6a3e22));
  for (let fret = 0; fret < 9; fret++) b.at(0, 0.4 + fret * 0.055, 0.028, () => b.box(0.042, 0.004, 0.003, 0xe0e0e0));
  b.at(0.006, 0.98, 0.01, () => b.box(0.066, 0.14, 0.02, 0xc3202a));
  for (let peg = 0; peg < 3; peg++)
    for (const side of [-1, 1])
      b.at(0.006 + 0.042 * side, 0.94 + peg * 0.04, 0.01, () => b.ellipsoid(0.012, 0.008, 0.006, 6, 4, 0xe8e8e8));
  // Strings span 0.12 to 0.94, from the bar on the plate (0.22 - 0.1) into the head. They lie at
  // most 0.015 from the middle, within the neck's half width of 0.021.
  for (let string = 0; string < 6; string++)
    b.at((string - 2.5) * 0.006, 0.53, 0.034, () => b.box(0.0014, 0.82, 0.001, [0.95, 0.95, 0.9, 0.5]));
}

export function buildTube(b: Builder): void {
  // Ends are open unless asked for, because each piece of the tube starts where the one before
  // stops. The coloured band is 0.0006 wider than the barrel, or the two surfaces would fight.
  const piece = (sides: number, r0: number, y0: number, r1: number, y1: number, colour: number, caps = {}) =>
    b.prism(sides, r0, r0, y0, r1, r1, y1, colour, { capTop: false, capBottom: false, ...caps });
  piece(10, 0.02, -0.06, 0.02, 0.05, 0x9aa0a8, { capBottom: true });
  piece(10, 0.02, 0.05, 0.012, 0.07, 0xb8bec6);
  piece(8, 0.007, 0.07, 0.004, 0.11, 0xd8dce2, { capTop: true });
  b.at(0, -0.06, 0, () => b.box(0.045, 0.01, 0.012, 0x7a8088));
  // What it is filled with.
  piece(10, 0.0206, -0.03, 0.0206, 0.03, 0xe8b41a);
}

export function buildDict(b: Builder): void {
  // Two halves opened by 0.62 to either side of the spine. The covers look to +z and the pages lie
  // behind them. The dictCover mesh repeats this angle and the 0.087, so change them together.
  for (const s of [-1, 1]) {
    b.push(M4.rotY(0.62 * s));
    b.at(0.085 * s, 0, -0.012, () => b.box(0.16, 0.225, 0.022, 0xf2efe6, { faces: { front: 0xf6f3ea } }));
    b.at(0.087 * s, 0, 0.002, () => b.box(0.172, 0.236, 0.008, 0x1f3b2a));
    b.pop();
  }
  b.at(0, 0, 0.004, () => b.prism(8, 0.012, 0.012, -0.118, 0.012, 0.012, 0.118, 0x1a3324));
}

const sheet = (b: Builder, w: number, h: number, z: number) =>
  b.quad([-w / 2, -h / 2, z], [w / 2, -h / 2, z], [w / 2, h / 2, z], [-w / 2, h / 2, z], 0xffffff);

// ── Everything that is built once ──

type PropMesh =
  | 'book'
  | 'bookCover'
  | 'guitar'
  | 'guitarNeck'
  | 'coin'
  | 'coinEdge'
  | 'tube'
  | 'dict'
  | 'dictCover'
  | 'page'
  | 'mustard'
  | 'rag';
interface Figure {
  person: Person;
  neck: Mesh;
  eyes: Mesh;
  mouth: Mesh;
  /**
   * Lenses and tag exist only for those who wear them, and drawFigure goes by their presence.
   */
  lenses?: Mesh;
  tag?: Mesh;
}
export interface CastResources {
  r: Renderer;
  /**
   * Filled by faceTex, which never removes an entry.
   */
  faces: Map<string, Texture>;
  figures: Map<Who, Figure>;
  meshes: Record<PropMesh, Mesh>;
  textures: Record<'history' | 'coin' | 'dict' | 'guitar' | 'page' | 'tag', Texture>;
}

const eyesPatch = [0.86, -0.2, 0.64] as const;
const mouthPatch = [0.62, -1, -0.26] as const;

/** He has carried his guitar on his back for years. Nobody has asked. */
const strap = [
  [-0.1, 0.3],
  [-0.04, 0.2],
  [0.05, 0.06],
  [0.11, -0.04],
] as const;
/**
 * Read from right to left: the guitar is tilted, turned round so that its strings look backwards,
 * and set behind the chest with its lower end at positive x and its neck leading up across to the
 * other side. It needs only the chest, so the result can go straight to drawFree.
 */
export const guitarOnBack = ({ chest }: Pick<Solved, 'chest'>): Matrix =>
  M4.chain(chest, M4.translate(0.19, -0.3, -0.145), M4.rotY(Math.PI), M4.rotZ(-0.46));

function buildFigure(r: Renderer, who: Who): Figure {
  const look = LOOKS[who];
  const { head, skin, D, nose } = look;
  // The strap, the panel of skin and the name tag take their depth from these same rows, which
  // keeps them on the surface of the torso.
  const rows = torsoRows(D);
  // The look is spread first, so skin, size and pieces set here stand. Face and neck of the kit
  // are switched off because this film draws its own.
  const person = new Person(r, {
    ...look.body,
    skin,
    size: D,
    pieces: {
      face: null,
      neck: null,
      head: {
        // Rims belong to the solid head, whereas the glass is a mesh of its own, to be blended
        // after the eyes.
        head: (b) => {
          heads.buildSkull(b, head, skin, nose);
          if (look.lenses !== undefined) buildRims(b, look);
        },
      },
      hair: { head: (b) => look.buildHair(b, look) },
    },
    extras: {
      // The panel of skin is withheld by name, so somebody new to the cast gets one unless he is
      // added to the condition.
      chest: (b) => {
        if (who === 'oddrick') strapOver(b, rows, strap, { width: 0.017, layer: 0.03, colour: 0xe8c04a });
        // The skin under an open collar.
        if (who !== 'drovik' && who !== 'dunmo' && who !== 'wistel')
          vee(b, rows, D.neckY - 0.03, D.neckY - (who === 'oddrick' ? 0.1 : 0.12), 0.036, skin, 0.012);
      },
    },
  });
  // Eyes and mouth are separate meshes because each changes its texture with the state of the
  // face.
  return {
    person,
    neck: r.build((b) => buildNeck(b, who)),
    eyes: r.build((b) => heads.liftedSkin(b, head, eyesPatch, 0.0022)),
    mouth: r.build((b) => heads.liftedSkin(b, head, mouthPatch, 0.0026)),
    ...(look.lenses !== undefined && { lenses: r.build((b) => buildLenses(b, lensesOf(look), [0.8, 0.92, 1, 0.3])) }),
    ...(who === 'drovik' && {
      tag: r.build((b) => {
        const [, , deep, ahead] = rowAt(rows, D.shY * 0.66);
        // So far from the middle the chest already curves away, hence the turn of 0.35 outwards
        // and the gap of 0.012.
        b.at(0.1, D.shY * 0.72, deep + ahead + 0.012, () => {
          b.push(M4.rotY(0.35));
          sheet(b, 0.12, 0.042, 0);
          b.pop();
        });
      }),
    }),
  };
}

/**
 * Builds one figure for each step, so the caller can do other work between them. The second of
 * seven yields 2/7, the last exactly 1. Stopping early leaves the rest of the cast undrawn.
 */
export function* buildCast(r: Renderer, into: CastResources): Generator<number> {
  for (const [at, who] of castIds.entries()) {
    into.figures.set(who, buildFigure(r, who));
    yield (at + 1) / castIds.length;
  }
}

export function castResources(r: Renderer): CastResources {
  const small = { clamp: true };
  return {
    r,
    faces: new Map(),
    figures: new Map(),
    meshes: {
      book: r.build(buildBook),
      bookCover: r.build((b) => sheet(b, 0.206, 0.276, 0.0246)),
      guitar: r.build(buildGuitarBody),
      guitarNeck: r.build(buildGuitarNeck),
      coin: r.build((b) => {
        // The second disc is turned half round, which takes it to z -0.002 looking backwards, so
        // both sides of the coin carry a face.
        K.discXY(b, 0, 0, 0.002, 0.024, 24, 0xffffff);
        b.push(M4.rotY(Math.PI));
        K.discXY(b, 0, 0, 0.002, 0.024, 24, 0xffffff);
        b.pop();
      }),
      coinEdge: r.build((b) => {
        // A prism stands along y; the quarter turn lays it along z, where it fills the space
        // between the two discs. They cover its ends, so it needs no caps.
        b.push(M4.rotX(Math.PI / 2));
        b.prism(24, 0.024, 0.024, -0.002, 0.024, 0.024, 0.002, [0.7, 0.72, 0.76, -0.6], {
          capTop: false,
          capBottom: false,
        });
        b.pop();
      }),
      tube: r.build(buildTube),
      dict: r.build(buildDict),
      dictCover: r.build((b) => {
        // Same turn and same x as the cover in buildDict. That cover's face is at 0.002 + 0.004 =
        // 0.006, so the print lies 0.0006 in front of it.
        b.push(M4.rotY(0.62));
        b.at(0.087, 0, 0.0066, () => sheet(b, 0.17, 0.234, 0));
        b.pop();
      }),
      page: r.build((b) => sheet(b, 0.36, 0.27, 0)),
      mustard: r.build((b) => {
        // Each row is a place and a scale; the flat blobs overlap into one uneven splash.
        for (const [x, y, s] of [
          [0, 0, 1],
          [0.036, 0.014, 0.5],
          [-0.03, -0.02, 0.6],
          [0.012, -0.038, 0.45],
          [-0.026, 0.03, 0.36],
          [0.05, -0.028, 0.24],
          [-0.062, 0.004, 0.22],
        ] as const)
          b.at(x, y, 0, () => b.ellipsoid(0.034 * s, 0.03 * s, 0.012 * s, 12, 7, [0.93, 0.7, 0.08, -0.7]));
      }),
      rag: r.build((b) =>
        b.grid(8, 5, (u, v) => {
          const [x, z] = [(u - 0.5) * 0.24, (v - 0.5) * 0.17];
          // The folds swing between 0.002 and 0.022, so the cloth does not dip below its own
          // ground at 0.
          const y = 0.012 + 0.01 * Math.sin(u * 14 + v * 5);
          return b.vertex([x, y, z], [0.4 * Math.cos(u * 14), 1, 0], [0.96, 0.94, 0.86, 0], u, v);
        }),
      ),
    },
    textures: {
      history: r.texture(256, art.historyCover, { height: 320, ...small }),
      coin: r.texture(128, art.coinFace, small),
      dict: r.texture(256, art.dictCover, { height: 340, ...small }),
      guitar: r.texture(128, art.guitarBody, small),
      page: r.texture(512, art.historyPage, { height: 384, ...small }),
      tag: r.texture(128, art.nameTag, { height: 48, ...small }),
    },
  };
}

// ── Faces ──

/** Painted when first seen, and kept: a face of somebody is one texture for each state. */
export function faceTex(
  res: Pick<CastResources, 'r' | 'faces'>,
  who: Who,
  kind: string,
  state: string,
  opening = 0,
): Texture {
  // The opening is part of the key, so each different number costs one more texture. drawFigure
  // therefore rounds to sixths first: 0.45 becomes 0.5, and openings from 0 to 1 need at most
  // seven pictures for a mouth state.
  const key = `${who}:${kind}:${state}:${opening}`;
  let texture = res.faces.get(key);
  if (!texture) {
    const { face } = LOOKS[who];
    // Any kind other than eyes is painted as a mouth.
    const painter = kind === 'eyes' ? art.eyesTex(face, state) : art.mouthTex(face, state, opening);
    texture = res.r.texture(256, painter, { height: 128, clamp: true });
    res.faces.set(key, texture);
  }
  return texture;
}

// ── Bones ──

export type CastSolved = Omit<Solved, 'pts'> & { neckM: Matrix; pts: Solved['pts'] & { top: V } };

export function solve(who: Who, pose: Pose): CastSolved {
  const { D, head } = LOOKS[who];
  const s = ZevvoRig.solve(pose, D);
  // The neck begins 0.03 below its joint, so a length of 0.1 ends 0.07 above it. For Oddrick the
  // length follows headY, so the neck keeps up if his head is set higher.
  const length = who === 'oddrick' ? D.headY - 0.06 : who === 'drovik' ? 0.06 : 0.1;
  // Taken in the space of the head, so the point follows when the head tilts. It lies 0.05 above
  // the skull's half height, for Oddrick 0.12.
  const top = M4.point(s.head, [0, head.ry + (who === 'oddrick' ? 0.12 : 0.05), 0]);
  return {
    ...s,
    neckM: M4.chain(s.neck, M4.translate(0, -0.03, 0), M4.scale(1, length, 1)),
    pts: { ...s.pts, top },
  };
}

/** A pose of the rig with a face and the shapes of both hands. */
export interface FilmPose extends Pose {
  eyes?: string;
  mouth?: string;
  /**
   * Matters for the mouth alone; the eyes have their states by name.
   */
  open?: number;
  handL?: Grip;
  handR?: Grip;
}
/** Somebody in a picture. */
export interface Acted {
  who: Who;
  pose: FilmPose;
  /**
   * drawFigure does not read this; held things are drawn through drawProp.
   */
  held?: readonly Held[];
}

export function drawFigure(res: CastResources, s: CastSolved, { who, pose }: Acted, options?: DrawOptions): void {
  const { eyes = 'open', mouth = 'flat', open = 0, handL = 'relax', handR = 'relax' } = pose;
  const figure = res.figures.get(who);
  if (!figure) return;
  const { r } = res;
  // The open given here is the body's own setting, not the opening of the mouth in the pose.
  figure.person.draw(s, { open: 0, grips: { L: handL, R: handR } }, options);
  r.draw(figure.neck, s.neckM, { rim: 0.18, ...options });
  // A flat drawing needs only the outline of body and neck, so face, glass and tag are left out.
  if (options?.flat) return;
  const frame = figure.person.headFrame(s);
  // A twelfth of an opening cannot be told from the next one, and would be a picture more.
  const opening = Math.round(open * 6) / 6;
  // Blended parts follow the solid head they lie on, and the glass comes after the eyes so that
  // they show through it. The caller's options are spread last and win over the settings here.
  r.draw(figure.eyes, frame, { texture: faceTex(res, who, 'eyes', eyes), blend: true, ...options });
  r.draw(figure.mouth, frame, { texture: faceTex(res, who, 'mouth', mouth, opening), blend: true, ...options });
  if (figure.lenses) r.draw(figure.lenses, frame, { blend: true, alpha: 0.22, spec: [0.9, 40], ...options });
  if (figure.tag) r.draw(figure.tag, s.chest, { texture: res.textures.tag, ...options });
}

// ── Things in hands and in the air ──

export interface Held {
  kind: string;
  side?: 'L' | 'R';
  off?: Point;
  rx?: number;
  ry?: number;
  rz?: number;
}

/**
 * Some things exist only in a hand (tube), some only free (dict, page, mustard, rag), the others
 * both ways. An unknown kind or the wrong way draws nothing and raises no error.
 */
function drawThing({ r, meshes, textures }: CastResources, kind: string, m: Matrix, isFree: boolean): void {
  const put = (mesh: PropMesh, texture?: keyof typeof textures, more: DrawOptions = {}) =>
    r.draw(meshes[mesh], m, { ...(texture && { texture: textures[texture] }), ...more });
  if (kind === 'history') {
    put('book');
    put('bookCover', 'history');
  } else if (kind === 'guitar') {
    put('guitar', 'guitar', { spec: [0.5, 24] });
    put('guitarNeck');
  } else if (kind === 'coin') {
    put('coin', 'coin', { spec: [0.9, 16] });
    put('coinEdge');
  } else if (kind === 'tube' && !isFree) put('tube');
  else if (kind === 'dict' && isFree) {
    put('dict');
    put('dictCover', 'dict');
  } else if (kind === 'page' && isFree) put('page', 'page');
  else if ((kind === 'mustard' || kind === 'rag') && isFree) put(kind, undefined, { spec: [0.4, 20] });
}

export function drawProp(
  res: CastResources,
  s: Pick<Solved, 'handL' | 'handR'>,
  held: Held,
  { pre }: { pre?: Matrix } = {},
): void {
  // Without a side the thing goes to the right hand, and off is measured in that hand's own space.
  const { kind, side = 'R', off = [0, -0.09, 0.02], rx = 0, ry = 0, rz = 0 } = held;
  // The thing turns about its own origin, first z, then y, then x, and is moved afterwards, so the
  // angles do not swing the offset.
  const m = M4.chain(s[`hand${side}`], M4.translate(off[0]!, off[1]!, off[2]!), M4.rotX(rx), M4.rotY(ry), M4.rotZ(rz));
  // Multiplied from the left, pre acts on the finished placement and moves thing and hand position
  // as one.
  drawThing(res, kind, pre ? M4.mul(pre, m) : m, false);
}

export const drawFree = (res: CastResources, kind: string, m: Matrix): void => drawThing(res, kind, m, true);
