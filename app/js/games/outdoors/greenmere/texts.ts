import type { TextPair } from '#shell/texts.ts';

/** What it says beside the postcards. */
export const texts = {
  about: [
    'Двенадцать рамок висят в воздухе. Пролетите сквозь каждую, и будет что послать домой. Где они, знают открытки: в полёте Esc.',
    'Twelve frames hang in the air. Fly through each, and there is something to send home. The postcards know where they are: Esc in flight.',
  ],
  aboutFull: [
    'Альбом полон, солнце садится и никуда не спешит. Искать больше нечего. Можно просто лететь.',
    'The album is full, the sun is setting and in no hurry. There is nothing left to find. One may just fly.',
  ],
  paused: ['Вы сели на траву. Она тёплая.', 'You have sat down on the grass. It is warm.'],
  noCard: [
    'Здесь нечем рисовать холмы: машина не умеет в трёх измерениях.',
    'There is nothing here to draw hills with: this machine has no three dimensions.',
  ],
  start: ['Лететь', 'Fly'],
  resume: ['Лететь дальше', 'Fly on'],
  left: ['Налево', 'Left'],
  right: ['Направо', 'Right'],
  up: ['Выше', 'Higher'],
  down: ['Ниже', 'Lower'],
  beat: ['Махать крыльями', 'Beat the wings'],
  brake: ['Тише', 'Slower'],
  hintFly: [
    'Мышь или стрелки ведут. Вниз быстрее, вверх медленнее. Левая кнопка или пробел машут крыльями, правая или Shift тормозят. Упасть нельзя.',
    'Mouse or arrows lead. Down is faster, up is slower. Left button or Space beats the wings, right button or Shift brakes. One cannot fall.',
  ],
  hintFrames: [
    'Esc, и посмотрите открытки: на обороте написано, где висят рамки. Почти написано.',
    'Press Esc and look at the postcards: on their backs it says where the frames are. Almost.',
  ],
  notFound: ['Ещё не снято', 'Not taken yet'],
  setWallpaper: ['На рабочий стол', 'To the desktop'],
  wallpaperSet: ['Теперь это за окнами', 'Now it lies behind the windows'],
  wallpaperTooLarge: ['На столе нет места для такой картинки', 'The desktop has no room for this picture'],
  noDesktop: ['Рабочего стола здесь нет. Зато есть холмы.', 'There is no desktop here. There are hills, though.'],
  notKept: [
    'Снято, но альбом не закрылся: на диске нет места.',
    'Taken, but the album does not close: the disk is full.',
  ],
  albumDone: ['Альбом полон. Солнце заметило.', 'The album is full. The sun has noticed.'],
} as const satisfies Record<string, TextPair>;
