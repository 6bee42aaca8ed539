/*
 * Builds the archive window and keeps its list, toolbar, place selector and status bar in step
 * with one current archive. `openCratewise` fills a window once and remembers its `show` function
 * in `showers`; later calls use that to change the archive in the window already open. Inside
 * `fill`, the controls read the variable `archive` when they act, so `show` assigns it first and
 * then refreshes them. The selector's choices come from a walk through the virtual file system,
 * which is repeated after each change there.
 */
import './cratewise.css';
import { createList } from '../../shell/controls/create-list.ts';
import { createSelect } from '../../shell/controls/create-select.ts';
import { createToolbar } from '../../shell/controls/create-toolbar.ts';
import { captionFor } from '../../shell/controls/form.ts';
import { make } from '../../shell/controls/make.ts';
import { menuBar } from '../../shell/controls/menu-bar.ts';
import type { MenuItem } from '../../shell/controls/open-menu.ts';
import { allFiles, fileDialog } from '../../shell/file-dialog.ts';
import { type ArchivedFile, filesOf, packedSize, sizeOf } from '../../shell/files/archive.ts';
import { iconForName } from '../../shell/files/kinds.ts';
import { type FilePath, paths, vfs } from '../../shell/files.ts';
import { askForFolder } from '../../shell/folder-dialog.ts';
import { numberText, showInLanguage, t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import type { AppCratewise, Archive } from './cratewise.ts';

const windowId = 'app_cratewise';
const line: MenuItem = { separator: true };

interface Found extends Archive {
  path: FilePath;
}

/** Every archive of this machine, from the desktop down. */
function* archives(folder: FilePath = []): Generator<Found> {
  // A path that leads nowhere counts as an empty folder.
  for (const [key, node] of Object.entries(vfs.resolvePath(folder)?.children ?? {})) {
    const files = filesOf(node);
    if (files) yield { name: key, files, path: folder };
    // Nodes marked `dynamic` are not entered, so archives below them do not show up in the
    // selector.
    if (node.children && !node.dynamic) yield* archives([...folder, key]);
  }
}

/**
 * Serves as both the label and the value in the selector: `['My Computer', 'C:', 'zips']` with
 * `a.zip` becomes `C:\zips\a.zip`.
 */
const placeOf = ({ path, name }: Found) => [...path.filter((key) => key !== 'My Computer'), name].join('\\');
const sum = (files: readonly ArchivedFile[], sizeOf: (file: ArchivedFile) => number) =>
  files.reduce((total, file) => total + sizeOf(file), 0);
/** How each window shows another archive. */
const showers = new WeakMap<WindowRecord, (archive: Archive) => void>();

export function openCratewise(app: AppCratewise, archive?: Archive): WindowRecord {
  const opened = winManager.createWindow({
    id: windowId,
    icon: 'cratewise',
    width: 500,
    height: 340,
    minWidth: 340,
    minHeight: 200,
  });
  // An empty body tells a new window from one that was open already; filling it twice would double
  // the controls.
  const isNew = !opened.body.firstChild;
  if (isNew) showers.set(opened, fill(app, opened));
  // Without a given archive, a new window shows the first one found, while an open window keeps
  // what it shows.
  const shown = archive ?? (isNew ? [...archives()][0] : undefined);
  if (shown) showers.get(opened)?.(shown);
  return opened;
}

/** The answer shows an archive in the window. */
function fill(app: AppCratewise, opened: WindowRecord): (archive: Archive) => void {
  const { life, body } = opened;
  let archive: Archive = { name: '', files: [] };
  let found: Found[] = [];

  const list = createList<ArchivedFile>(
    {
      columns: [
        { label: () => t('cratewise.name'), width: 170, text: ({ name }) => name },
        {
          label: () => t('cratewise.size'),
          width: 64,
          align: 'right',
          text: (file) => numberText(sizeOf(file)),
          // Compares the numbers themselves, since `numberText` gives text made for reading.
          compare: (a, b) => sizeOf(a) - sizeOf(b),
        },
        {
          label: () => t('cratewise.packed'),
          width: 64,
          align: 'right',
          text: (file) => numberText(packedSize(file)),
          compare: (a, b) => packedSize(a) - packedSize(b),
        },
        {
          label: () => t('cratewise.ratio'),
          width: 56,
          align: 'right',
          // The share saved: 1000 bytes packed to 250 give 75%. A file that grew, say to 1100,
          // gives 0% and not -10%, and the 1 avoids a division by zero for an empty file.
          text: (file) => `${Math.max(0, Math.round(100 - (packedSize(file) * 100) / Math.max(1, sizeOf(file))))}%`,
        },
        { label: () => t('cratewise.modified'), width: 100, text: ({ date }) => date ?? '' },
      ],
      multiple: true,
      // A name that ends in a backslash stands for a folder inside the archive.
      icon: ({ name, node }) => (name.endsWith('\\') ? 'folder' : (node?.icon ?? iconForName(name))),
      // Viewing depends on the choice, so the toolbar must ask its `disabled` functions again.
      // `tools` is created further down, so this may only run once `fill` has got that far.
      onChoose: () => tools.refresh(),
      onOpen: (file) => app.viewFile(file),
      onMenu: (_, x, y) => window.contextMenu?.show(x, y, fileItems()),
    },
    life,
  );
  const view = () => {
    // With several files chosen, only the first is shown.
    const [file] = list.chosen;
    if (file) app.viewFile(file);
  };
  const extract = () => app.extractFiles(opened, archive);
  const isEmpty = () => archive.files.length === 0;
  /** The chosen files, or all when none is chosen. */
  const extractTo = () => {
    const files = list.chosen.length > 0 ? list.chosen : archive.files;
    askForFolder({
      text: t('cratewise.chooseFolder'),
      path: paths.documents,
      onOk: (folder) => app.extractTo(folder, { ...archive, files }),
    });
  };
  const openOther = () =>
    fileDialog.show({
      mode: 'open',
      path: paths.downloads,
      filters: [{ label: t('cratewise.filter'), exts: ['zip'] }, allFiles()],
      parent: windowId,
      // The way back leads through `app.openFile` and `openCratewise`, which finds this window's
      // `show` in `showers`.
      onOk: (path, name) => app.openFile(path, name),
    });

  // Built anew for each menu, so the `disabled` values fit the choice and the archive of that
  // moment. The File menu and the context menu share it.
  const fileItems = (): MenuItem[] => [
    { label: t('cratewise.view'), bold: true, disabled: list.chosen.length === 0, action: view },
    { label: t('cratewise.extract'), shortcut: 'Ctrl+E', disabled: isEmpty(), action: extract },
    { label: t('cratewise.extractTo'), disabled: isEmpty(), action: extractTo },
  ];
  const menus = menuBar(
    {
      shortcuts: true,
      menus: () => [
        {
          label: t('menu.file'),
          items: () => [
            { label: t('menu.open'), shortcut: 'Ctrl+O', action: openOther },
            line,
            ...fileItems(),
            line,
            { label: t('menu.exit'), shortcut: 'Alt+F4', action: () => winManager.closeWindow(windowId) },
          ],
        },
        {
          label: t('menu.help'),
          items: [{ label: t('cratewise.help'), action: () => window.appDialogs?.openHelp('archives') }],
        },
      ],
    },
    life,
  );
  const tools = createToolbar(
    {
      buttons: [
        { icon: 'tool-open', label: () => t('btn.open'), action: openOther },
        { separator: true },
        {
          icon: 'tool-preview',
          label: () => t('cratewise.view'),
          disabled: () => list.chosen.length === 0,
          action: view,
        },
        { icon: 'tool-extract', label: () => t('cratewise.extract'), disabled: isEmpty, action: extract },
      ],
    },
    life,
  );

  const places = createSelect(
    {
      items: [],
      onChange: (place) => {
        // The entry for an archive without a known place has an empty value, which matches no
        // place, so choosing it changes nothing.
        const chosen = found.find((each) => placeOf(each) === place);
        if (chosen) show(chosen);
      },
    },
    life,
  );
  const count = make('div', 'status-pane');
  const sizes = make('div', 'status-pane');
  body.append(
    make(
      'div',
      'cratewise',
      menus.element,
      tools.element,
      make('div', 'cratewise-place', captionFor(places.element, 'cratewise.archive', life), places.element),
      list.element,
      make('div', 'status-bar', count, sizes),
    ),
  );

  function showPlaces(): void {
    // Walks the whole tree again, so archives that were added, moved or deleted since are taken
    // into account.
    found = [...archives()];
    const items = found.map(placeOf);
    // Compares the list itself and not the name, so two archives called `a.zip` are kept apart.
    // This needs `filesOf` to give the same array for an unchanged file; otherwise the archive is
    // treated as one from elsewhere.
    const current = found.find(({ files }) => files === archive.files);
    // One that came from elsewhere, or is gone by now, is shown by its name alone.
    places.show([...(current ? [] : [{ value: '', label: archive.name || t('cratewise.none') }]), ...items]);
    // Set after `places.show`, so that the entry it selects is already among the items.
    places.value = current ? placeOf(current) : '';
  }
  function showFacts(): void {
    winManager.setTitle(windowId, [archive.name, t('cratewise.title')].filter(Boolean).join(' - '));
    count.textContent = t('cratewise.count', archive.files.length);
    sizes.textContent = t(
      'cratewise.sizes',
      numberText(sum(archive.files, sizeOf)),
      numberText(sum(archive.files, packedSize)),
    );
    showPlaces();
    tools.refresh();
  }
  // `archive` must change first, because the title, the totals and the `disabled` functions read
  // it.
  function show(next: Archive): void {
    archive = next;
    list.show(archive.files);
    showFacts();
    list.element.focus();
  }
  // Writes the translated texts and the list again, but leaves the focus alone, unlike `show`.
  showInLanguage(life, () => {
    showFacts();
    list.show(archive.files);
  });
  // Only the selector follows changes of the file system; the archive on display stays, even when
  // its file is deleted.
  vfs.onChange(showPlaces, life);
  return show;
}
