/*
 * Paints every texture of the clip on a canvas, in code. Small painters for faces, hearts and
 * ovals are combined into pictures, and factories such as carpet, poster, sign and thought return
 * a painter for given words and colours. The table at the end gives each one a name, a size and
 * its edges. Measures are mostly shares of width and height, so a painter can serve at other
 * sizes, and chance comes from fixed seeds so that a picture turns out the same each time.
 */
import { gradient, letters, soft, specks, stains, streaks } from '#kits/films/painters.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Pen = CanvasRenderingContext2D;
const oval = (pen: Pen, x: number, y: number, rx: number, ry: number, colour: string) => {
  pen.fillStyle = colour;
  pen.beginPath();
  // An end angle of 7 is more than two pi, so the oval is surely closed.
  pen.ellipse(x, y, rx, ry, 0, 0, 7);
  pen.fill();
};

interface Drawn {
  hair: string;
  skin: string;
  isLong: boolean;
  top: string;
}
const her: Drawn = { hair: '#5c2f8a', skin: '#f8d4bc', isLong: true, top: '#f4f0ff' };
const him: Drawn = { hair: '#4a3222', skin: '#f2d2b6', isLong: false, top: '#8a8e96' };
/** Somebody down to the shoulders, for a picture of this width and height. */
function drawFace(pen: Pen, w: number, h: number, x: number, y: number, { hair, skin, isLong, top }: Drawn): void {
  // Painted from back to front: hair, shoulders, skin, then a fringe over the forehead. Long hair
  // is one tall oval set lower, so that it shows beside the face down to the shoulders.
  if (isLong) oval(pen, x, y + h * 0.07, w * 0.17, h * 0.22, hair);
  else oval(pen, x, y - h * 0.035, w * 0.145, h * 0.125, hair);
  oval(pen, x, y + h * 0.3, w * 0.2, h * 0.16, top);
  oval(pen, x, y, w * 0.12, h * 0.13, skin);
  oval(pen, x, y - h * 0.1, w * 0.125, h * 0.055, hair);
  for (const side of [-1, 1]) oval(pen, x + side * w * 0.048, y - h * 0.005, w * 0.018, h * 0.026, '#2a1c2c');
  pen.strokeStyle = '#a83c50';
  pen.lineWidth = w * 0.014;
  pen.beginPath();
  // From 0.3 to about pi less 0.3. Canvas y grows downwards, so this is the lower part of the
  // circle and the mouth smiles.
  pen.arc(x, y + h * 0.04, w * 0.045, 0.3, 2.84);
  pen.stroke();
}

/** The two of them, and who holds it all together. */
const polaroid: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#faf8f0';
  pen.fillRect(0, 0, w, h);
  // The clip keeps the scene inside the white frame. It has to be undone before the caption, which
  // stands below the window at 0.88 of the height and would be cut away.
  pen.save();
  pen.beginPath();
  pen.rect(w * 0.07, h * 0.06, w * 0.86, h * 0.72);
  pen.clip();
  gradient(pen, w, h, [
    [0, '#3a1c6a'],
    [0.6, '#c8408a'],
    [1, '#f0a060'],
  ]);
  for (const [x, y, r] of [
    [0.2, 0.16, 0.1],
    [0.8, 0.2, 0.13],
    [0.52, 0.1, 0.07],
  ] as const)
    soft(pen, w * x, h * y, w * r, w * r, '#fff0c0', 0.8);
  drawFace(pen, w, h, w * 0.34, h * 0.36, her);
  drawFace(pen, w, h, w * 0.64, h * 0.33, him);
  // The gorilla comes after both faces and so sits in front of them.
  oval(pen, w * 0.5, h * 0.68, w * 0.11, h * 0.11, '#3a3038');
  oval(pen, w * 0.5, h * 0.7, w * 0.075, h * 0.06, '#b08468');
  for (const side of [-1, 1]) oval(pen, w * (0.5 + side * 0.03), h * 0.66, w * 0.013, h * 0.013, '#fff8e0');
  pen.restore();
  letters(pen, 'привет, это снова мы', w / 2, h * 0.88, h * 0.075, '#4a3a8a', {
    font: 'Georgia, serif',
    weight: 'normal',
    width: w * 0.84,
  });
};

