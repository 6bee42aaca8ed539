/*
 * Lays out one canvas with a caption per active sensor and keeps them in step with the monitor.
 * `render` rebuilds the elements when the set of sensors changes, while `draw` only repaints those
 * that exist from the current series. Presses and arrow keys change the monitor's selection and
 * then call `draw`, which moves the highlight.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';
import { nearest } from '#shell/controls/nearest.ts';
import { arrowSteps } from '#shell/controls/rove.ts';
import { drawChart } from './charts.ts';
import type { AppSysMon } from './sysmon.ts';

/** The charts of the chosen sensors; the arrow keys and a press choose one of them. */
export function createChartGrid(monitor: AppSysMon, life: Lifetime) {
  const grid = make('div', 'sysmon-grid');
  let charts: { id: string; value: HTMLElement; context: CanvasRenderingContext2D | null; chart: HTMLElement }[] = [];
  const draw = () => {
    for (const { id, value, context, chart } of charts) {
      const series = monitor.series[id];
      const { unit = '' } = monitor.sensorCatalog[id] ?? {};
      // Done before the skip below, so the highlight is right even for a sensor without a series.
      chart.classList.toggle('is-chosen', id === monitor.selectedSensorId);
      if (!series || !context) continue;
      value.textContent = `0 – ${series.scaleMax} ${unit}`;
      if (context.canvas.width > 0) drawChart(context, series, monitor.chartMode, unit);
    }
  };
  const sizes = new ResizeObserver((entries) => {
    for (const { target } of entries) {
      const canvas = target.querySelector('canvas');
      // Setting the size of a canvas wipes it, hence the `draw` after the loop.
      if (canvas) Object.assign(canvas, { width: target.clientWidth - 4, height: target.clientHeight - 4 });
    }
    draw();
  });
  life.onEnd(() => sizes.disconnect());
  const render = () => {
    // Lets go of the old screens, which are about to be replaced. Observing the new ones reports
    // their first size by itself.
    sizes.disconnect();
    charts = monitor.activeSensorIds.map((id) => {
      const canvas = make('canvas');
      const value = make('span');
      const screen = make('div', 'sysmon-screen', canvas);
      const caption = make('div', 'sysmon-caption', make('span', '', monitor.sensorCatalog[id]?.title ?? id), value);
      const chart = make('div', 'sysmon-chart', caption, screen);
      chart.addEventListener('pointerdown', () => {
        monitor.select(id);
        // `select` updates only the status bar, so the highlight has to be redrawn here.
        draw();
      });
      sizes.observe(screen);
      return { id, value, chart, context: canvas.getContext('2d') };
    });
    // Three charts stand in one column, four in two. The zero minimum lets a column become
    // narrower than the canvas inside it when the window shrinks.
    grid.style.gridTemplateColumns = `repeat(${charts.length > 3 ? 2 : 1}, minmax(0, 1fr))`;
    grid.replaceChildren(...charts.map(({ chart }) => chart));
    draw();
  };
  grid.tabIndex = 0;
  grid.addEventListener('keydown', (event) => {
    const step = arrowSteps[event.key];
    if (!step || event.altKey || event.ctrlKey) return;
    event.preventDefault();
    const chosen = charts.findIndex(({ id }) => id === monitor.selectedSensorId);
    const elements = charts.map(({ chart }) => chart);
    // With no chosen chart in the grid `findIndex` gives -1 and the search starts at the first. If
    // `nearest` leads to no chart, the selection stays.
    monitor.select(charts[nearest(elements, Math.max(0, chosen), ...step)]?.id ?? monitor.selectedSensorId);
    draw();
  });
  return { element: grid, render, draw };
}
