import { gameManager } from '#shell/catalogue.ts';
import type { Duskmire2Neighbour } from '#shell/neighbours/duskmire2.ts';

/** While the game is installed, its runes lie on the page for whoever asks: `app.ts` begins it with the desktop. */
export function lendForge(): void {
  const isHere = () => gameManager.isInstalled('duskmire2');
  let tables: Duskmire2Neighbour | undefined;
  const load = async () => {
    tables = (await import('./tables/published.ts')).published;
  };
  if (isHere()) void load();
  Object.defineProperty(window, 'Duskmire2', {
    configurable: true,
    get: () => {
      if (!isHere()) return undefined;
      if (!tables) void load(); // Installed a moment ago: whoever looks again sees them.
      return tables;
    },
  });
}
