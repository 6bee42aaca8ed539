import { DIRS4 } from '../rules/directions.ts';
import type { Level } from '../rules/level.ts';

/** What a patient player finds on a floor. */
interface Reach {
  /** Open tiles he can stand on. */
  tiles: Set<number>;
  /** Exit types whose switch he can use. */
  exits: Set<number>;
  keys: [boolean, boolean];
  secrets: number;
}

function isOpen(level: Level, tile: number, keys: readonly boolean[]): boolean {
  const door = level.doors[level.doorAt[tile]!];
  const thing = level.statics[level.statAt[tile]!];
  return !level.solid[tile] && !(door?.lock && !keys[door.lock - 1]) && !thing?.block;
}

function flood(level: Level, keys: [boolean, boolean]): Reach {
  const { w, start, exitAt, statics } = level;
  const first = start.y * w + start.x;
  const reach: Reach = { tiles: new Set([first]), exits: new Set(), keys, secrets: 0 };
  for (const tile of reach.tiles) {
    for (const [dx, dy] of DIRS4) {
      const next = tile + dy * w + dx;
      if (exitAt[next]) reach.exits.add(exitAt[next]!);
      if (isOpen(level, next, keys)) reach.tiles.add(next); // A set goes on with what joins it.
    }
  }
  const found = (name: string) => statics.some(({ spr, x, y }) => spr === name && reach.tiles.has(y * w + x));
  const more: [boolean, boolean] = [keys[0] || found('key1'), keys[1] || found('key2')];
  return more[0] === keys[0] && more[1] === keys[1] ? reach : flood(level, more);
}

/** Slides a push-wall that can be reached as the game does; answers whether one moved. */
function pushOne(level: Level, { tiles, keys }: Reach): boolean {
  const { w, push, solid, wall, doorAt } = level;
  for (let tile = 0; tile < push.length; tile++) {
    if (!push[tile]) continue;
    for (const [dx, dy] of DIRS4) {
      const step = dy * w + dx;
      const isFree = (at: number) => doorAt[at] === -1 && isOpen(level, at, keys);
      if (!tiles.has(tile - step) || !isFree(tile + step)) continue;
      const end = isFree(tile + 2 * step) ? tile + 2 * step : tile + step;
      solid[end] = 1;
      wall[end] = wall[tile]!;
      push[tile] = solid[tile] = wall[tile] = 0;
      return true;
    }
  }
  return false;
}

/** Walks everywhere, takes all keys and, when allowed, pushes every wall that gives way. Changes the level. */
export function explore(level: Level, withSecrets = true): Reach {
  let secrets = 0;
  for (;;) {
    const reach = flood(level, [false, false]);
    if (withSecrets && pushOne(level, reach)) secrets++;
    else return { ...reach, secrets };
  }
}
