import { type Card, isQueen, orderedDeck, type Played, suits, sum, winnerOf } from './cards.ts';

/** What a player knows: no more than anybody at the table can see. */
export interface View {
  seat: number;
  hand: readonly Card[];
  legal: readonly Card[];
  trick: readonly Played[];
  /** All cards of the tricks before. */
  gone: readonly Card[];
  /** Points that each seat has taken in this hand, and in the game. */
  taken: readonly number[];
  scores: readonly number[];
}

export interface Character {
  /** With how many weak cards it still tries to take everything. */
  daring: number;
  /** How gladly it gives points to whoever leads the game. */
  spite: number;
  /** How much it fears the queen of spades. */
  caution: number;
}

/** In the order of the seats. The first plays for the user when a whole game is left to the machine. */
export const characters: readonly Character[] = [
  { daring: 0, spite: 0.5, caution: 1 },
  { daring: -1, spite: 0, caution: 1.6 }, // Paulina gets rid of what is dangerous, and of it at once.
  { daring: 2, spite: 0.3, caution: 0.6 }, // Michele wants all or nothing.
  { daring: 0, spite: 1.5, caution: 1 }, // Ben forgets nobody who is ahead of him.
];

interface Knowledge extends View {
  character: Character;
  unseen: readonly Card[];
  /** The queen of spades is in another hand. */
  queenIsOut: boolean;
  /** The one player who has taken all points so far, and enough of them to look like a plan. */
  collector: number;
}

function think(view: View, character: Character): Knowledge {
  const seen = new Set([...view.gone, ...view.hand, ...view.trick.map(({ card }) => card)].map(({ id }) => id));
  const unseen = orderedDeck().filter(({ id }) => !seen.has(id));
  const total = view.taken.reduce((all, points) => all + points, 0);
  const hearts = view.gone.some(isQueen) ? total - 13 : total; // To have been given the queen is no plan.
  const collector = hearts >= 4 ? view.taken.indexOf(total) : -1;
  return { ...view, character, unseen, queenIsOut: unseen.some(isQueen), collector };
}

const higher = (cards: readonly Card[], { suit, val }: Card) =>
  cards.filter((card) => card.suit === suit && card.val > val);
const ofSuit = (cards: readonly Card[], suit: Card['suit']) => cards.filter((card) => card.suit === suit);
const least = (cards: readonly Card[], cost: (card: Card) => number): Card =>
  cards.reduce((best, card) => (cost(card) < cost(best) ? card : best));

// ── All or nothing ──

/** Cards that others can beat even after the higher ones of the same hand have drawn theirs. */
function weakCards(hand: readonly Card[], unseen: readonly Card[]): Card[] {
  return hand.filter((card) => higher(unseen, card).length > higher(hand, card).length);
}

function wantsAll({ seat, hand, taken, unseen, character }: Knowledge): boolean {
  if (taken.some((points, other) => other !== seat && points > 0)) return false;
  return weakCards(hand, unseen).length <= character.daring;
}

function takeEverything({ legal, trick, unseen }: Knowledge): Card {
  if (trick.length === 0) return least(legal, (card) => higher(unseen, card).length * 20 - card.val);
  const best = winnerOf(trick).card;
  const winning = legal.filter((card) => card.suit === best.suit && card.val > best.val);
  if (winning.length > 0) return least(winning, (card) => higher(unseen, card).length * 20 + card.val);
  return least(legal, (card) => card.points * 20 + card.val);
}

// ── Taking as little as possible ──

/** How likely a led card takes the trick, and what it would cost then. */
function costOfLead({ unseen, hand, queenIsOut, character, collector, seat }: Knowledge, card: Card): number {
  const others = ofSuit(unseen, card.suit);
  const above = higher(unseen, card).length;
  if (collector >= 0 && collector !== seat && card.suit === 'hearts' && above === 0) return -12;
  const takes = others.length === 0 ? 1 : ((others.length - above) / others.length) ** Math.min(3, others.length);
  const discards = Math.max(0, 6 - others.length) * 0.7; // The fewer are out, the more players throw what they like.
  let cost = takes * (1 + discards + (card.suit === 'hearts' ? 3 : 0) + (queenIsOut ? 2 : 0));
  if (card.suit === 'spades') {
    const guards = hand.some(isQueen);
    if (isQueen(card)) cost += 14 * takes + 4;
    else if (queenIsOut && card.val > 12) cost += 8 * character.caution;
    else if (queenIsOut)
      cost -= 1.5 * character.caution; // Sooner or later she must come out.
    else if (guards) cost += 3;
  }
  return cost - card.val * 0.05;
}

