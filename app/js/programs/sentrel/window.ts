/*
 * Builds the scanner's window and fills it anew for each language shown. Lasting state stays in
 * the `AppSentrel` object: the option controls write to it and save at once, while the action
 * buttons run its methods on the chosen rows. `fill` hands its controls back as `sentrel.view`,
 * through which a running scan updates the window, and closing the window stops the scan and
 * clears that link. Counters, progress, list and button states are all refreshed through `show`.
 */
import { placeOf } from './sentrel.ts';
import '#shell/property-sheet.css';
import './sentrel.css';
import { escape } from '#lib/escape.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { createList } from '#shell/controls/create-list.ts';
import { createProgress } from '#shell/controls/create-progress.ts';
import { checkBox, group, optionButtons, pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { yesOrNo } from '#shell/dialogs.ts';
import { type FilePath, vfs } from '#shell/files.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { AppSentrel, Infection } from './sentrel.ts';
import { signatures } from './signatures.ts';

/**
 * The first two paths must match the defaults in `usual`, step for step, or their boxes would
 * start unticked.
 */
const places: readonly { path: FilePath; icon: string }[] = [
  { path: ['Desktop'], icon: 'desktop' },
  { path: ['My Computer', 'C:'], icon: 'drive-c' },
  { path: ['My Computer', 'A:'], icon: 'drive-floppy' },
  { path: ['My Computer', 'D:'], icon: 'drive-d' },
];
/**
 * A path of one step is taken for the desktop; longer ones are named after their drive, with the
 * second step, such as C:, passed along.
 */
const nameOf = (path: FilePath) =>
  path.length === 1
    ? t('sentrel.desktop')
    : (vfs.getNodeDisplayName(vfs.resolvePath(path) ?? undefined, path[1]) ?? '');

export function openScanner(sentrel: AppSentrel): void {
  const opened = winManager.createWindow({
    id: sentrel.winId,
    title: t('sentrel.title'),
    icon: 'sentrel',
    width: 600,
    height: 420,
    minWidth: 460,
    minHeight: 340,
    accessKeys: true,
  });
  // A body with content belongs to a window opened earlier; going on would add a second set of
  // controls and another end handler.
  if (opened.body.firstChild) return;
  const content = make('div', 'sentrel');
  // Shows locked files before any scan has run, but leaves the finds of an earlier scan alone.
  if (sentrel.infections.length === 0) sentrel.infections = sentrel.lockedUp();
  opened.body.append(content);
  opened.life.onEnd(() => {
    sentrel.stopScan(opened);
    sentrel.view = undefined;
  });
  // Holds what belongs to one filling. Ending it before the next lets go of the old list, which
  // would otherwise last until the window closes.
  let shown = opened.life.child();
  showInLanguage(opened.life, () => {
    shown.end();
    shown = opened.life.child();
    winManager.setTitle(sentrel.winId, t('sentrel.title'));
    fill();
  });
  // A window that is not on top must not pull the focus away from the one that is.
  if (winManager.isTopWindow(sentrel.winId)) content.querySelector<HTMLElement>('.is-default')?.focus();

  function fill(): void {
    const path = make('span', '', t('sentrel.ready'));
    const counters = make('span');
    const progress = createProgress();
    // Wrapped in an arrow because `show` is declared only below and cannot be read yet; the two
    // refer to each other.
    const finds = createFinds(sentrel, shown, () => show());
    const show = () => {
      // A scan stopped at 0.4 shows an empty bar, while a finished one stays full at 1.
      progress.value = sentrel.isScanning || sentrel.scanProgress === 1 ? sentrel.scanProgress : 0;
      counters.textContent = t(
        'sentrel.counters',
        sentrel.scannedCount,
        sentrel.infectedCount,
        sentrel.disinfectedCount,
      );
      finds.show();
    };
    const start = pushButton(t('sentrel.start'), () => sentrel.startScan(opened), 'is-default');
    const stop = pushButton(t('sentrel.stop'), () => sentrel.stopScan(opened));
    // Also runs when a place is ticked, so ticking one during a scan does not enable the start
    // button.
    const allowStart = () => {
      start.disabled = sentrel.isScanning || sentrel.places.length === 0;
    };
    allowStart();
    stop.disabled = !sentrel.isScanning;
    // Replaced on every filling: a scan goes on through a change of language, and its next tick
    // must reach the new controls.
    sentrel.view = { start, stop, path, show };
    content.replaceChildren(
      make(
        'div',
        'sentrel-head',
        picture('sentrel', 32),
        make('div', '', make('b', '', 'Sentrel'), t('sentrel.by')),
        make('div', '', t('sentrel.base', signatures.length)),
      ),
      make(
        'div',
        'sentrel-options',
        group(t('sentrel.area'), make('div', 'sheet-column', ...placeBoxes(sentrel, allowStart))),
        group(t('sentrel.found'), make('div', 'sheet-column', ...wayButtons(sentrel))),
        make('div', '', start, stop),
      ),
      make('div', 'sentrel-path', path, counters),
      progress.element,
      finds.list,
      finds.actions,
    );
    show();
  }
}

function placeBoxes(sentrel: AppSentrel, onChange: () => void): HTMLElement[] {
  // Paths are compared by their joined steps, since those read from storage are different arrays
  // from the ones above.
  const isChosen = (wanted: FilePath) => sentrel.places.some((place) => place.join() === wanted.join());
  return places.map(({ path }) => {
    const box = checkBox(nameOf(path), isChosen(path), (isOn) => {
      // The place is taken out first and then added if ticked, so it cannot be in the list twice.
      const others = sentrel.places.filter((each) => each.join() !== path.join());
      sentrel.places = isOn ? [...others, path] : others;
      sentrel.keepOptions();
      onChange();
    });
    return box.element;
  });
}

const wayButtons = (sentrel: AppSentrel) =>
  optionButtons(
    [
      ['ask', t('sentrel.ask')],
      ['cure', t('sentrel.cure')],
    ],
    sentrel.curesAtOnce ? 'cure' : 'ask',
    (way) => {
      sentrel.curesAtOnce = way === 'cure';
      sentrel.keepOptions();
    },
  );

/** The list of what was found, and the buttons that deal with the chosen rows. */
function createFinds(sentrel: AppSentrel, life: Lifetime, onChange: () => void) {
  const list = createList<Infection>(
    {
      columns: [
        { label: t('sentrel.object'), text: placeOf, width: 228 },
        { label: t('sentrel.virus'), text: ({ signature }) => signature.name, width: 184 },
        { label: t('sentrel.severity'), text: ({ signature }) => t(`sentrel.${signature.severity}`), width: 72 },
        { label: t('sentrel.state'), text: ({ state }) => t(`sentrel.${state}`), width: 76 },
      ],
      multiple: true,
      // A find without an icon of its own is drawn as a program.
      icon: ({ node }) => node.icon ?? 'file-exe',
      onRow: (row, { state }) => row.classList.toggle('is-bad', state === 'infected'),
      onChoose: () => allowActions(),
    },
    life,
  );
  // Makes a button handler that reads the selection when pressed. Results are ignored, because
  // each method turns down finds in the wrong state, so a mixed selection does no harm.
  const act = (change: (infection: Infection) => boolean) => () => {
    for (const infection of list.chosen) change(infection);
    onChange();
  };
  const confirmRemoval = () => {
    // The question names only the infected rows, as `remove` refuses the others; with none of them
    // chosen nothing is asked.
    const chosen = list.chosen.filter(({ state }) => state === 'infected');
    if (chosen.length === 0) return;
    const removal = act((infection) => sentrel.remove(infection));
    winManager.openDialog({
      title: t('sentrel.title'),
      icon: 'question',
      width: 350,
      message: t('sentrel.deleteQuestion', escape(chosen.map(({ key }) => key).join(', '))),
      buttons: yesOrNo(removal, 'no'),
    });
  };
  const cure = pushButton(
    t('sentrel.disinfect'),
    act((infection) => sentrel.disinfect(infection)),
  );
  const isolate = pushButton(
    t('sentrel.isolate'),
    act((infection) => sentrel.isolate(infection)),
  );
  const remove = pushButton(t('sentrel.delete'), confirmRemoval);
  const restore = pushButton(
    t('sentrel.restore'),
    act((infection) => sentrel.restore(infection)),
  );
  const allowActions = () => {
    // One suitable row is enough to enable a button, even if others in the selection will be
    // turned down.
    const has = (...states: string[]) => list.chosen.some(({ state }) => states.includes(state));
    cure.disabled = isolate.disabled = remove.disabled = sentrel.isScanning || !has('infected');
    restore.disabled = sentrel.isScanning || !has('isolated', 'deleted');
  };
  // The keys and states last drawn. A restore can change a key, so both are compared: "tmb.exe
  // infected" turning into "tmb.exe isolated" redraws the list.
  let listed = '';
  const show = () => {
    const states = sentrel.infections.map(({ key, state }) => `${key} ${state}`).join('\n');
    // `show` runs on every tick of a scan, so the list is rebuilt only when something in it
    // differs.
    if (states !== listed) list.show(sentrel.infections);
    listed = states;
    // Needed even when the list is unchanged, because the end of a scan alone enables the buttons.
    allowActions();
  };
  return { list: list.element, actions: make('div', 'sentrel-actions', cure, isolate, remove, restore), show };
}
