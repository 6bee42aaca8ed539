// A life game in a town on a bay: families with jobs, wishes, skills and neighbours, and a newspaper that writes about them.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Importing the module registers nothing yet; the game is added when this is called.
 */
export const register = () =>
  addGame({
    id: 'dollhome98',
    title: 'Dollhome 98',
    icon,
    // Measured anew at each call, since the browser window may have changed. A page of 1000 by 700
    // gives 960 by 610, and a large one stops at 1024 by 768.
    size: () => [Math.min(1024, innerWidth - 40), Math.min(768, innerHeight - 90)],
    smallest: [640, 480],
    page: { widest: 1612, highest: 1236 },
    // The dynamic import puts off loading the interface, and whatever it alone pulls in, until the
    // loader is called.
    load: async () => (await import('./ui.ts')).UI,
    developer: 'Harthwell',
    targetExe: 'DOLL98.EXE',
    genre: ['Симулятор жизни', 'Life simulation'],
    price: 24.95,
    about: [
      'Город на заливе, двести человек, и у каждого план на день. У вас дом, одно яйцо и счёт за вид из окна. Утром об этом напишет газета. Поправка: уже написала.',
      'A town on a bay, two hundred people, and each has a plan for the day. You have a house, one egg, and a bill for the view. The paper will write about it in the morning. Correction: it already has. In Russian.',
    ],
    shots: [
      ['Семь утра. Будильник встал первым.', 'Seven in the morning. The alarm clock got up first.'],
      ['Ужин. Вторая половина ещё горит.', 'Dinner. The other half is still burning.'],
      ['Площадь Поправки. Вчера называлась иначе.', 'Correction Square. Yesterday it had another name.'],
      ['Газета. Всё правда, кроме погоды.', 'The paper. All of it is true, except the weather.'],
    ],
    sizeKB: 61_400,
  });
