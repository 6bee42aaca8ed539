/*
 * Wraps one WebGL program that draws vertex lists held in buffers on the card. Data goes in
 * through `upload`, which hands out a mesh and remembers it for freeing; `begin` then sets the
 * camera, light and fog of a view, and draws follow until the next `begin`. Mirroring, opacity and
 * blending are state that stays in force between draws, so whoever changes it must set it back.
 * Attribute layouts and uniform locations are looked up once and kept.
 */
import { M4 } from '#lib/gpu/matrices.ts';
import { Renderer as Card, isSlowMachine, type Texture } from '#lib/gpu/renderer.ts';
import { type CarShape, carData, floatsOfVertex, mat3Yaw, trimData, wheelData } from './geometry.ts';
import { fragmentSource, vertexSource } from './shaders.ts';

export interface Mesh {
  buffer: WebGLBuffer;
  count: number;
}
export interface CarMesh extends Mesh {
  /**
   * Size and id are copied from the shape. The trim is a mesh of its own, drawn after the body
   * with the same pose.
   */
  width: number;
  length: number;
  id: string;
  trim: Mesh;
}
type Triple = readonly number[];
export type Rotation = number | readonly number[] | Float32Array | undefined;

/** What a view of the city is drawn with. */
export interface View {
  eye: Triple;
  at: Triple;
  up?: Triple;
  /**
   * The full vertical angle in degrees.
   */
  fov: number;
  /**
   * In pixels of the canvas and counted from its lower left corner, as WebGL does.
   */
  area: readonly [x: number, y: number, width: number, height: number];
  fog: Triple;
  haze: number;
  neon: readonly Triple[];
  /** Height of the ground in which everything is seen once more. */
  ground: number;
  /** Where the player's lamps are, and where they shine. */
  lamp: Triple;
  /**
   * Should be of length close to 1: the shader compares its dot product with the direction to a
   * point against 0.86 and 0.985.
   */
  beam: Triple;
  wet: number;
  time: number;
}

/**
 * Byte offsets of three attributes with three floats each. They belong to the stride of 36 in
 * `bind` and to the nine numbers per vertex that the geometry writes; a change in one place needs
 * the others.
 */
const attributes = [
  ['position', 0],
  ['color', 12],
  ['tex', 24],
] as const;
const identity = [1, 0, 0, 0, 1, 0, 0, 0, 1];
const isSlow = () => isSlowMachine();

/** Draws meshes of flat lists on the graphics card. */
export class Renderer {
  readonly card: Card;
  /**
   * Set before the constructor's body runs, which needs it to choose the shader variant.
   */
  readonly isSlow = isSlow();
  private readonly program: WebGLProgram;
  private readonly places = new Map<string, number>();
  private readonly uniforms = new Map<string, WebGLUniformLocation | null>();
  private readonly meshes = new Set<Mesh>();
  /**
   * Keyed by buffer, not by mesh, because `draw` is given the bare buffer.
   */
  private readonly arrays = new Map<WebGLBuffer, WebGLVertexArrayObject>();
  private signs: Texture | undefined;

  constructor(canvas: HTMLCanvasElement) {
    this.card = new Card(canvas);
    const { gl } = this.card;
    this.program = this.card.program(vertexSource, fragmentSource(this.isSlow));
    // A name the shader does not use gives -1, which `bind` skips.
    for (const [name] of attributes) this.places.set(name, gl.getAttribLocation(this.program, name));
  }

