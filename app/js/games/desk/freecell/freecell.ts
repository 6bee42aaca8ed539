/*
 * Puts the FreeCell rules and their table into a desktop window with a menu bar and two status
 * panes. A press, drop or key handled by the table reaches moveTo here, which adds sound and looks
 * for a win or a dead end, while the table redraws afterwards through renderBoard. Menu commands
 * run through one map, and those that drop a deal first pass through the begun-game helper. The
 * window's life must be set before a deal starts, because every deal takes a child of it for its
 * delayed dialogs.
 */
import './freecell.css';
import './texts.ts';
import { BegunGame } from '#kits/games/desktop/begun-game.ts';
import { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { dialogs } from '#shell/dialogs.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { measureScreen } from '#shell/windows-in-view.ts';
import { DeskGameMenus } from '../kit/desk-game.ts';
import { readRecord, recordOf } from './record.ts';
import { FreeCellGame, firstGame, lastGame, type Place } from './rules.ts';
import { countResult, readStatistics, type Statistics } from './statistics.ts';
import { openStatistics } from './statistics-dialog.ts';
import { FreeCellTable, width } from './table.ts';

const winId = 'app_freecell';

export class AppFreeCell extends FreeCellTable {
  /** Ends with the deal: what was to happen later must not reach the next one. */
  private dealLife = new Lifetime();
  private readonly begun = new BegunGame({
    key: 'orvane_freecell_game',
    window: winId,
    // A won or untouched game gives undefined, so a record holds at least one move, as readRecord
    // demands.
    record: () => (this.isBegun ? recordOf(this) : undefined),
    lay: (stored) => this.lay(stored),
    goOn: () => this.takeUp(),
    // Moves that cards make to the foundations on their own do not raise movesCount; five moves by
    // the player do.
    isLong: () => this.movesCount >= 5,
  });
  private readonly menus = new DeskGameMenus({
    id: 'freecell',
    about: { title: 'fc.aboutTitle', text: 'fc.aboutText' },
    commands: {
      new: () => this.begun.giveUp(() => this.loseFor(), t('fc.giveUp')),
      select: () => this.showSelectGameModal(),
      // Calls startNewGame and not loseFor, so this callback counts no loss, unlike the one for a
      // new game.
      restart: () => this.begun.giveUp(() => this.startNewGame(this.currentGameNumber), t('fc.againText')),
      stats: () => this.showStats(),
      undo: () => this.undo(),
    },
  });

  // ── The window ──

  open(): WindowRecord {
    const opened = winManager.createWindow({
      id: winId,
      title: t('fc.title'),
      icon: 'freecell',
      width: width + 6,
      height: Math.min(530, measureScreen().ground),
      resizable: false,
    });
    // A body that already has content keeps it; building again would add a second table and menu.
    if (!opened.body.firstChild) this.build(opened);
    return opened;
  }

  /**
   * The table comes first: createTable sets the life from which deals take their child, and the
   * keys without which the table's renderBoard draws nothing.
   */
  private build(opened: WindowRecord): void {
    const { body, life } = opened;
    const element = this.createTable(life);
    const menus = this.menus.bar(() => this.menuItems(), life);
    // renderBoard finds the panes by order: cards left in the first, moves in the second.
    const status = make('div', 'status-bar', make('div', 'status-pane'), make('div', 'status-pane'));
    body.append(make('div', 'freecell', menus, element, status));
    this.begun.open(opened);
    showInLanguage(life, () => this.renderBoard());
    element.focus();
  }

  private menuItems(): MenuItem[] {
    const { menus } = this;
    return [
      menus.item('deskGame.new', 'new', { shortcut: 'F2' }),
      menus.item('fc.select', 'select', { shortcut: 'F3' }),
      menus.item('fc.restart', 'restart'),
      { separator: true },
      menus.item('menu.undo', 'undo', { shortcut: 'Ctrl+Z', disabled: this.isWon || this.history.length === 0 }),
      menus.item('fc.stats', 'stats', { shortcut: 'F4' }),
    ];
  }

  command(cmd: string): void {
    this.menus.run(cmd);
  }

  // ── The game goes on ──

  override startNewGame(gameNum?: number | string): void {
    // Ended before the new deal is laid, so a win or stuck dialog still waiting out its 400 ms
    // cannot appear over it.
    this.dealLife.end();
    this.dealLife = this.life.child();
    super.startNewGame(gameNum);
    window.soundSys?.playCardFlip();
    this.renderBoard();
  }

  /** Whoever closes the window in the middle finds the cards as they lay. */
  private get isBegun(): boolean {
    // Undo restores the earlier movesCount, so a game taken back to its first position counts as
    // not begun.
    return !this.isWon && this.movesCount > 0;
  }

  /**
   * Without a usable record the fields come from an empty game with no moves, which makes takeUp
   * deal afresh.
   */
  private lay(stored: unknown): void {
    const { cascades, freeCells, foundations, history, currentGameNumber, movesCount } =
      readRecord(stored) ?? new FreeCellGame();
    Object.assign(this, { cascades, freeCells, foundations, history, currentGameNumber, movesCount });
    // Left true from an earlier win, isWon would make cardsFor and undo refuse everything.
    Object.assign(this, { selectedCard: null, isWon: false });
  }

  private takeUp(): void {
    this.dealLife.end();
    this.dealLife = this.life.child();
    if (this.isBegun) this.renderBoard();
    else this.startNewGame();
  }

  /** Leaving a game that was begun counts as losing it. */
  private loseFor(gameNum?: number): void {
    // Must come before the new deal, which sets movesCount to 0. A won game is not begun any more,
    // so it is not counted a second time as lost.
    if (this.isBegun) this.recordResult(false);
    this.startNewGame(gameNum);
  }

  /**
   * The rules have already sent cards home when super returns, so both checks see the settled
   * board. Replaying a record uses the plain FreeCellGame and therefore makes no sound and counts
   * no result.
   */
  override moveTo(target: Place): boolean {
    const moved = super.moveTo(target);
    if (moved) {
      window.soundSys?.playCardPlace();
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
    if (this.isWon || !this.isComplete) return;
    // Set at once, so that a further call returns early and the win is counted a single time.
    this.isWon = true;
    this.kingMood = 'smile';
    this.drawKing();
    this.recordResult(true);
    window.soundSys?.playSolitaireWin();
    // The table redraws only after moveTo has returned; the delay lets the last cards be drawn
    // before the dialog comes.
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
   * Called by the rules' moveTo before anything has moved. With two empty cells and no empty
   * column the room is (2 + 1) * 1 = 3, so a run of four arrives here as 4 and 3.
   */
  protected override lacksRoom(cards: number, room: number): void {
    winManager.openDialog({
      title: t('fc.title'),
      icon: 'freecell',
      message: t('fc.noRoom', cards, room),
      parent: winId,
    });
  }

  /**
   * Follows a move that has just put a step into the history, which gives the undo button
   * something to take back.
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
          { text: t('deskGame.new'), onClick: () => this.loseFor() },
        ],
      });
    });
  }

  // ── Around the board ──

  override renderBoard(win?: WindowRecord): void {
    super.renderBoard(win);
    const body = winManager.windows.get(winId)?.body;
    const panes = body?.querySelectorAll('.status-pane') ?? [];
    // Foundations of 3, 0, 1 and 0 cards leave 48.
    const left = 52 - this.foundations.reduce((sum, pile) => sum + pile.length, 0);
    if (panes[0]) panes[0].textContent = t('fc.left', left);
    if (panes[1]) panes[1].textContent = t('fc.moves', this.movesCount);
    winManager.setTitle(winId, t('fc.titleOf', this.currentGameNumber));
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
      onOk: (text) => {
        // Stricter than the parseInt in startNewGame: "12abc" is refused here, where parseInt
        // would read 12. Blank text becomes NaN and is refused too.
        const wanted = Number(text.trim() || Number.NaN);
        if (Number.isInteger(wanted) && wanted >= firstGame && wanted <= lastGame)
          this.begun.giveUp(() => this.loseFor(wanted), t('fc.giveUp'));
        else dialogs.alert(t('fc.noSuchGame', text), t('fc.selectTitle'), { icon: 'warning', parent: winId });
      },
    });
  }
}

/**
 * One object serves each new window body: build gives it a fresh life and table, while the board
 * stays until lay or startNewGame replaces it.
 */
export const appFreeCell = new AppFreeCell();
window.appFreeCell = appFreeCell;
