/*
 * Ties the words for hats and eyewear to the functions that draw them, and holds the headgear too
 * particular to share: the trooper's helmet, the stack, the control helmet and the hood. A caller
 * looks up a word in `HATS` or `EYEWEAR`, or takes the usual one of a class from `OWN`, and calls
 * `build` with the head's measures. `hides` and `coversEyes` tell it what else to leave off that
 * head. The builders draw around the middle of the head, y up and face towards +z, and pop each
 * transform they push.
 */
import { K } from '#kits/films/kit.ts';
import { skinOver } from '#kits/films/person/surface.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import {
  buildCap,
  buildCatmask,
  buildCowboy,
  buildEyeball,
  buildFedora,
  buildFurcap,
  buildGlasses,
  buildGoggles,
  buildGreathelm,
  buildHardhat,
  buildHorned,
  buildKnit,
  buildLenses,
  buildLights,
  buildParty,
  buildShades,
  buildSlouch,
  glowing,
  type Hat,
} from './cast-headwear.ts';
import { HEAD, type Palette, TEAMS } from './cast-measures.ts';
import { dome, headPt, skullOf } from './cast-surface.ts';
import type { CastId, HeadShape, Team } from './types.ts';

/** The trooper's own: so low that he sees only what he stands on. */
const buildHelmet = (b: Builder, { rx, ry, rz }: HeadShape, colour: Colour): void => {
  // The tilt brings the front edge down over the brow. Dome, brim and bands share it, so they stay
  // together.
  b.push(M4.translate(0, 0.2 * ry, -0.004), M4.rotX(0.1));
  dome(b, 1.2 * rx, 0.98 * ry, 1.2 * rz, 18, 8, colour);
  // The brim is a sloping ring without caps, since the head passes through it. It flares from 1.2
  // of the head at the dome to 1.5 at its lower edge.
  b.prism(18, 1.5 * rx, 1.5 * rz, -0.05, 1.2 * rx, 1.2 * rz, 0.002, colour, { capTop: false, capBottom: false });
  b.prism(18, 1.52 * rx, 1.52 * rz, -0.056, 1.52 * rx, 1.52 * rz, -0.048, shade(colour, 0.7), {
    capTop: false,
    capBottom: false,
  });
  b.at(0, 0.005, 0, () =>
    b.prism(18, 1.215 * rx, 1.215 * rz, 0, 1.2 * rx, 1.2 * rz, 0.018, shade(colour, 0.62), {
      capTop: false,
      capBottom: false,
    }),
  );
  b.pop();
  // Drawn after the pop: the straps follow the upright head, not the tilted helmet.
  for (const side of [-1, 1])
    K.tube(
      b,
      [
        [side * 1.12 * rx, 0.1 * ry, 0.02],
        [side * 1.03 * rx, -0.6 * ry, 0.035],
        [side * 0.75 * rx, -1.02 * ry, 0.05],
      ],
      [0.005, 0.005, 0.005],
      5,
      0x4a3a2a,
    );
};

/** All he owns, one on the other. */
const buildHatstack: Hat = (b, h) => {
  buildHardhat(b, h);
  const { rx, ry, rz } = h;
  // Each layer is measured from the head, not from the hat below it, so moving one doesn't move
  // those above. The hat's own height is scaled too: the fedora sits at 0.5 + 0.92 · 0.62, about
  // 1.07 of `ry`.
  const on = (y: number, x: number, lean: number, size: number, build: () => void) => {
    b.push(M4.translate(x, y, 0), M4.rotZ(lean), M4.scale(size, size, size));
    build();
    b.pop();
  };
  on(0.5 * ry, 0.004, -0.07, 0.92, () => buildFedora(b, h));
  on(1.18 * ry, 0.016, 0.1, 0.86, () => buildSlouch(b, h, 0x6a7a4a));
  on(1.72 * ry, 0.008, 0.04, 0.8, () => buildFurcap(b, h));
  on(2.38 * ry, -0.002, 0.16, 0.74, () => {
    // Raised like the other hats, which carry such an offset themselves, so the `y` given to `on`
    // means the same here.
    b.at(0, 0.55 * ry, 0, () => {
      b.prism(14, 1.6 * rx, 1.6 * rz, -0.005, 1.6 * rx, 1.6 * rz, 0.005, 0x2a2830);
      b.prism(14, 1.02 * rx, 1.02 * rz, 0, 1.1 * rx, 1.1 * rz, 0.15, 0x2a2830);
      b.prism(14, 1.05 * rx, 1.05 * rz, 0.002, 1.06 * rx, 1.06 * rz, 0.03, 0xa83a34);
    });
  });
  on(2.86 * ry, -0.016, 0.06, 0.9, () => buildParty(b, h, 0x4ab0c8));
};

