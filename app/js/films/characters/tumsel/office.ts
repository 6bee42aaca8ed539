// An open-plan office along one walkway: carpet, glass, blinds, desks, and pictures that somebody was allowed to choose.
import { K } from '#kits/films/kit.ts';
import { letters, type Pen, soft } from '#kits/films/painters.ts';
import { computer } from '#kits/films/things/household.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';

export const CEILING = 2.62;
const COL = {
  desk: 0xc89a64,
  deskDark: 0x8a6238,
  paper: 0xf8f6ee,
  lamp: 0x2f6a5c,
  chair: 0x3f5f8c,
  cubicle: 0x7fa3a0,
  cubicleTop: 0xe8e2d0,
  frame: 0x5c6468,
  wall: 0xe9dfc6,
  wallLow: 0xc9b894,
} as const;

/**
 * Two numbers for a place in a texture, or three for a direction, as the normals in `wall`.
 */
type Corner = readonly number[];
/**
 * Turns two opposite corners into the middle and size that the builder wants. x and z may come in
 * either order, but `y0` must lie below `y1`, since the height is not made positive.
 */
const box = (
  b: Builder,
  x0: number,
  y0: number,
  z0: number,
  x1: number,
  y1: number,
  z1: number,
  colour: Colour,
): void => {
  b.at((x0 + x1) / 2, (y0 + y1) / 2, (z0 + z1) / 2, () => b.box(Math.abs(x1 - x0), y1 - y0, Math.abs(z1 - z0), colour));
};

// ── Textures ──

export const carpetTex: TexturePainter = (pen, w, h) => {
  const g = rand(7);
  pen.fillStyle = '#fff';
  pen.fillRect(0, 0, w, h);
  // Half as many specks as pixels, 8192 at 128 by 128, some of them falling on the same spot. They
  // stay between light grey and white, because the colour of the carpet comes from the floor in
  // `buildShell`.
  for (let dot = 0; dot < 0.5 * w * h; dot++) {
    const v = 200 + Math.floor(55 * g());
    pen.fillStyle = `rgb(${v},${v},${v + 2})`;
    pen.fillRect(Math.floor(g() * w), Math.floor(g() * h), 1, 1);
  }
};
/**
 * Eight slats, each filling 72 percent of its eighth; the rest stays transparent, so that one sees
 * between them. At a height of 64 a slat takes 5.76 and the gap 2.24. `film.ts` uses the same
 * painter for the striped light.
 */
export const blindsTex: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  for (let slat = 0; slat < 8; slat++) {
    const [y, high] = [(slat / 8) * h, (0.72 * h) / 8];
    const fill = pen.createLinearGradient(0, y, 0, y + high);
    fill.addColorStop(0, '#f2f4f2');
    fill.addColorStop(0.6, '#d6dad8');
    fill.addColorStop(1, '#a8acaa');
    pen.fillStyle = fill;
    pen.fillRect(0, y, w, high);
  }
};
export const lightTex: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f6f8f4';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = '#a4a8a4';
  pen.lineWidth = 3;
  const line = (x0: number, y0: number, x1: number, y1: number) => {
    pen.beginPath();
    pen.moveTo(x0, y0);
    pen.lineTo(x1, y1);
    pen.stroke();
  };
  // Seven lines make eight columns, and the two below make three rows. The frame is stroked last,
  // over their ends; half of its width falls outside the canvas.
  for (let at = 1; at < 8; at++) line((at / 8) * w, 0, (at / 8) * w, h);
  for (let at = 1; at < 3; at++) line(0, (at / 3) * h, w, (at / 3) * h);
  pen.strokeStyle = '#6a6e6a';
  pen.lineWidth = 6;
  pen.strokeRect(0, 0, w, h);
};

/** Left, upper, width and height of each picture, in shares of the atlas. */
const places = {
  cert: [0, 0, 0.25, 0.32],
  abstract: [0.25, 0, 0.5, 0.4],
  print: [0.75, 0, 0.25, 0.3],
  calendar: [0, 0.32, 0.25, 0.3],
  shelf: [0, 0.62, 0.18, 0.38],
  blot: [0.25, 0.4, 0.4, 0.3],
  plate: [0.2, 0.94, 0.2, 0.06],
  pull: [0.45, 0.72, 0.25, 0.1],
  soon: [0.7, 0.72, 0.3, 0.12],
} as const;
export type PictureKey = keyof typeof places;
/**
 * `places` counts from the top, as a canvas does, and texture coordinates from the bottom, hence
 * the `1 - y`. `cert`, at the top with a height of 0.32, lies between 0.68 and 1. The corners go
 * from lower left to lower right, upper right and upper left, which must match the order of the
 * quad in `picture`.
 */
