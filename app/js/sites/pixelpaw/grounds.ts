/*
 * Paints the backdrop of a shot on a canvas of 192 by 144 and gives back the row on which the
 * actors stand. paintGround sets the pen to the corner, picks a painter by the name of the ground,
 * runs it and returns its floor. Painters keep nothing between frames: movement is worked out from
 * the time handed in, and scattered points come from fixed seeds when the module loads, so frames
 * can be drawn in any order. Within a painter the order matters, since later boxes cover earlier
 * ones.
 */
import { mulberry32 } from '#lib/random.ts';
import type { Pen } from './pen.ts';
import type { Ground } from './scripts.ts';

export const width = 192;
export const height = 144;

/**
 * Scatters points that are the same on each load, because the generator starts from the seed. A
 * point takes three draws in turn, so another order moves them all. The third, from 0 up to 1, is
 * read as brightness by sky and as speed by pier.
 */
const places = (
  seed: number,
  count: number,
  wide = width,
  high = 90,
): readonly (readonly [number, number, number])[] => {
  const random = mulberry32(seed);
  return Array.from({ length: count }, () => [random() * wide, random() * high, random()] as const);
};
const stars = places(5, 46);
const drops = places(8, 60, width, height);

function sky(pen: Pen, time: number, colours: readonly string[]): void {
  const band = Math.ceil(height / colours.length);
  colours.forEach((colour, index) => {
    pen.box(0, index * band, width, band, colour);
  });
  stars.forEach(([x, y, size], index) => {
    // A star goes out while its sine is at −0.8 or lower, about a fifth of a cycle of 3.14
    // seconds; the index keeps them from blinking together.
    if (Math.sin(time * 2 + index * 1.7) > -0.8) pen.box(x, y, 1, 1, size > 0.6 ? '#fff' : '#8c8cd0');
  });
}

const screens = ['#3cd8c8', '#ff6aa0', '#ffd84a', '#7aa8ff', '#8ae05a'];

function hall(pen: Pen, time: number, isDark: boolean): void {
  pen.box(0, 0, width, height, isDark ? '#07060f' : '#241536');
  if (!isDark) {
    pen.box(0, 96, width, 2, '#3c2456');
    for (let x = 0; x < width; x += 16)
      pen
        .box(x, 112, 8, 8, '#3a2850')
        .box(x + 8, 120, 8, 8, '#3a2850')
        .box(x, 128, 8, 8, '#4a3464')
        .box(x + 8, 136, 8, 8, '#4a3464');
    pen
      .box(146, 14, 34, 28, '#0c1030')
      .box(148, 16, 30, 24, '#1c2a5c')
      .box(166, 20, 6, 6, '#fff0c0')
      .box(162, 14, 2, 28, '#0c1030');
  }
  for (let index = 0; index < 4; index++) {
    const x = 10 + index * 34;
    const isLit = !isDark || (index === 1 && time > 2.4);
    pen.box(x, 34, 24, 78, isDark ? '#0e0b1a' : '#160c24').box(x - 1, 34, 26, 7, isLit ? '#e0487a' : '#1a1428');
    pen.box(x + 3, 45, 18, 16, isLit ? (screens[index] ?? '#fff') : '#14101f');
    if (isLit) {
      // Three steps a second in a loop of four. At time 1 the third machine has floor(3 + 2) % 4 =
      // 1, so its dot stands at x + 8, row 53.
      const step = Math.floor(time * 3 + index) % 4;
      pen.box(x + 5 + step * 3, 49 + (step % 2) * 4, 3, 3, '#fff').box(x + 6, 57, 12, 2, '#00000055');
    }
    if (!isDark)
      pen
        .box(x + 3, 74, 18, 32, '#2c1a44')
        .box(x + 3, 78, 18, 4, screens[index] ?? '#fff')
        .box(x + 3, 84, 18, 2, screens[(index + 1) % 5] ?? '#fff')
        .box(x + 7, 92, 10, 9, '#5c5470')
        .box(x + 9, 94, 2, 5, '#1a1028')
        .box(x + 13, 94, 2, 5, '#1a1028');
    pen
      .box(x, 64, 24, 5, isDark ? '#120e20' : '#3a2052')
      .box(x + 6, 61, 1, 4, '#aaa')
      .box(x + 5, 59, 3, 3, isDark ? '#301018' : '#ff4a4a')
      .box(x + 15, 65, 3, 2, isDark ? '#2a2410' : '#ffe04a');
  }
}

