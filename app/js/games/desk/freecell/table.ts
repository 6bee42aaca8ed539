/*
 * Draws the board and turns pointer and keyboard input into calls on the rules it extends. A press
 * finds a place and a card index, then becomes either a drag, which ends in a drop, or a click;
 * keys go straight to click. Both ways set selectedCard first, since cardsFor and moveTo work from
 * it, and call renderBoard afterwards, which lays out all cards from the game's state. The
 * elements carry their place in data attributes, and these are what a later press reads. Listeners
 * and timers hang on the life given to createTable.
 */
import { type CardKeys, cardKeys, type Stop } from '#kits/cards/card-keys.ts';
import { CardTable, carryCards, type LaidCard, showPicture } from '#kits/cards/card-table.ts';
import { Lifetime } from '#lib/lifetime.ts';
import '#kits/cards/card-art.ts';
import { portraitSize } from '#kits/cards/portrait.ts';
import { make } from '#shell/controls/make.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { paintKing } from './king.ts';
import { type Card, FreeCellGame, type Place } from './rules.ts';

/** With its frame, the window just fits a small screen. */
export const width = 634;
const cardWidth = 71;
const cardHeight = 96;
const topY = 6;
/**
 * Leaves 10 pixels below the upper row, which ends at 6 + 96 = 102. Presses on bare cloth above
 * this line belong to no column.
 */
const tableY = 112;

/** Cells stand at the left, the foundations at the right, the king between them. */
const upperX = (type: 'free' | 'home', index: number) =>
  type === 'free' ? 2 + index * (cardWidth + 1) : width - 1 - (4 - index) * (cardWidth + 1);
/**
 * Columns begin 78 apart: the last, number 7, at 554, and it ends at 625 of the 634.
 */
const columnX = (column: number) => 8 + column * (cardWidth + 7);

/** The board on its green cloth, and the hand that moves the cards: by pointer or by keyboard. */
export class FreeCellTable extends FreeCellGame {
  protected life = new Lifetime();
  protected table = new CardTable();
  /** Of the cards on the pointer: whatever changes the board takes them back. */
  private carrying = new Lifetime();
  /**
   * Undefined while no table is in use; renderBoard takes that as a sign to draw nothing.
   */
  private keys: CardKeys | undefined;
  /** Whether the last two clicks moved cards: a card just put down is not meant to go on into a cell. */
  private clicks: readonly [boolean, boolean] = [false, false];

  protected createTable(life: Lifetime): HTMLElement {
    this.life = life;
    this.table = new CardTable();
    const { element } = this.table;
    for (const type of ['free', 'home'] as const) {
      for (const index of [0, 1, 2, 3]) element.append(this.createPlace(type, index));
    }
    const king = make('canvas', 'freecell-king');
    Object.assign(king, { width: portraitSize, height: portraitSize });
    king.style.left = `${(width - portraitSize - 4) / 2}px`;
    element.append(king);
    this.keys = cardKeys(
      element,
      {
        stops: () => this.stops(),
        // "cascade 3 5" becomes column 3 and card 5, just as if that card had been clicked.
        press: (key) => this.click(this.placeOf(key), Number(key.split(' ')[2])),
        cancel: () => this.choose(),
      },
      life,
    );
    life.onEnd(() => {
      this.keys = undefined;
    });
    this.servePointer(element, life);
    return element;
  }

  /**
   * Has the same type and idx attributes as a card, so a press on an empty cell or foundation is
   * read in the same way.
   */
  private createPlace(type: 'free' | 'home', index: number): HTMLElement {
    const place = make('div', 'card-place');
    Object.assign(place.dataset, { type, idx: index });
    place.style.left = `${upperX(type, index)}px`;
    place.style.top = `${topY}px`;
    return place;
  }

  /**
   * Cards still on the pointer are released before the new layout, and the keys follow last,
   * because their stops depend on the changed board.
   */
  renderBoard(_win?: WindowRecord): void {
    if (!this.keys) return;
    this.carrying.end();
    this.table.lay(this.laidCards());
    this.drawKing();
    this.keys.follow();
  }

