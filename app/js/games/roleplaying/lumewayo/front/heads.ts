/*
 * Floats short texts above actors and keeps the latest warning for each uid. say queues a text
 * with its starting time; draw drops those past their time and paints the rest at the actor's
 * present position, so a text follows whoever moves.
 */
import type { UI } from '../ui.ts';

/** Seconds for which a number rises. */
const rise = 1.3;

/** What rises from the heads of others, and what they are about to do. */
export class Heads {
  private readonly ui: UI;
  private rising: { uid: number; since: number; text: string; colour: string; aside: number; isBig: boolean }[] = [];
  private readonly warnings = new Map<number, string>();

  constructor(ui: UI) {
    this.ui = ui;
  }

  say(uid: number, text: string, colour: string, isBig = false): void {
    this.rising.push({ uid, since: this.ui.time, text, colour, aside: Math.random() * 44 - 22, isBig });
  }
  warn(uid: number, text: string): void {
    this.warnings.set(uid, text);
  }
  warningOf(uid: number): string {
    return this.warnings.get(uid) ?? '';
  }

  draw(): void {
    const { hud, time, world, scene } = this.ui;
    this.rising = this.rising.filter(({ since }) => time - since < rise);
    for (const { uid, since, text, colour, aside, isBig } of this.rising) {
      const actor = world.byUid(uid);
      if (!actor) continue;
      // Halfway, at 0.65 s, the share is 0.5: the text stands 0.2 + 0.6 = 0.8 above the head with
      // an opacity of 1 − 0.25 = 0.75.
      const share = (time - since) / rise;
      const at = scene.positionOf(actor);
      const place = scene.project(at.x, at.y + (actor.h || 1.9) + 0.2 + 1.2 * share, at.z);
      if (!place) continue;
      hud.pen.globalAlpha = 1 - share * share;
      hud.text(text, place[0] + aside, place[1], colour, { align: 'center', bold: true, size: isBig ? 18 : 14 });
    }
    // The pen is shared, so whatever is drawn next would otherwise be faded too.
    hud.pen.globalAlpha = 1;
  }
}
