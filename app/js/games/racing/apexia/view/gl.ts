/*
 * Wraps a WebGL2 context in the few operations a renderer needs: building programs, uploading and
 * drawing indexed triangles, filling textures and choosing where to draw. Meshes are lists of
 * parts, each with its own vertex array, so drawing needs one bind and one call. Textures are
 * created and changed through unit 0, so what a caller had bound there is replaced. The draw calls
 * add to shared counters, which nothing here sets back to zero.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { type MeshPart, STRIDE } from '../scene/batch.ts';

export interface Program {
  p: WebGLProgram;
  u: Record<string, WebGLUniformLocation | null>;
}
export interface GpuPart {
  vao: WebGLVertexArrayObject;
  vbo: WebGLBuffer;
  ibo: WebGLBuffer;
  /**
   * Number of indices, not of vertices; zero makes the part draw nothing.
   */
  count: number;
}
export type GpuMesh = GpuPart[];
export interface Target {
  fbo: WebGLFramebuffer;
  tex: WebGLTexture;
  w: number;
  h: number;
}
interface TextureWay {
  repeat?: boolean;
  mips?: boolean;
  nearest?: boolean;
}

/** The graphics card, in a few words. Everything made here ends with `life`. */
export class Gpu {
  readonly gl: WebGL2RenderingContext;
  readonly stats = { draws: 0, tris: 0 };
  private readonly screen: WebGLBuffer;
  private readonly screenArray: WebGLVertexArrayObject;
  private readonly sharp: EXT_texture_filter_anisotropic | null;

