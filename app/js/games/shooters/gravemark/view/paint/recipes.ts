/*
 * Paints the surfaces and fittings of the game as palette pictures. Some recipes create a picture
 * from noise and a base shade, others work on a picture they are given and return it, so calls can
 * be nested. Colours are composed from a ramp and a shade, and later wear, bevels and cracks
 * mostly tint what is already there, which keeps its ramp and leaves transparent pixels alone. The
 * seeds make each result repeatable.
 */
import { text3, width3 } from './marks.ts';
import { fbm, rng } from './noise.ts';
import { C, R } from './palette.ts';
import { Pic } from './pic.ts';

type Band = readonly [top: number, height: number];

/** A wall of sheet metal or concrete with riveted bands. */
export function panelWall(
  w: number,
  h: number,
  ramp: number,
  base: number,
  seed: number,
  bands: readonly Band[] = [],
  bandRamp = ramp,
): Pic {
  const noise = fbm(
    w,
    h,
    [
      [16, 0.5],
      [8, 0.3],
      [4, 0.2],
    ],
    seed,
  );
  const random = rng(seed);
  // The noise moves the shade by up to 1.5 and the grain by up to 0.4, so the wall stays within
  // two shades of its base.
  const pic = new Pic(w, h).fill((x, y) => C(ramp, base + (noise(x, y) - 0.5) * 3 + (random() - 0.5) * 0.8));
  for (const [top, height] of bands) {
    pic.rect(0, top, w, height, (x, y) => {
      // Light falls from above: the top row of a band gains 3 shades, the bottom row loses 2.
      const rim = y === top ? 3 : y === top + height - 1 ? -2 : 0;
      return C(bandRamp, 5 + (noise(x, y) - 0.5) * 2 + rim);
    });
    const middle = top + Math.floor(height / 2);
    // A rivet every 16 pixels, a bright pixel with a dark one diagonally below as its shadow.
    for (let x = 4; x < w; x += 16) {
      pic.set(x, middle, C(bandRamp, 12));
      pic.set(x + 1, middle + 1, C(bandRamp, 2));
    }
  }
  // The seam comes last so that it cuts through the bands as well.
  for (let y = 0; y < h; y++) {
    pic.set(0, y, C(ramp, base - 4));
    pic.set(1, y, C(ramp, base + 3));
    pic.set(w - 1, y, C(ramp, base - 3));
  }
  return pic;
}

export function bricks(
  w: number,
  h: number,
  ramp: number,
  base: number,
  brickW: number,
  brickH: number,
  seed: number,
  mortar = 2,
): Pic {
  const noise = fbm(
    w,
    h,
    [
      [8, 0.5],
      [4, 0.3],
      [2, 0.2],
    ],
    seed,
  );
  const random = rng(seed + 5);
  const offsets = Array.from({ length: 256 }, () => (random() - 0.5) * 2.5);
  return new Pic(w, h).fill((x, y) => {
    const row = Math.floor(y / brickH);
    // Odd rows move by half a brick, and the wrap keeps a brick whole across the edge. With w 64
    // and bricks of 16, x 60 and x 0 both fall into column 0 and share one shade.
    const across = (x + (row % 2 ? brickW / 2 : 0)) % w;
    const column = Math.floor(across / brickW);
    const inX = Math.floor(across % brickW);
    const inY = y % brickH;
    if (inX === brickW - 1 || inY === brickH - 1) return C(ramp, mortar);
    const rim = inX === 0 || inY === 0 ? 2 : inX === brickW - 2 || inY === brickH - 2 ? -2 : 0;
    // The mask keeps the index within the 256 offsets, so each brick gets a steady shade of its
    // own, up to 1.25 from the base.
    return C(ramp, base + offsets[(row * 7 + column) & 255]! + (noise(x, y) - 0.5) * 4 + rim);
  });
}

/** Years of dirt: dark streaks from above, damp from below. */
export function grime(pic: Pic, seed: number, amount = 2, damp = 18): Pic {
  const { w, h } = pic;
  const streaks = fbm(
    w,
    h,
    [
      [6, 0.6],
      [3, 0.4],
    ],
    seed,
  );
  const spots = fbm(
    w,
    h,
    [
      [24, 0.6],
      [10, 0.4],
    ],
    seed + 9,
  );
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      // Reading the noise at a fixed height gives one value for a whole column, hence a vertical
      // streak, which fades towards the bottom.
      const streak = Math.max(0, streaks(x, 3) - 0.52) * 6 * (1 - y / h);
      // Zero damp must not reach the division. With h 64 and damp 18 the damp starts below row 46
      // and has half its strength at row 55.
      const low = damp ? Math.max(0, (y - h + damp) / damp) * spots(x, y) * 2 : 0;
      pic.tint(x, y, -Math.round((streak + low + Math.max(0, spots(x, y) - 0.6) * 5) * amount * 0.5));
    }
  }
  return pic;
}

