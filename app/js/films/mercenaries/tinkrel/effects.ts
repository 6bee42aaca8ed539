// Fires, sparks and balls of fire out of the same sprites each time; each record begins its chances anew.

import { rand } from '#lib/gpu/chance.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Scene } from '../kit/scene.ts';
import type { Point } from '../kit/types.ts';

export interface Fire {
  p: Point;
  u: number;
  n?: number;
  s?: number;
}
export interface Burst {
  p: Point;
  u: number;
  s?: number;
}

export class CampEffects {
  private readonly scene: Scene;
  constructor(scene: Scene) {
    this.scene = scene;
  }

  private flame(at: Point, size: number, spin: number, alpha: number): void {
    const { fx, T } = this.scene;
    if (alpha > 0.01)
      fx.draw(fx.quad, fx.billboard(at, size, spin), {
        texture: T('flame'),
        additive: true,
        glows: true,
        noFog: true,
        alpha,
      });
  }

  fires(list: readonly Fire[] = []): void {
    for (const { p, u, n = 16, s = 0.6 } of list) {
      const next = rand(17);
      for (let i = 0; i < n; i++) {
        const phase = 1.3 * u + i / n + 0.3 * next();
        const ph = phase - Math.floor(phase);
        const at = V3.add(p, [0.9 * (next() - 0.5), 1.1 * ph, 0.6 * (next() - 0.5)]);
        const size = s * (0.5 + 0.8 * Math.sin(Math.PI * ph)) * (1 - 0.3 * ph);
        this.flame(at, size, 6 * next(), 0.85 * (1 - 0.6 * ph));
      }
      this.scene.glow(V3.add(p, [0, 0.4, 0]), 2.4, [1, 0.6, 0.3], 0.35);
    }
  }

  sparks(list: readonly Burst[] = []): void {
    for (const { p, u } of list) {
      const next = rand(23);
      for (let spark = 0; spark < 26; spark++) {
        const phase = 0.9 * u + next();
        const ph = phase - Math.floor(phase);
        const at = V3.add(p, [1.6 * (next() - 0.5), -2.4 * ph + 0.3 * next(), 0.8 * (next() - 0.5)]);
        this.scene.glow(at, 0.07, [1, 0.75, 0.35], 0.9 * (1 - ph));
      }
    }
  }

  skySparks(list: readonly Burst[] = []): void {
    const { fx, T } = this.scene;
    for (const { p, u } of list) {
      const next = rand(29);
      const alpha = 0.6 * clamp(1 - u);
      for (let streak = 0; streak < 6; streak++) {
        const a = V3.add(p, [2 * next(), 1.2 * next(), 0]);
        const end = V3.add(a, [0.8 + next(), 0.3, 0]);
        const look = { texture: T('glow'), additive: true, glows: true, noFog: true, tint: [1, 0.85, 0.5], alpha };
        if (alpha > 0.01) fx.draw(fx.quad, fx.streak(a, end, 0.05), look);
      }
    }
  }

  booms(list: readonly Burst[] = []): void {
    for (const { p, u, s = 1.5 } of list) {
      const next = rand(31);
      const k = clamp(u / 0.9);
      if (k >= 1) continue;
      const R = s * (0.35 + 0.85 * Math.sqrt(k));
      for (let flame = 0; flame < 18; flame++) {
        const a = 2 * Math.PI * next();
        const e = 1.3 * (next() - 0.25);
        const far = R * (0.15 + 0.6 * next());
        const way = [Math.cos(a) * Math.cos(e), Math.sin(e) + 0.25, Math.sin(a) * Math.cos(e)];
        const size = R * (0.7 + 0.6 * next()) * (1 - 0.3 * k);
        const spin = 6 * next();
        this.flame(V3.add(p, V3.mul(way, far)), size, spin, (0.4 + 0.35 * next()) * (1 - k));
      }
      this.scene.glow(p, 3 * R, [1, 0.7, 0.35], 0.8 * (1 - k));
    }
  }
}
