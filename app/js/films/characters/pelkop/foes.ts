/*
 * Builds the shapes of the foes out of boxes, ellipsoids, cushions and tubes. Each function only
 * adds its parts to the builder it is given; placing and moving them is left to `Figures.drawFoe`,
 * which picks them by name from the table at the end. Parts that move or appear on their own, the
 * jaw and the napkin, are separate shapes modelled in the same frame as the body they belong to,
 * so they fit without an offset of their own.
 */
import { K } from '#kits/films/kit.ts';
import { cushion, rod } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { boulder, boxAt, ellAt } from './builders.ts';

const stone = 0xa0907e;

/** Everything above its lower jaw. It has not been woken for a thousand years, nor fed. */
function skull(b: Builder): void {
  b.at(0, 0.05, -0.1, () => cushion(b, 2, 1.75, 1.7, stone, 0.45));
  boxAt(b, [0, 1.18, 0.66], [1.55, 0.24, 0.34], 0x84766a, [0.12, 0, 0]);
  // Mirrors brow, eye and ear: x changes its sign, and so must the turns about y and z, or both
  // sides would lean the same way.
  for (const side of [1, -1]) {
    boxAt(b, [0.4 * side, 1.06, 0.78], [0.5, 0.13, 0.2], 0x74675c, [0, 0, -0.2 * side]);
    ellAt(b, [0.4 * side, 0.84, 0.7], 0.25, 0.19, 0.1, 14, 8, 0x2c2422);
    // Reaches forward to 0.83 while the dark socket ends at 0.8, so the glow isn't buried in it.
    ellAt(b, [0.4 * side, 0.84, 0.76], 0.1, 0.1, 0.07, 10, 7, [1, 0.66, 0.16, 1]);
    boxAt(b, [1 * side, 0.75, -0.05], [0.2, 0.6, 0.44], 0x8c7e70, [0, 0.15 * side, 0.06 * side]);
  }
  boxAt(b, [0, 0.64, 0.86], [0.3, 0.52, 0.32], 0x94867a, [-0.16, 0, 0]);
  // Six teeth centred on 0, from -0.45 to 0.45. Each is 0.15 wide at steps of 0.18, which leaves
  // gaps of 0.03.
  for (let tooth = 0; tooth < 6; tooth++) boxAt(b, [(tooth - 2.5) * 0.18, 0.1, 0.66], [0.15, 0.17, 0.14], 0xe4d8c0);
  ellAt(b, [0, 0.1, 0.3], 0.62, 0.2, 0.4, 12, 6, 0x30201e);
  // What holds the jaw, however far it opens.
  b.at(0, -1.05, -0.62, () => cushion(b, 1.3, 1.3, 0.6, 0x74675c, 0.4));
  // A dark wall from 0 down to -1, seen behind the teeth once the jaw drops.
  b.at(0, -0.5, -0.3, () => b.box(1.1, 1, 0.1, 0x2a1c1a));
  // A fixed seed puts the moss in the same places at every build. The numbers are drawn in turn,
  // so one more call in the loop would move all later clumps.
  const g = rand(31);
  for (let moss = 0; moss < 12; moss++)
    ellAt(b, [(g() - 0.5) * 1.6, 1.7 + g() * 0.08, -0.3 + (g() - 0.5) * 1.1], 0.16, 0.06, 0.16, 7, 4, 0x6a9a4a);
  K.tube(
    b,
    [
      [0.62, 1.5, 0.55],
      [0.5, 1.2, 0.86],
      [0.7, 0.9, 0.84],
    ],
    [0.012, 0.016, 0.006],
    4,
    0x4a3c34,
  );
}
function jaw(b: Builder): void {
  // Modelled shut; opening it is left to the matrix it is drawn with.
  b.at(0, -0.42, 0.08, () => cushion(b, 1.5, 0.44, 1.24, 0x94867a, 0.4));
  for (let tooth = 0; tooth < 5; tooth++) boxAt(b, [(tooth - 2) * 0.2, 0.02, 0.58], [0.16, 0.15, 0.13], 0xdccfb6);
}

