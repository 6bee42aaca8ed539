/*
 * Paints a whole frame of black, a pulsing red glow and 70 rising sparks. Their places follow from
 * t alone, so nothing is kept between frames.
 */
import { box } from '../view/brush.ts';
import { stageHeight, stageWidth } from '../view/measures.ts';
import type { Renderer } from '../view/renderer.ts';

/** Embers rise behind the menus. */
export function drawBackdrop({ ctx, R }: Renderer, t: number): void {
  ctx.setTransform(R, 0, 0, R, 0, 0);
  ctx.globalAlpha = 1;
  box(ctx, '#000', 0, 0, stageWidth, stageHeight);
  const fire = ctx.createRadialGradient(320, 520, 20, 320, 480, 420);
  fire.addColorStop(0, `rgba(160,30,10,${0.55 + 0.1 * Math.sin(3 * t)})`);
  fire.addColorStop(1, 'rgba(160,30,10,0)');
  ctx.fillStyle = fire;
  ctx.fillRect(0, 0, stageWidth, stageHeight);
  for (let i = 0; i < 70; i++) {
    // The share of the climb done: 0 at the bottom, near 1 at the top, where the spark has faded
    // out.
    const k = (t * (0.05 + (i % 7) * 0.012) + i * 0.137) % 1;
    const x = (i * 97.3 + 20 * Math.sin(t + i)) % 640;
    box(ctx, `rgba(255,${120 + (i % 5) * 20},40,${1 - k})`, x, stageHeight * (1 - k), 2, 2);
  }
}
