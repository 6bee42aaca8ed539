// System monitor: charts of processor, memory, disk and line.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { chartIcons } from './chart-icons.ts';
import { icon } from './icon.ts';
import { AppSysMon, optionsKey } from './sysmon.ts';

/**
 * One monitor serves all openings of the window, because `open` closes over it; its sensors, mode
 * and pace stay as they were left.
 */
export function register(): void {
  const monitor = new AppSysMon();
  window.appSysMon = monitor;
  addIcons({ sysmon: icon, ...chartIcons });
  // The key comes from the module that writes it, so both places stay in step.
  registerSavedKeys('system-tools', {
    title: ['Служебные программы', 'System tools'],
    group: 'system',
    keys: [optionsKey],
  });
  registerProgram({
    id: 'sysmon',
    title: 'sysmon.title',
    icon: 'sysmon',
    menu: 'system-tools',
    file: 'SYSMON.EXE',
    commands: ['sysmon'],
    open: () => monitor.open(),
  });
}

declare global {
  interface Window {
    /**
     * Optional, since it is absent until `register` has run.
     */
    appSysMon?: AppSysMon;
  }
}
