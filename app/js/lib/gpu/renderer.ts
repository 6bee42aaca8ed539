// Draws meshes under the lights of a pass. One renderer for each canvas:
//   const r = new Renderer(canvas);                    // { transparent: true } lets the page shine through
//   const ball = r.build((b) => b.ellipsoid(1, 1, 1, 16, 10, 0xff8800));
//   r.begin({ sunDir, sunColor, ambTop, ambBottom }, { eye, at, fov });
//   r.draw(ball, M4.translate(0, 1, 0), { texture, tint, blend, … });
//   r.drawMany(tree, r.copies().add(matrix));          // one mesh many times in one go
//   r.inside(shape, draw); r.once(draw);               // only within a shape; each point only once
//   r.dispose();                                       // gives the drawing context back
// Beside it: sprites.ts (fire, sparks), tool.ts (shaders and vertices of one's own), photo.ts (models to sprites),
// camera.ts (project, ray, frustum), meshes.ts (shapes by their places), planes.ts (shadows on any plane).
import { Builder, vertexSize } from './builder.ts';
import type { Camera } from './camera.ts';
import { Copies, copySize } from './copies.ts';
import { M4, type Matrix, V3 } from './matrices.ts';
import { type Ball, type Lighting, PassData } from './pass.ts';
import { abilities, depthFragment, depthVertex, fragmentShader, vertexShader, type Wanted } from './shaders.ts';
import { ShadowMap } from './shadow-map.ts';
import { type Texture, type TextureOptions, type TexturePainter, Textures } from './textures.ts';

export { type Camera, cameraMatrix } from './camera.ts';
export type { Lighting, PointLight } from './pass.ts';
export type { Texture, TextureOptions, TexturePainter } from './textures.ts';

type Triple = readonly number[];

export interface Mesh {
  vbo: WebGLBuffer;
  ibo: WebGLBuffer;
  /** Indices that are drawn. */
  count: number;
  /** Kind of the indices: up to 65,536 vertices need only 16 bits. */
  indexType: number;
  /** Triangles as they were built; where light is reckoned at corners, more are drawn. */
  polys: number;
  /** Triangles so large that light reckoned at their corners would miss what lies between them. */
  isCoarse: boolean;
  /** A ball around it, for meshes that stay as they are: what lies beside the picture is not sent. */
  ball?: Ball | undefined;
  /** How the buffers are read; made on the first drawing. */
  array?: WebGLVertexArrayObject;
}

/** In pixels of the canvas, from its lower left corner. */
export interface Area {
  x: number;
  y: number;
  w: number;
  h: number;
}

export interface DrawOptions {
  texture?: Texture | null;
  tint?: Triple;
  /** One unlit colour for the whole mesh. */
  flat?: Triple;
  /** Shines by itself, all of it: no light needs to be reckoned for it, which is much faster. */
  glows?: boolean;
  alpha?: number;
  blend?: boolean;
  additive?: boolean;
  /** Each vertex decides: one that shines by itself adds its light, any other covers. Smoke and sparks in one draw. */
  mixed?: boolean;
  noFog?: boolean;
  /** Strength and exponent of the highlight. */
  spec?: Triple;
  rim?: number;
  uvScroll?: Triple;
  backDark?: boolean;
  noCookie?: boolean;
  /** How strongly a honeycomb glows over the mesh. */
  hex?: number;
  /** Acts after the model matrix, as the projection of a shadow does. */
  pre?: ArrayLike<number>;
}

export interface RendererOptions {
  /** What `clear` leaves open, the page behind the canvas fills. */
  transparent?: boolean;
  /**
   * Its passes differ much, as those of a film do: programs know fog, grain and the ends of lamps in any case, so that fewer
   * are made.
   */
  isVaried?: boolean;
  /** The machine has taken the context away. */
  onLost?(): void;
  /** It is there again, and empty: make a new renderer on the same canvas. */
  onRestored?(): void;
}

interface Program {
  program: WebGLProgram;
  model: WebGLUniformLocation | null;
  options: WebGLUniformLocation | null;
  /** The options it has now. */
  sent: Float32Array;
  /** Ways in which rehearsals have drawn with it. */
  rehearsed?: Set<number>;
}

