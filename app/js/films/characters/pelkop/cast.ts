// Sixteen people who can be told apart by their outlines.
import { K } from '#kits/films/kit.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { type Size, sizeOf } from '#kits/films/person/sizes.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';

/** Slender trunks, wider by `wide` but deeper only by its root, under heads that are larger than life. */
function build(isWoman: boolean, leg: number, wide = 1, own: Partial<Size> = {}): Size {
  // One number serves thigh and shin, so 0.4 means legs of 0.8 in all. Widths grow with `wide`
  // itself: at 1.14 a woman's shX is 0.118 * 1.14 = 0.135, while depth goes from 0.08 to only
  // 0.085. `own` is spread last, so a measure given there replaces the one worked out here and
  // isn't multiplied by `wide`.
  return sizeOf({
    base: isWoman ? 'woman' : 'lad',
    upper: 0.232,
    fore: 0.215,
    thigh: leg,
    shin: leg,
    hipX: 0.075,
    hipY: -0.03,
    chestY: 0.15,
    shX: (isWoman ? 0.118 : 0.14) * wide,
    shY: 0.185,
    neckY: 0.25,
    headY: 0.15,
    chest: (isWoman ? 0.12 : 0.15) * wide,
    waist: (isWoman ? 0.092 : 0.11) * wide,
    hips: (isWoman ? 0.128 : 0.124) * wide,
    depth: 0.08 * Math.sqrt(wide),
    headScale: 1.3,
    ...own,
  });
}

/**
 * A base to be spread first inside a role's own face, so that what follows it wins: kabooma's eyes
 * of 1.3 replace the 1.22 from here. Changing a number here reaches everybody who spreads it and
 * doesn't override it.
 */
const face = { eyes: 1.22, nose: 0.25, browSize: 0.75 };
const hers = { ...face, lashes: true };
/**
 * As a read-only tuple it can stand in the `as const` table below. The props in figures.ts have a
 * steel and a gold of their own, so a change here doesn't reach the swords.
 */
const steel = [0.72, 0.76, 0.84, -0.6] as const;
const gold = [0.94, 0.74, 0.3, -0.5] as const;

/** Two pointed ears beside a head. */
const ears = (skin: number) => (b: Builder) => {
  // Only x takes the sign, so the second ear is the mirror image of the first. The tube thins from
  // 0.018 to 0.001 along its three points, which makes the tip. The skin comes in from outside
  // because the returned function doesn't look it up: elfGirl has to pass the same colour that her
  // look names.
  for (const side of [1, -1])
    K.tube(
      b,
      [
        [0.085 * side, -0.005, 0],
        [0.13 * side, 0.025, -0.012],
        [0.18 * side, 0.06, -0.03],
      ],
      [0.018, 0.013, 0.001],
      6,
      skin,
    );
};

/** A ring that floats, as she is a goddess; seen from above it is a plate. */
const halo = (b: Builder) => {
  // Lifts the ring by 0.2, sets it back a little and tilts it by a quarter of a radian. All points
  // below are in this moved frame until the pop.
  b.push(M4.translate(0, 0.2, -0.03), M4.rotX(-0.25));
  // There are 25 points for 24 steps, so the last one, at a full turn, falls on the first and the
  // ring closes: point 0 is at z 0.095, point 6 at x 0.095, point 24 at z 0.095 again. With 24
  // points a gap would stay open.
  const ring = Array.from({ length: 25 }, (_, at) => {
    const angle = (at / 24) * 2 * Math.PI;
    return [Math.sin(angle) * 0.095, 0, Math.cos(angle) * 0.095];
  });
  // The tube gets one radius for each point, hence the map over the ring; an even 0.008 keeps it
  // equally thick all round.
  K.tube(
    b,
    ring,
    ring.map(() => 0.008),
    6,
    [1, 0.86, 0.42, 0.8],
  );
  // Pairs with the push above; without it whatever is built next would be tilted and lifted too.
  b.pop();
};

