/*
 * Dresses the people of this clip and adds them to the tables that all casts share. Importing it
 * is enough: it writes painters, hair, shells, forms and props into Cast, so it has to be loaded
 * before a name that starts with 'gaddow' is used. The forms are put together by woman and man
 * from a few colours, and differ by what they override. Details on the chest are small makers that
 * get a builder and the body's measures, and ask front how far out the cloth lies. They run when a
 * body is built, not when the forms are listed.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { Cast } from '../kit/cast/cast.ts';
import { backHair, type Palette, type Shell } from '../kit/cast/hair.ts';
import { glow, shine } from '../kit/cast/head.ts';
import type { Bands, BodyMaker, Form, HeadMaker } from '../kit/cast/types.ts';
import {
  apronFront,
  beard,
  blindfold,
  bonnet,
  brow,
  capBack,
  dots,
  dreads,
  hoops,
  mustache,
  nose,
  polySlab,
  ponytail,
  printBolt,
  printKaftan,
  printSequins,
  pucker,
  robotHead,
  shades,
} from './makers.ts';

export { type Dog, type DogMeshes, dogMeshes, drawDog } from './dog.ts';

// The forms name these painters in prints, as 'gaddowBolt' for the guitarist's torso. Rename them
// in both places.
Object.assign(Cast.PAINTERS, {
  gaddowSequins: printSequins,
  gaddowBolt: printBolt,
  gaddowKaftan: printKaftan,
});

// ── Hair ──

const colours: Record<string, Palette> = {
  black: { dark: 0x121016, mid: 0x26222a, hi: 0x4c4656 },
  brown: { dark: 0x2e1c12, mid: 0x5a3820, hi: 0x8c6040 },
  blond: { dark: 0x9a7030, mid: 0xd8ac58, hi: 0xf8dc98 },
  ginger: { dark: 0x6a2410, mid: 0xb84c20, hi: 0xf08848 },
  grey: { dark: 0x64646c, mid: 0x94949c, hi: 0xc8c8d0 },
  pink: { dark: 0xa03878, mid: 0xe868b0, hi: 0xffb0dc },
  teal: { dark: 0x12484c, mid: 0x1e8a8a, hi: 0x68d8cc },
};
/** The singer's hair stands up as if it had heard the bass first. */
const wave = (head: Builder, { mid, hi }: Palette) => {
  // Five tufts, each 0.025 farther back and 0.012 higher than the last, in turn mid and hi. The
  // push and pop sit inside the loop, so the tilts don't add up.
  for (let i = 0; i < 5; i++) {
    head.push(M4.translate(0.05 - i * 0.025, 0.115 + 0.012 * i, 0.055 - i * 0.004), M4.rotZ(-0.35), M4.rotX(-0.5));
    head.ellipsoid(0.036, 0.05, 0.052, 9, 6, i % 2 ? hi : mid);
    head.pop();
  }
};
const cuts: Record<string, Shell> = {
  wave: { low: -0.25, tip: 0.72, k: 1.06, flare: 0, extra: (head, _back, own) => wave(head, own) },
  tail: { low: -0.4, tip: 0.62, k: 1.07, flare: 0.01, extra: (_head, back, own) => ponytail(0xf0c820)(back, own) },
  dreads: { low: -0.2, tip: 0.66, k: 1.08, flare: 0.02, extra: (_head, back, own) => dreads(back, own) },
  long: {
    low: -0.5,
    tip: 0.6,
    k: 1.1,
    flare: 0.03,
    // The side locks go into the builder of the head and the rest into that of the back, and both
    // take the same palette.
    extra(head, back, own) {
      Cast.sideLocks(head, own, 0.92, 0.34, 0.055, false);
      backHair(back, own, 0.85, 0.38, 0, 0.15);
    },
  },
  bob: {
    low: -0.55,
    tip: 0.5,
    k: 1.11,
    flare: 0.03,
    extra(head, back, own) {
      Cast.sideLocks(head, own, 0.9, 0.2, 0.06, false);
      backHair(back, own, 0.8, 0.15, 0, 0.2);
    },
  },
  curls: {
    low: -0.5,
    tip: 0.6,
    k: 1.12,
    flare: 0.04,
    extra(head, back, own) {
      Cast.sideLocks(head, own, 0.9, 0.3, 0.065, true);
      backHair(back, own, 0.95, 0.3, 1, 0.4);
    },
  },
  /** A ball of it. */
  globe: {
    low: -0.3,
    tip: 0.62,
    k: 1.06,
    flare: 0,
    extra(head, _back, { mid, hi, dark }) {
      // A step of 2.4 in yaw is close to the golden angle, and 0.618 scatters the pitch between
      // 0.25 and 1.5, so the balls cover the head without rows or seams.
      for (let i = 0; i < 26; i++) {
        const [yaw, pitch] = [i * 2.4, 0.25 + 1.25 * ((i * 0.618) % 1)];
        // Leaves the face free: a ball that is both in front and low is skipped. Ball 0, at yaw 0
        // and pitch 0.25, goes; ball 1, at yaw 2.4 and pitch 1.02, stays.
        if (Math.cos(yaw) > 0.3 && pitch < 0.75) continue;
        head.at(...Cast.headPoint(yaw, pitch, 1.34), () =>
          head.ellipsoid(0.05, 0.05, 0.05, 8, 6, [mid, dark, hi][i % 3]!),
        );
      }
    },
  },
  short: { ...Cast.SHELLS.boy! },
  crop: { low: -0.3, tip: 0.76, k: 1.04, flare: 0 },
};
// Seven colours and nine cuts give 63 names, such as 'gaddow teal bob'. A form has one string for
// its hair, so palette and shell are stored under the same key.
for (const [colour, palette] of Object.entries(colours))
  for (const [cut, shell] of Object.entries(cuts)) {
    Cast.HAIR[`gaddow ${colour} ${cut}`] = palette;
    Cast.SHELLS[`gaddow ${colour} ${cut}`] = shell;
  }

