import { type Point, type Poly, pointInPoly, polyArea } from '../rules/core.ts';
import type { Triple3 } from '../rules/records.ts';
import { M4, type Matrix, vec } from './m4.ts';

/** Bytes of a vertex: place 12, normal 4, texture 8, tint 4, material 4. */
const STRIDE = 32;

export interface Packed {
  bytes: ArrayBuffer;
  index: Uint32Array;
  verts: number;
  count: number;
  box: [number, number, number, number, number, number];
  /** Bones of a figure: two, and the share of the second. */
  bones?: Uint8Array;
}
export type Rgb = readonly [number, number, number];
export type UV = readonly [number, number];

export type Span = readonly [from: number, to: number];
/** The same all the way up, or that of the foot and that of the top. */
export type Radius = number | Span;

/** Gathers corners and triangles of one mesh; each new corner takes the material and the tint that are set. */
export class MeshBuilder {
  static readonly STRIDE = STRIDE;
  pos: number[] = [];
  nrm: number[] = [];
  uv: number[] = [];
  col: number[] = [];
  mat: number[] = [];
  idx: number[] = [];
  n = 0;
  tint: [number, number, number, number] = [128, 128, 128, 255];
  private material: [number, number, number, number] = [0, 0, 0, 0];

  setMat(id: number, seed = 0, damage = 0): void {
    this.material = [id, seed & 255, damage & 255, 0];
  }
  setTint(r: number, g: number, b: number, a = 255): void {
    this.tint = [r, g, b, a];
  }
  v([x, y, z]: Triple3, [nx, ny, nz]: Triple3, [u, v]: UV): number {
    this.pos.push(x, y, z);
    this.nrm.push(nx, ny, nz);
    this.uv.push(u, v);
    this.col.push(...this.tint);
    this.mat.push(...this.material);
    return this.n++;
  }
  tri(a: number, b: number, c: number): void {
    this.idx.push(a, b, c);
  }
  quad(p: readonly Triple3[], n: Triple3, uv: readonly UV[]): void {
    const [a, b, c, d] = p.map((at, i) => this.v(at, n, uv[i]!)) as [number, number, number, number];
    this.tri(a, b, c);
    this.tri(a, c, d);
  }
  /** From one corner to the next, between two heights, with its share of the picture across and up. */
  wall([ax, az]: Point, [bx, bz]: Point, [y0, y1]: Span, [uA, uB]: Span, [vLow, vHigh]: Span, twoSided = false): void {
    const [dx, dz] = [bx - ax, bz - az];
    const L = Math.hypot(dx, dz) || 1;
    const n: Triple3 = [dz / L, 0, -dx / L];
    const [a0, a1, b1, b0]: Triple3[] = [
      [ax, y0, az],
      [ax, y1, az],
      [bx, y1, bz],
      [bx, y0, bz],
    ];
    const uv: UV[] = [
      [uA, vLow],
      [uA, vHigh],
      [uB, vHigh],
      [uB, vLow],
    ];
    this.quad([a0!, a1!, b1!, b0!], n, uv);
    if (twoSided) this.quad([b0!, b1!, a1!, a0!], vec.mul(n, -1), [uv[3]!, uv[2]!, uv[1]!, uv[0]!]);
  }
  flatPoly(poly: Poly, y: number, uvScale = 1, up = true): void {
    const at = poly.map(([x, z]) => this.v([x, y, z], [0, up ? 1 : -1, 0], [x * uvScale, z * uvScale]));
    const list = earcut(poly);
    for (let i = 0; i < list.length; i += 3) {
      const [a, b, c] = [at[list[i]!]!, at[list[i + 1]!]!, at[list[i + 2]!]!];
      if (up) this.tri(a, c, b);
      else this.tri(a, b, c);
    }
  }
  append(other: MeshBuilder): void {
    const start = this.n;
    for (const key of ['pos', 'nrm', 'uv', 'col', 'mat'] as const) {
      const [to, from] = [this[key], other[key]];
      for (let i = 0; i < from.length; i++) to.push(from[i]!);
    }
    for (let i = 0; i < other.idx.length; i++) this.idx.push(other.idx[i]! + start);
    this.n += other.n;
  }
  transformFrom(start: number, m: Matrix, end = this.n): void {
    for (let i = start; i < end; i++) {
      const at = i * 3;
      const p = M4.transform(m, [this.pos[at]!, this.pos[at + 1]!, this.pos[at + 2]!]);
      const n = M4.dir(m, [this.nrm[at]!, this.nrm[at + 1]!, this.nrm[at + 2]!]);
      const length = Math.hypot(...n) || 1;
      for (let k = 0; k < 3; k++) {
        this.pos[at + k] = p[k]!;
        this.nrm[at + k] = n[k]! / length;
      }
    }
  }
  /** Stands on `y`, turned as pieces are. */
  box([x, y, z]: Triple3, [w, h, d]: Triple3, yaw = 0, uvScale = 0.5, faces = 63): void {
    const [c, s, hx, hz] = [Math.cos(yaw), Math.sin(yaw), w / 2, d / 2];
    const at = (lx: number, ly: number, lz: number): Triple3 => [x + lx * c - lz * s, y + ly, z + lx * s + lz * c];
    const side = (lx: number, lz: number): Triple3 => [lx * c - lz * s, 0, lx * s + lz * c];
    const [su, sv, sd] = [w * uvScale, h * uvScale, d * uvScale];
    const span = (u: number, v: number): UV[] => [
      [0, 0],
      [0, v],
      [u, v],
      [u, 0],
    ];
    if (faces & 1)
      this.quad([at(hx, 0, -hz), at(-hx, 0, -hz), at(-hx, h, -hz), at(hx, h, -hz)], side(0, -1), [
        [0, sv],
        [su, sv],
        [su, 0],
        [0, 0],
      ]);
    if (faces & 2)
      this.quad([at(-hx, 0, hz), at(hx, 0, hz), at(hx, h, hz), at(-hx, h, hz)], side(0, 1), [
        [0, sv],
        [su, sv],
        [su, 0],
        [0, 0],
      ]);
    if (faces & 4)
      this.quad([at(hx, 0, hz), at(hx, 0, -hz), at(hx, h, -hz), at(hx, h, hz)], side(1, 0), [
        [0, sv],
        [sd, sv],
        [sd, 0],
        [0, 0],
      ]);
    if (faces & 8)
      this.quad([at(-hx, 0, -hz), at(-hx, 0, hz), at(-hx, h, hz), at(-hx, h, -hz)], side(-1, 0), [
        [0, sv],
        [sd, sv],
        [sd, 0],
        [0, 0],
      ]);
    if (faces & 16)
      this.quad([at(-hx, h, -hz), at(-hx, h, hz), at(hx, h, hz), at(hx, h, -hz)], [0, 1, 0], span(su, sd));
    if (faces & 32)
      this.quad([at(-hx, 0, hz), at(-hx, 0, -hz), at(hx, 0, -hz), at(hx, 0, hz)], [0, -1, 0], span(su, sd));
  }
  cyl([x, y, z]: Triple3, r: Radius, h: number, sides = 8, uvScale = 0.5, caps = false): void {
    const [r0, r1] = typeof r === 'number' ? [r, r] : r;
    const slant = (r0 - r1) / (h || 1);
    const round = 2 * Math.PI * Math.max(r0, r1) * uvScale;
    const start = this.n;
    for (let i = 0; i <= sides; i++) {
      const a = (i / sides) * 2 * Math.PI;
      const [c, s] = [Math.cos(a), Math.sin(a)];
      const n = vec.norm([c, slant, s]);
      const u = (i / sides) * Math.max(1, Math.round(round));
      this.v([x + c * r0, y, z + s * r0], n, [u, 0]);
      this.v([x + c * r1, y + h, z + s * r1], n, [u, h * uvScale]);
    }
    for (let i = 0; i < sides; i++) {
      const a = start + i * 2;
      this.tri(a, a + 1, a + 3);
      this.tri(a, a + 3, a + 2);
    }
    if (!caps) return;
    for (const [r, high, up] of [
      [r1, y + h, true],
      [r0, y, false],
    ] as const) {
      if (r < 0.001) continue;
      const ring = Array.from({ length: sides }, (_, i): Point => {
        const a = (i / sides) * 2 * Math.PI;
        return [x + Math.cos(a) * r, z + Math.sin(a) * r];
      });
      this.flatPoly(ring, high, uvScale, up);
    }
  }
  get bounds(): Packed['box'] {
    const box: Packed['box'] = [1e9, 1e9, 1e9, -1e9, -1e9, -1e9];
    for (let i = 0; i < this.pos.length; i += 3)
      for (let k = 0; k < 3; k++) {
        const value = this.pos[i + k]!;
        if (value < box[k]!) box[k] = value;
        if (value > box[k + 3]!) box[k + 3] = value;
      }
    return box;
  }
  pack(): Packed {
    const bytes = new ArrayBuffer(this.n * STRIDE);
    const floats = new Float32Array(bytes);
    const small = new Int8Array(bytes);
    const plain = new Uint8Array(bytes);
    for (let i = 0; i < this.n; i++) {
      const at = i * STRIDE;
      for (let k = 0; k < 3; k++) {
        floats[i * 8 + k] = this.pos[i * 3 + k]!;
        small[at + 12 + k] = Math.round(this.nrm[i * 3 + k]! * 127);
      }
      floats[i * 8 + 4] = this.uv[i * 2]!;
      floats[i * 8 + 5] = this.uv[i * 2 + 1]!;
      for (let k = 0; k < 4; k++) {
        plain[at + 24 + k] = this.col[i * 4 + k]!;
        plain[at + 28 + k] = this.mat[i * 4 + k]!;
      }
    }
    return { bytes, index: Uint32Array.from(this.idx), verts: this.n, count: this.idx.length, box: this.bounds };
  }
}

