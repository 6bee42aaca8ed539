/*
 * Turns boxes, pillars, spheres, sprites and beams into plain triangles, collected by texture and
 * blend so that each group can be drawn at once. Matrices from trs, mul and part say where a piece
 * stands; the solids place their corners with them and pass these to quad or tri. Those two choose
 * the group, put the corners in the right order and call vertex, which colours each corner and
 * appends its 12 floats. The batch's blend, alpha and shade apply to whatever is added next and
 * outlive clear, so whoever changes them has to set them back.
 */
import type { Vec } from '../rules/math.ts';

export type Colour = readonly [number, number, number];
export type Matrix = Float32Array;
export type Blend = 'opaque' | 'alphatest' | 'add' | 'alpha' | 'water';
/** Light that a vertex gets, already multiplied with its own colour. */
export type Shade = (
  x: number,
  y: number,
  z: number,
  nx: number,
  ny: number,
  nz: number,
  col: Colour | undefined,
  out: number[],
) => void;

export interface PartOptions {
  /** Shows its colour as it is, whatever the light. */
  flat?: boolean;
  /**
   * Used when no colour is given in the call itself; with neither, it is white.
   */
  col?: Colour;
  /**
   * Replaces the batch's own alpha and isn't multiplied with it. A 0 counts as given.
   */
  alpha?: number;
  blend?: Blend;
  /** Texture of the end discs, and whether there are any. */
  cap?: string;
  /**
   * Only cyl looks at this. Left out, it means yes, and the discs take the side's texture unless
   * cap names another.
   */
  caps?: boolean;
  /** Texture coordinates from the place in the world, a repeat each two metres. */
  world?: boolean;
}
export interface Faces {
  side?: string;
  front?: string;
  back?: string;
  top?: string;
  bottom?: string;
}
export interface Group {
  tex: string;
  blend: Blend;
  /**
   * Swapped for a larger array when it is full, so don't keep a reference to it while adding. What
   * lies past length is left over from earlier use.
   */
  data: Float32Array;
  /** Floats in use. */
  length: number;
}
/**
 * The three axes are taken as unit length and at right angles. Back points from the scene towards
 * the viewer, which is why flat sprites use it as their normal.
 */
export interface Eye {
  eye: Vec;
  right: Vec;
  up: Vec;
  back: Vec;
}

/** Floats of a vertex: place, texture, colour with alpha, normal. */
export const vertexFloats = 12;
const white: Colour = [1, 1, 1];

/** Moves, turns (yaw, then pitch, then roll) and sizes, in one matrix by columns. */
export function trs(x: number, y: number, z: number, yaw = 0, pitch = 0, roll = 0, sx = 1, sy = sx, sz = sx): Matrix {
  // The sine of yaw is called syw because sy is already the size along y.
  const [cy, syw] = [Math.cos(yaw), Math.sin(yaw)];
  const [cp, sp] = [Math.cos(pitch), Math.sin(pitch)];
  const [cr, sr] = [Math.cos(roll), Math.sin(roll)];
  const m = new Float32Array(16);
  // A point is sized first, then rolled, pitched, yawed and at last moved. A yaw of a quarter turn
  // sends +z to +x, and a positive pitch tips +z downwards. Places 3, 7 and 11 stay at the 0 they
  // were made with.
  m[0] = (cy * cr + syw * sp * sr) * sx;
  m[1] = cp * sr * sx;
  m[2] = (-syw * cr + cy * sp * sr) * sx;
  m[4] = (-cy * sr + syw * sp * cr) * sy;
  m[5] = cp * cr * sy;
  m[6] = (syw * sr + cy * sp * cr) * sy;
  m[8] = syw * cp * sz;
  m[9] = -sp * sz;
  m[10] = cy * cp * sz;
  m[12] = x;
  m[13] = y;
  m[14] = z;
  m[15] = 1;
  return m;
}

