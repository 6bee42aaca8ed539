import { writeFileDate } from '#lib/file-date.ts';
import { askBeforeLoss } from '#shell/dialogs.ts';
import { fileDialog } from '#shell/file-dialog.ts';
import { ensureFolder, type FilePath, paths, vfs } from '#shell/files.ts';
import { askToReplace, KnownFile } from '#shell/known-file.ts';
import { t } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import type { AppTintforge } from './tintforge.ts';

interface Saving {
  app: AppTintforge;
  /** All layers in one. */
  picture: HTMLCanvasElement;
  windowId: string;
  say(text: string): void;
}

function write({ app, picture, say }: Saving, path: FilePath, name: string): boolean {
  const content = picture.toDataURL('image/png');
  const file = { icon: 'file-bmp', app: 'paint', content, date: writeFileDate(new Date()) };
  if (!vfs.writeFile(path, name, file)) return false; // The disk has said why.
  app.savedStep = app.history[app.historyIndex];
  app.savedAs = new KnownFile(path, name);
  window.soundSys?.playClick();
  say(t('tintforge.statusSaved', name, vfs.getNodeDisplayName(vfs.resolvePath(path) ?? undefined, path.at(-1)) ?? ''));
  return true;
}

/** Puts the picture where it was last put, or asks for a place. Answers whether it is there. */
export function save(saving: Saving): Promise<boolean> {
  const { savedAs } = saving.app;
  if (!savedAs || !vfs.resolvePath(savedAs.path)) return saveAs(saving);
  const replace = () => write(saving, savedAs.path, savedAs.name);
  if (!savedAs.isOvertaken) return Promise.resolve(replace());
  return new Promise((resolve) => {
    askToReplace(savedAs.name, {
      program: t('tintforge.title'),
      parent: saving.windowId,
      saveAs: () => resolve(saveAs(saving)),
      replace: () => resolve(replace()),
      cancel: () => resolve(false),
    });
  });
}

function saveAs(saving: Saving): Promise<boolean> {
  const { app, windowId } = saving;
  return new Promise((resolve) => {
    fileDialog.show({
      mode: 'save',
      path: ensureFolder(paths.pictures) ? paths.pictures : paths.documents,
      fileName: app.currentFileName.replace(/\.tfd$/i, '.bmp'),
      filters: [{ label: t('tintforge.filterPictures'), exts: ['bmp', 'png'] }],
      parent: windowId,
      onOk: (path, name) => resolve(write(saving, path, name)),
      onCancel: () => resolve(false),
    });
  });
}

/** Whether something that somebody has drawn is nowhere but here. */
export const isUnsaved = ({ history, historyIndex, savedStep }: AppTintforge): boolean =>
  history[historyIndex] !== savedStep;

/** The layers are kept nowhere: before they are lost, the user may still save the picture. */
export function guard(opened: WindowRecord, saving: Saving): () => Promise<boolean> {
  const { app } = saving;
  const ask = askBeforeLoss(opened, {
    isUnsaved: () => isUnsaved(app),
    title: () => t('tintforge.title'),
    question: () => t('tintforge.askSave', app.savedAs?.name ?? app.currentFileName),
    save: () => save(saving),
    discard: () => {
      app.savedStep = app.history[app.historyIndex]; // Its other windows need not ask again.
    },
  });
  const { beforeClose } = opened;
  opened.beforeClose = () => app.views.size > 1 || beforeClose?.(); // Another window still shows the document.
  opened.life.onEnd(() => app.views.size === 0 && app.forget());
  return ask;
}
