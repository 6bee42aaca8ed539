/*
 * Supplies the solids, bodies, gear and finishing steps from which figures are built. The small
 * makers at the top return tuples; `person` and `beast` join these into a body and also return
 * anchor points such as hand, head and back. Hats, weapons and shields take an anchor and place
 * their parts around it, so they fit bodies of different build. `walker`, `prowler` and `rides`
 * then merge body and extras into a Figure with default movements. `mounted` and `moved` find a
 * part's group by its place in the tuple, so the tuple layouts must stay in step with their
 * tables.
 */
import type { Group, P3, Part } from '#kits/games/solids.ts';

// What creatures are put together from. Forward is the first number, to the right the second, up the third; a person is
// some hundred units high. Groups are moved by `poses.ts`.

export type Parts = Part[];
export type Walk = 'person' | 'beast' | 'fly' | 'float' | 'roll' | 'hop' | 'creep' | 'tread';

export interface Figure {
  parts: Parts;
  walks: Walk;
  /** Where legs, arms and head turn. */
  hip: P3;
  /**
   * Given for the right arm, with a positive second number, as `person` and `mounted` return it.
   */
  shoulder: P3;
  neck: P3;
  /** How a blow is struck: with the arm, straight ahead, with the head, or with the whole body. */
  strikes: 'swing' | 'thrust' | 'bite' | 'slam';
  /** How something is sent off. */
  shoots?: 'bow' | 'throw' | 'aim';
  /** How far a weapon leans back over the shoulder, so that the face is seen. */
  rest?: number;
  /**
   * Kept beside the parts, not worked into them: the builders here leave all coordinates in full
   * units.
   */
  scale: number;
}

/**
 * The group is entry 4 of this tuple. `moved` and `mounted` read it by that number, so a new field
 * before it would break both.
 */
export const ball = (at: P3, radius: number, colour: string, group: Group = 'body'): Part => [
  'ball',
  at,
  radius,
  colour,
  group,
];
/**
 * Three radii, one for each axis in the order forward, right, up.
 */
export const ell = (at: P3, radii: P3, colour: string, group: Group = 'body'): Part => [
  'ell',
  at,
  radii,
  colour,
  group,
];
/**
 * Holds two points, so whatever shifts a cap has to shift both ends. The second point also pushes
 * the group back to entry 5.
 */
export const cap = (from: P3, to: P3, radius: number, colour: string, group: Group = 'body'): Part => [
  'cap',
  from,
  to,
  radius,
  colour,
  group,
];
/**
 * Yaw and pitch come after the group, so a caller who wants a turned box must write the group out,
 * even when it is body.
 */
export const box = (at: P3, size: P3, colour: string, group: Group = 'body', yaw = 0, pitch = 0): Part => [
  'box',
  at,
  size,
  colour,
  group,
  yaw,
  pitch,
];
/**
 * `above` is the radius at the top: 0 gives a point, the same as `radius` a drum, and a larger one
 * a bowl. A negative height turns the tip downwards, as with the nib of the quill.
 */
export const cone = (
  foot: P3,
  radius: number,
  height: number,
  colour: string,
  group: Group = 'body',
  sides = 9,
  above = 0,
): Part => ['cone', foot, radius, height, colour, group, sides, above];
/**
 * The corners go round the outline in order; a swapped pair would make the edges cross. `behind`
 * is only passed on here, and `cloak` is the one caller in this kit that sets it.
 */
export const sheet = (corners: readonly P3[], colour: string, group: Group = 'body', behind = 0): Part => [
  'poly',
  corners,
  colour,
  group,
  behind,
];
export const glow = (at: P3, radius: number, colour: string, group: Group = 'body'): Part => [
  'glow',
  at,
  radius,
  colour,
  group,
];

/**
 * Returns a new triple, so points shared with another part are not changed.
 */
const shift = ([a, b, z]: P3, [da, db, dz]: P3): P3 => [a + da, b + db, z + dz];
/** The same parts elsewhere, as for somebody who sits on something. */
export function moved(parts: readonly Part[], by: P3, group?: (old: Group | undefined) => Group): Parts {
  // Works on a copy of each tuple and replaces its positions there, so the parts handed in can be
  // used again.
  return parts.map((part) => {
    const copy = [...part] as unknown[];
    // A poly keeps a list of corners in entry 1, where the other kinds keep a single point.
    if (part[0] === 'poly') copy[1] = part[1].map((corner) => shift(corner, by));
    else copy[1] = shift(part[1] as P3, by);
    // Without this the cap's far end would stay behind and the limb would be stretched.
    if (part[0] === 'cap') copy[2] = shift(part[2], by);
    // Where the group stands in each kind of tuple. `mounted` has the same table; a new kind or a
    // changed layout needs both edited.
    const at = { ell: 4, ball: 4, cap: 5, box: 4, cone: 5, poly: 3, glow: 4 }[part[0]];
    // Without a `group` function the parts keep the groups they have.
    if (group) copy[at] = group(copy[at] as Group | undefined);
    return copy as unknown as Part;
  });
}

