/*
 * Builds the backup window: three tabs for backing up, restoring and deleting, over a status bar.
 * The pages keep only what the user is choosing; sets, sizes and the busy flag live in `app`,
 * which does the work when a button is pressed. In return `build` puts an `app.view` in place,
 * through which the app has the pages redrawn. A change of language builds the pages anew, so
 * whatever belongs to one build hangs on a lifetime that ends with it.
 */
import './backup.css';
import type { Lifetime } from '#lib/lifetime.ts';
import type { SetSummary } from '#shell/backup/set.ts';
import { createList, type List } from '#shell/controls/create-list.ts';
import { createTabs, type Tabs } from '#shell/controls/create-tabs.ts';
import { checkBox, group, optionButtons, pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { localeTag, showInLanguage, t } from '#shell/texts.ts';
import { focusFirst } from '#shell/windows/focus.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { type AppBackup, nameOfSet, windowId } from './backup.ts';
import { createComponentTree } from './component-tree.ts';

export function openBackupWindow(app: AppBackup): void {
  const opened = winManager.createWindow({
    id: windowId,
    title: t('backup.title'),
    icon: 'backup',
    width: 500,
    height: 420,
    minWidth: 470,
    minHeight: 360,
    accessKeys: true,
  });
  // A body that already has content belongs to a window built earlier; building again would
  // discard the user's ticks and the name typed in.
  if (opened.body.firstChild) return;
  app.el = opened.body;
  // The app outlives its window, so it must let go of the elements and the view. Sets in `loose`
  // are forgotten with them.
  opened.life.onEnd(() => {
    Object.assign(app, { el: undefined, view: undefined, current: undefined, loose: [] });
  });
  let tabs: Tabs | undefined;
  let shown = opened.life.child();
  showInLanguage(opened.life, () => {
    const isFirst = !tabs;
    // Ends what the previous build attached before its elements are replaced.
    shown.end();
    shown = opened.life.child();
    // The old `tabs` is still read here for the chosen page, so a rebuild stays on the same tab;
    // the first build opens tab 0.
    tabs = build(app, opened, shown, tabs?.chosen ?? 0);
    // Rebuilt pages start empty, so the data that `app` already holds is shown in them again.
    // Ticks and the typed name are not carried over.
    if (!isFirst) showAll(app);
  });
  focusFirst(opened.element);
  void app.refresh();
}

function showAll({ view }: AppBackup): void {
  view?.showMeasured();
  view?.showSets();
  view?.showCurrent();
}

const dateText = ({ created }: SetSummary): string =>
  new Date(created).toLocaleString(localeTag(), { dateStyle: 'short', timeStyle: 'short' });

function build(app: AppBackup, { id, body }: WindowRecord, life: Lifetime, chosen: number): Tabs {
  winManager.setTitle(id, t('backup.title'));
  const status = make('div', 'status-pane');
  const backup = buildBackup(app);
  const restore = buildRestore(app, life);
  const reset = buildReset(app);
  const tabs = createTabs(
    {
      chosen,
      tabs: [
        { label: t('backup.pageBackup'), content: backup.page },
        { label: t('backup.pageRestore'), content: restore.page },
        { label: t('backup.pageReset'), content: reset.page },
      ],
    },
    life,
  );
  // Replaced at each build, so the app must go through `app.view` and not hold on to one of its
  // methods.
  app.view = {
    showMeasured() {
      backup.show();
      reset.show();
    },
    showSets: restore.showSets,
    showCurrent: restore.showCurrent,
    showStatus(text) {
      status.textContent = text;
    },
    showBusy() {
      // All three pages have buttons that depend on `app.busy`, including those on tabs that are
      // not in front.
      for (const page of [backup, restore, reset]) page.sync();
      body.closest('.win-window')?.classList.toggle('is-busy', app.busy);
    },
  };
  body.replaceChildren(make('div', 'bk', tabs.element, make('div', 'status-bar', status)));
  return tabs;
}

/**
 * The page for making a backup. `sync` runs on every change of the ticks and derives the total and
 * the start button from them.
 */
function buildBackup(app: AppBackup) {
  const tree = createComponentTree(sync);
  const total = make('div', 'bk-total');
  const label = make('input', 'field');
  label.maxLength = 60;
  // Read when the start button is pressed, so the last option chosen counts.
  let target: 'archive' | 'file' = 'archive';
  const targets = optionButtons(
    [
      ['archive', t('backup.toArchive')],
      ['file', t('backup.toFile')],
    ],
    target,
    (next) => {
      target = next;
    },
  );
  const start = pushButton(
    t('backup.start'),
    () => app.backUp(tree.ticked, label.value.trim(), target === 'file'),
    'is-default',
  );

  // `click()` does nothing on a disabled button, so Enter cannot start a backup while the app is
  // busy or nothing is ticked.
  label.addEventListener('keydown', ({ key }) => key === 'Enter' && start.click());

  function sync(): void {
    const { ticked } = tree;
    // An id without a known size adds 0: ticked sizes of 300 and 200 with one unknown give 500.
    const size = ticked.reduce((sum, id) => sum + (app.sizes.get(id) ?? 0), 0);
    total.textContent = t('backup.total', app.size(size));
    start.disabled = app.busy || ticked.length === 0;
  }
  sync();

  const page = make(
    'div',
    'bk-page',
    make('div', '', t('backup.what')),
    tree.element,
    total,
    group(t('backup.where'), ...targets),
    make('div', 'bk-row', make('label', 'bk-label', t('backup.label'), label), start),
  );
  return {
    page,
    sync,
    show() {
      // `tree.show` does not report the new ticks, hence the `sync` after it.
      tree.show(app.sizes, true);
      sync();
    },
  };
}

function buildRestore(app: AppBackup, life: Lifetime) {
  const tree = createComponentTree(syncRestore);
  const isLoose = (set: SetSummary) => app.loose.some(({ id }) => id === set.id);
  const nameText = (set: SetSummary) => (isLoose(set) ? t('backup.fromFile', nameOfSet(set)) : nameOfSet(set));
  const list: List<SetSummary> = createList(
    {
      columns: [
        { label: t('backup.name'), text: nameText, width: 146 },
        { label: t('backup.date'), text: dateText, width: 112, compare: (a, b) => a.created.localeCompare(b.created) },
        {
          label: t('backup.size'),
          text: ({ size }) => app.size(size),
          width: 60,
          align: 'right',
          compare: (a, b) => a.size - b.size,
        },
      ],
      icon: () => 'backup',
      onRow: (row) => row.classList.add('bk-list-row'),
      // Choosing the set that is already current is ignored, so it is not selected twice; this
      // also holds if `showCurrent` marking a row leads back here.
      onChoose: ([set]) => set && set.id !== app.current?.id && void app.select(set.id),
    },
    life,
  );
  list.element.querySelector('.list-body')?.classList.add('bk-list-body');

  const file = make('input');
  Object.assign(file, { type: 'file', accept: '.obk,.json,.txt', hidden: true });
  file.addEventListener('change', () => {
    const [opened] = file.files ?? [];
    if (opened) void app.openFile(opened);
    file.value = ''; // The same file may be chosen again.
  });
  const exportCurrent = () => app.current && app.downloadArchive(app.current);
  const openFile = pushButton(t('backup.openFile'), () => file.click());
  const keep = pushButton(t('backup.keep'), () => app.keepLoose(), 'bk-keep');
  const toFile = pushButton(t('backup.export'), exportCurrent, 'bk-export');
  const rename = pushButton(t('backup.rename'), () => app.renameCurrent(), 'bk-rename');
  const remove = pushButton(t('btn.delete'), () => app.deleteCurrent(), 'bk-delete');
  const restore = pushButton(t('backup.restore'), () => app.restoreCurrent(tree.ticked), 'bk-restore');

  list.element.addEventListener('keydown', ({ key }) => {
    // The keys press the buttons, so a disabled button blocks its key as well.
    if (key === 'Delete') remove.click();
    else if (key === 'F2') rename.click();
  });

  // `keep` is for loose sets and `rename` for stored ones, so at most one of the two is enabled.
  // Export only needs a current set and stays possible while the app is busy.
  function syncRestore(): void {
    const { current, busy } = app;
    openFile.disabled = busy;
    keep.disabled = busy || !current?.loose;
    toFile.disabled = !current;
    rename.disabled = busy || !current || current.loose;
    remove.disabled = busy || !current;
    restore.disabled = busy || !current || tree.ticked.length === 0;
  }

  function showCurrent(): void {
    const { current } = app;
    const sets = [...app.loose, ...app.archives];
    // With no current set the filter yields an empty list, which clears the choice.
    list.choose(sets.filter(({ id }) => id === current?.id));
    for (const set of sets) list.rowOf(set)?.classList.toggle('is-selected', set.id === current?.id);
    // A set without a recorded size for a component shows 0 for it, but the component can still be
    // restored.
    if (current) tree.show(new Map(current.components.map((id) => [id, current.sizes?.[id] ?? 0])), true);
    else tree.say(t('backup.choose'));
    syncRestore();
  }
  showCurrent();

  const page = make(
    'div',
    'bk-page',
    make('div', '', t('backup.sets')),
    make('div', 'bk-sets', list.element, make('div', 'bk-buttons', openFile, keep, toFile, rename, remove)),
    make('div', '', t('backup.inSet')),
    tree.element,
    make('div', 'bk-row is-end', restore, file),
  );
  return {
    page,
    sync: syncRestore,
    showCurrent,
    // The rows have to be there first, since `showCurrent` then looks up and marks the row of the
    // current set.
    showSets() {
      list.show([...app.loose, ...app.archives]);
      showCurrent();
    },
  };
}

/**
 * The page for deleting data, either everything or only the ticked programs. `syncReset` keeps the
 * two choices from mixing.
 */
function buildReset(app: AppBackup) {
  const tree = createComponentTree(syncReset);
  const archives = checkBox(t('backup.resetArchives'), false, syncReset);
  archives.input.classList.add('bk-reset-archives');
  let kind: 'all' | 'some' = 'some';
  const [all, some] = optionButtons(
    [
      ['all', t('backup.resetAll')],
      ['some', t('backup.resetSome')],
    ],
    kind,
    (next) => {
      kind = next;
      syncReset();
    },
  ) as [HTMLLabelElement, HTMLLabelElement];
  for (const [option, value] of [
    [all, 'all'],
    [some, 'some'],
  ] as const) {
    Object.assign(option.querySelector('input')!, { name: 'bk-reset', value });
  }
  // `undefined` stands for all data, a list of ids for just those programs.
  const remove = pushButton(t('backup.delete'), () =>
    app.reset(kind === 'some' ? tree.ticked : undefined, archives.input.checked),
  );

  function syncReset(): void {
    const isSome = kind === 'some';
    // Disabling leaves the ticks alone, so they are still there after switching to all data and
    // back.
    tree.setDisabled(!isSome);
    archives.input.disabled = isSome;
    // Archives can be deleted only along with everything; unticking the box here keeps an earlier
    // tick from reaching `app.reset` with a partial deletion.
    if (isSome) archives.input.checked = false;
    remove.disabled = app.busy || (isSome && tree.ticked.length === 0);
  }
  syncReset();

  const page = make('div', 'bk-page', some, tree.element, all, archives.element, make('div', 'bk-row is-end', remove));
  return {
    page,
    sync: syncReset,
    show() {
      // Unlike on the backup page, nothing is ticked at first: what gets deleted has to be chosen.
      tree.show(app.sizes, false);
      syncReset();
    },
  };
}
