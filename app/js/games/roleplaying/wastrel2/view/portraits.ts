/*
 * Builds two speaking heads out of simple solids, has `sculpt` turn them into pictures and keeps
 * the canvases. `portrait` looks in `kept` first; on a miss it builds the model for that mouth and
 * those lids, and `photograph` renders it at the common size. In the guardian's face x points out
 * to the front, y to the sides and z up. Hair varies by `speck`, which repeats its numbers, so
 * strands do not jump from one mouth position to the next.
 */
import { speck } from '#lib/noise.ts';
import { add, type Vector } from '#lib/vector.ts';
import { limb } from './figures/joints.ts';
import { props } from './props.ts';
import { type Sprite, sculpt } from './sculpt.ts';
import type { Skin, Solid } from './solids.ts';

const skin: Skin = { colour: [204, 150, 116], gloss: 0.08 };
const ruddy: Skin = { colour: [206, 132, 104], gloss: 0.1 };
const oilskin: Skin = { colour: [178, 146, 66], gloss: 0.3 };

/** Hair as many strands: each a thin limb from one line to another. */
function strands(
  count: number,
  from: (share: number, at: number) => Vector,
  to: (share: number, at: number) => Vector,
  thick: number,
): Solid[] {
  // `share` runs from 0 at the first strand to 1 at the last, so `count` must be at least 2: a
  // single strand would get 0 / 0. The two functions use `share` for the line and `at` for
  // scatter.
  return Array.from({ length: count }, (_, at) => {
    const share = at / (count - 1);
    const shade = 168 + speck(at, count) * 66;
    return limb(from(share, at), to(share, at), thick, thick * 0.35, { colour: [shade, shade * 0.98, shade * 0.92] });
  });
}

