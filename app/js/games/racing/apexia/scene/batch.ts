/** Red, green, blue and alpha as bytes. */
export type Colour = readonly [red: number, green: number, blue: number, alpha: number];
export type Place = readonly [x: number, y: number, z: number];

/** Bytes of a vertex: place, texture, normal with material, colour. */
export const STRIDE = 28;
export const MAT = {
  PAINT: 1,
  TRIM: 2,
  GLASS: 3,
  CHROME: 4,
  LAMP: 5,
  DIAL: 6,
  WINDOWS: 7,
  AD: 8,
  LEAF: 9,
  /** What gets wet and shines, and what drinks the rain. */
  ROAD: 10,
  SOIL: 11,
  CARD: 12,
  TAIL: 13,
  HEAD: 14,
  SCREEN: 15,
  PAINT2: 16,
  /** Stands in a light of its own at night, from below. */
  FLOODLIT: 17,
} as const;

/**
 * One piece that can be drawn by itself: its indices count from 0 within its own vertices.
 */
export interface MeshPart {
  data: Uint8Array<ArrayBuffer>;
  idx: Uint16Array<ArrayBuffer>;
  nv: number;
  ni: number;
}
export interface BoxOptions {
  top?: Colour;
  side?: Colour;
  shade?: boolean;
  bottom?: boolean;
  uvTop?: readonly number[];
  uvX?: readonly number[];
  uvZ?: readonly number[];
}
export interface CylinderOptions {
  r2?: number;
  top?: boolean;
  topCol?: Colour;
  stripes?(segment: number): Colour;
}

/**
 * Colours already parsed, shared between callers, which is why the tuples are readonly.
 */
const colours = new Map<string, Colour>();
/**
 * Needs the form #rrggbb with all six digits: '#a87848' becomes 168, 120, 72.
 */
export function col(text: string, alpha = 255): Colour {
  const key = `${text}${alpha}`;
  let colour = colours.get(key);
  if (!colour) {
    const value = Number.parseInt(text.slice(1), 16);
    colours.set(key, (colour = [value >> 16, (value >> 8) & 255, value & 255, alpha]));
  }
  return colour;
}
const byte = (value: number) => Math.max(0, Math.min(255, Math.round(value)));
/**
 * Alpha passes through untouched, because walls carry the number of their facade layer in it. A
 * factor above 1 stops at 255.
 */
export const shade = ([r, g, b, a]: Colour, k: number): Colour => [byte(r * k), byte(g * k), byte(b * k), a];
export const WHITE: Colour = [255, 255, 255, 255];

/**
 * Sixteen-bit indices reach from 0 to 65535, so this is the largest number of vertices in one
 * part.
 */
const most = 65536;

/** Triangles in exactly the layout that the graphics card reads. */
export class Batch {
  cap: number;
  buf: ArrayBuffer;
  /**
   * The three views lie over the same buffer: floats for place and texture, signed bytes for
   * normal and material, unsigned bytes for colour.
   */
  f: Float32Array<ArrayBuffer>;
  i8: Int8Array<ArrayBuffer>;
  u8: Uint8Array<ArrayBuffer>;
  /**
   * Counts the vertices of the open part; those of closed parts have moved to `parts`.
   */
  n = 0;
  idx: Uint16Array<ArrayBuffer>;
  ni = 0;
  parts: MeshPart[] = [];
  /**
   * Numbers 0 to 8 turn a place, 9 to 11 move it, and 12 and 13 turn the normal. With null, places
   * go in as they are.
   */
  m: Float64Array | null = null;
  /**
   * Texture place for shapes that are given no coordinates of their own. It stays set until
   * someone changes it, so set it before building.
   */
  uvw: readonly [number, number] = [0, 0];
  /** What a vertex is made of where nobody says it. */
  mat = 0;

  constructor(cap = 64) {
    this.cap = cap;
    this.buf = new ArrayBuffer(cap * STRIDE);
    this.f = new Float32Array(this.buf);
    this.i8 = new Int8Array(this.buf);
    this.u8 = new Uint8Array(this.buf);
    this.idx = new Uint16Array(Math.max(6, cap * 2));
  }

  get empty(): boolean {
    return this.n === 0 && this.parts.length === 0;
  }

