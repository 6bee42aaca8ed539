// Cartridge consoles, four in one window: shelf, television, pad, cheats, saved states.
import type { FilePath } from '#shell/files.ts';
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';

/** Stands under the console's name until the console itself is loaded, on its first opening. */
const open = async (fileName?: string | null, content?: string | null, folder?: FilePath | null) => {
  const { appEmulator } = await import('./emulator.ts');
  return appEmulator.open(fileName, content, folder);
};

export function register(): void {
  window.appEmulator = { open };
  addTexts({ 'emulator.title': ['Romstead 98', 'Romstead 98'] });
  addIcons({ emulator: icon });
  registerSavedKeys('emulator', {
    title: ['Сохранения картриджей', 'Saved cartridge games'],
    prefixes: ['orvane_romstead_'],
  });
  registerProgram({
    id: 'emulator',
    title: 'emulator.title',
    icon: 'emulator',
    menu: 'games',
    commands: ['romstead', 'romstead98', 'emulator'],
    open: () => open(),
    openFile: ({ path, key, node }) => open(node.name ?? key, node.content, path),
  });
}
