import { MinHeap } from '../land/maths.ts';
import type { Land } from '../types.ts';

interface Foot {
  x: number;
  y: number;
  z: number;
}
interface Node extends Foot {
  gone: number;
  from: Node | undefined;
}

const step = 0.6;
const turns = Array.from(
  { length: 8 },
  (_, at) => [Math.cos((at * Math.PI) / 4), Math.sin((at * Math.PI) / 4)] as const,
);

/**
 * A way of short steps, for the last metres: through doors, up ladders of crates, over decks. Each step is tried as a
 * walker would take it. Nothing when there is none within so many tries.
 */
export function nearWay(
  world: Land,
  from: Foot,
  to: Foot,
  tries = 1500,
  isFree: (x: number, y: number) => boolean = () => true,
): [number, number][] | undefined {
  const left = (one: Foot) => Math.hypot(one.x - to.x, one.y - to.y) + Math.abs(one.z - to.z) * 0.7;
  const keyOf = (one: Foot) =>
    `${Math.round((one.x - to.x) / step)},${Math.round((one.y - to.y) / step)},${Math.round(one.z / 1.2)}`;
  const open = new MinHeap<Node>();
  const known = new Map<string, number>();
  let best: Node = { ...from, gone: 0, from: undefined };
  open.push(best, left(best));
  known.set(keyOf(best), 0);
  for (let tried = 0; tried < tries && open.size; tried++) {
    const node = open.pop()!;
    if (left(node) < left(best)) best = node;
    if (Math.hypot(node.x - to.x, node.y - to.y) < 0.9 && Math.abs(node.z - to.z) < 1) return wayTo(node);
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
      open.push({ ...next, gone, from: node }, gone + left(next) * 1.2);
    }
  }
  return undefined;
}

function wayTo(end: Node): [number, number][] {
  const way: [number, number][] = [];
  for (let node: Node | undefined = end; node?.from; node = node.from) way.push([node.x, node.y]);
  return way.reverse();
}
