/*
 * Turns item names into small pictures by modelling them from solids and rendering those with
 * sculpt. itemPicture builds a model only when a name and size are first asked for, keeps the
 * finished canvas in a shared map and hands out copies of it. The models are functions returning
 * fresh lists, put together from a few shared skins and the rod and drum helpers. standingPicture
 * renders a whole human in the same way, but keeps nothing.
 */
import type { Vector } from '#lib/vector.ts';
import { type HumanLook, human } from './figures/human.ts';
import { sculpt } from './sculpt.ts';
import type { Skin, Solid } from './solids.ts';

const steel: Skin = { colour: [184, 194, 200], gloss: 0.9 };
const wood: Skin = { colour: [136, 94, 58] };
const brass: Skin = { colour: [210, 170, 84], gloss: 1 };
const rod = (skin: Skin, from: Vector, to: Vector, thick: number, thin = thick): Solid => ({
  ...skin,
  from,
  to,
  thick,
  thin,
});
/**
 * Differs from rod only in flat; thin may be left out for an even thickness.
 */
const drum = (skin: Skin, from: Vector, to: Vector, thick: number, thin = thick): Solid => ({
  ...skin,
  flat: true,
  from,
  to,
  thick,
  thin,
});

/** What is carried, as models about forty pixels long that lie around the origin, seen from the front: y to the left. */
const models: Readonly<Record<string, () => Solid[]>> = {
  fists: () => [
    { colour: [214, 160, 122], at: [0, 0, 2], size: [8, 10, 9] },
    ...[-7, -2.4, 2.4, 7].map((y): Solid => ({ colour: [222, 168, 130], at: [7, y, 5], size: [5, 3, 4.4] })),
    { colour: [206, 150, 114], at: [8, 6, -2], size: [4, 6, 3.4] },
    rod({ colour: [170, 130, 50] }, [-2, 0, -6], [-4, 0, -18], 8, 10),
  ],
  spear: () => [
    rod(wood, [0, 20, -20], [0, -8, 8], 1.8),
    rod(steel, [0, -8, 8], [0, -21, 21], 1.8, 0.6),
    rod(steel, [0, -11, 4], [0, -21, 15], 1.5, 0.6),
    rod(steel, [0, -4, 11], [0, -15, 21], 1.5, 0.6),
    rod(steel, [0, -11, 4], [0, -4, 11], 1.5),
  ],
  wrench: () => [
    rod({ colour: [168, 62, 46], gloss: 0.5 }, [0, 16, -16], [0, -6, 6], 3.2),
    { ...steel, at: [0, -9, 9], half: [4, 7, 4], turn: [0, 0, 0.78] },
    rod(steel, [0, -12, 2], [0, -20, 9], 2.6, 2),
    rod(steel, [0, -3, 13], [0, -12, 21], 2.6, 2),
    drum(brass, [-3, -7, 7], [5, -7, 7], 3),
  ],
  harpoon: () => [
    rod(wood, [0, 18, -12], [0, -8, 6], 3, 2.4),
    rod(steel, [0, 12, -5], [0, -20, 17], 1.4, 0.6),
    rod(steel, [0, -8, 8], [0, 6, 20], 1.8, 1.2),
    rod(steel, [0, -8, 8], [0, -21, -4], 1.8, 1.2),
    rod(wood, [0, 9, -6], [0, 5, -15], 2.2),
  ],
  bolt: () =>
    [0, 1, 2].flatMap((at): Solid[] => [
      rod(steel, [0, 16 - at * 7, -17], [0, 9 - at * 7, 14], 1.3),
      rod(steel, [0, 9 - at * 7, 14], [0, 7.6 - at * 7, 21], 2.3, 0.4),
    ]),
  // garment is a const declared further down, which works because it is read only when this
  // function runs.
  jacket: () => garment([206, 158, 50]),
  vest: () => [
    ...[1, -1].flatMap((side): Solid[] => [
      { colour: [220, 96, 32], at: [0, 8 * side, -6], half: [4, 6.4, 13] },
      rod({ colour: [230, 222, 200] }, [3, 13 * side, -8], [3, 2 * side, -8], 1.2),
      { colour: [220, 96, 32], at: [-2, 8 * side, 11], half: [3, 4, 7] },
    ]),
    rod({ colour: [230, 222, 200] }, [4.5, -14, -2], [4.5, 14, -2], 1.2),
  ],
  // The upper ends stand at 14, 9 and 4 in turn, and the tops spread wider than the roots, 5 apart
  // against 4.
  kelp: () =>
    Array.from(
      { length: 6 },
      (_, at): Solid =>
        rod(
          { colour: at % 2 ? [64, 92, 52] : [84, 112, 60], gloss: 0.4 },
          [0, 10 - at * 4, -18],
          [0, 13 - at * 5, 14 - (at % 3) * 5],
          3.4,
          2,
        ),
    ),
  kit: () => [
    {
      colour: [206, 202, 186],
      gloss: 0.5,
      at: [0, 0, 0],
      half: [9, 17, 12],
      // Two crossing bars on side 0. The limits differ because the box is 17 by 12: 0.42 of 17 and
      // 0.6 of 12 both come to about 7, so the arms look equally long. Undefined elsewhere leaves
      // the box its own colour.
      paint: (across, along, side) =>
        side === 0 &&
        ((Math.abs(across) < 0.14 && Math.abs(along) < 0.6) || (Math.abs(along) < 0.2 && Math.abs(across) < 0.42))
          ? [190, 40, 34]
          : undefined,
    },
    rod(steel, [0, -6, 14], [0, 6, 14], 1.2),
    { ...brass, at: [9, 0, 8], half: [1, 3, 1.6] },
  ],
  antidote: () => [
    drum({ colour: [76, 142, 92], gloss: 1 }, [0, 0, -14], [0, 0, 6], 8),
    drum({ colour: [86, 152, 102], gloss: 1 }, [0, 0, 6], [0, 0, 11], 8, 3.4),
    drum({ colour: [156, 112, 70] }, [0, 0, 11], [0, 0, 18], 3.6),
    { colour: [222, 212, 180], at: [5.4, 0, -5], half: [3, 5, 5] },
  ],
  // The discs are stacked along x, towards the viewer, and each later one ends further forward, at
  // 1.5, 2 and 2.6, so none is hidden.
  token: () => [
    drum({ colour: [176, 182, 186], gloss: 0.7 }, [-1.5, 0, 0], [1.5, 0, 0], 16),
    drum({ colour: [130, 136, 140], gloss: 0.5 }, [1.5, 0, 0], [2, 0, 0], 12),
    drum({ colour: [40, 40, 44] }, [1.5, 0, 10], [2.6, 0, 10], 2.4),
  ],
  // The two thin rods start at 8.4, just in front of the pale drum that ends at 8, or they would
  // sink into it.
  charge: () => [
    ...[-7, 0, 7].map((y): Solid => drum({ colour: [176, 60, 44] }, [0, y, -14], [0, y, 12], 4)),
    { colour: [60, 50, 44], at: [1, 0, -1], half: [5, 12, 2] },
    drum({ colour: [222, 216, 200], gloss: 0.5 }, [3, 0, 3], [8, 0, 3], 8),
    rod({ colour: [30, 26, 26] }, [8.4, 0, 3], [8.4, -4, 7], 0.8),
    rod({ colour: [30, 26, 26] }, [8.4, 0, 3], [8.4, 0, 9], 0.7),
  ],
  lamp: () => [
    { colour: [255, 244, 200], glow: true, at: [0, 0, 5], size: [10, 10, 12] },
    drum(brass, [0, 0, -8], [0, 0, -3], 6, 8),
    drum({ colour: [150, 120, 60], gloss: 0.7 }, [0, 0, -18], [0, 0, -8], 6),
  ],
};

