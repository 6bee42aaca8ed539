// He has begun in the morning. Nobody eats this quickly.
import { between } from '#kits/films/tracks.ts';
import type { Lighting, TexturePainter } from '#lib/gpu/renderer.ts';
import { ENVS } from './script.ts';

interface Hour {
  /** What is seen through the window. */
  pane: readonly number[];
  table: Lighting;
  home: Lighting;
  /** How strongly the window is thrown onto the table. */
  sun: number;
}
const morning: Hour = {
  pane: [0.66, 0.84, 0.98],
  sun: 0.75,
  table: {
    sunDir: [-0.5, -0.75, 0.42],
    sunColor: [0.86, 0.8, 0.66],
    ambTop: [0.78, 0.8, 0.84],
    ambBottom: [0.58, 0.58, 0.58],
    clear: [0.5, 0.55, 0.6],
  },
  home: {
    sunDir: [0.3, -0.72, 0.6],
    sunColor: [0.6, 0.56, 0.46],
    ambTop: [0.66, 0.67, 0.7],
    ambBottom: [0.46, 0.45, 0.45],
    points: [{ pos: [-0.7, 1.6, -1.2], color: [0.5, 0.55, 0.6], fall: 0.5 }],
    clear: [0.5, 0.5, 0.5],
  },
};
const dusk: Hour = {
  pane: [0.96, 0.52, 0.34],
  sun: 0.5,
  table: {
    sunDir: [-0.62, -0.5, 0.45],
    sunColor: [0.95, 0.52, 0.28],
    ambTop: [0.8, 0.68, 0.68],
    ambBottom: [0.58, 0.5, 0.54],
    clear: [0.3, 0.18, 0.16],
  },
  home: {
    sunDir: [0.35, -0.5, 0.7],
    sunColor: [0.66, 0.36, 0.2],
    ambTop: [0.74, 0.62, 0.62],
    ambBottom: [0.52, 0.46, 0.5],
    points: [{ pos: [-0.7, 1.6, -1.2], color: [0.8, 0.42, 0.24], fall: 0.5 }],
    clear: [0.3, 0.2, 0.2],
  },
};
const night: Hour = { pane: [0.07, 0.1, 0.2], sun: 0, table: ENVS.table, home: ENVS.home };

export const hourAt = between<Hour>([
  [0, morning],
  [130, morning],
  [176, dusk],
  [222, dusk],
  [250, night],
]);

/** Sunlight as it comes through a window, with one edge of a curtain. */
export const sunCookie: TexturePainter = (ctx, w, h) => {
  ctx.fillStyle = '#000';
  ctx.fillRect(0, 0, w, h);
  ctx.filter = 'blur(3px)';
  ctx.fillStyle = '#fff';
  ctx.beginPath();
  ctx.moveTo(0.38 * w, 0);
  ctx.lineTo(w, 0);
  ctx.lineTo(w, 0.92 * h);
  ctx.lineTo(0.86 * w, h);
  ctx.fill();
  ctx.filter = 'none';
};
