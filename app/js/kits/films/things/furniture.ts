/*
 * Builds furniture and room dressing out of the primitives in `build.ts`, adding each piece
 * straight to the Builder it is given and returning nothing. Pieces are worked out from their
 * width, depth and height, so a changed size moves the parts along with it, while thicknesses and
 * some spacings stay fixed. Parts are placed with `put` or with a `push` that needs its own `pop`;
 * a missing one would shift whatever is drawn next. Where chance plays a part it comes from `rand`
 * with a seed, so the same arguments ask for the same piece again. `shelf` is the one composite:
 * it fills its boards with `books` and `vase`.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { block, cushion, put, rod, sheet, turned, vary } from './build.ts';

/**
 * Each function has its own defaults and reads just the fields it unpacks. A `height` given to
 * `sofa`, `bed` or `rug` passes the type check and changes nothing.
 */
interface Sizes {
  width?: number;
  depth?: number;
  height?: number;
  colour?: number;
}
/**
 * Also the fixed frame colour of `bed`, whose `colour` goes to the blanket instead.
 */
const wood = 0x9a6238;

/** `kind`: four legs, one column, or drawers on one side as a desk has them. */
export function table(
  b: Builder,
  {
    width = 1.4,
    depth = 0.8,
    height = 0.74,
    colour = wood,
    kind = 'legs',
  }: Sizes & { kind?: 'legs' | 'round' | 'desk' } = {},
): void {
  // Here `width` is the diameter and `depth` is not used.
  if (kind === 'round') {
    turned(
      b,
      [
        [0.26, 0],
        [0.24, 0.04],
        [0.06, 0.1],
        [0.045, height * 0.5],
        [0.07, height - 0.05],
      ],
      shade(colour, 0.9),
      14,
    );
    b.prism(28, width / 2, width / 2, height - 0.035, width / 2, width / 2, height, shade(colour, 0.85), {
      topColor: colour,
    });
    return;
  }
  // The top is 0.04 thick and starts 0.04 under `height`, so its upper face lies exactly at
  // `height`. The apron below it fills height − 0.12 to height − 0.04 and meets its underside.
  put(b, [0, 0, 0, height - 0.04], () => block(b, width, 0.04, depth, colour));
  put(b, [0, 0, 0, height - 0.12], () => block(b, width - 0.12, 0.08, depth - 0.12, shade(colour, 0.86)));
  for (const x of [-1, 1])
    for (const z of [-1, 1]) {
      // The drawer unit carries the +x side of a desk, so both legs there are left out.
      if (kind === 'desk' && x > 0) continue;
      put(b, [x * (width / 2 - 0.07), z * (depth / 2 - 0.07)], () =>
        block(b, 0.055, height - 0.04, 0.055, shade(colour, 0.92), 0.008),
      );
    }
  if (kind !== 'desk') return;
  put(b, [width / 2 - 0.24, 0, 0, 0.03], () => block(b, 0.4, height - 0.08, depth - 0.08, shade(colour, 0.94)));
  // Fronts are 0.185 high at steps of 0.205, which leaves gaps of 0.02. The last one ends at 0.07
  // + 0.41 + 0.185 = 0.665, below the top's underside at 0.70 for the default height. These steps
  // do not follow `height`.
  for (let drawer = 0; drawer < 3; drawer++)
    put(b, [width / 2 - 0.24, depth / 2 - 0.035, 0, 0.07 + drawer * 0.205], () => {
      // The chance passed is 0, 1/3 and 2/3 instead of a random number, giving shades of about
      // 0.92, 0.97 and 1.03 from the lowest drawer up.
      block(b, 0.35, 0.185, 0.02, vary(colour, drawer / 3), 0.008);
      b.at(0, 0.1, 0.02, () => b.box(0.1, 0.014, 0.02, [0.8, 0.74, 0.6, -0.5]));
    });
}

