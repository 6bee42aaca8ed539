/*
 * Holds the menus, the messages and the input for both, while subclasses supply the game actions
 * through abstract methods. Opening a menu pushes it on a stack; keys, clicks and drawing concern
 * the uppermost one, and emptying the stack returns to the game or the title. Drawing a list also
 * stores its `hit` function, so the mouse follows the layout last drawn. Changes to the options
 * pass through `change`, which saves them and applies the sound. A message remembers the screen
 * beneath it and restores that before any confirmed action runs.
 */
import { rgb } from '../art/colours.ts';
import type { Pic } from '../art/picture.ts';
import { ACTIONS, type Action } from '../data/controls.ts';
import { EPISODES, SKILLS } from '../data/episodes.ts';
import { PAGES } from '../data/texts.ts';
import type { Game } from '../rules/game.ts';
import { STATUS_TOP } from '../view/renderer.ts';
import { SW } from '../view/screen.ts';
import { keysFrom, type Options } from './options.ts';
import { COLOURS, Stage } from './stage.ts';

/**
 * Enter calls `act` if there is one and otherwise moves the slider up a step. Left and right move
 * a slider; on an item with a `value` but no slider, both call `act`.
 */
export interface MenuItem {
  label: string;
  /** What Enter does. */
  act?(): void;
  /**
   * Asked again at each drawing, so the text follows the option without rebuilding the menu.
   */
  value?(): string;
  /** The option that the left and right arrows move. */
  slider?: 'volSfx' | 'volMusic' | 'sens';
  /**
   * Second line of an item, drawn in the episode menu.
   */
  sub?: string;
  pic?: Pic;
  slot?: number;
  /**
   * Greys the label in the slot menu unless the cursor is on it.
   */
  empty?: boolean;
}

export interface Menu {
  id: string;
  title: string;
  items: MenuItem[];
  /**
   * Index of the chosen item; up and down wrap around at the ends.
   */
  cur: number;
  /**
   * Position and width count only for plain lists, where `drawItems` falls back to 60, 50 and 200.
   */
  x?: number;
  y?: number;
  w?: number;
  /**
   * Picks the drawing method. For 'view' and 'read' it also changes what the keys do, as these
   * have no items.
   */
  custom?: 'episode' | 'slots' | 'skill' | 'keys' | 'view' | 'read';
  save?: boolean;
  page?: number;
  /** The item under a point of the screen, or −1; set whenever the menu is drawn. */
  hit?(x: number, y: number): number;
}

export type Screen =
  | 'title'
  | 'credits'
  | 'menu'
  | 'play'
  | 'psyched'
  | 'msg'
  | 'inter'
  | 'epend'
  | 'victory'
  | 'gameover'
  | 'scores'
  | 'deathcamText';

/**
 * Used for drawing and for `rowsAt` alike; if the two differed, clicks would land on the wrong
 * item.
 */
const ROW = 14;

/** The name of a key as it is printed on it. */
const KEY_NAMES: Readonly<Record<string, string>> = {
  ArrowUp: '↑',
  ArrowDown: '↓',
  ArrowLeft: '←',
  ArrowRight: '→',
  ControlLeft: 'L-Ctrl',
  ControlRight: 'R-Ctrl',
  ShiftLeft: 'L-Shift',
  ShiftRight: 'R-Shift',
  AltLeft: 'L-Alt',
  AltRight: 'R-Alt',
  Comma: ',',
  Period: '.',
  Enter: 'Enter',
};

/** All menus: they lie on a stack, and Escape takes the uppermost away. */
export abstract class Menus extends Stage {
  screen: Screen = 'title';
  game: Game | null = null;
  /**
   * The last element is the uppermost menu, the one that is drawn and steered.
   */
  menuStack: Menu[] = [];
  /** The key that is being chosen: action and place in its list. */
  private rebinding: { action: Action; place: number } | null = null;
  private message = '';
  /**
   * The screen beneath a message. It must never become 'msg' itself, or closing the message would
   * lead nowhere.
   */
  private beforeMessage: Screen = 'title';
  /**
   * If set, the message is a question and waits for yes or no.
   */
  private onConfirm: (() => void) | undefined;
  /**
   * Kept between the episode and the skill menu, and the place where the cursor starts when
   * episodes are chosen again.
   */
  protected pendingEpisode = 0;

