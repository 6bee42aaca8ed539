/**
 * Builds triangle geometry on the CPU: boxes, ramps, roofs and towers are broken into quads and
 * triangles and appended to two growing arrays, one of vertices and one of indices. A box, ramp or
 * roof works out its corners in its own frame, has `placed` turn and move them, and passes them to
 * `quad` or `tri`, which make room first and then write. `nv` and `ni` count what is in use, so
 * the arrays may be longer than their contents. `clear` resets these counts alone, which lets one
 * mesh be filled again for each frame.
 */
export type Triple = readonly number[];
type Pair = readonly [u: number, v: number];

/** Floats of a vertex: place, normal, place in the picture, colour. */
export const FL = 12;
/**
 * Neutral as a colour, since the lit shader multiplies the picture by it.
 */
export const white: Triple = [1, 1, 1, 1];

/** A growing heap of triangles. */
export class Mesh {
  /**
   * `FL` floats for each vertex. `grow` swaps this for a larger array, so a view taken before it
   * goes stale.
   */
  v: Float32Array<ArrayBuffer>;
  i: Uint32Array<ArrayBuffer>;
  nv = 0;
  ni = 0;

  /**
   * `size` counts vertices. The default of 64 gives 768 floats and 128 indices; 16 quads use up
   * the vertices but only 96 indices, so with quads the vertices run out first.
   */
  constructor(size = 64) {
    this.v = new Float32Array(size * FL);
    this.i = new Uint32Array(size * 2);
  }

  clear(): void {
    this.nv = this.ni = 0;
  }

  /**
   * Makes room without counting it as used. It must come before `vert` and `index`, which do not
   * check: a write past the end of a typed array is silently dropped. Doubling keeps copies rare,
   * and the exact need wins when it is larger: with 64 vertices used of 768 floats, 100 more give
   * 1968 floats, not 1536.
   */
  grow(nv: number, ni: number): void {
    const floats = (this.nv + nv) * FL;
    if (floats > this.v.length) {
      const larger = new Float32Array(Math.max(this.v.length * 2, floats));
      larger.set(this.v);
      this.v = larger;
    }
    if (this.ni + ni <= this.i.length) return;
    const larger = new Uint32Array(Math.max(this.i.length * 2, this.ni + ni));
    larger.set(this.i);
    this.i = larger;
  }

  vert(p: Triple, n: Triple, u: number, v: number, c: Triple): void {
    const { v: to } = this;
    // Vertex 5 starts at float 60.
    const at = this.nv++ * FL;
    to[at] = p[0]!;
    to[at + 1] = p[1]!;
    to[at + 2] = p[2]!;
    to[at + 3] = n[0]!;
    to[at + 4] = n[1]!;
    to[at + 5] = n[2]!;
    to[at + 6] = u;
    to[at + 7] = v;
    to[at + 8] = c[0]!;
    to[at + 9] = c[1]!;
    to[at + 10] = c[2]!;
    // A colour of three parts counts as opaque.
    to[at + 11] = c[3] ?? 1;
  }

  index(a: number, b: number, c: number): void {
    this.i[this.ni++] = a;
    this.i[this.ni++] = b;
    this.i[this.ni++] = c;
  }

  tri(p: readonly Triple[], n: Triple, uv: readonly Pair[], c: Triple): void {
    this.grow(3, 3);
    // Taken before the vertices are written, because `vert` moves `nv` on.
    const b = this.nv;
    for (let at = 0; at < 3; at++) this.vert(p[at]!, n, uv[at]![0], uv[at]![1], c);
    this.index(b, b + 1, b + 2);
  }

