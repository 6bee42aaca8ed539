import { bySex } from '#lib/by-sex.ts';
import * as Acts from '../rules/acts.ts';
import { goHome } from '../rules/acts.ts';
import * as Art from '../rules/art.ts';
import { clockText, money } from '../rules/core.ts';
import * as Econ from '../rules/econ.ts';
import * as Jobs from '../rules/jobs.ts';
import * as Moods from '../rules/moods.ts';
import * as Opps from '../rules/opps.ts';
import * as Rel from '../rules/rel.ts';
import * as Services from '../rules/services.ts';
import { level } from '../rules/stats.ts';
import { type Act, isAtLeast, type JobState, type Rel as Relation, type Sim } from '../rules/types.ts';
import * as Upkeep from '../rules/upkeep.ts';
import * as Wishes from '../rules/wishes.ts';
import { ADS } from '../tables/ads.ts';
import { FINDS } from '../tables/hobbies.ts';
import { MOODLETS } from '../tables/moods.ts';
import { OPPS } from '../tables/opps.ts';
import { BOOK_CAP, LEVEL_XP, SKILLS, TOP } from '../tables/skills.ts';
import { DREAMS, OFFER_LIFE, REWARDS, WISHES } from '../tables/wishes.ts';
import type { UI } from '../ui.ts';
import { centered } from './icons.ts';
import { bar, bubble, fit, glass, INK, LIGHT, MOOD, measure, type Pen, plate, SOFT, wrap, write } from './kit.ts';
import { partyText } from './prompts.ts';

export const PANEL_H = 134;
const TAB_H = 24;
const DIAL_R = 38;
const TILE = 36;
const WELL = 44;
const OFFER_SIZE = 38;
const REL_ROWS = 4;
const MOOD_W = 30;
const MOOD_INNER = 118;
const BAG_ROW = 9;
const BAG_STEP = 36;
const REWARD_COLS = 9;
const REWARD_W = 36;
const ARMED = 3;

export interface Tip {
  title: string;
  text?: string | undefined;
  line?: string | undefined;
  later?: string | undefined;
  keys?: string | undefined;
  icon?: string | undefined;
}
export interface Zone {
  x: number;
  y: number;
  w: number;
  h: number;
  tip?: (() => Tip | null) | undefined;
  click?: ((button: number) => void) | undefined;
  wheel?: ((delta: number) => void) | undefined;
}

export const TABS = [
  ['needs', 'bars', 'Что с ним'],
  ['relations', 'people', 'Кто есть кто'],
  ['job', 'job', 'Работа и школа'],
  ['skills', 'book', 'Навыки'],
  ['bag', 'basket', 'Сумка'],
  ['opps', 'news', 'Задания'],
  ['rewards', 'star', 'Счастье'],
] as const;
export type Tab = (typeof TABS)[number][0];

const needNames = {
  hunger: 'Сытость',
  bladder: 'Туалет',
  energy: 'Силы',
  hygiene: 'Чистота',
  social: 'Общение',
  fun: 'Веселье',
} as const;
const needIcons = {
  hunger: 'food',
  bladder: 'wc',
  energy: 'moon',
  hygiene: 'shower',
  social: 'talk',
  fun: 'star',
} as const;
const friendly = ['friend', 'goodFriend', 'best', 'pal'];
const loving = ['couple', 'spouse', 'engaged'];
const hostile = ['cool', 'enemy', 'oldEnemy'];

const colourOf = (value: number): string => (value > 60 ? '#58b848' : value > 32 ? '#d8b030' : '#d84a34');
export const moodColor = (mood: number): string =>
  mood >= 45 ? '#4cc8e8' : mood >= 5 ? '#58b848' : mood > -15 ? '#c8c040' : mood > -45 ? '#e08a30' : '#d83a2c';
const signed = (value: number): string => `${value >= 0 ? '+' : '−'}${Math.abs(Math.round(value))}`;

/** The panel of the chosen one: what he does, feels, wishes, owns, and whom he knows. */
export class LiveView {
  tab: Tab = 'needs';
  open = true;
  relFilter: 'all' | 'family' | 'friends' | 'love' | 'foes' = 'all';
  relSort: 'status' | 'name' = 'status';
  relScroll = 0;
  bagView = 0;
  jobView = 0;
  cardOpen = false;
  dreamList: string[] | null = null;
  private readonly armed = { what: '', at: -99 };
  private readonly ui: UI;
  private zones: Zone[] = [];

  constructor(ui: UI) {
    this.ui = ui;
  }
  get sim(): Sim {
    return this.ui.selected!;
  }
  private get world() {
    return this.ui.game.world;
  }

  private zone(x: number, y: number, w: number, h: number, more: Omit<Zone, 'x' | 'y' | 'w' | 'h'>): boolean {
    this.zones.push({ x, y, w, h, ...more });
    const { pointer } = this.ui;
    return (
      pointer !== null &&
      pointer.x >= x &&
      pointer.y >= y &&
      pointer.x < x + w &&
      pointer.y < y + h &&
      !this.ui.isCovered
    );
  }

  /** A plate with an icon or a word on it. */
  button(
    pen: Pen,
    x: number,
    y: number,
    w: number,
    h: number,
    {
      icon,
      label,
      isOn = false,
      isOff = false,
      tone = 'white',
      look,
      tip,
      click,
    }: {
      icon?: string;
      label?: string;
      isOn?: boolean;
      isOff?: boolean;
      tone?: string;
      look?: string;
      tip?: () => Tip | null;
      click?: (button: number) => void;
    },
  ): void {
    const isHot = this.zone(x, y, w, h, { tip, click: isOff ? undefined : click });
    plate(pen, x, y, w, h, look ?? (isOff ? 'off' : isOn ? 'on' : isHot ? 'hover' : 'normal'), 6);
    const shift = icon && label ? Math.round(measure(label, 'bold') / 2) + 2 : 0;
    if (icon) centered(pen, icon, isOff ? 'gray' : tone, x + w / 2 - shift, y + h / 2);
    if (label)
      write(pen, label, x + w / 2 + (icon ? 9 : 0), y + Math.floor(h / 2) - 3, isOff ? '#e4e8f0' : '#ffffff', {
        face: 'bold',
        align: 'center',
        shadow: '#12306e',
      });
  }

  /** The first of two clicks arms a button; the second, soon after, counts. */
  private arm(what: string, warning: string): boolean {
    if (this.isArmed(what)) {
      this.armed.what = '';
      return true;
    }
    Object.assign(this.armed, { what, at: this.ui.time });
    this.ui.toast(`Щелчок ещё раз: ${warning}`, true);
    return false;
  }
  private isArmed(what: string): boolean {
    return this.armed.what === what && this.ui.time - this.armed.at < ARMED;
  }

