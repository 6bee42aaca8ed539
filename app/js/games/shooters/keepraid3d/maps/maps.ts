import type { EpisodeMap } from '../rules/level.ts';
import { episode1 } from './episode-1.ts';
import { episode2 } from './episode-2.ts';
import { episode3 } from './episode-3.ts';
import { episode4 } from './episode-4.ts';
import { episode5 } from './episode-5.ts';
import { episode6 } from './episode-6.ts';

/** Six episodes of ten floors each: eight that follow one another, the boss, and the secret one. */
export const Maps: readonly EpisodeMap[] = [episode1, episode2, episode3, episode4, episode5, episode6];