  protected abstract newGame(episode: number, skill: number): void;
  protected abstract resumePlay(): void;
  protected abstract showTitle(): void;
  protected abstract showScores(): void;
  protected abstract endGame(): void;
  protected abstract startDemo(): void;
  protected abstract slotMenu(save: boolean): void;
  /**
   * Returns true if the key was used up; `menuKey` then does nothing more with it.
   */
  protected abstract typeKey(event: KeyboardEvent): boolean;
  /**
   * Undefined means that no name is being typed in that slot, and its label is drawn instead.
   */
  protected abstract typedName(slot: number): string | undefined;

  get menu(): Menu | undefined {
    return this.menuStack.at(-1);
  }

  keyName(code: string | undefined): string {
    if (!code) return '—';
    if (code === 'Space') return this.t('space');
    // Strips the prefix of the code: 'KeyW' gives W and 'Digit1' gives 1. The lookahead demands
    // something after the prefix, so the result is never empty.
    return KEY_NAMES[code] ?? code.replace(/^(Key|Digit|Numpad)(?=.)/, '');
  }

  openMenu(menu: Omit<Menu, 'cur'> & { cur?: number }): void {
    // The cursor starts at 0 unless the given menu brings its own, which the spread puts over it.
    this.menuStack.push({ cur: 0, ...menu });
    this.screen = 'menu';
  }

  private back(): void {
    this.audio.play('m_back');
    this.menuStack.pop();
    // Taking away the last menu closes everything, which decides between game and title.
    if (!this.menu) this.closeMenus();
  }

  closeMenus(): void {
    // Drops the whole stack, also when called from a menu deep inside it.
    this.menuStack = [];
    // A game that is over cannot be resumed, so it leads to the title like no game at all.
    if (this.game && this.game.mode !== 'gameover') this.resumePlay();
    else this.showTitle();
  }

  openMainMenu(): void {
    const { t } = this;
    // `t` was taken off the object and would lose its `this`, hence the explicit `call`.
    const label = (key: string) => t.call(this, key);
    const hasGame = this.game !== null;
    const items: MenuItem[] = [
      { label: label('newGame'), act: () => this.openEpisodeMenu() },
      { label: label('sound'), act: () => this.openSoundMenu() },
      { label: label('control'), act: () => this.openControlMenu() },
      { label: label('view'), act: () => this.openMenu({ id: 'view', title: '', items: [], custom: 'view' }) },
      { label: label('loadGame'), act: () => this.slotMenu(false) },
    ];
    if (hasGame) items.push({ label: label('saveGame'), act: () => this.slotMenu(true) });
    items.push({ label: label('readThis'), act: () => this.openReadThis() });
    if (hasGame) {
      items.push({ label: label('endGame'), act: () => this.ask('confirmEnd', () => this.endGame()) });
      items.push({ label: label('backToGame'), act: () => this.closeMenus() });
    } else {
      items.push({ label: label('highScores'), act: () => this.showScores() });
      items.push({ label: label('backToDemo'), act: () => this.startDemo() });
    }
    items.push({ label: label('quit'), act: () => this.quit() });
    // With a game there are ten items, so the cursor starts at 10 − 2 = 8, the way back to the
    // game, just before quitting. Changing the last two items changes this start.
    this.openMenu({
      id: 'main',
      title: label('options'),
      items,
      x: 76,
      y: 34,
      w: 168,
      cur: hasGame ? items.length - 2 : 0,
    });
  }

  protected quit(): void {
    this.ask('confirmQuit', () => {
      // With a host, leaving is its business; without one there is nothing to exit to, and only
      // the game ends.
      if (this.host) this.host.onExit();
      else this.endGame();
    });
  }

