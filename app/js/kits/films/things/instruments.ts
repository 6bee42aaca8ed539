/*
 * Models instruments and stage gear from simple solids: each function appends its shapes to the
 * builder it is handed and returns nothing. Nothing is kept between calls, so the builder's stack
 * of transforms is the only shared state, and each push here is matched by a pop before the
 * function ends. Details are placed by arithmetic from a few base sizes, so a changed size moves
 * the parts that hang on it. Thin parts lie a few millimetres proud of what they cover, because
 * faces in one plane would flicker. The piano and the electric keyboard both get their rows of
 * keys from `keys`.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { block, put, rod, turned } from './build.ts';

const brass: Colour = [0.92, 0.72, 0.3, -0.8];
const chrome: Colour = [0.78, 0.8, 0.84, -0.7];

/** The neck lies along +x, the strings look to +z; the origin is under the picking hand. */
export function guitar(
  b: Builder,
  {
    colour = 0xc8843c,
    kind = 'acoustic',
    strings = kind === 'bass' ? 4 : 6,
  }: { colour?: number; kind?: 'acoustic' | 'electric' | 'bass'; strings?: number } = {},
): void {
  // Frets, head, strings and pegs are all placed from this length, so a bass grows at the far end
  // while the body stays as it is.
  const neck = kind === 'bass' ? 0.66 : 0.5;
  const deep = kind === 'acoustic' ? 0.1 : 0.045;
  // The outline of the body, half of it: a waist between two rounds.
  const half =
    kind === 'acoustic'
      ? [
          [-0.24, 0.05],
          [-0.2, 0.14],
          [-0.12, 0.185],
          [-0.02, 0.17],
          [0.06, 0.125],
          [0.12, 0.125],
          [0.18, 0.135],
          [0.23, 0.1],
          [0.25, 0.04],
        ]
      : [
          [-0.2, 0.05],
          [-0.17, 0.12],
          [-0.09, 0.165],
          [0.01, 0.15],
          [0.07, 0.12],
          [0.13, 0.14],
          [0.2, 0.155],
          [0.25, 0.12],
          [0.2, 0.05],
        ];
  // The second half is the first one mirrored in y and walked backwards, which makes one closed
  // loop. Bodies that are not acoustic have their lower half squeezed to 86%, so they come out
  // lopsided. `toReversed` copies, so `half` itself keeps its order.
  const line = [...half, ...half.toReversed().map(([x, y]) => [x!, -y! * (kind === 'acoustic' ? 1 : 0.86)])] as [
    number,
    number,
  ][];
  // Front and back are fans around the origin, which works only while each outline point can be
  // seen from there in a straight line. The modulo joins the last point to the first. The back
  // takes its corners in the opposite order to the front, so that it faces −z.
  line.forEach(([x0, y0], at) => {
    const [x1, y1] = line[(at + 1) % line.length]!;
    b.tri([0, 0, deep / 2], [x1, y1, deep / 2], [x0, y0, deep / 2], colour);
    b.tri([0, 0, -deep / 2], [x0, y0, -deep / 2], [x1, y1, -deep / 2], shade(colour, 0.6));
    b.quad([x1, y1, -deep / 2], [x0, y0, -deep / 2], [x0, y0, deep / 2], [x1, y1, deep / 2], shade(colour, 0.62));
  });
  const top = deep / 2;
  if (kind === 'acoustic') {
    // The quarter turn lays the prism's axis along z, so the discs lie flat on the front. The dark
    // one starts at 0.002, where the light one ends, and is narrower, which leaves a light rim
    // around it.
    b.push(M4.translate(0.09, 0, top + 0.001), M4.rotX(Math.PI / 2));
    b.prism(20, 0.062, 0.062, 0, 0.062, 0.062, 0.002, 0xe8d8b0);
    b.prism(20, 0.05, 0.05, 0.002, 0.05, 0.05, 0.004, 0x1c1410);
    b.pop();
  } else {
    b.at(0.08, -0.045, top + 0.003, () => b.box(0.22, 0.13, 0.005, 0xf2ece0));
    for (const x of [0.02, 0.11]) b.at(x, 0, top + 0.008, () => b.box(0.028, 0.078, 0.014, 0x1c1c22));
    for (const [x, y] of [
      [-0.03, -0.1],
      [0.03, -0.115],
    ] as const)
      b.at(x, y, top + 0.012, () => b.ellipsoid(0.013, 0.013, 0.012, 8, 5, chrome));
  }
  b.at(-0.09, 0, top + 0.008, () => b.box(0.026, 0.11, 0.014, kind === 'acoustic' ? 0x3a2418 : chrome));
  const from = 0.2;
  b.at(from + neck / 2, 0, top - 0.006, () => b.box(neck, 0.05, 0.026, 0x7a4e2c));
  b.at(from + neck / 2, 0, top + 0.009, () => b.box(neck, 0.05, 0.006, 0x2c1c14));
  // The factor 0.944 is close to the twelfth root of one half, so the gaps narrow as on a real
  // neck. Counting starts at the head: fret 1 lands at about 0.87 of the neck and fret 13 at about
  // 0.04, next to the body.
  for (let fret = 1; fret < 14; fret++)
    b.at(from + neck * (2 * 0.944 ** fret - 0.9) * 0.88, 0, top + 0.013, () => b.box(0.003, 0.05, 0.003, 0xd0d4dc));
  b.push(M4.translate(from + neck + 0.07, 0, top - 0.012), M4.rotY(0.16));
  b.box(0.15, 0.085, 0.02, shade(colour, 0.7));
  b.pop();
  for (let string = 0; string < strings; string++) {
    // Centres the strings on the neck whatever their number. Six of them run from −0.0175 to
    // 0.0175, inside the neck's half width of 0.025.
    const y = ((string + 0.5) / strings - 0.5) * 0.042;
    // The middle and the length are chosen together so that a string runs from the bridge at −0.09
    // to the end of the neck. With a neck of 0.5 the middle is 0.305 and the length 0.79, so it
    // ends at 0.7.
    b.at((from + neck - 0.09) / 2, y, top + 0.02, () =>
      b.box(from + neck + 0.09, 0.0018, 0.0018, [0.92, 0.9, 0.84, 0.4]),
    );
    // Pegs alternate between the two edges of the head, and `string >> 1` moves on only after each
    // pair: six strings give three pairs, 0.035 apart.
    const side = string % 2 ? 1 : -1;
    b.at(from + neck + 0.035 + (string >> 1) * 0.035, side * 0.054, top - 0.01, () =>
      b.box(0.013, 0.028, 0.013, chrome),
    );
  }
}

