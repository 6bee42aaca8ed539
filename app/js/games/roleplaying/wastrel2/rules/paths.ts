export interface Place {
  x: number;
  y: number;
}

export const distance = (one: Place, other: Place): number => Math.hypot(one.x - other.x, one.y - other.y);

/** Straight steps come first, so that paths do not zigzag. */
export const steps = [
  [0, 1],
  [1, 0],
  [0, -1],
  [-1, 0],
  [1, 1],
  [1, -1],
  [-1, -1],
  [-1, 1],
] as const;

type MayEnter = (x: number, y: number) => boolean;

/** A diagonal step needs both tiles beside it: nobody squeezes past a corner. */
export const mayStep = (x: number, y: number, dx: number, dy: number, mayEnter: MayEnter): boolean =>
  mayEnter(x + dx, y + dy) && (dx === 0 || dy === 0 || (mayEnter(x + dx, y) && mayEnter(x, y + dy)));

/** The shortest way to the first place that is good enough, without the place where it begins. */
export function findPath(from: Place, isGoal: MayEnter, mayEnter: MayEnter, longest = 60): Place[] | undefined {
  const keyOf = (x: number, y: number) => y * 1000 + x;
  const cameFrom = new Map<number, Place | undefined>([[keyOf(from.x, from.y), undefined]]);
  let edge: Place[] = [from];
  for (let length = 0; edge.length > 0 && length <= longest; length++) {
    const next: Place[] = [];
    for (const place of edge) {
      if (isGoal(place.x, place.y)) return trace(place, from, (x, y) => cameFrom.get(keyOf(x, y)));
      for (const [dx, dy] of steps) {
        const [x, y] = [place.x + dx, place.y + dy];
        if (cameFrom.has(keyOf(x, y)) || !mayStep(place.x, place.y, dx, dy, mayEnter)) continue;
        cameFrom.set(keyOf(x, y), place);
        next.push({ x, y });
      }
    }
    edge = next;
  }
  return undefined;
}

function trace(end: Place, from: Place, before: (x: number, y: number) => Place | undefined): Place[] {
  const path: Place[] = [];
  for (let place: Place | undefined = end; place && place !== from; place = before(place.x, place.y)) path.push(place);
  return path.reverse();
}

/** Whether nothing stands on the straight line between two places; the ends themselves do not count. */
export function seesFrom(from: Place, to: Place, isOpen: MayEnter): boolean {
  const count = Math.ceil(distance(from, to) * 3);
  for (let at = 1; at < count; at++) {
    const x = Math.round(from.x + ((to.x - from.x) * at) / count);
    const y = Math.round(from.y + ((to.y - from.y) * at) / count);
    const isEnd = (x === from.x && y === from.y) || (x === to.x && y === to.y);
    if (!isEnd && !isOpen(x, y)) return false;
  }
  return true;
}
