/*
 * Works out the light of an arena ahead of play by tracing rays through its world. Each face that
 * takes light gets a rectangle in one shared atlas, and every point of it sums the ambient light,
 * a share of the sky, the lamps in reach and the sun. A part of the average is then added
 * everywhere, and after that a coarse grid of light in the air is filled for moving things. These
 * steps depend on each other in that order. The atlas ends up as bytes for a texture, while the
 * grid is read through at.
 */
import { MASK_SHOT, vadd, vdot, vlerp, vma, vnorm, vscale, vsub } from '../rules/core.ts';
import type { Face, Light, Vec } from '../rules/records.ts';
import type { World } from '../rules/world.ts';

/** The place of a face in the atlas, and how its points are found there. */
export interface LightRect {
  /**
   * The width and height count atlas points, whereas from and step are in units of the world:
   * point (column, row) lies at from plus column and row times step.
   */
  face: Face;
  x: number;
  y: number;
  w: number;
  h: number;
  /** The two axes of space along which the face is laid out, and the third. */
  axes: readonly [number, number, number];
  from: readonly [number, number];
  step: readonly [number, number];
}

const atlasWidth = 512;
/**
 * Distance between the points of the grid in the air.
 */
const cell = 96;
/**
 * The share of the average light that walls give back.
 */
const scattered = 0.4;
/** Directions spread over the sky. */
export const SKYDIRS: readonly Vec[] = [
  [0, 0, 1],
  ...[0.35, 0.75].flatMap((height, row) =>
    Array.from({ length: 7 }, (_, at): Vec => {
      // The second ring is turned by half a step, so its seven directions fall between those of
      // the first. With the one straight up there are 15.
      const angle = ((at + row / 2) / 7) * Math.PI * 2;
      // Keeps the length at 1: a height of 0.35 leaves about 0.94 for the flat part.
      const flat = Math.sqrt(1 - height * height);
      return [Math.cos(angle) * flat, Math.sin(angle) * flat, height];
    }),
  ),
];

/**
 * Faces of these materials get no rectangle and so no place in the atlas.
 */
const isLit = ({ mat }: Face) => mat !== 'sky' && mat !== 'lava' && mat !== 'slime' && mat !== 'lamp';

/** Along which axes a face is seen largest. */
export function layAxes(n: Vec): readonly [number, number, number] {
  const [x, y, z] = n.map(Math.abs) as Vec;
  // The last axis returned is one along which the normal is largest, so dividing by that part of
  // it later cannot meet a zero. Floors win a tie.
  if (z >= x && z >= y) return [0, 1, 2];
  return x > y ? [1, 2, 0] : [0, 2, 1];
}

/** Reckons once how the lamps, the sun and the sky light an arena. */
export class Baker {
  readonly L: number;
  readonly lights: Light[];
  readonly sun: { dir: Vec; col: Vec } | undefined;
  readonly sunDir: Vec;
  readonly amb: Vec;
  readonly skyAmb: Vec;
  /**
   * One entry for each rectangle, in the order of rects.
   */
  readonly faceData: { exposure: number; lights: number }[] = [];
  rects: LightRect[] = [];
  W = 0;
  H = 0;
  /** Three numbers a point; 1 is half of what a byte can say. */
  data = new Float32Array();
  bytes = new Uint8Array();
  progress = 0;
  rays = 0;
  ms = 0;
  /**
   * Filled by adding up and not cleared, as is faceData, so one Baker is meant for one run.
   */
  private readonly bounce: Vec = [0, 0, 0];
  private readonly world: World;
  /**
   * A single black point until the real grid is made, so asking for light too early gives black
   * and no error.
   */
  private grid = { from: [0, 0, 0] as Vec, size: [1, 1, 1] as Vec, values: new Float32Array(3) };

  constructor(world: World) {
    const { def } = world;
    this.world = world;
    this.L = def.lmScale ?? 16;
    // The world's lamps are copied, so changing one of those here leaves the world alone.
    this.lights = [...world.lights.map((light) => ({ ...light })), ...(def.extraLights ?? [])];
    this.sun = def.sun;
    this.sunDir = def.sun ? vnorm(def.sun.dir) : [0, 0, -1];
    this.amb = def.ambient ?? [0.1, 0.1, 0.1];
    this.skyAmb = def.skyAmbient ?? (def.sky ? vscale(def.sky.horizon, 0.22) : [0, 0, 0]);
  }

  run(): this {
    // The loop exists only to drive the generator to its end.
    for (const _ of this.slices());
    return this;
  }

