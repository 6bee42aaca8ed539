import type { WastrelCharacter } from './character.ts';
import type { Meeting } from './talk.ts';

/** What a talk with the guardian may lead to. */
export interface VossleyDeeds {
  /** He gives the charge away and steps aside. */
  yield(outcome: 'talked' | 'together' | 'spared'): void;
  duel(): void;
}

const speech = (atLeast: number) => ({
  name: 'Речь',
  met: ({ skills, stats }: WastrelCharacter) => skills.speech + stats.charisma * 3 >= atLeast,
});
const perception = { name: 'Восприятие', met: (char: WastrelCharacter) => char.getEffectiveStat('perception') >= 6 };

/** The first talk, when somebody comes near. */
export const meeting = (deeds: VossleyDeeds, knowsPhoto: boolean): Meeting => ({
  name: 'Воссли, привратник',
  portrait: 'vossley',
  start: 'start',
  pages: {
    start: {
      says: 'Двадцать один год никто не доходил до этой комнаты. Я уж думал, лампа больше не перегорает. Чаю?',
      answers: [
        { text: 'Кто вы?', to: 'who' },
        { text: 'Мне нужно за эту дверь.', to: 'door' },
        ...(knowsPhoto ? [{ text: 'На фотографии у вас на стене вы. Машете.', to: 'coat' }] : []),
        { text: 'Штормовка у вас гаванская.', to: 'coat', needs: perception },
        { text: 'С дороги, старик.', to: 'threat' },
      ],
    },
    who: {
      says: 'Привратник. Должность выборная: выбирал я, кандидат был один. Слежу, чтобы за дверь никто не ходил. Пока справляюсь.',
      answers: [
        { text: 'А что за дверью?', to: 'beyond' },
        { text: 'Гавань без света. Мне нужна лампа.', to: 'light' },
        { text: 'Тогда решим по обычаю.', to: 'threat' },
      ],
    },
    door: {
      says: 'Всем нужно. Дверь взрывозащитная: открывается только взрывом. Остроумные были люди. Заряд один, и он у меня.',
      answers: [
        { text: 'Отдайте заряд.', to: 'light' },
        { text: 'А что за дверью?', to: 'beyond' },
        { text: 'Заберу силой.', to: 'threat' },
      ],
    },
    beyond: {
      says: 'Последнее испытание. Я его не прошёл, вот и слежу, чтобы остальные не прошли тоже. Так никому не обидно.',
      answers: [
        { text: 'Не прошли? Так вы тот, первый. Которого послали до меня.', to: 'first', needs: speech(45) },
        { text: 'Гавань без света. Мне нужна лампа.', to: 'light' },
        { text: 'Тогда решим по обычаю.', to: 'threat' },
      ],
    },
    light: {
      says: 'Без света. Опять. Знаете, сколько стоит лампа? Одного человека. Они каждый раз выбирают, кого не жалко.',
      answers: [
        { text: 'И вас тоже так выбрали?', to: 'first', needs: speech(40) },
        { text: 'Меня устраивает. Заряд, пожалуйста.', to: 'refuse' },
        { text: 'Разговор окончен.', to: 'threat' },
      ],
    },
    refuse: {
      says: 'Нет. Хватит с меня провожать взглядом. Или объясните мне, зачем туда идти, или берите острогу поудобнее.',
      answers: [
        { text: 'Там люди на песке. Они каждую ночь смотрят на тёмную башню.', to: 'first', needs: speech(50) },
        { text: 'Острога у меня удобная.', to: 'threat' },
        { text: 'Я подумаю.', to: 'leave' },
      ],
    },
    coat: {
      says: 'Глафирина работа. Карман не с той стороны, потому что мерила на себе. ...Стало быть, она ещё шьёт?',
      answers: [
        { text: 'Шьёт. Так вы тот, кого послали двадцать один год назад.', to: 'first' },
        { text: 'Зубы не заговаривайте. Где заряд?', to: 'refuse' },
      ],
    },
    first: {
      says: 'Я. Дошёл сюда, положил заряд, завёл часы. И остановил на четвёртой секунде. Там снаружи один ветер, а тут чайник. Решил: постою минуту. Вот, стою.',
      answers: [
        { text: 'В Гавани вашим именем назвали баржу.', to: 'barge' },
        { text: 'Пойдёмте вместе. Дверь одна, а нас двое.', to: 'together', needs: speech(66) },
        { text: 'Проще говоря, вы струсили.', to: 'coward' },
      ],
    },
    barge: {
      says: 'Какую?.. Самую большую? И что на ней? ...Школа. Надо же. И чему там про меня учат?',
      answers: [
        { text: 'Что вы дошли.', to: 'arrived' },
        { text: 'Что лампы надо беречь.', to: 'laugh' },
      ],
    },
    arrived: {
      says: 'Дошёл, значит. Ну... до двери-то дошёл. Держите заряд. Заводите на пятнадцать секунд, не меньше, и не стойте рядом, как я стоял. Я отсюда послушаю.',
      answers: [
        { text: 'Пойдёмте вместе. Дети не поверят, что это вы.', to: 'together', needs: speech(58) },
        { text: 'Спасибо. Чай допью на обратном пути.', act: () => deeds.yield('talked') },
      ],
    },
    laugh: {
      says: 'Ха! Это они правильно учат. Берите заряд. И вот ещё: отойдите от двери на пять шагов. На плакате написано, а плакаты тут не врут.',
      answers: [{ text: 'Спасибо. Чай допью на обратном пути.', act: () => deeds.yield('talked') }],
    },
    together: {
      says: 'Вместе... А чайник? ...Ладно. Чайник возьму. Взрывайте. Я пойду следом, шагах в десяти. Если остановлюсь, вы уж обернитесь.',
      answers: [{ text: 'Обернусь.', act: () => deeds.yield('together') }],
    },
    coward: {
      says: 'Проще говоря, да. Двадцать один год хожу вокруг этого слова, а вы сразу. ...Поднимайте острогу. Хоть одно испытание проведу как положено.',
      answers: [
        { text: 'Как положено, так положено.', act: deeds.duel },
        { text: 'Не надо. Это слово и ко мне подходит, а я всё равно иду.', to: 'arrived', needs: speech(55) },
      ],
    },
    threat: {
      says: 'По обычаю так по обычаю. До первой крови или до последней чашки, как пойдёт. Защищайтесь.',
      answers: [
        { text: 'К бою!', act: deeds.duel },
        { text: 'Погодите. Начнём сначала.', to: 'start' },
      ],
    },
    leave: { says: 'Думайте. Чайник закипает каждый час, дверь не убежит.', answers: [{ text: 'Отойти.' }] },
  },
});

/** He has had enough of the duel. */
export const beaten = (deeds: VossleyDeeds, finish: () => void): Meeting => ({
  name: 'Воссли, привратник',
  portrait: 'vossley',
  start: 'start',
  pages: {
    start: {
      says: 'Стоп! Стоп... Всё. Сдаюсь. Острогу держите правильно, локоть ниже, а так правильно. Испытание... кхе... пройдено.',
      answers: [
        { text: 'Заряд. И живите.', to: 'charge' },
        { text: 'Так вы из Гавани. Пойдёмте домой.', to: 'home', needs: speech(62) },
        { text: 'Испытание ещё не кончилось.', act: finish },
      ],
    },
    charge: {
      says: 'Держите. Пятнадцать секунд и пять шагов, запомните оба числа. А я посижу. Давно меня никто так не будил.',
      answers: [{ text: 'Взять заряд.', act: () => deeds.yield('spared') }],
    },
    home: {
      says: 'Домой... После того, как меня отлупили на собственном ковре? ...А знаете, да. Самое время. Взрывайте, я только чайник заверну.',
      answers: [{ text: 'Взять заряд.', act: () => deeds.yield('together') }],
    },
  },
});
