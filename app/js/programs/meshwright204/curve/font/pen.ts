import { bezPoint } from '../bezier.ts';
import { type Point2, segIntersect } from '../polygon.ts';

/** Half of the pen's width and height: upright strokes are a little stronger than level ones. */
const PEN = [5, 4] as const;
/** How far the control points of a quarter round reach; rounder than a circle's. */
const ROUND = 0.58;

interface Stroke {
  points: Point2[];
  closed: boolean;
}

/** The middle lines of a glyph's strokes, curves cut into `steps` pieces. */
function readStrokes(text: string, steps: number): Stroke[] {
  const strokes: Stroke[] = [];
  for (const [, command, list] of text.matchAll(/([MLChvZ])([^MLChvZ]*)/g)) {
    const numbers = (list!.match(/-?[\d.]+/g) ?? []).map(Number);
    const stroke = strokes.at(-1)!;
    if (command === 'M') strokes.push({ points: [[numbers[0]!, numbers[1]!]], closed: false });
    else if (command === 'Z') {
      stroke.closed = true;
      const [first, last] = [stroke.points[0]!, stroke.points.at(-1)!];
      if (Math.hypot(first[0] - last[0], first[1] - last[1]) < 1e-6) stroke.points.pop();
    } else if (command === 'L') stroke.points.push([numbers[0]!, numbers[1]!]);
    else stroke.points.push(...curve(stroke.points.at(-1)!, command!, numbers, steps));
  }
  return strokes;
}

function curve(from: Point2, command: string, numbers: readonly number[], steps: number): Point2[] {
  const to = numbers.slice(-2) as Point2;
  const [dx, dy] = [(to[0] - from[0]) * ROUND, (to[1] - from[1]) * ROUND];
  const controls: Record<string, Point2[]> = {
    h: [
      [from[0] + dx, from[1]],
      [to[0], to[1] - dy],
    ],
    v: [
      [from[0], from[1] + dy],
      [to[0] - dx, to[1]],
    ],
  };
  const [one, other] = controls[command] ?? [numbers.slice(0, 2), numbers.slice(2, 4)];
  return Array.from({ length: steps }, (_, at) => {
    const [x, y] = bezPoint([...from, 0], [...one!, 0], [...other!, 0], [...to, 0], (at + 1) / steps);
    return [x, y];
  });
}

/** How far the pen reaches in a direction. */
const reach = ([x, y]: Point2, pen: readonly number[]) => Math.hypot(pen[0]! * x, pen[1]! * y);

/** The edge of the pen where it touches a line of this normal. */
function touch(normal: Point2, pen: readonly number[]): Point2 {
  const far = reach(normal, pen);
  return [(pen[0]! ** 2 * normal[0]) / far, (pen[1]! ** 2 * normal[1]) / far];
}

/** The edge of a stroke to the left of its points, or with `side` −1 to the right. */
function edgeOf({ points, closed }: Stroke, side: 1 | -1, pen: readonly number[]): Point2[] {
  const count = points.length;
  const ways = points.map((point, at): Point2 => {
    const next = points[(at + 1) % count]!;
    const size = Math.hypot(next[0] - point[0], next[1] - point[1]) || 1;
    return [(next[0] - point[0]) / size, (next[1] - point[1]) / size];
  });
  const normalOf = ([x, y]: Point2): Point2 => [-y * side, x * side];
  return points.flatMap((point, at) => {
    const into = at > 0 || closed ? ways[(at + count - 1) % count] : undefined;
    const out = at < count - 1 || closed ? ways[at] : undefined;
    if (!into || !out) {
      const way = (into ?? out)!;
      const hair = (into ? 1 : -1) * (pen[0]! - PEN[0]);
      return [end([point[0] + way[0] * hair, point[1] + way[1] * hair], way, normalOf(way), pen)];
    }
    return corner(normalOf(into), normalOf(out), pen).map(([x, y]): Point2 => [point[0] + x, point[1] + y]);
  });
}

/** Strokes end level or upright, whatever their slant. */
function end(point: Point2, way: Point2, normal: Point2, pen: readonly number[]): Point2 {
  const [x, y] = touch(normal, pen);
  const axis = Math.abs(way[1]) >= Math.abs(way[0]) * 0.8 ? 1 : 0;
  const back = [x, y][axis]! / way[axis]!;
  return [point[0] + x - way[0] * back, point[1] + y - way[1] * back];
}

/** Where the edges of two sides meet; a very sharp corner is cut off. */
function corner(one: Point2, other: Point2, pen: readonly number[]): Point2[] {
  const across = one[0] * other[1] - one[1] * other[0];
  if (Math.abs(across) < 0.02) return [touch(one, pen)];
  const [a, b] = [reach(one, pen), reach(other, pen)];
  const meeting: Point2 = [(a * other[1] - b * one[1]) / across, (b * one[0] - a * other[0]) / across];
  return Math.hypot(...meeting) < 3.4 * pen[0]! ? [meeting] : [touch(one, pen), touch(other, pen)];
}

