/*
 * Draws the strip with the clock, funds, speed buttons and family faces, and the house card with
 * the bills. Both read the world afresh on each draw and keep no copies of it. A click on the
 * funds flips the open flag of the live card, and the card clears its own flag when it is
 * dismissed. The card's draw does not look at that flag, so the caller has to decide whether to
 * draw it.
 */
import * as Acts from '../../rules/acts.ts';
import { clockText, money } from '../../rules/core.ts';
import * as Econ from '../../rules/econ.ts';
import * as Moods from '../../rules/moods.ts';
import * as Services from '../../rules/services.ts';
import type { Sim } from '../../rules/types.ts';
import * as Upkeep from '../../rules/upkeep.ts';
import type { UI } from '../../ui.ts';
import { type Board, moodColor } from '../board.ts';
import { centered } from '../icons.ts';
import { bar, fit, glass, INK, LIGHT, type Pen, write } from '../kit.ts';
import { partyText } from '../prompts.ts';

const days = ['Пн', 'Вт', 'Ср', 'Чт', 'Пт', 'Сб', 'Вс'];
/**
 * The order matters: a row's position is the speed number handed to setSpeed and compared with
 * ui.speed, so pause must stay at 0.
 */
const speeds = [
  ['pause', 'Пауза', 'Пробел'],
  ['play', 'Час за минуту', 'Клавиша 1'],
  ['fast', 'Час за двадцать секунд', 'Клавиша 2'],
  ['faster', 'Час за шесть секунд', 'Клавиша 3'],
] as const;

/** Time, money, and the faces of the household. */
export class HouseStrip {
  private readonly ui: UI;
  private readonly board: Board;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }

  draw(pen: Pen, top: number): void {
    const { ui } = this;
    const { world } = ui.game;
    glass(pen, 2, top - 30, 286, 28, 'deep', 8);
    // Day 0 is a Monday, and day 9 gives 9 % 7 = 2, a Wednesday.
    write(pen, `${days[world.day % 7]} ${clockText(world.clock)}`, 12, top - 20, LIGHT, { face: 'bold' });
    this.drawFunds(pen, top);
    speeds.forEach(([icon, title, keys], speed) => {
      this.board.button(pen, 166 + speed * 30, top - 27, 28, 22, {
        icon,
        isOn: ui.speed === speed,
        tip: () => ({ title, keys }),
        click: () => ui.setSpeed(speed),
      });
    });
    const text = partyText(world.party);
    if (text) write(pen, text, 62, top - 41, '#ffffff', { face: 'bold', shadow: '#12306e' });
    // Faces stack upward from the strip: the first sits at top - 76, the second at top - 120.
    world.family.forEach((sim, at) => {
      this.drawFace(pen, top - 76 - at * 44, sim);
    });
  }

  private drawFunds(pen: Pen, top: number): void {
    const { ui } = this;
    const { world } = ui.game;
    // Exactly 60 still counts as enough; below it both the coin and the figure change colour.
    const isLow = world.funds < 60;
    const isHot = this.board.zone(68, top - 30, 92, 28, {
      tip: () => {
        // The worth is summed only when the tip is asked for. A family without a home gets 0, but
        // the family itself must not be empty.
        const home = world.family[0]!.home;
        const worth = home ? Object.values(Econ.houseParts(world, home)).reduce((sum, part) => sum + part, 0) : 0;
        return {
          title: 'Деньги и счета',
          text: `Почта: ${Services.mailText(world)}. Дом стоит §${money(worth)}.`,
          keys: 'Щелчок: карточка дома',
        };
      },
      click: () => (ui.live.card.open = !ui.live.card.open),
    });
    centered(pen, 'coin', isLow ? 'red' : 'gold', 84, top - 16);
    const ink = isLow ? '#ffb0a0' : isHot ? '#ffffff' : '#ffe9a0';
    write(pen, `§${money(world.funds)}`, 96, top - 20, ink, { face: 'bold' });
  }

  private drawFace(pen: Pen, y: number, sim: Sim): void {
    const { ui } = this;
    const isChosen = ui.shown === sim;
    const isHot = this.board.zone(4, y, 42, 42, {
      tip: () => ({
        title: sim.name,
        text: sim.inside
          ? `Внутри: ${sim.inside.name}`
          : sim.act
            ? Acts.label(sim.act, sim, ui.game.world)
            : 'Ничем не занят',
        keys: 'Щелчок: выбрать. Двойной: показать',
      }),
      // The first click selects, and after the next draw the same face is the chosen one, so a
      // second click moves the view to the person. That is how the double click in the tip comes
      // about.
      click: () => (isChosen ? ui.lookAt(sim) : ui.select(sim)),
    });
    glass(pen, 4, y, 42, 42, isChosen ? 'on' : isHot ? 'hover' : 'pale', 10);
    const face = ui.faces.of(sim, 36);
    // The portrait may not be there yet; the frame and the mood bar are drawn regardless.
    if (face) pen.drawImage(face, 7, y + 3, 36, 36);
    const mood = Moods.moodOf(sim);
    bar(pen, 48, y + 6, 5, 30, 1, moodColor(mood));
    if (sim.inside) centered(pen, 'job', 'gold', 40, y + 36);
  }
}

