/*
 * Keeps one list of short-lived particles and draws it together with lamp glow, rain and
 * lightning. The emitters only append to the list, those that run over time by a chance in
 * proportion to dt; update ages, moves and removes the particles, and draw reads them without
 * changing them. update also lets the shake, scrape and leaf-push values die away and drops old
 * bolts. Glow, rain and reflections follow the night, rain and wet values of the environment.
 */
import { clamp, Grid, hash2 } from '../core/math.ts';
import type { Game } from '../drive/game.ts';
import { surface } from '../drive/surfaces.ts';
import type { Vehicle } from '../drive/vehicle.ts';
import type { Damage } from '../drive/wreck.ts';
import type { Prop } from '../world/records.ts';
import type { World } from '../world/world.ts';
import type { Environment } from './light.ts';
import type { CameraInput, CameraMatrices, Renderer } from './renderer.ts';

type Rgb = readonly [number, number, number];
export interface Particle {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  /**
   * Age, which update counts up by dt; on reaching max the particle is removed.
   */
  life: number;
  max: number;
  size: number;
  grow: number;
  col: Rgb;
  a: number;
  tex: 'glow' | 'smoke' | 'white' | 'leaf';
  add?: boolean;
  /**
   * Left out, nothing pulls the particle down, and update slows it by a drag that depends on dt.
   */
  grav?: number;
  /**
   * Keeps its opacity until it vanishes instead of fading, and is drawn at half its size.
   */
  solid?: boolean;
  /**
   * Being set at all switches update to the fluttering fall. The value shifts the sway, so the
   * leaves of one burst do not swing in step.
   */
  leaf?: number;
}
interface Bolt {
  x: number;
  z: number;
  t: number;
  seed: number;
}
const spread = (range: number) => (Math.random() * 2 - 1) * range;
const between = (low: number, high: number) => low + Math.random() * (high - low);
const woods: Rgb = [0.45, 0.33, 0.2];
/** What broken things are made of. */
const debrisColours: Readonly<Record<string, Rgb>> = {
  board: [1, 0.7, 0.2],
  fence: woods,
  bench: woods,
  picnic: woods,
  phone: [0.75, 0.85, 0.95],
  bin: [0.3, 0.5, 0.35],
  table: [0.3, 0.5, 0.35],
};

/** Everything that flies, drips and glows. */
export class Effects {
  readonly particles: Particle[] = [];
  /**
   * Oldest first: update drops bolts from the front only, so new ones belong at the end.
   */
  readonly bolts: Bolt[] = [];
  shake = 0;
  scrapeK = 0;
  /** Where leaves are pushed aside, how wide and how hard. */
  push = { x: 0, z: 0, r: 0, k: 0 };
  private lamps: Grid<Prop> | undefined;

  // ── Emitters ──

