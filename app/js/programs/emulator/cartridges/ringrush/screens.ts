/*
 * Paints the title, the zone card, the tally and the ending. Movement comes from two counters
 * alone: game.timer, which starts at zero with show, slides and spells out the texts, while
 * game.frame drives scrolling, running and blinking. The costly emblem is painted once and kept.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { ball, disc, fill } from '../../kit/scenery.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import { paintBack } from './ground.ts';
import { earthOf, looks } from './looks.ts';
import type { RingRush } from './ringrush.ts';
import { centred, edge, gold, heroes, supers, white } from './sheets.ts';

export function paintCard(context: Brush, game: RingRush): void {
  // How far the parts are from their places: 280 at the start, 0 from step 20 to 95, then growing
  // by 14 a step. Parts that subtract it and parts that add it come from opposite sides.
  const slide = game.timer < 20 ? (20 - game.timer) * 14 : Math.max(0, game.timer - 95) * 14;
  fill(context, '#f0a020', 0, 92 - slide, 256, 3);
  fill(context, '#d84060', 0, 95, 256 - slide, 34);
  fill(context, '#f0a020', slide, 129, 256, 3);
  for (let x = 0; x < 256; x += 16) fill(context, '#b82848', x - slide, 95, 8, 34);
  write(context, game.zone.name, 128 - slide, 102, white, centred);
  write(context, `ZONE ${game.zoneIndex + 1}`, 128 + slide, 116, gold, centred);
}

export function paintTally(context: Brush, game: RingRush): void {
  // Reaches 0 at step 25, when all lines stand still.
  const slide = Math.max(0, 200 - game.timer * 8);
  write(context, inLanguage(['ВЕТЕР НА СВОБОДЕ', 'THE WIND IS FREE']), 128 - slide, 62, gold, centred);
  write(context, game.zone.name, 128 + slide, 76, white, centred);
  write(context, `RINGS ${game.rings} × 100`, 128 - slide, 96, white, centred);
  write(context, `SCORE ${game.score}`, 128 + slide, 110, white, centred);
}

/**
 * Kept for the whole module and made at the first title, so every game shares it.
 */
let emblem: OffscreenCanvas | undefined;
function emblemPicture(): OffscreenCanvas {
  emblem ??= paintOnce(240, 150, (brush) => {
    disc(brush, '#201030', 120, 72, 70);
    disc(brush, '#f8c030', 120, 72, 67);
    disc(brush, '#fff0a0', 118, 70, 64);
    disc(brush, '#c87810', 120, 72, 58);
    disc(brush, '#2868c0', 120, 72, 55);
    disc(brush, '#58a8e8', 116, 66, 46);
    // Nine feathers on each side, every one 5 further out, 3 lower and 1 narrower than the last.
    for (let wing = 0; wing < 9; wing++)
      for (const side of [-1, 1])
        fill(brush, wing % 2 ? '#fff' : '#c8e0fc', 120 + side * (64 + wing * 5) - 8, 62 + wing * 3, 16 - wing, 3);
    ball(brush, ['#fff', '#e8f4ff', '#a8c8f0'], 92, 104, 12, 0.6);
    ball(brush, ['#fff', '#e8f4ff', '#a8c8f0'], 146, 108, 16, 0.55);
    const picture = heroes.picture('cheer');
    // Drawn at double size, with its feet on the upper edge of the ribbon at 92.
    brush.drawImage(picture, 0, 0, 36, 42, 84, 8, 72, 84);
    fill(brush, '#201030', 4, 92, 232, 46);
    fill(brush, '#d84060', 6, 94, 228, 42);
    fill(brush, '#f87890', 6, 94, 228, 3);
    fill(brush, '#981838', 6, 132, 228, 4);
    // One tone for each of the seven rows of dots in a letter, from light to dark.
    const tones = ['#fffce0', '#fcf0a0', '#fce060', '#f8c030', '#f0a020', '#e08010', '#c86008'];
    // The dark copy, two to the right and two down, goes first so that the bright letters lie over
    // it as if raised.
    for (const [colour, shift] of [
      ['#401020', 2],
      ['', 0],
    ] as const) {
      eachDot('RING RUSH', (dx, dy) => {
        const x = 13 + dx * 3;
        fill(brush, colour || tones[dy]!, x + shift, 98 + dy * 4 + shift + 1, 3, 4);
      });
    }
  });
  return emblem;
}

