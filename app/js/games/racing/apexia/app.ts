// A racing game in an open city: cars to find, buy, paint and damage, thirty rivals, weather, traffic, radio, photographs.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';

export const register = () => {
  addGame({
    id: 'apexia',
    title: 'Apexia',
    icon,
    size: () => [Math.min(1280, innerWidth - 24), Math.min(720, innerHeight - 76)],
    smallest: [480, 320],
    load: async () => (await import('./front/ui.ts')).UI,
    developer: ['Gaisa tilts', 'Gaisa Tilts'],
    price: 44.95,
    genre: ['Гонки', 'Racing'],
    about: [
      'Рига. Лето. Машина ваша.\nФестиваль: двадцать семь гонок, тридцать соперников, один поезд. Шесть мостов, старый город, порт, сосны и пляж. Тридцать три машины: от двадцати двух сил до пятисот сорока. Пять радиостанций.\nДо моря сорок минут. Можно и не спешить.',
      'Riga. Summer. The car is yours.\nA festival: twenty-seven races, thirty rivals, one train. Six bridges, an old town, a port, pines and a beach. Thirty-three cars, from twenty-two horsepower to five hundred and forty. Five radio stations.\nThe sea is forty minutes away. There is no hurry. Everybody speaks Russian.',
    ],
    shots: [
      ['Все на мост. Мост не против.', 'Everybody to the bridge. The bridge does not mind.'],
      ['Дождь. Бывает.', 'Rain. It happens.'],
      ['Последняя песня. Пока третья.', 'The last song. The third one so far.'],
      ['Дальше только песок.', 'After this, only sand.'],
    ],
    sizeKB: 640_000,
  });
  // Backups, problem reports and the edition for telephones know the game by this beginning.
  registerSavedKeys('game_apexia', { title: ['Apexia', 'Apexia'], prefixes: ['apxh_riga_'] });
};
