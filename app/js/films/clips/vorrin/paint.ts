/*
 * Paints the textures of the film on canvases, from brick walls to the screens of the machines.
 * Each painter gets a pen and a size and fills the whole picture; where chance is involved it
 * comes from `rand` with a fixed seed, so a texture looks the same each time it is painted.
 * `TEXTURES` ties names to sizes and painters. Its keys that end in a colon are families: the
 * entry is a function, and what it is given decides the word, the note or the game.
 */
import { gradient, letters, soft } from '#kits/films/painters.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Pen = CanvasRenderingContext2D;

/** Bricks in rows that are staggered by half of one. */
export const texBrick =
  (colours: readonly string[], mortar: string, rows: number, cols: number, seed: number): TexturePainter =>
  (pen, w, h) => {
    // One sequence serves both the brick colours and the specks, so an additional call to `g`
    // changes everything painted after it.
    const g = rand(seed);
    pen.fillStyle = mortar;
    pen.fillRect(0, 0, w, h);
    const [bw, bh] = [w / cols, h / rows];
    for (let row = 0; row < rows; row++) {
      // The number of rows should be even, as in both uses below. With an odd one, two unshifted
      // rows would meet where the texture repeats.
      const shift = row % 2 ? bw / 2 : 0;
      for (let col = 0; col < cols; col++) {
        pen.fillStyle = colours[Math.floor(g() * colours.length)]!;
        // With 8 columns on 256 pixels a brick is 32 wide. The first one of an odd row starts at
        // -16 and is painted again at 240 in the same colour, which keeps the seam closed.
        const x = col * bw - shift;
        // The half that leaves at the left comes back at the right.
        for (const left of x < 0 ? [x, x + w] : [x])
          pen.fillRect(Math.round(left) + 1, Math.round(row * bh) + 1, Math.round(bw) - 1, Math.round(bh) - 1);
      }
    }
    // One speck for every 12.5 pixels, about 5243 on a 256 by 256 wall.
    for (let at = 0; at < w * h * 0.08; at++) {
      pen.fillStyle = g() < 0.5 ? 'rgba(0,0,0,0.14)' : 'rgba(255,255,255,0.09)';
      pen.fillRect(Math.floor(g() * w), Math.floor(g() * h), 1, 1);
    }
  };

export const texNoise =
  (base: string, seed: number, amount = 0.14, grain = 1): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    pen.fillStyle = base;
    pen.fillRect(0, 0, w, h);
    // Dividing by `grain` twice keeps the covered area about the same for coarser squares: 128 by
    // 128 gets about 5735 single pixels, or 1434 squares of 2 by 2.
    for (let at = 0; at < (w * h * 0.35) / grain / grain; at++) {
      const tone = g() < 0.5 ? 0 : 255;
      pen.fillStyle = `rgba(${tone},${tone},${tone},${(g() * amount).toFixed(3)})`;
      // Rounding down to multiples of `grain` puts the squares on a grid, so they overlap fully or
      // not at all.
      pen.fillRect(Math.floor((g() * w) / grain) * grain, Math.floor((g() * h) / grain) * grain, grain, grain);
    }
  };

export const texWood: TexturePainter = (pen, w, h) => {
  const g = rand(7);
  const wide = w / 4;
  for (let plank = 0; plank < 4; plank++) {
    // Only the brightness varies from plank to plank, between 150 and 189. Green and blue are
    // fixed shares of it, so all planks keep one hue.
    const tone = 150 + Math.floor(g() * 40);
    pen.fillStyle = `rgb(${tone},${Math.floor(tone * 0.72)},${Math.floor(tone * 0.48)})`;
    pen.fillRect(plank * wide, 0, wide, h);
    for (let line = 0; line < 14; line++) {
      pen.fillStyle = `rgba(60,30,10,${(0.05 + g() * 0.12).toFixed(3)})`;
      pen.fillRect(plank * wide + g() * wide, 0, 1, h);
    }
    pen.fillStyle = 'rgba(30,14,4,0.6)';
    pen.fillRect(plank * wide, 0, 1, h);
    // One joint across each plank, at a height of its own.
    pen.fillRect(plank * wide, Math.floor(g() * h), wide, 1);
  }
};

/** A fence of wire; between its meshes one sees through. */
export const texChainLink: TexturePainter = (pen, w, h) => {
  // What is not stroked stays transparent, and film.ts draws this texture blended for that reason.
  pen.clearRect(0, 0, w, h);
  pen.strokeStyle = 'rgba(205,208,212,1)';
  pen.lineWidth = 2;
  const step = w / 2;
  // On the 64 by 64 picture each line shifts by two steps on its way down, so it leaves at the
  // bottom where another starts at the top and the mesh repeats without a break. Starting from -2
  // and going up to 4 covers the corners, which are crossed by lines that begin outside.
  for (let at = -2; at <= 4; at++) {
    for (const side of [1, -1]) {
      pen.beginPath();
      pen.moveTo(at * step, 0);
      pen.lineTo(at * step + side * h, h);
      pen.stroke();
    }
  }
};