  paint(pen: Pen, sw: number, sh: number): Zone[] {
    this.zones = [];
    const left = Math.max(0, Math.floor((sw - 800) / 2));
    const top = sh - PANEL_H;
    pen.save();
    pen.translate(left, 0);
    const { pointer } = this.ui;
    const real = pointer && { ...pointer };
    if (pointer) pointer.x -= left;
    this.paintBase(pen, top);
    this.paintPortrait(pen, top);
    this.drawMood(pen, 126, top + 4);
    this.paintTiles(pen, top);
    this.paintWishes(pen, top);
    this.paintClock(pen, top);
    this.paintFamily(pen, top);
    this.paintTabs(pen, top);
    if (this.open) this.paintPage(pen, top);
    this.paintInside(pen, top);
    pen.restore();
    for (const zone of this.zones) zone.x += left;
    if (real) Object.assign(pointer!, real);
    this.paintQueue(pen);
    this.paintDial(pen, sw);
    if (this.cardOpen) this.paintCard(pen, sw, sh);
    if (this.dreamList) this.paintDreams(pen, sw, sh);
    return this.zones;
  }

  paintBase(pen: Pen, top: number): void {
    glass(pen, 2, top + 2, 454, PANEL_H - 4, 'deep', 12);
    glass(pen, 2, top, 118, PANEL_H - 2, 'pale', 16);
    glass(pen, 162, top + 3, 172, PANEL_H - 7, 'pale', 10);
    glass(pen, 334, top + 3, 102, PANEL_H - 7, 'pale', 10);
    if (this.open) glass(pen, 456, top, 340, PANEL_H - 2, 'slate', 10);
    this.zone(0, top, 800, PANEL_H, {});
  }

  private paintPortrait(pen: Pen, top: number): void {
    const { sim, ui } = this;
    const face = ui.portrait(sim, 96);
    pen.save();
    pen.beginPath();
    pen.arc(61, top + 54, 46, 0, 7);
    pen.clip();
    pen.fillStyle =
      { happy: '#bfe8f4', good: '#cfeac4', calm: '#e6e6c8', sad: '#eed2ae', awful: '#f0b8a8' }[sim.face] ?? '#dfe9fa';
    pen.fillRect(12, top + 6, 100, 98);
    if (face) pen.drawImage(face, 13, top + 7, 96, 96);
    pen.restore();
    write(pen, fit(sim.name, 106, 'bold'), 61, top + 106, INK, { face: 'bold', align: 'center' });
    const label = sim.inside
      ? sim.inside.name
      : sim.act
        ? Acts.label(sim.act, sim, this.world)
        : bySex({ gender: sim.sex }, 'Свободен', 'Свободна');
    write(pen, fit(label, 108), 61, top + 117, '#4a5c88', { align: 'center' });
    this.zone(2, top, 118, PANEL_H, {
      tip: () => ({
        title: `${sim.name} ${sim.surname}`,
        text: sim.traits.map((id) => Moods.traitName(id, sim)).join(', '),
        line: Jobs.describe(this.world, sim),
        keys: 'Щелчок: показать на экране',
      }),
      click: () => ui.lookAt(sim),
    });
  }

  drawMood(pen: Pen, x: number, y: number): void {
    const { sim } = this;
    glass(pen, x, y, MOOD_W, PANEL_H - 10, 'wellDark', 7);
    const bottom = y + 3 + MOOD_INNER;
    const at = (value: number) => bottom - Math.round(((value - Moods.MIN) / (Moods.MAX - Moods.MIN)) * MOOD_INNER);
    const mood = Moods.moodOf(sim);
    const head = at(mood);
    pen.fillStyle = moodColor(mood);
    pen.fillRect(x + 3, head, MOOD_W - 6, bottom - head);
    pen.fillStyle = 'rgba(255,255,255,0.4)';
    pen.fillRect(x + 4, head, 2, bottom - head);
    pen.fillStyle = INK;
    for (const tick of [-50, 0, 40]) pen.fillRect(x + 3, at(tick), MOOD_W - 6, 1);
    this.zone(x, y, MOOD_W, PANEL_H - 10, {
      tip: () => ({
        title: `Настроение: ${signed(mood)}`,
        text: 'Складывается из всего, что справа. От него зависят учёба, работа и то, как смотрят в окно.',
      }),
    });
  }

  private paintTiles(pen: Pen, top: number): void {
    const { sim, ui } = this;
    const all = Moods.listMoods(sim);
    const shown = all.length > 12 ? all.slice(0, 11) : all;
    if (all.length === 0) write(pen, 'Чувств не заявлено', 248, top + 60, SOFT, { align: 'center' });
    shown.forEach(([id, left], at) => {
      const { icon, value, name, text, cure, cureAd } = MOODLETS[id]!;
      const [x, y] = [168 + (at % 4) * 40, top + 8 + Math.floor(at / 4) * 40];
      const canCure = value <= 0 && (cure || cureAd);
      this.zone(x, y, TILE, TILE + 4, {
        tip: () => ({
          icon,
          title: `${name} ${signed(value)}`,
          text,
          line: left
            ? `Ещё ${left > 90 ? `${Math.round(left / 60)} ч` : `${Math.ceil(left)} мин`}`
            : 'Пока есть причина',
          ...(canCure && { keys: 'Щелчок: взяться за это' }),
        }),
        click: () => {
          if (canCure && !this.cure(cure, cureAd)) ui.toast(`${sim.name}: негде или очередь полна`, true);
        },
      });
      plate(pen, x, y, TILE, TILE, value > 0 ? 'good' : value < -20 ? 'red' : 'on', 8);
      centered(pen, icon, 'white', x + TILE / 2, y + TILE / 2);
      if (left) bar(pen, x + 4, y + TILE - 6, TILE - 8, 3, left / MOODLETS[id]!.mins, '#ffffff');
    });
    if (all.length > 12) {
      plate(pen, 288, top + 88, TILE, TILE, 'normal', 8);
      write(pen, `+${all.length - 11}`, 306, top + 102, '#ffffff', { face: 'bold', align: 'center' });
      this.zone(288, top + 88, TILE, TILE, {
        tip: () => ({
          title: 'И ещё',
          text: all
            .slice(11)
            .map(([id]) => MOODLETS[id]!.name)
            .join(', '),
        }),
      });
    }
  }

  private cure(need: string, ad: string): boolean {
    const { sim, world } = this;
    if (need) return Acts.forNeed(world, sim, need as 'hunger');
    const item = sim.home?.house.items.find(
      (one) => ADS[ad]!.objs.includes(Acts.baseOfKind(one.kind)) && !Acts.whyNot(world, sim, sim.home!, one, ADS[ad]!),
    );
    return item ? Acts.add(world, sim, Acts.adAct(ad, sim.home, item.index)) : false;
  }

  // Wishes.

