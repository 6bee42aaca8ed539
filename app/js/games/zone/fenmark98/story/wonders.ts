import { away } from '../rules/clock.ts';
import type { Game } from '../rules/game.ts';

/** Something nobody has sent him to. Each answers once. */
export interface Wonder {
  place: string;
  /** Metres from the place's middle, and how near one must come; at the middle if left out. */
  at?: readonly [dx: number, dy: number, r: number];
  /** What F does. */
  label: string;
  text: string;
  act?(game: Game): void;
  /** From up there one sees how the land lies: the map learns the names of what is near. */
  isView?: boolean;
}

const calm = ({ player }: Game) => void Object.assign(player, { hp: 100, bleed: 0, stamina: 100 });

export const WONDERS: readonly Wonder[] = [
  {
    place: 'lighthouse',
    at: [4, 0.6, 3],
    label: 'Заглянуть в дверь маяка',
    text: 'Линза ловит берег и роняет его сюда, на пол: вверх ногами и в цвете. Вы там тоже есть. Машете. Руки у вас при этом в карманах.',
    isView: true,
  },
  {
    place: 'stoyanka',
    at: [10, -6, 4.4],
    label: 'Постучать в третий контейнер',
    text: 'Изнутри сказали: «Занято». Потом подумали и добавили: «Спасибо, что спросили».',
    act: (game) => game.sound2d('knock'),
  },
  {
    place: 'oakpine',
    at: [0, 0, 4.5],
    label: 'Приложить ухо к Дубососне',
    text: 'Внутри идёт прогноз погоды, тридцатое апреля 1986 года. Обещают солнце. Солнце, услышав, выходит.',
    act: (game) => void game.setWeather('clear'),
  },
  {
    place: 'chapel',
    at: [0, 3.6, 2.6],
    label: 'Зажечь свечу',
    text: 'Свеча загорелась раньше спички. Ноги перестали гудеть, голова тоже. Спичку вы убрали обратно: пригодится.',
    act: calm,
  },
  {
    place: 'watertower',
    at: [0, 0, 5],
    label: 'Подняться на пару ступенек',
    text: 'Выше лестницы нет, но и отсюда видно, кто где живёт. Бак над вами вежливо булькнул. Он пуст с 1986 года.',
    isView: true,
  },
  {
    place: 'farm',
    at: [0, 0, 6],
    label: 'Позвать корову',
    text: 'Никто не пришёл. Зато колокольчик где-то в тумане остановился и стал ждать, что вы скажете дальше. В кормушке кто-то оставил вам завтрак.',
    act: (game) => void game.addItem('sausage', 2),
  },
  {
    place: 'pond',
    at: [13, 6.4, 2.6],
    label: 'Бросить в пруд монету',
    text: 'Булькнуло дважды. Вторая монета была не ваша. Ваша, впрочем, вернулась, с процентами.',
    act: (game) => {
      game.player.money += 86;
      game.sound2d('plop');
    },
  },
  {
    place: 'halt',
    at: [0, 0, 5],
    label: 'Сверить часы с вокзальными',
    text: 'На платформе 16:39. Вы постояли минуту, честно, по своим. На платформе 16:39. Начальник кивнул: «Точнейшие. Ни разу не отстали».',
  },
  {
    place: 'kiln',
    at: [0, 0, 5],
    label: 'Погреть руки о печь',
    text: 'Тёплая. Её погасили тринадцать лет назад, она остывает добросовестно.',
    act: calm,
  },
  {
    place: 'petrol',
    at: [1, -1.7, 2.6],
    label: 'Снять шланг с колонки',
    text: 'Счётчик щёлкнул: ноль литров, четыре копейки. Из щели выехал чек на имя Коврина. На обороте от руки: «Сдача под козырьком».',
    act: (game) => {
      game.player.money += 140;
      game.sound2d('money');
    },
  },
  {
    place: 'quarry',
    at: [0, 0, 9],
    label: 'Крикнуть в карьер «эй»',
    text: 'Карьер подумал и ответил: «Что?» Голос был занятой. Кажется, вас услышал не только он.',
    act: (game) => game.noise(game.player.x, game.player.y, 60, 'player'),
  },
  {
    place: 'bunker',
    at: [-3, -4.8, 3],
    label: 'Позвонить в дверь Объекта 7',
    text: 'Звонок работает. За дверью сказали: «Иду». Судя по шагам, идти там далеко и начали ещё до вас.',
    act: (game) => game.sound2d('knock'),
  },
  {
    place: 'hide',
    at: [0, 0, 4],
    label: 'Оглядеться с вышки',
    text: 'Топь лежит внизу, как карта, которую забыли раскрасить. Теперь понятно, где сухо. Где мокро, было понятно и так.',
    isView: true,
  },
  {
    place: 'windmill',
    at: [0, 0, 6],
    label: 'Положить ладонь на крыло',
    text: 'Крыло остановилось, подождало и пошло дальше, унося с собой кусок тумана. За туманом оказалась вся западная сторона.',
    isView: true,
  },
  {
    place: 'pioneers',
    at: [0, 0, 4],
    label: 'Встать на линейку',
    text: 'Вы встали. Справа потеснились. Горн молчал так выразительно, что вы едва не ответили «всегда готов». В кармане потом нашлась сгущёнка.',
    act: (game) => void game.addItem('sgushch', 2),
  },
  {
    place: 'mast',
    at: [0, 6, 4.4],
    label: 'Приложить ладонь к мачте',
    text: 'Мачта гудит на одной ноте. Если не отнимать руку, слышно всех, кто сейчас на болоте говорит, и видно, откуда.',
    isView: true,
  },
  {
    place: 'dachas',
    at: [-15, 3, 2.8],
    label: 'Заглянуть в колодец',
    text: 'Внизу небо. В небе человек с вашим лицом тоже заглядывает. Крикнул первым: «У вас сухо?»',
  },
  {
    place: 'graveyard',
    at: [0, 0, 7.6],
    label: 'Ударить в рынду',
    text: 'С соседнего корабля ответили. Рынды там нет, её снял ещё Клюз. Он до сих пор помнит, какая она была громкая.',
    act: (game) => game.sound2d('bell', 0.6),
  },
  {
    place: 'tanks',
    at: [0, 0, 6],
    label: 'Прочитать правила на цистерне',
    text: '«Не курить. Не шуметь. Не вспоминать». Третий пункт дописан от руки. Рука дрожала, но почерк хороший.',
  },
];

