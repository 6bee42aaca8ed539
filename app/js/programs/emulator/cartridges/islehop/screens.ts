/*
 * Paints the title and the ending. The title runs on `game.frame`, which scrolls the beach under a
 * rider who stays in place, and its logo is painted once and kept. The ending runs on
 * `game.timer`, which types out the keeper's letter, and `game.exits` picks its last lines.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { ball, fill, repeat, stroke } from '../../kit/scenery.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import { cellPicture } from './cells.ts';
import type { IsleHop } from './islehop.ts';
import { backOf, looks } from './looks.ts';
import { centred, gold, plain, things, white } from './sheets.ts';

let titlePicture: OffscreenCanvas | undefined;
function logo(): OffscreenCanvas {
  titlePicture ??= paintOnce(240, 104, (brush) => {
    const rows = ['#fffce0', '#fcf0a0', '#fcd858', '#f8b838', '#f09030', '#e86830', '#d84838'];
    for (const [word, left, top] of [
      ['ISLE', 20, 0],
      ['HOP!', 70, 46],
    ] as const) {
      // Lifts the letters unevenly, by 4, 1, 6 and 2 pixels from the top in turn. The added 4
      // keeps the offset above zero.
      const hop = (letter: number) => [0, -3, 2, -2][letter % 4]! + 4;
      // The dark rim, then the blue one, goes round the whole word before any face is painted, so
      // no letter's rim covers its neighbour.
      for (const grow of [2, 1])
        eachDot(word, (x, y, letter) =>
          fill(
            brush,
            grow === 2 ? '#20142c' : '#1860a0',
            left + x * 5 - grow * 2,
            top + y * 6 + hop(letter) - grow,
            5 + grow * 4,
            6 + grow * 3,
          ),
        );
      // One colour for each row of dots, light at the top, so a letter may have at most seven
      // rows.
      eachDot(word, (x, y, letter) => fill(brush, rows[y]!, left + x * 5, top + y * 6 + hop(letter), 5, 6));
    }
  });
  return titlePicture;
}

export function paintTitle(context: Brush, game: IsleHop): void {
  context.drawImage(backOf('beach', 'sky'), 0, 0);
  repeat(context, backOf('beach', 'far'), game.frame * 0.3, 0, 256);
  repeat(context, backOf('beach', 'near'), game.frame * 0.8, 0, 256);
  for (let c = 0; c < 18; c++) {
    // The shift starts over every 16 pixels, just when the next cell has taken this one's place.
    // Eighteen cells make 288 pixels, enough for the view at the largest shift of 14.
    const x = c * 16 - ((game.frame * 2) % 16);
    context.drawImage(cellPicture('#', 'beach', true, 0), x, 178);
    for (const y of [200, 216]) context.drawImage(cellPicture('#', 'beach', false, 1), 0, 6, 16, 16, x, y, 16, 16);
  }
  plain.stand(context, `ride${(game.frame >> 3) & 3}` as 'ride0', 110, 186);
  things.draw(context, (game.frame >> 3) & 1 ? 'gull1' : 'gull0', 178, 116 + Math.sin(game.frame / 18) * 6);
  context.drawImage(logo(), 8, 12);
  // On for 32 frames and off for 32.
  if (game.frame & 32) write(context, 'PRESS START', 128, 126, white, centred);
  write(context, '© 1993 MARIGOLD', 128, 210, white, centred);
}

export function paintEnding(context: Brush, game: IsleHop): void {
  context.drawImage(backOf('lighthouse', 'sky'), 0, 0);
  context.drawImage(backOf('lighthouse', 'far'), 240, 0, 256, 230, 0, 0, 256, 230);
  fill(context, looks.lighthouse.land[2], 0, 190, 256, 40);
  fill(context, looks.lighthouse.land[0], 0, 188, 256, 4);
  ball(context, ['#fffce0', '#fcd868', '#e89838'], 140, 43, 7);
  plain.stand(context, 'alone', 60, 191);
  plain.stand(context, 'stand', 104, 191);
  stroke(context, '#20142c', 120, 178, 126, 174);
  // The same total stands in the text of `paintMap`, so change both together.
  const isWhole = game.exits >= 26;
  const text = inLanguage([
    `СМОТРИТЕЛЬ ЖДАЛ ЭТО ПИСЬМО\nСОРОК ЛЕТ.\n\nВ НЁМ ОДНА СТРОЧКА:\n«НЕ ЗАБУДЬ ВЫКЛЮЧИТЬ СВЕТ».\n\n${isWhole ? 'ВСЕ МАРКИ НАЙДЕНЫ.\nЛУКА ИДЁТ В ОТПУСК.' : 'А ПО ОСТРОВАМ ЕЩЁ ЛЕЖАТ\nЗОЛОТЫЕ МАРКИ.'}`,
    `THE KEEPER HAD WAITED\nFORTY YEARS FOR THIS LETTER.\n\nIT HAS ONE LINE:\n"DON'T FORGET THE LIGHT".\n\n${isWhole ? 'EVERY STAMP IS FOUND.\nLUKA TAKES HIS HOLIDAY.' : 'AND GOLDEN STAMPS STILL LIE\nABOUT THE ISLANDS.'}`,
  ]);
  // While the staff roll reports that it is on, the letter and the score are left out.
  if (rollStaff(context, game.id, game.timer)) return;
  // One more character every three ticks: 30 of them at tick 90. Past the end the slice is simply
  // the whole text.
  writeLines(context, text.slice(0, Math.floor(game.timer / 3)), 128, 60, white, centred);
  write(context, `SCORE ${digits(game.score, 6)}`, 128, 208, gold, centred);
}
