// A short adventure in a window of the desktop: three rooms of a castle, eight verbs, in English.
import { registerGame } from '#shell/catalogue.ts';
import { addIcons } from '#shell/icons.ts';
import { icon } from './icon.ts';

const load = async () => (await import('./verbix-quest.ts')).appVerbixQuest;

export function register(): void {
  window.appVerbixQuest = { open: async () => (await load()).open() }; // The whole night comes with the first opening.
  addIcons({ 'tallow-quest': icon });
  registerGame({
    id: 'verbix-quest',
    title: 'Tallowquest 98',
    developer: 'Pointhaven',
    genre: ['Приключение', 'Adventure'],
    about: [
      'Замок, свеча, три комнаты и восемь глаголов. Демонстрация движка VERBIX, сделана за одну ночь; автор извиняется в скобках.\nНа английском: к четырём утра других слов не осталось.',
      'A castle, a candle, three rooms and eight verbs. A demonstration of the VERBIX engine, made in one night; the author apologises in brackets.\nThere is a window on the left.',
    ],
    icon: 'tallow-quest',
    setupExe: 'TALLOW_SETUP.EXE',
    folder: 'Tallowquest 98',
    targetExe: 'TALLOW.EXE',
    sizeKB: 980,
    cdDemo: true,
    launch: () => window.appVerbixQuest!.open(),
  });
}

declare global {
  interface Window {
    appVerbixQuest?: { open(): unknown };
  }
}
