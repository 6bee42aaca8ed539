/*
 * Describes how each figure is dressed, as plain data plus small functions that add geometry to a
 * builder. Base records give a person's skin, hair and face; looks spread them and add clothes,
 * and seeded visitors fill up the crowd. Both end in one table of forms by id, next to a table of
 * props that can be carried. The makers for stripes, ties and badges receive the body's measures
 * when they run, so one look fits whatever body it is built on.
 */
import { cloth, type Row } from '#kits/films/person/cloth.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import { profile } from './bodies.ts';
import { glow } from './head.ts';
import { bowMesh, earsMesh, glassesMesh, harnessMesh, hatMesh } from './makers.ts';
import type { Bands, BodyMaker, Form } from './types.ts';

const whole = (colour: number): Bands => [[0, 1, colour]];
/**
 * Bands run from the lower end of a limb, 0, to its upper end, 1, so a short sleeve is cloth from
 * `from` upwards: with 0.7 only the top 30% of the upper arm is covered.
 */
const sleeve = (skin: number, colour: number, from: number): Bands => [
  [0, from, skin],
  [from, 1, colour],
];
const stripe =
  (colour: number, low: number, high: number): BodyMaker =>
  (b, d) => {
    // Three rings, at the lower edge, the middle and the upper edge, follow the curve of the body:
    // 0.5 to 0.6 gives shares 0.5, 0.55 and 0.6. The extra 3% keeps the band outside the torso's
    // own surface.
    const rows = [low, (low + high) / 2, high].map((share): Row => {
      const [wide, deep] = profile(d, d.torso * share);
      return [d.torso * share, wide * 1.03, deep * 1.03, 0];
    });
    cloth(b, rows, 0, () => 0, colour, 20);
  };
const tie =
  (colour: number): BodyMaker =>
  (b, d) => {
    const front = (y: number) => profile(d, y)[1] * 1.06 + 0.004;
    const heights = [0.9, 0.78, 0.66, 0.54, 0.42, 0.33].map((share) => share * d.torso);
    // Six heights make five quads from the top down. The lower half-width of one is the upper
    // half-width of the next, 0.0145 after the first, so the edges meet without steps; change both
    // formulas together.
    for (const [at, high] of heights.slice(0, -1).entries()) {
      const low = heights[at + 1]!;
      const [wide, next] = [0.012 + at * 0.0025, 0.0145 + at * 0.0025];
      b.quad(
        [-next, low, front(low)],
        [next, low, front(low)],
        [wide, high, front(high)],
        [-wide, high, front(high)],
        colour,
      );
    }
    const top = heights[0]!;
    b.at(0, top, front(top), () => b.ellipsoid(0.017, 0.015, 0.011, 8, 5, shade(colour, 0.85)));
    for (const side of [-1, 1])
      b.tri(
        [side * 0.008, top + 0.016, front(top)],
        [side * 0.06, top - 0.012, front(top) - 0.008],
        [side * 0.05, top + 0.036, front(top) - 0.04],
        0xffffff,
      );
  };
const badge: BodyMaker = (b, d) =>
  b.at(0.05, d.torso * 0.68, d.depth * 1.0, () => b.box(0.026, 0.034, 0.012, glow(0x5ad0ff, 0.7)));
/**
 * The literal type is kept with `as const`; widened to string it would no longer match the shoe
 * types a form accepts.
 */
const shoe = (col: number, sole = 0xf0f0f0) => ({ type: 'sneaker' as const, col, sole });

const corvella = {
  person: 'corvella',
  body: 'her',
  skin: 0xf8d4bc,
  hair: 'corvella',
  bust: 0.5,
  face: { iris: '#7a4ac8', brow: '#3a1c5c', lip: '#c8506a', mouth: '#6a1c30' },
} as const;
const rissan = {
  person: 'rissan',
  body: 'her',
  skin: 0xf4c8a8,
  hair: 'rissan',
  bust: 0.45,
  face: { iris: '#c87a20', brow: '#5a1a26', lip: '#c04a4a', mouth: '#5c1820' },
} as const;
const ondrea = {
  person: 'ondrea',
  body: 'her',
  skin: 0xf0c4a0,
  hair: 'ondrea',
  bust: 0.55,
  face: { iris: '#3a8a5a', brow: '#7a4c18', lip: '#c45a50', mouth: '#5c1c1c' },
} as const;
const wendrel = {
  person: 'wendrel',
  body: 'him',
  skin: 0xf2d2b6,
  hair: 'boy',
  face: { iris: '#4a7ab0', brow: '#2a1c14', lip: '#b0645a', mouth: '#541c1c' },
} as const;

