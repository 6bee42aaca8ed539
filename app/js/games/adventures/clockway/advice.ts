// What the hint button tells, one sentence after the other; the last one says what to do.
import type { Game } from '../kit/stage/game.ts';

/**
 * A goal keeps no state of its own. Whether it is open is worked out from the game's flags at each
 * call, so setting a flag is enough to close one goal and open the next, and an older saved state
 * needs no extra list.
 */
interface Goal {
  id: string;
  name: string;
  /**
   * Unknown because the conditions hand through whatever the flags hold: with boom unset, the yard
   * goal returns that unset value and not false. Only test whether the result is truthy.
   */
  when(game: Game): unknown;
  /**
   * Between one and three sentences, so whoever shows them must not count on a fixed number.
   */
  hints: readonly string[];
}
/**
 * The order matters twice: goalsOf keeps it for the list, and when too many goals are open the
 * later ones are dropped. Put a new goal where it belongs in the story.
 */
const GOALS: readonly Goal[] = [
  {
    id: 'dream',
    name: 'Поговорить с Ворном',
    // With no flags set this is the only goal that is open.
    when: ({ flags }) => !flags.nightmare,
    hints: ['Он считает ёлки.', 'Подойдите и заговорите: разговор третий наверху слева.'],
  },
  {
    id: 'box',
    name: 'Забрать своё',
    // Tied to the chapter as well as the flag: once the chapter is no longer 1, the goal goes away
    // even if the box was never taken. The notebook works the same way.
    when: ({ flags }) => flags.chapter === 1 && !flags.alarmGot,
    hints: ['Коробка подписана.', 'Она на столе в лаборатории. Возьмите её рукой.'],
  },
  {
    id: 'notebook',
    name: 'Тетрадь Ворна',
    when: ({ flags }) => flags.chapter === 1 && !flags.notebookGot,
    hints: [
      'Грелл верит только ценникам.',
      'Один ценник в лаборатории не называет цены.',
      'Положите «НЕ ПРОДАЁТСЯ» на тетрадь.',
    ],
  },
  {
    id: 'yard',
    name: 'Что упало во дворе',
    when: ({ flags }) => flags.boom && !flags.recorderGot,
    hints: ['Оно тикает.', 'Загляните в часоход, там магнитофон.'],
  },
  {
    id: 'date',
    name: 'Узнать число',
    // Picks up where the yard ends: recorderGot closes that goal and opens this one, so the two
    // are never listed together.
    when: ({ flags }) => flags.recorderGot && !flags.dateKnown,
    hints: [
      'В соседнем доме хранят каждый день.',
      'Спросите хозяйку, как разложены газеты. Потом займите её чайником.',
      'Пошипите чайником, сдвиньте судью, берите стопку под ним. Двадцать пять секунд.',
    ],
  },
  {
    id: 'clothes',
    name: 'Одеться по году',
    // Opens together with the alarm, and the two can be done in either order. Leaving waits for
    // both.
    when: ({ flags }) => flags.dateKnown && !flags.dressed,
    hints: ['Сундук бабушки.', 'Ширма в лаборатории.'],
  },
  {
    id: 'alarm',
    name: 'Разбудить часоход',
    when: ({ flags }) => flags.dateKnown && !flags.alarmSet,
    hints: ['Часы стоят. Кто их разбудит?', 'Будильник из коробки поставьте в часоход.'],
  },
  {
    id: 'leave',
    name: 'Отправиться',
    when: ({ flags }) => flags.dressed && flags.alarmSet && !flags.arrived,
    hints: ['Всё готово.', 'Садитесь в часоход.'],
  },
  {
    id: 'vornel',
    name: 'Уговорить Ворнеля',
    when: ({ flags }) => flags.arrived && !flags.vornelHelps,
    hints: [
      'Он работает в суде и бормочет.',
      'Запишите бормотание и дайте послушать тому, кто сидит.',
      'Ответ Ворна дайте послушать Ворнелю.',
    ],
  },
  {
    id: 'hat',
    name: 'Чья это шляпа',
    // First step of a chain that runs beside the barrel: vornelHelps opens both, and neither waits
    // for the other.
    when: ({ flags }) => flags.vornelHelps && !flags.tobrinFound,
    hints: ['Шляпа среди улик. Дежурный уважает комиссии.', 'Дайте шляпу понюхать Вуффлу на площади.'],
  },
  {
    id: 'ring',
    name: 'Позвонить Бекелю',
    // Three flags share out the work at the door. Found but neither refused nor out shows this
    // goal; once refused is set, it closes and the next one opens. If tobrinOut is set first, both
    // stay closed.
    when: ({ flags }) => flags.tobrinFound && !flags.tobrinRefused && !flags.tobrinOut,
    hints: ['Вуффл привёл к двери. Рядом с ней звонок.'],
  },
  {
    id: 'beckel',
    name: 'Выманить Бекеля',
    when: ({ flags }) => flags.tobrinRefused && !flags.tobrinOut,
    hints: [
      'Он выйдет только на голос хозяина.',
      'Покажите шляпу Бракнеру и бегите. С крыши его хорошо слышно.',
      'Запишите крик, отдайте шляпу, включите запись у звонка.',
    ],
  },
  {
    id: 'serve',
    name: 'Вручить повестку',
    when: ({ flags }) => flags.tobrinOut && !flags.served,
    hints: [
      'Без шляпы это не он.',
      'Шляпа у Бракнера. Собаки не спрашивают разрешения.',
      'Косточку у Болдри, косточку Вуффлу, шляпу Бекелю.',
    ],
  },
  {
    id: 'hooch',
    name: 'Отправить бочку',
    // Needs only vornelHelps, so it can stay in the list while the whole matter of the summons
    // goes on.
    when: ({ flags }) => flags.vornelHelps && !flags.hoochSent,
    hints: [
      'Спросите повара, куда деваются бочки.',
      'Расскажите Брельде про суп, а Ворнеля попросите о столах.',
      'Скажите повару, что пресно, и стукните в трубу, пока он у плиты.',
    ],
  },
  {
    id: 'fuel',
    name: 'Сварить топливо',
    // Starts with the chapter and does not ask whether the summons was served or the barrel sent.
    // If those flags are missing, their goals are still listed beside it.
    when: ({ flags }) => flags.chapter === 6 && !flags.fuel,
    hints: ['Вентиль открывают и вовремя закрывают.', 'Каждую стрелку в жёлтое. Не спешите: жар спадает сам.'],
  },
  {
    id: 'patent',
    name: 'Забрать бур',
    when: ({ flags }) => flags.fuel && !flags.patent,
    hints: ['Напомните ему, чего он хотел на самом деле.'],
  },
  {
    id: 'jail',
    name: 'Открыть камеру',
    // The flag that ends this goal is the failure: the plan counts as done once it has gone wrong,
    // and that opens the chase.
    when: ({ flags }) => flags.patent && !flags.jailFailed,
    hints: ['Стена камеры в переулке у участка.', 'Бур на стену.'],
  },
  {
    id: 'bike',
    name: 'Догнать фургон',
    when: ({ flags }) => flags.jailFailed && !flags.rocketBike,
    hints: ['Педалями не успеть.', 'Ракету на велосипед Брельды.'],
  },
  {
    id: 'wagon',
    name: 'Освободить Ворна',
    when: ({ flags }) => flags.rocketBike && !flags.saved,
    hints: ['Ключи у Сулко. Сулко слушается одного голоса.', 'Справа включите запись, потом ключи к задней двери.'],
  },
  {
    id: 'home',
    name: 'Домой',
    when: ({ flags }) => flags.saved && !flags.home,
    hints: ['Садитесь. Все в сборе.', 'Но сначала поговорите. И посмотрите на ямку от ёлки: вдруг в кармане шишка.'],
  },
  {
    id: 'return',
    name: 'Вернуть, что обещал',
    when: ({ flags }) => flags.home && !flags.returned,
    hints: ['Она ждёт не стука.', 'Велосипед на дверь старой Брельды. Звонок работает.'],
  },
  {
    id: 'tea',
    name: 'Чай',
    // No flag closes this one. Once returned is set, it stays in the list.
    when: ({ flags }) => flags.returned,
    hints: [
      'Чайник холодный с семьдесят третьего года.',
      'Одну спичку берегли дольше всех.',
      'Спичка Сулко, чайник на кухне.',
    ],
  },
];
/** Never more than thirteen: the fourteenth would lie under the button. */
export const goalsOf = (game: Game): readonly Goal[] => GOALS.filter(({ when }) => when(game)).slice(0, 13);

