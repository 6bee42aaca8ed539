/*
 * Dresses the singer and the dancers and models the small things they carry. Much of it works by
 * being imported: it writes forms into Cast.FORMS, a face into EXPRESSIONS and builders into
 * Cast.PROPS, so the module must have run before anybody looks those names up. The dancers are
 * made by chance from fixed seeds, then entered under the names that the exported FORMS list
 * repeats. The builders share one habit: they place each part relative to the origin of the thing,
 * with nested calls for parts of parts.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { Cast } from '../kit/cast/cast.ts';
import { EXPRESSIONS } from '../kit/cast/faces.ts';
import { bowMesh, earsMesh, glassesMesh, harnessMesh, hatMesh } from '../kit/cast/makers.ts';
import type { Bands, BodyMaker, Form } from '../kit/cast/types.ts';

const { glow } = Cast;
/**
 * One band from 0 to 1, so a single colour covers the full length of the limb.
 */
const whole = (colour: Bands[number][2]): Bands => [[0, 1, colour]];

/** A ring that shines around the body. */
const lightRing =
  (share: number, colour: number): BodyMaker =>
  (b, d) => {
    // The height is a share of the torso, so the ring sits alike on bodies of different size:
    // share 0.25 on a torso of 0.4 gives y 0.1.
    const y = d.torso * share;
    const [wide, deep] = Cast.profile(d, y);
    // The ring is 5 to 7 per cent wider than the body at that height; at the same size its surface
    // would coincide with the cloth. Both ends stay open, as it is only a band.
    b.prism(20, wide * 1.05, deep * 1.07, y, wide * 1.05, deep * 1.07, y + 0.014, glow(colour), {
      capTop: false,
      capBottom: false,
    });
  };

/** For the stage: white, with light sewn into it. */
const corvellaLantern: Form = {
  ...Cast.FORMS.corvellaPink!,
  torso: { body: 0xf4f0ff },
  torsoExtras: [lightRing(0.25, 0xffc860), lightRing(0.62, 0xff8ad0)],
  hips: 0xf4f0ff,
  hipExtras: [
    (b) => {
      // Heights are negative because the skirt hangs below the origin of the hips, and the lower
      // ring is the wider one to follow its flare.
      for (const [y, r, colour] of [
        [-0.25, 0.205, 0xffc860],
        [-0.14, 0.172, 0xff8ad0],
      ] as const)
        b.prism(24, r, r * 0.94, y, r, r * 0.94, y + 0.014, glow(colour), { capTop: false, capBottom: false });
    },
  ],
  skirt: { type: 'pleat', col: 0xf4f0ff, dark: 0xb8a8e0 },
  arm: {
    upper: [
      [0, 0.8, 0xf8d4bc],
      [0.8, 1, 0xf4f0ff],
    ],
    fore: [
      [0, 0.5, 0xf4f0ff],
      [0.5, 1, 0xf8d4bc],
    ],
    hand: 0xf8d4bc,
  },
  leg: { thigh: whole(0xf4f0ff), shin: whole(0xf4f0ff), shoe: { type: 'sneaker', col: 0xffc860, sole: 0xffffff } },
  gear: [bowMesh],
};

/** Colours of the sticks that people in the dark carry. */
export const STICKS: readonly (readonly number[])[] = [
  [0.3, 1, 0.7],
  [1, 0.35, 0.75],
  [0.4, 0.65, 1],
  [1, 0.8, 0.3],
];
/**
 * The generator must stay below 1, or the index runs past the end and the result is undefined
 * despite its type. Each call uses up exactly one number of g.
 */
const pick = <T>(list: readonly T[], g: () => number): T => list[Math.floor(g() * list.length)]!;
/**
 * Position matters here: dancers take these in turn by index, and the hair below compares against
 * entry 7. The two undefined entries leave dancers 0, 6, 8 and 14 without gear.
 */