export const uvRect = (key: PictureKey): readonly Corner[] => {
  const [x, y, w, h] = places[key];
  return [
    [x, 1 - y - h],
    [x + w, 1 - y - h],
    [x + w, 1 - y],
    [x, 1 - y],
  ];
};

/**
 * Each painter works from its own corner at 0, 0 and in shares of its own `w` and `h`; `atlasTex`
 * has already moved and clipped the pen. A new picture needs a key in `places` with a rectangle
 * that overlaps no other, and the type then demands a painter for it.
 */
const pictures: Record<PictureKey, (pen: Pen, w: number, h: number) => void> = {
  cert(pen, w, h) {
    pen.fillStyle = '#6a4a24';
    pen.fillRect(0, 0, w, h);
    pen.fillStyle = '#f8f0d8';
    pen.fillRect(0.07 * w, 0.06 * h, 0.86 * w, 0.88 * h);
    letters(pen, 'ГРАМОТА', w / 2, 0.2 * h, 0.1 * h, '#a8321e');
    letters(pen, 'за быстрый шаг', w / 2, 0.36 * h, 0.062 * h, '#3a3020');
    letters(pen, 'III место', w / 2, 0.5 * h, 0.075 * h, '#3a3020');
    letters(pen, '(участников: 3)', w / 2, 0.6 * h, 0.05 * h, '#6a5c44');
    soft(pen, 0.7 * w, 0.78 * h, 0.12 * w, 0.12 * w, '#c8281e', 0.9);
  },
  abstract(pen, w, h) {
    pen.fillStyle = '#20343c';
    pen.fillRect(0, 0, w, h);
    pen.fillStyle = '#efe2c2';
    pen.fillRect(0.03 * w, 0.04 * h, 0.94 * w, 0.92 * h);
    for (const [x, y, a, b, colour] of [
      [0.1, 0.15, 0.3, 0.6, '#d8572c'],
      [0.34, 0.4, 0.34, 0.42, '#2f7f86'],
      [0.6, 0.12, 0.28, 0.34, '#f0b83a'],
      [0.72, 0.5, 0.16, 0.38, '#2a2a34'],
    ] as const) {
      pen.fillStyle = colour;
      pen.fillRect(x * w, y * h, a * w, b * h);
    }
  },
  print(pen, w, h) {
    pen.fillStyle = '#2a2620';
    pen.fillRect(0, 0, w, h);
    const sky = pen.createLinearGradient(0, 0, 0, h);
    sky.addColorStop(0, '#6ab0d8');
    sky.addColorStop(1, '#f6d8a8');
    pen.fillStyle = sky;
    pen.fillRect(0.06 * w, 0.05 * h, 0.88 * w, 0.9 * h);
    pen.fillStyle = '#3f6a58';
    pen.beginPath();
    pen.moveTo(0.06 * w, 0.7 * h);
    pen.lineTo(0.4 * w, 0.36 * h);
    pen.lineTo(0.6 * w, 0.56 * h);
    pen.lineTo(0.76 * w, 0.44 * h);
    pen.lineTo(0.94 * w, 0.66 * h);
    pen.lineTo(0.94 * w, 0.95 * h);
    pen.lineTo(0.06 * w, 0.95 * h);
    pen.fill();
    letters(pen, 'ЦЕЛЬ', w / 2, 0.8 * h, 0.1 * h, '#ffffff');
    letters(pen, 'она там', w / 2, 0.89 * h, 0.05 * h, '#e8f0e0');
  },
  calendar(pen, w, h) {
    pen.fillStyle = '#f8f8f4';
    pen.fillRect(0, 0, w, h);
    pen.fillStyle = '#b82a2a';
    pen.fillRect(0, 0, w, 0.26 * h);
    letters(pen, 'ДЕКАБРЬ', w / 2, 0.14 * h, 0.13 * h, '#ffffff');
    // The first of the month stands in the first of seven columns, so the sixth and seventh
    // columns are the red ones. The 31st has index 30 and lands in the third column of the fifth
    // row.
    for (let day = 0; day < 31; day++) {
      const [x, y] = [(0.1 + (day % 7) * 0.135) * w, (0.38 + Math.floor(day / 7) * 0.13) * h];
      letters(pen, String(day + 1), x, y, 0.07 * h, day % 7 > 4 ? '#b82a2a' : '#2a2a30');
    }
    pen.strokeStyle = '#c8281e';
    pen.lineWidth = 0.012 * w;
    // Stops one day short, so that only the 31st is not crossed out. The places are reckoned as in
    // the loop above, and both must change together.
    for (let day = 0; day < 30; day++) {
      const [x, y] = [(0.1 + (day % 7) * 0.135) * w, (0.38 + Math.floor(day / 7) * 0.13) * h];
      pen.beginPath();
      pen.moveTo(x - 0.04 * w, y - 0.035 * h);
      pen.lineTo(x + 0.04 * w, y + 0.035 * h);
      pen.stroke();
    }
  },
  shelf(pen, w, h) {
    const g = rand(19);
    pen.fillStyle = '#5a3c22';
    pen.fillRect(0, 0, w, h);
    for (let row = 0; row < 5; row++) {
      pen.fillStyle = '#2c1c10';
      pen.fillRect(0.05 * w, (0.03 + row * 0.192) * h, 0.9 * w, 0.17 * h);
      // The step is taken inside, by the width of the book just painted. As no book is narrower
      // than 0.06, the loop comes to an end.
      for (let x = 0.07; x < 0.88; ) {
        const [wide, high] = [0.06 + 0.05 * g(), 0.11 + 0.045 * g()];
        pen.fillStyle = ['#b8442c', '#2f6a7c', '#d8a83a', '#e8e0cc', '#4a6a3c', '#6a3a5c'][Math.floor(g() * 6)]!;
        // Heights differ but the feet line up: 0.2 + row * 0.192 is the lower edge of the
        // compartment, which begins at 0.03 and is 0.17 high.
        pen.fillRect(x * w, (0.2 + row * 0.192 - high) * h, wide * w, high * h);
        x += wide + 0.01;
      }
    }
  },
  blot(pen, w, h) {
    pen.fillStyle = '#f4f0e4';
    pen.fillRect(0, 0, w, h);
    const g = rand(23);
    for (let spot = 0; spot < 26; spot++) {
      // Drawn by lot once for each pair, outside the inner loop. Both halves then share place and
      // size, and `s` mirrors the offset and the tilt; with separate draws the blot would lose its
      // symmetry.
      const [x, y, r] = [g() * 0.34, 0.2 + g() * 0.6, 0.03 + g() * 0.09];
      pen.fillStyle = '#1c1c24';
      for (const s of [-1, 1]) {
        pen.beginPath();
        pen.ellipse((0.5 + s * x) * w, y * h, r * w, r * h * 1.2, s * x, 0, 2 * Math.PI);
        pen.fill();
      }
    }
  },
  plate(pen, w, h) {
    pen.fillStyle = '#c8a850';
    pen.fillRect(0, 0, w, h);
    letters(pen, 'ТУМСЕЛЬ Э. Э.', w / 2, 0.54 * h, 0.6 * h, '#2a1c0c');
  },
  pull(pen, w, h) {
    pen.fillStyle = '#ffffff';
    pen.fillRect(0, 0, w, h);
    letters(pen, 'НА СЕБЯ', w / 2, 0.55 * h, 0.66 * h, '#c0261e');
  },
  soon(pen, w, h) {
    pen.fillStyle = '#23465e';
    pen.fillRect(0, 0, w, h);
    letters(pen, 'Совещание →', w / 2, 0.36 * h, 0.36 * h, '#fff2c8');
    letters(pen, 'началось в 9:00', w / 2, 0.74 * h, 0.25 * h, '#e8eef0');
  },
};
const atlasTex: TexturePainter = (pen, w, h) => {
  for (const [key, paint] of Object.entries(pictures)) {
    const [x, y, wide, high] = places[key as PictureKey];
    // Saved and restored around each picture because clips add up: without the `restore` the
    // second would be cut to the part it shares with the first, which is nothing. The clip keeps
    // paint that runs over an edge out of the neighbouring picture.
    pen.save();
    pen.translate(x * w, y * h);
    pen.beginPath();
    pen.rect(0, 0, wide * w, high * h);
    pen.clip();
    paint(pen, wide * w, high * h);
    pen.restore();
  }
};