function pier(pen: Pen, time: number, weather: 'clear' | 'rain' | 'snow' | 'day'): void {
  if (weather === 'day') {
    pen.box(0, 0, width, height, '#8cd0f0').box(146, 14, 14, 18, '#ffe04a').box(144, 16, 18, 14, '#ffe04a');
    for (const x of [18, 74]) pen.box(x, 26, 26, 5, '#fff').box(x + 6, 22, 13, 5, '#fff');
  } else sky(pen, time, weather === 'clear' ? ['#141c48', '#22306c', '#3a4a8c'] : ['#26303c', '#34424e', '#4a5a66']);
  if (weather === 'clear')
    pen.box(146, 14, 14, 18, '#fff0c0').box(144, 16, 18, 14, '#fff0c0').box(150, 20, 4, 4, '#e8d49a');
  const [sea, foam] = {
    clear: ['#1a3c6c', '#5a86b8'],
    day: ['#3a8ac0', '#b8e4f4'],
    rain: ['#2c4450', '#547280'],
    snow: ['#2c4450', '#547280'],
  }[weather] as [string, string];
  pen.box(0, 72, width, 34, sea);
  for (let row = 0; row < 8; row++)
    for (let column = 0; column < 8; column++) {
      // Even rows drift left and odd rows right. The loop is 208 wide, eight columns of 26, so a
      // wave of 7 pixels appears and vanishes beyond the edges.
      const x = ((column * 26 + row * 11 + Math.floor(time * 4) * (row % 2 ? 1 : -1)) % 208) - 8;
      // The remainder keeps a minus sign. Row 0, column 0 at time 1 gives −4 − 8 = −12, and adding
      // 208 brings it to 196, past the right edge.
      pen.box(x < -8 ? x + 208 : x, 75 + row * 4, 7, 1, foam);
    }
  if (weather === 'clear')
    for (let row = 0; row < 7; row++) pen.box(147 + Math.sin(time * 3 + row) * 4, 74 + row * 4, 12 - row, 1, '#fff0c0');
  pen.box(0, 106, width, 38, weather === 'snow' ? '#dfe8f0' : '#6a4a34');
  if (weather !== 'snow') for (let x = 0; x < width; x += 14) pen.box(x, 106, 1, 38, '#4a3020');
  for (let x = 8; x < width; x += 44)
    pen.box(x, 92, 3, 16, '#4a3020').box(x, 91, 3, 1, weather === 'snow' ? '#fff' : '#8a6a4c');
  pen.box(0, 95, width, 2, '#4a3020');
  if (weather === 'clear' || weather === 'day') return;
  for (const [x, y, speed] of drops) {
    // Starts again at the top after 144 rows. In rain at 1 second, a drop with y 100 and speed 0.5
    // has gone 150 × 0.95 = 142.5 rows, so it is at 242.5 − 144 = 98.5.
    const down = (y + time * (weather === 'rain' ? 150 : 22) * (0.7 + speed * 0.5)) % height;
    // Snow sways up to 5 pixels either way; the width is added before the remainder so that a
    // flake leaving on the left comes back on the right.
    if (weather === 'rain') pen.box(x, down, 1, 5, '#9ab4c4');
    else pen.box((x + Math.sin(time + y) * 5 + width) % width, down, speed > 0.5 ? 2 : 1, speed > 0.5 ? 2 : 1, '#fff');
  }
}

