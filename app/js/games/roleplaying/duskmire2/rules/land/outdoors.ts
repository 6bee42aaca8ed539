import type { Place } from '#lib/cells.ts';
import type { Dice } from '#lib/dice.ts';
import { AREAS, DWELLERS } from '../../tables/areas.ts';
import { LINKS, type Side } from '../../tables/links.ts';
import { fbm } from '../core.ts';
import type { Area, AreaId, ObjectType } from '../types.ts';
import { TER, WK, walkable } from './area.ts';
import {
  add,
  carvePath,
  clear,
  close,
  finishOutdoorOrDungeon,
  furnish,
  hasRoom,
  populate,
  protect,
  settleBoss,
  spot,
} from './build.ts';

/** The cell on an edge of the map, and the direction that leads inward. */
export function edgePoint(area: Area, side: Side, share: number): Place & { dx: number; dy: number } {
  const [column, row] = [Math.floor(area.w * share), Math.floor(area.h * share)];
  if (side === 'north') return { x: column, y: 0, dx: 0, dy: 1 };
  if (side === 'south') return { x: column, y: area.h - 1, dx: 0, dy: -1 };
  if (side === 'west') return { x: 0, y: row, dx: 1, dy: 0 };
  return { x: area.w - 1, y: row, dx: -1, dy: 0 };
}

/** What grows, lies and stands about, as shares of the cells where the noise of each is high. */
interface Look {
  grove: number;
  tree: ObjectType;
  stones: number;
  water: number;
  fences: number;
  ruins: number;
  graves: number;
  ground?: number;
}
const plain: Look = { grove: 0.5, tree: 'tree', stones: 10, water: 0, fences: 2, ruins: 0, graves: 0 };
const looks: Partial<Record<AreaId, Partial<Look>>> = {
  heath: { fences: 3, stones: 8 },
  pastures: { grove: 0.35, fences: 7, water: 0.72 },
  burial: { grove: 0.25, tree: 'deadtree', graves: 34, fences: 3, stones: 3, ground: TER.dirt },
  stonyfield: { grove: 0.15, stones: 46, ruins: 2 },
  quellwood: { grove: 0.95, stones: 6, fences: 0 },
  harrowmere: { grove: 0.15, tree: 'deadtree', ruins: 9, fences: 2, graves: 6, stones: 4, ground: TER.ash },
  marsh: { grove: 0.4, tree: 'deadtree', water: 0.58, fences: 0, stones: 5, ground: TER.mud },
  desert: { grove: 0, stones: 12, fences: 0, ground: TER.sand },
};

/** Where features stand: away from the edge, from ways, and from each other. */
function placer(area: Area, rng: Dice, centre: Place) {
  const features: Place[] = [];
  return (edge: number, spacing = 16): Place => {
    for (let tries = 0; tries < 400; tries++) {
      const [x, y] = [rng.int(edge, area.w - 1 - edge), rng.int(edge, area.h - 1 - edge)];
      if (!area.isOpen(x, y) || area.prot[area.i(x, y)]) continue;
      const at = { x: x + 0.5, y: y + 0.5 };
      if (features.some((feature) => Math.hypot(feature.x - at.x, feature.y - at.y) < spacing)) continue;
      features.push(at);
      return at;
    }
    return { x: centre.x + rng.range(-5, 5), y: centre.y + rng.range(-5, 5) };
  };
}

/** What lies there already; where it is water, the ground of the place. */
function groundAt(area: Area, x: number, y: number): number {
  const own = area.ter[area.i(x, y)]!;
  return own && own !== TER.water ? own : (looks[area.id]?.ground ?? TER.grass);
}

const room = (area: Area, at: Place, reach: number, ground?: number) => {
  for (let y = Math.floor(at.y - reach); y <= at.y + reach; y++)
    for (let x = Math.floor(at.x - reach); x <= at.x + reach; x++)
      if (area.in(x, y) && Math.hypot(x + 0.5 - at.x, y + 0.5 - at.y) <= reach)
        clear(area, x, y, ground ?? groundAt(area, x, y));
  protect(area, at, reach);
};

