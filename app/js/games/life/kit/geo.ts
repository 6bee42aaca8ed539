/** Red, green and blue from 0 to 1. */
export type Colour = readonly [number, number, number];
export type Point = readonly [number, number, number];

/** Floats of a vertex: place, normal, colour with glow, place in the texture. */
export const GEO_STRIDE = 12;
/** The height of a storey. */
export const WALL_H = 2.6;

/** A picture's place within the texture, in pixels and in parts of its sides. */
export interface Cell {
  px: number;
  py: number;
  pw: number;
  ph: number;
  u0: number;
  v0: number;
  u1: number;
  v1: number;
}

/**
 * One lookup is all the geometry asks of its pictures, so any object with a matching `get` will
 * do, and shapes can be built with no canvas at all.
 */
interface Atlas {
  get(name: string): Cell;
}

/**
 * Colours already parsed, keyed by their text. It is shared by the whole module and nothing
 * removes an entry, so it suits a limited set of colours rather than ones computed for each frame.
 */
const known = new Map<string, Colour>();

/** `#rrggbb`, or a colour that is one already. */
export function col(colour: string | Colour): Colour {
  if (typeof colour !== 'string') return colour;
  let made = known.get(colour);
  if (!made) {
    // Text that is no hexadecimal number parses to NaN and becomes 0, which is black, so NaN does
    // not get into the vertices. All six digits are needed, as the shifts below rely on two for
    // each part.
    const bits = Number.parseInt(colour.slice(1), 16) || 0;
    // For `#8a6a4a` the parts are 138, 106 and 74, which gives about 0.54, 0.42 and 0.29.
    made = [(bits >> 16) / 255, ((bits >> 8) & 255) / 255, (bits & 255) / 255];
    known.set(colour, made);
  }
  return made;
}

/**
 * Brightens or darkens each part by itself. Only the upper end is held: 0.9 times 1.2 would be
 * 1.08 and becomes 1, while a negative factor passes through.
 */
export const mulCol = (colour: string | Colour, factor: number): Colour => {
  const [red, green, blue] = col(colour);
  return [Math.min(1, red * factor), Math.min(1, green * factor), Math.min(1, blue * factor)];
};

/**
 * A share of 0 gives the first colour and 1 the second; from black to white, 0.25 gives 0.25 in
 * each part. The share is not clamped, so it should stay between 0 and 1.
 */
export const mixCol = (one: string | Colour, other: string | Colour, share: number): Colour => {
  const [a, b] = [col(one), col(other)];
  return [a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share, a[2] + (b[2] - a[2]) * share];
};

/**
 * A vector without length comes back as zeros, because the divisor falls back to 1. Collapsed
 * faces therefore get a zero normal and not NaN.
 */
export const norm = ([x, y, z]: Point): Point => {
  const length = Math.hypot(x, y, z) || 1;
  return [x / length, y / length, z / length];
};

const cross = (a: Point, b: Point): Point => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];

const minus = (a: Point, b: Point): Point => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];

/**
 * The order of the corners decides the side: (0,0,0), (1,0,0), (0,1,0) gives (0,0,1). Swapping two
 * corners turns the normal round, and with it the light on the face.
 */
const normal = (a: Point, b: Point, c: Point): Point => norm(cross(minus(b, a), minus(c, a)));

/**
 * A place within one cell as parts of its sides, with the second figure running down the picture.
 * `tri` turns it into a place in the whole texture.
 */
type Spot = readonly [number, number];

interface FaceOptions {
  /** The atlas cell that lies on it. */
  cell?: string | undefined;
  /** How much it shows its own colour, whatever the light. */
  e?: number | undefined;
  /**
   * Normals come in order of precedence: `ns` has one for each corner and makes a face look
   * curved, `n` holds for the whole face, and with neither it is worked out from the corners.
   */
  n?: Point;
  ns?: readonly Point[];
  uv?: readonly Spot[];
}

