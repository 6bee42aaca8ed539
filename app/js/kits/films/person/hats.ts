/*
 * Builds the hat of a look on a head of any shape and tells the hair from where on it is pressed
 * down. The hat is first resolved into its kind and colours, together with tools for rings, brims
 * and ribbons that are already fitted to the head; the builder found for the kind then draws with
 * them. Widths are shares of the head, while heights above the rim are plain lengths. Most kinds
 * are drawn in a frame raised and tilted to the rim, but headphones, ears and the halo come after
 * it is undone and are measured from the middle of the head.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { lerp } from '../frame.ts';
import { type HeadShape, headPt } from '../head.ts';
import { K } from '../kit.ts';
import type { PersonLook } from './look.ts';

/**
 * A new kind also needs a builder in HATS or a branch in buildHat. The table is partial, so
 * without one it compiles and draws nothing.
 */
export const hatKinds = [
  'cap',
  'beanie',
  'top',
  'bowler',
  'fedora',
  'cowboy',
  'straw',
  'witch',
  'wizard',
  'crown',
  'helmet',
  'hard',
  'officer',
  'chef',
  'beret',
  'headband',
  'turban',
  'party',
  'graduate',
  'santa',
  'pirate',
  'headphones',
  'ears',
  'halo',
  'hood',
] as const;
export type HatKind = (typeof hatKinds)[number];

/** Above this pitch a hat presses the hair down; nothing where it does not. */
export function hatLine({ hat }: PersonLook): number | undefined {
  const kind = typeof hat === 'string' ? hat : hat?.[0];
  // The kinds listed here rest on the hair or float above it, so it keeps its full height. The
  // rest share one line at pitch 0.42.
  return !kind || ['headband', 'headphones', 'ears', 'halo', 'crown', 'party'].includes(kind) ? undefined : 0.42;
}

/** Rings above the brim: height, share of the head's width, how far they lie back. */
type Crown = readonly (readonly [y: number, wide: number, back?: number])[];

/** What all hats are made with, in the size of a head. */
function hatterOf(b: Builder, hat: NonNullable<PersonLook['hat']>, h: HeadShape) {
  const [kind, given, band] = typeof hat === 'string' ? [hat] : hat;
  // The colour given wins, then that of the kind, then a dull blue, which is what cap, beanie and
  // hood fall back on. A given black is 0 and still counts, since only a missing value is passed
  // over.
  const colour: Colour = given ?? colours[kind] ?? 0x3a4660;
  // Half the width and depth of the head with 0.015 to spare, which leaves room for the pressed
  // hair.
  const [rx, rz] = [h.rx * 0.95 + 0.015, h.rz * 1.0 + 0.015];
  // Joins rings from the bottom to the top into one skin. A last ring of width 0 closes the top;
  // without it the hat stays open. The paint goes from 1 - light below to 1 + light above.
  const crown = (rings: Crown, paint: Colour, sides = 20, light = 0.1) => {
    b.grid(sides, rings.length - 1, (u, v) => {
      const at = Math.round(v * (rings.length - 1));
      const [y, wide, back = 0] = rings[at]!;
      const [low, high] = [rings[Math.max(0, at - 1)]!, rings[Math.min(rings.length - 1, at + 1)]!];
      // Tilts the normal upwards where the hat narrows, judged from the rings on either side. The
      // floor of 0.004 keeps the division sound where rings lie level or dip, as in the dent of a
      // fedora.
      const slope = ((low[1] - high[1]) * rx) / Math.max(0.004, high[0] - low[0]);
      const angle = (u * 2 - 1) * Math.PI;
      const [s, c] = [Math.sin(angle), Math.cos(angle)];
      return b.vertex(
        [s * rx * wide, y, c * rz * wide - back],
        [s, slope, c],
        readColour(shade(paint, 1 - light + v * light * 2)),
      );
    });
  };
  // Two sheets 0.005 apart, the lower one darker and facing down, so the brim can be seen from
  // both sides.
  const brim = (wide: number, curl: number, paint: Colour, drop = 0) => {
    for (const side of [0, 1])
      b.grid(28, 2, (u, v) => {
        const angle = (u * 2 - 1) * Math.PI;
        const out = 1 + (wide - 1) * v;
        const [s, c] = [Math.sin(angle), Math.cos(angle)];
        // The curl lifts the sides and the drop lowers the front. Both grow with the square of the
        // way out, so the brim leaves the crown flat and bends towards its rim.
        const up = curl * s * s * v * v - drop * v * v * Math.max(0, c) ** 2;
        return b.vertex(
          [s * rx * out, up + side * 0.005, c * rz * out],
          [0, side ? 1 : -1, 0],
          readColour(shade(paint, side ? 1 : 0.6)),
        );
      });
  };
  // Slightly wider than the crown it goes around, or the two would lie in the same place. A hat
  // that is wider at the rim has to pass its own width.
  const ribbon = (paint: Colour, height = 0.022, wide = 1.02) =>
    crown(
      [
        [0.001, wide],
        [height, wide],
      ],
      paint,
      20,
      0,
    );
  return { b, kind, band, colour, rx, rz, crown, brim, ribbon };
}
type Hatter = ReturnType<typeof hatterOf>;