/** What somebody hears who comes back after a while. */
export function recapOf({ flags }: Game): string[] {
  // Pairs of a condition and a sentence, in the order in which they are told. The fuel has two
  // endings: fuelClean only chooses the wording, and without fuel neither is told.
  const told: [unknown, string][] = [
    [flags.nightmare, 'Приснился Ворн. Считал ёлки и ошибся.'],
    [flags.notebookGot, 'Тетрадь отвоёвана у Грелла одним ценником.'],
    [flags.dateKnown, 'Газета сказала: двенадцатое июня 1931. И кое-что похуже.'],
    [flags.arrived, 'Химчистка доставила Кеттрина на вчера.'],
    [flags.vornelHelps, 'Ворнель услышал себя старого и купил бы галстук.'],
    [flags.tobrinOut, 'Бекель спустился на голос, которого там не было.'],
    [flags.served, 'Повестка вручена. За неё сказали спасибо.'],
    [flags.hoochSent, 'Суп ушёл на вечер трезвости. Своим ходом.'],
    [flags.fuel, flags.fuelClean ? 'Топливо сварено чисто.' : 'Топливо сварено. Обои жаль.'],
    [flags.jailFailed, 'Камера открыта. Поздно. Заголовок переписался.'],
    [flags.rocketBike, 'Велосипед Брельды научился летать.'],
    [flags.saved, 'Ворн на багажнике.'],
    [flags.home, 'Дома. Суп другой, Грелл другой, у Луны ценник.'],
    [flags.returned, 'Велосипед вернулся. Опоздал на пятьдесят пять лет.'],
    [flags.gave_badge, 'Помощник гения нашёлся. Гений тоже.'],
    [flags.gave_ribbon, 'У Брельды зелёная лента. Откуда она взялась, не знает никто.'],
    [flags.gave_map, 'Бракнер купил пустырь по карте Грелла. Зря показал.'],
    [flags.planted, 'В ямке сидит шишка и никуда не спешит.'],
    [flags.promised, 'На щите мелом: «ВЕРНУ».'],
    [flags.greeted, 'Двое за газетами передали привет двоим за газетами.'],
  ];
  // Filters and unpacks in one go: a true condition gives a list with one text, a false one an
  // empty list that vanishes when joined. With nothing done yet the result is an empty array.
  return told.flatMap(([isSo, text]) => (isSo ? [text] : []));
}
