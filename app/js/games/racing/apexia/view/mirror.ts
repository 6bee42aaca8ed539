import type { Gpu, Program, Target } from './gl.ts';

/** What lies behind: a small picture of its own, which hangs at the top of the large one. */
export class Mirror {
  private readonly gpu: Gpu;
  /** Makes the program ready that copies pictures. */
  private readonly copying: () => Program;
  private back: Target | undefined;

  constructor(gpu: Gpu, copying: () => Program) {
    this.gpu = gpu;
    this.copying = copying;
  }

  /** Where to draw, with depth. */
  begin(): Target {
    if (!this.back) {
      const { gl } = this.gpu;
      this.back = this.gpu.target(320, 84);
      const depth = gl.createRenderbuffer();
      gl.bindRenderbuffer(gl.RENDERBUFFER, depth);
      gl.renderbufferStorage(gl.RENDERBUFFER, gl.DEPTH_COMPONENT24, 320, 84);
      gl.framebufferRenderbuffer(gl.FRAMEBUFFER, gl.DEPTH_ATTACHMENT, gl.RENDERBUFFER, depth);
    }
    return this.back;
  }

  end(): void {
    const { gl } = this.gpu;
    gl.frontFace(gl.CCW);
    gl.bindVertexArray(null);
  }

  /** Hangs it up, in a dark frame. */
  show({ w, h }: { w: number; h: number }): void {
    const { gpu, back } = this;
    if (!back) return;
    const { gl } = gpu;
    const high = Math.round(h * 0.115);
    const wide = Math.round((high * back.w) / back.h);
    const [x, y] = [Math.round((w - wide) / 2), Math.round(h * 0.965) - high];
    const edge = Math.max(2, Math.round(h / 180));
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
    gl.disable(gl.DEPTH_TEST);
    gl.disable(gl.CULL_FACE);
    const { u } = this.copying();
    gl.enable(gl.SCISSOR_TEST);
    gl.scissor(x - edge, y - edge, wide + 2 * edge, high + 2 * edge);
    gl.clearColor(0.05, 0.055, 0.06, 1);
    gl.clear(gl.COLOR_BUFFER_BIT);
    gl.disable(gl.SCISSOR_TEST);
    gl.viewport(x, y, wide, high);
    gpu.bind(0, back.tex);
    gl.uniform2f(u.uTexel!, 0, 0);
    gpu.fullscreen();
    gl.bindVertexArray(null);
  }
}