function wearCap({ b, band, colour, rx, rz, crown }: Hatter): void {
  crown(
    [
      [-0.006, 1.03],
      [0.02, 1.04],
      [0.05, 0.92, 0.002],
      [0.07, 0.6, 0.004],
      [0.078, 0, 0.004],
    ],
    colour,
  );
  // The peak takes the second colour if there is one, otherwise a darker shade of the cap.
  visor(b, rx, rz, band ?? shade(colour, 0.8));
  b.at(0, 0.078, -0.004, () => b.ellipsoid(0.008, 0.005, 0.008, 8, 4, band ?? colour));
}

function wearOfficer({ b, band, colour, rx, rz, crown, ribbon }: Hatter): void {
  // The plate jumps from 1.03 to 1.36 within 0.02, so it juts out over the band. The ribbon, at
  // 1.045, lies just outside the part below.
  crown(
    [
      [-0.004, 1.02],
      [0.03, 1.03],
      [0.05, 1.36, 0.004],
      [0.062, 1.3, 0.006],
      [0.066, 0, 0.006],
    ],
    colour,
  );
  ribbon(band ?? 0x1c1e26, 0.028, 1.045);
  visor(b, rx, rz, 0x14151a, 0.7);
  b.at(0, 0.03, rz * 1.14, () => b.ellipsoid(0.013, 0.015, 0.005, 8, 6, [0.95, 0.8, 0.35, 0.2]));
}

function wearBeanie({ b, band, colour, crown, ribbon }: Hatter): void {
  crown(
    [
      [-0.03, 1.08],
      [0.004, 1.1],
      [0.005, 1.05],
      [0.04, 1.0],
      [0.07, 0.72],
      [0.088, 0.3],
      [0.092, 0],
    ],
    colour,
  );
  ribbon(band ?? shade(colour, 0.8), 0.001, 1.11);
  b.at(0, 0.1, 0, () => b.ellipsoid(0.02, 0.019, 0.02, 9, 6, band ?? shade(colour, 1.3)));
}

function wearTop({ band, colour, crown, brim, ribbon }: Hatter): void {
  // It narrows a little and flares again, and the last two rings are only 0.002 apart, which makes
  // a flat lid.
  crown(
    [
      [0, 1],
      [0.06, 0.97],
      [0.135, 1.08],
      [0.137, 0],
    ],
    colour,
  );
  ribbon(band ?? 0x8a2c34, 0.026);
  brim(1.42, 0.014, colour);
}

function wearBowler({ band, colour, crown, brim, ribbon }: Hatter): void {
  crown(
    [
      [0, 1],
      [0.04, 1.01],
      [0.07, 0.84],
      [0.088, 0.48],
      [0.093, 0],
    ],
    colour,
  );
  ribbon(band ?? shade(colour, 0.5), 0.018);
  brim(1.36, 0.012, colour);
}

