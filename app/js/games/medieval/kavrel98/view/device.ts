/*
 * Wraps the WebGL2 context and the copies drawn with it. `Device` makes programs and textures and
 * notes for each how to free it, so that one `destroy` gives everything back. `Gathered` holds the
 * numbers of a mesh's copies on the CPU: clear it, add copies, `send` them, and then `draw` as
 * often as needed until the choice changes.
 */
import { Renderer as Gpu } from '#lib/gpu/renderer.ts';
import { type OwnMesh, Tool } from '#lib/gpu/tool.ts';
import { SHADOW_UNIT } from './shadows.ts';

/** The drawing context of the game, and what has to be given back with it. */
export class Device {
  readonly r: Gpu;
  readonly gl: WebGL2RenderingContext;
  readonly frees: (() => void)[] = [];
  private isDestroyed = false;

  constructor(canvas: HTMLCanvasElement, onLost?: () => void) {
    this.r = new Gpu(canvas, { ...(onLost && { onLost }) });
    this.gl = this.r.gl;
  }

  /** A program that knows the scene. */
  tool(vertex: string, fragment: string): Tool {
    const tool = new Tool(this.r, vertex, fragment);
    const block = this.gl.getUniformBlockIndex(tool.program, 'Scene');
    // Programs without the block report INVALID_INDEX and are left alone; the others read the
    // scene from the buffer bound at point 3.
    if (block !== this.gl.INVALID_INDEX) this.gl.uniformBlockBinding(tool.program, block, 3);
    const shadows = this.gl.getUniformLocation(tool.program, 'shadows');
    // `uniform1i` writes to the program in use, so the new tool's program must be the current one
    // here.
    if (shadows) this.gl.uniform1i(shadows, SHADOW_UNIT);
    this.frees.push(() => tool.dispose());
    return tool;
  }

  /** A texture of plain numbers, read cell by cell or softly. */
  numbers(
    width: number,
    height: number,
    data: Float32Array<ArrayBuffer> | Uint8Array<ArrayBuffer>,
    isSoft = false,
  ): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    const isFloat = data instanceof Float32Array;
    // One float per cell makes a single-channel texture, otherwise four are expected: for 4 by 4
    // cells, 16 floats or 64. Bytes are taken as four per cell.
    const isSingle = isFloat && data.length === width * height;
    const [inside, format] = isSingle ? [gl.R32F, gl.RED] : isFloat ? [gl.RGBA32F, gl.RGBA] : [gl.RGBA8, gl.RGBA];
    gl.pixelStorei(gl.UNPACK_ALIGNMENT, 1);
    gl.texImage2D(gl.TEXTURE_2D, 0, inside, width, height, 0, format, isFloat ? gl.FLOAT : gl.UNSIGNED_BYTE, data);
    // Alignment is state of the whole context, so it goes back to its default of 4 for later
    // uploads.
    gl.pixelStorei(gl.UNPACK_ALIGNMENT, 4);
    // Soft reading of 32-bit floats needs the extension OES_texture_float_linear to be enabled;
    // without it the texture counts as incomplete.
    const filter = isSoft ? gl.LINEAR : gl.NEAREST;
    for (const [name, value] of [
      [gl.TEXTURE_MIN_FILTER, filter],
      [gl.TEXTURE_MAG_FILTER, filter],
      [gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE],
    ] as const)
      gl.texParameteri(gl.TEXTURE_2D, name, value);
    this.frees.push(() => gl.deleteTexture(texture));
    return texture;
  }

  /** The atlas: hard close up, five sizes for afar. */
  atlas(canvas: HTMLCanvasElement): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, false);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, canvas);
    // Must be set before the mipmaps are made. Stopping at level 4 keeps neighbouring pictures
    // from melting together in still smaller sizes.
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAX_LEVEL, 4);
    gl.generateMipmap(gl.TEXTURE_2D);
    for (const [name, value] of [
      [gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR],
      [gl.TEXTURE_MAG_FILTER, gl.NEAREST],
      [gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE],
    ] as const)
      gl.texParameteri(gl.TEXTURE_2D, name, value);
    this.frees.push(() => gl.deleteTexture(texture));
    return texture;
  }

  destroy(): void {
    if (this.isDestroyed) return;
    this.isDestroyed = true;
    // Last made, first freed; the renderer goes after them because these calls still use its
    // context.
    for (const free of this.frees.reverse()) free();
    this.frees.length = 0;
    this.r.dispose();
  }
}

/** Copies of one mesh whose numbers are gathered anew. */
export class Gathered {
  readonly mesh: OwnMesh;
  n = 0;
  numbers: Float32Array<ArrayBuffer>;
  private readonly tool: Tool;
  private readonly size: number;

  constructor(tool: Tool, mesh: OwnMesh, size: number, room = 64) {
    this.tool = tool;
    this.mesh = mesh;
    this.size = size;
    this.numbers = new Float32Array(room * size);
  }

  clear(): void {
    this.n = 0;
  }

  /** Where the next copy's numbers go. */
  next(): number {
    // Growing can replace the array, so read `numbers` after this call and not before it.
    const at = this.n * this.size;
    this.n++;
    this.grow(this.n);
    return at;
  }

  addAll(part: Float32Array): void {
    if (part.length === 0) return;
    const at = this.n * this.size;
    // The part must hold whole copies, or `n` becomes a fraction.
    this.n += part.length / this.size;
    this.grow(this.n);
    this.numbers.set(part, at);
  }

  private grow(n: number): void {
    if (n * this.size <= this.numbers.length) return;
    // At least doubles, so that adding one by one seldom copies: with room for 64, the 65th copy
    // makes room for 128.
    const larger = new Float32Array(Math.max(n, (this.numbers.length / this.size) * 2) * this.size);
    larger.set(this.numbers);
    this.numbers = larger;
  }

  send(): void {
    // Uploads the filled part only. `draw` goes by the current `n`, so call this after the last
    // addition.
    if (this.n > 0) this.tool.refill(this.mesh, this.numbers.subarray(0, this.n * this.size), 'copies');
  }

  draw(values: Parameters<Tool['draw']>[1], way: Parameters<Tool['draw']>[2] = {}): void {
    if (this.n > 0) this.tool.draw(this.mesh, values, { ...way, copies: this.n });
  }
}
