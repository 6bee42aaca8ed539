import type { Sim } from '../rules/sim.ts';
import type { UI } from '../ui.ts';
import { buildMove } from './build.ts';
import { pursue } from './map.ts';

/** Pixels of the picture for one of the page. */
const ratio = (ui: UI): number => ui.canvas.width / (ui.frame.width || 1);

const clampIn = (value: number, most: number) => Math.max(0, Math.min(most, value));

/** Where one looks: at which storey, whom one goes along with, and into which house. */
export class Sight {
  private readonly ui: UI;
  private shown = 0;
  private isFollowing = false;
  /** On which storey he was whom one goes along with. */
  private followed: number | null = 0;
  /** Into which house somebody looks who wants to buy it. */
  private house: number | null = null;
  /** The highest storey of the house that was asked for last. */
  private readonly top = { key: '', storey: 0 };

  constructor(ui: UI) {
    this.ui = ui;
  }

  get storey(): number {
    return this.shown;
  }
  get follows(): boolean {
    return this.isFollowing;
  }

  /** The house into which one looks, or -1. */
  get lot(): number {
    const { mode, game, renderer } = this.ui;
    const { work } = this.ui.building;
    if (mode === 'movein') return this.house ?? -1;
    if (mode !== 'live') return -1;
    if (work) return work.lot;
    const sim = game.selected;
    const at =
      this.isFollowing && sim && sim.lot >= 0
        ? sim.lot
        : game.world.lotAt(Math.floor(renderer.cam.tx), Math.floor(renderer.cam.ty));
    const lot = game.lots[at];
    return lot && lot.zone !== 'rabbit' ? lot.id : (game.active?.lot ?? -1);
  }

  /** From inside one sees a house's ground floor; from above, where none is meant, all have their roofs. */
  lookInto(lot: number | null): void {
    this.house = lot;
    this.ui.renderer.fullView = lot === null;
    this.shown = lot === null ? this.ui.game.world.L - 1 : 0;
  }

  zoom(by: number): void {
    const { ui } = this;
    const { cam } = ui.renderer;
    const isMap = ui.pursuit === 'map';
    if (ui.mode === 'live' && !isMap && by > 0 && cam.zoom === 2 && !ui.building.work) {
      pursue(ui, 'map');
      return;
    }
    const highest = isMap || ui.mode === 'movein' ? 3 : 2;
    const step = Math.max(0, Math.min(highest, cam.zoom + by));
    if (ui.mode === 'live' && isMap && step < 3) {
      pursue(ui, 'live');
      return;
    }
    if (ui.mode === 'movein' && step === 3) this.lookInto(null);
    cam.setZoom(step);
  }

  // Storeys.

  private topOf(lotId: number): number {
    const { world } = this.ui.game;
    const lot = world.lots[lotId];
    if (!lot) return 0;
    const { top } = this;
    const key = `${lotId}|${world.version}|${world.wallVersion}`;
    if (top.key === key) return top.storey;
    let storey = 0;
    for (let lv = 1; lv < world.L; lv++)
      for (let y = lot.y; y < lot.y + lot.h; y++)
        for (let x = lot.x; x < lot.x + lot.w; x++) if (world.floorAt(x, y, lv)) storey = lv;
    for (const wall of world.walls) if (wall && !wall.fence && wall.lot === lotId) storey = Math.max(storey, wall.lv);
    Object.assign(top, { key, storey });
    return storey;
  }

  /** Who builds may look at the storey that is still to be built. */
  private get highest(): number {
    const { ui } = this;
    const top = this.topOf(this.lot);
    return ui.pursuit === 'build' ? Math.min(ui.game.world.L - 1, top + 1) : top;
  }

  private show(wanted: number, isQuiet = false): void {
    const { ui } = this;
    const { work } = ui.building;
    const storey = Math.max(0, Math.min(this.highest, wanted));
    if (storey === this.shown) return;
    this.shown = storey;
    ui.building.forgetPlan();
    if (!isQuiet) {
      if (!work) ui.tips.say(`Этаж ${storey + 1}`); // While one builds, it stands over the town anyway.
      ui.audio.ui('click');
    }
    if (work && work.x !== undefined) {
      ui.renderer.viewLv = storey;
      buildMove(ui, work.x, work.y!);
    }
    ui.building.refresh();
    ui.hud.refresh();
  }

