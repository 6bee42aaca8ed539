/*
 * Answers questions of distance over the world and its people: who is close, which object, table,
 * shore or road tile is near, how loud it is. Most searches read the live world and give null or
 * an empty list when nothing fits. Occupied tiles are the exception: findTaken takes a snapshot,
 * and isTaken answers from it until the next call. Setting things down builds up in layers, with
 * placeFor relying on freeSurface and that on surfaceReachable.
 */
import { OBJECTS } from '../tables/objects.ts';
import { DX, DY, type Spot, TER, type Tile } from './core.ts';
import type { Sim } from './sim.ts';
import { isOpenSurface, type Ob, type World } from './world.ts';

/** Who and what is near somebody. */
export class Nearby {
  private readonly world: World;
  private readonly dollhome: ReadonlyMap<number, Sim>;
  /** Who stands where, in the last minute. */
  private readonly taken = new Map<number, number>();

  constructor(world: World, dollhome: ReadonlyMap<number, Sim>) {
    this.world = world;
    this.dollhome = dollhome;
  }

  /**
   * Must run before isTaken can answer, and again once people have moved. The map holds one id per
   * tile, so of two on the same tile the later in the dollhome is kept.
   */
  findTaken(): void {
    this.taken.clear();
    for (const sim of this.dollhome.values())
      if (sim.isThere && sim.anim !== 'walk')
        this.taken.set(this.world.li(Math.floor(sim.x), Math.floor(sim.y), sim.lv), sim.id);
  }

  /** Somebody else stands there. */
  isTaken(x: number, y: number, lv: number, but: Sim): boolean {
    const id = this.taken.get(this.world.li(x, y, lv));
    return id !== undefined && id !== but.id;
  }

  people(sim: Sim, r: number): Sim[] {
    const found: Sim[] = [];
    for (const other of this.dollhome.values()) {
      if (other === sim || other.dead || other.hidden || other.lv !== sim.lv) continue;
      const [dx, dy] = [Math.abs(other.x - sim.x), Math.abs(other.y - sim.y)];
      if (dx <= r && dy <= r && Math.hypot(dx, dy) <= r) found.push(other);
    }
    return found;
  }

  thing(sim: Sim, pred: (ob: Ob) => boolean, radius = 40, from: Spot = sim): Ob | null {
    const { world } = this;
    let best: Ob | null = null;
    let least = Number.POSITIVE_INFINITY;
    const look = (all: Iterable<Ob>) => {
      for (const ob of all) {
        if (Math.abs(ob.x + 0.5 - from.x) > radius || Math.abs(ob.y + 0.5 - from.y) > radius || !pred(ob)) continue;
        // A floor of difference costs as much as 8 tiles: something 3 away but one floor up costs
        // 11 and loses to something 10 away on this floor. The radius limits this cost too, not
        // just the plain distance.
        const cost = Math.hypot(ob.x + 0.5 - from.x, ob.y + 0.5 - from.y) + 8 * Math.abs(ob.lv - (from.lv ?? 0));
        // Equal costs go to the lower id, so the choice does not hang on the order of iteration.
        if (cost <= radius && (cost < least || (cost === least && best && ob.id < best.id))) [best, least] = [ob, cost];
      }
    };
    if (sim.lot >= 0) look(world.eachInLot(sim.lot)), look(world.eachInLot(-1));
    else look(world.objects.values());
    return best;
  }

  surfaceReachable(base: Ob, tx: number, ty: number): boolean {
    const { world } = this;
    const open = (r: number) => {
      const [x, y] = [tx + DX[r & 3]!, ty + DY[r & 3]!];
      return world.walkable(x, y, base.lv) && world.edgeOpen(tx, ty, x, y, base.lv);
    };
    // An open surface needs one free side out of four; any other must be free on the side given by
    // its rotation.
    return isOpenSurface(OBJECTS[base.t]!) ? [0, 1, 2, 3].some(open) : open(base.r);
  }

