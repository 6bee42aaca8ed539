/*
 * Holds the looks of one singer: four hair palettes, nine costumes and two facial expressions.
 * Importing the module is what counts, as its top level writes them into the shared tables of
 * `Cast`, where `drawSinger` in film.ts finds a form by its key. A costume is data plus functions:
 * `dressed` joins its colours to the traits common to them all, while the makers from makers.ts
 * are handed over to be run later with a `Builder`. Limb colours are lists of bands, each with a
 * start, an end and a colour on a scale from 0 to 1.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { Palette } from '../kit/cast/hair.ts';
import { glow } from '../kit/cast/head.ts';
import { onHead } from '../kit/cast/strand.ts';
import type { Bands, BodyMaker, Form } from '../kit/cast/types.ts';
import {
  appendSkirt,
  BLACK,
  blackSkirt,
  blackTop,
  brideSkirt,
  brideTop,
  CRIMSON,
  crown,
  fins,
  fringe,
  gothicSkirt,
  headset,
  INK,
  IVORY,
  lily,
  MINT,
  mintSkirt,
  mintTop,
  phones,
  punkBelt,
  punkTop,
  RED,
  rose,
  SILVER,
  santaHat,
  scarletSkirt,
  scarletTop,
  sleekTop,
  suitTop,
  TEAL,
  veil,
  WHITE,
  WINE,
  WINE_DARK,
  wrap,
  wreath,
} from './makers.ts';

/** Her hair is that of the moon; some costumes tint it. */
export const HAIRS: Readonly<Record<string, Palette>> = {
  moon: { dark: 0x62549a, mid: 0xa496d4, hi: 0xe8e0ff },
  rose: { dark: 0x7a4a86, mid: 0xc08ac4, hi: 0xf8d4f0 },
  frost: { dark: 0x4a6a9a, mid: 0x90b8dc, hi: 0xe0f6ff },
  dusk: { dark: 0x3a2c62, mid: 0x74609c, hi: 0xb8a4e0 },
};
// The prefix must agree with the one in `dressed`, since forms name their hair by the full key,
// such as `lirra moon`. Each palette gets a shell with the same measures, so only the colours
// differ.
for (const [name, palette] of Object.entries(HAIRS)) {
  Cast.HAIR[`lirra ${name}`] = palette;
  Cast.SHELLS[`lirra ${name}`] = {
    low: -0.32,
    tip: 0.34,
    k: 1.1,
    flare: 0.01,
    extra: (head, _back, own) => fringe(head, own),
  };
}

/**
 * Also the default upper colour of `upTo`, so that the bare part of a limb matches the body.
 */
const SKIN = 0xf2cdba;
const whole = (colour: Colour): Bands => [[0, 1, colour]];
/**
 * Both bands meet at `share`, which leaves no gap: `upTo(0.3, WINE_DARK)` gives `[0, 0.3,
 * WINE_DARK]` and `[0.3, 1, SKIN]`. Pass the third argument where cloth goes on beyond the border,
 * as the suit does on its forearms.
 */
const upTo = (share: number, colour: Colour, above: Colour = SKIN): Bands => [
  [0, share, colour],
  [share, 1, above],
];
const shoe = (col: number, sole = INK) => ({ type: 'sneaker' as const, col, sole });
/** What ties the twin tails. */
const ties = (colour: Colour) => (b: Builder) => {
  // The sign mirrors the yaw, so one tie sits on each side of the head at the same height.
  for (const s of [-1, 1]) onHead(b, 1.95 * s, 0.55, 1.16, () => b.ellipsoid(0.03, 0.03, 0.018, 10, 5, colour));
};
/**
 * The bounds are shares of the forearm length `d.fore`, counted downwards, so `high` gives the
 * lower edge: `cuff(WHITE, 0.8, 0.97)` runs from -0.97 to -0.8 of that length. The ends stay open
 * because the arm passes through them.
 */
