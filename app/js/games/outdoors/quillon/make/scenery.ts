// Ground, skies and everything that grows or stands behind the way. Each layer goes on at its other side.
import { mulberry32 } from '#lib/random.ts';
import type { Theme } from '../rules/records.ts';
import { Raster, woven } from './raster.ts';

/**
 * A full circle in radians.
 */
const turn = 2 * Math.PI;

/** A line of heights that ends where it began. */
function ridge(random: () => number, width: number, low: number, high: number, rough: number): number[] {
  // Seven waves that go round 1 to 7 times in the width, whole numbers so that both ends meet.
  // Higher waves are flatter; `rough` gives them back some weight: the seventh is divided by 18.5
  // at 0, but by 3.2 at 0.9.
  const waves = Array.from({ length: 7 }, (_, at) => ({
    often: at + 1,
    high: random() / (at + 1) ** (1.5 - rough),
    phase: random() * turn,
  }));
  const raw = Array.from({ length: width }, (_, x) =>
    waves.reduce((sum, wave) => sum + wave.high * Math.sin((x / width) * turn * wave.often + wave.phase), 0),
  );
  const [least, most] = [Math.min(...raw), Math.max(...raw)];
  // Stretched so that the lowest place is exactly `low` and the highest exactly `high`, whatever
  // the waves added up to.
  return raw.map((value) => Math.round(low + ((value - least) / (most - least)) * (high - low)));
}
interface Slope {
  /**
   * The row from which `heights` are counted upwards: 170 with a height of 56 puts the edge at row
   * 114.
   */
  height: number;
  heights: readonly number[];
  colours: readonly [light: string, body: string, dark: string];
}
/** A hill: light on its edge, woven darker downwards. */
function slope(picture: Raster, { height, heights, colours: [light, body, dark] }: Slope): void {
  for (let x = 0; x < picture.width; x++) {
    const top = height - heights[x]!;
    for (let y = top; y < picture.height; y++) {
      // Seventy rows below the edge the share reaches 1 and the hill is wholly dark. It is filled
      // to the bottom of the picture, so a slope covers what was painted there before.
      const deep = (y - top) / 70;
      picture.px(x, y, y < top + 2 ? light : woven(x, y, deep) ? dark : body);
    }
  }
}
function puff(picture: Raster, x: number, y: number, size: number, colours: readonly string[]): void {
  // Place and radius of five balls, in parts of `size`, so that one shape serves for clouds of any
  // size.
  const balls = [
    [-1.2, 0.25, 0.6],
    [-0.5, -0.2, 0.8],
    [0.35, -0.35, 0.9],
    [1.1, 0.1, 0.7],
    [0, 0.3, 0.9],
  ] as const;
  // Colours outside, balls inside: the whole cloud gets one colour before the next. The other way
  // round, the dark rim of one ball would cut into the light of its neighbour.
  for (const [at, colour] of colours.entries())
    for (const [dx, dy, part] of balls) {
      // A later colour is 2 smaller and moves up and to the left, which leaves the darker one as
      // shade below. Small balls run out of radius and are skipped.
      const radius = Math.round(size * part) - at * 2;
      if (radius > 0)
        picture.oval(
          Math.round(x + dx * size) - at,
          Math.round(y + dy * size) - at * 2,
          radius,
          Math.round(radius * 0.62),
          colour,
          true,
        );
    }
}

// ── The meadow ──

