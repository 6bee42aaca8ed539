// The thirteen sets. Each is laid out around its own origin, where the shots that play in it count from.

import { K } from '#kits/films/kit.ts';
import { bush, flowers, grass, stone, tree } from '#kits/films/things/nature.ts';
import { clouds, type DaytimeName, disc, hills, sky, stars } from '#kits/films/things/sky.ts';
import { lantern } from '#kits/films/things/street.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Renderer } from '#lib/gpu/renderer.ts';
import {
  block,
  buildRecap,
  ceilTex,
  cone,
  type Extras,
  floor,
  type Groups,
  type Item,
  lockers,
  octPane,
  octWindow,
  plankFence,
  shed,
  truss,
  wall,
} from './building.ts';
import { DESK, HAY, PEN, type SetKey } from './places.ts';

/**
 * A layout draws into the shared groups and hands back only settings, listed by group key. Its
 * geometry stays in the groups until buildSet calls done, so a layout must not finish them itself.
 * The indoor sets return nothing, which buildSet turns into an empty record.
 */
type Layout = (on: Groups) => Readonly<Record<string, Extras>> | undefined;
const white = 0xffffff;
/**
 * The key has to be the very one under which the skies are drawn. A layout that draws a sky
 * returns this record; if it did not, its sky would be handled like the lit geometry around it.
 */
const glowing = { 'none#sky': { glows: true } };

/** Sky, clouds and far hills; they need no light. */
function heaven(
  on: Groups,
  time: DaytimeName,
  { seed = 1, heaps = 4, ridge = 0x6a9a5a, far = 70, high = 8 } = {},
): void {
  // Only what goes into this group is covered by the glowing record, which is why sky, stars, disc
  // and clouds are kept apart from 'none'.
  const b = on.b('none#sky');
  sky(b, time, 190);
  // Night swaps the clouds for stars and a disc, so heaps has no effect there; the final set
  // leaves it out.
  if (time === 'night') {
    stars(b, seed, 160);
    disc(b, time, 8, 150);
  } else clouds(b, time, seed, heaps, 140);
  // The hills go into the ordinary group, outside the glowing one. Their seed is shifted by 3, so
  // with the default seed of 1 the clouds use 1 and the hills 4.
  hills(on.b('none'), seed + 3, ridge, far, high);
}
const trees = (
  b: Builder,
  places: readonly (readonly [x: number, z: number, height: number, kind?: 'pine' | 'birch'])[],
) =>
  places.forEach(([x, z, height, kind], at) => {
    // The seed is the place in the list plus one, so inserting or reordering a tree changes the
    // shape of those after it. A kind that was not given is left out of the options altogether
    // rather than passed as undefined.
    b.at(x, 0, z, () => tree(b, { height, seed: at + 1, ...(kind && { kind }) }));
  });
const sign = (on: Groups, key: string, [x, y, z]: readonly number[], w: number, h: number, yaw = 0) => {
  // Moving comes before turning, so a sign turns about its own centre and not about the origin of
  // the set.
  const place = [M4.translate(x!, y!, z!), M4.rotY(yaw)] as const;
  // The backing board is shifted after the turn, hence backwards as the sign sees it, whatever its
  // yaw. It is 0.04 thick and centred at -0.025, so its front ends at -0.005, just behind the
  // picture, and the two never share a plane. It stands out by 0.03 on each side as a frame.
  on.b('none')
    .push(...place, M4.translate(0, 0, -0.025))
    .box(w + 0.06, h + 0.06, 0.04, 0x3a3028)
    .pop();
  // The group key is also the name of the picture. The corners run anticlockwise seen from
  // positive z, so with a yaw of 0 the picture looks towards positive z; signs on a wall that
  // faces the other way are given Math.PI.
  on.b(key)
    .push(...place)
    .quad([-w / 2, -h / 2, 0], [w / 2, -h / 2, 0], [w / 2, h / 2, 0], [-w / 2, h / 2, 0], white)
    .pop();
};
/** A curtain in folds, from one x to another. */
const drape = (b: Builder, x0: number, x1: number, z: number, high: number, colour: readonly number[], turn = 0) => {
  // About three folds per unit of width: the back curtain of 19.2 units gets 58. The absolute
  // value is needed because the left-hand curtains run from the larger x to the smaller. A width
  // below a sixth of a unit would round to no folds at all.
  const folds = Math.round(Math.abs(x1 - x0) * 3);
  b.push(M4.rotY(turn));
  // Four columns per fold are just enough to hit the middle, the crest, the middle and the trough
  // of each wave; fewer would flatten it.
  b.grid(folds * 4, 4, (u, v) => {
    const wave = u * folds * 2 * Math.PI;
    // The shading is painted in: a crest at the top gets 0.72 + 0.4 = 1.12, a trough at the hem
    // 0.72 - 0.4 - 0.2 = 0.12. It uses the same sine as the depth below, so the dark parts stay
    // inside the folds.
    const tone = 0.72 + 0.4 * Math.sin(wave) - 0.2 * (1 - v);
    // The normal leans against the slope of the wave, but more gently than the cloth really does:
    // with three folds per unit the true slope reaches about 1.9, not 0.8. It is not of unit
    // length.
    const normal = [-Math.cos(wave) * 0.8, 0, 1];
    return b.vertex([x0 + (x1 - x0) * u, v * high, z + 0.1 * Math.sin(wave)], normal, [
      ...colour.map((part) => part * tone),
      0,
    ]);
  });
  b.pop();
};

