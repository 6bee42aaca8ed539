/*
 * Moves loose boards and car parts as tumbling boxes until they lie still, then lets them sink
 * away. The spawn methods hand new bodies to add; update then runs in fixed steps, letting cars
 * push, sampling the ground, moving the body and testing walls. A body at rest sleeps and costs
 * little until a car wakes it. Each update begins a new list of hits, so it has to be read before
 * the next one, while removed bodies gather in dead. Drawing takes its matrix from modelOf, after
 * update.
 */
import { clamp, type Rng, rng } from '../core/math.ts';
import type { World } from '../world/world.ts';
import { type Footprint, touch } from './collide.ts';

type Three = [number, number, number];
type Quaternion = [number, number, number, number];

const STEP = 1 / 60;
const MOST_STEPS = 12;
/**
 * Seconds before a body may go, and below, the seconds it spends sinking.
 */
const LIFE = 22;
const SINK = 3;

export interface Body {
  x: number;
  y: number;
  z: number;
  /**
   * As x, y, z, w, and of length 1, which qmat relies on.
   */
  q: Quaternion;
  v: Three;
  /**
   * Turning speed in radians a second about the axes of the world, not of the body.
   */
  w: Three;
  m: number;
  /**
   * Half sizes along the body's own axes.
   */
  h: Three;
  /**
   * Resistance to turning about the body's own three axes; invI brings it into the world.
   */
  I: Three;
  /** What to draw, as whoever draws it knows it. */
  look: object;
  mat: string;
  age: number;
  /**
   * Above 0 the body is on its way out, and update no longer moves it otherwise.
   */
  sink: number;
  sleep: boolean;
  rest: number;
  /**
   * A sloping plane: the height at x, z and its rise per metre each way. It stands in for the real
   * ground until the next update.
   */
  ground: { y: number; sx: number; sz: number; x: number; z: number };
  wet: boolean;
  model: Float32Array;
}
export interface Piece {
  look: object;
  /** Of its middle and its half sizes, in the frame of the whole. */
  at: Three;
  h: Three;
  m?: number;
  mat?: string;
  /**
   * Falls over in the direction of the blow instead of flying up.
   */
  topple?: boolean;
}
export interface Mover {
  footprint: Footprint;
  vx: number;
  vz: number;
  y: number;
}

/** Row by row. */
export function qmat([x, y, z, w]: Quaternion): number[] {
  return [
    1 - 2 * (y * y + z * z),
    2 * (x * y - z * w),
    2 * (x * z + y * w),
    2 * (x * y + z * w),
    1 - 2 * (x * x + z * z),
    2 * (y * z - x * w),
    2 * (x * z - y * w),
    2 * (y * z + x * w),
    1 - 2 * (x * x + y * y),
  ];
}
const cross = (a: Three, b: Three): Three => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
/**
 * The signs of a box's eight corners, multiplied by the half sizes when needed.
 */
const corners = [-1, 1].flatMap((x) => [-1, 1].flatMap((y) => [-1, 1].map((z): Three => [x, y, z])));

/** What was knocked over or torn off, and still has to come to rest. */
export class Debris {
  readonly list: Body[] = [];
  dead: Body[] = [];
  hits: { x: number; y: number; z: number; k: number; mat: string }[] = [];
  private acc = 0;
  /**
   * Seeded, so the same calls in the same order scatter things alike.
   */
  private readonly rng: Rng;
  private readonly w: World;

  constructor(world: World, seed = 7) {
    this.w = world;
    this.rng = rng(seed);
  }

  private add(body: Omit<Body, 'age' | 'sink' | 'sleep' | 'rest' | 'ground' | 'wet' | 'model' | 'I'>): Body {
    // The squares of the full sides, for the inertia of a solid box. A cube of side 1 gets m / 6
    // for each axis. The lower limit of 0.05 m keeps thin rods from spinning wildly at a light
    // touch.
    const [a, b, c] = body.h.map((half) => (2 * half) ** 2) as Three;
    const full: Body = {
      ...body,
      I: [((b + c) * body.m) / 12, ((a + c) * body.m) / 12, ((a + b) * body.m) / 12].map((one) =>
        Math.max(one, 0.05 * body.m),
      ) as Three,
      age: 0,
      sink: 0,
      sleep: false,
      rest: 0,
      ground: { y: body.y - body.h[1], sx: 0, sz: 0, x: body.x, z: body.z },
      wet: false,
      model: new Float32Array(16),
    };
    // The oldest makes room, so the list holds at most 41.
    if (this.list.length > 40) this.list.shift();
    this.list.push(full);
    return full;
  }

