// A postcard thanks for an island that is not yet saved: point and click, with heads of stone and mail that is early.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Importing this module adds nothing by itself; the game is added when register is called. Texts
 * in pairs hold Russian first and English second, in the genre, the description and each shot, so
 * a new pair must keep that order.
 */
export const register = () =>
  addGame({
    id: 'caseworks202',
    title: 'Caseworks 202 Stonebrow',
    icon,
    size: [960, 600],
    // The import sits inside the function, so the interface and whatever it pulls in are fetched
    // when load is called and not at registration. Only the icon and these few facts are needed
    // before that. The module must go on exporting UI under this name.
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Brindle & Daughters', 'Brindle & Daughters'],
    price: 16.95,
    genre: ['Приключение', 'Adventure'],
    about: [
      'Утром на коврике лежит открытка: «Остров спасён. Спасибо». Осталось узнать, какой остров, и спасти. Дорога идёт через треугольник, в котором вещи приходят раньше, чем их отправили, а на пляже стоят три каменные головы и договаривают фразы, начатые в прошлом веке.\nЧек из 2098 года, письмо себе, дед с кляксой, рыба с характером и вулкан, который не злится, а скучает. Гляделки с камнем прилагаются. Игра на русском языке.',
      'In the morning a postcard lies on the mat: “The island is saved. Thank you.” It remains to find out which island, and to save it. The way leads through a triangle in which things arrive before they are sent, and on the beach three heads of stone are finishing sentences that they began a century ago.\nA receipt from 2098, a letter to oneself, a grandfather with an ink blot, a fish of some character, and a volcano that is not angry; it misses somebody. Staring at stone is included. In Russian.',
    ],
    shots: [
      ['…и поэтому они против.', '…and that is why they are against it.'],
      ['Гляделки. Соперник каменный.', 'A staring match. The other one is made of stone.'],
      ['Почтовый ящик «Вчера». Выемка в девять.', 'A letter box marked “Yesterday”. Collected at nine.'],
      ['Вулкан. Ему надо кое-кого вернуть.', 'A volcano. Somebody ought to be given back to it.'],
    ],
    sizeKB: 28_200,
  });
