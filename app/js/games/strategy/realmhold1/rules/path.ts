import { Raster } from '#kits/games/raster.ts';
import { type Field, type Neighbours, Ways } from '#lib/ways.ts';
import { TERRAINS } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import { inBounds, tileIndex } from './rules.ts';
import type { GameMap, Hero, MapObject, TerrainId } from './types.ts';
import type { World } from './world.ts';

export interface Step {
  x: number;
  y: number;
}
export interface Path {
  reachable: boolean;
  steps: Step[];
}

export const terrainAt = (map: GameMap, x: number, y: number): TerrainId => map.tiles[tileIndex(map, x, y)] ?? 'grass';

/** What one step costs. Who goes aboard or ashore spends the rest of the day on it. */
export function stepCost(
  { map }: Pick<World, 'map'>,
  hero: Hero | null | undefined,
  fromX: number,
  fromY: number,
  toX: number,
  toY: number,
): number {
  const factor = fromX !== toX && fromY !== toY ? 1.41 : 1;
  const terrain = terrainAt(map, toX, toY);
  const isWater = terrain === 'water';
  if (hero && hero.inBoat !== isWater) return Math.max(100, hero.move);
  if (isWater && !hero) return 100;
  if (isWater) return Math.trunc(100 * factor);
  return Math.trunc(groundCost(terrain, hero) * factor);
}

function groundCost(terrain: TerrainId, hero: Hero | null | undefined): number {
  const { moveCost, rough } = TERRAINS[terrain] ?? TERRAINS.grass;
  return rough && hero && !FACTIONS[hero.faction]?.roughPenalty ? 100 : moveCost;
}

export function findGuardMonsterAtOrAdjacent(
  { map }: Pick<World, 'map'>,
  _owner: string,
  x: number,
  y: number,
): MapObject | null {
  let beside: MapObject | null = null;
  for (const object of map.objects) {
    if (object.type !== 'monster' || object.removed) continue;
    const dx = Math.abs(object.x - x);
    const dy = Math.abs(object.y - y);
    if (dx === 0 && dy === 0) return object;
    if (dx <= 1 && dy <= 1) beside ??= object;
  }
  return beside;
}

// ── Ways over the whole map ──

const closed = 2;
/** One may go there, but not through: something happens on it. */
const ending = 1;
/** Those who guard, whose neighbourhood is theirs as well: one comes to them through it. */
const guard = 3;
const besides = [
  [0, 1],
  [1, 0],
  [0, -1],
  [-1, 0],
  [1, 1],
  [1, -1],
  [-1, -1],
  [-1, 1],
] as const;

// Asked for millions of times in a war.
const besideX = Int8Array.from(besides, ([dx]) => dx);
const besideY = Int8Array.from(besides, ([, dy]) => dy);

/** What stands where, for one hero. */
function readGround(world: World, hero: Hero): Uint8Array {
  const { map } = world;
  const ground = new Uint8Array(map.w * map.h);
  for (let at = 0; at < ground.length; at++) if (map.blocked[at]) ground[at] = closed;
  const end = (x: number, y: number, mark = ending) => {
    const at = tileIndex(map, x, y);
    if (ground[at] !== closed && ground[at] !== guard) ground[at] = mark;
  };
  for (const object of map.objects) {
    if (object.removed) continue;
    end(object.x, object.y, object.type === 'monster' ? guard : ending);
    if (object.type !== 'monster') continue;
    for (const [dx, dy] of besides) if (inBounds(map, object.x + dx, object.y + dy)) end(object.x + dx, object.y + dy);
  }
  for (const place of world.towns) if (place.owner !== hero.owner) end(place.x, place.y);
  for (const place of world.mines) if (place.owner !== hero.owner) end(place.x, place.y);
  for (const other of world.heroes) if (other !== hero) end(other.x, other.y);
  return ground;
}

/** Where a hero can get, and what it costs; made once and asked for many places. */
export class Reach {
  readonly field: Field;
  private readonly world: World;
  private readonly ground: Uint8Array;
  private readonly neighbours: Neighbours;
  private readonly start: number;
  private readonly shift: number;