/** The same place, its own axes made longer or shorter. */
export const scaled = (m: Matrix, sx: number, sy = sx, sz = sx): Matrix => {
  // Works on a copy, so the parent matrix can be used again. Places 12 to 14 are left alone: a
  // piece at x = 5 stays there at double size.
  const out = m.slice();
  for (let at = 0; at < 3; at++) {
    out[at]! *= sx;
    out[at + 4]! *= sy;
    out[at + 8]! *= sz;
  }
  return out;
};

/**
 * Applies b first and then a, so the order matters: with a doubling sizes and b moving by 3, a
 * point moves by 6. The result is a new array, and a and b may be the same.
 */
export function mul(a: Matrix, b: Matrix): Matrix {
  const out = new Float32Array(16);
  for (let column = 0; column < 16; column += 4)
    for (let row = 0; row < 4; row++)
      out[column + row] =
        a[row]! * b[column]! +
        a[row + 4]! * b[column + 1]! +
        a[row + 8]! * b[column + 2]! +
        a[row + 12]! * b[column + 3]!;
  return out;
}
/** A part of a model: the parent's place, then its own. */
export const part = (parent: Matrix, x: number, y: number, z: number, yaw = 0, pitch = 0, roll = 0): Matrix =>
  mul(parent, trs(x, y, z, yaw, pitch, roll));

export const place = (m: Matrix, x: number, y: number, z: number): Vec => ({
  x: m[0]! * x + m[4]! * y + m[8]! * z + m[12]!,
  y: m[1]! * x + m[5]! * y + m[9]! * z + m[13]!,
  z: m[2]! * x + m[6]! * y + m[10]! * z + m[14]!,
});
/**
 * For directions: the move is left out and the length brought back to 1, so a model at double size
 * still has normals of length 1. The || 1 keeps a zero vector at zero where the division would
 * give NaN.
 */
function turned(m: Matrix, x: number, y: number, z: number): Vec {
  const out = {
    x: m[0]! * x + m[4]! * y + m[8]! * z,
    y: m[1]! * x + m[5]! * y + m[9]! * z,
    z: m[2]! * x + m[6]! * y + m[10]! * z,
  };
  const length = Math.sqrt(out.x * out.x + out.y * out.y + out.z * out.z) || 1;
  out.x /= length;
  out.y /= length;
  out.z /= length;
  return out;
}

/** Corners of a box by its faces, seen from outside: each face, its normal, and which texture it takes. */
const boxFaces = [
  { n: [0, 0, 1], at: [0, 0, 1, 1, 0, 1, 1, 1, 1, 0, 1, 1], tex: 'front' },
  { n: [0, 0, -1], at: [1, 0, 0, 0, 0, 0, 0, 1, 0, 1, 1, 0], tex: 'back' },
  { n: [1, 0, 0], at: [1, 0, 1, 1, 0, 0, 1, 1, 0, 1, 1, 1], tex: 'side' },
  { n: [-1, 0, 0], at: [0, 0, 0, 0, 0, 1, 0, 1, 1, 0, 1, 0], tex: 'side' },
  { n: [0, 1, 0], at: [0, 1, 1, 1, 1, 1, 1, 1, 0, 0, 1, 0], tex: 'top' },
  { n: [0, -1, 0], at: [0, 0, 0, 1, 0, 0, 1, 0, 1, 0, 0, 1], tex: 'bottom' },
] as const;
/**
 * Bottom left, bottom right, top right, top left, with v growing downwards. The corners in
 * boxFaces come in the same order.
 */
const squareUV = [0, 1, 1, 1, 1, 0, 0, 0];

/** A growing list of triangles, by texture and blend. */
export class Batch {
  groups = new Map<string, Group>();
  count = 0;
  blend: Blend = 'opaque';
  alpha = 1;
  /**
   * Until it is replaced, colours pass through unlit. A replacement must write all three numbers,
   * because out is one shared array that still holds the previous vertex.
   */
  shade: Shade = (_x, _y, _z, _nx, _ny, _nz, col, out) => {
    [out[0], out[1], out[2]] = col ?? white;
  };
  private readonly lit = [1, 1, 1];

