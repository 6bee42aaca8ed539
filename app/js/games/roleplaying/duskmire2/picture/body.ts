/*
 * Turns a figure posed in space into a sprite. Painting calls place joints on the screen at once,
 * widening the shared bounds, and store a drawing closure with its depth; nothing is painted until
 * `paint` sorts the closures. So `picture` has to come after the last part is added, since it
 * takes the canvas size from the bounds gathered so far. `bend` and `applyFall` work on the joints
 * themselves, before these are handed to a body.
 */
import {
  mk,
  type Pen,
  type Point,
  ball as paintBall,
  capsule as paintLimb,
  poly as paintPoly,
  type Sprite,
} from './shapes.ts';

/** A place in a figure's own frame: ahead, to its right, and up. A grown man is 1.8 high. */
export type Joint = [x: number, y: number, z: number];
export type Joints = { [part: string]: Joint | Joints | string | number[] };

/** Pixels of one unit. */
const unit = 38;

/** Parts of a figure in space, drawn from the farthest to the nearest. */
export class Body {
  private readonly parts: { depth: number; draw(pen: Pen): void }[] = [];
  /**
   * Even a figure without parts gets a canvas: with an edge of 3, this box gives 22 by 32 pixels.
   */
  private readonly bounds = { left: -8, top: -20, right: 8, bottom: 6 };
  private readonly cos: number;
  private readonly sin: number;
  readonly k: number;

  constructor(direction: number, scale = 1) {
    this.cos = Math.cos(direction);
    this.sin = Math.sin(direction);
    this.k = unit * scale;
  }

  private ground([x, y]: Joint): Point {
    return [x * this.cos - y * this.sin, x * this.sin + y * this.cos];
  }

  /** Where a joint lies on the screen, from the point on which the figure stands. */
  at(joint: Joint, room = 0): Point {
    const [east, south] = this.ground(joint);
    // Half the ground's depth and nearly all the height reach the screen. At scale 1 a joint at
    // [0, 0, 1.8] lands 67 pixels above the feet.
    const x = (east - south) * Math.SQRT1_2 * this.k;
    const y = ((east + south) * Math.SQRT1_2 * 0.5 - joint[2] * 0.98) * this.k;
    const { bounds } = this;
    // `room` must cover what is painted around the point, or the sprite may crop it.
    bounds.left = Math.min(bounds.left, x - room);
    bounds.right = Math.max(bounds.right, x + room);
    bounds.top = Math.min(bounds.top, y - room);
    bounds.bottom = Math.max(bounds.bottom, y + room);
    return [x, y];
  }
  depth(joint: Joint): number {
    const [east, south] = this.ground(joint);
    return east + south + joint[2] * 0.12;
  }

  add(depth: number, draw: (pen: Pen) => void): void {
    this.parts.push({ depth, draw });
  }
  ball(
    p: Joint,
    r: number,
    colour: string,
    nearer = 0,
    more: { gloss?: number; flat?: number; rot?: number } = {},
  ): void {
    const size = r * this.k;
    const at = this.at(p, size);
    const { gloss, flat, rot } = more;
    // A zero counts as not given, so the painter falls back on whatever it does without the
    // option.
    const options = { ...(gloss && { gloss }), ...(flat && { ry: size * flat }), ...(rot && { rot }) };
    this.add(this.depth(p) + nearer, (pen) => paintBall(pen, at, size, colour, options));
  }
  limb(a: Joint, b: Joint, from: number, to: number, colour: string, nearer = 0): void {
    const [first, last] = [this.at(a, from * this.k), this.at(b, to * this.k)];
    const depth = (this.depth(a) + this.depth(b)) / 2 + nearer;
    this.add(depth, (pen) => paintLimb(pen, first, last, from * this.k, to * this.k, colour));
  }
  poly(
    points: readonly Joint[],
    colour: string,
    nearer = 0,
    more: { grad?: boolean; stroke?: string; lw?: number } = {},
  ) {
    const all = points.map((point) => this.at(point, 1));
    // Needs at least one point: with none, 0 / 0 makes the depth NaN and the sort loses its order.
    const depth = points.reduce((sum, point) => sum + this.depth(point), 0) / points.length + nearer;
    this.add(depth, (pen) => paintPoly(pen, all, colour, { grad: true, ...more }));
  }
  /** Anything else, drawn around a joint. */
  mark(p: Joint, room: number, nearer: number, draw: (pen: Pen, at: Point) => void): void {
    const at = this.at(p, room);
    this.add(this.depth(p) + nearer, (pen) => draw(pen, at));
  }

  paint(pen: Pen): void {
    this.parts.sort((a, b) => a.depth - b.depth);
    for (const part of this.parts) part.draw(pen);
  }

  picture(edge = 3): Sprite {
    const { left, top, right, bottom } = this.bounds;
    const [ox, oy] = [Math.ceil(edge - left), Math.ceil(edge - top)];
    const [w, h] = [Math.ceil(ox + right + edge), Math.ceil(oy + bottom + edge)];
    const cv = mk(w, h, (pen) => {
      pen.translate(ox, oy);
      this.paint(pen);
    });
    return { cv, ox, oy, w, h };
  }
}

/** The middle joint of a limb of two bones that reaches from `a` toward `b`; it bends toward `side`. */
export function bend(a: Joint, b: Joint, bone: number, side: Joint): Joint {
  const away = Math.hypot(b[0] - a[0], b[1] - a[1], b[2] - a[2]);
  // Half the distance and the bone are sides of a right triangle: bone 0.5 over a distance of 0.6
  // gives 0.4. Out of reach, it is 0 and the limb stays straight.
  const out = Math.sqrt(Math.max(0, bone * bone - (away * away) / 4));
  return [(a[0] + b[0]) / 2 + side[0] * out, (a[1] + b[1]) / 2 + side[1] * out, (a[2] + b[2]) / 2 + side[2] * out];
}

const isJoint = (value: unknown): value is Joint =>
  Array.isArray(value) && value.length === 3 && value.every((one) => typeof one === 'number');

/** Tips a figure over backwards: at 1 it lies. */
export function applyFall(J: Joints, fall: number, k: number): void {
  if (fall === 0) return;
  const angle = fall * (Math.PI / 2) * 0.96;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  for (const part of Object.values(J)) {
    if (isJoint(part)) {
      const [x, , z] = part;
      // Writes into the joints, so a second call would tip them further. A head at 1.8 with fall 1
      // and k 1 ends at x -1.8 and height 0.19.
      part[0] = x * cos - z * sin;
      part[2] = Math.max(0.04 * k, x * sin + z * cos + 0.08 * k * fall);
    } else if (part && typeof part === 'object' && !Array.isArray(part)) applyFall(part, fall, k);
  }
}