  constructor(world: World, hero: Hero, most?: number) {
    this.world = world;
    this.ground = readGround(world, hero);
    const { map } = world;
    this.start = tileIndex(map, hero.x, hero.y);
    // Whoever changes between land and water loses a day, whatever is left of this one.
    this.shift = Math.max(1000, hero.maxMove);
    const boats = new Set(map.boats.filter(({ occupied }) => !occupied).map(({ x, y }) => tileIndex(map, x, y)));
    const costs = costsFor(map, hero);
    this.neighbours = (cell, visit) => {
      if (cell !== this.start && this.ground[cell] === guard) return;
      const isEnd = cell !== this.start && this.ground[cell] === ending;
      const x = cell % map.w;
      const y = (cell - x) / map.w;
      const isAfloat = costs[cell] === 0;
      for (let side = 0; side < 8; side++) {
        const toX = x + besideX[side]!;
        const toY = y + besideY[side]!;
        if (toX < 0 || toY < 0 || toX >= map.w || toY >= map.h) continue;
        const next = toY * map.w + toX;
        if (this.ground[next] === closed || (isEnd && this.ground[next] !== guard)) continue;
        const cost = costs[next]!;
        if (isAfloat !== (cost === 0)) {
          if (isAfloat || boats.has(next)) visit(next, this.shift);
        } else if (!isAfloat || !boats.has(next))
          visit(next, Math.trunc((isAfloat ? 100 : cost) * (side < 4 ? 1 : 1.41)));
      }
    };
    this.field = new Ways(map.w * map.h, this.neighbours).field([this.start], {
      leastCost: 70,
      ...(most !== undefined && { most }),
    });
  }

  costTo(x: number, y: number): number {
    return this.field[tileIndex(this.world.map, x, y)] ?? Number.POSITIVE_INFINITY;
  }

  /** From the end back to the beginning, always to the cell from which one comes cheapest. */
  pathTo(x: number, y: number): Path {
    const { map } = this.world;
    const target = tileIndex(map, x, y);
    if (!inBounds(map, x, y) || !Number.isFinite(this.field[target]!)) return { reachable: false, steps: [] };
    const steps: Step[] = [];
    for (let cell = target; cell !== this.start; ) {
      steps.push({ x: cell % map.w, y: Math.floor(cell / map.w) });
      const before = this.before(cell);
      if (before < 0) return { reachable: false, steps: [] };
      cell = before;
    }
    return { reachable: true, steps: steps.reverse() };
  }

  private before(cell: number): number {
    const { map } = this.world;
    const x = cell % map.w;
    const y = (cell - x) / map.w;
    let best = -1;
    let least = Number.POSITIVE_INFINITY;
    for (const [dx, dy] of besides) {
      if (!inBounds(map, x + dx, y + dy)) continue;
      const from = tileIndex(map, x + dx, y + dy);
      if (!(this.field[from]! < this.field[cell]!) || this.field[from]! >= least) continue;
      this.neighbours(from, (next, cost) => {
        if (next !== cell || this.field[from]! + cost > this.field[cell]! + 0.5) return;
        [best, least] = [from, this.field[from]!];
      });
    }
    return best;
  }
}

/** What a cell costs on foot; 0 is water. The ground of a map never changes while one plays. */
const known = new WeakMap<TerrainId[], Map<boolean, Uint16Array>>();
function costsFor(map: GameMap, hero: Hero): Uint16Array {
  const isSlow = FACTIONS[hero.faction]?.roughPenalty ?? false;
  const ofMap = known.get(map.tiles) ?? new Map<boolean, Uint16Array>();
  known.set(map.tiles, ofMap);
  let costs = ofMap.get(isSlow);
  if (!costs) {
    costs = Uint16Array.from(map.tiles, (terrain) => (terrain === 'water' ? 0 : groundCost(terrain, hero)));
    ofMap.set(isSlow, costs);
  }
  return costs;
}

export const findPath = (world: World, hero: Hero, x: number, y: number): Path => new Reach(world, hero).pathTo(x, y);

// ── Carving, for those who make maps ──

/** A path three tiles wide that never steps diagonally. Water on it becomes land. */
export function carveLine(map: GameMap, x0: number, y0: number, x1: number, y1: number, road?: TerrainId): void {
  const raster = new Raster(map.w, map.h);
  raster.path([x0, y0], [x1, y1], (cell, column, row) => {
    clearPatch(map, column, row, 1);
    if (road) map.tiles[cell] = road;
  });
}

export function clearPatch(map: GameMap, x: number, y: number, radius: number, terrain?: TerrainId): void {
  for (let row = Math.max(0, y - radius); row <= Math.min(map.h - 1, y + radius); row++) {
    for (let column = Math.max(0, x - radius); column <= Math.min(map.w - 1, x + radius); column++) {
      const cell = tileIndex(map, column, row);
      map.blocked[cell] = 0;
      if (terrain) map.tiles[cell] = terrain;
      else if (map.tiles[cell] === 'water') map.tiles[cell] = 'grass';
    }
  }
}
