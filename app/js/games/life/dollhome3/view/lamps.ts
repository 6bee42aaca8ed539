/*
 * Keeps one texture of lamplight up to date on the graphics card. The caller's key decides when
 * lampLight fills the byte buffer anew and the whole of it is uploaded, with the storeys stacked
 * one below another.
 */
import type { World } from '../rules/world.ts';
import { lampLight } from './light.ts';

/** The light of lamps, windows and fires, as a picture with a point for each tile. */
export class Lamps {
  readonly texture: WebGLTexture;
  private readonly gl: WebGL2RenderingContext;
  private picture = new Uint8Array(0);
  private key = '';

  constructor(gl: WebGL2RenderingContext) {
    this.gl = gl;
    this.texture = gl.createTexture();
  }

  forget(): void {
    this.key = '';
  }

  /** Reckoned anew when `key` has changed. */
  renew(world: World, isNight: boolean, key: string): void {
    const { gl } = this;
    // Only the key is compared. Whatever alters the light, nightfall included, must alter the key
    // as well, or the old picture stays.
    if (key === this.key) return;
    this.key = key;
    const size = world.W * world.H * world.L * 4;
    if (this.picture.length !== size) this.picture = new Uint8Array(size);
    lampLight(world, isNight, this.picture);
    gl.activeTexture(gl.TEXTURE1);
    gl.bindTexture(gl.TEXTURE_2D, this.texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, world.W, world.H * world.L, 0, gl.RGBA, gl.UNSIGNED_BYTE, this.picture);
    for (const name of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER]) gl.texParameteri(gl.TEXTURE_2D, name, gl.LINEAR);
    for (const name of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T]) gl.texParameteri(gl.TEXTURE_2D, name, gl.CLAMP_TO_EDGE);
  }
}
