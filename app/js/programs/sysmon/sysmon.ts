/*
 * Keeps the state of the system monitor: the history of each sensor, which ones are shown, the
 * chart mode and the pace. While the window is open a timer samples all sensors, shown or not,
 * then redraws the charts and the status bar. The window code sets `window`, `drawCharts` and
 * `renderGrid`, and takes them away on closing, so each use here allows for their absence. Changes
 * of sensors, mode or pace are stored at once and read back when a monitor is created.
 */
import { readStored, writeStored } from '#lib/stored.ts';
import { inLanguage } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { type Sensor, type SensorKind, sensorKinds } from './sensors.ts';
import './texts.ts';

export type ChartMode = 'line' | 'bar' | 'numeric';

export interface Series {
  /** Oldest first. */
  values: number[];
  peak: number;
  /** The top of the chart now. */
  scaleMax: number;
}

const fallback = 'kernel_cpu';
/**
 * The endings of the toolbar button ids; the window sets those ids and `markChoices` looks them
 * up.
 */
export const modeMarks: Readonly<Record<ChartMode, string>> = { line: 'line', bar: 'bar', numeric: 'num' };

export const optionsKey = 'orvane_sysmon';
const usual = { sensors: [fallback, 'mem_free', 'fs_read', 'home_hydrogen'], mode: 'line', pace: 1000 };

const describe = (id: string, { title, unit, baseMax }: SensorKind): Sensor => ({
  id,
  unit,
  baseMax,
  // A getter, so the title follows a change of language; a copied string would stay in the old
  // one.
  get title() {
    return inLanguage(title);
  },
});

/** Samples the sensors of the machine and keeps their last values. */
export class AppSysMon {
  readonly winId = 'app_sysmon';
  readonly historyLength = 60;
  readonly sensorCatalog: Record<string, Sensor> = Object.fromEntries(
    Object.entries(sensorKinds).map(([id, kind]) => [id, describe(id, kind)]),
  );
  series: Record<string, Series> = {};
  /** What was shown last. */
  private readonly options = readStored(optionsKey, usual);
  /**
   * Stored ids that no longer exist in the catalogue are dropped. Fields are initialised from top
   * to bottom, so `options` has to stand above this one.
   */
  activeSensorIds = this.options.sensors.filter((id) => Object.hasOwn(sensorKinds, id));
  /**
   * Should nothing be left, the fallback is also put into the list: at least one sensor is always
   * active at the start. The selection itself isn't stored.
   */
  selectedSensorId = this.activeSensorIds[0] ?? (this.activeSensorIds[0] = fallback);
  chartMode: ChartMode = (Object.keys(modeMarks) as ChartMode[]).find((mode) => mode === this.options.mode) ?? 'line';
  /**
   * A stored pace outside these three falls back to a second; a new rate in the menu must be added
   * here too, or it is lost on the next start.
   */
  intervalMs = [500, 1000, 2000].find((pace) => pace === this.options.pace) ?? 1000;
  window: WindowRecord | undefined;
  /** Shows the charts; there while the window is open. */
  drawCharts: (() => void) | undefined;
  /** Builds the grid of charts anew. */
  renderGrid: (() => void) | undefined;
  /**
   * Does nothing at first, so `startSampling` can call it without asking whether a timer runs.
   */
  private stopSampling = () => {};

  private keepOptions(): void {
    writeStored(optionsKey, { sensors: this.activeSensorIds, mode: this.chartMode, pace: this.intervalMs });
  }

  async open(): Promise<void> {
    // The window code and its styles are loaded only when the monitor is first opened.
    (await import('./window.ts')).openSystemMonitor(this);
  }

  /**
   * Starts each series with 60 zeros and then takes twelve samples from the oldest to the newest,
   * so 48 zeros and 12 values remain and the chart isn't blank on opening.
   */
  initSeries(): void {
    for (const [id, { baseMax }] of Object.entries(this.sensorCatalog)) {
      this.series[id] = { values: Array.from({ length: this.historyLength }, () => 0), peak: 0, scaleMax: baseMax };
    }
    for (let secondsAgo = 12; secondsAgo > 0; secondsAgo--) this.sampleAllSensors(secondsAgo);
  }

