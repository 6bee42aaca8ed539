/*
 * Draws one two-pane window and turns its keys and mouse events into movement or file operations.
 * A view owns its panes object, with paths, cursors and active side; input changes that object and
 * then draws both panes anew from the vfs. File operations are left to the shared app, which works
 * on whichever panes object it holds, so a view must set its own there before calling it. Changes
 * in the vfs and in the language redraw the window too, until its life ends.
 */
import { openVfsItem } from '#shell/start-menu/commands.ts';
import './paneward.css';
import { lettersOf } from '#shell/controls/access-keys.ts';
import { make } from '#shell/controls/make.ts';
import { type MenuItem, openMenu } from '#shell/controls/open-menu.ts';
import { type FilePath, type FolderItem, vfs } from '#shell/files.ts';
import { nameOfItem } from '#shell/item-name.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { isFolder, itemsOf, type Panes, parentOf, type Side, sides, startPanes } from './panes.ts';
import type { AppPaneward } from './paneward.ts';

export function fillPaneward(app: AppPaneward, opened: WindowRecord): void {
  new PanewardView(app, opened);
}

interface PaneElements {
  frame: HTMLElement;
  path: HTMLButtonElement;
  rows: HTMLElement;
  facts: HTMLElement;
}

type FileHandler = 'handleF2Rename' | 'handleF5Copy' | 'handleF6Move' | 'handleF7Mkdir' | 'handleF8Delete';

const other: Record<Side, Side> = { left: 'right', right: 'left' };

class PanewardView {
  private readonly app: AppPaneward;
  private readonly window: WindowRecord;
  private readonly panes: Panes = startPanes();
  private readonly elements: Record<Side, PaneElements>;
  private readonly screen = make('div', 'paneward');
  private readonly keyBar = make('div', 'paneward-keys');
  private reader: HTMLElement | undefined;

  constructor(app: AppPaneward, opened: WindowRecord) {
    this.app = app;
    this.window = opened;
    const { life, body } = opened;
    // From here on the app and the view share this object, so the cursor that a handler sets on
    // the app is the one drawn here.
    app.panes = this.panes;
    this.elements = { left: this.buildPane('left'), right: this.buildPane('right') };
    this.screen.tabIndex = 0;
    this.screen.append(make('div', 'paneward-panes', ...sides.map((side) => this.elements[side].frame)), this.keyBar);
    body.append(this.screen);
    const { signal } = life;
    this.screen.addEventListener('keydown', (event) => this.pressKey(event), { signal });
    // Whatever is done next is done in this window.
    const use = () => {
      app.panes = this.panes;
    };
    // The capture phase makes this run before the listeners on the rows and buttons, which may
    // already ask the app for the active item. Focus arriving by keyboard is covered by the next
    // line.
    this.screen.addEventListener('pointerdown', use, { signal, capture: true });
    this.screen.addEventListener('focusin', use, { signal });
    vfs.onChange(() => this.draw(), life);
    showInLanguage(life, () => {
      this.drawKeys();
      this.draw();
    });
    this.screen.focus();
  }

  // ── Drawing ──

  private buildPane(side: Side): PaneElements {
    const path = make('button', 'paneward-path');
    path.tabIndex = -1;
    path.addEventListener('click', () => this.chooseDrive(side));
    const rows = make('div', 'paneward-rows');
    const facts = make('div', 'paneward-facts');
    const frame = make('div', 'paneward-pane', path, rows, facts);
    // The listeners sit on the container because drawing replaces the rows inside it. A press on
    // the column heads or on blank space makes the pane active but leaves its cursor alone; on the
    // way up, the missing key sets the cursor to undefined.
    rows.addEventListener('pointerdown', (event) => {
      const row = (event.target as Element).closest<HTMLElement>('.paneward-row');
      this.panes.active = side;
      if (row) this.panes.cursors[side] = row.dataset.key;
      this.draw();
    });
    rows.addEventListener('dblclick', (event) => {
      if ((event.target as Element).closest('.paneward-row')) this.enter();
    });
    return { frame, path, rows, facts };
  }

