// The newspaper of the morning after: whatever has been moved in 1931 is printed here, in halves.
import type { Game } from '../../kit/stage/game.ts';
import { C } from '../palette.ts';
import { paintBench } from '../view/bench.ts';
import { type Page, pageOf } from './overlay.ts';
import { picture } from './papers.ts';

/**
 * Composes the front page that shows what the player has changed. Each story is kept in two
 * versions under the name of a flag, and the page picks one of them whenever it is drawn, so it
 * follows the flags without storing anything. The chosen stories go to pageOf in pairs, together
 * with a painted tram as the photograph and three notices, two of which depend on flags as well.
 * The picture is laid out for 252 by 104, the space pageOf leaves for a photo.
 */
const tram = picture((P) => {
  P.part(P.rect(0, 0, 252, 104), C.stone, { b: 3, ol: 0 });
  P.part(P.rect(0, 92, 252, 12), C.char, { b: 2, ol: 0 });
  P.line(0, 8, 252, 4, C.raven[0]!);
  P.line(196, 18, 204, 6, C.raven[0]!);
  // The body is 140 wide from 138, so it ends at 278, beyond the picture's 252: the tram is seen
  // only in part, as if driving out of the frame.
  P.part(P.rect(138, 18, 140, 70), C.red, { b: 3 });
  // Windows stand at 148, 174, 200 and 226. The last ends at 245, just inside the picture.
  for (let x = 148; x < 252; x += 26) P.part(P.rect(x, 28, 19, 24), C.snow, { b: 4 });
  for (const x of [164, 230]) P.part(P.ell(x, 90, 10, 9), C.raven, { b: 1 });
  paintBench(P, 66, 98);
});

type Story = readonly [head: string, text: string];
/** What has been done there, how it reads now, and how it would have read. */
const stories: readonly { flag: string; since: Story; otherwise: Story }[] = [
  {
    flag: 'wrote',
    since: ['Почта', 'Письмо шло пятьдесят пять лет. Дошло сегодня. Почтальон пришёл. Повторяем: он пришёл.'],
    otherwise: ['Почта', 'Почтальон не пришёл. Привыкли.'],
  },
  {
    flag: 'planted',
    since: ['Озеленение', 'На стоянке две ели. Правая моложе на ночь. Учёные спорят. Ели нет.'],
    otherwise: ['Озеленение', 'Ель одна. Вторую помнит один юноша. Просит прощения у пня.'],
  },
  {
    flag: 'judgeHeard',
    since: ['Музыка', 'Гимну города полвека. «Почтальон». Слова судьи Клейвера. Судья говорил: не мои.'],
    otherwise: ['Музыка', 'Гимна нет. Гудим.'],
  },
  {
    flag: 'gave_map',
    since: ['Суд', 'Чья стоянка? Куплена в 1931-м. По карте 1986-го. Судья вышел подышать.'],
    otherwise: ['Стоянка', 'Ничья. Машин мало. Места много. Хорошо.'],
  },
  {
    flag: 'gave_recipe',
    since: ['Закон о моркови', 'Две на кастрюлю. С 1931 года. Судья тогда крикнул: «Одна?!» Записали.'],
    otherwise: ['Кухня', 'В супе морковь. Одна. Ищем.'],
  },
  {
    flag: 'gave_spoon',
    since: ['Юбилей', 'Ложке Елене пятьдесят пять лет на кухне. Мешает. От речи отказалась.'],
    otherwise: ['Техника', 'Суп мешают вручную. Рука одна. Устала.'],
  },
  {
    flag: 'gave_cube',
    since: ['Рекорд', 'Собран кубик. Три поколения дежурных. Извинился.'],
    otherwise: ['Рекорды', 'Не было. Не спешим.'],
  },
  {
    flag: 'signed_sulko',
    since: ['Трезвость', 'Председателю Сулко девяносто. Не пил. Не жалел.'],
    otherwise: ['Трезвость', 'Заседание не состоялось. Суп.'],
  },
];

export const today: Page = (frame, game: Game) => {
  const { flags } = game;
  // The order of the list is the order in print: entries 0 and 1 share the first row, 6 and 7 the
  // last. The page asks for exactly these eight places, so a ninth story would also need a new
  // pair in columns.
  const told = stories.map(({ flag, since, otherwise }) => {
    // A flag that was never set reads as undefined and takes the version in which nothing was
    // done.
    const [head, text] = flags[flag] ? since : otherwise;
    return { head, text };
  });
  pageOf({
    date: '27 октября 1986 года',
    main: {
      head: 'РАСПРОДАЖИ НЕ БУДЕТ',
      text: 'Продавали всё. Передумали. Кто, неизвестно. Банк «Бекель и шляпа» нашёл в подвале бумагу. Там написано: «Долга нет. Т. Б.» И нарисована шляпа. Профессор Ворн вернулся. Говорит, за молоком ходил. Молока нет. Профессор есть. Берём.',
    },
    photo: tram,
    under: 'Слева двое. Справа трамвай. Не их.',
    columns: [0, 2, 4, 6].map((at) => [told[at]!, told[at + 1]!] as const),
    notices: [
      flags.returned
        ? 'Велосипед. Красный. Вернули. Звенит с утра, просим соседей порадоваться.'
        : 'Жду велосипед. Пятьдесят пять лет. Можно без звонка. Лучше со звонком. Б. Т.',
      flags.promised ? 'Со щита у дороги стёрли слово. Мелом было. Больше не нужно.' : 'Трамвай был. Двое не сели.',
      'Продаётся Луна. 9.95. Самовывоз.',
    ],
  })(frame, game);
};
