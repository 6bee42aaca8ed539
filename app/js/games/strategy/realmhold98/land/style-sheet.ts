/*
 * Shows four pages of samples: fonts, colours, creatures and map objects. Drawing repaints the
 * full 800 × 600 screen and hands the page's body to one of four private painters chosen by the
 * page number. Keys and buttons change that number through one method, which wraps round at both
 * ends. Apart from the page and the button under the pointer, the only thing kept is the flag
 * sprite, built on first use.
 */
import { createSurface } from '#lib/canvas.ts';
import type { Shell } from '../front/shell.ts';
import type { View } from '../front/views.ts';
import { PLAYER_COLORS, RESOURCES } from '../tables/constants.ts';
import { FACTION_ORDER, FACTIONS } from '../tables/factions.ts';
import { TERRAINS } from '../tables/grounds.ts';
import { MOONS } from '../tables/moons.ts';
import { OBJ } from '../tables/objects.ts';
import { SCHOOLS } from '../tables/spells.ts';
import { UNITS } from '../tables/units.ts';
import { drawMoon } from '../view/art.ts';
import { INK, type Surface, tint } from '../view/surface.ts';
import { drawUnit } from './hands.ts';
import { paintPictures, placeSprite } from './pictures.ts';

/**
 * These boxes serve both drawing and hit testing, so moving a button here moves its clickable area
 * too.
 */
const buttons = [
  { id: 'before', label: '← Назад', x: 470, y: 566, w: 96, h: 24 },
  { id: 'after', label: 'Дальше →', x: 572, y: 566, w: 96, h: 24 },
  { id: 'trials', label: 'К боям', x: 674, y: 566, w: 112, h: 24 },
] as const;
/**
 * The order must match the list of painters in draw, since one page number picks from both.
 */
const titles = ['Шрифты', 'Цвета', 'Существа', 'Карта'] as const;

/** Where the painters look things up. */
export class StyleSheet implements View {
  readonly theme = 'title';
  readonly ui: Shell;
  page: number;
  /**
   * Set by every pointer event and read by draw to light up the button; null when the pointer is
   * over none.
   */
  hot: string | null = null;
  readonly buttons = buttons;
  flag: { base: HTMLCanvasElement; mask: HTMLCanvasElement } | null = null;
  readonly help = ['A и D листают. Смотреть можно, трогать тоже.'];

  constructor(ui: Shell, page = 0) {
    this.ui = ui;
    this.page = page;
  }

  go(step: number): void {
    // The added 4 keeps the left operand from going negative, as % keeps the sign in JavaScript:
    // from page 0 a step of −1 gives 3 % 4 = 3.
    this.page = (this.page + step + 4) % 4;
    this.ui.sfx('page');
  }

  /**
   * Makes the sprite once and then returns the same two canvases. Pole and knob go on the base,
   * the cloth on a mask of its own in greys, so that the cloth alone takes a player's colour.
   */
  flagSprite(): { base: HTMLCanvasElement; mask: HTMLCanvasElement } {
    if (this.flag) return this.flag;
    const [base, mask] = [createSurface(32, 40), createSurface(32, 40)];
    base.context.fillStyle = '#5a3a1a';
    base.context.fillRect(4, 2, 3, 38);
    base.context.fillStyle = '#c8a040';
    base.context.fillRect(3, 0, 5, 3);
    for (let y = 0; y < 18; y++)
      for (let x = 0; x < 22; x++) {
        // Light and shade of the folds: the sine swings between 0.44 and 0.80 of white, and the
        // top two rows get 0.2 more as a lit edge.
        const grey = Math.min(255, Math.round(255 * (0.62 + 0.18 * Math.sin(0.5 * (x + 0.3 * y)) + (y < 2 ? 0.2 : 0))));
        mask.context.fillStyle = `rgb(${grey},${grey},${grey})`;
        // Painted pixel by pixel because each column is shifted up or down by the wave, which a
        // single rectangle could not show.
        mask.context.fillRect(7 + x, 4 + y + Math.round(1.5 * Math.sin(0.4 * x)), 1, 1);
      }
    this.flag = { base: base.canvas, mask: mask.canvas };
    return this.flag;
  }