  /** The same in pieces, each telling how much is done. */
  *slices(): Generator<number> {
    let begun = performance.now();
    this.ms = 0;
    // Adds the time since the last start. The clock starts anew after each yield, so what the
    // caller does in between is not counted.
    const pause = () => {
      this.ms += performance.now() - begun;
      return this.progress;
    };
    this.layout();
    // An arena without such faces would otherwise divide by zero.
    const total = this.rects.reduce((sum, { w, h }) => sum + w * h, 0) || 1;
    let done = 0;
    for (const rect of this.rects) {
      this.bakeFace(rect);
      done += rect.w * rect.h;
      // Measured in points rather than faces, as large faces take longer. The last tenth is left
      // for the steps after the loop.
      this.progress = (0.9 * done) / total;
      yield pause();
      begun = performance.now();
    }
    // Must come before the grid, which adds the same bounce to its base light, and before the
    // bytes are made.
    this.scatter(total);
    this.bakeGrid();
    this.bytes = new Uint8Array(this.W * this.H * 4);
    for (let at = 0; at < this.W * this.H; at++) {
      // A value of 1 becomes 127 and 2 becomes 255. The limit is needed because a byte array wraps
      // larger numbers round instead of stopping.
      for (let part = 0; part < 3; part++) this.bytes[at * 4 + part] = Math.min(255, this.data[at * 3 + part]! * 127.5);
      this.bytes[at * 4 + 3] = 255;
    }
    this.progress = 1;
    this.ms += performance.now() - begun;
  }

  // ── What reaches a face ──

  lightsNear({ min, max, n, d }: Face): Light[] {
    // Intensity is also how far a lamp reaches. Lamps up to 4 behind the face's plane are kept,
    // and the exact distance is tested later, point by point.
    return this.lights.filter(
      ({ pos, intensity }) =>
        pos.every((part, axis) => part >= min[axis]! - intensity && part <= max[axis]! + intensity) &&
        vdot(n, pos) - d >= -4,
    );
  }

  skyVisible(point: Vec, direction: Vec): boolean {
    this.rays++;
    const trace = this.world.trace(point, vma(point, 4000, direction), undefined, undefined, MASK_SHOT);
    // Hitting the sky counts as seeing it, just like hitting nothing. A ray that begins within a
    // solid sees nothing.
    return !trace.startSolid && (trace.fraction === 1 || trace.mat === 'sky');
  }

  faceSkyExposure(face: Face): number {
    if (!this.world.def.sky) return 0;
    const { n, center, verts } = face;
    const front = vma(center, 2, n);
    // Directions more than slightly below the face are left out. The count runs from 0 to 15.
    const seen = SKYDIRS.filter((dir) => vdot(dir, n) > -0.3 && this.skyVisible(front, dir)).length;
    if (seen > 0) return seen;
    const toSun = vscale(this.sunDir, -1);
    // The least exposure matters beyond its small glow: at 0 the sun is not tried for any point of
    // the face.
    if (this.sun && vdot(n, this.sunDir) < 0 && this.skyVisible(front, toSun)) return 1;
    const isSeen = verts.some((vert) => {
      // A tenth of the way from the corner to the centre, so the ray does not start in a
      // neighbouring wall.
      const point = vma(vlerp(vert, center, 0.1), 2, n);
      return this.skyVisible(point, [0, 0, 1]) || (this.sun !== undefined && this.skyVisible(point, toSun));
    });
    return isSeen ? 1 : 0;
  }

  // ── The atlas ──

  private layout(): void {
    const { L } = this;
    this.rects = this.world.faces.filter(isLit).map((face) => {
      const axes = layAxes(face.n);
      const span = [0, 1].map((at) => face.max[axes[at]!]! - face.min[axes[at]!]!) as [number, number];
      // Never fewer than 2 points, since the step divides by one less. A span of 100 at 16 a point
      // gives 8 points about 14.3 apart.
      const [w, h] = span.map((length) => Math.max(2, Math.min(atlasWidth, Math.ceil(length / L) + 1))) as [
        number,
        number,
      ];
      return {
        face,
        axes,
        w,
        h,
        x: 0,
        y: 0,
        from: [face.min[axes[0]]!, face.min[axes[1]]!],
        step: [span[0] / (w - 1), span[1] / (h - 1)],
      };
    });
    let [x, y, row] = [0, 0, 0];
    // Rows are filled from the tallest down, which wastes little height. The copy shares its
    // rectangles with rects, so places are set on both while rects keeps its order.
    for (const rect of [...this.rects].sort((one, other) => other.h - one.h)) {
      if (x + rect.w > atlasWidth) [x, y, row] = [0, y + row, 0];
      rect.x = x;
      rect.y = y;
      x += rect.w;
      row = Math.max(row, rect.h);
    }
    this.W = atlasWidth;
    this.H = Math.max(1, y + row);
    this.data = new Float32Array(this.W * this.H * 3);
  }

