// File properties: name, size, attributes, shortcuts, icons and drives.

import { registerSavedKeys } from '#shell/saved-keys.ts';
import { pressedHotkey } from './hotkey.ts';
import { AppFileProperties } from './properties.ts';
import { storageKey } from './shortcuts.ts';

export function register(): void {
  const appFileProperties = new AppFileProperties();
  window.appFileProperties = appFileProperties;
  registerSavedKeys('files', { title: ['Файлы и папки', 'Files and folders'], keys: [storageKey] });
  // As long as the page: shortcuts open by their keys wherever the user is.
  document.addEventListener('keydown', (event) => {
    const combination = event.defaultPrevented ? undefined : pressedHotkey(event);
    if (combination && appFileProperties.openByKey(combination)) event.preventDefault();
  });
}