interface SolidOptions {
  cell?: string | undefined;
  e?: number;
  /** The cell and the colour of the top alone. */
  top?: string;
  topc?: string | Colour;
  /** The colour of the front alone. */
  front?: string | Colour;
  noFront?: boolean;
  noTop?: boolean;
  /**
   * Each solid reads only some of these options. `flat` gives each facet one normal instead of
   * smooth ones, `a0` and `a1` limit the turn about the z axis, and `lat0` and `lat1` are angles
   * measured from the top of a sphere.
   */
  flat?: boolean;
  ry0?: number;
  ry1?: number;
  a0?: number;
  a1?: number;
  lat0?: number;
  lat1?: number;
}

/** One slice of a soft shape: its height, its middle and its half-widths. */
export type Ring = readonly [z: number, rx: number, ry: number, x?: number, y?: number];

const nothing: Cell = { px: 0, py: 0, pw: 0, ph: 0, u0: 0, v0: 0, u1: 0, v1: 0 };
/**
 * The default corners of a quad: lower left, lower right, upper right, upper left. Corners passed
 * in another order turn or mirror the picture.
 */
const picture: readonly Spot[] = [
  [0, 1],
  [1, 1],
  [1, 0],
  [0, 0],
];
const up: Point = [0, 0, 1];

/**
 * Everything that is drawn is written into one of these, as triangles. x runs across, +y is a thing's front, z is up.
 * Faces are wound both ways: whoever draws them must not leave any out for that.
 */
export class Geo {
  readonly atlas: Atlas | undefined;
  /** Floats written so far. */
  size = 0;
  /**
   * The bounds start inside out, so that the first vertex sets both. A geometry without vertices
   * keeps these values, which a reader of the bounds has to expect.
   */
  minZ = 1e9;
  maxZ = -1e9;
  /**
   * While this is set, `vert` moves each new vertex by it. Vertices already written stay as they
   * are, and `push` takes no notice of it.
   */
  tf: { cx: number; cy: number; cz: number; sx: number; sy: number; fx: number; fy: number; k: number } | undefined;
  /**
   * Capacity, not content: 1536 floats hold 128 vertices, and only those below `size` count.
   * `room` replaces the array when it is full.
   */
  private floats = new Float32Array(1536);

  constructor(atlas?: Atlas) {
    this.atlas = atlas;
  }

  /** Twelve floats for each vertex. */
  get data(): Float32Array {
    // A view without a copy. It shows later overwriting after `clear`, and it stays on the old
    // array once `room` has had to grow, so take it afresh after writing; `toArray` gives a copy
    // to keep.
    return this.floats.subarray(0, this.size);
  }

  toArray(): Float32Array {
    return this.floats.slice(0, this.size);
  }

  /**
   * The array is kept for the next filling, and so is a transform that is still set.
   */
  clear(): void {
    this.size = 0;
    this.minZ = 1e9;
    this.maxZ = -1e9;
  }

  /** Room for so many more floats, to be written into from `size` on. */
  room(count: number): Float32Array {
    // At least doubling keeps repeated small additions cheap: 1536 floats plus 12 makes 3072. The
    // wanted size wins when it is larger still, as with a big `push`. `size` is left alone; the
    // caller moves it on after writing.
    const wanted = this.size + count;
    if (wanted > this.floats.length) {
      const larger = new Float32Array(Math.max(wanted, this.floats.length * 2));
      larger.set(this.data);
      this.floats = larger;
    }
    return this.floats;
  }

  cell(name: string): Cell {
    return this.atlas?.get(name) ?? nothing;
  }

  /** Where the next things stand: their origin, where their side and their front point to, and how large they are. */
  setTransform(cx: number, cy: number, cz: number, sx: number, sy: number, fx: number, fy: number, k = 1): void {
    // A point ends up at the origin plus k times (x · side + y · front). With side (0,1) and front
    // (-1,0), a quarter turn, the point (2,0) lands at (0,2) from the origin. Side and front
    // should be of length 1 and at right angles, or normals are distorted.
    this.tf = { cx, cy, cz, sx, sy, fx, fy, k };
  }

  clearTransform(): void {
    this.tf = undefined;
  }

