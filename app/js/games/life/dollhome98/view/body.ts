/*
 * Builds the meshes of people and of what they hold, and works out how their bones stand at a
 * given moment. A body is sewn in one fixed standing stance from lofts and balls, and each shape
 * carries the number of the bone it follows; age and build alter its form, while its size enters
 * only as a scale when posing. A held thing is a mesh of its own, laid out around the right hand
 * of that same stance. Posing samples the clip, mixes it with the one being left, and multiplies
 * turns from parent to child. Its result lives in buffers shared by all, so it must be used before
 * the next call.
 */
import { clamp, smooth } from '#lib/numbers.ts';
import { type Colour, col, Geo, mixCol, mulCol, type Point, type Ring } from '../../kit/geo.ts';
import type { Atlas } from '../../kit/surfaces.ts';
import { HAIRS } from '../rules/people.ts';
import type { Age, Look, Sex, Sim } from '../rules/types.ts';
import { BONES, type Bone, type Posed, sample } from './clips.ts';

/**
 * A look stores places in these lists, so reordering one repaints people who already exist. The
 * index is not wrapped as the haircut's is: a number past the end finds no colour.
 */
const SKINS = ['#f4cfae', '#e8b48e', '#d59b72', '#b87a52', '#8f5a3a', '#f6d9c2'];
const HAIR_COLOURS = [
  '#2a1c14',
  '#4a2e1a',
  '#7a4a24',
  '#b07a34',
  '#d8b060',
  '#8a2c1a',
  '#1a1a20',
  '#b8b4ae',
  '#e4e2dc',
];
const EYE_COLOURS = ['#3a6a9a', '#4a7a4a', '#5a3a20', '#6a6a70', '#2a2a2a'];
/** None of them like a skin, or somebody would seem to wear nothing. */
const TOPS = [
  '#b8443a',
  '#3f6fa6',
  '#4f8a5a',
  '#d8a23a',
  '#7a5a94',
  '#eef0f4',
  '#2f4a6a',
  '#c8703a',
  '#5aa0a0',
  '#a83a5a',
  '#8a8f96',
  '#8fc0dc',
  '#34523a',
  '#e8d85c',
];
const LEGS = ['#2f3f5a', '#4a4a52', '#6a5038', '#7a8a9a', '#2a2a30', '#7c7440', '#3a5a4a', '#5a3a4a', '#b0a890'];
const SHOES = ['#3a2a20', '#1e1e22', '#7a4a2a', '#e8e4da', '#8a2c2a'];

/** Heights of a grown-up's joints. */
const HIPS = 0.9;
const CHEST = 1.06;
const HEAD = 1.46;
const KNEE = 0.48;
const SHOULDER = 1.4;
const ELBOW = 1.12;
/**
 * Measured in the standing stance in which the mesh is sewn: x runs to the body's left, y forward,
 * z up from the soles. Moving a joint here means moving the shapes around it too, or the limb
 * turns about a point outside itself.
 */
const PIVOTS: Readonly<Record<Bone, Point>> = {
  hips: [0, 0, HIPS],
  chest: [0, 0, CHEST],
  head: [0, 0, HEAD],
  aL: [0.2, 0, SHOULDER],
  aR: [-0.2, 0, SHOULDER],
  fL: [0.215, 0, ELBOW],
  fR: [-0.215, 0, ELBOW],
  tL: [0.095, 0, HIPS - 0.03],
  tR: [-0.095, 0, HIPS - 0.03],
  sL: [0.1, 0, KNEE],
  sR: [-0.1, 0, KNEE],
  prop: [-0.22, 0, 0.85],
};
/**
 * A bone inherits each turn of those above it: bending the chest carries head, arms and whatever
 * is held. The feet have no bone and follow the shins.
 */
const PARENTS: Readonly<Record<Bone, Bone | null>> = {
  hips: null,
  chest: 'hips',
  head: 'chest',
  aL: 'chest',
  aR: 'chest',
  fL: 'aL',
  fR: 'aR',
  tL: 'hips',
  tR: 'hips',
  sL: 'tL',
  sR: 'tR',
  prop: 'fR',
};
export const HEIGHTS: Readonly<Record<Age, number>> = {
  baby: 0.72,
  toddler: 0.9,
  child: 1.24,
  teen: 1.6,
  adult: 1.72,
  elder: 1.67,
};

/**
 * The place in BONES serves twice: as the mark on the mesh and as the slot of the bone's matrix in
 * pose. Both must come from the same order, or limbs would follow the wrong joints.
 */
const number = (bone: Bone): number => BONES.indexOf(bone);

/** The head's half-widths by height, and how far it lies before the neck. */
const HEAD_RINGS: readonly (readonly [y: number, across: number, deep: number, shift: number])[] = [
  [1.46, 0.05, 0.052, -0.012],
  [1.5, 0.055, 0.058, -0.012],
  [1.545, 0.07, 0.078, -0.012],
  [1.57, 0.09, 0.1, 0.008],
  [1.61, 0.108, 0.122, 0.01],
  [1.66, 0.116, 0.13, 0.004],
  [1.71, 0.112, 0.126, -0.002],
  [1.76, 0.088, 0.098, -0.006],
  [1.795, 0.04, 0.045, -0.008],
];
/**
 * Mixes the two rings around a height. At 1.635, halfway from 1.61 to 1.66, it gives 0.112 across,
 * 0.126 deep and a shift of 0.007. Anything up to 1.545 gets the neck's third ring, and anything
 * above the last ring gets that last ring, so hair may ask for heights beyond the skull.
 */