/** A drum kit; whoever plays it sits behind it at z −0.75 and looks to +z. */
export function drums(b: Builder, colour = 0xb8262a): void {
  // `y` is the height of the skin, not of the underside: the shell hangs down from it by `depth`,
  // and a tilt turns the drum about the middle of its skin.
  const drum = (x: number, y: number, z: number, radius: number, depth: number, tilt = 0) => {
    b.push(M4.translate(x, y, z), M4.rotX(tilt));
    b.prism(20, radius, radius, -depth, radius, radius, 0, colour, { topColor: 0xf6f2e6 });
    // The hoops are open tubes 4% wider than the shell. Caps on them would hide the skin, since
    // the upper hoop rises to 0.006 above it.
    for (const ring of [-depth, -0.012])
      b.prism(20, radius * 1.04, radius * 1.04, ring, radius * 1.04, radius * 1.04, ring + 0.018, chrome, {
        capTop: false,
        capBottom: false,
      });
    b.pop();
  };
  // The big drum lies on its side: its centre is as high as its radius, 0.29, so the shell just
  // touches the floor. After the turn its top cap, the pale skin, looks to +z.
  b.push(M4.translate(0, 0.29, 0.05), M4.rotX(Math.PI / 2));
  b.prism(24, 0.29, 0.29, -0.2, 0.29, 0.29, 0.2, colour, { topColor: 0xf6f2e6 });
  for (const y of [-0.2, 0.18])
    b.prism(24, 0.305, 0.305, y, 0.305, 0.305, y + 0.022, chrome, { capTop: false, capBottom: false });
  b.pop();
  // A negative tilt leans the skin towards −z, where the player sits.
  drum(-0.22, 0.82, 0.02, 0.15, 0.15, -0.28);
  drum(0.2, 0.82, 0.02, 0.165, 0.16, -0.28);
  drum(-0.48, 0.64, -0.38, 0.18, 0.13);
  drum(0.55, 0.62, -0.36, 0.21, 0.36);
  // These x values repeat those of the two drums just above and have to move with them. Steps of
  // 2.1 radians are close to a third of a circle, so three legs spread evenly.
  for (const x of [-0.48, 0.55])
    for (let leg = 0; leg < 3; leg++)
      rod(
        b,
        [
          [x, 0.35, -0.37],
          [x + 0.22 * Math.sin(leg * 2.1), 0, -0.37 + 0.22 * Math.cos(leg * 2.1)],
        ],
        0.011,
        chrome,
      );
  for (const [x, y, z, radius, tilt] of [
    [-0.72, 1.12, -0.02, 0.22, 0.24],
    [0.74, 1.2, -0.02, 0.25, 0.24],
    [-0.86, 0.86, -0.4, 0.17, 0],
  ] as const) {
    rod(
      b,
      [
        [x, 0, z],
        [x, y, z],
      ],
      0.012,
      chrome,
    );
    for (let leg = 0; leg < 3; leg++)
      rod(
        b,
        [
          [x, 0.22, z],
          [x + 0.2 * Math.sin(leg * 2.1), 0, z + 0.2 * Math.cos(leg * 2.1)],
        ],
        0.01,
        chrome,
      );
    b.push(M4.translate(x, y, z), M4.rotX(-tilt));
    b.prism(24, radius, radius, 0, 0.05, 0.05, 0.026, brass);
    // A tilt of exactly 0 also marks the pair of cymbals: a second, upturned disc is set above the
    // first, with a gap of 0.004 between them. Another entry without tilt would get one too.
    if (tilt === 0) b.prism(24, 0.05, 0.05, 0.03, radius, radius, 0.052, brass);
    b.pop();
  }
  put(b, [0, -0.75], () => {
    turned(
      b,
      [
        [0.16, 0.46],
        [0.17, 0.5],
        [0.15, 0.54],
      ],
      0x24242a,
      16,
    );
    rod(
      b,
      [
        [0, 0, 0],
        [0, 0.46, 0],
      ],
      0.02,
      chrome,
    );
    for (let leg = 0; leg < 3; leg++)
      rod(
        b,
        [
          [0, 0.25, 0],
          [0.2 * Math.sin(leg * 2.1), 0, 0.2 * Math.cos(leg * 2.1)],
        ],
        0.012,
        chrome,
      );
  });
}

