/*
 * Shapes, moves and paints the pair of head-tails. A pose is a handful of points; `pairOf` smooths
 * them once into paths of 27 points and keeps these in `pairs`. `Tails` remembers the present
 * pose, the shape it left and the time of the change, and its `at` returns the pair for a moment,
 * with the swing added. `paintTails` then draws that pair around the middle of the head. Since all
 * paths have 27 points, two poses can be blended point by point, and `tail` relies on the same
 * number.
 */
import { blob, glow, type Pen } from './paint.ts';

type Point = readonly [x: number, y: number];
/** From the root to the tip, beside the middle of the head; the left one is mirrored unless it is given, too. */
interface Pose {
  right: readonly Point[];
  left?: readonly Point[];
  /** Crosses the breast. */
  isInFront?: boolean;
  /**
   * Puts a glow on the light spots, too.
   */
  lit?: boolean;
}

/**
 * The number of points may differ between poses, as `along` brings them all to the same count.
 * `still` has to stay, because unknown names fall back on it.
 */
const poses: Readonly<Record<string, Pose>> = {
  still: {
    right: [
      [34, -26],
      [64, 6],
      [62, 70],
      [52, 140],
      [62, 186],
    ],
  },
  calm: {
    right: [
      [34, -26],
      [58, 10],
      [56, 80],
      [54, 140],
      [54, 196],
    ],
  },
  show: {
    right: [
      [34, -26],
      [76, -4],
      [78, 66],
      [64, 120],
      [92, 152],
    ],
    lit: true,
  },
  twitch: {
    right: [
      [34, -26],
      [70, 0],
      [54, 56],
      [74, 108],
      [50, 158],
    ],
  },
  lift: {
    right: [
      [34, -26],
      [74, 2],
      [74, 66],
      [84, 104],
      [112, 92],
    ],
  },
  droop: {
    right: [
      [34, -26],
      [52, 16],
      [56, 90],
      [46, 160],
      [34, 214],
    ],
  },
  coil: {
    right: [
      [34, -26],
      [70, -2],
      [80, 48],
      [58, 84],
      [50, 54],
      [66, 46],
    ],
  },
  sway: {
    right: [
      [34, -26],
      [62, 4],
      [60, 70],
      [78, 124],
      [102, 140],
    ],
    left: [
      [-34, -26],
      [-62, 4],
      [-66, 70],
      [-44, 130],
      [-30, 170],
    ],
  },
  rain: {
    right: [
      [34, -26],
      [50, 18],
      [52, 100],
      [50, 170],
      [50, 232],
    ],
  },
  lamp: {
    right: [
      [34, -26],
      [66, -22],
      [84, -58],
      [72, -94],
    ],
    left: [
      [-34, -26],
      [-60, 8],
      [-58, 80],
      [-52, 150],
      [-58, 190],
    ],
    lit: true,
  },
  knot: {
    right: [
      [34, -26],
      [64, 10],
      [58, 84],
      [6, 122],
      [-34, 128],
    ],
    isInFront: true,
  },
  ash: {
    right: [
      [30, -28],
      [54, -2],
      [58, 40],
      [44, 84],
      [24, 92],
    ],
  },
  door: {
    right: [
      [34, -26],
      [70, -8],
      [92, 44],
      [116, 58],
      [140, 44],
    ],
  },
  thread: {
    right: [
      [34, -26],
      [72, -4],
      [86, 40],
      [120, 48],
      [146, 30],
    ],
    left: [
      [-34, -26],
      [-58, 8],
      [-58, 80],
      [-54, 140],
      [-62, 184],
    ],
  },
};