function headAt(high: number): [across: number, deep: number, shift: number] {
  if (high <= 1.545) return [0.07, 0.078, -0.012];
  const at = HEAD_RINGS.findIndex(([y], row) => row > 2 && y >= high);
  if (at < 0) return HEAD_RINGS.at(-1)!.slice(1) as [number, number, number];
  const [low, top] = [HEAD_RINGS[at - 1]!, HEAD_RINGS[at]!];
  const share = (high - low[0]) / (top[0] - low[0]);
  return [1, 2, 3].map((part) => low[part]! + (top[part]! - low[part]!) * share) as [number, number, number];
}

/**
 * Wraps one growing mesh so that no shape is sewn without its bone. Code that reaches for the
 * inner mesh directly, as glasses and hair do, has to pass the bone number itself.
 */
class Tailor {
  readonly g: Geo;
  constructor(atlas: Atlas) {
    this.g = new Geo(atlas);
  }
  /** A soft shape that belongs to one bone. */
  loft(bone: Bone, rings: readonly Ring[], colour: Colour, cell?: string, segments = 12): void {
    // A ring reads height, half-width, half-depth, then optional shifts sideways and forward.
    // Limbs use the first shift to stand beside the middle, the head and the shoes use the second.
    this.g.loft(rings, segments, colour, { e: number(bone), cell });
  }
  ball(
    bone: Bone,
    x: number,
    y: number,
    z: number,
    rx: number,
    ry: number,
    rz: number,
    colour: Colour,
    segments = 10,
  ): void {
    this.g.sphere(x, y, z, rx, ry, rz, segments, 7, colour, { e: number(bone) });
  }
}

/**
 * Age changes only details here: a baby is sewn as tall as a grown-up, and the caller has to apply
 * the scale.
 */
export function buildBody(atlas: Atlas, look: Look, sex: Sex, age: Age): Float32Array {
  const t = new Tailor(atlas);
  const skin = col(SKINS[look.skin]!);
  const top = col(TOPS[look.top]!);
  const isSmall = age === 'baby' || age === 'toddler';
  // The smallest wear one suit: the legs take a darker shade of the top, and trunk gives the hips
  // the top's own colour.
  const legs = isSmall ? mulCol(top, 0.85) : col(LEGS[look.legs]!);
  const shoe = col(SHOES[look.shoes]!);
  // Derived from the look rather than stored, so a person keeps the same clothes each time the
  // mesh is built. Legs 1 with top 2 make 3 and give a skirt; legs 1 with top 3 make 4 and give
  // trousers.
  const skirted = sex === 'f' && (look.legs + look.top) % 3 === 0 && !isSmall;
  // Sleeves are short when the sum divides by three: top 4 with build 2 has bare forearms, top 4
  // with build 1 has long sleeves.
  const long = (look.top + look.build) % 3 > 0;
  // Build 1 is the middle with a factor of 1; 0 gives 0.91 and 2 gives 1.09. An elder gains 0.05
  // on top.
  const b = 1 + (look.build - 1) * 0.09 + (age === 'elder' ? 0.05 : 0);
  const waist = sex === 'f' && !isSmall ? 0.86 : 1;
  trunk(t, top, legs, b, waist, sex, isSmall);
  for (const side of ['L', 'R'] as const) {
    const s = side === 'L' ? 1 : -1;
    arm(t, side, s, b, skin, top, long);
    leg(t, side, s, b, skirted ? skin : legs, shoe, skirted ? 'white' : 'fabric');
  }
  // The skirt hangs on the hips alone, so it doesn't swing with the thighs. Its hem at 0.56 ends
  // above the knee at 0.48, where the legs go on in skin colour.
  if (skirted)
    t.loft(
      'hips',
      [
        [0.56, 0.225 * b, 0.19 * b],
        [0.72, 0.19 * b, 0.16 * b],
        [0.92, 0.165 * b, 0.125 * b],
      ],
      legs,
      look.legs % 2 ? 'plaid' : 'fabric',
      14,
    );
  head(t, look, skin, sex, age);
  return t.g.toArray();
}

