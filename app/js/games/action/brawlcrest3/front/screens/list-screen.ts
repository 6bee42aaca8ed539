/*
 * A framed menu screen for others to build on. The subclass supplies a title and fills the list
 * after calling super; input, clicks and hovering then go straight to that list, and draw puts it
 * inside the panel. Only the back action is handled here: its sound, then the callback.
 */
import { FONT_H, type Pen } from '../canvas.ts';
import type { MenuList } from '../menu-list.ts';
import type { Action, Screen } from '../screen.ts';
import type { UI } from '../ui.ts';

export interface Back {
  onBack(): void;
}

/** A list in a frame. */
export abstract class ListScreen implements Screen {
  readonly tune: string = 'menu';
  protected readonly ui: UI;
  protected readonly onBack: () => void;
  protected abstract readonly title: string;
  /**
   * Assigned by the subclass once super has returned, so the constructor below must not read it.
   */
  protected abstract list: MenuList;
  constructor(ui: UI, onBack: () => void) {
    this.ui = ui;
    this.onBack = onBack;
  }
  step(): void {}
  input(action: Action, _player = 0): void {
    if (action !== 'back') return void this.list.input(action);
    this.ui.audio.play('back');
    this.onBack();
  }
  click(x: number, y: number): void {
    this.list.click(x, y);
  }
  hover(x: number, y: number): void {
    this.list.hover(x, y);
  }
  draw(_g: Pen, W: number, H: number): void {
    const { ui } = this;
    const { S } = ui;
    ui.bg();
    ui.text(
      { text: this.title, x: W / 2, y: 62 * S, size: 34 * S, color: '#ffcf70', font: FONT_H },
      { align: 'center', weight: 'normal', outline: 6 * S },
    );
    ui.panel({ x: 110 * S, y: 86 * S, w: W - 220 * S, h: H - 146 * S });
    this.list.draw(128 * S, 104 * S, W - 256 * S);
  }
}
