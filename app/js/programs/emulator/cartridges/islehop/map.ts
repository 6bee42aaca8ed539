/*
 * Paints the map screen in two layers. The still picture of the isles is made once and kept, and
 * each call lays over it what depends on the game: a marker for every course, the hero bobbing on
 * the chosen one, and a strip of text at the foot. The dotted trail in the still layer and the
 * markers above it both take their places from `courses`.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { cloud, disc, fill, sky } from '../../kit/scenery.ts';
import { write } from '../../kit/write.ts';
import { courses } from './courses.ts';
import type { IsleHop } from './islehop.ts';
import { palm } from './looks.ts';
import { gold, plain, things, white } from './sheets.ts';

let mapPicture: OffscreenCanvas | undefined;
/**
 * Painted on the first call and handed back unchanged after that, so nothing that depends on the
 * state of a game may go in here.
 */
function island(): OffscreenCanvas {
  mapPicture ??= paintOnce(256, 224, (brush) => {
    sky(brush, ['#1870b0', '#2088c0', '#28a0c8', '#38b0d0'], 0, 0, 256, 224);
    // Remainders scatter the waves without chance, so the sea is the same each time: wave 10 lies
    // at x 30, y 150 and is 6 wide.
    for (let wave = 0; wave < 90; wave++)
      fill(brush, wave % 3 ? '#48c0d8' : '#a0e8f0', (wave * 53) % 250, (wave * 37) % 220, 6 + (wave % 5), 1);
    const lands = [
      [60, 156, 46, 0.7],
      [104, 140, 44, 0.72],
      [70, 104, 30, 0.75],
      [118, 88, 40, 0.7],
      [158, 108, 48, 0.72],
      [200, 124, 36, 0.75],
      [204, 80, 30, 0.75],
      [164, 50, 26, 0.75],
    ] as const;
    // Each ring is laid round all the lands before the next smaller one, so isles that overlap run
    // together instead of cutting into each other's shallows.
    for (const [grow, colour] of [
      [7, '#70d8d8'],
      [4, '#fcf0b0'],
      [0, '#e8c878'],
    ] as const)
      for (const [x, y, r, q] of lands) disc(brush, colour, x, y + (grow ? 0 : 2), r + grow, q);
    for (const [x, y, r, q] of lands) disc(brush, '#48a840', x, y, r - 5, q);
    for (const [x, y, r, q] of lands) disc(brush, '#70c850', x - 3, y - 4, r - 12, q);
    // The mountain widens by 1.8 pixels a row, from nothing at y 70 to about 70 at y 109. The
    // lighter fill covers the left third of each row.
    for (let row = 0; row < 40; row++) {
      fill(brush, '#785048', 152 - row * 0.9, 70 + row, row * 1.8, 1);
      fill(brush, '#a07060', 152 - row * 0.9, 70 + row, row * 0.6, 1);
    }
    fill(brush, '#f06020', 148, 69, 9, 4);
    cloud(brush, ['#f0e0d8', '#c0a8a8'], 158, 56, 7);
    for (const [x, y, size] of [
      [30, 150, 20],
      [70, 172, 18],
      [120, 160, 22],
      [136, 130, 18],
      [214, 140, 20],
      [186, 112, 18],
    ] as const)
      palm(brush, x, y, size, '#906030', '#186828', '#48a038');
    for (let row = 0; row < 22; row++) fill(brush, Math.floor(row / 5) % 2 ? '#d84858' : '#fff', 172, 22 + row, 7, 1);
    fill(brush, '#fce868', 172, 18, 7, 4);
    // The slice drops the first course, so `index` points at the one before: a trail runs from
    // `courses[index]` to its successor. Dots stand about 7 pixels apart with both ends left free,
    // so courses 70 apart get nine.
    courses.slice(1).forEach(({ at: [x, y] }, index) => {
      const [fromX, fromY] = courses[index]!.at;
      const count = Math.round(Math.hypot(x - fromX, y - fromY) / 7);
      for (let dot = 1; dot < count; dot++)
        disc(brush, '#fcf0b0', fromX + ((x - fromX) * dot) / count, fromY + ((y - fromY) * dot) / count, 1);
    });
    for (const [x, y, size] of [
      [20, 40, 10],
      [236, 30, 9],
      [230, 190, 11],
    ] as const)
      cloud(brush, ['#fff', '#c0e0f0'], x, y, size);
  });
  return mapPicture;
}

export function paintMap(context: Brush, game: IsleHop): void {
  context.drawImage(island(), 0, 0);
  courses.forEach(({ at: [x, y] }, index) => {
    const isDone = game.cleared.includes(index);
    disc(context, '#20142c', x, y, 6);
    // Cleared is asked before open, so a finished course stays gold whatever `isOpen` says.
    disc(context, isDone ? '#f8c030' : game.isOpen(index) ? '#e03848' : '#8890a0', x, y, 4);
    if (isDone) fill(context, white, x - 2, y - 2, 2, 2);
    if (game.stamps.includes(index)) context.drawImage(things.picture('stamp'), 0, 0, 20, 22, x + 4, y - 12, 10, 11);
  });
  const chosen = courses[game.course]!;
  plain.stand(
    context,
    game.frame & 16 ? 'alone0' : 'alone',
    chosen.at[0],
    chosen.at[1] + 2 + Math.sin(game.frame / 10),
  );
  fill(context, '#20142c', 0, 198, 256, 26);
  fill(context, '#f8c030', 0, 198, 256, 1);
  write(context, inLanguage(chosen.name), 8, 204, white);
  write(context, inLanguage([`ВЫХОДОВ ${game.exits} ИЗ 26`, `${game.exits} EXITS OF 26`]), 8, 214, gold);
  write(context, `♥×${game.lives}`, 248, 214, white, { align: 'right' });
}
