// An action game with swords, bows and three masters in one valley: orders, wolves, wagons drawn by oxen, sieges.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'trundlewain',
    title: 'Trundlewain',
    icon,
    size: [800, 600],
    smallest: [480, 360],
    page: 'framed',
    load: async () => (await import('./game.ts')).Trundlewain.UI,
    targetExe: 'TRUNDLE.EXE',
    developer: 'Oxbow Nine',
    price: 19.5,
    genre: ['Боевик', 'Action'],
    about: [
      'Долина! Одна! Хозяев трое!\nЭльфы продают тень! Дворец продаёт спокойствие! Злой ничего не продаёт, у него мыло! Выберите сторону и получите восемь приказов, один другого громче. Волы везут серебро, серебро хочет домой, а домов у него три. Торгуйтесь, деритесь, снимайте капюшоны! Сапоги почти пара!\nИгра на русском языке.',
      'One valley! Three owners!\nThe elves sell shade! The palace sells peace and quiet! The Evil One sells nothing, he is busy hiding his soap! Take a side and get eight orders, each louder than the last. Oxen haul the silver, the silver wants to go home, and it has three homes. Haggle, brawl, lift hoods! Boots! Very nearly a pair!\nThe game speaks Russian.',
    ],
    shots: [
      ['Развилки! Кошельки вперёд!', 'Razvilki! Purses first!'],
      ['Трандлвейн. Внутри серебро. Снаружи вы.', 'A trundlewain. Silver inside. You outside.'],
      ['Дуб занят! Заходите позже!', 'The oak is taken! Come back later!'],
      ['Злой дома. Вас предупредили.', 'The Evil One is in. You have been warned.'],
    ],
    sizeKB: 96_400,
  });
