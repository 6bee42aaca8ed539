import { Work } from '#lib/slices.ts';
import { GameMap } from '../rules/map.ts';
import { paintLand } from '../view/terrain.ts';

/** What must be ready before the horn: the land, which is painted while one reads the menus, and a few last steps. */
export class Loading {
  private readonly land = new Work();
  private painted = 0;
  private steps: readonly (() => void)[] = [];
  private done = 0;
  /** From 0 to 1 between two steps, so that the bar is seen to move. */
  private pause = 0;
  private told = 0;

  constructor(show: (land: HTMLCanvasElement) => void) {
    this.land.add('land', () => this.paintLand(show));
  }
  private *paintLand(show: (land: HTMLCanvasElement) => void): Generator<number> {
    const steps = paintLand(new GameMap());
    let step = steps.next();
    for (; !step.done; step = steps.next()) yield (this.painted = step.value);
    show(step.value);
  }

  get share(): number {
    if (!this.land.isIdle) return 0.7 * this.painted;
    return 0.7 + (0.3 * (this.done + this.pause)) / Math.max(1, this.steps.length);
  }

  /** Which of the tips one reads meanwhile. */
  get tip(): number {
    return this.told;
  }

  begin(steps: readonly (() => void)[], tip: number): void {
    this.steps = steps;
    this.told = tip;
    this.done = this.pause = 0;
  }
  /** A little of the land, beside something else. */
  paint(ms: number): void {
    this.land.run({ ms });
  }
  /** A step in a frame, each after the bar has been seen to move. */
  pass(): void {
    if (!this.land.isIdle) {
      this.paint(28);
      return;
    }
    this.pause += 0.34;
    if (this.pause < 1) return;
    this.pause = 0;
    this.steps[this.done++]?.();
  }
}