/** Its keys look to +z, 0.74 high, where the player sits. */
export function piano(b: Builder, colour = 0x3a2018): void {
  put(b, [0, -0.12], () => block(b, 1.46, 1.22, 0.36, colour, 0.02));
  put(b, [0, 0.16, 0, 0.6], () => block(b, 1.46, 0.1, 0.34, shade(colour, 1.2), 0.015));
  // The posts are 0.6 tall because the shelf under the keys starts at that height; change both
  // together.
  for (const x of [-0.68, 0.68]) {
    put(b, [x, 0.26], () => block(b, 0.07, 0.6, 0.07, colour, 0.01));
    put(b, [x, 0.18, 0, 0.7], () => block(b, 0.08, 0.09, 0.28, colour, 0.015));
  }
  keys(b, 1.26, 0.72, 0.2);
  put(b, [0, 0.05, 0, 0.9], () => b.box(0.5, 0.24, 0.02, shade(colour, 1.4), { base: true }));
  put(b, [0, 0.066, 0, 0.92], () => b.box(0.4, 0.27, 0.004, 0xf8f4e8, { base: true }));
  for (const x of [-0.08, 0, 0.08]) b.at(x, 0.06, 0.12, () => b.box(0.03, 0.015, 0.12, brass));
}

/** White and black keys over a width, their fronts looking to +z. */
export function keys(b: Builder, width: number, y: number, z: number, deep = 0.15): void {
  // The key width is a wish, rounded so that whole keys fill the width exactly. A width of 1.26
  // gives 54 keys of about 0.0233 each, less a gap of 0.0018.
  const count = Math.round(width / 0.0235);
  for (let key = 0; key < count; key++) {
    const x = ((key + 0.5) / count - 0.5) * width;
    b.at(x, y, z, () => b.box(width / count - 0.0018, 0.02, deep, 0xfaf8f0));
    // The row starts on a C. Keys 2 and 6 of each seven are E and B, which have no black key after
    // them, and the last white key gets none because it would stick out over the end.
    if (![2, 6].includes(key % 7) && key < count - 1)
      b.at(x + width / count / 2, y + 0.014, z - deep * 0.18, () => b.box(0.0125, 0.018, deep * 0.62, 0x16161a));
  }
}

