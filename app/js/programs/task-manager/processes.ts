/*
 * Makes up the processes that the task manager lists. Figures of a window are derived from hashes
 * of its id and name, so the same window has the same pid and load each time it is asked about,
 * with nothing stored. Background programs have fixed figures or report their own, and those the
 * user may end carry an end function. What has been ended is remembered in system-programs.ts, and
 * the list leaves it out.
 */
import { hashText } from '#lib/hash-text.ts';
import { gameManager } from '#shell/catalogue.ts';
import type { BackgroundProcess } from '#shell/neighbours/task-manager.ts';
import { programOfWindow } from '#shell/program-of-window.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { endProgram, hasEnded } from './system-programs.ts';

/**
 * Runs from highest to lowest, which is also the order in the priority menu.
 */
export const priorities = ['Realtime', 'High', 'AboveNormal', 'Normal', 'BelowNormal', 'Low'] as const;

export interface Process extends BackgroundProcess {
  windowId?: string;
  windowTitle?: string;
  icon?: string;
  /** Ends a program that has no window. */
  end?: () => unknown;
  /** The text key of what is asked first. */
  question?: string;
}

interface ProcessFacts {
  pid: number;
  imageName: string;
  priority?: string;
  /** Share of the processor, per cent. */
  cpu: number;
  /**
   * Kilobytes.
   */
  mem: number;
}

const factors: Readonly<Record<string, number>> = { Realtime: 1.6, High: 1.3, Low: 0.5 };
/**
 * Object.hasOwn keeps inherited names such as toString from passing as factors; a priority without
 * a factor leaves the share as it is. A share of 2 becomes 3.2 at Realtime and 1 at Low.
 */
export const cpuAt = (share: number, priority: string): number =>
  Number((share * (Object.hasOwn(factors, priority) ? (factors[priority] ?? 1) : 1)).toFixed(1));

/** Pictures and sounds of games weigh more than a text editor. */
export function resolveExeForWindow(window: Pick<WindowRecord, 'id' | 'icon'>): ProcessFacts {
  const program = programOfWindow(window);
  const game = gameManager.getGame(program?.id ?? window.id.replace(/^app_/, ''));
  const isDialog = window.id.startsWith('dialog_');
  // Without a known program, "app_notes_3" becomes "notes", so numbered windows of one kind share
  // a name and with it their load and memory.
  const bare = (program?.id ?? window.id.replace(/^app_/, '').replace(/_\d+$/, '')).replaceAll(/[^\w-]/g, '');
  const imageName = program?.file?.toLowerCase() ?? game?.targetExe?.toLowerCase() ?? `${bare.slice(0, 12)}.exe`;
  const random = hashText(bare);
  const isHeavy = game !== undefined && !game.isApp;
  // The pid is hashed from the whole window id, the rest from the bare name. A hash of 5 gives pid
  // 1020; a light program with that hash gets 0.9 per cent and 905 kilobytes, a heavy one 27 per
  // cent and 9005.
  return {
    pid: 1000 + (hashText(window.id) % 2200) * 4,
    imageName: isDialog && !program ? 'explorer.exe' : imageName,
    cpu: isHeavy ? 22 + (random % 20) : 0.4 + (random % 24) / 10,
    mem: isHeavy ? 9000 + (random % 9000) : 900 + (random % 3600),
  };
}

const system = (pid: number, imageName: string, cpu: number, mem: number, isCritical = true): Process => ({
  pid,
  imageName,
  cpu,
  mem,
  priority: 'Normal',
  user: 'SYSTEM',
  isCritical,
});

/** What runs without a window. The sheep, the cat and the assistant tell about themselves. */
export function backgroundProcesses(): Process[] {
  const pinnet = window.appPinnet;
  const assistant: Process[] = pinnet?.isRunning?.()
    ? [
        {
          pid: 1997,
          imageName: 'pinnet.exe',
          cpu: pinnet.visible ? 1.4 : 0.3,
          mem: 2840,
          priority: 'Normal',
          user: 'User',
          icon: 'pinnet',
        },
      ]
    : [];
  // A pet may report several processes, but ending one of them stops the whole pet.
  const pets: Process[] = [
    ...(window.appFleecy?.processList?.() ?? []).map((each) => ({ ...each, end: () => window.appFleecy?.stop?.() })),
    ...(window.appPurrlet?.processList?.() ?? []).map((each) => ({ ...each, end: () => window.appPurrlet?.stop?.() })),
  ];
  const parts: Process[] = [
    system(164, 'sound.drv', 0.2, 540, false),
    system(188, 'spool32.exe', 0, 380, false),
    { ...system(212, 'desktop.exe', 0.5, 3260, false), user: 'User', question: 'taskmgr.confirmDesktop' },
    { ...system(236, 'systray.exe', 0, 290, false), user: 'User', question: 'taskmgr.confirmTray' },
  ];
  // The four entries at the top have no end function.
  return [
    system(4, 'core32.exe', 0.6, 1120),
    system(8, 'windows.exe', 0.9, 1480),
    system(21, '21cm.drv', 0, 4),
    system(120, 'memory.exe', 0.1, 620),
    ...parts
      .filter(({ imageName }) => !hasEnded(imageName))
      .map((part) => ({ ...part, end: () => endProgram(part.imageName) })),
    ...assistant,
    ...pets,
  ];
}