  /** Empty again, with all its room. */
  clear(): void {
    // The groups stay in the map with length 0, so a reader may meet empty ones.
    for (const group of this.groups.values()) group.length = 0;
    this.count = 0;
  }

  group(tex: string, blend: Blend): Group {
    const key = `${tex} ${blend}`;
    let group = this.groups.get(key);
    // Room for 36 vertices, just one box: six faces of two triangles.
    if (!group) this.groups.set(key, (group = { tex, blend, data: new Float32Array(vertexFloats * 36), length: 0 }));
    return group;
  }

  private vertex(
    group: Group,
    p: Vec,
    u: number,
    v: number,
    n: Vec,
    col: Colour | undefined,
    options: PartOptions,
  ): void {
    // Doubles the room, 432 floats to 864 and so on, and copies the old ones over. It must come
    // before data is read from the group below, or the vertex would go into the discarded array.
    if (group.length + vertexFloats > group.data.length) {
      const data = new Float32Array(group.data.length * 2);
      data.set(group.data);
      group.data = data;
    }
    const { lit } = this;
    if (options.flat) [lit[0], lit[1], lit[2]] = col ?? options.col ?? white;
    else this.shade(p.x, p.y, p.z, n.x, n.y, n.z, col ?? options.col, lit);
    const { data, length } = group;
    data[length] = p.x;
    data[length + 1] = p.y;
    data[length + 2] = p.z;
    data[length + 3] = u;
    data[length + 4] = v;
    data[length + 5] = lit[0]!;
    data[length + 6] = lit[1]!;
    data[length + 7] = lit[2]!;
    data[length + 8] = options.alpha ?? this.alpha;
    data[length + 9] = n.x;
    data[length + 10] = n.y;
    data[length + 11] = n.z;
    group.length += vertexFloats;
    // Counts vertices, three to a triangle.
    this.count++;
  }

  quad(
    tex: string,
    p0: Vec,
    p1: Vec,
    p2: Vec,
    p3: Vec,
    uv: readonly number[],
    normal: Vec,
    col?: Colour,
    options: PartOptions = {},
  ): void {
    const group = this.group(tex, options.blend ?? this.blend);
    const put = (p: Vec, at: number) => this.vertex(group, p, uv[at * 2]!, uv[at * 2 + 1]!, normal, col, options);
    // Whoever looks against the normal sees the front, in whichever order the corners came.
    if (faces(p0, p1, p2, normal)) {
      put(p0, 0);
      put(p1, 1);
      put(p2, 2);
      put(p0, 0);
      put(p2, 2);
      put(p3, 3);
    } else {
      // The other way round. Each point keeps its own texture corner, so the picture isn't
      // mirrored by the change of order.
      put(p0, 0);
      put(p2, 2);
      put(p1, 1);
      put(p0, 0);
      put(p3, 3);
      put(p2, 2);
    }
  }

  tri(
    tex: string,
    p0: Vec,
    p1: Vec,
    p2: Vec,
    uv: readonly number[],
    normal: Vec,
    col?: Colour,
    options: PartOptions = {},
  ): void {
    const group = this.group(tex, options.blend ?? this.blend);
    const put = (p: Vec, at: number) => this.vertex(group, p, uv[at * 2]!, uv[at * 2 + 1]!, normal, col, options);
    put(p0, 0);
    if (faces(p0, p1, p2, normal)) {
      put(p1, 1);
      put(p2, 2);
    } else {
      put(p2, 2);
      put(p1, 1);
    }
  }

  billboard(p: Vec, size: number, tex: string, col: Colour, blend: Blend, cam: Eye, rot = 0, alpha = 1): void {
    // Size is half an edge, since the corners run from -1 to 1: a size of 0.5 gives a sprite 1
    // wide.
    const [c, s] = [Math.cos(rot) * size, Math.sin(rot) * size];
    const { right, up, back } = cam;
    const r = { x: right.x * c + up.x * s, y: right.y * c + up.y * s, z: right.z * c + up.z * s };
    const u = { x: up.x * c - right.x * s, y: up.y * c - right.y * s, z: up.z * c - right.z * s };
    const at = (a: number, b: number): Vec => ({
      x: p.x + r.x * a + u.x * b,
      y: p.y + r.y * a + u.y * b,
      z: p.z + r.z * a + u.z * b,
    });
    this.quad(tex, at(-1, -1), at(1, -1), at(1, 1), at(-1, 1), squareUV, back, col, { flat: true, blend, alpha });
  }