/** An empty theatre. Its lamps light who stands in front, and nothing else. */
const dark: Layout = (on) => {
  const b = on.b('none');
  floor(on.b('planks'), -9.6, -3.6, 9.6, 4.6, 0, 0xb0a090, 0.4);
  drape(b, -9.6, 9.6, -3.4, 5, [0.44, 0.06, 0.08]);
  for (const side of [-1, 1]) {
    drape(b, side * 7.2, side * 9.6, -1.6, 5, [0.52, 0.08, 0.08]);
    drape(b, side * 8.4, side * 10, 1.2, 5, [0.56, 0.1, 0.08]);
  }
  // Fifteen footlights, from -7.35 to 7.35, just inside the front edge of the floor at 4.6.
  for (let lamp = -7; lamp <= 7; lamp++)
    b.at(lamp * 1.05, 0, 4.3, () => {
      b.prism(8, 0.1, 0.06, 0, 0.13, 0.08, 0.12, 0x2a2018);
      b.at(0, 0.14, -0.02, () => b.ellipsoid(0.07, 0.05, 0.05, 8, 5, [1, 0.82, 0.5, 1]));
    });
};

const mesa = (b: Builder, x: number, z: number, wide: number, high: number, seed: number) => {
  // One generator feeds the turn and then, layer by layer, the height, the tone and the shrinking.
  // An extra draw anywhere would reshape everything after it, so the order of the calls is part of
  // the look.
  const g = rand(seed);
  // The foot is sunk by 0.3, which hides the lower edge of the first layer; the layers have no
  // bottom cap.
  b.push(M4.translate(x, -0.3, z), M4.rotY(g() * 3));
  let [y, radius] = [0, wide];
  for (let layer = 0; layer < 5; layer++) {
    // With draws from 0 to 1 a layer is 0.7 to 1.3 times a fifth of the height, so high is the
    // average result and not a limit.
    const next = y + (high / 5) * (0.7 + 0.6 * g());
    const tone = 0.8 + 0.3 * g();
    b.prism(11, radius, radius * 0.8, y, radius * 0.94, radius * 0.74, next, [0.72 * tone, 0.44 * tone, 0.3 * tone], {
      capBottom: false,
      flat: true,
    });
    // The next layer starts at 0.84 to 0.94 of this radius while this one ends at 0.94 of it, so
    // no layer overhangs the one below and a ledge is left between them.
    [y, radius] = [next, radius * (0.84 + 0.1 * g())];
  }
  b.pop();
};
/** A desert in which somebody once began a war, and left the cones standing. */
const dust: Layout = (on) => {
  const b = on.b('none');
  // Here the sky is given as its own list of colour stops in rising order instead of the name of a
  // time of day.
  sky(
    on.b('none#sky'),
    [
      [-0.1, 0xd8a878],
      [0.03, 0xf0c894],
      [0.2, 0xe8b088],
      [0.6, 0xa88a98],
      [1, 0x6a708c],
    ],
    190,
  );
  floor(on.b('sand'), -90, -60, 40, 60, 0, 0xf4e4d0, 0.16);
  for (const [x, z, wide, high, seed] of [
    [-62, -14, 9, 15, 1],
    [-74, 12, 13, 21, 2],
    [-48, 22, 6, 9, 3],
    [-6, -24, 6, 8, 4],
    [9, -30, 9, 13, 5],
    [-20, -34, 10, 12, 6],
    [22, -16, 5, 6, 7],
  ] as const)
    mesa(b, x, z, wide, high, seed);
  for (const [x, z, size, seed] of [
    [-2.6, -3.4, 0.5, 1],
    [2.8, -5, 0.8, 2],
    [-31, 4.6, 0.9, 3],
    [-29, -5, 0.6, 4],
    [4.6, -2, 0.3, 5],
  ] as const)
    b.at(x, 0, z, () => stone(b, size, 0xb08a6a, seed));
  for (const [x, z, high] of [
    [-3.8, -7, 1.7],
    [5.2, -9, 2.1],
    [-35, -6.5, 2.4],
  ] as const) {
    b.at(x, 0, z, () => {
      b.prism(9, 0.19, 0.19, 0, 0.16, 0.16, high, 0x5a8a50);
      // Both arms start on the axis of the trunk, which hides their ends. The tips differ in
      // height: for a cactus 2.1 high the left one ends at 0.70 of it, or 1.47, and the right one
      // at 0.86, or about 1.81.
      for (const side of [-1, 1])
        K.tube(
          b,
          [
            [0, high * 0.45, 0],
            [side * 0.42, high * 0.46, 0],
            [side * 0.46, high * (0.78 + side * 0.08), 0],
          ],
          [0.1, 0.11, 0.08],
          8,
          0x64965a,
        );
    });
  }
  cone(b, -3.2, -2.2, 1);
  return glowing;
};

