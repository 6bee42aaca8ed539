/*
 * Paints textures on a canvas: noise, facades, signs, lettering, spray and foam. A painter gets a
 * pen and the size; where it needs choices, a function takes them and returns the painter. Where
 * chance is used, the generator is made anew from its seed inside the painter, so painting again
 * repeats the picture, and one more call to it changes whatever is drawn after.
 */
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Pen = CanvasRenderingContext2D;
const { cos, floor, PI, sin } = Math;

const fill = (pen: Pen, colour: string, w: number, h: number) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
};

export const texNoise =
  (base: string, seed: number, amount = 0.14): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, base, w, h);
    for (let speck = 0; speck < w * h * 0.35; speck++) {
      const tone = g() < 0.5 ? '0 0 0' : '255 255 255';
      pen.fillStyle = `rgb(${tone} / ${amount * g()})`;
      pen.fillRect(floor(g() * w), floor(g() * h), 1, 1);
    }
  };

export const texFacade =
  (seed: number, lit: readonly string[]): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, '#12141d', w, h);
    const [cw, ch] = [w / 8, h / 8];
    for (let row = 0; row < 8; row++) {
      for (let column = 0; column < 8; column++) {
        pen.fillStyle = g() < 0.38 ? lit[floor(g() * lit.length)]! : '#1c2233';
        // In a picture 256 square a cell is 32 and its window 26 by 27. The margins are fixed, so
        // a width of 48 or less would leave no window.
        pen.fillRect(column * cw + 3, row * ch + 3, cw - 6, ch - 5);
      }
    }
  };

export const texGlitch: TexturePainter = (pen, w, h) => {
  const g = rand(77);
  const colours = ['#ff2d7a', '#2de0ff', '#8a5aff', '#ffffff', '#1a8aff'];
  fill(pen, '#0a0a18', w, h);
  for (let bar = 0; bar < 90; bar++) {
    pen.fillStyle = colours[floor(g() * colours.length)]!;
    pen.fillRect(floor(g() * w), floor(g() * h), 4 + floor(30 * g()), 2 + floor(8 * g()));
  }
};

export type TextLine = string | { text: string; font?: string; fg?: string };
export const texText =
  (
    lines: readonly TextLine[],
    bg: string,
    fg: string,
    font = 'bold 24px Arial, "Liberation Sans", sans-serif',
  ): TexturePainter =>
  (pen, w, h) => {
    fill(pen, bg, w, h);
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    lines.forEach((line, at) => {
      const { text, ...own } = typeof line === 'string' ? { text: line } : line;
      pen.font = own.font ?? font;
      pen.fillStyle = own.fg ?? fg;
      // The lines share the height with equal gaps: two in 90 stand at 30 and 60. A long line is
      // not wrapped.
      pen.fillText(text, w / 2, (h * (at + 1)) / (lines.length + 1));
    });
  };

export const texComic =
  (palette: readonly string[], seed: number): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, palette[0]!, w, h);
    pen.strokeStyle = '#111';
    pen.lineWidth = 3;
    for (let star = 0; star < 26; star++) {
      const [x, y, radius] = [g() * w, g() * h, 12 + 40 * g()];
      // Colour 0 is the paper, so the stars take theirs from 1 on, and the palette needs at least
      // two.
      pen.fillStyle = palette[1 + floor(g() * (palette.length - 1))]!;
      // The paper goes on over its edges: whatever leaves it on one side comes in on the other.
      for (const dx of [-w, 0, w]) {
        for (const dy of [-h, 0, h]) {
          pen.beginPath();
          for (let point = 0; point < 24; point++) {
            // Odd points are drawn in to 0.55 of the radius, which makes the 24 points a star of
            // twelve tips.
            const reach = point % 2 ? radius * 0.55 : radius;
            pen.lineTo(x + dx + reach * cos((point * PI) / 12), y + dy + reach * sin((point * PI) / 12));
          }
          pen.closePath();
          pen.fill();
          pen.stroke();
        }
      }
    }
  };

export const texDiamonds: TexturePainter = (pen, w, h) => {
  fill(pen, '#3a0610', w, h);
  pen.strokeStyle = '#ff3a4a';
  pen.lineWidth = 5;
  // Runs to w and not to w / 2: the larger diamonds leave the picture at their tips, but their
  // sides still fill its corners.
  for (let half = 12; half < w; half += 22) {
    pen.beginPath();
    for (const [x, y] of [
      [0, -1],
      [1, 0],
      [0, 1],
      [-1, 0],
    ] as const) {
      pen.lineTo(w / 2 + x * half, h / 2 + y * half);
    }
    pen.closePath();
    pen.stroke();
  }
};

export const texSign: TexturePainter = (pen, w, h) => {
  fill(pen, '#e8e4d8', w, h);
  pen.fillStyle = '#f2c21a';
  pen.beginPath();
  for (const [x, y] of [
    [0.25, 0.2],
    [0.45, 0.5],
    [0.25, 0.8],
    [0.05, 0.5],
  ] as const) {
    pen.lineTo(x * w, y * h);
  }
  pen.fill();
  pen.strokeStyle = '#c02020';
  pen.lineWidth = 10;
  // A new path, or the red stroke would go round the diamond too.
  pen.beginPath();
  pen.arc(0.72 * w, 0.5 * h, 0.28 * h, 0, 2 * PI);
  // Without moveTo a line would join the end of the circle to the bar.
  pen.moveTo(0.52 * w, 0.3 * h);
  pen.lineTo(0.92 * w, 0.7 * h);
  pen.stroke();
};

