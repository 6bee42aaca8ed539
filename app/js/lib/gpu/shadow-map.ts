// What the sun sees: the depth of all that throws shadows, drawn from its side into a texture of its own, which lies on
// texture unit 2 afterwards.
import { M4, type Matrix, V3 } from './matrices.ts';

type Triple = readonly number[];

export class ShadowMap {
  /** Leads from the world into the picture that the sun sees. */
  place: Matrix = M4.ident();
  private readonly gl: WebGL2RenderingContext;
  private depth: { frame: WebGLFramebuffer; texture: WebGLTexture; size: number } | undefined;

  constructor(gl: WebGL2RenderingContext) {
    this.gl = gl;
  }

  /** Draws what lies within `half` metres around `center`. Gives the way from the world to a place on the texture. */
  fill(dir: Triple, center: Triple, half: number, size: number, draw: () => void): Matrix {
    const { gl } = this;
    if (this.depth && this.depth.size !== size) this.free();
    this.depth ??= this.make(size);
    const away = V3.norm(dir);
    const view = M4.lookAt(V3.sub(center, V3.mul(away, half * 2)), center);
    this.place = M4.chain(M4.translate(0, 0, -1), M4.scale(1 / half, 1 / half, -1 / (2 * half)), view);
    gl.activeTexture(gl.TEXTURE2);
    gl.bindTexture(gl.TEXTURE_2D, null);
    gl.activeTexture(gl.TEXTURE0);
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.depth.frame);
    gl.viewport(0, 0, size, size);
    gl.disable(gl.SCISSOR_TEST);
    gl.depthMask(true);
    gl.clear(gl.DEPTH_BUFFER_BIT);
    gl.enable(gl.POLYGON_OFFSET_FILL);
    gl.polygonOffset(2, 4);
    try {
      draw();
    } finally {
      gl.disable(gl.POLYGON_OFFSET_FILL);
      gl.bindFramebuffer(gl.FRAMEBUFFER, null);
      gl.activeTexture(gl.TEXTURE2);
      gl.bindTexture(gl.TEXTURE_2D, this.depth.texture);
      gl.activeTexture(gl.TEXTURE0);
    }
    return M4.chain(M4.translate(0.5, 0.5, 0.5), M4.scale(0.5, 0.5, 0.5), this.place);
  }

  free(): void {
    if (!this.depth) return;
    this.gl.deleteTexture(this.depth.texture);
    this.gl.deleteFramebuffer(this.depth.frame);
    this.depth = undefined;
  }

  private make(size: number) {
    const { gl } = this;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texStorage2D(gl.TEXTURE_2D, 1, gl.DEPTH_COMPONENT24, size, size);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_COMPARE_MODE, gl.COMPARE_REF_TO_TEXTURE);
    const frame = gl.createFramebuffer();
    gl.bindFramebuffer(gl.FRAMEBUFFER, frame);
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.DEPTH_ATTACHMENT, gl.TEXTURE_2D, texture, 0);
    return { frame, texture, size };
  }
}
