import { goldMax } from './character.ts';
import type { Game } from './types.ts';

export function stashGold({ char }: Game, sum: number): void {
  const moved = Math.max(0, Math.min(sum, char.gold));
  char.gold -= moved;
  char.stash.gold += moved;
}

export function withdrawGold({ char }: Game, sum: number): void {
  const moved = Math.max(0, Math.min(sum, char.stash.gold, goldMax(char) - char.gold));
  char.stash.gold -= moved;
  char.gold += moved;
}
