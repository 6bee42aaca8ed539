/*
 * Draws meshes into the layers of two texture arrays, colour and data, and tells where each
 * picture lies. A request is looked up by id and queued if unknown; a later run within a time
 * limit measures the mesh, reserves a place on the shelves, draws it and records it. When the
 * pages are full, or all is forgotten, every known place becomes void at once. Whoever keeps
 * places must therefore compare the version before using them again.
 */
import { GEO_STRIDE } from '../../kit/geo.ts';
import type { Atlas } from '../../kit/surfaces.ts';
import { WAYS } from '../rules/core.ts';
import type { Gpu, Program } from './gl.ts';
import { buildKind, type Variant } from './models.ts';
import { bakeFragment, bakeVertex } from './shaders.ts';
import { Shelves } from './shelves.ts';

const PAGE = 2048;
const MARGIN = 2;
const S = Math.SQRT1_2;

interface Sprite {
  x: number;
  y: number;
  w: number;
  h: number;
  layer: number;
  /** From the picture's corner to the foot of the thing. */
  ax: number;
  ay: number;
}

/** How finely things are drawn, and how many pages there are for them. */
const QUALITIES = { low: [1, 2], medium: [1.5, 3], high: [2, 5] } as const;
export type Quality = keyof typeof QUALITIES;

/** Pictures of things with their depth, made when they are first wanted, each in four turns. */
export class Sprites {
  color!: WebGLTexture;
  data!: WebGLTexture;
  /** Raised whenever pictures have moved. */
  version = 0;
  /** Pixels of a picture for one on the screen. */
  fine: number;
  /**
   * Must be replaced together with clearing the known pictures, since both describe what lies on
   * the same pages.
   */
  private shelves = new Shelves(PAGE);
  private readonly known = new Map<string, Sprite>();
  /**
   * A Map runs in the order of insertion, so what was asked for first is made first, and an id
   * cannot wait twice.
   */
  private readonly wanted = new Map<string, () => void>();
  /**
   * The vertex data stays in memory because pictures and sizes are measured from it. Meshes depend
   * neither on turn nor on scale, so they outlive forget.
   */
  private readonly meshes = new Map<
    string,
    { buffer: WebGLBuffer; array: WebGLVertexArrayObject; count: number; data: Float32Array }
  >();
  private readonly gpu: Gpu;
  private readonly atlas: Atlas;
  private readonly surfaces: WebGLTexture;
  private readonly program: Program;
  private readonly frame: WebGLFramebuffer;
  private readonly depth: WebGLRenderbuffer;
  private readonly pages: number;

  constructor(gpu: Gpu, atlas: Atlas, surfaces: WebGLTexture, quality: Quality) {
    this.gpu = gpu;
    this.atlas = atlas;
    this.surfaces = surfaces;
    [this.fine, this.pages] = QUALITIES[quality];
    const { gl } = gpu;
    this.program = gpu.program(bakeVertex, bakeFragment);
    this.frame = gl.createFramebuffer();
    this.depth = gl.createRenderbuffer();
    gl.bindRenderbuffer(gl.RENDERBUFFER, this.depth);
    // One depth buffer of a page's size serves all layers, because every picture clears its own
    // rectangle before it is drawn.
    gl.renderbufferStorage(gl.RENDERBUFFER, gl.DEPTH_COMPONENT24, PAGE, PAGE);
    // Colour may be smoothed between neighbouring texels; data is read texel by texel, as mixed
    // values would belong to neither neighbour.
    this.color = this.page(gl.LINEAR);
    this.data = this.page(gl.NEAREST);
  }

  private page(filter: number): WebGLTexture {
    const { gl } = this.gpu;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D_ARRAY, texture);
    gl.texStorage3D(gl.TEXTURE_2D_ARRAY, 1, gl.RGBA8, PAGE, PAGE, this.pages);
    gl.texParameteri(gl.TEXTURE_2D_ARRAY, gl.TEXTURE_MIN_FILTER, filter);
    gl.texParameteri(gl.TEXTURE_2D_ARRAY, gl.TEXTURE_MAG_FILTER, filter);
    gl.texParameteri(gl.TEXTURE_2D_ARRAY, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D_ARRAY, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    // Four bytes a texel: 2048 * 2048 * 4 is 16 MiB for a layer, so the two layers of low quality
    // count 32 MiB for each of the two textures.
    this.gpu.bytes += PAGE * PAGE * 4 * this.pages;
    return texture;
  }

