/*
 * Makes a small picture for each stage on demand. The caller gets a canvas with a plain sky colour
 * at once, and a queued task later paints panorama, floor and light into that same canvas. Callers
 * that draw it in each frame thus see it fill in.
 */
import { make } from '#lib/make.ts';
import { Rng } from '../rules/core.ts';
import { FLOOR } from '../view/floors.ts';
import { hashStr, paintPano } from '../view/panoramas.ts';
import { STAGE } from '../view/stage-table.ts';
import type { UI } from './ui.ts';

const [width, height] = [170, 104];

/** Small pictures of stages, painted one after the other while one looks at them. */
export class Thumbs {
  private readonly ui: UI;
  private readonly done = new Map<string, HTMLCanvasElement>();

  constructor(ui: UI) {
    this.ui = ui;
  }

  of(id: string): HTMLCanvasElement {
    const known = this.done.get(id);
    if (known) return known;
    const canvas = make('canvas');
    Object.assign(canvas, { width, height });
    // Stored before it is painted, so asking again meanwhile does not queue a second task.
    this.done.set(id, canvas);
    const st = STAGE[id]!;
    const pen = canvas.getContext('2d')!;
    pen.fillStyle = st.sky.at(-1)!;
    pen.fillRect(0, 0, width, height);
    this.ui.work.add(`thumb ${id}`, function* () {
      const pano = yield* paintPano(st, make('canvas'));
      const low = st.horizon * pano.height;
      pen.drawImage(pano, 700, low - 330, 640, 330, 0, 0, width, height * 0.72);
      const floor = make('canvas');
      Object.assign(floor, { width: 256, height: 256 });
      (FLOOR[st.floor.k] ?? FLOOR.grid!)(floor.getContext('2d')!, 256, new Rng(hashStr(`${id}:floor`)), st.floor);
      yield;
      // Rows of the floor, each wider than the one behind it.
      for (let y = Math.floor(height * 0.72); y < height; y++) {
        const near = 0.25 + (y - height * 0.72) / (height * 0.28);
        // Far rows take in more of the floor, about 189 pixels at the top against 87 at the
        // bottom, which makes it recede.
        const seen = 256 / (1 + near * 1.6);
        pen.drawImage(floor, 128 - seen / 2, (256 / near) % 250, seen, 3, 0, y, width, 1);
      }
      const [r, g, b] = st.env.lightCol.map((part) => Math.round(Math.min(1, part) * 255));
      pen.globalCompositeOperation = 'multiply';
      pen.fillStyle = `rgb(${r},${g},${b})`;
      pen.globalAlpha = 0.5;
      // Starts where the floor does, so the light colours the floor and leaves the panorama alone.
      pen.fillRect(0, height * 0.72, width, height);
    });
    return canvas;
  }
}
