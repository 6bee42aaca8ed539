/*
 * Runs the pause over a fight: a menu and a list of moves, with view deciding which of them gets
 * keys, clicks and drawing. It must be opened before it is drawn, because open builds the menu,
 * and it does so afresh each time to suit practice and restart. Closing only clears the paused
 * flag of the fight. The scroll is changed by input but gets its upper limit in drawMoves, where
 * the number of rows is known.
 */
import type { Move } from '../rules/moves.ts';
import { FONT_H, type Pen } from './canvas.ts';
import { cmdText } from './commands.ts';
import type { FightScreen } from './fight.ts';
import { labels } from './key-text.ts';
import { type Choice, MenuList } from './menu-list.ts';
import type { Action } from './screen.ts';

/**
 * Keyed by the l of a move. Every listed move needs an entry here, since drawMoves looks it up
 * without a fallback.
 */
const heights: Readonly<Record<string, string>> = {
  h: 'верх',
  m: 'средний',
  sm: 'средний, держится и сидя',
  l: 'низ',
  t: 'бросок',
  u: 'не держится',
  x: 'приём',
};

/** What the list of moves is grouped by. */
function groupsOf(moves: readonly Move[], own: ReadonlySet<string>): readonly [string, Move[]][] {
  // The order here is the order on screen, and the indices chosen below depend on it.
  const groups: [string, Move[]][] = [
    ['Свои приёмы', []],
    ['Связки', []],
    ['Броски', []],
    ['Общие', []],
  ];
  for (const move of moves) {
    if (!move.c || move.id === 'ram') continue;
    // The first test that fits wins, so a fighter's own throw stands under throws and his own
    // chained move under strings.
    const at = move.l === 't' ? 2 : move.chainOnly ? 1 : own.has(move.id) ? 0 : 3;
    groups[at]![1].push(move);
  }
  // Empty groups go, so that no title stands over nothing.
  return groups.filter(([, list]) => list.length > 0);
}

/** The fight stands still, and one may read, choose or leave. */
export class Pause {
  private readonly fight: FightScreen;
  private menu: MenuList | undefined;
  private view: 'menu' | 'moves' = 'menu';
  private scroll = 0;
  private player = 0;
  /** The list was asked for from within the fight, and leads back there. */
  private isDirect = false;

  constructor(fight: FightScreen) {
    this.fight = fight;
  }

  open(view: 'menu' | 'moves', player: number): void {
    this.view = view;
    // A player with an entry in brains is replaced by player 0; left and right in the list can
    // still switch to him.
    this.player = this.fight.brains[player] ? 0 : player;
    this.isDirect = view === 'moves';
    this.scroll = 0;
    const { fight } = this;
    const { practice, args, ui } = fight;
    const choices: Choice[] = [
      { label: 'Дальше', act: () => this.close() },
      { label: 'Приёмы', act: () => this.showMoves() },
    ];
    if (practice) choices.push(...practice.choices());
    if (args.restart) choices.push({ label: 'Бой сначала', act: () => args.restart!(fight.fought) });
    choices.push(
      { label: 'Музыка', value: () => `${ui.save.opts.music}`, change: (way) => this.volume('music', way) },
      { label: 'Звук', value: () => `${ui.save.opts.sfx}`, change: (way) => this.volume('sfx', way) },
      {
        label: practice ? 'Другой боец' : 'В меню',
        // Only practice asks for the choice of fighters on the way out, and the label above
        // changes with it. A plain way to the menu is then added as the last row.
        act: () => ui.leave(() => fight.finish({ quit: true, charsel: practice !== undefined })),
      },
    );
    if (practice) choices.push({ label: 'В меню', act: () => fight.finish({ quit: true }) });
    this.menu = new MenuList(ui, choices, { row: 30 });
  }

  private volume(name: 'music' | 'sfx', way: number): void {
    const { ui } = this.fight;
    // Held between 0 and 10. Enter on the row also arrives here, with way 1, and has no effect at
    // 10.
    ui.save.opts[name] = Math.max(0, Math.min(10, ui.save.opts[name] + way));
    ui.setVolumes();
    ui.persist();
  }
  private showMoves(): void {
    this.view = 'moves';
    this.scroll = 0;
    // Coming from the menu, the list has to lead back to it even if this pause was opened straight
    // on the moves.
    this.isDirect = false;
  }
  private close(): void {
    this.fight.paused = false;
  }