/** Its seat is 0.45 high. */
export function chair(b: Builder, { colour = wood, seat = colour }: { colour?: number; seat?: number } = {}): void {
  put(b, [0, 0, 0, 0.42], () => block(b, 0.42, 0.035, 0.42, seat));
  for (const x of [-0.18, 0.18]) {
    rod(
      b,
      [
        [x, 0, 0.18],
        [x * 0.97, 0.42, 0.17],
      ],
      0.017,
      colour,
      0.02,
    );
    // Back leg and back post are one rod that bends at the seat, so there is no joint to line up.
    rod(
      b,
      [
        [x, 0, -0.2],
        [x * 0.97, 0.43, -0.18],
        [x * 0.95, 0.93, -0.24],
      ],
      0.018,
      colour,
      0.016,
    );
  }
  // `y` is the middle of a slat. The slats move back as they rise and tilt by 0.12, close to the
  // lean of the posts, which go back 0.06 over a rise of 0.5.
  for (const y of [0.62, 0.74, 0.86]) {
    b.push(M4.translate(0, y - 0.025, -0.2 - (y - 0.43) * 0.11), M4.rotX(-0.12));
    block(b, 0.36, 0.05, 0.016, shade(colour, 1.06), 0.005);
    b.pop();
  }
}

/** An armchair is a short one. Its seat is 0.43 high. */
export function sofa(b: Builder, { width = 1.9, colour = 0x8a3a44, depth = 0.88 }: Sizes = {}): void {
  // The arms take about 0.3 and a seat about 0.68: width 1.9 gives 1.6 / 0.68 = 2.35, so 2 seats,
  // and 0.9 gives 1. The minimum of 1 also keeps the division for `wide` from dividing by zero.
  const seats = Math.max(1, Math.round((width - 0.3) / 0.68));
  for (const x of [-1, 1])
    for (const z of [-1, 1])
      put(b, [x * (width / 2 - 0.1), z * (depth / 2 - 0.1)], () =>
        turned(
          b,
          [
            [0.02, 0],
            [0.032, 0.1],
          ],
          0x5a3a24,
          8,
        ),
      );
  put(b, [0, 0, 0, 0.09], () => block(b, width - 0.06, 0.22, depth - 0.06, shade(colour, 0.86), 0.04));
  const wide = (width - 0.34) / seats;
  for (let seat = 0; seat < seats; seat++) {
    // Centres the row on x 0: two seats of 0.78 come to −0.39 and 0.39.
    const x = (seat - (seats - 1) / 2) * wide;
    put(b, [x, 0.06, 0, 0.28], () => cushion(b, wide - 0.01, 0.17, depth - 0.16, colour, 0.28));
    // Moved first and then tilted, so that the cushion leans back about its own lower edge and not
    // about the sofa's origin.
    b.push(M4.translate(x, 0.4, -depth / 2 + 0.2), M4.rotX(-0.16));
    cushion(b, wide - 0.01, 0.46, 0.19, shade(colour, 1.04), 0.3);
    b.pop();
  }
  put(b, [0, -depth / 2 + 0.07, 0, 0.1], () => cushion(b, width - 0.08, 0.74, 0.16, shade(colour, 0.92), 0.24));
  for (const side of [-1, 1])
    put(b, [side * (width / 2 - 0.09), 0.01, 0, 0.1], () =>
      cushion(b, 0.19, 0.52, depth - 0.04, shade(colour, 0.96), 0.32),
    );
}

/**
 * The head is at −z, with the board of height 1; the foot at +z has the lower one.
 */
export function bed(b: Builder, { width = 1.5, depth = 2.05, colour = 0x5a7ab0 }: Sizes = {}): void {
  put(b, [0, 0, 0, 0.12], () => block(b, width + 0.06, 0.18, depth, wood, 0.02));
  for (const [z, high] of [
    [-depth / 2, 1],
    [depth / 2, 0.55],
  ] as const)
    put(b, [0, z], () => block(b, width + 0.1, high, 0.06, shade(wood, 1.06), 0.02));
  // Mattress, blanket, turned-down sheet and pillows overlap in height instead of just touching,
  // so their rounded edges show no gaps. The blanket reaches from −0.23 to 0.49 of `depth`, and
  // the sheet at −0.2 covers its upper edge.
  put(b, [0, 0, 0, 0.28], () => cushion(b, width, 0.2, depth - 0.08, 0xf0ece2, 0.16));
  put(b, [0, depth * 0.13, 0, 0.33], () => cushion(b, width + 0.06, 0.22, depth * 0.72, colour, 0.2));
  put(b, [0, -depth * 0.2, 0, 0.46], () => cushion(b, width + 0.05, 0.08, 0.26, 0xf6f2ea, 0.3));
  // Two pillows above a width of 1.2, otherwise one in the middle. On a narrow bed the pillow
  // shrinks with it: width 0.7 gives 0.56 instead of 0.66.
  for (const x of width > 1.2 ? [-1, 1] : [0])
    put(b, [x * width * 0.25, -depth / 2 + 0.27, 0, 0.44], () =>
      cushion(b, Math.min(0.66, width * 0.8), 0.16, 0.42, 0xfaf6ee, 0.5),
    );
}