const kinds = { opaque: 1, adding: 2, backDark: 4, noCookie: 8, isFlat: 16, mixed: 32 };
/** What a graphics card's programs know in any case. */
const everything =
  abilities.fog |
  abilities.tone |
  abilities.film |
  abilities.ends |
  abilities.cookie |
  abilities.shadow |
  abilities.gloss |
  abilities.sheer |
  abilities.special;
const none: DrawOptions = {};
const identity = M4.ident();
const black = [0, 0, 0];
const attributes = ['position', 'normal', 'colour', 'uv', 'copyX', 'copyY', 'copyZ', 'copyTint'] as const;
const attributeSizes = [3, 3, 4, 2] as const;

let slow: boolean | undefined;
/** Whether this machine draws in three dimensions without a graphics card. */
export function isSlowMachine(): boolean {
  if (slow !== undefined) return slow;
  const gl = document.createElement('canvas').getContext('webgl2');
  const facts = gl?.getExtension('WEBGL_debug_renderer_info');
  slow =
    !!gl &&
    /swiftshader|llvmpipe|software/i.test(String(gl.getParameter(facts?.UNMASKED_RENDERER_WEBGL ?? gl.RENDERER)));
  gl?.getExtension('WEBGL_lose_context')?.loseContext();
  return slow;
}

/** Draws on one canvas. Released with `dispose`. */
export class Renderer {
  readonly canvas: HTMLCanvasElement;
  readonly gl: WebGL2RenderingContext;
  /** One white pixel. It lies on texture unit 1, too, while unit 0 is the active one. */
  readonly white: Texture;
  /** Triangles since the last `begin`. */
  polys = 0;
  /** Calls to the graphics card since whoever measures set it to 0. */
  draws = 0;
  /** What throws shadows is being drawn: no colours are asked for. */
  isDepthPass = false;

  private readonly isSlow = isSlowMachine();
  private readonly isVaried: boolean;
  private readonly tools = new Map<Wanted, Program>();
  private readonly passBuffer: WebGLBuffer;
  private readonly pass = new PassData();
  private readonly options = new Float32Array(16);
  private readonly pictures: Textures;
  private readonly meshes = new Set<Mesh>();
  private readonly crowds = new Set<Copies>();
  private readonly programs: WebGLProgram[] = [];
  private readonly wholeArea: Mesh;
  private readonly listening = new AbortController();
  private readonly sunView: ShadowMap;
  private depthTools: Program[] = [];
  /** The context was taken away: whoever has it since has a new one. */
  private isGone = false;
  /** A shape is being marked: nothing of it may be seen. */
  private isMarking = false;
  private isInside = false;
  private isRehearsal = false;
  private spare: Builder | undefined;

  constructor(
    canvas: HTMLCanvasElement,
    { transparent = false, isVaried = false, onLost, onRestored }: RendererOptions = {},
  ) {
    const gl = canvas.getContext('webgl2', {
      alpha: transparent,
      antialias: !this.isSlow,
      depth: true,
      stencil: true,
      powerPreference: 'high-performance',
    });
    if (!gl || gl.isContextLost()) throw new Error('No 3D drawing context');
    this.canvas = canvas;
    this.gl = gl;
    this.isVaried = isVaried;
    const { signal } = this.listening;
    const lose = (event: Event) => {
      this.isGone = true;
      if (onRestored) event.preventDefault(); // Else it never comes back.
      onLost?.();
    };
    canvas.addEventListener('webglcontextlost', lose, { signal });
    canvas.addEventListener('webglcontextrestored', () => onRestored?.(), { signal });
    this.pictures = new Textures(gl, this.isSlow);
    this.sunView = new ShadowMap(gl);
    this.passBuffer = gl.createBuffer();
    gl.bindBuffer(gl.UNIFORM_BUFFER, this.passBuffer);
    gl.bufferData(gl.UNIFORM_BUFFER, this.pass.numbers.byteLength, gl.DYNAMIC_DRAW);
    this.white = this.texture(
      1,
      (pen) => {
        pen.fillStyle = '#fff';
        pen.fillRect(0, 0, 1, 1);
      },
      { nearest: true },
    );
    gl.activeTexture(gl.TEXTURE1);
    gl.bindTexture(gl.TEXTURE_2D, this.white);
    gl.activeTexture(gl.TEXTURE0);
    gl.enable(gl.DEPTH_TEST);
    gl.depthFunc(gl.LEQUAL);
    gl.disable(gl.CULL_FACE);
    const corners = [-1, 1].flatMap((y) => [-1, 1].map((x) => [x, y, 0]));
    this.wholeArea = this.mesh(new Builder().quad(corners[0]!, corners[1]!, corners[3]!, corners[2]!, [1, 1, 1, 1]));
  }

