/*
 * Fills a front with guards and capsules. The first ones are fixed and the same on each stage;
 * later ones come from letters in the tile map, which wake reads as the screen moves on, storing
 * in game.awake how far it got.
 */
import { nearColumn, wakeColumns } from '../../kit/camera.ts';
import { type Capsule, makeCapsule } from './capsules.ts';
import { type Enemy, makeEnemy } from './enemies.ts';
import type { JungleGuns } from './jungleguns.ts';

/** Every front begins with the same guards. */
export const firstEnemies = (): Enemy[] =>
  Array.from({ length: 12 }, (_, place) => ({
    ...makeEnemy(place % 3 === 0 ? 'turret' : 'soldier', 150 + 58 * place, place % 2 ? 156 : 124),
    fireTimer: 50 + ((17 * place) % 40),
  }));

export const firstCapsules = (): Capsule[] => [makeCapsule('S', 180, 70), makeCapsule('L', 410, 64)];

const enemies: Readonly<Record<string, Enemy['kind'] | undefined>> = {
  g: 'soldier',
  t: 'turret',
  m: 'mortar',
  d: 'drone',
};

/** Letters of the map come alive shortly before they are seen. */
export function wake(game: JungleGuns): void {
  game.awake = wakeColumns(game.tiles, game.awake, nearColumn(game.scrollX, 1), (letter, column, row) => {
    const [x, y] = [column * 16, row * 16 + game.top];
    const kind = enemies[letter];
    // A soldier is 24 pixels high and a tile 16, so 8 less puts its feet on the tile's lower edge.
    if (kind) game.enemies.push(makeEnemy(kind, x, y - 8));
    else if (letter === 'S' || letter === 'L' || letter === 'M' || letter === 'F')
      game.capsules.push(makeCapsule(letter, x, y));
  });
}