// ── Furniture ──

const placed = (b: Builder, x: number, z: number, turn: number, build: () => void) => {
  // What `build` makes is first turned about its own origin and then moved to its place. The other
  // way round it would swing about the middle of the room. `build` has to undo any push of its
  // own, or the `pop` below takes the wrong one.
  b.push(M4.translate(x, 0, z), M4.rotY(turn));
  build();
  b.pop();
};
/**
 * Stands on the floor with its middle at `x`, `z`. The top ends at a height of 0.75, which
 * `buildSolid` repeats when it puts computers and lamps there.
 */
export function desk(b: Builder, x: number, z: number, turn: number, w: number, d: number): void {
  placed(b, x, z, turn, () => {
    box(b, -w / 2, 0.71, -d / 2, w / 2, 0.75, d / 2, COL.desk);
    box(b, -w / 2, 0, -d / 2 + 0.03, -w / 2 + 0.05, 0.71, d / 2 - 0.03, COL.deskDark);
    box(b, w / 2 - 0.45, 0, -d / 2 + 0.03, w / 2, 0.71, d / 2 - 0.03, COL.deskDark);
    box(b, -w / 2, 0.15, -d / 2 + 0.02, w / 2, 0.71, -d / 2 + 0.05, COL.deskDark);
    box(b, -0.1, 0.75, 0.05, 0.12, 0.76, 0.33, COL.paper);
  });
}
/**
 * Here `y` comes last and is the height of the surface the lamp stands on. The lamp has no turn:
 * its arm leans towards greater x, whichever way the desk looks.
 */
