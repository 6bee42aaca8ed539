/*
 * Builds lists of triangles for textured, lit shapes and works out the colours for them. The
 * shapes of `Geo` all end in `vert`, which adds eleven numbers to one flat array: flat faces get
 * there through `quad` and `tri`, `tube` and `cap` call it directly, `ball` is a tube with
 * computed rings, and `rod` builds a tube in a Geo of its own and appends it through a matrix. The
 * building methods return `this`, so calls can be chained. `Batches` keeps one Geo for each
 * texture name. Triangles run counter-clockwise as seen from the side to which a computed normal
 * points.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';

export type Rgb = readonly [red: number, green: number, blue: number];
export type Colour = string | Rgb;
export type P3 = readonly [x: number, y: number, z: number];
type Uv = readonly [u: number, v: number];

const known = new Map<string, Rgb>();
/** `#rrggbb` as three numbers from 0 to 1; read once. */
export function rgb(colour: Colour): Rgb {
  // A tuple passes through as it is, without a check of its range.
  if (typeof colour !== 'string') return colour;
  let found = known.get(colour);
  if (!found) {
    // The short form doubles its digits: `#fa0` becomes `ffaa00`, which gives 1, 0.667 and 0.
    const digits = colour.length === 4 ? colour.slice(1).replace(/./g, '$&$&') : colour.slice(1);
    const channel = (at: number) => Number.parseInt(digits.slice(at, at + 2), 16) / 255;
    found = [channel(0), channel(2), channel(4)];
    known.set(colour, found);
  }
  return found;
}
/**
 * Nothing is clamped, so a factor above 1 can push a channel over 1.
 */
export const shade = (colour: Colour, factor: number): Rgb => {
  const [r, g, b] = rgb(colour);
  return [r * factor, g * factor, b * factor];
};
/**
 * Moves in a straight line between the two: share 0 gives `one`, share 1 gives `other`. From 0.2
 * to 0.6 a share of 0.25 gives 0.3.
 */
export const mix = (one: Colour, other: Colour, share: number): Rgb => {
  const [a, b] = [rgb(one), rgb(other)];
  return [a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share, a[2] + (b[2] - a[2]) * share];
};

const white: Rgb = [1, 1, 1];
/**
 * Goes round the picture in the same order as the corners a, b, c, d of `quad`.
 */
const wholeUv: readonly [Uv, Uv, Uv, Uv] = [
  [0, 0],
  [1, 0],
  [1, 1],
  [0, 1],
];
/**
 * Place 3, texture 2, normal 3 and colour 3. The order in `vert`, the offsets in `append` and the
 * division in `count` all depend on this layout.
 */
export const vertexNumbers = 11;

/** A ring of a body: its middle and its half widths. */
export type Ring = readonly [x: number, y: number, z: number, across: number, deep: number, colour?: Colour];

interface CrossOptions {
  planes?: number;
  /**
   * In radians, added to the turn of every plane.
   */
  spin?: number;
  col?: Colour;
}
interface PlaneOptions {
  uv?: readonly [Uv, Uv, Uv, Uv];
  both?: boolean;
  col?: Colour;
}

/** Collects triangles; each corner has a place, a place in the texture, a normal and a colour. */
export class Geo {
  v: number[] = [];

  /**
   * Counts corners, not triangles; a quad adds 6.
   */
  get count(): number {
    return this.v.length / vertexNumbers;
  }

  vert(p: P3, uv: Uv, n: P3, c: Rgb): this {
    this.v.push(p[0], p[1], p[2], uv[0], uv[1], n[0], n[1], n[2], c[0], c[1], c[2]);
    return this;
  }

