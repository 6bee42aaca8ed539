/*
 * Shows what comes before a fight: a fading boot text, the title with three idle fighters, the
 * main menu and the help page. The screens move on by calling ui.go or ui.flow. Boot gives way to
 * Title by time or by input, Title opens Menu or Help and starts a demo after a long wait, and
 * Menu hands the chosen id to ui.flow.start. Help returns through the onBack callback it was
 * given, which lets it serve more than one caller.
 */
import { clamp } from '#lib/numbers.ts';
import { boasts } from '../../roster/boasts.ts';
import { ROSTER } from '../../roster/roster.ts';
import { isLocked } from '../../rules/save.ts';
import { FONT_H, FONT_T, type Pen } from '../canvas.ts';
import { keyText, labels } from '../key-text.ts';
import { type Choice, MenuList } from '../menu-list.ts';
import type { Action, Screen } from '../screen.ts';
import { itemOf, type Show, showcase, tickShow } from '../showcase.ts';
import type { UI } from '../ui.ts';

/** Two lines before anything else. */
export class Boot implements Screen {
  readonly tune = 'title';
  t = 0;
  private readonly ui: UI;
  constructor(ui: UI) {
    this.ui = ui;
  }
  step(): void {
    if (++this.t > 170) this.ui.go('title');
  }
  input(): void {
    // The first ten steps ignore input, so a press left over from before does not skip the text at
    // once.
    if (this.t > 10) this.ui.go('title');
  }
  click(): void {
    this.input();
  }
  draw(g: Pen, W: number, H: number): void {
    const { ui, t } = this;
    const { S } = ui;
    g.fillStyle = '#000000';
    g.fillRect(0, 0, W, H);
    // Fades in over 30 steps and out over the last 30: t = 15 and t = 155 both give 0.5, and t =
    // 170 gives 0. In between the value goes above 1, hence the clamp.
    g.globalAlpha = clamp(Math.min(t / 30, (170 - t) / 30));
    ui.text(
      { text: 'ORVANE EDITION', x: W / 2, y: H / 2 - 6 * S, size: 30 * S, font: FONT_H },
      {
        italic: true,
        align: 'center',
        grad: [
          [0, '#ffffff'],
          [1, '#99aaaa'],
        ],
      },
    );
    ui.text(
      {
        text: '3D-ФАЙТИНГ ДЛЯ ВАШЕГО CINDREL 300A',
        x: W / 2,
        y: H / 2 + 22 * S,
        size: 13 * S,
        color: '#999999',
        font: FONT_T,
      },
      { weight: 'bold', align: 'center' },
    );
    // The pen is used again by whatever draws next, so the fade must not stay on it.
    g.globalAlpha = 1;
  }
}

/** The game's name as if it had been struck into the screen. */
export function drawLogo(ui: UI, x: number, y: number, size: number): void {
  // Outline and shadow grow with size, so the logo keeps its proportions: Title's 92 * S gives an
  // outline of 14.72 * S, Menu's 46 * S gives 7.36 * S. The close stops at 0.45 and 0.52 make a
  // hard edge between yellow and dark orange.
  ui.text(
    { text: 'BRAWLCREST', x, y, size, font: FONT_H },
    {
      italic: true,
      weight: 'normal',
      align: 'center',
      outline: size * 0.16,
      outlineColor: '#2a0804',
      shadow: size * 0.05,
      grad: [
        [0, '#fff8d8'],
        [0.45, '#ffc23a'],
        [0.52, '#c8501a'],
        [1, '#ffb040'],
      ],
    },
  );
}

export class Title implements Screen {
  readonly tune = 'title';
  private t = 0;
  private readonly ui: UI;
  private readonly shows: Show[];
  constructor(ui: UI) {
    this.ui = ui;
    const free = ROSTER.filter(({ id }) => !isLocked(ui.save, id));
    const first = Math.floor(Math.random() * free.length);
    // Takes every third unlocked fighter from a random start and wraps round: with 10 unlocked and
    // first = 8 the indices are 8, 1 and 4. The outer two stand 1.05 to either side and turn by
    // 0.45 in opposite directions. At least one fighter must be unlocked.
    this.shows = [0, 1, 2].map((at) => {
      const def = free[(first + at * 3) % free.length]!;
      return showcase(def, 0, { x: (at - 1) * 1.05, yaw: Math.PI / 2 - (at - 1) * 0.45 });
    });
  }
  step(): void {
    for (const show of this.shows) tickShow(show, 'idle');
    // No input resets this count; the accepted ones leave the screen anyway.
    if (++this.t > 1500) this.ui.flow.demo();
  }
  input(action: Action): void {
    if (action !== 'ok' && action !== 'start' && action !== 'help') return;
    this.ui.audio.play('ok');
    this.ui.go(action === 'help' ? 'help' : 'menu', { onBack: () => this.ui.go('title') });
  }
  click(): void {
    this.input('ok');
  }
  draw(g: Pen, W: number, H: number, share: number): void {
    const { ui } = this;
    const { S } = ui;
    ui.bg('red');
    ui.figures(
      this.shows.map((show) => itemOf(show, share)),
      [0, 1.4, 4.5],
      [0, 1.22, 0],
      0.6,
    );
    // Darkens the lowest 40 percent. It has to come after the figures and before the text that
    // stands on it.
    const fade = g.createLinearGradient(0, H * 0.6, 0, H);
    fade.addColorStop(0, 'rgba(20,4,2,0)');
    fade.addColorStop(1, 'rgba(20,4,2,0.95)');
    g.fillStyle = fade;
    g.fillRect(0, H * 0.6, W, H * 0.4);
    drawLogo(ui, W / 2, H * 0.22, 92 * S);
    ui.text(
      { text: 'двадцать человек, и каждый уже победил', x: W / 2, y: H * 0.285, size: 16 * S, color: '#ffe6b8' },
      { align: 'center', outline: 4 * S },
    );
    // Blinks: visible for 42 of every 60 steps.
    if (this.t % 60 < 42)
      ui.text(
        { text: 'НАЖМИТЕ ENTER', x: W / 2, y: H * 0.88, size: 24 * S, font: FONT_H },
        { align: 'center', weight: 'normal', outline: 5 * S },
      );
    ui.text({ text: 'F1: как играть', x: W / 2, y: H * 0.94, size: 12 * S, color: '#e0b890' }, { align: 'center' });
  }
}

