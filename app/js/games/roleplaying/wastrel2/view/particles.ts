/*
 * Makes bursts of particles for explosions and blood, and paints them on a canvas. A particle's
 * position is not stepped: `drawParticles` works it out from the starting tile, the speed and how
 * much of `maxLife` is gone, so lowering `life` is what moves and fades it.
 */
import type { Place } from '#lib/cells.ts';
import { pick } from '#lib/random.ts';
import { glowOf } from './glow.ts';

/** A spark or drop: it began at a tile and flies by its speed, in pixels for each unit of its life. */
export interface Particle {
  wx: number;
  wy: number;
  vx: number;
  vy: number;
  size: number;
  color: string;
  life: number;
  maxLife: number;
}

const smoke = '#444444';
const blood = '#aa1111';
const fire = ['#ff4400', '#ffaa00', '#ffff55', smoke] as const;

const range = (least: number, most: number) => least + Math.random() * (most - least);
const flying = (speed: number) => {
  const angle = Math.random() * 2 * Math.PI;
  return { vx: Math.cos(angle) * speed, vy: Math.sin(angle) * speed };
};

export const explosionAt = (wx: number, wy: number): Particle[] =>
  Array.from({ length: 35 }, () => ({
    wx,
    wy,
    ...flying(range(1.5, 5.5)),
    size: range(4, 12),
    color: pick(Math.random, fire),
    life: range(20, 50),
    maxLife: 40,
  }));

export const bloodAt = (wx: number, wy: number): Particle[] =>
  Array.from({ length: 12 }, () => ({
    wx,
    wy,
    ...flying(range(0.5, 2.5)),
    size: range(2, 5),
    color: blood,
    life: 25,
    maxLife: 25,
  }));

/** `centreOf` tells where the middle of a tile is in the picture. */
export function drawParticles(
  context: CanvasRenderingContext2D,
  particles: readonly Particle[],
  centreOf: (x: number, y: number) => Place,
): void {
  for (const { wx, wy, vx, vy, size, color, life, maxLife } of particles) {
    const centre = centreOf(wx, wy);
    const x = centre.x + vx * (maxLife - life);
    const y = centre.y + vy * (maxLife - life);
    // A fresh explosion particle can have a `life` near 50 with a `maxLife` of 40, a share of
    // about 1.25, so the upper limit is needed as well as the lower one.
    context.globalAlpha = Math.min(1, Math.max(0, life / maxLife));
    context.fillStyle = color;
    context.beginPath();
    context.arc(x, y, size, 0, 2 * Math.PI);
    context.fill();
    // Colours are compared as strings, so a particle without glow must use one of these two
    // constants.
    if (color === smoke || color === blood) continue;
    context.globalCompositeOperation = 'lighter'; // Embers shine.
    context.drawImage(glowOf([1, 0.5, 0.2]), x - size * 3, y - size * 3, size * 6, size * 6);
    context.globalCompositeOperation = 'source-over';
  }
  // The context belongs to the caller, whose next drawing would otherwise be as faint as the last
  // particle.
  context.globalAlpha = 1;
}
