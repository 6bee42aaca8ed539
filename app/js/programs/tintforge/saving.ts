import { writeFileDate } from '#lib/file-date.ts';
import { askToSave } from '#shell/dialogs.ts';
import { paths, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import type { AppTintforge } from './tintforge.ts';

/** Puts the picture, all layers in one, into the user's folder of pictures, and answers whether it is there. */
export function save(app: AppTintforge, picture: HTMLCanvasElement, say: (text: string) => void): boolean {
  const proposed = app.currentFileName.replace(/\.tfd$/i, '.bmp');
  const name = window.prompt(t('tintforge.promptSave'), proposed)?.trim();
  if (!name || !vfs.resolvePath(paths.pictures)?.children) return false;
  const content = picture.toDataURL('image/png');
  const file = { icon: 'file-bmp', app: 'paint', content, date: writeFileDate(new Date()) };
  if (!vfs.writeFile(paths.pictures, name, file)) return false;
  app.savedStep = app.history[app.historyIndex];
  window.soundSys?.playClick();
  say(t('tintforge.statusSaved', name));
  return true;
}

/** Whether leaving now would lose something that somebody has drawn. */
export const isUnsaved = ({ history, historyIndex, savedStep }: AppTintforge): boolean =>
  historyIndex > 0 && history[historyIndex] !== savedStep;

/** The layers are kept nowhere: before the machine goes off, the user may still save the picture. */
export function askBeforeShutdown(app: AppTintforge, windowId: string, saveNow: () => boolean): Promise<boolean> {
  if (!isUnsaved(app)) return Promise.resolve(true);
  return new Promise((resolve) => {
    askToSave({
      title: t('tintforge.title'),
      message: t('tintforge.askSave', app.currentFileName),
      parent: windowId,
      save: () => resolve(saveNow()),
      discard: () => {
        app.savedStep = app.history[app.historyIndex]; // Its other windows need not ask again.
        resolve(true);
      },
      cancel: () => resolve(false),
    });
  });
}
