/*
 * Paints the places of the game on a layout of 640 by 480, one paint function for each id in a
 * table. A scene is built from back to front: sky or wall, distant shapes, ground, things near by,
 * and light, each call covering what lies under it. A single source of chance, r, is handed down
 * through a scene and its helpers, so they take numbers from it in the order of the calls. Colours
 * laid before shade are under it, while lanterns and glows painted later lie on top. The table is
 * read by art.ts, which makes one picture for each listed time.
 */
import { blob, box, fade, glow, line, many, oval, type Pen, shape } from './paint.ts';
import {
  boards,
  type Chance,
  cloud,
  fir,
  flames,
  flowers,
  hills,
  lantern,
  mist,
  planks,
  shade,
  sky,
  stones,
  type Time,
  tree,
  tufts,
  water,
  windowPane,
} from './scenery.ts';
import { TRAVEL } from './travel.ts';

export interface Background {
  place: string;
  /**
   * Needs at least one entry, and the order counts: the first stands in for a time that is not
   * listed.
   */
  times: readonly Time[];
  /**
   * Painted in layout units. Whoever changes globalAlpha has to set it back to 1, because the
   * calls that follow use whatever is left there.
   */
  paint(pen: Pen, time: Time, r: Chance): void;
}

/**
 * Shared by the trees of garden, gate, yard and river, so a change here shows in those four.
 */
const leaves = ['#22392e', '#3a5e40', '#7d9a52', '#40302a'];
/**
 * The deck lies at y: the hull hangs 24 * size below it and the upper works rise 30 * size above.
 * At y 66 with size 1.3 that is from 27 to about 97. The lamps span -60 to 65 sizes, inside the
 * narrowing hull.
 */
const barge = (pen: Pen, x: number, y: number, size: number, tone: string, lamp: string) => {
  shape(
    pen,
    [
      [x - 90 * size, y],
      [x + 84 * size, y],
      [x + 62 * size, y + 24 * size],
      [x - 66 * size, y + 24 * size],
    ],
    tone,
  );
  box(pen, x - 40 * size, y - 16 * size, 70 * size, 16 * size, tone);
  box(pen, x - 12 * size, y - 30 * size, 20 * size, 14 * size, tone);
  many(7, (at) => box(pen, x - 60 * size + at * 20 * size, y + 8 * size, 5 * size, 3 * size, lamp));
};
/**
 * The y is the ground. Sacks stand 17 apart but are 21 wide, so each next one covers the edge of
 * the one before. Chance lifts the left shoulder alone, from 22 to 30, which tilts the tops.
 */
const sacks = (pen: Pen, x: number, y: number, r: Chance) =>
  many(5, (at) =>
    blob(
      pen,
      [
        [x + at * 17 - 10, y],
        [x + at * 17 - 8, y - 22 - r() * 8],
        [x + at * 17 + 8, y - 22],
        [x + at * 17 + 11, y],
      ],
      '#b59a6c',
      '#5a442c',
    ),
  );
/**
 * The y is the ground and the house grows upwards from it. The garden house, at y 280 with w 150
 * and h 74, has its eaves at 206 and its ridge at 143, as the roof adds 0.42 of the width.
 */
const house = (
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  [wall, roof, lit]: readonly [wall: string, roof: string, lit: string],
) => {
  box(pen, x, y - h, w, h, wall);
  // Black at under a fifth of full strength darkens the right side of the wall, whatever the wall
  // colour is. The windows end at 0.77 of the width, just short of it.
  box(pen, x + w * 0.8, y - h, w * 0.2, h, '#00000030');
  shape(
    pen,
    [
      [x - 8, y - h],
      [x + w / 2, y - h - w * 0.42],
      [x + w + 8, y - h],
    ],
    roof,
  );
  const [wide, high] = [w * 0.17, h * 0.22];
  for (const side of [0.16, 0.6]) {
    // The frame is simply a larger dark box, 2 wider on each side, which the lit pane then covers
    // except for its rim.
    box(pen, x + w * side - 2, y - h * 0.74 - 2, wide + 4, high + 4, '#2c211c');
    box(pen, x + w * side, y - h * 0.74, wide, high, lit);
    box(pen, x + w * side + wide / 2 - 1, y - h * 0.74, 2, high, '#2c211c');
  }
};
const shelf = (pen: Pen, x: number, y: number, w: number, tones: readonly string[], r: Chance) => {
  // No step in the head of the loop, as the width of each thing decides it. A step is at least 5,
  // so the loop always ends.
  for (let at = x + 3; at < x + w - 8; ) {
    const wide = 4 + r() * 8;
    const high = 14 + r() * 14;
    box(pen, at, y - high, wide, high, tones[Math.floor(r() * tones.length)]!);
    // About one thing in ten is followed by a wider gap, 13 instead of 1, so the row does not look
    // packed.
    at += wide + 1 + (r() < 0.1 ? 12 : 0);
  }
  box(pen, x, y, w, 5, '#4a3224');
};
const ribs = (pen: Pen, tone: string, light: string) => {
  for (const [at, x] of [40, 128, 236, 404, 512, 600].entries()) {
    // Symmetrical about the middle: the six widths come out as 21, 23, 25, 25, 23 and 21. They run
    // down to 330, and the floor of the ramp, painted later from 328, hides their ends.
    const width = 26 - Math.abs(at - 2.5) * 2;
    shape(
      pen,
      [
        [x, 0],
        [x + width, 0],
        [x + width - 6, 330],
        [x - 4, 330],
      ],
      tone,
    );
    box(pen, x, 0, 3, 330, light);
  }
};

/** Driftwood, a boat that has given up, and gulls. */
function flotsam(pen: Pen): void {
  line(
    pen,
    [
      [70, 404],
      [140, 386],
      [200, 396],
    ],
    '#6c5c50',
    9,
  );
  // The branch starts at 150, 388, which lies on the trunk painted just before, so the two join
  // without a gap.
  line(
    pen,
    [
      [150, 388],
      [172, 366],
    ],
    '#6c5c50',
    5,
  );
  blob(
    pen,
    [
      [440, 330],
      [470, 366],
      [590, 366],
      [624, 326],
      [590, 346],
      [480, 348],
    ],
    '#5c6c74',
    '#2c383c',
    3,
  );
  // Painted after the hull, so the foot of the mast at 350 shows in front of it.
  line(
    pen,
    [
      [526, 350],
      [530, 250],
    ],
    '#4c4038',
    4,
  );
  line(
    pen,
    [
      [484, 120],
      [490, 114],
      [496, 120],
      [502, 114],
      [508, 120],
    ],
    '#5c6064',
    2,
  );
  // The same bird as the one before, 300 further left and 30 higher, and 20 wide instead of 24.
  line(
    pen,
    [
      [184, 90],
      [189, 85],
      [194, 90],
      [199, 85],
      [204, 90],
    ],
    '#5c6064',
    2,
  );
}

/**
 * TRAVEL is spread first, so an id repeated below would replace its entry there. The ids are also
 * parts of file names and are passed to chance, so renaming one changes both.
 */
