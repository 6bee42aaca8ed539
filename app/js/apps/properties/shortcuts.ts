import { writeStored, writeText } from '../../lib/stored.ts';
import { type FileNode, type FilePath, vfs } from '../../shell/files.ts';
import { winManager } from '../../shell/windows.ts';

/** What a shortcut keeps besides its target. */
export interface ShortcutProperties {
  startIn: string;
  /** "Ctrl + Alt + Q", or empty. */
  key: string;
  /** One of `runModes`. */
  run: number;
}

/** How the window of a shortcut's program opens. */
export const runModes = { normal: 1, minimized: 7, maximized: 3 } as const;
export const storageKey = 'orvane_shortcut_properties';

type Store = Record<string, ShortcutProperties>;

export function loadStore(): Store {
  const text = localStorage.getItem(storageKey);
  try {
    return JSON.parse(text ?? '{}') ?? {};
  } catch (error) {
    console.warn('Failed to load shortcut properties:', error);
    writeText(`${storageKey}_unreadable`, text ?? ''); // The next change would destroy it.
    return {};
  }
}

/** A shortcut is known by a number of its own, so it keeps its properties when it is moved or renamed. */
export const propertiesOf = ({ shortcutId }: FileNode): ShortcutProperties => ({
  startIn: '',
  key: '',
  run: runModes.normal,
  ...(typeof shortcutId === 'string' ? loadStore()[shortcutId] : undefined),
});

export function keepProperties(node: FileNode, properties: ShortcutProperties): void {
  const id = typeof node.shortcutId === 'string' ? node.shortcutId : crypto.randomUUID();
  node.shortcutId = id;
  writeStored(storageKey, { ...loadStore(), [id]: properties });
}

/** The first shortcut that a key combination calls, with its folder. */
export function findByKey(wanted: string): { folder: FilePath; key: string } | undefined {
  const ids = Object.entries(loadStore()).flatMap(([id, { key }]) => (key === wanted ? [id] : []));
  const search = (folder: FilePath): { folder: FilePath; key: string } | undefined => {
    for (const [key, node] of Object.entries(vfs.resolvePath(folder)?.children ?? {})) {
      if (typeof node.shortcutId === 'string' && ids.includes(node.shortcutId)) return { folder, key };
      const inner = node.children && !node.dynamic ? search([...folder, key]) : undefined;
      if (inner) return inner;
    }
    return undefined;
  };
  return ids.length > 0 ? search([]) : undefined;
}

const patience = 3000;

/** Minimises or maximises the window that opens next: programs load before they show one. */
export function showNextWindow(run: number): void {
  if (run === runModes.normal) return;
  const before = new Set(winManager.windows.keys());
  const start = performance.now();
  const timer = setInterval(() => {
    const opened = [...winManager.windows.values()].find(({ id }) => !before.has(id));
    if (!opened && performance.now() - start < patience) return;
    clearInterval(timer);
    if (!opened || opened.options.isDialog) return;
    if (run === runModes.minimized) winManager.minimizeWindow(opened.id);
    else if (!opened.isMaximized) winManager.pressMaximize(opened.id);
  }, 30);
}