export const meadowSky = (): Raster => {
  const picture = new Raster(320, 240);
  picture.blend(0, 0, 320, 240, ['#4aa8e0', '#78c4ee', '#a8dcf4', '#d8f0ec', '#fdf3d0', '#fde4b4']);
  for (const [radius, colour] of [
    [30, '#fdf3d0'],
    [22, '#fff8dc'],
    [16, '#fffdf0'],
  ] as const)
    for (let y = -radius; y <= radius; y++)
      for (let x = -radius; x <= radius; x++) {
        const far = Math.hypot(x, y) / radius;
        // The share falls from 1.6 in the middle to 0.3 at the rim, so each disc is solid inside
        // and frays into the sky. The smaller, lighter discs come later and lie on top.
        if (far < 1 && woven(x + 64, y + 64, 1.6 - far * 1.3)) picture.px(236 + x, 62 + y, colour);
      }
  return picture;
};
export const meadowHills = (): Raster => {
  // A fixed seed gives the same picture at every run. The order of the calls counts too: one draw
  // more or less changes everything that is drawn after it.
  const [picture, random] = [new Raster(640, 240), mulberry32(11)];
  slope(picture, { height: 170, heights: ridge(random, 640, 12, 56, 0), colours: ['#a8d8c8', '#8cc6b8', '#78b4a4'] });
  // Kept by name because the trees below stand on this edge.
  const near = ridge(random, 640, 4, 34, 0.2);
  slope(picture, { height: 184, heights: near, colours: ['#94ce94', '#78b87c', '#66a46c'] });
  for (let tree = 0; tree < 46; tree++) {
    const x = Math.floor(random() * 640);
    const y = 184 - near[x]!;
    picture.oval(x, y - 3, 3 + Math.floor(random() * 2), 4, '#5c9c66', true);
    picture.oval(x - 1, y - 4, 2, 2, '#7cba7c', true);
  }
  return picture;
};
export const meadowFarms = (): Raster => {
  const [picture, random] = [new Raster(640, 240), mulberry32(5)];
  const heights = ridge(random, 640, 6, 42, 0.1);
  slope(picture, { height: 206, heights, colours: ['#b8e06a', '#86c048', '#64a23c'] });
  // Fields of another green, as somebody mows them.
  for (let field = 0; field < 9; field++) {
    // A field may run past column 640; the remainder below finds its height, and `wraps` paints it
    // at the other side.
    const [left, wide] = [Math.floor(random() * 640), 30 + Math.floor(random() * 40)];
    const colour = ['#d8d05a', '#9cd05a', '#c4b04a'][field % 3]!;
    for (let x = left; x < left + wide; x++) {
      // The field begins 7 rows below the hill's edge and follows it for 12 rows. One pixel in
      // five stays open, which lets the grass through in slanting lines.
      const top = 206 - heights[x % 640]! + 7;
      for (let y = top; y < top + 12; y += 1) if ((x + 2 * y) % 5) picture.px(x, y, colour, true);
    }
  }
  // The position in the list is also the kind of house. The foot is 2 rows below the edge, at 208
  // against 206, so that no wall hangs over the slope.
  for (const [at, x] of [60, 214, 398, 540].entries()) house(picture, x, 208 - heights[x]!, at);
  for (let tree = 0; tree < 22; tree++) {
    const x = Math.floor(random() * 640);
    roundTree(picture, x, 210 - heights[x]!, 5 + Math.floor(random() * 4), ['#3c7a3a', '#54983e', '#7cbc4c']);
  }
  return picture;
};
function house(picture: Raster, x: number, foot: number, kind: number): void {
  // Kinds 1 and 3 are 26 wide, the others 18. There are four wall colours, so `kind` goes from 0
  // to 3.
  const [wide, high] = [18 + (kind % 2) * 8, 10];
  picture.rect(x, foot - high, wide, high, ['#f6e6c4', '#e8c8a0', '#fff4e0', '#d8dcc8'][kind]!);
  picture.rect(x, foot - 2, wide, 2, '#b89a78');
  // The roof loses a pixel on both sides with each row upwards. Its lowest row is dark and stands
  // out 2 beyond the walls.
  for (let row = 0; row < 8; row++)
    picture.rect(x - 2 + row, foot - high - row, wide + 4 - 2 * row, 1, row < 1 ? '#7a2c20' : '#c8523a');
  for (let window = 3; window < wide - 4; window += 7) picture.rect(x + window, foot - 7, 3, 3, '#4a6a88');
  picture.rect(x + wide - 6, foot - high - 9, 3, 6, '#8a4a3a');
  // Each puff is 4 higher and 2 further right than the one before; the last two are bigger.
  for (let smoke = 0; smoke < 4; smoke++)
    picture.oval(x + wide - 4 + smoke * 2, foot - high - 12 - smoke * 4, 1 + (smoke >> 1), 1, '#eef4ee', true);
}
/**
 * `foot` is the row of the ground; the trunk reaches one row below it. The crown loses 2 in width
 * with each colour, so `size` must be more than twice the number of colours after the first: 5 is
 * enough for three.
 */
function roundTree(picture: Raster, x: number, foot: number, size: number, colours: readonly string[]): void {
  picture.rect(x - 1, foot - size, 2, size + 2, '#5a3a20', true);
  for (const [at, colour] of colours.entries())
    picture.oval(x - at, foot - Math.round(size * 1.5) - at, size - at * 2, Math.round(size * 0.9) - at, colour, true);
}
export const meadowWood = (): Raster => {
  const [picture, random] = [new Raster(640, 240), mulberry32(23)];
  const heights = ridge(random, 640, 4, 20, 0.3);
  for (let tree = 0; tree < 50; tree++) {
    const x = Math.floor(random() * 640);
    roundTree(picture, x, 226 - heights[x]!, 10 + Math.floor(random() * 9), [
      '#1f5a34',
      '#2e7438',
      '#469240',
      '#68ac46',
    ]);
  }
  // Painted after the trees, unlike in the farms, so that the hill hides the feet of the trunks.
  slope(picture, { height: 228, heights, colours: ['#7cc04a', '#3f8a3c', '#2e7038'] });
  return picture;
};
export const cloud = (size: number): Raster => {
  // Wide and high enough for the five balls: they reach from about 0.6 to 4.2 times `size` across.
  // A size of 16 makes a picture of 80 × 48.
  const picture = new Raster(size * 5, size * 3);
  puff(picture, Math.round(size * 2.4), Math.round(size * 1.7), size, ['#c4dcf0', '#e8f4fc', '#ffffff']);
  return picture;
};

// ── What stands on the meadow ──

