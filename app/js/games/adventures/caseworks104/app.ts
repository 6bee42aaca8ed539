// A president who nods, and an election: point and click, with telephone calls and cards for a statue.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Nothing is registered by importing this module; that happens when register is called. Texts for
 * the player come in pairs, Russian first and English second, and the same order holds for the
 * genre, the long description and each caption in shots. A swapped pair would show the wrong
 * language without any type error, as both halves are plain strings. The developer's name is the
 * same in both.
 */
export const register = () =>
  addGame({
    id: 'caseworks104',
    title: 'Caseworks 104 Oathbreak',
    icon,
    size: [960, 600],
    // The import stands inside the function, so the interface and what it pulls in are fetched
    // when load is called and not at registration. It resolves to the UI export itself, not to the
    // module.
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Brindle & Daughters', 'Brindle & Daughters'],
    price: 14.95,
    genre: ['Приключение', 'Adventure'],
    about: [
      'На выборы пришла статуя. Она за. Президент кивает сорок раз в минуту, и кто-то держит нитки, а на лужайке мраморный великан читает с карточек всё, что на них написано. Карточки можно подменить.\nДетектив в шляпе против всех, его напарник за всех, поэтому выбирают напарника. Дальше календарь, бюджет, четыре ракеты, одна кнопка и военная комната, которой нет. О том, что её нет, сорок агентов поют две с половиной минуты. По-настоящему. Игра на русском языке.',
      'A statue has come to the election. It is in favour. The president nods forty times a minute and somebody holds the strings, while on the lawn a marble giant reads from his cards whatever is written on them. Cards can be swapped.\nThe detective in the hat is against everybody, his partner is for everybody, so the partner gets elected. There follow a calendar, a budget, four missiles, one button, and a war room that does not exist. Forty agents sing for two and a half minutes about its not existing. They really sing. In Russian.',
    ],
    shots: [
      ['Президент согласен. Кто держит нитки, тоже.', 'The president agrees. So does whoever holds the strings.'],
      ['Кандидат твёрд. Карточки нет.', 'The candidate is firm. His cards are not.'],
      ['Военной комнаты нет. Смотрите на вывеску.', 'There is no war room. Look at the sign.'],
      ['Маяк на резинке, статуя на шоссе.', 'A beacon on elastic, a statue on the highway.'],
      ['Какой сегодня день, решает кролик.', 'What day it is today, a rabbit decides.'],
      ['Поют сорок агентов. Один в бассейне.', 'Forty agents sing. One is in the pool.'],
    ],
    sizeKB: 31_400,
  });
