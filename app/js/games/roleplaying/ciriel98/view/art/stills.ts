/*
 * Paints the memories as flat scenes, with one painter for each key of `STILLS`. A painter takes a
 * pen and, where things are scattered, a chance function `r`, and lays its shapes from back to
 * front, so that what comes later covers what came before. The helpers place figures, boots,
 * ground and water by the line on which they stand or begin. `paper` fills the whole sheet and so
 * has to come before a still; some, such as `bark` and `bridge`, leave their sky bare for it.
 * Nothing is kept between calls, but an added or dropped `r()` shifts everything scattered after
 * it.
 */
import { blob, box, fade, glow, line, many, oval, type Pen, shape } from './paint.ts';
import type { Chance } from './scenery.ts';

/** Memories are painted in the browns of old photographs, 320 by 240. */
const [dark, mid, light, pale] = ['#3a2a1a', '#8a6a42', '#d8bc8a', '#f4e4bc'];

/**
 * A figure stands with its feet at `y`, and its parts are shares of `size`, so it grows as a
 * whole. With `y` 200 and `size` 100 the shoulders come at 138, the middle of the head at 123 and
 * the crown at about 108. It has no arms; stills that need them draw lines of their own.
 */
const person = (pen: Pen, x: number, y: number, size: number, tone = dark, hasTails = true) => {
  shape(
    pen,
    [
      [x - size * 0.2, y],
      [x - size * 0.11, y - size * 0.62],
      [x + size * 0.11, y - size * 0.62],
      [x + size * 0.2, y],
    ],
    tone,
  );
  oval(pen, x, y - size * 0.77, size * 0.12, size * 0.145, tone);
  if (!hasTails) return;
  line(
    pen,
    [
      [x - size * 0.08, y - size * 0.86],
      [x - size * 0.21, y - size * 0.7],
      [x - size * 0.17, y - size * 0.42],
    ],
    tone,
    size * 0.06,
  );
  line(
    pen,
    [
      [x + size * 0.08, y - size * 0.86],
      [x + size * 0.21, y - size * 0.7],
      [x + size * 0.17, y - size * 0.42],
    ],
    tone,
    size * 0.06,
  );
};
const ground = (pen: Pen, y: number, tone = mid) => box(pen, 0, y, 320, 240 - y, tone);
/**
 * The heel is at `x`, the toe points to the right, and `size` is both the height and the length.
 * The sole goes 3 below `y`.
 */
const boot = (pen: Pen, x: number, y: number, size: number, tone = dark) => {
  blob(
    pen,
    [
      [x, y - size],
      [x + size * 0.5, y - size],
      [x + size * 0.5, y - size * 0.3],
      [x + size, y - size * 0.2],
      [x + size * 1.02, y],
      [x, y],
    ],
    tone,
    '#1c1208',
    1.5,
  );
  box(pen, x, y, size, 3, '#1c1208');
};
/**
 * Fills everything from `top` down, so it goes before whatever stands in the water. A ripple takes
 * three draws, for x, y and tone; with `top` 140 and a draw of 0.5 it lies at 190.
 */
const river = (pen: Pen, top: number, r: Chance) => {
  ground(pen, top, mid);
  many(60, () => {
    const [x, y] = [r() * 320, top + r() * (240 - top)];
    line(
      pen,
      [
        [x, y],
        [x + 14, y - 3],
        [x + 30, y],
      ],
      r() < 0.5 ? light : dark,
      1.5,
    );
  });
};

