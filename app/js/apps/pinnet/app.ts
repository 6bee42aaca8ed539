/*
 * Puts the assistant into the shell: texts and icon first, then one shared instance, published on
 * window, opened by the program entry and shown right away if the stored setting has it enabled.
 */
import { addIcons } from '../../shell/icons.ts';
import { registerProgram } from '../../shell/programs.ts';
import { addTexts } from '../../shell/texts.ts';
import { icon } from './icon.ts';
import { AppPinnet, isEnabled } from './pinnet.ts';

export function register(): void {
  addTexts({ 'pinnet.title': ['Помощник Pinnet', 'Pinnet Assistant'] });
  addIcons({ pinnet: icon });
  const appPinnet = new AppPinnet();
  window.appPinnet = appPinnet;
  registerProgram({
    id: 'pinnet',
    title: 'pinnet.title',
    icon: 'pinnet',
    commands: ['pinnet'],
    open: () => appPinnet.open(),
  });
  // Instant, so that no flight from the tray is tried.
  if (isEnabled()) appPinnet.show({ instant: true });
}
