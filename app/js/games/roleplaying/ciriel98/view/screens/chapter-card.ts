/*
 * Shows the title card of a chapter and the panel that closes one. The card counts its own time
 * and calls back when it runs out, or earlier on a click, Enter or Space. The panel keeps no state
 * and is simply drawn.
 */
import { CHAPTERS } from '../../tables/chapters.ts';
import { centred, measure } from '../font.ts';
import { Input } from '../input.ts';
import { bevel, cover, GOLD, INK, large, type Pen, SHADOW } from '../kit.ts';
import type { Gfx } from './menu.ts';

/** The name of a chapter, for three seconds. */
export class ChapterCard {
  readonly ui: unknown;
  readonly id: string;
  readonly music = null;
  t = 0;
  over = false;
  private readonly done: () => void;

  constructor(ui: unknown, { id, done }: { id: string; done: () => void }) {
    this.ui = ui;
    this.id = id;
    this.done = done;
  }

  update(seconds: number): void {
    this.t += seconds;
    if (this.t > 3) this.finish();
  }

  finish(): void {
    // Time, key and click can all end the card, but done must run only once.
    if (this.over) return;
    this.over = true;
    this.done();
  }

  key(code: string): boolean {
    if (code === 'Enter' || code === 'Space') this.finish();
    // Other keys are also reported as handled, though they do nothing.
    return true;
  }
  click(): boolean {
    this.finish();
    return true;
  }

  draw({ g }: Gfx): void {
    cover(g, '#05030a');
    const { short, name } = CHAPTERS[this.id] ?? { short: '', name: this.id };
    // The smallest value wins: half visible at 0.3 seconds and again at 2.75.
    g.globalAlpha = Math.max(0, Math.min(1, this.t / 0.6, (3 - this.t) / 0.5));
    centred(g, 'bold', short, 320, 190, GOLD);
    // Only the part between the quotation marks is shown, or the whole name without them.
    large(g, 'bold', /«(.+)»/.exec(name)?.[1] ?? name, 320, 214, 2, '#f4ecd8');
    g.globalAlpha = 1;
  }
}

/** A chapter is over whose next one has not been written yet. */
export function drawComing(g: Pen, chapter: string, device: string): void {
  const { done, after, next, stage } = CHAPTERS[chapter] ?? CHAPTERS.ch1!;
  const lines = [done, after, `${next} появится на этапе ${stage}.`, `${Input.label('ok', device)}: в главное меню`];
  const width = Math.max(...lines.map((text, at) => measure(at ? 'text' : 'bold', text))) + 60;
  const height = 30 + 20 * lines.length;
  const top = 200 - height / 2;
  bevel(g, Math.round(320 - width / 2), top, width, height, 'rgba(20,14,32,0.96)', '#d8b884', '#4a3020');
  for (const [at, text] of lines.entries())
    centred(g, at ? 'text' : 'bold', text, 320, top + 14 + 20 * at, at ? INK : GOLD, SHADOW);
}
