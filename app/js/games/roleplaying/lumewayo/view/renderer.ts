/*
 * Draws zones and figures with WebGL2. `setZone` turns the boxes of a zone into meshes that stay
 * on the graphics card, with the light of its lamps already in the corner colours of the textured
 * ones; `addModel` does the same for figures and their parts. For each frame `show` computes
 * `viewProj`, then draws solid things, the sky, transparent figures and finally flat or clear
 * things. `use` picks the program and fills `current`, which `draw` relies on, so it must come
 * first. Textures may arrive after the zone: `setSurfaces` then builds it again.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Box, ZoneDef } from '../rules/records.ts';
import {
  addFace,
  allBoxes,
  isUnseen,
  type Mesh,
  MeshBuilder,
  shinesOn,
  surfaceFaces,
  type Triple,
  tagColours,
} from './mesh.ts';
import { type LoadedModel, sphereVisible } from './models.ts';
import { blockShader, bodyShader, skyShader } from './shaders.ts';

type Cell = readonly [x: number, y: number, w: number, h: number];
type Source = HTMLCanvasElement | HTMLImageElement | ImageBitmap;
/**
 * A uniform that a program lacks has no entry here. WebGL ignores a call with a missing location,
 * which lets `draw` and `fogUniforms` serve programs with different uniforms.
 */
type Locations = Record<string, WebGLUniformLocation | null>;

export interface Geometry {
  array: WebGLVertexArrayObject;
  buffers: WebGLBuffer[];
  /**
   * How many indices are drawn, not how many corners there are.
   */
  count: number;
}
interface ModelRecord {
  geometry: Geometry;
  tex: WebGLTexture;
  skinned: boolean;
  bones: number;
  model: LoadedModel;
}
/** Somebody as he stands there in this frame. */
export interface Figure {
  id: string;
  x: number;
  y: number;
  z: number;
  yaw: number;
  scale: number;
  height: number;
  parts: readonly { id: string; tint?: Triple | undefined }[];
  /** The key of a painted texture instead of the model's own. */
  tex?: string | undefined;
  /**
   * Eight numbers for each bone, as `samplePose` returns them.
   */
  pose?: Float32Array | undefined;
  light: Triple;
  tint?: Triple;
  emit?: number;
  /**
   * Below 1 the figure is drawn after the sky, with blending.
   */
  alpha?: number;
  hasShadow?: boolean;
}
/** Something flat: on the floor, or turned to whoever looks. */
export interface Sprite {
  cell: string;
  x: number;
  y: number;
  z: number;
  size: number;
  tint: Triple;
  alpha: number;
  isFlat?: boolean;
  turn?: number;
}
/** A slice of a disc on the floor. */
export interface Fan {
  x: number;
  y: number;
  z: number;
  r: number;
  yaw: number;
  /**
   * Half the opening, in radians: the slice runs from `-arc` to `arc`, so Math.PI / 4 gives a
   * quarter of a disc.
   */
  arc: number;
  tint: Triple;
  alpha: number;
}
export interface View {
  eye: Triple;
  target: Triple;
  fov: number;
  time: number;
  figures: readonly Figure[];
  sprites: readonly Sprite[];
  fans: readonly Fan[];
  /**
   * Gates named here are not drawn.
   */
  openGates: ReadonlySet<string>;
}

/**
 * The place in this list is the attribute's location. The lists passed to `lay`, its table of
 * sizes, and the locations 4 and 5 in `bones` depend on this order.
 */
const attributes = ['aPos', 'aNor', 'aCol', 'aUv', 'aJoints', 'aWeights'];
const farthest = 260;

export class Renderer {
  readonly textures = new Map<string, WebGLTexture>();
  fxTex: Record<string, WebGLTexture> = {};
  surfaceTex: Record<string, WebGLTexture> = {};
  fog: Triple = [0.1, 0.1, 0.2];
  fogNear = 40;
  fogFar = 150;
  fogOn = true;
  viewScale = 1;
  dither = true;
  gray = 0;
  viewProj: Matrix = M4.ident();
  private readonly gl: WebGL2RenderingContext;
  private readonly models = new Map<string, ModelRecord>();
  private readonly programs: Record<'block' | 'body' | 'sky', { program: WebGLProgram; at: Locations }>;
  private readonly grid: WebGLTexture;
  private readonly blob: WebGLTexture;
  private readonly ring: WebGLTexture;
  private readonly screen: Geometry;
  private sprite: Geometry | undefined;
  private readonly fans = new Map<number, Geometry>();
  private zone: ZoneDef | undefined;
  private surfaces: { geometry: Geometry; tex: WebGLTexture }[] = [];
  private blocks: { geometry: Geometry; gate: string; isClear: boolean }[] = [];
  private current: Locations = {};
  /**
   * Room for 24 bones with three rows of four numbers: 24 * 3 * 4 = 288. A longer skeleton makes
   * `set` throw.
   */
  private readonly rows = new Float32Array(72 * 4);
  /**
   * For each bone its rotation and position after those of its parents: four numbers and three.
   */
  private readonly world = new Float32Array(24 * 7);