export function outdoors(area: Area, rng: Dice): void {
  const look = { ...plain, ...looks[area.id] };
  const seed = rng.int(1, 1e6);
  const ground = look.ground ?? TER.grass;
  rim(area, seed, ground, look.water);
  const centre = { x: area.w / 2 + rng.range(-4, 4), y: area.h / 2 + rng.range(-4, 4) };
  room(area, centre, 3.5, TER.dirt);

  for (const { to, side } of LINKS[area.id]) {
    if (!side) continue;
    const edge = edgePoint(area, side, rng.range(0.35, 0.65));
    const entry = { x: edge.x + 0.5 + edge.dx * 4, y: edge.y + 0.5 + edge.dy * 4 };
    carvePath(area, { x: edge.x + 0.5, y: edge.y + 0.5 }, centre, 3.4, TER.road);
    const zone = [-2, -1, 0, 1, 2]
      .map((aside) => [edge.x + aside * Math.abs(edge.dy), edge.y + aside * Math.abs(edge.dx)] as const)
      .filter(([x, y]) => walkable(area, x, y))
      .map(([x, y]) => area.i(x, y));
    area.exits.push({ zone, to });
    if (to === 'monastery') area.objs.push({ type: 'gate', x: edge.x + 0.5 + edge.dx, y: edge.y + 0.5 + edge.dy, to });
    area.entries[`from:${to}`] = entry;
    protect(area, entry, 4);
    area.entries.start ??= entry;
  }
  area.entries.start ??= centre;
  for (let cell = 0; cell < area.ter.length; cell++) if (area.ter[cell] === TER.road) area.prot[cell] = 1;

  const place = placer(area, rng, centre);
  const needed = Object.values(area.entries).slice();
  features(area, place, needed, centre);
  scatter(area, rng, look, seed);
  finishOutdoorOrDungeon(area, needed);
  overgrow(area, rng, look.tree);
  signposts(area);
  if (!['burial', 'harrowmere', 'desert'].includes(area.id)) for (let left = 2; left > 0; left--) camp(area, rng);
  furnish(area, rng, area.id === 'desert' ? { chests: 1 } : { chests: 5, clusters: 7, shrines: 2 });
  populate(area, rng, Math.round(area.dist.reduce((sum, steps) => sum + (steps >= 0 ? 1 : 0), 0) / 170));
  bosses(area, rng);
}

/** Rock around the land, thick and thin; far inside the rock there is nothing. */
function rim(area: Area, seed: number, ground: number, water: number): void {
  const patch = ground === TER.sand ? TER.road : TER.dirt;
  for (let y = 0; y < area.h; y++)
    for (let x = 0; x < area.w; x++) {
      const edge = Math.min(x, y, area.w - 1 - x, area.h - 1 - y);
      const cell = area.i(x, y);
      area.ter[cell] = fbm(x * 0.14, y * 0.14, seed + 5, 3) > 0.58 ? patch : ground;
      if (edge < 2 + fbm(x * 0.13, y * 0.13, seed, 3) * 6) close(area, x, y, WK.cliff);
      else if (water && fbm(x * 0.1, y * 0.1, seed + 9, 3) > water) {
        close(area, x, y, WK.water, true);
        area.ter[cell] = TER.water;
      } else clear(area, x, y, area.ter[cell]);
    }
}

function scatter(area: Area, rng: Dice, look: Look, seed: number): void {
  const free = (x: number, y: number) => area.isOpen(x, y) && !area.prot[area.i(x, y)];
  for (let y = 3; y < area.h - 3; y++)
    for (let x = 3; x < area.w - 3; x++) {
      const density = fbm(x * 0.16, y * 0.16, seed + 21, 3) - 0.5;
      if (free(x, y) && density > 0 && rng.chance(density * 1.5 * look.grove))
        add(area, look.tree, x + 0.5, y + 0.5, { v: rng.int(0, 7) });
    }
  for (let left = look.stones; left > 0; left--) {
    const [x, y] = [rng.int(4, area.w - 5), rng.int(4, area.h - 5)];
    if (free(x, y)) add(area, rng.chance(0.3) ? 'boulders' : 'rocks', x + 0.5, y + 0.5, { v: rng.int(0, 3) });
  }
  for (let left = look.fences; left > 0; left--) line(area, rng, WK.fence, rng.int(5, 10), 0.85);
  for (let left = look.ruins; left > 0; left--) ruin(area, rng);
  for (let left = look.graves; left > 0; left--) {
    const [x, y] = [rng.int(5, area.w - 6), rng.int(5, area.h - 6)];
    if (free(x, y)) add(area, 'grave', x + 0.5, y + 0.5, { v: rng.int(0, 3) });
  }
}

