/*
 * Lists the people the shown person has met, filtered and sorted, with a telephone beside each
 * name. The rows are built anew on each draw, then the scroll position is fitted to their number
 * and at most four are drawn. The filter and the sort order are public, so other pages can set
 * them before this tab opens. A click on a row moves the view to that person, and the telephone
 * adds a call to the shown person's queue of acts.
 */
import * as Acts from '../../rules/acts.ts';
import * as Jobs from '../../rules/jobs.ts';
import * as Moods from '../../rules/moods.ts';
import * as Rel from '../../rules/rel.ts';
import { isAtLeast, type Rel as Relation, type Sim } from '../../rules/types.ts';
import type { UI } from '../../ui.ts';
import { type Board, signed, type Tip } from '../board.ts';
import { bar, fit, LIGHT, MOOD, type Pen, plate, SOFT, write } from '../kit.ts';

const REL_ROWS = 4;
const FRIEND_STATUS = new Set(['friend', 'goodFriend', 'best', 'pal']);
const LOVE_STATUS = new Set(['couple', 'spouse', 'engaged']);
const FOE_STATUS = new Set(['cool', 'enemy', 'oldEnemy']);
const filters = { all: 'Все', family: 'Родня', friends: 'Друзья', love: 'Любовь', foes: 'Враги' };
type Filter = keyof typeof filters;

interface Row {
  other: Sim;
  rel: Relation;
  status: Rel.Status;
  kin: string;
}

