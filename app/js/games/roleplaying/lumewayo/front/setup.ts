/*
 * Draws the panel at the top right that starts the room again with another path, level or race.
 * Each button gives `ui.newWorld` just the one choice it changes, and those matching `ui.setup`
 * are lit.
 */
import { PATH_IDS, PATHS, RACE_IDS, RACES } from '../tables/paths.ts';
import type { UI } from '../ui.ts';
import { TITLE } from './texts.ts';

/** The panel of the room in which anything can be tried. */
export function drawSetup(ui: UI): void {
  const { hud, setup } = ui;
  const x = hud.w - 240;
  hud.panel(x, 10, 230, 112);
  hud.text(`${TITLE}. Этап 2: графика`, x + 10, 16, '#f0d890', { bold: true });
  for (const [at, path] of PATH_IDS.entries())
    hud.button(x + 8 + at * 72, 34, 70, 20, PATHS[path].name, setup.path === path, () => ui.newWorld({ path }));
  // The sixth button ends at 8 + 180 + 34 = 222, inside the 230 of the panel.
  for (const [at, level] of [1, 2, 4, 6, 8, 10].entries())
    hud.button(x + 8 + at * 36, 58, 34, 20, String(level), setup.level === level, () => ui.newWorld({ level }));
  for (const [at, race] of RACE_IDS.entries())
    hud.button(x + 8 + at * 108, 82, 106, 20, RACES[race].name, setup.race === race, () => ui.newWorld({ race }));
  hud.button(x, 126, 230, 20, 'Начать комнату заново', false, () => ui.newWorld());
}