/** The guardian's face. `jaw` opens from 0 to 1, `lids` close from 0 to 1. */
function guardian(jaw: number, lids: number): Solid[] {
  const face: Solid[] = [
    { ...skin, at: [0, 0, 0], size: [27, 24, 31] },
    { ...skin, at: [9, 0, -12], size: [18, 18, 17] },
    { ...skin, at: [14, 0, 14], size: [13, 19, 10] },
    { ...ruddy, at: [19, 10, -4], size: [8, 8, 7] },
    { ...ruddy, at: [19, -10, -4], size: [8, 8, 7] },
    { ...skin, at: [27, 0, 4], size: [5, 4, 9] },
    { ...ruddy, at: [31, 0, -3], size: [6, 5.6, 5] },
    { ...ruddy, at: [27.5, 4.6, -4], size: [4, 3, 3] },
    { ...ruddy, at: [27.5, -4.6, -4], size: [4, 3, 3] },
  ];
  for (const side of [1, -1]) {
    // The eye is made of nested balls, each reaching a little further forward than the one before:
    // x 26.4, 27.2, 27.6 and 28. Moving or resizing one can hide it inside another.
    face.push({ colour: [112, 74, 62], at: [22, 9.6 * side, 5.4], size: [4.4, 6.4, 5] });
    face.push({ colour: [232, 226, 214], gloss: 0.6, at: [22.6, 9.4 * side, 5.4], size: [4.6, 5, 4] });
    face.push({ colour: [82, 118, 132], gloss: 0.9, at: [25.4, 9 * side, 5.2], size: [2.2, 2.5, 2.5] });
    face.push({ colour: [14, 16, 20], gloss: 1, at: [27, 9 * side, 5.2], size: [1, 1.2, 1.2] });
    // Any value but 0 shuts the eye fully. The lid reaches x 28.4 and so covers the pupil, which
    // ends at 28.
    if (lids) {
      face.push({ ...skin, colour: [190, 136, 106], at: [23.4, 9.4 * side, 5], size: [5, 5.8, 4.6] });
      face.push(limb([27.4, 5 * side, 3], [25.4, 13.6 * side, 3], 0.9, 0.7, { colour: [120, 78, 64] }));
    } else face.push({ ...skin, colour: [186, 132, 102], at: [22.8, 9.6 * side, 8.6], size: [5.6, 6.6, 2.8] });
    face.push({ ...skin, colour: [188, 130, 102], at: [22.4, 9.8 * side, 0.6], size: [5, 6, 2.3] });
    face.push(
      ...strands(
        9,
        (share) => [25.5 - share * 3, (4 + share * 13) * side, 11 + Math.sin(share * 3) * 1.5],
        (share) => [28.5 - share * 3, (8 + share * 13) * side, 10.6 - share * 2],
        1.7,
      ),
    );
    // Wrinkles beside the eyes and the mouth.
    face.push(limb([23, 15.5 * side, 3], [18, 19 * side, -1], 1, 0.6, { colour: [160, 108, 84] }));
    face.push(limb([20, 16 * side, 7], [14, 21 * side, 9], 0.9, 0.5, { colour: [166, 112, 88] }));
  }
  for (const height of [17.5, 21.5])
    face.push(
      limb([26.6 - height * 0.16, -9, height], [26.6 - height * 0.16, 9, height], 0.8, 0.8, { colour: [176, 122, 96] }),
    );

  // Lower lip and beard hang from this height: with `jaw` at 1 it drops from -17 to -22, while the
  // mouth's half height grows from 1.2 to 4.6. The moustache does not use it and stays in place.
  const chin = -17 - jaw * 5;
  face.push({ colour: [66, 28, 28], at: [25, 0, -14 - jaw * 2], size: [4, 7, 1.2 + jaw * 3.4] });
  face.push({ colour: [176, 104, 90], at: [25.5, 0, -17 - jaw * 5], size: [3.4, 6, 1.8] });
  // The `Math.abs` terms lift the outer strands, at the roots by up to 11, which bends the beard
  // round the jaw. The second number given to `speck` picks a separate series, so a strand's
  // length and its forward reach vary independently.
  const beard = [
    ...strands(
      46,
      (share) => [16 + Math.sin(share * Math.PI) * 9, (share - 0.5) * 40, chin + 5 + Math.abs(share - 0.5) * 22],
      (share, at) => [
        16 + speck(at, 2) * 10,
        (share - 0.5) * 30,
        chin - 22 - speck(at, 3) * 16 + Math.abs(share - 0.5) * 18,
      ],
      2.7,
    ),
    ...strands(
      34,
      (share) => [23, (share - 0.5) * 22, chin - 2],
      (share, at) => [22 + speck(at, 6) * 6, (share - 0.5) * 18, chin - 26 - speck(at, 7) * 14],
      2.3,
    ),
  ];
  const moustache = [1, -1].flatMap((side) =>
    strands(
      12,
      (share) => [30 - share * 2, (1 + share * 3) * side, -8.5],
      (share, at) => [25 - share * 2, (8 + share * 9) * side, -14 - share * 5 - speck(at, 4) * 3],
      1.9,
    ),
  );
  const hood: Solid[] = [
    { ...oilskin, at: [-12, 0, 8], size: [30, 33, 37] },
    ...Array.from({ length: 15 }, (_, at): Solid => {
      // The rim runs from -0.5 to 3.64 radians, somewhat more than a half turn, and stays open
      // below. Each piece ends at the angle where the next begins, so the arc has no gaps.
      const [one, next] = [at, at + 1].map((step) => -0.5 + (step / 15) * 4.14) as [number, number];
      const rim = (angle: number): Vector => [
        8 + Math.sin(angle) * 6,
        Math.cos(angle) * 28.5,
        3 + Math.sin(angle) * 33,
      ];
      return limb(rim(one), rim(next), 5.4, 5.4, { ...oilskin, colour: [196, 162, 78] });
    }),
    { ...oilskin, at: [-10, 0, -52], size: [30, 52, 26] },
    { ...oilskin, at: [-6, 0, -34], size: [25, 31, 14] },
    limb([20, 15, -38], [17, 20, -72], 2, 2, { colour: [90, 70, 44] }),
    limb([20, -13, -38], [19, -17, -72], 2, 2, { colour: [90, 70, 44] }),
    { colour: [214, 178, 90], gloss: 1, at: [22, 17, -50], size: 3 },
  ];
  return [...hood, ...face, ...beard, ...moustache];
}

export const portraitSize = { width: 132, height: 150 };
const kept = new Map<string, HTMLCanvasElement>();

/** Who speaks, with the mouth as far open as the moment asks. */
export function portrait(who: 'vossley' | 'examiner', jaw = 0, lids = 0): HTMLCanvasElement {
  // Each different `jaw` or `lids` number adds a canvas that stays until `forgetPortraits`, so
  // callers do well to use a few fixed steps. The same canvas is handed out again, so drawing on
  // it would change later portraits.
  const key = `${who} ${jaw} ${lids}`;
  let picture = kept.get(key);
  if (!picture) {
    picture = (
      who === 'vossley'
        ? photograph(guardian(jaw, lids), 1.28, 66, 72, 0.34)
        : photograph(examiner(jaw), 1.9, 66, 142, 0.3)
    ).canvas;
    kept.set(key, picture);
  }
  return picture;
}

const photograph = (solids: readonly Solid[], zoom: number, x: number, y: number, turn: number): Sprite =>
  sculpt(solids, { ...portraitSize, x, y, zoom, angle: Math.PI / 4 + turn, above: 0.08 });

/** The machine's lamp is its mouth. */
const examiner = (jaw: number): Solid[] => [
  ...props.examiner!.model(),
  ...(jaw
    ? [{ colour: [255, 210, 90] as Vector, glow: true, at: add([1.8, -10, 49], [0, 0, 0]), size: 2.4 } satisfies Solid]
    : []),
];

/**
 * A canvas already handed out stays usable for its holder; the next `portrait` call renders a new
 * one.
 */
export const forgetPortraits = (): void => kept.clear();
