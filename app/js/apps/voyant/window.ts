import '../../shell/sites/page.css';
import { make } from '../../shell/controls/make.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import type { AppVoyant } from './browser.ts';
import { serveLinks } from './links.ts';

export function openVoyant(browser: AppVoyant, address?: string): WindowRecord {
  const isOpen = winManager.hasWindow('app_voyant');
  const opened = winManager.createWindow({
    id: 'app_voyant',
    title: 'Voyant',
    icon: 'voyant',
    width: 800,
    height: 600,
  });
  if (!isOpen) {
    const frame = make('div', 'voyant-content-frame web-page');
    frame.style.cssText = 'height:100%;overflow:auto';
    serveLinks(frame, (target) => browser.navigate(opened, target), opened.life.signal);
    opened.body.append(frame);
  }
  if (address || !isOpen) browser.navigate(opened, address);
  return opened;
}
