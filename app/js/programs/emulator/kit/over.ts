import type { Brush } from './cartridge.ts';
import { write } from './write.ts';

/** How long one may think about going on. */
export const overSteps = 600;

/** The end of the game, or the question whether it is one. */
export function paintOver(context: Brush, y: number, credits: number, timer: number): void {
  const style = { align: 'centre', edge: '#101010' } as const;
  write(context, 'GAME OVER', 128, y, '#f83800', style);
  if (credits === 0) return;
  const left = Math.max(0, Math.ceil((overSteps - timer) / 60) - 1);
  write(context, `CONTINUE? ${left}`, 128, y + 18, '#fcfcfc', style);
  write(context, `START ×${credits}`, 128, y + 31, '#fcd848', style);
}

/** Pays for going on after the last life; the score begins anew. Answers whether there was a credit left. */
export function payCredit(game: { credits: number; score: number }): boolean {
  if (game.credits === 0) return false;
  game.credits--;
  game.score = 0;
  return true;
}