  private wishTip(id: string, more: Partial<Tip>): Tip {
    const wish = WISHES[id]!;
    return {
      icon: wish.icon,
      title: wish.name,
      text: `+${money(Wishes.pointsOf(this.sim, wish))} счастья${Wishes.forDream(this.sim, wish) ? '. Помогает мечте' : ''}`,
      ...more,
    };
  }

  private paintWishes(pen: Pen, top: number): void {
    const { sim, world, ui } = this;
    const { wish } = sim;
    wish?.offered.forEach(({ id, left }, at) => {
      const [x, y] = [296 + at * 41, top - 80];
      const isHot = this.zone(x, y, OFFER_SIZE, OFFER_SIZE + 6, {
        tip: () =>
          this.wishTip(id, { line: 'Хочется, но можно и не обещать', keys: 'Щелчок: пообещать. Правая: забыть' }),
        click: (button) => {
          if (button === 2) Wishes.dismiss(sim, at);
          else if (Wishes.promise(world, sim, at)) ui.sound.play('tick');
          else ui.toast(`${sim.name}: все четыре места для обещаний заняты`, true);
        },
      });
      bubble(pen, x, y, OFFER_SIZE, isHot ? 'hover' : 'normal');
      centered(
        pen,
        WISHES[id]!.icon,
        Wishes.forDream(sim, WISHES[id]!) ? 'gold' : 'white',
        x + OFFER_SIZE / 2,
        y + OFFER_SIZE / 2,
      );
      bar(pen, x + 3, y + OFFER_SIZE + 1, OFFER_SIZE - 6, 4, left / OFFER_LIFE, '#ffd84a');
    });
    for (let at = 0; at < 4; at++) {
      const [x, y] = [340 + (at % 2) * 46, top + 7 + Math.floor(at / 2) * 46];
      const kept = wish?.promised[at];
      glass(pen, x, y, WELL, WELL, 'well', 5);
      if (!kept) {
        this.zone(x, y, WELL, WELL, {
          tip: () => ({
            title: 'Место для обещания',
            text: 'Щелчок по одному из желаний над панелью ставит его сюда. Исполненное обещание даёт счастье и хороший мудлет.',
          }),
        });
        continue;
      }
      const row = WISHES[kept.id]!;
      const [have, need] = [Wishes.progress(world, sim, kept), row.goal.n];
      if (Wishes.forDream(sim, row)) {
        pen.fillStyle = '#ffd84a';
        for (const [px, py, w, h] of [
          [20, 3, 5, 3],
          [20, 39, 5, 3],
          [3, 20, 3, 5],
          [39, 20, 3, 5],
        ] as const)
          pen.fillRect(x + px, y + py, w, h);
      }
      const isHot = this.zone(x, y, WELL, WELL, {
        tip: () =>
          this.wishTip(kept.id, {
            line: need > 1 ? `Сделано ${Math.floor(Math.min(have, need))} из ${need}` : 'Обещано',
            keys: 'Правая кнопка: взять слово назад',
          }),
        click: (button) =>
          button === 2 && this.arm(`wish${kept.id}`, 'взять слово назад') && Wishes.dismiss(sim, at, true),
      });
      centered(pen, row.icon, isHot ? 'gold' : 'blue', x + WELL / 2, y + WELL / 2 - 2, 2);
      if (need > 1) bar(pen, x + 5, y + WELL - 8, WELL - 10, 5, have / need);
    }
    const dream = sim.dream;
    const progress = Wishes.dreamProgress(world, sim);
    this.button(pen, 340, top + 101, 90, 24, {
      icon: 'moon',
      tone: 'gold',
      isOn: dream !== null && dream.done > 0,
      label: dream
        ? dream.done
          ? 'Сбылась'
          : `${Math.floor((100 * (progress?.[0] ?? 0)) / (progress?.[1] ?? 1))} %`
        : 'Мечта…',
      tip: () =>
        dream
          ? {
              title: Wishes.dreamName(dream.id, sim.sex),
              text: DREAMS[dream.id]!.text,
              line: dream.done
                ? 'Мечта сбылась.'
                : progress
                  ? `Ход: ${money(progress[0])} из ${money(progress[1])}.`
                  : '',
            }
          : { title: 'Мечта всей жизни', text: 'Одна. Большая. Газета потом напишет.' },
      click: () => this.openDream(),
    });
  }

  openDream(): void {
    const { sim, ui, world } = this;
    if (!sim.wish || sim.dream) return;
    if (!isAtLeast(sim, 'adult')) ui.toast(`${sim.name}: мечту выбирают взрослые`, true);
    else this.dreamList = Wishes.dreamChoices(world, sim);
  }

  private paintDreams(pen: Pen, sw: number, sh: number): void {
    const list = this.dreamList!;
    const [w, h] = [420, 46 + list.length * 40];
    const [x, y] = [Math.floor((sw - w) / 2), Math.floor((sh - h) / 2) - 30];
    this.zone(0, 0, sw, sh, { click: () => (this.dreamList = null) });
    glass(pen, x, y, w, h, 'pale', 10);
    write(pen, `О чём мечтает ${this.sim.name}?`, x + 14, y + 12, INK, { face: 'title' });
    list.forEach((id, at) => {
      const dream = DREAMS[id]!;
      const ry = y + 32 + at * 40;
      const isHot = this.zone(x + 10, ry, w - 20, 36, {
        click: () => {
          this.dreamList = null;
          if (Wishes.chooseDream(this.sim, id))
            this.ui.toast(`${this.sim.name}: мечта всей жизни «${Wishes.dreamName(id, this.sim.sex)}»`);
        },
      });
      plate(pen, x + 10, ry, w - 20, 36, isHot ? 'hover' : 'normal', 8);
      centered(pen, 'star', 'gold', x + 30, ry + 18);
      write(pen, Wishes.dreamName(id, this.sim.sex), x + 48, ry + 8, '#ffffff', { face: 'bold', shadow: '#12306e' });
      write(pen, `${dream.text} +${money(dream.points)} счастья`, x + 48, ry + 21, '#dce8ff');
    });
  }

  // Time, money, family.

