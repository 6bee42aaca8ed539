/*
 * Keeps a limited list of short-lived specks, moves them and writes them out as flat cards.
 * `burst` scatters new ones through `emit`, `step` ages and moves them and drops the spent, and
 * `cards` fills a caller's buffer for one texture and blending at a time.
 */
import type { Rgb } from './geo.ts';

interface Particle {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  /**
   * Seconds lived so far, counting up to `max`, not what remains.
   */
  life: number;
  max: number;
  size: number;
  grow: number;
  col: Rgb;
  tex: string;
  add: boolean;
  grav: number;
  drag: number;
}
export interface BurstOptions {
  speed?: number;
  up?: number;
  upR?: number;
  spread?: number;
  life?: number;
  size?: number;
  grow?: number;
  col?: Rgb;
  tex?: string;
  add?: boolean;
  grav?: number;
  drag?: number;
}
const most = 700;

/** Sparks, smoke and weather. */
export class Particles {
  list: Particle[] = [];

  emit(particle: Particle): void {
    // Once the list is full, new particles are dropped and the old ones live on.
    if (this.list.length < most) this.list.push(particle);
  }

  burst(x: number, y: number, z: number, count: number, options: BurstOptions = {}): void {
    const { speed = 2, up = 0.5, upR = 1, spread = 0.2, life = 0.8, size = 0.2, grow = 0 } = options;
    const { col = [1, 1, 1], tex = 'glow', add, grav = 0, drag = 0 } = options;
    const r = Math.random;
    for (let at = 0; at < count; at++) {
      const heading = r() * Math.PI * 2;
      const across = speed * (0.4 + 0.8 * r());
      // From 0.4 to 1.2 of `speed`: by default 0.8 to 2.4 across, with 0.6 to 1.8 upwards.
      const rise = up + r() * upR;
      const near = (value: number) => value + (r() - 0.5) * spread;
      this.emit({
        x: near(x),
        y: near(y),
        z: near(z),
        vx: Math.sin(heading) * across,
        vy: rise * speed * 0.6,
        vz: Math.cos(heading) * across,
        life: 0,
        max: life * (0.6 + 0.6 * r()),
        size,
        grow,
        col,
        tex,
        add: add !== false,
        grav,
        drag,
      });
    }
  }

  step(dt: number): void {
    for (const p of this.list) {
      p.life += dt;
      p.vy -= p.grav * dt;
      // Held at 0, since strong drag over a long step would otherwise turn the motion round.
      const slow = Math.max(0, 1 - p.drag * dt);
      p.vx *= slow;
      p.vy *= slow;
      p.vz *= slow;
      p.x += p.vx * dt;
      p.y += p.vy * dt;
      p.z += p.vz * dt;
      p.size = Math.max(0.005, p.size + p.grow * dt);
    }
    // The list is replaced only when something has expired, so a reference kept to the old one
    // goes stale.
    if (this.list.some(({ life, max }) => life >= max)) this.list = this.list.filter(({ life, max }) => life < max);
  }

  /** Cards that face the eye, eleven numbers a corner, for one texture. */
  cards(tex: string, add: boolean, right: readonly number[], up: readonly number[], into: Float32Array): number {
    let at = 0;
    for (const p of this.list) {
      // A card needs 6 corners of 11 numbers, 66 in all, and is left out when that no longer fits.
      if (p.tex !== tex || p.add !== add || at + 66 > into.length) continue;
      const share = p.life / p.max;
      // Brightens over the first sixth of its life while fading to the end: at a tenth, 0.6 * 0.9
      // = 0.54.
      const light = Math.min(1, share * 6) * (1 - share);
      const s = p.size;
      const tall = tex === 'glow' && p.vy < -6 ? 9 : 1; // Rain is drawn out.
      for (const [u, v] of quad) {
        const [a, b] = [(u - 0.5) * s, (0.5 - v) * s * tall];
        into[at] = p.x + right[0]! * a + up[0]! * b;
        into[at + 1] = p.y + right[1]! * a + up[1]! * b;
        into[at + 2] = p.z + right[2]! * a + up[2]! * b;
        into[at + 3] = u;
        into[at + 4] = v;
        into[at + 6] = 1;
        into[at + 8] = p.col[0] * light;
        into[at + 9] = p.col[1] * light;
        into[at + 10] = p.col[2] * light;
        at += 11;
      }
    }
    // The number of corners written, six for each card.
    return at / 11;
  }
}
const quad = [
  [0, 1],
  [1, 1],
  [1, 0],
  [0, 1],
  [1, 0],
  [0, 0],
] as const;