/** Where nobody can come, something grows: no monster may wait there for ever. */
function overgrow(area: Area, rng: Dice, tree: ObjectType): void {
  area.walk.forEach((isFree, cell) => {
    if (!isFree || area.dist[cell]! >= 0) return;
    add(area, tree === 'tree' ? tree : 'rocks', (cell % area.w) + 0.5, Math.floor(cell / area.w) + 0.5, {
      v: rng.int(0, 3),
    });
  });
}

/** Beside each way out stands a board that tells where it leads. */
function signposts(area: Area): void {
  for (const { to, side } of LINKS[area.id]) {
    const entry = area.entries[`from:${to}`];
    if (!side || !entry) continue;
    const { dx, dy } = edgePoint(area, side, 0.5);
    const places = [2, 3, 4, 5, 6, 7, 8].flatMap((ahead) =>
      [2, -2, 3, -3].map((aside) => [
        Math.floor(entry.x) + dx * ahead + dy * aside,
        Math.floor(entry.y) + dy * ahead + dx * aside,
      ]),
    );
    const free = places.find(([x, y]) => hasRoom(area, x!, y!));
    if (free) add(area, 'sign', free[0]! + 0.5, free[1]! + 0.5, { label: AREAS[to].name });
  }
}

/** Somebody lives here, and was just about to eat. */
function camp(area: Area, rng: Dice): void {
  const at = spot(area, rng, (x, y) => area.dist[area.i(x, y)]! > 16);
  if (!at) return;
  room(area, at, 2.5, TER.dirt);
  add(area, 'firepit', at.x, at.y);
  const beside: readonly (readonly [ObjectType, number, number])[] = [
    ['tent', -2, -2],
    ['barrel', 2, -1],
    ['chest', -2, 1],
  ];
  for (const [type, dx, dy] of beside) {
    const [x, y] = [Math.floor(at.x) + dx, Math.floor(at.y) + dy];
    if (hasRoom(area, x, y)) add(area, type, x + 0.5, y + 0.5, { v: rng.int(0, 1) });
  }
  const [mon] = rng.weighted(DWELLERS[area.id] ?? [['sneak', 1]], ([, weight]) => weight);
  area.packs.push({
    x: at.x + 1.5,
    y: at.y + 1.5,
    mon,
    n: rng.int(3, 5),
    ...(rng.chance(0.35) && { lead: 'champion' as const }),
  });
}

function line(area: Area, rng: Dice, wall: number, length: number, whole: number): void {
  const isDown = rng.chance(0.5);
  const [x, y] = [rng.int(6, area.w - 16), rng.int(6, area.h - 16)];
  for (let at = 0; at < length; at++) {
    const [column, row] = isDown ? [x, y + at] : [x + at, y];
    if (area.isOpen(column, row) && !area.prot[area.i(column, row)] && rng.chance(whole))
      close(area, column, row, wall, true);
  }
}

/** Four walls that remember a house. */
function ruin(area: Area, rng: Dice): void {
  const [w, h] = [rng.int(5, 8), rng.int(5, 7)];
  const [left, top] = [rng.int(6, area.w - 14), rng.int(6, area.h - 14)];
  const [doorX, doorY] = [left + Math.floor(w / 2), top + h - 1];
  for (let y = top; y < top + h; y++)
    for (let x = left; x < left + w; x++) {
      if (!area.isOpen(x, y) || area.prot[area.i(x, y)]) continue;
      const isWall = x === left || y === top || x === left + w - 1 || y === top + h - 1;
      const isDoor = Math.abs(x - doorX) < 2 && y === doorY;
      if (isWall && !isDoor && rng.chance(0.85)) close(area, x, y, rng.chance(0.3) ? WK.wall : WK.ruin);
      else area.ter[area.i(x, y)] = TER.planks;
    }
}