const isTouched = (game: Game, place: string): boolean => game.flag(`wonder_${place}`) > 0;
export const wondersTouched = (game: Game): number => WONDERS.filter(({ place }) => isTouched(game, place)).length;

/** Whether he has looked over that place from somewhere high. */
export const isOverlooked = (game: Game, spot: { x: number; y: number }): boolean =>
  WONDERS.some(({ place, isView }) => isView && isTouched(game, place) && away(game.world.places[place]!, spot) < 330);

const praise: Readonly<Record<number, readonly [from: string, text: string]>> = {
  5: ['Ряскин', 'Кто-то ходит по болоту и трогает всё руками. Продолжайте. Я за вами зарисовываю.'],
  12: ['Бабушка', 'Говорила ему: не ходи туда. Он и туда сходил. Ну хоть поел.'],
  [WONDERS.length]: ['Центр', 'По нашим данным, вы побывали везде. По вашим тоже? Тогда это одни и те же данные. Премия выписана.'],
}; // biome-ignore format: what they say

export function initWonders(game: Game): void {
  const { world } = game;
  for (const { place, at = [0, 0, 5], label, text, act, isView } of WONDERS) {
    const [x, y] = [world.places[place]!.x + at[0], world.places[place]!.y + at[1]];
    const z = world.groundAt(x, y, world.heightAt(x, y) + 0.8).h;
    game.addUsable({
      ...{ id: `wonder_${place}`, label, x, y, z, r: at[2] },
      when: (g) => !isTouched(g, place),
      act: (g) => {
        g.setFlag(`wonder_${place}`);
        act?.(g);
        g.emit({ type: 'story', title: label, pages: [text] });
        if (isView) g.msg('На карте прибавилось названий.', '#a0e0ff');
        const count = wondersTouched(g);
        const said = praise[count];
        if (said) g.news(...said, true);
        if (count === WONDERS.length) g.player.money += 5000;
      },
    });
  }
}
