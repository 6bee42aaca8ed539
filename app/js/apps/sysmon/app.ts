/*
 * Builds one monitor at registration, publishes it on window and lets the program entry's open
 * callback reuse it, so reopening the program works on the same instance and its state.
 */
import { addIcons } from '../../shell/icons.ts';
import { registerProgram } from '../../shell/programs.ts';
import { chartIcons } from './chart-icons.ts';
import { icon } from './icon.ts';
import { AppSysMon } from './sysmon.ts';

export function register(): void {
  const monitor = new AppSysMon();
  window.appSysMon = monitor;
  addIcons({ sysmon: icon, ...chartIcons });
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
    appSysMon?: AppSysMon;
  }
}