/**
 * For the brass beads x falls from 11.8 to 10.68 as z rises, so they follow the body, which
 * narrows from 11 to 9.
 */
const garment = (colour: Vector): Solid[] => [
  drum({ colour, gloss: 0.3 }, [0, 0, -17], [0, 0, 8], 11, 9),
  { colour, gloss: 0.3, at: [0, 0, 8], size: [8, 11, 6] },
  rod({ colour, gloss: 0.3 }, [0, 10, 8], [2, 16, -10], 4.2, 3.4),
  rod({ colour, gloss: 0.3 }, [0, -10, 8], [2, -16, -10], 4.2, 3.4),
  { colour: [colour[0] * 0.8, colour[1] * 0.8, colour[2] * 0.8], at: [1, 0, 15], size: [5, 7, 5] },
  ...[-10, -3, 4].map((z): Solid => ({ ...brass, at: [11 + z * -0.08, 0, z], size: 1.3 })),
];

const kept = new Map<string, HTMLCanvasElement>();

export function itemPicture(id: string, size = 44): HTMLCanvasElement {
  const key = `${id} ${size}`;
  let picture = kept.get(key);
  if (!picture) {
    // The zoom grows with the size: at 44 it is 0.88, so a model of forty comes out about 35 long
    // and leaves a margin.
    const frame = {
      width: size,
      height: size,
      x: size / 2,
      y: size / 2,
      zoom: size / 50,
      angle: Math.PI / 4 + 0.35,
      above: 0.25,
    };
    // An unknown id is sculpted from an empty list, and that result is kept like any other.
    picture = sculpt(models[id]?.() ?? [], frame).canvas;
    kept.set(key, picture);
  }
  return copyOf(picture);
}

/** The same picture may stand at several places of the page. */
function copyOf(picture: HTMLCanvasElement): HTMLCanvasElement {
  const copy = document.createElement('canvas');
  copy.width = picture.width;
  copy.height = picture.height;
  copy.getContext('2d')!.drawImage(picture, 0, 0);
  return copy;
}

export const standingPicture = (look: HumanLook): HTMLCanvasElement =>
  sculpt(human(look, 'stand', 0), {
    width: 130,
    height: 176,
    x: 65,
    y: 160,
    zoom: 2.2,
    angle: Math.PI / 4 - 0.35,
    above: 0.18,
  }).canvas;
