/*
 * Builds the scanner window around an AppSentrel, which holds the infections, the chosen places,
 * the options and the scan progress. The window is built once, while its contents are filled in
 * anew when the language changes. Buttons act on the sentrel object, and show then copies its
 * state back into the progress bar, the counters, the list and the buttons. The sentrel object
 * gets the same show as part of its view, and ending the window stops the scan and takes that view
 * away.
 */
import '../../shell/property-sheet.css';
import './sentrel.css';
import { escape } from '../../lib/escape.ts';
import { createList } from '../../shell/controls/create-list.ts';
import { createProgress } from '../../shell/controls/create-progress.ts';
import { checkBox, group, optionButtons, pushButton } from '../../shell/controls/form.ts';
import { make, picture } from '../../shell/controls/make.ts';
import { yesOrNo } from '../../shell/dialogs.ts';
import { type FilePath, vfs } from '../../shell/files.ts';
import { showInLanguage, t } from '../../shell/texts.ts';
import { winManager } from '../../shell/windows.ts';
import type { AppSentrel, Infection } from './sentrel.ts';
import { signatures } from './signatures.ts';

const places: readonly { path: FilePath; icon: string }[] = [
  { path: ['Desktop'], icon: 'desktop' },
  { path: ['My Computer', 'C:'], icon: 'drive-c' },
  { path: ['My Computer', 'A:'], icon: 'drive-floppy' },
  { path: ['My Computer', 'D:'], icon: 'drive-d' },
];
/**
 * A path of one part is the desktop. For longer ones the node's display name is asked for, with
 * the second part, such as "C:", passed along; no name gives an empty string.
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
  // A body with content belongs to a window built earlier; going on would add a second set of
  // controls and handlers.
  if (opened.body.firstChild) return;
  const content = make('div', 'sentrel');
  if (sentrel.infections.length === 0) sentrel.infections = sentrel.lockedUp();
  opened.body.append(content);
  opened.life.onEnd(() => {
    sentrel.stopScan(opened);
    sentrel.view = undefined;
  });
  // Each filling has a child lifetime of its own, ended before the next one begins, so that the
  // list of the former language does not live on beside the new one.
  let shown = opened.life.child();
  showInLanguage(opened.life, () => {
    shown.end();
    shown = opened.life.child();
    winManager.setTitle(sentrel.winId, t('sentrel.title'));
    fill();
  });
  if (winManager.isTopWindow(sentrel.winId)) content.querySelector<HTMLElement>('.is-default')?.focus();

  function fill(): void {
    const list = createList<Infection>(
      {
        columns: [
          { label: t('sentrel.object'), text: sentrel.placeOf, width: 228 },
          { label: t('sentrel.virus'), text: ({ signature }) => signature.name, width: 184 },
          { label: t('sentrel.severity'), text: ({ signature }) => t(`sentrel.${signature.severity}`), width: 72 },
          { label: t('sentrel.state'), text: ({ state }) => t(`sentrel.${state}`), width: 76 },
        ],
        multiple: true,
        icon: ({ node }) => node.icon ?? 'file-exe',
        onRow: (row, { state }) => row.classList.toggle('is-bad', state === 'infected'),
        // The arrow is needed: check is a const declared further down, and naming it directly here
        // would throw while the list is being created.
        onChoose: () => check(),
      },
      shown,
    );
    const path = make('span', '', t('sentrel.ready'));
    const progress = createProgress();
    const counters = make('span');
    // Makes a button handler that applies one change to the chosen rows and refreshes once at the
    // end. The chosen rows are read when the handler runs, not when it is made.
    const act = (change: (infection: Infection) => boolean) => () => {
      for (const infection of list.chosen) change(infection);
      show();
    };
    const confirmRemoval = () => {
      // The question names infected objects alone; with none among the chosen rows no dialog
      // opens.
      const chosen = list.chosen.filter(({ state }) => state === 'infected');
      if (chosen.length === 0) return;
      winManager.openDialog({
        title: t('sentrel.title'),
        icon: 'question',
        width: 350,
        message: t('sentrel.deleteQuestion', escape(chosen.map(({ key }) => key).join(', '))),
        buttons: yesOrNo(
          act((infection) => sentrel.remove(infection)),
          'no',
        ),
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
    const check = () => {
      const has = (...states: string[]) => list.chosen.some(({ state }) => states.includes(state));
      // One fitting row is enough. With an infected and a deleted row chosen, all four buttons
      // work; during a scan none does.
      cure.disabled = isolate.disabled = remove.disabled = sentrel.isScanning || !has('infected');
      restore.disabled = sentrel.isScanning || !has('isolated', 'deleted');
    };
    let listed = '';
    const show = () => {
      // A finished scan keeps its full bar, but one stopped at 0.4 shows an empty bar.
      progress.value = sentrel.isScanning || sentrel.scanProgress === 1 ? sentrel.scanProgress : 0;
      counters.textContent = t(
        'sentrel.counters',
        sentrel.scannedCount,
        sentrel.infectedCount,
        sentrel.disinfectedCount,
      );
      // Keys and states joined into one string tell whether the list must be drawn again, so a
      // mere change of progress or counters leaves the rows alone.
      const states = sentrel.infections.map(({ key, state }) => `${key} ${state}`).join('\n');
      if (states !== listed) list.show(sentrel.infections);
      listed = states;
      check();
    };
    const start = pushButton(t('sentrel.start'), () => sentrel.startScan(opened), 'is-default');
    const stop = pushButton(t('sentrel.stop'), () => sentrel.stopScan(opened));
    start.disabled = sentrel.isScanning || sentrel.places.length === 0;
    stop.disabled = !sentrel.isScanning;
    // Set again by each filling, so the view refers to the controls now on screen and not to
    // replaced ones.
    sentrel.view = { start, stop, path, show };

    // Paths are arrays, which === would compare by identity, so they are compared by their joined
    // parts.
    const isChosen = (wanted: FilePath) => sentrel.places.some((place) => place.join() === wanted.join());
    const boxes = places.map(({ path: place }) =>
      checkBox(nameOf(place), isChosen(place), (isOn) => {
        // Taking the place out first prevents duplicates. A newly ticked place goes to the end, so
        // the order follows the ticking.
        const others = sentrel.places.filter((each) => each.join() !== place.join());
        sentrel.places = isOn ? [...others, place] : others;
        sentrel.keepOptions();
        start.disabled = sentrel.isScanning || sentrel.places.length === 0;
      }),
    );
    const ways = optionButtons(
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
        group(t('sentrel.area'), make('div', 'sheet-column', ...boxes.map(({ element }) => element))),
        group(t('sentrel.found'), make('div', 'sheet-column', ...ways)),
        make('div', '', start, stop),
      ),
      make('div', 'sentrel-path', path, counters),
      progress.element,
      list.element,
      make('div', 'sentrel-actions', cure, isolate, remove, restore),
    );
    show();
  }
}
