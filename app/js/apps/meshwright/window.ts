import { t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';

const ID = 'app_meshwright204';

/** The suite in a window of the desktop: keys reach it only while the window is in front. */
export function openMeshwright(): WindowRecord {
  if (winManager.hasWindow(ID)) return winManager.createWindow({ id: ID });
  const root = document.createElement('div');
  root.style.cssText = 'width:100%;height:100%;overflow:hidden;background:#737373';
  const opened = winManager.createWindow({
    id: ID,
    title: t('meshwright204.title'),
    icon: 'meshwright204',
    width: Math.min(1000, innerWidth - 16),
    height: Math.min(720, innerHeight - 44),
    minWidth: 328,
    minHeight: 227,
    content: root,
  });
  start(opened, root);
  return opened;
}

async function start(opened: WindowRecord, root: HTMLElement): Promise<void> {
  const { element, life } = opened;
  element.classList.add('is-busy');
  try {
    const { App } = await import('./suite.ts');
    if (life.ended) return; // Closed while it was loading.
    const suite = new App(root, {
      isActive: () => winManager.isTopWindow(ID),
      onQuit() {
        opened.beforeClose = undefined;
        winManager.closeWindow(ID);
      },
    });
    life.onEnd(() => suite.destroy());
    // The question stands in the suite's own menu; its answer closes the window.
    opened.beforeClose = () => {
      if (!suite.touched) return true;
      suite.quit();
      return false;
    };
  } finally {
    element.classList.remove('is-busy');
  }
}