const leaves = ['#14502e', '#1f7038', '#3a9440', '#68b848', '#a4d860'];
export const bush = (): Raster => {
  const [picture, random] = [new Raster(48, 26), mulberry32(3)];
  // The three balls get one colour together before the next begins, so they grow into one bush.
  // The outer ones shrink from 9 to 1 by the fifth colour.
  for (const [at, colour] of leaves.entries())
    for (const [x, y, size] of [
      [11, 18, 9],
      [24, 13, 12],
      [37, 18, 9],
    ] as const)
      if (size - at * 2 > 0) picture.oval(x - at, y - at, size - at * 2, Math.round((size - at * 2) * 0.75), colour);
  for (let berry = 0; berry < 9; berry++)
    picture.rect(7 + Math.floor(random() * 32), 10 + Math.floor(random() * 12), 2, 2, '#e8485a');
  // The lowest row of the picture closes the bush towards the ground.
  picture.rect(4, 25, 40, 1, '#14502e');
  return picture;
};
export const tree = (kind: number): Raster => {
  // The kind picks another seed and so another crown; it also shifts the bend of the trunk and, at
  // 2, puts blossom in place of leaves.
  const [picture, random] = [new Raster(80, 104), mulberry32(kind * 7 + 2)];
  for (let y = 40; y < 104; y++) {
    const half = 4 + (y > 94 ? y - 94 : 0) * 0.5;
    // The trunk bends up to 2 pixels to either side. Light, shade and bark use the same value, so
    // they follow the bend together.
    const sway = Math.round(Math.sin(y / 16 + kind) * 2);
    picture.rect(40 + sway - half, y, 2 * half, 1, '#5a3820');
    picture.rect(40 + sway - half, y, 2, 1, '#8a5c34');
    picture.px(Math.round(40 + sway + half) - 1, y, '#3a2414');
    if (random() < 0.3) picture.rect(40 + sway - 1, y, 3, 1, '#42280f');
  }
  picture.line(42, 62, 56, 48, '#5a3820');
  picture.line(38, 68, 24, 54, '#5a3820');
  // Drawn once before the colours, so that each layer lies on the same balls. They go down to row
  // 50 in their centres, while the trunk begins at row 40: the crown, painted later, hides its
  // top.
  const balls = Array.from({ length: 13 }, () => [18 + random() * 44, 16 + random() * 34, 10 + random() * 8] as const);
  const colours = kind === 2 ? ['#7a3a4a', '#b85a68', '#e88a94', '#f8b8bc', '#fff0ec'] : leaves;
  for (const [at, colour] of colours.entries())
    for (const [x, y, size] of balls) {
      // A ball of 10 comes to nothing at the fifth colour, as 10 less 10.4 rounds to zero; so the
      // lightest colour is left to the bigger balls.
      const left = Math.round(size - at * 2.6);
      if (left > 0)
        picture.oval(Math.round(x - at * 1.2), Math.round(y - at * 1.6), left, Math.round(left * 0.8), colour);
    }
  return picture;
};
export const trunk = (): Raster => {
  const picture = new Raster(28, 26);
  picture.rect(5, 5, 18, 20, '#5a3820');
  picture.rect(5, 5, 4, 20, '#8a5c34');
  picture.rect(20, 5, 3, 20, '#3a2414');
  // The cut face covers rows 2 to 8 and the bark begins at 5, so the face must come after it. The
  // smaller ovals are its rings.
  picture.oval(14, 5, 9, 3, '#e0b880');
  picture.oval(14, 5, 6, 2, '#c89a60');
  picture.oval(14, 5, 2, 1, '#a87a48');
  picture.rect(2, 23, 24, 3, '#5a3820');
  picture.rect(18, 12, 7, 3, '#f08a5a');
  return picture;
};
export const felled = (): Raster => {
  const picture = new Raster(60, 20);
  picture.rect(6, 5, 48, 13, '#5a3820');
  picture.rect(6, 5, 48, 3, '#8a5c34');
  picture.rect(6, 16, 48, 2, '#3a2414');
  for (let x = 12; x < 46; x += 9) picture.rect(x, 10, 5, 1, '#3a2414');
  // The cut end lies over the right end of the log, which stops at column 53, and rounds it off.
  picture.oval(54, 11, 4, 6, '#e0b880');
  picture.oval(54, 11, 2, 3, '#b88a54');
  picture.oval(20, 4, 8, 2, '#5ca448');
  picture.rect(30, 1, 2, 5, '#5a3820');
  return picture;
};
export const stones = (): Raster => {
  const picture = new Raster(40, 16);
  for (const [x, wide, high] of [
    [11, 10, 7],
    [28, 8, 5],
    [36, 3, 2],
  ] as const) {
    // The centre is `high` above row 15, so that the stone's lowest row is the picture's last.
    picture.oval(x, 15 - high, wide, high, '#4a4a5c');
    picture.oval(x - 1, 14 - high, wide - 2, high - 2, '#7a7c90');
    // The smallest stone, 3 by 2, would get a negative radius here; it keeps a spot of light
    // instead.
    picture.oval(x - 2, 13 - high, Math.max(1, wide - 5), Math.max(1, high - 4), '#a8acbc');
  }
  picture.rect(0, 15, 40, 1, '#4a4a5c');
  return picture;
};
export const grass = (): Raster => {
  const [picture, random] = [new Raster(48, 12), mulberry32(9)];
  for (let blade = 0; blade < 30; blade++) {
    // Blades are 4 to 11 high and root in row 11. The tip leans up to 2 aside; what leans out of
    // the picture is cut off, as nothing wraps here.
    const [x, high] = [Math.floor(random() * 46) + 1, 4 + Math.floor(random() * 8)];
    picture.line(x, 11, x + Math.round(random() * 4 - 2), 12 - high, ['#2a7a3a', '#54a844', '#90d058'][blade % 3]!);
  }
  return picture;
};
export const flowers = (): Raster => {
  const [picture, random] = [new Raster(48, 14), mulberry32(4)];
  for (let flower = 0; flower < 8; flower++) {
    // Five columns apart with up to 2 of chance, so the flowers keep their order and never share a
    // stalk.
    const [x, high] = [4 + flower * 5 + Math.floor(random() * 3), 5 + Math.floor(random() * 6)];
    picture.line(x, 13, x, 14 - high, '#3a8a3c');
    const colour = ['#ffffff', '#f06a8a', '#ffd34a', '#8a9af8'][flower % 4]!;
    // Four petals around the middle. The lower one lies on the top of the stalk, so the stalk has
    // to be painted first.
    for (const [dx, dy] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const)
      picture.px(x + dx, 13 - high + dy, colour);
    picture.px(x, 13 - high, '#f6a02a');
  }
  return picture;
};
/** Four ways home: a cottage door, a hole in the rock, a site cabin, a lit entrance. */
export const entrance = (theme: Theme): Raster => {
  const picture = new Raster(48, 48);
  // The colours of one theme; the shape below is shared, apart from the roof and the lines on the
  // wall.
  const [wall, shade, roof, door] = {
    meadow: ['#f6e6c4', '#d0b48c', '#c8523a', '#2e6a8a'],
    mountain: ['#b08a5c', '#7a5a38', '#f6f2fa', '#8a3a2a'],
    site: ['#5a9ab0', '#38687c', '#e8e4d8', '#d8a02a'],
    neon: ['#2d2249', '#1a1430', '#c07aff', '#41f2ff'],
  }[theme] as [string, string, string, string];
  picture.rect(5, 17, 38, 31, shade);
  picture.rect(6, 18, 34, 29, wall);
  if (theme === 'mountain') for (let y = 20; y < 46; y += 5) picture.rect(6, y, 34, 1, shade);
  if (theme === 'site') for (let x = 9; x < 40; x += 5) picture.rect(x, 18, 1, 29, shade);
  for (let row = 0; row < 13; row++) {
    // A pitched roof loses a pixel at both sides with each of its 13 rows, from 46 down to 22. On
    // the site and in the neon city it stays flat, and the next line ends it after five rows.
    const cut = theme === 'neon' || theme === 'site' ? 0 : row;
    if (cut === 0 && row > 4) break;
    picture.rect(1 + cut, 17 - row, 46 - 2 * cut, 1, row === 0 ? shade : roof);
  }
  picture.rect(15, 26, 15, 22, '#241a2c');
  picture.rect(16, 27, 13, 21, door);
  picture.rect(16, 27, 2, 21, '#ffffff');
  picture.rect(26, 37, 2, 2, '#ffe88a');
  // The small door, for whom it concerns.
  picture.rect(19, 41, 8, 7, '#241a2c');
  picture.rect(20, 42, 6, 6, '#5a4a6a');
  picture.rect(33, 25, 6, 7, '#241a2c');
  picture.rect(34, 26, 4, 5, '#ffe88a');
  picture.rect(9, 25, 4, 7, '#ffe88a');
  return picture;
};
export const butterfly = (): Raster => {
  const picture = new Raster(32, 8);
  // Half the span of the wings in four frames: closing and opening again, so that the last frame
  // leads back to the first.
  for (const [frame, wide] of [3, 2, 1, 2].entries()) {
    const x = frame * 8 + 3;
    picture.rect(x - wide + 1, 1, wide, 3, '#f8a0d0');
    picture.rect(x + 1, 1, wide, 3, '#f8a0d0');
    picture.rect(x - wide + 1, 4, wide, 2, '#a86ae0');
    picture.rect(x + 1, 4, wide, 2, '#a86ae0');
    // The body comes last, because the left wings reach into its column.
    picture.rect(x, 1, 1, 6, '#2a1a30');
  }
  return picture;
};
export const bubbles = (): Raster => {
  const picture = new Raster(32, 16);
  // The bubble rises through the four frames. The second one is 6 rows below it and comes in again
  // at the top: 13 + 6 gives row 3.
  for (const [frame, y] of [13, 9, 5, 2].entries()) {
    picture.oval(frame * 8 + 3, y, 1, 1, '#d8f6ff');
    picture.px(frame * 8 + 5, (y + 6) % 16, '#a0e0f8');
  }
  return picture;
};
/** Four frames of 16 × 16: what the wind does to the water. */
export const waterTop = (): Raster => {
  const picture = new Raster(64, 16);
  for (let frame = 0; frame < 4; frame++)
    for (let x = 0; x < 16; x++) {
      // One full wave in 16 columns, so that tiles join side by side. Each frame moves it on by a
      // quarter, and after four it is where it began. The surface lies between rows 3 and 5.
      const top = 4 + Math.round(Math.sin(((x + frame * 4) / 16) * turn) * 1.2);
      for (let y = top; y < 16; y++)
        picture.px(
          frame * 16 + x,
          y,
          y === top ? '#e8fcff' : y < top + 2 ? '#8adcf4' : woven(x, y, (y - top) / 14) ? '#2a78c0' : '#3a9ad8',
        );
    }
  return picture;
};

