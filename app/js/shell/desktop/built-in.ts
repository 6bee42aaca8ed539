import { gameManager } from '../catalogue.ts';
import { type FileNode, type FilePath, paths, vfs } from '../files.ts';
import { allPrograms, findProgram } from '../programs.ts';
import { t } from '../texts.ts';

/** One icon that is shown: a place or program of the machine, or an item of the desktop folder. */
export interface DesktopIcon {
  id: string;
  title: string;
  /** Key of `Icons`. */
  icon: string;
  isFile: boolean;
  fileData?: FileNode & { key: string };
}

/** Two folders hold icons that would otherwise crowd the desktop. */
export const DESKTOP_FOLDERS = [
  {
    id: 'entertainment',
    title: 'desktop.entertainment',
    icons: ['purrlet', 'minesweeper', 'pilewise', 'pingle', 'tunebarrel', 'solitaire', 'pinball', 'greenmere'],
  },
  {
    id: 'programs',
    title: 'desktop.programs',
    icons: ['cratewise', 'paint', 'notepad', 'quilldesk', 'calc', 'postvane'],
  },
] as const;

export const DESKTOP_FOLDER_ICON_IDS: readonly string[] = DESKTOP_FOLDERS.flatMap(({ icons }) => icons);

/** The icons whose picture the user may choose; the bin has one for each of its states. */
export const iconSlots = ['my-computer', 'my-documents', 'network', 'recycle-bin', 'recycle-bin-empty'] as const;

export const places: readonly (readonly [id: string, path: FilePath])[] = [
  ['my-computer', ['My Computer']],
  ['my-documents', paths.documents],
  ['network', ['Network Neighborhood']],
  ['recycle-bin', ['Recycle Bin']],
];

/** Whether files can be put into it. */
export const takesFiles = ({ id, fileData }: DesktopIcon): boolean =>
  id === 'recycle-bin' || id === 'my-documents' || ['folder', 'briefcase'].includes(fileData?.type ?? '');

const binSlot = () => (vfs.getRecycleBinItems().length > 0 ? 'recycle-bin' : 'recycle-bin-empty');

/** Places first, then the programs that want an icon of their own. */
export function builtInIcons(systemIcon: (slot: string) => string): DesktopIcon[] {
  const ofPlaces = places.map(([id, path]) => ({
    id,
    title: vfs.getNodeDisplayName(vfs.resolvePath(path) ?? undefined, path.at(-1)) ?? id,
    icon: systemIcon(id === 'recycle-bin' ? binSlot() : id),
    isFile: false,
  }));
  const ofPrograms = allPrograms()
    .filter(({ id, desktop, requiresInstalled }) => {
      return desktop && !DESKTOP_FOLDER_ICON_IDS.includes(id) && isInstalled(requiresInstalled);
    })
    .sort((one, other) => (one.id < other.id ? -1 : 1)) // They arrive in any order.
    .map(({ id, title, icon }) => ({ id, title: t(title), icon, isFile: false }));
  return [...ofPlaces, ...ofPrograms];
}

const isInstalled = (id: string | undefined) => !id || gameManager.isInstalled(id);

/** Icons that have another name than their program. */
const programNames: Record<string, string> = { calc: 'calculator', pilewise: 'freecell' };

/** The program behind an icon of a desktop folder. */
export const programOfIcon = (id: string) => findProgram(programNames[id] ?? id);

/** What stands for a built-in icon inside a desktop folder; nothing while its program is not there. */
export function folderShortcut(id: string): FileNode | undefined {
  const program = programOfIcon(id);
  if (!program) return undefined;
  const name = t(program.title);
  if (id === 'purrlet') return { type: 'executable', name, icon: id, app: id, isShortcut: true };
  const link: FileNode = {
    type: 'file',
    name,
    icon: program.icon,
    app: 'shortcut',
    isShortcut: true,
    content: `action:${program.id}`,
  };
  return id === 'tunebarrel' ? { ...link, requiresInstalled: 'tunebarrel' } : link;
}
