/*
 * Builds what the cast wear over the chest: collars, straps, tanks, packs and small things pinned
 * to the body. One entry point gathers the builder, cast id, palette and two shared makers into a
 * bundle and hands it to the function for that cast member. Straps and pinned things are placed by
 * an angle around the trunk, 0 at the front, and a height, while bulky gear is placed by plain
 * coordinates. Frames pushed on the builder must be popped again, or all that is built later would
 * be displaced.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Palette } from './cast-measures.ts';
import { profile } from './cast-surface.ts';
import { neckOf, pinned, strap } from './cast-trunk.ts';
import type { CastId } from './types.ts';

/** What all gear is made with. */
function gearOf(b: Builder, cls: CastId, p: Palette) {
  /** Stands up around the neck, open at the front. */
  const collar = (height: number, size: number, colour: Colour, open = 0.42) => {
    // The ring is fitted to the neck of this cast member; height and size are set by the caller.
    const [y, rx, rz, cz] = neckOf(cls);
    for (const [inner, tone] of [
      [0, colour],
      [0.005, shade(colour, 0.74)],
    ] as const) {
      // Two layers, the outer one in the given colour and a darker lining 0.005 further in, whose
      // normals point towards the neck.
      const paint = readColour(tone);
      b.grid(16, 2, (u, v) => {
        // The gap is twice the opening: the usual 0.42 on each side leaves 0.84 radians free at
        // the front.
        const angle = open + (2 * Math.PI - 2 * open) * u;
        const [s, c] = [Math.sin(angle), Math.cos(angle)];
        // Starts slightly inside the neck, at 0.98, so no slit shows, and flares to the full size
        // at the top.
        const wide = 0.98 + (size - 0.98) * v - inner / rx;
        // The back reaches the full height and the sides 0.8 of it. The fourth power lifts the
        // front tips: at an angle of 0.42 they reach about 0.79 instead of 0.62.
        const rise = height * v * (0.8 - 0.2 * c + 0.25 * Math.max(0, c) ** 4);
        return b.vertex(
          [s * rx * wide, y - 0.012 + rise, cz + c * rz * wide],
          [inner ? -s : s, 0.2, inner ? -c : c],
          paint,
          u,
          v,
        );
      });
    }
  };
  const tank = (x: number, y: number, z: number, r: number, height: number, colour: Colour) =>
    b.at(x, y, z, () => {
      // The tube has no caps because the flattened domes close it. They add 0.62 of the radius at
      // each end, so a tank is taller than its height: 0.42 with radius 0.066 gives about 0.50.
      b.prism(12, r, r, -height / 2, r, r, height / 2, colour, { capTop: false, capBottom: false });
      for (const end of [-1, 1]) b.at(0, (end * height) / 2, 0, () => b.ellipsoid(r, r * 0.62, r, 12, 8, colour));
      b.prism(12, r * 1.05, r * 1.05, -0.012, r * 1.05, r * 1.05, 0.012, 0x3a3836);
    });
  return { b, cls, p, collar, tank };
}
type Gear = ReturnType<typeof gearOf>;

function wearZippet({ b, cls }: Gear): void {
  strap(
    b,
    cls,
    [
      [-1.1, 0.33],
      [-0.4, 0.22],
      [0.4, 0.04],
      [1.2, -0.12],
    ],
    0.032,
    0x6a5a40,
  );
  // The second half leaves from the same shoulder point and goes around the back. The angles run
  // on past -π instead of wrapping, or the strap would cut back across the front.
  strap(
    b,
    cls,
    [
      [-1.1, 0.33],
      [-2.2, 0.25],
      [-3.1, 0.1],
      [-4.7, -0.12],
    ],
    0.032,
    0x6a5a40,
  );
  pinned(b, cls, 0, 0.2, 0.006, () => b.box(0.02, 0.03, 0.004, 0xc8ccd0));
}

