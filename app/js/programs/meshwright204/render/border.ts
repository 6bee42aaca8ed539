/*
 * Turns a rectangle drawn over the camera view into the stored border. It projects two opposite
 * corners of the camera's picture into the area, then measures the rectangle as fractions from 0
 * to 1 between them.
 */
import { clamp } from '#lib/numbers.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { apply } from '../math.ts';
import { error } from '../ui/messages.ts';
import { drawBorder } from '../view3d/border-tool.ts';
import { project, setMatrices } from '../view3d/matrices.ts';
import { eyeOf } from './eye.ts';

/** In the camera view a drawn rectangle becomes the part of the picture that is rendered; one around all of it ends that. */
export function chooseBorder(ctx: Ctx, area: Area): void {
  const { scene } = ctx;
  const view = setMatrices(ctx, area);
  if (view.persp !== 2 || !scene.camera) {
    error(ctx, 'Only in the camera view (PAD0)');
    return;
  }
  const { hx, hy, viewinv, flat } = eyeOf(scene);
  // `hx` and `hy` hold at distance 1 in perspective but at every distance when flat, so only the
  // perspective corners depend on this exact depth.
  const depth = flat ? -10 : -1;
  const [low, high] = [-1, 1].map((side) => project(view, apply(viewinv, [side * hx, side * hy, depth])));
  if (!low || !high) return;
  drawBorder(ctx, area, ({ x1, y1, x2, y2 }) => {
    // With the picture from 100 to 500, an x of 200 gives 0.25; places outside it end at 0 or 1.
    const across = (x: number) => clamp((x - low[0]) / (high[0] - low[0]), 0, 1);
    const up = (y: number) => clamp((y - low[1]) / (high[1] - low[1]), 0, 1);
    const border: [number, number, number, number] = [across(x1), up(y1), across(x2), up(y2)];
    const { r } = scene;
    r.mode.border = border[2] - border[0] < 1 || border[3] - border[1] < 1;
    r.border = border[2] > border[0] && border[3] > border[1] ? border : [0, 0, 1, 1];
    ctx.changed();
  });
}
