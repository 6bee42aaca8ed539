/*
 * Builds the monitor's window with its menu, toolbar, chart grid and status bar, and ties them to
 * the given `AppSysMon`. The monitor receives the window and two drawing callbacks, which the
 * window's `life` clears again at its end. The order matters: the series are filled before
 * anything is drawn, and the buttons are in the page before their marks are set. Sampling starts
 * last, once all it updates is there.
 */
import './sysmon.css';
import { createToolbar } from '#shell/controls/create-toolbar.ts';
import { make } from '#shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '#shell/controls/menu-bar.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { openAddDialog } from './add-dialog.ts';
import { createChartGrid } from './chart-grid.ts';
import { type AppSysMon, type ChartMode, modeMarks } from './sysmon.ts';

/**
 * The keys are milliseconds and must be among the paces that the monitor accepts when it reads its
 * stored options.
 */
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
  // Content in the body means that the window was built before; going on would add a second set of
  // controls and reset the history.
  if (opened.body.firstChild) return;
  const { body, life } = opened;
  monitor.window = opened;
  monitor.initSeries();

  const content = make('div', 'sysmon');
  body.append(content);
  // Shared by the toolbar and the menu, so both explain in the same way why the last item stays.
  const remove = () => {
    if (!monitor.removeSelectedSensor())
      winManager.openDialog({ title: t('sysmon.title'), icon: 'info', message: t('sysmon.lastOne') });
  };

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
    // Skips the two buttons and the separator in front of the modes; putting another entry before
    // them means changing the 3.
    const button = toolbar.buttons[index + 3];
    if (button) button.id = `${winId}-tb-${modeMarks[mode]}`;
  });

  const charts = createChartGrid(monitor, life);
  monitor.renderGrid = charts.render;
  monitor.drawCharts = charts.draw;
  // With these gone, the monitor's optional calls do nothing after closing, and a change of mode
  // no longer reaches a grid that has left the page.
  life.onEnd(() => {
    monitor.window = monitor.renderGrid = monitor.drawCharts = undefined;
  });
  content.append(
    menuBar({ menus: () => menusOf(monitor, remove), shortcuts: true }, life).element,
    toolbar.element,
    charts.element,
    make('div', 'status-bar', make('span', 'status-pane'), make('span', 'status-pane')),
  );
  showInLanguage(life, () => {
    winManager.setTitle(winId, t('sysmon.title'));
    // The captions hold translated titles that `draw` doesn't touch, so a new language needs the
    // whole grid built again.
    charts.render();
    monitor.updateStatusBar();
  });
  // Finds the buttons by id in the document, so it must follow the `append` above.
  monitor.markChoices();
  monitor.startSampling();
  // Keeps the arrow keys ready for use, but doesn't take the focus from another window in front.
  if (winManager.isTopWindow(winId)) charts.element.focus();
}

function menusOf(monitor: AppSysMon, remove: () => void): MenuBarEntry[] {
  return [
    { label: t('menu.file'), items: [{ label: t('menu.exit'), action: () => winManager.closeWindow(monitor.winId) }] },
    {
      label: t('menu.edit'),
      items: [
        { label: t('sysmon.add'), shortcut: 'Insert', action: () => openAddDialog(monitor) },
        { label: t('sysmon.remove'), shortcut: 'Delete', action: remove },
      ],
    },
    {
      label: t('menu.view'),
      // A function, so the marks are worked out from the present mode and pace whenever the items
      // are asked for.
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
          // Object keys are strings, and the pace is stored and compared as a number.
          action: () => monitor.setSampleRate(Number(rate)),
        })),
      ],
    },
  ];
}