/** The shadows of leaves, for light that falls through them. */
export const texLeafCookie: TexturePainter = (pen, w, h) => {
  const g = rand(33);
  pen.fillStyle = '#fff';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = 'rgba(40,40,40,0.55)';
  for (let cluster = 0; cluster < 26; cluster++) {
    const [cx, cy] = [g() * w, g() * h];
    for (let leaf = 0; leaf < 14; leaf++) {
      // The distance is spread evenly, not the area, so the leaves crowd towards the middle of
      // their cluster.
      const [angle, far] = [g() * 2 * Math.PI, g() * w * 0.08];
      const [x, y, turn] = [cx + Math.cos(angle) * far, cy + Math.sin(angle) * far, g() * Math.PI];
      for (const dx of [-w, 0, w])
        for (const dy of [-h, 0, h]) {
          // Each leaf is painted nine times, shifted by whole pictures, so one that sticks out
          // over an edge goes on at the opposite side.
          pen.beginPath();
          pen.ellipse(x + dx, y + dy, w * 0.035, w * 0.013, turn, 0, 2 * Math.PI);
          pen.fill();
        }
    }
  }
};

/** Spots of a mirror ball. */
const texSpots: TexturePainter = (pen, w, h) => {
  const g = rand(5);
  pen.fillStyle = 'rgb(150,150,150)';
  pen.fillRect(0, 0, w, h);
  for (let row = 0; row < 9; row++)
    for (let col = 0; col < 9; col++)
      soft(pen, ((col + (row % 2) / 2 + g() * 0.3) * w) / 9, ((row + g() * 0.3) * h) / 9, w / 46, w / 36, '#ffffff', 1);
};

/** Glass tubes in the form of letters: the glow around them, their colour, and the white heat within. */
export const texNeon =
  (word: string, colour: string, isOn: boolean): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    pen.font = `900 ${h * 0.62}px "Arial Black", Arial, sans-serif`;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.lineJoin = 'round';
    // Measured after the font is set and before the scaling, since it depends on the one and feeds
    // the other. Long words are only squeezed sideways: on 512 pixels a word may take 430, so one
    // of 600 is scaled to 0.72. Short words are never stretched.
    const size = Math.min(1, (w * 0.84) / pen.measureText(word).width);
    pen.translate(w / 2, h * 0.53);
    pen.scale(size, 1);
    const line = (style: string, width: number, blur = 0) => {
      pen.shadowColor = blur ? colour : 'transparent';
      pen.shadowBlur = blur;
      pen.strokeStyle = style;
      pen.lineWidth = width;
      pen.strokeText(word, 0, 0);
    };
    if (!isOn) {
      line('rgba(20,14,20,0.9)', h * 0.075);
      line('rgba(120,100,108,0.95)', h * 0.03);
      return;
    }
    // From wide to narrow, or the later strokes would cover the white core. Both coloured strokes
    // carry a blur for the glow, the last one none.
    line(colour, h * 0.08, h * 0.16);
    line(colour, h * 0.07, h * 0.07);
    line('#fff6f0', h * 0.028);
  };