  vert(x: number, y: number, z: number, nx: number, ny: number, nz: number, colour: Colour, e = 0, u = 0, v = 0): void {
    // Room has to be made before the first float is written, since growing replaces the array; a
    // reference held from before would lead to the old one.
    const floats = this.room(GEO_STRIDE);
    const { tf } = this;
    let at = this.size;
    let height = z;
    if (tf) {
      // The height after the transform is also what the bounds are compared with, so `minZ` and
      // `maxZ` describe the place where the thing finally stands.
      height = tf.cz + z * tf.k;
      floats[at++] = tf.cx + (x * tf.sx + y * tf.fx) * tf.k;
      floats[at++] = tf.cy + (x * tf.sy + y * tf.fy) * tf.k;
      floats[at++] = height;
      // A normal is only turned: origin and scale are left out, so it keeps its length. Its z
      // needs no change, because the transform turns about the upright axis alone.
      floats[at++] = nx * tf.sx + ny * tf.fx;
      floats[at++] = nx * tf.sy + ny * tf.fy;
    } else {
      floats[at++] = x;
      floats[at++] = y;
      floats[at++] = z;
      floats[at++] = nx;
      floats[at++] = ny;
    }
    floats[at++] = nz;
    floats[at++] = colour[0];
    floats[at++] = colour[1];
    floats[at++] = colour[2];
    floats[at++] = e;
    floats[at++] = u;
    floats[at++] = v;
    this.size = at;
    if (height < this.minZ) this.minZ = height;
    if (height > this.maxZ) this.maxZ = height;
  }

  tri(p0: Point, p1: Point, p2: Point, colour: string | Colour, options: FaceOptions = {}): void {
    const { e = 0, ns, uv } = options;
    // With `ns` given, working out a face normal would be wasted effort, so `up` merely stands in
    // for a corner that has none.
    const face = options.n ?? (ns ? up : normal(p0, p1, p2));
    const shown = col(colour);
    // Without a cell of its own a face takes the white one. Without an atlas every cell is all
    // zeros, and so are the texture places.
    const cell = this.cell(options.cell ?? 'white');
    for (let corner = 0; corner < 3; corner++) {
      const [x, y, z] = corner === 0 ? p0 : corner === 1 ? p1 : p2;
      const [nx, ny, nz] = ns?.[corner] ?? face;
      const [s, t] = uv?.[corner] ?? [0, 0];
      this.vert(x, y, z, nx, ny, nz, shown, e, cell.u0 + (cell.u1 - cell.u0) * s, cell.v0 + (cell.v1 - cell.v0) * t);
    }
  }

  quad(p0: Point, p1: Point, p2: Point, p3: Point, colour: string | Colour, options: FaceOptions = {}): void {
    const { ns, uv = picture, cell, e } = options;
    // Worked out once from the first three corners and handed to both halves, so that a slightly
    // bent quad shows no crease in its light along the diagonal from `p0` to `p2`.
    const n = options.n ?? (ns ? up : normal(p0, p1, p2));
    const half = (a: number, b: number, c: number): FaceOptions => ({
      n,
      cell,
      e,
      uv: [uv[a]!, uv[b]!, uv[c]!],
      ...(ns && { ns: [ns[a]!, ns[b]!, ns[c]!] }),
    });
    this.tri(p0, p1, p2, colour, half(0, 1, 2));
    this.tri(p0, p2, p3, colour, half(0, 2, 3));
  }

  disk(
    cx: number,
    cy: number,
    z: number,
    rx: number,
    ry: number,
    segments: number,
    colour: string | Colour,
    options: FaceOptions = {},
  ): void {
    // A fan of wedges about the middle. `n` and `uv` follow the spread options and so override the
    // caller's, while `cell` and `e` pass through.
    for (let at = 0; at < segments; at++) {
      const [t0, t1] = [(2 * Math.PI * at) / segments, (2 * Math.PI * (at + 1)) / segments];
      const rim = (t: number): Point => [cx + rx * Math.cos(t), cy + ry * Math.sin(t), z];
      // Lays the circle inscribed in the cell onto the disk. The corners of the picture are not
      // shown, and its lower edge points to the front.
      const on = (t: number): Spot => [0.5 + 0.5 * Math.cos(t), 0.5 + 0.5 * Math.sin(t)];
      this.tri([cx, cy, z], rim(t0), rim(t1), colour, { ...options, n: up, uv: [[0.5, 0.5], on(t0), on(t1)] });
    }
  }

