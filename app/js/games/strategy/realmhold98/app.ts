// A strategy game of heroes on a world map: six peoples, towns that are built, battles on hexes, campaigns, random lands, a map editor.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Nothing is registered on import; that happens when this is called. Texts given as pairs, such as
 * the developer, the genre, the descriptions and the captions of the shots, hold Russian first and
 * English second, and a new entry has to keep that order. The title is a single string for both
 * languages.
 */
export const register = () =>
  addGame({
    id: 'realmhold98',
    title: 'Realmhold 98',
    icon,
    size: [800, 600],
    page: { bar: 'Realmhold 98', widest: 1612, highest: 1236 },
    // The import stands inside the function, so the game's own module is not fetched for the
    // listing but only once load is called. The promise gives the UI export of game.ts; renaming
    // that export means changing this line too. The icon, in contrast, is imported at the top and
    // is therefore loaded together with this module, so it should not pull in the rest of the
    // game.
    load: async () => (await import('./game.ts')).UI,
    developer: ['Девятый замок', 'Ninth Castle'],
    price: 34.95,
    genre: ['Стратегия', 'Strategy'],
    about: [
      'Шесть народов, восемь лун и одна война, которая ведёт календарь. Земля лежит под туманом: копи, менгиры, лавка, где никого, и кто-то всегда стоит на перевале. Шесть городов растут по зданию в день, герои учатся, обозы идут, соседи делают то же самое. Пятнадцать карт, шесть кампаний, земля по случайному числу, до восьми человек за одним экраном и редактор, которым всё это нарисовано. Сто пятьдесят четыре существа, от сердитого гуся до люстры, которая тоже пришла воевать. А победу потом расскажут шесть летописей, и в каждой победили свои.',
      'Six peoples, eight moons and one war that keeps a calendar. The land lies in fog: mines, menhirs, a shop with nobody in it, and always somebody at the pass. Six towns grow by a building a day, heroes learn, caravans travel, and the neighbours do the same. Fifteen maps, six campaigns, lands made from a number, up to eight people at one screen, and the editor with which all of it was drawn. A hundred and fifty-four creatures, from an angry goose to a chandelier that has been called up as well. Afterwards six chronicles tell of the victory, and in each of them their own side has won. (The game itself speaks Russian.)',
    ],
    shots: [
      ['Понедельник. Дорога одна, гуси против.', 'Monday. There is one road, and the geese object.'],
      [
        'Город растёт по зданию в день. Шар уже прилетел.',
        'The town grows by a building a day. The balloon has come already.',
      ],
      ['Осада: ворота держатся, катапульта настаивает.', 'A siege: the gate holds, the catapult insists.'],
      [
        'За стражей что-то блестит, а сегодня только вторник.',
        'Something glitters behind the guard, and it is only Tuesday.',
      ],
      ['На палубах, пока не упали доски.', 'On the decks, before the planks fall.'],
    ],
    sizeKB: 31_200,
  });
