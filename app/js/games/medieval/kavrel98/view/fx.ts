/*
 * Keeps a limited number of particles in parallel arrays made once, so spraying allocates no new
 * store. The living ones fill places 0 to `n` - 1 without gaps: `spray` appends to them, and
 * `step` ages and moves them and fills the place of a dead one with the last. A particle's index
 * is thus not lasting.
 */
import { mulberry32, type Random } from '#lib/random.ts';
import type { Vector } from '#lib/vector.ts';

/** Particles at once; new ones then take the places of old ones. */
export const MAX = 420;

export type FxKind = 'blood' | 'straw' | 'spark' | 'dust' | 'water';
const codes: Readonly<Record<string, number>> = { blood: 0, straw: 1, spark: 2, dust: 3, water: 4 };

/** What sprays and falls. */
export class Fx {
  readonly pos = new Float32Array(MAX * 3);
  readonly vel = new Float32Array(MAX * 3);
  readonly life = new Float32Array(MAX);
  readonly kind = new Uint8Array(MAX);
  readonly size = new Float32Array(MAX);
  n = 0;
  readonly rnd: Random;

  constructor(rnd: Random = mulberry32(17)) {
    this.rnd = rnd;
  }

  spray(kind: FxKind | (string & {}), [x, y, z]: Vector, dir: Vector = [0, 1, 0], count = 8, speed = 3): void {
    const { rnd } = this;
    for (let k = 0; k < count; k++) {
      // Once full, `n` stays at `MAX` and a randomly chosen particle is overwritten.
      const at = this.n < MAX ? this.n++ : Math.floor(rnd() * MAX);
      // Between 0.35 and 1.25 times the speed: for 3, from 1.05 to 3.75.
      const s = speed * (0.35 + 0.9 * rnd());
      this.pos.set([x + 0.06 * (rnd() - 0.5), y + 0.06 * (rnd() - 0.5), z + 0.06 * (rnd() - 0.5)], at * 3);
      this.vel.set(
        [dir[0] * s + 2.2 * (rnd() - 0.5), dir[1] * s + 0.8 + 2.2 * rnd(), dir[2] * s + 2.2 * (rnd() - 0.5)],
        at * 3,
      );
      const isSpark = kind === 'spark';
      this.life[at] = isSpark ? 0.18 + 0.15 * rnd() : 0.7 + 0.6 * rnd();
      this.kind[at] = codes[kind] ?? 2;
      // Mostly small drops: what flies past one's face must not look like a ball.
      const drop = rnd() ** 2;
      this.size[at] =
        kind === 'straw'
          ? 0.04 + 0.04 * drop
          : isSpark
            ? 0.006 + 0.005 * drop
            : kind === 'blood'
              ? 0.005 + 0.011 * drop
              : 0.012 + 0.022 * drop;
    }
  }

  /** Falls, lies for a while, and is gone. */
  step(dt: number, groundAt: (x: number, z: number) => number): void {
    const { pos, vel, life } = this;
    for (let at = 0; at < this.n; at++) {
      life[at]! -= dt;
      if (life[at]! <= 0) {
        // The last particle moves into the gap, and `at` steps back so that it still gets its turn
        // in this step. If the dead one was itself the last, it is copied onto itself and the loop
        // ends.
        this.move(--this.n, at);
        at--;
        continue;
      }
      const o = at * 3;
      vel[o + 1]! -= 9.81 * dt;
      for (let axis = 0; axis < 3; axis++) pos[o + axis]! += vel[o + axis]! * dt;
      const ground = groundAt(pos[o]!, pos[o + 2]!) + 0.015;
      if (pos[o + 1]! < ground) {
        pos[o + 1] = ground;
        // Stopped in all three directions, so it does not slide. Gravity pulls again in the next
        // step and the ground lifts it back, until its life runs out.
        vel.fill(0, o, o + 3);
      }
    }
  }

  private move(from: number, to: number): void {
    this.pos.copyWithin(to * 3, from * 3, from * 3 + 3);
    this.vel.copyWithin(to * 3, from * 3, from * 3 + 3);
    this.life[to] = this.life[from]!;
    this.kind[to] = this.kind[from]!;
    this.size[to] = this.size[from]!;
  }
}
