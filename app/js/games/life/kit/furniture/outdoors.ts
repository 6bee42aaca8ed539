/*
 * Builds the 3D shapes of trees, garden pieces, street furniture, playground parts and small
 * ground clutter by adding primitives to the geometry object each model is handed. The exported
 * table maps a key to one model function, and the two helpers and the crop table above it supply
 * trunks, four-sided roofs and plant looks. A model takes its two colours from the caller, reads
 * the piece's state or the night flag where its look depends on them, and draws in local
 * coordinates with z upwards. Variety comes from the piece's id through remainders and sines
 * instead of random numbers, so the variation worked out here is the same each time a piece is
 * rebuilt.
 */
import {
  BLACK,
  BRASS,
  CHROME,
  crown,
  DARK,
  GLASS,
  GREEN,
  LIGHT,
  type Model,
  ring,
  stairsModel,
  WHITE,
  WOOD,
} from '../blocks.ts';
import { type Colour, type Geo, mixCol, mulCol, type Point, WALL_H } from '../geo.ts';

/**
 * Lofts a tapering stem through four rings given as height and two radii, flared to 1.7 r at the
 * foot. The second ring is fixed at 0.18 while the third is at 0.6 h, so h has to stay above 0.3
 * for the rings to keep rising. The cell covers only the stem, and the branches get the plain
 * colour.
 */
const trunk = (g: Geo, h: number, r: number, colour: Colour, cell = 'bark'): void => {
  g.loft(
    [
      [0, r * 1.7, r * 1.7],
      [0.18, r * 1.1, r * 1.1],
      [h * 0.6, r * 0.85, r * 0.85],
      [h, r * 0.5, r * 0.5],
    ],
    9,
    colour,
    { cell },
  );
  // Each row gives a branch's sideways reach in absolute units and its height as a share of h.
  // With h = 2.2 the first branch leaves the axis at 2.2 * 0.75 * 0.86 = 1.42 and ends at 2.2 *
  // 0.97 = 2.13. Reach doesn't shrink with h, so a very short trunk would get branches that look
  // too wide.
  for (const [x, y, z] of [
    [0.5, 0.2, 0.75],
    [-0.4, 0.3, 0.82],
    [0.05, -0.5, 0.7],
  ] as const)
    g.rod([0, 0, h * z * 0.86], [x, y, h * (z + 0.22)], r * 0.45, r * 0.2, colour);
};

/**
 * A four-sided cylinder started at 45 degrees, which puts its corners on the diagonals and its
 * sides parallel to the axes. The radii therefore measure to the corners: r = 0.85 gives a half
 * width of about 0.6, so divide the wanted half width by 0.707.
 */
const pyramid = (g: Geo, z0: number, z1: number, r: number, r1: number, colour: Colour): void =>
  g.cyl(0, 0, z0, z1, r, r1, 4, colour, { a0: Math.PI / 4, a1: 2.25 * Math.PI, flat: true });

/** Plants of a garden plot by their key: how they look when they are ripe. */
const crops: Readonly<Record<string, { leaf: Colour; fruit: Colour; high: number; isTree?: boolean }>> = {
  tomato: { leaf: [0.3, 0.5, 0.2], fruit: [0.9, 0.2, 0.14], high: 0.85 },
  lettuce: { leaf: [0.5, 0.74, 0.3], fruit: [0.6, 0.8, 0.36], high: 0.2 },
  apple: { leaf: [0.3, 0.5, 0.2], fruit: [0.88, 0.2, 0.16], high: 1.6, isTree: true },
  potato: { leaf: [0.34, 0.48, 0.2], fruit: [0.95, 0.95, 0.85], high: 0.34 },
  onion: { leaf: [0.4, 0.6, 0.34], fruit: [0.8, 0.5, 0.2], high: 0.38 },
  grapes: { leaf: [0.4, 0.56, 0.24], fruit: [0.4, 0.2, 0.5], high: 1.1 },
  garlic: { leaf: [0.46, 0.6, 0.4], fruit: [0.95, 0.93, 0.88], high: 0.32 },
  watermelon: { leaf: [0.3, 0.46, 0.2], fruit: [0.2, 0.44, 0.2], high: 0.26 },
  lime: { leaf: [0.26, 0.48, 0.2], fruit: [0.6, 0.8, 0.2], high: 1.5, isTree: true },
  pepper: { leaf: [0.3, 0.5, 0.24], fruit: [0.95, 0.7, 0.1], high: 0.6 },
  lifefruit: { leaf: [0.3, 0.6, 0.4], fruit: [1, 0.85, 0.3], high: 0.9 },
  deathflower: { leaf: [0.2, 0.24, 0.22], fruit: [0.4, 0.1, 0.3], high: 0.7 },
};

/**
 * Models receive the geometry, the piece, two colours, the state and the environment, in that
 * order, and unused ones are underscored. Fronts such as doors and faces look towards +y. Some
 * models also return a number, which in the elevator is the height it has built. Pieces without an
 * id count as id 1.
 */
