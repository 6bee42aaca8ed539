import type { GameMap } from '../rules/records.ts';
import { gatehouse } from './gatehouse.ts';

/** In the order in which one comes through them. */
export const MAPS: readonly GameMap[] = [gatehouse];