export const BACKGROUNDS: Readonly<Record<string, Background>> = {
  ...TRAVEL,
  garden: {
    place: 'Сад у Дома у воды',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      sky(pen, time, 260, r);
      hills(pen, 218, 34, '#7f9a8a', r);
      hills(pen, 244, 22, '#5c8068', r);
      box(pen, 0, 262, 640, 218, fade(pen, [0, 262], [0, 480], ['#6f9158', '#3d5c38']));
      // The lit colour is chosen by time: dull panes by day, yellow ones in the evening and at
      // night. The house is still under shade afterwards.
      house(pen, 396, 280, 150, 74, ['#d9c8a0', '#8a5a44', time === 'day' ? '#5a6a70' : '#ffd070']);
      box(pen, 456, 236, 22, 44, '#5c3d2c');
      // The far end, 458 to 476 at y 280, meets the foot of the door, which spans 456 to 478. The
      // near end is 170 wide, which makes the path come towards the viewer.
      shape(
        pen,
        [
          [250, 480],
          [420, 480],
          [476, 280],
          [458, 280],
        ],
        '#c9b58a',
      );
      many(60, () => oval(pen, 300 + r() * 150, 300 + r() * 180, 3, 1.5, '#a8946c'));
      // Nearer beds are larger: from first to last row the thickness goes from 9 to 18, the length
      // from 210 to 258, and the plants from 6 to 15.
      for (const [row, y] of [300, 330, 368, 416].entries()) {
        box(pen, 0, y, 210 + row * 16, 9 + row * 3, '#5a4230');
        many(22, (at) => {
          const x = at * 11 + r() * 6;
          const size = 6 + row * 3;
          line(
            pen,
            [
              [x, y + 2],
              [x - size * 0.5, y - size],
            ],
            '#4f8a4c',
            2.5,
          );
          line(
            pen,
            [
              [x, y + 2],
              [x + size * 0.5, y - size * 0.8],
            ],
            '#86b45c',
            2,
          );
        });
      }
      tree(pen, 96, 306, 210, leaves, r);
      tree(pen, 592, 330, 250, leaves, r);
      // Has to follow the tree at 592, since these red dots are scattered over its crown and would
      // otherwise vanish under the leaves.
      many(16, () => oval(pen, 520 + r() * 130, 80 + r() * 120, 4, 4, '#c8503c'));
      tufts(pen, 200, 300, ['#4c7440', '#7f9f50', '#a6b765'], r);
      flowers(pen, 70, 330, ['#e8dc9c', '#d88a9c', '#c8d8f0'], r);
      // Dividing line of the scene: what is above is subject to shade, while the lantern and the
      // glow at the door are added over it.
      shade(pen, time);
      lantern(pen, 378, 262, '#ffc867', 0.9);
      if (time !== 'day') glow(pen, 470, 250, 130, '#ffb050', 0.5);
    },
  },
  gate: {
    place: 'Калитка',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      sky(pen, time, 250, r);
      hills(pen, 200, 46, '#748f9c', r);
      hills(pen, 232, 26, '#587868', r);
      water(pen, 246, ['#86a8b0', '#4c7484'], '#e8f0e0', r, 300);
      box(pen, 0, 296, 640, 184, fade(pen, [0, 296], [0, 480], ['#74905a', '#3a5436']));
      shape(
        pen,
        [
          [210, 480],
          [430, 480],
          [344, 298],
          [300, 298],
        ],
        '#c8b48c',
      );
      for (let x = -10; x < 650; x += 26) {
        // Leaves the gateway open. Posts at 276, 302, 328, 354 and 380 are skipped; 250 still
        // passes the test and is painted.
        if (x > 252 && x < 388) continue;
        box(pen, x, 232, 14, 108, '#8a6a4c');
        box(pen, x, 232, 4, 108, '#b08c62');
        shape(
          pen,
          [
            [x, 232],
            [x + 7, 222],
            [x + 14, 232],
          ],
          '#8a6a4c',
        );
      }
      box(pen, 0, 258, 258, 8, '#6e5038');
      box(pen, 388, 258, 252, 8, '#6e5038');
      // The pillars span 248 to 274 and 384 to 410. Coming after the fence, they cover the rail
      // ends at 258 and 388 and the post at 250.
      for (const x of [248, 384]) stones(pen, [x, 196, 26, 150], ['#5a544c', '#9a9284', '#86807a', '#a8a090'], r, 18);
      // Hung at 274, the edge of the left pillar. The free side is 96 high against 102 at the
      // pillar, so the gate looks swung open, away from the viewer.
      shape(
        pen,
        [
          [274, 238],
          [312, 250],
          [312, 346],
          [274, 340],
        ],
        '#a88058',
      );
      // The tops of the lines drop 3 for every 9 across, close to the slope of the gate itself,
      // which falls 12 over 38.
      many(4, (at) =>
        line(
          pen,
          [
            [279 + at * 9, 240 + at * 3],
            [279 + at * 9, 340 + at],
          ],
          '#6e4c34',
          2,
        ),
      );
      line(
        pen,
        [
          [276, 334],
          [310, 254],
        ],
        '#6e4c34',
        4,
      );
      tree(pen, 74, 300, 240, leaves, r);
      tufts(pen, 190, 320, ['#49703c', '#88a356'], r);
      shade(pen, time);
      // The right pillar has its top at 196 and its middle at 397, so this light sits just above
      // it.
      lantern(pen, 396, 186, '#ffc867', 1);
    },
  },
  market: {
    place: 'Рынок Велкара',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      // By day the market has its own dusty colours; undefined leaves the choice to sky at other
      // times.
      sky(pen, time, 230, r, time === 'day' ? ['#8e8a90', '#c4b49c', '#e6d2a4'] : undefined);
      barge(pen, 420, 66, 1.3, '#4a4650', '#f0b060');
      // Houses start 76 apart and are 66 to 86 wide, so some neighbours overlap and others leave a
      // gap, with the later house in front.
      many(9, (at) =>
        house(pen, at * 76 - 30, 262, 66 + r() * 20, 66 + r() * 70, [
          ['#a8826a', '#b89878', '#8c7068'][at % 3]!,
          '#5c4640',
          '#e8c078',
        ]),
      );
      box(pen, 0, 258, 640, 222, fade(pen, [0, 258], [0, 480], ['#b09a7c', '#6c5848']));
      many(120, () => {
        // The power below 1 pushes patches towards the viewer: a draw of 0.5 becomes about 0.62
        // and lands near y 397 instead of 373. The sizes below grow with y for the same depth.
        const y = 268 + r() ** 0.7 * 210;
        pen.globalAlpha = 0.3;
        oval(pen, r() * 640, y, 6 + (y - 260) * 0.1, 2 + (y - 260) * 0.02, r() < 0.5 ? '#d4c09c' : '#4c3c34');
        pen.globalAlpha = 1;
      });
      for (const [at, [x, tone]] of (
        [
          [-30, '#b0503c'],
          [150, '#c8a44c'],
          [400, '#5c8078'],
          [540, '#9c5a74'],
        ] as const
      ).entries()) {
        // Every second stall stands 22 lower. Its parts are all placed from this y, and the
        // counter, painted after the poles, covers their feet.
        const y = 300 + (at % 2) * 22;
        box(pen, x + 8, y - 60, 5, 90, '#4c3628');
        box(pen, x + 128, y - 60, 5, 90, '#4c3628');
        shape(
          pen,
          [
            [x - 6, y - 56],
            [x + 18, y - 92],
            [x + 126, y - 92],
            [x + 148, y - 56],
          ],
          tone,
        );
        // The stripes step 28 along the lower edge but 23 along the upper, because the awning
        // narrows from 154 to 108. Equal steps would make them run off its slanting sides.
        many(5, (stripe) =>
          shape(
            pen,
            [
              [x + 6 + stripe * 28, y - 56],
              [x + 26 + stripe * 23, y - 92],
              [x + 36 + stripe * 23, y - 92],
              [x + 20 + stripe * 28, y - 56],
            ],
            '#efe0bc',
          ),
        );
        box(pen, x, y - 4, 142, 36, '#7c5a40');
        many(17, (thing) =>
          oval(
            pen,
            x + 8 + thing * 8,
            y - 7 - r() * 3,
            6,
            5,
            ['#c86a3c', '#8aa04c', '#d8b85c', '#a04c4c'][Math.floor(r() * 4)]!,
          ),
        );
      }
      shade(pen, time);
      if (time !== 'day') for (const x of [60, 250, 470, 600]) lantern(pen, x, 226, '#ffb458', 0.7);
    },
  },
  tunnels: {
    place: 'Старые штольни',
    times: ['night'],
    paint(pen, _time, r) {
      box(pen, 0, 0, 640, 480, '#17131a');
      blob(
        pen,
        [
          [120, 70],
          [320, 20],
          [520, 70],
          [560, 330],
          [420, 400],
          [220, 400],
          [80, 330],
        ],
        fade(pen, [0, 20], [0, 400], ['#4a3c3c', '#2a2228']),
      );
      // The dark end of the tunnel, laid over the lighter hollow; the timber and track painted
      // next lead the eye into it.
      blob(
        pen,
        [
          [236, 130],
          [320, 104],
          [404, 130],
          [420, 280],
          [320, 296],
          [220, 280],
        ],
        '#0c0a10',
      );
      many(150, () => {
        // 6.3 is just over a full turn. With far from 190 to 350, flattened to three quarters in
        // height, the stones form an oval ring and keep out of the middle.
        const angle = r() * 6.3;
        const far = 190 + r() * 160;
        oval(
          pen,
          320 + Math.cos(angle) * far,
          220 + Math.sin(angle) * far * 0.75,
          8 + r() * 20,
          5 + r() * 10,
          r() < 0.5 ? '#3c3034' : '#241c22',
        );
      });
      for (const [side, depth] of [
        [-1, 0],
        [1, 0],
        [-1, 1],
        [1, 1],
      ] as const) {
        // Depth 0 puts props at 100 and 540, 20 wide and 320 high; depth 1 puts them at 190 and
        // 450, 12 wide and 220 high. The two beams that follow cross their tops.
        const x = 320 + side * (220 - depth * 90);
        box(pen, x - 9 + depth * 3, 70 + depth * 44, 20 - depth * 8, 320 - depth * 100, '#5c4030');
        box(pen, x - 9 + depth * 3, 70 + depth * 44, 4, 320 - depth * 100, '#866044');
      }
      box(pen, 88, 62, 464, 20, '#6a4a36');
      box(pen, 184, 112, 272, 12, '#4c3628');
      shape(
        pen,
        [
          [210, 480],
          [430, 480],
          [340, 288],
          [300, 288],
        ],
        '#332a2c',
      );
      // The rails run from 184 apart at the bottom to 28 apart at y 290, narrowing the same way as
      // the track bed under them.
      for (const side of [-1, 1])
        line(
          pen,
          [
            [320 + side * 92, 480],
            [320 + side * 14, 290],
          ],
          '#8a8088',
          4,
        );
      // Sleepers stay centred on 320 while the square of at spreads them: the first is at y 298
      // and 32 wide, the last near 445 and 208 wide.
      many(9, (at) => box(pen, 320 - 16 - at * 11, 298 + at * at * 2.3, 32 + at * 22, 3 + at, '#4a3426'));
      lantern(pen, 200, 128, '#ffb050', 0.9);
      glow(pen, 200, 140, 260, '#c07030', 0.4);
    },
  },
  mine: {
    place: 'Штольня «Блеск Бренна»',
    times: ['night'],
    paint(pen, _time, r) {
      box(pen, 0, 0, 640, 480, fade(pen, [0, 0], [0, 480], ['#100e22', '#2c2040', '#1c1628']));
      hills(pen, 230, 80, '#1b1730', r, 8);
      many(34, () => {
        const [x, y] = [r() * 640, 40 + r() * 300];
        const size = 10 + r() * 34;
        const tone = ['#5ad0d8', '#7a90f0', '#c884e0', '#68e0b0'][Math.floor(r() * 4)]!;
        // Moves the tip up to half the height to either side. The inner corners take a part of it,
        // so the crystal bends instead of just sliding over.
        const lean = (r() - 0.5) * size;
        shape(
          pen,
          [
            [x - size * 0.2, y + size * 0.3],
            [x + lean * 0.6 - size * 0.08, y - size * 0.6],
            [x + lean, y - size],
            [x + lean * 0.8 + size * 0.14, y - size * 0.5],
            [x + size * 0.22, y + size * 0.3],
          ],
          tone,
        );
        // Shares the tip and the right foot with the crystal; the half-clear white brightens one
        // face of it, whatever its tone.
        shape(
          pen,
          [
            [x, y + size * 0.3],
            [x + lean, y - size],
            [x + size * 0.22, y + size * 0.3],
          ],
          '#ffffff44',
        );
        // The glow grows with the crystal, from 26 to about 114, and is painted at once, so later
        // crystals stand in front of it.
        glow(pen, x, y - size * 0.3, size * 2.6, tone, 0.34);
      });
      // Crystals can reach about 13 below 340, and the floor, starting at 342, cuts those feet off
      // evenly.
      box(pen, 0, 342, 640, 138, fade(pen, [0, 342], [0, 480], ['#33294a', '#16121f']));
      for (const x of [90, 230, 452]) {
        shape(
          pen,
          [
            [x, 330],
            [x + 74, 330],
            [x + 64, 374],
            [x + 10, 374],
          ],
          '#5c4a44',
        );
        // The load sits at 328, over the rim at 330, so it has to follow the body of the cart. The
        // wheels come next, and the rail at 388 goes under them last.
        many(6, (at) => oval(pen, x + 12 + at * 10, 328, 8, 6, ['#5ad0d8', '#a0a8f0'][at % 2]!));
        oval(pen, x + 18, 378, 7, 7, '#2a2226');
        oval(pen, x + 56, 378, 7, 7, '#2a2226');
      }
      line(
        pen,
        [
          [0, 388],
          [640, 388],
        ],
        '#8a84a0',
        3,
      );
    },
  },
  cells: {
    place: 'Солёные камеры',
    times: ['day', 'night'],
    paint(pen, time, r) {
      stones(pen, [0, 0, 640, 330], ['#7a7c86', '#c4c8cc', '#b4bac4', '#d4d6d4', '#a8b0bc'], r, 58);
      // Salt streaks with random corners, at about an eighth of full strength so that the stones
      // show through. The floor painted next hides whatever falls below 326.
      many(40, () =>
        blob(
          pen,
          [
            [r() * 640, 300 + r() * 40],
            [r() * 640, 340],
            [r() * 640, 330],
          ],
          '#e8e8e022',
        ),
      );
      box(pen, 0, 326, 640, 154, fade(pen, [0, 326], [0, 480], ['#a4a8b0', '#5c6070']));
      many(70, () =>
        oval(pen, r() * 640, 332 + r() * 140, 5 + r() * 18, 2 + r() * 3, r() < 0.6 ? '#dcdedc' : '#7c8090'),
      );
      box(pen, 388, 74, 130, 254, '#20222c');
      box(pen, 396, 82, 114, 246, fade(pen, [396, 0], [510, 0], ['#565a6a', '#2c2e3a']));
      // Six bars 20 apart fill the opening from 400 to 507, inside its edges at 396 and 510. The
      // pale strip of 2 on the left makes them look round.
      many(6, (at) => {
        box(pen, 400 + at * 20, 80, 7, 248, '#3a3c46');
        box(pen, 400 + at * 20, 80, 2, 248, '#8a8c98');
      });
      box(pen, 388, 186, 130, 9, '#3a3c46');
      box(pen, 92, 58, 60, 34, '#dfe8ec');
      many(3, (at) => box(pen, 106 + at * 16, 56, 4, 38, '#3a3c46'));
      // The shaft of light begins exactly at the lower edge of the window, 92 to 152, and widens
      // to 140 on its way down to y 330.
      shape(
        pen,
        [
          [92, 92],
          [152, 92],
          [290, 330],
          [150, 330],
        ],
        '#f0f4ea22',
      );
      box(pen, 40, 282, 170, 12, '#6c5440');
      box(pen, 50, 294, 8, 40, '#4c3a2c');
      box(pen, 190, 294, 8, 40, '#4c3a2c');
      box(pen, 44, 270, 160, 14, '#8c8070');
      // Tally marks in groups of five: within a group they stand 8 apart, and groups start 48
      // apart. Mark 7 is the third of the second group, at 250 + 16 + 48 = 314. Nineteen marks
      // leave the last group one short.
      many(19, (at) =>
        line(
          pen,
          [
            [250 + (at % 5) * 8 + Math.floor(at / 5) * 48, 150],
            [248 + (at % 5) * 8 + Math.floor(at / 5) * 48, 174],
          ],
          '#565a66',
          2,
        ),
      );
      shade(pen, time, 0.9);
      // Centred on the window and painted after shade, so light still comes from there at night.
      glow(pen, 122, 76, 150, '#d8ecff', 0.45);
    },
  },
  ramp: {
    place: 'Рампа над ущельем',
    times: ['day', 'evening'],
    paint(pen, time, r) {
      sky(pen, time, 300, r, time === 'day' ? ['#8ab0c0', '#e0d4b0'] : undefined);
      hills(pen, 250, 70, '#9a8478', r, 9);
      hills(pen, 290, 60, '#6c5650', r, 12);
      box(pen, 0, 0, 640, 64, '#2c2c38');
      many(9, (at) => box(pen, at * 76, 0, 10, 64, '#44444f'));
      box(pen, 0, 60, 640, 5, '#7a7a88');
      ribs(pen, '#32323e', '#60606e');
      box(pen, 0, 328, 640, 152, fade(pen, [0, 328], [0, 480], ['#75757f', '#3a3a46']));
      // Slanting warning stripes, 30 wide and starting 60 apart, alternately dark and yellow. The
      // floor shows through between them.
      many(12, (at) =>
        shape(
          pen,
          [
            [at * 60 - 20, 328],
            [at * 60 + 10, 328],
            [at * 60 - 8, 344],
            [at * 60 - 38, 344],
          ],
          at % 2 ? '#d8a83c' : '#2c2a30',
        ),
      );
      blob(
        pen,
        [
          [250, 310],
          [320, 252],
          [400, 262],
          [452, 316],
          [430, 352],
          [280, 352],
        ],
        '#d8d2c0',
        '#3c3a40',
        3,
      );
      // Goes over the hull painted before it; the two red triangles after it overlap the hull at
      // 270 and 432, so they seem attached.
      blob(
        pen,
        [
          [330, 268],
          [372, 268],
          [388, 296],
          [336, 298],
        ],
        '#6aa8c8',
        '#2c3c48',
      );
      shape(
        pen,
        [
          [270, 340],
          [180, 366],
          [280, 362],
        ],
        '#b8402c',
      );
      shape(
        pen,
        [
          [432, 340],
          [520, 366],
          [420, 362],
        ],
        '#b8402c',
      );
      shade(pen, time, 0.8);
      for (const x of [150, 490]) lantern(pen, x, 92, '#ffd890', 0.8);
    },
  },
  house: {
    place: 'Кухня Дома у воды',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      planks(pen, 0, 320, ['#c4a478', '#bc9a6e', '#ceae82'], r, 40);
      box(pen, 0, 0, 640, 22, '#6a4a34');
      many(5, (at) => box(pen, 60 + at * 130, 0, 18, 44, '#7c5840'));
      boards(pen, 320, ['#94683f', '#6a4a30', '#b98c5c', '#4c3424'], r);
      // The windows, 80 to 184 and 448 to 552, stand equally far from the middle and leave room
      // for the hearth from 250 to 390.
      windowPane(pen, 80, 92, 104, 104, time);
      windowPane(pen, 448, 92, 104, 104, time);
      box(pen, 250, 116, 140, 204, '#a0654c');
      stones(pen, [250, 116, 140, 204], ['#7c4c3c', '#b4745a', '#a86a50', '#c08468'], r, 26);
      box(pen, 284, 218, 72, 62, '#1c1210');
      // The fire stands at 280, where the opening ends: 218 + 62. The two numbers have to move
      // together.
      flames(pen, 6, [292, 280, 10, 44], r);
      box(pen, 240, 104, 160, 14, '#5c3c2c');
      oval(pen, 322, 100, 26, 15, '#3a3a40');
      box(pen, 300, 82, 44, 18, '#4a4a52');
      // Two bunches hang at either side of the chimney from the same height, 46, one spreading
      // right from 414 and the other left from 214. Chance varies just the length.
      many(8, (at) => {
        line(
          pen,
          [
            [414 + at * 5, 46],
            [412 + at * 5, 84 + r() * 14],
          ],
          '#5c7c44',
          3,
        );
        line(
          pen,
          [
            [214 - at * 5, 46],
            [216 - at * 5, 76 + r() * 20],
          ],
          '#8a9a50',
          3,
        );
      });
      shelf(pen, 566, 150, 74, ['#b0503c', '#d8b070', '#5c7c8c', '#e8d8b0'], r);
      shelf(pen, 566, 206, 74, ['#7c8c5c', '#c87850', '#8c6c8c'], r);
      blob(
        pen,
        [
          [90, 352],
          [320, 336],
          [560, 352],
          [600, 400],
          [320, 420],
          [50, 400],
        ],
        '#b88a58',
        '#5a3c28',
        3,
      );
      // Every second plate stands 12 lower. The filling is smaller than the plate and 1 higher,
      // which leaves a rim showing all round.
      many(5, (at) => {
        oval(pen, 170 + at * 76, 366 + (at % 2) * 12, 17, 6, '#e8e0cc');
        oval(pen, 170 + at * 76, 365 + (at % 2) * 12, 12, 4, '#c87c3c');
      });
      shade(pen, time, 0.75);
      glow(pen, 320, 260, 230, '#ff9a40', 0.5);
      lantern(pen, 500, 60, '#ffd078', 0.8);
    },
  },
  yard: {
    place: 'Двор',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      sky(pen, time, 200, r);
      hills(pen, 178, 30, '#6c8a80', r);
      house(pen, 30, 290, 220, 120, ['#dccaa2', '#8c5c46', time === 'day' ? '#5c6c74' : '#ffd070']);
      house(pen, 424, 290, 190, 100, ['#d0bc94', '#7c5444', time === 'day' ? '#5c6c74' : '#ffc868']);
      box(pen, 0, 286, 640, 194, fade(pen, [0, 286], [0, 480], ['#b8a88a', '#786850']));
      many(150, () => {
        // Nearer stones are larger: about 6 across in these units at y 292, and nearly 29 at y
        // 478.
        const y = 292 + r() * 186;
        // Indexes like this one rely on r() staying below 1; at 1 the index would be 3, past the
        // end of the list.
        oval(
          pen,
          r() * 640,
          y,
          5 + (y - 280) * 0.12,
          2 + (y - 280) * 0.035,
          ['#cabb9c', '#9c8c70', '#8a7a60'][Math.floor(r() * 3)]!,
        );
      });
      // The well is built around x 324: stones from 276 to 372, posts at either side, the roof
      // peak and the rope in the middle. The rope stops at 250, just above the stones.
      stones(pen, [276, 254, 96, 40], ['#5c5850', '#9c9688', '#8a8478', '#aca494'], r, 20);
      box(pen, 286, 190, 6, 66, '#5c4030');
      box(pen, 356, 190, 6, 66, '#5c4030');
      shape(
        pen,
        [
          [272, 194],
          [324, 160],
          [376, 194],
        ],
        '#7c5444',
      );
      line(
        pen,
        [
          [324, 194],
          [324, 250],
        ],
        '#3c342c',
        2,
      );
      tree(pen, 596, 316, 190, leaves, r);
      // The line is tied between the houses, from the right wall of one at 30 + 220 = 250 to the
      // left wall of the other at 424, and sags to 186 between them.
      line(
        pen,
        [
          [250, 170],
          [330, 186],
          [424, 176],
        ],
        '#4c4038',
        2,
      );
      // Follows the line, so the cloths cover it where they hang. They are 18 wide and 26 apart,
      // alternately 26 and 34 long.
      many(6, (at) =>
        box(pen, 264 + at * 26, 180 + (at % 3), 18, 26 + (at % 2) * 8, ['#e8e0cc', '#c86c54', '#8ca4b4'][at % 3]!),
      );
      shade(pen, time);
      if (time !== 'day') for (const x of [252, 420]) lantern(pen, x, 212, '#ffc060', 0.8);
    },
  },
  roof: {
    place: 'Мокрая крыша',
    times: ['night'],
    paint(pen, time, r) {
      sky(pen, time, 300, r, ['#10162c', '#28345c', '#4a5a7c']);
      many(9, () => cloud(pen, r() * 640, 20 + r() * 110, 90, '#1c2440', r));
      hills(pen, 250, 44, '#1c2640', r);
      water(pen, 262, ['#2c3c60', '#1a2444'], '#8aa0d0', r, 330);
      shape(
        pen,
        [
          [0, 300],
          [640, 260],
          [640, 480],
          [0, 480],
        ],
        '#4c3844',
      );
      for (let row = 0; row < 9; row++) {
        for (let at = -1; at < 22; at++) {
          // Odd rows move by half a tile. The rise of 2 for every 32 is the slope of the roof
          // shape below, 40 over 640. Columns begin at -1 so that the left edge stays covered in
          // the moved rows.
          const [x, y] = [at * 32 + (row % 2) * 16, 296 + row * 24 - at * 2];
          // A tile is 27 high and rows are 24 apart, so going from the top row down lets each
          // lower row overlap the tips of the one above.
          blob(
            pen,
            [
              [x, y],
              [x + 30, y - 2],
              [x + 28, y + 20],
              [x + 15, y + 27],
              [x + 2, y + 20],
            ],
            ['#6a4a54', '#5c424e', '#74525a'][Math.floor(r() * 3)]!,
            '#2c2030',
            1.5,
          );
        }
      }
      box(pen, 486, 174, 54, 120, '#5a4450');
      box(pen, 480, 168, 66, 12, '#74586a');
      many(170, () => {
        // Drops slant 5 to the left, so they may begin as far out as 660; with 640 the right
        // margin would get less rain.
        const [x, y] = [r() * 660, r() * 480];
        pen.globalAlpha = 0.35;
        line(
          pen,
          [
            [x, y],
            [x - 5, y + 20],
          ],
          '#a8bce0',
          1,
        );
        pen.globalAlpha = 1;
      });
      glow(pen, 120, 320, 160, '#ffb050', 0.3);
    },
  },
  manor: {
    place: 'Дом коменданта',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      box(pen, 0, 0, 640, 330, fade(pen, [0, 0], [0, 330], ['#5c3c50', '#7c5464']));
      for (let x = 12; x < 640; x += 32) {
        // Stops before the panelling at 232: the last row of lozenges is at 198 and ends at 207.
        for (let y = 18; y < 230; y += 36) {
          pen.globalAlpha = 0.35;
          blob(
            pen,
            [
              [x, y - 9],
              [x + 7, y],
              [x, y + 9],
              [x - 7, y],
            ],
            '#b88a8c',
          );
          pen.globalAlpha = 1;
        }
      }
      box(pen, 0, 232, 640, 98, '#4a3028');
      // Eleven panels of 48, starting 60 apart, fill the width; the last one, from 606, runs out
      // of the picture.
      many(11, (at) => {
        box(pen, at * 60 + 6, 244, 48, 74, '#5c3e32');
        box(pen, at * 60 + 6, 244, 48, 3, '#8a6048');
      });
      boards(pen, 330, ['#6c4432', '#3c2820', '#8c5c40', '#2c1c18'], r);
      shape(
        pen,
        [
          [220, 480],
          [420, 480],
          [370, 330],
          [270, 330],
        ],
        '#8c2c3c',
      );
      // The gold border keeps 12 from the edge of the carpet at the bottom but 6 at the far end,
      // so it narrows together with the carpet. The second line mirrors it.
      line(
        pen,
        [
          [232, 480],
          [276, 332],
        ],
        '#d8a850',
        3,
      );
      line(
        pen,
        [
          [408, 480],
          [364, 332],
        ],
        '#d8a850',
        3,
      );
      windowPane(pen, 60, 60, 90, 140, time);
      windowPane(pen, 490, 60, 90, 140, time);
      box(pen, 258, 48, 124, 150, '#c8983c');
      // Inset by 10 on every side, which leaves the gold box as a frame. The sitter is then
      // painted in layers: face, hair, clothes, mouth.
      box(pen, 268, 58, 104, 130, fade(pen, [0, 58], [0, 188], ['#3c4c54', '#6c6448']));
      oval(pen, 320, 106, 20, 25, '#e0b088');
      blob(
        pen,
        [
          [296, 96],
          [320, 72],
          [344, 96],
          [348, 130],
          [336, 104],
          [304, 104],
          [292, 130],
        ],
        '#5c3424',
      );
      // Ends at 188, the lower edge of the canvas: 58 + 130. Anything lower would spill over the
      // frame.
      shape(
        pen,
        [
          [282, 188],
          [304, 138],
          [336, 138],
          [358, 188],
        ],
        '#a04c5c',
      );
      line(
        pen,
        [
          [312, 114],
          [320, 119],
          [328, 114],
        ],
        '#8c3c34',
        2,
      );
      shade(pen, time, 0.8);
      // Both lamps hang 110 from the middle, one at either side of the portrait.
      for (const x of [210, 430]) lantern(pen, x, 120, '#ffd48a', 0.9);
    },
  },
  cellar: {
    place: 'Погреб',
    times: ['night'],
    paint(pen, _time, r) {
      stones(pen, [0, 0, 640, 340], ['#241e1c', '#4c423c', '#443a36', '#564a42'], r, 40);
      box(pen, 0, 330, 640, 150, fade(pen, [0, 330], [0, 480], ['#4a3c32', '#241c18']));
      for (const y of [126, 206, 286]) {
        box(pen, 30, y, 230, 8, '#6a4a32');
        box(pen, 390, y, 220, 8, '#6a4a32');
        for (const left of [36, 396]) {
          // Eleven jars 19 apart take 204 from the first edge to the last, which fits both boards,
          // 230 and 220 long.
          many(11, (at) => {
            const tone = ['#a83c4c', '#c87c2c', '#7c4c7c', '#8c9a3c'][Math.floor(r() * 4)]!;
            box(pen, left + at * 19, y - 28, 14, 28, tone);
            box(pen, left + at * 19, y - 28, 4, 28, '#ffffff44');
            // The lid reaches from y - 33 to y - 27, one below the top of the jar, so no wall
            // shows between them.
            box(pen, left + at * 19 - 1, y - 33, 16, 6, '#d8c8a0');
          });
        }
      }
      // Three sacks 38 apart fill the gap between the shelves: they span 272 to 384, and the
      // boards end at 260 and begin at 390.
      many(3, (at) =>
        blob(
          pen,
          [
            [276 + at * 38, 330],
            [272 + at * 38, 290],
            [290 + at * 38, 274],
            [308 + at * 38, 290],
            [304 + at * 38, 330],
          ],
          '#7c5638',
          '#3c281c',
          3,
        ),
      );
      // This scene darkens itself with a half-clear box and not with shade. The alpha must be 1
      // again before the lantern, or its light would be halved too.
      pen.globalAlpha = 0.5;
      box(pen, 0, 0, 640, 480, '#0c0a14');
      pen.globalAlpha = 1;
      lantern(pen, 324, 90, '#ffb860', 1.1);
      glow(pen, 324, 120, 330, '#d88a40', 0.5);
    },
  },
  ballroom: {
    place: 'Большой зал',
    times: ['night'],
    paint(pen, time, r) {
      box(pen, 0, 0, 640, 320, fade(pen, [0, 0], [0, 320], ['#3c2c54', '#7c4c64', '#c88a6c']));
      for (const x of [30, 172, 314, 456, 598]) {
        box(pen, x - 14, 40, 28, 290, fade(pen, [x - 14, 0], [x + 14, 0], ['#e8d8b8', '#a88c78']));
        box(pen, x - 20, 30, 40, 14, '#f0e0c0');
      }
      // Each window starts 32 right of a column's middle, so with a width of 78 it has 18 of wall
      // on both sides.
      for (const x of [62, 204, 346, 488]) windowPane(pen, x, 80, 78, 170, time);
      boards(pen, 320, ['#c08a54', '#7c5034', '#e0b070', '#5c3c2c'], r);
      for (const [x, y] of [
        [320, 56],
        [130, 44],
        [510, 44],
      ] as const) {
        line(
          pen,
          [
            [x, 0],
            [x, y],
          ],
          '#d8a850',
          2,
        );
        many(9, (at) => {
          // Nine arms from -44 to 44. The outer ones end higher: y + 8 in the middle but y - 0.8
          // at the sides. The candles use the same curve, so they stay 5 above the ends.
          const off = (at - 4) * 11;
          line(
            pen,
            [
              [x, y - 12],
              [x + off, y + 8 - Math.abs(off) * 0.2],
            ],
            '#d8a850',
            2,
          );
          oval(pen, x + off, y + 3 - Math.abs(off) * 0.2, 2.5, 5, '#fff0b8');
        });
        glow(pen, x, y, 170, '#ffcf80', 0.55);
      }
      many(11, (at) => {
        const [x, y] = [40 + at * 58, 322 + (at % 3) * 9];
        const tone = ['#5c3450', '#34506c', '#6c5434', '#2c2c40'][at % 4]!;
        // The guests are slightly clear, so the hall shows through them. The alpha is set back at
        // the end of every turn, before the next guest or scene part.
        pen.globalAlpha = 0.85;
        shape(
          pen,
          [
            [x - 17, y],
            [x - 5, y - 42],
            [x + 5, y - 42],
            [x + 17, y],
          ],
          tone,
        );
        oval(pen, x, y - 50, 6, 8, '#c89878');
        // Hair lies 4 higher than the head and is painted over it, so the lower part of the face
        // stays open.
        oval(pen, x, y - 54, 7, 6, '#3c2824');
        pen.globalAlpha = 1;
      });
    },
  },
  attic: {
    place: 'Чердак над ламповой лавкой',
    times: ['evening', 'night'],
    paint(pen, time, r) {
      box(pen, 0, 0, 640, 480, '#3a2a28');
      shape(
        pen,
        [
          [0, 330],
          [0, 150],
          [230, 0],
          [410, 0],
          [640, 150],
          [640, 330],
        ],
        '#6c4e3c',
      );
      // The boards start 50 apart at the floor and end 13 apart at the top, from 230 to 399, which
      // keeps them inside the slanting roof painted before.
      many(14, (at) => {
        line(
          pen,
          [
            [at * 50 - 10, 330],
            [230 + at * 13, 0],
          ],
          '#4a3428',
          3,
        );
      });
      box(pen, 258, 60, 124, 270, '#7c5a44');
      boards(pen, 330, ['#8a6244', '#4c3428', '#a87c54', '#33231c'], r);
      // The sky is a fade inside the window shape itself, with night colours or evening ones, the
      // two times this place has.
      blob(
        pen,
        [
          [284, 84],
          [320, 66],
          [356, 84],
          [356, 150],
          [284, 150],
        ],
        fade(pen, [0, 70], [0, 150], time === 'night' ? ['#0e1634', '#34466e'] : ['#6c3c64', '#f0a05c']),
        '#2c1e18',
        6,
      );
      box(pen, 318, 70, 4, 80, '#2c1e18');
      // The threads differ in length in steps of 30: y goes 190, 220, 250 and then the same again.
      for (const [at, x] of [60, 118, 186, 452, 520, 580].entries()) {
        const y = 190 + (at % 3) * 30;
        line(
          pen,
          [
            [x, 0],
            [x, y - 16],
          ],
          '#2c2018',
          1.5,
        );
        // The second, fourth and sixth lamps are lit, and their indexes 1, 3 and 5 modulo 3 pick
        // three different colours. The others are painted as dark glass.
        if (at % 2) lantern(pen, x, y, ['#ffc060', '#8ad0d0', '#ff9a70'][at % 3]!, 0.9);
        else {
          blob(
            pen,
            [
              [x - 14, y + 8],
              [x - 9, y - 14],
              [x + 9, y - 14],
              [x + 14, y + 8],
            ],
            '#5c6c70',
            '#2c3438',
          );
        }
      }
      sacks(pen, 420, 356, r);
      box(pen, 60, 320, 150, 10, '#a07850');
      box(pen, 70, 330, 8, 50, '#6c4c34');
      box(pen, 194, 330, 8, 50, '#6c4c34');
      oval(pen, 110, 314, 10, 8, '#e0a860');
      box(pen, 140, 304, 22, 16, '#5c7c84');
      // Unlike in many places, the lit lamps come before shade and are under it too; the glow
      // after it is added over the result.
      shade(pen, time, 0.5);
      glow(pen, 118, 200, 200, '#ffb050', 0.35);
    },
  },
  ash: {
    place: 'Пепельная дорога',
    times: ['day', 'evening'],
    paint(pen, time, r) {
      // The sky here is a plain fade down to 300, and the ground starts at 296, so no seam shows
      // between them.
      box(
        pen,
        0,
        0,
        640,
        300,
        fade(
          pen,
          [0, 0],
          [0, 300],
          time === 'day' ? ['#6c5a58', '#b07c5c', '#e8b070'] : ['#3c2430', '#8c3c34', '#e8703c'],
        ),
      );
      many(12, () => cloud(pen, r() * 640, 20 + r() * 170, 120, '#54403e', r));
      hills(pen, 250, 60, '#6c4c48', r, 14);
      hills(pen, 284, 26, '#54403e', r, 4);
      box(pen, 0, 296, 640, 184, fade(pen, [0, 296], [0, 480], ['#8c7468', '#463a3c']));
      shape(
        pen,
        [
          [180, 480],
          [470, 480],
          [352, 296],
          [320, 296],
        ],
        '#a08878',
      );
      many(90, () => {
        // Streaks keep to the ground below 300 and, as their ends differ by at most 3 in height,
        // lie almost flat however long they are.
        const y = 300 + r() * 170;
        pen.globalAlpha = 0.4;
        line(
          pen,
          [
            [r() * 640, y],
            [r() * 640, y + (r() - 0.5) * 6],
          ],
          r() < 0.5 ? '#b49c8c' : '#3c3034',
          1,
        );
        pen.globalAlpha = 1;
      });
      for (const x of [70, 186, 500, 580]) {
        const high = 50 + r() * 60;
        line(
          pen,
          [
            [x, 312],
            [x + 4, 312 - high * 0.6],
            [x - 6, 312 - high],
          ],
          '#2c2226',
          6,
        );
        // The branch leaves the trunk at half its height, where the bent trunk is about 3 right of
        // x, and so it joins whatever height was drawn.
        line(
          pen,
          [
            [x + 3, 312 - high * 0.5],
            [x + 20, 312 - high * 0.85],
          ],
          '#2c2226',
          3,
        );
      }
      // Comes last, so the haze also lies over the dead trees and the far end of the road.
      mist(pen, 250, 130, '#d8a880', 0.45);
    },
  },
  shelter: {
    place: 'Хижина в бурю',
    times: ['night', 'day'],
    paint(pen, time, r) {
      planks(pen, 0, 330, ['#54403a', '#4a3834', '#5e4840'], r, 34);
      boards(pen, 330, ['#5a4238', '#2c201e', '#74564a', '#201614'], r);
      // The glows fall at odd multiples of 34, the number given to planks above: 34, 102, 170 and
      // so on to 510. Change both together.
      many(8, (at) => glow(pen, 34 * (at * 2 + 1), 80 + r() * 200, 26, '#ff8a4c', 0.5));
      box(pen, 434, 96, 130, 234, '#3a2a26');
      // Inset by 8 from the dark box, which remains as a frame: 434 + 8 = 442, and 130 - 16 = 114.
      doorBoards(pen, 442, 104, 114, 226);
      line(
        pen,
        [
          [434, 210],
          [566, 214],
        ],
        '#8a8078',
        8,
      );
      box(pen, 90, 190, 130, 140, '#3c3a3e');
      box(pen, 106, 226, 96, 60, '#140e0e');
      // Seven tongues 12 apart, from 112 to 198, stay inside the firebox. They stand on its floor
      // at 286, which is 226 + 60, and chance alters only the height of their tips.
      many(7, (at) =>
        shape(
          pen,
          [
            [112 + at * 12, 286],
            [118 + at * 12, 240 + r() * 20],
            [126 + at * 12, 286],
          ],
          at % 2 ? '#ffb040' : '#e0502c',
        ),
      );
      // The pipe ends at 190, where the stove begins, and shares its middle at x 155.
      box(pen, 138, 0, 34, 190, '#4a484e');
      box(pen, 250, 300, 170, 10, '#8a6244');
      box(pen, 262, 310, 9, 60, '#5a3e2e');
      box(pen, 400, 310, 9, 60, '#5a3e2e');
      oval(pen, 300, 296, 20, 7, '#d8a860');
      oval(pen, 362, 296, 12, 5, '#c8c0b0');
      // The one place in this scene where time matters: by day pale light is added, and the rest
      // is painted alike.
      if (time === 'day') for (const x of [60, 330, 610]) glow(pen, x, 120, 230, '#e8f0e0', 0.5);
      glow(pen, 154, 262, 300, '#ff8a3c', 0.7);
    },
  },
  forest: {
    place: 'Еловый распадок',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      box(pen, 0, 0, 640, 330, fade(pen, [0, 0], [0, 330], ['#4a6c70', '#8ab09c', '#d0d8a8']));
      // The far belt: small, pale and close together. The mist goes over it before the nearer,
      // darker belt is painted, so just these trees fade.
      many(26, (at) => fir(pen, at * 26 - 10 + r() * 12, 270 + r() * 12, 130 + r() * 60, '#5c8478', '#7c9c88'));
      mist(pen, 180, 130, '#dfe8d0', 0.6);
      many(13, (at) => fir(pen, at * 54 - 14 + r() * 20, 312 + r() * 14, 210 + r() * 70, '#2f5448', '#5a7c5c'));
      // Hides the feet of the second belt, which stand at 312 to 326. The two great firs at the
      // sides come after it and stand on the ground.
      box(pen, 0, 310, 640, 170, fade(pen, [0, 310], [0, 480], ['#54704a', '#26382c']));
      tufts(pen, 200, 320, ['#3c5c38', '#6c8a4c', '#8a7c48'], r);
      fir(pen, 40, 400, 430, '#173028', '#3c5c44');
      fir(pen, 610, 410, 460, '#173028', '#3c5c44');
      many(9, () => {
        // Kept between 130 and 510, so the mushrooms grow in the gap between the two great firs.
        // The cap covers the top of the stem.
        const [x, y] = [130 + r() * 380, 360 + r() * 90];
        box(pen, x - 2, y - 8, 5, 9, '#e8dcc0');
        blob(
          pen,
          [
            [x - 9, y - 7],
            [x, y - 17],
            [x + 10, y - 7],
          ],
          '#b8482c',
        );
      });
      shade(pen, time);
    },
  },
  shore: {
    place: 'Серый берег',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      sky(pen, time, 220, r, time === 'day' ? ['#8a9aa4', '#b8c0c0', '#dcd8cc'] : undefined);
      hills(pen, 208, 18, '#8a969c', r);
      water(pen, 214, ['#8ca0a8', '#5c7c88', '#7c949c'], '#e8ece4', r, 340);
      // The shape runs past the picture on the left, right and below, so that just its uneven
      // upper edge is seen as the shoreline.
      blob(
        pen,
        [
          [-30, 330],
          [160, 318],
          [330, 344],
          [520, 322],
          [680, 340],
          [680, 500],
          [-30, 500],
        ],
        fade(pen, [0, 320], [0, 480], ['#c0b8a8', '#8a8074']),
      );
      // Foam follows the bends of the sand 2 to 4 lower, so a change to that edge has to be
      // repeated here.
      line(
        pen,
        [
          [-10, 334],
          [160, 322],
          [330, 346],
          [520, 326],
          [650, 342],
        ],
        '#f0f0e8',
        5,
      );
      // Pebbles start at 354, below the lowest bend of the foam at 346.
      many(100, () =>
        oval(
          pen,
          r() * 640,
          354 + r() * 120,
          2 + r() * 8,
          1.5 + r() * 4,
          ['#94887c', '#d4ccbc', '#747068'][Math.floor(r() * 3)]!,
        ),
      );
      // Called before shade so that the wood, the boat and the birds darken with the shore.
      flotsam(pen);
      shade(pen, time);
    },
  },
  hut: {
    place: 'Дом Ольмы',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      planks(pen, 0, 330, ['#7c8c8c', '#728280', '#869694'], r, 36);
      boards(pen, 330, ['#8a7c6c', '#544a44', '#a09080', '#3c342e'], r);
      windowPane(pen, 250, 80, 140, 96, time);
      // A net in the corner, made of two sets of thirteen lines that draw closer as they go. The
      // last of the first set runs from 202, 20 to 198, 118, and the last of the second from 0,
      // 174 to 136, 172.
      for (let at = 0; at < 13; at++) {
        line(
          pen,
          [
            [10 + at * 16, 20],
            [30 + at * 14, 190 - at * 6],
          ],
          '#a89878',
          1.5,
        );
        line(
          pen,
          [
            [0, 30 + at * 12],
            [220 - at * 7, 40 + at * 11],
          ],
          '#a89878',
          1.5,
        );
      }
      many(7, (at) => oval(pen, 24 + at * 30, 196 - at * 9, 7, 7, ['#c8603c', '#d8a850'][at % 2]!));
      box(pen, 452, 170, 120, 160, '#50484a');
      box(pen, 470, 214, 84, 52, '#1a1212');
      // Stands on the floor of the firebox at 214 + 52 = 266.
      flames(pen, 6, [476, 266, 13, 38], r);
      box(pen, 496, 0, 30, 170, '#5c5456');
      many(5, (at) =>
        blob(
          pen,
          [
            [428 - at * 2, 70 + at * 22],
            [444, 62 + at * 22],
            [462, 70 + at * 22],
            [444, 78 + at * 22],
          ],
          '#9cb0b4',
          '#4c5c60',
          1.5,
        ),
      );
      // The cord reaches from 56 to 180, longer than the five fish beside it, which span 62 to
      // 166.
      line(
        pen,
        [
          [424, 56],
          [424, 180],
        ],
        '#4c4038',
        2,
      );
      box(pen, 90, 320, 220, 12, '#a88c6c');
      box(pen, 104, 332, 10, 60, '#6c5844');
      box(pen, 288, 332, 10, 60, '#6c5844');
      oval(pen, 160, 314, 20, 7, '#d8e0dc');
      oval(pen, 234, 312, 12, 9, '#c87850');
      shade(pen, time, 0.6);
      glow(pen, 512, 246, 250, '#ff9a48', 0.6);
    },
  },
  palace: {
    place: 'Там, где всё лежит',
    times: ['night'],
    paint(pen, _time, r) {
      box(pen, 0, 0, 640, 480, fade(pen, [0, 0], [0, 480], ['#1c1838', '#4a3c64', '#b08a8c']));
      many(7, (at) => {
        // Seven arches one inside another: the half-width goes from 300 to 84 and the peak from 40
        // down to 172, so they seem to lead away from the viewer.
        const size = 1 - at * 0.12;
        const [half, top] = [300 * size, 40 + at * 22];
        pen.globalAlpha = 0.75;
        // One closed band: up the outer left side, over the peak, down the right, then back along
        // the inner edge. The middle stays open, and the next arch is seen through it.
        shape(
          pen,
          [
            [320 - half, 480],
            [320 - half, top + 90 * size],
            [320, top],
            [320 + half, top + 90 * size],
            [320 + half, 480],
            [320 + half - 30 * size, 480],
            [320 + half - 30 * size, top + 104 * size],
            [320, top + 26 * size],
            [320 - half + 30 * size, top + 104 * size],
            [320 - half + 30 * size, 480],
          ],
          ['#34305c', '#544878', '#74608a'][at % 3]!,
        );
        pen.globalAlpha = 1;
      });
      // Painted over the legs of the arches, which all reach down to 480, so they appear to stand
      // in water from 380.
      water(pen, 380, ['#8a7490', '#2c2850'], '#f0d8c0', r);
      many(60, () => glow(pen, r() * 640, r() * 400, 5 + r() * 12, '#ffe0a8', 0.5));
      glow(pen, 320, 230, 190, '#ffd8a8', 0.6);
    },
  },
  city: {
    place: 'Хлебная улица',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      sky(pen, time, 250, r);
      for (const [x, y, size] of [
        [150, 60, 1.1],
        [480, 96, 0.8],
        [330, 34, 0.6],
      ] as const) {
        barge(pen, x, y, size, '#3c3c4a', '#ff7c4c');
        // A faint beam, at about a twelfth of full strength, from under the hull to y 300, three
        // times as wide at its end. The houses come later and stand in front of it.
        shape(
          pen,
          [
            [x - 30 * size, y + 24 * size],
            [x + 30 * size, y + 24 * size],
            [x + 90 * size, 300],
            [x - 90 * size, 300],
          ],
          '#ffe0a814',
        );
      }
      // Walls 60 wide start 62 apart, so the roofs, which stick out 8 on each side, overlap into
      // one row.
      many(12, (at) =>
        house(pen, at * 62 - 40, 288, 60, 100 + r() * 70, [
          ['#c09a7c', '#a8846c', '#d0b08c', '#94786c'][at % 4]!,
          '#644440',
          time === 'day' ? '#586068' : '#ffcc70',
        ]),
      );
      box(pen, 0, 284, 640, 196, fade(pen, [0, 284], [0, 480], ['#a89480', '#5c5048']));
      for (let row = 0; row < 11; row++) {
        // The square pushes rows apart towards the viewer: row 1 is at about 292, row 10 at 460.
        // Spacing grows with them from 22 to 62, and odd rows are shifted by 14.
        const y = 290 + row * row * 1.7;
        for (let x = -20 + (row % 2) * 14; x < 650; x += 22 + row * 4) {
          pen.globalAlpha = 0.5;
          oval(pen, x, y, 9 + row * 1.8, 2 + row * 0.8, ['#bca890', '#8c7c6c', '#c8b498'][Math.floor(r() * 3)]!);
          pen.globalAlpha = 1;
        }
      }
      box(pen, 270, 172, 110, 30, '#7c3c2c');
      // Centred at 325, the middle of the board behind it, which spans 270 to 380.
      blob(
        pen,
        [
          [300, 186],
          [325, 177],
          [350, 186],
          [325, 195],
        ],
        '#e0a458',
        '#8a5428',
      );
      sacks(pen, 420, 330, r);
      shade(pen, time);
      if (time !== 'day') for (const x of [60, 264, 392, 580]) lantern(pen, x, 226, '#ffbc60', 0.8);
    },
  },
  bakery: {
    place: 'Пекарня',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      stones(pen, [0, 0, 640, 330], ['#8a5c48', '#c8906c', '#bc845f', '#d49c78'], r, 34);
      boards(pen, 330, ['#a88058', '#6c4c34', '#c89c6c', '#4c3424'], r);
      blob(
        pen,
        [
          [196, 330],
          [190, 150],
          [320, 84],
          [450, 150],
          [444, 330],
        ],
        '#d8b48c',
        '#6c4430',
        4,
      );
      blob(
        pen,
        [
          [250, 280],
          [250, 212],
          [320, 180],
          [390, 212],
          [390, 280],
        ],
        '#1c100c',
        '#6c4430',
        5,
      );
      // The fire stands on the lower edge of the oven's mouth at 280, so it has to follow the dark
      // shape that it burns in.
      flames(pen, 9, [262, 280, 13, 44], r);
      windowPane(pen, 52, 80, 88, 96, time);
      for (const y of [130, 190, 250]) {
        box(pen, 480, y, 150, 8, '#7c5438');
        many(6, (at) => {
          // Loaves are 24 wide and 24 apart, so they touch, and each rests 2 above the board.
          const x = 494 + at * 24;
          blob(
            pen,
            [
              [x - 12, y - 2],
              [x - 8, y - 16],
              [x + 8, y - 16],
              [x + 12, y - 2],
            ],
            '#d89448',
            '#8a5428',
            1.5,
          );
          line(
            pen,
            [
              [x - 4, y - 13],
              [x + 2, y - 8],
            ],
            '#f4d49c',
            2,
          );
        });
      }
      // The counter top starts at 330, where the oven and the wall end, and covers that seam; the
      // darker front below gives it thickness.
      box(pen, 30, 330, 580, 16, '#c8a47c');
      box(pen, 30, 346, 580, 50, '#94704c');
      // Flour stays on the counter: from 40 to 600 across, and between 334 and 340, inside the
      // top's 16 of height.
      many(30, () => oval(pen, 40 + r() * 560, 334 + r() * 6, 8 * r() + 3, 2, '#f4ecdc'));
      shade(pen, time, 0.6);
      glow(pen, 320, 250, 280, '#ff9440', 0.6);
    },
  },
  citadel: {
    place: 'Цитадель',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      sky(pen, time, 300, r, time === 'day' ? ['#5c6478', '#98a0a8', '#d0c8b8'] : undefined);
      hills(pen, 290, 50, '#54586c', r, 8);
      for (const [x, w, h] of [
        [40, 90, 200],
        [170, 120, 260],
        [350, 140, 290],
        [540, 100, 220],
      ] as const) {
        shape(
          pen,
          [
            [x, 340],
            [x + 12, 340 - h],
            [x + w - 12, 340 - h],
            [x + w, 340],
          ],
          fade(pen, [x, 0], [x + w, 0], ['#74788c', '#3c4054']),
        );
        // The teeth are as wide as the gaps, an eighth of the top each. For the tower 120 wide
        // that is 11.5, with a new tooth every 23.
        many(4, (at) => box(pen, x + 14 + at * ((w - 28) / 4), 340 - h - 12, (w - 28) / 8, 14, '#5c6078'));
        // The ranges come from the size of the tower, so windows begin 20 below its top, start no
        // lower than 300, and keep clear of its slanting sides.
        many(7, () => box(pen, x + 20 + r() * (w - 46), 340 - h + 20 + r() * (h - 60), 4, 10, '#ffb860'));
      }
      // Starts at 330 and covers the last 10 of the towers, which reach down to 340.
      stones(pen, [0, 330, 640, 150], ['#3c3e4c', '#70748a', '#646880', '#7c8094'], r, 70);
      shade(pen, time);
      for (const x of [150, 500]) lantern(pen, x, 292, '#ff9c58', 1);
    },
  },
  dam: {
    place: 'Плотина',
    times: ['evening', 'night'],
    paint(pen, time, r) {
      sky(pen, time, 240, r);
      hills(pen, 190, 60, '#3c4664', r, 6);
      water(pen, 206, ['#54749c', '#2c4468'], '#dce8f4', r, 286);
      box(pen, 0, 276, 640, 204, fade(pen, [0, 276], [0, 480], ['#8a8a94', '#4a4a58']));
      // A light strip on top and a dark one on the right make each block look solid, lit from the
      // upper left.
      for (let x = 0; x < 640; x += 80) {
        box(pen, x, 240, 34, 44, '#9c9ca4');
        box(pen, x, 240, 34, 6, '#c8c8cc');
        box(pen, x + 26, 240, 8, 44, '#60606c');
      }
      box(pen, 0, 282, 640, 8, '#b4b4bc');
      many(26, () => {
        const [x, y] = [r() * 640, 300 + r() * 150];
        line(
          pen,
          [
            [x, y],
            [x + (r() - 0.5) * 40, y + 10 + r() * 30],
          ],
          '#3c3c48',
          1.5,
        );
      });
      line(
        pen,
        [
          [330, 292],
          [322, 330],
          [334, 372],
          [324, 420],
          [330, 480],
        ],
        '#8ac0e0',
        4,
      );
      // A thin white line inside the broad blue one painted before it, which makes the leak
      // glisten. In the other order it would be partly covered.
      line(
        pen,
        [
          [326, 300],
          [318, 350],
          [326, 410],
        ],
        '#e8f4ff',
        1.5,
      );
      shade(pen, time, 0.7);
      // The lamps stand over the second and the last block: 80 + 17 and 560 + 17 are their
      // middles, 1 less than these.
      for (const x of [98, 578]) lantern(pen, x, 222, '#ffc878', 0.9);
    },
  },
  river: {
    place: 'Река',
    times: ['day', 'evening', 'night'],
    paint(pen, time, r) {
      sky(pen, time, 220, r);
      hills(pen, 190, 50, '#7c9aa0', r);
      hills(pen, 216, 24, '#5c8068', r);
      water(pen, 226, ['#a0c4cc', '#4c8094', '#2c5870'], '#f4f8ec', r);
      // Both banks run past the edges of the picture and cover the full sheet of water, leaving a
      // channel between 190 and 500 at y 300.
      blob(
        pen,
        [
          [-40, 260],
          [120, 250],
          [190, 300],
          [110, 420],
          [140, 520],
          [-40, 520],
        ],
        '#6c8a54',
      );
      blob(
        pen,
        [
          [690, 240],
          [560, 252],
          [500, 300],
          [580, 400],
          [540, 520],
          [690, 520],
        ],
        '#5c7c4c',
      );
      // Trees follow the banks, so that their feet stand on land instead of being covered by it.
      tree(pen, 60, 290, 200, leaves, r);
      tree(pen, 610, 300, 230, leaves, r);
      tufts(pen, 40, 300, ['#a8b868'], r);
      shade(pen, time);
    },
  },
};

/** The boards of a door. */
function doorBoards(pen: Pen, x: number, y: number, w: number, h: number): void {
  // Each board is a quarter of the width less 2, and the box behind shows through as a dark crack.
  // At width 114 they start 28.5 apart and are 26.5 wide.
  many(4, (at) => {
    box(pen, x + (at * w) / 4, y, w / 4 - 2, h, at % 2 ? '#6c5040' : '#745846');
  });
}