/** Points along a soft line, evenly enough. */
function along(points: readonly Point[], count: number): Point[] {
  // Beyond either end the last point is repeated, so the curve has neighbours there as well.
  const at = (index: number) => points[Math.max(0, Math.min(points.length - 1, index))]!;
  return Array.from({ length: count + 1 }, (_, step) => {
    const place = (step / count) * (points.length - 1);
    // Held at the last stretch: with five points the final step has `place` 4, and becomes index 3
    // with `t` 1 instead of running past the end.
    const index = Math.min(points.length - 2, Math.floor(place));
    const t = place - index;
    // A Catmull-Rom curve: it goes through the given points and takes its direction from the
    // neighbours. In `still`, step 13 of 26 has `place` 2 and `t` 0, and lands exactly on 62, 70.
    const [a, b, c, d] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    const bend = (axis: 0 | 1) =>
      0.5 *
      (2 * b[axis] +
        (c[axis] - a[axis]) * t +
        (2 * a[axis] - 5 * b[axis] + 4 * c[axis] - d[axis]) * t * t +
        (3 * b[axis] - a[axis] - 3 * c[axis] + d[axis]) * t * t * t);
    return [bend(0), bend(1)] as const;
  });
}

export interface TailColours {
  skin: string;
  dark: string;
  light: string;
  line: string;
  /** Of metal, over tips that were frozen once. */
  cap?: string;
}

function tail(pen: Pen, points: Path, { skin, dark, light, line, cap }: TailColours, isLit: boolean): void {
  // Capped tails are shorter: what hangs below the middle of the head shrinks to 72 percent, so
  // 186 becomes about 134.
  const path = cap ? points.map(([x, y]) => [x, y > 0 ? y * 0.72 : y] as const) : points;
  // Half the thickness, with `t` from 0 at the root to 1 at the tip. It narrows from 13 to 8.9 and
  // then swells near the end, to about 13.5 at `t` 0.91.
  const width = (t: number) =>
    t < 0.82
      ? 13 - 5 * t
      : (13 - 5 * 0.82) * (0.75 + 1.1 * Math.sin(((t - 0.82) / 0.18) * Math.PI) * (1 - (t - 0.82) / 0.3));
  // Walks along one side, at a right angle to the line between the neighbouring points. On a tail
  // that hangs straight down, side 1 is the left of the picture and -1 the right.
  const edge = (side: number, share: number): Point[] =>
    path.map(([x, y], at) => {
      const [before, after] = [path[Math.max(0, at - 1)]!, path[Math.min(path.length - 1, at + 1)]!];
      const [dx, dy] = [after[0] - before[0], after[1] - before[1]];
      // Neighbours on the same spot would give a length of 0; the 1 avoids dividing by it.
      const length = Math.hypot(dx, dy) || 1;
      // The last point gets no width, so both sides meet in the tip.
      const half = width(at / 26) * share * (at === 26 ? 0 : 1);
      return [x - (dy / length) * half * side, y + (dx / length) * half * side];
    });
  // Down one side and back up the other; without `reverse` the outline would cross itself.
  const whole = [...edge(1, 1), ...edge(-1, 1).reverse()];
  blob(pen, whole, skin, line, 2.5);
  // The shadow is a strip on one side only, from 0.35 to 0.9 of the half width, so the outline
  // stays free.
  blob(pen, [...edge(-1, 0.9), ...edge(-1, 0.35).reverse()], dark);
  for (let at = 3; at < 25; at += 3) {
    const [x, y] = path[at]!;
    pen.beginPath();
    // An end angle of 7 is more than a full turn, which the canvas draws as a whole ellipse.
    pen.ellipse(x, y, 2.6 - at * 0.05, 2.2 - at * 0.04, 0, 0, 7);
    pen.fillStyle = light;
    pen.fill();
    if (isLit) glow(pen, x, y, 13, light, 0.7);
  }
  if (!cap) return;
  const [from, to] = [path[21]!, path[26]!];
  // `stroke` keeps the path, so the same line is drawn twice: 23 wide in the outline colour, then
  // 18 wide in metal, which leaves a rim of 2.5.
  pen.strokeStyle = line;
  pen.lineWidth = 23;
  pen.lineCap = 'round';
  pen.beginPath();
  pen.moveTo(...from);
  pen.lineTo(...to);
  pen.stroke();
  pen.strokeStyle = cap;
  pen.lineWidth = 18;
  pen.stroke();
  pen.strokeStyle = '#ffffffaa';
  pen.lineWidth = 3;
  pen.beginPath();
  pen.moveTo(from[0] - 3, from[1]);
  pen.lineTo(to[0] - 3, to[1]);
  pen.stroke();
}

