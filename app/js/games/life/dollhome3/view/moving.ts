/*
 * Adds to a given Geo what changes from moment to moment and so cannot sit in the cached meshes of
 * Lots. Doors and water are limited to the lot one looks into and the storeys shown, while fires
 * are taken from the whole game.
 */
import { type Geo, WALL_H } from '../../kit/geo.ts';
import type { Lot, Ob, Wall } from '../rules/world.ts';
import { doorLeaf } from './house.ts';
import type { Lots } from './lots.ts';
import type { Scene } from './scene.ts';
import type { Things } from './things.ts';

/** What moves in a house by itself. */
export class MovingParts {
  private readonly scene: Scene;
  private readonly things: Things;
  private readonly lots: Lots;
  /**
   * The doors found last, valid for one lot and one wallVersion; a new key makes doorsOf search
   * the walls again.
   */
  private doors: { key: string; list: Wall[] } = { key: '', list: [] };

  constructor(scene: Scene, things: Things, lots: Lots) {
    this.scene = scene;
    this.things = things;
    this.lots = lots;
  }

  /** Doors that open, running water, flames. */
  add(geo: Geo): void {
    const { world, game, cam, focusLot, fullView, viewLv, time } = this.scene;
    const lot = world.lots[focusLot];
    if (lot && !fullView && cam.zoom < 3) {
      for (const wall of this.doorsOf(lot)) {
        if (wall.lv > viewLv) continue;
        const [mx, my] = wall.o === 'h' ? [wall.x + 0.5, wall.y] : [wall.x, wall.y + 0.5];
        // Farther than any door reacts to, so a door with nobody near stays shut. It begins to
        // open at about 1.46 tiles, is 0.6 open at 1 and fully open from about 0.69.
        let near = 9;
        for (const sim of game.dollhome.values())
          if (sim.lv === wall.lv && sim.isThere) near = Math.min(near, Math.hypot(sim.x - mx, sim.y - my));
        doorLeaf(geo, wall, Math.max(0, Math.min(1, 1.9 - near * 1.3)), this.lots.wallHeight(wall, lot.id));
      }
      for (const ob of world.eachInLot(lot.id))
        if (ob.lv <= viewLv && (ob.st.water === true || ob.st.on) && /^(shower|bathtub)/.test(ob.t))
          this.showerWater(geo, ob);
    }
    for (const fire of game.fires) {
      const ob = world.objects.get(fire.id);
      // Places a copy with the running time as its state, leaving the object in the world
      // unchanged.
      if (ob) this.things.placeGeo(geo, { ...ob, st: { t: time } });
    }
  }

  private doorsOf(lot: Lot): readonly Wall[] {
    const { world } = this.scene;
    const key = `${lot.id}|${world.wallVersion}`;
    if (this.doors.key !== key)
      this.doors = {
        key,
        list: world.walls.filter((wall): wall is Wall => wall?.lot === lot.id && wall.door !== null),
      };
    return this.doors.list;
  }

  showerWater(geo: Geo, ob: Ob): void {
    const { world, time } = this.scene;
    const { x, y } = ob.t.startsWith('bathtub') ? world.center(ob) : { x: ob.x + 0.5, y: ob.y + 0.5 };
    for (let i = 0; i < 14; i++) {
      // Successive streaks stand 2.39 radians apart and on four radii from 0.08 to 0.23, which
      // scatters them without chance. The remainder below keeps each between 0.4 and 1.7 above the
      // storey.
      const a = 2.39 * i + 7 * time;
      const r = 0.08 + 0.05 * (i % 4);
      const z0 = ob.lv * WALL_H + 0.4 + 1.3 * ((3 * time + 0.37 * i) % 1);
      const [px, py] = [x + r * Math.cos(a), y + r * Math.sin(a)];
      geo.beam([px, py, z0], [px, py, z0 + 0.18], 0.006, [0.7, 0.85, 1], { e: 0.6 });
    }
  }
}
