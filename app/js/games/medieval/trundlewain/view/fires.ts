/*
 * Keeps a pool of short-lived particles and works out which lights the burning things cast.
 * Calling light readies the pool for a world by emptying it and picking out the chimneys. After
 * that, step feeds the pool from whatever burns near the player and then ages it, while show adds
 * a single burst for an event. The lamps are worked out afresh at each call from the same hearths,
 * burning places and torches, and share nothing with the particles but the clock.
 */
import type { Part } from '../places/records.ts';
import type { World } from '../places/world.ts';
import type { Game } from '../rules/game.ts';
import type { Happening } from '../rules/records.ts';
import type { Vec } from './gear.ts';
import type { Triple } from './mesh.ts';
import { type Particle, puff, stepParticles } from './particles.ts';
import { MAXL } from './shaders.ts';

export interface Light {
  x: number;
  y: number;
  z: number;
  r: number;
  g: number;
  b: number;
  rad: number;
}

/** Flames, smoke, sparks and drops, and the light that fires give. */
export class Fires {
  readonly particles: Particle[] = [];
  private time = 0;
  private smokeT = 0;
  private chimneys: readonly Part[] = [];

  light(world: World): void {
    // Emptied in place, so whoever already holds this array goes on seeing the current particles.
    this.particles.length = 0;
    this.chimneys = world.parts.filter(({ top }) => top === 'chimney');
  }

  step(g: Game, seconds: number): void {
    this.time += seconds;
    this.burn(g, seconds);
    stepParticles(this.particles, seconds, g.world);
  }

  show(g: Game, { type, d }: Happening): void {
    const { particles } = this;
    // Wounds of 1 or less shed nothing. An amount of 10 asks for 8 drops, and from 22 upwards the
    // number stays at 14.
    if (type === 'hurt' && d.amount > 1)
      puff(particles, Math.min(14, 3 + d.amount * 0.5), {
        x: d.x,
        y: d.y,
        z: d.z,
        col: [0.5, 0.04, 0.03, 0.95],
        g: 9.8,
        vy: 1.4,
        speed: 1.3,
        life: 3,
        size: 0.024,
      });
    else if (type === 'blocked')
      puff(particles, 9, {
        x: d.x,
        y: d.y,
        z: d.z,
        col: [1, 0.84, 0.4, 1],
        g: 6,
        vy: 1.6,
        speed: 2.2,
        life: 0.4,
        size: 0.03,
        shines: true,
      });
    else if (type === 'gatehit') {
      // The id must belong to a gate of this world, since its place is read without a check.
      const gate = g.world.gates[d.id]!;
      puff(particles, 8, {
        x: gate.x,
        y: g.world.height(gate.x, gate.z) + 1.4,
        z: gate.z,
        col: [0.5, 0.36, 0.2, 1],
        g: 9.8,
        vy: 2,
        speed: 1.6,
        life: 4,
        size: 0.06,
        spread: 1,
      });
    }
  }

