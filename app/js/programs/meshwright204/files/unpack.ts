/*
 * Writes pictures that are packed inside the scene out to files, and makes the scene refer to
 * those files. Both entry points collect the packed images first and stop with an error if there
 * are none. One asks a single question before writing over differing files, the other offers a
 * menu of places and policies. Either way the same loop does the writing, image by image, so one
 * failure does not stop the rest.
 */
import type { Image } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { error, notice, okee } from '../ui/messages.ts';
import { popupMenu } from '../ui/popup-menu.ts';
import { ensureDir, readVFS, writeVFS } from './disk.ts';
import { fullPath, partsToPath, sceneFolder, splitFile } from './paths.ts';
import { unpackPath } from './pictures.ts';

const packed = (ctx: Ctx): Image[] => ctx.main.list('IM').filter((image) => image.packed && image.src);

interface Choice {
  /** Into the folder of the scene file, in place of where the images came from. */
  here: boolean;
  /** Files that are there already stay as they are. */
  keep: boolean;
}

function unpack(ctx: Ctx, images: readonly Image[], { here, keep }: Choice): void {
  let count = 0;
  for (const image of images) {
    const own = fullPath(ctx, unpackPath(image));
    const path = here ? `${partsToPath(sceneFolder(ctx))}${splitFile(own).name}` : own;
    const { dir, name } = splitFile(path);
    const there = keep && readVFS(dir, name) !== null;
    // A kept file counts as success without a write. If the folder or the write fails, the image
    // keeps its old path and stays packed, so its data still travels with the scene.
    if (!there && !(ensureDir(dir) && writeVFS(dir, name, image.src!, 'image'))) continue;
    image.path = path;
    image.packed = false;
    count++;
  }
  if (count < images.length) error(ctx, `${images.length - count} file(s) could not be written`);
  else notice(ctx, `Unpacked ${count} file(s)`);
  ctx.changed();
}

/** Whether another picture than the packed one lies where it would go. */
function isOther(ctx: Ctx, image: Image): boolean {
  const { dir, name } = splitFile(fullPath(ctx, unpackPath(image)));
  const there = readVFS(dir, name);
  return there !== null && there.content !== image.src;
}

export async function unpackAll(ctx: Ctx): Promise<void> {
  const images = packed(ctx);
  if (images.length === 0) {
    error(ctx, 'No packed files. Autopack disabled');
    return;
  }
  // Only differing files count: of three images, one with no file, one with an identical file and
  // one with another picture, the question says 1.
  const others = images.filter((image) => isOther(ctx, image)).length;
  if (others === 0 || (await okee(ctx, `Save over ${others} file(s)`)))
    unpack(ctx, images, { here: false, keep: false });
}

export async function advancedUnpack(ctx: Ctx): Promise<void> {
  const images = packed(ctx);
  if (images.length === 0) {
    error(ctx, 'No packed files. Autopack disabled');
    return;
  }
  const rows = [
    `Unpack ${images.length} files%t`,
    'Use files in current directory (create when necessary)%x1',
    'Write files to current directory (overwrite existing files)%x2',
    '%l',
    'Use files in original location (create when necessary)%x3',
    'Write files to original location (overwrite existing files)%x4',
    '%l',
    'Disable AutoPack, keep all packed files %x5',
  ];
  const choice = await popupMenu(ctx, rows.join('|'));
  if (choice === null || choice === 5) return;
  // Choices 1 and 2 go to the scene's folder, 3 and 4 to the original place; the odd ones keep
  // what is there.
  unpack(ctx, images, { here: choice < 3, keep: choice === 1 || choice === 3 });
}