// ── People ──

export interface Body {
  skin?: string;
  coat?: string;
  legs?: string;
  boots?: string;
  /**
   * Falls back to the coat's colour, as gloves fall back to the skin's, which gives bare hands.
   */
  sleeves?: string;
  gloves?: string;
  belt?: string;
  /** A skirt or robe down to that height instead of legs. */
  robe?: string;
  /**
   * Height of the hem, 6 if left out. It has no effect without a robe.
   */
  robeLow?: number;
  /** Wider and higher than others. */
  w?: number;
  /**
   * Stretches heights only. The head's radius and the boots keep their size, so a low h gives a
   * stocky figure with a head that looks large.
   */
  h?: number;
  /**
   * A factor on the usual head radius of 12.5.
   */
  head?: number;
  hair?: string;
  beard?: string;
  eyes?: string;
  isBare?: boolean;
  /** No head: something else sits there. */
  headless?: boolean;
  /**
   * Larger eyes, and a jaw in place of the nose.
   */
  skull?: boolean;
}

export interface Person {
  parts: Parts;
  /** The right hand, the left one, and the middle of the head. */
  hand: P3;
  left: P3;
  head: P3;
  /**
   * The head's radius. Hats take their sizes from it, and `walker` finds the neck with it.
   */
  r: number;
  hip: P3;
  shoulder: P3;
}

export function person(o: Body = {}): Person {
  // Coat and skin are settled first because the next line uses them as defaults for sleeves and
  // gloves.
  const { w = 1, h = 1, coat = '#8a6a48', skin = '#e2b48c', robe, robeLow = 6 } = o;
  const { legs = '#54483c', boots = '#3a2a20', sleeves = coat, gloves = skin, belt = '#4a3020' } = o;
  const parts: Parts = [];
  for (const side of [-1, 1]) {
    const [leg, arm] = side < 0 ? ['legL', 'armL'] : ['legR', 'armR'];
    // A robe hides the legs, so only the boots are made, set a little forward to show under the
    // hem.
    if (!robe) {
      parts.push(
        cap([0, side * 7 * w, 38 * h], [1, side * 7.5 * w, 12], 6 * w, legs, leg),
        ell([4, side * 7.5 * w, 5], [9, 5.5, 5], boots, leg),
      );
    } else parts.push(ell([5, side * 6 * w, 4], [7, 4.5, 4], boots, leg));
    // Upper and lower arm share the elbow point [5, 20w, 52h]; change it in both or the arm comes
    // apart.
    parts.push(
      cap([0, side * 15 * w, 66 * h], [5, side * 20 * w, 52 * h], 5.2 * w, sleeves, arm),
      cap([5, side * 20 * w, 52 * h], [14, side * 18 * w, 44 * h], 4.4 * w, sleeves, arm),
      ball([16, side * 18 * w, 43 * h], 4.6 * w, gloves, arm),
    );
  }
  // The height is worked out from the hem so that the top is always at 40h: a hem at 6 with h 1
  // gives 34, and 6 + 34 = 40, where the hips are.
  if (robe) parts.push(cone([0, 0, robeLow], 19 * w, 40 * h - robeLow, robe, 'body', 10, 11 * w));
  parts.push(
    ell([0, 0, 44 * h], [10 * w, 12 * w, 9 * h], robe ?? legs),
    ell([0, 0, 58 * h], [11 * w, 15 * w, 16 * h], coat),
    cone([0, 0, 43 * h], 12.5 * w, 4, belt, 'body', 10, 12.5 * w),
  );
  const r = 12.5 * (o.head ?? 1);
  // The head rests on 74h whatever its size, because its middle is put one radius above that. With
  // the defaults the middle is at 86.5 and the crown at 99.
  const head: P3 = [2, 0, 74 * h + r];
  // `face` gets the raw options, not the defaults settled above, which is why it repeats the skin
  // colour; keep the two the same. A headless body still returns `head` and `r`, so something else
  // can be placed by them.
  if (!o.headless) parts.push(...face(head, r, o));
  // `left` mirrors `hand`. Both lie one unit ahead of the glove's middle, and gear in the hand is
  // measured from them.
  return {
    parts,
    hand: [17, 18 * w, 43 * h],
    left: [17, -18 * w, 43 * h],
    head,
    r,
    hip: [0, 0, 40 * h],
    shoulder: [0, 15 * w, 66 * h],
  };
}

