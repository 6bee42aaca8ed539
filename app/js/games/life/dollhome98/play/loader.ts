/*
 * Long work is run in slices, with a loading screen to show how far it is. The work is a
 * generator: `run` takes it over, and repeated calls of `stepLoad` advance it until the time for
 * one slice is used up. A yielded number sets the progress, a yielded promise halts the stepping
 * until it settles. An error from either ends the task and leaves a message, which `drawLoading`
 * shows in place of the bar.
 */
import { type Pen, wrap, write } from './kit.ts';

/**
 * Milliseconds for one call of `stepLoad`.
 */
const LOAD_BUDGET = 12;
/**
 * Numbers are progress from 0 to 1, as the loading screen relies on that range.
 */
export type Work = Generator<number | Promise<unknown>, void>;

const lines = [
  'Расставляем соседей по окнам',
  'Ставим запятые',
  'Будим автобус',
  'Варим одно яйцо',
  'Прячем гнома',
  'Печатаем вчерашнее',
];

/** Long work in small steps, so that the window never freezes. */
export class Loader {
  progress = 0;
  loadError = '';
  /** How long the last task took. */
  loadMs = 0;
  title = 'Загружаем город';
  private task: Work | null = null;
  private loadWait = false;
  private loadStart = 0;

  get isBusy(): boolean {
    return this.task !== null;
  }

  run(work: Work): void {
    // An unfinished earlier task is simply dropped. `title` is not reset, so it keeps its last
    // text.
    Object.assign(this, { task: work, loadWait: false, progress: 0, loadError: '', loadStart: performance.now() });
  }

  stepLoad(): void {
    const { task } = this;
    if (this.loadWait || !task) return;
    const until = performance.now() + LOAD_BUDGET;
    try {
      // At least one step runs per call. The clock is read only between steps, so a single long
      // step can overrun the budget; the work must yield often enough.
      do {
        const step = task.next();
        if (step.done) {
          // The last step may itself have called `run`; the new task must then stay.
          if (this.task === task) this.task = null;
          this.loadMs = performance.now() - this.loadStart;
          return;
        }
        if (typeof step.value !== 'number') {
          // The promise's result is not passed back into the generator; the work has to pick it up
          // by itself.
          this.wait(task, step.value);
          return;
        }
        this.progress = step.value;
      } while (performance.now() < until);
    } catch (error) {
      this.fail(error);
    }
  }

  /** Each answer belongs to the task that asked. */
  private wait(task: Work, answer: Promise<unknown>): void {
    // Success only lifts the wait, and the next `stepLoad` goes on from there. If another task has
    // been started meanwhile, neither a late answer nor a late error touches it.
    this.loadWait = true;
    void answer.then(
      () => this.task === task && (this.loadWait = false),
      (error) => this.task === task && this.fail(error),
    );
  }
  /**
   * After this `isBusy` is false, and the message stays until the next `run`.
   */
  private fail(error: unknown): void {
    console.error(error);
    this.task = null;
    this.loadWait = false;
    const message = error instanceof Error ? error.message : String(error);
    this.loadError = /webgl/i.test(message) ? 'Игре нужна видеокарта с поддержкой WebGL.' : message;
  }

  drawLoading(pen: Pen, sw: number, sh: number): void {
    pen.fillStyle = '#16305e';
    pen.fillRect(0, 0, sw, sh);
    const [x, y] = [Math.floor(sw / 2 - 160), Math.floor(sh / 2)];
    write(pen, 'DOLLHOME 98', sw / 2, y - 70, '#ffd84a', { face: 'big', align: 'center', shadow: '#0a1a3c' });
    if (this.loadError) {
      write(pen, 'Город не загрузился', sw / 2, y - 12, '#ffb0a0', { face: 'bold', align: 'center' });
      for (const [at, line] of wrap(this.loadError, 420).entries())
        write(pen, line, sw / 2, y + 8 + at * 14, '#ffffff', { align: 'center' });
      return;
    }
    write(pen, this.title, sw / 2, y - 17, '#ffffff', { face: 'bold', align: 'center' });
    pen.fillStyle = '#10234a';
    pen.fillRect(x, y, 320, 16);
    pen.fillStyle = '#5c8fd6';
    // The inner width is 316, so half the progress fills 158 pixels.
    pen.fillRect(x + 2, y + 2, (320 - 4) * this.progress, 12);
    // With 5.9 instead of 6, full progress still picks the last of the six lines, index 5, rather
    // than running past the end; 0.5 picks index 2.
    write(pen, lines[Math.floor(this.progress * 5.9)]!, sw / 2, y + 28, '#9ab8e8', { align: 'center' });
  }
}