/** The loops of a stroke; whatever they run around, in either direction, is ink. */
function inkOf(stroke: Stroke, pen: readonly number[]): Point2[][] {
  const [left, right] = [edgeOf(stroke, 1, pen), edgeOf(stroke, -1, pen).reverse()];
  return stroke.closed ? [left, right] : [[...left, ...right]];
}

function winding([x, y]: Point2, loops: readonly Point2[][]): number {
  let turns = 0;
  for (const loop of loops) {
    for (let at = 0; at < loop.length; at++) {
      const [a, b] = [loop[at]!, loop[(at + 1) % loop.length]!];
      if (a[1] > y === b[1] > y || x >= a[0] + ((y - a[1]) * (b[0] - a[0])) / (b[1] - a[1])) continue;
      turns += a[1] > y ? -1 : 1;
    }
  }
  return turns;
}

type Side = [Point2, Point2];

/** Cuts a side wherever another one crosses it. */
function pieces([a, b]: Side, sides: readonly Side[]): Side[] {
  const cuts = [0, 1];
  for (const [c, d] of sides) {
    if (!segIntersect(a, b, c, d)) continue;
    const [sx, sy] = [d[0] - c[0], d[1] - c[1]];
    cuts.push(((c[0] - a[0]) * sy - (c[1] - a[1]) * sx) / ((b[0] - a[0]) * sy - (b[1] - a[1]) * sx));
  }
  const at = (t: number): Point2 => [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t];
  cuts.sort((one, other) => one - other);
  return cuts.slice(1).map((to, i) => [at(cuts[i]!), at(to)]);
}

/** The outlines of everything that the pen has covered: those sides that have ink on one hand only. */
export function outlines(text: string, steps: number): Point2[][] {
  const inks = readStrokes(text, steps).map((stroke, at) =>
    // Strokes that lie along one another would share a side: each pen is wider than the last by a hair.
    inkOf(
      stroke,
      PEN.map((size) => size + at * 0.013),
    ),
  );
  const sides = inks.flat().flatMap((loop) => loop.map((point, at): Side => [point, loop[(at + 1) % loop.length]!]));
  const inked = (point: Point2) => inks.some((loops) => winding(point, loops) !== 0);
  const kept: Side[] = [];
  for (const [a, b] of sides.flatMap((side) => pieces(side, sides))) {
    const size = Math.hypot(b[0] - a[0], b[1] - a[1]);
    if (size < 1e-7) continue;
    const [x, y] = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2];
    const [nx, ny] = [(-(b[1] - a[1]) / size) * 0.002, ((b[0] - a[0]) / size) * 0.002];
    const [left, right] = [inked([x + nx, y + ny]), inked([x - nx, y - ny])];
    if (left !== right) kept.push(left ? [a, b] : [b, a]);
  }
  return chain(kept)
    .map(tidy)
    .filter((loop) => loop.length > 2);
}

function chain(sides: readonly Side[]): Point2[][] {
  const key = ([x, y]: Point2) => `${Math.round(x * 2000)} ${Math.round(y * 2000)}`;
  const starts = new Map<string, Side[]>();
  for (const side of sides) starts.set(key(side[0]), [...(starts.get(key(side[0])) ?? []), side]);
  const loops: Point2[][] = [];
  for (const first of sides) {
    const loop: Point2[] = [];
    for (let side = take(starts, key(first[0])); side; side = take(starts, key(side[1]))) loop.push(side[0]);
    if (loop.length > 2) loops.push(loop);
  }
  return loops;
}

function take(starts: Map<string, Side[]>, from: string): Side | undefined {
  return starts.get(from)?.pop();
}

/** Leaves out the points that the hair's breadth between pens has made, and those on straight lines. */
function tidy(loop: Point2[]): Point2[] {
  let rest = loop;
  for (let round = 0; round < 3; round++) {
    rest = rest.filter((point, at) => {
      const [a, b] = [rest[(at + rest.length - 1) % rest.length]!, rest[(at + 1) % rest.length]!];
      const size = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
      const aside = Math.abs((b[0] - a[0]) * (point[1] - a[1]) - (b[1] - a[1]) * (point[0] - a[0])) / size;
      const onWay = (point[0] - a[0]) * (b[0] - a[0]) + (point[1] - a[1]) * (b[1] - a[1]) >= 0;
      return Math.hypot(point[0] - a[0], point[1] - a[1]) > 0.06 && (aside > 0.03 || !onWay);
    });
  }
  return rest;
}
