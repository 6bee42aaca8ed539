/*
 * Builds three list pages of the task manager: windows, processes and services. Each page takes
 * its rows from the manager, shows them in a list control, and passes what the user does on to the
 * manager, the window manager or endProcess. The tasks page polls on a timer of its own, while the
 * other two hang their redraw on the manager's onProcesses and onServices, so a page built later
 * takes over from the one before it.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createList } from '#shell/controls/create-list.ts';
import { checkBox, pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { type MenuItem, openMenu } from '#shell/controls/open-menu.ts';
import { i18n, inLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { endProcess } from './end-process.ts';
import { type Process, priorities } from './processes.ts';
import type { Service } from './services.ts';
import type { AppTaskManager } from './task-manager.ts';

const page = (...content: Node[]) => make('div', 'taskmgr-page', ...content);
const row = (...content: Node[]) => make('div', 'taskmgr-row', ...content);
/**
 * With visibilityProperty an element under visibility: hidden counts as unseen too, not just one
 * that has no box.
 */
const isSeen = (element: Element) => element.checkVisibility({ visibilityProperty: true });

/** Rows keep their identity from one second to the next, so that what is chosen stays chosen. */
class Rows {
  /**
   * Holds the rows of the latest call of the method below, and no older ones.
   */
  private readonly byKey = new Map<string, Process>();

  of(processes: readonly Process[]): Process[] {
    const rows = processes.map((process) => {
      // The pid alone would not do: pids of windows come from a hash, so two windows can share
      // one. The window id tells them apart, and the image name stands in where there is no
      // window.
      const key = `${process.pid} ${process.windowId ?? process.imageName}`;
      const known = this.byKey.get(key);
      // The object already known is overwritten in place and returned, so the list meets the same
      // object with new figures.
      return known ? Object.assign(known, process) : process;
    });
    // Cleared only after the old rows have been looked up above; any sooner and each row would be
    // a new object. Refilling from the new rows drops the processes that are gone.
    this.byKey.clear();
    for (const each of rows) this.byKey.set(`${each.pid} ${each.windowId ?? each.imageName}`, each);
    return rows;
  }
}

/** The list is made anew only when something in it has changed. */
function changes(): (texts: string) => boolean {
  let before = '';
  return (texts) => {
    const isNew = texts !== before;
    before = texts;
    return isNew;
  };
}

export function tasksPage(manager: AppTaskManager, life: Lifetime): HTMLElement {
  const rows = new Rows();
  const hasChanged = changes();
  const list = createList<Process>(
    {
      columns: [
        { label: t('taskmgr.task'), text: ({ windowTitle }) => windowTitle ?? '', width: 280 },
        { label: t('taskmgr.status'), text: () => t('taskmgr.running'), width: 80 },
      ],
      icon: ({ icon }) => icon ?? '',
      onChoose: () => check(),
      onOpen: () => switchTo(),
    },
    life,
  );
  const chosen = () => list.chosen[0];
  const switchTo = () => {
    const id = chosen()?.windowId;
    if (id !== undefined) winManager.restoreWindow(id);
  };
  const end = pushButton(t('taskmgr.endTask'), () => {
    const task = chosen();
    if (task) endProcess(task, refresh);
  });
  const go = pushButton(t('taskmgr.switchTo'), switchTo);
  const check = () => {
    end.disabled = go.disabled = !chosen();
  };
  const refresh = () => {
    const tasks = rows.of(manager.getWindowProcesses());
    // The status reads the same in each row, so pid and title are enough to tell whether the list
    // must be drawn again.
    if (!hasChanged(tasks.map(({ pid, windowTitle }) => `${pid}${windowTitle}`).join('\n'))) return;
    list.show(tasks);
    check();
  };
  refresh();
  // refresh returns before its own check when it sees no change, so the buttons get their first
  // state here in any case.
  check();
  // A page that can't be seen does no work; it catches up at the first tick after it is shown,
  // half a second later at most.
  life.every(500, () => isSeen(list.element) && refresh());
  const create = pushButton(t('taskmgr.newTaskShort'), () => window.appDialogs.openRunDialog());
  return page(list.element, row(end, go, create));
}

