/*
 * Builds legs, feet, arms, necks and a rolled-down hood from round tubes and simple solids. One
 * tube routine serves thighs, shins and both parts of an arm: it takes a length, two radii and a
 * list of colour bands, and the bands decide where a boot, sleeve or glove begins. Parts are drawn
 * in the frame of their own joint and hang down along -y. The rings that hide a colour border are
 * placed afterwards, from the same shares and radii, so bands and rings have to change together.
 */
import { K } from '#kits/films/kit.ts';
import { loft as ringLoft } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { loft } from '#lib/gpu/shapes.ts';
import { ARMS, D, HEAD, LIMBS, type Palette } from './cast-measures.ts';
import type { CastId, Point, Side } from './types.ts';

/** Colours that begin at these shares of a limb. */
type Bands = readonly (readonly [from: number, colour: Colour])[];

/** A limb hangs down from its joint and is round at both ends, so that a bent one stays closed. `bulge` thickens its middle. */
export function limbTube(
  b: Builder,
  length: number,
  [top, bottom]: Point,
  bands: Bands,
  sides: number,
  bulge = 0,
): void {
  // Bands must be in ascending order, as the last one that has begun wins. Below the first band's
  // start it falls back to the first colour.
  const colourAt = (f: number) => bands.findLast(([from]) => from <= f)?.[1] ?? bands[0]![1];
  // Band starts get rings of their own, so a border falls where it was asked for; the Set drops
  // doubles such as 0.3, which would give two rings at one height. Sorting from 1 down to 0 makes
  // the heights rise.
  const shares = [...new Set([0, 0.3, 0.65, 1, ...bands.map(([from]) => from)])].sort((a, c) => c - a);
  // The bulge is greatest at 0.4 of the length and gone from 0.8 on, so both ends keep their plain
  // radii and fit the rounded caps.
  const radius = (f: number) => (top! + (bottom! - top!) * f) * (1 + bulge * Math.sin(Math.PI * Math.min(1, f * 1.25)));
  // The tiny step back gives a ring on a border the colour above it. At f = 0 it lands before the
  // first band, which is why colourAt needs its fallback.
  const rings = shares.map((f) => ({ y: -f * length, rx: radius(f), col: colourAt(f - 1e-6) }));
  // Three rings of a half sphere. With 1.0001 the last one keeps a radius of 0.01 r instead of
  // shrinking to a point.
  const end = (at: number, r: number, colour: Colour, up: 1 | -1, high = 1) =>
    [0.55, 0.9, 1].map((k) => ({ y: at + up * r * k * high, rx: r * Math.sqrt(1.0001 - k * k), col: colour }));
  // Reversed because `end` counts outward from the limb, while the loft is given its rings from
  // the lowest to the highest.
  const foot = end(-length, bottom!, colourAt(1), -1).reverse();
  const head = end(0, top!, colourAt(0), 1, 0.72);
  loft(b, [...foot, ...rings, ...head], sides, colourAt(0), { capTop: false, capBottom: false });
}

/** A cuff, a sock, a rolled-up sleeve: a ring around a limb. */
const cuff = (b: Builder, y: number, r: number, height: number, colour: Colour) =>
  b.prism(10, r, r, y - height / 2, r * 1.03, r * 1.03, y + height / 2, colour);