  /** A square rod whose half-width is `r`; its ends stay open. */
  beam(p0: Point, p1: Point, r: number, colour: string | Colour, options: FaceOptions = {}): void {
    const along = minus(p1, p0);
    // Ends that coincide give no direction to build the sides around, so nothing is drawn.
    if (Math.hypot(...along) < 1e-5) return;
    const axis = norm(along);
    // A first direction across the rod. The cross product with `up` shrinks to nothing as the rod
    // nears upright, so from 0.9 on the x axis takes its place.
    const s = norm(cross(axis, Math.abs(axis[2]) >= 0.9 ? [1, 0, 0] : up));
    const t = cross(s, axis);
    const corner = (from: Point, a: number, b: number): Point => [
      from[0] + r * (a * s[0] + b * t[0]),
      from[1] + r * (a * s[1] + b * t[1]),
      from[2] + r * (a * s[2] + b * t[2]),
    ];
    const square: readonly Spot[] = [
      [-1, -1],
      [1, -1],
      [1, 1],
      [-1, 1],
    ];
    for (let at = 0; at < 4; at++) {
      const [[a, b], [c, d]] = [square[at]!, square[(at + 1) % 4]!];
      // The mean of two neighbouring corner directions points straight out of the side between
      // them. For (-1,-1) and (1,-1) the parts along `s` cancel and minus `t` remains, of length
      // 1.
      const side: Point = [
        ((a + c) * s[0] + (b + d) * t[0]) / 2,
        ((a + c) * s[1] + (b + d) * t[1]) / 2,
        ((a + c) * s[2] + (b + d) * t[2]) / 2,
      ];
      this.quad(corner(p0, a, b), corner(p0, c, d), corner(p1, c, d), corner(p1, a, b), colour, {
        n: side,
        ...options,
      });
    }
  }

  /** A smooth rod with round sides, from one radius to another. */
  rod(p0: Point, p1: Point, r0: number, r1: number, colour: string | Colour, segments = 7): void {
    const axis = norm(minus(p1, p0));
    const s = norm(cross(axis, Math.abs(axis[2]) >= 0.9 ? [1, 0, 0] : up));
    const t = cross(s, axis);
    const out = (angle: number): Point => {
      const [a, b] = [Math.cos(angle), Math.sin(angle)];
      return [a * s[0] + b * t[0], a * s[1] + b * t[1], a * s[2] + b * t[2]];
    };
    const at = (from: Point, n: Point, r: number): Point => [
      from[0] + n[0] * r,
      from[1] + n[1] * r,
      from[2] + n[2] * r,
    ];
    for (let side = 0; side < segments; side++) {
      const [n0, n1] = [out((2 * Math.PI * side) / segments), out((2 * Math.PI * (side + 1)) / segments)];
      // Each edge shares its normal with the next side, which makes the rod look round. The
      // normals stand square to the axis even when the radii differ.
      this.quad(at(p0, n0, r0), at(p0, n1, r0), at(p1, n1, r1), at(p1, n0, r1), colour, { ns: [n0, n1, n1, n0] });
    }
  }

