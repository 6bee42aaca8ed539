import type { Area, Renderer, Texture } from './renderer.ts';

/** An input of a vertex: how many numbers, and how they are kept. */
export interface Input {
  name: string;
  size: 1 | 2 | 3 | 4;
  /** Floats when left out; `share` makes 0 to 255 (or 65535) into 0 to 1, `whole` keeps whole numbers (`ivec`, `uvec`). */
  kept?: 'float' | 'byte' | 'ubyte' | 'short' | 'ushort' | 'int' | 'uint';
  as?: 'share' | 'whole';
}
export interface OwnMesh {
  vertices: WebGLBuffer;
  indices: WebGLBuffer | null;
  array: WebGLVertexArrayObject;
  count: number;
  indexType: number;
  copies: WebGLBuffer | null;
}
export interface DrawWay {
  blend?: boolean;
  additive?: boolean;
  /** Hides nothing behind it; blending implies it. */
  noDepth?: boolean;
  /** Is hidden by nothing. */
  inFront?: boolean;
  /** How many copies, for a mesh that has numbers of its own for each. */
  copies?: number;
  /** Only this part of the indices. */
  from?: number;
  count?: number;
  points?: boolean;
  lines?: boolean;
}
type Value = number | ArrayLike<number> | Texture | null;

const bytes = { float: 4, byte: 1, ubyte: 1, short: 2, ushort: 2, int: 4, uint: 4 };

/**
 * Shaders and vertices of one's own on a renderer, whose own drawing goes on beside it.
 * `const water = new Tool(r, vertexSource, fragmentSource);`
 * `const lake = water.mesh([{ name: 'place', size: 3 }, { name: 'depth', size: 1 }], numbers, indices);`
 * `water.draw(lake, { camera: cameraMatrix(shot, aspect), waves: texture, time: 3 }, { blend: true });`
 */
export class Tool {
  readonly program: WebGLProgram;
  private readonly r: Renderer;
  private readonly uniforms = new Map<string, { place: WebGLUniformLocation; type: number; unit: number }>();
  private readonly meshes = new Set<OwnMesh>();

  constructor(r: Renderer, vertexSource: string, fragmentSource: string) {
    const { gl } = r;
    this.r = r;
    this.program = r.program(vertexSource, fragmentSource);
    const samplers: number[] = [gl.SAMPLER_2D, gl.SAMPLER_2D_ARRAY, gl.SAMPLER_CUBE, gl.SAMPLER_2D_SHADOW];
    let unit = 3; // Units 0 to 2 are the renderer's.
    gl.useProgram(this.program);
    for (let at = 0; at < gl.getProgramParameter(this.program, gl.ACTIVE_UNIFORMS); at++) {
      const { name, type } = gl.getActiveUniform(this.program, at)!;
      const place = gl.getUniformLocation(this.program, name);
      if (!place) continue; // It lies in a block.
      const isSampler = samplers.includes(type);
      this.uniforms.set(name.replace('[0]', ''), { place, type, unit });
      if (isSampler) gl.uniform1i(place, unit++);
    }
  }

