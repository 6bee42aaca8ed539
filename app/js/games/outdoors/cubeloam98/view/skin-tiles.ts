/*
 * Paints the surfaces of the player and the creatures, and gathers them in one record of painters
 * keyed by name and body part. A shared builder makes plain grained parts from one colour and lets
 * a creature replace single parts by giving the same key again. Faces are drawn in layers over the
 * head's grain, so the order of calls decides what stays visible. Four night creatures also get a
 * picture of nothing but their eyes, whose rectangles repeat numbers from the face painters and
 * have to change along with them.
 */
import { C, type Colour, type Painter, rgb, scale, type Tile } from './tile.ts';

/** Five pictures for a body of boxes; head and face have the same grain. */
function skin(
  name: string,
  colour: Colour,
  face: Painter,
  extra: Record<string, Painter> = {},
): Record<string, Painter> {
  // Extra is spread last, so a key in it such as cow_body wins over the plain part. It must be the
  // full key, name included.
  return {
    [`${name}_body`]: (t) => t.noise(colour, 20, 46),
    [`${name}_head`]: (t) => t.noise(colour, 14, 47),
    [`${name}_leg`]: (t) => t.noise(scale(colour, 0.8), 20, 48),
    [`${name}_arm`]: (t) => t.noise(colour, 16, 52),
    [`${name}_face`]: (t) => {
      t.noise(colour, 14, 47);
      face(t);
    },
    ...extra,
  };
}

const eyes = (t: Tile, y: number, white: Colour, pupil: Colour, left = 3, right = 11, wide = 2) => {
  t.rect(left, y, wide, 2, white);
  t.rect(right, y, wide, 2, white);
  // The pupils take the inner column of both eyes. By default the left eye covers 3 and 4 with its
  // pupil at 4, and the right one 11 and 12 with its pupil at 11, which mirrors about the middle
  // of the picture.
  t.rect(left + wide - 1, y, 1, 2, pupil);
  t.rect(right, y, 1, 2, pupil);
};
/**
 * Shifting x and y right by one gives a 2 by 2 block one speck, which picks 0.84 or 1; the second
 * speck adds fine grain. With specks of 0.8 and 0.75 the factor is 0.84 + 0.16 + 0.03 = 1.03.
 */
const curls =
  (colour: Colour): Painter =>
  (t) =>
    t.each((x, y) => scale(colour, 0.84 + (t.n(x >> 1, y >> 1, 55) > 0.5 ? 0.16 : 0) + (t.n(x, y, 56) - 0.5) * 0.12));
const wool = rgb(234, 230, 218);

const glowing = (
  name: string,
  colour: Colour,
  ...eyes: readonly (readonly [number, number, number, number])[]
): Record<string, Painter> => ({
  [`${name}_eyes`]: (t) => {
    // The clear pixels still hold the eye colour, so averaging an eye with its surroundings brings
    // in no foreign tint.
    t.fill(colour, 0);
    for (const [x, y, w, h] of eyes) t.rect(x, y, w, h, colour);
  },
});

