/*
 * Builds the system monitor's window around a monitor object that owns the state: which sensors
 * are active, the chosen one, the series, the chart mode and the interval. Menus, toolbar, pointer
 * and arrow keys change that state through the monitor's methods. Two closures bring it back to
 * the screen: one rebuilds the grid of charts, the other only repaints the charts that are there.
 * Both are lent to the monitor while the window lives and taken back when it ends.
 */
import './sysmon.css';
import { createToolbar } from '../../shell/controls/create-toolbar.ts';
import { make } from '../../shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '../../shell/controls/menu-bar.ts';
import { nearest } from '../../shell/controls/nearest.ts';
import { arrowSteps } from '../../shell/controls/rove.ts';
import { showInLanguage, t } from '../../shell/texts.ts';
import { winManager } from '../../shell/windows.ts';
import { openAddDialog } from './add-dialog.ts';
import { drawChart } from './charts.ts';
import { type AppSysMon, type ChartMode, modeMarks } from './sysmon.ts';

const rates = { 500: 'sysmon.fast', 1000: 'sysmon.normal', 2000: 'sysmon.slow' };
const modes = Object.keys(modeMarks) as ChartMode[];

export function openSystemMonitor(monitor: AppSysMon): void {
  const { winId } = monitor;
  const opened = winManager.createWindow({
    id: winId,
    title: t('sysmon.title'),
    icon: 'sysmon',
    width: 460,
    height: 360,
    minWidth: 260,
    minHeight: 200,
  });
  // A body with content means the window was already built, so opening it again stops here instead
  // of adding a second set of controls.
  if (opened.body.firstChild) return;
  const { body, life } = opened;
  monitor.window = opened;
  monitor.initSeries();

  const grid = make('div', 'sysmon-grid');
  const content = make('div', 'sysmon');
  body.append(content);
  const remove = () => {
    if (!monitor.removeSelectedSensor())
      winManager.openDialog({ title: t('sysmon.title'), icon: 'info', message: t('sysmon.lastOne') });
  };

  const menus = (): MenuBarEntry[] => [
    { label: t('menu.file'), items: [{ label: t('menu.exit'), action: () => winManager.closeWindow(winId) }] },
    {
      label: t('menu.edit'),
      items: [
        { label: t('sysmon.add'), shortcut: 'Insert', action: () => openAddDialog(monitor) },
        { label: t('sysmon.remove'), shortcut: 'Delete', action: remove },
      ],
    },
    {
      label: t('menu.view'),
      items: () => [
        ...modes.map((mode) => ({
          label: t(`sysmon.${mode}`),
          checked: mode === monitor.chartMode && ('dot' as const),
          action: () => monitor.setChartMode(mode),
        })),
        { separator: true },
        ...Object.entries(rates).map(([rate, text]) => ({
          label: t(text),
          checked: Number(rate) === monitor.intervalMs && ('dot' as const),
          // Object keys come back as strings, so '500' must become 500 before it can equal
          // intervalMs or be passed on.
          action: () => monitor.setSampleRate(Number(rate)),
        })),
      ],
    },
  ];
  const toolbar = createToolbar(
    {
      buttons: [
        { icon: 'tool-add', tooltip: () => t('sysmon.add'), action: () => openAddDialog(monitor) },
        { icon: 'tool-remove', tooltip: () => t('sysmon.remove'), action: remove },
        { separator: true },
        ...modes.map((mode) => ({
          icon: `sysmon-${mode}`,
          tooltip: () => t(`sysmon.${mode}`),
          pressed: () => monitor.chartMode === mode,
          action: () => monitor.setChartMode(mode),
        })),
      ],
    },
    life,
  );
  modes.forEach((mode, index) => {
    // The add button, the remove button and the separator take places 0 to 2, so the first mode is
    // at 3; an entry put before the modes must raise this offset.
    const button = toolbar.buttons[index + 3];
    if (button) button.id = `${winId}-tb-${modeMarks[mode]}`;
  });

  let charts: { id: string; value: HTMLElement; context: CanvasRenderingContext2D | null; chart: HTMLElement }[] = [];
  const draw = () => {
    for (const { id, value, context, chart } of charts) {
      const series = monitor.series[id];
      const { unit = '' } = monitor.sensorCatalog[id] ?? {};
      chart.classList.toggle('is-chosen', id === monitor.selectedSensorId);
      if (!series || !context) continue;
      value.textContent = `0 – ${series.scaleMax} ${unit}`;
      if (context.canvas.width > 0) drawChart(context, series, monitor.chartMode, unit);
    }
  };
  const sizes = new ResizeObserver((entries) => {
    for (const { target } of entries) {
      const canvas = target.querySelector('canvas');
      if (canvas) Object.assign(canvas, { width: target.clientWidth - 4, height: target.clientHeight - 4 });
    }
    // Setting a canvas's width or height wipes it, so the charts are painted again after the
    // resize.
    draw();
  });
  life.onEnd(() => sizes.disconnect());
  const render = () => {
    // The old screens are about to be replaced; without this the observer would go on watching
    // them.
    sizes.disconnect();
    charts = monitor.activeSensorIds.map((id) => {
      const canvas = make('canvas');
      const value = make('span');
      const screen = make('div', 'sysmon-screen', canvas);
      const caption = make('div', 'sysmon-caption', make('span', '', monitor.sensorCatalog[id]?.title ?? id), value);
      const chart = make('div', 'sysmon-chart', caption, screen);
      chart.addEventListener('pointerdown', () => {
        monitor.select(id);
        draw();
      });
      sizes.observe(screen);
      return { id, value, chart, context: canvas.getContext('2d') };
    });
    // Three charts stack in one column, four make two by two; the zero minimum lets columns shrink
    // below the width of their canvas.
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
    // If the chosen sensor has no chart, findIndex gives -1 and the search starts from chart 0; if
    // the index found has no chart, the choice stays as it was.
    monitor.select(charts[nearest(elements, Math.max(0, chosen), ...step)]?.id ?? monitor.selectedSensorId);
    draw();
  });
  monitor.renderGrid = render;
  monitor.drawCharts = draw;
  // Clearing these keeps the monitor from calling into a window that is gone.
  life.onEnd(() => {
    monitor.window = monitor.renderGrid = monitor.drawCharts = undefined;
  });
  content.append(
    menuBar({ menus, shortcuts: true }, life).element,
    toolbar.element,
    grid,
    make('div', 'status-bar', make('span', 'status-pane'), make('span', 'status-pane')),
  );
  showInLanguage(life, () => {
    winManager.setTitle(winId, t('sysmon.title'));
    render();
    monitor.updateStatusBar();
  });
  monitor.markChoices();
  monitor.startSampling();
  // A window opened behind another one leaves the focus where it is.
  if (winManager.isTopWindow(winId)) grid.focus();
}
