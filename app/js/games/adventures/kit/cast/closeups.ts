import type { CloseupPainter } from '../records.ts';

/** Pictures that fill the screen in several cases, by kind. */
export const closeups: Readonly<Record<string, CloseupPainter>> = {};