const carpet =
  (base: string, spots: readonly string[]): TexturePainter =>
  (pen, w, h) => {
    // The generator is made anew inside the painter, so painting again gives the same specks.
    const g = rand(21);
    pen.fillStyle = base;
    pen.fillRect(0, 0, w, h);
    // A pattern on which nobody sees what has been spilt.
    for (let row = 0; row < 8; row++)
      for (let column = 0; column < 8; column++) {
        // Each row starts three colours further on. With three spots that shift vanishes, and the
        // colours stand in columns, bent only by the half step of odd rows.
        pen.fillStyle = spots[(row * 3 + column) % spots.length]!;
        pen.beginPath();
        pen.arc(((column + (row % 2) / 2) * w) / 8, ((row + 0.5) * h) / 8, w / 26, 0, 7);
        pen.fill();
      }
    specks(pen, w, h, g, { alpha: 0.16 });
  };
const wallpaper: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#e4d8e0';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#d8c6d4';
  // Four stripes, each an eighth wide with an equal gap, so the pattern goes on without a break
  // when the paper repeats.
  for (let stripe = 0; stripe < 8; stripe += 2) pen.fillRect((stripe * w) / 8, 0, w / 8, h);
  specks(pen, w, h, rand(4), { alpha: 0.05 });
};

const poster =
  (
    title: string,
    line: string,
    ground: string,
    ink: string,
    draw: (pen: Pen, w: number, h: number) => void,
  ): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = ground;
    pen.fillRect(0, 0, w, h);
    // The picture may change the pen as it likes; the restore gives title and line a clean state.
    // They are written last and so lie over the drawing.
    pen.save();
    draw(pen, w, h);
    pen.restore();
    letters(pen, title, w / 2, h * 0.1, h * 0.085, ink, { width: w * 0.9 });
    letters(pen, line, w / 2, h * 0.93, h * 0.05, ink, { width: w * 0.9 });
  };
const posters = {
  cats: poster('КОТОПОЛИС', 'девять жизней, один лифт', '#51192e', '#ffb0d8', (pen, w, h) => {
    oval(pen, w / 2, h * 0.55, w * 0.3, h * 0.2, '#fb2894');
    // One ear and one eye for each side. The slit comes after the yellow, or it would be hidden.
    for (const side of [-1, 1]) {
      pen.fillStyle = '#fb2894';
      pen.beginPath();
      pen.moveTo(w * (0.5 + side * 0.28), h * 0.26);
      pen.lineTo(w * (0.5 + side * 0.29), h * 0.52);
      pen.lineTo(w * (0.5 + side * 0.06), h * 0.4);
      pen.fill();
      oval(pen, w * (0.5 + side * 0.12), h * 0.53, w * 0.045, h * 0.05, '#ffe060');
      oval(pen, w * (0.5 + side * 0.12), h * 0.53, w * 0.012, h * 0.045, '#1c0a14');
    }
  }),
  knights: poster('РЫЦАРИ ПОДЪЕЗДА', 'код домофона: честь', '#2a3c5c', '#ffe8b0', (pen, w, h) => {
    pen.fillStyle = '#c0c4cc';
    pen.beginPath();
    pen.roundRect(w * 0.27, h * 0.3, w * 0.46, h * 0.44, w * 0.2);
    pen.fill();
    pen.fillStyle = '#20242c';
    pen.fillRect(w * 0.3, h * 0.46, w * 0.4, h * 0.045);
    pen.fillStyle = '#d02030';
    pen.fillRect(w * 0.47, h * 0.18, w * 0.06, h * 0.16);
  }),
  lift: poster('ЗВЁЗДНЫЙ ЛИФТ-7', 'опять не тот этаж', '#14141c', '#8ae0ff', (pen, w, h) => {
    // Each star takes four numbers: place, then two radii that differ, so stars are slightly oval.
    const g = rand(9);
    for (let star = 0; star < 60; star++) oval(pen, g() * w, g() * h, 1 + g() * 1.5, 1 + g() * 1.5, '#ffffff');
    pen.fillStyle = '#6a7a9a';
    pen.fillRect(w * 0.28, h * 0.28, w * 0.44, h * 0.48);
    pen.fillStyle = '#ffd860';
    pen.fillRect(w * 0.47, h * 0.3, w * 0.06, h * 0.44);
  }),
};

