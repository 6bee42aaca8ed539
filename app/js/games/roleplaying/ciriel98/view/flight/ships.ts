/**
 * Holds the flight scene's pictures as code: ships as lists of coloured rectangles, points that
 * belong to two of them, and painters that fill a ground tile 320 wide. Ship rectangles are
 * offsets around a point inside the hull. A painter gets its randomness and its put function from
 * the caller and works from back to front, so the order of its put calls decides what stays
 * visible. Bends are sines with whole periods over the height, which lets the lower edge meet the
 * upper one. With a repeatable random, one more or one fewer random() call shifts the values of
 * those after it.
 */
export type Rect = readonly [x: number, y: number, w: number, h: number, colour: string];

/** Sixteen rows that widen from the nose to the wings. */
const wedge: Rect[] = Array.from({ length: 16 }, (_, i) => {
  // Rows share a width in pairs: i = 0 and 1 give 2, i = 15 gives 16. The width stays even, so -w
  // / 2 is whole and the row is centred on 0.
  const w = 2 + 2 * Math.floor(i / 2);
  return [-w / 2, -9 + i, w, 1, i < 2 ? '#f0ece0' : '#d0ccc0'] as const;
});

/**
 * Details follow the hull they lie on, so a list has to be painted in its own order or they vanish
 * beneath it.
 */
export const SHIPS: Readonly<Record<string, readonly Rect[]>> = {
  wedge: [
    ...wedge,
    [-1, -6, 2, 12, '#b8b4a8'],
    [-7, 4, 3, 2, '#c83a2a'],
    [4, 4, 3, 2, '#c83a2a'],
    [-1, -3, 2, 3, '#6ab0e0'],
    [3, -1, 2, 2, '#4a8ad0'],
  ],
  barque: [
    [-5, -11, 10, 3, '#c8a878'],
    [-7, -8, 14, 16, '#a87c50'],
    [-7, -8, 3, 16, '#c89c6c'],
    [-9, 2, 18, 6, '#8c6440'],
    [-4, -6, 8, 5, '#6ab0e0'],
    [-3, -5, 3, 2, '#e8f8ff'],
    [-5, 1, 10, 6, '#d8c8a0'],
    [-1, 1, 1, 6, '#8c6440'],
  ],
  kite: [
    [-1, 3, 2, 6, '#c8b8c8'],
    [-4, -2, 8, 5, '#94607c'],
    [-8, -5, 4, 6, '#6c4060'],
    [4, -5, 4, 6, '#6c4060'],
    [-1, -1, 2, 3, '#ffb060'],
  ],
  wasp: [
    [-2, -7, 4, 14, '#d8a03c'],
    [-2, -3, 4, 2, '#3c2c28'],
    [-2, 1, 4, 2, '#3c2c28'],
    [-9, -3, 7, 3, '#8c8c9c'],
    [2, -3, 7, 3, '#8c8c9c'],
    [-1, 5, 2, 3, '#ff6040'],
  ],
  barge: [
    [-14, -8, 28, 14, '#5c5868'],
    [-14, -8, 28, 3, '#8c889c'],
    [-10, 6, 20, 4, '#44404c'],
    [-9, -3, 4, 4, '#ffb060'],
    [-2, -3, 4, 4, '#ffb060'],
    [5, -3, 4, 4, '#ffb060'],
  ],
  jammer: [
    [-6, -6, 12, 12, '#4c6c94'],
    [-3, -9, 6, 18, '#6c94c0'],
    [-9, -2, 18, 4, '#3c5478'],
    [-2, -2, 4, 4, '#c8f0ff'],
  ],
  grusk: [
    [-16, -6, 32, 8, '#8c3a3a'],
    [-6, -14, 12, 28, '#a84c44'],
    [-16, -10, 4, 14, '#5c2830'],
    [12, -10, 4, 14, '#5c2830'],
    [-3, 4, 6, 7, '#ffd080'],
    [-4, -10, 8, 4, '#e8e0d0'],
    [-2, -9, 1, 2, '#a84c44'],
    [1, -9, 1, 2, '#a84c44'],
  ],
  cannon: [
    [-9, -5, 18, 12, '#5c6078'],
    [-9, -5, 18, 3, '#8c90a8'],
    [-2, 4, 4, 11, '#3c4054'],
    [-2, 12, 4, 3, '#ff7c48'],
  ],
  wing: [
    [-8, -3, 16, 6, '#c8c4b8'],
    [-2, -7, 4, 14, '#a8a498'],
    [-1, -2, 2, 3, '#ff5040'],
  ],
  ally: [
    [-2, -8, 4, 14, '#e46c8c'],
    [-8, 0, 16, 4, '#b83c64'],
    [-1, -4, 2, 3, '#8cd0d8'],
  ],
};

