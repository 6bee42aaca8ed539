/*
 * Paints the cover with its menu, and the ending. The cover is costly to draw dot by dot, so it is
 * made once, kept for the module and then copied as a picture. The title adds the menu lines over
 * it from the state of the game. The ending spells out its closing text by the timer until the
 * roll of the staff takes the screen.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { fill } from '../../kit/scenery.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import { panelOf, panelSize } from './backs.ts';
import type { InkPanel } from './inkpanel.ts';
import { frame, hero, ink, paintPaper, things } from './sheets.ts';

let coverPicture: OffscreenCanvas | undefined;
export function cover(): OffscreenCanvas {
  // Made at the first call; later calls hand out the same canvas, so callers must not draw on it.
  coverPicture ??= paintOnce(256, 224, (brush) => {
    fill(brush, '#f8c828', 0, 0, 256, 224);
    // Rays behind the hero.
    for (let y = 0; y < 224; y++) {
      for (let x = 0; x < 256; x += 2)
        if (Math.floor(((Math.atan2(y - 130, x - 70) + Math.PI) / Math.PI) * 14) % 2)
          fill(brush, '#f0a040', x, y, 2, 1);
    }
    // The dots grow downwards, from nothing at 130 over 1 pixel at 135 to 4 at 220. Odd rows are
    // shifted by half a step, as in printed halftone.
    for (let y = 130; y < 224; y += 5)
      for (let x = (y / 5) % 2 ? 3 : 0; x < 256; x += 6)
        fill(brush, '#e87838', x, y, Math.round((y - 120) / 26), Math.round((y - 120) / 26));
    const picture = hero.picture('upper');
    brush.drawImage(picture, 0, 0, picture.width, picture.height, -2, 60, 64 * 2.8, 58 * 2.8);
    // Both outlines are laid under the letters before the coloured dots: ink squares of 11 pixels,
    // then white ones of 7. Colouring a dot before its neighbours had their outlines would let
    // them cover it.
    for (const [colour, grow] of [
      [ink, 3],
      ['#ffffff', 1],
    ] as const) {
      eachDot('INK', (x, y) => fill(brush, colour, 14 + x * 5 - grow, 10 + y * 5 - grow, 5 + grow * 2, 5 + grow * 2));
      eachDot('PANEL', (x, y) => fill(brush, colour, 46 + x * 5 - grow, 50 + y * 5 - grow, 5 + grow * 2, 5 + grow * 2));
    }
    eachDot('INK', (x, y) => fill(brush, y > 3 ? '#901828' : '#e83040', 14 + x * 5, 10 + y * 5, 5, 5));
    eachDot('PANEL', (x, y) => fill(brush, y > 3 ? '#182c78' : '#2c50c8', 46 + x * 5, 50 + y * 5, 5, 5));
    fill(brush, ink, 206, 6, 42, 34);
    fill(brush, '#fff', 207, 7, 40, 32);
    write(brush, '№ 95', 227, 11, ink, { align: 'centre' });
    write(brush, '1995', 227, 25, '#e83040', { align: 'centre' });
  });
  return coverPicture;
}

export function paintTitle(context: Brush, game: InkPanel): void {
  context.drawImage(cover(), 0, 0);
  // The order must match the row numbers in menus.ts, since menuRow is compared with the index
  // here. The page line appears with the cheat, just as the menu then counts three lines.
  const rows = [
    'START',
    `JUKEBOX ${digits(game.jukeboxTrack, 2)}`,
    ...(game.cheatUnlocked ? [`PAGE ${game.page}`] : []),
  ];
  // The box grows by 14 pixels a line: 38 high for two lines, 52 for three.
  fill(context, ink, 142, 128, 108, rows.length * 14 + 10);
  fill(context, '#fff', 143, 129, 106, rows.length * 14 + 8);
  rows.forEach((row, index) => {
    const isChosen = index === game.menuRow;
    write(context, row, 158, 136 + index * 14, isChosen ? '#e83040' : ink);
    // The arrow blinks, 16 frames on and 16 off.
    if (isChosen && game.frame & 16) write(context, '►', 146, 136 + index * 14, '#e83040');
  });
  write(context, '© 1995 DEADLINE COMICS', 250, 210, ink, { align: 'right', edge: '#fff' });
}

export function paintEnding(context: Brush, game: InkPanel): void {
  paintPaper(context);
  context.drawImage(panelOf(1, 0), 8, 10);
  frame(context, 8, 10, panelSize.width, panelSize.height);
  hero.stand(context, 'cheer', 90, 145);
  things.draw(context, 'hand', 142, 46);
  const text = inLanguage([
    'РЕДАКТОР ПОЖАЛ ЕМУ ДВА ПАЛЬЦА.\nЖУРНАЛ ВЫХОДИТ ДАЛЬШЕ:\nПИСЕМ БОЛЬШЕ, ЧЕМ БУМАГИ.',
    'THE EDITOR SHOOK HIS HAND\nWITH TWO FINGERS.\nTHE MAGAZINE GOES ON.',
  ]);
  if (rollStaff(context, game.id, game.timer)) return;
  // One more letter appears every second step, so after 40 steps 20 are shown.
  writeLines(context, text.slice(0, Math.floor(game.timer / 2)), 128, 172, ink, { align: 'centre' });
  write(context, `SCORE ${digits(game.score, 6)}`, 128, 210, '#e83040', { align: 'centre' });
}
