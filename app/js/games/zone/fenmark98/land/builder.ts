/*
 * Gathers triangles, colliders, zones, markers, lamps and wires while places are built. Callers
 * speak in the metres of a local frame; `push` and `pop` keep a stack of frames, and `world` turns
 * local points into the stored ones. Faces run from `box`, `wall`, `room` and the other shapes
 * through `quad` to `quadWorld`, which lights them and appends them to one growing array.
 * Colliders are stored apart from faces, so a thing can be seen without being solid. Frames must
 * be popped as often as they are pushed, or later shapes land in the wrong place.
 */
import type { Collider, Light, Marker, Zone } from '../types.ts';

/** `NIGHT` is seen only when it is dark: the light in windows. */
export const FLAG = { TWO_SIDED: 1, INDOOR: 2, EMISSIVE: 4, NIGHT: 8 } as const;

export type Point3 = readonly [x: number, y: number, z: number];

/**
 * `c` and `s` are the cosine and sine of `yaw`, kept so that `world` needs no trigonometry for
 * each point. The three must change together.
 */
interface Frame {
  ox: number;
  oy: number;
  oz: number;
  yaw: number;
  c: number;
  s: number;
}

export interface FaceOptions {
  /** Metres that one repeat of the texture covers. */
  uv?: number;
  /**
   * One pair for each corner, in the order of the corners. When given, it wins over `planar`,
   * `uv`, `u0` and `v0`.
   */
  uvs?: readonly (readonly [u: number, v: number])[];
  /**
   * Where the texture starts, counted in repeats and not in metres.
   */
  u0?: number;
  v0?: number;
  /** The texture lies on the map, not on the face. */
  planar?: boolean;
  flags?: number;
  light?: number;
}

export interface BoxOptions extends FaceOptions {
  yaw?: number;
  top?: string;
  /** What it is made of, for steps and bullets; left out, one walks through it. */
  mat?: string;
  /** It cannot be stood on. */
  isBare?: boolean;
  /**
   * Left out, the box has no face below, which shows if it hangs in the air.
   */
  hasBottom?: boolean;
}

/** A hole in a wall, from `a` to `b` along it and from `z0` to `z1` over its foot. */
export interface Opening {
  a: number;
  b: number;
  z0: number;
  z1: number;
  /**
   * Adds panes to the hole. They bring no collider, so as far as colliders go the hole stays open.
   */
  isWindow?: boolean;
}

export interface WallOptions extends FaceOptions {
  thick?: number;
  openings?: readonly Opening[];
  /** The face to the left of the wall's direction belongs to a room, and shows this. */
  inner?: string;
  mat?: string;
  top?: string;
  /** Somebody lives behind its windows. */
  isLit?: boolean;
}

export interface RoomOptions {
  x?: number;
  y?: number;
  z?: number;
  /**
   * `w` and `d` run between the middle lines of the walls, so with a thickness of 0.2 the inside
   * is 0.2 smaller each way.
   */
  w: number;
  d: number;
  h: number;
  yaw?: number;
  wall: string;
  inner?: string;
  floor?: string;
  ceiling?: string;
  /** Openings of each wall, counted from its middle. */
  doors?: readonly { side: Side; at?: number; w?: number; h?: number }[];
  /**
   * A window has no height of its own: it goes from 1 to 1.9 over the foot of the wall.
   */
  windows?: readonly { side: Side; at?: number; w?: number }[];
  roof?: 'flat' | 'gable' | 'none';
  roofTex?: string;
  ridge?: number;
  mat?: string;
  /**
   * Replaces single values of the room's zone; false makes no zone at all.
   */
  zone?: Partial<Zone> | false;
  uv?: number;
  thick?: number;
  /** Somebody lives here and has a lamp. */
  isLit?: boolean;
}
type Side = 's' | 'e' | 'n' | 'w';

/** Numbers that one triangle takes: three corners of x, y, z, u, v; then texture, flags, light. */
export const perTriangle = 18;

