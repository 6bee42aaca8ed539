import { isSlowMachine } from '#lib/gpu/renderer.ts';
import type { Setting } from './panels.ts';
import type { Settings } from './saves.ts';
import type { Line } from './words.ts';

type Resolution = 'low' | 'middle' | 'high' | 'full';

/** The share of the screen's pixels that is drawn. */
export const RES: Readonly<Record<Resolution, number>> = { low: 0.5, middle: 0.75, high: 1, full: 1.25 };

/** What a player of a three-dimensional game can set; levels go from 0 to 10. */
export const shooterDefaults = {
  ...{ effects: 8, music: 6, mouse: 5, light: 5, invert: false, voices: true },
  ...{ res: 'middle' as Resolution, shadows: !isSlowMachine() },
};

/** The rows for `panels.options`. `heard` and `seen` are called when sound or picture have to follow. */
export function shooterSettings(
  options: Settings<typeof shooterDefaults>,
  { heard, seen }: { heard(): void; seen(): void },
): Setting[] {
  const level = (key: 'effects' | 'music' | 'mouse' | 'light', label: Line): Setting => ({
    ...{ label, from: 0, to: 10, get: () => options.values[key] },
    set: (value: number) => {
      options.change({ [key]: value });
      heard();
    },
  });
  const flag = (key: 'invert' | 'voices' | 'shadows', label: Line): Setting => ({
    label,
    get: () => options.values[key],
    set: (value: boolean) => void options.change({ [key]: value }),
  });
  return [
    level('effects', ['Звук', 'Sound']),
    level('music', ['Музыка', 'Music']),
    level('mouse', ['Скорость мыши', 'Mouse speed']),
    level('light', ['Яркость', 'Brightness']),
    {
      label: ['Разрешение', 'Resolution'],
      choices: {
        low: ['Низкое', 'Low'],
        middle: ['Среднее', 'Medium'],
        high: ['Высокое', 'High'],
        full: ['Полное', 'Full'],
      },
      get: () => options.values.res,
      set: (res: string) => {
        options.change({ res: res as Resolution });
        seen();
      },
    },
    flag('shadows', ['Тени', 'Shadows']),
    flag('voices', ['Голоса', 'Voices']),
    flag('invert', ['Мышь наоборот', 'Invert the mouse']),
  ];
}
