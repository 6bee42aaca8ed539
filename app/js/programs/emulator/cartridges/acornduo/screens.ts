/*
 * Paints the screens around the play: the title, the card before a zone and the ending. Each
 * painter takes the game and reads its frame, timer, zone or score without changing them, and
 * covers the whole picture from back to front. The logo is painted on a canvas of its own and
 * copied from there.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { cloud, disc, fill } from '../../kit/scenery.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import type { AcornDuo } from './acornduo.ts';
import { floor, looks, roomPicture } from './looks.ts';
import { sheet, white } from './sheet.ts';
import { zoneNames } from './zones.ts';

/**
 * Filled at the first call of logo and kept, since the many small squares need painting only once.
 */
let logoPicture: OffscreenCanvas | undefined;
function logo(): OffscreenCanvas {
  logoPicture ??= paintOnce(248, 92, (brush) => {
    for (const [word, x, y, tones] of [
      ['ACORN', 24, 0, ['#fcf0c0', '#fcd848', '#f8b030', '#f09030', '#e07020', '#c85018', '#a03810']],
      ['DUO', 76, 46, ['#fcfcfc', '#d0f0fc', '#90d8f8', '#50b0f0', '#2888e0', '#1060c0', '#084898']],
    ] as const) {
      // The dark squares of a whole word go down before its colours. A square is 9 wide but dots
      // stand 5 apart, so in a single pass the edge of one dot would cover the colour of its
      // neighbour.
      eachDot(word, (dx, dy) => fill(brush, '#101010', x + dx * 5 - 2, y + dy * 6, 9, 9));
      // Seven tones, one for each row of dots, so dy must stay within 0 to 6.
      eachDot(word, (dx, dy) => fill(brush, tones[dy]!, x + dx * 5, y + dy * 6 + 1, 5, 6));
    }
  });
  return logoPicture;
}

export function paintTitle(context: Brush, game: AcornDuo): void {
  context.drawImage(roomPicture(4, 0), 0, 0);
  fill(context, looks[4]!.wall, 100, 90, 156, 50);
  context.drawImage(logo(), 4, 12);
  sheet.stand(context, game.frame & 8 ? 'walk0' : 'walk1', 104, floor + 1);
  sheet.stand(context, game.frame & 8 ? 'badger0' : 'badger1', 146, floor + 1);
  // The height swings twice as fast as the sideways move, which makes a lying figure of eight,
  // about 151 frames long.
  sheet.draw(
    context,
    game.frame & 2 ? 'fizz0' : 'fizz1',
    116 + Math.cos(game.frame / 24) * 40,
    120 + Math.sin(game.frame / 12) * 8,
  );
  // Shown for 32 frames, then gone for 32.
  if (game.frame & 32) write(context, 'PRESS START', 128, 190, white, { align: 'centre', edge: '#101010' });
  write(context, '© 1991 MARIGOLD', 128, 208, '#fcd848', { align: 'centre', edge: '#101010' });
}

export function paintCard(context: Brush, game: AcornDuo): void {
  fill(context, '#101010', 0, 0, 256, 224);
  write(context, `ZONE ${game.zone + 1}`, 128, 70, '#fcd848', { align: 'centre' });
  write(context, inLanguage(zoneNames[game.zone]!), 128, 88, white, { align: 'centre' });
  sheet.stand(context, 'carry', 112, 140);
  sheet.stand(context, 'badgerBall', 113, 118);
  if (game.zone > 0) return;
  const story = inLanguage([
    'БАРОН ХОРЁК ЗАКАТАЛ В БАНКИ\nВСЕ ЗИМНИЕ ЗАПАСЫ ЛЕСА.\nЧИРА И РАСКЕЛЬ ИДУТ ЗА СВОИМИ.',
    'BARON POLECAT HAS BOTTLED\nTHE WINTER STORES OF THE WOOD.\nCHIRA AND RASKEL WANT THEIRS.',
  ]);
  writeLines(context, story, 128, 160, '#90d8f8', { align: 'centre' });
}

export function paintEnding(context: Brush, game: AcornDuo): void {
  fill(context, '#3880c8', 0, 0, 256, 224);
  cloud(context, [white, '#a8d0f0'], 50, 40, 10);
  cloud(context, [white, '#a8d0f0'], 206, 56, 12);
  fill(context, '#f0f4fc', 0, floor, 256, 50);
  fill(context, '#683818', 178, 104, 52, 72);
  fill(context, '#905028', 178, 104, 8, 72);
  disc(context, '#f0f4fc', 204, 103, 29, 0.3);
  disc(context, '#101010', 202, 150, 12, 1.4);
  // Two rows of six: acorns 0 to 5 stand below, 6 to 11 lie 11 pixels higher.
  for (let acorn = 0; acorn < 12; acorn++)
    sheet.draw(context, 'acorn', 20 + (acorn % 6) * 11, floor - 14 - Math.floor(acorn / 6) * 11);
  sheet.stand(context, 'carry', 110, floor + 1);
  sheet.stand(context, 'badger', 146, floor + 1, true);
  const text = inLanguage([
    'ЗАПАСЫ ДОМА, И ИХ ХВАТИТ\nДО ВЕСНЫ. ДАЖЕ РАСКЕЛЮ.\n\nБАРОНУ ОСТАВИЛИ ОДНУ БАНКУ.\nОН ЕЁ ПОКА НЕ ОТКРЫЛ:\nРУКИ НЕ ТЕ.',
    'THE STORES ARE HOME AND WILL\nLAST TILL SPRING. EVEN RASKEL.\n\nTHEY LEFT THE BARON ONE JAR.\nHE HAS NOT OPENED IT YET:\nWRONG PAWS.',
  ]);
  // As long as rollStaff returns true, neither the story nor the score is drawn.
  if (rollStaff(context, game.id, game.timer)) return;
  // One more letter for every three counts of the timer: at 90 the first 30 characters stand
  // there, line breaks included.
  writeLines(context, text.slice(0, Math.floor(game.timer / 3)), 128, 20, white, { align: 'centre', edge: '#103058' });
  write(context, `SCORE ${digits(game.score, 6)}`, 128, 204, '#103058', { align: 'centre' });
}
