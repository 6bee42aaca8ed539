/*
 * Draws the meshes that dressed figures and straw men are made of, and picks which of them one
 * figure shows. Each mesh is a function that adds shapes to a MeshBuilder, and peopleRecipes pairs
 * these functions with names. For a kit, look returns pairs of mesh name and part index, through
 * build or, for straw men, strawLook. Both halves meet in the name strings, so a name put together
 * in build must match one in peopleRecipes exactly. Clothes, boots, hair and armour largely reuse
 * the body's ring profiles. The face looks towards negative z, and limbs hang down from y = 0.
 */
import type { Vector } from '#lib/vector.ts';
import { PARTS } from '../flesh/figure.ts';
import type { Kit, PartName, ProsKind } from '../types.ts';
import {
  box,
  ell,
  type LatheOptions,
  lathe,
  type MeshBuilder,
  obox,
  type Ring,
  type Slot,
  slice,
  wedge,
} from './builder.ts';

/**
 * Tables of makers hold functions, not geometry, so loading them draws nothing. The shapes appear
 * when a maker from peopleRecipes is called with a builder.
 */
type Maker = (b: MeshBuilder) => void;
/**
 * Reference directions for obox, which fix how a bar is turned about its own length. Pick one that
 * does not run along the bar: bars going down take z or x, bars going forward or sideways take up.
 */
const up: Vector = [0, 1, 0];
const x: Vector = [1, 0, 0];
const z: Vector = [0, 0, 1];

/** How each set of clothes covers the arms. */
interface Style {
  /**
   * Slot and texture name travel as a pair, in this order, to the builder calls. Change one with
   * the other in mind, since the same texture appears under several slots.
   */
  sleeve: Slot;
  sleeveTex: string;
  body: Slot;
  bodyTex: string;
  legs: Slot;
  legsTex: string;
  /**
   * How far the hem hangs below the hip origin. Keep it above about 0.134: hips puts a ring at 0.6
   * of this depth, and that ring must stay below the fixed one at -0.08. The shortest, 0.16, gives
   * -0.096.
   */
  skirt: number;
}
const style = (
  sleeve: Slot,
  sleeveTex: string,
  body: Slot,
  bodyTex: string,
  legs: Slot,
  legsTex: string,
  skirt: number,
): Style => ({ sleeve, sleeveTex, body, bodyTex, legs, legsTex, skirt });
/**
 * The keys are more than labels: they become the first part of mesh names, and build compares
 * kit.side with them. Their order also sets the order of the clothing meshes in peopleRecipes.
 */
const styles: Readonly<Record<string, Style>> = {
  guard: style('main', 'linen', 'main', 'linen', 'leather', 'felt', 0.34),
  elf: style('main', 'wool', 'main', 'linen', 'leather', 'leather', 0.26),
  villain: style('accent', 'leather', 'main', 'leather', 'dark', 'leather', 0.22),
  town: style('cloth', 'linen', 'main', 'linen', 'leather', 'linen', 0.28),
  watch: style('main', 'felt', 'main', 'quilt', 'leather', 'felt', 0.26),
  robber: style('main', 'patchwork', 'main', 'patchwork', 'dark', 'patchwork', 0.18),
  merc: style('accent', 'linen', 'main', 'leather', 'dark', 'leather', 0.16),
};
/**
 * An unknown set gets the town clothes, so callers receive a full Style for it. The fallback
 * covers the style alone; FORE has no such default.
 */
export const limbStyle = (set: string): Style => styles[set] ?? styles.town!;
const sets = Object.keys(styles);

// ── Profiles ──

const chest: Readonly<Record<'m' | 'f', readonly Ring[]>> = {
  m: [
    [-0.02, 0.124, 0.094],
    [0.09, 0.142, 0.104],
    [0.19, 0.162, 0.114],
    [0.265, 0.163, 0.106],
    [0.312, 0.126, 0.09],
    [0.345, 0.07, 0.066],
  ],
  f: [
    [-0.02, 0.112, 0.088],
    [0.08, 0.126, 0.096],
    [0.17, 0.146, 0.118, 0, -0.012],
    [0.225, 0.146, 0.104, 0, -0.004],
    [0.3, 0.116, 0.084],
    [0.345, 0.058, 0.056],
  ],
};
/**
 * A ring is height, radius in x, radius in z, then optional shifts in x and z, the order overHead
 * unpacks. Rings here climb from low to high. This profile reaches 0.13 below its origin, where
 * the skirt drawn by hips surrounds it.
 */
const belly: readonly Ring[] = [
  [-0.13, 0.11, 0.092],
  [-0.05, 0.145, 0.118],
  [0.03, 0.142, 0.112],
  [0.12, 0.126, 0.098],
  [0.2, 0.124, 0.094],
];
/**
 * The profile runs a little past its joint, up to 0.045, so the sleeve reaches into the shoulder
 * instead of ending flush with it. The thigh does the same with 0.05.
 */
const upperArm: readonly Ring[] = [
  [-0.31, 0.042, 0.042],
  [-0.2, 0.047, 0.047],
  [-0.08, 0.056, 0.055],
  [0.01, 0.062, 0.06],
  [0.045, 0.034, 0.034],
];
/**
 * Gives each set its own entry, all with the same numbers for now, so one set's sleeve can be
 * reshaped alone. The extra key 'bare' is no set of clothes: bracers are cut from it, whatever
 * sleeve lies beneath.
 */
export const FORE: Readonly<Record<string, readonly Ring[]>> = Object.fromEntries(
  [...sets, 'bare'].map((set) => [
    set,
    [
      [-0.255, 0.029, 0.027],
      [-0.2, 0.034, 0.032],
      [-0.1, 0.042, 0.04],
      [-0.03, 0.045, 0.044],
      [0.02, 0.043, 0.043],
    ] as readonly Ring[],
  ]),
);
const thigh: readonly Ring[] = [
  [-0.445, 0.055, 0.057],
  [-0.3, 0.068, 0.071],
  [-0.12, 0.082, 0.086],
  [0, 0.088, 0.09],
  [0.05, 0.06, 0.07],
];
/**
 * Ends at -0.43, while the boot shaft in foot spans -0.5 to -0.41. The two overlap by 0.02, which
 * hides the seam at the ankle.
 */
const shin: readonly Ring[] = [
  [-0.43, 0.036, 0.04],
  [-0.3, 0.046, 0.05],
  [-0.14, 0.056, 0.064, 0, 0.008],
  [-0.04, 0.053, 0.056],
  [0.02, 0.052, 0.054],
];
/**
 * The last ring has zero radii and so closes the crown at 0.291. overHead slices up to exactly
 * that height; if the skull grows taller, its limit and its 0.27 threshold have to follow.
 */
