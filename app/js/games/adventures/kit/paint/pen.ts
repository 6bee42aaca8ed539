import { type Buf, Mask } from './buffer.ts';
import { C, type Ramp } from './palette.ts';
import { light as lighten, line, rectFill, ring, shade } from './tools.ts';

export interface PartOptions {
  /** The step of the ramp that fills the shape. */
  b?: number;
  /** How far a shadow follows its lower right edge, 0 to 2. */
  sh?: number;
  /** How far light follows its upper left edge, 0 to 2. */
  hi?: number;
  /** The outline's colour; 0 for none. */
  ol?: number;
}

/** How wide the rims of light and shadow are: boards have narrow ones, round things wide ones. */
function rimOf({ w, h, m }: Mask): number {
  const isBoard = m.reduce((sum, bit) => sum + bit, 0) > (w - 1) * (h - 1) * 0.96;
  return Math.max(1, Math.min(isBoard ? 1 + Math.min(w, h) / 40 : 6, Math.round(Math.min(w, h) * 0.15)));
}

/** Fills, shades and outlines a shape: a crisp rim of shadow below, one of light above. */
export function part(
  buf: Buf,
  mask: Mask,
  ramp: Ramp,
  { b = 2, sh = 1, hi = 1, ol = C.black }: PartOptions = {},
): Mask {
  const base = ramp[Math.min(b, ramp.length - 1)]!;
  if (ol) ring(buf, mask, ol);
  mask.each((x, y) => buf.set(x, y, base));
  const rim = Math.round(rimOf(mask));
  const isEdge = (x: number, y: number, by: number) => !mask.has(x + by, y + by);
  if (sh) {
    const soft = rim * 2 + 1;
    shade(buf, mask, 0, (x, y) => (isEdge(x, y, rim) ? sh : sh > 1 && isEdge(x, y, soft) ? 1 : 0));
  }
  if (hi) {
    const lit = Math.max(1, Math.round(rim * 0.6));
    lighten(buf, mask, 0, (x, y) => {
      if (isEdge(x, y, rim) && sh) return 0;
      return isEdge(x, y, -lit) ? hi : hi > 1 && isEdge(x, y, -lit * 2 - 1) ? 1 : 0;
    });
  }
  return mask;
}

type Points = readonly (readonly [x: number, y: number])[];

/** The outline of a limb: seven points round each end. */
export function capsulePts(x0: number, y0: number, x1: number, y1: number, r0: number, r1: number): [number, number][] {
  const length = Math.hypot(x1 - x0, y1 - y0) || 0.0001;
  const [dx, dy] = [(x1 - x0) / length, (y1 - y0) / length];
  const round = (x: number, y: number, radius: number, from: number) =>
    Array.from({ length: 7 }, (_, step): [number, number] => {
      const angle = ((from + 30 * step) * Math.PI) / 180;
      const [along, aside] = [Math.cos(angle), Math.sin(angle)];
      return [x + (dx * along + dy * aside) * radius, y + (dy * along - dx * aside) * radius];
    });
  return [...round(x1, y1, r1, -90), ...round(x0, y0, r0, 90)];
}

/** The pixels whose middle lies inside a polygon. */
function filled(points: Points): Mask {
  const xs = points.map(([x]) => x);
  const ys = points.map(([, y]) => y);
  const [left, top] = [Math.floor(Math.min(...xs)), Math.floor(Math.min(...ys))];
  const mask = new Mask(left, top, Math.ceil(Math.max(...xs)) - left + 1, Math.ceil(Math.max(...ys)) - top + 1);
  for (let row = top; row < top + mask.h; row++) {
    const middle = row + 0.5;
    const crossings: number[] = [];
    points.forEach(([x0, y0], at) => {
      const [x1, y1] = points[(at + 1) % points.length]!;
      if (y0 > middle !== y1 > middle) crossings.push(x0 + ((middle - y0) / (y1 - y0)) * (x1 - x0));
    });
    crossings.sort((one, other) => one - other);
    for (let at = 0; at + 1 < crossings.length; at += 2) {
      for (let x = Math.ceil(crossings[at]! - 0.5); x < crossings[at + 1]! - 0.5; x++) mask.put(x, row, 1);
    }
  }
  return mask;
}

export function ellipseMask(cx: number, cy: number, rx: number, ry: number, rotation = 0): Mask {
  const [cos, sin] = [Math.cos(rotation), Math.sin(rotation)];
  const [across, down] = [Math.hypot(rx * cos, ry * sin), Math.hypot(rx * sin, ry * cos)];
  const mask = new Mask(cx - across - 1, cy - down - 1, across * 2 + 3, down * 2 + 3);
  for (let y = mask.y0; y < mask.y0 + mask.h; y++) {
    for (let x = mask.x0; x < mask.x0 + mask.w; x++) {
      const [dx, dy] = [x + 0.5 - cx, y + 0.5 - cy];
      const [u, v] = [(dx * cos + dy * sin) / rx, (dy * cos - dx * sin) / ry];
      if (u * u + v * v <= 1) mask.put(x, y, 1);
    }
  }
  return mask;
}