export function buildLeg(b: Builder, cls: CastId, part: 'thigh' | 'shin', palette: Palette): void {
  const { thigh, shin } = D[cls];
  const cloth = cls === 'torchel' ? palette.cloth : palette.pants;
  if (part === 'thigh') {
    limbTube(b, thigh, LIMBS[cls].thigh, [[0, cloth]], 10, 0.05);
    if (cls === 'tinkrel') kneePad(b, thigh, LIMBS[cls].thigh[1]!);
    return;
  }
  const radii = LIMBS[cls].shin;
  // Share of the shin at which the boot begins, so a small number means a high boot; the palette's
  // own value goes first.
  const top =
    palette.bootTop ?? (cls === 'zippet' ? 0.82 : cls === 'slinque' || cls === 'salvik' || cls === 'man' ? 0.88 : 0.55);
  limbTube(
    b,
    shin,
    radii,
    [
      [0, cloth],
      [top, palette.boot],
    ],
    10,
    0.06,
  );
  const low = radii[1]!;
  // The radius at the boot's edge, without the bulge; the factor 1.16 below more than covers the
  // 6% that the bulge can add.
  const ankleRing = radii[0]! + (low - radii[0]!) * top;
  // With a shin of 0.445 this sock spans -0.366 to -0.336, and the boot, from -0.365 on, begins
  // just inside its lower edge.
  if (cls === 'zippet')
    b.prism(10, 1.12 * low, 1.12 * low, -0.8 * shin - 0.01, 1.15 * low, 1.15 * low, -0.8 * shin + 0.02, 0xe8e2d4);
  else if (top < 0.8) cuff(b, -top * shin, ankleRing * 1.16, 0.024, shade(palette.boot, 1.5));
  if (cls === 'korvash')
    for (let wrap = 0; wrap < 3; wrap++) cuff(b, -shin * (0.3 + 0.08 * wrap), radii[0]! * 0.99, 0.012, 0x8a7a58);
}

/**
 * Sits at the lower end of the thigh and moves with it, not with the shin.
 */
const kneePad = (b: Builder, thigh: number, r: number) =>
  b.at(0, -thigh, r * 0.72, () => b.ellipsoid(r * 0.72, r * 0.9, r * 0.5, 9, 6, 0x3a3632));

export function buildFoot(b: Builder, cls: CastId, palette: Palette): void {
  const [w, h, l] = LIMBS[cls].foot as [number, number, number];
  // The origin is the ankle. Moving the shapes forward makes the toes reach further than the heel.
  b.at(0, -0.035, 0.04, () => b.ellipsoid(w, 0.55 * h, 0.55 * l, 9, 5, palette.boot));
  b.at(0, -0.06, 0.05, () => b.prism(14, 0.98 * w, 0.535 * l, -0.011, w, 0.54 * l, 0.011, palette.sole));
  // This shaft goes 0.06 up past the ankle and overlaps the shin, so a bent ankle shows no gap.
  b.at(0, 0, -0.005, () => b.prism(9, 0.9 * w, 0.9 * w, -0.03, 0.85 * w, 0.85 * w, 0.06, palette.boot));
  // A high instep: without it a boot would be a slipper.
  b.at(0, -0.026, 0.055, () => b.ellipsoid(w * 0.96, 0.044, l * 0.46, 10, 6, palette.boot));
}

export function buildNeck(b: Builder, cls: CastId, palette: Palette): void {
  const n = HEAD[cls].neck;
  // Slinque's palette has to carry a mask colour, as the neck is drawn in it.
  const col = palette.neck ?? (cls === 'slinque' ? palette.mask! : cls === 'torchel' ? palette.cloth : palette.skin);
  // The tube starts below the neck's joint and ends above it, to run into chest and head, and
  // leans slightly forward on the way.
  ringLoft(
    b,
    [
      { y: -0.08, rx: 1.12 * n, rz: 1.08 * n, cz: 0, col },
      { y: 0, rx: n, rz: 0.98 * n, cz: 0.005, col },
      { y: 0.1, rx: 0.95 * n, rz: 0.95 * n, cz: 0.012, col },
    ],
    14,
  );
}

/** A hood that lies rolled down around the neck. */
export function chestHood(b: Builder, { sleeve }: Palette): void {
  // The arc runs from 0.15 pi to 1.85 pi and leaves the throat open at angle 0. It rises by up to
  // 0.05 towards the back.
  const points = Array.from({ length: 13 }, (_, i) => {
    const a = 0.15 * Math.PI + (i / 12) * 1.7 * Math.PI;
    return [0.12 * Math.sin(a), 0.45 + 0.05 * Math.max(0, -Math.cos(a)), 0.1 * Math.cos(a) - 0.02];
  });
  K.tube(
    b,
    points,
    points.map(() => 0.045),
    7,
    sleeve,
  );
  b.at(0, 0.36, -0.13, () => b.ellipsoid(0.1, 0.11, 0.05, 9, 6, sleeve));
  // The lining reaches 0.01 further forward than the cloth behind it, so it shows inside the hood.
  b.at(0, 0.37, -0.11, () => b.ellipsoid(0.07, 0.08, 0.04, 8, 5, 0xa82422));
}

