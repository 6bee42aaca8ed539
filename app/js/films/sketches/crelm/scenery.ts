// Walls, skies and grounds of the sets, and what is painted for people and their school.
import { gradient, type Pen } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { blobs, fill, land, noise, oval, pick, soft, text } from './brush.ts';

/**
 * Places are mostly fractions of the width and height, so a picture follows the size of its
 * canvas; a few lines and grains are fixed in pixels and look finer on a larger one. Painters that
 * need chance make their own generator from a fixed number on each call, so none shifts the draws
 * of another. Later strokes cover earlier ones, which makes the order of calls part of the
 * picture.
 */
export const scenery: Readonly<Record<string, TexturePainter>> = {
  houseWall(pen, w, h) {
    // Two stops only 0.01 apart make an edge instead of a blend: wallpaper above, wood below.
    gradient(pen, w, h, [
      [0, '#d6c2a2'],
      [0.72, '#c8b08c'],
      [0.73, '#8a6c4e'],
      [1, '#76583e'],
    ]);
    for (let x = 0; x < w; x += w / 16) {
      fill(pen, 'rgba(150,118,80,0.28)', x, 0, w / 60, 0.72 * h);
      // The seams of the lower boards lie half a stripe step further right than the stripes above.
      fill(pen, 'rgba(60,40,26,0.4)', x + w / 32, 0.75 * h, 2, 0.22 * h);
    }
    for (let row = 0; row < 7; row++)
      for (let column = 0; column < 8; column++)
        oval(
          pen,
          'rgba(170,96,70,0.32)',
          (column + (row % 2 ? 0.25 : 0.75)) * (w / 8),
          (0.06 + row * 0.1) * h,
          w / 90,
          h / 60,
        );
    // The rail runs from 0.715 to 0.737 of the height and hides the short blend between 0.72 and
    // 0.73, so it has to come after the gradient.
    fill(pen, '#5c4230', 0, 0.715 * h, w, 0.022 * h);
    noise(pen, rand(111), w, h, 900, 0.04, 2);
  },
  skyBlue(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#5a9ad4'],
      [0.7, '#a6cce8'],
      [1, '#dcebf2'],
    ]);
    // The A in the colour is no valid CSS number; such a string is meant for the brushes and
    // cannot be set as a fill style directly.
    blobs(pen, [w, h], rand(113), 14, [0, 0.35, 1, 0.8], [w * 0.07, w * 0.18], ['rgba(255,255,255,A)'], 0.55);
  },
  roundWin(pen, w, h) {
    fill(pen, '#ad7533', 0, 0, w, h);
    oval(pen, '#7a5a30', w / 2, h / 2, 0.48 * w, 0.48 * h);
    oval(pen, '#fff4c8', w / 2, h / 2, 0.41 * w, 0.41 * h);
    soft(pen, w / 2, h / 2, 0.4 * w, 0.4 * h, 'rgba(255,255,255,A)', 0.9);
    // The bars come after the pane and its glow, or the light would wash over them. They run from
    // 0.09 to 0.91, exactly the extent of the pane.
    fill(pen, '#7a5a30', 0.48 * w, 0.09 * h, 0.04 * w, 0.82 * h);
    fill(pen, '#7a5a30', 0.09 * w, 0.48 * h, 0.82 * w, 0.04 * h);
  },
  arch(pen, w, h) {
    fill(pen, '#8a6c4e', 0, 0, w, h);
    pen.fillStyle = '#e8cf9a';
    pen.beginPath();
    pen.moveTo(0.1 * w, h);
    pen.lineTo(0.1 * w, 0.36 * h);
    // From half a turn to a full one the curve passes over the top, as y grows downwards. It
    // starts at 0.1 and ends at 0.9 of the width, right above the two side lines, with its crown
    // at 0.08 of the height.
    pen.ellipse(0.5 * w, 0.36 * h, 0.4 * w, 0.28 * h, 0, Math.PI, 2 * Math.PI);
    pen.lineTo(0.9 * w, h);
    pen.fill();
    pen.save();
    // Filling leaves the path in place, so the clip takes the same arch. The save before it and
    // the restore at the end keep the clip from cutting whatever is painted later.
    pen.clip();
    // The next room: a lamp, a picture, and the end of a bed.
    soft(pen, 0.62 * w, 0.34 * h, 0.4 * w, 0.24 * h, 'rgba(255,246,210,A)', 0.9);
    fill(pen, '#b07a4a', 0.22 * w, 0.3 * h, 0.2 * w, 0.14 * h);
    fill(pen, '#7aa0a8', 0.245 * w, 0.315 * h, 0.15 * w, 0.11 * h);
    fill(pen, '#7a4a34', 0.1 * w, 0.8 * h, 0.8 * w, 0.2 * h);
    fill(pen, '#a83c34', 0.4 * w, 0.7 * h, 0.5 * w, 0.16 * h);
    pen.restore();
  },
  junkSky(pen, w, h) {
    // Clouds and cars share this one generator, in that order, so a change to the clouds can also
    // move and recolour the cars.
    const g = rand(127);
    gradient(pen, w, h, [
      [0, '#8aa2b4'],
      [0.62, '#e0cfae'],
      [1, '#b89a78'],
    ]);
    blobs(pen, [w, h], g, 12, [0, 0.1, 1, 0.5], [w * 0.05, w * 0.16], ['rgba(240,232,220,A)'], 0.5);
    // Cars lie on cars.
    for (let at = 0; at < 26; at++) {
      // The remainder deals the cars out to three layers, which get 9, 9 and 8 of the 26. A place
      // near the right edge lets a car run out of the picture.
      const [x, row] = [g() * w, at % 3];
      const colour = pick(g, ['#7a4a34', '#5a6470', '#8a7a50', '#6a3a30', '#48584c']);
      fill(pen, colour, x, (0.92 - row * 0.075) * h, w * 0.11, h * 0.07);
      // The cabin is half as long as the body and reaches 0.015 of the height into it; in the same
      // colour the two read as one outline.
      fill(pen, colour, x + w * 0.025, (0.885 - row * 0.075) * h, w * 0.055, h * 0.05);
    }
  },
  lot(pen, w, h) {
    const g = rand(131);
    gradient(pen, w, h, [
      [0, '#a8cbe2'],
      [0.42, '#e8e2cc'],
      [0.43, '#8c8a86'],
      [1, '#6c6a68'],
    ]);
    fill(pen, '#c8a27a', 0, 0.24 * h, w, 0.19 * h);
    for (const [x, name] of [
      [0.2, 'БАНЯ'],
      [0.56, 'ЛАМПЫ'],
      [0.86, 'ОБУВЬ'],
    ] as const) {
      // The colour hangs on the wording: if the first sign is renamed here, the comparison has to
      // change with it, or it turns blue like the others.
      fill(pen, name === 'БАНЯ' ? '#b03a30' : '#2a5a7a', (x - 0.1) * w, 0.265 * h, 0.2 * w, 0.055 * h);
      text(pen, name, x * w, 0.293 * h, 0.045 * h, '#fff6dc');
      fill(pen, '#3a4650', (x - 0.08) * w, 0.335 * h, 0.16 * w, 0.09 * h);
    }
    for (let at = 0; at < 8; at++) {
      const x = (0.02 + at * 0.125) * w;
      fill(pen, '#e8e4d8', x, 0.56 * h, 3, 0.2 * h);
      // One bay stays empty, but its line is already drawn. Skipping before the colour is picked
      // also means that no draw is spent on the missing car.
      if (at === 5) continue;
      const colour = pick(g, ['#b8382e', '#3a5a8a', '#d8d4c8', '#4a5a48', '#c89a3a']);
      fill(pen, colour, x + 6, 0.58 * h, 0.1 * w, 0.09 * h);
      fill(pen, '#24303a', x + 0.025 * w, 0.535 * h, 0.06 * w, 0.05 * h);
      for (const wheel of [0.03, 0.09]) oval(pen, '#141414', x + wheel * w, 0.675 * h, 0.011 * w, 0.018 * h);
    }
  },
  wallBeige(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#d8c6a4'],
      [1, '#bea884'],
    ]);
    soft(pen, 0.3 * w, 0.3 * h, 0.4 * w, 0.4 * h, 'rgba(255,240,208,A)', 0.4);
    fill(pen, '#efe6d2', 0.1 * w, 0.24 * h, 0.2 * w, 0.2 * h);
    fill(pen, '#5a86a0', 0.115 * w, 0.26 * h, 0.17 * w, 0.16 * h);
    // The hills are painted from the left edge of the wall up to 0.285 of the width, where the
    // picture ends. The next fill puts wall colour back over the part left of the frame, so the
    // two lines belong together and in this order.
    land(pen, '#48703e', 0.285 * w, h, [0.36, 0.34, 0.38, 0.35, 0.37], 0.42);
    fill(pen, '#bea884', 0, 0.33 * h, 0.1 * w, 0.1 * h);
    fill(pen, '#9a8462', 0, 0.93 * h, w, 0.07 * h);
    noise(pen, rand(137), w, h, 1200, 0.05, 2);
  },
  sandTile(pen, w, h) {
    const g = rand(139);
    fill(pen, '#cda372', 0, 0, w, h);
    for (let at = 0; at < 900; at++) {
      pen.fillStyle = pick(g, ['rgba(232,202,152,0.5)', 'rgba(138,98,62,0.4)', 'rgba(190,148,98,0.6)']);
      // Grains measure 1 to 4 by 1 to 2 pixels whatever the canvas, and their number is fixed, so
      // a larger tile looks sparser.
      pen.fillRect(g() * w, g() * h, 1 + 3 * g(), 1 + g());
    }
  },
  grassTile(pen, w, h) {
    const g = rand(149);
    fill(pen, '#98984e', 0, 0, w, h);
    for (let at = 0; at < 1400; at++) {
      pen.fillStyle = pick(g, ['rgba(196,186,104,0.6)', 'rgba(84,104,48,0.6)', 'rgba(150,146,76,0.7)']);
      // A blade is one pixel wide and hangs 2 to 8 pixels down from the point drawn.
      pen.fillRect(g() * w, g() * h, 1, 2 + 6 * g());
    }
  },
  kitchenWall(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#e6dcb8'],
      [1, '#cdbf94'],
    ]);
    fill(pen, '#78a08c', 0, 0.46 * h, w, 0.54 * h);
    for (let x = 0; x < w; x += w / 18) fill(pen, 'rgba(226,238,226,0.5)', x, 0.46 * h, 1.5, 0.54 * h);
    // Eight joints from 0.46 to 0.95 of the height; the first marks the upper edge of the tiles.
    for (let row = 0; row < 8; row++) fill(pen, 'rgba(226,238,226,0.5)', 0, (0.46 + row * 0.07) * h, w, 1.5);
    for (const x of [0.06, 0.22, 0.74]) {
      fill(pen, '#a8663a', x * w, 0.06 * h, 0.15 * w, 0.27 * h);
      fill(pen, '#bb7a48', (x + 0.012) * w, 0.085 * h, 0.126 * w, 0.22 * h);
      oval(pen, '#e8d8a8', (x + 0.125) * w, 0.2 * h, 2.5, 2.5);
    }
    fill(pen, '#f4f0e4', 0.43 * w, 0.06 * h, 0.24 * w, 0.36 * h);
    // The sky is set into the white frame, and the bar after it divides the window at its middle,
    // 0.55 of the width.
    gradientBox(pen, 0.445 * w, 0.08 * h, 0.21 * w, 0.32 * h, '#9ccbe8', '#e8f2e0');
    fill(pen, '#f4f0e4', 0.545 * w, 0.08 * h, 0.01 * w, 0.32 * h);
  },
  mug(pen, w, h) {
    fill(pen, '#f6f4ee', 0, 0, w, h);
    oval(pen, '#e8d03a', 0.5 * w, 0.48 * h, 0.19 * w, 0.3 * h, 0.35);
    oval(pen, '#3a7a34', 0.64 * w, 0.2 * h, 0.08 * w, 0.09 * h, -0.5);
    oval(pen, 'rgba(255,255,255,0.7)', 0.45 * w, 0.38 * h, 0.04 * w, 0.09 * h, 0.3);
  },
  mountains(pen, w, h) {
    const g = rand(151);
    gradient(pen, w, h, [
      [0, '#7eacd0'],
      [0.4, '#d4e0e0'],
      [0.47, '#a8a060'],
      [1, '#98984e'],
    ]);
    blobs(pen, [w, h], g, 20, [0, 0.05, 1, 0.25], [w * 0.03, w * 0.08], ['rgba(255,255,255,A)'], 0.5);
    // Heights are counted from the top, so subtracting raises a peak. With 0.42 and 0.16 the line
    // stays between 0.26 and 0.42. The last argument shifts the wave, so that the three chains do
    // not peak at the same places.
    const ridge = (top: number, rough: number, from: number) =>
      Array.from({ length: 41 }, (_, at) => top - rough * Math.abs(Math.sin(at * 0.62 + from)) * (0.5 + 0.5 * g()));
    // From far to near: each chain covers the foot of the one before it.
    land(pen, '#93a8bc', w, h, ridge(0.42, 0.16, 0), 0.47);
    land(pen, '#6c8292', w, h, ridge(0.45, 0.1, 2), 0.47);
    land(pen, '#7c8a58', w, h, ridge(0.47, 0.03, 4), 0.48);
  },
  warehouseDark(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#1c2226'],
      [1, '#0e1012'],
    ]);
    for (let at = 0; at < 4; at++) {
      const x = (0.12 + at * 0.25) * w;
      soft(pen, x, 0.1 * h, 0.11 * w, 0.5 * h, 'rgba(180,210,200,A)', 0.28);
      fill(pen, '#dcefe6', x - 0.05 * w, 0.07 * h, 0.1 * w, 0.018 * h);
      fill(pen, '#2a3238', x + 0.1 * w, 0, 0.016 * w, h);
    }
    // Comes after the posts and so runs across them.
    fill(pen, '#33281c', 0, 0.74 * h, w, 0.05 * h);
  },
};