  constructor(canvas: HTMLCanvasElement, life: Lifetime) {
    const gl = canvas.getContext('webgl2', {
      alpha: false,
      antialias: false,
      depth: false,
      powerPreference: 'high-performance',
    });
    if (!gl) throw new Error('This machine cannot draw in three dimensions');
    this.gl = gl;
    // Losing the context releases what the card holds for it, so deleting single objects matters
    // just for those replaced while it lives.
    life.onEnd(() => gl.getExtension('WEBGL_lose_context')?.loseContext());
    this.sharp = gl.getExtension('EXT_texture_filter_anisotropic');
    this.screenArray = gl.createVertexArray();
    this.screen = gl.createBuffer();
    gl.bindVertexArray(this.screenArray);
    gl.bindBuffer(gl.ARRAY_BUFFER, this.screen);
    // One triangle larger than the screen. Its corners (-1, -1), (3, -1) and (-1, 3) put the long
    // side through (1, 1), so the whole view is covered without a seam down the middle.
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 3, -1, -1, 3]), gl.STATIC_DRAW);
    gl.enableVertexAttribArray(0);
    gl.vertexAttribPointer(0, 2, gl.FLOAT, false, 0, 0);
    // Unbinding keeps later buffer and attribute calls from changing this array by accident.
    gl.bindVertexArray(null);
  }

  program(vertex: string, fragment: string, samplers: Readonly<Record<string, number>>): Program {
    const { gl } = this;
    const p = gl.createProgram();
    for (const [kind, text] of [
      [gl.VERTEX_SHADER, vertex],
      [gl.FRAGMENT_SHADER, fragment],
    ] as const) {
      const shader = gl.createShader(kind)!;
      gl.shaderSource(shader, text);
      gl.compileShader(shader);
      gl.attachShader(p, shader);
      // Only marks the shader for deletion. It stays alive while attached, so its log can still be
      // read below if linking fails.
      gl.deleteShader(shader);
    }
    gl.linkProgram(p);
    // A shader that failed to compile shows up here as a failed link. A lost context reports
    // failure too, but says nothing about the source, so it does not throw.
    if (!gl.getProgramParameter(p, gl.LINK_STATUS) && !gl.isContextLost()) {
      const logs = gl.getAttachedShaders(p)!.map((shader) => gl.getShaderInfoLog(shader));
      throw new Error([gl.getProgramInfoLog(p), ...logs].filter(Boolean).join('\n'));
    }
    const u: Program['u'] = {};
    for (let at = 0; at < gl.getProgramParameter(p, gl.ACTIVE_UNIFORMS); at++) {
      // WebGL lists an array uniform as "name[0]"; it is stored under the bare name, which leads
      // to its first element.
      const name = gl.getActiveUniform(p, at)!.name.replace('[0]', '');
      u[name] = gl.getUniformLocation(p, name);
    }
    gl.useProgram(p);
    // uniform1i writes to the program in use, hence useProgram first. A sampler the shader does
    // not really use has no location and is passed over.
    for (const [name, unit] of Object.entries(samplers)) if (u[name]) gl.uniform1i(u[name], unit);
    return { p, u };
  }

  // ── Meshes ──

  upload(parts: readonly MeshPart[]): GpuMesh {
    return parts.map((part) => this.part(part));
  }
  private part({ data, idx, ni }: MeshPart): GpuPart {
    const { gl } = this;
    const vao = gl.createVertexArray();
    const [vbo, ibo] = [gl.createBuffer(), gl.createBuffer()];
    // The vertex array must be bound before the rest: it records the attribute layout together
    // with the vertex buffer bound at that moment, and also the index buffer. It is unbound last,
    // so that it keeps that index buffer.
    gl.bindVertexArray(vao);
    gl.bindBuffer(gl.ARRAY_BUFFER, vbo);
    gl.bufferData(gl.ARRAY_BUFFER, data, gl.STATIC_DRAW);
    this.layout();
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, ibo);
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, idx, gl.STATIC_DRAW);
    gl.bindVertexArray(null);
    return { vao, vbo, ibo, count: ni };
  }
  /**
   * One vertex takes 28 bytes: three floats at 0, two floats at 12, four signed bytes at 20 read
   * as -1 to 1, and four unsigned bytes at 24 read as 0 to 1. The shaders' attribute locations and
   * the packing of the data must agree with this.
   */
  private layout(): void {
    const { gl } = this;
    for (const at of [0, 1, 2, 3]) gl.enableVertexAttribArray(at);
    gl.vertexAttribPointer(0, 3, gl.FLOAT, false, STRIDE, 0);
    gl.vertexAttribPointer(1, 2, gl.FLOAT, false, STRIDE, 12);
    gl.vertexAttribPointer(2, 4, gl.BYTE, true, STRIDE, 20);
    gl.vertexAttribPointer(3, 4, gl.UNSIGNED_BYTE, true, STRIDE, 24);
  }
  free(mesh: GpuMesh | undefined): void {
    const { gl } = this;
    for (const { vao, vbo, ibo } of mesh ?? []) {
      gl.deleteVertexArray(vao);
      gl.deleteBuffer(vbo);
      gl.deleteBuffer(ibo);
    }
  }
  /** For what changes with each frame. */
  dynamic(): GpuPart {
    // Starts with room for one vertex and a count of zero, so drawing it before the first refill
    // does nothing.
    return this.part({ data: new Uint8Array(STRIDE), idx: new Uint16Array(3), nv: 0, ni: 0 });
  }
  refill(part: GpuPart, data: Uint8Array<ArrayBuffer>, idx: Uint16Array<ArrayBuffer>): void {
    const { gl } = this;
    // Binding the array also brings back its index buffer, which is why only the vertex buffer is
    // bound by hand. Both stores are replaced whole, so the new data may be longer or shorter than
    // the old.
    gl.bindVertexArray(part.vao);
    gl.bindBuffer(gl.ARRAY_BUFFER, part.vbo);
    gl.bufferData(gl.ARRAY_BUFFER, data, gl.STREAM_DRAW);
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, idx, gl.STREAM_DRAW);
    part.count = idx.length;
  }

  /**
   * The offset is in bytes and an index takes two, so first = 30 starts at byte 60. The default
   * for many is the whole part, so a first above zero needs its own many. Sixteen-bit indices
   * limit a part to 65536 vertices.
   */
  drawPart({ vao, count }: GpuPart, first = 0, many = count): void {
    if (many <= 0) return;
    const { gl, stats } = this;
    gl.bindVertexArray(vao);
    gl.drawElements(gl.TRIANGLES, many, gl.UNSIGNED_SHORT, first * 2);
    stats.draws++;
    stats.tris += many / 3;
  }
  draw(mesh: GpuMesh): void {
    for (const part of mesh) this.drawPart(part);
  }
  fullscreen(): void {
    const { gl, stats } = this;
    gl.bindVertexArray(this.screenArray);
    gl.drawArrays(gl.TRIANGLES, 0, 3);
    stats.draws++;
  }

  // ── Pictures ──

  bind(unit: number, texture: WebGLTexture | null, target: number = WebGL2RenderingContext.TEXTURE_2D): void {
    const { gl } = this;
    // The unit stays active afterwards, and the texture calls that follow act on it.
    gl.activeTexture(gl.TEXTURE0 + unit);
    gl.bindTexture(target, texture);
  }
  private way(target: number, { repeat = false, mips = false, nearest = false }: TextureWay): void {
    const { gl, sharp } = this;
    const wrap = repeat ? gl.REPEAT : gl.CLAMP_TO_EDGE;
    const plain = nearest ? gl.NEAREST : gl.LINEAR;
    gl.texParameteri(target, gl.TEXTURE_WRAP_S, wrap);
    gl.texParameteri(target, gl.TEXTURE_WRAP_T, wrap);
    gl.texParameteri(target, gl.TEXTURE_MAG_FILTER, plain);
    // With mips the smaller levels must also be filled, or the texture is incomplete and samples
    // as black.
    gl.texParameteri(target, gl.TEXTURE_MIN_FILTER, mips ? gl.LINEAR_MIPMAP_LINEAR : plain);
    if (mips && sharp) gl.texParameteri(target, sharp.TEXTURE_MAX_ANISOTROPY_EXT, 8);
  }
  texture(picture: HTMLCanvasElement | ImageData, way: TextureWay = {}): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    this.bind(0, texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, picture);
    this.way(gl.TEXTURE_2D, way);
    if (way.mips) gl.generateMipmap(gl.TEXTURE_2D);
    return texture;
  }
  /**
   * Filters and wrapping stay as they were set at creation. Pass mips for a texture made with
   * them, or its smaller levels keep the old picture.
   */
  repaint(texture: WebGLTexture, picture: HTMLCanvasElement, mips = false): void {
    const { gl } = this;
    this.bind(0, texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, picture);
    if (mips) gl.generateMipmap(gl.TEXTURE_2D);
  }
  bytes(width: number, height: number, data: Uint8Array<ArrayBuffer>, way: TextureWay = {}): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    this.bind(0, texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, width, height, 0, gl.RGBA, gl.UNSIGNED_BYTE, data);
    this.way(gl.TEXTURE_2D, way);
    if (way.mips) gl.generateMipmap(gl.TEXTURE_2D);
    return texture;
  }
  stack(size: number, layers: number): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    this.bind(0, texture, gl.TEXTURE_2D_ARRAY);
    // Size must be a power of two for a whole number of levels: 512 gives 9 + 1 = 10, down to a
    // single pixel. This storage cannot be resized, so layers are written into it.
    gl.texStorage3D(gl.TEXTURE_2D_ARRAY, Math.log2(size) + 1, gl.RGBA8, size, size, layers);
    this.way(gl.TEXTURE_2D_ARRAY, { repeat: true, mips: true });
    return texture;
  }
  layer(texture: WebGLTexture, at: number, picture: HTMLCanvasElement): void {
    const { gl } = this;
    this.bind(0, texture, gl.TEXTURE_2D_ARRAY);
    gl.texSubImage3D(
      gl.TEXTURE_2D_ARRAY,
      0,
      0,
      0,
      at,
      picture.width,
      picture.height,
      1,
      gl.RGBA,
      gl.UNSIGNED_BYTE,
      picture,
    );
  }
  /**
   * Call after the last layer is written, since layer fills just the largest level.
   */
  finishStack(texture: WebGLTexture): void {
    const { gl } = this;
    this.bind(0, texture, gl.TEXTURE_2D_ARRAY);
    gl.generateMipmap(gl.TEXTURE_2D_ARRAY);
  }

  /**
   * Colour only, with no depth attached. The new framebuffer stays bound on return, so call aim
   * before drawing elsewhere.
   */
  target(w: number, h: number): Target {
    const { gl } = this;
    const tex = gl.createTexture();
    this.bind(0, tex);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA8, w, h, 0, gl.RGBA, gl.UNSIGNED_BYTE, null);
    this.way(gl.TEXTURE_2D, {});
    const fbo = gl.createFramebuffer();
    gl.bindFramebuffer(gl.FRAMEBUFFER, fbo);
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, tex, 0);
    return { fbo, tex, w, h };
  }
  freeTarget({ fbo, tex }: Target): void {
    this.gl.deleteFramebuffer(fbo);
    this.gl.deleteTexture(tex);
  }
  /**
   * A null framebuffer means the canvas. The viewport does not belong to a framebuffer, so both
   * are set together.
   */
  aim({ fbo, w, h }: Target | { fbo: null; w: number; h: number }): void {
    const { gl } = this;
    gl.bindFramebuffer(gl.FRAMEBUFFER, fbo);
    gl.viewport(0, 0, w, h);
  }
}
