/*
 * Turns a seed into the whole look of a passer-by. The seed starts one stream of chance, from
 * which body, skin, hair colour, clothes and extras are drawn in turn, later choices leaning on
 * earlier ones. A draw added, dropped or moved therefore changes the people that seeds give. What
 * the caller hands in is spread over the result last, so a given `top` replaces the drawn one
 * whole.
 */
import { rand } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import type { HairStyle } from './hair.ts';
import type { Legs, PersonLook, Top } from './look.ts';
import type { SizeName } from './sizes.ts';

const skins = [0xf2c8aa, 0xecb890, 0xf6d2b8, 0xd8a078, 0xb87c54, 0x8a5638, 0x6a4028];
const hairColours = [0x2a1c16, 0x4a2c18, 0x6a4226, 0x9a6a34, 0xd0a454, 0xa8441e, 0x1a1618];
/** Colours that go well together: for the chest, for the legs, for shoes and small things. */
const palettes = [
  [0xd0543e, 0x33405e, 0xf0e6d2],
  [0x3f7fa8, 0x5a4a3a, 0xf0c24a],
  [0xe8b440, 0x3a4a6a, 0xc8503a],
  [0x5a9a6a, 0x4a4438, 0xf2eee0],
  [0x8a5aa0, 0x2e3448, 0xf0a0b4],
  [0xf0ece2, 0x46608a, 0xd8483a],
  [0x3a8a88, 0x3a3a44, 0xf0a04c],
  [0xd87a9a, 0x4a4a72, 0xfff2e0],
] as const;
const his: readonly HairStyle[] = [
  'short',
  'side',
  'crop',
  'quiff',
  'curls',
  'shag',
  'bald',
  'slick',
  'spikes',
  'afro',
];
const hers: readonly HairStyle[] = ['bob', 'long', 'waves', 'bun', 'ponytail', 'braid', 'curls', 'short', 'pigtails'];
/**
 * A name that stands twice is drawn twice as often: `man` fills two of six places.
 */
const men: readonly SizeName[] = ['man', 'man', 'thin', 'big', 'strong', 'lad'];
const women: readonly SizeName[] = ['woman', 'woman', 'girl'];

/**
 * Somebody who passes by: each number is another person, always the same one. Whatever is given in `own` replaces what
 * chance would choose.
 */
export function stranger(seed: number, own: Partial<PersonLook> = {}): PersonLook {
  // `imul` may come out negative; `>>> 0` lifts it above zero before the remainder, so the start
  // lies between 0 and 999982.
  const g = rand((Math.imul(seed + 11, 0x9e3779b1) >>> 0) % 999983);
  for (let at = 0; at < 4; at++) g(); // Neighbours begin alike.
  const pick = <T>(list: readonly T[]): T => list[Math.floor(g() * list.length)]!;
  // A given size settles this without a draw, so all later choices come one number earlier in the
  // stream.
  const isWoman = typeof own.size === 'string' ? (women as readonly string[]).includes(own.size) : g() < 0.5;
  const size = pick(isWoman ? women : men);
  const skin = pick(skins);
  const isOld = g() < 0.18;
  // The two darkest skins lie below 0xa00000 and take only the first two hair colours, unless grey
  // is drawn.
  const hairColour = isOld
    ? pick([0xb8b4ae, 0x8a8a8e, 0xe4e0d8])
    : pick(skin < 0xa00000 ? hairColours.slice(0, 2) : hairColours);
  const [first, second, third] = pick(palettes);
  // One number decides both extras, so stripes and buttons never meet; between 0.3 and 0.85 the
  // top stays plain.
  const kind = g();
  const top: Top = {
    colour: first,
    sleeves: pick([1, 1, 0.35, 0.35, 0.7]),
    neck: pick(['round', 'round', 'collar', 'v', 'turtle'] as const),
    ...(kind < 0.3 && {
      stripes: [
        [0.3, 0.4, third],
        [0.55, 0.65, third],
      ],
    }),
    ...(kind > 0.85 && { buttons: shade(first, 0.6), neck: 'collar' }),
  };
  const hasSkirt = isWoman && g() < 0.4;
  const legs: Legs = hasSkirt
    ? { kind: 'skirt', colour: second, length: 0.35 + g() * 0.3, flare: 0.04 + g() * 0.07, pleats: pick([0, 0, 12]) }
    : { colour: second, flare: pick([0.004, 0.008, 0.03]), belt: shade(second, 0.6) };
  // Again one number for three things that exclude each other: 0.1 gives glasses, 0.65 a hat, 0.8
  // something worn over the top, 0.4 nothing.
  const extra = g();
  return {
    size,
    skin,
    hair: [pick(isWoman ? hers : his), hairColour],
    face: {
      iris: pick([0x4a7a9c, 0x5a8a4a, 0x6a4424, 0x3a2a1e, 0x6a7a8a]),
      nose: 0.7 + g() * 0.6,
      eyes: 0.9 + g() * 0.15,
      freckles: g() < 0.12,
    },
    top,
    legs,
    shoes: {
      kind: pick(['shoes', 'sneakers', 'sneakers', 'boots'] as const),
      colour: pick([0x2a2624, 0x5a3a24, third, 0x3a4a6a]),
    },
    ...(!isWoman && g() < 0.3 && { beard: pick(['stubble', 'moustache', 'full', 'goatee'] as const) }),
    ...(extra < 0.2 && { glasses: [pick(['round', 'square'] as const), pick([0x2a2430, 0x8a3038, 0x5a4632])] }),
    ...(extra > 0.75 && { over: { kind: pick(['jacket', 'coat', 'vest'] as const), colour: shade(second, 1.25) } }),
    ...(extra > 0.6 && extra < 0.72 && { hat: [pick(['cap', 'beanie', 'fedora', 'beret', 'straw'] as const), third] }),
    ...own,
  };
}