/**
 * Each sign is 3 dots wide and 5 high, written row by row as 15 digits, where 1 is drawn. A sign
 * that is not here, such as the space, leaves its place empty.
 */
const figures: Record<string, string> = {
  P: '111101111100100',
  A: '010101111101101',
  W: '101101101111101',
  E: '111100110100111',
  V: '101101101101010',
  D: '110101101101110',
  B: '110101110101110',
  1: '010110010010111',
  2: '110001010100111',
  3: '110001010001110',
  4: '101101111001001',
  5: '111100110001110',
};
const word = (pen: Pen, x: number, y: number, text: string, colour: string): void => {
  [...text].forEach((letter, index) => {
    [...(figures[letter] ?? '')].forEach((dot, at) => {
      // Signs stand 4 apart, which leaves one column between them. The dot at place 7 goes to
      // column 7 % 3 = 1 and row 2.
      if (dot === '1') pen.box(x + index * 4 + (at % 3), y + Math.floor(at / 3), 1, 1, colour);
    });
  });
};

function game(pen: Pen, time: number, hasPawPlayed: boolean): void {
  pen.box(0, 0, width, height, '#58b4e8');
  for (let index = 0; index < 3; index++)
    pen
      .box(20 + index * 66, 22 + (index % 2) * 12, 24, 5, '#fff')
      .box(25 + index * 66, 18 + (index % 2) * 12, 13, 5, '#fff');
  for (let x = 0; x < width; x++) {
    const hill = 14 + Math.round(Math.sin(x / 22) * 9 + Math.sin(x / 9) * 2);
    pen.box(x, 118 - hill, 1, hill, '#4a9a5a');
  }
  pen.box(0, 118, width, 26, '#b8703a').box(0, 118, width, 4, '#6ad04a');
  for (let x = 0; x < width; x += 12) pen.box(x, 126, 1, 18, '#8a4c24').box(x + 6, 133, 6, 1, '#8a4c24');
  for (const x of [44, 56, 118])
    pen
      .box(x, 78, 11, 10, '#e8a83c')
      .box(x + 1, 79, 9, 1, '#ffe08a')
      .box(x + 4, 81, 3, 4, '#8a4c24');
  const places = ['1 EVE', '2 EVE', '3 EVE', '4 DAB', '5 PAW'];
  pen.box(154, 6, 34, 38, '#102040');
  places.forEach((line, index) => {
    // The last line blinks, shown in the second half of each second; at 0.5, the moment of the
    // gallery pictures, it is there.
    if (index < 4 || (hasPawPlayed && Math.floor(time * 2) % 2))
      word(pen, 159, 10 + index * 7, line, index === 4 ? '#ffe04a' : '#fff');
  });
}

function roof(pen: Pen, time: number): void {
  sky(pen, time, ['#0c1034', '#161c4c', '#242c64']);
  pen.box(0, 84, width, 22, '#16305a');
  for (let x = 0; x < width; x += 9) pen.box((x + Math.floor(time * 5)) % width, 88 + ((x * 7) % 15), 5, 1, '#34588c');
  pen.box(0, 106, width, 38, '#4a2c3c');
  for (let row = 0; row < 4; row++)
    for (let x = 0; x < width; x += 10)
      pen.box(x + (row % 2) * 5, 108 + row * 10, 9, 8, row % 2 ? '#5c3648' : '#643c50');
  pen.box(22, 84, 15, 26, '#6a4450').box(20, 82, 19, 4, '#8a5a68');
  // The puffs rise 7 rows a second and start again after 27; being 9 apart, they follow one
  // another evenly.
  for (let index = 0; index < 3; index++)
    pen.box(27 + Math.sin(time + index) * 4, 76 - ((time * 7 + index * 9) % 27), 4, 3, '#5a5a80');
}

