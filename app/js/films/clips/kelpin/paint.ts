/*
 * Paints the clip's textures on a 2D canvas: skies, pictures for the screen, the title, floors and
 * the distant crowd. The table at the end gives each name a size and a painter, which gets that
 * size as `w` and `h`. Chance comes from generators with fixed seeds, so a texture looks the same
 * whenever it is painted. The `crowd:` entry is a family of textures, with a lean read from the
 * name.
 */
import { specks } from '#kits/films/painters.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand, rand233280 } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Pen = CanvasRenderingContext2D;

/** The lamps of which a big screen is made. */
function ledGrid(pen: Pen, w: number, h: number): void {
  pen.fillStyle = 'rgb(20 10 30 / 16%)';
  // Dark lines one pixel wide at every fourth pixel. Callers paint them last, so that they lie
  // over the whole picture.
  for (let x = 0; x < w; x += 4) pen.fillRect(x, 0, 1, h);
  for (let y = 0; y < h; y += 4) pen.fillRect(0, y, w, 1);
}

/**
 * Ten corners 36 degrees apart, by turns at the full radius and at 0.48 of it. With `turn` 0 the
 * first point is straight up. The first `lineTo` on an empty path only sets the starting point.
 */
function star(pen: Pen, x: number, y: number, radius: number, turn: number, colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  for (let at = 0; at < 10; at++) {
    const far = at % 2 ? radius * 0.48 : radius;
    const angle = turn + (at * Math.PI) / 5;
    pen.lineTo(x + Math.sin(angle) * far, y - Math.cos(angle) * far);
  }
  pen.fill();
}

const fill = (pen: Pen, w: number, h: number, steps: readonly (readonly [number, string])[], isDiagonal = false) => {
  const light = pen.createLinearGradient(0, 0, isDiagonal ? w : 0, h);
  for (const [at, colour] of steps) light.addColorStop(at, colour);
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
};

const texSky: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, [
    [0, '#4aa8f0'],
    [1, '#bfe6ff'],
  ]);
  pen.fillStyle = 'rgb(255 255 255 / 92%)';
  // Centres and radii are pixels of a 256 by 128 canvas and do not follow `w` and `h`. Each cloud
  // is four ellipses: for a radius of 26 the side ones lie 20.8 to left and right, and the upper
  // one 10.4 higher.
  for (const [x, y, r] of [
    [30, 40, 26],
    [70, 32, 20],
    [150, 56, 30],
    [196, 44, 22],
    [230, 70, 18],
    [100, 90, 24],
    [20, 100, 16],
  ] as const)
    for (const [dx, dy, k] of [
      [0, 0, 1],
      [0.8 * r, 4, 0.75],
      [-0.8 * r, 5, 0.7],
      [0.3 * r, -0.4 * r, 0.7],
    ] as const) {
      pen.beginPath();
      pen.ellipse(x + dx, y + dy, r * k, 0.62 * r * k, 0, 0, 2 * Math.PI);
      pen.fill();
    }
};

const texStars =
  (ground: readonly [string, string], colours: readonly string[]): TexturePainter =>
  (pen, w, h) => {
    // The index of a colour serves as its place in the gradient. That works for exactly two, at 0
    // and 1; a third would ask for stop 2, which the canvas refuses.
    fill(
      pen,
      w,
      h,
      ground.map((colour, at) => [at, colour] as const),
      true,
    );
    // One generator serves stars and sparks in turn, so an added or dropped call changes
    // everything painted after it.
    const g = rand233280(7);
    for (let at = 0; at < 26; at++) {
      const [x, y, r] = [g() * w, g() * h, 6 + 16 * g()];
      star(pen, x, y, r, g(), colours[at % colours.length]!);
    }
    pen.fillStyle = 'rgb(255 255 255 / 70%)';
    for (let at = 0; at < 60; at++) pen.fillRect(g() * w, g() * h, 2, 2);
    ledGrid(pen, w, h);
  };