// ── Clothes ──

const whole = (colour: Colour): Bands => [[0, 1, colour]];
/**
 * The literal type has to be kept with as const; as a plain string, 'sneaker' wouldn't fit where a
 * fixed set of shoe types is asked for.
 */
const shoe = (col: Colour, sole: Colour = 0xe8e8ec) => ({ type: 'sneaker' as const, col, sole });
const trousers = (colour: Colour, shoes = shoe(0x1c1c20, 0x101012)): Form['leg'] => ({
  thigh: whole(colour),
  shin: whole(colour),
  shoe: shoes,
});
/** A point on the chest, a little before it. */
const front = (d: Parameters<BodyMaker>[1], x: number, y: number, lift = 0.006) => {
  // Treats the chest as an ellipse, wide by deep, at height y. At x = 0.6 * wide the root is 0.8,
  // so the result is 0.84 * deep plus lift. The floor of 0.05 keeps the root real when x reaches
  // or passes the side; otherwise the point would be NaN.
  const [wide, deep] = Cast.profile(d, y);
  return deep * Math.sqrt(Math.max(0.05, 1 - (x / wide) ** 2)) * 1.05 + lift;
};
/** A strip of cloth down the chest: `top` and `low` are its left and right edges. */
const strip =
  (
    y1: number,
    top: readonly [number, number],
    y0: number,
    low: readonly [number, number],
    colour: Colour,
    lift = 0.006,
  ) =>
  (b: Builder, d: Parameters<BodyMaker>[1]): void => {
    // Five pieces let the strip follow the curve of the chest from top to bottom. One flat piece
    // could sink into the body between its ends.
    const steps = 5;
    // k runs from 0 at y1 to 1 at y0, and side picks the left or right edge. With top -0.06 and
    // low -0.016, the left edge at k 0.5 is at -0.038.
    const edge = (k: number, side: 0 | 1): readonly number[] => {
      const [x, y] = [top[side] + (low[side] - top[side]) * k, y1 + (y0 - y1) * k];
      return [x, y, front(d, x, y, lift)];
    };
    for (let i = 0; i < steps; i++) {
      const [k0, k1] = [i / steps, (i + 1) / steps];
      // Lower left, lower right, upper right, upper left: counterclockwise as seen from the front,
      // so the cloth faces outwards.
      b.quad(edge(k1, 0), edge(k1, 1), edge(k0, 1), edge(k0, 0), colour);
    }
  };
/** An open jacket over a shirt. */
const jacket =
  (lapel: number, shirt: Colour, tie?: Colour): BodyMaker =>
  (b, d) => {
    // The coat itself is the torso's own colour; only what shows in its opening is added here. The
    // lifts set the layers: shirt 0.004, tie 0.008, lapels 0.009. Equal lifts would make the
    // cloths flicker through each other.
    const top = d.torso - 0.06;
    strip(top, [-0.06, 0.06], 0.04, [-0.016, 0.016], shirt, 0.004)(b, d);
    // Compared with undefined, not tested for truth, because black is the number 0 and still a
    // tie.
    if (tie !== undefined) strip(top, [-0.011, 0.011], 0.1, [-0.016, 0.016], tie, 0.008)(b, d);
    strip(top, [-0.094, -0.052], 0.04, [-0.03, -0.012], lapel, 0.009)(b, d);
    strip(top, [0.052, 0.094], 0.04, [0.012, 0.03], lapel, 0.009)(b, d);
  };
