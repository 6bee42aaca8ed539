// Everything before, between and after the days.
import type { Screen } from '#kits/games/screens.ts';
import { endingOf } from '../rules/ending.ts';
import type { Care, TypeId } from '../rules/records.ts';
import { LEVELS } from '../tables/levels.ts';
import { H, W } from '../tables/room.ts';
import { endings, stories } from '../tables/texts.ts';
import { money } from '../tables/tune.ts';
import { UPGRADES } from '../tables/upgrades.ts';
import { star } from '../view/art.ts';
import { coinDisc, drawGoods, food, glyph } from '../view/icons.ts';
import { PALETTES, type Pen, suzani } from '../view/ornament.ts';
import { COOK, drawPerson, guestOf } from '../view/people.ts';
import { steam } from '../view/scene.ts';
import type { UI } from './ui.ts';
import { BROWN, drawDesk, FONT, ikatBorder, keycap, label, paper, paragraph, plaque, step } from './widgets.ts';

/**
 * What the menu screens share: pointer and keys go to the UI first, and a subclass supplies draw()
 * and, where the title is not the right place to return to, its own goBack().
 */
abstract class Menu implements Screen<never> {
  protected readonly ui: UI;
  constructor(ui: UI) {
    this.ui = ui;
  }
  /**
   * A subclass that takes something on entry has to call super.enter(), or the menu music is not
   * asked for.
   */
  enter(_given?: unknown): void {
    this.ui.audio.music('menu');
  }
  move(x: number, y: number): void {
    this.ui.move(x, y);
  }
  click(x: number, y: number, button: number): void {
    this.ui.click(x, y, button);
  }
  key(code: string, event?: Event): boolean {
    // The UI has the first say; a key that it has used must not also leave the screen. The result
    // tells the caller whether the key was consumed, so unknown keys give false.
    if (this.ui.key(code, event)) return true;
    if (code === 'F1') this.ui.screens.go('help');
    else if (code === 'Escape') this.goBack();
    else return false;
    return true;
  }
  /**
   * Escape and the back button both come here, so one override changes both.
   */
  protected goBack(): void {
    this.ui.screens.go('title');
  }
  abstract draw(pen: Pen): void;
  protected desk(pen: Pen, title?: string): void {
    // Paints the whole background, so draw() calls it before anything of its own.
    drawDesk(pen, this.ui.t);
    ikatBorder(pen, 0, 0, W, H, 11, 16);
    if (title) label(pen, title, W / 2, 46, { size: 28, serif: true, color: '#ffe9b0', outline: '#3a1808', ow: 5 });
  }
  protected back(x = 320, y = 540): void {
    this.ui.button(x, y, 160, 36, 'Назад', () => this.goBack(), { color: '#8a4a20' });
  }
}

/** The first open day that has no star yet. */
const nextDay = (ui: UI): number => LEVELS.find(({ day }) => ui.isOpen(day) && !ui.dayRecord(day)?.stars)?.day ?? 0;

export class TitleScreen extends Menu {
  draw(pen: Pen): void {
    const { ui } = this;
    this.desk(pen);
    suzani(pen, 190, 300, 150, 41, PALETTES.madder);
    food(pen, 'plov', 150, 330, 190);
    steam(pen, 150, 262, ui.t, 7, 30, 0.4);
    drawPerson(
      pen,
      COOK,
      300,
      452,
      {
        dir: 'down',
        act: 'stand',
        frame: 0,
        expr: 'happy',
        holds: Math.sin(ui.t) > 0 ? 1 : 2,
      },
      2.9,
    );
    label(pen, 'Dod ivov?', 560, 96, { size: 50, serif: true, color: '#ffe9b0', outline: '#3a1808', ow: 8 });
    label(pen, 'Плов готов? Гости готовы!', 560, 142, { size: 15, color: '#f0c880' });
    // nextDay gives 0 when no open day is left without a star. Like day 1, that fails `next > 1`,
    // and the main button then offers day 1.
    const next = nextDay(ui);
    // The third entry is an optional colour. The exit row appears only where the host offers a way
    // out.
    const rows: readonly (readonly [string, () => void, string?])[] = [
      next > 1
        ? [`Дальше: день ${next}`, () => ui.screens.go('play', { day: next }), '#b8321e']
        : ['Открыть дом', () => ui.screens.go('play', { day: 1 }), '#b8321e'],
      ['Все дни', () => ui.screens.go('days')],
      ['Лавка', () => ui.screens.go('shop')],
      ['Как играть', () => ui.screens.go('help')],
      ['Настройки', () => ui.screens.go('options')],
      ...(ui.stage.host.onExit ? [['Выход', () => ui.stage.host.onExit?.(), '#8a4a20'] as const] : []),
    ];
    // Rows lie 54 apart, so with the exit there are six and the last starts at y = 450. A missing
    // colour is left out of the options rather than passed as undefined.
    for (const [at, [text, act, color]] of rows.entries())
      ui.button(440, 180 + at * 54, 240, 42, text, act, { ...(color && { color }), isMain: at === 0, size: 17 });
  }
  /**
   * The title is where the other menus return to, so there is nothing behind it. Escape still
   * counts as consumed here, because key() returns true after calling this.
   */
  protected override goBack(): void {}
}