  step(by: number): void {
    const { ui } = this;
    const storey = this.shown + by;
    if (storey > this.highest) {
      ui.audio.ui('deny');
      ui.tips.say(
        ui.pursuit === 'build' ? 'Выше строить нельзя.' : 'Выше этажей нет. Новый этаж строят в режиме строительства.',
      );
      return;
    }
    if (storey < 0) {
      ui.audio.ui('deny');
      ui.tips.say('Ниже этажей нет.');
      return;
    }
    this.followed = ui.game.selected?.lv ?? null;
    this.show(storey);
  }

  // Whom one goes along with.

  letGo(): void {
    this.isFollowing = false;
  }

  follow(sim: Sim | undefined = this.ui.game.selected): void {
    if (!sim) return;
    const { cam } = this.ui.renderer;
    const inside = sim.inside === null ? undefined : this.ui.game.lots[sim.inside];
    if (inside) {
      [cam.tx, cam.ty] = [inside.entrance[0] + 0.5, inside.entrance[1] + 0.5];
      this.isFollowing = false;
      return;
    }
    [cam.tx, cam.ty] = [sim.x, sim.y];
    this.isFollowing = true;
    this.followed = sim.lv;
    this.show(sim.lv, true);
  }

  /** Goes along with whoever is selected, softly, and up the stairs with him. */
  keepUp(seconds: number): void {
    const { ui } = this;
    const sim = ui.game.selected;
    if (!this.isFollowing || !sim || ui.mode !== 'live' || ui.pursuit !== 'live' || sim.inside !== null) return;
    const { cam } = ui.renderer;
    const share = 1 - Math.exp(-seconds * 3.5);
    cam.tx += (sim.x - cam.tx) * share;
    cam.ty += (sim.y - cam.ty) * share;
    if (sim.lv === this.followed) return;
    this.followed = sim.lv;
    this.show(sim.lv, true);
  }

  // Over the town.

  /** Keys that are held, and a pointer at the edge. */
  steer(seconds: number): void {
    const { ui } = this;
    const { hand, renderer, frame } = ui;
    const { mouse } = hand;
    const isFree = ui.mode === 'live' || ui.mode === 'movein';
    if (!isFree || ui.dialogs.isOpen) return;
    let across = Number(hand.holds('ArrowRight', 'KeyD')) - Number(hand.holds('ArrowLeft', 'KeyA'));
    let up = Number(hand.holds('ArrowUp', 'KeyW')) - Number(hand.holds('ArrowDown', 'KeyS'));
    if (ui.settings.edgeScroll && !mouse.down && mouse.in && frame.isActive) {
      if (mouse.x < 6) across--;
      if (mouse.x > frame.width - 6) across++;
      if (mouse.y < 6) up++;
      if (mouse.y > frame.height - 6) up--;
    }
    if (!across && !up) return;
    const { cam } = renderer;
    const speed = (600 / cam.s) * ratio(ui) * seconds;
    const length = Math.hypot(cam.U[0], cam.U[1]) || 1;
    this.goTo(
      cam.tx + (cam.R[0] * Math.sign(across) + (cam.U[0] / length) * Math.sign(up)) * speed,
      cam.ty + (cam.R[1] * Math.sign(across) + (cam.U[1] / length) * Math.sign(up)) * speed,
    );
  }

  /** The town is pulled along: by so many pixels of the page from where it lay. */
  pull(from: { tx: number; ty: number }, dx: number, dy: number): void {
    const { ui } = this;
    const { cam } = ui.renderer;
    const k = ratio(ui) / cam.s;
    const flat = Math.hypot(cam.U[0], cam.U[1]) || 1;
    this.goTo(
      from.tx - cam.R[0] * dx * k + (cam.U[0] / flat / flat) * dy * k,
      from.ty - cam.R[1] * dx * k + (cam.U[1] / flat / flat) * dy * k,
    );
  }

  goTo(x: number, y: number): void {
    const { ui } = this;
    this.isFollowing = false;
    Object.assign(ui.renderer.cam, { tx: clampIn(x, ui.game.world.W), ty: clampIn(y, ui.game.world.H) });
  }
}
