// A cat that lives on the desktop: it likes to be stroked, sleeps in its basket, plays with yarn, and wears what one gives it.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';
import { appPurrlet } from './purrlet.ts';
import { memoryKey, storageKey } from './settings.ts';
import { texts } from './texts.ts';

export function register(): void {
  window.appPurrlet = appPurrlet;
  addTexts(texts);
  addIcons({ purrlet: icon });
  registerSavedKeys('purrlet', { title: ['Кот Purrlet', 'Purrlet the Cat'], keys: [storageKey, memoryKey] });
  registerProgram({
    id: 'purrlet',
    title: 'purrlet.title',
    icon: 'purrlet',
    menu: 'games',
    file: 'PURRLET.EXE',
    commands: ['purrlet', 'cat'],
    open: () => appPurrlet.toggle(),
  });
}