const cuff =
  (colour: Colour, low: number, high: number): BodyMaker =>
  (b, d) =>
    b.prism(12, 0.044, 0.044, -d.fore * high, 0.042, 0.042, -d.fore * low, colour, { capTop: false, capBottom: false });
const lines: BodyMaker = (b, d) => {
  for (const y of [0.06, 0.2, 0.33]) wrap(b, d, [y, y + 0.007], 1.05, glow(0x5af2c4, 0.8));
};
const roses: BodyMaker = (b, d) => {
  for (const [x, y] of [
    [-0.06, 0.33],
    [-0.03, 0.355],
    [0.07, 0.04],
  ] as const) {
    // `profile` gives half the width and half the depth at a height. Taking the depth and adding
    // 0.008 brings the flower in front of the chest, whatever the depth of the body there.
    const z = Cast.profile(d, y)[1] * 1.02 + 0.008;
    b.at(x, y, z, () => rose(b, 0.016, CRIMSON, WINE_DARK));
  }
};

/**
 * `as const` keeps the exact keys and values; `dressed` uses those keys to leave these traits out
 * of what a costume passes.
 */
const lirra = {
  person: 'lirra',
  body: 'her',
  skin: SKIN,
  bust: 0.45,
  face: { iris: '#b0487e', brow: '#6a5a8a', lip: '#c83a5e', mouth: '#5c1428', blush: '#f07a9a' },
} as const;
/**
 * Later properties win, so hair and tails come last and follow the one name given: `moon` becomes
 * `lirra moon` for the head and stays `moon` for the tails, which film.ts looks up in `HAIRS`
 * directly.
 */
const dressed = (hair: string, form: Omit<Form, keyof typeof lirra | 'hair'>): Form => ({
  ...lirra,
  ...form,
  hair: `lirra ${hair}`,
  tails: { hair },
});

