/*
 * Builds seats and beds by calling shape methods on the Geo it is handed. The exported table maps
 * a string key to a function that takes the geometry, an argument ignored here, and one or two
 * colours. Frames that recur come from helpers such as chairBase, sofa, bed and the local star,
 * and an entry then lays its own parts over them. No state is kept between runs, so matching
 * numbers are what hold a model together: z is height above a floor at 0, and the backs drawn here
 * lie towards negative y.
 */
import {
  armchair,
  BLACK,
  BRASS,
  bed,
  CHROME,
  chairBase,
  DARK,
  legs,
  type Model,
  ring,
  sofa,
  WHITE,
  WOOD,
} from '../blocks.ts';
import { type Colour, type Geo, mulCol } from '../geo.ts';

/** A seat on one leg with a star of feet. */
function star(g: Geo, seat: number, radius: number, a: Colour, b: Colour, wheels: boolean): void {
  // The post stops inside the cushion. For a seat of 0.48 it runs from 0.08 to 0.42 while the
  // cushion fills 0.41 to 0.48, so the 0.01 overlap hides the joint. The seat must stay above
  // 0.14, or the post has no height left.
  g.cyl(0, 0, 0.08, seat - 0.06, 0.035, 0.035, 8, b);
  ring(5, 0.26, (x, y) => {
    g.beam([0, 0, 0.1], [x, y, 0.06], 0.025, b);
    // The centre height equals the radius, so a wheel just touches the floor at 0.
    if (wheels) g.sphere(x, y, 0.035, 0.035, 0.035, 0.035, 6, 4, BLACK);
  });
  g.cyl(0, 0, seat - 0.07, seat, radius, radius, 14, a, { cell: 'fabric' });
}

/**
 * The key type is plain string, so the compiler accepts a misspelt name in a lookup, and renaming
 * an entry raises no error where it is asked for by text. Readonly bars assignment through this
 * type but freezes nothing at run time.
 */
