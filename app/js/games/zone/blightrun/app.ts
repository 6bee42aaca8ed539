// A text quest in the zone of Cindervale: scenes, numbered answers, checkpoints and sixteen endings.
import { registerGame } from '#shell/catalogue.ts';
import { addIcons } from '#shell/icons.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import type { AppBlightrun } from './blightrun.ts';
import { icon } from './icon.ts';

type Opener = Pick<AppBlightrun, 'open'> | { open(): Promise<void> };

export function register(): void {
  /** The real one takes this one's place when its script loads. */
  window.appBlightrun = { open: async () => (await import('./blightrun.ts')).appBlightrun.open() };
  addIcons({ blightrun: icon });
  registerSavedKeys('game_blightrun', { title: ['Blightrun', 'Blightrun'], prefixes: ['orvane_blightrun_'] });
  registerGame({
    id: 'blightrun',
    title: 'Blightrun',
    icon: 'blightrun',
    developer: 'Marshlight',
    price: 0,
    genre: ['Текстовый квест', 'Text quest'],
    about: [
      'Та же зона, но буквами. Буквы страшнее: их вы рисуете сами.\nКвитанция № 98, шесть станций, одно окно и шестнадцать концовок. Обед до четырёх. Каких четырёх, не сказали.',
      'The same zone, but in letters. Letters are worse: you draw them yourself.\nReceipt No. 98, six stations, one window and sixteen endings. Lunch is until four. Four what, they did not say.',
    ],
    shots: [
      [
        'Калитка открыта. Это не значит, что вас ждут.',
        'The wicket is open. That does not mean that you are expected.',
      ],
      ['Костёр. Одно место свободно, и оно тёплое.', 'The fire. One seat is free, and it is warm.'],
      ['Полдень, двенадцатый год подряд.', 'Noon, for the twelfth year in a row.'],
    ],
    setupExe: 'BLIGHTRUN_SETUP.EXE',
    targetExe: 'BLIGHT.EXE',
    folder: 'Blightrun',
    sizeKB: 400,
    gantry: true,
    launch: () => window.appBlightrun?.open(),
  });
}

declare global {
  interface Window {
    appBlightrun?: Opener;
  }
}