export function lamp(b: Builder, x: number, z: number, y: number): void {
  box(b, x - 0.07, y, z - 0.07, x + 0.07, y + 0.03, z + 0.07, COL.lamp);
  const arm = [
    [x, y + 0.03, z],
    [x + 0.05, y + 0.32, z],
    [x + 0.14, y + 0.42, z],
  ];
  K.tube(b, arm, [0.008, 0.008, 0.008], 4, COL.lamp);
  b.at(x + 0.17, y + 0.38, z, () => b.prism(8, 0.05, 0.05, -0.06, 0.03, 0.03, 0.04, COL.lamp));
}
/**
 * `sunk` lowers the seat and the back and shortens the column, while the feet stay on the floor.
 * At 0.3 the top of the seat falls from 0.5 to 0.2. The value must stay below 0.37, where the
 * column would have no height left.
 */
export function chair(b: Builder, x: number, z: number, turn: number, colour: Colour = COL.chair, sunk = 0): void {
  const metal = 0x404040;
  placed(b, x, z, turn, () => {
    box(b, -0.24, 0.42 - sunk, -0.24, 0.24, 0.5 - sunk, 0.24, colour);
    box(b, -0.24, 0.5 - sunk, -0.28, 0.24, 1.05 - sunk, -0.2, colour);
    box(b, -0.03, 0.05, -0.03, 0.03, 0.42 - sunk, 0.03, metal);
    box(b, -0.28, 0.02, -0.03, 0.28, 0.06, 0.03, metal);
    box(b, -0.03, 0.02, -0.28, 0.03, 0.06, 0.28, metal);
  });
}
/**
 * The longer side decides which way the panel runs, and the thickness goes on the other. It fits
 * only runs along an axis: of the shorter side only the first coordinate is used, so a slanting
 * run would come out straight.
 */
export function cubicle(b: Builder, x0: number, z0: number, x1: number, z1: number): void {
  const panel = (out: number, y0: number, y1: number, colour: Colour) =>
    Math.abs(x1 - x0) > Math.abs(z1 - z0)
      ? box(b, x0, y0, z0 - out, x1, y1, z0 + out, colour)
      : box(b, x0 - out, y0, z0, x0 + out, y1, z1, colour);
  panel(0.03, 0, 1.28, COL.cubicle);
  panel(0.04, 1.28, 1.31, COL.cubicleTop);
}
/**
 * Builds the frame without the panes. The line is laid along its own z axis and then turned into
 * place, so it can slant, as the first row of `glass` does. `bars` are heights; `posts` counts the
 * fields, and one post more is set. It must be at least 1, since 0 would divide zero by zero.
 */
export function glassLine(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  bars: readonly number[],
  posts: number,
): void {
  const L = Math.hypot(x1 - x0, z1 - z0);
  placed(b, x0, z0, Math.atan2(x1 - x0, z1 - z0), () => {
    for (const y of bars) box(b, -0.035, y - 0.022, 0, 0.035, y + 0.022, L, COL.frame);
    box(b, -0.045, 0, 0, 0.045, 0.08, L, COL.frame);
    for (let at = 0; at <= posts; at++) {
      const z = (at * L) / posts;
      box(b, -0.045, 0, z - 0.045, 0.045, CEILING, z + 0.045, COL.frame);
    }
  });
}