export const seats: Readonly<Record<string, Model>> = {
  chair_wood: (g, _, a) => chairBase(g, a, a, 0.46, 0.5, { slats: true }),
  chair_ladder: (g, _, a, b) => {
    chairBase(g, a, b, 0.46, 0.62);
    for (const z of [0.58, 0.72, 0.86]) g.block(-0.17, 0.17, -0.225, -0.2, z, z + 0.05, a, { cell: 'wood' });
  },
  chair_soft: (g, _, a, b) => {
    chairBase(g, a, b, 0.46, 0.52, { fabric: true });
    g.block(-0.19, 0.19, -0.2, -0.15, 0.52, 0.86, b, { cell: 'fabric' });
  },
  chair_lux: (g, _, a, b) => {
    chairBase(g, a, b, 0.47, 0.68, { fabric: true });
    // A loft row reads as height, half-width in x, half-depth in y, then the x and y of the
    // centre. Here the centre drifts from -0.19 to -0.21 on the way up, which tilts the back away
    // from the sitter.
    g.loft(
      [
        [0.56, 0.17, 0.03, 0, -0.19],
        [0.84, 0.2, 0.04, 0, -0.2],
        [1.06, 0.14, 0.03, 0, -0.21],
      ],
      12,
      b,
      { cell: 'floral' },
    );
    for (const x of [-0.2, 0.2]) g.sphere(x, -0.215, 1.18, 0.035, 0.035, 0.045, 7, 4, BRASS);
  },
  chair_throne: (g, _, a, b) => {
    g.block(-0.3, 0.3, -0.3, 0.3, 0, 0.4, a, { cell: 'wood' });
    g.block(-0.26, 0.26, -0.2, 0.3, 0.4, 0.48, b, { cell: 'fabric' });
    g.block(-0.32, 0.32, -0.32, -0.22, 0, 1.5, a, { cell: 'wood' });
    // The padding starts at y -0.22, exactly where the tall back slab ends, and stands 0.02 in
    // front of it. Moving the slab means moving this too.
    g.block(-0.22, 0.22, -0.22, -0.2, 0.55, 1.35, b, { cell: 'fabric' });
    // These x values are left edges, not centres: -0.32 gives an arm up to -0.24, and 0.24 gives
    // one up to 0.32. A new width needs one of the two values changed as well, or the arms stop
    // mirroring each other.
    for (const x of [-0.32, 0.24]) g.block(x, x + 0.08, -0.3, 0.28, 0.4, 0.7, a, { cell: 'wood' });
    for (const x of [-0.28, 0.28]) g.sphere(x, -0.27, 1.56, 0.06, 0.06, 0.08, 8, 5, BRASS);
    g.sphere(0, -0.27, 1.58, 0.1, 0.05, 0.12, 8, 5, BRASS);
  },
  chair_office: (g, _, a, b) => {
    star(g, 0.48, 0.24, a, b, true);
    g.beam([0, -0.2, 0.44], [0, -0.27, 0.72], 0.02, b);
    g.block(-0.2, 0.2, -0.27, -0.22, 0.64, 1.02, a, { cell: 'fabric' });
  },
  chair_boss: (g, _, a, b) => {
    star(g, 0.5, 0.27, a, b, true);
    g.block(-0.26, 0.26, -0.22, 0.24, 0.44, 0.52, a, { cell: 'leather' });
    g.block(-0.25, 0.25, -0.31, -0.21, 0.5, 1.28, a, { cell: 'leather' });
    for (const x of [-0.3, 0.25]) g.block(x, x + 0.05, -0.16, 0.14, 0.68, 0.73, b, { cell: 'wood' });
    // The posts stand at the centres of the armrests above, -0.3 to -0.25 and its mirror, and end
    // at 0.7, inside the rests that fill 0.68 to 0.73.
    for (const x of [-0.275, 0.275]) g.beam([x, 0, 0.5], [x, 0, 0.7], 0.018, CHROME);
  },
  stool: (g, _, a, b) => {
    // Halving x and y pulls the leg tops inwards: a foot 0.2 from the middle ends 0.1 from it. The
    // tops reach 0.44, which is 0.01 into the seat.
    ring(3, 0.2, (x, y) => g.rod([x, y, 0], [x * 0.5, y * 0.5, 0.44], 0.022, 0.026, b), 0.5);
    g.cyl(0, 0, 0.43, 0.48, 0.2, 0.21, 14, a, { cell: 'wood' });
  },
  chair_bar: (g, _, a, b) => {
    g.cyl(0, 0, 0, 0.03, 0.22, 0.2, 14, b);
    g.cyl(0, 0, 0.03, 0.62, 0.03, 0.03, 8, b);
    g.cyl(0, 0, 0.24, 0.26, 0.17, 0.17, 12, b);
    g.cyl(0, 0, 0.6, 0.7, 0.19, 0.21, 14, a, { cell: 'leather' });
  },
  chair_rocking: (g, _, a, b) => {
    for (const x of [-0.22, 0.22])
      for (let part = 0; part < 5; part++) {
        // Gives a point on the runner's curve. Height is a parabola around i = 2.3: about 0.09 at
        // i = 0, 0.02 at i = 2 and 0.12 at i = 5. Neighbouring beams share a point, so the five
        // pieces join without gaps.
        const at = (i: number) => [x, -0.42 + i * 0.17, 0.02 + 0.045 * (i - 2.3) ** 2 * 0.3] as const;
        g.beam(at(part), at(part + 1), 0.022, a);
      }
    chairBase(g, a, b, 0.44, 0.74, { slats: true });
    for (const x of [-0.27, 0.22]) g.block(x, x + 0.05, -0.22, 0.2, 0.64, 0.67, a, { cell: 'wood' });
    for (const x of [-0.245, 0.245]) g.beam([x, 0.16, 0.42], [x, 0.16, 0.65], 0.018, a);
  },
  chair_wicker: (g, _, a, b) => {
    g.loft(
      [
        [0, 0.24, 0.24],
        [0.3, 0.2, 0.2],
        [0.42, 0.3, 0.3],
      ],
      14,
      a,
      { cell: 'wicker' },
    );
    g.loft(
      [
        [0.4, 0.31, 0.27, 0, 0],
        [0.72, 0.34, 0.3, 0, -0.05],
        [1, 0.28, 0.1, 0, -0.22],
      ],
      12,
      a,
      { cell: 'wicker', a0: Math.PI - 0.5, a1: 2 * Math.PI + 0.5 },
    );
    g.cyl(0, 0, 0.42, 0.5, 0.25, 0.25, 14, b, { cell: 'floral' });
  },
  chair_garden: (g, _, a, b) => {
    legs(g, 0.26, 0.24, 0.4, 0.018, b);
    // Slats are 0.06 deep and set 0.09 apart, leaving gaps of 0.03; the last one spans y 0.16 to
    // 0.22.
    for (let slat = 0; slat < 5; slat++) g.block(-0.25, 0.25, -0.2 + slat * 0.09, -0.14 + slat * 0.09, 0.4, 0.43, a);
    for (let slat = 0; slat < 4; slat++) g.block(-0.25, 0.25, -0.27, -0.25, 0.52 + slat * 0.11, 0.59 + slat * 0.11, a);
    for (const x of [-0.24, 0.24]) g.beam([x, -0.24, 0.4], [x, -0.27, 0.95], 0.018, b);
  },
  chair_kid: (g, _, a, b) => {
    legs(g, 0.19, 0.19, 0.28, 0.025, b);
    g.block(-0.19, 0.19, -0.19, 0.19, 0.28, 0.33, a);
    g.block(-0.17, 0.17, -0.2, -0.16, 0.33, 0.66, a);
    g.sphere(0, -0.15, 0.54, 0.06, 0.02, 0.06, 8, 5, b);
  },
  armchair: (g, _, a, b) => armchair(g, a, b, 0.5),
  armchair_lux: (g, _, a, b) => armchair(g, a, b, 0.66, true, 'leather'),
  armchair_granny: (g, _, a, b) => {
    armchair(g, a, b, 0.74, false, 'floral');
    for (const x of [-0.4, 0.28]) g.block(x, x + 0.12, -0.36, -0.06, 0.62, 1, a, { cell: 'floral' });
    g.block(-0.17, 0.17, -0.2, -0.19, 0.72, 1.05, WHITE, { cell: 'dots' });
  },
  armchair_bag: (g, _, a) => {
    // The upper rows shrink and shift back together. At 0.5 the body spans y -0.32 to 0, and at
    // 0.7 it spans -0.29 to -0.15, so the rear stays nearly upright while the front falls away
    // into a seat.
    g.loft(
      [
        [0, 0.34, 0.34],
        [0.12, 0.42, 0.4],
        [0.32, 0.38, 0.34],
        [0.5, 0.28, 0.16, 0, -0.16],
        [0.7, 0.14, 0.07, 0, -0.22],
      ],
      16,
      a,
      { cell: 'leather' },
    );
  },
  armchair_egg: (g, _, a, b) => {
    g.cyl(0, 0, 0, 0.03, 0.26, 0.24, 16, b);
    g.cyl(0, 0, 0.03, 0.24, 0.035, 0.035, 8, b);
    g.loft(
      [
        [0.22, 0.14, 0.14],
        [0.36, 0.38, 0.36],
        [0.72, 0.42, 0.38, 0, -0.02],
        [1.1, 0.3, 0.2, 0, -0.16],
        [1.22, 0.1, 0.06, 0, -0.2],
      ],
      16,
      a,
      { a0: Math.PI * 0.82, a1: Math.PI * 2.18 },
    );
    g.cyl(0, 0, 0.34, 0.46, 0.31, 0.3, 14, b, { cell: 'fabric' });
  },
  sofa_cheap: (g, _, a, b) => {
    sofa(g, 2, a, b, 0.42, 'plaid', 0.12);
    g.block(-0.52, -0.3, 0.3, 0.362, 0.31, 0.42, mulCol(a, 0.7), { cell: 'fabric' });
  },
  sofa: (g, _, a, b) => sofa(g, 2, a, b, 0.48),
  sofa_floral: (g, _, a, b) => sofa(g, 2, a, b, 0.5, 'floral', 0.16),
  sofa_leather: (g, _, a, b) => sofa(g, 2, a, b, 0.46, 'leather', 0.2),
  sofa_lux: (g, _, a, b) => {
    sofa(g, 2, a, b, 0.5, 'fabric', 0.16);
    g.loft(
      [
        [0.78, 0.84, 0.05, 0, -0.34],
        [0.95, 0.5, 0.04, 0, -0.34],
        [1.02, 0.12, 0.03, 0, -0.34],
      ],
      14,
      b,
      { cell: 'wood' },
    );
    for (const x of [-0.5, 0.5])
      g.loft(
        [
          [0.43, 0.14, 0.06, x, 0],
          [0.6, 0.17, 0.07, x, -0.02],
          [0.72, 0.12, 0.04, x, -0.06],
        ],
        10,
        BRASS,
        { cell: 'floral' },
      );
  },
  sofa_long: (g, _, a, b) => sofa(g, 3, a, b, 0.48),
  sofa_futon: (g, _, a, b) => {
    for (const x of [-0.9, 0.82]) g.block(x, x + 0.08, -0.4, 0.38, 0, 0.56, b, { cell: 'wood' });
    g.block(-0.84, 0.84, -0.26, 0.36, 0.26, 0.42, a, { cell: 'stripes' });
    // The back cushion reaches 0.02 past the rear edge of the seat cushion and starts below its
    // top, so no slit shows at the fold.
    g.block(-0.84, 0.84, -0.4, -0.24, 0.34, 0.86, a, { cell: 'stripes' });
  },
  bench_wood: (g, _, a, b) => {
    for (const x of [-0.8, 0.72]) g.block(x, x + 0.08, -0.18, 0.18, 0, 0.42, b, { cell: 'wood' });
    g.block(-0.92, 0.92, -0.2, 0.2, 0.42, 0.47, a, { cell: 'wood_h' });
  },
  bench_park: (g, _, a, b) => {
    for (const x of [-0.8, 0.8]) {
      g.block(x - 0.04, x + 0.04, -0.2, 0.2, 0, 0.44, b);
      g.block(x - 0.04, x + 0.04, -0.26, -0.2, 0.44, 0.86, b);
    }
    for (let slat = 0; slat < 3; slat++)
      g.block(-0.95, 0.95, -0.2 + 0.13 * slat, -0.12 + 0.13 * slat, 0.42, 0.46, a, { cell: 'wood_h' });
    for (let slat = 0; slat < 2; slat++)
      g.block(-0.95, 0.95, -0.27, -0.22, 0.58 + 0.16 * slat, 0.68 + 0.16 * slat, a, { cell: 'wood_h' });
  },
  sunlounger: (g, _, a, b) => {
    for (const x of [-0.26, 0.26]) for (const y of [-0.6, 0.7]) g.beam([x, y, 0], [x, y, 0.3], 0.02, b);
    g.block(-0.3, 0.3, -0.35, 0.85, 0.28, 0.34, a, { cell: 'stripes' });
    g.quad([-0.3, -0.35, 0.34], [0.3, -0.35, 0.34], [0.3, -0.88, 0.72], [-0.3, -0.88, 0.72], a, { cell: 'stripes' });
    // A second sheet, 0.02 further back and 0.04 lower, gives the raised back a darker reverse. It
    // has to follow any change to the slope of the sheet above.
    g.quad([-0.3, -0.37, 0.3], [0.3, -0.37, 0.3], [0.3, -0.9, 0.68], [-0.3, -0.9, 0.68], mulCol(a, 0.7));
  },
  hammock: (g, _, a, b) => {
    for (const y of [-0.92, 0.92]) g.rod([0, y, 0], [0, y * 0.98, 1.3], 0.05, 0.04, b);
    for (let part = 0; part < 8; part++) {
      // Sags as a parabola along y: the cloth hangs at 1.05 at both ends, i = 0 and i = 8, and at
      // 0.45 in the middle, i = 4.
      const at = (i: number): [number, number] => [-0.86 + (i * 1.72) / 8, 0.45 + 0.6 * ((i - 4) / 4) ** 2];
      const [[y0, z0], [y1, z1]] = [at(part), at(part + 1)];
      // Half the cloth's width, 0.37 in the middle and about 0.09 at the ends. Dividing by 4.4
      // rather than 4 keeps the ends from narrowing to the bare 0.03.
      const wide = (i: number) => 0.34 * (1 - ((i - 4) / 4.4) ** 2) + 0.03;
      // Two strips per part meet on the centre line, and their outer edges lie 0.1 higher, which
      // makes a trough.
      g.quad([-wide(part), y0, z0 + 0.1], [0, y0, z0], [0, y1, z1], [-wide(part + 1), y1, z1 + 0.1], a, {
        cell: 'stripes',
      });
      g.quad([wide(part), y0, z0 + 0.1], [0, y0, z0], [0, y1, z1], [wide(part + 1), y1, z1 + 0.1], a, {
        cell: 'stripes',
      });
    }
  },
  bed_cot: (g, _, a, b) => bed(g, 1, 2, a, b, { head: 0.6, foot: 0, high: 0.42, cloth: 'plaid' }),
  bed_single: (g, _, a, b) => bed(g, 1, 2, a, b),
  bed_iron: (g, _, a, b) => {
    // Zero for head and foot leaves both ends to the bars below, taller at negative y, where the
    // head is.
    bed(g, 1, 2, a, b, { head: 0, foot: 0, cloth: 'dots' });
    for (const [y, z] of [
      [-0.93, 1.05],
      [0.93, 0.7],
    ] as const) {
      for (const x of [-0.42, -0.21, 0, 0.21, 0.42]) g.beam([x, y, 0], [x, y, z], 0.014, a);
      g.rod([-0.44, y, z], [0.44, y, z], 0.025, 0.025, a);
      for (const x of [-0.44, 0.44]) g.sphere(x, y, z + 0.04, 0.045, 0.045, 0.045, 8, 5, BRASS);
    }
  },
  bed_kid: (g, _, a, b) => {
    bed(g, 1, 2, a, b, { head: 0.7, foot: 0.6, cell: 'white', cloth: 'dots' });
    // The comma makes both calls one statement, so both stay inside the loops without braces. The
    // wheels are spheres squashed to 0.03 in x, with centre height and radius both 0.16 so that
    // they meet the floor.
    for (const x of [-0.45, 0.45])
      for (const y of [-0.7, 0.7])
        g.cyl(x, y, 0.05, 0.06, 0.01, 0.01, 4, a), g.sphere(x, y, 0.16, 0.03, 0.16, 0.16, 10, 5, BLACK);
    for (const x of [-0.25, 0.25]) g.sphere(x, 0.96, 0.42, 0.07, 0.03, 0.07, 8, 5, [1, 0.95, 0.6], { e: 0.3 });
  },
  bed_double: (g, _, a, b) => bed(g, 2, 2, a, b, { foot: 0.42 }),
  bed_double_old: (g, _, a, b) => {
    bed(g, 2, 2, a, b, { head: 1.15, foot: 0.62, cloth: 'floral' });
    // Starts at 1.14, just under the 1.15 given as head height, so the crest grows out of the
    // board.
    g.loft(
      [
        [1.14, 0.7, 0.03, 0, -0.92],
        [1.3, 0.3, 0.03, 0, -0.92],
        [1.34, 0.06, 0.02, 0, -0.92],
      ],
      12,
      a,
      { cell: 'wood' },
    );
    // Knobs sit 0.05 above the two heights passed to bed: 1.2 over the head's 1.15 and 0.67 over
    // the foot's 0.62. Change them together.
    for (const x of [-0.92, 0.92])
      for (const y of [-0.93, 0.93]) g.sphere(x, y, y < 0 ? 1.2 : 0.67, 0.05, 0.05, 0.06, 8, 5, a);
  },
  bed_double_lux: (g, _, a, b) => {
    bed(g, 2, 2, a, b, { head: 0, foot: 0, high: 0.54 });
    g.block(-0.98, 0.98, -0.98, -0.86, 0, 1.2, b, { cell: 'leather' });
    g.block(-0.9, 0.9, 0.5, 0.93, 0.55, 0.58, mulCol(a, 1.3), { cell: 'floral' });
  },
  bed_canopy: (g, _, a, b) => {
    bed(g, 2, 2, a, b, { head: 1.1, foot: 0.5, cloth: 'floral', high: 0.56 });
    for (const x of [-0.93, 0.93]) for (const y of [-0.93, 0.93]) g.rod([x, y, 0], [x, y, 2.15], 0.045, 0.03, a);
    // One pass draws a valance along x, another along y, and the curtains of two corners, so two
    // passes close the square. The curtains end at 2.02, tucked behind valances that begin at 2.
    for (const side of [-0.93, 0.93]) {
      g.block(-0.95, 0.95, side - 0.02, side + 0.02, 2, 2.18, b, { cell: 'floral' });
      g.block(side - 0.02, side + 0.02, -0.95, 0.95, 2, 2.18, b, { cell: 'floral' });
      for (const y of [-0.93, 0.93])
        g.loft(
          [
            [0.3, 0.1, 0.07, side, y],
            [1.1, 0.05, 0.04, side, y],
            [2.02, 0.13, 0.1, side, y],
          ],
          8,
          b,
          { cell: 'fabric' },
        );
    }
  },
  bed_round: (g, _, a, b) => {
    g.cyl(0, 0, 0, 0.26, 0.86, 0.94, 24, a);
    g.cyl(0, 0, 0.26, 0.5, 0.92, 0.88, 24, b, { cell: 'leather', top: 'fabric' });
    // The pillows begin at 0.48, sunk 0.02 into a mattress whose top is at 0.5.
    for (const x of [-0.42, 0.42])
      g.loft(
        [
          [0.48, 0.26, 0.15, x, -0.56],
          [0.56, 0.28, 0.17, x, -0.56],
          [0.62, 0.2, 0.1, x, -0.56],
        ],
        10,
        WHITE,
        { cell: 'fabric' },
      );
    g.loft(
      [
        [0.3, 0.94, 0.1, 0, -0.86],
        [0.9, 0.8, 0.08, 0, -0.9],
        [1.05, 0.4, 0.05, 0, -0.92],
      ],
      16,
      a,
      { cell: 'leather' },
    );
  },
  crib: (g, _, a, b) => {
    legs(g, 0.42, 0.42, 0.9, 0.03, a, 0.02);
    g.block(-0.4, 0.4, -0.4, 0.4, 0.3, 0.36, b, { cell: 'fabric' });
    for (const at of [-0.41, 0.41]) {
      g.block(-0.42, 0.42, at - 0.02, at + 0.02, 0.86, 0.9, a);
      g.block(at - 0.02, at + 0.02, -0.42, 0.42, 0.86, 0.9, a);
      // Seven bars at steps of 0.12 run from -0.36 to 0.36, for one side along x and one along y.
      // They fill exactly the height between the mattress top, 0.36, and the rail, 0.86.
      for (let bar = -3; bar <= 3; bar++) {
        const side = 0.12 * bar;
        g.block(side - 0.01, side + 0.01, at - 0.01, at + 0.01, 0.36, 0.86, a);
        g.block(at - 0.01, at + 0.01, side - 0.01, side + 0.01, 0.36, 0.86, a);
      }
    }
  },
  crib_lux: (g, _, a, b) => {
    // Open, so that one sees who sleeps there.
    g.cyl(0, 0, 0.34, 0.56, 0.4, 0.45, 16, a, { cell: 'wicker', ry0: 0.44, ry1: 0.47, noTop: true });
    // Its lower radii, 0.45 and 0.47, repeat the upper radii of the ring beneath; if they differ,
    // a step appears at 0.56.
    g.cyl(0, 0, 0.56, 0.72, 0.45, 0.47, 16, a, { cell: 'wicker', ry0: 0.47, ry1: 0.49, noTop: true });
    g.cyl(0, 0, 0.36, 0.4, 0.38, 0.4, 14, b, { cell: 'fabric' });
    // The two rods of a pair swap their y ends, so they cross at y 0, halfway up at 0.18.
    for (const x of [-0.3, 0.3])
      g.rod([x, -0.3, 0], [x, 0.3, 0.36], 0.025, 0.025, WOOD), g.rod([x, 0.3, 0], [x, -0.3, 0.36], 0.025, 0.025, WOOD);
    g.loft(
      [
        [0.7, 0.47, 0.3, 0, -0.2],
        [1.05, 0.42, 0.24, 0, -0.24],
        [1.25, 0.16, 0.1, 0, -0.26],
      ],
      12,
      b,
      { cell: 'floral', a0: Math.PI, a1: 2 * Math.PI },
    );
  },
  playpen_mat: (g, _, a, b) => {
    g.block(-0.48, 0.48, -0.48, 0.48, 0, 0.05, a, { top: 'rug_kids' });
    // The mat's top is at 0.05, so a ball of radius 0.08 needs its centre at 0.13 to rest on it;
    // the toy block starts at 0.05 for the same reason.
    g.sphere(0.2, 0.16, 0.13, 0.08, 0.08, 0.08, 8, 6, b);
    g.block(-0.3, -0.18, -0.1, 0.02, 0.05, 0.17, DARK, { front: b });
  },
};
