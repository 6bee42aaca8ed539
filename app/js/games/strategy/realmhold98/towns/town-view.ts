/*
 * Runs the screen of one town: the picture above, the garrison and guest below, and at most one
 * window over them. Each `draw` clears the regions and fills them again while painting, so the
 * pointer and the keys work on what the last frame laid out. Clicks open windows or move stacks,
 * and the window painters send what the rules answer through `act`, which sounds, explains a
 * refusal and passes events to the map. Changes made here directly to armies or spells raise
 * `state.ver` instead.
 */
import { createSurface } from '#lib/canvas.ts';
import type { Shell } from '../front/shell.ts';
import { drawTip, Regions, type View } from '../front/views.ts';
import { drawUnit, Hands, moveWith, type StackCell } from '../land/hands.ts';
import { HeroView } from '../land/hero-view.ts';
import { minimap, RES } from '../land/sprites.ts';
import { type MoveOptions, moveStack, slotFor, slotsOf } from '../rules/armies.ts';
import * as Contracts from '../rules/contracts.ts';
import * as Holdings from '../rules/holdings.ts';
import { poll } from '../rules/script.ts';
import { visible } from '../rules/sight.ts';
import * as Towns from '../rules/towns.ts';
import type { Army, GameEvent, GameState, Hero, ResourceId, Resources, Result, Town } from '../rules/types.ts';
import { isTheme } from '../sound/sound.ts';
import { RESOURCES } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import type { Unit } from '../tables/records.ts';
import { SPELLS } from '../tables/spells.ts';
import { UNITS } from '../tables/units.ts';
import { drawImageOf } from '../view/art.ts';
import { wrap } from '../view/font.ts';
import { INK, type Surface } from '../view/surface.ts';
import { HT, paint, pick } from './scene.ts';
import { type WindowKind, windows } from './windows.ts';

/** The map from which a town was opened. */
export interface TownParent extends View {
  state: GameState;
  pid: number;
  /**
   * Gets the events of what was done in the town, and once more on leaving.
   */
  take(events: readonly GameEvent[]): void;
  heroGone?(hero: Hero): void;
}

/**
 * One open window with the choices made in it; `kind` decides which fields matter. The painters
 * write into this object between frames, and `openWin` replaces it whole, so choices do not
 * outlive the window.
 */
export interface TownWindow {
  kind: WindowKind;
  id?: string;
  /**
   * Tiers count from 1, while `pool` counts from 0, hence the `tier - 1` wherever the two meet.
   */
  tier?: number;
  tiers?: number[];
  unit?: string;
  count?: number;
  from?: ResourceId;
  to?: ResourceId;
  source?: number;
  /**
   * For the caravan these are the tiers left behind, not the ones taken; unset means that
   * everybody goes.
   */
  rows?: number[];
  /**
   * The live army, not a copy: with `slot` it names a place whose stack may change or vanish while
   * the window is open.
   */
  army?: Army;
  slot?: number;
  page?: number;
  /**
   * What the Enter key does; a painter sets it while drawing, so its closure holds that frame's
   * numbers.
   */
  enter?: () => void;
}

/**
 * With no window open, the scene takes the pointer above this line and the panel takes it from
 * here down.
 */
const panelTop = 440;
/** Pictures of a town a second: nothing there is in a hurry. */
const rate = 15;

/** A town: its picture, its garrison, and windows for all that can be done in it. */
export class TownView implements View {
  readonly noticesAt = 416;
  readonly isPlay = true;
  readonly ui: Shell;
  readonly map: TownParent;
  readonly o: Town;
  readonly theme: string | null;
  time = 0;
  readonly mouse = { x: 400, y: 500 };
  hover: string | null = null;
  win: TownWindow | null = null;
  readonly regions = new Regions();
  readonly hands: Hands;
  private drag: ((x: number, y: number) => void) | null = null;
  /**
   * The last painted scene with the key it was painted for; see `drawScene`.
   */
  private picture: { canvas: HTMLCanvasElement; key: string } | null = null;
  readonly help = [
    'Щелчок по зданию: что в нём можно. «План» показывает, что построить: одно здание в день.',
    'Жилища дают существ каждый понедельник. «Нанять всех» берёт лучших на все деньги.',
    'Отряды гарнизона и гостя переставляются щелчками. Правая кнопка по отряду: подробности и улучшение.',
    'P план · R нанять всех · W всех к герою · G гильдия · M рынок · T таверна · Escape назад',
  ];

