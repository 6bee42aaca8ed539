import type { Game } from './game.ts';
import { countItem } from './goods.ts';
import type { Door } from './types.ts';
import { dist } from './ways.ts';

export const inside = ({ area }: Game, x: number, z: number): boolean =>
  area !== null && x >= 0 && z >= 0 && x < area.w && z < area.h;
export const tileAt = (game: Game, x: number, z: number): string =>
  inside(game, x, z) ? game.area!.tiles[z * game.area!.w + x]! : '#';
export const baseWalk = (game: Game, x: number, z: number): boolean =>
  inside(game, x, z) && game.area!.walk[z * game.area!.w + x] === 1;
export const doorAt = (game: Game, x: number, z: number): Door | undefined =>
  inside(game, x, z) ? game.area!.doorIdx.get(z * game.area!.w + x) : undefined;
/** Ways lead through doors that open by themselves, and round mines that are known. */
export function pathWalk(game: Game, x: number, z: number): boolean {
  if (!baseWalk(game, x, z) || game.area!.mined.has(z * game.area!.w + x)) return false;
  const door = doorAt(game, x, z);
  return !door || door.open || !door.locked || hasKey(game, door);
}
export function solid(game: Game, x: number, z: number): boolean {
  if (!baseWalk(game, x, z)) return true;
  const door = doorAt(game, x, z);
  return door !== undefined && !door.open;
}
/** A short cut never leads past the edge of a door. */
export const solidForPath = (game: Game, x: number, z: number): boolean => doorAt(game, x, z) !== undefined;

export function los(game: Game, x: number, z: number, toX: number, toZ: number): boolean {
  const { area } = game;
  if (!area) return false;
  const count = Math.ceil(dist(x, z, toX, toZ) * 2.5);
  for (let at = 1; at < count; at++) {
    const [cx, cz] = [Math.floor(x + ((toX - x) * at) / count), Math.floor(z + ((toZ - z) * at) / count)];
    if (!inside(game, cx, cz) || area.opaque[cz * area.w + cx]) return false;
    const door = area.doorIdx.get(cz * area.w + cx);
    if (door && !door.open) return false;
  }
  return true;
}
export const hasKey = (game: Game, { keyItem }: Door): boolean => keyItem !== null && countItem(game, keyItem) > 0;