export class DaysScreen extends Menu {
  draw(pen: Pen): void {
    const { ui } = this;
    this.desk(pen, 'Четыре недели');
    const stars = Object.values(ui.save.days).reduce((sum, day) => sum + day.stars, 0);
    star(pen, 690, 46, 13, '#ffd23a');
    label(pen, `${stars} из ${LEVELS.length * 3}`, 708, 47, { align: 'left', size: 14 });
    const next = nextDay(ui);
    for (const { day, name } of LEVELS) {
      // Six days to a row: day 8 falls in column 1, row 1, which puts its card at x = 158, y =
      // 194.
      const [column, row] = [(day - 1) % 6, Math.floor((day - 1) / 6)];
      const [x, y] = [34 + column * 124, 82 + row * 112];
      const record = ui.dayRecord(day);
      const isOpen = ui.isOpen(day);
      const act = () => ui.screens.go('play', { day });
      // Paints the inside of a card and is handed to the button below. A closed day shows a lock
      // in place of its name.
      const draw = () => {
        label(pen, String(day), x + 18, y + 20, { size: 20, serif: true });
        if (isOpen) paragraph(pen, name, x + 56, y + 40, 100, 13, { size: 10, color: '#fff4d8' });
        else glyph(pen, 'lockGlyph', x + 56, y + 52, 32);
        for (let at = 0; at < 3; at++)
          star(pen, x + 62 + at * 17, y + 17, 7, at < (record?.stars ?? 0) ? '#ffd23a' : 'rgba(30,12,4,0.5)');
      };
      // Green is an open day with stars, blue an open one without, grey a closed one. When nextDay
      // gives 0, no card is the main one.
      ui.button(x, y, 112, 98, `день ${day}`, act, {
        color: isOpen ? (record?.stars ? '#2a7a5a' : '#2a6ab0') : '#7a6a58',
        isDisabled: !isOpen,
        isMain: day === next,
        draw,
      });
    }
    // Moved left from its usual 320 so that the two buttons, 230 to 390 and 410 to 570, sit evenly
    // about the middle.
    this.back(230);
    ui.button(410, 540, 160, 36, 'Лавка', () => ui.screens.go('shop'), { color: '#2a7a5a' });
  }
}

export class ShopScreen extends Menu {
  /**
   * The shop opens from the title and from the days, so the way back is left to the screens
   * instead of being named.
   */
  protected override goBack(): void {
    this.ui.screens.back();
  }
  draw(pen: Pen): void {
    const { ui } = this;
    this.desk(pen, 'Лавка');
    coinDisc(pen, 620, 46, 12);
    label(pen, money(ui.save.purse), 640, 47, { align: 'left', size: 15 });
    // The leading 0 matters if no day is open: Math.max of nothing would be -Infinity.
    const latest = Math.max(0, ...LEVELS.filter(({ day }) => ui.isOpen(day)).map(({ day }) => day));
    for (const [at, { id, name, about, day }] of UPGRADES.entries()) {
      // Two columns, filled row by row: the upgrade at index 3 lies at x = 404, y = 166.
      const [x, y] = [34 + (at % 2) * 370, 76 + Math.floor(at / 2) * 90];
      const isOwned = Boolean(ui.save.up[id]);
      const isLater = day > latest;
      // Once the icebox is owned, the pchak is no longer for sale.
      const isNeedless = id === 'pchak' && Boolean(ui.save.up.icebox);
      const price = ui.priceOf(id);
      plaque(pen, x, y, 360, 82, { fill: isOwned ? '#cfe0b0' : '#f2dfb4' });
      if (isLater) glyph(pen, 'lockGlyph', x + 38, y + 40, 36);
      else drawGoods(pen, id, x + 38, y + 41, 50);
      label(pen, name, x + 76, y + 18, { size: 14, align: 'left', color: BROWN });
      paragraph(pen, isLater ? `Привезут на ${day}-й день.` : about, x + 76, y + 38, 180, 14, {
        font: `11px ${FONT}`,
        align: 'left',
        color: BROWN,
      });
      // The order of these cases counts: a pchak bought before the icebox is still shown as owned,
      // since that is asked first. Otherwise the button stays disabled until the day has come and
      // the purse holds at least the price; an exact sum is enough.
      if (isOwned) label(pen, 'ваше', x + 306, y + 42, { size: 14, color: '#2a6a2a' });
      else if (isNeedless) label(pen, 'сдан', x + 306, y + 42, { size: 14, color: '#7a5a3a' });
      else
        ui.button(x + 262, y + 26, 88, 32, money(price), () => ui.buy(id), {
          color: '#2a7a5a',
          size: 11,
          isDisabled: isLater || ui.save.purse < price,
        });
    }
    this.back();
  }
}