/** A yard in which everybody hides behind the colour of his own team. */
const ambush: Layout = (on) => {
  const b = on.b('none');
  heaven(on, 'evening', { seed: 4, ridge: 0x6a5a6a });
  floor(on.b('gravel'), -14, -14, 12, 12, 0, 0xf0e6e0, 0.3);
  wall(on.b('brick'), [-14, -11], [12, -11], 0, 4.4, white, 0.35);
  // The coping is centred on the wall, which runs from -14 to 12, and reaches down to 4.39, a
  // little below the wall's top at 4.4, so that no gap shows.
  block(b, [-1, 4.46, -11.05], [26, 0.14, 0.5], 0x7a5a50);
  wall(on.b('brick#r'), [9, -11], [9, 10], 0, 3.4, white, 0.35);
  plankFence(on.b('planks'), -13, 9, -13, -10.6, 5);
  shed(on, b, 5.4, -8.4, 3.4, 2.6, 2.6, 0, { door: [0.5, 0.9, 1.9] });
  sign(on, 'flammable', [3.9, 1.7, -7.04], 0.6, 0.6);
  sign(on, 'xedSign', [-2.6, 2.9, -10.9], 2.6, 0.9);
  sign(on, 'pointA', [0.6, 2.7, -10.88], 1.3, 1.3);
  sign(on, 'versusTarq', [-10, 3, -10.9], 3.2, 1);
  truss(b, -11.6, -9.4, 6);
  // The third crate lies on the other two, and it is recognised by its x of exactly -3.5. Change
  // that number here and not in the test below, and the crate drops to the ground.
  for (const [x, z, turn] of [
    [-4, -9.6, 0.2],
    [-3, -9.9, 0.7],
    [-3.5, -9.7, 1.3],
  ] as const)
    b.push(M4.translate(x, x === -3.5 ? 0.72 : 0, z), M4.rotY(turn))
      .box(0.8, 0.7, 0.8, 0x8a6a44, { base: true })
      .pop();
  return glowing;
};

/** A meadow with mushrooms that one can lie on. The largest ones are props. */
const mush: Layout = (on) => {
  const b = on.b('none');
  heaven(on, 'noon', { seed: 6, heaps: 5, ridge: 0x7ab060 });
  floor(on.b('grass'), -30, -34, 30, 20, 0, 0xd0d8b8, 0.3);
  grass(b, -6, -2, 6, 7, 240, 0x74ac48, 3);
  flowers(b, -3.2, 2.6, 1.1, 14);
  flowers(b, 3.4, 3.4, 0.9, 10, undefined, 4);
  trees(b, [
    [-12, -14, 7],
    [-7.6, -19, 8],
    [13, -16, 8],
    [10, 13, 7],
    [-4, 17, 8],
    [16, 16, 9],
  ]);
  // The whole mushroom is scaled at once, so size 1 means a stem of 0.8 and the largest here, 1.1,
  // has one of 0.88.
  for (const [x, z, size, colour] of [
    [2.9, 2.9, 0.5, 0xe8902a],
    [-3.9, -1.8, 0.8, 0xd83a5a],
    [3.6, 2.4, 0.3, 0xe8902a],
    [5.2, -3.4, 1.1, 0x7a5ac8],
  ] as const)
    b.push(M4.translate(x, 0, z), M4.scale(size))
      .prism(10, 0.22, 0.22, 0, 0.17, 0.17, 0.8, 0xf2ead8)
      .at(0, 0.75, 0, () => b.ellipsoid(0.62, 0.42, 0.62, 14, 8, colour))
      .pop();
  return glowing;
};