  private paintClock(pen: Pen, top: number): void {
    const { world, ui } = this;
    glass(pen, 2, top - 30, 286, 28, 'deep', 8);
    const day = ['Пн', 'Вт', 'Ср', 'Чт', 'Пт', 'Сб', 'Вс'][world.day % 7];
    write(pen, `${day} ${clockText(world.clock)}`, 12, top - 20, LIGHT, { face: 'bold' });
    const isLow = world.funds < 60;
    const isHot = this.zone(68, top - 30, 92, 28, {
      tip: () => ({
        title: 'Деньги и счета',
        text: `Счета: ${Services.mailText(world)}. Дом стоит §${money(this.worth())}.`,
        keys: 'Щелчок: карточка дома',
      }),
      click: () => (this.cardOpen = !this.cardOpen),
    });
    centered(pen, 'coin', isLow ? 'red' : 'gold', 84, top - 16);
    write(pen, `§${money(world.funds)}`, 96, top - 20, isLow ? '#ffb0a0' : isHot ? '#ffffff' : '#ffe9a0', {
      face: 'bold',
    });
    (['pause', 'play', 'fast', 'faster'] as const).forEach((icon, speed) => {
      this.button(pen, 166 + speed * 30, top - 27, 28, 22, {
        icon,
        isOn: ui.speed === speed,
        tip: () => ({
          title: ['Пауза', 'Час за минуту', 'Час за двадцать секунд', 'Час за шесть секунд'][speed]!,
          keys: speed ? `Клавиша ${speed}` : 'Пробел',
        }),
        click: () => ui.setSpeed(speed),
      });
    });
    const text = partyText(world.party);
    if (text) write(pen, text, 62, top - 41, '#ffffff', { face: 'bold', shadow: '#12306e' });
  }
  private worth(): number {
    const home = this.sim.home;
    if (!home) return 0;
    const { land, structure, objects } = Econ.houseParts(this.world, home);
    return land + structure + objects;
  }

  private paintFamily(pen: Pen, top: number): void {
    const { ui, world } = this;
    world.family.forEach((sim, at) => {
      const y = top - 82 - at * 44;
      const isHot = this.zone(4, y, 42, 42, {
        tip: () => ({
          title: sim.name,
          text: sim.inside
            ? `Внутри: ${sim.inside.name}`
            : sim.act
              ? Acts.label(sim.act, sim, world)
              : 'Ничем не занят',
          keys: 'Щелчок: выбрать. Двойной: показать',
        }),
        click: () => (ui.selected === sim ? ui.lookAt(sim) : ui.select(sim)),
      });
      glass(pen, 4, y, 42, 42, ui.selected === sim ? 'on' : isHot ? 'hover' : 'pale', 10);
      const face = ui.portrait(sim, 36);
      if (face) pen.drawImage(face, 7, y + 3, 36, 36);
      bar(pen, 48, y + 6, 5, 30, 1, moodColor(Moods.moodOf(sim)));
      if (sim.inside) centered(pen, 'job', 'gold', 40, y + 36);
    });
  }

  // The queue and the camera.

  private paintQueue(pen: Pen): void {
    const { sim, world } = this;
    Acts.list(sim).forEach((act: Act, at) => {
      const x = 8 + at * 44;
      const name = act.auto ? 'slate' : at === 0 ? 'white' : 'pale';
      const isHot = this.zone(x, 6, 40, 40, {
        tip: () => ({
          icon: Acts.icon(act),
          title: Acts.label(act, sim, world),
          text: act.auto ? 'Сим решил сам.' : at === 0 ? 'Сим делает это сейчас.' : 'Ждёт своей очереди.',
          keys: 'Щелчок: отменить',
        }),
        click: () => Acts.cancelAct(world, sim, at),
      });
      glass(pen, x, 6, 40, 40, name, 6);
      centered(pen, Acts.icon(act), act.auto ? 'white' : 'blue', x + 20, 25);
      centered(pen, 'close', isHot ? 'red' : 'gray', x + 32, 14, 0.5);
      if (at === 0) bar(pen, x + 4, 38, 32, 4, Acts.done(act));
    });
  }

  private paintDial(pen: Pen, sw: number): void {
    const { ui } = this;
    const [cx, cy] = [sw - 46, 46];
    bubble(pen, cx - DIAL_R, cy - DIAL_R, 2 * DIAL_R, 'normal');
    bubble(pen, cx - 19, cy - 19, 38, 'down');
    const parts = [
      ['up', 0, -28, 'Ближе', () => ui.zoomStep(-1)],
      ['down', 0, 28, 'Дальше', () => ui.zoomStep(1)],
      ['left', -28, 0, 'Повернуть', () => ui.turn(-1)],
      ['right', 28, 0, 'Повернуть', () => ui.turn(1)],
      ['home', 0, 0, 'Домой', () => ui.lookHome()],
    ] as const;
    for (const [icon, dx, dy, title, click] of parts) {
      const isHot = this.zone(cx + dx - 11, cy + dy - 11, 22, 22, { tip: () => ({ title }), click });
      if (icon === 'home') bubble(pen, cx - 11, cy - 11, 22, isHot ? 'hover' : 'normal');
      centered(pen, icon, isHot ? 'gold' : 'white', cx + dx, cy + dy);
    }
    const walls = ui.wallMode;
    const row: [string, string, string, () => void, boolean][] = [
      ['up', 'Этаж выше', 'Page Up', () => ui.setFloor(ui.floor + 1), false],
      ['down', 'Этаж ниже', 'Page Down', () => ui.setFloor(ui.floor - 1), false],
      [
        walls === 'up' ? 'wall' : walls === 'roof' ? 'roof' : 'cut',
        { cut: 'Стены срезаны', down: 'Стены опущены', up: 'Стены подняты', roof: 'С крышей' }[walls],
        'Home',
        () => ui.nextWalls(),
        false,
      ],
      ['map', 'Карта города', 'M', () => ui.toggle('map'), ui.page === 'map'],
      ['news', 'Газета', 'N', () => ui.toggle('news'), ui.page === 'news'],
      ['book', 'Журнал навыков', 'J', () => ui.toggle('journal'), ui.page === 'journal'],
      ['question', 'Как здесь живут', 'F1', () => ui.help(), false],
      ['gear', 'Меню', 'Escape', () => ui.pause(), false],
    ];
    row.forEach(([icon, title, keys, click, isOn], at) => {
      this.button(pen, sw - 86 + (at % 2) * 41, 90 + Math.floor(at / 2) * 30, 38, 27, {
        icon,
        isOn,
        tip: () => ({ title, keys }),
        click,
      });
    });
  }

  // Pages.

  private paintTabs(pen: Pen, top: number): void {
    TABS.forEach(([id, icon, title], at) => {
      const isOn = this.tab === id && this.open;
      const x = 460 + at * 47;
      const isHot = this.zone(x, top - TAB_H, 45, TAB_H, {
        tip: () => ({ title }),
        click: () => {
          if (this.tab === id) this.open = !this.open;
          else Object.assign(this, { tab: id, open: true });
          this.ui.sound.play('tick');
        },
      });
      plate(pen, x, top - TAB_H, 45, TAB_H + 4, isOn ? 'on' : isHot ? 'hover' : 'normal', 7);
      centered(pen, icon, 'white', x + 22, top - TAB_H / 2);
    });
  }

  private paintPage(pen: Pen, top: number): void {
    pen.save();
    pen.beginPath();
    pen.rect(458, top + 2, 336, PANEL_H - 6);
    pen.clip();
    const pages: Record<Tab, () => void> = {
      needs: () => this.needsPage(pen, top),
      relations: () => this.relationsPage(pen, top),
      job: () => this.jobPage(pen, top),
      skills: () => this.skillsPage(pen, top),
      bag: () => this.bagPage(pen, top),
      opps: () => this.oppsPage(pen, top),
      rewards: () => this.drawRewards(pen, top),
    };
    pages[this.tab]();
    pen.restore();
  }

