import type { Script } from '../records.ts';
import type { Game } from './game.ts';
import { sayAll, speakerOf } from './lines.ts';

const isFree = (g: Game): boolean =>
  !g.busy && !g.dialog && !g.closeup && !g.invOpen && g.mode === 'room' && !g.speech.length;

/** Nobody talks from behind the edge of the picture: they wait until the player comes by. */
const isSeen = (g: Game, talk: readonly string[]): boolean =>
  talk.every((line) => {
    const speaker = g.actors[speakerOf(line) ?? g.player];
    return speaker?.room !== g.roomId || g.isInPicture(speaker);
  });

/**
 * For `ambient`: what those present say to each other when nobody asks, each talk once. Whoever does something meanwhile
 * interrupts them. `said` may name another list as the story goes on; each is remembered by its `key`.
 */
export const chatter = (said: (game: Game) => { key: string; talks: readonly (readonly string[])[] }, pause = 21) =>
  function* (g: Game): Script {
    for (;;) {
      yield pause;
      const { key, talks } = said(g);
      const talk = talks[g.seen[`chatter.${key}`] ?? 0];
      if (!talk || !isFree(g) || !isSeen(g, talk)) continue;
      g.count(`chatter.${key}`);
      for (const line of talk) {
        if (!isFree(g)) break;
        yield* sayAll(g, [line]);
      }
    }
  };
