import type { Field } from '#lib/ways.ts';
import { flat } from '../rules/base.ts';
import type { Nav } from '../rules/nav.ts';
import type { AreaDef, Hero, Point } from '../rules/records.ts';
import type { World } from '../rules/world.ts';

/** A place, towards what one goes now to get there, and how many metres one has to walk. */
export interface Lead extends Point {
  next: Point;
  away: number;
}
type Climb = AreaDef['climb'] & object;

/** The ways to the last places that were asked for: most of them stay where they are. */
const fields = new WeakMap<Nav, Map<string, Field>>();
const mostFields = 12;

function fieldTo(nav: Nav, cells: readonly number[]): Field {
  const known = fields.get(nav) ?? new Map<string, Field>();
  fields.set(nav, known);
  const key = cells.join(' ');
  let field = known.get(key);
  if (!field) {
    const [oldest] = known.keys();
    if (known.size >= mostFields) known.delete(oldest!);
    field = nav.field(cells);
    known.set(key, field);
  }
  return field;
}

const nearest = (from: Point, places: readonly Point[]): Point | undefined =>
  places.toSorted((one, other) => flat(one, from) - flat(other, from))[0];

/** The way on foot to whichever of these places is nearest by it, as somebody sees it who stands there. */
function walk(nav: Nav, from: Point, places: readonly Point[]): Lead | undefined {
  const close = nearest(from, places);
  if (!close) return undefined;
  const straight = { x: close.x, z: close.z, next: close, away: flat(close, from) };
  if (nav.clear(from.x, from.z, close.x, close.z)) return straight;
  const start = nav.nearestFree(from.x, from.z);
  const field = fieldTo(
    nav,
    places.map(({ x, z }) => nav.nearestFree(x, z)).filter((cell) => cell >= 0),
  );
  if (start < 0 || !Number.isFinite(field[start])) return straight;
  let next = nav.pointOf(start);
  const { x, z } = next;
  let cell = start;
  for (let isSeen = true; field[cell]! > 0; ) {
    cell = nav.next(field, cell);
    const point = nav.pointOf(cell);
    isSeen &&= nav.clear(x, z, point.x, point.z);
    if (isSeen) next = point;
  }
  const goal = nearest(nav.pointOf(cell), places)!;
  const isLast = flat(next, nav.pointOf(cell)) < 0.1;
  return { x: goal.x, z: goal.z, next: isLast ? goal : next, away: Math.max(field[start]!, flat(goal, from)) };
}

// Galleries: they lie over the ground, so that their stairs are told corner by corner

function beside({ x, z }: Point, from: Point, to: Point): number {
  const [dx, dz] = [to.x - from.x, to.z - from.z];
  const share = ((x - from.x) * dx + (z - from.z) * dz) / (dx * dx + dz * dz);
  const at = Math.min(1, Math.max(0, share));
  return Math.hypot(x - from.x - dx * at, z - from.z - dz * at);
}
/** The number of the corner above whoever climbs there, or 0 for somebody who stands below; at a corner it is passed. */
function cornerAbove(climb: Climb, hero: Pick<Hero, 'x' | 'y' | 'z'>, isGoingUp: boolean): number {
  const isAt = (at: number, room: number) => at > 0 && beside(hero, climb[at - 1]!, climb[at]!) < room;
  if (hero.y < 0.5) return isAt(1, 1) && flat(hero, climb[0]!) < 3 ? 1 : 0;
  const isHere = (_: Point, at: number) => isAt(at, 2);
  return Math.max(0, isGoingUp ? climb.findLastIndex(isHere) : climb.findIndex(isHere));
}
function along(corners: readonly Point[], from: Point): number {
  return corners.reduce((sum, corner, at) => sum + flat(corner, corners[at - 1] ?? from), 0);
}

/** Up to a gallery by its stairs. */
export function leadUp(world: World, hero: Hero, climb: Climb): Lead | undefined {
  const { x, z } = climb.at(-1)!;
  const ahead = cornerAbove(climb, hero, true);
  const rest = climb.slice(ahead);
  if (ahead) return { x, z, next: rest[0]!, away: along(rest, hero) };
  const foot = walk(world.nav, hero, [climb[0]!]);
  return foot && { x, z, next: foot.next, away: foot.away + along(rest.slice(1), climb[0]!) };
}

/** To the nearest of these places on the ground, and first down from a gallery. */
export function leadTo(world: World, hero: Hero, places: readonly Point[]): Lead | undefined {
  for (const { climb } of world.zone.areas) {
    const ahead = climb && hero.y >= 0.5 ? cornerAbove(climb, hero, false) : 0;
    if (!climb || !ahead) continue;
    const down = climb.slice(0, ahead).toReversed();
    const below = walk(world.nav, climb[0]!, places);
    return below && { ...below, next: down[0]!, away: along(down, hero) + below.away };
  }
  return walk(world.nav, hero, places);
}