/**
 * Keyed by the row ids in Menu. There is no entry for continue, so its hint falls through to the
 * text in flow.unfinished.
 */
const hints: Readonly<Record<string, string>> = {
  arcade: 'Девять боёв. После девятого концовка и кто-нибудь новый.',
  vs: 'Вдвоём за одной клавиатурой или с геймпадами.',
  team: 'До восьми человек на стороне. Победитель остаётся.',
  practice: 'Десять уроков по минуте, потом ваши приёмы.',
  ta: 'Та же лестница, только с секундомером.',
  survival: 'Один запас сил на всех. Сколько получится.',
  force: 'Пять этажей, и на каждом вас ждут.',
  ball: 'До пяти очков. Мяч помнит, кто его бил.',
  theater: 'Концовки, которые вы заслужили.',
  records: 'Кто быстрее, дольше и выше.',
  options: 'Звук, раунды, сложность, клавиши.',
};

export class Menu implements Screen {
  readonly tune = 'menu';
  private readonly ui: UI;
  private readonly list: MenuList;
  private readonly show: Show;
  private readonly says: string;
  constructor(ui: UI, { at = 0 }: { at?: number }) {
    this.ui = ui;
    const { save } = ui;
    const { unfinished } = ui.flow;
    // The third value says whether the row is offered. The flags are read once, here, so a mode
    // that opens later shows only in a newly built menu.
    const rows: [string, string, boolean][] = [
      ['continue', 'Продолжить', unfinished !== undefined],
      ['arcade', 'Аркада', true],
      ['vs', 'Бой вдвоём', true],
      ['team', 'Командный бой', true],
      ['practice', 'Учебный зал', true],
      ['ta', 'На время', true],
      ['survival', 'Выживание', true],
      ['force', 'Пять этажей', save.force],
      ['ball', 'Пляжный мяч', save.ball],
      ['theater', 'Театр концовок', save.theater],
      ['records', 'Рекорды', true],
      ['options', 'Настройки', true],
    ];
    const open = rows.filter(([, , isOpen]) => isOpen);
    const choices: Choice[] = open.map(([id, label], place) => ({
      label,
      hint: hints[id] ?? unfinished ?? '',
      // place counts visible rows only, the same numbering as this constructor's at. Arcade is 0
      // without the continue row and 1 with it.
      act: () => ui.flow.start(id, place),
    }));
    choices.push({
      label: 'Как играть',
      hint: 'Клавиши и четыре правила.',
      // choices.length is read when Help closes, after the exit row may have been added. With all
      // 12 rows open, 14 - 2 = 12 is the help row if there is an exit, and 13 - 1 = 12 if there is
      // none.
      act: () =>
        ui.go('help', { onBack: () => ui.go('menu', { at: choices.length - (ui.stage.host.onExit ? 2 : 1) }) }),
    });
    const { host } = ui.stage;
    if (host.onExit) choices.push({ label: 'Выход', hint: 'Всё сохранено.', act: () => host.onExit!() });
    // Rows shrink once there are more than 12: 14 choices give about 32.9 each, 12 or fewer stay
    // at about 38.3.
    this.list = new MenuList(ui, choices, { at, row: 460 / Math.max(12, choices.length) });
    const free = ui.flow.selectableFighters();
    this.show = showcase(free[Math.floor(Math.random() * free.length)]!, 0, { x: 0.78, yaw: Math.PI / 2 + 0.35 });
    this.says = boasts[this.show.def.id]?.hello[0] ?? '';
  }
  step(): void {
    tickShow(this.show, 'idle');
  }
  input(action: Action): void {
    if (action === 'back') this.ui.go('title');
    else if (action === 'help') this.ui.go('help', { onBack: () => this.ui.go('menu', { at: this.list.at }) });
    else this.list.input(action);
  }
  click(x: number, y: number): void {
    this.list.click(x, y);
  }
  hover(x: number, y: number): void {
    this.list.hover(x, y);
  }
  draw(_g: Pen, W: number, H: number, share: number): void {
    const { ui, show } = this;
    const { S } = ui;
    ui.bg();
    ui.figures([itemOf(show, share)], [0, 1.1, 3.4], [0, 0.98, 0], 0.6);
    drawLogo(ui, W * 0.27, 66 * S, 46 * S);
    this.list.draw(30 * S, 88 * S, 320 * S);
    ui.panel({ x: 392 * S, y: H - 112 * S, w: W - 416 * S, h: 92 * S });
    const width = W - 450 * S;
    // y counts up from the bottom edge: 92 and 53 both fall inside the panel, which reaches from
    // 112 down to 20.
    const line = (text: string, y: number, color: string, size: number, italic = false) =>
      ui.wrap({ text, x: 410 * S, y: H - y * S, width, size: size * S, color, lh: 17 * S }, { italic });
    line(this.list.current.hint ?? '', 92, '#ffffff', 12.5);
    line(`«${this.says}»`, 53, '#ffcf70', 12, true);
    ui.text(
      { text: show.def.name, x: W - 36 * S, y: H - 120 * S, size: 14 * S, color: '#ffcf70', font: FONT_H },
      { align: 'right', weight: 'normal', outline: 3 * S },
    );
  }
}