  sparks(x: number, y: number, z: number, k: number): void {
    // The count need not be whole: k = 2.5 starts n at 7.5 and gives 8 sparks, and from k = 10 up
    // there are 30.
    for (let n = Math.min(30, 3 * k); n > 0; n--)
      this.particles.push({
        x,
        y,
        z,
        vx: spread(4),
        vy: between(0, 5),
        vz: spread(4),
        life: 0,
        max: between(0.4, 0.8),
        size: 0.12,
        grow: 0,
        col: [1, 0.7, 0.3],
        a: 1,
        tex: 'glow',
        add: true,
        grav: 9,
      });
  }
  splash(x: number, y: number, z: number, count = 40): void {
    for (let n = count; n > 0; n--)
      this.particles.push({
        x: x + spread(1.5),
        y,
        z: z + spread(1.5),
        vx: spread(2),
        vy: between(3, 8),
        vz: spread(2),
        life: 0,
        max: 1.3,
        size: 0.6,
        grow: 1.5,
        col: [0.85, 0.92, 1],
        a: 0.7,
        tex: 'smoke',
        grav: 9,
      });
  }
  /** Small pieces that shine, and lie there for a moment. */
  glassBurst(x: number, y: number, z: number, vx: number, vz: number, count: number): void {
    for (let n = count; n > 0; n--)
      this.particles.push({
        x: x + spread(0.5),
        y: y + spread(0.2),
        z: z + spread(0.5),
        vx: 0.7 * vx + spread(2.6),
        vy: between(0.5, 3.4),
        vz: 0.7 * vz + spread(2.6),
        life: 0,
        max: between(0.9, 1.7),
        size: between(0.03, 0.07),
        grow: 0,
        col: [0.82, 0.9, 0.94],
        a: 1,
        tex: 'white',
        solid: true,
        grav: 10,
      });
  }
  smokePuff(x: number, y: number, z: number, k: number): void {
    for (let n = Math.round(3 + k * 20); n > 0; n--)
      this.particles.push({
        x: x + spread(0.3),
        y: y + spread(0.2),
        z: z + spread(0.3),
        vx: spread(1),
        vy: between(0.4, 1.4),
        vz: spread(1),
        life: 0,
        max: between(0.6, 1.3),
        size: 0.3,
        grow: 1.2,
        col: [0.6, 0.58, 0.56],
        a: 0.3,
        tex: 'smoke',
      });
  }
  /** Steam first, then smoke, then fire. */
  burn({ veh }: Game, dt: number): void {
    const dmg = veh.dmg as Damage | null;
    // Nothing rises while hp is above 0.4, unless burnt is set.
    if (!dmg?.mechOn || (dmg.hp > 0.4 && !dmg.burnt)) return;
    const [fx, fz] = veh.forward;
    const front = veh.spec.len * 0.36;
    const at = (wide: number) => ({
      x: veh.x + fx * front + spread(wide),
      y: veh.y + 0.85,
      z: veh.z + fz * front + spread(wide),
    });
    // The grey darkens as hp falls, from 0.7 at hp 0.4 to 0.3 at zero, and is nearly black once
    // there is fire.
    const dark = dmg.burning || dmg.burnt ? 0.08 : 0.3 + dmg.hp;
    // At most one puff a call, with a chance that comes to about 26 a second: at dt = 1/60 it is
    // 0.43.
    if (Math.random() < dt * 26)
      this.particles.push({
        ...at(0.5),
        vx: veh.vx * 0.5 + spread(0.4),
        vy: between(1, 2.4),
        vz: veh.vz * 0.5 + spread(0.4),
        life: 0,
        max: between(1, 2.2),
        size: 0.35,
        grow: 1.5,
        col: [dark, dark, dark],
        a: dmg.burning ? 0.6 : 0.34,
        tex: 'smoke',
      });
    if (!dmg.burning || Math.random() > dt * 70) return;
    // Flames shrink but do not reach a negative size: 0.6 seconds at 0.4 a second take 0.24 from a
    // size of at least 0.25.
    this.particles.push({
      ...at(0.6),
      vx: veh.vx * 0.8 + spread(0.5),
      vy: between(1.2, 3),
      vz: veh.vz * 0.8 + spread(0.5),
      life: 0,
      max: between(0.25, 0.6),
      size: between(0.25, 0.5),
      grow: -0.4,
      col: [1, between(0.35, 0.7), 0.12],
      a: 0.9,
      tex: 'glow',
      add: true,
    });
  }
  /**
   * Pieces keep 0.7 of the car's speed and so fly on the way it was going. A type without a colour
   * in the table comes out grey.
   */
  debris({ type, x, y, z }: Prop, { vx, vz }: Vehicle, count = 14): void {
    for (let n = count; n > 0; n--)
      this.particles.push({
        x,
        y: y + between(0.5, 1.5),
        z,
        vx: 0.7 * vx + spread(3),
        vy: between(2, 8),
        vz: 0.7 * vz + spread(3),
        life: 0,
        max: 1.6,
        size: between(0.08, 0.22),
        grow: 0,
        col: debrisColours[type] ?? [0.4, 0.42, 0.45],
        a: 1,
        tex: 'white',
        solid: true,
        grav: 12,
      });
  }
  leafBurst(x: number, y: number, z: number, count: number, col: Rgb, wide: number, vx = 0, vz = 0, up = 1): void {
    // Checked once for the whole burst, so the list may pass 900 by as many as count leaves.
    if (this.particles.length > 900) return;
    for (let n = count; n > 0; n--) {
      const light = between(0.75, 1.25);
      this.particles.push({
        x: x + spread(wide / 2),
        y: y + between(0, wide / 2),
        z: z + spread(wide / 2),
        vx: 0.35 * vx + spread(1.5),
        vy: up * between(0.4, 1.4),
        vz: 0.35 * vz + spread(1.5),
        life: 0,
        max: between(1.8, 3.6),
        size: between(0.14, 0.26),
        grow: 0,
        col: [col[0] * light, col[1] * light, col[2] * light],
        a: 1,
        tex: 'leaf',
        solid: true,
        leaf: between(1, 7),
      });
    }
  }

