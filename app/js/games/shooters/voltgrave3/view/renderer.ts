/*
 * Turns worlds, meshes and sheets into WebGL buffers and draws them with four shader programs.
 * loadWorld uploads the light map and one buffer per material; drawWorld then draws the surfaces,
 * the sky and the decals, and the decals take the same path as other sheets. Models are drawn
 * between beginModels and endModels, because drawMesh relies on the program and shared values set
 * there. Pictures, mesh buffers and uniform places are made on first use and kept, while freeWorld
 * drops only what belongs to the world.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { Renderer as Card, type RendererOptions } from '#lib/gpu/renderer.ts';
import { axesOf, DEG, vcross, vdot, vma, vnorm, vscale } from '../rules/core.ts';
import type { Decal, Face, Vec } from '../rules/records.ts';
import type { World } from '../rules/world.ts';
import { type Baker, layAxes } from './light.ts';
import type { Mesh } from './mesh.ts';
import { modelShader, NDL, sheetShader, skyShader, worldShader } from './shaders.ts';
import { genTexture, isDecal } from './textures.ts';

export interface View {
  w: number;
  h: number;
  /** Degrees across a picture of 4 by 3. */
  fov?: number;
  pos: Vec;
  yaw: number;
  pitch: number;
  roll?: number;
}
export interface Camera {
  proj: Matrix;
  vm: Matrix;
  vp: Matrix;
  fovy: number;
}
export interface DynLight {
  pos: Vec;
  r: number;
  col: Vec;
}
export interface MeshLight {
  ambient: Vec;
  col: Vec;
  dir: Vec;
}
export interface MeshDraw {
  /** A colour that lies over the shape, strongest at its rim. */
  tint?: readonly [r: number, g: number, b: number, share: number] | undefined;
}
export interface DecalQuad {
  tex: string;
  pts: [Vec, Vec, Vec, Vec];
  glow: boolean;
  n: Vec;
}
/** Vertices of nine numbers: place, place in the picture, colour with alpha. */
export interface Sheet {
  tex: string;
  additive: boolean;
  data: number[];
}
interface Drawable {
  buf: WebGLBuffer;
  array: WebGLVertexArrayObject;
  count: number;
}
interface WorldGroup extends Drawable {
  mat: string;
}

/**
 * The light map shares the tex map with the pictures, under a key that setFilter and freeWorld
 * treat apart.
 */
const lmKey = ' lightmap';
const skylines = { town: 1, peaks: 2, chimneys: 3 } as const;
const liquids = new Set(['lava', 'slime']);
const noTint = [0, 0, 0, 0] as const;

// ── Matrices of a world in which z is up ──

export function persp(fovy: number, aspect: number, near: number, far: number): Matrix {
  const f = 1 / Math.tan(fovy / 2);
  const depth = near - far;
  return new Float32Array([
    f / aspect,
    0,
    0,
    0,
    0,
    f,
    0,
    0,
    0,
    0,
    (far + near) / depth,
    -1,
    0,
    0,
    (2 * far * near) / depth,
    0,
  ]);
}
export function viewMatrix(pos: Vec, yaw: number, pitch: number, roll = 0): Matrix {
  const { fwd, right: flat, up: high } = axesOf(yaw, pitch);
  // Roll is in radians and turns right and up about the line of sight. At a quarter turn right
  // becomes the old up, and up the old left.
  const right = vma(vscale(flat, Math.cos(roll)), Math.sin(roll), high);
  const up = vma(vscale(high, Math.cos(roll)), -Math.sin(roll), flat);
  // The camera looks along its own -z, so the third row is the reversed forward vector.
  const rows = [right, up, vscale(fwd, -1)] as const;
  const matrix = new Float32Array(16);
  rows.forEach((row, at) => {
    for (let axis = 0; axis < 3; axis++) matrix[axis * 4 + at] = row[axis]!;
    // Moves the eye to the origin: for a point at pos, each row's product and this term cancel
    // out.
    matrix[12 + at] = -vdot(row, pos);
  });
  matrix[15] = 1;
  return matrix;
}