const gears = [
  undefined,
  earsMesh,
  glassesMesh(0xff5aa0),
  harnessMesh,
  hatMesh('witch'),
  bowMesh,
  undefined,
  hatMesh('knight'),
];
/** Sixteen who have come to dance, in what they have sewn themselves. */
export const DANCER_LOOKS: readonly Form[] = Array.from({ length: 16 }, (_, index) => {
  // The seed depends on the index alone, so a dancer looks the same on each load. The order of the
  // calls to g is part of the look: a pick added in the middle changes everything chosen after it
  // for all sixteen.
  const g = rand(900 + index * 13);
  const skin = pick([0xf4ccb0, 0xe0ac84, 0xb07a54, 0x7c5038, 0xf8d8c4], g);
  const top = pick([0x7a3ac0, 0x1c9a9a, 0xd83a7a, 0x2a4ac8, 0xe87a28, 0x2a2a38, 0xf0f0f8], g);
  const low = pick([0x20202c, 0x3a2a5a, 0x1c3a5a, 0x5a1c3a], g);
  // Odd indices are him, even ones her. Skirts go to every second one of her: 0, 4, 8 and 12.
  const isHim = index % 2 === 1;
  // Dancers 7 and 15 get the knight's helmet and therefore no hair, which also spares one number
  // of g.
  const gear = gears[index % gears.length];
  return {
    person: `dancer${index}`,
    body: isHim ? 'him' : 'her',
    skin,
    hair:
      gear === gears[7]
        ? 'bald'
        : isHim
          ? pick(['boy', 'crop'], g)
          : pick(['corvella', 'rissan', 'ondrea', 'witch'], g),
    ...(!isHim && { bust: 0.45 }),
    face: {
      iris: pick(['#4a7ac8', '#c87a20', '#3a8a5a', '#8a4ac8'], g),
      brow: '#2a1c20',
      lip: '#c8506a',
      mouth: '#5a1a2a',
    },
    torso: { body: top },
    torsoExtras: [lightRing(0.3 + 0.4 * g(), pick([0x40ffb0, 0xff5ac0, 0x60a0ff, 0xffd050], g))],
    hips: low,
    ...(!isHim && index % 4 === 0 && { skirt: { type: 'pleat' as const, col: low, dark: shade(low, 0.6) } }),
    arm: { upper: whole(top), fore: whole(g() < 0.5 ? skin : top) },
    leg: {
      thigh: whole(low),
      shin: whole(low),
      shoe: { type: 'sneaker', col: pick([0xf0f0f0, 0xff5ac0, 0x40e0b0], g), sole: 0xffffff },
    },
    ...(gear && { gear: [gear] }),
  };
});
// The key has to equal the person given in the look and the name in the dancers list below; all
// three are built from the index.
DANCER_LOOKS.forEach((look, index) => {
  Cast.FORMS[`dancer${index}`] = look;
});
Cast.FORMS.corvellaLantern = corvellaLantern;

/** Somebody who has waited for this, and now cannot sing. */
EXPRESSIONS.known = { tilt: -8, brows: 7, eyes: 0.85, smile: 14, blush: 0.7, tears: true };

/** Sleeves and hands of whoever looks through the camera. */
export const sleeveHoodie = { sleeve: 0x8a8e96, hand: 0xf2d2b6 };
export const sleeveRed = { sleeve: 0xa83030, hand: 0xf2d2b6 };

