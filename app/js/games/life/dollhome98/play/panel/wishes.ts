import { money } from '../../rules/core.ts';
import { isAtLeast, type Sim } from '../../rules/types.ts';
import * as Wishes from '../../rules/wishes.ts';
import { NOW } from '../../tables/skills.ts';
import { DREAMS, OFFER_LIFE, REWARDS, type Reward, WISHES } from '../../tables/wishes.ts';
import type { UI } from '../../ui.ts';
import type { Board, Tip } from '../board.ts';
import { centered } from '../icons.ts';
import { bar, bubble, fit, glass, INK, LIGHT, MOOD, type Pen, plate, write } from '../kit.ts';

const OFFER_SIZE = 38;
const WELL = 44;
const REWARD_COLS = 9;
const REWARD_W = 36;
const REWARD_H = 25;
const REWARD_STEP_Y = 27;
const DREAM_MARK = '#ffd84a';

type Promise = NonNullable<Sim['wish']>['promised'][number];

/** Wishes, promises, the dream of a life, and what happiness buys. */
export class WishPart {
  dreamList: string[] | null = null;
  private readonly ui: UI;
  private readonly board: Board;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }
  private get sim(): Sim {
    return this.ui.shown;
  }
  private get world() {
    return this.ui.game.world;
  }

  private wishTip(id: string, more: Partial<Tip>): Tip {
    const wish = WISHES[id]!;
    return {
      icon: wish.icon,
      title: wish.name,
      text: `+${money(Wishes.pointsOf(this.sim, wish))} счастья${Wishes.forDream(this.sim, wish) ? '. Помогает мечте' : ''}`,
      ...more,
    };
  }

  drawOffered(pen: Pen, top: number): void {
    const { sim, ui } = this;
    sim.wish?.offered.forEach(({ id, left }, at) => {
      const [x, y] = [296 + at * 41, top - 80];
      const isHot = this.board.zone(x, y, OFFER_SIZE, OFFER_SIZE + 6, {
        tip: () =>
          this.wishTip(id, { line: 'Хочется, но можно и не обещать', keys: 'Щелчок: пообещать. Правая: забыть' }),
        click: (button) => this.offeredClick(at, button),
      });
      bubble(pen, x, y, OFFER_SIZE, isHot ? (ui.isPressed ? 'down' : 'hover') : 'wish');
      const tone = Wishes.forDream(sim, WISHES[id]!) ? 'gold' : 'white';
      centered(pen, WISHES[id]!.icon, tone, x + OFFER_SIZE / 2, y + OFFER_SIZE / 2);
      bar(pen, x + 3, y + OFFER_SIZE + 1, OFFER_SIZE - 6, 4, left / OFFER_LIFE, DREAM_MARK);
    });
  }
  private offeredClick(at: number, button: number): void {
    const { sim, ui } = this;
    if (button === 2) Wishes.dismiss(sim, at);
    else if (Wishes.promise(this.world, sim, at)) ui.sound.play('tick');
    else ui.toast(`${sim.name}: все четыре места для обещаний заняты`, true);
  }

  private promisedTip(kept: Promise | undefined): Tip {
    if (!kept)
      return {
        title: 'Место для обещания',
        text: this.sim.wish
          ? 'Щелчок по одному из желаний над панелью ставит его сюда. Исполненное обещание даёт счастье и хороший мудлет.'
          : 'Желания бывают только у своей семьи.',
      };
    const need = Wishes.target(kept.id);
    const have = Math.floor(Math.min(Wishes.progress(this.world, this.sim, kept), need));
    return this.wishTip(kept.id, {
      line: need > 1 ? `Сделано ${have} из ${need}` : 'Обещано',
      keys: 'Правая кнопка: взять слово назад',
    });
  }

  drawPromised(pen: Pen, top: number): void {
    const { sim, world, board } = this;
    for (let at = 0; at < 4; at++) {
      const [x, y] = [340 + (at % 2) * 46, top + 8 + Math.floor(at / 2) * 46];
      const kept = sim.wish?.promised[at];
      glass(pen, x, y, WELL, WELL, 'well', 5);
      const isHot = board.zone(x, y, WELL, WELL, {
        tip: () => this.promisedTip(kept),
        click: (button) => {
          if (kept && button === 2 && board.arm(`wish${kept.id}`, 'взять слово назад')) Wishes.dismiss(sim, at, true);
        },
      });
      if (!kept) continue;
      const row = WISHES[kept.id]!;
      if (Wishes.forDream(sim, row)) {
        pen.fillStyle = DREAM_MARK;
        for (const [px, py, w, h] of [
          [20, 3, 5, 3],
          [20, 39, 5, 3],
          [3, 20, 3, 5],
          [39, 20, 3, 5],
        ] as const)
          pen.fillRect(x + px, y + py, w, h);
      }
      centered(pen, row.icon, isHot ? 'gold' : 'blue', x + WELL / 2, y + WELL / 2 - 2, 2);
      const need = row.goal.n;
      if (need > 1) bar(pen, x + 5, y + WELL - 8, WELL - 10, 5, Wishes.progress(world, sim, kept) / need, MOOD);
    }
    this.drawDream(pen, top);
  }

  // The dream of a life.

  private drawDream(pen: Pen, top: number): void {
    const { sim, world } = this;
    const { dream } = sim;
    const [have, need] = Wishes.dreamProgress(world, sim) ?? [0, 1];
    this.board.button(pen, 340, top + 104, 90, 26, {
      icon: 'moon',
      tone: 'gold',
      isOn: dream !== null && dream.done > 0,
      isOff: !sim.wish,
      label: dream ? (dream.done ? 'Сбылась' : `${Math.floor((100 * have) / need)} %`) : 'Мечта…',
      tip: () =>
        dream
          ? {
              icon: 'star',
              title: Wishes.dreamName(dream.id, sim.sex),
              text: DREAMS[dream.id]!.text,
              line: `+${money(DREAMS[dream.id]!.points)} счастья`,
              later: this.dreamLater(),
            }
          : {
              title: 'Мечта всей жизни',
              text: sim.wish ? 'Одна. Большая. Газета потом напишет.' : 'Желания бывают только у своей семьи.',
            },
      click: () => this.openDream(),
    });
  }
  private dreamLater(): string {
    const { dream } = this.sim;
    if (!dream) return '';
    if (dream.done) return 'Мечта сбылась.';
    const { stage } = DREAMS[dream.id]!;
    if (stage > NOW) return `Продвигаться начнёт на этапе ${stage}.`;
    const progress = Wishes.dreamProgress(this.world, this.sim);
    return progress ? `Ход: ${money(progress[0])} из ${money(progress[1])}.` : '';
  }

  openDream(): void {
    const { sim, ui, world } = this;
    if (!sim.wish || sim.dream) return;
    if (!isAtLeast(sim, 'adult')) ui.toast(`${sim.name}: мечту выбирают взрослые`, true);
    else this.dreamList = Wishes.dreamChoices(world, sim);
  }
  private dreamClick(id: string): void {
    const { sim, ui } = this;
    this.dreamList = null;
    if (Wishes.chooseDream(sim, id)) ui.toast(`${sim.name}: мечта всей жизни «${Wishes.dreamName(id, sim.sex)}»`);
  }

  drawDreams(pen: Pen, sw: number, sh: number): void {
    const { board, sim } = this;
    const list = this.dreamList!;
    const [w, h] = [420, 46 + list.length * 40];
    const [x, y] = [Math.floor((sw - w) / 2), Math.floor((sh - h) / 2) - 30];
    board.zone(0, 0, sw, sh, { click: () => (this.dreamList = null) });
    glass(pen, x, y, w, h, 'pale', 10);
    write(pen, `О чём мечтает ${sim.name}?`, x + 14, y + 12, INK, { face: 'title' });
    list.forEach((id, at) => {
      const dream = DREAMS[id]!;
      const ry = y + 32 + at * 40;
      const isHot = board.zone(x + 10, ry, w - 20, 36, { click: () => this.dreamClick(id) });
      plate(pen, x + 10, ry, w - 20, 36, isHot ? 'hover' : 'normal', 8);
      centered(pen, 'star', 'gold', x + 30, ry + 18);
      write(pen, Wishes.dreamName(id, sim.sex), x + 48, ry + 8, '#ffffff', { face: 'bold', shadow: '#12306e' });
      write(pen, fit(`${dream.text} +${money(dream.points)} счастья`, w - 80), x + 48, ry + 21, '#dce8ff');
    });
  }

  // What happiness buys.

  drawRewards(pen: Pen, top: number): void {
    const { sim } = this;
    write(pen, `Счастье всей жизни: ${money(Math.floor(sim.happy))}`, 470, top + 8, LIGHT, { face: 'bold' });
    Object.values(REWARDS).forEach((reward, at) => {
      const x = 470 + (at % REWARD_COLS) * REWARD_W;
      const y = top + 28 + Math.floor(at / REWARD_COLS) * REWARD_STEP_Y;
      const isOwned = sim.rewards?.includes(reward.id) ?? false;
      const canBuy = sim.happy >= reward.price;
      this.board.zone(x, y, REWARD_W - 2, REWARD_H, {
        tip: () => ({
          icon: reward.icon,
          title: reward.name,
          text: reward.text,
          line: isOwned && !reward.item ? 'Уже ваше' : `Цена: ${money(reward.price)} счастья`,
          ...(isOwned && reward.id === 'moodRemover' && { keys: 'Щелчок: применить' }),
        }),
        click: () => this.rewardClick(reward, isOwned),
      });
      plate(pen, x, y, REWARD_W - 2, REWARD_H, isOwned ? 'good' : canBuy ? 'normal' : 'off', 5);
      centered(pen, reward.icon, isOwned || canBuy ? 'white' : 'gray', x + 17, y + 12);
    });
  }
  private rewardClick({ id }: Reward, isOwned: boolean): void {
    const { sim, ui, world } = this;
    if (!sim.wish) return;
    if (isOwned && id === 'moodRemover') Wishes.useMoodRemover(world, sim);
    else if (!Wishes.buy(world, sim, id))
      ui.toast(isOwned ? `${sim.name}: это уже есть` : `${sim.name}: счастья пока меньше, чем надо`, true);
  }
}
