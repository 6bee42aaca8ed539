/*
 * Sets up WebGL2, turns the map into textures and meshes, and draws ground, sky and water, leaving
 * the rest of the scene to hooks. The constructor makes the programs, initWorld must run before
 * the first outdoor frame, and then frame does everything in order: size, camera, shadows, solid
 * things, sky, water, see-through things, overlay. The ground is one small grid drawn many times,
 * with squares chosen from a quadtree by distance and by a pyramid of lowest and highest heights.
 * Light, weather, torch and shadow values live on the renderer and reach a program through
 * setEnvUniforms, once in each half of the frame. Drawing steps that change depth, blend or
 * culling state put it back, because later steps count on it.
 */
import { COVER, WATER_Y, type WorldMap } from '../land/map.ts';
import { clamp, noise2, smooth } from '../rules/core.ts';
import type { Triple3 } from '../rules/records.ts';
import type { Env } from './env.ts';
import { M4, type Matrix } from './m4.ts';
import { GLSL } from './shaders.ts';
import type { Layers } from './surfaces.ts';

/**
 * Without near, far and roll a camera gets 0.08, 3000 and 0. A far of 0 counts as absent too.
 */
export interface Camera {
  x: number;
  y: number;
  z: number;
  yaw: number;
  pitch: number;
  fov: number;
  far?: number;
  near?: number;
  roll?: number;
}
/**
 * Called in the order listed, each at its own place in frame. interior leaves out ground, sky and
 * water, so such a scene has to fill the picture itself and needs no initWorld for it.
 */
export interface Hooks {
  interior?: boolean;
  shadow?(r: Renderer): void;
  opaque?(r: Renderer): void;
  transparent?(r: Renderer): void;
  overlay?(r: Renderer): void;
}

/** A program and the places of its uniforms. */
export class Program {
  readonly program: WebGLProgram;
  /**
   * Holds only uniforms that the linked program really uses; a GLSL compiler drops the others.
   * That is why callers test for a name before they set it.
   */
  readonly u: Record<string, WebGLUniformLocation> = {};
  /** Of which moment it was told light and weather. */
  told = -1;
  private readonly gl: WebGL2RenderingContext;

  constructor(gl: WebGL2RenderingContext, vertex: string, fragment: string, name: string) {
    this.gl = gl;
    this.program = gl.createProgram();
    for (const [kind, source] of [
      [gl.VERTEX_SHADER, vertex],
      [gl.FRAGMENT_SHADER, fragment],
    ] as const) {
      const shader = gl.createShader(kind)!;
      gl.shaderSource(shader, source);
      gl.compileShader(shader);
      gl.attachShader(this.program, shader);
      // Deleting only marks a shader while it is attached, so it lives as long as the program and
      // its log can still be read below.
      gl.deleteShader(shader);
    }
    gl.linkProgram(this.program);
    // The compile status isn't asked for, since a shader that failed to compile makes linking fail
    // too, and the error carries both shader logs. A lost context also reports failure, but says
    // nothing about the source, so it doesn't throw.
    if (!gl.getProgramParameter(this.program, gl.LINK_STATUS) && !gl.isContextLost()) {
      const logs = gl.getAttachedShaders(this.program)?.map((shader) => gl.getShaderInfoLog(shader));
      throw new Error(`${name}: ${gl.getProgramInfoLog(this.program)} ${logs?.join(' ')}`);
    }
    const count = gl.getProgramParameter(this.program, gl.ACTIVE_UNIFORMS) as number;
    for (let at = 0; at < count; at++) {
      const { name: uniform } = gl.getActiveUniform(this.program, at)!;
      // Arrays are listed as uPoints[0]; the suffix is cut off so that the code can say u.uPoints.
      this.u[uniform.replace('[0]', '')] = gl.getUniformLocation(this.program, uniform)!;
    }
  }
  use(): this {
    this.gl.useProgram(this.program);
    return this;
  }
}

/**
 * The same grid of 8 by 8 cells serves every square, so its mesh gets coarser with size: a square
 * of 64 has a vertex every 8 units, one of 1024 every 128.
 */
const TERRAIN_CELLS = 8;
/**
 * Side of the smallest ground square, of the finest cells in the height pyramid and of the water
 * squares. The top squares of 1024 must come down to it by halving: 1024, 512, 256, 128, 64.
 */
const LEAF = 64;
/**
 * Each sampler has a unit of its own in all programs. Binding a texture for one therefore never
 * pushes out another's, and a unit never serves a plain texture and an array at once.
 */