/**
 * The gradient fills from the origin, so the origin is moved to the corner of the box and put back
 * afterwards.
 */
function gradientBox(pen: Pen, x: number, y: number, w: number, h: number, above: string, below: string): void {
  pen.save();
  pen.translate(x, y);
  gradient(pen, w, h, [
    [0, above],
    [1, below],
  ]);
  pen.restore();
}

/** The board of the chemistry room: half a formula, and the way of a sleeve. */
function board(pen: Pen, w: number, h: number): void {
  const g = rand(157);
  gradient(pen, w, h, [
    [0, '#25473a'],
    [1, '#1d3a30'],
  ]);
  blobs(pen, [w, h], g, 40, [0, 0, 1, 1], [w * 0.04, w * 0.14], ['rgba(220,236,226,A)'], 0.07);
  const chalk = { font: '"Comic Sans MS", "Segoe Print", cursive', align: 'left' } as const;
  text(pen, 'ЛИМОНАД', 0.06 * w, 0.15 * h, 0.13 * h, '#f0f4ea', chalk);
  // The lines stand at 0.36, 0.53 and 0.70 of the height; the x is their left end because of the
  // alignment in chalk.
  for (const [at, word] of ['лимон +', 'сахар +', 'вода +'].entries())
    text(pen, word, 0.08 * w, (0.36 + at * 0.17) * h, 0.13 * h, 'rgba(240,244,234,0.92)', chalk);
  // One sweep, and nothing can be read any more.
  pen.lineCap = 'round';
  // Seventy faint strokes, at most 0.14 opaque, add up where they cross. The control point pulls
  // them upwards: halfway along, a stroke lies about 0.085 of the height above its start. They
  // have to follow the writing in order to smear it.
  for (let at = 0; at < 70; at++) {
    const y = 0.62 + 0.26 * g();
    pen.strokeStyle = `rgba(226,238,230,${0.05 + 0.09 * g()})`;
    pen.lineWidth = h * (0.01 + 0.03 * g());
    pen.beginPath();
    pen.moveTo((0.42 + 0.05 * g()) * w, y * h);
    pen.quadraticCurveTo(0.7 * w, (y - 0.16) * h, (0.9 + 0.08 * g()) * w, (y - 0.02) * h);
    pen.stroke();
  }
  pen.strokeStyle = '#a87a48';
  pen.lineWidth = 0.035 * h;
  // The line is centred on the edge of the canvas, so half of its width is cut off and the frame
  // looks 0.0175 of the height thick.
  pen.strokeRect(0, 0, w, h);
}