/** A world out of a box of toy bricks, with a garage at its right end. */
const coin: Layout = (on) => {
  const b = on.b('none');
  const plain = on.b('none#sky');
  sky(plain, 'noon', 190);
  for (const [x, z, high] of [
    [17.6, 6, 1.2],
    [7.4, 7.6, 1.8],
  ] as const)
    b.at(x, 0, z, () => {
      b.prism(16, 0.8, 0.8, 0, 0.8, 0.8, high, 0x3aa83a, { topColor: 0x14501a });
      // The rim is a wider ring over the last 0.5 of the pipe: for a height of 1.2 it goes from
      // 0.7 up. A pipe lower than 0.5 would push it below the ground.
      b.prism(16, 0.95, 0.95, high - 0.5, 0.95, 0.95, high, 0x4ac04a, { topColor: 0x14501a });
    });
  clouds(plain, 'noon', 9, 5, 140);
  wall(on.b('hills'), [-60, -34], [60, -34], -1, 17, [1, 1, 1, 0.6], [0, 0, 4, 1]);
  // The ends are given from right to left, the reverse of the wall opposite, so that the
  // playground lies on the right hand along both of them.
  wall(on.b('hills#back'), [60, 30], [-60, 30], -1, 17, [1, 1, 1, 0.6], [0, 0, 4, 1]);
  trees(b, [
    [9, 10, 5],
    [15.5, 12, 6, 'pine'],
    [4, 13, 6, 'pine'],
  ]);
  // Laid 0.02 lower than the red studs, which cover part of the same area; on one level the two
  // would flicker.
  floor(on.b('blueStuds'), -24, -30, 26, 14, -0.02, 0xd0d8ff, 0.28);
  floor(on.b('redStuds'), -6, -2.85, 17, 2.4, 0, white, 0.5);
  // The wall he leans on, with the garage behind its right end.
  const bricks = on.b('rainbow');
  // The three blocks end at 4.2, 8.6 and 18, and the last begins at 15.8. The gap from 8.6 to 15.8
  // is the mouth of the garage, and the walls, ceiling and floor below repeat these two numbers,
  // so they have to be changed together.
  block(bricks, [-0.9, 1.5, -3.25], [10.2, 3, 0.7], white, 0.5);
  block(bricks, [6.4, 1.5, -3.25], [4.4, 3, 0.7], white, 0.5);
  block(bricks, [16.9, 1.7, -3.25], [2.2, 3.4, 0.7], white, 0.5);
  block(on.b('stripes'), [12.2, 3.5, -3.25], [11.6, 0.8, 0.8], white, 0.4);
  wall(on.b('darkStuds'), [8.6, -8], [15.8, -8], 0, 3.2, white, 0.4);
  wall(on.b('darkStuds'), [8.6, -2.9], [8.6, -8], 0, 3.2, white, 0.4);
  wall(on.b('darkStuds'), [15.8, -8], [15.8, -2.9], 0, 3.2, white, 0.4);
  ceilTex(on.b('darkStuds'), 8.6, -8, 15.8, -2.9, 3.15, 0xb0b0b8, 0.4);
  floor(on.b('garage#floor'), 8.6, -8, 15.8, -2.85, 0.005, 0xa8a8a8, 0.14);
  wall(on.b('garage'), [8.6, -2.98], [15.8, -2.98], 2.35, 3.15, white, [0, 0, 1, 0.4]);
  for (const [x, y] of [
    [-4.2, 3.6],
    [-3.2, 3.6],
    [3.4, 4.4],
  ] as const)
    b.at(x, y, -3.25, () => on.b('qblock').at(x, y, -3.25, (q) => q.box(0.9, 0.9, 0.9, [1, 1, 1, 0.3])));
  sign(on, 'coins', [1.6, 2.2, -2.87], 1.8, 1.2);
  for (const [x, high] of [
    [-9.5, 1.7],
    [20, 2.3],
  ] as const) {
    b.at(x, 0, -2, () => {
      b.prism(16, 0.8, 0.8, 0, 0.8, 0.8, high, 0x3aa83a, { topColor: 0x14501a });
      b.prism(16, 0.95, 0.95, high - 0.5, 0.95, 0.95, high, 0x4ac04a, { topColor: 0x14501a });
    });
  }
  return glowing;
};

