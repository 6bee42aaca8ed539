/*
 * Shows one archive at a time in a single window, with its files in a list and the other archives
 * of the machine in a select above it. openCratewise makes or reuses the window and hands an
 * archive to the panel's show, which sets the shared `archive` field first and then draws the
 * list, title, totals, places and buttons from it. Viewing, extracting and opening files are
 * passed on to AppCratewise. A change in the file system refreshes the select alone, so an archive
 * that was deleted stays on view.
 */
import './cratewise.css';
import { createList, type List } from '#shell/controls/create-list.ts';
import { createSelect, type Select } from '#shell/controls/create-select.ts';
import { createToolbar, type ToolButton, type Toolbar } from '#shell/controls/create-toolbar.ts';
import { captionFor } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { allFiles, fileDialog } from '#shell/file-dialog.ts';
import { type ArchivedFile, filesOf, packedSize, sizeOf } from '#shell/files/archive.ts';
import { iconForName } from '#shell/files/kinds.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { askForFolder } from '#shell/folder-dialog.ts';
import { numberText, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppCratewise, Archive } from './cratewise.ts';

const windowId = 'app_cratewise';
const line: MenuItem = { separator: true };

/**
 * `path` is the folder that holds the archive, without the archive's own name.
 */
interface Found extends Archive {
  path: FilePath;
}

/** Every archive of this machine, from the desktop down. */
function* archives(folder: FilePath = []): Generator<Found> {
  // Goes depth first in the order of the entries, which settles what counts as the first archive.
  // A folder that can't be resolved yields nothing.
  for (const [key, node] of Object.entries(vfs.resolvePath(folder)?.children ?? {})) {
    const files = filesOf(node);
    if (files) yield { name: key, files, path: folder };
    // Folders marked dynamic are not entered, so archives inside them are not offered.
    if (node.children && !node.dynamic) yield* archives([...folder, key]);
  }
}

/**
 * Serves as both label and value in the select, and goTo looks the archive up by the same string.
 * The path ['My Computer', 'C:', 'Docs'] with the name a.zip gives C:\Docs\a.zip.
 */
const placeOf = ({ path, name }: Found) => [...path.filter((key) => key !== 'My Computer'), name].join('\\');
/**
 * Within this function the parameter hides the imported sizeOf, so the same code can add up packed
 * sizes too.
 */
const sum = (files: readonly ArchivedFile[], sizeOf: (file: ArchivedFile) => number) =>
  files.reduce((total, file) => total + sizeOf(file), 0);
/**
 * The share saved: 1000 bytes packed into 250 give 75%. A file that grew by packing shows 0%
 * instead of a negative number, and the divisor of at least 1 keeps an empty file from dividing by
 * zero.
 */
const ratioOf = (file: ArchivedFile): string =>
  `${Math.max(0, Math.round(100 - (packedSize(file) * 100) / Math.max(1, sizeOf(file))))}%`;

/** The panel of each open window. */
const panels = new WeakMap<WindowRecord, ArchivePanel>();

export function openCratewise(app: AppCratewise, archive?: Archive): WindowRecord {
  const opened = winManager.createWindow({
    id: windowId,
    icon: 'cratewise',
    width: 500,
    height: 340,
    minWidth: 340,
    minHeight: 200,
  });
  // The window has a fixed id, so a second call may get one that is open already. An empty body
  // tells that it is new and still needs its panel.
  const isNew = !opened.body.firstChild;
  if (isNew) panels.set(opened, new ArchivePanel(app, opened));
  // Without an archive to show, a new window takes the first one found, while a reused window
  // keeps what it has. If the machine has none, the panel stays with its empty archive.
  const shown = archive ?? (isNew ? [...archives()][0] : undefined);
  if (shown) panels.get(opened)?.show(shown);
  return opened;
}

