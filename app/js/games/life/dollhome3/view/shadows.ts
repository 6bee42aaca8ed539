/*
 * Renders geometry from the sun's side into a square depth texture that is kept from one frame to
 * the next. Each cast first boils the sun's step, the camera's place and zoom and the `built` text
 * down to a key, and returns at once if that key was the last one drawn. Otherwise it sets `view`,
 * draws depth alone through its own framebuffer, and leaves texture and matrix as a pair that
 * belongs together.
 */
import type { Point } from '../../kit/geo.ts';
import { ortho } from './camera.ts';
import { attributes, type Buffer, type Card, type Program } from './card.ts';
import type { Scene } from './scene.ts';
import { shadowFragment, shadowVertex } from './shaders.ts';

const size = 2048;

/** What the sun sees of all that stands still. */
export class Shadows {
  readonly texture: WebGLTexture;
  /** From the town to where the sun sees it. */
  view: Float32Array = new Float32Array(16);
  private readonly card: Card;
  private readonly program: Program;
  private readonly frame: WebGLFramebuffer;
  private key = '';

  constructor(card: Card) {
    this.card = card;
    const { gl } = card;
    this.program = card.program(shadowVertex, shadowFragment, attributes);
    this.texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, this.texture);
    gl.texStorage2D(gl.TEXTURE_2D, 1, gl.DEPTH_COMPONENT24, size, size);
    for (const [name, value] of [
      [gl.TEXTURE_MIN_FILTER, gl.LINEAR],
      [gl.TEXTURE_MAG_FILTER, gl.LINEAR],
      [gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_COMPARE_MODE, gl.COMPARE_REF_TO_TEXTURE],
      [gl.TEXTURE_COMPARE_FUNC, gl.LEQUAL],
    ] as const)
      gl.texParameteri(gl.TEXTURE_2D, name, value);
    this.frame = gl.createFramebuffer();
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.frame);
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.DEPTH_ATTACHMENT, gl.TEXTURE_2D, this.texture, 0);
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
  }

  forget(): void {
    // A key made by `cast` has its separators in it and is never empty, so the next cast is sure
    // to draw.
    this.key = '';
  }

  /** Drawn anew only when the sun, the view or what is `built` has changed. */
  cast({ cam, sky }: Scene, built: string, atlas: WebGLTexture, buffers: readonly (Buffer | undefined)[]): void {
    const { card, program } = this;
    const { gl } = card;
    // Half the side of the square that the map covers: a quotient of 40 gives 42, and from 64 on
    // the cap of 60 holds, about 17 texels to a unit.
    const reach = Math.min(60, (cam.w / cam.s) * 0.75 + 12);
    // The centre moves in steps of 6, so 8 becomes 6 and 9 becomes 12; small camera moves thus
    // keep the key and the map.
    const [cx, cy] = [Math.round(cam.tx / 6) * 6, Math.round(cam.ty / 6) * 6];
    const key = `${sky.step}|${cx},${cy}|${Math.round(reach / 5)}|${built}`;
    if (key === this.key) return;
    this.key = key;
    const [sx, sy, sz] = sky.sunDir;
    const F: Point = [-sx, -sy, -sz];
    const length = Math.hypot(sx, sy) || 1;
    const R: Point = [-F[1] / length, F[0] / length, 0];
    const U: Point = [F[1] * R[2] - F[2] * R[1], F[2] * R[0] - F[0] * R[2], F[0] * R[1] - F[1] * R[0]];
    this.view = ortho([cx, cy, 1], F, R, U, size / (2 * reach), size, size, 90);
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.frame);
    gl.viewport(0, 0, size, size);
    gl.clear(gl.DEPTH_BUFFER_BIT);
    gl.colorMask(false, false, false, false);
    gl.useProgram(program.p);
    gl.uniformMatrix4fv(program.u.uView!, false, this.view);
    gl.uniform1i(program.u.uAtlas!, 0);
    gl.activeTexture(gl.TEXTURE0);
    gl.bindTexture(gl.TEXTURE_2D, atlas);
    gl.enable(gl.POLYGON_OFFSET_FILL);
    // Pushes the stored depth slightly back, or lit surfaces would shade themselves in stripes.
    gl.polygonOffset(1.5, 3);
    for (const buffer of buffers) {
      if (!buffer?.count) continue;
      card.bindMain(buffer.buf);
      gl.drawArrays(gl.TRIANGLES, 0, buffer.count);
    }
    gl.disable(gl.POLYGON_OFFSET_FILL);
    gl.colorMask(true, true, true, true);
    // The viewport stays at the map's size, so the next pass has to set its own.
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
  }
}