/** What a sleeve takes along from a board. */
function sleeveChalk(pen: Pen, w: number, h: number): void {
  const g = rand(163);
  for (let at = 0; at < 60; at++) {
    // Centres stay between 0.14 and 0.86, and the largest radii are 0.12 and 0.14, so no patch is
    // cut off at the edge. Unlike the board and the tie, no ground is filled here.
    const [x, y] = [(0.14 + 0.72 * g()) * w, (0.14 + 0.72 * g()) * h];
    soft(pen, x, y, w * (0.03 + 0.09 * g()), h * (0.04 + 0.1 * g()), '#fcfdf8', 0.5);
  }
}

/** The tie of somebody who wants to be seen. */
function tie(pen: Pen, w: number, h: number): void {
  fill(pen, '#ffd23a', 0, 0, w, h);
  for (let at = -4; at < 12; at++) {
    // For negative odd numbers the remainder is -1, which still counts as true, so the colours
    // also alternate above the edge.
    pen.fillStyle = at % 2 ? '#e84a7a' : '#2ab0a0';
    pen.beginPath();
    for (const [x, y] of [
      [0, at],
      [1, at + 1.4],
      [1, at + 1.9],
      [0, at + 0.5],
    ] as const)
      pen.lineTo(x * w, (y / 8) * h);
    pen.fill();
  }
}

export const belongings = { board, sleeveChalk, tie };
