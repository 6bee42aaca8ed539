// Taskbar properties: hiding, clock, start menu entries and their shortcuts.
import { AppTaskbarProps } from './taskbar-props.ts';

export function register(): void {
  window.appTaskbarProps = new AppTaskbarProps();
}