// ── Mountains, the site, the night ──

export const mountainSky = (): Raster => {
  const [picture, random] = [new Raster(320, 240), mulberry32(8)];
  picture.blend(0, 0, 320, 240, ['#3a3a78', '#6a5a9c', '#a87cb4', '#e0a0b0', '#f8cca8', '#fdeac8']);
  // Stars stay in the upper 70 rows and come before the moon, so that none shines through it.
  for (let star = 0; star < 40; star++) picture.px(Math.floor(random() * 320), Math.floor(random() * 70), '#f6eefa');
  picture.oval(70, 46, 11, 11, '#f6eefa');
  // A disc in a colour of the sky, set a little aside, cuts the moon down to a crescent.
  picture.oval(74, 43, 10, 10, '#4e4a88');
  return picture;
};
export function peaks(seed: number, height: number, low: number, high: number, colours: readonly string[]): Raster {
  const [picture, random] = [new Raster(640, 240), mulberry32(seed)];
  const [snow, light, body, dark] = colours as [string, string, string, string];
  // Each summit has its own ninth of the width, about 71 columns, and stays within its middle
  // part, so no two fall together.
  const summits = Array.from({ length: 9 }, (_, at) => ({
    x: Math.round((at + 0.3 + random() * 0.4) * (640 / 9)),
    high: low + random() * (high - low),
  }));
  // The outline at a column: the highest of the nine flanks there, with the summit it belongs to.
  const at = (x: number) =>
    summits.reduce(
      (best, summit) => {
        // The shorter way round, so that a mountain at the edge goes on at the other side.
        const far = Math.min(Math.abs(x - summit.x), 640 - Math.abs(x - summit.x));
        // A flank falls 0.85 for each column: 40 away from a summit of 100 it is still 66 high.
        const up = summit.high - far * 0.85;
        // The sign of the distance, also taken the shorter way round. Column 630 with a summit at
        // 30 gives -40: it lies to the left, across the seam.
        const isLeft = ((x - summit.x + 960) % 640) - 320 < 0;
        return up > best.up ? { up, isLeft, summit } : best;
      },
      { up: 0, isLeft: true, summit: summits[0]! },
    );
  const jag = ridge(random, 640, 0, 7, 0.9);
  for (let x = 0; x < 640; x++) {
    const { up, isLeft, summit } = at(x);
    const top = Math.round(height - up - jag[x]!);
    // Snow lies above two thirds of the summit's height. The ridge is read here at five times the
    // pace, so the border of the snow is more ragged than the outline; the remainder keeps the
    // place inside the list.
    const line = height - summit.high * 0.66 + jag[(x * 5) % 640]! * 1.6;
    for (let y = top; y < 240; y++) {
      const isSnow = y < line;
      const colour = isSnow ? (isLeft ? snow : light) : isLeft ? body : dark;
      // From 30 rows above the foot downwards, both flanks are woven more and more into the body
      // colour, as if in haze.
      picture.px(x, y, woven(x, y, (y - height + 30) / 90) ? body : colour);
    }
  }
  return picture;
}
export function pines(seed: number, foot: number, size: number, colours: readonly [string, string, string]): Raster {
  const [picture, random] = [new Raster(640, 240), mulberry32(seed)];
  const heights = ridge(random, 640, 2, 22, 0.3);
  const [light, body, dark] = colours;
  // Small trees stand closer: size 14 gives 64 of them, size 26 gives 35.
  for (let tree = 0; tree < Math.round(900 / size); tree++) {
    const x = Math.floor(random() * 640);
    const high = Math.round(size * (1.4 + random()));
    const ground = foot - heights[x]! + 2;
    for (let row = 0; row < high; row++) {
      // The remainder begins anew four times on the way down and makes the tiers, while the second
      // part widens the whole. In a tree 40 high, row 9 reaches 4 to each side and row 10 only 2.
      const half = Math.round(((row % Math.ceil(high / 4)) / 4 + row / 2.6) * 0.62);
      picture.rect(x - half, ground - high + row, 2 * half + 1, 1, body, true);
      picture.rect(x - half, ground - high + row, Math.max(1, half >> 1), 1, light, true);
      picture.px(x + half, ground - high + row, dark, true);
    }
  }
  // Comes last: it covers the feet of the trees, which reach 2 rows into the ground.
  slope(picture, { height: foot, heights, colours: [light, body, dark] });
  return picture;
}