/** Collects faces, colliders, rooms, named points and lamps of all places, each in the frame of its place. */
export class Builder {
  /** Of all triangles; a land has fifty thousand, so that room is made for many at once. */
  private numbers = new Float64Array(perTriangle * 4096);
  private used = 0;
  readonly colliders: Collider[] = [];
  readonly zones: Zone[] = [];
  readonly markers: Record<string, Marker> = {};
  readonly lights: Light[] = [];
  /** Seven numbers each: both ends, and how far the middle hangs. */
  readonly wires: number[] = [];
  readonly texIndex: Readonly<Record<string, number>>;
  frame: Frame = { ox: 0, oy: 0, oz: 0, yaw: 0, c: 1, s: 0 };
  private readonly frames: Frame[] = [];

  constructor(texIndex: Readonly<Record<string, number>>) {
    this.texIndex = texIndex;
  }

  /**
   * A view and not a copy. Growing puts a new array in place of the one behind it, so take it when
   * building is finished.
   */
  get tris(): Float64Array {
    return this.numbers.subarray(0, this.used);
  }

  /**
   * The new origin is worked out in the frame that is still current, and the turns add up. In a
   * frame at (10, 0) turned by a quarter, push(2, 0, 0) puts the origin at (10, 2).
   */
  push(ox: number, oy: number, oz: number, yaw = 0): this {
    const [x, y, z] = this.world(ox, oy, oz);
    const turned = this.frame.yaw + yaw;
    this.frames.push(this.frame);
    this.frame = { ox: x, oy: y, oz: z, yaw: turned, c: Math.cos(turned), s: Math.sin(turned) };
    return this;
  }

  pop(): this {
    // One pop too many keeps the present frame.
    this.frame = this.frames.pop() ?? this.frame;
    return this;
  }

  /** Builds something in a frame of its own. */
  at(ox: number, oy: number, oz: number, yaw: number, build: () => void): void {
    this.push(ox, oy, oz, yaw);
    build();
    this.pop();
  }

  /**
   * Turns around the upright axis, then shifts. Height is shifted but not turned, so a frame
   * cannot tilt.
   */
  world(x: number, y: number, z: number): [number, number, number] {
    const { ox, oy, oz, c, s } = this.frame;
    return [ox + x * c - y * s, oy + x * s + y * c, oz + z];
  }

  worldYaw(yaw: number): number {
    return this.frame.yaw + yaw;
  }

  tex(name: string): number {
    const index = this.texIndex[name];
    // A wrong name stops the build here, instead of putting undefined among the numbers, where it
    // would turn into NaN.
    if (index === undefined) throw new Error(`texture ${name}`);
    return index;
  }

  /** How bright a face is under an even sky. */
  faceLight(nx: number, ny: number, nz: number, flags: number): number {
    if (flags & FLAG.EMISSIVE) return 1;
    // Tells the sides of a house apart: towards +x a little brighter, towards +y a little darker.
    // Outdoors a flat top gets 0.78 + 0.22 = 1, a wall facing -y 0.83 and an underside 0.48;
    // indoors a floor gets 0.92 and a ceiling 0.68.
    const side = 0.03 * nx - 0.05 * ny;
    return flags & FLAG.INDOOR ? 0.8 + 0.12 * nz + side : 0.78 + (nz > 0 ? 0.22 : 0.3) * nz + side;
  }