function costOfFollowing(knowledge: Knowledge, card: Card): number {
  const { trick, unseen, queenIsOut, collector, seat, character } = knowledge;
  const best = winnerOf(trick).card;
  const waiting = 3 - trick.length;
  if (card.val < best.val) return isQueen(card) ? -40 : -card.val * 0.3;
  const above = higher(unseen, card).length;
  const others = ofSuit(unseen, card.suit).length;
  const stays = waiting === 0 ? 1 : (1 - above / Math.max(1, unseen.length)) ** (waiting * 3);
  let points = sum(trick.map((played) => played.card)) + card.points;
  if (waiting > 0) points += others < 5 ? 2 : 0.4;
  if (waiting > 0 && card.suit === 'spades' && card.val > 12 && queenIsOut) points += 6 * character.caution;
  // One heart now is cheap when it spoils somebody's plan.
  if (collector >= 0 && collector !== seat && points > 0 && points < 5) return -12 - card.val * 0.05;
  return stays * (1 + points * 3) - card.val * (stays === 1 ? 0.3 : 0.05);
}

/** What is thrown away when nothing has to be followed: the most dangerous card, if it hits the right one. */
function worthOfThrowing(knowledge: Knowledge, card: Card): number {
  const { trick, hand, scores, seat, queenIsOut, collector, character } = knowledge;
  const taker = winnerOf(trick).seat;
  const leader = scores.indexOf(Math.min(...scores.filter((_, other) => other !== seat)));
  const low = ofSuit(hand, card.suit).filter(({ val }) => val < 7).length;
  let worth = card.val - low * 2 - ofSuit(hand, card.suit).length * 0.5;
  if (isQueen(card)) worth += 60;
  else if (card.suit === 'spades' && card.val > 12 && queenIsOut) worth += 14 * character.caution;
  else if (card.suit === 'hearts') worth += 5;
  if (card.points > 0) {
    worth += taker === leader ? 6 * character.spite : -2 * character.spite;
    if (collector >= 0) worth += taker === collector ? -70 : 30; // Anybody else may have them.
  }
  return worth;
}

export function choosePlay(view: View, character: Character): Card {
  if (view.legal.length === 1) return view.legal[0]!;
  const knowledge = think(view, character);
  const { trick, legal } = knowledge;
  if (wantsAll(knowledge)) return takeEverything(knowledge);
  if (trick.length === 0) return least(legal, (card) => costOfLead(knowledge, card));
  if (legal[0]!.suit === trick[0]!.card.suit) return least(legal, (card) => costOfFollowing(knowledge, card));
  return least(legal, (card) => -worthOfThrowing(knowledge, card));
}

// ── Passing ──

/** The three cards that a player would rather not keep. */
export function choosePass(hand: readonly Card[], character: Character): Card[] {
  const unseen = orderedDeck().filter((card) => !hand.some(({ id }) => id === card.id));
  const weak = weakCards(hand, unseen);
  if (weak.length <= character.daring + 3) {
    // A hand for taking everything: what could lose a trick goes.
    return [...hand]
      .sort((one, other) => Number(weak.includes(other)) - Number(weak.includes(one)) || one.val - other.val)
      .slice(0, 3);
  }
  const spades = ofSuit(hand, 'spades');
  const guards = spades.filter(({ val }) => val < 12).length;
  const danger = (card: Card): number => {
    const length = ofSuit(hand, card.suit).length;
    if (card.suit === 'spades') return card.val >= 12 && guards < 4 ? 30 * character.caution + card.val : -10;
    const low = ofSuit(hand, card.suit).filter(({ val }) => val < 6).length;
    const shortness = card.suit === 'hearts' ? 0 : Math.max(0, 4 - length) * 3;
    return card.val + shortness - low * 2 + (card.suit === 'hearts' ? 2 : 0);
  };
  return [...hand].sort((one, other) => danger(other) - danger(one)).slice(0, 3);
}

/** Clubs, diamonds, spades, hearts, each from the lowest up. */
export const bySuit = (one: Card, other: Card): number =>
  suits.indexOf(one.suit) - suits.indexOf(other.suit) || one.val - other.val;
