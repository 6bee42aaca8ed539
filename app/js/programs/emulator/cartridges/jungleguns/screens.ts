/*
 * Paints the screens around the fighting: the title, the briefing before a front and the ending,
 * plus the helicopter, which the ending shares with the front itself. All of it is worked out anew
 * from the frame and timer counters, so slides, blinking and text that types itself need no state
 * of their own. Only the logo is kept between calls.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { disc, fill, repeat } from '../../kit/scenery.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import { cellPicture } from './cells.ts';
import { fronts } from './fronts.ts';
import type { JungleGuns } from './jungleguns.ts';
import { backOf } from './looks.ts';
import { foes, hero, white } from './sheets.ts';

let logoPicture: OffscreenCanvas | undefined;
function logo(): OffscreenCanvas {
  // Painted at the first call and reused, as its many small rectangles would be wasteful to fill
  // in every frame.
  logoPicture ??= paintOnce(248, 96, (brush) => {
    const letters = (word: string, x: number, y: number, size: number, tones: readonly string[]) => {
      // The whole word goes down in shadow first, 2 pixels right and below; in a single pass the
      // shadow of one dot would cover its neighbours. Each row of dots takes its own tone.
      eachDot(word, (dx, dy) => fill(brush, '#401000', x + dx * size + 2, y + dy * 6 + 2, size, 6));
      eachDot(word, (dx, dy) => fill(brush, tones[dy]!, x + dx * size, y + dy * 6, size, 6));
    };
    letters('JUNGLE', 6, 0, 5, ['#e0f890', '#b8f818', '#80d010', '#58b000', '#389000', '#207000', '#105000']);
    letters('GUNS', 60, 48, 5, ['#fcfcfc', '#fce0a8', '#fca044', '#f87020', '#e04810', '#b82800', '#801000']);
    for (const x of [20, 214]) {
      disc(brush, '#801000', x, 68, 10);
      disc(brush, '#fcd848', x, 68, 7);
      disc(brush, '#fcfcfc', x, 68, 3);
    }
  });
  return logoPicture;
}

export function paintTitle(context: Brush, game: JungleGuns): void {
  repeat(context, backOf('jungle'), game.frame / 3, 0, 256);
  for (let x = 0; x < 256; x += 16)
    for (const y of [192, 208]) context.drawImage(cellPicture('#', 'jungle', y === 192), x, y);
  // The logo comes in from the right by 6 pixels a frame and rests from frame 43 on, as 43 * 6 is
  // more than 256. The menu waits for that.
  const slide = Math.max(0, 256 - game.frame * 6);
  context.drawImage(logo(), 4 + slide, 20);
  hero.stand(context, 'standHigh', 90, 193);
  foes.stand(context, 'guard', 176, 193, true);
  if (slide === 0) {
    ['1 PLAYER', '2 PLAYERS'].forEach((text, row) => {
      const isChosen = game.players === row + 1;
      write(context, text, 96, 130 + row * 13, isChosen ? '#fcd848' : white, { shadow: '#000' });
      // The arrow shows for 16 frames and hides for 16.
      if (isChosen && game.frame & 16) write(context, '>', 84, 130 + row * 13, white, { shadow: '#000' });
    });
  }
  write(context, '© 1990 REDFANG', 128, 212, '#fcd848', { align: 'centre', shadow: '#000' });
}

/**
 * One entry for each stage, in the order of the stage numbers, with the Russian text before the
 * English as inLanguage gets them elsewhere.
 */
