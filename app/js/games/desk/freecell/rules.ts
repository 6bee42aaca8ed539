import type { Rank, Suit } from '#kits/cards/signs.ts';
import type { Random } from '#lib/random.ts';

const suits: readonly Suit[] = ['clubs', 'diamonds', 'hearts', 'spades'];
const ranks: readonly Rank[] = ['A', '2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K'];
const symbols: Readonly<Record<Suit, string>> = { clubs: '♣', diamonds: '♦', hearts: '♥', spades: '♠' };

export interface Card {
  /** Its place in the unshuffled deck. */
  id: number;
  suit: Suit;
  rank: Rank;
  /** 1 for the ace to 13 for the king. */
  rankVal: number;
  color: 'black' | 'red';
  symbol: string;
}

export interface Place {
  type: 'cascade' | 'free' | 'home';
  index: number;
}

export interface Selection {
  source: 'cascade' | 'free';
  /** The column, or the cell. */
  colIndex: number;
  /** In a column, the first of the cards that go together. */
  cardIndex: number;
  card: Card;
}

type Board = Pick<FreeCellGame, 'freeCells' | 'foundations' | 'cascades' | 'movesCount'>;

/** What lay there before a move. */
interface Step extends Board {
  move: { from: Selection; to: Place };
}

export const firstGame = 1;
export const lastGame = 32000;

/** Whether a card may lie on another one in a column. */
export const fits = (card: Card, under: Card): boolean =>
  card.color !== under.color && card.rankVal === under.rankVal - 1;

/** The numbered deals: what a number gives never changes. */
export function dealOf(game: number): Card[] {
  let state = game;
  const draw = () => {
    state = (Math.imul(state, 214013) + 2531011) & 0x7fffffff;
    return (state >> 16) & 0x7fff;
  };
  const deck = Array.from({ length: 52 }, (_, id): Card => {
    const suit = suits[id % 4]!;
    const rankVal = Math.floor(id / 4) + 1;
    const color = suit === 'clubs' || suit === 'spades' ? 'black' : 'red';
    return { id, suit, rank: ranks[rankVal - 1]!, rankVal, color, symbol: symbols[suit] };
  });
  const dealt: Card[] = [];
  for (let remaining = 52; remaining > 0; remaining--) {
    const at = draw() % remaining;
    dealt.push(deck[at]!);
    deck[at] = deck[remaining - 1]!;
  }
  return dealt;
}

/** Cells, foundations and columns, and what may go where. */
export class FreeCellGame {
  freeCells: (Card | null)[] = [null, null, null, null];
  foundations: Card[][] = [[], [], [], []];
  cascades: Card[][] = [[], [], [], [], [], [], [], []];
  selectedCard: Selection | null = null;
  currentGameNumber = 11988;
  movesCount = 0;
  isWon = false;
  history: Step[] = [];
  kingMood: 'left' | 'right' | 'smile' | 'asleep' = 'left';
  protected readonly random: Random;

  constructor(random: Random = Math.random) {
    this.random = random;
  }

  /** Without a number, any deal; what cannot be read as one is the first. */
  startNewGame(gameNum?: number | string): void {
    const wanted = gameNum === undefined ? this.anyNumber() : Number.parseInt(String(gameNum), 10) || firstGame;
    this.currentGameNumber = Math.min(lastGame, Math.max(firstGame, wanted));
    this.freeCells = [null, null, null, null];
    this.foundations = [[], [], [], []];
    this.selectedCard = null;
    this.movesCount = 0;
    this.isWon = false;
    this.history = [];
    this.kingMood = 'left';
    this.generateDeck(this.currentGameNumber);
  }

  private anyNumber(): number {
    return firstGame + Math.floor(this.random() * lastGame);
  }

  generateDeck(gameNum: number): void {
    const dealt = dealOf(gameNum);
    this.cascades = Array.from({ length: 8 }, (_, column) => dealt.filter((_card, index) => index % 8 === column));
  }

  // ── What may move ──

  /** Where the ordered run at the end of a column begins. */
  runStart(column: number): number {
    const cards = this.cascades[column]!;
    let start = Math.max(0, cards.length - 1);
    while (start > 0 && fits(cards[start]!, cards[start - 1]!)) start--;
    return start;
  }

  /** Cards go one by one, over the free cells and empty columns; so many can be moved as one. */
  capacity(target: Place): number {
    const cells = this.freeCells.filter((card) => !card).length;
    const columns = this.cascades.filter((cards, index) => cards.length === 0 && index !== target.index).length;
    return (cells + 1) * 2 ** columns;
  }

  /** The foundation that takes a card, or -1. */
  homeIndexFor(card: Card): number {
    return this.foundations.findIndex((pile) => {
      const last = pile.at(-1);
      return last ? last.suit === card.suit && last.rankVal === card.rankVal - 1 : card.rankVal === 1;
    });
  }

