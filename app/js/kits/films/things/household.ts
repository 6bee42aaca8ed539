/*
 * Builds the contents of a household and office, from a fitted kitchen and its dishes and food to
 * devices, office furniture and things that are carried. Each function draws into the Builder it
 * is given, in the local space set by the caller, and keeps nothing between calls. Large shapes
 * come from `block`, `cushion`, `turned` and `rod`; small details are boxes and ellipsoids set a
 * hair in front of the surface they belong to. Those small offsets matter, because parts in the
 * same plane would flicker. Things that stand begin at y 0, whereas those for a hand spread around
 * the origin, which is where they are gripped.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { block, cushion, put, rod, sheet, turned, vary } from './build.ts';

/**
 * Shared by handles, sink, tap and aerials, so a change here shows on all of them.
 */
const chrome: Colour = [0.78, 0.8, 0.84, -0.7];

// ── Kitchen ──

/** Cupboards with a worktop 0.88 high, a sink, a stove, and cupboards over them. Its back is at z −0.3. */
export function kitchen(
  b: Builder,
  {
    width = 3,
    colour = 0x8ab4a4,
    top = 0xd8c8a8,
    upper = true,
  }: { width?: number; colour?: number; top?: number; upper?: boolean } = {},
): void {
  // Units are as near to 0.6 as the width allows: width 3 gives five of exactly 0.6. With at least
  // three, the stove at `count - 2` has a cupboard on both sides.
  const count = Math.max(3, Math.round(width / 0.6));
  const wide = width / count;
  // The plinth is less deep than the cupboards, so it stays back under them as a toe space.
  put(b, [0, 0], () => b.box(width, 0.1, 0.5, 0x3a3a3e, { base: true }));
  for (let unit = 0; unit < count; unit++) {
    const x = (unit - (count - 1) / 2) * wide;
    const isStove = unit === count - 2;
    // The body reaches from 0.1 to 0.84, where the worktop begins. The 0.004 taken from its width
    // keeps the sides of neighbours out of one plane.
    put(b, [x, 0, 0, 0.1], () => block(b, wide - 0.004, 0.74, 0.56, isStove ? 0xf2f0ea : shade(colour, 0.94), 0.006));
    if (isStove) put(b, [x, 0.285, 0, 0.2], () => stoveFront(b, wide));
    else {
      put(b, [x, 0.28, 0, 0.12], () => block(b, wide - 0.03, 0.7, 0.02, colour, 0.012));
      b.at(x + wide * 0.34, 0.72, 0.31, () => b.box(0.018, 0.12, 0.02, chrome));
    }
    // The space over the stove stays free. The wall cupboards start at 1.46, well above the
    // worktop, and share the x of the units below.
    if (upper && !isStove) {
      put(b, [x, -0.13, 0, 1.46], () => block(b, wide - 0.004, 0.66, 0.32, shade(colour, 0.96), 0.006));
      put(b, [x, 0.03, 0, 1.48], () => block(b, wide - 0.03, 0.62, 0.018, colour, 0.012));
      b.at(x + wide * 0.34, 1.56, 0.05, () => b.box(0.018, 0.1, 0.02, chrome));
    }
  }
  put(b, [0, 0.01, 0, 0.84], () => block(b, width + 0.02, 0.04, 0.62, top, 0.008));
  // The same x as unit `count - 2` in the loop above: for five units of 0.6 both give 0.6. If the
  // stove moves to another unit, both places have to change.
  const stove = ((count - 3) / 2) * wide;
  for (const [x, z, radius] of [
    [-0.13, -0.12, 0.08],
    [0.13, -0.12, 0.1],
    [-0.13, 0.12, 0.1],
    [0.13, 0.12, 0.08],
  ] as const)
    b.at(stove + x, 0.882, z, () => b.prism(18, radius, radius, 0, radius, radius, 0.012, 0x24242a));
  // Lies on the joint between the first two units, not in the middle of one: for five units that
  // is −0.9, between −1.2 and −0.6.
  const sink = (-(count - 2) / 2) * wide;
  // The worktop has no hole. The sink is a metal plate on it with a smaller dark one on top, which
  // looks like a basin from above.
  b.at(sink, 0.884, 0.02, () => b.box(0.46, 0.006, 0.36, chrome));
  b.at(sink, 0.889, 0.02, () => b.box(0.38, 0.003, 0.28, 0x5a6068));
  // Rises behind the basin and bends forward, so that its end at z −0.05 is over the dark plate,
  // which begins at −0.12.
  rod(
    b,
    [
      [sink, 0.88, -0.2],
      [sink, 1.1, -0.2],
      [sink, 1.14, -0.13],
      [sink, 1.1, -0.05],
    ],
    0.013,
    chrome,
  );
  for (const x of [-0.07, 0.07])
    b.at(sink + x, 0.91, -0.2, () => b.ellipsoid(0.022, 0.02, 0.022, 8, 6, x < 0 ? 0xc83a34 : 0x3a68c8));
}
/**
 * Expects its origin at the front of the stove unit, 0.2 above the floor, where `kitchen` puts it;
 * the knobs at 0.56 then come out at 0.76, under the worktop. Positions along x are shares of
 * `wide`, so they fit any unit.
 */
