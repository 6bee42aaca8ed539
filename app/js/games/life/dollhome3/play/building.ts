/*
 * Opens and closes the mode in which the player furnishes or rebuilds a lot, and keeps its state.
 * Entering makes one BuildMode object, puts up the toolbar and the panel, and hooks a drawing
 * function into the renderer; leaving undoes all this and settles what changed. In between, the
 * catalogue and the tools write straight into that object through `work`, and `refresh` turns it
 * into the line of text, the funds and the storey on the bar. A Plan is the link between pointing
 * and pressing: it is made while hovering, drawn as a ghost and read by the hint.
 */
import { make } from '#lib/make.ts';
import { type Geo, WALL_H } from '../../kit/geo.ts';
import { fmtMoney } from '../rules/core.ts';
import { lotValue } from '../rules/town.ts';
import { bought } from '../rules/wishes.ts';
import type { Lot, Ob, Wall } from '../rules/world.ts';
import { BUILD_TOOLS, FLOOR_LIST } from '../tables/build.ts';
import type { UI } from '../ui.ts';
import { buildGhost, showTools } from './build.ts';
import { bumpDollhome, cancelHeld, gridGeo, type Placement, refreshElevators, showCatalogue } from './buy.ts';

/**
 * A cost below zero is money given back, so -120 is shown as a return of 120. The reason is shown
 * to the player as it stands when ok is false.
 */
interface Plain {
  ok: boolean;
  reason?: string | undefined;
  cost: number;
}
export interface Edge {
  o: 'h' | 'v';
  x: number;
  y: number;
}

/** What would happen here if one pressed. */
export type Plan = Plain &
  (
    | { kind: 'place' | 'bplace'; type: string; x: number; y: number; r: number; lv: number; st: Ob['st'] }
    | { kind: 'edges'; tool: string; edges: Edge[] }
    | { kind: 'tiles'; tool: string; tiles: (readonly [number, number])[]; isOff: boolean }
    | { kind: 'opening'; part: 'door' | 'win'; wl: Wall }
    | { kind: 'paint'; faces: (readonly [Wall, 'a' | 'b'])[] }
    | { kind: 'roof'; x: number; y: number; w: number; h: number; lv: number }
    | { kind: 'down'; ob?: Ob | undefined; wl?: Wall | undefined }
  );

interface Float {
  x: number;
  y: number;
  text: string;
  good: boolean;
  t: number;
}

/** What the player does to his lot, as long as the catalogue or the tools are open. */
export interface BuildMode {
  lot: number;
  kind: 'buy' | 'build';
  tool: string;
  buyTool: string;
  placing: Placement | null;
  /**
   * Quarter turns from 0 to 3; turning wraps round, and picking up a thing takes over the way it
   * stood.
   */
  turn: number;
  /**
   * Colours chosen by object type, remembered until the mode is left, so the next thing of that
   * type starts with them.
   */
  colors: Record<string, string[]>;
  /** Where the pointer was last. */
  x?: number;
  y?: number;
  drag: { tool: string; from: readonly [number, number] } | null;
  hover: Plan | null;
  /**
   * Ids of the things paid for since the mode was opened. They sell for their full value, and on
   * leaving their types are reported to `bought`.
   */
  fresh: Set<number>;
  floats: Float[];
  /**
   * Set by any finished change; without it, leaving skips the whole settling in `finish`.
   */
  changed: boolean;
  changedWalls: boolean;
  stair: string;
  door: string;
  win: string;
  paper: string;
  floor: number;
  ground: number;
  poolMode: 'dig' | 'ladder';
  roof: string;
  /** The open page of the catalogue. */
  page: string;
  /**
   * Kept here because leaving finds it again in the renderer's list by identity.
   */
  draw: (geo: Geo) => void;
}

interface Toolbar {
  el: HTMLElement;
  hint: HTMLElement;
  money: HTMLElement;
  floor: HTMLElement;
  panel: HTMLElement;
}

/** The catalogue or the tools are open, and what one does with them. */
export class Building {
  private readonly ui: UI;
  private open: BuildMode | undefined;
  private shown: Toolbar | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** What is being built or bought, as long as one is at it. */
  get work(): BuildMode | undefined {
    // The live object and not a copy: the catalogue's functions change its fields directly.
    return this.open;
  }
  get bar(): Toolbar | undefined {
    return this.shown;
  }
  /** What was begun here counts no longer: one looks at another storey. */
  forgetPlan(): void {
    // What is in hand stays there; just the drag and the plan go, as both belong to the storey
    // that was in view.
    if (this.open) Object.assign(this.open, { drag: null, hover: null });
  }

