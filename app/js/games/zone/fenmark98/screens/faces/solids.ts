export type Vec = readonly [x: number, y: number, z: number];
type At<Result> = (x: number, y: number, z: number) => Result;

/** A form without edges, known by the distance to its surface, and the sphere that holds it. */
export interface Solid {
  distance: At<number>;
  middle: Vec;
  reach: number;
}

export function ell(middle: Vec, radii: Vec): Solid {
  const [cx, cy, cz] = middle;
  const [ix, iy, iz] = [1 / radii[0], 1 / radii[1], 1 / radii[2]];
  const [jx, jy, jz] = [ix * ix, iy * iy, iz * iz];
  const least = -Math.min(...radii);
  return {
    middle,
    reach: Math.max(...radii),
    distance(px, py, pz) {
      const [x, y, z] = [px - cx, py - cy, pz - cz];
      const across = Math.sqrt(x * x * jx + y * y * jy + z * z * jz);
      const slope = Math.sqrt(x * x * jx * jx + y * y * jy * jy + z * z * jz * jz);
      return slope < 1e-9 ? least : (across * (across - 1)) / slope;
    },
  };
}

/** A rounded cone from `a` to `b`. */
export function rod(a: Vec, b: Vec, ra: number, rb = ra): Solid {
  const [ax, ay, az] = a;
  const [bx, by, bz] = [b[0] - ax, b[1] - ay, b[2] - az];
  const l2 = bx * bx + by * by + bz * bz || 1e-12;
  const rr = ra - rb;
  const a2 = l2 - rr * rr;
  const il2 = 1 / l2;
  return {
    middle: [ax + bx / 2, ay + by / 2, az + bz / 2],
    reach: Math.sqrt(l2) / 2 + Math.max(ra, rb),
    distance(px, py, pz) {
      const [x, y, z] = [px - ax, py - ay, pz - az];
      const along = x * bx + y * by + z * bz;
      const beyond = along - l2;
      const [sx, sy, sz] = [x * l2 - bx * along, y * l2 - by * along, z * l2 - bz * along];
      const x2 = sx * sx + sy * sy + sz * sz;
      const y2 = along * along * l2;
      const z2 = beyond * beyond * l2;
      const edge = Math.sign(rr) * rr * rr * x2;
      if (Math.sign(beyond) * a2 * z2 > edge) return Math.sqrt(x2 + z2) * il2 - rb;
      if (Math.sign(along) * a2 * y2 < edge) return Math.sqrt(x2 + y2) * il2 - ra;
      return (Math.sqrt(x2 * a2 * il2) + along * rr) * il2 - ra;
    },
  };
}

/** A block with rounded edges; `turn` about the upright axis, `lean` about the one across. */
export function block(middle: Vec, half: Vec, round = 0.004, turn = 0, lean = 0): Solid {
  const [cx, cy, cz] = middle;
  const [hx, hy, hz] = [half[0] - round, half[1] - round, half[2] - round];
  const [ct, st, cl, sl] = [Math.cos(turn), Math.sin(turn), Math.cos(lean), Math.sin(lean)];
  return {
    middle,
    reach: Math.hypot(...half),
    distance(px, py, pz) {
      const [x0, y0, z0] = [px - cx, py - cy, pz - cz];
      const x = x0 * ct - z0 * st;
      const z1 = x0 * st + z0 * ct;
      const y = y0 * cl + z1 * sl;
      const z = z1 * cl - y0 * sl;
      const [dx, dy, dz] = [Math.abs(x) - hx, Math.abs(y) - hy, Math.abs(z) - hz];
      const [ox, oy, oz] = [Math.max(dx, 0), Math.max(dy, 0), Math.max(dz, 0)];
      return Math.sqrt(ox * ox + oy * oy + oz * oz) + Math.min(Math.max(dx, dy, dz), 0) - round;
    },
  };
}

/** A ring around the upright axis, tilted by `lean`. */
export function ring(middle: Vec, radius: number, thick: number, lean = 0, flat = 1): Solid {
  const [cx, cy, cz] = middle;
  const [c, s] = [Math.cos(lean), Math.sin(lean)];
  return {
    middle,
    reach: radius + thick,
    distance(px, py, pz) {
      const [x, y0, z0] = [px - cx, py - cy, pz - cz];
      const y = (y0 * c + z0 * s) / flat;
      const z = z0 * c - y0 * s;
      const out = Math.sqrt(x * x + z * z) - radius;
      return (Math.sqrt(out * out + y * y) - thick) * Math.min(1, flat);
    },
  };
}

