/*
 * Paints the surfaces of a flat, from wallpaper and curtains to the pictures on screens, each as a
 * function that gets a pen and the size of its canvas. Most measures are shares of that size,
 * though some line widths and spacings are fixed pixels. Whatever looks scattered comes from a
 * generator seeded inside the painter, so painting again gives the same picture; adding, dropping
 * or reordering a call to `g` changes everything drawn after it. Layers go from back to front,
 * beginning with a coat over the whole canvas.
 */
import { gradient, letters, type Pen } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

/** Everything that is painted in the flat of somebody who collects televisions. */
const blob = (pen: Pen, x: number, y: number, rx: number, ry: number, angle: number, colour: string) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, angle, 0, 2 * Math.PI);
  pen.fill();
};
/**
 * Opaque colours wipe out what was there, so this comes first in a painter.
 */
const fill = (pen: Pen, w: number, h: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
};
/** Boxes in shares of the picture. */
const boxes = (
  pen: Pen,
  w: number,
  h: number,
  list: readonly (readonly [string, number, number, number, number])[],
) => {
  // Painted in the order of the list, so a later box covers an earlier one. A share of 0.5 on a
  // canvas 128 wide starts at pixel 64.
  for (const [colour, x, y, wide, high] of list) {
    pen.fillStyle = colour;
    pen.fillRect(x * w, y * h, wide * w, high * h);
  }
};

/** A motif that crosses an edge comes in again on the other side. */
export function tiled(w: number, h: number, x: number, y: number, motif: (x: number, y: number) => void): void {
  // Nine copies, one for each neighbouring tile. On a width of 256 a motif at x = 250 is also
  // drawn at -6, where its overhang reappears on the left. The motif must not draw random numbers
  // itself, or the copies would differ and the seam would show.
  for (const dx of [-w, 0, w]) for (const dy of [-h, 0, h]) motif(x + dx, y + dy);
}

function sprig(pen: Pen, x: number, y: number, angle: number, size: number, colours: readonly string[]): void {
  // Exactly three colours are needed, in this order; the cast hides a shorter list from the
  // compiler.
  const [stem, leaf, flower] = colours as [string, string, string];
  // Shift and turn are undone by `restore` at the end; without that, each sprig would be placed
  // relative to the last.
  pen.save();
  pen.translate(x, y);
  pen.rotate(angle);
  pen.strokeStyle = stem;
  // Never thinner than a pixel: at size 10 the share would be only 0.6.
  pen.lineWidth = Math.max(1, size * 0.06);
  pen.beginPath();
  // Y grows downwards, so the stem rises from `size` below the middle to 0.7 above it, just short
  // of the flower's centre at 0.8.
  pen.moveTo(0, size);
  pen.quadraticCurveTo(size * 0.25, 0, 0, -size * 0.7);
  pen.stroke();
  // Leaves take turns left and right, and `side` also mirrors their slant.
  for (const [side, at] of [
    [-1, 0.55],
    [1, 0.2],
    [-1, -0.15],
  ] as const)
    blob(pen, side * size * 0.26, at * size, size * 0.24, size * 0.1, side * -0.6, leaf);
  for (let petal = 0; petal < 5; petal++) {
    const a = (petal * 2 * Math.PI) / 5;
    blob(pen, Math.cos(a) * size * 0.16, -size * 0.8 + Math.sin(a) * size * 0.16, size * 0.15, size * 0.1, a, flower);
  }
  blob(pen, 0, -size * 0.8, size * 0.08, size * 0.08, 0, stem);
  pen.restore();
}

