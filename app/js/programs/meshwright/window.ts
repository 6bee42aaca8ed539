import { Lifetime } from '#lib/lifetime.ts';
import { askBeforeLeaving } from '#shell/unsaved.ts';
import { winManager } from '#shell/windows.ts';
import { MeshModeler } from './model.ts';
import { pixelText } from './pixel-font.ts';
import { MeshwrightUI } from './ui.ts';
import * as vectors from './vectors.ts';
import { Viewport3D } from './viewport.ts';

const ID = 'app_meshwright';

const Meshwright160 = { ...vectors, pixelText, MeshModeler, Viewport3D, MeshwrightUI };
window.Meshwright160 = Meshwright160;

/** The model stays when its window closes. */
let model: MeshModeler | null = null;
let shown: MeshwrightUI | null = null;

export function openModeler(): void {
  if (winManager.hasWindow(ID)) {
    winManager.restoreWindow(ID);
    return;
  }
  if (!model) {
    const made = new MeshModeler();
    model = made;
    askBeforeLeaving(new Lifetime(), () => made.isUnsaved); // The model lives as long as the page.
  }
  const content = document.createElement('div');
  winManager.createWindow({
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
  shown = new MeshwrightUI(content, model);
  content.focus({ preventScroll: true });
}

declare global {
  interface Window {
    Meshwright160?: typeof Meshwright160;
  }
}
