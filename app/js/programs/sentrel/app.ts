// The antivirus scanner: names and signatures of viruses, curing, quarantine.
import { registerGame } from '#shell/catalogue.ts';
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';
import { AppSentrel, optionsKey } from './sentrel.ts';

/**
 * Must run before anything uses `window.appSentrel`, because the property does not exist until
 * then.
 */
export function register(): void {
  const sentrel = new AppSentrel();
  // The global and both launchers below share this one instance, so its counters and finds outlast
  // a closed window.
  window.appSentrel = sentrel;
  addIcons({ sentrel: icon });
  registerSavedKeys('sentrel', { title: ['Антивирус Sentrel', 'Sentrel Antivirus'], keys: [optionsKey] });
  const open = () => sentrel.open();
  registerGame({
    id: 'sentrel',
    title: 'Sentrel 3.0',
    developer: 'Velderin',
    price: 24.99,
    icon: 'sentrel',
    isApp: true,
    setupExe: 'SENTREL30.EXE',
    folder: 'Sentrel',
    targetExe: 'SENTREL.EXE',
    sizeKB: 4870,
    about: [
      'Антивирус со свиньёй. Находит то, что есть в базе, и громко об этом сообщает.',
      'An antivirus with a pig. It finds what is in its database, and says so loudly.',
    ],
    launch: open,
  });
  // The value of `requiresInstalled` repeats the id given to `registerGame` above; change one and
  // the other must follow.
  registerProgram({
    id: 'sentrel',
    title: 'sentrel.title',
    purpose: ['Антивирус', 'Antivirus'],
    icon: 'sentrel',
    menu: 'programs',
    commands: ['sentrel', 'antivirus'],
    requiresInstalled: 'sentrel',
    open,
  });
}

declare global {
  interface Window {
    /**
     * Optional because the property is missing until `register` has run, so whoever reads it has
     * to allow for undefined.
     */
    appSentrel?: AppSentrel;
  }
}
