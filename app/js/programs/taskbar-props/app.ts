import { AppTaskbarProps } from './taskbar-props.ts';

export function register(): void {
  window.appTaskbarProps = new AppTaskbarProps();
}
