/*
 * Turns solids into a picture-sized map of depth, surface direction, colour and gloss. `put`
 * chooses a routine by the shape; that routine places the solid with the `Stand`, lets
 * `Relief.around` visit the points it may cover and solves for the surface nearest the viewer at
 * each. `Relief.put` then keeps a point only if it lies in front of what is there, so solids may
 * come in any order. Picture x goes right, y down and depth towards the viewer, without
 * perspective. One `Relief` can serve many models if `clear` is called between them.
 */
import { normalize, type Vector } from '#lib/vector.ts';
import type { Ball, Box, Drum, Limb, Skin, Solid, Turn } from './solids.ts';

/**
 * Nine numbers, row after row.
 */
type Matrix = readonly number[];
const half = Math.SQRT1_2;

/**
 * Applying the result equals applying `b` first and then `a`. Entry 5, for example, is row 1 of
 * `a` times column 2 of `b`.
 */
export const product = (a: Matrix, b: Matrix): Matrix =>
  Array.from({ length: 9 }, (_, at) => {
    const [row, column] = [Math.floor(at / 3) * 3, at % 3];
    return a[row]! * b[column]! + a[row + 1]! * b[column + 3]! + a[row + 2]! * b[column + 6]!;
  });

/**
 * Roll around x comes first, then pitch around y, then yaw around z; another order would give
 * another pose.
 */
export function turned([yaw, pitch = 0, roll = 0]: Turn): Matrix {
  const [cy, sy, cp, sp, cr, sr] = [yaw, pitch, roll].flatMap((angle) => [
    Math.cos(angle),
    Math.sin(angle),
  ]) as number[];
  const around = [cy!, -sy!, 0, sy!, cy!, 0, 0, 0, 1];
  const nod = [cp!, 0, sp!, 0, 1, 0, -sp!, 0, cp!];
  const lean = [1, 0, 0, 0, cr!, -sr!, 0, sr!, cr!];
  return product(around, product(nod, lean));
}

/** From the map to the picture: right, down, and towards the viewer, who looks down by an angle. */
export function cameraAt(angle: number): Matrix {
  const [sine, cosine] = [Math.sin(angle), Math.cos(angle)];
  // The rows are unit vectors at right angles, so the inverse is the transpose, on which the ball
  // and box routines rely. At 30 degrees a point 10 above the origin lands 8.66 higher in the
  // picture and 5 nearer.
  return [half, -half, 0, half * sine, half * sine, -cosine, half * cosine, half * cosine, sine];
}
export const apply = (m: Matrix, [x, y, z]: Vector): [number, number, number] => [
  m[0]! * x + m[1]! * y + m[2]! * z,
  m[3]! * x + m[4]! * y + m[5]! * z,
  m[6]! * x + m[7]! * y + m[8]! * z,
];

/** What is seen at each point: depth, direction of the surface, colour, gloss. */
export class Relief {
  /**
   * The four arrays share the index row * width + column; `normal` and `colour` hold three numbers
   * for each point. Where the depth is minus infinity, the others may hold leftovers.
   */
  readonly depth: Float32Array;
  readonly normal: Float32Array;
  readonly colour: Float32Array;
  readonly gloss: Float32Array;
  readonly width: number;
  readonly height: number;
  /** Only inside these something can be seen. */
  left = 0;
  top = 0;
  right = -1;
  bottom = -1;

  constructor(width: number, height: number) {
    this.width = width;
    this.height = height;
    const size = width * height;
    this.depth = new Float32Array(size);
    this.normal = new Float32Array(size * 3);
    this.colour = new Float32Array(size * 3);
    this.gloss = new Float32Array(size);
    this.clear();
  }

  /** For the next model: the depth alone tells whether the rest counts. */
  clear(): void {
    this.depth.fill(Number.NEGATIVE_INFINITY);
    // Inverted bounds mean empty, and let the first rectangle set them through `Math.min` and
    // `Math.max`.
    [this.left, this.top, this.right, this.bottom] = [this.width, this.height, -1, -1];
  }

