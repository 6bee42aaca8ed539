// Five against five on three lanes, with heroes, creeps and an ancient to bring down: bots, a lesson, chests.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Nothing is added until somebody calls this; importing the module alone has no effect. Where a
 * text is a pair, the Russian one comes first and the English one second, and both must be changed
 * together. The two long descriptions begin with a short line, set off from the rest by a line
 * break. Each entry in shots is again such a pair, one caption in two languages.
 */
export const register = () =>
  addGame({
    id: 'lanewar',
    title: 'Lanewar 98',
    icon,
    size: [800, 600],
    smallest: [480, 360],
    maps: ['lwr_forest'],
    // The game's own code is imported only when load is called, so registering pulls in no more
    // than the icon and these texts. The result is the class held in UI of Lanewar98, not an
    // instance of it.
    load: async () => (await import('./game.ts')).Lanewar98.UI,
    developer: ['Ostler', 'Ostler'],
    price: 19.95,
    genre: ['Стратегия', 'Strategy'],
    about: [
      'Три дороги, десять героев, виноват всегда пятый.\nСошлись две рати у трёх дорог: стражи Зари да стражи Мрака. Раз сошлись, лес дрогнул. Два сошлись, река встала. Три сошлись, и тут Лёха орёт на весь двор: «КТО ДЕРЖАЛ БАЗУ?!» Двенадцать богатырей, шестьдесят шесть чудесных вещей, живая гора Гротак и ослик Филипп, честнейшая душа. Пятеро своих найдутся всегда, даже если никто не вышел гулять.',
      'Three lanes, ten heroes, and the fifth one is always to blame.\nTwo hosts met where three roads run: the Dawnhold and the Gloamfell. They met once, and the forest shook. They met twice, and the river stood still. They met thrice, and then the big kid yelled across the yard: "WHO WAS HOLDING BASE?!" Twelve heroes, sixty-six wondrous things, Grothak the living hill, and Philip the donkey, the most honest soul of all. There are always five of you, even when nobody comes out to play.',
    ],
    shots: [
      [
        'Средняя дорога. Кто-то пошёл один. Кто-то всегда идёт один.',
        'The middle lane. Somebody went alone. Somebody always goes alone.',
      ],
      ['Лес. Здесь тихо. Уже не тихо.', 'The forest. It is quiet here. Not any more.'],
      [
        'Крепость. Её ещё можно спасти, если перестать печатать.',
        'The fortress. It can still be saved, if everybody stops typing.',
      ],
    ],
    sizeKB: 214_000,
  });