export const siteSky = (): Raster => {
  const picture = new Raster(320, 240);
  picture.blend(0, 0, 320, 240, ['#5a88a0', '#88a8ac', '#b8c4b0', '#e0d4a8', '#f4d898', '#f0c07a']);
  // The two clouds differ in size and colour, and with only two colours they stay flat and pale.
  puff(picture, 70, 60, 20, ['#a8b8b0', '#c4ccbc']);
  puff(picture, 250, 40, 15, ['#98b0b0', '#b8c4b8']);
  return picture;
};
export const siteBlocks = (): Raster => {
  const [picture, random] = [new Raster(640, 240), mulberry32(31)];
  for (let at = 0; at < 17; at++) {
    // Blocks stand 38 columns apart with a little chance. The last one can pass column 640, hence
    // the wrapping.
    const [x, wide, high] = [
      at * 38 + Math.floor(random() * 10),
      24 + Math.floor(random() * 12),
      50 + Math.floor(random() * 70),
    ];
    picture.rect(x, 240 - high, wide, high, '#a8b4a8', true);
    picture.rect(x, 240 - high, 3, high, '#c0c8b8', true);
    // Windows keep clear of the roof and the street. Each draws a number, so another spacing of
    // them also changes the blocks that follow.
    for (let y = 246 - high; y < 236; y += 7)
      for (let window = 5; window < wide - 3; window += 5)
        picture.rect(x + window, y, 2, 3, random() < 0.12 ? '#f8e0a0' : '#88988f', true);
  }
  return picture;
};
export const siteCranes = (): Raster => {
  const [picture, random] = [new Raster(640, 240), mulberry32(14)];
  const steel = '#c07a2a';
  // Column of the mast, height, and the side to which the long arm points: 1 is right, -1 left.
  for (const [x, high, arm] of [
    [90, 168, 1],
    [300, 140, -1],
    [510, 178, 1],
  ] as const) {
    const top = 240 - high;
    for (let y = top; y < 240; y++) {
      picture.px(x, y, steel);
      picture.px(x + 6, y, steel);
      // The brace runs between the two posts, 6 apart: across within six rows and back within the
      // next six.
      picture.px(x + (y % 12 < 6 ? y % 6 : 6 - (y % 6)), y, '#9a5c1a');
    }
    // From 24 behind the mast to 95 before it; `arm` turns the whole thing round.
    for (let step = -24; step < 96; step++) {
      const at = x + 3 + step * arm;
      picture.px(at, top, steel, true);
      picture.px(at, top + 5, steel, true);
      // A zigzag between the two beams, which are 5 apart. The 100 keeps the remainder positive on
      // the short side.
      picture.px(at, top + Math.abs(((step + 100) % 10) - 5), '#9a5c1a', true);
    }
    // The counterweight, 9 wide, hangs centred on the end of the short side.
    picture.rect(x + 3 - 24 * arm - 4, top + 5, 9, 8, '#6a7074', true);
    picture.line(x + 3, top - 14, x + 3 + 70 * arm, top, '#8a5a2a', true);
    picture.line(x + 3, top - 14, x + 3 - 20 * arm, top, '#8a5a2a', true);
    picture.rect(x + 3, top - 14, 1, 14, steel);
    picture.rect(x - 1, top + 6, 9, 9, '#e8e0c0');
    picture.rect(x + 1, top + 8, 5, 4, '#5a88a0');
    // The load hangs 62 along the arm; rope and burden are both placed from here.
    const hook = x + 3 + 62 * arm;
    picture.rect(hook, top + 6, 1, 40, '#5a5a58', true);
    picture.rect(hook - 8, top + 46, 17, 6, '#b05a3a', true);
  }
  // Houses that are still only floors.
  for (const x of [20, 180, 400, 570]) {
    const [floors, wide] = [4 + Math.floor(random() * 3), 74];
    for (let floor = 0; floor < floors; floor++) {
      // A storey is 18 high: 3 for the floor and 15 for the posts below it. The lowest posts end
      // with the picture.
      const y = 240 - floor * 18 - 18;
      picture.rect(x, y, wide, 3, '#8a9088', true);
      picture.rect(x, y, wide, 1, '#b0b4a4', true);
      for (let post = 2; post < wide; post += 17) picture.rect(x + post, y + 3, 3, 15, '#757c78', true);
    }
    // Bare rods stand out above the topmost floor.
    for (let rod = 4; rod < wide; rod += 6) picture.rect(x + rod, 240 - floors * 18 - 5, 1, 5, '#a05a3a', true);
  }
  return picture;
};
export const siteFence = (): Raster => {
  const [picture, random] = [new Raster(640, 240), mulberry32(77)];
  for (let x = 0; x < 640; x++) {
    // The fence has panels of 32 columns, and one in three sits 2 rows lower.
    const top = 196 + (Math.floor(x / 32) % 3 === 0 ? 2 : 0);
    for (let y = top; y < 240; y++)
      picture.px(
        x,
        y,
        x % 32 < 2 ? '#3c5058' : y < top + 2 ? '#88a0a0' : woven(x, y, (y - top) / 50) ? '#4a6268' : '#5c777a',
      );
  }
  for (let at = 0; at < 7; at++) {
    const x = at * 92 + Math.floor(random() * 30);
    // Heaps take turns: pipes at odd places, bricks at even ones.
    if (at % 2) {
      for (const [row, count] of [3, 2, 1].entries())
        for (let pipe = 0; pipe < count; pipe++) {
          // Pipes lie 15 apart. Each row above has one fewer and begins 7 further right, so that
          // its pipes rest in the gaps.
          const [px, py] = [x + pipe * 15 + row * 7, 232 - row * 13];
          picture.oval(px, py, 7, 7, '#8a8478', true);
          picture.oval(px, py, 5, 5, '#3a3c40', true);
          picture.oval(px - 1, py - 1, 3, 3, '#24282c', true);
        }
    } else
      for (let row = 0; row < 6; row++)
        for (let brick = 0; brick < 5; brick++)
          picture.rect(
            x + brick * 8 + (row % 2) * 3,
            234 - row * 5,
            7,
            4,
            ['#b5562e', '#c86a3c', '#a04a28'][(row + brick) % 3]!,
            true,
          );
  }
  return picture;
};