  /** What the wheels throw up: smoke on dry streets, water on wet ones, dust and turf beside them. */
  wheels(veh: Vehicle, wet: number, dt: number): void {
    // Nothing is thrown up with all four wheels in the air. The limit is lower than the 900 for
    // leaves, so a long slide still leaves room for them.
    if (veh.noContact === 4 || this.particles.length > 700) return;
    const [fx, fz] = veh.forward;
    for (const [at, wheel] of veh.wheels.entries()) {
      const ground = surface(wheel.surf);
      // Slip begins above a rho of 1.15: at 2 it is 0.85, which on a dry street makes 22 puffs a
      // second.
      const slip = clamp(wheel.rho - 1.15, 0, 2);
      // Only wheels 2 and 3 throw spray; on a wet street the other two still smoke when they slip.
      const isSpray = wet > 0.25 && !ground.loose && at > 1;
      // Loose ground gives dust from rolling alone, up to 26 puffs a second from a speed of 14.
      // Spray grows between speeds 6 and 28, so 17 in full wet gives 13.
      const rate = ground.loose
        ? Math.min(1, veh.speed / 14) * 26 + slip * 18
        : isSpray
          ? clamp((veh.speed - 6) / 22, 0, 1) * 26 * wet
          : slip * 26;
      if (Math.random() > rate * dt) continue;
      // lx runs along the car and lz across it; the forward vector turns both into world axes.
      const x = veh.x + fx * wheel.lx - fz * wheel.lz;
      const z = veh.z + fz * wheel.lx + fx * wheel.lz;
      const col: Rgb =
        ground.id === 'sand'
          ? [0.82, 0.74, 0.58]
          : ground.id === 'grass'
            ? [0.5, 0.5, 0.36]
            : ground.loose
              ? [0.62, 0.55, 0.45]
              : isSpray
                ? [0.8, 0.85, 0.9]
                : [0.85, 0.85, 0.86];
      this.particles.push({
        x,
        y: wheel.gy + 0.15,
        z,
        vx: veh.vx * (isSpray ? 0.5 : 0.2) + spread(0.7),
        vy: between(0.4, 1.4),
        vz: veh.vz * (isSpray ? 0.5 : 0.2) + spread(0.7),
        life: 0,
        max: isSpray ? 0.6 : between(0.9, 1.7),
        size: 0.4,
        grow: isSpray ? 2.4 : 1.7,
        col,
        a: isSpray ? 0.16 : ground.loose ? 0.28 : 0.3,
        tex: 'smoke',
      });
    }
  }

  update(dt: number): void {
    const { particles, bolts, push } = this;
    // shake falls by a fixed amount, from 1 to zero in about half a second, while push.k loses a
    // share of itself and halves about every 0.27 seconds.
    this.shake = Math.max(0, this.shake - dt * 1.9);
    this.scrapeK = Math.max(0, this.scrapeK - dt * 5);
    push.k *= Math.exp(-dt * 2.6);
    for (const bolt of bolts) bolt.t += dt;
    while (bolts.length && bolts[0]!.t > 1) bolts.shift();
    // Survivors move to the front of the same array while it is being read. This works because
    // kept never gets ahead of the reading place, and it preserves their order without a second
    // array.
    let kept = 0;
    for (const p of particles) {
      p.life += dt;
      if (p.life >= p.max) continue;
      if (p.leaf !== undefined) {
        // The fall is capped at 1.3, so a leaf thrown upwards slows, turns and then drifts down
        // evenly.
        p.vy = Math.max(p.vy - 5 * dt, -1.3);
        const f = Math.sin(6.5 * p.life + p.leaf) * 2.4 * dt;
        const slow = Math.exp(-2.4 * dt);
        p.vx = (p.vx + 0.8 * f) * slow;
        p.vz = (p.vz + 0.6 * f) * slow;
      } else {
        p.vy -= (p.grav ?? 0) * dt;
        const slow = p.grav ? 0.99 : Math.exp(-1.5 * dt);
        p.vx *= slow;
        p.vz *= slow;
        p.size += p.grow * dt;
      }
      p.x += p.vx * dt;
      p.y += p.vy * dt;
      p.z += p.vz * dt;
      particles[kept++] = p;
    }
    particles.length = kept;
  }

  // ── Drawing ──

  draw(r: Renderer, world: World, env: Environment, cam: CameraInput, C: CameraMatrices): void {
    for (const p of this.particles) {
      const fade = p.solid ? 1 : 1 - p.life / p.max;
      r.billboard(p.tex, !!p.add, [p.x, p.y, p.z], p.size * (p.solid ? 0.5 : 1), [...p.col, p.a * fade], C);
    }
    if (env.night > 0.05) this.glows(r, world, env, cam, C);
    if (env.rain > 0.02) this.rain(r, env, cam);
    for (const bolt of this.bolts) this.bolt(r, bolt, C);
  }

