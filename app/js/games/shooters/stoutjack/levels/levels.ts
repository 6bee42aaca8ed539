import type { Entry } from '../rules/records.ts';
import { court } from './court.ts';

/** In the order in which they are played. */
export const levels: readonly Entry[] = [court];