const skull: readonly Ring[] = [
  [0.02, 0.05, 0.052],
  [0.062, 0.05, 0.054],
  [0.082, 0.054, 0.074, 0, -0.012],
  [0.115, 0.068, 0.087, 0, -0.006],
  [0.155, 0.075, 0.092],
  [0.2, 0.078, 0.096],
  [0.245, 0.07, 0.086, 0, 0.003],
  [0.277, 0.046, 0.058, 0, 0.004],
  [0.291, 0, 0, 0, 0.004],
];

// ── Hands and feet ──

export function foot(b: MeshBuilder, slot: Slot = 'leather', where = 'boot'): void {
  // Heights are in the shin's space, with the knee at 0, because the foot is part of the shin mesh
  // and has no part index of its own.
  lathe(
    b,
    [
      [-0.5, 0.041, 0.05],
      [-0.455, 0.043, 0.052],
      [-0.41, 0.038, 0.042],
    ],
    7,
    slot,
    where,
    { cap0: true },
  );
  // The bar runs from just behind the ankle to z = -0.135, forwards, and sinks by 0.004 on the
  // way. The ellipsoid after it rounds off the toe at the same spot.
  obox(b, [0, -0.474, 0.01], [0, -0.478, -0.135], up, 0.022, 0.04, slot, where);
  ell(b, [0, -0.474, -0.135], [0.04, 0.024, 0.05], 6, 3, slot, where);
}
export function fist(b: MeshBuilder): void {
  // The wrist begins at -0.25, inside the sleeve that ends at -0.255, so no gap shows between
  // cloth and skin. hand starts its wrist at the same height.
  lathe(
    b,
    [
      [-0.3, 0.026, 0.03],
      [-0.25, 0.028, 0.027],
    ],
    6,
    'skin',
    'skin',
  );
  ell(b, [0.004, -0.345, 0], [0.034, 0.046, 0.044], 7, 4, 'skin', 'skin');
  // Four knuckles, centred on z = 0: the steps give -0.027, -0.009, 0.009 and 0.027. Each one sits
  // 0.006 lower than the one in front of it.
  for (let f = 0; f < 4; f++)
    box(b, [0.026, -0.332 - 0.006 * f, -0.027 + 0.018 * f], [0.013, 0.018, 0.0085], 'skin', 'skin');
  // The thumb lies on the forward side, at negative z, across the front of the fist.
  obox(b, [-0.012, -0.312, -0.04], [0.02, -0.35, -0.046], z, 0.011, 0.011, 'skin', 'skin');
}
export function hand(b: MeshBuilder): void {
  lathe(
    b,
    [
      [-0.3, 0.022, 0.032],
      [-0.25, 0.027, 0.027],
    ],
    6,
    'skin',
    'skin',
  );
  box(b, [0, -0.325, 0], [0.013, 0.04, 0.036], 'skin', 'skin');
  // Finger length depends on the distance from the middle, 1.5. The outer fingers (f = 0 and 3)
  // end at -0.406, the inner two at -0.412. The tips are spaced 0.0175 apart against 0.018 at the
  // roots, so they close up slightly.
  for (let f = 0; f < 4; f++)
    obox(
      b,
      [0, -0.36, -0.027 + 0.018 * f],
      [0.012, -0.415 + 0.006 * Math.abs(f - 1.5), -0.026 + 0.0175 * f],
      z,
      0.0078,
      0.0078,
      'skin',
      'skin',
    );
  obox(b, [0.002, -0.3, -0.03], [0.012, -0.352, -0.058], z, 0.01, 0.01, 'skin', 'skin');
}

/**
 * Draws sleeve and hand as one mesh. Since a mesh cannot change its pose, peopleRecipes holds two
 * per set, one with a closed fist and one with an open hand, and build picks between them.
 */
function fore(b: MeshBuilder, set: string, grip: boolean): void {
  const { sleeve, sleeveTex } = limbStyle(set);
  // The set must be a key of FORE. limbStyle would forgive an unknown name, this lookup would not;
  // peopleRecipes passes names from sets alone.
  lathe(b, FORE[set]!, 7, sleeve, sleeveTex, { cap0: true });
  // The cuff radii, 0.04 and 0.044, stay above the sleeve's 0.029 to 0.034 at these heights, so
  // the trim is not swallowed by the cloth.
  if (set === 'guard')
    lathe(
      b,
      [
        [-0.248, 0.04, 0.038],
        [-0.2, 0.044, 0.042],
      ],
      7,
      'accent',
      'trim',
      { cap0: true },
    );
  if (set === 'villain')
    for (const y of [-0.2, -0.13])
      lathe(
        b,
        [
          [y - 0.012, 0.041, 0.039],
          [y + 0.012, 0.043, 0.041],
        ],
        7,
        'leather',
        'leather',
      );
  (grip ? fist : hand)(b);
}

// ── Trunk and limbs of a set ──

function trunkOf(set: string, sex: 'm' | 'f'): Maker {
  // Everything is drawn in the chest's space. Layers added later repeat the chest profile or use
  // larger radii, so a change to the chest rings means checking the hand-set collars, cloak and
  // straps below.
  return (b) => {
    const { body, bodyTex } = limbStyle(set);
    lathe(b, chest[sex], 12, body, bodyTex, { cap1: true });
    // Rounded shoulders in the sleeve's cloth, not the body's, so that the change of colour falls
    // on the trunk and not at the arm joint.
    for (const side of [-1, 1])
      ell(b, [0.168 * side, 0.262, 0], [0.066, 0.064, 0.064], 7, 4, limbStyle(set).sleeve, limbStyle(set).sleeveTex);
    lathe(
      b,
      [
        [0.3, 0.05, 0.052],
        [0.38, 0.049, 0.051],
      ],
      8,
      'skin',
      'skin',
      { cap1: true },
    );
    if (sex === 'f')
      for (const side of [-1, 1]) ell(b, [0.055 * side, 0.175, -0.086], [0.052, 0.05, 0.044], 7, 4, body, bodyTex);
    // Lays a strip over the chest, cut from the same profile so that it follows the figure's
    // shape. The filter keeps what faces forward (pz below -0.02) and lies within w of the middle;
    // sides and back are dropped.
    const front = (w: number, y0: number, y1: number, slot: Slot, where: string) =>
      lathe(b, slice(chest[sex], y0, y1, 0.006), 12, slot, where, {
        keep: (px, _y, pz) => pz < -0.02 && Math.abs(px) < w,
      });
    if (set === 'guard') front(0.07, -0.02, 0.3, 'accent', 'linen');
    // Makes an open waistcoat in two passes. Each keeps its own side beyond 0.05 as well as the
    // back, so together they leave just the front strip open, where |px| is at most 0.05 and pz at
    // most 0.02.
    if (set === 'town')
      for (const side of [-1, 1])
        lathe(b, slice(chest[sex], -0.02, 0.3, 0.007), 12, 'accent', 'felt', {
          keep: (px, _y, pz) => px * side > 0.05 || pz > 0.02,
        });
    if (set === 'villain') {
      lathe(
        b,
        [
          [0.22, 0.19, 0.13],
          [0.29, 0.165, 0.125],
          [0.34, 0.09, 0.09],
        ],
        10,
        'accent',
        'fur',
      );
      obox(b, [-0.12, 0.27, -0.1], [0.1, -0.01, -0.105], z, 0.008, 0.02, 'leather', 'leather');
    }
    if (set === 'elf') {
      // The cloak hangs around back and shoulders. Its filter opens a gap in front, up to 0.11 to
      // each side of the middle, and the clasp at z = -0.1 sits in that gap.
      lathe(
        b,
        [
          [0.05, 0.2, 0.15, 0, 0.02],
          [0.2, 0.2, 0.14, 0, 0.01],
          [0.31, 0.15, 0.11],
          [0.35, 0.08, 0.08],
        ],
        11,
        'accent',
        'wool',
        { keep: (px, _y, pz) => pz > -0.05 || Math.abs(px) > 0.11 },
      );
      ell(b, [0.04, 0.29, -0.1], [0.017, 0.017, 0.01], 6, 3, 'metal', 'steel');
    }
    if (set === 'watch') obox(b, [0.12, 0.28, -0.1], [-0.12, 0, -0.108], z, 0.006, 0.03, 'accent', 'linen');
    // Three straps 0.028 high, each a thin slice of the chest around its own height. They
    // therefore widen and narrow with the trunk, for either sex, without radii of their own.
    if (set === 'merc')
      for (const y of [0.06, 0.14, 0.22])
        lathe(b, slice(chest[sex], y - 0.014, y + 0.014, 0.01), 12, 'leather', 'leather');
  };
}

