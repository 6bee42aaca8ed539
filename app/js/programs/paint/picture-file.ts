import { createSurface } from '#lib/canvas.ts';
import { loadPicture } from '#lib/load-picture.ts';
import { dialogs } from '#shell/dialogs.ts';
import { saveDisplaySettings } from '#shell/display/settings.ts';
import { allFiles, fileDialog } from '#shell/file-dialog.ts';
import { type FilePath, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { largestSide } from './drawing.ts';
import { oldPoster, paintOldPoster } from './old-poster.ts';
import { placePiece } from './selection.ts';
import type { PaintSession } from './session.ts';

const isAddress = /^(data:|https?:|assets\/|blob:)/;

export const pictureFilters = () => [
  { label: t('paint.filterBitmap'), exts: ['bmp'] },
  { label: t('paint.filterPictures'), exts: ['bmp', 'png', 'jpg', 'jpeg', 'gif'] },
  allFiles(),
];

const say = (session: PaintSession, key: string) =>
  dialogs.alert(t(key), t('paint.title'), { icon: 'error', parent: session.win.id });

/** The picture as it stands in files; nothing when the browser could not make one. */
export function encode({ canvas }: PaintSession): string | undefined {
  const address = canvas.toDataURL('image/png');
  return address.startsWith('data:image/png;base64,') ? address : undefined;
}

/** The disk knows this picture by its name: it shows the poster until somebody has saved another one there. */
const isOldPoster = (fileName: string | null, content: unknown) =>
  content === oldPoster.content || (fileName === oldPoster.fileName && !String(content).startsWith('data:image/'));

/** Whether there is a picture in a file; an empty one will have its first. */
export const isPicture = (content: string, fileName: string): boolean =>
  !content || isOldPoster(fileName, content) || isAddress.test(content);

/** The address at which others can show what a file holds: the poster has none, and is painted for them. */
export function addressOf(fileName: string, content: string): string {
  if (!isOldPoster(fileName, content)) return content;
  const { canvas, context } = createSurface(oldPoster.width, oldPoster.height);
  paintOldPoster(context);
  return canvas.toDataURL();
}

/** Shows what a file holds. Everything that is not a picture gives a white one. */
export async function load(session: PaintSession, content: unknown, fileName: string | null): Promise<void> {
  session.startAnew();
  if (isOldPoster(fileName, content)) {
    session.resize(oldPoster.width, oldPoster.height, '#ffffff');
    paintOldPoster(session.pen);
    return;
  }
  if (typeof content !== 'string' || !isAddress.test(content)) return;
  session.loading = content;
  const isLate = () => session.loading !== content || session.win.life.ended;
  try {
    const picture = await loadPicture(content);
    if (isLate()) return;
    const scale = Math.min(1, largestSide / Math.max(picture.naturalWidth, picture.naturalHeight));
    const [width, height] = [picture.naturalWidth, picture.naturalHeight].map((side) => Math.ceil(side * scale)) as [
      number,
      number,
    ];
    session.startAnew();
    session.resize(width, height, '#ffffff');
    session.pen.drawImage(picture, 0, 0, width, height);
  } catch (error) {
    console.warn('A picture could not be loaded', error);
    if (isLate()) return;
    session.loading = undefined;
    session.doc.become(null); // The white sheet is not what that file holds.
    say(session, 'paint.notLoaded');
  }
}

export function write(session: PaintSession, path: FilePath, name: string): boolean {
  if (session.loading) return false;
  session.commitAll();
  const content = encode(session);
  if (!content) {
    say(session, 'paint.notWritten');
    return false;
  }
  if (!vfs.writeFile(path, name, content, 'paint')) return false;
  session.dirty = false;
  return true;
}

export type WallpaperMode = 'stretch' | 'center' | 'tile';

/** The desktop gets a copy: what is drawn afterwards does not reach it. */
export function setWallpaper(session: PaintSession, mode: WallpaperMode): void {
  session.commitAll();
  const { appDialogs } = window;
  const wallpaper = encode(session);
  if (!appDialogs || !wallpaper) return;
  // The settings are small records; a picture may be too much for them.
  const kept = saveDisplaySettings({ wallpaper, wallpaperMode: mode }, { quietly: true });
  if (kept) appDialogs.applyDisplaySettings(kept);
  else say(session, 'paint.wallpaperTooLarge');
}

export function startAnew(session: PaintSession): void {
  const { doc, app } = session;
  doc.confirmDiscard(() => {
    doc.become(null);
    app.remember(null, doc.path);
    void session.load(undefined);
  });
}

export function openOther(session: PaintSession): void {
  session.doc.openOther((path, name) => {
    const content = vfs.readFile(path, name);
    if (content === null) return false;
    session.app.remember(name, path);
    void session.load(content, name);
    return true;
  });
}

/** Writes the selected piece into a file of its own. */
export function copyTo(session: PaintSession): void {
  const { selection, doc, win } = session;
  if (!selection) return;
  fileDialog.show({
    mode: 'save',
    title: t('paint.copyToTitle'),
    path: doc.path,
    fileName: '*.bmp',
    filters: pictureFilters(),
    parent: win.id,
    onOk: (path, name) => vfs.writeFile(path, name, selection.piece.toDataURL('image/png'), 'paint'),
  });
}

/** Lays the picture of a file onto this one, as a piece that can still be moved. */
export function pasteFrom(session: PaintSession): void {
  const { doc, win } = session;
  fileDialog.show({
    mode: 'open',
    title: t('paint.pasteFromTitle'),
    path: doc.path,
    filters: pictureFilters(),
    parent: win.id,
    onOk: async (path, name) => {
      try {
        const picture = await loadPicture(addressOf(name, vfs.readFile(path, name) ?? ''));
        if (!win.life.ended) placePiece(session, picture);
      } catch {
        say(session, 'paint.notLoaded');
      }
    },
  });
}
