/*
 * Paints the backdrop of an office in layers on a canvas: a wall with three windows, a row of
 * distant desks, and a near desk top that reaches down to the bottom edge. The painters keep no
 * state between calls, so the caller repeats them for a new frame and passes the time that moves
 * the clouds.
 */
import { HEIGHT, WIDTH } from './engine.ts';

type Context = CanvasRenderingContext2D;

export const filler = (context: Context) => (colour: string, x: number, y: number, width: number, height: number) => {
  context.fillStyle = colour;
  context.fillRect(x, y, width, height);
};

export function drawWall(context: Context, time: number): void {
  const box = filler(context);
  box('#cfc9b6', 0, 0, WIDTH, HEIGHT);
  for (const [index, x] of [30, 250, 470].entries()) {
    box('#8c8670', x - 6, 30, 172, 128);
    const sky = context.createLinearGradient(0, 36, 0, 150);
    sky.addColorStop(0, '#6fa8dc');
    sky.addColorStop(1, '#cfe6f7');
    // The clip has to be undone before the next window, since a further clip could only narrow
    // this one and would leave that window empty.
    context.save();
    context.beginPath();
    context.rect(x, 36, 160, 116);
    context.clip();
    context.fillStyle = sky;
    context.fillRect(x, 36, 160, 116);
    // Runs from 0 to just under 80 and then jumps back; at time 10 the second window has (60 + 50)
    // % 200 * 0.4 = 44.
    const drift = 0.4 * ((6 * time + 50 * index) % 200);
    box('#ffffff', x + 20 + drift, 70, 40, 10);
    box('#ffffff', x + 30 + drift, 64, 24, 8);
    context.restore();
    box('#8c8670', x + 78, 36, 4, 116);
    box('#8c8670', x, 92, 160, 4);
  }
  box('#b8b29c', 0, 180, WIDTH, 4);
}

export function drawFarDesks(context: Context): void {
  const box = filler(context);
  box('#8b8470', 0, 296, WIDTH, 40);
  for (let x = 20; x < WIDTH; x += 110) {
    box('#4c4f58', x, 270, 26, 20);
    box('#7da8c8', x + 3, 273, 20, 13);
    box('#4c4f58', x + 10, 290, 6, 6);
    box('#6f6a58', x + 50, 286, 30, 10);
  }
}

export function drawDeskStrip(context: Context, top: number, colour: string, edge: string, scale: number): void {
  const box = filler(context);
  box(colour, 0, top, WIDTH, HEIGHT - top);
  box(edge, 0, top, WIDTH, 3);
  box(edge, 0, top + 8 * scale, WIDTH, 1);
  // A larger scale starts the papers further left and spreads them: at scale 2 they begin at 20
  // and follow every 340.
  for (let x = 40 / scale; x < WIDTH; x += 170 * scale) {
    box('#d8d8d0', x, top + 6, 20 * scale, 12 * scale);
    box('#565a66', x + 4 * scale, top + 8 * scale, 12 * scale, 3 * scale);
  }
}
