import type { Sim } from '../rules/types.ts';
import type { UI } from '../ui.ts';

const SIZE = 96;
const AT_ONCE = 3;

/** Faces on small canvases, each made once for its look, and only a few at a time. */
export class Faces {
  private readonly made = new Map<string, HTMLCanvasElement>();
  private since = -1;
  private left = AT_ONCE;
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  of(sim: Sim, size: number): HTMLCanvasElement | null {
    const key = `${sim.id}|${Object.values(sim.look).join()}|${sim.age}`;
    const known = this.made.get(key);
    if (known) return known;
    const { time, render } = this.ui;
    if (time - this.since > 0.2) Object.assign(this, { since: time, left: AT_ONCE });
    if (this.left <= 0 && size < SIZE) return null;
    this.left--;
    const face = render.figures.portrait(sim, SIZE);
    this.made.set(key, face);
    return face;
  }
}
