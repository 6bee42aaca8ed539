/*
 * Moves and paints the short-lived sparks and texts that float over a game's picture. The caller
 * owns both lists; `ageEffects` changes their items in place once per frame, and `paintEffects`
 * only reads them. `life` counts down in frames and also drives size and fading.
 */
import { keepLiving } from '#lib/keep-living.ts';
import { outlined, uiFont } from '../../kit/game-message.ts';

export interface Particle {
  x: number;
  y: number;
  vx: number;
  vy: number;
  /** Frames left. */
  life: number;
  color: string;
}

export interface FloatingText {
  text: string;
  x: number;
  y: number;
  color: string;
  /** Frames left. */
  life: number;
  /** Of the letters, in pixels. */
  size: number;
}

/** One frame further. */
export function ageEffects(particles: Particle[], texts: FloatingText[]): void {
  for (const particle of particles) {
    particle.x += particle.vx;
    particle.y += particle.vy;
    // Added after the move, so a particle's first frame uses its starting speed.
    particle.vy += 0.05;
    particle.life--;
  }
  for (const text of texts) {
    text.y -= 0.6;
    text.life--;
  }
  keepLiving(particles);
  keepLiving(texts);
}

export function paintEffects(
  context: CanvasRenderingContext2D,
  particles: readonly Particle[],
  texts: readonly FloatingText[],
  scrollX: number,
): void {
  context.save();
  for (const { x, y, life, color } of particles) {
    const size = life > 16 ? 3 : 2;
    // Opaque until ten frames are left, then fading: 5 left gives 0.5.
    context.globalAlpha = Math.min(1, life / 10);
    context.fillStyle = color;
    context.fillRect(Math.round(x - scrollX), Math.round(y), size, size);
  }
  context.textBaseline = 'alphabetic';
  for (const { text, x, y, color, life, size } of texts) {
    context.font = uiFont(size, 'bold');
    context.globalAlpha = Math.min(1, life / 14);
    const half = context.measureText(text).width / 2 + 2;
    // Keeps the whole text on the canvas: one 40 wide has `half` 22 and stays 22 from either edge.
    const middle = Math.min(Math.max(x - scrollX, half), context.canvas.width - half);
    outlined(context, text, middle, Math.max(y, 12), color);
  }
  context.restore();
}