  beam(a: Vec, b: Vec, width: number, tex: string, col: Colour, blend: Blend, cam: Eye, alpha = 1): void {
    // The cross product of the beam's way and the line to the eye is at right angles to both, so
    // the strip turns its broad side to the viewer.
    const way = { x: b.x - a.x, y: b.y - a.y, z: b.z - a.z };
    const to = { x: cam.eye.x - a.x, y: cam.eye.y - a.y, z: cam.eye.z - a.z };
    const side = { x: way.y * to.z - way.z * to.y, y: way.z * to.x - way.x * to.z, z: way.x * to.y - way.y * to.x };
    const length = Math.sqrt(side.x * side.x + side.y * side.y + side.z * side.z);
    // With no length, or seen exactly end on, the beam has no side to widen to, and dividing would
    // give huge or invalid corners.
    if (length < 1e-6) return;
    // Goes out by width on both sides, so 0.1 makes a beam 0.2 across.
    const by = width / length;
    const at = (p: Vec, sign: number): Vec => ({
      x: p.x + side.x * by * sign,
      y: p.y + side.y * by * sign,
      z: p.z + side.z * by * sign,
    });
    this.quad(tex, at(a, -1), at(a, 1), at(b, 1), at(b, -1), [0, 0, 0, 1, 1, 1, 1, 0], cam.back, col, {
      flat: true,
      blend,
      alpha,
    });
  }

  // ── Solids ──

  box(
    m: Matrix,
    x1: number,
    y1: number,
    z1: number,
    x2: number,
    y2: number,
    z2: number,
    tex: string | Faces,
    options: PartOptions = {},
  ): void {
    for (const { n, at, tex: face } of boxFaces) {
      // A face without a texture takes that of the side, and then 'metal'. With only front and top
      // given, the back, sides and bottom are metal.
      const name = typeof tex === 'string' ? tex : (tex[face] ?? tex.side ?? 'metal');
      // The second corner must be the greater on each axis. The normals come from the table, so
      // swapped bounds would turn them inwards.
      const corner = (k: number) => place(m, at[k * 3] ? x2 : x1, at[k * 3 + 1] ? y2 : y1, at[k * 3 + 2] ? z2 : z1);
      const [p0, p1, p2, p3] = [corner(0), corner(1), corner(2), corner(3)];
      // Tops and bottoms use x and z; walls use x + z along and height upwards. A wall from x = 0
      // to 4 at z = 0 runs from 0 to 2, two repeats.
      const uv = options.world
        ? (n[1]
            ? [p0.x, p0.z, p1.x, p1.z, p2.x, p2.z, p3.x, p3.z]
            : [p0.x + p0.z, -p0.y, p1.x + p1.z, -p1.y, p2.x + p2.z, -p2.y, p3.x + p3.z, -p3.y]
          ).map((value) => value / 2)
        : squareUV;
      this.quad(name, p0, p1, p2, p3, uv, turned(m, n[0], n[1], n[2]), options.col, options);
    }
  }