/** Keys, and what one has to know before the first fight. */
export class Help implements Screen {
  private readonly ui: UI;
  private readonly onBack: () => void;
  constructor(ui: UI, { onBack = () => ui.go('menu') }: { onBack?: () => void }) {
    this.ui = ui;
    this.onBack = onBack;
  }
  step(): void {}
  /**
   * Takes no argument, so any action at all means back.
   */
  input(): void {
    this.ui.audio.play('back');
    this.onBack();
  }
  click(): void {
    this.input();
  }
  draw(_g: Pen, W: number, H: number): void {
    const { ui } = this;
    const { S } = ui;
    ui.bg('blue');
    ui.panel({ x: 40 * S, y: 30 * S, w: W - 80 * S, h: H - 60 * S });
    ui.text(
      { text: 'КАК ИГРАТЬ', x: 66 * S, y: 74 * S, size: 30 * S, color: '#ffcf70', font: FONT_H },
      { weight: 'normal' },
    );
    const { p1, p2 } = ui.save.keys;
    const rows: [string, string, string][] = [
      ['', 'Игрок 1', 'Игрок 2'],
      [
        'Движение',
        [p1.up, p1.left, p1.down, p1.right].map(keyText).join(' '),
        [p2.up, p2.left, p2.down, p2.right].map(keyText).join(' '),
      ],
      ['Руки', `${keyText(p1.b1)} ${keyText(p1.b2)}`, `${keyText(p2.b1)}, ${keyText(p2.b2)}`],
      ['Ноги', `${keyText(p1.b3)} ${keyText(p1.b4)}`, `${keyText(p2.b3)}, ${keyText(p2.b4)}`],
    ];
    rows.forEach((row, at) => {
      const y = (108 + at * 24) * S;
      row.forEach((text, column) => {
        ui.text(
          { text, x: [66, 250, 470][column]! * S, y, size: 14 * S, color: at && column ? '#ffffff' : '#ffc880' },
          { weight: at ? 'normal' : 700 },
        );
      });
    });
    // Named after player one's current keys, so the rules below follow a changed key.
    const { b1, b2, b3, b4 } = labels(p1);
    const rules = [
      'Стоите или отступаете: вы закрыты. Идёте вперёд или бьёте: открыты. Удары по ногам держат сидя, клавишей вниз.',
      `Защита не спасает от броска: ${b1} и ${b3} или ${b2} и ${b4} вместе, вплотную. Схватили вас? Жмите ${b1} или ${b2}, у вас есть треть секунды.`,
      'Коротко вверх или вниз: шаг вбок. Прямой удар пройдёт мимо. Долго вверх: прыжок.',
      'Промахнулись? Теперь его очередь. Промахнулся он? Теперь ваша.',
      `Дважды вперёд и держать: бег. Лежите? Вверх встать, вперёд и назад перекат, ${b3} и ${b4} ударить снизу.`,
      'Список приёмов всегда под F1. Escape останавливает бой.',
    ];
    let y = 226 * S;
    for (const rule of rules) {
      ui.text({ text: '◆', x: 66 * S, y, size: 12 * S, color: '#ffb040' });
      // wrap's result becomes the next y, so a rule that takes more lines pushes the later ones
      // down; 12 is the gap between them.
      y = ui.wrap({ text: rule, x: 88 * S, y, width: W - 170 * S, size: 14 * S, lh: 20 * S }) + 12 * S;
    }
    ui.text(
      { text: 'Любая клавиша: назад', x: W / 2, y: H - 46 * S, size: 12 * S, color: '#a8c0e0' },
      { align: 'center' },
    );
  }
}
