import { writeText } from '#lib/stored.ts';

/** The best score of each game of a disc, stored under the disc's prefix and the game's name. */
export class BestScores {
  private readonly prefix: string;
  /** What web storage has no room for counts as long as the machine is on. */
  private readonly refused = new Map<string, number>();

  constructor(prefix: string) {
    this.prefix = prefix;
  }

  of(game: string): number {
    return Math.max(this.refused.get(game) ?? 0, this.stored(game));
  }

  private stored(game: string): number {
    try {
      return Number.parseInt(localStorage.getItem(this.prefix + game) ?? '', 10) || 0;
    } catch {
      return 0;
    }
  }

  keep(game: string, score: number): void {
    if (writeText(this.prefix + game, String(score))) this.refused.delete(game);
    else this.refused.set(game, score);
  }
}