function stoveFront(b: Builder, wide: number): void {
  b.at(0, 0.27, 0.01, () => b.box(wide * 0.7, 0.26, 0.014, 0x1c1e24));
  b.at(0, 0.46, 0.03, () => b.box(wide * 0.76, 0.022, 0.022, chrome));
  for (let knob = 0; knob < 4; knob++)
    b.at((knob - 1.5) * wide * 0.2, 0.56, 0.015, () => b.ellipsoid(0.022, 0.022, 0.02, 10, 6, 0x2c2e34));
}

export function fridge(
  b: Builder,
  { colour = 0xf0efe8, height = 1.7 }: { colour?: number; height?: number } = {},
): void {
  block(b, 0.62, height, 0.6, shade(colour, 0.92), 0.04);
  // The lower door ends at 0.62 · height + 0.08 and the upper one starts at 0.68 · height + 0.04.
  // At 1.7 that leaves a gap of about 0.06; it shrinks with `height` and is gone at about 0.67.
  put(b, [0, 0.3, 0, 0.08], () => block(b, 0.6, height * 0.62, 0.05, colour, 0.025));
  put(b, [0, 0.3, 0, height * 0.68 + 0.04], () => block(b, 0.6, height * 0.29, 0.05, colour, 0.025));
  for (const y of [height * 0.58, height * 0.78]) b.at(-0.24, y, 0.35, () => b.box(0.022, 0.2, 0.035, chrome));
  // A fixed seed, so all fridges have their magnets in the same places. They keep to the lower
  // door and, starting at x −0.12, away from the handles at −0.24.
  const g = rand(4);
  for (let magnet = 0; magnet < 6; magnet++)
    b.at((g() - 0.3) * 0.4, height * (0.4 + g() * 0.24), 0.328, () =>
      b.box(0.04, 0.045, 0.008, [0xe04a40, 0xf0c030, 0x4a90d0, 0x60b060][magnet % 4]!),
    );
}

export function pot(b: Builder, { radius = 0.13, colour = 0xc83a30 }: { radius?: number; colour?: number } = {}): void {
  turned(
    b,
    [
      [radius * 0.94, 0],
      [radius, 0.02],
      [radius, radius * 1.1],
      [radius * 1.05, radius * 1.13],
    ],
    colour,
    20,
  );
  // The lid starts at the height where the pot's rim ends. Its last row gets wider again, and that
  // is the knob.
  turned(
    b,
    [
      [radius, radius * 1.13],
      [radius * 0.7, radius * 1.3],
      [radius * 0.1, radius * 1.36],
      [radius * 0.16, radius * 1.5],
    ],
    shade(colour, 1.12),
    20,
  );
  // Each handle begins exactly at the wall: its middle is at 1.12 radii and half its width is
  // 0.12.
  for (const side of [-1, 1])
    b.at(side * radius * 1.12, radius * 0.85, 0, () => b.box(radius * 0.24, 0.018, radius * 0.6, 0x2a2a2e));
}
export function kettle(b: Builder, colour = 0x3a78a8): void {
  turned(
    b,
    [
      [0.1, 0],
      [0.115, 0.03],
      [0.1, 0.12],
      [0.055, 0.17],
      [0.012, 0.18],
      [0.018, 0.2],
    ],
    colour,
    18,
  );
  // Starts inside the body, which is about 0.11 wide there, so that the joint is hidden, and gets
  // thinner towards the mouth at +z.
  rod(
    b,
    [
      [0, 0.06, 0.09],
      [0, 0.12, 0.16],
      [0, 0.165, 0.18],
    ],
    0.02,
    colour,
    0.011,
  );
  rod(
    b,
    [
      [0, 0.13, -0.08],
      [0, 0.25, -0.07],
      [0, 0.27, 0],
      [0, 0.22, 0.07],
      [0, 0.15, 0.06],
    ],
    0.009,
    0x24242a,
  );
}
/**
 * The profile goes up the outside, over the rim and a little way down the inside. The drink closes
 * it just above the end of the inner wall and is slightly wider than it, so one cannot look
 * through to the missing bottom. The handle points to +x.
 */
