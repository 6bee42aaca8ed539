import { writeStored, writeText } from '#lib/stored.ts';
import { type FileNode, type FilePath, vfs } from '#shell/files.ts';
import { winManager } from '#shell/windows.ts';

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

/** A copied shortcut has the number of the other one until its own properties change. */
export function keepProperties(node: FileNode, properties: ShortcutProperties): void {
  const known = typeof node.shortcutId === 'string' ? node.shortcutId : undefined;
  const isShared = known !== undefined && [...shortcuts()].some((other) => other.node !== node && other.id === known);
  const id = known === undefined || isShared ? crypto.randomUUID() : known;
  node.shortcutId = id;
  writeStored(storageKey, { ...loadStore(), [id]: properties });
}

interface Place {
  folder: FilePath;
  key: string;
}

/** All shortcuts of the disk that keep properties. */
function* shortcuts(folder: FilePath = []): Generator<Place & { node: FileNode; id: string }> {
  for (const [key, node] of Object.entries(vfs.resolvePath(folder)?.children ?? {})) {
    if (typeof node.shortcutId === 'string') yield { folder, key, node, id: node.shortcutId };
    if (node.children && !node.dynamic) yield* shortcuts([...folder, key]);
  }
}

/** The first shortcut that a key combination calls. */
export function findByKey(wanted: string): Place | undefined {
  const ids = Object.entries(loadStore()).flatMap(([id, { key }]) => (key === wanted ? [id] : []));
  if (ids.length === 0) return undefined;
  for (const shortcut of shortcuts()) if (ids.includes(shortcut.id)) return shortcut;
  return undefined;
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