function wearKorvash({ b, cls, p, collar }: Gear): void {
  collar(0.07, 1.2, p.trim);
  strap(
    b,
    cls,
    [
      [-0.75, 0.36],
      [-0.2, 0.2],
      [0.4, 0.02],
      [0.95, -0.12],
    ],
    0.04,
    0x4a3a2a,
  );
  // The last angle, -5.2, is the same direction as about 1.08, close to where the front half ends
  // at 0.95.
  strap(
    b,
    cls,
    [
      [-0.75, 0.36],
      [-2.2, 0.28],
      [-3.3, 0.05],
      [-5.2, -0.12],
    ],
    0.04,
    0x4a3a2a,
  );
  // These places lie on the front strap: between its points (-0.2, 0.2) and (0.4, 0.02) an angle
  // of -0.03 gives a height of about 0.15. If the strap is moved, they must be moved with it.
  for (const [angle, y] of [
    [-0.33, 0.24],
    [-0.03, 0.15],
    [0.27, 0.06],
    [0.6, -0.03],
  ] as const)
    pinned(b, cls, angle, y, 0.03, () => {
      b.push(M4.rotZ(0.5));
      b.prism(9, 0.024, 0.024, -0.04, 0.027, 0.027, 0.018, 0x6a7248);
      b.prism(9, 0.026, 0.026, 0.018, 0.014, 0.014, 0.044, 0x585f3c);
      b.prism(6, 0.01, 0.01, 0.044, 0.01, 0.01, 0.058, 0x9a9a92);
      b.pop();
    });
  // Shoulder pieces, mirrored in place and in tilt by the side.
  for (const side of [-1, 1])
    b.push(M4.translate(side * 0.185, 0.385, -0.005), M4.rotZ(-side * 0.42))
      .box(0.11, 0.014, 0.075, p.trim)
      .pop();
}

function wearTorchel({ b, cls, p, collar, tank }: Gear): void {
  // Two tall tanks beside his head, and what they feed between them.
  for (const side of [-1, 1]) {
    // One tank is pale and the other has the colour of the cloth.
    tank(side * 0.13, 0.3, -0.225, 0.066, 0.42, side > 0 ? 0xb8b0a0 : p.cloth);
    // Sits on the dome, whose top is at 0.3 + 0.21 + 0.041, about 0.55.
    b.at(side * 0.13, 0.555, -0.225, () => b.prism(8, 0.018, 0.018, -0.01, 0.018, 0.018, 0.03, 0x3a3836));
  }
  tank(0, 0.1, -0.235, 0.07, 0.14, 0x8a8478);
  // Arches from one valve to the other, so its ends depend on the places of the tanks.
  K.tube(
    b,
    [
      [-0.13, 0.58, -0.225],
      [0, 0.64, -0.225],
      [0.13, 0.58, -0.225],
    ],
    [0.011, 0.011, 0.011],
    6,
    0x3a3836,
  );
  // Leaves the back low down and bends around one side to the front.
  K.tube(
    b,
    [
      [-0.13, 0.05, -0.2],
      [-0.22, 0.02, -0.18],
      [-0.27, 0, -0.08],
      [-0.26, -0.02, 0.04],
      [-0.2, -0.04, 0.14],
    ],
    [0.016, 0.016, 0.016, 0.016, 0.016],
    7,
    0x2a2826,
  );
  for (const side of [-1, 1])
    strap(
      b,
      cls,
      [
        [side * 0.55, 0.36],
        [side * 0.5, 0.2],
        [side * 0.75, 0],
        [side * 1.5, -0.08],
      ],
      0.036,
      0x2e2a28,
    );
  collar(0.05, 1.2, 0x2e2a28);
}