/** An entrance in a heap of rock or a tower: one walks into its mouth. */
function entrance(area: Area, type: 'cave' | 'tower', to: AreaId, at: Place): Place {
  const [x, y] = [Math.floor(at.x), Math.floor(at.y)];
  room(area, { x: x + 1, y: y + 1 }, 5);
  const cells: number[] = [];
  for (let row = y - 2; row <= y; row++)
    for (let column = x - 2; column <= x; column++) {
      close(area, column, row, WK.none);
      cells.push(area.i(column, row));
    }
  close(area, x + 1, y - 1, WK.none); // So that nobody walks past through the mouth.
  const mouth = { x: x + 1.5, y: y + 0.5 };
  add(area, type, x + 0.5, y + 0.5, { cells, mouth, to });
  area.exits.push({ zone: [area.i(x + 1, y)], to });
  const entry = { x: x + 3.5, y: y + 1.5 };
  area.entries[`from:${to}`] = entry;
  return entry;
}

/** In the dead town one house still keeps a candle for whoever may come. */
function litWindow(area: Area, { x, y }: Place): void {
  for (let row = y - 2; row <= y; row++)
    for (let column = x - 2; column <= x; column++) area.walk[area.i(Math.floor(column), Math.floor(row))] = 0;
  add(area, 'sign', x + 2, y - 1, { label: 'У Марты. Свеча горит до рассвета: вдруг кто идёт' });
}

function features(area: Area, place: (edge: number, spacing?: number) => Place, needed: Place[], centre: Place): void {
  for (const { to, by } of LINKS[area.id])
    if (by === 'cave' || by === 'tower') needed.push(entrance(area, by, to, place(13)));
  const stand = (type: ObjectType, at: Place, reach: number, more = {}) => {
    const middle = { x: Math.floor(at.x) + 0.5, y: Math.floor(at.y) + 0.5 };
    room(area, middle, reach);
    add(area, type, middle.x, middle.y, more);
    needed.push({ x: middle.x + 1, y: middle.y + 1 });
    return middle;
  };
  if (area.def.wp) stand('wp', place(11, 12), 2.5);
  if (area.id === 'stonyfield') {
    const at = stand('runecircle', place(13), 5.5);
    area.cairn = at;
    for (let stone = 0; stone < 5; stone++) {
      const angle = (stone / 5) * Math.PI * 2;
      const x = Math.floor(at.x + Math.cos(angle) * 3.4) + 0.5;
      const y = Math.floor(at.y + Math.sin(angle) * 3.4) + 0.5;
      add(area, 'cairn', x, y, { v: stone, order: stone });
    }
  }
  if (area.id === 'quellwood') stand('quellith', place(14), 4.5);
  if (area.id === 'marsh') stand('tome', place(11), 2.5);
  if (area.id === 'burial') {
    const at = stand('altar', { x: centre.x - 6, y: centre.y - 4 }, 4);
    area.entries.boss = { x: at.x + 2, y: at.y + 2 };
  }
  if (area.id === 'harrowmere') {
    area.entries['from:stonyfield'] = centre;
    area.dyn.push({ type: 'redportal', x: centre.x - 2, y: centre.y - 2, to: 'stonyfield', label: 'Каменистое поле' });
    stand('cage', place(10, 14), 3.5);
    stand('tobble', place(9, 12), 2);
    stand('well', place(9, 10), 2);
    const den = place(9, 14);
    room(area, den, 3);
    needed.push(den);
    area.entries.boss = den;
    litWindow(area, stand('house', place(9, 12), 4.5));
  }
  if (area.id === 'desert') {
    const door = stand('door', { x: area.w * 0.72, y: area.h * 0.5 }, 4);
    add(area, 'chair', door.x - 1, door.y + 2);
    area.objs.push({ type: 'stairs_down', x: door.x + 2, y: door.y, label: 'Лестница вниз' });
    area.entries.start = { x: 9.5, y: area.h / 2 };
    needed.unshift({ x: door.x + 2, y: door.y + 1 });
    room(area, area.entries.start, 3);
  }
}

function bosses(area: Area, rng: Dice): void {
  const at = area.entries.boss;
  if (!at) return;
  delete area.entries.boss;
  settleBoss(area, rng, at, area.id === 'burial' ? 'gorewing' : 'butcher', 4);
}