function face([a, b, z]: P3, r: number, { skin = '#e2b48c', hair, beard, eyes = '#1a1210', skull }: Body): Parts {
  const parts: Parts = [ball([a, b, z], r, skin, 'head')];
  const eye = skull ? r * 0.26 : r * 0.15;
  // The eye's middle is about 0.96 r from the middle of the head, just under the skin, so that
  // roughly half of the ball shows.
  for (const side of [-1, 1]) parts.push(ball([a + r * 0.86, b + side * r * 0.4, z + r * 0.12], eye, eyes, 'head'));
  if (skull) parts.push(box([a + r * 0.55, b, z - r * 0.8], [r * 0.8, r * 0.9, r * 0.5], skin, 'head'));
  else parts.push(ball([a + r * 1.02, b, z - r * 0.12], r * 0.2, skin, 'head'));
  // Set back and up: its front ends at 0.73 r, behind the eyes at 0.86 r, so the face stays free.
  if (hair) parts.push(ell([a - r * 0.25, b, z + r * 0.32], [r * 0.98, r * 1.06, r * 0.86], hair, 'head'));
  // Hangs from just above the middle of the head to 1.57 r below it, which is almost 20 units for
  // a usual head and covers the top of the chest.
  if (beard) parts.push(ell([a + r * 0.55, b, z - r * 0.72], [r * 0.62, r * 0.72, r * 0.85], beard, 'head'));
  return parts;
}

// ── Hats ──

type Hat = (person: Pick<Person, 'head' | 'r'>, colour: string, trim?: string) => Parts;
/**
 * Turns a drawing function that wants a point and a radius into one that takes a whole Person, and
 * fills in the trim colour, so the hats need not deal with either.
 */
const on =
  (hat: (at: P3, r: number, colour: string, trim: string) => Parts): Hat =>
  ({ head, r }, colour, trim = '#2a2018') =>
    hat(head, r, colour, trim);

/**
 * Sizes and offsets are multiples of `r`, so a hat fits a head of any size. The parts are in group
 * head and turn with it; a new hat must keep to both. `satisfies` checks the shape but leaves the
 * names known to callers.
 */
export const hats = {
  kettle: on(([a, b, z], r, colour) => [
    cone([a, b, z + r * 0.3], r * 1.55, r * 0.3, colour, 'head', 12, r * 1.2),
    ell([a, b, z + r * 0.55], [r * 1.02, r * 1.02, r * 0.75], colour, 'head'),
  ]),
  pot: on(([a, b, z], r, colour, trim) => [
    ell([a - r * 0.12, b, z + r * 0.3], [r * 1.1, r * 1.12, r * 0.95], colour, 'head'),
    box([a + r * 0.95, b, z + r * 0.1], [r * 0.22, r * 0.24, r * 0.95], trim, 'head'),
  ]),
  closed: on(([a, b, z], r, colour, trim) => [
    ball([a, b, z], r * 1.14, colour, 'head'),
    box([a + r * 1.02, b, z + r * 0.14], [r * 0.34, r * 1.5, r * 0.22], '#140e0c', 'head'),
    cone([a - r * 0.1, b, z + r * 0.9], r * 0.2, r * 0.9, trim, 'head', 6),
  ]),
  pointed: on(([a, b, z], r, colour, trim) => [
    cone([a, b, z + r * 0.25], r * 1.12, r * 1.7, colour, 'head', 10),
    cone([a, b, z + r * 0.2], r * 1.2, r * 0.28, trim, 'head', 10, r * 1.14),
  ]),
  hood: on(([a, b, z], r, colour) => [
    ell([a - r * 0.42, b, z + r * 0.12], [r * 1.05, r * 1.18, r * 1.2], colour, 'head'),
    cone([a - r * 0.7, b, z + r * 0.8], r * 0.5, r * 0.9, colour, 'head', 7),
  ]),
  cap: on(([a, b, z], r, colour, trim) => [
    ell([a - r * 0.1, b, z + r * 0.5], [r * 1.06, r * 1.1, r * 0.68], colour, 'head'),
    box([a + r * 1.05, b, z + r * 0.42], [r * 0.8, r * 1.2, r * 0.14], trim, 'head'),
  ]),
  beret: on(([a, b, z], r, colour, trim) => [
    ell([a - r * 0.2, b - r * 0.2, z + r * 0.82], [r * 1.45, r * 1.45, r * 0.42], colour, 'head'),
    cap([a - r * 0.3, b, z + r], [a - r * 1.9, b, z + r * 1.7], r * 0.2, trim, 'head'),
  ]),
  wide: on(([a, b, z], r, colour, trim) => [
    cone([a, b, z + r * 0.45], r * 1.95, r * 0.2, colour, 'head', 14, r * 1.85),
    ell([a, b, z + r * 0.75], [r * 0.95, r * 0.95, r * 0.72], colour, 'head'),
    cone([a, b, z + r * 0.6], r, r * 0.22, trim, 'head', 12, r * 0.96),
  ]),
  crown: on(([a, b, z], r, colour, trim) => [
    cone([a, b, z + r * 0.5], r * 0.95, r * 0.5, colour, 'head', 10, r * 1.05),
    ...[0, 1, 2, 3, 4, 5].map((at) => {
      // Six points, 60 degrees apart, the first straight ahead. The even ones take the trim
      // colour, so the two colours alternate without a clash where the ring closes; an odd count
      // would spoil that.
      const angle = (at / 6) * 2 * Math.PI;
      return cone(
        [a + Math.cos(angle) * r * 0.95, b + Math.sin(angle) * r * 0.95, z + r * 0.95],
        r * 0.24,
        r * 0.72,
        at % 2 ? colour : trim,
        'head',
        5,
      );
    }),
  ]),
  wreath: on(([a, b, z], r, colour, trim) =>
    [0, 1, 2, 3, 4, 5, 6, 7].map((at) => {
      // Eight balls in steps of 45 degrees. Their middles are about 0.73 r apart and each is 0.68
      // r wide, so they nearly touch.
      const angle = (at / 8) * 2 * Math.PI;
      return ball(
        [a + Math.cos(angle) * r * 0.95, b + Math.sin(angle) * r * 0.95, z + r * 0.55],
        r * 0.34,
        at % 2 ? colour : trim,
        'head',
      );
    }),
  ),
  tall: on(([a, b, z], r, colour, trim) => [
    cone([a, b, z + r * 0.55], r * 1.5, r * 0.18, colour, 'head', 12, r * 1.5),
    cone([a, b, z + r * 0.65], r * 0.9, r * 1.5, colour, 'head', 10, r),
    cone([a, b, z + r * 0.7], r * 0.96, r * 0.35, trim, 'head', 10, r * 0.96),
  ]),
  wig: on(([a, b, z], r, colour) => [
    ell([a - r * 0.3, b, z + r * 0.5], [r, r * 1.12, r * 0.95], colour, 'head'),
    ...[-1, 1].flatMap((side) => [
      ball([a - r * 0.1, b + side * r * 1.05, z], r * 0.42, colour, 'head'),
      ball([a - r * 0.1, b + side * r * 1.08, z - r * 0.65], r * 0.38, colour, 'head'),
    ]),
  ]),
  plume: on(([a, b, z], r, colour, trim) => [
    cap([a - r * 0.1, b, z + r], [a - r * 0.5, b, z + r * 2.1], r * 0.3, colour, 'head'),
    cap([a - r * 0.5, b, z + r * 2.1], [a - r * 1.7, b, z + r * 1.9], r * 0.26, trim, 'head'),
  ]),
} satisfies Record<string, Hat>;

