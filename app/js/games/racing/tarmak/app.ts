// Drag racing over 402 metres: warm tyres, a tree of lamps, nine screws in the garage, a printed slip.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { winManager } from '#shell/windows.ts';
import { icon } from './icon.ts';

/** What the rest of the game adds when it loads. */
interface TarmakNeighbour {
  open?: (view?: 'title' | 'race' | 'garage') => unknown;
  firstView?: string;
  startRace?(): void;
}
declare global {
  interface Window {
    appTarmak?: TarmakNeighbour;
  }
}

export const register = () => {
  addGame({
    id: 'tarmak',
    title: 'Tarmak: Championship Drag Racing (1998 Demo)',
    folder: 'Tarmak',
    icon,
    size: [772, 533],
    smallest: [560, 420],
    load: async () => (await import('./game.ts')).WindowGame,
    developer: ['Полоса 402', 'Strip 402'],
    price: 0,
    cdDemo: true,
    genre: ['Гонки', 'Racing'],
    about: [
      'Длина: 402 метра. Время: 7 секунд. Передач: 4. Ошибок: сколько успеете.\nПрогрев, луч, три жёлтых, зелёный. На финише печатают талон: что было не так и сколько стоило.\nСоперников: 8. Погод: 4. Винтов в гараже: 9. Цена: 0.',
      'Length: a quarter of a mile. Time: 7 seconds. Gears: 4. Mistakes: as many as you can fit in.\nBurnout, beam, three ambers, green. At the finish a slip is printed: what went wrong, and what it cost.\nRivals: 8. Weathers: 4. Screws in the garage: 9. Price: 0. (The game itself speaks Russian.)',
    ],
    shots: [
      ['Шины: 85°. Сосед: 85°. Тишина: 0,5 с.', 'Tyres: 85°. Neighbour: 85°. Silence: 0.5 s.'],
      ['Передние колёса: в воздухе. Так задумано.', 'Front wheels: in the air. As intended.'],
      ['Вид с места. Видно: воздухозаборник.', 'The view from the seat. Visible: an air scoop.'],
      ['Талон. Спорить с ним пробовали.', 'The slip. People have tried to argue with it.'],
    ],
    sizeKB: 11_400,
  });
  const neighbour = window.appTarmak!;
  const openWindow = neighbour.open!;
  /** The window comes forward if it is open, and then a race that was asked for begins in it. */
  neighbour.open = (view = 'title') => {
    const isOpen = winManager.hasWindow('app_tarmak');
    const game = window.appTarmak!;
    // The window may stand while the game is still loading.
    if (!isOpen || !game.startRace) game.firstView = view;
    const opened = openWindow();
    if (isOpen && view === 'race') game.startRace?.();
    return opened;
  };
};
