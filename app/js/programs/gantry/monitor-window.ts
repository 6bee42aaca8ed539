/*
 * Shows the downloads in a list with a graph of their joint speed above it. Twice a second draw
 * adds up the running downloads, appends the sum to speeds, and paints graph, list and buttons
 * from the shared downloads map. The two buttons act on the chosen rows and then call the same
 * draw.
 */
import './gantry.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { sizeText } from '#shell/catalogue/sizes.ts';
import { createList } from '#shell/controls/create-list.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { beginDownload, cancelDownload } from './downloading.ts';
import { fillWindow } from './fill-window.ts';
import { openProgress } from './progress-window.ts';
import { type Download, downloads, lineSpeed, titleOf } from './store.ts';
import { progressText, speedText } from './wording.ts';

/** All downloads of the moment, and how fast the line has been in the last minute. */
export function openMonitor(): WindowRecord {
  const monitor = winManager.createWindow({
    id: 'gantry_monitor',
    icon: 'gantry',
    width: 430,
    height: 300,
    minWidth: 320,
    minHeight: 220,
  });
  if (monitor.body.firstChild) return monitor;
  // Kept outside the builder, so the graph goes on when the contents are built again.
  const speeds: number[] = [];
  fillWindow(
    monitor,
    () => t('gantry.monitor'),
    (life) => contentOf(speeds, life),
  );
  return monitor;
}

function contentOf(speeds: number[], life: Lifetime): HTMLElement {
  const graph = make('canvas', 'gantry-graph');
  // A hundred samples over 400 pixels make 4 pixels each; at two samples a second the full width
  // covers 50 seconds.
  graph.width = 400;
  graph.height = 88;
  const speed = make('div');
  const list = createList<Download>(
    {
      columns: [
        { label: t('gantry.game'), text: ({ id }) => titleOf(id), width: 150 },
        { label: t('gantry.done'), text: ({ id }) => progressText(id), width: 80 },
        { label: t('gantry.size'), text: ({ totalKB }) => sizeText(totalKB), width: 70, align: 'right' },
        {
          label: t('gantry.speed'),
          text: ({ paused, kbps }) => (paused ? '—' : t('gantry.kbps', speedText(kbps))),
          width: 80,
          align: 'right',
        },
      ],
      onOpen: ({ id }) => openProgress(id),
      onChoose: () => offer(),
    },
    life,
  );
  const toggle = pushButton(t('gantry.toggle'), () => {
    // Each chosen row is judged by itself, so a mixed choice swaps running and paused. Setting
    // paused works because the list was given the very objects held in downloads.
    for (const download of list.chosen) {
      if (download.paused) beginDownload(download.id);
      else download.paused = true;
    }
    draw();
  });
  const cancel = pushButton(t('gantry.cancel'), () => {
    for (const { id } of list.chosen) cancelDownload(id);
    draw();
  });
  const content = make(
    'div',
    'gantry-place gantry-details',
    graph,
    speed,
    list.element,
    make('div', 'dialog-buttons', toggle, cancel),
  );

  // Each call adds a sample, so a press of a button also moves the graph one step.
  const draw = () => {
    // Pausing here leaves kbps as it was, so paused downloads must be filtered out of the sum.
    const running = [...downloads.values()].filter(({ paused }) => !paused);
    speeds.push(running.reduce((sum, { kbps }) => sum + kbps, 0));
    if (speeds.length > 100) speeds.shift();
    speed.textContent = t('gantry.speeds', speedText(speeds.at(-1) ?? 0), speedText(lineSpeed()));
    drawGraph(graph, speeds, lineSpeed());
    list.show([...downloads.values()]);
    // The rows have just been replaced and the choice may have gone with a finished download.
    offer();
  };
  /** Both buttons are about what is chosen. */
  const offer = () => {
    for (const button of [toggle, cancel]) button.disabled = list.chosen.length === 0;
  };
  life.every(500, draw);
  // The first picture should not wait half a second for the timer.
  draw();
  return content;
}

function drawGraph(graph: HTMLCanvasElement, speeds: readonly number[], most: number): void {
  const context = graph.getContext('2d')!;
  const { width, height } = graph;
  context.fillStyle = '#000';
  context.fillRect(0, 0, width, height);
  context.fillStyle = '#008000';
  for (let x = 0; x < width; x += 20) context.fillRect(x, 0, 1, height);
  for (let y = height - 1; y > 0; y -= 20) context.fillRect(0, y, width, 1);
  context.fillStyle = '#0f0';
  const step = width / 100;
  for (const [at, speed] of speeds.entries()) {
    // At a height of 88 the full speed is 82 pixels tall, half of it 41. Anything above most is
    // cut to the same top, which leaves 6 pixels free.
    const tall = Math.round(Math.min(1, speed / most) * (height - 6));
    // The newest sample sits at the right edge: ten samples start at (100 - 10) * 4 = 360 and end
    // at 396. A speed of zero draws nothing.
    context.fillRect(Math.round((100 - speeds.length + at) * step), height - tall, Math.ceil(step), tall ? 2 : 0);
  }
}
