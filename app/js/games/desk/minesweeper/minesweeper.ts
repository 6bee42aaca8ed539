/*
 * Puts the field into a window and connects it with mouse, keyboard, menu, clock, sounds and
 * storage. Input ends in the inherited `openCell`, `chordCell` and `cycleMark`, followed by a
 * `draw`. The overrides of `startGame`, `gameOver` and `checkWin` start and stop the clock at the
 * right moments, however the cell was opened. The object outlives its window: `life` and `canvas`
 * belong to the present opening, while the board stays and `takeUp` continues it.
 */
import './minesweeper.css';
import './texts.ts';
import { BegunGame } from '#kits/games/desktop/begun-game.ts';
import { isAttended } from '#kits/games/desktop/game-window.ts';
import { Lifetime } from '#lib/lifetime.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { make } from '#shell/controls/make.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { DeskGameMenus } from '../kit/desk-game.ts';
import { tileSize } from './art.ts';
import { knownName, readBestTimes, writeBestTime } from './best-times.ts';
import { askForName, openBestTimes, openCustomDialog } from './dialogs.ts';
import { type Cell, type Difficulty, type FieldSize, keepPlayable } from './field.ts';
import { MinePicture } from './picture.ts';
import { readRecord, recordOf } from './record.ts';

/**
 * The dialogs name the same id as their parent, so the two must change together.
 */
const winId = 'app_minesweeper';
/**
 * Has to begin with the prefix given to `registerSavedKeys`, like the other keys of the game.
 */
const storageKey = 'orvane_minesweeper_prefs';

const bit = [1, 4, 2] as const; // Left, middle, right, as the browser counts held buttons.

const ways: Readonly<Record<string, readonly [down: number, across: number]>> = {
  ArrowUp: [-1, 0],
  ArrowDown: [1, 0],
  ArrowLeft: [0, -1],
  ArrowRight: [0, 1],
};

export class AppMinesweeper extends MinePicture {
  sound = false;
  /** Which buttons are held: 1 left, 2 right, 4 middle. */
  buttons = 0;
  /**
   * A stand-by until `build` puts the window's own lifetime here, so timers can be asked for
   * before the first opening.
   */
  private life = new Lifetime();
  private readonly begun = new BegunGame({
    key: 'orvane_minesweeper_game',
    window: winId,
    // Only a game in progress is worth keeping; a fresh or finished one gives `undefined`.
    record: () => (this.gameState === 'playing' ? recordOf(this) : undefined),
    // When the stored record cannot be read, the state becomes `ready`, and `takeUp` then lays out
    // a new field.
    lay: (stored) => Object.assign(this, readRecord(stored) ?? { gameState: 'ready' }),
    goOn: () => this.takeUp(),
    isLong: () => this.timer >= 30,
  });
  private readonly menus = this.createMenus();
  /**
   * Stops whichever timer runs: the clock during the game or the growing flowers after a win. They
   * share this one place, so the old one must be stopped before a new one is put in.
   */
  private stopTimer: (() => void) | undefined;

  constructor() {
    super();
    // Cannot move into the parent's constructor: the fields of this class, such as `sound`, get
    // their first values after `super()` and would overwrite what was loaded.
    this.loadPrefs();
  }

  // ── The window ──

  open(): WindowRecord {
    const opened = winManager.createWindow({
      id: winId,
      title: t('mine.title'),
      icon: 'minesweeper',
      width: 180,
      height: 270,
      resizable: false,
    });
    // A window that already has content is left alone, so its listeners are not added twice.
    if (!opened.body.firstChild) this.build(opened);
    return opened;
  }

