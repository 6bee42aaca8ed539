import { Builder, vertexSize } from './builder.ts';
import { cookieMatrix, M4, type Matrix, V3 } from './matrices.ts';
import { depthFragment, depthVertex, litShader, mostPoints, plainShader, vertexShader } from './shaders.ts';

type Triple = readonly number[];

export type Texture = WebGLTexture;
export type TexturePainter = (context: CanvasRenderingContext2D, width: number, height: number) => void;
export interface TextureOptions {
  /** The width when left out. */
  height?: number;
  /** Edges go on as they are; without it the picture repeats. */
  clamp?: boolean;
  /** Hard pixels. */
  nearest?: boolean;
}

export interface Mesh {
  vbo: WebGLBuffer;
  ibo: WebGLBuffer;
  /** Indices, or vertices of a mesh without them. */
  count: number;
  /** Meshes of more vertices than sixteen bits can count have no indices. */
  indexed: boolean;
  /** How the buffers are read; made on the first drawing. */
  array?: WebGLVertexArrayObject;
}

export interface PointLight {
  pos: Triple;
  color?: Triple;
  col?: Triple;
  /** Strength, 1 when left out. */
  k?: number;
}
/** Without any light in it, everything shows its own colours. */
export interface Lighting {
  /** Where the light travels. */
  sunDir?: Triple;
  sunColor?: Triple;
  ambTop?: Triple;
  ambBottom?: Triple;
  fogColor?: Triple;
  fogNear?: number;
  fogFar?: number;
  /** The first eight count. */
  points?: readonly PointLight[];
  clear?: Triple;
  /** A pattern in the sunlight: leaves, blinds, the light under water. */
  cookie?: { tex: Texture; dir: Triple; center: Triple; half: number; strength?: number } | null;
}

export interface Camera {
  eye?: Triple;
  at?: Triple;
  up?: Triple;
  /** Vertical, in degrees. */
  fov?: number;
  near?: number;
  far?: number;
  /** Turns the picture around the direction of view, in radians. */
  roll?: number;
  proj?: ArrayLike<number>;
  view?: ArrayLike<number>;
  /** Red, green and blue are multiplied; the fourth number takes the colour out, 0 leaves it. */
  grade?: Triple;
  /** Nine numbers by columns, and what is added afterwards. */
  colorM?: ArrayLike<number>;
  colorAdd?: Triple;
  fx?: { grain?: number; vignette?: number; time?: number };
  vignette?: number;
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

interface Program {
  program: WebGLProgram;
  model: WebGLUniformLocation | null;
  options: WebGLUniformLocation | null;
  /** The options it has now. */
  sent: Float32Array;
}
interface TextureRecord {
  width: number;
  height: number;
  nearest?: boolean;
  painted?: number;
  canvas?: HTMLCanvasElement;
}

/** Where things lie in the buffer of a pass, in numbers. */
const lies = {
  camera: 0,
  cookiePlace: 16,
  eye: 32,
  sunDirection: 36,
  sunColour: 40,
  above: 44,
  below: 48,
  fogColour: 52,
  fogRange: 56,
  grade: 60,
  colours: 64,
  added: 76,
  area: 80,
  points: 84,
  pointColours: 84 + mostPoints * 4,
};
const shadowLies = lies.pointColours + mostPoints * 4;
const passSize = shadowLies + 20;

const kinds = { opaque: 1, adding: 2, backDark: 4, noCookie: 8, isFlat: 16 };
const none: DrawOptions = {};
const identity = M4.ident();
const attributes = ['position', 'normal', 'colour', 'uv'] as const;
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

/** Draws films on one canvas. Made once for each player, and released with `dispose`. */
export class Renderer {
  readonly canvas: HTMLCanvasElement;
  readonly gl: WebGL2RenderingContext;
  /** One white pixel. It lies on texture unit 1, too, while unit 0 is the active one. */
  readonly white: Texture;
  /** Triangles since the last `begin`. */
  polys = 0;
  /** Calls to the graphics card since whoever measures set it to 0. */
  draws = 0;

