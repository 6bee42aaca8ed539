/*
 * Opens the window that looks for files and runs the search in it. openFind creates the window or
 * comes back to the one already open, and hands its form a folder to start from. A search reads
 * the form, takes items one by one from walk, keeps those that fits accepts, and lets the browser
 * breathe in between. List, title and status line are drawn from the fields results, named, turn
 * and isSearching, so those have to be set before anything is drawn. Raising turn is what ends a
 * search that is still running.
 */
import { keepView } from '#shell/ticks.ts';
import './find.css';
import { readFileDate } from '#lib/file-date.ts';
import { createList, type List } from '#shell/controls/create-list.ts';
import { translatedButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { dialogs } from '#shell/dialogs.ts';
import { askToDelete } from '#shell/file-deletion.ts';
import { dragItems } from '#shell/file-drag.ts';
import { dropFiles } from '#shell/file-drop.ts';
import { isMovable } from '#shell/file-transfer.ts';
import { iconForName } from '#shell/files/kinds.ts';
import { type FileNode, type FilePath, type FolderItem, vfs } from '#shell/files.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppFind, Result } from './find.ts';
import { createForm, type Form } from './form.ts';
import { type Describe, fits, walk } from './search.ts';

const line: MenuItem = { separator: true };
const windowId = 'app_find';
/** Milliseconds of work between two looks at what the user does. */
const slice = 12;

/**
 * A found node does not carry its own key, while the explorer and the file helpers work on items
 * that do, so the two are joined in a new object and the node stays untouched.
 */
const itemOf = (key: string, node: FileNode): FolderItem => ({ ...node, key });
const dateText = (key: string, node: FileNode) => window.appExplorer?.getItemModifiedStr?.(itemOf(key, node)) ?? '';

export function openFind(app: AppFind, folder?: FilePath): WindowRecord {
  // Asked before createWindow, because the new window would otherwise be the one on top and the
  // explorer's folder would be missed.
  const explorer = winManager.isTopWindow('app_explorer') ? window.appExplorer?.currentPath : undefined;
  // This too has to be known before createWindow, after which the window exists in either case.
  const isOpen = winManager.hasWindow(windowId);
  const opened = winManager.createWindow({
    id: windowId,
    icon: 'find',
    width: 592,
    height: 400,
    minWidth: 430,
    minHeight: 260,
    accessKeys: true,
  });
  // A window that is already open keeps its FindWindow with form and results; a second one would
  // append its contents to the same body again.
  if (!isOpen) findWindow = new FindWindow(app, opened);
  // A folder given by the caller wins over the one the explorer shows. With neither, the form is
  // left as it is.
  const place = folder ?? explorer;
  if (place) findWindow?.form.lookIn(place);
  return opened;
}

/**
 * Belongs to the open window: set by openFind and cleared when the window's life ends, so that the
 * next opening starts from a fresh object.
 */
let findWindow: FindWindow | undefined;

class FindWindow {
  private readonly app: AppFind;
  private readonly window: WindowRecord;
  readonly form: Form;
  private readonly list: List<Result>;
  private readonly setView: ReturnType<typeof keepView>;
  private readonly status = make('div', 'status-pane');
  private readonly buttons: Record<'now' | 'stop' | 'new', HTMLButtonElement>;
  private results: Result[] = [];
  private named = '';
  /** Counts the searches, so that one that was stopped knows it. */
  private turn = 0;
  private isSearching = false;

  constructor(app: AppFind, opened: WindowRecord) {
    this.app = app;
    this.window = opened;
    const { life, body } = opened;
    this.form = createForm(app, life);
    this.list = this.createResults();
    this.setView = keepView('find', this.list);
    dragItems(
      this.list,
      {
        isMovable: ({ key, node }) => isMovable(itemOf(key, node)),
        // Takes the first of the dragged results and names that result's own folder as the source,
        // since neighbouring rows may come from different folders.
        onDrop: ([result], place, held) =>
          result && dropFiles([itemOf(result.key, result.node)], result.folder, place, held),
      },
      life.signal,
    );
    this.buttons = {
      now: translatedButton('find.now', () => this.search(), life, 'is-default'),
      stop: translatedButton('btn.stop', () => this.stop(), life),
      new: translatedButton('find.new', () => this.startAnew(), life),
    };
    const menus = menuBar({ shortcuts: true, menus: () => this.menus() }, life);
    const top = make('div', 'find-top', this.form.element, make('div', 'find-buttons', ...Object.values(this.buttons)));
    body.append(make('div', 'find', menus.element, top, this.list.element, make('div', 'status-bar', this.status)));
    top.addEventListener('keydown', (event) => {
      // Enter on a button is left to that button, so Stop does not start a search, and a key press
      // that a control has already used for itself is left alone as well.
      if (event.key !== 'Enter' || event.defaultPrevented || (event.target as Element).matches('button')) return;
      event.preventDefault();
      this.search();
    });
    life.onEnd(() => {
      // The reference goes first, then stop raises turn, so a search that is waiting at that
      // moment finds another number and never touches the closed window.
      findWindow = undefined;
      this.stop();
    });
    vfs.onChange(() => this.forgetGone(), life);
    // Column labels, title and status are all texts, so each of them is drawn again when the
    // language changes; the results themselves stay.
    showInLanguage(life, () => {
      this.showTitle();
      this.list.show(this.results);
      this.showState();
    });
    life.after(0, () => this.form.focus());
  }

  /** What was found may have been deleted, moved or renamed since. */
  private forgetGone(): void {
    // Looks each result up by folder and key. A renamed or moved file no longer exists under its
    // old key and drops out of the list; it is not followed to its new place.
    const left = this.results.filter(({ folder, key }) => vfs.exists(folder, key));
    // During a search the loop is still adding to results, so the array is not exchanged under it.
    // Equal lengths mean that nothing has gone, which spares a redraw after each unrelated change
    // on the disk.
    if (this.isSearching || left.length === this.results.length) return;
    this.results = left;
    this.list.show(left);
    this.showState();
  }

  private createResults(): List<Result> {
    const explorer = window.appExplorer;
    return createList<Result>(
      {
        columns: [
          {
            label: () => t('find.name'),
            width: 150,
            text: ({ key, node }) => vfs.getNodeDisplayName(node, key) ?? key,
          },
          { label: () => t('find.folder'), width: 150, text: ({ folder }) => this.app.folderLabel(folder) },
          {
            label: () => t('find.column.size'),
            width: 56,
            align: 'right',
            text: ({ key, node }) => explorer?.getItemSizeStr?.(itemOf(key, node)) ?? '',
            // Sorts by the number of bytes, because as text "10 KB" would come before "9 KB".
            compare: (a, b) => describe.sizeOf(a.key, a.node) - describe.sizeOf(b.key, b.node),
          },
          {
            label: () => t('find.column.type'),
            width: 110,
            text: ({ key, node }) => explorer?.getItemTypeDesc?.(itemOf(key, node)) ?? '',
          },
          {
            label: () => t('find.column.date'),
            width: 94,
            text: ({ key, node }) => dateText(key, node),
            compare: (a, b) => momentOf(a) - momentOf(b),
          },
        ],
        // An icon of the node's own comes first, then the folder icon for whatever has children,
        // and the name decides for the rest.
        icon: ({ key, node }) => node.icon ?? (node.children ? 'folder' : iconForName(key)),
        onOpen: (result) => this.app.openResult(result),
        onMenu: (result, x, y) => result && window.contextMenu?.show(x, y, this.resultMenu()),
      },
      this.window.life,
    );
  }

  // ── Searching ──

  private async search(): Promise<void> {
    // read gives nothing when the form cannot be understood. That is checked before any field
    // changes, so earlier results stay on the screen behind the message.
    const wanted = this.form.read();
    if (!wanted) {
      dialogs.alert(t('find.badDate'), t('find.title', t('find.allFiles')));
      return;
    }
    // The shared describe lacks kindOf, which needs the app, so it is added here for each search.
    const described: Describe = { ...describe, kindOf: this.app.typeOf };
    // This search remembers its own number. If it is 1 and the user presses Stop, the field
    // becomes 2, and the loop returns at its next look. Enter in the form during a search works
    // the same way: the newer search takes over.
    const turn = ++this.turn;
    this.results = [];
    this.isSearching = true;
    this.named = wanted.named;
    this.showTitle();
    // With the clock at 1000 ms, the loop works until 1012 ms before it shows what it has. A
    // search that is done sooner never pauses and draws its list once, at the end.
    let pause = performance.now() + slice;
    for (const item of walk(wanted.folder, wanted.deep)) {
      if (fits(item, wanted, described)) this.results.push(item);
      if (performance.now() < pause) continue;
      this.showState(item.folder);
      this.list.show(this.results);
      // A timer, unlike a promise that is already resolved, lets the browser paint and handle
      // clicks, without which Stop could not be pressed.
      await new Promise((resolve) => setTimeout(resolve));
      // Returns without touching isSearching or the list: they belong to whoever raised turn,
      // perhaps to a newer search.
      if (turn !== this.turn) return;
      // Counted afresh after the wait, so that time spent on other work does not use up the next
      // slice.
      pause = performance.now() + slice;
    }
    this.isSearching = false;
    this.list.show(this.results);
    this.showState();
  }

  private stop(): void {
    // Ends the loop only at its next pause. What it has found so far stays in results and is
    // counted in the status line.
    this.turn++;
    this.isSearching = false;
    // Also called while the window is closing, when there is no status line left worth drawing.
    if (!this.window.life.ended) this.showState();
  }

  private startAnew(): void {
    // Has to come first, or a waiting search would go on and fill the emptied list again.
    this.stop();
    this.results = [];
    this.named = '';
    this.list.show([]);
    this.form.clear();
    this.form.focus();
    this.showTitle();
    this.showState();
  }

  private showTitle(): void {
    winManager.setTitle(windowId, t('find.title', this.named || t('find.allFiles')));
  }

  private showState(folder?: FilePath): void {
    // A folder is passed only from inside the loop and turns the line into a progress report;
    // without one the line gives the number found, or stays empty as long as turn is 0.
    const place = folder && t('find.searching', this.app.folderLabel(folder));
    const hasSearched = this.turn > 0;
    this.status.textContent = place ?? (hasSearched ? t('find.found', this.results.length) : '');
    this.buttons.now.disabled = this.isSearching;
    this.buttons.stop.disabled = !this.isSearching;
  }

  // ── Menus ──

  private resultMenu(): MenuItem[] {
    // Works on the first chosen row. Without one, item is undefined and the entries are shown
    // disabled, so the File menu keeps its shape.
    const [result] = this.list.chosen;
    const explorer = window.appExplorer;
    const folder = result?.folder ?? [];
    const item = result && itemOf(result.key, result.node);
    const isFixed = !item || !isMovable(item);
    const take = (mode: 'cut' | 'copy') => {
      // The path is copied, so the clipboard does not share its array with the result.
      if (item) window.sharedFileClipboard = { item, mode, sourcePath: [...folder], others: [] };
    };
    return [
      { label: t('find.open'), bold: true, disabled: !item, action: () => this.app.openResult(result) },
      { label: t('find.openFolder'), disabled: !item, action: () => explorer?.open(folder) },
      line,
      { label: t('menu.cut'), shortcut: 'Ctrl+X', disabled: isFixed, action: () => take('cut') },
      { label: t('menu.copy'), shortcut: 'Ctrl+C', disabled: isFixed, action: () => take('copy') },
      line,
      {
        label: t('menu.delete'),
        shortcut: 'Del',
        disabled: isFixed,
        action: () => item && askToDelete([item], folder, item.name ?? item.key),
      },
      {
        label: t('menu.properties'),
        shortcut: 'Alt+Enter',
        disabled: !item,
        action: () => item && explorer?.openPropertiesDialog?.(item, folder, null),
      },
    ];
  }

  private menus(): MenuBarEntry[] {
    const view = (name: typeof this.list.view, label: string): MenuItem => ({
      label: t(label),
      checked: this.list.view === name && 'dot',
      action: () => this.setView(name),
    });
    return [
      {
        label: t('menu.file'),
        // Built by a function, so that the entries follow the row that is chosen when they are
        // asked for.
        items: () => [
          ...this.resultMenu(),
          line,
          { label: t('btn.close'), shortcut: 'Alt+F4', action: () => winManager.closeWindow(windowId) },
        ],
      },
      {
        label: t('menu.view'),
        items: () => [
          view('icons', 'find.icons'),
          view('small', 'find.small'),
          view('list', 'fdlg.list'),
          view('details', 'fdlg.details'),
        ],
      },
      {
        label: t('find.options'),
        items: () => [
          {
            label: t('find.matchCase'),
            checked: this.app.matchCase,
            action: () => {
              // The setting lives on the app and not in this object, so it does not go away with
              // the window.
              this.app.matchCase = !this.app.matchCase;
            },
          },
        ],
      },
      {
        label: t('menu.help'),
        items: [{ label: t('find.help'), action: () => window.appDialogs?.openHelp('finding') }],
      },
    ];
  }
}

const describe: Omit<Describe, 'kindOf'> = {
  // Reads the date back from the text that the explorer shows, so the search and the column go by
  // the same date.
  dateOf: (key, node) => readFileDate(dateText(key, node)),
  // Drives and items of unknown size give -1, which sorts them before an empty file with its 0.
  // Without an answer from the explorer, the length of the content stands in for the bytes.
  sizeOf: (key, node) =>
    node.type === 'drive'
      ? -1
      : (window.appExplorer?.getItemSizeBytes?.(itemOf(key, node)) ?? node.content?.length ?? -1),
};
/**
 * A result without a readable date counts as moment 0 and sorts with the oldest, where NaN would
 * upset the order.
 */
const momentOf = ({ key, node }: Result) => describe.dateOf(key, node)?.getTime() ?? 0;