const texSunset: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, [
    [0, '#7a4a9a'],
    [0.45, '#f07a8a'],
    [0.75, '#f8b060'],
    [1, '#ffe0a0'],
  ]);
  pen.fillStyle = 'rgb(255 214 222 / 50%)';
  for (const [x, y, r] of [
    [40, 50, 30],
    [120, 36, 40],
    [200, 60, 34],
  ] as const) {
    pen.beginPath();
    pen.ellipse(x, y, r, 0.3 * r, 0, 0, 2 * Math.PI);
    pen.fill();
  }
  ledGrid(pen, w, h);
};

const texTitle: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.lineJoin = 'round';
  pen.font = `900 ${0.78 * h}px "Arial Black", Arial, sans-serif`;
  // Measured after the font is set, since the width depends on it.
  const wide = pen.measureText('Повторяй!').width;
  pen.translate(w / 2, 0.54 * h);
  // Squeezes the width alone, and only if the word takes more than 94 percent of the canvas. At
  // 1024 pixels the limit is about 963, so a word 1203 wide is scaled by 0.8; a narrower one keeps
  // its shape.
  pen.scale(Math.min(1, (w * 0.94) / wide), 1);
  pen.strokeStyle = '#ffffff';
  pen.lineWidth = 0.14 * h;
  // The outline goes first and the letters cover its inner half, which leaves 0.07 of the height,
  // about 18 pixels, showing round them.
  pen.strokeText('Повторяй!', 0, 0);
  // Measured from the middle of the word, because the origin has been moved there.
  const light = pen.createLinearGradient(0, -0.39 * h, 0, 0.36 * h);
  light.addColorStop(0, '#ffd23a');
  light.addColorStop(1, '#ff7a1a');
  pen.fillStyle = light;
  pen.fillText('Повторяй!', 0, 0);
};

const checks = ['#f8a060', '#f8e070', '#7ad0c0', '#f49ac0', '#fff4d8', '#b8e08a'];
const texChecker: TexturePainter = (pen, w, h) => {
  const [wide, high] = [w / 16, h / 4];
  for (let i = 0; i < 16; i++)
    for (let j = 0; j < 4; j++) {
      // Modulo 6 this is `i - j`, so equal colours run along diagonals and neighbours differ. They
      // differ at the seam as well: in the top row column 15 has colour 3 and column 0 has colour
      // 0.
      pen.fillStyle = checks[(7 * i + 5 * j) % 6]!;
      // The extra pixel closes hairlines where a cell's size is not whole.
      pen.fillRect(i * wide, j * high, wide + 1, high + 1);
    }
};

const texDisc: TexturePainter = (pen, w, h) => {
  const light = pen.createRadialGradient(w / 2, h / 2, 4, w / 2, h / 2, w / 2);
  light.addColorStop(0, '#fff2a0');
  light.addColorStop(0.7, '#f8b040');
  light.addColorStop(1, '#e08a20');
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
  // The index picks the quarter, odd to the right and 2 and 3 below, and is also the star's turn
  // in radians.
  for (const [at, colour] of ['#ffffff', '#f8e070', '#f49ac0', '#7ad0c0'].entries())
    star(pen, (at % 2 ? 0.7 : 0.3) * w, (at > 1 ? 0.7 : 0.3) * h, 0.13 * w, at, colour);
};

const texDots: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, [
    [0, '#ffc8dc'],
    [1, '#fff0c8'],
  ]);
  for (let row = 0; row < 14; row++)
    for (let column = 0; column < 5; column++) {
      pen.fillStyle = checks[(row * 3 + column * 2) % 6]!;
      pen.beginPath();
      // Odd rows are shifted by half a column.
      pen.arc(((column + (row % 2 ? 0.75 : 0.25)) * w) / 5, ((row + 0.5) * h) / 14, w * 0.062, 0, 2 * Math.PI);
      pen.fill();
    }
};

