/*
 * Runs the grid on which one or two fighters and their costumes are picked, with the fighters
 * under the cursors standing above it in person. Index 0 and index 1 run through cur, done,
 * costume and shows: a cursor, whether it is settled, its costume and the figure for it. Keys and
 * pointer change those arrays and then rebuild the figure with refresh. Once both entries of done
 * are true a short countdown starts, and step hands the result to onDone. The cell boxes come from
 * draw, so the pointer finds nothing before the first frame.
 */
import { rosterOrder } from '../../roster/roster.ts';
import type { FighterDef } from '../../rules/definition.ts';
import { costumesFor, isLocked, type Keys } from '../../rules/save.ts';
import { type Box, FONT_H, isIn, type Pen } from '../canvas.ts';
import type { Pick } from '../flow.ts';
import { keyText } from '../key-text.ts';
import type { Action, Screen } from '../screen.ts';
import { itemOf, type Show, showcase, tickShow } from '../showcase.ts';
import type { UI } from '../ui.ts';

/**
 * With one player, cpuPick lets the same person choose a second fighter as the opponent; with
 * neither a second player nor cpuPick, onDone gets null as its second argument. pre is a fighter's
 * id and places the first cursor.
 */
export interface SelectArgs {
  players?: 1 | 2;
  cpuPick?: boolean;
  title?: string;
  sub?: string;
  pre?: string | undefined;
  onBack(): void;
  onDone(one: Pick, other: Pick | null): void;
}
const colours = ['#ff8a30', '#50a8ff'];
/**
 * Each phrase finishes the sentence "Не умеет: …" in drawAbout. The Record type asks for one
 * phrase per value of without, so a new value does not compile until it has one.
 */
const never: Readonly<Record<NonNullable<FighterDef['without']>, string>> = {
  kicks: 'бить ногами (почти)',
  jumps: 'бить в прыжке',
  runs: 'нападать с разбега',
  lows: 'подсекать как все',
  highs: 'бить высоко',
  backs: 'бить, отступая',
  steps: 'бить с шага вбок',
  crouches: 'бить, вставая',
};

/** Everybody in rows, and those who are looked at in person. */
export class Select implements Screen {
  readonly tune = 'select';
  readonly list: readonly FighterDef[] = rosterOrder;
  readonly cols: number;
  readonly players: number;
  readonly cpuPick: boolean;
  readonly cur: [number, number];
  readonly done: [boolean, boolean];
  readonly costume: [number, number] = [0, 1];
  readonly shows: (Show | undefined)[] = [undefined, undefined];
  readonly title: string;
  finishT: number | undefined;
  t = 0;
  private readonly ui: UI;
  private readonly args: SelectArgs;
  private boxes: Box[] = [];

  constructor(ui: UI, args: SelectArgs) {
    this.ui = ui;
    this.args = args;
    const { length } = this.list;
    // Two rows as long as nine columns are enough: 16 fighters make 8 columns, while 20 make 9
    // columns and a third row.
    this.cols = Math.min(9, Math.ceil(length / 2));
    this.players = args.players ?? 1;
    this.cpuPick = args.cpuPick ?? false;
    this.title = args.title ?? 'ВЫБОР БОЙЦА';
    const first = args.pre ? this.list.findIndex(({ id }) => id === args.pre) : 0;
    // findIndex gives -1 for an unknown id, which becomes the first cell. The second cursor starts
    // one cell on, or on the same cell if the list holds a single fighter.
    this.cur = [Math.max(0, first), Math.min(1, length - 1)];
    // An absent second side counts as settled from the start, so choose can test both flags in
    // every mode.
    this.done = [false, !this.hasSecond];
    this.refresh(0);
    if (this.hasSecond) this.refresh(1);
  }

  private get hasSecond(): boolean {
    return this.players === 2 || this.cpuPick;
  }

