import type { Camera } from './camera.ts';
import { M4, type Matrix } from './matrices.ts';
import type { Lighting } from './pass.ts';
import { Renderer } from './renderer.ts';

export interface PhotoPlan {
  /** How many sides a thing is seen from, one row each; and pictures of its movement, one column each. */
  views?: number;
  frames?: number;
  /** Of one picture, in pixels. */
  width: number;
  height: number;
  /** Stands before the thing, which turns; for `height` metres of picture use `boxCamera`. */
  camera?: Camera;
  light?: Lighting;
  /** How many points each pixel is made of on both axes: 2 gives soft edges. */
  fine?: number;
  /** Of a `Renderer` that was made with `transparent`, kept for many sheets; its canvas grows with them. */
  renderer?: Renderer;
}

const daylight: Lighting = {
  sunDir: [-0.5, -1, -0.7],
  sunColor: [0.95, 0.92, 0.85],
  ambTop: [0.55, 0.57, 0.62],
  ambBottom: [0.3, 0.28, 0.28],
};

/** Sees so many metres of height without perspective, from above by `tilt` radians, as maps and boards show things. */
export function boxCamera(
  metres: number,
  tilt = 0.5,
  aspect = 1,
  middle: readonly number[] = [0, metres / 2, 0],
): Camera {
  const [s, c] = [Math.sin(tilt), Math.cos(tilt)];
  const far = metres * 8;
  return {
    eye: [middle[0]!, middle[1]! + s * far * 0.5, middle[2]! + c * far * 0.5],
    proj: M4.scale(2 / metres / aspect, 2 / metres, -2 / far),
    view: M4.chain(M4.rotX(tilt), M4.translate(-middle[0]!, -middle[1]!, -middle[2]!)),
  };
}

/**
 * Makes a sheet of sprites out of models: `photograph((r, turn, frame) => r.draw(knight[frame], turn), { views: 8, frames: 6,
 * width: 64, height: 80 })`. The picture of a view and frame lies at `frame * width, view * height`; its ground is clear.
 */
export function photograph(
  draw: (r: Renderer, turn: Matrix, frame: number, view: number) => void,
  plan: PhotoPlan,
): HTMLCanvasElement {
  const { views = 1, frames = 1, width, height, fine = 2, light = daylight } = plan;
  const r = plan.renderer ?? new Renderer(document.createElement('canvas'), { transparent: true });
  const camera = plan.camera ?? boxCamera(2, 0.4, width / height);
  const sheet = Object.assign(document.createElement('canvas'), { width: width * frames, height: height * views });
  const pen = sheet.getContext('2d')!;
  pen.imageSmoothingQuality = 'high';
  const [w, h] = [width * fine, height * fine];
  // As many rows at once as a drawing context surely takes.
  const rows = Math.max(1, Math.min(views, Math.floor(4096 / h)));
  const columns = Math.max(1, Math.min(frames, Math.floor(4096 / w)));
  const { canvas } = r;
  if (canvas.width < w * columns) canvas.width = w * columns;
  if (canvas.height < h * rows) canvas.height = h * rows;
  for (let top = 0; top < views; top += rows) {
    for (let left = 0; left < frames; left += columns) {
      const [down, across] = [Math.min(rows, views - top), Math.min(columns, frames - left)];
      for (let row = 0; row < down; row++) {
        for (let column = 0; column < across; column++) {
          const area = { x: column * w, y: canvas.height - (row + 1) * h, w, h };
          r.begin({ ...light, clear: [0, 0, 0, 0] }, camera, area);
          draw(r, M4.rotY(((top + row) / views) * 2 * Math.PI), left + column, top + row);
        }
      }
      const from = [0, 0, across * w, down * h] as const;
      pen.drawImage(canvas, ...from, left * width, top * height, across * width, down * height);
    }
  }
  if (!plan.renderer) r.dispose();
  return sheet;
}
