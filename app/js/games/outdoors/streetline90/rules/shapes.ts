import { type Box, cumLen, type Line, offsetLine, type Ring, type Spot, segDist, subLine } from './core.ts';
import type { Road } from './net.ts';

/** A place with a direction: `x` along, `y` to the right of it. */
export interface Frame extends Spot {
  a: number;
}

export const inFrame = ({ x, y, a }: Frame, along: number, across: number): [number, number] => [
  x + along * Math.cos(a) - across * Math.sin(a),
  y + along * Math.sin(a) + across * Math.cos(a),
];

/** Points given in a frame, as a ring or line of the plane. */
export const placed = (frame: Frame, points: Line): number[] => {
  const ring: number[] = [];
  for (let at = 0; at < points.length; at += 2) ring.push(...inFrame(frame, points[at]!, points[at + 1]!));
  return ring;
};

export const rectangle = (x0: number, y0: number, x1: number, y1: number): number[] => [x0, y0, x1, y0, x1, y1, x0, y1];

export const circle = (x: number, y: number, r: number, corners = 24): number[] =>
  Array.from({ length: corners * 2 }, (_, at) => {
    const angle = ((at >> 1) / corners) * 2 * Math.PI;
    return at % 2 ? y + r * Math.sin(angle) : x + r * Math.cos(angle);
  });

export const oval = (x: number, y: number, rx: number, ry: number, corners = 32): number[] =>
  Array.from({ length: corners * 2 }, (_, at) => {
    const angle = ((at >> 1) / corners) * 2 * Math.PI;
    return at % 2 ? y + ry * Math.sin(angle) : x + rx * Math.cos(angle);
  });

/** Whether two segments cross, ends included; parallel ones never do. */
export function doCross(one: Line, other: Line): boolean {
  const [ax, ay, bx, by] = one as unknown as [number, number, number, number];
  const [cx, cy, dx, dy] = other as unknown as [number, number, number, number];
  const turn = (bx - ax) * (dy - cy) - (by - ay) * (dx - cx);
  if (Math.abs(turn) < 1e-9) return false;
  const t = ((cx - ax) * (dy - cy) - (cy - ay) * (dx - cx)) / turn;
  const u = ((cx - ax) * (by - ay) - (cy - ay) * (bx - ax)) / turn;
  return t >= 0 && t <= 1 && u >= 0 && u <= 1;
}

/** Calls `visit` with each edge of a ring, the closing one included. */
export function eachEdge(ring: Ring, visit: (ax: number, ay: number, bx: number, by: number) => void): void {
  for (let at = 0; at < ring.length; at += 2) {
    const next = (at + 2) % ring.length;
    visit(ring[at]!, ring[at + 1]!, ring[next]!, ring[next + 1]!);
  }
}

/** A ring of four corners, each side moved inwards by its own width: top, right, bottom, left. */
export function inset(quad: Line, widths: readonly number[]): number[] {
  const lines = [0, 1, 2, 3].map((side) => {
    const [ax, ay] = [quad[side * 2]!, quad[side * 2 + 1]!];
    const [bx, by] = [quad[(side * 2 + 2) % 8]!, quad[(side * 2 + 3) % 8]!];
    const length = Math.hypot(bx - ax, by - ay);
    const [ux, uy] = [(bx - ax) / length, (by - ay) / length];
    return [ax - uy * widths[side]!, ay + ux * widths[side]!, ux, uy] as const;
  });
  return [0, 1, 2, 3].flatMap((corner) => {
    const [ax, ay, ux, uy] = lines[(corner + 3) % 4]!;
    const [bx, by, vx, vy] = lines[corner]!;
    const t = ((bx - ax) * vy - (by - ay) * vx) / (ux * vy - uy * vx);
    return [ax + ux * t, ay + uy * t];
  });
}

export const edgeDistance = (ring: Ring, x: number, y: number): number => {
  let least = Number.POSITIVE_INFINITY;
  eachEdge(ring, (ax, ay, bx, by) => {
    least = Math.min(least, segDist(x, y, ax, ay, bx, by));
  });
  return least;
};

export const grown = ([x0, y0, x1, y1]: Box, by: number): Box => [x0 - by, y0 - by, x1 + by, y1 + by];

export interface Deck {
  road: Road;
  ring: Ring;
  rails: Line[];
}

/** The deck of a bridge, from bank to bank. */
export function deckOf(road: Road, from: number, to: number): Deck {
  const cum = cumLen(road.pts);
  const part = subLine(road.pts, cum, from, to);
  const reach = road.w / 2 + Math.max(road.sl, road.sr, 12) + 3;
  const [left, right] = [offsetLine(part, -reach), offsetLine(part, reach)];
  return {
    road,
    ring: [left[0]!, left[1]!, left[2]!, left[3]!, right[2]!, right[3]!, right[0]!, right[1]!],
    rails: [left, right],
  };
}