  refresh(i: number): void {
    const x = this.hasSecond ? (i ? 1.02 : -1.02) : -1.02;
    // Half a radian to either side of the quarter turn that itemOf takes as its default, so a pair
    // stands at mirrored angles.
    const yaw = Math.PI / 2 + (i ? 0.5 : -0.5);
    this.shows[i] = showcase(this.list[this.cur[i as 0 | 1]]!, this.costume[i as 0 | 1], { x, yaw });
  }

  /**
   * Row and column wrap separately, and a gap in the last row leads to the last fighter. With 20
   * fighters in 9 columns, down from cell 17 (column 8, row 1) aims at 26 and lands on 19; left
   * from 0 lands on 8.
   */
  move(i: 0 | 1, dx: number, dy: number): void {
    const { cols, list } = this;
    const rows = Math.ceil(list.length / cols);
    const [column, row] = [this.cur[i] % cols, Math.floor(this.cur[i] / cols)];
    const next = ((row + dy + rows) % rows) * cols + ((column + dx + cols) % cols);
    this.cur[i] = Math.min(list.length - 1, next);
    this.refresh(i);
    this.ui.audio.play('menu');
  }

  choose(i: 0 | 1, cost: number): void {
    const { ui, list, cur, done, costume } = this;
    const def = list[cur[i]]!;
    if (isLocked(ui.save, def.id)) {
      ui.audio.play('deny');
      return;
    }
    const k = costumesFor(ui.save, def);
    // A key for a costume beyond the available count gives the last available one.
    let chosen = Math.min(cost, k - 1);
    // Keeps twins apart when the second side settles after the first. With 3 costumes and the
    // first side in 2, the second gets 0. With just one costume the modulus is still 2, so it gets
    // 1, and lookFor falls back to the plain look if there is no such costume.
    if (i === 1 && done[0] && cur[0] === cur[1] && costume[0] === chosen) chosen = (costume[0] + 1) % Math.max(2, k);
    costume[i] = chosen;
    done[i] = true;
    this.refresh(i);
    ui.audio.play('ok');
    const name = def.en.split(' ')[0]!.toLowerCase();
    ui.audio.say(name.charAt(0).toUpperCase() + name.slice(1), 0.95);
    // Forty steps are two thirds of a second at the UI's sixty a second, time enough to see the
    // win pose. Until then input is ignored.
    if (done[0] && done[1]) this.finishT = 40;
  }

  step(): void {
    this.t++;
    this.shows.forEach((show, i) => {
      if (show) tickShow(show, this.done[i] ? 'win' : 'idle');
    });
    // The fortieth step brings the count to zero. It is cleared before onDone, so the result is
    // handed over once.
    if (this.finishT === undefined || --this.finishT > 0) return;
    this.finishT = undefined;
    const { list, cur, costume } = this;
    const pick = (i: 0 | 1): Pick => ({ def: list[cur[i]]!, costume: costume[i] });
    this.args.onDone(pick(0), this.hasSecond ? pick(1) : null);
  }

  /** Alone, one's second choice is the opponent. */
  private whose(player: number): 0 | 1 {
    if (this.players === 2) return player as 0 | 1;
    return this.done[0] && this.cpuPick ? 1 : 0;
  }

  input(action: Action, player: number): void {
    if (this.finishT !== undefined) return;
    const i = this.whose(player);
    if (action === 'back') {
      // With two players each takes back their own choice, or leaves if there is none. Alone with
      // cpuPick, back undoes the first fighter while the opponent is being chosen; before that it
      // looks at index 1, which is still unsettled, and so leaves.
      const last = this.players === 2 ? i : this.done[0] && this.cpuPick ? 0 : 1;
      this.ui.audio.play('back');
      if (!this.done[last]) {
        this.args.onBack();
        return;
      }
      // Without a second side done[1] has been true since the constructor, so back would merely
      // clear that flag here instead of leaving.
      if (this.players === 1 && !this.cpuPick) {
        this.args.onBack();
        return;
      }
      this.done[last] = false;
      this.refresh(last);
      return;
    }
    if (this.done[i]) return;
    // An action that is missing here gives undefined and goes on to the costume keys below.
    const ways: Partial<Record<Action, [number, number]>> = { left: [-1, 0], right: [1, 0], up: [0, -1], down: [0, 1] };
    const way = ways[action];
    if (way) this.move(i, ...way);
    else if (action === 'ok' || action === 'start') this.choose(i, 0);
    else if (action === 'b3') this.choose(i, 1);
    else if (action === 'b4') this.choose(i, 2);
  }

