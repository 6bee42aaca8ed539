/*
 * Keeps a vertical list of choices, one of them lit, and serves both keys and pointer. Keys go
 * through input, which moves the lit row, changes its value or hands over to choose; click ends in
 * choose as well. The pointer is tested against the boxes stored by the last draw, so nothing can
 * be hit before the first one.
 */
import { type Box, FONT_H, isIn } from './canvas.ts';
import type { Action } from './screen.ts';
import type { UI } from './ui.ts';

export interface Choice {
  label: string;
  /** What stands at the right end of the row. */
  value?: () => string;
  act?: () => void;
  /** Left and right change it. */
  change?: (way: -1 | 1) => void;
  isOff?: boolean;
  hint?: string;
}

/** Rows of which one is lit; what is lit is what Enter does. */
export class MenuList {
  readonly choices: readonly Choice[];
  at: number;
  private readonly ui: UI;
  private boxes: Box[] = [];
  private readonly row: number;

  constructor(ui: UI, choices: readonly Choice[], { at = 0, row = 34 } = {}) {
    this.ui = ui;
    this.choices = choices;
    this.row = row;
    // A start beyond the end is pulled back to the last row. The list needs at least one row, or
    // current has nothing to return.
    this.at = Math.max(0, Math.min(choices.length - 1, at));
  }

  get current(): Choice {
    return this.choices[this.at]!;
  }

  /** True when the action was for the list. */
  input(action: Action): boolean {
    const { choices, ui, current } = this;
    if (action === 'up' || action === 'down') {
      // Adding the length keeps the remainder from going negative: up from row 0 of 5 gives 4.
      this.at = (this.at + (action === 'up' ? -1 : 1) + choices.length) % choices.length;
      ui.audio.play('menu');
    } else if (action === 'left' || action === 'right') {
      // False leaves the key to the caller when this row has nothing to change.
      if (!current.change) return false;
      current.change(action === 'left' ? -1 : 1);
      ui.audio.play('menu');
    } else if (action === 'ok' || action === 'start') this.choose();
    else return false;
    return true;
  }

  choose(): void {
    const { current, ui } = this;
    // A row with neither act nor change is refused just like one that is off. A row with only
    // change takes one step up on Enter.
    if (current.isOff || !(current.act ?? current.change)) {
      ui.audio.play('deny');
      return;
    }
    ui.audio.play('ok');
    if (current.act) current.act();
    else current.change!(1);
  }

  hover(x: number, y: number): void {
    const found = this.boxes.findIndex((box) => isIn(box, x, y));
    // Outside the rows the lit one stays as it was.
    if (found >= 0) this.at = found;
  }

  click(x: number, y: number): boolean {
    const found = this.boxes.findIndex((box) => isIn(box, x, y));
    if (found < 0) return false;
    this.at = found;
    this.choose();
    return true;
  }

  draw(x: number, y: number, w: number): void {
    const { ui, choices, row } = this;
    const { S } = ui;
    const h = row * S;
    // The boxes touch, so the pointer finds no gap between rows, although the lit panel is drawn 2
    // * S shorter at top and bottom.
    this.boxes = choices.map((_, at) => ({ x, y: y + at * h, w, h }));
    choices.forEach(({ label, value, isOff }, at) => {
      const isLit = at === this.at;
      const box = this.boxes[at]!;
      if (isLit) {
        // Swings between 0.5 and 1, so the panel's opacity goes from 0.31 to 0.62.
        const beat = 0.75 + 0.25 * Math.sin(ui.clock * 0.12);
        ui.panel(
          { ...box, y: box.y + 2 * S, h: h - 4 * S },
          { cut: 8, fill: `rgba(224,120,20,${0.62 * beat})`, stroke: '#ffd27a', lw: 1.5 },
        );
      }
      const color = isOff ? '#7a6a5a' : isLit ? '#ffffff' : '#e8c89a';
      const base = box.y + h * 0.68;
      const size = row * 0.56 * S;
      ui.text(
        { text: label, x: x + 16 * S, y: base, size, color, font: FONT_H },
        { weight: 'normal', shadow: 2 * S, most: w * (value ? 0.56 : 0.92) },
      );
      if (value)
        ui.text(
          { text: value(), x: x + w - 16 * S, y: base, size: size * 0.9, color },
          { align: 'right', most: w * 0.42 },
        );
    });
  }
}
