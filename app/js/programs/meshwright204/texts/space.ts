import type { Text } from '../data/types.ts';

export interface TextSpace {
  text: Text | null;
  /** 0 for the small font, 1 for the large one. */
  font: 0 | 1;
  /** The first line and column that are shown, and how many lines there is room for. */
  top: number;
  left: number;
  rows?: number;
}

/** Lines shown where nothing has been drawn yet. */
export const ROWS = 20;
export const fonts = ['screen12', 'screen15'] as const;
