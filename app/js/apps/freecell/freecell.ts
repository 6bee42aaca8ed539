/*
 * Joins the FreeCell rules inherited from `FreeCellGame` to a window with a card table, a king,
 * menus and a status bar. Pointer and keyboard input both become a place plus a card index, which
 * `click` or `carry` turns into a selection or a call of `moveTo`. The game state lives in the
 * inherited fields, and `renderBoard` lays the table anew from them after a change. `build` has to
 * set the window's lifetime and the keys before it deals, because dealing derives a child lifetime
 * and drawing does nothing without keys.
 */
import './freecell.css';
import './texts.ts';
import { Lifetime } from '../../lib/lifetime.ts';
import { type CardKeys, cardKeys, type Stop } from '../../shell/cards/card-keys.ts';
import { CardTable, carryCards, type LaidCard, showPicture } from '../../shell/cards/card-table.ts';
import '../../shell/cards/card-art.ts';
import { portraitSize } from '../../shell/cards/portrait.ts';
import { make } from '../../shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '../../shell/controls/menu-bar.ts';
import { showInLanguage, t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import { paintKing } from './king.ts';
import { type Card, FreeCellGame, type Place } from './rules.ts';
import { countResult, readStatistics, type Statistics } from './statistics.ts';
import { openStatistics } from './statistics-dialog.ts';

const winId = 'app_freecell';
const width = 660;
const cardWidth = 71;
const cardHeight = 96;
const topY = 6;
const tableY = 112;

/** Cells stand at the left, the foundations at the right, the king between them. */
const upperX = (type: 'free' | 'home', index: number) =>
  type === 'free' ? 8 + index * (cardWidth + 3) : width - 8 - (4 - index) * (cardWidth + 3) + 3;
/**
 * Columns are 81 pixels apart: column 0 starts at 10, column 1 at 91 and column 7 at 577, so the
 * eighth ends at 648 within the width of 660.
 */
const columnX = (column: number) => 10 + column * (cardWidth + 10);

/**
 * The overrides add sound, drawing and results around the inherited rules. The single instance
 * outlives its window, so the window's parts are replaced each time one is built.
 */
export class AppFreeCell extends FreeCellGame {
  /**
   * Replaced by the window's own lifetime in `build`; deals, drags and held cards hang on it and
   * so end with the window.
   */
  private life = new Lifetime();
  /** Ends with the deal: what was to happen later must not reach the next one. */
  private dealLife = new Lifetime();
  private table = new CardTable();
  /**
   * Set only while a window stands. `renderBoard` takes its absence as the sign that there is
   * nothing to draw on.
   */
  private keys: CardKeys | undefined;

  // ── The window ──

  open(): WindowRecord {
    const opened = winManager.createWindow({
      id: winId,
      title: t('fc.title'),
      icon: 'freecell',
      width: width + 6,
      height: 530,
      resizable: false,
    });
    // A body with content belongs to a window that is already built. Building again would add a
    // second table and deal over the running game.
    if (!opened.body.firstChild) this.build(opened);
    return opened;
  }

  private build({ body, life }: WindowRecord): void {
    // Must precede `startNewGame`, which makes the deal's lifetime a child of this one.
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
    const menus = menuBar({ menus: () => this.menus(), shortcuts: true }, life).element;
    const status = make('div', 'status-bar', make('div', 'status-pane'), make('div', 'status-pane'));
    body.append(make('div', 'freecell', menus, element, status));
    // A key such as "cascade 3 5" is split here: `placeOf` reads column 3 from it, and the third
    // part is card 5. From there the keyboard takes the same path as a pointer click.
    this.keys = cardKeys(
      element,
      {
        stops: () => this.stops(),
        press: (key) => this.click(this.placeOf(key), Number(key.split(' ')[2])),
        cancel: () => this.choose(),
      },
      life,
    );
    // Late calls of `renderBoard` return early once the window is gone.
    life.onEnd(() => {
      this.keys = undefined;
    });
    this.servePointer(element, life);
    // Comes after the keys are set, since otherwise the first `renderBoard` would return without
    // laying a card.
    this.startNewGame();
    showInLanguage(life, () => this.renderBoard());
    element.focus();
  }

  private createPlace(type: 'free' | 'home', index: number): HTMLElement {
    const place = make('div', 'card-place');
    // `press` looks for `data-type`, so an empty cell or foundation can be hit like a card.
    // Columns have no such element; `emptyColumnAt` finds them by coordinates.
    Object.assign(place.dataset, { type, idx: index });
    place.style.left = `${upperX(type, index)}px`;
    place.style.top = `${topY}px`;
    return place;
  }

  private menus(): MenuBarEntry[] {
    const item = (label: string, command: string, shortcut?: string) => ({
      label: t(label),
      action: () => this.command(command),
      ...(shortcut && { shortcut }),
    });
    return [
      {
        label: t('menu.game'),
        // A function rather than a list, so each call works out afresh whether undo is possible.
        items: () => [
          item('fc.new', 'new', 'F2'),
          item('fc.select', 'select', 'F3'),
          item('fc.restart', 'restart'),
          { separator: true },
          { ...item('menu.undo', 'undo', 'Ctrl+Z'), disabled: this.isWon || this.history.length === 0 },
          item('fc.stats', 'stats', 'F4'),
          { separator: true },
          item('menu.exit', 'exit'),
        ],
      },
      { label: t('menu.help'), items: [item('fc.rules', 'help', 'F1'), item('fc.about', 'about')] },
    ];
  }

  command(cmd: string): void {
    const commands: Record<string, () => void> = {
      new: () => {
        // Must run before the new deal, because it judges the old game by its `isWon` and
        // `movesCount`. Restarting the same number does not pass through here and records no loss.
        this.giveUp();
        this.startNewGame();
      },
      select: () => this.showSelectGameModal(),
      restart: () => this.startNewGame(this.currentGameNumber),
      stats: () => this.showStats(),
      undo: () => this.undo(),
      exit: () => winManager.closeWindow(winId),
      help: () => window.appDialogs?.openHelp?.('freecell'),
      about: () => winManager.openDialog({ title: t('fc.aboutTitle'), icon: 'freecell', message: t('fc.aboutText') }),
    };
    // Only the object's own names count. A plain lookup would also find inherited ones such as
    // "toString".
    if (Object.hasOwn(commands, cmd)) commands[cmd]!();
  }

  // ── The game goes on ──

  override startNewGame(gameNum?: number | string): void {
    // Ending the old deal first drops a dialog still waiting its 400 milliseconds, so news of a
    // win or a dead end cannot appear over the new cards.
    this.dealLife.end();
    this.dealLife = this.life.child();
    super.startNewGame(gameNum);
    window.soundSys?.playCardFlip();
    this.renderBoard();
  }

  /** Leaving a game that was begun counts as losing it. */
  private giveUp(): void {
    // A deal without a move costs nothing, and a won game has already been recorded by `checkWin`.
    if (!this.isWon && this.movesCount > 0) this.recordResult(false);
  }

  /**
   * Success brings the sound and the checks but no redrawing of the cards; `click` and `carry`
   * call `renderBoard` afterwards. A refused move returns false and has no effects here.
   */
  override moveTo(target: Place): boolean {
    const moved = super.moveTo(target);
    if (moved) {
      window.soundSys?.playCardPlace();
      // The win is checked first because a finished board may have no moves left either; `isWon`
      // then keeps the message about being stuck away.
      this.checkWin();
      if (!this.isWon && !this.hasMoves()) this.tellStuck();
    }
    return moved;
  }

  override undo(): void {
    super.undo();
    this.renderBoard();
  }

  checkWin(_win?: WindowRecord): void {
    // The `isWon` half lets a win be recorded and celebrated only once per deal, however often
    // this is called.
    if (this.isWon || !this.isComplete) return;
    this.isWon = true;
    this.kingMood = 'smile';
    this.drawKing();
    this.recordResult(true);
    window.soundSys?.playSolitaireWin();
    // The wait belongs to the deal, so starting another one or closing the window cancels the
    // question.
    this.dealLife.after(400, () => {
      winManager.openDialog({
        title: t('fc.winTitle'),
        icon: 'freecell',
        message: t('fc.winText'),
        parent: winId,
        buttons: [
          { text: t('btn.yes'), isDefault: true, onClick: () => this.startNewGame() },
          { text: t('btn.no'), isCancel: true },
        ],
      });
    });
  }

  /**
   * Taking back is both the default and the cancel button, so either way of answering undoes the
   * last move. A new game goes through `command`, which counts the abandoned one as lost.
   */
  private tellStuck(): void {
    this.dealLife.after(400, () => {
      winManager.openDialog({
        title: t('fc.winTitle'),
        icon: 'freecell',
        message: t('fc.stuckText'),
        parent: winId,
        buttons: [
          { text: t('fc.takeBack'), isDefault: true, isCancel: true, onClick: () => this.undo() },
          { text: t('fc.new'), onClick: () => this.command('new') },
        ],
      });
    });
  }

  // ── The board ──

  renderBoard(_win?: WindowRecord): void {
    if (!this.keys) return;
    this.table.lay(this.laidCards());
    this.drawKing();
    this.keys.follow();
    const body = winManager.windows.get(winId)?.body;
    const panes = body?.querySelectorAll('.status-pane') ?? [];
    // Counts the cards not yet on the foundations: piles of 3, 0, 1 and 2 leave 46.
    const left = 52 - this.foundations.reduce((sum, pile) => sum + pile.length, 0);
    if (panes[0]) panes[0].textContent = t('fc.left', left);
    if (panes[1]) panes[1].textContent = t('fc.moves', this.movesCount);
    winManager.setTitle(winId, t('fc.titleOf', this.currentGameNumber));
  }

  /**
   * Translates the state into elements with coordinates. Of each foundation only the last two
   * cards are laid: a pile of five gives the fourth and fifth, an empty one gives nothing.
   */
  private laidCards(): LaidCard[] {
    const cells = this.freeCells.flatMap((card, index) =>
      card ? { card: this.createCardElement(card, 'free', index), x: upperX('free', index), y: topY } : [],
    );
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
    // The height reads 0 while the element has no layout, and 434 stands in for it. That leaves
    // 434 - 112 - 96 - 4 = 222 pixels for the steps between cards.
    const room = (this.table.element.clientHeight || 434) - tableY - cardHeight - 4;
    // With 222 pixels, seven cards would allow 37 and get the limit of 23, while twelve get
    // floor(222 / 11) = 20. The inner maximum avoids dividing by zero for a single card and a
    // negative step for an empty column.
    return Math.min(23, Math.floor(room / Math.max(1, length - 1)));
  }

  /**
   * Brings a card's element up to date with where the card lies. For a column card `idx` is the
   * position within the column and `col` the column; for a cell or foundation `idx` is the place
   * itself.
   */
  createCardElement(card: Card, type: Place['type'], idx: number, col?: number): HTMLElement {
    const element = this.table.card(card.id);
    const { selectedCard: selected } = this;
    // In a column the selection runs from the chosen card to the end: choosing card 5 of 8 marks
    // indexes 5, 6 and 7. In a cell only the index has to agree.
    const isSelected =
      selected?.source === type &&
      (type === 'free' ? selected.colIndex === idx : selected.colIndex === col && idx >= selected.cardIndex);
    element.className = `playing-card freecell-card ${card.color}${isSelected ? ' selected' : ''}`;
    Object.assign(element.dataset, { type, idx });
    // The same card may have lain in a column before, and its old column number must not stay on
    // it.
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
    // Listeners tied to this signal are removed when the window's lifetime ends.
    const { signal } = life;
    element.addEventListener('pointerdown', (event) => this.press(event), { signal });
    element.addEventListener('dblclick', (event) => this.handleDblClick(event), { signal });
    element.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
    element.addEventListener(
      'pointermove',
      ({ clientX }) => {
        // After a win the smile stays, whatever the pointer does.
        if (this.isWon) return;
        const box = element.getBoundingClientRect();
        const mood = clientX - box.left < width / 2 ? 'left' : 'right';
        // Pointer moves come in quick succession; the canvas is painted only when the gaze crosses
        // the middle at 330.
        if (mood === this.kingMood) return;
        this.kingMood = mood;
        this.drawKing();
      },
      { signal },
    );
  }

  /**
   * The secondary button only shows a covered card. The primary one starts a drag if something can
   * be carried, otherwise clicks the place at once; bare ground clears the selection. After a win
   * nothing can be carried.
   */
  private press(event: PointerEvent): void {
    const pressed = (event.target as Element).closest<HTMLElement>('[data-type]');
    if (event.button === 2 && pressed) this.showWhole(pressed, event);
    if (event.button !== 0) return;
    const place = pressed ? this.placeOfElement(pressed) : this.emptyColumnAt(event);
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
    // Capture ties the pointer to this card, so letting go elsewhere still brings
    // `lostpointercapture` here and ends the display.
    card.setPointerCapture(press.pointerId);
    life.onEnd(() => card.classList.remove('is-shown'));
    card.addEventListener('lostpointercapture', () => life.end(), { signal: life.signal });
  }

  private placeOfElement({ dataset }: HTMLElement): Place {
    const type = dataset.type as Place['type'];
    return { type, index: Number(type === 'cascade' ? dataset.col : dataset.idx) };
  }

  /**
   * Finds the column under a press that hit no card, including an empty one. At 100 pixels from
   * the left, column 1 begins at 91 and matches; at 85 the press falls in the gap between columns
   * and gives undefined.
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
    // A card before the start of the run cannot be dragged. The empty list makes `press` treat it
    // as a click instead.
    if (cardIndex < this.runStart(index)) return [];
    return this.cascades[index]!.slice(cardIndex).map(({ id }) => this.table.card(id));
  }

  /**
   * Whether this is a click or a drag is settled only on release. The starting offsets are read
   * before the drag, so that adding its distance gives the card's final position.
   */
  private carry(event: PointerEvent, carried: HTMLElement[], place: Place, cardIndex: number): void {
    const [x, y] = [carried[0]!.offsetLeft, carried[0]!.offsetTop];
    const drop = (dx: number, dy: number) => {
      // The distance is the sum of both directions: 2 and 1 is still a click, 2 and 2 is a drag.
      if (Math.abs(dx) + Math.abs(dy) < 4) {
        this.click(place, cardIndex);
        return;
      }
      // `targetAt` and `moveTo` are told only the target, so what is being carried must be
      // selected first.
      this.select(place, cardIndex);
      const target = this.targetAt(x + dx, y + dy);
      // Without a target, or when the move is refused, the selection is dropped and `renderBoard`
      // lays the cards back where the state has them.
      if (!target || !this.moveTo(target)) this.selectedCard = null;
      this.renderBoard();
    };
    carryCards(event, carried, drop, this.life);
  }

  /** The place that a card dropped there covers most, among those that take it. */
  private targetAt(x: number, y: number): Place | undefined {
    let best: Place | undefined;
    let largest = 0;
    const consider = (place: Place, left: number, top: number, bottom: number) => {
      // Both rectangles are one card wide, so the overlap is the width less the distance. A card
      // at 100 covers column 1, at 91, by 62 pixels and column 2, at 172, by less than nothing,
      // which counts as 0.
      const across = cardWidth - Math.abs(x - left);
      const down = Math.min(y + cardHeight, bottom) - Math.max(y, top);
      const area = Math.max(0, across) * Math.max(0, down);
      // Equal areas keep the place considered earlier, and one that is not touched at all never
      // wins. The rules are asked only about places that would beat the best so far.
      if (area <= largest || this.cardsFor(place).length === 0) return;
      largest = area;
      best = place;
    };
    for (const index of [0, 1, 2, 3]) {
      for (const type of ['free', 'home'] as const)
        consider({ type, index }, upperX(type, index), topY, topY + cardHeight);
    }
    // The bottom of 2000 lets a column reach far below its last card, so a drop under a short
    // column still counts.
    for (const index of this.cascades.keys()) consider({ type: 'cascade', index }, columnX(index), tableY, 2000);
    return best;
  }

  // ── Choosing and moving ──

  private choose(place?: Place, cardIndex?: number): void {
    // Clearing comes first, so a call without a place simply deselects. The board is drawn in
    // either case.
    this.selectedCard = null;
    if (place && !this.isWon) this.select(place, cardIndex);
    this.renderBoard();
  }

  /** The first press chooses, the second one moves there or chooses anew. */
  private click(place: Place, cardIndex: number): void {
    // With nothing chosen, the press selects. On the same place it deselects, even on another card
    // of that column. On a different place it tries to move, and if that is refused the pressed
    // card becomes the new selection.
    const { selectedCard: before } = this;
    const isSame = before?.source === place.type && before.colIndex === place.index;
    if (before && !isSame && this.moveTo(place)) this.renderBoard();
    else if (isSame) this.choose();
    else this.choose(place, cardIndex);
  }

  handleDblClick(event: MouseEvent, _win?: WindowRecord): void {
    const card = (event.target as Element).closest<HTMLElement>('[data-type="cascade"]');
    if (!card || this.isWon) return;
    // Only the column is passed on, so it makes no difference which of its cards was hit.
    this.moveToCell(Number(card.dataset.col));
    this.renderBoard();
  }

  // ── By keyboard: a stop is "type index card" ──

  private stops(): Stop[] {
    const upper = (['free', 'home'] as const).flatMap((type) =>
      [0, 1, 2, 3].map((index) => ({ key: `${type} ${index} 0`, x: upperX(type, index), y: topY })),
    );
    const columns = this.cascades.flatMap((cards, column) => {
      // Only cards from the start of the run onwards are stops. With seven cards and a run
      // starting at 5, the keys end in 5 and 6, and the first lies at 112 + 5 * 23 = 227. An empty
      // column still gets one stop, so cards can be moved there.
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

  // ── Results and dialogs ──

  recordResult(won: boolean): void {
    countResult(won);
  }

  loadStats(): Statistics {
    return readStatistics();
  }

  showStats(): void {
    openStatistics(winId);
  }

  showSelectGameModal(): void {
    winManager.openPromptDialog({
      title: t('fc.selectTitle'),
      icon: 'freecell',
      message: t('fc.selectText'),
      value: String(this.currentGameNumber),
      parent: winId,
      // Runs only on confirmation, so cancelling leaves the game and the statistics alone. The old
      // game is judged before the chosen one replaces it.
      onOk: (text) => {
        this.giveUp();
        this.startNewGame(text);
      },
    });
  }
}

/**
 * One shared game for the whole page, also reachable through `window`. A newly built window always
 * deals afresh.
 */
export const appFreeCell = new AppFreeCell();
window.appFreeCell = appFreeCell;