export function cup(b: Builder, colour = 0xf4efe4, drink = 0x5a3418): void {
  turned(
    b,
    [
      [0.026, 0],
      [0.034, 0.012],
      [0.039, 0.085],
      [0.035, 0.085],
      [0.034, 0.07],
    ],
    colour,
    16,
  );
  b.disc(0.035, 14, drink, 0.072);
  rod(
    b,
    [
      [0.037, 0.07, 0],
      [0.062, 0.062, 0],
      [0.06, 0.032, 0],
      [0.034, 0.022, 0],
    ],
    0.005,
    colour,
  );
}
/**
 * The whole body is in `rim`; a disc in `colour` lies just over it and leaves a ring of 0.011
 * uncovered. For that the disc must be higher than the edge at 0.016.
 */
export function plate(b: Builder, colour = 0xf6f2ea, rim = 0x4a78b0): void {
  turned(
    b,
    [
      [0.07, 0],
      [0.115, 0.012],
      [0.125, 0.016],
    ],
    rim,
    24,
  );
  b.disc(0.114, 22, colour, 0.0175);
}
export function bottle(
  b: Builder,
  { colour = 0x2f6a44, height = 0.3, label = 0xf2e8cc }: { colour?: number; height?: number; label?: number } = {},
): void {
  // Radii and heights are shares of `height`. The colour is split into numbers because the fourth
  // one cannot be given in 0xRRGGBB form, so `colour` itself has to be a plain number.
  turned(
    b,
    [
      [0.13, 0],
      [0.135, 0.02],
      [0.135, 0.58],
      [0.05, 0.76],
      [0.045, 0.94],
      [0.055, 0.95],
      [0.055, 1],
    ].map(([r, y]) => [r! * height, y! * height] as const),
    [((colour >> 16) & 255) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255, -0.7],
    16,
  );
  // The label is a sleeve just wider than the glass, 0.137 to 0.135, and stays on the straight
  // part between 0.02 and 0.58. It needs no ends, since the bottle fills it.
  b.prism(16, 0.137 * height, 0.137 * height, 0.2 * height, 0.137 * height, 0.137 * height, 0.48 * height, label, {
    capTop: false,
    capBottom: false,
  });
}

