/*
 * Runs the benchmark and keeps its results. `startStage` animates one stage, and the end of the
 * animation stores the result and takes the next stage from `waiting`, until that is empty. The
 * window module supplies what is drawn on and refreshed; the results stay here and are written to
 * storage after each stage.
 */
import { readStored, writeStored } from '#lib/stored.ts';
import { readStoredSettings } from '#shell/firmware/settings.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { type Metric, measure, type Results } from './results.ts';
import { type StageKey, stageKeys, stages } from './stages.ts';

export const resultsKey = 'orvane_benchmoor';

/** Measures the machine in four stages. */
export class AppBenchmoor {
  running = false;
  activeMetric: Metric | undefined;
  results: Results = readStored<{ results: Results }>(resultsKey, { results: {} }).results;
  window: WindowRecord | undefined;
  canvas: HTMLCanvasElement | undefined;
  caption = '';
  /** Shows everything anew; there while the window is open. */
  refreshDisplay: (() => void) | undefined;
  /**
   * Does nothing until an animation has begun, so stopping is possible at any time.
   */
  private stopFrames = () => {};
  private waiting: StageKey[] = [];

  async open(): Promise<void> {
    (await import('./window.ts')).openBenchmark(this);
  }

  refreshAll(): void {
    this.refreshDisplay?.();
  }

  /** All four, one after the other. */
  runAll(): void {
    // `startStage` takes the first stage itself, so the list must begin with 'cpu' for none to be
    // skipped or repeated.
    this.waiting = stageKeys.slice(1);
    this.startStage('cpu');
  }

  runSingleStage(key: string): void {
    // Otherwise a single stage started during a full run would go on with the rest of that run.
    this.waiting = [];
    this.startStage(key);
  }

  private startStage(key: string): void {
    this.stopBenchAnimation();
    this.running = true;
    const known: StageKey = Object.hasOwn(stages, key) ? (key as StageKey) : 'cpu';
    const { metric, caption, duration } = stages[known];
    this.activeMetric = metric;
    this.refreshAll();
    this.animateStage(known, caption, duration, () => {
      // The result comes from the firmware settings and a random share; the time spent drawing
      // does not enter into it.
      this.results = { ...this.results, [metric]: measure(metric, readStoredSettings(), Math.random()) };
      writeStored(resultsKey, { results: this.results });
      this.running = false;
      const next = this.waiting.shift();
      if (next) {
        this.startStage(next);
        return;
      }
      window.soundSys?.playDing?.();
      this.refreshAll();
    });
  }

  animateStage(key: StageKey, caption: string, duration: number, onEnd: () => void): void {
    this.caption = caption;
    const context = this.canvas?.getContext('2d');
    const life = this.window?.life;
    if (!context || !life) return;
    const paint = stages[key].begin();
    const begun = performance.now();
    this.refreshAll();
    this.stopFrames = life.frames(() => {
      const passed = performance.now() - begun;
      // Progress is capped at 1 for a late last frame: after 1310 of 1300 milliseconds the stage
      // gets 1 and 1.31 seconds.
      paint(context, Math.min(1, passed / duration), passed / 1000);
      if (passed < duration) return;
      // Must come before `onEnd`, which may start the next stage and put a new function into
      // `stopFrames`.
      this.stopFrames();
      onEnd();
    });
  }

  /**
   * Leaves `waiting` alone, since `startStage` calls this between the stages of a full run.
   */
  stopBenchAnimation(): void {
    this.stopFrames();
    this.running = false;
  }
}