/** One archive: its files, and the other archives of the machine above them. */
class ArchivePanel {
  private readonly app: AppCratewise;
  private readonly window: WindowRecord;
  private readonly list: List<ArchivedFile>;
  private readonly tools: Toolbar;
  private readonly places: Select;
  private readonly count = make('div', 'status-pane');
  private readonly sizes = make('div', 'status-pane');
  /**
   * Replaced as a whole by show and not changed in place. showPlaces relies on the identity of its
   * `files` array.
   */
  private archive: Archive = { name: '', files: [] };
  /**
   * The archives last put into the select; goTo searches these, not the file system.
   */
  private found: Found[] = [];

  constructor(app: AppCratewise, opened: WindowRecord) {
    this.app = app;
    this.window = opened;
    const { life, body } = opened;
    // The list comes before the toolbar and the menus, because their tests for disabled items read
    // `list.chosen`. Both builders use `this.window`, so that has to be set by now.
    this.list = this.createFiles();
    this.tools = this.createTools();
    const menus = menuBar({ shortcuts: true, menus: () => this.menus() }, life);
    this.places = createSelect({ items: [], onChange: (place) => this.goTo(place) }, life);
    const { element } = this.places;
    body.append(
      make(
        'div',
        'cratewise',
        menus.element,
        this.tools.element,
        make('div', 'cratewise-place', captionFor(element, 'cratewise.archive', life), element),
        this.list.element,
        make('div', 'status-bar', this.count, this.sizes),
      ),
    );
    // The title and the totals are finished strings, not functions, so they must be made again for
    // another language.
    showInLanguage(life, () => {
      this.showFacts();
      this.list.show(this.archive.files);
    });
    vfs.onChange(() => this.showPlaces(), life);
  }

  /**
   * The field is set first because showFacts reads it. The list is filled before showFacts too,
   * since that ends by refreshing buttons that depend on the list's choice.
   */
  show(archive: Archive): void {
    this.archive = archive;
    this.list.show(archive.files);
    this.showFacts();
    this.list.element.focus();
  }

  private goTo(place: string): void {
    // The entry for an archive from elsewhere has an empty value, which matches no place, so
    // choosing it changes nothing.
    const chosen = this.found.find((each) => placeOf(each) === place);
    if (chosen) this.show(chosen);
  }

  private showPlaces(): void {
    const { archive } = this;
    this.found = [...archives()];
    // Compared by identity, so two archives of the same name or with equal contents are not mixed
    // up.
    const current = this.found.find(({ files }) => files === archive.files);
    // One that came from elsewhere, or is gone by now, is shown by its name alone.
    const other = current ? [] : [{ value: '', label: archive.name || t('cratewise.none') }];
    this.places.show([...other, ...this.found.map(placeOf)]);
    // Set after the items, so that the value has an entry to point to; the empty string stands for
    // the extra entry put in front.
    this.places.value = current ? placeOf(current) : '';
  }

  private showFacts(): void {
    const { name, files } = this.archive;
    // With no archive open the name is empty and drops out, which leaves the program's title
    // without a dash.
    winManager.setTitle(windowId, [name, t('cratewise.title')].filter(Boolean).join(' - '));
    this.count.textContent = t('cratewise.count', files.length);
    const [whole, packed] = [sum(files, sizeOf), sum(files, packedSize)].map(numberText);
    this.sizes.textContent = t('cratewise.sizes', whole, packed);
    this.showPlaces();
    this.tools.refresh();
  }

  // ── The files ──

