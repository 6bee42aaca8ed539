/*
 * Builds a dressed person part by part into a Batch. cutOf first settles colours, girth and what
 * is covered; each part function then reads that one Cut and adds its shapes about its own joint,
 * so sleeves, trousers and skin agree across joints. In the trunk y grows upwards, in the limbs it
 * runs from the joint towards hand or foot, and −z is the front.
 */
import { clamp, lerp } from '../core/math.ts';
import { normFit } from '../festival/wear.ts';
import { type Batch, type Colour, col, MAT, shade } from '../scene/batch.ts';
import { CLOTH, type Look, regionUv } from './look.ts';
import { blob, type Ring, strand, tube, wrap } from './shapes.ts';
import { SIZE } from './size.ts';

/** How somebody is built, and what lies over which part of him. */
export interface Cut extends ReturnType<typeof cutOf> {
  b: Batch;
}
/**
 * Decides once what each part would otherwise work out alone. Cut takes its fields from this
 * return value, so a field added here reaches the part functions.
 */
export function cutOf(look: Look) {
  const fit = normFit(look.fit);
  const skin = col(look.skin);
  const f = look.sex === 'f';
  // Scales girth, not length: a woman of build 1 gets 1 + 0.13 - 0.06 = 1.07, and her joints stay
  // where they were.
  const k = 1 + 0.13 * look.build + (f ? -0.06 : 0);
  const top = fit.top!;
  const { legs, outer } = fit;
  const isSuit = top.item.kind === 'suit';
  const topCol = col(top.col);
  const outerCol = outer && col(outer.col);
  // The suit is tested first because legs may be missing then; without a suit they must be there.
  const trousers = isSuit ? topCol : col(legs!.col);
  const long = isSuit || ['shirt', 'stripes', 'sweater'].includes(top.item.kind);
  // A vest has no sleeves, so the arms go on showing the top or the skin.
  const covers = outer !== null && outer.item.kind !== 'vest';
  const upper = covers ? outerCol! : top.item.kind === 'tank' ? skin : topCol;
  const lower = covers ? outerCol! : long ? topCol : skin;
  // Extra sleeve thickness. A tee with nothing over it gives upper in the top's colour, lower in
  // skin and puff 0.
  const puff = covers ? 0.011 : long ? 0.006 : 0;
  return { fit, skin, f, k, top, legs, outer, isSuit, topCol, outerCol, trousers, long, covers, upper, lower, puff };
}
const cloth = regionUv(CLOTH);
const white: Colour = [255, 255, 255, 255];

export function hips({ b, f, k, isSuit, legs, outer, outerCol, trousers }: Cut): void {
  const r = (f ? 0.172 : 0.158) * k;
  tube(
    b,
    [
      [-0.1, r * 0.62, 0.09 * k],
      [-0.04, r, 0.118 * k],
      [0.05, r * 0.97, 0.112 * k],
      [0.1, r * 0.9, 0.1 * k],
    ],
    12,
    trousers,
  );
  // The belt stands just proud of the trousers: at 0.075 they measure about 0.935 r, the belt 0.95
  // r.
  tube(
    b,
    [
      [0.075, r * 0.95, 0.108 * k],
      [0.1, r * 0.94, 0.107 * k],
    ],
    12,
    isSuit ? trousers : col('#3a2a1e'),
    MAT.TRIM,
  );
  // Skirt and coat tail share one shape; if both are worn, the coat gives the colour.
  if (legs?.item.kind === 'skirt' || outer?.item.kind === 'coat') {
    const colour = outer?.item.kind === 'coat' ? outerCol! : trousers;
    tube(
      b,
      [
        [0.09, r * 1.04, 0.12 * k],
        [-0.1, r * 1.16, 0.15 * k, -0.02],
        [-0.3, r * 1.3, 0.17 * k, -0.05],
      ],
      14,
      colour,
    );
  }
}

