/*
 * Keeps three lists of short-lived visuals: particles, beams and surface marks. The effect methods
 * fill a burst with random values and pass each particle through one shared method that supplies
 * defaults and limits the list. Blood and blasts also cast a ray down to mark the floor beneath.
 * One step per frame ages, moves and removes particles and beams, while marks stay until newer
 * ones push them out.
 */
import { pick, type Random } from '#lib/random.ts';
import { type Vec, vadd, vcopy, vec, vscale } from './math.ts';
import type { World } from './world.ts';

type Colour = readonly [number, number, number];

export interface Particle {
  pos: Vec;
  vel: Vec;
  /** Downwards; a negative one rises. */
  grav: number;
  life: number;
  /**
   * Age in seconds, counted up from 0; the particle is removed once it reaches `life`.
   */
  t: number;
  size: number;
  /**
   * Change of size per second, so smoke that starts at 0.6 and grows by 1 is 3.6 wide after three
   * seconds.
   */
  grow: number;
  col: Colour;
  alpha: number;
  blend: 'alpha' | 'solid' | 'add';
  drag?: number;
  bounce?: boolean;
  chunk?: boolean;
}
export interface Beam {
  a: Vec;
  b: Vec;
  width: number;
  col: Colour;
  t: number;
  life: number;
}
export interface Decal {
  pos: Vec;
  n: Vec;
  kind: 'blood' | 'alienblood' | 'scorch' | 'hole';
  size: number;
  rot: number;
}

/**
 * Keyed by `Decal['kind']`, so a new kind needs its size here too.
 */
const decalSizes = { scorch: 1.6, blood: 0.5, alienblood: 0.5, hole: 0.1 };
const mostDecals = 220;

/**
 * Colours are picked from a row at random, so repeating or adding a shade shifts the mix: about
 * one melon chunk in three is green.
 */
export const GIB_COLORS: Readonly<Record<string, readonly Colour[]>> = {
  wood: [
    [0.52, 0.36, 0.2],
    [0.62, 0.45, 0.26],
    [0.4, 0.27, 0.15],
  ],
  glass: [
    [0.7, 0.85, 0.88],
    [0.55, 0.7, 0.75],
    [0.85, 0.95, 0.97],
  ],
  metal: [
    [0.42, 0.44, 0.46],
    [0.3, 0.31, 0.34],
    [0.55, 0.42, 0.3],
  ],
  paper: [
    [0.75, 0.62, 0.42],
    [0.9, 0.87, 0.78],
  ],
  melon: [
    [0.85, 0.18, 0.2],
    [0.9, 0.3, 0.28],
    [0.2, 0.5, 0.2],
  ],
};

/** What flies about for a moment, and what stays on the walls. Nothing of it changes the game. */
export class Fx {
  particles: Particle[] = [];
  beams: Beam[] = [];
  decals: Decal[] = [];
  /**
   * Goes up with each mark added. Once the list is full its length no longer changes, so the
   * length alone would not reveal a new mark.
   */
  decalVersion = 0;
  private readonly world: World;
  private readonly random: Random;

  constructor(world: World, random: Random) {
    this.world = world;
    this.random = random;
  }

  private range(a: number, b: number): number {
    return a + (b - a) * this.random();
  }

  /**
   * The oldest particle goes first when the list is over its limit. The caller's fields are spread
   * last and override the defaults, so a field passed as an explicit `undefined` would wipe out
   * its default.
   */
  add(particle: Partial<Particle> & Pick<Particle, 'pos'>): void {
    if (this.particles.length > 500) this.particles.shift();
    this.particles.push({
      vel: vec(),
      grav: 0,
      life: 1,
      t: 0,
      size: 0.1,
      grow: 0,
      col: [1, 1, 1],
      alpha: 1,
      blend: 'alpha',
      ...particle,
    });
  }

  blood(pos: Vec, dir: Vec | undefined, kind: 'red' | 'yellow'): void {
    const isYellow = kind === 'yellow';
    for (let count = 0; count < 8; count++)
      this.add({
        pos: vcopy(pos),
        vel: vec(
          (dir?.x ?? 0) * 2 + this.range(-1.5, 1.5),
          this.range(0.2, 2.5),
          (dir?.z ?? 0) * 2 + this.range(-1.5, 1.5),
        ),
        grav: 9,
        life: this.range(0.3, 0.7),
        size: this.range(0.04, 0.09),
        grow: 0.1,
        col: isYellow ? [0.75, 0.7, 0.1] : [0.55, 0.02, 0.02],
        alpha: 0.9,
      });
    // Starts a little above `pos`, so that a wound at floor level still finds the floor; with
    // nothing within reach no stain is left.
    const floor = this.world.raycast(vadd(pos, vec(0, 0.1, 0)), vec(0, -1, 0), 3);
    if (floor) this.decal(floor.point, floor.n, isYellow ? 'alienblood' : 'blood');
  }

  splash(pos: Vec, s = 1): void {
    // A fractional bound rounds the count up: `s` of 0.25 gives 2.5, hence three drops.
    for (let count = 0; count < 10 * s; count++)
      this.add({
        pos: vcopy(pos),
        vel: vec(this.range(-1.2, 1.2) * s, this.range(1.5, 4) * s, this.range(-1.2, 1.2) * s),
        grav: 12,
        life: this.range(0.4, 0.8),
        size: 0.06 * s,
        grow: 0.1,
        col: [0.75, 0.85, 0.9],
        alpha: 0.7,
      });
  }

