import { keepLiving } from '#lib/keep-living.ts';
import { outlined, uiFont } from '../../kit/game-message.ts';

export interface Particle {
  x: number;
  y: number;
  vx: number;
  vy: number;
  /** Seconds left. */
  life: number;
}

export interface Floater {
  x: number;
  y: number;
  /** Seconds left. */
  life: number;
  text: string;
  colour: string;
}

interface Flight {
  /** Pixels per second: the least, and what chance adds. */
  speed: readonly [least: number, more: number];
  /** How much faster it goes up than in any other direction. */
  lift: number;
  /** Seconds, in the same way. */
  life: readonly [least: number, more: number];
}

/** A particle that flies off in any direction. */
export function flyFrom(x: number, y: number, { speed, lift, life }: Flight): Particle {
  const angle = Math.random() * 2 * Math.PI;
  const pace = speed[0] + Math.random() * speed[1];
  return {
    x,
    y,
    vx: Math.cos(angle) * pace,
    vy: Math.sin(angle) * pace - lift,
    life: life[0] + Math.random() * life[1],
  };
}

/** Lets particles fly on; `gravity` in pixels per second squared. */
export function ageParticles(particles: Particle[], seconds: number, gravity = 0): void {
  for (const particle of particles) {
    particle.x += particle.vx * seconds;
    particle.y += particle.vy * seconds;
    particle.vy += gravity * seconds;
    particle.life -= seconds;
  }
  keepLiving(particles);
}

/** Lets texts rise, in pixels per second. */
export function ageFloaters(floaters: { y: number; life: number }[], seconds: number, speed: number): void {
  for (const floater of floaters) {
    floater.y -= speed * seconds;
    floater.life -= seconds;
  }
  keepLiving(floaters);
}

/** Small squares that fade in the last part of a second. */
export function drawScraps(
  context: CanvasRenderingContext2D,
  scraps: readonly (Particle & { colour: string })[],
  { size = 4, fading = 1 / 2 } = {},
): void {
  for (const { x, y, life, colour } of scraps) {
    context.globalAlpha = Math.min(1, Math.max(0, life / fading));
    context.fillStyle = colour;
    context.fillRect(x - 2, y - 2, size, size);
  }
  context.globalAlpha = 1;
}

/** Texts with a dark edge, fading in their last third of a second. */
export function drawFloaters(context: CanvasRenderingContext2D, floaters: readonly Floater[], size = 11): void {
  context.save();
  context.font = uiFont(size, 'bold');
  context.textBaseline = 'alphabetic';
  for (const { x, y, life, text, colour } of floaters) {
    context.globalAlpha = Math.min(1, Math.max(0, life * 3));
    outlined(context, text, x, y, colour);
  }
  context.restore();
}