  /** Lamps shine in the air, and once more in a wet street. */
  private glows(r: Renderer, world: World, env: Environment, cam: CameraInput, C: CameraMatrices): void {
    // Filled once, on the first draw that is dark enough, and then kept; a lamp added to the world
    // after that is not in the grid.
    if (!this.lamps) {
      this.lamps = new Grid<Prop>(60);
      for (const prop of [...world.props, ...(world.out?.lamps ?? [])])
        if (prop.type === 'lamp') this.lamps.add(prop, prop.x, prop.z, prop.x, prop.z);
    }
    const reach = r.isSlow ? 130 : 240;
    const [dx, dz] = [cam.tx - cam.x, cam.tz - cam.z];
    for (const { x, y, z, yaw, kind } of this.lamps.query(cam.x - reach, cam.z - reach, cam.x + reach, cam.z + reach)) {
      const [ax, az] = [x - cam.x, z - cam.z];
      const away = Math.hypot(ax, az);
      // The query covers a square, so its corners are cut off here, along with lamps well behind
      // the camera.
      if (away > reach || ax * dx + az * dz < -6) continue;
      const isOld = kind === 'old';
      // The light of a newer lamp hangs 2.1 out from its post, while an old one glows straight
      // above its foot.
      const [hx, hz] = isOld ? [x, z] : [x + Math.sin(yaw) * 2.1, z - Math.cos(yaw) * 2.1];
      const high = y + (isOld ? 3.9 : 7.85);
      const k = env.night * (1 - away / reach);
      r.billboard('glow', true, [hx, high, hz], (isOld ? 0.55 : 0.7) + away * 0.006, [1, 0.72, 0.38, 0.62 * k], C);
      // Right at the post the direction towards the lamp would be a division by zero, so the
      // reflection needs a distance of 3.
      if (env.wet < 0.15 || away < 3) continue;
      const length = Math.min(9, 2.5 + away * 0.09);
      const [ux, uz] = [ax / away, az / away];
      // The streak lies flat, just above the ground, along the line to the camera. Its centre is
      // moved 0.4 of length towards the viewer, so it reaches 1.4 lengths forward and 0.6 back.
      // length stops growing at about 72 away.
      r.sprite(
        'glow',
        true,
        [hx - ux * length * 0.4, y + 0.06, hz - uz * length * 0.4],
        [-uz * 0.5, 0, ux * 0.5],
        [ux * length, 0, uz * length],
        [1, 0.66, 0.32, 0.42 * k * env.wet],
      );
    }
  }

  /** Curtains of drops round whoever looks, which lean with his speed. */
  private rain(r: Renderer, env: Environment, cam: CameraInput): void {
    const count = 7;
    const turn = env.time * 0.02;
    for (const [ring, radius] of [3.5, 8, 17].entries()) {
      for (let k = 0; k < count; k++) {
        const a = ((k + 0.5) / count) * Math.PI * 2 + ring * 0.4 + turn * 0;
        const [c, s] = [Math.cos(a), Math.sin(a)];
        // Half a side of a seven-sided ring: 3.5 * tan(180° / 7) is about 1.69, and the extra 2%
        // lets neighbouring sheets overlap at the corners.
        const half = radius * Math.tan(Math.PI / count) * 1.02;
        const high = radius * 0.9;
        // Nearer rings fall faster: 3.4, 2.7 and 2 texture heights a second. The step of 0.37
        // keeps neighbouring sheets from falling together.
        const fall = (env.time * (3.4 - ring * 0.7) + k * 0.37) % 1;
        const uv = [k * 0.31, -fall, k * 0.31 + radius * 0.42, 1.1 - fall];
        const light = 0.16 * env.rain * (1 - 0.5 * env.night);
        r.sprite(
          'rainsheet',
          false,
          [cam.x + c * radius, cam.y + high * 0.15, cam.z + s * radius],
          [-s * half, 0, c * half],
          [0.08, high, 0],
          [0.85, 0.9, 0.96, light * 2.4],
          uv,
        );
      }
    }
  }

  private bolt(r: Renderer, { x, z, t, seed }: Bolt, C: CameraMatrices): void {
    // The light is gone after 1 / 2.4, about 0.42 seconds. Until then the hash chooses 22 times a
    // second between full strength and a fifth of it.
    const a = Math.max(0, 1 - t * 2.4) * (hash2(Math.floor(t * 22), seed, 1) < 0.72 ? 1 : 0.2);
    if (a <= 0) return;
    let [px, py] = [x, 420];
    // Thirteen steps of 32 lead from 420 down to 4. The hash takes only k and the seed, so the
    // zigzag holds its shape from frame to frame.
    for (let k = 1; k <= 13; k++) {
      const [nx, ny] = [x + (hash2(k, seed, 2) - 0.5) * 74, 420 - k * 32];
      // The x and z of the camera's right-hand axis, which turn the strip to face the viewer.
      const [wx, wz] = [C.view[0]! * 2.6, C.view[8]! * 2.6];
      r.sprite(
        'bolt',
        true,
        [(px + nx) / 2, (py + ny) / 2, z],
        [wx, 0, wz],
        [(nx - px) / 2, (ny - py) / 2, 0],
        [1, 1, 1, a],
      );
      [px, py] = [nx, ny];
    }
  }
}
