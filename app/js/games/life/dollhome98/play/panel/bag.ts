/*
 * Draws the bag panel as a grid of item stacks, nine across and three down, over either the shown
 * person's own things or the shared ones. The stacks are built anew from the live list on each
 * draw, so the page only remembers which list and which page of it is open. Every drawn cell
 * registers a zone whose callbacks lead back to the tip and the click handler. A click opens the
 * pie menu in the own view, while in the shared view it tries to fetch the item for the shown
 * person.
 */
import * as Art from '../../rules/art.ts';
import * as Econ from '../../rules/econ.ts';
import type { Thing } from '../../rules/types.ts';
import { FINDS } from '../../tables/hobbies.ts';
import type { UI } from '../../ui.ts';
import type { Board, Tip } from '../board.ts';
import { centered } from '../icons.ts';
import { LIGHT, type Pen, plate, SOFT, write } from '../kit.ts';

const BAG_ROW = 9;
const BAG_STEP = 36;
const BAG_PAGE = BAG_ROW * 3;

/**
 * Only a find worth more than 40 is rare; exactly 40 is not, and an id missing from the table
 * counts as 0.
 */
const isRare = ({ k, id }: Thing): boolean => k === 'find' && (FINDS[id]?.value ?? 0) > 40;

/** What somebody carries, and what the household shares. */
export class BagPage {
  private bagPage = 0;
  /** 0 is his own bag, 1 the one of all. */
  private bagView = 0;
  private readonly ui: UI;
  private readonly board: Board;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }

  draw(pen: Pen, top: number): void {
    const { board } = this;
    const sim = this.ui.shown;
    // A person without a bag gives an empty list here, and the text for the empty page tells the
    // two cases apart.
    const things = this.bagView ? this.ui.game.world.shared : (sim.bag ?? []);
    ['Своя сумка', 'Общая'].forEach((label, view) => {
      board.button(pen, 464 + view * 98, top + 5, 96, 18, {
        label,
        isOn: this.bagView === view,
        // The page goes back to 0 together with the switch, because a page number of one list
        // means nothing in the other.
        click: () => Object.assign(this, { bagView: view, bagPage: 0 }),
      });
    });
    const stacks = Econ.stacks(things);
    const pages = Math.max(1, Math.ceil(stacks.length / BAG_PAGE));
    // The remainder keeps the page in range when stacks vanish between draws, and it makes the
    // counter wrap: on 3/3 a click gives 3, and 3 % 3 is 0.
    this.bagPage %= pages;
    if (pages > 1)
      board.button(pen, 662, top + 5, 40, 18, { label: `${this.bagPage + 1}/${pages}`, click: () => this.bagPage++ });
    const count = this.bagView ? `${things.length}` : `${things.length} из ${Econ.BAG_SIZE}`;
    write(pen, count, 786, top + 10, LIGHT, { align: 'right' });
    if (things.length === 0) {
      const text = sim.bag || this.bagView ? 'Пусто. Даже эха нет, сумка мягкая.' : 'Чужая сумка. Закрыта на нитку.';
      write(pen, text, 626, top + 74, SOFT, { align: 'center' });
    }
    stacks.slice(this.bagPage * BAG_PAGE, (this.bagPage + 1) * BAG_PAGE).forEach((stack, at) => {
      // Cell 13, for example, lands in column 4 and row 1, so x is 470 + 4 * 36 = 614.
      const x = 470 + (at % BAG_ROW) * BAG_STEP;
      this.drawStack(pen, x, top + 28 + Math.floor(at / BAG_ROW) * 38, stack);
    });
  }

  private drawStack(pen: Pen, x: number, y: number, stack: Econ.Stack): void {
    const { thing, members } = stack;
    const { left } = this.board;
    // The zone comes before the painting because its result decides the look of the plate.
    const isHot = this.board.zone(x, y, 34, 34, {
      tip: () => this.bagTip(stack),
      click: () => this.bagClick(stack, x + 17 + left, y + 17),
    });
    plate(pen, x, y, 34, 34, isHot ? 'hover' : 'normal', 6);
    centered(pen, Econ.KIND_NAMES[thing.k]!.icon, isRare(thing) ? 'gold' : 'white', x + 17, y + 16);
    if (members.length > 1)
      write(pen, String(members.length), x + 31, y + 24, '#ffe9a0', { face: 'bold', align: 'right' });
  }

  private bagTip({ thing, members }: Econ.Stack): Tip {
    const { icon, name } = Econ.KIND_NAMES[thing.k]!;
    const art =
      thing.k === 'painting'
        ? Art.paintingLine(thing)
        : thing.k === 'manuscript' || thing.k === 'book'
          ? Art.bookLine(thing)
          : '';
    return {
      icon,
      title: `${Econ.name(thing)}${members.length > 1 ? ` × ${members.length}` : ''}`,
      text: Econ.line(this.ui.game.world, this.ui.shown, thing, art) || name,
      keys: 'Щелчок: что сделать',
    };
  }

  private bagClick({ thing, members }: Econ.Stack, x: number, y: number): void {
    const { ui } = this;
    const sim = ui.shown;
    // A stack is acted on through its first member, whose index stands for the item in the current
    // list, so one click handles one thing and not the whole stack.
    const index = members[0]!;
    if (this.bagView === 0) ui.pie.show({ type: 'bag', index }, x, y - 120);
    else if (!sim.bag) ui.toast('Брать вещи может только семья', true);
    else if (Econ.fetch(ui.game.world, sim, index)) ui.toast(`${sim.name} берёт: «${Econ.name(thing)}»`);
    else ui.toast(`${sim.name}: инвентарь полон`, true);
  }
}
