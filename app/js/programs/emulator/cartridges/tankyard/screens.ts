/*
 * Paints the screens around the battle: construction, title, tally and ending. Apart from two
 * pictures that are painted once and kept, what they show is worked out anew from the game's
 * counters. The curtainTimer, which counts from the moment a screen came up, drives the rising
 * title, the counting rows and the parade. Tanks shown here are plain objects made for drawing and
 * take no part in the game.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { fill } from '../../kit/scenery.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import { tankPalettes } from './art.ts';
import { brickQuarter, drawBrick, drawTank, grey, paintCells, sheet, white } from './figures.ts';
import { enemyKinds, points } from './tanks.ts';
import type { TankYard } from './tankyard.ts';

export function paintBuilding(context: Brush, game: TankYard): void {
  fill(context, grey, 0, 0, 256, 224);
  fill(context, '#000', 16, 8, 208, 208);
  paintCells(context, game, () => true);
  sheet.draw(context, 'eagle', 112, 200);
  const { row, column } = game.builder;
  // The cursor is a blinking tank, one pixel inside the chosen cell.
  const tank = { x: 17 + column * 16, y: 9 + row * 16, dir: 0, cd: 0, moveTick: 0, shield: 0 };
  if (game.frame & 16) drawTank(context, tank, tankPalettes.yellow, 'player');
}

let titlePicture: OffscreenCanvas | undefined;
function titleOfBricks(): OffscreenCanvas {
  // Painted at the first call only, since each dot of the letters is a separate piece of brick.
  titlePicture ??= paintOnce(224, 96, (brush) => {
    const build = (word: string, top: number) =>
      eachDot(word, (x, y) => brush.drawImage(brickQuarter(), 0, 0, 6, 6, 16 + x * 6, top + y * 6, 6, 6));
    build('TANK', 0);
    build('YARD', 50);
  });
  return titlePicture;
}

export function paintTitle(context: Brush, game: TankYard): void {
  // Slides the whole title up 2 pixels a step, so it rests after 112 steps. Each part must add it
  // or it would stand apart from the rest.
  const rise = Math.max(0, 224 - game.curtainTimer * 2);
  write(context, `1P ${digits(game.score, 6)}`, 24, 16 + rise, white);
  write(context, `HI ${digits(game.highScore, 6)}`, 144, 16 + rise, white);
  context.drawImage(titleOfBricks(), 16, 36 + rise);
  write(context, '1 PLAYER', 96, 142 + rise, white);
  write(context, '2 PLAYERS', 96, 158 + rise, white);
  write(context, 'CONSTRUCTION', 96, 174 + rise, white);
  drawTank(
    context,
    { x: 72, y: 138 + game.titleRow * 16 + rise, dir: 1, cd: 0, moveTick: game.frame >> 1, shield: 0 },
    tankPalettes.yellow,
    'player',
  );
  write(context, '© 1988 BOXCAR SOFT', 128, 200 + rise, '#f83800', { align: 'centre' });
}

export function paintTally(context: Brush, game: TankYard): void {
  write(context, `HI-SCORE ${digits(game.highScore, 6)}`, 128, 20, '#f83800', { align: 'centre' });
  write(context, `STAGE ${game.stage}`, 128, 38, white, { align: 'centre' });
  write(context, digits(game.score, 6), 128, 56, '#fca044', { align: 'centre' });
  let total = 0;
  enemyKinds.forEach((kind, index) => {
    // One row after the other counts up.
    const counted = Math.max(0, Math.min(game.kills[kind], Math.floor((game.curtainTimer - index * 45) / 4)));
    total += counted;
    // Leaves out rows whose turn has not come; their count is 0, so the total is not disturbed.
    if (game.curtainTimer < index * 45) return;
    const y = 82 + index * 24;
    write(context, `${String(counted * points[kind]).padStart(4)} PTS`, 32, y, white);
    write(context, `${String(counted).padStart(2)} <`, 112, y, white);
    const tank = { x: 152, y: y - 4, dir: 0, cd: 0, moveTick: 0, shield: 0 };
    drawTank(context, tank, tankPalettes.silver, kind);
  });
  fill(context, white, 96, 174, 64, 2);
  // The last row starts at step 135, so its 5 kills of a full stage are counted by then.
  if (game.curtainTimer > 180) write(context, `TOTAL ${String(total).padStart(2)}`, 64, 182, white);
}

export function paintEnding(context: Brush, game: TankYard): void {
  const text: readonly [string, string] = [
    'ВСЕ ТРИДЦАТЬ ПЯТЬ ДВОРОВ\nСНОВА НАШИ.\n\nТАНКИ ЕДУТ ДОМОЙ,\nА ВОРОТА МОЖНО НЕ ЗАКРЫВАТЬ.',
    'ALL THIRTY-FIVE YARDS\nARE OURS AGAIN.\n\nTHE TANKS ARE DRIVING HOME,\nAND THE GATE MAY STAY OPEN.',
  ];
  // While rollStaff answers true, the text and the parade stay away.
  if (rollStaff(context, game.id, game.curtainTimer)) return;
  writeLines(context, inLanguage(text), 128, 36, white, { align: 'centre' });
  write(context, `SCORE ${digits(game.score, 6)}`, 128, 116, '#fca044', { align: 'centre' });
  for (let place = 0; place < 7; place++) {
    // The tanks drive 40 pixels apart and wrap over 296, which is the screen and 40 more, so they
    // leave and enter out of sight. At step 100 the last one is at (70 + 240) % 296 - 20 = -6.
    const x = ((game.curtainTimer * 0.7 + place * 40) % 296) - 20;
    const tank = { x, y: 160, dir: 1, cd: 0, moveTick: game.frame >> 1, shield: 0 };
    const palette = place % 2 ? tankPalettes.green : tankPalettes.yellow;
    // The first rank has the key player without a number, as on the field.
    drawTank(context, tank, palette, `player${(place % 3) + 1}`.replace('player1', 'player'));
  }
  for (let x = 0; x < 256; x += 16) drawBrick(context, x, 178);
  write(context, 'THANK YOU FOR DRIVING', 128, 206, '#f83800', { align: 'centre' });
}
