/*
 * Builds the places of the fen and of the north in two tables of the same shape, keyed by the name
 * that each place repeats in `on`. A build function gets the builder and lays out houses, props
 * and markers by local coordinates; the calls are separate, so what belongs together is held
 * together by matching numbers. Three means go beyond that: `b.at` turns a whole group at once,
 * `push` and `pop` shift one, and `b.frame.oz` is taken off where a thing has to keep a fixed
 * height on the map.
 */
import { FLAG } from '../builder.ts';
import * as prop from '../props.ts';
import {
  boat,
  copter,
  latticeMast,
  longHouse,
  outhouse,
  railing,
  ship,
  stairs,
  tank,
  tent,
  watchTower,
  well,
} from '../structures.ts';
import { type BuildPlace, on, posts, stash } from './place.ts';

/** The fen, where the ground is an opinion. */
export const fen: Record<string, BuildPlace> = {
  lab: on('lab', (b) => {
    for (const [x, y, yaw, name] of [
      [-10, 6, 0, 'Лаборатория'],
      [2, 9, 0.2, 'Столовая учёных'],
      [12, 2, 1.4, 'Склад проб'],
    ] as const)
      tent(b, x, y, 0, yaw, 7, 5, 'white', name);
    b.room({
      x: -4,
      y: -8,
      w: 8,
      d: 3,
      h: 2.6,
      wall: 'white',
      inner: 'tile',
      floor: 'tile',
      ceiling: 'white',
      roofTex: 'metal',
      mat: 'metal',
      doors: [{ side: 'n' }],
      windows: [
        { side: 's', at: -2 },
        { side: 's', at: 2 },
      ],
      isLit: true,
      zone: { name: 'Вагончик профессора', shelter: true, dark: 0.1 },
    });
    b.box(-6.6, -8.9, 0.06, 2, 0.7, 0.9, 'metal', { flags: FLAG.INDOOR, mat: 'metal' });
    b.box(-6.6, -9, 0.96, 0.6, 0.5, 0.5, 'screen', { uv: 0.6, flags: FLAG.EMISSIVE });
    prop.bed(b, -1.6, -8.8, 0.06);
    b.lamp(-4, -8, 2.55, 0.3, [0.9, 0.95, 1]);
    b.marker('scientist', -6, -7.8, 0.06, 0.6);
    b.marker('bed_lab', -1.6, -7.6, 0.06, 0);
    prop.table(b, -10, 6.6, 0);
    prop.table(b, 2, 9.4, 0);
    latticeMast(b, 8, -9, 0, 15, 0.8);
    b.hcylinder(8, -6, 1.6, 1.5, 0.3, 'white', { yaw: 1.9, sides: 12 });
    b.box(8, -6, 0, 0.2, 0.2, 1.5, 'metal', { mat: 'metal' });
    for (const x of [-15, -13.6, 14]) prop.barrel(b, x, -3, 0, 'blue');
    prop.lampPost(b, 3, -2, 0, 2.2);
    prop.campfire(b, 0, 1, 0, 'fire_lab');
    stash(b, 'lab', 15, 5, 0, 0.3, 'blue');
    railing(
      b,
      [
        [-19, -4],
        [-19, 13],
        [6, 15],
      ],
      0,
      'yellow',
      0.9,
    );
    posts(b, 'lab', [-9, 5, 0, 1.5], [2, 7.6, 0, 1.5], [11, 3, 0, 3], [5, -12, 0, -1]);
  }),

  hide: on('hide', (b) => {
    watchTower(b, 0, 0, -0.2, 2.6, 6.2, 'bark', 'post_hide_1');
    // Repeats the place and turn of the tower, so that 0.9, -0.9 stays the same spot on its
    // platform however it is turned; 6.2 is the height given to the tower. Change both calls
    // together.
    b.at(0, 0, -0.2, 2.6, () => stash(b, 'hide', 0.9, -0.9, 6.2, 0, 'hay'));
  }),

  kitehawk5: on('kitehawk5', (b) => {
    copter(b, 0, 0, -0.06, 1, { burnt: true, broken: 1.6, marker: 'wreck_kitehawk5' });
    for (const [x, y, yaw] of [
      [8, 3, 0.3],
      [-4, 9, 1.2],
    ] as const)
      b.box(x, y, 0, 1.4, 0.9, 0.14, 'charred', { yaw });
    stash(b, 'kitehawk5', 5.5, -5, 0.05, 0.6, 'red');
  }),

  raft: on('raft', (b) => {
    const top = 0.5 - b.frame.oz;
    prop.walkway(b, 7, -2, 25, -9, top, 1.4);
    // From here on positions count from 30, 4. The walkway had to come first, as it is laid in the
    // place's own coordinates: its end at 25, -9 falls on the first raft, which lies at 26, -10.4
    // and covers x 21.5 to 30.5 and y -14.4 to -6.4.
    b.push(30, 4, 0);
    // Rafts tied to each other, with a hut that has seen the river from all sides.
    for (const [x, y, w, d] of [
      [-4, -14.4, 9, 8],
      [4.6, -16, 9, 6],
      [-2, -21.6, 10, 6.4],
    ] as const) {
      b.box(x, y, top - 0.3, w, d, 0.3, 'planks', { hasBottom: true, mat: 'wood' });
      // Four logs, the outer two 0.4 in from the edges: for a depth of 8 they lie at -3.6, -1.2,
      // 1.2 and 3.6 from the middle, and stick out 0.3 at either end. Their tops, at `top` - 0.14,
      // reach into the deck, so no gap shows.
      for (let k = 0; k < 4; k++)
        b.hcylinder(x, y + (k / 3 - 0.5) * (d - 0.8), top - 0.5, 0.36, w + 0.6, 'bark', { sides: 7, ends: 'planks' });
    }
    prop.cabin(b, -4, -14.5, top, 0, {
      w: 4.6,
      d: 3.8,
      wall: 'darkplanks',
      inner: 'planks',
      roof: 'hay',
      name: 'Плот Ноя',
      isLit: true,
    });
    b.lamp(-4, -14.5, top + 2.44, 0.25);
    b.marker('noah', -4, -14, top + 0.06, -Math.PI / 2);
    stash(b, 'raft', 7.6, -17.6, top, 0.3, 'planks');
    boat(b, 11, -13, -0.16 - b.frame.oz, 0.6);
    b.box(-6, -22, top, 0.12, 0.12, 5, 'bark');
    // A triangle: three corners with one `uvs` pair for each, in the same order. Two of them lie
    // on the mast, at 1.6 and 4.8 of its 5 units.
    b.quad(
      [
        [-6, -22, top + 1.6],
        [-2.4, -22, top + 1.8],
        [-6, -22, top + 4.8],
      ],
      'canvas',
      {
        flags: FLAG.TWO_SIDED,
        uvs: [
          [0, 1],
          [1, 1],
          [0, 0],
        ],
      },
    );
    posts(b, 'raft', [4, -14.6, top, 0]);
    // Ends the shift begun above. The post on the raft has to be set before it, and the fire,
    // which uses the place's own coordinates, after it; left out, 30, 4 would be added to the fire
    // as well.
    b.pop();
    prop.campfire(b, -2, 2, 0, 'fire_raft');
  }),
};