  private build(opened: WindowRecord): void {
    const { body, life } = opened;
    this.life = life;
    const canvas = make('canvas');
    // Without this the canvas could not take the focus, and no key would reach it.
    canvas.tabIndex = 0;
    this.canvas = canvas;
    const menus = this.menus.bar(() => this.menuItems(), life);
    body.append(make('div', 'mines', menus, canvas));
    const { signal } = life;
    // Mouse events tell of every button by itself; pointer events only of the first one that is held.
    canvas.addEventListener('mousedown', (event) => this.onDown(event), { signal });
    // The right button sets marks, so the browser's menu must not open over the field.
    canvas.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
    canvas.addEventListener('keydown', (event) => this.onKey(event), { signal });
    // On the whole window, not the canvas, so that a button let go outside the field still ends
    // the press.
    window.addEventListener('mousemove', (event) => this.onMove(event), { signal });
    window.addEventListener('mouseup', (event) => this.onUp(event), { signal });
    life.onEnd(() => {
      this.canvas = undefined;
      this.stopTimer?.();
    });
    // Comes after the canvas and menu are in place, since laying out the game measures both.
    this.begun.open(opened);
    showInLanguage(life, () => winManager.setTitle(winId, t('mine.title')));
    canvas.focus();
  }

  private createMenus(): DeskGameMenus {
    // These options change only the look, sound or marking, so the running game goes on.
    const toggle = (option: 'marks' | 'color' | 'sound') => () => {
      this[option] = !this[option];
      this.savePrefs();
      this.draw();
    };
    // The change is handed to `giveUp` as a function instead of being made at once, as a game may
    // be in progress.
    const choose = (name: Difficulty) => () => this.begun.giveUp(() => this.setDifficulty(undefined, name));
    return new DeskGameMenus({
      id: 'minesweeper',
      about: { title: 'mine.menuAbout', text: 'mine.aboutText' },
      commands: {
        new: () => this.begun.giveUp(() => this.resetGame()),
        beginner: choose('beginner'),
        intermediate: choose('intermediate'),
        expert: choose('expert'),
        custom: () => openCustomDialog(this.custom, (field) => this.begun.giveUp(() => this.chooseCustom(field))),
        marks: toggle('marks'),
        color: toggle('color'),
        sound: toggle('sound'),
        best: () => openBestTimes(),
      },
    });
  }

  private menuItems(): MenuItem[] {
    const item = (name: string, more: Partial<MenuItem>) => this.menus.item(`mine.${name}`, name, more);
    return [
      this.menus.item('deskGame.new', 'new', { shortcut: 'F2' }),
      { separator: true },
      ...(['beginner', 'intermediate', 'expert', 'custom'] as const).map((name) =>
        item(name, { checked: this.difficulty === name && 'dot' }),
      ),
      { separator: true },
      ...(['marks', 'color', 'sound'] as const).map((option) => item(option, { checked: this[option] })),
      { separator: true },
      item('best', { shortcut: 'F4' }),
    ];
  }

  command(cmd: string): void {
    this.menus.run(cmd);
  }

  setDifficulty(_win: WindowRecord | undefined, name: string): void {
    this.applyDifficulty(name);
    this.savePrefs();
    // Must follow `applyDifficulty`: the board is built from the new measures.
    this.resetGame();
  }

  private chooseCustom(field: FieldSize): void {
    // The screen's limit is applied first and `keepPlayable` last, so even a very low screen gets
    // 9 rows.
    this.custom = keepPlayable({ ...field, rows: Math.min(field.rows, this.rowsInView) });
    this.setDifficulty(undefined, 'custom');
  }

  /** On a small screen, the last rows of a high field would lie behind the taskbar. */
  private get rowsInView(): number {
    const height = winManager.windows.get(winId)?.element.offsetHeight ?? 0;
    // What the window needs besides its rows. With a height of 250 and 9 rows this is 250 - 144 =
    // 106; on a page 800 high, (800 - 32 - 106) / 16 leaves room for 41 rows.
    const aroundField = height - this.rows * tileSize;
    return Math.floor((window.innerHeight - 32 - aroundField) / tileSize);
  }

  // ── What is kept ──

  loadPrefs(): void {
    const { marks, color, sound, difficulty, custom } = readStored(storageKey, {
      custom: { ...this.custom } as object,
      marks: this.marks,
      color: this.color,
      sound: this.sound,
      difficulty: this.difficulty as string,
    });
    Object.assign(this, { marks, color, sound });
    // Must precede `applyDifficulty`, which takes its measures from `custom` when that is the
    // stored choice. Sides missing from the store keep their present values.
    this.custom = keepPlayable({ ...this.custom, ...custom });
    this.applyDifficulty(difficulty);
  }

