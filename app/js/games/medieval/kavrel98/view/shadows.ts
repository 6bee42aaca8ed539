import type { Vector } from '#lib/vector.ts';
import type { Flora } from '../land/flora.ts';
import { SIZE, type Terrain } from '../land/terrain.ts';
import type { Layout } from '../land/town.ts';
import type { Device } from './device.ts';

/** Where every program finds them; tools count their own units from below. */
export const SHADOW_UNIT = 15;
const cells = 1024;
const cell = SIZE / cells;
/** Rows a frame, so that nobody notices the work. */
const slice = 32;
const treeHeights = [10.5, 9, 12, 9.5, 7];

const bits = new Uint32Array(1);
const float = new Float32Array(bits.buffer);
/** Sixteen bits of a number from 0.0001 to 60,000. */
const half = (value: number): number => {
  float[0] = value;
  return Math.max(0, (bits[0]! >>> 13) - (112 << 10));
};

/**
 * For each metre and a half, up to which height the sun is hidden by hills, houses and trees. It is swept over the land
 * from the sun on, row by row, and begun anew when the sun has moved on.
 */
export class Shadows {
  private readonly gl: WebGL2RenderingContext;
  private readonly texture: WebGLTexture;
  private readonly tops = new Float32Array(cells * cells);
  private readonly made = new Uint16Array(cells * cells);
  private before = new Float32Array(cells);
  private row = new Float32Array(cells);
  private sun: Vector = [0, 0, 0];
  private done = cells;

  constructor({ gl, frees }: Device, T: Terrain, F: Flora, layout: Layout) {
    this.gl = gl;
    for (let j = 0; j < cells; j++)
      for (let i = 0; i < cells; i++)
        this.tops[j * cells + i] = T.meshHeightAt((i + 0.5) * cell, (j + 0.5) * cell) - 0.4;
    for (const { x, z, w, d, y0, y1, rot, roof } of layout.parts) {
      if (w < 0.3 || d < 0.3 || w * d < 0.8 || y0 > T.heightAt(x, z) + 7) continue;
      const [c, s] = [Math.cos(rot), Math.sin(rot)];
      const reach = Math.hypot(w, d) / 2;
      this.within(x, z, reach, (px, pz) => {
        const [u, v] = [(px - x) * c + (pz - z) * s, -(px - x) * s + (pz - z) * c];
        if (Math.abs(u) > w / 2 + 0.5 || Math.abs(v) > d / 2 + 0.5) return 0;
        return roof ? y1 - (y1 - y0) * Math.min(1, Math.abs(v) / (d / 2)) : y1;
      });
    }
    const { X, Y, Z, S, KIND } = F.trees;
    for (let at = 0; at < X.length; at++)
      this.within(X[at]!, Z[at]!, 1.5 * S[at]!, () => Y[at]! + treeHeights[KIND[at]!]! * S[at]! * 0.86);
    this.texture = gl.createTexture();
    gl.activeTexture(gl.TEXTURE0 + SHADOW_UNIT);
    gl.bindTexture(gl.TEXTURE_2D, this.texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.R16F, cells, cells, 0, gl.RED, gl.HALF_FLOAT, this.made);
    for (const [name, value] of [
      [gl.TEXTURE_MIN_FILTER, gl.LINEAR],
      [gl.TEXTURE_MAG_FILTER, gl.LINEAR],
      [gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE],
    ] as const)
      gl.texParameteri(gl.TEXTURE_2D, name, value);
    gl.activeTexture(gl.TEXTURE0);
    frees.push(() => gl.deleteTexture(this.texture));
  }

  private within(x: number, z: number, r: number, top: (x: number, z: number) => number): void {
    const at = (value: number) => Math.max(0, Math.min(cells - 1, Math.floor(value / cell)));
    for (let j = at(z - r); j <= at(z + r); j++)
      for (let i = at(x - r); i <= at(x + r); i++) {
        const high = top((i + 0.5) * cell, (j + 0.5) * cell);
        if (high > this.tops[j * cells + i]!) this.tops[j * cells + i] = high;
      }
  }

  /** Goes on with the shadows of this sun; at once, where there are none yet or the sun has leapt. */
  follow(sun: Vector): void {
    const turned = Math.hypot(sun[0] - this.sun[0], sun[1] - this.sun[1], sun[2] - this.sun[2]);
    const isLeap = turned > 0.12;
    if (isLeap || (this.done >= cells && turned > 0.012)) {
      this.sun = sun;
      this.done = 0;
    }
    if (this.done >= cells) return;
    const end = isLeap ? cells : this.done + slice;
    while (this.done < end) this.sweep(this.done++);
    if (this.done < cells) return;
    const { gl } = this;
    gl.activeTexture(gl.TEXTURE0 + SHADOW_UNIT);
    gl.bindTexture(gl.TEXTURE_2D, this.texture);
    gl.texSubImage2D(gl.TEXTURE_2D, 0, 0, 0, cells, cells, gl.RED, gl.HALF_FLOAT, this.made);
    gl.activeTexture(gl.TEXTURE0);
  }

  /** One row across the light's way: what hid the sun in the row before still does, a little lower. */
  private sweep(step: number): void {
    const [sx, sy, sz] = this.sun;
    const isAlong = Math.abs(sz) >= Math.abs(sx);
    const [main, side] = isAlong ? [sz, sx] : [sx, sz];
    const line = main > 0 ? cells - 1 - step : step;
    const [perLine, perCell] = isAlong ? [cells, 1] : [1, cells];
    const shift = side / Math.abs(main);
    const drop = (cell * sy) / Math.abs(main);
    const whole = Math.floor(shift);
    const rest = shift - whole;
    const { before, row, tops, made } = this;
    for (let k = 0; k < cells; k++) {
      const from = Math.max(0, Math.min(cells - 2, k + whole));
      const hidden = step === 0 ? 0 : before[from]! * (1 - rest) + before[from + 1]! * rest - drop;
      const at = line * perLine + k * perCell;
      made[at] = half(Math.max(0.01, hidden));
      row[k] = Math.max(hidden, tops[at]!);
    }
    this.before = row;
    this.row = before;
  }
}