  /**
   * Takes three or four corners that are already in world metres; local ones belong in `quad`,
   * which converts them first.
   */
  quadWorld(
    p: readonly Point3[],
    uv: readonly (readonly [number, number])[],
    texName: string,
    flags = 0,
    lightOverride?: number,
  ): void {
    const [a, b, c, d] = p as [Point3, Point3, Point3, Point3?];
    const [ex, ey, ez] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
    const [gx, gy, gz] = [c[0] - a[0], c[1] - a[1], c[2] - a[2]];
    // Cross product of two edges from the first corner. It points towards whoever sees the corners
    // run counterclockwise, which is why their order matters to the light. A face without area has
    // length 0, and the 1 below avoids dividing by it.
    const [nx, ny, nz] = [ey * gz - ez * gy, ez * gx - ex * gz, ex * gy - ey * gx];
    const length = Math.hypot(nx, ny, nz) || 1;
    const light = lightOverride ?? this.faceLight(nx / length, ny / length, nz / length, flags);
    const texture = this.tex(texName);
    const add = (q: Point3, r: Point3, at: number) => {
      // Looking once per triangle is enough, because the length starts as a multiple of 18 and
      // doubles. Without more room, writes past the end of a typed array would be lost without an
      // error.
      if (this.used === this.numbers.length) {
        const longer = new Float64Array(2 * this.used);
        longer.set(this.numbers);
        this.numbers = longer;
      }
      this.corner(a, uv[0]!);
      this.corner(q, uv[at]!);
      this.corner(r, uv[at + 1]!);
      this.numbers[this.used++] = texture;
      this.numbers[this.used++] = flags;
      this.numbers[this.used++] = light;
    };
    // Both triangles start at `a`, so a face with four corners has to be convex.
    add(b, c, 1);
    if (d) add(c, d, 2);
  }

  /**
   * Writes five numbers and moves `used` on. It does not look for room; `add` has done so for the
   * whole triangle.
   */
  private corner(p: Point3, uv: readonly [number, number]): void {
    const { numbers, used } = this;
    numbers[used] = p[0];
    numbers[used + 1] = p[1];
    numbers[used + 2] = p[2];
    numbers[used + 3] = uv[0];
    numbers[used + 4] = uv[1];
    this.used += 5;
  }

  /** Seen from outside: below left, below right, above right, above left. */
  quad(p: readonly Point3[], texName: string, options: FaceOptions = {}): void {
    const { uv = 2, u0 = 0, v0 = 0, planar, flags = 0, light } = options;
    const w = p.map((each) => this.world(...each));
    const [x0, y0, z0] = w[0]!;
    const far = ([x, y, z]: Point3) => Math.hypot(x - x0, y - y0, z - z0);
    // The first edge, and the distance from the first corner to the last, in repeats. A wall of 6
    // by 3 with `uv` 2 gets 3 and 1.5. With three corners the last is the third, and the fourth
    // pair below goes unused.
    const [across, up] = [far(w[1]!) / uv, far(w.at(-1)!) / uv];
    // Planar pairs come from world x and y, so neighbouring faces carry on one picture. Otherwise
    // v grows downwards, with `v0` at the upper edge.
    const uvs =
      options.uvs ??
      (planar
        ? w.map(([x, y]) => [x / uv, y / uv] as const)
        : ([
            [u0, v0 + up],
            [u0 + across, v0 + up],
            [u0 + across, v0],
            [u0, v0],
          ] as const));
    this.quadWorld(w, uvs, texName, flags, light);
  }

  /**
   * (x, y) is the middle and `z` the foot; `lx` and `ly` are full lengths, stored as halves. The
   * result is already in the list, so a caller can still add to it, as `slope` does.
   */
  collider(
    x: number,
    y: number,
    z: number,
    lx: number,
    ly: number,
    h: number,
    yaw = 0,
    mat = 'concrete',
    walk = true,
  ): Collider {
    const [wx, wy, wz] = this.world(x, y, z);
    const turned = this.worldYaw(yaw);
    const [hx, hy] = [lx / 2, ly / 2];
    const made: Collider = {
      x: wx,
      y: wy,
      hx,
      hy,
      c: Math.cos(turned),
      s: Math.sin(turned),
      r: Math.hypot(hx, hy),
      z0: wz,
      z1: wz + h,
      walk,
      mat,
    };
    this.colliders.push(made);
    return made;
  }

