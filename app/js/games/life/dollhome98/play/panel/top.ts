import * as Acts from '../../rules/acts.ts';
import type { Act } from '../../rules/types.ts';
import type { UI } from '../../ui.ts';
import type { Board, Tip } from '../board.ts';
import { centered } from '../icons.ts';
import { bar, bubble, glass, type Pen } from '../kit.ts';

/** What somebody does now, and what waits. */
export class Queue {
  private readonly ui: UI;
  private readonly board: Board;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }

  draw(pen: Pen): void {
    const { world } = this.ui.game;
    const sim = this.ui.shown;
    Acts.list(sim).forEach((act, at) => {
      const x = 8 + at * 44;
      const isHot = this.board.zone(x, 6, 40, 40, {
        tip: () => this.slotTip(act, at),
        click: () => Acts.cancelAct(world, sim, at),
      });
      glass(pen, x, 6, 40, 40, act.auto ? 'slate' : at === 0 ? 'white' : 'pale', 6);
      centered(pen, Acts.icon(act), act.auto ? 'white' : 'blue', x + 20, 25);
      centered(pen, 'close', isHot ? 'red' : 'gray', x + 32, 14, 0.5);
      if (at === 0) bar(pen, x + 4, 38, 32, 4, Acts.done(act));
    });
  }

  private slotTip(act: Act, at: number): Tip {
    const { world } = this.ui.game;
    const place = act.go && world.lots[act.go.enter];
    return {
      icon: Acts.icon(act),
      title: Acts.label(act, this.ui.shown, world),
      line: place ? place.name : undefined,
      text: act.auto ? 'Придумано без вас.' : at === 0 ? 'Делается прямо сейчас.' : 'Ждёт своей очереди.',
      keys: 'Щелчок: отменить',
    };
  }
}

const DIAL_R = 33;
const DIAL_PARTS = [
  ['up', 0, -22, 'Ближе'],
  ['down', 0, 22, 'Дальше'],
  ['left', -22, 0, 'Повернуть'],
  ['right', 22, 0, 'Повернуть'],
  ['home', 0, 0, 'Домой'],
] as const;
/** The corner above belongs to the sign of the pause. */
const DIAL_TOP = 60;
const walls = {
  cut: ['cut', 'Стены срезаны'],
  down: ['cut', 'Стены опущены'],
  up: ['wall', 'Стены подняты'],
  roof: ['roof', 'С крышей'],
} as const;

/** Where one looks from, and the way to every page. */
export class Dial {
  private readonly ui: UI;
  private readonly board: Board;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }

  draw(pen: Pen, sw: number): void {
    const { ui, board } = this;
    const [cx, cy] = [sw - 46, DIAL_TOP + DIAL_R];
    bubble(pen, cx - DIAL_R, cy - DIAL_R, 2 * DIAL_R, 'normal');
    bubble(pen, cx - 19, cy - 19, 38, 'down');
    const deeds = {
      up: () => ui.sight.zoomStep(-1),
      down: () => ui.sight.zoomStep(1),
      left: () => ui.sight.turn(-1),
      right: () => ui.sight.turn(1),
      home: () => ui.lookHome(),
    };
    for (const [icon, dx, dy, title] of DIAL_PARTS) {
      const isHot = board.zone(cx + dx - 10, cy + dy - 10, 20, 20, { tip: () => ({ title }), click: deeds[icon] });
      if (icon === 'home') bubble(pen, cx - 10, cy - 10, 20, isHot ? 'hover' : 'normal');
      centered(pen, icon, isHot ? 'gold' : 'white', cx + dx, cy + dy);
    }
    this.drawButtons(pen, sw - 86, cy + DIAL_R + 6);
  }

  private drawButtons(pen: Pen, x: number, y: number): void {
    const { ui, board } = this;
    const { sight } = ui;
    const [wall, walled] = walls[sight.shownMode];
    const row: [icon: string, title: string, keys: string, click: () => void, isOn?: boolean][] = [
      ['up', 'Этаж выше', 'Page Up', () => sight.stepFloor(1)],
      ['down', 'Этаж ниже', 'Page Down', () => sight.stepFloor(-1)],
      [wall, walled, 'Home', () => sight.nextWalls()],
      ['map', 'Карта города', 'M', () => ui.toggle('map'), ui.page === 'map'],
      ['news', 'Газета', 'N', () => ui.toggle('news'), ui.page === 'news'],
      ['book', 'Журнал навыков', 'J', () => ui.toggle('journal'), ui.page === 'journal'],
      ['question', 'Как здесь живут', 'F1', () => ui.menus.panels.help()],
      ['gear', 'Меню', 'Escape', () => ui.live.menu.toggle(), ui.live.menu.open],
    ];
    row.forEach(([icon, title, keys, click, isOn = false], at) => {
      board.button(pen, x + (at % 2) * 41, y + Math.floor(at / 2) * 30, 38, 27, {
        icon,
        isOn,
        tip: () => ({ title, keys }),
        click,
      });
    });
  }
}
