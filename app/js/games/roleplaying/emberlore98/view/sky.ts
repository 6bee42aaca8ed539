/*
 * Draws the sky as a coloured dome of radius 300 around the origin, which the caller's matrix
 * moves into place. The mesh is kept with a key made of both colours, so frames with the same
 * theme only draw it, and a change frees the old mesh before a new one is built.
 */
import type { Matrix } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Brush, Mesh } from './brush.ts';
import { Geo, type Rgb } from './geo.ts';

/** A dome between two colours; it is made anew when they change. */
export class Sky {
  private sky: { key: string; mesh: Mesh } | null = null;
  private readonly brush: Brush;

  constructor(brush: Brush) {
    this.brush = brush;
  }

  draw(matrix: Matrix, top: Rgb, horizon: Rgb): void {
    const key = `${top.join()};${horizon.join()}`;
    if (this.sky?.key !== key) {
      if (this.sky) this.brush.free(this.sky.mesh);
      const dome = new Geo();
      // Below the horizon it darkens: whoever looks down over the end of the land sees no bright sky there.
      for (let row = -3; row < 8; row++)
        for (let part = 0; part < 20; part++) {
          const corner = (r: number, p: number) => {
            // Both formulas meet at -0.25 for r = 0, so no gap opens there; r = -3 gives -1.57,
            // straight down.
            const up = r < 0 ? r * 0.44 - 0.25 : (r / 8) * (Math.PI / 2) - 0.25;
            const turn = (p / 20) * Math.PI * 2;
            // The horizon's share: 1 up to eye level, and 0 once the sine reaches two thirds,
            // about 42 degrees up.
            const k = clamp(1 - Math.sin(Math.max(0, up)) * 1.5, 0, 1);
            const deep = r < 0 ? 0.3 ** -r : 1;
            const tone: Rgb = [
              (top[0] + (horizon[0] - top[0]) * k) * deep,
              (top[1] + (horizon[1] - top[1]) * k) * deep,
              (top[2] + (horizon[2] - top[2]) * k) * deep,
            ];
            dome.vert(
              [Math.sin(turn) * Math.cos(up) * 300, Math.sin(up) * 300, Math.cos(turn) * Math.cos(up) * 300],
              [0, 0],
              [0, 1, 0],
              tone,
            );
          };
          for (const [r, p] of [
            [row, part],
            [row, part + 1],
            [row + 1, part + 1],
            [row, part],
            [row + 1, part + 1],
            [row + 1, part],
          ] as const)
            corner(r, p);
        }
      this.sky = { key, mesh: this.brush.upload(dome) };
    }
    this.brush.drawMesh(this.sky.mesh, 'plain', matrix);
  }
}