/**
 * `shelf` picks from this list with a literal 8, so a change in its length has to be made there
 * too; a shorter list would hand on undefined colours.
 */
const covers = [0x8a3030, 0x2f5a80, 0x3f7a50, 0xb88a3a, 0x6a4a80, 0xc8bca0, 0x28303c, 0xc86a3a];
/** Books side by side along x; some lean. */
export function books(b: Builder, width = 0.8, height = 0.25, seed = 1): void {
  // Every later number depends on how many were drawn before it. One more `g()` in the loop
  // changes all the books that follow, for every seed.
  const g = rand(seed * 19 + 3);
  // The step is at the end of the body, since it depends on the book just made. A book may begin
  // until 0.02 before the end and be almost 0.05 thick, so the row can run over `width` by up to
  // 0.03.
  for (let x = -width / 2; x < width / 2 - 0.02; ) {
    const [thick, high, deep] = [0.018 + g() * 0.032, height * (0.72 + g() * 0.28), 0.14 + g() * 0.05];
    const colour = vary(covers[Math.floor(g() * covers.length)]!, g(), 0.3);
    b.push(M4.translate(x + thick / 2, 0, 0), M4.rotZ(g() < 0.07 ? -0.14 : 0));
    b.box(thick - 0.002, high, deep, colour, { base: true, faces: { top: 0xe8e0cc } });
    b.at(0, high * 0.78, deep / 2 + 0.001, () => b.box(thick * 0.8, 0.012, 0.002, 0xe0c070));
    b.pop();
    x += thick + (g() < 0.08 ? 0.05 : 0);
  }
}

/** Shelves with books and a few other things. */
export function shelf(
  b: Builder,
  { width = 0.9, height = 1.9, depth = 0.28, colour = wood, seed = 1 }: Sizes & { seed?: number } = {},
): void {
  const g = rand(seed * 5);
  put(b, [0, -depth / 2 + 0.008], () => b.box(width, height, 0.016, shade(colour, 0.7), { base: true }));
  for (const side of [-1, 1])
    put(b, [side * (width / 2 - 0.012), 0], () => block(b, 0.026, height, depth, colour, 0.004));
  // Height 1.9 gives 5 rows of 0.38. The loop runs once more than that for the board that closes
  // the top, which carries nothing.
  const rows = Math.max(1, Math.round(height / 0.36));
  for (let row = 0; row <= rows; row++) {
    const y = 0.05 + (row * (height - 0.08)) / rows;
    put(b, [0, 0, 0, y], () => block(b, width - 0.03, 0.024, depth - 0.01, shade(colour, 1.05), 0.004));
    if (row === rows) continue;
    // Books fill 50 to 92 per cent of a row from the −x side. With share 0.6 and width 0.9 they
    // run from about −0.41 to 0.09, and the ornament stands at 0.29 in the space left over. From
    // 0.8 on there is no ornament.
    const share = 0.5 + g() * 0.42;
    put(b, [(-width * (1 - share)) / 2 + 0.02, 0.01, 0, y + 0.024], () =>
      books(b, (width - 0.08) * share, (height / rows) * 0.78, seed * 10 + row),
    );
    if (share < 0.8)
      put(b, [width * 0.5 * share + 0.02, 0.02, g(), y + 0.024], () =>
        g() < 0.5
          ? vase(b, 0.17, covers[Math.floor(g() * 8)]!)
          : b.at(0, 0.055, 0, () => b.ellipsoid(0.055, 0.055, 0.055, 12, 8, covers[Math.floor(g() * 8)]!)),
      );
  }
}

/**
 * The doors are each 0.025 narrower than half the width, which leaves a dark seam between them.
 * The top board lies on `height`, so the whole piece ends 0.05 above it.
 */
export function wardrobe(b: Builder, { width = 1.2, height = 2, depth = 0.58, colour = wood }: Sizes = {}): void {
  block(b, width, height, depth, shade(colour, 0.9), 0.02);
  for (const side of [-1, 1]) {
    put(b, [side * width * 0.25, depth / 2, 0, 0.09], () =>
      block(b, width / 2 - 0.025, height - 0.15, 0.022, colour, 0.008),
    );
    put(b, [side * width * 0.25, depth / 2 + 0.012, 0, 0.2], () =>
      block(b, width / 2 - 0.16, height - 0.38, 0.016, shade(colour, 1.1), 0.01),
    );
    b.at(side * 0.04, height * 0.48, depth / 2 + 0.035, () =>
      b.ellipsoid(0.014, 0.05, 0.016, 8, 6, [0.85, 0.72, 0.4, -0.6]),
    );
  }
  put(b, [0, 0.01, 0, height], () => block(b, width + 0.08, 0.05, depth + 0.08, shade(colour, 1.08)));
}

