import { settingRows } from '#kits/games/setting-rows.ts';
import { texts as t } from './texts.ts';
import type { UI } from './ui.ts';

/** The page of the options. */
export function showOptions(ui: UI): void {
  const { level, flag, choice } = settingRows(ui.settings, () => void ui.applySettings());
  const volume = { from: 0, to: 1, step: 0.1 };
  ui.panels.options(t.options, [
    level('sfx', t.sfx, volume),
    level('music', t.music, volume),
    level('mouse', t.mouse, { from: 1, to: 20 }),
    flag('invert', t.invert),
    level('brightness', t.brightness, { from: 0.6, to: 1.8, step: 0.1 }),
    level('gamma', t.gamma, { from: 0.7, to: 1.6, step: 0.05 }),
    level('contrast', t.contrast, { from: 0.8, to: 1.4, step: 0.05 }),
    level('fov', t.fov, { from: 80, to: 120, step: 5 }),
    choice('video', t.video, { 512: '512', 640: '640', 800: '800', 1024: '1024', full: t.full }),
    choice('filter', t.filter, { smooth: t.smooth, hard: t.hard }),
    ...(['alwaysRun', 'marks', 'brass', 'fps'] as const).map((name) => flag(name, t[name])),
  ]);
}
