/*
 * Builds the little figures that stand on maps. People are assembled from pixel boxes according to
 * their look, facing and step, in an order that matters: rear hair, legs, body, arms, neckwear,
 * head, face, hair, then hats, each covering what came before. Foes have no boxes of their own;
 * their large artwork is painted at a small scale and reduced to hard pixels with few tones. Both
 * paths finish with the same dark outline.
 */
import { type Colour, hex, Picture, shade } from '#lib/pixels.ts';
import { dark, Ink, light } from '../../kit/lumeway/figures/ink.ts';
import type { Hair, Look } from '../../kit/lumeway/people.ts';
import { foeArt } from './foes.ts';

/** Down, left, right, up. */
export type Facing = 0 | 1 | 2 | 3;
export const walkerSize = { w: 20, h: 30 };

const ink = hex('#1c1626');

/**
 * Positions are for a grown figure; walker moves them down for a child.
 */
type Boxes = readonly (readonly [x: number, y: number, w: number, h: number])[];
/** Hair around a face of 8 × 7 pixels whose corner lies at 6, 8: seen from the front, and behind the head. */
const styles: Readonly<Record<Hair, { front: Boxes; back: Boxes }>> = {
  crop: {
    front: [
      [6, 6, 8, 3],
      [5, 7, 1, 3],
      [14, 7, 1, 3],
    ],
    back: [],
  },
  bob: {
    front: [
      [5, 5, 10, 4],
      [5, 9, 2, 5],
      [13, 9, 2, 5],
    ],
    back: [[4, 7, 12, 8]],
  },
  long: {
    front: [
      [5, 5, 10, 4],
      [5, 9, 1, 9],
      [14, 9, 1, 9],
    ],
    back: [[4, 7, 12, 13]],
  },
  tails: {
    front: [[5, 5, 10, 4]],
    back: [
      [1, 7, 4, 9],
      [15, 7, 4, 9],
    ],
  },
  tail: { front: [[5, 5, 10, 4]], back: [[2, 6, 4, 11]] },
  braid: {
    front: [
      [5, 5, 10, 4],
      [5, 9, 1, 2],
    ],
    back: [[3, 10, 3, 11]],
  },
  bun: { front: [[6, 5, 8, 3]], back: [[7, 2, 6, 4]] },
  spiky: {
    front: [
      [5, 5, 10, 3],
      [4, 4, 2, 3],
      [7, 2, 2, 4],
      [11, 2, 2, 4],
      [14, 4, 2, 3],
    ],
    back: [[4, 8, 12, 3]],
  },
  curls: {
    front: [
      [5, 5, 10, 3],
      [6, 4, 3, 2],
      [11, 4, 3, 2],
    ],
    back: [[3, 6, 14, 9]],
  },
  wave: {
    front: [
      [5, 5, 10, 4],
      [4, 9, 2, 4],
      [14, 9, 2, 4],
    ],
    back: [[3, 8, 14, 11]],
  },
  mop: {
    front: [
      [5, 4, 10, 5],
      [4, 6, 1, 4],
      [15, 6, 1, 4],
    ],
    back: [],
  },
  bald: { front: [], back: [] },
  puff: { front: [[4, 2, 12, 6]], back: [[2, 3, 16, 11]] },
  sweep: {
    front: [
      [5, 5, 10, 3],
      [11, 7, 4, 3],
    ],
    back: [],
  },
};

/**
 * The colour is worked out from the wearer's look, so a cap can follow the coat. Names worn but
 * not listed in hats, such as scarf or glasses, are handled inside walker.
 */