  /** A board or a sign, in pieces, away from whoever struck it. */
  spawnBoard(
    pieces: readonly Piece[],
    x: number,
    y: number,
    z: number,
    yaw: number,
    hit: { vx: number; vz: number },
    carMass = 1200,
  ): Body[] {
    const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
    const { rng: random } = this;
    return pieces.map(({ look, at, h, m = 40, mat = 'wood', topple }) => {
      // The share of the car's speed that a piece takes on; heavy pieces slow it. A car of 1200
      // and two pieces of 40 give 1200 / 1280, about 0.94, times 0.55 to 1.05.
      const share = (0.55 + 0.5 * random()) * clamp(carMass / (carMass + m * pieces.length), 0.5, 1);
      // The quaternion takes −yaw because a positive turn about y carries x towards −z, while the
      // offsets here turn x towards z. A toppling piece spins about the level axis across the
      // blow, so its top moves the way the car was going.
      return this.add({
        x: x + at[0] * c - at[2] * s,
        y: y + at[1],
        z: z + at[0] * s + at[2] * c,
        q: [0, Math.sin(-yaw / 2), 0, Math.cos(yaw / 2)],
        v: [
          hit.vx * share + (random() - 0.5) * 3,
          topple ? 0.6 : 2 + 3 * random(),
          hit.vz * share + (random() - 0.5) * 3,
        ],
        w: topple
          ? [hit.vz * 0.25, 0, -hit.vx * 0.25]
          : [(random() - 0.5) * 9, (random() - 0.5) * 6, (random() - 0.5) * 9],
        m,
        h,
        look,
        mat,
      });
    });
  }

  spawnPart(options: {
    look: object;
    x: number;
    y: number;
    z: number;
    yaw: number;
    h: Three;
    vx: number;
    vz: number;
    kick?: readonly [number, number];
    up?: number;
    speed?: number;
    m?: number;
    mat?: string;
  }): Body {
    const { look, x, y, z, yaw, h, vx, vz, kick = [0, 0], up, speed = 0, m = 12, mat = 'metal' } = options;
    const { rng: random } = this;
    // Keeps 75 to 95 per cent of the speed, with up to 1 either way and the kick on top: 20
    // becomes 15 to 19 before those two.
    const keep = (v: number, more: number) => v * (0.75 + 0.2 * random()) + (random() - 0.5) * 2 + more;
    // Faster crashes spin parts harder: a speed of 20 gives a factor of 4.
    const spin = 1 + 0.15 * speed;
    return this.add({
      x,
      y,
      z,
      q: [0, Math.sin(-yaw / 2), 0, Math.cos(yaw / 2)],
      v: [keep(vx, kick[0]), up ?? 1.2 + 2.2 * random(), keep(vz, kick[1])],
      w: [(random() - 0.5) * 4 * spin, (random() - 0.5) * 3 * spin, (random() - 0.5) * 4 * spin],
      m,
      h,
      look,
      mat,
    });
  }

  update(dt: number, cars: readonly Mover[], camera?: { x: number; z: number }): void {
    this.hits = [];
    // A long pause is cut to 0.1 s, so it never has to be caught up in full. Time too short for a
    // step stays in acc for the next call.
    this.acc += Math.min(dt, 0.1);
    const steps = Math.min(MOST_STEPS, Math.floor(this.acc / STEP));
    if (!steps) return;
    this.acc -= steps * STEP;
    // Backwards, so that taking a body out does not skip its neighbour.
    for (let at = this.list.length - 1; at >= 0; at--) {
      const body = this.list[at]!;
      body.age += steps * STEP;
      const away = camera ? Math.hypot(body.x - camera.x, body.z - camera.z) : 0;
      // After 22 s a body goes once the camera is over 45 m away, and after 44 s in any case.
      // Beyond 700 m it is taken out at once. Without a camera only age counts.
      if (body.sink > 0 || (body.age > LIFE && (away > 45 || body.age > 2 * LIFE)) || away > 700) {
        body.sink += steps * STEP;
        body.y -= 0.35 * steps * STEP;
        if (body.sink > SINK || away > 700) {
          this.list.splice(at, 1);
          this.dead.push(body);
        }
        continue;
      }
      // Comes before the check for sleep, as a car is what can wake a body.
      this.push(body, cars);
      if (body.sleep) continue;
      // The ground is sampled once for all steps of this update.
      this.feel(body);
      for (let k = 0; k < steps; k++) this.integrate(body, STEP);
      this.walls(body);
    }
  }

