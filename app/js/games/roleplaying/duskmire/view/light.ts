/*
 * Lays darkness over the finished picture and cuts holes in it where light falls. A small canvas
 * is filled with the theme's night colour, glows are erased from it in stage coordinates, and the
 * result is stretched over the stage. The renderer calls this after the figures and before texts
 * and labels, which therefore stay bright.
 */
import type { Game } from '../rules/game.ts';
import { glow } from './brush.ts';
import { panelTop, stageWidth } from './measures.ts';
import type { Renderer } from './renderer.ts';

/** How dark it is away from all light, and its tint. */
const nights: Readonly<Record<string, readonly [colour: string, hero: number]>> = {
  town: ['rgba(16,14,40,.34)', 330],
  cathedral: ['rgba(6,5,16,.82)', 285],
  catacombs: ['rgba(4,3,6,.92)', 225],
  caves: ['rgba(2,10,10,.82)', 255],
  hell: ['rgba(24,4,2,.68)', 290],
  basement: ['rgba(10,8,4,.72)', 190],
};

/**
 * Light canvas pixels are this many stage pixels wide; the renderer sizes that canvas by it, 160
 * by 98.
 */
export const lightScale = 4;

export function drawLight(renderer: Renderer, { level, hero }: Game): void {
  const { lightPen, light } = renderer;
  const [night, reach] = nights[level.theme.id]!;
  lightPen.setTransform(1, 0, 0, 1, 0, 0);
  // Replaces the last frame's pixels outright; painting over them would pile up the
  // half-transparent night and leave old holes showing.
  lightPen.globalCompositeOperation = 'copy';
  lightPen.fillStyle = night;
  lightPen.fillRect(0, 0, light.width, light.height);
  // From here on drawing erases, and only its opacity counts, not its colour.
  lightPen.globalCompositeOperation = 'destination-out';
  lightPen.scale(1 / lightScale, 1 / lightScale);
  const shine = (x: number, y: number, radius: number, strength: number) => {
    if (x < -radius || y < -radius || x > stageWidth + radius || y > panelTop + radius) return;
    lightPen.globalAlpha = strength;
    glow(lightPen, x, y, radius, '#ffffff');
    lightPen.globalAlpha = 1;
  };
  const flicker = level.theme.id === 'town' ? 0 : Math.sin(renderer.time * 9) * 3 + Math.sin(renderer.time * 23) * 2;
  const own = renderer.toScreen(hero.x, hero.y);
  // In the catacombs with sight 2 this is 225 + 44 = 269 before the flicker, which adds or takes
  // at most 5; a running lightT adds 90.
  const wide = reach + hero.stats.sight * 22 + (hero.lightT > 0 ? 90 : 0) + flicker;
  shine(own.x, own.y - 14, wide, 1);
  shine(own.x, own.y - 14, wide * 0.6, 0.8);
  for (const { x, y } of level.torches) {
    if (!level.explored[y * level.w + x]) continue;
    const spot = renderer.toScreen(x, y + 0.7);
    shine(spot.x, spot.y - 16, 130 + flicker, 0.85);
  }
  for (const { type, x, y, used } of level.objects) {
    const size = {
      candles: 80,
      mushrooms: 90,
      portal: 150,
      lamp: 230,
      shrine: used ? 0 : 100,
      altar: used ? 0 : 130,
    }[type as string];
    // Types not listed and used shrines or altars give no size and stay dark.
    if (!size || !level.explored[y * level.w + x]) continue;
    const spot = renderer.toScreen(x, y);
    shine(spot.x, spot.y - 14, size, 0.75);
  }
  for (const { x, y, kind } of level.projectiles) {
    if (kind === 'arrow') continue;
    const spot = renderer.toScreen(x, y);
    shine(spot.x, spot.y - 20, 90, 0.8);
  }
  for (const { kind, x, y, t, dur } of level.effects) {
    if (kind === 'text') continue;
    const spot = renderer.toScreen(x, y);
    // Held at 0 because a canvas ignores a negative globalAlpha and would keep the full strength.
    shine(spot.x, spot.y - 14, 150, Math.max(0, 1 - t / dur));
  }
  renderer.ctx.drawImage(light, 0, 0, stageWidth, panelTop);
}