  /** A slope that one can walk on: along its own x from `h0` up to `h1`. */
  slope(x: number, y: number, z: number, lx: number, ly: number, h0: number, h1: number, yaw = 0, mat = 'wood'): void {
    const made = this.collider(x, y, z, lx, ly, h0, yaw, mat);
    // `z1` is now the top of the low end and `z2` that of the high end, both measured from the
    // same foot.
    made.z2 = made.z0 + h1;
  }

  /** Stands on `z` with its middle at (x, y). */
  box(
    x: number,
    y: number,
    z: number,
    lx: number,
    ly: number,
    h: number,
    texture: string,
    options: BoxOptions = {},
  ): void {
    const { yaw = 0, top = texture, mat, isBare, hasBottom, ...face } = options;
    this.push(x, y, z, yaw);
    const [a, b] = [lx / 2, ly / 2];
    const side = (x0: number, y0: number, x1: number, y1: number) =>
      this.quad(
        [
          [x0, y0, 0],
          [x1, y1, 0],
          [x1, y1, h],
          [x0, y0, h],
        ],
        texture,
        face,
      );
    // Counterclockwise around the box, so that each side looks outwards.
    side(-a, -b, a, -b);
    side(a, -b, a, b);
    side(a, b, -a, b);
    side(-a, b, -a, -b);
    this.quad(
      [
        [-a, -b, h],
        [a, -b, h],
        [a, b, h],
        [-a, b, h],
      ],
      top,
      face,
    );
    if (hasBottom) {
      // The corners run the other way round than on top, which makes this face look down.
      this.quad(
        [
          [-a, b, 0],
          [a, b, 0],
          [a, -b, 0],
          [-a, -b, 0],
        ],
        texture,
        face,
      );
    }
    // Back to the outer frame before the collider is made: it is given x, y, z and yaw itself, and
    // they would count twice.
    this.pop();
    if (mat) this.collider(x, y, z, lx, ly, h, yaw, mat, !isBare);
  }

  /** Upright, or narrower above with `r2`. */
  cylinder(
    x: number,
    y: number,
    z: number,
    r: number,
    h: number,
    texture: string,
    options: BoxOptions & { r2?: number; sides?: number } = {},
  ): void {
    const { r2 = r, sides = 8, top = texture, mat, isBare, uv = 2, flags = 0, light } = options;
    const ring = (k: number, radius: number, height: number): Point3 => {
      const angle = (k / sides) * 2 * Math.PI;
      return [x + radius * Math.cos(angle), y + radius * Math.sin(angle), z + height];
    };
    // The part of the texture that one side takes, so that it runs on around the cylinder instead
    // of starting again: 0.196 for a radius of 0.5, eight sides and `uv` 2.
    const piece = (2 * Math.PI * r) / sides / uv;
    for (let k = 0; k < sides; k++) {
      const face: FaceOptions = { uv, u0: k * piece, flags, ...(light !== undefined && { light }) };
      this.quad([ring(k, r, 0), ring(k + 1, r, 0), ring(k + 1, r2, h), ring(k, r2, h)], texture, face);
      // A cone ends in a point and needs no lid.
      if (r2 > 0.01) {
        this.quad([[x, y, z + h], ring(k, r2, h), ring(k + 1, r2, h)], top, { uv, planar: true, flags });
      }
    }
    // A square 1.8 radii wide, between the one inside the circle (1.41) and the one around it (2).
    // It follows `r`, even where `r2` makes the top narrower.
    if (mat) this.collider(x, y, z, r * 1.8, r * 1.8, h, 0, mat, !isBare);
  }

