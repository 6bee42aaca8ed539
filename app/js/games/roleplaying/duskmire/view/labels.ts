/*
 * Draws the names of items lying in sight and the bobbing exclamation marks over people with news.
 * The name boxes are rebuilt on each frame into the renderer's labelBoxes, which the picking code
 * later tests the pointer against, so drawing and clicking share one layout. Both functions place
 * things through the renderer's toScreen and rely on its camera being set for the frame.
 */
import { clamp } from '#lib/numbers.ts';
import type { Game } from '../rules/game.ts';
import { itemColor, itemName } from '../rules/items.ts';
import { hasNews } from '../rules/talk.ts';
import { box, shape } from './brush.ts';
import { panelTop, stageWidth } from './measures.ts';
import type { Renderer } from './renderer.ts';

export function drawLabels(renderer: Renderer, game: Game): void {
  const { ctx, hover } = renderer;
  const { level, hero } = game;
  renderer.labelBoxes = [];
  ctx.font = '11px "Times New Roman", serif';
  ctx.textAlign = 'center';
  ctx.textBaseline = 'middle';
  for (const f of level.items) {
    if (!level.visible[f.y * level.w + f.x]) continue;
    const text = itemName(f.item);
    const spot = renderer.toScreen(f.x, f.y);
    const w = ctx.measureText(text).width + 8;
    const label = { x: spot.x - w / 2, y: spot.y - 34, w, h: 14, f };
    // Reads label.y afresh on each call, so the loop below tests the box where it now stands.
    const isOver = (other: typeof label) =>
      label.x < other.x + other.w &&
      other.x < label.x + label.w &&
      label.y < other.y + other.h &&
      other.y < label.y + label.h;
    // A name climbs 15 pixels at a time, one more than its height, until it is free. After eight
    // steps, 120 pixels, it stays even if it still overlaps, which bounds the work for a large
    // heap.
    for (let move = 0; move < 8 && renderer.labelBoxes.some(isOver); move++) label.y -= 15;
    renderer.labelBoxes.push(label);
    box(ctx, hover.f === f ? 'rgba(60,40,20,.9)' : 'rgba(0,0,0,.72)', label.x, label.y, w, 14);
    ctx.fillStyle = itemColor(f.item, hero);
    ctx.fillText(text, spot.x, label.y + 7.5);
  }
  ctx.textBaseline = 'alphabetic';
}

/** Over those who have an errand, or wait for what the hero carries; at the edge when they are out of the picture. */
export function drawNewsMarks(renderer: Renderer, game: Game): void {
  const { ctx, time } = renderer;
  for (const npc of game.level.npcs) {
    if (!hasNews(game, npc.id)) continue;
    const spot = renderer.toScreen(npc.x, npc.y);
    const [x, y] = [clamp(spot.x, 20, stageWidth - 20), clamp(spot.y - 58, 34, panelTop - 16)];
    // For someone at screen x 700 the mark is held at 620; that shift of 80 exceeds 8, so an arrow
    // is added.
    const isOutside = Math.abs(x - spot.x) > 8 || Math.abs(y - spot.y + 58) > 40;
    const high = y + Math.sin(time * 3) * 2;
    if (isOutside) {
      const turn = Math.atan2(spot.y - 30 - y, spot.x - x);
      const at = (angle: number, far: number) =>
        [x + Math.cos(turn + angle) * far, high - 7 + Math.sin(turn + angle) * far] as const;
      shape(ctx, '#ffd860', [at(0, 18), at(0.35, 12), at(-0.35, 12)]);
    }
    ctx.font = 'bold 22px "Times New Roman", serif';
    ctx.textAlign = 'center';
    ctx.fillStyle = '#000';
    ctx.fillText('!', x + 1.4, high + 1.4);
    ctx.fillStyle = '#ffd860';
    ctx.fillText('!', x, high);
  }
}
