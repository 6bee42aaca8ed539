/*
 * Draws an area's fixed props with instancing, one group per kind and variant. `furnish` builds
 * the groups and their GPU buffers, `choose` packs the matrices of the copies near the camera to
 * the front of each buffer, and `draw` renders that front part. `shown` links the last two: it
 * says how many leading matrices in `buffer` are valid. Call `clear` before furnishing again,
 * because `furnish` replaces the list that holds the GL handles.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { AreaObject, Layout } from '../rules/types.ts';
import { type Brush, cutOut, type DrawOptions, identity, ownLight } from './brush.ts';
import type { Camera } from './eye.ts';
import type { Batches } from './geo.ts';
import { propMesh, variants } from './props.ts';

/** All copies of one piece of furniture. */
interface Copies {
  batches: { tex: string; count: number; vao: WebGLVertexArrayObject; buf: WebGLBuffer }[];
  /**
   * The full set, 16 floats per copy in the same order as `places`. It stays unchanged as the
   * source for `choose`, while `buffer` holds just the current selection.
   */
  matrices: Float32Array;
  places: readonly (readonly [x: number, z: number])[];
  buffer: WebGLBuffer;
  shown: number;
}
const sways = new Set(['foliage', 'needles', 'blades', 'petals', 'fernleaf', 'hedge']);
export const sightOfProps = 34;

export function placeOf(obj: AreaObject, L: Layout): Matrix {
  const size = obj.size ?? 1;
  // `rot` counts quarter turns, so rot 1 becomes -π/2. `y` is a height above the ground at that
  // spot, not an absolute one.
  return M4.chain(
    M4.translate(obj.x, (obj.y ?? 0) + L.nav.heightAt(obj.x, obj.z), obj.z),
    M4.rotY((-(obj.rot ?? 0) * Math.PI) / 2),
    M4.scale(size),
  );
}

/** What always stands in an area, drawn in copies. */
export class Furniture {
  private copies: Copies[] = [];
  private seenFrom = '';
  private readonly brush: Brush;
  private readonly far: number;

  constructor(brush: Brush, isSlow: boolean) {
    this.brush = brush;
    this.far = isSlow ? 22 : sightOfProps;
  }

  clear(): void {
    const { gl } = this.brush;
    for (const { batches, buffer } of this.copies) {
      for (const { vao, buf } of batches) {
        gl.deleteVertexArray(vao);
        gl.deleteBuffer(buf);
      }
      gl.deleteBuffer(buffer);
    }
    this.copies = [];
  }

  furnish(L: Layout): void {
    const kinds = new Map<string, { batches: Batches; matrices: number[]; places: [number, number][] }>();
    L.objects.forEach((obj, at) => {
      // Objects with an `if` or `unless` condition are left out, as these buffers are built once
      // and do not follow changing conditions.
      if (obj.t !== 'prop' || obj.if || obj.unless) return;
      // The variant comes from the position in the whole object list, skipped objects included, so
      // inserting an object shifts the variants of those after it.
      const variant = at % variants;
      const key = `${obj.kind}${variant}`;
      let group = kinds.get(key);
      if (!group) {
        group = { batches: propMesh(obj.kind!, variant), matrices: [], places: [] };
        kinds.set(key, group);
      }
      group.matrices.push(...placeOf(obj, L));
      group.places.push([obj.x, obj.z]);
    });
    const { gl } = this.brush;
    // Without this reset, a camera still in the same rounded position would make `choose` return
    // early and leave the new copies unfiltered.
    this.seenFrom = '';
    this.copies = [...kinds.values()].map(({ batches, matrices, places }) => {
      const buffer = gl.createBuffer();
      gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
      gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(matrices), gl.DYNAMIC_DRAW);
      const drawn = this.brush.uploadAll(batches).map(({ tex, mesh }) => {
        gl.bindVertexArray(mesh.vao);
        gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
        // A 4×4 matrix attribute takes four locations, here 4 to 7, one column of 16 bytes each
        // within a 64-byte stride. The divisor of 1 advances it per copy instead of per vertex.
        // The array buffer must be bound first, because `vertexAttribPointer` records the current
        // binding in the vertex array.
        for (let column = 0; column < 4; column++) {
          gl.enableVertexAttribArray(4 + column);
          gl.vertexAttribPointer(4 + column, 4, gl.FLOAT, false, 64, column * 16);
          gl.vertexAttribDivisor(4 + column, 1);
        }
        gl.bindVertexArray(null);
        return { tex, ...mesh };
      });
      return { batches: drawn, matrices: new Float32Array(matrices), places, buffer, shown: places.length };
    });
  }

  /** Copies that are far away or behind the eye are left out. */
  choose({ tx, tz, yaw, dist }: Camera): void {
    // Rounding limits how often the buffers are rewritten: about every 2 units of movement, 0.2
    // radians of yaw or 1 unit of distance. A `tx` of 10.4 or 10.9 gives 5, while 11.2 gives 6.
    const key = `${Math.round(tx / 2)},${Math.round(tz / 2)},${Math.round(yaw * 5)},${Math.round(dist)}`;
    if (key === this.seenFrom) return;
    this.seenFrom = key;
    const { gl } = this.brush;
    const [dx, dz] = [Math.sin(yaw), Math.cos(yaw)];
    for (const copies of this.copies) {
      const seen: number[] = [];
      copies.places.forEach(([x, z], at) => {
        // Signed distance from the camera target along the view direction. With `dist` 12, a copy
        // 16 behind the target passes this test and one 18 behind fails, as the limit is -17.
        const ahead = (x - tx) * dx + (z - tz) * dz;
        if (Math.hypot(x - tx, z - tz) < this.far && ahead > -dist - 5) seen.push(at);
      });
      copies.shown = seen.length;
      // The buffer keeps its old matrices here, which does no harm because `draw` skips groups
      // with `shown` at 0.
      if (seen.length === 0) continue;
      const chosen = new Float32Array(seen.length * 16);
      for (const [to, from] of seen.entries()) chosen.set(copies.matrices.subarray(from * 16, from * 16 + 16), to * 16);
      gl.bindBuffer(gl.ARRAY_BUFFER, copies.buffer);
      gl.bufferSubData(gl.ARRAY_BUFFER, 0, chosen);
    }
  }
  draw(options: DrawOptions = {}): void {
    const { brush } = this;
    const { gl, main } = brush;
    const { u } = main;
    // Placement comes from the per-copy matrices, so the shared model matrix must be neutral.
    gl.uniformMatrix4fv(u.uM!, false, identity);
    for (const { batches, shown } of this.copies)
      for (const { tex, count, vao } of batches) {
        if (shown === 0) continue;
        const isCut = cutOut.has(tex);
        brush.dress(tex, { ...options, cut: isCut, emis: ownLight.has(tex), uv: [0, 0] });
        gl.uniform1f(u.uWind!, sways.has(tex) ? 1 : tex === 'flame' ? 6 : 0);
        gl.bindVertexArray(vao);
        gl.drawArraysInstanced(gl.TRIANGLES, 0, count, shown);
      }
    // `Figures.draw` uses the same program and does not set `uWind` itself, so the value is put
    // back to 0.
    gl.uniform1f(u.uWind!, 0);
  }
}