  /** Lies along its own x. */
  hcylinder(
    x: number,
    y: number,
    z: number,
    r: number,
    length: number,
    texture: string,
    options: BoxOptions & { sides?: number; ends?: string } = {},
  ): void {
    const { sides = 8, yaw = 0, ends = texture, mat, isBare, ...face } = options;
    this.push(x, y, z, yaw);
    const half = length / 2;
    const ring = (k: number, at: number): Point3 => {
      const angle = (k / sides) * 2 * Math.PI;
      return [at, r * Math.cos(angle), r * Math.sin(angle)];
    };
    for (let k = 0; k < sides; k++) {
      this.quad([ring(k + 1, -half), ring(k + 1, half), ring(k, half), ring(k, -half)], texture, face);
      this.quad([[half, 0, 0], ring(k, half), ring(k + 1, half)], ends, face);
      this.quad([[-half, 0, 0], ring(k + 1, -half), ring(k, -half)], ends, face);
    }
    this.pop();
    // `z` is the height of the axis, so the collider starts one radius lower.
    if (mat) this.collider(x, y, z - r, length, 2 * r, 2 * r, yaw, mat, !isBare);
  }

  /** A bar between two points. */
  beam(from: Point3, to: Point3, thick: number, texture: string, options: FaceOptions = {}): void {
    const along = to.map((value, axis) => value - from[axis]!) as [number, number, number];
    const flat = Math.hypot(along[0], along[1]);
    const half = thick / 2;
    const length = Math.hypot(...along) || 1;
    // Sideways is level and at right angles to the bar. An upright bar has no level direction to
    // go by, so +y is taken.
    const [sx, sy] = flat > 0.001 ? [(-along[1] / flat) * half, (along[0] / flat) * half] : [0, half];
    const side: Point3 = [sx, sy, 0];
    // Cross product of the bar and its sideways direction, divided by the length, which leaves it
    // half a thickness long. A bar 2 long on x and 0.1 thick gets (0, 0.05, 0) sideways and (0, 0,
    // 0.05) up.
    const up: Point3 = [(-along[2] * sy) / length, (along[2] * sx) / length, (along[0] * sy - along[1] * sx) / length];
    const corner = (end: Point3, a: number, b: number): Point3 => [
      end[0] + side[0] * a + up[0] * b,
      end[1] + side[1] * a + up[1] * b,
      end[2] + side[2] * a + up[2] * b,
    ];
    const ring = [
      [-1, -1],
      [1, -1],
      [1, 1],
      [-1, 1],
    ] as const;
    // The bar has four long faces and no ends, so it is marked to be seen from within as well.
    const flags = (options.flags ?? 0) | FLAG.TWO_SIDED;
    ring.forEach(([a, b], k) => {
      const [c, d] = ring[(k + 1) % 4]!;
      this.quad([corner(from, a, b), corner(from, c, d), corner(to, c, d), corner(to, a, b)], texture, {
        ...options,
        flags,
      });
    });
  }

  /** A thin line, whose middle hangs by so much. */
  wire(from: Point3, to: Point3, sag = 0): void {
    this.wires.push(...this.world(...from), ...this.world(...to), sag);
  }

  windowPane(
    x0: number,
    y0: number,
    yaw: number,
    o: Opening,
    z0: number,
    opts: { inside?: boolean } = {},
  ): [number, number] {
    this.push(x0, y0, z0, yaw);
    this.quad(
      [
        [o.a, 0, o.z0],
        [o.b, 0, o.z0],
        [o.b, 0, o.z1],
        [o.a, 0, o.z1],
      ],
      'window',
      {
        uvs: [
          [0, 1],
          [1, 1],
          [1, 0],
          [0, 0],
        ],
        flags: FLAG.TWO_SIDED | (opts.inside ? FLAG.INDOOR : 0),
      },
    );
    this.pop();
    return [Math.cos(yaw), Math.sin(yaw)];
  }