function wearFedora({ kind, band, colour, crown, brim, ribbon }: Hatter): void {
  // Fedora, cowboy and straw share this crown and differ in the brim. The rings sink from 0.084 to
  // 0.072 towards the middle, which presses the dent into the top.
  const isWide = kind !== 'fedora';
  crown(
    [
      [0, 1],
      [0.05, 0.93],
      [0.084, 0.74],
      [0.08, 0.4],
      [0.072, 0],
    ],
    colour,
  );
  ribbon(band ?? shade(colour, 0.45), 0.02);
  brim(
    kind === 'straw' ? 2 : isWide ? 1.85 : 1.55,
    kind === 'cowboy' ? 0.05 : 0.006,
    colour,
    kind === 'fedora' ? 0.014 : 0.004,
  );
}

function wearWitch({ b, kind, band, colour, rx, rz, crown, brim, ribbon }: Hatter): void {
  // The third number moves each ring further back, up to 0.052, so the tip bends over.
  crown(
    [
      [0, 1],
      [0.06, 0.8, 0.002],
      [0.12, 0.52, 0.01],
      [0.17, 0.27, 0.028],
      [0.2, 0.05, 0.052],
    ],
    colour,
  );
  ribbon(band ?? 0x8a4ab0, 0.024);
  if (kind === 'witch') brim(2.05, 0.008, colour);
  else
    for (let star = 0; star < 7; star++) {
      // Each star is 2.1 radians further round and 0.017 higher than the last, a spiral over the
      // cone. The width shrinks from 0.92 to 0.45 on the way, so the stars stay near the narrowing
      // cloth.
      const [angle, y] = [star * 2.1, 0.035 + star * 0.017];
      const wide = lerp(0.92, 0.45, star / 6);
      b.at(Math.sin(angle) * rx * wide, y, Math.cos(angle) * rz * wide - 0.004, () =>
        b.ellipsoid(0.008, 0.008, 0.008, 5, 3, [1, 0.88, 0.4, 0.5]),
      );
    }
}

function wearCrown({ b, band, colour, rx, rz, crown }: Hatter): void {
  b.at(0, 0.022, 0, () => {
    crown(
      [
        [0, 1.06],
        [0.026, 1.1],
      ],
      colour,
      20,
      0,
    );
    for (let at = 0; at < 8; at++) {
      const angle = (at / 8) * 2 * Math.PI;
      // Placed near the upper rim and turned to face outwards. The pop at the end of the chain
      // below undoes this push, so each point starts from the same frame.
      b.push(M4.translate(Math.sin(angle) * rx * 1.09, 0.024, Math.cos(angle) * rz * 1.09), M4.rotY(angle));
      b.prism(4, 0.019, 0.004, 0, 0.001, 0.001, 0.036, colour);
      b.at(0, 0.038, 0, () => b.ellipsoid(0.006, 0.006, 0.006, 6, 4, band ?? 0xe83a4a)).pop();
    }
  });
}

function wearHelmet({ b, band, colour, rz, crown, ribbon }: Hatter): void {
  crown(
    [
      [-0.08, 1.16],
      [-0.02, 1.19],
      [0.03, 1.14],
      [0.065, 0.86],
      [0.085, 0.4],
      [0.09, 0],
    ]
      .map((ring) => ring as [number, number])
      .filter(([y]) => y > -0.05),
    colour,
  );
  ribbon(band ?? shade(colour, 0.6), 0.012, 1.2);
  // The crest is an arc over the middle from front to back, thin at both ends. Six angles go with
  // six radii.
  K.tube(
    b,
    [0.2, 0.7, 1.2, 1.7, 2.2, 2.7].map((a) => [0, Math.sin(a) * 0.09 + 0.004, Math.cos(a) * rz * 1.14]),
    [0.006, 0.013, 0.016, 0.016, 0.013, 0.006],
    7,
    band ?? 0xc8303a,
  );
}

function wearHard({ b, colour, rz, crown, brim }: Hatter): void {
  crown(
    [
      [0, 1.1],
      [0.04, 1.06],
      [0.07, 0.84],
      [0.088, 0.4],
      [0.092, 0],
    ],
    colour,
  );
  brim(1.3, 0, colour, 0.008);
  K.tube(
    b,
    [0.3, 0.9, 1.57, 2.2, 2.8].map((a) => [0, Math.sin(a) * 0.092, Math.cos(a) * rz * 1.05]),
    [0.007, 0.01, 0.011, 0.01, 0.007],
    6,
    shade(colour, 1.08),
  );
}

