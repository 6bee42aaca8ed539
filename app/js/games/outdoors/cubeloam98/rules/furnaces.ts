import { BY_KEY, idOf } from './blocks.ts';
import { largest, stackOf } from './inventory.ts';
import { FUEL, SMELTING } from './recipes.ts';
import type { BlockEntity, World } from './world.ts';

/** Ticks until a thing is done. */
export const cookTime = 200;
type Furnace = Extract<BlockEntity, { type: 'furnace' }>;

/** A tick of one furnace: above what becomes something else, below the fuel, beside them what has become of it. */
function heat(furnace: Furnace): void {
  const { slots } = furnace;
  const [raw, fuel, done] = slots as [(typeof slots)[0], (typeof slots)[0], (typeof slots)[0]];
  const result = raw && SMELTING.get(raw.id);
  const hasRoom = !done || (done.id === result && done.count < largest(done.id));
  if (furnace.burn > 0) furnace.burn--;
  if (!result || !hasRoom) {
    furnace.cook = 0;
    return;
  }
  if (furnace.burn === 0 && fuel) {
    furnace.burn = furnace.burnMax = FUEL.get(fuel.id) ?? 0;
    if (furnace.burn > 0 && --fuel.count <= 0)
      slots[1] = fuel.id === idOf('lava_bucket') ? stackOf(idOf('bucket')) : null;
  }
  if (furnace.burn === 0) {
    furnace.cook = Math.max(0, furnace.cook - 2);
    return;
  }
  if (++furnace.cook < cookTime) return;
  furnace.cook = 0;
  if (done) done.count++;
  else slots[2] = stackOf(result);
  if (--raw.count <= 0) slots[0] = null;
}

/** They burn on while nobody is there; whoever comes back sees whether they still do. */
export function tickFurnaces(world: World, ticks = 1): void {
  const [cold, hot] = [BY_KEY.furnace!.id, BY_KEY.furnace_lit!.id];
  for (const [key, entity] of world.blockEntities) {
    if (entity.type !== 'furnace') continue;
    for (let tick = 0; tick < ticks; tick++) heat(entity);
    const [x, y, z] = key.split(',').map(Number) as [number, number, number];
    const id = world.getBlock(x, y, z);
    const wanted = entity.burn > 0 ? hot : cold;
    if (id !== wanted && (id === cold || id === hot)) world.setBlock(x, y, z, wanted, world.getMeta(x, y, z));
  }
}