/** Cuts ears off a simple polygon: indices of its corners, three to a triangle of positive area. */
export function earcut(poly: Poly): number[] {
  const left = poly.map((_, i) => i);
  if (polyArea(poly) < 0) left.reverse();
  const triangles: number[] = [];
  const turn = (a: number, b: number, c: number) => {
    const [[ax, az], [bx, bz], [cx, cz]] = [poly[a]!, poly[b]!, poly[c]!];
    return (bx - ax) * (cz - az) - (bz - az) * (cx - ax);
  };
  for (let guard = poly.length * poly.length; left.length > 2 && guard > 0; guard--) {
    const at = left.findIndex((b, i) => {
      const [a, c] = [left[(i + left.length - 1) % left.length]!, left[(i + 1) % left.length]!];
      if (turn(a, b, c) < 0 && left.length > 3) return false;
      const ear = [poly[a]!, poly[b]!, poly[c]!];
      return !left.some((other) => other !== a && other !== b && other !== c && pointInPoly(...poly[other]!, ear));
    });
    const i = Math.max(0, at);
    triangles.push(left[(i + left.length - 1) % left.length]!, left[i]!, left[(i + 1) % left.length]!);
    left.splice(i, 1);
  }
  return triangles;
}

export function offsetPoly(poly: Poly, d: number): Point[] {
  const normal = ([ax, az]: Point, [bx, bz]: Point): Point => {
    const L = Math.hypot(bx - ax, bz - az);
    return L ? [(bz - az) / L, -(bx - ax) / L] : [0, 0];
  };
  return poly.map((b, i): Point => {
    const na = normal(poly[(i + poly.length - 1) % poly.length]!, b);
    const nb = normal(b, poly[(i + 1) % poly.length]!);
    const [mx, mz] = [na[0] + nb[0], na[1] + nb[1]];
    const L = Math.hypot(mx, mz) || 1;
    const by = d / Math.max(0.35, (mx * na[0] + mz * na[1]) / L);
    return [b[0] + (mx / L) * by, b[1] + (mz / L) * by];
  });
}