function wearGrennik({ b, cls, p, collar }: Gear): void {
  collar(0.05, 1.25, p.trim);
  strap(
    b,
    cls,
    [
      [0.8, 0.38],
      [0.2, 0.22],
      [-0.4, 0.04],
      [-1, -0.1],
    ],
    0.05,
    p.leather,
  );
  // The same shoulder point as in the front half, now with growing angles, since this belt goes
  // around the other way.
  strap(
    b,
    cls,
    [
      [0.8, 0.38],
      [2.2, 0.28],
      [3.3, 0.08],
      [5.2, -0.1],
    ],
    0.05,
    p.leather,
  );
  for (const side of [-1, 1])
    b.push(M4.translate(side * 0.215, 0.395, -0.005), M4.rotZ(-side * 0.5))
      .ellipsoid(0.085, 0.036, 0.08, 10, 6, 0x4a443e)
      .pop();
  // A small keg on his back.
  b.push(M4.translate(0, 0.17, -0.205), M4.rotZ(0.35));
  profile(
    b,
    [
      [-0.13, 0.06, 0.06, 0],
      [0, 0.082, 0.082, 0],
      [0.13, 0.06, 0.06, 0],
    ],
    6,
    12,
    0x8a5a32,
    { capTop: true, capBottom: true },
  );
  // Hoops with a radius of 0.078, between the 0.06 of the keg's ends and the 0.082 of its belly,
  // so they stand out where they sit.
  for (const y of [-0.085, 0.085])
    b.at(0, y, 0, () => b.prism(12, 0.078, 0.078, -0.008, 0.078, 0.078, 0.008, 0x55585c));
  b.pop();
}

function wearHulmar({ b, cls }: Gear): void {
  // Cartridges on a belt from one shoulder to the other hip.
  strap(
    b,
    cls,
    [
      [-0.85, 0.43],
      [-0.3, 0.27],
      [0.35, 0.06],
      [1, -0.14],
    ],
    0.07,
    0x4a3626,
    0.008,
  );
  strap(
    b,
    cls,
    [
      [-0.85, 0.43],
      [-2.2, 0.32],
      [-3.3, 0.08],
      [-5.2, -0.14],
    ],
    0.07,
    0x4a3626,
    0.008,
  );
  for (let at = 0; at < 11; at++) {
    // Eleven places from one end to the other, k from 0 to 1. The straight line from (-0.62, 0.37)
    // to (0.88, -0.11) stays close to the bends of the belt, so both need changing together.
    const k = at / 10;
    pinned(b, cls, -0.62 + 1.5 * k, 0.37 - 0.48 * k, 0.02, () => {
      b.push(M4.rotZ(-0.75));
      b.prism(7, 0.013, 0.013, -0.045, 0.013, 0.013, 0.026, 0xc89a3c);
      // The tip starts at 0.026, where the case ends, and narrows from 0.012 to 0.003.
      b.prism(7, 0.012, 0.012, 0.026, 0.003, 0.003, 0.056, 0xa8643a);
      b.pop();
    });
  }
}

function wearTinkrel({ b, cls, p, collar }: Gear): void {
  for (const side of [-1, 1]) {
    strap(
      b,
      cls,
      [
        [side * 0.42, 0.16],
        [side * 0.6, 0.26],
        [side * 1, 0.35],
      ],
      0.04,
      p.trim,
    );
    // Continues from the shoulder point of the piece before. It stops at 2.8, short of π, so the
    // two ends stay apart on the back.
    strap(
      b,
      cls,
      [
        [side * 1, 0.35],
        [side * 2.3, 0.27],
        [side * 2.8, 0.1],
      ],
      0.04,
      p.trim,
    );
    // A prism stands upright, so the quarter turn lays it flat against the chest as a button.
    pinned(b, cls, side * 0.42, 0.165, 0.01, () =>
      b
        .push(M4.rotX(Math.PI / 2))
        .prism(9, 0.016, 0.016, -0.004, 0.016, 0.016, 0.005, 0xd0a848)
        .pop(),
    );
  }
  collar(0.035, 1.3, shade(p.cloth, 1.1));
  pinned(b, cls, -0.25, 0.09, 0.008, () => {
    b.box(0.012, 0.06, 0.01, 0xe0b040);
    b.at(0.022, 0.002, 0, () => b.box(0.009, 0.056, 0.01, 0xc8ccd0));
  });
}

