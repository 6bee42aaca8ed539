/*
 * Builds tables, storage, kitchen machines and tableware as shapes added to a Geo, through one
 * exported table of functions looked up by name. Larger frames come from imported helpers such as
 * table, cabinet, shelf and stove, while chest and sinkIn hold the parts that two entries share.
 * Some entries also read the state argument st: its on flag picks colours for lamps and windows,
 * and its dirty flag is handed to plateGeo. That choice is made while the function runs, and
 * nothing is remembered afterwards. Doors and drawers drawn here face positive y, so a larger y
 * lies nearer the viewer of the front.
 */
import {
  BLACK,
  BRASS,
  CHROME,
  cabinet,
  DARK,
  GLASS,
  legs,
  type Model,
  plateGeo,
  shelf,
  stove,
  table,
  WHITE,
} from '../blocks.ts';
import { type Colour, type Geo, mulCol } from '../geo.ts';

/**
 * Draws a body, an overhanging top and a stack of equal drawers. hw is half the width, and h is
 * where the body ends and the 0.04 thick top begins, so the piece stands h + 0.04 high.
 */
const chest = (g: Geo, a: Colour, b: Colour, hw: number, h: number, rows: number): void => {
  g.block(-hw, hw, -0.42, 0.32, 0.06, h, a, { cell: 'wood' });
  g.block(-hw - 0.02, hw + 0.02, -0.44, 0.36, h, h + 0.04, b, { cell: 'wood' });
  for (let row = 0; row < rows; row++) {
    // Splits h - 0.12 evenly, then trims 0.04 off each share as a gap. With h 0.52 and two rows a
    // share is 0.2, giving drawers at 0.1 to 0.26 and 0.3 to 0.46. Shares must stay above 0.04, or
    // a drawer loses its height.
    const [z0, z1] = [0.1 + (row * (h - 0.12)) / rows, 0.06 + ((row + 1) * (h - 0.12)) / rows];
    g.block(-hw + 0.04, hw - 0.04, 0.32, 0.345, z0, z1, mulCol(a, 1.12), { cell: 'wood_h' });
    // Pieces with a half-width above 0.3 get two knobs, narrower ones a single knob in the middle.
    // The callers here pass 0.34 and 0.46, so both get two.
    for (const x of hw > 0.3 ? [-0.2, 0.2] : [0]) g.sphere(x, 0.36, (z0 + z1) / 2, 0.02, 0.02, 0.02, 6, 4, BRASS);
  }
};

/**
 * z must be the height given to the cabinet underneath, as both callers do with 0.9 and 0.92;
 * otherwise basin and tap float above the worktop or sink into it.
 */
const sinkIn = (g: Geo, z: number, colour: Colour): void => {
  // The basin is a flat picture raised by 0.004, since a sheet level with the worktop would
  // compete with it for the same pixels.
  g.quad([-0.36, 0.28, z + 0.004], [0.36, 0.28, z + 0.004], [0.36, -0.3, z + 0.004], [-0.36, -0.3, z + 0.004], WHITE, {
    cell: 'sink_top',
    n: [0, 0, 1],
  });
  g.beam([0, -0.36, z], [0, -0.36, z + 0.2], 0.02, colour);
  // The spout leaves the pipe at its top and drops 0.03 on the way to y -0.14, which is over the
  // basin, whose rear edge is at -0.3.
  g.beam([0, -0.37, z + 0.2], [0, -0.14, z + 0.17], 0.018, colour);
};