/** Things to eat, each on its underside. */
export const food = {
  bread: (b: Builder) => {
    cushion(b, 0.13, 0.1, 0.26, 0xb87838, 0.7);
    for (const z of [-0.07, 0, 0.07]) b.at(0, 0.098, z, () => b.box(0.09, 0.006, 0.012, 0xe8c088));
  },
  apple: (b: Builder) => {
    b.at(0, 0.036, 0, () => b.ellipsoid(0.038, 0.036, 0.038, 14, 10, 0xd03a2c));
    rod(
      b,
      [
        [0, 0.066, 0],
        [0.006, 0.085, 0],
      ],
      0.003,
      0x5a3a20,
    );
  },
  melon: (b: Builder) =>
    b.at(0, 0.15, 0, () =>
      b.ellipsoid(0.19, 0.15, 0.15, 26, 16, 0, {
        // The angle about the x axis times 9 makes nine dark stripes that run from end to end. A
        // whole number of them is needed for the pattern to meet where the angle jumps from π to
        // −π. Comparing with 0.1 instead of 0 leaves the dark stripes a little narrower.
        colorAt: ([, y, z]) => (Math.sin(Math.atan2(y, z) * 9) > 0.1 ? 0x2f6a34 : 0x7ab050),
      }),
    ),
  cake: (b: Builder) => {
    // The colour also decides the height of a layer: 0xf8e8e0 is 0.015 thick, the others 0.035.
    // The starting heights are sums of these, so a new cream colour must be changed in the
    // comparison too, or that layer grows into the next.
    for (const [y, colour] of [
      [0, 0xd8a060],
      [0.035, 0xf8e8e0],
      [0.05, 0xd8a060],
      [0.085, 0xf090a8],
    ] as const)
      b.prism(24, 0.13, 0.13, y, 0.13, 0.13, y + (colour === 0xf8e8e0 ? 0.015 : 0.035), colour);
    // Steps of 0.785 are an eighth of a turn. The bottoms at 0.116 sink slightly into the top of
    // the cake at 0.12.
    for (let at = 0; at < 8; at++)
      b.at(Math.sin(at * 0.785) * 0.1, 0.13, Math.cos(at * 0.785) * 0.1, () =>
        b.ellipsoid(0.014, 0.014, 0.014, 8, 6, 0xc82838),
      );
    for (const x of [-0.03, 0, 0.03]) {
      rod(
        b,
        [
          [x, 0.12, 0],
          [x, 0.17, 0],
        ],
        0.004,
        0x4a90d0,
      );
      // The flame's lower end is at 0.169, just inside the candle that ends at 0.17.
      b.at(x, 0.18, 0, () => b.ellipsoid(0.005, 0.011, 0.005, 6, 6, [1, 0.8, 0.3, 1]));
    }
  },
  soup: (b: Builder) => {
    turned(
      b,
      [
        [0.045, 0],
        [0.1, 0.045],
        [0.105, 0.05],
        [0.098, 0.05],
        [0.093, 0.04],
      ],
      0xf4f0e6,
      22,
    );
    b.disc(0.094, 20, 0xb8342c, 0.042);
    b.at(0.02, 0.046, 0.01, () => b.ellipsoid(0.026, 0.008, 0.02, 10, 5, 0xfaf6ee));
  },
  egg: (b: Builder) => b.at(0, 0.024, 0, () => b.ellipsoid(0.021, 0.027, 0.021, 12, 8, 0xf4e4cc)),
  sausage: (b: Builder) =>
    rod(
      b,
      [
        [-0.08, 0.018, 0.01],
        [0, 0.018, 0],
        [0.08, 0.018, 0.01],
      ],
      0.018,
      0xb05038,
    ),
} as const;

// ── Office and devices ──

/** A computer of its time: a grey box under a deep monitor. Draw what it shows on `sheet(b, 0.3, 0.225, …)` at y 0.25, z 0.19. */
export function computer(b: Builder, { colour = 0xd8d2c0, screen = [0.1, 0.42, 0.46, 0.8] as Colour } = {}): void {
  // From here the parts are stacked: case to 0.11, foot to 0.16, monitor to 0.52. A change in one
  // height has to be carried through all those above, including the screen.
  block(b, 0.42, 0.11, 0.4, colour, 0.012);
  b.at(0.1, 0.07, 0.202, () => b.box(0.15, 0.022, 0.004, shade(colour, 0.8)));
  b.at(-0.14, 0.05, 0.202, () => b.box(0.03, 0.02, 0.006, [0.3, 0.95, 0.4, 1]));
  put(b, [0, 0, 0, 0.11], () => b.prism(12, 0.1, 0.1, 0, 0.08, 0.08, 0.05, shade(colour, 0.88)));
  put(b, [0, 0.05, 0, 0.16], () => block(b, 0.4, 0.36, 0.2, colour, 0.03));
  put(b, [0, -0.12, 0, 0.19], () => cushion(b, 0.33, 0.29, 0.26, shade(colour, 0.9), 0.4));
  // The dark surround ends at z 0.155 and the screen lies at 0.157. Whatever is drawn over it
  // needs a larger z.
  b.at(0, 0.36, 0.152, () => b.box(0.33, 0.255, 0.006, 0x2a2c30));
  sheet(b, 0.3, 0.225, screen, 0.25, 0.157);
  put(b, [0, 0.36], () => {
    block(b, 0.44, 0.025, 0.16, colour, 0.008);
    // Fifteen keys at steps of 0.027 take up about 0.4 of the 0.44 wide board. Row 4 is the one
    // nearest to the user, and its keys 4 to 9 have a slightly darker tone of their own.
    for (let row = 0; row < 5; row++)
      for (let key = 0; key < 15; key++)
        b.at((key - 7) * 0.027, 0.03, (row - 2) * 0.027, () =>
          b.box(0.023, 0.012, 0.023, row === 4 && key > 3 && key < 10 ? shade(colour, 1.06) : shade(colour, 1.1)),
        );
  });
  put(b, [0.32, 0.38], () => cushion(b, 0.055, 0.032, 0.095, colour, 0.6));
}

