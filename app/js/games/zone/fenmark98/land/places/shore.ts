import { FLAG } from '../builder.ts';
import { bridge } from '../layout.ts';
import * as prop from '../props.ts';
import {
  boat,
  longHouse,
  outhouse,
  portalCrane,
  railing,
  ship,
  stairs,
  tent,
  watchTower,
  well,
} from '../structures.ts';
import { type BuildPlace, on, posts, stash } from './place.ts';

const shine = { flags: FLAG.EMISSIVE | FLAG.NIGHT };

/** The south bank, from the landing to the fishing village. */
export const shore: Record<string, BuildPlace> = {
  start: on('start', (b, ground) => {
    prop.carWreck(b, 6, 5, 0, 0.7);
    prop.signpost(b, -6, 3, 0, Math.PI / 2 + 0.2);
    b.marker('player_start', -1, -2, 0, Math.PI + 0.2);
    // The ferry that brought him has left; its jetty stays.
    prop.walkway(b, 4, 24, 12, 46, ground(4, 24) + 0.75, 2.2);
    boat(b, 9, 20, ground(9, 20), 1.9);
    b.hcylinder(2, 9, 0.3, 0.32, 3.4, 'bark', { yaw: 0.5, ends: 'planks', mat: 'wood' });
    stash(b, 'start', 2.5, 10.2, 0, 0.5, 'canvas');
    b.at(-16, -4, ground(-16, -4), 0.15, () => {
      prop.vehicle(b, 'bus', 0, 0, -0.25, 0, 'rust');
      b.marker('tutorial_bus', 0, 0, 0);
    });
  }),

  lighthouse: on('lighthouse', (b) => {
    b.cylinder(4, 4, -0.5, 3, 9, 'white', { r2: 2.5, sides: 12, uv: 4, mat: 'brick', isBare: true });
    b.cylinder(4, 4, 8.5, 2.5, 4, 'red', { r2: 2.25, sides: 12, uv: 4 });
    b.cylinder(4, 4, 12.5, 2.25, 5, 'white', { r2: 2, sides: 12, uv: 4 });
    b.cylinder(4, 4, 17.5, 2.9, 0.3, 'rust', { sides: 12 });
    b.cylinder(4, 4, 17.8, 1.5, 2, 'glass', { sides: 8, uv: 1.5 });
    b.cylinder(4, 4, 19.8, 1.9, 1.2, 'red', { r2: 0.1, sides: 8 });
    b.box(4, 1, 0, 1.2, 0.2, 2.2, 'door', { uv: 2.2 });
    b.lamp(4, 4, 18.8, 1.3, [1, 0.94, 0.72], { beacon: true, indoor: false });
    prop.cabin(b, -7, 1, 0, 0, {
      w: 6,
      d: 5,
      wall: 'whitebrick',
      roof: 'slate',
      name: 'Дом смотрителя',
      isLit: true,
      bunks: true,
    });
    prop.table(b, -7, 0.4, 0.06);
    prop.stove(b, -9.4, 1.8, 0.06);
    b.lamp(-7, 1, 2.45, 0.25);
    posts(b, 'lighthouse', [-7, -0.6, 0.06]);
    stash(b, 'lighthouse', 7.4, 5.6, 0, 0.3);
    prop.campfire(b, -1, -6, 0, 'fire_lighthouse');
    railing(
      b,
      [
        [-12, -8],
        [-12, 8],
        [8, 9],
      ],
      0,
      'white',
      0.9,
    );
  }),

  pumphouse: on('pumphouse', (b, ground) => {
    longHouse(b, 0, 0, 0, 0, {
      w: 10,
      d: 7,
      h: 4,
      wall: 'brick',
      inner: 'tile',
      floor: 'tile',
      name: 'Насосная',
      dark: 0.65,
      flat: true,
    });
    for (const x of [-2.6, 2.6]) {
      b.cylinder(x, 1, 0.06, 0.9, 1.5, 'blue', { sides: 10, flags: FLAG.INDOOR, mat: 'metal' });
      b.hcylinder(x, 2.6, 0.7, 0.28, 2.6, 'rust', { yaw: Math.PI / 2, flags: FLAG.INDOOR });
    }
    for (const x of [-3, 0, 3]) b.hcylinder(x, 10, 0.2, 0.45, 13, 'rust', { yaw: Math.PI / 2, mat: 'metal' });
    b.cylinder(-7.4, 2, 0, 1.3, 7, 'rust', { sides: 10, mat: 'metal', isBare: true });
    stash(b, 'pumphouse', 4.2, -2.6, 0.06, 0.2, 'planks');
    prop.lampPost(b, 5.6, -6, 0, -2);
    prop.campfire(b, -5, -8, 0, 'fire_pumphouse', true);
    prop.concreteFence(
      b,
      [
        [-11, -4],
        [-11, 8],
        [9, 9],
      ],
      ground(-11, 2),
      [[0, 4, 8]],
      [[1, 2]],
    );
  }),

  stoyanka: on('stoyanka', (b) => {
    b.push(0, 0, 1.4 - b.frame.oz);
    b.box(0, 25.6, -3, 50, 1.4, 3, 'concrete', { mat: 'concrete' });
    for (let k = -4; k <= 4; k++) b.cylinder(k * 5.5, 26.4, 0, 0.2, 0.5, 'rust', { sides: 6 });
    prop.container(b, -12, 2.6, 0, 0, 'rust');
    prop.container(b, -12, 5.1, 0, 0, 'corrugated');
    prop.container(b, 10, -6, 0, 0.3, 'corrugated');
    b.box(-8, 9, 0.05, 3, 2, 0.08, 'rust', { yaw: 0.5 });
    b.marker('stoyanka_case', -14, 6.1, 0.1);
    prop.crate(b, 6, 2, 0, 1, 0.2);
    prop.crate(b, 7.2, 1.6, 0, 0.8, 0.7);
    prop.barrel(b, 5, 3.4, 0);
    prop.vehicle(b, 'uaz', 14, 8, 0, 1.1);
    b.marker('camp_stoyanka', 0, -4, 0);
    prop.campfire(b, 0, -4, 0, 'fire_stoyanka');
    prop.container(b, -14, -10, 0, -0.2, 'blue', true);
    b.lamp(-14, -10, 2.35, 0.25);
    stash(b, 'stoyanka', 9.4, -8.6, 0, 0.3, 'rust');
    prop.lampPost(b, 2, 18, 0, 1.5);
    boat(b, 18, 22, 0, 0.4);
    tent(b, 6, -12, 0, 1.4);
    posts(b, 'stoyanka', [-11, -10, 0.06, 0], [4, 20, 0, 1.5]);
    b.pop();
  }),

  tavrovsk: on('tavrovsk', (b) => {
    const deck = 5;
    const spec = { sternX: -38, sternW: 5, sternFull: -30, w: 7.5, bowStart: 18, bowX: 40 };
    ship(b, spec, {
      keel: -1.6,
      deck,
      rail: 6,
      water: 1.7,
      door: { from: -1.3, to: 1.3, h: 2.4 },
      gap: { from: 7.4, to: 10.4 },
      hold: { from: -16, to: 18 },
    });
    b.quad(
      [
        [-16, -7.2, 0.06],
        [18, -7.2, 0.06],
        [18, 7.2, 0.06],
        [-16, 7.2, 0.06],
      ],
      'planks',
      { flags: FLAG.INDOOR },
    );
    b.collider(1, 0, -0.6, 34, 14.6, 0.66, 0, 'wood');
    b.zone(1, 0, 0, 34, 14.8, 4.7, 0, { name: '«Тавровск»', shelter: true, dark: 0.2 });
    const bulkhead = (x: number, door: number) =>
      b.wall(x, -7.2, x, 7.2, 0, 4.85, 'hull', {
        inner: 'hull',
        flags: FLAG.INDOOR,
        mat: 'metal',
        openings: [{ a: door, b: door + 1.6, z0: 0, z1: 2.2 }],
      });
    bulkhead(-16, 20);
    bulkhead(-6, 4);
    bulkhead(8, 4);
    bulkhead(18, 20);
    // The bar.
    b.box(4.4, 3, 0.06, 5.4, 0.7, 1.05, 'planks', { top: 'darkplanks', flags: FLAG.INDOOR, mat: 'wood' });
    for (const x of [2.6, 4.4, 6.2]) prop.shelf(b, x, 6.7, 0.06, 0);
    b.marker('trader_tavrovsk', 4.2, 4.6, 0.06, -Math.PI / 2);
    b.marker('trader', 4.2, 4.6, 0.06, -Math.PI / 2);
    for (const [x, y] of [
      [-3.4, -3.6],
      [3.6, -3.8],
      [-2.6, 1.4],
    ] as const) {
      prop.table(b, x, y, 0.06, 0);
      for (const side of [-0.85, 0.85]) prop.bench(b, x, y + side, 0.06);
      b.lamp(x, y, 3.1, 0.3);
    }
    // Under the deck hangs a ceiling of boards, so that the heat stays with those who paid for it.
    b.quad(
      [
        [-15.9, 7.2, 3.3],
        [17.9, 7.2, 3.3],
        [17.9, -7.2, 3.3],
        [-15.9, -7.2, 3.3],
      ],
      'planks',
      { flags: FLAG.INDOOR },
    );
    for (const x of [-5.2, -1, 3, 7.2])
      b.box(x, 0, 3.06, 0.26, 14.2, 0.24, 'darkplanks', { flags: FLAG.INDOOR, hasBottom: true });
    for (const [x, y] of [
      [-1, -0.6],
      [3, -0.6],
      [12, -1],
      [-10, -1],
    ] as const)
      b.box(x, y, 0.06, 0.28, 0.28, 3.2, 'bark', { flags: FLAG.INDOOR, mat: 'wood', isBare: true });
    for (const [x, y, tex] of [
      [6.9, -6.4, 'rust'],
      [7.2, -5.6, 'blue'],
      [-5.3, -6.6, 'rust'],
      [9, -6.5, 'red'],
      [17, 1, 'rust'],
    ] as const)
      b.cylinder(x, y, 0.06, 0.3, 0.9, tex, { uv: 1, flags: FLAG.INDOOR, mat: 'metal' });
    for (const [x, y, turn] of [
      [10.2, -6.3, 0.1],
      [11.2, -6.2, 0.4],
      [10.6, -5.2, 0],
      [-7, 6.3, 0.2],
      [16.8, 3.6, 0.1],
    ] as const)
      b.box(x, y, 0.06, 0.9, 0.9, 0.8, 'planks', { yaw: turn, uv: 0.9, flags: FLAG.INDOOR, mat: 'wood' });
    b.box(0.6, -2.6, 0.07, 4.4, 2.6, 0.02, 'cloth', { flags: FLAG.INDOOR, uv: 1.2 });
    b.box(4.6, -7.06, 1.3, 1.3, 0.05, 1, 'poster', { uv: 1.1, flags: FLAG.INDOOR });
    b.box(7.85, -1.5, 1.2, 0.05, 2.2, 1.3, 'screen', { uv: 1.6, flags: FLAG.INDOOR });
    b.lamp(4.4, 3, 3.1, 0.35);
    prop.stove(b, -4.6, 6.3, 0.06, 4);
    b.box(-5.85, 0, 1.4, 0.05, 1.6, 1.2, 'poster', { uv: 1.4, flags: FLAG.INDOOR });
    // The doctor and the bunks; the workshop and the boiler.
    for (const y of [-5, -2, 4.6]) prop.bed(b, -14, y, 0.06);
    b.box(-9, 5.8, 0.06, 2.4, 0.8, 0.9, 'white', { flags: FLAG.INDOOR, mat: 'wood' });
    prop.shelf(b, -11.6, 6.8, 0.06, 0, 'white');
    b.lamp(-11, 1, 3.1, 0.3, [0.9, 0.95, 1]);
    b.marker('medic_tavrovsk', -9, 4.6, 0.06, -Math.PI / 2);
    b.marker('medic', -9, 4.6, 0.06, -Math.PI / 2);
    b.marker('bed_tavrovsk', -12.4, -5, 0.06, Math.PI);
    b.box(13, 3, 0.06, 3.6, 0.9, 0.9, 'metal', { top: 'darkplanks', flags: FLAG.INDOOR, mat: 'metal' });
    prop.shelf(b, 12, 6.7, 0.06, 0, 'metal');
    b.cylinder(16, -4.6, 0.06, 1.2, 2.8, 'rust', { sides: 10, flags: FLAG.INDOOR, mat: 'metal', isBare: true });
    b.lamp(14.7, -4.6, 0.8, 0.3, [1, 0.5, 0.2], { flicker: true });
    b.lamp(13, 2, 3.1, 0.35);
    b.marker('mechanic_tavrovsk', 13, 4.4, 0.06, -Math.PI / 2);
    b.marker('mechanic', 13, 4.4, 0.06, -Math.PI / 2);
    stash(b, 'tavrovsk', 17, 5.8, 0.06);
    // Up to the deck, the wheelhouse, the funnel and the mast whose light one sees from the landing.
    stairs(b, 15.4, -8.5, 0, Math.PI, 10, deck, 1.4, 'rust');
    b.box(9, -8.4, deck - 0.15, 3, 1.8, 0.15, 'deck', { hasBottom: true, mat: 'metal' });
    b.room({
      x: -25,
      y: 0,
      z: deck,
      w: 9,
      d: 8,
      h: 2.8,
      wall: 'white',
      inner: 'planks',
      floor: 'planks',
      ceiling: 'white',
      roofTex: 'metal',
      mat: 'metal',
      doors: [{ side: 'e', at: 2 }],
      windows: [-2.6, 0]
        .map((at) => ({ side: 'e' as const, at, w: 1.4 }))
        .concat(
          [-3, 0, 3].flatMap(
            (at) =>
              [
                { side: 'n' as const, at, w: 1.2 },
                { side: 's' as const, at, w: 1.2 },
              ] as never[],
          ),
        ),
      isLit: true,
      zone: { name: 'Рубка «Тавровска»', shelter: true, dark: 0.2 },
    });
    b.cylinder(-21.6, 0, deck + 0.06, 0.14, 1, 'metal', { flags: FLAG.INDOOR, mat: 'metal' });
    b.hcylinder(-21.5, 0, deck + 1.2, 0.45, 0.06, 'darkplanks', { sides: 10, flags: FLAG.INDOOR });
    prop.table(b, -27, 2.4, deck + 0.06);
    b.lamp(-25, 0, deck + 2.7, 0.3);
    b.cylinder(-33, 0, deck, 1.5, 6.2, 'red', { r2: 1.35, sides: 12, mat: 'metal', isBare: true });
    b.cylinder(-33, 0, deck + 4.4, 1.46, 0.8, 'white', { sides: 12 });
    b.beam([2, 0, deck], [2, 0, deck + 21], 0.42, 'yellow');
    for (const end of [-18, 24]) b.wire([2, 0, deck + 20], [end, 0, deck + 0.6]);
    for (const side of [-7, 7]) b.wire([2, 0, deck + 17], [2, side, deck + 0.6]);
    b.beam([2, -3.4, deck + 14], [2, 3.4, deck + 14], 0.2, 'yellow');
    b.lamp(2, 0, deck + 21.3, 0.7, [1, 0.12, 0.08], { beacon: true, indoor: false });
    b.box(12, 0, deck, 4.4, 5, 0.7, 'canvas', { mat: 'wood' });
    prop.crate(b, 20, 2.5, deck, 1, 0.2);
    prop.barrel(b, 21.6, 2.2, deck, 'red');
    b.cylinder(30, 0, deck, 0.7, 0.8, 'rust', { mat: 'metal' });
    b.marker('captain_tavrovsk', -23.2, 0, deck + 0.06, 0);
    for (const x of [-12, -8, 4.5, 13, 17]) {
      for (const side of [-1, 1]) {
        b.box(x, side * 7.5, 2.9, 0.6, 0.1, 0.6, 'window', { uv: 0.6 });
        b.box(x, side * 7.5, 2.9, 0.6, 0.14, 0.6, 'litwindow', { uv: 0.6, ...shine });
      }
    }
    // The yard before the door.
    b.marker('outside_door', 0, -11, 0, Math.PI / 2);
    prop.campfire(b, -7, -14, 0, 'fire_tavrovsk');
    b.marker('camp_tavrovsk', -7, -14, 0);
    prop.lampPost(b, 2.6, -9.6, 0, 3.4);
    prop.lampPost(b, 24, -13, 0, 2.4);
    for (const [x, y, turn] of [
      [22, -11, 0.4],
      [-18, -12, 0.1],
      [-19, -13, 0.6],
    ] as const)
      prop.crate(b, x, y, 0, 1, turn);
    prop.vehicle(b, 'truck', -26, -12, 0, 0.2);
    prop.logPile(b, 30, -11, 0, 0.3);
    tent(b, 14, -14.5, 0, 1.6, 5, 4, 'canvas', 'Палатка гостей');
    posts(
      b,
      'tavrovsk',
      [-4.6, 4.4, 0.06, -0.8],
      [-3.4, -5.4, 0.06, 1.57],
      [-3.2, 5.4, 0.06, 2],
      [10, -4.4, 0.06, 0],
      [-12.2, -2, 0.06, 3.1],
      [24, -2, deck, -1],
      [-12.2, 4.4, 0.06, 3.1],
      [33, 0, deck, 0],
      [-22.4, 0, deck + 0.06, 0],
      [14, -3.4, 0.06, -0.4],
    );
  }),

  cranes: on('cranes', (b) => {
    b.box(0, 21.4, -3, 72, 1.4, 3, 'concrete', { mat: 'concrete' });
    b.quad(
      [
        [-36, 7.4, 0.05],
        [36, 7.4, 0.05],
        [36, 9, 0.05],
        [-36, 9, 0.05],
      ],
      'rails',
      {
        uvs: [
          [0, 0],
          [0, 24],
          [1, 24],
          [1, 0],
        ],
      },
    );
    portalCrane(b, -15, 13, 0, 0, 0.5);
    portalCrane(b, 13, 13, 0, 0, 2.3);
    for (const [x, y, yaw, tex] of [
      [-28, 2, 0, 'blue'],
      [-28, 4.6, 0, 'rust'],
      [26, -4, 1.57, 'corrugated'],
      [29, -4, 1.57, 'red'],
      [24, 3, 0.2, 'rust'],
    ] as const)
      prop.container(b, x, y, 0, yaw, tex);
    prop.container(b, -28, 3.3, 2.5, 0.05, 'corrugated');
    longHouse(b, -12, -11, 0, 0, {
      w: 14,
      d: 8,
      h: 3.6,
      wall: 'graffiti',
      inner: 'plaster',
      floor: 'concrete',
      roof: 'roof',
      name: 'Склад Султана',
      dark: 0.4,
      back: true,
    });
    prop.table(b, -15, -9.4, 0.06);
    prop.shelf(b, -17.6, -7.6, 0.06, 0);
    prop.bed(b, -8, -8, 0.06);
    b.box(-15, -8.1, 0.06, 1.1, 0.6, 1.2, 'cloth', { uv: 1, flags: FLAG.INDOOR });
    b.lamp(-14, -11, 3.4, 0.3);
    b.lamp(-9, -11, 3.4, 0.3, [1, 0.5, 0.35]);
    b.marker('sultan', -15, -8.7, 0.06, -Math.PI / 2);
    prop.campfire(b, 4, -8, 0, 'fire_cranes');
    b.marker('camp_cranes', 4, -8, 0);
    prop.lampPost(b, -3, -15, 0, 1.2);
    prop.lampPost(b, 20, 4, 0, 3.6);
    prop.vehicle(b, 'car', 14, -12, 0, 0.5, 'red');
    prop.carWreck(b, 18, -15, 0, 2.1);
    for (const [x, y] of [
      [8, -3],
      [9.2, -3.2],
      [-22, -6],
      [0, 3],
    ] as const)
      prop.crate(b, x, y, 0, 1, x);
    watchTower(b, 32, -14, 0, 0.4, 4.6, 'rust', 'post_cranes_6');
    b.box(3, 19, 0, 4, 1.2, 1, 'planks', { mat: 'wood' });
    posts(
      b,
      'cranes',
      [-17, -10, 0.06, -0.6],
      [-12, -17.6, 0, -1.57],
      [18, -8, 0, -1],
      [-24, -2, 0, 2.8],
      [6, 18, 0, 1.57],
    );
  }),

  granny: on('granny', (b) => {
    prop.cabin(b, 0, 2, 0, -0.2, {
      w: 6,
      d: 5,
      wall: 'logs',
      inner: 'planks',
      roof: 'slate',
      name: 'Домик у моста',
      isLit: true,
      bunks: true,
    });
    prop.stove(b, 1.8, 3.2, 0.06);
    b.lamp(0, 2, 2.45, 0.25);
    b.box(3.4, -2.6, 0, 0.4, 0.4, 0.45, 'planks', { mat: 'wood' });
    b.marker('granny', 3.4, -3.1, 0, -1);
    well(b, 7, 0, 0);
    outhouse(b, -7, 5, 0, 0.3);
    prop.fenceLine(
      b,
      [
        [-8, -6],
        [8, -6],
        [9, 7],
        [-8, 8],
        [-8, -6],
      ],
      0,
      0.9,
      'planks',
      { 0: { a: 10, b: 12.4 } },
    );
    for (let row = 0; row < 3; row++) b.box(-4.6, -3.6 + row * 1.1, 0, 4, 0.5, 0.14, 'hay');
    stash(b, 'granny', -6.6, 6.6, 0, 0, 'planks');
    posts(b, 'granny', [1.4, -2.8, 0]);
  }),

  checkpoint: on('checkpoint', (b) => {
    prop.cabin(b, 5, -3, 0, Math.PI, {
      w: 5,
      d: 4,
      wall: 'panel',
      inner: 'plaster',
      roof: 'metal',
      hasGable: false,
      name: 'КПП «Мост»',
      isLit: true,
    });
    prop.table(b, 5, -3.4, 0.06);
    b.lamp(5, -3, 2.4, 0.25);
    stash(b, 'checkpoint', 6.8, -4.4, 0.06, 0, 'metal');
    for (const [x, y, yaw] of [
      [-17, 3, 0],
      [-10, 3, 0],
      [-20, -2, 1.57],
    ] as const)
      b.box(x, y, 0, 3, 0.8, 0.9, 'canvas', { yaw, uv: 0.7, mat: 'cloth' });
    b.box(-9, 5.6, 0, 0.24, 0.24, 1.3, 'metal', { mat: 'metal', isBare: true });
    b.beam([-9, 5.6, 1.2], [-16.4, 5.6, 3.8], 0.16, 'white');
    prop.vehicle(b, 'apc', 3, 5, 0, 0.4);
    prop.signpost(b, -8, -4, 0, 0.3, 'sign', 1);
    prop.lampPost(b, -5, 2, 0, 3);
    prop.campfire(b, -1, -8, 0, 'fire_checkpoint');
    watchTower(b, 9.6, 4, 0, 2.8, 4, 'bark', 'post_checkpoint_3');
    posts(b, 'checkpoint', [-7, 3.4, 0, 2], [-12, 1.4, 0, 1.57]);
  }),

  village: on('village', (b, ground) => {
    const houses = [
      [-24, 10, -0.1, 'logs', 'slate', 'Дом старосты'],
      [-9, 12, 0.05, 'planks', 'roof', 'Лавка Авдотьи'],
      [22, 11, 0, 'whitebrick', 'slate', 'Школа'],
      [-26, -12, Math.PI, 'logs', 'roof', 'Дом тётки Глаши'],
      [-12, -14, Math.PI + 0.1, 'darkplanks', 'slate', 'Кузница'],
      [9, -15, Math.PI, 'planks', 'slate', 'Дом сетевязки'],
      [24, -12, Math.PI - 0.1, 'brick', 'roof', 'Пекарня'],
    ] as const;
    houses.forEach(([x, y, yaw, wall, roof, name], at) => {
      prop.cabin(b, x, y, 0, yaw, {
        w: at === 2 ? 8 : 6.4,
        d: 5.2,
        wall,
        inner: 'planks',
        roof,
        name,
        bunks: at !== 1 && at !== 4,
      });
      b.at(x, y, 0, yaw, () => {
        prop.table(b, 1, -0.2, 0.06);
        prop.stove(b, -2.3, 1.2, 0.06);
        b.lamp(0, 0, 2.44, 0.25);
        const post = [1, 2, 3, 4, 6, 7, 8][at]!;
        b.marker(`post_village_${post}`, 0, 0.8, 0.06, -Math.PI / 2);
        if (at === 0) b.marker('bed_village', -0.8, 1.6, 0.06, 0);
      });
    });
    prop.shelf(b, -9, 13.8, 0.06, 0.05);
    b.box(-17, -9, 0, 1, 0.6, 0.7, 'metal', { mat: 'metal' });
    well(b, 3, 4, 0);
    prop.campfire(b, -2, -3, 0, 'fire_village');
    b.marker('camp_village', -2, -3, 0);
    outhouse(b, -32, 4, 0, 0.5);
    outhouse(b, 31, -6, 0, 2);
    for (const [x, y] of [
      [15, 6],
      [17, 8],
      [-18, 3],
    ] as const)
      b.cylinder(x, y, 0, 1.3, 1.5, 'hay', { r2: 0.5, sides: 9, mat: 'wood' });
    prop.fenceLine(
      b,
      [
        [-33, 17],
        [-3, 19],
      ],
      0,
      1,
      'planks',
    );
    prop.fenceLine(
      b,
      [
        [-32, -18],
        [-4, -20],
      ],
      0,
      1,
      'planks',
    );
    prop.fenceLine(
      b,
      [
        [15, 17],
        [33, 16],
        [34, 4],
      ],
      0,
      1,
      'planks',
    );
    prop.lampPost(b, 5, -2, 0, 2.4);
    prop.lampPost(b, -17, 1, 0, 0.4);
    prop.vehicle(b, 'tractor', 30, 0, 0, 2.4);
    // Down to the water: the pier, the boats, and nets on poles.
    const top = 0.72 - b.frame.oz;
    prop.walkway(b, 6, 44, 7, 66, top, 1.8);
    b.marker('post_village_5', 6.8, 62, top, 1.57);
    for (const [x, y, yaw] of [
      [3, 46, 0.4],
      [11, 44, 2.1],
    ] as const)
      boat(b, x, y, ground(x, y), yaw);
    boat(b, 9.6, 58, -0.14 - b.frame.oz, 1.4);
    for (let k = 0; k < 4; k++) b.box(-6 + k * 2.4, 40, ground(-6 + k * 2.4, 40) - 0.2, 0.1, 0.1, 2.2, 'bark');
    b.quad(
      [
        [-6, 40, ground(-6, 40) + 0.5],
        [1.2, 40, ground(1, 40) + 0.5],
        [1.2, 40, ground(1, 40) + 1.8],
        [-6, 40, ground(-6, 40) + 1.8],
      ],
      'lattice',
      { uv: 0.5, flags: FLAG.TWO_SIDED },
    );
  }),

  bridge(b) {
    const { x, y0, y1, w, z } = bridge;
    const [middle, length] = [(y0 + y1) / 2, y1 - y0 + 4];
    b.at(x, middle, 0, Math.PI / 2, () => {
      b.box(0, 0, z - 0.7, length, w, 0.7, 'concrete', { top: 'concrete', hasBottom: true });
      b.collider(0, 0, z - 0.7, length, w, 0.7, 0, 'concrete');
      for (const at of [-length / 4, 0, length / 4])
        b.box(at, 0, -4, 1.4, w * 0.8, z + 3.3, 'concrete', { mat: 'concrete', isBare: true });
      for (const side of [-1, 1]) {
        const y = side * (w / 2 - 0.1);
        railing(
          b,
          [
            [-length / 2, y],
            [length / 2, y],
          ],
          z,
          'rust',
          1.05,
        );
        for (let k = 0; k < 6; k++) {
          const [from, to] = [(k / 6 - 0.5) * length, ((k + 1) / 6 - 0.5) * length];
          const half = (from + to) / 2;
          b.beam([from, y * 1.06, z], [half, y * 1.06, z + 4.6], 0.24, 'rust');
          b.beam([half, y * 1.06, z + 4.6], [to, y * 1.06, z], 0.24, 'rust');
          if (k < 5) b.beam([half, y * 1.06, z + 4.6], [to + length / 12, y * 1.06, z + 4.6], 0.26, 'rust');
        }
      }
    });
    b.at(x + 1.4, middle + 6, z, 1.3, () => prop.carWreck(b, 0, 0, 0));
    b.marker('bridge', x, middle, z);
  },
};
