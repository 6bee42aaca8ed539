/*
 * Turns a picture on a web page into menu entries that save it to the disk or hang it as
 * wallpaper. Both ways redraw the loaded image on a canvas, reduced if need be, and pass it on as
 * a data address. The suggested file name comes from the address hidden inside the gateway's own
 * link.
 */
import { createSurface } from '#lib/canvas.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { saveDisplaySettings } from '#shell/display/settings.ts';
import { fileDialog } from '#shell/file-dialog.ts';
import { paths, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';

const endings = ['bmp', 'png', 'jpg', 'jpeg', 'gif'];
/** Pictures of today are larger than any screen of this machine. */
const largestSide = 1024;

function contentOf(image: HTMLImageElement, type: string): string {
  const { naturalWidth, naturalHeight } = image;
  // Sides shrink together and are never enlarged: 2048x1536 gets scale 0.5 and becomes 1024x768. A
  // 3000x1 line would round to a height of 0, so each side is kept at 1 or more.
  const scale = Math.min(1, largestSide / Math.max(naturalWidth, naturalHeight));
  const [width, height] = [naturalWidth, naturalHeight].map((side) => Math.max(1, Math.round(side * scale)));
  const { canvas, context } = createSurface(width!, height!);
  context.drawImage(image, 0, 0, width!, height!);
  return canvas.toDataURL(type, 0.85);
}

/** The last part of the picture's own address, with an ending that the machine's programs know. */
export function pictureName(address: string): string {
  // The image's src points to the gateway, with the real address in its url parameter;
  // URLSearchParams undoes one layer of encoding.
  const real = new URLSearchParams(address.replace(/^[^?]*/, '')).get('url') ?? '';
  const name =
    real
      .replace(/[?#].*/s, '')
      .split('/')
      .at(-1) ?? '';
  // Encoded bytes and characters forbidden in file names become underscores, so "a%20b.webp" turns
  // into "a_b.webp" and, with its unknown ending replaced, "a_b.png".
  const plain = name.replace(/%[\da-f]{2}|[\\/:*?"<>|]/gi, '_').slice(0, 60);
  const ending = plain.split('.').at(-1)!.toLowerCase();
  return endings.includes(ending) ? plain : `${plain.replace(/\.\w*$/, '') || 'picture'}.png`;
}

/** What can be done with a picture of a page. */
export function pictureItems(image: HTMLImageElement, parent: string, say: (key: string) => void): MenuItem[] {
  // Width is 0 until the image has loaded, and stays so if loading failed; there is nothing to
  // draw then.
  if (!image.naturalWidth) return [];
  const save = () =>
    fileDialog.show({
      mode: 'save',
      path: paths.pictures,
      fileName: pictureName(image.getAttribute('src') ?? ''),
      filters: [{ label: t('skyglass.pictureFiles'), exts: endings }],
      parent,
      onOk: (path, name) => vfs.writeFile(path, name, contentOf(image, 'image/png'), 'paint'),
    });
  const hang = () => {
    const { appDialogs } = window;
    const wallpaper = contentOf(image, 'image/jpeg'); // The settings are small records.
    const kept = saveDisplaySettings({ wallpaper, wallpaperMode: 'stretch' }, { quietly: true });
    if (kept) appDialogs.applyDisplaySettings(kept);
    else say('disk.full');
  };
  return [
    { label: t('skyglass.savePicture'), action: save },
    { label: t('skyglass.makeWallpaper'), action: hang },
    { separator: true },
  ];
}
