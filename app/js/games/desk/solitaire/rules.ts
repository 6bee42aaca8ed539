/*
 * Keeps the piles and applies the rules of play, points, undo and winning, without drawing
 * anything itself. A card is found by locate, checked by mayMove and carried by moveCards, which
 * saves the undo step, shifts the cards, counts points, turns the uncovered card and looks for a
 * win before it renders. In every pile the top card is the last of the array. moveCards does not
 * check legality, so callers must ask first.
 */
import type { Rank, Suit } from '#kits/cards/signs.ts';
import { type Random, shuffled } from '#lib/random.ts';

export const ranks: readonly Rank[] = ['A', '2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K'];
export const suits: readonly Suit[] = ['clubs', 'diamonds', 'hearts', 'spades'];

export interface Card {
  id: number;
  rank: Rank;
  suit: Suit;
  faceUp: boolean;
}

export type Scoring = 'standard' | 'vegas' | 'none';

/** Where cards are taken from. */
export interface Source {
  type: 'waste' | 'foundation' | 'tableau';
  index: number;
  /** In a tableau, the first of the cards that move together. */
  cardIndex?: number;
  cards: Card[];
}

export interface Target {
  type: 'foundation' | 'tableau';
  index: number;
}

export interface PileRect extends Target {
  x: number;
  y: number;
  w: number;
  h: number;
}

/**
 * What one undo step restores. The time is not among it, so the clock runs on after an undo.
 */
export type Piles = Pick<
  SolitaireGame,
  'stock' | 'waste' | 'wasteShown' | 'foundations' | 'tableaux' | 'score' | 'passes'
>;

const cardWidth = 71;
const cardHeight = 96;
/**
 * From 1 for the ace to 13 for the king.
 */
const valueOf = ({ rank }: Card) => ranks.indexOf(rank) + 1;
const isRed = ({ suit }: Card) => suit === 'hearts' || suit === 'diamonds';
const top = <T>(pile: readonly T[]): T | undefined => pile.at(-1);
/**
 * The cards are copied too, not just the array, because moveCards turns a card over in place and
 * would otherwise change the saved step.
 */
const copies = (pile: readonly Card[]) => pile.map((card) => ({ ...card }));

/** All cards in order, face down. */
export const deckOf = (): Card[] =>
  suits.flatMap((suit, row) =>
    ranks.map((rank, column): Card => ({ id: row * 13 + column, rank, suit, faceUp: false })),
  );

const points = { wasteToTableau: 5, toFoundation: 10, fromFoundation: -15, turned: 5 };
/**
 * The stake is taken at the deal and each card brought home returns 5, so ten cards leave -2 and
 * the eleventh brings the score to 3.
 */
const vegas = { stake: -52, card: 5 };
/** A quick game is worth more; before that many seconds nobody has earned it honestly. */
const bonus = { from: 30, share: 500_000 };

/** The patience itself: piles, moves and points. What is seen and heard of it is the window's. */
export class SolitaireGame {
  stock: Card[] = [];
  waste: Card[] = [];
  /** How many cards the last draw turned: they lie side by side. */
  wasteShown = 0;
  foundations: Card[][] = [[], [], [], []];
  tableaux: Card[][] = [[], [], [], [], [], [], []];
  score = 0;
  time = 0;
  passes = 0;
  started = false;
  isWon = false;
  undoState: Piles | null = null;
  options = { scoring: 'standard' as Scoring, timed: true, status: true };
  drawCount: 1 | 3 = 1;
  layout = {
    width: 585,
    // Spreads the free width over eight equal gaps. At 585 wide the gap is (585 - 497) / 8 = 11,
    // so column 0 begins at 11 and column 3 at 257. The width is read on each call, so a changed
    // layout takes effect at once.
    x: (column: number): number => {
      const gap = (this.layout.width - 7 * cardWidth) / 8;
      return Math.round(gap + column * (cardWidth + gap));
    },
    topY: 8,
    tableY: 116,
    upStep: 15,
    downStep: 4,
  };
  protected readonly random: Random;

  constructor(random: Random = Math.random) {
    this.random = random;
  }

  /** For the window: the piles have changed. */
  render(): void {}
  updateStatus(): void {}
  /** For the window: all cards are home. */
  protected celebrate(): void {}
  protected sound(_name: 'flip' | 'place'): void {}

  startNewGame(): void {
    this.stock = shuffled(this.random, deckOf());
    this.waste = [];
    this.wasteShown = 0;
    this.foundations = [[], [], [], []];
    // Takes 1, 2 and so on up to 7 cards off the end of the stock, 28 in all, which leaves 24 to
    // draw from.
    this.tableaux = Array.from({ length: 7 }, (_, column) => this.stock.splice(-column - 1));
    for (const pile of this.tableaux) top(pile)!.faceUp = true;
    this.score = this.options.scoring === 'vegas' ? vegas.stake : 0;
    this.time = 0;
    this.passes = 0;
    this.started = false;
    this.isWon = false;
    this.undoState = null;
    this.sound('flip');
    this.render();
  }