  enter(kind: 'buy' | 'build', lot: Lot): void {
    const { ui } = this;
    const { renderer } = ui;
    ui.sight.letGo();
    const work: BuildMode = {
      lot: lot.id,
      kind,
      tool: 'wall',
      buyTool: 'hand',
      placing: null,
      turn: 2,
      colors: {},
      drag: null,
      hover: null,
      fresh: new Set(),
      floats: [],
      changed: false,
      changedWalls: false,
      stair: 'stairs',
      door: 'door_wood',
      win: 'win_plain',
      paper: 'paint_cream',
      floor: FLOOR_LIST.indexOf('planks'),
      ground: 8,
      poolMode: 'dig',
      roof: 'gable',
      page: kind === 'buy' ? 'comfort' : '',
      draw: (geo) => {
        // Building shows the grid all the time, buying just while something is in hand. The small
        // lift keeps the lines from flickering in the floor.
        if (kind === 'build' || work.placing) gridGeo(geo, lot, ui.sight.storey * WALL_H + 0.03);
        if (work.hover) buildGhost(ui, geo, work.hover);
      },
    };
    this.open = work;
    const at = { x: lot.x + lot.w / 2, y: lot.y + lot.h / 2 };
    // The camera jumps to the middle of the lot only if it looks elsewhere; a view already on the
    // lot is left alone.
    if (ui.game.world.lotAt(Math.floor(renderer.cam.tx), Math.floor(renderer.cam.ty)) !== lot.id)
      [renderer.cam.tx, renderer.cam.ty] = [at.x, at.y];
    ui.root.classList.add('dhm3-building');
    ui.hud.showQueue(false);
    renderer.extra.push(work.draw);
    const hint = make('span', 'dhm3-build-hint');
    const money = make('b');
    const floor = make('span');
    const el = make('div', 'dhm3-toolbar dhm3-panel', hint, floor, money);
    // The bar and the open work must both be set before the catalogue is shown, because it finds
    // its panel through them.
    this.shown = { el, hint, money, floor, panel: make('div', 'dhm3-catalogue dhm3-panel') };
    ui.mid.append(el, this.shown.panel);
    if (kind === 'buy') showCatalogue(ui);
    else showTools(ui);
    this.refresh();
  }

  /** What one can do at the moment, in a line. */
  private hint(): string {
    // The first case that fits wins: a thing in hand, then the buying tool, then the reason a plan
    // is refused, then its cost, then the line of the tool. A cost of 0 falls through to the
    // tool's line.
    const work = this.open!;
    if (work.placing) return 'Щёлкните, чтобы поставить. Пробел поворачивает, Delete продаёт.';
    if (work.kind === 'buy')
      return (
        { sell: 'Щёлкните вещь, чтобы продать.', stash: 'Щёлкните вещь, чтобы убрать в чулан.' }[work.buyTool] ??
        'Щёлкните вещь, чтобы взять.'
      );
    const plan = work.hover;
    if (plan && !plan.ok && plan.reason) return plan.reason;
    if (plan?.cost) return `${plan.cost > 0 ? 'Стоит' : 'Вернут'} ${fmtMoney(Math.abs(plan.cost))}`;
    return BUILD_TOOLS.find(([key]) => key === work.tool)?.[3] ?? '';
  }

  refresh(): void {
    const { ui, bar } = this;
    if (!bar || !this.open) return;
    bar.hint.textContent = this.hint();
    bar.money.textContent = ui.game.active ? fmtMoney(ui.game.active.funds) : '';
    // Storeys count from 0, so the ground floor reads as 1.
    bar.floor.textContent = `Этаж ${ui.sight.storey + 1}`;
  }

  /**
   * Must run while the work is still open, since the helpers for elevators and people look up the
   * lot through it.
   */
  private finish(): void {
    const { ui, work } = this;
    const { game } = ui;
    const lot = work && game.lots[work.lot];
    if (!work || !lot) return;
    const { world } = game;
    // Rooms come first, then the door. With no front door the middle tile serves as the entrance:
    // a lot at 10, 20 of 15 by 9 gives 17, 24. Anyone walking here is stopped, as the way was
    // begun among the old walls.
    if (work.changedWalls) {
      world.computeRooms(lot);
      const door = world.frontDoorOf(lot);
      lot.frontDoor = door?.out ?? null;
      lot.doorIn = door?.inn ?? null;
      lot.entrance = door?.out ?? [lot.x + Math.floor(lot.w / 2), lot.y + Math.floor(lot.h / 2)];
      for (const sim of game.dollhome.values())
        if (sim.lot === lot.id && !sim.dead && !sim.hidden && sim.anim === 'walk') game.agenda.hardStop(sim);
    }
    // Elevators go before people, so that whoever is moved aside is judged by the tiles as they
    // finally are.
    refreshElevators(ui);
    bumpDollhome(ui);
    lot.dirty = true;
    lot.value = lotValue(world, lot);
    ui.renderer.lightsChanged();
    // A way that was missing may be there now.
    for (const sim of game.dollhome.values()) sim.noRoute.clear();
    work.changed = false;
    work.changedWalls = false;
  }

  /**
   * A second call does nothing, as no work is open by then. The hand is emptied first, so that a
   * lifted thing loses its held mark before the lot is settled.
   */
  leave(): void {
    const { ui } = this;
    const { renderer } = ui;
    const { work } = this;
    if (!work) return;
    cancelHeld(ui);
    ui.root.classList.remove('dhm3-building');
    this.shown?.el.remove();
    this.shown?.panel.remove();
    this.shown = undefined;
    ui.hud.showQueue(true);
    renderer.extra = renderer.extra.filter((add) => add !== work.draw);
    renderer.showCeil = false;
    renderer.showRoofs = false;
    ui.tips.hide();
    if (work.changed) this.finish();
    const { world } = ui.game;
    // Ids whose object is gone by now yield an empty list, which flatMap drops.
    bought(
      ui.game,
      [...work.fresh].flatMap((id) => world.objects.get(id)?.t ?? []),
    );
    renderer.dirtyObjs();
    // Cleared just before the turn to live mode, and after everything that reads the work.
    this.open = undefined;
    ui.turnTo('live');
  }
}