function trunk(t: Tailor, top: Colour, legs: Colour, b: number, waist: number, sex: Sex, isSmall: boolean): void {
  // This piece reaches up to the chest joint while the next begins 0.05 below it. The overlap
  // keeps the waist closed when the chest bends; both narrow by the same waist factor so that they
  // meet.
  t.loft(
    'hips',
    [
      [HIPS - 0.1, 0.135 * b, 0.11 * b],
      [HIPS - 0.02, 0.162 * b, 0.125 * b],
      [HIPS + 0.08, 0.152 * b, 0.115 * b],
      [CHEST, 0.14 * b * waist, 0.105 * b],
    ],
    isSmall ? top : legs,
    'fabric',
    14,
  );
  // Added to the depth and, by seven tenths, to the forward shift, so it grows almost wholly in
  // front. At a build factor of 1, 0.026 puts the front at 0.172 and the back at -0.136, against
  // 0.135 and -0.129 with 0.004.
  const bust = sex === 'f' && !isSmall ? 0.026 : 0.004;
  t.loft(
    'chest',
    [
      [CHEST - 0.05, 0.15 * b * waist, 0.114 * b],
      [CHEST + 0.06, 0.152 * b * waist, 0.118 * b],
      [CHEST + 0.2, 0.178 * b, 0.128 * b + bust, 0, bust * 0.7],
      [SHOULDER - 0.06, 0.192 * b, 0.118 * b, 0, 0],
      [SHOULDER + 0.02, 0.168 * b, 0.092 * b],
      [SHOULDER + 0.06, 0.08, 0.066],
    ],
    top,
    'fabric',
    16,
  );
  // The collar stays with the chest and rises 0.02 above the head's joint, covering the foot of
  // the neck, which turns with the head.
  t.loft(
    'chest',
    [
      [SHOULDER + 0.02, 0.066, 0.064],
      [HEAD + 0.02, 0.052, 0.054],
    ],
    mulCol(top, 1.12),
    'fabric',
    10,
  );
}

function arm(t: Tailor, side: 'L' | 'R', s: number, b: number, skin: Colour, top: Colour, long: boolean): void {
  // Arms move out by only half of what the trunk gains, since their joints stay at 0.2: a factor
  // of 1.09 gives 0.209. Further out, a broad person's arms would turn beside their joints and the
  // hand would leave the held thing.
  const x = 0.2 * s * (0.5 + 0.5 * b);
  const [upper, lower]: [Bone, Bone] = side === 'L' ? ['aL', 'fL'] : ['aR', 'fR'];
  t.ball(upper, x, 0, SHOULDER - 0.01, 0.058, 0.058, 0.055, top);
  t.loft(
    upper,
    [
      [ELBOW, 0.037, 0.037, x + 0.015 * s],
      [ELBOW + 0.14, 0.046, 0.046, x + 0.006 * s],
      [SHOULDER, 0.053, 0.054, x],
    ],
    long ? top : mixCol(top, top, 0),
    'fabric',
    9,
  );
  // A ball around the joint itself hardly moves when the forearm turns, so it fills the wedge that
  // would open between the two lofts. The knee does the same.
  t.ball(lower, x + 0.015 * s, 0, ELBOW, 0.038, 0.038, 0.038, long ? top : skin, 8);
  t.loft(
    lower,
    [
      [0.87, 0.026, 0.028, x + 0.02 * s],
      [1.02, 0.035, 0.036, x + 0.018 * s],
      [ELBOW, 0.037, 0.038, x + 0.015 * s],
    ],
    long ? top : skin,
    long ? 'fabric' : 'white',
    9,
  );
  // A hand with its thumb.
  t.ball(lower, x + 0.02 * s, 0.006, 0.825, 0.024, 0.036, 0.052, skin, 8);
  // The smaller offset, multiplied by the side, keeps the thumb nearer the body than the palm on
  // both hands.
  t.ball(lower, x + 0.004 * s, 0.034, 0.84, 0.012, 0.014, 0.028, skin, 6);
}

/**
 * Cloth may be bare skin here: under a skirt the caller hands over the skin colour together with
 * the plain cell.
 */
function leg(t: Tailor, side: 'L' | 'R', s: number, b: number, cloth: Colour, shoe: Colour, cell: string): void {
  const x = 0.095 * s;
  const [upper, lower]: [Bone, Bone] = side === 'L' ? ['tL', 'sL'] : ['tR', 'sR'];
  t.loft(
    upper,
    [
      [KNEE, 0.056 * b, 0.058 * b, x],
      [0.68, 0.07 * b, 0.075 * b, x],
      [HIPS - 0.02, 0.083 * b, 0.095 * b, x * 0.92],
    ],
    cloth,
    cell,
    10,
  );
  t.ball(lower, x, 0, KNEE, 0.056 * b, 0.058 * b, 0.056, cloth, 8);
  t.loft(
    lower,
    [
      [0.09, 0.042, 0.046, x],
      [0.3, 0.052 * b, 0.058 * b, x, -0.01],
      [KNEE, 0.055 * b, 0.057 * b, x],
    ],
    cloth,
    cell,
    9,
  );
  // Sewn to the shin for want of a foot bone. The forward shift of 0.045 against a half-depth of
  // 0.115 puts the toe at 0.16 and the heel at -0.07.
  t.loft(
    lower,
    [
      [0.0, 0.046, 0.115, x, 0.045],
      [0.045, 0.05, 0.118, x, 0.045],
      [0.08, 0.045, 0.08, x, 0.018],
      [0.11, 0.044, 0.05, x, 0],
    ],
    shoe,
    'white',
    10,
  );
}

