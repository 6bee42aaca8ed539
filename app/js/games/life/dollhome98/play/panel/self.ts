import { bySex } from '#lib/by-sex.ts';
import * as Acts from '../../rules/acts.ts';
import { clockText } from '../../rules/core.ts';
import * as Jobs from '../../rules/jobs.ts';
import * as Moods from '../../rules/moods.ts';
import type { Sim } from '../../rules/types.ts';
import { ADS } from '../../tables/ads.ts';
import { MOODLETS } from '../../tables/moods.ts';
import type { UI } from '../../ui.ts';
import { type Board, colourOf, moodColor, signed } from '../board.ts';
import { centered } from '../icons.ts';
import { bar, fit, glass, INK, LIGHT, type Pen, plate, SOFT, write } from '../kit.ts';

const MOOD_W = 30;
const MOOD_H = 132;
const MOOD_INNER = 126;
const MOOD_TICKS = [-50, 0, 40];
const TILE = 36;
const TILE_COLS = 4;
const TILE_ROWS = 3;
const TILE_STEP_X = 40;
const TILE_STEP_Y = 43;
const WELL_X = 166;

const needs = {
  hunger: ['Сытость', 'food'],
  bladder: ['Туалет', 'wc'],
  energy: ['Силы', 'moon'],
  hygiene: ['Чистота', 'shower'],
  social: ['Общение', 'talk'],
  fun: ['Веселье', 'star'],
} as const;
const faces: Readonly<Record<string, string>> = {
  happy: '#bfe8f4',
  good: '#cfeac4',
  calm: '#e6e6c8',
  sad: '#eed2ae',
  awful: '#f0b8a8',
};

