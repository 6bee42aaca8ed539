/*
 * Joins the place tables into one and builds them one by one from a generator, so the caller sets
 * the pace and learns the share done.
 */
import type { Builder } from './builder.ts';
import { inland } from './places/inland.ts';
import { fen, north } from './places/north.ts';
import type { BuildPlace } from './places/place.ts';
import { shore } from './places/shore.ts';
import type { Terrain } from './terrain.ts';
import { wayside } from './wayside.ts';

/** Each place of the map, with what lies between them. */
export const PLACES: Readonly<Record<string, BuildPlace>> = { ...shore, ...inland, ...fen, ...north, wayside };

export function* buildPlaces(b: Builder, terrain: Terrain): Generator<number> {
  const all = Object.values(PLACES);
  for (const [at, build] of all.entries()) {
    build(b, terrain);
    // With four places this would give 0.25, 0.5, 0.75, 1.
    yield (at + 1) / all.length;
  }
}