  private laidCards(): LaidCard[] {
    const cells = this.freeCells.flatMap((card, index) =>
      card ? { card: this.createCardElement(card, 'free', index), x: upperX('free', index), y: topY } : [],
    );
    // Only the last two cards of a pile are laid, both at the same spot. Their idx is the number
    // of the foundation, not of the card.
    const home = this.foundations.flatMap((pile, index) =>
      pile.slice(-2).map((card) => {
        return { card: this.createCardElement(card, 'home', index), x: upperX('home', index), y: topY };
      }),
    );
    const columns = this.cascades.flatMap((cards, col) =>
      cards.map((card, index) => {
        const y = tableY + index * this.stepOf(cards.length);
        return { card: this.createCardElement(card, 'cascade', index, col), x: columnX(col), y };
      }),
    );
    return [...cells, ...home, ...columns];
  }

  /** Long columns are pushed together until they fit. */
  private stepOf(length: number): number {
    // Uses 434 when the element reports no height, which leaves 434 - 112 - 96 - 4 = 222 for the
    // steps.
    const room = (this.table.element.clientHeight || 434) - tableY - cardHeight - 4;
    // With 222 of room, ten cards keep the full step of 23 and fourteen get 17. The inner maximum
    // avoids dividing by zero for a single card.
    return Math.min(23, Math.floor(room / Math.max(1, length - 1)));
  }

  /**
   * In a column idx is the card's position and col the column; in a cell or on a foundation idx is
   * the place itself and col is removed. In a column, the cards from the selected one to the end
   * are marked together.
   */
  createCardElement(card: Card, type: Place['type'], idx: number, col?: number): HTMLElement {
    const element = this.table.card(card.id);
    const { selectedCard: selected } = this;
    const isSelected =
      selected?.source === type &&
      (type === 'free' ? selected.colIndex === idx : selected.colIndex === col && idx >= selected.cardIndex);
    element.className = `playing-card freecell-card ${card.color}${isSelected ? ' selected' : ''}`;
    Object.assign(element.dataset, { type, idx });
    if (col === undefined) delete element.dataset.col;
    else element.dataset.col = String(col);
    showPicture(element, window.CardArt?.face(card.rank, card.suit) ?? '');
    return element;
  }

  drawKing(): void {
    const canvas = this.table.element.querySelector('canvas');
    const context = canvas?.getContext('2d');
    if (context) paintKing(context, this.kingMood);
  }

  // ── By pointer ──

  private servePointer(element: HTMLElement, life: Lifetime): void {
    const { signal } = life;
    this.letKingDoze(element, life);
    element.addEventListener('pointerdown', (event) => this.press(event), { signal });
    element.addEventListener('dblclick', (event) => this.handleDblClick(event), { signal });
    element.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
    element.addEventListener(
      'pointermove',
      ({ clientX }) => {
        if (this.isWon) return;
        const box = element.getBoundingClientRect();
        const mood = clientX - box.left < width / 2 ? 'left' : 'right';
        // Redraws only when the pointer crosses the middle, not on each movement.
        if (mood === this.kingMood) return;
        this.kingMood = mood;
        this.drawKing();
      },
      { signal },
    );
  }

  /** Of 32,000 deals he has seen, not all were quick. */
  private letKingDoze(element: HTMLElement, life: Lifetime): void {
    const { signal } = life;
    let seconds = 0;
    const wake = () => {
      seconds = 0;
      if (this.kingMood !== 'asleep') return;
      this.kingMood = 'left';
      this.drawKing();
    };
    for (const type of ['pointermove', 'pointerdown', 'keydown']) element.addEventListener(type, wake, { signal });
    life.every(1000, () => {
      // Equality makes him fall asleep once, at the fortieth second; the count runs on without
      // redrawing until wake sets it back to 0.
      if (++seconds !== 40 || this.isWon) return;
      this.kingMood = 'asleep';
      this.drawKing();
    });
  }