  /** From one point to another, standing on `z`. */
  wall(
    x0: number,
    y0: number,
    x1: number,
    y1: number,
    z: number,
    h: number,
    texture: string,
    options: WallOptions = {},
  ): void {
    const { thick = 0.2, openings = [], inner, mat = 'wood', top = texture, isLit, ...face } = options;
    const length = Math.hypot(x1 - x0, y1 - y0);
    const yaw = Math.atan2(y1 - y0, x1 - x0);
    // In this frame x runs along the wall and +y is to its left, the side that `inner` covers.
    this.push(x0, y0, z, yaw);
    const half = thick / 2;
    const uv = face.uv ?? 2;
    // One solid block of the wall, with its faces and its collider. Anything under 1 cm is
    // skipped, such as the empty sill of a door with `z0` 0.
    const piece = (a: number, b: number, low: number, high: number) => {
      if (b - a < 0.01 || high - low < 0.01) return;
      // The texture counts from the wall's start and top, so it runs on over all blocks. In a wall
      // 3 high with `uv` 2, the block under a sill at 1 starts at v (3 - 1) / 2 = 1, as an
      // unbroken wall would at that height.
      const side = (p: Point3, q: Point3, name: string, u0: number, flags: number) =>
        this.quad([p, q, [q[0], q[1], high], [p[0], p[1], high]], name, { ...face, u0, v0: (h - high) / uv, flags });
      const outside = face.flags ?? 0;
      side([a, -half, low], [b, -half, low], texture, a / uv, outside);
      // From the left the wall is seen running from `b` back to `a`, so u starts at minus `b` and
      // reaches minus `a`, where the next block carries on.
      side([b, half, low], [a, half, low], inner ?? texture, -b / uv, inner ? outside | FLAG.INDOOR : outside);
      side([b, -half, low], [b, half, low], texture, 0, outside);
      side([a, half, low], [a, -half, low], texture, 0, outside);
      this.quad(
        [
          [a, -half, high],
          [b, -half, high],
          [b, half, high],
          [a, half, high],
        ],
        top,
        face,
      );
      // A block over an opening shows its underside; one on the ground does not.
      if (low > 0.1) {
        this.quad(
          [
            [a, half, low],
            [b, half, low],
            [b, -half, low],
            [a, -half, low],
          ],
          texture,
          face,
        );
      }
      // One can stand on sills below 1.3 and on the top of the wall. The test against `h` is
      // exact, which works because `h` itself is passed for the upper blocks.
      this.collider((a + b) / 2, 0, low, b - a, thick, high - low, 0, mat, high < 1.3 || high === h);
    };
    let done = 0;
    for (const each of openings.toSorted((one, other) => one.a - other.a)) {
      // Cut to the wall and to what is still free, which needs the openings in order. On a wall of
      // 6, a door from 2 to 3.2 and a window from 3 to 4 leave the window 3.2 to 4; full-height
      // blocks then cover 0 to 2 and 4 to 6.
      const [a, b] = [Math.max(done, each.a), Math.min(length, each.b)];
      // Drops an opening that lies past the end or is wholly covered by earlier ones.
      if (b <= a) continue;
      piece(done, a, 0, h);
      piece(a, b, 0, Math.max(0, each.z0));
      piece(a, b, Math.min(h, each.z1), h);
      if (each.isWindow) {
        this.windowPane(0, 0, 0, { ...each, a, b }, 0, { inside: false });
        this.daylightPane(a, b, each, half, isLit);
      }
      done = b;
    }
    piece(done, length, 0, h);
    this.pop();
  }

  /** From within, a window is as bright as the day; from outside, it shines at night if somebody is at home. */
  private daylightPane(a: number, b: number, { z0, z1 }: Opening, half: number, isLit?: boolean): void {
    const uvs = [
      [0, 1],
      [1, 1],
      [1, 0],
      [0, 0],
    ] as const;
    const pane = (from: number, to: number, y: number, texture: string, flags: number) =>
      this.quad(
        [
          [from, y, z0],
          [to, y, z0],
          [to, y, z1],
          [from, y, z1],
        ],
        texture,
        { uvs, flags },
      );
    // Goes from `b` to `a`, so it faces the room. It stands between the glass, which is in the
    // middle of the wall, and the inner face.
    pane(b, a, half * 0.5, 'pane', 0);
    // Goes the other way and so faces outwards, a quarter of the thickness in front of the glass.
    if (isLit) pane(a, b, -half * 0.5, 'litwindow', FLAG.EMISSIVE | FLAG.NIGHT);
  }

