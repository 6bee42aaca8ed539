import { fmtClock } from '../rules/core.ts';
import type { UI } from '../ui.ts';
import { skipped } from './debug.ts';

/** Minutes at once, so that the picture keeps up. */
const longest = 120;

/** Hours that pass at once. */
export class Skip {
  private readonly ui: UI;
  private until: number | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }

  get isOn(): boolean {
    return this.until !== undefined;
  }
  to(time: number): void {
    this.until = time;
  }
  stop(): void {
    this.until = undefined;
  }

  step(): void {
    const { ui, until } = this;
    if (until === undefined) return;
    const { game } = ui;
    const next = Math.min(until, game.t + longest);
    while (game.t < next - 1e-6) game.step(Math.min(0.5, next - game.t));
    if (game.t >= until - 1e-6) {
      this.stop();
      ui.tips.say(`Время: ${fmtClock(game.t)}`);
      skipped(ui);
    }
    ui.hud.refresh(true);
  }
}