  /**
   * At least doubles, so that many small additions rarely copy: a batch with room for 64 that
   * needs 65 gets 128. A reference to the old arrays held across this call would write into a
   * discarded buffer.
   */
  grow(minV: number, minI: number): void {
    if (minV > this.cap) {
      const cap = Math.max(minV, this.cap * 2);
      const buf = new ArrayBuffer(cap * STRIDE);
      const u8 = new Uint8Array(buf);
      u8.set(this.u8.subarray(0, this.n * STRIDE));
      // Buffer and views are exchanged together, since they must keep pointing at the same memory.
      Object.assign(this, { cap, buf, u8, f: new Float32Array(buf), i8: new Int8Array(buf) });
    }
    if (minI > this.idx.length) {
      const idx = new Uint16Array(Math.max(minI, this.idx.length * 2));
      idx.set(this.idx.subarray(0, this.ni));
      this.idx = idx;
    }
  }

  /** Before vertices that belong together: indices reach only so far, so a full part is closed. */
  need(nv: number, ni: number): void {
    // With 65534 vertices in place, four more would make 65538, so the part is closed and counting
    // starts again at 0. Callers must therefore read `n` after this call, not before.
    if (this.n + nv > most) this.close();
    this.grow(this.n + nv, this.ni + ni);
  }

  /**
   * Slices are copies, so the buffer can be refilled from the start. An empty part is not stored.
   */
  private close(): void {
    if (!this.n) return;
    const { n, ni } = this;
    this.parts.push({ data: this.u8.slice(0, n * STRIDE), idx: this.idx.slice(0, ni), nv: n, ni });
    this.n = 0;
    this.ni = 0;
  }

  /**
   * Writes one vertex and returns its index in the open part. It does not check for room: `need`
   * has to come first, as a write past the end of a typed array is silently dropped.
   */
  v(
    x: number,
    y: number,
    z: number,
    u: number,
    v: number,
    nx: number,
    ny: number,
    nz: number,
    colour: Colour,
    mat = 0,
  ): number {
    const { m, f, i8, u8, n } = this;
    // A vertex is seven slots of four bytes, five of them floats. Vertex 2 starts at float 14, and
    // its normal at byte 2 * 28 + 20 = 76.
    const at = n * 7;
    const byteAt = n * STRIDE + 20;
    if (m) {
      f[at] = m[0]! * x + m[3]! * y + m[6]! * z + m[9]!;
      f[at + 1] = m[1]! * x + m[4]! * y + m[7]! * z + m[10]!;
      f[at + 2] = m[2]! * x + m[5]! * y + m[8]! * z + m[11]!;
      // A unit normal becomes signed bytes from −127 to 127. Anything longer than 1 would wrap
      // round to the opposite sign. The y part needs no turning, as the matrix turns about the
      // vertical axis.
      i8[byteAt] = (m[12]! * nx + m[13]! * nz) * 127;
      i8[byteAt + 2] = (-m[13]! * nx + m[12]! * nz) * 127;
    } else {
      f[at] = x;
      f[at + 1] = y;
      f[at + 2] = z;
      i8[byteAt] = nx * 127;
      i8[byteAt + 2] = nz * 127;
    }
    f[at + 3] = u;
    f[at + 4] = v;
    i8[byteAt + 1] = ny * 127;
    // Material 0 means that nothing was said, so the batch's own default steps in.
    i8[byteAt + 3] = mat || this.mat;
    u8[byteAt + 4] = colour[0];
    u8[byteAt + 5] = colour[1];
    u8[byteAt + 6] = colour[2];
    u8[byteAt + 7] = colour[3];
    this.n = n + 1;
    return n;
  }

  tri(a: number, b: number, c: number): void {
    const { idx, ni } = this;
    idx[ni] = a;
    idx[ni + 1] = b;
    idx[ni + 2] = c;
    this.ni = ni + 3;
  }
  quadIdx(a: number, b: number, c: number, d: number): void {
    this.tri(a, b, c);
    this.tri(a, c, d);
  }

  /**
   * The order of the points decides where the normal looks: (0,0,0), (0,0,1), (1,0,0) gives
   * straight up. It is worked out before the matrix applies, and `v` turns it along with the
   * places.
   */
  triangle(p0: Place, p1: Place, p2: Place, colour: Colour, mat = 0, uv: readonly number[] | null = null): void {
    this.need(3, 3);
    const [nx, ny, nz] = normalOf(p0, p1, p2);
    const first = this.n;
    [p0, p1, p2].forEach(([x, y, z], at) => {
      this.v(x, y, z, uv ? uv[at * 2]! : this.uvw[0], uv ? uv[at * 2 + 1]! : this.uvw[1], nx, ny, nz, colour, mat);
    });
    this.tri(first, first + 1, first + 2);
  }

