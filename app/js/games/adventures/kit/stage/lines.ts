import type { Script } from '../records.ts';
import type { Game, SayOptions } from './game.ts';

const named = /^([a-zA-Z]\w*): /;

/** Says one line after the other: `plimb: Сыр!`, or without a name what the player says. */
export function* sayAll(game: Game, said: readonly string[], options?: SayOptions): Script {
  for (const line of said) {
    const who = named.exec(line)?.[1];
    yield game.line(who ?? game.player, who ? line.slice(who.length + 2) : line, options);
  }
}

/**
 * A talk, one line after the other. `plimb: Сыр!` is said by that actor, or by a voice of that name when nobody of it is
 * there; a line without a name is the player's.
 */
export const lines = (parts: TemplateStringsArray, ...values: unknown[]) => {
  const said = String.raw({ raw: parts }, ...values)
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);
  return (game: Game, options?: SayOptions) => sayAll(game, said, options);
};
