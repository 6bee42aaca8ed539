/*
 * Describes how everybody in the clip is dressed and built. A shared base carries the main
 * character through his several outfits, and two makers build bathers and doctors on top of a
 * seeded stranger. Everything ends in one table of looks by name, which the film hands to the
 * theatre. The spreads are shallow and later keys win, so an override replaces a whole garment and
 * has to restate each part of it that should stay.
 */
import type { PersonLook } from '#kits/films/person/person.ts';
import { stranger } from '#kits/films/person/strangers.ts';

/**
 * Using satisfies with as const checks the shape but keeps skin and the rest as definite values.
 * Annotated as Partial, hero.skin could be undefined and would not serve as a colour below.
 */
const hero = {
  size: 'lad',
  skin: 0xf2c4a0,
  hair: ['quiff', 0xd0642a],
  face: { iris: 0x3f8a5a, freckles: true, nose: 1.2 },
} as const satisfies Partial<PersonLook>;
/**
 * Shared by the outfits so the braces stay alike. The frozen look spreads them and changes only
 * the colour, keeping kind and trim.
 */
const braces = { kind: 'braces', colour: 0xe02a24, trim: [0.95, 0.9, 0.7, -0.5] } as const;

const pelvan: PersonLook = {
  ...hero,
  top: {
    colour: 0xf8f4ea,
    sleeves: 0.35,
    stripes: [
      [0.12, 0.2, 0x2a5aa8],
      [0.32, 0.4, 0x2a5aa8],
      [0.52, 0.6, 0x2a5aa8],
      [0.72, 0.8, 0x2a5aa8],
    ],
  },
  over: braces,
  legs: { colour: 0x3c4660, length: 0.86, flare: 0.012, socks: 0xf0c030 },
  shoes: { kind: 'sneakers', colour: 0xe8e4da, sole: 0xc83a2c },
};

/**
 * Top and feet take the stranger's skin colour so they read as bare. They are coloured before own
 * is applied, so a skin given in own would not reach them.
 */
const swimmer = (seed: number, cap: number, cloth: number, own: Partial<PersonLook> = {}): PersonLook => {
  // Only body traits are taken from the stranger. His clothes and hair are dropped, since all of
  // those are set here.
  const { skin, face, size } = stranger(seed);
  // Face and size may be absent. Spreading undefined adds nothing, so no key is left holding
  // undefined.
  return {
    skin,
    ...(face && { face }),
    ...(size && { size }),
    hair: 'none',
    hat: ['beanie', cap],
    top: { colour: skin, sleeves: 0, neck: 'low' },
    legs: { kind: 'shorts', colour: cloth, length: 0.25 },
    shoes: { kind: 'bare', colour: skin },
    ...own,
  };
};

/**
 * The coat and clothes go over the stranger's own, and own goes last, so a doctor can differ in
 * hair, beard or glasses and keep the uniform.
 */
const doctor = (seed: number, own: Partial<PersonLook>): PersonLook => ({
  ...stranger(seed),
  top: { colour: 0x9ad0c8, neck: 'v' },
  over: { kind: 'coat', colour: 0xf8faf8, collar: 'lapels', buttons: 0xb8c8c8, length: 0.42 },
  legs: { colour: 0x6a9a98 },
  shoes: { colour: 0xf0f0ec },
  ...own,
});

/**
 * The keys are look names, not roles: the cameras ask for people.hero, which has no entry here.
 * The seeds are all different, so give a new extra an unused one.
 */