  private openEpisodeMenu(): void {
    const items = EPISODES.map(({ name }, index) => ({
      label: `${this.t('episode')} ${index + 1}`,
      sub: name[this.lang],
      pic: this.r.misc[`ep${index + 1}`],
      // Only stores the choice; the game begins when a skill is chosen as well.
      act: () => {
        this.pendingEpisode = index;
        this.openSkillMenu();
      },
    }));
    this.openMenu({ id: 'episode', title: this.t('whichEpisode'), items, custom: 'episode', cur: this.pendingEpisode });
  }

  private openSkillMenu(): void {
    const items = SKILLS.map((key, skill) => ({
      label: this.t(key),
      act: () => this.newGame(this.pendingEpisode, skill),
    }));
    this.openMenu({ id: 'skill', title: this.t('howTough'), items, custom: 'skill', cur: 1 });
  }

  /** An item that flips an option at once. */
  private toggle(key: string, option: 'mouse' | 'mouseMove' | 'alwaysRun' | 'digi' | 'music'): MenuItem {
    return {
      label: this.t(key),
      // Reads the option at the time of drawing, not the value it had when the menu was built.
      value: () => this.t(this.options[option] ? 'on' : 'off'),
      act: () => this.change({ [option]: !this.options[option] }),
    };
  }

  private change(part: Partial<Options>): void {
    // Changes the existing object in place, so whoever holds a reference to it sees the new
    // values.
    Object.assign(this.options, part);
    this.saveOptions();
    // Runs after every change, also one that has nothing to do with sound.
    this.applyAudio();
  }

  private openSoundMenu(): void {
    const modes = ['off', 'pc', 'adlib'] as const;
    // Goes from off to pc to adlib and back to off: index 2 gives (2 + 1) % 3 = 0.
    const next = () => modes[(modes.indexOf(this.options.sfx) + 1) % modes.length]!;
    const items: MenuItem[] = [
      { label: this.t('sfx'), value: () => this.t(`sfx_${this.options.sfx}`), act: () => this.change({ sfx: next() }) },
      this.toggle('digi', 'digi'),
      { label: this.t('volSfx'), slider: 'volSfx' },
      this.toggle('music', 'music'),
      { label: this.t('volMusic'), slider: 'volMusic' },
    ];
    this.openMenu({ id: 'sound', title: this.t('sound'), items, x: 30, y: 56, w: 260 });
  }

  private openControlMenu(): void {
    const items: MenuItem[] = [
      this.toggle('mouseEnabled', 'mouse'),
      { label: this.t('mouseSens'), slider: 'sens' },
      this.toggle('mouseMove', 'mouseMove'),
      this.toggle('alwaysRun', 'alwaysRun'),
      { label: this.t('customize'), act: () => this.openKeyMenu() },
    ];
    this.openMenu({ id: 'control', title: this.t('control'), items, x: 40, y: 50, w: 240 });
  }

  private openKeyMenu(): void {
    // Must stay in the order of `ACTIONS`, because `drawKeys` finds the action of a row by its
    // index.
    const items: MenuItem[] = ACTIONS.map((action) => ({
      label: this.t(action),
      // Only starts the waiting; the next key to reach `menuKey` goes to `takeKey`.
      act: () => (this.rebinding = { action, place: 0 }),
    }));
    // Comes after all actions, so its row has no action and shows no keys.
    items.push({ label: this.t('resetKeys'), act: () => this.change({ keys: keysFrom() }) });
    this.openMenu({ id: 'keys', title: this.t('control'), items, custom: 'keys' });
  }

  protected openReadThis(): void {
    this.openMenu({ id: 'read', title: this.t('readThis'), items: [], custom: 'read', page: 0 });
  }

  // Keys and mouse