  /**
   * Cards that can be dragged wait for the drop to decide between drag and click. Blocked cards,
   * empty places, foundations and a won board count as a click at once, and cloth outside the
   * columns drops the selection.
   */
  private press(event: PointerEvent): void {
    const pressed = (event.target as Element).closest<HTMLElement>('[data-type]');
    if (event.button === 2 && pressed) this.showWhole(pressed, event);
    if (event.button !== 0) return;
    const place = pressed ? this.placeOfElement(pressed) : this.emptyColumnAt(event);
    // For a cell or foundation this is the number of the place, which select does not use there.
    const cardIndex = Number(pressed?.dataset.idx ?? 0);
    const carried = pressed && place && !this.isWon ? this.cardsUnder(place, cardIndex) : [];
    if (!place) this.choose();
    else if (carried.length > 0) this.carry(event, carried, place, cardIndex);
    else this.click(place, cardIndex);
  }

  /** A covered card comes to the front for as long as the secondary button is held. */
  private showWhole(card: HTMLElement, press: PointerEvent): void {
    const life = this.life.child();
    card.classList.add('is-shown');
    card.setPointerCapture(press.pointerId);
    life.onEnd(() => card.classList.remove('is-shown'));
    // Releasing the button ends the capture, which ends this life and with it the class and this
    // listener.
    card.addEventListener('lostpointercapture', () => life.end(), { signal: life.signal });
  }

  private placeOfElement({ dataset }: HTMLElement): Place {
    const type = dataset.type as Place['type'];
    return { type, index: Number(type === 'cascade' ? dataset.col : dataset.idx) };
  }

  /**
   * Goes by the column's strip alone, so the cloth beneath a column's last card names that column
   * too. At 90 from the left it is column 1, which begins at 86; at 80, in the gap, it is none.
   */
  private emptyColumnAt({ clientX, clientY }: PointerEvent): Place | undefined {
    const box = this.table.element.getBoundingClientRect();
    if (clientY - box.top < tableY) return undefined;
    const index = this.cascades.findIndex((_, column) => {
      const x = clientX - box.left - columnX(column);
      return x >= 0 && x < cardWidth;
    });
    return index < 0 ? undefined : { type: 'cascade', index };
  }

  /** The elements that a drag beginning there would take along. */
  private cardsUnder({ type, index }: Place, cardIndex: number): HTMLElement[] {
    const cell = this.freeCells[index];
    if (type === 'home') return [];
    if (type === 'free') return cell ? [this.table.card(cell.id)] : [];
    // A card above the ordered run takes nothing along; its press goes on to click, where select
    // puts the last card in its place.
    if (cardIndex < this.runStart(index)) return [];
    return this.cascades[index]!.slice(cardIndex).map(({ id }) => this.table.card(id));
  }

  private carry(event: PointerEvent, carried: HTMLElement[], place: Place, cardIndex: number): void {
    const [x, y] = [carried[0]!.offsetLeft, carried[0]!.offsetTop];
    // A shift of 2 and 1 is still a click; 2 and 2 is a drag.
    const isFar = (dx: number, dy: number) => Math.abs(dx) + Math.abs(dy) >= 4;
    let hasLeft = false;
    const drop = (dx: number, dy: number) => {
      if (!isFar(dx, dy)) {
        if (hasLeft)
          this.choose(); // Brought back, or Escape: it was no click.
        else this.click(place, cardIndex);
        return;
      }
      // Must come before targetAt, which asks cardsFor about the selected cards.
      this.select(place, cardIndex);
      const target = this.targetAt(x + dx, y + dy);
      if (!target || !this.moveTo(target)) this.selectedCard = null;
      // Also needed when nothing moved: it ends the carrying and lays the cards back where the
      // game has them.
      this.renderBoard();
    };
    this.carrying = this.life.child();
    const { signal } = this.carrying;
    carried[0]!.addEventListener(
      'pointermove',
      ({ clientX, clientY }) => (hasLeft ||= isFar(clientX - event.clientX, clientY - event.clientY)),
      { signal },
    );
    carryCards(event, carried, drop, this.carrying);
  }

