/*
 * Paints short texts as painted boards on one canvas, a strip of 256 by 64 pixels for each, with
 * colours chosen from the text itself. Long texts are broken into two lines and each line is then
 * squeezed or stretched to fit its board.
 */
import { hashStr } from '../rules/core.ts';
import type { Pen } from './painting.ts';

/**
 * Pairs of board colour and ink; adding or moving a pair changes which colours existing texts get.
 */
const boards = [
  ['#e9dfc4', '#6e2a22'],
  ['#2f5d6e', '#f1ead2'],
  ['#7c2f28', '#f4e3b4'],
  ['#e8c968', '#3a2c1c'],
  ['#49643f', '#f0ead0'],
  ['#dcd6c6', '#22384a'],
] as const;

/** Four boards under each other, one for each text; a leading ^ asks for the slanted letters of a ship. */
export function signCanvas(pen: Pen, texts: readonly string[]): void {
  for (const [row, raw] of texts.entries()) {
    const isShip = raw.startsWith('^');
    const text = isShip ? raw.slice(1) : raw;
    // The same text gets the same colours each time. Math.abs keeps the index within the list when
    // the hash is negative.
    const [back, ink] = isShip ? (['#e8e6dc', '#b3261e'] as const) : boards[Math.abs(hashStr(text)) % boards.length]!;
    const y = row * 64;
    pen.fillStyle = back;
    pen.fillRect(0, y, 256, 64);
    pen.strokeStyle = ink;
    pen.lineWidth = 2;
    pen.strokeRect(4, y + 4, 248, 56);
    pen.fillStyle = 'rgba(60,40,20,0.16)';
    // The scratches follow from n alone, so each board wears the same ones: n = 6 gives x 32, y 54
    // and width 13.
    for (let n = 0; n < 12; n++) pen.fillRect((n * 47) % 250, y + ((n * 29) % 60), 3 + (n % 4) * 5, 2);
    const words = text.split(' ');
    // A single long word has no space to break at, so it stays on one line and is squeezed
    // instead.
    const lines = text.length > 17 && words.length > 1 ? halves(words) : [text];
    pen.fillStyle = ink;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    for (const [at, line] of lines.entries()) {
      const size = lines.length > 1 ? 24 : 38;
      pen.font = `${isShip ? 'italic ' : ''}900 ${size}px "Arial Narrow", "Liberation Sans Narrow", Arial, "Liberation Sans", sans-serif`;
      const wide = pen.measureText(line).width;
      pen.save();
      // Moving to the middle first makes the scaling work around the centre. Two lines sit 13
      // pixels above and below it.
      pen.translate(128, y + 33 + (lines.length > 1 ? (at - 0.5) * 26 : 0));
      pen.scale(Math.min(1.25, 232 / wide), 1);
      pen.fillText(line, 0, 0);
      pen.restore();
    }
  }
}
function halves(words: readonly string[]): string[] {
  const whole = words.join(' ').length;
  let at = 1;
  // Takes words until the first line has 42 percent of the length, but leaves one for the second.
  // "FRESH BREAD AND CAKES" has 21 letters and spaces, so it needs 8.82: "FRESH" is too short and
  // "FRESH BREAD" stops the loop.
  while (at < words.length - 1 && words.slice(0, at).join(' ').length < whole * 0.42) at++;
  return [words.slice(0, at).join(' '), words.slice(at).join(' ')];
}
