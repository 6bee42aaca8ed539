import { CardArt, H } from '#kits/cards/card-art.ts';
import { type CardKeys, cardKeys, type Stop } from '#kits/cards/card-keys.ts';
import { CardTable, carryCards, type LaidCard, showPicture } from '#kits/cards/card-table.ts';
import { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';
import { type Card, SolitaireGame, type Source, type Target } from './rules.ts';

const fanStep = 14;
const widestStep = 15;

/** The piles on their green cloth, and the hand that moves them: by pointer or by keyboard. */
export class SolitaireTable extends SolitaireGame {
  /** The design of the backs. */
  deck = 'weave';
  protected life = new Lifetime();
  protected table = new CardTable();
  /** Of the cards on the pointer: whatever changes the piles takes them back. */
  private carrying = new Lifetime();
  private keys: CardKeys | undefined;
  /** The card that the keyboard has picked up, with those on it. */
  private held: number | undefined;

  /** The press that laid the last card down must not end the show that it began. */
  private pressedInShow = false;

  /** While the cards fly, a press only ends the show. */
  protected get isCelebrating(): boolean {
    return false;
  }
  protected endVictory(): void {}

  protected createTable(life: Lifetime): HTMLElement {
    this.life = life;
    this.table = new CardTable();
    const { element } = this.table;
    const places = [0, 3, 4, 5, 6].map((column) => {
      const place = make('div', column === 0 ? 'card-place solitaire-stock' : 'card-place');
      place.dataset.column = String(column);
      return place;
    });
    element.append(...places);
    this.keys = cardKeys(
      element,
      { stops: () => this.stops(), press: (key) => this.pressKey(key), cancel: () => this.hold(undefined) },
      life,
    );
    this.servePointer(element, life);
    const sizes = new ResizeObserver(() => this.fit());
    sizes.observe(element);
    life.onEnd(() => {
      sizes.disconnect();
      this.keys = undefined;
    });
    return element;
  }

  protected fit(): void {
    const { clientWidth } = this.table.element;
    if (clientWidth > 0) this.layout.width = clientWidth;
    for (const place of this.table.element.querySelectorAll<HTMLElement>('.card-place')) {
      place.style.left = `${this.layout.x(Number(place.dataset.column))}px`;
      place.style.top = `${this.layout.topY}px`;
    }
    this.render();
  }

  override startNewGame(): void {
    this.held = undefined;
    super.startNewGame();
  }

  // ── The table ──

  override render(): void {
    if (!this.keys) return;
    this.carrying.end();
    const heldCards = this.held === undefined ? undefined : this.locate(this.held)?.cards;
    this.layout.upStep = this.stepThatFits();
    const laid = this.laidCards();
    for (const { card } of laid) {
      card.classList.toggle('selected', heldCards?.some(({ id }) => String(id) === card.dataset.id) ?? false);
    }
    this.table.lay(laid);
    this.table.element.querySelector('.solitaire-stock')?.classList.toggle('is-spent', this.isLastPass);
    this.keys.follow();
    this.updateStatus();
  }

  /** Long columns are pushed together until their last cards can be seen. */
  private stepThatFits(): number {
    const { tableY, downStep } = this.layout;
    const room = this.table.element.clientHeight - tableY - H - 4;
    const steps = this.tableaux.map((pile) => {
      const open = pile.slice(0, -1).filter(({ faceUp }) => faceUp).length;
      return (room - (pile.length - 1 - open) * downStep) / Math.max(1, open);
    });
    return Math.max(3, Math.min(widestStep, Math.floor(Math.min(...steps))));
  }

  private show({ id, rank, suit, faceUp }: Card, x: number, y: number): LaidCard {
    const card = this.table.card(id);
    showPicture(card, faceUp ? CardArt.face(rank, suit) : CardArt.back(this.deck));
    return { card, x, y };
  }

  private laidCards(): LaidCard[] {
    const { x, topY, tableY, upStep, downStep } = this.layout;
    const stock = this.stock
      .map((card, depth) => ({ card, depth }))
      .filter(({ depth }) => depth % 10 === 0 || depth === this.stock.length - 1) // The pile looks as thick as it is.
      .map(({ card, depth }) => this.show(card, x(0) + 2 * Math.floor(depth / 10), topY + Math.floor(depth / 10)));
    const fanned = Math.max(1, this.wasteShown);
    const waste = this.waste
      .slice(-fanned - 1)
      .map((card, index, seen) =>
        this.show(card, x(1) + fanStep * Math.max(0, index - Math.max(0, seen.length - fanned)), topY),
      );
    const home = this.foundations.flatMap((pile, index) =>
      pile.slice(-2).map((card) => this.show(card, x(3 + index), topY)),
    );
    const columns = this.tableaux.flatMap((pile, index) => {
      let y = tableY;
      return pile.map((card) => {
        const shown = this.show(card, x(index), y);
        y += card.faceUp ? upStep : downStep;
        return shown;
      });
    });
    return [...stock, ...waste, ...home, ...columns];
  }

  // ── By pointer ──

  private servePointer(element: HTMLElement, life: Lifetime): void {
    const { signal } = life;
    element.addEventListener('pointerdown', (event) => this.press(event), { signal });
    element.addEventListener('click', () => this.pressedInShow && this.isCelebrating && this.endVictory(), { signal });
    element.addEventListener(
      'keydown',
      (event) => {
        if (!this.isCelebrating || !['Escape', 'Enter', ' '].includes(event.key)) return;
        event.stopImmediatePropagation();
        event.preventDefault();
        this.endVictory();
      },
      { signal, capture: true },
    );
    element.addEventListener(
      'dblclick',
      (event) => {
        const card = this.locate(this.table.idOf(event) ?? -1)?.cards[0];
        if (card) this.tryAutoMove(card);
      },
      { signal },
    );
    element.addEventListener(
      'contextmenu',
      (event) => {
        event.preventDefault();
        if (!this.isWon) this.autoPlayAll();
      },
      { signal },
    );
  }

  private press(event: PointerEvent): void {
    this.pressedInShow = this.isCelebrating;
    if (event.button !== 0 || this.isCelebrating) return;
    this.hold(undefined);
    const id = this.table.idOf(event);
    const isStock = id === undefined ? (event.target as Element).closest('.solitaire-stock') : this.isInStock(id);
    if (isStock) this.drawCard();
    else if (id !== undefined && !this.isWon) this.carry(event, id);
  }

  private carry(event: PointerEvent, id: number): void {
    const source = this.locate(id);
    if (!source) return;
    const first = this.table.card(source.cards[0]!.id);
    const from = { x: first.offsetLeft, y: first.offsetTop };
    const carried = source.cards.map((card) => this.table.card(card.id));
    const drop = (dx: number, dy: number) => {
      const target = dx || dy ? this.bestTarget(from.x + dx, from.y + dy, source) : null;
      if (target) this.moveCards(source, target);
      else this.render();
    };
    this.carrying = this.life.child();
    carryCards(event, carried, drop, this.carrying);
  }

  private isInStock(id: number): boolean {
    return this.stock.some((card) => card.id === id);
  }

  // ── By keyboard ──

  private stops(): Stop[] {
    const { x, topY } = this.layout;
    const laid = this.laidCards();
    const ofCard = (card: Card | undefined): Stop[] =>
      laid
        .filter((each) => card && each.card.dataset.id === String(card.id))
        .map((each) => ({ key: String(card!.id), x: each.x, y: each.y }));
    const upper = [
      { key: 'stock', x: x(0), y: topY },
      ...ofCard(this.waste.at(-1)),
      ...this.foundations.map((_, index) => ({ key: `foundation ${index}`, x: x(3 + index), y: topY })),
    ];
    return [
      ...upper.map((stop) => ({ ...stop, isUpper: true })),
      ...this.tableaux.flatMap((pile, index) => {
        const open = pile.filter(({ faceUp }) => faceUp).flatMap(ofCard);
        return open.length > 0 ? open : [{ key: `tableau ${index}`, x: x(index), y: this.layout.tableY }];
      }),
    ];
  }

  private hold(id: number | undefined): void {
    if (this.held === id) return;
    this.held = id;
    this.render();
  }

  /** Picks a card up, puts it down or, pressed twice, sends it home. */
  private pressKey(key: string): void {
    const source = this.held === undefined ? null : this.locate(this.held);
    if (key === 'stock') {
      this.hold(undefined);
      this.drawCard();
    } else if (source) this.putDown(source, key);
    else {
      const id = this.cardAt(key);
      this.hold(id !== undefined && !this.isWon && this.locate(id) ? id : undefined);
    }
  }

  private cardAt(key: string): number | undefined {
    const [type, index] = key.split(' ');
    if (index === undefined) return Number(key);
    return type === 'foundation' ? this.foundations[Number(index)]?.at(-1)?.id : undefined;
  }

  private putDown(source: Source, key: string): void {
    const first = source.cards[0]!;
    const id = this.cardAt(key);
    const target = this.pileAt(key, id);
    this.held = undefined;
    if (id === first.id) {
      if (!this.tryAutoMove(first)) this.render();
    } else if (target && this.mayMove(source, target)) {
      this.moveCards(source, target);
      this.keys?.go(String(first.id));
    } else this.render();
  }

  private pileAt(key: string, id: number | undefined): Target | undefined {
    const [type, index] = key.split(' ');
    if (type === 'foundation') return { type, index: Number(index) };
    if (index !== undefined) return { type: 'tableau', index: Number(index) };
    const column = this.tableaux.findIndex((pile) => pile.some((card) => card.id === id));
    return column < 0 ? undefined : { type: 'tableau', index: column };
  }
}
