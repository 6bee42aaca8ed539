/*
 * Lists the builders of a world as named, weighted stages that all write into the one World handed
 * in. No builder runs while the list is made; each starts when its stage's steps are called.
 * Grounds come before furniture because they mark the occupancy that parking lots and trees test,
 * and festival comes after it because posters look for the shelters and crossings placed there.
 */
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
  {
    name: 'land',
    weight: 2,
    *steps() {
      yield* buildTerrain(world);
      spreadDistricts(world);
    },
  },
  { name: 'streets', weight: 4, steps: () => buildNetwork(world) },
  {
    name: 'junctions',
    weight: 2,
    *steps() {
      yield* buildJunctions(world);
      buildBlocks(world);
    },
  },
  {
    name: 'houses',
    weight: 6,
    *steps() {
      buildRail(world);
      buildLandmarks(world);
      // Rail and landmarks run without a pause, so this is the first point where the stage gives
      // back control.
      yield 0.05;
      yield* buildHouses(world);
    },
  },
  { name: 'grounds', weight: 0.5, steps: () => buildGrounds(world) },
  { name: 'furniture', weight: 6, steps: () => buildCity(world) },
  { name: 'festival', weight: 0.5, steps: () => buildFestival(world) },
  { name: 'flora', weight: 1.5, steps: () => buildFlora(world) },
  { name: 'outskirts', weight: 1.5, steps: () => buildOutskirts(world) },
];