/** A street on which it has just stopped raining hats. */
const gtr: Layout = (on) => {
  const b = on.b('none');
  sky(on.b('none#sky'), 'grey', 190);
  floor(on.b('darkStuds#road'), -30, -6, 30, 12, 0, 0x9a9aa0, 0.1);
  // The pavement is raised by 0.12. The kerb is as high, the lanterns stand at that height, and
  // the shop fronts start at 0.1 so that their lower edge is covered.
  floor(on.b('marble'), -30, -6, 30, -1.6, 0.12, 0xd8d4cc, 0.5);
  block(b, [0, 0.06, -1.6], [60, 0.12, 0.14], 0x9a948a);
  wall(on.b('shops'), [-24, -6], [24, -6], 0.1, 7.4, white, [0, 0, 4, 1]);
  wall(on.b('skyline'), [-40, -22], [40, -22], 0, 17, [0.8, 0.85, 0.95, 0.4], [0, 0, 3, 1]);
  for (const x of [-6.5, 1.8, 10]) b.at(x, 0.12, -2, () => lantern(b, 3.7));
  // The low wall of a shop that has closed: he has chosen it for the view.
  block(on.b('brick'), [6, 0.62, 3.55], [2.6, 1.24, 1.5], white, 0.5);
  block(b, [6, 1.2, 3.55], [2.7, 0.08, 1.6], 0xb0a898);
  sign(on, 'veldroBanner', [-3.4, 5.2, -5.9], 5, 1.2);
  cone(b, -7.6, 0.6, 1.2);
  return glowing;
};

const straw = (b: Builder, radius: number, high: number, seed: number) => {
  const g = rand(seed);
  // The grid is bent into half a dome: u goes once round and v from the ground to the top.
  b.grid(18, 8, (u, v) => {
    const [angle, up] = [u * 2 * Math.PI, v * 0.5 * Math.PI];
    // The bumps change the size by at most a tenth. The factors before the angle are whole numbers
    // here and in the tone, so the values at 0 and at a full turn agree and no seam opens.
    const lump = 1 + 0.06 * Math.sin(angle * 5 + v * 7) + 0.04 * Math.sin(angle * 9);
    const way = [Math.sin(angle) * Math.cos(up), Math.sin(up), Math.cos(angle) * Math.cos(up)];
    const tone = 0.8 + 0.25 * Math.abs(Math.sin(angle * 11 + v * 13));
    return b.vertex([way[0]! * radius * lump, way[1]! * high * lump, way[2]! * radius * lump], way, [
      0.9 * tone,
      0.72 * tone,
      0.32 * tone,
      0,
    ]);
  });
  // The loose stalks lie on the smooth dome without its bumps, so some are half buried and others
  // stick out, which breaks the outline. They stop at 1.4 of the 1.57 that would be the very top.
  for (let stalk = 0; stalk < 90; stalk++) {
    const [angle, up, turn] = [g() * 6.28, g() * 1.4, g() * 3];
    const [x, y, z] = [
      Math.sin(angle) * Math.cos(up) * radius,
      Math.sin(up) * high,
      Math.cos(angle) * Math.cos(up) * radius,
    ];
    b.push(M4.translate(x, y, z), M4.rotY(turn), M4.rotZ(g() * 2))
      .box(0.34, 0.012, 0.012, 0xf0d070)
      .pop();
  }
};
/** A farmyard with a barn, a tower that nobody has finished, hay, and a pen for those who misbehave. */
const barn: Layout = (on) => {
  const b = on.b('none');
  heaven(on, 'evening', { seed: 12, ridge: 0x7a6a5a, far: 60 });
  floor(on.b('grassDark'), -34, -30, 34, 24, 0, 0xf0dcc0, 0.22);
  floor(on.b('gravel'), -5.4, -3.2, 4.4, 6.6, 0.012, 0xe8d0b4, 0.3);
  shed(on, b, -4.4, -9.5, 8, 4.2, 5, 0.12, { door: [0.6, 2.4, 3] });
  // It has the same turn of 0.12 as the shed, so that it lies flat against the front. Turn the one
  // and the other has to follow.
  octWindow(on, b, [-5.9, 3.5, -6.9], 1, 1, 0.12, 'spiral');
  truss(b, 9.8, -3.9, 9.1);
  block(on.b('planks'), [9.6, 9.13, -3.7], [1.9, 0.14, 1.9], white, 0.4);
  b.at(HAY[0], 0, HAY[2], () => straw(b, 1.5, 1.15, 2));
  // The smaller heap is placed from HAY as well, so both move together.
  b.at(HAY[0] + 2.3, 0, HAY[2] - 2, () => straw(b, 1, 0.8, 3));
  const [px, , pz] = PEN;
  // The corners are relative to PEN. The right side stops at 0.4 while the left goes on to 2.6,
  // and the front has no rails: that is the way in.
  for (const [x0, z0, x1, z1] of [
    [-3, -2.7, 3, -2.7],
    [-3, -2.7, -3, 2.6],
    [3, -2.7, 3, 0.4],
  ] as const) {
    const long = Math.hypot(x1 - x0, z1 - z0);
    // The minus is needed because a positive turn about y takes the x axis towards negative z. For
    // the right side, which runs along z, this gives -Math.PI / 2.
    const yaw = -Math.atan2(z1 - z0, x1 - x0);
    b.push(M4.translate(px + (x0 + x1) / 2, 0, pz + (z0 + z1) / 2), M4.rotY(yaw));
    for (const y of [0.4, 0.8, 1.16]) b.at(0, y, 0, () => b.box(long, 0.11, 0.05, 0xa87c50));
    // One post more than there are gaps, so both ends get one. A side of 5.3 is cut into 4 gaps of
    // 1.325. A side shorter than 0.75 would round to no gaps and divide by zero.
    for (let post = 0; post <= Math.round(long / 1.5); post++)
      b.at(-long / 2 + (post * long) / Math.round(long / 1.5), 0, -0.06, () =>
        b.box(0.12, 1.34, 0.1, 0x8a6440, { base: true }),
      );
    b.pop();
  }
  plankFence(on.b('planks'), 1, -9, 8, -11, 8);
  trees(b, [
    [14, -12, 7],
    [-14, -7, 8],
    [6, -16, 9],
  ]);
  sign(on, 'freeHats', [2.9, 1.45, 3], 0.9, 0.62, -0.7);
  b.at(2.9, 0, 2.97, () => b.box(0.07, 1.2, 0.05, 0x6a4a30, { base: true }));
  return glowing;
};

