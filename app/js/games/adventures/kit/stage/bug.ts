import type { Handler, Script } from '../records.ts';
import type { Game } from './game.ts';

export type Tape = readonly (readonly [speaker: string, line: string])[];

interface Ears {
  /** What the sergeant may overhear, by the room in which he was last. */
  tapes: Readonly<Record<string, Tape>>;
  /** How he is asked for his report. */
  asks: readonly string[];
  /** What is said of him while there is none. */
  idle: Handler;
}

/** A bug that is a cockroach, and a sergeant. Scripts give him words as `roachvoice: …`. */
export const bug = ({ tapes, asks, idle }: Ears) => {
  const tapeOf = (id: string): Tape | undefined => (Object.hasOwn(tapes, id) ? tapes[id] : undefined);

  function* replay(game: Game, id: string): Script {
    for (const [speaker, text] of tapeOf(id) ?? [])
      yield game.say(null, text, { key: 'bugplay', color: game.colorOf(game.actors[speaker] ? speaker : 'roach') });
    yield game.line('roachvoice', 'Конец записи, сэр!');
  }

  return {
    replay,
    /** For the case's `dress`: he remembers where he has been. */
    listen({ flags, roomId, inv }: Game): void {
      if (inv.includes('bug') && tapeOf(roomId)) flags.bugRec = roomId;
    },
    *look(game: Game): Script {
      const id = String(game.flags.bugRec ?? '');
      if (tapeOf(id)) {
        yield game.say(game.player, game.rng.pick(asks));
        yield* replay(game, id);
      } else yield* game.exec(idle, 'bug.idle');
    },
  };
};
