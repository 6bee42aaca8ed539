/*
 * Builds the decorative things: lamps, pictures, clocks, plants, statues, rugs and small
 * ornaments. `buildFurniture` looks up a model by key and calls it with a `Geo`, the thing, its
 * two colours, its state and its surroundings; the model adds its shapes and stores nothing. Small
 * factories cover families that differ in size or pattern, such as framed pictures, rugs and
 * curtains. Lamps ask `isLit` for their look, so they depend on both the state and the night. Wall
 * pieces have their backs near y −0.5, and ceiling pieces hang from z 2.6.
 */
import {
  BLACK,
  BRASS,
  CHROME,
  crown,
  DARK,
  framed,
  GLASS,
  GREEN,
  LIGHT,
  type Model,
  pot,
  ring,
  shade,
  WHITE,
  WOOD,
} from '../blocks.ts';
import { type Colour, type Geo, mulCol, type Point } from '../geo.ts';

/** Whoever has not put it out finds a lamp burning at night. */
const isLit = (st: { on?: boolean }, env: { night?: boolean }): boolean => (env.night ?? false) && st.on !== false;

/**
 * Binds the measurements and the picture once and returns a model that uses the first colour for
 * the frame. The sizes are those of the picture, so 0.4 gives a frame 0.88 wide, as `framed` adds
 * its rim outside.
 */
const art =
  (hw: number, low: number, high: number, cell: string): Model =>
  (g, _, a) =>
    framed(g, hw, low, high, a, cell);

/**
 * Draws each leaf as a kite: root, two widest points at 55% of the length, and tip. `ring` runs
 * with radius 1, so x and y are a pure direction that `length` and `width` can scale.
 */
const leaves = (g: Geo, z: number, count: number, length: number, colour: Colour, width = 0.05): void =>
  ring(
    count,
    1,
    (x, y, at) => {
      // Tints repeat after four leaves and heights after three, so a combination returns only
      // after twelve and the plant doesn't look regular.
      const tint = mulCol(colour, 0.85 + 0.1 * (at % 4));
      const rise = 0.35 + 0.3 * (at % 3);
      // The widest part lies higher than the tip by a quarter of the length, which makes the leaf
      // arch. For `plant_small` the first leaf rises to 0.14 + 0.26 × 0.35 = 0.231 and droops to
      // 0.166.
      const middle: Point = [x * length * 0.55, y * length * 0.55, z + length * rise];
      // The direction turned by 90 degrees, so the leaf widens across its length whichever way it
      // points.
      const side: Point = [-y * width, x * width, 0];
      const tip: Point = [x * length, y * length, z + length * (rise - 0.25)];
      g.quad(
        [0, 0, z],
        [middle[0] - side[0], middle[1] - side[1], middle[2]],
        tip,
        [middle[0] + side[0], middle[1] + side[1], middle[2]],
        tint,
        { n: [x * 0.3, y * 0.3, 0.9], cell: 'foliage' },
      );
    },
    count * 0.3,
  );

/**
 * The main field lies at 0.012, just off the floor, and the end strips 0.002 lower. A strip is
 * centred on the edge, so its inner half disappears beneath the field and 0.04 shows as a border.
 */
const rug =
  (hw: number, hd: number, cell: string): Model =>
  (g, _, a, b) => {
    g.quad([-hw, hd, 0.012], [hw, hd, 0.012], [hw, -hd, 0.012], [-hw, -hd, 0.012], a, { cell, n: [0, 0, 1] });
    for (const x of [-hw, hw])
      g.quad([x - 0.04, hd, 0.01], [x + 0.04, hd, 0.01], [x + 0.04, -hd, 0.01], [x - 0.04, -hd, 0.01], b, {
        n: [0, 0, 1],
      });
  };

/**
 * Hangs two halves of four folds each and leaves the middle of the window free. `high` is the
 * height of the rod and also the top ring of the cloth, so it must stay above the middle ring at
 * 1.1.
 */
const curtain =
  (cell: string, high: number): Model =>
  (g, _, a, b) => {
    g.rod([-0.62, -0.42, high], [0.62, -0.42, high], 0.018, 0.018, b);
    for (const x of [-0.62, 0.62]) g.sphere(x, -0.42, high, 0.035, 0.035, 0.035, 7, 5, b);
    for (const side of [-1, 1])
      for (let fold = 0; fold < 4; fold++)
        g.loft(
          [
            [0.25, 0.045, 0.035, side * (0.56 - fold * 0.07), -0.43],
            [1.1, 0.035, 0.03, side * (0.55 - fold * 0.05), -0.43],
            [high, 0.045, 0.03, side * (0.56 - fold * 0.08), -0.43],
          ],
          6,
          mulCol(a, fold % 2 ? 0.92 : 1.05),
          { cell },
        );
  };

/**
 * The keys are what a thing carries as its kind. `furniture` spreads this record after seats,
 * tables and devices and before outdoors, so a key used twice silently takes the model of the
 * later record.
 */