/**
 * The points start just below the hull: the wedge ends at -9 + 16 = 7, the barque at -8 + 16 = 8.
 * Other ships have no entry and give undefined, which the type does not show.
 */
export const ENGINES: Readonly<Record<string, readonly (readonly [x: number, y: number])[]>> = {
  wedge: [
    [-4, 7],
    [2, 7],
  ],
  barque: [
    [-6, 8],
    [4, 8],
  ],
};

type Put = (x: number, y: number, w: number, h: number, colour: string) => void;
type Painter = (random: () => number, put: Put, height: number) => void;

/**
 * Takes five random() values for a speck. Here width and height are what may be added to one dot,
 * not the size of the tile: 14 and 4 give specks up to 15 by 5.
 */
const specks = (
  random: () => number,
  put: Put,
  count: number,
  colours: readonly string[],
  width: number,
  height: number,
) => {
  for (let at = 0; at < count; at++)
    put(
      random() * 320,
      random() * 480,
      1 + random() * width,
      1 + random() * height,
      colours[Math.floor(random() * colours.length)]!,
    );
};

/** Something round that throws a shadow: a tree, a rock. */
const knob = (put: Put, x: number, y: number, size: number, [dark, mid, light]: readonly [string, string, string]) => {
  // Four discs, each over the last: the shadow moves 2 down and right, the lighter ones move up
  // and left and shrink. With size 2 the lightest has radius -1, so its loop does not run.
  for (const [by, colour, less] of [
    [2, '#00000055', 0],
    [0, dark, 0],
    [-1, mid, 1],
    [-2, light, 3],
  ] as const) {
    const radius = size - less;
    for (let line = -radius; line <= radius; line++) {
      // Half the chord of the circle in this row. Radius 3 gives 0, 2, 3, 3, 3, 2, 0, and the rows
      // with 0 are left out.
      const half = Math.round(Math.sqrt(radius * radius - line * line));
      if (half > 0) put(x - half + by, y + line + by, 2 * half, 1, colour);
    }
  }
};
const tree = ['#26382c', '#36503a', '#4c6c48'] as const;
const rock = ['#3c2a2c', '#5c4444', '#846458'] as const;

