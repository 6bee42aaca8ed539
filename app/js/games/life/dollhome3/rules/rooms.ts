/*
 * Furnishes a room piece by piece while keeping it passable. The methods that look for a spot
 * against a wall, in the middle, in a row or around a table only propose places; `put` decides,
 * and refuses one that would cut off a tile somebody needs. The tiles to be kept free gather in
 * `room.kept`, so every piece placed narrows the choice for the next and the order of calls
 * matters. Things on tables, on walls, underfoot and overhead skip that test and ask only the
 * world whether they fit.
 */
import { OBJECTS } from '../tables/objects.ts';
import { DX, DY, forward, type Rng, type Tile } from './core.ts';
import { footprint, isOpenSurface, type Lot, type Ob, type World } from './world.ts';

export interface Room {
  /** L living, K kitchen, D dining, B bath, R two beds in one, S single, C child, N baby, O study, H hall. */
  kind: string;
  x: number;
  y: number;
  w: number;
  h: number;
  lv: number;
  /** Tiles before doors and stairs, which stay free. */
  kept: Set<number>;
}

/** Things that stand too high for a window. */
const tall =
  /^(fridge|shelf|wardrobe|shower|piano$|clock_grand|knight|tv_lux|jukebox|screen|cupboard|fireplace|mirror_full|slot|pinball)/;

/** Furnishes one room so that everything in it can be reached. */
export class Furnisher {
  readonly world: World;
  readonly lot: Lot;
  readonly room: Room;
  readonly rng: Rng;

  constructor(world: World, lot: Lot, room: Room, rng: Rng) {
    this.world = world;
    this.lot = lot;
    this.room = room;
    this.rng = rng;
  }

  private isInside(x: number, y: number): boolean {
    const { room } = this;
    return x >= room.x && y >= room.y && x < room.x + room.w && y < room.y + room.h;
  }

  private at(x: number, y: number): number {
    return this.world.li(x, y, this.room.lv);
  }

  /** Whether all that must be reached still can be, once these tiles are taken. */
  private staysOpen(taken: readonly Tile[], fronts: readonly Tile[]): boolean {
    // Floods the room from one wanted tile, as if the new piece already stood there, and then asks
    // whether all the other wanted tiles were met. Only tiles inside the room count, so a way
    // round through the next room does not help.
    const { world, room } = this;
    const closed = new Set(taken.map(([x, y]) => this.at(x, y)));
    const wanted = new Set([...room.kept, ...fronts.map(([x, y]) => this.at(x, y))]);
    // A piece may not stand on a wanted tile itself. This also makes sure that the flood below
    // never starts on a closed one.
    for (const cell of wanted) if (closed.has(cell)) return false;
    const first = wanted.values().next().value;
    // With no door, stair or front to protect there is nothing to cut off.
    if (first === undefined) return true;
    const seen = new Set([first]);
    const { W, H } = world;
    // A Set also hands out what is added while it is being walked, so this loop is the whole flood
    // and needs no separate queue.
    for (const cell of seen) {
      const x = cell % W;
      // Undoes the cell number; the remainder by H drops the level. With W and H both 10, cell 134
      // gives x 4 and y 3, on level 1.
      const y = Math.floor(cell / W) % H;
      for (let r = 0; r < 4; r++) {
        const [nx, ny] = [x + DX[r]!, y + DY[r]!];
        const next = this.at(nx, ny);
        if (!this.isInside(nx, ny) || closed.has(next) || seen.has(next)) continue;
        if (world.walkable(nx, ny, room.lv) && world.edgeOpen(x, y, nx, ny, room.lv)) seen.add(next);
      }
    }
    for (const cell of wanted) if (!seen.has(cell)) return false;
    return true;
  }