  /**
   * The corners must go round the edge, as both triangles share the diagonal from the first to the
   * third. A corner without a colour in `cs` takes `c`. The renderer's ready-made index list
   * relies on these four vertices and the order 0 1 2, 0 2 3.
   */
  quad(p: readonly Triple[], n: Triple, uv: readonly Pair[], c: Triple, cs?: readonly Triple[]): void {
    this.grow(4, 6);
    const b = this.nv;
    for (let at = 0; at < 4; at++) this.vert(p[at]!, n, uv[at]![0], uv[at]![1], cs?.[at] ?? c);
    this.index(b, b + 1, b + 2);
    this.index(b, b + 2, b + 3);
  }

  /** A wedge that rises along its own z; it has no bottom. */
  ramp({ x, y, z, w, h, d, rot }: Block, c: Triple = white, t = 2): void {
    const { at, turn } = placed(x, y, z, rot);
    // Length of the slope, which rises from -z to +z. With d 4 and h 3 it is 5, and the slope's
    // normal before turning is (0, 0.8, -0.6). `t` is the length that one picture covers.
    const L = Math.hypot(d, h);
    const [a, b] = [w / 2, d / 2];
    this.quad(
      [at(-a, 0, -b), at(-a, h, b), at(a, h, b), at(a, 0, -b)],
      turn(0, d / L, -h / L),
      [
        [0, 0],
        [w / t, 0],
        [w / t, L / t],
        [0, L / t],
      ],
      c,
    );
    this.tri(
      [at(a, 0, b), at(a, 0, -b), at(a, h, b)],
      turn(1, 0, 0),
      [
        [d / t, 0],
        [0, 0],
        [d / t, h / t],
      ],
      c,
    );
    this.tri(
      [at(-a, 0, -b), at(-a, 0, b), at(-a, h, b)],
      turn(-1, 0, 0),
      [
        [0, 0],
        [d / t, 0],
        [0, h / t],
      ],
      c,
    );
    this.quad(
      [at(-a, 0, b), at(a, 0, b), at(a, h, b), at(-a, h, b)],
      turn(0, 0, 1),
      [
        [0, 0],
        [w / t, 0],
        [w / t, h / t],
        [0, h / t],
      ],
      c,
    );
  }

  /** Upright cards through one line, as for grass. */
  cross({ x, y, z, w, h, rot }: Omit<Block, 'd'>, c: Triple = white, n = 3): void {
    // At least one whole picture; a card 2.6 wide asks for two.
    const [ur, vr] = [Math.max(1, w / 1.3), Math.max(1, h / 1.3)];
    for (let k = 0; k < n; k++) {
      // Only half a turn is shared out, because a card turned by half a turn lies in its own plane
      // again: three cards stand at 0, 60 and 120 degrees.
      const turn = rot + (k * Math.PI) / n;
      const [dx, dz] = [(Math.cos(turn) * w) / 2, (Math.sin(turn) * w) / 2];
      // The normal leans upwards and is longer than 1; the fragment shader brings it back to unit
      // length.
      this.quad(
        [
          [x - dx, y, z - dz],
          [x + dx, y, z + dz],
          [x + dx, y + h, z + dz],
          [x - dx, y + h, z - dz],
        ],
        [-Math.sin(turn), 0.5, Math.cos(turn)],
        [
          [0, vr],
          [ur, vr],
          [ur, 0],
          [0, 0],
        ],
        c,
      );
    }
  }

