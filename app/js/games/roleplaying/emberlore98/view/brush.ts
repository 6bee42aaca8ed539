/*
 * Compiles WebGL2 programs, uploads triangle meshes and draws them one at a time with a named
 * texture. Uploading yields pairs of texture name and mesh; drawing takes such a pair with a
 * matrix and options, binds the texture and sends the options as uniforms. The name of the bound
 * texture and the numbers last sent are remembered to skip repeated calls, so they must agree with
 * the card. The main program has to be in use before a mesh is drawn.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Batches, Geo, Rgb } from './geo.ts';
import { surface } from './shaders.ts';
import { pixelsOf, sizeOf } from './textures.ts';

export interface Mesh {
  buf: WebGLBuffer;
  vao: WebGLVertexArrayObject;
  count: number;
}
export interface Program {
  p: WebGLProgram;
  u: Record<string, WebGLUniformLocation>;
}
export interface DrawOptions {
  tint?: Rgb;
  lit?: boolean;
  amb?: Rgb;
  sunC?: Rgb;
  cut?: boolean;
  alpha?: number;
  emis?: boolean;
  blood?: number;
  uv?: readonly [number, number];
}
export interface Uploaded {
  tex: string;
  mesh: Mesh;
}

/**
 * Bytes from one corner to the next: 3 + 2 + 3 + 3 floats of 4 bytes make 44.
 */
const stride = 44;
const none = [0, 0] as const;
export const white: Rgb = [1, 1, 1];
const black: Rgb = [0, 0, 0];
export const identity: Matrix = M4.ident();
export const cutOut: ReadonlySet<string> = new Set(['foliage', 'needles', 'blades', 'petals', 'fernleaf', 'flame']);
export const ownLight: ReadonlySet<string> = new Set(['flame', 'lava', 'glass']);

/** What the graphics card keeps, and how one mesh is drawn with it. */
export class Brush {
  readonly gl: WebGL2RenderingContext;
  readonly main: Program;
  private readonly textures = new Map<string, WebGLTexture>();
  private bound = '';

  constructor(gl: WebGL2RenderingContext) {
    this.gl = gl;
    this.main = this.program(surface.vertex, surface.fragment, surface.attributes);
  }

