import { centred, measure } from './font.ts';
import { BOX, bevel, INK, type Pen, SHADOW } from './kit.ts';

/** A line that goes away by itself, on the upper edge if nothing else is told there. */
export class Notice {
  private text = '';
  private left = 0;

  say(text: string): void {
    this.text = text;
    this.left = 2.6;
  }

  update(seconds: number): void {
    this.left -= seconds;
  }

  draw(g: Pen, y = 10): void {
    const { text, left } = this;
    if (left <= 0) return;
    const width = measure('text', text) + 24;
    g.globalAlpha = Math.min(1, left * 2);
    bevel(g, Math.round(320 - width / 2), y, width, 24, ...BOX);
    centred(g, 'text', text, 320, y + 4, INK, SHADOW);
    g.globalAlpha = 1;
  }
}