const units = {
  uMats: 0,
  uFac: 1,
  uLeaf: 2,
  uFace: 3,
  uShadow: 4,
  uHeight: 5,
  uGround: 6,
  uSplat0: 7,
  uSplat1: 8,
  uTint: 9,
};

/** Grass, steppe, dirt, forest, sand, rock, mud, rubble: what each cover is made of. */
const grounds: Readonly<Record<number, readonly number[]>> = {
  [COVER.grass]: [0.75, 0.2, 0.05, 0, 0, 0, 0, 0],
  [COVER.water]: [0, 0, 0, 0, 0.35, 0, 0.65, 0],
  [COVER.wetland]: [0.3, 0, 0, 0.1, 0, 0, 0.6, 0],
  [COVER.wood]: [0.2, 0, 0.05, 0.75, 0, 0, 0, 0],
  [COVER.urban]: [0.42, 0.2, 0.34, 0, 0, 0, 0, 0.04],
  [COVER.park]: [0.85, 0, 0.05, 0.1, 0, 0, 0, 0],
  [COVER.cemetery]: [0.5, 0.2, 0.1, 0.2, 0, 0, 0, 0],
  [COVER.garden]: [0.46, 0.26, 0.28, 0, 0, 0, 0, 0],
  [COVER.sand]: [0.05, 0.1, 0, 0, 0.85, 0, 0, 0],
  [COVER.rock]: [0.1, 0.1, 0, 0, 0, 0.8, 0, 0],
  [COVER.field]: [0.1, 0.8, 0.1, 0, 0, 0, 0, 0],
  [COVER.rubble]: [0, 0.06, 0.3, 0, 0, 0.14, 0, 0.5],
  [COVER.works]: [0.12, 0.22, 0.46, 0, 0, 0, 0, 0.2],
};

/** Draws the world in its fixed order; whoever has a scene hangs it into the hooks. */
export class Renderer {
  readonly canvas: HTMLCanvasElement;
  readonly gl: WebGL2RenderingContext;
  readonly aniso: EXT_texture_filter_anisotropic | null;
  readonly prog: Record<string, Program> = {};
  time = 0;
  view = M4.ident();
  proj = M4.ident();
  vp = M4.ident();
  invVP = M4.ident();
  /**
   * Six planes of four numbers each, filled by planesOf whenever the camera is set.
   */
  readonly frustum = new Float32Array(24);
  eye: Triple3 = [0, 0, 0];
  cam: Camera = { x: 0, y: 0, z: 0, yaw: 0, pitch: 0, fov: 1 };
  env!: Env;
  /**
   * Only the first 8 are sent to a program, so whoever fills the list should put the most
   * important lights first.
   */
  points: { x: number; y: number; z: number; r: number; col: Triple3 }[] = [];
  torch: { at: Triple3; dir: Triple3; k: number } | undefined;
  readonly dummyShadow: WebGLTexture;
  shadowTex: WebGLTexture;
  shadowVP = M4.ident();
  shadowP: [number, number, number, number] = [0, 0, 0, 0];
  scale = 1;
  readonly ident = M4.ident();
  map: WorldMap | undefined;
  /**
   * Index 0 is the finest level with cells of LEAF; each further level doubles the cell, up to a
   * single one.
   */
  private mmLevels: { n: number; lo: Float32Array; hi: Float32Array }[] = [];
  private rootX = 0;
  private rootZ = 0;
  private terrainVao: WebGLVertexArrayObject | undefined;
  private terrainCount = 0;
  private nodes: WebGLBuffer | undefined;
  private wvao: WebGLVertexArrayObject | undefined;
  private wCount = 0;
  private skyVao: WebGLVertexArrayObject | undefined;
  private readonly textures: Record<string, WebGLTexture> = {};