/** `handset` false leaves it to somebody's hand: `handset(b)`. */
export function telephone(
  b: Builder,
  { colour = 0xb8282c, lying = true }: { colour?: number; lying?: boolean } = {},
): void {
  b.push(M4.rotX(0));
  // With four sides the lathe makes a body with four sloping faces instead of a round one.
  turned(
    b,
    [
      [0.115, 0],
      [0.115, 0.02],
      [0.075, 0.075],
      [0.06, 0.085],
    ],
    colour,
    4,
  );
  b.pop();
  // Everything up to the `pop` is drawn flat around the dial's middle, then tilted by 0.75 so that
  // it looks forwards and up.
  b.push(M4.translate(0, 0.056, 0.052), M4.rotX(0.75));
  b.prism(22, 0.043, 0.043, 0, 0.04, 0.04, 0.01, 0xf0ece0);
  // Ten holes at steps of 0.56 cover 5.04 of the 6.28 round the dial, and the rest stays free as
  // on a real one.
  for (let hole = 0; hole < 10; hole++)
    b.at(Math.sin(hole * 0.56 + 0.4) * 0.03, 0.012, Math.cos(hole * 0.56 + 0.4) * 0.03, () =>
      b.ellipsoid(0.006, 0.002, 0.006, 8, 4, 0x2a2626),
    );
  b.pop();
  for (const x of [-0.045, 0.045]) b.at(x, 0.095, -0.012, () => b.box(0.014, 0.03, 0.04, colour));
  // A caller who passes `lying` false and draws the handset elsewhere should give it the same
  // colour, as it otherwise falls back to its own default.
  if (lying) b.at(0, 0.122, -0.012, () => handset(b, colour));
}
/** Held by its middle; its ends look to −y and lie along x. */
export function handset(b: Builder, colour = 0xb8282c): void {
  rod(
    b,
    [
      [-0.085, -0.01, 0],
      [-0.05, 0.008, 0],
      [0.05, 0.008, 0],
      [0.085, -0.01, 0],
    ],
    0.013,
    colour,
  );
  for (const x of [-0.088, 0.088])
    b.at(x, -0.02, 0, () => b.prism(14, 0.026, 0.026, -0.014, 0.02, 0.02, 0.016, colour));
}
/** A mobile telephone as large as they were; its display looks to +z. */
export function mobile(b: Builder, colour = 0x2c3448): void {
  // The body reaches from −0.06 to 0.075 around the grip. Its front is at z 0.013, so the display
  // at 0.0135 is only just before it.
  put(b, [0, 0, 0, -0.06], () => block(b, 0.052, 0.135, 0.026, colour, 0.01));
  rod(
    b,
    [
      [0.018, 0.07, 0],
      [0.018, 0.115, 0],
    ],
    0.006,
    0x1c1e24,
  );
  sheet(b, 0.036, 0.028, [0.55, 0.75, 0.4, 0.8], 0.03, 0.0135);
  // Three columns and four rows from the top down: key 4 is in the middle column of the second
  // row, at x 0 and y 0.002.
  for (let key = 0; key < 12; key++)
    b.at(((key % 3) - 1) * 0.013, 0.018 - Math.floor(key / 3) * 0.016, 0.0135, () =>
      b.box(0.01, 0.009, 0.005, 0xd8dce0),
    );
}