  /** A pillar around its own y; what narrows is a cone. */
  cyl(
    m: Matrix,
    r0: number,
    r1: number,
    y0: number,
    y1: number,
    sides: number,
    tex: string,
    options: PartOptions = {},
  ): void {
    // How far the normal leans up: radius 1 narrowing to 0 over a height of 2 gives 0.5. The || 1
    // covers a height of zero.
    const slope = (r0 - r1) / (y1 - y0 || 1);
    const { caps = true, cap = tex } = options;
    for (let at = 0; at < sides; at++) {
      const [a, b] = [(at / sides) * 2 * Math.PI, ((at + 1) / sides) * 2 * Math.PI];
      const [sa, ca, sb, cb] = [Math.sin(a), Math.cos(a), Math.sin(b), Math.cos(b)];
      const [p0, p1] = [place(m, sa * r0, y0, ca * r0), place(m, sb * r0, y0, cb * r0)];
      const [p2, p3] = [place(m, sb * r1, y1, cb * r1), place(m, sa * r1, y1, ca * r1)];
      // One normal for the whole side, taken at its middle, so sides look flat and not rounded.
      const middle = (a + b) / 2;
      const [u0, u1] = [(at / sides) * 2, ((at + 1) / sides) * 2];
      this.quad(
        tex,
        p0,
        p1,
        p2,
        p3,
        [u0, 1, u1, 1, u1, 0, u0, 0],
        turned(m, Math.sin(middle), slope, Math.cos(middle)),
        options.col,
        options,
      );
      if (!caps) continue;
      // Each side adds one slice of the disc, with the texture's centre in the middle. An end with
      // almost no radius gets none, so a cone has only its base.
      const uv = [0.5, 0.5, 0.5 + sa / 2, 0.5 + ca / 2, 0.5 + sb / 2, 0.5 + cb / 2];
      if (r1 > 0.001) this.tri(cap, place(m, 0, y1, 0), p3, p2, uv, turned(m, 0, 1, 0), options.col, options);
      if (r0 > 0.001) this.tri(cap, place(m, 0, y0, 0), p0, p1, uv, turned(m, 0, -1, 0), options.col, options);
    }
  }

  sphere(m: Matrix, r: number, segments: number, tex: string, options: PartOptions = {}): void {
    // At least three rows, so there is a band between the two poles: 8 segments make 4 rows, 4
    // segments make 3.
    const rows = Math.max(3, Math.round(segments / 2));
    for (let j = 0; j < rows; j++) {
      const [t0, t1] = [(j / rows) * Math.PI, ((j + 1) / rows) * Math.PI];
      for (let i = 0; i < segments; i++) {
        const [a, b] = [(i / segments) * 2 * Math.PI, ((i + 1) / segments) * 2 * Math.PI];
        const at = (t: number, w: number) =>
          place(m, Math.sin(t) * Math.sin(w) * r, -Math.cos(t) * r, Math.sin(t) * Math.cos(w) * r);
        const [tm, wm] = [(t0 + t1) / 2, (a + b) / 2];
        const n = turned(m, Math.sin(tm) * Math.sin(wm), -Math.cos(tm), Math.sin(tm) * Math.cos(wm));
        const [u0, u1, v0, v1] = [i / segments, (i + 1) / segments, 1 - j / rows, 1 - (j + 1) / rows];
        // At a pole two corners of a quad would fall together, leaving an empty triangle and
        // nothing for faces to judge by, so a single triangle is used.
        if (j === 0) this.tri(tex, at(0, a), at(t1, b), at(t1, a), [u0, v0, u1, v1, u0, v1], n, options.col, options);
        else if (j === rows - 1)
          this.tri(tex, at(t0, a), at(t0, b), at(Math.PI, a), [u0, v0, u1, v0, u0, v1], n, options.col, options);
        else
          this.quad(
            tex,
            at(t0, a),
            at(t0, b),
            at(t1, b),
            at(t1, a),
            [u0, v0, u1, v0, u1, v1, u0, v1],
            n,
            options.col,
            options,
          );
      }
    }
  }
}

/**
 * True if a, b, c run counterclockwise as seen from the side the normal points to: (0,0,0),
 * (1,0,0), (0,1,0) with normal +z gives 1. Corners in one line give 0 and keep their order.
 */
function faces(a: Vec, b: Vec, c: Vec, n: Vec): boolean {
  const [x1, y1, z1, x2, y2, z2] = [b.x - a.x, b.y - a.y, b.z - a.z, c.x - a.x, c.y - a.y, c.z - a.z];
  return (y1 * z2 - z1 * y2) * n.x + (z1 * x2 - x1 * z2) * n.y + (x1 * y2 - y1 * x2) * n.z >= 0;
}