  /**
   * An empty list is allowed and makes a mesh with count 0 that can be refilled later.
   */
  upload(data: readonly number[]): Mesh {
    const { gl } = this.card;
    const buffer = gl.createBuffer()!;
    const mesh = { buffer, count: data.length / floatsOfVertex };
    gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(data), gl.STATIC_DRAW);
    this.meshes.add(mesh);
    return mesh;
  }

  /** Other vertices for a mesh that changes with every frame. */
  refill(mesh: Mesh, data: readonly number[]): void {
    const { gl } = this.card;
    gl.bindBuffer(gl.ARRAY_BUFFER, mesh.buffer);
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(data), gl.DYNAMIC_DRAW);
    mesh.count = data.length / floatsOfVertex;
  }

  free(mesh: Mesh | undefined): void {
    // Meshes are known by identity. Undefined, a mesh freed before, or a copy of a mesh is not
    // found in the set, and nothing happens.
    if (!mesh || !this.meshes.delete(mesh)) return;
    const { gl } = this.card;
    // A mesh that was not drawn yet has no vertex array; WebGL ignores a null here.
    gl.deleteVertexArray(this.arrays.get(mesh.buffer) ?? null);
    this.arrays.delete(mesh.buffer);
    gl.deleteBuffer(mesh.buffer);
  }

  buildWheel(side: number): Mesh {
    return this.upload(wheelData(side));
  }

  buildCar(model: CarShape): CarMesh {
    const { width, length, id } = model;
    // The spread copies buffer and count into a new object, while the set keeps the uploaded one.
    // The body's buffer is therefore released by `dispose`, not by passing this object to `free`.
    return { ...this.upload(carData(model)), width, length, id, trim: this.upload(trimData(model)) };
  }

  paintSigns(canvas: HTMLCanvasElement): void {
    const { width, height } = canvas;
    this.signs = this.card.texture(width, (pen) => pen.drawImage(canvas, 0, 0), { height, clamp: true });
  }

  private uniform(name: string): WebGLUniformLocation | null {
    let place = this.uniforms.get(name);
    // Null is a valid cached answer for a uniform the program lacks, so only undefined leads to a
    // lookup. WebGL ignores writes to a null location.
    if (place === undefined) {
      place = this.card.gl.getUniformLocation(this.program, name);
      this.uniforms.set(name, place);
    }
    return place;
  }

  /** Begins a view; what is drawn from here on is seen in it. */
  begin(view: View, keeps = false): void {
    const { gl, canvas } = this.card;
    const [x, y, width, height] = view.area;
    gl.viewport(x, y, width, height);
    // Clearing ignores the viewport but obeys the scissor. Without it the small rear view would
    // wipe the whole picture.
    gl.enable(gl.SCISSOR_TEST);
    gl.scissor(x, y, width, height);
    gl.enable(gl.DEPTH_TEST);
    // Clearing depth obeys the mask too, so it has to be on before the clear below.
    gl.depthMask(true);
    gl.disable(gl.BLEND);
    if (!keeps) {
      const [r = 0, g = 0, b = 0] = view.fog;
      gl.clearColor(r, g, b, 1);
      gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    }
    // Uniforms go to the program in use, so this must come before the calls that set them.
    gl.useProgram(this.program);
    const camera = M4.mul(M4.perspective(view.fov, width / height, 0.3, 1500), M4.lookAt(view.eye, view.at, view.up));
    gl.uniformMatrix4fv(this.uniform('camera'), false, camera);
    gl.uniform3fv(this.uniform('eye'), view.eye as number[]);
    gl.uniform4f(this.uniform('fog'), view.fog[0]!, view.fog[1]!, view.fog[2]!, view.haze);
    // Six numbers fill the shader's array of two colours, so the district must supply two.
    gl.uniform3fv(this.uniform('neon'), [...view.neon[0]!, ...view.neon[1]!]);
    gl.uniform3fv(this.uniform('lamp'), view.lamp as number[]);
    gl.uniform3fv(this.uniform('beam'), view.beam as number[]);
    // The clock wraps every 600 seconds, which keeps the number small for the shader's flicker of
    // signs.
    gl.uniform2f(this.uniform('wet'), view.wet, view.time % 600);
    gl.uniform2f(this.uniform('size'), canvas.width, canvas.height);
    gl.activeTexture(gl.TEXTURE0);
    // Until signs are painted a plain texture stands in, so the sampler has something to read.
    gl.bindTexture(gl.TEXTURE_2D, this.signs ?? this.card.white);
    gl.uniform1i(this.uniform('signs'), 0);
    // Mirror and shade may be left over from the view before; each view starts upright, opaque and
    // with normal glow.
    this.flip(undefined);
    this.shade(1);
  }

  /** From here on everything hangs below this height, as in a wet street; without a height it stands again. */
  flip(ground: number | undefined): void {
    // The vertex shader puts a height y at ground + (y - ground) * factor. With ground 2, a point
    // at 6 goes to 2 - 4 * 1.25 = -3, so reflections are a quarter longer than the things. The
    // test is for undefined because 0 is a real height.
    this.card.gl.uniform2f(this.uniform('mirror'), ground ?? 0, ground === undefined ? 1 : -1.25);
  }

  /**
   * Colours stay and depth is forgotten, so what comes next covers the picture drawn so far. It
   * works within the scissor and needs depth writing switched on.
   */
  clearDepth(): void {
    const { gl } = this.card;
    gl.clear(gl.DEPTH_BUFFER_BIT);
  }

  /** Opacity, and how brightly what glows does so. */
  shade(opacity: number, glow = 1): void {
    const { gl } = this.card;
    gl.uniform2f(this.uniform('shade'), opacity, glow);
  }

  blend(way: 'none' | 'over' | 'light'): void {
    const { gl } = this.card;
    if (way === 'none') gl.disable(gl.BLEND);
    else {
      gl.enable(gl.BLEND);
      gl.blendFunc(gl.SRC_ALPHA, way === 'light' ? gl.ONE : gl.ONE_MINUS_SRC_ALPHA);
    }
    // Light is added up and leaves no depth, so one glow does not cut off another behind it. The
    // depth test stays on, and solid things still hide glows.
    gl.depthMask(way !== 'light');
  }

  /** The attributes of a buffer are set up once, when it is first drawn. */
  private bind(buffer: WebGLBuffer): void {
    const { gl } = this.card;
    const known = this.arrays.get(buffer);
    if (known) {
      gl.bindVertexArray(known);
      return;
    }
    const array = gl.createVertexArray()!;
    this.arrays.set(buffer, array);
    gl.bindVertexArray(array);
    gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
    for (const [name, offset] of attributes) {
      const place = this.places.get(name)!;
      if (place < 0) continue;
      gl.enableVertexAttribArray(place);
      gl.vertexAttribPointer(place, 3, gl.FLOAT, false, 36, offset);
    }
  }

  /**
   * Needs a `begin` before it. A number is a turn about the upright axis, nine numbers are a full
   * matrix, and anything else, also a list of another length, draws unturned.
   */
  draw(buffer: WebGLBuffer, count: number, origin: Triple, rotation?: Rotation, mode?: number): void {
    const { gl } = this.card;
    this.bind(buffer);
    gl.uniform3fv(this.uniform('origin'), origin as number[]);
    const isMatrix = (Array.isArray(rotation) || rotation instanceof Float32Array) && rotation.length === 9;
    const turned = typeof rotation === 'number' ? mat3Yaw(rotation) : isMatrix ? (rotation as number[]) : identity;
    gl.uniformMatrix3fv(this.uniform('rot'), false, turned);
    gl.drawArrays(mode ?? gl.TRIANGLES, 0, count);
  }

  dispose(): void {
    // `free` takes meshes out of the set during the loop, hence the copy. The card goes last
    // because freeing still needs its context.
    for (const mesh of [...this.meshes]) this.free(mesh);
    this.card.dispose();
  }
}