function head(t: Tailor, look: Look, skin: Colour, sex: Sex, age: Age): void {
  const hair = col(HAIR_COLOURS[look.hair]!);
  t.loft(
    'head',
    HEAD_RINGS.map(([y, across, deep, shift]): Ring => [y, across, deep, 0, shift]),
    skin,
    'white',
    16,
  );
  const eye = col(EYE_COLOURS[look.eyes]!);
  const isOld = age === 'elder';
  for (const s of [-1, 1]) {
    // White, iris and pupil are nested balls, each reaching a little further forward: 0.125, 0.130
    // and 0.1325. Whoever moves one must keep that order, or the outer one swallows the next.
    t.ball('head', 0.042 * s, 0.113, 1.662, 0.025, 0.012, 0.02, [0.98, 0.98, 0.97], 8);
    t.ball('head', 0.042 * s, 0.122, 1.661, 0.0135, 0.008, 0.0155, eye, 8);
    t.ball('head', 0.042 * s, 0.1285, 1.661, 0.005, 0.004, 0.006, [0.05, 0.05, 0.06], 6);
    t.ball(
      'head',
      0.043 * s,
      0.118,
      1.692,
      0.025,
      0.008,
      sex === 'f' ? 0.0045 : 0.0065,
      mulCol(hair, isOld ? 0.9 : 0.75),
      8,
    );
    t.ball('head', 0.115 * s, -0.004, 1.645, 0.012, 0.024, 0.032, mulCol(skin, 0.95), 7);
    if (look.extra === 5) t.ball('head', 0.062 * s, 0.104, 1.625, 0.014, 0.006, 0.01, mixCol(skin, '#b8503a', 0.35), 6);
  }
  t.ball('head', 0, 0.135, 1.632, 0.015, 0.02, 0.022, mulCol(skin, 0.97), 8);
  t.ball(
    'head',
    0,
    0.119,
    1.588,
    sex === 'f' ? 0.026 : 0.028,
    0.01,
    0.0075,
    sex === 'f' ? [0.76, 0.32, 0.32] : mixCol(skin, '#8a3a34', 0.45),
    8,
  );
  // The extras exclude one another, as one number holds the choice. Only 1, 2, 3 and 5 add
  // anything here; other values leave the face plain.
  if (look.extra === 1) {
    for (const s of [-1, 1]) {
      for (let at = 0; at < 10; at++) {
        // Ten beams of a tenth of a turn each close the rim, the last ending where the first
        // began. At 0.134 the rims lie just before the pupils.
        const [p, q] = [at, at + 1].map(
          (step): Point => [
            0.044 * s + 0.031 * Math.cos((step * Math.PI) / 5),
            0.134,
            1.66 + 0.026 * Math.sin((step * Math.PI) / 5),
          ],
        );
        t.g.beam(p!, q!, 0.0032, [0.12, 0.12, 0.14], { e: number('head') });
      }
      t.g.beam([0.074 * s, 0.128, 1.664], [0.116 * s, 0, 1.66], 0.003, [0.12, 0.12, 0.14], { e: number('head') });
    }
    t.g.beam([-0.014, 0.136, 1.664], [0.014, 0.136, 1.664], 0.003, [0.12, 0.12, 0.14], { e: number('head') });
  }
  if (look.extra === 2) {
    t.ball('head', 0, 0.06, 1.565, 0.086, 0.075, 0.05, hair, 12);
    t.ball('head', 0, 0.123, 1.607, 0.036, 0.012, 0.009, hair, 8);
  }
  if (look.extra === 3) t.ball('head', 0, 0.128, 1.607, 0.042, 0.012, 0.011, hair, 8);
  haircut(t, look.cut, hair, age);
}

/** Hair from the crown down to a height behind, with a parting that lies higher in front. */
function cap(t: Tailor, colour: Colour, low: number, brow: number, thick = 0.014): void {
  const { g } = t;
  const rings = 8;
  const segments = 16;
  // Side 4 of 16 is the middle of the forehead and side 12 the nape. Side 16 falls on side 0
  // again, which closes the cap without a special case.
  const point = (ring: number, side: number): Point => {
    const angle = (2 * Math.PI * side) / segments;
    // Front is +y.
    const front = smooth(-0.25, 0.75, Math.sin(angle));
    // Every column starts at its own foot and is divided evenly up to 1.812. With a low of 1.6 and
    // a brow of 1.735, hair begins at 1.6 behind and at 1.735 in front, where ring 4 lies at
    // 1.7735.
    const foot = low + (brow - low) * front;
    const high = foot + ((1.812 - foot) * ring) / rings;
    // The cap rises above the skull's last ring, so the height is clamped for the width only; the
    // point itself keeps its true height.
    const [across, deep, shift] = headAt(clamp(high, 1.55, 1.795));
    // Near the crown the hair lies closer, which leaves an opening of about 0.048 by 0.053
    // half-widths. The ball sewn at the end, 0.052 by 0.058, covers it.
    const grown = high > 1.78 ? 0.008 : thick;
    return [(across + grown) * Math.cos(angle), shift + (deep + grown) * Math.sin(angle), high];
  };
  for (let ring = 0; ring < rings; ring++)
    for (let side = 0; side < segments; side++)
      g.quad(
        point(ring, side),
        point(ring, side + 1),
        point(ring + 1, side + 1),
        point(ring + 1, side),
        mulCol(colour, 0.92 + 0.05 * ((side + ring) % 3)),
        { e: number('head') },
      );
  t.ball('head', 0, -0.008, 1.796, 0.052, 0.058, 0.017, colour, 12);
}