// ── Weapons: held in a hand that is given ──

const wood = '#7a5432';
const steel = '#b8c0cc';
/**
 * `never[]` lets makers with quite different further parameters pass the check below, while
 * callers still see each one's own list.
 */
type Held = (hand: P3, ...more: never[]) => Parts;

/**
 * Everything is an offset from the hand given. The group does not follow from that hand: most
 * default to armR, so something put in the left hand needs armL as well, or it would move with the
 * wrong arm. The bow is made for the left arm, and the flag stands in the body group.
 */
export const hold = {
  spear: ([a, b, z]: P3, long = 90, head = steel, group: Group = 'armR'): Parts => [
    cap([a - long * 0.35, b, z - long * 0.18], [a + long * 0.6, b, z + long * 0.3], 1.9, wood, group),
    cone([a + long * 0.6, b, z + long * 0.28], 4, 14, head, group, 5),
  ],
  /** Upright, as a sentry holds it. */
  pike: ([a, b, z]: P3, long = 120, head = steel, group: Group = 'armR'): Parts => [
    cap([a, b, z - 38], [a + 5, b, z + long - 38], 1.9, wood, group),
    cone([a + 5, b, z + long - 40], 4.2, 17, head, group, 5),
  ],
  // The blade's middle lies 0.24 and 0.45 of its length from the hilt, together about half the
  // length, in a direction some 0.49 radians off upright. The pitch of 0.48 matches that, so a
  // blade of any length starts at the hilt. Change the offsets and the pitch together.
  sword: ([a, b, z]: P3, long = 42, blade = steel, hilt = '#a8843c', group: Group = 'armR'): Parts => [
    box([a + 2, b, z + 4], [4, 13, 3], hilt, group),
    cap([a - 3, b, z - 4], [a + 2, b, z + 3], 2, '#4a3020', group),
    box([a + 2 + long * 0.24, b, z + 5 + long * 0.45], [3.4, 5.6, long], blade, group, 0, 0.48),
  ],
  axe: ([a, b, z]: P3, blade = steel, group: Group = 'armR'): Parts => [
    cap([a - 4, b, z - 14], [a + 10, b, z + 36], 2.2, wood, group),
    ell([a + 17, b, z + 30], [9, 2.4, 12], blade, group),
  ],
  // `size` works on the head alone; the shaft keeps its length and thickness.
  hammer: ([a, b, z]: P3, size = 1, head = '#6a7078', group: Group = 'armR'): Parts => [
    cap([a - 4, b, z - 12], [a + 9, b, z + 34], 2.3, wood, group),
    box([a + 11, b, z + 37], [26 * size, 13 * size, 13 * size], head, group, 0, 0.25),
  ],
  mace: ([a, b, z]: P3, head = '#8a9098', group: Group = 'armR'): Parts => [
    cap([a - 3, b, z - 8], [a + 9, b, z + 26], 2.2, wood, group),
    ball([a + 11, b, z + 31], 7.5, head, group),
    cone([a + 13, b, z + 36], 3, 8, head, group, 5),
  ],
  // The shaft starts 40 below the hand, and `long` counts from there: with 78 it ends 38 above the
  // hand and the jewel sits at 43. Ball and glow share that middle.
  staff: ([a, b, z]: P3, jewel = '#78d0ff', long = 78, group: Group = 'armR'): Parts => [
    cap([a, b, z - 40], [a + 3, b, z + long - 40], 2.1, wood, group),
    ball([a + 3, b, z + long - 35], 5.4, jewel, group),
    glow([a + 3, b, z + long - 35], 12, jewel, group),
  ],
  // Three pieces meet end to end and bulge forward by 9; the thin fourth one is the string,
  // joining the two outer ends.
  bow: ([a, b, z]: P3, colour = wood, group: Group = 'armL'): Parts => [
    cap([a + 2, b, z - 30], [a + 11, b, z - 12], 2, colour, group),
    cap([a + 11, b, z - 12], [a + 11, b, z + 14], 2.3, colour, group),
    cap([a + 11, b, z + 14], [a + 2, b, z + 32], 2, colour, group),
    cap([a + 2, b, z - 30], [a + 2, b, z + 32], 0.6, '#e8e0d0', group),
  ],
  crossbow: ([a, b, z]: P3, colour = wood, group: Group = 'armR'): Parts => [
    box([a + 12, b, z + 4], [40, 5, 5], colour, group),
    cap([a + 28, b - 19, z + 2], [a + 33, b, z + 5], 2, steel, group),
    cap([a + 33, b, z + 5], [a + 28, b + 19, z + 2], 2, steel, group),
  ],
  // `long` counts from the hand to the muzzle, but the barrel starts 8 ahead, so 56 gives a barrel
  // of 48. The dark disc at its end grows with `wide`.
  gun: ([a, b, z]: P3, long = 56, wide = 3, metal = '#5a5e66', group: Group = 'armR'): Parts => [
    box([a, b, z + 3], [24, 5, 6], wood, group, 0, -0.1),
    cap([a + 8, b, z + 6], [a + long, b, z + 10], wide, metal, group),
    cone([a + long, b, z + 10], wide * 1.4, 1, '#221a16', group, 7, wide * 1.4),
  ],
  scythe: ([a, b, z]: P3, blade = steel, group: Group = 'armR'): Parts => [
    cap([a - 6, b, z - 36], [a + 6, b, z + 52], 2, wood, group),
    sheet(
      [
        [a + 4, b, z + 50],
        [a + 38, b, z + 38],
        [a + 42, b, z + 26],
        [a + 22, b, z + 40],
        [a + 4, b, z + 42],
      ],
      blade,
      group,
    ),
  ],
  trident: ([a, b, z]: P3, head = '#d8b858', group: Group = 'armR'): Parts => [
    cap([a - 22, b, z - 14], [a + 40, b, z + 20], 2, '#4a7a80', group),
    ...[-7, 0, 7].map((side) => cap([a + 40, b + side, z + 20], [a + 58, b + side * 1.1, z + 30], 1.7, head, group)),
    cap([a + 40, b - 7, z + 20], [a + 40, b + 7, z + 20], 1.7, head, group),
  ],
  quill: ([a, b, z]: P3, feather = '#f0ece0', group: Group = 'armR'): Parts => [
    cap([a + 14, b, z - 8], [a - 8, b, z + 44], 1.6, '#d8c8a0', group),
    sheet(
      [
        [a + 2, b, z + 12],
        [a + 8, b, z + 36],
        [a - 8, b, z + 56],
        [a - 14, b, z + 38],
      ],
      feather,
      group,
    ),
    cone([a + 14, b, z - 9], 2, -7, '#1c1a28', group, 5),
  ],
  flask: ([a, b, z]: P3, colour = '#70e070', group: Group = 'armR'): Parts => [
    ball([a + 4, b, z + 8], 7.5, colour, group),
    cone([a + 4, b, z + 13], 2.6, 8, '#d8e8e8', group, 7, 3.4),
    glow([a + 4, b, z + 8], 10, colour, group),
  ],
  // The cloth trails backwards from the top of the pole. Here the point given is the pole's foot,
  // and there is no default colour.
  flag: ([a, b, z]: P3, colour: string, long = 110, group: Group = 'body'): Parts => [
    cap([a, b, z], [a, b, z + long], 1.8, wood, group),
    sheet(
      [
        [a, b, z + long],
        [a - 32, b + 3, z + long - 6],
        [a - 30, b, z + long - 28],
        [a, b, z + long - 26],
      ],
      colour,
      group,
    ),
  ],
} satisfies Record<string, Held>;