type Facing = 'x+' | 'x-' | 'z+' | 'z-';
/**
 * `x`, `y`, `z` are the middle of the picture. The quad is made facing greater z and turned from
 * there, so `x+` needs a quarter turn and `z-` a half.
 */
export function picture(
  b: Builder,
  key: PictureKey,
  x: number,
  y: number,
  z: number,
  w: number,
  h: number,
  facing: Facing,
): void {
  const turn = { 'x+': Math.PI / 2, 'x-': -Math.PI / 2, 'z+': 0, 'z-': Math.PI }[facing] ?? Math.PI;
  b.push(M4.translate(x, y, z), M4.rotY(turn));
  b.quad([-w / 2, -h / 2, 0], [w / 2, -h / 2, 0], [w / 2, h / 2, 0], [-w / 2, h / 2, 0], [1, 1, 1, 0.05], uvRect(key));
  b.pop();
}
/**
 * In the order of the parameters of `picture`, because each row is spread into its call.
 */
type Hung = readonly [PictureKey, x: number, y: number, z: number, w: number, h: number, Facing];
export function buildPictures(b: Builder): void {
  // Pictures hang a little before their wall: the first at x = -1.29, where the pier ends at -1.3.
  // In the same plane the two would flicker through each other. Whoever moves a pier must move its
  // picture by hand.
  const hung: readonly Hung[] = [
    ['cert', -1.29, 1.52, -5.7, 0.36, 0.46, 'x+'],
    ['abstract', 2.95, 1.5, -11.38, 1, 0.82, 'z+'],
    ['print', 1.24, 1.5, -4.6, 0.6, 0.7, 'x-'],
    ['cert', -3.19, 1.55, 3.2, 0.32, 0.42, 'x+'],
    ['print', 3.59, 1.5, 5, 0.7, 0.8, 'x-'],
    ['print', 0.89, 1.55, 2.6, 0.36, 0.44, 'x-'],
    ['calendar', 2.95, 1, 6.04, 0.3, 0.36, 'z+'],
    ['shelf', -2.49, 1.05, 6.47, 0.95, 2, 'x+'],
    ['print', -2.89, 1.55, 7.5, 0.42, 0.52, 'x+'],
    ['cert', -2.89, 1.6, 7.05, 0.3, 0.38, 'x+'],
    ['blot', 0.6, 1.6, 12.39, 0.8, 0.6, 'z-'],
    ['calendar', 1.5, 1.5, 12.39, 0.3, 0.36, 'z-'],
    ['plate', -0.775, 1.56, 10.36, 0.2, 0.06, 'x+'],
    ['pull', -1.27, 1.62, -6.55, 0.34, 0.13, 'x+'],
    ['soon', -0.76, 1.6, 8.3, 0.66, 0.26, 'x+'],
  ];
  for (const row of hung) picture(b, ...row);
}

/**
 * Both ends on the floor plan come first and the two heights last, unlike the corners of `box`.
 */
type Wall = readonly [x0: number, z0: number, x1: number, z1: number, y0: number, y1: number];
/**
 * `slats` is the height that one repeat of the texture covers. A blind from 0.95 to 2.1 with 0.32
 * gets about 3.6 repeats of eight slats, each 0.04 from the next, so blinds of any height have
 * slats of the same size. With 0 the texture is stretched once over the whole surface.
 */
const upright = (b: Builder, [x0, z0, x1, z1, y0, y1]: Wall, colour: Colour, slats = 0): void => {
  const [u, v] = slats ? [Math.hypot(x1 - x0, z1 - z0), (y1 - y0) / slats] : [1, 1];
  const uvs = [
    [0, 0],
    [u, 0],
    [u, v],
    [0, v],
  ];
  b.quad([x0, y0, z0], [x1, y0, z1], [x1, y1, z1], [x0, y1, z0], colour, uvs);
};
/**
 * Each blind hangs some hundredths behind its glass as seen from the walkway, at -1.36 for a pane
 * at -1.3. All end at 2.1, just below the top of the glass, and only the lower edge differs. The
 * places are written out here, so they do not follow a change in `glass`.
 */