  menuKey(event: KeyboardEvent): void {
    const { menu } = this;
    // The order matters: a key being assigned or typed is offered there first, so that Escape,
    // Backspace or the arrows do not also steer the menu.
    if (!menu || (this.rebinding && this.takeKey(event.code)) || this.typeKey(event)) return;
    const step = { ArrowUp: -1, ArrowDown: 1 }[event.code] ?? 0;
    const side = { ArrowLeft: -1, ArrowRight: 1 }[event.code] ?? 0;
    if (event.code === 'Escape' || event.code === 'Backspace') this.back();
    else if (menu.custom === 'view') this.viewKey(event.code, side);
    else if (menu.custom === 'read') this.turnPage(menu, event.code, side);
    else if (step && menu.items.length) {
      // Adding the length keeps the remainder from going negative: up from 0 among five items
      // gives (0 − 1 + 5) % 5 = 4.
      menu.cur = (menu.cur + step + menu.items.length) % menu.items.length;
      this.audio.play('m_move');
    } else if (side) this.slide(menu.items[menu.cur], side);
    else if (['Enter', 'NumpadEnter', 'Space'].includes(event.code)) this.choose(menu);
  }

  private choose(menu: Menu): void {
    // Undefined in a menu without items, where there is nothing to choose.
    const item = menu.items[menu.cur];
    if (!item) return;
    if (item.act) {
      this.audio.play('m_select');
      item.act();
    } else this.slide(item, 1);
  }

  private slide(item: MenuItem | undefined, side: number): void {
    if (!item?.slider) {
      // Without a slider the direction is lost: left and right both do what Enter does, so the
      // sound effects step forward either way.
      if (item?.value) item.act?.();
      return;
    }
    // The volumes may go down to 0, the mouse sensitivity only to 1.
    const least = item.slider === 'sens' ? 1 : 0;
    // At 10 a further step right stays at 10, though the options are saved and the sound is played
    // all the same.
    this.change({ [item.slider]: Math.max(least, Math.min(10, this.options[item.slider] + side)) });
    this.audio.play('m_move');
  }

  private viewKey(code: string, side: number): void {
    if (code === 'Enter' || code === 'Space') this.back();
    if (!side) return;
    // Keeps the size between 4 and 20, so holding a key at either end changes nothing.
    const view = Math.max(4, Math.min(20, this.options.view + side));
    this.change({ view });
    // The renderer is told separately from the options, and at once, so that the menu shows the
    // new size behind its hint.
    this.r.setViewSize(view);
    this.audio.play('m_move');
  }

  private turnPage(menu: Menu, code: string, side: number): void {
    // A sideways step comes first; the other keys named here turn forward, and an unknown one
    // gives 0 and stays on the page.
    const forward = side || (['Enter', 'Space', 'ArrowDown', 'PageDown'].includes(code) ? 1 : 0);
    const page = (menu.page ?? 0) + (['ArrowUp', 'PageUp'].includes(code) ? -1 : forward);
    // There is nothing before the first page, so the booklet stays open without a sound.
    if (page < 0) return;
    if (page >= PAGES.length) {
      // Turning past the last page closes the booklet.
      this.back();
      return;
    }
    menu.page = page;
    this.audio.play('m_move');
  }

  /** The pressed key becomes the first of the action, its old first the second; the key leaves all other actions. */
  private takeKey(code: string): boolean {
    const { action } = this.rebinding!;
    // Cleared before anything else, so the waiting ends with this key, whichever it is.
    this.rebinding = null;
    // Escape leaves the keys as they were, and true keeps it from closing the menu too.
    if (code === 'Escape') return true;
    const keys = { ...this.options.keys };
    // `keys` is a shallow copy and `filter` makes new lists, so the options stay untouched until
    // `change`. The chosen action is filtered too, or a key could stand in its list twice.
    for (const other of ACTIONS) keys[other] = keys[other].filter((known) => known !== code);
    // 'KeyE' put on ['KeyW', 'ArrowUp'] gives ['KeyE', 'KeyW']. Pressing 'ArrowUp' instead merely
    // swaps the two.
    keys[action] = [code, ...keys[action]].slice(0, 2);
    this.change({ keys });
    this.audio.play('m_select');
    return true;
  }

