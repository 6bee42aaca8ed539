import { Builder, vertexSize } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import type { Solved } from '../rig.ts';
import type { Size } from './sizes.ts';

/**
 * One skin over all joints. Whatever is built for a straight body bends with it: each vertex hangs on one of some hundred
 * frames, which lie closely where a limb bends. Frames are reckoned once for a pose, so a whole person costs some tenths
 * of a millisecond at most.
 */
type Axes = readonly number[] | Float32Array;

const spineSteps = 7;
const neckSteps = 4;
const limbSteps = { root: 5, bend: 7 };
const hemRows = 5;
const hemSides = 9;
const capeSteps = 4;

const limb = limbSteps.root + limbSteps.bend;
/** Where the frames of each group begin. */
const starts = {
  spine: 0,
  armL: spineSteps + neckSteps,
  armR: spineSteps + neckSteps + limb,
  legL: spineSteps + neckSteps + limb * 2,
  legR: spineSteps + neckSteps + limb * 3,
  hem: spineSteps + neckSteps + limb * 4,
  cape: spineSteps + neckSteps + limb * 4 + hemRows * hemSides,
  mane: spineSteps + neckSteps + limb * 4 + hemRows * hemSides + capeSteps,
  footL: spineSteps + neckSteps + limb * 4 + hemRows * hemSides + capeSteps * 2,
  footR: spineSteps + neckSteps + limb * 4 + hemRows * hemSides + capeSteps * 2 + 1,
};
const frameCount = starts.footR + 1;

/**
 * Where something is built. `spine`: seen from the chest, from the hips to the neck. Limbs: hanging straight down from
 * shoulder or hip; above 0 they go on into the body. `hem`: seen from the pelvis, follows the legs. `cape`: seen from
 * the chest, hangs from the shoulders. `mane`: seen from the middle of the head, lies on the back.
 */
export type Ground = keyof typeof starts;

/** Collects what is built for a straight body. */
export class SkinBuilder {
  readonly b = new Builder();
  readonly joints: number[] = [];
  private readonly d: Size;

  constructor(d: Size) {
    this.d = d;
  }

  on(ground: Ground, build: (b: Builder) => unknown): void {
    const { b, joints } = this;
    const first = b.vertexCount;
    build(b);
    const data = b.vertexData;
    for (let at = first; at < b.vertexCount; at++)
      joints.push(this.jointAt(ground, data[at * vertexSize]!, data[at * vertexSize + 1]!));
  }

  private jointAt(ground: Ground, x: number, y: number): number {
    const { d } = this;
    const start = starts[ground];
    const step = (k: number, steps: number) => Math.round(clamp(k) * (steps - 1));
    if (ground === 'spine') {
      if (y > d.neckY - 0.015) return spineSteps + step((y - d.neckY + 0.015) / 0.09, neckSteps);
      return step((y + d.chestY + 0.01) / (d.chestY + 0.05), spineSteps);
    }
    if (ground === 'hem') {
      const side = step(0.5 + x / (d.hips * 0.8), hemSides);
      // Down to the knees a hem hangs on the thighs, below them on the shins.
      const row = y > -d.thigh ? step(-y / d.thigh, 4) : 4;
      return start + row * hemSides + side;
    }
    if (ground === 'cape') return start + step((d.shY - y) / 0.35, capeSteps);
    if (ground === 'mane') return start + step((-y - 0.06) / 0.16, capeSteps);
    if (ground === 'footL' || ground === 'footR') return start;
    const isArm = ground.startsWith('arm');
    const upper = isArm ? d.upper : d.thigh;
    const width = isArm ? 0.055 : 0.075;
    if (y > -width * 1.2) return start + step((width - y) / (width * 2.2), limbSteps.root);
    return start + limbSteps.root + step((width - upper - y) / (width * 2), limbSteps.bend);
  }
}

const scratch = new Float32Array(9);

