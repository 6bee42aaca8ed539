import type { Script } from '../records.ts';
import { greet, type Visit } from './deeds.ts';
import type { Game } from './game.ts';

/**
 * For `enter`: what somebody who comes in hears, by room, the newest first and the first sight last. That one is said
 * before all others; what the story has overtaken is never said.
 */
export const arrivals = (rooms: Readonly<Record<string, readonly Visit[]>>) =>
  function* (g: Game): Script {
    const all = rooms[g.roomId] ?? [];
    const [first, later] = [all.slice(-1), all.slice(0, -1)];
    const said = later.findIndex(({ key }) => g.seen[key]);
    yield* greet(g, first.some(({ key }) => !g.seen[key]) ? first : said < 0 ? later : later.slice(0, said));
  };