/**
 * The belly mesh carries the skirt, belt, buckle and pouch too. They hang from the belly part and
 * not from the thighs, so the skirt does not split when the legs move.
 */
function hips(set: string, sex: 'm' | 'f'): Maker {
  return (b) => {
    const { body, bodyTex, skirt } = limbStyle(set);
    lathe(b, belly, 11, body, bodyTex, { cap0: true });
    // Women of the town and elf sets wear a long skirt, which ignores the skirt value of their
    // style: the hem drops to 0.66 and widens to 0.27.
    const isLong = sex === 'f' && (set === 'town' || set === 'elf');
    const low = isLong ? 0.66 : skirt;
    const wide = isLong ? 0.27 : 0.19;
    // For a guard low is 0.34 and wide 0.19: the hem sits at -0.34 with radii 0.19 by 0.171, the
    // next ring at -0.204 with about 0.163 by 0.144. The two upper rings are fixed, so every skirt
    // meets the waist alike.
    lathe(
      b,
      [
        [-low, wide, wide * 0.9],
        [-low * 0.6, wide * 0.86, wide * 0.76],
        [-0.08, 0.152, 0.126],
        [0.05, 0.143, 0.114],
      ],
      13,
      isLong ? 'main' : body,
      isLong ? 'linen' : bodyTex,
    );
    // The apron covers the front alone and stops at -0.46, above the long hem at -0.66. Its radii
    // must stay larger than the skirt's at the same height, or the skirt would show through.
    if (set === 'town' && sex === 'f')
      lathe(
        b,
        [
          [-0.46, 0.236, 0.212],
          [-0.1, 0.162, 0.136],
          [0.06, 0.147, 0.118],
        ],
        13,
        'cloth',
        'linen',
        { keep: (px, _y, pz) => pz < -0.04 && Math.abs(px) < 0.15 },
      );
    lathe(
      b,
      [
        [0.045, 0.146, 0.117],
        [0.09, 0.14, 0.111],
      ],
      12,
      'leather',
      'leather',
    );
    box(b, [0, 0.068, -0.117], [0.024, 0.022, 0.008], 'metal', 'iron');
    obox(b, [0.12, 0.03, -0.06], [0.13, -0.08, -0.07], z, 0.036, 0.022, 'leather', 'leather');
  };
}

/**
 * One mesh serves both arms. build lists it twice, with different part indices, so nothing
 * one-sided belongs in it; the same holds for thighs and shins.
 */
const armOf =
  (set: string): Maker =>
  (b) =>
    lathe(b, upperArm, 8, limbStyle(set).sleeve, limbStyle(set).sleeveTex, { cap1: true });
const thighOf =
  (set: string): Maker =>
  (b) =>
    lathe(b, thigh, 8, limbStyle(set).legs, limbStyle(set).legsTex, { cap1: true });
const shinOf =
  (set: string): Maker =>
  (b) => {
    lathe(b, shin, 8, limbStyle(set).legs, limbStyle(set).legsTex);
    // Upper edge of the boot. Town and robber wear low boots up to -0.24, the others high ones up
    // to -0.12, which leave less of the trouser leg in sight.
    const boot = set === 'town' || set === 'robber' ? -0.24 : -0.12;
    lathe(b, slice(shin, -0.43, boot, 0.007), 8, 'leather', 'boot', { cap1: true });
    foot(b);
  };

// ── Heads ──

const headOf =
  (name: string): Maker =>
  (b) => {
    // The texture name follows the head name, so each of the eight heads in peopleRecipes needs
    // its own face texture.
    lathe(b, skull, 14, 'skin', `face.${name}`);
    const isWoman = name.startsWith('f');
    // The second character of the name picks the nose length and must be 0 to 3; anything else
    // yields NaN coordinates. For f0 the length is 0.024 * 0.8 = 0.0192, which puts the tip at z =
    // -0.1092.
    const long = [0.024, 0.03, 0.021, 0.027][Number(name[1])]! * (isWoman ? 0.8 : 1);
    wedge(
      b,
      [
        [-0.012, 0.146, -0.088],
        [0.012, 0.146, -0.088],
        [0.007, 0.186, -0.094],
        [-0.007, 0.186, -0.094],
      ],
      [0, 0.148, -0.09 - long],
      'skin',
      'skin',
    );
    for (const side of [-1, 1]) ell(b, [0.079 * side, 0.17, 0.004], [0.01, 0.025, 0.016], 5, 3, 'skin', 'skin');
  };

/**
 * Widens the skull profile by grow, but lifts only rings above 0.27, so the lower edge stays at
 * the height asked for while the crown gets clearance. With grow 0.014 the ring at 0.277 moves to
 * 0.291, and its radii go from 0.046 and 0.058 to 0.06 and 0.072.
 */
const overHead = (grow: number, from = 0.02): Ring[] =>
  slice(skull, from, 0.291, 0).map(
    ([y, rx, rz, dx, dz]): Ring => [y + (y > 0.27 ? grow : 0), rx + grow, (rz ?? rx) + grow, dx, dz],
  );
const shell = (b: MeshBuilder, from: number, grow: number, slot: Slot, where: string, keep?: LatheOptions['keep']) =>
  lathe(b, overHead(grow, from), 14, slot, where, keep ? { keep } : {});