  /**
   * Without a normal it takes the cross product of the edges a to b and a to c, so the order of
   * the corners decides the front. With a at the origin, b at (1, 0, 0) and c at (0, 0, -1) the
   * normal is (0, 1, 0), straight up.
   */
  tri(a: P3, b: P3, c: P3, uvA: Uv, uvB: Uv, uvC: Uv, normal?: P3, colour: Colour = white): this {
    const tone = rgb(colour);
    let n = normal;
    if (!n) {
      const [ux, uy, uz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
      const [vx, vy, vz] = [c[0] - a[0], c[1] - a[1], c[2] - a[2]];
      const [nx, ny, nz] = [uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx];
      // Corners in one line give a length of 0; dividing by 1 then leaves a zero normal instead of
      // NaN.
      const length = Math.hypot(nx, ny, nz) || 1;
      n = [nx / length, ny / length, nz / length];
    }
    return this.vert(a, uvA, n, tone).vert(b, uvB, n, tone).vert(c, uvC, n, tone);
  }

  /**
   * Splits along the line from a to c. If no normal is given, both halves compute their own, so a
   * bent quad shows a crease there.
   */
  quad(a: P3, b: P3, c: P3, d: P3, uv: readonly [Uv, Uv, Uv, Uv] = wholeUv, normal?: P3, colour?: Colour): this {
    return this.tri(a, b, c, uv[0], uv[1], uv[2], normal, colour).tri(a, c, d, uv[0], uv[2], uv[3], normal, colour);
  }

  cross(cx: number, y: number, cz: number, w: number, h: number, options: CrossOptions = {}): this {
    const { planes = 2, spin = 0, col = white } = options;
    for (let at = 0; at < planes; at++) {
      // Half a turn is enough because a plane reaches to both sides of the middle: two planes
      // stand at 0 and 90 degrees, three at 0, 60 and 120.
      const turn = (at / planes) * Math.PI + spin;
      const [dx, dz] = [(Math.cos(turn) * w) / 2, (Math.sin(turn) * w) / 2];
      const [nx, nz] = [Math.sin(turn), -Math.cos(turn)];
      const a: P3 = [cx - dx, y, cz - dz];
      const b: P3 = [cx + dx, y, cz + dz];
      const c: P3 = [cx + dx, y + h, cz + dz];
      const d: P3 = [cx - dx, y + h, cz - dz];
      this.quad(a, b, c, d, [wholeUv[3], wholeUv[2], wholeUv[1], wholeUv[0]], [nx, 0.5, nz], col);
      // The same plane with its corners in reverse order, so it also has a front on the other
      // side. The corners keep their texture places, and the picture therefore appears mirrored
      // from there.
      this.quad(b, a, d, c, [wholeUv[2], wholeUv[3], wholeUv[0], wholeUv[1]], [-nx, 0.5, -nz], col);
    }
    return this;
  }

  hplane(cx: number, y: number, cz: number, w: number, d: number, options: PlaneOptions = {}): this {
    const { uv = [wholeUv[3], wholeUv[2], wholeUv[1], wholeUv[0]], both, col = white } = options;
    const a: P3 = [cx - w / 2, y, cz + d / 2];
    const b: P3 = [cx + w / 2, y, cz + d / 2];
    const c: P3 = [cx + w / 2, y, cz - d / 2];
    const e: P3 = [cx - w / 2, y, cz - d / 2];
    this.quad(a, b, c, e, uv, [0, 1, 0], col);
    if (!both) return this;
    // The underside lies 0.015 lower so that the two faces do not share one plane. It takes its
    // corners in reverse order to face down, and uses the whole picture even when `uv` was given
    // for the top.
    const under = ([px, py, pz]: P3): P3 => [px, py - 0.015, pz];
    return this.quad(under(e), under(c), under(b), under(a), wholeUv, [0, -1, 0], col);
  }

  /**
   * Copies the corners of `other`, which stays unchanged. It must be a different Geo, because the
   * loop reads the length of that array while `vert` makes this one longer.
   */
  append(other: Geo, matrix?: Matrix | null): this {
    const { v } = other;
    for (let at = 0; at < v.length; at += vertexNumbers) {
      const place: P3 = [v[at]!, v[at + 1]!, v[at + 2]!];
      const normal: P3 = [v[at + 5]!, v[at + 6]!, v[at + 7]!];
      const p = matrix ? M4.point(matrix, place) : place;
      let n: P3 = matrix ? M4.dir(matrix, normal) : normal;
      if (matrix) {
        // A matrix that scales would also change the length of the normals, so they are brought
        // back to 1.
        const length = Math.hypot(...n) || 1;
        n = [n[0] / length, n[1] / length, n[2] / length];
      }
      this.vert(p, [v[at + 3]!, v[at + 4]!], n, [v[at + 8]!, v[at + 9]!, v[at + 10]!]);
    }
    return this;
  }

  // ── Solids ──

  /** From one corner to the other; `top` may be narrower than the bottom. */
  box(
    a: P3,
    b: P3,
    colour: Colour = white,
    { top = 1, lid = colour, uv = 1 }: { top?: number; lid?: Colour; uv?: number } = {},
  ): this {
    // `a` has to be the low corner on all three axes and `b` the high one, otherwise the sides
    // face inwards.
    const [x0, y0, z0] = a;
    const [x1, y1, z1] = b;
    const [mx, mz] = [(x0 + x1) / 2, (z0 + z1) / 2];
    // Draws the upper corners towards the middle: for x from 0 to 2 and `top` 0.5 they lie at 0.5
    // and 1.5.
    const up = (x: number, z: number): P3 => [mx + (x - mx) * top, y1, mz + (z - mz) * top];
    // `uv` is the number of repeats of the texture for one unit of length, so a side 2 long with
    // 0.6 repeats it 1.2 times.
    const [w, h, d] = [(x1 - x0) * uv, (y1 - y0) * uv, (z1 - z0) * uv];
    const face = (p: number, q: number): [Uv, Uv, Uv, Uv] => [
      [0, q],
      [p, q],
      [p, 0],
      [0, 0],
    ];
    // The sides leave their normals to `tri`, since they lean when `top` is not 1.
    this.quad([x0, y0, z1], [x1, y0, z1], up(x1, z1), up(x0, z1), face(w, h), undefined, colour);
    this.quad([x1, y0, z0], [x0, y0, z0], up(x0, z0), up(x1, z0), face(w, h), undefined, colour);
    this.quad([x1, y0, z1], [x1, y0, z0], up(x1, z0), up(x1, z1), face(d, h), undefined, colour);
    this.quad([x0, y0, z0], [x0, y0, z1], up(x0, z1), up(x0, z0), face(d, h), undefined, colour);
    // Only the lid is added here; a box has no underside.
    return this.quad(up(x0, z1), up(x1, z1), up(x1, z0), up(x0, z0), face(w, d), [0, 1, 0], lid);
  }

  /** Rings from the bottom to the top, closed at both ends, with soft light over their edges. */
  tube(
    rings: readonly Ring[],
    { segs = 10, col = white, uv = 1 }: { segs?: number; col?: Colour; uv?: number } = {},
  ): this {
    const point = ([x, y, z, rx, rz]: Ring, turn: number): P3 => [x + Math.sin(turn) * rx, y, z + Math.cos(turn) * rz];
    // The angle by which the normal tilts up at a ring, taken from the rings below and above it,
    // or from the ring itself at an end. If both half widths shrink from 1 to 0 over a rise of 1,
    // the angle is 45 degrees.
    const slope = (at: number) => {
      const [below, above] = [rings[Math.max(0, at - 1)]!, rings[Math.min(rings.length - 1, at + 1)]!];
      const rise = above[1] - below[1];
      const widening = (above[3] + above[4] - below[3] - below[4]) / 2;
      return Math.atan2(-widening, Math.abs(rise) || 1e-4);
    };
    const slopes = rings.map((_, at) => slope(at));
    const normal = (at: number, turn: number): P3 => {
      const [, , , rx, rz] = rings[at]!;
      // The widths are swapped on purpose: the normal of an ellipse leans towards its flatter
      // side. The 0.01 keeps a direction where a ring shrinks to a point, as at the poles of a
      // ball.
      const [nx, nz] = [Math.sin(turn) * (rz || 0.01), Math.cos(turn) * (rx || 0.01)];
      const length = Math.hypot(nx, nz) || 1;
      const flat = Math.cos(slopes[at]!);
      return [(nx / length) * flat, Math.sin(slopes[at]!), (nz / length) * flat];
    };
    const tone = (at: number) => rgb(rings[at]![5] ?? col);
    let along = 0;
    for (let at = 0; at + 1 < rings.length; at++) {
      // The texture advances by the length of the slope, not by the height alone: a rise of 3 with
      // a width change of 4 adds 5 times `uv`.
      const next = along + Math.hypot(rings[at + 1]![1] - rings[at]![1], rings[at + 1]![3] - rings[at]![3]) * uv;
      // The repeats around the body are a whole number so that the texture meets itself at the
      // seam. A half width of 0.5 gives 3.14, hence 3; a very thin tube still gets 1.
      const round = Math.max(1, Math.round(6.28 * Math.max(rings[at]![3], rings[at + 1]![3]) * uv));
      for (let part = 0; part < segs; part++) {
        const [t0, t1] = [(part / segs) * Math.PI * 2, ((part + 1) / segs) * Math.PI * 2];
        const [u0, u1] = [(part / segs) * round, ((part + 1) / segs) * round];
        const corner = (ring: number, turn: number, u: number, v: number) =>
          this.vert(point(rings[ring]!, turn), [u, v], normal(ring, turn), tone(ring));
        corner(at, t0, u0, along);
        corner(at, t1, u1, along);
        corner(at + 1, t1, u1, next);
        corner(at, t0, u0, along);
        corner(at + 1, t1, u1, next);
        corner(at + 1, t0, u0, next);
      }
      along = next;
    }
    // Reads the first and the last ring, so `rings` must not be empty.
    return this.cap(rings[0]!, segs, -1, col).cap(rings.at(-1)!, segs, 1, col);
  }
  private cap(ring: Ring, segs: number, side: 1 | -1, col: Colour): this {
    const [x, y, z, rx, rz, own] = ring;
    // An end this thin is already closed by its ring, which is why a ball gets no caps.
    if (rx < 0.004 && rz < 0.004) return this;
    const n: P3 = [0, side, 0];
    const tone = rgb(own ?? col);
    for (let part = 0; part < segs; part++) {
      const [t0, t1] = [(part / segs) * Math.PI * 2, ((part + 1) / segs) * Math.PI * 2];
      const at = (turn: number): P3 => [x + Math.sin(turn) * rx, y, z + Math.cos(turn) * rz];
      const uv = (turn: number): Uv => [0.5 + Math.sin(turn) * 0.4, 0.5 + Math.cos(turn) * 0.4];
      this.vert([x, y, z], [0.5, 0.5], n, tone);
      // The lower cap swaps its two outer corners, which turns its front downwards.
      this.vert(at(side > 0 ? t0 : t1), uv(t0), n, tone);
      this.vert(at(side > 0 ? t1 : t0), uv(t1), n, tone);
    }
    return this;
  }

  ball(
    x: number,
    y: number,
    z: number,
    rx: number,
    ry = rx,
    rz = rx,
    { segs = 10, rows = 6, col = white }: { segs?: number; rows?: number; col?: Colour } = {},
  ): this {
    const rings: Ring[] = [];
    for (let at = 0; at <= rows; at++) {
      // Goes from the lower pole to the upper one. Six rows make seven rings, 30 degrees apart,
      // and the first and last have practically no width.
      const turn = (at / rows) * Math.PI;
      rings.push([x, y - Math.cos(turn) * ry, z, Math.sin(turn) * rx, Math.sin(turn) * rz]);
    }
    return this.tube(rings, { segs, col });
  }

  /** A rod from one point to another, thick `from` here and `to` there. */
  rod(
    a: P3,
    b: P3,
    from: number,
    to = from,
    { segs = 7, col = white, uv = 1 }: { segs?: number; col?: Colour; uv?: number } = {},
  ): this {
    const [dx, dy, dz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
    const length = Math.hypot(dx, dy, dz) || 1e-4;
    // The rod is built upright from the origin, then leaned, swung around the upright axis and
    // moved to `a`. Towards +x both angles are 90 degrees.
    const rod = new Geo().tube(
      [
        [0, 0, 0, from, from],
        [0, length, 0, to, to],
      ],
      { segs, col, uv },
    );
    const turn = Math.atan2(dx, dz);
    // Rounding may take the quotient slightly past 1, where `acos` would give NaN.
    const lean = Math.acos(Math.max(-1, Math.min(1, dy / length)));
    return this.append(rod, M4.chain(M4.translate(...(a as [number, number, number])), M4.rotY(turn), M4.rotX(lean)));
  }
  /** Rods from point to point. */
  line(points: readonly P3[], from: number, to = from, options: { segs?: number; col?: Colour } = {}): this {
    points.slice(1).forEach((point, at) => {
      // Thickness changes evenly by the number of the point, not by distance: three points from
      // 0.2 to 0.1 get 0.2, 0.15 and 0.1. Fewer than two points draw nothing.
      const share = (step: number) => from + ((to - from) * step) / (points.length - 1);
      this.rod(points[at]!, point, share(at), share(at + 1), options);
    });
    return this;
  }
}

/** One builder for each texture. */
export class Batches {
  readonly all = new Map<string, Geo>();

  /**
   * Asking for a texture is enough to enter it in `all`, even if nothing is laid into its Geo
   * afterwards.
   */
  of(texture: string): Geo {
    let geo = this.all.get(texture);
    if (!geo) {
      geo = new Geo();
      this.all.set(texture, geo);
    }
    return geo;
  }

  /**
   * Joins by texture name, so the number of batches grows only by textures that were not here yet.
   */
  append(other: Batches, matrix?: Matrix): this {
    for (const [texture, geo] of other.all) this.of(texture).append(geo, matrix);
    return this;
  }
}
