/*
 * Gives meaning to mouse and keys on the map. Input goes first to an open question, then to a
 * scene being read, and only then to bars, cells and orders. A first click on a cell plans a way
 * and a second one on the same goal rides it, while the plan and the goal themselves live in the
 * map and its journey. This class keeps only how long the mouse has rested, what is held down and
 * the last hint.
 */
import { grid, heroAt, type PlannedWay, path, stepCost } from '../rules/ground.ts';
import * as Holdings from '../rules/holdings.ts';
import * as MapData from '../rules/map-data.ts';
import { obj } from '../rules/realm.ts';
import type { Town } from '../rules/types.ts';
import { T } from './ground.ts';
import type { MapView } from './map-view.ts';
import { panelTop } from './panel.ts';

/** What mouse and keys mean on the map. */
export class MapHands {
  private readonly map: MapView;
  /**
   * Seconds since the mouse last truly moved or a button changed.
   */
  private still = 0;
  /**
   * A drag that began in a bar is under way.
   */
  private isPressed = false;
  /**
   * The right button is down on a cell; until it is released, movement does not clear the
   * information.
   */
  private isInfoHeld = false;
  /**
   * The last hint, kept under its cell and `state.ver`, so it is looked up again only when one of
   * them changes.
   */
  private hinted = { key: '', lines: [] as string[] };

  constructor(map: MapView) {
    this.map = map;
  }

  /** The picture moves on while the mouse rests at its edge. */
  update(seconds: number, mayScroll: boolean): void {
    this.still += seconds;
    if (!mayScroll || this.still >= 3 || this.map.moving) return;
    const { mouse, eye } = this.map;
    // 1 at the far edge, -1 at the near one, 0 between them; both axes together scroll aslant.
    const dx = (mouse.x >= 794 ? 1 : 0) - (mouse.x <= 5 ? 1 : 0);
    const dy = (mouse.y >= 595 ? 1 : 0) - (mouse.y <= 3 ? 1 : 0);
    // 760 pixels a second: a frame of 0.05 seconds moves the picture by 38.
    const step = 760 * seconds;
    if (dx || dy) eye.moveTo(eye.camera.x + dx * step, eye.camera.y + dy * step);
  }
  /** The mouse has rested long enough for a tip. */
  get rests(): boolean {
    return this.still > 0.35;
  }

  /** Whoever keeps the mouse still is told what lies there. */
  get hint(): string[] {
    const { mouse, plan } = this.map;
    const { still } = this;
    if (this.map.scenes.sceneJournal || this.map.kingdom || this.map.calendar) return [];
    if (still < 0.9 || plan || this.map.ai || this.map.moving || mouse.y < 24 || mouse.y >= panelTop) return [];
    const { c, r } = this.map.eye.cellAt(mouse.x, mouse.y);
    const key = `${c} ${r} ${this.map.state.ver}`;
    if (this.hinted.key !== key) {
      const lines = this.map.tips.linesAt(c, r);
      // One line alone is not worth a hint. The empty answer is kept as well, so it is not worked
      // out again.
      this.hinted = { key, lines: lines.length > 1 ? lines : [] };
    }
    return this.hinted.lines;
  }

  /**
   * The first case that fits wins: bars and questions, waiting for others, cells off the map, his
   * own heroes and towns, and only then the way to the cell.
   */
  private setCursor(): void {
    const { mouse, ui, state, pid, level } = this.map;
    const { gfx } = ui;
    if (mouse.y < 24 || mouse.y >= panelTop || this.map.questions.modal) {
      gfx.cursor('arrow');
      return;
    }
    if (this.map.ai) {
      gfx.cursor('wait');
      return;
    }
    const { c, r } = this.map.eye.cellAt(mouse.x, mouse.y);
    if (!MapData.inside(state.map, c, r)) {
      gfx.cursor('arrow');
      return;
    }
    if (heroAt(state, level, c, r)?.owner === pid || this.townUnder(c, r)) {
      gfx.cursor('info');
      return;
    }
    const way = this.aimAt(c, r);
    const isKnown = state.players[pid]!.seen[level]![MapData.idx(state.map, c, r)] === 1;
    if (!way) {
      gfx.cursor(isKnown ? 'no' : 'arrow');
      return;
    }
    // `day` counts from 0, so a last step with day 1 means two days, and a way without steps
    // counts as one. Sword and hand show the number only from two days on.
    const days = (way.steps.at(-1)?.day ?? 0) + 1;
    if (['attack', 'duel', 'caravan'].includes(way.kind)) gfx.cursor('sword', 0, days > 1 ? days : 0);
    else if (way.kind === 'visit' || way.kind === 'meet') gfx.cursor('hand', 0, days > 1 ? days : 0);
    else gfx.cursor('step', 0, days);
  }