export const skinTiles: Readonly<Record<string, Painter>> = {
  ...skin('player', rgb(70, 110, 148), () => {}, {
    // The empty face painter passed above does not run, since player_face below replaces the
    // picture that would call it.
    player_head: (t) => t.noise(rgb(60, 40, 25), 10, 49),
    player_face: (t) => {
      t.noise(C.skin, 10, 49);
      const hair = rgb(60, 40, 25);
      t.rect(0, 0, 16, 6, hair);
      for (const x of [0, 14]) t.rect(x, 6, 2, 3, hair);
      for (const x of [4, 10]) t.rect(x, 8, 2, 2, C.white);
      for (const x of [5, 10]) t.rect(x, 8, 1, 2, rgb(60, 60, 140));
      t.rect(7, 10, 2, 2, rgb(190, 130, 100));
      t.rect(6, 13, 4, 1, rgb(120, 60, 60));
    },
    player_arm: (t) => {
      t.noise(C.skin, 10, 49);
    },
  }),
  ...skin(
    'sheep',
    rgb(214, 190, 166),
    (t) => {
      curls(wool)(t);
      t.rect(2, 4, 12, 12, rgb(206, 178, 152));
      eyes(t, 6, C.white, C.black);
      t.rect(6, 11, 4, 3, rgb(226, 156, 148));
    },
    { sheep_body: curls(wool), sheep_head: curls(wool) },
  ),
  ...skin(
    'cow',
    rgb(120, 74, 46),
    (t) => {
      t.rect(6, 0, 4, 9, rgb(236, 230, 220));
      eyes(t, 5, C.white, C.black, 2, 12);
      t.rect(3, 10, 10, 6, rgb(222, 178, 164));
      for (const x of [5, 9]) t.rect(x, 12, 2, 2, rgb(126, 78, 70));
    },
    {
      // One speck decides for a patch of 4 by 4 pixels, while salt 59 gives every pixel its own
      // grain.
      cow_body: (t) =>
        t.each((x, y) =>
          t.n(x >> 2, y >> 2, 58) > 0.6
            ? scale(rgb(236, 230, 220), 0.94 + t.n(x, y, 59) * 0.08)
            : scale(rgb(120, 74, 46), 0.9 + t.n(x, y, 59) * 0.2),
        ),
    },
  ),
  ...skin(
    'goose',
    rgb(240, 238, 232),
    (t) => {
      eyes(t, 4, C.black, C.black, 1, 13);
      t.rect(4, 8, 8, 5, rgb(240, 142, 38));
      t.rect(4, 10, 8, 1, rgb(186, 94, 24));
    },
    { goose_leg: (t) => t.noise(rgb(236, 138, 40), 14, 60) },
  ),
  ...skin('boar', rgb(96, 70, 54), (t) => {
    eyes(t, 4, rgb(226, 210, 190), C.black);
    t.rect(4, 8, 8, 6, rgb(156, 112, 96));
    for (const x of [6, 9]) t.rect(x, 10, 1, 2, C.black);
    for (const x of [2, 13]) t.rect(x, 9, 1, 4, C.white);
  }),
  ...skin('hare', rgb(166, 138, 108), (t) => {
    eyes(t, 5, C.black, C.white, 2, 12);
    t.rect(7, 9, 2, 2, rgb(214, 128, 122));
    t.rect(6, 12, 4, 3, C.white);
  }),
  ...skin(
    'donkey',
    rgb(134, 126, 122),
    (t) => {
      eyes(t, 5, C.white, C.black, 2, 12);
      t.rect(2, 10, 12, 6, rgb(226, 218, 208));
      for (const x of [5, 9]) t.rect(x, 12, 2, 1, rgb(80, 70, 70));
      t.rect(6, 0, 4, 4, rgb(64, 56, 54));
    },
    {
      donkey_body: (t) => {
        t.noise(rgb(134, 126, 122), 18, 46);
        t.rect(4, 0, 8, 12, rgb(150, 58, 48));
        t.rect(4, 10, 8, 1, C.gold);
      },
    },
  ),
  ...skin(
    'hedgehog',
    rgb(206, 174, 136),
    (t) => {
      eyes(t, 6, C.black, C.white);
      t.rect(6, 10, 4, 4, C.black);
    },
    {
      // The light pixels are one in three and move one to the right per row: x is 0, 3, 6 in row 0
      // and 1, 4, 7 in row 1.
      hedgehog_body: (t) =>
        t.each((x, y) =>
          scale((x + y * 2) % 3 === 0 ? rgb(196, 170, 130) : rgb(84, 64, 48), 0.85 + t.n(x, y, 61) * 0.3),
        ),
    },
  ),
  // Who comes at night has pale eyes that one sees from far.
  ...skin(
    'walker',
    rgb(74, 84, 108),
    (t) => {
      t.rect(2, 6, 4, 3, C.black);
      t.rect(10, 6, 4, 3, C.black);
      t.rect(3, 7, 2, 1, rgb(196, 226, 255));
      t.rect(11, 7, 2, 1, rgb(196, 226, 255));
      t.rect(5, 12, 6, 1, rgb(40, 44, 60));
    },
    {
      walker_body: (t) => {
        t.noise(rgb(60, 66, 84), 16, 62);
        for (const y of [5, 10]) t.rect(0, y, 16, 1, rgb(38, 42, 56));
      },
    },
  ),
  ...skin(
    'archer',
    rgb(204, 196, 174),
    (t) => {
      t.rect(2, 5, 4, 4, rgb(46, 40, 38));
      t.rect(10, 5, 4, 4, rgb(46, 40, 38));
      t.rect(3, 6, 2, 2, rgb(240, 150, 60));
      t.rect(11, 6, 2, 2, rgb(240, 150, 60));
      for (const x of [4, 6, 8, 10]) t.rect(x, 12, 1, 3, rgb(80, 70, 62));
    },
    {
      archer_body: (t) =>
        t.each((x, y) => (y % 4 === 1 ? rgb(60, 52, 48) : scale(rgb(204, 196, 174), 0.88 + t.n(x, y, 63) * 0.18))),
    },
  ),
  ...skin('weaver', rgb(56, 44, 58), (t) => {
    for (const [x, y] of [
      [2, 6],
      [5, 4],
      [9, 4],
      [12, 6],
      [4, 9],
      [10, 9],
    ] as const)
      t.rect(x, y, 2, 2, rgb(224, 70, 60));
    t.rect(5, 13, 2, 3, C.white);
    t.rect(9, 13, 2, 3, C.white);
  }),
  ...skin(
    'mire',
    rgb(74, 84, 50),
    (t) => {
      t.rect(3, 6, 3, 3, rgb(214, 232, 120));
      t.rect(10, 6, 3, 3, rgb(214, 232, 120));
      // The pupil stands in the middle column of the eye. The separate eye picture keeps just
      // columns 3 and 5 on this side, so no light lies over it.
      t.rect(4, 7, 1, 2, C.black);
      t.rect(11, 7, 1, 2, C.black);
      t.rect(3, 11, 10, 3, rgb(34, 38, 24));
    },
    {
      // Shifting y alone makes upright streaks, one pixel wide and four tall.
      mire_body: (t) =>
        t.each((x, y) =>
          scale(t.n(x, y >> 2, 64) > 0.6 ? rgb(104, 124, 56) : rgb(64, 54, 38), 0.8 + t.n(x, y, 65) * 0.4),
        ),
    },
  ),
  ...skin(
    'hisskin',
    rgb(196, 120, 50),
    (t) => {
      for (const x of [2, 10]) {
        t.rect(x, 5, 4, 4, rgb(250, 238, 150));
        // Mirrors the slit: 2 + 2 = 4 for the left eye, 10 + 2 - 1 = 11 for the right.
        t.rect(x + 2 - (x > 5 ? 1 : 0), 5, 1, 4, C.black);
      }
      t.line(4, 12, 7, 13, rgb(92, 44, 20));
      t.line(8, 13, 11, 12, rgb(92, 44, 20));
    },
    {
      // Two pixels in five are dark, and the stripes move one to the left every two rows: the one
      // at 5 and 6 in row 0 stands at 4 and 5 in row 2.
      hisskin_body: (t) =>
        t.each((x, y) =>
          scale((x + Math.floor(y / 2)) % 5 < 2 ? rgb(120, 62, 30) : rgb(206, 132, 56), 0.88 + t.n(x, y, 66) * 0.2),
        ),
    },
  ),
  // Their eyes shine by themselves, so that one sees them first.
  ...glowing('walker', rgb(196, 226, 255), [3, 7, 2, 1], [11, 7, 2, 1]),
  ...glowing('archer', rgb(240, 150, 60), [3, 6, 2, 2], [11, 6, 2, 2]),
  ...glowing(
    'weaver',
    rgb(224, 70, 60),
    [2, 6, 2, 2],
    [5, 4, 2, 2],
    [9, 4, 2, 2],
    [12, 6, 2, 2],
    [4, 9, 2, 2],
    [10, 9, 2, 2],
  ),
  ...glowing('mire', rgb(214, 232, 120), [3, 6, 1, 3], [5, 6, 1, 3], [10, 6, 1, 3], [12, 6, 1, 3]),
};