  savePrefs(): void {
    const { custom, marks, color, sound, difficulty } = this;
    writeStored(storageKey, { custom, marks, color, sound, difficulty });
  }

  // ── The game goes on ──

  override resetGame(): void {
    this.bloom = 0;
    super.resetGame();
    this.layOut();
  }

  /** Whoever closes the window in the middle finds the field as it lay. */
  private takeUp(): void {
    // A field that is not being played is replaced by a new one; one in progress keeps its board
    // and its time.
    if (this.gameState !== 'playing') {
      this.resetGame();
      return;
    }
    this.layOut();
    this.startTimer();
  }

  private layOut(): void {
    // Also ends the flowers of a won game, which would otherwise go on growing over the new field.
    this.stopTimer?.();
    this.stopTimer = undefined;
    this.tracking = this.facePressed = false;
    this.pressed = null;
    this.cursor = null;
    this.fitWindow();
    this.draw();
  }

  /**
   * `openCell` calls this on the first opening, so the clock starts with the first cell and not
   * with the new field.
   */
  override startGame(r: number, c: number): void {
    super.startGame(r, c);
    this.startTimer();
  }

  private startTimer(): void {
    this.stopTimer = this.life.every(1000, () => {
      if (!isAttended(winId)) return; // Time stands still while the user is elsewhere.
      this.timer++;
      this.draw();
    });
  }

  handleLeftClick(_win: WindowRecord | undefined, r: number, c: number): void {
    this.openCell(r, c);
    this.draw();
  }

  override gameOver(cell: Cell): void {
    super.gameOver(cell);
    this.stopTimer?.();
    if (this.sound) window.soundSys?.playError();
  }

  override checkWin(): void {
    // Remembered beforehand, so that a later call on a won field does not ring, store or ask
    // again.
    const wasOver = this.isOver;
    super.checkWin();
    if (wasOver || this.gameState !== 'won') return;
    // The clock must stop before the next timer takes its place in `stopTimer`, or nothing could
    // stop it any more.
    this.stopTimer?.();
    if (this.sound) window.soundSys?.playDing();
    this.stopTimer = this.life.every(60, () => {
      if (!isAttended(winId)) return;
      this.growFlowers();
      this.draw();
    });
    const { difficulty, timer } = this;
    // A field of the user's own has no record, and an equal time does not beat the old one. Since
    // an empty table counts as 999, slower wins are not entered.
    if (difficulty === 'custom' || timer >= readBestTimes()[difficulty].time) return;
    // Has to be read before the next line empties the name, or whoever beats his own record would
    // not find it suggested.
    const name = knownName(difficulty);
    writeBestTime(difficulty, { time: timer, name: '' }); // It counts even if nobody wants to have it.
    // By then a new game may have begun, so the state is looked at once more.
    this.life.after(150, () => this.gameState === 'won' && askForName(difficulty, timer, name));
  }

  fitWindow(): void {
    this.fitPicture();
    const element = winManager.windows.get(winId)?.element;
    const menu = element?.querySelector<HTMLElement>('.menu-bar');
    if (!element || !menu || !this.canvas) return;
    const width = this.canvas.width + 6;
    const height = menu.offsetHeight + this.canvas.height + 25;
    Object.assign(element.style, {
      width: `${width}px`,
      height: `${height}px`,
      minWidth: `${width}px`,
      minHeight: `${height}px`,
    });
    const right = window.innerWidth - 4;
    const bottom = window.innerHeight - 32; // Above the taskbar.
    // Moves the window only as far as it sticks out, and not beyond the left edge.
    if (element.offsetLeft + width > right) element.style.left = `${Math.max(0, right - width)}px`;
    if (element.offsetTop + height > bottom) element.style.top = `${Math.max(0, bottom - height)}px`;
  }

