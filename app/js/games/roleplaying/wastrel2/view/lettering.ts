/*
 * Draws the title pixel by pixel at double size. The word is first written small on a separate
 * canvas, whose alpha then serves as a mask; two passes over it paint the shadow and the coloured
 * metal, and the subtitle follows as plain text. It is asynchronous because the font should be
 * there before anything is measured.
 */
import { createSurface } from '#lib/canvas.ts';
import { speck } from '#lib/noise.ts';
import { say } from '../rules/words.ts';

const faces = ['#fff0c0', '#ffd27a', '#f0a04c', '#c8643c', '#8e3c3c'] as const;

/** Writes the game's name into the sky: metal letters that sand has been at. */
export async function drawTitle(target: CanvasRenderingContext2D): Promise<void> {
  await document.fonts?.load('700 22px "Orvane Interface"').catch(() => []);
  const { canvas, context } = createSurface(180, 26);
  context.font = '700 22px "Orvane Interface", Arial, sans-serif';
  context.textBaseline = 'top';
  context.fillStyle = '#fff';
  context.fillText('WASTREL', 2, 1);
  const width = Math.ceil(context.measureText('WASTREL').width) + 4;
  const shape = context.getImageData(0, 0, canvas.width, canvas.height).data;
  // Rows above the canvas read undefined and count as empty, which the test for upper edges relies
  // on.
  const isInk = (x: number, y: number) => (shape[(y * canvas.width + x) * 4 + 3] ?? 0) > 110;

  const scale = 2;
  const [left, top] = [132, 22];
  const dot = (x: number, y: number, colour: string) => {
    target.fillStyle = colour;
    target.fillRect(left + x, top + y, 1, 1);
  };
  const each = (visit: (x: number, y: number) => void) => {
    for (let y = 0; y < 26 * scale; y++)
      for (let x = 0; x < width * scale; x++) if (isInk(Math.floor(x / scale), Math.floor(y / scale))) visit(x, y);
  };
  // The shadow needs its own pass, or it would cover parts of letters already painted.
  each((x, y) => {
    for (let deep = 1; deep < 4; deep++) dot(x + deep, y + deep, deep < 3 ? '#43203c' : '#140e26');
  });
  each((x, y) => {
    const above = !isInk(Math.floor(x / scale), Math.floor((y - 1) / scale));
    // Runs through the five colours over 40 rows, so row 20 gives 2, the middle one; the noise
    // frays the borders between them.
    const share = (y / (20 * scale)) * (faces.length - 1) + (speck(x, y, 3) - 0.5) * 0.8;
    const worn = speck(Math.floor(x / 2), Math.floor(y / 2), 9) > 0.965;
    dot(
      x,
      y,
      above ? '#fffbe6' : worn ? '#6a3040' : faces[Math.min(faces.length - 1, Math.max(0, Math.round(share)))]!,
    );
  });
  target.font = '11px "Orvane Interface", Arial, sans-serif';
  target.textBaseline = 'top';
  const name = say('2: СВЯТИЛИЩЕ ИСПЫТАНИЙ');
  target.fillStyle = '#140e26';
  target.fillText(name, left + 5, top + 49);
  target.fillStyle = '#ffd9a0';
  target.fillText(name, left + 4, top + 48);
}