export function buildBlinds(b: Builder): void {
  for (const row of [
    [-1.36, -9.48, 1.06, -10.72, 0.95, 2.1],
    [-1.36, -9.5, -1.36, -7, 1.1, 2.1],
    [-1.36, -5.3, -1.36, -2, 1.3, 2.1],
    [-1.36, -2, -1.36, 1, 1.6, 2.1],
    [-0.83, 1.6, -0.83, 4, 0.5, 2.1],
    [-0.83, 4.35, -0.83, 5.9, 0.3, 2.1],
    [-0.83, 5.9, -0.83, 7.1, 0.95, 2.1],
    [-0.78, 10.86, -0.2, 10.86, 1, 2.1],
    [-0.2, 10.87, 1.6, 10.87, 1.3, 2.1],
    [1, -1.5, 1, 1.7, 0.4, 2.1],
  ] as const)
    upright(b, row, [1, 1, 1, 0.12], 0.32);
}
/**
 * The middle in x and z, then the size in x and z.
 */
const panels = [
  [0.4, -10.6, 0.6, 1.2],
  [3.4, -10.3, 1.2, 0.6],
  [-2.4, -10, 1.2, 0.6],
  [0, -8, 0.6, 1.2],
  [0, -5, 0.6, 1.2],
  [0, -2, 0.6, 1.2],
  [0, 0.6, 0.6, 1.2],
  [-2.5, -6, 1.2, 0.6],
  [-2.5, -2.5, 1.2, 0.6],
  [0.1, 2.6, 0.6, 1.2],
  [0.1, 5.4, 0.6, 1.2],
  [0.1, 8.2, 0.6, 1.2],
  [0.4, 10.2, 0.6, 0.8],
  [2.4, 4.8, 1.2, 0.6],
  [2.4, 8.2, 1.2, 0.6],
  [-2, 3, 1.2, 0.6],
  [-1.9, 6.9, 1.2, 0.6],
  [0.6, 11.5, 1.2, 0.6],
] as const;
export function buildLights(b: Builder): void {
  // A hair below the ceiling, as the two would flicker if they shared a plane.
  const y = CEILING - 0.004;
  for (const [x, z, sx, sz] of panels)
    b.quad(
      [x - sx / 2, y, z - sz / 2],
      [x + sx / 2, y, z - sz / 2],
      [x + sx / 2, y, z + sz / 2],
      [x - sx / 2, y, z + sz / 2],
      [1, 1, 1, 0.95],
    );
}
/**
 * Read by `buildGlass` for the panes, and twice by `buildSolid`, for the frames and for the wall
 * above them. One changed row therefore moves all three.
 */
const glass: readonly Wall[] = [
  [-1.3, -9.5, 1.1, -10.66, 0.08, 2.12],
  [-1.3, -9.5, -1.3, -7, 0.08, 2.12],
  [-1.3, -6.96, -1.3, -6.14, 0, 2.12],
  [-1.3, -5.3, -1.3, 1, 0.08, 2.12],
  [-0.78, 1.6, -0.78, 4, 0.08, 2.12],
  [-0.78, 4.35, -0.78, 7.1, 0.08, 2.12],
  [-0.78, 10.78, -0.2, 10.78, 0.08, 2.12],
  [-0.2, 10.8, 1.6, 10.8, 0.08, 2.12],
  [0.95, -1.5, 0.95, 1.7, 0.08, 2.12],
];
export function buildGlass(b: Builder): void {
  for (const row of glass) upright(b, row, [0.78, 0.84, 0.86, 0.3]);
}

// ── All of it ──