  private push(body: Body, cars: readonly Mover[]): void {
    for (const { footprint, vx, vz, y } of cars) {
      // A cheap test first; the height keeps a car on a bridge from pushing what lies below it.
      if (Math.hypot(footprint.x - body.x, footprint.z - body.z) > 5 || Math.abs(y - body.y) > 1.8) continue;
      const own = this.footprint(body);
      // The car becomes a box whose first axis is its right side, so its half width goes into hx.
      // The contact then points from the car to the body.
      const met = touch(own, {
        k: 'box',
        x: footprint.x,
        z: footprint.z,
        hx: footprint.hw,
        hz: footprint.hl,
        c: footprint.rx,
        s: footprint.rz,
      });
      if (!met) continue;
      body.x += met.nx * met.d;
      body.z += met.nz * met.d;
      // The speed at which the car closes in. A slow nudge moves the body aside without waking it.
      const into = (vx - body.v[0]) * met.nx + (vz - body.v[2]) * met.nz;
      if (into <= 0.2) continue;
      body.sleep = false;
      body.rest = 0;
      // The body leaves a little faster than the car comes: into 10 from rest gives 11, so they
      // part instead of sticking. The car itself is not slowed here.
      body.v[0] += met.nx * into * 1.1;
      body.v[2] += met.nz * into * 1.1;
      body.v[1] += Math.min(2.5, into * 0.2);
      body.w[1] += (this.rng() - 0.5) * into * 0.4;
      if (into > 2) this.hits.push({ x: body.x, y: body.y, z: body.z, k: into * 0.5, mat: body.mat });
    }
  }

  private feel(body: Body): void {
    const { w } = this;
    const from = body.y + Math.max(...body.h) + 1.5;
    const at = (x: number, z: number) => w.ground(x, z, from);
    const y = at(body.x, body.z);
    // Two more samples 0.6 m away give the slopes.
    let [sx, sz] = [(at(body.x + 0.6, body.z) - y) / 0.6, (at(body.x, body.z + 0.6) - y) / 0.6];
    // A kerb is no slope.
    if (Math.abs(sx) > 1.2 || Math.abs(sz) > 1.2) [sx, sz] = [0, 0];
    body.ground = { y, sx, sz, x: body.x, z: body.z };
    // Water counts only where the ground lies below 0.
    if (!w.isWaterAt(body.x, body.z) || y >= 0) return;
    // The mark makes for one splash for each body.
    if (!body.wet && body.y - Math.max(...body.h) < 0.2) {
      body.wet = true;
      this.hits.push({ x: body.x, y: 0, z: body.z, k: 4, mat: 'water' });
    }
    // Any value above 0 sends the body into the sinking branch at the next update.
    if (body.wet && body.y < -0.3) body.sink = STEP;
  }

  private integrate(body: Body, dt: number): void {
    const { v, w, h, ground } = body;
    // In water the pull is weaker, which stands in for being carried.
    v[1] -= (body.wet ? 3 : 9.81) * dt;
    const R = qmat(body.q);
    let touching = 0;
    for (const [cx, cy, cz] of corners) {
      const local: Three = [cx * h[0], cy * h[1], cz * h[2]];
      const r: Three = [0, 1, 2].map(
        (row) => R[row * 3]! * local[0] + R[row * 3 + 1]! * local[1] + R[row * 3 + 2]! * local[2],
      ) as Three;
      const floor = ground.y + ground.sx * (body.x + r[0] - ground.x) + ground.sz * (body.z + r[2] - ground.z);
      const deep = floor - (body.y + r[1]);
      if (deep <= 0) continue;
      touching++;
      // Each corner lifts the body by only a part of its depth, which avoids a jump; later corners
      // already see the raised body.
      body.y += deep * 0.35;
      const turning = cross(w, r);
      const at: Three = [v[0] + turning[0], v[1] + turning[1], v[2] + turning[2]];
      // A corner on its way up needs no push, and one would add speed from nothing.
      if (at[1] >= 0) continue;
      // How much an upward push at this corner also turns the body, and so how easily the corner
      // gives way.
      const lift = cross(this.invI(body, R, cross(r, [0, 1, 0])), r)[1];
      // 1.22 stops the fall and adds a small bounce. The halving leaves room for other corners
      // that push in the same step. With mass 10, no lift and a fall of 3, j is 18.3.
      const j = (-at[1] * 1.22) / (1 / body.m + lift) / 2;
      // Friction grows with the push, but takes at most half of the sliding speed, so it cannot
      // turn the slide round.
      const rub = Math.min(0.5, (0.55 * Math.abs(j)) / (body.m * (Math.hypot(at[0], at[2]) || 1)));
      const impulse: Three = [-at[0] * rub * body.m, j, -at[2] * rub * body.m];
      for (let axis = 0; axis < 3; axis++) v[axis]! += impulse[axis]! / body.m;
      const spin = this.invI(body, R, cross(r, impulse));
      for (let axis = 0; axis < 3; axis++) w[axis]! += spin[axis]!;
      // Only the first corner to touch reports, or a flat landing would be heard several times.
      if (at[1] < -2.2 && touching === 1) this.hits.push({ x: body.x, y: body.y, z: body.z, k: -at[1], mat: body.mat });
    }
    const drag = touching ? 1 - 1.6 * dt : 1 - 0.1 * dt;
    for (let axis = 0; axis < 3; axis++) {
      // The limits keep a step to 1 m and 0.3 radians along each axis, however hard the blow was.
      v[axis] = clamp(v[axis]! * drag, -60, 60);
      w[axis] = clamp(w[axis]! * (touching ? 1 - 2.4 * dt : 1), -18, 18);
    }
    body.x += v[0] * dt;
    body.y += v[1] * dt;
    body.z += v[2] * dt;
    const [x, y, z, k] = body.q;
    // Half the turn of this step, multiplied onto the quaternion from the left, since w is in
    // world axes.
    const [a, b, c] = w.map((one) => (one * dt) / 2) as Three;
    const next: Quaternion = [
      x + a * k + b * z - c * y,
      y + b * k + c * x - a * z,
      z + c * k + a * y - b * x,
      k - a * x - b * y - c * z,
    ];
    // The sum is slightly too long, and without this the body would slowly swell out of shape.
    const length = Math.hypot(...next);
    body.q = next.map((one) => one / length) as Quaternion;
    // It must be slow, turn little and touch the ground, or it would fall asleep at the top of its
    // flight. Half a second of that without a break is needed.
    const isQuiet = touching > 0 && Math.hypot(...v) < 0.35 && Math.hypot(...w) < 0.6;
    body.rest = isQuiet ? body.rest + dt : 0;
    if (body.rest > 0.5) body.sleep = true;
  }