/** Runs into each other over `blend` metres. */
function joined(a: number, b: number, blend: number): number {
  if (blend <= 0) return Math.min(a, b);
  const near = Math.max(blend - Math.abs(a - b), 0) / blend;
  return Math.min(a, b) - near * near * blend * 0.25;
}

function hash3(x: number, y: number, z: number): number {
  let mixed = Math.imul(x, 374761393) ^ Math.imul(y, 668265263) ^ Math.imul(z, 1440662683);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 1274126177);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 4294967296;
}

/** Soft spots in space, 0 to 1. */
export function noise3(x: number, y: number, z: number): number {
  const [left, top, front] = [Math.floor(x), Math.floor(y), Math.floor(z)];
  const [fx, fy, fz] = [x - left, y - top, z - front];
  const u = fx * fx * (3 - 2 * fx);
  const v = fy * fy * (3 - 2 * fy);
  const w = fz * fz * (3 - 2 * fz);
  const row = (dy: number, dz: number) => {
    const a = hash3(left, top + dy, front + dz);
    return a + (hash3(left + 1, top + dy, front + dz) - a) * u;
  };
  const near = row(0, 0);
  const far = row(0, 1);
  const nearer = near + (row(1, 0) - near) * v;
  const farther = far + (row(1, 1) - far) * v;
  return nearer + (farther - nearer) * w;
}

export function fbm3(x: number, y: number, z: number, octaves: number): number {
  let sum = 0;
  let all = 0;
  let size = 1;
  let strength = 1;
  for (let octave = 0; octave < octaves; octave++) {
    sum += noise3(x * size + octave * 17, y * size, z * size) * strength;
    all += strength;
    size *= 2.07;
    strength *= 0.5;
  }
  return sum / all;
}

export interface Shade {
  c: Vec;
  spec: number;
  shin: number;
  /** How far light reaches round into the shadow: skin. */
  soft?: number;
}
export type Material = At<Shade>;

/** Turns and moves what is fastened to it: the head's own is the first. */
export class Frame {
  /** Rows of Rx · Ry · Rz. */
  readonly m: readonly number[];
  readonly t: Vec;

  constructor(t: Vec = [0, 0, 0], rx = 0, ry = 0, rz = 0) {
    const [cx, sx, cy, sy, cz, sz] = [
      Math.cos(rx),
      Math.sin(rx),
      Math.cos(ry),
      Math.sin(ry),
      Math.cos(rz),
      Math.sin(rz),
    ];
    this.m = [
      ...[cy * cz, -cy * sz, sy],
      ...[sx * sy * cz + cx * sz, -sx * sy * sz + cx * cz, -sx * cy],
      ...[-cx * sy * cz + sx * sz, cx * sy * sz + sx * cz, cx * cy],
    ];
    this.t = t;
  }

  toWorld([x, y, z]: Vec): Vec {
    const { m, t } = this;
    return [
      m[0]! * x + m[1]! * y + m[2]! * z + t[0],
      m[3]! * x + m[4]! * y + m[5]! * z + t[1],
      m[6]! * x + m[7]! * y + m[8]! * z + t[2],
    ];
  }

  toLocal(x: number, y: number, z: number): Vec {
    return this.dirToLocal(x - this.t[0], y - this.t[1], z - this.t[2]);
  }

  dirToLocal(x: number, y: number, z: number): Vec {
    const { m } = this;
    return [m[0]! * x + m[3]! * y + m[6]! * z, m[1]! * x + m[4]! * y + m[7]! * z, m[2]! * x + m[5]! * y + m[8]! * z];
  }
}

/** Solids of one material, put together on a frame. */
export class Body {
  readonly name: string;
  readonly frame: Frame;
  readonly material: Material;
  /** The ball that holds it, in the bust's coordinates. */
  x = 0;
  y = 0;
  z = 0;
  reach = -1;
  private local: Vec = [0, 0, 0];
  private readonly parts: { solid: Solid; blend: number; isCut: boolean }[] = [];
  private readonly clips: At<number>[] = [];
  private readonly thinner: At<number>[] = [];
  private bumps: readonly [amplitude: number, across: number, down: number, octaves: number] | undefined;

  constructor(name: string, frame: Frame, material: Material) {
    this.name = name;
    this.frame = frame;
    this.material = material;
  }

  add(solid: Solid, blend = 0): this {
    this.parts.push({ solid, blend, isCut: false });
    this.hold(solid);
    return this;
  }