  /** Tries one place. What is used from its front keeps that free. */
  put(type: string, x: number, y: number, r: number, props: Partial<Ob> = {}): Ob | undefined {
    const { world, lot, room } = this;
    const def = OBJECTS[type]!;
    const { lv } = room;
    if (!world.canPlace(type, x, y, r, { lot: lot.id, lv }).ok) return undefined;
    const tiles = world.footTiles(def, x, y, r);
    // The world may allow a piece that reaches over into the next room, but its tiles would escape
    // the test of ways, so it is refused here.
    if (!tiles.every(([tx, ty]) => this.isInside(tx, ty))) return undefined;
    const blocks = def.place === 'floor' && def.block !== false;
    if (blocks) {
      const isSeat = def.seat !== undefined;
      const [fx, fy] = forward(r);
      const own = new Set(tiles.map(([tx, ty]) => this.at(tx, ty)));
      const fronts = tiles.map(([tx, ty]): Tile => [tx + fx, ty + fy]).filter(([tx, ty]) => !own.has(this.at(tx, ty)));
      // Only things with acts need their front. Seats have their own rule below, and open surfaces
      // ask for none. The piece's own tiles are left out of the fronts, so a piece two tiles deep
      // does not block itself.
      const needs = def.acts.length > 0 && !isSeat && !isOpenSurface(def) ? fronts : [];
      if (needs.some(([tx, ty]) => !this.isInside(tx, ty) || !world.walkable(tx, ty, lv))) return undefined;
      // Whoever sits down comes from beside, or from behind.
      const ways = isSeat
        ? [(r + 2) & 3, (r + 1) & 3, (r + 3) & 3, r]
            .flatMap((side) => tiles.map(([tx, ty]): Tile => [tx + DX[side]!, ty + DY[side]!]))
            .filter(([tx, ty]) => !own.has(this.at(tx, ty)) && this.isInside(tx, ty) && world.walkable(tx, ty, lv))
        : [];
      // The tile behind is tried first, then both sides, and the front last: for r = 1 the sides
      // go 3, 2, 0, 1. The first tile that stays connected with all that is kept wins, and without
      // one the seat is refused.
      const way = isSeat ? ways.find((tile) => this.staysOpen(tiles, [tile])) : undefined;
      if (isSeat ? !way : !this.staysOpen(tiles, needs)) return undefined;
      // All fronts had to be reachable just now, but only one tile is reserved for later: the way
      // to the seat, or the first front. A wide piece may therefore lose part of its front to the
      // next one.
      for (const [tx, ty] of way ? [way] : needs.slice(0, 1)) room.kept.add(this.at(tx, ty));
    }
    // `props` is spread last, so a level given there wins over the room's.
    return world.placeObject(type, x, y, r, { lv, ...props });
  }

  private isAgainstWall(type: string, x: number, y: number, r: number): boolean {
    const { world, room } = this;
    const [fx, fy] = forward(r);
    const [w, d] = footprint(OBJECTS[type]!, r);
    for (let dy = 0; dy < d; dy++)
      for (let dx = 0; dx < w; dx++) {
        const [tx, ty] = [x + dx, y + dy];
        const [bx, by] = [tx - fx, ty - fy];
        // Only the rear edge has to touch a wall. In a piece one wide and two deep that faces
        // down, the lower tile has the upper one behind it and is skipped; only the upper one is
        // checked.
        if (bx >= x && by >= y && bx < x + w && by < y + d) continue;
        const wall = world.wallBetween(tx, ty, bx, by, room.lv);
        // A fence or a door does not count as a wall to stand against, and a window does so only
        // for things that are low enough.
        if (!wall || wall.fence || wall.door || (wall.win && tall.test(type))) return false;
      }
    return true;
  }

  /** Against a wall, its front to the room; best in a corner. */
  wall(type: string, props: Partial<Ob> = {}): Ob | undefined {
    const { room, rng } = this;
    const places: { x: number; y: number; r: number; rank: number }[] = [];
    for (let r = 0; r < 4; r++) {
      const [w, d] = footprint(OBJECTS[type]!, r);
      for (let y = room.y; y <= room.y + room.h - d; y++)
        for (let x = room.x; x <= room.x + room.w - w; x++) {
          if (!this.isAgainstWall(type, x, y, r)) continue;
          const isCorner = (x === room.x || x + w === room.x + room.w) && (y === room.y || y + d === room.y + room.h);
          // The corner is a preference and not a rule: 0.3 in a corner becomes 0.8 and goes before
          // a plain 0.7, but a plain 0.9 still comes first.
          places.push({ x, y, r, rank: rng.next() + (isCorner ? 0.5 : 0) });
        }
    }
    places.sort((a, b) => b.rank - a.rank);
    // So far only the walls were looked at. A good place may still be taken or block a way, so the
    // list is gone through until `put` agrees.
    for (const { x, y, r } of places) {
      const ob = this.put(type, x, y, r, props);
      if (ob) return ob;
    }
    return undefined;
  }

