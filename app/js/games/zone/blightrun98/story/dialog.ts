import type { Game } from '../rules/game.ts';
import type { Actor } from '../rules/records.ts';

/** Russian, a bar, English. */
export type Says = string | ((game: Game, actor: Actor) => string);

export interface Reply {
  text: string;
  /** The page that follows; `TRADE` opens the counter, and without one the talk ends. */
  to?: string;
  when?(game: Game, actor: Actor): boolean;
  once?: boolean;
  act?(game: Game, actor: Actor): void;
}
export type Page = readonly [says: Says, ...replies: Reply[]];
export interface Dialog {
  start(game: Game, actor: Actor): string;
  nodes: Readonly<Record<string, Page>>;
}

export const reply = (text: string, to?: string, more: Omit<Reply, 'text' | 'to'> = {}): Reply => ({
  text,
  ...(to && { to }),
  ...more,
});
