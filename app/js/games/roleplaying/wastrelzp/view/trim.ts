/*
 * Adds the sewn details of a garment to a body that is being built. The exported function looks up
 * a recipe by name, and the recipe picks a material and colour, then lays patches, boxes and tubes
 * on the front of the body. The chosen material stays in force until the next choice, so the order
 * of calls inside a recipe decides what gets which colour. Patches are lists of rows, each a
 * height with a left and a right edge, running from top to bottom.
 */
import type { Triple3 } from '../rules/records.ts';
import type { HumanBuilder } from './human.ts';
import { vec } from './m4.ts';
import { tubeAlong } from './skin.ts';

/**
 * The colour is that of the garment; recipes darken it for details, or ignore it where the colours
 * are fixed.
 */
type Sew = (body: HumanBuilder, colour: Triple3) => void;

const pale: Triple3 = [206, 198, 180];
const metal: Triple3 = [200, 190, 160];
const darker = (colour: Triple3, by = 0.78): Triple3 => vec.mul(colour, by);

/** Buttons down the front, from a height in equal steps. */
function buttons(body: HumanBuilder, from: number, many: number, x = 0, tint = metal): void {
  // Replaces the current material and does not put the old one back, so recipes lay buttons last
  // or choose again afterwards.
  body.use('metalGrey', tint);
  for (let n = 0; n < many; n++) {
    const y = from - n * 0.085;
    // The height picks the bone that carries the button. On a shirt, 1.43, 1.345 and 1.26 go to
    // the chest, 1.175 and 1.09 to the spine. The front of the body faces negative z, so
    // subtracting brings the button outwards.
    body.mb.boneBox(
      y > 1.2 ? 'chest' : y > 1.04 ? 'spine' : 'hips',
      [x, y, body.surfaceZ(x, y) - 0.007],
      [0.012, 0.012, 0.006],
    );
  }
}
/** A strip down the front. */
const strip = (body: HumanBuilder, from: number, to: number, half: number, x = 0): void => {
  // Rows are about 0.06 apart, with at least two steps. From 1.48 to 0.98 this gives eight steps
  // and so nine rows.
  const many = Math.max(2, Math.round((from - to) / 0.06));
  body.patch(
    Array.from({ length: many + 1 }, (_, i) => {
      const y = from + ((to - from) * i) / many;
      return [y, x - half, x + half] as const;
    }),
  );
};
const pocket = (body: HumanBuilder, x: number, y: number, wide = 0.034, high = 0.07): void => {
  body.patch(
    [0, 0.5, 1].map((t) => [y - high * t, x - wide, x + wide] as const),
    0.006,
  );
  // The flap is 0.002 wider on each side and has a larger last number than the pocket, 0.009
  // against 0.006, to lie over it.
  body.patch(
    [
      [y + 0.004, x - wide - 0.002, x + wide + 0.002],
      [y - 0.014, x - wide - 0.002, x + wide + 0.002],
    ],
    0.009,
  );
};

/** An open neck with a shirt in it, and lapels on both sides down to a height. */
function opening(body: HumanBuilder, colour: Triple3, low: number, shirt: Triple3, tie?: Triple3): void {
  // Rows at or below the low point must go, since a negative base to the power 0.8 gives NaN. With
  // low = 1.28 the last height is dropped, with 1.24 all six stay.
  const rows = [1.525, 1.48, 1.43, 1.38, 1.33, 1.28].filter((y) => y > low + 0.01);
  // Half the width of the gap: 0.052 at the neck and zero at the low point. With low = 1.24 it is
  // about 0.029 at a height of 1.38.
  const wide = (y: number) => 0.052 * ((y - low) / (1.525 - low)) ** 0.8;
  body.use('cloth', shirt);
  body.patch([...rows.map((y) => [y, -wide(y), wide(y)] as const), [low, -0.002, 0.002]], 0.003);
  if (tie) {
    body.use('cloth', tie);
    body.patch(
      [
        [1.485, -0.014, 0.014],
        [1.46, -0.009, 0.009],
        [1.38, -0.016, 0.016],
        [low + 0.02, -0.012, 0.012],
      ],
      0.008,
    );
  }
  // Leaves the garment's own material in force, so callers choose again before they go on.
  body.use(body.outfit.mat, darker(colour, 0.84));
  for (const s of [-1, 1])
    body.patch(
      [
        ...rows.map((y) => {
          // The inner edge follows the shirt. The lapel is 0.034 wide from about 0.11 above the
          // low point upwards and narrows below that. On the left side the signs swap the two
          // edges, so they are sorted again for the row.
          const [a, b] = [wide(y) * s, (wide(y) + 0.034 * Math.min(1, (y - low) * 9)) * s];
          return [y, Math.min(a, b), Math.max(a, b)] as const;
        }),
        [low - 0.01, s > 0 ? 0 : -0.006, s > 0 ? 0.006 : 0],
      ],
      0.009,
    );
}
const straps = (body: HumanBuilder, from: number): void => {
  for (const s of [-1, 1])
    body.patch(
      [1.49, 1.45, 1.4, from].map((y) => {
        // The straps draw together towards the neck: starting from 1.36 they are 0.084 off the
        // middle there and about 0.076 at 1.49.
        const x = s * (0.084 - (y - from) * 0.06);
        return [y, x - 0.014, x + 0.014] as const;
      }),
      0.007,
    );
};