export function chest({ b, f, k, skin, top, topCol, outer, outerCol }: Cut): void {
  const chest = f ? 0.15 : 0.172;
  // Every layer of the chest comes from these rings, widened by grow. The last number falls from
  // 0.99 at the hem to 0.01 at the neck; the clamp catches the top ring, which would give -0.026.
  const rings = (grow: number, from = 0): Ring[] =>
    (
      [
        // The hem hangs over the belt.
        [0.01, (f ? 0.176 : 0.164) * k, 0.121 * k],
        [0.08, (f ? 0.162 : 0.156) * k, 0.112 * k],
        [0.16, (f ? 0.132 : 0.15) * k, 0.096 * k],
        [0.27, chest * k, (f ? 0.122 : 0.112) * k, f ? -0.012 : 0],
        [0.35, (chest + 0.016) * k, 0.108 * k],
        [0.405, (chest + 0.014) * k, 0.096 * k],
        [0.44, chest * 0.99 * k, 0.083 * k],
        [0.468, chest * 0.66 * k, 0.07 * k],
        [0.492, 0.062, 0.06],
      ] as const
    )
      .slice(from)
      .map(
        ([y, rx, rz, cz = 0]): Ring => [
          y,
          rx + grow,
          rz + grow,
          cz,
          0,
          white,
          0,
          clamp(1 - (y - 0.01) / 0.47, 0.01, 0.99),
        ],
      );
  // Kinds not named here, such as a shirt, fall back to 0.006.
  const thick = { sweater: 0.012, tee: 0.004, tank: 0.002, suit: 0.01 }[top.item.kind] ?? 0.006;
  wrap(b, rings(thick), 20, cloth);
  if (outer) {
    const own = outerCol!;
    // Share of a half turn left bare on either side of the front: 0.13 leaves a gap of about 47
    // degrees, a vest's 0.2 one of 72.
    const open = outer.item.kind === 'vest' ? 0.2 : 0.13;
    // Left open, so that one sees what is printed below.
    const plain = rings(thick + 0.014).map(([y, rx, rz, cz = 0]): Ring => [y, rx, rz, cz]);
    // Each half runs from the edge of the gap round to the back, where the two meet.
    for (const side of [-1, 1]) {
      const n = 9;
      const rows = plain.map(([y, rx, rz, cz = 0]) => ({
        centre: [0, y, cz] as const,
        colour: own,
        mat: 0,
        points: Array.from({ length: n }, (_, j) => {
          // -π/2 points to −z, the front; side picks the way round.
          const t = -Math.PI / 2 + side * lerp(open * Math.PI, Math.PI, j / (n - 1));
          return [Math.cos(t) * rx, y, cz + Math.sin(t) * rz] as const;
        }),
      }));
      gridOpen(b, rows);
    }
  }
  if (['polo', 'shirt'].includes(top.item.kind) && !outer)
    tube(
      b,
      [
        [0.46, 0.074, 0.068],
        [0.492, 0.063, 0.058],
      ],
      10,
      shade(topCol, 1.12),
    );
  tube(
    b,
    [
      [0.45, 0.066, 0.062, 0.006],
      [0.51, 0.056, 0.057, 0],
      [0.57, 0.054, 0.056, -0.004],
    ],
    10,
    skin,
  );
}

export function arm({ b, f, k, skin, long, covers, upper, puff }: Cut): void {
  const r = (f ? 0.039 : 0.047) * k;
  // The shoulder lies below the slope of the neck, and not on top of it.
  blob(b, [0, 0.03, 0], [r * 1.14 + puff, r * 1.12 + puff, r * 1.14 + puff], 12, 8, upper);
  // A short sleeve ends at 0.17. For a tank top upper is skin, so the same piece reads as a bare
  // arm.
  const cut = long || covers ? SIZE.arm : 0.17;
  tube(
    b,
    [
      [0.02, r * 1.14 + puff, r * 1.14 + puff],
      [cut, r * 0.9 + puff + 0.004, r * 0.9 + puff + 0.004],
    ],
    10,
    upper,
  );
  // The bare arm starts 0.02 inside the sleeve and is thinner, so no gap shows at the hem.
  if (cut < SIZE.arm)
    tube(
      b,
      [
        [cut - 0.02, r * 0.88, r * 0.88],
        [SIZE.arm, r * 0.78, r * 0.78],
      ],
      10,
      skin,
    );
}

/**
 * The ball at the elbow hides the joint with the upper arm; both add the same puff.
 */
export function fore({ b, f, k, fit, lower, puff }: Cut, side: 'L' | 'R'): void {
  const r = (f ? 0.033 : 0.038) * k;
  blob(b, [0, 0, 0], [r * 1.05 + puff, r * 1.05 + puff, r * 1.05 + puff], 10, 6, lower);
  tube(
    b,
    [
      [0, r + puff, r + puff],
      [0.1, r * 1.02 + puff, r + puff],
      [SIZE.fore, r * 0.72 + puff, r * 0.7 + puff],
    ],
    10,
    lower,
  );
  if (fit.band && side === 'L')
    tube(
      b,
      [
        [SIZE.fore - 0.03, r * 0.76 + puff + 0.004, r * 0.74 + puff + 0.004],
        [SIZE.fore - 0.008, r * 0.74 + puff + 0.004, r * 0.72 + puff + 0.004],
      ],
      10,
      col('#ffd23a'),
      MAT.TRIM,
    );
}

