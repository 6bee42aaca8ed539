import { clamp } from '#lib/numbers.ts';
import { type HouseView, toViewer, type WallMode } from '../rules/house.ts';
import { hiddenBy, indoors } from '../rules/sim.ts';
import type { Item, Lot, Sim, World } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { Camera } from '../view/camera.ts';
import { lightRooms, skyAt } from '../view/light.ts';

const ACTIVE_ZOOM = 1;
const HEAR_RANGE = 14;
/** Farther off than this, the chosen one's house is no longer cut open for him. */
const SHIELD_RANGE = 22;
const POINT_TIME = 8;
const modes: readonly WallMode[] = ['cut', 'down', 'up', 'roof'];

/** The turn of the view in which the fewest roofs stand before a house. */
export function clearest(lots: readonly Lot[], home: Lot): number {
  const [x, z] = [home.x + home.w / 2, home.z + home.d / 2];
  const hidden = (rot: number) => {
    const [vx, vz] = toViewer(rot);
    return lots.reduce((sum, lot) => {
      if (lot === home || lot.house.floors.length === 0) return sum;
      const [dx, dz] = [lot.x + lot.w / 2 - x, lot.z + lot.d / 2 - z];
      const [near, aside] = [dx * vx + dz * vz, Math.abs(dx * vz - dz * vx)];
      return near > 0 && near < 50 ? sum + Math.max(0, 34 - aside) * (50 - near) : sum;
    }, 0);
  };
  return [0, 1, 2, 3].reduce((best, rot) => (hidden(rot) < hidden(best) ? rot : best), 0);
}

/** From where one looks, and which house is cut open. */
export class Sight {
  readonly camera = new Camera();
  floor = 0;
  wallMode: WallMode = 'cut';
  /** The house of the chosen one opens by itself, at his floor, until somebody sets floor or walls by hand. */
  autoCut = true;
  follow = false;
  /** A neighbour whom the view and the panel keep to. */
  watch: Sim | null = null;
  viewState: HouseView | null = null;
  pointed: { lot: Lot; item: Item; until: number } | null = null;
  /** Milliseconds that a picture takes, about. */
  cost = 0;
  private drift = 0;
  private readonly rooms = new Float32Array(120);
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** The floor that is seen: what happens above it is hidden. */
  get shownFloor(): number {
    return this.viewState?.floor ?? this.floor;
  }
  get shownMode(): WallMode {
    return this.viewState?.mode ?? this.wallMode;
  }
  get isUp(): boolean {
    return this.shownMode === 'up';
  }

  // Moving.

  /** Over the town, behind the first menu. */
  wander(seconds: number): void {
    this.drift += seconds * 0.012;
    const [x, z] = [184 + 70 * Math.sin(this.drift * 2.1), 158 + 46 * Math.sin(this.drift * 3.1)];
    this.camera.setView({ x, z, zoom: 2, rot: 0 });
  }
  pan(dx: number, dy: number): void {
    this.follow = false;
    this.watch = null;
    this.camera.pan(dx, dy);
  }
  keepUp(seconds: number): void {
    const sim = this.watch ?? (this.follow ? this.ui.selected : null);
    if (!sim) return;
    const { camera } = this;
    const share = 1 - Math.exp(-seconds * 3);
    const [x, z] = sim.inside ? sim.inside.doorOut : [sim.x, sim.z];
    camera.x += (x - camera.x) * share;
    camera.z += (z - camera.z) * share;
  }
  zoomStep(by: number): void {
    this.camera.setView({ zoom: this.camera.zoom + by });
  }
  turn(by: number): void {
    this.camera.setView({ rot: this.camera.rot + by + 4 });
  }

  lookAt(sim: Sim): void {
    const [x, z] = sim.inside ? sim.inside.doorOut : [sim.x, sim.z];
    this.camera.setView({ x, z });
    const isOwn = sim === this.ui.selected;
    Object.assign(this, { watch: isOwn ? null : sim, follow: isOwn, floor: sim.floor, autoCut: true });
  }
  lookAtPoint(x: number, z: number): void {
    Object.assign(this, { follow: false, watch: null });
    this.camera.setView({ x, z, zoom: Math.min(this.camera.zoom, 1) });
  }
  lookAtLot({ x, z, w, d }: Lot): void {
    this.lookAtPoint(x + w / 2, z + d / 2);
  }
  pointAt(lot: Lot, item: Item): void {
    this.pointed = { lot, item, until: this.ui.time + POINT_TIME };
    this.lookAtPoint(lot.x + item.x, lot.z + item.z);
    Object.assign(this, { floor: item.floor, autoCut: false });
  }