  menuClick(x: number, y: number): void {
    const { menu } = this;
    // While a new key is awaited, clicks are ignored so that they cannot move the cursor or start
    // another item.
    if (!menu || this.rebinding) return;
    if (menu.custom === 'read') {
      // The left half of the screen turns back, the right half forward.
      this.turnPage(menu, '', x < SW / 2 ? -1 : 1);
      return;
    }
    // Before the first drawing there is no `hit`, and the click finds nothing.
    const index = menu.hit?.(x, y) ?? -1;
    if (index < 0 || index >= menu.items.length) return;
    menu.cur = index;
    // Sent as a real Enter so that a click takes the same path as the key, including assigning and
    // typing.
    this.menuKey(new KeyboardEvent('keydown', { code: 'Enter', key: 'Enter' }));
  }

  /** The pointer chooses the line it is over. */
  menuHover(x: number, y: number): void {
    const { menu } = this;
    const index = menu?.hit?.(x, y) ?? -1;
    // Once a name has been started in the current slot, the pointer may not carry the cursor off
    // to another.
    if (menu && index >= 0 && index < menu.items.length && !this.typedName(menu.cur)) menu.cur = index;
  }

  // Messages

  /** A message over what is shown; any key takes it away. */
  showMsg(text: string, onConfirm?: () => void): void {
    // A message that follows another keeps the first screen as the one to return to.
    if (this.screen !== 'msg') this.beforeMessage = this.screen;
    this.message = text;
    this.onConfirm = onConfirm;
    this.screen = 'msg';
  }

  private ask(key: string, onConfirm: () => void): void {
    this.showMsg(this.t(key), onConfirm);
  }

  msgKey(event: Pick<KeyboardEvent, 'code'>): void {
    // Taken out before the field is cleared below, since it is still needed after that.
    const { onConfirm } = this;
    const agrees = ['Enter', 'NumpadEnter', 'KeyY', 'Space'].includes(event.code);
    // A question ignores other keys; a plain message goes on and closes with any.
    if (onConfirm && !agrees && !['Escape', 'KeyN', 'Backspace'].includes(event.code)) return;
    // Restored before the callback runs, so that the callback can open another screen or message
    // without it being overwritten.
    this.screen = this.beforeMessage;
    this.onConfirm = undefined;
    this.audio.play(agrees ? 'm_select' : 'm_back');
    if (onConfirm && agrees) onConfirm();
    else if (this.screen === 'play') this.resumePlay();
  }

  protected drawMessage(): void {
    this.drawMsgBox(this.message);
  }

  /** What lies behind a message. */
  protected get shownScreen(): Screen {
    return this.screen === 'msg' ? this.beforeMessage : this.screen;
  }

  // Drawing

  drawMenu(): void {
    const { menu } = this;
    if (!menu) return;
    // This menu shows the picture of the game itself and so goes without the red background.
    if (menu.custom === 'view') {
      this.drawViewMenu();
      return;
    }
    this.redBackground(menu.title);
    if (menu.custom === 'episode') this.drawEpisodes(menu);
    else if (menu.custom === 'skill') this.drawSkills(menu);
    else if (menu.custom === 'slots') this.drawSlots(menu);
    else if (menu.custom === 'keys') this.drawKeys(menu);
    else if (menu.custom === 'read') this.drawReadThis(menu.page ?? 0);
    else this.drawItems(menu);
  }

  private colourOf(menu: Menu, index: number): number {
    return index === menu.cur ? COLOURS.selected : COLOURS.text;
  }

  /** Rows below one another; `hit` finds them again. */
  private rowsAt(menu: Menu, left: number, top: number, width: number, step: number): void {
    // Above the rows the result is negative and below them it is too large, so callers check both
    // ends. With top 55 and step 14, y 70 gives floor(15 / 14) = 1.
    menu.hit = (x, y) => (x < left || x >= left + width ? -1 : Math.floor((y - top) / step));
  }

