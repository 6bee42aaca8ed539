import { type CatalogueEntry, gameManager } from '../catalogue.ts';
import { type FileNode, type FilePath, vfs } from '../files.ts';
import { allPrograms, type MenuPlace, type Program } from '../programs.ts';
import { t } from '../texts.ts';
import { findAction } from './actions.ts';
import type { RecentDocument } from './recent.ts';

/** What an entry opens: a shortcut's content, or a recent document. */
export type StartMenuLink = { ref: string; name: string } | { doc: RecentDocument };

export interface MenuLine {
  label: string;
  icon: string;
  /** Name of a built-in submenu. */
  menu?: string;
  action?: string;
  link?: StartMenuLink;
  lines?: MenuLines;
}
export type MenuLines = (MenuLine | 'separator')[];

/** Folders below "Programs", each with what it holds besides the programs that name it as their place. */
const folders: Readonly<Record<string, readonly string[]>> = {
  programs: ['accessories', 'games', 'internet', 'startup'],
  accessories: ['communications', 'entertainment', 'graphics', 'system-tools'],
};

export const startMenuPath: FilePath = ['My Computer', 'C:', 'ORVANE', 'Start Menu'];

const inOrder = new Intl.Collator(['ru', 'en'], { numeric: true });
const byLabel = (a: MenuLine, b: MenuLine) => inOrder.compare(a.label, b.label);
const isFolder = (node: FileNode) => node.type === 'folder' || Boolean(node.children);

export function menuLines(): MenuLines {
  const installed = installedEntries();
  const programs = folderLine('programs', vfs.resolvePath(startMenuPath), installed);
  const documents = actionLines(['my-documents']);
  return [
    programs,
    { label: t('startmenu.documents'), icon: 'documents', menu: 'documents', lines: documents },
    {
      label: t('startmenu.settings'),
      icon: 'settings',
      menu: 'settings',
      lines: [...programLines('settings'), ...actionLines(['taskbar'])],
    },
    { label: t('startmenu.find'), icon: 'find', menu: 'find', lines: programLines('find') },
    ...actionLines(['help', 'run']),
    'separator',
    ...actionLines(['shutdown']),
  ];
}

function actionLines(ids: readonly string[]): MenuLine[] {
  return ids.flatMap((id) => {
    const action = findAction(id);
    return action ? [{ label: action.label, icon: action.icon, action: id }] : [];
  });
}

/** A built-in folder: its own folders, programs, what the store installed, and what the user put there. */
function folderLine(menu: string, own: FileNode | null | undefined, installed: readonly CatalogueEntry[]): MenuLine {
  const inner = folders[menu] ?? [];
  const names = new Map(inner.map((name) => [name, nodeFor(own, name)]));
  const taken = new Set(names.values());
  const mine = Object.entries(own?.children ?? {}).filter(([, node]) => !taken.has(node));
  const lines: MenuLines = [
    ...inner.map((name) => folderLine(name, names.get(name), installed)),
    ...mine.filter(([, node]) => isFolder(node)).map(([key, node]) => userLine(key, node)),
    ...[...programLines(menu as MenuPlace), ...catalogueLines(menu, installed)].sort(byLabel),
    ...mine.filter(([, node]) => !isFolder(node)).map(([key, node]) => userLine(key, node)),
  ];
  return { label: t(`startmenu.${menu}`), icon: 'programs', menu, lines };
}

/** The user's folder of that name, in either language or under the built-in name, is the same folder. */
function nodeFor(parent: FileNode | null | undefined, menu: string): FileNode | undefined {
  const wanted = new Set([menu, startMenuFolderName(menu), t(`startmenu.${menu}`)].map((name) => name.toLowerCase()));
  const entry = Object.entries(parent?.children ?? {}).find(
    ([key, node]) => isFolder(node) && wanted.has(key.toLowerCase()),
  );
  return entry?.[1];
}

/** Under which name a built-in folder stands on the disk. */
export const startMenuFolderName = (menu: string): string =>
  menu
    .split('-')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');

function userLine(key: string, node: FileNode): MenuLine {
  const label = node.name ?? key;
  const icon = node.icon ?? (isFolder(node) ? 'programs' : 'file-exe');
  if (!isFolder(node)) return { label, icon, link: { ref: node.content ?? '', name: label } };
  const children = Object.entries(node.children ?? {});
  const lines = [
    ...children.filter(([, child]) => isFolder(child)),
    ...children.filter(([, child]) => !isFolder(child)),
  ];
  return { label, icon, lines: lines.map(([name, child]) => userLine(name, child)) };
}

const isOffered = ({ requiresInstalled }: Program) => !requiresInstalled || gameManager.isInstalled(requiresInstalled);

const programLines = (place: MenuPlace): MenuLine[] =>
  allPrograms()
    .filter((program) => program.menu === place && isOffered(program))
    .map(({ id, title, icon }) => ({ label: t(title), icon, action: id }))
    .sort(byLabel);

/** What the store installed and no program has already brought into the menu itself. */
function installedEntries(): CatalogueEntry[] {
  const placed = new Set(
    allPrograms().flatMap(({ id, menu, requiresInstalled }) => (menu ? [id, requiresInstalled] : [])),
  );
  return gameManager.state.installed.flatMap((id) => {
    const entry = gameManager.getGame(id);
    return entry?.launch && !placed.has(id) ? [entry] : [];
  });
}

const catalogueLines = (menu: string, installed: readonly CatalogueEntry[]): MenuLine[] =>
  installed
    .filter(({ isApp }) => menu === (isApp ? 'programs' : 'games'))
    .map(({ id, title, name, icon }) => ({ label: title ?? name ?? id, icon: icon ?? 'file-exe', action: id }));