function buildShell(b: Builder): void {
  const [x0, x1, z0, z1] = [-3.2, 4.2, -11.4, 12.4];
  // The floor is 7.4 by 23.8, which is four tiles by fourteen. Repeated adding leaves small
  // errors, and the 0.01 keeps them from starting one more tile, thin as a thread, at the far
  // edge.
  for (let z = z0; z < z1 - 0.01; z += 1.7)
    for (let x = x0; x < x1 - 0.01; x += 1.85) {
      const [xe, ze] = [x + 1.85, Math.min(z1, z + 1.7)];
      // The place in the room serves as the place in the texture, so the pattern runs on from tile
      // to tile and repeats after each unit.
      const uvs = [
        [x, -z],
        [xe, -z],
        [xe, -ze],
        [x, -ze],
      ];
      b.quad([x, 0, z], [xe, 0, z], [xe, 0, ze], [x, 0, ze], [0.44, 0.58, 0.62, 0], uvs);
    }
  // Cuts the wall into pieces of about 1.6 and each piece into a darker lower and a lighter upper
  // part. The back wall, 7.4 long, gets five pieces of 1.48. `n` is given to all four corners and
  // must point into the room, because it is not derived from the order of the ends.
  const wall = (ax: number, az: number, cx: number, cz: number, n: Corner) => {
    const parts = Math.max(1, Math.round(Math.hypot(cx - ax, cz - az) / 1.6));
    for (let at = 0; at < parts; at++) {
      const x = (k: number) => ax + ((cx - ax) * k) / parts;
      const z = (k: number) => az + ((cz - az) * k) / parts;
      for (const [y0, y1, colour] of [
        [0, 0.95, COL.wallLow],
        [0.95, CEILING, COL.wall],
      ] as const)
        b.quad(
          [x(at), y0, z(at)],
          [x(at + 1), y0, z(at + 1)],
          [x(at + 1), y1, z(at + 1)],
          [x(at), y1, z(at)],
          colour,
          null,
          [n, n, n, n],
        );
    }
  };
  wall(x0, z0, x1, z0, [0, 0, 1]);
  wall(x0, z1, x1, z1, [0, 0, -1]);
  // The room narrows: this wall runs at 4.2 up to z = 3.6 and from there at 3.6. Opposite, it goes
  // from -3.2 to -2.9 at z = 4.2.
  wall(x1, z0, x1, 3.6, [-1, 0, 0]);
  wall(3.6, 3.6, 3.6, z1, [-1, 0, 0]);
  wall(x0, z0, x0, 4.2, [1, 0, 0]);
  wall(-2.9, 4.2, -2.9, z1, [1, 0, 0]);
}

/** Walls that stand in the room: each carries a picture of the list. */
const piers = [
  [-1.42, -6.14, -1.3, -5.3],
  [1.25, -5.4, 1.4, -3.7],
  [0.9, 1.75, 1.05, 3.45],
  [-0.9, 7.1, -0.78, 10.78],
  [-1.3, 1, -0.78, 1.6],
  [-0.9, 4, -0.78, 4.35],
] as const;
/** Where people sit, and which way they look. */
export const desks = [
  [2.05, -8.3, -1.2],
  [3.2, -6.6, 0],
  [1.72, -2.2, Math.PI + 0.35],
  [-2.4, -7.8, 0.4],
  [-2.3, -3.4, 0.6],
  [-2.2, 2.6, 0.5],
  [1.72, 5.2, Math.PI + 0.2],
  [2.7, 7.6, -0.5],
  [-2, 5.8, 0.4],
] as const;

