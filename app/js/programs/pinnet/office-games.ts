import { ownValue } from '#lib/records.ts';

/** Where the games of the first office disc stand on the page. */
const officeGames: Readonly<Record<string, string>> = {
  snake3d: 'appOgSnake3d',
  brickwen: 'appOgBrickwen',
  rush: 'appOgRush',
  hunt: 'appOgHunt',
  gems: 'appOgGems',
  beadrow: 'appOgPebblerun',
  fallgrid: 'appOgFallgrid',
  chairs: 'appOgChairs',
};

interface OfficeGame {
  toggleBossKey?(): unknown;
  /** None while it is closed. */
  win?: object | null;
  gameState?: string;
}

export function officeGame(id: string): OfficeGame | undefined {
  const name = ownValue(officeGames, id);
  return name ? (window as unknown as Record<string, OfficeGame | undefined>)[name] : undefined;
}
