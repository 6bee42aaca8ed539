import { readingTime } from '#kits/games/bubbles.ts';
import { BANTER, REMARKS } from '../story/index.ts';
import type { Game } from './game.ts';

const every = 45;
/** Seconds for which words stay over somebody's head. */
export const timeToRead = readingTime(0.058, 3.4);

/** Over their heads, unless something else has come up meanwhile. */
function sayLater(game: Game, seconds: number, pid: string, line: string): void {
  const { area } = game;
  game.later(seconds, () => {
    const c = game.roster[pid];
    if (c && game.area === area && game.active.includes(pid) && !game.combat && game.mode === 'play') game.say(c, line);
  });
}

export function remarkOn(game: Game): void {
  const { area, duel } = game;
  if (!area || duel) return;
  const lines = REMARKS[area.id] ?? {};
  const fresh = game.active.filter((pid) => lines[pid] && !game.flags[`heard_${area.id}_${pid}`]);
  let begins = 2.5;
  for (const pid of fresh) {
    game.flags[`heard_${area.id}_${pid}`] = true;
    sayLater(game, begins, pid, lines[pid]!);
    begins += timeToRead(lines[pid]!) + 1;
  }
}

/** On a quiet way, two of them talk. */
export function chat(game: Game, dt: number): void {
  if (game.combat || game.duel || game.active.length < 3) return;
  game.chatT -= dt;
  if (game.chatT > 0) return;
  game.chatT = every;
  const isFresh = ([first, second]: readonly string[]) =>
    !game.flags[`chat_${first}_${second}`] && game.active.includes(first!) && game.active.includes(second!);
  const [first, second, ...lines] = BANTER.find(isFresh) ?? [];
  if (!first || !second) return;
  game.flags[`chat_${first}_${second}`] = true;
  let begins = 0;
  for (const [turn, line] of lines.entries()) {
    sayLater(game, begins, turn % 2 ? second : first, line);
    begins += timeToRead(line);
  }
}