  private readonly draw = (): void => {
    for (const side of sides) this.drawPane(side);
    // The trailing backslash of a bare drive is cut first, so C:\ gives C:\*.* and not two
    // backslashes.
    const shown = `${this.app.formatPathForPrompt(this.path).replace(/\\$/, '')}\\*.*`;
    winManager.setTitle(this.window.id, `${t('paneward.title')} - [${shown}]`);
  };

  private drawPane(side: Side): void {
    // A folder may have vanished since the last drawing, so the pane climbs until a path resolves:
    // if C:\a is gone, C:\a\b ends at C:\. A path without a parent falls back to C:, which has to
    // resolve for the loop to end.
    while (!vfs.resolvePath(this.panes.paths[side]))
      this.panes.paths[side] = parentOf(this.panes.paths[side]) ?? ['My Computer', 'C:'];
    const path = this.panes.paths[side];
    const { frame, path: title, rows, facts } = this.elements[side];
    const items = itemsOf(path);
    const keys = this.keysOf(side, items);
    // A cursor whose item is gone goes to the top. That is undefined, the way up, where there is a
    // parent, otherwise the first item.
    if (!keys.includes(this.panes.cursors[side])) this.panes.cursors[side] = keys[0];
    const cursor = this.panes.cursors[side];
    const isActive = side === this.panes.active;
    frame.classList.toggle('is-active', isActive);
    title.textContent = this.app.formatPathForPrompt(path);
    const head = make(
      'div',
      'paneward-head',
      ...['name', 'size', 'date'].map((key) => make('span', '', t(`paneward.${key}`))),
    );
    const up = parentOf(path) ? [this.buildRow(undefined, '..', t('paneward.up'), '')] : [];
    const lines = items.map((item) =>
      this.buildRow(
        item.key,
        nameOfItem(item),
        isFolder(item) ? t('paneward.folder') : sizeOf(item),
        dateOf(item),
        kindOf(item),
      ),
    );
    const all = [...up, ...lines];
    rows.replaceChildren(head, ...all);
    // This works because keysOf lists the way up and the items in the same order as the rows built
    // above. In an empty folder without a parent there is no row, hence the optional calls.
    const row = all[keys.indexOf(cursor)];
    if (isActive) row?.classList.add('is-cursor');
    row?.scrollIntoView({ block: 'nearest' });
    const chosen = items.find(({ key }) => key === cursor);
    facts.textContent = items.length === 0 ? t('paneward.empty') : chosen ? nameOfItem(chosen) : '..';
  }

  private buildRow(key: string | undefined, name: string, size: string, date: string, kind = ''): HTMLElement {
    const row = make(
      'div',
      `paneward-row ${kind}`.trim(),
      make('span', '', name),
      make('span', '', size),
      make('span', '', date),
    );
    // The way up carries no key, so a click on it reads back as undefined, the value its cursor
    // has.
    if (key !== undefined) row.dataset.key = key;
    return row;
  }

  /** What the cursor can stand on, from the top. */
  private keysOf(side: Side, items = itemsOf(this.panes.paths[side])): (string | undefined)[] {
    return [...(parentOf(this.panes.paths[side]) ? [undefined] : []), ...items.map(({ key }) => key)];
  }

  private drawKeys(): void {
    const buttons = Array.from({ length: 10 }, (_, index) => {
      const button = make(
        'button',
        '',
        make('span', '', String(index + 1)),
        make('span', '', t(`paneward.key${index + 1}`)),
      );
      button.tabIndex = -1;
      button.addEventListener('click', () => {
        // Focus returns to the screen before the action runs, because the action may move it on,
        // as the help page does.
        this.screen.focus();
        this.keys[`F${index + 1}`]?.();
      });
      return button;
    });
    this.keyBar.replaceChildren(...buttons);
  }

  // ── Moving about ──

  private get path(): FilePath {
    return this.panes.paths[this.panes.active];
  }