/** `height` 0.5 stands on a table, 1.6 on the floor. */
export function lamp(
  b: Builder,
  { height = 1.6, colour = 0xf0d8a0, isOn = true }: Sizes & { isOn?: boolean } = {},
): void {
  // Scales foot and shade but not the thickness of the stem. The lower limit keeps a table lamp's
  // shade from getting too small: height 0.5 would give 0.31 and gets 0.5.
  const size = Math.max(0.5, height / 1.6);
  turned(
    b,
    [
      [0.14 * size, 0],
      [0.13 * size, 0.02],
      [0.016, 0.045],
      [0.012, height - 0.26 * size],
    ],
    [0.7, 0.58, 0.34, -0.5],
    14,
  );
  // The shifts need `colour` as a 0xRRGGBB number. Red and green are divided by less than 255,
  // which makes the light warmer: 0xf0d8a0 becomes about 1, 0.88, 0.63. The fourth number is the
  // share that shines by itself, as in `lit`.
  const glow: Colour = isOn
    ? [((colour >> 16) & 255) / 240, ((colour >> 8) & 255) / 245, (colour & 255) / 255, 0.92]
    : colour;
  b.at(0, height - 0.3 * size, 0, () =>
    b.prism(20, 0.21 * size, 0.21 * size, 0, 0.12 * size, 0.12 * size, 0.28 * size, glow, {
      capTop: false,
      capBottom: false,
    }),
  );
}

export function rug(b: Builder, { width = 2.2, depth = 1.5, colour = 0x9a3a3a }: Sizes = {}): void {
  const layer = (w: number, d: number, y: number, paint: number) =>
    b.quad([-w / 2, y, d / 2], [w / 2, y, d / 2], [w / 2, y, -d / 2], [-w / 2, y, -d / 2], paint);
  put(b, [0, 0], () => block(b, width, 0.012, depth, shade(colour, 0.8), 0.004));
  // The layers lie 0.002 apart above the 0.012 base, since surfaces at the same height would
  // flicker through each other. The sizes differ by 0.06, so 0.03 of the pale layer shows as a
  // border on each side.
  layer(width - 0.12, depth - 0.12, 0.014, 0xe0c890);
  layer(width - 0.18, depth - 0.18, 0.016, colour);
  for (let x = -width / 2 + 0.4; x < width / 2 - 0.3; x += 0.42)
    for (const z of [-depth * 0.2, depth * 0.2])
      b.quad([x, 0.018, z + 0.13], [x + 0.11, 0.018, z], [x, 0.018, z - 0.13], [x - 0.11, 0.018, z], 0xe0c890);
  // The fringe goes beyond `width`, by 0.055 at each end, and reaches 0.005 under the edge so that
  // no gap shows.
  for (let z = -depth / 2; z < depth / 2; z += 0.04)
    for (const side of [-1, 1]) b.at((side * (width + 0.05)) / 2, 0.005, z, () => b.box(0.06, 0.006, 0.012, 0xece0c4));
}

/** A frame for a wall; its picture is `colours` in bands, or a texture on `sheet` before it. */
export function picture(
  b: Builder,
  { width = 0.7, height = 0.5, colour = 0xb88a40 }: Sizes = {},
  colours: readonly number[] = [0x4a7a4a, 0x8ab0d0, 0xd0e4f0],
): void {
  // The origin is at the lower edge of the picture, not of the frame, which hangs 0.045 below it.
  // The bands lie at z 0.006 and the frame's front at 0.027, so a sheet put before them belongs
  // between the two.
  const edge = 0.045;
  for (const side of [-1, 1])
    put(b, [(side * (width + edge)) / 2, 0.012, 0, -edge], () => block(b, edge, height + edge * 2, 0.03, colour, 0.01));
  for (const y of [-edge, height])
    put(b, [0, 0.012, 0, y], () => block(b, width, edge, 0.03, shade(colour, 1.08), 0.01));
  // The first colour is the lowest band. An empty list leaves just the frame.
  colours.forEach((paint, at) => {
    sheet(b, width, height / colours.length, paint, (at * height) / colours.length, 0.006);
  });
}

