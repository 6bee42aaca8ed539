/** What the studio's rune forge and the assistant read of the game; it loads without it. */
import type { Duskmire2Neighbour } from '#shell/neighbours/duskmire2.ts';
import { statLines, statText } from '../rules/stats.ts';
import { BASES, RUNE_IDS } from './bases.ts';
import { RUNEWORDS } from './runes.ts';

const RUNES = RUNE_IDS.map((id) => {
  const { rune, name, qlvl, sw, sa, ss } = BASES[id]!;
  return [rune!, name.replace('Руна ', ''), qlvl, sw!, sa!, ss!] as const;
});

export const published: Duskmire2Neighbour = { RUNES, RUNEWORDS, statText, statLines };