  /** The player's own town whose walls lie on the cell; its gate is a place to walk to. */
  private townUnder(c: number, r: number): Town | null {
    const { state, level, pid } = this.map;
    // The grid gives the id of what blocks the cell; 0 stands for nothing there.
    const id = grid(state, level, pid).block[MapData.idx(state.map, c, r)] ?? 0;
    const town = id ? Holdings.byId(state, id) : null;
    return town?.owner === pid ? town : null;
  }

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    // A slip of one pixel in all does not end the rest, but a press or release does.
    if (type !== 'move' || Math.abs(x - this.map.mouse.x) + Math.abs(y - this.map.mouse.y) > 1) this.still = 0;
    Object.assign(this.map.mouse, { x, y });
    if (this.map.questions.modal) {
      this.map.questions.pointer(type, x, y, button);
      return;
    }
    if (this.map.isReading) {
      this.map.scenePointer(type, x, y, button);
      return;
    }
    if (type === 'up') this.isPressed = this.isInfoHeld = false;
    if (type === 'up' && button === 2) this.map.info = null;
    // This press only closes the journal and does not reach the cell beneath; the same holds for
    // the two overlays below.
    if (this.map.scenes.sceneJournal && type === 'down') {
      this.map.scenes.sceneJournal = false;
      return;
    }
    if (y < 24 || y >= panelTop) {
      if (!this.isInfoHeld) this.map.info = null;
      const region = this.map.regions.pointer(this.map.ui.gfx, type, x, y, button);
      if (type === 'down' && region?.drag) this.isPressed = true;
      // The drag goes to the first region that has one, not to the one under the mouse, so it
      // holds when the mouse slips off within the bars.
      if (this.isPressed) this.map.regions.list.find(({ drag }) => drag)?.drag?.(x, y);
      return;
    }
    this.map.regions.hot = null;
    this.setCursor();
    const { c, r } = this.map.eye.cellAt(x, y);
    if (type === 'move' && !this.isInfoHeld) this.map.info = null;
    if (type !== 'down') return;
    if (this.map.kingdom || this.map.calendar) {
      this.map.kingdom = this.map.calendar = false;
      return;
    }
    if (button === 2) {
      this.isInfoHeld = true;
      this.map.info = { text: this.map.tips.linesAt(c, r) };
    } else if (button === 0) this.clickCell(c, r);
  }

  /** Whoever clicks on a roof wants to go to the door. */
  private doorOf(c: number, r: number): { c: number; r: number } {
    const { state, level, pid } = this.map;
    const house = MapData.inside(state.map, c, r)
      ? obj(state, grid(state, level, pid).block[MapData.idx(state.map, c, r)] ?? 0)
      : null;
    // Without a house, or without an entry to it, the cell itself is the goal.
    return (house && MapData.entry(house)) ?? { c, r };
  }
  private aimAt(c: number, r: number): PlannedWay | null {
    const door = this.doorOf(c, r);
    return this.map.aim(door.c, door.r);
  }

  private clickCell(column: number, row: number): void {
    const { state, level, pid } = this.map;
    // During a ride a click is only a wish to stop; `Journey` heeds it before the next step.
    if (this.map.moving) {
      this.map.moving.stop = true;
      return;
    }
    const town = this.townUnder(column, row);
    // For his own town the clicked cell stays as it is, since the click opens the town. Anything
    // else is led to its door.
    const { c, r } = town ? { c: column, r: row } : this.doorOf(column, row);
    if (!this.map.isFree || !MapData.inside(state.map, c, r)) return;
    const other = heroAt(state, level, c, r);
    if (town) {
      this.map.openTown(town);
      return;
    }
    // A click on the chosen hero opens the town he is visiting, or the hero himself when he is in
    // none.
    if (other?.id === this.map.sel) {
      const home = Holdings.list(state, pid).find((one) => Holdings.visitor(state, one) === other);
      if (home) this.map.openTown(home);
      else this.map.openHero(other);
      return;
    }
    // A target with an army is compared by its own cell, because the way to it may end one cell
    // short.
    const last =
      this.map.plan?.target && 'army' in this.map.plan.target ? this.map.plan.target : this.map.plan?.steps.at(-1);
    const isAgain = this.map.journey.goal?.c === c && this.map.journey.goal.r === r && this.map.plan !== null;
    if (isAgain || (last && last.c === c && last.r === r && this.map.plan)) {
      this.map.go();
      return;
    }
    const way = this.map.aim(c, r);
    // His own hero out of reach is chosen instead; one within reach becomes the goal of a meeting.
    if (!way && other?.owner === pid) {
      this.map.select(other);
      return;
    }
    this.map.journey.goal = way ? { c, r } : null;
    // The steps are copied because `aim` returns the way it keeps for hovering, and `Journey`
    // removes steps from the plan as it rides. Without the copy the kept way would shrink too.
    this.map.plan = way && { ...way, steps: [...way.steps] };
    this.map.ui.sfx(way ? 'click' : 'refuse', 0.5);
    // What can be dealt with from where he stands needs no second click.
    if (way?.here) this.map.go();
  }

  /**
   * Rides to a neighbouring cell at once. A detour of several steps is refused, as is a plain walk
   * whose step has no positive cost; a way with no steps at all passes and is left to `go`.
   */
  private stepTo(dc: number, dr: number): void {
    const { hero, state } = this.map;
    if (!hero || !this.map.isFree) return;
    const way = path(state, hero, hero.c + dc, hero.r + dr);
    if (
      !way ||
      way.steps.length > 1 ||
      (way.steps.length === 1 &&
        stepCost(state, hero, grid(state, hero.l), hero.l, hero.c + dc, hero.r + dr) <= 0 &&
        way.kind === 'walk')
    )
      return;
    this.map.plan = way;
    this.map.go();
  }

  key(code: string): void {
    if (this.map.questions.modal) {
      this.map.questions.key(code);
      return;
    }
    if (this.map.isReading) {
      this.map.sceneKey(code);
      return;
    }
    const pads: Readonly<Record<string, readonly [number, number]>> = {
      Numpad8: [0, -1],
      Numpad2: [0, 1],
      Numpad4: [-1, 0],
      Numpad6: [1, 0],
      Numpad7: [-1, -1],
      Numpad9: [1, -1],
      Numpad1: [-1, 1],
      Numpad3: [1, 1],
    };
    const arrows: Readonly<Record<string, readonly [number, number]>> = {
      ArrowUp: [0, -1],
      ArrowDown: [0, 1],
      ArrowLeft: [-1, 0],
      ArrowRight: [1, 0],
    };
    const { camera } = this.map.eye;
    // The number pad moves the hero by one cell, the arrows scroll the picture by two. During a
    // ride the other keys only stop it, so no order below is carried out then.
    if (pads[code]) this.stepTo(...(pads[code] as [number, number]));
    else if (arrows[code]) this.map.eye.moveTo(camera.x + arrows[code][0] * T * 2, camera.y + arrows[code][1] * T * 2);
    else if (this.map.moving) this.map.moving.stop = true;
    else if (code === 'KeyL') this.map.scenes.sceneJournal = !this.map.scenes.sceneJournal;
    else this.orders[code]?.();
  }
  /**
   * Field initialisers run before the constructor sets `map`, so the entries must stay functions
   * that read it when called.
   */
  private readonly orders: Readonly<Record<string, () => void>> = {
    Enter: () => this.map.go(),
    Space: () => this.map.go(),
    KeyG: () => this.map.go(),
    KeyN: () => this.map.nextHero(),
    Tab: () => this.map.nextHero(),
    KeyE: () => this.map.askEnd(),
    KeyB: () => this.map.openBook(),
    KeyD: () => this.map.dig(),
    KeyK: () => this.map.toggle('kingdom'),
    KeyC: () => this.map.toggle('calendar'),
    // Does nothing when no hero is chosen.
    KeyH: () => this.map.hero && this.map.openHero(this.map.hero),
    KeyU: () => this.map.state.map.levels > 1 && this.map.turnLevel(),
    // Opens the first town in the player's list, if he has one.
    KeyT: () => {
      const [town] = Holdings.list(this.map.state, this.map.pid);
      if (town) this.map.openTown(town);
    },
  };
}