/** The four corners of a picture that lies on something. */
export function decalQuad({ tex, pos, size, rot, n: normal, glow }: Decal): DecalQuad {
  const n = vnorm(normal);
  // On floors and ceilings the cross product with the z axis would shrink towards zero and give no
  // usable direction, so x is taken. On a wall facing +x, u becomes +y and v becomes +z, which
  // keeps the picture upright.
  const u: Vec = Math.abs(n[2]) > 0.9 ? [1, 0, 0] : vnorm(vcross([0, 0, 1], n));
  const v = vcross(n, u);
  const [sin, cos] = [Math.sin(rot), Math.cos(rot)];
  const across = rot ? vma(vscale(u, cos), sin, v) : u;
  const along = rot ? vma(vscale(v, cos), -sin, u) : v;
  // a and b are -1 or 1, so size is the full edge: 64 puts the corners 32 to each side of pos
  // along both directions.
  const corner = (a: number, b: number) => vma(vma(pos, (a * size) / 2, across), (b * size) / 2, along);
  return { tex, pts: [corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)], glow, n };
}

/** Draws arenas with their baked light, coloured shapes, and sheets with pictures on them. */
export class Renderer {
  /**
   * Read each time a program is put to use, so a change shows with the next drawing. The filter
   * differs: it must be changed through setFilter to reach textures already made.
   */
  bright = 1;
  gamma = 1;
  contrast = 1;
  filter: 'smooth' | 'hard' = 'smooth';
  world: World | undefined;
  baker: Baker | undefined;
  readonly tex = new Map<string, WebGLTexture>();
  readonly gl: WebGL2RenderingContext;
  private readonly card: Card;
  private readonly programs: Record<'world' | 'sky' | 'model' | 'sheet', WebGLProgram>;
  private readonly places = new Map<WebGLProgram, Map<string, WebGLUniformLocation | null>>();
  private readonly meshes = new Map<Mesh, Drawable>();
  private readonly sheets: Drawable;
  private wgroups: WorldGroup[] = [];
  private skyBuf: Drawable | undefined;
  private decals: { quad: DecalQuad; light: Vec }[] = [];
  /**
   * Scratch arrays used for each upload of lights: place and radius in dl, colour in dlc.
   */
  private readonly dl = new Float32Array(NDL * 4);
  private readonly dlc = new Float32Array(NDL * 3);
  /**
   * Room for 4096 vertices at first; drawSheets replaces it when a sheet needs more.
   */
  private sheetRoom = new Float32Array(9 * 4096);

  constructor(canvas: HTMLCanvasElement, options: RendererOptions = {}) {
    this.card = new Card(canvas, options);
    this.gl = this.card.gl;
    const program = ([vertex, fragment]: readonly [string, string]) => this.card.program(vertex, fragment);
    this.programs = {
      world: program(worldShader),
      sky: program(skyShader),
      model: program(modelShader),
      sheet: program(sheetShader),
    };
    // Starts empty. The vertex array remembers this buffer and its layout, so drawSheets can
    // refill the buffer without describing it again.
    this.sheets = this.upload(new Float32Array(), this.programs.sheet, [
      ['position', 3],
      ['uv', 2],
      ['colour', 4],
    ]);
  }

  dispose(): void {
    this.card.dispose();
  }

  // ── Buffers and pictures ──

