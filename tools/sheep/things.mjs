// What the sheep use: a tub, an umbrella, knitting, the daisy and the flying saucer.
import { Grid, textArt } from '../icon-draw/grid.mjs';

const size = 40;

export const zed = (step) =>
  textArt(['kkk\n.k.\nkkk', 'kkkk\n..k.\n.k..\nkkkk', 'kkkkk\n...k.\n..k..\n.k...\nkkkkk'][step]);

/** Stars that go round above a head. */
export function sparks(step) {
  const grid = new Grid(18, 9);
  for (const place of [0, 1, 2]) {
    const angle = ((place + step / 4) / 3) * 2 * Math.PI;
    const [x, y] = [Math.round(8 + Math.cos(angle) * 6), Math.round(4 + Math.sin(angle) * 2.4)];
    grid.dots('y', x, y, x - 1, y, x + 1, y, x, y - 1, x, y + 1).dots('Y', x + 1, y + 1);
  }
  return grid;
}

const tub = textArt(`
kkkkkkkkkkkkkkkkkkkkkkkkkkkkkkkkkkkk
kzwwzzzzzzzzzzzzzzzzzzzzzzzzzzzzzZZk
kkkkkkkkkkkkkkkkkkkkkkkkkkkkkkkkkkkk
.kbcbbbbbbbbbbbbbbbbbbbbbbbbbbbbBBk.
.kbcbbbbbbbbbbbbbbbbbbbbbbbbbbbbBBk.
.kbbcbbbbbbbbbbbbbbbbbbbbbbbbbbBBBk.
.kzzzzzzzzzzzzzzzzzzzzzzzzzzzzZZZZk.
..kbcbbbbbbbbbbbbbbbbbbbbbbbbbBBBk..
..kbbbbbbbbbbbbbbbbbbbbbbbbbbBBBBk..
...kbbbbbbbbbbbbbbbbbbbbbbbbBBBBk...
....kkkkkkkkkkkkkkkkkkkkkkkkkkkk....
`);

const foam = (grid, places) => {
  for (const [x, y, width] of places) {
    grid.put(
      new Grid(size)
        .oval(x, y, width, width, 'w')
        .dots('c', x + width - 2, y + width - 2)
        .outline('u'),
    );
  }
  return grid;
};

export function bath({ sheep, facing }) {
  const inTub = (pose, bubbles = [], drops = []) => {
    const grid = new Grid(size).put(facing({ y: 27, head: [12, 6], legs: [], ...pose }));
    foam(grid, [
      [3, 24, 6],
      [8, 25, 5],
      [27, 25, 5],
      [31, 24, 6],
      [14, 26, 5],
      [21, 26, 5],
    ]);
    grid.put(tub, 2, 28);
    foam(grid, bubbles);
    for (const [x, y] of drops) grid.dots('b', x, y, x, y + 1).dots('c', x, y - 1);
    return grid;
  };
  const cap = [
    [13, 2, 6],
    [18, 0, 7],
    [22, 3, 5],
  ];
  return [
    inTub({ eye: 'wide', y: 22, head: [12, 1] }),
    inTub(
      { eye: 'open' },
      [],
      [
        [8, 16],
        [31, 17],
        [5, 20],
      ],
    ),
    inTub({ eye: 'happy' }, [[30, 16, 4]]),
    inTub({ eye: 'happy', head: [11, 6] }, [
      [30, 11, 4],
      [6, 17, 4],
    ]),
    inTub({ eye: 'closed', head: [12, 6] }, [...cap, [6, 11, 4]]),
    inTub({ eye: 'closed', head: [13, 6] }, [...cap, [7, 5, 4], [32, 15, 4]]),
    inTub({ eye: 'happy', mouth: 'open' }, [...cap, [32, 9, 4]]),
    inTub(
      { eye: 'closed', head: [12, 7] },
      [],
      [
        [10, 4],
        [29, 5],
        [6, 10],
        [33, 12],
        [18, 1],
      ],
    ),
    ...[-1, 1].map((side) => {
      const wet = sheep({ x: 15 + side, eye: 'tight', rx: 11, ry: 8, wool: { puffs: 9, puff: 3.4, turn: side / 4 } });
      for (const [x, y] of [
        [3, 14],
        [9, 9],
        [17, 6],
        [1, 22],
        [20, 12],
      ])
        wet.dots('b', x + side * 2, y, x, y + 1);
      return wet;
    }),
    sheep({ rx: 14, ry: 11, y: 25, eye: 'happy', wool: { puffs: 9, puff: 5 } }),
    sheep({ rx: 14, ry: 11, y: 25, eye: 'closed', wool: { puffs: 9, puff: 5 } }).put(textArt('.w.\nwww\n.w.'), 3, 11),
  ];
}