  private needsPage(pen: Pen, top: number): void {
    const { sim, world, ui } = this;
    Acts.NEED_ORDER.forEach((need, at) => {
      const [x, y] = [472 + (at % 2) * 162, top + 12 + Math.floor(at / 2) * 39];
      const value = sim.needs![need];
      const isHot = this.zone(x - 4, y - 4, 156, 36, {
        tip: () => ({
          icon: needIcons[need],
          title: `${needNames[need]}: ${Math.round(value)}`,
          keys: 'Щелчок: заняться этим',
        }),
        click: () => {
          if (!Acts.forNeed(world, sim, need)) ui.toast(`${sim.name}: здесь нечем помочь`, true);
        },
      });
      centered(pen, needIcons[need], isHot ? 'gold' : 'white', x + 9, y + 13);
      write(pen, needNames[need], x + 24, y, LIGHT, { face: 'bold' });
      bar(pen, x + 24, y + 12, 122, 11, value / 100, colourOf(value));
    });
  }

  relRows(): { other: Sim; rel: Relation; status: Rel.Status; kin: string }[] {
    const { sim, world } = this;
    const rows = Rel.listOf(world, sim)
      .filter(({ f }) => f & Rel.MET)
      .map((rel) => {
        const other = Rel.other(world, rel, sim);
        return {
          other,
          rel,
          status: Rel.statusOf(rel),
          kin: Rel.statusOf(rel) === 'spouse' ? (other.sex === 'm' ? 'муж' : 'жена') : Rel.kinship(sim, other),
        };
      })
      .filter(({ status, kin }) => {
        if (this.relFilter === 'family') return kin !== '' || status === 'spouse';
        if (this.relFilter === 'friends') return friendly.includes(status) && !kin;
        if (this.relFilter === 'love') return loving.includes(status);
        return this.relFilter === 'foes' ? hostile.includes(status) : true;
      });
    const isFamily = ({ kin, status }: (typeof rows)[number]) => Number(kin !== '' || status === 'spouse');
    const order = (status: Rel.Status) => Rel.STATUS_ORDER.indexOf(status);
    return this.relSort === 'name'
      ? rows.sort((a, b) => (a.other.name < b.other.name ? -1 : 1))
      : rows.sort((a, b) => isFamily(b) - isFamily(a) || order(a.status) - order(b.status) || b.rel.v - a.rel.v);
  }

  private relationsPage(pen: Pen, top: number): void {
    const { sim, world, ui } = this;
    const rows = this.relRows();
    this.relScroll = Math.max(0, Math.min(this.relScroll, rows.length - REL_ROWS));
    (['all', 'family', 'friends', 'love', 'foes'] as const).forEach((filter, at) => {
      const names = { all: 'Все', family: 'Родня', friends: 'Друзья', love: 'Любовь', foes: 'Враги' };
      this.button(pen, 464 + at * 54, top + 5, 52, 17, {
        label: names[filter],
        isOn: this.relFilter === filter,
        click: () => (this.relFilter = filter),
      });
    });
    this.button(pen, 736, top + 5, 52, 17, {
      label: this.relSort === 'name' ? 'А–Я' : 'Ближе',
      click: () => (this.relSort = this.relSort === 'name' ? 'status' : 'name'),
    });
    this.zone(458, top + 24, 336, 106, { wheel: (delta) => (this.relScroll += Math.sign(delta)) });
    if (rows.length === 0)
      write(pen, 'Никого. Выйдите на улицу и скажите про погоду.', 626, top + 70, SOFT, { align: 'center' });
    rows.slice(this.relScroll, this.relScroll + REL_ROWS).forEach(({ other, rel, status, kin }, at) => {
      const y = top + 25 + at * 26;
      const isHot = this.zone(464, y, 292, 25, {
        tip: () => ({
          title: `${other.name} ${other.surname}`,
          text: `${Moods.traitLine(sim, other)}. ${Jobs.describe(world, other)}`,
          line: other.about,
          keys: 'Щелчок: показать на экране',
        }),
        click: () => ui.lookAt(other),
        wheel: (delta) => (this.relScroll += Math.sign(delta)),
      });
      plate(pen, 464, y, 292, 25, isHot ? 'normal' : 'wellDark', 6);
      const face = ui.portrait(other, 24);
      if (face) pen.drawImage(face, 467, y, 24, 24);
      write(pen, fit(`${other.name} ${other.surname}`, 132, 'bold'), 496, y + 4, LIGHT, { face: 'bold' });
      write(pen, kin || Rel.STATUS_NAMES[status], 496, y + 15, '#b8c8ea');
      bar(
        pen,
        638,
        y + 8,
        78,
        9,
        Math.abs(rel.v) / 100,
        rel.v >= 0 ? (rel.f & Rel.LOVE ? '#ff7a9a' : MOOD) : '#d84a34',
      );
      write(pen, signed(rel.v), 722, y + 9, LIGHT);
      this.button(pen, 760, y, 27, 25, {
        icon: 'phone',
        isOff: !other.free,
        tip: () => ({
          title: 'Позвонить',
          text: other.free ? other.name : 'Живёт с вами, звонить незачем.',
          ...(other.free && { keys: 'Щелчок: поболтать. Правая: позвать в гости' }),
        }),
        click: (button) => this.call(other, button === 2 ? 'invite' : 'chat'),
      });
    });
  }

  private call(other: Sim, mode: string): void {
    const { sim, world, ui } = this;
    if (!isAtLeast(sim, 'child')) ui.toast(`${sim.name}: звонить ещё рано`, true);
    else {
      const phone = sim.home?.house.items.find((item) => Acts.baseOfKind(item.kind) === 'phone' && !item.gone);
      if (!phone) ui.toast(`${sim.name}: дома нет телефона`, true);
      else if (Acts.add(world, sim, Acts.adAct('phone_call', sim.home, phone.index, { with: other.id, mode })))
        ui.sound.play('tick');
      else ui.toast(`${sim.name}: очередь полна`, true);
    }
  }