  // Floors and walls.

  stepFloor(by: number): void {
    const top = (this.viewState?.house.floors.length ?? 1) - 1;
    const floor = this.shownFloor + by;
    if (floor > top) this.ui.toast('Выше только крыша и голуби');
    if (floor < 0) this.ui.toast('Ниже только соседский спор о подвале');
    Object.assign(this, { floor: clamp(floor, 0, top), wallMode: this.shownMode, autoCut: false });
  }
  nextWalls(): void {
    const wallMode = modes[(modes.indexOf(this.shownMode) + 1) % modes.length]!;
    Object.assign(this, { floor: this.shownFloor, wallMode, autoCut: false });
  }

  /** Which house is cut open, and how. */
  private syncActive(): void {
    const { camera, ui } = this;
    const { rot } = camera;
    this.viewState = null;
    if (camera.zoom > ACTIVE_ZOOM || ui.mode !== 'play') return;
    const shield = this.autoCut && ui.selected ? this.shieldOf(ui.shown) : null;
    const lot = shield?.lot ?? this.activeHouse();
    if (!lot) return;
    this.viewState = {
      house: lot.house,
      floor: Math.min(shield?.floor ?? this.floor, lot.house.floors.length - 1),
      mode: shield ? 'cut' : this.wallMode,
      rot,
    };
  }
  /** The house in which somebody is, or which hides him. */
  private shieldOf(sim: Sim): { lot: Lot; floor: number } | null {
    const { camera, ui } = this;
    const isNear = Math.hypot(sim.x - camera.x, sim.z - camera.z) < SHIELD_RANGE;
    if (sim.inside || sim.car || !isNear) return null;
    const own = indoors(sim);
    const lot = own ?? (sim.lot === sim.home && sim.home ? sim.home : hiddenBy(ui.game.world, sim, camera.rot));
    return lot && !lot.closed && lot.house.floors.length > 0 ? { lot, floor: own ? sim.floor : 0 } : null;
  }
  private activeHouse(): Lot | null {
    const { camera, ui } = this;
    const lot = ui.game.world.ground.lotAt(camera.x, camera.z);
    return lot && !lot.closed && lot.house.floors.length > 0 ? lot : null;
  }

  // The picture.

  draw(): void {
    const { camera, ui } = this;
    const { render, mode } = ui;
    const { world } = ui.game;
    this.syncActive();
    this.syncItems(world, world.reflag);
    this.syncItems(world, world.reskin);
    this.syncDoors(world);
    const begun = performance.now();
    const isBench = mode === 'bench';
    const { light, sky, night, shadows } = skyAt(isBench ? 12 : world.clock / 60);
    const lamps = lightRooms(world, this.viewState, light, night, this.rooms);
    render.things.work(mode === 'play' ? 6 : 9);
    render.frame(camera, {
      time: ui.time,
      rooms: this.rooms,
      sky: isBench ? [1, 1, 1] : sky,
      night,
      lamps,
      shadows,
      selected: mode === 'play' ? ui.shown : null,
      state: this.viewState,
    });
    this.cost += (performance.now() - begun - this.cost) * 0.05;
  }

  /** What has been carried, burnt or grown looks otherwise now. */
  private syncItems(world: World, items: Set<Item>): void {
    for (const item of items) {
      const lot = world.lots.find(({ house }) => house.items[item.index] === item);
      if (lot) this.ui.render.things.touch(lot);
    }
    items.clear();
  }
  private syncDoors(world: World): void {
    const { ui, camera } = this;
    for (const { lot, item } of world.changed) {
      const away = Math.hypot(lot.x + item.x - camera.x, lot.z + item.z - camera.z);
      if (away < HEAR_RANGE && ui.mode === 'play') ui.sound.play('door', { level: 0.5 });
      ui.render.things.touch(lot);
    }
    world.changed.clear();
  }

  // What a save keeps of it.

  saved() {
    const { camera, floor, wallMode, autoCut, follow } = this;
    const { x, z, zoom, rot } = camera;
    return { x, z, zoom, rot, floor, mode: wallMode, autoCut, follow };
  }
  restore(view: Partial<ReturnType<Sight['saved']>>): void {
    const { x = this.camera.x, z = this.camera.z, zoom = 1, rot = 0 } = view;
    this.camera.setView({ x, z, zoom, rot });
    Object.assign(this, {
      floor: view.floor ?? 0,
      wallMode: view.mode ?? 'cut',
      autoCut: view.autoCut ?? true,
      follow: view.follow ?? false,
      watch: null,
    });
  }
}
