/*
 * Draws arrows at the edge of the picture for the first six markers that lie out of view, with
 * their distance from the player. Directions are taken from the camera, distances from the player.
 */
import { dist } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import type { Pen } from './ground.ts';

interface Camera {
  x: number;
  y: number;
  zoom: number;
}

/** Tasks, sums, bars and names stand in the corners: an arrow keeps clear of them. */
function clearOfCorners({ objective, world }: Game, x: number, y: number, w: number, h: number): number {
  // Only the height is changed, so the arrow stays at its side of the picture.
  if (y > h / 2) return Math.min(y, x < 200 ? h - 122 : x > w - 160 ? h - 70 : y);
  if (x > w - 220) return Math.max(y, world.wanted.level > 0 ? 124 : 92);
  return objective && x < Math.min(440, w * 0.5 + 20) + 30 ? Math.max(y, 86) : y;
}

/** What lies outside of the picture is shown at its edge, with the way in metres. */
export function pointOut(pen: Pen, game: Game, cam: Camera, w: number, h: number): void {
  const { x: cx, y: cy, zoom } = cam;
  for (const { x, y, color = '#ffe040' } of game.markers().slice(0, 6)) {
    const scale = (zoom * h) / 720;
    const [dx, dy] = [(x - cx) * scale, (y - cy) * scale];
    if (Math.abs(dx) < w / 2 - 24 && Math.abs(dy) < h / 2 - 24) continue;
    // Shortens the way to the marker until it meets an inset frame. In 1280 by 720, an offset of
    // 2000 and 300 gets the share 0.3 and lands at 1240, 450.
    const share = Math.min((w / 2 - 40) / Math.abs(dx || 1), (h / 2 - 46) / Math.abs(dy || 1));
    const px = w / 2 + dx * share;
    const py = clearOfCorners(game, px, h / 2 + dy * share, w, h);
    pen.save();
    pen.translate(px, py);
    pen.font = 'bold 12px Arial, sans-serif';
    pen.textAlign = 'center';
    pen.lineWidth = 3;
    pen.strokeStyle = '#101016';
    // Ten city units make a metre, rounded to tens: 1234 units read 120.
    const metres = `${Math.round(dist(x, y, game.world.px, game.world.py) / 100) * 10} м`;
    const side = dy > 0 ? -16 : 24;
    pen.strokeText(metres, 0, side);
    pen.fillStyle = '#ffffff';
    pen.fillText(metres, 0, side);
    pen.rotate(Math.atan2(dy, dx));
    pen.beginPath();
    pen.moveTo(15, 0);
    pen.lineTo(-8, -10);
    pen.lineTo(-3, 0);
    pen.lineTo(-8, 10);
    pen.closePath();
    pen.fillStyle = color;
    pen.stroke();
    pen.fill();
    pen.restore();
  }
}