  program(vertex: string, fragment: string, attributes: readonly string[]): Program {
    const { gl } = this;
    const p = gl.createProgram();
    for (const [kind, source] of [
      [gl.VERTEX_SHADER, vertex],
      [gl.FRAGMENT_SHADER, fragment],
    ] as const) {
      const shader = gl.createShader(kind)!;
      gl.shaderSource(shader, source);
      gl.compileShader(shader);
      if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS)) throw new Error(gl.getShaderInfoLog(shader) ?? 'shader');
      gl.attachShader(p, shader);
      gl.deleteShader(shader);
    }
    // A name's place in the list becomes its location, and that counts only if set before linking.
    // The main program's list must follow the order in layout: place 0, texture 1, normal 2,
    // colour 3.
    for (const [at, name] of attributes.entries()) gl.bindAttribLocation(p, at, name);
    gl.linkProgram(p);
    if (!gl.getProgramParameter(p, gl.LINK_STATUS)) throw new Error(gl.getProgramInfoLog(p) ?? 'program');
    const u: Program['u'] = {};
    // Uniforms that the shader compiler has dropped are absent here; WebGL ignores a send to a
    // missing location.
    for (let at = 0; at < gl.getProgramParameter(p, gl.ACTIVE_UNIFORMS); at++) {
      const { name } = gl.getActiveUniform(p, at)!;
      u[name] = gl.getUniformLocation(p, name)!;
    }
    return { p, u };
  }

  /** Eleven numbers a corner: place, texture, normal, colour. */
  layout(buf: WebGLBuffer): WebGLVertexArrayObject {
    const { gl } = this;
    const vao = gl.createVertexArray();
    gl.bindVertexArray(vao);
    // Each attribute pointer takes hold of the buffer bound at that moment, so this has to come
    // before the loop.
    gl.bindBuffer(gl.ARRAY_BUFFER, buf);
    for (const [at, numbers, offset] of [
      [0, 3, 0],
      [1, 2, 12],
      [2, 3, 20],
      [3, 3, 32],
    ] as const) {
      gl.enableVertexAttribArray(at);
      gl.vertexAttribPointer(at, numbers, gl.FLOAT, false, stride, offset);
    }
    gl.bindVertexArray(null);
    return vao;
  }

  /**
   * Copies the numbers to the card, so later changes to the geometry do not reach the mesh.
   * Whoever holds the mesh gives it back with free.
   */
  upload(geo: Geo): Mesh {
    const { gl } = this;
    const buf = gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, buf);
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(geo.v), gl.STATIC_DRAW);
    return { buf, vao: this.layout(buf), count: geo.count };
  }
  free(mesh: Mesh): void {
    this.gl.deleteVertexArray(mesh.vao);
    this.gl.deleteBuffer(mesh.buf);
  }
  readonly uploadAll = (batches: Batches): Uploaded[] =>
    [...batches.all].filter(([, geo]) => geo.count > 0).map(([tex, geo]) => ({ tex, mesh: this.upload(geo) }));

  /**
   * Expects four bytes a pixel. The new texture stays bound, which the remembered name does not
   * know: the caller has to clear it.
   */
  flat(w: number, h: number, pixels: ArrayBufferView, wrap: number): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, w, h, 0, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
    gl.generateMipmap(gl.TEXTURE_2D);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, wrap);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, wrap);
    return texture;
  }

  /** Painted when it is first needed. */
  texture(name: string): WebGLTexture {
    let found = this.textures.get(name);
    if (!found) {
      const size = sizeOf(name);
      const { gl } = this;
      found = this.flat(
        size,
        size,
        new Uint8Array(pixelsOf(name).buffer),
        cutOut.has(name) || name === 'glow' ? gl.CLAMP_TO_EDGE : gl.REPEAT,
      );
      this.textures.set(name, found);
      this.bound = '';
    }
    return found;
  }
  /** Somebody else has bound a texture. */
  forget(): void {
    this.bound = '';
  }

  drawMesh(mesh: Mesh | null | undefined, texture: string, matrix: Matrix = identity, options: DrawOptions = {}): void {
    if (!mesh?.count) return;
    const { gl } = this;
    const { u } = this.main;
    gl.bindVertexArray(mesh.vao);
    this.dress(texture, options);
    gl.uniformMatrix4fv(u.uM!, false, matrix);
    gl.drawArrays(gl.TRIANGLES, 0, mesh.count);
  }
  /** What the main program holds: a number is sent only when it is another one. */
  private readonly held = new Float64Array(20).fill(Number.NaN);
  /**
   * Slots start as NaN, which equals nothing, so the first send always goes through. They are
   * 64-bit because 0.1 read back from 32 bits would differ from 0.1 and be sent every time. A new
   * uniform needs a slot of its own: dress uses 0 to 18.
   */
  send(at: number, name: string, value: number): void {
    if (this.held[at] === value) return;
    this.held[at] = value;
    this.gl.uniform1f(this.main.u[name]!, value);
  }
  private send3(at: number, name: string, [x, y, z]: readonly [number, number, number]): void {
    const { held } = this;
    if (held[at] === x && held[at + 1] === y && held[at + 2] === z) return;
    [held[at], held[at + 1], held[at + 2]] = [x, y, z];
    this.gl.uniform3f(this.main.u[name]!, x, y, z);
  }
  dress(texture: string, options: DrawOptions): void {
    const { tint = white, lit, amb = white, sunC = black, cut, alpha = 1, emis, blood = 0, uv } = options;
    this.bind(texture);
    this.send3(0, 'uTint', tint);
    this.send3(3, 'uTintE', tint);
    this.send(6, 'uLit', lit ? 1 : 0);
    // Without light the two colours are left as they were; the next lit mesh compares them with
    // what was really sent.
    if (lit) {
      this.send3(7, 'uAmb', amb);
      this.send3(10, 'uSunC', sunC);
    }
    this.send(13, 'uCut', cut ? 0.5 : 0.02);
    this.send(14, 'uAlpha', alpha);
    this.send(15, 'uEmis', emis ? 1 : 0);
    this.send(16, 'uBlood', blood);
    // An absent shift counts as zero, so one mesh's shift does not carry over to the next.
    const [across, along] = uv ?? none;
    if (this.held[17] === across && this.held[18] === along) return;
    [this.held[17], this.held[18]] = [across, along];
    this.gl.uniform2f(this.main.u.uUV!, across, along);
  }
  bind(texture: string): void {
    if (this.bound === texture) return;
    // Fetched before the name is noted, since painting a new texture clears it.
    const found = this.texture(texture);
    this.gl.activeTexture(this.gl.TEXTURE0);
    this.gl.bindTexture(this.gl.TEXTURE_2D, found);
    this.bound = texture;
  }
}