export function hand({ b, skin, isSuit, topCol }: Cut, side: 'L' | 'R'): void {
  // A suit brings gloves in a shade of its own colour.
  const glove = isSuit ? shade(topCol, 0.7) : skin;
  blob(b, [0, 0.045, 0], [0.034, 0.05, 0.018], 10, 6, glove);
  // Fingers that hold something.
  for (const [x, len] of [
    [-0.024, 0.05],
    [-0.008, 0.058],
    [0.009, 0.055],
    [0.024, 0.044],
  ] as const)
    strand(
      b,
      [
        [x, 0.08, 0],
        [x, 0.08 + len * 0.6, -0.012],
        [x * 0.94, 0.08 + len * 0.55, -0.034],
      ],
      [0.0095, 0.0092, 0.008],
      5,
      glove,
    );
  // Mirrors the thumb across x; the fingers serve both hands as they are.
  const way = side === 'L' ? 1 : -1;
  strand(
    b,
    [
      [0.028 * way, 0.03, -0.004],
      [0.046 * way, 0.062, -0.014],
      [0.04 * way, 0.086, -0.024],
    ],
    [0.012, 0.011, 0.009],
    5,
    glove,
  );
}

export function thigh({ b, f, k, skin, legs, trousers }: Cut): void {
  const r = (f ? 0.081 : 0.079) * k;
  blob(b, [0, 0, 0], [r * 1.02, r, r * 1.02], 10, 6, trousers);
  // Only shorts end early; a skirt's colour runs down the whole thigh.
  const end = legs?.item.kind === 'shorts' ? 0.3 : SIZE.thigh;
  tube(
    b,
    [
      [0, r, r],
      [end, r * (end < 0.4 ? 0.9 : 0.79), r * (end < 0.4 ? 0.9 : 0.79)],
    ],
    10,
    trousers,
  );
  if (end < SIZE.thigh)
    tube(
      b,
      [
        [end - 0.02, r * 0.78, r * 0.78],
        [SIZE.thigh, r * 0.66, r * 0.66],
      ],
      10,
      skin,
    );
}

export function shin({ b, k, fit, skin, legs, trousers }: Cut): void {
  const r = 0.054 * k;
  // Bare shins drop the 0.008 of slack and taper more towards the ankle.
  const bare = legs?.item.kind === 'shorts' || legs?.item.kind === 'skirt';
  const colour = bare ? skin : trousers;
  const loose = bare ? 0 : 0.008;
  blob(b, [0, 0, 0], [r + loose, r + loose, r + loose], 10, 6, colour);
  tube(
    b,
    [
      [0, r + loose, r + loose],
      [0.12, r * 0.98 + loose, r * 1.04 + loose, 0.008],
      [SIZE.shin - (bare ? 0 : 0.05), r * (bare ? 0.62 : 0.82) + loose, r * (bare ? 0.64 : 0.88) + loose],
      // Trousers fall over the shoe.
      [SIZE.shin + (bare ? 0.02 : 0.035), r * (bare ? 0.6 : 0.94) + loose, r * (bare ? 0.62 : 1.1) + loose, -0.004],
    ],
    10,
    colour,
  );
  if (fit.feet?.item.kind === 'high')
    tube(
      b,
      [
        [0.2, r + 0.016, r + 0.02],
        [SIZE.shin, r * 0.72 + 0.012, r * 0.78 + 0.012],
      ],
      10,
      col(fit.feet.col),
      MAT.TRIM,
    );
}

/**
 * Needs fit.feet to be set, whereas shin also copes without it.
 */
export function foot({ b, fit }: Cut): void {
  const colour = col(fit.feet!.col);
  const isOpen = fit.feet!.item.kind === 'open';
  // The sole lies where the heel ends; toes look to −z.
  tube(
    b,
    [
      [0.076, 0.046, 0.125, -0.062],
      [0.09, 0.046, 0.128, -0.062],
    ],
    12,
    shade(col('#e8e4da'), 0.94),
    MAT.TRIM,
  );
  blob(b, [0, 0.05, -0.062], [0.044, 0.042, 0.122], 12, 8, isOpen ? col('#d8d4c8') : colour);
  if (isOpen)
    tube(
      b,
      [
        [0.018, 0.036, 0.03, -0.1],
        [0.07, 0.046, 0.034, -0.1],
      ],
      8,
      colour,
      MAT.TRIM,
    );
  blob(b, [0, 0.026, 0], [0.041, 0.054, 0.047], 10, 6, isOpen ? col('#d8d4c8') : colour);
}

/**
 * Joins neighbouring rows with quads but never the last point to the first, which keeps the front
 * open. Rows need equal numbers of points: nine rows of nine make 64 cells, or 128 quads for each
 * half.
 */
function gridOpen(
  b: Batch,
  rows: readonly {
    centre: readonly [number, number, number];
    colour: Colour;
    mat: number;
    points: readonly (readonly [number, number, number])[];
  }[],
): void {
  for (let i = 0; i + 1 < rows.length; i++)
    for (let j = 0; j + 1 < rows[i]!.points.length; j++) {
      const [p, q, r, s] = [
        rows[i]!.points[j]!,
        rows[i]!.points[j + 1]!,
        rows[i + 1]!.points[j + 1]!,
        rows[i + 1]!.points[j]!,
      ];
      const { colour } = rows[i]!;
      // Cloth has two sides.
      b.quad(p, q, r, s, colour);
      // The reversed order faces the other way, so the lining shows through the gap.
      b.quad(s, r, q, p, colour);
    }
}
