// Problem reports: what went wrong, screenshots with blacked-out places, the queue that sends them.
import { onCrash } from '#shell/bugreport/watch-errors.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import type { AppBugReport } from './bugreport.ts';
import { noticeKey } from './sent.ts';

/** The machine has enough to do in its first moments. */
const checkAfter = 20_000;

const load = async () => (await import('./bugreport.ts')).appBugReport;

async function followReports(): Promise<void> {
  const tool = await load();
  await tool.queue.run();
  await tool.checkInBackground();
}

export function register(): void {
  window.appBugReport = { open: async () => (await load()).open() };
  onCrash((crash) => void load().then((tool) => tool.onCrash(crash), console.error));
  addTexts({ 'app.bugreport': ['Сообщить об ошибке', 'Report a Problem'] });
  registerSavedKeys('bugreport', {
    title: ['Отчёты об ошибках', 'Problem reports'],
    prefixes: ['orvane_bugreport_', 'ferrow98_reports_'], // The second is the phone edition's.
    databases: ['orvane_bugreports'],
  });
  registerProgram({
    id: 'bugreport',
    title: 'app.bugreport',
    icon: 'bugreport',
    menu: 'system-tools',
    commands: ['bugreport'],
    open: () => window.appBugReport?.open(),
  });
  if (localStorage.getItem(noticeKey) === '1') setTimeout(() => followReports().catch(console.error), checkAfter);
}

declare global {
  interface Window {
    /** Until it is first needed, only `open` is there. */
    appBugReport?: Pick<AppBugReport, 'open'> & Partial<AppBugReport>;
  }
}