  get waiting(): number {
    return this.wanted.size;
  }

  /** The picture, or nothing until it has been made. `unit` is the screen's pixels for a unit of length. */
  get(kind: string, turn: number, unit: number, variant: Variant, key: string, isShadow = false): Sprite | undefined {
    // Units are told apart to a tenth: 31.11 and 31.14 both give 311 and share a picture. The
    // variant itself is not in the id, so the key has to differ wherever the variant looks
    // different.
    const id = `${kind}|${key}|${turn}|${Math.round(unit * 10)}|${isShadow ? 's' : ''}`;
    const sprite = this.known.get(id);
    if (!sprite && !this.wanted.has(id))
      this.wanted.set(id, () => this.make(id, kind, turn, unit, variant, key, isShadow));
    return sprite;
  }

  /** Makes some of what is waited for; answers whether anything is new. */
  work(milliseconds: number): boolean {
    if (this.wanted.size === 0) return false;
    const until = performance.now() + milliseconds;
    for (const [id, make] of this.wanted) {
      // Taken out before it is made. If making it empties the queue through forget, the loop
      // simply ends, and what was dropped is queued again when get next asks for it.
      this.wanted.delete(id);
      make();
      // The clock is read after a picture, so one is made even when no time is given.
      if (performance.now() > until) break;
    }
    // A run adds one; a forget inside it adds another. Things.work tells from that difference that
    // the pages were begun anew.
    this.version++;
    return true;
  }

  /** Everything is wanted anew, as after another size of the window. */
  forget(): void {
    this.known.clear();
    this.wanted.clear();
    this.shelves = new Shelves(PAGE);
    this.version++;
  }

  /** Half of a thing's width and depth, and its height, once it has been built. */
  sizeOf(kind: string): readonly [across: number, deep: number, high: number] | undefined {
    let size = this.sizes.get(kind);
    if (size) return size;
    // Any variant built so far will do. The bar after the kind keeps a kind from matching a longer
    // one that begins alike.
    const [, mesh] = [...this.meshes].find(([id]) => id.startsWith(`${kind}|`)) ?? [];
    if (!mesh) return undefined;
    // Least values, so that a tiny or flat thing still has some extent.
    let [across, deep, high] = [0.2, 0.2, 0.1];
    for (let at = 0; at < mesh.data.length; at += GEO_STRIDE) {
      across = Math.max(across, Math.abs(mesh.data[at]!));
      deep = Math.max(deep, Math.abs(mesh.data[at + 1]!));
      high = Math.max(high, mesh.data[at + 2]!);
    }
    size = [across, deep, high];
    this.sizes.set(kind, size);
    return size;
  }
  private readonly sizes = new Map<string, readonly [number, number, number]>();

  private mesh(kind: string, variant: Variant, key: string) {
    const id = `${kind}|${key}`;
    let mesh = this.meshes.get(id);
    if (!mesh) {
      const { gl } = this.gpu;
      const data = buildKind(this.atlas, kind, variant).toArray();
      const buffer = gl.createBuffer();
      gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
      gl.bufferData(gl.ARRAY_BUFFER, data, gl.STATIC_DRAW);
      const array = this.gpu.array(buffer, [
        { at: 0, size: 3 },
        { at: 1, size: 3 },
        { at: 2, size: 4 },
        { at: 3, size: 2 },
      ]);
      this.meshes.set(id, (mesh = { buffer, array, count: data.length / GEO_STRIDE, data }));
    }
    return mesh;
  }