/** An electric one on its stand, its keys 0.92 high. */
export function keyboard(
  b: Builder,
  { width = 1, colour = 0x2a2c34, stand = true }: { width?: number; colour?: number; stand?: boolean } = {},
): void {
  // Without a stand the underside is at 0, so a caller can lay the thing on any surface.
  const y = stand ? 0.86 : 0;
  put(b, [0, 0, 0, y], () => block(b, width + 0.08, 0.07, 0.3, colour, 0.015));
  keys(b, width, y + 0.072, 0.06);
  for (let knob = 0; knob < 8; knob++)
    b.at(-width * 0.42 + knob * 0.05, y + 0.08, -0.09, () =>
      b.box(0.024, 0.014, 0.024, [0xe05040, 0xf0c040, 0x50b070, 0xd0d4dc][knob % 4]!),
    );
  b.at(width * 0.28, y + 0.074, -0.09, () => b.box(0.2, 0.008, 0.05, [0.3, 0.9, 0.55, 0.8]));
  if (!stand) return;
  // Each leg starts on one side of the floor and ends on the other at 0.86, the underside of the
  // case, so each pair makes an X.
  for (const z of [-0.09, 0.09])
    for (const side of [-1, 1])
      rod(
        b,
        [
          [side * 0.36, 0, z],
          [-side * 0.36, 0.86, z],
        ],
        0.015,
        0x1c1e24,
      );
}

/** Held by its middle; its bell looks to +z. */
export function trumpet(b: Builder): void {
  rod(
    b,
    [
      [0, 0, -0.26],
      [0, 0, 0.2],
    ],
    0.007,
    brass,
  );
  rod(
    b,
    [
      [0, 0, -0.27],
      [0, 0, -0.235],
    ],
    0.012,
    brass,
    0.006,
    10,
  );
  // The profile is given as radius and height, and the turn makes height into z. The bell
  // therefore runs from 0.16 to 0.31 and covers the last 0.04 of the tube, which hides the joint.
  b.push(M4.translate(0, 0, 0.16), M4.rotX(Math.PI / 2));
  turned(
    b,
    [
      [0.008, 0],
      [0.013, 0.07],
      [0.028, 0.12],
      [0.064, 0.15],
    ],
    brass,
    18,
  );
  b.pop();
  // This loop leaves the main tube at −0.12, runs 0.09 below it and comes back at 0.12. The three
  // upright rods that follow are long enough to cross both tubes.
  rod(
    b,
    [
      [0, 0, -0.12],
      [0, -0.09, -0.14],
      [0, -0.09, 0.1],
      [0, 0, 0.12],
    ],
    0.007,
    brass,
  );
  for (const z of [-0.03, 0.01, 0.05])
    rod(
      b,
      [
        [0, -0.11, z],
        [0, 0.05, z],
      ],
      0.011,
      brass,
    );
}