  /**
   * Opening a town already acts on the game: heroes may learn spells from it, which changes the
   * state before anything is drawn.
   */
  constructor(ui: Shell, map: TownParent, town: Town) {
    this.ui = ui;
    this.map = map;
    this.o = town;
    const theme = `town_${town.faction}`;
    this.theme = isTheme(theme) ? theme : null;
    this.hands = new Hands(ui, (from, to, options) => this.armyMove(from, to, options));
    const { state } = this;
    const learnt = Towns.teach(state, town);
    if (learnt.length > 0) {
      state.ver++;
      ui.note(`Выучено: ${learnt.map((id) => SPELLS[id]!.name).join(', ')}`, '#a0e0ff');
    }
    // A reminder only; the delivery itself is made in the contracts window.
    if (state.players[this.pid]!.deals.some((deal) => Contracts.canDeliver(state, town, deal)))
      ui.note('Ратуша контрактов ждёт вашу поставку', '#ffe080');
  }

  get state(): GameState {
    return this.map.state;
  }
  get pid(): number {
    return this.map.pid;
  }
  get res(): Record<ResourceId, number> {
    return this.state.players[this.pid]!.res;
  }
  /**
   * Asked anew on each read, so a hero who has come or gone is noticed without any bookkeeping
   * here.
   */
  get guest(): Hero | null {
    return Holdings.visitor(this.state, this.o);
  }

  private armyMove(from: StackCell, to: StackCell, options: MoveOptions): string {
    // An empty answer means the move was made; otherwise it is the reason for the refusal. The
    // last argument tells whether the stack comes out of the guest's army.
    const why = moveWith(from, to, options, from.army === this.guest?.army);
    if (!why) this.state.ver++;
    return why;
  }

  /** Does what the rules allow, and tells why when they do not. */
  act({ ok, why, ev }: Result, sound: 'build' | 'coins' | 'page' | 'walk' = 'coins'): boolean {
    if (ok) this.ui.sfx(sound);
    else {
      this.ui.sfx('refuse');
      if (why) this.ui.note(why, INK.bad);
    }
    // Events go to the map on a refusal too, except those of type 'town', which stop here.
    this.map.take(ev.filter(({ t }) => t !== 'town'));
    return ok;
  }

  // ── Windows ──

  openWin(kind: WindowKind, more: Omit<TownWindow, 'kind'> = {}): void {
    this.win = { kind, ...more };
    // A carried stack is let go, and the hot region is forgotten, because it belonged to the old
    // layout. `key` lets Enter reach the window's main action only while nothing is hot.
    this.hands.carry = null;
    this.regions.hot = null;
    this.ui.sfx('open', 0.7);
  }
  closeWin(): void {
    this.win = null;
    this.regions.hot = null;
  }
  openMarket(): void {
    this.openWin('market', { from: 'gold', to: 'wood', count: 1 });
  }
  openCaravan(): void {
    // The first other town of the player is the starting choice. Without one `source` stays unset,
    // and the caravan window picks from what it finds itself.
    const source = Holdings.list(this.state, this.pid).find((town) => town !== this.o);
    this.openWin('caravan', source ? { source: source.id } : {});
  }
  /**
   * The rules are polled first, then the map is shown, and only then does it take the events.
   */
  exit(): void {
    const events: GameEvent[] = [];
    poll(this.state, events); // Somebody may have waited for what was built or traded.
    this.ui.show(this.map);
    this.map.take(events);
  }

  /**
   * One table for the panel buttons, the letter keys and clicks on buildings. It does not ask
   * whether the building stands, so callers must; an unknown id does nothing.
   */
  press(id: string): void {
    const windowsOf: Readonly<Record<string, () => void>> = {
      blueprint: () => this.openWin('blueprint'),
      all: () => this.openWin('all', { tiers: [1, 2, 3, 4, 5, 6, 7] }),
      guild: () => this.openWin('guild'),
      market: () => this.openMarket(),
      tavern: () => this.openWin('tavern'),
      smith: () => this.openWin('smith'),
      caravan: () => this.openCaravan(),
      exit: () => this.exit(),
    };
    windowsOf[id]?.();
  }