const CARD_W = 330;
const CARD_H = 208;

/** The card of the house: money, bills, dirt, and who comes to clean. */
export class BillsCard {
  open = false;
  private readonly ui: UI;
  private readonly board: Board;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }

  draw(pen: Pen, sw: number, top: number): void {
    const { ui, board } = this;
    const { world } = ui.game;
    // The card needs at least one family member, and that member must have a home.
    const home = world.family[0]!.home!;
    // The card follows the middle of the screen but never goes left of 54: a width of 1024 gives
    // 112 + 60 = 172, while 600 would give -40 and is raised to 54.
    const [x, y] = [Math.max(54, Math.floor((sw - 800) / 2) + 60), top - CARD_H - 38];
    // Order counts here: the backdrop that closes the card goes down first, then the card's own
    // area, then the buttons, so the smaller areas lie over the larger ones.
    board.zone(0, 0, sw, top, { click: () => this.closeCard() });
    // A left click on the card itself does nothing, which keeps it from counting as a click
    // outside; the other buttons close the card.
    board.zone(x, y, CARD_W, CARD_H, { click: (button) => button !== 0 && this.closeCard() });
    glass(pen, x, y, CARD_W, CARD_H, 'pale', 10);
    write(pen, home.name, x + 14, y + 12, INK, { face: 'title' });
    // Six lines, 18 pixels apart, put the last at y + 124, well above the pay button at y + 172.
    // More lines have to fit in that gap.
    this.lines().forEach((line, at) => {
      write(pen, fit(line, CARD_W - 28), x + 14, y + 34 + at * 18, INK);
    });
    const due = Services.due(world);
    board.button(pen, x + 14, y + CARD_H - 36, 170, 26, {
      label: due ? `Оплатить §${money(due)}` : 'Счетов нет',
      isOff: due === 0,
      click: (button) => this.cardClick(button),
    });
    board.button(pen, x + CARD_W - 34, y + 6, 28, 24, { icon: 'close', click: () => this.closeCard() });
  }
  private closeCard(): void {
    this.open = false;
  }
  /**
   * Any button but the left one closes the card without paying. The toast appears only when
   * payBills reports failure, and the tick sounds either way.
   */
  private cardClick(button: number): void {
    const { ui } = this;
    if (button !== 0) {
      this.closeCard();
      return;
    }
    if (!Services.payBills(ui.game.world, ui.selected)) ui.toast('Денег не хватает даже на один счёт', true);
    ui.sound.play('tick');
  }

  private lines(): string[] {
    const { world } = this.ui.game;
    const home = world.family[0]!.home!;
    const { land, structure, objects } = Econ.houseParts(world, home);
    const score = Upkeep.score(home);
    // A higher score means more dirt: above 23 is the worst word, above 9 and up to 23 the middle
    // one, 9 or less the best.
    const clean = score > 23 ? 'тряпка плачет' : score > 9 ? 'терпимо' : 'блестит';
    const { maid, nanny } = world.service;
    return [
      `Деньги: §${money(world.funds)}`,
      `Почта: ${Services.mailText(world)}`,
      `Земля §${money(land)}, стены §${money(structure)}, вещи §${money(objects)}`,
      `Чистота: ${clean}. Сломано вещей: ${Upkeep.brokenItems(home).length}`,
      `Купоны: ${world.coupons.length || 'нет, вырежьте из газеты'}`,
      `Уборка ${maid ? 'приходит' : 'не вызвана'}, няня ${nanny ? 'знает дорогу' : 'не вызвана'}`,
    ];
  }
}