/** Where sleeves end, and what follows. */
function sleeves(cls: CastId, side: Side, p: Palette): { upper: Bands; fore: Bands } {
  const { sleeve, skin, glove, trim, leather } = p;
  const whole: Bands = [[0, sleeve]];
  // A forearm starts in the colour in which its upper arm ends, so no border falls on the elbow.
  // The second band is also where buildArm puts its ring.
  const table: Record<CastId, { upper: Bands; fore: Bands }> = {
    zippet: {
      upper: [
        [0, p.cloth],
        [0.42, skin],
      ],
      fore: [
        [0, skin],
        [0.62, glove],
      ],
    },
    korvash: {
      upper: whole,
      fore: [
        [0, sleeve],
        [0.8, trim],
      ],
    },
    torchel: {
      upper: whole,
      fore: [
        [0, sleeve],
        [0.42, glove],
      ],
    },
    grennik: {
      upper: whole,
      fore: [
        [0, sleeve],
        [0.3, skin],
      ],
    },
    hulmar: {
      upper: [
        [0, sleeve],
        [0.5, skin],
      ],
      fore: [
        [0, skin],
        [0.78, glove],
      ],
    },
    tinkrel: {
      upper: whole,
      fore:
        side === 'R'
          ? [
              [0, sleeve],
              [0.2, skin],
              [0.4, glove],
            ]
          : [
              [0, sleeve],
              [0.2, skin],
            ],
    },
    salvik: {
      upper: whole,
      fore: [
        [0, sleeve],
        [0.7, glove],
      ],
    },
    farsel: {
      upper: whole,
      fore: [
        [0, sleeve],
        [0.22, skin],
        [0.66, leather],
      ],
    },
    slinque: {
      upper: whole,
      fore: [
        [0, sleeve],
        [0.9, 0xece8e0],
      ],
    },
    man: {
      upper: whole,
      fore: [
        [0, sleeve],
        [0.93, 0xe4dccc],
      ],
    },
  };
  return table[cls];
}

export function buildArm(b: Builder, cls: CastId, part: 'upper' | 'fore', side: Side, palette: Palette): void {
  const radii = ARMS[cls][part];
  const length = D[cls][part];
  const bands = sleeves(cls, side, palette)[part];
  limbTube(b, length, radii, bands, 10, part === 'upper' ? 0.08 : 0.05);
  // Sizes are factors on the arm's radius at that share: for torchel's glove at 0.42, (0.07 -
  // 0.008 * 0.42) * 1.22 is about 0.081.
  const ring = (f: number, size: number, height: number, colour: Colour) =>
    cuff(b, -f * length, (radii[0]! + (radii[1]! - radii[0]!) * f) * size, height, colour);
  const [, second] = bands;
  // One band means no border on this part, hence no ring.
  if (!second) return;
  const [from, colour] = second;
  if (cls === 'torchel' || cls === 'salvik') ring(from, 1.22, 0.05, colour);
  else if (cls === 'tinkrel' || cls === 'farsel' || cls === 'grennik')
    ring(from, 1.2, 0.035, shade(palette.sleeve, 1.12));
  else if (cls === 'korvash') ring(from, 1.18, 0.03, colour);
  else ring(from, 1.12, 0.018, part === 'upper' ? shade(palette.sleeve, 0.8) : shade(palette.glove, 0.85));
  // His right forearm has a third band, the glove, which the ring for the second band does not
  // cover.
  if (cls === 'tinkrel' && side === 'R' && part === 'fore') ring(0.42, 1.36, 0.045, palette.glove);
}