  // ── The stock ──

  /** How often the stock may be gone through. */
  maxPasses(): number {
    return this.options.scoring === 'vegas' ? this.drawCount : Number.POSITIVE_INFINITY;
  }

  get isLastPass(): boolean {
    // The pass under way is not yet counted in `passes`, hence the added one. In Vegas drawing
    // three, the third pass begins with `passes` at 2, and 2 + 1 reaches the limit: the stock is
    // turned back only twice.
    return this.passes + 1 >= this.maxPasses();
  }

  mayTurnBack(): boolean {
    return this.waste.length > 0 && !this.isLastPass;
  }

  drawCard(): void {
    if (this.isWon) return;
    if (this.stock.length > 0) this.turnFromStock();
    else if (this.mayTurnBack()) this.turnBack();
    else return;
    this.startTimer();
    this.sound('flip');
    this.render();
  }

  private turnFromStock(): void {
    this.remember();
    this.wasteShown = Math.min(this.drawCount, this.stock.length);
    // The top of the stock is its end, and it must be turned first. A stock ending in 7, 8, 9 puts
    // 9, 8, 7 on the waste, so the 7 is the one to play.
    const turned = this.stock.splice(-this.wasteShown).reverse();
    this.waste.push(...turned.map((card) => ({ ...card, faceUp: true })));
  }

  private turnBack(): void {
    this.remember();
    this.passes++;
    // Reversing undoes the order of drawing, so the next pass brings the same cards in the same
    // order. The waste is reversed in place, which is harmless as the undo step holds copies and
    // the pile is replaced next.
    this.stock = this.waste.reverse().map((card) => ({ ...card, faceUp: false }));
    this.waste = [];
    this.wasteShown = 0;
    this.earn(this.drawCount === 3 ? -20 : -100, 0);
  }

  // ── Points and time ──

  /** Standard points never fall below nothing; money does. */
  private earn(standard: number, money: number): void {
    // Callers give both amounts and the scoring picks one. With scoring 'none' neither applies and
    // the score stays put.
    if (this.options.scoring === 'standard') this.score = Math.max(0, this.score + standard);
    if (this.options.scoring === 'vegas') this.score += money;
  }

  startTimer(): void {
    this.started = true;
  }

  /** A second has passed. */
  tick(): void {
    this.time++;
    if (this.options.timed && this.time % 10 === 0) this.earn(-2, 0);
    this.updateStatus();
  }

  // ── Undo ──

  remember(): void {
    // There is only one step: each draw or move overwrites the one before.
    const { stock, waste, wasteShown, foundations, tableaux, score, passes } = this;
    this.undoState = {
      stock: copies(stock),
      waste: copies(waste),
      wasteShown,
      foundations: foundations.map(copies),
      tableaux: tableaux.map(copies),
      score,
      passes,
    };
  }

  undo(): void {
    if (!this.undoState || this.isWon) return;
    // The saved arrays themselves become the live piles, so the step must be dropped afterwards,
    // or later moves would alter it.
    Object.assign(this, this.undoState);
    this.undoState = null;
    this.render();
  }

  // ── Moves ──

  locate(cardId: number): Source | null {
    // Only the top card of the waste or a foundation can be taken, but any open card of a row can,
    // along with all that lies on it. Cards in the stock or face down give null.
    const waste = top(this.waste);
    if (waste?.id === cardId) return { type: 'waste', index: 0, cards: [waste] };
    for (const [index, pile] of this.foundations.entries()) {
      const card = top(pile);
      if (card?.id === cardId) return { type: 'foundation', index, cards: [card] };
    }
    for (const [index, pile] of this.tableaux.entries()) {
      const cardIndex = pile.findIndex(({ id, faceUp }) => id === cardId && faceUp);
      if (cardIndex >= 0) return { type: 'tableau', index, cardIndex, cards: pile.slice(cardIndex) };
    }
    return null;
  }

  canPlaceOnFoundation(card: Card, index: number): boolean {
    const last = top(this.foundations[index]!);
    // No foundation belongs to a suit beforehand: an ace may start any empty one, and its suit
    // then rules the pile.
    return last ? last.suit === card.suit && valueOf(card) === valueOf(last) + 1 : card.rank === 'A';
  }

  canPlaceOnTableau(card: Card, index: number): boolean {
    const last = top(this.tableaux[index]!);
    if (!last) return card.rank === 'K';
    return last.faceUp && isRed(last) !== isRed(card) && valueOf(card) === valueOf(last) - 1;
  }

  mayMove({ type, index, cards }: Source, target: Target): boolean {
    // Only the lowest of the moving cards has to fit; the others keep their order on top of it.
    const first = cards[0];
    if (!first || (type === target.type && index === target.index)) return false;
    if (target.type === 'tableau') return this.canPlaceOnTableau(first, target.index);
    return cards.length === 1 && this.canPlaceOnFoundation(first, target.index);
  }

