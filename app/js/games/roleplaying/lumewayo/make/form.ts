export type P3 = readonly [x: number, y: number, z: number];
/** Which bones carry a point, and how much. */
type Weights = readonly (readonly [bone: number, share: number])[];
/** A part of the texture, from 0 to 1. */
export type Patch = readonly [u0: number, v0: number, u1: number, v1: number];
interface SurfaceOptions {
  /** Where in the texture a point lies, instead of where the patch is unrolled. */
  uv?: (at: P3, u: number, v: number) => readonly [number, number];
  /** Both sides are seen. */
  isCloth?: boolean;
}

const sub = (a: P3, b: P3): P3 => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
const cross = (a: P3, b: P3): P3 => [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]];
const unit = (a: P3): P3 => {
  const length = Math.hypot(...a) || 1;
  return [a[0] / length, a[1] / length, a[2] / length];
};
export const mix = (a: number, b: number, k: number): number => a + (b - a) * k;

/** Puts a body together from bent surfaces; each takes the patch and the bones that are set at that moment. */
export class Form {
  readonly pos: number[] = [];
  readonly nor: number[] = [];
  readonly uv: number[] = [];
  readonly joints: number[] = [];
  readonly weights: number[] = [];
  readonly idx: number[] = [];
  private patch: Patch = [0, 0, 1, 1];
  private carry: (at: P3) => Weights = () => [[0, 1]];

  /** What comes next is cut from this part of the texture and hangs on that bone, or on several. */
  with(patch: Patch, bone: number | ((at: P3) => Weights) = 0): this {
    this.patch = patch;
    this.carry = typeof bone === 'number' ? () => [[bone, 1]] : bone;
    return this;
  }

  /** A sheet of so many cells; its front is where u runs to the left of v. */
  surface(nu: number, nv: number, at: (u: number, v: number) => P3, { uv, isCloth }: SurfaceOptions = {}): this {
    const first = this.pos.length / 3;
    const points: P3[] = [];
    const [u0, v0, u1, v1] = this.patch;
    for (let j = 0; j <= nv; j++)
      for (let i = 0; i <= nu; i++) {
        const [u, v] = [i / nu, j / nv];
        const point = at(u, v);
        points.push(point);
        this.pos.push(...point);
        this.uv.push(...(uv ? uv(point, u, v) : ([mix(u0, u1, u), mix(v0, v1, v)] as const)));
        this.hang(point);
      }
    const faces: number[] = [];
    const cell = (i: number, j: number) => j * (nu + 1) + i;
    for (let j = 0; j < nv; j++)
      for (let i = 0; i < nu; i++)
        faces.push(cell(i, j), cell(i + 1, j), cell(i + 1, j + 1), cell(i, j), cell(i + 1, j + 1), cell(i, j + 1));
    this.nor.push(...smooth(points, faces));
    this.idx.push(...faces.map((index) => index + first));
    if (isCloth) this.turnOver(first, points.length, faces);
    return this;
  }

  /** The other side of a sheet that has just been laid. */
  private turnOver(first: number, count: number, faces: readonly number[]): void {
    const start = this.pos.length / 3;
    for (let at = first; at < first + count; at++) {
      this.pos.push(...this.pos.slice(at * 3, at * 3 + 3));
      this.nor.push(...this.nor.slice(at * 3, at * 3 + 3).map((value) => -value));
      this.uv.push(...this.uv.slice(at * 2, at * 2 + 2));
      this.joints.push(...this.joints.slice(at * 4, at * 4 + 4));
      this.weights.push(...this.weights.slice(at * 4, at * 4 + 4));
    }
    for (let at = 0; at < faces.length; at += 3)
      this.idx.push(start + faces[at]!, start + faces[at + 2]!, start + faces[at + 1]!);
  }

  private hang(point: P3): void {
    const carried = this.carry(point)
      .filter(([, share]) => share > 0.01)
      .slice(0, 4);
    const whole = carried.reduce((sum, [, share]) => sum + share, 0);
    let left = 255;
    for (let at = 0; at < 4; at++) {
      const [bone, share] = carried[at] ?? [0, 0];
      const weight = at === carried.length - 1 ? left : Math.round((share / whole) * 255);
      this.joints.push(bone);
      this.weights.push(at < carried.length ? weight : 0);
      left -= weight;
    }
  }

  /** A ball, or the part of it between two angles around y (0 is −z, the front) and two heights. */
  ball(
    [x, y, z]: P3,
    [rx, ry, rz]: P3,
    { nu = 10, nv = 7, turn = [0, 1], rise = [0, 1], uv, bend }: BallOptions = {},
  ): this {
    const at = (u: number, v: number): P3 => {
      const around = mix(turn[0], turn[1], u) * Math.PI * 2;
      const down = mix(rise[0], rise[1], v) * Math.PI;
      const ring = Math.sin(down);
      const point: P3 = [x + Math.sin(around) * ring * rx, y + Math.cos(down) * ry, z - Math.cos(around) * ring * rz];
      return bend ? bend(point) : point;
    };
    return this.surface(nu, nv, at, uv ? { uv } : {});
  }