/**
 * Meant for the left hand: the parts are in armL and their middle is 3 further to the left, away
 * from the body.
 */
export const guards = {
  round: ([a, b, z]: P3, colour = '#9a4030', boss = '#c8b060', r = 17, group: Group = 'armL'): Parts => [
    ell([a + 5, b - 3, z + 6], [4, r, r], colour, group),
    ball([a + 9, b - 3, z + 6], r * 0.3, boss, group),
  ],
  // Two sheets, the coloured one smaller and 2 further forward, so that the trim shows as a border
  // around it.
  kite: ([a, b, z]: P3, colour = '#3a5a9a', trim = '#d8c070', group: Group = 'armL'): Parts => [
    sheet(
      [
        [a + 7, b - 15, z + 22],
        [a + 9, b - 2, z + 27],
        [a + 7, b + 11, z + 22],
        [a + 7, b + 9, z - 6],
        [a + 5, b - 2, z - 26],
        [a + 7, b - 13, z - 6],
      ],
      trim,
      group,
    ),
    sheet(
      [
        [a + 9, b - 12, z + 19],
        [a + 11, b - 2, z + 23],
        [a + 9, b + 8, z + 19],
        [a + 9, b + 6, z - 5],
        [a + 7, b - 2, z - 20],
        [a + 9, b - 10, z - 5],
      ],
      colour,
      group,
    ),
  ],
  tower: ([a, b, z]: P3, colour = '#8a6a3c', trim = '#c89a3c', group: Group = 'armL'): Parts => [
    box([a + 8, b - 3, z + 2], [4, 32, 66], colour, group),
    box([a + 10.5, b - 3, z + 2], [2, 7, 60], trim, group),
  ],
};