  constructor(canvas: HTMLCanvasElement) {
    const gl = canvas.getContext('webgl2', { antialias: true, alpha: false, powerPreference: 'high-performance' });
    if (!gl) throw new Error('No three-dimensional drawing on this machine');
    this.gl = gl;
    this.programs = { block: this.tool(blockShader), body: this.tool(bodyShader), sky: this.tool(skyShader) };
    this.grid = this.texture(gridTexture(), true);
    this.blob = this.texture(blobTexture(), false);
    this.ring = this.texture(ringTexture(true), false);
    // One triangle, larger than the screen: its corners at -1 and 3 cover the whole square from -1
    // to 1, without a seam across the middle.
    const flat: Mesh = { pos: [-1, -1, 0, 3, -1, 0, -1, 3, 0], nor: [], col: [], uv: [], idx: [0, 1, 2] };
    this.screen = this.upload(flat);
    gl.enable(gl.DEPTH_TEST);
    gl.enable(gl.CULL_FACE);
    gl.depthFunc(gl.LEQUAL);
  }

  // Programs, pictures, buffers

  program(vertex: string, fragment: string): WebGLProgram {
    const { gl } = this;
    const program = gl.createProgram();
    for (const [type, source] of [
      [gl.VERTEX_SHADER, vertex],
      [gl.FRAGMENT_SHADER, fragment],
    ] as const) {
      const shader = gl.createShader(type)!;
      gl.shaderSource(shader, source);
      gl.compileShader(shader);
      if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS)) throw new Error(gl.getShaderInfoLog(shader) ?? 'shader');
      gl.attachShader(program, shader);
      // This only marks the shader; it lives on as long as the program holds it.
      gl.deleteShader(shader);
    }
    // Locations count only if they are bound before linking. Fixed ones let the same vertex array
    // serve each program.
    for (const [at, name] of attributes.entries()) gl.bindAttribLocation(program, at, name);
    gl.linkProgram(program);
    if (!gl.getProgramParameter(program, gl.LINK_STATUS)) throw new Error(gl.getProgramInfoLog(program) ?? 'program');
    return program;
  }
  private tool({ vertex, fragment }: { vertex: string; fragment: string }) {
    const program = this.program(vertex, fragment);
    const count = this.gl.getProgramParameter(program, this.gl.ACTIVE_UNIFORMS) as number;
    const at: Locations = {};
    for (let index = 0; index < count; index++) {
      // WebGL reports an array by its first entry: `uBones[0]` is kept as `uBones`.
      const name = this.gl.getActiveUniform(program, index)!.name.replace('[0]', '');
      at[name] = this.gl.getUniformLocation(program, name);
    }
    return { program, at };
  }

  texture(picture: Source, repeat: boolean): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, picture);
    gl.generateMipmap(gl.TEXTURE_2D);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.LINEAR);
    for (const side of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T])
      gl.texParameteri(gl.TEXTURE_2D, side, repeat ? gl.REPEAT : gl.CLAMP_TO_EDGE);
    return texture;
  }
  addTexture(key: string, picture: Source): void {
    // The first picture under a key stays; a later one is ignored and not uploaded.
    if (!this.textures.has(key)) this.textures.set(key, this.texture(picture, true));
  }

  private lay(lists: readonly (ArrayLike<number> | undefined)[], idx: ArrayLike<number>): Geometry {
    const { gl } = this;
    const array = gl.createVertexArray();
    const buffers: WebGLBuffer[] = [];
    gl.bindVertexArray(array);
    for (const [at, list] of lists.entries()) {
      // A missing list leaves its attribute switched off, and the shader then reads one constant
      // value for every corner.
      if (!list?.length) continue;
      const isByte = list instanceof Uint8Array;
      const buffer = gl.createBuffer();
      buffers.push(buffer);
      gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
      gl.bufferData(
        gl.ARRAY_BUFFER,
        isByte || list instanceof Float32Array ? (list as Float32Array<ArrayBuffer>) : new Float32Array(list),
        gl.STATIC_DRAW,
      );
      gl.enableVertexAttribArray(at);
      const size = [3, 3, 3, 2, 4, 4][at]!;
      // Only the weights, at 5, are scaled, so that byte 255 becomes 1. Joints are bytes too, but
      // must remain whole numbers to serve as indices.
      gl.vertexAttribPointer(at, size, isByte ? gl.UNSIGNED_BYTE : gl.FLOAT, at === 5, 0, 0);
    }
    const index = gl.createBuffer();
    buffers.push(index);
    // The vertex array remembers this binding, so it must be made before the array is let go
    // below.
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, index);
    gl.bufferData(
      gl.ELEMENT_ARRAY_BUFFER,
      idx instanceof Uint16Array ? (idx as Uint16Array<ArrayBuffer>) : new Uint16Array(idx),
      gl.STATIC_DRAW,
    );
    gl.bindVertexArray(null);
    return { array, buffers, count: idx.length };
  }

  upload(mesh: Mesh): Geometry {
    return this.lay([mesh.pos, mesh.nor, mesh.col, mesh.uv], mesh.idx);
  }
  free(geometry: Geometry): void {
    this.gl.deleteVertexArray(geometry.array);
    // Deleting the vertex array does not delete the buffers it refers to by name, so they are kept
    // in a list and deleted one by one.
    for (const buffer of geometry.buffers) this.gl.deleteBuffer(buffer);
  }

  hasModel(id: string): boolean {
    return this.models.has(id);
  }
  modelOf(id: string): LoadedModel | undefined {
    return this.models.get(id)?.model;
  }
  addModel(id: string, model: LoadedModel): void {
    if (this.models.has(id)) return;
    const { pos, nor, uv, joints, weights, idx, image, meta } = model;
    // The empty place stands for the colours and keeps `uv` at location 3.
    const geometry = this.lay([pos, nor, undefined, uv, joints, weights], idx);
    if (image && meta.tex) this.addTexture(meta.tex, image);
    // A model that names no picture, or whose picture has not been added, gets the grid.
    const tex = (meta.tex && this.textures.get(meta.tex)) || this.grid;
    this.models.set(id, { geometry, tex, skinned: Boolean(joints), bones: model.bones, model });
  }

  private cut(atlas: Source, [x, y, w, h]: Cell, repeat: boolean): WebGLTexture {
    // Each cell becomes a texture of its own, because repeating works on whole textures only and
    // smaller mipmaps would mix neighbouring cells.
    const canvas = Object.assign(document.createElement('canvas'), { width: w, height: h });
    canvas.getContext('2d')!.drawImage(atlas, x, y, w, h, 0, 0, w, h);
    return this.texture(canvas, repeat);
  }
  setFx(atlas: Source, cells: Readonly<Record<string, Cell>>): void {
    for (const [name, cell] of Object.entries(cells)) this.fxTex[name] = this.cut(atlas, cell, false);
    // The square for sprites is made once; later calls only replace the pictures. Until the first
    // call `flat` draws nothing, not even shadows, glass or gates.
    if (this.sprite) return;
    const quad = new MeshBuilder();
    const corners: Triple[] = [
      [-0.5, -0.5, 0],
      [0.5, -0.5, 0],
      [0.5, 0.5, 0],
      [-0.5, 0.5, 0],
    ];
    quad.quad(
      corners,
      [0, 0, 1],
      [1, 1, 1],
      [
        [0, 1],
        [1, 1],
        [1, 0],
        [0, 0],
      ],
    );
    this.sprite = this.upload(quad.mesh);
  }
  setSurfaces(atlas: Source, cells: Readonly<Record<string, Cell>>): void {
    for (const [name, cell] of Object.entries(cells)) this.surfaceTex[name] = this.cut(atlas, cell, true);
    // Which boxes get a surface and which a plain block depends on the textures at hand, so the
    // zone is built again.
    if (this.zone) this.setZone(this.zone);
  }

  // A zone

  /** One mesh for each material, or several where one would have too many corners. */
  surfaceParts(zone: Pick<ZoneDef, 'boxes' | 'decor' | 'lamps'>): { mesh: Mesh; tex: WebGLTexture }[] {
    // The builder being filled for each material. Full ones are replaced here but stay in `all`,
    // so no face is lost.
    const open = new Map<string, MeshBuilder>();
    const all: { material: string; builder: MeshBuilder }[] = [];
    for (const box of allBoxes(zone)) {
      if (isUnseen(box[6]) || box[6] === 'gate') continue;
      // Chosen once for each box, so that the corners of its faces are lit only by lamps that can
      // reach them.
      const lamps = zone.lamps.filter((lamp) => shinesOn(lamp, box));
      for (const face of surfaceFaces(box)) {
        if (!this.surfaceTex[face.material]) continue;
        let builder = open.get(face.material);
        if (!builder || builder.isFull) {
          builder = new MeshBuilder();
          open.set(face.material, builder);
          all.push({ material: face.material, builder });
        }
        addFace(builder, face, lamps);
      }
    }
    return all.map(({ material, builder }) => ({ mesh: builder.mesh, tex: this.surfaceTex[material]! }));
  }

  setZone(zone: ZoneDef): void {
    // The meshes of the zone before are given back first, as nothing else would free them.
    for (const { geometry } of [...this.surfaces, ...this.blocks]) this.free(geometry);
    this.zone = zone;
    this.surfaces = this.surfaceParts(zone).map(({ mesh, tex }) => ({ geometry: this.upload(mesh), tex }));
    this.blocks = [];
    // What has a surface needs no block behind it.
    const isBare = ([, , , , , , tag = 'wall']: Box) => !isUnseen(tag) && !this.surfaceTex[tag];
    const groups = new Map<string, Box[]>();
    for (const box of allBoxes(zone).filter(isBare)) {
      // Solid boxes share one group and glass another, while each gate has its own, so that it can
      // vanish when it opens: a gate named `north` gets the key `gate:north`, and `slice(5)`
      // recovers the name.
      const key = box[6] === 'gate' ? `gate:${box[7]}` : box[6] === 'glass' ? 'glass' : '';
      groups.set(key, [...(groups.get(key) ?? []), box]);
    }
    for (const [key, boxes] of groups) {
      const builder = new MeshBuilder();
      // Clear groups have a shade of 1 and are equally bright all round. With 0.5 the top keeps
      // its full colour, sides along x get 0.65 of it, and the rest 0.8.
      for (const [x0, y0, z0, x1, y1, z1, tag = ''] of boxes)
        builder.box([x0, y0, z0], [x1, y1, z1], tagColours[tag] ?? [0.63, 0.63, 0.63], key ? 1 : 0.5);
      this.blocks.push({
        geometry: this.upload(builder.mesh),
        gate: key.startsWith('gate:') ? key.slice(5) : '',
        isClear: key !== '',
      });
    }
    Object.assign(this, { fog: zone.fog, fogNear: zone.fogNear, fogFar: zone.fogFar });
  }

  // A frame

  fogUniforms(at: Locations): void {
    const { gl, fogOn, viewScale } = this;
    // Without fog the distances lie far beyond the far plane at 260, so nothing drawn comes near
    // them.
    gl.uniform1f(at.uFogNear!, fogOn ? this.fogNear * viewScale : 9000);
    gl.uniform1f(at.uFogFar!, fogOn ? this.fogFar * viewScale : 10000);
    gl.uniform3fv(at.uFog!, this.fog);
    gl.uniform1f(at.uDither!, this.dither ? 1 : 0);
    gl.uniform1f(at.uGray!, this.gray || 0);
  }

  /**
   * Must run after `viewProj` is set and before `draw`, which writes to the locations in
   * `current`. It is called again whenever another program has been active.
   */
  private use(name: 'block' | 'body', eye: Triple): void {
    const { program, at } = this.programs[name];
    this.gl.useProgram(program);
    this.current = at;
    this.gl.uniformMatrix4fv(at.uView!, false, this.viewProj);
    this.gl.uniform3fv(at.uEye!, eye);
    this.fogUniforms(at);
  }

  draw(
    geometry: Geometry,
    model: Matrix,
    useTex: boolean,
    tex?: WebGLTexture,
    alpha = 1,
    tint: Triple = [1, 1, 1],
    emit = 0,
  ): void {
    const { gl, current } = this;
    gl.uniformMatrix4fv(current.uModel!, false, model);
    gl.uniform3fv(current.uTint!, tint);
    gl.uniform1f(current.uEmit!, emit);
    gl.uniform1f(current.uUseTex!, useTex ? 1 : 0);
    gl.uniform1f(current.uAlpha!, alpha);
    // A texture is bound even for plain colours, so that none is left over from the call before.
    gl.bindTexture(gl.TEXTURE_2D, tex ?? this.grid);
    gl.bindVertexArray(geometry.array);
    // Matches the 16-bit indices made in `lay`, which is why a mesh cannot have more than 65,536
    // corners.
    gl.drawElements(gl.TRIANGLES, geometry.count, gl.UNSIGNED_SHORT, 0);
  }

  render(view: View): void {
    const { gl } = this;
    const { width, height } = gl.canvas;
    // Set anew for each frame, because the canvas may have changed its size and an inset leaves
    // its own viewport behind.
    gl.viewport(0, 0, width, height);
    gl.disable(gl.SCISSOR_TEST);
    this.show(view, width / height, true);
  }

  /** Another picture within the picture: x and y of its lower left corner, in pixels of the canvas. */
  renderInset(view: View, [x, y, w, h]: Cell): void {
    // Kept here and put back at the end, so that `viewProj` still belongs to the world for whoever
    // uses it after the inset.
    const { gl, viewProj, gray, fogOn } = this;
    gl.viewport(x, y, w, h);
    // Clearing does not heed the viewport. Without the scissor the whole picture would be wiped
    // for one small corner.
    gl.enable(gl.SCISSOR_TEST);
    gl.scissor(x, y, w, h);
    Object.assign(this, { gray: 0, fogOn: false });
    this.show(view, w / h, false);
    gl.disable(gl.SCISSOR_TEST);
    Object.assign(this, { viewProj, gray, fogOn });
  }

  private show(view: View, aspect: number, hasZone: boolean): void {
    const { gl } = this;
    const { eye, target, fov } = view;
    this.viewProj = M4.mul(M4.perspective(fov, aspect, 0.15, farthest), M4.lookAt(eye, target));
    const [r, g, b] = hasZone ? this.fog : ([0.07, 0.09, 0.17] as const);
    gl.clearColor(r, g, b, 1);
    // The mask applies to clearing as well: while it is off, the old depths would stay.
    gl.depthMask(true);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    gl.disable(gl.BLEND);
    const still = M4.ident();
    if (hasZone) {
      this.use('block', eye);
      for (const { geometry, tex } of this.surfaces) this.draw(geometry, still, true, tex);
      for (const { geometry, isClear } of this.blocks)
        if (!isClear) this.draw(geometry, still, false, undefined, 1, [1.25, 1.25, 1.25], 0);
    }
    // The sphere sits at half the height and has a radius of `height * scale`. Figures more than
    // 120 metres away, beyond that radius, are dropped.
    const seen = view.figures.filter(({ x, y, z, height, scale }) =>
      sphereVisible(this.viewProj, x, y + height / 2, z, height * scale, 120, eye),
    );
    this.use('body', eye);
    // The light turns with the eye, 0.9 radians to one side, so figures are lit from the viewer's
    // side. With the eye straight along z from the target, it comes from about (0.49, 0.62, 0.39).
    const around = Math.atan2(eye[0] - target[0], eye[2] - target[2]);
    gl.uniform3f(this.current.uSun!, Math.sin(around + 0.9) * 0.62, 0.62, Math.cos(around + 0.9) * 0.62);
    for (const figure of seen) if ((figure.alpha ?? 1) >= 1) this.figure(figure);
    // Before the transparent figures, which need the sky behind them to blend with.
    if (hasZone) this.sky(view, aspect);
    gl.enable(gl.BLEND);
    gl.blendFunc(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA);
    const ghosts = seen.filter(({ alpha = 1 }) => alpha < 1);
    if (ghosts.length) {
      // The sky has switched to its own program, so the one for bodies must be chosen again.
      this.use('body', eye);
      for (const figure of ghosts) this.figure(figure);
    }
    // From here on things are still hidden by what stands before them, but no longer hide each
    // other.
    gl.depthMask(false);
    this.use('block', eye);
    this.flat(view, seen, hasZone);
    gl.depthMask(true);
    gl.disable(gl.BLEND);
    gl.bindVertexArray(null);
  }

  private sky({ eye, target, fov, time }: View, aspect: number): void {
    const { gl } = this;
    const { program, at } = this.programs.sky;
    const unit = (v: Triple): Triple => v.map((part) => part / (Math.hypot(...v) || 1)) as unknown as Triple;
    const cross = (a: Triple, b: Triple): Triple => [
      a[1] * b[2] - a[2] * b[1],
      a[2] * b[0] - a[0] * b[2],
      a[0] * b[1] - a[1] * b[0],
    ];
    const ahead = unit([target[0] - eye[0], target[1] - eye[1], target[2] - eye[2]]);
    const right = unit(cross(ahead, [0, 1, 0]));
    const up = cross(right, ahead);
    // `fov` is the full vertical angle in degrees, and the tangent needs half of it in radians: 60
    // gives tan(30°), about 0.58. The width follows by `aspect`.
    const wide = Math.tan((fov * Math.PI) / 360);
    // This bypasses `use`, so `current` still belongs to the program before.
    gl.useProgram(program);
    gl.uniform3fv(at.uAhead!, ahead);
    gl.uniform3fv(
      at.uRight!,
      right.map((part) => part * wide * aspect),
    );
    gl.uniform3fv(
      at.uUp!,
      up.map((part) => part * wide),
    );
    gl.uniform3fv(at.uFog!, this.fog);
    gl.uniform1f(at.uGray!, this.gray);
    gl.uniform1f(at.uTime!, time);
    gl.bindVertexArray(this.screen.array);
    gl.drawElements(gl.TRIANGLES, 3, gl.UNSIGNED_SHORT, 0);
  }

  private figure(figure: Figure): void {
    const { gl, current } = this;
    const record = this.models.get(figure.id);
    // Until the body is loaded, its parts are not drawn either.
    if (!record) return;
    const { x, y, z, yaw, scale, light, tint = [1, 1, 1], emit = 0, alpha = 1 } = figure;
    const [s, c] = [Math.sin(-yaw) * scale, Math.cos(-yaw) * scale];
    // Column by column: a turn around the upright axis, the scale, and the position in the last
    // four numbers. Yaw 0 and scale 2 leave just 2, 2, 2 on the diagonal.
    const place = new Float32Array([c, 0, -s, 0, 0, scale, 0, 0, s, 0, c, 0, x, y, z, 1]);
    // Set once for the body and then used by its parts too, so a part must be bound to the same
    // skeleton, in the same order of bones.
    this.bones(record, figure.pose);
    gl.uniform3fv(current.uLight!, light);
    gl.uniform3f(current.uShine!, 0.5 * light[0], 0.55 * light[1], 0.7 * light[2]);
    this.draw(
      record.geometry,
      place,
      true,
      (figure.tex && this.textures.get(figure.tex)) || record.tex,
      alpha,
      tint,
      emit,
    );
    for (const { id, tint: own = [1, 1, 1] } of figure.parts) {
      const part = this.models.get(id);
      if (part)
        this.draw(
          part.geometry,
          place,
          true,
          part.tex,
          alpha,
          own.map((value, at) => value * tint[at]!) as unknown as Triple,
          emit,
        );
    }
  }

  /** What each bone does to a point: three rows of four numbers. */
  private bones({ skinned, model }: ModelRecord, pose: Float32Array | undefined): void {
    const { gl, rows, world } = this;
    if (!skinned || !pose) {
      // A mesh without joints reads these constants: bone 0 with full weight. The rows below make
      // that bone leave each point where it is.
      gl.vertexAttrib4f(4, 0, 0, 0, 0);
      gl.vertexAttrib4f(5, 1, 0, 0, 0);
      rows.set([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0]);
      gl.uniform4fv(this.current.uBones!, rows, 0, 12);
      return;
    }
    // Goes in the order of the list. A child reads what its parent has just written to `world`; if
    // it came first, it would find the numbers of the figure before.
    for (const [bone, { parent, at }] of model.meta.bones.entries()) {
      const from = bone * 8;
      const to = bone * 7;
      let [qx, qy, qz, qw] = [pose[from]!, pose[from + 1]!, pose[from + 2]!, pose[from + 3]!];
      let [x, y, z] = [pose[from + 4]!, pose[from + 5]!, pose[from + 6]!];
      if (parent >= 0) {
        const p = parent * 7;
        const [ax, ay, az, aw] = [world[p]!, world[p + 1]!, world[p + 2]!, world[p + 3]!];
        // Turns the child's offset by the parent's quaternion without building a matrix. A parent
        // turned 90° around y moves the offset (1, 0, 0) to (0, 0, -1); its own position is added
        // below.
        const [tx, ty, tz] = [2 * (ay * z - az * y), 2 * (az * x - ax * z), 2 * (ax * y - ay * x)];
        const [ox, oy, oz] = [x, y, z];
        x = world[p + 4]! + ox + aw * tx + ay * tz - az * ty;
        y = world[p + 5]! + oy + aw * ty + az * tx - ax * tz;
        z = world[p + 6]! + oz + aw * tz + ax * ty - ay * tx;
        // The parent's rotation times the bone's own, in this order. The right side is finished
        // before anything is assigned, so the four lines still see the old values.
        [qx, qy, qz, qw] = [
          aw * qx + ax * qw + ay * qz - az * qy,
          aw * qy - ax * qz + ay * qw + az * qx,
          aw * qz + ax * qy - ay * qx + az * qw,
          aw * qw - ax * qx - ay * qy - az * qz,
        ];
      }
      world.set([qx, qy, qz, qw, x, y, z], to);
      const [a0, a1, a2] = [1 - 2 * (qy * qy + qz * qz), 2 * (qx * qy - qz * qw), 2 * (qx * qz + qy * qw)];
      const [b0, b1, b2] = [2 * (qx * qy + qz * qw), 1 - 2 * (qx * qx + qz * qz), 2 * (qy * qz - qx * qw)];
      const [c0, c1, c2] = [2 * (qx * qz - qy * qw), 2 * (qy * qz + qx * qw), 1 - 2 * (qx * qx + qy * qy)];
      const [bx, by, bz] = at;
      // The fourth number takes away the turned resting place, so that a point turns around its
      // bone and not around the origin. A bone resting at height 1 and posed at 1.2 without a turn
      // shifts its points by 0.2.
      rows.set([a0, a1, a2, x - a0 * bx - a1 * by - a2 * bz, b0, b1, b2, y - b0 * bx - b1 * by - b2 * bz], bone * 12);
      rows.set([c0, c1, c2, z - c0 * bx - c1 * by - c2 * bz], bone * 12 + 8);
    }
    gl.uniform4fv(this.current.uBones!, rows, 0, model.meta.bones.length * 12);
  }

  /** Shadows, warnings on the floor, glass, gates, sparks. */
  private flat(view: View, seen: readonly Figure[], hasZone: boolean): void {
    const { gl, sprite } = this;
    if (!sprite) return;
    // Lays an upright square or fan on the floor: its x stays level, its y points to -z at turn 0,
    // and its front faces up, so culling keeps it when seen from above.
    const lying = (x: number, y: number, z: number, size: number, turn = 0): Matrix => {
      const [s, c] = [Math.sin(turn) * size, Math.cos(turn) * size];
      return new Float32Array([c, 0, -s, 0, -s, 0, -c, 0, 0, 1, 0, 0, x, y, z, 1]);
    };
    // Lifted by 0.05, as at the floor's own height the two would flicker. A figure 1.8 high gets a
    // shadow 1.35 wide, and none is wider than 4. Fans lie at 0.08, over the shadows.
    for (const { x, y, z, scale, height, hasShadow = true } of seen)
      if (hasShadow)
        this.draw(
          sprite,
          lying(x, y + 0.05, z, Math.min(4, height * scale * 0.75)),
          true,
          this.blob,
          0.8,
          [1, 1, 1],
          1,
        );
    for (const { x, y, z, r, yaw, arc, tint, alpha } of view.fans)
      this.draw(this.fan(arc), lying(x, y + 0.08, z, r, -yaw), false, undefined, alpha, tint, 1);
    if (hasZone) {
      // Glass and gates are to be seen from behind as well, so back faces are drawn for them
      // alone.
      gl.disable(gl.CULL_FACE);
      // Glass belongs to no gate and asks for `-` instead. The opacity of a gate swings between
      // 0.4 and 0.6, while glass keeps 0.22.
      for (const { geometry, gate, isClear } of this.blocks)
        if (isClear && !view.openGates.has(gate || '-'))
          this.draw(
            geometry,
            M4.ident(),
            false,
            undefined,
            gate ? 0.5 + Math.sin(view.time * 3) * 0.1 : 0.22,
            [1, 1, 1],
            1,
          );
      gl.enable(gl.CULL_FACE);
    }
    const { eye, target } = view;
    const away = [eye[0] - target[0], eye[1] - target[1], eye[2] - target[2]];
    // One turn and one tilt serve all upright sprites: they follow the direction of the view, not
    // the way from each sprite to the eye.
    const turn = Math.atan2(away[0]!, away[2]!);
    const tilt = Math.atan2(away[1]!, Math.hypot(away[0]!, away[2]!));
    for (const { cell, x, y, z, size, tint, alpha, isFlat, turn: own = 0 } of view.sprites) {
      const model = isFlat
        ? lying(x, y, z, size, own)
        : M4.chain(M4.translate(x, y, z), M4.rotY(turn), M4.rotX(-tilt), M4.rotZ(own), M4.scale(size));
      // An unknown cell is shown as a ring.
      this.draw(sprite, model, true, this.fxTex[cell] ?? this.ring, alpha, tint, 1);
    }
  }
  private fan(arc: number): Geometry {
    // Kept for each `arc`, since radius, place and direction come from the matrix and need no new
    // mesh.
    let geometry = this.fans.get(arc);
    if (geometry) return geometry;
    const mesh: Mesh = { pos: [0, 0, 0], nor: [0, 0, 1], col: [1, 1, 1], uv: [0, 0], idx: [] };
    const steps = 16;
    // Sixteen triangles need 17 points on the rim, so the first one makes no triangle. Point `at`
    // has index `at + 1`, because the centre is 0.
    for (let at = 0; at <= steps; at++) {
      const angle = -arc + (2 * arc * at) / steps;
      mesh.pos.push(Math.sin(angle), Math.cos(angle), 0);
      mesh.nor.push(0, 0, 1);
      mesh.col.push(1, 1, 1);
      mesh.uv.push(0, 0);
      // The rim runs clockwise, so the newer point is named before the older one. Otherwise the
      // triangle would show its back and be culled.
      if (at) mesh.idx.push(0, at + 1, at);
    }
    this.fans.set(arc, (geometry = this.upload(mesh)));
    return geometry;
  }

  destroy(): void {
    // Gives up the whole context and what it holds on the card; nothing can be drawn with this
    // renderer afterwards.
    this.gl.getExtension('WEBGL_lose_context')?.loseContext();
  }
}