/** Sits, and remembers everything. Its eyes are drawn apart, for they move. */
export function gorilla(b: Builder): void {
  // Sits on y 0 and faces along positive z. The face parts are nested inside the head at 0.25, so
  // moving the head carries them along, but not the eyes, which are placed from the origin
  // elsewhere.
  const [fur, skin] = [0x3a3038, 0xb08468];
  b.at(0, 0.1, 0, () => b.ellipsoid(0.095, 0.105, 0.08, 16, 12, fur));
  b.at(0, 0.1, 0.03, () => b.ellipsoid(0.066, 0.075, 0.06, 14, 10, shade(fur, 1.35)));
  b.at(0, 0.25, 0.005, () => {
    b.ellipsoid(0.074, 0.078, 0.068, 16, 12, fur);
    b.at(0, 0.012, 0.03, () => b.ellipsoid(0.055, 0.042, 0.045, 14, 10, skin));
    b.at(0, -0.028, 0.042, () => b.ellipsoid(0.05, 0.034, 0.042, 14, 10, shade(skin, 1.1)));
    for (const side of [-1, 1]) {
      b.at(0.075 * side, 0.005, 0, () => b.ellipsoid(0.018, 0.024, 0.012, 10, 8, skin));
      b.at(0.012 * side, -0.016, 0.082, () => b.ellipsoid(0.005, 0.004, 0.003, 8, 5, 0x2a1c1c));
    }
    b.at(0, -0.042, 0.081, () => b.box(0.042, 0.004, 0.004, 0x4a2c24));
  });
  for (const side of [-1, 1]) {
    // The upper arm and paw share this tilted frame, mirrored by side. The pop must come before
    // the legs, which are placed in the frame of the body.
    b.push(M4.translate(0.1 * side, 0.14, 0.02), M4.rotZ(0.35 * side), M4.rotX(-0.35));
    b.at(0, -0.06, 0, () => b.ellipsoid(0.032, 0.085, 0.034, 12, 8, fur));
    b.at(0, -0.14, 0.005, () => b.ellipsoid(0.03, 0.024, 0.034, 10, 7, skin));
    b.pop();
    b.at(0.062 * side, 0.03, 0.085, () => b.ellipsoid(0.036, 0.032, 0.06, 12, 8, fur));
    b.at(0.064 * side, 0.032, 0.142, () => b.ellipsoid(0.027, 0.028, 0.012, 12, 8, skin));
  }
  // It has been sewn up so often that it got a zip.
  b.at(0, 0.1, 0.092, () => b.box(0.008, 0.09, 0.004, [0.85, 0.75, 0.4, -0.6]));
  b.at(0, 0.14, 0.097, () => b.box(0.016, 0.014, 0.006, [0.95, 0.85, 0.5, -0.8]));
}