  private bakeFace({ face, axes, x, y, w, h, from, step }: LightRect): void {
    const { n, d, center } = face;
    const lights = this.lightsNear(face);
    const exposure = this.faceSkyExposure(face);
    this.faceData.push({ exposure, lights: lights.length });
    // A face that sees all 15 directions gets three times the sky's light, and one that sees 5
    // gets it once.
    const sky = vscale(this.skyAmb, (exposure / SKYDIRS.length) * 3);
    const base = vadd(this.amb, sky);
    const isInWall = new Uint8Array(w * h);
    const [u, v, up] = axes;
    for (let row = 0; row < h; row++)
      for (let column = 0; column < w; column++) {
        const point: Vec = [0, 0, 0];
        point[u] = from[0] + column * step[0];
        point[v] = from[1] + row * step[1];
        // Solves the plane n · p = d for the third axis: a floor with d 64 puts each point at
        // height 64.
        point[up] = (d - n[u]! * point[u]! - n[v]! * point[v]!) / n[up]!;
        // At its very edge a point would lie within the next wall.
        const inward = vma(point, 1.5, n);
        // Steps 1.5 towards the centre along both laid-out axes, on top of the 1.5 away from the
        // surface.
        for (const axis of [u, v]) inward[axis]! += Math.sign(center[axis]! - point[axis]!) * 1.5;
        const light = this.lightAt(inward, n, lights, exposure > 0);
        const at = ((y + row) * this.W + x + column) * 3;
        if (light) this.data.set(vadd(base, light), at);
        else isInWall[row * w + column] = 1;
      }
    this.fillHidden(x, y, w, h, isInWall, base);
  }

  /** What falls on walls comes back from them a little, everywhere: no corner is black. */
  private scatter(total: number): void {
    // Runs over the points twice, so the average is complete before any of it is added. If they
    // lie 0.5 above the ambient light on average, each gains 0.2.
    const { data, W, amb, rects, bounce } = this;
    const each = (act: (at: number) => void) => {
      for (const { x, y, w, h } of rects)
        for (let row = y; row < y + h; row++)
          for (let column = x; column < x + w; column++) act((row * W + column) * 3);
    };
    each((at) => {
      for (let part = 0; part < 3; part++) bounce[part]! += ((data[at + part]! - amb[part]!) * scattered) / total;
    });
    each((at) => {
      for (let part = 0; part < 3; part++) data[at + part]! += bounce[part]!;
    });
  }

  /** What falls on a point, or nothing when it lies within something solid. */
  private lightAt(point: Vec, n: Vec | undefined, lights: readonly Light[], hasSky: boolean): Vec | undefined {
    const { world } = this;
    const sum: Vec = [0, 0, 0];
    // Any ray also tells whether the point lies in a solid, so this notes whether one has been
    // cast.
    let isKnown = false;
    const reaches = (to: Vec): boolean | undefined => {
      this.rays++;
      const trace = world.trace(point, to, undefined, undefined, MASK_SHOT);
      isKnown = true;
      // Three answers: reached, blocked, or undefined when the start itself is in a solid.
      return trace.startSolid ? undefined : trace.fraction === 1 || trace.mat === 'sky';
    };
    for (const { pos, intensity, col } of lights) {
      const way = vsub(pos, point);
      const far = Math.hypot(way[0], way[1], way[2]);
      if (far >= intensity) continue;
      // In the air there is no surface to face the lamp, so a fixed 0.6 stands in. A point exactly
      // at the lamp divides by 1 instead of 0.
      const facing = n ? vdot(way, n) / (far || 1) : 0.6;
      if (facing <= 0) continue;
      const isReached = reaches(pos);
      if (isReached === undefined) return undefined;
      if (!isReached) continue;
      // Half of the light comes from all sides, or every edge would be hard.
      const strength = 3.1 * (1 - far / intensity) ** 1.3 * (0.4 + 0.6 * facing);
      // Halfway to the end of a lamp's reach and facing it squarely, strength is about 1.26.
      for (let part = 0; part < 3; part++) sum[part]! += col[part]! * strength;
    }
    const { sun, sunDir } = this;
    const facing = n ? -vdot(n, sunDir) : 0.6;
    if (sun && hasSky && facing > 0) {
      const isReached = reaches(vma(point, -4000, sunDir));
      if (isReached === undefined) return undefined;
      if (isReached) for (let part = 0; part < 3; part++) sum[part]! += sun.col[part]! * facing * 1.5;
    }
    // With no ray cast, the point is still unchecked, so its contents are asked for directly.
    if (!isKnown && world.pointContents(point) & MASK_SHOT) return undefined;
    return sum;
  }