const chain: BodyMaker = (b, d) => {
  // Thirteen links on a parabola: the middle one hangs lowest and the outer ones, at i -6 and 6,
  // are about 0.058 higher. The lift of 0.012 is more than the 0.009 of the lapels, so the chain
  // lies over a jacket.
  for (let i = -6; i <= 6; i++) {
    const x = i * 0.011;
    const y = d.torso - 0.16 + 0.0016 * i * i;
    b.at(x, y, front(d, x, y, 0.012), () => b.ellipsoid(0.007, 0.007, 0.005, 6, 4, shine(0xf4c83c, 0.6)));
  }
};
/** The badge of somebody who wears his underwear outside. */
const star: BodyMaker = (b, d) => {
  b.at(0, 0.29, front(d, 0, 0.29, 0.002), () => {
    // Even points lie on the outer radius of 0.062, odd ones on the inner radius of 0.028, 36
    // degrees apart. The first is at a quarter turn, so one tip points straight up.
    const points = Array.from({ length: 10 }, (_, i) => {
      const [radius, angle] = [i % 2 ? 0.028 : 0.062, Math.PI / 2 + (i * Math.PI) / 5];
      return [radius * Math.cos(angle), radius * Math.sin(angle)] as const;
    });
    polySlab(b, points, 0, 0.008, 0xf4c820, 0xb08010);
  });
};
/** What is left of a shirt. */
const torn: BodyMaker = (b, d) => {
  // The two strips begin 0.07 from the middle and move outwards as they go down, so the star,
  // 0.062 in radius, stays in view between them.
  const top = d.torso - 0.07;
  strip(top, [-0.125, -0.07], 0.02, [-0.11, -0.088], 0xf4f4f0, 0.011)(b, d);
  strip(top, [0.07, 0.125], 0.02, [0.088, 0.11], 0xf4f4f0, 0.011)(b, d);
};
const belly: BodyMaker = (b, d) => {
  // The colour is the same as the top of gaddowTank, so that belly and torso look like one shirt.
  // Change both together. The ellipsoids grow with waist and chest and would fit another body too.
  b.at(0, 0.12, 0.035, () => b.ellipsoid(d.waist * 1.5, 0.18, 0.135, 18, 10, 0x5a7a3c));
  b.at(0, 0.3, 0.01, () => b.ellipsoid(d.chest * 1.2, 0.14, 0.125, 18, 9, 0x5a7a3c));
};
/** The fur of somebody who wanted to be there for a minute only: tufts around him, open in front. */
const fur: BodyMaker = (b, d) => {
  const [rows, around] = [13, 13];
  for (let row = 0; row < rows; row++) {
    const y = d.torso - 0.02 - row * 0.038;
    // The first three rows are drawn in to 0.62, 0.75 and 0.88, towards the neck; from the fourth
    // on the coat has its full width.
    const narrow = row < 3 ? 0.62 + row * 0.13 : 1;
    for (let i = 0; i < around; i++) {
      // Yaw 0 is straight ahead. The tufts start at 0.5 and share out a full turn less 1, which
      // leaves the opening in front. Odd rows are moved by half a tuft, like tiles on a roof, so
      // the gaps don't line up.
      const yaw = 0.5 + ((i + (row % 2) / 2) / around) * (2 * Math.PI - 1);
      const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
      // The order counts: first to the place, then turned to face outwards, then tilted. Since the
      // tilt comes last, the lower end of each tuft stands off the body on whichever side it is.
      b.push(M4.translate(0.178 * narrow * s, y, 0.02 + 0.142 * narrow * c), M4.rotY(yaw), M4.rotX(-0.28));
      // Stepping by 2 through three colours gives neighbours in a row different browns.
      const colour = [0x7a5234, 0x6a4428, 0x8c6442][(i * 2 + row) % 3]!;
      b.prism(4, 0.012, 0.006, -0.062, 0.034, 0.02, 0.014, colour, { flat: false });
      b.pop();
    }
  }
};
/**
 * long names the limb measure in d, so the same maker serves both halves of the arm. Unlike the
 * coat, a sleeve goes all the way round.
 */