  private jobPage(pen: Pen, top: number): void {
    const { sim, world, ui } = this;
    const states = Jobs.statesOf(sim);
    const state = states[this.jobView % Math.max(1, states.length)];
    if (!state) {
      const text = sim.pension
        ? `На пенсии: §${money(sim.pension)} в день`
        : isAtLeast(sim, 'teen')
          ? 'Работы нет. Газета сочувствует и печатает вакансии.'
          : 'Рано. Пусть сперва вырастет из ботинок.';
      for (const [at, line] of wrap(text, 312, 'bold').entries())
        write(pen, line, 470, top + 12 + at * 14, LIGHT, { face: 'bold' });
      if (isAtLeast(sim, 'teen')) {
        this.button(pen, 470, top + 40, 160, 26, {
          icon: 'news',
          label: 'Открыть газету',
          click: () => ui.toggle('news'),
        });
        write(pen, 'Ещё вакансии есть в компьютере и у дверей контор.', 470, top + 82, '#b8c8ea');
      }
      return;
    }
    if (states.length > 1)
      this.button(pen, 762, top + 6, 26, 18, {
        icon: 'right',
        tip: () => ({ title: 'Другая работа' }),
        click: () => this.jobView++,
      });
    if (Jobs.isSchool(state)) {
      write(pen, 'Школа №1', 470, top + 9, LIGHT, { face: 'bold' });
      write(
        pen,
        `Оценка: ${Jobs.gradeName(state.grade).toLowerCase()}. Уроки ${state.homeworkDue ? 'не сделаны' : 'сделаны или не заданы'}`,
        470,
        top + 24,
        '#b8c8ea',
      );
      this.zone(470, top + 36, 310, 14, {
        tip: () => ({
          icon: 'book',
          title: `Оценка: ${Jobs.gradeName(state.grade)}`,
          text: 'Растёт от уроков, хорошего настроения и тона «Стараться». Падает от прогулов и несделанных уроков.',
          line: `${Math.round(state.grade)} из 100`,
        }),
      });
      bar(pen, 470, top + 38, 310, 12, state.grade / 100, colourOf(state.grade));
      const mates = Jobs.classmates(world, sim).filter((one) => (Rel.find(world, sim, one)?.v ?? 0) >= Rel.FRIEND);
      write(
        pen,
        mates.length
          ? `Друзья в классе: ${mates.map(({ name }) => name).join(', ')}`
          : 'Друзей в классе пока нет. Есть тот, кто списывает.',
        470,
        top + 62,
        LIGHT,
      );
      return;
    }
    this.career(pen, top, state);
  }

  private career(pen: Pen, top: number, job: JobState): void {
    const { sim, world } = this;
    const career = Jobs.def(job);
    write(pen, fit(`${Jobs.title(sim, job)} (${job.level} из ${Jobs.top(job)})`, 290, 'bold'), 470, top + 9, LIGHT, {
      face: 'bold',
    });
    write(
      pen,
      `${career.name}, ${Jobs.hoursText(career)} по будням, §${Jobs.pay(job)}/ч${job.branch ? `. Ветвь: ${career.branches[job.branch]!.name}` : ''}`,
      470,
      top + 22,
      '#b8c8ea',
    );
    this.zone(470, top + 33, 310, 14, {
      tip: () => ({
        icon: 'job',
        title: 'Производительность',
        text: `Полная шкала: повышение и премия в ${Jobs.BONUS_HOURS} ставок, если хватает навыков. Растёт от хорошего настроения и тона работы.`,
        line: `${Math.round(job.perf)} из 100`,
      }),
    });
    bar(pen, 470, top + 34, 310, 12, job.perf / 100, colourOf(job.perf));
    const head = Jobs.boss(world, sim, job);
    const above = head
      ? `Начальник: ${head.name}, ${signed(Rel.find(world, sim, head)?.v ?? 0)}`
      : 'Начальника выше нет';
    write(pen, above, 470, top + 54, LIGHT);
    const mates = Jobs.coworkers(world, sim, job);
    const met = mates.filter((one) => (Rel.find(world, sim, one)?.f ?? 0) & Rel.MET).length;
    write(pen, `Коллег: ${mates.length}, знакомы ${met}`, 480 + measure(above), top + 54, '#b8c8ea');
    this.requirements(pen, top + 68, job);
    this.button(pen, 470, top + 100, 128, 24, {
      label: 'Просить повышения',
      isOff: job.asked === world.day || job.level >= Jobs.top(job),
      tip: () => ({
        title: 'Просить повышения',
        text: 'Раз в день. Начальство любит, когда шкала полна больше чем наполовину.',
      }),
      click: () => Jobs.askRaise(world, sim, job),
    });
    const isElder = sim.age === 'elder' && job === sim.job;
    this.button(pen, 602, top + 100, 96, 24, {
      label: this.isArmed('quit') ? 'Точно?' : isElder ? 'На пенсию' : 'Уйти с работы',
      ...(this.isArmed('quit') && { look: 'red' }),
      click: () =>
        this.arm('quit', isElder ? 'выйти на пенсию' : 'уйти с работы') &&
        (isElder ? Jobs.retire(world, sim) : Jobs.quit(world, sim, job)),
    });
    this.branchButton(pen, top, job);
  }

  /** Where a career forks, one may say beforehand which way it is to go. */
  private branchButton(pen: Pen, top: number, job: JobState): void {
    const career = Jobs.def(job);
    const ids = Object.keys(career.branches);
    if (ids.length === 0) return;
    const now = job.branch ?? Jobs.pickBranch(this.world, this.sim, career);
    const isOpen = job.level < career.branchAt;
    const label = `Ветвь: ${career.branches[now]!.name}`;
    this.button(pen, 702, top + 100, 88, 24, {
      label: fit(label, 80, 'bold'),
      isOff: !isOpen,
      tip: () => ({
        title: label,
        text: isOpen
          ? `Карьера раздвоится на ступени ${career.branchAt}. Пока можно передумать.`
          : 'Выбрано. Назад дорогу заняли другие.',
      }),
      click: () => {
        job.branch = ids[(ids.indexOf(now) + 1) % ids.length]!;
        this.ui.sound.play('tick');
      },
    });
  }

  private requirements(pen: Pen, y: number, job: JobState): void {
    const { sim, world, ui } = this;
    if (job.level >= Jobs.top(job)) {
      write(pen, 'Выше только памятник.', 470, y, '#b8c8ea');
      return;
    }
    const career = Jobs.def(job);
    const branch = job.branch ?? (job.level + 1 === career.branchAt ? Jobs.pickBranch(world, sim, career) : null);
    const start = `Ступень ${job.level + 1}:`;
    write(pen, start, 470, y, LIGHT);
    let x = 470 + measure(start) + 8;
    const reqs = Jobs.reqsFor(career, job.level + 1, branch);
    if (reqs.length === 0) write(pen, 'хватит и шкалы', x, y, '#b8c8ea');
    for (const req of reqs) {
      const [key, need] = req;
      const text =
        key === 'friends'
          ? `друзей ${need}`
          : `${key
              .split('|')
              .map((id) => SKILLS[id]!.name.toLowerCase())
              .join(' или ')} ${need}`;
      const isMet = Jobs.meets(world, sim, req);
      write(pen, text, x, y, isMet ? '#9be88a' : '#ffc0a8');
      this.zone(x - 2, y - 4, measure(text) + 4, 16, {
        tip: () => ({ title: isMet ? 'Есть' : 'Пока нет', keys: 'Щелчок: где этому учатся' }),
        click: () => {
          if (key === 'friends') {
            Object.assign(this, { tab: 'relations', relFilter: 'friends' });
            return;
          }
          const place = Jobs.trainerFor(world, sim, key);
          if (!place)
            ui.toast(
              key.includes('fishing')
                ? 'Рыбалка: щелчок по воде у моря, реки или пруда'
                : 'Дома нет вещи для этого навыка',
              true,
            );
          else {
            ui.pointAt(place.lot, place.item);
            ui.toast(`Здесь растёт ${SKILLS[place.skill]!.name.toLowerCase()}: ${place.ad.name}`);
          }
        },
      });
      x += measure(text) + 12;
    }
  }