export function paintTitle(context: Brush, game: RingRush): void {
  paintBack(context, 0, game.frame, 40);
  context.drawImage(emblemPicture(), 8, 10);
  // The order must match the row numbers in menus.ts: the press handler knows the lines only by
  // their index.
  const rows = [
    'START',
    `SOUND TEST ${digits(game.soundTest, 2)}`,
    ...(game.levelSelectUnlocked ? [`ZONE ${game.zoneIndex + 1}`] : []),
  ];
  rows.forEach((row, index) => {
    const isChosen = index === game.menuRow;
    write(context, row, 88, 168 + index * 12, isChosen ? gold : white, edge);
    // The marker is seen for sixteen frames and hidden for sixteen.
    if (isChosen && game.frame & 16) write(context, '►', 74, 168 + index * 12, gold, edge);
  });
  write(context, '© 1992 VELOCITAS', 128, 212, white, centred);
}

export function paintEnding(context: Brush, game: RingRush): void {
  paintBack(context, 0, game.frame * 2, 40);
  const isWhole = game.emeralds === 7;
  // Begins between -63 and 0, so the tiles of 64 leave no gap at the left edge: frame 20 gives
  // -80, which becomes -16.
  for (let x = -(game.frame * 4) % 64; x < 256; x += 64) {
    context.drawImage(earthOf(0), x, 196);
    fill(context, looks[0]!.edge[1], x, 192, 64, 6);
    fill(context, looks[0]!.edge[0], x, 192, 64, 2);
  }
  // Six pictures of four frames each; with all seven emeralds he runs in his super colours.
  (isWhole ? supers : heroes).stand(context, `run${(game.frame >> 2) % 6}` as 'run0', 128, 193);
  const text = isWhole
    ? inLanguage([
        'СЕМЬ ИЗУМРУДОВ СЛОЖИЛИСЬ\nВ ФЛЮГЕР, И ВЕТЕР БОЛЬШЕ\nНЕ ЗАБЛУДИТСЯ.\n\nГРАФИНЯ ШТИЛЬ ЗАКАЗАЛА\nДВОЙНЫЕ РАМЫ.\nСКВОЗНЯКОВ У НЕЁ НЕТ.',
        'SEVEN EMERALDS MADE\nA WEATHER VANE, AND THE WIND\nWILL NOT LOSE ITS WAY AGAIN.\n\nTHE COUNTESS OF CALM\nORDERED DOUBLE WINDOWS.\nNO MORE DRAFTS.',
      ])
    : inLanguage([
        'ВЕТЕР ВЕРНУЛСЯ В СТЕПЬ.\n\nНО ГРАФИНЯ ШТИЛЬ ОПЯТЬ\nЖАЛУЕТСЯ НА СКВОЗНЯК:\nФЛЮГЕР НАДО СОБРАТЬ\nИЗ СЕМИ ИЗУМРУДОВ.',
        'THE WIND IS HOME\nON THE STEPPE.\n\nBUT THE COUNTESS COMPLAINS\nOF A DRAFT AGAIN: THE VANE\nNEEDS SEVEN EMERALDS.',
      ]);
  // Once the staff roll reports that it has taken over, the story and the score are no longer
  // written.
  if (rollStaff(context, game.id, game.timer)) return;
  // One more character every three steps: 30 of them at step 90. Past the end, slice simply gives
  // the whole text.
  writeLines(context, text.slice(0, Math.floor(game.timer / 3)), 128, 24, white, centred);
  write(context, `SCORE ${game.score}`, 128, 126, gold, centred);
}
