/** A small layer over the graphics card: programs by their uniforms' names, textures and buffers that are counted. */
export interface Program {
  /**
   * The linked program itself, to be handed to useProgram before any location in `u` is written
   * to.
   */
  program: WebGLProgram;
  /**
   * Keys are the names in the shader without `[0]`. A uniform that the linker dropped as unused
   * has no entry, so reading it gives undefined.
   */
  u: Readonly<Record<string, WebGLUniformLocation>>;
}

interface Attribute {
  at: number;
  /**
   * Counted in floats, not bytes; attach() turns it into bytes at four each.
   */
  size: number;
  /** Once for each copy. */
  isCopy?: boolean;
}

export class Gpu {
  readonly gl: WebGL2RenderingContext;
  /** Bytes of buffers and textures on the card. */
  bytes = 0;
  draws = 0;
  tris = 0;

  constructor(canvas: HTMLCanvasElement) {
    const gl = canvas.getContext('webgl2', { antialias: true, alpha: false, powerPreference: 'high-performance' });
    if (!gl) throw new Error('WebGL');
    this.gl = gl;
  }

  /**
   * Programs whose linking has been started, keyed by both sources joined. program() looks here
   * first, so it must be given the very same texts to find them.
   */
  private readonly begun = new Map<string, WebGLProgram>();

  /** Has the card make programs while frames go on; whoever asks for one sooner waits for it. */
  *prepare(sources: readonly (readonly [vertex: string, fragment: string])[]): Generator<void, void> {
    const { gl } = this;
    // With this extension one can ask whether a program is done without waiting for it. Where it
    // is absent, the work is merely started and the generator ends.
    const parallel = gl.getExtension('KHR_parallel_shader_compile');
    for (const [vertex, fragment] of sources) {
      this.begun.set(vertex + fragment, this.begin(vertex, fragment));
      yield;
    }
    if (!parallel) return;
    for (const program of this.begun.values())
      while (!gl.getProgramParameter(program, parallel.COMPLETION_STATUS_KHR)) yield;
  }

  private begin(vertex: string, fragment: string): WebGLProgram {
    const { gl } = this;
    const program = gl.createProgram();
    // No status is asked for in here, since such a question would make the caller wait for the
    // compiler. That is left to program().
    for (const [type, source] of [
      [gl.VERTEX_SHADER, vertex],
      [gl.FRAGMENT_SHADER, fragment],
    ] as const) {
      const shader = gl.createShader(type)!;
      // `#version` has to open the source, so the texts passed in may not bring their own.
      // sampler2DArray has no default precision in GLSL ES 3.00 and would not compile without one.
      gl.shaderSource(
        shader,
        `#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2DArray;\n${source}`,
      );
      gl.compileShader(shader);
      gl.attachShader(program, shader);
    }
    gl.linkProgram(program);
    return program;
  }

  program(vertex: string, fragment: string): Program {
    const { gl } = this;
    const program = this.begun.get(vertex + fragment) ?? this.begin(vertex, fragment);
    // A shader that failed to compile makes the link fail as well, so this one question covers
    // both. It waits if the card is still at work. The shaders stay attached after linking, which
    // is how their logs are found here.
    if (!gl.getProgramParameter(program, gl.LINK_STATUS)) {
      const logs = (gl.getAttachedShaders(program) ?? []).map((shader) => gl.getShaderInfoLog(shader));
      throw new Error([...logs, gl.getProgramInfoLog(program)].filter(Boolean).join('\n') || 'program');
    }
    const u: Record<string, WebGLUniformLocation> = {};
    for (let at = 0; at < gl.getProgramParameter(program, gl.ACTIVE_UNIFORMS); at++) {
      const { name } = gl.getActiveUniform(program, at)!;
      // An array is reported by its first element: `uRooms[0]` is kept as `uRooms`.
      u[name.replace('[0]', '')] = gl.getUniformLocation(program, name)!;
    }
    return { program, u };
  }

  /** Floats laid out one attribute after the other. */
  array(buffer: WebGLBuffer, attributes: readonly Attribute[], index?: WebGLBuffer): WebGLVertexArrayObject {
    const { gl } = this;
    const made = gl.createVertexArray();
    // Attribute pointers and the index buffer are recorded in whichever vertex array is bound. So
    // it is bound first and let go at the end, lest later calls change it.
    gl.bindVertexArray(made);
    this.attach(buffer, attributes);
    if (index) gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, index);
    gl.bindVertexArray(null);
    return made;
  }
  attach(buffer: WebGLBuffer, attributes: readonly Attribute[]): void {
    const { gl } = this;
    gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
    // With sizes 3 and 2 the stride is 5 * 4 = 20 bytes, and the second attribute starts at byte
    // 12.
    const stride = attributes.reduce((sum, { size }) => sum + size, 0) * 4;
    let offset = 0;
    for (const { at, size, isCopy } of attributes) {
      gl.enableVertexAttribArray(at);
      gl.vertexAttribPointer(at, size, gl.FLOAT, false, stride, offset);
      gl.vertexAttribDivisor(at, isCopy ? 1 : 0);
      offset += size * 4;
    }
  }

  /** Floats that stay as they are. */
  buffer(data: Float32Array): WebGLBuffer {
    const { gl } = this;
    const buffer = gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
    gl.bufferData(gl.ARRAY_BUFFER, data, gl.STATIC_DRAW);
    this.bytes += data.byteLength;
    return buffer;
  }

  texture(width: number, height: number, data: ArrayBufferView | TexImageSource | null, isSoft = false): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    // A picture brings its own size; width and height then serve only the count of bytes and must
    // agree with it. Raw bytes or null take the size given, and null leaves the texture zeroed.
    if (data && !ArrayBuffer.isView(data)) gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, data);
    else
      gl.texImage2D(
        gl.TEXTURE_2D,
        0,
        gl.RGBA,
        width,
        height,
        0,
        gl.RGBA,
        gl.UNSIGNED_BYTE,
        data as ArrayBufferView | null,
      );
    const filter = isSoft ? gl.LINEAR : gl.NEAREST;
    // No smaller levels are made, and the default filter would need them: the texture would read
    // as black.
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, filter);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, filter);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    this.bytes += width * height * 4;
    return texture;
  }

  bind(unit: number, target: number, texture: WebGLTexture, place: WebGLUniformLocation | undefined): void {
    const { gl } = this;
    gl.activeTexture(gl.TEXTURE0 + unit);
    gl.bindTexture(target, texture);
    // uniform1i writes to the program in use, so useProgram has to come before bind().
    if (place) gl.uniform1i(place, unit);
  }

  destroy(): void {
    this.gl.getExtension('WEBGL_lose_context')?.loseContext();
  }
}