  /** Somewhere in the middle. */
  free(type: string, props: Partial<Ob> = {}): Ob | undefined {
    const { room, rng } = this;
    // Half a tile is taken off because x and y name tiles and not their edges: a room from x = 10
    // that is 5 wide has its middle at 12, the third tile.
    const [cx, cy] = [room.x + room.w / 2 - 0.5, room.y + room.h / 2 - 0.5];
    // The turn is drawn once for all places, so a piece that does not fit this way round is not
    // tried another way.
    const r = rng.int(0, 3);
    const [w, d] = footprint(OBJECTS[type]!, r);
    const places: [number, number, number][] = [];
    for (let y = room.y; y <= room.y + room.h - d; y++)
      for (let x = room.x; x <= room.x + room.w - w; x++)
        places.push([x, y, Math.hypot(x + w / 2 - 0.5 - cx, y + d / 2 - 0.5 - cy) + rng.next() * 0.7]);
    // Nearest to the middle first, with a little chance mixed in so that rooms of one size do not
    // all look alike.
    places.sort((a, b) => a[2] - b[2]);
    for (const [x, y] of places) {
      const ob = this.put(type, x, y, r, props);
      if (ob) return ob;
    }
    return undefined;
  }

  /** One thing beside the other along the walls, as in a kitchen; gives how many found a place. */
  line(types: readonly string[], props: Partial<Ob> = {}): number {
    const { room, world } = this;
    const runs: { tiles: Tile[]; r: number }[] = [];
    for (let r = 0; r < 4; r++) {
      const [fx, fy] = forward(r);
      const isAcross = fy !== 0;
      // The row lies on the side opposite to where the pieces look: those facing down stand along
      // the top row, those facing right along the left column.
      const row = isAcross ? (fy > 0 ? room.y : room.y + room.h - 1) : fx > 0 ? room.x : room.x + room.w - 1;
      let run: Tile[] = [];
      // Runs one step past the end on purpose. That step is never inside, so a run that reaches
      // the corner is closed and stored too.
      for (let at = 0; at <= (isAcross ? room.w : room.h); at++) {
        const [x, y] = isAcross ? [room.x + at, row] : [row, room.y + at];
        const isIn = at < (isAcross ? room.w : room.h);
        const wall = isIn ? world.wallBetween(x, y, x - fx, y - fy, room.lv) : null;
        if (isIn && wall && !wall.door && !wall.fence && !room.kept.has(this.at(x, y)) && world.walkable(x, y, room.lv))
          run.push([x, y]);
        else {
          if (run.length) runs.push({ tiles: run, r });
          run = [];
        }
      }
    }
    // The longest stretch of wall is used first, so that a row is broken up as little as possible;
    // equal ones go by direction.
    runs.sort((a, b) => b.tiles.length - a.tiles.length || a.r - b.r);
    let done = 0;
    for (const { tiles, r } of runs)
      for (const [x, y] of tiles) {
        if (done >= types.length) return done;
        const type = types[done]!;
        // The count moves on only when a piece stands. If it does not fit here, the same piece is
        // tried on the next tile and then on the next run, so the order of `types` is kept and a
        // later one never overtakes it.
        if (this.isAgainstWall(type, x, y, r) ? this.put(type, x, y, r, props) : undefined) done++;
      }
    return done;
  }

  /** Chairs around a table, turned to it. */
  chairs(table: Ob, type: string, count: number, props: Partial<Ob> = {}): number {
    const { world, room } = this;
    const places: { x: number; y: number; r: number; rank: number }[] = [];
    for (const [x, y] of world.tilesOf(table))
      for (let r = 0; r < 4; r++) {
        const [nx, ny] = [x + DX[r]!, y + DY[r]!];
        if (world.objAt(nx, ny, 'occ', room.lv) === table) continue;
        // Prefers two opposite sides, by how the table is turned: with an even `r` the places
        // above and below come first, with an odd one those left and right. The others are used
        // only when these do not suffice.
        const isLong = (table.r % 2 ? DX[r] : DY[r]) !== 0;
        // Half a turn from the side it stands on makes the chair look back at the table: a chair
        // on side 1 gets r = 3.
        places.push({ x: nx, y: ny, r: (r + 2) & 3, rank: isLong ? 0 : 1 });
      }
    places.sort((a, b) => a.rank - b.rank);
    let done = 0;
    for (const { x, y, r } of places) {
      if (done >= count) break;
      if (this.put(type, x, y, r, props)) done++;
    }
    return done;
  }

