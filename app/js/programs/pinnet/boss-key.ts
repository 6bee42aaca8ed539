import { demoRenames } from '#shell/catalogue/known-games.ts';
import { gameManager } from '#shell/catalogue.ts';
import { winManager } from '#shell/windows.ts';
import type { AppPinnet } from './pinnet.ts';

/** Windows of games, whatever the catalogue says. */
const gameWindows = [
  'app_keepraid3d',
  'app_blightrun',
  'app_resonant',
  'app_wastrel2',
  'app_tarmak',
  'app_neon_racer',
  'app_hockey',
  'app_minesweeper',
  'app_solitaire',
  'app_pinball',
  'app_freecell',
  'app_hearts',
  'app_greenmere',
  'app_verbix_quest',
];

/** A game may open further windows under its own id, a line and a name. */
export const belongsTo = (id: string, owner: string): boolean => id === owner || id.startsWith(`${owner}_`);

export function isGameWindow(id: string): boolean {
  if (id.startsWith('og2_')) return id !== 'og2_launcher';
  if (id.startsWith('app_og_')) return true;
  if (gameWindows.some((game) => belongsTo(id, game))) return true;
  return gameIds().some((game) => belongsTo(id, `app_${game}`));
}

/** Saved machines may still open a renamed game under its old id. */
function gameIds(): string[] {
  const games = Object.values(gameManager.catalog).filter(({ isApp }) => !isApp);
  return [...games.map(({ id }) => id), ...Object.keys(demoRenames)];
}

/** Hides the games behind the spreadsheet. */
export function triggerBossKey(pinnet: AppPinnet): void {
  let hidden = 0;
  for (const { id, isMinimized } of [...winManager.windows.values()]) {
    if (isMinimized || !isGameWindow(id)) continue;
    winManager.minimizeWindow(id);
    hidden++;
  }
  window.appCellwright?.open?.();
  pinnet.setAccessory('boss-sign', false);
  pinnet.speak(
    `🤫 <strong>Шеф идет!</strong><br>Я свернул ${hidden} игровых окон и открыл отчет в Cellwright. Вы выглядите как самый усердный работник года!`,
    [{ text: '• Спас мою карьеру!' }],
    '💼',
    8000,
  );
}
