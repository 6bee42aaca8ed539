import type { FilePath } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { askBeforeLeaving } from '#shell/unsaved.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { App } from './frame/app.ts';

const ID = 'app_meshwright204';
let suite: App | undefined;
/** The file that was asked for last, while the suite is still loading. */
let wanted: SceneFile | undefined;

export interface SceneFile {
  path: FilePath;
  key: string;
}

/** The suite in a window of the desktop: keys reach it only while the window is in front. */
export function openMeshwright(file?: SceneFile): WindowRecord {
  if (winManager.hasWindow(ID)) {
    if (file && suite) openScene(suite, file);
    else wanted = file ?? wanted;
    return winManager.createWindow({ id: ID });
  }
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
  wanted = file;
  start(opened, root);
  return opened;
}

async function openScene(ctx: App, { path, key }: SceneFile): Promise<void> {
  const { MW204 } = await import('./suite.ts');
  await MW204.FileOps?.openPath(ctx, MW204.FileOps.partsToPath(path) + key);
}

async function start(opened: WindowRecord, root: HTMLElement): Promise<void> {
  const { element, life } = opened;
  element.classList.add('is-busy');
  try {
    const [{ App }, { installFirstSteps }] = await Promise.all([
      import('./suite.ts'),
      import('./samples/first-steps.ts'),
    ]);
    if (life.ended) return; // Closed while it was loading.
    const made = new App(root, {
      isActive: () => winManager.isTopWindow(ID),
      noSplash: wanted !== undefined,
      onQuit() {
        opened.beforeClose = undefined;
        winManager.closeWindow(ID);
      },
    });
    suite = made;
    life.onEnd(() => {
      made.destroy();
      suite = undefined;
    });
    askBeforeLeaving(life, () => made.losesWork());
    // The question stands in the suite's own menu; its answer closes the window.
    opened.beforeClose = () => {
      if (!made.losesWork()) return true;
      made.quit();
      return false;
    };
    opened.askBeforeShutdown = async () => {
      if (!made.losesWork()) return true;
      winManager.createWindow({ id: ID });
      return made.mayQuit();
    };
    if (wanted) await openScene(made, wanted);
    life.after(500, installFirstSteps);
  } finally {
    element.classList.remove('is-busy');
  }
}