  /**
   * Moves the cursor without a sound. A pointer that stays within one cell changes nothing, so the
   * figure is not rebuilt at every small movement.
   */
  hover(x: number, y: number): void {
    const i = this.whose(0);
    const found = this.boxes.findIndex((box) => isIn(box, x, y));
    if (found < 0 || this.done[i] || this.cur[i] === found) return;
    this.cur[i] = found;
    this.refresh(i);
  }
  /**
   * Settles whatever the cursor is on, not the box that was hit. This works because UI calls hover
   * with the same point just before click.
   */
  click(x: number, y: number): void {
    const i = this.whose(0);
    if (this.finishT === undefined && !this.done[i] && this.boxes.some((box) => isIn(box, x, y))) this.choose(i, 0);
  }

  draw(g: Pen, W: number, H: number, share: number): void {
    const { ui, shows, list, cols } = this;
    const { S } = ui;
    ui.bg();
    // A locked fighter is tinted nearly black. When both figures share fighter and costume, the
    // second gets a longer key, because itemOf builds the key from those two alone.
    const items = shows.flatMap((show, i) => {
      if (!show) return [];
      const item = itemOf(show, share);
      return [
        isLocked(ui.save, show.def.id)
          ? { ...item, tint: [0.03, 0.03, 0.05] }
          : {
              ...item,
              key: `${item.key}${i && shows[0]?.def === show.def && shows[0].costume === show.costume ? ' ' : ''}`,
            },
      ];
    });
    // Copies a picture over the whole canvas, so it has to follow the background and precede all
    // text and cells.
    ui.figures(items, [0, 0.92, 4.35], [0, 0.6, 0], 0.6);
    ui.text(
      { text: this.title, x: W / 2, y: 44 * S, size: 32 * S, color: '#ffcf70', font: FONT_H },
      { align: 'center', weight: 'normal', outline: 6 * S },
    );
    // Between two figures there is room for half a keyboard in a line.
    const lines = this.args.sub?.split(this.hasSecond ? ' · ' : '\n') ?? [];
    for (const [row, text] of lines.entries())
      ui.text(
        { text, x: W / 2, y: (66 + row * 17) * S, size: 12 * S, color: '#f0d8b0' },
        { align: 'center', outline: 3 * S, most: W * (this.hasSecond ? 0.5 : 0.96) },
      );
    this.drawAbout(0, W, S);
    if (this.hasSecond) this.drawAbout(1, W, S);
    const size = 60 * S;
    const rows = Math.ceil(list.length / cols);
    const [left, top] = [(W - cols * (size + 6 * S)) / 2, H - rows * (size + 6 * S) - 28 * S];
    // Laid out anew in each frame, so that cells and pointer agree after the canvas changes size.
    // drawCell reads these boxes, so they must be set first.
    this.boxes = list.map((_, at) => ({
      x: left + (at % cols) * (size + 6 * S),
      y: top + Math.floor(at / cols) * (size + 6 * S),
      w: size,
      h: size,
    }));
    list.forEach((def, at) => {
      this.drawCell(g, def, at);
    });
    ui.text(
      {
        text: this.keysText,
        x: W / 2,
        y: H - 10 * S,
        size: 11 * S,
        color: '#c8a878',
      },
      { align: 'center' },
    );
  }