const furSleeve =
  (long: 'upper' | 'fore', radius: number): BodyMaker =>
  (b, d) => {
    for (let row = 0; row < 6; row++)
      for (let i = 0; i < 7; i++) {
        const yaw = ((i + (row % 2) / 2) / 7) * 2 * Math.PI;
        // The limb hangs down from its joint. Six rows go from 0.02 above it to about 0.79 of its
        // length below, and the tufts hang on past the last row.
        const y = 0.02 - (row / 6) * d[long] * 0.95;
        b.push(M4.translate(radius * Math.sin(yaw), y, radius * Math.cos(yaw)), M4.rotY(yaw), M4.rotX(-0.25));
        const colour = [0x7a5234, 0x6a4428, 0x8c6442][(i * 2 + row) % 3]!;
        b.prism(4, 0.01, 0.006, -0.05, 0.028, 0.016, 0.012, colour, { flat: false });
        b.pop();
      }
  };
const buttons =
  (colour: Colour): BodyMaker =>
  (b, d) => {
    // The button at i 0 is always the glowing red one; colour goes to the other two.
    for (let i = 0; i < 3; i++)
      b.at(0.045 - i * 0.045, 0.3, front(d, 0.045 - i * 0.045, 0.3, 0.004), () =>
        b.ellipsoid(0.014, 0.014, 0.01, 8, 5, i ? colour : glow(0xff5040)),
      );
    b.at(0, 0.2, front(d, 0, 0.2, 0.002), () => b.box(0.13, 0.05, 0.012, 0x30343c));
    // Its lift is 0.008 more than that of the dark panel, so the light shows in front of it
    // instead of inside.
    b.at(0, 0.2, front(d, 0, 0.2, 0.01), () => b.box(0.11, 0.012, 0.004, glow(0x60f0a0, 0.9)));
  };

// ── Everybody ──

const pieces: Form['pieces'] = {
  brow: (pen, face, x, side, name) => brow(pen, face, x, side, name),
  mouth: (pen, face, name) => pucker(pen, face, name),
};
/** With a chin that was shaved yesterday. */
const stubble: Form['pieces'] = {
  ...pieces,
  // The last argument is a test on the picture's coordinates. It is false inside an oval around
  // (128, 179) with half axes 26 and 15: (128, 179) gives 0, while (160, 179) gives about 1.5 and
  // passes.
  over: (pen) =>
    dots(
      pen,
      'rgb(40 28 32 / 38%)',
      [58, 168, 198, 250],
      420,
      7,
      (x, y) => ((x - 128) / 26) ** 2 + ((y - 179) / 15) ** 2 > 1,
    ),
};
const lips = { iris: '#5a4a3a', brow: '#2a1c18', lip: '#b4605a', mouth: '#501a1c' };

/**
 * extra is spread last and replaces whole entries, not parts of them. A form that gives its own
 * gear loses the default nose unless it lists one, and a new face needs all its colours again.
 * Without extra, the sleeves end at the elbow and the forearms are bare.
 */
const woman = (
  person: string,
  skin: number,
  hair: string,
  top: Colour,
  legs: Colour,
  shoes: Form['leg']['shoe'],
  extra: Partial<Form> = {},
): Form => ({
  person,
  body: 'her',
  skin,
  hair: `gaddow ${hair}`,
  bust: 0.55,
  face: { iris: '#4a6a8a', brow: '#3a2418', lip: '#d0405c', mouth: '#5c1428', blush: '#f0607a', browW: 5 },
  pieces,
  torso: { body: top },
  hips: legs,
  arm: { upper: whole(top), fore: whole(skin) },
  leg: trousers(legs, shoes),
  gear: [nose(skin, 0.82)],
  ...extra,
});
/**
 * Works like woman, with sleeves down to the wrist. 'bald' is passed on as it is, because the
 * names with the prefix exist only for the colours and cuts above.
 */
const man = (skin: number, hair: string, top: Colour, legs: Colour, extra: Partial<Form> = {}): Form => ({
  body: 'him',
  skin,
  hair: hair === 'bald' ? hair : `gaddow ${hair}`,
  face: { ...lips, browW: 8 },
  pieces,
  torso: { body: top },
  hips: legs,
  arm: { upper: whole(top), fore: whole(top) },
  leg: trousers(legs),
  gear: [nose(skin)],
  ...extra,
});

/**
 * Shared by gaddowClerk and gaddowClerkHero, so that he keeps his face and hair when he changes
 * clothes.
 */
const clerk = {
  face: { ...lips, iris: '#3a5a7a', browW: 6 },
  hair: 'gaddow brown crop',
} as const;
const glasses: HeadMaker = shades(0x2a2a30, [0.7, 0.85, 0.95, -0.6], true);

