/*
 * Draws the drop-down menu from a fixed table of rows and runs the action of the row that is
 * clicked. Whether a row can be used is asked on each draw, so it follows the state of the saved
 * records. The open flag is flipped from outside through toggle and cleared by a click on a usable
 * row or beside the menu; draw itself does not check it.
 */
import type { UI } from '../../ui.ts';
import type { Board } from '../board.ts';
import { glass, LIGHT, measure, type Pen, write } from '../kit.ts';

const MENU_ROW = 22;
const MENU_OFF = '#7c88a8';

interface Row {
  name: string;
  later?: string;
  /**
   * A row without this test can always be used.
   */
  isUsable?: (ui: UI) => boolean;
  run: (ui: UI) => void;
}
/**
 * Actions get the ui as an argument, which lets the table stand outside the class.
 */
const MENU: readonly Row[] = [
  { name: 'Быстрая запись', later: 'F5', run: (ui) => void ui.records.quickSave() },
  {
    name: 'Вернуть запись',
    later: 'F9',
    isUsable: (ui) => ui.records.hasQuick,
    run: (ui) => void ui.records.quickLoad(),
  },
  { name: 'Сохранить…', run: (ui) => ui.menus.savePanel() },
  { name: 'Загрузить…', isUsable: (ui) => ui.records.list.length > 0, run: (ui) => ui.menus.loadPanel() },
  { name: 'Настройки…', run: (ui) => ui.menus.options() },
  { name: 'Клавиши…', run: (ui) => ui.menus.panels.keys() },
  { name: 'В главное меню', run: (ui) => void ui.leave() },
];

/** The game's menu, under its button. */
export class Menu {
  open = false;
  private readonly ui: UI;
  private readonly board: Board;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }
  toggle(): void {
    this.open = !this.open;
    this.ui.sound.play('tick');
  }

  draw(pen: Pen, sw: number, sh: number): void {
    const { ui, board } = this;
    // The widest name sets the width, and the extra 60 leaves room for the margins and the key
    // name on the right.
    const w = Math.max(...MENU.map(({ name }) => measure(name, 'bold'))) + 60;
    const h = 8 + MENU.length * MENU_ROW;
    // The right edge stays 92 pixels from the side of the screen, whatever the width.
    const [x, y] = [sw - w - 92, 142];
    // Laid down before the rows, so that they lie over it and only a click elsewhere closes the
    // menu.
    board.zone(0, 0, sw, sh, { click: () => (this.open = false) });
    glass(pen, x, y, w, h, 'night', 5);
    MENU.forEach(({ name, later, isUsable, run }, at) => {
      const top = y + 4 + at * MENU_ROW;
      const canUse = isUsable?.(ui) ?? true;
      const isHot = board.zone(x + 3, top, w - 6, MENU_ROW, {
        click: () => {
          // An unusable row takes the click but leaves the menu open.
          if (!canUse) return;
          // Closed before the action runs, so the menu is already shut when a panel opens.
          this.open = false;
          run(ui);
        },
      });
      if (isHot && canUse) {
        pen.fillStyle = '#3e5a96';
        pen.fillRect(x + 3, top, w - 6, MENU_ROW - 1);
      }
      write(pen, name, x + 12, top + 8, canUse ? LIGHT : MENU_OFF, { face: 'bold' });
      if (later) write(pen, later, x + w - 8, top + 8, MENU_OFF, { align: 'right' });
    });
  }
}