  /** On whatever has room on top; `test` chooses what. */
  on(type: string, test: (ob: Ob) => boolean = () => true, props: Partial<Ob> = {}): Ob | undefined {
    const { world, room, rng } = this;
    const bases = world
      .objectsInLot(
        this.lot.id,
        (ob) =>
          ob.lv === room.lv &&
          ob.layer === 'occ' &&
          this.isInside(ob.x, ob.y) &&
          OBJECTS[ob.t]!.surface !== undefined &&
          !OBJECTS[ob.t]!.seat &&
          test(ob),
      )
      .flatMap((ob) => world.tilesOf(ob).map(([x, y]) => ({ x, y, r: ob.r, t: ob.t })));
    const isComputer = type.startsWith('computer');
    // Looks at the tile the desk faces. A chair has to stand there already, so seats must be
    // placed before a computer is.
    const hasSeat = (x: number, y: number, r: number) =>
      OBJECTS[world.objAt(x + DX[r]!, y + DY[r]!, 'occ', room.lv)?.t ?? '']?.seat !== undefined;
    // What one uses must be within reach, and at a computer one sits.
    const isNear = (x: number, y: number) =>
      [0, 1, 2, 3].some((side) => {
        const [nx, ny] = [x + DX[side]!, y + DY[side]!];
        return world.walkable(nx, ny, room.lv) && world.edgeOpen(x, y, nx, ny, room.lv);
      });
    const fits = bases.filter(({ x, y, r, t }) =>
      isComputer ? t.startsWith('desk') && hasSeat(x, y, r) : isNear(x, y),
    );
    // The thing takes over the turn of the piece below it, so a computer looks the same way as its
    // desk. Nothing new is closed off, so no way has to be tested.
    for (const { x, y, r } of rng.shuffle(fits))
      if (world.canPlace(type, x, y, r, { lot: this.lot.id, lv: room.lv }).ok)
        return world.placeObject(type, x, y, r, { lv: room.lv, ...props });
    return undefined;
  }

  /** On a wall; `isWindow` wants one with a window. */
  hang(type: string, isWindow = false): Ob | undefined {
    const { world, room, rng, lot } = this;
    // The third number of these tiles is the side of the wall and not a level.
    const places: Tile[] = [];
    for (let y = room.y; y < room.y + room.h; y++)
      for (let x = room.x; x < room.x + room.w; x++)
        for (let r = 0; r < 4; r++)
          if ((world.wallOfSlot(x, y, r, room.lv)?.win != null) === isWindow) places.push([x, y, r]);
    for (const [x, y, r = 0] of rng.shuffle(places)) {
      const base = world.objAt(x, y, 'occ', room.lv);
      // Something tall would hide what hangs behind it, and something with acts must not hang over
      // furniture, paintings excepted.
      if (base && (tall.test(base.t) || (OBJECTS[type]!.acts.length > 0 && !type.startsWith('painting')))) continue;
      if (world.canPlace(type, x, y, r, { lot: lot.id, lv: room.lv }).ok)
        return world.placeObject(type, x, y, r, { lv: room.lv });
    }
    return undefined;
  }

  rug(type: string): Ob | undefined {
    const { room, world, lot, rng } = this;
    const turn = room.w >= room.h ? 2 : 1;
    const [w, d] = footprint(OBJECTS[type]!, turn);
    // Rounds down when it cannot be centred: a rug 3 wide in a room 6 wide starts one tile in,
    // with two left over on the other side.
    const [x, y] = [room.x + Math.floor((room.w - w) / 2), room.y + Math.floor((room.h - d) / 2)];
    // A rug larger than the room is left out, and so is one in ten of those that would fit.
    if (w > room.w || d > room.h || rng.chance(0.1)) return undefined;
    return world.canPlace(type, x, y, turn, { lot: lot.id, lv: room.lv }).ok
      ? world.placeObject(type, x, y, turn, { lv: room.lv })
      : undefined;
  }

  light(type: string): void {
    const { room, world, lot } = this;
    const [x, y] = [room.x + Math.floor(room.w / 2), room.y + Math.floor(room.h / 2)];
    if (world.canPlace(type, x, y, 2, { lot: lot.id, lv: room.lv }).ok)
      world.placeObject(type, x, y, 2, { lv: room.lv });
  }

  /** Something to watch, and a sofa that looks at it. */
  watch(tv: string, sofa: string, props: Partial<Ob> = {}): void {
    const { room } = this;
    const set = this.wall(tv);
    if (!set) return;
    const [fx, fy] = forward(set.r);
    const back = (set.r + 2) & 3;
    const [w, d] = footprint(OBJECTS[sofa]!, back);
    // Three tiles away is liked best, then four, then two, each first straight ahead and then one
    // to the side. With the set at y = 2 facing down, the sofa is first tried at y = 5.
    for (const away of [3, 4, 2])
      for (const shift of [0, -1, 1]) {
        const x = fx ? set.x + fx * away + (fx < 0 ? 0 : 0) : set.x + shift;
        const y = fy ? set.y + fy * away : set.y + shift;
        if (x < room.x || y < room.y || x + w > room.x + room.w || y + d > room.y + room.h) continue;
        if (this.put(sofa, x, y, back, props)) return;
      }
    // If it cannot face the set, the sofa goes against any wall that takes it; the set stays where
    // it is.
    this.wall(sofa, props);
  }
}