/** Hundreds of people who are too far away to be anybody. */
const texCrowd =
  (tilt: number): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = '#16120f';
    pen.fillRect(0, 0, w, h);
    // The same seed for every tilt, and the tilt does not change how often chance is asked. So two
    // crowds differ only in the lean of their sticks, four pixels for each unit, and the heads
    // stay in place.
    const g = rand233280(3);
    for (let row = 0; row < 8; row++) {
      const y = 10 + 15 * row;
      for (let at = 0; at < 24; at++) {
        const x = 10.6 * at + 4 * g();
        pen.fillStyle = '#2c241e';
        pen.beginPath();
        pen.arc(x, y + 6, 3.4, 0, 2 * Math.PI);
        pen.fill();
        pen.strokeStyle = g() < 0.5 ? '#ffb030' : '#ffd860';
        pen.lineWidth = 1.6;
        pen.beginPath();
        pen.moveTo(x + 3, y + 2);
        pen.lineTo(x + 3 + 4 * tilt, y - 5);
        pen.stroke();
      }
    }
  };

const texBurst: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#000000';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#d8d0b8';
  for (let ray = 0; ray < 6; ray++) {
    const angle = (ray * Math.PI) / 3 + 0.26;
    const place = (turn: number, far: number) =>
      [w / 2 + Math.sin(angle + turn) * far, h / 2 - Math.cos(angle + turn) * far] as const;
    pen.beginPath();
    pen.moveTo(...place(-0.08, 6));
    pen.lineTo(...place(0.08, 6));
    // The tip is measured by width and height apart, so on a canvas twice as wide as high the rays
    // end on an ellipse, inside all four edges.
    pen.lineTo(w / 2 + Math.sin(angle) * 0.48 * w, h / 2 - Math.cos(angle) * 0.48 * h);
    pen.fill();
  }
  const light = pen.createRadialGradient(w / 2, h / 2, 0, w / 2, h / 2, 0.2 * w);
  light.addColorStop(0, '#ffffff');
  light.addColorStop(1, 'rgb(255 255 255 / 0%)');
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
};

/** Icing: hexagons in the colours of sweets, polished by three hundred dances. */
const texDeck: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#fff0dc';
  pen.fillRect(0, 0, w, h);
  for (let i = 0; i < 8; i++)
    for (let j = 0; j < 8; j++) {
      // One step on for each column and three for each row, so neighbours differ. Eight is a
      // multiple of four, so the colours also continue across the edge when the deck is repeated.
      pen.fillStyle = ['#ffd9e6', '#fff4cc', '#d8f2e4', '#ffe6d0'][(i + 3 * j) % 4]!;
      pen.fillRect((i * w) / 8 + 1.5, (j * h) / 8 + 1.5, w / 8 - 3, h / 8 - 3);
      // Picks scattered tiles, such as column 1 and row 2, where 5 + 6 = 11.
      if ((i * 5 + j * 3) % 11 === 0) star(pen, ((i + 0.5) * w) / 8, ((j + 0.5) * h) / 8, w / 24, 0, '#ffffff');
    }
  specks(pen, w, h, rand(5), { count: 300, alpha: 0.16, bright: [255, 255, 255], dark: [180, 120, 90] });
};
const texFloor: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#6a5a4c';
  pen.fillRect(0, 0, w, h);
  specks(pen, w, h, rand(8), { count: 900, alpha: 0.3, dark: [40, 30, 24], bright: [150, 130, 110] });
};
const white: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, w, h);
};

export const TEXTURES: TextureEntries = {
  sky: [256, 128, texSky],
  stars: [256, 128, texStars(['#ff9ac8', '#ffd86a'], ['#ffffff', '#ffe88a', '#ff6aa0', '#8ae0d0'])],
  night: [256, 128, texStars(['#1a1c5a', '#5a2a7a'], ['#ffe88a', '#8ad8ff', '#ff8ac0', '#ffffff'])],
  sunset: [256, 128, texSunset],
  burst: [256, 128, texBurst],
  title: [1024, 256, texTitle, { clamp: true }],
  checker: [256, 64, texChecker],
  disc: [128, 128, texDisc, { clamp: true }],
  dots: [128, 320, texDots],
  deck: [256, 256, texDeck],
  floor: [128, 128, texFloor],
  white: [4, 4, white],
  'crowd:': (tilt) => [256, 128, texCrowd(Number(tilt))],
};
