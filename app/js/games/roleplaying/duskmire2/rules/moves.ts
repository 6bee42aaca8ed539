/** Ways and steps. */
import type { Place } from '#lib/cells.ts';
import { GridWays } from '#lib/grid-ways.ts';
import { clamp } from '#lib/numbers.ts';
import { NPCS } from '../tables/townsfolk.ts';
import { moveSpeed, tryMove } from './figures.ts';
import { nearestWalkable, smooth, walkable, walkLine } from './land/area.ts';
import type { Area, Ent, Exit, Game, Npc } from './types.ts';

const ways = new WeakMap<Area, GridWays>();
function waysOf(area: Area): GridWays {
  let known = ways.get(area);
  if (!known) {
    known = new GridWays({
      width: area.w,
      height: area.h,
      allowed: (x, y) => area.walk[y * area.w + x] === 1,
      corners: 'both',
    });
    ways.set(area, known);
  }
  return known;
}

const calm = new WeakMap<Area, Map<Exit | undefined, Area>>();
/** The same place without its exits, but for the one that is wanted: nobody leaves by chance, on the way to a chest. */
function withoutExits(area: Area, wanted: Exit | undefined): Area {
  const known = calm.get(area) ?? new Map<Exit | undefined, Area>();
  calm.set(area, known);
  let place = known.get(wanted);
  if (!place) {
    const walk = area.walk.slice();
    for (const exit of area.exits) if (exit !== wanted) for (const cell of exit.zone) walk[cell] = 0;
    place = Object.create(area, { walk: { value: walk } }) as Area;
    known.set(wanted, place);
  }
  return place;
}
const exitAt = (area: Area, x: number, y: number) => {
  const cell = area.i(Math.floor(x), Math.floor(y));
  return area.exits.find(({ zone }) => zone.includes(cell));
};

const endsOf = (area: Area): Place[] =>
  area.exits.flatMap(({ zone }) =>
    zone.map((cell) => ({ x: (cell % area.w) + 0.5, y: Math.floor(cell / area.w) + 0.5 })),
  );

/** Whoever points past the end of a road means where it leads. */
function roadsEnd(area: Area, x: number, y: number): Place | undefined {
  if (area.in(Math.floor(x), Math.floor(y))) return undefined;
  const edge = { x: clamp(x, 0, area.w), y: clamp(y, 0, area.h) };
  return endsOf(area).find((end) => Math.hypot(end.x - edge.x, end.y - edge.y) < 4);
}

/** A step before the end of a road nobody wants to stand still. */
export const exitBeside = (area: Area, x: number, y: number): Place | undefined =>
  endsOf(area).find((end) => Math.hypot(end.x - x, end.y - y) < 1.3);

/** Whoever points far out of the land goes in that direction. */
function goalNear(area: Area, from: Place, x: number, y: number): Place | null {
  let goal = nearestWalkable(area, x, y, 6);
  for (let share = 0.9; !goal && share > 0; share -= 0.1)
    goal = nearestWalkable(area, from.x + (x - from.x) * share, from.y + (y - from.y) * share, 3);
  return goal;
}

/** A way to a point, or as near to it as one can come; a careful one goes through the middle of each cell. */
export function findPath(
  place: Area,
  from: Place,
  wishedX: number,
  wishedY: number,
  { budget = 9000, isCareful = false } = {},
): Place[] | null {
  const { x, y } = roadsEnd(place, wishedX, wishedY) ?? { x: wishedX, y: wishedY };
  const area = withoutExits(place, exitAt(place, x, y) ?? exitAt(place, from.x, from.y));
  const goal = goalNear(area, from, x, y);
  if (!goal) return null;
  if (!isCareful && walkLine(area, from.x, from.y, goal.x, goal.y, 0.28)) return [goal];
  const start = nearestWalkable(area, from.x, from.y, 2) ?? from;
  const cells = waysOf(area).find(start, goal, { partial: true, budget });
  if (!cells) return null;
  const points = cells.map((cell) => ({ x: cell.x + 0.5, y: cell.y + 0.5 }));
  if (isCareful) return [{ x: Math.floor(from.x) + 0.5, y: Math.floor(from.y) + 0.5 }, ...points];
  const last = points[points.length - 1];
  if (last && Math.floor(goal.x) === Math.floor(last.x) && Math.floor(goal.y) === Math.floor(last.y))
    points[points.length - 1] = goal;
  return smooth(area, from.x, from.y, points);
}

