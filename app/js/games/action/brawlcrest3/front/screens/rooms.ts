/*
 * Holds the menu rooms around the fights: settings, keys, records, the theatre of endings, a
 * single ending, and the two steps that make up a team fight. The plain menus extend ListScreen
 * and only build rows, while the others draw themselves and keep their own state. Settings and
 * keys write straight into ui.save and persist at once; records and theatre only read it. The rest
 * report through callbacks: TeamSize passes on a size and an opponent, TeamPick two filled teams,
 * and Ending just says that it is over.
 */
import { endings } from '../../roster/endings.ts';
import { ROSTER } from '../../roster/roster.ts';
import { DEFAULT_KEYS, KEY_NAMES, type KeyName, type RecordList } from '../../rules/save.ts';
import { STAGE } from '../../view/stage-table.ts';
import { FONT_H, type Pen } from '../canvas.ts';
import { fighterOf, type Pick, timeText } from '../flow.ts';
import { keyText } from '../key-text.ts';
import { type Choice, MenuList } from '../menu-list.ts';
import type { Action, Screen } from '../screen.ts';
import { itemOf, type Show, showcase, tickShow } from '../showcase.ts';
import type { UI } from '../ui.ts';

interface Back {
  onBack(): void;
}

/** A list in a frame. */
abstract class ListScreen implements Screen {
  /**
   * Typed as string because a readonly field would otherwise have the literal type 'menu', and
   * TheatreScreen could not override it.
   */
  readonly tune: string = 'menu';
  protected readonly ui: UI;
  protected readonly onBack: () => void;
  protected abstract readonly title: string;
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

const levels = ['ученик', 'любитель', 'боец', 'мастер', 'всё видел'];

export class OptionsScreen extends ListScreen {
  protected readonly title = 'НАСТРОЙКИ';
  protected list: MenuList;
  constructor(ui: UI, { onBack }: Back) {
    super(ui, onBack);
    const { opts } = ui.save;
    // Both kinds of row end here after a change, so the volumes are set again even when the
    // setting has nothing to do with sound.
    const keep = () => {
      ui.setVolumes();
      ui.persist();
    };
    const number = (
      label: string,
      name: 'sfx' | 'music' | 'voice' | 'rounds' | 'level',
      least: number,
      most: number,
      text = (value: number) => String(value),
    ): Choice => ({
      label,
      value: () => text(opts[name]),
      change: (way) => {
        // Keeps the value from least to most: rounds at 1 with way -1 stays 1. For level this also
        // keeps the lookup levels[value - 1] inside its five names.
        opts[name] = Math.max(least, Math.min(most, opts[name] + way));
        keep();
      },
    });
    const flag = (label: string, name: 'announcer' | 'hints'): Choice => ({
      label,
      value: () => (opts[name] ? 'да' : 'нет'),
      change: () => {
        opts[name] = !opts[name];
        keep();
      },
    });
    const times = [30, 45, 60, 90, 0];
    this.list = new MenuList(
      ui,
      [
        number('Звук', 'sfx', 0, 10),
        number('Музыка', 'music', 0, 10),
        number('Голоса', 'voice', 0, 10),
        flag('Ведущий', 'announcer'),
        number('Соперники', 'level', 1, 5, (value) => levels[value - 1]!),
        number('Раундов до победы', 'rounds', 1, 5),
        {
          label: 'Время раунда',
          value: () => (opts.time ? `${opts.time} с` : 'без часов'),
          change: (way) => {
            // From 0, the last entry, way 1 gives (4 + 1 + 5) % 5 = 0, which is 30 again.
            opts.time = times[(times.indexOf(opts.time) + way + times.length) % times.length]!;
            keep();
          },
        },
        flag('Названия приёмов', 'hints'),
        {
          label: 'Клавиши игрока 1',
          // Coming back opens the settings anew, and they need the same onBack to keep their own
          // way out.
          act: () => ui.go('keys', { player: 'p1', onBack: () => ui.go('options', { onBack }) }),
        },
        {
          label: 'Клавиши игрока 2',
          act: () => ui.go('keys', { player: 'p2', onBack: () => ui.go('options', { onBack }) }),
        },
        { label: 'Назад', act: onBack },
      ],
      { row: 38 },
    );
  }
}

const keyNames: Readonly<Record<KeyName, string>> = {
  up: 'Вверх',
  down: 'Вниз',
  left: 'Влево',
  right: 'Вправо',
  b1: '1: левая рука',
  b2: '2: правая рука',
  b3: '3: левая нога',
  b4: '4: правая нога',
  start: 'Пауза',
};

export class KeysScreen extends ListScreen {
  protected readonly title: string;
  protected list: MenuList;
  /**
   * The row that waits for a key. While it is undefined, rawKey changes nothing and returns false.
   */
  private waiting: KeyName | undefined;
  private readonly player: 'p1' | 'p2';
  constructor(ui: UI, { player, onBack }: Back & { player: 'p1' | 'p2' }) {
    super(ui, onBack);
    this.player = player;
    this.title = player === 'p1' ? 'КЛАВИШИ ИГРОКА 1' : 'КЛАВИШИ ИГРОКА 2';
    const keys = ui.save.keys[player];
    this.list = new MenuList(
      ui,
      [
        ...KEY_NAMES.map(
          (name): Choice => ({
            label: keyNames[name],
            value: () => (this.waiting === name ? 'нажмите клавишу…' : keyText(keys[name])),
            act: () => {
              this.waiting = name;
            },
          }),
        ),
        {
          label: 'Как было',
          act: () => {
            // Fills the same object instead of replacing it; the rows read keys through the
            // reference taken above.
            Object.assign(keys, DEFAULT_KEYS[player]);
            ui.persist();
          },
        },
        { label: 'Назад', act: onBack },
      ],
      { row: 38 },
    );
  }
  /** The next key is the new one; whoever had it before takes the old one. */
  rawKey(code: string): boolean {
    const { waiting, ui } = this;
    if (!waiting) return false;
    this.waiting = undefined;
    // F1 and the gamepad codes cannot be assigned. They end the wait with the old key kept, and
    // still return true, as the press was meant for this screen.
    if (code === 'F1' || code.startsWith('Pad') || code.startsWith('SecondPad')) return true;
    const { keys } = ui.save;
    const old = keys[this.player][waiting];
    // The former owner gets the old key, in whichever table it is. If b1 has KeyA and takes KeyB
    // from the other player's up, that up becomes KeyA. Pressing the key a row already has changes
    // nothing, since old and code are then equal.
    for (const table of [keys.p1, keys.p2]) for (const name of KEY_NAMES) if (table[name] === code) table[name] = old;
    keys[this.player][waiting] = code;
    ui.persist();
    ui.audio.play('ok');
    return true;
  }
}

export class RecordsScreen implements Screen {
  readonly tune = 'records';
  private readonly ui: UI;
  private readonly args: Back;
  constructor(ui: UI, args: Back) {
    this.ui = ui;
    this.args = args;
  }
  step(): void {}
  input(): void {
    this.ui.audio.play('back');
    this.args.onBack();
  }
  click(): void {
    this.input();
  }
  draw(g: Pen, W: number, H: number): void {
    const { ui } = this;
    const { S } = ui;
    ui.bg('blue');
    ui.text(
      { text: 'РЕКОРДЫ', x: W / 2, y: 56 * S, size: 34 * S, color: '#ffcf70', font: FONT_H },
      { align: 'center', weight: 'normal', outline: 6 * S },
    );
    const lists: [RecordList, string, (score: number) => string, string][] = [
      ['ta', 'На время', timeText, 'Никто пока не спешил'],
      ['surv', 'Выживание', (score) => `${score}`, 'Никто пока не выжил'],
      ['force', 'Пять этажей', (score) => `${score}`, 'Этажи пусты'],
    ];
    // Two margins and two gaps of 20 make up the 80. With S = 1 and W = 800 each column is 240
    // wide, they start at 20, 280 and 540, and the last ends at 780.
    const w = (W - 80 * S) / 3;
    lists.forEach(([name, title, show, nobody], column) => {
      const x = 20 * S + column * (w + 20 * S);
      ui.panel({ x, y: 80 * S, w, h: H - 140 * S });
      ui.text(
        { text: title, x: x + w / 2, y: 112 * S, size: 20 * S, color: '#ffe0a0', font: FONT_H },
        { align: 'center', weight: 'normal' },
      );
      const list = ui.save.records[name];
      if (list.length === 0)
        ui.text({ text: nobody, x: x + w / 2, y: 160 * S, size: 12 * S, color: '#90a8c8' }, { align: 'center' });
      list.forEach(({ id, score }, row) => {
        const y = (130 + row * 38) * S;
        g.drawImage(ui.portrait(fighterOf(id)), x + 14 * S, y, 30 * S, 30 * S);
        // Of the column's width 140 * S is held back for the portrait, the margins and the score.
        ui.text({ text: fighterOf(id).name, x: x + 52 * S, y: y + 20 * S, size: 13 * S }, { most: w - 140 * S });
        ui.text(
          { text: show(score), x: x + w - 14 * S, y: y + 20 * S, size: 14 * S, color: '#ffd070' },
          { align: 'right', weight: 700 },
        );
      });
    });
    const { clears, endings: earned } = ui.save;
    ui.text(
      {
        text: `Лестниц пройдено: ${clears}   ·   концовок: ${Object.keys(earned).length} из ${ROSTER.length}`,
        x: W / 2,
        y: H - 26 * S,
        size: 13 * S,
        color: '#c8d8f0',
      },
      { align: 'center' },
    );
  }
}

/** Endings that one has earned, to be seen again. */
export class TheatreScreen extends ListScreen {
  override readonly tune: string = 'ending';
  protected readonly title = 'ТЕАТР КОНЦОВОК';
  protected list: MenuList;
  constructor(ui: UI, { onBack }: Back) {
    super(ui, onBack);
    // Returns from an ending to a newly built theatre, with the original way out kept.
    const again = () => ui.go('theater', { onBack });
    // Follows the order of the roster, not the order in which the endings were earned.
    const own = ROSTER.filter(({ id }) => ui.save.endings[id]);
    const choices = own.map(
      (def): Choice => ({
        label: def.name,
        value: () => endings[def.id]?.title ?? '',
        act: () => ui.go('ending', { pick: { def, costume: 0 }, onDone: again }),
      }),
    );
    choices.push({ label: 'Назад', act: onBack });
    // Up to 11 choices keep the height of 38; 21 choices get 420 / 21 = 20. The row for going back
    // is already in, so the divisor is at least 1.
    this.list = new MenuList(ui, choices, { row: Math.min(38, 420 / choices.length) });
  }
}

/** Half a minute in three pictures: who somebody was, what happened, and what he says of it. */
export class Ending implements Screen {
  readonly tune = 'ending';
  private t = 0;
  private readonly ui: UI;
  private readonly args: { pick: Pick; onDone(): void };
  private readonly show: Show;
  constructor(ui: UI, args: Ending['args']) {
    this.ui = ui;
    this.args = args;
    this.show = showcase(args.pick.def, args.pick.costume, { x: 0 });
    // Asked for here, ahead of the first draw; until the stage is ready, draw falls back to the
    // plain red background.
    const stage = STAGE[args.pick.def.stage];
    if (stage) ui.scene?.prepare(stage, ui.work);
  }
  private get part(): number {
    // Parts last 600 steps, and the last one is held at 2: t = 599 gives 0, 600 gives 1, 1200 and
    // everything later gives 2.
    return Math.min(2, Math.floor(this.t / 600));
  }
  step(): void {
    this.t++;
    tickShow(this.show, this.part === 2 ? 'win' : 'idle');
    if (this.t > 2040) this.args.onDone();
  }
  input(action: Action): void {
    if (action !== 'ok' && action !== 'start' && action !== 'back') return;
    // Drops early presses, so the one that led here does not also skip the first picture.
    if (this.t < 20) return;
    // Jumps to the first step of the next part: t = 250 becomes 600. In the last part, or with
    // back in any part, the ending is over.
    if (this.part < 2 && action !== 'back') this.t = (this.part + 1) * 600;
    else this.args.onDone();
  }
  click(): void {
    this.input('ok');
  }
  draw(g: Pen, W: number, H: number, share: number): void {
    const { ui, show, args, part, t } = this;
    const { S, scene } = ui;
    const { def } = args.pick;
    const ending = endings[def.id];
    const stage = STAGE[def.stage]!;
    // Progress within the part, which moves the camera. It stays below 1 in the first two parts,
    // but the last runs on to 840 / 600 = 1.4, so its camera rises from 0.5 to 1.06.
    const local = (t - part * 600) / 600;
    if (scene?.isReady(stage)) {
      const item = itemOf(show, share);
      const shots = [
        { eye: [2.8 - local, 1.3, 4.4 - local * 0.8] as const, at: [0.9, 1, 0] as const, fov: 0.7 },
        { eye: [-0.8 + local * 0.5, 1.5, 1.75] as const, at: [0.34, 1.42, 0] as const, fov: 0.6 },
        { eye: [0.5, 0.5 + local * 0.4, 3.4 + local] as const, at: [0.72, 1.05, 0] as const, fov: 0.7 },
      ] as const;
      scene.render([item], { shot: shots[part]! });
    } else ui.bg('red');
    g.fillStyle = '#000000';
    g.fillRect(0, 0, W, 44 * S);
    g.fillRect(0, H - 170 * S, W, 170 * S);
    // The text of each part fades in over 30 steps. The black bars are drawn before this and stay
    // solid.
    g.globalAlpha = Math.min(1, (t - part * 600) / 30);
    ui.text(
      { text: ending?.title ?? def.name, x: 30 * S, y: 30 * S, size: 17 * S, color: '#ffcf70', font: FONT_H },
      { weight: 'normal' },
    );
    ui.wrap({
      text: ending?.parts[part] ?? '',
      x: 40 * S,
      y: H - 136 * S,
      width: W - 80 * S,
      size: 16 * S,
      lh: 24 * S,
    });
    g.globalAlpha = 1;
    ui.text(
      { text: 'Enter: дальше', x: W - 24 * S, y: H - 14 * S, size: 10 * S, color: '#806a50' },
      { align: 'right' },
    );
  }
}

/** How many on each side, and who plays the others. */
export class TeamSize extends ListScreen {
  protected readonly title = 'КОМАНДНЫЙ БОЙ';
  protected list: MenuList;
  constructor(ui: UI, { onBack, onDone }: Back & { onDone(size: number, isCpu: boolean): void }) {
    super(ui, onBack);
    // Lives only in this closure until onDone gets it, so a newly opened screen starts again with
    // three against the computer.
    let [size, isCpu] = [3, true];
    // The cursor starts at index 2, the row that goes on, so the defaults take one press. A row
    // added above it has to shift that index.
    this.list = new MenuList(
      ui,
      [
        {
          label: 'Бойцов на стороне',
          value: () => `${size}`,
          change: (way) => {
            size = Math.max(1, Math.min(8, size + way));
          },
        },
        {
          label: 'Другая сторона',
          value: () => (isCpu ? 'компьютер' : 'игрок 2'),
          change: () => {
            isCpu = !isCpu;
          },
        },
        { label: 'Набрать команды', act: () => onDone(size, isCpu) },
        { label: 'Назад', act: onBack },
      ],
      { at: 2, row: 46 },
    );
  }
}

/** Two rows that are filled one after the other. */
export class TeamPick implements Screen {
  readonly tune = 'select';
  private at = 0;
  private side: 0 | 1 = 0;
  private readonly teams: [Pick[], Pick[]] = [[], []];
  private readonly ui: UI;
  private readonly args: Back & { size: number; isCpu: boolean; onDone(one: Pick[], other: Pick[]): void };
  private show: Show;
  private readonly free;
  constructor(ui: UI, args: TeamPick['args']) {
    this.ui = ui;
    this.args = args;
    // Has to be set before look, which reads it.
    this.free = ui.flow.selectableFighters();
    this.show = this.look();
  }
  private look(): Show {
    // The side is also the costume number, which tells the teams apart when both have the same
    // fighter.
    return showcase(this.free[this.at]!, this.side, { x: 0, yaw: Math.PI / 2 - 0.3 });
  }
  step(): void {
    tickShow(this.show, 'idle');
  }
  input(action: Action): void {
    const { ui, free, args, teams } = this;
    // Other actions have no entry here and give undefined, so they go on to the code below. The
    // cast is only for the type checker.
    const way = { left: -1, right: 1, up: -5, down: 5 }[action as 'left'];
    if (way) {
      // Adding five lengths keeps the sum from going negative even when fewer than five fighters
      // are free: with 2 of them, up from 0 gives (0 - 5 + 10) % 2 = 1.
      this.at = (this.at + way + free.length * 5) % free.length;
      this.show = this.look();
      ui.audio.play('menu');
      return;
    }
    if (action === 'back') {
      ui.audio.play('back');
      // Takes back one pick at a time. If the second team is empty, the first gets the turn again
      // and loses its last pick as well; left full, it would grow past size with the next ok. With
      // nothing picked at all, the screen is left.
      if (teams[this.side].length > 0) teams[this.side].pop();
      else if (this.side === 1) {
        this.side = 0;
        teams[0].pop();
      } else args.onBack();
      return;
    }
    // Whatever is neither a direction nor back counts as a pick.
    ui.audio.play('ok');
    teams[this.side].push({ def: free[this.at]!, costume: this.side });
    if (teams[this.side].length < args.size) return;
    if (this.side === 0 && !args.isCpu) {
      this.side = 1;
      return;
    }
    // The computer's team is drawn at random in one go, and the same fighter can come up more than
    // once. In this case side never becomes 1.
    if (args.isCpu)
      for (let one = 0; one < args.size; one++)
        teams[1].push({ def: free[Math.floor(Math.random() * free.length)]!, costume: 1 });
    args.onDone(...teams);
  }
  click(): void {
    this.input('ok');
  }
  draw(g: Pen, W: number, H: number, share: number): void {
    const { ui, teams, args, free } = this;
    const { S } = ui;
    ui.bg(this.side ? 'blue' : undefined);
    ui.figures([itemOf(this.show, share)], [0, 1, 3.9], [0, 0.86, 0], 0.6);
    ui.text(
      {
        text: this.side ? 'ВТОРАЯ КОМАНДА' : 'ПЕРВАЯ КОМАНДА',
        x: W / 2,
        y: 50 * S,
        size: 32 * S,
        color: '#ffcf70',
        font: FONT_H,
      },
      { align: 'center', weight: 'normal', outline: 6 * S },
    );
    ui.text(
      { text: free[this.at]!.short, x: W / 2, y: H - 150 * S, size: 32 * S, font: FONT_H },
      { align: 'center', weight: 'normal', italic: true, outline: 6 * S },
    );
    teams.forEach((team, side) => {
      // Goes by size and not by the picks made, so empty panels show how many are still to come.
      for (let place = 0; place < args.size; place++) {
        const x = side ? W - 66 * S : 16 * S;
        const y = (84 + place * 54) * S;
        ui.panel({ x, y, w: 50 * S, h: 50 * S }, { cut: 6, lw: 1 });
        const pick = team[place];
        if (pick) g.drawImage(ui.portrait(pick.def, pick.costume), x + 3 * S, y + 3 * S, 44 * S, 44 * S);
      }
    });
    // Keeps all portraits in one row: with S = 1, W = 800 and 20 fighters each gets 760 / 20 = 38,
    // while up to 13 keep the full 56.
    const size = Math.min(56 * S, (W - 40 * S) / free.length);
    free.forEach((def, at) => {
      const x = (W - size * free.length) / 2 + at * size;
      g.drawImage(ui.portrait(def), x, H - 110 * S, size - 4 * S, size - 4 * S);
      if (at !== this.at) return;
      g.strokeStyle = this.side ? '#50a8ff' : '#ff8a30';
      g.lineWidth = 4 * S;
      g.strokeRect(x, H - 110 * S, size - 4 * S, size - 4 * S);
    });
    ui.text(
      { text: 'Enter: взять · Escape: отпустить последнего', x: W / 2, y: H - 22 * S, size: 12 * S, color: '#d8c8a8' },
      { align: 'center' },
    );
  }
}
