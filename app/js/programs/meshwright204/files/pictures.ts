import type { FileNode } from '#shell/files.ts';
import type { Image as ImageBlock, Scene } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import type { Image } from '../raster/surface.ts';
import { error } from '../ui/messages.ts';
import { ensureDir, readVFS, writePath, writeVFS } from './disk.ts';
import { fullPath, partsToPath, splitFile } from './paths.ts';
import { saveUnder } from './save-under.ts';

/** Files that can be loaded as pictures: rendered frames need no ending for that. */
export const isPicture = (name: string, { content }: FileNode): boolean =>
  /\.(tga|jpe?g|png|bmp|gif|rgb|ham)$/i.test(name) ||
  (typeof content === 'string' && content.startsWith('data:image/'));

/** A canvas of the image's size that holds it, fully opaque unless its alpha is asked for. */
export function imageCanvas(image: Image, withAlpha = false, grey = false): HTMLCanvasElement {
  const { w, h, buf, flipY } = image;
  const canvas = document.createElement('canvas');
  canvas.width = w;
  canvas.height = h;
  const picture = new ImageData(w, h);
  const words = new Uint32Array(picture.data.buffer);
  for (let y = 0; y < h; y++) {
    const from = (flipY ? h - 1 - y : y) * w;
    words.set(buf.subarray(from, from + w), y * w);
  }
  for (let at = 0; at < words.length; at++) {
    const word = words[at]!;
    const alpha = withAlpha ? word & 0xff000000 : 0xff000000;
    const value = Math.round((word & 255) * 0.3 + ((word >>> 8) & 255) * 0.59 + ((word >>> 16) & 255) * 0.11);
    words[at] = (grey ? value | (value << 8) | (value << 16) : word & 0xffffff) | alpha;
  }
  canvas.getContext('2d')!.putImageData(picture, 0, 0);
  return canvas;
}

/** JPEG where a quality is given, else without loss. */
export const imageDataURL = (image: Image, quality?: number, planes = 'rgb'): string => {
  const canvas = imageCanvas(image, planes === 'rgba' && quality === undefined, planes === 'bw');
  return quality === undefined ? canvas.toDataURL('image/png') : canvas.toDataURL('image/jpeg', quality / 100);
};

const formats: Record<string, [extension: string, title: string]> = {
  targa: ['.tga', 'SAVE TARGA'],
  tgaraw: ['.tga', 'SAVE RAW TARGA'],
  iris: ['.rgb', 'SAVE IRIS'],
  jpeg: ['.jpg', 'SAVE JPEG'],
  hamx: ['.ham', 'SAVE HAMX'],
  ftype: ['.tga', 'SAVE FTYPE'],
  avi_raw: ['.avi', 'SAVE IMAGE'],
  avi_jpg: ['.avi', 'SAVE IMAGE'],
};

export function saveImage(ctx: Ctx): void {
  const { rendered } = ctx.G;
  if (!rendered) {
    error(ctx, 'No image rendered');
    return;
  }
  const { pic, imtype, quality, planes } = ctx.scene.r;
  const [extension, title] = formats[imtype] ?? ['.tga', 'SAVE IMAGE'];
  const folder = pic.slice(0, Math.max(pic.lastIndexOf('/'), pic.lastIndexOf('\\')) + 1) || '//';
  const { dir } = splitFile(fullPath(ctx, folder));
  ensureDir(dir);
  MW204.FileSpace?.start(ctx, {
    mode: 'save',
    title,
    filter: /\.(tga|jpg|png|bmp|rgb)$/i,
    file: `untitled${extension}`,
    dir,
    onOk(chosen) {
      const picture = imageDataURL(rendered, imtype === 'jpeg' ? quality : undefined, planes);
      saveUnder(ctx, chosen, extension, (path) => writePath(ctx, path, picture, 'image'));
    },
  });
}

/** What all frames of an animation may take up together, in characters. */
const MOST = 3_500_000;

