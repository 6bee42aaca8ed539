/*
 * Turns a pixel into a ray and returns the sim or object whose box that ray meets first. All rays
 * share the direction cam.F and differ in where they start. Boxes are rough and carry a bonus that
 * makes small or important things easier to hit. What may be hit follows People.isSeen and
 * Lots.isShown, so the hidden is not picked.
 */
import { type Point, WALL_H } from '../../kit/geo.ts';
import { forward } from '../rules/core.ts';
import type { Sim } from '../rules/sim.ts';
import { footprint, type Ob } from '../rules/world.ts';
import { OBJECTS } from '../tables/objects.ts';
import { dims } from './figure.ts';
import type { Lots } from './lots.ts';
import type { People } from './people.ts';
import type { Scene } from './scene.ts';
import type { Things } from './things.ts';

export interface Pick {
  hit: { kind: 'sim'; sim: Sim } | { kind: 'obj'; ob: Ob } | null;
}

export interface PickOptions {
  /**
   * Both switches count as true when left out; filter is asked about objects and not about sims.
   */
  dollhome?: boolean;
  trees?: boolean;
  filter?: (ob: Ob) => boolean;
}

interface Box {
  low: Point;
  high: Point;
  /** By how much it counts as nearer than it is. */
  bonus: number;
}

/**
 * Cuts the ray with the pair of planes on each axis and keeps the stretch common to all three.
 * From 0 with a step of 0.5, planes at 2 and 3 give the stretch 4 to 6. The result is negative
 * when the ray starts inside the box.
 */
function rayBox(from: Point, way: Point, low: Point, high: Point): number | undefined {
  let [near, far] = [-1e9, 1e9];
  for (let axis = 0; axis < 3; axis++) {
    const d = way[axis]!;
    if (Math.abs(d) < 1e-9) {
      // A ray parallel to the planes never crosses them, and dividing by d would fail; it hits
      // only if it already runs between them.
      if (from[axis]! < low[axis]! || from[axis]! > high[axis]!) return undefined;
      continue;
    }
    const [a, b] = [(low[axis]! - from[axis]!) / d, (high[axis]! - from[axis]!) / d];
    near = Math.max(near, Math.min(a, b));
    far = Math.min(far, Math.max(a, b));
  }
  return near <= far && far > 0 ? near : undefined;
}

/** Finds what lies under the pointer. */
export class Picking {
  private readonly scene: Scene;
  private readonly people: People;
  private readonly lots: Lots;
  private readonly things: Things;

  constructor(scene: Scene, people: People, lots: Lots, things: Things) {
    this.scene = scene;
    this.people = people;
    this.lots = lots;
    this.things = things;
  }

  /** x and y are pixels of the picture. */
  at(x: number, y: number, { dollhome = true, trees = true, filter }: PickOptions): Pick {
    const { cam, game, world, viewLv } = this.scene;
    const from = cam.ray(x, y);
    let hit: Pick['hit'] = null;
    let nearest = Number.POSITIVE_INFINITY;
    const test = ({ low, high, bonus }: Box, found: Pick['hit']) => {
      const t = rayBox(from, cam.F, low, high);
      // A sim at distance 10 with bonus 0.8 counts as 9.2 and beats an object at 9.5. On a tie the
      // one tested first stays.
      if (t !== undefined && t - bonus < nearest) [hit, nearest] = [found, t - bonus];
    };
    if (dollhome)
      for (const sim of game.dollhome.values())
        if (this.people.isSeen(sim) && sim.carriedBy === null) test(this.boxOfSim(sim), { kind: 'sim', sim });
    // Objects more than 16 tiles from this point on either axis are skipped before the dearer
    // tests.
    const ground = cam.ground(x, y, viewLv * WALL_H);
    for (const ob of world.objects.values())
      if (
        Math.abs(ob.x - ground.x) <= 16 &&
        Math.abs(ob.y - ground.y) <= 16 &&
        (trees || !OBJECTS[ob.t]!.tree) &&
        (!filter || filter(ob)) &&
        this.isOpen(ob)
      )
        test(this.boxOfThing(ob), { kind: 'obj', ob });
    return { hit };
  }

  /** Whether it is drawn, and no floor lies over it. */
  private isOpen(ob: Ob): boolean {
    const { focusLot, viewLv, world } = this.scene;
    const isFocus = ob.lot === focusLot;
    // Rugs are never picked. Objects with a negative lot belong to no house, so isShown is not
    // asked about them.
    if (ob.layer === 'rug' || (ob.lot >= 0 && !this.lots.isShown(ob, isFocus))) return false;
    // On lower storeys of this lot, an object is out of reach where the storey in view has a floor
    // above it.
    return !(ob.lv < viewLv && isFocus && world.floorAt(ob.x, ob.y, viewLv) > 0);
  }

  private boxOfSim(sim: Sim): Box {
    const { x, y } = sim;
    const z = sim.lv * WALL_H + sim.zOff + (sim.lieH || 0);
    if (sim.lieH > 0) return { low: [x - 0.7, y - 0.7, z], high: [x + 0.7, y + 0.7, z + 0.35], bonus: 1.5 };
    const high = 1.8 * dims(sim, this.scene.game.t).k + 0.1;
    return { low: [x - 0.28, y - 0.28, z], high: [x + 0.28, y + 0.28, z + high], bonus: 0.8 };
  }

  private boxOfThing(ob: Ob): Box {
    const def = OBJECTS[ob.t]!;
    const z = this.things.standing(ob, def)[2];
    // At least 0.12, so that flat things can still be hit; trees count as 1.6 whatever their real
    // height.
    const high = Math.max(0.12, def.tree ? 1.6 : this.things.heightOf(ob.t));
    if (ob.layer === 'wall') {
      const [fx, fy] = forward(ob.r);
      // The box lies 0.4 behind the middle of the tile, against the facing. It is thin along the
      // axis the object faces and 0.9 wide along the other.
      const [cx, cy] = [ob.x + 0.5 - fx * 0.4, ob.y + 0.5 - fy * 0.4];
      const [dx, dy] = [fx ? 0.12 : 0.45, fy ? 0.12 : 0.45];
      return { low: [cx - dx, cy - dy, z + 1.1], high: [cx + dx, cy + dy, z + Math.max(1.9, high)], bonus: 0.2 };
    }
    const [w, d] = footprint(def, ob.r);
    return {
      low: [ob.x + 0.08, ob.y + 0.08, z],
      high: [ob.x + w - 0.08, ob.y + d - 0.08, z + high],
      bonus: ob.layer === 'surf' ? 0.4 : 0,
    };
  }
}