interface Hat {
  boxes: Boxes;
  colour(look: Look): string;
}
const hats: Readonly<Record<string, Hat>> = {
  cap: {
    boxes: [
      [5, 4, 10, 3],
      [4, 7, 12, 1],
    ],
    colour: ({ coat }) => dark(coat, 0.15),
  },
  beret: {
    boxes: [
      [4, 4, 12, 3],
      [6, 3, 7, 1],
    ],
    colour: ({ trim }) => trim,
  },
  tophat: {
    boxes: [
      [6, 0, 8, 6],
      [4, 6, 12, 1],
    ],
    colour: () => '#2c2438',
  },
  pillbox: { boxes: [[6, 3, 8, 4]], colour: ({ coat }) => light(coat, 0.1) },
  fedora: {
    boxes: [
      [6, 3, 8, 3],
      [3, 6, 14, 1],
    ],
    colour: ({ coat }) => coat,
  },
  toque: {
    boxes: [
      [5, 1, 10, 4],
      [6, 5, 8, 2],
    ],
    colour: () => '#f8f8fa',
  },
  helmet: {
    boxes: [
      [5, 3, 10, 4],
      [4, 7, 12, 1],
    ],
    colour: ({ trim }) => trim,
  },
  armour: {
    boxes: [
      [5, 3, 10, 5],
      [9, 0, 2, 3],
    ],
    colour: () => '#98a4c0',
  },
  kerchief: { boxes: [[5, 4, 10, 4]], colour: ({ trim }) => trim },
  nightcap: {
    boxes: [
      [5, 4, 10, 3],
      [14, 5, 3, 5],
    ],
    colour: ({ coat }) => light(coat, 0.2),
  },
  hood: {
    boxes: [
      [4, 4, 12, 4],
      [4, 8, 2, 7],
      [14, 8, 2, 7],
    ],
    colour: ({ coat }) => coat,
  },
  veil: {
    boxes: [
      [4, 4, 12, 3],
      [4, 7, 1, 8],
      [15, 7, 1, 8],
    ],
    colour: ({ coat }) => light(coat, 0.15),
  },
  goggles: { boxes: [[5, 6, 10, 2]], colour: () => '#a0e0e8' },
  bow: {
    boxes: [
      [5, 2, 4, 3],
      [11, 2, 4, 3],
      [9, 3, 2, 2],
    ],
    colour: () => '#e83a4a',
  },
  ears: {
    boxes: [
      [3, 0, 3, 6],
      [14, 0, 3, 6],
    ],
    colour: ({ hairColour }) => hairColour,
  },
  tiara: {
    boxes: [
      [6, 4, 8, 1],
      [9, 2, 2, 2],
    ],
    colour: ({ trim }) => trim,
  },
  phones: {
    boxes: [
      [3, 8, 2, 4],
      [15, 8, 2, 4],
    ],
    colour: () => '#f8f8fa',
  },
  earmuffs: {
    boxes: [
      [3, 8, 2, 4],
      [15, 8, 2, 4],
    ],
    colour: ({ trim }) => trim,
  },
  leaves: {
    boxes: [
      [5, 4, 3, 2],
      [12, 4, 3, 2],
    ],
    colour: () => '#98d860',
  },
  flower: { boxes: [[4, 5, 3, 3]], colour: () => '#f0a0c8' },
  feather: { boxes: [[4, 0, 2, 6]], colour: ({ trim }) => trim },
};

