/*
 * Makes the land in three weighted stages, yielding the share done, and returns it as plain data.
 * Each stage needs what the one before it assigned, so their order is fixed; landOf later builds
 * the Terrain and Flora objects around that data.
 */
import { handOver } from '#lib/aside.ts';
import { inStages } from '#lib/in-stages.ts';
import { Flora, plant, type Wood } from './flora.ts';
import { type Grids, type Ground, shape, Terrain } from './terrain.ts';

export interface Land {
  grids: Grids;
  wood: Wood;
  ground: Ground;
}

/** Shapes the land, plants it and covers its ground, and tells how far it is. */
export function* makeLand(): Generator<number, Land> {
  let grids: Grids | undefined;
  let wood: Wood | undefined;
  let T: Terrain | undefined;
  const stages = inStages([
    {
      name: 'land',
      weight: 5,
      *steps() {
        grids = yield* shape();
        T = new Terrain(grids);
      },
    },
    {
      name: 'woods',
      weight: 5,
      *steps() {
        wood = yield* plant(T!);
      },
    },
    {
      name: 'ground',
      weight: 2,
      *steps() {
        yield 0;
        T!.ground();
      },
    },
  ]);
  for (const { share } of stages) yield share;
  const made: Land = { grids: grids!, wood: wood!, ground: T!.ground() };
  const { trees, under } = made.wood;
  // Gathers the typed arrays whose buffers go to handOver. A field of trees or under must be a
  // Float32Array, a Uint8Array or an object with start and list; another shape would put undefined
  // here and fail below.
  const arrays = [
    ...Object.values(made.grids),
    ...[trees, under].flatMap((part) =>
      Object.values(part).flatMap((one) =>
        one instanceof Float32Array || one instanceof Uint8Array ? [one] : [one.start, one.list],
      ),
    ),
    made.ground.weights,
    made.ground.aux,
  ];
  return handOver(
    made,
    arrays.map(({ buffer }) => buffer),
  );
}

export const landOf = ({ grids, wood, ground }: Land): { T: Terrain; F: Flora } => ({
  T: new Terrain(grids, ground),
  F: new Flora(wood),
});
