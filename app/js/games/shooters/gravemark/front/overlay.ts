/** Drawing on the sharp canvas over the picture, in a space of 320 × 200. */

const font = (size: number): string =>
  `900 ${size}px "Arial Narrow", "Liberation Sans Narrow", "Liberation Sans", Arial, sans-serif`;

interface Lettering {
  size?: number;
  /** `red` stands for the game's own gradient. */
  colour?: string;
  align?: CanvasTextAlign;
  outline?: boolean;
}

type Pen = CanvasRenderingContext2D;

/**
 * Gradient points lie in the space of the canvas, not of the letters, so the fill has to be made
 * anew for each y and size.
 */
function redIron(pen: Pen, top: number, size: number): CanvasGradient {
  const fill = pen.createLinearGradient(0, top, 0, top + size);
  fill.addColorStop(0, '#ff6040');
  fill.addColorStop(0.5, '#d01808');
  fill.addColorStop(1, '#780000');
  return fill;
}

/** Text whose upper edge is at y. */
export function text(
  pen: Pen,
  words: string,
  x: number,
  y: number,
  { size = 10, colour = '#c82010', align = 'left', outline = true }: Lettering = {},
): void {
  pen.font = font(size);
  pen.textAlign = align;
  pen.textBaseline = 'top';
  if (outline) {
    pen.strokeStyle = '#1a0000';
    pen.lineJoin = 'round';
    // The stroke goes first, and the fill then covers its inner half. The width is a sixth of the
    // size, but at least 1.5: size 12 gives 2, size 8 stays at 1.5.
    pen.lineWidth = Math.max(1.5, size / 6);
    pen.strokeText(words, x, y);
  }
  pen.fillStyle = colour === 'red' ? redIron(pen, y, size) : colour;
  pen.fillText(words, x, y);
}

const LOGO_SIZE = 46;

export function drawLogo(pen: Pen, y: number): void {
  pen.font = font(LOGO_SIZE);
  pen.textAlign = 'center';
  pen.textBaseline = 'top';
  // The depth of the letters is painted from the farthest layer to the nearest, so that each
  // covers the one before. Layer 6 lies 3.6 right and 6 down in rgb(76, 24, 0), layer 1 only 0.6
  // and 1 away.
  for (let i = 6; i >= 1; i--) {
    pen.fillStyle = `rgb(${40 + 6 * i}, ${12 + 2 * i}, 0)`;
    pen.fillText('GRAVEMARK', 160 + 0.6 * i, y + i);
  }
  const fill = pen.createLinearGradient(0, y, 0, y + LOGO_SIZE);
  fill.addColorStop(0, '#ffe7a0');
  fill.addColorStop(0.35, '#f09020');
  fill.addColorStop(0.7, '#b83008');
  fill.addColorStop(1, '#5a0c00');
  pen.fillStyle = fill;
  pen.fillText('GRAVEMARK', 160, y);
  pen.strokeStyle = '#2a0800';
  pen.lineWidth = 1;
  pen.strokeText('GRAVEMARK', 160, y);
  text(pen, '98', 246, y + 30, { size: 14, colour: '#e8e8e8' });
}

const EMBERS = 60;
export const TICS_A_LETTER = 3;

/** Embers rise, and the story is typed. `milliseconds` moves the embers, `tics` the text. */
export function drawFinale(pen: Pen, milliseconds: number, tics: number, words: string, end: string): void {
  const glow = pen.createRadialGradient(160, 220, 10, 160, 180, 260);
  glow.addColorStop(0, '#6a1004');
  glow.addColorStop(1, '#0a0202');
  pen.fillStyle = glow;
  pen.fillRect(0, 0, 320, 200);
  for (let i = 0; i < EMBERS; i++) {
    // Runs from 0 to 1 in four seconds and wraps; 0.137 keeps the embers apart. At 2000 ms ember 3
    // has 0.911: almost at the top, with 0.089 of its opacity left.
    const rise = (milliseconds / 4000 + 0.137 * i) % 1;
    pen.fillStyle = `rgba(255, ${120 + 25 * (i % 5)}, 40, ${1 - rise})`;
    pen.fillRect((53.7 * i) % 320, 200 - 200 * rise, 1.5, 1.5);
  }
  const typed = Math.floor(tics / TICS_A_LETTER);
  words
    .slice(0, typed)
    .split('\n')
    .forEach((row, at) => {
      text(pen, row, 20, 16 + at * 11, { size: 7.5, colour: '#e8c890' });
    });
  // The end waits for 31 more letters' worth of tics, 93 after the last letter is due. Skipping
  // the typing does not skip this wait.
  if (typed > words.length + 30) text(pen, end, 160, 176, { size: 12, colour: 'red', align: 'center' });
}
