/*
 * Keeps the camera, the map pixel at the picture's top left corner, and turns screen points into
 * cells. Both lookAt and follow end in moveTo, which limits and rounds the position.
 */
import type { WorldMap } from '../rules/types.ts';
import { type Camera, type Rect, T } from './ground.ts';
import { panelTop } from './panel.ts';

/** Which part of the land is on the picture. */
export class Eye {
  readonly camera: Camera = { x: 0, y: 0 };
  readonly view: Rect = { x: 0, y: 24, w: 800, h: panelTop - 24 };
  private readonly map: WorldMap;

  constructor(map: WorldMap) {
    this.map = map;
  }

  lookAt(c: number, r: number): void {
    this.moveTo((c + 0.5) * T - this.view.w / 2, (r + 0.5) * T - this.view.h / 2);
  }
  moveTo(x: number, y: number): void {
    const { map, view, camera } = this;
    // A map that fits is centred: size 600 in room 800 gives -100. A larger one may overshoot by
    // one cell at either edge.
    const fit = (at: number, size: number, room: number) =>
      size <= room ? (size - room) / 2 : Math.max(-T, Math.min(size - room + T, at));
    camera.x = Math.round(fit(x, map.w * T, view.w));
    camera.y = Math.round(fit(y, map.h * T, view.h));
  }
  /** Keeps a point well inside the picture. */
  follow(x: number, y: number): void {
    const { camera, view } = this;
    const [mx, my] = [190, 120];
    // With the camera at 0 and a width of 800, x = 700 moves it to 90, leaving 190 on the right.
    const px = Math.min(Math.max(camera.x, x - view.w + mx), x - mx);
    const py = Math.min(Math.max(camera.y, y - view.h + my), y - my);
    this.moveTo(px, py);
  }

  cellAt(x: number, y: number): { c: number; r: number } {
    const { camera, view } = this;
    return { c: Math.floor((x - view.x + camera.x) / T), r: Math.floor((y - view.y + camera.y) / T) };
  }
}