  /**
   * Without a cursor the drawing puts it on the top row.
   */
  private go(path: FilePath, cursor?: string): void {
    this.panes.paths[this.panes.active] = path;
    this.panes.cursors[this.panes.active] = cursor;
    if (path.at(-1) === 'A:') window.soundSys?.playFloppySeekSound?.();
    this.draw();
  }

  private readonly goUp = (): void => {
    const parent = parentOf(this.path);
    // The cursor lands on the folder just left: going up from C:\Games puts it on Games.
    if (parent) this.go(parent, this.path.at(-1));
  };

  private readonly enter = (): void => {
    const item = this.app.getActiveItem();
    // No item means the way up or an empty folder; where there is no parent, goUp does nothing.
    if (!item) this.goUp();
    else if (isFolder(item)) this.go([...this.path, item.key]);
    else openVfsItem(this.path, item.key, nameOfItem(item));
  };

  private step(by: number): void {
    const { active, cursors } = this.panes;
    const keys = this.keysOf(active);
    const at = keys.indexOf(cursors[active]) + by;
    // Clamping to the list lets Home and End pass infinite steps, and a page beyond the end stops
    // at the last row. With no keys at all the index is -1 and the cursor becomes undefined.
    cursors[active] = keys[Math.min(keys.length - 1, Math.max(0, at))];
    this.draw();
  }

  private get page(): number {
    const { rows } = this.elements[this.panes.active];
    // The fallback of 16 covers a pane without rows and rows not laid out yet, whose height is 0,
    // so the division stays finite.
    const height = rows.querySelector('.paneward-row')?.clientHeight || 16;
    // A pane 400 pixels high with rows of 16 gives 25 - 2 = 23 rows, and a tiny pane still moves
    // by one.
    return Math.max(1, Math.floor(rows.clientHeight / height) - 2);
  }

  private chooseDrive(side: Side): void {
    const drives = vfs.list(['My Computer']).filter(({ type }) => type === 'drive');
    const items: MenuItem[] = [
      ...drives.map((drive) => ({ label: nameOfItem(drive), icon: drive.icon, path: ['My Computer', drive.key] })),
      { label: t('paneward.desktop'), icon: 'desktop', path: ['Desktop'] },
    ].map(({ label, icon, path }) => ({
      label,
      ...(icon && { icon }),
      action: () => {
        // The side is made active first, because go changes the active pane. Choosing a drive for
        // the other pane therefore moves the cursor over there.
        this.panes.active = side;
        this.go(path);
      },
    }));
    openMenu({ items, below: this.elements[side].path, byKeyboard: true }, this.window.life);
  }

  // ── Keys ──

  private act(handler: FileHandler): void {
    // The handler reads its source and destination from the app, so the panes of this window have
    // to be in place before the call.
    this.app.panes = this.panes;
    this.app[handler](this.window, this.window.id, this.draw);
  }

  /**
   * Enter and Backspace take the functions themselves, so the fields enter and goUp must be
   * initialised above this one. The buttons of the key bar look up F1 to F10 here as well.
   */
  private readonly keys: Record<string, () => void> = {
    F1: () => this.read(t('paneward.help')),
    F2: () => this.act('handleF2Rename'),
    F3: () => this.view(),
    F4: () => this.edit(),
    F5: () => this.act('handleF5Copy'),
    F6: () => this.act('handleF6Move'),
    F7: () => this.act('handleF7Mkdir'),
    F8: () => this.act('handleF8Delete'),
    F9: () => this.chooseDrive(this.panes.active),
    F10: () => winManager.closeWindow(this.window.id),
    Delete: () => this.act('handleF8Delete'),
    Enter: this.enter,
    Backspace: this.goUp,
    Tab: () => {
      this.panes.active = other[this.panes.active];
      this.draw();
    },
    ArrowUp: () => this.step(-1),
    ArrowDown: () => this.step(1),
    ArrowLeft: () => this.step(-this.page),
    ArrowRight: () => this.step(this.page),
    PageUp: () => this.step(-this.page),
    PageDown: () => this.step(this.page),
    Home: () => this.step(Number.NEGATIVE_INFINITY),
    End: () => this.step(Number.POSITIVE_INFINITY),
  };