  box(
    x0: number,
    y0: number,
    z0: number,
    x1: number,
    y1: number,
    z1: number,
    colour: string | Colour,
    options: SolidOptions = {},
  ): void {
    const { cell, e, top, topc, front, noFront, noTop } = options;
    const shown = col(colour);
    // A picture keeps its scale: a narrow face shows a part of it.
    const part = (across: number, down: number): readonly Spot[] => {
      // One unit of length shows one whole picture: a face 0.4 wide and 2.5 high takes 0.4 of its
      // width and all of its height. The limit of 1 stretches larger faces, as going on would
      // reach into neighbouring cells.
      const [s, t] = [Math.min(1, Math.abs(across)), Math.min(1, Math.abs(down))];
      return [
        [0, t],
        [s, t],
        [s, 0],
        [0, 0],
      ];
    };
    const [dx, dy, dz] = [x1 - x0, y1 - y0, z1 - z0];
    const side = (n: Point, uv: readonly Spot[]): FaceOptions => ({ n, cell, e, uv });
    // The normals are fixed for each side and not worked out, so the first corner must be the
    // lower one on every axis. The front is the face at `y1`.
    if (!noFront)
      this.quad([x0, y1, z0], [x1, y1, z0], [x1, y1, z1], [x0, y1, z1], front ?? shown, side([0, 1, 0], part(dx, dz)));
    this.quad([x1, y0, z0], [x0, y0, z0], [x0, y0, z1], [x1, y0, z1], shown, side([0, -1, 0], part(dx, dz)));
    this.quad([x0, y0, z0], [x0, y1, z0], [x0, y1, z1], [x0, y0, z1], shown, side([-1, 0, 0], part(dy, dz)));
    this.quad([x1, y1, z0], [x1, y0, z0], [x1, y0, z1], [x1, y1, z1], shown, side([1, 0, 0], part(dy, dz)));
    // A cell named for the top alone is shown whole, whatever the size of the box; the common cell
    // keeps its scale there as on the sides.
    if (!noTop)
      this.quad([x0, y1, z1], [x1, y1, z1], [x1, y0, z1], [x0, y0, z1], topc ?? shown, {
        n: up,
        cell: top ?? cell,
        e,
        uv: top ? picture : part(dx, dy),
      });
    // The underside is left out for boxes that begin at 0.25 or lower.
    if (z0 > 0.25)
      this.quad([x0, y0, z0], [x1, y0, z0], [x1, y1, z0], [x0, y1, z0], shown, side([0, 0, -1], part(dx, dy)));
  }

  /** The same box, told as in a drawing: its extent across, in depth, and in height. */
  block(
    x0: number,
    x1: number,
    y0: number,
    y1: number,
    z0: number,
    z1: number,
    colour: string | Colour,
    options?: SolidOptions,
  ): void {
    this.box(x0, y0, z0, x1, y1, z1, colour, options);
  }

  cyl(
    cx: number,
    cy: number,
    z0: number,
    z1: number,
    r0: number,
    r1: number,
    segments: number,
    colour: string | Colour,
    options: SolidOptions = {},
  ): void {
    // Unless told otherwise the ends are circles and the turn is complete. A part turn leaves its
    // cut sides open, and no underside is drawn in either case.
    const { ry0 = r0, ry1 = r1, a0 = 0, a1 = 2 * Math.PI, flat, cell, e, top, topc, noTop } = options;
    const shown = col(colour);
    const at = (angle: number, rx: number, ry: number, z: number): Point => [
      cx + rx * Math.cos(angle),
      cy + ry * Math.sin(angle),
      z,
    ];
    // How far the normals tilt upwards: from radius 1 to 0 over a height of 2 it is 0.5. Equal
    // heights would divide by zero, so they count as upright.
    const slope = z1 === z0 ? 0 : (r0 - r1) / (z1 - z0);
    const out = (angle: number): Point => norm([Math.cos(angle), Math.sin(angle), slope]);
    for (let side = 0; side < segments; side++) {
      const [t0, t1] = [a0 + ((a1 - a0) * side) / segments, a0 + ((a1 - a0) * (side + 1)) / segments];
      const [u0, u1] = [side / segments, (side + 1) / segments];
      // With both heights equal there is no wall, and what remains is the cap, a flat disk.
      if (z0 !== z1) {
        const ns = flat ? undefined : [out(t0), out(t1), out(t1), out(t0)];
        this.quad(at(t0, r0, ry0, z0), at(t1, r0, ry0, z0), at(t1, r1, ry1, z1), at(t0, r1, ry1, z1), shown, {
          n: out((t0 + t1) / 2),
          ...(ns && { ns }),
          cell,
          e,
          uv: [
            [u0, 1],
            [u1, 1],
            [u1, 0],
            [u0, 0],
          ],
        });
      }
      // A cone that ends in a point needs no cap. The wall of this side is already written by now.
      if (noTop || r1 < 0.001) continue;
      const on = (angle: number): Spot => [0.5 + 0.5 * Math.cos(angle), 0.5 + 0.5 * Math.sin(angle)];
      this.tri([cx, cy, z1], at(t0, r1, ry1, z1), at(t1, r1, ry1, z1), topc ?? shown, {
        n: up,
        cell: top ?? cell,
        e,
        uv: [[0.5, 0.5], on(t0), on(t1)],
      });
    }
  }

