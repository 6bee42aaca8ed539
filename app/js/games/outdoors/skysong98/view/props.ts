/*
 * Draws the scenery of a tale as canvas shapes, through a table that maps each name to a painter
 * taking a brush and a few options. A painter has no position argument, so a caller must move the
 * pen before calling it; heights are negative because y grows downwards. Some painters centre on x
 * = 0, while those with a length or count mostly run right from it. Later shapes cover earlier
 * ones, so the order of calls inside a painter is its depth, back to front. Uneven heights and
 * colours come from index arithmetic, not random numbers, so a redraw gives the same picture.
 */
import { type Brush, ink, type Point, tone } from './brush.ts';

/**
 * Each painter sets its own defaults while destructuring, and they apply only to undefined: an n
 * of 0 is kept and simply empties the loops that count on it. The unit of n depends on the
 * painter: pickets for fence, storeys for house, a width in drawing units for river and a height
 * for prop.
 */
export interface PropOptions {
  /** Its main colour, and a second one. */
  c?: string;
  d?: string;
  /** How long or how many, where that can differ. */
  n?: number;
}
/**
 * The options object is required even when nothing in it is set, since most painters destructure
 * it and would throw on undefined; pass {} to get the defaults.
 */
type PropPainter = (b: Brush, options: PropOptions) => void;

/**
 * Builds a log wall whose top left corner is x, y. Courses are 15 high, so a height of 120 gives
 * seams for rows 1 to 7 and eight round log ends on each side.
 */
const logs = (b: Brush, x: number, y: number, width: number, height: number, colour: string) => {
  b.box(colour, x, y, width, height);
  for (let row = 1; row < height / 15; row++)
    b.stroke(tone(colour, 0.74), 2, [
      [x + 3, y + row * 15],
      [x + width - 3, y + row * 15],
    ]);
  // The 0.5 drops a log end that would have less than half a course to sit in. With the well's
  // height of 50, rows 0 to 2 are drawn and the last centre is 37.5 down; a row 3 would be centred
  // at 52.5, below the wall.
  for (const side of [x, x + width])
    for (let row = 0; row < height / 15 - 0.5; row++) b.oval(tone(colour, 1.14), side, y + row * 15 + 7.5, 6, 7, 1.6);
};

/**
 * Here x, y is a point inside the pane, not a corner: the frame reaches 46 above it and 30 below.
 * The pane is laid over the solid frame shape, and the two bars come last in the frame's colour,
 * because the pane would otherwise hide them.
 */
const window = (b: Brush, x: number, y: number, light = '#ffe6a0', frame = '#f6f0e0') => {
  b.poly(frame, [
    [x - 25, y - 28],
    [x, y - 46],
    [x + 25, y - 28],
    [x + 25, y + 30],
    [x - 25, y + 30],
  ]);
  b.oval('#d8483e', x, y - 34, 4.5, 4.5, 1.4);
  b.box(light, x - 16, y - 22, 32, 43, 1.8);
  b.stroke(frame, 4, [
    [x, y - 21],
    [x, y + 20],
  ]);
  b.stroke(frame, 4, [
    [x - 15, y - 5],
    [x + 15, y - 5],
  ]);
};

/**
 * Makes one crown out of overlapping blobs, each given by centre and size. The three passes must
 * stay separate loops: with all the dark rims down first, the fills then cover the rims inside the
 * crown and only its outer edge stays dark. A size of 36 gives a rim 38 wide, a fill of 36 and a
 * highlight moved 10.8 left and 12.24 up.
 */
const leaves = (b: Brush, colour: string, spots: readonly (readonly [x: number, y: number, size: number])[]) => {
  for (const [x, y, size] of spots) b.oval(tone(colour, 0.8), x, y, size + 2, size * 0.92 + 2);
  for (const [x, y, size] of spots) b.oval(colour, x, y, size, size * 0.9, 0);
  for (const [x, y, size] of spots)
    b.oval(tone(colour, 1.16), x - size * 0.3, y - size * 0.34, size * 0.42, size * 0.3, 0);
};

/**
 * The point given is the centre of the head; the stem rises 16 from its right side.
 */
const note = (b: Brush, x: number, y: number, colour: string) => {
  b.oval(colour, x, y, 6, 4.8, 1.4);
  b.stroke(ink, 2, [
    [x + 5, y],
    [x + 6, y - 16],
  ]);
};