/** What machines show while nobody plays: little games that never end. */
const games: Readonly<Record<string, (pen: Pen, w: number, h: number, step: number) => void>> = {
  snake(pen, w, h, step) {
    gradient(pen, w, h, [
      [0, '#0a2a12'],
      [1, '#04140a'],
    ]);
    const cell = w / 12;
    // A path over a grid of 12 by 9 cells, which fits the 96 by 72 screen: right, down, left and
    // up again.
    const way = Array.from({ length: 28 }, (_, at): readonly [number, number] =>
      at < 8 ? [2 + at, 2] : at < 14 ? [9, 3 + at - 8] : at < 21 ? [8 - (at - 14), 8] : [2, 7 - (at - 21)],
    );
    for (let part = 0; part < 9; part++) {
      // Each step moves the snake by three cells. At step 2 it covers entries 6 to 14, with its
      // yellow head at [8, 8].
      const [x, y] = way[(step * 3 + part) % 28]!;
      pen.fillStyle = part === 8 ? '#f8ff6a' : '#5cf06a';
      pen.fillRect(x * cell + 1, y * cell + 1, cell - 2, cell - 2);
    }
    pen.fillStyle = '#ff5a4a';
    pen.fillRect(6 * cell, 5 * cell, cell, cell);
  },
  rocket(pen, w, h, step) {
    gradient(pen, w, h, [
      [0, '#0c0a30'],
      [1, '#30105a'],
    ]);
    // Seeded anew for each step, so the same stars come back and only their shift differs. They
    // fall by a quarter or half of the height per step, which brings them home after four.
    const g = rand(3);
    for (let star = 0; star < 26; star++) {
      pen.fillStyle = '#fff';
      pen.fillRect(g() * w, (g() * h + step * h * 0.25 * (1 + (star % 2))) % h, 2, 2);
    }
    // There are four positions, so `step` has to be a whole number from 0 to 3.
    const x = w * [0.3, 0.45, 0.62, 0.45][step]!;
    pen.fillStyle = '#ffd24a';
    pen.beginPath();
    for (const [dx, dy] of [
      [0, -0.12],
      [0.08, 0.05],
      [-0.08, 0.05],
    ] as const)
      pen.lineTo(x + dx * w, h * 0.78 + dy * h);
    pen.fill();
    pen.fillStyle = '#ff5ac8';
    // The remainder test leaves exactly one gap in each row of five, and the gap moves with the
    // step: in the upper row from column 0 at step 0 to column 3 at step 1.
    for (let row = 0; row < 2; row++)
      for (let col = 0; col < 5; col++)
        if ((col * 3 + row + step) % 5)
          pen.fillRect(w * (0.12 + col * 0.17 + (step % 2) * 0.03), h * (0.18 + row * 0.16), w * 0.1, h * 0.08);
  },
  race(pen, w, h, step) {
    gradient(pen, w, h, [
      [0, '#ff8a4a'],
      [0.45, '#ffd88a'],
      [0.46, '#3a8a4a'],
      [1, '#1c5a34'],
    ]);
    pen.fillStyle = '#3c3c48';
    pen.beginPath();
    for (const [x, y] of [
      [0.46, 0.46],
      [0.54, 0.46],
      [1, 1],
      [0, 1],
    ] as const)
      pen.lineTo(x * w, y * h);
    pen.fill();
    pen.fillStyle = '#fff';
    for (let dash = 0; dash < 4; dash++) {
      // Squaring gathers the dashes at the horizon and spreads them near the viewer. A step is a
      // quarter of the way to the next dash, so after four steps each has taken the place of the
      // one before it and the loop closes.
      const near = ((dash + step / 4) / 4) ** 2;
      pen.fillRect(w * (0.5 - 0.018 * near - 0.004), h * (0.47 + 0.53 * near), w * 0.04 * near + 1, h * 0.1 * near + 1);
    }
    pen.fillStyle = '#e8303c';
    pen.fillRect(w * (0.4 + 0.03 * (step % 2)), h * 0.74, w * 0.2, h * 0.1);
    pen.fillStyle = '#20202a';
    pen.fillRect(w * (0.4 + 0.03 * (step % 2)), h * 0.83, w * 0.2, h * 0.04);
  },
};

/** A piece of paper with a message, for doors and counters. */
const note = (text: string, ink: string): TexturePainter => {
  // A slash in the text starts a new line. Two lines on a height of 128 are centred at 32 and 96.
  const lines = text.split('/');
  return (pen, w, h) => {
    pen.fillStyle = '#f6f0dc';
    pen.fillRect(0, 0, w, h);
    lines.forEach((line, at) => {
      letters(pen, line, w / 2, (h * (at + 0.5)) / lines.length, (h / lines.length) * 0.62, ink, { width: w * 0.9 });
    });
  };
};

export const TEXTURES: TextureEntries = {
  brick: [256, 256, texBrick(['#9a4a36', '#8a3f30', '#a85840', '#7c382c'], '#4a342e', 16, 8, 4)],
  vault: [256, 256, texBrick(['#5a4258', '#4c3850', '#66486a', '#42304a'], '#241a2c', 14, 7, 11)],
  plaster: [128, 128, texNoise('#d8c8b0', 12, 0.1, 2)],
  paper: [128, 128, texNoise('#e8e0d4', 3, 0.06)],
  wood: [256, 256, texWood],
  fence: [64, 64, texChainLink],
  leaves: [256, 256, texLeafCookie],
  spots: [256, 256, texSpots],
  'neon:': (word) => [512, 256, texNeon(word, word === 'НЕ' ? '#ff3a6a' : '#3ad8ff', true), { clamp: true }],
  'tube:': (word) => [512, 256, texNeon(word, '#000000', false), { clamp: true }],
  'note:': (text) => [256, 128, note(text, '#2a3a8a'), { clamp: true }],
  'word:': (word) => [
    128,
    128,
    (pen, w, h) =>
      letters(pen, word, w / 2, h / 2, h * 0.7, '#dfe8ff', { outline: '#2a2c50', outlineWidth: 14, width: w * 0.84 }),
    { clamp: true },
  ],
  'game:': (key) => {
    // The key is a name from `games` and a step with one space between them, such as `snake 2`.
    const [name, step] = key.split(' ') as [string, string];
    return [96, 72, (pen, w, h) => games[name]!(pen, w, h, Number(step)), { clamp: true }];
  },
};