function wearChef({ colour, crown }: Hatter): void {
  crown(
    [
      [0, 1.02],
      [0.06, 1.0],
      [0.075, 1.34],
      [0.11, 1.46],
      [0.138, 1.1],
      [0.146, 0],
    ],
    colour,
  );
}

function wearBeret({ b, colour, crown }: Hatter): void {
  crown(
    [
      [0, 1.02],
      [0.012, 1.3, 0.006],
      [0.03, 1.34, 0.012],
      [0.05, 0.9, 0.014],
      [0.056, 0, 0.012],
    ],
    colour,
  );
  b.at(0, 0.06, -0.012, () => b.ellipsoid(0.004, 0.01, 0.004, 6, 4, colour));
}

function wearHeadband({ colour, crown }: Hatter): void {
  crown(
    [
      [-0.004, 1.03],
      [0.018, 1.02],
    ],
    colour,
    22,
    0,
  );
}

function wearTurban({ b, band, colour, rx, rz }: Hatter): void {
  for (let at = 0; at < 5; at++) {
    // Nineteen points for eighteen steps: the last repeats the first and closes the ring.
    const ring = Array.from({ length: 19 }, (_, step) => {
      const angle = (step / 18) * 2 * Math.PI;
      // The rolls shrink ever faster, from 1.04 through 0.995, 0.86 and 0.635 to 0.32, which
      // rounds the top. They also tip forwards and backwards in turn, so they seem to be wound
      // across each other.
      const wide = 1.04 - at * at * 0.045;
      return [
        Math.sin(angle) * rx * wide,
        at * 0.019 + 0.014 * Math.cos(angle) * (at % 2 ? 1 : -1),
        Math.cos(angle) * rz * wide,
      ];
    });
    K.tube(
      b,
      ring,
      ring.map(() => 0.0185),
      7,
      shade(colour, at % 2 ? 0.92 : 1.04),
    );
  }
  b.at(0, 0.03, rz * 1.18, () => b.ellipsoid(0.011, 0.014, 0.007, 8, 6, band ?? 0xd03a5a));
}

function wearParty({ b, band, colour }: Hatter): void {
  // The cone stands on top of the head, so it is lifted clear of the rim and has a radius of its
  // own instead of the head's.
  b.at(0, 0.052, 0, () => {
    b.prism(14, 0.045, 0.045, 0, 0.002, 0.002, 0.115, colour);
    for (let at = 0; at < 3; at++)
      b.prism(
        14,
        0.046 - at * 0.014,
        0.046 - at * 0.014,
        at * 0.034 + 0.004,
        0.0415 - at * 0.014,
        0.0415 - at * 0.014,
        at * 0.034 + 0.016,
        band ?? 0xffd23a,
        { capTop: false, capBottom: false },
      );
    b.at(0, 0.116, 0, () => b.ellipsoid(0.013, 0.013, 0.013, 8, 5, band ?? 0xffd23a));
  });
}

function wearGraduate({ b, band, colour, crown }: Hatter): void {
  crown(
    [
      [-0.004, 1.04],
      [0.05, 0.98],
    ],
    colour,
  );
  // The eighth turn points a corner of the board straight ahead.
  b.push(M4.translate(0, 0.058, 0), M4.rotY(Math.PI / 4))
    .box(0.2, 0.008, 0.2, colour)
    .pop();
  K.tube(
    b,
    [
      [0, 0.064, 0],
      [0.1, 0.064, 0.03],
      [0.112, 0.02, 0.034],
    ],
    [0.003, 0.003, 0.006],
    5,
    band ?? 0xf0c040,
  );
}