  input(action: Action): void {
    if (this.view === 'moves') {
      if (action === 'up' || action === 'down') this.scroll = Math.max(0, this.scroll + (action === 'up' ? -2 : 2));
      else if (action === 'left' || action === 'right') this.player = this.player ? 0 : 1;
      else if (this.isDirect) this.close();
      else this.view = 'menu';
      return;
    }
    if (action === 'back' || action === 'start') this.close();
    else if (action === 'help') this.showMoves();
    else this.menu?.input(action);
  }
  click(x: number, y: number): void {
    // A click anywhere leaves the list, by the same path as the back key.
    if (this.view === 'moves') this.input('back');
    else this.menu?.click(x, y);
  }
  hover(x: number, y: number): void {
    if (this.view === 'menu') this.menu?.hover(x, y);
  }

  draw(g: Pen, W: number, H: number): void {
    const { ui } = this.fight;
    const { S } = ui;
    g.fillStyle = 'rgba(8,4,2,0.66)';
    g.fillRect(0, 0, W, H);
    if (this.view === 'moves') {
      this.drawMoves(g, W, H);
      return;
    }
    // The 30 must match the row height given to MenuList in open. The 74 is 56 above the rows and
    // 18 below, so five choices make 224.
    const h = this.menu!.choices.length * 30 + 74;
    const y = (H - h * S) / 2;
    ui.panel({ x: W / 2 - 190 * S, y, w: 380 * S, h: h * S });
    ui.text(
      { text: 'ПЕРЕДЫШКА', x: W / 2, y: y + 40 * S, size: 28 * S, color: '#ffcf70', font: FONT_H },
      { align: 'center', weight: 'normal' },
    );
    this.menu!.draw(W / 2 - 174 * S, y + 56 * S, 348 * S);
  }

  private drawMoves(g: Pen, W: number, H: number): void {
    const { ui, match } = this.fight;
    const { S } = ui;
    const f = match.fs[this.player]!;
    const own = new Set(f.sd.moves.map(({ id }) => id));
    const box = { x: 24 * S, y: 20 * S, w: W - 48 * S, h: H - 40 * S };
    ui.panel(box);
    ui.text(
      {
        text: `ПРИЁМЫ: ${f.def.short}`,
        x: box.x + 20 * S,
        y: box.y + 34 * S,
        size: 24 * S,
        color: '#ffcf70',
        font: FONT_H,
      },
      { weight: 'normal' },
    );
    // The second set of keys is shown only for player 1 without a brain; otherwise the commands
    // are spelled with the first set.
    const keys = labels(ui.save.keys[this.fight.brains[this.player] || !this.player ? 'p1' : 'p2']);
    const { b1, b2, b3, b4 } = keys;
    const hint = `${b1} ${b2} руки · ${b3} ${b4} ноги · → вперёд · ↑↓ листать · ←→ чей список`;
    ui.text(
      { text: hint, x: box.x + box.w - 18 * S, y: box.y + 32 * S, size: 10.5 * S, color: '#d0b890' },
      { align: 'right' },
    );
    // Titles and moves share one flat list, so both scroll and count as rows; a title is told
    // apart by being a string.
    const rows = groupsOf(f.ms.list, own).flatMap(([title, list]) => [title, ...list]);
    // With S 1 and H 720 the box is 680 high, and 606 / 18 leaves room for 33 rows.
    const most = Math.floor((box.h - 74 * S) / (18 * S));
    // With 40 rows and room for 33 the scroll stops at 7, and at 0 if all fit. Doing this on each
    // draw also covers a switch to a fighter with a shorter list.
    this.scroll = Math.min(this.scroll, Math.max(0, rows.length - most));
    g.save();
    rows.slice(this.scroll, this.scroll + most).forEach((row, at) => {
      const y = box.y + (66 + at * 18) * S;
      if (typeof row === 'string') {
        ui.text({ text: row, x: box.x + 20 * S, y, size: 14 * S, color: '#ffb040' }, { weight: 700 });
        return;
      }
      // Here at counts the visible rows, so the stripes belong to places on the screen and not to
      // particular moves.
      if (at % 2) {
        g.fillStyle = 'rgba(255,200,120,0.05)';
        g.fillRect(box.x + 12 * S, y - 13 * S, box.w - 24 * S, 18 * S);
      }
      // Each column is its text, its unscaled offset from the left of the box and its colour.
      const columns: [string, number, string][] = [
        [row.name, 24, '#fff4dc'],
        [cmdText(row.c, f.sd, keys), 280, '#ffffff'],
        [heights[row.l]!, 460, '#c8d8e8'],
        [`${row.d}`, 652, '#ffc090'],
        [`${row.st} кадр.`, 684, '#b0c0a0'],
      ];
      for (const [text, x, color] of columns)
        ui.text({ text, x: box.x + x * S, y, size: 12 * S, color }, { most: 250 * S });
    });
    g.restore();
  }
}
