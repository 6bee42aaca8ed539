// What the hint button tells, one sentence after the other; the last one says what to do.
import type { Game } from '../kit/stage/game.ts';

interface Goal {
  id: string;
  name: string;
  when(game: Game): unknown;
  hints: readonly string[];
}
const GOALS: readonly Goal[] = [
  {
    id: 'dream',
    name: 'Поговорить с Ворном',
    when: ({ f }) => !f.nightmare,
    hints: ['Он считает ёлки.', 'Подойдите и заговорите: разговор третий наверху слева.'],
  },
  {
    id: 'box',
    name: 'Забрать своё',
    when: ({ f }) => f.chapter === 1 && !f.alarmGot,
    hints: ['Коробка подписана.', 'Она на столе в лаборатории. Возьмите её рукой.'],
  },
  {
    id: 'notebook',
    name: 'Тетрадь Ворна',
    when: ({ f }) => f.chapter === 1 && !f.notebookGot,
    hints: [
      'Грелл верит только ценникам.',
      'Один ценник в лаборатории не называет цены.',
      'Положите «НЕ ПРОДАЁТСЯ» на тетрадь.',
    ],
  },
  {
    id: 'yard',
    name: 'Что упало во дворе',
    when: ({ f }) => f.boom && !f.recorderGot,
    hints: ['Оно тикает.', 'Загляните в часоход, там магнитофон.'],
  },
  {
    id: 'date',
    name: 'Узнать число',
    when: ({ f }) => f.recorderGot && !f.dateKnown,
    hints: [
      'В соседнем доме хранят каждый день.',
      'Спросите хозяйку, как разложены газеты. Потом займите её чайником.',
      'Пошипите чайником, сдвиньте судью, берите стопку под ним. Двадцать пять секунд.',
    ],
  },
  {
    id: 'clothes',
    name: 'Одеться по году',
    when: ({ f }) => f.dateKnown && !f.dressed,
    hints: ['Сундук бабушки.', 'Ширма в лаборатории.'],
  },
  {
    id: 'alarm',
    name: 'Разбудить часоход',
    when: ({ f }) => f.dateKnown && !f.alarmSet,
    hints: ['Часы стоят. Кто их разбудит?', 'Будильник из коробки поставьте в часоход.'],
  },
  {
    id: 'leave',
    name: 'Отправиться',
    when: ({ f }) => f.dressed && f.alarmSet && !f.arrived,
    hints: ['Всё готово.', 'Садитесь в часоход.'],
  },
  {
    id: 'vornel',
    name: 'Уговорить Ворнеля',
    when: ({ f }) => f.arrived && !f.vornelHelps,
    hints: [
      'Он работает в суде и бормочет.',
      'Запишите бормотание и дайте послушать тому, кто сидит.',
      'Ответ Ворна дайте послушать Ворнелю.',
    ],
  },
  {
    id: 'hat',
    name: 'Чья это шляпа',
    when: ({ f }) => f.vornelHelps && !f.tobrinFound,
    hints: ['Шляпа среди улик. Дежурный уважает комиссии.', 'Дайте шляпу понюхать Вуффлу на площади.'],
  },
  {
    id: 'beckel',
    name: 'Выманить Бекеля',
    when: ({ f }) => f.tobrinFound && !f.tobrinOut,
    hints: [
      'Он выйдет только на голос хозяина.',
      'Покажите шляпу Бракнеру и бегите. С крыши его хорошо слышно.',
      'Запишите крик, отдайте шляпу, включите запись у звонка.',
    ],
  },
  {
    id: 'serve',
    name: 'Вручить повестку',
    when: ({ f }) => f.tobrinOut && !f.served,
    hints: [
      'Без шляпы это не он.',
      'Шляпа у Бракнера. Собаки не спрашивают разрешения.',
      'Косточку у Болдри, косточку Вуффлу, шляпу Бекелю.',
    ],
  },
  {
    id: 'hooch',
    name: 'Отправить бочку',
    when: ({ f }) => f.vornelHelps && !f.hoochSent,
    hints: [
      'Спросите повара, куда деваются бочки.',
      'Расскажите Брельде про суп, а Ворнеля попросите о столах.',
      'Скажите повару, что пресно, и стукните в трубу, пока он у плиты.',
    ],
  },
  {
    id: 'fuel',
    name: 'Сварить топливо',
    when: ({ f }) => f.chapter === 6 && !f.fuel,
    hints: ['Вентиль открывают и вовремя закрывают.', 'Каждую стрелку в жёлтое. Не спешите: жар спадает сам.'],
  },
  {
    id: 'patent',
    name: 'Забрать бур',
    when: ({ f }) => f.fuel && !f.patent,
    hints: ['Напомните ему, чего он хотел на самом деле.'],
  },
  {
    id: 'jail',
    name: 'Открыть камеру',
    when: ({ f }) => f.patent && !f.jailFailed,
    hints: ['Стена камеры в переулке у участка.', 'Бур на стену.'],
  },
  {
    id: 'bike',
    name: 'Догнать фургон',
    when: ({ f }) => f.jailFailed && !f.rocketBike,
    hints: ['Педалями не успеть.', 'Ракету на велосипед Брельды.'],
  },
  {
    id: 'wagon',
    name: 'Освободить Ворна',
    when: ({ f }) => f.rocketBike && !f.saved,
    hints: ['Ключи у Сулко. Сулко слушается одного голоса.', 'Справа включите запись, потом ключи к задней двери.'],
  },
  { id: 'home', name: 'Домой', when: ({ f }) => f.saved && !f.home, hints: ['Садитесь. Все в сборе.'] },
];
/** Never more than thirteen: the fourteenth would lie under the button. */
export const goalsOf = (game: Game): readonly Goal[] => GOALS.filter(({ when }) => when(game)).slice(0, 13);

/** What somebody hears who comes back after a while. */
export function recapOf({ f }: Game): string[] {
  const told: [unknown, string][] = [
    [f.nightmare, 'Приснился Ворн. Считал ёлки и ошибся.'],
    [f.notebookGot, 'Тетрадь отвоёвана у Грелла одним ценником.'],
    [f.dateKnown, 'Газета сказала: двенадцатое июня 1931. И кое-что похуже.'],
    [f.arrived, 'Химчистка доставила Кеттрина на вчера.'],
    [f.vornelHelps, 'Ворнель услышал себя старого и купил бы галстук.'],
    [f.tobrinOut, 'Бекель спустился на голос, которого там не было.'],
    [f.served, 'Повестка вручена. За неё сказали спасибо.'],
    [f.hoochSent, 'Суп ушёл на вечер трезвости. Своим ходом.'],
    [f.fuel, f.fuelClean ? 'Топливо сварено чисто.' : 'Топливо сварено. Обои жаль.'],
    [f.jailFailed, 'Камера открыта. Поздно. Заголовок переписался.'],
    [f.rocketBike, 'Велосипед Брельды научился летать.'],
    [f.saved, 'Ворн на багажнике.'],
  ];
  return told.flatMap(([isSo, text]) => (isSo ? [text] : []));
}