  /**
   * Works in ticks at least 0.06 seconds apart, about sixteen a second at best, so the counts and
   * odds below are per tick and not per frame.
   */
  private burn(g: Game, seconds: number): void {
    this.smokeT -= seconds;
    if (this.smokeT > 0) return;
    // Set afresh instead of added to, so a frame of half a second gives one tick and not a burst
    // of eight.
    this.smokeT = 0.06;
    const { particles } = this;
    const { player, world } = g;
    // Distance is measured on the ground alone; height plays no part. The radius differs by
    // source, because big fires must be seen from much farther off than torches.
    const near = (x: number, z: number, r: number) => Math.hypot(x - player.x, z - player.z) < r;
    for (const { kind, x, z } of world.uses) {
      if (kind !== 'fire' || !near(x, z, 70)) continue;
      const y = world.height(x, z) + 0.25;
      puff(particles, 2, {
        x,
        y,
        z,
        col: [1, 0.5 + Math.random() * 0.25, 0.14, 0.85],
        vy: 1.5,
        speed: 0.3,
        spread: 0.5,
        life: 0.55,
        size: 0.34,
        grow: -0.4,
        shines: true,
      });
      // A chance of 0.2 in each tick comes to about three puffs of smoke a second beside a steady
      // flame.
      if (Math.random() < 0.2)
        puff(particles, 1, {
          x,
          y: y + 1,
          z,
          col: [0.4, 0.38, 0.36, 0.3],
          vy: 1.3,
          speed: 0.25,
          life: 3.5,
          size: 0.4,
          grow: 0.5,
        });
    }
    // With 0.03 per tick, a chimney sends up a puff about every two seconds; a life of 6 keeps
    // several in the air at once.
    for (const { x, y, z, h } of this.chimneys)
      if (near(x, z, 130) && Math.random() < 0.03)
        puff(particles, 1, {
          x,
          y: y + h,
          z,
          col: [0.72, 0.72, 0.74, 0.34],
          vy: 1.1,
          speed: 0.2,
          spread: 0.2,
          life: 6,
          size: 0.35,
          grow: 0.42,
        });
    // Entries stay in this record in other states too, so the state decides whether a place still
    // burns.
    for (const { x, z, state } of Object.values(world.burn)) {
      if (state !== 'fire' || !near(x, z, 320)) continue;
      const y = world.height(x, z);
      puff(particles, 4, {
        x,
        y: y + 3,
        z,
        col: [1, 0.46 + Math.random() * 0.3, 0.1, 0.9],
        vy: 3,
        speed: 0.8,
        spread: 6,
        life: 0.8,
        size: 1.1,
        grow: -0.8,
        shines: true,
      });
      if (Math.random() < 0.5)
        puff(particles, 1, {
          x,
          y: y + 6,
          z,
          col: [0.16, 0.14, 0.14, 0.5],
          vy: 4,
          speed: 0.7,
          spread: 3,
          life: 7,
          size: 1.6,
          grow: 1.5,
        });
    }
    for (const a of g.actors) {
      // The flame is placed by the pose, so a torch bearer who has not been posed yet gives no
      // flame, though lamps may still count his light.
      if (!a.torch || a.dead || !a.pose || !near(a.x, a.z, 50)) continue;
      const [x, y, z] = a.pose.off as Vec;
      puff(particles, 1, {
        x,
        y: y + 0.54,
        z,
        col: [1, 0.6, 0.18, 0.9],
        vy: 0.9,
        speed: 0.12,
        spread: 0.06,
        life: 0.35,
        size: 0.17,
        grow: -0.3,
        shines: true,
      });
    }
  }

  /**
   * Gathers all candidates first, then keeps those within 75 of the given point, nearest first and
   * MAXL at most. Sorting before the cut matters: otherwise a far fire could push out the one
   * beside the viewer.
   */
  lamps(g: Game, at: Triple): Light[] {
    // Two waves of unequal pace keep the beat from sounding regular. The sum stays between 0.79
    // and 1.01, and all lamps share it, so they waver together.
    const flicker = 0.9 + Math.sin(this.time * 13) * 0.06 + Math.sin(this.time * 7.3) * 0.05;
    const { world } = g;
    const lights: Light[] = [];
    const add = (x: number, y: number, z: number, rad: number, k: number) =>
      lights.push({ x, y, z, r: 1.5 * k * flicker, g: 0.82 * k * flicker, b: 0.36 * k * flicker, rad });
    for (const { kind, x, z } of world.uses) if (kind === 'fire') add(x, world.height(x, z) + 1.3, z, 15, 1);
    for (const { x, z, state } of Object.values(world.burn))
      if (state === 'fire') add(x, world.height(x, z) + 4, z, 34, 1.6);
    // The distance is already squared, hence 60 ** 2. Where it is not known it counts as 0, and
    // the torch shines.
    for (const a of g.actors) if (a.torch && !a.dead && (a.dist2p ?? 0) < 60 ** 2) add(a.x, a.y + 2, a.z, 13, 1);
    const away = ({ x, y, z }: Light) => (x - at[0]!) ** 2 + (y - at[1]!) ** 2 + (z - at[2]!) ** 2;
    return lights
      .filter((one) => away(one) < 75 ** 2)
      .sort((one, other) => away(one) - away(other))
      .slice(0, MAXL);
  }
}
