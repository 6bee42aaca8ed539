// Five against five on three lanes, with champions of an operetta: matches, bots, a shop, costumes out of chests.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Hands over a plain description, and nothing of the match itself runs at this point. Texts in
 * pairs hold Russian first and English second, and a new pair must keep that order. The smallest
 * size has the same four to three shape as the full one: 480 by 360 against 800 by 600.
 */
export const register = () =>
  addGame({
    id: 'spirelane',
    title: 'Spirelane 98',
    icon,
    size: [800, 600],
    smallest: [480, 360],
    maps: ['spl_boulevard'],
    // The import runs when load is called, so registering does not itself pull in the game's
    // modules. It resolves to the UI member as it is, without calling it, and a failed import
    // rejects the promise for the caller to handle.
    load: async () => (await import('./game.ts')).Spirelane98.UI,
    developer: ['Зеркальный переулок', 'Looking-Glass Lane'],
    price: 12.95,
    genre: ['Арена', 'Arena'],
    about: [
      'Солнце и Луна спорят, чей кристалл красивее. Спорят пятеро на пятеро, на трёх дорогах, получасами.\nДвенадцать звёзд, и каждая уверена, что она одна: рыцарь, чья лошадь дерётся лучше него; доктор, который лечит и выставляет счёт; каменный жилец, который бросается собственной башней. Сорок восемь костюмов. С пятнадцатой минуты можно сдаться, с шестнадцатой пожалеть.',
      'The Sun and the Moon argue whose crystal is the fairer: five against five, on three roads, for half an hour.\nTwelve stars, each of them sure to be the only one: a knight whose horse fights better than he does, a doctor who heals and sends the bill, a stone lodger who throws his own tower. Forty-eight costumes. From the fifteenth minute one may surrender, from the sixteenth regret it.',
    ],
    shots: [
      ['Красная дорожка. Кто оступится, попадёт в газету.', 'The red carpet. Whoever trips makes the papers.'],
      [
        'Дракон сезона. Шарф продаётся вместе с драконом.',
        'The dragon of the season. The scarf is sold with the dragon.',
      ],
      ['Выбор артиста. В центр хотят все пятеро.', 'Casting. All five want the middle.'],
      ['Гардероб. Моль рыдает.', 'The wardrobe. The moths are in tears.'],
      ['Графиня и её рыцарь. Он с краю.', 'Countess and her knight. He is the one at the edge.'],
    ],
    sizeKB: 186_000,
  });