/** Where a frame of the animation is written. */
export function framePath(ctx: Ctx, frame: number): string {
  const { pic, mode, imtype } = ctx.scene.r;
  const extension = mode.extensions ? (imtype === 'jpeg' ? '.jpg' : '.tga') : '';
  return `${fullPath(ctx, pic || '//render/')}${String(frame).padStart(4, '0')}${extension}`;
}

/** The frames that each scene has written here: it may write over them, as long as they are still its own. */
const written = new WeakMap<Scene, Map<string, string>>();

/** How many files of somebody else lie where the frames of an animation would go. */
export function foreignFrames(ctx: Ctx): number {
  const { sfra, efra } = ctx.scene.r;
  let count = 0;
  for (let frame = sfra; frame <= efra; frame++) {
    const path = framePath(ctx, frame);
    const { dir, name } = splitFile(path);
    const there = readVFS(dir, name);
    if (there && there.content !== written.get(ctx.scene)?.get(path)) count++;
  }
  return count;
}

/** Writes a frame as a file: "large" when it is left out for want of room, "failed" when the disk refuses it. */
export function writeAnimFrame(ctx: Ctx, image: Image, frame: number): 'written' | 'large' | 'failed' {
  const { sfra, efra, quality, planes } = ctx.scene.r;
  const path = framePath(ctx, frame);
  const { dir, name } = splitFile(path);
  const text = imageDataURL(image, Math.min(75, quality), planes);
  if (text.length * (efra - sfra + 1) > MOST && frame > sfra + 4) return 'large';
  if (!(ensureDir(dir) && writeVFS(dir, name, text, 'image'))) return 'failed';
  const own = written.get(ctx.scene) ?? new Map<string, string>();
  written.set(ctx.scene, own.set(path, text));
  return 'written';
}

/** Turns the picture of an image into pixels; one that cannot be read leaves it without. */
export function decodeImage(image: ImageBlock, done: () => void = () => {}): void {
  image.pix = null;
  if (!image.src) {
    done();
    return;
  }
  const picture = new Image();
  picture.onload = () => {
    const { naturalWidth: w, naturalHeight: h } = picture;
    const canvas = document.createElement('canvas');
    canvas.width = w;
    canvas.height = h;
    const context = canvas.getContext('2d', { willReadFrequently: true })!;
    context.drawImage(picture, 0, 0);
    if (w > 0 && h > 0) {
      const buf = new Uint32Array(context.getImageData(0, 0, w, h).data.buffer);
      Object.assign(image, { w, h, pix: { w, h, buf, flipY: false } });
    }
    done();
  };
  picture.onerror = () => done();
  picture.src = image.src;
}

/** The images of a file that was just opened get their pixels. */
export function decodeAll(ctx: Ctx): void {
  for (const image of ctx.main.list('IM')) if (image.src && !image.pix) decodeImage(image, () => ctx.redrawAll());
}

/** An image data-block for a file of the disk; its pixels follow. */
export function imageFromPath(ctx: Ctx, path: string, done: (image: ImageBlock) => void = () => {}): ImageBlock | null {
  const { dir, name } = splitFile(fullPath(ctx, path));
  const content = readVFS(dir, name)?.content;
  if (typeof content !== 'string') {
    error(ctx, "can't find image");
    return null;
  }
  const image =
    ctx.main.list('IM').find((known) => known.path === path) ??
    ctx.main.add('IM', name, { path, src: null, w: 0, h: 0, pix: null });
  image.src = content.startsWith('data:image/') ? content : null;
  decodeImage(image, () => {
    if (!image.pix) error(ctx, `${name} is no picture`);
    done(image);
    ctx.redrawAll();
  });
  return image;
}

/** The folder and name under which a packed image goes back to the disk. */
export const unpackPath = (image: ImageBlock): string =>
  image.path || `${partsToPath(['My Computer', 'C:', 'My Documents'])}${image.name}`;