/**
 * The profile is in shares of `height`, so the shape stays the same at any size. Its last row goes
 * inwards and back down, which gives the mouth a lip.
 */
export function vase(b: Builder, height = 0.26, colour = 0x4a80a8): void {
  turned(
    b,
    [
      [0.2, 0],
      [0.3, 0.12],
      [0.36, 0.42],
      [0.2, 0.74],
      [0.15, 0.86],
      [0.22, 1],
      [0.17, 0.98],
    ].map(([radius, y]) => [radius! * height, y! * height] as const),
    colour,
    16,
  );
}

export function potPlant(b: Builder, height = 0.9, colour = 0x4f8f48, seed = 1): void {
  const g = rand(seed * 41);
  const pot = height * 0.3;
  turned(
    b,
    [
      [pot * 0.36, 0],
      [pot * 0.5, pot * 0.85],
      [pot * 0.55, pot * 0.86],
      [pot * 0.55, pot],
      [pot * 0.47, pot],
      [pot * 0.46, pot * 0.9],
    ],
    0xb8643c,
    16,
  );
  // Slightly wider than the pot's inner wall at this height, so the earth meets it without a gap.
  b.disc(pot * 0.47, 14, 0x3a2a1c, pot * 0.9);
  for (let leaf = 0; leaf < 13; leaf++) {
    // Turning by 2.4, close to the golden angle, spreads the leaves without any two lying right
    // above each other. The highest possible tip is at about 0.27 + 0.75 · cos 0.35 = 0.97 of
    // `height`.
    const [turn, long, lean] = [leaf * 2.4 + g() * 0.4, height * (0.45 + g() * 0.3), 0.35 + g() * 0.75];
    b.push(M4.translate(0, pot * 0.9, 0), M4.rotY(turn));
    // Two columns give x −1, 0 and 1. The middle one is the rib, lighter and 0.012 lower than the
    // edges; an odd number of columns would have no vertex at 0. As the angle grows with `v`, the
    // leaf bends over more towards its tip.
    b.grid(2, 6, (u, v) => {
      const wide = Math.sin(Math.PI * Math.min(1, v * 0.85 + 0.12)) * height * 0.065;
      const x = (u - 0.5) * 2;
      const angle = lean * v;
      const tone = 0.7 + v * 0.3 + (x === 0 ? 0.12 : 0);
      return b.vertex(
        [x * wide, Math.cos(angle) * long * v + Math.abs(x) * 0.012, Math.sin(angle) * long * v],
        [0, 0.6, -0.8],
        [
          (((colour >> 16) & 255) / 255) * tone,
          (((colour >> 8) & 255) / 255) * tone,
          ((colour & 255) / 255) * tone,
          0.08,
        ],
      );
    });
    b.pop();
  }
}

/** A clock for a wall; `hours` turns its hands. */
export function clock(b: Builder, radius = 0.17, hours = 10.15, colour = 0x6a4028): void {
  // A prism grows along y; the turn makes it grow along +z, with its back on the wall at z 0.
  b.push(M4.rotX(Math.PI / 2));
  b.prism(28, radius * 1.12, radius * 1.12, 0, radius * 1.08, radius * 1.08, 0.04, colour);
  b.prism(28, radius, radius, 0.04, radius, radius, 0.043, 0xf8f4e8);
  b.pop();
  for (let mark = 0; mark < 12; mark++) {
    b.push(M4.rotZ((mark / 12) * 2 * Math.PI), M4.translate(0, radius * 0.84, 0.046));
    b.box(mark % 3 ? 0.006 : 0.012, radius * 0.13, 0.003, 0x28242a);
    b.pop();
  }
  // `hours` is a decimal number, not hours and minutes: 10.15 is nine minutes past ten. The long
  // hand makes 10.15 turns, of which 0.15, or 54 degrees, shows; the short one makes 10.15 / 12 of
  // a turn.
  for (const [turn, long, thick] of [
    [hours / 12, 0.5, 0.015],
    [hours, 0.76, 0.009],
  ] as const) {
    // Negative because a positive turn about z runs anticlockwise as seen from the front. Moving
    // by half its length afterwards makes the hand pivot on its end.
    b.push(M4.rotZ(-turn * 2 * Math.PI), M4.translate(0, (radius * long) / 2, 0.05));
    b.box(thick, radius * long, 0.004, 0x1c1a20);
    b.pop();
  }
}