/** Goes on along the path. False when the way is barred. */
export function walkOn(game: Game, one: Ent, dt: number): boolean {
  let left = moveSpeed(game, one) * dt;
  while (one.path?.length && left > 0) {
    const next = one.path[0]!;
    const away = Math.hypot(next.x - one.x, next.y - one.y);
    if (away < 0.05) {
      one.path.shift();
      continue;
    }
    const step = Math.min(left, away, 0.35);
    const [fromX, fromY] = [one.x, one.y];
    one.dir = Math.atan2(next.y - one.y, next.x - one.x);
    const moved = tryMove(
      game,
      one,
      one.x + ((next.x - one.x) / away) * step,
      one.y + ((next.y - one.y) / away) * step,
    );
    const gone = Math.hypot(one.x - fromX, one.y - fromY);
    one.stepPhase += gone;
    left -= step;
    if (moved && gone >= step * 0.2) continue;
    const goal = one.path[one.path.length - 1]!;
    one.path = one.isCareful ? null : findPath(game.area, one, goal.x, goal.y, { budget: 1500, isCareful: true });
    one.isCareful = one.path !== null;
    return one.path !== null;
  }
  if (!one.path?.length) {
    one.path = null;
    one.isCareful = false;
  }
  return true;
}

/** Walks toward a point that may move: straight where nothing stands between, else on a way that is renewed now and then. */
export function moveTo(game: Game, one: Ent, x: number, y: number, dt: number): boolean {
  const { area } = game;
  const isBat = one.kind === 'mon' && one.float && one.type === 'bat';
  const isFree = !one.isCareful && walkLine(area, one.x, one.y, x, y, one.r * 0.85);
  if (isBat || isFree) one.path = [{ x, y }];
  else if (!one.path?.length || game.time >= (one.ai?.wayT ?? 0)) {
    one.path = findPath(area, one, x, y, { budget: 900, isCareful: one.isCareful ?? false });
    if (one.ai) one.ai.wayT = game.time + 0.5 + (one.id % 7) * 0.05;
  }
  return walkOn(game, one, dt);
}

/** Nobody stands in another. */
export function spreadOut(game: Game, awake: readonly Ent[]): void {
  for (let at = 0; at < awake.length; at++)
    for (let other = at + 1; other < awake.length; other++) {
      const [one, two] = [awake[at]!, awake[other]!];
      const [dx, dy] = [two.x - one.x, two.y - one.y];
      const least = (one.r + two.r) * 0.9;
      const away = Math.hypot(dx, dy);
      if (away >= least || away === 0) continue;
      const push = (least - away) / 2 / away;
      if (one.kind !== 'hero') tryMove(game, one, one.x - dx * push, one.y - dy * push);
      if (two.kind !== 'hero') tryMove(game, two, two.x + dx * push, two.y + dy * push);
    }
}

const wander = Object.fromEntries(Object.values(NPCS).map(({ id, wander: reach }) => [id, reach ?? 1]));

export function updateNpc(game: Game, npc: Npc, dt: number): void {
  if (npc.act) return;
  if (game.talking === npc) {
    npc.path = null;
    npc.dir = Math.atan2(game.hero.y - npc.y, game.hero.x - npc.x);
  } else if (npc.path) walkOn(game, npc, dt);
  else if ((npc.wanderT -= dt) <= 0) {
    const reach = wander[npc.npc] ?? 1;
    npc.wanderT = 3 + game.idle.range(0, 6);
    const [x, y] = [npc.home.x + game.idle.range(-reach, reach), npc.home.y + game.idle.range(-reach, reach)];
    if (walkable(game.area, Math.floor(x), Math.floor(y))) npc.path = [{ x, y }];
  }
  setPace(npc, npc.path ? 'walk' : 'idle', dt);
}
export function setPace(one: Ent, name: 'idle' | 'walk' | 'run', dt: number): void {
  if (one.anim.n === name) one.anim.t += dt;
  else one.anim = { n: name, t: 0, dur: 1 };
}
