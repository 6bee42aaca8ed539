import { worldStages } from '../world/build.ts';
import { World } from '../world/world.ts';

export function buildRiga(): World {
  const world = new World();
  for (const { steps } of worldStages(world)) for (const _ of steps()) void _;
  return world;
}
let city: World | undefined;
/** Built once for all who drive in it without a page. */
export const riga = (): World => (city ??= buildRiga());