  /** `copies` names inputs that change once a copy, not once a vertex; `refill` sends their numbers. */
  mesh(
    inputs: readonly Input[],
    numbers: ArrayBufferView<ArrayBuffer>,
    indices?: Uint16Array<ArrayBuffer> | Uint32Array<ArrayBuffer> | null,
    copies: readonly Input[] = [],
  ): OwnMesh {
    const { gl } = this.r;
    const array = gl.createVertexArray();
    const vertices = gl.createBuffer();
    gl.bindVertexArray(array);
    gl.bindBuffer(gl.ARRAY_BUFFER, vertices);
    gl.bufferData(gl.ARRAY_BUFFER, numbers, gl.STATIC_DRAW);
    const stride = this.read(inputs, 0);
    const own = indices ? gl.createBuffer() : null;
    if (indices) {
      gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, own);
      gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, indices, gl.STATIC_DRAW);
    }
    const perCopy = copies.length > 0 ? gl.createBuffer() : null;
    if (perCopy) {
      gl.bindBuffer(gl.ARRAY_BUFFER, perCopy);
      this.read(copies, 1);
    }
    gl.bindVertexArray(null);
    const mesh: OwnMesh = {
      vertices,
      indices: own,
      array,
      copies: perCopy,
      count: indices ? indices.length : numbers.byteLength / stride,
      indexType: indices instanceof Uint32Array ? gl.UNSIGNED_INT : gl.UNSIGNED_SHORT,
    };
    this.meshes.add(mesh);
    return mesh;
  }

  private read(inputs: readonly Input[], step: number): number {
    const { gl } = this.r;
    const types = {
      float: gl.FLOAT,
      byte: gl.BYTE,
      ubyte: gl.UNSIGNED_BYTE,
      short: gl.SHORT,
      ushort: gl.UNSIGNED_SHORT,
      int: gl.INT,
      uint: gl.UNSIGNED_INT,
    };
    const stride = inputs.reduce((sum, { size, kept = 'float' }) => sum + size * bytes[kept], 0);
    let from = 0;
    for (const { name, size, kept = 'float', as } of inputs) {
      const place = gl.getAttribLocation(this.program, name);
      if (place >= 0) {
        gl.enableVertexAttribArray(place);
        if (as === 'whole') gl.vertexAttribIPointer(place, size, types[kept], stride, from);
        else gl.vertexAttribPointer(place, size, types[kept], as === 'share', stride, from);
        gl.vertexAttribDivisor(place, step);
      }
      from += size * bytes[kept];
    }
    return stride;
  }

  /** Sends other vertices, or other numbers for the copies. */
  refill(mesh: OwnMesh, numbers: ArrayBufferView<ArrayBuffer>, part: 'vertices' | 'copies' = 'vertices'): void {
    const { gl } = this.r;
    gl.bindBuffer(gl.ARRAY_BUFFER, mesh[part]);
    gl.bufferData(gl.ARRAY_BUFFER, numbers, gl.DYNAMIC_DRAW);
  }

  /** Within the pass and area that the renderer has begun, or in an area of its own. */
  draw(mesh: OwnMesh, values: Readonly<Record<string, Value>> = {}, way: DrawWay = {}, area?: Area): void {
    const { r } = this;
    const { gl } = r;
    if (area) {
      gl.viewport(area.x, area.y, area.w, area.h);
      gl.scissor(area.x, area.y, area.w, area.h);
    }
    gl.useProgram(this.program);
    for (const name in values) this.set(name, values[name]!);
    const isSheer = way.blend || way.additive;
    if (isSheer) {
      gl.enable(gl.BLEND);
      gl.blendFuncSeparate(
        gl.SRC_ALPHA,
        way.additive ? gl.ONE : gl.ONE_MINUS_SRC_ALPHA,
        gl.ONE,
        gl.ONE_MINUS_SRC_ALPHA,
      );
    }
    if (isSheer || way.noDepth) gl.depthMask(false);
    if (way.inFront) gl.disable(gl.DEPTH_TEST);
    const { count = mesh.count, from = 0, copies } = way;
    const shape = way.points ? gl.POINTS : way.lines ? gl.LINES : gl.TRIANGLES;
    const start = from * (mesh.indexType === gl.UNSIGNED_INT ? 4 : 2);
    gl.bindVertexArray(mesh.array);
    if (mesh.indices && copies !== undefined) gl.drawElementsInstanced(shape, count, mesh.indexType, start, copies);
    else if (mesh.indices) gl.drawElements(shape, count, mesh.indexType, start);
    else if (copies !== undefined) gl.drawArraysInstanced(shape, from, count, copies);
    else gl.drawArrays(shape, from, count);
    gl.bindVertexArray(null);
    gl.disable(gl.BLEND);
    gl.depthMask(true);
    gl.enable(gl.DEPTH_TEST);
    r.polys += (count / 3) * (copies ?? 1);
    r.draws++;
  }

  private set(name: string, value: Value): void {
    const uniform = this.uniforms.get(name);
    if (!uniform) return; // The shader does not use it, or the compiler has dropped it.
    const { gl } = this.r;
    const { place, type, unit } = uniform;
    const numbers = typeof value === 'number' ? [value] : (value as Float32List);
    if (type === gl.FLOAT) gl.uniform1fv(place, numbers);
    else if (type === gl.FLOAT_VEC2) gl.uniform2fv(place, numbers);
    else if (type === gl.FLOAT_VEC3) gl.uniform3fv(place, numbers);
    else if (type === gl.FLOAT_VEC4) gl.uniform4fv(place, numbers);
    else if (type === gl.FLOAT_MAT4) gl.uniformMatrix4fv(place, false, numbers);
    else if (type === gl.FLOAT_MAT3) gl.uniformMatrix3fv(place, false, numbers);
    else if (type === gl.INT || type === gl.BOOL) gl.uniform1iv(place, numbers as Int32List);
    else if (type === gl.UNSIGNED_INT) gl.uniform1uiv(place, numbers as Uint32List);
    else if (type === gl.INT_VEC2) gl.uniform2iv(place, numbers as Int32List);
    else {
      gl.activeTexture(gl.TEXTURE0 + unit);
      const target =
        type === gl.SAMPLER_2D_ARRAY
          ? gl.TEXTURE_2D_ARRAY
          : type === gl.SAMPLER_CUBE
            ? gl.TEXTURE_CUBE_MAP
            : gl.TEXTURE_2D;
      gl.bindTexture(target, value as Texture);
      gl.activeTexture(gl.TEXTURE0);
    }
  }

  free(mesh: OwnMesh): void {
    const { gl } = this.r;
    if (!this.meshes.delete(mesh)) return;
    for (const buffer of [mesh.vertices, mesh.indices, mesh.copies]) gl.deleteBuffer(buffer);
    gl.deleteVertexArray(mesh.array);
  }

  /** The program itself goes with its renderer. */
  dispose(): void {
    for (const mesh of [...this.meshes]) this.free(mesh);
  }
}