  /** What a click on a building opens. */
  private enter(id: string): void {
    // Both dwell3 and dwell3u open recruiting for tier 3, since the trailing u is optional.
    const dwelling = /^dwell(\d)u?$/.exec(id);
    if (dwelling) this.openWin('recruit', { tier: Number(dwelling[1]) });
    else if (id.startsWith('guild')) this.press('guild');
    else if (id === 'smithy') this.press('smith');
    else if (id === 'hall1') this.press('blueprint');
    else if (id.startsWith('hall')) this.openWin('contracts');
    else if (id.startsWith('barrow')) this.openWin('barrow');
    else if (['market', 'tavern', 'caravan'].includes(id)) this.press(id);
    else this.openWin('info', { id });
  }

  buildingLines(id: string): string[] {
    const { o, state } = this;
    const building = Holdings.def(o, id);
    if (!building) return [];
    // A plain dwelling names its tier in `dwelling` and an upgraded one in `upgrade`; either way
    // the lines tell of recruits instead of the description.
    const tier = building.dwelling ?? building.upgrade;
    if (tier)
      return [
        building.name,
        `Наём: ${Towns.offers(o, tier)
          .map((unit) => UNITS[unit]!.many)
          .join(', ')}`,
        `Доступно: ${o.pool[tier - 1] ?? 0}, прирост ${Towns.growth(state, o, tier)} в неделю`,
      ];
    const lines = [building.name, ...wrap('small', building.about, 260)];
    if (building.barrow) lines.push(`В кургане существ: ${o.barrow.reduce((sum, { count }) => sum + count, 0)}`);
    return lines;
  }

  /**
   * Each row is a label, a number and sometimes a text to show in its place: damage of 4 to 7
   * gives 5.5 with the text 4–7.
   */
  statRows({ atk, def, dmg, hp, speed, init, shots = 0 }: Unit): (readonly [string, number, string?])[] {
    return [
      ['Натиск', atk],
      ['Стойкость', def],
      ['Урон', (dmg[0] + dmg[1]) / 2, `${dmg[0]}–${dmg[1]}`],
      ['Здоровье', hp],
      ['Скорость', speed],
      ['Инициатива', init],
      ['Выстрелы', shots, shots ? String(shots) : '—'],
    ];
  }

  // ── Drawing ──

  update(seconds: number): void {
    this.time += seconds;
    this.ui.figures.paint(3);
  }

  /**
   * The order matters both for what covers what and for the regions, which are added as things are
   * painted. The carried stack comes last so that it lies over everything.
   */
  draw(g: Surface): void {
    const { regions, hands, win, mouse } = this;
    regions.clear();
    hands.begin();
    this.drawScene(g);
    if (!win) this.drawHover(g);
    this.drawPanel(g);
    if (win) {
      g.ctx.fillStyle = 'rgba(5,7,15,0.5)';
      g.ctx.fillRect(0, 0, 800, 600);
      // Spans the whole screen and is added between the regions of the panel and those of the
      // window.
      regions.add({ id: 'shade', x: 0, y: 0, w: 800, h: 600 });
      if (win.kind === 'info') this.drawInfoWin(g);
      else windows[win.kind](g, this, win);
    }
    hands.drawSplit(g, regions);
    // Asked only now, when this frame's regions are complete. No tip is shown while a stack is
    // being split or carried.
    const tip = regions.at(mouse.x, mouse.y)?.info?.() ?? [];
    if (!hands.split && !hands.carry && tip.length > 0) this.drawTip(g, { lines: tip, ...mouse });
    hands.drawCarried(g, mouse.x, mouse.y);
  }

  /** The town is painted some times a second, and copied in between. */
  private drawScene(g: Surface): void {
    const { o, hover, win } = this;
    const lit = win ? null : hover;
    // A new key means a new painting. At 15 a second, the times 2.05 and 2.07 fall into slices 30
    // and 31; a change of light or of the number of buildings repaints at once, within the same
    // slice.
    const key = `${Math.floor(this.time * rate)} ${lit} ${o.built.length}`;
    this.picture ??= { canvas: createSurface(800, HT).canvas, key: '' };
    if (this.picture.key !== key) {
      paint(this.picture.canvas.getContext('2d')!, o, this.time, lit);
      this.picture.key = key;
    }
    g.ctx.drawImage(this.picture.canvas, 0, 0);
  }