function wearSanta({ b, band, colour, rx, rz, crown }: Hatter): void {
  // The last ring lies lower than the one before and 0.085 back, so the tip flops over behind. The
  // ball is set by hand near that end and has to move with it.
  crown(
    [
      [0, 1.04],
      [0.05, 0.9, 0.002],
      [0.09, 0.6, 0.016],
      [0.105, 0.34, 0.05],
      [0.088, 0.16, 0.085],
    ],
    colour,
  );
  K.tube(
    b,
    Array.from({ length: 19 }, (_, at) => [
      Math.sin((at / 18) * 2 * Math.PI) * rx * 1.06,
      0,
      Math.cos((at / 18) * 2 * Math.PI) * rz * 1.06,
    ]),
    Array(19).fill(0.017),
    7,
    band ?? 0xf6f4ee,
  );
  b.at(0, 0.075, -0.1, () => b.ellipsoid(0.022, 0.022, 0.022, 9, 6, band ?? 0xf6f4ee));
}

function wearPirate({ b, band, colour, rx, rz, crown }: Hatter): void {
  crown(
    [
      [0, 1.02],
      [0.05, 0.9],
      [0.066, 0.5],
      [0.07, 0],
    ],
    colour,
  );
  // The second sheet lies 0.005 further back, darker and with its normals turned round, as the
  // other side of the cloth.
  for (const side of [0, 0.005])
    b.grid(24, 2, (u, v) => {
      const angle = (u * 2 - 1) * Math.PI;
      const [s, c] = [Math.sin(angle), Math.cos(angle)];
      // The brim reaches out 80 percent at the sides. It stands 0.088 high in front and behind but
      // 0.028 at the sides, so it reads as folded up with a point at either side.
      const out = 1 + v * (0.3 + 0.5 * s * s);
      return b.vertex(
        [s * rx * out, v * (0.028 + 0.06 * c * c), c * rz * (1 + v * 0.16) - side],
        [0, 0.3, side ? -c : c],
        readColour(shade(colour, side ? 0.7 : 1)),
      );
    });
  b.at(0, 0.05, rz * 1.19, () => b.ellipsoid(0.016, 0.017, 0.005, 9, 6, band ?? 0xf2efe6));
}

function wearHood({ b, colour, rx, rz, crown }: Hatter): void {
  crown(
    [
      [-0.11, 1.1, 0.02],
      [-0.05, 1.2, 0.02],
      [0.01, 1.18, 0.016],
      [0.05, 1.0, 0.016],
      [0.08, 0.6, 0.018],
      [0.09, 0, 0.02],
    ]
      .map((ring) => ring as [number, number, number])
      .filter(([y]) => y > -0.02),
    colour,
  );
  for (const side of [-1, 1])
    b.grid(7, 5, (u, v) => {
      // Starts 0.95 radians from straight ahead and ends at the back, so the two halves meet there
      // and leave the face free.
      const angle = side * lerp(0.95, Math.PI, u);
      return b.vertex(
        [Math.sin(angle) * rx * 1.22, lerp(-0.15, 0, v), Math.cos(angle) * rz * 1.2 - 0.016],
        [Math.sin(angle), 0, Math.cos(angle)],
        readColour(shade(colour, 0.95)),
      );
    });
}

const HATS: Readonly<Partial<Record<HatKind, (worn: Hatter) => void>>> = {
  cap: wearCap,
  officer: wearOfficer,
  beanie: wearBeanie,
  top: wearTop,
  bowler: wearBowler,
  fedora: wearFedora,
  cowboy: wearFedora,
  straw: wearFedora,
  witch: wearWitch,
  wizard: wearWitch,
  crown: wearCrown,
  helmet: wearHelmet,
  hard: wearHard,
  chef: wearChef,
  beret: wearBeret,
  headband: wearHeadband,
  turban: wearTurban,
  party: wearParty,
  graduate: wearGraduate,
  santa: wearSanta,
  pirate: wearPirate,
  hood: wearHood,
};