  // ── Passes ──

  /** Starts a pass in an area, or on the whole canvas. With `keep` the picture stays and only the depth begins anew. */
  begin(env: Lighting | null | undefined, camera: Camera | null | undefined, area?: Area | null, keep = false): void {
    const { gl, canvas, pass } = this;
    const { x, y, w, h } = area ?? { x: 0, y: 0, w: canvas.width, h: canvas.height };
    gl.viewport(x, y, w, h);
    gl.enable(gl.SCISSOR_TEST);
    gl.scissor(x, y, w, h);
    gl.depthMask(true);
    this.polys = 0;
    const light = env ?? {};
    pass.write(light, camera ?? {}, [x, y, w, h]);
    gl.bindBuffer(gl.UNIFORM_BUFFER, this.passBuffer);
    gl.bufferSubData(gl.UNIFORM_BUFFER, 0, pass.numbers);
    gl.bindBufferBase(gl.UNIFORM_BUFFER, 0, this.passBuffer);
    gl.activeTexture(gl.TEXTURE1);
    gl.bindTexture(gl.TEXTURE_2D, light.cookie?.tex ?? this.white);
    gl.activeTexture(gl.TEXTURE0);
    const { clear = black } = light;
    const alpha = clear[3] ?? 1;
    const [r, g, b] = pass.graded(clear);
    gl.clearColor(r * alpha, g * alpha, b * alpha, alpha);
    gl.clear(gl.DEPTH_BUFFER_BIT | gl.STENCIL_BUFFER_BIT | (keep ? 0 : gl.COLOR_BUFFER_BIT));
    if (!keep && alpha === 1 && pass.hasEffects && r + g + b > 0) this.fillBackground(clear);
  }

  /** The ground of the picture gets its grain and its dark corners like everything on it. */
  private fillBackground(colour: Triple): void {
    const { gl, pass } = this;
    const camera = pass.camera.slice();
    this.sendCamera(identity);
    gl.depthMask(false);
    this.draw(this.wholeArea, null, { flat: [colour[0]!, colour[1]!, colour[2]!, 1], noFog: true });
    gl.depthMask(true);
    this.sendCamera(camera);
    this.polys = 0;
  }

  private sendCamera(matrix: Matrix): void {
    const { gl } = this;
    this.pass.camera.set(matrix);
    gl.bindBuffer(gl.UNIFORM_BUFFER, this.passBuffer);
    gl.bufferSubData(gl.UNIFORM_BUFFER, 0, matrix);
  }

