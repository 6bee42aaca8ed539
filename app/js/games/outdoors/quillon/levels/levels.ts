import type { LevelDef } from '../rules/records.ts';
import { meadow } from './meadow.ts';
import { mountain } from './mountain.ts';
import { neon } from './neon.ts';
import { site } from './site.ts';

/** In the order of the map. */
export const levels: readonly LevelDef[] = [...meadow, ...mountain, ...site, ...neon];