/** Somebody else decides what its wearer does. */
const buildControlHelmet: Hat = (b, h) => {
  const { rx, ry, rz } = h;
  b.at(0, 0.32 * ry, -0.004, () => {
    dome(b, 1.2 * rx, 0.86 * ry, 1.2 * rz, 16, 7, 0xb4b8ba);
    b.prism(16, 1.24 * rx, 1.24 * rz, -0.022, 1.24 * rx, 1.24 * rz, 0.012, 0x55595e, {
      capTop: false,
      capBottom: false,
    });
    b.at(0, 0.84 * ry, 0, () => {
      b.prism(10, 0.03, 0.03, 0, 0.02, 0.02, 0.02, 0x55595e);
      b.prism(6, 0.004, 0.004, 0.02, 0.004, 0.004, 0.13, 0x8a8e92);
      // Its lower end reaches down to 0.124 and swallows the tip of the mast at 0.13.
      b.at(0, 0.14, 0, () => b.ellipsoid(0.016, 0.016, 0.016, 10, 7, glowing(0xff5a3a, 0.9)));
      for (const [y, r] of [
        [0.055, 0.034],
        [0.085, 0.024],
      ] as const)
        b.at(0, y, 0, () => b.prism(12, r, r, -0.002, r, r, 0.002, 0xc8a84a));
    });
    // The lamps stand at 1.25 of the head, just outside the band at 1.24, or it would bury more of
    // them.
    for (const [a, tone] of [
      [-0.45, 0x6ad86a],
      [0, 0xffc83a],
      [0.45, 0x6ad86a],
    ] as const)
      b.at(Math.sin(a) * 1.25 * rx, -0.004, Math.cos(a) * 1.25 * rz, () =>
        b.ellipsoid(0.009, 0.009, 0.009, 8, 5, glowing(tone, 0.9)),
      );
    for (const side of [-1, 1]) {
      // A prism stands along y. The quarter turn lays it along x, so that its flat side faces away
      // from the ear.
      b.push(M4.translate(side * 1.22 * rx, -0.03, 0), M4.rotZ(Math.PI / 2))
        .prism(12, 0.036, 0.036, -0.016, 0.036, 0.036, 0.016, 0x6a6e74)
        .pop();
      K.tube(
        b,
        [
          [side * 1.24 * rx, 0, -0.01],
          [side * 1.35 * rx, 0.07, -0.05],
          [side * 0.8 * rx, 0.11, -0.06],
          [side * 0.3 * rx, 0.1, -0.02],
        ],
        [0.006, 0.006, 0.006, 0.006],
        6,
        side > 0 ? 0xc8402c : 0x2c6ac0,
      );
    }
  });
};

/** Drawn over the head. */
const buildHood = (b: Builder, h: HeadShape, colour: Colour): void => {
  // Half the width of the face opening, as yaw. Both shells and the rim use it, so they have to
  // change together.
  const edge = 0.62;
  skinOver(b, skullOf(h), {
    yaw: [edge, 2 * Math.PI - edge],
    pitch: [-1.25, Math.PI / 2],
    cells: [20, 12],
    scale: 1.23,
    colour: colour,
  });
  // The first shell goes around the back from one edge of the face to the other. This one closes
  // the gap above the brow, from pitch 0.62 up, at the same scale, so no step shows between them.
  skinOver(b, skullOf(h), {
    yaw: [-edge, edge],
    pitch: [0.62, Math.PI / 2],
    cells: [6, 5],
    scale: 1.23,
    colour: colour,
  });
  // One line of 17 points: up one side of the face, across the brow and down the other side. It
  // lies at 1.24, a little outside the cloth, to cover its raw edge.
  const rim = Array.from({ length: 17 }, (_, at) => {
    const u = at / 16;
    const side = u < 0.5 ? -1 : 1;
    // 1 at both ends of the line and 0 in its middle. Below 0.35 the point moves across the brow,
    // beyond that it goes down the side, to pitch 0.64 − 0.65 · 2.7 = −1.115 at the ends.
    const far = Math.abs(u - 0.5) * 2;
    return far < 0.35
      ? headPt(h, side * edge * (far / 0.35), 0.64, 1.24)
      : headPt(h, side * edge, 0.64 - (far - 0.35) * 2.7, 1.24);
  });
  K.tube(
    b,
    rim,
    rim.map(() => 0.011),
    7,
    shade(colour, 0.86),
  );
};