export function television(
  b: Builder,
  { width = 0.68, colour = 0x5a3c28, screen = [0.35, 0.5, 0.62, 0.85] as Colour } = {},
): void {
  // All main sizes follow from `width`: 0.68 gives a height of about 0.52 and a depth of 0.38.
  const height = width * 0.76;
  block(b, width, height, width * 0.56, colour, 0.02);
  b.at(-width * 0.09, height * 0.52, width * 0.283, () => b.box(width * 0.74, height * 0.84, 0.012, 0x1c1c20));
  // Screen and surround are shifted to −x to leave room for the knobs. The screen is 0.014 · width
  // before the middle of the surround, which is 0.006 thick on that side, so below a width of
  // about 0.43 it would sink into it.
  sheet(b, width * 0.68, height * 0.74, screen, height * 0.15, width * 0.297, -width * 0.09);
  for (const y of [0.78, 0.6])
    b.at(width * 0.39, height * y, width * 0.29, () => b.ellipsoid(0.026, 0.026, 0.02, 12, 7, 0xd0c8b0));
  for (let slot = 0; slot < 6; slot++)
    b.at(width * 0.39, height * (0.2 + slot * 0.04), width * 0.284, () => b.box(width * 0.13, 0.006, 0.006, 0x1c1410));
  // Both aerials start from one point on the top; the dark foot drawn after them covers the joint.
  for (const side of [-1, 1])
    rod(
      b,
      [
        [0, height, -0.04],
        [side * width * 0.42, height + width * 0.55, -0.06],
      ],
      0.005,
      chrome,
      0.003,
    );
  b.at(0, height, -0.04, () => b.ellipsoid(0.05, 0.03, 0.04, 10, 6, 0x24242a));
}

export function radio(b: Builder, colour = 0x2c2e36): void {
  block(b, 0.52, 0.2, 0.13, colour, 0.02);
  for (const x of [-0.17, 0.17]) {
    // Turned so that the prism's top, which has the darker colour, looks to +z.
    b.push(M4.translate(x, 0.09, 0.066), M4.rotX(Math.PI / 2));
    b.prism(20, 0.072, 0.072, 0, 0.068, 0.068, 0.008, 0x8a8e98, { topColor: 0x3c3e46 });
    b.pop();
  }
  b.at(0, 0.08, 0.068, () => b.box(0.14, 0.09, 0.01, 0xa8acb4));
  b.at(0, 0.17, 0.068, () => b.box(0.46, 0.024, 0.008, [0.95, 0.8, 0.45, 0.5]));
  rod(
    b,
    [
      [-0.22, 0.19, 0],
      [-0.2, 0.27, 0],
      [0.2, 0.27, 0],
      [0.22, 0.19, 0],
    ],
    0.011,
    0x8a8e98,
  );
  rod(
    b,
    [
      [0.24, 0.2, -0.05],
      [0.4, 0.62, -0.05],
    ],
    0.004,
    chrome,
  );
}

/** A camcorder in a hand: its lens looks to +z. */
export function camcorder(b: Builder): void {
  put(b, [0, 0, 0, -0.055], () => block(b, 0.1, 0.12, 0.23, 0x2a2c34, 0.02));
  // After the turn, heights in the profile are distances forwards. The barrel starts at z 0.11,
  // just inside the body that ends at 0.115, and reaches 0.19.
  b.push(M4.translate(0, 0.005, 0.11), M4.rotX(Math.PI / 2));
  turned(
    b,
    [
      [0.04, 0],
      [0.042, 0.05],
      [0.05, 0.055],
      [0.05, 0.08],
    ],
    0x16181e,
    18,
  );
  // Just beyond the last row at 0.08, so that the glass closes the open front of the barrel.
  b.disc(0.042, 16, [0.32, 0.36, 0.62, -1], 0.081);
  b.pop();
  b.at(0.056, 0.005, -0.01, () => b.box(0.014, 0.08, 0.11, 0x8a90a0));
  rod(
    b,
    [
      [0, 0.085, -0.16],
      [0, 0.085, 0.02],
    ],
    0.018,
    0x1c1e24,
  );
  b.at(0.032, 0.05, 0.117, () => b.ellipsoid(0.006, 0.006, 0.004, 8, 4, [1, 0.15, 0.1, 1]));
}