export const neonSky = (): Raster => {
  const [picture, random] = [new Raster(320, 240), mulberry32(2)];
  picture.blend(0, 0, 320, 240, ['#0b0a1e', '#171038', '#2c1a58', '#56246e', '#8a2f78', '#c84a7a']);
  // Stars take turns between a bright and a dim colour and keep to the upper 110 rows.
  for (let star = 0; star < 70; star++)
    picture.px(Math.floor(random() * 320), Math.floor(random() * 110), ['#c8c4f0', '#6a64a8'][star % 2]!);
  picture.oval(250, 50, 17, 17, '#ffd8c8');
  picture.oval(245, 46, 4, 3, '#f0b8b0');
  picture.oval(257, 56, 3, 2, '#f0b8b0');
  const heights = Array.from({ length: 20 }, () => 30 + Math.floor(random() * 60));
  // Twenty houses of 16 columns fill the 320. Each is painted 15 wide, which leaves a strip of sky
  // between neighbours.
  for (const [at, high] of heights.entries()) {
    picture.rect(at * 16, 240 - high, 15, high, '#2a1650');
    for (let y = 244 - high; y < 236; y += 5)
      for (let x = 2; x < 13; x += 4) if (random() < 0.35) picture.rect(at * 16 + x, y, 2, 2, '#a8508c');
  }
  return picture;
};
export const neonBlocks = (): Raster => {
  const [picture, random] = [new Raster(640, 240), mulberry32(6)];
  let x = 0;
  // Widths are drawn by chance, so the row ends where it happens to; the last house may pass
  // column 640 and then covers the beginning of the first.
  while (x < 630) {
    const [wide, high] = [34 + Math.floor(random() * 30), 70 + Math.floor(random() * 90)];
    const top = 240 - high;
    picture.rect(x, top, wide, high, '#150f30', true);
    picture.rect(x, top, 1, high, '#3a2a6a', true);
    picture.rect(x, top, wide, 1, '#5a3a8a', true);
    for (let y = top + 8; y < 236; y += 8)
      for (let window = 4; window < wide - 5; window += 7)
        picture.rect(
          x + window,
          y,
          4,
          4,
          random() < 0.4 ? ['#f8c86a', '#41c8e0', '#e88ab8'][Math.floor(random() * 3)]! : '#211848',
          true,
        );
    // Seven houses in ten get an upright sign. At 14 below the roof and 36 high it fits even the
    // lowest house of 70.
    if (random() < 0.7) {
      const colour = ['#c07aff', '#41f2ff', '#ffd34a', '#7aff8a'][Math.floor(random() * 4)]!;
      const [sx, sy] = [x + 6, top + 14];
      picture.rect(sx, sy, 9, 36, '#0b0a18', true);
      for (let y = sy; y < sy + 36; y++) {
        picture.px(sx, y, colour, true);
        picture.px(sx + 8, y, colour, true);
      }
      picture.rect(sx, sy, 9, 1, colour, true);
      picture.rect(sx, sy + 35, 9, 1, colour, true);
      // Four made-up letters, 8 rows apart. The 14 dots spread over five columns and five rows,
      // and about six in ten are lit.
      for (let sign = 0; sign < 4; sign++)
        for (let dot = 0; dot < 14; dot++)
          if (random() < 0.6) picture.px(sx + 2 + (dot % 5), sy + 4 + sign * 8 + Math.floor(dot / 3), colour, true);
    }
    picture.rect(x + Math.floor(wide / 2), top - 12, 1, 12, '#3a2a6a', true);
    picture.px(x + Math.floor(wide / 2), top - 13, '#ff4a4a', true);
    // The next house begins after a gap of 3.
    x += wide + 3;
  }
  return picture;
};
export const neonStreet = (): Raster => {
  const picture = new Raster(640, 240);
  const random = mulberry32(19);
  for (let at = 0; at < 5; at++) {
    // Five lamps, each with a stall, 128 columns apart: exactly the 640 of the picture.
    const x = at * 128 + 10;
    picture.rect(x, 150, 3, 90, '#0c0a1c', true);
    picture.rect(x - 10, 150, 22, 2, '#0c0a1c', true);
    picture.rect(x - 11, 152, 7, 3, '#ffe8a8', true);
    // The lamp's cone of light: from 4 columns on each side under the lamp to 25 at the bottom.
    // Meanwhile the share falls from 0.2 to 0.06, from three pixels in sixteen to one.
    for (let y = 155; y < 240; y++)
      for (let px = -4 - (y - 155) / 4; px < 4 + (y - 155) / 4; px++)
        if (woven(Math.floor(x + px + 640), y, 0.2 - (y - 155) / 600))
          picture.px(Math.floor(x - 8 + px), y, '#8a5a7a', true);
    picture.rect(x + 40, 196, 62, 44, '#120d28', true);
    // One awning colour per stall, so this list must be as long as the row of stalls.
    picture.rect(x + 40, 192, 62, 5, ['#c07aff', '#41f2ff', '#ffd34a', '#7aff8a', '#ff8a3a'][at]!, true);
    for (let stripe = 0; stripe < 62; stripe += 8) picture.rect(x + 40 + stripe, 197, 4, 4, '#f0e8f8', true);
    picture.rect(x + 45, 205, 22, 20, '#f8c878', true);
    picture.rect(x + 74, 205, 22, 35, '#3a2a5c', true);
    // Goods in the window differ in height by chance.
    for (let thing = 0; thing < 5; thing++)
      picture.rect(
        x + 47 + thing * 4,
        217 - Math.floor(random() * 5),
        3,
        8,
        ['#8a3a4a', '#3a6a5a', '#c88a3a'][thing % 3]!,
        true,
      );
  }
  // Wires on which nobody sits at this hour.
  for (let wire = 0; wire < 3; wire++)
    for (let x = 0; x < 640; x++)
      picture.px(x, 128 + wire * 5 + Math.round(Math.sin(((x % 128) / 128) * Math.PI) * (7 + wire)), '#0c0a1c');
  return picture;
};

