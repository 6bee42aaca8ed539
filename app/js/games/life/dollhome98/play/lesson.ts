/*
 * Newcomers are led through a fixed list of small tasks, shown one at a time on a paper card. The
 * index `at` is the only progress kept: `step` tests the current task and moves it on, `paint`
 * draws that task, and `item` finds the thing its arrow belongs to. An index equal to the length
 * of the list means that no lesson is running, and all three then do nothing. Finishing the last
 * task pays a fee, while `stop` jumps to the end without one.
 */
import { list } from '../rules/queue.ts';
import { due } from '../rules/services.ts';
import type { Act, Item, World } from '../rules/types.ts';
import { KINDS } from '../tables/objects.ts';
import type { UI } from '../ui.ts';
import type { Zone } from './board.ts';
import { centered } from './icons.ts';
import { type Pen, wrap, write } from './kit.ts';

interface Task {
  title: string;
  text: string;
  /** The thing over which an arrow hangs. */
  base?: string;
  /**
   * Asked on each `step`, for the current task only. It should just look at the state, since it
   * may be asked many times before the answer is yes.
   */
  isDone(ui: UI): boolean;
}

const FEE = 60;
const WIDTH = 236;

/** Whether somebody of the household was told to do this; what he chose himself does not count. */
const isTold = ({ family }: World, test: (act: Act) => boolean): boolean =>
  family.some((sim) => list(sim).some((act) => !act.auto && test(act)));

/** One deed at a time, advertised like everything else in this town. */
const TASKS: readonly Task[] = [
  {
    title: 'Требуется завтрак',
    text: 'В доме яйцо и желающие. Щелчок по плите, «Готовить…». Опыт не спрашиваем.',
    base: 'stove',
    // Looks at the queues, so the order is enough; the meal need not be finished or even begun.
    isDone: ({ game }) => isTold(game.world, ({ ad }) => ad === 'cook_meal' || ad === 'eat_egg'),
  },
  {
    title: 'Найдены желания',
    text: 'Висят в пузырях над панелью. Щелчок по любому: это обещание. Исполните, и станет счастья больше.',
    // Somebody without a wish record counts as having promised nothing.
    isDone: ({ game }) => game.world.family.some(({ wish }) => (wish?.promised.length ?? 0) > 0),
  },
  {
    title: 'Ящик просит вынуть',
    text: 'Флажок у калитки машет не вам, а деньгам. Щелчок по почтовому ящику, «Оплатить счета».',
    base: 'mailbox',
    // Also done when nothing is owed, or a household without bills would be stuck on this task.
    isDone: ({ game }) =>
      due(game.world) === 0 || isTold(game.world, ({ ad }) => ad === 'pay_bills' || ad === 'mailbox_check'),
  },
  {
    title: 'Ищем того, кто ищет',
    text: 'Работа напечатана в газете (N), столбец «Требуются». Щелчок по строчке, и он побежит. Сам он не дойдёт.',
    // Also done when no adult is without a job, which includes a family with no adults at all.
    isDone: ({ game: { world } }) =>
      isTold(world, ({ job, ad }) => job !== undefined || ad === 'job_find') ||
      world.family.every((sim) => sim.age !== 'adult' || sim.job !== null),
  },
  {
    title: 'Меняю тишину на соседа',
    text: 'Щелчок по любому прохожему, «По-дружески…». Начните с погоды. Погода не обидится.',
    // An act whose partner is not found in `world.dollhome` does not count, nor does one whose
    // partner is not marked free.
    isDone: ({ game: { world } }) => isTold(world, ({ with: other }) => world.dollhome[other]?.free === true),
  },
  {
    title: 'Потерян вечер',
    text: 'Нашедшему: клавиша 3 торопит время, 1 возвращает, пробел останавливает. Утром про вас напечатают.',
    isDone: ({ speed }) => speed > 1,
  },
];

/** A cutting from the paper, in the corner, as long as somebody is new in town. */
export class Lesson {
  /**
   * Begins past the last task, so a new lesson stays silent until `at` is set to an index within
   * the list.
   */
  at = TASKS.length;
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  get task(): Task | undefined {
    return TASKS[this.at];
  }
  /** What the arrow points at. */
  get item(): Item | undefined {
    // Searches the home of the first family member and takes the first thing with the wanted base
    // that is not gone. Without a base in the task, a family or a home there is nothing to point
    // at.
    const { task, ui } = this;
    const home = ui.game.world.family[0]?.home;
    return task?.base
      ? home?.house.items.find(({ kind, gone }) => KINDS[kind]!.base === task.base && !gone)
      : undefined;
  }

  stop(): void {
    this.at = TASKS.length;
  }

  step(): void {
    const { ui, task } = this;
    // Without a task the optional call gives undefined, so this returns as well. One call passes
    // at most one task; if the next is already done, the following call takes it.
    if (!task?.isDone(ui)) return;
    this.at++;
    ui.sound.play('skill');
    // The getter is read again because `at` has moved; the local `task` is still the finished one.
    // Only the last task gets past this line, so the fee is paid once.
    if (this.task) return;
    ui.game.world.funds += FEE;
    ui.toast(`Поправка: вы больше не новосёлы. Редакция выплатила §${FEE} за терпение`);
  }

  paint(pen: Pen, x: number, y: number): Zone[] {
    const { task } = this;
    if (!task) return [];
    const lines = wrap(task.text, WIDTH - 24);
    // Fixed room for the title and margins plus 12 for each line: three lines make a card 74 high.
    const h = 38 + lines.length * 12;
    pen.fillStyle = 'rgba(10,16,34,0.3)';
    pen.fillRect(x + 3, y + 4, WIDTH, h);
    pen.fillStyle = '#efe7d2';
    pen.fillRect(x, y, WIDTH, h);
    // It has been cut out with scissors.
    pen.strokeStyle = '#a89a7a';
    pen.lineWidth = 1;
    pen.setLineDash([4, 3]);
    // The half pixel puts a line of width 1 squarely on one row of pixels instead of smearing it
    // over two.
    pen.strokeRect(x + 3.5, y + 3.5, WIDTH - 7, h - 7);
    // The dash pattern belongs to the shared context and would otherwise break up lines drawn
    // later.
    pen.setLineDash([]);
    write(pen, task.title, x + 12, y + 11, '#8a2c1c', { face: 'bold' });
    for (const [at, line] of lines.entries()) write(pen, line, x + 12, y + 26 + at * 12, '#2a2620');
    const close: Zone = {
      x: x + WIDTH - 22,
      y: y + 4,
      w: 18,
      h: 18,
      tip: () => ({ title: 'Без советов', text: 'Дальше вы сами. Газета будет следить.' }),
      // Closing the card ends the whole lesson, not just this task.
      click: () => this.stop(),
    };
    centered(pen, 'close', 'blue', x + WIDTH - 13, y + 13, 0.5);
    // The whole card is handed back as a zone too, though it has neither tip nor click.
    return [{ x, y, w: WIDTH, h }, close];
  }
}