/** What somebody does, feels and lacks. */
export class SelfPart {
  private readonly ui: UI;
  private readonly board: Board;
  private tileStep = TILE_STEP_X;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }

  draw(pen: Pen, top: number, closer: number): void {
    const sim = this.ui.shown;
    this.tileStep = TILE_STEP_X - closer;
    this.drawPortrait(pen, top, sim);
    this.drawMood(pen, 126, top + 4, sim);
    this.drawTiles(pen, top, sim);
  }

  private doing(sim: Sim): string {
    if (sim.inside) return sim.inside === sim.home ? 'Дома, за занавеской' : sim.inside.name;
    if (sim.act) return Acts.label(sim.act, sim, this.ui.game.world);
    if (sim.free) return sim.car ? 'Едет' : sim.state === 'idle' ? 'Стоит и думает' : 'Идёт по делам';
    return bySex({ gender: sim.sex }, 'Свободен', 'Свободна');
  }

  private drawPortrait(pen: Pen, top: number, sim: Sim): void {
    const { ui } = this;
    const face = ui.faces.of(sim, 96);
    pen.save();
    pen.beginPath();
    pen.arc(61, top + 56, 46, 0, 7);
    pen.clip();
    pen.fillStyle = faces[sim.face] ?? '#dfe9fa';
    pen.fillRect(12, top + 8, 100, 98);
    if (face) pen.drawImage(face, 13, top + 9, 96, 96);
    pen.restore();
    write(pen, fit(sim.name, 106, 'bold'), 61, top + 110, INK, { face: 'bold', align: 'center' });
    write(pen, fit(this.doing(sim), 108), 61, top + 122, '#4a5c88', { align: 'center' });
    this.board.zone(2, top, 118, MOOD_H, {
      tip: () => ({
        title: `${sim.name} ${sim.surname}`,
        text: sim.free ? sim.about : sim.traits.map((id) => Moods.traitName(id, sim)).join(', '),
        line: Jobs.describe(ui.game.world, sim),
        ...(sim.free && { later: Moods.traitLine(ui.selected!, sim) }),
        keys: sim.free ? 'Щелчок: вернуться к своим' : 'Щелчок: показать. Правая: телефон и прочее',
      }),
      click: (button) => {
        if (button === 2 && !sim.free) ui.pie.show({ type: 'sim', sim }, ui.pointer!.x, top - 120);
        else ui.lookAt(ui.selected!);
      },
    });
  }

  private drawMood(pen: Pen, x: number, y: number, sim: Sim): void {
    glass(pen, x, y, MOOD_W, MOOD_H, 'wellDark', 7);
    const bottom = y + 3 + MOOD_INNER;
    const at = (value: number) => bottom - Math.round(((value - Moods.MIN) / (Moods.MAX - Moods.MIN)) * MOOD_INNER);
    const mood = Moods.moodOf(sim);
    if (sim.moods) {
      const head = at(mood);
      pen.fillStyle = moodColor(mood);
      pen.fillRect(x + 3, head, MOOD_W - 6, bottom - head);
      pen.fillStyle = 'rgba(255,255,255,0.4)';
      pen.fillRect(x + 4, head, 2, bottom - head);
    }
    pen.fillStyle = INK;
    for (const tick of MOOD_TICKS) pen.fillRect(x + 3, at(tick), MOOD_W - 6, 1);
    this.board.zone(x, y, MOOD_W, MOOD_H, {
      tip: () =>
        sim.moods
          ? {
              title: `Настроение: ${signed(mood)}`,
              text: 'Складывается из всего, что справа. От него зависят учёба, работа и то, как смотрят в окно.',
            }
          : { title: 'Настроение', text: 'Чужое. Спрашивать неловко, но можно.' },
    });
  }

  /** Where a tile stands, and whether it says that there are more. */
  private tileAt(index: number, top: number): [x: number, y: number] {
    return [WELL_X + 2 + (index % TILE_COLS) * this.tileStep, top + 8 + Math.floor(index / TILE_COLS) * TILE_STEP_Y];
  }

  private drawTiles(pen: Pen, top: number, sim: Sim): void {
    const most = TILE_COLS * TILE_ROWS;
    const all = Moods.listMoods(sim);
    const shown = all.length > most ? all.slice(0, most - 1) : all;
    if (all.length === 0)
      write(pen, sim.moods ? 'Чувств не заявлено' : 'Чужая душа', 248, top + 64, SOFT, { align: 'center' });
    shown.forEach(([id, left], index) => {
      const { icon, value, name, text, mins } = MOODLETS[id]!;
      const [x, y] = this.tileAt(index, top);
      this.board.zone(x, y, TILE, TILE + 6, {
        tip: () => ({
          icon,
          title: `${name} ${signed(value)}`,
          text,
          line: left
            ? `Ещё ${left > 90 ? `${Math.round(left / 60)} ч` : `${Math.ceil(left)} мин`}`
            : 'Пока есть причина',
          ...(canCure(id) && { keys: 'Щелчок: взяться за это' }),
        }),
        click: () => this.cureMoodlet(sim, id),
      });
      plate(pen, x, y, TILE, TILE, value > 0 ? 'good' : value < -20 ? 'red' : 'on', 8);
      centered(pen, icon, 'white', x + TILE / 2, y + TILE / 2);
      if (left) bar(pen, x + 4, y + TILE - 6, TILE - 8, 3, left / mins, '#ffffff');
    });
    const hidden = all.slice(shown.length);
    if (hidden.length === 0) return;
    const [x, y] = this.tileAt(shown.length, top);
    plate(pen, x, y, TILE, TILE, 'normal', 8);
    write(pen, `+${hidden.length}`, x + TILE / 2, y + 14, '#ffffff', { face: 'bold', align: 'center' });
    this.board.zone(x, y, TILE, TILE + 6, {
      tip: () => ({ title: 'И ещё', text: hidden.map(([id]) => MOODLETS[id]!.name).join(', ') }),
    });
  }

  private cureMoodlet(sim: Sim, id: string): void {
    if (!canCure(id)) return;
    const { cure: need, cureAd: ad } = MOODLETS[id]!;
    const { world } = this.ui.game;
    const add = (): boolean => {
      if (need) return Acts.forNeed(world, sim, need as 'hunger');
      const item = sim.home?.house.items.find(
        (one) =>
          ADS[ad]!.objs.includes(Acts.baseOfKind(one.kind)) && !Acts.whyNot(world, sim, sim.home!, one, ADS[ad]!),
      );
      return item ? Acts.add(world, sim, Acts.adAct(ad, sim.home, item.index)) : false;
    };
    if (!add()) this.ui.toast(`${sim.name}: негде или очередь полна`, true);
  }

  /** Needs; of a neighbour, what he has planned for the day. */
  drawPage(pen: Pen, top: number): void {
    const { ui } = this;
    const sim = ui.shown;
    if (!sim.needs) {
      this.drawPlan(pen, top, sim);
      return;
    }
    Acts.NEED_ORDER.forEach((need, at) => {
      const [name, icon] = needs[need];
      const [x, y] = [472 + (at % 2) * 162, top + 14 + Math.floor(at / 2) * 41];
      const value = sim.needs![need];
      const isHot = this.board.zone(x - 4, y - 4, 156, 36, {
        tip: () => ({ icon, title: `${name}: ${Math.round(value)}`, keys: 'Щелчок: заняться этим' }),
        click: () => {
          if (!Acts.forNeed(ui.game.world, sim, need)) ui.toast(`${sim.name}: здесь нечем помочь`, true);
        },
      });
      centered(pen, icon, isHot ? 'gold' : 'white', x + 9, y + 13);
      write(pen, name, x + 24, y, LIGHT, { face: 'bold' });
      bar(pen, x + 24, y + 12, 122, 11, value / 100, colourOf(value));
    });
  }

  private drawPlan(pen: Pen, top: number, sim: Sim): void {
    const { world } = this.ui.game;
    const plan = (Jobs.isWorkday(world.day) ? sim.day : (sim.rest ?? sim.day)) ?? [];
    write(pen, 'План на день', 470, top + 10, LIGHT, { face: 'bold' });
    const now = plan.findLastIndex(([minute]) => minute <= world.clock);
    plan.slice(0, 7).forEach(([minute, lot], at) => {
      const place = world.lots[lot];
      const y = top + 27 + at * 15;
      const ink = at === now ? '#ffe9a0' : '#b8c8ea';
      write(pen, clockText(minute), 500, y, ink, { align: 'right' });
      write(pen, fit(place === sim.home ? 'дома' : (place?.name ?? 'где-то'), 270), 510, y, ink);
    });
  }
}

const canCure = (id: string): boolean => {
  const { value, cure, cureAd } = MOODLETS[id]!;
  return value <= 0 && Boolean(cure || cureAd);
};