/** A ledge over the sea on which one can have lunch. */
const ledge: Layout = (on) => {
  const b = on.b('none');
  heaven(on, 'morning', { seed: 15, ridge: 0x8a9aa0 });
  floor(on.b('blueTiles'), -60, -60, 60, 30, -0.02, [0.7, 0.84, 0.9, 0.3], 0.12);
  // The top of the ledge is at 0.84 + 0.84 = 1.68. The back wall and the posts start from that
  // height, and the wall repeats the ends at -8.9 and 4.5.
  block(on.b('marble'), [-2.2, 0.84, -0.2], [13.4, 1.68, 2.3], 0xf0e4d4, 0.3);
  block(b, [-2.2, 1.66, -1.38], [13.4, 0.1, 0.1], 0xb0a090);
  wall(on.b('shutterWood'), [4.5, 0.98], [-8.9, 0.98], 1.68, 4.9, white, [0, 0, 3, 1]);
  block(on.b('stripes'), [-2.2, 5.1, 0.5], [13.8, 0.34, 1.9], white, 0.3);
  for (const x of [-6.6, 0.6, 4.3]) b.at(x, 1.68, 0.9, () => b.box(0.16, 3.3, 0.16, 0xe8dcc8, { base: true }));
  sign(on, 'redBill', [-4.6, 3.4, 0.94], 1.5, 1.1, Math.PI);
  sign(on, 'ration', [-1.6, 3.5, 0.94], 1.7, 1.1, Math.PI);
  return glowing;
};

