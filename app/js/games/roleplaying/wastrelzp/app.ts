// A role-playing game in the open streets of a city on a river: errands with two sides, gangs, trade, shooting.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { gameManager } from '#shell/catalogue.ts';
import { i18n, inLanguage, type TextPair } from '#shell/texts.ts';
import { icon } from './icon.ts';

const title: TextPair = ['Wastrel: Запорожье', 'Wastrel: Zaporozhye'];

/** A city after the end of the world, to be walked, talked and fought through; the store calls it in its own language. */
export const register = () => {
  addGame({
    id: 'wastrelzp',
    title: inLanguage(title),
    folder: 'Wastrel ', // With its blank: so it lies on people's disks.
    icon,
    size: [960, 640],
    smallest: [560, 400],
    load: async () => (await import('./game.ts')).WastrelZP.UI,
    developer: 'Tin Lantern',
    price: 29.95,
    genre: ['Ролевая игра', 'Role-playing game'],
    about: [
      'Вы очнулись у доктора. Вам дали бланк. Это уже хорошая новость, а вы спросите, какая плохая?\nЧетыре километра реки, плотины, проспекта и дворов. Комендатура с печатью, остров с саблей, кооператив с весами и машина, которая до сих пор выполняет план. Каждую ссору видно с двух сторон, в каждый дом есть зачем зайти, а радио вечером расскажет, что вы натворили утром. Почём? А сколько у вас есть?\nИгра на русском языке.',
      'You woke up at the doctor’s. They gave you a form. That is the good news, and who asked for the bad?\nFour kilometres of river, dam, avenue and courtyards. A command post with a stamp, an island with a sabre, a cooperative with scales, and a machine that still fulfils the plan. Each quarrel has two sides, each house a reason to be entered, and in the evening the radio tells what you did in the morning. How much? How much have you got?\nThe game speaks Russian.',
    ],
    shots: [
      ['Сколько пальцев? А сколько надо?', 'How many fingers? How many do you need?'],
      ['На острове воля. Отбой в семь.', 'The island is free. Lights out at seven.'],
      [
        'Машина торгуется. Вам, как родному, сто один процент.',
        'The machine haggles. For you, as one of the family, 101 per cent.',
      ],
      ['Рынок: левая обувь отдельно, правая напротив.', 'The market: left shoes here, right shoes across the way.'],
      ['Сегодня все живы. Спешите.', 'Everybody is alive tonight. Hurry.'],
    ],
    sizeKB: 412_000,
  });
  i18n.addListener(() => Object.assign(gameManager.getGame('wastrelzp')!, { title: inLanguage(title) }));
};
