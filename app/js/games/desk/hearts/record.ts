import { layOver } from '#lib/stored.ts';
import { type Card, isOpening, orderedDeck, sum } from './cards.ts';
import { type HeartsGame, limit, type Phase } from './rules.ts';

/** Cards by their numbers. What follows from them is not told twice. */
const nothing = {
  hands: [] as number[][],
  /** Points taken in this hand, by seat. */
  taken: [] as number[],
  /** Who leads the trick. */
  leader: 0,
  trick: [] as number[],
  gone: [] as number[],
  sheet: [] as number[][],
  isPassing: false,
  /** The user's cards that stand out: chosen to be passed, or just received. */
  raised: [] as number[],
};

const numbers = (cards: readonly Card[]) => cards.map(({ id }) => id);

export function recordOf(game: HeartsGame): typeof nothing {
  const { players, trick, gone, sheet, phase, turnIndex, selectedPassIds, receivedIds } = game;
  return {
    hands: players.map(({ hand }) => numbers(hand)),
    taken: players.map(({ handPoints }) => handPoints),
    leader: trick[0]?.seat ?? turnIndex,
    trick: trick.map(({ card }) => card.id),
    gone: numbers(gone),
    sheet,
    isPassing: phase === 'passing',
    raised: phase === 'passing' ? selectedPassIds : receivedIds,
  };
}

const arePoints = (row: unknown): row is number[] =>
  Array.isArray(row) && row.length === 4 && row.every((points) => Number.isInteger(points) && points >= 0);

/** Nothing unless all 52 cards are there, each player has as many as he should, and the game is not over. */
export function readRecord(stored: unknown) {
  const { hands, taken, leader, trick, gone, sheet, isPassing, raised } = layOver(nothing, stored);
  const deck = new Map(orderedDeck().map((card) => [card.id, card]));
  if (hands.length !== 4 || !hands.every(Array.isArray) || !arePoints(taken) || !sheet.every(arePoints))
    return undefined;
  const all = [...hands.flat(), ...trick, ...gone];
  if (all.length !== 52 || new Set(all).size !== 52 || !all.every((id) => deck.has(id))) return undefined;

  const cardsOf = (ids: readonly number[]) => ids.map((id) => deck.get(id)!);
  const isStart = gone.length + trick.length === 0;
  const first = isStart && !isPassing ? hands.findIndex((hand) => cardsOf(hand).some(isOpening)) : leader;
  const played = trick.map((id, place) => ({ seat: (first + place) % 4, card: deck.get(id)! }));
  const tricks = gone.length / 4;
  const isDealt = hands.every(
    ({ length }, seat) => length === 13 - tricks - Number(played.some((each) => each.seat === seat)),
  );
  const scores = hands.map((_, seat) => sheet.reduce((points, row) => points + row[seat]!, 0));
  const mayPass = isStart && sheet.length % 4 !== 3; // Every fourth hand is played as it was dealt.
  const isRight = isDealt && (mayPass || !isPassing) && sum(cardsOf(gone)) === taken.reduce((one, next) => one + next);
  if (!isRight || ![0, 1, 2, 3].includes(first) || scores.some((score) => score >= limit)) return undefined;

  const phase: Phase = isPassing ? 'passing' : tricks === 13 ? 'idle' : trick.length === 4 ? 'trick_end' : 'playing';
  const ownRaised = raised.filter((id) => hands[0]!.includes(id)).slice(0, 3);
  return {
    players: hands.map((hand, seat) => ({ hand: cardsOf(hand), handPoints: taken[seat]!, score: scores[seat]! })),
    state: {
      phase,
      sheet,
      handIndex: sheet.length,
      selectedPassIds: isPassing ? ownRaised : [],
      receivedIds: isPassing ? [] : ownRaised,
      trick: played,
      leadSuit: played[0]?.card.suit ?? null,
      turnIndex: (first + Math.min(3, trick.length)) % 4,
      trickNumber: isPassing ? 0 : Math.min(13, tricks + 1),
      heartsBroken: cardsOf([...gone, ...trick]).some(({ suit }) => suit === 'hearts'),
      gone: cardsOf(gone),
    },
  };
}