  private createFiles(): List<ArchivedFile> {
    return createList<ArchivedFile>(
      {
        columns: [
          { label: () => t('cratewise.name'), width: 170, text: ({ name }) => name },
          {
            label: () => t('cratewise.size'),
            width: 64,
            align: 'right',
            text: (file) => numberText(sizeOf(file)),
            // Sorts by the number itself, since the text of the cell is formatted for reading.
            compare: (a, b) => sizeOf(a) - sizeOf(b),
          },
          {
            label: () => t('cratewise.packed'),
            width: 64,
            align: 'right',
            text: (file) => numberText(packedSize(file)),
            compare: (a, b) => packedSize(a) - packedSize(b),
          },
          { label: () => t('cratewise.ratio'), width: 56, align: 'right', text: ratioOf },
          { label: () => t('cratewise.modified'), width: 100, text: ({ date }) => date ?? '' },
        ],
        multiple: true,
        // A name that ends in a backslash is an empty folder, as `pack` writes it. Otherwise the
        // file's own icon goes before the one guessed from its name.
        icon: ({ name, node }) => (name.endsWith('\\') ? 'folder' : (node?.icon ?? iconForName(name))),
        onChoose: () => this.tools.refresh(),
        onOpen: (file) => this.app.viewFile(file),
        // `window` is the browser's global here, not the panel's field of the same name.
        onMenu: (_, x, y) => window.contextMenu?.show(x, y, this.fileItems()),
      },
      this.window.life,
    );
  }

  /**
   * An arrow function in a field, so that it keeps `this` when menus and buttons call it bare. Of
   * several chosen files only the first is viewed.
   */
  private readonly view = (): void => {
    const [file] = this.list.chosen;
    if (file) this.app.viewFile(file);
  };
  /**
   * Takes the whole archive, whatever is chosen in the list.
   */
  private readonly extract = (): unknown => this.app.extractFiles(this.window, this.archive);

  /** The chosen files, or all when none is chosen. */
  private readonly extractTo = (): void => {
    const { archive, list } = this;
    const files = list.chosen.length > 0 ? list.chosen : archive.files;
    askForFolder({
      text: t('cratewise.chooseFolder'),
      path: paths.documents,
      // A copy with fewer files is handed over, so the archive on view keeps its full list.
      onOk: (folder) => this.app.extractTo(folder, { ...archive, files }),
    });
  };

  private readonly openOther = (): void => {
    fileDialog.show({
      mode: 'open',
      path: paths.downloads,
      filters: [{ label: t('cratewise.filter'), exts: ['zip'] }, allFiles()],
      parent: windowId,
      onOk: (path, name) => this.app.openFile(path, name),
    });
  };

  // ── Menus and buttons ──

  private readonly isEmpty = (): boolean => this.archive.files.length === 0;
  /**
   * The toolbar gets this test as a function and can ask again on each refresh; fileItems calls it
   * and stores the answer of that moment.
   */
  private readonly isNoneChosen = (): boolean => this.list.chosen.length === 0;

  /**
   * Shared by the context menu and the File menu. It must be built anew for each showing, as the
   * disabled flags are fixed values.
   */
  private fileItems(): MenuItem[] {
    return [
      { label: t('cratewise.view'), bold: true, disabled: this.isNoneChosen(), action: this.view },
      { label: t('cratewise.extract'), shortcut: 'Ctrl+E', disabled: this.isEmpty(), action: this.extract },
      { label: t('cratewise.extractTo'), disabled: this.isEmpty(), action: this.extractTo },
    ];
  }

  private menus(): MenuBarEntry[] {
    return [
      {
        label: t('menu.file'),
        items: () => [
          { label: t('menu.open'), shortcut: 'Ctrl+O', action: this.openOther },
          line,
          ...this.fileItems(),
          line,
          { label: t('menu.exit'), shortcut: 'Alt+F4', action: () => winManager.closeWindow(windowId) },
        ],
      },
      {
        label: t('menu.help'),
        items: [{ label: t('cratewise.help'), action: () => window.appDialogs?.openHelp('archives') }],
      },
    ];
  }

  private createTools(): Toolbar {
    const buttons: ToolButton[] = [
      { icon: 'tool-open', label: () => t('btn.open'), action: this.openOther },
      { separator: true },
      { icon: 'tool-preview', label: () => t('cratewise.view'), disabled: this.isNoneChosen, action: this.view },
      { icon: 'tool-extract', label: () => t('cratewise.extract'), disabled: this.isEmpty, action: this.extract },
    ];
    return createToolbar({ buttons }, this.window.life);
  }
}