/** A corridor of the base with a corner for business, and an office at its other end. */
const corner: Layout = (on) => {
  const b = on.b('none');
  const tilesOf = (key: string) => on.b(key);
  floor(tilesOf('marble'), -9, -7, 7, 3.2, 0, 0xa8b0b0, 0.45);
  // The wall is made of two strips that meet at 1.25, and the rail drawn below, from 1.225 to
  // 1.315, covers the joint.
  wall(tilesOf('zigzag'), [4.3, 2.4], [-9, 2.4], 0, 1.25, 0xb0b8a8, 0.4);
  wall(b, [4.3, 2.4], [-9, 2.4], 1.25, 3.4, 0x8a9a94);
  wall(b, [4.3, -7], [4.3, 2.4], 0, 3.4, 0x7a8a88);
  wall(b, [-9, 2.4], [-9, -7], 0, 3.4, 0x7a8a88);
  wall(b, [-9, -7], [4.3, -7], 0, 3.4, 0x7a8a88);
  // Slightly below the top of the walls at 3.4, so that no slit of light is left along the edge.
  ceilTex(tilesOf('garage#ceil'), -9, -7, 4.3, 2.4, 3.38, 0x9aa0a0, 0.3);
  block(b, [-2.4, 1.27, 2.37], [13.4, 0.09, 0.06], 0x5a4a3a);
  // They look at the camera, which stands at the other side.
  lockers(b, 3.7, 9, -2.05, Math.PI, 0x4a6a7a, 0x5a7e90);
  sign(on, 'caution', [-0.8, 2.5, 2.36], 2, 0.6, Math.PI);
  sign(on, 'doodle', [1.7, 1.9, 2.35], 0.5, 0.5, Math.PI);
  sign(on, 'winGrid', [4.26, 1.9, -2.2], 2.2, 1.2, -Math.PI / 2);
  // Colleagues of the month.
  for (const [at, key] of ['skyHead0', 'skyHead1', 'skyHead2'].entries())
    sign(on, key, [-2.7 - at * 0.8, 1.95, 2.34], 0.56, 0.7, Math.PI);
  for (const x of [-5, -0.5]) b.at(x, 3.3, -1.6, () => b.box(1.5, 0.07, 0.3, [1, 0.98, 0.88, 1]));
  // The office.
  const [dx, , dz] = DESK;
  // The whole office is measured from DESK, so it moves with the desk. Its floor runs 0.2 past the
  // back wall, and no gap shows at the foot.
  floor(tilesOf('marble#office'), dx - 4.5, dz - 2.6, dx + 4.5, dz + 5, 0, 0x8a90a8, 0.4);
  wall(tilesOf('pinkZig'), [dx - 4.5, dz - 2.4], [dx + 4.5, dz - 2.4], 0, 1, 0x8890b8, 0.5);
  wall(b, [dx - 4.5, dz - 2.4], [dx + 4.5, dz - 2.4], 1, 3.4, 0x39456a);
  for (const side of [-1, 1]) {
    const ends = [
      [dx + side * 4.5, dz + 5],
      [dx + side * 4.5, dz - 2.4],
    ];
    wall(b, ends[side > 0 ? 0 : 1]!, ends[side > 0 ? 1 : 0]!, 0, 3.4, 0x313c60);
  }
  sign(on, 'skyline', [dx - 1.9, 2, dz - 2.34], 2.2, 1.2);
  sign(on, 'flagFake', [dx + 1.9, 2.1, dz - 2.34], 1.5, 1);
  b.at(dx + 3.4, 0, dz - 1.8, () => b.box(0.8, 1.3, 0.6, 0x5a6a7a, { base: true }));
};

/** The mechanic's workshop. */
const workshop: Layout = (on) => {
  const b = on.b('none');
  floor(on.b('planks#floor'), -5.4, -5, 5.4, 5, 0, 0xc8b090, 0.4);
  wall(on.b('shutterWood'), [-5.4, -4.8], [5.4, -4.8], 0, 3.6, 0xc8b8a8, 0.28);
  wall(on.b('shutterWood'), [5.4, 4.8], [-5.4, 4.8], 0, 3.6, 0xc8b8a8, 0.28);
  wall(on.b('brick'), [-5.4, 4.8], [-5.4, -4.8], 0, 3.6, 0xb09890, 0.4);
  wall(on.b('brick'), [5.4, -4.8], [5.4, 4.8], 0, 3.6, 0xb09890, 0.4);
  ceilTex(on.b('planks#ceil'), -5.4, -5, 5.4, 5, 3.6, 0x8a7660, 0.3);
  // Benches along both long walls.
  for (const [x, z, w] of [
    [2.3, -3, 2.6],
    [-3.2, 4.2, 3],
    [2.6, 4.2, 3.4],
  ] as const) {
    // The top spans 0.855 to 0.945 and the legs reach 0.86, so they end inside it.
    block(on.b('planks'), [x, 0.9, z], [w, 0.09, 0.9], white, 0.6);
    for (const side of [-1, 1]) block(b, [x + side * (w / 2 - 0.1), 0.43, z], [0.1, 0.86, 0.7], 0x5a4430);
  }
  sign(on, 'omegaSign', [-2.2, 2.6, -4.74], 2.6, 0.84);
  sign(on, 'boardGame', [1, 2.3, -4.74], 1.1, 1.1);
  sign(on, 'chalkboard', [0.4, 2.1, 4.74], 2.3, 1.5, Math.PI);
  sign(on, 'versusTarq', [-3.4, 2.7, 4.74], 2.2, 0.7, Math.PI);
  octPane(on, 'winGrid', [3.6, 2.4, -4.78], 1.3, 1.3, 0, [1, 1, 1, 0.9]);
  // The tools share one generator: each round draws once for the tool on the wall and then three
  // times for the one on the bench, so an added draw changes all that follow.
  const g = rand(3);
  for (let tool = 0; tool < 9; tool++) {
    const x = 2.6 - tool * 0.28;
    b.at(3.6 - tool * 0.32, 1.75, 4.7, () =>
      b.box(0.05, 0.24 + 0.2 * g(), 0.03, [0xb83a2a, 0x8a8e94, 0xd8a03a][tool % 3]!),
    );
    // The pieces are centred at 0.97. The flattest, 0.05 high, just touches the bench at 0.945,
    // and taller ones sink into it, so none hovers.
    b.at(x + 0.6, 0.97, -3.15 + 0.3 * g(), () =>
      b.box(0.08 + 0.1 * g(), 0.05 + 0.12 * g(), 0.1, [0x8a8e94, 0xb87a3a][tool % 2]!),
    );
  }
  for (const x of [-2, 2]) b.at(x, 3.4, 0, () => b.prism(12, 0.26, 0.26, -0.1, 0.08, 0.08, 0.1, [1, 0.86, 0.6, 0.9]));
};