/**
 * The person is spread first, so later fields win: the witch keeps rissan's skin and bust but has
 * her own hair and face. Hair 'bald' has no entry in SHELLS, so buildHair returns empty builders
 * and nothing can poke through the helmet. Gloves need two entries that agree: the band that
 * starts at 0 on the forearm, and `hand` in the same colour.
 */
const looks = {
  corvellaCasual: {
    ...corvella,
    torso: { body: 0xd8dce8 },
    torsoExtras: [stripe(0x8a56b8, 0.5, 0.6)],
    hips: 0x3a4a72,
    arm: { upper: whole(0xd8dce8), fore: sleeve(0xf8d4bc, 0xd8dce8, 0.5) },
    leg: { thigh: whole(0x3a4a72), shin: whole(0x3a4a72), shoe: shoe(0x8a56b8) },
  },
  corvellaPink: {
    ...corvella,
    torso: { body: 0xf48ab8 },
    torsoExtras: [stripe(0xffffff, 0.1, 0.16)],
    hips: 0xf48ab8,
    skirt: { type: 'pleat', col: 0xf48ab8, dark: 0xd0608e },
    arm: {
      upper: sleeve(0xf8d4bc, 0xf48ab8, 0.7),
      fore: [
        [0, 0.6, 0xffffff],
        [0.6, 1, 0xf8d4bc],
      ],
      hand: 0xffffff,
    },
    leg: {
      thigh: [
        [0, 0.5, 0xffffff],
        [0.5, 1, 0xf8d4bc],
      ],
      shin: whole(0xffffff),
      shoe: shoe(0xe84a8a),
    },
    gear: [bowMesh],
  },
  rissanSchool: {
    ...rissan,
    torso: { body: 0xf4f4f0 },
    torsoExtras: [tie(0xa82838)],
    hips: 0x2a3450,
    skirt: { type: 'pleat', col: 0x3a4668, dark: 0x262f4a },
    arm: { upper: whole(0xf4f4f0), fore: whole(0xf4f4f0) },
    leg: {
      thigh: whole(0xf4c8a8),
      shin: [
        [0, 0.7, 0x24283a],
        [0.7, 1, 0xf4c8a8],
      ],
      shoe: shoe(0x3a2018, 0x201410),
    },
  },
  rissanCat: {
    ...rissan,
    torso: { body: 0x2c1a28 },
    torsoExtras: [stripe(0xfb2894, 0.3, 0.33), badge],
    hips: 0x2c1a28,
    arm: {
      upper: whole(0x2c1a28),
      fore: [
        [0, 0.4, 0x51192e],
        [0.4, 1, 0x2c1a28],
      ],
      hand: 0x51192e,
    },
    leg: {
      thigh: whole(0x2c1a28),
      shin: [
        [0, 0.75, 0x51192e],
        [0.75, 1, 0x2c1a28],
      ],
      shoe: shoe(0x51192e, 0xfb2894),
    },
    gear: [earsMesh],
  },
  ondreaSuit: {
    ...ondrea,
    torso: { body: 0x4a525e },
    torsoExtras: [tie(0xe8c070)],
    hips: 0x3a414c,
    arm: { upper: whole(0x4a525e), fore: whole(0x4a525e) },
    leg: { thigh: whole(0x3a414c), shin: whole(0x3a414c), shoe: shoe(0x1c1c20, 0x101012) },
    gear: [glassesMesh(0x20242c)],
  },
  ondreaRanger: {
    ...ondrea,
    torso: { body: 0x2a6a8a },
    torsoExtras: [stripe(0xe8c070, 0.45, 0.52), badge],
    hips: 0x213659,
    arm: {
      upper: whole(0x2a6a8a),
      fore: [
        [0, 0.5, 0x213659],
        [0.5, 1, 0x2a6a8a],
      ],
      hand: 0x213659,
    },
    leg: {
      thigh: whole(0x2a6a8a),
      shin: [
        [0, 0.8, 0x213659],
        [0.8, 1, 0x2a6a8a],
      ],
      shoe: shoe(0x213659, 0x3a7ae0),
    },
    gear: [harnessMesh],
  },
  wendrelHoodie: {
    ...wendrel,
    torso: { body: 0x8a8e96 },
    torsoExtras: [stripe(0x6c7078, 0.16, 0.34)],
    hips: 0x34486a,
    arm: { upper: whole(0x8a8e96), fore: whole(0x8a8e96) },
    leg: { thigh: whole(0x34486a), shin: whole(0x34486a), shoe: shoe(0xd04a3a) },
  },
  wendrelHelmet: {
    ...wendrel,
    person: 'wendrelHelmet',
    hair: 'bald',
    torso: { body: 0xa83030 },
    torsoExtras: [stripe(0xe8e0c8, 0.52, 0.58), badge],
    hips: 0x2c3040,
    arm: { upper: whole(0xa83030), fore: whole(0xa83030) },
    leg: { thigh: whole(0x2c3040), shin: whole(0x2c3040), shoe: shoe(0x20242c) },
    gear: [hatMesh('knight')],
  },
  witch: {
    ...rissan,
    person: 'witch',
    hair: 'witch',
    face: { iris: '#4a9a4a', brow: '#1c2a24', lip: '#8a3a7a', mouth: '#3c1430' },
    torso: { body: 0x3a2a5a },
    hips: 0x3a2a5a,
    skirt: { type: 'pleat', col: 0x3a2a5a, dark: 0x2a1a40 },
    arm: { upper: whole(0x3a2a5a), fore: whole(0x8a4ab0) },
    leg: { thigh: whole(0x2a1a40), shin: whole(0x2a1a40), shoe: shoe(0x14101c, 0x14101c) },
    gear: [hatMesh('witch')],
  },
} satisfies Record<string, Form>;

