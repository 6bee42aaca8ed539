/*
 * Turns painted canvases into WebGL textures and keeps track of them until they are deleted. `get`
 * paints a named picture once and then answers from `named`, while `upload` also serves pictures
 * without a name. Both kinds end up in `painted`, which `dispose` works through.
 */
import { bodyTex } from './bodies.ts';
import { cloudTex, grainTex } from './ground.ts';
import { TEXTURES } from './tex.ts';

/** The pictures that cover all surfaces; each is painted when it is first asked for. */
export class Pictures {
  private readonly named = new Map<string, WebGLTexture>();
  private readonly gl: WebGL2RenderingContext;
  private readonly isSlow: boolean;
  private readonly painted = new Set<WebGLTexture>();

  constructor(gl: WebGL2RenderingContext, isSlow: boolean) {
    this.gl = gl;
    this.isSlow = isSlow;
  }

  upload(img: HTMLCanvasElement, repeat: boolean, alpha = false): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    // True when both sides are powers of two: 256 & 255 is 0, but 300 & 299 is not.
    const isEven = [img.width, img.height].every((side) => (side & (side - 1)) === 0);
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, img);
    if (isEven) gl.generateMipmap(gl.TEXTURE_2D);
    // Without mipmaps the filter must be a plain one, or the texture counts as incomplete and
    // reads as black.
    const small = !isEven ? gl.LINEAR : alpha || this.isSlow ? gl.LINEAR_MIPMAP_NEAREST : gl.LINEAR_MIPMAP_LINEAR;
    const wrap = repeat && isEven ? gl.REPEAT : gl.CLAMP_TO_EDGE;
    for (const [name, value] of [
      [gl.TEXTURE_MIN_FILTER, small],
      [gl.TEXTURE_MAG_FILTER, gl.LINEAR],
      [gl.TEXTURE_WRAP_S, wrap],
      [gl.TEXTURE_WRAP_T, wrap],
    ] as const)
      gl.texParameteri(gl.TEXTURE_2D, name, value);
    this.painted.add(texture);
    return texture;
  }

  get(name: string): WebGLTexture {
    let texture = this.named.get(name);
    if (texture) return texture;
    // An unknown name gets the planks, stored under that name.
    const img =
      name === 'bodies'
        ? bodyTex()
        : name === 'grain'
          ? grainTex()
          : name === 'clouds'
            ? cloudTex()
            : (TEXTURES[name] ?? TEXTURES.plank!)();
    texture = this.upload(img, !['tuft', 'flower', 'spot'].includes(name), /needles|leaves|tuft|flower/.test(name));
    this.named.set(name, texture);
    return texture;
  }

  /**
   * For pictures that came straight from `upload`: `named` still holds what `get` handed out.
   */
  forget(texture: WebGLTexture): void {
    this.gl.deleteTexture(texture);
    this.painted.delete(texture);
  }

  dispose(): void {
    for (const texture of this.painted) this.gl.deleteTexture(texture);
  }
}