export const LOOKS: Readonly<Record<string, PersonLook>> = {
  pelvan,
  shades: { ...pelvan, glasses: ['dark', 0x16181e] },
  swimmer: {
    ...hero,
    hat: ['beanie', 0x2a8ad0],
    top: { colour: hero.skin, sleeves: 0, neck: 'low' },
    over: braces,
    legs: { kind: 'shorts', colour: 0x2a5aa8, length: 0.3, stripe: 0xffffff },
    shoes: { kind: 'bare', colour: hero.skin },
  },
  frozen: {
    ...hero,
    skin: 0xa8cfe8,
    hair: ['spikes', 0xe8f6ff],
    top: { colour: 0xdcecf8, sleeves: 0.35 },
    over: { ...braces, colour: 0xc84a50 },
    legs: { colour: 0x7a8eb0, length: 0.86, socks: 0xe8e0a0 },
    shoes: { kind: 'sneakers', colour: 0xe0ecf4 },
  },
  granny: {
    size: { base: 'woman', thigh: 0.36, shin: 0.36, waist: 0.15, hips: 0.175, chest: 0.155, depth: 0.12, belly: 0.03 },
    skin: 0xf2cdb4,
    hair: ['bun', 0xd8d4dc],
    glasses: ['round', 0x8a4a6a],
    face: { iris: 0x4a78a8, brows: 0xb0a8b4, nose: 1.1 },
    earrings: 0xe8c050,
    top: { colour: 0x7a4a9a, neck: 'round', sleeves: 0.7 },
    over: { kind: 'apron', colour: 0xf4ecd8, trim: 0xe0503c },
    legs: { kind: 'skirt', colour: 0x7a4a9a, length: 0.62, flare: 0.06, socks: 0xd8b090 },
    shoes: { colour: 0xc8506a },
  },
  friend: {
    size: 'big',
    skin: 0xe8b090,
    hair: ['curls', 0x2a1c16],
    beard: 'stubble',
    top: { colour: 0x1f7a5a, stripes: [[0.46, 0.58, 0xf4f0e0]], neck: 'turtle' },
    legs: { colour: 0x1f7a5a, stripe: 0xf4f0e0 },
    shoes: { kind: 'sneakers', colour: 0xf4f4f0 },
  },
  doctor: doctor(4, {
    size: 'thin',
    skin: 0xf0c8a8,
    hair: ['bald', 0x8a8a90],
    beard: ['goatee', 0x8a8a90],
    glasses: ['round', 0x2a2a34],
  }),
  doctor2: doctor(9, { size: 'woman', hair: ['bun', 0x5a2c1a], glasses: ['square', 0xa83040] }),
  doctor3: doctor(12, { size: 'big', hair: ['side', 0x2a1c16], beard: ['full', 0x2a1c16] }),
  cashier: {
    ...stranger(21, { size: 'woman', hair: ['curls', 0xe8a038] }),
    over: { kind: 'apron', colour: 0x3a6ac0, trim: 0xffffff },
  },
  shopper: stranger(5, { size: 'big', hat: ['fedora', 0x6a5a48] }),
  shopper2: stranger(14, { size: 'woman', hair: ['waves', 0x8a2c1c] }),
  janitor: {
    ...stranger(3, { size: 'man', beard: ['handlebar', 0x6a5a4a], hat: ['cap', 0x3a5a8a] }),
    over: { kind: 'apron', colour: 0xf07a2a, length: 0.3 },
  },
  girl: stranger(2, {
    size: 'child',
    hair: ['pigtails', 0xd8a040],
    legs: { kind: 'skirt', colour: 0xe84a7a, length: 0.4, flare: 0.07 },
  }),
  girl2: stranger(7, {
    size: 'child',
    hair: ['ponytail', 0x2a1c16],
    legs: { kind: 'shorts', colour: 0x3a8ac0, length: 0.45 },
  }),
  guard: {
    ...stranger(16, { size: 'strong', hair: ['crop', 0x2a1c16] }),
    top: { colour: 0xe83a2c, sleeves: 0, neck: 'low' },
    legs: { kind: 'shorts', colour: 0xe83a2c, length: 0.4 },
    shoes: { kind: 'bare', colour: 0xe0b090 },
  },
  bather: swimmer(31, 0xe84a8a, 0x7a3aa0, { size: 'woman', top: { colour: 0x7a3aa0, sleeves: 0, neck: 'low' } }),
  bather2: swimmer(8, 0xf0f0f0, 0xd8a020, { size: 'big' }),
};