  update(): void {}

  draw(g: Surface): void {
    g.ctx.fillStyle = '#0c1228';
    g.ctx.fillRect(0, 0, 800, 600);
    g.panel(0, 0, 800, 40, 'plate');
    g.text(`Стиль-лист Realmhold 98 · ${this.page + 1}/4 · ${titles[this.page]}`, 14, 20, { serif: true });
    // A method taken out of an array loses its object, so call passes this back in. The page must
    // be 0 to 3, or there is no painter to call.
    [this.fonts, this.colours, this.creatures, this.map][this.page]!.call(this, g);
    g.text('A, D — листать', 14, 578, { size: 10, color: '#a89870' });
    for (const button of buttons) g.button({ ...button, hot: this.hot === button.id });
  }

  private fonts(g: Surface): void {
    const sample = 'Съешь ещё этих мягких булок, да выпей же сбитня. 0123456789';
    const rows = [
      ['Мелкий', { size: 10 }],
      ['Обычный', {}],
      ['Жирный', { bold: true }],
      ['Заглавный', { serif: true }],
      ['Большой', { serif: true, size: 20 }],
      ['Огромный', { serif: true, size: 28 }],
    ] as const;
    rows.forEach(([name, options], at) => {
      const y = 74 + at * 46;
      g.text(name, 20, y, { size: 10, color: INK.quiet });
      // The two large sizes get only the first 34 characters, to stay within the width of the
      // screen.
      g.text(at > 3 ? sample.slice(0, 34) : sample, 110, y, options);
    });
    g.panel(20, 360, 360, 180, 'paper');
    g.text('На бумаге пишут без тени', 200, 392, { serif: true, align: 'center', color: '#7a2c24', flat: true });
    g.text('и тёмными чернилами, чтобы летописец', 200, 424, { align: 'center', color: '#3a2410', flat: true });
    g.text('не говорил потом, что не разобрал.', 200, 442, { align: 'center', color: '#3a2410', flat: true });
    g.panel(400, 360, 380, 180);
    // Each ink writes its own key in its own colour. Seven lines of 20 pixels end at 506, inside
    // the panel that reaches down to 540.
    (['text', 'quiet', 'gold', 'bad', 'good', 'magic', 'news'] as const).forEach((key, at) => {
      g.text(`Так говорит ${key}`, 424, 386 + at * 20, { color: INK[key] });
    });
  }

  private colours(g: Surface): void {
    // Lays named colours out eight to a row. Item 9 lands in the second column of the second row:
    // x = 20 + 96 = 116, and 52 pixels lower. Every further row pushes down by 52, so a longer
    // list may need the y of the groups below it changed.
    const swatches = (title: string, list: readonly (readonly [string, string])[], y: number) => {
      g.text(title, 20, y, { bold: true, color: INK.gold });
      list.forEach(([name, colour], at) => {
        const x = 20 + (at % 8) * 96;
        const top = y + 14 + Math.floor(at / 8) * 52;
        g.ctx.fillStyle = '#000000';
        // One pixel larger on each side than the colour above it, which leaves a black frame.
        g.ctx.fillRect(x - 1, top - 1, 90, 26);
        g.ctx.fillStyle = colour;
        g.ctx.fillRect(x, top, 88, 24);
        // Names over 14 characters keep 13 and an ellipsis, so they stay 14 long.
        g.text(name.length > 14 ? `${name.slice(0, 13)}…` : name, x, top + 33, { size: 10 });
      });
    };
    swatches(
      'Народы',
      FACTION_ORDER.map((id) => [FACTIONS[id].name, FACTIONS[id].color]),
      60,
    );
    swatches(
      'Земли',
      TERRAINS.map(({ name, color }) => [name, color]),
      134,
    );
    swatches(
      'Богатства',
      RESOURCES.map(({ name, color }) => [name, color]),
      260,
    );
    swatches(
      'Школы',
      Object.values(SCHOOLS).map(({ name, color }) => [name, color]),
      334,
    );
    g.text('Флаги', 20, 410, { bold: true, color: INK.gold });
    const { base, mask } = this.flagSprite();
    PLAYER_COLORS.forEach((colour, at) => {
      const flag = createSurface(32, 40);
      // The shared mask stays grey; each player's colour goes onto a fresh surface, laid over the
      // pole at the same place.
      flag.context.drawImage(tint(mask, mask, colour), 0, 0);
      g.ctx.drawImage(base, 20 + at * 60, 426);
      g.ctx.drawImage(flag.canvas, 20 + at * 60, 426);
    });
    MOONS.forEach((moon, at) => {
      drawMoon(g.ctx, moon, 20 + at * 60, 486, 44);
    });
  }