/** A cloth down the back. */
export function cloak(
  colour: string,
  { low = 12, wide = 20, top = 70, back = -9 }: { low?: number; wide?: number; top?: number; back?: number } = {},
): Parts {
  // The cloth bends at this height. Both sheets use the same two corners there, so no gap opens;
  // with the defaults it is at 41, halfway between 70 and 12.
  const mid = (top + low) / 2;
  return [
    sheet(
      [
        [back, -12, top],
        [back, 12, top],
        [back - 6, wide * 0.85, mid],
        [back - 6, -wide * 0.85, mid],
      ],
      colour,
      'body',
      -4,
    ),
    sheet(
      [
        [back - 6, -wide * 0.85, mid],
        [back - 6, wide * 0.85, mid],
        [back - 10, wide, low],
        [back - 10, -wide, low],
      ],
      colour,
      'body',
      -4,
    ),
  ];
}

/** Feathers fanned out from the shoulders, long ones first. */
export function wings([a, b, z]: P3, span: number, colour: string, edge: string, lift = 18): Parts {
  // Either side gets a group of its own, so the two wings can be moved apart from each other.
  return [-1, 1].flatMap((side) => {
    const group = side < 0 ? 'wingL' : 'wingR';
    const feathers = [0, 1, 2, 3, 4].flatMap((at) => {
      // Later feathers are shorter: 1, 0.85, 0.7, 0.55 and 0.4 of the span.
      const far = 1 - at * 0.15;
      // The tips also sink from one feather to the next, which opens the fan. With a lift of 18
      // the first ends 18 above the shoulder and the last about 12 below it.
      const tip: P3 = [a - 10 - at * 7, b + side * span * far, z + lift * (1 - at * 0.42)];
      // The joint between the inner piece in `colour` and the outer one in `edge`; both use this
      // point, so the feather bends there without a break.
      const half: P3 = [a - 4 - at * 4, b + side * span * far * 0.52, z + lift * (0.85 - at * 0.26)];
      return [
        cap(half, tip, 4.2 - at * 0.25, edge, group),
        cap([a + 2 - at * 2, b + side * 5, z - at * 1.5], half, 5.4, colour, group),
      ];
    });
    return feathers;
  });
}

// ── Beasts ──

export interface Beast {
  coat: string;
  belly?: string;
  dark?: string;
  /**
   * Length of the trunk from end to end; legs, neck and tail are placed by half of it.
   */
  long?: number;
  /**
   * Height of the trunk's middle, not of the back, which is higher by `thick`.
   */
  high?: number;
  thick?: number;
  leg?: number;
  neck?: number;
  /** How far the neck stands up. */
  rise?: number;
  head?: number;
  snout?: number;
  ears?: 'point' | 'round' | 'none';
  tail?: 'bush' | 'thin' | 'stub' | 'none';
  eyes?: string;
  /**
   * Takes the `dark` colour if left out.
   */
  hoofs?: string;
}
export interface Animal {
  parts: Parts;
  head: P3;
  r: number;
  back: P3;
  /**
   * Where the neck leaves the trunk, not where it meets the head.
   */
  neck: P3;
  hip: P3;
}