/** Asphalt with a line that is never whole. */
export const texRoad: TexturePainter = (pen, w, h) => {
  texNoise('#2c2e36', 12, 0.12)(pen, w, h);
  pen.fillStyle = '#d8d4c0';
  // Covers 0.55 of the height, so the line is broken where the picture repeats, while the two at
  // the sides run on.
  pen.fillRect(w * 0.49, 0, w * 0.02, h * 0.55);
  pen.fillRect(w * 0.04, 0, w * 0.012, h);
  pen.fillRect(w * 0.948, 0, w * 0.012, h);
};

/** Words in black-edged letters, as in a comic. */
export const texShout =
  (text: string): TexturePainter =>
  (pen, w, h) => {
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.lineJoin = 'round';
    pen.translate(w / 2, h / 2);
    pen.rotate(-0.08);
    pen.font = `900 ${h * 0.62}px "Arial Black", Arial, "Liberation Sans", sans-serif`;
    // Only shrinks: in a width of 512 a text of 600 gets 460.8 / 600 = 0.768. The font must be set
    // before measuring.
    const fit = Math.min(1, (w * 0.9) / pen.measureText(text).width);
    pen.scale(fit, fit);
    pen.lineWidth = h * 0.16;
    pen.strokeStyle = '#101018';
    pen.strokeText(text, 0, 0);
    // A stroke lies half outside the letter: before scaling the dark one stands out by 0.08 h,
    // this one by 0.025 h, and the fill then covers the inner halves.
    pen.lineWidth = h * 0.05;
    pen.strokeStyle = '#fff';
    pen.strokeText(text, 0, 0);
    pen.fillStyle = '#ffe02a';
    pen.fillText(text, 0, 0);
  };

/** A name and what somebody does, for the credits. */
export const texName =
  (name: string, part: string, colour: string): TexturePainter =>
  (pen, w, h) => {
    const fonts = [
      '900 62px "Arial Black", Arial, "Liberation Sans", sans-serif',
      'bold 36px Arial, "Liberation Sans", sans-serif',
    ] as const;
    const wide = Math.max(
      ...[name, part].map((text, row) => {
        pen.font = fonts[row]!;
        return pen.measureText(text).width;
      }),
    );
    pen.fillStyle = colour;
    pen.fillRect(0, 0, 10, h);
    pen.fillStyle = 'rgb(8 8 20 / 78%)';
    // The panel fits the wider text: 300 gives 344 from x = 10, which leaves 24 after a name that
    // starts at 30.
    pen.fillRect(10, 0, Math.min(w - 10, wide + 44), h);
    pen.textBaseline = 'middle';
    pen.fillStyle = '#fff';
    pen.font = fonts[0];
    pen.fillText(name, 30, h * 0.35);
    pen.fillStyle = colour;
    pen.font = fonts[1];
    pen.fillText(part, 32, h * 0.77);
  };

/** Water thrown up: a fan of drops, dense at its foot. */
export const texSpray: TexturePainter = (pen, w, h) => {
  const g = rand(19);
  for (let drop = 0; drop < 900; drop++) {
    const lean = (g() - 0.5) * 1.5;
    // The power crowds the drops at the foot: 0.5 becomes about 0.31.
    const up = g() ** 1.7;
    // Lowers the fan at its sides: 1 in the middle, 0.55 at a lean of 0.75.
    const top = 1 - 0.5 * lean * lean * 1.6;
    const [x, y] = [w * (0.5 + 0.3 * lean * (0.35 + up)), h * (1 - 0.94 * up * top)];
    pen.fillStyle = `rgb(${200 + 55 * g()} 238 255 / ${0.2 + 0.6 * g()})`;
    pen.beginPath();
    pen.ellipse(x, y, 1 + 2.4 * g() * (1.2 - up), 1.5 + 5 * g() * (1.2 - up), lean * 0.7, 0, 2 * PI);
    pen.fill();
  }
};

/** Rings of foam on water, seen from above. */
export const texRings: TexturePainter = (pen, w) => {
  const g = rand(23);
  for (let ring = 0; ring < 3; ring++) {
    // The radii are 0.46, 0.33 and 0.2 of the width. The height is not used, so the rings are
    // centred only in a square picture.
    const radius = w * (0.46 - ring * 0.13);
    for (let fleck = 0; fleck < 260; fleck++) {
      const angle = g() * 2 * PI;
      const far = radius + (g() - 0.5) * 9;
      pen.fillStyle = `rgb(225 242 255 / ${0.25 + 0.5 * g()})`;
      pen.beginPath();
      pen.arc(w / 2 + far * cos(angle), w / 2 + far * sin(angle), 0.8 + 2 * g(), 0, 2 * PI);
      pen.fill();
    }
  }
};