/** A frame between two others that share a point, without losing its size on the way. */
function between(out: Float32Array, at: number, a: Axes, fromA: number, b: Axes, fromB: number, k: number): void {
  const [ax, ay, az] = [a[fromA + 3]!, a[fromA + 4]!, a[fromA + 5]!];
  const [bx, by, bz] = [b[fromB + 3]!, b[fromB + 4]!, b[fromB + 5]!];
  const cos = Math.max(-1, Math.min(1, ax * bx + ay * by + az * bz));
  const angle = Math.acos(cos);
  const sin = Math.sin(angle);
  const [wa, wb] = sin > 1e-3 ? [Math.sin((1 - k) * angle) / sin, Math.sin(k * angle) / sin] : [1 - k, k];
  let [yx, yy, yz] = [ax * wa + bx * wb, ay * wa + by * wb, az * wa + bz * wb];
  let size = 1 / (Math.sqrt(yx * yx + yy * yy + yz * yz) || 1);
  yx *= size;
  yy *= size;
  yz *= size;
  let xx = a[fromA]! * (1 - k) + b[fromB]! * k;
  let xy = a[fromA + 1]! * (1 - k) + b[fromB + 1]! * k;
  let xz = a[fromA + 2]! * (1 - k) + b[fromB + 2]! * k;
  const along = xx * yx + xy * yy + xz * yz;
  xx -= yx * along;
  xy -= yy * along;
  xz -= yz * along;
  size = 1 / (Math.sqrt(xx * xx + xy * xy + xz * xz) || 1);
  xx *= size;
  xy *= size;
  xz *= size;
  out[at] = xx;
  out[at + 1] = xy;
  out[at + 2] = xz;
  out[at + 3] = yx;
  out[at + 4] = yy;
  out[at + 5] = yz;
  out[at + 6] = xy * yz - xz * yy;
  out[at + 7] = xz * yx - xx * yz;
  out[at + 8] = xx * yy - xy * yx;
}

/** Three axes of a matrix, one after the other. */
function axesOf(m: ArrayLike<number>): Float32Array {
  const axes = new Float32Array(9);
  for (let column = 0; column < 3; column++)
    for (let row = 0; row < 3; row++) axes[column * 3 + row] = m[column * 4 + row]!;
  return axes;
}

/** The axes of a limb turned the shortest way until they point along `up`: no twist comes in. */
function carried(axes: Axes, up: readonly number[]): Float32Array {
  const [ax, ay, az] = [axes[3]!, axes[4]!, axes[5]!];
  const [bx, by, bz] = up as [number, number, number];
  const cos = ax * bx + ay * by + az * bz;
  const [cx, cy, cz] = [ay * bz - az * by, az * bx - ax * bz, ax * by - ay * bx];
  const k = 1 / Math.max(0.02, 1 + cos);
  const [x, y, z] = [axes[0]!, axes[1]!, axes[2]!];
  const dot = cx * x + cy * y + cz * z;
  // The turn that takes one unit vector to another, applied to x.
  const rx = x * cos + (cy * z - cz * y) + cx * dot * k;
  const ry = y * cos + (cz * x - cx * z) + cy * dot * k;
  const rz = z * cos + (cx * y - cy * x) + cz * dot * k;
  return new Float32Array([rx, ry, rz, bx, by, bz, ry * bz - rz * by, rz * bx - rx * bz, rx * by - ry * bx]);
}

/** Frames that take a straight body to a posed one; twelve numbers each, three axes and the place of the origin. */
export class Frames {
  readonly data = new Float32Array(frameCount * 12);
  private readonly d: Size;

  constructor(d: Size) {
    this.d = d;
  }

  /** The point `rest` of the straight body comes to a place. */
  private set(frame: number, axes: Axes, rest: readonly number[], x: number, y: number, z: number): void {
    const { data } = this;
    const at = frame * 12;
    for (let part = 0; part < 9; part++) data[at + part] = axes[part]!;
    const [rx, ry, rz] = rest as [number, number, number];
    data[at + 9] = x - axes[0]! * rx - axes[3]! * ry - axes[6]! * rz;
    data[at + 10] = y - axes[1]! * rx - axes[4]! * ry - axes[7]! * rz;
    data[at + 11] = z - axes[2]! * rx - axes[5]! * ry - axes[8]! * rz;
  }

  /** Between two bones, of which the second stood `offset` above the first one. */
  private column(
    start: number,
    steps: number,
    low: ArrayLike<number>,
    high: ArrayLike<number>,
    lowOffset: number,
    highOffset: number,
    from: number,
    to: number,
  ): void {
    const [a, b] = [axesOf(low), axesOf(high)];
    for (let step = 0; step < steps; step++) {
      const k = step / (steps - 1);
      const y = from + (to - from) * k;
      between(scratch, 0, a, 0, b, 0, k);
      const [ya, yb] = [y + lowOffset, y + highOffset];
      const place = (axis: number) =>
        (low[12 + axis]! + low[4 + axis]! * ya) * (1 - k) + (high[12 + axis]! + high[4 + axis]! * yb) * k;
      this.set(start + step, scratch, [0, y, 0], place(0), place(1), place(2));
    }
  }

