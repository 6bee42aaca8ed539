import { isRecord } from '#lib/records.ts';
import { MAPS } from './maps.ts';
import type { GameState } from './state.ts';

/** Whether something read from outside is a journey that can go on. */
export const isGameState = (data: unknown): data is GameState =>
  isRecord(data) &&
  isRecord(data.roster) &&
  isRecord(data.inv) &&
  Array.isArray(data.party) &&
  typeof data.map === 'string' &&
  MAPS[data.map] !== undefined;
