import { buildElves } from './elves.ts';
import { buildFort } from './fort.ts';
import { buildPalace } from './palace.ts';
import { buildTown } from './town.ts';
import { buildWilds } from './wilds.ts';
import type { World } from './world.ts';

/** Every place with its buildings, chests, beds, signs and posts. */
export function buildAll(W: World): void {
  buildTown(W);
  buildElves(W);
  buildPalace(W);
  buildFort(W);
  buildWilds(W);
}