/** Everything that stands somewhere in the tale. Each is drawn with its foot at the origin. */
export const props = {
  // ── The village ──
  izba: (b, { c = '#b87a48', d = '#8a3a3e' }) => {
    // The wall goes first, so that the gable, the roof boards and the windows can overlap its
    // edges.
    logs(b, -108, -120, 216, 120, c);
    b.poly(tone(c, 1.12), [
      [-108, -118],
      [0, -212],
      [108, -118],
    ]);
    // Multiplying x by side mirrors one roof board into the other, so both slopes are changed by
    // editing one set of points.
    for (const side of [-1, 1])
      b.poly(d, [
        [0, -232],
        [side * 136, -112],
        [side * 124, -98],
        [0, -208],
      ]);
    // The beads follow the slope of the boards: 11.2 down for 12.6 across, close to the board's
    // own 120 in 136. The ninth pair lands at 114.8 across and -112.4, still on the board, so a
    // change to the roof's pitch needs new steps here too.
    for (let at = 0; at < 9; at++)
      for (const side of [-1, 1]) b.oval('#f6f0e0', side * (14 + at * 12.6), -202 + at * 11.2, 4.4, 4.4, 1.2);
    b.box('#8a5a4a', 46, -226, 24, 50);
    b.poly(
      '#f0c040',
      [
        [-13, -226],
        [0, -250],
        [13, -226],
        [0, -214],
      ],
      2,
    );
    for (const x of [-62, 2, 66]) window(b, x, -58);
    b.oval('#fff0c0', 0, -150, 12, 12, 2);
  },
  // Each step starts 9 further in and is 18 narrower, which keeps the stair centred. The third one
  // spans -34 to 34 with its top at -36, exactly where the dark doorway ends.
  porch: (b, { c = '#a8683c' }) => {
    for (let step = 0; step < 3; step++)
      b.box(tone(c, 1 + step * 0.06), -52 + step * 9, -12 - step * 12, 104 - step * 18, 12);
    for (const side of [-1, 1]) b.box('#f6f0e0', side * 38 - 5, -148, 10, 114, 2.2);
    b.box('#4a2e3a', -27, -140, 54, 104);
    b.poly('#8a3a3e', [
      [-64, -144],
      [0, -186],
      [64, -144],
    ]);
    // Nine points hang from the eave, 13 apart; the outermost reach 58 to either side, inside the
    // roof's 64.
    for (let at = -4; at <= 4; at++)
      b.poly(
        '#f6f0e0',
        [
          [at * 13 - 6, -144],
          [at * 13 + 6, -144],
          [at * 13, -133],
        ],
        1.5,
      );
  },
  // Runs right from the origin, 24 for each picket, so the default 6 make 144. The two rails use
  // that same length and are drawn first, which puts them behind the pickets.
  fence: (b, { n = 6, c = '#a87a50' }) => {
    for (const y of [-42, -20]) b.box(tone(c, 0.84), 0, y, n * 24, 7, 1.8);
    for (let at = 0; at < n; at++)
      b.poly(
        at % 2 ? c : tone(c, 1.1),
        [
          [at * 24 + 3, 0],
          [at * 24 + 3, -48],
          [at * 24 + 11, -60],
          [at * 24 + 19, -48],
          [at * 24 + 19, 0],
        ],
        2,
      );
  },
  birch: (b, { c = '#8aa83c' }) => {
    b.poly('#f4f0e6', [
      [-11, 0],
      [-6, -190],
      [7, -190],
      [12, 0],
    ]);
    // The bark marks switch between the left and right of the trunk and climb 23 at a time, ending
    // near -158. The crown is painted afterwards and covers the bare top of the trunk.
    for (let at = 0; at < 7; at++)
      b.stroke(ink, 3, [
        [at % 2 ? -7 : 2, -20 - at * 23],
        [at % 2 ? -1 : 8, -22 - at * 23],
      ]);
    leaves(b, c, [
      [-34, -180, 36],
      [30, -176, 38],
      [-4, -226, 44],
      [-46, -222, 26],
      [44, -220, 28],
    ]);
  },
  fir: (b, { c = '#3e6a4e' }) => {
    b.box('#6a4a34', -7, -24, 14, 24);
    // Tiers go from the ground up, so the skirt of each covers the tip of the one below. Tier 0
    // ends in a tip at -104 while tier 1 starts at -66, an overlap of 38 that leaves no gap in the
    // tree.
    for (let tier = 0; tier < 4; tier++)
      b.poly(tone(c, 1 + tier * 0.06), [
        [-64 + tier * 13, -22 - tier * 44],
        [0, -104 - tier * 42],
        [64 - tier * 13, -22 - tier * 44],
        [20, -32 - tier * 44],
        [0, -22 - tier * 44],
        [-20, -32 - tier * 44],
      ]);
  },
  oak: (b, { c = '#6a9440' }) => {
    b.soft('#7a5238', [
      [-20, 4],
      [-10, -60],
      [-34, -116],
      [0, -92],
      [32, -120],
      [12, -58],
      [22, 4],
    ]);
    leaves(b, c, [
      [-58, -142, 44],
      [50, -146, 46],
      [-4, -122, 44],
      [-32, -196, 46],
      [30, -200, 44],
      [0, -228, 30],
    ]);
  },
  bush: (b, { c = '#7a9c42' }) =>
    leaves(b, c, [
      [-26, -18, 24],
      [24, -18, 22],
      [0, -32, 26],
    ]),
  flowers: (b, { n = 6, c = '#e8796a' }) => {
    for (let at = 0; at < n; at++) {
      // Spacing and height vary with the index alone. Flower 4 stands at 4 * 17 + 4 = 72 and is 20
      // + 28 % 16 = 32 tall; heights stay between 20 and 35.
      const [x, up] = [at * 17 + (at % 3) * 4, 20 + ((at * 7) % 16)];
      b.stroke('#5a8038', 2.4, [
        [x, 0],
        [x, -up],
      ]);
      // The remainder is 0, 1 or 2, so the lookup can't miss and the assertion holds. The colour
      // option reaches every third flower head, starting with the first.
      b.oval([c, '#fff4e0', '#f0c040'][at % 3]!, x, -up, 6, 6, 1.5);
    }
  },
  // The table grows by 62 for each dish, and the second leg is measured from the far end so that
  // it moves along. The legs come first and the cloth hangs over them down to -22.
  feast: (b, { n = 5 }) => {
    for (const x of [20, n * 62 - 24])
      b.limb('#7a4e34', 9, [
        [x, -44],
        [x - 5, 0],
      ]);
    b.poly('#fbf4e4', [
      [0, -64],
      [n * 62, -64],
      [n * 62 + 12, -22],
      [-12, -22],
    ]);
    // Five red points go with each dish. For the default 5 dishes that makes 25, the last centred
    // at 302.4 under a table top 310 wide.
    for (let at = 0; at < n * 5; at++)
      b.poly(
        '#d8483e',
        [
          [at * 12.6 - 6, -30],
          [at * 12.6, -38],
          [at * 12.6 + 6, -30],
        ],
        0,
      );
    for (let at = 0; at < n; at++) {
      const x = 28 + at * 62;
      // Dishes repeat in threes: a loaf on a plate, a tall pot with a spout, then a pair of cups.
      // With 5 dishes the loaf and the pot appear twice and the cups once.
      if (at % 3 === 0) {
        b.oval('#f6e6c0', x, -68, 24, 7, 2);
        b.soft('#e0a050', [
          [x - 20, -70],
          [x - 12, -90],
          [x + 12, -90],
          [x + 20, -70],
        ]);
      } else if (at % 3 === 1) {
        b.soft('#d8a038', [
          [x - 13, -66],
          [x - 19, -92],
          [x - 9, -112],
          [x + 9, -112],
          [x + 19, -92],
          [x + 13, -66],
        ]);
        b.limb('#d8a038', 4, [
          [x + 17, -84],
          [x + 29, -84],
        ]);
        b.oval('#f6e0a0', x - 6, -96, 4, 7, 0);
      } else
        for (const side of [-1, 1])
          b.soft('#c85a50', [
            [x + side * 13 - 7, -66],
            [x + side * 13 - 9, -84],
            [x + side * 13 + 9, -84],
            [x + side * 13 + 7, -66],
          ]);
    }
  },
  garland: (b, { n = 8 }) => {
    const end = n * 46;
    b.stroke('#7a4e34', 3, [
      [0, -220],
      [end / 2, -160],
      [end, -220],
    ]);
    // Starts at 1 and stops before n, so no flag hangs on either end of the string: 8 spans carry
    // 7 flags.
    for (let at = 1; at < n; at++) {
      const share = at / n;
      // Height on a quadratic curve whose control point is the string's middle point, 60 below the
      // ends. Such a curve drops only half that far: at share 0.5 the flag hangs from -190, not
      // -160. If the sag of the string changes, the 60 has to change with it.
      const y = -220 + 60 * 2 * share * (1 - share) * 1;
      b.poly(
        ['#d8483e', '#f0c040', '#2f7f86', '#f6f0e0'][at % 4]!,
        [
          [at * 46 - 11, y + 1],
          [at * 46 + 11, y + 1],
          [at * 46, y + 26],
        ],
        2,
      );
    }
  },
  // The posts run down to the ground but are drawn before the log box, which hides their lower 50
  // and makes them seem to stand inside it.
  well: (b) => {
    for (const side of [-1, 1]) b.box('#7a4e34', side * 36 - 5, -120, 10, 120);
    logs(b, -46, -50, 92, 50, '#a87848');
    b.limb('#5a3c2c', 9, [
      [-36, -92],
      [36, -92],
    ]);
    b.stroke(ink, 2, [
      [4, -90],
      [4, -58],
    ]);
    b.poly('#8a3a3e', [
      [-62, -112],
      [0, -156],
      [62, -112],
    ]);
  },
  barrel: (b, { c = '#a8683c' }) => {
    b.soft(c, [
      [-22, 0],
      [-30, -30],
      [-22, -62],
      [22, -62],
      [30, -30],
      [22, 0],
    ]);
    // The middle of each hoop lies 4 lower than its ends, which makes the flat shape look round.
    for (const y of [-14, -46])
      b.stroke('#4a4450', 5, [
        [-26, y],
        [0, y + 4],
        [26, y],
      ]);
  },
  belltower: (b) => {
    b.poly('#f6f0e6', [
      [-66, 0],
      [-56, -240],
      [56, -240],
      [66, 0],
    ]);
    // A shaded strip down the left side, set in slightly from the wall's edge so that the edge of
    // the wall stays visible.
    b.poly(
      '#e2d8d0',
      [
        [-64, 0],
        [-55, -238],
        [-30, -238],
        [-34, 0],
      ],
      0,
    );
    b.box('#4a3c58', -34, -218, 68, 76, 2.4, 30);
    b.stroke('#c8604a', 7, [
      [-58, -128],
      [58, -128],
    ]);
    b.poly('#3e8a6a', [
      [-74, -238],
      [74, -238],
      [46, -280],
      [-46, -280],
    ]);
    b.soft('#e0a830', [
      [-34, -280],
      [-46, -316],
      [-10, -350],
      [0, -382],
      [10, -350],
      [46, -316],
      [34, -280],
    ]);
    b.stroke(ink, 4, [
      [0, -380],
      [0, -402],
    ]);
    b.box('#6a4434', -22, -72, 44, 72, 2.4, 20);
  },
  bell: (b) => {
    for (const side of [-1, 1])
      b.limb('#7a4e34', 13, [
        [side * 104, 0],
        [side * 78, -252],
      ]);
    b.limb('#7a4e34', 15, [
      [-104, -250],
      [104, -250],
    ]);
    b.box('#5a4038', -11, -248, 22, 28);
    b.soft('#c88c30', [
      [-84, -46],
      [-60, -92],
      [-52, -196],
      [0, -232],
      [52, -196],
      [60, -92],
      [84, -46],
    ]);
    b.soft(
      '#e8b858',
      [
        [-60, -60],
        [-44, -110],
        [-38, -184],
        [-14, -206],
        [-24, -80],
      ],
      0,
    );
    b.stroke('#8a5a20', 4, [
      [-60, -96],
      [0, -84],
      [60, -96],
    ]);
    // The clapper comes after the bell body, so its upper part lies over the rim at -46 and the
    // rest shows below it.
    b.oval('#6a4a30', 0, -38, 13, 13);
    for (let at = -2; at <= 2; at++) b.oval('#8a5a20', at * 19, -128 + Math.abs(at) * 2, 4.5, 4.5, 0);
  },
  mill: (b) => {
    logs(b, -82, -164, 164, 164, '#9a7450');
    b.poly('#5a6a4a', [
      [-104, -158],
      [0, -246],
      [104, -158],
    ]);
    window(b, 0, -88);
    // Moves the origin to the hub so that the wheel can be drawn around 0, 0. The restore at the
    // end has to stay paired with this save, or whatever is drawn next would be shifted by 112,
    // -56.
    b.pen.save();
    b.pen.translate(112, -56);
    b.oval('#7a5238', 0, 0, 70);
    // The smaller disc over the larger one leaves a ring 18 wide as the rim.
    b.oval('#a8c8c0', 0, 0, 52, 52);
    for (let spoke = 0; spoke < 8; spoke++) {
      // Spreads eight spokes over a full turn, 6.283 being roughly two pi. The added 0.2 radians
      // tilts the set, so no spoke is exactly level or upright.
      const angle = (spoke / 8) * 6.283 + 0.2;
      b.limb('#8a6040', 6, [
        [0, 0],
        [Math.cos(angle) * 72, Math.sin(angle) * 72],
      ]);
    }
    b.oval('#5a3c2c', 0, 0, 11);
    b.pen.restore();
  },
  river: (b, { n = 500, c = '#5aa0a8' }) => {
    // Nine points over eight equal spans, every second one 9 lower, give a wavy bank. At n = 500
    // they lie 62.5 apart.
    const edge = (y: number): Point[] =>
      Array.from({ length: 9 }, (_, at) => [(at * n) / 8, y + (at % 2) * 9] as const);
    // The lower bank is reversed so that the outline goes right along the top and back left along
    // the bottom; in the same direction the shape would cross itself. Each call to edge builds a
    // new array, so reversing in place affects nothing else.
    b.poly(c, [...edge(-26), ...edge(20).reverse()], 0);
    b.stroke(tone(c, 1.4), 5, edge(-24));
    for (let at = 0; at < n / 46; at++)
      b.stroke(tone(c, 1.24), 3, [
        [at * 46 + 8, -8 + (at % 3) * 8],
        [at * 46 + 30, -8 + (at % 3) * 8],
      ]);
  },
  smithy: (b) => {
    b.box('#6a5a58', -96, -126, 192, 126);
    // Seven courses of six stones, with every odd course moved 8 to the right so that the joints
    // don't line up. The sum of row and column picks one of three shades, so direct neighbours
    // differ.
    for (let row = 0; row < 7; row++)
      for (let at = 0; at < 6; at++)
        b.box(
          tone('#6a5a58', 1 + ((row + at) % 3) * 0.06),
          -92 + at * 31 + (row % 2) * 8,
          -122 + row * 17.5,
          26,
          14,
          0,
          3,
        );
    b.poly('#4a3c44', [
      [-116, -122],
      [-70, -184],
      [70, -184],
      [116, -122],
    ]);
    b.box('#8a5a4a', 44, -230, 28, 62);
    b.box('#2c1a30', -42, -98, 84, 98, 2.4, 30);
    // The glow lies over the dark opening and under the flame, so it lights the forge without
    // washing out the fire.
    b.glow('#ff8a3a', 0, -34, 84, 0.95);
    b.soft(
      '#ffb050',
      [
        [-22, -8],
        [-16, -34],
        [0, -56],
        [14, -32],
        [22, -8],
      ],
      0,
    );
  },
  anvil: (b) => {
    b.soft('#7a5238', [
      [-26, 0],
      [-22, -28],
      [22, -28],
      [26, 0],
    ]);
    b.poly('#5a606c', [
      [-20, -28],
      [-11, -44],
      [-24, -50],
      [-46, -58],
      [40, -58],
      [34, -46],
      [12, -42],
      [20, -28],
    ]);
  },
  reeds: (b, { n = 7, c = '#7a9a5a' }) => {
    for (let at = 0; at < n; at++) {
      // Heights run from 62 up to at most 105. Reed 3, for example, gets 62 + 51 % 44 = 69.
      const [x, up] = [at * 13, 62 + ((at * 17) % 44)];
      b.stroke(c, 4, [
        [x, 2],
        [x + 2, -up * 0.5],
        [x + (at % 2 ? 7 : -5), -up],
      ]);
      // Only the odd reeds carry a brown head. They are also the ones whose tip leans 7 to the
      // right, and the head is placed along that lean, so the two offsets belong together.
      if (at % 2)
        b.limb('#7a4a34', 7, [
          [x + 5, -up + 6],
          [x + 7, -up - 14],
        ]);
    }
  },
  bridge: (b, { n = 240 }) => {
    // Planks are 19 wide on a step of 20, which leaves a thin gap between them; the default 240
    // takes 12.
    for (let plank = 0; plank < n / 20; plank++) b.box(plank % 2 ? '#b08458' : '#a0764c', plank * 20, -13, 19, 40, 1.8);
    for (const x of [0, n / 2, n])
      b.limb('#7a5238', 8, [
        [x, -10],
        [x, -50],
      ]);
    b.limb('#8a6040', 6, [
      [0, -44],
      [n, -44],
    ]);
  },

  // ── The town ──
  house: (b, { c = '#b8848a', d = '#5a5070', n = 3 }) => {
    // Total wall height: 62 for each storey plus 64 for the rest, so 250 for three storeys.
    const up = 64 + n * 62;
    b.box(c, -84, -up, 168, up);
    b.poly(
      tone(c, 0.84),
      [
        [-82, -2],
        [-82, -up + 2],
        [-56, -up + 2],
        [-56, -2],
      ],
      0,
    );
    b.poly(d, [
      [-98, -up + 2],
      [-64, -up - 56],
      [64, -up - 56],
      [98, -up + 2],
    ]);
    b.box(tone(c, 1.2), -90, -up - 3, 180, 10, 2);
    // Floors count from the top down. The lowest row of windows ends at -60 whatever n is, because
    // the storeys cancel out, and that keeps it clear of the door, whose top is at -52.
    for (let floor = 0; floor < n; floor++)
      for (const x of [-48, 0, 48]) {
        b.box('#f6f0e0', x - 17, -up + 22 + floor * 62, 34, 44, 2);
        b.box((floor + x) % 3 ? '#7a8aa4' : '#ffe09a', x - 12, -up + 27 + floor * 62, 24, 34, 1.5);
      }
    b.box('#5a3c44', -19, -52, 38, 52, 2.4, 3);
  },
  hall: (b) => {
    b.box('#d8c8b0', -170, -210, 340, 210);
    b.poly('#c8b49c', [
      [-186, -206],
      [0, -282],
      [186, -206],
    ]);
    b.poly('#6a6a86', [
      [-34, -258],
      [-34, -376],
      [34, -376],
      [34, -258],
    ]);
    b.poly('#8a4a50', [
      [-46, -374],
      [0, -438],
      [46, -374],
    ]);
    b.oval('#fbf2dc', 0, -326, 25);
    // One bent line through the centre of the clock face serves as both hands.
    b.stroke(ink, 3, [
      [0, -340],
      [0, -326],
      [11, -320],
    ]);
    for (let column = 0; column < 6; column++) {
      const x = -136 + column * 54;
      b.box('#f4ecdc', x - 9, -190, 18, 190, 2);
      b.box('#e0d4c0', x - 13, -196, 26, 9, 1.6);
    }
    b.box('#5a3c44', -22, -96, 44, 96);
    // The steps come down towards the viewer: each is 13 wider on both sides and 7 lower, so the
    // last one reaches 13 below the origin.
    for (let step = 0; step < 3; step++) b.box('#b8a890', -78 - step * 13, -10 + step * 7, 156 + step * 26, 9, 1.8);
  },
  lantern: (b) => {
    b.limb('#3e3a52', 7, [
      [0, 0],
      [0, -150],
    ]);
    // A stroke of 8 in ink under the same path at 5 leaves a dark edge of 1.5 on each side. Both
    // lists of points must stay identical.
    b.stroke(ink, 8, [
      [0, -146],
      [8, -172],
      [30, -166],
    ]);
    b.stroke('#3e3a52', 5, [
      [0, -146],
      [8, -172],
      [30, -166],
    ]);
    // Placed before the lamp glass so that the glass stays crisp on top of the light.
    b.glow('#ffd878', 30, -146, 62, 0.55);
    b.poly('#ffe6a0', [
      [20, -162],
      [40, -162],
      [36, -134],
      [24, -134],
    ]);
  },
  fountain: (b) => {
    b.soft('#a8a0b0', [
      [-92, 0],
      [-100, -32],
      [100, -32],
      [92, 0],
    ]);
    b.oval('#7ab0c0', 0, -33, 92, 13);
    b.box('#b8b0c0', -12, -104, 24, 70);
    b.oval('#a8a0b0', 0, -104, 44, 10);
    b.soft(
      '#7ab0c0',
      [
        [-7, -106],
        [-4, -162],
        [4, -162],
        [7, -106],
      ],
      2,
    );
    b.soft(
      '#e8884a',
      [
        [18, -34],
        [34, -45],
        [48, -35],
        [34, -27],
      ],
      2,
    );
    b.poly(
      '#e8884a',
      [
        [20, -35],
        [8, -43],
        [9, -28],
      ],
      1.8,
    );
  },
  arch: (b, { c = '#9a8494' }) => {
    // One outline takes in the outer wall and then runs back around the opening from the right
    // foot to the left. The passage is therefore never painted, and whatever was drawn before
    // shows through it.
    b.poly(c, [
      [-118, 0],
      [-118, -226],
      [118, -226],
      [118, 0],
      [62, 0],
      [62, -96],
      [40, -146],
      [0, -162],
      [-40, -146],
      [-62, -96],
      [-62, 0],
    ]);
    for (let stone = 0; stone < 7; stone++) {
      // Dividing by 6 spreads seven joints over the half turn with one at each end. Angles from pi
      // to two pi have a negative sine, which is upwards here: joint 3 points straight up, from
      // -164 to -184.
      const angle = Math.PI + (stone / 6) * Math.PI;
      b.stroke(tone(c, 0.7), 3, [
        [Math.cos(angle) * 66, -96 + Math.sin(angle) * 68],
        [Math.cos(angle) * 86, -96 + Math.sin(angle) * 88],
      ]);
    }
  },
  bakery: (b) => {
    b.box('#e0b890', -104, -170, 208, 170);
    b.poly('#a85a4a', [
      [-120, -166],
      [-92, -216],
      [92, -216],
      [120, -166],
    ]);
    b.box('#ffe6a8', -74, -118, 112, 68);
    for (let loaf = 0; loaf < 4; loaf++) b.oval('#c8803c', -58 + loaf * 27, -62, 13, 10);
    // The awning flares because its stripes step 16.5 along the top but 17.4 along the bottom. The
    // tops meet exactly, while the bottoms are 24 wide and each overlaps the one before.
    for (let stripe = 0; stripe < 8; stripe++)
      b.poly(
        stripe % 2 ? '#f6f0e0' : '#d8483e',
        [
          [-84 + stripe * 16.5, -136],
          [-67.5 + stripe * 16.5, -136],
          [-64 + stripe * 17.4, -106],
          [-88 + stripe * 17.4, -106],
        ],
        1.6,
      );
    b.box('#6a4434', 56, -96, 38, 96);
    b.oval('#e8b060', 0, -190, 24, 15);
    b.oval('#a85a4a', 0, -190, 8, 5);
  },

  // ── The concert hall ──
  curtain: (b, { n = 6, c = '#a83a4a' }) => {
    // Folds step by 38 but are 42 wide at the top and 50 at the hem, so neighbours overlap and
    // leave no gap. The rail is drawn last to cover their upper ends.
    for (let fold = 0; fold < n; fold++)
      b.soft(fold % 2 ? c : tone(c, 0.82), [
        [fold * 38, -400],
        [fold * 38 + 42, -400],
        [fold * 38 + 46, 0],
        [fold * 38 - 4, 0],
      ]);
    b.box('#e0a838', -8, -408, n * 38 + 20, 20);
  },
  stage: (b, { n = 900 }) => {
    b.box('#a8683c', 0, -28, n, 32);
    for (let board = 0; board < n / 60; board++)
      b.stroke('#7a4830', 2, [
        [board * 60, -26],
        [board * 60 - 5, 2],
      ]);
  },
  stand: (b) => {
    b.limb('#5a4a58', 5, [
      [0, 0],
      [0, -92],
    ]);
    for (const side of [-1, 1])
      b.limb('#5a4a58', 4, [
        [0, -10],
        [side * 17, 0],
      ]);
    b.poly('#fbf4e4', [
      [-26, -92],
      [26, -98],
      [28, -136],
      [-24, -130],
    ]);
    // The staff lines rise 5 across their length to match the slant of the sheet.
    for (let line = 0; line < 3; line++)
      b.stroke(ink, 1.2, [
        [-20, -100 - line * 9],
        [22, -105 - line * 9],
      ]);
    note(b, -6, -106, ink);
  },
  drum: (b, { c = '#b8503c' }) => {
    for (const side of [-1, 1])
      b.limb('#6a4a44', 6, [
        [side * 36, -34],
        [side * 46, 0],
      ]);
    b.soft(c, [
      [-56, -84],
      [56, -84],
      [44, -28],
      [0, -18],
      [-44, -28],
    ]);
    // The skin is drawn after the body, so its oval covers the straight top edge and the drum
    // looks open towards the viewer.
    b.oval('#fbf0d8', 0, -84, 56, 15);
    for (let screw = -2; screw <= 2; screw++)
      b.stroke('#f0c040', 4, [
        [screw * 22, -76],
        [screw * 21, -58],
      ]);
  },
  bigdrum: (b) => {
    b.oval('#b8503c', 0, -74, 76);
    // A smaller disc on the same centre leaves a red hoop 14 wide.
    b.oval('#fbf0d8', 0, -74, 62, 62);
    b.oval('#e8d4b0', 12, -64, 26, 20, 0);
    for (const side of [-1, 1])
      b.limb('#6a4a44', 8, [
        [side * 46, -14],
        [side * 62, 4],
      ]);
  },
  piano: (b) => {
    for (const x of [-78, 70])
      b.limb('#2c2438', 9, [
        [x, -40],
        [x, 0],
      ]);
    b.soft('#3a3050', [
      [-112, -92],
      [20, -96],
      [112, -84],
      [114, -36],
      [-112, -36],
    ]);
    b.poly('#4a3e66', [
      [-104, -92],
      [60, -96],
      [112, -186],
      [-60, -182],
    ]);
    b.box('#fffaf0', -108, -60, 130, 14);
    for (let key = 0; key < 9; key++) b.box(ink, -100 + key * 14, -60, 6, 8, 0);
  },
  musicians: (b, { n = 4 }) => {
    for (let at = 0; at < n; at++) {
      const x = at * 66;
      // Coat, face and hair all use the same remainder of 3, while the instrument alternates by 2,
      // so the exact same player comes back only after six.
      const coat = ['#3a3658', '#5a3a4e', '#2f5a5e'][at % 3]!;
      b.box('#7a4e34', x - 20, -42, 40, 8);
      b.soft(coat, [
        [x - 22, -38],
        [x - 19, -92],
        [x + 19, -92],
        [x + 22, -38],
      ]);
      b.oval(['#f0c8a4', '#e0b088', '#f4d0b0'][at % 3]!, x, -112, 18, 19);
      b.soft(['#4a3028', '#b8b0a8', '#8a5a34'][at % 3]!, [
        [x - 19, -112],
        [x - 15, -133],
        [x + 15, -133],
        [x + 19, -112],
        [x, -122],
      ]);
      for (const side of [-1, 1])
        b.stroke(ink, 2, [
          [x + side * 7 - 3, -110],
          [x + side * 7 + 3, -110],
        ]);
      if (at % 2)
        b.soft('#c8803c', [
          [x + 3, -74],
          [x + 21, -94],
          [x + 36, -72],
          [x + 23, -52],
        ]);
      else
        b.limb('#e0a838', 7, [
          [x - 24, -88],
          [x + 26, -66],
        ]);
    }
  },
  // Hangs from -600 and touches nothing at the origin, which is the spot on the floor beneath it.
  chandelier: (b) => {
    b.stroke(ink, 3, [
      [0, -600],
      [0, -420],
    ]);
    b.glow('#ffe09a', 0, -396, 190, 0.6);
    b.soft('#e0a838', [
      [-90, -416],
      [90, -416],
      [56, -388],
      [-56, -388],
    ]);
    // Seven candles stand 25 apart, each with its base at -416, the top edge of the metal bowl.
    for (let candle = -3; candle <= 3; candle++) {
      b.box('#fffaf0', candle * 25 - 4, -440, 8, 24, 1.6);
      b.soft(
        '#ffb040',
        [
          [candle * 25 - 4, -442],
          [candle * 25, -458],
          [candle * 25 + 4, -442],
        ],
        0,
      );
    }
  },

  // ── Station, train and lake ──
  station: (b) => {
    b.box('#d0a878', -150, -136, 300, 136);
    b.poly('#3e7a74', [
      [-176, -132],
      [-128, -202],
      [128, -202],
      [176, -132],
    ]);
    b.box('#f6f0e0', -76, -178, 152, 30);
    // Lettering goes straight to the canvas pen. The y given is the baseline, and centring makes x
    // = 0 the middle of the sign. The font and alignment aren't put back afterwards, so other text
    // drawn with this pen must set its own.
    b.pen.fillStyle = ink;
    b.pen.font = 'bold 19px "Trebuchet MS", "Liberation Sans", sans-serif';
    b.pen.textAlign = 'center';
    b.pen.fillText('ГЛУХОЕ', 0, -156);
    for (const x of [-104, 104]) window(b, x, -64, '#a8d0d0');
    b.box('#5a3c44', -24, -92, 48, 92);
    for (const x of [-150, 150]) b.box('#f6f0e0', x - 6, -132, 12, 132, 2);
  },
  kassa: (b) => {
    b.box('#7a5a6a', -48, -132, 96, 132);
    b.poly('#c8a050', [
      [-60, -130],
      [0, -166],
      [60, -130],
    ]);
    b.box('#2c1a30', -28, -100, 56, 48);
    b.soft('#a87040', [
      [-26, -70],
      [-12, -78],
      [0, -72],
      [12, -78],
      [26, -70],
      [12, -63],
      [0, -67],
      [-12, -63],
    ]);
    b.box('#c8a078', -34, -52, 68, 9);
  },
  rails: (b, { n = 900 }) => {
    for (let sleeper = 0; sleeper < n / 30; sleeper++) b.box('#7a5a48', sleeper * 30, -8, 15, 16, 1.4);
    for (const y of [-6, 6])
      b.stroke(ink, 5, [
        [0, y],
        [n, y],
      ]);
    // The bright line is thinner than the ink and one unit higher, so each rail gets a lit top and
    // a dark lower edge.
    for (const y of [-7, 5])
      b.stroke('#b8c0cc', 2.4, [
        [0, y],
        [n, y],
      ]);
  },
  engine: (b) => {
    b.box('#3e6a5a', 40, -196, 104, 160);
    b.poly('#2c4a44', [
      [28, -194],
      [156, -194],
      [146, -212],
      [38, -212],
    ]);
    b.box('#ffe6a0', 62, -176, 58, 46, 2.4, 4);
    b.soft('#c8503c', [
      [-138, -134],
      [44, -138],
      [44, -44],
      [-138, -44],
    ]);
    b.oval('#3a3444', -136, -90, 17, 44);
    b.oval('#f8e6a8', -142, -90, 8, 17);
    b.poly('#3a3444', [
      [-112, -132],
      [-122, -200],
      [-72, -200],
      [-82, -132],
    ]);
    b.soft('#e0a838', [
      [-40, -136],
      [-36, -164],
      [-8, -164],
      [-4, -136],
    ]);
    for (const [x, size] of [
      [-102, 28],
      [-36, 28],
      [94, 34],
    ] as const) {
      // Subtracting the size puts the bottom of every wheel at 4, whatever its radius: 28 centres
      // at -24 and 34 at -30. Change a size and the wheel still stands on the same line.
      b.oval('#3a3444', x, -size + 4, size);
      b.oval('#c8503c', x, -size + 4, size * 0.62, size * 0.62);
      b.oval('#e0a838', x, -size + 4, size * 0.2);
    }
    b.poly('#8a3a3e', [
      [-148, -40],
      [-186, 2],
      [-128, 2],
      [-128, -40],
    ]);
    for (const side of [-1, 1])
      b.stroke(ink, 3, [
        [-142 + side * 5 - 3, -94],
        [-142 + side * 5 + 3, -92],
      ]);
  },
  coach: (b, { c = '#3e6a8a' }) => {
    b.box(c, -160, -176, 320, 140, 2.4, 10);
    b.box('#e8d8b0', -160, -98, 320, 12, 0);
    b.soft(tone(c, 0.7), [
      [-172, -170],
      [-140, -200],
      [140, -200],
      [172, -170],
    ]);
    for (let pane = 0; pane < 4; pane++) b.box('#ffe6a8', -134 + pane * 72, -158, 50, 46, 2.4, 5);
    for (const x of [-104, 104]) {
      b.oval('#3a3444', x, -22, 25);
      b.oval('#8a8a9a', x, -22, 12);
    }
  },
  // Paints an upper band and a lower wall and leaves the strip between them open, so scenery drawn
  // earlier shows through the windows.
  wagonwall: (b, { n = 1500 }) => {
    b.box('#8a5a3c', 0, -470, n, 76, 2.4);
    b.box('#a8704a', 0, -196, n, 198, 2.4);
    // The count rounds up, so a started bay is drawn whole. At n = 1500 the eighth bay begins at
    // 1470 and its curtains run past the end of the wall.
    for (let pane = 0; pane < n / 210; pane++) {
      const x = pane * 210;
      b.box('#a8704a', x, -396, 34, 204, 2.4);
      b.box('#e0a838', x + 30, -400, 184, 9, 1.6);
      b.poly('#c8503c', [
        [x + 34, -394],
        [x + 70, -394],
        [x + 46, -306],
        [x + 34, -300],
      ]);
      // The mirror image of the curtain above, around x + 122; move a point in one and its partner
      // must move the other way.
      b.poly('#c8503c', [
        [x + 210, -394],
        [x + 174, -394],
        [x + 198, -306],
        [x + 210, -300],
      ]);
    }
    for (let plank = 0; plank < n / 42; plank++)
      b.stroke('#8a5a3c', 2, [
        [plank * 42, -190],
        [plank * 42, -4],
      ]);
  },
  seat: (b, { c = '#3e7a74' }) => {
    b.soft(c, [
      [-48, -40],
      [-52, -136],
      [-20, -146],
      [-18, -52],
      [50, -52],
      [52, -24],
      [-46, -24],
    ]);
    for (const x of [-38, 42])
      b.limb('#5a3c2c', 7, [
        [x, -24],
        [x, 0],
      ]);
  },
  samovar: (b) => {
    b.box('#7a4e34', -38, -58, 76, 58);
    b.soft('#e0a838', [
      [-19, -60],
      [-32, -102],
      [-17, -138],
      [17, -138],
      [32, -102],
      [19, -60],
    ]);
    b.limb('#e0a838', 5, [
      [28, -92],
      [46, -90],
    ]);
    b.oval('#f8e0a0', -10, -110, 6, 13, 0);
    b.oval('#c8503c', 0, -144, 16, 8);
    // Puffs of steam grow and sway as they rise. Their colour is partly transparent, so the
    // background stays visible through them.
    for (const [x, y, size] of [
      [0, -176, 15],
      [16, -206, 20],
      [-8, -240, 25],
    ] as const)
      b.oval('rgba(255,255,255,0.75)', x, y, size, size * 0.8, 0);
  },
  lake: (b, { n = 1200, c = '#6aa8a8' }) => {
    // Fills a plain rectangle directly on the pen, from -120 down to 4, with ripples over it. Odd
    // rows are moved by 45, half the spacing of 90, so the ripples don't form columns.
    b.pen.fillStyle = c;
    b.pen.fillRect(0, -120, n, 124);
    for (let row = 0; row < 6; row++)
      for (let at = 0; at < n / 90; at++)
        b.stroke(tone(c, 1.2), 3, [
          [at * 90 + (row % 2) * 45, -108 + row * 20],
          [at * 90 + 34 + (row % 2) * 45, -108 + row * 20],
        ]);
  },
  boat: (b) => {
    b.soft('#9a6a44', [
      [-100, -40],
      [-60, -34],
      [60, -34],
      [104, -46],
      [74, -2],
      [-72, -2],
    ]);
    b.stroke('#6a4430', 4, [
      [-82, -24],
      [0, -18],
      [86, -26],
    ]);
    // The straw bundle fans out: the stalks are 7 apart at the foot and 8 at the top.
    for (let stalk = 0; stalk < 5; stalk++)
      b.limb('#c8b060', 6, [
        [-15 + stalk * 7, -36],
        [-17 + stalk * 8, -100],
      ]);
    b.oval('#d8c070', 0, -118, 21, 24);
    b.soft('#8a9a50', [
      [-34, -130],
      [0, -156],
      [34, -130],
      [0, -134],
    ]);
    for (const side of [-1, 1]) b.oval(ink, side * 7, -119, 2.6, 3.6, 0);
    b.stroke(ink, 2, [
      [-6, -108],
      [0, -103],
      [6, -108],
    ]);
    // The pole comes last because it passes in front of both the figure and the hull.
    b.limb('#7a5238', 5, [
      [-58, -70],
      [84, -8],
    ]);
  },
  stones: (b, { c = '#8a9a9a' }) => {
    for (const [x, y, size] of [
      [-34, -9, 24],
      [6, -15, 32],
      [46, -7, 18],
    ] as const)
      b.soft(c, [
        [x - size, y + 10],
        [x - size * 0.8, y - size * 0.5],
        [x + size * 0.5, y - size * 0.7],
        [x + size, y + 10],
      ]);
  },

  // ── The barn ──
  barn: (b) => {
    for (let plank = 0; plank < 14; plank++)
      b.poly(
        plank % 2 ? '#8a5a3e' : '#7c5038',
        [
          [-210 + plank * 30, 0],
          [-210 + plank * 30, -170],
          [-180 + plank * 30, -170],
          [-180 + plank * 30, 0],
        ],
        1.8,
      );
    b.poly('#5a4a66', [
      [-240, -162],
      [-150, -282],
      [150, -282],
      [240, -162],
    ]);
    b.box('#4a3038', -58, -138, 116, 138);
    // Flipping the sign at both ends gives the two diagonals of the cross on the door.
    for (const side of [-1, 1])
      b.limb('#6a4434', 6, [
        [side * 52, -132],
        [-side * 52, -6],
      ]);
    b.oval('#ffd878', 0, -216, 22);
  },
  beams: (b, { n = 1500 }) => {
    for (let beam = 0; beam < n / 260; beam++) {
      const x = beam * 260 + 40;
      b.box('#6a4838', x, -460, 26, 460);
      b.poly('#6a4838', [
        [x + 26, -400],
        [x + 110, -460],
        [x + 86, -460],
        [x + 26, -424],
      ]);
    }
    // The long beam goes over the tops of the posts and braces, hiding where they meet.
    b.box('#5a3c34', 0, -474, n, 30);
  },
  shelf: (b, { n = 4 }) => {
    const colours = ['#ffcf70', '#ff9a78', '#8adcc0', '#a8b8ff', '#f0a8e0'];
    for (let row = 0; row < 4; row++) {
      const y = -70 - row * 82;
      b.box('#8a5e40', 0, y, n * 52 + 12, 12);
      for (let at = 0; at < n; at++) {
        const x = 32 + at * 52;
        // Steps of 3 along a row and 2 between rows, taken modulo the five colours, keep jars next
        // to or above each other from matching. Jar 2 in row 1 gets (6 + 2) % 5 = 3, the fourth
        // colour. A list of another length needs the 5 changed as well.
        const colour = colours[(at * 3 + row * 2) % 5]!;
        // Glow, then half transparent glass, then the note: the light shines through the jar and
        // the note inside stays sharp.
        b.glow(colour, x, y - 26, 44, 0.5);
        b.soft('rgba(225,245,240,0.6)', [
          [x - 15, y - 46],
          [x + 15, y - 46],
          [x + 19, y - 24],
          [x + 15, y],
          [x - 15, y],
          [x - 19, y - 24],
        ]);
        note(b, x - 3, y - 15, colour);
        b.box('#c8604a', x - 15, y - 54, 30, 10, 2, 3);
      }
    }
    for (const x of [0, n * 52 + 4]) b.box('#7a5238', x, -400, 10, 400);
  },
  table: (b) => {
    for (const x of [-52, 52])
      b.limb('#7a5238', 9, [
        [x, -60],
        [x, 0],
      ]);
    b.box('#a8784c', -74, -74, 148, 14);
    b.oval('#ffe6a0', 34, -94, 12, 17);
    // The light is laid over the flame here, so it also falls on the table top; the cup is drawn
    // afterwards and keeps its own colour.
    b.glow('#ffd878', 34, -94, 110, 0.5);
    b.soft('#f6f0e8', [
      [-44, -96],
      [-16, -96],
      [-19, -75],
      [-41, -75],
    ]);
    b.stroke('#f6f0e8', 4, [
      [-16, -90],
      [-6, -85],
      [-17, -80],
    ]);
  },

  // ── The road ──
  hay: (b) => {
    b.soft('#e0b850', [
      [-70, 0],
      [-62, -70],
      [0, -128],
      [62, -70],
      [70, 0],
    ]);
    // Multiplying by 19 and wrapping at 60 scatters the straws up and down while they advance
    // evenly by 8. Straw 3 starts 57 above the lowest one.
    for (let straw = 0; straw < 13; straw++)
      b.stroke('#b8903c', 2.4, [
        [-50 + straw * 8, -10 - ((straw * 19) % 60)],
        [-44 + straw * 8, -26 - ((straw * 19) % 60)],
      ]);
  },
  sunflower: (b, { n = 3 }) => {
    for (let at = 0; at < n; at++) {
      const [x, up] = [at * 38, 96 + ((at * 29) % 44)];
      b.limb('#5a8a3e', 5, [
        [x, 0],
        [x, -up],
      ]);
      b.soft('#6a9a44', [
        [x, -up * 0.4],
        [x + 24, -up * 0.6],
        [x + 34, -up * 0.44],
      ]);
      // Ten petals at 0.628 radians make one full turn. The same angle is used for a petal's place
      // and handed on with it to the brush. The brown centre is drawn afterwards and covers the
      // inner ends.
      for (let petal = 0; petal < 10; petal++)
        b.oval(
          '#f4c038',
          x + Math.cos(petal * 0.628) * 19,
          -up + Math.sin(petal * 0.628) * 19,
          10,
          7,
          1.6,
          petal * 0.628,
        );
      b.oval('#7a4a2c', x, -up, 13);
    }
  },
  cart: (b) => {
    b.poly('#a8683c', [
      [-84, -66],
      [84, -66],
      [70, -30],
      [-70, -30],
    ]);
    for (const x of [-46, 46]) {
      b.oval('#7a4e34', x, -22, 25);
      b.oval('#d8b888', x, -22, 16);
      b.stroke(ink, 3, [
        [x - 16, -22],
        [x + 16, -22],
      ]);
      b.stroke(ink, 3, [
        [x, -38],
        [x, -6],
      ]);
    }
    b.limb('#8a6040', 6, [
      [84, -48],
      [138, -20],
    ]);
    b.soft('#c8803c', [
      [-30, -68],
      [-20, -118],
      [14, -118],
      [26, -68],
    ]);
  },
  // Here n is the height of the pole. The fork adds 40 above it, so the default 150 reaches 190.
  prop: (b, { n = 150 }) => {
    b.limb('#8a6040', 8, [
      [0, 0],
      [0, -n],
    ]);
    for (const side of [-1, 1])
      b.stroke('#5a5a6a', 7, [
        [0, -n],
        [side * 20, -n - 13],
        [side * 18, -n - 40],
      ]);
  },
  mile: (b) => {
    b.poly('#f6f0e6', [
      [-9, 0],
      [-9, -100],
      [9, -100],
      [9, 0],
    ]);
    for (let stripe = 0; stripe < 4; stripe++)
      b.poly(
        ink,
        [
          [-8, -12 - stripe * 24],
          [8, -22 - stripe * 24],
          [8, -32 - stripe * 24],
          [-8, -22 - stripe * 24],
        ],
        0,
      );
  },
} satisfies Record<string, PropPainter>;
/**
 * The names of all the painters as a union. This works because props is checked with satisfies,
 * which keeps its exact keys; annotating it as a Record of strings would let any string pass as a
 * name. A new painter joins the union by itself.
 */
export type PropName = keyof typeof props;