  freeSurface(x: number, y: number, r: number, lv = 0): Tile | null {
    const { world } = this;
    const [cx, cy] = [Math.floor(x), Math.floor(y)];
    const room = world.roomAt(cx, cy, lv);
    let best: Tile | null = null;
    let least = Number.POSITIVE_INFINITY;
    for (let ty = cy - r; ty <= cy + r; ty++)
      for (let tx = cx - r; tx <= cx + r; tx++) {
        if (!world.inb(tx, ty)) continue;
        const base = world.objAt(tx, ty, 'occ', lv);
        const def = base && OBJECTS[base.t]!;
        if (!base || !def?.surface || def.dishwasher || def.seat || world.layer.surf[world.li(tx, ty, lv)]) continue;
        // Room 0 sets no limit; otherwise a table in the next room is passed over, however near it
        // is.
        if ((room && world.roomAt(tx, ty, lv) !== room) || !this.surfaceReachable(base, tx, ty)) continue;
        const away = (tx - cx) ** 2 + (ty - cy) ** 2;
        if (away < least) [best, least] = [[tx, ty], away];
      }
    return best;
  }

  /** Where something brought to a house is set down: in this room, on the next table, at last on the floor. */
  placeFor(lot: number, x: number, y: number): Tile | null {
    const { world } = this;
    const here = this.freeSurface(x, y, 12);
    if (here) return here;
    const away = (ob: Ob) => Math.hypot(ob.x - x, ob.y - y);
    // Tables on level 0 alone are wanted, because freeSurface looks there when no level is given.
    // Called from a table's own position, it then searches that table's room.
    const tables = world.objectsInLot(lot, ({ t, lv }) => OBJECTS[t]!.surface !== undefined && lv === 0);
    for (const table of tables.sort((one, other) => away(one) - away(other))) {
      const place = this.freeSurface(table.x, table.y, 1);
      if (place) return place;
    }
    return world.nearestWalkable(Math.floor(x), Math.floor(y), 4);
  }

  noiseAt(sim: Sim): number {
    const { world } = this;
    const room = world.roomAt(Math.floor(sim.x), Math.floor(sim.y), sim.lv);
    let noise = 0;
    for (const ob of world.eachInLot(sim.lot)) {
      const def = OBJECTS[ob.t]!;
      if (
        ob.lv !== sim.lv ||
        Math.abs(ob.x - sim.x) > 8 ||
        Math.abs(ob.y - sim.y) > 8 ||
        !(def.tv || def.stereo) ||
        !(ob.st.on || ob.st.play)
      )
        continue;
      const { x, y } = world.center(ob);
      // A centre on a tile border, say 6, would floor to tile 6; taking off 0.01 gives 5.99 and
      // thus tile 5.
      if (world.roomAt(Math.floor(x - 0.01), Math.floor(y - 0.01), ob.lv) === room) noise++;
    }
    const loud = ['play_guitar', 'dance', 'cry', 'drums'];
    // No room is compared for people, so loud ones within 5 count through walls too.
    return noise + this.people(sim, 5).filter((other) => loud.includes(other.anim) || other.crying).length;
  }

  shore(sim: Sim, r: number): Tile | null {
    const { world } = this;
    const [cx, cy] = [Math.floor(sim.x), Math.floor(sim.y)];
    let best: Tile | null = null;
    let least = Number.POSITIVE_INFINITY;
    for (let y = cy - r; y <= cy + r; y++)
      for (let x = cx - r; x <= cx + r; x++) {
        if (
          !world.walkable(x, y) ||
          ![0, 1, 2, 3].some((d) => world.inb(x + DX[d]!, y + DY[d]!) && world.isWater(x + DX[d]!, y + DY[d]!))
        )
          continue;
        const away = (x - cx) ** 2 + (y - cy) ** 2;
        if (away < least) [best, least] = [[x, y], away];
      }
    return best;
  }

  roadTile([px, py]: Tile): Tile | null {
    const { world } = this;
    const isRoad = (x: number, y: number) => {
      if (!world.inb(x, y)) return false;
      const terrain = world.ter(x, y);
      return terrain === TER.road || (terrain === TER.bridge && world.road[world.idx(x, y)]! > 0);
    };
    const [cx, cy] = [Math.floor(px), Math.floor(py)];
    if (isRoad(cx, cy)) return [cx, cy];
    // Growing squares reach the nearest ring first. Within a ring the first tile in row order
    // wins, so at r = 1 a corner can come before a direct neighbour. Past 7 the search gives up.
    for (let r = 1; r <= 7; r++)
      for (let y = cy - r; y <= cy + r; y++) for (let x = cx - r; x <= cx + r; x++) if (isRoad(x, y)) return [x, y];
    return null;
  }
}
