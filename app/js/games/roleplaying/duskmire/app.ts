// An action role-playing game under a cathedral: sixteen floors that are never the same, shrines, unique things.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Makes the game's entry in the catalogue out of its id, title, icon, window size, price and
 * texts. Importing this module registers nothing; that happens when register is called. In the
 * pairs of strings the Russian text comes first and the English second, and the order must be
 * kept, for the strings carry no mark of their language.
 */
export const register = () =>
  addGame({
    id: 'duskmire',
    title: 'Duskmire 98',
    icon,
    size: [640, 480],
    // The game's own code comes in by a dynamic import, so it is asked for when load is called and
    // not when the entry is made. A static import of game.ts here would load it along with this
    // module. The promise yields the UI member of Duskmire98, not the module.
    load: async () => (await import('./game.ts')).Duskmire98.UI,
    developer: ['Galeforge', 'Galeforge'],
    price: 14.95,
    genre: ['Ролевая', 'Role-playing'],
    about: [
      'Звон умолк над Харроумиром, и под плитами собора запел хор мёртвых. Кто сошёл туда с молитвой, тот стоит ныне во тьме с тесаком. Теперь твой черёд.\nШестнадцать ярусов, ни разу не одинаковых; тридцать пять пород чудовищ; сорок вещей, единственных в мире; и город, где у каждого под землёю остался кто-то любимый. Ступай. Марта не погасит свечу.',
      'The bells of Harrowmere are dumb, and beneath the cathedral floor the choir of the dead is singing. He who went down to pray stands there now in the dark, with a cleaver. It falls to thee to follow.\nSixteen floors, never twice the same; thirty-five breeds of monster; forty things of which the world holds but one; and a town where each has somebody beloved below. Go. The candle in the inn will not be put out. (The game itself speaks Russian.)',
    ],
    shots: [
      [
        'Харроумир при свете дня. У колодца стоит гусь и смотрит на тебя.',
        'Harrowmere by day. At the well stands a goose, and it looks at thee.',
      ],
      [
        'Триста лет ждут они отпущения. Не становись меж ними и дверью.',
        'Three hundred years have they waited for absolution. Stand not before them.',
      ],
      [
        'Катакомбы. За тобою идут, ступая след в след.',
        'The catacombs. Something walks behind thee, in thine own footprints.',
      ],
      [
        'Всё, что снято с мёртвых, и всё, что спасёт живого.',
        'All that was taken from the dead, and all that shall keep one man living.',
      ],
      ['Последний ярус. Здесь сидит Тот, кто ниже всех.', 'The last floor. Here sits He who is beneath all others.'],
    ],
    sizeKB: 580_000,
  });
