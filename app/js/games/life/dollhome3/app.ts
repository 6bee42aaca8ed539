// A life game in a dolls' town of eighteen families: building a house, furniture, moods, jobs, love, fires, neighbours.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/** The game's rules, tables and town without its window, installed or not. */
const engine = async () => (await import('./game.ts')).Dollhome3;

/**
 * Registers the game without importing any of its rules or its window: both sit behind dynamic
 * imports, so a page that never opens the game does not run them.
 */
export function register(): void {
  addGame({
    id: 'dollhome3',
    listedAs: 'dollhome3_demo',
    title: 'Dollhome 3 Demo',
    icon,
    // Kept as a function so that the page is measured at the moment of the call. A page of 800 by
    // 600 gives 760 by 510; from 1040 by 730 upwards the size stays at 1000 by 640.
    size: () => [Math.min(1000, innerWidth - 40), Math.min(640, innerHeight - 90)],
    smallest: [640, 440],
    page: 'framed',
    // Gives the class itself and not an instance of it.
    load: async () => (await import('./ui.ts')).UI,
    developer: 'Harthwell',
    setupExe: 'dollhome3demo.exe',
    targetExe: 'DOLLHOME3.EXE',
    folder: 'Dollhome3',
    cdDemo: true,
    gantry: false,
    genre: ['Симулятор жизни', 'Life simulation'],
    about: [
      'Мы ничего не хотим сказать, но в дом на Нижней въехали люди без кроватей. Восемнадцать семей уже всё про них знают. Поможете им жить, построите второй этаж или просто постоите за шторой? Все стоят.',
      'We do not want to say anything, but people without beds have moved into the house in Lower Street. Eighteen families know all about them already. Help them live, build them an upper floor, or just stand behind the curtain. Everybody does. In Russian.',
    ],
    shots: [
      ['День переезда. Девятая коробка смотрит на вас.', 'Moving day. The ninth box is looking at you.'],
      [
        'Половина девятого. Отсюда видно всё, и оттуда тоже.',
        'Half past eight. One sees everything from here, and from there, too.',
      ],
      ['Ужин. Один тушит, остальные советуют.', 'Dinner. One puts it out, the others advise.'],
      ['Бассейн. Лесенку потом. Лесенку не забудьте!', 'A pool. The ladder comes later. Do not forget the ladder!'],
      [
        'Город. Под каждой крышей кто-то поправляет штору.',
        'The town. Under every roof somebody is straightening a curtain.',
      ],
      ['Ещё не въехал, а уже похож на кого-то.', 'Has not moved in yet and already looks like somebody.'],
    ],
    sizeKB: 48_200,
  });
  // Must come after addGame: Object.assign throws if its target is undefined, so appDollhome3 has
  // to be on the window by now. The engine stays a function here, and its modules are loaded at
  // the first call.
  Object.assign((window as unknown as { appDollhome3: object }).appDollhome3, { engine });
}