/**
 * The keys are the names that outfits give in their trim field, so renaming one means changing
 * both tables.
 */
const sewn: Readonly<Record<string, Sew>> = {
  shirt(body, colour) {
    body.use(body.outfit.mat, darker(colour, 0.86));
    strip(body, 1.48, 0.98, 0.014);
    pocket(body, 0.076, 1.36, 0.028, 0.062);
    buttons(body, 1.43, 5);
  },
  sweater(body, colour) {
    body.use('knit', darker(colour));
    // Two rings, one on the chest and one on the neck, make a raised collar that narrows upwards.
    body.mb.loft(
      [
        { c: [0, 1.506, 0.004], rx: 0.092, f: 0.074, bk: 0.082, b: 'chest' },
        { c: [0, 1.548, 0.005], rx: 0.068, f: 0.066, bk: 0.068, b: 'neck' },
      ],
      { sides: 14, double: true },
    );
    for (const [y, half] of [
      [1.34, 0.1],
      [1.3, 0.1],
    ] as const)
      body.patch(
        [
          [y, -half, half],
          [y - 0.014, -half, half],
        ],
        0.004,
      );
  },
  track(body, colour) {
    body.use('cloth', pale);
    strip(body, 1.5, 0.98, 0.005);
    for (const y of [1.37, 1.345])
      body.patch(
        [
          [y, -0.125, 0.125],
          [y - 0.013, -0.125, 0.125],
        ],
        0.004,
      );
    body.use('cloth', darker(colour));
  },
  jacket(body, colour) {
    body.use(body.outfit.mat, darker(colour, 0.7));
    strip(body, 1.49, 0.98, 0.012);
    for (const s of [-1, 1]) pocket(body, s * 0.08, 1.33, 0.034, 0.06);
    body.use('metalGrey', metal);
    strip(body, 1.48, 0.99, 0.003);
  },
  lapels(body, colour) {
    // The darkest channel must be above 170, so a bright but strongly coloured cloth does not
    // count as white.
    const isWhite = Math.min(...colour) > 170;
    const ties: readonly Triple3[] = [
      [120, 40, 44],
      [50, 70, 110],
      [70, 90, 60],
    ];
    // The red channel picks the tie, so the same cloth gets the same one: 82 leaves 1, the blue
    // tie. It has to be a whole number, or the lookup finds nothing and no tie is laid.
    opening(body, colour, 1.24, isWhite ? [120, 140, 160] : pale, body.fem ? undefined : ties[colour[0] % 3]);
    body.use(body.outfit.mat, darker(colour, 0.88));
    for (const s of [-1, 1]) pocket(body, s * 0.09, 1.0, 0.038, 0.075);
    pocket(body, 0.08, 1.36, 0.026, 0.03);
    buttons(body, 1.2, 3, 0.004, isWhite ? [150, 150, 146] : [50, 44, 40]);
  },
  robe(body, colour) {
    opening(body, colour, 1.14, [150, 150, 146]);
    body.use(body.outfit.mat, darker(colour, 0.86));
    pocket(body, -0.09, 0.96, 0.042, 0.09);
  },
  vest(body, colour) {
    opening(body, colour, 1.28, body.outfit.under ?? pale);
    body.use('canvas', darker(colour, 0.8));
    for (const s of [-1, 1]) {
      pocket(body, s * 0.09, 1.31, 0.034, 0.062);
      pocket(body, s * 0.085, 1.19, 0.038, 0.075);
    }
    buttons(body, 1.25, 2);
  },
  quilt(body, colour) {
    body.use('canvas', darker(colour, 0.72));
    // Thin seams on both sides; the outer pair starts lower, at 1.42 instead of 1.46.
    for (const x of [-0.12, -0.085, -0.05, 0.05, 0.085, 0.12])
      strip(body, Math.abs(x) > 0.1 ? 1.42 : 1.46, 0.86, 0.0022, x);
    strip(body, 1.49, 0.84, 0.014);
    buttons(body, 1.42, 6, 0, [70, 62, 54]);
  },
  coat(body, colour) {
    body.use(body.outfit.mat, darker(colour, 0.8));
    // The edge lies 0.03 off the middle, between two rows of buttons. It ends at 0.5, just above
    // the coat's hem of 0.46, and has to stay above it if the hem changes.
    strip(body, 1.49, 0.5, 0.01, 0.03);
    for (const s of [-1, 1]) pocket(body, s * 0.085, 1.35, 0.034, 0.05);
    for (const s of [-1, 1]) buttons(body, 1.42, 4, s * 0.034);
  },
  braid(body) {
    body.use('cloth', [206, 168, 70]);
    for (const y of [1.43, 1.37, 1.31, 1.25, 1.19, 1.13])
      body.patch(
        [
          [y, -0.062, 0.062],
          [y - 0.009, -0.062, 0.062],
        ],
        0.006,
      );
    strip(body, 1.49, 0.54, 0.005);
    buttons(body, 1.425, 4, 0, [226, 196, 110]);
  },
  dress(body) {
    body.use('cloth', pale);
    // The two halves of the collar mirror each other. Each row is written out for both sides so
    // that the left edge comes first.
    for (const s of [-1, 1])
      body.patch(
        [
          [1.506, s > 0 ? 0.002 : -0.07, s > 0 ? 0.07 : -0.002],
          [1.478, s > 0 ? 0.004 : -0.078, s > 0 ? 0.078 : -0.004],
          [1.456, s > 0 ? 0.018 : -0.056, s > 0 ? 0.056 : -0.018],
        ],
        0.006,
      );
    buttons(body, 1.42, 3);
  },
  apron(body) {
    body.use('cloth', pale);
    straps(body, 1.36);
    body.patch(
      [1.36, 1.3, 1.24, 1.18, 1.1].map((y) => [y, -0.088, 0.088] as const),
      0.006,
    );
    // Each row is 0.004 wider on each side than the one above, from 0.12 at the top to 0.144 at
    // the bottom.
    body.patch(
      [1.07, 1.0, 0.9, 0.8, 0.7, 0.6, 0.55].map((y, at) => [y, -0.12 - at * 0.004, 0.12 + at * 0.004] as const),
      0.01,
    );
    body.use('cloth', darker(pale, 0.8));
    // The band covers the gap between the bib, which ends at 1.1, and the skirt, which begins at
    // 1.07.
    body.patch(
      [
        [1.1, -0.142, 0.142],
        [1.065, -0.142, 0.142],
      ],
      0.012,
    );
    pocket(body, 0, 0.96, 0.06, 0.09);
  },
  overall(body, colour) {
    body.use('cloth', [168, 150, 120]);
    // The shirt runs down to 1.33, under the bib that begins at 1.36, so no gap shows between
    // them.
    body.patch(
      [1.5, 1.47, 1.42, 1.37, 1.33].map((y) => [y, -0.06 - (1.5 - y) * 0.5, 0.06 + (1.5 - y) * 0.5] as const),
      0.003,
    );
    body.use('canvas', darker(colour, 0.82));
    straps(body, 1.35);
    body.patch(
      [1.36, 1.3, 1.24, 1.18, 1.1, 1.04].map((y) => [y, -0.094, 0.094] as const),
      0.007,
    );
    body.use('canvas', darker(colour, 0.66));
    pocket(body, 0, 1.29, 0.045, 0.08);
    // These two sit at the lower ends of the straps, which are 0.084 off the middle at 1.35.
    buttons(body, 1.352, 1, -0.084);
    buttons(body, 1.352, 1, 0.084);
    // A pencil, for whoever measures.
    body.use('wood', [206, 150, 60]);
    tubeAlong(
      body.mb,
      [
        [0.02, 1.25, body.surfaceZ(0.02, 1.25) - 0.016],
        [0.02, 1.32, body.surfaceZ(0.02, 1.32) - 0.016],
      ],
      [0.004],
      { b: 'chest', sides: 5 },
    );
  },
};

/** Sews on a garment what makes it one: lapels, pockets, buttons, an apron. */
export function trim(body: HumanBuilder, name: string, colour: Triple3): void {
  // A name without a recipe adds nothing and raises no error.
  sewn[name]?.(body, colour);
}