export class OptionsScreen extends Menu {
  draw(pen: Pen): void {
    const { ui } = this;
    const { save } = ui;
    this.desk(pen, 'Настройки');
    paper(pen, 170, 90, 460, 400, 7);
    // The second entry is the very name of the field in the save, used both to read the value and
    // to write it. `as const` keeps those names literal, so that save[key] is typed.
    for (const [at, [text, key]] of (
      [
        ['Звуки', 'effects'],
        ['Музыка', 'music'],
      ] as const
    ).entries()) {
      label(pen, text, 212, 140 + at * 56, { align: 'left', color: BROWN });
      ui.slider(320, 140 + at * 56, 210, save[key], (value) => ui.change({ [key]: value }));
    }
    // These keys must name yes-or-no fields of the save, since a click writes back the opposite of
    // what is there.
    const flags = [
      ['relaxed', 'Спокойный режим', 'Гости ждут в полтора раза дольше.'],
      ['hints', 'Подсказки', 'Карточки с советами в новые дни.'],
    ] as const;
    for (const [at, [key, text, about]] of flags.entries()) {
      const y = 236 + at * 66;
      label(pen, text, 212, y + 8, { align: 'left', color: BROWN });
      label(pen, about, 212, y + 28, { align: 'left', color: '#7a5a3a', font: `11px ${FONT}` });
      ui.button(500, y, 90, 34, save[key] ? 'да' : 'нет', () => ui.change({ [key]: !save[key] }), {
        color: save[key] ? '#2a7a5a' : '#8a4a20',
      });
    }
    // The reset, made only after a yes, names days, upgrades and purse. Endings already found,
    // volumes and the two flags are not part of it.
    ui.button(
      270,
      400,
      260,
      36,
      'Начать всё сначала',
      () => ui.ask('Забыть все дни и вещи?', () => ui.change({ days: {}, up: {}, purse: 0 })),
      { color: '#8a2a1a' },
    );
    this.back();
  }
}

/**
 * Needs nothing but a pen, so the page can be drawn without a menu around it; the caller supplies
 * the background and the buttons.
 */
export function drawHelp(pen: Pen): void {
  paper(pen, 40, 74, 720, 452, 9);
  // Icons are functions because their place is known only when step() lays out the row; the small
  // shifts in y centre them by eye against the text.
  const rows: readonly (readonly [string, (x: number, y: number) => void])[] = [
    ['Перетащите гостей за стол. Или нажмите на них, потом на стол.', (x, y) => glyph(pen, 'table', x, y - 6, 34)],
    [
      'Нажмите на стол: ошпаз запишет заказ. Сердечки тают, пока ждут.',
      (x, y) => drawGoods(pen, 'notebook', x, y - 6, 32),
    ],
    ['Нажмите на казан, чайник, корзину. В каждую руку по одному.', (x, y) => glyph(pen, 'kazanMini', x, y - 6, 34)],
    ['Казан варит шесть порций. На полпути просит перемешать!', (x, y) => glyph(pen, 'kapkir', x, y - 6, 32)],
    ['Поели? Возьмите деньги, потом уберите со стола.', (x, y) => coinDisc(pen, x, y - 4, 13)],
    ['Гонцы не садятся. Спросите их и вынесите еду к стойке.', (x, y) => glyph(pen, 'flower', x, y - 6, 32)],
    ['Быстрый заказ и заказы подряд приносят премии.', (x, y) => glyph(pen, 'sparkle', x, y - 6, 32)],
  ];
  let y = 106;
  // step() returns how far its row reaches, so a longer text pushes the following rows down; 9 is
  // the space between them.
  for (const [at, [text, icon]] of rows.entries()) y += step(pen, 66, y, at + 1, text, icon) + 9;
  label(pen, 'Клавиши', 590, 112, { size: 17, serif: true, color: '#8a2a1a' });
  const keys = [
    ['WASD', 'ходить'],
    ['Пробел', 'сделать, что рядом'],
    ['Tab', 'следующие гости'],
    ['P', 'пауза'],
    ['F1', 'эта страница'],
    ['Esc', 'назад'],
  ] as const;
  for (const [at, [key, text]] of keys.entries()) {
    // Captions line up at x = 518 for keys up to 66 wide. A wider one pushes its own caption
    // along: 80 would put it at 532.
    const width = keycap(pen, key, 440, 136 + at * 32, { size: 12 });
    label(pen, text, 452 + Math.max(width, 66), 146 + at * 32, { align: 'left', color: BROWN, font: `13px ${FONT}` });
  }
  paragraph(
    pen,
    'Дел можно дать сразу пять. Ошпаз помнит всё, но шестое забывает из уважения к первым пяти.',
    590,
    356,
    280,
    18,
    { font: `italic 13px ${FONT}`, color: '#7a3a1a' },
  );
}
export class HelpScreen extends Menu {
  draw(pen: Pen): void {
    this.desk(pen, 'Как играть');
    drawHelp(pen);
    this.back();
  }
  protected override goBack(): void {
    this.ui.screens.back();
  }
}

