import { type Random, shuffled } from '#lib/random.ts';
import { type Card, isOpening, orderedDeck, type Played, sum, winnerOf } from './cards.ts';
import { bySuit, characters, choosePass, choosePlay } from './players.ts';

export type Direction = 'left' | 'right' | 'across' | 'none';
export type Phase = 'idle' | 'passing' | 'playing' | 'trick_end';

export interface Player {
  name: string;
  hand: Card[];
  /** Of the whole game. */
  score: number;
  /** Taken in this hand. */
  handPoints: number;
  isHuman: boolean;
}

/** Asks for something to happen after so many milliseconds. */
export type Later = (milliseconds: number, act: () => void) => void;

const directions: readonly Direction[] = ['left', 'right', 'across', 'none'];
/** The seat that receives, counted from the one that gives. */
const distances: Readonly<Record<Direction, number>> = { left: 1, across: 2, right: 3, none: 0 };
const pauses = { lead: 450, play: 420, trick: 850 };
/** The game is over when somebody has so many points. */
export const limit = 100;

/** Four hands, thirteen tricks and the points. Seat 0 is the user's; the other three play by themselves. */
export class HeartsGame {
  players: Player[] = ['Administrator', 'Paulina', 'Michele', 'Ben'].map((name, seat) => {
    return { name, hand: [], score: 0, handPoints: 0, isHuman: seat === 0 };
  });
  /** Hands played. */
  handIndex = 0;
  phase: Phase = 'idle';
  selectedPassIds: number[] = [];
  /** What the user has just been given. */
  receivedIds: number[] = [];
  trick: Played[] = [];
  leadSuit: Card['suit'] | null = null;
  turnIndex = 0;
  trickNumber = 0;
  heartsBroken = false;
  /** The points of each hand so far, by seat. */
  sheet: number[][] = [];
  /** Tricks that somebody has taken. */
  gone: Card[] = [];
  protected random: Random;
  protected later: Later;

  constructor(random: Random, later: Later) {
    this.random = random;
    this.later = later;
  }

  // What the window makes of it.
  render(): void {}
  updateTurnStatus(): void {}
  protected onPassing(_direction: Direction): void {}
  protected onPlayed(_played: Played): void {}
  protected onTrick(_taker: number, _cards: readonly Played[]): void {}
  protected onMoon(_shooter: Player): void {}
  showScoreDialog(_handEnded: boolean): void {}

  startNewGame(): void {
    for (const player of this.players) player.score = 0;
    this.handIndex = 0;
    this.sheet = [];
    this.startHand();
  }

  /** The table was left in the middle: all go on from there. */
  takeUp(): void {
    if (!this.isBegun) this.startNewGame();
    else if (this.phase === 'idle') this.startHand();
    else if (this.phase === 'passing') this.onPassing(this.direction);
    else if (this.phase === 'trick_end') this.later(pauses.trick, () => this.resolveTrick());
    else {
      this.updateTurnStatus();
      if (!this.players[this.turnIndex]!.isHuman) this.later(pauses.play, () => this.aiStep());
    }
  }

  buildDeck(): Card[] {
    return shuffled(this.random, orderedDeck());
  }

  sortHand(hand: Card[]): void {
    hand.sort(bySuit);
  }

  get direction(): Direction {
    return directions[this.handIndex % 4]!;
  }

  startHand(): void {
    const deck = this.buildDeck();
    this.players.forEach((player, seat) => {
      player.hand = deck.slice(seat * 13, seat * 13 + 13);
      player.handPoints = 0;
      this.sortHand(player.hand);
    });
    this.selectedPassIds = [];
    this.receivedIds = [];
    this.trick = [];
    this.gone = [];
    this.leadSuit = null;
    this.trickNumber = 0;
    this.heartsBroken = false;
    if (this.direction === 'none') this.beginPlayPhase();
    else {
      this.phase = 'passing';
      this.onPassing(this.direction);
      this.render();
    }
  }

  // ── Passing ──

  togglePass(card: Card): void {
    if (this.phase !== 'passing') return;
    const at = this.selectedPassIds.indexOf(card.id);
    if (at >= 0) this.selectedPassIds.splice(at, 1);
    else if (this.selectedPassIds.length < 3) this.selectedPassIds.push(card.id);
    this.render();
  }

