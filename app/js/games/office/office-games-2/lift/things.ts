/*
 * Paints what stands or moves on a floor: boxes, puddles, shelves, coffee, chairs and the worker.
 * Each painter gets the thing's state and the screen position already worked out from the camera,
 * reads the state without changing it, and measures heights from the common floor line. Things off
 * the screen return early. Movement such as bobbing, rolling and blinking comes from the running
 * time, so no animation state is kept here.
 */
import { filler } from '#lib/canvas.ts';
import type { Player } from './engine.ts';
import type { Box, Chair, Coffee, Puddle, Shelf } from './floor.ts';

type Context = CanvasRenderingContext2D;

/**
 * The canvas size in the units of all painters; feet at `y` 0 stand on `FLOOR_Y`, and greater
 * heights are subtracted from it.
 */
export const WIDTH = 600;
export const HEIGHT = 300;
export const FLOOR_Y = 246;

/** `screenX` is where the thing's `x` shows; what lies wholly beside the screen is not painted. */
const isSeen = (screenX: number, width: number, margin = 0) => screenX + width > -margin && screenX < WIDTH + margin;

export function drawBox(context: Context, { w, h }: Box, x: number): void {
  if (!isSeen(x, w)) return;
  const box = filler(context);
  const y = FLOOR_Y - h;
  box('#9a6e3a', x, y, w, h);
  box('#b98a50', x + 2, y + 2, w - 4, h - 4);
  box('#d8c090', x + w / 2 - 4, y, 8, h);
  box('#6b4a24', x, y, w, 2);
  box('#6b4a24', x + 6, y + h - 14, 12, 3);
}

export function drawPuddle(context: Context, { w, hit }: Puddle, x: number): void {
  if (!isSeen(x, w)) return;
  context.fillStyle = hit ? '#5f8fbf' : '#6aa0d8';
  context.beginPath();
  context.ellipse(x + w / 2, FLOOR_Y + 5, w / 2, 5, 0, 0, 2 * Math.PI);
  context.fill();
  filler(context)('rgba(255,255,255,0.35)', x + 0.3 * w, FLOOR_Y + 3, 0.25 * w, 2);
}

export function drawShelf(context: Context, { w, top }: Shelf, x: number): void {
  if (!isSeen(x, w)) return;
  const box = filler(context);
  const y = FLOOR_Y - top;
  box('#8a8f96', x + 8, y + 8, 4, 18);
  box('#8a8f96', x + w - 12, y + 8, 4, 18);
  box('#a07a4a', x, y, w, 9);
  box('#c49a64', x, y, w, 3);
}

export function drawCoffee(context: Context, coffee: Coffee, x: number, time: number): void {
  // `x` is the middle of the cup, not its left side, so the width is 0 and a margin of 20 makes up
  // for what sticks out.
  if (coffee.taken || !isSeen(x, 0, 20)) return;
  const box = filler(context);
  // The cup's own `x` shifts the phase, so that cups in different places do not bob in step.
  const y = FLOOR_Y + coffee.y + Math.sin(time * 4 + coffee.x) * 2;
  box('#f2f2ec', x - 7, y - 7, 14, 14);
  box('#6a4224', x - 5, y - 5, 10, 4);
  context.strokeStyle = '#f2f2ec';
  context.lineWidth = 2;
  context.beginPath();
  context.arc(x + 9, y, 4, -Math.PI / 2, Math.PI / 2);
  context.stroke();
  context.strokeStyle = 'rgba(255,255,255,0.7)';
  context.lineWidth = 1;
  context.beginPath();
  context.moveTo(x - 2, y - 10);
  context.lineTo(x - 1, y - 15);
  context.moveTo(x + 3, y - 10);
  context.lineTo(x + 4, y - 14);
  context.stroke();
}

export function drawChair(context: Context, chair: Chair, x: number, time: number): void {
  if (!chair.alive || !isSeen(x, 0, 40)) return;
  const box = filler(context);
  box('#2c2f36', x - 15, FLOOR_Y - 18, 30, 6);
  box('#4a4f5c', x - 15, FLOOR_Y - 18, 30, 2);
  box('#2c2f36', x + 6, FLOOR_Y - 36, 7, 20);
  box('#666b76', x - 2, FLOOR_Y - 12, 4, 8);
  box('#666b76', x - 12, FLOOR_Y - 5, 24, 2);
  for (const [wheel, offset] of [-11, 0, 11].entries()) {
    // The wheel's index shifts the phase, so the three wheels do not all hop at the same moment.
    const jiggle = Math.sin(time * 12 + wheel) > 0 ? 0 : 1;
    box('#111111', x + offset - 2, FLOOR_Y - 4 + jiggle, 5, 5);
  }
}