  /** Rings around a line, from its upper end: x, y, z, radius, and a second one for the depth. */
  limb(rings: readonly (readonly number[])[], { sides = 8, isOpen = false, isCloth = false } = {}): this {
    const all = isOpen ? rings : [[...rings[0]!.slice(0, 3), 0.001], ...rings, [...rings.at(-1)!.slice(0, 3), 0.001]];
    const run = sub(at3(rings.at(-1)!), at3(rings[0]!));
    let side: P3 | undefined;
    const frames = all.map((ring, at) => {
      const step = sub(at3(all[Math.min(all.length - 1, at + 1)]!), at3(all[Math.max(0, at - 1)]!));
      const way = unit(Math.hypot(...step) < 1e-4 ? run : step);
      // Each ring keeps the direction of the one before it, or the skin would be wrung.
      const before: P3 = side ?? (Math.abs(way[1]) > 0.5 ? cross([0, 0, 1], way) : cross([0, 1, 0], way));
      const along = before[0] * way[0] + before[1] * way[1] + before[2] * way[2];
      side = unit(sub(before, [way[0] * along, way[1] * along, way[2] * along]));
      return { ring, side, up: cross(way, side) };
    });
    const rows = frames.length - 1;
    const at = (u: number, v: number): P3 => {
      const { ring, side, up } = frames[Math.round(v * rows)]!;
      const [x = 0, y = 0, z = 0, r = 0, depth = r] = ring;
      const turn = (u + 0.25) * Math.PI * 2; // The seam is at the back.
      const [c, s] = [Math.cos(turn) * r, Math.sin(turn) * depth];
      return [x + side[0] * c + up[0] * s, y + side[1] * c + up[1] * s, z + side[2] * c + up[2] * s];
    };
    return this.surface(sides, rows, at, { isCloth });
  }

  /** A box by its middle and size; `taper` makes its top smaller. */
  box([x, y, z]: P3, [w, h, d]: P3, taper = 1, turn = 0): this {
    const [c, s] = [Math.cos(turn), Math.sin(turn)];
    const corner = (a: number, b: number, e: number): P3 => {
      const size = b > 0 ? taper : 1;
      const [dx, dz] = [(a * w * size) / 2, (e * d * size) / 2];
      return [x + dx * c - dz * s, y + (b * h) / 2, z + dx * s + dz * c];
    };
    const sides: readonly (readonly [P3, P3, P3])[] = [
      [
        [-1, 1, -1],
        [1, 1, -1],
        [-1, -1, -1],
      ],
      [
        [1, 1, 1],
        [-1, 1, 1],
        [1, -1, 1],
      ],
      [
        [-1, 1, 1],
        [-1, 1, -1],
        [-1, -1, 1],
      ],
      [
        [1, 1, -1],
        [1, 1, 1],
        [1, -1, -1],
      ],
      [
        [-1, 1, 1],
        [1, 1, 1],
        [-1, 1, -1],
      ],
      [
        [-1, -1, -1],
        [1, -1, -1],
        [-1, -1, 1],
      ],
    ];
    for (const [o, a, b] of sides) {
      const [po, pa, pb] = [corner(...o), corner(...a), corner(...b)];
      const pc = corner(a[0] + b[0] - o[0], a[1] + b[1] - o[1], a[2] + b[2] - o[2]);
      this.surface(1, 1, (u, v) => {
        const [near, far] = [lerp(po, pa, u), lerp(pb, pc, u)];
        return lerp(near, far, v);
      });
    }
    return this;
  }
}
const lerp = (a: P3, b: P3, k: number): P3 => [mix(a[0], b[0], k), mix(a[1], b[1], k), mix(a[2], b[2], k)];
const at3 = ([x = 0, y = 0, z = 0]: readonly number[]): P3 => [x, y, z];

interface BallOptions {
  nu?: number;
  nv?: number;
  turn?: readonly [number, number];
  rise?: readonly [number, number];
  uv?: (at: P3, u: number, v: number) => readonly [number, number];
  bend?: (at: P3) => P3;
}

/** Points that lie on each other share their normal, so that seams do not show. */
function smooth(points: readonly P3[], faces: readonly number[]): number[] {
  const key = (point: P3) => point.map((value) => Math.round(value * 2000)).join();
  const sums = new Map<string, [number, number, number]>();
  for (let at = 0; at < faces.length; at += 3) {
    const [a, b, c] = [points[faces[at]!]!, points[faces[at + 1]!]!, points[faces[at + 2]!]!];
    const normal = cross(sub(b, a), sub(c, a));
    for (const point of [a, b, c]) {
      const sum = sums.get(key(point)) ?? [0, 0, 0];
      for (let axis = 0; axis < 3; axis++) sum[axis]! += normal[axis]!;
      sums.set(key(point), sum);
    }
  }
  return points.flatMap((point) => [...unit(sums.get(key(point)) ?? [0, 1, 0])]);
}
