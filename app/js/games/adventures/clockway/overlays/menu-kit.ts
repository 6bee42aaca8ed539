// What the menus are written and drawn with.
import type { Buf } from '../../kit/paint/buffer.ts';
import { font, largeFont } from '../../kit/paint/font.ts';
import { rectFill } from '../../kit/paint/tools.ts';
import type { Game } from '../../kit/stage/game.ts';
import { creditsArt } from '../cine/films.ts';
import { C } from '../palette.ts';
import { CHAPTERS } from '../story.ts';
import { bevel } from './overlay.ts';

/** A line in the large letters around its middle. */
export function center(f: Buf, text: string, x: number, y: number, colour: number): void {
  largeFont.drawCentered(f, text, x, y - 4, colour);
}
/** Letters of many pixels, each row in a colour of its own, with a shadow. */
export function logo(
  f: Buf,
  text: string,
  [cx, y]: readonly [number, number],
  scale: number,
  bands: readonly number[],
): void {
  let x = cx - (font.measure(text) * scale) / 2;
  for (const letter of text) {
    const { bits, w } = font.glyph(letter);
    for (const [shift, isShadow] of [
      [scale, true],
      [0, false],
    ] as const)
      for (let at = 0; at < bits.length; at += 2)
        for (let dy = 0; dy < scale; dy++)
          for (let dx = 0; dx < scale; dx++)
            f.set(
              x + bits[at]! * scale + dx + shift,
              y + bits[at + 1]! * scale + dy + shift,
              isShadow ? C.black : bands[Math.min(bands.length - 1, bits[at + 1]!)]!,
            );
    x += w * scale;
  }
}
/** A button; the one under the pointer is lit. */
export function box(f: Buf, place: readonly [number, number, number, number], isLit: boolean): void {
  bevel(f, place, isLit ? C.vest : C.steel);
}

/** Beside a value that can be changed. */
export function arrow(f: Buf, x: number, y: number, way: -1 | 1): void {
  for (let column = 0; column < 7; column++)
    rectFill(f, x + way * (3 - column), y - column, 1, 2 * column + 1, C.gold[4]);
}

export function drawRecap(f: Buf, told: readonly string[]): void {
  drawSheet(f, 'ЧТО БЫЛО РАНЬШЕ');
  const rows: string[] = [];
  // The latest count most, and none is cut in half.
  for (const text of told.length ? [...told].reverse() : ['Пока ничего. Самое время начать.']) {
    const lines = largeFont.wrap(text, 470);
    if (rows.length + lines.length > 17) break;
    rows.unshift(...lines);
  }
  for (const [row, line] of rows.entries()) largeFont.draw(f, line, 84, 92 + row * 18, C.cream[4]);
}

const keys = [
  ['Щелчок', 'идти, брать, говорить'],
  ['1-4, колесо', 'как именно'],
  ['I, Tab', 'карманы'],
  ['Пробел', 'он уже договорил'],
  ['Esc', 'мимо сцены, меню'],
  ['P', 'пауза'],
  ['F1', 'в игре: подсказки'],
  ['F5, F9', 'записать, вернуть'],
] as const;

export function drawKeys(f: Buf): void {
  drawSheet(f, 'КЛАВИШИ');
  for (const [row, [key, deed]] of keys.entries()) {
    largeFont.draw(f, key, 100, 112 + row * 32, C.gold[4]);
    largeFont.draw(f, deed, 270, 112 + row * 32, C.cream[4]);
  }
}

function drawSheet(f: Buf, title: string): void {
  bevel(f, [70, 50, 500, 370], C.navy);
  center(f, title, 320, 66, C.gold[4]);
}

/** Where in time one has arrived. */
export function drawHeading(f: Buf, g: Game, chapter: number): void {
  const now = CHAPTERS.find(({ id }) => id === chapter);
  if (!now || g.closeup || g.dialog || g.invOpen || g.mode !== 'room') return;
  const wide = Math.max(largeFont.measure(now.name), font.measure(now.date)) + 48;
  bevel(f, [320 - Math.round(wide / 2), 388, wide, 48], C.navy);
  font.drawCentered(f, now.date, 320, 396, C.ledR);
  largeFont.drawCentered(f, now.name, 320, 412, C.gold[4]);
}

/** All who made it pass by. Says whether there is still somebody to come. */
export function rollCredits(
  f: Buf,
  rows: readonly (readonly [text: string, size: number])[],
  seconds: number,
): boolean {
  creditsArt(f, seconds);
  let y = f.h - 24 * seconds;
  for (const [text, size] of rows) {
    if (y > -40 && y < 500) {
      if (size >= 2) logo(f, text, [320, Math.round(y)], size, [size === 3 ? C.vest[4] : C.gold[4]]);
      else center(f, text, 320, Math.round(y), C.snow[4]);
    }
    y += size >= 2 ? 14 * size + 10 : 18;
  }
  return y >= 0;
}
