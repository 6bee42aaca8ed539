import type { Setting } from '#kits/games/panels.ts';
import type { Settings } from '#kits/games/saves.ts';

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
  const number = (key: 'fov' | 'effects' | 'music' | 'mouse', label: string, from = 0, to = 10, step = 1): Setting => ({
    ...{ label, from, to, step, get: () => options.values[key] },
    set: (value: number) => {
      options.change({ [key]: value });
      (key === 'fov' ? seen : heard)();
    },
  });
  const flag = (key: 'dither' | 'bob' | 'invert' | 'hints', label: string): Setting => ({
    label,
    get: () => options.values[key],
    set: (value: boolean) => {
      options.change({ [key]: value });
      seen();
    },
  });
  return [
    {
      label: 'Чёткость',
      choices: { low: '200 строк', middle: '300 строк', high: '400 строк', best: '520 строк' },
      get: () => options.values.quality,
      set: (quality: string) => {
        options.change({ quality: quality as Quality });
        seen();
      },
    },
    number('fov', 'Угол зрения', 60, 100, 5),
    flag('dither', 'Зерно'),
    flag('bob', 'Качать головой'),
    number('effects', 'Звук'),
    number('music', 'Музыка'),
    number('mouse', 'Скорость мыши'),
    flag('invert', 'Мышь наоборот'),
    flag('hints', 'Подсказки клавиш'),
  ];
}