  computeLiveMetric(id: string, secondsAgo = 0): number {
    // The twelve seconds back taken by `initSeries` still leave at least 2, so the time stays
    // positive even right after the page has loaded.
    const seconds = performance.now() / 1000 + 14 - secondsAgo; // Never before the machine was there.
    const value = sensorKinds[id]?.measure(this.series[id]?.values.at(-1) ?? 0, seconds) ?? 0;
    // Rounded to one decimal, and this rounded value is what the next `measure` gets as `before`.
    return Number(value.toFixed(1));
  }

  sampleAllSensors(secondsAgo = 0): void {
    for (const [id, { baseMax }] of Object.entries(this.sensorCatalog)) {
      const series = this.series[id];
      // Before `initSeries` there is nothing to add to.
      if (!series) continue;
      // Must come before the push, because it reads the last value of the series.
      const value = this.computeLiveMetric(id, secondsAgo);
      series.values.push(value);
      if (series.values.length > this.historyLength) series.values.shift();
      series.peak = Math.max(series.peak, value);
      // Leaves 15 percent above the peak: 200 gives 230. As the peak outlives the values that
      // scroll away, the scale never shrinks. Rounding to six places first keeps a tiny
      // floating-point excess from being raised to the next whole number.
      series.scaleMax = Math.max(baseMax, Math.ceil(Number((series.peak * 1.15).toFixed(6))));
    }
  }

  /** Samples and draws at the chosen pace while the window is open. */
  startSampling(): void {
    // Ends the timer of the old pace; otherwise a change of rate would leave two running.
    this.stopSampling();
    this.stopSampling =
      this.window?.life.every(this.intervalMs, () => {
        this.sampleAllSensors();
        this.drawCharts?.();
        this.updateStatusBar();
      }) ?? (() => {});
  }

  setChartMode(mode: ChartMode): void {
    this.chartMode = mode;
    this.keepOptions();
    this.markChoices();
    // The mode has to be set before this and `markChoices`, since both read it.
    this.renderGrid?.();
  }

  setSampleRate(milliseconds: number): void {
    this.intervalMs = milliseconds;
    this.keepOptions();
    this.startSampling();
  }

  /** Shows which button of the toolbar is in effect; the menus mark their entries when they open. */
  markChoices(): void {
    for (const [mode, name] of Object.entries(modeMarks)) {
      const button = document.getElementById(`${this.winId}-tb-${name}`);
      for (const mark of ['active', 'is-pressed']) button?.classList.toggle(mark, mode === this.chartMode);
    }
  }

  addSensor(id: string): void {
    // A sensor already shown isn't added twice, only selected.
    if (!this.activeSensorIds.includes(id)) this.activeSensorIds.push(id);
    this.keepOptions();
    this.select(id);
    this.renderGrid?.();
  }

  removeSelectedSensor(): boolean {
    const at = this.activeSensorIds.indexOf(this.selectedSensorId);
    // Refuses to empty the list, and does nothing if the selected sensor isn't shown. The caller
    // tells the user when it gets false.
    if (this.activeSensorIds.length < 2 || at === -1) return false;
    this.activeSensorIds.splice(at, 1);
    // The neighbour before the gap: removing index 2 selects index 1, and removing index 0 selects
    // the new first one.
    this.selectedSensorId = this.activeSensorIds[Math.max(0, at - 1)] ?? fallback;
    this.keepOptions();
    this.renderGrid?.();
    this.updateStatusBar();
    return true;
  }

  /**
   * Leaves the highlight in the grid as it is; callers redraw the charts themselves.
   */
  select(id: string): void {
    this.selectedSensorId = id;
    this.updateStatusBar();
  }

  updateStatusBar(): void {
    const id = this.selectedSensorId in this.sensorCatalog ? this.selectedSensorId : fallback;
    // The order counts: the first pane takes the title, the second the figures. Without a window
    // both are undefined and nothing is written.
    const [left, right] = this.window?.body.querySelectorAll('.status-pane') ?? [];
    const { title = '', unit = '' } = this.sensorCatalog[id] ?? {};
    const { values = [], peak = 0 } = this.series[id] ?? {};
    if (left) left.textContent = title;
    if (right) right.textContent = `Посл: ${values.at(-1) ?? 0} ${unit} | Пик: ${peak}`;
  }
}
