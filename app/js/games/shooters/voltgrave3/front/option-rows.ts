import type { Setting } from '#kits/games/panels.ts';
import { texts as t } from './texts.ts';
import type { UI } from './ui.ts';

/** The page of the options. */
export function showOptions(ui: UI): void {
  const o = () => ui.o;
  const level = (
    key: 'sfx' | 'music' | 'brightness' | 'gamma' | 'contrast' | 'mouse' | 'fov',
    from: number,
    to: number,
    step: number,
  ): Setting => ({
    label: t[key],
    from,
    to,
    step,
    get: () => o()[key],
    set: (value: number) => ui.change({ [key]: value }),
  });
  const flag = (key: 'marks' | 'brass' | 'alwaysRun' | 'invert' | 'fps'): Setting => ({
    label: t[key],
    get: () => o()[key],
    set: (value: boolean) => ui.change({ [key]: value }),
  });
  ui.panels.options(t.options, [
    level('sfx', 0, 1, 0.05),
    level('music', 0, 1, 0.05),
    level('mouse', 1, 20, 1),
    level('fov', 80, 120, 5),
    level('brightness', 0.6, 1.8, 0.1),
    level('gamma', 0.7, 1.6, 0.05),
    level('contrast', 0.8, 1.4, 0.05),
    {
      label: t.video,
      choices: { 512: '512', 640: '640', 800: '800', 1024: '1024', full: t.full },
      get: () => o().video,
      set: (value: string) => ui.change({ video: value as typeof ui.o.video }),
    },
    {
      label: t.filter,
      choices: { smooth: t.smooth, hard: t.hard },
      get: () => o().filter,
      set: (value: string) => ui.change({ filter: value as 'smooth' | 'hard' }),
    },
    ...(['alwaysRun', 'invert', 'marks', 'brass', 'fps'] as const).map(flag),
  ]);
}