/** A scarf that grows under two needles, and is put on in the end. */
export function scarf(grid, step) {
  if (step >= 8) {
    grid.put(textArt('krrrrrrrrk\nkRRrrRRrrk\n.kkrrrkkk.\n..kRRRk...\n..krrrk...\n..kkkkk...'), 20, 18 - (step - 8));
    return grid;
  }
  const length = 2 + step;
  const cloth = new Grid(8, length + 2);
  for (let row = 0; row < length; row++) cloth.across(1, row, 5, row % 4 < 2 ? 'r' : 'R');
  grid.put(cloth.outline('k'), 27, 26);
  const tick = step % 2;
  grid.line(24, 20 + tick, 33, 27 - tick, 'z').line(35, 20 + (1 - tick), 27, 27, 'z');
  grid.dots('y', 24, 20 + tick, 35, 20 + (1 - tick));
  return grid;
}

export function umbrella(grid, step) {
  const top = new Grid(size);
  const tilt = [-1, 0, 1, 0][step];
  top.put(
    textArt(`
.........kkkkkkkk.........
......kkkrrrwwrrrkkk......
....kkrrrrwwwwwwrrrrkk....
...krrrrrwwwwwwwwrrrrrk...
..krrrrrwwwwwwwwwwrrrrRk..
.krrrrrrwwwwwwwwwwrrrrRRk.
.kkkRrkkkkwwkkwwkkkkrRkkk.
....kk....kk..kk....kk....
`),
    7 + tilt,
    0,
  );
  for (let row = 6; row < 16; row++) top.dots('k', 20 + (row < 9 ? tilt : 0), row);
  return new Grid(size).put(top).put(grid);
}

/** In the order of the sheet: a bud, the flower, drooping, what is left of it, and the sprout it began as. */
export function daisy(step) {
  const grid = new Grid(size);
  const stalk = (height, lean = 0) => {
    for (let up = 0; up < height; up++) grid.set(20 + Math.round((lean * up * up) / (height * height)), 39 - up, 'g');
  };
  const leaf = (x, y, art) => grid.put(textArt(art), x, y);
  const draw = [
    () => {
      stalk(13);
      leaf(15, 33, 'gg...\n.gggG\n...GG');
      leaf(21, 31, '..gg\nggg.\nGG..');
      leaf(18, 22, '.w.w.\nwwwww\nwwyww\n.ggg.');
    },
    () => {
      stalk(19);
      leaf(14, 32, 'ggg...\n.ggggG\n...GGG');
      leaf(21, 29, '...gg\n.gggg\ngGG..');
      leaf(16, 13, '..ww.ww..\n.wwwwwww.\nwwwyyywww\nwwyyyYyww\n.wwyYYww.\nwwwwwwwuu\n.uwwwwuu.\n..uu.uu..');
    },
    () => {
      stalk(14, 6);
      leaf(15, 34, 'gg...\n.gggG');
      leaf(22, 26, '.ggg..\nwyYyww\nwwYuuw\nw.w.u.\n..w...');
      leaf(13, 38, '.ww\nwuw');
    },
    () => {
      stalk(6, 2);
      leaf(22, 33, 'GG.\n.GY\n..Y');
      leaf(14, 38, 'ww.w\n.u.u');
      leaf(26, 38, 'wu');
    },
    () => {
      stalk(5);
      leaf(17, 34, 'gg..\n.ggG');
      leaf(21, 33, '.gg\ngg.');
    },
  ];
  draw[step]();
  return grid.outline('k');
}

export function saucer(step) {
  const grid = new Grid(size);
  grid.put(
    textArt(`
..............kkkkkkkk..............
............kkcccccccckk............
...........kccwwcccccccbk...........
..........kccwwcccccccccbk..........
..........kccwcccgggccccbk..........
..........kcccccggkgkcccbk..........
......kkkkkccccggggggccbbkkkkkk.....
...kkkzzzzzkkkkkkkkkkkkkkzzzzzZkkk..
.kkzzwwwwzzzzzzzzzzzzzzzzzzzzzzZZZkk
kzzwwzzzzzzzzzzzzzzzzzzzzzzzzzZZZZZk
kZzzzzzzzzzzzzzzzzzzzzzzzzzzZZZZZZZk
.kkZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZkk.
...kkkZZZZZZZZZZZZZZZZZZZZZZZZkkk...
......kkkkkkkZZZZZZZZZZkkkkkkk......
............kkkkkkkkkkkk............
`),
    2,
    12,
  );
  for (let lamp = 0; lamp < 6; lamp++) {
    const isLit = step === 4 || (lamp + step) % 4 === 0;
    grid.put(textArt(isLit ? 'yw\nyy' : 'rR\nRR'), 6 + lamp * 5, 22);
  }
  if (step === 4) grid.put(textArt('yyyyyyyyyy'), 15, 26);
  return grid;
}