// Adds to the shared table in place, so a name that already stands there is replaced for everybody
// who uses Cast.PROPS.
Object.assign(Cast.PROPS, {
  badge: (b: Builder) => {
    b.box(0.12, 0.16, 0.006, [0.97, 0.97, 0.99, 0.3]);
    b.at(0, 0.055, 0.004, () => b.box(0.12, 0.045, 0.002, glow(0xff5ac0, 0.6)));
    b.at(-0.025, 0, 0.004, () => b.box(0.05, 0.05, 0.002, 0x4a7ab0));
    for (const [y, wide] of [
      [-0.04, 0.09],
      [-0.056, 0.06],
    ] as const)
      b.at(-0.005, y, 0.004, () => b.box(wide, 0.008, 0.002, 0x2a2a34));
    for (const side of [-1, 1]) {
      b.push(M4.translate(0.05 * side, 0.2, 0), M4.rotZ(0.35 * side));
      b.box(0.012, 0.26, 0.002, 0x7a3ac0);
      b.pop();
    }
  },
  helmetProp: (b: Builder) => hatMesh('knight')(b),
  keycard: (b: Builder) => {
    b.box(0.086, 0.054, 0.003, 0x2a4ac8);
    b.at(0, 0.012, 0.002, () => b.box(0.086, 0.01, 0.001, 0x14141c));
    b.at(0.024, -0.012, 0.002, () => b.box(0.02, 0.016, 0.001, glow(0xffd050, 0.7)));
  },
  letter: (b: Builder) => {
    b.box(0.17, 0.12, 0.003, [0.97, 0.94, 0.86, 0.45]);
    // The flap lies at 0.0025 and more, just in front of the paper, whose face is at 0.0015.
    // Without that gap the two would flicker through each other.
    b.tri([-0.085, 0.06, 0.0025], [0, -0.012, 0.004], [0.085, 0.06, 0.0025], [0.88, 0.82, 0.7, 0.45]);
    b.at(0, -0.01, 0.005, () => b.ellipsoid(0.014, 0.014, 0.004, 12, 6, 0xd83a7a));
  },
  phone: (b: Builder) => {
    b.box(0.052, 0.125, 0.02, 0x2c3448);
    b.at(0, 0.03, 0.011, () => b.box(0.038, 0.03, 0.001, glow(0xa8e070, 0.9)));
    // Three columns and four rows: key 7 falls in column 1 and row 2, thus at x 0 and y -0.031.
    for (let key = 0; key < 12; key++)
      b.at((-1 + (key % 3)) * 0.013, -0.005 - Math.floor(key / 3) * 0.013, 0.011, () =>
        b.box(0.009, 0.007, 0.002, 0xd8dce8),
      );
    b.at(0.018, 0.08, 0, () => b.prism(8, 0.004, 0.004, -0.02, 0.003, 0.003, 0.03, 0x1c2230));
  },
  /** Two lamps and a lens: whoever looks into it has a free evening. */
  device: (b: Builder) => {
    b.prism(10, 0.016, 0.016, -0.09, 0.016, 0.016, 0.06, 0xd0d4e0);
    b.at(0, 0.075, 0, () => b.ellipsoid(0.026, 0.026, 0.026, 12, 8, glow(0xff4a6a)));
    b.at(0, 0.03, 0, () => b.prism(10, 0.02, 0.02, -0.006, 0.02, 0.02, 0.006, 0x2a4ac8));
  },
  pistol: (b: Builder) => {
    b.at(0, 0, 0.05, () => b.box(0.03, 0.045, 0.17, 0xfb2894));
    b.at(0, -0.05, -0.01, () => b.box(0.028, 0.08, 0.04, 0x51192e));
    b.at(0, 0.004, 0.145, () => b.prism(10, 0.018, 0.018, -0.01, 0.018, 0.018, 0.01, glow(0xffe060)));
    b.at(0, 0.034, 0.04, () => b.ellipsoid(0.02, 0.018, 0.05, 10, 7, glow(0x60e0ff, 0.5)));
  },
  camera: (b: Builder) => {
    b.box(0.13, 0.1, 0.07, 0xe8e4dc);
    b.at(0, -0.035, 0.036, () => b.box(0.12, 0.02, 0.01, 0x2a2a30));
    // A prism grows along y; the quarter turn lays that axis along z, so the lens points out of
    // the front.
    b.push(M4.translate(0, 0.01, 0.045), M4.rotX(Math.PI / 2));
    b.prism(16, 0.032, 0.032, -0.01, 0.028, 0.028, 0.025, 0x24242c);
    b.pop();
    b.at(0.04, 0.06, 0.02, () => b.box(0.045, 0.03, 0.03, 0xf8f8ff));
  },
  lantern: (b: Builder) => {
    b.prism(8, 0.005, 0.005, -0.02, 0.005, 0.005, 0.1, 0xd8b060);
    b.at(0, -0.1, 0, () => {
      b.prism(8, 0.055, 0.055, -0.075, 0.055, 0.055, 0.075, glow(0xffc860), { capTop: false });
      for (const y of [-0.08, 0.08]) b.at(0, y, 0, () => b.prism(8, 0.064, 0.064, -0.008, 0.06, 0.06, 0.008, 0xb07a3a));
    });
  },
  cuffs: (b: Builder) => {
    for (const side of [-1, 1])
      b.at(0.045 * side, 0, 0, () =>
        b.prism(12, 0.034, 0.034, -0.012, 0.034, 0.034, 0.012, [0.8, 0.84, 0.9, -0.8], {
          capTop: false,
          capBottom: false,
        }),
      );
  },
  score: (b: Builder) => {
    b.at(0, 0.16, 0, () => b.box(0.24, 0.2, 0.008, 0xffffff));
    b.prism(6, 0.008, 0.008, -0.06, 0.008, 0.008, 0.08, 0xc8a060);
  },
  // The same body with eyes that stay still, for places where nobody calls drawGorilla. The pupils
  // lie 0.007 before the whites.
  plush: (b: Builder) => {
    gorilla(b);
    for (const side of [-1, 1]) {
      b.at(0.025 * side, 0.274, 0.07, () => b.ellipsoid(0.0155, 0.018, 0.008, 12, 8, 0xffffff));
      b.at(0.025 * side, 0.274, 0.077, () => b.ellipsoid(0.0075, 0.0095, 0.004, 10, 7, 0x14100c));
    }
  },
} satisfies Record<string, (b: Builder) => unknown>);

const dancers = DANCER_LOOKS.map((_, index) => `dancer${index}`);
/**
 * Names only, and each must have an entry in Cast.FORMS. The crowd names follow Cast.CROWD_COUNT,
 * so the list grows with it.
 */
export const FORMS = [
  ...['corvellaCasual', 'corvellaPink', 'corvellaLantern', 'rissanSchool', 'rissanCat', 'ondreaSuit', 'ondreaRanger'],
  ...['wendrelHelmet', 'wendrelHoodie'],
  ...dancers,
  ...Array.from({ length: Cast.CROWD_COUNT }, (_, index) => `crowd${index}`),
];