  drawHover(g: Surface): void {
    if (!this.hover) return;
    const lines = this.buildingLines(this.hover).slice(0, 3);
    // The first line is bold and wider than its plain measure, so it is measured a second time in
    // bold.
    const width =
      Math.max(...lines.map((line) => g.measure(line, { size: 10 })), g.measure(lines[0]!, { bold: true })) + 20;
    const height = 14 * lines.length + 10;
    const x = Math.round(Math.max(4, Math.min(796 - width, this.mouse.x + 16)));
    // Three lines make a tip 52 high; held to 380 at the lowest, it ends at 432, still above the
    // panel.
    const y = Math.round(Math.max(4, Math.min(panelTop - 60, this.mouse.y + 16)));
    g.panel(x, y, width, height, 'tip');
    lines.forEach((line, at) => {
      g.text(line, x + 10, y + 12 + at * 14, at ? { size: 10 } : { bold: true, color: INK.gold });
    });
  }
  drawTip(g: Surface, { lines, x, y }: { lines: readonly string[]; x: number; y: number }): void {
    // Lifted by its own height so that it stands above the pointer: three lines raise it by 77.
    drawTip(g, lines, x, y - 15 * lines.length - 32, { step: 15, edge: 12 });
  }

  /** What is in the purse. */
  resStrip(g: Surface, x: number, y: number, gap: number): void {
    RESOURCES.forEach(({ id, name }, at) => {
      const left = x + at * gap;
      g.ctx.fillStyle = '#000000';
      g.ctx.fillRect(left - 1, y - 6, 12, 12);
      g.ctx.fillStyle = RES[id]!;
      g.ctx.fillRect(left, y - 5, 10, 10);
      g.text(this.res[id], left + 15, y, { size: 10 });
      this.regions.add({
        id: `res-${id}`,
        x: left,
        y: y - 8,
        w: gap - 6,
        h: 16,
        info: () => [name, `Есть: ${this.res[id]}`],
      });
    });
  }
  /** A price; what is missing is red. Answers how wide it is. */
  cost(g: Surface, price: Resources, x: number, y: number, count = 1): number {
    let left = x;
    for (const [id, each] of Object.entries(price) as [ResourceId, number][]) {
      const amount = each * count;
      // Free items take no room, so a price of nothing answers a width of 0; the building window
      // relies on that to write that it costs nothing.
      if (amount <= 0) continue;
      g.ctx.fillStyle = '#000000';
      g.ctx.fillRect(left - 1, y - 6, 12, 12);
      g.ctx.fillStyle = RES[id]!;
      g.ctx.fillRect(left, y - 5, 10, 10);
      left += 14 + g.text(amount, left + 14, y, { color: this.res[id] < amount ? '#ff7060' : '#f0e2b8' }) + 10;
    }
    return left - x;
  }

  drawRoute(
    pen: CanvasRenderingContext2D,
    route: readonly number[],
    from: Town | { l: number },
    x: number,
    y: number,
    size: number,
  ): void {
    const { state, pid } = this;
    const { w, h } = state.map;
    // The longer side of the map fills `size`: a map of 100 by 50 in 200 gets a scale of 2 and is
    // drawn 200 by 100.
    const scale = size / Math.max(w, h);
    pen.drawImage(minimap(state, from.l, pid, visible(state, pid, from.l)), x, y, w * scale, h * scale);
    pen.fillStyle = '#ffe060';
    // A cell is a row-by-row index: on a map 72 wide, cell 150 is column 6 of row 2. Each mark is
    // at least one pixel, or the route would fade on a large map.
    for (const cell of route)
      pen.fillRect(x + (cell % w) * scale, y + Math.floor(cell / w) * scale, Math.max(1, scale), Math.max(1, scale));
    pen.strokeStyle = '#6a5430';
    pen.strokeRect(x - 0.5, y - 0.5, w * scale + 1, h * scale + 1);
  }