  zone(cx: number, cy: number, z0: number, lx: number, ly: number, h: number, yaw = 0, info: Partial<Zone> = {}): Zone {
    const [hx, hy] = [lx / 2, ly / 2];
    this.push(cx, cy, z0, yaw);
    // After the push, the frame is the middle and turn of the zone in the world, so its numbers
    // are taken over as they are. They must be read before the pop.
    const { ox, oy, oz, c, s } = this.frame;
    const corners = [
      [-hx, -hy],
      [hx, -hy],
      [hx, hy],
      [-hx, hy],
    ].map(([x, y]) => this.world(x!, y!, 0).slice(0, 2) as [number, number]);
    this.pop();
    // Reaches half a metre below its foot: at 0 with a height of 3, it goes from -0.5 to 3. `info`
    // comes last and can replace any value.
    const made: Zone = { x: ox, y: oy, z0: oz - 0.5, z1: oz + h, hx, hy, c, s, indoor: true, corners, ...info };
    this.zones.push(made);
    return made;
  }

  marker(name: string, x: number, y: number, z: number, yaw?: number): void {
    const [wx, wy, wz] = this.world(x, y, z);
    // A name used twice keeps the later place. `yaw` is left out when it was not given, while a
    // yaw of 0 is kept.
    this.markers[name] = { x: wx, y: wy, z: wz, ...(yaw !== undefined && { yaw: this.worldYaw(yaw) }) };
  }

  lamp(
    x: number,
    y: number,
    z: number,
    size = 0.35,
    color: Light['color'] = [1, 0.85, 0.6],
    opts: { flicker?: boolean; indoor?: boolean; beacon?: boolean } = {},
  ): void {
    // The light is stored in world metres. The face below gets the local ones, because `quad`
    // converts them itself.
    const [wx, wy, wz] = this.world(x, y, z);
    const { flicker = false, indoor = true, beacon = false } = opts;
    this.lights.push({ x: wx, y: wy, z: wz, color, size, flicker, indoor, beacon });
    const half = size / 2;
    this.quad(
      [
        [x - half, y - half, z],
        [x + half, y - half, z],
        [x + half, y + half, z],
        [x - half, y + half, z],
      ],
      'lamp',
      { uv: size, flags: FLAG.EMISSIVE | FLAG.TWO_SIDED },
    );
  }

