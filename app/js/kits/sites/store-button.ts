import { gameManager } from '#shell/catalogue.ts';

type StoreRoad = 'launch' | 'cd' | 'store';

/** Where the button of a game or program leads: it runs when installed, else to its demo on the disc, else to the store. */
export function storeRoad(id: string): StoreRoad | undefined {
  if (!gameManager.getGame(id)?.launch) return undefined; // Nobody sells what does not exist.
  if (gameManager.isInstalled(id)) return 'launch';
  return gameManager.isCdDemo(id) ? 'cd' : 'store';
}

/** Goes that way; answers it, or nothing for an id that the catalogue lacks. */
export function takeStoreRoad(id: string): StoreRoad | undefined {
  const road = storeRoad(id);
  if (road === 'launch') gameManager.getGame(id)?.launch?.();
  if (road === 'cd') gameManager.showOnCd(id);
  if (road === 'store') gameManager.showInGantry(id);
  return road;
}