  /** The place that a card dropped there covers most, among those that take it. */
  private targetAt(x: number, y: number): Place | undefined {
    // Tests the corner of the first carried card against each place. Dropped at x 38, it covers 41
    // of column 0's width and 23 of column 1's; column 0 wins if it takes the card, otherwise
    // column 1 can.
    let best: Place | undefined;
    let largest = 0;
    const consider = (place: Place, left: number, top: number, bottom: number) => {
      const across = cardWidth - Math.abs(x - left);
      const down = Math.min(y + cardHeight, bottom) - Math.max(y, top);
      const area = Math.max(0, across) * Math.max(0, down);
      // Checks the rules but not the room, so a run that is too long still reaches moveTo and its
      // message. On equal areas the place considered first stays.
      if (area <= largest || this.cardsFor(place).length === 0) return;
      largest = area;
      best = place;
    };
    for (const index of [0, 1, 2, 3]) {
      for (const type of ['free', 'home'] as const)
        consider({ type, index }, upperX(type, index), topY, topY + cardHeight);
    }
    // The bottom of 2000 stretches each column far down, so a drop below its last card still
    // counts.
    for (const index of this.cascades.keys()) consider({ type: 'cascade', index }, columnX(index), tableY, 2000);
    return best;
  }

  // ── Choosing and moving ──

  private choose(place?: Place, cardIndex?: number): void {
    // Without a place this only clears the selection and redraws.
    this.selectedCard = null;
    if (place && !this.isWon) this.select(place, cardIndex);
    this.renderBoard();
  }

  /** The first press chooses, the second one moves there or chooses anew. */
  private click(place: Place, cardIndex: number): void {
    // Kept from before the move, since a successful moveTo clears the selection. After a refused
    // one it is still there, and cardsFor then tells a lack of room from a place that does not
    // fit.
    const { selectedCard: before } = this;
    const isSame = before?.source === place.type && before.colIndex === place.index;
    const hasMoved = before !== null && !isSame && this.moveTo(place);
    this.clicks = [this.clicks[1], hasMoved];
    if (hasMoved) this.renderBoard();
    else if (isSame || this.cardsFor(place).length > 0)
      this.choose(); // There was no room to move them.
    else this.choose(place, cardIndex);
  }

  handleDblClick(event: MouseEvent, _win?: WindowRecord): void {
    const card = (event.target as Element).closest<HTMLElement>('[data-type="cascade"]');
    // If the first click of the pair put a card here, clicks reads [true, false] by now, and the
    // card stays.
    if (!card || this.isWon || this.clicks[0]) return;
    // The last card of the column goes, whichever of its cards was clicked.
    this.moveToCell(Number(card.dataset.col));
    this.renderBoard();
  }

  // ── By keyboard: a stop is "type index card" ──

  private stops(): Stop[] {
    const upper = (['free', 'home'] as const).flatMap((type) =>
      [0, 1, 2, 3].map((index) => ({ key: `${type} ${index} 0`, x: upperX(type, index), y: topY, isUpper: true })),
    );
    // Only the ordered run can be reached: in seven cards with a run of two, the stops are cards 5
    // and 6. An empty column keeps one stop, card 0, so it can still be a target. The heights must
    // match those in laidCards.
    const columns = this.cascades.flatMap((cards, column) => {
      const first = this.runStart(column);
      return Array.from({ length: Math.max(1, cards.length - first) }, (_, offset) => ({
        key: `cascade ${column} ${first + offset}`,
        x: columnX(column),
        y: tableY + (first + offset) * this.stepOf(cards.length),
      }));
    });
    return [...columns, ...upper];
  }

  private placeOf(key: string): Place {
    const [type, index] = key.split(' ');
    return { type: type as Place['type'], index: Number(index) };
  }
}