export const outdoors: Readonly<Record<string, Model>> = {
  tree_oak: (g, { id = 1 }, _, b) => {
    trunk(g, 2.2, 0.2, WOOD);
    // The crown is placed by hand at 3.1, above branches that end between 2.02 and 2.29, so a
    // change to the trunk height has to move the crown with it. The same pairing holds for the
    // other trees built from a trunk and a crown.
    crown(g, 0, 0, 3.1, 1.25, 1.05, b, id % 7);
  },
  tree_maple: (g, { id = 1 }, _, b) => {
    trunk(g, 2, 0.15, WOOD);
    crown(g, 0, 0, 3, 1, 1.25, b, id % 5);
  },
  tree_birch: (g, { id = 1 }, _, b) => {
    trunk(g, 3, 0.1, WHITE, 'birch');
    crown(g, 0, 0, 3.5, 0.72, 1.35, b, id % 6);
  },
  tree_apple: (g, { id = 1 }, a, b) => {
    trunk(g, 1.2, 0.12, WOOD);
    crown(g, 0, 0, 1.95, 0.85, 0.72, b, id % 4);
    // The remainders by 3 and by 5 repeat together only after 15 steps, so no two of the 13 apples
    // share both inset and height. Heights run from 1.55 to 2.19.
    ring(13, 0.85, (x, y, at) =>
      g.sphere(x * (0.8 + 0.1 * (at % 3)), y * 0.95, 1.55 + 0.16 * (at % 5), 0.07, 0.07, 0.07, 7, 5, a),
    );
  },
  tree_pine: (g, { id = 1 }, _, b) => {
    g.cyl(0, 0, 0, 1, 0.13, 0.1, 8, WOOD, { cell: 'bark' });
    // The cones are 1.2 high but rise by only 0.68 a tier, so each hides the open top of the one
    // below. Tier 0 spans 0.7 to 1.9 with radius 1.02, and tier 4 spans 3.42 to 4.62 with radius
    // 0.34. The id shifts which tiers get the shades 0.85, 0.92 and 0.99.
    for (let tier = 0; tier < 5; tier++)
      g.cyl(
        0,
        0,
        0.7 + tier * 0.68,
        1.9 + tier * 0.68,
        1.02 - tier * 0.17,
        0.05,
        10,
        mulCol(b, 0.85 + 0.07 * ((tier + id) % 3)),
        { cell: 'foliage', noTop: true },
      );
  },
  tree_palm: (g, { id = 1 }, _, b) => {
    const lean = 0.2 * Math.sin(id);
    // The offset grows with the square of the part, so the trunk leaves the ground almost upright
    // and bends more towards the top. For id 1 the lean is 0.168, which gives x = 0.013 at part 1
    // and 0.337 at part 5, where z is 3.1.
    const at = (part: number): Point => [lean * (part / 5) ** 2 * 2, 0, part * 0.62];
    // Each segment starts a little wider than the previous one ended, 0.128 after 0.12 for
    // instance, which leaves visible steps up the trunk. The loop has to stop at 5 because the
    // leaves and nuts hang from at(5).
    for (let part = 0; part < 5; part++)
      g.rod(at(part), at(part + 1), 0.14 - part * 0.012, 0.12 - part * 0.012, [0.56, 0.44, 0.3]);
    const [x0, , top] = at(5);
    ring(9, 1, (x, y, leaf) => {
      const tint = mulCol(b, 0.85 + 0.09 * (leaf % 3));
      // This vector is at right angles to the leaf's direction and gives half its width. The quad
      // runs from the trunk top over one side to the tip and back over the other, a kite shape
      // that rises 0.22 at the middle and droops 0.35 or 0.45 at the tip.
      const side: Point = [-y * 0.19, x * 0.19, 0];
      const mid: Point = [x0 + x * 0.75, y * 0.75, top + 0.3];
      const tip: Point = [x0 + x * 1.5, y * 1.5, top - 0.35 - 0.1 * (leaf % 2)];
      g.quad(
        [x0, 0, top],
        [mid[0] + side[0], mid[1] + side[1], mid[2] - 0.08],
        tip,
        [mid[0] - side[0], mid[1] - side[1], mid[2] - 0.08],
        tint,
        { n: [x * 0.3, y * 0.3, 0.9], cell: 'foliage' },
      );
    });
    for (const [x, y] of [
      [0.1, 0.05],
      [-0.08, 0.1],
      [0, -0.12],
    ] as const)
      g.sphere(x0 + x, y, top - 0.08, 0.09, 0.09, 0.09, 7, 5, [0.4, 0.28, 0.16]);
  },
  tree_willow: (g, { id = 1 }, _, b) => {
    trunk(g, 2, 0.2, WOOD);
    crown(g, 0, 0, 2.7, 1.1, 0.7, b, id % 5);
    // Strands are listed from the lowest ring up. Their tops are drawn in to 0.86 of the circle,
    // about 1.0 from the axis, so that they start inside the crown at height 2.7, while their ends
    // hang down to 0.7, 0.95 or 1.2.
    ring(18, 1.16, (x, y, at) =>
      g.loft(
        [
          [0.7 + 0.25 * (at % 3), 0.05, 0.05, x * 1.05, y * 1.05],
          [1.7, 0.14, 0.14, x, y],
          [2.7, 0.1, 0.1, x * 0.86, y * 0.86],
        ],
        5,
        mulCol(b, 0.9 + 0.09 * (at % 3)),
        { cell: 'foliage' },
      ),
    );
  },
  bush: (g, { id = 1 }, _, b) => crown(g, 0, 0, 0.34, 0.36, 0.36, b, id % 6),
  bush_rose: (g, { id = 1 }, a, b) => {
    crown(g, 0, 0, 0.38, 0.34, 0.4, b, id % 5);
    // Twelve blooms use up the twelve pairs of remainders by 3 and by 4, so each has its own mix
    // of inset and height. Only x is pulled in, which breaks up the regular circle.
    ring(12, 0.36, (x, y, at) =>
      g.sphere(
        x * (0.7 + 0.16 * (at % 3)),
        y,
        0.34 + 0.11 * (at % 4),
        0.06,
        0.06,
        0.055,
        7,
        5,
        mulCol(a, 0.9 + 0.12 * (at % 3)),
      ),
    );
  },
  hedge: (g, _, __, b) => {
    // The body fills the full width from -0.5 to 0.5, so hedges set one unit apart in a row meet
    // without a gap. The narrower, lighter strip on top softens the edge.
    g.block(-0.5, 0.5, -0.26, 0.26, 0, 0.76, b, { cell: 'foliage' });
    g.block(-0.47, 0.47, -0.22, 0.22, 0.76, 0.86, mulCol(b, 1.08), { cell: 'foliage' });
  },
  flowerbed: (g, _, a, b) => {
    g.block(-0.45, 0.45, -0.45, 0.45, 0, 0.14, b, { cell: 'wood', top: 'dirt_plot', topc: [0.9, 0.85, 0.8] });
    for (let plant = 0; plant < 9; plant++) {
      // Turns the running number into a 3 by 3 grid with steps of 0.3: plant 5 gives column 2 and
      // row 1, thus x = 0.3 and y = 0. Odd plants take the colour and even ones are white, which
      // makes a chequered pattern with five white blooms.
      const [x, y] = [-0.3 + 0.3 * (plant % 3), -0.3 + 0.3 * Math.floor(plant / 3)];
      g.sphere(x, y, 0.24, 0.1, 0.1, 0.1, 6, 3, GREEN, { cell: 'foliage' });
      g.sphere(x, y, 0.33, 0.05, 0.05, 0.04, 5, 3, plant % 2 ? a : WHITE);
    }
  },
  sunflowers: (g, _, a, b) => {
    for (const [x, y, h] of [
      [-0.26, 0.1, 1.5],
      [0.05, -0.15, 1.75],
      [0.28, 0.16, 1.35],
    ] as const) {
      g.rod([x, y, 0], [x, y, h], 0.02, 0.016, GREEN);
      for (const side of [-1, 1]) g.sphere(x + side * 0.12, y, h * 0.55, 0.12, 0.06, 0.02, 7, 3, b);
      g.sphere(x, y + 0.03, h, 0.15, 0.04, 0.15, 12, 5, a);
      // The dark centre reaches to y + 0.085 while the petals end at y + 0.07, so it shows on the
      // +y side only. Moving it back by 0.015 or more would bury it.
      g.sphere(x, y + 0.065, h, 0.07, 0.02, 0.07, 9, 4, [0.3, 0.18, 0.1]);
    }
  },
  plant_garden: (g, _, __, ___, st) => {
    g.block(-0.46, 0.46, -0.46, 0.46, 0, 0.07, [0.5, 0.36, 0.24], { top: 'dirt_plot', topc: [1, 0.95, 0.9] });
    const weeds = Number(st.weeds ?? 0);
    // One tuft appears for each full 12 points of weeds, so 30 gives two and 11 gives none. The
    // turn of 2.4 radians between tufts is near the golden angle, which spreads any number of them
    // around the plot without lining them up.
    for (let weed = 0; weed < Math.floor(weeds / 12); weed++)
      g.sphere(
        0.36 * Math.cos(weed * 2.4),
        0.36 * Math.sin(weed * 2.4),
        0.12,
        0.03,
        0.03,
        0.09,
        4,
        3,
        [0.5, 0.56, 0.24],
      );
    // An unknown or missing plant key falls back to the tomato, so a plot with no valid plant
    // still shows one.
    const crop = crops[String(st.p)] ?? crops.tomato!;
    // The floor of 0.1 keeps a freshly sown plant visible. There is no upper limit here, so growth
    // is expected to end at 1, where the plant reaches its listed height.
    const growth = Math.max(0.1, Number(st.growth ?? 0));
    const leaf: Colour = st.dead ? [0.5, 0.4, 0.24] : crop.leaf;
    // Height starts at a fifth of the ripe height and grows in a straight line. An apple at growth
    // 0.5 stands 1.6 * (0.2 + 0.4) = 0.96 high, and a tomato at the floor of 0.1 stands 0.85 *
    // 0.28 = 0.24.
    const h = crop.high * (0.2 + 0.8 * growth);
    if (crop.isTree) {
      g.rod([0, 0, 0.05], [0, 0, h * 0.7], 0.05 * growth + 0.015, 0.03 * growth + 0.01, WOOD);
      crown(g, 0, 0, h, 0.42 * growth + 0.06, 0.34 * growth + 0.06, leaf, 2);
    } else
      for (const [x, y] of [
        [-0.2, -0.2],
        [0.2, -0.16],
        [-0.16, 0.2],
        [0.22, 0.2],
      ] as const)
        g.loft(
          [
            [0.05, 0.03, 0.03, x, y],
            [h * 0.5, 0.12 * growth + 0.03, 0.12 * growth + 0.03, x, y],
            [h, 0.04, 0.04, x, y],
          ],
          7,
          leaf,
          { cell: 'foliage' },
        );
    // Fruit is only for living plants at full growth, so a plant that died when ripe keeps its
    // size but shows bare brown leaves.
    if (growth < 1 || st.dead) return;
    // Fruit hangs at 0.45 to 0.84 of the plant's height, but never below 0.12, which keeps it out
    // of the soil on low crops. For lettuce, 0.2 high, the lowest would be at 0.09 and is raised
    // to 0.12.
    ring(8, crop.isTree ? 0.36 : 0.26, (x, y, at) =>
      g.sphere(x, y, Math.max(0.12, h * (0.45 + 0.13 * (at % 4))), 0.055, 0.055, 0.055, 7, 5, crop.fruit),
    );
  },
  gnome: (g, _, a, b) => {
    g.loft(
      [
        [0, 0.09, 0.08],
        [0.16, 0.12, 0.1],
        [0.27, 0.07, 0.07],
      ],
      10,
      b,
    );
    g.sphere(0, 0, 0.33, 0.07, 0.07, 0.07, 9, 6, [0.93, 0.74, 0.6]);
    g.sphere(0, 0.05, 0.28, 0.06, 0.04, 0.09, 8, 5, WHITE);
    // The last two numbers of a ring move its centre. They pull the tip of the hat back to y =
    // -0.04, away from the face and beard on the +y side.
    g.loft(
      [
        [0.35, 0.085, 0.085],
        [0.46, 0.05, 0.05, 0, -0.01],
        [0.58, 0.004, 0.004, 0.01, -0.04],
      ],
      10,
      a,
    );
    g.sphere(0, 0.075, 0.33, 0.02, 0.02, 0.02, 6, 4, [0.9, 0.5, 0.4]);
  },
  flamingo: (g, _, a, b) => {
    g.beam([0, 0, 0], [0, 0, 0.35], 0.008, b);
    g.beam([0.04, 0, 0], [0.03, 0, 0.35], 0.008, b);
    g.sphere(0, 0, 0.45, 0.08, 0.14, 0.08, 8, 5, a);
    g.beam([0, 0.1, 0.48], [0, 0.14, 0.72], 0.02, a);
    g.sphere(0, 0.14, 0.74, 0.04, 0.05, 0.04, 6, 4, a);
    g.beam([0, 0.18, 0.74], [0, 0.23, 0.69], 0.012, BLACK);
  },
  birdbath: (g, _, a, b) => {
    g.loft(
      [
        [0, 0.2, 0.2],
        [0.08, 0.09, 0.09],
        [0.6, 0.07, 0.07],
        [0.7, 0.28, 0.28],
        [0.8, 0.34, 0.34],
      ],
      14,
      a,
      { cell: 'rock' },
    );
    g.disk(0, 0, 0.79, 0.3, 0.3, 14, [0.5, 0.74, 0.88], { e: 0.2 });
    g.sphere(0.22, 0.1, 0.85, 0.035, 0.055, 0.04, 7, 5, b);
  },
  fountain: (g, _, a, b) => {
    g.cyl(0, 0, 0, 0.5, 1.45, 1.45, 12, a, { cell: 'marble', flat: true });
    // The water tops out at 0.52, just above the basin's 0.5, so the two faces don't share a
    // plane. Its radius of 1.3 leaves a stone rim 0.15 wide around it.
    g.cyl(0, 0, 0.44, 0.52, 1.3, 1.3, 12, b, { e: 0.25, flat: true });
    g.cyl(0, 0, 0.46, 1.4, 0.35, 0.25, 8, a, { cell: 'marble' });
    g.cyl(0, 0, 1.4, 1.55, 0.65, 0.7, 10, a, { cell: 'marble', top: 'white', topc: b });
    g.block(-0.2, 0.2, -0.2, 0.2, 1.55, 2, [0.4, 0.55, 0.45]);
    const bronze: Colour = [0.35, 0.5, 0.42];
    g.cyl(0, 0, 2, 2.9, 0.16, 0.2, 8, bronze);
    g.sphere(0, 0, 3.05, 0.14, 0.14, 0.16, 8, 5, bronze);
    g.beam([0.12, 0, 2.7], [0.45, 0.1, 3.35], 0.045, bronze);
    g.beam([-0.12, 0, 2.7], [-0.22, 0.05, 2.25], 0.045, bronze);
  },
  fountain_small: (g, _, a, b) => {
    g.loft(
      [
        [0, 0.4, 0.4],
        [0.26, 0.46, 0.46],
        [0.32, 0.44, 0.44],
      ],
      14,
      a,
      { cell: 'rock' },
    );
    g.disk(0, 0, 0.33, 0.38, 0.38, 14, b, { e: 0.25 });
    g.loft(
      [
        [0.3, 0.06, 0.06],
        [0.66, 0.05, 0.05],
        [0.74, 0.2, 0.2],
      ],
      10,
      a,
      { cell: 'rock' },
    );
    // Each jet is a straight beam from above the upper bowl, 0.064 off the axis, out to 0.304 at
    // height 0.36. That ends over the water disk of radius 0.38, so a smaller basin needs a
    // smaller factor than 1.9.
    ring(7, 0.16, (x, y) =>
      g.beam([x * 0.4, y * 0.4, 0.92], [x * 1.9, y * 1.9, 0.36], 0.01, [0.75, 0.88, 1], { e: 0.5 }),
    );
  },
  well: (g, _, a, b) => {
    // The wall is left open at the top so that one can look down at the dark water disk, 0.3 below
    // the rim.
    g.cyl(0, 0, 0, 0.7, 0.44, 0.44, 12, a, { cell: 'rock', noTop: true });
    g.disk(0, 0, 0.4, 0.42, 0.42, 12, [0.14, 0.2, 0.28]);
    for (const x of [-0.4, 0.4]) g.block(x - 0.04, x + 0.04, -0.05, 0.05, 0, 1.7, WOOD, { cell: 'wood' });
    for (const side of [-1, 1])
      g.quad([-0.56, side * 0.44, 1.56], [0.56, side * 0.44, 1.56], [0.56, 0, 1.98], [-0.56, 0, 1.98], b, {
        cell: 'shingles',
      });
    g.rod([-0.4, 0, 1.3], [0.4, 0, 1.3], 0.04, 0.04, WOOD);
    g.cyl(0.05, 0, 0.8, 0.96, 0.08, 0.1, 9, WOOD), g.beam([0.05, 0, 0.94], [0.05, 0, 1.3], 0.008, DARK);
  },
  mailbox: (g, _, a, __, st) => {
    const red: Colour = [0.9, 0.15, 0.1];
    g.block(-0.04, 0.04, -0.04, 0.04, 0, 1, [0.4, 0.3, 0.2]);
    g.block(-0.12, 0.12, -0.24, 0.24, 1, 1.18, a);
    g.cyl(0, -0.24, 1.18, 1.18, 0.12, 0.12, 8, a, { a1: Math.PI, noTop: true });
    g.sphere(0, 0, 1.18, 0.12, 0.24, 0.1, 8, 3, a, { lat1: Math.PI / 2 });
    // The red flag stands upright, 0.28 high, when there is mail, and otherwise lies flat along
    // the box.
    if (st.mail) g.block(0.12, 0.14, -0.05, 0.02, 1.1, 1.38, red);
    else g.block(0.12, 0.14, -0.2, -0.04, 1.1, 1.16, red);
  },
  streetlamp: (g, _, a, __, ___, env) => {
    g.loft(
      [
        [0, 0.12, 0.12],
        [0.3, 0.06, 0.06],
        [2.9, 0.04, 0.04],
      ],
      8,
      a,
    );
    g.rod([0, 0, 2.9], [0, 0.45, 3.1], 0.035, 0.03, a);
    // The lamp head is centred at y = 0.45, where the arm ends, so arm and head must move
    // together. At night it switches from glass to full glow, whatever the piece's own state says.
    g.loft(
      [
        [2.9, 0.09, 0.09, 0, 0.45],
        [3.08, 0.15, 0.15, 0, 0.45],
      ],
      9,
      env.night ? LIGHT : GLASS,
      { e: env.night ? 1 : 0.2 },
    );
    g.loft(
      [
        [3.08, 0.17, 0.17, 0, 0.45],
        [3.2, 0.03, 0.03, 0, 0.45],
      ],
      9,
      a,
    );
  },
  garden_lamp: (g, _, a, __, st, env) => {
    // Only an explicit false switches the lamp off, so one whose state has never been set lights
    // up at night. By day it stays dark in either case.
    const lit = env.night && st.on !== false;
    g.cyl(0, 0, 0, 0.5, 0.03, 0.03, 7, a);
    g.cyl(0, 0, 0.5, 0.68, 0.08, 0.08, 8, lit ? LIGHT : GLASS, { e: lit ? 1 : 0.15 });
    g.loft(
      [
        [0.68, 0.13, 0.13],
        [0.78, 0.02, 0.02],
      ],
      8,
      a,
    );
  },
  picnic_table: (g, _, a, b) => {
    g.block(-0.9, 0.9, -0.4, 0.4, 0.72, 0.78, a, { cell: 'wood_h' });
    for (const y of [-0.75, 0.75]) g.block(-0.9, 0.9, y - 0.15, y + 0.15, 0.42, 0.46, a, { cell: 'wood_h' });
    // The two beams cross at y = 0, at a height of about 0.56, and make an X under each end of the
    // table top.
    for (const x of [-0.7, 0.7])
      g.beam([x, -0.9, 0], [x, 0.3, 0.74], 0.03, b), g.beam([x, 0.9, 0], [x, -0.3, 0.74], 0.03, b);
  },
  grill: (g, _, a, b, st) => {
    for (const [x, y] of [
      [-0.25, -0.25],
      [0.25, -0.25],
      [0, 0.28],
    ] as const)
      g.beam([x, y, 0], [0.3 * x, 0.3 * y, 0.6], 0.02, DARK);
    // Starting the latitude at a right angle leaves only the lower half of the sphere, the bowl,
    // whose open top the grate then closes.
    g.sphere(0, 0, 0.72, 0.3, 0.3, 0.2, 10, 3, a, { lat0: Math.PI / 2 });
    g.cyl(0, 0, 0.72, 0.74, 0.3, 0.3, 10, a, { top: 'grill_top', topc: WHITE });
    if (st.cooking) {
      for (const [x, y] of [
        [-0.1, 0],
        [0.08, 0.08],
        [0.06, -0.1],
      ] as const)
        g.sphere(x, y, 0.77, 0.08, 0.05, 0.03, 7, 4, [0.6, 0.3, 0.18]);
      // Returning here leaves out the lid, which would otherwise cover the food on the grate.
      return;
    }
    g.sphere(0, -0.02, 0.76, 0.29, 0.29, 0.22, 10, 3, b, { lat1: 1.2 });
    g.block(-0.04, 0.04, 0.2, 0.3, 0.9, 0.95, BLACK);
  },
  park_grill: (g, _, a, __, st) => {
    g.cyl(0, 0, 0, 0.72, 0.06, 0.06, 7, DARK);
    g.block(-0.34, 0.34, -0.26, 0.26, 0.72, 0.9, a, { top: 'grill_top', topc: WHITE });
    if (st.cooking) for (const x of [-0.18, 0, 0.18]) g.sphere(x, 0, 0.94, 0.06, 0.1, 0.03, 7, 4, [0.62, 0.32, 0.2]);
  },
  drink_fountain: (g, _, a, b) => {
    g.loft(
      [
        [0, 0.16, 0.14],
        [0.7, 0.12, 0.11],
        [0.8, 0.2, 0.18],
        [0.88, 0.21, 0.19],
      ],
      10,
      a,
      { cell: 'rock' },
    );
    g.disk(0, 0, 0.885, 0.17, 0.15, 10, [0.7, 0.82, 0.9]);
    g.rod([0, -0.12, 0.88], [0, -0.08, 1], 0.014, 0.012, b);
  },
  lifeguard: (g, _, a, b) => {
    for (const x of [-1, 1]) for (const y of [-1, 1]) g.beam([x * 0.6, y * 0.6, 0], [x * 0.48, y * 0.48, 2], 0.05, a);
    g.block(-0.6, 0.6, -0.6, 0.6, 2, 2.1, a);
    g.block(-0.55, 0.55, -0.55, -0.45, 2.1, 2.9, b);
    for (const x of [-0.55, 0.45]) g.block(x, x + 0.1, -0.55, 0.55, 2.1, 2.9, a);
    // The corner radius of 0.85 gives a half width of 0.6, the same as the platform, so the roof
    // lines up with it.
    pyramid(g, 2.9, 3.3, 0.85, 0.05, b);
    for (let rung = 0; rung < 6; rung++)
      g.block(-0.2, 0.2, 0.7 + 0.12 * rung, 0.8 + 0.12 * rung, 0.1 + 0.3 * rung, 0.14 + 0.3 * rung, a);
  },
  beach_umbrella: (g, _, a, b) => {
    g.rod([0, 0, 0], [0.1, 0, 2], 0.022, 0.018, WHITE);
    for (let part = 0; part < 10; part++) {
      // Rim points are a fifth of a half turn apart and centred on x = 0.1, where the leaning pole
      // ends. at(10) comes round to at(0), which closes the canopy, and the even count of ten
      // panels lets the two colours alternate without a clash at the seam.
      const at = (i: number): Point => [
        0.1 + 0.95 * Math.cos((i * Math.PI) / 5),
        0.95 * Math.sin((i * Math.PI) / 5),
        1.66,
      ];
      g.tri([0.1, 0, 2.06], at(part), at(part + 1), part % 2 ? a : b, { n: [0, 0, 1] });
    }
  },
  boat: (g, _, a, b) => {
    const bow = mulCol(a, 0.9);
    // The hull begins at z = -0.1, so the boat sits slightly below its ground level, as it would
    // in water.
    g.block(-0.4, 0.4, -0.95, 0.85, -0.1, 0.25, a, { cell: 'wood_h' });
    g.tri([-0.4, 0.85, 0.25], [0.4, 0.85, 0.25], [0, 1.25, 0.3], a, { n: [0, 0, 1] });
    for (const x of [-0.4, 0.4]) g.quad([x, 0.85, -0.1], [0, 1.25, 0.05], [0, 1.25, 0.3], [x, 0.85, 0.25], bow);
    g.block(-0.36, 0.36, -0.9, 0.8, 0.2, 0.24, b);
    g.block(-0.3, 0.3, -0.6, 0, 0.25, 0.6, WHITE);
  },
  lighthouse: (g, _, __, b, ___, env) => {
    g.cyl(0, 0, 0, 0.3, 1.5, 1.45, 12, [0.6, 0.58, 0.55], { flat: true });
    g.cyl(0, 0, 0.3, 7.5, 1.2, 0.8, 12, WHITE, { cell: 'lh_stripes' });
    g.cyl(0, 0, 7.5, 7.7, 1.15, 1.15, 12, DARK, { flat: true });
    g.cyl(0, 0, 7.7, 8.6, 0.6, 0.6, 12, [1, 0.95, 0.7], { e: env.night ? 1 : 0.3 });
    g.cyl(0, 0, 8.6, 9.3, 0.75, 0.05, 12, b, { flat: true });
    g.block(-0.3, 0.3, 1.1, 1.25, 0.3, 1.9, [0.3, 0.2, 0.15]);
  },
  rock: (g, { id = 1 }, a) => {
    g.sphere(0, 0, 0.12, 0.4, 0.34, 0.32, 7, 5, a, { cell: 'rock', flat: true });
    // The id slides the smaller stone up to 0.16 to either side, so neighbouring rocks don't look
    // identical.
    g.sphere(0.26, 0.16 * Math.sin(id), 0.06, 0.2, 0.18, 0.18, 6, 4, mulCol(a, 0.9), { cell: 'rock', flat: true });
  },
  swingset: (g, _, a, b) => {
    for (const x of [-0.9, 0.9]) for (const y of [-0.7, 0.7]) g.beam([x, y, 0], [x, 0, 2.2], 0.04, a);
    g.beam([-0.95, 0, 2.2], [0.95, 0, 2.2], 0.05, a);
    for (const x of [-0.5, 0.5]) {
      // The chains end at 0.55, the top face of the seat, so both numbers have to change together.
      for (const side of [-0.15, 0.15]) g.beam([x + side, 0, 2.2], [x + side, 0, 0.55], 0.008, CHROME);
      g.block(x - 0.2, x + 0.2, -0.1, 0.1, 0.5, 0.55, b);
    }
  },
  climber: (g, _, a, b) => {
    for (const x of [-0.8, 0.8]) for (const y of [-0.8, 0.8]) g.cyl(x, y, 0, 1.6, 0.05, 0.05, 6, a);
    g.block(-0.85, 0.85, -0.85, 0.85, 1, 1.08, b);
    // A corner radius of 1.2 gives a half width of 0.849, which matches the platform's 0.85.
    pyramid(g, 1.6, 2.2, 1.2, 0.02, a);
    g.quad([0.85, -0.5, 1.05], [0.85, 0.5, 1.05], [1.9, 0.5, 0.05], [1.9, -0.5, 0.05], [0.95, 0.8, 0.2]);
  },
  sandbox: (g, _, a, b) => {
    for (const y of [-0.9, 0.82]) g.block(-0.9, 0.9, y, y + 0.08, 0, 0.16, a, { cell: 'wood_h' });
    for (const x of [-0.9, 0.82]) g.block(x, x + 0.08, -0.9, 0.9, 0, 0.16, a, { cell: 'wood_h' });
    g.block(-0.82, 0.82, -0.82, 0.82, 0, 0.09, [0.9, 0.8, 0.56], { cell: 'fabric' });
    g.loft(
      [
        [0.08, 0.16, 0.16, 0.3, -0.3],
        [0.3, 0.11, 0.11, 0.3, -0.3],
      ],
      9,
      [0.86, 0.76, 0.5],
    );
    g.cyl(-0.4, 0.3, 0.09, 0.27, 0.09, 0.12, 10, b);
  },
  pool_ladder: (g, _, a, b) => {
    // Points of the rail as y and z, from below ground level up over the edge and down again. The
    // loop joins each point to the next, so five points need a limit of four parts, and an added
    // point needs the limit raised. The non-null marks would hide a limit that is too high from
    // the type checker.
    const bends: readonly (readonly [number, number])[] = [
      [-0.38, -0.75],
      [-0.38, 0.52],
      [-0.5, 0.68],
      [-0.64, 0.62],
      [-0.72, 0.03],
    ];
    for (const x of [-0.24, 0.24])
      for (let part = 0; part < 4; part++) {
        const [[y0, z0], [y1, z1]] = [bends[part]!, bends[part + 1]!];
        g.beam([x, y0, z0], [x, y1, z1], 0.028, b);
      }
    for (const z of [-0.6, -0.35, -0.1]) g.block(-0.24, 0.24, -0.42, -0.3, z - 0.025, z + 0.025, a);
    // Reports a height just above the highest bend at 0.68.
    return 0.7;
  },
  diving_board: (g, _, a, b) => {
    for (const x of [-0.2, 0.2]) g.beam([x, -0.7, 0], [x, -0.6, 0.55], 0.03, b);
    g.block(-0.22, 0.22, -0.9, 0.95, 0.55, 0.6, a, { cell: 'stripes' });
  },
  hot_tub: (g, _, a, b) => {
    g.cyl(0, 0, 0, 0.66, 0.96, 0.96, 20, a, { cell: 'wood' });
    // The water lies 0.005 above the tub's top face to stay visible, and being narrower it leaves
    // a wooden rim of 0.14.
    g.disk(0, 0, 0.665, 0.82, 0.82, 20, b, { e: 0.3 });
    ring(14, 0.5, (x, y, at) =>
      g.sphere(x * (0.5 + 0.18 * (at % 3)), y, 0.67, 0.05, 0.05, 0.03, 6, 3, WHITE, { e: 0.2 }),
    );
  },
  doghouse: (g, _, a, b) => {
    g.block(-0.36, 0.36, -0.38, 0.3, 0, 0.5, a, { cell: 'wood_h' });
    for (const side of [-1, 1])
      g.quad([side * 0.48, 0.38, 0.44], [0, 0.38, 0.86], [0, -0.44, 0.86], [side * 0.48, -0.44, 0.44], b, {
        cell: 'shingles',
      });
    // The last two corners are the same point, which turns the quad into the triangular gable
    // under the ridge.
    g.quad([-0.36, 0.3, 0.5], [0.36, 0.3, 0.5], [0, 0.3, 0.82], [0, 0.3, 0.82], a);
    g.block(-0.15, 0.15, 0.3, 0.31, 0.02, 0.38, BLACK);
  },
  hydrant: (g, _, a) => {
    g.loft(
      [
        [0, 0.14, 0.14],
        [0.06, 0.1, 0.1],
        [0.5, 0.1, 0.1],
        [0.56, 0.13, 0.13],
        [0.68, 0.05, 0.05],
      ],
      10,
      a,
    );
    for (const side of [-1, 1]) g.rod([0, 0, 0.4], [side * 0.17, 0, 0.4], 0.05, 0.05, a);
  },
  toilet_privy: (g, _, a, b) => {
    g.block(-0.44, 0.44, -0.44, 0.42, 0, 2, a, { cell: 'wood' });
    g.block(-0.34, 0.34, 0.42, 0.45, 0.06, 1.92, mulCol(a, 1.25), { cell: 'wood' });
    for (const z of [0.3, 1.7]) g.block(-0.34, 0.34, 0.45, 0.465, z, z + 0.08, mulCol(a, 0.8));
    // Through the heart one sees whether somebody is in.
    for (const side of [-1, 1]) g.sphere(side * 0.04, 0.45, 1.47, 0.05, 0.012, 0.05, 9, 5, DARK);
    // The point of the heart, joining the two round lobes above. At y = 0.463 it lies just in
    // front of them, as they bulge only to 0.462, and so isn't swallowed by the door or the lobes.
    g.tri([-0.086, 0.463, 1.45], [0.086, 0.463, 1.45], [0, 0.463, 1.34], DARK, { n: [0, 1, 0] });
    g.quad([-0.54, 0.58, 1.98], [0.54, 0.58, 1.98], [0.54, -0.54, 2.3], [-0.54, -0.54, 2.3], b, { cell: 'shingles' });
    g.quad([-0.54, -0.54, 1.98], [0.54, -0.54, 1.98], [0.54, -0.54, 2.3], [-0.54, -0.54, 2.3], a, { n: [0, -1, 0] });
    // Wedges close the gap between the walls and the sloping roof. They rise to 2.26 at the back,
    // just under the roof, which is at about 2.27 there.
    for (const side of [-1, 1])
      g.tri([side * 0.44, 0.42, 2], [side * 0.44, -0.44, 2], [side * 0.44, -0.44, 2.26], a, { n: [side, 0, 0] });
    g.sphere(0.26, 0.48, 1, 0.025, 0.025, 0.025, 6, 4, BRASS);
  },
  phone_booth: (g, _, a) => {
    g.block(-0.4, 0.4, -0.4, 0.4, 0, 0.08, DARK);
    for (const x of [-0.4, 0.32]) for (const y of [-0.4, 0.32]) g.block(x, x + 0.08, y, y + 0.08, 0, 2.1, a);
    g.block(-0.42, 0.42, -0.42, 0.42, 2.1, 2.3, a);
    g.block(-0.3, 0.3, 0.42, 0.43, 2.14, 2.26, WHITE, { e: 0.5 });
    g.block(-0.32, 0.32, -0.39, -0.36, 0.1, 2.1, GLASS, { e: 0.2 });
    g.block(-0.14, 0.14, -0.36, -0.26, 1, 1.4, DARK);
  },
  newsstand: (g, _, a, b) => {
    g.block(-0.9, 0.9, -0.4, 0.2, 0, 1, a, { cell: 'wood' });
    for (const x of [-0.9, 0.84]) g.block(x, x + 0.06, -0.4, -0.34, 1, 2.1, b);
    g.panel(-0.84, 0.84, 1.05, 1.95, -0.36, WHITE, { cell: 'books' });
    g.quad([-1, 0.45, 1.95], [1, 0.45, 1.95], [1, -0.42, 2.25], [-1, -0.42, 2.25], b, { cell: 'stripes' });
    // Papers are 0.22 wide at steps of 0.28, leaving gaps of 0.06. The sixth ends at x = 0.8,
    // still on the counter that reaches 0.9.
    for (let paper = 0; paper < 6; paper++)
      g.block(-0.82 + paper * 0.28, -0.6 + paper * 0.28, -0.14, 0.14, 1, 1.04, WHITE, { top: 'calendar' });
  },
  tombstone: (g, _, a, b) => {
    g.block(-0.3, 0.3, -0.12, 0.12, 0, 0.08, b);
    g.block(-0.22, 0.22, -0.07, 0.07, 0.08, 0.62, a, { cell: 'rock' });
    g.sphere(0, 0, 0.62, 0.22, 0.07, 0.14, 8, 3, a, { lat1: Math.PI / 2 });
    // The darker plate starts 0.001 in front of the stone's face at y = 0.07, since a plate in the
    // same plane would flicker.
    g.block(-0.12, 0.12, 0.071, 0.075, 0.3, 0.5, mulCol(a, 0.7));
  },
  mausoleum: (g, _, a, b) => {
    const stone = { cell: 'marble' };
    g.block(-1.45, 1.45, -1.45, 1.45, 0, 0.25, b, stone);
    g.block(-1.2, 1.2, -1.2, 0.9, 0.25, 2.4, a, stone);
    for (const x of [-1.05, -0.45, 0.45, 1.05]) g.cyl(x, 1.15, 0.25, 2.4, 0.1, 0.09, 8, mulCol(a, 1.1));
    g.block(-1.3, 1.3, -1.3, 1.35, 2.4, 2.55, a, stone);
    // Repeating the ridge point makes each quad a triangle, one for the front gable and one for
    // the back.
    for (const y of [1.35, -1.3]) g.quad([-1.3, y, 2.55], [1.3, y, 2.55], [0, y, 3.2], [0, y, 3.2], a);
    for (const x of [-1.3, 1.3])
      g.quad([x, 1.35, 2.55], [x, -1.3, 2.55], [0, -1.3, 3.2], [0, 1.35, 3.2], mulCol(a, 0.9));
    g.block(-0.4, 0.4, 0.9, 0.92, 0.25, 1.9, [0.15, 0.12, 0.1]);
  },
  stairs: (g, _, a, b) => stairsModel(g, a, b),
  stairs_open: (g, _, a, b) => stairsModel(g, a, b, true),
  elevator: (g, _, a, b, st) => {
    // Counts the storeys from the piece's own level up to the top one, both included: top 3 and
    // level 1 give three. Missing values count as 0, and a top below the level still gives one
    // storey. Text that isn't a number would make the count NaN and draw nothing.
    const floors = Math.max(0, Number(st.top ?? 0) - Number(st.lv ?? 0)) + 1;
    for (let floor = 0; floor < floors; floor++) {
      const z = floor * WALL_H;
      g.block(-0.48, 0.48, -0.48, -0.42, z, z + 2.4, a, { cell: 'metal' });
      for (const x of [-0.48, 0.42]) g.block(x, x + 0.06, -0.48, 0.46, z, z + 2.4, a, { cell: 'metal' });
      g.block(-0.48, 0.48, -0.48, 0.46, z + 2.3, z + 2.4, b);
      // The two door leaves stop 0.01 short of the middle on either side, which leaves a seam of
      // 0.02 between them.
      for (const side of [-1, 1])
        g.block(side < 0 ? -0.42 : 0.01, side < 0 ? -0.01 : 0.42, 0.42, 0.46, z + 0.02, z + 2.1, mulCol(a, 1.1), {
          cell: 'metal',
        });
      g.block(-0.1, 0.1, 0.46, 0.475, z + 2.14, z + 2.24, [1, 0.7, 0.2], { e: 0.8 });
    }
    // Returns the whole height of the shaft, since it depends on the state and not on the model
    // alone.
    return WALL_H * floors;
  },
  column: (g, _, a) => {
    g.block(-0.22, 0.22, -0.22, 0.22, 0, 0.12, a, { cell: 'marble' });
    g.loft(
      [
        [0.12, 0.17, 0.17],
        [0.3, 0.15, 0.15],
        [2.3, 0.13, 0.13],
        [2.42, 0.2, 0.2],
      ],
      14,
      a,
      { cell: 'stripes' },
    );
    // The top block fills what is left up to the ceiling, so the column touches it only as long as
    // WALL_H is greater than 2.42.
    g.block(-0.22, 0.22, -0.22, 0.22, 2.42, WALL_H, a, { cell: 'marble' });
  },
  newspaper: (g, _, a) => {
    g.rod([-0.16, 0.02, 0.05], [0.16, -0.02, 0.05], 0.05, 0.05, a, 9);
    // The band is 0.003 thicker than the roll, which is just enough to show around it.
    g.rod([-0.03, 0.004, 0.05], [0.03, -0.004, 0.05], 0.053, 0.053, [0.75, 0.3, 0.25], 9);
  },
  puddle: (g, { id = 1 }, a) => {
    ring(5, 0.16, (x, y, at) =>
      g.disk(x, y, 0.012 + at * 0.0008, 0.17 + 0.03 * ((at + id) % 3), 0.15, 12, a, { e: 0.15 }),
    );
  },
  ash: (g, { id = 1 }) => {
    ring(4, 0.14, (x, y, at) =>
      g.sphere(x, y, 0.01, 0.18, 0.16, 0.05 + 0.02 * ((at + id) % 2), 8, 4, [0.28, 0.27, 0.27], { lat1: Math.PI / 2 }),
    );
  },
  trash_pile: (g, { id = 1 }, a, b) => {
    g.sphere(0, 0, 0.08, 0.22, 0.2, 0.16, 9, 5, a);
    g.block(0.1, 0.26, -0.16, -0.02, 0, 0.13, b);
    g.cyl(-0.2, 0.12, 0, 0.14, 0.04, 0.04, 7, mixCol(CHROME, b, 0.1 * (id % 3)));
  },
  fire: (g, { id = 1 }, _, __, st) => {
    // The id is added to the time so that fires side by side don't flicker in step. Without a time
    // in the state the flames stand still.
    const t = Number(st.t ?? 0) + id;
    ring(5, 0.2, (x, y, at) => {
      // Height swings between 0.4 and 1, and the 2.1 per flame puts the five out of step. With t =
      // 1 the first flame has sin(7) = 0.657 and is about 0.9 high.
      const h = 0.7 + 0.3 * Math.sin(t * 7 + at * 2.1);
      // Two upright quads cross at right angles, so a flame still has width when one of them is
      // seen edge on.
      for (const [dx, dy] of [
        [0.24, 0],
        [0, 0.24],
      ] as const)
        g.quad([x - dx, y - dy, 0], [x + dx, y + dy, 0], [x + dx, y + dy, h], [x - dx, y - dy, h], WHITE, {
          cell: 'flame',
          e: 1,
        });
    });
  },
  collectible: (g, { id = 1 }, a, _, st) => {
    const kind = String(st.c ?? '');
    // The prefix of the kind decides the shape: seeds get a small husk and leave early, and
    // anything else, an empty kind included, becomes a stone with a glowing piece in the model's
    // colour.
    if (kind.startsWith('seed:')) {
      g.sphere(0, 0, 0.05, 0.12, 0.08, 0.05, 6, 3, [0.7, 0.55, 0.3]);
      g.sphere(0.05, 0.02, 0.1, 0.05, 0.05, 0.05, 5, 3, [0.95, 0.85, 0.3], { e: 0.4 });
      return;
    }
    g.sphere(0, 0, 0.06, 0.16, 0.13, 0.09, 6, 3, [0.5, 0.48, 0.44], { cell: 'rock', flat: true });
    g.sphere(0.05, 0.04 + 0 * id, 0.12, 0.07, 0.07, 0.08, 5, 3, a, { flat: true, e: 0.35 });
  },
  column_brass: (g, _, a) => {
    g.loft(
      [
        [0, 0.2, 0.2],
        [0.15, 0.1, 0.1],
        [WALL_H - 0.15, 0.1, 0.1],
        [WALL_H, 0.2, 0.2],
      ],
      12,
      a,
      { cell: 'metal' },
    );
    g.cyl(0, 0, 1.2, 1.26, 0.13, 0.13, 12, BRASS);
  },
  compost: (g, _, a, b) => {
    // Slats are 0.1 high at steps of 0.14, so air gaps of 0.04 remain. The fifth ends at 0.7,
    // level with the top of the heap at 0.46 + 0.24.
    for (let slat = 0; slat < 5; slat++) {
      for (const y of [-0.4, 0.36])
        g.block(-0.4, 0.4, y, y + 0.04, 0.04 + slat * 0.14, 0.14 + slat * 0.14, a, { cell: 'wood_h' });
      for (const x of [-0.4, 0.36])
        g.block(x, x + 0.04, -0.4, 0.4, 0.04 + slat * 0.14, 0.14 + slat * 0.14, a, { cell: 'wood_h' });
    }
    g.sphere(0, 0, 0.46, 0.34, 0.34, 0.24, 10, 5, b, { cell: 'dirt_plot' });
  },
};