export const tables: Readonly<Record<string, Model>> = {
  table_square: (g, _, a, b) => table(g, 1, 1, 0.75, a, b),
  table_plastic: (g, _, a, b) => table(g, 1, 1, 0.74, a, b, { pedestal: true, top: 'white' }),
  table_dining: (g, _, a, b) => table(g, 2, 1, 0.75, a, b, { apron: true }),
  table_cloth: (g, _, a, b) => {
    table(g, 2, 1, 0.74, a, b);
    // The cloth is a solid block around the table top: it ends 0.015 above the 0.74 passed to
    // table and hangs down to 0.5.
    g.block(-0.92, 0.92, -0.44, 0.44, 0.5, 0.755, a, { cell: 'floral' });
  },
  table_oak: (g, _, a, b) => {
    table(g, 2, 1, 0.76, a, b, { leg: 0.055, apron: true });
    g.cyl(0, 0, 0.76, 0.77, 0.26, 0.26, 14, WHITE, { cell: 'dots' });
  },
  table_glass: (g, _, a, b) => {
    g.block(-0.94, 0.94, -0.44, 0.44, 0.72, 0.75, GLASS, { e: 0.12 });
    // Two beams at one x swap their y ends and cross at half height, 0.36. They stop at 0.72, the
    // underside of the glass.
    for (const x of [-0.7, 0.7])
      g.beam([x, -0.32, 0], [x, 0.32, 0.72], 0.025, b), g.beam([x, 0.32, 0], [x, -0.32, 0.72], 0.025, a);
  },
  table_banquet: (g, _, a, b) => table(g, 3, 1, 0.77, a, b, { leg: 0.05, apron: true }),
  table_round: (g, _, a, b) => {
    g.cyl(0, 0, 0.7, 0.75, 0.46, 0.47, 20, a, { cell: 'wood' });
    g.loft(
      [
        [0, 0.24, 0.24],
        [0.06, 0.1, 0.1],
        [0.4, 0.05, 0.05],
        [0.7, 0.12, 0.12],
      ],
      10,
      b,
    );
  },
  table_end: (g, _, a, b) => table(g, 1, 1, 0.55, a, b, { leg: 0.025 }),
  table_end_lux: (g, _, a, b) => {
    g.cyl(0, 0, 0.5, 0.55, 0.38, 0.4, 16, a, { cell: 'marble' });
    // The three points lie about 0.2 from the centre, roughly a third of a turn apart. Multiplying
    // by 1.4 moves the feet out to about 0.28, so the legs splay.
    for (const [x, y] of [
      [0.2, 0],
      [-0.1, 0.17],
      [-0.1, -0.17],
    ] as const)
      g.rod([x * 1.4, y * 1.4, 0], [x, y, 0.5], 0.02, 0.03, b);
  },
  nightstand: (g, _, a, b) => chest(g, a, b, 0.34, 0.52, 2),
  table_coffee: (g, _, a, b) => table(g, 2, 1, 0.42, a, b, { leg: 0.035 }),
  table_coffee_glass: (g, _, a, b) => {
    g.block(-0.8, 0.8, -0.36, 0.36, 0.38, 0.42, GLASS, { e: 0.1 });
    for (const x of [-0.62, 0.62]) g.block(x - 0.05, x + 0.05, -0.26, 0.26, 0, 0.38, a, { cell: 'wood' });
    g.block(-0.6, 0.6, -0.2, 0.2, 0.12, 0.14, b, { cell: 'wood' });
  },
  table_trunk: (g, _, a, b) => {
    g.block(-0.74, 0.74, -0.34, 0.34, 0, 0.42, a, { cell: 'wood_h' });
    // The bands stand 0.01 proud at front and back and 0.005 above the lid, so they show instead
    // of sharing the trunk's faces.
    for (const x of [-0.5, 0.46]) g.block(x, x + 0.06, -0.35, 0.35, 0, 0.425, b);
    g.block(-0.06, 0.06, 0.34, 0.37, 0.26, 0.36, BRASS);
  },
  desk: (g, _, a, b) => {
    table(g, 2, 1, 0.74, a, b);
    g.block(0.4, 0.9, -0.36, 0.34, 0.3, 0.69, b, { cell: 'wood' });
    for (const z of [0.34, 0.52]) g.block(0.43, 0.87, 0.34, 0.36, z, z + 0.14, a, { cell: 'wood_h' });
  },
  desk_cheap: (g, _, a, b) => {
    g.block(-0.46, 0.46, -0.4, 0.4, 0.7, 0.74, a, { cell: 'wood' });
    for (const x of [-0.44, 0.4]) g.block(x, x + 0.04, -0.36, 0.36, 0, 0.7, b, { cell: 'wood' });
  },
  desk_lux: (g, _, a) => {
    const wood = { cell: 'wood' };
    g.block(-0.94, 0.94, -0.4, 0.42, 0.7, 0.76, a, wood);
    for (const x of [-0.94, 0.4]) g.block(x, x + 0.54, -0.38, 0.4, 0, 0.7, a, wood);
    g.block(-0.4, 0.4, 0.3, 0.34, 0.3, 0.7, a, wood);
    // The x values are the middles of the two side units, which span 0.4 to 0.94 and its mirror.
    // Drawers are 0.16 high at steps of 0.2, the top one ending at 0.64.
    for (const x of [-0.67, 0.67])
      for (let drawer = 0; drawer < 3; drawer++)
        g.block(x - 0.2, x + 0.2, 0.4, 0.42, 0.08 + 0.2 * drawer, 0.24 + 0.2 * drawer, mulCol(a, 1.1), wood);
  },
  counter_cheap: (g, _, a, b) => cabinet(g, a, b, 0.88),
  counter: (g, _, a, b) => cabinet(g, a, b, 0.9),
  counter_stone: (g, _, a, b) => cabinet(g, a, b, 0.92, { stone: true }),
  counter_island: (g, _, a, b) => {
    cabinet(g, a, b, 0.92, { stone: true, noDoors: true });
    // The last number before the colour is the y of the panel. noDoors leaves the front free for
    // this picture of books.
    g.panel(-0.4, 0.4, 0.2, 0.8, 0.425, WHITE, { cell: 'books' });
  },
  bar: (g, _, a, b) => {
    g.block(-0.48, 0.48, 0.1, 0.4, 0, 1, b, { cell: 'wood' });
    g.block(-0.5, 0.5, 0, 0.48, 1, 1.06, a, { cell: 'marble' });
    g.block(-0.48, 0.48, -0.46, 0.1, 0.5, 0.54, b, { cell: 'wood' });
    g.rod([-0.48, 0.46, 0.2], [0.48, 0.46, 0.2], 0.02, 0.02, BRASS);
    // Without as const the rows would widen to arrays mixing numbers and number lists, and x and
    // colour would lose their separate types. The bottles start at 0.54, the top of the shelf
    // drawn above.
    for (const [x, colour] of [
      [-0.3, [0.2, 0.5, 0.25]],
      [-0.1, [0.6, 0.3, 0.1]],
      [0.12, [0.7, 0.75, 0.8]],
      [0.32, [0.5, 0.1, 0.15]],
    ] as const)
      g.loft(
        [
          [0.54, 0.045, 0.045, x, -0.2],
          [0.72, 0.045, 0.045, x, -0.2],
          [0.78, 0.016, 0.016, x, -0.2],
          [0.86, 0.016, 0.016, x, -0.2],
        ],
        8,
        colour,
      );
  },
  dresser: (g, _, a, b) => chest(g, a, b, 0.46, 0.95, 4),
  dresser_wide: (g, _, a, b) => {
    g.block(-0.94, 0.94, -0.42, 0.32, 0.06, 0.78, a, { cell: 'wood' });
    g.block(-0.96, 0.96, -0.44, 0.36, 0.78, 0.82, b, { cell: 'wood' });
    // Fronts are 0.58 wide and 0.29 high around these centres, which leaves 0.04 between
    // neighbours in both directions.
    for (const x of [-0.62, 0, 0.62])
      for (const z of [0.12, 0.45]) {
        g.block(x - 0.29, x + 0.29, 0.32, 0.345, z, z + 0.29, mulCol(a, 1.12), { cell: 'wood_h' });
        g.sphere(x, 0.36, z + 0.15, 0.024, 0.024, 0.024, 6, 4, BRASS);
      }
  },
  wardrobe: (g, _, a, b) => {
    g.block(-0.94, 0.94, -0.44, 0.3, 0.05, 2, a, { cell: 'wood' });
    g.block(-0.97, 0.97, -0.46, 0.34, 2, 2.08, b, { cell: 'wood' });
    // The doors run from -0.92 to -0.02 and from 0.02 to 0.92. The handles below use left edges
    // too, so -0.1 and 0.06 mirror each other once 0.04 is added.
    for (const x of [-0.92, 0.02]) g.block(x, x + 0.9, 0.3, 0.33, 0.12, 1.94, mulCol(a, 1.1), { cell: 'wood' });
    for (const x of [-0.1, 0.06]) g.block(x, x + 0.04, 0.33, 0.36, 0.95, 1.15, BRASS);
  },
  wardrobe_lux: (g, _, a, b) => {
    g.block(-0.94, 0.94, -0.44, 0.3, 0.05, 2.05, a, { cell: 'wood' });
    g.loft(
      [
        [2.04, 0.98, 0.4, 0, -0.06],
        [2.12, 0.98, 0.4, 0, -0.06],
        [2.28, 0.4, 0.16, 0, -0.06],
      ],
      4,
      b,
      { cell: 'wood', a0: Math.PI / 4, a1: 2.25 * Math.PI },
    );
    // Placed at y 0.31, 0.01 ahead of the body's front at 0.3, so the body does not cover the
    // mirror.
    g.panel(-0.88, -0.06, 0.15, 1.95, 0.31, [0.75, 0.84, 0.88], { e: 0.2 });
    g.block(0.04, 0.9, 0.3, 0.33, 0.15, 1.95, mulCol(a, 1.1), { cell: 'wood' });
    g.sphere(0.08, 0.36, 1.05, 0.03, 0.03, 0.03, 7, 5, BRASS);
  },
  vanity: (g, _, a, b) => {
    table(g, 1, 1, 0.72, a, b, { leg: 0.025, apron: true });
    g.loft(
      [
        [0.74, 0.28, 0.02, 0, -0.36],
        [1.1, 0.34, 0.02, 0, -0.37],
        [1.5, 0.2, 0.02, 0, -0.38],
      ],
      14,
      b,
      { cell: 'wood' },
    );
    // The glass is 0.06 narrower than its frame near the middle, and its front lies about 0.01
    // ahead. Tilt both lofts together, or the frame swallows the glass.
    g.loft(
      [
        [0.8, 0.22, 0.012, 0, -0.345],
        [1.1, 0.28, 0.012, 0, -0.35],
        [1.42, 0.16, 0.012, 0, -0.36],
      ],
      14,
      [0.78, 0.87, 0.92],
      { e: 0.3 },
    );
    for (const [x, colour] of [
      [-0.25, [0.85, 0.5, 0.6]],
      [0.25, [0.5, 0.6, 0.85]],
    ] as const)
      g.loft(
        [
          [0.72, 0.04, 0.04, x, -0.1],
          [0.8, 0.05, 0.05, x, -0.1],
          [0.88, 0.012, 0.012, x, -0.1],
        ],
        8,
        colour,
      );
  },
  shelf_cheap: (g, _, a, b) => {
    shelf(g, 1, a, b, 1.2);
  },
  shelf: (g, _, a, b) => shelf(g, 1, a, b, 1.8),
  shelf_wide: (g, _, a, b) => shelf(g, 2, a, b, 1.9),
  shelf_lux: (g, _, a, b) => shelf(g, 2, a, b, 2.05, true),
  fridge_cheap: (g, _, a, b) => {
    g.loft(
      [
        [0.04, 0.4, 0.36, 0, -0.04],
        [1.2, 0.4, 0.36, 0, -0.04],
        [1.34, 0.34, 0.28, 0, -0.04],
      ],
      4,
      a,
      { a0: Math.PI / 4, a1: 2.25 * Math.PI },
    );
    // Hides the loft up to 1.3, so what shows of it is the tapered cap up to 1.34. Raising this
    // block past that height would bury the cap.
    g.block(-0.42, 0.42, -0.42, 0.36, 0.04, 1.3, a);
    g.block(-0.4, 0.4, 0.36, 0.4, 0.1, 1.26, mulCol(a, 1.06));
    g.block(-0.34, -0.3, 0.4, 0.46, 0.7, 0.95, b);
  },
  fridge: (g, _, a, b) => {
    g.block(-0.44, 0.44, -0.42, 0.36, 0.03, 1.75, a);
    g.block(-0.43, 0.43, 0.36, 0.4, 0.06, 1.12, mulCol(a, 1.05));
    g.block(-0.43, 0.43, 0.36, 0.4, 1.15, 1.72, mulCol(a, 1.05));
    for (const z of [0.8, 1.2]) g.block(-0.38, -0.34, 0.4, 0.45, z, z + 0.28, b);
    // Small tags only 0.006 thick, starting at the door's front face, y 0.4. Their heights, 1.4 to
    // 1.63, keep them on the upper door.
    for (const [x, z, colour] of [
      [0.1, 1.4, [0.9, 0.3, 0.3]],
      [0.22, 1.5, [0.3, 0.6, 0.9]],
      [0.02, 1.56, [0.95, 0.8, 0.2]],
    ] as const)
      g.block(x, x + 0.06, 0.4, 0.406, z, z + 0.07, colour);
  },
  fridge_lux: (g, _, a, b) => {
    g.block(-0.46, 0.46, -0.4, 0.38, 0.02, 1.95, a, { cell: 'metal' });
    for (const x of [-0.44, 0.01]) g.block(x, x + 0.43, 0.38, 0.42, 0.06, 1.92, mulCol(a, 1.05), { cell: 'metal' });
    for (const x of [-0.06, 0.03]) g.block(x, x + 0.03, 0.42, 0.47, 0.9, 1.5, b);
    g.block(-0.36, -0.12, 0.42, 0.44, 1.2, 1.45, BLACK, { e: 0.3 });
  },
  // This entry and the next make the same call, so they can differ only through the arguments
  // passed in.
  stove_cheap: (g, _, a, b, st) => stove(g, a, b, st),
  stove: (g, _, a, b, st) => stove(g, a, b, st),
  stove_lux: (g, _, a, b, st) => stove(g, a, b, st, true),
  dishwasher: (g, _, a, b, st) => {
    g.block(-0.48, 0.48, -0.44, 0.42, 0.04, 0.86, a);
    g.block(-0.5, 0.5, -0.46, 0.48, 0.86, 0.9, b);
    g.block(-0.44, 0.44, 0.42, 0.45, 0.1, 0.72, mulCol(a, 1.06));
    g.block(-0.3, 0.3, 0.45, 0.48, 0.64, 0.67, CHROME);
    // A missing on flag counts as off and gives the dark lamp.
    g.block(0.2, 0.36, 0.42, 0.44, 0.76, 0.81, st.on ? [0.3, 0.9, 0.4] : DARK, { e: st.on ? 0.9 : 0 });
  },
  washer: (g, _, a, b, st) => {
    g.block(-0.42, 0.42, -0.42, 0.38, 0.03, 0.9, a);
    // Draws a flat disc facing the front as a fan of 14 triangles around height 0.46. One step is
    // a seventh of pi, so the last triangle ends at a full turn and closes the disc.
    const tube = (r: number, y: number, colour: Colour, e = 0) => {
      for (let part = 0; part < 14; part++) {
        const [t0, t1] = [(part * Math.PI) / 7, ((part + 1) * Math.PI) / 7];
        g.tri(
          [0, y, 0.46],
          [r * Math.cos(t0), y, 0.46 + r * Math.sin(t0)],
          [r * Math.cos(t1), y, 0.46 + r * Math.sin(t1)],
          colour,
          { n: [0, 1, 0], e },
        );
      }
    };
    tube(0.27, 0.385, CHROME);
    // Sits 0.005 in front of the chrome disc and is 0.05 smaller in radius, which leaves a rim
    // showing. With equal y values the two would overlap in one plane.
    tube(0.22, 0.39, st.on ? [0.5, 0.7, 0.9] : [0.2, 0.24, 0.3], st.on ? 0.4 : 0);
    g.block(-0.36, 0.36, 0.38, 0.4, 0.78, 0.87, b);
  },
  microwave: (g, _, a, b, st) => {
    g.block(-0.3, 0.3, -0.2, 0.2, 0.02, 0.36, a);
    g.block(-0.27, 0.12, 0.2, 0.215, 0.06, 0.32, st.on ? [0.95, 0.8, 0.4] : BLACK, { e: st.on ? 0.8 : 0.05 });
    g.block(0.16, 0.27, 0.2, 0.21, 0.06, 0.32, b);
    g.block(0.17, 0.26, 0.21, 0.214, 0.26, 0.3, [0.3, 0.9, 0.5], { e: 0.8 });
  },
  coffee_maker: (g, _, a, b) => {
    g.block(-0.14, 0.14, -0.18, 0.14, 0, 0.05, a);
    g.block(-0.14, 0.14, -0.18, -0.06, 0.05, 0.38, a);
    g.block(-0.14, 0.14, -0.18, 0.12, 0.32, 0.42, b);
    // The pot fits the opening between the foot, which ends at 0.05, and the head, which starts at
    // 0.32. At its widest it just reaches the column behind, at y -0.06.
    g.loft(
      [
        [0.06, 0.08, 0.08, 0, 0.04],
        [0.16, 0.1, 0.1, 0, 0.04],
        [0.26, 0.06, 0.06, 0, 0.04],
      ],
      10,
      [0.3, 0.18, 0.1],
      { e: 0.05 },
    );
  },
  toaster: (g, _, a, b) => {
    g.loft(
      [
        [0.02, 0.18, 0.1],
        [0.16, 0.19, 0.11],
        [0.22, 0.16, 0.08],
      ],
      12,
      a,
      { cell: 'metal' },
    );
    // The slices rise to 0.26, 0.04 above the body's top at 0.22, and their lower ends stay inside
    // it.
    for (const y of [-0.03, 0.03]) g.block(-0.11, 0.11, y - 0.012, y + 0.012, 0.2, 0.26, [0.8, 0.55, 0.3]);
    g.block(0.18, 0.22, -0.02, 0.02, 0.1, 0.13, b);
  },
  samovar: (g, _, a, b) => {
    g.loft(
      [
        [0, 0.13, 0.13],
        [0.05, 0.09, 0.09],
        [0.12, 0.13, 0.13],
        [0.3, 0.19, 0.19],
        [0.42, 0.15, 0.15],
        [0.48, 0.06, 0.06],
        [0.56, 0.08, 0.08],
      ],
      14,
      a,
      { cell: 'metal' },
    );
    for (const x of [-0.2, 0.2]) g.sphere(x, 0, 0.32, 0.045, 0.03, 0.05, 7, 5, b);
    g.rod([0, 0.15, 0.18], [0, 0.25, 0.16], 0.014, 0.012, b);
    // The teapot begins at 0.56, the height where the body's loft ends.
    g.loft(
      [
        [0.56, 0.05, 0.05],
        [0.61, 0.08, 0.08],
        [0.68, 0.06, 0.06],
        [0.71, 0.02, 0.02],
      ],
      10,
      WHITE,
      { cell: 'floral' },
    );
  },
  blender: (g, _, a, b) => {
    g.cyl(0, 0, 0, 0.14, 0.1, 0.08, 10, a);
    g.cyl(0, 0, 0.14, 0.36, 0.06, 0.1, 10, GLASS, { e: 0.15 });
    g.cyl(0, 0, 0.36, 0.4, 0.1, 0.09, 10, b);
  },
  bread_box: (g, _, a, b) => {
    g.loft(
      [
        [0, 0.22, 0.15],
        [0.14, 0.22, 0.15],
        [0.22, 0.2, 0.08, 0, -0.04],
      ],
      12,
      a,
      { cell: 'wood_h' },
    );
    g.sphere(0, 0.15, 0.12, 0.02, 0.02, 0.02, 6, 4, b);
  },
  fruit_bowl: (g, _, a) => {
    g.loft(
      [
        [0, 0.07, 0.07],
        [0.04, 0.15, 0.15],
        [0.1, 0.2, 0.2],
      ],
      14,
      a,
    );
    // The fourth fruit lies on top of the others: the test x === 0.01 singles it out and lifts it
    // from 0.13 to 0.18. Changing its x without changing the test drops it among the rest.
    for (const [x, y, colour] of [
      [-0.07, 0.03, [0.85, 0.25, 0.2]],
      [0.07, 0.05, [0.95, 0.65, 0.15]],
      [0, -0.07, [0.5, 0.7, 0.2]],
      [0.01, 0.01, [0.95, 0.85, 0.3]],
    ] as const)
      g.sphere(x, y, 0.13 + (x === 0.01 ? 0.05 : 0), 0.065, 0.065, 0.065, 8, 5, colour);
  },
  sink_kitchen: (g, _, a, b) => {
    cabinet(g, a, b, 0.9);
    sinkIn(g, 0.9, CHROME);
  },
  sink_kitchen_lux: (g, _, a, b) => {
    cabinet(g, a, b, 0.92, { stone: true });
    sinkIn(g, 0.92, BRASS);
  },
  cupboard: (g, _, a, b) => {
    g.block(-0.48, 0.48, -0.5, -0.16, 1.45, 2.1, a, { cell: 'wood' });
    for (const x of [-0.46, 0.01]) g.block(x, x + 0.45, -0.16, -0.14, 1.48, 2.07, mulCol(a, 1.1), { cell: 'wood' });
    for (const x of [-0.06, 0.04]) g.block(x, x + 0.02, -0.14, -0.11, 1.52, 1.6, b);
  },
  cupboard_glass: (g, _, a, b) => {
    // noFront opens the cabinet so that the cups can be seen. They stand just above the floor and
    // the shelf, at 1.48 and 1.8, and the glass goes 0.002 ahead of the body's front edge.
    g.block(-0.48, 0.48, -0.5, -0.16, 1.45, 2.1, a, { cell: 'wood', noFront: true });
    g.block(-0.46, 0.46, -0.2, -0.18, 1.76, 1.78, b);
    for (const x of [-0.36, -0.18, 0, 0.18, 0.36])
      for (const z of [1.48, 1.8]) g.cyl(x, -0.28, z, z + 0.1, 0.05, 0.06, 8, WHITE);
    g.panel(-0.46, 0.46, 1.47, 2.08, -0.158, GLASS, { e: 0.08, cell: 'blob' });
  },
  hood: (g, _, a, b) => {
    // Half-depth and centre change together to keep the rear near the wall: -0.2 less 0.3 gives
    // -0.5 at the bottom, and -0.35 less 0.12 gives -0.47 at the top.
    g.loft(
      [
        [1.55, 0.46, 0.3, 0, -0.2],
        [1.7, 0.44, 0.28, 0, -0.22],
        [1.9, 0.16, 0.13, 0, -0.34],
        [2.5, 0.14, 0.12, 0, -0.35],
      ],
      4,
      a,
      { cell: 'metal', a0: Math.PI / 4, a1: 2.25 * Math.PI },
    );
    g.block(-0.3, 0.3, -0.02, 0.0, 1.58, 1.62, b);
  },
  // Comparing with true turns a missing dirty flag into a plain false. The colour arguments are
  // ignored, so the look depends on st alone.
  plate: (g, _, __, ___, st) => plateGeo(g, st, st.dirty === true),
  platter: (g, _, __, ___, st) => plateGeo(g, st, st.dirty === true, true),
  desk_school: (g, _, a, b) => {
    legs(g, 0.4, 0.3, 0.66, 0.02, b);
    // The lid slopes from 0.64 at the front to 0.74 at the back; its low edge meets the top of the
    // box below, also at 0.64.
    g.quad([-0.42, 0.3, 0.64], [0.42, 0.3, 0.64], [0.42, -0.3, 0.74], [-0.42, -0.3, 0.74], a, {
      cell: 'wood_h',
      n: [0, 0.15, 0.98],
    });
    g.block(-0.42, 0.42, -0.32, 0.3, 0.6, 0.64, mulCol(a, 0.8), { cell: 'wood' });
  },
};