/** Nine costumes, one for each of those who do not sleep. */
export const COSTUME_FORMS: Readonly<Record<string, Form>> = {
  lirraScarlet: dressed('moon', {
    torso: { body: CRIMSON },
    torsoExtras: [scarletTop],
    hips: WINE,
    skirt: scarletSkirt,
    arm: { upper: upTo(0.3, WINE_DARK), fore: whole(WINE_DARK), hand: WINE_DARK },
    leg: { thigh: upTo(0.55, INK), shin: whole(INK), shoe: shoe(WINE) },
    gear: [crown, ties(CRIMSON)],
  }),
  lirraBride: dressed('rose', {
    torso: { body: IVORY },
    torsoExtras: [brideTop],
    hips: WHITE,
    skirt: brideSkirt,
    arm: { upper: upTo(0.2, WHITE), fore: whole(WHITE), hand: WHITE },
    leg: { thigh: upTo(0.4, WHITE), shin: whole(WHITE), shoe: shoe(WHITE, 0xf0408a) },
    gear: [veil, lily, ties(0xf0408a)],
  }),
  lirraBlack: dressed('moon', {
    torso: { body: BLACK },
    torsoExtras: [blackTop],
    hips: BLACK,
    skirt: blackSkirt,
    arm: { upper: whole(BLACK), fore: whole(BLACK), foreExtras: [cuff(WHITE, 0.8, 0.97)] },
    leg: { thigh: whole(SKIN), shin: upTo(0.85, WHITE), shoe: shoe(BLACK) },
    gear: [santaHat],
  }),
  lirraAppend: dressed('frost', {
    torso: { body: 0x2a2e3a },
    torsoExtras: [sleekTop, lines],
    hips: 0x20242e,
    skirt: appendSkirt,
    arm: {
      upper: upTo(0.3, 0x2a2e3a),
      fore: [
        [0, 0.1, glow(0x5af2c4, 0.8)],
        [0.1, 0.9, 0x2a2e3a],
        [0.9, 1, glow(0x5af2c4, 0.8)],
      ],
      hand: 0x2a2e3a,
    },
    leg: {
      thigh: [
        [0, 0.5, 0x2a2e3a],
        [0.5, 0.56, glow(0x5af2c4, 0.8)],
        [0.56, 1, SKIN],
      ],
      shin: whole(0x2a2e3a),
      shoe: shoe(0x2a2e3a, 0x5af2c4),
    },
    gear: [headset(0x2a2c36, 0x5af2c4), ties(0x2a2e3a)],
  }),
  lirraGothic: dressed('dusk', {
    torso: { body: INK },
    torsoExtras: [blackTop, roses],
    hips: INK,
    skirt: gothicSkirt,
    arm: { upper: whole(INK), fore: whole(INK), foreExtras: [cuff(WHITE, 0.62, 0.97)], hand: WHITE },
    leg: {
      thigh: [
        [0, 0.3, WHITE],
        [0.3, 0.36, CRIMSON],
        [0.36, 1, SKIN],
      ],
      shin: whole(WHITE),
      shoe: shoe(INK),
    },
    gear: [
      (b) => onHead(b, -0.8, 0.75, 1.2, () => rose(b, 0.036, CRIMSON, WINE_DARK)),
      (b) => onHead(b, -1.15, 0.6, 1.19, () => rose(b, 0.026, WINE, INK)),
      ties(INK),
    ],
  }),
  lirraMint: dressed('frost', {
    torso: { body: WHITE },
    torsoExtras: [mintTop],
    hips: WHITE,
    skirt: mintSkirt,
    arm: { upper: upTo(0.7, SKIN, WHITE), fore: upTo(0.35, MINT), hand: SKIN },
    leg: { thigh: whole(SKIN), shin: upTo(0.4, WHITE), shoe: shoe(TEAL, WHITE) },
    gear: [wreath, ties(MINT)],
  }),
  lirraSleek: dressed('frost', {
    torso: { body: 0x3a4a78 },
    torsoExtras: [sleekTop],
    hips: 0x3a4a78,
    arm: { upper: whole(0x3a4a78), fore: upTo(0.5, SILVER, 0x3a4a78), hand: SILVER },
    leg: { thigh: whole(0x3a4a78), shin: upTo(0.75, SILVER, 0x3a4a78), shoe: shoe(SILVER, 0x5ff0ff) },
    gear: [fins, ties(SILVER)],
  }),
  lirraSuit: dressed('dusk', {
    torso: { body: 0x2c2b36 },
    torsoExtras: [suitTop],
    hips: 0x2c2b36,
    arm: { upper: whole(0x2c2b36), fore: upTo(0.08, WHITE, 0x2c2b36) },
    leg: { thigh: whole(0x2c2b36), shin: whole(0x2c2b36), shoe: shoe(INK) },
    gear: [ties(RED)],
  }),
  lirraPunk: dressed('rose', {
    torso: { body: 0xc8283c },
    torsoExtras: [punkTop, punkBelt],
    hips: INK,
    skirt: { type: 'pleat', col: 0x3a3444, dark: 0x9a1c34 },
    arm: {
      upper: whole(SKIN),
      fore: [
        [0, 0.14, SKIN],
        [0.14, 0.3, INK],
        [0.3, 0.36, SILVER],
        [0.36, 0.5, INK],
        [0.5, 1, SKIN],
      ],
    },
    leg: {
      thigh: [
        [0, 0.12, INK],
        [0.12, 0.2, SKIN],
        [0.2, 0.5, INK],
        [0.5, 1, SKIN],
      ],
      shin: [
        [0, 0.5, INK],
        [0.5, 0.58, SKIN],
        [0.58, 1, INK],
      ],
      shoe: shoe(0xc8283c, WHITE),
    },
    gear: [phones(INK, RED), ties(INK)],
  }),
};
// Changes the shared tables in place at import, so a later entry under the same key would replace
// one of these. Whoever draws by form name needs this to have run first.
Object.assign(Cast.FORMS, COSTUME_FORMS);
Object.assign(Cast.EXPRESSIONS, {
  hush: { eyes: 0.8, pucker: true, brows: 6 },
  spooky: { eyes: 0.7, tilt: 7, smile: 9, brows: -2 },
});
