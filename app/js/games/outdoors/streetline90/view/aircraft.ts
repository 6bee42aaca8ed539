/*
 * Draws a plane and its shadow crossing the view once in an 86-second cycle. While the plane
 * waits, draw keeps aiming the flight at the camera, so the last camera position before it appears
 * is the one it passes over.
 */
import type { Renderer } from './renderer.ts';

/** Seconds between two flights, and how long one can be seen. */
const pause = 70;
const seen = 16;
const speed = 260;
const high = 150;

/** Now and then somebody flies to Kolcovo, right over whoever looks up. */
export class Aircraft {
  private time = 0;
  private flight = { x: 0, y: 0, a: 0 };

  draw(renderer: Renderer, seconds: number): void {
    const { x: pen, cam, scale, proj } = renderer;
    this.time += seconds;
    if (this.time > pause + seen) this.time = 0;
    const since = this.time - pause;
    if (since < 0) {
      this.flight = { x: cam.x, y: cam.y, a: Math.sin(cam.x + cam.y) * 0.5 };
      return;
    }
    const { x, y, a } = this.flight;
    // Runs from -2080 to 2080 while since goes from 0 to 16, so the plane is over the stored point
    // at half time.
    const way = (since - seen / 2) * speed;
    const [px, py] = [x + Math.cos(a) * way, y + Math.sin(a) * way];
    for (const [[at, down], colour] of [
      [proj(px - renderer.light[0] * high, py - renderer.light[1] * high), 'rgba(10,12,26,0.26)'],
      [proj(px, py, high), '#dfe4ea'],
    ] as const) {
      pen.save();
      pen.translate(at, down);
      pen.rotate(a);
      pen.scale(cam.zoom * scale * 3, cam.zoom * scale * 3);
      pen.beginPath();
      renderer.planeShape(pen);
      pen.fillStyle = colour;
      pen.fill();
      pen.restore();
    }
  }
}