  /** Fills the whole canvas with a colour. */
  clear(colour: Triple = black): void {
    const { gl } = this;
    const alpha = colour[3] ?? 1;
    gl.disable(gl.SCISSOR_TEST);
    gl.depthMask(true);
    gl.clearColor(colour[0]! * alpha, colour[1]! * alpha, colour[2]! * alpha, alpha);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT | gl.STENCIL_BUFFER_BIT);
    gl.enable(gl.SCISSOR_TEST);
  }

  /** Draws black over the whole canvas, with this share from 0 to 1. */
  darken(share: number): void {
    this.begin(null, { proj: identity, view: identity }, null, true);
    this.draw(this.wholeArea, null, { flat: [0, 0, 0, Math.min(1, share)], blend: true });
  }

  // ── Shadows of the sun ──

  /**
   * Reckons which places the sun reaches within `half` metres around `center`; `draw` draws what throws shadows. Holds for
   * all passes begun later, until it is called again or `noShadows`.
   */
  shadows(dir: Triple, center: Triple, half: number, draw: () => void, size = 1024, strength = 1): void {
    this.isDepthPass = true;
    try {
      this.pass.writeShadow(this.sunView.fill(dir, center, half, size, draw), strength, size);
    } finally {
      this.isDepthPass = false;
    }
  }

  noShadows(): void {
    this.pass.writeShadow(null, 0, 1);
  }

  // ── Drawing ──

  draw(mesh: Mesh, matrix?: ArrayLike<number> | null, opts: DrawOptions | null = none): void {
    this.show(mesh, matrix ?? identity, opts ?? none);
  }

  /** Draws a mesh once for each copy. `matrix` acts after those of the copies. */
  drawMany(mesh: Mesh, copies: Copies, opts: DrawOptions = none, matrix: ArrayLike<number> = identity): void {
    if (copies.count > 0) this.show(mesh, matrix, opts, copies);
  }

  private show(mesh: Mesh, matrix: ArrayLike<number>, opts: DrawOptions, copies?: Copies): void {
    if (mesh.count === 0) return;
    const { gl } = this;
    const { blend, additive, mixed, flat, glows, pre, texture } = opts;
    const isSheer = blend || additive || mixed;
    if (this.isDepthPass && (isSheer || flat || glows)) return;
    this.polys += mesh.polys * (copies?.count ?? 1);
    if (mesh.ball && !copies && !pre && !this.isDepthPass && !this.pass.sees(mesh.ball, matrix)) return;
    const isLit = this.pass.isLit && !flat && !glows;
    const tool = this.isDepthPass ? this.depthTool(!!copies) : this.toolFor(isLit, opts, mesh.isCoarse, !!copies);
    if (this.isRehearsal && this.isKnown(tool, opts)) return;
    gl.useProgram(tool.program);
    gl.uniformMatrix4fv(tool.model, false, (pre ? M4.mul(pre, matrix) : matrix) as Float32Array);
    if (this.isDepthPass) gl.uniformMatrix4fv(tool.options, false, this.sunView.place);
    else {
      this.sendOptions(tool, opts);
      if (texture) gl.bindTexture(gl.TEXTURE_2D, texture);
    }
    if (isSheer) {
      gl.enable(gl.BLEND);
      if (mixed) gl.blendFunc(gl.ONE, gl.ONE_MINUS_SRC_ALPHA);
      else if (additive) gl.blendFuncSeparate(gl.SRC_ALPHA, gl.ONE, gl.ZERO, gl.ONE);
      else gl.blendFuncSeparate(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA, gl.ONE, gl.ONE_MINUS_SRC_ALPHA);
      gl.depthMask(false); // What one can see through hides nothing behind it.
    }
    if (copies) {
      gl.bindVertexArray(this.arrayOf(copies, mesh));
      gl.drawElementsInstanced(gl.TRIANGLES, mesh.count, mesh.indexType, 0, copies.count);
    } else {
      mesh.array ??= this.readBuffers(mesh);
      gl.bindVertexArray(mesh.array);
      gl.drawElements(gl.TRIANGLES, mesh.count, mesh.indexType, 0);
    }
    gl.bindVertexArray(null); // Callers with buffers of their own must not change this mesh's.
    if (isSheer) {
      gl.disable(gl.BLEND);
      gl.depthMask(!this.isMarking);
    }
    this.draws++;
  }

  /**
   * Draws to have all made that the picture needs: meshes, textures, and programs, which are only finished once something is
   * drawn. Of draws of one kind just the first is sent, so that it costs little, and no whole picture comes about: a picture
   * that is kept for later is made `inEarnest`.
   */
  rehearse<Result>(draw: () => Result): Result {
    return this.drawAs(true, draw);
  }
  inEarnest<Result>(draw: () => Result): Result {
    return this.drawAs(false, draw);
  }

  private drawAs<Result>(isRehearsal: boolean, draw: () => Result): Result {
    const before = this.isRehearsal;
    this.isRehearsal = isRehearsal;
    try {
      return draw();
    } finally {
      this.isRehearsal = before;
    }
  }

  private isKnown(tool: Program, { blend, additive, mixed, texture }: DrawOptions): boolean {
    const mixing = mixed ? 3 : additive ? 2 : blend ? 1 : 0;
    const kind = texture && !this.isDepthPass ? this.pictures.kindOf(texture) : 0;
    const way = mixing + (this.isMarking ? 4 : 0) + (this.isInside ? 8 : 0) + 16 * kind;
    tool.rehearsed ??= new Set();
    if (tool.rehearsed.has(way)) return true;
    tool.rehearsed.add(way);
    return false;
  }

  /** Marks the places that `shape` covers, and lets `draw` reach only those. */
  inside(shape: () => void, draw: () => void): void {
    const { gl } = this;
    gl.enable(gl.STENCIL_TEST);
    gl.clear(gl.STENCIL_BUFFER_BIT);
    gl.stencilFunc(gl.ALWAYS, 1, 255);
    gl.stencilOp(gl.KEEP, gl.KEEP, gl.REPLACE);
    gl.colorMask(false, false, false, false);
    gl.depthMask(false);
    this.isMarking = true;
    this.isInside = true;
    try {
      shape();
      this.isMarking = false;
      gl.colorMask(true, true, true, true);
      gl.depthMask(true);
      gl.stencilFunc(gl.EQUAL, 1, 255);
      gl.stencilOp(gl.KEEP, gl.KEEP, gl.KEEP);
      draw();
    } finally {
      this.isMarking = false;
      this.isInside = false;
      gl.colorMask(true, true, true, true);
      gl.depthMask(true);
      gl.disable(gl.STENCIL_TEST);
      gl.clear(gl.STENCIL_BUFFER_BIT);
    }
  }

  /** Lets all that is drawn so in a pass reach each point only once: shadows of many parts stay even. */
  once(draw: () => void): void {
    const { gl } = this;
    gl.enable(gl.STENCIL_TEST);
    gl.stencilFunc(gl.EQUAL, 0, 255);
    gl.stencilOp(gl.KEEP, gl.KEEP, gl.INCR);
    try {
      draw();
    } finally {
      gl.disable(gl.STENCIL_TEST);
    }
  }

  private toolFor(isLit: boolean, opts: DrawOptions, isCoarse: boolean, isMany: boolean): Program {
    const { texture, blend, additive, mixed, backDark, hex, noFog, noCookie, spec } = opts;
    let wanted = (isLit ? abilities.lit : 0) | (texture ? abilities.picture : 0) | (isMany ? abilities.many : 0);
    if (!this.isSlow) wanted |= everything;
    else if (!isLit) {
      // These are quick in any case: few programs serve them all.
      wanted |=
        (this.pass.needs & ~(abilities.cookie | abilities.shadow | abilities.ends)) |
        abilities.special |
        abilities.sheer;
    } else {
      const hasCorners = !(isCoarse && spec) && !backDark && !hex;
      wanted |= this.pass.needs & ~((noFog ? abilities.fog : 0) | (noCookie ? abilities.cookie : 0));
      if (mixed || backDark || hex) wanted |= abilities.special;
      if (blend || additive || mixed) wanted |= abilities.sheer;
      if (hasCorners) wanted |= abilities.corners;
      wanted |= hasCorners && isCoarse ? abilities.lamps : abilities.gloss;
    }
    if (this.isVaried && (isLit || this.pass.needs))
      wanted |= abilities.fog | abilities.film | (isLit ? abilities.ends : 0);
    let tool = this.tools.get(wanted);
    if (!tool) {
      tool = this.makeTool(wanted);
      this.tools.set(wanted, tool);
    }
    return tool;
  }

  private depthTool(many: boolean): Program {
    const at = many ? 1 : 0;
    if (!this.depthTools[at]) {
      const program = this.program(depthVertex(many ? abilities.many : 0), depthFragment);
      const { gl } = this;
      const [model, options] = ['model', 'place'].map((name) => gl.getUniformLocation(program, name));
      this.depthTools[at] = { program, model: model!, options: options!, sent: new Float32Array() };
    }
    return this.depthTools[at]!;
  }

  private sendOptions(tool: Program, opts: DrawOptions): void {
    const { options: now } = this;
    const { tint, flat, alpha = 1, spec, rim = 0.12, uvScroll, noFog, hex = 0 } = opts;
    now[0] = tint ? tint[0]! : 1;
    now[1] = tint ? tint[1]! : 1;
    now[2] = tint ? tint[2]! : 1;
    now[3] = alpha;
    now[4] = flat ? flat[0]! : 0;
    now[5] = flat ? flat[1]! : 0;
    now[6] = flat ? flat[2]! : 0;
    now[7] = flat ? (flat[3] ?? 1) : 0;
    now[8] = spec ? spec[0]! : 0.06;
    now[9] = spec ? Math.max(1, spec[1]!) : 12;
    now[10] = rim;
    now[11] = noFog ? 0 : 1;
    now[12] = uvScroll ? uvScroll[0]! : 0;
    now[13] = uvScroll ? uvScroll[1]! : 0;
    now[14] =
      (opts.blend || opts.additive || opts.mixed ? 0 : kinds.opaque) |
      (opts.mixed ? kinds.mixed : 0) |
      (opts.additive ? kinds.adding : 0) |
      (opts.backDark ? kinds.backDark : 0) |
      (opts.noCookie ? kinds.noCookie : 0) |
      (flat ? kinds.isFlat : 0);
    now[15] = hex;
    const { sent } = tool;
    for (let at = 0; at < 16; at++) {
      if (sent[at] === now[at]) continue;
      sent.set(now);
      this.gl.uniform4fv(tool.options, now);
      return;
    }
  }

  private readBuffers(mesh: Mesh): WebGLVertexArrayObject {
    const { gl } = this;
    const array = gl.createVertexArray();
    gl.bindVertexArray(array);
    gl.bindBuffer(gl.ARRAY_BUFFER, mesh.vbo);
    let from = 0;
    attributeSizes.forEach((size, at) => {
      gl.enableVertexAttribArray(at);
      gl.vertexAttribPointer(at, size, gl.FLOAT, false, vertexSize * 4, from * 4);
      from += size;
    });
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, mesh.ibo);
    gl.bindVertexArray(null);
    return array;
  }

  private arrayOf(copies: Copies, mesh: Mesh): WebGLVertexArrayObject {
    const { gl } = this;
    if (copies.hasChanged) {
      gl.bindBuffer(gl.ARRAY_BUFFER, copies.buffer);
      gl.bufferData(gl.ARRAY_BUFFER, copies.numbers.subarray(0, copies.count * copySize), gl.DYNAMIC_DRAW);
      copies.hasChanged = false;
    }
    let array = copies.arrays.get(mesh);
    if (!array) {
      array = this.readBuffers(mesh);
      copies.arrays.set(mesh, array);
      gl.bindVertexArray(array);
      gl.bindBuffer(gl.ARRAY_BUFFER, copies.buffer);
      for (let row = 0; row < 4; row++) {
        gl.enableVertexAttribArray(4 + row);
        gl.vertexAttribPointer(4 + row, 4, gl.FLOAT, false, copySize * 4, row * 16);
        gl.vertexAttribDivisor(4 + row, 1);
      }
    }
    return array;
  }

  // ── Meshes ──

  /** Uploads what a builder has collected. With `into`, that mesh takes it in place of what it had: no memory leaks. */
  mesh(builder: Builder, into?: Mesh): Mesh {
    const { gl } = this;
    const mesh = into ?? {
      vbo: gl.createBuffer(),
      ibo: gl.createBuffer(),
      count: 0,
      indexType: 0,
      polys: 0,
      isCoarse: false,
    };
    const usage = into ? gl.DYNAMIC_DRAW : gl.STATIC_DRAW;
    const { vertexData, indexData } = builder;
    const isSmall = builder.vertexCount <= 65536;
    mesh.indexType = isSmall ? gl.UNSIGNED_SHORT : gl.UNSIGNED_INT;
    mesh.count = indexData.length;
    mesh.polys = indexData.length / 3;
    mesh.ball = into ? undefined : ballAround(vertexData);
    mesh.isCoarse = this.isSlow && isCoarse(vertexData, indexData);
    gl.bindVertexArray(null);
    gl.bindBuffer(gl.ARRAY_BUFFER, mesh.vbo);
    gl.bufferData(gl.ARRAY_BUFFER, vertexData, usage);
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, mesh.ibo);
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, isSmall ? new Uint16Array(indexData) : indexData, usage);
    this.meshes.add(mesh);
    return mesh;
  }

  /** `build(builder => builder.box(…))`: a mesh in one go. */
  build(fill: (builder: Builder) => unknown): Mesh {
    // Its memory serves one mesh after the other; a mesh that is built within another one gets a builder of its own.
    const builder = this.spare ?? new Builder();
    this.spare = undefined;
    fill(builder.clear());
    const mesh = this.mesh(builder);
    this.spare = builder;
    return mesh;
  }

  /** A mesh whose vertices `move` sends anew: its builder is uploaded as it is. */
  movingMesh(builder: Builder): Mesh {
    const { gl } = this;
    return this.mesh(builder, {
      vbo: gl.createBuffer(),
      ibo: gl.createBuffer(),
      count: 0,
      indexType: 0,
      polys: 0,
      isCoarse: false,
    });
  }

  /** Gives a moving mesh other vertices; its indices stay. `count` draws only so many of them. */
  move(mesh: Mesh, vertices: Float32Array<ArrayBuffer>, count = mesh.count): void {
    const { gl } = this;
    gl.bindBuffer(gl.ARRAY_BUFFER, mesh.vbo);
    gl.bufferData(gl.ARRAY_BUFFER, vertices, gl.DYNAMIC_DRAW);
    mesh.count = count;
    mesh.polys = count / 3;
  }

  /** Releases one mesh before the renderer ends, as when a level is left. */
  freeMesh(mesh: Mesh): void {
    const { gl } = this;
    if (!this.meshes.delete(mesh)) return;
    gl.deleteBuffer(mesh.vbo);
    gl.deleteBuffer(mesh.ibo);
    if (mesh.array) gl.deleteVertexArray(mesh.array);
    for (const copies of this.crowds) {
      gl.deleteVertexArray(copies.arrays.get(mesh) ?? null);
      copies.arrays.delete(mesh);
    }
  }

  copies(): Copies {
    const copies = new Copies(this.gl.createBuffer());
    this.crowds.add(copies);
    return copies;
  }
  freeCopies(copies: Copies): void {
    if (!this.crowds.delete(copies)) return;
    for (const array of copies.arrays.values()) this.gl.deleteVertexArray(array);
    this.gl.deleteBuffer(copies.buffer);
  }

  // ── Textures ──

  /** Paints a picture once. Its lowest row is v = 0. */
  texture(width: number, painter: TexturePainter, options?: TextureOptions): Texture {
    return this.pictures.paint(width, painter, options);
  }
  /** Paints a texture anew, for pictures that change. */
  repaint(texture: Texture, painter: TexturePainter): void {
    this.pictures.repaint(texture, painter);
  }
  /** Pictures of one size as layers of one texture, for a `Tool` that reads a `sampler2DArray`; the top row is v = 0. */
  layers(width: number, painters: readonly TexturePainter[], options?: TextureOptions): Texture {
    return this.pictures.layers(width, painters, options);
  }
  /** An empty texture for `grab`. */
  frameTexture(): Texture {
    return this.pictures.forGrabs();
  }
  /** Copies a part of the picture, in pixels from the lower left corner. Drawn whole, the texture shows just that part. */
  grab(texture: Texture, x: number, y: number, w: number, h: number): void {
    this.pictures.grab(texture, x, y, w, h);
  }
  freeTexture(texture: Texture): void {
    this.pictures.free(texture);
  }

  // ── Programs ──

  /**
   * Compiles a program for passes of one's own; `Tool` makes them easy to use. Inputs called `position`, `normal`, `colour`
   * and `uv` read the meshes of this renderer.
   */
  program(vertexSource: string, fragmentSource: string): WebGLProgram {
    const { gl } = this;
    const program = gl.createProgram();
    const shaders = [gl.VERTEX_SHADER, gl.FRAGMENT_SHADER].map((type, at) => {
      const shader = gl.createShader(type)!;
      gl.shaderSource(shader, at === 0 ? vertexSource : fragmentSource);
      gl.compileShader(shader);
      gl.attachShader(program, shader);
      return shader;
    });
    attributes.forEach((name, at) => {
      gl.bindAttribLocation(program, at, name);
    });
    gl.linkProgram(program);
    if (!gl.getProgramParameter(program, gl.LINK_STATUS) && !gl.isContextLost()) {
      const faults = [...shaders.map((shader) => gl.getShaderInfoLog(shader)), gl.getProgramInfoLog(program)];
      throw new Error(faults.filter(Boolean).join('\n'));
    }
    for (const shader of shaders) gl.deleteShader(shader);
    this.programs.push(program);
    return program;
  }

  private makeTool(wanted: Wanted): Program {
    const { gl } = this;
    const program = this.program(vertexShader(wanted), fragmentShader(wanted));
    gl.useProgram(program);
    gl.uniformBlockBinding(program, gl.getUniformBlockIndex(program, 'Pass'), 0);
    gl.uniform1i(gl.getUniformLocation(program, 'picture'), 0);
    gl.uniform1i(gl.getUniformLocation(program, 'cookie'), 1);
    gl.uniform1i(gl.getUniformLocation(program, 'shade'), 2);
    return {
      program,
      model: gl.getUniformLocation(program, 'model'),
      options: gl.getUniformLocation(program, 'options'),
      sent: new Float32Array(16).fill(Number.NaN),
    };
  }

  /** Releases everything, the drawing context included: a page has only a few of them. */
  dispose(): void {
    const { gl } = this;
    this.listening.abort();
    for (const mesh of [...this.meshes]) this.freeMesh(mesh);
    for (const copies of this.crowds) gl.deleteBuffer(copies.buffer);
    for (const program of this.programs) gl.deleteProgram(program);
    this.pictures.freeAll();
    this.sunView.free();
    gl.deleteBuffer(this.passBuffer);
    this.crowds.clear();
    this.programs.length = 0;
    if (!this.isGone) gl.getExtension('WEBGL_lose_context')?.loseContext();
  }
}

