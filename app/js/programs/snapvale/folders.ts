import { paths, vfs } from '#shell/files.ts';
import { gallery, galleryAddress, gallerySize } from '#shell/films/gallery.ts';
import { insertedDisc, magazineDisc } from '#shell/music/discs.ts';
import { inLanguage } from '#shell/texts.ts';
import { ownWallpapers } from '#shell/wallpapers/catalogue.ts';
import { wallpaperArt } from '#shell/wallpapers.ts';

export interface Picture {
  /** Its address; empty while it is being painted. */
  src: string;
  name: string;
  /** Its dimensions as text, such as `320x200`; empty until it has been loaded. */
  dim: string;
  /** The wallpaper of which this is only a small copy so far. */
  wallpaper?: string;
  /** What the display settings call it. */
  art?: string;
}

export const folders = [
  { id: 'my-pictures', label: () => `C:\\My Documents\\${inLanguage(['Мои рисунки', 'My Pictures'])}`, icon: '📁' },
  { id: 'playmoor-art', label: () => 'D:\\ARTWORK_98 (Playmoor CD)', icon: '💿' },
  { id: 'orvane-wallpapers', label: () => 'C:\\ORVANE\\Wallpapers 98', icon: '🖼️' },
] as const;
export type FolderId = (typeof folders)[number]['id'];

/** What was found out about pictures of the disk. */
const sizes = new Map<string, string>();

export function rememberSize(src: string, { naturalWidth, naturalHeight }: HTMLImageElement): void {
  sizes.set(src, `${naturalWidth}x${naturalHeight}`);
}

const small = new Map<string, string>();

/** A small copy of a wallpaper. A few are painted each time the folder is looked at, so that nobody has to wait. */
function smallCopies(): Map<string, string> {
  const missing = ownWallpapers().filter(([id]) => !small.has(id));
  for (const [id] of missing.slice(0, 2)) {
    const address = wallpaperArt.url(id, 160, 120); // The first call sends for the painters.
    if (wallpaperArt.painters[id]) small.set(id, address);
  }
  return small;
}

const contents: Record<FolderId, () => Picture[]> = {
  'my-pictures': () =>
    vfs
      .list(paths.pictures)
      .filter(({ content }) => content?.startsWith('data:image/'))
      .map(({ name, key, content = '' }) => ({ src: content, name: name ?? key, dim: sizes.get(content) ?? '' })),
  'playmoor-art': () =>
    (insertedDisc() === magazineDisc ? gallery : []).map((painting) => ({
      src: galleryAddress(painting),
      name: painting.file,
      dim: `${gallerySize.width}x${gallerySize.height}`,
    })),
  'orvane-wallpapers': () => {
    const copies = smallCopies();
    return ownWallpapers().map(([id, { title }]) => ({
      src: wallpaperArt.isReady(id) ? wallpaperArt.url(id) : (copies.get(id) ?? ''),
      name: `${inLanguage(title)}.jpg`,
      dim: `${wallpaperArt.BASE_W}x${wallpaperArt.BASE_H}`,
      art: id,
      ...(!wallpaperArt.isReady(id) && { wallpaper: id }),
    }));
  },
};

export const picturesOf = (folder: FolderId): Picture[] => contents[folder]();