  /** A card of a column stands for the run that begins with it; one that is blocked, for the last card. */
  select(place: Place, cardIndex = 0): void {
    const { type, index } = place;
    this.selectedCard = null;
    if (type === 'home') return;
    const cards = type === 'free' ? this.freeCells.slice(index, index + 1) : this.cascades[index]!;
    const first = type === 'free' ? 0 : cardIndex >= this.runStart(index) ? cardIndex : cards.length - 1;
    const card = cards[first];
    if (card) this.selectedCard = { source: type, colIndex: index, cardIndex: first, card };
  }

  /** Which cards of the selected run belong there, whether or not there is room to move them. */
  cardsFor(target: Place): Card[] {
    const { selectedCard: selected } = this;
    if (!selected || this.isWon) return [];
    const { source, colIndex, cardIndex, card } = selected;
    if (source === target.type && colIndex === target.index) return [];
    const column = source === 'cascade' ? this.cascades[colIndex]! : [card];
    const chosen = column.slice(source === 'cascade' ? cardIndex : 0);
    if (target.type === 'free') return chosen.length === 1 && !this.freeCells[target.index] ? chosen : [];
    if (target.type === 'home') return chosen.length === 1 && this.homeIndexFor(card) >= 0 ? chosen : [];
    const under = this.cascades[target.index]!.at(-1);
    if (!under || fits(card, under)) return chosen;
    if (source !== 'cascade') return [];
    // Whichever card was pointed at, the run has one that fits or none.
    const first = column.findIndex((each, index) => index >= this.runStart(colIndex) && fits(each, under));
    return first < 0 ? [] : column.slice(first);
  }

  // ── Moves ──

  /** For the window: the rules allow the move, but there are too few empty places for it. */
  protected lacksRoom(_cards: number, _room: number): void {}

  moveTo(target: Place): boolean {
    const cards = this.cardsFor(target);
    if (cards.length === 0) return false;
    const room = this.capacity(target);
    if (cards.length > room) {
      this.lacksRoom(cards.length, room);
      return false;
    }
    const from = this.selectedCard!;
    const { source, colIndex } = from;
    this.remember({ from, to: target });
    if (source === 'free') this.freeCells[colIndex] = null;
    else this.cascades[colIndex]!.splice(-cards.length);
    if (target.type === 'free') this.freeCells[target.index] = cards[0]!;
    else if (target.type === 'home') this.foundations[this.homeIndexFor(cards[0]!)]!.push(cards[0]!);
    else this.cascades[target.index]!.push(...cards);
    this.movesCount++;
    this.selectedCard = null;
    this.checkAutoMoves();
    return true;
  }

  /** The last card of a column goes to the first empty cell. */
  moveToCell(column: number): boolean {
    const cell = this.freeCells.indexOf(null);
    if (this.isWon || cell < 0) return false;
    this.select({ type: 'cascade', index: column }, this.cascades[column]!.length - 1);
    return this.moveTo({ type: 'free', index: cell });
  }

  /** Nothing that is still in play could want to lie on this card. */
  isSafeHome(card: Card): boolean {
    if (card.rankVal <= 2) return true;
    const others = this.foundations.filter((pile) => pile[0] && pile[0].color !== card.color);
    return others.length === 2 && others.every((pile) => pile.length >= card.rankVal - 1);
  }

  checkAutoMoves(): void {
    const send = (card: Card | null | undefined): boolean => {
      const home = card && this.isSafeHome(card) ? this.homeIndexFor(card) : -1;
      if (home >= 0) this.foundations[home]!.push(card!);
      return home >= 0;
    };
    for (let moved = true; moved; ) {
      moved = false;
      for (const [index, card] of this.freeCells.entries()) {
        if (!send(card)) continue;
        this.freeCells[index] = null;
        moved = true;
      }
      for (const cards of this.cascades) {
        if (!send(cards.at(-1))) continue;
        cards.pop();
        moved = true;
      }
    }
  }

  get isComplete(): boolean {
    return this.foundations.every((pile) => pile.length === 13);
  }

  /** False when the player can only give up or take a move back. */
  hasMoves(): boolean {
    if (this.freeCells.includes(null) || this.cascades.some((cards) => cards.length === 0)) return true;
    const open = [...this.freeCells, ...this.cascades.map((cards) => cards.at(-1))] as Card[];
    const ends = this.cascades.map((cards) => cards.at(-1)!);
    return open.some((card) => this.homeIndexFor(card) >= 0 || ends.some((under) => fits(card, under)));
  }

  // ── Undo ──

  private remember(move: Step['move']): void {
    const { freeCells, foundations, cascades, movesCount } = this;
    this.history.push({
      freeCells: [...freeCells],
      foundations: foundations.map((pile) => [...pile]),
      cascades: cascades.map((cards) => [...cards]),
      movesCount,
      move,
    });
  }

  undo(): void {
    const last = this.isWon ? undefined : this.history.pop();
    if (!last) return;
    const { move: _, ...before } = last;
    Object.assign(this, before);
    this.selectedCard = null;
  }
}