const sign =
  (text: string, ground: string, ink: string): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = ground;
    pen.fillRect(0, 0, w, h);
    // The width is a limit of nine tenths of the sign, for texts of unknown length.
    letters(pen, text, w / 2, h * 0.54, h * 0.56, ink, { width: w * 0.9 });
  };

/** What stands behind the singer: her own eyes, as large as a house. */
const screen: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#1c0a3a'],
    [0.6, '#8a2a9a'],
    [1, '#ff7ab0'],
  ]);
  const g = rand(17);
  for (let star = 0; star < 90; star++) {
    const size = g() * 2.5;
    // Opacity runs from 30 to 90 per cent, so some stars look farther away.
    pen.fillStyle = `rgb(255 240 200 / ${30 + g() * 60}%)`;
    pen.fillRect(g() * w, g() * h, size, size);
  }
  // White, iris, pupil and glint are laid one over the other. The glint is shifted to the left in
  // both eyes, not mirrored, as if one light shone on them.
  for (const x of [0.3, 0.7]) {
    oval(pen, w * x, h * 0.42, w * 0.1, h * 0.26, '#ffffff');
    oval(pen, w * x, h * 0.44, w * 0.07, h * 0.21, '#5c2f8a');
    oval(pen, w * x, h * 0.46, w * 0.035, h * 0.12, '#1a0a28');
    oval(pen, w * (x - 0.025), h * 0.34, w * 0.022, h * 0.06, '#ffffff');
  }
  letters(pen, 'МЫ ЗНАКОМЫ', w / 2, h * 0.86, h * 0.17, '#fff0c8', { width: w * 0.8 });
};

const facade: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#c8b8a8';
  pen.fillRect(0, 0, w, h);
  for (let floor = 0; floor < 4; floor++)
    for (let at = 0; at < 7; at++) {
      // Since 5 and 7 share no factor, exactly one window in seven is lit on each floor: numbers
      // 0, 5, 3 and 1, counted from the first row painted. It looks like chance but needs none.
      const isLit = (at * 5 + floor * 3) % 7 === 0;
      pen.fillStyle = isLit ? '#ffe0a0' : '#5a7a94';
      pen.fillRect((at + 0.2) * (w / 7), (floor + 0.2) * (h / 4), (w / 7) * 0.6, (h / 4) * 0.56);
      pen.fillStyle = '#ece0d0';
      pen.fillRect((at + 0.14) * (w / 7), (floor + 0.78) * (h / 4), (w / 7) * 0.72, h * 0.014);
    }
};

const street: TexturePainter = (pen, w, h) => {
  // The stops at 0.55 and 0.56 lie so close together that sky turns to grass in a sharp horizon.
  gradient(pen, w, h, [
    [0, '#a8b8c8'],
    [0.55, '#c8d0d4'],
    [0.56, '#6a8a5a'],
    [1, '#50684a'],
  ]);
  const g = rand(31);
  for (let house = 0; house < 9; house++) {
    // Houses are 0.2 to 0.45 of the height and stand on 0.58, a little below the horizon, so no
    // sky shows under them.
    const [x, wide, high] = [(house * w) / 9, (w / 9) * 0.8, h * (0.2 + 0.25 * g())];
    pen.fillStyle = ['#b0a090', '#9aa4a8', '#c0a890'][house % 3]!;
    pen.fillRect(x, h * 0.58 - high, wide, high);
    pen.fillStyle = '#56687a';
    // Two rows of four: pane 5 is the second of the lower row, 0.34 of the house width from its
    // left wall.
    for (let pane = 0; pane < 8; pane++)
      pen.fillRect(
        x + wide * (0.14 + 0.2 * (pane % 4)),
        h * 0.6 - high + (pane > 3 ? high * 0.4 : 4),
        wide * 0.11,
        high * 0.2,
      );
  }
  // Trees come after the houses to hide parts of their feet. They draw on the same generator, so
  // another number of houses would move every tree and streak.
  for (let tree = 0; tree < 14; tree++) oval(pen, g() * w, h * (0.56 + g() * 0.06), w * 0.02, h * 0.1, '#4a6a44');
  streaks(pen, w, h, g, { count: 40, colours: ['rgb(255 255 255 / 18%)'], length: [8, 30], turn: 0.3 });
};