/** Whether an edge is longer than a lamp's light is even. */
function isCoarse(vertices: Float32Array, indices: Uint32Array): boolean {
  const limit = 3.2 ** 2;
  for (let at = 0; at < indices.length; at += 3) {
    const a = indices[at]! * vertexSize;
    for (let corner = 1; corner < 3; corner++) {
      const b = indices[at + corner]! * vertexSize;
      const x = vertices[a]! - vertices[b]!;
      const y = vertices[a + 1]! - vertices[b + 1]!;
      const z = vertices[a + 2]! - vertices[b + 2]!;
      if (x * x + y * y + z * z > limit) return true;
    }
  }
  return false;
}

function ballAround(vertices: Float32Array): Ball | undefined {
  if (vertices.length === 0) return undefined;
  const low = [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY];
  const high = [Number.NEGATIVE_INFINITY, Number.NEGATIVE_INFINITY, Number.NEGATIVE_INFINITY];
  for (let at = 0; at < vertices.length; at += vertexSize) {
    for (let axis = 0; axis < 3; axis++) {
      const part = vertices[at + axis]!;
      if (part < low[axis]!) low[axis] = part;
      if (part > high[axis]!) high[axis] = part;
    }
  }
  const [x, y, z] = V3.lerp(low, high, 0.5);
  return { x, y, z, radius: V3.len(V3.sub(high, low)) / 2 };
}