export const wallpaper =
  (
    base: string,
    stem: string,
    leaf: string,
    flower: string,
    seed: number,
    count: number,
    size: number,
  ): TexturePainter =>
  (pen, w, h) => {
    // Made anew in each painting, not once in the outer function, so the same painter can be used
    // twice with the same result.
    const g = rand(seed);
    fill(pen, w, h, base);
    // These stains are not tiled, so they are cut off at the edges; at an opacity of 0.05 or less
    // that hardly shows.
    for (let at = 0; at < 90; at++) {
      const x = g() * w;
      const y = g() * h;
      const rx = 6 + 18 * g();
      const ry = 4 + 10 * g();
      const angle = g() * Math.PI;
      blob(pen, x, y, rx, ry, angle, g() < 0.5 ? 'rgba(120, 100, 80, 0.035)' : 'rgba(255, 255, 255, 0.05)');
    }
    // All chance is used up before `tiled` is called, so the nine copies agree. A size of 40 gives
    // sprigs between 30 and 50, leaning at most 0.9 radians either way.
    for (let at = 0; at < count; at++) {
      const x = g() * w;
      const y = g() * h;
      const angle = (g() - 0.5) * 1.8;
      const much = size * (0.75 + 0.5 * g());
      tiled(w, h, x, y, (px, py) => sprig(pen, px, py, angle, much, [stem, leaf, flower]));
    }
  };

export const poppies =
  (base: string, seed: number, n: number): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, base);
    for (let at = 0; at < 40; at++)
      blob(pen, g() * w, g() * h, 10 + 30 * g(), 4 + 10 * g(), g() * Math.PI, 'rgba(110, 100, 90, 0.07)');
    for (let at = 0; at < n; at++) {
      const x = g() * w;
      const y = g() * h;
      // Between 5 and 9 percent of the width: 25.6 to about 46 pixels on a canvas of 512.
      const s = w * (0.05 + 0.04 * g());
      const a = g() * Math.PI;
      tiled(w, h, x, y, (px, py) => {
        // The leaf goes first, so that the petals lie over it.
        blob(pen, px + 0.9 * s, py + 0.5 * s, s * 0.9, s * 0.18, a + 0.6, 'rgba(96, 136, 86, 0.75)');
        for (let petal = 0; petal < 4; petal++) {
          // Four petals a quarter turn apart, in two reds by turns, so that neighbours stand out
          // against each other.
          const turn = a + (petal * Math.PI) / 2;
          const [cx, cy] = [px + Math.cos(turn) * 0.35 * s, py + Math.sin(turn) * 0.35 * s];
          blob(pen, cx, cy, s * 0.55, s * 0.4, turn, petal % 2 ? '#c8242c' : '#d83a3a');
        }
        blob(pen, px, py, 0.18 * s, 0.18 * s, 0, '#3a1a1c');
      });
    }
  };

/** One-pixel columns that are darker where a fold turns away. */
const folds = (pen: Pen, w: number, h: number, colour: string, waves: number, least: number, most: number) => {
  // `k` runs from 0 to 1, and squaring it keeps the dark parts narrow. The darkest column has an
  // opacity of `least + most`, not `most`: for the soft lace that is 0.04 + 0.16 = 0.2. Two
  // `waves` make one full fold, so 6 gives three dark bands.
  for (let x = 0; x < w; x++) {
    const k = (0.5 + 0.5 * Math.sin((waves * Math.PI * x) / w)) ** 2;
    pen.fillStyle = `rgba(${colour}, ${least + most * k})`;
    pen.fillRect(x, 0, 1, h);
  }
};

export const laceSoft: TexturePainter = (pen, w, h) => {
  const g = rand(73);
  fill(pen, w, h, '#f4f1e8');
  folds(pen, w, h, '150, 140, 120', 6, 0.04, 0.16);
  pen.strokeStyle = 'rgba(190, 180, 160, 0.8)';
  pen.lineWidth = 2;
  // Petals are only outlined, so the folds painted before shine through.
  for (let rosette = 0; rosette < 26; rosette++) {
    const [x, y, s] = [g() * w, g() * h, 6 + 8 * g()];
    for (let petal = 0; petal < 5; petal++) {
      const a = (petal * 2 * Math.PI) / 5;
      pen.beginPath();
      pen.ellipse(x + Math.cos(a) * s, y + Math.sin(a) * s, s * 0.7, s * 0.35, a, 0, 2 * Math.PI);
      pen.stroke();
    }
  }
  pen.fillStyle = 'rgba(200, 190, 170, 0.6)';
  // Half circles open at the top, 14 pixels wide every 16, form a scalloped hem that ends 3 pixels
  // above the lower edge. Being in pixels, it does not grow with the canvas.
  for (let x = 0; x <= w; x += 16) {
    pen.beginPath();
    pen.arc(x, h - 10, 7, 0, Math.PI);
    pen.fill();
  }
};

