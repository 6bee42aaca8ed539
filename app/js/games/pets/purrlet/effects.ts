/*
 * Holds three lists of short-lived marks around the cat, which the spawn methods and `Cat` fill;
 * `updateParticles`, called once per frame by `live`, fades them and drops those whose alpha is
 * used up.
 */
import type { Point } from './places.ts';

interface Particle extends Point {
  vx: number;
  vy: number;
  alpha: number;
  symbol: string;
  color: string;
}
interface Fading extends Point {
  alpha: number;
}
interface PawPrint extends Fading {
  /** Degrees. */
  angle: number;
}

/** What flies about the cat, and what it leaves behind. */
export class CatEffects {
  particles: Particle[] = [];
  sleepZzz: Fading[] = [];
  pawprints: PawPrint[] = [];

  spawnParticle(x: number, y: number, symbol: string, color: string): void {
    this.particles.push({ x, y, vx: 0, vy: -0.6, alpha: 1, symbol, color });
  }

  spawnSparkles(x: number, y: number): void {
    for (let spark = 0; spark < 10; spark++) {
      // Ten steps of 36 degrees close the circle: spark 5 points to 180 degrees and starts with vx
      // -1.6.
      const angle = (spark * 36 * Math.PI) / 180;
      this.particles.push({
        x: x - 4,
        y: y + 4,
        vx: 1.6 * Math.cos(angle),
        vy: 1.6 * Math.sin(angle) - 0.4,
        alpha: 1,
        symbol: ['✻', '✶', '✳'][spark % 3]!,
        color: ['#d97757', '#f59e0b', '#ffffff'][spark % 3]!,
      });
    }
  }

  updateParticles(): void {
    for (const letter of this.sleepZzz) {
      letter.y -= 0.55;
      letter.x += 0.28;
      letter.alpha -= 0.015;
    }
    for (const particle of this.particles) {
      particle.x += particle.vx;
      particle.y += particle.vy;
      // Fading is counted in frames, not milliseconds: from alpha 1 a particle is gone after 46
      // updates.
      particle.alpha -= 0.022;
    }
    for (const print of this.pawprints) print.alpha -= 0.006;
    const isSeen = ({ alpha }: { alpha: number }) => alpha > 0;
    // An array is replaced only once something in it has faded; an empty one passes `every` and is
    // kept.
    if (!this.sleepZzz.every(isSeen)) this.sleepZzz = this.sleepZzz.filter(isSeen);
    if (!this.particles.every(isSeen)) this.particles = this.particles.filter(isSeen);
    if (!this.pawprints.every(isSeen)) this.pawprints = this.pawprints.filter(isSeen);
  }
}