export function beast(o: Beast): Animal {
  const {
    coat,
    belly = coat,
    dark = '#2a1e18',
    long = 60,
    high = 44,
    thick = 15,
    leg = 4.6,
    neck = 20,
    rise = 0.7,
  } = o;
  const { head = 11, snout = 8, ears = 'point', tail = 'thin', eyes = '#140c08', hoofs = dark } = o;
  // With the default length of 60 this is 30, which puts the front legs at 18.6, the hind ones at
  // -19.8 and the foot of the neck at 24.
  const half = long / 2;
  const parts: Parts = [
    ell([half * 0.35, 0, high], [half * 0.72, thick, thick * 1.05], coat),
    ell([-half * 0.42, 0, high - 1], [half * 0.66, thick * 0.96, thick], coat),
    ell([0, 0, high - thick * 0.4], [half * 0.8, thick * 0.8, thick * 0.7], belly),
  ];
  // The group names carry the order front left, front right, hind left, hind right. Hand-made
  // beasts should number theirs in the same way.
  const places = [
    ['leg1', half * 0.62, -1],
    ['leg2', half * 0.62, 1],
    ['leg3', -half * 0.66, -1],
    ['leg4', -half * 0.66, 1],
  ] as const;
  for (const [group, a, side] of places) {
    const b = side * thick * 0.62;
    // Upper and lower leg meet at a knee 2 ahead of the hip in front and 3 behind it at the back;
    // the sign of `a` tells which pair it is.
    parts.push(
      cap([a, b, high - thick * 0.3], [a + (a > 0 ? 2 : -3), b, high * 0.45], leg * 1.35, coat, group),
      cap([a + (a > 0 ? 2 : -3), b, high * 0.45], [a, b, 5], leg, coat, group),
      ell([a + 2, b, 3.5], [leg * 1.4, leg * 1.1, 3.6], hoofs, group),
    );
  }
  const root: P3 = [half * 0.8, 0, high + thick * 0.4];
  // `rise` trades reach for height. The defaults take the head 13.6 forward and 14 up from the
  // neck's foot, to [37.6, 0, 64]; a larger rise lifts it and draws it back.
  const at: P3 = [half * 0.8 + neck * (1.1 - rise * 0.6), 0, high + thick * 0.4 + neck * rise];
  parts.push(cap(root, at, head * 0.72, coat, 'head'), ell(at, [head * 1.1, head * 0.9, head * 0.95], coat, 'head'));
  parts.push(
    ell([at[0] + head * 0.9 + snout * 0.4, 0, at[2] - head * 0.3], [snout, head * 0.55, head * 0.5], belly, 'head'),
  );
  parts.push(ball([at[0] + head * 0.9 + snout * 1.25, 0, at[2] - head * 0.16], head * 0.2, dark, 'head'));
  for (const side of [-1, 1]) {
    parts.push(ball([at[0] + head * 0.72, side * head * 0.6, at[2] + head * 0.25], head * 0.17, eyes, 'head'));
    if (ears === 'point')
      parts.push(
        cone([at[0] - head * 0.2, side * head * 0.55, at[2] + head * 0.6], head * 0.3, head * 0.85, coat, 'head', 5),
      );
    if (ears === 'round')
      parts.push(ball([at[0] - head * 0.3, side * head * 0.75, at[2] + head * 0.72], head * 0.36, coat, 'head'));
  }
  // The three tail checks exclude each other, and 'none' matches none of them, so a caller can add
  // a tail of its own.
  if (tail === 'bush')
    parts.push(
      cap([-half, 0, high + 3], [-half - 20, 0, high + 6], 5.5, coat, 'tail'),
      ball([-half - 23, 0, high + 7], 5, belly, 'tail'),
    );
  if (tail === 'thin')
    parts.push(
      cap([-half, 0, high + 5], [-half - 15, 0, high - 10], 2.4, coat, 'tail'),
      cap([-half - 15, 0, high - 10], [-half - 17, 0, high - 24], 3, dark, 'tail'),
    );
  if (tail === 'stub') parts.push(ball([-half - 4, 0, high + 6], 4.5, belly, 'tail'));
  // `back` is the top of the trunk, 59 with the defaults, and `mounted` builds saddle and seat on
  // it.
  return { parts, head: at, r: head, back: [0, 0, high + thick], neck: root, hip: [0, 0, high] };
}

