/*
 * Keeps one modeller window and the model behind it. Opening either brings the existing window
 * back or builds a new one around the remembered model, and a file is then passed to the handler
 * that the window installed. That handler checks the file, asks about unsaved changes, and only
 * then loads it.
 */
import { askBeforeLoss } from '#shell/dialogs.ts';
import { allFiles, fileDialog } from '#shell/file-dialog.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { addTexts, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { readMesh } from './mesh-file.ts';
import { MeshModeler } from './model.ts';
import { pixelText } from './pixel-font.ts';
import { MeshwrightUI } from './ui.ts';
import * as vectors from './vectors.ts';
import { Viewport3D } from './viewport.ts';

addTexts({
  'meshwright.askSave': [
    'Модель изменена. Сохранить её в «Мои документы»?',
    'The model has changed. Save it in My Documents?',
  ],
  'meshwright.files': ['Сетки', 'Meshes'],
});

const ID = 'app_meshwright';

const Meshwright160 = { ...vectors, pixelText, MeshModeler, Viewport3D, MeshwrightUI };
window.Meshwright160 = Meshwright160;

export interface MeshFile {
  path: FilePath;
  key: string;
}

/** A model that was saved stays when its window closes. */
let model: MeshModeler | null = null;
/** Shows a file in the open window, unless the user wants to keep what is there. */
let show: ((file: MeshFile) => Promise<void>) | null = null;

export function openModeler(file?: MeshFile): void {
  // createWindow installs the handler before it returns, so a file can be shown right away in both
  // cases.
  if (winManager.hasWindow(ID)) winManager.restoreWindow(ID);
  else createWindow();
  if (file) void show?.(file);
}

function createWindow(): void {
  const made = model ?? new MeshModeler();
  model = made;
  const content = document.createElement('div');
  const opened = winManager.createWindow({
    id: ID,
    title: t('meshwright.title'),
    icon: 'meshwright',
    width: Math.min(960, window.innerWidth - 30),
    height: Math.min(700, window.innerHeight - 65),
    x: 15,
    y: 15,
    content,
    onClose() {
      ui.destroy();
      show = null;
    },
  });
  const mayDrop = askBeforeLoss(opened, {
    isUnsaved: () => made.isUnsaved,
    title: () => t('meshwright.title'),
    question: () => t('meshwright.askSave'),
    save() {
      // Whether saving worked is read from the model afterwards.
      ui.act('export');
      return !made.isUnsaved;
    },
    discard() {
      made.markSaved();
      // The next window then starts with a new model instead of this one.
      model = null;
    },
  });
  const ui = new MeshwrightUI(content, made, () =>
    fileDialog.show({
      mode: 'open',
      path: paths.documents,
      filters: [{ label: t('meshwright.files'), exts: ['vid', 'obj'] }, allFiles()],
      parent: ID,
      onOk: (path, key) => void show?.({ path, key }),
    }),
  );
  show = async ({ path, key }) => {
    const text = vfs.readFile(path, key) ?? '';
    // The text is checked before the question, so an unreadable file never puts the present model
    // at stake. A missing file counts as empty text.
    if (!readMesh(text, key)) ui.update(`NOT A MESH: ${key.toUpperCase()}`);
    else if (await mayDrop()) {
      // Discarding has just forgotten the model, but this window goes on using it, so it is
      // remembered again.
      model = made;
      ui.open(text, key);
    }
  };
  content.focus({ preventScroll: true });
}

declare global {
  interface Window {
    Meshwright160?: typeof Meshwright160;
  }
}