  /** A box on its bottom; `fits` shows the whole picture once on each side. */
  box({ x, y, z, w, h, d, rot }: Block, c: Triple = white, fits = false, tile = 2): void {
    const { at, turn } = placed(x, y, z, rot);
    const [a, b] = [w / 2, d / 2];
    // The two foot corners come first and get the larger v, so the picture's first row lies along
    // the top of a wall. A wall 3 wide with `tile` 2 shows 1.5 pictures across.
    const uv = (across: number, up: number): Pair[] => {
      const [u, v] = fits ? [1, 1] : [across / tile, up / tile];
      return [
        [0, v],
        [u, v],
        [u, 0],
        [0, 0],
      ];
    };
    // Alpha becomes 1 here, whatever `c` carries.
    const dark = [c[0]! * 0.72, c[1]! * 0.72, c[2]! * 0.72, 1];
    // Walls are a little darker where they meet the ground.
    const shades = h > 1.6 ? [dark, dark, c, c] : undefined;
    // `shades` and `uv` go by position, so each wall must list its two foot corners before its two
    // top ones.
    this.quad([at(-a, 0, b), at(a, 0, b), at(a, h, b), at(-a, h, b)], turn(0, 0, 1), uv(w, h), c, shades);
    this.quad([at(a, 0, -b), at(-a, 0, -b), at(-a, h, -b), at(a, h, -b)], turn(0, 0, -1), uv(w, h), c, shades);
    this.quad([at(a, 0, b), at(a, 0, -b), at(a, h, -b), at(a, h, b)], turn(1, 0, 0), uv(d, h), c, shades);
    this.quad([at(-a, 0, -b), at(-a, 0, b), at(-a, h, b), at(-a, h, -b)], turn(-1, 0, 0), uv(d, h), c, shades);
    // A turn about the upright axis leaves straight up and straight down as they are, so these two
    // normals skip `turn`.
    this.quad([at(-a, h, b), at(a, h, b), at(a, h, -b), at(-a, h, -b)], [0, 1, 0], uv(w, d), c);
    this.quad([at(-a, 0, -b), at(a, 0, -b), at(a, 0, b), at(-a, 0, b)], [0, -1, 0], uv(w, d), dark);
  }

  /** A gable roof whose ridge runs along its own x: two slabs, or a full gable wall. */
  prism({ x, y, z, w, h, d, rot }: Block, c: Triple = white, isFull = true): void {
    const { at, turn } = placed(x, y, z, rot);
    const [a, b] = [w / 2, d / 2];
    // Length of one roof side from eave to ridge. With d 6 and h 4 it is 5, and the two normals
    // are (0, 0.6, 0.8) and (0, 0.6, -0.8).
    const L = Math.hypot(b, h);
    const thick = isFull ? 0 : 0.2;
    const uv: Pair[] = [
      [0, L / 2],
      [w / 2, L / 2],
      [w / 2, 0],
      [0, 0],
    ];
    // x is multiplied by `s` along with z, which keeps the corners of both roof sides running the
    // same way round.
    for (const s of [1, -1]) {
      const n = turn(0, b / L, (s * h) / L);
      this.quad([at(-a * s, 0, s * b), at(a * s, 0, s * b), at(a * s, h, 0), at(-a * s, h, 0)], n, uv, c);
      // The full roof closes one end in each pass and is done; a slab still needs its underside,
      // its eave and its two end edges.
      if (isFull) {
        this.tri(
          [at(s * a, 0, b), at(s * a, 0, -b), at(s * a, h, 0)],
          turn(s, 0, 0),
          [
            [0, h / 2],
            [d / 2, h / 2],
            [d / 4, 0],
          ],
          c,
        );
        continue;
      }
      const under = [c[0]! * 0.45, c[1]! * 0.45, c[2]! * 0.45, 1];
      // The outline of the upper face, lowered by `thick`, with the normal reversed so that it is
      // lit as a face that looks down.
      this.quad(
        [at(-a * s, -thick, s * b), at(a * s, -thick, s * b), at(a * s, h - thick, 0), at(-a * s, h - thick, 0)],
        n.map((part) => -part),
        uv,
        under,
      );
      this.quad(
        [at(-a * s, -thick, s * b), at(a * s, -thick, s * b), at(a * s, 0, s * b), at(-a * s, 0, s * b)],
        turn(0, 0, s),
        [
          [0, 0.1],
          [w / 2, 0.1],
          [w / 2, 0],
          [0, 0],
        ],
        under,
      );
      for (const side of [1, -1])
        this.quad(
          [at(a * side, -thick, s * b), at(a * side, 0, s * b), at(a * side, h, 0), at(a * side, h - thick, 0)],
          turn(side, 0, 0),
          [
            [0, 0.1],
            [0, 0],
            [L / 2, 0],
            [L / 2, 0.1],
          ],
          under,
        );
    }
  }