/**
 * The makers below only remember their numbers when the table is set up; nothing is sewn until
 * haircut calls the result with a tailor and a colour.
 */
type Cut = (t: Tailor, c: Colour) => void;
const ball =
  (x: number, y: number, z: number, r: number, ry = r, rz = r): Cut =>
  (t, c) =>
    t.ball('head', x, y, z, r, ry, rz, c, 9);
/**
 * Both sides share one size, and x is the distance from the middle, so it is given as positive.
 */
const pair =
  (x: number, y: number, z: number, r: number, ry = r, rz = r): Cut =>
  (t, c) => {
    for (const s of [-1, 1]) t.ball('head', x * s, y, z, r, ry, rz, c, 9);
  };
/**
 * A thickness left out arrives as undefined, which lets the default of cap take over.
 */
const short =
  (low: number, brow: number, thick?: number): Cut =>
  (t, c) =>
    cap(t, c, low, brow, thick);
/** Hair that hangs down behind, over the ears or not. */
const hanging =
  (low: number, width: number): Cut =>
  (t, c) =>
    t.loft(
      'head',
      [
        [low, width * 0.8, 0.05, 0, -0.085],
        [low + 0.12, width, 0.062, 0, -0.08],
        [1.62, width * 1.02, 0.075, 0, -0.06],
        [1.72, 0.11, 0.09, 0, -0.04],
      ],
      c,
      'fabric',
      12,
    );
const curls =
  (count: number, low: number, r: number): Cut =>
  (t, c) => {
    // The step of 2.4 radians scatters curls around the head without visible columns, and the
    // factor of 7 shuffles their heights. With 60 curls from 1.62, number 9 takes level 3 and lies
    // at 1.629. Keep the count from dividing by 7, or whole levels stay empty while others repeat.
    for (let at = 0; at < count; at++) {
      const angle = at * 2.4;
      const high = low + ((1.8 - low) * ((at * 7) % count)) / count;
      const [across, deep, shift] = headAt(high);
      // Leaves the face free, so fewer curls are sewn than were asked for. Number 1 of those 60
      // would lie in front at 1.641 and is left out.
      if (Math.sin(angle) > 0.35 && high < 1.72) continue;
      t.ball(
        'head',
        across * 1.06 * Math.cos(angle),
        shift + deep * 1.06 * Math.sin(angle),
        high,
        r,
        r,
        r,
        mulCol(c, 0.9 + 0.04 * (at % 5)),
        6,
      );
    }
  };
const spikes: Cut = (t, c) => {
  for (let at = 0; at < 14; at++) {
    const angle = at * 2.4;
    // The square root spreads the spikes evenly over the crown instead of crowding them in the
    // middle. Tips stand 1.7 times as far out as their roots, so the outer ones lean outward.
    const r = 0.07 * Math.sqrt(at / 14);
    t.loft(
      'head',
      [
        [1.77, 0.022, 0.022, r * Math.cos(angle), r * Math.sin(angle)],
        [1.86, 0.003, 0.003, r * 1.7 * Math.cos(angle), r * 1.7 * Math.sin(angle)],
      ],
      c,
      'white',
      5,
    );
  }
};

