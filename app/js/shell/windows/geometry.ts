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

/** The place of the n-th new window: down the diagonal, starting again where the window would leave the area. */
export function cascadePlace(size: Size, area: Size, turn: number): Point {
  const along = (first: number, room: number) => {
    const start = Math.max(0, Math.min(first, room));
    const places = Math.max(1, Math.floor((room - start) / stagger) + 1);
    return start + (turn % places) * stagger;
  };
  return {
    x: along(firstPlace.x, area.width - size.width),
    y: along(firstPlace.y, area.height - size.height),
  };
}

export function centrePlace(size: Size, area: Size): Point {
  return {
    x: Math.max(0, Math.round((area.width - size.width) / 2)),
    y: Math.max(0, Math.round((area.height - size.height) / 2)),
  };
}

const graspable = 48;

/** Moves a window only as far as needed for its title bar to stay within reach. */
export function keepReachable(bounds: Bounds, area: Size): Bounds {
  const x = Math.min(Math.max(bounds.x, graspable - bounds.width), area.width - graspable);
  const y = Math.max(0, Math.min(bounds.y, area.height - stagger));
  return { ...bounds, x, y };
}
