/*
 * Builds the performance and network pages of the task manager and keeps their figures fresh. Each
 * page, when built, adds a function to `shows`; `draw` counts one more sample and runs them all.
 * The histories and totals belong to the manager and are read at each drawing, so nothing is
 * copied here. Screens also repaint on their own when their size changes.
 */
import { twoDigits } from '#lib/clock-text.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { group } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { upTime } from '#shell/machine-facts.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { createGauge, drawGraph } from './gauges.ts';
import { type AppTaskManager, memoryTotal } from './task-manager.ts';

/** A dark screen that is always as large as its place. */
function createScreen(life: Lifetime, draw: (context: CanvasRenderingContext2D) => void) {
  const canvas = make('canvas');
  const element = make('div', 'taskmgr-screen', canvas);
  const context = canvas.getContext('2d');
  // Nothing is drawn without a context or while the canvas has no width, as on a page that isn't
  // laid out.
  const show = () => context && canvas.width > 0 && draw(context);
  const sizes = new ResizeObserver(() => {
    // Leaves 4 pixels in each direction for the frame, and never goes below zero. A new size wipes
    // the canvas, so `show` has to follow.
    Object.assign(canvas, {
      width: Math.max(0, element.clientWidth - 4),
      height: Math.max(0, element.clientHeight - 4),
    });
    show();
  });
  sizes.observe(element);
  life.onEnd(() => sizes.disconnect());
  return { element, show };
}

/**
 * 3725 seconds become 01:02:05: one hour, 62 minutes of which 2 remain, and 5 seconds.
 */
const clockText = (seconds: number): string =>
  [seconds / 3600, (seconds / 60) % 60, seconds % 60].map((part) => twoDigits(Math.floor(part))).join(':');

/** The pages with graphs; `draw` shows the figures of this moment on those that are there. */
export function figurePages(manager: AppTaskManager, life: Lifetime) {
  // Only pages that have been built are in here, so `draw` spends nothing on the others.
  const shows = new Set<() => void>();
  let samples = 0;

  const performancePage = () => {
    const cpu = createGauge();
    const memory = createGauge();
    // Passed as a function of `samples`, so each drawing gets the latest offset; it grows by 4
    // with every `draw`, but not when a screen is merely resized.
    const shift = () => samples * 4;
    const cpuScreen = createScreen(life, (context) => drawGraph(context, manager.cpuHistory, 100, '#0f0', shift()));
    const memScreen = createScreen(life, (context) =>
      drawGraph(context, manager.memHistory, memoryTotal, '#ff0', shift()),
    );
    const figures = Array.from({ length: 6 }, () => make('output'));
    // The index ties a label to its figure; it must match the order of `values` below, where 0 is
    // the number of windows and 5 the free memory.
    const line = (title: string, index: number) => [make('span', '', t(title)), figures[index] as HTMLElement];
    shows.add(() => {
      const { currentCpu, currentMem } = manager;
      cpu.show(currentCpu, 100, `${currentCpu}%`);
      // The manager counts memory in kilobytes: 20480 is shown as 20 MB.
      memory.show(currentMem, memoryTotal, `${Math.round(currentMem / 1024)} MB`);
      cpuScreen.show();
      memScreen.show();
      const values = [
        winManager.windows.size,
        manager.getAllProcesses().length,
        clockText(upTime()),
        memoryTotal,
        currentMem,
        memoryTotal - currentMem,
      ];
      values.forEach((value, index) => {
        const figure = figures[index];
        if (figure) figure.textContent = String(value);
      });
    });
    return make(
      'div',
      'taskmgr-page',
      make(
        'div',
        'taskmgr-graphs',
        group(t('taskmgr.cpuUsage'), cpu.element),
        group(t('taskmgr.cpuHistory'), cpuScreen.element),
        group(t('taskmgr.memUsage'), memory.element),
        group(t('taskmgr.memHistory'), memScreen.element),
      ),
      make(
        'div',
        'taskmgr-totals',
        group(
          t('taskmgr.totals'),
          ...line('taskmgr.windows', 0),
          ...line('taskmgr.processes', 1),
          ...line('taskmgr.upTime', 2),
        ),
        group(t('taskmgr.memory'), ...line('taskmgr.total', 3), ...line('taskmgr.used', 4), ...line('taskmgr.free', 5)),
      ),
    );
  };

  const networkPage = () => {
    // The scale is at least 4200 and grows with the highest speed still in the history; once that
    // value has gone, it comes down again.
    const screen = createScreen(life, (context) =>
      drawGraph(context, manager.netHistory, Math.max(4200, ...manager.netHistory), '#0ff', samples * 4),
    );
    const [state, sent, received] = [make('p'), make('p'), make('p')];
    shows.add(() => {
      screen.show();
      // Only an explicit false means offline; an undefined state counts as online.
      state.textContent = t(window.isOnline === false ? 'taskmgr.netOffline' : 'taskmgr.netOnline');
      sent.textContent = t('taskmgr.netBytesSent', manager.bytesSent);
      received.textContent = t('taskmgr.netBytesRecv', manager.bytesRecv);
    });
    const adapter = group(t('taskmgr.netAdapter'), screen.element);
    adapter.classList.add('taskmgr-adapter');
    return make(
      'div',
      'taskmgr-page',
      adapter,
      make('div', 'taskmgr-net', picture('modem', 32), make('div', '', state, sent, received)),
    );
  };

  const draw = () => {
    // Runs for the first drawing of a page too, so building one also moves the graphs on by a
    // step.
    samples++;
    for (const show of shows) show();
  };
  // Wraps a page builder so that its figures are filled in right after the current code ends. By
  // then the caller has had the chance to put the returned element into the page; drawing before
  // the return would come too early for that.
  const built = (build: () => HTMLElement) => () => {
    const element = build();
    queueMicrotask(draw);
    return element;
  };
  return { performance: built(performancePage), network: built(networkPage), draw };
}