  /** `swing` turns what hangs from the hips to one side. */
  update(m: Solved, swing = 0): void {
    const { d } = this;
    this.column(starts.spine, spineSteps, m.pelvis, m.chest, d.chestY, 0, -d.chestY - 0.01, 0.04);
    this.column(spineSteps, neckSteps, m.chest, m.head, 0, -d.neckY - d.headY, d.neckY - 0.015, d.neckY + 0.075);
    for (const [side, k] of [
      ['L', 1],
      ['R', -1],
    ] as const) {
      const { chest, pelvis } = m;
      const [upper, thigh] = [m[`upper${side}`], m[`thigh${side}`]];
      // The arm goes on towards the neck, the leg into the pelvis.
      const dir = (bone: ArrayLike<number>, x: number, y: number, z: number) => {
        const way = [0, 1, 2].map((row) => bone[row]! * x + bone[4 + row]! * y + bone[8 + row]! * z);
        const length = Math.hypot(...way);
        return way.map((part) => part / length);
      };
      this.limb(starts[`arm${side}`], upper, m[`fore${side}`], dir(chest, -k, 0.24, -0.04), d.upper);
      this.limb(starts[`leg${side}`], thigh, m[`shin${side}`], dir(pelvis, -k * 0.12, 1, 0), d.thigh);
      const foot = axesOf(m[`foot${side}`]);
      const at = m[`foot${side}`];
      this.set(starts[`foot${side}`], foot, [0, 0, 0], at[12]!, at[13]!, at[14]!);
    }
    this.hem(swing ? swung(m, swing) : m);
    this.hanging(starts.cape, m.chest, m.chest, m.pelvis, [0, d.shY, 0], 0.5);
    this.hanging(starts.mane, m.head, m.chest, m.pelvis, [0, -0.06, -0.06], 0.85);
  }

  private limb(start: number, upper: ArrayLike<number>, fore: ArrayLike<number>, root: number[], length: number) {
    const [a, b] = [axesOf(upper), axesOf(fore)];
    const inner = carried(a, root);
    const { root: rootSteps, bend } = limbSteps;
    for (let step = 0; step < rootSteps; step++) {
      between(scratch, 0, inner, 0, a, 0, step / (rootSteps - 1));
      this.set(start + step, scratch, [0, 0, 0], upper[12]!, upper[13]!, upper[14]!);
    }
    for (let step = 0; step < bend; step++) {
      between(scratch, 0, a, 0, b, 0, step / (bend - 1));
      this.set(start + rootSteps + step, scratch, [0, -length, 0], fore[12]!, fore[13]!, fore[14]!);
    }
  }

  /** Cloth between the legs goes with both of them, as much as it is near to each. */
  private hem({ pelvis, thighL, thighR, shinL, shinR }: Solved): void {
    const { d, data } = this;
    // Of what a bone makes of a point that stood at `rest` before the pelvis.
    const origin = (bone: ArrayLike<number>, x: number, y: number, row: number) =>
      bone[12 + row]! - bone[row]! * x - bone[4 + row]! * y;
    for (let rowAt = 0; rowAt < hemRows; rowAt++) {
      const down = [0, 0.92, 1, 1, 0.58][rowAt]!;
      const low = rowAt === 4 ? 0.42 : 0;
      const stay = 1 - down - low;
      for (let side = 0; side < hemSides; side++) {
        const left = side / (hemSides - 1);
        const at = (starts.hem + rowAt * hemSides + side) * 12;
        for (let row = 0; row < 3; row++) {
          for (let axis = 0; axis < 3; axis++) {
            const from = axis * 4 + row;
            data[at + axis * 3 + row] =
              pelvis[from]! * stay +
              down * (thighL[from]! * left + thighR[from]! * (1 - left)) +
              low * (shinL[from]! * left + shinR[from]! * (1 - left));
          }
          const [x, y] = [d.hipX, d.hipY];
          data[at + 9 + row] =
            pelvis[12 + row]! * stay +
            down * (origin(thighL, x, y, row) * left + origin(thighR, -x, y, row) * (1 - left)) +
            low * (origin(shinL, x, y - d.thigh, row) * left + origin(shinR, -x, y - d.thigh, row) * (1 - left));
        }
      }
    }
  }

