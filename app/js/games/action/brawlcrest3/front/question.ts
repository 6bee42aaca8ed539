/*
 * Shows a yes-or-no question on a darkened picture and passes keys and pointer on to a small menu.
 * Either answer goes through ui.answer, and only a yes also runs the given callback.
 */
import type { Pen } from './canvas.ts';
import { MenuList } from './menu-list.ts';
import type { Action } from './screen.ts';
import type { UI } from './ui.ts';

/** Asks over whatever is shown, which stands still until there is an answer. */
export class Question {
  private readonly ui: UI;
  private readonly text: string;
  private readonly menu: MenuList;

  constructor(ui: UI, text: string, yes: () => void) {
    this.ui = ui;
    this.text = text;
    const close = () => ui.answer();
    const agree = () => {
      // The question is answered first, so that yes begins with it already dealt with and may move
      // on to something else.
      close();
      yes();
    };
    // One more Enter must not cost a fight.
    this.menu = new MenuList(ui, [
      { label: 'Нет', act: close },
      { label: 'Да', act: agree },
    ]);
  }

  input(action: Action): void {
    // Both keys count as a no and skip the menu, whatever entry is marked there.
    if (action === 'back' || action === 'start') this.ui.answer();
    else this.menu.input(action);
  }
  click(x: number, y: number): void {
    this.menu.click(x, y);
  }
  hover(x: number, y: number): void {
    this.menu.hover(x, y);
  }

  draw(g: Pen, W: number, H: number): void {
    const { ui } = this;
    const { S } = ui;
    g.fillStyle = 'rgba(8,4,2,0.66)';
    g.fillRect(0, 0, W, H);
    const box = { x: W / 2 - 210 * S, y: H / 2 - 88 * S, w: 420 * S, h: 176 * S };
    ui.panel(box);
    ui.wrap({ text: this.text, x: box.x + 22 * S, y: box.y + 34 * S, width: box.w - 44 * S, size: 15 * S, lh: 20 * S });
    this.menu.draw(box.x + 16 * S, box.y + 96 * S, box.w - 32 * S);
  }
}