/** A raised plate, or with a negative height a sunken one. */
export function bevel(pic: Pic, x: number, y: number, w: number, h: number, height = 2): Pic {
  for (let across = 0; across < w; across++) {
    pic.tint(x + across, y, height);
    pic.tint(x + across, y + h - 1, -height);
  }
  // The corners already belong to the rows above; starting at 1 and ending early keeps them from
  // being tinted twice.
  for (let down = 1; down < h - 1; down++) {
    pic.tint(x, y + down, height);
    pic.tint(x + w - 1, y + down, -height);
  }
  return pic;
}

export function rivets(pic: Pic, spots: readonly (readonly [number, number])[]): Pic {
  for (const [x, y] of spots) {
    pic.tint(x, y, 5);
    pic.tint(x + 1, y, 2);
    pic.tint(x, y + 1, 2);
    pic.tint(x + 1, y + 1, -4);
  }
  return pic;
}

/** A pipe across or down, with sleeves. */
export function pipe(pic: Pic, from: number, thick: number, ramp: number, base: number, isDown: boolean): Pic {
  const length = isDown ? pic.h : pic.w;
  for (let along = 0; along < length; along++) {
    // The first 5 pixels of every 64 are a sleeve, one pixel wider on both sides.
    const isSleeve = along % 64 < 5;
    const reach = isSleeve ? 1 : 0;
    for (let across = -reach; across < thick + reach; across++) {
      const share = (across + 0.5) / thick;
      const shade =
        base + 5 * Math.sin(Math.PI * Math.min(1, Math.max(0, share * 1.15))) - share * 5 + (isSleeve ? 1 : 0);
      pic.set(isDown ? from + across : along, isDown ? along : from + across, C(ramp, shade));
    }
    // A shadow on the surface just past the far side of the pipe.
    pic.tint(isDown ? from + thick + reach : along, isDown ? along : from + thick + reach, -4);
  }
  return pic;
}

/** Yellow and black, for those who read no signs. */
export const hazard = (x: number, y: number, wear = 0): number =>
  ((x + y) >> 3) & 1 ? C(R.YELLOW, 9 - wear) : C(R.GRAY, 3);

export function plank(
  pic: Pic,
  x: number,
  y: number,
  w: number,
  h: number,
  ramp: number,
  base: number,
  seed: number,
): Pic {
  const isUp = h > w;
  const grain = fbm(
    128,
    128,
    isUp
      ? [
          [3, 0.7],
          [9, 0.3],
        ]
      : [
          [3, 0.7],
          [9, 0.3],
        ],
    seed,
  );
  pic.rect(x, y, w, h, (column, row) => {
    const [along, across] = isUp ? [row - y, column - x] : [column - x, row - y];
    // Dividing along by 9 stretches the grain lengthwise, while the factor across packs it
    // tightly. Positions count from the plank's own corner, so the grain moves with it.
    return C(ramp, base + (grain(along / 9 + seed * 7, across * 2.5 + seed * 13) - 0.5) * 5);
  });
  return bevel(pic, x, y, w, h, 2);
}

/** Words in the middle of a plate. */
export function plateText(pic: Pic, text: string, y: number, colour: number, scale = 2, shadow?: number): Pic {
  text3(pic, text, Math.round((pic.w - width3(text, scale)) / 2), y, colour, scale, shadow);
  return pic;
}

export const speckle = (w: number, h: number, ramp: number, base: number, seed: number, rough = 3, cell = 16): Pic => {
  const noise = fbm(
    w,
    h,
    [
      [cell, 0.45],
      [cell / 2, 0.3],
      [2, 0.25],
    ],
    seed,
  );
  const random = rng(seed + 1);
  return new Pic(w, h).fill((x, y) => C(ramp, base + (noise(x, y) - 0.5) * rough * 2 + (random() - 0.5) * 1.2));
};

/** Cracks that wander over a surface. */
export function cracks(pic: Pic, seed: number, count: number): Pic {
  const random = rng(seed);
  for (let crack = 0; crack < count; crack++) {
    let x = random() * pic.w;
    let y = random() * pic.h;
    let angle = random() * 7;
    // The limit is drawn anew before each step, so a crack takes at least 14 steps and at most 40.
    for (let step = 0; step < 14 + random() * 26; step++) {
      // The masks wrap a crack round the edges, which works only if width and height are powers of
      // two.
      const [column, row] = [Math.floor(x) & (pic.w - 1), Math.floor(y) & (pic.h - 1)];
      pic.tint(column, row, -4);
      pic.tint((column + 1) & (pic.w - 1), row, 1);
      angle += (random() - 0.5) * 1.4;
      x += Math.cos(angle);
      y += Math.sin(angle);
    }
  }
  return pic;
}