/** Visitors of the convention, each in colours of their own. */
export const CROWD_COUNT = 12;
/**
 * The seed depends on the index alone, so a visitor looks the same on every run. Each pick takes
 * the next number of one sequence: a new pick in the middle changes everything chosen after it,
 * for the whole crowd.
 */
function visitor(index: number): Form {
  const g = rand(300 + index * 7);
  const pick = (colours: readonly number[]) => colours[Math.floor(g() * colours.length)]!;
  const skin = pick([0xf4ccb0, 0xe0ac84, 0xb07a54, 0x7c5038, 0xf8d8c4]);
  const [top, pants] = [
    pick([0x4a8ac0, 0xd05a4a, 0x5aa06a, 0xe0b040, 0x8a6ab0, 0xe8e8ec, 0x30343e]),
    pick([0x2c3a58, 0x3a3a42, 0x6a5a48, 0x4a5a4a]),
  ];
  const isHim = index % 2 === 0;
  // Gear repeats every four visitors: none, glasses, harness, ears. The ears are dropped where the
  // index divides by 3, so of the twelve, 3 goes without while 7 and 11 wear them.
  const gear = [undefined, glassesMesh(0x1c1c22), harnessMesh, index % 3 ? undefined : earsMesh][index % 4];
  // Spreading false or undefined adds no key, so the optional fields are absent rather than set to
  // undefined.
  return {
    body: isHim ? 'him' : 'her',
    skin,
    hair: isHim ? (pick([0, 1]) ? 'boy' : 'crop') : ['corvella', 'rissan', 'ondrea', 'witch'][index % 4]!,
    ...(!isHim && { bust: 0.45 }),
    face: { iris: '#4a5a6a', brow: '#2a1c18', lip: '#b0584e', mouth: '#501a1a' },
    torso: { body: top },
    hips: pants,
    arm: { upper: whole(top), fore: g() < 0.5 ? whole(skin) : whole(top) },
    leg: { thigh: whole(pants), shin: whole(pants), shoe: shoe(pick([0xf0f0f0, 0x20242c, 0xc04a3a])) },
    ...(gear && { gear: [gear] }),
  };
}

/** All who can be cast, by id; cast files add their own. */
export const FORMS: Record<string, Form> = {
  ...looks,
  ...Object.fromEntries(Array.from({ length: CROWD_COUNT }, (_, index) => [`crowd${index}`, visitor(index)])),
};

/** Things to carry, by id; cast files add their own. */
export const PROPS: Record<string, (b: Builder) => unknown> = {
  // The shaft runs along y through the origin, from -0.24 to 0.28; the orb's underside lies at
  // 0.27, so the two overlap and show no gap.
  scepter: (b) => {
    b.prism(8, 0.011, 0.011, -0.24, 0.011, 0.011, 0.28, 0xf0d060);
    b.at(0, 0.32, 0, () => b.ellipsoid(0.045, 0.05, 0.045, 10, 8, glow(0xff6ab0)));
    for (const side of [-1, 1]) b.at(0.055 * side, 0.31, 0, () => b.ellipsoid(0.03, 0.042, 0.01, 8, 6, 0xffffff));
  },
  // The barrel points along z. Its glowing tip starts at 0.09, inside the body that ends at 0.095.
  blaster: (b) => {
    b.box(0.034, 0.06, 0.19, 0xd8dce4);
    b.at(0, -0.055, -0.05, () => b.box(0.03, 0.08, 0.04, 0x213659));
    b.at(0, 0.008, 0.105, () => b.box(0.018, 0.018, 0.03, glow(0x3a7ae0)));
  },
};
