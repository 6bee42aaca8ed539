/*
 * Finds what an action id of the start menu stands for at the moment of asking. `findAction` looks
 * among the registered programs, then the installed games, then the machine's own table, whose
 * `find` functions answer with a closure, or with undefined when the object they need is not on
 * `window`. The caller gets label, icon and `run` together or nothing, so it need not check the
 * parts one by one.
 */
import { ownValue } from '../../lib/records.ts';
import { gameManager } from '../catalogue.ts';
import { nameOfPlace } from '../item-name.ts';
import { findProgram } from '../programs.ts';
import { t } from '../texts.ts';

interface SystemAction {
  /**
   * A function, because the language may change after the table is built.
   */
  label(): string;
  icon: string;
  /** What it does now; nothing while the part of the machine that does it is missing. */
  find(): (() => unknown) | undefined;
}

const explore = (...path: string[]) => {
  // Looked up per call, since the explorer may be set on `window` after this module has loaded.
  const explorer = window.appExplorer;
  return explorer && (() => explorer.open(path, { showTree: true }));
};

const controlPanel = ['My Computer', 'Control Panel'];

/** What the machine itself does. Everything else is the action of a registered program. */
const systemActions: Readonly<Record<string, SystemAction>> = {
  'my-computer': { label: () => nameOfPlace(['My Computer']), icon: 'my-computer', find: () => explore('My Computer') },
  'my-documents': {
    label: () => t('startmenu.my-documents'),
    icon: 'my-documents',
    find: () => explore('My Computer', 'C:', 'My Documents'),
  },
  'recycle-bin': {
    label: () => nameOfPlace(['Recycle Bin']),
    icon: 'recycle-bin',
    find: () => bound(window.appRecycleBin, 'open'),
  },
  network: {
    label: () => nameOfPlace(['Network Neighborhood']),
    icon: 'network',
    find: () => explore('Network Neighborhood'),
  },
  'control-panel': {
    label: () => nameOfPlace(controlPanel),
    icon: 'control-panel',
    find: () => explore(...controlPanel),
  },
  taskbar: { label: () => t('startmenu.taskbar'), icon: 'taskbar', find: () => bound(window.appTaskbarProps, 'open') },
  help: { label: () => t('startmenu.help'), icon: 'help', find: () => bound(window.appDialogs, 'openHelp') },
  run: { label: () => t('startmenu.run'), icon: 'run', find: () => bound(window.appDialogs, 'openRunDialog') },
  shutdown: {
    label: () => t('startmenu.shutdown'),
    icon: 'shutdown',
    find: () => bound(window.appShutdown, 'openDialog'),
  },
};

function bound<Name extends string>(owner: { [name in Name]?: () => unknown } | undefined, name: Name) {
  // Called through `owner` so that the method keeps its `this`; a bare reference would lose it.
  return owner?.[name] && (() => owner[name]?.());
}

export interface Action {
  label: string;
  icon: string;
  run(): unknown;
}

/** A registered program comes first: it may take over an action of the machine. */
export function findAction(id: string): Action | undefined {
  const program = findProgram(id);
  if (program && (!program.requiresInstalled || gameManager.isInstalled(program.requiresInstalled))) {
    return { label: t(program.title), icon: program.icon, run: () => program.open() };
  }
  // A program that waits for a game to be installed keeps its id: neither a game nor the machine's
  // action steps in for it.
  if (program) return undefined;
  const entry = gameManager.isInstalled(id) ? gameManager.getGame(id) : undefined;
  if (entry?.launch) {
    return { label: entry.title ?? entry.name ?? id, icon: entry.icon ?? 'game', run: () => entry.launch?.() };
  }
  const system = ownValue(systemActions, id);
  const run = system?.find();
  // Without `appDialogs`, `help` has an entry in the table but no `run`, and the answer is
  // undefined.
  return system && run && { label: system.label(), icon: system.icon, run };
}