/** Shoulder plates and a breastplate's edge. */
const plates = (b: Builder, { upper }: Size) => {
  // Each piece is built in a frame moved down the arm by `at`, which covers just its own callback,
  // so the three offsets don't add up.
  b.at(0, 0.005, 0, () => b.ellipsoid(0.068, 0.055, 0.068, 12, 8, steel));
  b.at(0, -0.035, 0, () => b.prism(12, 0.062, 0.062, -0.012, 0.066, 0.066, 0.012, gold));
  // This piece depends on the length of the upper arm, so it follows when the size changes. With
  // upper at 0.232 its frame sits at -0.292 and the plate reaches from -0.382 to -0.262, around
  // the lower end of that length.
  b.at(0, -upper - 0.06, 0, () => b.prism(12, 0.05, 0.05, -0.09, 0.044, 0.044, 0.03, steel));
};

/**
 * One entry of the cast: the look as worn at home, and apart from it what lookOf adds on demand.
 */
interface Role {
  /**
   * Complete without hat and cloak; its size may be a ready Size or just a name such as 'big', and
   * dims accepts both.
   */
  look: PersonLook;
  /** What is put on for a journey. */
  hat: PersonLook['hat'];
  /**
   * Only a colour. The cape itself, with its trim and length, is made in lookOf.
   */
  cloak: number;
}
/**
 * Both tobiru roles share body, face, boots and hat through this. `look` is spread last and only
 * one level deep: passing a `face` would replace the whole face, iris and freckles included, not
 * merge with it.
 */
const hero = (look: Partial<PersonLook>, cloak: number): Role => ({
  look: {
    size: build(false, 0.4),
    skin: 0xf2c8a6,
    hair: ['quiff', 0xb8562a],
    face: { ...face, iris: 0x3f8f6a, freckles: true },
    shoes: { kind: 'boots', colour: 0x5a3a24 },
    ...look,
  },
  hat: ['fedora', 0x7a5a34, 0xc8442e],
  cloak,
});

/**
 * `as const` keeps the keys and values literal, and `satisfies` checks every entry against Role
 * without widening the table. Annotating it as a plain Record instead would turn FigureName into
 * any string. Because each entry keeps its own narrow type, the functions below view it as a Role
 * before they read optional fields.
 */
