/*
 * Lists the active errands of the shown person, each with its progress, a button that shows where
 * to go and one that refuses it. The task carries the progress and the target, while title, text
 * and reward come from the table under the task's id. Hovering builds the full tip, and the
 * buttons hand over to the map, the camera or the rules.
 */
import * as Opps from '../../rules/opps.ts';
import type { Errand } from '../../rules/types.ts';
import { OPPS } from '../../tables/opps.ts';
import type { UI } from '../../ui.ts';
import type { Board, Tip } from '../board.ts';
import { centered } from '../icons.ts';
import { fit, LIGHT, type Pen, plate, wrap, write } from '../kit.ts';

const OPP_ICONS: Readonly<Record<string, string>> = {
  career: 'job',
  deliver: 'basket',
  feat: 'star',
  grade: 'book',
  skill: 'pen',
  visit: 'walk',
};

/** Ends in exactly one full stop. */
const sentence = (text: string): string => `${text.replace(/\.+$/, '')}.`;

/** What the town has asked somebody to do. */
export class OppsPage {
  private readonly ui: UI;
  private readonly board: Board;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }

  draw(pen: Pen, top: number): void {
    const tasks = Opps.activeOf(this.ui.game.world, this.ui.shown);
    // No return is needed after this message, since the loop below has nothing to draw for an
    // empty list.
    if (tasks.length === 0) {
      write(pen, 'Заданий нет.', 470, top + 14, LIGHT, { face: 'bold' });
      const text = 'Позвонят или предложат на работе. Город сам не разберётся, мы проверяли.';
      for (const [at, line] of wrap(text, 300).entries()) write(pen, line, 470, top + 32 + at * 13, '#b8c8ea');
    }
    // Four rows are the limit of the page: at 33 apart the last one starts at top + 105 and ends
    // at top + 136.
    tasks.slice(0, 4).forEach((task, at) => {
      this.drawTask(pen, top + 6 + at * 33, task);
    });
  }

  private drawTask(pen: Pen, y: number, task: Errand): void {
    const { board } = this;
    const { world } = this.ui.game;
    const { title, kind } = OPPS[task.id]!;
    // The hover area stops at 700, short of the two buttons, which have tips of their own.
    const isHot = board.zone(464, y, 236, 31, { tip: () => this.oppTip(task) });
    plate(pen, 464, y, 236, 31, isHot ? 'normal' : 'wellDark', 6);
    // A kind without an icon of its own falls back to the star.
    centered(pen, OPP_ICONS[kind] ?? 'star', 'gold', 477, y + 15);
    write(pen, fit(title, 204, 'bold'), 490, y + 6, LIGHT, { face: 'bold' });
    const left = `${Opps.progressText(world, task)}, ${Opps.daysLeft(world, task)}`;
    write(pen, fit(left, 206), 490, y + 18, '#b8c8ea');
    board.button(pen, 704, y, 40, 31, {
      icon: 'map',
      tip: () => ({ title: 'Где' }),
      click: () => this.oppWhere(task),
    });
    // The task's id is the key for arming, so only the row that was clicked turns red.
    board.button(pen, 748, y, 40, 31, {
      icon: 'close',
      ...(board.isArmed(task.id) && { look: 'red' }),
      tip: () => ({ title: 'Отказаться' }),
      click: () => this.oppDrop(task),
    });
  }

  private oppTip(task: Errand): Tip {
    const { world } = this.ui.game;
    const row = OPPS[task.id]!;
    const lot = Opps.lotOf(world, task);
    // The target need not be a person. Then the lookup finds nobody and the tip leaves that part
    // out, as it does for a missing lot.
    const person = world.dollhome[task.target];
    return {
      icon: OPP_ICONS[row.kind] ?? 'star',
      title: row.title,
      text: `${row.text}${person ? ` Кто: ${person.name}.` : ''}${lot ? ` Где: ${lot.name}.` : ''}`,
      line: `Награда: ${Opps.rewardText(row)}`,
      later: sentence(`${Opps.progressText(world, task)}, ${Opps.daysLeft(world, task)}`),
    };
  }

  private oppWhere(task: Errand): void {
    const { ui } = this;
    const { world } = ui.game;
    const lot = Opps.lotOf(world, task);
    const person = world.dollhome[task.target];
    // A person goes before a lot, and an errand with neither gets only a toast.
    if (person) {
      // The mark holds until 30 past the current ui.time.
      ui.map.mark = { sim: person, until: ui.time + 30 };
      // Toggling a map that is already open would close it, hence the check.
      if (ui.page !== 'map') ui.toggle('map');
    } else if (lot) {
      ui.sight.lookAtLot(lot);
      ui.toast(`${OPPS[task.id]!.title}: ${lot.name}`);
    } else ui.toast('Задание можно сделать где угодно');
  }

  private oppDrop(task: Errand): void {
    // The errand is dropped only once arm agrees; until then the click merely puts the question.
    if (this.board.arm(task.id, `отказаться от «${OPPS[task.id]!.title}»`)) Opps.drop(this.ui.game.world, task);
  }
}