/** Sits on a head of any shape. */
export function buildHat(b: Builder, { hat }: PersonLook, h: HeadShape): void {
  if (!hat) return;
  const hatter = hatterOf(b, hat, h);
  const { kind, colour, band } = hatter;
  // Moves to the rim: up by 0.4 of the head's half height, a little back and slightly tilted. The
  // pop must come before the kinds below, which count from the middle of the head.
  b.push(M4.translate(0, h.ry * 0.4, -0.004), M4.rotX(-0.1));
  HATS[kind]?.(hatter);
  b.pop();
  if (kind === 'headphones' || kind === 'ears') overHead(b, kind, h, colour, band);
  if (kind === 'halo') {
    const ring = Array.from({ length: 19 }, (_, at) => [
      Math.sin((at / 18) * 2 * Math.PI) * 0.062,
      h.ry * 1.5,
      Math.cos((at / 18) * 2 * Math.PI) * 0.062,
    ]);
    K.tube(
      b,
      ring,
      ring.map(() => 0.0055),
      6,
      [1, 0.9, 0.45, 0.9],
    );
  }
}

/**
 * Read when a hat is built, not while the module loads, so it may stand below its user.
 */
const colours: Partial<Record<HatKind, Colour>> = {
  top: 0x22222a,
  bowler: 0x2a2826,
  fedora: 0x5a4a3a,
  cowboy: 0x8a5a32,
  straw: 0xe8cc7a,
  witch: 0x3a2a5a,
  wizard: 0x2c3f8f,
  crown: [0.95, 0.76, 0.26, 0.12],
  helmet: 0xaab0ba,
  hard: 0xf2b632,
  officer: 0x26345a,
  chef: 0xf6f5f0,
  beret: 0x8a2c3a,
  headband: 0xd8443a,
  turban: 0xe8e0cc,
  party: 0xe8448a,
  graduate: 0x1e2028,
  santa: 0xc8262e,
  pirate: 0x201e24,
  headphones: 0x24262e,
  ears: 0x51192e,
};

function visor(b: Builder, rx: number, rz: number, colour: Colour, long = 1): void {
  for (const side of [0, 0.005])
    b.grid(12, 2, (u, v) => {
      // Covers 1.15 radians to each side of the front. The reach is 0.062 in the middle and almost
      // nothing at the ends, so the peak melts into the rim; an officer's is 70 percent as long.
      const angle = (u * 2 - 1) * 1.15;
      const [s, c] = [Math.sin(angle), Math.cos(angle)];
      const out = v * 0.062 * long * Math.max(0, Math.cos(angle * 1.3));
      return b.vertex(
        [s * rx * 1.04, side - 0.006 - v * 0.014 + c * 0.004, c * rz * 1.04 + out],
        [0, side ? 1 : -1, 0.2],
        readColour(shade(colour, side ? 1 : 0.6)),
      );
    });
}

function overHead(b: Builder, kind: HatKind, h: HeadShape, colour: Colour, band?: Colour): void {
  const bow = Array.from({ length: 13 }, (_, at) => {
    // From just above one ear over the top to the other, with some space left for the hair.
    const angle = ((at / 12) * 2 - 1) * 1.5;
    return [Math.sin(angle) * (h.rx + 0.024), Math.cos(angle) * (h.ry + 0.026), -0.006];
  });
  K.tube(
    b,
    bow,
    bow.map(() => 0.0062),
    6,
    colour,
  );
  for (const side of [-1, 1]) {
    if (kind === 'headphones') {
      // Lays the round cup on its side, so that it faces the ear.
      b.push(M4.translate(side * (h.rx + 0.018), 0, -0.004), M4.rotZ(Math.PI / 2));
      b.prism(14, 0.034, 0.036, -0.013, 0.034, 0.036, 0.013, colour);
      // Narrower than the cup but 0.002 longer at each end, so the pad shows on both faces.
      b.prism(14, 0.024, 0.026, -0.015, 0.024, 0.026, 0.015, band ?? shade(colour, 2));
      b.pop();
      continue;
    }
    const [x, y, z] = headPt(h, side * 0.9, 1.02, 1.22);
    // The sign of side tips each ear outwards. The inner ear is drawn in the same frame, slightly
    // in front, and so tilts along.
    b.push(M4.translate(x, y, z - 0.02), M4.rotZ(-0.4 * side));
    b.prism(3, 0.032, 0.014, 0, 0.002, 0.002, 0.07, colour);
    b.at(0, 0.006, 0.009, () => b.prism(3, 0.018, 0.005, 0, 0.002, 0.002, 0.045, band ?? 0xf07aa8));
    b.pop();
  }
}