  private readonly lit: Program;
  private readonly plain: Program;
  private readonly passBuffer: WebGLBuffer;
  private readonly passData = new Float32Array(passSize);
  private readonly options = new Float32Array(16);
  private readonly textures = new Map<Texture, TextureRecord>();
  private readonly meshes = new Set<Mesh>();
  private readonly programs: WebGLProgram[] = [];
  private readonly sharpness: EXT_texture_filter_anisotropic | null;
  private readonly wholeArea: Mesh;
  private isLit = false;
  isDepthPass = false;
  private depth?: {
    frame: WebGLFramebuffer;
    texture: WebGLTexture;
    program: WebGLProgram;
    place: WebGLUniformLocation;
    model: WebGLUniformLocation;
    size: number;
  };
  private shadowPlace: Matrix | null = null;
  private shadowStrength = 1;

  /** Reckons which places the sun reaches; `draw` draws what throws shadows. Valid until called again or `noShadows`. */
  shadows(dir: Triple, center: Triple, half: number, draw: () => void, size = 1024, strength = 1): void {
    const { gl } = this;
    this.depth ??= (() => {
      const texture = gl.createTexture();
      gl.bindTexture(gl.TEXTURE_2D, texture);
      gl.texStorage2D(gl.TEXTURE_2D, 1, gl.DEPTH_COMPONENT24, size, size);
      gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
      gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.LINEAR);
      gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
      gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
      gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_COMPARE_MODE, gl.COMPARE_REF_TO_TEXTURE);
      const frame = gl.createFramebuffer();
      gl.bindFramebuffer(gl.FRAMEBUFFER, frame);
      gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.DEPTH_ATTACHMENT, gl.TEXTURE_2D, texture, 0);
      const program = this.program(depthVertex, depthFragment);
      return {
        frame,
        texture,
        program,
        place: gl.getUniformLocation(program, 'place')!,
        model: gl.getUniformLocation(program, 'model')!,
        size,
      };
    })();
    const { frame, texture, program, place } = this.depth;
    const away = V3.norm(dir);
    const view = M4.lookAt(V3.sub(center, V3.mul(away, half * 2)), center);
    const light = M4.chain(M4.translate(0, 0, -1), M4.scale(1 / half, 1 / half, -1 / (2 * half)), view);
    this.shadowPlace = M4.chain(M4.translate(0.5, 0.5, 0.5), M4.scale(0.5, 0.5, 0.5), light);
    this.shadowStrength = strength;
    gl.activeTexture(gl.TEXTURE2);
    gl.bindTexture(gl.TEXTURE_2D, null);
    gl.activeTexture(gl.TEXTURE0);
    gl.bindFramebuffer(gl.FRAMEBUFFER, frame);
    gl.viewport(0, 0, size, size);
    gl.disable(gl.SCISSOR_TEST);
    gl.depthMask(true);
    gl.clear(gl.DEPTH_BUFFER_BIT);
    gl.enable(gl.POLYGON_OFFSET_FILL);
    gl.polygonOffset(2, 4);
    gl.useProgram(program);
    gl.uniformMatrix4fv(place, false, light);
    this.isDepthPass = true;
    draw();
    this.isDepthPass = false;
    gl.disable(gl.POLYGON_OFFSET_FILL);
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
    gl.activeTexture(gl.TEXTURE2);
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.activeTexture(gl.TEXTURE0);
  }

  constructor(canvas: HTMLCanvasElement) {
    const gl = canvas.getContext('webgl2', {
      alpha: false,
      antialias: !isSlowMachine(),
      depth: true,
      stencil: true,
      powerPreference: 'high-performance',
    });
    if (!gl) throw new Error('No 3D drawing context');
    this.canvas = canvas;
    this.gl = gl;
    this.sharpness = isSlowMachine() ? null : gl.getExtension('EXT_texture_filter_anisotropic');
    this.lit = this.kitProgram(litShader);
    this.plain = this.kitProgram(plainShader);
    this.passBuffer = gl.createBuffer();
    gl.bindBuffer(gl.UNIFORM_BUFFER, this.passBuffer);
    gl.bufferData(gl.UNIFORM_BUFFER, passSize * 4, gl.DYNAMIC_DRAW);
    this.white = this.texture(1, (pen) => {
      pen.fillStyle = '#fff';
      pen.fillRect(0, 0, 1, 1);
    });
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
    const { gl, canvas } = this;
    const { x, y, w, h } = area ?? { x: 0, y: 0, w: canvas.width, h: canvas.height };
    gl.viewport(x, y, w, h);
    gl.enable(gl.SCISSOR_TEST);
    gl.scissor(x, y, w, h);
    gl.depthMask(true);
    this.polys = 0;
    const light = env ?? {};
    const shot = camera ?? {};
    this.writePass(light, shot, x, y, w, h);
    const [r = 0, g = 0, b = 0] = this.graded(light.clear ?? [0, 0, 0]);
    gl.clearColor(r, g, b, 1);
    gl.clear(keep ? gl.DEPTH_BUFFER_BIT : gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT | gl.STENCIL_BUFFER_BIT);
    const { passData } = this;
    const hasEffects = passData[lies.added + 3]! > 0 || passData[lies.fogRange + 2]! > 0;
    if (!keep && hasEffects && r + g + b > 0) this.fillBackground(light.clear!);
  }

  /** The ground of the picture gets its grain and its dark corners like everything on it. */
  private fillBackground(colour: Triple): void {
    const { gl, passData } = this;
    const camera = passData.slice(0, 16);
    this.sendCamera(identity);
    gl.depthMask(false);
    this.draw(this.wholeArea, null, { flat: [colour[0]!, colour[1]!, colour[2]!, 1], noFog: true });
    gl.depthMask(true);
    this.sendCamera(camera);
    this.polys = 0;
  }

  private sendCamera(matrix: Matrix): void {
    const { gl } = this;
    this.passData.set(matrix, lies.camera);
    gl.bindBuffer(gl.UNIFORM_BUFFER, this.passBuffer);
    gl.bufferSubData(gl.UNIFORM_BUFFER, 0, matrix);
  }

  private writePass(light: Lighting, shot: Camera, x: number, y: number, w: number, h: number): void {
    const { gl, passData: data } = this;
    const eye = shot.eye ?? [0, 0, 0];
    data.set(cameraMatrix(shot, w / Math.max(1, h)), lies.camera);
    const { cookie, points = [] } = light;
    this.isLit = !!(light.sunColor || light.ambTop || light.ambBottom || points.length > 0);
    const put = (at: number, triple: Triple, fourth: number) => {
      data[at] = triple[0]!;
      data[at + 1] = triple[1]!;
      data[at + 2] = triple[2]!;
      data[at + 3] = fourth;
    };
    if (cookie) data.set(cookieMatrix(cookie.dir, cookie.center, cookie.half), lies.cookiePlace);
    put(lies.eye, eye, cookie ? (cookie.strength ?? 1) : 0);
    const count = Math.min(points.length, mostPoints);
    put(lies.sunDirection, V3.norm(light.sunDir ?? [0, -1, 0]), count);
    put(lies.sunColour, light.sunColor ?? black, 0);
    put(lies.above, light.ambTop ?? light.ambBottom ?? black, 0);
    const { grade: tone, colorM, colorAdd, fx, vignette } = shot;
    const changes = !!(tone || colorM || colorAdd || fx || vignette);
    put(lies.below, light.ambBottom ?? light.ambTop ?? black, changes ? 1 : 0);
    const { fogNear = 0, fogFar } = light;
    put(lies.fogColour, light.fogColor ?? light.clear ?? black, fogFar ? 1 : 0);
    data[lies.fogRange] = fogNear;
    data[lies.fogRange + 1] = 1 / Math.max(1e-4, (fogFar ?? 1) - fogNear);
    data[lies.fogRange + 2] = shot.fx?.grain ?? 0;
    data[lies.fogRange + 3] = (shot.fx?.time ?? 0) % 100;
    const grade = shot.grade ?? [1, 1, 1, 0];
    put(lies.grade, grade, grade[3] ?? 0);
    const colours = shot.colorM ?? unmixed;
    for (let column = 0; column < 3; column++) {
      for (let row = 0; row < 3; row++) data[lies.colours + column * 4 + row] = colours[column * 3 + row]!;
    }
    put(lies.added, shot.colorAdd ?? black, shot.fx?.vignette ?? shot.vignette ?? 0);
    data.set([x, y, w, h], lies.area);
    for (let at = 0; at < count; at++) {
      const { pos, color, col, k = 1 } = points[at]!;
      put(lies.points + at * 4, pos, 0.35);
      put(lies.pointColours + at * 4, V3.mul(color ?? col ?? [1, 1, 1], k), 0);
    }
    if (this.shadowPlace) data.set(this.shadowPlace, shadowLies);
    data[shadowLies + 16] = this.shadowPlace ? this.shadowStrength : 0;
    data[shadowLies + 17] = 0.9 / (this.depth?.size ?? 1);
    gl.bindBuffer(gl.UNIFORM_BUFFER, this.passBuffer);
    gl.bufferSubData(gl.UNIFORM_BUFFER, 0, data);
    gl.bindBufferBase(gl.UNIFORM_BUFFER, 0, this.passBuffer);
    gl.activeTexture(gl.TEXTURE1);
    gl.bindTexture(gl.TEXTURE_2D, cookie?.tex ?? this.white);
    gl.activeTexture(gl.TEXTURE0);
  }

  /** A colour as the pass shows it, for the clearing, which no shader sees. */
  private graded(colour: Triple): number[] {
    const { passData: data } = this;
    const grey = colour[0]! * 0.299 + colour[1]! * 0.587 + colour[2]! * 0.114;
    const away = data[lies.grade + 3]!;
    const toned = [0, 1, 2].map((at) => (colour[at]! + (grey - colour[at]!) * away) * data[lies.grade + at]!);
    return [0, 1, 2].map((row) => {
      const mixed = toned.reduce((sum, part, column) => sum + part * data[lies.colours + column * 4 + row]!, 0);
      return Math.max(0, mixed + data[lies.added + row]!);
    });
  }

  /** Fills the whole canvas with a colour. */
  clear(colour: Triple = black): void {
    const { gl } = this;
    gl.disable(gl.SCISSOR_TEST);
    gl.depthMask(true);
    gl.clearColor(colour[0]!, colour[1]!, colour[2]!, 1);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT | gl.STENCIL_BUFFER_BIT);
    gl.enable(gl.SCISSOR_TEST);
  }

  // ── Drawing ──

  draw(mesh: Mesh, matrix?: ArrayLike<number> | null, opts: DrawOptions | null = none): void {
    if (mesh.count === 0) return;
    const { gl } = this;
    const { texture, blend, additive, flat, glows, pre } = opts ?? none;
    if (this.isDepthPass) {
      if (blend || additive || flat || glows) return;
      gl.uniformMatrix4fv(this.depth!.model, false, (matrix ?? identity) as Float32Array);
      mesh.array ??= this.readBuffers(mesh);
      gl.bindVertexArray(mesh.array);
      if (mesh.indexed) gl.drawElements(gl.TRIANGLES, mesh.count, gl.UNSIGNED_SHORT, 0);
      else gl.drawArrays(gl.TRIANGLES, 0, mesh.count);
      gl.bindVertexArray(null);
      this.draws++;
      return;
    }
    const tool = this.isLit && !flat && !glows ? this.lit : this.plain;
    gl.useProgram(tool.program);
    const model = pre ? M4.mul(pre, matrix ?? identity) : (matrix ?? identity);
    gl.uniformMatrix4fv(tool.model, false, model as Float32Array);
    this.sendOptions(tool, opts ?? none);
    gl.bindTexture(gl.TEXTURE_2D, texture ?? this.white);
    if (blend || additive) {
      gl.enable(gl.BLEND);
      gl.blendFunc(gl.SRC_ALPHA, additive ? gl.ONE : gl.ONE_MINUS_SRC_ALPHA);
      gl.depthMask(false); // What one can see through hides nothing behind it.
    }
    mesh.array ??= this.readBuffers(mesh);
    gl.bindVertexArray(mesh.array);
    if (mesh.indexed) gl.drawElements(gl.TRIANGLES, mesh.count, gl.UNSIGNED_SHORT, 0);
    else gl.drawArrays(gl.TRIANGLES, 0, mesh.count);
    gl.bindVertexArray(null); // Callers with buffers of their own must not change this mesh's.
    if (blend || additive) {
      gl.disable(gl.BLEND);
      gl.depthMask(true);
    }
    this.polys += mesh.count / 3;
    this.draws++;
  }

  /** Draws black over the whole canvas, with this share from 0 to 1. */
  darken(share: number): void {
    this.begin(null, { proj: identity, view: identity }, null, true);
    this.draw(this.wholeArea, null, { flat: [0, 0, 0, Math.min(1, share)], blend: true });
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
      (opts.blend || opts.additive ? 0 : kinds.opaque) |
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

  // ── Meshes ──

  /** Uploads what a builder has collected. With `into`, that mesh takes it in place of what it had: no memory leaks. */
  mesh(builder: Builder, into?: Mesh): Mesh {
    const { gl } = this;
    const mesh = into ?? { vbo: gl.createBuffer(), ibo: gl.createBuffer(), count: 0, indexed: true };
    const usage = into ? gl.DYNAMIC_DRAW : gl.STATIC_DRAW;
    const { vertexData, indexData } = builder;
    mesh.indexed = builder.vertexCount <= 65536;
    mesh.count = indexData.length;
    gl.bindVertexArray(null);
    gl.bindBuffer(gl.ARRAY_BUFFER, mesh.vbo);
    gl.bufferData(gl.ARRAY_BUFFER, mesh.indexed ? vertexData : spread(vertexData, indexData), usage);
    if (mesh.indexed) {
      gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, mesh.ibo);
      gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, new Uint16Array(indexData), usage);
    }
    this.meshes.add(mesh);
    return mesh;
  }

  /** `build(builder => builder.box(…))`: a mesh in one go. */
  build(fill: (builder: Builder) => unknown): Mesh {
    const builder = new Builder();
    fill(builder);
    return this.mesh(builder);
  }

  // ── Textures ──

  /** Paints a picture once. Its lowest row is v = 0. */
  texture(width: number, painter: TexturePainter, options: TextureOptions = {}): Texture {
    const { gl } = this;
    const { height = width, clamp = false, nearest = false } = options;
    const texture = gl.createTexture();
    this.textures.set(texture, { width, height, nearest });
    gl.bindTexture(gl.TEXTURE_2D, texture);
    const wrap = clamp ? gl.CLAMP_TO_EDGE : gl.REPEAT;
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, wrap);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, wrap);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, nearest ? gl.NEAREST : gl.LINEAR_MIPMAP_LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, nearest ? gl.NEAREST : gl.LINEAR);
    if (this.sharpness && !nearest) gl.texParameteri(gl.TEXTURE_2D, this.sharpness.TEXTURE_MAX_ANISOTROPY_EXT, 4);
    this.repaint(texture, painter);
    return texture;
  }

  /** Paints a texture anew, for pictures that change. */
  repaint(texture: Texture, painter: TexturePainter): void {
    const { gl } = this;
    const record = this.textures.get(texture);
    if (!record) throw new Error('A texture of another renderer');
    const { width, height, nearest } = record;
    record.canvas ??= Object.assign(document.createElement('canvas'), { width, height });
    const pen = record.canvas.getContext('2d')!;
    pen.reset();
    painter(pen, width, height);
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.pixelStorei(gl.UNPACK_FLIP_Y_WEBGL, true);
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, record.canvas);
    gl.pixelStorei(gl.UNPACK_FLIP_Y_WEBGL, false);
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, false);
    if (!nearest) gl.generateMipmap(gl.TEXTURE_2D);
    record.painted = (record.painted ?? 0) + 1;
    if (record.painted === 1) delete record.canvas; // Most pictures are painted once: their canvas would only lie around.
  }

  /** An empty texture for `grab`. */
  frameTexture(): Texture {
    const { gl } = this;
    const texture = gl.createTexture();
    this.textures.set(texture, { width: 0, height: 0 });
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.LINEAR);
    return texture;
  }

  /** Copies a part of the picture, in pixels from the lower left corner. Drawn whole, the texture shows just that part. */
  grab(texture: Texture, x: number, y: number, w: number, h: number): void {
    const { gl } = this;
    const record = this.textures.get(texture);
    if (!record) throw new Error('A texture of another renderer');
    gl.bindTexture(gl.TEXTURE_2D, texture);
    if (record.width === w && record.height === h) gl.copyTexSubImage2D(gl.TEXTURE_2D, 0, 0, 0, x, y, w, h);
    else gl.copyTexImage2D(gl.TEXTURE_2D, 0, gl.RGB, x, y, w, h, 0);
    record.width = w;
    record.height = h;
  }

  // ── Programs ──

  /**
   * Compiles a program for a film's own passes. Inputs called `position`, `normal`, `colour` and `uv` read the meshes
   * of this renderer.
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
    if (!gl.getProgramParameter(program, gl.LINK_STATUS)) {
      const faults = [...shaders.map((shader) => gl.getShaderInfoLog(shader)), gl.getProgramInfoLog(program)];
      throw new Error(faults.filter(Boolean).join('\n'));
    }
    for (const shader of shaders) gl.deleteShader(shader);
    this.programs.push(program);
    return program;
  }

  private kitProgram(source: string): Program {
    const { gl } = this;
    const program = this.program(vertexShader, source);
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
    for (const mesh of this.meshes) {
      gl.deleteBuffer(mesh.vbo);
      gl.deleteBuffer(mesh.ibo);
      if (mesh.array) gl.deleteVertexArray(mesh.array);
    }
    for (const texture of this.textures.keys()) gl.deleteTexture(texture);
    for (const program of this.programs) gl.deleteProgram(program);
    gl.deleteBuffer(this.passBuffer);
    this.meshes.clear();
    this.textures.clear();
    this.programs.length = 0;
    gl.getExtension('WEBGL_lose_context')?.loseContext();
  }
}

const black = [0, 0, 0];
const unmixed = [1, 0, 0, 0, 1, 0, 0, 0, 1];

/** From the world to the picture. */
export function cameraMatrix(shot: Camera, aspect: number): Matrix {
  const { eye = [0, 0, 0], at = [0, 0, -1], fov = 45, near = 0.05, far = 300, roll = 0 } = shot;
  const projection = shot.proj ?? M4.perspective(fov, aspect, near, far);
  if (shot.view) return M4.mul(projection, shot.view);
  let up = shot.up ?? [0, 1, 0];
  if (roll) {
    const view = V3.norm(V3.sub(at, eye));
    let right = V3.cross(view, [0, 1, 0]);
    right = V3.len(right) < 1e-4 ? [1, 0, 0] : V3.norm(right);
    up = V3.add(V3.mul(V3.cross(right, view), Math.cos(roll)), V3.mul(right, Math.sin(roll)));
  }
  return M4.mul(projection, M4.lookAt(eye, at, up));
}

/** Triangles written out corner by corner, for meshes with more vertices than an index can name. */
function spread(vertices: Float32Array, indices: Uint32Array): Float32Array<ArrayBuffer> {
  const all = new Float32Array(indices.length * vertexSize);
  indices.forEach((vertex, at) => {
    all.set(vertices.subarray(vertex * vertexSize, (vertex + 1) * vertexSize), at * vertexSize);
  });
  return all;
}
