/*
 * Fills both teams up to five seats, keeping those already taken and giving the open ones a
 * champion, a name and two spells.
 */
import { type Random, shuffled } from '#lib/random.ts';
import { CHAMP_ORDER, CHAMPS } from '../tables/champions.ts';
import { BOT_NAMES } from '../tables/chat.ts';
import type { Seat } from './game.ts';
import type { LaneName } from './types.ts';

const places: readonly (LaneName | 'jungle')[] = ['mid', 'top', 'jungle', 'bot', 'bot'];
const second = ['ignite', 'exhaust', 'heal', 'barrier', 'ghost', 'cleanse', 'teleport'];

/** Ten different champions, each where it feels at home as far as possible. `taken` are those that people have chosen. */
export function seatsFor(random: Random, taken: readonly Seat[] = []): Seat[] {
  const free = shuffled(
    random,
    CHAMP_ORDER.filter((id) => !taken.some(({ cid }) => cid === id)),
  );
  const names = shuffled(
    random,
    BOT_NAMES.map(([name]) => name),
  );
  const seats = [...taken];
  const open = [0, 1].flatMap((team) => {
    const left = [...places];
    // A seat without a lane counts as mid. If its lane is already gone, the first place left goes
    // instead: two mids on one team remove mid, then top.
    for (const seat of taken) if (seat.team === team) left.splice(Math.max(0, left.indexOf(seat.lane ?? 'mid')), 1);
    return left.map((lane) => ({ team, lane }));
  });
  // Neither side chooses first.
  for (const { team, lane } of shuffled(random, open)) {
    const best = free.findIndex((id) => CHAMPS[id]!.lanes[0] === lane);
    const fair = free.findIndex((id) => CHAMPS[id]!.lanes.includes(lane));
    // A champion whose first lane this is gets picked 60% of the time; otherwise the first who can
    // play it, or simply the first one free. Splicing keeps champions from repeating.
    const [cid] = free.splice(best >= 0 && random() < 0.6 ? best : Math.max(0, fair), 1);
    const other = second[Math.floor(random() * second.length)]!;
    const spells = lane === 'jungle' ? ['smite', other] : ['flash', other];
    seats.push({ cid: cid!, team, lane, name: names.pop() ?? cid!, spells });
  }
  return seats;
}
