/*
 * Paints the title, the world card, the chest and ending pictures, and the line of figures that
 * the course shares with the world card. Movement on the title comes from game.frame, while the
 * typed-out text follows game.timer. The big lettering is painted once on its own canvas and then
 * copied. Texts come in pairs, Russian first, and inLanguage picks one.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { fill, repeat } from '../../kit/scenery.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import type { BlockDash } from './blockdash.ts';
import { cellPicture } from './cells.ts';
import { backOf } from './looks.ts';
import { heroes, things, white } from './sheets.ts';

export function paintTitle(context: Brush, game: BlockDash): void {
  repeat(context, backOf('meadow'), game.frame / 4, 0, 256);
  for (let x = 0; x < 17; x++) {
    // The bricks slide left by 0 to 15 pixels and start over, one pixel every two frames; the
    // seventeenth column fills the gap this opens on the right.
    const left = x * 16 - ((game.frame >> 1) % 16);
    context.drawImage(cellPicture('#', 'meadow', true), left, 192);
    context.drawImage(cellPicture('#', 'meadow', false), left, 208);
  }
  context.drawImage(titlePicture(), 18, 28);
  heroes[1]!.stand(context, (['walk0', 'walk1', 'stand', 'walk1'] as const)[(game.frame >> 3) % 4]!, 128, 192);
  things.draw(context, (game.frame >> 3) & 1 ? 'bucket1' : 'bucket0', 60, 176, true);
  // Shown for 32 frames and hidden for 32.
  if (game.frame & 32) write(context, 'PRESS START', 128, 138, white, { align: 'centre', edge: '#000' });
  // The same condition guards the B start in the title's key handler, so the offer appears only
  // when it works.
  if (game.lastLostWorld > 0)
    write(context, `B + START: WORLD ${game.lastLostWorld}`, 128, 152, '#fce070', { align: 'centre', edge: '#000' });
  write(context, '© 1989 MARIGOLD', 128, 210, white, { align: 'centre', edge: '#784018' });
}

/**
 * Kept for the life of the module and made at the first title painting, not on import.
 */
let title: OffscreenCanvas | undefined;
function titlePicture(): OffscreenCanvas {
  title ??= paintOnce(224, 104, (brush) => {
    for (const [word, x, y, size] of [
      ['BLOCK', 10, 0, 5],
      ['DASH', 30, 50, 5],
    ] as const) {
      // The dark copy, 3 pixels down and right, must come first so that the bright letters cover
      // it.
      for (const [shift, colours] of [
        [3, ['#401008']],
        [0, ['#fcd880', '#f0a020', '#c84c0c']],
      ] as const) {
        eachDot(word, (dx, dy) => {
          // Splits the 7 dot rows of a letter among the colours: with three, rows 0 to 2 take the
          // first, 3 and 4 the second, 5 and 6 the third.
          const colour = colours[Math.floor((dy * colours.length) / 7)] ?? colours[0];
          fill(brush, colour!, x + dx * size + shift, y + dy * (size + 1) + shift, size, size + 1);
          if (shift === 0) fill(brush, '#fcf0c0', x + dx * size, y + dy * (size + 1), size - 1, 1);
        });
      }
    }
  });
  return title;
}

export function paintIntro(context: Brush, game: BlockDash): void {
  fill(context, '#000', 0, 0, 256, 224);
  paintTop(context, game);
  write(context, `WORLD ${game.world}-${game.stage}`, 128, 84, white, { align: 'centre' });
  heroes[0]!.draw(context, 'smallStand', 96, 104);
  write(context, `×  ${game.lives}`, 122, 110, white);
}

/**
 * The order follows the worlds: entry 0 belongs to world 1, so the eight entries serve worlds 1 to
 * 8.
 */
const tools: readonly (readonly [string, string])[] = [
  ['УРОВЕНЬ', 'THE LEVEL'],
  ['ОТВЕС', 'THE PLUMB LINE'],
  ['РУЛЕТКА', 'THE TAPE'],
  ['ВЕДРО', 'THE PAIL'],
  ['ПЕРЧАТКИ', 'THE GLOVES'],
  ['КИРОЧКА', 'THE HAMMER'],
  ['ТЕРМОС', 'THE FLASK'],
  ['МАСТЕРОК', 'THE TROWEL'],
];

export function paintTool(context: Brush, game: BlockDash): void {
  const isEnd = game.mode === 'ending';
  repeat(context, backOf(isEnd ? 'meadow' : 'hall'), 0, 0, 256);
  for (let x = 0; x < 16; x++) {
    for (const y of [192, 208])
      context.drawImage(cellPicture(isEnd ? '#' : 'X', isEnd ? 'meadow' : 'hall', y === 192), x * 16, y);
  }
  // Power 0 has poses of its own, so both the sheet and the pose name depend on it.
  heroes[game.brindo.power]!.stand(context, game.brindo.power ? 'stand' : 'smallStand', 90, 192);
  fill(context, '#f8b800', 150, 178, 24, 14);
  fill(context, '#fcf0a0', 151, 179, 22, 3);
  fill(context, '#905000', 160, 184, 4, 4);
  // Looked up for the ending as well, so the world must be within the table there too.
  const found = inLanguage(tools[game.world - 1]!);
  const text = isEnd
    ? inLanguage([
        'МАСТЕРОК СНОВА В РУКАХ.\n\nГРАФ СНОС СТРОИТ ТЕПЕРЬ САМ:\nЕМУ ПОНРАВИЛОСЬ.\n\nБРИНДО ПЬЁТ ЧАЙ.',
        'THE TROWEL IS BACK IN HAND.\n\nTHE COUNT NOW BUILDS HIMSELF:\nHE FOUND HE LIKES IT.\n\nBRINDO IS HAVING TEA.',
      ])
    : inLanguage([
        `В СУНДУКЕ ЛЕЖИТ ${found}.\n\nВЕЩЬ НУЖНАЯ, НО БЕЗ МАСТЕРКА\nСТЕНУ НЕ СЛОЖИШЬ.\n\nИДЁМ ДАЛЬШЕ.`,
        `IN THE CHEST LIES\n${found}.\n\nUSEFUL, BUT NO WALL WAS EVER\nBUILT WITHOUT A TROWEL.\nON WE GO.`,
      ]);
  // When rollStaff answers true, the text and score are left out of this frame.
  if (isEnd && rollStaff(context, game.id, game.timer)) return;
  // One more character every two steps: at a timer of 60, the first 30 are shown, line breaks
  // included.
  writeLines(context, text.slice(0, Math.floor(game.timer / 2)), 128, 40, white, { align: 'centre', edge: '#000' });
  if (isEnd) write(context, `SCORE ${digits(game.score, 6)}`, 128, 130, '#fcd880', { align: 'centre', edge: '#000' });
}

export function paintTop(context: Brush, game: BlockDash): void {
  const style = { shadow: '#000' };
  write(context, 'BRINDO', 16, 8, white, style);
  write(context, digits(game.score, 6), 16, 17, white, style);
  things.draw(context, 'coin0', 76, 9);
  write(context, `×${digits(game.coins, 2)}`, 90, 17, white, style);
  write(context, 'WORLD', 136, 8, white, style);
  write(context, `${game.world}-${game.stage}`, 144, 17, white, style);
  write(context, 'TIME', 208, 8, white, style);
  write(context, digits(game.time, 3), 216, 17, white, style);
}
