/*
 * Moves and ages the short-lived specks of the view and adds new ones. Both functions work in
 * place on a list that the caller owns: `puff` appends to it, and `stepParticles` drops what has
 * outlived its `life`.
 */
import type { World } from '../places/world.ts';

export interface Particle {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  /** Its own weight: above 3 it lands on floors and roofs. */
  g: number;
  t: number;
  life: number;
  size: number;
  grow: number;
  col: readonly [r: number, g: number, b: number, a: number];
  shines: boolean;
}

export function stepParticles(particles: Particle[], dt: number, world: World): void {
  // Runs backwards because `splice` shifts later entries down, and those have been stepped
  // already.
  for (let at = particles.length - 1; at >= 0; at--) {
    const p = particles[at]!;
    p.t += dt;
    if (p.t > p.life) {
      particles.splice(at, 1);
      continue;
    }
    // Landed particles lie still but age on. One born without any speed also hangs where it is,
    // whatever its `g`.
    if (p.vx === 0 && p.vy === 0 && p.vz === 0) continue;
    p.vy -= p.g * dt;
    p.x += p.vx * dt;
    p.y += p.vy * dt;
    p.z += p.vz * dt;
    if (p.g <= 3) continue;
    const floor = world.floorAt(p.x, p.z, p.y + 0.2, 0.3);
    if (p.y >= floor) continue;
    // Resting just above the floor with no speed, it takes the short way out above from the next
    // step on.
    p.y = floor + 0.01;
    p.vx = p.vy = p.vz = 0;
  }
}

type Puff = Partial<Particle> & Pick<Particle, 'x' | 'y' | 'z' | 'col'>;

/** Some at once, each a little different. */
export function puff(
  particles: Particle[],
  count: number,
  { spread = 0.2, speed = 1, ...one }: Puff & { spread?: number; speed?: number },
): void {
  const any = () => Math.random() - 0.5;
  // A full list of 700 drops the rest of the puff silently.
  for (let at = 0; at < count && particles.length < 700; at++)
    particles.push({
      vx: any() * speed * 2,
      vy: (one.vy ?? 0) + any() * speed,
      vz: any() * speed * 2,
      g: 0,
      t: 0,
      life: 1,
      size: 0.1,
      grow: 0,
      shines: false,
      ...Object.fromEntries(Object.entries(one).filter(([key]) => !['x', 'y', 'z', 'vy'].includes(key))),
      x: one.x + any() * spread,
      y: one.y + any() * spread * 0.6,
      z: one.z + any() * spread,
      col: one.col,
    });
}