type Path = readonly Point[];
type Pair = readonly [left: Path, right: Path];

const pairs = new Map<string, Pair>();
function pairOf(pose: string): Pair {
  let pair = pairs.get(pose);
  if (!pair) {
    // An unknown pose takes the points of `still`. The mirrored side is made before smoothing, by
    // turning the sign of x.
    const { right, left = right.map(([x, y]) => [-x, y] as const) } = poses[pose] ?? poses.still!;
    pair = [along(left, 26), along(right, 26)];
    pairs.set(pose, pair);
  }
  return pair;
}

/** Head-tails never jump from one feeling to the next, and only those that hide something hang still. */
export class Tails {
  private pose = '';
  /**
   * The shape at the beginning of the present move, without the swing.
   */
  private from: Pair = pairOf('still');
  private since = 0;

  at(pose: string, time: number): Pair {
    // On the first call, or when time runs backwards, the pose is taken at once, with no move from
    // an older shape.
    if (time < this.since || this.pose === '') Object.assign(this, { pose, from: pairOf(pose), since: 0 });
    // `moved` is worked out before the fields are replaced, so it still sees the old pose. A
    // change in the middle of a move thus starts from where the tails are just then.
    if (pose !== this.pose) Object.assign(this, { from: this.moved(time), pose, since: time });
    const moved = this.moved(time);
    const loose = pose === 'calm' ? 0 : 0.006;
    const fear = pose === 'twitch' ? 0.09 : 0;
    const swung = (path: Path, side: number): Path =>
      path.map(([x, y], at) => {
        // The swing grows with the square of the distance from the root: 0 there, and up to 26 *
        // 26 * 0.006, about 4, at the tip. `side` keeps the two out of step.
        const swing = Math.sin(time * 1.6 + at * 0.14 + side) * at * at * loose;
        return [x + swing + Math.sin(time * 38 + at * 0.6) * at * fear, y + swing * 0.3];
      });
    return [swung(moved[0], 0.8), swung(moved[1], 0)];
  }

  /** A little too far, and back. */
  private moved(time: number): Pair {
    const left = Math.min(1, (time - this.since) / 0.5) - 1;
    // `left` goes from -1 to 0 within half a unit of time. The share begins at 1 - 2.4 + 1.4 = 0,
    // passes the goal by about 7 percent and settles on 1.
    const share = 1 + 2.4 * left ** 3 + 1.4 * left ** 2;
    const to = pairOf(this.pose);
    const between = (one: Path, other: Path): Path =>
      one.map(([x, y], at) => [x + (other[at]![0] - x) * share, y + (other[at]![1] - y) * share]);
    return [between(this.from[0], to[0]), between(this.from[1], to[1])];
  }
}

/** Whether a pose belongs behind the back, or is crossed over the breast. */
export const layerOf = (pose: string): 'behind' | 'beside' | 'crossed' =>
  pose === 'ash' ? 'behind' : poses[pose]?.isInFront ? 'crossed' : 'beside';

/**
 * The shape comes from `pair`, while `pose` only decides about the glow, which therefore changes
 * at once and not gradually. The left tail is painted first, so the right one lies on top where
 * they cross.
 */
export function paintTails(pen: Pen, x: number, y: number, pair: Pair, pose: string, colours: TailColours): void {
  pen.save();
  pen.translate(x, y);
  for (const path of pair) tail(pen, path, colours, poses[pose]?.lit ?? false);
  pen.restore();
}