export function processesPage(manager: AppTaskManager, life: Lifetime): HTMLElement {
  const rows = new Rows();
  const hasChanged = changes();
  // One decimal, with a comma outside English: 2.5 reads "2.5" in English and "2,5" in another
  // language.
  const number = (value: number) => value.toFixed(1).replace('.', i18n.currentLang === 'en' ? '.' : ',');
  const list = createList<Process>(
    {
      columns: [
        { label: t('taskmgr.image'), text: ({ imageName }) => imageName, width: 102 },
        { label: t('taskmgr.pid'), text: ({ pid }) => String(pid), width: 38, align: 'right' },
        { label: t('taskmgr.user'), text: ({ user }) => user, width: 64 },
        {
          label: t('taskmgr.cpu'),
          text: ({ cpu }) => number(cpu),
          width: 38,
          align: 'right',
          // Compares the numbers, since as texts "10.0" would come before "9.5".
          compare: (a, b) => a.cpu - b.cpu,
        },
        {
          label: t('taskmgr.mem'),
          text: ({ mem }) => t('taskmgr.kilobytes', mem),
          width: 62,
          align: 'right',
          compare: (a, b) => a.mem - b.mem,
        },
        { label: t('taskmgr.priority'), text: ({ priority }) => manager.formatPriority(priority), width: 76 },
      ],
      onChoose: ([process]) => {
        // Without a chosen process this stores null, which refresh takes as the sign to clear the
        // choice in the list.
        manager.selectedProcPid = process?.pid ?? null;
        check();
      },
      onMenu: (process, x, y) => process && openMenu({ items: menuFor(process), x, y }, life),
    },
    life,
  );
  const refresh = () => {
    const processes = rows.of(manager.getAllProcesses());
    const texts = processes.map(({ pid, cpu, mem, priority }) => `${pid} ${cpu} ${mem} ${priority}`).join('\n');
    // Unlike the tasks page, this goes on when nothing has changed, so that a choice cleared in
    // the manager still reaches the list and the button.
    if (hasChanged(texts)) list.show(processes);
    if (manager.selectedProcPid === null) list.choose([]);
    check();
  };
  const endChosen = () => {
    const [process] = list.chosen;
    if (process) endProcess(process, refresh);
  };
  // Built when the menu is asked for, so the dot marks the priority of that moment. A process
  // without a window gets no entry for switching.
  const menuFor = (process: Process): MenuItem[] => [
    ...(process.windowId === undefined
      ? []
      : [{ label: t('taskmgr.switchTo'), action: () => winManager.restoreWindow(process.windowId ?? '') }]),
    { label: t('taskmgr.endProcess'), action: endChosen },
    { separator: true },
    {
      label: t('taskmgr.setPriority'),
      submenu: priorities.map((priority) => ({
        label: manager.formatPriority(priority),
        checked: process.priority === priority && 'dot',
        action: () => {
          // The override is stored by pid and read back when refresh asks for the processes. For a
          // window the processor share changes with it, for a background process just the priority
          // does.
          manager.priorityOverrides[process.pid] = priority;
          refresh();
        },
      })),
    },
  ];
  const end = pushButton(t('taskmgr.endProcess'), endChosen);
  const check = () => {
    end.disabled = list.chosen.length === 0;
  };
  const all = checkBox(t('taskmgr.allUsers'), manager.showAllUsers, (isOn) => {
    manager.showAllUsers = isOn;
    manager.keepOptions();
    // The load is summed over all users whatever the box says, but this call ends in onFigures,
    // which counts the processes for the status bar again.
    manager.updateMetrics();
    refresh();
  });
  // The menu of the window can change the same option, so the box is set from the manager even
  // while the page is hidden; the list waits until it is seen.
  manager.onProcesses = () => {
    all.input.checked = manager.showAllUsers;
    if (isSeen(list.element)) refresh();
  };
  refresh();
  return page(list.element, row(all.element, end));
}

export function servicesPage(manager: AppTaskManager, life: Lifetime): HTMLElement {
  const list = createList<Service>(
    {
      columns: [
        { label: t('taskmgr.service'), text: ({ id }) => id, width: 74 },
        { label: t('taskmgr.about'), text: ({ about }) => inLanguage(about), width: 218 },
        {
          label: t('taskmgr.status'),
          text: ({ status }) => t(status === 'Running' ? 'taskmgr.running' : 'taskmgr.stopped'),
          width: 82,
        },
      ],
      onChoose: () => check(),
      onOpen: ({ id, status }) => manager.toggleService(id, status !== 'Running'),
    },
    life,
  );
  const toggle = (isStarted: boolean) => () => {
    const [service] = list.chosen;
    if (service) manager.toggleService(service.id, isStarted);
  };
  const start = pushButton(t('taskmgr.start'), toggle(true));
  const stop = pushButton(t('taskmgr.stop'), toggle(false));
  const check = () => {
    // With nothing chosen the status is undefined, which differs from both words, so both buttons
    // are off.
    const status = list.chosen[0]?.status;
    start.disabled = status !== 'Stopped';
    stop.disabled = status !== 'Running';
  };
  // The manager changes its service objects in place, so the rows keep their identity here without
  // the help of Rows.
  manager.onServices = () => {
    list.show(manager.services);
    check();
  };
  manager.onServices();
  return page(list.element, row(start, stop));
}