/** Everything but the face. */
const aroundFace = (brow: number, cheek: number) => (px: number, y: number, pz: number) =>
  pz > -0.025 || y > brow || Math.abs(px) > cheek;

/**
 * The keys are the values kit.hair may take, and build names the mesh after them. 'bald' has no
 * entry and is tested for there. Where filters are used, they cut the hairline by keeping the
 * back, the crown and the temples.
 */
const hairStyles: Readonly<Record<string, Maker>> = {
  short: (b) =>
    shell(
      b,
      0.13,
      0.011,
      'hair',
      'hair',
      (px, y, pz) => (pz > 0.004 && y > 0.13) || y > 0.232 || (Math.abs(px) > 0.066 && y > 0.19),
    ),
  bowl: (b) => shell(b, 0.16, 0.016, 'hair', 'hair', (px, y, pz) => pz > -0.02 || y > 0.215 || Math.abs(px) > 0.07),
  long(b) {
    shell(b, 0.1, 0.014, 'hair', 'hair', (px, y, pz) => pz > 0 || y > 0.236 || Math.abs(px) > 0.069);
    // Loose hair falls from 0.2 to -0.11, below the head's origin and so down the neck. The shifts
    // in z push it backwards, and the filter keeps only what lies behind 0.012, clear of face and
    // throat.
    lathe(
      b,
      [
        [-0.11, 0.075, 0.03, 0, 0.085],
        [0, 0.088, 0.044, 0, 0.07],
        [0.13, 0.09, 0.07, 0, 0.045],
        [0.2, 0.084, 0.07, 0, 0.035],
      ],
      9,
      'hair',
      'hair',
      { cap0: true, keep: (_x, _y, pz) => pz > 0.012 },
    );
  },
  braid(b) {
    // The braid is added to the short cut, which covers the scalp. Looking it up in the table
    // being defined works because this runs later, when the maker is called; bun and tail do
    // likewise.
    hairStyles.short!(b);
    const points: Vector[] = [
      [0, 0.17, 0.1],
      [0.02, 0.08, 0.115],
      [0.05, 0, 0.1],
      [0.085, -0.09, 0.06],
      [0.1, -0.19, 0.02],
    ];
    // Links neighbouring points, each piece thinner than the last: 0.021 at the first, 0.012 at
    // the fourth. The path starts behind the head and comes forward over one shoulder.
    for (let at = 1; at < points.length; at++)
      obox(b, points[at - 1]!, points[at]!, z, 0.024 - 0.003 * at, 0.024 - 0.003 * at, 'hair', 'hair');
    obox(b, [0.1, -0.19, 0.02], [0.103, -0.21, 0.015], z, 0.017, 0.017, 'accent', 'linen');
  },
  bun(b) {
    hairStyles.short!(b);
    ell(b, [0, 0.235, 0.095], [0.044, 0.042, 0.04], 7, 4, 'hair', 'hair');
  },
  tail(b) {
    hairStyles.short!(b);
    for (const [from, to, r] of [
      [[0, 0.21, 0.1], [0, 0.12, 0.15], 0.024],
      [[0, 0.12, 0.15], [0, -0.04, 0.14], 0.021],
    ] as const)
      obox(b, from, to, z, r, r, 'hair', 'hair');
  },
  crest(b) {
    // Seven tufts fan over the crown in the plane x = 0, with angle 0 pointing straight up. They
    // run from -0.9, above the brow, to 1.26, low at the back. Each reaches from an inner to an
    // outer ellipse, so all stand out from the skull.
    for (let k = 0; k < 7; k++) {
      const a = -0.9 + k * 0.36;
      obox(
        b,
        [0, 0.18 + 0.1 * Math.cos(a), 0.09 * Math.sin(a)],
        [0, 0.18 + 0.16 * Math.cos(a), 0.14 * Math.sin(a)],
        x,
        0.012,
        0.026,
        'hair',
        'hair',
      );
    }
  },
};

