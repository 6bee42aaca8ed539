import { gameManager } from '../catalogue.ts';
import { findProgram } from '../programs.ts';

interface SystemAction {
  /** Text key of its name. */
  title: string;
  icon: string;
  /** What it does now; nothing while the part of the machine that does it is missing. */
  find(): (() => unknown) | undefined;
}

const explore = (...path: string[]) => {
  const explorer = window.appExplorer;
  return explorer && (() => explorer.open(path, { showTree: true }));
};

/** What the machine itself does. Everything else is the action of a registered program. */
const systemActions: Readonly<Record<string, SystemAction>> = {
  'my-computer': { title: 'disk.My Computer', icon: 'my-computer', find: () => explore('My Computer') },
  'my-documents': {
    title: 'startmenu.my-documents',
    icon: 'my-documents',
    find: () => explore('My Computer', 'C:', 'My Documents'),
  },
  'recycle-bin': { title: 'disk.Recycle Bin', icon: 'recycle-bin', find: () => explore('Recycle Bin') },
  network: { title: 'disk.Network Neighborhood', icon: 'network', find: () => explore('Network Neighborhood') },
  taskbar: { title: 'startmenu.taskbar', icon: 'taskbar', find: () => bound(window.appTaskbarProps, 'open') },
  help: { title: 'startmenu.help', icon: 'help', find: () => bound(window.appDialogs, 'openHelp') },
  run: { title: 'startmenu.run', icon: 'run', find: () => bound(window.appDialogs, 'openRunDialog') },
  shutdown: { title: 'startmenu.shutdown', icon: 'shutdown', find: () => bound(window.appShutdown, 'openDialog') },
};

function bound<Name extends string>(owner: { [name in Name]?: () => unknown } | undefined, name: Name) {
  return owner?.[name] && (() => owner[name]?.());
}

export interface Action {
  title: string;
  icon: string;
  run(): unknown;
}

/** A registered program comes first: it may take over an action of the machine. */
export function findAction(id: string): Action | undefined {
  const program = findProgram(id);
  if (program && (!program.requiresInstalled || gameManager.isInstalled(program.requiresInstalled))) {
    return { title: program.title, icon: program.icon, run: () => program.open() };
  }
  if (program) return undefined;
  const entry = gameManager.isInstalled(id) ? gameManager.getGame(id) : undefined;
  if (entry?.launch) {
    return { title: entry.title ?? entry.name ?? id, icon: entry.icon ?? 'game', run: () => entry.launch?.() };
  }
  const system = Object.hasOwn(systemActions, id) ? systemActions[id] : undefined;
  const run = system?.find();
  return system && run && { title: system.title, icon: system.icon, run };
}