  sphere(
    cx: number,
    cy: number,
    cz: number,
    rx: number,
    ry: number,
    rz: number,
    segments: number,
    rings: number,
    colour: string | Colour,
    options: SolidOptions = {},
  ): void {
    const { lat0 = 0, lat1 = Math.PI, flat, cell, e } = options;
    const shown = col(colour);
    const turn = (angle: number, lat: number): Point => [
      Math.sin(lat) * Math.cos(angle),
      Math.sin(lat) * Math.sin(angle),
      Math.cos(lat),
    ];
    const at = ([x, y, z]: Point): Point => [cx + x * rx, cy + y * ry, cz + z * rz];
    // Dividing by the half-widths gives the true normal of a stretched sphere, where the direction
    // from the middle would not. None of the three may be zero.
    const out = ([x, y, z]: Point): Point => norm([x / rx, y / ry, z / rz]);
    for (let ring = 0; ring < rings; ring++) {
      const [l0, l1] = [lat0 + ((lat1 - lat0) * ring) / rings, lat0 + ((lat1 - lat0) * (ring + 1)) / rings];
      for (let side = 0; side < segments; side++) {
        const [t0, t1] = [(2 * Math.PI * side) / segments, (2 * Math.PI * (side + 1)) / segments];
        // The lower ring comes first, to match the corner order that `quad` expects. At a pole two
        // of the corners coincide, which is why the flat normal is taken from the middle angles
        // and not from the corners.
        const corners = [turn(t0, l1), turn(t1, l1), turn(t1, l0), turn(t0, l0)];
        const [a, b, c, d] = corners.map(at) as [Point, Point, Point, Point];
        const [u0, u1, v0, v1] = [side / segments, (side + 1) / segments, ring / rings, (ring + 1) / rings];
        this.quad(a, b, c, d, shown, {
          ...(flat ? { n: out(turn((t0 + t1) / 2, (l0 + l1) / 2)) } : { ns: corners.map(out) }),
          cell,
          e,
          uv: [
            [u0, v1],
            [u1, v1],
            [u1, v0],
            [u0, v0],
          ],
        });
      }
    }
  }

  /** A soft shape through slices, from the lowest up: a trunk, a limb, a vase. Its ends are closed. */
  loft(rings: readonly Ring[], segments: number, colour: string | Colour, options: SolidOptions = {}): void {
    const { a0 = 0, a1 = 2 * Math.PI, cell, e } = options;
    const shown = col(colour);
    const at = ([z, rx, ry, x = 0, y = 0]: Ring, angle: number): Point => [
      x + rx * Math.cos(angle),
      y + ry * Math.sin(angle),
      z,
    ];
    // How fast each slice narrows, measured between its two neighbours so that the light passes
    // smoothly over it; an end slice measures against itself and one neighbour. Half-widths 2 and
    // 1 at heights 0 and 4 give 0.25. Slices of equal height use a tiny rise instead of dividing
    // by zero.
    const slopes = rings.map((_, index) => {
      const [below, above] = [rings[Math.max(0, index - 1)]!, rings[Math.min(rings.length - 1, index + 1)]!];
      const rise = above[0] - below[0] || 1e-4;
      return [(below[1] - above[1]) / rise, (below[2] - above[2]) / rise] as const;
    });
    const out = (index: number, angle: number): Point => {
      const [, rx, ry] = rings[index]!;
      const [sx, sy] = slopes[index]!;
      const [c, s] = [Math.cos(angle), Math.sin(angle)];
      // The half-widths are swapped on purpose: the normal of an ellipse leans towards its shorter
      // axis. The added 0.01 keeps a direction where a slice narrows to a point.
      return norm([c * (ry + 0.01), s * (rx + 0.01), (sx * c * c + sy * s * s) * Math.max(rx, ry, 0.01)]);
    };
    for (let index = 0; index + 1 < rings.length; index++) {
      const [low, high] = [rings[index]!, rings[index + 1]!];
      for (let side = 0; side < segments; side++) {
        const [t0, t1] = [a0 + ((a1 - a0) * side) / segments, a0 + ((a1 - a0) * (side + 1)) / segments];
        this.quad(at(low, t0), at(low, t1), at(high, t1), at(high, t0), shown, {
          ns: [out(index, t0), out(index, t1), out(index + 1, t1), out(index + 1, t0)],
          cell,
          e,
        });
      }
    }
    for (const [ring, nz] of [
      [rings[0]!, -1],
      [rings.at(-1)!, 1],
    ] as const) {
      // An end that has narrowed to a point gets no lid. The lids face down at the first slice and
      // up at the last, so the slices must be given from the bottom up, and at least one is
      // needed.
      if (ring[1] < 0.004) continue;
      const middle: Point = [ring[3] ?? 0, ring[4] ?? 0, ring[0]];
      for (let side = 0; side < segments; side++) {
        const [t0, t1] = [a0 + ((a1 - a0) * side) / segments, a0 + ((a1 - a0) * (side + 1)) / segments];
        this.tri(middle, at(ring, t0), at(ring, t1), shown, { n: [0, 0, nz], cell, e });
      }
    }
  }