  /**
   * Corners go round the edge, and `uv` holds two numbers for each in the same order. A given
   * `normal` replaces the computed one but does not change the winding, so the two should agree.
   */
  quad(
    p0: Place,
    p1: Place,
    p2: Place,
    p3: Place,
    colour: Colour,
    mat = 0,
    uv: readonly number[] | null = null,
    normal: Place | null = null,
  ): void {
    this.need(4, 6);
    // By its diagonals, so that a corner that is there twice does no harm.
    const [nx, ny, nz] =
      normal ??
      normalOf([0, 0, 0], [p2[0] - p0[0], p2[1] - p0[1], p2[2] - p0[2]], [p3[0] - p1[0], p3[1] - p1[1], p3[2] - p1[2]]);
    const { uvw } = this;
    const a = this.v(p0[0], p0[1], p0[2], uv ? uv[0]! : uvw[0], uv ? uv[1]! : uvw[1], nx, ny, nz, colour, mat);
    this.v(p1[0], p1[1], p1[2], uv ? uv[2]! : uvw[0], uv ? uv[3]! : uvw[1], nx, ny, nz, colour, mat);
    this.v(p2[0], p2[1], p2[2], uv ? uv[4]! : uvw[0], uv ? uv[5]! : uvw[1], nx, ny, nz, colour, mat);
    this.v(p3[0], p3[1], p3[2], uv ? uv[6]! : uvw[0], uv ? uv[7]! : uvw[1], nx, ny, nz, colour, mat);
    this.quadIdx(a, a + 1, a + 2, a + 3);
  }

  /** By half sizes around its middle. */
  box(
    cx: number,
    cy: number,
    cz: number,
    hx: number,
    hy: number,
    hz: number,
    colour: Colour,
    mat = 0,
    options: BoxOptions = {},
  ): void {
    // `uvX` belongs to the two faces across the x axis and `uvZ` to those across z. The underside
    // is left out unless `bottom` asks for it.
    const {
      top = colour,
      side = colour,
      shade: isShaded = true,
      bottom,
      uvTop = null,
      uvX = null,
      uvZ = null,
    } = options;
    const [x0, x1, y0, y1, z0, z1] = [cx - hx, cx + hx, cy - hy, cy + hy, cz - hz, cz + hz];
    // Faces towards z are a little darker than those towards x, so that edges show even in flat
    // light.
    const end = isShaded ? shade(side, 0.86) : side;
    this.quad([x0, y1, z1], [x1, y1, z1], [x1, y1, z0], [x0, y1, z0], top, mat, uvTop);
    this.quad([x0, y0, z1], [x1, y0, z1], [x1, y1, z1], [x0, y1, z1], end, mat, uvZ);
    this.quad([x1, y0, z0], [x0, y0, z0], [x0, y1, z0], [x1, y1, z0], end, mat, uvZ);
    this.quad([x1, y0, z1], [x1, y0, z0], [x1, y1, z0], [x1, y1, z1], side, mat, uvX);
    this.quad([x0, y0, z0], [x0, y0, z1], [x0, y1, z1], [x0, y1, z0], side, mat, uvX);
    if (bottom) this.quad([x0, y0, z0], [x1, y0, z0], [x1, y0, z1], [x0, y0, z1], shade(colour, 0.5), mat);
  }

  cyl(
    cx: number,
    y0: number,
    cz: number,
    r: number,
    h: number,
    seg: number,
    colour: Colour,
    mat = 0,
    options: CylinderOptions = {},
  ): void {
    // `r2` is the radius at the upper end, so the tube can taper. There is no lid below.
    const { r2 = r, top = true, topCol = colour, stripes } = options;
    const y1 = y0 + h;
    for (let at = 0; at < seg; at++) {
      const a0 = (2 * Math.PI * at) / seg;
      const a1 = (2 * Math.PI * (at + 1)) / seg;
      const [c0, s0, c1, s1] = [Math.cos(a0), Math.sin(a0), Math.cos(a1), Math.sin(a1)];
      // Brightness runs between 0.8 and 1 round the axis, which gives the tube some shape of its
      // own.
      const own = shade(stripes?.(at) ?? colour, 0.8 + 0.2 * Math.abs(Math.cos(a0 / 2 + 0.6)));
      this.quad(
        [cx + c1 * r, y0, cz + s1 * r],
        [cx + c0 * r, y0, cz + s0 * r],
        [cx + c0 * r2, y1, cz + s0 * r2],
        [cx + c1 * r2, y1, cz + s1 * r2],
        own,
        mat,
      );
      // A tube that ends in a point needs no lid; its triangles would have no area.
      if (top && r2 > 0.001)
        this.triangle([cx, y1, cz], [cx + c1 * r2, y1, cz + s1 * r2], [cx + c0 * r2, y1, cz + s0 * r2], topCol, mat);
    }
  }