  put(at: number, depth: number, x: number, y: number, z: number, skin: Skin, colour: Vector): void {
    // At equal depth the solid drawn first stays.
    if (depth <= this.depth[at]!) return;
    this.depth[at] = depth;
    this.normal[at * 3] = x;
    this.normal[at * 3 + 1] = y;
    this.normal[at * 3 + 2] = z;
    this.colour[at * 3] = colour[0];
    this.colour[at * 3 + 1] = colour[1];
    this.colour[at * 3 + 2] = colour[2];
    // -1 marks a point that glows, whatever gloss the skin has.
    this.gloss[at] = skin.glow ? -1 : (skin.gloss ?? 0);
  }

  /** Visits the points of a rectangle around a centre. */
  around(
    x: number,
    y: number,
    reachX: number,
    reachY: number,
    visit: (at: number, x: number, y: number) => void,
  ): void {
    // Cut to the picture, so that `visit` gets valid indexes. The bounds grow by the whole
    // rectangle, even where the shape misses its corners. Points are tested at their middle, hence
    // the 0.5 below.
    const top = Math.max(0, Math.floor(y - reachY));
    const bottom = Math.min(this.height - 1, Math.ceil(y + reachY));
    const left = Math.max(0, Math.floor(x - reachX));
    const right = Math.min(this.width - 1, Math.ceil(x + reachX));
    this.left = Math.min(this.left, left);
    this.top = Math.min(this.top, top);
    this.right = Math.max(this.right, right);
    this.bottom = Math.max(this.bottom, bottom);
    for (let row = top; row <= bottom; row++)
      for (let column = left; column <= right; column++) visit(row * this.width + column, column + 0.5, row + 0.5);
  }
}

interface Stand {
  /** From the model to the picture. */
  view: Matrix;
  x: number;
  y: number;
  scale: number;
}

/**
 * Depth is scaled like the other two but not shifted, so solids drawn with the same stand compare
 * correctly.
 */
const place = ({ view, x, y, scale }: Stand, point: Vector): [number, number, number] => {
  const [u, v, w] = apply(view, point);
  return [x + u * scale, y + v * scale, w * scale];
};

/**
 * Radii must be above 0, since the way into the round space divides by them.
 */
function putBall(relief: Relief, stand: Stand, ball: Ball): void {
  const [cx, cy, cz] = place(stand, ball.at);
  const radii = (typeof ball.size === 'number' ? [ball.size, ball.size, ball.size] : ball.size).map(
    (radius) => radius * stand.scale,
  );
  const axes = product(stand.view, turned(ball.turn ?? [0]));
  // Into the space where the ball is round: each of its axes, divided by its radius.
  const m = Array.from({ length: 9 }, (_, at) => axes[(at % 3) * 3 + Math.floor(at / 3)]! / radii[Math.floor(at / 3)]!);
  // What one step towards the viewer means in the round space. The line through a point meets the
  // ball where the squared length is 1, a quadratic in `w`.
  const [dx, dy, dz] = [m[2]!, m[5]!, m[8]!];
  const a = dx * dx + dy * dy + dz * dz;
  const reach = (row: number) =>
    Math.hypot(axes[row]! * radii[0]!, axes[row + 1]! * radii[1]!, axes[row + 2]! * radii[2]!);
  relief.around(cx, cy, reach(0), reach(3), (at, px, py) => {
    const [u, v] = [px - cx, py - cy];
    const sx = m[0]! * u + m[1]! * v;
    const sy = m[3]! * u + m[4]! * v;
    const sz = m[6]! * u + m[7]! * v;
    const b = dx * sx + dy * sy + dz * sz;
    const inside = b * b - a * (sx * sx + sy * sy + sz * sz - 1);
    if (inside < 0) return;
    // The larger root is the side facing the viewer. A ball of radius 10 has `a` 0.01 and, at its
    // middle, `inside` 0.01, so `w` is 0.1 / 0.01 = 10.
    const w = (-b + Math.sqrt(inside)) / a;
    const [qx, qy, qz] = [sx + dx * w, sy + dy * w, sz + dz * w];
    // Directions go back through the transpose of `m`, which also corrects them for unequal radii.
    const nx = m[0]! * qx + m[3]! * qy + m[6]! * qz;
    const ny = m[1]! * qx + m[4]! * qy + m[7]! * qz;
    const nz = m[2]! * qx + m[5]! * qy + m[8]! * qz;
    const length = Math.sqrt(nx * nx + ny * ny + nz * nz); // `hypot` takes ten times as long.
    relief.put(at, cz + w, nx / length, ny / length, nz / length, ball, ball.colour);
  });
}

