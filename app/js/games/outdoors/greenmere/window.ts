import { type WindowRecord, winManager } from '#shell/windows.ts';
import { Greenmere } from './game.ts';

const id = 'app_greenmere';

export function openWindow(): WindowRecord {
  const isOpen = winManager.windows.has(id);
  const opened = winManager.createWindow({
    id,
    title: 'Greenmere',
    icon: 'greenmere',
    width: 820,
    height: 600,
    minWidth: 400,
    minHeight: 330,
    resizable: true,
    content: '',
  });
  if (isOpen) return opened;
  const isActive = () => winManager.activeWindowId === id && !opened.isMinimized;
  const game = new Greenmere(opened.body, { isActive, onExit: () => winManager.closeWindow(id) });
  opened.life.onEnd(() => game.destroy());
  window.greenmere = game;
  return opened;
}

declare global {
  interface Window {
    greenmere?: Greenmere;
  }
}