  smoke(pos: Vec, n = 1, col: Colour = [0.3, 0.3, 0.3], size = 0.6): void {
    for (let count = 0; count < n; count++)
      this.add({
        pos: vadd(pos, vec(this.range(-0.2, 0.2), 0, this.range(-0.2, 0.2))),
        vel: vec(this.range(-0.3, 0.3), this.range(0.6, 1.4), this.range(-0.3, 0.3)),
        grav: -0.2,
        life: this.range(1.5, 3),
        size,
        grow: 1,
        col,
        alpha: 0.5,
        drag: 0.6,
      });
  }

  gibs(pos: Vec, kind: string, half: Vec): void {
    // Materials without a row of their own break into wood colours.
    const colours = GIB_COLORS[kind] ?? GIB_COLORS.wood!;
    for (let count = kind === 'glass' ? 14 : 10; count > 0; count--)
      this.add({
        pos: vadd(pos, vec(this.range(-half.x, half.x), this.range(-half.y, half.y), this.range(-half.z, half.z))),
        vel: vec(this.range(-3, 3), this.range(1, 5), this.range(-3, 3)),
        grav: 14,
        life: this.range(1.5, 3),
        size: this.range(0.06, 0.16),
        col: pick(this.random, colours),
        blend: 'solid',
        bounce: true,
        chunk: true,
      });
  }

  sparks(pos: Vec, n = 6, col: Colour = [1, 0.75, 0.3]): void {
    for (let count = 0; count < n; count++)
      this.add({
        pos: vcopy(pos),
        vel: vec(this.range(-3, 3), this.range(0, 4), this.range(-3, 3)),
        grav: 10,
        life: this.range(0.15, 0.5),
        size: this.range(0.02, 0.05),
        col,
        blend: 'add',
      });
  }

  /** Fire and smoke of a blast. */
  blast(pos: Vec, radius: number): void {
    // `radius` only widens the sideways speed of the flames; smoke, sparks and scorch mark stay
    // the same size. One blast adds 14 + 7 + 16 = 37 particles towards the shared limit.
    for (let count = 0; count < 14; count++)
      this.add({
        pos: vadd(pos, vec(this.range(-0.4, 0.4), this.range(0, 0.6), this.range(-0.4, 0.4))),
        vel: vec(this.range(-1, 1) * radius * 0.6, this.range(0.5, 3), this.range(-1, 1) * radius * 0.6),
        life: this.range(0.25, 0.6),
        size: this.range(0.4, 0.9),
        grow: 2.4,
        col: [1, this.range(0.45, 0.8), 0.2],
        alpha: 0.9,
        blend: 'add',
        drag: 3,
      });
    this.smoke(pos, 7, [0.18, 0.17, 0.16], 1);
    this.sparks(pos, 16);
    const floor = this.world.raycast(vadd(pos, vec(0, 0.2, 0)), vec(0, -1, 0), 2.5);
    if (floor) this.decal(floor.point, floor.n, 'scorch');
  }

  /** Whoever meets an energy ball leaves upwards. */
  dissolve(pos: Vec): void {
    for (let count = 0; count < 24; count++)
      this.add({
        pos: vadd(pos, vec(this.range(-0.3, 0.3), this.range(0, 1.7), this.range(-0.3, 0.3))),
        vel: vec(this.range(-0.3, 0.3), this.range(0.4, 1.6), this.range(-0.3, 0.3)),
        grav: -0.8,
        life: this.range(0.7, 1.8),
        size: this.range(0.03, 0.08),
        col: [0.55, 0.8, 1],
        blend: 'add',
      });
  }

  tracer(a: Vec, b: Vec, col: Colour = [1, 0.85, 0.5], width = 0.012, life = 0.07): void {
    // Copies both ends, so the beam stays put if the caller later changes its vectors.
    this.beams.push({ a: vcopy(a), b: vcopy(b), width, col, t: 0, life });
  }

  decal(pos: Vec, n: Vec | undefined, kind: Decal['kind']): void {
    if (!n) return;
    if (this.decals.length > mostDecals) this.decals.shift();
    // Lifted slightly along the normal so that the mark does not lie in the same plane as the
    // surface and flicker. `n` is stored without a copy, so the caller must not alter it
    // afterwards.
    this.decals.push({ pos: vadd(pos, n, 0.012), n, kind, size: decalSizes[kind], rot: this.range(0, 6.28) });
    this.decalVersion++;
  }

  step(dt: number): void {
    const { particles } = this;
    // Runs backwards because `splice` moves later entries down; going forwards would skip the one
    // after each removal.
    for (let at = particles.length - 1; at >= 0; at--) {
      const one = particles[at]!;
      one.t += dt;
      if (one.t >= one.life) {
        particles.splice(at, 1);
        continue;
      }
      one.vel.y -= one.grav * dt;
      // The clamp stops a long frame from reversing the motion: drag 3 with `dt` 0.5 would give a
      // factor of -0.5, and gives 0 instead.
      if (one.drag) one.vel = vscale(one.vel, Math.max(0, 1 - one.drag * dt));
      one.pos = vadd(one.pos, one.vel, dt);
      one.size = Math.max(0.005, one.size + one.grow * dt);
      if (!one.bounce) continue;
      const ground = this.world.surfaceAt(one.pos.x, one.pos.z, one.pos.y + 0.3, 0);
      if (one.pos.y >= ground) continue;
      one.pos.y = ground;
      // Each bounce keeps 60% of the sideways speed and 30% of the vertical, so a chunk landing at
      // 4 down leaves at 1.2 up and soon settles.
      one.vel = vec(one.vel.x * 0.6, -one.vel.y * 0.3, one.vel.z * 0.6);
    }
    for (const beam of this.beams) beam.t += dt;
    // Replaces the array instead of editing it, so a reference to `beams` kept from an earlier
    // frame goes stale.
    if (this.beams.length) this.beams = this.beams.filter(({ t, life }) => t < life);
  }
}
