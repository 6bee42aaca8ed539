/*
 * Builds the defragmenter's window, which has two pages: the choice of a drive, then the run.
 * openDefragmenter swaps them, giving each page a child lifetime that ends when the page is
 * replaced. The pages hold no progress of their own: the run page puts its elements into
 * `defrag.view`, and AppDefrag draws into them. So a page can be rebuilt for another language in
 * the middle of a run.
 */
import './defrag.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { createList } from '#shell/controls/create-list.ts';
import { group, pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { vfs } from '#shell/files.ts';
import { i18n, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { colours, columns, type Kind, rows } from './clusters.ts';
import type { AppDefrag } from './defrag.ts';

/**
 * `obstacle` is the key of a text that tells why the drive can't be done; a drive without one can
 * be started.
 */
const drives: Readonly<Record<string, { icon: string; obstacle?: string }>> = {
  'A:': { icon: 'drive-floppy', obstacle: 'defrag.isFloppy' },
  'C:': { icon: 'drive-c' },
  'D:': { icon: 'drive-d', obstacle: 'defrag.isCd' },
};

/** Begins with the choice of a drive; a run that is under way only comes to the front. */
export function openDefragmenter(defrag: AppDefrag): void {
  const opened = winManager.createWindow({
    id: defrag.winId,
    title: t('defrag.title'),
    icon: 'defrag',
    width: 380,
    height: 'auto',
    resizable: false,
    maximizable: false,
  });
  // The window was open already and has its content, so a run in it goes on untouched.
  if (opened.body.firstChild) return;
  defrag.win = opened;
  const { life, body } = opened;
  life.onEnd(() => {
    defrag.stop();
    // Without a view the drawing methods return early, and start sets no timer without a window.
    defrag.win = defrag.view = undefined;
  });
  let isSelecting = true;
  let shown = life.child();
  const show = () => {
    // Ends what the old page had set up, such as its ResizeObserver, before the new page gets a
    // life of its own.
    shown.end();
    shown = life.child();
    winManager.setTitle(defrag.winId, isSelecting ? t('defrag.title') : t('defrag.running', defrag.drive));
    body.replaceChildren(isSelecting ? selection(shown) : run(defrag, shown));
    // Only after `run` has set the view, and with the page in place; it fills in the button texts,
    // which start out empty.
    if (!isSelecting) defrag.view?.arrange();
  };
  const selection = (each: Lifetime) =>
    selectionPage(defrag, each, () => {
      // The order matters: show creates the view that start arranges, start needs the new
      // clusters, and the map is drawn once they exist.
      isSelecting = false;
      show();
      defrag.initClusters();
      defrag.start();
      defrag.drawMap();
    });
  i18n.addListener(show);
  // Without this the list of listeners would keep calling `show` for a closed window.
  life.onEnd(() => i18n.listeners.splice(i18n.listeners.indexOf(show), 1));
  show();
  if (winManager.isTopWindow(defrag.winId)) body.querySelector<HTMLElement>('.defrag-drives')?.focus();
}

function selectionPage(defrag: AppDefrag, life: Lifetime, onStart: () => void): HTMLElement {
  const nameOf = (drive: string) => vfs.getNodeDisplayName(vfs.resolvePath(['My Computer', drive]) ?? undefined, drive);
  const list = createList<string>(
    {
      columns: [{ label: '', text: (drive) => nameOf(drive) ?? drive, width: 300 }],
      icon: (drive) => drives[drive]?.icon ?? 'drive-c',
      items: Object.keys(drives),
      withoutHeader: true,
      // Wrapped in a function because `begin` is a const declared further down and can't be read
      // yet at this point.
      onOpen: () => begin(),
    },
    life,
  );
  list.element.classList.add('defrag-drives');
  list.choose([defrag.drive]);
  const begin = () => {
    // Falls back to C: when nothing is chosen.
    const [drive = 'C:'] = list.chosen;
    const obstacle = drives[drive]?.obstacle;
    if (obstacle) {
      const message = t('defrag.notHere', drive, t(obstacle));
      winManager.openDialog({ title: t('defrag.selectTitle'), icon: 'error', message });
      return;
    }
    defrag.drive = drive;
    onStart();
  };
  return make(
    'div',
    'defrag',
    make('div', 'defrag-row', picture('defrag', 32), make('p', '', t('defrag.settingsNote'))),
    make('div', '', t('defrag.selectText')),
    list.element,
    make(
      'div',
      'dialog-buttons',
      pushButton(t('btn.ok'), begin, 'is-default'),
      pushButton(t('defrag.exit'), () => winManager.closeWindow(defrag.winId)),
    ),
  );
}

const mapWidth = 490;
const plainWidth = 380;

function run(defrag: AppDefrag, life: Lifetime): HTMLElement {
  const canvas = make('canvas');
  // 58 by 20 cells of 8 by 9 pixels make 464 by 180, which fits into the wider window used with
  // details.
  Object.assign(canvas, { width: columns * 8, height: rows * 9 });
  const map = make('div', 'defrag-map', canvas);
  const bar = make('div');
  const progress = make('div', 'defrag-progress', bar);
  const percentage = make('div');
  const status = make('div', 'defrag-status');
  const info = make('p', '', t('defrag.info'));
  const mark = (kind: string) => {
    const box = make('i');
    box.style.background = colours[kind as Kind];
    return make('div', '', box, t(`defrag.kind.${kind}`));
  };
  const legend = group(t('defrag.legend'), make('div', 'defrag-legend', ...Object.keys(colours).map(mark)));
  const pause = pushButton('', () => defrag.togglePause());
  const details = pushButton('', () => defrag.toggleDetails());
  const stop = pushButton('', () => {
    // After the run has finished there is nothing to ask about, and the same button closes the
    // window.
    if (defrag.isRunning) defrag.confirmStop();
    else winManager.closeWindow(defrag.winId);
  });
  // Brings hidden parts, button texts and window width in line with the state of `defrag`; it has
  // to be called after each change of `details`, `isPaused` or `isRunning`.
  const arrange = () => {
    const hasDetails = defrag.details;
    for (const element of [map, status, legend]) element.hidden = !hasDetails;
    info.hidden = hasDetails;
    details.textContent = t(hasDetails ? 'defrag.hideDetails' : 'defrag.showDetails');
    pause.textContent = t(defrag.isPaused ? 'defrag.resume' : 'defrag.pause');
    pause.disabled = !defrag.isRunning;
    stop.textContent = t(defrag.isRunning ? 'defrag.stop' : 'btn.close');
    const frame = winManager.windows.get(defrag.winId)?.element;
    if (frame) frame.style.width = `${hasDetails ? mapWidth : plainWidth}px`;
  };
  // The style sheet gets the inner width in pixels as a custom property, kept up to date when
  // showing the details widens the window.
  const sizes = new ResizeObserver(() => progress.style.setProperty('--bar-width', `${progress.clientWidth - 4}px`));
  sizes.observe(progress);
  life.onEnd(() => sizes.disconnect());
  const context = canvas.getContext('2d');
  if (context) defrag.view = { context, percentage, bar, status, arrange };
  const content = make(
    'div',
    'defrag',
    map,
    make('div', 'defrag-row', progress),
    make('div', 'defrag-row', percentage, stop, pause, details),
    status,
    info,
    legend,
  );
  // Waits until the calling code is through, so at a first start the clusters are laid out by
  // then. After a change of language this is what fills the new, blank canvas.
  queueMicrotask(() => {
    defrag.drawMap();
    defrag.updateProgressUI();
  });
  return content;
}