function helmet(b: MeshBuilder): void {
  lathe(
    b,
    [
      [0.17, 0.092, 0.11],
      [0.235, 0.086, 0.104],
      [0.285, 0.056, 0.07],
      [0.322, 0, 0],
    ],
    12,
    'metal',
    'steel',
  );
  lathe(
    b,
    [
      [0.165, 0.095, 0.113],
      [0.188, 0.096, 0.114],
    ],
    12,
    'accent',
    'trim',
  );
  obox(b, [0, 0.19, -0.112], [0, 0.13, -0.118], x, 0.011, 0.005, 'metal', 'iron');
  // Mail hangs from the rim down to the neck. The filter leaves the face free: it drops what is in
  // front of z = 0.01 and within 0.078 of the middle.
  lathe(
    b,
    [
      [0.07, 0.087, 0.09, 0, 0.016],
      [0.17, 0.091, 0.106],
    ],
    12,
    'metal',
    'mail',
    { keep: (px, _y, pz) => pz > 0.01 || Math.abs(px) > 0.078 },
  );
}
const headgear: Readonly<Record<string, Maker>> = {
  helm: helmet,
  horned(b) {
    helmet(b);
    for (const s of [-1, 1]) {
      obox(b, [0.08 * s, 0.23, 0], [0.15 * s, 0.27, -0.005], z, 0.02, 0.02, 'cloth', 'skin');
      // Starts at 0.265, a little below the end of the first piece at 0.27, so the two overlap
      // where the horn bends upwards.
      obox(b, [0.15 * s, 0.265, -0.005], [0.17 * s, 0.36, -0.02], z, 0.012, 0.012, 'cloth', 'skin');
    }
  },
  kettle(b) {
    lathe(
      b,
      [
        [0.2, 0.165, 0.18],
        [0.226, 0.096, 0.112],
        [0.28, 0.08, 0.095],
        [0.316, 0.03, 0.036],
        [0.32, 0, 0],
      ],
      13,
      'metal',
      'steel',
    );
    // The underside of the brim, a second surface with the same outer edge as the first. It gets
    // its own dark colour, and the straw hat is built in the same two layers.
    lathe(
      b,
      [
        [0.2, 0.165, 0.18],
        [0.212, 0.09, 0.106],
      ],
      13,
      'dark',
      'iron',
    );
    // Filtering by px alone, above 0.064 to either side, turns a full ring into two cheek straps.
    lathe(
      b,
      [
        [0.06, 0.06, 0.085, 0, -0.006],
        [0.2, 0.088, 0.06],
      ],
      10,
      'leather',
      'leather',
      { keep: (px) => Math.abs(px) > 0.064 },
    );
  },
  coif(b) {
    shell(b, 0.05, 0.013, 'metal', 'mail', aroundFace(0.226, 0.064));
    // The collar spreads over the shoulders. Below 0.07 the filter keeps the whole circle, above
    // that it clears the front so that the face stays open.
    lathe(
      b,
      [
        [-0.05, 0.14, 0.115],
        [0.03, 0.09, 0.09],
        [0.1, 0.074, 0.094],
      ],
      12,
      'metal',
      'mail',
      { keep: (_x, y, pz) => pz > -0.05 || y < 0.07 },
    );
  },
  cap(b) {
    lathe(
      b,
      [
        [0.212, 0.09, 0.107],
        [0.245, 0.096, 0.112],
        [0.3, 0.07, 0.084],
        [0.325, 0, 0],
      ],
      11,
      'accent',
      'felt',
    );
    lathe(
      b,
      [
        [0.205, 0.094, 0.111],
        [0.232, 0.1, 0.116],
      ],
      11,
      'leather',
      'fur',
    );
  },
  straw(b) {
    lathe(
      b,
      [
        [0.208, 0.24, 0.25],
        [0.235, 0.1, 0.115],
        [0.3, 0.085, 0.1],
        [0.316, 0, 0],
      ],
      13,
      'cloth',
      'straw',
    );
    lathe(
      b,
      [
        [0.206, 0.24, 0.25],
        [0.23, 0.09, 0.1],
      ],
      13,
      'leather',
      'straw',
    );
    lathe(
      b,
      [
        [0.234, 0.103, 0.118],
        [0.256, 0.1, 0.115],
      ],
      13,
      'accent',
      'linen',
    );
  },
  hood(b) {
    lathe(
      b,
      [
        [-0.06, 0.165, 0.14, 0, 0.01],
        [0.03, 0.1, 0.1, 0, 0.01],
        [0.12, 0.098, 0.116, 0, 0.014],
        [0.21, 0.1, 0.12, 0, 0.014],
        [0.28, 0.076, 0.095, 0, 0.02],
        [0.33, 0.012, 0.02, 0, 0.05],
      ],
      13,
      'accent',
      'wool',
      { keep: (px, y, pz) => pz > -0.04 || y > 0.24 || y < 0.055 || Math.abs(px) > 0.074 },
    );
  },
  kerchief(b) {
    shell(b, 0.09, 0.015, 'accent', 'linen', aroundFace(0.226, 0.068));
    obox(b, [-0.03, 0.068, -0.074], [0.03, 0.068, -0.074], up, 0.014, 0.014, 'accent', 'linen');
    wedge(
      b,
      [
        [-0.09, 0.14, 0.09],
        [0.09, 0.14, 0.09],
        [0.07, 0.14, 0.105],
        [-0.07, 0.14, 0.105],
      ],
      [0, -0.03, 0.13],
      'accent',
      'linen',
    );
  },
  leaf(b) {
    lathe(
      b,
      [
        [0.224, 0.087, 0.104],
        [0.24, 0.085, 0.102],
      ],
      13,
      'leather',
      'leather',
    );
    // Seven leaves centred on the brow: at k = 3 the angle is pi, which gives z = -0.105, straight
    // ahead. The others stand 0.42 radians apart, and k % 2 lets every second tip rise to 0.29
    // instead of 0.278. The direction [c, 0, -s] lies along the band, so the leaves stand flat
    // against it.
    for (let k = 0; k < 7; k++) {
      const a = Math.PI + (k - 3) * 0.42;
      const [s, c] = [Math.sin(a), Math.cos(a)];
      obox(
        b,
        [0.088 * s, 0.23, 0.105 * c],
        [0.098 * s, 0.278 + 0.012 * (k % 2), 0.114 * c],
        [c, 0, -s],
        0.014,
        0.003,
        'main',
        'linen',
      );
    }
  },
};

function beard(b: MeshBuilder): void {
  lathe(
    b,
    [
      [0.058, 0, 0, 0, -0.07],
      [0.075, 0.04, 0.035, 0, -0.065],
      [0.105, 0.064, 0.077, 0, -0.03],
      [0.15, 0.075, 0.094, 0, -0.012],
      [0.17, 0.078, 0.098, 0, -0.006],
    ],
    10,
    'hair',
    'hair',
    {
      grow: 0.008,
      keep: (_x, y, pz) => pz < 0.03 && y < 0.125,
    },
  );
}

// ── Armour ──

const armour: Readonly<Record<string, Partial<Record<PartName, Maker>>>> = {
  mail: {
    // Cut from the male chest for every wearer, as there is one armour mesh per part and no sex in
    // its name. Limb armour is listed under the left part only; build sends the right side there
    // through mirrored, so an entry such as rArm would never be picked.
    chest: (b) => lathe(b, slice(chest.m, -0.02, 0.335, 0.011), 13, 'metal', 'mail'),
    belly: (b) =>
      lathe(
        b,
        [
          [-0.26, 0.186, 0.164],
          [-0.08, 0.162, 0.136],
          [0.2, 0.138, 0.108],
        ],
        13,
        'metal',
        'mail',
      ),
    lArm: (b) => lathe(b, slice(upperArm, -0.24, 0.03, 0.01), 8, 'metal', 'mail', { cap1: true }),
  },
  plate: {
    chest(b) {
      // A breastplate: front and flanks stay, the back between them is left open. The second
      // condition cuts away the plate above 0.26 beyond 0.12 to each side, which frees the
      // shoulders for the arms.
      lathe(b, slice(chest.m, -0.01, 0.3, 0.021), 13, 'metal', 'steel', {
        keep: (px, y, pz) => (pz < 0.02 || Math.abs(px) > 0.13) && !(y > 0.26 && Math.abs(px) > 0.12),
      });
      obox(b, [0, 0, -0.132], [0, 0.26, -0.14], x, 0.008, 0.008, 'metal', 'iron');
      for (const s of [-1, 1])
        obox(b, [0.09 * s, 0.28, -0.1], [0.1 * s, 0.29, 0.1], up, 0.008, 0.02, 'leather', 'leather');
    },
    belly: (b) =>
      lathe(
        b,
        [
          [-0.04, 0.17, 0.142],
          [0.05, 0.158, 0.128],
          [0.14, 0.146, 0.116],
        ],
        12,
        'metal',
        'steel',
        { keep: (_x, _y, pz) => pz < 0.05 },
      ),
  },
  pads: {
    chest: (b) => lathe(b, slice(chest.m, -0.02, 0.32, 0.014), 12, 'cloth', 'quilt'),
    lArm: (b) => lathe(b, slice(upperArm, -0.28, 0.03, 0.009), 8, 'cloth', 'quilt', { cap1: true }),
  },
  bracers: { lFore: (b) => lathe(b, slice(FORE.bare!, -0.235, -0.035, 0.009), 8, 'leather', 'leather') },
  greaves: {
    lShin(b) {
      // The plate covers the front of the shin, while the straps run all the way round and hold it
      // at -0.12 and -0.28.
      lathe(b, slice(shin, -0.38, -0.03, 0.013), 9, 'metal', 'steel', { keep: (_x, _y, pz) => pz < 0.01 });
      for (const y of [-0.12, -0.28]) lathe(b, slice(shin, y - 0.01, y + 0.01, 0.012), 8, 'leather', 'leather');
    },
  },
  collar: {
    head: (b) =>
      lathe(
        b,
        [
          [-0.04, 0.13, 0.11],
          [0, 0.076, 0.078],
          [0.062, 0.064, 0.068],
        ],
        11,
        'metal',
        'steel',
      ),
  },
};