/** Fifteen for men and as many for women. */
const CUTS: readonly (readonly Cut[])[] = [
  [short(1.6, 1.735)],
  [short(1.585, 1.72, 0.018), ball(0.04, 0.085, 1.765, 0.055, 0.045, 0.026)],
  [short(1.6, 1.74), ball(0, 0.08, 1.775, 0.07, 0.05, 0.03)],
  [short(1.61, 1.76, 0.007)],
  [curls(60, 1.62, 0.03)],
  [short(1.6, 1.74), spikes],
  [pair(0.1, -0.03, 1.65, 0.026, 0.07, 0.045), ball(0, -0.105, 1.64, 0.085, 0.03, 0.05)],
  [short(1.56, 1.715, 0.02), pair(0.1, 0.02, 1.62, 0.02, 0.045, 0.06)],
  [short(1.6, 1.745, 0.01), ball(-0.03, 0.075, 1.78, 0.06, 0.05, 0.032), ball(0.02, 0.1, 1.75, 0.04, 0.03, 0.02)],
  [short(1.54, 1.7, 0.022), hanging(1.5, 0.1)],
  [short(1.62, 1.755, 0.006), ball(0, 0.02, 1.805, 0.022, 0.1, 0.045)],
  [short(1.6, 1.73), curls(26, 1.72, 0.026)],
  [short(1.59, 1.725, 0.016), pair(0.112, 0.035, 1.62, 0.012, 0.022, 0.05)],
  [ball(0, -0.1, 1.65, 0.09, 0.035, 0.06), pair(0.102, -0.04, 1.66, 0.022, 0.06, 0.05)],
  [short(1.6, 1.74, 0.014), ball(0, -0.12, 1.6, 0.03, 0.025, 0.06)],
  [short(1.55, 1.71, 0.02), hanging(1.34, 0.115), pair(0.108, 0.02, 1.58, 0.024, 0.045, 0.13)],
  [short(1.54, 1.7, 0.024), hanging(1.5, 0.118), pair(0.11, 0.03, 1.6, 0.024, 0.045, 0.08)],
  [short(1.58, 1.735), ball(0, -0.15, 1.68, 0.045), hanging(1.42, 0.045)],
  [short(1.58, 1.735), ball(0, -0.05, 1.84, 0.055, 0.055, 0.05)],
  [
    short(1.57, 1.73),
    pair(0.12, -0.05, 1.6, 0.03, 0.03, 0.035),
    pair(0.135, -0.05, 1.53, 0.026, 0.026, 0.04),
    pair(0.14, -0.05, 1.46, 0.02, 0.02, 0.04),
  ],
  [curls(90, 1.54, 0.036)],
  [short(1.55, 1.69, 0.02), ball(0, 0.105, 1.715, 0.085, 0.025, 0.026), hanging(1.46, 0.112)],
  [short(1.59, 1.74), ball(0, -0.125, 1.73, 0.06, 0.05, 0.055)],
  [short(1.56, 1.715, 0.02), pair(0.13, -0.02, 1.66, 0.045, 0.045, 0.05)],
  [short(1.6, 1.74, 0.012), ball(0.05, 0.08, 1.76, 0.06, 0.045, 0.03)],
  [short(1.54, 1.72, 0.022), hanging(1.24, 0.105)],
  [short(1.55, 1.705, 0.026), curls(40, 1.56, 0.032)],
  [short(1.58, 1.735), ball(0, -0.12, 1.62, 0.055, 0.05, 0.05), pair(0.1, 0.06, 1.7, 0.02, 0.03, 0.03)],
  [short(1.57, 1.725, 0.018), ball(-0.1, 0.02, 1.55, 0.035, 0.04, 0.1), ball(-0.12, 0.04, 1.44, 0.03, 0.03, 0.08)],
  [short(1.55, 1.71, 0.02), hanging(1.38, 0.11), ball(0, -0.06, 1.81, 0.045, 0.05, 0.03)],
];

function haircut(t: Tailor, cut: number, hair: Colour, age: Age): void {
  // A baby has just a tuft, whatever cut the look names; the cut shows from the next age on.
  if (age === 'baby') {
    t.ball('head', 0, 0.03, 1.79, 0.05, 0.05, 0.022, hair, 8);
    return;
  }
  // The remainder keeps a large number within the table, provided that it has at least twice HAIRS
  // rows. The parts of a row are all sewn, one over another.
  for (const part of CUTS[cut % (2 * HAIRS)]!) part(t, hair);
}

// What is held in the right hand.

