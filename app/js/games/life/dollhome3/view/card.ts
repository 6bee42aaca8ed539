/*
 * Wraps a WebGL2 context: it links programs, makes textures and fills vertex buffers, then draws
 * them as triangles with one main program. Vertices are interleaved floats, GEO_STRIDE for each,
 * and the attribute list, the linking and the buffer layout must agree on their order. Lasting
 * geometry is uploaded once and drawn by its buffer, while passing geometry refills a shared one
 * just before it is drawn.
 */
import { type Colour, GEO_STRIDE, Geo } from '../../kit/geo.ts';
import { fragmentSource, vertexSource } from './shaders.ts';

export interface Buffer {
  buf: WebGLBuffer;
  count: number;
}

export interface Program {
  p: WebGLProgram;
  u: Record<string, WebGLUniformLocation>;
}

export const attributes = ['aPos', 'aNormal', 'aColour', 'aUV'] as const;

export function link(
  gl: WebGL2RenderingContext,
  vertex: string,
  fragment: string,
  attributes: readonly string[],
): Program {
  const p = gl.createProgram();
  for (const [type, source] of [
    [gl.VERTEX_SHADER, vertex],
    [gl.FRAGMENT_SHADER, fragment],
  ] as const) {
    const shader = gl.createShader(type)!;
    gl.shaderSource(shader, source);
    gl.compileShader(shader);
    if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS)) throw new Error(gl.getShaderInfoLog(shader) ?? 'shader');
    gl.attachShader(p, shader);
  }
  // Must come before linking, as a location bound later has no effect until the next link. The
  // index given here is the number bindMain uses.
  for (const [at, name] of attributes.entries()) gl.bindAttribLocation(p, at, name);
  gl.linkProgram(p);
  if (!gl.getProgramParameter(p, gl.LINK_STATUS)) throw new Error(gl.getProgramInfoLog(p) ?? 'program');
  const u: Program['u'] = {};
  // Lists active uniforms only: one that the shaders declare but don't use is missing from u, and
  // an array stands under its name with [0].
  for (let at = 0; at < gl.getProgramParameter(p, gl.ACTIVE_UNIFORMS); at++) {
    const { name } = gl.getActiveUniform(p, at)!;
    u[name] = gl.getUniformLocation(p, name)!;
  }
  return { p, u };
}

/** The graphics card: programs, textures, and triangles in buffers. */
export class Card {
  readonly gl: WebGL2RenderingContext;
  readonly prog: Program;
  readonly dyn: WebGLBuffer;

  constructor(canvas: HTMLCanvasElement) {
    const gl = canvas.getContext('webgl2', { antialias: true, alpha: false, powerPreference: 'high-performance' });
    if (!gl) throw new Error('WebGL');
    this.gl = gl;
    this.prog = this.program(vertexSource, fragmentSource, attributes);
    this.dyn = gl.createBuffer();
    gl.enable(gl.DEPTH_TEST);
    // Sets only the blend formula, which takes effect while gl.BLEND is enabled.
    gl.blendFunc(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA);
  }

  program(vertex: string, fragment: string, attributes: readonly string[]): Program {
    return link(this.gl, vertex, fragment, attributes);
  }

  makeTexture(canvas: HTMLCanvasElement): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, canvas);
    // No mipmaps are made, and the default minifying filter needs them: without LINEAR the texture
    // would count as incomplete and sample as black.
    for (const name of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER]) gl.texParameteri(gl.TEXTURE_2D, name, gl.LINEAR);
    for (const name of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T]) gl.texParameteri(gl.TEXTURE_2D, name, gl.CLAMP_TO_EDGE);
    return texture;
  }

  /**
   * Refills the previous buffer if one is given. Keep the returned object, since the old one still
   * holds the old count.
   */
  upload(geometry: Geo | Float32Array, previous?: Buffer): Buffer {
    const { gl } = this;
    const floats = geometry instanceof Geo ? geometry.data : geometry;
    const buf = previous?.buf ?? gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, buf);
    gl.bufferData(gl.ARRAY_BUFFER, floats, gl.STATIC_DRAW);
    return { buf, count: floats.length / GEO_STRIDE };
  }

  drop(buffer: Buffer | undefined): void {
    if (buffer) this.gl.deleteBuffer(buffer.buf);
  }

  bindMain(buf: WebGLBuffer): void {
    const { gl } = this;
    gl.bindBuffer(gl.ARRAY_BUFFER, buf);
    // Location, floats and byte offset: 3 + 3 + 4 + 2 floats fill 48 bytes. A new vertex field
    // must change these rows along with attributes.
    for (const [at, size, offset] of [
      [0, 3, 0],
      [1, 3, 12],
      [2, 4, 24],
      [3, 2, 40],
    ] as const) {
      gl.enableVertexAttribArray(at);
      gl.vertexAttribPointer(at, size, gl.FLOAT, false, 4 * GEO_STRIDE, offset);
    }
  }

  /**
   * Sets uniforms of prog without selecting it, so prog must already be the program in use.
   */
  draw(buffer: Buffer | undefined, alpha = 1, mode = 0, tint: Colour = [1, 1, 1]): void {
    if (!buffer?.count) return;
    const { gl, prog } = this;
    this.bindMain(buffer.buf);
    gl.uniform1f(prog.u.uAlpha!, alpha);
    gl.uniform1i(prog.u.uMode!, mode);
    gl.uniform3f(prog.u.uTint!, ...tint);
    gl.drawArrays(gl.TRIANGLES, 0, buffer.count);
  }

  drawArray(
    array: Float32Array | readonly number[],
    alpha = 1,
    mode = 0,
    tint: Colour = [1, 1, 1],
    buffer: WebGLBuffer = this.dyn,
  ): void {
    if (array.length === 0) return;
    const { gl } = this;
    const floats = array instanceof Float32Array ? array : new Float32Array(array);
    gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
    // Replaces the whole store, so several arrays can go through one buffer within a frame.
    gl.bufferData(gl.ARRAY_BUFFER, floats, gl.DYNAMIC_DRAW);
    this.draw({ buf: buffer, count: floats.length / GEO_STRIDE }, alpha, mode, tint);
  }

  destroy(): void {
    // Gives up the context with all it holds; where the extension is absent, nothing happens.
    this.gl.getExtension('WEBGL_lose_context')?.loseContext();
  }
}