  /** The same on both sides of the face. */
  both(make: (side: number) => Solid, blend = 0): this {
    return this.add(make(1), blend).add(make(-1), blend);
  }

  sub(solid: Solid, blend = 0): this {
    this.parts.push({ solid, blend, isCut: true });
    return this;
  }

  subBoth(make: (side: number) => Solid, blend = 0): this {
    return this.sub(make(1), blend).sub(make(-1), blend);
  }

  /** Keeps what lies where `f` is 0 or less. */
  clip(f: At<number>): this {
    this.clips.push(f);
    return this;
  }

  /** Takes so many metres off its thickness there: how hair runs out towards the brow. */
  thin(f: At<number>): this {
    this.thinner.push(f);
    return this;
  }

  disp(amplitude: number, across = 40, down = across, octaves = 2): this {
    this.bumps = [amplitude, across, down, octaves];
    this.reach += amplitude;
    return this;
  }

  cut(outer: Solid, inner: Solid): this {
    return this.add(outer).sub(inner);
  }

  private hold({ middle, reach }: Solid): void {
    if (this.reach < 0) {
      this.local = middle;
      this.reach = reach;
    } else {
      const [ax, ay, az] = this.local;
      const [dx, dy, dz] = [middle[0] - ax, middle[1] - ay, middle[2] - az];
      const way = Math.hypot(dx, dy, dz);
      if (way + reach <= this.reach) return;
      if (way + this.reach <= reach) {
        this.local = middle;
        this.reach = reach;
      } else {
        const both = (way + reach + this.reach) / 2;
        const k = (both - this.reach) / way;
        this.local = [ax + dx * k, ay + dy * k, az + dz * k];
        this.reach = both;
      }
    }
    [this.x, this.y, this.z] = this.frame.toWorld(this.local);
  }

  /** In the frame's own coordinates. */
  distance(x: number, y: number, z: number): number {
    let best = 1;
    for (const { solid, blend, isCut } of this.parts) {
      const own = solid.distance(x, y, z);
      best = isCut ? -joined(-best, own, blend) : joined(best, own, blend);
    }
    if (this.bumps && best < this.bumps[0] * 4) {
      const [amplitude, across, down, octaves] = this.bumps;
      best += (fbm3(x * across, y * down, z * across, octaves) - 0.5) * 2 * amplitude;
    }
    if (best < 0.02) for (const less of this.thinner) best += less(x, y, z);
    for (const clip of this.clips) {
      const out = clip(x, y, z);
      if (out > best) best = out;
    }
    return best;
  }

  /** The same for a point of the bust. */
  from(x: number, y: number, z: number): number {
    const { m, t } = this.frame;
    const [dx, dy, dz] = [x - t[0], y - t[1], z - t[2]];
    return this.distance(
      m[0]! * dx + m[3]! * dy + m[6]! * dz,
      m[1]! * dx + m[4]! * dy + m[7]! * dz,
      m[2]! * dx + m[5]! * dy + m[8]! * dz,
    );
  }
}

export class Bust {
  readonly bodies: Body[] = [];
  /** The first is the head's. */
  readonly frames: readonly Frame[];
  /** Of the wall behind. */
  readonly tone: Vec;

  constructor(frames: readonly Frame[], tone: Vec) {
    this.frames = frames;
    this.tone = tone;
  }

  body(name: string, frame: number, material: Material): Body {
    const body = new Body(name, this.frames[frame]!, material);
    this.bodies.push(body);
    return body;
  }

  distance(x: number, y: number, z: number): number {
    let best = 1;
    for (const body of this.bodies) {
      const [dx, dy, dz] = [x - body.x, y - body.y, z - body.z];
      const room = best + body.reach;
      if (room <= 0 || dx * dx + dy * dy + dz * dz >= room * room) continue;
      const own = body.from(x, y, z);
      if (own < best) best = own;
    }
    return best;
  }
}

/** How much light reaches a point from that side, 0 to 1. */
export function softShadow(scene: Pick<Bust, 'distance'>, x: number, y: number, z: number, [lx, ly, lz]: Vec): number {
  let left = 1;
  let way = 0.004;
  for (let step = 0; step < 18 && way < 0.22; step++) {
    const room = scene.distance(x + lx * way, y + ly * way, z + lz * way);
    if (room < 0.0004) return 0;
    left = Math.min(left, (10 * room) / way);
    way += Math.min(0.035, Math.max(0.004, room));
  }
  return Math.min(1, Math.max(0, left));
}
