import type { Image, Texture } from '../data/types.ts';

/** The picture so many places after a numbered one: `0001`, `0002` … */
function pathAfter(path: string, steps: number): string {
  const parts = /^(.*?)(\d+)(\.[^.\\]*)?$/.exec(path);
  if (!parts) return path;
  const [, stem, digits = '', ending = ''] = parts;
  return `${stem}${String(Number(digits) + steps).padStart(digits.length, '0')}${ending}`;
}

/** Which picture of a film a texture shows at a frame; without a film always the same one. */
export function pictureAt(texture: Texture, frame: number, images: readonly Image[]): Image | null {
  const { image, imaflag, frames, sfra, offset, fie_ima: fields, cyclic } = texture;
  if (!image || !imaflag.movie || frames < 2) return image;
  const passed = Math.floor(((frame - sfra) * 2) / Math.max(1, fields)) + offset;
  const at = cyclic ? ((passed % frames) + frames) % frames : Math.min(frames - 1, Math.max(0, passed));
  const path = pathAfter(image.path, at);
  return images.find((other) => other.path === path) ?? image;
}
