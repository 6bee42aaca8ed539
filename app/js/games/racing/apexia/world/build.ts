import type { Stage } from '#lib/in-stages.ts';
import { buildBlocks } from './blocks.ts';
import { buildCity } from './city.ts';
import { buildFestival, buildGrounds } from './festival.ts';
import { buildFlora } from './flora.ts';
import { buildHouses } from './houses.ts';
import { buildJunctions } from './junctions.ts';
import { buildLandmarks } from './landmarks.ts';
import { buildNetwork } from './network.ts';
import { buildOutskirts } from './outskirts.ts';
import { buildRail } from './rail.ts';
import { buildTerrain, spreadDistricts } from './terrain.ts';
import type { World } from './world.ts';

/** All of the city but its looks, in the only order that works: each step reads what the ones before it wrote. */
export const worldStages = (world: World): Stage[] => [
  [
    'land',
    2,
    function* () {
      yield* buildTerrain(world);
      spreadDistricts(world);
    },
  ],
  ['streets', 4, () => buildNetwork(world)],
  [
    'junctions',
    2,
    function* () {
      yield* buildJunctions(world);
      buildBlocks(world);
    },
  ],
  [
    'houses',
    6,
    function* () {
      buildRail(world);
      buildLandmarks(world);
      yield 0.05;
      yield* buildHouses(world);
    },
  ],
  ['grounds', 0.5, () => buildGrounds(world)],
  ['furniture', 6, () => buildCity(world)],
  ['festival', 0.5, () => buildFestival(world)],
  ['flora', 1.5, () => buildFlora(world)],
  ['outskirts', 1.5, () => buildOutskirts(world)],
];