/** The corners of a path of the commands M, L, Q and Z, curves broken into eight. */
function corners(path: string): [number, number][] {
  const points: [number, number][] = [];
  for (const [, command, rest = ''] of path.matchAll(/([MLQZ])([^MLQZ]*)/g)) {
    const n = rest
      .split(/[\s,]+/)
      .filter(Boolean)
      .map(Number);
    if (command === 'Q') {
      for (let at = 0; at + 3 < n.length; at += 4) {
        const [x0, y0] = points.at(-1) ?? [0, 0];
        const [cx, cy, x, y] = n.slice(at, at + 4) as [number, number, number, number];
        for (let step = 1; step <= 8; step++) {
          const [t, u] = [step / 8, 1 - step / 8];
          points.push([u * u * x0 + 2 * u * t * cx + t * t * x, u * u * y0 + 2 * u * t * cy + t * t * y]);
        }
      }
    } else for (let at = 0; at + 1 < n.length; at += 2) points.push([n[at]!, n[at + 1]!]);
  }
  return points;
}

/** Draws shapes into a picture, moved and scaled. Shapes come back as masks, for `part` to fill. */
export class Pen {
  readonly b: Buf;
  readonly ox: number;
  readonly oy: number;
  readonly sx: number;
  readonly sy: number;

  constructor(b: Buf, ox = 0, oy = 0, sx = 1, sy = sx) {
    this.b = b;
    this.ox = ox;
    this.oy = oy;
    this.sx = sx;
    this.sy = sy;
  }

  X(x: number): number {
    return this.ox + x * this.sx;
  }

  Y(y: number): number {
    return this.oy + y * this.sy;
  }

  /** A pen whose origin is this point of the picture. */
  at(x: number, y: number, s = 1): Pen {
    return new Pen(this.b, x, y, s);
  }

  /** The same pen, left and right exchanged. */
  turned(): Pen {
    return new Pen(this.b, this.ox, this.oy, -this.sx, this.sy);
  }

  /** The same pen a bit further on. */
  moved(dx: number, dy: number): Pen {
    return new Pen(this.b, this.X(dx), this.Y(dy), this.sx, this.sy);
  }

  /** A pen that grows or shrinks things around a point of this one. */
  scaled(x: number, y: number, s: number): Pen {
    return new Pen(this.b, this.X(x) - x * this.sx * s, this.Y(y) - y * this.sy * s, this.sx * s, this.sy * s);
  }

  private shape(points: Points): Mask {
    return filled(points.map(([x, y]) => [this.X(x), this.Y(y)]));
  }

  rect(x: number, y: number, w: number, h: number): Mask {
    return this.shape([
      [x, y],
      [x + w, y],
      [x + w, y + h],
      [x, y + h],
    ]);
  }

  ell(cx: number, cy: number, rx: number, ry: number, rotation = 0): Mask {
    return ellipseMask(this.X(cx), this.Y(cy), rx * Math.abs(this.sx), ry * Math.abs(this.sy), rotation);
  }

  poly(points: readonly number[]): Mask {
    return this.shape(Array.from({ length: points.length >> 1 }, (_, at) => [points[at * 2]!, points[at * 2 + 1]!]));
  }

  path(commands: string): Mask {
    return this.shape(corners(commands));
  }

  cap(x0: number, y0: number, x1: number, y1: number, r0: number, r1 = r0): Mask {
    return this.shape(capsulePts(x0, y0, x1, y1, r0, r1));
  }

  part(mask: Mask, ramp: Ramp, options?: PartOptions): Mask {
    return part(this.b, mask, ramp, options);
  }

  line(x0: number, y0: number, x1: number, y1: number, colour: number): void {
    line(this.b, this.X(x0), this.Y(y0), this.X(x1), this.Y(y1), colour);
  }

  /** A small block with whole pixels: an eye or a button that no scale may swallow. */
  dot(x: number, y: number, w: number, h: number, colour: number): void {
    const [across, down] = [
      Math.max(1, Math.round(w * Math.abs(this.sx))),
      Math.max(1, Math.round(h * Math.abs(this.sy))),
    ];
    const left = Math.round(this.X(x + w / 2) - across / 2);
    rectFill(this.b, left, Math.round(this.Y(y)), across, down, colour);
  }

  px(x: number, y: number, colour: number): void {
    this.b.set(Math.round(this.X(x)), Math.round(this.Y(y)), colour);
  }

  curve(path: string, colour: number): void {
    const points = corners(path);
    for (const [at, [x, y]] of points.slice(1).entries()) this.line(points[at]![0], points[at]![1], x, y, colour);
  }
}