  private pressKey(event: KeyboardEvent): void {
    // The reader lies inside the screen, so keys pressed in it bubble up to here and must not move
    // the panes behind it.
    if (this.reader) return;
    const drives: Record<string, Side> = { F1: 'left', F2: 'right' };
    const side = event.altKey ? drives[event.key] : undefined;
    const isPlain = !event.altKey && !event.ctrlKey && !event.metaKey;
    const act = isPlain ? this.keys[event.key] : undefined;
    if (side) this.chooseDrive(side);
    else if (act) act();
    else if (event.ctrlKey && lettersOf(event).includes('r')) this.draw();
    else if (!isPlain || event.key.length !== 1 || !this.seek(lettersOf(event))) return;
    // Without this, Ctrl+R would reload the page and Tab would carry the focus out of the panes.
    event.preventDefault();
    event.stopPropagation();
  }

  /** To the next name that begins with the letter, in either alphabet. */
  private seek(letters: readonly string[]): boolean {
    const items = itemsOf(this.path);
    const { active, cursors } = this.panes;
    // The search starts below the cursor and wraps round. With a1, b, a2 and the cursor on a1, the
    // letter a finds a2, and pressing it again returns to a1. On the way up, findIndex gives -1,
    // so it starts at the first item.
    const from = items.findIndex(({ key }) => key === cursors[active]) + 1;
    const begins = (item: FolderItem) => letters.includes(nameOfItem(item).charAt(0).toLowerCase());
    const found = [...items.slice(from), ...items.slice(0, from)].find(begins);
    if (found) cursors[active] = found.key;
    this.draw();
    return found !== undefined;
  }

  // ── Reading and editing ──

  private view(): void {
    const item = this.app.getActiveItem();
    const { content } = item ?? {};
    // What cannot be read as text here, such as a folder, an item without content or a data URL,
    // is handled as Enter would handle it.
    if (!item || isFolder(item) || content === undefined || content.startsWith('data:')) this.enter();
    else this.read(content);
  }

  private edit(): void {
    const item = this.app.getActiveItem();
    if (item && !isFolder(item) && !item.content?.startsWith('data:')) {
      // Missing content opens as an empty text, and the path is passed as a copy of the pane's
      // array.
      window.appNotepad?.open?.(item.key, item.content ?? '', [...this.path]);
    }
  }

  /** Shows a text over the panes until Escape, F3 or F10. */
  private read(text: string): void {
    const page = make('div', 'paneward-reader', text);
    page.tabIndex = 0;
    this.reader = page;
    const close = () => {
      this.reader = undefined;
      page.remove();
      this.screen.focus();
    };
    page.addEventListener('keydown', (event) => {
      if (!['Escape', 'F1', 'F3', 'F10', 'Enter'].includes(event.key)) return;
      event.preventDefault();
      // Closing clears the reader, so the same key would otherwise reach the screen as a command:
      // F10 would close the window and Enter would open the item.
      event.stopPropagation();
      close();
    });
    page.addEventListener('dblclick', close);
    this.screen.append(page);
    page.focus();
  }
}

/**
 * Without a size from appExplorer the length of the content counts, or 0. Digits are grouped in
 * threes from the right, so 1234567 becomes 1 234 567; \B keeps a space from the front of 123456.
 */
const sizeOf = (item: FolderItem): string =>
  String(window.appExplorer?.getItemSizeBytes?.(item) ?? item.content?.length ?? 0).replace(/\B(?=(\d{3})+$)/g, ' ');
const dateOf = (item: FolderItem): string => window.appExplorer?.getItemModifiedStr?.(item) ?? item.date ?? '';

function kindOf(item: FolderItem): string {
  if (isFolder(item)) return 'is-folder';
  return item.type === 'executable' || /\.(?:exe|com|bat)$/i.test(item.key) ? 'is-program' : '';
}
