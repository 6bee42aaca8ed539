import type { MenuLine } from '#kits/games/screens.ts';
import { type Picture, rgb } from '#lib/pixels.ts';
import { ACTIONS } from '../data/controls.ts';
import { PAGES } from '../data/texts.ts';
import type { UI } from '../ui.ts';
import { STATUS_TOP } from '../view/renderer.ts';
import { SH, SW } from '../view/screen.ts';
import { COLOURS, type Stage } from './stage.ts';

export interface MenuItem extends MenuLine {
  label: string;
  value?(): string;
  /** The option that is shown as a slider. */
  slider?: 'volSfx' | 'volMusic' | 'sens';
  sub?: string;
  pic?: Picture | undefined;
  isEmpty?: boolean;
}

export interface Menu {
  id: string;
  title: string;
  lines: MenuItem[];
  chosen?: number;
  x?: number;
  y?: number;
  w?: number;
  custom?: 'episode' | 'slots' | 'skill' | 'keys' | 'view' | 'read';
  page?: number;
  /** Where its first line lies, and how far the next is below it; set whenever the menu is drawn. */
  rows?: { x: number; y: number; width: number; step: number };
}
export type Opened = Menu & { chosen: number };

export type Screen =
  | 'title'
  | 'credits'
  | 'menu'
  | 'play'
  | 'psyched'
  | 'msg'
  | 'inter'
  | 'epend'
  | 'victory'
  | 'gameover'
  | 'scores'
  | 'deathcamText';

const ROW = 14;
/** Twelve of them lie below one another. */
const SLOT_ROW = 13;
const slotsTop = 32;

/** How each kind of menu looks. */
export class MenuPainter {
  private readonly ui: UI;
  private readonly stage: Stage;

  constructor(ui: UI) {
    this.ui = ui;
    this.stage = ui.stage;
  }

  draw(menu: Opened): void {
    if (menu.custom === 'view') {
      this.drawViewMenu();
      return;
    }
    this.stage.redBackground(menu.title);
    if (menu.custom === 'episode') this.drawEpisodes(menu);
    else if (menu.custom === 'skill') this.drawSkills(menu);
    else if (menu.custom === 'slots') this.drawSlots(menu);
    else if (menu.custom === 'keys') this.drawKeys(menu);
    else if (menu.custom === 'read') this.drawReadThis(menu.page ?? 0);
    else this.drawItems(menu);
  }

  private colourOf(menu: Opened, index: number): number {
    return index === menu.chosen ? COLOURS.selected : COLOURS.text;
  }

  /** Rows below one another, for the pointer. */
  private rowsAt(menu: Menu, x: number, y: number, width: number, step: number): void {
    menu.rows = { x, y, width, step };
  }

  private drawItems(menu: Opened): void {
    const { r } = this.stage;
    const { x = 60, y = 50, w = 200, lines } = menu;
    this.stage.windowBox(x, y, w, lines.length * ROW + 10);
    for (const [index, item] of lines.entries()) {
      const row = y + 8 + index * ROW;
      const colour = this.colourOf(menu, index);
      r.text(item.label, x + 28, row, colour);
      if (item.slider) this.drawSlider(x + w - 74, row, this.stage.options[item.slider], colour);
      else if (item.value) {
        const value = item.value();
        r.text(value, x + w - 12 - r.textWidth(value), row, colour);
      }
      if (index === menu.chosen) this.stage.cursorAt(x + 6, row + 3);
    }
    this.rowsAt(menu, x, y + 5, w, ROW);
  }

  private drawSlider(x: number, y: number, value: number, colour: number): void {
    this.stage.r.rect(x, y + 3, 62, 2, COLOURS.dark);
    this.stage.r.rect(x, y + 3, value * 6, 2, colour);
    this.stage.r.rect(x + value * 6 - 1, y, 4, 8, colour);
  }

  private drawEpisodes(menu: Opened): void {
    const { r } = this.stage;
    const [x, y, step] = [20, 32, 26];
    this.stage.windowBox(x, y, 280, step * menu.lines.length + 6);
    for (const [index, { label, sub, pic }] of menu.lines.entries()) {
      const row = y + 3 + index * step;
      if (index === menu.chosen) r.rect(x + 2, row, 276, step, rgb(112, 0, 0));
      r.rect(x + 22, row + 1, 26, 24, rgb(0, 0, 0));
      if (pic) r.blit(pic, x + 23, row + 1, { scale: 0.6 });
      r.text(label, x + 56, row + 2, this.colourOf(menu, index));
      r.text(sub ?? '', x + 56, row + 13, index === menu.chosen ? COLOURS.title : COLOURS.faint);
      if (index === menu.chosen) this.stage.cursorAt(x + 6, row + 12);
    }
    this.rowsAt(menu, x, 35, 280, step);
  }