  private drawItems(menu: Menu): void {
    const { r } = this;
    const { x = 60, y = 50, w = 200, items } = menu;
    this.windowBox(x, y, w, items.length * ROW + 10);
    for (const [index, item] of items.entries()) {
      const row = y + 8 + index * ROW;
      const colour = this.colourOf(menu, index);
      r.text(item.label, x + 28, row, colour);
      if (item.slider) this.drawSlider(x + w - 74, row, this.options[item.slider], colour);
      else if (item.value) {
        const value = item.value();
        r.text(value, x + w - 12 - r.textWidth(value), row, colour);
      }
      if (index === menu.cur) this.cursorAt(x + 6, row + 3);
    }
    // Starts 3 above the first line of text, so each clickable row surrounds its label.
    this.rowsAt(menu, x, y + 5, w, ROW);
  }

  private drawSlider(x: number, y: number, value: number, colour: number): void {
    this.r.fill(x, y + 3, 62, 2, COLOURS.dark);
    // Six pixels per step: a value of 10 fills 60 of the 62, and the knob ends at the edge.
    this.r.fill(x, y + 3, value * 6, 2, colour);
    this.r.fill(x + value * 6 - 1, y, 4, 8, colour);
  }

  private drawEpisodes(menu: Menu): void {
    const { r } = this;
    const [x, y, step] = [20, 32, 26];
    this.windowBox(x, y, 280, step * menu.items.length + 6);
    for (const [index, { label, sub, pic }] of menu.items.entries()) {
      const row = y + 3 + index * step;
      if (index === menu.cur) r.fill(x + 2, row, 276, step, rgb(112, 0, 0));
      r.fill(x + 22, row + 1, 26, 24, rgb(0, 0, 0));
      if (pic) r.blit(pic, x + 23, row + 1, { scale: 0.6 });
      r.text(label, x + 56, row + 3, this.colourOf(menu, index));
      r.text(sub ?? '', x + 56, row + 14, index === menu.cur ? COLOURS.title : COLOURS.faint);
      if (index === menu.cur) this.cursorAt(x + 1, row + 12);
    }
    // 35 is y + 3, where the first row is drawn; change both together.
    this.rowsAt(menu, x, 35, 280, step);
  }

  private drawSkills(menu: Menu): void {
    const { r } = this;
    const [x, y] = [40, 70];
    this.windowBox(x, y, 240, ROW * menu.items.length + 10);
    for (const [index, { label }] of menu.items.entries()) {
      r.text(label, x + 24, y + 8 + index * ROW, this.colourOf(menu, index));
      if (index === menu.cur) this.cursorAt(x + 2, y + 11 + index * ROW);
    }
    r.fill(x + 200, y + 8, 28, 36, rgb(0, 0, 0));
    r.bevel(x + 199, y + 7, 30, 38, COLOURS.dark, COLOURS.light);
    // Follows the cursor, so every skill in the list needs its own face.
    r.blit(r.faces[`skill${menu.cur}`]!, x + 201, y + 10);
    // 75 is y + 5, which must move along with the box.
    this.rowsAt(menu, x, 75, 240, ROW);
  }

  private drawSlots(menu: Menu): void {
    const { r } = this;
    const [x, y] = [50, 36];
    this.windowBox(x, y, 220, ROW * menu.items.length + 8);
    for (const [index, { label, empty }] of menu.items.entries()) {
      const row = y + 7 + index * ROW;
      const typed = this.typedName(index);
      r.fill(x + 28, row - 3, 184, 12, index === menu.cur ? rgb(112, 0, 0) : COLOURS.dark);
      const isCurrent = index === menu.cur;
      const colour = isCurrent ? COLOURS.selected : empty ? COLOURS.disabled : COLOURS.text;
      const caret = Math.floor(performance.now() / 300) % 2 ? '_' : '';
      // The caret goes only with a name being typed; other slots show their label.
      r.text(typed === undefined ? label : typed + caret, x + 33, row, colour);
      if (isCurrent) this.cursorAt(x + 4, row + 3);
    }
    this.rowsAt(menu, x, y + 4, 220, ROW);
  }