/**
 * The keys are the names under which actors ask for a form. Calls such as jacket(...) or
 * furSleeve(...) only prepare makers here, with the colours kept inside. The makers in a list like
 * torsoExtras rely on their lifts and sizes to lie over one another, as with the star and the torn
 * shirt.
 */
const forms: Record<string, Form> = {
  gaddowHero: man(0xf0c4a0, 'black wave', 0xd8482c, 0x2a2030, {
    face: { iris: '#7a5420', brow: '#18141a', lip: '#c05a58', mouth: '#501a1c', browW: 9 },
    pieces: stubble,
    torsoExtras: [jacket(0xf0b83c, 0xfff4e0), chain],
    leg: trousers(0x2a2030, shoe(0xf4f0e4, 0xd8482c)),
  }),
  gaddowGirl: woman('gaddowGirl', 0xf8d0b4, 'teal bob', 0xf4d03c, 0x30304c, shoe(0xf4f0f4), {
    face: { iris: '#2a9a8a', brow: '#12484c', lip: '#e04868', mouth: '#64142c', blush: '#ff7088', browW: 6 },
    skirt: { type: 'pleat', col: 0x343c74, dark: 0x20264c },
    leg: { thigh: whole(0xe8587c), shin: whole(0xe8587c), shoe: shoe(0xf4f0f4) },
    gear: [hoops(shine(0xf8d040, 0.5))],
  }),
  gaddowGuitar: man(0xe8b890, 'ginger long', 0x1a1a1e, 0x3a3f58, {
    prints: { torso: 'gaddowBolt' },
    arm: { upper: whole(0x1a1a1e), fore: whole(0xe8b890) },
    gear: [nose(0xe8b890, 1.1), mustache(0xb84c20)],
  }),
  gaddowBass: man(0x7c4c34, 'black globe', 0x2a7a5a, 0xe8d8b0, {
    torsoExtras: [jacket(0xf0b83c, 0x30201c)],
    gear: [nose(0x7c4c34, 1.1), shades(0xf0c83c, shine(0x5a2a6a, 0.5), true)],
  }),
  gaddowDj: man(0xf4ccb0, 'blond short', 0x7a4ac0, 0x22242c, {
    gear: [nose(0xf4ccb0), capBack(0x30b0c0)],
    arm: { upper: whole(0x7a4ac0), fore: whole(0xf4ccb0) },
  }),
  gaddowDrum: man(0xb07a54, 'black dreads', 0xf0e8d8, 0x4a3a2a, {
    arm: { upper: whole(0xb07a54), fore: whole(0xb07a54) },
    gear: [nose(0xb07a54, 1.15)],
  }),
  gaddowF1: woman('gaddowF1', 0xf0c0a0, 'blond tail', 0x3a90d0, 0x24283c, shoe(0xf0f0f4)),
  gaddowF2: woman('gaddowF2', 0x8a5a40, 'black curls', 0xf07830, 0x40285a, shoe(0xf0c83c), {
    gear: [nose(0x8a5a40, 0.82), hoops(0xf8d040)],
  }),
  gaddowF3: woman('gaddowF3', 0xf8d4bc, 'ginger bob', 0x2aa06a, 0x2aa06a, shoe(0x1c1c20), {
    skirt: { type: 'pleat', col: 0x2aa06a, dark: 0x176a44 },
    leg: { thigh: whole(0x262430), shin: whole(0x262430), shoe: shoe(0x1c1c20) },
  }),
  gaddowF4: woman('gaddowF4', 0xd09a70, 'brown long', 0xe8e0f0, 0x7a2a3c, shoe(0x7a2a3c)),
  gaddowPink: woman('gaddowPink', 0xf8d0c0, 'pink long', 0xc81e6e, 0x9a1050, shoe(0xffd0e8), {
    prints: { torso: 'gaddowSequins' },
    skirt: { type: 'pleat', col: 0xe8508e, dark: 0x9a1050 },
    leg: { thigh: whole(0xf8d0c0), shin: whole(0xf4f0f8), shoe: shoe(0xffd0e8) },
  }),
  gaddowM1: man(0xf0c8a8, 'brown short', 0x4868b8, 0x2c2c34, { torsoExtras: [jacket(0x34509a, 0xf4f0e8)] }),
  gaddowM2: man(0x6a4430, 'black crop', 0xd8b040, 0x3c3c48, { torsoExtras: [chain] }),
  gaddowM3: man(0xe0ac84, 'bald', 0x6a2a8a, 0x2a2434, {
    prints: { torso: 'gaddowKaftan', arms: 'gaddowKaftan' },
    gear: [nose(0xe0ac84), beard(0x4a2c1c)],
  }),
  gaddowM4: man(0xf4d0b8, 'teal short', 0xe85878, 0x344a5c, { arm: { upper: whole(0xe85878), fore: whole(0xf4d0b8) } }),
  gaddowTank: man(0xe8b494, 'bald', 0x5a7a3c, 0x38342c, {
    torsoExtras: [belly, fur],
    face: { ...lips, brow: '#3c2618', browW: 11, mouthW: 1.15 },
    pieces: stubble,
    gear: [nose(0xe8b494, 1.4)],
    arm: {
      upper: whole(0x6a462c),
      fore: whole(0x6a462c),
      upperExtras: [furSleeve('upper', 0.052)],
      foreExtras: [furSleeve('fore', 0.044)],
    },
  }),
  gaddowDoorman: man(0x8a5a40, 'black crop', 0x16161a, 0x16161a, {
    torsoExtras: [jacket(0x2c2c34, 0xf0f0f0, 0x16161a)],
    gear: [nose(0x8a5a40, 1.2), shades(0x101014, shine(0x20222c, 0.6))],
  }),
  gaddowBusker: man(0xe8bc98, 'brown long', 0x7a6040, 0x3a4a5c, {
    gear: [nose(0xe8bc98), beard(0x5a3820)],
    torsoExtras: [jacket(0x5c4630, 0xc8c0a8)],
  }),
  gaddowRoller: woman('gaddowRoller', 0x9a6444, 'black globe', 0x30b0c0, 0xf0e840, shoe(0xf4f4f4, 0xe83a50), {
    arm: {
      upper: whole(0x9a6444),
      fore: [
        [0, 0.4, 0xf0e840],
        [0.4, 1, 0x9a6444],
      ],
    },
  }),
  gaddowCream: man(0xf8d4c0, 'blond crop', 0xa8c8e0, 0x6a6258, {
    face: { ...lips, blush: '#f07a70', mouthW: 1.15 },
    torsoExtras: [strip(0.38, [-0.07, 0.07], 0.1, [-0.1, 0.1], 0xffffff, 0.01)],
  }),
  gaddowClerk: man(0xf4ccb0, 'brown crop', 0xf4f4f0, 0x3a4250, {
    ...clerk,
    torsoExtras: [strip(0.4, [-0.012, 0.012], 0.08, [-0.02, 0.02], 0x8a2a34, 0.009)],
    gear: [nose(0xf4ccb0), glasses],
  }),
  gaddowClerkHero: man(0xf4ccb0, 'brown crop', 0x2050c8, 0xd82c34, {
    ...clerk,
    torsoExtras: [star, torn],
    hipExtras: [
      (b, d) => b.prism(16, d.waist * 1.2, d.depth * 1.13, 0.03, d.waist * 1.16, d.depth * 1.1, 0.065, 0xf4c820),
    ],
    arm: { upper: whole(0xf4f4f0), fore: whole(0x2050c8) },
    leg: {
      thigh: whole(0x2050c8),
      shin: [
        [0, 0.6, 0xd82c34],
        [0.6, 1, 0x2050c8],
      ],
      shoe: shoe(0xd82c34, 0xa81c24),
    },
  }),
  gaddowMaid: woman('gaddowMaid', 0xf0c8ac, 'grey bob', 0x5a7ab0, 0x5a7ab0, shoe(0xf0f0f0), {
    torsoExtras: [apronFront(0xf8f4ec)],
    skirt: { type: 'pleat', col: 0x5a7ab0, dark: 0x3c5688 },
    leg: { thigh: whole(0xd8c0a8), shin: whole(0xd8c0a8), shoe: shoe(0xf0f0f0) },
    gear: [nose(0xf0c8ac), bonnet(0xf8f4ec)],
  }),
  gaddowBlind: man(0xf4d0b4, 'brown short', 0xf0f0f4, 0x2a2a38, {
    torsoExtras: [jacket(0x30304a, 0xf8f8fa, 0xe83a50)],
    arm: { upper: whole(0x2a2a38), fore: whole(0x2a2a38) },
    torso: { body: 0x2a2a38 },
    gear: [nose(0xf4d0b4), blindfold(0xd82c44)],
  }),
  gaddowSleeper: man(0xe8c0a0, 'grey short', 0x5c6c5c, 0x444c48, {
    torsoExtras: [buttonsOf(0xc8c8b8)],
    gear: [nose(0xe8c0a0, 1.2), mustache(0x94949c)],
  }),
  gaddowRobot: man(0xb8bcc8, 'bald', shine(0xa8aeb8, 0.4), shine(0x787e8a, 0.4), {
    torsoExtras: [buttons(0x60d0ff)],
    arm: {
      upper: [
        [0, 0.2, 0x50545c],
        [0.2, 0.8, shine(0xa8aeb8, 0.4)],
        [0.8, 1, 0x50545c],
      ],
      fore: [
        [0, 0.8, shine(0xa8aeb8, 0.4)],
        [0.8, 1, 0x50545c],
      ],
      hand: 0x787e8a,
    },
    leg: {
      thigh: [
        [0, 0.2, 0x50545c],
        [0.2, 1, shine(0xa8aeb8, 0.4)],
      ],
      shin: [
        [0, 0.85, shine(0xa8aeb8, 0.4)],
        [0.85, 1, 0x50545c],
      ],
      shoe: shoe(0x787e8a, 0x50545c),
    },
    gear: [robotHead],
  }),
  gaddowInventor: man(0xf4d4bc, 'grey globe', 0xf4f4f0, 0x5a5048, {
    torsoExtras: [jacket(0xd8d8d4, 0x5a8a6a, 0xd86a2c)],
    gear: [nose(0xf4d4bc, 1.25), glasses],
  }),
  gaddowWalker: woman('gaddowWalker', 0xe8b48c, 'brown bob', 0x3c7088, 0x4a4038, shoe(0xe8e0d0), {
    torsoExtras: [strip(0.4, [-0.05, 0.05], 0.02, [-0.05, 0.05], 0xe8c048, 0.008)],
    arm: { upper: whole(0x3c7088), fore: whole(0x3c7088) },
  }),
};
/**
 * Has to remain a function declaration. forms, above, calls it while the module loads, and a const
 * would not be ready by then.
 */