  private invI({ I }: Body, R: readonly number[], [x, y, z]: Three): Three {
    // Into the body's own axes, where the inertia is just three numbers, then divided and turned
    // back.
    const own = [0, 1, 2].map((col) => (R[col]! * x + R[3 + col]! * y + R[6 + col]! * z) / I[col]!);
    return [0, 1, 2].map(
      (row) => R[row * 3]! * own[0]! + R[row * 3 + 1]! * own[1]! + R[row * 3 + 2]! * own[2]!,
    ) as Three;
  }

  private walls(body: Body): void {
    const reach = Math.max(...body.h) + 0.3;
    for (const c of this.w.colliders(body.x - reach, body.z - reach, body.x + reach, body.z + reach)) {
      // A collider without limits of height reaches all the way up and down.
      if (c.soft || (c.y0 ?? -1e9) > body.y || (c.y1 ?? 1e9) < body.y) continue;
      const met = touch(this.footprint(body), c);
      if (!met) continue;
      body.x += met.nx * met.d;
      body.z += met.nz * met.d;
      const into = body.v[0] * met.nx + body.v[2] * met.nz;
      if (into >= 0) continue;
      // Takes away the speed into the wall and gives back 30 per cent: −10 becomes 3. Sliding
      // along the wall is not slowed.
      body.v[0] -= met.nx * into * 1.3;
      body.v[2] -= met.nz * into * 1.3;
      if (into < -2) this.hits.push({ x: body.x, y: body.y, z: body.z, k: -into, mat: body.mat });
    }
  }

  /** As a car is seen from above. */
  footprint({ q, h, x, z }: Pick<Body, 'q' | 'h' | 'x' | 'z'>): Footprint {
    const R = qmat(q);
    let [fx, fz] = [R[0]!, R[6]!];
    // The first axis stands nearly upright and has no clear direction from above, so the third is
    // used.
    if (Math.hypot(fx, fz) < 0.3) [fx, fz] = [R[2]!, R[8]!];
    const length = Math.hypot(fx, fz) || 1;
    fx /= length;
    fz /= length;
    const [rx, rz] = [-fz, fx];
    // Adds up what each half side covers along the direction, so a tilted box is wholly enclosed.
    // The minimum keeps a thin sheet from having no width.
    const along = (ax: number, az: number) =>
      Math.max(
        0.05,
        [0, 1, 2].reduce((sum, axis) => sum + h[axis]! * Math.abs(R[axis]! * ax + R[6 + axis]! * az), 0),
      );
    return { x, z, fx, fz, rx, rz, hl: along(fx, fz), hw: along(rx, rz) };
  }

  /** For drawing, column by column. */
  modelOf(body: Body): Float32Array {
    const R = qmat(body.q);
    // The body's own array, written over at each call; its places 3, 7 and 11 stay 0 from the
    // start.
    const m = body.model;
    for (let col = 0; col < 3; col++) for (let row = 0; row < 3; row++) m[col * 4 + row] = R[row * 3 + col]!;
    m[12] = body.x;
    // Sinking bodies are drawn up to 0.3 lower than they are, on top of what update takes off y.
    m[13] = body.y - 0.3 * Math.min(1, body.sink / SINK);
    m[14] = body.z;
    m[15] = 1;
    return m;
  }
}