  private drawKeys(menu: Menu): void {
    const { r } = this;
    // The step is a fraction to fit the rows into the fixed box, which does not grow with their
    // number.
    const [x, y, step] = [30, 32, 10.6];
    this.windowBox(x, y, 260, 164);
    for (const [index, { label }] of menu.items.entries()) {
      // Only the drawing is rounded, row 3 from 67.8 to 68; `rowsAt` gets the exact step, so
      // errors do not add up.
      const row = Math.round(y + 4 + index * step);
      const colour = this.colourOf(menu, index);
      r.text(label, x + 28, row, colour);
      const action = ACTIONS[index];
      if (action) {
        const isAsked = this.rebinding?.action === action;
        // Either may be missing. A missing first key is shown as a dash, a missing second one is
        // left out.
        const [first, second] = this.options.keys[action];
        r.text(isAsked ? this.t('pressNewKey') : this.keyName(first), x + 150, row, isAsked ? COLOURS.title : colour);
        if (second && !isAsked) r.text(this.keyName(second), x + 208, row, colour);
      }
      if (index === menu.cur) this.cursorAt(x + 4, row + 3);
    }
    this.rowsAt(menu, x, y + 3, 260, step);
  }

  private drawViewMenu(): void {
    const { r, game } = this;
    if (game) {
      r.drawBorder();
      r.drawView(game);
      r.drawStatusBar(game, this.statusTexts());
    } else {
      r.drawBorder();
      // Without a game, two grey halves stand in for ceiling and floor, so the size can still be
      // judged.
      r.fill(r.vx, r.vy, r.vw, r.vh / 2, rgb(56, 56, 56));
      r.fill(r.vx, r.vy + r.vh / 2, r.vw, r.vh / 2, rgb(112, 112, 112));
      r.fill(0, STATUS_TOP, SW, 40, rgb(0, 0, 112));
    }
    this.plaque(this.t('viewHint'), 4);
  }

  /**
   * Built at each call, so the labels follow the current language.
   */
  protected statusTexts() {
    return {
      floor: this.t('barFloor'),
      score: this.t('barScore'),
      lives: this.t('barLives'),
      health: this.t('barHealth'),
      ammo: this.t('barAmmo'),
    };
  }

  private drawReadThis(index: number): void {
    const { r } = this;
    const page = PAGES[index]!;
    const language = this.lang === 'en' ? 1 : 0;
    this.windowBox(14, 32, 292, 156);
    r.text(page.title[language], SW / 2, 38, COLOURS.title, 'big', 'center', COLOURS.dark);
    // These two pages have pictures from x 230 on. A text 200 wide starting at 26 ends at 226 and
    // stays clear of them.
    const hasPictures = index === 3 || index === 4;
    this.paragraph(page.text[language], 26, 60, hasPictures ? 200 : 268, COLOURS.text);
    r.text(`${index + 1} / ${PAGES.length}   ← →`, SW / 2, 179, COLOURS.faint, 'pix', 'center');
    if (index === 3) {
      for (const [place, type] of (['guard', 'dog', 'ss', 'officer', 'mutant'] as const).entries()) {
        const pic = r.actorPicture(type, 's0');
        // Two columns, filled row by row: place 3 goes to x 266 and y 92.
        r.blit(pic, 232 + (place % 2) * 34, 52 + (place >> 1) * 40, { scale: 0.6 });
      }
    }
    if (index === 4) {
      const things = ['food', 'firstaid', 'clip', 'chalice', 'crown', 'oneup', 'key1', 'key2'];
      for (const [place, name] of things.entries()) {
        // The same grid with rows 28 apart: place 5 goes to x 264 and y 102.
        r.blit(r.statics[name]!, 230 + (place % 2) * 34, 46 + (place >> 1) * 28, { scale: 0.55 });
      }
    }
  }
}