  /** Under other solids a face takes the light of what is seen beside them, so that no dark seam shows. */
  private fillHidden(x: number, y: number, w: number, h: number, isHidden: Uint8Array, base: Vec): void {
    const { data, W } = this;
    const place = (column: number, row: number) => ((y + row) * W + x + column) * 3;
    // Light creeps inwards by one point in each pass, so three at most.
    for (let pass = 0; pass < 3; pass++) {
      // Neighbours are judged by the state before the pass, or light would run along a whole row
      // within one.
      const before = isHidden.slice();
      for (let row = 0; row < h; row++)
        for (let column = 0; column < w; column++) {
          if (!before[row * w + column]) continue;
          const sum: Vec = [0, 0, 0];
          let count = 0;
          for (const [dx, dy] of [
            [1, 0],
            [-1, 0],
            [0, 1],
            [0, -1],
          ] as const) {
            const [c, r] = [column + dx, row + dy];
            // Stays within the rectangle, because the next points of the atlas may belong to a
            // face somewhere else.
            if (c < 0 || r < 0 || c >= w || r >= h || before[r * w + c]) continue;
            count++;
            for (let part = 0; part < 3; part++) sum[part]! += data[place(c, r) + part]!;
          }
          if (count === 0) {
            // Still without a lit neighbour at the end, it takes the plain base light instead of
            // staying black.
            if (pass === 2) data.set(base, place(column, row));
            continue;
          }
          data.set(vscale(sum, 1 / count), place(column, row));
          isHidden[row * w + column] = 0;
        }
    }
  }

  // ── Light in the air, for those who move ──

  private bakeGrid(): void {
    const { faces } = this.world;
    const min: Vec = [Infinity, Infinity, Infinity];
    const max: Vec = [-Infinity, -Infinity, -Infinity];
    for (const face of faces)
      for (let axis = 0; axis < 3; axis++) {
        // The sky may lie far above the rooms and would stretch the grid into empty space.
        if (face.mat === 'sky') continue;
        min[axis] = Math.min(min[axis]!, face.min[axis]!);
        max[axis] = Math.max(max[axis]!, face.max[axis]!);
      }
    // An extent of 200 gives 4 points along that axis, enough to lie beyond both ends.
    const size = min.map((low, axis) => Math.max(1, Math.ceil((max[axis]! - low) / cell) + 1)) as Vec;
    const values = new Float32Array(size[0] * size[1] * size[2] * 3);
    const base = vadd(vadd(this.amb, this.bounce), vscale(this.skyAmb, 1.2));
    for (let z = 0; z < size[2]; z++)
      for (let y = 0; y < size[1]; y++)
        for (let x = 0; x < size[0]; x++) {
          const point: Vec = [min[0] + x * cell, min[1] + y * cell, min[2] + z * cell + 8];
          // Only a rough choice along x and y; the true distance, height included, is tested in
          // lightAt.
          const near = this.lights.filter(
            ({ pos, intensity }) => Math.abs(pos[0] - point[0]) < intensity && Math.abs(pos[1] - point[1]) < intensity,
          );
          const light = this.lightAt(point, undefined, near, this.world.def.sky !== undefined);
          // Points within walls get a dim grey, since their neighbours in open air are blended
          // with them.
          values.set(vadd(base, light ?? [0.12, 0.12, 0.12]), ((z * size[1] + y) * size[0] + x) * 3);
        }
    this.grid = { from: min, size, values };
  }

  /** The light where somebody stands. */
  at(point: Vec): Vec {
    const { from, size, values } = this.grid;
    // Places outside are moved to the nearest edge. Stopping just short of the last point leaves a
    // next one to blend with.
    const place = point.map((part, axis) =>
      Math.max(0, Math.min(size[axis]! - 1.001, (part - from[axis]!) / cell)),
    ) as Vec;
    const sum: Vec = [0, 0, 0];
    // The three bits of the corner tell for each axis whether the lower or the next point is
    // meant.
    for (let corner = 0; corner < 8; corner++) {
      let [share, at, stride] = [1, 0, 1];
      for (let axis = 0; axis < 3; axis++) {
        const whole = Math.floor(place[axis]!);
        const rest = place[axis]! - whole;
        const isNext = (corner >> axis) & 1;
        // The eight shares add up to 1: at place 2.25 along an axis, point 2 counts 0.75 and point
        // 3 counts 0.25.
        share *= isNext ? rest : 1 - rest;
        // Follows the order in which bakeGrid stores its values, with x running fastest and z
        // slowest; both must change together.
        at += Math.min(size[axis]! - 1, whole + isNext) * stride;
        stride *= size[axis]!;
      }
      if (share > 0) for (let part = 0; part < 3; part++) sum[part]! += (values[at * 3 + part] ?? 0) * share;
    }
    return sum;
  }
}