  private drawPanel(g: Surface): void {
    const { o, state, regions, hands, guest, ui } = this;
    const { ctx } = g;
    g.panel(0, panelTop, 800, 160);
    g.text(o.name, 14, panelTop + 13, { bold: true, color: INK.gold });
    this.resStrip(g, 190, panelTop + 13, 62);
    g.text(`+${Holdings.goldOf(state, o)} в день`, 790, panelTop + 13, { align: 'right', size: 10, color: INK.good });
    ctx.fillStyle = FACTIONS[o.faction].color;
    ctx.fillRect(12, 464, 58, 62);
    g.text('Гар-', 41, 486, { align: 'center', size: 10 });
    g.text('низон', 41, 500, { align: 'center', size: 10 });
    // The corner pours the garrison out only when there is both a hero to take it and somebody to
    // go.
    if (guest && slotsOf(o.garrison).length > 0) {
      g.text('к герою ↓', 41, 516, { align: 'center', size: 10, color: INK.gold });
      const info = () => ['Всех к герою (W)', 'Кому хватит места в его войске'];
      regions.add({ id: 'pour', x: 12, y: 464, w: 58, h: 62, act: () => this.pour(guest), info });
    }
    // Gives a handler for a slot, and the handler looks into the slot when clicked, so an emptied
    // one opens nothing.
    const detail = (army: Army, slot: number) => () => {
      if (army[slot]) this.openWin('unit', { army, slot });
    };
    o.garrison.forEach((_, slot) => {
      hands.drawCell(g, regions, { id: `garrison${slot}`, army: o.garrison, slot }, [76 + slot * 58, 464, 55, 62], {
        right: detail(o.garrison, slot),
      });
    });
    ctx.fillStyle = '#0a1024';
    ctx.fillRect(12, 532, 58, 62);
    if (guest) {
      drawImageOf(ctx, `hero/${guest.hid ?? ''}`, 13, 533, 56);
      regions.add({
        id: 'guest',
        x: 12,
        y: 532,
        w: 58,
        h: 62,
        // The hero's view gets this town as its parent, not the map.
        act: () => ui.show(new HeroView(ui, this, guest)),
        info: () => [guest.name, 'Щелчок: подробности'],
      });
      guest.army.forEach((_, slot) => {
        hands.drawCell(g, regions, { id: `guest${slot}`, army: guest.army, slot }, [76 + slot * 58, 532, 55, 62], {
          right: detail(guest.army, slot),
        });
      });
    } else g.text('У ворот никого. Герой, который войдёт, станет гостем.', 84, 562, { size: 10, color: INK.quiet });
    const built = (id: string) => o.built.includes(id);
    // Id, label, tip and whether it is off; a missing fourth value means the button works from the
    // first day.
    const buttons: readonly (readonly [string, string, string, boolean?])[] = [
      ['blueprint', o.today ? 'План (завтра)' : 'План', 'Что построить (P)'],
      ['all', 'Нанять всех', 'Лучших, на все деньги (R)'],
      ['guild', 'Гильдия', 'Заклинания (G)', !built('guild1')],
      ['market', 'Рынок', 'Обмен и вещи (M)', !built('market')],
      ['tavern', 'Таверна', 'Герои и слухи (T)', !built('tavern')],
      ['smith', 'Кузница', 'Машины для героя', !built('smithy')],
      ['caravan', 'Обоз', 'Существа из других городов', !built('caravan')],
      ['exit', 'К карте', 'Escape'],
    ];
    buttons.forEach(([id, label, info, off = false], at) => {
      regions.button(
        g,
        id,
        label,
        [494 + (at % 2) * 150, 464 + Math.floor(at / 2) * 33, 146, 30],
        () => this.press(id),
        {
          off,
          on: id === 'blueprint' && !o.today,
          info: () => [label, off ? 'Ещё не построено' : info],
        },
      );
    });
  }

  /** Everybody for whom there is room leaves with the hero. */
  private pour({ army }: Hero): void {
    const { garrison } = this.o;
    // Room is sought again for each stack, because the one before may have taken the last free
    // slot. A negative answer means no room, and that stack stays in the garrison.
    for (const slot of slotsOf(garrison)) {
      const place = slotFor(army, garrison[slot]!.unit);
      if (place >= 0) moveStack(garrison, slot, army, place);
    }
    this.state.ver++;
    this.ui.sfx('click');
    if (slotsOf(garrison).length === 0) this.ui.note('Когда герой уедет, город останется без защиты', INK.bad);
  }