  private skillsPage(pen: Pen, top: number): void {
    const { sim, ui } = this;
    Object.values(SKILLS).forEach(({ id, name, icon, text }, at) => {
      const [x, y] = [466 + (at % 3) * 109, top + 7 + Math.floor(at / 3) * 30];
      const now = level(sim, id);
      const xp = sim.skill?.xp[id] ?? 0;
      const isHot = this.zone(x, y, 107, 28, {
        tip: () => ({
          icon,
          title: `${name}, уровень ${now}`,
          text,
          line:
            now >= TOP ? 'Навык освоен' : `До ${now + 1} уровня: ${Math.ceil(LEVEL_XP[now + 1]! - xp)} мин практики`,
          ...(now < BOOK_CAP && { later: 'Книги учат до четвёртого уровня' }),
          keys: 'Щелчок: журнал (J)',
        }),
        click: () => ui.openJournal(id),
      });
      plate(pen, x, y, 107, 28, isHot ? 'normal' : 'wellDark', 6);
      centered(pen, icon, xp > 0 ? 'gold' : 'gray', x + 13, y + 14);
      write(pen, fit(name, 64), x + 25, y + 5, xp > 0 ? LIGHT : SOFT);
      write(pen, String(now), x + 97, y + 5, '#ffe9a0', { face: 'bold', align: 'center' });
      const [from, to] = [LEVEL_XP[now]!, LEVEL_XP[Math.min(TOP, now + 1)]!];
      bar(pen, x + 25, y + 17, 74, 6, now >= TOP ? 1 : (xp - from) / (to - from), '#4cc8e8');
    });
  }

  private bagPage(pen: Pen, top: number): void {
    const { sim, world, ui } = this;
    const things = this.bagView ? world.shared : (sim.bag ?? []);
    this.button(pen, 464, top + 5, 96, 18, {
      label: 'Своя сумка',
      isOn: this.bagView === 0,
      click: () => (this.bagView = 0),
    });
    this.button(pen, 562, top + 5, 96, 18, {
      label: 'Общая',
      isOn: this.bagView === 1,
      click: () => (this.bagView = 1),
    });
    write(pen, this.bagView ? `${things.length}` : `${things.length} из ${Econ.BAG_SIZE}`, 786, top + 10, LIGHT, {
      align: 'right',
    });
    if (things.length === 0) write(pen, 'Пусто. Даже эха нет, сумка мягкая.', 626, top + 70, SOFT, { align: 'center' });
    Econ.stacks(things)
      .slice(0, BAG_ROW * 3)
      .forEach(({ thing, members }, at) => {
        const [x, y] = [468 + (at % BAG_ROW) * BAG_STEP, top + 28 + Math.floor(at / BAG_ROW) * 34];
        const { icon, name } = Econ.KIND_NAMES[thing.k]!;
        const about =
          thing.k === 'painting'
            ? Art.paintingLine(thing)
            : thing.k === 'manuscript' || thing.k === 'book'
              ? Art.bookLine(thing)
              : '';
        const isHot = this.zone(x, y, 34, 32, {
          tip: () => ({
            icon,
            title: `${Econ.name(thing)}${members.length > 1 ? ` × ${members.length}` : ''}`,
            text: Econ.line(world, sim, thing, about) || name,
            keys: 'Щелчок: что сделать',
          }),
          click: () => {
            if (this.bagView === 0) ui.openPie({ type: 'bag', index: members[0]! }, ui.pointer!.x, ui.pointer!.y - 120);
            else if (Econ.fetch(world, sim, members[0]!)) ui.toast(`${sim.name} берёт: «${Econ.name(thing)}»`);
            else ui.toast(`${sim.name}: инвентарь полон`, true);
          },
        });
        plate(pen, x, y, 34, 32, isHot ? 'hover' : 'normal', 6);
        centered(
          pen,
          icon,
          thing.k === 'find' && (FINDS[thing.id]?.value ?? 0) > 40 ? 'gold' : 'white',
          x + 17,
          y + 15,
        );
        if (members.length > 1)
          write(pen, String(members.length), x + 30, y + 22, '#ffe9a0', { face: 'bold', align: 'right' });
      });
  }

  private oppsPage(pen: Pen, top: number): void {
    const { sim, world, ui } = this;
    const tasks = Opps.activeOf(world, sim);
    if (tasks.length === 0) {
      write(pen, 'Заданий нет.', 470, top + 14, LIGHT, { face: 'bold' });
      for (const [at, line] of wrap(
        'Позвонят или предложат на работе. Город сам не разберётся, мы проверяли.',
        300,
      ).entries())
        write(pen, line, 470, top + 32 + at * 13, '#b8c8ea');
      return;
    }
    tasks.slice(0, 4).forEach((task, at) => {
      const row = OPPS[task.id]!;
      const y = top + 6 + at * 31;
      const lot = Opps.lotOf(world, task);
      const person = world.dollhome[task.target];
      const isHot = this.zone(464, y, 236, 29, {
        tip: () => ({
          icon: 'star',
          title: row.title,
          text: `${row.text}${person ? ` Кто: ${person.name}.` : ''}${lot ? ` Где: ${lot.name}.` : ''}`,
          line: `Награда: ${Opps.rewardText(row)}`,
          later: `${Opps.progressText(world, task)}, ${Opps.daysLeft(world, task)}.`,
        }),
      });
      plate(pen, 464, y, 236, 29, isHot ? 'normal' : 'wellDark', 6);
      write(pen, fit(row.title, 220, 'bold'), 472, y + 5, LIGHT, { face: 'bold' });
      write(pen, fit(`${Opps.progressText(world, task)}, ${Opps.daysLeft(world, task)}`, 224), 472, y + 17, '#b8c8ea');
      this.button(pen, 704, y, 40, 29, {
        icon: 'map',
        tip: () => ({ title: 'Где' }),
        click: () => {
          if (person) {
            ui.map.mark = { sim: person, until: ui.time + 30 };
            if (ui.page !== 'map') ui.toggle('map');
          } else if (!lot) ui.toast('Задание можно сделать где угодно');
          else {
            ui.lookAtLot(lot);
            ui.toast(`${row.title}: ${lot.name}`);
          }
        },
      });
      this.button(pen, 748, y, 40, 29, {
        icon: 'close',
        ...(this.isArmed(task.id) && { look: 'red' }),
        tip: () => ({ title: 'Отказаться' }),
        click: () => this.arm(task.id, `отказаться от «${row.title}»`) && Opps.drop(world, task),
      });
    });
  }