export const north: Record<string, BuildPlace> = {
  northpost: on('northpost', (b) => {
    prop.cabin(b, 5, 4, 0, 0, {
      w: 5,
      d: 4,
      wall: 'panel',
      inner: 'plaster',
      roof: 'metal',
      hasGable: false,
      name: 'Северный пост',
      isLit: true,
    });
    prop.bed(b, 5.8, 5.2, 0.06);
    b.lamp(5, 4, 2.4, 0.25);
    stash(b, 'northpost', 3.4, 5.4, 0.06, 0, 'metal');
    for (const [x, y] of [
      [-14, -6],
      [-6, -7],
    ] as const)
      b.box(x, y, 0, 3, 0.8, 0.9, 'canvas', { uv: 0.7, mat: 'cloth' });
    watchTower(b, -8, 8, 0, 0.4, 4.4, 'bark');
    prop.campfire(b, 0, -3, 0, 'fire_northpost');
    prop.lampPost(b, -4, -2, 0, 4);
    prop.signpost(b, -12, 2, 0, 0.6);
    posts(b, 'northpost', [3, 1, 0], [-12, -4.8, 0], [-4, 5, 0, 1.57]);
  }),

  windmill: on('windmill', (b) => {
    b.cylinder(0, 0, -0.3, 3.4, 9, 'planks', { r2: 2.1, sides: 8, uv: 3, mat: 'wood', isBare: true });
    b.cylinder(0, 0, 8.7, 2.5, 2.2, 'slate', { r2: 0.2, sides: 8 });
    b.box(0, -3.3, 0, 1.2, 0.2, 2.1, 'door', { uv: 2.1 });
    for (let k = 0; k < 4; k++) {
      // A quarter turn between arms, and 0.35 more so that none hangs straight down. The lowest
      // then ends at about x 7.4 × 0.34 = 2.5 and z 1.05, to the side of the door, which is 1.2
      // wide about x 0.
      const angle = (k / 4) * 2 * Math.PI + 0.35;
      const [c, s] = [Math.cos(angle), Math.sin(angle)];
      b.beam([0, -2.9, 8], [7.4 * c, -2.9, 8 + 7.4 * s], 0.2, 'bark');
      b.quad(
        [
          [2 * c, -2.95, 8 + 2 * s],
          [7.2 * c, -2.95, 8 + 7.2 * s],
          [7.2 * c - 1.5 * s, -2.95, 8 + 7.2 * s + 1.5 * c],
          [2 * c - 1.5 * s, -2.95, 8 + 2 * s + 1.5 * c],
        ],
        'lattice',
        { uv: 1.4, flags: FLAG.TWO_SIDED },
      );
    }
    prop.cabin(b, 7, 4, 0, 0.4, { w: 5, d: 4.4, wall: 'logs', inner: 'planks', name: 'Дом мельника', bunks: true });
    stash(b, 'windmill', 3.6, -2.4, 0, 0.7, 'planks');
    prop.campfire(b, -5, -5, 0, 'fire_windmill', true);
    posts(b, 'windmill', [2, -5, 0]);
  }),

  station: on('station', (b) => {
    longHouse(b, -12, 12, 0, 0, {
      w: 24,
      d: 10,
      h: 5,
      wall: 'panel',
      inner: 'tile',
      floor: 'tile',
      roof: 'metal',
      name: 'Станция переработки',
      isLit: true,
      dark: 0.3,
      back: true,
      flat: true,
    });
    // The opening counts from the start of the wall at y 7.4, so it lies at y 8.8 to 10.2. It
    // joins the part with the crate, west of x -16, to the rest; the post at -17.6, 10 stands just
    // inside.
    b.wall(-16, 7.4, -16, 16.6, 0.06, 4.8, 'plaster', {
      inner: 'plaster',
      flags: FLAG.INDOOR,
      mat: 'brick',
      openings: [{ a: 1.4, b: 2.8, z0: 0, z1: 2.2 }],
    });
    b.box(-20.6, 12.6, 0.06, 1.2, 0.9, 0.8, 'olive', { flags: FLAG.INDOOR, uv: 1, mat: 'metal' });
    b.marker('crate_blackbox', -20.6, 11.4, 0.06, Math.PI / 2);
    // A second name for the spot above; move the two together.
    b.marker('blackbox_crate', -20.6, 11.4, 0.06, Math.PI / 2);
    prop.table(b, -6, 13.4, 0.06);
    prop.shelf(b, -3, 16.4, 0.06, 0, 'metal');
    for (const x of [-20, -12, -5]) b.lamp(x, 12, 4.8, 0.4, [0.86, 0.93, 1]);
    b.marker('grumlet', -6, 14.4, 0.06, -Math.PI / 2);
    for (const [x, y, r, h] of [
      [16, 12, 4.4, 8],
      [26, 10, 3.6, 6.6],
      [18, 1, 2.6, 11],
    ] as const)
      tank(b, x, y, 0, r, h, r > 4 ? 'white' : 'rust');
    b.hcylinder(7, 11, 3.6, 0.35, 10, 'rust', { sides: 7 });
    // Its length and turn let both ends vanish inside tanks: 4.5 either way from 17, 6 brings it
    // to 2.4 from the middle of the first, which has a radius of 4.4, and 1.9 from that of the
    // third, with 2.6.
    b.hcylinder(17, 6, 4.6, 0.35, 9, 'rust', { sides: 7, yaw: 1.4 });
    b.cylinder(3, 17, 0, 1.1, 22, 'panel', { r2: 0.8, sides: 10, uv: 3, mat: 'concrete', isBare: true });
    b.lamp(3, 17, 22.3, 0.5, [1, 0.12, 0.08], { beacon: true, indoor: false });
    prop.concreteFence(
      b,
      [
        [-33, -22],
        [33, -22],
        [34, 22],
        [-33, 22],
        [-33, -22],
      ],
      0,
      [
        [0, 30, 39],
        [2, 58, 63],
        [1, 30, 34],
      ],
      [
        [3, 8],
        [1, 3],
      ],
    );
    prop.container(b, -22, -12, 0, 0, 'olive', true);
    prop.container(b, -22, -16, 0, 0.02, 'olive');
    prop.vehicle(b, 'apc', 10, -12, 0, 2.6);
    prop.vehicle(b, 'truck', -6, -10, 0, 1.4);
    tent(b, 22, -14, 0, 0.1, 7, 5, 'canvas', 'Палатка наёмников');
    prop.campfire(b, 2, -4, 0, 'fire_station');
    watchTower(b, -28, 17, 0, -0.6, 5.4, 'rust', 'post_station_7');
    for (const [x, y, yaw] of [
      [3, -18, 4.4],
      [-30, -8, 0.5],
      [28, 2, 3.2],
    ] as const)
      prop.lampPost(b, x, y, 0, yaw);
    stash(b, 'station', 30, -19, 0, 0.2);
    posts(
      b,
      'station',
      [-9, 10, 0.06, -0.6],
      [-17.6, 10, 0.06, 0],
      [0, -19, 0],
      [6, -19.4, 0],
      [-12, 5, 0],
      [14, -4, 0, 2],
    );
  }),

  pioneers: on('pioneers', (b) => {
    for (const [x, y, name, wall] of [
      [-20, 12, 'Корпус «Якорь»', 'blue'],
      [4, 14, 'Корпус «Чайка»', 'planks'],
      [22, 4, 'Столовая лагеря', 'yellow'],
    ] as const)
      longHouse(b, x, y, 0, x > 20 ? -1.5 : 0, { w: 14, d: 6, wall, inner: 'planks', roof: 'roof', name, dark: 0.55 });
    // The beds follow the first two houses above: x of the house and 3 to either side, y plus 2.
    // For the second house at 4, 14 that gives 1, 4 and 7 at y 16.
    for (const x of [-23, -20, -17]) prop.bed(b, x, 14, 0.06, Math.PI / 2);
    for (const x of [1, 4, 7]) prop.bed(b, x, 16, 0.06, Math.PI / 2);
    prop.shelf(b, -15, 14.6, 0.06, 0, 'planks');
    b.marker('stash_pioneers', -15, 14, 0.1);
    b.box(0, 0, 0, 6, 4, 0.5, 'concrete', { mat: 'concrete' });
    b.cylinder(0, 0, 0.5, 0.12, 11, 'white', { sides: 6, mat: 'metal', isBare: true });
    b.quad(
      [
        [0.1, 0, 9],
        [2.6, 0.3, 8.8],
        [2.6, 0.3, 10.4],
        [0.1, 0, 10.6],
      ],
      'red',
      { flags: FLAG.TWO_SIDED },
    );
    b.box(-4, -9, 0, 1, 1, 1.2, 'white', { mat: 'concrete' });
    b.cylinder(-4, -9, 1.2, 0.26, 1.2, 'white', { r2: 0.2, sides: 7 });
    b.cylinder(-4, -9, 2.4, 0.17, 0.36, 'white', { sides: 7 });
    b.beam([-4, -9, 2.2], [-3.2, -9.2, 2.9], 0.1, 'white');
    // A swing, a slide, and the gate with its seagull.
    b.beam([10, -8, 0], [11, -8, 2.6], 0.1, 'rust');
    b.beam([12, -8, 0], [11, -8, 2.6], 0.1, 'rust');
    b.beam([11, -8, 2.6], [11, -4, 2.6], 0.1, 'rust');
    b.beam([10, -4, 0], [11, -4, 2.6], 0.1, 'rust');
    b.beam([12, -4, 0], [11, -4, 2.6], 0.1, 'rust');
    // The ropes start on the bar at x 11 and end at 11.3, and the seat is set there at the height
    // where they end, so the swing hangs as if pushed. The seat is 0.9 deep, enough to cover both
    // ropes, which are 0.8 apart.
    for (const y of [-6.4, -5.6]) b.beam([11, y, 2.6], [11.3, y, 0.6], 0.04, 'metal');
    b.box(11.3, -6, 0.55, 0.3, 0.9, 0.05, 'planks', { hasBottom: true });
    for (const x of [-2.4, 2.4]) b.box(8 + x, -20, 0, 0.5, 0.5, 4, 'white', { mat: 'concrete', isBare: true });
    b.box(8, -20, 4, 6, 0.3, 1, 'blue', { hasBottom: true, uv: 3 });
    prop.campfire(b, 4, -4, 0, 'fire_pioneers', true);
    prop.fenceLine(
      b,
      [
        [-30, -20],
        [5, -20],
      ],
      0,
      1.1,
      'planks',
    );
    posts(b, 'pioneers', [-20, 11, 0.06], [4, 13, 0.06], [21, 2, 0.06]);
  }),

  kitehawk3: on('kitehawk3', (b) => {
    copter(b, 0, 0, 0, -0.5, { broken: 4, marker: 'wreck_kitehawk3' });
    stash(b, 'kitehawk3', 5, 3.4, 0, 0.5, 'red');
    prop.carWreck(b, -9, -7, 0, 0.4);
    for (const [x, y, yaw] of [
      [8, 6, 0.3],
      [7, -6, 1.2],
    ] as const)
      b.box(x, y, 0, 1.6, 0.9, 0.12, 'heli', { yaw });
    for (const [x, y] of [
      [3, 5],
      [3.9, 5.4],
    ] as const)
      prop.crate(b, x, y, 0, 0.8, x, 'olive');
  }),

  mast: on('mast', (b) => {
    latticeMast(b, 0, 6, 0, 62, 2.6);
    for (const [x, y] of [
      [-16, 6],
      [16, 6],
      [0, 20],
      [0, -9],
    ] as const) {
      // A guy wire to each anchor, ending at the top of its block: -0.2 + 0.8 = 0.6.
      b.wire([0, 6, 44], [x, y, 0.6], 1);
      b.box(x, y, -0.2, 1, 1, 0.8, 'concrete', { mat: 'concrete' });
    }
    longHouse(b, -9, -5, 0, 0, {
      w: 9,
      d: 6,
      wall: 'whitebrick',
      inner: 'planks',
      name: 'Радиостанция',
      isLit: true,
      dark: 0.35,
      flat: true,
      roof: 'metal',
    });
    b.box(-11, -2.9, 0.06, 2.6, 0.7, 1.9, 'screen', {
      uv: 1.5,
      top: 'metal',
      flags: FLAG.INDOOR,
      mat: 'metal',
      isBare: true,
    });
    b.lamp(-9, -5, 2.9, 0.3, [0.7, 0.95, 0.75]);
    b.marker('transmitter', -11, -4.2, 0.06, Math.PI / 2);
    stash(b, 'mast', -6.2, -3.2, 0.06, 0, 'metal');
    prop.barrel(b, -3, -8, 0);
    prop.transformer(b, 10, -6, 0, 0.2);
    prop.vehicle(b, 'uaz', 4, -9, 0, 2, 'olive');
    prop.campfire(b, 5, -3, 0, 'fire_mast');
    prop.concreteFence(
      b,
      [
        [-18, -11],
        [16, -12],
        [17, 3],
      ],
      0,
      [[0, 16, 24]],
      [[0, 2]],
    );
    posts(b, 'mast', [-8, -4, 0.06]);
  }),

  dachas: on('dachas', (b) => {
    const plots = [
      [-24, 12, 'planks', 'roof'],
      [-8, 14, 'blue', 'slate'],
      [9, 13, 'logs', 'slate'],
      [25, 11, 'yellow', 'roof'],
      [-22, -13, 'whitebrick', 'slate'],
      [0, -15, 'darkplanks', 'roof'],
      [20, -13, 'planks', 'slate'],
    ] as const;
    plots.forEach(([x, y, wall, roof], at) => {
      // The row at positive y has turn 0, the other is turned by pi, and `at % 3` adds -0.06, 0 or
      // 0.06 so that they do not stand in line. The sixth, `at` 5 at y -15, gets pi + 2 × 0.06 -
      // 0.06 = pi + 0.06.
      const yaw = (y > 0 ? 0 : Math.PI) + (at % 3) * 0.06 - 0.06;
      prop.cabin(b, x, y, 0, yaw, {
        w: 5.4,
        d: 4.6,
        wall,
        inner: 'planks',
        roof,
        name: `Дача № ${at + 1}`,
        bunks: at % 2 === 0,
      });
      // The same place and turn as the cabin, so the yard turns with it. For the row at negative
      // y, pi flips the signs: an outhouse at 4.6, 3 comes to about x - 4.6, y - 3, again on the
      // side away from the lane.
      b.at(x, y, 0, yaw, () => {
        if (at % 2) prop.table(b, 0, 0.8, 0.06);
        outhouse(b, 4.6, 3, 0, 0.3);
        for (let row = 0; row < 2; row++) b.box(-5, -1 + row * 1.4, 0, 2.6, 0.6, 0.16, 'mossy');
      });
      // Laid outside `b.at`, and so straight whatever the turn of the cabin. It covers the left
      // side and the back; the lane is left open, and on the right stands the left fence of the
      // next plot, where there is one.
      prop.fenceLine(
        b,
        y > 0
          ? [
              [x - 7, 6],
              [x - 7, y + 6],
              [x + 7, y + 6],
            ]
          : [
              [x - 7, -7],
              [x - 7, y - 5],
              [x + 7, y - 5],
            ],
        0,
        0.9,
        'planks',
      );
    });
    well(b, -15, 3, 0);
    b.box(12, -3, 0, 7, 3.4, 0.2, 'planks');
    for (let k = 0; k <= 4; k++) b.beam([8.6 + k * 1.7, -4.7, 0], [8.6 + k * 1.7, -1.3, 0], 0.08, 'white');
    b.quad(
      [
        [8.6, -4.7, 0.1],
        [15.4, -4.7, 0.1],
        [15.4, -3, 2.2],
        [8.6, -3, 2.2],
      ],
      'glass',
      { uv: 1.2, flags: FLAG.TWO_SIDED },
    );
    b.quad(
      [
        [15.4, -1.3, 0.1],
        [8.6, -1.3, 0.1],
        [8.6, -3, 2.2],
        [15.4, -3, 2.2],
      ],
      'glass',
      { uv: 1.2, flags: FLAG.TWO_SIDED },
    );
    stash(b, 'dachas', 2, -12, 0, 0.1, 'darkplanks');
    prop.campfire(b, -4, 1, 0, 'fire_dachas');
    prop.vehicle(b, 'car', 18, 3, 0, 0.1, 'yellow');
    posts(b, 'dachas', [-24, 11, 0.06], [9, 12, 0.06], [20, -12, 0.06]);
  }),

  graveyard: on('graveyard', (b) => {
    // Outlines along the length of a hull, from stern to bow in rising x. `tug` is used for two
    // wrecks, so a change here shows in both.
    const tug = { sternX: -13, sternW: 2.8, sternFull: -9, w: 4, bowStart: 4, bowX: 14 };
    const lighter = { sternX: -22, sternW: 4.6, sternFull: -18, w: 5.4, bowStart: 16, bowX: 23 };
    b.at(-4, 0, 0, 0.35, () => {
      ship(b, tug, { keel: -0.8, deck: 3, rail: 3.8, water: 1, side: 'blue', gap: { from: -4, to: -1.4 } });
      b.room({
        x: 1,
        z: 3,
        w: 5,
        d: 4.4,
        h: 2.5,
        wall: 'white',
        inner: 'planks',
        floor: 'planks',
        ceiling: 'white',
        roofTex: 'metal',
        mat: 'metal',
        doors: [{ side: 'w', at: 0.6 }],
        windows: [{ side: 'e', at: -1 }, { side: 'e', at: 1 }, { side: 'n' }],
        zone: { name: 'Рубка буксира', shelter: true, dark: 0.4 },
      });
      stash(b, 'graveyard', 2.6, -1.4, 3.06);
      b.cylinder(-5.6, 0, 3, 0.8, 3.4, 'red', { mat: 'metal', isBare: true });
      stairs(b, 1, -4.9, 0, Math.PI, 5, 3, 1.3, 'rust');
      // Landing between stairs and deck. Its top is 2.86 + 0.14 = 3, the height of the deck and of
      // the stairs. It spans x -3.8 to -1.4, which fits the gap in the rail from -4 to -1.4, and
      // the flight, 5 long about x 1, ends at -1.5, just within its edge.
      b.box(-2.6, -4.7, 2.86, 2.4, 1.5, 0.14, 'deck', { hasBottom: true, mat: 'metal' });
      b.lamp(1, 0, 6.6, 0.3, [1, 0.2, 0.1], { beacon: true, indoor: false });
    });
    b.at(22, 6, -0.4, -0.5, () =>
      ship(b, lighter, { keel: -1, deck: 2.4, rail: 3, water: 0.8, side: 'rust', low: 'rust' }),
    );
    b.at(-28, 7, -0.8, 1.2, () => ship(b, tug, { keel: -1, deck: 2.6, rail: 3.2, water: 0.7, side: 'rust' }));
    for (const [x, y, yaw] of [
      [10, -9, 0.4],
      [14, -10, 2],
      [-14, -9, 1],
    ] as const)
      boat(b, x, y, 0, yaw, 'planks');
    b.hcylinder(0, -12, 0.9, 0.18, 3, 'rust', { yaw: 0.6 });
    b.beam([-1, -12.6, 0.1], [1.2, -11.2, 2.2], 0.3, 'rust');
    prop.campfire(b, 4, -8, 0, 'fire_graveyard');
    prop.lampPost(b, 8, -13, 0, 2.2);
    posts(b, 'graveyard', [0, -9, 0]);
  }),

  tanks: on('tanks', (b) => {
    for (const [x, y, r, h] of [
      [-16, 8, 6, 9],
      [0, 10, 6, 9],
      [16, 8, 6, 9],
      [-12, -10, 4, 6],
    ] as const)
      tank(b, x, y, 0, r, h, x === 0 ? 'rust' : 'white');
    // At y 8 the outer tanks begin 10 from the middle line, and the central one, which stands at y
    // 10, ends at the root of 36 - 4, or 5.66. A pipe of 5 about 8 runs from 5.5 to 10.5 and so
    // enters both.
    for (const x of [-8, 8]) b.hcylinder(x, 8, 1, 0.3, 5, 'yellow', { sides: 7 });
    longHouse(b, 14, -11, 0, 0, { w: 10, d: 6, wall: 'brick', inner: 'plaster', name: 'Контора нефтебазы', dark: 0.5 });
    b.box(17.6, -9, 0.06, 0.8, 0.7, 1.2, 'metal', { uv: 1, flags: FLAG.INDOOR, mat: 'metal', isBare: true });
    b.marker('stash_tanks', 17.4, -9.8, 0.1);
    stairs(b, 23.4, 8, 0, Math.PI, 11, 9, 1.1, 'rust');
    prop.vehicle(b, 'truck', 0, -8, 0, 0.3, 'yellow');
    prop.concreteFence(
      b,
      [
        [-26, -17],
        [25, -18],
        [27, 18],
      ],
      0,
      [[0, 22, 31]],
      [
        [0, 4],
        [1, 6],
      ],
    );
    prop.campfire(b, 4, -3, 0, 'fire_tanks', true);
    prop.lampPost(b, 7, -14, 0, 2);
    b.lamp(0, 10, 10.3, 0.5, [1, 0.12, 0.08], { beacon: true, indoor: false });
    posts(b, 'tanks', [10, -6, 0]);
  }),

  bell: on('bell', (b) => {
    for (const [x, y] of [
      [-2, -2],
      [2, -2],
      [2, 2],
      [-2, 2],
    ] as const)
      b.box(x, y, -0.3, 0.7, 0.7, 8, 'whitebrick', { uv: 2, mat: 'brick', isBare: true });
    b.box(0, 0, 7.6, 5.4, 5.4, 0.5, 'whitebrick', { hasBottom: true });
    b.cylinder(0, 0, 8.1, 3.2, 4, 'slate', { r2: 0.05, sides: 8 });
    b.cylinder(0, 0, 5.2, 0.95, 1.6, 'yellow', { r2: 0.4, sides: 10 });
    // Fills the space between the crown of the bell, at 5.2 + 1.6 = 6.8, and the underside of the
    // slab at 7.6.
    b.beam([0, 0, 6.8], [0, 0, 7.6], 0.2, 'bark');
    // No room is built here to bring a zone along, so it is set by hand. With four pillars and no
    // walls it is marked as neither shelter nor indoors.
    b.zone(0, 0, 0, 4.4, 4.4, 7, 0, { name: 'Колокол', shelter: false, indoor: false });
    b.marker('stash_bell', 1.4, 1.3, 0.1);
    // Sits on the marker and touches the pillar: 1.4 + 0.25 = 1.65, the inner face of the one at
    // 2, 2.
    b.box(1.4, 1.3, 0, 0.5, 0.5, 0.4, 'rock');
    prop.campfire(b, -5, -4, 0, 'fire_bell', true);
    posts(b, 'bell', [0, -4, 0]);
  }),
};
