import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'gravemark',
    title: 'Gravemark 98',
    icon,
    size: [640, 480],
    load: () => import('./game.ts').then(({ Gravemark }) => Gravemark.UI),
    developer: ['Ночная смена', 'Night Shift'],
    price: 12.95,
    genre: ['Боевик', 'Action'],
    about: [
      'Последняя смена подземного комбината не ушла домой вовремя. Теперь у неё рога, план и вопросы к вам.\nДесять уровней с лифтами, карнизами и лампами, которые гаснут, когда нужны. Тринадцать видов сослуживцев, девять способов попрощаться. Враги слышат вас через открытую дверь, поэтому двери здесь лучше закрывать. Ускоритель не нужен, смелость не поставляется.',
      'The last shift of an underground works did not go home in time. Now it has horns, a plan, and questions for you.\nTen levels with lifts, ledges and lamps that go out when they are needed. Thirteen kinds of colleagues, nine ways to say goodbye. They hear you through open doors, so it pays to close them. No accelerator card needed; courage not included.',
    ],
    shots: [
      [
        'В проходной спрашивают пропуск. Потом уже не спрашивают.',
        'The gatehouse asks for your pass. Then it stops asking.',
      ],
      ['Столовая работает. Это не радует.', 'The canteen is open. This is not good news.'],
      [
        'Зал почёта. Рычаг за левой статуей. Не за этой.',
        'The hall of honour. The lever is behind the left statue. Not this one.',
      ],
      ['Насосная. Внизу тепло.', 'The pumps. It is warm down there.'],
      ['Дом отдыха комбината. Море настоящее, масляное.', "The works' holiday home. The sea is real oil paint."],
    ],
    targetExe: 'GRAVEMRK.EXE',
    sizeKB: 14_200,
  });
