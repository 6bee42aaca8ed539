/*
 * Builds a full fighter from its written form: the sheet is parsed into moves, the first costume
 * becomes the look, and his own dmgMul beats the balance table's.
 */
import type { FighterDef, Look } from '../rules/definition.ts';
import { readMoves } from '../rules/moves.ts';
import { balance } from './balance.ts';

type Written = Omit<FighterDef, 'moves' | 'compiled' | 'short' | 'look' | 'costumes'> & {
  /** His own moves, one a line. */
  sheet: string;
  costumes: readonly [Look, ...Look[]];
};

export function makeFighter({ sheet, ...def }: Written): FighterDef {
  return {
    dmgMul: balance[def.id] ?? 1,
    ...def,
    short: def.name.toUpperCase(),
    look: def.costumes[0],
    moves: readMoves(sheet),
    compiled: null,
  };
}