  passCards(): void {
    if (this.phase !== 'passing' || this.selectedPassIds.length !== 3) return;
    const given = this.players.map(({ hand }, seat) =>
      seat === 0 ? hand.filter(({ id }) => this.selectedPassIds.includes(id)) : choosePass(hand, characters[seat]!),
    );
    const way = distances[this.direction];
    this.players.forEach((player, seat) => {
      const received = given[(seat + 4 - way) % 4]!;
      player.hand = [...player.hand.filter((card) => !given[seat]!.includes(card)), ...received];
      this.sortHand(player.hand);
      if (seat === 0) this.receivedIds = received.map(({ id }) => id);
    });
    this.selectedPassIds = [];
    this.beginPlayPhase();
  }

  // ── Tricks ──

  beginPlayPhase(): void {
    this.phase = 'playing';
    this.trickNumber = 1;
    this.turnIndex = this.players.findIndex(({ hand }) => hand.some(isOpening));
    this.updateTurnStatus();
    this.render();
    if (!this.players[this.turnIndex]!.isHuman) this.later(pauses.lead, () => this.aiStep());
  }

  isValidPlay(seat: number, card: Card): boolean {
    const { hand } = this.players[seat]!;
    if (this.trick.length === 0) {
      if (this.trickNumber === 1) return isOpening(card);
      return card.suit !== 'hearts' || this.heartsBroken || hand.every(({ suit }) => suit === 'hearts');
    }
    if (hand.some(({ suit }) => suit === this.leadSuit)) return card.suit === this.leadSuit;
    return this.trickNumber > 1 || card.points === 0 || hand.every(({ points }) => points > 0);
  }

  playCard(seat: number, card: Card): void {
    const { hand } = this.players[seat]!;
    hand.splice(hand.indexOf(card), 1);
    if (this.trick.length === 0) this.leadSuit = card.suit;
    if (card.suit === 'hearts') this.heartsBroken = true;
    if (seat === 0) this.receivedIds = [];
    const played = { seat, card };
    this.trick.push(played);
    this.onPlayed(played);
    if (this.trick.length === 4) {
      this.phase = 'trick_end';
      this.later(pauses.trick, () => this.resolveTrick());
    } else {
      this.turnIndex = (seat + 1) % 4;
      this.updateTurnStatus();
      if (!this.players[this.turnIndex]!.isHuman) this.later(pauses.play, () => this.aiStep());
    }
    this.render();
  }

  /** The user's card, if it is his turn and the card may be played. */
  playOwn(card: Card): boolean {
    if (this.phase !== 'playing' || this.turnIndex !== 0 || !this.isValidPlay(0, card)) return false;
    this.playCard(0, card);
    return true;
  }

  choiceOf(seat: number): Card {
    const { hand } = this.players[seat]!;
    const view = {
      seat,
      hand,
      legal: hand.filter((card) => this.isValidPlay(seat, card)),
      trick: this.trick,
      gone: this.gone,
      taken: this.players.map(({ handPoints }) => handPoints),
      scores: this.players.map(({ score }) => score),
    };
    return choosePlay(view, characters[seat]!);
  }

  aiStep(): void {
    const seat = this.turnIndex;
    if (this.phase !== 'playing' || this.players[seat]!.isHuman) return;
    this.playCard(seat, this.choiceOf(seat));
  }

  resolveTrick(): void {
    const taker = winnerOf(this.trick).seat;
    const cards = this.trick;
    this.players[taker]!.handPoints += sum(cards.map(({ card }) => card));
    this.gone.push(...cards.map(({ card }) => card));
    this.trick = [];
    this.leadSuit = null;
    this.onTrick(taker, cards);
    if (this.trickNumber === 13) {
      this.finishHand();
      return;
    }
    this.trickNumber++;
    this.phase = 'playing';
    this.turnIndex = taker;
    this.updateTurnStatus();
    this.render();
    if (!this.players[taker]!.isHuman) this.later(pauses.play, () => this.aiStep());
  }

  // ── Points ──

  finishHand(): void {
    const shooter = this.players.find(({ handPoints }) => handPoints === 26);
    const gained = this.players.map((player) => (shooter ? (player === shooter ? 0 : 26) : player.handPoints));
    this.players.forEach((player, seat) => {
      player.score += gained[seat]!;
    });
    this.sheet.push(gained);
    this.phase = 'idle';
    if (shooter) this.onMoon(shooter);
    this.handIndex++;
    this.render();
    this.showScoreDialog(true);
  }

  get isBegun(): boolean {
    return !this.isOver && (this.phase !== 'idle' || this.sheet.length > 0);
  }

  get isOver(): boolean {
    return this.players.some(({ score }) => score >= limit);
  }

  /** Who has the fewest points; several may share them. */
  winners(): Player[] {
    const fewest = Math.min(...this.players.map(({ score }) => score));
    return this.players.filter(({ score }) => score === fewest);
  }
}