export interface Wear {
  build(b: Builder, h: HeadShape, palette: Palette, team: Team): void;
  /** How much hair it leaves: all of it, what grows below its rim, or nothing of the head. */
  hides: 'nothing' | 'hair' | 'head';
  /** It has something before the eyes already. */
  coversEyes?: boolean;
}
const over = (build: Wear['build'], hides: Wear['hides'] = 'hair'): Wear => ({ build, hides });

/** Everything that can be on a head, by the word of an actor; `hoodDown` lies around the neck instead. */
export const HATS: Readonly<Record<string, Wear>> = {
  hardhat: over(buildHardhat),
  cowboy: over((b, h) => buildCowboy(b, h, 0x8a6238)),
  cap: over((b, h, _, team) => buildCap(b, h, TEAMS[team].main)),
  slouch: over((b, h, p) => buildSlouch(b, h, p.trim)),
  party: over((b, h, _, team) => buildParty(b, h, TEAMS[team].main), 'nothing'),
  horned: over(buildHorned),
  furcap: over(buildFurcap),
  knit: over(buildKnit),
  hardlights: {
    // `buildLights` puts goggles on the eyes as well, hence `coversEyes` below.
    build(b, h) {
      buildHardhat(b, h);
      buildLights(b, h);
    },
    hides: 'hair',
    coversEyes: true,
  },
  eyeball: over(buildEyeball, 'head'),
  catmask: over(buildCatmask, 'nothing'),
  greathelm: over(buildGreathelm, 'head'),
  fedora: over(buildFedora),
  fedoraPress: over(buildFedora),
  goggles: over((b, h) => buildGoggles(b, h, false), 'nothing'),
  hatstack: over(buildHatstack),
  ctlHelmet: over(buildControlHelmet),
  helmet: over((b, h, p) => buildHelmet(b, h, p.trim)),
  hood: over((b, h, p) => buildHood(b, h, p.sleeve)),
};

export interface Eyewear {
  build: Wear['build'];
  /**
   * Kept apart from the frames so that a caller can draw it at another time, after the eyes for
   * example.
   */
  glass?(b: Builder, h: HeadShape): void;
}
/**
 * The goggles here sit on the eyes; under the same word in `HATS` they are pushed up on the brow.
 */
export const EYEWEAR: Readonly<Record<string, Eyewear>> = {
  shades: { build: buildShades },
  glasses: { build: (b, h) => buildGlasses(b, h), glass: (b, h) => buildLenses(b, h) },
  aviators: {
    build: (b, h) => buildGlasses(b, h, 0xc8a44a),
    glass: (b, h) => buildLenses(b, h, [0.1, 0.17, 0.15, 0.1, 0.84]),
  },
  goggles: { build: (b, h) => buildGoggles(b, h, true) },
};

/** What a class wears unless an actor says otherwise. */
export const OWN: Readonly<Record<CastId, { hat?: string; eyewear?: string }>> = {
  zippet: { hat: 'cap' },
  korvash: { hat: 'helmet' },
  torchel: {},
  grennik: { hat: 'knit' },
  hulmar: {},
  tinkrel: { hat: 'hardhat', eyewear: 'goggles' },
  salvik: { eyewear: 'glasses' },
  farsel: { hat: 'slouch' },
  slinque: {},
  man: {},
};
/**
 * A class without measures of its own gets the trooper's head.
 */
export const headOf = (cls: CastId): HeadShape => HEAD[cls] ?? HEAD.korvash;
