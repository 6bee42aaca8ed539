/*
 * Turns the world's things into geometry, either straight into a caller's Geo or as placed copies
 * of stored models. Both ways take the spot from standing and the shape from buildObject, while
 * stamp also stores finished arrays under a key of what shows. renewOutside stamps what belongs to
 * lot -1 into one Geo per chunk and uploads these, and outsideIn hands the buffers out by chunk
 * number, so renewOutside has to run first.
 */
import type { State, Thing } from '../../kit/blocks.ts';
import { buildFurniture } from '../../kit/furniture.ts';
import { Geo, type Point, WALL_H } from '../../kit/geo.ts';
import { forward, sideways } from '../rules/core.ts';
import { footprint, type Ob } from '../rules/world.ts';
import { OBJECTS, type ObjectDef } from '../tables/objects.ts';
import { COLLECT } from '../tables/skills.ts';
import type { Buffer, Card } from './card.ts';
import { CH, tileZ } from './ground.ts';
import type { Scene } from './scene.ts';
import { rabbit } from './street.ts';

/** What of a thing's state can be seen. */
const seen = [
  'on',
  'play',
  'cooking',
  'water',
  'mail',
  'dirty',
  'recipe',
  'servings',
  'c',
  'p',
  'dead',
  'top',
  'art',
  'seed',
  'channel',
] as const;

export function buildObject(geo: Geo, ob: Thing, def: ObjectDef, env: { night?: boolean } = {}): number | undefined {
  if (def.rabbit) return rabbit(geo, def.rabbit, def.size[0], def.size[1]);
  const isFind = ob.t === 'collectible';
  // A find with an unknown c gets no colour here, keeps its own col and falls back to '#cc3348'
  // below.
  const found = isFind ? COLLECT[String(ob.st?.c)]?.color : undefined;
  return buildFurniture(
    geo,
    { ...ob, t: def.model ?? ob.t, ...(found && { col: [found] }) },
    isFind ? [found ?? '#cc3348', '#cccccc'] : def.col,
    env,
  );
}

/** Furniture, trees and all else that stands about. */
export class Things {
  /** How high each type is. */
  readonly heights = new Map<string, number>();
  private readonly scene: Scene;
  private readonly card: Card;
  /**
   * Built at the origin without place or turn, so equal things share one. Entries stay for the
   * life of the object, even after forget.
   */
  private readonly models = new Map<string, Float32Array>();
  /** What stands outside of all lots, in chunks. */
  private outside: (Buffer | undefined)[] = [];
  private outsideKey = '';

  constructor(scene: Scene, card: Card) {
    this.scene = scene;
    this.card = card;
  }

  /**
   * Clearing the key makes the next renewOutside build again even in an unchanged world.
   */
  forget(): void {
    for (const buffer of this.outside) this.card.drop(buffer);
    this.outside = [];
    this.outsideKey = '';
  }

  placeGeo(geo: Geo, ob: Ob, env: { night?: boolean } = {}): number | undefined {
    const def = OBJECTS[ob.t]!;
    const [cx, cy, z] = this.standing(ob, def);
    const [[sx, sy], [fx, fy]] = [sideways(ob.r), forward(ob.r)];
    geo.setTransform(cx, cy, z, sx, sy, fx, fy, 1);
    const height = buildObject(geo, { ...ob, st: ob.st as State }, def, env);
    // Without this, whatever the caller adds next would land in this thing's frame.
    geo.clearTransform();
    return height;
  }

  /**
   * The centre of the turned footprint: 2 by 1 tiles at (3, 4) give (4, 4.5). Height is found
   * within the level first, then lv walls are added.
   */
  standing(ob: Ob, def: ObjectDef): Point {
    const { world } = this.scene;
    const [w, d] = footprint(def, ob.r);
    let z = 0;
    if (ob.layer === 'surf') {
      const base = world.objAt(ob.x, ob.y, 'occ', ob.lv);
      z = (base && OBJECTS[base.t]!.surface) ?? 0.75;
    } else if (ob.layer !== 'wall' && ob.layer !== 'ceil') z = ob.lv > 0 ? 0.03 : Math.max(0, tileZ(world, ob.x, ob.y));
    // Replaces whatever height was chosen above.
    if (def.water) z = -0.25;
    if (ob.t === 'fire') z += this.burningHeight(ob);
    return [ob.x + w / 2, ob.y + d / 2, z + ob.lv * WALL_H];
  }