/** Somebody on a map: small, in hard pixels, in four directions and three steps. */
export function walker(look: Look, face: Facing, step: 0 | 1 | 2): Picture {
  const picture = new Picture(walkerSize.w, walkerSize.h);
  const { build, hair, wears } = look;
  // A child's head and shoulders sit 3 pixels lower, while hem and feet stay where they are: the
  // body starts at 18 instead of 15 and is 6 high instead of 9, ending at 24 in both cases.
  const low = build === 'child' ? 3 : 0;
  const isBack = face === 3;
  const isSide = face === 1 || face === 2;
  const [skin, coat, trim, legs, hairColour] = [look.skin, look.coat, look.trim, look.legs, look.hairColour].map(
    hex,
  ) as [Colour, Colour, Colour, Colour, Colour];
  const put = (boxes: Boxes, colour: Colour, down = low) => {
    for (const [x, y, w, h] of boxes) picture.rect(x, y + down, w, h, colour);
  };
  const { front, back } = styles[hair];
  // Hair behind the head is laid down first and darker, so that body and face cover most of it.
  // From behind it is painted near the end instead, over the coat.
  if (!isBack) put(back, shade(hairColour, 0.7));
  const wide = build === 'broad' ? 1 : 0;
  const bottom = 28;
  const bodyTop = 15 + low;
  // Legs swing; from the side they cross.
  const lift = step === 0 ? [0, 0] : step === 1 ? [2, 0] : [0, 2];
  for (const [i, x] of [7, 11].entries()) {
    // From the side the legs stand at 8 and 10. Step 1 moves them apart to 6 and 12, step 2
    // crosses them to 10 and 8. The second leg is drawn later and lighter, so it looks nearer.
    const at = isSide ? (i ? 10 : 8) + (step === 0 ? 0 : (step === 1) === (i === 0) ? -2 : 2) : x;
    // From the front or back a step shortens one leg by 2 pixels, and its shoe rises by the same
    // amount.
    picture.rect(at, 22, 2 + wide, 5 - (isSide ? 0 : lift[i]!), i ? legs : shade(legs, 0.8));
    picture.rect(at, bottom - 2 - (isSide ? 0 : lift[i]!), 3, 2, shade(legs, 0.5));
  }
  // For the look 'f' the body is one pixel longer, the hem flares to 10 pixels and the trim line
  // below moves down with it.
  picture.rect(6 - wide, bodyTop, 8 + 2 * wide, 9 - low + (look.sex === 'f' ? 1 : 0), coat);
  if (look.sex === 'f') picture.rect(5, 22, 10, 2, coat);
  picture.rect(6 - wide, bodyTop, 2, 9 - low, shade(coat, 0.75));
  // The trim down the front sits at the edge the figure faces, and is left out from behind.
  if (!isBack) picture.rect(isSide ? (face === 1 ? 6 : 13) : 10, bodyTop + 1, 1, 8 - low, trim);
  picture.rect(6 - wide, 22 + (look.sex === 'f' ? 1 : 0), 8 + 2 * wide, 1, trim);
  // The arms move against each other by one pixel: in step 1 the right one on the picture goes
  // down and the left one up.
  const swing = isSide ? 0 : step === 1 ? 1 : step === 2 ? -1 : 0;
  if (isSide) {
    picture.rect(9, bodyTop + 1, 3, 5, shade(coat, 1.15));
    picture.rect(9 + (step === 1 ? 1 : step === 2 ? -1 : 0), bodyTop + 6, 2, 2, skin);
  } else
    for (const side of [0, 1]) {
      const x = side ? 14 + wide : 4 - wide;
      const y = bodyTop + 1 + (side ? swing : -swing);
      picture.rect(x, y, 2, 5, side ? shade(coat, 1.1) : shade(coat, 0.8));
      picture.rect(x, y + 5, 2, 2, skin);
    }
  if (wears.includes('scarf') || wears.includes('furs') || wears.includes('shawl'))
    picture.rect(6, bodyTop - 1, 8, 2, wears.includes('furs') ? hex('#f0f4fa') : trim);
  picture.rect(6, 7 + low, 8, 8, skin);
  picture.rect(5, 9 + low, 10, 4, skin);
  if (!isBack) {
    // Both eyes move towards the side the figure faces: columns 6 and 9 to the left, 10 and 13 to
    // the right.
    const eyes = isSide ? (face === 1 ? [6, 9] : [10, 13]) : [7, 12];
    for (const x of eyes) {
      picture.rect(x, 10 + low, 1, 2, wears.includes('veil') ? shade(skin, 0.5) : ink);
      if (wears.includes('glasses')) picture.rect(x, 12 + low, 1, 1, hex('#c8e8f8'));
    }
    const mouthAt = isSide ? (face === 1 ? 7 : 12) : 9;
    picture.rect(mouthAt, 13 + low, isSide ? 1 : 2, 1, shade(skin, 0.65));
    if (wears.includes('beard'))
      picture.rect(isSide ? (face === 1 ? 5 : 8) : 6, 12 + low, isSide ? 7 : 8, 5, hairColour);
    if (wears.includes('moustache'))
      picture.rect(isSide ? (face === 1 ? 6 : 11) : 8, 12 + low, isSide ? 3 : 4, 1, shade(hairColour, 0.8));
  }
  // A bald head seen from behind takes the other branch, where its empty boxes leave bare skin.
  if (isBack && hair !== 'bald') {
    put(back, hairColour);
    put([[5, 5, 10, 9]], hairColour);
  } else {
    put(front, hairColour);
    // From the side, hair also covers the back of the head, opposite the face.
    if (isSide && hair !== 'bald') put([face === 1 ? [11, 6, 4, 6] : [5, 6, 4, 6]], hairColour);
    if (hair !== 'bald') put([[7, 6, 3, 1]], shade(hairColour, 1.3));
  }
  for (const wear of wears) {
    const hat = hats[wear];
    // Hats follow the order of the list, so a later one covers an earlier one. They go through put
    // and therefore sink with a child's head.
    if (hat) put(hat.boxes, hex(hat.colour(look)));
  }
  return picture.outline(ink);
}

/** A foe on a map, made out of its large picture. */
export function smallFoe(id: string): Picture {
  const { size, paint } = foeArt[id]!;
  const most = size[1] > 100 || size[0] > 100 ? 42 : 30;
  // The longer side decides, and nothing is drawn larger than 0.42. Artwork of 80 by 120 gets 42 /
  // 120 = 0.35 and a picture of 32 by 46, margins included; artwork of 50 by 60 stops at 0.42 and
  // gives 25 by 30.
  const scale = Math.min(most / size[1], most / size[0], 0.42);
  const [w, h] = [Math.ceil(size[0] * scale) + 4, Math.ceil(size[1] * scale) + 4];
  const ink2 = new Ink(w, h);
  // The foe's origin goes to the middle, 2 pixels above the lower edge, which leaves the outline
  // room below.
  ink2.at(w / 2, h - 2, () => paint(ink2, 'stand'), { scale });
  const picture = new Picture(w, h);
  for (let at = 0; at < picture.px.length; at++) {
    const [r, g, b, a] = ink2.px.subarray(at * 4, at * 4 + 4) as unknown as [number, number, number, number];
    // Few tones, or it would look blurred beside the rest.
    const tone = (value: number) => Math.min(255, Math.round(value / 24) * 24);
    // Pixels at most half covered stay empty and the others become fully opaque, so no soft edges
    // remain. Red is in the lowest byte and alpha in the highest; the final shift turns the signed
    // result into an unsigned number.
    if (a > 0.5) picture.px[at] = ((255 << 24) | (tone(b) << 16) | (tone(g) << 8) | tone(r)) >>> 0;
  }
  return picture.outline(ink);
}