  private upload(
    data: Float32Array<ArrayBuffer>,
    program: WebGLProgram,
    inputs: readonly (readonly [string, number])[],
  ): Drawable {
    const { gl } = this;
    const buf = gl.createBuffer();
    const array = gl.createVertexArray();
    const stride = inputs.reduce((sum, [, size]) => sum + size, 0);
    gl.bindVertexArray(array);
    gl.bindBuffer(gl.ARRAY_BUFFER, buf);
    gl.bufferData(gl.ARRAY_BUFFER, data, gl.STATIC_DRAW);
    let from = 0;
    for (const [name, size] of inputs) {
      const place = gl.getAttribLocation(program, name);
      // The place is -1 when the program has no such active input. It is then skipped, but the
      // offset still moves on, or the inputs after it would read the wrong numbers.
      if (place >= 0) {
        gl.enableVertexAttribArray(place);
        gl.vertexAttribPointer(place, size, gl.FLOAT, false, stride * 4, from * 4);
      }
      from += size;
    }
    gl.bindVertexArray(null);
    // Numbers divided by numbers per vertex: 60 numbers with a stride of 10 make 6 vertices.
    return { buf, array, count: data.length / stride };
  }

  private release({ buf, array }: Drawable): void {
    this.gl.deleteBuffer(buf);
    this.gl.deleteVertexArray(array);
  }