function buttonsOf(colour: Colour): BodyMaker {
  return (b, d) => {
    for (const y of [0.36, 0.28, 0.2, 0.12, 0.04])
      b.at(0, y, front(d, 0, y, 0.003), () => b.ellipsoid(0.008, 0.008, 0.005, 6, 4, colour));
  };
}
// Adds to the shared table and leaves other entries there, unless they have the same name.
Object.assign(Cast.FORMS, forms);

/** Who stands in the queue; most of them still do when it gets light. */
export const CROWD_FORMS = ['F1', 'M2', 'F3', 'M4', 'Pink', 'M1', 'F2', 'M3', 'F4'].map((name) => `gaddow${name}`);
/**
 * Taken from forms and not from Cast.FORMS, so people of other clips don't get in.
 */
export const ALL_FORMS = Object.keys(forms);

// ── What hands hold ──

const heart = (b: Builder, size: number, colour: Colour) => {
  // The well-known heart curve, in 18 points. x reaches 16 at most, so dividing by 16 makes size
  // half the width; the tip lies 17 / 16 of size below the middle. The minus on x makes the
  // outline run counterclockwise, as the star's does.
  const outline = Array.from({ length: 18 }, (_, i) => {
    const a = (i / 18) * 2 * Math.PI;
    const x = 16 * Math.sin(a) ** 3;
    const y = 13 * Math.cos(a) - 5 * Math.cos(2 * a) - 2 * Math.cos(3 * a) - Math.cos(4 * a);
    return [(-x / 16) * size, (y / 16) * size] as const;
  });
  polySlab(b, outline, -0.006, 0.006, colour, 0xa81c34);
};
// The props are built around the point where they are held. Those that start with a quarter turn
// about x are modelled upright along y and then laid along the positive z of the part that carries
// them.
Object.assign(Cast.PROPS, {
  gaddowCup: (b: Builder) => {
    b.push(M4.rotX(Math.PI / 2));
    b.prism(12, 0.032, 0.032, -0.06, 0.046, 0.046, 0.07, [0.5, 0.85, 0.95, -0.5], { topColor: 0xfff0d0 });
    b.push(M4.translate(0.012, 0.08, 0), M4.rotZ(-0.3));
    b.prism(6, 0.004, 0.004, -0.06, 0.004, 0.004, 0.05, 0xe83a50);
    // Two pushes are open here, the straw's inside the cup's, and both have to be closed, or the
    // next thing built would inherit the turn.
    b.pop().pop();
  },
  gaddowPuff: (b: Builder) => {
    b.push(M4.rotX(Math.PI / 2));
    b.ellipsoid(0.05, 0.026, 0.05, 12, 7, 0xc8843c);
    b.at(0, 0.026, 0, () => b.ellipsoid(0.052, 0.02, 0.052, 12, 6, 0xfffaf0));
    b.at(0, 0.05, 0, () => b.ellipsoid(0.046, 0.028, 0.046, 12, 7, 0xd8964c));
    b.at(0, 0.08, 0, () => b.ellipsoid(0.012, 0.012, 0.012, 8, 6, 0xd82c3c));
    b.pop();
  },
  gaddowTray: (b: Builder) => {
    b.box(0.4, 0.012, 0.26, shine(0xc8ccd4, 0.4));
    // The cakes are placed by their middles, and their layers are stacked inside b.at, so heights
    // there count from the cake and not from the tray. Odd ones get white cream, even ones pink.
    for (const [i, [x, z]] of [
      [-0.13, -0.06],
      [0, -0.06],
      [0.13, -0.06],
      [-0.13, 0.06],
      [0, 0.06],
      [0.13, 0.06],
    ].entries())
      b.at(x!, 0.03, z!, () => {
        b.ellipsoid(0.042, 0.02, 0.04, 10, 6, 0xc8843c);
        b.at(0, 0.02, 0, () => b.ellipsoid(0.042, 0.016, 0.04, 10, 5, i % 2 ? 0xfffaf0 : 0xffb8c8));
        b.at(0, 0.04, 0, () => b.ellipsoid(0.01, 0.01, 0.01, 6, 4, 0xd82c3c));
      });
  },
  gaddowPail: (b: Builder) => {
    // The pail hangs 0.25 below the hand, which holds the top of the handle.
    b.at(0, -0.25, 0, () => {
      b.prism(14, 0.085, 0.085, -0.08, 0.115, 0.115, 0.11, 0xe84a3c, { capTop: false });
      b.disc(0.108, 14, 0x9ac8e0, 0.085);
      for (const s of [-1, 1]) {
        // The two bars lean towards each other: from the rim, about 0.11 out and 0.107 up, to
        // 0.009 from the middle at 0.249. That is almost exactly the grip, so the offset of 0.25
        // and the tilt of 0.62 belong together.
        b.push(M4.translate(0.058 * s, 0.18, 0), M4.rotZ(0.62 * s));
        b.prism(5, 0.004, 0.004, -0.09, 0.004, 0.004, 0.085, 0xb8bcc4);
        b.pop();
      }
    });
  },
  gaddowHearts: (b: Builder) => {
    b.push(M4.rotX(Math.PI / 2));
    // The middle heart is larger, redder and 0.025 higher than the outer two.
    for (const [i, x] of [-0.16, 0, 0.16].entries())
      b.at(x, i === 1 ? 0.035 : 0.01, 0.02, () => heart(b, i === 1 ? 0.085 : 0.062, i === 1 ? 0xf0385a : 0xff8098));
    b.box(0.42, 0.005, 0.005, 0xf8f0e0);
    b.pop();
  },
  gaddowRemote: (b: Builder) => {
    b.box(0.2, 0.03, 0.12, 0x2c2c34);
    for (const x of [-0.06, 0.06]) {
      b.at(x, 0.02, 0, () => b.prism(8, 0.006, 0.006, 0, 0.006, 0.006, 0.035, 0xc8ccd4));
      b.at(x, 0.058, 0, () => b.ellipsoid(0.013, 0.013, 0.013, 8, 5, 0xe83a3c));
    }
    // The aerial ends at 0.08 + 0.2 = 0.28, and the lamp is centred just above, at 0.285.
    b.at(0, 0.08, -0.05, () => b.prism(5, 0.003, 0.003, -0.07, 0.002, 0.002, 0.2, 0xd8dce4));
    b.at(0, 0.285, -0.05, () => b.ellipsoid(0.01, 0.01, 0.01, 6, 4, glow(0xff4040)));
  },
  gaddowBoard: (b: Builder) => {
    b.box(0.2, 0.27, 0.01, 0x7a5230);
    // Board, paper and writing lie in steps towards positive z. The paper's front is at 0.0085 and
    // the lines begin at 0.009, so none of them sinks into the one behind.
    b.at(0, -0.01, 0.007, () => b.box(0.17, 0.22, 0.003, 0xf8f4e8));
    for (let i = 0; i < 6; i++) b.at(-0.01, 0.06 - i * 0.028, 0.01, () => b.box(0.12, 0.005, 0.002, 0x30343e));
    b.at(0, 0.13, 0.01, () => b.box(0.06, 0.03, 0.012, 0xc8ccd4));
  },
});