const label =
  (number: string): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = '#fbf6e4';
    pen.fillRect(0, 0, w, h);
    letters(pen, `№ ${number}`, w / 2, h * 0.34, h * 0.4, '#3a3a4a');
    letters(pen, 'один вечер', w / 2, h * 0.76, h * 0.24, '#8a4a6a', { weight: 'normal' });
  };

const floorTiles: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#5a5468';
  pen.fillRect(0, 0, w, h);
  // Two opposite quarters in the lighter colour make a chequered floor once the tile repeats.
  pen.fillStyle = '#665f78';
  pen.fillRect(0, 0, w / 2, h / 2);
  pen.fillRect(w / 2, h / 2, w / 2, h / 2);
  stains(pen, w, h, rand(2), { count: 8, colours: ['#403a4c'], radius: [8, 30], alpha: 0.2 });
};

function drawHeart(pen: Pen, x: number, y: number, size: number): void {
  pen.fillStyle = '#f0386e';
  pen.beginPath();
  // Both curves run between the tip, one size below y, and the notch, 0.35 of a size above it. The
  // second mirrors the first, so a change to one side must be made on the other.
  pen.moveTo(x, y + size);
  pen.bezierCurveTo(x - 1.6 * size, y - 0.1 * size, x - 0.8 * size, y - 1.2 * size, x, y - 0.35 * size);
  pen.bezierCurveTo(x + 0.8 * size, y - 1.2 * size, x + 1.6 * size, y - 0.1 * size, x, y + size);
  pen.fill();
}
/** A jar with an evening in it. */
function drawJar(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#bfe4f4';
  pen.strokeStyle = '#3a6a94';
  pen.lineWidth = w * 0.022;
  pen.beginPath();
  pen.roundRect(w * 0.28, h * 0.3, w * 0.44, h * 0.5, w * 0.07);
  pen.fill();
  pen.stroke();
  pen.fillStyle = '#d89a30';
  pen.fillRect(w * 0.32, h * 0.2, w * 0.36, h * 0.1);
  // Moves the origin to the corner of the photo and clips to it. The fill below may therefore be
  // as large as the whole picture, and shoulders that reach past the edge are cut off.
  pen.save();
  pen.translate(w * 0.32, h * 0.36);
  pen.beginPath();
  pen.rect(0, 0, w * 0.36, h * 0.38);
  pen.clip();
  pen.fillStyle = '#c8408a';
  pen.fillRect(0, 0, w, h);
  // Half the width and height give smaller faces, while x and y are counted from the corner of the
  // photo.
  drawFace(pen, w * 0.5, h * 0.5, w * 0.1, h * 0.15, her);
  drawFace(pen, w * 0.5, h * 0.5, w * 0.26, h * 0.14, him);
  pen.restore();
}
/** What somebody has in mind; whom it is about, and what is to become of him. */
const thoughts: Readonly<Record<string, (pen: Pen, w: number, h: number) => void>> = {
  her(pen, w, h) {
    drawFace(pen, w, h, w * 0.42, h * 0.42, her);
    drawHeart(pen, w * 0.74, h * 0.34, w * 0.1);
  },
  him(pen, w, h) {
    drawFace(pen, w, h, w * 0.42, h * 0.42, him);
    drawHeart(pen, w * 0.74, h * 0.34, w * 0.1);
  },
  us(pen, w, h) {
    // Drawn at nine tenths so that two faces and a heart fit into one bubble.
    drawFace(pen, w * 0.9, h * 0.9, w * 0.32, h * 0.46, her);
    drawFace(pen, w * 0.9, h * 0.9, w * 0.68, h * 0.45, him);
    drawHeart(pen, w * 0.5, h * 0.24, w * 0.09);
  },
  who(pen, w, h) {
    const grey = '#a8a4b4';
    oval(pen, w * 0.4, h * 0.5, w * 0.17, h * 0.22, grey);
    oval(pen, w * 0.4, h * 0.74, w * 0.2, h * 0.13, grey);
    letters(pen, '?', w * 0.7, h * 0.46, h * 0.5, '#3a4ac8');
  },
  jar: drawJar,
};
const thought =
  (what: string): TexturePainter =>
  (pen, w, h) => {
    // Nine centres evenly round a circle, 40 degrees apart, make the scalloped edge of the cloud.
    const puffs = Array.from({ length: 9 }, (_, at) => (at * 2 * Math.PI) / 9);
    // The whole dark shape is painted before the white one. Puff by puff, dark rims would be left
    // inside the cloud; this way only an outline of 0.02 remains.
    for (const [more, colour] of [
      [0.02, '#2c2440'],
      [0, '#ffffff'],
    ] as const) {
      for (const angle of puffs)
        oval(
          pen,
          w * (0.5 + 0.31 * Math.cos(angle)),
          h * (0.5 + 0.31 * Math.sin(angle)),
          w * (0.155 + more),
          h * (0.155 + more),
          colour,
        );
      oval(pen, w / 2, h / 2, w * 0.36, h * 0.36, colour);
    }
    // Keeps the thought inside the cloud, whose puffs reach out to 0.465. The clip is not undone
    // here, so nothing may be painted after it that needs the edge.
    pen.beginPath();
    pen.arc(w / 2, h / 2, w * 0.42, 0, 7);
    pen.clip();
    // The word must be one of the keys of thoughts; any other gives undefined, and the call
    // throws.
    thoughts[what]!(pen, w, h);
  };