  private creatures(g: Surface): void {
    // Takes basic forms only, and leaves out neutral creatures and machines.
    const first = Object.values(UNITS).filter(
      ({ form, faction }) => form === 0 && faction !== 'neutral' && faction !== 'machine',
    );
    // 42 is seven columns by six rows. The last row's names stand at 473 + 77 = 550, just above
    // the buttons at 566.
    first.slice(0, 42).forEach(({ id, name }, at) => {
      const [x, y] = [16 + (at % 7) * 110, 48 + Math.floor(at / 7) * 85];
      drawUnit(g, this.ui, id, x, y, 104, 70);
      g.text(name, x + 52, y + 77, { align: 'center', size: 10 });
    });
    this.ui.figures.paint(6);
  }

  private map(g: Surface): void {
    paintPictures(12);
    // Objects without a picture drop out here, which is what the non-null assertion below rests
    // on.
    const ids = Object.keys(OBJ).filter((id) => placeSprite({ t: id }) !== null);
    // 88 fills eleven columns by eight rows; further kinds are not shown.
    ids.slice(0, 88).forEach((t, at) => {
      const [x, y] = [12 + (at % 11) * 71, 46 + Math.floor(at / 11) * 64];
      const sprite = placeSprite({ t })!;
      // Shrinks to fit 68 × 60 but does not enlarge: a picture of 136 × 60 gets 0.5, one of 30 ×
      // 30 stays as it is.
      const scale = Math.min(1, 68 / sprite.picture.width, 60 / sprite.picture.height);
      g.ctx.imageSmoothingEnabled = true;
      // Centred across the cell, with the lower edge on y + 61, so tall and low objects in a row
      // stand on one line.
      g.ctx.drawImage(
        sprite.picture,
        x + 34 - (sprite.picture.width * scale) / 2,
        y + 61 - sprite.picture.height * scale,
        sprite.picture.width * scale,
        sprite.picture.height * scale,
      );
      g.ctx.imageSmoothingEnabled = false;
    });
  }

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    // The right and lower edges do not belong to the box, so a point counts for one button at
    // most.
    const under = buttons.find((one) => x >= one.x && y >= one.y && x < one.x + one.w && y < one.y + one.h);
    this.hot = under?.id ?? null;
    this.ui.gfx.cursor('arrow');
    // Moves and releases only update the highlight; a page turns on the press of the main button
    // alone.
    if (type !== 'down' || button !== 0 || !under) return;
    if (under.id === 'trials') this.ui.showTrials();
    else this.go(under.id === 'before' ? -1 : 1);
  }
  key(code: string): void {
    // These codes name places on the keyboard, not letters, so the keys work in a Russian layout
    // as well.
    if (code === 'KeyA' || code === 'Digit1' || code === 'ArrowLeft') this.go(-1);
    if (code === 'KeyD' || code === 'Digit2' || code === 'ArrowRight') this.go(1);
  }
  back(): boolean {
    this.ui.showMain();
    return true;
  }
}