export const tulle: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f2f0ea');
  folds(pen, w, h, '150, 146, 136', 12, 0.05, 0.22);
  pen.fillStyle = 'rgba(160, 150, 130, 0.35)';
  // At a height of 256 this makes four stripes, from 158.72 to 176.72; a taller canvas gets more
  // stripes, not thicker ones.
  for (let y = 0.62 * h; y < 0.7 * h; y += 6) pen.fillRect(0, y, w, 2);
};

export const leafSheet: TexturePainter = (pen, w, h) => {
  const g = rand(89);
  fill(pen, w, h, '#eef0e6');
  for (let pair = 0; pair < 26; pair++) {
    const x = g() * w;
    const y = g() * h;
    const s = 10 + 14 * g();
    const a = g() * 2 * Math.PI;
    // Both leaves of a pair go into one motif, so they cross an edge together.
    tiled(w, h, x, y, (px, py) => {
      blob(pen, px, py, s, 0.32 * s, a, 'rgba(150, 186, 120, 0.7)');
      // The second leaf is centred at nine tenths of the way to the first one's tip, so the two
      // overlap instead of falling apart.
      const [tipX, tipY] = [px + Math.cos(a) * 0.9 * s, py + Math.sin(a) * 0.9 * s];
      blob(pen, tipX, tipY, 0.6 * s, 0.2 * s, a + 0.5, 'rgba(176, 200, 140, 0.6)');
    });
  }
  for (let crease = 0; crease < 60; crease++)
    blob(pen, g() * w, g() * h, 8 + 22 * g(), 2 + 4 * g(), g() * Math.PI, 'rgba(120, 120, 110, 0.12)');
};

export const cardboard: TexturePainter = (pen, w, h) => {
  const g = rand(113);
  fill(pen, w, h, '#c8a878');
  // Flecks one pixel high, about half of them darker than the board and half lighter.
  for (let speck = 0; speck < 300; speck++) {
    const [x, y, wide] = [g() * w, g() * h, 1 + 3 * g()];
    pen.fillStyle = g() < 0.5 ? 'rgba(90, 60, 30, 0.12)' : 'rgba(255, 240, 210, 0.12)';
    pen.fillRect(x, y, wide, 1);
  }
  pen.fillStyle = 'rgba(80, 50, 20, 0.1)';
  // Two darker columns in every six, which reads as corrugation.
  for (let x = 0; x < w; x += 6) pen.fillRect(x, 0, 2, h);
};

export const tvBoxEnd: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#1e2236');
  pen.fillStyle = '#1d2a6e';
  pen.fillRect(0, 0, w, h / 5);
  pen.save();
  pen.translate(0.5 * w, 0.6 * h);
  // A quarter turn to the left makes the words climb the box. From here on the pen's x runs along
  // the height, which is why the room for the text is a share of `h` and its size a share of `w`.
  pen.rotate(-Math.PI / 2);
  letters(pen, 'Brimora UHD', 0, 0.12 * w, 0.34 * w, '#f2f0ea', { font: 'sans-serif', width: 0.76 * h });
  pen.restore();
};

// ── Screens ──

export const screenOff: TexturePainter = (pen, w, h) => {
  const glass = pen.createLinearGradient(0, 0, w, h);
  glass.addColorStop(0, '#2a2a30');
  glass.addColorStop(0.45, '#0c0c10');
  glass.addColorStop(1, '#16161c');
  pen.fillStyle = glass;
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = 'rgba(255, 255, 255, 0.05)';
  pen.beginPath();
  // On an empty path the first `lineTo` merely sets the starting point, so no `moveTo` is needed,
  // and `fill` closes the shape.
  for (const [x, y] of [
    [0.1, 0],
    [0.35, 0],
    [0.15, 1],
    [0, 1],
  ] as const)
    pen.lineTo(x * w, y * h);
  pen.fill();
};

