// Every tile of the sheet, motion by motion, in the order of app/js/games/fleecy/tiles.ts.
import { Grid, textArt } from '../icon-draw/grid.mjs';
import { facing, fleece, headOf, sheep, size, turned } from './sheep.mjs';
import { bath, daisy, saucer, scarf, sparks, umbrella, zed } from './things.mjs';

const frames = (count, draw) => Array.from({ length: count }, (_, index) => draw(index, index / count));
const wave = (share, height = 1) => Math.sin(share * 2 * Math.PI) * height;
const moved = (grid, x, y) => grid.moved(x, y);

/** Where a hoof is in its step: half of the time it pushes back on the ground, then it swings forward. */
function step(share, reach, lift) {
  const at = ((share % 1) + 1) % 1;
  if (at < 0.5) return [0, Math.round(reach - at * 4 * reach)];
  return [Math.round(Math.sin((at - 0.5) * 2 * Math.PI) * lift), Math.round(-reach + (at - 0.5) * 4 * reach)];
}
const paces = (share, reach, lift, order = [0, 0.5, 0.5, 0]) =>
  [7, 11, 18, 22].map((x, index) => [x, ...step(share + order[index], reach, lift)]);

const walking = (share, pose = {}) => {
  const bob = Math.round(Math.abs(wave(share)) - 0.4);
  return sheep({
    y: 26 - bob,
    head: [22, 8 - Math.round(wave(share * 2 - 0.15, 0.9))],
    legs: paces(share, 3, 3),
    tail: Math.round(wave(share, 0.9)),
    ...pose,
  });
};

const tucked = []; // Lying down, no leg is seen.
const hooves = (grid, ...places) => {
  for (const [x, y] of places) grid.put(textArt('.kkkk\nkffFk\nkkkkk'), x, y);
  return grid;
};
const lying = (pose) => hooves(sheep({ y: 31, ry: 8, rx: 13, legs: tucked, ...pose }), [4, 37], [22, 37]);
const sitting = (pose = {}) =>
  hooves(
    sheep({
      x: 16,
      y: 28,
      rx: 11.5,
      ry: 11,
      head: [19, 7],
      legs: [undefined, undefined, [22], [25]],
      wool: { turn: 0.2, puffs: 8 },
      ...pose,
    }),
    [10, 37],
  );
/** On its hind legs, its belly towards us. */
const upright = (pose = {}) => facing({ y: 25, head: [12, 4], ...pose });

const ball = (angle) =>
  turned(
    new Grid(size)
      .put(fleece({ x: 20, y: 20, rx: 14, ry: 14, puffs: 9, puff: 5.4 }))
      .put(headOf({ eye: 'tight' }), 20, 14)
      .put(textArt('.kkkk\nkffFk\nkkkkk'), 14, 31),
    angle,
  );

const dangling = (swing, pose = {}) =>
  sheep({
    y: 20,
    rx: 11,
    ry: 10,
    head: [21, 2],
    legs: [
      [8, 2, -2 + swing],
      [12, 4, -1 + swing],
      [18, 3, 1 + swing],
      [21, 5, 2 + swing],
    ],
    ...pose,
  });