function shop(pen: Pen): void {
  pen.box(0, 0, width, height, '#4c3424').box(0, 116, width, 28, '#2c1c14');
  for (let y = 18; y < 60; y += 20) {
    pen.box(10, y + 14, 80, 3, '#8a5c38');
    [0, 1, 2, 3, 4, 5].forEach((index) => {
      // The top is counted up from the shelf, so that things of different heights stand on it:
      // index 0 with y 18 is 6 + 4 = 10 high, from row 22 to 32.
      pen.box(
        14 + index * 12,
        y + 14 - (6 + ((index * 5 + y) % 7)),
        8,
        6 + ((index * 5 + y) % 7),
        ['#c8503c', '#5a8ac8', '#e8c04a', '#6aa85a', '#b888c8', '#d8d8c8'][index] ?? '#fff',
      );
    });
  }
  pen.box(140, 0, 1, 26, '#111').box(132, 26, 17, 6, '#d8a03c').box(136, 32, 9, 3, '#fff6c8');
  // The cone of light goes straight to the context, as Pen fills only boxes. Its points ignore the
  // place of the pen and fit the boxes only because paintGround has set that to 0, 0.
  pen.context.fillStyle = '#ffe8a01c';
  pen.context.beginPath();
  pen.context.moveTo(136, 34);
  pen.context.lineTo(145, 34);
  pen.context.lineTo(186, 118);
  pen.context.lineTo(94, 118);
  pen.context.fill();
  pen.box(104, 46, 26, 22, '#1c1410').box(107, 49, 20, 15, '#8ac8d8').box(0, 114, width, 3, '#6a4428');
}

function table(pen: Pen): void {
  pen.box(0, 0, width, height, '#1c1814').box(16, 22, 160, 112, '#c8b890').box(20, 26, 152, 104, '#fffdf0');
  for (let x = 30; x < 168; x += 18) pen.box(x, 29, 6, 2, '#c8b890');
  const ear = [
    [42, 60],
    [44, 54],
    [47, 48],
    [50, 54],
    [54, 58],
    [64, 58],
    [68, 54],
    [71, 48],
    [74, 54],
    [76, 60],
  ] as const;
  ear.forEach(([x, y], index) => {
    const [toX, toY] = ear[index + 1] ?? [x, y];
    for (let step = 0; step <= 8; step++)
      pen.box(x + ((toX - x) * step) / 8, y + ((toY - y) * step) / 8, 1, 1, '#7a8ab8');
  });
  // Divided by 29, not 30, so that the last step closes the half circle: from x 41 through row 76
  // to x 77.
  for (let step = 0; step < 30; step++)
    pen.box(59 - Math.cos((step / 29) * Math.PI) * 18, 60 + Math.sin((step / 29) * Math.PI) * 16, 1, 1, '#7a8ab8');
  pen.box(51, 62, 3, 4, '#7a8ab8').box(64, 62, 3, 4, '#7a8ab8');
}

/** Paints the ground of a shot and answers how far down the floor is. */
export function paintGround(pen: Pen, ground: Ground, time: number, hasPawPlayed: boolean): number {
  pen.from(0, 0);
  // Wrapped in functions so that just the chosen ground is painted. A ground added to the type
  // needs a line here before the types agree.
  const painters: Record<Ground, readonly [floor: number, paint: () => void]> = {
    hall: [130, () => hall(pen, time, false)],
    dark: [130, () => hall(pen, time, true)],
    pier: [126, () => pier(pen, time, 'clear')],
    rain: [126, () => pier(pen, time, 'rain')],
    snow: [126, () => pier(pen, time, 'snow')],
    day: [126, () => pier(pen, time, 'day')],
    game: [118, () => game(pen, time, hasPawPlayed)],
    roof: [124, () => roof(pen, time)],
    shop: [132, () => shop(pen)],
    table: [124, () => table(pen)],
  };
  const [floor, paint] = painters[ground];
  paint();
  return floor;
}