/** Whom somebody knows, how well, and the telephone beside each name. */
export class PeoplePage {
  relFilter: Filter = 'all';
  relSort: 'status' | 'name' = 'status';
  private relScroll = 0;
  private readonly ui: UI;
  private readonly board: Board;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }

  relRows(): Row[] {
    const sim = this.ui.shown;
    const { world } = this.ui.game;
    // Relations without the MET flag are dropped first, before anyone is looked up.
    const rows = Rel.listOf(world, sim)
      .filter(({ f }) => f & Rel.MET)
      .map((rel): Row => {
        const other = Rel.other(world, rel, sim);
        const status = Rel.statusOf(rel);
        // A spouse gets the word for husband or wife, and kinship is asked only for the others.
        const kin = status === 'spouse' ? (other.sex === 'm' ? 'муж' : 'жена') : Rel.kinship(sim, other);
        return { other, rel, status, kin };
      })
      .filter(({ status, kin }) => {
        if (this.relFilter === 'family') return kin !== '' || status === 'spouse';
        // Relatives are left out of the friends even when their status would fit; they show up
        // under family.
        if (this.relFilter === 'friends') return FRIEND_STATUS.has(status) && !kin;
        if (this.relFilter === 'love') return LOVE_STATUS.has(status);
        return this.relFilter === 'foes' ? FOE_STATUS.has(status) : true;
      });
    // As a number, so that the sort can subtract it and put family first.
    const isFamily = ({ kin, status }: Row) => Number(kin !== '' || status === 'spouse');
    const order = (status: Rel.Status) => Rel.STATUS_ORDER.indexOf(status);
    // The closer order goes by family, then by the place of the status in STATUS_ORDER, then by
    // the higher value, so 60 stands before 40. Sorting in place is harmless because the filter
    // above has made a new array.
    return this.relSort === 'name'
      ? rows.sort((a, b) => (a.other.name < b.other.name ? -1 : 1))
      : rows.sort((a, b) => isFamily(b) - isFamily(a) || order(a.status) - order(b.status) || b.rel.v - a.rel.v);
  }

  draw(pen: Pen, top: number): void {
    const { board } = this;
    const rows = this.relRows();
    // Six rows allow a scroll of at most 2, and three rows give -1, which is raised to 0. This
    // also catches the wheel, which adds without checking the bounds.
    this.relScroll = Math.max(0, Math.min(this.relScroll, rows.length - REL_ROWS));
    Object.entries(filters).forEach(([filter, label], at) => {
      board.button(pen, 464 + at * 54, top + 5, 52, 18, {
        label,
        isOn: this.relFilter === filter,
        click: () => (this.relFilter = filter as Filter),
      });
    });
    board.button(pen, 736, top + 5, 52, 18, {
      label: this.relSort === 'name' ? 'А–Я' : 'Ближе',
      tip: () => ({ title: this.relSort === 'name' ? 'По имени' : 'Сначала близкие' }),
      click: () => (this.relSort = this.relSort === 'name' ? 'status' : 'name'),
    });
    // Only the direction counts, so each wheel event moves one row however large its delta. The
    // rows get the same handler because they lie over the list's own zone.
    const wheel = (delta: number) => (this.relScroll += Math.sign(delta));
    board.zone(458, top + 24, 336, 114, { wheel });
    if (rows.length === 0)
      write(pen, 'Никого. Выйдите на улицу и скажите про погоду.', 626, top + 74, SOFT, { align: 'center' });
    rows.slice(this.relScroll, this.relScroll + REL_ROWS).forEach((row, at) => {
      this.drawRow(pen, top + 26 + at * 28, row, wheel);
    });
    if (rows.length <= REL_ROWS) return;
    // The bar shows the visible share of a 112 pixel track: with eight rows it is 56 high, and a
    // scroll of 4 moves it down by 56, exactly to the end.
    const [high, y] = [(112 * REL_ROWS) / rows.length, top + 26 + (112 * this.relScroll) / rows.length];
    pen.fillStyle = 'rgba(255,255,255,0.5)';
    // At least 8 pixels high, so a long list still leaves something to see.
    pen.fillRect(790, Math.round(y), 3, Math.max(8, Math.round(high) - 2));
  }

  private drawRow(pen: Pen, y: number, { other, rel, status, kin }: Row, wheel: (delta: number) => void): void {
    const { ui, board } = this;
    const { world } = ui.game;
    const isHot = board.zone(464, y, 292, 26, {
      tip: () => ({
        title: `${other.name} ${other.surname}`,
        text: `${Moods.traitLine(ui.shown, other)}. ${Jobs.describe(world, other)}`,
        line: other.about,
        keys: 'Щелчок: показать на экране',
      }),
      click: () => ui.lookAt(other),
      wheel,
    });
    plate(pen, 464, y, 292, 26, isHot ? 'normal' : 'wellDark', 6);
    const face = ui.faces.of(other, 24);
    if (face) pen.drawImage(face, 467, y + 1, 24, 24);
    write(pen, fit(`${other.name} ${other.surname}`, 132, 'bold'), 496, y + 5, LIGHT, { face: 'bold' });
    // Kinship goes before the status, so a relative is named as such and not as a friend.
    write(pen, kin || Rel.STATUS_NAMES[status], 496, y + 16, '#b8c8ea');
    // Dislike is tested first: a value below zero is red even where the love flag is set.
    const colour = rel.v < 0 ? '#d84a34' : rel.f & Rel.LOVE ? '#ff7a9a' : MOOD;
    // The length shows the strength without the sign, so -40 fills the same 0.4 as 40 and only the
    // colour tells them apart.
    bar(pen, 638, y + 9, 78, 9, Math.abs(rel.v) / 100, colour);
    write(pen, signed(rel.v), 722, y + 10, LIGHT);
    board.button(pen, 760, y, 27, 26, {
      icon: 'phone',
      tone: other.free ? 'white' : 'gray',
      tip: () => this.callTip(other, rel),
      // The right button asks the person over, the others only chat.
      click: (button) => this.callRow(other, button === 2 ? wishOf(rel) : 'chat'),
    });
  }

  /**
   * The wish comes from the same function as the call itself, so the tip names what the right
   * button will do.
   */
  private callTip(other: Sim, rel: Relation): Tip {
    return other.free
      ? {
          icon: 'phone',
          title: 'Позвонить',
          text: other.name,
          line: `Правая кнопка: позвать ${wishOf(rel) === 'date' ? 'на свидание' : 'в гости'}`,
          keys: 'Щелчок: поболтать по телефону',
        }
      : { icon: 'phone', title: 'Позвонить', text: 'Живёт с вами, звонить незачем.' };
  }

  private callRow(other: Sim, mode: 'chat' | 'invite' | 'date'): void {
    // The refusals are tested in order: someone of the household, then a caller who has no needs
    // or is younger than a child. Only after these is the act added, and a failed add is reported
    // as a full queue.
    const { ui } = this;
    const sim = ui.shown;
    if (!other.free) ui.toast(`${other.name} живёт с вами`, true);
    else if (!sim.needs || !isAtLeast(sim, 'child')) ui.toast(`${sim.name}: звонить ещё рано`, true);
    else if (Acts.add(ui.game.world, sim, Acts.adAct('phone_call', sim.home, -1, { with: other.id, mode })))
      ui.sound.play('tick');
    else ui.toast(`${sim.name}: очередь полна`, true);
  }
}

/** To what somebody is asked over. */
const wishOf = ({ f }: Relation): 'invite' | 'date' => (f & (Rel.LOVE | Rel.ROMANCE) ? 'date' : 'invite');
