import type { Model, State, Surroundings, Thing } from './blocks.ts';
import { decor } from './furniture/decor.ts';
import { devices } from './furniture/devices.ts';
import { outdoors } from './furniture/outdoors.ts';
import { seats } from './furniture/seats.ts';
import { tables } from './furniture/tables.ts';
import { col, type Geo } from './geo.ts';

/** Every piece of furniture by its key. +y is the side that whoever uses it faces. */
export const furniture: Readonly<Record<string, Model>> = { ...seats, ...tables, ...devices, ...decor, ...outdoors };

const fallBack = ['#8a6a4a', '#d8d0c0'];

/**
 * Adds a thing around the middle of its foot, in its own two colours, or in those of its kind. Gives the height that the
 * model declares, if it does. What has no model is a plain box.
 */
export function buildFurniture(
  g: Geo,
  thing: Thing,
  colours: readonly string[] = fallBack,
  surroundings: Surroundings = {},
): number | undefined {
  const colour = (at: number) => col(thing.col?.[at] ?? colours[at] ?? fallBack[at]!);
  const model = furniture[thing.t];
  if (!model) {
    g.block(-0.4, 0.4, -0.4, 0.4, 0, 0.8, colour(0));
    return 0.8;
  }
  const state: State = thing.st ?? {};
  const height = model(g, thing, colour(0), colour(1), state, surroundings);
  return typeof height === 'number' ? height : undefined;
}