const orders: readonly (readonly [string, string])[] = [
  [
    'САДОВНИКИ ОСТРОВА ОДИЧАЛИ\nИ ВЫРАСТИЛИ ИЗГОРОДЬ.\nОНА СМОТРИТ. В ГЛАЗ ЕЁ.',
    'THE GARDENERS OF THE ISLAND\nWENT WILD AND GREW A HEDGE.\nIT LOOKS AT YOU. AIM THERE.',
  ],
  [
    'ЗА ВОДОПАДОМ ЦВЕТЁТ\nТО, ЧТО ОНИ ПОЛИВАЮТ.\nНЕ НЮХАТЬ.',
    'BEHIND THE FALLS BLOOMS\nWHAT THEY WATER.\nDO NOT SMELL IT.',
  ],
  [
    'УЗКОКОЛЕЙКА ВОЗИТ УДОБРЕНИЕ.\nПОЕЗД НЕ ПО РАСПИСАНИЮ.\nРАЗБЕЙ ФАРУ.',
    'THE NARROW GAUGE CARRIES\nFERTILISER. THE TRAIN IS LATE.\nBREAK ITS LAMP.',
  ],
  [
    'НА СКЛАДЕ МИНУС СОРОК\nИ ПАУК НА БАТАРЕЙКАХ.\nБАТАРЕЙКИ СВЕЖИЕ.',
    'FORTY BELOW IN THE DEPOT,\nAND A SPIDER ON BATTERIES.\nFRESH ONES.',
  ],
  ['В ЛАБОРАТОРИИ ДУМАЕТ БАНКА.\nПЕРЕДУМАЙ ЕЁ.', 'IN THE LABORATORY A JAR\nIS THINKING.\nCHANGE ITS MIND.'],
  [
    'СЕРДЦЕ ОСТРОВА БЬЁТСЯ РЕДКО.\nКОГДА ОНО ЗАМОЛЧИТ,\nБУДЕТ СОРОК СЕКУНД.',
    'THE HEART OF THE ISLAND\nBEATS SLOWLY. WHEN IT STOPS,\nTHERE ARE FORTY SECONDS.',
  ],
];

export function paintBriefing(context: Brush, game: JungleGuns): void {
  fill(context, '#000', 0, 0, 256, 224);
  write(context, `FRONT ${game.stage + 1}`, 128, 50, '#f83800', { align: 'centre' });
  write(context, inLanguage(fronts[game.stage]!.name), 128, 68, white, { align: 'centre' });
  // One more character appears with each count of the timer. A press that sets the timer to 999
  // therefore also shows the whole text.
  writeLines(context, inLanguage(orders[game.stage]!).slice(0, game.timer), 128, 100, '#58d854', { align: 'centre' });
  hero.stand(context, 'standAhead', 128, 180);
}

export function paintEnding(context: Brush, game: JungleGuns): void {
  fill(context, '#3c1c10', 0, 0, 256, 224);
  disc(context, '#f87020', 128, 140, 46);
  disc(context, '#fcd848', 128, 140, 40);
  fill(context, '#1858a8', 0, 140, 256, 90);
  // The remainder shifts the streaks unevenly but the same way in every frame, so the water
  // doesn't flicker: row 3 starts at 100 - 12 + 11 = 99.
  for (let row = 0; row < 12; row++)
    fill(context, row % 2 ? '#fca044' : '#3cbcfc', 100 - row * 4 + ((row * 17) % 20), 144 + row * 6, 40 + row * 4, 1);
  for (let row = 0; row < 16; row++) fill(context, '#102818', 30 - row, 126 + row, 30 + row * 3, 1);
  // Flies left from 208 and stops at 38, which it reaches at count 284.
  paintHelicopter(context, 208 - Math.min(170, game.timer * 0.6), 40, game.frame);
  const text = inLanguage([
    'ОСТРОВ ОПЯТЬ ПРОСТО ОСТРОВ.\n\nРЫСЬ ПРОСИТ ОТПУСК\nИ ОДИН КАКТУС В ГОРШКЕ.',
    'THE ISLAND IS JUST AN ISLAND\nAGAIN. LYNX ASKS FOR LEAVE,\nAND A CACTUS IN A POT.',
  ]);
  // Once rollStaff reports true, the closing text and the score are left out.
  if (rollStaff(context, game.id, game.timer)) return;
  writeLines(
    context,
    text.slice(0, Math.floor(game.timer / 3)),
    128,
    180,
    white,
    { align: 'centre', edge: '#102040' },
    10,
  );
  write(context, `SCORE ${digits(game.score, 6)}`, 128, 14, '#fcd848', { align: 'centre' });
}

export function paintHelicopter(context: Brush, x: number, height: number, frame: number): void {
  // Bobs 3 pixels up and down around the given height.
  const y = Math.round(height + Math.sin(frame / 14) * 3);
  if (x > 280) return;
  fill(context, '#585c68', x + 6, y + 26, 1, 70);
  disc(context, '#005820', x + 8, y + 14, 16, 0.7);
  fill(context, '#005820', x + 18, y + 9, 30, 5);
  fill(context, '#005820', x + 44, y + 2, 5, 12);
  disc(context, '#a4e4fc', x, y + 12, 6, 0.8);
  fill(context, '#080810', x + 7, y, 2, 6);
  // The rotor changes between a long and a short blade every two frames, which looks like turning.
  const blade = frame & 2 ? 30 : 12;
  fill(context, white, x + 8 - blade, y - 1, blade * 2, 2);
}