  constructor(canvas: HTMLCanvasElement) {
    this.canvas = canvas;
    const gl = canvas.getContext('webgl2', {
      antialias: true,
      alpha: false,
      depth: true,
      stencil: false,
      powerPreference: 'high-performance',
      preserveDrawingBuffer: false,
    });
    if (!gl) throw new Error('WebGL2 недоступен');
    this.gl = gl;
    // Asking for an extension turns it on. The result of this call and of the one for linear float
    // filtering isn't needed, the call itself is.
    gl.getExtension('EXT_color_buffer_float');
    this.aniso = gl.getExtension('EXT_texture_filter_anisotropic');
    gl.getExtension('OES_texture_float_linear');
    this.prog.sky = new Program(gl, GLSL.SKY_VS, GLSL.SKY_FS, 'sky');
    this.prog.water = new Program(gl, GLSL.WATER_VS, GLSL.WATER_FS, 'water');
    this.prog.terrain = new Program(gl, GLSL.TERRAIN_VS, GLSL.TERRAIN_FS, 'terrain');
    this.prog.sprite = new Program(gl, GLSL.SPRITE_VS, GLSL.SPRITE_FS, 'sprite');
    this.dummyShadow = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, this.dummyShadow);
    // One texel at the farthest depth. With the comparison LEQUAL everything passes, so without a
    // real shadow map the whole scene counts as lit and the shaders need no second variant.
    gl.texImage2D(
      gl.TEXTURE_2D,
      0,
      gl.DEPTH_COMPONENT24,
      1,
      1,
      0,
      gl.DEPTH_COMPONENT,
      gl.UNSIGNED_INT,
      new Uint32Array([0xffffffff]),
    );
    this.compare();
    this.shadowTex = this.dummyShadow;
  }

  /** The bound depth texture answers comparisons. */
  compare(): void {
    // Works on whatever texture is bound to TEXTURE_2D, so bind first. The filter without mipmaps
    // matters: the default one expects a full mip chain, and a texture with one level would be
    // incomplete.
    const { gl } = this;
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_COMPARE_MODE, gl.COMPARE_REF_TO_TEXTURE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_COMPARE_FUNC, gl.LEQUAL);
    for (const [name, value] of [
      [gl.TEXTURE_MIN_FILTER, gl.NEAREST],
      [gl.TEXTURE_MAG_FILTER, gl.NEAREST],
      [gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE],
    ] as const)
      gl.texParameteri(gl.TEXTURE_2D, name, value);
  }

  /**
   * Float data needs one number per texel, bytes need four. The new texture stays bound on the
   * active unit. Float textures can be filtered linearly only with an extension, which is why the
   * heights ask for nearest.
   */
  tex2D(
    width: number,
    height: number,
    data: Uint8Array | Float32Array,
    { float = false, nearest = false } = {},
  ): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.pixelStorei(gl.UNPACK_ALIGNMENT, 1);
    if (float) gl.texImage2D(gl.TEXTURE_2D, 0, gl.R32F, width, height, 0, gl.RED, gl.FLOAT, data);
    else gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA8, width, height, 0, gl.RGBA, gl.UNSIGNED_BYTE, data);
    const filter = nearest ? gl.NEAREST : gl.LINEAR;
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, filter);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, filter);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    return texture;
  }

  texArray({ side, count, bytes }: Layers, { clamp: isClamped = false } = {}): WebGLTexture {
    const { gl, aniso } = this;
    const texture = gl.createTexture();
    const kind = gl.TEXTURE_2D_ARRAY;
    gl.bindTexture(kind, texture);
    gl.pixelStorei(gl.UNPACK_ALIGNMENT, 1);
    // Room for the full mip chain: a side of 256 gives log2(256) + 1 = 9 levels. side has to be a
    // power of two, or the number of levels isn't whole.
    gl.texStorage3D(kind, Math.log2(side) + 1, gl.RGBA8, side, side, count);
    // Uploads only as many layers as the bytes hold, with side * side * 4 bytes for each, since
    // asking for more than the array contains is an error. Layers beyond that remain zero.
    gl.texSubImage3D(
      kind,
      0,
      0,
      0,
      0,
      side,
      side,
      Math.min(count, bytes.length / (side * side * 4)),
      gl.RGBA,
      gl.UNSIGNED_BYTE,
      bytes,
    );
    // Has to come after the upload, as the smaller levels are computed from level 0.
    gl.generateMipmap(kind);
    gl.texParameteri(kind, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR);
    gl.texParameteri(kind, gl.TEXTURE_MAG_FILTER, gl.LINEAR);
    const wrap = isClamped ? gl.CLAMP_TO_EDGE : gl.REPEAT;
    gl.texParameteri(kind, gl.TEXTURE_WRAP_S, wrap);
    gl.texParameteri(kind, gl.TEXTURE_WRAP_T, wrap);
    if (aniso && !this.isSlow) gl.texParameterf(kind, aniso.TEXTURE_MAX_ANISOTROPY_EXT, 4);
    return texture;
  }
  /** Set by whoever knows that there is no graphics card. */
  isSlow = false;

  initWorld(map: WorldMap, ground: Layers): void {
    const { gl } = this;
    this.map = map;
    // One height per grid corner, so the texture has vcols by vrows texels, while the splat and
    // tint textures have one per cell.
    this.textures.hTex = this.tex2D(map.vcols, map.vrows, map.h, { float: true, nearest: true });
    this.buildSplat(map);
    this.textures.matTex = this.texArray(ground);
    this.terrainMesh();
    this.buildMinMax(map);
    this.waterMesh(map);
    // Stays empty on purpose: the sky's three vertices take no attributes, and binding this array
    // keeps those of other meshes out of the draw.
    this.skyVao = gl.createVertexArray();
  }

  private buildSplat(map: WorldMap): void {
    const { cols, rows, cover, roadMask } = map;
    const splats = [new Uint8Array(cols * rows * 4), new Uint8Array(cols * rows * 4)];
    const tint = new Uint8Array(cols * rows * 4);
    for (let i = 0; i < cols * rows; i++) {
      const [c, r] = [i % cols, Math.floor(i / cols)];
      // A copy, because the weights are changed below and the table serves all cells. A cover
      // without an entry falls back to entry 0.
      const weights = [...(grounds[cover[i]!] ?? grounds[0]!)];
      const wild = noise2(c / 7, r / 7, 31);
      // Noise adds dirt (index 2) or steppe (index 1) in patches, so that large areas of one cover
      // don't look uniform. Sampling at c / 7 makes a patch several cells wide.
      weights[2]! += smooth(0.6, 0.9, wild) * 0.5;
      weights[1]! += smooth(0.4, 0.1, wild) * 0.35;
      if (roadMask[i] === 1) weights[2]! += 0.7;
      // After the additions the weights no longer sum to 1, so they are divided by their sum. A
      // rock cell with a road and no patch sums to 1.7: rock 0.8 becomes 120, dirt 0.7 becomes
      // 105, grass and steppe 15 each, together 255.
      const all = weights.reduce((sum, one) => sum + one, 0);
      weights.forEach((one, at) => {
        // Eight weights go into two RGBA textures: at >> 2 picks the texture and at & 3 the
        // channel. Rubble, index 7, lands in the alpha of the second.
        splats[at >> 2]![i * 4 + (at & 3)] = Math.round((255 * one) / all);
      });
      const shade = 118 + 24 * noise2(c / 23, r / 23, 32);
      // The noise that lays the patches also raises red and lowers blue, so the tint gets warmer
      // where dirt is added.
      tint.set([shade + 6 * wild, shade, shade - 8 * wild, 255], i * 4);
    }
    this.textures.splat0 = this.tex2D(cols, rows, splats[0]!);
    this.textures.splat1 = this.tex2D(cols, rows, splats[1]!);
    this.textures.tintTex = this.tex2D(cols, rows, tint);
  }

  private terrainMesh(): void {
    const { gl } = this;
    const n = TERRAIN_CELLS;
    const places: number[] = [];
    const index: number[] = [];
    // 81 corners in a unit square, row by row, with y 0. at below relies on this order to find a
    // corner's index.
    for (let r = 0; r <= n; r++) for (let c = 0; c <= n; c++) places.push(c / n, 0, r / n);
    const at = (c: number, r: number) => r * (n + 1) + c;
    for (let r = 0; r < n; r++)
      for (let c = 0; c < n; c++)
        index.push(at(c, r), at(c, r + 1), at(c + 1, r), at(c + 1, r), at(c, r + 1), at(c + 1, r + 1));
    // A hem around each square hides the gaps between two sizes of squares.
    const hem = (path: readonly number[]) => {
      // Copies the edge's corners with y 1 in place of 0. The 1 is a mark that tells hem from
      // surface, not a height, as the real heights come from the texture.
      const start = places.length / 3;
      for (const top of path) places.push(places[top * 3]!, 1, places[top * 3 + 2]!);
      for (let i = 1; i < path.length; i++) {
        const a = path[i - 1]!;
        const b = path[i]!;
        const c = start + i - 1;
        const d = start + i;
        // Each piece of hem is listed twice with opposite winding, so it shows from both sides
        // although back faces are culled.
        index.push(a, b, d, a, d, c, a, d, b, a, c, d);
      }
    };
    const line = Array.from({ length: n + 1 }, (_, i) => i);
    hem(line.map((i) => at(i, 0)));
    hem(line.map((i) => at(i, n)));
    hem(line.map((i) => at(0, i)));
    hem(line.map((i) => at(n, i)));
    this.terrainVao = gl.createVertexArray();
    gl.bindVertexArray(this.terrainVao);
    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(places), gl.STATIC_DRAW);
    gl.enableVertexAttribArray(0);
    gl.vertexAttribPointer(0, 3, gl.FLOAT, false, 12, 0);
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, new Uint16Array(index), gl.STATIC_DRAW);
    // One entry of x, z, size and a spare 0 per square. The divisor of 1 moves to the next entry
    // with each instance, not with each vertex. The buffer is still empty here; terrainDraw fills
    // it.
    this.nodes = gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, this.nodes);
    gl.enableVertexAttribArray(5);
    gl.vertexAttribPointer(5, 4, gl.FLOAT, false, 16, 0);
    gl.vertexAttribDivisor(5, 1);
    gl.bindVertexArray(null);
    this.terrainCount = index.length;
  }

  private buildMinMax(map: WorldMap): void {
    const { vcols, vrows, cell, h } = map;
    this.rootX = map.x0;
    this.rootZ = map.z0;
    // Height samples along one LEAF. It is used as an index into h, so LEAF has to be a multiple
    // of the map's cell: a cell of 4 gives 16.
    const per = LEAF / cell;
    const n = Math.ceil((vcols - 1) / per);
    const [lo, hi] = [new Float32Array(n * n).fill(1e9), new Float32Array(n * n).fill(-1e9)];
    for (let r = 0; r < n; r++)
      for (let c = 0; c < n; c++)
        for (let y = r * per; y <= Math.min(vrows - 1, (r + 1) * per); y++)
          for (let x = c * per; x <= Math.min(vcols - 1, (c + 1) * per); x++) {
            const value = h[y * vcols + x]!;
            lo[r * n + c] = Math.min(lo[r * n + c]!, value);
            hi[r * n + c] = Math.max(hi[r * n + c]!, value);
          }
    this.mmLevels = [{ n, lo, hi }];
    for (let below = this.mmLevels[0]!; below.n > 1; ) {
      const m = Math.ceil(below.n / 2);
      const next = { n: m, lo: new Float32Array(m * m).fill(1e9), hi: new Float32Array(m * m).fill(-1e9) };
      for (let i = 0; i < below.n * below.n; i++) {
        // Four cells share one parent, found by halving row and column. With n = 5 and m = 3, cell
        // 13 is row 2, column 3, so it goes to row 1, column 1, index 1 * 3 + 1 = 4.
        const to = (Math.floor(i / below.n) >> 1) * m + ((i % below.n) >> 1);
        next.lo[to] = Math.min(next.lo[to]!, below.lo[i]!);
        next.hi[to] = Math.max(next.hi[to]!, below.hi[i]!);
      }
      this.mmLevels.push(next);
      below = next;
    }
  }

  nodeRange(x: number, z: number, size: number): [number, number] {
    // Size 64 gives level 0, 256 gives 2 and 1024 gives 4. A size above the coarsest level uses
    // the last table. The result fits the square only if it lies on the grid that starts at rootX
    // and rootZ.
    const level = Math.round(Math.log2(size / LEAF));
    const table = this.mmLevels[Math.min(level, this.mmLevels.length - 1)];
    const cell = LEAF * 2 ** level;
    const [c, r] = [Math.floor((x - this.rootX) / cell), Math.floor((z - this.rootZ) / cell)];
    // Outside the map there are no heights, so a wide guess keeps such squares from being culled
    // too early.
    if (!table || c < 0 || r < 0 || c >= table.n || r >= table.n) return [-8, 60];
    return [table.lo[r * table.n + c]!, table.hi[r * table.n + c]!];
  }

  private waterMesh(map: WorldMap): void {
    const { gl } = this;
    const places: number[] = [];
    const index: number[] = [];
    const size = LEAF;
    for (let z = map.z0; z < map.z1; z += size)
      for (let x = map.x0; x < map.x1; x += size) {
        let isWet = false;
        // Looks about 8 units past the square's edges, so a square beside the water gets a surface
        // too and the shore isn't cut off at the border.
        map.forCells(x - 8, z - 8, x + size + 7, z + size + 7, (i) => {
          isWet ||= map.cover[i] === COVER.water;
        });
        if (!isWet) continue;
        const start = places.length / 3;
        // y stays 0, since the water level is given as uLevel when drawing. The 16-bit indices
        // below reach 65536 vertices, which is 16384 wet squares of four.
        places.push(x, 0, z, x, 0, z + size, x + size, 0, z, x + size, 0, z + size);
        index.push(start, start + 1, start + 2, start + 2, start + 1, start + 3);
      }
    this.wvao = gl.createVertexArray();
    gl.bindVertexArray(this.wvao);
    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(places), gl.STATIC_DRAW);
    gl.enableVertexAttribArray(0);
    gl.vertexAttribPointer(0, 3, gl.FLOAT, false, 12, 0);
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, new Uint16Array(index), gl.STATIC_DRAW);
    gl.bindVertexArray(null);
    this.wCount = index.length;
  }

  resize(): [number, number] {
    const { canvas } = this;
    // The pixel ratio is capped at 2 to bound the work per frame: at 800 CSS pixels, a ratio of 3
    // and scale 1 the canvas is 1600 wide. A scale of 0 counts as 1.
    const ratio = Math.min(2, globalThis.devicePixelRatio || 1) * (this.scale || 1);
    const width = Math.max(2, Math.round(canvas.clientWidth * ratio));
    const height = Math.max(2, Math.round(canvas.clientHeight * ratio));
    // Only on a change, because setting a canvas size clears it and makes a new drawing buffer
    // even if the numbers are the same.
    if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
    return [width, height];
  }

  /**
   * Call it after resize, as the aspect comes from the canvas size. The inverse and the planes are
   * both derived from vp, so they have to follow the multiplication.
   */
  setCamera(cam: Camera): void {
    const { canvas, frustum } = this;
    this.cam = cam;
    this.eye = [cam.x, cam.y, cam.z];
    // A corner of the ground exactly beside the eye makes some renderers draw nonsense: no yaw is quite straight.
    this.view = M4.view(cam.x, cam.y, cam.z, cam.yaw + 2e-4, cam.pitch, cam.roll ?? 0);
    this.proj = M4.perspective(cam.fov, canvas.width / canvas.height, cam.near ?? 0.08, cam.far || 3000);
    M4.mul(this.proj, this.view, this.vp);
    this.invVP = M4.invert(this.vp);
    planesOf(this.vp, frustum);
  }

  /** Light and weather are told to each program once for the shadows and once for the picture. */
  private moment = 0;
  /**
   * The program must be in use, since gl.uniform calls go to the current one. Returns true if the
   * values were sent, false if this program already has them. Lights, torch or shadow values
   * changed after a program's first call in a moment reach it only in the next one.
   */
  setEnvUniforms(program: Program): boolean {
    if (program.told === this.moment) return false;
    program.told = this.moment;
    const { gl, env, points, torch } = this;
    const { u } = program;
    const three = (name: string, value: Triple3) => u[name] && gl.uniform3f(u[name], ...value);
    three('uEye', this.eye);
    three('uSunDir', env.sunDir);
    three('uSunCol', env.sunCol);
    three('uAmbSky', env.ambSky);
    three('uAmbGround', env.ambGround);
    three('uFogCol', env.fogCol);
    if (u.uFog) gl.uniform4f(u.uFog, ...env.fog);
    if (u.uTime) gl.uniform1f(u.uTime, this.time);
    if (u.uShadowVP) gl.uniformMatrix4fv(u.uShadowVP, false, this.shadowVP);
    if (u.uShadowP) gl.uniform4f(u.uShadowP, ...this.shadowP);
    if (u.uShadow) {
      gl.activeTexture(gl.TEXTURE0 + units.uShadow);
      gl.bindTexture(gl.TEXTURE_2D, this.shadowTex);
      gl.uniform1i(u.uShadow, units.uShadow);
    }
    const n = Math.min(8, points.length);
    if (u.uPointN) gl.uniform1i(u.uPointN, n);
    // An empty list isn't sent, as WebGL rejects arrays of length 0; uPointN is then 0.
    if (u.uPoints && n > 0) {
      gl.uniform4fv(
        u.uPoints,
        points.slice(0, n).flatMap(({ x, y, z, r }) => [x, y, z, r]),
      );
      if (u.uPointCol)
        gl.uniform3fv(
          u.uPointCol,
          points.slice(0, n).flatMap(({ col }) => [...col]),
        );
    }
    // Without a torch its strength is sent as 0, so the values of an earlier frame don't linger.
    if (u.uTorch) gl.uniform4f(u.uTorch, ...(torch?.at ?? [0, 0, 0]), torch?.k ?? 0);
    if (u.uTorchDir) gl.uniform3f(u.uTorchDir, ...(torch?.dir ?? [0, 0, -1]));
    return true;
  }

  bind(
    program: Program,
    name: keyof typeof units,
    texture: WebGLTexture | undefined,
    kind: number = this.gl.TEXTURE_2D,
  ): void {
    const { gl } = this;
    // A program that lacks the sampler, or a texture not made yet, is passed over quietly. That
    // lets terrainDraw serve different programs. The program has to be in use.
    if (!program.u[name] || !texture) return;
    gl.activeTexture(gl.TEXTURE0 + units[name]);
    gl.bindTexture(kind, texture);
    gl.uniform1i(program.u[name], units[name]);
  }

  private mapUniforms({ u }: Program): void {
    const { gl, map } = this;
    if (!map) return;
    if (u.uMap) gl.uniform4f(u.uMap, map.x0, map.z0, map.cell, 0);
    if (u.uHSize) gl.uniform2i(u.uHSize, map.vcols, map.vrows);
  }

  /** Squares of ground, small ones near the eye, that a view holds. */
  terrainNodes(planes: Float32Array, far: number): number[] {
    const list: number[] = [];
    const [ex, , ez] = this.eye;
    const visit = (x: number, z: number, size: number) => {
      // The extra 1 moves the query off the square's corner, so rounding can't land it in the
      // neighbouring cell.
      const [lo, hi] = this.nodeRange(x + 1, z + 1, size);
      if (!inFrustum(planes, [x, lo - 2, z, x + size, hi + 1, z + size])) return;
      // Distance in plan to the nearest point of the square, 0 when the eye is above or below it.
      // For an eye at x 100 and a square from 128 to 192 it is max(28, 0, -92) = 28.
      const [dx, dz] = [Math.max(x - ex, 0, ex - x - size), Math.max(z - ez, 0, ez - z - size)];
      const d = Math.hypot(dx, dz);
      if (d > far) return;
      // A square is split while the eye is nearer than 2.2 times its side, or 1.2 on slow
      // machines: 128 splits within 281.6, or within 153.6. A square of LEAF is never split, which
      // ends the recursion.
      if (size > LEAF && d < size * (this.isSlow ? 1.2 : 2.2)) {
        const half = size / 2;
        for (const [ox, oz] of [
          [0, 0],
          [half, 0],
          [0, half],
          [half, half],
        ] as const)
          visit(x + ox, z + oz, half);
      } else list.push(x, z, size, 0);
    };
    // Sixteen top squares cover -2048 to 2048 on both axes; no ground is drawn beyond that.
    for (let z = -2048; z < 2048; z += 1024) for (let x = -2048; x < 2048; x += 1024) visit(x, z, 1024);
    return list;
  }

  /**
   * The caller puts the program in use and sets its matrix. The square list replaces the buffer on
   * every call, and its length / 4 is the number of instances.
   */
  terrainDraw(program: Program, list: readonly number[]): void {
    const { gl } = this;
    this.mapUniforms(program);
    this.bind(program, 'uHeight', this.textures.hTex);
    gl.bindVertexArray(this.terrainVao!);
    gl.bindBuffer(gl.ARRAY_BUFFER, this.nodes!);
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(list), gl.STREAM_DRAW);
    gl.drawElementsInstanced(gl.TRIANGLES, this.terrainCount, gl.UNSIGNED_SHORT, 0, list.length / 4);
    gl.bindVertexArray(null);
  }

  drawTerrain(): void {
    const { gl, textures } = this;
    const program = this.prog.terrain!.use();
    this.setEnvUniforms(program);
    gl.uniformMatrix4fv(program.u.uVP!, false, this.vp);
    this.bind(program, 'uGround', textures.matTex, gl.TEXTURE_2D_ARRAY);
    this.bind(program, 'uSplat0', textures.splat0);
    this.bind(program, 'uSplat1', textures.splat1);
    this.bind(program, 'uTint', textures.tintTex);
    this.terrainDraw(program, this.terrainNodes(this.frustum, this.cam.far || 3000));
  }

  drawSky(): void {
    const { gl, env } = this;
    const program = this.prog.sky!.use();
    this.setEnvUniforms(program);
    gl.uniformMatrix4fv(program.u.uInvVP!, false, this.invVP);
    gl.uniform4f(program.u.uSky!, ...env.sky);
    gl.uniform3f(program.u.uMoonDir!, ...env.moonDir);
    // Drawn after the solid things, so covered pixels are skipped. LEQUAL lets a sky at the
    // farthest depth pass against the cleared value of 1, which LESS would refuse.
    gl.depthFunc(gl.LEQUAL);
    gl.depthMask(false);
    gl.disable(gl.CULL_FACE);
    gl.bindVertexArray(this.skyVao!);
    gl.drawArrays(gl.TRIANGLES, 0, 3);
    gl.bindVertexArray(null);
    gl.enable(gl.CULL_FACE);
    // Must be on again, also for the next frame: gl.clear leaves the depth buffer alone while
    // depth writes are off.
    gl.depthMask(true);
    gl.depthFunc(gl.LESS);
  }

  drawWater(): void {
    const { gl, env } = this;
    const program = this.prog.water!.use();
    this.setEnvUniforms(program);
    gl.uniformMatrix4fv(program.u.uVP!, false, this.vp);
    this.bind(program, 'uHeight', this.textures.hTex);
    this.mapUniforms(program);
    gl.uniform1f(program.u.uLevel!, WATER_Y);
    gl.uniform3f(program.u.uWaterDeep!, ...env.waterDeep);
    gl.uniform3f(program.u.uWaterShallow!, ...env.waterShallow);
    if (program.u.uSky) gl.uniform4f(program.u.uSky, ...env.sky);
    // Water is mixed over what is already there, so ground and sky have to be drawn before it. It
    // tests depth but doesn't write it, so see-through things drawn later aren't hidden by the
    // surface, and without culling it can be seen from below.
    gl.enable(gl.BLEND);
    gl.blendFunc(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA);
    gl.depthMask(false);
    gl.disable(gl.CULL_FACE);
    gl.bindVertexArray(this.wvao!);
    gl.drawElements(gl.TRIANGLES, this.wCount, gl.UNSIGNED_SHORT, 0);
    gl.bindVertexArray(null);
    gl.enable(gl.CULL_FACE);
    gl.depthMask(true);
    gl.disable(gl.BLEND);
  }

  frame(cam: Camera, env: Env, dt: number, hooks: Hooks = {}): void {
    const { gl, canvas } = this;
    this.time += dt;
    this.env = env;
    this.resize();
    this.setCamera(cam);
    // Starts the first of two moments, for the programs used by the shadow hook.
    this.moment++;
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
    gl.viewport(0, 0, canvas.width, canvas.height);
    // Cleared to the fog colour, so places where nothing is drawn look like distant fog.
    gl.clearColor(...(env.fogCol.map((value) => clamp(value, 0, 1)) as [number, number, number]), 1);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    gl.enable(gl.DEPTH_TEST);
    gl.depthFunc(gl.LESS);
    gl.enable(gl.CULL_FACE);
    hooks.shadow?.(this);
    // The shadow hook may have set a new shadowVP, shadowP and shadowTex, so programs must be told
    // again. The viewport is put back here but the framebuffer isn't: a hook that binds its own
    // has to return to null, or the picture ends up there.
    this.moment++;
    gl.viewport(0, 0, canvas.width, canvas.height);
    if (!hooks.interior) this.drawTerrain();
    hooks.opaque?.(this);
    if (!hooks.interior) {
      this.drawSky();
      this.drawWater();
    }
    hooks.transparent?.(this);
    hooks.overlay?.(this);
  }

  destroy(): void {
    // Gives up the whole context and with it textures, buffers and programs in one go. The
    // renderer can't draw afterwards. Where the extension is absent nothing happens.
    this.gl.getExtension('WEBGL_lose_context')?.loseContext();
  }
}