/** The ground below, which goes on without seams. */
export const TILES: Readonly<Record<string, Painter>> = {
  gorge: (random, put, height) => {
    put(0, 0, 320, height, '#8c6454');
    specks(random, put, 700, ['#7c5648', '#9c7464', '#6c4a40'], 14, 4);
    for (let y = 0; y < height; y += 2) {
      // Stays within about 17 either way. At a quarter of the height it is 16 - 8 = 8, so the left
      // wall is 50 wide and the right one begins at 286.
      const off = Math.round(16 * Math.sin((y / height) * 2 * Math.PI) + 8 * Math.sin((y / height) * 6 * Math.PI));
      put(0, y, 42 + off, 2, '#4c3434');
      put(42 + off, y, 5, 2, '#b08470');
      put(278 + off, y, 42 - off, 2, '#4c3434');
      put(273 + off, y, 5, 2, '#6c4a40');
      put(150 + off * 1.4, y, 14, 2, '#5c8c9c');
      put(152 + off * 1.4, y, 3, 2, '#9cc4cc');
    }
    for (let at = 0; at < 44; at++) {
      // Odd ones go left, even ones right. The right wall begins at 278 + 17 = 295 at most, so
      // centres from 296 on stand on it at any bend.
      const x = at % 2 ? random() * 26 : 296 + random() * 24;
      knob(put, x, random() * height, 3 + Math.floor(random() * 5), at % 3 ? rock : tree);
    }
    for (let at = 0; at < 14; at++)
      knob(put, 70 + random() * 60, random() * height, 2 + Math.floor(random() * 2), tree);
  },
  city: (random, put, height) => {
    put(0, 0, 320, height, '#6c5c5c');
    for (let x = 0; x < 320; x += 40) {
      for (let y = 0; y < height; y += 32) {
        const tone = ['#94604c', '#a87458', '#7c5048', '#8c7468'][Math.floor(random() * 4)]!;
        // At most 33 by 25, so even the shadow, which begins at 4, ends within the cell of 40 by
        // 32.
        const [w, h] = [24 + random() * 9, 17 + random() * 8];
        put(x + 4, y + 4, w, h, '#3c3034');
        put(x + 2, y + 2, w, h, tone);
        put(x + 2, y + 2 + h / 2, w, 1, '#00000044');
        put(x + 5, y + 5, 3, 3, random() < 0.6 ? '#ffcc70' : '#4c3c3c');
      }
    }
    // Painted after the houses, because it cuts through their grid.
    put(148, 0, 22, height, '#8c7c70');
    for (let y = 0; y < height; y += 24) put(158, y, 2, 12, '#c8b8a0');
  },
  storm: (random, put, height) => {
    put(0, 0, 320, height, '#39453f');
    for (let x = 0; x < 320; x += 64) {
      for (let y = 0; y < height; y += 60) {
        const [field, furrow] = [
          ['#46543f', '#3d4a39'],
          ['#545840', '#484c38'],
          ['#3f4f48', '#364540'],
          ['#5c5844', '#504c3c'],
        ][Math.floor(random() * 4)]!;
        put(x + 2, y + 2, 60, 56, field!);
        const isAcross = random() < 0.5;
        for (let at = 5; at < 54; at += 5)
          if (isAcross) put(x + 4, y + at, 56, 1, furrow!);
          else put(x + 3 + at, y + 4, 1, 52, furrow!);
      }
    }
    // times has to be a whole number, or the curve would jump where the tile repeats.
    const turn = (y: number, times = 1) => Math.sin((y / height) * 2 * Math.PI * times);
    for (let y = 0; y < height; y += 2) {
      put(56 + 20 * turn(y), y, 8, 2, '#706858');
      put(57 + 20 * turn(y), y, 2, 2, '#847a68');
      // The bed is wide, and what is left of the river is not.
      const left = 186 + 34 * turn(y) + 7 * turn(y, 3);
      put(left - 3, y, 58, 2, '#4c4838');
      put(left, y, 52, 2, '#726850');
      put(left + 4, y, 44, 2, '#665c48');
      // The water begins 11 to 29 from left and is 9 wide, so it stays on the floor of the bed,
      // which runs from 4 to 48.
      put(left + 20 + 9 * turn(y, 5), y, 9, 2, '#5c8ca0');
      put(left + 22 + 9 * turn(y, 5), y, 3, 2, '#94bcc8');
    }
    for (let at = 0; at < 46; at++) {
      const y = random() * height;
      const x = at % 3 ? 90 + random() * 60 : 270 + random() * 60;
      knob(put, x, y, 3 + Math.floor(random() * 4), tree);
    }
    for (let at = 0; at < 7; at++) {
      // Starts lie at least 68 - 30 = 38 apart, and a hut with its shadow is 15 high, so they do
      // not overlap.
      const [x, y] = [8 + random() * 24, at * 68 + random() * 30];
      put(x + 3, y + 3, 18, 12, '#00000066');
      put(x, y, 18, 12, '#7c5444');
      put(x, y + 5, 18, 1, '#5c3c34');
      put(x + 14, y + 8, 2, 2, '#ffcc70');
    }
  },
  citadel: (random, put, height) => {
    put(0, 0, 320, height, '#383a4c');
    for (let x = 0; x < 320; x += 32) {
      for (let y = 0; y < height; y += 24) {
        put(x + 1, y + 1, 30, 22, ['#404256', '#464860', '#3c3e50'][Math.floor(random() * 3)]!);
        if (random() < 0.2) put(x + 8, y + 7, 12, 8, '#5c5e78');
        if (random() < 0.1) put(x + 11, y + 10, 8, 2, '#8c7c5c');
      }
    }
    // Yards between walls, with a gate in each and lamps that nobody has put out.
    for (const [at, y] of [50, 210, 370].entries()) {
      const gate = [60, 210, 130][at]!;
      put(0, y + 12, 320, 7, '#00000055');
      put(0, y, 320, 12, '#5c5e78');
      put(0, y, 320, 2, '#8486a0');
      for (let x = 0; x < 320; x += 12) put(x, y - 3, 7, 5, '#74768f');
      // The gate comes after the battlements, which would otherwise run across it.
      put(gate, y - 4, 40, 24, '#464860');
      put(gate - 6, y - 6, 8, 26, '#74768f');
      put(gate + 38, y - 6, 8, 26, '#74768f');
      for (const x of [gate - 3, gate + 41]) {
        // From large and faint to small and bright: the squares are translucent and add up towards
        // the middle.
        for (const [size, colour] of [
          [26, '#ffcc7014'],
          [16, '#ffcc7022'],
          [8, '#ffcc7044'],
          [2, '#ffe8b0'],
        ] as const)
          put(x - size / 2, y + 8 - size / 2, size, size, colour);
      }
    }
    // The bands begin at 90, 250 and 410 and are 90 high, which keeps the trees off the walls at
    // 50, 210 and 370.
    for (let at = 0; at < 16; at++) knob(put, random() * 320, 90 + 160 * (at % 3) + random() * 90, 2 + (at % 2), tree);
  },
};