function putLimb(relief: Relief, stand: Stand, limb: Limb): void {
  const [ax, ay, az] = place(stand, limb.from);
  const [bx, by, bz] = place(stand, limb.to);
  const thick = limb.thick * stand.scale;
  const thin = (limb.thin ?? limb.thick) * stand.scale;
  const [lx, ly] = [bx - ax, by - ay];
  // A limb pointing straight at the viewer has no length in the picture; the 1 avoids 0 / 0 and
  // leaves `share` at 0.
  const squared = lx * lx + ly * ly || 1;
  const most = Math.max(thick, thin);
  relief.around((ax + bx) / 2, (ay + by) / 2, Math.abs(lx) / 2 + most, Math.abs(ly) / 2 + most, (at, px, py) => {
    // The nearest spot on the limb's middle line, held between its ends. Past an end the distance
    // counts from that end, which makes it round.
    const share = Math.min(1, Math.max(0, ((px - ax) * lx + (py - ay) * ly) / squared));
    const [dx, dy] = [px - ax - lx * share, py - ay - ly * share];
    const radius = thick + (thin - thick) * share;
    const height = radius * radius - dx * dx - dy * dy;
    if (height <= 0) return;
    const rise = Math.sqrt(height);
    relief.put(at, az + (bz - az) * share + rise, dx / radius, dy / radius, rise / radius, limb, limb.colour);
  });
}

/** Two directions that stand upright on a third and on each other. */
function across(axis: Vector): [Vector, Vector] {
  // The helper must not be nearly parallel to the axis, or the cross product would shrink to
  // nothing and have no direction.
  const helper: Vector = Math.abs(axis[2]) < 0.9 ? [0, 0, 1] : [1, 0, 0];
  const one = normalize([
    helper[1] * axis[2] - helper[2] * axis[1],
    helper[2] * axis[0] - helper[0] * axis[2],
    helper[0] * axis[1] - helper[1] * axis[0],
  ]);
  return [
    one,
    [axis[1] * one[2] - axis[2] * one[1], axis[2] * one[0] - axis[0] * one[2], axis[0] * one[1] - axis[1] * one[0]],
  ];
}

/**
 * The two ends must differ, because `slope` and the share given to `paint` divide by the length.
 */
function putDrum(relief: Relief, stand: Stand, drum: Drum): void {
  const from = place(stand, drum.from);
  const to = place(stand, drum.to);
  const along: Vector = [to[0] - from[0], to[1] - from[1], to[2] - from[2]];
  const length = Math.hypot(...along);
  const axis = normalize(along);
  const [one, other] = across(axis);
  const [thick, thin] = [drum.thick * stand.scale, (drum.thin ?? drum.thick) * stand.scale];
  const slope = (thin - thick) / length;
  const most = Math.max(thick, thin);
  const dot = (a: Vector, x: number, y: number, z: number) => a[0] * x + a[1] * y + a[2] * z;
  const reachX = Math.abs(along[0]) / 2 + most;
  const reachY = Math.abs(along[1]) / 2 + most;
  relief.around((from[0] + to[0]) / 2, (from[1] + to[1]) / 2, reachX, reachY, (at, px, py) => {
    const [u, v] = [px - from[0], py - from[1]];
    // The point and the viewing direction as seen from the drum: two coordinates across it and one
    // along its axis.
    const [o1, o2, o3] = [dot(one, u, v, 0), dot(other, u, v, 0), dot(axis, u, v, 0)];
    const [d1, d2, d3] = [one[2], other[2], axis[2]];
    // `paint` gets the turn around the axis and the height, both as shares up to 1, and side 1 for
    // an end or 0 for the round wall.
    const seen = (w: number, x: number, y: number, z: number, side: number) => {
      const height = o3 + d3 * w;
      const around = Math.atan2(o2 + d2 * w, o1 + d1 * w) / (2 * Math.PI) + 0.5;
      relief.put(at, from[2] + w, x, y, z, drum, drum.paint?.(around, height / length, side) ?? drum.colour);
    };
    // The flat ends.
    if (Math.abs(d3) > 1e-6) {
      for (const [height, radius, sign] of [
        [0, thick, -1],
        [length, thin, 1],
      ] as const) {
        const w = (height - o3) / d3;
        if ((o1 + d1 * w) ** 2 + (o2 + d2 * w) ** 2 <= radius * radius && d3 * sign > 0)
          seen(w, axis[0] * sign, axis[1] * sign, axis[2] * sign, 1);
      }
    }
    // The round side.
    const radiusAt = thick + slope * o3;
    // The wall's radius changes by `slope` for each unit of height, so it too depends on `w`; with
    // `slope` 0 this is a plain cylinder.
    const a = d1 * d1 + d2 * d2 - (slope * d3) ** 2;
    const b = o1 * d1 + o2 * d2 - slope * d3 * radiusAt;
    const inside = b * b - a * (o1 * o1 + o2 * o2 - radiusAt * radiusAt);
    // With `a` near 0 or below, as when looking along the axis, the wall is skipped and an end may
    // already have been put.
    if (inside < 0 || a <= 1e-9) return;
    const w = (-b + Math.sqrt(inside)) / a;
    const height = o3 + d3 * w;
    if (height < 0 || height > length) return;
    // The 1 stands in at the tip of a cone, where the radius is 0.
    const radius = thick + slope * height || 1;
    const [n1, n2] = [(o1 + d1 * w) / radius, (o2 + d2 * w) / radius];
    const normal = normalize([
      one[0] * n1 + other[0] * n2 - axis[0] * slope,
      one[1] * n1 + other[1] * n2 - axis[1] * slope,
      one[2] * n1 + other[2] * n2 - axis[2] * slope,
    ]);
    seen(w, normal[0], normal[1], normal[2], 0);
  });
}

