/**
 * Makes textures from painter functions that draw on a 2D canvas, or from pixels copied out of the
 * framebuffer, and keeps a record of each until it is freed. `paint` sets up a texture and its
 * filters, then leaves drawing and upload to `repaint`, which can be called again later.
 * `forGrabs` makes an empty texture that `grab` fills. The record map decides what belongs here:
 * repainting or grabbing into an unlisted texture throws, while freeing one does nothing.
 */
export type Texture = WebGLTexture;
export type TexturePainter = (context: CanvasRenderingContext2D, width: number, height: number) => void;
export interface TextureOptions {
  /** The width when left out. */
  height?: number;
  /** Edges go on as they are; without it the picture repeats. */
  clamp?: boolean;
  /** Hard pixels. */
  nearest?: boolean;
  /** Smaller pictures for what is far away. Without a word, soft pictures have them and hard ones do not. */
  mipmaps?: boolean;
}

interface TextureRecord {
  width: number;
  height: number;
  mipmaps?: boolean;
  /** Textures that are read in the same way have the same number. */
  kind: number;
  /**
   * Paintings so far; it decides whether `repaint` keeps the canvas.
   */
  painted?: number;
  canvas?: HTMLCanvasElement;
}

/** The pictures of one renderer, which hands on its own methods of these names. */
export class Textures {
  private readonly gl: WebGL2RenderingContext;
  private readonly isSlow: boolean;
  private readonly records = new Map<Texture, TextureRecord>();
  private readonly sharpness: EXT_texture_filter_anisotropic | null;

  constructor(gl: WebGL2RenderingContext, isSlow: boolean) {
    this.gl = gl;
    this.isSlow = isSlow;
    this.sharpness = isSlow ? null : gl.getExtension('EXT_texture_filter_anisotropic');
  }

  paint(width: number, painter: TexturePainter, options: TextureOptions = {}): Texture {
    const { gl } = this;
    const { height = width, nearest = false, mipmaps = !nearest } = options;
    const texture = gl.createTexture();
    // Gives 1 to 8, one number for each mix of the three options: clamped, soft and with mipmaps
    // is 1 + 1 + 0 + 4 = 6. Layers and grabs take 9 and 10, beyond that range.
    const kind = 1 + (options.clamp ? 1 : 0) + (nearest ? 2 : 0) + (mipmaps ? 4 : 0);
    // Must come before `repaint`, which looks the record up and throws without it.
    this.records.set(texture, { width, height, mipmaps, kind });
    gl.bindTexture(gl.TEXTURE_2D, texture);
    this.filter(gl.TEXTURE_2D, options);
    this.repaint(texture, painter);
    return texture;
  }

  /**
   * Works on whatever is bound to `target`, so bind first. The default for `mipmaps` must match
   * the callers': a mipmap filter on a texture without its smaller levels samples as black.
   */
  private filter(target: number, { clamp = false, nearest = false, mipmaps = !nearest }: TextureOptions): void {
    const { gl } = this;
    const wrap = clamp ? gl.CLAMP_TO_EDGE : gl.REPEAT;
    // Between two sizes of a picture one sees no step at 288 lines, but pays for reading both.
    const soft = this.isSlow ? gl.LINEAR_MIPMAP_NEAREST : gl.LINEAR_MIPMAP_LINEAR;
    const small = nearest ? gl.NEAREST_MIPMAP_LINEAR : soft;
    const plain = nearest ? gl.NEAREST : gl.LINEAR;
    gl.texParameteri(target, gl.TEXTURE_WRAP_S, wrap);
    gl.texParameteri(target, gl.TEXTURE_WRAP_T, wrap);
    gl.texParameteri(target, gl.TEXTURE_MIN_FILTER, mipmaps ? small : plain);
    gl.texParameteri(target, gl.TEXTURE_MAG_FILTER, plain);
    if (this.sharpness && !nearest) gl.texParameteri(target, this.sharpness.TEXTURE_MAX_ANISOTROPY_EXT, 4);
  }