  /** An upright picture that faces the front. */
  panel(
    x0: number,
    x1: number,
    z0: number,
    z1: number,
    y: number,
    colour: string | Colour,
    options: FaceOptions = {},
  ): void {
    this.quad([x0, y, z0], [x1, y, z0], [x1, y, z1], [x0, y, z1], colour, { n: [0, 1, 0], ...options });
  }

  /** Copies vertices under a 4 × 4 matrix in column order; nothing else of this geometry touches them. */
  push(
    vertices: Float32Array | readonly number[],
    matrix: ArrayLike<number>,
    tint?: Colour | null,
    opacity?: number | null,
  ): void {
    // The length must be a multiple of `GEO_STRIDE`, since the loop reads and writes whole
    // vertices.
    const floats = this.room(vertices.length);
    const m = matrix as number[];
    // The first three columns turn and scale, the fourth moves. The bottom row is not read, so a
    // matrix with perspective has no such effect here.
    const [a, b, c, d, e, f] = [m[0]!, m[1]!, m[2]!, m[4]!, m[5]!, m[6]!];
    const [g, h, i, j, k, l] = [m[8]!, m[9]!, m[10]!, m[12]!, m[13]!, m[14]!];
    const [red, green, blue] = tint ?? [1, 1, 1];
    let to = this.size;
    for (let at = 0; at < vertices.length; at += GEO_STRIDE) {
      const [x, y, z] = [vertices[at]!, vertices[at + 1]!, vertices[at + 2]!];
      const [nx, ny, nz] = [vertices[at + 3]!, vertices[at + 4]!, vertices[at + 5]!];
      floats[to] = a * x + d * y + g * z + j;
      floats[to + 1] = b * x + e * y + h * z + k;
      floats[to + 2] = c * x + f * y + i * z + l;
      // Normals leave out the movement but take the scale, and they are not brought back to length
      // 1 here.
      floats[to + 3] = a * nx + d * ny + g * nz;
      floats[to + 4] = b * nx + e * ny + h * nz;
      floats[to + 5] = c * nx + f * ny + i * nz;
      floats[to + 6] = vertices[at + 6]! * red;
      floats[to + 7] = vertices[at + 7]! * green;
      floats[to + 8] = vertices[at + 8]! * blue;
      // The tenth float, which `vert` fills with the glow, is replaced by the opacity. An opacity
      // of 0 counts; only null or undefined leaves the old value.
      floats[to + 9] = opacity ?? vertices[at + 9]!;
      floats[to + 10] = vertices[at + 10]!;
      floats[to + 11] = vertices[at + 11]!;
      to += GEO_STRIDE;
    }
    // The height bounds are left as they were, so they cover only what came through `vert`.
    this.size = to;
  }
}