  cone(cx: number, y0: number, cz: number, r: number, h: number, seg: number, colour: Colour, mat = 0): void {
    for (let at = 0; at < seg; at++) {
      const a0 = (2 * Math.PI * at) / seg;
      const a1 = (2 * Math.PI * (at + 1)) / seg;
      const own = shade(colour, 0.8 + 0.2 * Math.abs(Math.cos(a0 / 2 + 0.6)));
      this.triangle(
        [cx + Math.cos(a0) * r, y0, cz + Math.sin(a0) * r],
        [cx, y0 + h, cz],
        [cx + Math.cos(a1) * r, y0, cz + Math.sin(a1) * r],
        own,
        mat,
      );
    }
  }

  disc(
    cx: number,
    y: number,
    cz: number,
    r: number,
    seg: number,
    colour: Colour,
    mat = 0,
    uvFn: ((x: number, z: number) => readonly [number, number]) | null = null,
  ): void {
    // The rim shares its vertices, so room is taken for the whole fan at once; a part closed
    // halfway would tear the indices apart.
    this.need(seg + 1, 3 * seg);
    const put = (x: number, z: number) => {
      const [u, v] = uvFn ? uvFn(x, z) : this.uvw;
      return this.v(x, y, z, u, v, 0, 1, 0, colour, mat);
    };
    const centre = put(cx, cz);
    for (let at = 0; at < seg; at++)
      put(cx + Math.cos((2 * Math.PI * at) / seg) * r, cz + Math.sin((2 * Math.PI * at) / seg) * r);
    // The remainder closes the ring: with 8 segments the last triangle joins rim vertex 8 to rim
    // vertex 1.
    for (let at = 0; at < seg; at++) this.tri(centre, centre + 1 + ((at + 1) % seg), centre + 1 + at);
  }

  /** A square bar from one point to another. */
  beam(a: Place, b: Place, r: number, colour: Colour, mat = 0): void {
    const along: Place = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
    // A steep bar is nearly parallel to the y axis, and their cross product would shrink towards
    // nothing. Such a bar takes the x axis as its helper instead.
    const isUp = Math.abs(along[1]) > Math.hypot(along[0], along[2]) * 6;
    const side = unit(cross(along, isUp ? [1, 0, 0] : [0, 1, 0]));
    const up = unit(cross(side, along));
    // `r` is the full thickness: 0.1 puts the sides 0.05 from the axis. The two ends stay open.
    const h = r / 2;
    const at = (p: Place, s: number, u: number): Place => [
      p[0] + (side[0] * s + up[0] * u) * h,
      p[1] + (side[1] * s + up[1] * u) * h,
      p[2] + (side[2] * s + up[2] * u) * h,
    ];
    const ring = [
      [-1, -1],
      [1, -1],
      [1, 1],
      [-1, 1],
    ] as const;
    for (let k = 0; k < 4; k++) {
      const [s0, u0] = ring[k]!;
      const [s1, u1] = ring[(k + 1) % 4]!;
      this.quad(at(a, s1, u1), at(a, s0, u0), at(b, s0, u0), at(b, s1, u1), colour, mat);
    }
  }

  /** Everything that follows stands there, turned about the vertical axis. */
  setM(x: number, y: number, z: number, yaw = 0): void {
    // With yaw = π / 2 the point (1, 0, 0) turns to (0, 0, 1) before it is moved. A new call
    // replaces the former matrix and does not add to it.
    const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
    // The normals' part takes the sine of −yaw, as the places do: else all light would come from the wrong side.
    this.m = new Float64Array([c, 0, s, 0, 1, 0, -s, 0, c, x, y, z, c, -s]);
  }
  /**
   * Batches are shared by several builders, so whoever sets a matrix clears it again, or the next
   * shape would be displaced.
   */
  clearM(): void {
    this.m = null;
  }

  /**
   * Closes the open part first; without that the last vertices would be missing.
   */
  finish(): MeshPart[] {
    this.close();
    return this.parts;
  }
}

export const cross = (a: Place, b: Place): Place => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
/**
 * A vector of length 0 stays 0 instead of turning into NaN.
 */
export const unit = ([x, y, z]: Place): Place => {
  const length = Math.hypot(x, y, z) || 1;
  return [x / length, y / length, z / length];
};
export const normalOf = (a: Place, b: Place, c: Place): Place =>
  unit(cross([b[0] - a[0], b[1] - a[1], b[2] - a[2]], [c[0] - a[0], c[1] - a[1], c[2] - a[2]]));