  /**
   * Binds a new texture to the active unit and leaves it there, while a known one is returned
   * unbound; callers therefore bind the result themselves.
   */
  getTex(key: string): WebGLTexture {
    const known = this.tex.get(key);
    if (known) return known;
    const { gl } = this;
    const { w, h, d } = genTexture(key);
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, w, h, 0, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(d));
    this.params(key);
    this.tex.set(key, texture);
    return texture;
  }

  /** For the texture that is bound: pictures end at their edges, surfaces go on, beams go on along their length. */
  private params(key: string): void {
    const { gl } = this;
    const isLong = key === 'beam' || key === 'bolt';
    const [goesOn, ends] = [gl.REPEAT, gl.CLAMP_TO_EDGE];
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, isDecal(key) && !isLong ? ends : goesOn);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, isDecal(key) ? ends : goesOn);
    // Both minifying filters read smaller levels, so the mipmaps made at the end are required;
    // without them the texture would be incomplete.
    const isHard = this.filter === 'hard';
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, isHard ? gl.NEAREST : gl.LINEAR);
    gl.texParameteri(
      gl.TEXTURE_2D,
      gl.TEXTURE_MIN_FILTER,
      isHard ? gl.NEAREST_MIPMAP_NEAREST : gl.LINEAR_MIPMAP_LINEAR,
    );
    gl.generateMipmap(gl.TEXTURE_2D);
  }

  setFilter(filter: 'smooth' | 'hard'): void {
    if (filter === this.filter) return;
    this.filter = filter;
    for (const [key, texture] of this.tex) {
      // The light map has no mipmaps, so these filters would make it unusable; it stays linear.
      if (key === lmKey) continue;
      this.gl.bindTexture(this.gl.TEXTURE_2D, texture);
      this.params(key);
    }
  }

  /**
   * Finds buffers by the mesh object itself, not by its contents. A mesh changed after its first
   * drawing keeps its old buffer, and an equal copy gets a second one.
   */
  getMesh(mesh: Mesh): Drawable {
    const known = this.meshes.get(mesh);
    if (known) return known;
    const data = new Float32Array(mesh.count * 10);
    for (let at = 0; at < mesh.count; at++) {
      for (let part = 0; part < 3; part++) {
        // Ten numbers per vertex: place at 0, normal at 3, colour at 6, glow at 9. The glow of
        // vertex 2 thus lands at index 29.
        data[at * 10 + part] = mesh.pos[at * 3 + part]!;
        data[at * 10 + 3 + part] = mesh.nrm[at * 3 + part]!;
        data[at * 10 + 6 + part] = mesh.col[at * 3 + part]!;
      }
      data[at * 10 + 9] = mesh.glow[at]!;
    }
    const made = this.upload(data, this.programs.model, [
      ['position', 3],
      ['normal', 3],
      ['colour', 3],
      ['glow', 1],
    ]);
    this.meshes.set(mesh, made);
    return made;
  }

  // ── The arena ──

  loadWorld(world: World, baker: Baker): void {
    // The old world goes first, while its buffers and light map can still be reached; after the
    // fields are overwritten they could not be released.
    this.freeWorld();
    const { gl } = this;
    this.world = world;
    this.baker = baker;
    const lightmap = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, lightmap);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, baker.W, baker.H, 0, gl.RGBA, gl.UNSIGNED_BYTE, baker.bytes);
    // Linear minifying is needed because the map has a single level, and clamping keeps light from
    // one edge from bleeding in at the opposite one.
    for (const [name, value] of [
      [gl.TEXTURE_MIN_FILTER, gl.LINEAR],
      [gl.TEXTURE_MAG_FILTER, gl.LINEAR],
      [gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE],
    ] as const)
      gl.texParameteri(gl.TEXTURE_2D, name, value);
    this.tex.set(lmKey, lightmap);
    const rects = new Map(baker.rects.map((rect) => [rect.face, rect]));
    // Faces are gathered by material, so each material needs one buffer and one draw call.
    const groups = new Map<string, number[]>();
    for (const face of world.faces) {
      let group = groups.get(face.mat);
      if (!group) groups.set(face.mat, (group = []));
      const vertices = face.verts.map((vert) => {
        const rect = rects.get(face);
        const light = rect
          ? [0, 1].map((at) => {
              // Counts light map texels from the start of the face's rectangle along its two axes.
              // The added half aims at a texel's middle: x 10, place 3 and width 512 give 13.5 /
              // 512. A face without a rectangle gets [0, 0].
              const place = (vert[rect.axes[at]!]! - rect.from[at]!) / rect.step[at]!;
              return ((at ? rect.y : rect.x) + place + 0.5) / (at ? baker.H : baker.W);
            })
          : [0, 0];
        return [...vert, ...face.n, ...this.uvOf(face, vert), ...light];
      });
      // Splits the face into a fan around its first corner: five corners give (0,1,2), (0,2,3) and
      // (0,3,4). This needs a convex face with its corners in order.
      for (let at = 2; at < vertices.length; at++) group.push(...vertices[0]!, ...vertices[at - 1]!, ...vertices[at]!);
    }
    for (const [mat, numbers] of groups) {
      const inputs = [
        ['position', 3],
        ['normal', 3],
        ['uv', 2],
        ['luv', 2],
      ] as const;
      const made = this.upload(
        new Float32Array(numbers),
        mat === 'sky' ? this.programs.sky : this.programs.world,
        inputs,
      );
      if (mat === 'sky') this.skyBuf = made;
      else this.wgroups.push({ ...made, mat });
    }
    // The light is looked up once, at 12 times the normal away from the surface, and stays fixed
    // until the next world. Glowing decals take full white instead.
    this.decals = world.decals.map((decal) => ({
      quad: decalQuad(decal),
      light: decal.glow ? [1, 1, 1] : baker.at(vma(decal.pos, 12, decal.n)),
    }));
  }

  private readonly sizes = new Map<string, readonly [number, number]>();
  /**
   * At scale 1 a texel covers one unit of the world: 64 units on a picture 128 wide give 0.5, and
   * scale 2 gives 0.25. The second axis is negated because pictures count downward. Sizes are kept
   * per material, so genTexture is not run here for each vertex.
   */
  private uvOf({ mat, n, uv }: Face, vert: Vec): [number, number] {
    let size = this.sizes.get(mat);
    if (!size) {
      const { w, h } = mat === 'sky' ? { w: 1, h: 1 } : genTexture(mat);
      this.sizes.set(mat, (size = [w, h]));
    }
    const [u, v] = layAxes(n);
    const scale = uv?.scale ?? 1;
    const [du, dv] = uv?.shift ?? [0, 0];
    return [vert[u]! / (size[0] * scale) + du, -vert[v]! / (size[1] * scale) + dv];
  }

  /**
   * Works without a loaded world too. The light map must also leave the tex map, or getTex could
   * hand out a deleted texture.
   */
  freeWorld(): void {
    for (const group of this.wgroups) this.release(group);
    if (this.skyBuf) this.release(this.skyBuf);
    const lightmap = this.tex.get(lmKey);
    if (lightmap) this.gl.deleteTexture(lightmap);
    this.tex.delete(lmKey);
    this.wgroups = [];
    this.decals = [];
    this.skyBuf = undefined;
    this.world = undefined;
    this.baker = undefined;
  }

  // ── What all programs take ──

  private place(program: WebGLProgram, name: string): WebGLUniformLocation | null {
    let known = this.places.get(program);
    if (!known) this.places.set(program, (known = new Map()));
    // Asks with has rather than by value, since null is a valid answer for a name the program does
    // not use and is kept as well.
    if (!known.has(name)) known.set(name, this.gl.getUniformLocation(program, name));
    return known.get(name)!;
  }

  private use(program: WebGLProgram, vp: Matrix): void {
    const { gl } = this;
    // Uniform calls act on the program in use, so this must come before the values that follow
    // here and in the callers.
    gl.useProgram(program);
    gl.uniformMatrix4fv(this.place(program, 'camera'), false, vp);
    this.grading(program);
  }

  private grading(program: WebGLProgram): void {
    this.gl.uniform3f(this.place(program, 'grade'), this.bright, 1 / this.gamma, this.contrast);
  }

  /**
   * The program must already be in use. Lights past the first NDL are dropped, so the caller's
   * order decides which ones count; unused places are zero in radius and colour.
   */
  setDynLights(program: WebGLProgram, lights: readonly DynLight[]): void {
    const { gl, dl, dlc } = this;
    dl.fill(0);
    dlc.fill(0);
    lights.slice(0, NDL).forEach(({ pos, r, col }, at) => {
      dl.set([...pos, r], at * 4);
      dlc.set(col, at * 3);
    });
    gl.uniform4fv(this.place(program, 'dl[0]'), dl);
    gl.uniform3fv(this.place(program, 'dlc[0]'), dlc);
  }

  /**
   * At 4 by 3 a fov of 90 gives a height of about 73.7 degrees. At 16 by 9 the height stays so and
   * the width grows to about 106; in a square picture both are 90.
   */
  camera({ w, h, fov = 90, pos, yaw, pitch, roll = 0 }: View): Camera {
    const aspect = w / h;
    const half = Math.tan((fov * DEG) / 2);
    // Wider pictures show more at the sides, narrower ones more above and below.
    const fovy = 2 * Math.atan(half / Math.min(aspect, 4 / 3));
    const proj = persp(fovy, aspect, 4, 12000);
    const vm = viewMatrix(pos, yaw, pitch, roll);
    // Multiplied so that a point passes through the view first and the projection second.
    return { proj, vm, vp: M4.mul(proj, vm), fovy };
  }

  // ── Drawing ──

  clear(colour: Vec = [0, 0, 0]): void {
    const { gl } = this;
    this.resetViewport();
    // Clearing obeys the depth mask: were it off, the old depths would remain and hide the new
    // picture.
    gl.depthMask(true);
    gl.clearColor(...colour, 1);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
  }

  drawWorld(camera: Camera, eye: Vec, lights: readonly DynLight[], time: number): void {
    const { gl, programs, world } = this;
    if (!world) return;
    const { world: program } = programs;
    this.use(program, camera.vp);
    this.setDynLights(program, lights);
    gl.uniform1f(this.place(program, 'time'), time);
    gl.uniform1i(this.place(program, 'lightmap'), 1);
    gl.activeTexture(gl.TEXTURE1);
    gl.bindTexture(gl.TEXTURE_2D, this.tex.get(lmKey)!);
    // Back to unit 0 before pictures are bound, or they would push the light map out of unit 1.
    gl.activeTexture(gl.TEXTURE0);
    for (const { mat, array, count } of this.wgroups) {
      gl.uniform1f(this.place(program, 'liquid'), liquids.has(mat) ? 1 : 0);
      gl.uniform1f(
        this.place(program, 'shining'),
        mat === 'lava' ? 1.25 : mat === 'slime' ? 1.05 : mat === 'lamp' ? 1.3 : 0,
      );
      gl.bindTexture(gl.TEXTURE_2D, this.getTex(mat));
      gl.bindVertexArray(array);
      gl.drawArrays(gl.TRIANGLES, 0, count);
    }
    // Decals follow the surfaces, because they are blended over what is already in the picture.
    if (this.skyBuf) this.drawSky(camera, eye, time);
    gl.bindVertexArray(null);
    this.drawDecals(camera, time);
  }

  private drawSky({ vp }: Camera, eye: Vec, time: number): void {
    const { gl, skyBuf, world } = this;
    const { sky: program } = this.programs;
    const { sky, sun } = world!.def;
    if (!sky) return;
    this.use(program, vp);
    const set = (name: string, value: readonly number[]) => gl.uniform3fv(this.place(program, name), value);
    set('eye', eye);
    set('horizon', sky.horizon);
    set('zenith', sky.zenith);
    // Without a sun the direction gets a filler and the colour is black; a world without a sky has
    // returned before this.
    set('sunDir', sun ? vnorm(sun.dir) : [0, 0, -1]);
    set('sunCol', sun?.col ?? [0, 0, 0]);
    gl.uniform1f(this.place(program, 'time'), time);
    gl.uniform1f(this.place(program, 'skyline'), sky.skyline ? skylines[sky.skyline] : 0);
    gl.uniform1f(this.place(program, 'stars'), sky.stars ? 1 : 0);
    gl.bindTexture(gl.TEXTURE_2D, this.getTex('clouds'));
    gl.bindVertexArray(skyBuf!.array);
    gl.drawArrays(gl.TRIANGLES, 0, skyBuf!.count);
  }

  private drawDecals(camera: Camera, time: number): void {
    const sheets = this.decals.map(({ quad: { tex, pts, glow }, light }): Sheet => {
      const isAlive = tex === 'jumppad' || tex === 'telepad';
      // Swings between 0.55 and 1.15 and repeats after about 1.26 units of time. It takes effect
      // only on decals that glow.
      const pulse = isAlive ? 0.85 + 0.3 * Math.sin(time * 5) : 1;
      const colour = [...vscale(light, glow ? pulse : 1), 1];
      return { tex, additive: false, data: quadData(pts, colour) };
    });
    this.drawSheets(camera, sheets);
  }

  /**
   * Draws in the given order, which matters where sheets that are not additive overlap; sorting is
   * up to the caller.
   */
  drawSheets({ vp }: Camera, sheets: readonly Sheet[]): void {
    const { gl } = this;
    const { sheet: program } = this.programs;
    this.use(program, vp);
    gl.enable(gl.BLEND);
    // Sheets write no depth, so one does not block another behind it that is drawn later.
    gl.depthMask(false);
    gl.enable(gl.POLYGON_OFFSET_FILL);
    // Pulls sheets slightly towards the eye in depth, so those lying on a surface do not flicker
    // against it.
    gl.polygonOffset(-2, -4);
    gl.bindVertexArray(this.sheets.array);
    // A vertex array does not bring back the array buffer binding, so the buffer is bound here for
    // bufferData.
    gl.bindBuffer(gl.ARRAY_BUFFER, this.sheets.buf);
    for (const { tex, additive, data } of sheets) {
      if (data.length === 0) continue;
      // Grows to twice the need: 45000 numbers exceed the first 36864 and lead to room for 90000.
      if (data.length > this.sheetRoom.length) this.sheetRoom = new Float32Array(data.length * 2);
      this.sheetRoom.set(data);
      // Additive sheets add to the colour behind them, others cover it by their alpha. The alpha
      // already in the canvas is kept in both cases.
      gl.blendFuncSeparate(gl.SRC_ALPHA, additive ? gl.ONE : gl.ONE_MINUS_SRC_ALPHA, gl.ZERO, gl.ONE);
      gl.bindTexture(gl.TEXTURE_2D, this.getTex(tex));
      // Sends only the filled part; the rest may still hold numbers of an earlier, longer sheet.
      gl.bufferData(gl.ARRAY_BUFFER, this.sheetRoom.subarray(0, data.length), gl.DYNAMIC_DRAW);
      gl.drawArrays(gl.TRIANGLES, 0, data.length / 9);
    }
    gl.bindVertexArray(null);
    // Offset, depth mask and blending are put back, since the solid drawing methods do not set
    // them.
    gl.disable(gl.POLYGON_OFFSET_FILL);
    gl.depthMask(true);
    gl.disable(gl.BLEND);
  }

  // ── Shapes ──

  beginModels({ vp }: Camera, lights: readonly DynLight[] = [], eye: Vec = [0, 0, 0]): void {
    const { model: program } = this.programs;
    this.use(program, vp);
    this.gl.uniform3fv(this.place(program, 'eye'), eye);
    this.setDynLights(program, lights);
  }

  drawMesh(mesh: Mesh, matrix: Matrix, { ambient, col, dir }: MeshLight, { tint = noTint }: MeshDraw = {}): void {
    const { gl } = this;
    const { model: program } = this.programs;
    // Comes before the vertex array is bound, because a first upload ends by unbinding it.
    const { array, count } = this.getMesh(mesh);
    gl.uniformMatrix4fv(this.place(program, 'model'), false, matrix);
    gl.uniform3fv(this.place(program, 'ambient'), ambient);
    gl.uniform3fv(this.place(program, 'lightCol'), col);
    gl.uniform3fv(this.place(program, 'lightDir'), dir);
    // Sent for each mesh, even when empty, or the tint of the mesh before would remain.
    gl.uniform4fv(this.place(program, 'tint'), tint);
    gl.bindVertexArray(array);
    gl.drawArrays(gl.TRIANGLES, 0, count);
  }

  endModels(): void {
    // Leaves no mesh bound, so later attribute calls cannot change its layout by mistake.
    this.gl.bindVertexArray(null);
  }

  // ── The area that is drawn ──

  /** From the upper left corner, as elements are placed. */
  viewportRect(x: number, y: number, w: number, h: number): void {
    const { gl } = this;
    // WebGL counts y from the bottom: on a canvas 600 high, y 50 and h 200 give 350.
    const area = [x, gl.canvas.height - y - h, w, h].map(Math.round) as [number, number, number, number];
    gl.viewport(...area);
    // The viewport alone does not limit clearing; where the scissor test is on, this keeps
    // clearDepth within the area.
    gl.scissor(...area);
  }

  clearDepth(): void {
    this.gl.depthMask(true);
    this.gl.clear(this.gl.DEPTH_BUFFER_BIT);
  }

  resetViewport(): void {
    const { gl } = this;
    gl.viewport(0, 0, gl.canvas.width, gl.canvas.height);
    gl.scissor(0, 0, gl.canvas.width, gl.canvas.height);
  }
}

/** Two triangles out of four corners, the picture upright. */
export function quadData([a, b, c, d]: readonly [Vec, Vec, Vec, Vec], colour: readonly number[], repeat = 1): number[] {
  const [va, vb, vc, vd] = [
    [...a, 0, 1, ...colour],
    [...b, repeat, 1, ...colour],
    [...c, repeat, 0, ...colour],
    [...d, 0, 0, ...colour],
  ];
  return [...va!, ...vb!, ...vc!, ...va!, ...vc!, ...vd!];
}