/**
 * A small companion of the cloud in the same two colours, with a rim that is thicker for its size.
 */
const dot: TexturePainter = (pen, w, h) => {
  oval(pen, w / 2, h / 2, w * 0.48, h * 0.48, '#2c2440');
  oval(pen, w / 2, h / 2, w * 0.36, h * 0.36, '#ffffff');
};

/**
 * Each entry holds width, height, painter and, where the picture must not repeat, clamp. Carpet,
 * wallpaper, street and tiles go without it because they are made to be laid side by side. Keys
 * that end in a colon hold functions, which make an entry for a given word or number.
 */
export const TEXTURES: TextureEntries = {
  'thought:': (what) => [256, 256, thought(what), { clamp: true }],
  dot: [32, 32, dot, { clamp: true }],
  polaroid: [256, 300, polaroid, { clamp: true }],
  carpet: [256, 256, carpet('#6a3a5a', ['#8a5a70', '#c8a050', '#4a5a80'])],
  wallpaper: [256, 128, wallpaper],
  cats: [192, 272, posters.cats, { clamp: true }],
  knights: [192, 272, posters.knights, { clamp: true }],
  lift: [192, 272, posters.lift, { clamp: true }],
  screen: [512, 256, screen, { clamp: true }],
  facade: [512, 256, facade, { clamp: true }],
  street: [1024, 128, street],
  tiles: [128, 128, floorTiles],
  'label:': (number) => [128, 80, label(number), { clamp: true }],
  'sign:': (text) => [512, 96, sign(text, '#2a2040', '#ffd0f0'), { clamp: true }],
  'mark:': (text) => [128, 96, sign(text, '#ffffff', '#c8204a'), { clamp: true }],
};
