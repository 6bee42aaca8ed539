/*
 * Puts the solitaire rules on screen: the class extends SolitaireGame with a window, a card table,
 * pointer and keyboard control, a clock, sounds and kept options. Input goes through locate and
 * the move methods of the rules; render then works out a position for the visible cards and lays
 * them on the table. The window's lifetime governs listeners, clock and victory animation, and
 * open must have built the table before render draws anything. A new deal stops the clock and the
 * animation first.
 */
import './solitaire.css';
import './texts.ts';
import { Lifetime } from '../../lib/lifetime.ts';
import { layOver, readStored, writeStored } from '../../lib/stored.ts';
import { backDesigns } from '../../shell/cards/backs.ts';
import { CardArt } from '../../shell/cards/card-art.ts';
import { type CardKeys, cardKeys, type Stop } from '../../shell/cards/card-keys.ts';
import { CardTable, carryCards, type LaidCard, showPicture } from '../../shell/cards/card-table.ts';
import { make } from '../../shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '../../shell/controls/menu-bar.ts';
import { showInLanguage, t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import { openDeckDialog, openOptionsDialog } from './dialogs.ts';
import { type Card, type Scoring, SolitaireGame, type Source, type Target } from './rules.ts';
import { type Leaving, playVictory } from './victory.ts';

const winId = 'app_solitaire';
const storageKey = 'orvane_solitaire_options';
/**
 * Pixels between neighbouring cards of the fanned waste.
 */
const fanStep = 14;

export class AppSolitaire extends SolitaireGame {
  /** The design of the backs. */
  deck = 'weave';
  /**
   * A placeholder until build puts the window's own lifetime here; clock, dragging and victory
   * hang on it.
   */
  private life = new Lifetime();
  private table = new CardTable();
  /**
   * Set only while the window is open; render takes its absence as a sign that there is no table
   * to draw.
   */
  private keys: CardKeys | undefined;
  /**
   * Cancels the running ticker; undefined when the clock stands.
   */
  private timer: (() => void) | undefined;
  private victory: Lifetime | undefined;
  /** The card that the keyboard has picked up, with those on it. */
  private held: number | undefined;

  constructor() {
    super();
    const kept = readStored(storageKey, { ...this.options, drawCount: 1, deck: this.deck });
    // Stored values are checked before use: an unknown scoring becomes standard, any drawCount but
    // 3 becomes 1, and an unknown deck leaves the default design.
    this.options = layOver(this.options, kept);
    if (!['standard', 'vegas', 'none'].includes(this.options.scoring)) this.options.scoring = 'standard';
    this.drawCount = kept.drawCount === 3 ? 3 : 1;
    if (backDesigns.includes(kept.deck)) this.deck = kept.deck;
  }

  // ── The window ──

  open(): WindowRecord {
    const opened = winManager.createWindow({
      id: winId,
      title: t('sol.title'),
      icon: 'solitaire',
      width: 593,
      height: 460,
      minWidth: 560,
      minHeight: 320,
    });
    // A window already open keeps its game; only an empty body is built, and that begins a new
    // deal.
    if (!opened.body.firstChild) this.build(opened);
    return opened;
  }

  private build({ body, life }: WindowRecord): void {
    this.life = life;
    this.table = new CardTable();
    const { element } = this.table;
    // Stock and the four foundations get a visible place. Their numbers are layout columns: the
    // waste lies in column 1, which has no place, and the foundations begin at column 3.
    const places = [0, 3, 4, 5, 6].map((column) => {
      const place = make('div', column === 0 ? 'card-place solitaire-stock' : 'card-place');
      place.dataset.column = String(column);
      return place;
    });
    element.append(...places, make('canvas'));
    element.querySelector('canvas')!.id = 'sol-canvas';
    const panes = ['sol-score-lbl', 'sol-time-lbl'].map((id) => {
      const pane = make('div', 'status-pane');
      pane.id = id;
      return pane;
    });
    const menus = menuBar({ menus: () => this.menus(), shortcuts: true }, life).element;
    body.append(make('div', 'solitaire', menus, element, make('div', 'status-bar solitaire-status-bar', ...panes)));
    this.keys = cardKeys(
      element,
      { stops: () => this.stops(), press: (key) => this.pressKey(key), cancel: () => this.hold(undefined) },
      life,
    );
    this.servePointer(element, life);
    life.onEnd(() => this.leave());
    const sizes = new ResizeObserver(() => this.fit());
    sizes.observe(element);
    life.onEnd(() => sizes.disconnect());
    // Must come after keys is set, or render would return at once, and before the deal, so that
    // the cards are laid out for the real width.
    this.fit();
    this.startNewGame();
    showInLanguage(life, () => {
      winManager.setTitle(winId, t('sol.title'));
      this.render();
    });
    element.focus();
  }

  private menus(): MenuBarEntry[] {
    // Menu items name a command instead of holding an action, so menu and command share one table
    // of names. The shortcut property is left out when there is none.
    const item = (label: string, command: string, shortcut?: string) => ({
      label: t(label),
      action: () => this.command(command),
      ...(shortcut && { shortcut }),
    });
    return [
      {
        label: t('menu.game'),
        items: () => [
          item('sol.deal', 'deal', 'F2'),
          { separator: true },
          { ...item('menu.undo', 'undo', 'Ctrl+Z'), disabled: !this.undoState || this.isWon },
          item('sol.deck', 'deck'),
          item('sol.options', 'options', 'F5'),
          { separator: true },
          item('menu.exit', 'exit'),
        ],
      },
      { label: t('menu.help'), items: [item('sol.topics', 'help', 'F1'), item('sol.about', 'about')] },
    ];
  }

  command(cmd: string): void {
    const commands: Record<string, () => void> = {
      deal: () => this.startNewGame(),
      undo: () => this.undo(),
      deck: () => this.deckDialog(),
      options: () => this.optionsDialog(),
      exit: () => winManager.closeWindow(winId),
      help: () => window.appDialogs?.openHelp?.('solitaire'),
      about: () =>
        winManager.openDialog({ title: t('sol.aboutTitle'), icon: 'solitaire', message: t('sol.aboutText') }),
    };
    // Unknown names do nothing, and hasOwn keeps inherited ones such as toString from being
    // called.
    if (Object.hasOwn(commands, cmd)) commands[cmd]!();
  }

  private fit(): void {
    const { clientWidth } = this.table.element;
    // An element that is not displayed measures 0; the last usable width is then kept.
    if (clientWidth > 0) this.layout.width = clientWidth;
    for (const place of this.table.element.querySelectorAll<HTMLElement>('.card-place')) {
      place.style.left = `${this.layout.x(Number(place.dataset.column))}px`;
      place.style.top = `${this.layout.topY}px`;
    }
    this.render();
  }

  private leave(): void {
    this.stopTimer();
    this.stopVictory();
    // From here on render does nothing, so late calls cannot draw on the closed table.
    this.keys = undefined;
  }

  // ── The game goes on ──

  override startNewGame(): void {
    // Clock, animation and held card belong to the former deal and are cleared before the new one.
    // A leftover held id would mark a card of the new deal as picked up.
    this.stopTimer();
    this.stopVictory();
    this.held = undefined;
    super.startNewGame();
  }

  override startTimer(): void {
    // A second ticker would make the time run twice as fast.
    if (this.started) return;
    super.startTimer();
    // Time stands still while the user is elsewhere.
    this.timer = this.life.every(1000, () => winManager.isTopWindow(winId) && this.tick());
  }

  private stopTimer(): void {
    this.timer?.();
    this.timer = undefined;
  }

  protected override sound(name: 'flip' | 'place'): void {
    if (name === 'flip') window.soundSys?.playCardFlip();
    else window.soundSys?.playCardPlace();
  }

  // ── The table ──

  override render(): void {
    if (!this.keys) return;
    // The held card is located again at each drawing, so the cards lying on it are marked along
    // with it.
    const heldCards = this.held === undefined ? undefined : this.locate(this.held)?.cards;
    const laid = this.laidCards();
    for (const { card } of laid) {
      // Data attributes are strings, hence the conversion of the id.
      card.classList.toggle('selected', heldCards?.some(({ id }) => String(id) === card.dataset.id) ?? false);
    }
    this.table.lay(laid);
    this.table.element
      .querySelector('.solitaire-stock')
      ?.classList.toggle('is-spent', this.stock.length === 0 && !this.mayTurnBack());
    this.keys.follow();
    this.updateStatus();
  }

  /**
   * Besides returning the position it sets the picture on the card's element, so computing a
   * layout also refreshes faces and backs.
   */
  private show({ id, rank, suit, faceUp }: Card, x: number, y: number): LaidCard {
    const card = this.table.card(id);
    showPicture(card, faceUp ? CardArt.face(rank, suit) : CardArt.back(this.deck));
    return { card, x, y };
  }

  private laidCards(): LaidCard[] {
    const { x, topY, tableY, upStep, downStep } = this.layout;
    // Only every tenth card and the top one are laid, each ten shifting the pile by 2 pixels right
    // and 1 down. With 24 cards these are depths 0, 10, 20 and 23, shifted right by 0, 2, 4 and 4.
    const stock = this.stock
      .map((card, depth) => ({ card, depth }))
      .filter(({ depth }) => depth % 10 === 0 || depth === this.stock.length - 1) // The pile looks as thick as it is.
      .map(({ card, depth }) => this.show(card, x(0) + 2 * Math.floor(depth / 10), topY + Math.floor(depth / 10)));
    const fanned = Math.max(1, this.wasteShown);
    // One card more than the fan is laid, so that something lies beneath when a card is taken.
    // With three fanned and four or more in the waste, the four offsets are 0, 0, 14 and 28.
    const waste = this.waste
      .slice(-fanned - 1)
      .map((card, index, seen) =>
        this.show(card, x(1) + fanStep * Math.max(0, index - Math.max(0, seen.length - fanned)), topY),
      );
    // The top two are enough: the lower one comes into view while the upper one is dragged away.
    const home = this.foundations.flatMap((pile, index) =>
      pile.slice(-2).map((card) => this.show(card, x(3 + index), topY)),
    );
    const columns = this.tableaux.flatMap((pile, index) => {
      let y = tableY;
      return pile.map((card) => {
        const shown = this.show(card, x(index), y);
        // The step depends on the card just placed: an open card and a closed one leave different
        // amounts of themselves uncovered.
        y += card.faceUp ? upStep : downStep;
        return shown;
      });
    });
    return [...stock, ...waste, ...home, ...columns];
  }

  override updateStatus(): void {
    const body = winManager.windows.get(winId)?.body;
    const bar = body?.querySelector<HTMLElement>('.solitaire-status-bar');
    // The rules may ask for an update while no window is open.
    if (!bar) return;
    const { scoring, timed, status } = this.options;
    bar.hidden = !status;
    // The minus sign goes before the currency sign: -52 becomes -$52, and 15 becomes $15.
    const money = this.score < 0 ? `-$${-this.score}` : `$${this.score}`;
    // The text is picked by the scoring in force; with none the pane stays empty.
    const score = { none: '', vegas: t('sol.score', money), standard: t('sol.score', this.score) };
    bar.querySelector('#sol-score-lbl')!.textContent = score[scoring];
    bar.querySelector('#sol-time-lbl')!.textContent = timed ? t('sol.time', this.time) : '';
  }

  // ── By pointer ──

  private servePointer(element: HTMLElement, life: Lifetime): void {
    const { signal } = life;
    element.addEventListener('pointerdown', (event) => this.press(event), { signal });
    element.addEventListener('click', () => this.victory && this.endVictory(), { signal });
    element.addEventListener(
      'dblclick',
      (event) => {
        // A press beside the cards has no id; -1 then stands for a card that does not exist.
        const card = this.locate(this.table.idOf(event) ?? -1)?.cards[0];
        if (card) this.tryAutoMove(card);
      },
      { signal },
    );
    element.addEventListener(
      'contextmenu',
      (event) => {
        event.preventDefault();
        // The right button plays cards automatically instead of opening a menu, unless the game is
        // already won.
        if (!this.isWon) this.autoPlayAll();
      },
      { signal },
    );
  }

  private press(event: PointerEvent): void {
    // During the victory a press does nothing here; the click that follows ends the animation.
    if (event.button !== 0 || this.victory) return;
    this.hold(undefined);
    const id = this.table.idOf(event);
    // An exhausted stock has no card to hit, so its empty place counts as the stock too.
    const isStock = id === undefined ? (event.target as Element).closest('.solitaire-stock') : this.isInStock(id);
    if (isStock) this.drawCard();
    else if (id !== undefined && !this.isWon) this.carry(event, id);
  }

  private carry(event: PointerEvent, id: number): void {
    const source = this.locate(id);
    if (!source) return;
    const first = this.table.card(source.cards[0]!.id);
    // The starting point is read before dragging begins, because the drop reports only the
    // distance moved.
    const from = { x: first.offsetLeft, y: first.offsetTop };
    const carried = source.cards.map((card) => this.table.card(card.id));
    const drop = (dx: number, dy: number) => {
      const now = this.locate(id); // An undo may have come between.
      // A press without movement has no target, so the cards are simply laid back and a plain
      // click moves nothing.
      const target = now && (dx || dy) ? this.bestTarget(from.x + dx, from.y + dy, now) : null;
      // The source located at the drop is used, not the one from the press, since its pile may
      // have changed in between.
      if (now && target) this.moveCards(now, target, now.cards);
      else this.render();
    };
    carryCards(event, carried, drop, this.life);
  }

  private isInStock(id: number): boolean {
    return this.stock.some((card) => card.id === id);
  }

  // ── By keyboard ──

  private stops(): Stop[] {
    // Stops are named by card id, or by "stock", "foundation 2" or "tableau 5" where a place is
    // meant. In the waste only the top card can be reached, in a column only open cards; a column
    // without any gets a stop for itself.
    const { x, topY } = this.layout;
    const laid = this.laidCards();
    const ofCard = (card: Card | undefined): Stop[] =>
      laid
        .filter((each) => card && each.card.dataset.id === String(card.id))
        .map((each) => ({ key: String(card!.id), x: each.x, y: each.y }));
    return [
      { key: 'stock', x: x(0), y: topY },
      ...ofCard(this.waste.at(-1)),
      ...this.foundations.map((_, index) => ({ key: `foundation ${index}`, x: x(3 + index), y: topY })),
      ...this.tableaux.flatMap((pile, index) => {
        const open = pile.filter(({ faceUp }) => faceUp).flatMap(ofCard);
        return open.length > 0 ? open : [{ key: `tableau ${index}`, x: x(index), y: this.layout.tableY }];
      }),
    ];
  }

  private hold(id: number | undefined): void {
    // Nothing changes when the same card, or again none, is held, so no drawing is needed.
    if (this.held === id) return;
    this.held = id;
    this.render();
  }

  /** Picks a card up, puts it down or, pressed twice, sends it home. */
  private pressKey(key: string): void {
    // The order of cases matters: a running victory takes the key first, the stock draws even with
    // a card in hand, and only then is a held card put down or a new one picked up.
    const source = this.held === undefined ? null : this.locate(this.held);
    if (this.victory) this.endVictory();
    else if (key === 'stock') {
      this.hold(undefined);
      this.drawCard();
    } else if (source) this.putDown(source, key);
    else {
      const id = this.cardAt(key);
      // A card that cannot be located as a source is not picked up.
      this.hold(id !== undefined && this.locate(id) ? id : undefined);
    }
  }

  private cardAt(key: string): number | undefined {
    const [type, index] = key.split(' ');
    // A key of one part is a card id: "17" gives 17. The stock's key must not arrive here, as it
    // would become NaN; pressKey deals with it beforehand.
    if (index === undefined) return Number(key);
    return type === 'foundation' ? this.foundations[Number(index)]?.at(-1)?.id : undefined;
  }

  private putDown(source: Source, key: string): void {
    const first = source.cards[0]!;
    const id = this.cardAt(key);
    const target = this.pileAt(key, id);
    // Cleared before the move, so that the drawing which follows no longer marks the card.
    this.held = undefined;
    if (id === first.id) {
      // Pressing the held card again tries to send it on by itself. If that fails, a drawing is
      // still needed to remove the mark.
      if (!this.tryAutoMove(first)) this.render();
    } else if (target && this.mayMove(source, target)) {
      this.moveCards(source, target);
      // The keyboard's place follows the moved card to its new pile.
      this.keys?.go(String(first.id));
    } else this.render();
  }

  private pileAt(key: string, id: number | undefined): Target | undefined {
    const [type, index] = key.split(' ');
    if (type === 'foundation') return { type, index: Number(index) };
    if (index !== undefined) return { type: 'tableau', index: Number(index) };
    // A card's id leads to the column that contains it. A card outside the columns, such as the
    // top of the waste, gives no target.
    const column = this.tableaux.findIndex((pile) => pile.some((card) => card.id === id));
    return column < 0 ? undefined : { type: 'tableau', index: column };
  }

  // ── The end ──

  protected override celebrate(): void {
    this.stopTimer();
    window.soundSys?.playSolitaireWin();
    // The animation gets a child of the window's lifetime, so closing the window ends it too.
    void this.startVictory(this.life.child());
  }

  private async startVictory(victory: Lifetime): Promise<void> {
    // Set before the wait below, so a click or a new deal can end the victory while pictures are
    // still loading.
    this.victory = victory;
    const leaving: Leaving[] = [];
    // Goes from the top cards down, one from each foundation in turn, 52 in all. Every foundation
    // must hold its full 13 cards, or reading pile[depth] fails.
    for (let depth = 12; depth >= 0; depth--) {
      for (const [index, pile] of this.foundations.entries()) {
        const picture = new Image();
        picture.src = CardArt.face(pile[depth]!.rank, pile[depth]!.suit);
        leaving.push({ picture, x: this.layout.x(3 + index), y: this.layout.topY });
      }
    }
    await Promise.all(leaving.map(({ picture }) => (picture as HTMLImageElement).decode()));
    const { element } = this.table;
    const canvas = element.querySelector('canvas');
    // The wait may have outlasted the victory; drawing now would cover a new deal.
    if (victory.ended || !canvas) return;
    // Gives the canvas as many pixels as the table measures, so layout positions can be used on it
    // unchanged.
    Object.assign(canvas, { width: element.clientWidth, height: element.clientHeight });
    canvas.style.display = 'block';
    playVictory(canvas.getContext('2d')!, leaving, this.random, victory, () => this.endVictory());
  }

  /**
   * Can be called at any time, also with no victory running: new deals and the closing window do
   * so.
   */
  stopVictory(): void {
    this.victory?.end();
    this.victory = undefined;
    const canvas = this.table.element.querySelector('canvas');
    if (!canvas) return;
    canvas.style.display = 'none';
    canvas.getContext('2d')?.clearRect(0, 0, canvas.width, canvas.height);
  }

  /** The last card has gone, or the player has seen enough. */
  private endVictory(): void {
    // The canvas is hidden and cleared before the question, so the finished table is visible
    // behind the dialog.
    this.stopVictory();
    const buttons = [
      { text: t('btn.yes'), isDefault: true, onClick: () => this.startNewGame() },
      { text: t('btn.no'), isCancel: true },
    ];
    winManager.openDialog({
      title: t('sol.title'),
      icon: 'solitaire',
      message: t('sol.again'),
      buttons,
      parent: winId,
    });
  }

  // ── Choices ──

  deckDialog(): void {
    openDeckDialog(this);
  }

  optionsDialog(): void {
    openOptionsDialog(this);
  }

  chooseDeck(design: string): void {
    this.deck = design;
    this.keep();
    // Drawing again is enough to change the backs; the deal goes on.
    this.render();
  }

  /** Another way of drawing or counting begins with a new deal. */
  chooseOptions({ drawCount, ...options }: { scoring: Scoring; timed: boolean; status: boolean; drawCount: 1 | 3 }) {
    // Must be worked out before the new values are stored, or nothing would differ. Switching only
    // the status bar leaves this false, so the game continues and is just redrawn.
    const isOtherGame =
      drawCount !== this.drawCount || options.scoring !== this.options.scoring || options.timed !== this.options.timed;
    this.options = options;
    this.drawCount = drawCount;
    this.keep();
    if (isOtherGame) this.startNewGame();
    else this.render();
  }

  private keep(): void {
    // Written as one flat object, the same shape the constructor reads back.
    writeStored(storageKey, { ...this.options, drawCount: this.drawCount, deck: this.deck });
  }
}

/**
 * Created when the module loads, so the stored options are read then; the window and the first
 * deal wait for open.
 */
export const appSolitaire = new AppSolitaire();
window.appSolitaire = appSolitaire;
