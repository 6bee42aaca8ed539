// A sheep that lives on the desktop: it walks on windows, eats daisies, and takes baths.
import { registerGame } from '#shell/catalogue.ts';
import { addIcons } from '#shell/icons.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { appFleecy } from './fleecy.ts';
import { icon } from './icon.ts';
import { storageKey } from './settings.ts';
import { startWithDesktop } from './starting.ts';
import { texts } from './texts.ts';

/**
 * Makes the sheep known to the desktop. The texts and the icon go in before the game entry, which
 * refers to the icon only by the name fleecy; the tray icon looks it up by the same name. Starting
 * along with the desktop comes last, when all of that is in place.
 */
export function register(): void {
  window.appFleecy = appFleecy;
  addTexts(texts);
  addIcons({ fleecy: icon });
  registerSavedKeys('game_fleecy', { title: ['Овечки Fleecy 98', 'Fleecy 98 sheep'], keys: [storageKey] });
  registerGame({
    id: 'fleecy',
    title: 'Fleecy 98',
    developer: ['Редакция «Playmoor»', 'The editors of Playmoor'],
    genre: ['Питомец', 'Desktop pet'],
    about: [
      'Овечка для рабочего стола. Ходит по окнам, ест ромашки, купается и ничего не знает про электронную почту.\nОдна помещается на любом экране, шестнадцать уже стадо. Процессор почти не щиплет.',
      'A sheep for the desktop. It walks on your windows, eats daisies, takes baths and has never heard of e-mail.\nOne fits on any screen, sixteen are a flock. Hardly nibbles at the processor.',
    ],
    icon: 'fleecy',
    setupExe: 'FLEECY_SETUP.EXE',
    folder: 'Fleecy 98',
    targetExe: 'FLEECY.EXE',
    sizeKB: 340,
    cdDemo: true,
    // Launching again adds a sheep to the same flock, until it is full and the properties open
    // instead.
    launch: () => appFleecy.open(),
  });
  startWithDesktop(appFleecy);
}
