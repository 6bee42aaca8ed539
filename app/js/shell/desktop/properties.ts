import type { DesktopIcon } from './built-in.ts';
import { desktopPath } from './files.ts';

export function showProperties(icon: DesktopIcon): void {
  if (icon.id === 'my-computer') window.appCPanel?.openSystemProperties?.();
  else if (icon.fileData) window.appExplorer?.openPropertiesDialog?.(icon.fileData, desktopPath, null);
}