  drawInfoWin(g: Surface): void {
    const building = Holdings.def(this.o, this.win?.id ?? '');
    if (!building || !this.win) return;
    const lines = wrap('text', building.about, 360);
    // The frame grows with the text: three lines make it 158 high, and the button hangs from its
    // lower edge.
    const high = 110 + 16 * lines.length;
    g.panel(190, 170, 420, high);
    g.text(building.name, 400, 196, { serif: true, align: 'center', color: INK.gold });
    lines.forEach((line, at) => {
      g.text(line, 400, 226 + at * 16, { align: 'center' });
    });
    this.win.enter = () => this.closeWin();
    this.regions.button(g, 'close', 'Закрыть', [345, 170 + high - 40, 110, 26], () => this.closeWin());
  }

  /** A creature with its numbers. */
  drawStats(g: Surface, unit: string, x: number, y: number): void {
    g.panel(x, y, 100, 112, 'plate');
    drawUnit(g, this.ui, unit, x + 6, y + 6, 88, 100);
    this.statRows(UNITS[unit]!).forEach(([label, number, shown], at) => {
      g.text(label, x + 112, y + 8 + at * 16, { size: 10, color: INK.quiet });
      g.text(shown ?? number, x + 232, y + 8 + at * 16, { size: 10, align: 'right' });
    });
  }

  // ── Mouse and keys ──

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    // Kept before any branch returns, because `draw` places tips and the carried stack by it.
    Object.assign(this.mouse, { x, y });
    // While something is dragged it gets every move, even outside its region, until a button is
    // released.
    if (type === 'move' && this.drag) {
      this.drag(x, y);
      return;
    }
    if (type === 'up') {
      this.drag = null;
      if (button === 0) this.hands.up(x, y);
      return;
    }
    // Only when neither a window nor a split is open does the scene see the pointer. It returns
    // before the regions are asked: the left button enters a building, any other tells about it.
    if (!this.win && !this.hands.split && y < panelTop) {
      this.hover = pick(this.o, x, y);
      this.regions.hot = null;
      this.ui.gfx.cursor(this.hover ? 'hand' : 'arrow');
      if (type !== 'down' || !this.hover) return;
      if (button === 0) this.enter(this.hover);
      else this.openWin('info', { id: this.hover });
      return;
    }
    this.hover = null;
    const region = this.regions.pointer(this.ui.gfx, type, x, y, button);
    if (type !== 'down' || button !== 0 || !region?.drag) return;
    this.drag = region.drag;
    // The press itself counts as the first step of the drag, so a slider jumps to the pointer at
    // once.
    region.drag(x, y);
  }

  key(code: string): void {
    // An open split gets the key first, and a key it uses goes no further.
    if (this.hands.splitKey(code)) return;
    const { win, regions } = this;
    // When a region is hot, Enter is left to `walk` below instead of the window's main action.
    if (win && code === 'Enter' && win.enter && regions.hot === null) {
      win.enter();
      return;
    }
    const letters: Readonly<Record<string, string>> = {
      KeyP: 'blueprint',
      KeyR: 'all',
      KeyG: 'guild',
      KeyM: 'market',
      KeyT: 'tavern',
      KeyS: 'smith',
    };
    if (!win && code === 'KeyW' && this.guest) {
      this.pour(this.guest);
      return;
    }
    const id = letters[code];
    if (!win && id) {
      // The letter finds its button among the regions of the last frame and respects `off`, so a
      // key cannot open what its button refuses.
      const button = regions.list.find((one) => one.id === id);
      if (button && !button.off) this.press(id);
    } else regions.walk(code);
  }
  /**
   * Takes back one thing at a time: first the split, then the carried stack, then the window, and
   * last the town itself.
   */
  back(): boolean {
    if (this.hands.split) this.hands.split = null;
    else if (this.hands.carry) this.hands.carry = null;
    else if (this.win) this.closeWin();
    else this.exit();
    return true;
  }
}