const roles = {
  tobiruJ: hero(
    {
      top: { colour: 0xf4ead2, neck: 'collar', sleeves: 1 },
      over: { kind: 'vest', colour: 0xd89a2c, buttons: 0x5a3a24 },
      legs: { colour: 0x4a5a78, belt: 0x5a3a24 },
    },
    0x3f7a6a,
  ),
  tobiru: hero(
    {
      top: { colour: 0xf4ead2, neck: 'collar' },
      over: { kind: 'jacket', colour: 0x2f7a72, trim: 0xe8c05a, collar: 'lapels' },
      legs: { colour: 0x3a3440, belt: 0x8a5a30 },
      scarf: 0xd8582e,
    },
    0x2f7a72,
  ),
  nimbeth: {
    look: {
      size: build(true, 0.41, 1, { chestY: 0.14, neckY: 0.24, headY: 0.145 }),
      skin: 0xfad8c2,
      hair: ['waves', 0xf08a72],
      face: { ...hers, iris: 0x9a6ad0, lips: 0xd8607a },
      top: { colour: 0xfdf6ee, sleeves: 0.3, neck: 'v', stripes: [[0.02, 0.12, 0xe8bc50]] },
      legs: { kind: 'dress', colour: 0xfdf6ee, length: 0.62, flare: 0.14, pleats: 14, stripe: 0xe8bc50 },
      shoes: { kind: 'heels', colour: 0xe8bc50 },
      extras: { head: halo },
    },
    hat: ['straw', 0xf0d488, 0xf08a72],
    cloak: 0xf2dcc8,
  },
  kabooma: {
    look: {
      size: build(true, 0.335, 0.94, { chestY: 0.13, neckY: 0.235, headY: 0.145, headScale: 1.36 }),
      skin: 0xdca27c,
      hair: ['bob', 0x2c5a4a],
      face: { ...hers, iris: 0xe08a2c, eyes: 1.3 },
      top: { colour: 0xf0a83a, neck: 'turtle', sleeves: 1, cuffs: 0x5a2a4a },
      legs: {
        kind: 'skirt',
        colour: 0x6a2f58,
        length: 0.45,
        flare: 0.14,
        pleats: 12,
        stripe: 0xf0a83a,
        socks: 0xf0a83a,
      },
      shoes: { kind: 'boots', colour: 0x3a2030 },
      glasses: ['round', 0xe8c05a],
    },
    hat: ['witch', 0x6a2f58, 0xf0a83a],
    cloak: 0x6a2f58,
  },
  garvelle: {
    look: {
      size: build(true, 0.418, 1.14, { headY: 0.155, arms: 1 }),
      skin: 0xb87850,
      hair: ['braid', 0x241a22],
      face: { ...hers, iris: 0x5a3a20, browSize: 1.1, nose: 0.4 },
      top: { colour: 0x34508a, sleeves: 1 },
      over: { kind: 'armour', colour: steel, trim: gold },
      legs: { colour: 0x34508a, belt: 0x8a5a30 },
      shoes: { kind: 'boots', colour: 0x8a90a0, sole: 0x3a3a44 },
      gloves: 0x6a7080,
      extras: { armL: plates, armR: plates },
    },
    hat: ['cowboy', 0x8a6238, 0x34508a],
    cloak: 0x34508a,
  },
  ulmi: {
    look: {
      size: build(true, 0.4, 1.05),
      skin: 0xe8b490,
      hair: ['bun', 0x7a3a1c],
      face: { ...hers, iris: 0x4a7a3a },
      top: { colour: 0x9a4a38, sleeves: 0.7 },
      over: { kind: 'apron', colour: 0xf2e2c0 },
      legs: { kind: 'skirt', colour: 0x5a4030, length: 0.8, flare: 0.1 },
      earrings: gold,
    },
    hat: 'straw',
    cloak: 0x9a4a38,
  },
  tessik: {
    look: {
      size: build(true, 0.405, 0.96),
      skin: 0xf4ccae,
      hair: ['spikes', 0xd8d2c4],
      face: { ...hers, iris: 0x3aa050 },
      top: { colour: 0x34303c, sleeves: 0.1, neck: 'turtle' },
      legs: { kind: 'shorts', colour: 0x5a4a38, belt: 0x8a6238, socks: 0x34303c, sockHeight: 0.8 },
      shoes: { kind: 'boots', colour: 0x6a4a30 },
      scarf: 0x6a9e3c,
    },
    hat: 'headband',
    cloak: 0x6a9e3c,
  },
  pimsa: {
    look: {
      size: build(true, 0.395),
      skin: 0xfadcca,
      hair: ['pigtails', 0x35407a],
      face: { ...hers, iris: 0xc84a5a, browSize: 1 },
      top: { colour: 0xc83a4a, neck: 'collar', tie: 0xf4e8d0, sleeves: 1 },
      legs: {
        kind: 'skirt',
        colour: 0x2c2a3c,
        length: 0.42,
        flare: 0.14,
        pleats: 14,
        stripe: 0xc83a4a,
        socks: 0x2c2a3c,
      },
      shoes: { kind: 'boots', colour: 0xc83a4a },
    },
    hat: 'beret',
    cloak: 0xc83a4a,
  },
  dorabel: {
    look: {
      size: build(true, 0.402, 1.02),
      skin: 0xf0c6a4,
      hair: ['long', 0xe8c46a],
      face: { ...hers, iris: 0x4a80c0 },
      top: { colour: 0xf8f4ec, neck: 'collar', bowTie: 0x3a8a6a, sleeves: 0.6 },
      over: { kind: 'vest', colour: 0x3a8a6a, buttons: gold },
      legs: { kind: 'skirt', colour: 0x2a4a44, length: 0.5, flare: 0.09, stripe: gold },
    },
    hat: 'beret',
    cloak: 0x3a8a6a,
  },
  crowdA: {
    look: {
      size: 'big',
      skin: 0xe0a880,
      hair: ['bald', 0x6a5a4a],
      beard: ['full', 0x6a5a4a],
      top: { colour: 0x8a5a3a },
      over: { kind: 'apron', colour: 0xe8dcc4 },
    },
    hat: 'cap',
    cloak: 0x8a5a3a,
  },
  crowdB: {
    look: {
      size: 'woman',
      skin: 0xf0c8a8,
      hair: ['bun', 0xb8b4ae],
      top: { colour: 0x6a7a9a },
      legs: { kind: 'skirt', colour: 0x8a4a5a, length: 0.85, flare: 0.12 },
      scarf: 0xd8b04a,
    },
    hat: 'straw',
    cloak: 0x6a7a9a,
  },
  guildman: {
    look: {
      size: 'thin',
      skin: 0xd8a27a,
      hair: ['slick', 0x2a2024],
      beard: ['handlebar', 0x2a2024],
      top: { colour: 0xd8c8a0, neck: 'collar' },
      over: { kind: 'vest', colour: 0x6a3a4a, buttons: gold },
    },
    hat: 'bowler',
    cloak: 0x6a3a4a,
  },
  staffGirl: {
    look: {
      size: 'girl',
      skin: 0xf6d0b4,
      hair: ['ponytail', 0xc85a3a],
      top: { colour: 0xf8f4ec, sleeves: 0.4 },
      over: { kind: 'apron', colour: 0x4a8ab0 },
    },
    hat: 'headband',
    cloak: 0x4a8ab0,
  },
  elfGirl: {
    look: {
      size: 'girl',
      skin: 0xf2dcc0,
      hair: ['long', 0xa8d0a0],
      top: { colour: 0x5a9a6a, neck: 'v' },
      legs: { kind: 'skirt', colour: 0x3f6a4a, length: 0.5, flare: 0.1, stripe: 0xa8d0a0 },
      extras: { head: ears(0xf2dcc0) },
    },
    hat: 'headband',
    cloak: 0x5a9a6a,
  },
  guildman2: {
    look: {
      size: 'strong',
      skin: 0x9a6240,
      hair: ['mohawk', 0xd84a2c],
      top: { colour: 0x5a4a3a, sleeves: 0 },
      over: { kind: 'braces', colour: 0x2a2024 },
    },
    hat: 'helmet',
    cloak: 0x5a4a3a,
  },
  waitressC: {
    look: {
      size: 'woman',
      skin: 0xc88a60,
      hair: ['afro', 0x2a1c1a],
      top: { colour: 0xe8b83a, sleeves: 0.35 },
      over: { kind: 'apron', colour: 0xfdf8ee },
    },
    hat: 'headband',
    cloak: 0xe8b83a,
  },
} as const satisfies Record<string, Role>;