export const screenBlue: TexturePainter = (pen, w, h) => {
  // The light sits a little left of the middle. On a four to three picture the farthest corner is
  // about 0.67 of the width away, inside the radius of 0.7, so the glow still changes right into
  // the corners.
  const light = pen.createRadialGradient(0.45 * w, 0.5 * h, 0, 0.45 * w, 0.5 * h, 0.7 * w);
  light.addColorStop(0, '#9ee6ff');
  light.addColorStop(0.4, '#2a8ad8');
  light.addColorStop(1, '#0a2a6a');
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = 'rgba(220, 250, 255, 0.7)';
  pen.lineWidth = 0.01 * w;
  // Radii grow from 0.1 to 0.45 of the width, while each arc starts later and reaches farther
  // round than the one inside it.
  for (let at = 0; at < 6; at++) {
    pen.beginPath();
    pen.arc(0.45 * w, 0.55 * h, w * (0.1 + 0.07 * at), -1.2 + 0.2 * at, 0.4 + 0.3 * at);
    pen.stroke();
  }
};

/**
 * The nine rows on the right take three lengths in turn, so they look like lines of chat: row 4
 * starts at 0.44 of the height and is 0.17 wide.
 */
export const screenStream: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#1c1e24');
  boxes(pen, w, h, [
    ['#4a5464', 0.04, 0.08, 0.56, 0.5],
    ['#8a7a62', 0.06, 0.1, 0.52, 0.46],
    ['#c2482e', 0.1, 0.3, 0.12, 0.24],
    ['#2e3644', 0.64, 0.08, 0.32, 0.84],
    ...Array.from(
      { length: 9 },
      (_, at) => ['#7ab0e8', 0.66, 0.12 + 0.08 * at, [0.12, 0.17, 0.22][at % 3]!, 0.03] as const,
    ),
    ['#3a3e48', 0.04, 0.64, 0.56, 0.28],
    ['#58c060', 0.06, 0.7, 0.3, 0.04],
  ]);
};

/** A racing game that somebody plays who never says a word. */
export const screenGame: TexturePainter = (pen, w, h) => {
  // Two stops only 0.01 apart give a hard horizon instead of a blend, and the road below starts at
  // the same 0.46.
  gradient(pen, w, h, [
    [0, '#4aa8e8'],
    [0.45, '#c8ecff'],
    [0.46, '#3a9a48'],
    [1, '#2a7a38'],
  ]);
  pen.fillStyle = '#54565e';
  pen.beginPath();
  for (const [x, y] of [
    [0.46, 0.46],
    [0.54, 0.46],
    [0.95, 1],
    [0.05, 1],
  ] as const)
    pen.lineTo(x * w, y * h);
  pen.fill();
  // The stripes on the road get larger towards the viewer; the car comes after them and so stands
  // on top.
  boxes(pen, w, h, [
    ['#f4f4f4', 0.49, 0.5, 0.02, 0.06],
    ['#f4f4f4', 0.485, 0.62, 0.03, 0.08],
    ['#d82c2c', 0.36, 0.74, 0.28, 0.14],
    ['#202028', 0.41, 0.67, 0.18, 0.08],
    ['#101014', 0.35, 0.86, 0.07, 0.08],
    ['#101014', 0.58, 0.86, 0.07, 0.08],
  ]);
  letters(pen, '1/1', 0.13 * w, 0.1 * h, 0.13 * h, '#ffe040', { outline: '#000' });
};

