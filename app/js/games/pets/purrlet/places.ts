export type Direction = 'n' | 'ne' | 'e' | 'se' | 's' | 'sw' | 'w' | 'nw';
export type Side = 'n' | 's' | 'w' | 'e';

export interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}
export interface WindowEdges extends Box {
  id: string;
}
/** The assistant on the screen: the middle of its figure and its box. */
export interface Anchor extends Box {
  x: number;
  y: number;
}
export interface Point {
  x: number;
  y: number;
}

const around: readonly Direction[] = ['e', 'se', 's', 'sw', 'w', 'nw', 'n', 'ne'];

/** 0 degrees is to the right, 90 down the screen. */
export function directionOf(degrees: number): Direction {
  const turned = ((degrees % 360) + 360) % 360;
  return around[Math.floor((turned + 22.5) / 45) % 8]!;
}

export const distance = (one: Point, other: Point): number => Math.hypot(one.x - other.x, one.y - other.y);

/** The side on which something to sharpen claws on lies: the edge of the screen, or of a window. */
export function sideToScratch(
  { x, y }: Point,
  screen: { width: number; ground: number },
  edges: readonly Box[],
): Side | null {
  if (y <= 24) return 'n';
  if (y >= screen.ground - 22) return 's';
  if (x <= 24) return 'w';
  if (x >= screen.width - 24) return 'e';
  const isNear = (one: number, other: number) => Math.abs(one - other) <= 18;
  for (const { left, top, right, bottom } of edges) {
    if (x >= left - 12 && x <= right + 12) {
      if (isNear(y, top)) return 's';
      if (isNear(y, bottom)) return 'n';
    }
    if (y >= top - 12 && y <= bottom + 12) {
      if (isNear(x, left)) return 'e';
      if (isNear(x, right)) return 'w';
    }
  }
  return null;
}