/** Between two days somebody stays for a bowl of tea. */
export class StoryScreen extends Menu {
  private day = 1;
  /**
   * Entered without a day, it falls back to the first.
   */
  override enter({ day }: { day: number } = { day: 1 }): void {
    super.enter();
    this.day = day;
  }
  draw(pen: Pen): void {
    const { ui, day } = this;
    // Days count from 1 and the list from 0, so day 1 reads stories[0]. A day without a story
    // would throw here, as undefined cannot be taken apart.
    const { kind, who, toast } = stories[day - 1]!;
    this.desk(pen);
    paper(pen, 110, 90, 580, 400, day);
    label(pen, `Вечер ${day}-го дня`, W / 2, 136, { size: 22, serif: true, color: '#8a2a1a' });
    const frame = 0;
    // The remainder gives 0 to 3, so the guest's number repeats after four days: days 1 and 5 both
    // pass 1.
    drawPerson(pen, guestOf(kind, day % 4), 190, 372, { dir: 'right', act: 'sit', frame, expr: 'happy' }, 2.6);
    glyph(pen, 'teapot', 262, 366, 52);
    label(pen, who, 440, 182, { size: 15, color: BROWN });
    paragraph(pen, toast, 440, 212, 380, 22, { font: `italic 15px Georgia, "DejaVu Serif", serif`, color: BROWN });
    ui.button(300, 428, 200, 40, 'До завтра', () => this.goBack(), { isMain: true, color: '#b8321e' });
  }
  /**
   * An evening leads on to the choice of days, both by its button and by Escape.
   */
  protected override goBack(): void {
    this.ui.screens.go('days');
  }
}

export class EndingScreen extends Menu {
  /**
   * Only a starting value; enter() replaces it before the screen is of use.
   */
  private kind: TypeId = 'elder';
  override enter({ care }: { care: Care } = { care: {} }): void {
    super.enter();
    const { ui } = this;
    // Chosen once, on entry. endingOf reads the endings found so far, and the next line adds to
    // them, so asking again in draw() would give it a different list.
    this.kind = endingOf(care, ui.save.endings);
    // The check keeps each kind in the list once, which the count in draw() depends on. A new
    // array is passed rather than the saved one being altered.
    if (!ui.save.endings.includes(this.kind)) ui.change({ endings: [...ui.save.endings, this.kind] });
  }
  draw(pen: Pen): void {
    const { ui, kind } = this;
    const [title, text] = endings[kind];
    this.desk(pen);
    paper(pen, 90, 70, 620, 450, 24);
    label(pen, title, W / 2, 122, { size: 30, serif: true, color: '#8a2a1a' });
    paragraph(pen, text, W / 2, 168, 520, 24, { font: `16px Georgia, "DejaVu Serif", serif`, color: BROWN });
    const guests = Array.from({ length: 5 }, (_, at) => guestOf(kind, at));
    // Five guests stand 84 apart, from x = 190 to 526, which leaves room for the cook at 618. Only
    // the middle one, at index 2, is on his feet.
    for (const [at, guest] of guests.entries())
      drawPerson(
        pen,
        guest,
        190 + at * 84,
        428,
        {
          dir: 'down',
          act: at === 2 ? 'stand' : 'sit',
          frame: 0,
          expr: 'happy',
        },
        1.9,
      );
    drawPerson(pen, COOK, 618, 430, { dir: 'left', act: 'stand', frame: 0, expr: 'happy' }, 1.9);
    // The ending on show is counted as well, since enter() has recorded it already. The 8 is the
    // number of guest kinds in TypeId and has to change along with it.
    const found = ui.save.endings.length;
    // The hint on how endings are won is given only while some are still to be found.
    const how = found < 8 ? '. Вечер достаётся тем, кто ждал меньше других.' : '. Все.';
    label(pen, `Концовок найдено: ${found} из 8${how}`, W / 2, 450, { size: 12, color: '#7a5a3a' });
    ui.button(300, 468, 200, 38, 'Спасибо дому', () => this.goBack(), { isMain: true, color: '#b8321e' });
  }
}