  repaint(texture: Texture, painter: TexturePainter): void {
    const { gl } = this;
    const record = this.records.get(texture);
    if (!record) throw new Error('A texture of another renderer');
    const { width, height, mipmaps } = record;
    record.canvas ??= Object.assign(document.createElement('canvas'), { width, height });
    const pen = record.canvas.getContext('2d')!;
    // From the third painting on the canvas is reused, so old pixels and pen settings have to go.
    pen.reset();
    painter(pen, width, height);
    gl.bindTexture(gl.TEXTURE_2D, texture);
    // Canvas rows start at the top, texture rows at the bottom. Both flags hold for the whole
    // context, so they are set back after the upload.
    gl.pixelStorei(gl.UNPACK_FLIP_Y_WEBGL, true);
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, record.canvas);
    gl.pixelStorei(gl.UNPACK_FLIP_Y_WEBGL, false);
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, false);
    // Again after each painting, as the upload replaces the largest level only.
    if (mipmaps) gl.generateMipmap(gl.TEXTURE_2D);
    record.painted = (record.painted ?? 0) + 1;
    // The second painting makes a new canvas, which then stays for all later ones.
    if (record.painted === 1) delete record.canvas; // Most pictures are painted once: their canvas would only lie around.
  }

  /** Pictures of one size as layers of one texture, for a `Tool` that reads a `sampler2DArray`. */
  layers(width: number, painters: readonly TexturePainter[], options: TextureOptions = {}): Texture {
    const { gl } = this;
    const { height = width, nearest = false, mipmaps = !nearest } = options;
    const canvas = Object.assign(document.createElement('canvas'), { width, height: height * painters.length });
    const pen = canvas.getContext('2d')!;
    painters.forEach((painter, at) => {
      pen.save();
      // `restore` does not bring back the path, so without this the clip would also take in what
      // the last painter traced.
      pen.beginPath();
      pen.rect(0, at * height, width, height);
      pen.clip();
      pen.translate(0, at * height);
      painter(pen, width, height);
      pen.restore();
    });
    // Rows run from the top down, layer after layer, as `texImage3D` reads them: with three layers
    // of 64 by 64, the last starts at byte 2 × 64 × 64 × 4 = 32768.
    const pixels = new Uint8Array(pen.getImageData(0, 0, width, canvas.height).data.buffer);
    const texture = gl.createTexture();
    this.records.set(texture, { width, height, kind: 9 });
    gl.bindTexture(gl.TEXTURE_2D_ARRAY, texture);
    this.filter(gl.TEXTURE_2D_ARRAY, options);
    gl.texImage3D(
      gl.TEXTURE_2D_ARRAY,
      0,
      gl.RGBA,
      width,
      height,
      painters.length,
      0,
      gl.RGBA,
      gl.UNSIGNED_BYTE,
      pixels,
    );
    if (mipmaps) gl.generateMipmap(gl.TEXTURE_2D_ARRAY);
    gl.bindTexture(gl.TEXTURE_2D_ARRAY, null);
    return texture;
  }

  forGrabs(): Texture {
    const { gl } = this;
    const texture = gl.createTexture();
    // Size 0 makes the first real `grab` allocate storage.
    this.records.set(texture, { width: 0, height: 0, kind: 10 });
    gl.bindTexture(gl.TEXTURE_2D, texture);
    this.filter(gl.TEXTURE_2D, { clamp: true, mipmaps: false });
    return texture;
  }

  grab(texture: Texture, x: number, y: number, w: number, h: number): void {
    const { gl } = this;
    const record = this.records.get(texture);
    if (!record) throw new Error('A texture of another renderer');
    gl.bindTexture(gl.TEXTURE_2D, texture);
    // An unchanged size reuses the storage; another one allocates it anew, without alpha.
    if (record.width === w && record.height === h) gl.copyTexSubImage2D(gl.TEXTURE_2D, 0, 0, 0, x, y, w, h);
    else gl.copyTexImage2D(gl.TEXTURE_2D, 0, gl.RGB, x, y, w, h, 0);
    record.width = w;
    record.height = h;
  }

  /**
   * An arrow function, so it keeps its `this` when handed on; 0 means unknown or freed.
   */
  kindOf = (texture: Texture): number => this.records.get(texture)?.kind ?? 0;

  free(texture: Texture): void {
    if (this.records.delete(texture)) this.gl.deleteTexture(texture);
  }

  freeAll(): void {
    for (const texture of this.records.keys()) this.gl.deleteTexture(texture);
    this.records.clear();
  }
}
