// Rivals and the ladder.
import { advanceContract, awardXp } from './growth.ts';
import type { GameState, Order, Standing } from './records.ts';
import { addEvent, nextRandom, oneOf } from './state.ts';
import { LADDER_EXTRA, RIVALS } from './tables/people.ts';

/**
 * isPlayer is set on the hero's own row, and rivalId on the rows made from RIVALS.
 */
export interface LadderRow extends Standing {
  handle: string;
  city: string;
  orderId: Order;
  level: number;
  isPlayer?: boolean;
  rivalId?: string;
}

/**
 * The standing in the state goes before the one in the table. The answer is a new object, so play
 * can change it without touching either; callers must write it back to state.rivals.
 */
const standingOf = ({ rivals }: GameState, id: string): Standing => {
  const { rating, wins, losses } = rivals[id] ?? RIVALS.find((rival) => rival.id === id)!;
  return { rating, wins, losses };
};

/**
 * The array is new, so sorting it moves nothing in the tables. The sort is stable: at equal
 * ratings the hero stands above the others.
 */
export function ladder(state: GameState): LadderRow[] {
  const { handle, orderId, level, rating, arenaWins: wins, arenaLosses: losses } = state.hero;
  return [
    { handle, city: 'ваш модем', orderId, level, rating, wins, losses, isPlayer: true },
    ...RIVALS.map((rival) => ({
      handle: rival.handle,
      city: rival.realCity,
      orderId: rival.orderId,
      level: rival.level,
      ...standingOf(state, rival.id),
      rivalId: rival.id,
    })),
    ...LADDER_EXTRA,
  ].sort((one, other) => other.rating - one.rating);
}

/** How many points change hands: more, the less anybody had expected it. */
const stake = (winner: number, loser: number): number => Math.round(28 / (1 + 10 ** ((winner - loser) / 400)));

/**
 * Changes both standings in place, and the sum of the two ratings stays the same. Equal ratings
 * move 28 / 2 = 14 points; a winner who was 400 ahead gets 3, one who was 400 behind gets 25.
 */
function play(winner: Standing, loser: Standing): number {
  const points = Math.max(1, stake(winner.rating, loser.rating));
  winner.rating += points;
  loser.rating -= points;
  winner.wins++;
  loser.losses++;
  return points;
}

/** The end of a duel; answers what the two have to say about it. */
export function settleDuel(state: GameState, hasWon: boolean): string {
  const { hero, combat } = state;
  const rival = RIVALS.find(({ id }) => id === combat!.foeId)!;
  const theirs = standingOf(state, rival.id);
  const own = { rating: hero.rating, wins: hero.arenaWins, losses: hero.arenaLosses };
  // Must be read before play changes the ratings. An equal rival counts as stronger too, and
  // beating him brings a token.
  const isStronger = theirs.rating >= own.rating;
  const points = hasWon ? play(own, theirs) : play(theirs, own);
  state.rivals[rival.id] = theirs;
  Object.assign(hero, { rating: own.rating, arenaWins: own.wins, arenaLosses: own.losses });
  if (!hasWon) return `${rival.handle}: «${rival.won}» Рейтинг: −${points}.`;
  advanceContract(state, 'arena', rival.id);
  if (isStronger) hero.tokens++;
  // A rival of level 3 brings 10 + 18 = 28.
  const xp = 10 + rival.level * 6;
  const isHigher = awardXp(state, xp);
  addEvent(state, `${hero.handle} победил на арене: ${rival.handle}.`);
  const gains = `Рейтинг: +${points}. Опыт: ${xp}.${isStronger ? ' Жетон арены!!!' : ''}${isHigher ? ' Новый уровень!!!' : ''}`;
  return `${rival.handle}: «${rival.lost}» ${gains}`;
}

/** While the hero is on the road, two others meet. */
export function rivalsPlay(state: GameState): void {
  const one = oneOf(state, RIVALS);
  // The first one is filtered out, so nobody meets himself.
  const other = oneOf(
    state,
    RIVALS.filter((rival) => rival !== one),
  );
  const [a, b] = [standingOf(state, one.id), standingOf(state, other.id)];
  // The chance follows the gap in rating: equal rivals have 0.5 each, and one who is 200 ahead
  // wins about 76 times in 100.
  const isFirst = nextRandom(state) < 1 / (1 + 10 ** ((b.rating - a.rating) / 400));
  if (isFirst) play(a, b);
  else play(b, a);
  state.rivals[one.id] = a;
  state.rivals[other.id] = b;
  const [winner, loser] = isFirst ? [one, other] : [other, one];
  addEvent(state, `Арена: ${winner.handle} – ${loser.handle}, 1:0. «${winner.won}»`);
}