// ── What stands in for limbs ──

const rings = (...list: readonly (readonly [number, number, number?])[]): Ring[] =>
  list.map(([y, rx, rz = rx]) => [y, rx, rz]);
/**
 * A hoop of constant radius from y - half to y + half. It does not follow the limb's taper, so the
 * caller must choose radii that clear the limb at that height.
 */
const band = (b: MeshBuilder, y: number, half: number, rx: number, rz: number, slot: Slot, where: string) =>
  lathe(b, rings([y - half, rx, rz], [y + half, rx, rz]), 8, slot, where);

/**
 * Keys consist of the kind in kit.pros plus Fore or Shin, as build joins them. A kind works only
 * on a limb it has an entry for: iron has both, hook just Fore, peg just Shin. No side is named,
 * so one mesh serves left and right.
 */
const prostheses: Readonly<Record<string, Maker>> = {
  ironFore(b) {
    lathe(
      b,
      rings([-0.245, 0.03], [-0.2, 0.026], [-0.07, 0.03], [-0.035, 0.046, 0.044], [0.02, 0.052, 0.05]),
      8,
      'metal',
      'iron',
      { cap0: true },
    );
    lathe(b, rings([-0.03, 0.05, 0.048], [0, 0.053, 0.051]), 8, 'leather', 'leather');
    box(b, [0, -0.3, 0], [0.016, 0.045, 0.038], 'metal', 'iron');
    box(b, [0.003, -0.36, 0.002], [0.013, 0.016, 0.034], 'metal', 'iron');
    box(b, [0.009, -0.392, 0.002], [0.011, 0.016, 0.032], 'metal', 'iron');
    box(b, [0.006, -0.295, -0.048], [0.01, 0.03, 0.01], 'metal', 'iron');
  },
  ironShin(b) {
    lathe(b, rings([-0.43, 0.035], [-0.4, 0.028], [-0.1, 0.03], [-0.05, 0.05], [0.03, 0.066]), 8, 'metal', 'iron', {
      cap0: true,
    });
    lathe(b, rings([-0.03, 0.064], [0.01, 0.068]), 8, 'leather', 'leather');
    foot(b, 'metal', 'iron');
  },
  hookFore(b) {
    lathe(
      b,
      rings([-0.17, 0.034, 0.032], [-0.1, 0.044, 0.042], [-0.035, 0.05, 0.048], [0.02, 0.054, 0.052]),
      8,
      'leather',
      'leather',
      { cap0: true },
    );
    lathe(b, rings([-0.24, 0.02], [-0.21, 0.03], [-0.17, 0.034]), 7, 'wood', 'wood', { cap0: true });
    const points: Vector[] = [
      [0, -0.24, 0],
      [0, -0.3, 0.004],
      [0.006, -0.35, 0.016],
      [0.004, -0.385, 0.045],
      [-0.004, -0.38, 0.072],
      [-0.01, -0.355, 0.082],
    ];
    // Chains short bars through the points to bend the hook. A smoother curve needs just more
    // points, as the loop takes its length from the list.
    for (let at = 1; at < points.length; at++) obox(b, points[at - 1]!, points[at]!, x, 0.008, 0.008, 'metal', 'iron');
    for (const y of [-0.06, -0.13]) band(b, y, 0.008, 0.052, 0.05, 'metal', 'iron');
  },
  carvedFore(b) {
    lathe(
      b,
      rings(
        [-0.3, 0.028, 0.024],
        [-0.22, 0.034, 0.03],
        [-0.1, 0.042, 0.038],
        [-0.03, 0.047, 0.045],
        [0.02, 0.05, 0.048],
      ),
      8,
      'wood',
      'wood',
      { cap0: true },
    );
    lathe(b, rings([-0.025, 0.05, 0.048], [0.005, 0.053, 0.051]), 8, 'leather', 'leather');
    for (const y of [-0.08, -0.16, -0.24]) band(b, y, 0.004, 0.04 - 0.03 * y, 0.037 - 0.03 * y, 'dark', 'wood');
    box(b, [0, -0.335, 0.004], [0.017, 0.04, 0.038], 'wood', 'wood');
    for (let f = 0; f < 4; f++)
      obox(b, [0.006, -0.37, -0.026 + 0.017 * f], [0.012, -0.415, -0.026 + 0.018 * f], z, 0.007, 0.007, 'wood', 'wood');
    obox(b, [0.01, -0.33, 0.036], [0.02, -0.365, 0.05], z, 0.008, 0.008, 'wood', 'wood');
  },
  willowShin(b) {
    lathe(b, rings([-0.12, 0.042], [-0.08, 0.056], [0.03, 0.066]), 8, 'leather', 'leather', { cap0: true });
    lathe(b, rings([-0.44, 0.03, 0.034], [-0.38, 0.03], [-0.25, 0.036], [-0.12, 0.044]), 8, 'wood', 'wood', {
      cap0: true,
    });
    // Seven hoops from -0.4 up to -0.13. Their radius grows from 0.035 to 0.0446 along the way,
    // because the wood widens upwards and would otherwise cover the higher ones.
    for (let k = 0; k < 7; k++)
      band(b, -0.4 + 0.045 * k, 0.006, 0.035 + 0.0016 * k, 0.035 + 0.0016 * k, 'dark', 'wood');
    box(b, [0, -0.465, -0.04], [0.036, 0.022, 0.07], 'wood', 'wood');
  },
  hingeShin(b) {
    lathe(b, rings([-0.14, 0.042], [-0.08, 0.058], [0.03, 0.066]), 8, 'wood', 'wood', { cap0: true });
    for (const s of [-1, 1]) obox(b, [0.056 * s, 0, 0], [0.026 * s, -0.4, 0], z, 0.014, 0.006, 'metal', 'iron');
    lathe(b, rings([-0.4, 0.03], [-0.14, 0.032]), 7, 'metal', 'iron');
    ell(b, [0, -0.42, 0], [0.032, 0.026, 0.032], 6, 3, 'metal', 'iron');
    for (const y of [-0.03, -0.1]) band(b, y, 0.008, 0.062, 0.062, 'metal', 'iron');
    foot(b, 'leather', 'boot');
  },
  pegShin(b) {
    lathe(b, rings([-0.14, 0.04], [-0.08, 0.058], [0.03, 0.066]), 8, 'leather', 'leather', { cap0: true });
    // No foot is added here: the peg itself reaches down to -0.498, about the depth of the sole in
    // foot, so the figure stands level.
    lathe(b, rings([-0.498, 0.026], [-0.46, 0.021], [-0.2, 0.03], [-0.1, 0.042]), 8, 'wood', 'wood', { cap0: true });
    band(b, -0.485, 0.012, 0.028, 0.028, 'metal', 'iron');
    band(b, -0.06, 0.008, 0.062, 0.062, 'metal', 'iron');
  },
};