export function officeChair(b: Builder, colour = 0x3a5a8a): void {
  for (let leg = 0; leg < 5; leg++) {
    // 1.2566 is a fifth of a full turn. The castors have a radius of 0.03 and their middle at that
    // height, so they touch the floor.
    const [x, z] = [Math.sin(leg * 1.2566) * 0.29, Math.cos(leg * 1.2566) * 0.29];
    rod(
      b,
      [
        [0, 0.1, 0],
        [x, 0.065, z],
      ],
      0.02,
      0x2a2c30,
    );
    b.at(x, 0.03, z, () => b.ellipsoid(0.03, 0.03, 0.03, 10, 7, 0x1c1e22));
  }
  rod(
    b,
    [
      [0, 0.1, 0],
      [0, 0.42, 0],
    ],
    0.026,
    0x34363c,
  );
  put(b, [0, 0.01, 0, 0.4], () => cushion(b, 0.48, 0.1, 0.46, colour, 0.4));
  // The bar goes from under the seat round its back edge and up into the back cushion, which would
  // otherwise hang in the air.
  rod(
    b,
    [
      [0, 0.42, -0.14],
      [0, 0.5, -0.27],
      [0, 0.7, -0.26],
    ],
    0.018,
    0x2a2c30,
  );
  put(b, [0, -0.23, 0, 0.6], () => cushion(b, 0.42, 0.46, 0.09, colour, 0.42));
}

/**
 * The height follows from the number of drawers: four give 4 · 0.33 + 0.04 = 1.36. Fronts are
 * 0.315 high at steps of 0.33, so 0.015 of the darker body shows between them.
 */
export function cabinet(b: Builder, colour = 0x8a9490, drawers = 4): void {
  block(b, 0.46, drawers * 0.33 + 0.04, 0.58, shade(colour, 0.9), 0.01);
  for (let drawer = 0; drawer < drawers; drawer++) {
    put(b, [0, 0.29, 0, 0.025 + drawer * 0.33], () => block(b, 0.43, 0.315, 0.02, colour, 0.006));
    b.at(0, drawer * 0.33 + 0.22, 0.315, () => b.box(0.12, 0.016, 0.028, chrome));
    b.at(0, drawer * 0.33 + 0.27, 0.302, () => b.box(0.1, 0.035, 0.005, 0xf2ece0));
  }
}

export function papers(b: Builder, count = 8, seed = 1): void {
  const g = rand(seed * 23);
  // Sheets are 0.0035 thick and 0.004 apart, so none touches the next even though each is turned
  // differently. Place is drawn from `g` before colour; another order would change every stack.
  for (let at = 0; at < count; at++)
    put(b, [(g() - 0.5) * 0.03, (g() - 0.5) * 0.03, (g() - 0.5) * 0.3, at * 0.004], () =>
      b.box(0.21, 0.0035, 0.297, vary(0xf4f0e4, g(), 0.08), { base: true }),
    );
}

// ── Things for hands ──

