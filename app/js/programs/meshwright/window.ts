import { askBeforeLoss } from '#shell/dialogs.ts';
import { addTexts, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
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
});

const ID = 'app_meshwright';

const Meshwright160 = { ...vectors, pixelText, MeshModeler, Viewport3D, MeshwrightUI };
window.Meshwright160 = Meshwright160;

/** A model that was saved stays when its window closes. */
let model: MeshModeler | null = null;
let shown: MeshwrightUI | null = null;

export function openModeler(): void {
  if (winManager.hasWindow(ID)) {
    winManager.restoreWindow(ID);
    return;
  }
  const made = model ?? new MeshModeler();
  model = made;
  const content = document.createElement('div');
  const opened = winManager.createWindow({
    id: ID,
    title: 'Meshwright 1.60 Clone',
    icon: 'meshwright',
    width: Math.min(960, window.innerWidth - 30),
    height: Math.min(700, window.innerHeight - 65),
    x: 15,
    y: 15,
    content,
    onClose() {
      shown?.destroy();
      shown = null;
    },
  });
  askBeforeLoss(opened, {
    isUnsaved: () => made.isUnsaved,
    title: () => t('meshwright.title'),
    question: () => t('meshwright.askSave'),
    save() {
      shown?.act('export');
      return !made.isUnsaved;
    },
    discard() {
      made.markSaved();
      model = null;
    },
  });
  shown = new MeshwrightUI(content, made);
  content.focus({ preventScroll: true });
}

declare global {
  interface Window {
    Meshwright160?: typeof Meshwright160;
  }
}