// ── The ground ──

interface Ground {
  /**
   * Used by `surface` for the uppermost cells.
   */
  top: readonly [light: string, body: string, edge: string];
  /**
   * The stuff of the ground. `deep` is for rims and undersides, and for the joints of the cells
   * far down.
   */
  body: readonly [light: string, body: string, dark: string, deep: string];
  /** What floats, and what crumbles. */
  plank: readonly [light: string, body: string, dark: string];
  block: readonly [light: string, body: string, dark: string];
}
/**
 * Typed by theme, so a new theme does not compile until it has its colours here.
 */
const grounds: Record<Theme, Ground> = {
  meadow: {
    top: ['#b4ec5c', '#54b83e', '#1f7038'],
    body: ['#c8864c', '#a06434', '#7c4826', '#5c341e'],
    plank: ['#d8a460', '#a8703a', '#6a421e'],
    block: ['#e8c080', '#c08a4a', '#7a4e24'],
  },
  mountain: {
    top: ['#ffffff', '#dce4f4', '#a8b0d0'],
    body: ['#9a8cb4', '#77698f', '#594d72', '#433a5c'],
    plank: ['#d0c4e0', '#9a8cb4', '#594d72'],
    block: ['#c4cce4', '#8a94b8', '#565e84'],
  },
  site: {
    top: ['#f2d24a', '#c8a02a', '#3c4448'],
    body: ['#a8b0ac', '#868e8c', '#666e70', '#4c5458'],
    plank: ['#f0a04a', '#c0702a', '#7a4418'],
    block: ['#d8784a', '#b5562e', '#7a3418'],
  },
  neon: {
    top: ['#b48aff', '#6a3aa8', '#3a2060'],
    body: ['#4a3a7a', '#352a5c', '#271e48', '#1b1536'],
    plank: ['#8a7ac0', '#564892', '#2c2458'],
    block: ['#6a9ac0', '#3f6690', '#24405e'],
  },
};
/** Cells of 16: left end, middle, right end, alone; from the top: surface, body, deep, underside, what floats, extras. */
export function tiles(theme: Theme): Raster {
  // The seed comes from the length of the name, so site and neon draw the same numbers.
  const [picture, random] = [new Raster(64, 96), mulberry32(theme.length * 13)];
  const { top, body, plank, block } = grounds[theme];
  const [light, main, dark, deep] = body;
  for (let column = 0; column < 4; column++) {
    // Column 3 is the piece that stands alone and therefore has both ends.
    const [isLeft, isRight] = [column === 0 || column === 3, column === 2 || column === 3];
    for (let row = 0; row < 4; row++) {
      const [x, y] = [column * 16, row * 16];
      // Row 2 lies deep in the ground: its base is the dark colour, and the lights and shadows
      // below each move one step darker with it.
      const base = row === 2 ? dark : main;
      picture.rect(x, y, 16, 16, base);
      if (theme === 'site' || theme === 'neon') {
        // Slabs and bricks, with joints.
        const high = theme === 'site' ? 16 : 8;
        // The site has one slab to a cell, the neon city two courses of 8. Their upright joints
        // change between columns 12 and 4, as in a wall.
        for (let joint = 0; joint < 16; joint += high) {
          picture.rect(x, y + joint + high - 1, 16, 1, row === 2 ? deep : dark);
          picture.rect(x + ((joint / high) % 2 ? 4 : 12), y + joint, 1, high, row === 2 ? deep : dark);
          picture.rect(x, y + joint, 16, 1, row === 2 ? main : light);
        }
        for (let dot = 0; dot < 5; dot++)
          picture.px(x + Math.floor(random() * 16), y + Math.floor(random() * 16), row === 2 ? deep : dark);
      } else
        for (let stone = 0; stone < 5; stone++) {
          // The ranges keep a stone and its shadow inside the cell: the farthest ends at column 14
          // and row 14. Otherwise it would spill into the neighbouring tile.
          const [sx, sy, wide] = [
            x + 1 + Math.floor(random() * 11),
            y + 2 + Math.floor(random() * 11),
            2 + Math.floor(random() * 3),
          ];
          picture.rect(sx, sy, wide, 2, stone % 2 ? (row === 2 ? main : light) : row === 2 ? deep : dark);
          picture.rect(sx, sy + 2, wide, 1, row === 2 ? deep : dark);
        }
      // Rims come after the stones and joints, so that these do not run over the edge.
      if (isLeft) {
        picture.rect(x, y, 1, 16, deep);
        picture.rect(x + 1, y, 1, 16, light);
      }
      if (isRight) picture.rect(x + 14, y, 2, 16, deep);
      // The underside: two dark rows with a fringe of single pixels above them.
      if (row === 3) {
        picture.rect(x, y + 13, 16, 1, dark);
        picture.rect(x, y + 14, 16, 2, deep);
        for (let drop = 0; drop < 16; drop += 3) picture.px(x + drop, y + 12, dark);
      }
      // Last, so that grass or snow covers the rims. It goes on with the same random numbers, so
      // its draws also affect the cells painted later.
      if (row === 0) surface(picture, x, y, theme, top, random);
    }
    // What floats: a bough, a ledge, a plank, a balcony.
    const [x, y] = [column * 16, 64];
    // Free ends stop one pixel short of the cell, while the middle piece goes right through and
    // joins its neighbours.
    const [first, last] = [isLeft ? 1 : 0, isRight ? 15 : 16];
    picture.rect(x + first, y, last - first, 6, plank[2]);
    picture.rect(x + first, y, last - first, 4, plank[1]);
    picture.rect(x + first, y, last - first, 1, plank[0]);
    for (let mark = 3; mark < 15; mark += 5) picture.rect(x + mark, y + 2, 2, 1, plank[2]);
    // Leaves hang below the bough at changing depths, in two greens by turns.
    if (theme === 'meadow')
      for (let leaf = 1; leaf < 15; leaf += 4)
        picture.oval(x + leaf, y + 5 + (leaf % 3), 2, 1, leaf % 8 > 4 ? '#54b83e' : '#2e8a3c');
    if (theme === 'mountain') picture.rect(x + first, y, last - first, 2, '#ffffff');
    // Short props stand under the end pieces, at column 3 on the left and 11 on the right; the
    // lone piece gets the left one.
    if (isLeft || isRight) picture.rect(x + (isLeft ? 3 : 11), y + 6, 2, 4, plank[2]);
  }
  // What crumbles, a block, a cover, a window in the wall.
  picture.rect(0, 80, 16, 8, plank[2]);
  picture.rect(1, 80, 14, 6, plank[1]);
  picture.rect(0, 80, 16, 2, plank[0]);
  // Three cracks, painted over the finished plank.
  picture.line(5, 81, 8, 87, plank[2]);
  picture.line(11, 81, 9, 85, plank[2]);
  picture.line(8, 84, 12, 87, plank[2]);
  picture.rect(16, 80, 16, 16, block[2]);
  picture.rect(17, 81, 14, 14, block[1]);
  picture.rect(17, 81, 14, 1, block[0]);
  picture.rect(17, 81, 1, 14, block[0]);
  // Two crossed boards within the frame of the block.
  picture.line(19, 83, 28, 92, block[2]);
  picture.line(28, 83, 19, 92, block[2]);
  return picture;
}
function surface(picture: Raster, x: number, y: number, theme: Theme, top: Ground['top'], random: () => number): void {
  const [light, main, edge] = top;
  if (theme === 'site') {
    picture.rect(x, y, 16, 4, edge);
    // Slanting stripes, four pixels light and four dark. Their period of 8 fits twice into the
    // cell, so they run on into the next one.
    for (let at = 0; at < 16; at++)
      for (let row = 0; row < 3; row++) if ((at + row) % 8 < 4) picture.px(x + at, y + row, light);
    picture.rect(x, y + 4, 16, 1, main);
    return;
  }
  if (theme === 'neon') {
    picture.rect(x, y, 16, 4, edge);
    picture.rect(x, y, 16, 1, light);
    picture.rect(x, y + 1, 16, 1, main);
    return;
  }
  for (let at = 0; at < 16; at++) {
    // In the meadow and the mountains the cover hangs 4 to 7 rows down, different in each column,
    // with one pixel of `edge` below. The light part is at most 2 rows, so the body colour remains
    // visible under it.
    const deep = 4 + Math.floor(random() * 4);
    picture.rect(x + at, y, 1, deep, main);
    picture.px(x + at, y + deep, edge);
    picture.rect(x + at, y, 1, 1 + Math.floor(random() * 2), light);
  }
}