/** The end of what is left, under the joint. */
const stump =
  (r: number, slot: Slot, where: string): Maker =>
  (b) =>
    lathe(
      b,
      [
        [-0.075, 0, 0],
        [-0.066, r * 0.66, r * 0.66],
        [-0.03, r, r],
        [0.02, r * 1.04, r * 1.04],
      ],
      8,
      slot,
      where,
    );
/**
 * The keys are the states found in kit.cut and end up in the mesh names, so a new state needs an
 * entry here. Arms and legs share one shape, scaled by radius: 0.05 for an arm, 0.068 for a leg,
 * flaring by 4 percent at the joint to 0.052 and about 0.071.
 */
const stumps: Readonly<Record<string, readonly [Slot, string]>> = {
  fresh: ['dark', 'skin'],
  bandaged: ['bandage', 'linen'],
  healed: ['skin', 'skin'],
};

/**
 * Makes four meshes for each eye, named by side and state. They are worn over the head mesh and
 * leave the painted face as it is.
 */
const eyes: Readonly<Record<string, Maker>> = Object.fromEntries(
  [-1, 1].flatMap((s) => {
    const side = s < 0 ? 'l' : 'r';
    // Negative s is the left eye. The height and depth place the cover on the front of the skull,
    // whose radius in z is about 0.096 here.
    const at: Vector = [0.032 * s, 0.192, -0.093];
    const patch: Maker = (b) => {
      ell(b, at, [0.022, 0.019, 0.009], 7, 3, 'dark', 'leather');
      // The cord goes all the way round the head just above the eye, with radii a little over the
      // skull's 0.078 by 0.096 so that it stays visible.
      lathe(
        b,
        [
          [0.2, 0.081, 0.099],
          [0.209, 0.0805, 0.0985],
        ],
        14,
        'dark',
        'leather',
      );
    };
    return [
      [`eye.${side}.patch`, patch],
      [
        `eye.${side}.bandaged`,
        (b: MeshBuilder) =>
          lathe(
            b,
            [
              [0.178, 0.082, 0.1],
              [0.212, 0.082, 0.1],
            ],
            14,
            'bandage',
            'linen',
          ),
      ],
      [
        `eye.${side}.fresh`,
        (b: MeshBuilder) => ell(b, [at[0], at[1] - 0.008, at[2]], [0.015, 0.024, 0.007], 6, 3, 'dark', 'skin'),
      ],
      [`eye.${side}.healed`, (b: MeshBuilder) => ell(b, at, [0.017, 0.007, 0.008], 6, 3, 'skin', 'skin')],
    ] as [string, Maker][];
  }),
);

// ── Straw men ──

const strawMeshes: Readonly<Record<string, Maker>> = {
  'straw.head'(b) {
    ell(b, [0, 0.19, 0], [0.09, 0.105, 0.095], 8, 5, 'skin', 'straw');
    lathe(b, rings([0.075, 0.048], [0.1, 0.056]), 8, 'accent', 'felt');
    lathe(b, rings([-0.06, 0.05], [0.08, 0.04]), 8, 'skin', 'straw');
  },
  'straw.chest'(b) {
    lathe(
      b,
      rings([0, 0.12, 0.09], [0.1, 0.14, 0.1], [0.28, 0.15, 0.1], [0.33, 0.1, 0.07], [0.37, 0.05]),
      9,
      'skin',
      'straw',
    );
    lathe(b, rings([0.1, 0.146, 0.106], [0.22, 0.153, 0.107]), 9, 'main', 'linen');
    obox(b, [-0.22, 0.3, 0], [0.22, 0.3, 0], z, 0.018, 0.018, 'wood', 'wood');
  },
  'straw.belly'(b) {
    lathe(b, rings([-0.1, 0.1, 0.08], [0.2, 0.12, 0.09]), 9, 'skin', 'straw', { cap0: true });
    lathe(b, rings([0.04, 0.122, 0.092], [0.08, 0.124, 0.094]), 9, 'accent', 'felt');
    // The post that holds the straw man up belongs to the belly mesh. Straw men have no leg
    // meshes, so strawLook lists nothing beyond part 6.
    box(b, [0, -0.42, 0], [0.04, 0.5, 0.04], 'wood', 'wood');
  },
  'straw.arm'(b) {
    lathe(b, rings([0.03, 0.05], [-0.3, 0.045]), 7, 'skin', 'straw', { cap0: true, cap1: true });
    lathe(b, rings([-0.27, 0.048], [-0.24, 0.048]), 7, 'accent', 'felt');
  },
  'straw.fore'(b) {
    lathe(b, rings([-0.37, 0.028], [-0.3, 0.04], [0, 0.045]), 7, 'skin', 'straw', { cap0: true, cap1: true });
    lathe(b, rings([-0.31, 0.043], [-0.28, 0.043]), 7, 'accent', 'felt');
  },
};

/**
 * Reads nothing but cut, and draws no stumps: a part that is cut simply disappears. A forearm
 * names its upper arm as third entry, so it goes with that arm even if cut does not mention it.
 * With lArm alone in cut, parts 3 and 5 vanish and five meshes remain.
 */
export function strawLook({ cut }: Pick<Kit, 'cut'>): [mesh: string, part: number][] {
  const list: [string, number, PartName?][] = [
    ['straw.head', 0],
    ['straw.chest', 1],
    ['straw.belly', 2],
    ['straw.arm', 3],
    ['straw.arm', 4],
    ['straw.fore', 5, 'lArm'],
    ['straw.fore', 6, 'rArm'],
  ];
  return list
    .filter(([, part, upper]) => !(PARTS[part]! in cut) && !(upper && upper in cut))
    .map(([mesh, part]) => [mesh, part]);
}