  /** Flames rise from what burns, or a stove would hide them. */
  private burningHeight({ x, y, lv }: Ob): number {
    // A base 1.2 high lifts the flames by 0.9; a bare tile or another fire lifts them by nothing.
    const base = this.scene.world.objAt(x, y, 'occ', lv);
    return base && base.t !== 'fire' ? 0.75 * this.heightOf(base.t) : 0;
  }

  /** The same through a store of models, for what stands still. */
  stamp(geo: Geo, ob: Ob, isNight: boolean): void {
    const def = OBJECTS[ob.t]!;
    const st = ob.st as Record<string, unknown>;
    const work = st.work as { p: number; by: number } | undefined;
    // Rounded so that slow growth makes few models: growth 0.5 with weeds 50 gives '4/3'.
    const growth =
      ob.t === 'plant_garden' ? `${Math.round(Number(st.growth) * 8)}/${Math.round(Number(st.weeds) / 20)}` : '';
    const shape = def.tree || def.block === false ? ob.id % 5 : 0;
    // Things with equal keys share the model built first, so a new visible property has to be
    // added here. Night counts only for lights and the lighthouse.
    const key = `${ob.t}|${ob.col}|${seen.map((name) => st[name] ?? '').join()}|${work ? `${Math.round(work.p * 12)}/${work.by}` : ''}|${growth}|${shape}|${Number(st.fill ?? 0) > 5}|${ob.art ?? ''}|${isNight && def.light ? 1 : 0}${ob.t === 'lighthouse' && isNight ? 1 : 0}`;
    let made = this.models.get(key);
    if (!made) {
      const g = new Geo(this.scene.atlas);
      buildObject(g, { ...ob, id: shape + 1, st: (def.elevator ? { ...st, lv: ob.lv } : st) as State }, def, {
        night: isNight,
      });
      this.models.set(key, (made = g.toArray()));
    }
    const [cx, cy, z] = this.standing(ob, def);
    const [[sx, sy], [fx, fy]] = [sideways(ob.r), forward(ob.r)];
    // The matrix holds sideways, forward, up and position. Colour is given per copy, so held and
    // broken stay out of the key; held wins.
    geo.push(
      made,
      [sx, sy, 0, 0, fx, fy, 0, 0, 0, 0, 1, 0, cx, cy, z, 1],
      ob.held ? [0.6, 0.9, 0.6] : ob.broken ? [0.62, 0.58, 0.56] : null,
    );
  }

  heightOf(type: string): number {
    let height = this.heights.get(type);
    if (height === undefined) {
      const geo = new Geo();
      const def = OBJECTS[type]!;
      try {
        buildObject(geo, { t: type, col: def.col, st: {}, id: 1 }, def);
        // No geometry, an unknown type or a failed build all count as 1 high, and that is
        // remembered too.
        height = geo.maxZ > -1e8 ? geo.maxZ : 1;
      } catch {
        height = 1;
      }
      height = Math.max(0.1, height);
      this.heights.set(type, height);
    }
    return height;
  }

  renewOutside(): void {
    const { world, sky, atlas } = this.scene;
    const key = `${world.changes.get(-1) ?? 0}|${sky.isNight}`;
    if (key === this.outsideKey) return;
    this.outsideKey = key;
    const across = Math.ceil(world.W / CH);
    const parts = new Map<number, Geo>();
    for (const ob of world.eachInLot(-1)) {
      // Row times chunks per row plus column: with CH 16 and W 100, tile (20, 35) falls into 2 * 7
      // + 1 = 15.
      const at = Math.floor(ob.y / CH) * across + Math.floor(ob.x / CH);
      let g = parts.get(at);
      if (!g) parts.set(at, (g = new Geo(atlas)));
      this.stamp(g, ob, sky.isNight);
    }
    for (const [at, g] of parts) this.outside[at] = this.card.upload(g, this.outside[at]);
  }

  /** What stands outside in these chunks. */
  outsideIn(chunks: readonly number[]): (Buffer | undefined)[] {
    return chunks.map((at) => this.outside[at]);
  }
}