  /** One's own costume keys; Escape leads back whatever they are. */
  get keysText(): string {
    const { p1, p2 } = this.ui.save.keys;
    const costumes = ({ b1, b3, b4 }: Keys) => [b1, b3, b4].map(keyText).join(', ');
    if (this.players === 2) return `Костюмы: ${costumes(p1)} · ${costumes(p2)} · Esc: назад`;
    // Cut to the number of costumes of the fighter under the active cursor: with two, the third
    // key is not mentioned.
    const names = ['первый костюм', 'второй', 'третий'].slice(
      0,
      costumesFor(this.ui.save, this.list[this.cur[this.whose(0)]]!),
    );
    const keys = [`Enter или ${keyText(p1.b1)}`, keyText(p1.b3), keyText(p1.b4)];
    return [...names.map((name, at) => `${keys[at]}: ${name}`), `Esc или ${keyText(p1.b2)}: назад`].join(' · ');
  }

  private drawCell(g: Pen, def: FighterDef, at: number): void {
    const { ui } = this;
    const { S } = ui;
    const box = this.boxes[at]!;
    const isShut = isLocked(ui.save, def.id);
    g.drawImage(ui.portraits.of(def), box.x, box.y, box.w, box.h);
    if (isShut) {
      g.fillStyle = 'rgba(4,3,6,0.94)';
      g.fillRect(box.x, box.y, box.w, box.h);
      ui.text(
        { text: '?', x: box.x + box.w / 2, y: box.y + box.h * 0.7, size: 34 * S, color: '#6a5034', font: FONT_H },
        { align: 'center', weight: 'normal' },
      );
    }
    g.strokeStyle = '#6a4a24';
    g.lineWidth = 1.5 * S;
    g.strokeRect(box.x, box.y, box.w, box.h);
    // The first side is drawn last and so lies on top. Where both meet on one cell, the second
    // frame moves out from 1 to 5 units and stays visible around it.
    for (const i of this.hasSecond ? ([1, 0] as const) : ([0] as const)) {
      // Alone, the opponent's cursor stays hidden until the first fighter is settled; drawAbout
      // hides the name by the same test.
      if (this.cur[i] !== at || (i === 1 && this.players === 1 && !this.done[0])) continue;
      const away = (i && this.cur[0] === at ? 5 : 1) * S;
      g.strokeStyle = this.done[i] ? '#ffffff' : colours[i]!;
      g.lineWidth = (3 + Math.sin(this.t * 0.2)) * S;
      g.strokeRect(box.x - away, box.y - away, box.w + away * 2, box.h + away * 2);
    }
  }

  private drawAbout(i: 0 | 1, W: number, S: number): void {
    const { ui, shows } = this;
    const show = shows[i];
    if (!show || (i === 1 && this.players === 1 && !this.done[0])) return;
    const { def } = show;
    const isShut = isLocked(ui.save, def.id);
    const isAlone = !this.hasSecond;
    const x = isAlone ? 330 * S : i ? W - 26 * S : 26 * S;
    const align = i ? 'right' : 'left';
    const y = isAlone ? 112 * S : 356 * S;
    ui.text(
      { text: isShut ? '???' : def.short, x, y, size: 34 * S, color: colours[i]!, font: FONT_H },
      { align, weight: 'normal', italic: true, outline: 6 * S },
    );
    if (!isAlone) return;
    const text = isShut ? 'Этот боец ещё не победил вас настолько, чтобы прийти. Пройдите аркаду.' : def.bio;
    ui.panel({ x: x - 12 * S, y: y + 14 * S, w: W - x - 14 * S, h: 192 * S }, { fill: 'rgba(14,8,6,0.7)' });
    // wrap returns the height at which the text ended, so the line about what he cannot do follows
    // a biography of any length.
    const below = ui.wrap({ text, x, y: y + 38 * S, width: W - x - 40 * S, size: 13 * S, lh: 18.5 * S });
    if (!isShut && def.without)
      ui.text({ text: `Не умеет: ${never[def.without]}.`, x, y: below + 8 * S, size: 12.5 * S, color: '#ffb060' });
  }
}
