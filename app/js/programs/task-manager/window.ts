/*
 * Opens the task manager's window and sets the pace at which the figures are worked out. Three
 * spans of life are nested here: the window's own, one for the pages in the current language, and
 * one for the running timer, so that either of the last two can be replaced alone. Each tick has
 * the manager work out its figures, which come back through onFigures to the graphs and the status
 * bar; then the process list is refreshed.
 */
import './task-manager.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { ownValue } from '#lib/records.ts';
import { createTabs } from '#shell/controls/create-tabs.ts';
import { make } from '#shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '#shell/controls/menu-bar.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { focusFirst } from '#shell/windows/focus.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { figurePages } from './figure-pages.ts';
import { processesPage, servicesPage, tasksPage } from './list-pages.ts';
import type { AppTaskManager } from './task-manager.ts';

/**
 * Milliseconds between updates, with 0 for none. The names are also what is stored as the speed
 * and the ends of the text keys.
 */
const speeds = { speedHigh: 500, speedNormal: 1000, speedLow: 4000, paused: 0 };

export function openTaskManager(manager: AppTaskManager): WindowRecord {
  const opened = winManager.createWindow({
    id: manager.winId,
    title: t('taskmgr.title'),
    icon: 'task-manager',
    width: 424,
    height: 440,
    minWidth: 360,
    minHeight: 360,
    accessKeys: true,
  });
  // A body with content belongs to a window that is already set up; going on would give it a
  // second timer and a second set of pages.
  if (opened.body.firstChild) return opened;
  const { body, life } = opened;
  let ticking = life.child();
  const setSpeed = (speed: string) => {
    // A stored speed that isn't in the table runs at the normal pace.
    const pace = ownValue(speeds, speed) ?? speeds.speedNormal;
    manager.speed = speed;
    // The old timer has to end first, or both would tick. The new one is a child of the window's
    // life and ends with it.
    ticking.end();
    ticking = life.child();
    if (pace > 0) ticking.every(pace, update);
  };
  const update = () => {
    manager.updateMetrics();
    manager.renderProcessTableRows();
  };

  const menus = (): MenuBarEntry[] => [
    {
      label: t('menu.file'),
      items: [
        { label: t('taskmgr.newTask'), action: () => window.appDialogs.openRunDialog() },
        { separator: true },
        { label: t('menu.exit'), action: () => winManager.closeWindow(manager.winId) },
      ],
    },
    {
      label: t('menu.view'),
      // A function, so that the marks are read from the manager each time it is called.
      items: () => [
        { label: t('taskmgr.refresh'), shortcut: 'F5', action: update },
        {
          label: t('taskmgr.speed'),
          submenu: Object.keys(speeds).map((each) => ({
            label: t(`taskmgr.${each}`),
            checked: each === manager.speed && 'dot',
            action: () => {
              setSpeed(each);
              // Storing is left to the menu, as setSpeed also runs at each opening, when there is
              // nothing new to store.
              manager.keepOptions();
            },
          })),
        },
        { separator: true },
        {
          label: t('taskmgr.allUsers'),
          checked: manager.showAllUsers,
          action: () => {
            manager.showAllUsers = !manager.showAllUsers;
            manager.keepOptions();
            // A full update, because the number of processes in the status bar depends on this
            // option too.
            update();
          },
        },
      ],
    },
    {
      label: t('menu.help'),
      items: [{ label: t('menu.about'), action: showAbout }],
    },
  ];
  const panes = [make('span', 'status-pane'), make('span', 'status-pane'), make('span', 'status-pane')] as const;
  const showStatus = (count: number, cpu: number, mem: number) => {
    panes[0].textContent = t('taskmgr.statusProcesses', count);
    panes[1].textContent = t('taskmgr.statusCpu', cpu);
    panes[2].textContent = t('taskmgr.statusMem', mem);
  };
  const content = make('div', 'taskmgr');
  body.append(content);

  let shown = life.child();
  showInLanguage(life, () => {
    // Ends the timers and listeners of the pages in the former language before new pages are
    // built.
    shown.end();
    shown = life.child();
    winManager.setTitle(manager.winId, t('taskmgr.title'));
    const figures = figurePages(manager, shown);
    const pages: [title: string, content: (life: Lifetime) => Node][] = [
      ['taskmgr.pageTasks', (each) => tasksPage(manager, each)],
      ['taskmgr.pageProcesses', (each) => processesPage(manager, each)],
      ['taskmgr.pageServices', (each) => servicesPage(manager, each)],
      ['taskmgr.pagePerformance', figures.performance],
      ['taskmgr.pageNetwork', figures.network],
    ];
    // shown is assigned anew at each change of language. The constant ties a page to the life of
    // its own set, however late its content is built.
    const pageLife = shown;
    // The stored page number is held to the last page, so 7 would open page 4.
    const tabs = createTabs(
      {
        chosen: Math.min(manager.page, pages.length - 1),
        tabs: pages.map(([title, build]) => ({ label: t(title), content: () => build(pageLife) })),
        onChange: (index) => {
          manager.page = index;
          manager.keepOptions();
          // The process list isn't refreshed while hidden, so it has to catch up when its page
          // comes up.
          manager.renderProcessTableRows();
          figures.draw();
        },
      },
      shown,
    );
    content.replaceChildren(
      menuBar({ menus, shortcuts: true }, shown).element,
      tabs.element,
      make('div', 'status-bar', ...panes),
    );
    showStatus(0, 0, 0);
    // Set again for each language, because the graphs it draws belong to the current set of pages.
    // Memory is turned from kilobytes into megabytes.
    manager.onFigures = () => {
      figures.draw();
      showStatus(manager.getAllProcesses().length, manager.currentCpu, Math.round(manager.currentMem / 1024));
    };
  });
  // The manager outlives the window, so it must not keep callbacks that draw into closed pages.
  life.onEnd(() => {
    manager.onFigures = undefined;
    manager.onProcesses = undefined;
    manager.onServices = undefined;
    manager.selectedProcPid = null;
  });
  setSpeed(manager.speed);
  // Fills the window soon after it opens; otherwise the figures would take up to four seconds at
  // low speed and would not come by themselves when paused.
  life.after(150, update);
  focusFirst(opened.element);
  return opened;
}

function showAbout(): void {
  winManager.openDialog({
    title: t('taskmgr.title'),
    icon: 'task-manager',
    message: 'Quorvex Orvane 98<br>4.10.1998<br><br>© 1981–1998 Quorvex Corporation',
  });
}