const props: Readonly<Record<string, (g: Geo, e: number) => void>> = {
  // Things are placed where the right hand hangs in the standing stance, near x -0.22 and z 0.83,
  // with +y pointing forward. The bone's matrix then carries them along, so a new thing needs no
  // offset of its own.
  fork: (g, e) => g.beam([-0.22, 0.04, 0.83], [-0.22, 0.14, 0.83], 0.007, [0.8, 0.82, 0.86], { e }),
  sandwich: (g, e) => {
    g.block(-0.27, -0.17, 0.02, 0.11, 0.8, 0.85, [0.86, 0.68, 0.4], { e });
    // The filling sticks out by 0.002 around the bread, since faces in the same plane would
    // flicker. The ribbon of the gift stands out for the same reason.
    g.block(-0.272, -0.168, 0.018, 0.112, 0.815, 0.833, [0.5, 0.7, 0.3], { e });
  },
  cup: (g, e) => g.cyl(-0.22, 0.06, 0.79, 0.88, 0.032, 0.04, 8, [0.9, 0.9, 0.95], { e }),
  book: (g, e) => {
    g.block(-0.33, -0.03, 0.05, 0.07, 0.74, 0.92, [0.62, 0.2, 0.18], { e });
    g.block(-0.32, -0.04, 0.035, 0.05, 0.75, 0.91, [0.96, 0.94, 0.86], { e });
  },
  news: (g, e) => g.block(-0.4, 0.04, 0.06, 0.07, 0.7, 0.98, [0.92, 0.9, 0.84], { e, cell: 'books' }),
  knife: (g, e) => g.block(-0.226, -0.214, 0.03, 0.22, 0.81, 0.84, [0.82, 0.84, 0.88], { e }),
  spoon: (g, e) => g.beam([-0.22, 0.02, 0.86], [-0.22, 0.16, 0.66], 0.009, [0.6, 0.42, 0.26], { e }),
  bag: (g, e) => g.sphere(-0.16, 0.1, 0.82, 0.13, 0.12, 0.15, 10, 7, [0.22, 0.24, 0.26], { e }),
  toy: (g, e) => {
    g.block(-0.29, -0.13, 0.04, 0.13, 0.78, 0.84, [0.85, 0.25, 0.2], { e });
    g.sphere(-0.21, 0.08, 0.87, 0.03, 0.03, 0.03, 7, 5, [0.95, 0.8, 0.3], { e });
  },
  wrench: (g, e) => g.beam([-0.22, 0.02, 0.83], [-0.22, 0.2, 0.8], 0.012, [0.7, 0.72, 0.76], { e }),
  mop: (g, e) => {
    g.beam([-0.2, 0.1, 1.2], [-0.16, 0.42, 0.02], 0.013, [0.72, 0.54, 0.34], { e });
    g.block(-0.28, -0.04, 0.36, 0.48, -0.02, 0.04, [0.75, 0.8, 0.84], { e });
  },
  pen: (g, e) => g.beam([-0.22, 0.03, 0.86], [-0.22, 0.08, 0.77], 0.006, [0.2, 0.3, 0.7], { e }),
  receiver: (g, e) => g.block(-0.25, -0.19, -0.01, 0.06, 0.74, 0.9, [0.75, 0.2, 0.18], { e }),
  gift: (g, e) => {
    g.block(-0.3, -0.1, 0.06, 0.24, 0.78, 0.93, [0.85, 0.3, 0.4], { e });
    g.block(-0.215, -0.185, 0.055, 0.245, 0.775, 0.94, [0.98, 0.9, 0.5], { e });
  },
  ring: (g, e) => g.sphere(-0.2, 0.07, 0.8, 0.02, 0.02, 0.02, 7, 5, [1, 0.85, 0.3], { e }),
  bar: (g, e) => {
    // The middle of the bar lies at -0.21, almost in the right hand, although both hands may seem
    // to hold it.
    g.beam([-0.62, 0.03, 0.83], [0.2, 0.03, 0.83], 0.014, [0.74, 0.76, 0.8], { e });
    for (const x of [-0.6, 0.18]) g.sphere(x, 0.03, 0.83, 0.05, 0.13, 0.13, 10, 7, [0.22, 0.22, 0.25], { e });
  },
  guitar: (g, e) => {
    g.sphere(-0.1, 0.1, 0.9, 0.17, 0.05, 0.14, 14, 7, [0.75, 0.45, 0.2], { e });
    g.sphere(0.06, 0.1, 0.93, 0.12, 0.045, 0.11, 14, 7, [0.75, 0.45, 0.2], { e });
    g.sphere(-0.04, 0.146, 0.91, 0.04, 0.01, 0.04, 10, 5, [0.15, 0.1, 0.08], { e });
    g.beam([0.12, 0.12, 0.94], [0.58, 0.12, 1.04], 0.022, [0.35, 0.2, 0.12], { e });
  },
  sticks: (g, e) => g.beam([-0.22, 0.02, 0.84], [-0.2, 0.34, 0.82], 0.008, [0.85, 0.7, 0.45], { e }),
  brush: (g, e) => g.beam([-0.22, 0, 0.83], [-0.22, 0.2, 0.84], 0.008, [0.5, 0.32, 0.2], { e }),
  rod: (g, e) => {
    g.beam([-0.22, -0.1, 0.8], [-0.22, 1.5, 1.2], 0.009, [0.5, 0.36, 0.2], { e });
    g.beam([-0.22, 1.5, 1.2], [-0.22, 1.9, -0.5], 0.002, [0.9, 0.9, 0.9], { e });
  },
  can: (g, e) => {
    g.cyl(-0.22, 0.1, 0.64, 0.8, 0.08, 0.07, 10, [0.25, 0.5, 0.4], { e });
    g.beam([-0.22, 0.16, 0.68], [-0.22, 0.36, 0.8], 0.014, [0.25, 0.5, 0.4], { e });
  },
  cue: (g, e) => g.beam([-0.22, -0.4, 0.9], [-0.18, 0.9, 0.72], 0.011, [0.75, 0.55, 0.3], { e }),
  blanket: (g, e) => g.block(-0.42, 0.02, 0.02, 0.05, 0.3, 0.84, [0.6, 0.3, 0.28], { e, cell: 'plaid' }),
  mic: (g, e) => {
    g.beam([-0.22, 0.02, 0.78], [-0.22, 0.03, 0.92], 0.014, [0.2, 0.2, 0.24], { e });
    g.sphere(-0.22, 0.03, 0.94, 0.028, 0.028, 0.028, 8, 6, [0.7, 0.72, 0.76], { e });
  },
};

export function buildProp(atlas: Atlas, name: string): Float32Array | undefined {
  // A name without a recipe yields undefined rather than an empty mesh, and the caller has to deal
  // with that.
  const make = props[name];
  if (!make) return undefined;
  const g = new Geo(atlas);
  make(g, number('prop'));
  return g.toArray();
}

// Posing.

const blankPose = (): Posed => ({ angles: new Float32Array(BONES.length * 3), root: [0, 0, 0], turn: 0 });
/**
 * These two poses are overwritten by each call of pose, which spares new arrays for every person
 * in every frame. Nothing in them may be relied on afterwards.
 */
const now = blankPose();
const before = blankPose();
/**
 * Sixteen numbers for each bone, in the order of BONES. There is room for 13: the product for a
 * bone beyond that would be lost silently, as typed arrays ignore writes past their end.
 */