/**
 * Each plane is the matrix's w row plus or minus its x, y or z row, read from a matrix stored by
 * columns. The identity gives (1, 0, 0, 1) first, meaning x + 1 >= 0, then (-1, 0, 0, 1). The
 * planes aren't normalised, so only the sign of a result counts, not its size.
 */
export function planesOf(m: Matrix, out: Float32Array): void {
  for (let i = 0; i < 6; i++) {
    const [axis, sign] = [i >> 1, i % 2 ? -1 : 1];
    for (let k = 0; k < 4; k++) out[i * 4 + k] = m[k * 4 + 3]! + sign * m[k * 4 + axis]!;
  }
}
export function inFrustum(
  planes: Float32Array,
  [x0, y0, z0, x1, y1, z1]: readonly [number, number, number, number, number, number],
): boolean {
  for (let i = 0; i < 24; i += 4) {
    const [a, b, c] = [planes[i]!, planes[i + 1]!, planes[i + 2]!];
    // Takes the corner of the box that lies farthest along the plane's normal; if even that is
    // behind, the whole box is outside. With (1, 0, 0, 1) and x from -3 to -2 it is -2 + 1 = -1,
    // so false. A box outside near a corner of the view may still pass, which costs drawing time
    // but hides nothing.
    if (a * (a > 0 ? x1 : x0) + b * (b > 0 ? y1 : y0) + c * (c > 0 ? z1 : z0) + planes[i + 3]! < 0) return false;
  }
  return true;
}