  /** What hangs freely from a point of a bone: upright below, however the bone is turned. */
  private hanging(
    start: number,
    bone: ArrayLike<number>,
    chest: ArrayLike<number>,
    pelvis: ArrayLike<number>,
    pivot: readonly number[],
    most: number,
  ): void {
    const a = axesOf(bone);
    const up = [chest[4]! * 0.6 + pelvis[4]! * 0.1, chest[5]! * 0.6 + 0.5, chest[6]! * 0.6 + pelvis[6]! * 0.1];
    const size = Math.hypot(...up) || 1;
    const low = carried(
      axesOf(chest),
      up.map((part) => part / size),
    );
    const place = [0, 1, 2].map(
      (row) => bone[12 + row]! + bone[row]! * pivot[0]! + bone[4 + row]! * pivot[1]! + bone[8 + row]! * pivot[2]!,
    );
    for (let step = 0; step < capeSteps; step++) {
      between(scratch, 0, a, 0, low, 0, (most * step) / (capeSteps - 1));
      this.set(start + step, scratch, pivot, place[0]!, place[1]!, place[2]!);
    }
  }
}

/** Hips and legs turned around the middle of the pelvis, as a skirt sees them. */
function swung(m: Solved, angle: number): Solved {
  const { pelvis } = m;
  const [x, y, z] = [pelvis[12]!, pelvis[13]!, pelvis[14]!];
  const turn = M4.mul(pelvis, M4.rotZ(angle));
  // A turn matrix without its place is undone by its own columns.
  const back = new Float32Array(16);
  for (let row = 0; row < 3; row++)
    for (let column = 0; column < 3; column++) back[column * 4 + row] = pelvis[row * 4 + column]!;
  back[15] = 1;
  const around = M4.chain(turn, back, M4.translate(-x, -y, -z));
  const turned = (bone: 'pelvis' | 'thighL' | 'thighR' | 'shinL' | 'shinR') => M4.mul(around, m[bone]);
  return {
    ...m,
    pelvis: turned('pelvis'),
    thighL: turned('thighL'),
    thighR: turned('thighR'),
    shinL: turned('shinL'),
    shinR: turned('shinR'),
  };
}

/** A mesh that follows the frames. It keeps its triangles; only vertices are sent anew. */
export class Skin {
  readonly mesh: Mesh;
  private readonly r: Renderer;
  private readonly rest: Float32Array;
  private readonly joints: Uint8Array;
  private readonly data: Float32Array<ArrayBuffer>;

  constructor(r: Renderer, { b, joints }: SkinBuilder) {
    this.r = r;
    this.mesh = r.movingMesh(b);
    this.data = new Float32Array(b.vertexData);
    this.rest = new Float32Array(joints.length * 6);
    this.joints = Uint8Array.from(joints);
    for (let at = 0; at < joints.length; at++)
      this.rest.set(this.data.subarray(at * vertexSize, at * vertexSize + 6), at * 6);
  }

  update({ data: frames }: Frames): void {
    const { rest, joints, data, r, mesh } = this;
    for (let at = 0, from = 0, to = 0; at < joints.length; at++, from += 6, to += vertexSize) {
      const f = joints[at]! * 12;
      const [x, y, z] = [rest[from]!, rest[from + 1]!, rest[from + 2]!];
      const [nx, ny, nz] = [rest[from + 3]!, rest[from + 4]!, rest[from + 5]!];
      const [ax, ay, az] = [frames[f]!, frames[f + 1]!, frames[f + 2]!];
      const [bx, by, bz] = [frames[f + 3]!, frames[f + 4]!, frames[f + 5]!];
      const [cx, cy, cz] = [frames[f + 6]!, frames[f + 7]!, frames[f + 8]!];
      data[to] = ax * x + bx * y + cx * z + frames[f + 9]!;
      data[to + 1] = ay * x + by * y + cy * z + frames[f + 10]!;
      data[to + 2] = az * x + bz * y + cz * z + frames[f + 11]!;
      data[to + 3] = ax * nx + bx * ny + cx * nz;
      data[to + 4] = ay * nx + by * ny + cy * nz;
      data[to + 5] = az * nx + bz * ny + cz * nz;
    }
    r.move(mesh, data);
    // What lies beside the picture is not drawn.
    Object.assign(mesh, { ball: ballAround(data) });
  }
}

function ballAround(data: Float32Array): { x: number; y: number; z: number; radius: number } {
  let [left, low, back, right, high, front] = [9e9, 9e9, 9e9, -9e9, -9e9, -9e9];
  for (let at = 0; at < data.length; at += vertexSize) {
    const [x, y, z] = [data[at]!, data[at + 1]!, data[at + 2]!];
    if (x < left) left = x;
    if (x > right) right = x;
    if (y < low) low = y;
    if (y > high) high = y;
    if (z < back) back = z;
    if (z > front) front = z;
  }
  const radius = Math.hypot(right - left, high - low, front - back) / 2;
  return { x: (left + right) / 2, y: (low + high) / 2, z: (back + front) / 2, radius };
}