  private make(
    id: string,
    kind: string,
    turn: number,
    unit: number,
    variant: Variant,
    key: string,
    isShadow: boolean,
  ): void {
    const mesh = this.mesh(kind, variant, key);
    // The turn is taken modulo four, and the side vector is the way turned by a right angle, so
    // the mesh is rotated without being stretched.
    const [fx, fz] = WAYS[turn & 3]!;
    const [sx, sz] = [-fz, fx];
    let [left, top, right, bottom] = [1e9, 1e9, -1e9, -1e9];
    for (let at = 0; at < mesh.data.length; at += GEO_STRIDE) {
      const [gx, gy, high] = [mesh.data[at]!, mesh.data[at + 1]!, mesh.data[at + 2]!];
      const [x, z] = [gx * sx + gy * fx, gx * sz + gy * fz];
      // The slanted view from above: a point one unit along x lands 0.707 across and 0.354 down,
      // and a height of one lifts it by 0.866. For a shadow, height shifts the point along the
      // ground instead of lifting it.
      const across = (x - z) * S + (isShadow ? 0.62 * 0.85 * high : 0);
      const near = (x + z) * S - (isShadow ? 0.5 * 0.85 * high : 0);
      const down = near * 0.5 - (isShadow ? 0 : high * 0.8660254);
      left = Math.min(left, across);
      right = Math.max(right, across);
      top = Math.min(top, down);
      bottom = Math.max(bottom, down);
    }
    // Shadows are soft, and need a third of the pixels.
    const scale = unit * this.fine * (isShadow ? 0.4 / this.fine : 1);
    // The margin on both sides keeps smoothed reads from touching the neighbour. An extent of 1.41
    // at scale 44 is 62.04, rounded up to 63, and 67 with margins.
    const w = Math.ceil((right - left) * scale) + 2 * MARGIN;
    const h = Math.ceil((bottom - top) * scale) + 2 * MARGIN;
    let spot = this.shelves.place(w, h);
    if (!spot) return;
    // The pages are full. Everything is forgotten and this picture becomes the first on empty
    // shelves; the second call cannot answer null, because the same size has just been found to
    // fit a page.
    if (spot.layer >= this.pages) {
      this.forget();
      spot = this.shelves.place(w, h)!;
    }
    // Where the origin of the mesh falls inside the picture: with left at -1 and a scale of 40, ax
    // is 2 + 40 = 42.
    const [ax, ay] = [MARGIN - left * scale, MARGIN - top * scale];
    this.draw(mesh, [sx, sz, fx, fz], scale, spot, w, h, ax, ay, isShadow);
    this.known.set(id, { x: spot.x, y: spot.y, w, h, layer: spot.layer, ax, ay });
  }

  private draw(
    mesh: { array: WebGLVertexArrayObject; count: number },
    turn: readonly number[],
    scale: number,
    { x, y, layer }: { x: number; y: number; layer: number },
    w: number,
    h: number,
    ax: number,
    ay: number,
    isShadow: boolean,
  ): void {
    const { gl } = this.gpu;
    const { program, u } = this.program;
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.frame);
    gl.framebufferTextureLayer(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, this.color, 0, layer);
    gl.framebufferTextureLayer(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT1, this.data, 0, layer);
    gl.framebufferRenderbuffer(gl.FRAMEBUFFER, gl.DEPTH_ATTACHMENT, gl.RENDERBUFFER, this.depth);
    gl.drawBuffers([gl.COLOR_ATTACHMENT0, gl.COLOR_ATTACHMENT1]);
    gl.viewport(0, 0, PAGE, PAGE);
    gl.enable(gl.SCISSOR_TEST);
    // The scissor limits the clearing as well as the drawing. Without it, clearing would wipe all
    // other pictures of this layer.
    gl.scissor(x, y, w, h);
    gl.disable(gl.BLEND);
    gl.enable(gl.DEPTH_TEST);
    gl.clearColor(0, 0, 0, 0);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    gl.useProgram(program);
    gl.uniform4fv(u.uTurn!, turn);
    // The page is drawn upside down, so that rows count from the top.
    gl.uniform4f(u.uPlace!, scale, -(x + ax), -(y + ay), PAGE / 2);
    gl.uniform1f(u.uFlat!, Number(isShadow));
    this.gpu.bind(0, gl.TEXTURE_2D, this.surfaces, u.uAtlas);
    gl.bindVertexArray(mesh.array);
    gl.drawArrays(gl.TRIANGLES, 0, mesh.count);
    gl.bindVertexArray(null);
    gl.disable(gl.SCISSOR_TEST);
    // Back to the canvas, or whatever is drawn next would land on a page.
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
  }

  destroy(): void {
    const { gl } = this.gpu;
    gl.deleteTexture(this.color);
    gl.deleteTexture(this.data);
    gl.deleteFramebuffer(this.frame);
    gl.deleteRenderbuffer(this.depth);
    for (const { buffer, array } of this.meshes.values()) {
      gl.deleteBuffer(buffer);
      gl.deleteVertexArray(array);
    }
  }
}
