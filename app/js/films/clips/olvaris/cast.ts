/*
 * Holds the measures and the wardrobe of one clip's people. Small size tables feed both sides:
 * `sizeOf` turns them into full bodies whose lengths can be asked for by kind, and the looks carry
 * the same tables for drawing. Because both start from one table, positions worked out from the
 * lengths fit the bodies that are drawn. A change of size therefore belongs in the table, not in a
 * look.
 */
import type { PersonLook } from '#kits/films/person/person.ts';
import { type Size, sizeOf, standing } from '#kits/films/person/sizes.ts';

/**
 * Shared by three looks, `agent`, `free` and `crooner`, so a change here reshapes all of them.
 */
const agentSize = { base: 'man', shX: 0.172, chest: 0.182, neck: 1.1 } as const;
/**
 * Tables name a base and what departs from it; lengths such as `chestY` come from `sizeOf`.
 */
const presidentSize = { base: 'man', belly: 0.055, waist: 0.17, hips: 0.17, chest: 0.185, depth: 0.125 } as const;
const partnerSize = { base: 'woman', thigh: 0.49, shin: 0.5 } as const;

/** Lengths of the bodies. `torso` reaches from the hips to the neck, `depth` is half of a body. */
export type Kind = 'president' | 'partner' | 'agent';
/**
 * Worked out once when the module loads; callers of `bodyOf` get these shared objects and must not
 * alter them.
 */
const bodies: Readonly<Record<Kind, Size>> = {
  president: sizeOf(presidentSize),
  partner: sizeOf(partnerSize),
  agent: sizeOf(agentSize),
};
export const bodyOf = (kind: Kind): Size => bodies[kind];
export const legLen = (kind: Kind): number => standing(bodies[kind]);
/**
 * The torso is the sum of two lengths, `chestY` and `neckY`, so it follows any change of size.
 * `Object.fromEntries` forgets which keys it was given, hence the cast back to `Kind`.
 */
export const DIMS = Object.fromEntries(
  Object.entries(bodies).map(([kind, { chestY, neckY, depth }]) => [kind, { torso: chestY + neckY, depth }]),
) as Readonly<Record<Kind, { torso: number; depth: number }>>;

/** A wire that nobody is supposed to notice. */
const earpiece: NonNullable<PersonLook['extras']> = {
  head: (b) => {
    // The bud spans y -0.023 to 0.003 and the wire below it -0.105 to -0.015, so they overlap and
    // no gap shows. Both sit at positive x, thus at one ear.
    b.at(0.098, -0.01, 0, () => b.ellipsoid(0.008, 0.013, 0.013, 8, 6, 0xf4f0e4));
    b.at(0.092, -0.06, -0.02, () => b.box(0.006, 0.09, 0.006, 0xf4f0e4));
  },
};

/**
 * There are more looks than kinds: `crooner` and `free` have no `Kind` of their own, and their
 * lengths are those of `agent`. Keys are plain strings, so the compiler does not notice a misspelt
 * name.
 */
export const LOOKS: Readonly<Record<string, PersonLook>> = {
  president: {
    size: presidentSize,
    skin: 0xf2c6a8,
    hair: ['side', 0xb8b4b0],
    face: { iris: 0x5a7a4a, brows: 0x8a8684, nose: 1.25 },
    top: { colour: 0xf6f4ee, neck: 'collar', tie: [0xb8242c, 0xe8b84a] },
    over: { kind: 'jacket', colour: 0x26345a, trim: 0x1c2848, buttons: 0xd8b850 },
    // Nobody looks under the desk.
    legs: { colour: 0x5a7a44, flare: 0.035 },
    shoes: { kind: 'boots', colour: 0x4a6a38, sole: 0x2a3a24 },
  },
  partner: {
    size: partnerSize,
    skin: 0xe8b48e,
    hair: ['waves', 0xa84a24],
    hat: ['straw', 0xe0c080, 0x3a7a5a],
    face: { iris: 0x3a7a5a, freckles: true },
    top: {
      colour: 0xd8543a,
      neck: 'collar',
      stripes: [
        [0.2, 0.26, 0x8a2a24],
        [0.46, 0.52, 0x8a2a24],
        [0.72, 0.78, 0x8a2a24],
      ],
    },
    over: { kind: 'vest', colour: 0x8a8a54, buttons: 0xe0c060 },
    legs: { colour: 0x5a6a44 },
    shoes: { kind: 'boots', colour: 0xe8b030, sole: 0x8a6a20 },
  },
  crooner: {
    size: agentSize,
    skin: 0xf0c29c,
    hair: ['quiff', 0xe4e0dc],
    face: { iris: 0x3a6aa8, brows: 0xb8b4b0, nose: 1.1 },
    top: { colour: 0x1e2030, neck: 'collar', bowTie: 0xe8c050 },
    over: { kind: 'jacket', colour: 0xe6e2ee, trim: 0xc8a850, buttons: 0xe8c050, lining: 0x8a2a44 },
    legs: { colour: 0x24263a, stripe: 0xc8a850 },
    shoes: { colour: 0xf4f0ea, sole: 0x2a2420 },
    extras: earpiece,
  },
  agent: {
    size: agentSize,
    skin: 0xd8a47c,
    hair: ['crop', 0x2a201c],
    glasses: ['dark', 0x14161c],
    top: { colour: 0xf6f4f0, neck: 'collar', tie: 0x16181e },
    over: { kind: 'jacket', colour: 0x23252e, trim: 0x15171e, buttons: 0x3a3c46 },
    legs: { colour: 0x1e2028 },
    shoes: { colour: 0x14151a },
    extras: earpiece,
  },
  /** The same, when he may. */
  free: {
    size: agentSize,
    skin: 0xd8a47c,
    hair: ['crop', 0x2a201c],
    top: {
      colour: 0xf07a3a,
      neck: 'collar',
      sleeves: 0.4,
      stripes: [
        [0.15, 0.3, 0xffd84a],
        [0.5, 0.65, 0x3ab0a0],
      ],
    },
    legs: { kind: 'shorts', colour: 0x23252e, length: 0.5, socks: 0x14151a, sockHeight: 0.4 },
    shoes: { colour: 0x14151a },
    extras: earpiece,
  },
};