  // ── By mouse ──

  onDown(event: MouseEvent): void {
    this.buttons = event.buttons;
    // The mouse takes over from the keyboard, so the cursor of the arrow keys goes away.
    this.cursor = null;
    if (event.button === 0 && this.isOnFace(event)) {
      this.facePressed = this.faceInside = true;
    } else if (!this.isOver) {
      const cell = this.cellAt(event);
      // The right button alone marks at once when pressed; everything else waits until it is let
      // go. With the left one already held it belongs to a chord.
      if (event.button === 2 && !(this.buttons & 1)) {
        if (cell) this.cycleMark(cell.r, cell.c);
      } else {
        this.tracking = true;
        // The middle button, or left and right together: their bits 1 and 2 make 3.
        this.chord = event.button === 1 || (this.buttons & 3) === 3;
        this.pressed = cell;
        event.preventDefault(); // The middle button would scroll.
        this.canvas?.focus();
      }
    }
    this.draw();
  }

  onMove(event: MouseEvent): void {
    if (!this.canvas) return;
    if (this.facePressed && this.faceInside !== this.isOnFace(event)) {
      this.faceInside = !this.faceInside;
      this.draw();
    }
    if (!this.tracking) return;
    const cell = this.cellAt(event);
    // Compares the cell objects themselves, so the picture is drawn again only when the pointer
    // reaches another cell.
    if (cell === this.pressed) return;
    this.pressed = cell;
    this.draw();
  }

  onUp(event: MouseEvent): void {
    // A press that began elsewhere on the page is none of the game's business.
    if (!this.canvas || !(this.facePressed || this.tracking)) return;
    // Takes the released button out even if the event still counts it: of 3, letting go of the
    // right one leaves 1.
    this.buttons = event.buttons & ~(bit[event.button] ?? 0);
    if (this.facePressed && event.button === 0) {
      this.facePressed = false;
      if (this.isOnFace(event)) this.begun.giveUp(() => this.resetGame());
    }
    if (this.tracking) {
      const { pressed } = this;
      // If left or right is still held while the other goes up, it was a chord as well. The first
      // release ends the tracking, so the second one opens nothing.
      const isChord = this.chord || (event.button !== 1 && (this.buttons & 3) !== 0);
      // Cleared before the cell is opened, because `handleLeftClick` already draws and should not
      // find it pressed.
      this.tracking = this.chord = false;
      this.pressed = null;
      if (pressed && isChord) this.chordCell(pressed.r, pressed.c);
      else if (pressed) this.handleLeftClick(undefined, pressed.r, pressed.c);
    }
    this.draw();
  }

  // ── By keyboard: Enter opens, also around a number, and Space marks ──

  private onKey(event: KeyboardEvent): void {
    // Combinations with these keys are left to the browser and the shell.
    if (event.altKey || event.ctrlKey || event.metaKey) return;
    const way = ways[event.key];
    const { cursor } = this;
    if (way) {
      // The first arrow only puts the cursor in the middle, at row 4 and column 4 of a 9 by 9
      // field; later ones move it.
      const [r, c] = cursor ? [cursor.r + way[0], cursor.c + way[1]] : [this.rows >> 1, this.cols >> 1];
      // Beyond the edge there is no cell, so the cursor stays where it is.
      this.cursor = this.board[r]?.[c] ?? cursor;
    } else if (event.key === ' ' && cursor) this.cycleMark(cursor.r, cursor.c);
    else if (event.key !== 'Enter') return;
    else if (this.isOver) this.resetGame();
    else if (cursor?.isRevealed) this.chordCell(cursor.r, cursor.c);
    else if (cursor) this.handleLeftClick(undefined, cursor.r, cursor.c);
    // Reached only by keys the game has used, which keeps arrows and Space from scrolling the
    // page.
    event.preventDefault();
    this.draw();
  }
}

export const appMinesweeper = new AppMinesweeper();
// Takes the place of the small object from `register`, so later calls reach the game directly.
window.appMinesweeper = appMinesweeper;