function buildSolid(b: Builder): void {
  for (const [x0, z0, x1, z1] of piers) box(b, x0, 0, z0, x1, CEILING, z1, COL.wall);
  for (const [index, [x, z, turn]] of desks.entries()) {
    desk(b, x, z, turn, 1.4, 0.7);
    // Read from the right: the computer is made smaller, moved aside on the desk, turned with the
    // desk and lifted onto it. As the shift comes before the turn, it stays at the same corner of
    // every desk.
    b.push(M4.translate(x, 0.75, z), M4.rotY(turn), M4.translate(0.36, 0, -0.08), M4.scale(0.9));
    computer(b);
    b.pop();
    // Desks with an even index get a lamp, five of the nine. The sine and cosine turn the point
    // 0.5 to the left of the middle along with the desk, on the side away from the computer;
    // `lamp` takes only places in the room.
    if (index % 2 === 0) lamp(b, x - 0.5 * Math.cos(turn), z + 0.5 * Math.sin(turn), 0.75);
  }
  const runs: readonly (readonly [number, number, number, number])[] = [
    [1.5, -9.3, 3.6, -9.3],
    [2.75, -8.2, 2.75, -6],
    [2.9, -3.5, 2.9, -1.8],
    [1.1, 3.6, 2.6, 3.6],
    [2.9, 4, 2.9, 6],
    [1.6, 6.02, 3.6, 6.02],
    [1.5, 9.2, 3.6, 9.2],
  ];
  for (const run of runs) cubicle(b, ...run);
  for (const [x0, z0, x1, z1, , top] of glass) {
    // One field for about every 1.3 of length. The first run, 2.67 long, gets two fields and three
    // posts. The shortest, of 0.58, would be rounded to none, which the `Math.max` prevents.
    const L = Math.hypot(x1 - x0, z1 - z0);
    glassLine(b, x0, z0, x1, z1, [top], Math.max(1, Math.round(L / 1.3)));
  }
  // Above the glass the wall goes on.
  for (const [x0, z0, x1, z1] of glass) {
    // `box` can only lie along an axis, so the two tests find out which one it is. A slanting run
    // meets neither and is passed over.
    if (x0 === x1) box(b, x0 - 0.03, 2.14, z0, x0 + 0.03, CEILING, z1, COL.wall);
    else if (z0 === z1) box(b, x0, 2.14, z0 - 0.03, x1, CEILING, z0 + 0.03, COL.wall);
  }
  // Plants: every office has bought them, and none has asked whether they like it.
  for (const [x, z] of [
    [1.05, -9.2],
    [1.12, 9],
    [-1, -4.9],
    [1.15, -3.2],
  ] as const) {
    b.at(x, 0, z, () => {
      b.prism(10, 0.12, 0.12, 0, 0.16, 0.16, 0.3, 0xb8583a);
      for (let leaf = 0; leaf < 11; leaf++) {
        // Each leaf is turned 2.4 radians, about 137 degrees, from the last, so that none of the
        // eleven stands straight above another. The remainders by 3 and 4 vary reach and height
        // without chance, which makes all the plants alike.
        const a = leaf * 2.4;
        const out = 0.16 + (leaf % 3) * 0.05;
        const tip = [Math.sin(a) * out, 0.75 + (leaf % 4) * 0.12, Math.cos(a) * out];
        // The middle point has only half the reach but already 0.8 of the height, so a leaf rises
        // steeply and then bends outwards. It is widest there and nearly pointed at its tip.
        K.tube(
          b,
          [[0, 0.3, 0], [tip[0]! * 0.5, tip[1]! * 0.8, tip[2]! * 0.5], tip],
          [0.012, 0.035, 0.004],
          4,
          leaf % 2 ? 0x3f8a4a : 0x57a85a,
        );
      }
    });
  }
}

export interface Office {
  textures: Readonly<Record<'carpet' | 'blindsTex' | 'lightTex' | 'atlas', Texture>>;
  meshes: Readonly<Record<'shell' | 'ceiling' | 'solid' | 'pictures' | 'blinds' | 'lights' | 'glass', Mesh>>;
}
export function build(r: Renderer): Office {
  // Each part has a builder of its own and becomes a mesh of its own, because `draw` gives them
  // different textures and blending.
  const mesh = (fill: (b: Builder) => void): Mesh => {
    const b = new Builder();
    fill(b);
    return r.mesh(b);
  };
  // Only the atlas is clamped, as its coordinates stay between 0 and 1. Carpet and blinds reach
  // far beyond that and need the texture to repeat.
  return {
    textures: {
      carpet: r.texture(128, carpetTex),
      blindsTex: r.texture(64, blindsTex),
      lightTex: r.texture(128, lightTex, { height: 64 }),
      atlas: r.texture(1024, atlasTex, { clamp: true }),
    },
    meshes: {
      shell: mesh(buildShell),
      ceiling: mesh((b) =>
        b.quad(
          [-3.2, CEILING, -11.4],
          [4.2, CEILING, -11.4],
          [4.2, CEILING, 12.4],
          [-3.2, CEILING, 12.4],
          [0.86, 0.87, 0.84, 0.3],
        ),
      ),
      solid: mesh(buildSolid),
      pictures: mesh(buildPictures),
      blinds: mesh(buildBlinds),
      lights: mesh(buildLights),
      glass: mesh(buildGlass),
    },
  };
}
/** Everything but the glass, which lies over whoever is behind it. */
export function draw(r: Renderer, { textures, meshes }: Office): void {
  // Keeps the striped light off the office; in `film.ts` it is centred on the walker and meant for
  // him.
  const plain = { noCookie: true };
  r.draw(meshes.shell, null, { ...plain, texture: textures.carpet });
  r.draw(meshes.ceiling, null, plain);
  r.draw(meshes.solid, null, plain);
  r.draw(meshes.pictures, null, { ...plain, texture: textures.atlas });
  // Comes after the solid parts because it blends: between the slats one sees what has already
  // been drawn.
  r.draw(meshes.blinds, null, { ...plain, texture: textures.blindsTex, blend: true });
  r.draw(meshes.lights, null, { ...plain, texture: textures.lightTex });
}
