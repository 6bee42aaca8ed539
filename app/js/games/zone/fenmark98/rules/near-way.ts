import { MinHeap } from '../land/maths.ts';
import type { Land } from '../types.ts';

interface Foot {
  x: number;
  y: number;
  z: number;
}
/** Where to: at any height, if none is given. */
type Goal = Omit<Foot, 'z'> & { z?: number };
interface Node extends Foot {
  gone: number;
  from: Node | undefined;
}
type Test = (x: number, y: number) => boolean;

const step = 0.6;
const turns = Array.from(
  { length: 8 },
  (_, at) => [Math.cos((at * Math.PI) / 4), Math.sin((at * Math.PI) / 4)] as const,
);

/**
 * A way of short steps, for the last metres: through doors, up stairs, over decks. Each step is tried as a walker would
 * take it. Nothing when there is none within so many tries.
 */
export function nearWay(
  world: Land,
  from: Foot,
  to: Goal,
  tries = 1500,
  isFree: Test = () => true,
): [number, number][] | undefined {
  const rise = (one: Foot) => (to.z === undefined ? 0 : Math.abs(one.z - to.z));
  const left = (one: Foot) => Math.hypot(one.x - to.x, one.y - to.y) + rise(one) * 0.7;
  const keyOf = (one: Foot) =>
    (Math.round(one.x / step) * 4096 + Math.round(one.y / step)) * 64 + (Math.round(one.z / 1.2) & 63);
  const open = new MinHeap<Node>();
  const known = new Map<number, number>();
  const first: Node = { x: from.x, y: from.y, z: from.z, gone: 0, from: undefined };
  open.push(first, left(first));
  known.set(keyOf(first), 0);
  for (let tried = 0; tried < tries && open.size; tried++) {
    const node = open.pop()!;
    if (Math.hypot(node.x - to.x, node.y - to.y) < 0.9 && rise(node) < 1) return wayTo(node);
    for (const [dx, dy] of turns) {
      const next = { x: node.x, y: node.y, z: node.z };
      world.move(next, dx * step, dy * step);
      if (Math.hypot(next.x - node.x, next.y - node.y) < step * 0.55 || !isFree(next.x, next.y)) continue;
      next.z = world.groundAt(next.x, next.y, node.z).h;
      if (next.z < node.z - 2.5) continue;
      const gone = node.gone + step;
      const key = keyOf(next);
      if (gone >= (known.get(key) ?? Number.POSITIVE_INFINITY)) continue;
      known.set(key, gone);
      open.push({ ...next, gone, from: node }, gone + left(next) * 1.5);
    }
  }
  return undefined;
}

function wayTo(end: Node): [number, number][] {
  const way: [number, number][] = [];
  for (let node: Node | undefined = end; node?.from; node = node.from) way.push([node.x, node.y]);
  return way.reverse();
}

/**
 * A long way whose beginning is looked at closely: out of a door or round a house, and on over the land. The land's own
 * ways know rivers, not walls.
 */
export function wayOn(world: Land, from: Foot, to: Goal, tries = 500, isFree?: Test): [number, number][] {
  const rough = world.path(from.x, from.y, to.x, to.y);
  for (const range of tries > 1000 ? [11, 19, 27] : [7]) {
    const ahead = rough.findIndex(([x, y]) => Math.hypot(x - from.x, y - from.y) > range);
    const [x, y] = rough[ahead] ?? [to.x, to.y];
    const near = nearWay(world, from, ahead < 0 ? to : { x, y }, tries, isFree);
    if (near) return ahead < 0 ? near : [...near, ...rough.slice(ahead + 1)];
    if (ahead < 0) break;
  }
  return rough;
}
