import type { Handler, Script } from '../records.ts';
import { reach } from './deeds.ts';
import type { Game } from './game.ts';

export interface Recorded {
  /** What callers have left, oldest first; each is heard once. */
  messages: readonly Handler[];
  /** What the player says when there is no more. */
  none: Handler;
}

/** The bureau's answering machine, for `use`: one message at a time; after the last one `machineDone` is set. */
export const answeringMachine = ({ messages, none }: Recorded) =>
  function* (game: Game): Script {
    const n = game.count('machine') - 1;
    yield reach(game, 0.3);
    game.sfx('beep');
    yield 0.4;
    yield* game.exec(messages[n] ?? none, `machine.${n}`);
    if (n >= messages.length - 1) game.flags.machineDone = true;
  };
