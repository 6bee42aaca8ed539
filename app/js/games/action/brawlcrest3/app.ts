// A fighting game for one or two at the same keyboard: twenty fighters, an arcade ladder, time attack, survival, practice.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Enters the game in the collection with what can be shown before it is started. Texts come in
 * pairs, Russian first and English second, and a new shot or genre has to keep that order. `size`
 * and `smallest` are width and height.
 */
export const register = () =>
  addGame({
    id: 'brawlcrest3',
    title: 'Brawlcrest',
    icon,
    size: [800, 600],
    smallest: [560, 420],
    // Imported only when this is called, so registering pulls in the icon and these texts but not
    // the rules, fighters and drawing of the game. A static import of `game.ts` at the top would
    // load all of that together with the list of games.
    load: async () => (await import('./game.ts')).Bcr3.UI,
    developer: ['Товарищество «Третий раунд»', 'Third Round Company'],
    price: 29.95,
    genre: ['Единоборства', 'Fighting'],
    about: [
      'Это игра, которую я её уже был купил, и ты её тоже будешь был. Двадцать человек стоят, и каждый есть самый первый. Один не имеет настоящего времени, одна только спрашивает, а один целиком сборная. Переводил тот, кто проиграл. Есть лестница, друг на другой половине клавиатуры, комната, где объяснят, и мяч. Победишь ли? Ты победишься.',
      'This is a game that I have already been having bought, and so will you have been. Twenty people stand, and each is the most first. One owns no present tense, one only asks, and one is entirely a team. Translated by whoever lost. There is a ladder, a friend on the other half of the keyboard, a room where it gets explained, and a ball. Will you win? You will be winned. It is all being said in Russian.',
    ],
    shots: [
      ['Она не спешит, и вот он уже лежит доставленный', 'She does not hurry, and behold him, lying delivered'],
      ['Он даёт начать. Начало окончено', 'He lets one begin. The beginning is ended'],
      ['Граждане, заяц отправляется по кругу', 'Citizens, the stowaway is departing in a circle'],
      ['Ворота сторожатся им, он сторожится воротами', 'The gate is guarded by him, he is guarded by the gate'],
      ['Обед кончился раньше, чем начались коллеги', 'Dinner has ended before the colleagues have begun'],
    ],
    sizeKB: 268_000,
  });