/** Held under a chin: the neck goes to +x, the strings look up. */
export function violin(b: Builder, colour = 0x9a4a20): void {
  // Two flat ellipsoids that overlap around x = 0.02 make the body, and the dip between them is
  // its waist.
  b.at(-0.06, 0, 0, () => b.ellipsoid(0.1, 0.024, 0.1, 18, 7, colour));
  b.at(0.08, 0, 0, () => b.ellipsoid(0.085, 0.023, 0.08, 18, 7, colour));
  b.at(0.22, 0.028, 0, () => b.box(0.3, 0.012, 0.026, 0x1c1410));
  b.at(0.39, 0.02, 0, () => b.ellipsoid(0.03, 0.016, 0.014, 8, 6, shade(colour, 0.7)));
  b.at(0.01, 0.035, 0, () => b.box(0.006, 0.03, 0.045, 0xe0c088));
  // The strings pass over the dark board, whose top is at 0.034, and stop at x = 0.37, where the
  // board ends.
  for (const z of [-0.011, -0.004, 0.004, 0.011]) b.at(0.13, 0.045, z, () => b.box(0.48, 0.001, 0.001, 0xf0ece0));
}
/** Between two hands; `open` 0 to 1 is how far they have drawn it apart along x. */
export function accordion(b: Builder, open = 0.4, colour = 0xb02838): void {
  // Half the length of the bellows: 0.1 when shut, 0.168 at the default and 0.27 when fully open.
  // `open` is not clamped. The end blocks reach 0.005 into the bellows, so no slit shows.
  const half = 0.1 + open * 0.17;
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * (half + 0.045), -0.19, 0));
    block(b, 0.1, 0.38, 0.19, colour, 0.02);
    b.pop();
  }
  const folds = 9;
  // Each fold fills 62% of its share of the length, so the folds part as the bellows open. Odd
  // folds are pale and 0.03 smaller; with nine folds both outermost ones are large and dark.
  for (let fold = 0; fold < folds; fold++) {
    const x = ((fold + 0.5) / folds - 0.5) * 2 * half;
    b.at(x, 0, 0, () =>
      b.box(
        ((half * 2) / folds) * 0.62,
        0.35 - (fold % 2) * 0.03,
        0.17 - (fold % 2) * 0.03,
        fold % 2 ? 0xf0e8d4 : 0x2c2428,
      ),
    );
  }
  for (let key = 0; key < 14; key++)
    b.at(-half - 0.1, 0.16 - key * 0.0245, 0.08, () => b.box(0.02, 0.022, 0.05, 0xfaf8f0));
  // Fifteen buttons in three columns of five: the remainder counts down a column and the quotient
  // moves on to the next.
  for (let key = 0; key < 15; key++)
    b.at(half + 0.1, 0.12 - (key % 5) * 0.05, 0.05 - Math.floor(key / 5) * 0.035, () =>
      b.ellipsoid(0.008, 0.008, 0.008, 6, 4, 0xfaf8f0),
    );
}

/** Held in a fist: the head is up. With `stand` it stands on the floor, so high. */
export function microphone(b: Builder, stand = 0): void {
  // The push in here is undone by the last line of the function under the same condition. A stand
  // has to be taller than 0.135, or the pole's profile would run back down into its foot.
  if (stand) {
    turned(
      b,
      [
        [0.14, 0],
        [0.13, 0.02],
        [0.012, 0.035],
        [0.01, stand - 0.1],
      ],
      0x24262c,
      18,
    );
    b.push(M4.translate(0, stand, 0.02), M4.rotX(-0.5));
  }
  turned(
    b,
    [
      [0.014, -0.16],
      [0.019, 0],
      [0.021, 0.012],
    ],
    0x24262c,
    12,
  );
  b.at(0, 0.038, 0, () => b.ellipsoid(0.03, 0.034, 0.03, 14, 10, [0.66, 0.68, 0.72, -0.4]));
  b.at(0, 0.026, 0, () => b.prism(14, 0.031, 0.031, 0, 0.031, 0.031, 0.008, chrome));
  if (stand) b.pop();
}

export function amplifier(b: Builder, { width = 0.7, height = 0.9 }: { width?: number; height?: number } = {}): void {
  block(b, width, height, 0.36, 0x1e1e24, 0.025);
  // The case ends at z = 0.18, so the cloth at 0.184, the discs at 0.19 and the knobs at 0.2 each
  // stand a little further out.
  b.at(0, height * 0.42, 0.184, () => b.box(width - 0.08, height * 0.72, 0.01, 0x54504a));
  // The heights are shares of the whole: a case over 0.8 gets two discs, at 0.26 and 0.6 of it,
  // and a lower one gets a single disc at 0.42.
  for (const y of height > 0.8 ? [0.26, 0.6] : [0.42]) {
    b.push(M4.translate(0, y * height, 0.19), M4.rotX(Math.PI / 2));
    b.prism(20, width * 0.3, width * 0.3, 0, width * 0.28, width * 0.28, 0.008, 0x3a3834, { topColor: 0x2c2a28 });
    b.pop();
  }
  b.at(0, height * 0.9, 0.186, () => b.box(width - 0.08, height * 0.13, 0.012, 0xc8a860));
  for (let knob = 0; knob < 6; knob++)
    b.at((knob - 2.5) * width * 0.12, height * 0.9, 0.2, () => b.ellipsoid(0.016, 0.016, 0.016, 8, 6, 0x24242a));
}