export const motions = {
  stand: [
    sheep({ eye: 'open' }),
    sheep({ eye: 'closed' }),
    sheep({ eye: 'up', head: [22, 7] }),
    sheep({ eye: 'back', tail: 1 }),
  ],
  walk: frames(8, (_, share) => walking(share)),
  run: frames(6, (_, share) =>
    sheep({
      y: 25 - Math.round(wave(share, 2)),
      rx: 13 + wave(share + 0.25, 1.2),
      ry: 8.5 - wave(share + 0.25, 0.8),
      head: [23, 8 - Math.round(wave(share - 0.1, 2))],
      legs: paces(share, 5, 4, [0, 0.12, 0.5, 0.62]),
      tail: 2,
      wool: { turn: 0.5 - share * 0.3 },
    }),
  ),
  front: [
    facing(),
    facing({ eye: 'closed' }),
    facing({ eye: 'happy' }),
    facing({ eye: 'wide' }),
    facing({ eye: 'happy', mouth: 'open' }),
    facing({ eye: 'up' }),
  ],
  graze: [
    sheep({ head: [23, 13], headTurn: 25, eye: 'down' }),
    sheep({ head: [23, 19], headTurn: 55, eye: 'down' }),
    sheep({ head: [23, 21], headTurn: 70, eye: 'down', mouth: 'open' }),
    sheep({ head: [23, 20], headTurn: 60, eye: 'down', mouth: 'chewing' }),
    sheep({ eye: 'half', mouth: 'chewing' }),
    sheep({ eye: 'happy', mouth: 'puffed', head: [22, 9] }),
  ],
  baa: [
    sheep({ head: [22, 7], headTurn: -12, eye: 'closed', mouth: 'small' }),
    sheep({ head: [22, 6], headTurn: -24, eye: 'closed', mouth: 'open' }),
    sheep({ head: [23, 6], headTurn: -20, eye: 'closed', mouth: 'open' }),
  ],
  sleep: [
    sheep({ y: 27, eye: 'half', head: [22, 11], mouth: 'open' }),
    sheep({ y: 29, ry: 8.5, eye: 'half', head: [22, 13], legs: [[7], [11], [18], [22]] }),
    lying({ head: [22, 18], eye: 'half' }),
    lying({ head: [22, 21], headTurn: 12, eye: 'closed' }),
    lying({ head: [22, 21], headTurn: 12, eye: 'closed', y: 30.6, ry: 8.6 }).put(zed(0), 34, 15),
    lying({ head: [22, 20], headTurn: 12, eye: 'closed', y: 30, ry: 9.2 }).put(zed(1), 34, 11),
    lying({ head: [22, 20], headTurn: 12, eye: 'closed', y: 30.6, ry: 8.6 }).put(zed(2), 33, 6),
    lying({ head: [22, 17], eye: 'wide' }),
  ],
  fall: frames(4, (index, share) =>
    sheep({
      y: 21,
      head: [22, 2 + (index % 2)],
      eye: 'wide',
      mouth: 'open',
      tail: 3,
      legs: [7, 11, 18, 22].map((x, leg) => [x, 5 + ((index + leg) % 2) * 2, Math.round(wave(share + leg / 4, 4))]),
    }),
  ),
  land: [
    hooves(sheep({ y: 32, ry: 7, rx: 14.5, head: [22, 19], eye: 'tight', legs: tucked }), [1, 37], [24, 37]),
    sheep({ y: 29, ry: 8, rx: 13.5, head: [22, 13], eye: 'tight' }),
    sheep({ y: 24, ry: 10, rx: 11.5, head: [21, 4], eye: 'wide' }),
    sheep({ y: 26, head: [22, 9], eye: 'closed' }),
  ],
  dizzy: frames(4, (index) =>
    sitting({ eye: 'dizzy', mouth: 'small', head: [18 + [0, 1, 0, -1][index], 6] }).put(sparks(index), 18, 0),
  ),
  held: [dangling(-1), dangling(0, { eye: 'down' }), dangling(1), dangling(0, { eye: 'closed' })],
  roll: frames(8, (index) => ball(index * 45)),
  climb: frames(6, (_, share) => turned(walking(share, { eye: 'up', tail: -1 }), -90)),
  jump: [
    sheep({ y: 29, ry: 7.5, rx: 13.5, head: [22, 13], eye: 'up' }),
    turned(
      sheep({
        y: 23,
        rx: 13,
        legs: [
          [5, 2, -5],
          [9, 2, -5],
          [20, 6, 3],
          [23, 7, 3],
        ],
        head: [23, 4],
      }),
      -18,
    ),
    sheep({
      y: 22,
      legs: [
        [6, 8, -3],
        [10, 8, -3],
        [19, 8, 4],
        [23, 8, 4],
      ],
      head: [23, 3],
      eye: 'happy',
      tail: 2,
    }),
    turned(
      sheep({
        y: 23,
        legs: [
          [6, 7, -4],
          [10, 7, -4],
          [19, 3, 4],
          [23, 3, 4],
        ],
        head: [22, 4],
        tail: 3,
      }),
      18,
    ),
  ],
  bath: bath({ sheep, facing }),
  sneeze: [
    sheep({ head: [21, 6], headTurn: -18, eye: 'half', mouth: 'open' }),
    sheep({ head: [20, 4], headTurn: -30, eye: 'closed', mouth: 'open', rx: 13.2, ry: 10, y: 25 }),
    sheep({ head: [19, 3], headTurn: -36, eye: 'tight', mouth: 'open', rx: 14, ry: 11, y: 24.5 }),
    sheep({ isBare: true, head: [24, 14], headTurn: 30, eye: 'tight', mouth: 'open' }).put(fluff(0), 0, 0),
    sheep({ isBare: true, head: [23, 10], eye: 'closed' }).put(fluff(1), 0, 0),
  ],
  bare: [
    sheep({ isBare: true, eye: 'back' }),
    sheep({ isBare: true, eye: 'wide', mouth: 'small' }),
    ...frames(6, (_, share) => walking(share, { isBare: true, eye: share < 0.5 ? 'back' : 'wide' })),
  ],
  regrow: [
    sheep({ isBare: true, eye: 'tight', x: 14 }),
    sheep({ isBare: true, eye: 'tight', x: 16 }),
    sheep({ rx: 10.5, ry: 7, eye: 'tight', wool: { puffs: 9, puff: 3 } }),
    sheep({ rx: 14, ry: 10.5, y: 25, eye: 'happy' }),
  ],
  dance: frames(8, (index, share) => {
    const side = Math.round(wave(share, 2.4));
    const lift = [0, 1, 2, 1, 0, 0, 0, 0];
    const paws = arms(side);
    const figure = upright({
      y: 25 - (index % 2),
      eye: index % 4 < 2 ? 'happy' : 'open',
      mouth: index % 4 < 2 ? 'open' : 'shut',
      head: [12 + side, 5 - (index % 2)],
      legs: [
        [13, lift[index] * 2, -lift[index]],
        [24, lift[(index + 4) % 8] * 2, lift[(index + 4) % 8]],
      ],
    });
    return paws.put(figure);
  }),
  greet: [
    sheep({ head: [23, 9], eye: 'happy' }),
    sheep({ head: [24, 10], eye: 'happy', tail: 1 }),
    sheep({ head: [24, 9], eye: 'closed', tail: 2 }),
    sheep({ head: [23, 8], eye: 'open', tail: 1 }),
  ],
  float: frames(8, (index) => turned(moved(dangling(index % 2, { eye: 'wide', mouth: 'open' }), 0, 2), index * 45)),
  knit: frames(10, (index) => scarf(sitting({ eye: index < 8 ? 'down' : 'happy', hasBell: false }), index)),
  sad: [sheep({ head: [23, 14], headTurn: 20, eye: 'half' }), sheep({ head: [23, 15], headTurn: 24, eye: 'closed' })],
  glide: frames(4, (index) => umbrella(dangling([-1, 0, 1, 0][index], { y: 26, head: [21, 11], eye: 'happy' }), index)),
  peek: [
    sheep({ x: 17, head: [24, 17], headTurn: 40, eye: 'down' }),
    sheep({ x: 17, head: [24, 18], headTurn: 46, eye: 'wide' }),
    sheep({ x: 14, head: [21, 9], eye: 'wide', mouth: 'small' }),
    sheep({ x: 14, head: [21, 8], eye: 'closed' }),
  ],
  saucer: frames(5, (index) => saucer(index)),
  daisy: frames(5, (index) => daisy(index)),
  yawn: [
    sheep({ eye: 'half', head: [22, 9] }),
    sheep({ eye: 'closed', mouth: 'open', head: [22, 7], headTurn: -10 }),
    sheep({ eye: 'tight', mouth: 'open', head: [21, 6], headTurn: -20, ry: 9.4 }),
    sheep({ eye: 'half', mouth: 'small', head: [22, 9] }),
  ],
  ride: frames(4, (index) =>
    sheep({
      x: 14 + (index % 2),
      y: 28,
      ry: 8,
      rx: 13,
      head: [22, 11 + (index % 2)],
      eye: index < 2 ? 'wide' : 'happy',
      mouth: 'open',
      legs: [
        [8, 0, -3],
        [12, 0, -2],
        [18, 0, 2],
        [22, 0, 3],
      ],
      tail: 2 + (index % 2),
    }),
  ),
  hello: frames(4, (index) => {
    const paw = new Grid(size).put(
      textArt('kkkk..\nkkkkk.\n.kfffk\n..kfff\n...kkk').mirrored(),
      30,
      17 - (index % 2) * 3,
    );
    return paw.put(upright({ eye: index < 2 ? 'happy' : 'open', mouth: index < 2 ? 'open' : 'shut', head: [12, 5] }));
  }),
  bump: [
    sheep({ x: 14, rx: 11.5, ry: 9.8, head: [23, 9], eye: 'tight' }),
    sheep({ x: 13, rx: 12, head: [19, 8], eye: 'dizzy', mouth: 'small' }),
    sheep({ head: [21, 8], eye: 'dizzy' }),
  ],
  shy: [
    facing({ eye: 'up', head: [13, 8] }),
    facing({ eye: 'closed', head: [11, 10] }).put(textArt('kffk\nkffk\nkkkk'), 14, 21),
    facing({ eye: 'open', head: [12, 9] }),
  ],
};

function fluff(at) {
  const grid = new Grid(size);
  const tufts = [
    [6, 12],
    [14, 6],
    [2, 22],
    [20, 3],
  ];
  for (const [x, y] of tufts) {
    grid.put(new Grid(size).oval(x - at * 2, y - 3 + at * 5, 6 - at, 5 - at, 'w').outline('u'));
  }
  return grid;
}

/** The forelegs of one who stands upright, one up and one down. */
function arms(side) {
  const grid = new Grid(size);
  const raised = 'kkkk..\nkkkkk.\n.kfffk\n..kfff\n...kkk';
  const lowered = '...kkk\n..kfff\n.kfffk\nkkkkk.\nkkkk..';
  const [left, right] = side > 0 ? [raised, lowered] : [lowered, raised];
  return grid.put(textArt(left), 4, side > 0 ? 17 : 21).put(textArt(right).mirrored(), 30, side > 0 ? 21 : 17);
}
