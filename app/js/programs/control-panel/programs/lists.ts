/*
 * Gathers the rows for the page of programs and the installers for the wizard. Both draw on the
 * same sources: the built-in components, filtered by `removedBuiltins`, and the game catalogue.
 * They mirror each other, so a built-in program taken off the first list turns up in the second
 * with a `run` that restores it. Nothing is cached; each call reads the present state.
 */
import { sizeOfEntry } from '#shell/catalogue/sizes.ts';
import { gameManager } from '#shell/catalogue.ts';
import { type FileNode, type FilePath, paths, vfs } from '#shell/files.ts';
import { knownPrograms, type Program } from '#shell/programs.ts';
import { vfsCommandFor } from '#shell/start-menu/commands.ts';
import { t } from '#shell/texts.ts';
import { builtIns, type Component, officePrograms } from './components.ts';
import type { AppWizState, ListedProgram } from './state.ts';

const known = ({ id }: Component): Program | undefined => knownPrograms().find((program) => program.id === id);
const inStore = ({ id }: Component) => gameManager.getGame(id) !== undefined;
/**
 * Megabytes in, kilobytes out: the full office suite is 14.6 + 9.2 = 23.8 MB, or 24371.2 KB.
 */
const kilobytes = (parts: readonly Component[]) => parts.reduce((sum, { size }) => sum + size * 1024, 0);

/** Everything that can be removed: what came with the machine, the store's client, and what was installed since. */
export function listPrograms({ removedBuiltins }: AppWizState): ListedProgram[] {
  const isThere = ({ id }: Component) => !removedBuiltins.includes(id);
  // The suite is one row whose size shrinks with its programs; once none is left, the row is
  // dropped.
  const office = officePrograms.filter((part) => known(part) && isThere(part));
  const suite = {
    id: 'deskwell',
    title: t('appwiz.office'),
    icon: 'quilldesk',
    size: kilobytes(office),
    isOffice: true,
  };
  // A program that the catalogue also has is skipped here, so that it does not appear twice; it is
  // listed below if installed.
  const own = builtIns
    .filter((part) => isThere(part) && !inStore(part))
    .flatMap((part): ListedProgram[] => {
      const program = known(part);
      return program
        ? [{ id: part.id, title: t(program.title), icon: program.icon, size: part.size * 1024, isBuiltin: true }]
        : [];
    });
  const installed = ['gantry', ...gameManager.state.installed].flatMap((id): ListedProgram[] => {
    const entry = gameManager.isInstalled(id) ? gameManager.getGame(id) : undefined;
    // Entries that are not installed, or have nothing to launch, get no row.
    if (!entry?.launch) return [];
    const title = entry.title ?? entry.name ?? id;
    const isGantryClient = id === 'gantry';
    return [{ id, title, icon: entry.icon ?? 'file-exe', size: sizeOfEntry(entry), isGantryClient, entry }];
  });
  // Sorted by Russian rules whatever the language of the titles.
  return [...(office.length > 0 ? [suite] : []), ...own, ...installed].sort((a, b) =>
    a.title.localeCompare(b.title, 'ru'),
  );
}

export interface Installer {
  title: string;
  icon: string;
  /** As one types it. */
  command: string;
  /**
   * When absent, the wizard executes `command` instead.
   */
  run?: () => unknown;
}

/** Installation programs on the floppy disk, the disc and among the downloads. */
function installersOnDisk(): Installer[] {
  const found: Installer[] = [];
  // Walks down through folders. A place that does not resolve gives a null node and adds nothing.
  const search = (folder: FilePath, node: FileNode | null) => {
    for (const [key, child] of Object.entries(node?.children ?? {})) {
      // An installer is recognised by its content, not its name: `setup:abc` gives the id `abc`,
      // which must also be in the catalogue.
      const id = /^setup:(.+)/.exec(child.content ?? '')?.[1];
      if (child.children) search([...folder, key], child);
      else if (id && gameManager.getGame(id)) {
        const run = () => gameManager.openSetupWizard(id);
        found.push({ title: child.name ?? key, icon: 'setup-installer', command: vfsCommandFor(folder, key), run });
      }
    }
  };
  for (const place of [['My Computer', 'A:'], ['My Computer', 'D:'], paths.downloads])
    search(place, vfs.resolvePath(place));
  return found;
}

/** `restore` puts back a program that came with the machine. */
export function listInstallers(
  { removedBuiltins }: AppWizState,
  restore: (id: string, title: string) => void,
): Installer[] {
  const removed = [...builtIns, ...officePrograms].flatMap((part): Installer[] => {
    const program = removedBuiltins.includes(part.id) ? known(part) : undefined;
    if (!program) return [];
    // For `pingle` this is `C:\ORVANE\OPTIONS\PINGLE.EXE`. The wizard matches the typed line
    // against it and then calls `run`, so no file needs to be there.
    const command = `C:\\ORVANE\\OPTIONS\\${part.id.toUpperCase()}.EXE`;
    const title = t(program.title);
    return [{ title, icon: program.icon, command, run: () => restore(part.id, title) }];
  });
  // The store's client is offered while the catalogue has it and it is not installed.
  const store = gameManager.getGame('gantry');
  const client: Installer[] =
    store && !gameManager.isInstalled('gantry')
      ? [
          {
            title: 'Gantry',
            icon: 'gantry',
            command: `C:\\ORVANE\\OPTIONS\\${store.setupExe ?? 'GANTRY.EXE'}`,
            run: () => gameManager.openSetupWizard('gantry'),
          },
        ]
      : [];
  return [...removed, ...client, ...installersOnDisk()];
}
