import { type CatalogueEntry, gameManager } from '../catalogue.ts';
import type { FilePath } from '../files.ts';
import { compareNames } from '../name-order.ts';
import { allPrograms, type MenuPlace, type Program } from '../programs.ts';
import { inLanguage, t } from '../texts.ts';
import { findAction } from './actions.ts';
import type { RecentDocument } from './recent.ts';
import { findFolder, folderName, startMenuPath, userLines } from './user-entries.ts';

/** What an entry opens: a shortcut's content, or a recent document. */
export type StartMenuLink = { ref: string; name: string } | { doc: RecentDocument };

export interface MenuLine {
  label: string;
  icon: string;
  tip?: string | undefined;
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

const byLabel = (a: MenuLine, b: MenuLine) => compareNames(a.label, b.label);

export function menuLines(): MenuLines {
  const installed = installedEntries();
  const programs = folderLine('programs', startMenuPath, installed);
  const documents = actionLines(['my-documents']);
  return [
    programs,
    { label: t('startmenu.documents'), icon: 'documents', menu: 'documents', lines: documents },
    {
      label: t('startmenu.settings'),
      icon: 'settings',
      menu: 'settings',
      lines: [...actionLines(['control-panel', 'taskbar']), 'separator', ...programLines('settings')],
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
function folderLine(menu: string, own: FilePath | undefined, installed: readonly CatalogueEntry[]): MenuLine {
  const inner = (folders[menu] ?? []).map((name) => [name, findFolder(own, name)] as const);
  const mine = userLines(
    own,
    inner.map(([, path]) => path?.at(-1)),
  );
  const lines: MenuLines = [
    ...inner.map(([name, path]) => folderLine(name, path, installed)),
    ...mine.folders,
    ...[...programLines(menu as MenuPlace), ...catalogueLines(menu, installed)].sort(byLabel),
    ...mine.entries,
  ];
  return { label: t(`startmenu.${menu}`), icon: 'programs', menu, lines };
}

/** Where a built-in folder stands on the disk, whether it is there yet or not; nothing for an unknown one. */
export function pathOfFolder(menu: string): FilePath | undefined {
  if (menu === 'programs') return startMenuPath;
  const [outer] = Object.entries(folders).find(([, inner]) => inner.includes(menu)) ?? [];
  const parent = outer === undefined ? undefined : pathOfFolder(outer);
  return parent && (findFolder(parent, menu) ?? [...parent, folderName(menu)]);
}
export const builtinFolders = (): string[] => Object.values(folders).flat();

const isOffered = ({ requiresInstalled }: Program) => !requiresInstalled || gameManager.isInstalled(requiresInstalled);

const programLines = (place: MenuPlace): MenuLine[] =>
  allPrograms()
    .filter((program) => program.menu === place && isOffered(program))
    .map(({ id, title, icon, purpose }) => ({
      label: t(title),
      icon,
      action: id,
      tip: purpose && inLanguage(purpose),
    }))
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
