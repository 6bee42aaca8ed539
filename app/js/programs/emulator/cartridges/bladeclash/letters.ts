/*
 * Holds the shared inks and draws large centred words, each painted once per text and ink and then
 * copied from a cache.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { fill } from '../../kit/scenery.ts';
import { eachDot, type Ink } from '../../kit/write.ts';

export const gold: Ink = ['#fffcd0', '#fce070', '#f8b030', '#d06810'];
export const blood: Ink = ['#fca088', '#f84028', '#c81010', '#780808'];
export const white = '#fcfcfc';
export const edge = { align: 'centre', edge: '#100408' } as const;

const bigWords = new Map<string, OffscreenCanvas>();
export function big(context: Brush, text: string, y: number, ink: Ink): void {
  const key = `${text}${ink}`;
  let picture = bigWords.get(key);
  if (!picture) {
    picture = paintOnce(text.length * 24 + 4, 28, (brush) => {
      // The dark squares overlap neighbouring dots, so all of them go down before any colour does.
      eachDot(text, (dx, dy) => fill(brush, '#100408', dx * 3, dy * 3, 6, 6));
      eachDot(text, (dx, dy) => {
        // Spreads the ink over seven dot rows: with four colours, rows 0 and 1 take the first and
        // row 6 the last.
        fill(brush, ink[Math.floor((dy * ink.length) / 7)] ?? ink[0]!, dx * 3 + 1, dy * 3 + 1, 3, 3);
      });
    });
    bigWords.set(key, picture);
  }
  context.drawImage(picture, Math.round(128 - picture.width / 2), y);
}