export const STILLS: Readonly<Record<string, (pen: Pen, r: Chance) => void>> = {
  bark: (pen, r) => {
    ground(pen, 120);
    blob(
      pen,
      [
        [60, 240],
        [120, 160],
        [200, 130],
        [210, 138],
        [150, 180],
        [120, 240],
      ],
      light,
    );
    // The two ends are drawn apart, so the strokes slant by chance. The last two digits of the
    // colour are its opacity, 68 of 255, which only tints the ground.
    many(20, () =>
      line(
        pen,
        [
          [r() * 320, 130 + r() * 100],
          [r() * 320, 128 + r() * 100],
        ],
        '#6c503044',
        1,
      ),
    );
    blob(
      pen,
      [
        [136, 168],
        [176, 168],
        [168, 182],
        [144, 182],
      ],
      dark,
    );
    line(
      pen,
      [
        [156, 168],
        [156, 136],
      ],
      dark,
      2,
    );
    shape(
      pen,
      [
        [158, 138],
        [158, 162],
        [176, 160],
      ],
      pale,
    );
    // The feet are at nearly the same height, 140 and 144, so sizes of 96 and 54 read as tall and
    // small, not as near and far.
    person(pen, 64, 140, 96, dark, true);
    person(pen, 96, 144, 54);
  },
  bridge: (pen, r) => {
    river(pen, 140, r);
    blob(
      pen,
      [
        [20, 120],
        [160, 70],
        [300, 120],
        [300, 140],
        [160, 96],
        [20, 140],
      ],
      dark,
    );
    // 3.1 is just short of pi, so the sine bends the row of posts into an arch: the first has its
    // foot at 112, the fifth at 82, the ninth at about 111 again.
    many(9, (at) =>
      line(
        pen,
        [
          [40 + at * 30, 112 - Math.sin((at / 8) * 3.1) * 30],
          [40 + at * 30, 86 - Math.sin((at / 8) * 3.1) * 30],
        ],
        dark,
        3,
      ),
    );
    person(pen, 170, 184, 66);
    blob(
      pen,
      [
        [196, 176],
        [216, 176],
        [212, 184],
        [200, 184],
      ],
      pale,
    );
  },
  apple: (pen) => {
    box(pen, 0, 0, 320, 160, light);
    box(pen, 232, 34, 62, 126, mid);
    box(pen, 240, 42, 46, 118, dark);
    // Begins at 160, exactly where the wall, the door frame (34 + 126) and the door (42 + 118)
    // end.
    ground(pen, 160);
    boot(pen, 246, 176, 17);
    boot(pen, 270, 176, 17);
    person(pen, 66, 196, 92);
    person(pen, 120, 198, 98);
    person(pen, 190, 200, 156, dark, false);
    // A slice for each, and they all make the same face.
    for (const [x, y, turn] of [
      [88, 128, 0.5],
      [100, 124, -0.5],
      [164, 112, 0.3],
    ] as const) {
      // The dark oval is larger by 1 and lies 2 lower, which leaves a rim under the pale slice.
      oval(pen, x, y, 11, 6, '#1c1208', turn);
      oval(pen, x, y - 2, 10, 5, pale, turn);
    }
  },
  boots: (pen, r) => {
    ground(pen, 170);
    box(pen, 0, 0, 320, 170, light);
    many(8, (at) =>
      line(
        pen,
        [
          [at * 44, 0],
          [at * 44, 170],
        ],
        mid,
        2,
      ),
    );
    boot(pen, 90, 190, 60);
    boot(pen, 176, 192, 60);
    // These are the middles of the two shafts: a shaft is half as wide as its boot is long, so the
    // first runs from 90 to 120 and opens at 190 - 60 = 130. Whoever moves a boot has to move its
    // number here as well.
    for (const x of [104, 190]) {
      oval(pen, x, 131, 14, 4, pale);
      many(5, () =>
        line(
          pen,
          [
            [x + r() * 20 - 10, 120 - r() * 20],
            [x + r() * 20 - 10, 126 - r() * 20],
          ],
          pale,
          2,
        ),
      );
    }
  },
  rain: (pen, r) => {
    ground(pen, 150);
    // `at % 2` sets every other figure 12 lower and takes its tails away, while `at % 3` gives
    // sizes of 64, 72 and 80, so the row does not look stamped.
    many(6, (at) => person(pen, 36 + at * 50, 180 + (at % 2) * 12, 64 + (at % 3) * 8, dark, at % 2 === 0));
    // Painted after the figures, to lie across them at about the height of their heads: the first
    // head has its middle at 180 - 64 * 0.77 = 131, and its piece spans 122 to 144.
    many(6, (at) =>
      blob(
        pen,
        [
          [24 + at * 50, 128],
          [50 + at * 50, 122],
          [54 + at * 50, 140],
          [28 + at * 50, 144],
        ],
        mid,
        dark,
        1,
      ),
    );
    many(150, () => {
      // A drop drifts 5 to the left as it falls, so some begin beyond the edge at 320 and still
      // wet the right border.
      const [x, y] = [r() * 330, r() * 240];
      line(
        pen,
        [
          [x, y],
          [x - 5, y + 15],
        ],
        pale,
        1,
      );
    });
  },
  rope: (pen, r) => {
    river(pen, 96, r);
    line(
      pen,
      [
        [0, 60],
        [90, 96],
        [154, 118],
      ],
      light,
      7,
    );
    // The same three points as the broad light line, now as a thin dark core; the two have to be
    // changed together.
    line(
      pen,
      [
        [0, 60],
        [90, 96],
        [154, 118],
      ],
      dark,
      1.5,
    );
    blob(
      pen,
      [
        [60, 84],
        [150, 104],
        [176, 118],
        [168, 130],
        [140, 124],
        [60, 106],
      ],
      dark,
    );
    // Comes after the dark arm and therefore lies on top where they meet, near x 176.
    blob(
      pen,
      [
        [260, 170],
        [200, 136],
        [176, 122],
        [186, 114],
        [216, 124],
        [270, 150],
      ],
      '#5c4028',
    );
    // The grip goes last, over both arms; a step of 3 across and 4 down lays the strokes slantwise
    // along the join.
    many(4, (at) =>
      line(
        pen,
        [
          [166 + at * 3, 114 + at * 4],
          [182 + at * 3, 118 + at * 4],
        ],
        pale,
        2,
      ),
    );
  },
  hand: (pen) => {
    box(pen, 0, 0, 320, 150, light);
    ground(pen, 150);
    box(pen, 20, 96, 10, 96, dark);
    box(pen, 28, 136, 184, 46, pale);
    box(pen, 34, 116, 66, 28, '#fff4d8');
    // `person` can only stand, so the one lying down is put together here: the head, one tail,
    // then a cover that hides the rest.
    oval(pen, 72, 112, 17, 16, dark);
    line(
      pen,
      [
        [62, 102],
        [40, 116],
        [38, 150],
      ],
      dark,
      7,
    );
    blob(
      pen,
      [
        [92, 132],
        [150, 124],
        [214, 134],
        [216, 190],
        [92, 190],
      ],
      mid,
      dark,
      2,
    );
    // After the cover, so that the arm rests on it.
    line(
      pen,
      [
        [104, 132],
        [140, 122],
        [182, 126],
      ],
      '#fff4d8',
      14,
    );
    // The bars are 14 high, just as the line of the arm is 14 wide, and every other one sits 2
    // lower to follow it loosely.
    many(5, (at) => box(pen, 112 + at * 14, 117 + (at % 2) * 2, 2, 14, mid));
    person(pen, 262, 214, 168, dark, false);
    // An arm for the standing figure. It begins a little below the shoulders, which are at 214 -
    // 168 * 0.62 = 110, and ends beside the pale oval.
    line(
      pen,
      [
        [244, 132],
        [190, 100],
        [116, 100],
      ],
      dark,
      7,
    );
    oval(pen, 106, 101, 11, 6, '#1c1208');
    oval(pen, 106, 99, 9, 4, pale);
  },
  spoon: (pen, r) => {
    ground(pen, 110, '#5c4028');
    // Five draws for each: x, y, both radii and the tone. The middles start at 120 and the height
    // stays below 7, so none sticks out over the horizon at 110.
    many(60, () => oval(pen, r() * 320, 120 + r() * 110, 5 + r() * 8, 3 + r() * 4, r() < 0.5 ? dark : mid));
    line(
      pen,
      [
        [210, 40],
        [170, 130],
      ],
      pale,
      7,
    );
    oval(pen, 164, 144, 13, 20, pale, 0.4);
    many(5, (at) => {
      const x = 50 + at * 20;
      line(
        pen,
        [
          [x, 180],
          [x, 156],
        ],
        light,
        3,
      );
      // `side` mirrors both the offset and the tilt: the stem at 50 gets its leaves at 43 and 57.
      for (const side of [-1, 1]) oval(pen, x + side * 7, 160, 7, 4, light, side * 0.5);
    });
  },
  mint: (pen) => {
    ground(pen, 150);
    blob(
      pen,
      [
        [110, 96],
        [200, 96],
        [192, 168],
        [120, 168],
      ],
      pale,
      dark,
      3,
    );
    oval(pen, 155, 98, 45, 10, mid);
    line(
      pen,
      [
        [200, 110],
        [226, 120],
        [196, 150],
      ],
      pale,
      8,
    );
    // The index is also the angle, from 0 to 3 radians, so no two leaves lie alike.
    many(4, (at) => oval(pen, 132 + at * 16, 96 + (at % 2) * 4, 10, 4, '#6c7a3c', at));
    // Adding `aa` makes the steam about two thirds opaque. This works only as long as `pale` is a
    // colour of six hex digits.
    many(3, (at) =>
      line(
        pen,
        [
          [134 + at * 20, 76],
          [128 + at * 20, 54],
          [138 + at * 20, 30],
        ],
        `${pale}aa`,
        4,
      ),
    );
    box(pen, 250, 40, 40, 110, dark);
  },
  tea: (pen) => {
    ground(pen, 150);
    blob(
      pen,
      [
        [40, 130],
        [80, 130],
        [76, 164],
        [44, 164],
      ],
      pale,
      dark,
      2,
    );
    person(pen, 136, 190, 110);
    person(pen, 224, 190, 114, dark, false);
    line(
      pen,
      [
        [150, 128],
        [210, 84],
      ],
      pale,
      4,
    );
    line(
      pen,
      [
        [210, 128],
        [152, 84],
      ],
      pale,
      4,
    );
    // The two lines above cross at about 181, 106, and the light belongs on that spot.
    glow(pen, 181, 106, 28, pale, 0.9);
  },
  blade: (pen) => {
    box(pen, 0, 0, 320, 180, mid);
    many(8, (at) =>
      line(
        pen,
        [
          [at * 44, 0],
          [at * 44, 180],
        ],
        dark,
        2,
      ),
    );
    ground(pen, 180, dark);
    oval(pen, 160, 34, 5, 5, '#1c1208');
    line(
      pen,
      [
        [160, 34],
        [160, 58],
      ],
      dark,
      4,
    );
    line(
      pen,
      [
        [160, 58],
        [160, 134],
      ],
      pale,
      8,
    );
    // Covers the place at 58 where the dark line passes into the pale one.
    box(pen, 142, 54, 36, 7, dark);
    box(pen, 70, 164, 180, 14, light);
    // With their middles at 160 and a half height of 5 they just touch the board, whose top is at
    // 164.
    many(6, (at) => oval(pen, 96 + at * 26, 160, 6 + (at % 3) * 2, 5, at % 2 ? pale : dark));
  },
  lamp: (pen, r) => {
    box(pen, 0, 0, 320, 240, dark);
    ground(pen, 180, '#2a1c10');
    // The pales end at 110 + 76 = 186 and so does the post, at 60 + 126; both are sunk 6 into the
    // ground, which begins at 180.
    many(8, (at) => box(pen, 20 + at * 24, 110, 12, 76, mid));
    box(pen, 216, 60, 14, 126, mid);
    box(pen, 210, 40, 26, 30, pale);
    glow(pen, 223, 54, 130, pale, 0.85);
    // An oval looks the same after half a turn, so angles up to 3 radians are nearly all there
    // are.
    many(26, () => oval(pen, r() * 320, 170 + r() * 60, 5, 3, mid, r() * 3));
  },
  parcel: (pen) => {
    ground(pen, 150);
    shape(
      pen,
      [
        [70, 90],
        [250, 90],
        [270, 190],
        [50, 190],
      ],
      light,
    );
    shape(
      pen,
      [
        [70, 90],
        [100, 52],
        [280, 52],
        [250, 90],
      ],
      pale,
    );
    // `at` is a share of the width, 180 at the top and 220 at the bottom. For 0.2 the line runs
    // from 106 to 94, in keeping with the slanted sides.
    for (const at of [0.2, 0.4, 0.6, 0.8])
      line(
        pen,
        [
          [70 + at * 180, 90],
          [50 + at * 220, 190],
        ],
        dark,
        2,
      );
    boot(pen, 112, 92, 46);
    boot(pen, 176, 92, 46);
  },
  cell: (pen) => {
    box(pen, 0, 0, 320, 240, light);
    // Bricks of 54 by 26 on a grid of 58 by 30 leave gaps of 4, where the light wall shows as
    // mortar. Odd rows move by 28, about half a brick, and six rows reach 180, where the floor
    // begins.
    many(6, (row) =>
      many(6, (at) => box(pen, at * 58 + (row % 2) * 28 - 20, row * 30, 54, 26, at % 2 ? pale : '#e0cca0')),
    );
    ground(pen, 180);
    person(pen, 90, 200, 110, dark, false);
    boot(pen, 190, 204, 44);
    boot(pen, 240, 204, 44);
    many(7, (at) =>
      line(
        pen,
        [
          [150 + at * 8, 50],
          [148 + at * 8, 72],
        ],
        dark,
        2,
      ),
    );
  },
  dance: (pen) => {
    box(pen, 0, 0, 320, 240, dark);
    for (const x of [60, 160, 260]) glow(pen, x, 30, 90, pale, 0.7);
    ground(pen, 170, mid);
    person(pen, 138, 208, 130, light);
    person(pen, 186, 208, 140, '#6c4c30');
    // Joins the two dancers a little below their shoulders, which are at about 127 and 121.
    line(
      pen,
      [
        [140, 130],
        [162, 118],
        [186, 126],
      ],
      pale,
      5,
    );
  },
  hut: (pen, r) => {
    box(pen, 0, 0, 320, 240, dark);
    // The ends differ by only 4 in height but are drawn apart in x, so the streaks lie almost
    // level.
    many(70, () => {
      const y = r() * 240;
      line(
        pen,
        [
          [r() * 320, y],
          [r() * 320, y + 4],
        ],
        '#6c503066',
        1,
      );
    });
    shape(
      pen,
      [
        [90, 200],
        [90, 110],
        [160, 64],
        [230, 110],
        [230, 200],
      ],
      mid,
    );
    box(pen, 138, 120, 46, 40, pale);
    // The light goes before the two figures, or it would veil them. They stand on the lower edge
    // of the window, 120 + 40 = 160, and the taller one reaches up to about 125, still inside.
    glow(pen, 161, 140, 110, pale, 0.8);
    person(pen, 150, 160, 34, dark);
    person(pen, 174, 160, 38, dark, false);
  },
};

/** The paper on which they are painted. */
export const paper = (pen: Pen): void =>
  box(pen, 0, 0, 320, 240, fade(pen, [0, 0], [0, 240], ['#e0c898', '#c8a874', '#a8845a']));