  /** Only the two triangles under a roof. */
  gable({ x, y, z, w, h, d, rot }: Block, c: Triple = white): void {
    const { at, turn } = placed(x, y, z, rot);
    for (const s of [1, -1]) {
      const [a, b] = [(s * w) / 2, d / 2];
      this.tri(
        [at(a, 0, b), at(a, 0, -b), at(a, h, 0)],
        turn(s, 0, 0),
        [
          [0, h / 2],
          [d / 2, h / 2],
          [d / 4, 0],
        ],
        c,
      );
    }
  }

  /** Rings of points around an upright line, from the bottom to the top: round towers, cones, crowns. */
  lathe(
    x: number,
    y: number,
    z: number,
    rings: readonly (readonly [r: number, h: number])[],
    { sides = 10, c = white, around = 2, fits = false, rough = 0 } = {},
  ): void {
    // A whole number of pictures round the widest ring, so that the pattern closes at the seam:
    // radius 1.5 with `around` 2 gives 4.71, rounded to 5. Narrower rings keep that number and
    // squeeze the picture.
    const turns = Math.max(1, Math.round((Math.max(...rings.map(([r]) => r)) * 6.28) / around));
    for (let ring = 1; ring < rings.length; ring++) {
      const [[r0, h0], [r1, h1]] = [rings[ring - 1]!, rings[ring]!];
      // Lean of the wall: 0 for a straight tower, whose normals lie level, and 45 degrees where
      // the radius shrinks by 1 over a height of 1.
      const slope = Math.atan2(r0 - r1, h1 - h0);
      this.grow(sides * 4, sides * 6);
      for (let side = 0; side < sides; side++) {
        const b = this.nv;
        // Sides do not share vertices: at the seam the last side needs u at its full count, while
        // the first starts there at 0.
        for (const [k, r, h, v] of [
          [0, r0, h0, ring - 1],
          [1, r0, h0, ring - 1],
          [1, r1, h1, ring],
          [0, r1, h1, ring],
        ] as const) {
          const angle = ((side + k) / sides) * 2 * Math.PI;
          // `% sides` gives the last edge the same bump as the first, so no gap opens at the seam.
          const bump = rough ? 1 + rough * Math.sin(((side + k) % sides) * 2.7 + v * 4.1) : 1;
          const [ca, sa] = [Math.cos(angle), Math.sin(angle)];
          // `v` is the number of the ring, so `fits` spreads the picture evenly over the rings,
          // not over the height.
          const up = fits ? 1 - v / (rings.length - 1) : -h / 2;
          this.vert(
            [x + ca * r * bump, y + h, z + sa * r * bump],
            [ca * Math.cos(slope), Math.sin(slope), sa * Math.cos(slope)],
            fits ? ((side + k) / sides) * 2 : ((side + k) / sides) * turns,
            up,
            c,
          );
        }
        this.index(b, b + 1, b + 2);
        this.index(b, b + 2, b + 3);
      }
    }
  }
}

export interface Block {
  x: number;
  y: number;
  z: number;
  w: number;
  h: number;
  d: number;
  rot: number;
}

function placed(x: number, y: number, z: number, rot: number) {
  // `at` turns a point about the upright axis and then moves it; `turn` leaves out the move, as a
  // normal has no place. After a quarter turn own x points along z.
  const [c, s] = [Math.cos(rot), Math.sin(rot)];
  return {
    at: (lx: number, ly: number, lz: number): Triple => [x + lx * c - lz * s, y + ly, z + lx * s + lz * c],
    turn: (nx: number, ny: number, nz: number): Triple => [nx * c - nz * s, ny, nx * s + nz * c],
  };
}
