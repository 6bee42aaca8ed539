/*
 * Finds catalogue items, works out their sizes and puts downloads into the Downloads folder. A
 * kind and an id lead to an item, and contentsOf spreads a pack into such items, which sizeOf and
 * saveFile both build on. A single item is saved as one file, a pack as an archive with the readme
 * in front.
 */
import { type ArchivedFile, archiveNode } from '#shell/files/archive.ts';
import { paths, vfs } from '#shell/files.ts';
import { wallpaperArt } from '#shell/wallpapers.ts';
import { type Item, type Pack, readme, screensavers, themes, wallpapers } from './data.ts';

export type Kind = 'wallpaper' | 'screensaver' | 'theme' | 'pack';

export const resolutions: Readonly<Record<string, readonly [width: number, height: number, share: number]>> = {
  '640': [640, 480, 0.45],
  '800': [800, 600, 0.65],
  '1024': [1024, 768, 1],
};

export const itemsOf = { wallpaper: wallpapers, screensaver: screensavers, theme: themes } as const;
export const findItem = (kind: keyof typeof itemsOf, id: string): Item | undefined =>
  itemsOf[kind].find((item) => item.id === id);

/** A pack's items with their kinds. */
export const contentsOf = (pack: Pack): [kind: keyof typeof itemsOf, item: Item][] =>
  (
    [
      ['wallpaper', pack.wallpapers],
      ['screensaver', pack.screensavers],
      ['theme', pack.themes],
    ] as const
  ).flatMap(([kind, ids]) =>
    ids.flatMap((id): [keyof typeof itemsOf, Item][] => {
      const item = findItem(kind, id);
      return item ? [[kind, item]] : [];
    }),
  );

/**
 * An unknown resolution counts as full size. The share applies to wallpapers alone: nebulon at
 * '800' is 92 × 0.65 = 59.8, so 60 KB.
 */
export function sizeOf(kind: Kind, item: Item | Pack, r = '1024'): number {
  if ('size' in item) return Math.round(item.size * (kind === 'wallpaper' ? (resolutions[r]?.[2] ?? 1) : 1));
  return contentsOf(item).reduce((sum, [, { size }]) => sum + size, 0);
}

/**
 * Screen savers and themes are saved as text such as 'theme:denim', which openLook in app.ts takes
 * apart when the file is opened.
 */
function contentOf(kind: Kind, id: string, r: string): string {
  const [width, height] = resolutions[r] ?? [1024, 768];
  return kind === 'wallpaper' ? wallpaperArt.url(id, width, height) : `${kind}:${id}`;
}

/** Puts what was downloaded into Downloads; answers the name under which it lies there, or nothing. */
export function saveFile(kind: Kind, item: Item | Pack, r = '1024'): string | undefined {
  if ('size' in item) {
    // Without content nothing is written, and the caller gets undefined, the same answer as for a
    // failed save.
    const content = contentOf(kind, item.id, r);
    return content ? vfs.keepFile(paths.downloads, item.file, content) : undefined;
  }
  const files: ArchivedFile[] = contentsOf(item).map(([each, { id, file }]) => ({
    name: file,
    content: contentOf(each, id, '640'),
  }));
  const all = [{ name: 'README.TXT', content: readme.join('\r\n') }, ...files];
  return vfs.keepFile(paths.downloads, item.file, {
    ...archiveNode(item.file, all),
    size: `${sizeOf('pack', item)} KB`,
  });
}