/** Black armour, horns, a red cloak; before him stand a plate and a candle, and nothing else. */
function morgrel(b: Builder): void {
  const iron = [0.2, 0.2, 0.27, -0.7];
  const edge = [0.75, 0.55, 0.28, -0.6];
  // Open at the top, where the body cushion covers the hole.
  b.prism(14, 1.1, 0.8, 0, 0.6, 0.44, 2.3, 0x6a1c26, { capTop: false });
  b.at(0, 2.1, 0.1, () => cushion(b, 1.25, 1.25, 0.82, iron, 0.55));
  b.prism(14, 0.66, 0.46, 2.12, 0.64, 0.45, 2.24, edge);
  for (const side of [1, -1]) {
    ellAt(b, [0.78 * side, 3.2, 0.05], 0.42, 0.32, 0.4, 14, 8, iron);
    for (const lift of [0, 0.22]) {
      // The second spike sits 0.22 further out and 0.154 lower, following the slope of the
      // shoulder. The pop for this push is chained to the prism.
      b.push(M4.translate((0.9 + lift) * side, 3.34 - lift * 0.7, 0.05), M4.rotZ(-0.9 * side));
      b.prism(6, 0.07, 0.07, 0, 0.005, 0.005, 0.42, edge).pop();
    }
    rod(
      b,
      [
        [0.86 * side, 3.05, 0.1],
        [1.08 * side, 2.4, 0.4],
        [0.62 * side, 2.05, 1.05],
      ],
      0.19,
      iron,
      0.13,
      10,
    );
    // The fist closes around the handle built further down, which stands at x 0.6 and z 1.2. Move
    // one and the other has to follow.
    ellAt(b, [0.6 * side, 2.03, 1.12], 0.15, 0.13, 0.17, 10, 6, 0x2c2a34);
    K.tube(
      b,
      [
        [0.24 * side, 4.15, 0],
        [0.62 * side, 4.3, 0.02],
        [0.72 * side, 4.75, 0.1],
      ],
      [0.11, 0.085, 0.008],
      8,
      0xd8c8a8,
    );
    ellAt(b, [0.13 * side, 3.93, 0.36], 0.075, 0.035, 0.05, 10, 6, [1, 0.34, 0.2, 1]);
  }
  b.at(0, 3.5, 0.02, () => cushion(b, 0.72, 0.86, 0.74, iron, 0.6));
  boxAt(b, [0, 3.72, 0.4], [0.07, 0.36, 0.08], edge);
  for (const gap of [-2, -1, 0, 1, 2]) boxAt(b, [gap * 0.075, 3.66, 0.385], [0.025, 0.13, 0.03], 0x100e14);
  // A fork in the left hand, a knife in the right one, upright.
  for (const side of [1, -1]) {
    rod(
      b,
      [
        [0.6 * side, 1.85, 1.2],
        [0.6 * side, 2.75, 1.2],
      ],
      0.028,
      [0.85, 0.87, 0.92, -0.8],
    );
    // The negative side gets the single broad blade, the positive one three tines.
    if (side < 0) boxAt(b, [-0.6, 2.85, 1.2], [0.12, 0.5, 0.02], [0.9, 0.92, 0.96, -0.8]);
    else
      for (const tine of [-1, 0, 1])
        boxAt(b, [0.6 + tine * 0.06, 2.92, 1.2], [0.026, 0.36, 0.026], [0.85, 0.87, 0.92, -0.8]);
  }
  // 0.12 thick around 1.62, so its top is at 1.68, the height at which plate and candle are set.
  boxAt(b, [0, 1.62, 1.5], [2.7, 0.12, 1.5], 0x5a3a28);
  for (const side of [1, -1]) boxAt(b, [1.2 * side, 0.8, 1.5], [0.16, 1.6, 1.2], 0x3c2418);
  b.at(0, 1.68, 1.6, () => {
    b.prism(20, 0.24, 0.24, 0, 0.4, 0.4, 0.06, 0xf0ece4, { capTop: false });
    b.disc(0.38, 20, 0xe8e4dc, 0.045);
  });
  b.at(0.95, 1.68, 1.5, () => {
    b.prism(8, 0.06, 0.06, 0, 0.05, 0.05, 0.4, 0xf4ead0);
    ellAt(b, [0, 0.5, 0], 0.04, 0.1, 0.04, 8, 6, [1, 0.8, 0.36, 1]);
  });
}
/** Tied around the neck of a general who is sure of his victory. */
function napkin(b: Builder): void {
  // Hangs at z 0.52 and beyond, just clear of the chest, whose front is at 0.51.
  b.tri([-0.5, 3.5, 0.52], [0, 2.42, 0.66], [0.5, 3.5, 0.52], 0xfaf6ee);
  for (const side of [1, -1]) b.tri([0, 3.52, 0.5], [0.72 * side, 3.74, 0.34], [0.62 * side, 3.44, 0.36], 0xfaf6ee);
}

/**
 * `satisfies` checks the builders yet keeps the names, so that `drawFoe` can only ask for shapes
 * that exist.
 */
export const foes = {
  skull,
  jaw,
  morgrel,
  napkin,
  debris: (b: Builder) => boulder(b, [0, 0, 0], [0.32, 0.26, 0.3], 0x9c8672, 17),
} satisfies Record<string, (b: Builder) => void>;
