import type { Script } from '../records.ts';
import type { Game, SayOptions } from './game.ts';

const named = /^([a-zA-Z]\w*): /;
export const speakerOf = (line: string) => named.exec(line)?.[1];

/** In place of a talk with somebody who is away, one line about that. */
function alone(game: Game, said: readonly string[]): readonly string[] {
  const away = game.ep.away?.(game);
  if (!away || game.actors[away.who]?.room === game.roomId || !said.some((line) => speakerOf(line) === away.who))
    return said;
  return [away.said[(game.count(`away.${away.who}`) - 1) % away.said.length]!];
}

/** Says one line after the other: `plimb: Сыр!`, or without a name what the player says. */
export function* sayAll(game: Game, said: readonly string[], options?: SayOptions): Script {
  for (const line of alone(game, said)) {
    const who = speakerOf(line);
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