  private drawSkills(menu: Opened): void {
    const { r } = this.stage;
    const [x, y] = [40, 70];
    this.stage.windowBox(x, y, 240, ROW * menu.lines.length + 10);
    for (const [index, { label }] of menu.lines.entries()) {
      r.text(label, x + 24, y + 8 + index * ROW, this.colourOf(menu, index));
      if (index === menu.chosen) this.stage.cursorAt(x + 6, y + 11 + index * ROW);
    }
    r.rect(x + 200, y + 8, 28, 36, rgb(0, 0, 0));
    r.bevel(x + 199, y + 7, 30, 38, COLOURS.dark, COLOURS.light);
    r.blit(r.faces[`skill${menu.chosen}`]!, x + 201, y + 10);
    this.rowsAt(menu, x, 75, 240, ROW);
  }

  private drawSlots(menu: Opened): void {
    const { r } = this.stage;
    const [x, y] = [50, slotsTop];
    const step = Math.min(SLOT_ROW, Math.floor(160 / menu.lines.length));
    this.stage.windowBox(x, y, 220, step * menu.lines.length + 8);
    for (const [index, { label, isEmpty }] of menu.lines.entries()) {
      const row = y + 7 + index * step;
      const isCurrent = index === menu.chosen;
      r.rect(x + 28, row - 3, 184, step - 1, isCurrent ? rgb(112, 0, 0) : COLOURS.dark);
      const colour = isCurrent ? COLOURS.selected : isEmpty ? COLOURS.disabled : COLOURS.text;
      if (index !== this.ui.slots.typing) r.text(label, x + 33, row, colour);
      if (isCurrent) this.stage.cursorAt(x + 4, row + 3);
    }
    this.rowsAt(menu, x, y + 4, 220, step);
  }

  private drawKeys(menu: Opened): void {
    const { r } = this.stage;
    const [x, y, step] = [30, 32, 9.9];
    this.stage.windowBox(x, y, 260, 164);
    for (const [index, { label }] of menu.lines.entries()) {
      const row = Math.round(y + 4 + index * step);
      const colour = this.colourOf(menu, index);
      r.text(label, x + 28, row, colour);
      const action = ACTIONS[index];
      if (action) {
        const isAsked = this.ui.menus.rebinding === action;
        const [first, second] = this.stage.options.keys[action];
        r.text(
          isAsked ? this.stage.t('pressNewKey') : this.stage.keyName(first),
          x + 150,
          row,
          isAsked ? COLOURS.title : colour,
        );
        if (second && !isAsked) r.text(this.stage.keyName(second), x + 208, row, colour);
      }
      if (index === menu.chosen) this.stage.cursorAt(x + 4, row + 3);
    }
    r.text(this.stage.t('mouseKeys'), SW / 2, y + 154, COLOURS.faint, 'tiny', 'center');
    this.rowsAt(menu, x, y + 3, 260, step);
  }

  private drawViewMenu(): void {
    const { r } = this.stage;
    const { game } = this.ui;
    if (game) {
      r.drawBorder();
      r.drawView(game);
      r.drawStatusBar(game, this.stage.statusTexts());
    } else {
      r.drawBorder();
      r.rect(r.vx, r.vy, r.vw, r.vh / 2, rgb(56, 56, 56));
      r.rect(r.vx, r.vy + r.vh / 2, r.vw, r.vh / 2, rgb(112, 112, 112));
      r.rect(0, STATUS_TOP, SW, 40, rgb(0, 0, 112));
    }
    this.stage.plaque(this.stage.t('viewHint'), 4);
  }

  private drawReadThis(index: number): void {
    const { r } = this.stage;
    const page = PAGES[index]!;
    const language = this.stage.lang === 'en' ? 1 : 0;
    this.stage.windowBox(14, 32, 292, 156);
    r.text(page.title[language], SW / 2, 36, COLOURS.title, 'big', 'center', COLOURS.dark);
    const hasPictures = index === 3 || index === 4;
    this.stage.paragraph(page.text[language], 26, 58, hasPictures ? 200 : 268, COLOURS.text);
    r.text(`${index + 1} / ${PAGES.length}   ← →`, SW / 2, 176, COLOURS.faint, 'tiny', 'center');
    if (index === 3) {
      for (const [place, type] of (['guard', 'dog', 'ss', 'officer', 'mutant'] as const).entries()) {
        const pic = r.actorPicture(type, 's0');
        r.blit(pic, 236 + (place % 2) * 34, 50 + (place >> 1) * 40, { scale: 0.6 });
      }
    }
    if (index === 4) {
      const things = ['food', 'firstaid', 'clip', 'chalice', 'crown', 'oneup', 'key1', 'key2'];
      for (const [place, name] of things.entries()) {
        r.blit(r.statics[name]!, 230 + (place % 2) * 34, 52 + (place >> 1) * 28, { scale: 0.55 });
      }
    }
  }
}

/** Where the name of a slot is typed. */
export const slotField = (index: number) => ({
  x: 82 / SW,
  y: (slotsTop + 4 + index * SLOT_ROW) / SH,
  width: 180 / SW,
  height: 12 / SH,
});