  /** Where the last card of each pile lies, or the first one would. */
  pileRects(): PileRect[] {
    const { x, topY, tableY, upStep, downStep } = this.layout;
    const rect = (type: PileRect['type'], index: number, column: number, y: number): PileRect => {
      return { type, index, x: x(column), y, w: cardWidth, h: cardHeight };
    };
    return [
      ...this.foundations.map((_, index) => rect('foundation', index, 3 + index, topY)),
      ...this.tableaux.map((pile, index) => {
        // The last card is left out of the sum, since its own top edge is wanted. Two closed and
        // two open cards give 4 + 4 + 15 = 23, so the last lies at 116 + 23 = 139. An empty row
        // gives 116.
        const depth = pile.slice(0, -1).reduce((sum, { faceUp }) => sum + (faceUp ? upStep : downStep), 0);
        return rect('tableau', index, index, tableY + depth);
      }),
    ];
  }

  /** The pile that a card dropped with its corner at this point covers most, among those that take it. */
  bestTarget(x: number, y: number, src: Source): PileRect | null {
    let best: PileRect | null = null;
    let largest = 0;
    for (const pile of this.pileRects()) {
      // The shared width of two cards: a card at 123 over a pile at 93 shares 93 + 71 - 123 = 41.
      // Cards that do not touch give a negative number, and both sides are raised to 0 before
      // multiplying, as two negatives would make a positive area.
      const across = Math.min(x, pile.x) + cardWidth - Math.max(x, pile.x);
      const down = Math.min(y, pile.y) + cardHeight - Math.max(y, pile.y);
      const area = Math.max(0, across) * Math.max(0, down);
      // Starting from 0 rules out piles that are not touched at all, and of two equal areas the
      // earlier pile wins.
      if (area <= largest || !this.mayMove(src, pile)) continue;
      largest = area;
      best = pile;
    }
    return best;
  }

  moveCards(src: Source, target: Target, cards: Card[] = src.cards): void {
    this.remember();
    this.startTimer();
    const from = { waste: this.waste, foundation: this.foundations[src.index]!, tableau: this.tableaux[src.index]! };
    const pile = from[src.type];
    // Removes by count from the end, so the moved cards must be the topmost ones of their pile.
    pile.splice(pile.length - cards.length);
    // The waste may still hold cards of earlier draws when all of the last draw are gone, so the
    // count stops at 0.
    if (src.type === 'waste') this.wasteShown = Math.max(0, this.wasteShown - 1);
    (target.type === 'foundation' ? this.foundations : this.tableaux)[target.index]!.push(...cards);
    this.countMove(src, target);
    const uncovered = src.type === 'tableau' ? top(pile) : undefined;
    if (uncovered && !uncovered.faceUp) {
      uncovered.faceUp = true;
      this.earn(points.turned, 0);
    }
    this.sound('place');
    // Must follow the push, as it counts the cards on the foundations; it also sets `isWon` before
    // the last render.
    this.checkWin();
    this.render();
  }

  private countMove(src: Source, target: Target): void {
    // Moves from row to row, or between foundations, earn nothing.
    if (src.type === target.type) return;
    if (target.type === 'foundation') this.earn(points.toFoundation, vegas.card);
    else if (src.type === 'foundation') this.earn(points.fromFoundation, -vegas.card);
    else this.earn(points.wasteToTableau, 0);
  }

  tryAutoMove(card: Card): boolean {
    const src = this.locate(card.id);
    // A card with others on it brings more than one card along, and a card that cannot be found
    // gives undefined; both end here.
    if (src?.cards.length !== 1) return false;
    const index = this.foundations.findIndex((_, each) => this.mayMove(src, { type: 'foundation', index: each }));
    if (index < 0) return false;
    this.moveCards(src, { type: 'foundation', index });
    return true;
  }

  autoPlayAll(): void {
    // Each round sends at most one card home, as `some` stops at the first success, and then the
    // tops are read anew because the move may have opened another card. 60 rounds are enough for
    // 52 cards. Undo afterwards takes back only the last of them.
    for (let round = 0; round < 60; round++) {
      const open = [top(this.waste), ...this.tableaux.map(top)].filter((card) => card?.faceUp);
      if (!open.some((card) => this.tryAutoMove(card!))) return;
    }
  }

  private checkWin(): void {
    if (this.isWon || this.foundations.some((pile) => pile.length < 13)) return;
    this.isWon = true;
    // Winning in 100 seconds adds 5000 standard points, in 200 only 2500. Other scorings get
    // nothing from it.
    if (this.options.timed && this.time >= bonus.from) this.earn(Math.floor(bonus.share / this.time), 0);
    this.celebrate();
  }
}