  drawRewards(pen: Pen, top: number): void {
    const { sim, world, ui } = this;
    write(pen, `Счастье всей жизни: ${money(sim.happy)}`, 470, top + 8, LIGHT, { face: 'bold' });
    Object.values(REWARDS).forEach((reward, at) => {
      const [x, y] = [468 + (at % REWARD_COLS) * REWARD_W, top + 23 + Math.floor(at / REWARD_COLS) * 27];
      const isOwned = sim.rewards?.includes(reward.id) ?? false;
      const canBuy = sim.happy >= reward.price;
      this.zone(x, y, REWARD_W - 2, 25, {
        tip: () => ({
          icon: reward.icon,
          title: reward.name,
          text: reward.text,
          line: isOwned && !reward.item ? 'Уже ваше' : `Цена: ${money(reward.price)} счастья`,
          ...(isOwned && reward.id === 'moodRemover' && { keys: 'Щелчок: применить' }),
        }),
        click: () => {
          if (isOwned && reward.id === 'moodRemover') Wishes.useMoodRemover(world, sim);
          else if (!Wishes.buy(world, sim, reward.id))
            ui.toast(isOwned ? `${sim.name}: это уже есть` : `${sim.name}: счастья пока меньше, чем надо`, true);
        },
      });
      plate(pen, x, y, REWARD_W - 2, 25, isOwned ? 'good' : canBuy ? 'normal' : 'off', 5);
      centered(pen, reward.icon, isOwned || canBuy ? 'white' : 'gray', x + 17, y + 12);
    });
  }

  // Whoever is in a building of the town.

  private paintInside(pen: Pen, top: number): void {
    const { sim, world } = this;
    const inside = Jobs.status(world, sim) ?? Opps.status(world, sim);
    if (!inside) return;
    const [x, y] = [500, top - TAB_H - 86];
    glass(pen, x, y, 296, 52, 'pale', 10);
    glass(pen, x + 6, y + 6, 40, 40, 'wellDark', 6);
    centered(pen, inside.school ? 'book' : 'job', 'white', x + 26, y + 26, 2);
    const names = inside.inside.map(({ name }) => name);
    this.zone(x, y, 296, 52, {
      tip: () => ({
        title: inside.place.name,
        text: inside.school
          ? 'Идут уроки. Тон учёбы меняет оценку, силы и веселье.'
          : 'Смена идёт внутри здания. Тон работы меняет производительность, отношения и настроение.',
        line: names.length > 0 ? `Внутри знакомые: ${names.join(', ')}` : 'Знакомых внутри нет',
      }),
    });
    write(pen, fit(inside.place.name, 230, 'bold'), x + 54, y + 7, INK, { face: 'bold' });
    write(pen, fit(inside.text, 234), x + 54, y + 22, INK);
    write(pen, fitNames(names, 234), x + 54, y + 36, '#3c4c78');
    glass(pen, x, y + 53, 296, 30, 'deep', 8);
    (inside.tones ?? []).forEach((tone, at) => {
      this.button(pen, x + 6 + at * 40, y + 55, 37, 26, {
        icon: tone.icon,
        isOn: inside.tone === tone.id,
        tip: () => ({ title: tone.name, text: 'Тон меняет оценку или производительность, силы, веселье и отношения.' }),
        click: () => Jobs.setTone(world, sim, tone.id),
      });
    });
    const isArmed = this.isArmed('leave');
    this.button(pen, x + 226, y + 55, 64, 26, {
      label: isArmed ? 'Точно?' : 'Выйти',
      ...(isArmed && { look: 'red' }),
      click: () => {
        if (inside.opp) goHome(world, sim);
        else if (
          this.arm(
            'leave',
            inside.school ? 'уйти с уроков, оценка снизится' : 'уйти с работы, производительность снизится',
          )
        )
          Jobs.leaveEarly(world, sim);
      },
    });
  }

  // The card of the house.

  private paintCard(pen: Pen, sw: number, sh: number): void {
    const { world, sim, ui } = this;
    const home = sim.home!;
    const [w, h] = [330, 208];
    const [x, y] = [Math.max(54, Math.floor((sw - 800) / 2) + 60), sh - PANEL_H - h - 38];
    this.zone(0, 0, sw, sh - PANEL_H, { click: () => (this.cardOpen = false) });
    this.zone(x, y, w, h, { click: () => {} });
    glass(pen, x, y, w, h, 'pale', 10);
    write(pen, home.name, x + 14, y + 12, INK, { face: 'title' });
    const { land, structure, objects } = Econ.houseParts(world, home);
    const score = Upkeep.score(home);
    const lines = [
      `Деньги: §${money(world.funds)}`,
      `Счета: ${Services.mailText(world)}`,
      `Земля §${money(land)}, стены §${money(structure)}, вещи §${money(objects)}`,
      `Чистота: ${score > 23 ? 'тряпка плачет' : score > 9 ? 'терпимо' : 'блестит'}. Сломано вещей: ${Upkeep.brokenItems(home).length}`,
      `Купоны: ${world.coupons.length || 'нет, вырежьте из газеты'}`,
      `Уборка ${world.service.maid ? 'приходит' : 'не вызвана'}, няня ${world.service.nanny ? 'знает дорогу' : 'не вызвана'}`,
    ];
    lines.forEach((line, at) => {
      write(pen, fit(line, w - 28), x + 14, y + 34 + at * 18, INK);
    });
    const due = Services.due(world);
    this.button(pen, x + 14, y + h - 36, 170, 26, {
      label: due ? `Оплатить §${money(due)}` : 'Счетов нет',
      isOff: due === 0,
      click: () => {
        if (!Services.payBills(world, sim)) ui.toast('Денег не хватает даже на один счёт', true);
        ui.sound.play('tick');
      },
    });
    this.button(pen, x + w - 36, y + 8, 26, 22, { icon: 'close', click: () => (this.cardOpen = false) });
  }
}

/** Names as far as they fit, and how many more there are. */
export function fitNames(names: readonly string[], width: number): string {
  if (names.length === 0) return 'Знакомых внутри нет';
  let text = 'Внутри: ';
  for (let at = 0; at < names.length; at++) {
    const next = `${text}${at ? ', ' : ''}${names[at]}`;
    const left = names.length - at - 1;
    if (measure(next + (left ? ` и ещё ${left}` : '')) > width) return `${text} и ещё ${names.length - at}`;
    text = next;
  }
  return text;
}
