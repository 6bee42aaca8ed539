import { camps } from './talks/camps.ts';
import { fen } from './talks/fen.ts';
import { inland } from './talks/inland.ts';
import { ship } from './talks/ship.ts';
import { shore } from './talks/shore.ts';
import type { Tree } from './talks/speak.ts';
import { village } from './talks/village.ts';

/** Everybody who can be spoken to, by the `dialog` of his record. */
export const DIALOGS: Readonly<Record<string, Tree>> = { ...ship, ...shore, ...village, ...camps, ...fen, ...inland };