  /** Four walls with their openings, a floor, a ceiling, a roof, and the zone that they enclose. */
  room(options: RoomOptions): void {
    const { x = 0, y = 0, z = 0, w, d, h, yaw = 0, wall, inner = wall, mat = 'wood', uv = 2, thick = 0.2 } = options;
    const { floor = 'darkplanks', ceiling = 'darkplanks', roof = 'flat', roofTex = 'roof', ridge = 1.3 } = options;
    this.push(x, y, z, yaw);
    const [a, b] = [w / 2, d / 2];
    // Counterclockwise around the room, so that its inside lies to the left of each wall, where
    // `wall` puts `inner`.
    const sides: Record<Side, [number, number, number, number]> = {
      s: [-a, -b, a, -b],
      e: [a, -b, a, b],
      n: [a, b, -a, b],
      w: [-a, b, -a, -b],
    };
    for (const [side, [x0, y0, x1, y1]] of Object.entries(sides) as [Side, [number, number, number, number]][]) {
      const middle = Math.hypot(x1 - x0, y1 - y0) / 2;
      // `at` counts along +x or +y, whichever way the wall was built.
      const spot = (at = 0) => middle + (side === 's' || side === 'e' ? at : -at);
      // On a north wall 6 long, `at` 1 gives 3 - 1 = 2 from the eastern corner, which is x 1 in
      // the room. Overlaps between doors and windows are settled in `wall`.
      const openings: Opening[] = [
        ...(options.doors ?? [])
          .filter((each) => each.side === side)
          .map((each) => {
            const half = (each.w ?? 1.2) / 2;
            return { a: spot(each.at) - half, b: spot(each.at) + half, z0: 0, z1: each.h ?? 2.1 };
          }),
        ...(options.windows ?? [])
          .filter((each) => each.side === side)
          .map((each) => {
            const half = (each.w ?? 0.9) / 2;
            return { a: spot(each.at) - half, b: spot(each.at) + half, z0: 1, z1: 1.9, isWindow: true };
          }),
      ];
      this.wall(x0, y0, x1, y1, 0, h, wall, { inner, openings, mat, uv, thick, ...(options.isLit && { isLit: true }) });
    }
    this.quad(
      [
        [-a, -b, 0.06],
        [a, -b, 0.06],
        [a, b, 0.06],
        [-a, b, 0.06],
      ],
      floor,
      { flags: FLAG.INDOOR },
    );
    // Its top is at -0.6 + 0.66 = 0.06, level with the floor that is seen, so feet rest on the
    // planks.
    this.collider(0, 0, -0.6, w, d, 0.66, 0, floor === 'tile' || floor === 'concrete' ? 'concrete' : 'wood');
    if (roof !== 'none') {
      // Kept 0.03 under `h`, because a flat roof has its own underside exactly there and the two
      // would share a plane.
      this.quad(
        [
          [-a, b, h - 0.03],
          [a, b, h - 0.03],
          [a, -b, h - 0.03],
          [-a, -b, h - 0.03],
        ],
        ceiling,
        { flags: FLAG.INDOOR },
      );
    }
    if (roof === 'flat') {
      this.box(0, 0, h, w + 0.5, d + 0.5, 0.18, roofTex, { mat: 'metal', hasBottom: true });
    } else if (roof === 'gable') this.gable(w + 0.7, d + 0.7, h, ridge, roofTex, wall);
    // Leaves the room's frame first, because `zone` takes the same x, y, z and yaw and pushes them
    // itself.
    this.pop();
    if (options.zone !== false) this.zone(x, y, z, w, d, h, yaw, options.zone);
  }

  /** Two slopes along x, with gables of the wall's texture. One can stand on them. */
  gable(w: number, d: number, z: number, ridge: number, roofTex: string, wall: string): void {
    const [a, b] = [w / 2, d / 2];
    const flags = FLAG.TWO_SIDED;
    this.quad(
      [
        [-a, -b, z - 0.05],
        [a, -b, z - 0.05],
        [a, 0, z + ridge],
        [-a, 0, z + ridge],
      ],
      roofTex,
      { flags },
    );
    this.quad(
      [
        [a, b, z - 0.05],
        [-a, b, z - 0.05],
        [-a, 0, z + ridge],
        [a, 0, z + ridge],
      ],
      roofTex,
      { flags },
    );
    // Half of the 0.7 that `room` adds for the overhang, so the gable ends stand right over the
    // walls.
    const [inX, inY] = [a - 0.35, b - 0.35];
    // The sign swaps the corners together with the end, which makes both triangles look outwards.
    for (const side of [1, -1]) {
      this.quad(
        [
          [side * inX, -side * inY, z],
          [side * inX, side * inY, z],
          [side * inX, 0, z + ridge * 0.93],
        ],
        wall,
        {
          flags,
          uvs: [
            [0, 1],
            [d / 2, 1],
            [d / 4, 1 - ridge / 2],
          ],
        },
      );
    }
    for (const side of [1, -1]) {
      // Turns each half so that its own x climbs to the ridge: the one at -y by a quarter turn,
      // the one at +y by a quarter turn back.
      this.push(0, (-side * b) / 2, 0, (side * Math.PI) / 2);
      // From 0.05 below `z`, the heights 0.05 and `ridge` + 0.05 put the low end at `z` and the
      // high end at `z` + `ridge`, where both halves meet.
      this.slope(0, 0, z - 0.05, b, w, 0.05, ridge + 0.05, 0, 'metal');
      this.pop();
    }
  }
}