export const horse = (coat: string, mane: string, more: Partial<Beast> = {}): Animal => {
  // `more` comes last and can replace any of these values. The tail added below has fixed points,
  // however, fitted to a length of 74 and a height of 46; other sizes do not move it.
  const animal = beast({
    coat,
    long: 74,
    high: 46,
    thick: 15,
    neck: 27,
    rise: 0.95,
    head: 9.5,
    snout: 11,
    tail: 'none',
    dark: mane,
    ...more,
  });
  const [a, , z] = animal.head;
  const [na, , nz] = animal.neck;
  // The mane is measured from the head and the neck's foot, so it follows a changed neck. Its
  // group is head, to turn along with the neck.
  animal.parts.push(
    sheet(
      [
        [a - 5, 0, z + 9],
        [a - 13, 0, z + 6],
        [na - 11, 0, nz + 4],
        [na - 3, 0, nz + 6],
      ],
      mane,
      'head',
    ),
    cap([-38, 0, 52], [-50, 0, 40], 4.5, mane, 'tail'),
    cap([-50, 0, 40], [-52, 0, 22], 3.6, mane, 'tail'),
  );
  return animal;
};

/** Puts somebody into the saddle: his legs hang down at the sides. */
export function mounted(animal: Animal, rider: Person, colour = '#5a3a24'): { parts: Parts; shoulder: P3; seat: P3 } {
  // A person's hips are at 40h, so lowering by 40 brings a rider with h 1 to the height of the
  // back: on a horse that is 61, the seat 21, and 21 + 40 = 61 again.
  const seat: P3 = [-2, 0, animal.back[2] - 40];
  // Drops the standing legs, boots included, by their group name. The hanging ones below replace
  // them.
  const upper = rider.parts.filter((part) => {
    const at = { ell: 4, ball: 4, cap: 5, box: 4, cone: 5, poly: 3, glow: 4 }[part[0]];
    return !String(part[at]).startsWith('leg');
  });
  // The animal already uses head for its own. The rider's becomes rider, or both would turn
  // together about the animal's neck.
  const groups = (old: Group | undefined) => (old === 'head' ? 'rider' : (old ?? 'body'));
  // In the body group, so these legs stay still in the saddle while the animal's legs walk.
  const legs: Parts = [-1, 1].flatMap((side) => [
    cap([2, side * 11, animal.back[2] + 2], [9, side * 19, animal.back[2] - 20], 5, colour, 'body'),
    ell([14, side * 19, animal.back[2] - 27], [7, 4, 4.5], '#2a1e18', 'body'),
  ]);
  return {
    parts: [
      ...animal.parts,
      box([-2, 0, animal.back[2] - 1], [24, 27, 5], colour),
      ...legs,
      ...moved(upper, seat, groups),
    ],
    shoulder: [rider.shoulder[0] + seat[0], rider.shoulder[1], rider.shoulder[2] + seat[2]],
    seat,
  };
}

// ── Whole figures ──

export function walker(who: Person, more: Parts = [], o: Partial<Figure> = {}): Figure {
  // `more` is taken as it is, in the person's own coordinates. `o` is spread last and can replace
  // any default, even the turning points. The neck is the underside of the head, 74h for a body
  // from `person`.
  return {
    parts: [...who.parts, ...more],
    walks: 'person',
    hip: who.hip,
    shoulder: who.shoulder,
    neck: [0, 0, who.head[2] - who.r],
    strikes: 'swing',
    scale: 0.55,
    ...o,
  };
}
export function prowler(animal: Animal, more: Parts = [], o: Partial<Figure> = {}): Figure {
  // An animal without a rider has no arms of its own, so the shoulder is simply set beside the hip
  // point, 12 to the right.
  return {
    parts: [...animal.parts, ...more],
    walks: 'beast',
    hip: animal.hip,
    shoulder: [animal.hip[0], 12, animal.hip[2]],
    neck: animal.neck,
    strikes: 'bite',
    scale: 0.5,
    ...o,
  };
}
export function rides(
  animal: Animal,
  rider: Person,
  more: Parts = [],
  o: Partial<Figure> & { saddle?: string } = {},
): Figure {
  // `saddle` is a colour for `mounted` and no field of a Figure, so it is taken out before the
  // rest is spread. Left undefined, it lets the default brown apply.
  const { saddle, ...rest } = o;
  const both = mounted(animal, rider, saddle);
  // `more` is gear for the rider, given as if he stood on the ground, for instance from
  // `rider.hand`. It is lifted by the same seat and regrouped in the same way as his body, so a
  // hat stays on his head and a lance in his hand. Anything meant for the animal would be shifted
  // too.
  return {
    parts: [...both.parts, ...moved(more, both.seat, (old) => (old === 'head' ? 'rider' : (old ?? 'body')))],
    walks: 'beast',
    hip: animal.hip,
    shoulder: both.shoulder,
    neck: animal.neck,
    strikes: 'thrust',
    scale: 0.5,
    ...rest,
  };
}
