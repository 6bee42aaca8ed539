// A role-playing tale without fights: a girl hears people and things out, and puts a song together.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Hands addGame the description of one game when register is called; importing this module by
 * itself registers nothing. Texts given in pairs have Russian first and English second, also
 * within each of the shots, so the two must not be swapped. The game proper is reached through
 * load alone.
 */
export const register = () =>
  addGame({
    id: 'skysong98',
    title: 'Skysong',
    icon,
    size: [960, 600],
    smallest: [560, 350],
    // The import sits inside the function so that the game's code is fetched on the first call and
    // not along with this entry. If fetching fails, the promise rejects and the caller has to deal
    // with it.
    load: async () => (await import('./skysong98.ts')).Skysong98.UI,
    developer: ['Бабкин чердак', 'Granny’s Attic'],
    price: 21.95,
    genre: ['Ролевая сказка', 'Role-playing tale'],
    about: [
      'На свадьбе хрустнула последняя песня, и небо осело на одну ладонь. Устя умеет спрашивать: спросит раз, спросит два, а третий раз и спрашивать не надо.\nЗдесь никого не побеждают. Здесь дослушивают: калитку, будильник, туман Семёнович. Каждый отдаст строчку, а из строчек вы сложите песню, и её споют.',
      'At a wedding the last song has snapped, and the sky has come down by a hand’s breadth. Ustya knows how to ask: she asks once, she asks twice, and the third time she need not ask.\nNobody is beaten here. One hears them out: a gate, an alarm clock, a fog with a patronymic. Each gives you a line, and of the lines you make a song, and it is sung. In Russian.',
    ],
    shots: [
      ['Песня сломалась. Половина осталась в руке.', 'The song has broken. Half of it is still in her hand.'],
      ['Калитке десять лет не говорили «добрый вечер».', 'For ten years nobody has said good evening to the gate.'],
      ['На озере разговаривают руками.', 'On the lake one talks with one’s hands.'],
      ['Амбар, где песни берегут от пения.', 'The barn where songs are kept safe from being sung.'],
    ],
    sizeKB: 96_000,
  });
