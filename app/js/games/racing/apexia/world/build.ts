import type { Stage } from '#lib/in-stages.ts';
import { buildBlocks } from './blocks.ts';
import { buildCity } from './city.ts';
import { buildFlora } from './flora.ts';
import { buildHouses } from './houses.ts';
import { buildJunctions } from './junctions.ts';
import { buildLandmarks } from './landmarks.ts';
import { buildNetwork } from './network.ts';
import { buildOutskirts } from './outskirts.ts';
import { buildRail } from './rail.ts';
import { buildTerrain, spreadDistricts } from './terrain.ts';
import type { World } from './world.ts';

const once = (act: () => void) =>
  function* () {
    act();
    yield 1;
  };

/** All of the city but its looks, in the only order that works: each step reads what the ones before it wrote. */
export const worldStages = (world: World): Stage[] => [
  [
    'land',
    2,
    once(() => {
      buildTerrain(world);
      spreadDistricts(world);
    }),
  ],
  ['streets', 4, once(() => buildNetwork(world))],
  [
    'junctions',
    2,
    once(() => {
      buildJunctions(world);
      buildBlocks(world);
    }),
  ],
  [
    'houses',
    5,
    function* () {
      buildRail(world);
      buildLandmarks(world);
      yield* buildHouses(world);
    },
  ],
  ['furniture', 6, () => buildCity(world)],
  ['flora', 2, once(() => buildFlora(world))],
  ['outskirts', 2, once(() => buildOutskirts(world))],
];