/** The worker, with his feet at the given point. */
export function drawWorker(context: Context, player: Player, x: number, time: number): void {
  // While he cannot be hurt he blinks: out of every 0.16 seconds he is left out for 0.06.
  if (player.invulnerable > 0 && time % 0.16 < 0.06) return;
  const { onGround, runPhase, vx, vy, slip } = player;
  const isRunning = onGround && Math.abs(vx) > 20;
  // `swing` drives arms and legs together: a wave while he runs, 0 when he stands, and a fixed
  // stride of 0.9 in the air.
  const swing = isRunning ? Math.sin(runPhase) : onGround ? 0 : 0.9;
  const bounce = isRunning ? Math.abs(Math.cos(runPhase)) * 2 : 0;
  context.save();
  context.translate(Math.round(x), FLOOR_Y + player.y);
  context.fillStyle = 'rgba(0,0,0,0.25)';
  // The shadow comes before the tilt and the bounce, so it lies still under the feet, also on top
  // of a box, as the origin has moved with `player.y`.
  if (onGround) context.fillRect(-11, -1, 22, 3);
  // From here on he is drawn as if facing right; a `facing` of -1 mirrors all that follows.
  context.scale(player.facing, 1);
  if (slip > 0 && onGround) context.rotate(0.12 * Math.sin(time * 20));
  context.translate(0, -bounce);
  const box = filler(context);
  const limb = (colour: string, fromX: number, fromY: number, angle: number, length: number, thick: number) => {
    context.save();
    context.translate(fromX, fromY);
    context.rotate(angle);
    box(colour, -thick / 2, 0, thick, length);
    context.restore();
  };
  const leg = (angle: number, colour: string) => {
    // The knee bends only in the leg that swings back: an angle of -0.8 gives 0.72, one of 0.8
    // gives 0. In the air both bend by 0.5 more.
    const knee = Math.max(0, -angle) * 0.9 + (onGround ? 0 : 0.5);
    context.save();
    context.translate(0, -17);
    context.rotate(-angle);
    box(colour, -2.5, 0, 5, 9);
    context.translate(0, 8);
    context.rotate(knee);
    box(colour, -2.5, 0, 5, 8);
    box('#1a1a20', -2.5, 7, 8, 3);
    context.restore();
  };
  limb('#d8d4c8', -1, -29, swing * 0.9, 11, 4); // The far arm.
  leg(-swing * 0.8, '#22264a');
  leg(swing * 0.8, '#2f3564');
  box('#f6f4ec', -5, -31, 11, 15);
  box('#dcd8cc', -5, -31, 3, 15);
  box('#3a2c1c', -5, -18, 11, 2);
  // The tie streams out further with speed and reaches its limit of 7 at a speed of 210.
  const flutter = Math.min(7, Math.abs(vx) / 30);
  context.fillStyle = '#c8322a';
  context.beginPath();
  context.moveTo(4, -30);
  context.lineTo(6, -30);
  context.lineTo(5 - flutter, -20 - flutter * 0.4 + Math.sin(time * 18) * flutter * 0.2);
  context.lineTo(2 - flutter, -22 - flutter * 0.4);
  context.fill();
  box('#e8c49a', -4, -41, 10, 10);
  box('#5a3a20', -5, -43, 11, 4);
  box('#5a3a20', -5, -41, 3, 6);
  box('#20202c', 3, -37, 2, 3);
  if (vy < -60 || player.invulnerable > 0) box('#8a3030', 3, -33, 3, 2);
  limb('#f6f4ec', 0, -29, -swing * 0.9 - (onGround ? 0 : 1.2), 8, 4);
  // The same shift and angle as for the near arm, so that hand and briefcase hang from its end;
  // change them together. The closing `restore` undoes this along with the mirroring.
  context.translate(0, -29);
  context.rotate(-swing * 0.9 - (onGround ? 0 : 1.2));
  box('#e8c49a', -2, 8, 4, 4);
  box('#6a3c1c', -6, 12, 13, 9); // His briefcase.
  box('#c89a50', -1, 14, 3, 3);
  context.restore();
}