export const decor: Readonly<Record<string, Model>> = {
  lamp_floor: (g, _, a, b, st, env) => {
    g.cyl(0, 0, 0, 0.03, 0.18, 0.16, 14, b);
    // The pole ends at 1.45, inside the shade that starts at 1.4, so the two stay joined.
    g.cyl(0, 0, 0.03, 1.45, 0.016, 0.016, 6, b);
    shade(g, 0, 0, 1.4, 0.28, 0.24, 0.14, a, isLit(st, env));
  },
  lamp_fringe: (g, _, a, b, st, env) => {
    g.loft(
      [
        [0, 0.17, 0.17],
        [0.05, 0.05, 0.05],
        [0.5, 0.035, 0.035],
        [0.6, 0.06, 0.06],
        [1.4, 0.02, 0.02],
      ],
      10,
      b,
      { cell: 'wood' },
    );
    const lit = isLit(st, env);
    g.loft(
      [
        [1.34, 0.3, 0.3],
        [1.5, 0.27, 0.27],
        [1.7, 0.1, 0.1],
      ],
      14,
      lit ? LIGHT : a,
      { e: lit ? 0.85 : 0, cell: 'floral' },
    );
    // Twenty threads hang 0.1 below the rim, at radius 0.29 and so just within the shade's 0.3.
    ring(20, 0.29, (x, y) => g.beam([x, y, 1.34], [x, y, 1.24], 0.008, BRASS));
  },
  lamp_arc: (g, _, a, b, st, env) => {
    g.block(-0.2, 0.2, -0.42, -0.12, 0, 0.08, WHITE, { cell: 'marble' });
    // Points on an arc in steps of 15 degrees. It starts on the marble foot at y −0.27 and z 0.08,
    // is highest at step 6 with z 1.83, and bends down again to step 7.
    const at = (part: number): Point => [
      0,
      -0.27 + 0.55 * (1 - Math.cos((part * Math.PI) / 12)),
      0.08 + 1.75 * Math.sin((part * Math.PI) / 12),
    ];
    for (let part = 0; part < 7; part++) g.rod(at(part), at(part + 1), 0.018, 0.018, b);
    // The shade takes its y, about 0.42, from the end of the arc, so it follows when the curve
    // changes. Its height of 1.45 is fixed and has to be adjusted by hand.
    shade(g, 0, at(7)[1], 1.45, 0.2, 0.2, 0.08, a, isLit(st, env));
  },
  lamp_paper: (g, _, a, b, st, env) => {
    g.cyl(0, 0, 0, 0.05, 0.15, 0.15, 4, b);
    const lit = isLit(st, env);
    g.loft(
      [
        [0.05, 0.12, 0.12],
        [0.5, 0.2, 0.2],
        [1.1, 0.21, 0.21],
        [1.4, 0.13, 0.13],
      ],
      12,
      lit ? LIGHT : a,
      { e: lit ? 0.9 : 0.05, cell: 'wicker' },
    );
  },
  // Starts at 0 like a floor lamp but is under half a tile high. The shade begins at 0.26, where
  // the turned base ends.
  lamp_table: (g, _, a, b, st, env) => {
    g.loft(
      [
        [0, 0.1, 0.1],
        [0.03, 0.05, 0.05],
        [0.14, 0.09, 0.09],
        [0.26, 0.025, 0.025],
      ],
      10,
      b,
    );
    shade(g, 0, 0, 0.26, 0.2, 0.17, 0.1, a, isLit(st, env));
  },
  lamp_desk: (g, _, a, b, st, env) => {
    g.cyl(0, -0.1, 0, 0.025, 0.1, 0.09, 12, a);
    g.rod([0, -0.1, 0.02], [0, -0.22, 0.28], 0.012, 0.012, b);
    g.rod([0, -0.22, 0.28], [0, 0, 0.44], 0.012, 0.012, b);
    const lit = isLit(st, env);
    // A cone that opens from 0.03 to 0.09 forms the lamp's head, and the bulb sits in its wide
    // end. Moving the arm means moving both along with it.
    g.rod([0, 0, 0.45], [0, 0.08, 0.36], 0.03, 0.09, a, 10);
    g.sphere(0, 0.08, 0.355, 0.05, 0.05, 0.04, 8, 5, LIGHT, { e: lit ? 1 : 0.1 });
  },
  lamp_mushroom: (g, _, a, b, st, env) => {
    g.loft(
      [
        [0, 0.08, 0.08],
        [0.2, 0.05, 0.05],
      ],
      10,
      b,
    );
    const lit = isLit(st, env);
    // A lit cap keeps its own colour, brightened by 1.3, instead of turning to `LIGHT` as the
    // cloth shades do.
    g.sphere(0, 0, 0.2, 0.19, 0.19, 0.15, 14, 6, lit ? mulCol(a, 1.3) : a, { lat1: Math.PI / 2, e: lit ? 0.8 : 0 });
    ring(5, 0.11, (x, y) => g.sphere(x, y, 0.3, 0.03, 0.03, 0.015, 6, 3, WHITE, { e: lit ? 0.9 : 0 }));
  },
  lamp_lava: (g, _, a, b, st, env) => {
    // Unlike most lamps here it keeps a clear share of its strength, 0.4, when it is not lit.
    const e = isLit(st, env) ? 0.95 : 0.4;
    g.loft(
      [
        [0, 0.08, 0.08],
        [0.1, 0.06, 0.06],
      ],
      10,
      b,
    );
    g.loft(
      [
        [0.1, 0.065, 0.065],
        [0.2, 0.085, 0.085],
        [0.44, 0.04, 0.04],
      ],
      12,
      a,
      { e },
    );
    // The blobs are moved forward so that they come through the front of the body: the lowest
    // reaches y 0.1, where the body's radius is about 0.08. Centred, they would be enclosed by it.
    for (const [z, r] of [
      [0.17, 0.04],
      [0.26, 0.03],
      [0.35, 0.02],
    ] as const)
      g.sphere(0.02, 0.06, z, r, r, r * 1.3, 7, 5, mulCol(a, 1.7), { e });
    g.loft(
      [
        [0.44, 0.045, 0.045],
        [0.52, 0.02, 0.02],
      ],
      10,
      b,
    );
  },
  candles: (g, _, a, b, st, env) => {
    g.loft(
      [
        [0, 0.09, 0.09],
        [0.03, 0.03, 0.03],
        [0.2, 0.02, 0.02],
      ],
      10,
      b,
    );
    for (const x of [-0.12, 0, 0.12]) {
      g.beam([0, 0, 0.16], [x, 0, 0.24], 0.01, b);
      g.cyl(x, 0, 0.24, 0.4, 0.02, 0.018, 7, a);
      // The flame exists only while lit; by day or when put out, the candle is built without it.
      // It begins just above the wick end at 0.4.
      if (isLit(st, env)) g.sphere(x, 0, 0.44, 0.014, 0.014, 0.035, 6, 5, [1, 0.75, 0.3], { e: 1 });
    }
  },
  // The origin is still on the floor below, so ceiling lamps are given in heights from the floor,
  // with the cord ending at 2.6. A different ceiling height would need all of these numbers
  // changed.
  ceil_bulb: (g, _, a, b, st, env) => {
    g.beam([0, 0, 2.2], [0, 0, 2.6], 0.008, b);
    g.sphere(0, 0, 2.15, 0.06, 0.06, 0.075, 9, 6, isLit(st, env) ? LIGHT : a, { e: isLit(st, env) ? 1 : 0.1 });
  },
  ceil_shade: (g, _, a, b, st, env) => {
    g.beam([0, 0, 2.3], [0, 0, 2.6], 0.01, b);
    shade(g, 0, 0, 2.08, 0.22, 0.3, 0.12, a, isLit(st, env));
  },
  ceil_globe: (g, _, a, b, st, env) => {
    g.cyl(0, 0, 2.5, 2.6, 0.08, 0.1, 10, b);
    g.sphere(0, 0, 2.36, 0.19, 0.19, 0.17, 14, 9, isLit(st, env) ? LIGHT : a, { e: isLit(st, env) ? 0.95 : 0.1 });
  },
  ceil_chandelier: (g, _, a, b, st, env) => {
    g.beam([0, 0, 2.2], [0, 0, 2.6], 0.015, b);
    g.sphere(0, 0, 2.14, 0.07, 0.07, 0.1, 9, 6, b);
    const lit = isLit(st, env);
    ring(6, 0.38, (x, y) => {
      g.rod([0, 0, 2.12], [x, y, 2.08], 0.014, 0.012, b);
      g.cyl(x, y, 2.08, 2.18, 0.02, 0.02, 6, WHITE);
      g.sphere(x, y, 2.21, 0.025, 0.025, 0.04, 6, 5, LIGHT, { e: lit ? 1 : 0.2 });
      // Scaling the arm's end point by 0.5 and 0.85 puts two glass drops under the same arm
      // without working out its angle again.
      for (const part of [0.5, 0.85])
        g.sphere(x * part, y * part, 2, 0.02, 0.02, 0.035, 5, 4, a, { e: lit ? 0.7 : 0.25 });
    });
  },
  ceil_fan: (g, _, a, b, st, env) => {
    g.cyl(0, 0, 2.28, 2.6, 0.05, 0.05, 8, b);
    g.cyl(0, 0, 2.2, 2.3, 0.12, 0.12, 12, b);
    // Here x and y are a direction and (−y, x) points across it. For (1, 0) the blade runs from x
    // 0.1, inside the hub of radius 0.12, to 0.72 and widens from 0.12 to 0.18. The slight
    // differences in z tilt it.
    ring(4, 1, (x, y) =>
      g.quad(
        [x * 0.1 - y * 0.06, y * 0.1 + x * 0.06, 2.26],
        [x * 0.1 + y * 0.06, y * 0.1 - x * 0.06, 2.25],
        [x * 0.72 + y * 0.09, y * 0.72 - x * 0.09, 2.25],
        [x * 0.72 - y * 0.09, y * 0.72 + x * 0.09, 2.27],
        a,
        { cell: 'wood' },
      ),
    );
    g.sphere(0, 0, 2.17, 0.09, 0.09, 0.06, 10, 6, LIGHT, { e: isLit(st, env) ? 1 : 0.15 });
  },
  ceil_stars: (g, _, a, b, st, env) => {
    ring(9, 0.36, (x, y, at) => {
      // Three cord lengths in turn put the stars at 2.2, 2.08 and 1.96.
      const z = 2.2 - 0.12 * (at % 3);
      g.beam([x, y, z], [x, y, 2.6], 0.004, b);
      g.sphere(x, y, z, 0.05, 0.05, 0.05, 4, 2, a, { e: isLit(st, env) ? 1 : 0.3, flat: true });
    });
  },
  wall_sconce: (g, _, a, b, st, env) => {
    g.block(-0.04, 0.04, -0.5, -0.46, 1.4, 1.62, b);
    g.rod([0, -0.47, 1.46], [0, -0.34, 1.5], 0.014, 0.014, b);
    shade(g, 0, -0.34, 1.52, 0.16, 0.07, 0.11, a, isLit(st, env));
  },
  wall_neon: (g, _, a, b, st, env) => {
    const e = isLit(st, env) ? 1 : 0.55;
    g.block(-0.34, 0.34, -0.5, -0.48, 1.3, 1.86, DARK);
    for (let part = 0; part < 12; part++) {
      // Follows the well-known heart curve in steps of 30 degrees. Step 0 is the notch at z 1.68
      // and step 6 the point at about 1.32, so the tube stays on the board, which runs from 1.3 to
      // 1.86. Step 12 returns to step 0 and closes the outline.
      const at = (i: number): Point => {
        const t = (i * Math.PI) / 6;
        return [
          0.26 * Math.sin(t) ** 3,
          -0.46,
          1.6 + 0.0165 * (13 * Math.cos(t) - 5 * Math.cos(2 * t) - 2 * Math.cos(3 * t) - Math.cos(4 * t)),
        ];
      };
      g.beam(at(part), at(part + 1), 0.015, part % 2 ? a : b, { e });
    }
  },
  fairy_lights: (g, _, a, b, st, env) => {
    const e = isLit(st, env) ? 1 : 0.3;
    for (let bulb = 0; bulb < 9; bulb++) {
      const x = -0.48 + bulb * 0.12;
      // A parabola that makes the string sag: 2.1 at the middle bulb and 2.24 at both ends.
      const z = 2.1 + 0.14 * ((bulb - 4) / 4) ** 2;
      // The colours go round in fours, the thing's own two first and then a fixed green and blue.
      g.sphere(x, -0.46, z, 0.026, 0.026, 0.035, 6, 5, ([a, b, [0.4, 0.8, 0.4], [0.5, 0.6, 1]] as const)[bulb % 4]!, {
        e,
      });
    }
  },
  painting_field: art(0.4, 1.2, 1.8, 'art0_0'),
  painting_lake: art(0.5, 1.25, 1.85, 'art0_1'),
  painting_dusk: art(0.34, 1.25, 1.75, 'art0_2'),
  painting_night: art(0.4, 1.2, 1.85, 'art0_3'),
  painting_house: art(0.36, 1.3, 1.75, 'art0_5'),
  painting_fruit: art(0.36, 1.25, 1.7, 'art1_0'),
  painting_jug: art(0.3, 1.2, 1.7, 'art1_2'),
  painting_feast: art(0.46, 1.2, 1.8, 'art1_5'),
  painting_squares: art(0.42, 1.15, 1.95, 'art2_0'),
  painting_lines: art(0.34, 1.2, 1.85, 'art2_2'),
  painting_spots: art(0.46, 1.15, 1.95, 'art2_4'),
  painting_aunt: art(0.28, 1.25, 1.85, 'art3_0'),
  painting_uncle: art(0.28, 1.25, 1.85, 'art3_3'),
  painting_founder: art(0.36, 1.15, 1.95, 'art3_5'),
  // `art` on the thing is the size, 2 if missing and capped at 6, while `st.art` and `st.seed`
  // choose the motif. Size 2 gives a half width of 0.27 and heights from about 1.2 to 1.8, as the
  // picture grows around z 1.5.
  painting_own: (g, { art: size = 2 }, a, _, st) => {
    const half = 0.2 + 0.035 * Math.min(6, size);
    // The remainders fit the names to four groups of six: `art` 5 with `seed` 8 gives `art1_2`.
    // Both numbers should be whole and not negative.
    framed(g, half, 1.5 - half * 1.1, 1.5 + half * 1.1, a, `art${Number(st.art ?? 0) % 4}_${Number(st.seed ?? 0) % 6}`);
  },
  // Hung without a frame, 0.01 off the wall line at −0.5, so that picture and wall don't share a
  // plane.
  poster: (g) => g.panel(-0.3, 0.3, 1.15, 1.95, -0.49, WHITE, { cell: 'poster' }),
  map_wall: art(0.44, 1.2, 1.85, 'map'),
  calendar: (g) => g.panel(-0.17, 0.17, 1.3, 1.75, -0.49, WHITE, { cell: 'calendar' }),
  tapestry: (g, _, __, b) => {
    g.panel(-0.47, 0.47, 0.9, 1.95, -0.49, WHITE, { cell: 'tapestry' });
    // Fifteen threads from −0.455 to 0.455, just inside the cloth's edges at 0.47, hanging 0.08
    // below its hem.
    for (let thread = -7; thread <= 7; thread++)
      g.beam([thread * 0.065, -0.485, 0.9], [thread * 0.065, -0.485, 0.82], 0.008, b);
  },
  // A loft that is wide in x but hardly deep in y gives a flat plaque with sloping sides. The
  // glass repeats the shape a little smaller, and its front stands 0.009 before that of the frame
  // so that it isn't buried.
  mirror: (g, _, a) => {
    g.loft(
      [
        [1.05, 0.2, 0.015, 0, -0.48],
        [1.45, 0.3, 0.015, 0, -0.48],
        [1.85, 0.2, 0.015, 0, -0.48],
      ],
      16,
      a,
      { cell: 'wood' },
    );
    g.loft(
      [
        [1.1, 0.15, 0.012, 0, -0.468],
        [1.45, 0.24, 0.012, 0, -0.468],
        [1.8, 0.15, 0.012, 0, -0.468],
      ],
      16,
      [0.78, 0.88, 0.94],
      { e: 0.35 },
    );
  },
  mirror_full: (g, _, a) => {
    g.block(-0.3, 0.3, -0.3, -0.24, 0.08, 1.9, a, { cell: 'wood' });
    g.panel(-0.25, 0.25, 0.14, 1.84, -0.235, [0.78, 0.88, 0.94], { e: 0.35 });
    // A slanting bright strip 0.005 in front of the glass suggests a reflection; nothing is
    // actually mirrored.
    g.quad([-0.2, -0.23, 0.4], [-0.05, -0.23, 0.4], [0.18, -0.23, 1.7], [0.03, -0.23, 1.7], WHITE, { e: 0.5 });
    for (const x of [-0.28, 0.28]) g.beam([x, -0.42, 0], [x, -0.05, 0.02], 0.025, a);
  },
  clock_wall: (g, _, a) => {
    g.loft(
      [
        [1.5, 0.14, 0.02, 0, -0.47],
        [1.68, 0.24, 0.02, 0, -0.47],
        [1.86, 0.14, 0.02, 0, -0.47],
      ],
      14,
      a,
    );
    // The face has to clear the case, whose front lies at −0.47 + 0.02 = −0.45.
    g.panel(-0.18, 0.18, 1.5, 1.86, -0.44, WHITE, { cell: 'clock' });
  },
  clock_cuckoo: (g, _, a, b) => {
    g.block(-0.16, 0.16, -0.5, -0.36, 1.5, 1.84, a, { cell: 'wood' });
    // Two slopes meet at the ridge over x 0 and come down to the eaves at x ±0.25.
    for (const side of [-1, 1])
      g.quad([side * 0.25, -0.3, 1.8], [0, -0.3, 2.02], [0, -0.5, 2.02], [side * 0.25, -0.5, 1.8], b, {
        cell: 'shingles',
      });
    g.panel(-0.1, 0.1, 1.53, 1.73, -0.355, WHITE, { cell: 'clock' });
    // Adding x to the lower end makes the chains unequal, down to 1.03 on one side and 1.17 on the
    // other. The comma keeps the chain and its weight in one loop body, so both use the same x.
    for (const x of [-0.07, 0.07])
      g.beam([x, -0.42, 1.5], [x, -0.42, 1.1 + x], 0.005, BRASS),
        g.sphere(x, -0.42, 1.08 + x, 0.025, 0.025, 0.05, 6, 5, b);
  },
  clock_grand: (g, _, a, b) => {
    const wood = { cell: 'wood' };
    g.block(-0.24, 0.24, -0.2, 0.2, 0, 0.2, a, wood);
    g.block(-0.18, 0.18, -0.16, 0.16, 0.2, 1.5, a, wood);
    g.block(-0.24, 0.24, -0.2, 0.2, 1.5, 1.98, a, wood);
    g.block(-0.1, 0.1, 0.16, 0.17, 0.5, 1.2, [0.2, 0.15, 0.1]);
    g.sphere(0, 0.175, 0.61, 0.06, 0.01, 0.06, 8, 4, b);
    // The face lies 0.005 before the head of the clock, which is deeper than the trunk; the
    // pendulum, by contrast, belongs to the trunk's front at 0.17.
    g.panel(-0.18, 0.18, 1.56, 1.92, 0.205, WHITE, { cell: 'clock' });
    g.block(-0.26, 0.26, -0.22, 0.22, 1.98, 2.06, b, wood);
  },
  curtain: curtain('fabric', 2.35),
  curtain_floral: curtain('floral', 2.35),
  curtain_stripe: curtain('stripes', 2.35),
  shelf_wall: (g, _, a, b) => {
    g.block(-0.42, 0.42, -0.5, -0.28, 1.5, 1.54, a, { cell: 'wood' });
    // The books are 0.055 wide and 0.07 apart, which leaves a narrow gap between them. They start
    // at 1.54, the top of the board.
    for (const [x, h, colour] of [
      [-0.32, 0.2, [0.7, 0.25, 0.2]],
      [-0.25, 0.24, [0.2, 0.35, 0.6]],
      [-0.18, 0.18, [0.3, 0.5, 0.3]],
      [-0.11, 0.22, [0.8, 0.65, 0.3]],
    ] as const)
      g.block(x, x + 0.055, -0.44, -0.3, 1.54, 1.54 + h, colour);
    g.loft(
      [
        [1.54, 0.05, 0.05, 0.2, -0.38],
        [1.62, 0.08, 0.08, 0.2, -0.38],
        [1.72, 0.04, 0.04, 0.2, -0.38],
      ],
      10,
      b,
    );
  },
  antlers: (g, _, a, b) => {
    g.loft(
      [
        [1.5, 0.06, 0.02, 0, -0.48],
        [1.66, 0.13, 0.02, 0, -0.48],
        [1.78, 0.09, 0.02, 0, -0.48],
      ],
      10,
      a,
      { cell: 'wood' },
    );
    for (const side of [-1, 1]) {
      // The antler bends where its two pieces meet: the end point and the radius of 0.02 match the
      // start of the next piece, so change them together.
      g.rod([0, -0.45, 1.7], [side * 0.28, -0.36, 1.84], 0.025, 0.02, b);
      g.rod([side * 0.28, -0.36, 1.84], [side * 0.32, -0.33, 2.1], 0.02, 0.008, b);
      for (const [x, z] of [
        [0.14, 1.95],
        [0.22, 2.04],
      ] as const)
        g.rod([side * x, -0.4, 1.78], [side * (x - 0.02), -0.34, z], 0.015, 0.006, b);
    }
  },
  plant_small: (g, _, a, b) => {
    pot(g, a, 0.16, 0.1);
    leaves(g, 0.14, 9, 0.26, b, 0.035);
  },
  violets: (g, _, a, b) => {
    pot(g, a, 0.13, 0.1);
    // One ring places both leaves and blossoms. At 1.3 times the radius the leaves reach over the
    // pot's edge, and at 0.7 the blossoms gather in the middle, 0.06 higher.
    ring(7, 0.09, (x, y, at) => {
      g.sphere(x * 1.3, y * 1.3, 0.14, 0.05, 0.05, 0.025, 7, 4, mulCol(GREEN, 0.9 + 0.1 * (at % 2)));
      g.sphere(x * 0.7, y * 0.7, 0.2, 0.03, 0.03, 0.025, 6, 4, b);
    });
  },
  cactus: (g, _, a, b) => {
    pot(g, a, 0.2, 0.15);
    g.loft(
      [
        [0.18, 0.09, 0.09],
        [0.4, 0.11, 0.11],
        [0.72, 0.09, 0.09],
        [0.82, 0.03, 0.03],
      ],
      9,
      b,
      { cell: 'stripes' },
    );
    g.rod([0.08, 0, 0.42], [0.24, 0, 0.46], 0.045, 0.05, b);
    // Starts 0.02 below the end of the sideways piece, so the two overlap and the elbow has no
    // gap.
    g.rod([0.24, 0, 0.44], [0.24, 0, 0.66], 0.05, 0.035, b);
    g.sphere(0, 0, 0.84, 0.04, 0.04, 0.04, 7, 5, [0.95, 0.4, 0.55]);
  },
  plant_ficus: (g, _, a, b) => {
    pot(g, a, 0.36, 0.22);
    g.rod([0, 0, 0.34], [0.03, 0.02, 0.95], 0.035, 0.025, WOOD);
    // The crown's lowest point is 1.35 − 0.42 = 0.93, so the trunk, which ends at 0.95, just
    // enters it. Seed 3 fixes how the lumps are arranged.
    crown(g, 0, 0, 1.35, 0.32, 0.42, b, 3);
  },
  plant_big: (g, _, a, b) => {
    pot(g, a, 0.45, 0.25);
    g.cyl(0, 0, 0.45, 1.3, 0.04, 0.03, 5, [0.45, 0.33, 0.2]);
    for (let leaf = 0; leaf < 7; leaf++) {
      const angle = (2 * Math.PI * leaf) / 7;
      g.beam(
        [0, 0, 1.3],
        [0.55 * Math.cos(angle), 0.55 * Math.sin(angle), 1.05 + 0.2 * (leaf % 2)],
        0.05,
        mulCol(b, 0.9 + 0.08 * (leaf % 3)),
      );
    }
    g.sphere(0, 0, 1.35, 0.14, 0.14, 0.12, 6, 3, b, { cell: 'foliage' });
  },
  plant_monstera: (g, _, a, b) => {
    pot(g, a, 0.38, 0.23);
    ring(9, 0.34, (x, y, at) => {
      const z = 0.75 + 0.17 * (at % 4);
      g.rod([0, 0, 0.36], [x, y, z], 0.014, 0.01, mulCol(b, 0.7));
      // A very flat ball serves as the leaf. Its centre lies 1.15 times as far out as the end of
      // the stalk, so the stalk meets it off centre, towards the plant.
      g.sphere(x * 1.15, y * 1.15, z, 0.17, 0.17, 0.025, 9, 4, mulCol(b, 0.85 + 0.1 * (at % 3)), { cell: 'foliage' });
    });
  },
  flowers: (g, _, a, b) => {
    g.cyl(0, 0, 0, 0.22, 0.06, 0.09, 8, a, { cell: 'metal' });
    for (let stem = 0; stem < 7; stem++) {
      // Seven steps of 0.9 radians come to 6.3, almost exactly one turn, so the stems spread
      // evenly.
      const [x, y] = [0.09 * Math.cos(0.9 * stem), 0.09 * Math.sin(0.9 * stem)];
      g.beam([0, 0, 0.2], [x, y, 0.4], 0.006, GREEN);
      g.sphere(x, y, 0.41, 0.04, 0.04, 0.03, 5, 3, b);
    }
  },
  flowers_lux: (g, _, a, b) => {
    g.loft(
      [
        [0, 0.08, 0.08],
        [0.1, 0.12, 0.12],
        [0.24, 0.06, 0.06],
        [0.3, 0.1, 0.1],
      ],
      12,
      a,
      { cell: 'floral' },
    );
    ring(11, 0.14, (x, y, at) => {
      const z = 0.46 + 0.06 * (at % 3);
      g.beam([0, 0, 0.28], [x, y, z], 0.007, GREEN);
      g.sphere(x, y, z, 0.055, 0.055, 0.045, 7, 5, at % 2 ? b : mulCol(b, 1.35));
    });
  },
  vase: (g, _, a, b) => {
    g.loft(
      [
        [0, 0.1, 0.1],
        [0.25, 0.22, 0.22],
        [0.5, 0.16, 0.16],
        [0.66, 0.08, 0.08],
        [0.74, 0.13, 0.13],
      ],
      16,
      a,
      { cell: 'floral' },
    );
    // The band's radius of 0.223 is slightly more than the belly's 0.22, or it would vanish into
    // the vase.
    g.cyl(0, 0, 0.24, 0.28, 0.223, 0.223, 16, b, { noTop: true });
  },
  sculpture: (g, _, a, b) => {
    g.block(-0.22, 0.22, -0.22, 0.22, 0, 0.9, b, { cell: 'marble' });
    // Each piece starts at the height where the one before ended, but close to the axis again,
    // while its end lies further out. That gives the stack its twisted, jagged look.
    for (let part = 0; part < 5; part++) {
      const angle = 0.7 * part;
      g.beam(
        [0.05 * Math.cos(angle), 0.05 * Math.sin(angle), 0.9 + 0.18 * part],
        [0.18 * Math.cos(angle + 1.3), 0.18 * Math.sin(angle + 1.3), 1.08 + 0.18 * part],
        0.06,
        a,
      );
    }
    g.sphere(0, 0, 1.95, 0.12, 0.12, 0.12, 8, 5, a);
  },
  statue_girl: (g, _, a, b) => {
    g.cyl(0, 0, 0, 0.5, 0.3, 0.27, 12, b, { cell: 'marble' });
    g.loft(
      [
        [0.5, 0.2, 0.2],
        [0.9, 0.12, 0.11],
        [1.2, 0.13, 0.09],
        [1.38, 0.16, 0.09],
        [1.46, 0.05, 0.05],
      ],
      12,
      a,
      { cell: 'rock' },
    );
    g.sphere(0, 0.01, 1.58, 0.09, 0.1, 0.12, 10, 7, a);
    g.rod([0.15, 0, 1.38], [0.3, 0.16, 1.66], 0.035, 0.028, a);
    // The bowl rests on the raised hand: its centre at x 0.3 and y 0.16 repeats the end of the arm
    // above, so the two have to move together.
    g.loft(
      [
        [1.64, 0.06, 0.06, 0.3, 0.16],
        [1.76, 0.13, 0.13, 0.3, 0.16],
      ],
      10,
      a,
    );
    g.rod([-0.15, 0, 1.38], [-0.16, 0.14, 1.12], 0.035, 0.028, a);
  },
  sculpture_ring: (g, _, a, b) => {
    g.block(-0.25, 0.25, -0.2, 0.2, 0, 0.3, b, { cell: 'marble' });
    for (let part = 0; part < 18; part++) {
      // Points on a circle in steps of 20 degrees; eighteen pieces close it. The sine of the
      // double angle bends it out of its plane twice per turn. Its lowest edge, 0.68 − 0.36 − 0.05
      // = 0.27, sinks into the plinth, which ends at 0.3.
      const at = (i: number): Point => [
        0.34 * Math.cos((i * Math.PI) / 9),
        0.06 * Math.sin(((i * Math.PI) / 9) * 2),
        0.68 + 0.36 * Math.sin((i * Math.PI) / 9),
      ];
      g.rod(at(part), at(part + 1), 0.05, 0.05, a);
    }
  },
  knight: (g, _, a, b) => {
    g.block(-0.28, 0.28, -0.24, 0.24, 0, 0.08, WOOD, { cell: 'wood' });
    for (const x of [-0.1, 0.1])
      g.loft(
        [
          [0.08, 0.08, 0.12, x, 0.03],
          [0.18, 0.06, 0.06, x],
          [0.5, 0.075, 0.08, x],
          [0.9, 0.09, 0.1, x * 0.9],
        ],
        9,
        a,
        { cell: 'metal' },
      );
    g.loft(
      [
        [0.86, 0.2, 0.15],
        [1.05, 0.16, 0.13],
        [1.35, 0.23, 0.15],
        [1.5, 0.1, 0.09],
      ],
      12,
      a,
      { cell: 'metal' },
    );
    g.loft(
      [
        [1.5, 0.09, 0.1],
        [1.62, 0.12, 0.14],
        [1.78, 0.1, 0.12],
        [1.86, 0.03, 0.03],
      ],
      12,
      a,
      { cell: 'metal' },
    );
    // The visor's slit ends at y 0.145, just beyond the helmet's front of about 0.13 at this
    // height, so it stays visible.
    g.block(-0.08, 0.08, 0.12, 0.145, 1.66, 1.69, BLACK);
    g.rod([0, -0.02, 1.84], [0, -0.14, 2.04], 0.02, 0.05, b);
    // The comma puts upper arm and forearm in the same loop body. They share the elbow, and the
    // hands end at y 0.26, level with the shaft that stands between them.
    for (const side of [-1, 1])
      g.rod([side * 0.22, 0, 1.4], [side * 0.26, 0.08, 1.05], 0.065, 0.05, a),
        g.rod([side * 0.26, 0.08, 1.05], [side * 0.14, 0.26, 0.98], 0.05, 0.045, a);
    g.rod([0, 0.26, 0.1], [0, 0.26, 1.5], 0.014, 0.014, CHROME);
  },
  fireplace: (g, _, a, b, st) => {
    g.block(-0.94, 0.94, -0.46, 0.2, 0, 0.1, b, { cell: 'marble' });
    // Two brick pillars leave the opening from −0.5 to 0.5. The lintel and the dark back wall use
    // the same limits, so the four pieces have to change together.
    for (const x of [-0.88, 0.5]) g.block(x, x + 0.38, -0.46, 0.1, 0.1, 1.1, a, { cell: 'brick' });
    g.block(-0.5, 0.5, -0.46, 0.1, 0.8, 1.1, a, { cell: 'brick' });
    g.block(-0.5, 0.5, -0.46, -0.4, 0.1, 0.8, BLACK);
    g.block(-0.96, 0.96, -0.48, 0.2, 1.1, 1.2, b, { cell: 'wood' });
    g.block(-0.6, 0.6, -0.48, -0.1, 1.2, 2.6, a, { cell: 'brick' });
    for (const x of [-0.2, 0.02]) g.rod([x, -0.25, 0.16], [x + 0.2, 0, 0.18], 0.05, 0.05, WOOD);
    // The logs are there in any case; the flames need `on` to be set. Night plays no part, and an
    // unset state means no fire.
    if (!st.on) return;
    // The flames overlap in x, so the last term of their y shifts each a little, to −0.118, −0.1
    // and −0.083. In one plane they would flicker where they cross.
    for (const [x, h] of [
      [-0.18, 0.34],
      [0, 0.48],
      [0.17, 0.3],
    ] as const)
      g.panel(x - 0.16, x + 0.16, 0.14, 0.14 + h, -0.1 + x * 0.1, WHITE, { cell: 'flame', e: 1 });
  },
  screen_folding: (g, _, a, b) => {
    for (let part = 0; part < 4; part++) {
      const x = -0.9 + part * 0.45;
      // Swapping the two depths on odd panels makes the zigzag: where one panel ends, at 0.12 or
      // −0.12, the next begins.
      const [y0, y1] = part % 2 ? [0.12, -0.12] : [-0.12, 0.12];
      g.quad([x, y0, 0.06], [x + 0.45, y1, 0.06], [x + 0.45, y1, 1.7], [x, y0, 1.7], a, { cell: 'floral' });
      g.beam([x, y0, 0], [x, y0, 1.74], 0.02, b);
    }
    // The loop sets a post at the start of each panel, so the far end needs its own. Its y is
    // −0.12 because the number of panels is even.
    g.beam([0.9, -0.12, 0], [0.9, -0.12, 1.74], 0.02, b);
  },
  coat_rack: (g, _, a, b) => {
    ring(4, 0.24, (x, y) => g.rod([x, y, 0.02], [0, 0, 0.2], 0.02, 0.025, a));
    g.cyl(0, 0, 0.1, 1.75, 0.025, 0.02, 7, a);
    ring(5, 0.17, (x, y) => g.rod([0, 0, 1.6], [x, y, 1.72], 0.012, 0.014, a));
    // The coat hangs beside the pole, centred at x 0.13, and narrows towards its top at 1.62; the
    // hat sits over the pole's end at 1.75.
    g.loft(
      [
        [0.8, 0.11, 0.08, 0.13, 0.05],
        [1.3, 0.1, 0.06, 0.13, 0.05],
        [1.62, 0.05, 0.04, 0.13, 0.05],
      ],
      9,
      b,
      { cell: 'fabric' },
    );
    g.loft(
      [
        [1.72, 0.15, 0.13, -0.02],
        [1.75, 0.08, 0.08, -0.02],
        [1.84, 0.07, 0.07, -0.02],
      ],
      10,
      mulCol(b, 0.7),
    );
  },
  umbrella_stand: (g, _, a, b) => {
    g.cyl(0, 0, 0, 0.46, 0.12, 0.14, 12, a, { cell: 'metal', noTop: true });
    g.rod([0.03, 0, 0.2], [0.09, 0.02, 0.8], 0.03, 0.01, b);
    g.rod([-0.03, 0.02, 0.2], [-0.07, -0.03, 0.74], 0.03, 0.01, mulCol(b, 0.5));
  },
  /** Curled up on a cushion: the tail lies round it, one ear listens. */
  cat: (g, _, a, b) => {
    const [pale, dark] = [mulCol(a, 1.5), mulCol(a, 0.62)];
    g.sphere(0, 0, 0.05, 0.34, 0.3, 0.07, 16, 6, b, { cell: 'fabric' });
    g.sphere(-0.02, -0.02, 0.17, 0.23, 0.17, 0.13, 14, 8, a);
    // Thin dark slices through the body. They top out at 0.308 against the body's 0.3 and are
    // narrower in y, so they appear as stripes across the back and fade out on the flanks.
    for (const x of [-0.13, -0.04, 0.05]) g.sphere(x, -0.02, 0.2, 0.022, 0.145, 0.108, 8, 6, dark);
    g.sphere(0.17, 0.1, 0.2, 0.095, 0.09, 0.08, 12, 7, a);
    g.sphere(0.2, 0.165, 0.175, 0.045, 0.035, 0.03, 8, 5, pale);
    g.sphere(0.2, 0.2, 0.185, 0.011, 0.008, 0.009, 5, 3, [0.85, 0.45, 0.45]);
    for (const side of [-1, 1]) {
      g.cyl(0.17 + side * 0.055, 0.09, 0.25, 0.33, 0.036, 0.002, 6, dark);
      g.sphere(0.185 + side * 0.038, 0.178, 0.215, 0.018, 0.008, 0.005, 6, 3, BLACK);
    }
    for (let at = 0; at < 9; at++) {
      // The tail is a chain of shrinking balls that runs from 2.9 down to 0.98 radians, along the
      // front of the body towards the head. The last two are pale and form the tip.
      const angle = 2.9 - at * 0.24;
      const size = 0.04 - at * 0.0015;
      g.sphere(0.25 * Math.cos(angle), 0.02 + 0.2 * Math.sin(angle), 0.11, size, size, size, 7, 4, at > 6 ? pale : a);
    }
  },
  boxes: (g, _, a, b) => {
    for (const [x, y, z, s] of [
      [-0.18, -0.1, 0, 0.5],
      [0.24, 0.12, 0, 0.36],
      [-0.1, -0.05, 0.5, 0.34],
    ] as const) {
      g.block(x - s / 2, x + s / 2, y - s / 2, y + s / 2, z, z + s * 0.8, a, { cell: 'fabric' });
      // The tape is 0.002 longer on both sides and 0.003 higher than the box, which is enough to
      // show on its surface.
      g.block(x - 0.03, x + 0.03, y - s / 2 - 0.002, y + s / 2 + 0.002, z, z + s * 0.8 + 0.003, b);
    }
  },
  knick_knacks: (g, _, a, b) => {
    for (let elephant = 0; elephant < 7; elephant++) {
      const x = -0.3 + elephant * 0.095;
      // From 0.052 down to 0.022, a row from large to small. Body and head derive all their
      // measurements from this, so the proportions stay the same.
      const size = 0.052 - elephant * 0.005;
      g.sphere(x, 0, size * 1.3, size * 0.8, size, size * 0.9, 8, 5, elephant % 2 ? a : b);
      g.sphere(x + size, 0, size * 1.8, size * 0.5, size * 0.45, size * 0.5, 7, 4, elephant % 2 ? a : b);
    }
  },
  // Front and back lean together and meet at y 0 and z 0.26, so the frame stands by itself. The
  // picture follows the same slope slightly in front of it.
  photo: (g, _, a) => {
    g.quad([-0.1, 0.06, 0], [0.1, 0.06, 0], [0.1, 0, 0.26], [-0.1, 0, 0.26], a);
    g.quad([-0.08, 0.057, 0.025], [0.08, 0.057, 0.025], [0.08, 0.008, 0.235], [-0.08, 0.008, 0.235], WHITE, {
      cell: 'art3_2',
    });
    g.quad([-0.1, -0.08, 0], [0.1, -0.08, 0], [0.1, 0, 0.26], [-0.1, 0, 0.26], DARK);
  },
  trophy: (g, _, a, b) => {
    g.block(-0.08, 0.08, -0.08, 0.08, 0, 0.07, b, { cell: 'marble' });
    g.loft(
      [
        [0.07, 0.05, 0.05],
        [0.14, 0.02, 0.02],
        [0.2, 0.06, 0.06],
        [0.34, 0.1, 0.1],
      ],
      12,
      a,
      { cell: 'metal' },
    );
    // Each handle is bent from two pieces that meet at x ±0.15 and z 0.27; the comma keeps both in
    // the loop.
    for (const side of [-1, 1])
      g.rod([side * 0.09, 0, 0.32], [side * 0.15, 0, 0.27], 0.01, 0.01, a),
        g.rod([side * 0.15, 0, 0.27], [side * 0.06, 0, 0.2], 0.01, 0.01, a);
  },
  ship_bottle: (g, _, a, b) => {
    g.rod([-0.24, 0, 0.12], [0.12, 0, 0.12], 0.09, 0.09, GLASS, 12);
    g.rod([0.12, 0, 0.12], [0.26, 0, 0.12], 0.06, 0.03, GLASS, 10);
    g.block(-0.16, 0.06, -0.03, 0.03, 0.22, 0.25, a);
    // The last two corners coincide, which turns the four-sided shape into a triangular sail.
    for (const x of [-0.1, 0]) g.quad([x - 0.04, 0, 0.25], [x + 0.05, 0, 0.25], [x, 0, 0.35], [x, 0, 0.35], b);
  },
  rug_small: rug(0.9, 0.45, 'rug_persian'),
  rug_big: rug(1.4, 0.95, 'rug_persian'),
  rug_stripe: rug(0.9, 0.45, 'rug_stripe'),
  rug_plain: rug(1.4, 0.95, 'fabric'),
  rug_floral: rug(1.4, 0.95, 'floral'),
  rug_kids: rug(0.95, 0.95, 'rug_kids'),
  rug_round: (g, _, a) => g.disk(0, 0, 0.012, 0.96, 0.96, 24, a, { cell: 'rug_round' }),
  rug_bear: (g, _, a, b) => {
    g.loft(
      [
        [0, 0.5, 0.36],
        [0.03, 0.46, 0.32],
      ],
      14,
      a,
      { cell: 'fabric' },
    );
    // The paws overlap the corners of the body and end at 0.025 instead of 0.03, so their tops
    // don't lie in its plane.
    for (const x of [-0.5, 0.5])
      for (const y of [-0.34, 0.34])
        g.loft(
          [
            [0, 0.2, 0.1, x, y],
            [0.025, 0.18, 0.08, x, y],
          ],
          10,
          a,
          { cell: 'fabric' },
        );
    g.sphere(0.66, 0, 0.1, 0.15, 0.13, 0.11, 10, 6, a);
    g.sphere(0.8, 0, 0.08, 0.06, 0.06, 0.05, 8, 5, b);
    for (const y of [-0.1, 0.1]) g.sphere(0.6, y, 0.2, 0.035, 0.04, 0.04, 7, 4, a);
  },
  doormat: (g, _, a) =>
    g.quad([-0.36, 0.22, 0.015], [0.36, 0.22, 0.015], [0.36, -0.22, 0.015], [-0.36, -0.22, 0.015], a, {
      cell: 'wicker',
      n: [0, 0, 1],
    }),
};