/** What a television shows that nobody has connected to anything. */
export const screenSnow: TexturePainter = (pen, w, h) => {
  const g = rand(5);
  const picture = pen.createImageData(w, h);
  // Four bytes to a pixel, hence the step.
  for (let at = 0; at < picture.data.length; at += 4) {
    // Greys from 50 to 240, with the power favouring the dark ones: 0.5 becomes about 0.33 and
    // gives 113 instead of 145. The bluish tint tops out at 254.4, so it is never clipped.
    const grey = 50 + 190 * g() ** 1.6;
    picture.data.set([grey, grey, grey * 1.06, 255], at);
  }
  // Replaces pixels rather than blending with them, so no coat is needed beforehand.
  pen.putImageData(picture, 0, 0);
};

// ── Things ──

export const board: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f4f4f2');
  pen.strokeStyle = 'rgba(120, 130, 150, 0.35)';
  pen.lineWidth = 3;
  pen.beginPath();
  pen.moveTo(0.1 * w, 0.3 * h);
  pen.quadraticCurveTo(0.3 * w, 0.2 * h, 0.5 * w, 0.35 * h);
  pen.stroke();
  pen.strokeStyle = '#9aa0a8';
  pen.lineWidth = 0.03 * w;
  // A stroke lies half on either side of its path, so only half of this frame's thickness falls
  // within the picture.
  pen.strokeRect(0, 0, w, h);
};

export const smiley: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f2e23a');
  for (const x of [0.36, 0.64]) blob(pen, x * w, 0.38 * h, 0.05 * w, 0.1 * h, 0, '#2a2414');
  pen.strokeStyle = '#2a2414';
  pen.lineWidth = 0.04 * w;
  pen.beginPath();
  // From 0.3 to almost half a turn by way of the bottom, which is what makes it a smile.
  pen.arc(0.5 * w, 0.48 * h, 0.24 * w, 0.3, Math.PI - 0.3);
  pen.stroke();
};

export const treeNeedles: TexturePainter = (pen, w, h) => {
  const g = rand(127);
  fill(pen, w, h, '#16301e');
  pen.lineWidth = 1;
  for (let needle = 0; needle < 900; needle++) {
    // Half a turn of pi points straight down; the needles stray from it by up to 0.6 radians.
    const [x, y, a] = [g() * w, g() * h, Math.PI / 2 + (g() - 0.5) * 1.2];
    pen.strokeStyle = g() < 0.5 ? 'rgba(40, 90, 60, 0.9)' : 'rgba(24, 60, 40, 0.9)';
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + Math.cos(a) * 6, y + Math.sin(a) * 6);
    pen.stroke();
  }
};

export const gameCase: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#1a4ec0');
  boxes(pen, w, h, [
    ['#f4f4f4', 0, 0, 1, 0.12],
    ['#2a2a30', 0.08, 0.2, 0.84, 0.6],
    ['#d8b040', 0.2, 0.3, 0.6, 0.12],
  ]);
};

export const chrome: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#f0f2f4'],
    [0.5, '#9aa0a8'],
    [1, '#d8dce0'],
  ]);
  // Both radii come from the height, so the circles stay round on a canvas of any shape.
  for (const x of [0.22, 0.78]) blob(pen, x * w, 0.55 * h, 0.3 * h, 0.3 * h, 0, '#2a2c30');
  boxes(pen, w, h, [['#5a5e66', 0.4, 0.3, 0.2, 0.3]]);
};

export const shelfToys: TexturePainter = (pen, w, h) => {
  const g = rand(131);
  fill(pen, w, h, '#3a2418');
  const colours = ['#e8e4dc', '#2a3a6a', '#c8a040', '#a02a24', '#1c1c20'];
  for (let toy = 0; toy < 9; toy++) {
    // Nine places 0.105 apart with figures 0.08 wide: the last one starts at 0.88 and ends at
    // 0.96, inside the shelf.
    const x = w * (0.04 + 0.105 * toy);
    const high = h * (0.4 + 0.5 * g());
    pen.fillStyle = colours[toy % 5]!;
    pen.fillRect(x, h - high, 0.08 * w, high);
    // The head's centre lies one head radius above the body, so it just rests on it.
    blob(pen, x + 0.04 * w, h - high - 0.06 * h, 0.035 * w, 0.06 * h, 0, '#e2c4a8');
  }
};