/**
 * Follows the table: a new role becomes a valid name by being added there.
 */
export type FigureName = keyof typeof roles;
/**
 * Object.keys is typed as plain strings, hence the cast. The names come in the order in which the
 * roles are written.
 */
export const figureNames = Object.keys(roles) as FigureName[];

/**
 * Sizes already worked out, one for each name. Everybody who asks for the same person gets the
 * same object, so a caller mustn't change it.
 */
const known = new Map<FigureName, Size>();
/** The lengths of somebody's body. */
export function dims(who: FigureName): Size {
  // A first call misses, passes the role's size through sizeOf and stores the result; later calls
  // return it as it is. A size made by `build` goes through sizeOf a second time here, while a
  // name like 'girl' goes through it once.
  let size = known.get(who);
  if (!size) known.set(who, (size = sizeOf((roles[who] as Role).look.size)));
  return size;
}

/** What somebody wears: at home, or on a journey. */
export function lookOf(who: FigureName, hasHat: boolean, hasCloak: boolean): PersonLook {
  const { look, hat, cloak }: Role = roles[who];
  // Brings three forms to one list: nothing becomes [], a single garment is recognised by its
  // `kind` and wrapped, a list is taken as it is. For garvelle that gives [armour], and with a
  // cloak [armour, cape].
  const over = look.over === undefined ? [] : 'kind' in look.over ? [look.over] : look.over;
  // Spreading `false` adds nothing, so without hat and cloak this is a plain copy of the look. The
  // later spreads replace `hat` and `over` in the copy; the table itself isn't touched, nor is a
  // list of garments, as the cape goes into a new one.
  return {
    ...look,
    ...(hasHat && { hat }),
    ...(hasCloak && { over: [...over, { kind: 'cape', colour: cloak, trim: 0xe8c88a, length: 0.56 }] }),
  };
}
/**
 * Lets parts that are drawn apart from the body, such as a raised thumb, match its colour.
 */
export const skinOf = (who: FigureName): number => (roles[who] as Role).look.skin;
