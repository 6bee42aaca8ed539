export interface Point {
  x: number;
  y: number;
}
export interface Size {
  width: number;
  height: number;
}
export type Bounds = Point & Size;

/** Which way each edge or corner pulls: −1 left or up, 1 right or down. */
export const pulls = {
  n: [0, -1],
  ne: [1, -1],
  e: [1, 0],
  se: [1, 1],
  s: [0, 1],
  sw: [-1, 1],
  w: [-1, 0],
  nw: [-1, -1],
} as const;
export type Edge = keyof typeof pulls;

/** The opposite edge stays where it is, also when the smallest size is reached. */
export function resize(start: Bounds, edge: Edge, dx: number, dy: number, smallest: Size): Bounds {
  const [right, down] = pulls[edge];
  const width = right === 0 ? start.width : Math.max(smallest.width, start.width + right * dx);
  const height = down === 0 ? start.height : Math.max(smallest.height, start.height + down * dy);
  return {
    x: right < 0 ? start.x + start.width - width : start.x,
    y: down < 0 ? start.y + start.height - height : start.y,
    width,
    height,
  };
}

const stagger = 22; // A title bar and its edge, so that the titles below stay readable.
const firstPlace: Point = { x: 88, y: 22 }; // Beside the first column of icons.

/** The n-th place down the diagonal, starting again where the window would leave the area. */
function along(first: number, room: number, turn: number): number {
  const start = Math.max(0, Math.min(first, room));
  const places = Math.max(1, Math.floor((room - start) / stagger) + 1);
  return start + (turn % places) * stagger;
}

/** A place for a new window on which no other one begins: it would hide that one's title. */
export function freePlace(size: Size, area: Size, taken: readonly Point[], first: Point = firstPlace): Point {
  for (let turn = 0; ; turn++) {
    const x = along(first.x, area.width - size.width, turn);
    const y = along(first.y, area.height - size.height, turn);
    if (turn > taken.length || !taken.some((other) => other.x === x && other.y === y)) return { x, y };
  }
}

export const centrePlace = (size: Size, area: Size): Point => ({
  x: Math.max(0, Math.round((area.width - size.width) / 2)),
  y: Math.max(0, Math.round((area.height - size.height) / 2)),
});

const graspable = 48;

/** Moves a window only as far as needed for its title bar to stay within reach. */
export function keepReachable(bounds: Bounds, area: Size): Bounds {
  const x = Math.min(Math.max(bounds.x, graspable - bounds.width), area.width - graspable);
  const y = Math.max(0, Math.min(bounds.y, area.height - stagger));
  return { ...bounds, x, y };
}

/** Brings a window wholly into view, as far as it fits. */
export const keepInside = (bounds: Bounds, area: Size): Bounds => ({
  ...bounds,
  x: Math.max(0, Math.min(bounds.x, area.width - bounds.width)),
  y: Math.max(0, Math.min(bounds.y, area.height - bounds.height)),
});

/** Follows an area that became smaller: what lay wholly in view stays so, as far as it fits. */
export function followArea(bounds: Bounds, before: Size, now: Size): Bounds {
  const into = (at: number, length: number, old: number, room: number) =>
    at >= 0 && at + length <= old ? Math.max(0, Math.min(at, room - length)) : at;
  const x = into(bounds.x, bounds.width, before.width, now.width);
  const y = into(bounds.y, bounds.height, before.height, now.height);
  return keepReachable({ ...bounds, x, y }, now);
}