/** A hill at night, for whoever is left. */
const final: Layout = (on) => {
  const b = on.b('none');
  heaven(on, 'night', { seed: 5, ridge: 0x3a4a6a, far: 60, high: 10 });
  floor(on.b('grassDark'), -30, -30, 30, 16, 0, 0xa8b8d0, 0.22);
  grass(b, -4, -2.4, 4, 4.4, 160, 0x4a7a5a, 7);
  trees(b, [
    [-5.6, -6, 6.4],
    [7.4, -9.5, 7, 'pine'],
    [9.4, -8.4, 5.6, 'pine'],
  ]);
  b.at(2.7, 0, -2.2, () => stone(b, 0.5, 0x7a8494, 2));
  b.at(-2.5, 0, 1.4, () => bush(b, 0.5, 0x4a6e50, 4));
  return glowing;
};

/** School under the open sky. */
const lesson: Layout = (on) => {
  const b = on.b('none');
  heaven(on, 'noon', { seed: 2, heaps: 5, ridge: 0x7aa85a });
  floor(on.b('grass'), -32, -30, 32, 24, 0, 0xd4d8b8, 0.3);
  // Raised by 0.012, enough to keep the gravel from flickering through the grass.
  floor(on.b('gravel'), -3.6, -3.4, 3.4, 3.4, 0.012, 0xf4ead8, 0.3);
  grass(b, -6, -5, 6, -3.3, 130, 0x74a848, 2);
  plankFence(on.b('planks'), -9, -5.6, 2.6, -5.6, 3);
  plankFence(on.b('planks'), 4.2, -5.6, 9.6, -5.6, 4);
  sign(on, 'chalkboard', [0, 1.35, -4.3], 2.2, 1.4);
  for (const side of [-1, 1]) block(b, [side * 0.95, 0.65, -4.37], [0.08, 1.3, 0.08], 0x6a4a30);
  trees(b, [
    [-8, -10, 7],
    [-2.8, -13, 8, 'birch'],
    [6.4, -10, 7.4],
    [13, -14, 8],
  ]);
  flowers(b, -5, -4.4, 0.8, 12);
  flowers(b, 5, -4.2, 0.9, 12, undefined, 3);
  b.at(4.6, 0, -3.9, () => bush(b, 0.6, 0x6a9a4a, 2));
  return glowing;
};

/**
 * The type asks for an entry for each set but the recap, so a new key in SetKey will not compile
 * until it has a layout. The recap is left out because it needs the renderer as well, which a
 * layout is not given.
 */
const layouts: Readonly<Record<Exclude<SetKey, 'recap'>, Layout>> = {
  dark,
  dust,
  ambush,
  mush,
  coin,
  gtr,
  barn,
  ledge,
  corner,
  workshop,
  final,
  lesson,
};

/**
 * The caller supplies the groups. They are drawn into first and turned into items by done
 * afterwards, so done has to come last.
 */
export function buildSet(r: Pick<Renderer, 'mesh'>, set: SetKey, on: Groups): Item[] {
  if (set === 'recap') {
    sky(on.b('none#sky'), 'morning', 190);
    clouds(on.b('none#sky'), 'morning', 3, 4, 140);
    // The sky is finished here, and the items that buildRecap makes itself are added after it.
    return [...on.done(r, glowing), ...buildRecap(r)];
  }
  const extras = layouts[set](on);
  return on.done(r, extras ?? {});
}