const matrices = new Float32Array(13 * 16);
const scratch = new Float32Array(16);

/** a × b, in column order. */
function multiply(out: Float32Array, at: number, a: Float32Array, from: number, b: Float32Array): void {
  // Writes while it still reads, so the target must not overlap either factor. Pose may use one
  // array for parent and child only because their slots differ.
  for (let column = 0; column < 4; column++)
    for (let row = 0; row < 4; row++) {
      let sum = 0;
      for (let k = 0; k < 4; k++) sum += a[from + k * 4 + row]! * b[column * 4 + k]!;
      out[at + column * 4 + row] = sum;
    }
}

/** Turns around a pivot: first around z, then y, then x. */
function turnAt(out: Float32Array, [px, py, pz]: Point, x: number, y: number, z: number): void {
  const [cx, sx, cy, sy, cz, sz] = [Math.cos(x), Math.sin(x), Math.cos(y), Math.sin(y), Math.cos(z), Math.sin(z)];
  const m = [
    cy * cz,
    sx * sy * cz + cx * sz,
    -cx * sy * cz + sx * sz,
    -cy * sz,
    -sx * sy * sz + cx * cz,
    cx * sy * sz + sx * cz,
    sy,
    -sx * cy,
    cx * cy,
  ];
  out.set([m[0]!, m[1]!, m[2]!, 0, m[3]!, m[4]!, m[5]!, 0, m[6]!, m[7]!, m[8]!, 0, 0, 0, 0, 1]);
  // The shift is the pivot minus the turned pivot, which leaves the pivot where it was. A quarter
  // turn around z at (0.2, 0, 1.4) takes it to (0, 0.2, 1.4), so the shift is (0.2, -0.2, 0). As
  // joints are given in the standing stance, matrices of parent and child multiply without further
  // offsets.
  out[12] = px - (m[0]! * px + m[3]! * py + m[6]! * pz);
  out[13] = py - (m[1]! * px + m[4]! * py + m[7]! * pz);
  out[14] = pz - (m[2]! * px + m[5]! * py + m[8]! * pz);
}

/**
 * The matrices hold no scale, whereas the lift is already scaled; whoever draws must not scale it
 * again.
 */
interface Body {
  bones: Float32Array;
  /** How far the whole body has sunk or risen. */
  lift: number;
}

const FLOOR_LIE = 0.16;
const HIPS_ABOVE_SEAT = 0.12;
/** Sleepers lie under their blanket: only what is on the pillow can be seen. */
const IN_BED = -0.03;
const body: Body = { bones: matrices, lift: 0 };

/** The same matrices are used for everybody: draw before you pose the next. */
export function pose(sim: Sim, scale: number): Body {
  sample(sim.clip, sim.phase, now);
  // While one clip gives way to another, both are sampled and mixed with an eased share. Angles
  // are mixed as plain numbers: halfway from 3 to -3 is 0, not the short way round.
  if (sim.blend < 1) {
    sample(sim.fromClip, sim.fromPhase, before);
    const share = smooth(0, 1, sim.blend);
    for (let at = 0; at < now.angles.length; at++)
      now.angles[at] = before.angles[at]! + (now.angles[at]! - before.angles[at]!) * share;
    for (const axis of [0, 1, 2] as const)
      now.root[axis] = before.root[axis] + (now.root[axis] - before.root[axis]) * share;
    now.turn = before.turn + (now.turn - before.turn) * share;
  }
  // More than one radian of turn counts as lying, on the back or on the face alike.
  const isLying = Math.abs(now.turn) > 1;
  const { seat, seatW } = sim;
  // On the bare floor the hips sink to 0.16: at a scale of 1 that is a drop of 0.74.
  let drop = isLying && !seat ? HIPS * scale - FLOOR_LIE : 0;
  // The weight lets somebody settle gradually. At a scale of 1 and a seat at 0.45, a sitter drops
  // by 0.33 at full weight and 0.165 at half. For small people the space above the seat shrinks no
  // further than to a scale of 0.6.
  if (seat && seatW > 0)
    drop = (HIPS * scale - (seat.y + (isLying ? IN_BED : HIPS_ABOVE_SEAT * Math.max(scale, 0.6)))) * seatW;
  // Parents must come before their children in BONES, because each product reads the parent's
  // matrix written earlier in this same loop; otherwise a limb would follow the previous person.
  for (const [at, bone] of BONES.entries()) {
    const [x, y, z] = [now.angles[at * 3]!, now.angles[at * 3 + 1]!, now.angles[at * 3 + 2]!];
    // The turn of the whole body is added at the hips only, and the other bones inherit it. The
    // angle around y changes its sign because clips count it the other way from turnAt.
    turnAt(scratch, PIVOTS[bone], x + (bone === 'hips' ? now.turn : 0), -y, z);
    const parent = PARENTS[bone];
    if (parent) multiply(matrices, at * 16, matrices, number(parent) * 16, scratch);
    else matrices.set(scratch, at * 16);
  }
  // Whoever kneels or jumps does so with all of himself.
  body.lift = now.root[2] * scale - drop;
  return body;
}
