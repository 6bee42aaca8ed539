import type { Setting } from '#kits/games/panels.ts';
import type { Settings } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';

/** Lines of the picture. */
export const QUALITY = { low: 200, middle: 300, high: 400, best: 520 } as const;
export type Quality = keyof typeof QUALITY;

export const defaults = {
  quality: 'middle' as Quality,
  dither: true,
  bob: true,
  /** Degrees across. */
  fov: 75,
  /** Levels from 0 to 10. */
  effects: 8,
  music: 6,
  mouse: 5,
  invert: false,
  hints: true,
};
export type Options = typeof defaults;

/** The rows of the options page. `seen` is called when the picture has to follow, `heard` for the sound. */
export function optionRows(options: Settings<Options>, seen: () => void, heard: () => void): Setting[] {
  const sound = settingRows(options, heard);
  const picture = settingRows(options, seen);
  return [
    sound.level('effects', 'Звук'),
    sound.level('music', 'Музыка'),
    sound.level('mouse', 'Скорость мыши'),
    sound.flag('invert', 'Мышь наоборот'),
    picture.choice('quality', 'Чёткость', {
      low: '200 строк',
      middle: '300 строк',
      high: '400 строк',
      best: '520 строк',
    }),
    picture.level('fov', 'Угол зрения', { from: 60, to: 100, step: 5 }),
    picture.flag('dither', 'Зерно'),
    picture.flag('bob', 'Качать головой'),
    picture.flag('hints', 'Подсказки клавиш'),
  ];
}
