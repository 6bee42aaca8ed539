/*
 * Sets up a team battle: first the size of the teams and who plays the other side, then the
 * members one by one. The first screen keeps its two settings in variables that its menu entries
 * share, and passes them on when the team entry is chosen. The second fills teams[0], then
 * teams[1], with side telling whose turn it is; back undoes this one fighter at a time. If the
 * computer plays the other side, its team is drawn at random as soon as the first is full.
 */
import { FONT_H, type Pen } from '../canvas.ts';
import type { Pick } from '../flow.ts';
import { MenuList } from '../menu-list.ts';
import type { Action, Screen } from '../screen.ts';
import { itemOf, type Show, showcase, tickShow } from '../showcase.ts';
import type { UI } from '../ui.ts';

import { type Back, ListScreen } from './list-screen.ts';

/** How many on each side, and who plays the others. */
export class TeamSize extends ListScreen {
  protected readonly title = 'КОМАНДНЫЙ БОЙ';
  protected list: MenuList;
  constructor(ui: UI, { onBack, onDone }: Back & { onDone(size: number, isCpu: boolean): void }) {
    super(ui, onBack);
    // These live in the constructor's closure. The entries read them through functions, so a
    // change shows up without building the list again.
    let [size, isCpu] = [3, true];
    this.list = new MenuList(
      ui,
      [
        {
          label: 'Бойцов на стороне',
          value: () => `${size}`,
          change: (way) => {
            // Held between 1 and 8 without wrapping: one more than 8 stays 8.
            size = Math.max(1, Math.min(8, size + way));
          },
        },
        {
          label: 'Другая сторона',
          value: () => (isCpu ? 'компьютер' : 'игрок 2'),
          // There are two values, so the direction of the change does not matter and either one
          // flips it.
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
    // Must be filled before look is called, which reads the fighter under the cursor from it.
    this.free = ui.flow.selectableFighters();
    this.show = this.look();
  }
  private look(): Show {
    return showcase(this.free[this.at]!, this.side, { x: 0, yaw: Math.PI / 2 - 0.3 });
  }
  step(): void {
    tickShow(this.show, 'idle');
  }
  input(action: Action): void {
    const { ui, free, args, teams } = this;
    // The cast merely lets any action be looked up; one that is not a direction gives undefined.
    // Up and down jump five places along the single row.
    const way = { left: -1, right: 1, up: -5, down: 5 }[action as 'left'];
    if (way) {
      // The added multiple keeps the sum from going below zero even if there are fewer than five
      // fighters: with 3, up from 1 gives (1 - 5 + 15) % 3 = 2.
      this.at = (this.at + way + free.length * 5) % free.length;
      this.show = this.look();
      ui.audio.play('menu');
      return;
    }
    if (action === 'back') {
      ui.audio.play('back');
      // An empty second team leads back into the first, which is full at that point and so must
      // lose its last member too. With both empty the screen is left.
      if (teams[this.side].length > 0) teams[this.side].pop();
      else if (this.side === 1) {
        this.side = 0;
        teams[0].pop();
      } else args.onBack();
      return;
    }
    ui.audio.play('ok');
    // The same fighter may be taken again. The side doubles as the costume number, so the first
    // team wears 0 and the second 1.
    teams[this.side].push({ def: free[this.at]!, costume: this.side });
    if (teams[this.side].length < args.size) return;
    if (this.side === 0 && !args.isCpu) {
      this.side = 1;
      return;
    }
    // Drawn independently for each place, so the computer may get the same fighter several times.
    if (args.isCpu)
      for (let one = 0; one < args.size; one++)
        teams[1].push({ def: free[Math.floor(Math.random() * free.length)]!, costume: 1 });
    args.onDone(...teams);
  }
  /**
   * Takes the fighter under the cursor wherever the pointer is, since the position is not used.
   */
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
      for (let place = 0; place < args.size; place++) {
        const x = side ? W - 66 * S : 16 * S;
        const y = (84 + place * 54) * S;
        ui.panel({ x, y, w: 50 * S, h: 50 * S }, { cut: 6, lw: 1 });
        const pick = team[place];
        if (pick) g.drawImage(ui.portraits.of(pick.def, pick.costume), x + 3 * S, y + 3 * S, 44 * S, 44 * S);
      }
    });
    // Shrinks so that the row keeps 20 units free at either end: with a width of 800 units, 20
    // fighters get 38 each instead of 56.
    const size = Math.min(56 * S, (W - 40 * S) / free.length);
    free.forEach((def, at) => {
      const x = (W - size * free.length) / 2 + at * size;
      g.drawImage(ui.portraits.of(def), x, H - 110 * S, size - 4 * S, size - 4 * S);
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
