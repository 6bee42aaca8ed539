import { isSlowMachine } from '#lib/gpu/renderer.ts';
import type { Setting } from './panels.ts';
import type { Settings } from './saves.ts';
import { settingRows } from './setting-rows.ts';

type Resolution = 'low' | 'middle' | 'high' | 'full';

/** The share of the screen's pixels that is drawn. */
export const RES: Readonly<Record<Resolution, number>> = { low: 0.5, middle: 0.75, high: 1, full: 1.25 };
/** More columns than this are drawn on no screen, unless a game says otherwise. */
const most = 1600;

/** What a player of a three-dimensional game can set; levels go from 0 to 10. */
export const shooterDefaults = {
  effects: 8,
  music: 6,
  mouse: 5,
  light: 5,
  invert: false,
  voices: true,
  res: 'middle' as Resolution,
  shadows: !isSlowMachine(),
};

type Options = Settings<typeof shooterDefaults>;

/** For the game's sound card. */
export const volumesOf = ({ values: { effects, music } }: Options) => ({ effects: effects / 10, music: music / 10 });

/** For its `Stage`, and for `show` when the player has chosen another resolution. */
export function pictureOf({ values: { res } }: Options, widest = most) {
  const quality = RES[res] ?? 0.75;
  return { quality, widest: isSlowMachine() ? 560 : widest, isHard: quality < 0.6 };
}

/** The rows for `panels.options`. `heard` and `seen` are called when sound or picture have to follow. */
export function shooterSettings(options: Options, { heard, seen }: { heard(): void; seen(): void }): Setting[] {
  const sound = settingRows(options, heard);
  const picture = settingRows(options, seen);
  return [
    sound.level('effects', ['Звук', 'Sound']),
    sound.level('music', ['Музыка', 'Music']),
    sound.level('mouse', ['Скорость мыши', 'Mouse speed']),
    sound.flag('invert', ['Мышь наоборот', 'Invert the mouse']),
    sound.level('light', ['Яркость', 'Brightness']),
    picture.choice('res', ['Разрешение', 'Resolution'], {
      low: ['Низкое', 'Low'],
      middle: ['Среднее', 'Medium'],
      high: ['Высокое', 'High'],
      full: ['Полное', 'Full'],
    }),
    sound.flag('shadows', ['Тени', 'Shadows']),
    sound.flag('voices', ['Голоса', 'Voices']),
  ];
}