/** An open book that lies in two hands: its pages look to +y, their lower edge to +z. */
export function book(b: Builder, colour = 0x8a3030, open = true): void {
  if (!open) {
    block(b, 0.15, 0.03, 0.21, colour, 0.005);
    // Shifted to +x so that the pages stick out 0.002 there and stay inside the covers elsewhere,
    // which makes the −x side the spine.
    b.at(0.004, 0.015, 0, () => b.box(0.146, 0.022, 0.2, 0xf2ead4));
    return;
  }
  for (const side of [-1, 1]) {
    // Turned first and then moved outwards, so both halves hinge on the z axis and rise to the
    // sides in a shallow V.
    b.push(M4.rotZ(side * 0.16), M4.translate(side * 0.078, 0, 0));
    b.box(0.155, 0.005, 0.215, colour);
    b.at(0, 0.01, 0, () => b.box(0.145, 0.014, 0.2, 0xf6f0de));
    // The last line is shorter, like the end of a paragraph.
    for (let line = 0; line < 11; line++)
      b.at(0, 0.0175, -0.08 + line * 0.0155, () => b.box(line === 10 ? 0.07 : 0.11, 0.0005, 0.004, 0x6a645c));
    b.pop();
  }
}
export function letter(b: Builder, seal = 0xb02828): void {
  b.box(0.2, 0.003, 0.13, 0xf4ead0);
  // The flap lies just over the paper, and its tip at z 0.012 is hidden under the seal.
  b.tri([-0.1, 0.002, -0.065], [0, 0.003, 0.012], [0.1, 0.002, -0.065], 0xe4d6b4);
  b.at(0, 0.004, 0.008, () => b.ellipsoid(0.014, 0.004, 0.014, 12, 5, seal));
}
export function suitcase(
  b: Builder,
  { colour = 0x8a5a34, width = 0.62 }: { colour?: number; width?: number } = {},
): void {
  // The case stands upright on its long edge. Its height follows `width`, but its thickness is
  // always 0.19.
  block(b, width, width * 0.68, 0.19, colour, 0.03);
  // Straps are a little higher and deeper than the case, so that they show on all the sides they
  // go round.
  for (const x of [-0.28, 0.28])
    b.at(x * width, width * 0.34, 0, () => b.box(0.035, width * 0.69, 0.2, shade(colour, 0.68)));
  rod(
    b,
    [
      [-0.07, width * 0.68, 0],
      [-0.06, width * 0.68 + 0.05, 0],
      [0.06, width * 0.68 + 0.05, 0],
      [0.07, width * 0.68, 0],
    ],
    0.011,
    shade(colour, 0.6),
  );
  for (const x of [-0.16, 0.16])
    b.at(x * width, width * 0.62, 0.098, () => b.box(0.04, 0.028, 0.008, [0.9, 0.74, 0.36, -0.7]));
}
/** Held by its handle, open over one's head. */
export function umbrella(b: Builder, colours: readonly number[] = [0xc8343c, 0xf4ece0]): void {
  rod(
    b,
    [
      [0, -0.08, 0],
      [0, 0.78, 0],
    ],
    0.008,
    0x5a4030,
  );
  rod(
    b,
    [
      [0, -0.08, 0],
      [0, -0.13, 0.02],
      [0, -0.11, 0.05],
    ],
    0.012,
    0x8a5a34,
  );
  // `at` counts the ribs and `k` goes from 0 at the tip to 1 at the edge. The drop grows with k
  // squared, which makes a dome: y is 0.74 at the tip, 0.69 halfway and 0.54 at the edge. Rib 8
  // falls on rib 0 and closes the circle.
  const point = (at: number, k: number) => {
    const angle = (at / 8) * 2 * Math.PI;
    return [Math.sin(angle) * 0.52 * k, 0.74 - 0.2 * k * k, Math.cos(angle) * 0.52 * k];
  };
  for (let at = 0; at < 8; at++)
    for (let row = 0; row < 4; row++) {
      const [k0, k1] = [row / 4, (row + 1) / 4];
      // In the innermost row both inner corners are the same point, so the quad is really a
      // triangle. `colours` must not be empty; two of them alternate all the way round, as 8 is
      // even.
      b.quad(point(at, k1), point(at + 1, k1), point(at + 1, k0), point(at, k0), colours[at % colours.length]!);
    }
}
export function bouquet(b: Builder, colours: readonly number[] = [0xd8344c, 0xf8e8ec, 0xe87898], seed = 1): void {
  const g = rand(seed * 17);
  b.prism(10, 0.018, 0.018, -0.1, 0.085, 0.085, 0.13, 0xf2ecdc, { capTop: false, capBottom: false });
  for (let at = 0; at < 11; at++) {
    // The square root spreads the flowers evenly over the area instead of crowding them in the
    // middle; the last is about 0.07 out. The outer ones also sit lower, which rounds off the top.
    const [angle, far] = [at * 2.4, 0.022 * Math.sqrt(at)];
    b.at(Math.sin(angle) * far, 0.15 + g() * 0.03 - far * 0.3, Math.cos(angle) * far, () =>
      b.ellipsoid(0.026, 0.024, 0.026, 10, 7, vary(colours[at % colours.length]!, g(), 0.2)),
    );
  }
  // Seven steps of 0.9 make about one full turn, at 0.085, the radius of the paper's upper edge,
  // so that the leaves cover it.
  for (let leaf = 0; leaf < 7; leaf++)
    b.at(Math.sin(leaf * 0.9) * 0.085, 0.125, Math.cos(leaf * 0.9) * 0.085, () =>
      b.ellipsoid(0.025, 0.035, 0.012, 7, 5, 0x4f8a40),
    );
}
