// A football game: sixteen national teams, a cup, tactics on a board, penalties, a commentator.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Importing this module adds nothing by itself; the game is put on the list when whoever gathers
 * the games calls this. Paired texts hold Russian first and English second, and the two halves of
 * each pair tell the same thing, so a change to one belongs in the other as well.
 */
export const register = () =>
  addGame({
    id: 'goalcrown98',
    title: 'Goalcrown 98',
    icon,
    size: [860, 620],
    smallest: [520, 400],
    // The window's code is fetched when load is called, so listing the game costs no more than its
    // icon and these texts. The promise yields the class itself, not an instance.
    load: async () => (await import('./ui.ts')).Goalcrown98App,
    developer: ['Ворота Лефевра', 'Lefèvre Gates'],
    price: 17.95,
    genre: ['Спорт', 'Sports'],
    about: [
      'Шестнадцать сборных, один кубок и комментатор, который ни разу в жизни не взволновался.\nВыберите рисунок на доске: он решает не меньше пальцев. Пройдите группу, четвертьфинал и всех остальных, отыграйтесь с 1 : 2 на восьмидесятой минуте и посмотрите вратарю в глаза, прежде чем бить.',
      'Sixteen national teams, one cup, and a commentator who has never been excited in his life.\nChoose the drawing on the board: it decides as much as your fingers do. Get through the group, the quarter-final and everybody else, come back from 1–2 in the eightieth minute, and look the goalkeeper in the eye before you kick. In Russian.',
    ],
    shots: [
      ['Защита встала стеной. Стену клали вчера.', 'The defence stands like a wall. It was built yesterday.'],
      ['Схема против схемы: кто кого бьёт.', 'One plan against another: who beats whom.'],
      ['Снег в июне. Мяч оранжевый.', 'Snow in June. The ball is orange.'],
      ['Он смотрит влево. Верить?', 'He is looking left. Do you believe him?'],
    ],
    sizeKB: 41_000,
  });