/** All meshes of figures by their names, in a fixed order. */
export const peopleRecipes: readonly (readonly [string, Maker])[] = [
  ...sets.flatMap((set) => [
    ...(['m', 'f'] as const).flatMap((sex) => [
      [`${set}.chest.${sex}`, trunkOf(set, sex)] as const,
      [`${set}.belly.${sex}`, hips(set, sex)] as const,
    ]),
    [`${set}.arm`, armOf(set)] as const,
    [`${set}.fist`, (b: MeshBuilder) => fore(b, set, true)] as const,
    [`${set}.hand`, (b: MeshBuilder) => fore(b, set, false)] as const,
    [`${set}.thigh`, thighOf(set)] as const,
    [`${set}.shin`, shinOf(set)] as const,
  ]),
  ...['m0', 'm1', 'm2', 'm3', 'f0', 'f1', 'f2', 'f3'].map((name) => [`head.${name}`, headOf(name)] as const),
  ...Object.entries(hairStyles).map(([name, maker]) => [`hair.${name}`, maker] as const),
  ...Object.entries(headgear).map(([name, maker]) => [`on.${name}`, maker] as const),
  ['beard', beard] as const,
  ...Object.entries(armour).flatMap(([id, parts]) =>
    Object.entries(parts).map(([part, maker]) => [`${id}.${part}`, maker] as const),
  ),
  ...Object.entries(prostheses),
  ...Object.entries(stumps).flatMap(([state, [slot, where]]) => [
    [`stump.arm.${state}`, stump(0.05, slot, where)] as const,
    [`stump.leg.${state}`, stump(0.068, slot, where)] as const,
  ]),
  [
    'stump.neck',
    (b: MeshBuilder) =>
      lathe(
        b,
        [
          [-0.02, 0.052, 0.054],
          [0.025, 0.05, 0.052],
          [0.028, 0, 0],
        ],
        8,
        'dark',
        'skin',
      ),
  ] as const,
  ...Object.entries(eyes),
  ...Object.entries(strawMeshes),
];

/**
 * Maps a right limb to the left one under which its armour is stored. Parts missing here, such as
 * head or chest, are looked up by their own name.
 */
const mirrored: Readonly<Partial<Record<PartName, PartName>>> = {
  rArm: 'lArm',
  rFore: 'lFore',
  rShin: 'lShin',
  rThigh: 'lThigh',
};
const coversHair: ReadonlySet<string> = new Set(['helm', 'horned', 'coif', 'hood', 'kerchief']);
/**
 * Under these the crown is covered but the lower hair shows, so any style is swapped for the short
 * one. Gear in neither set, like the leaf wreath, leaves the hair unchanged. New headgear has to
 * be sorted into one of the two, or long hair may poke through it.
 */
const hidesHair: ReadonlySet<string> = new Set(['kettle', 'cap', 'straw']);

/**
 * Keeps the latest list for each kit. The weak keys let an entry go together with its kit.
 */
const looks = new WeakMap<Kit, { key: string; list: [string, number][] }>();

/** What a figure is drawn of: a mesh for each part that is there, and what is worn over it. */
export function look(kit: Kit, fists: readonly number[]): [mesh: string, part: number][] {
  // Straw men skip the cache and get a new list on each call.
  if (kit.side === 'straw') return strawLook(kit);
  // The key gathers what may change during a kit's life. side, fig and face are not in it, so
  // changing one of those on the same kit would still return the old list. A new field that build
  // reads has to be added here.
  let key = `${kit.head}${kit.hair}${kit.beard ? 1 : 0}${kit.armor.join()}${fists.join()}`;
  for (const part in kit.cut) key += part + kit.cut[part as PartName];
  for (const part in kit.pros) key += part + kit.pros[part as PartName];
  for (const eye in kit.eyes) key += eye + kit.eyes[eye as 'l'];
  const before = looks.get(kit);
  // Hands out the stored array itself, not a copy. Callers must not alter it, or the change would
  // show up in later calls.
  if (before?.key === key) return before.list;
  const list = build(kit, fists);
  looks.set(kit, { key, list });
  return list;
}

function build(kit: Kit, fists: readonly number[]): [string, number][] {
  // The fallback has to happen here as well as in limbStyle, since the set goes straight into mesh
  // names and peopleRecipes knows just the listed sets.
  const set = kit.side in styles ? kit.side : 'town';
  const sex = kit.fig === 'f' ? 'f' : 'm';
  const list: [string, number][] = [];
  const _part = (name: string): number => PARTS.indexOf(name as PartName);
  for (const [at, name] of PARTS.entries()) {
    // A missing part ends its turn here, so neither a prosthesis nor armour is drawn on it. To
    // show a prosthesis, the part must be in pros and no longer in cut. A lower limb is judged by
    // its own entry: if only the upper one is in cut, the lower is still drawn.
    const state = kit.cut[name];
    if (state) {
      // Only the uppermost of what is missing shows an end.
      const upper = (
        { lFore: 'lArm', rFore: 'rArm', lShin: 'lThigh', rShin: 'rThigh' } as Partial<Record<PartName, PartName>>
      )[name];
      if (name === 'head') list.push(['stump.neck', 0]);
      else if (at >= 3 && !(upper && upper in kit.cut)) list.push([`stump.${at >= 7 ? 'leg' : 'arm'}.${state}`, at]);
      continue;
    }
    // A prosthesis replaces the clothed limb instead of lying over it. Every name not ending in
    // Fore is taken for a shin, so pros may hold forearms and shins only.
    const pros = kit.pros[name] as ProsKind | undefined;
    if (pros) list.push([`${pros}${name.endsWith('Fore') ? 'Fore' : 'Shin'}`, at]);
    else if (at === 0) list.push([`head.${sex}${kit.face}`, 0]);
    else if (at <= 2) list.push([`${set}.${name}.${sex}`, at]);
    else if (at <= 4) list.push([`${set}.arm`, at]);
    else if (at <= 6) list.push([`${set}.${fists.includes(at) ? 'fist' : 'hand'}`, at]);
    else list.push([`${set}.${at <= 8 ? 'thigh' : 'shin'}`, at]);
    // Armour is added after the limb it covers, in the order of kit.armor, with the wearer's own
    // part index. Bracers on part 6, the right forearm, give ['bracers.lFore', 6]. Unknown ids and
    // parts without an entry add nothing, and a prosthesis stays bare.
    for (const id of kit.armor) {
      const covers = armour[id];
      const like = mirrored[name] ?? name;
      if (covers?.[like] && !pros) list.push([`${id}.${like}`, at]);
    }
  }
  // Everything worn on the head goes with it, so a lost head leaves the neck stump alone.
  if (!('head' in kit.cut)) {
    // A braid becomes hair.short under a cap, stays hair.braid under a leaf wreath and is left out
    // under a helm. Unknown styles add nothing, because a name without a recipe would have no
    // mesh.
    if (kit.hair !== 'bald' && kit.hair in hairStyles && !(kit.head && coversHair.has(kit.head)))
      list.push([`hair.${kit.head && hidesHair.has(kit.head) ? 'short' : kit.hair}`, 0]);
    if (kit.head && kit.head in headgear) list.push([`on.${kit.head}`, 0]);
    if (kit.beard) list.push(['beard', 0]);
    // The value in kit.eyes is the last part of the mesh name and has to be patch, bandaged, fresh
    // or healed. An eye without a value keeps the one painted on the face.
    for (const side of ['l', 'r'] as const) if (kit.eyes[side]) list.push([`eye.${side}.${kit.eyes[side]}`, 0]);
  }

  return list;
}