function wearSalvik({ b, cls, p, collar }: Gear): void {
  collar(0.09, 1.34, p.trim);
  // His apparatus: a flat pack with a bent pipe that looks over his shoulder.
  b.push(M4.translate(0, 0.16, -0.165));
  b.box(0.24, 0.33, 0.12, 0x8a8e90);
  b.at(0, 0, -0.062, () => b.box(0.17, 0.2, 0.02, p.trim));
  b.at(0, 0.17, 0, () => b.box(0.26, 0.03, 0.14, 0x5a5e62));
  // The last radius is larger than the others, which widens the mouth of the pipe.
  K.tube(
    b,
    [
      [0.08, 0.17, 0],
      [0.08, 0.33, -0.01],
      [0.13, 0.37, 0.01],
    ],
    [0.02, 0.02, 0.03],
    8,
    0x5a5e62,
  );
  K.tube(
    b,
    [
      [-0.08, 0.17, 0],
      [-0.08, 0.27, -0.01],
    ],
    [0.016, 0.016],
    8,
    0x5a5e62,
  );
  // Keeps the first three parts of the trim colour and replaces the fourth with 0.4.
  b.at(-0.08, 0.29, -0.01, () => b.ellipsoid(0.026, 0.026, 0.026, 9, 6, [...readColour(p.trim).slice(0, 3), 0.4]));
  b.pop();
  for (const side of [-1, 1])
    strap(
      b,
      cls,
      [
        [side * 1, 0.37],
        [side * 0.62, 0.26],
        [side * 0.8, 0.1],
        [side * 1.5, 0.02],
      ],
      0.03,
      0x5a4a3a,
    );
}

function wearFarsel({ b, cls, p, collar }: Gear): void {
  collar(0.045, 1.4, shade(p.cloth, 1.12));
  strap(
    b,
    cls,
    [
      [0.9, 0.38],
      [0.25, 0.2],
      [-0.5, 0],
      [-1.2, -0.12],
    ],
    0.026,
    0x3e2c1e,
  );
  // A quiver of odds and ends, high over his left shoulder.
  b.push(M4.translate(0.03, 0.22, -0.14), M4.rotZ(-0.42));
  b.prism(10, 0.045, 0.04, -0.22, 0.055, 0.05, 0.2, 0x5e4228);
  for (const [x, z, high] of [
    [0, 0.01, 0.33],
    [0.024, -0.012, 0.29],
    [-0.02, -0.01, 0.31],
  ] as const) {
    // The shafts begin at 0.2, the rim of the quiver, so nothing is built inside it. A height of
    // 0.33 leaves 0.13 standing out.
    b.at(x, 0.2, z, () => b.prism(5, 0.005, 0.005, 0, 0.005, 0.005, high - 0.2, 0x8a6a42));
    b.at(x, high - 0.03, z, () => b.box(0.028, 0.06, 0.004, 0xe0d8c4));
  }
  b.pop();
}

function wearSlinque({ b, cls, p, collar }: Gear): void {
  for (const side of [-1, 1])
    b.push(M4.translate(side * 0.166, 0.376, -0.008), M4.rotZ(-side * 0.32))
      .ellipsoid(0.062, 0.022, 0.056, 10, 6, p.cloth)
      .pop();
  // Taller, wider and more open than the other collars: 0.62 on each side leaves a gap of 1.24
  // radians.
  collar(0.105, 1.62, p.cloth, 0.62);
  pinned(b, cls, 0.46, 0.24, 0.003, () => b.push(M4.rotZ(0.2)).box(0.042, 0.02, 0.006, 0xe8e4dc).pop());
}

function wearUsual({ collar }: Gear): void {
  collar(0.04, 1.3, 0xe4dccc);
}

/**
 * A cast member without an entry gets the plain low collar; of the ids that have clothes, this is
 * man.
 */
const GEAR: Readonly<Partial<Record<CastId, (worn: Gear) => void>>> = {
  zippet: wearZippet,
  korvash: wearKorvash,
  torchel: wearTorchel,
  grennik: wearGrennik,
  hulmar: wearHulmar,
  tinkrel: wearTinkrel,
  salvik: wearSalvik,
  farsel: wearFarsel,
  slinque: wearSlinque,
};

/** What is worn over a chest. */
export function buildGear(b: Builder, cls: CastId, p: Palette): void {
  // The bundle is made anew for each call and keeps nothing between casts.
  (GEAR[cls] ?? wearUsual)(gearOf(b, cls, p));
}