// Pictures that are painted here

function painted(size: number, paint: (pen: CanvasRenderingContext2D) => void): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
  paint(canvas.getContext('2d')!);
  return canvas;
}
export const ringTexture = (fill: boolean): HTMLCanvasElement =>
  painted(64, (pen) => {
    // Radius 28 and half the line make 30.5 of 32, which leaves a transparent border, so that no
    // colour is dragged along the edge.
    pen.arc(32, 32, 28, 0, 2 * Math.PI);
    if (fill) {
      pen.fillStyle = 'rgba(255,255,255,0.35)';
      pen.fill();
    }
    Object.assign(pen, { strokeStyle: '#fff', lineWidth: 5 });
    pen.stroke();
  });
export const gridTexture = (): HTMLCanvasElement =>
  painted(64, (pen) => {
    pen.fillStyle = '#e4e4e4';
    pen.fillRect(0, 0, 64, 64);
    pen.fillStyle = '#d4d4d4';
    pen.fillRect(0, 0, 32, 32);
    pen.fillRect(32, 32, 32, 32);
    pen.fillStyle = '#a8a8a8';
    // Lines at two edges are enough: when the picture repeats, its neighbours close the other two.
    pen.fillRect(0, 0, 64, 2);
    pen.fillRect(0, 0, 2, 64);
  });
export const blobTexture = (): HTMLCanvasElement =>
  painted(32, (pen) => {
    // The gradient ends at the edge of the square, and beyond its circle the corners stay
    // transparent, so the shadow looks round.
    const shade = pen.createRadialGradient(16, 16, 2, 16, 16, 16);
    shade.addColorStop(0, 'rgba(0,0,0,0.55)');
    shade.addColorStop(1, 'rgba(0,0,0,0)');
    pen.fillStyle = shade;
    pen.fillRect(0, 0, 32, 32);
  });
