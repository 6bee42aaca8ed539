import type { TextPair } from '#shell/texts.ts';
import type { MapDef } from '../rules/records.ts';
import { c01 } from './c01.ts';
import { hall } from './hall.ts';

export interface Chapter {
  map: string;
  title: TextPair;
  /** Its own music, in peace. */
  music: string;
}

/** The rows of the studio's atlas. */
export const chapters: readonly Chapter[] = [{ map: 'c01', title: ['Вахта', 'The Lodge'], music: 'lodge' }];

export const maps: Readonly<Record<string, () => MapDef>> = { hall, c01 };