function putBox(relief: Relief, stand: Stand, box: Box): void {
  const [cx, cy, cz] = place(stand, box.at);
  const axes = product(stand.view, turned(box.turn ?? [0]));
  const sizes = box.half.map((size) => size * stand.scale);
  const reach = (row: number) =>
    Math.abs(axes[row]! * sizes[0]!) + Math.abs(axes[row + 1]! * sizes[1]!) + Math.abs(axes[row + 2]! * sizes[2]!);
  relief.around(cx, cy, reach(0), reach(3), (at, px, py) => {
    const [u, v] = [px - cx, py - cy];
    let nearest = Number.POSITIVE_INFINITY;
    let farthest = Number.NEGATIVE_INFINITY;
    let side = 0;
    // Each pair of faces limits the line to a stretch. The box is hit if the three stretches
    // overlap, and the visible face is the one with the smallest front: of 20, 12 and 30 it is 12.
    for (let axis = 0; axis < 3; axis++) {
      const start = axes[axis]! * u + axes[3 + axis]! * v;
      const pace = axes[6 + axis]!;
      // The line runs parallel to these faces: outside them it misses the box, between them they
      // set no limit.
      if (Math.abs(pace) < 1e-6) {
        if (Math.abs(start) > sizes[axis]!) return;
        continue;
      }
      const ends = [(-sizes[axis]! - start) / pace, (sizes[axis]! - start) / pace];
      const front = Math.max(ends[0]!, ends[1]!);
      if (front < nearest) {
        nearest = front;
        side = axis;
      }
      farthest = Math.max(farthest, Math.min(ends[0]!, ends[1]!));
    }
    if (farthest > nearest) return;
    const sign = Math.sign(axes[6 + side]!);
    // The place on the box from -1 to 1 along an axis, for `paint`.
    const on = (axis: number) => (axes[axis]! * u + axes[3 + axis]! * v + axes[6 + axis]! * nearest) / sizes[axis]!;
    const colour = box.paint?.(on(side === 0 ? 1 : 0) * (side === 0 ? 1 : sign), on(side === 2 ? 1 : 2), side);
    const depth = cz + nearest;
    relief.put(
      at,
      depth,
      axes[side]! * sign,
      axes[3 + side]! * sign,
      axes[6 + side]! * sign,
      box,
      colour ?? box.colour,
    );
  });
}

/**
 * The fields tell the shapes apart, and a limb is what remains, so a drum must carry `flat`.
 */
export function put(relief: Relief, stand: Stand, solid: Solid): void {
  if ('half' in solid) putBox(relief, stand, solid);
  else if ('size' in solid) putBall(relief, stand, solid);
  else if ('flat' in solid) putDrum(relief, stand, solid);
  else putLimb(relief, stand, solid);
}
