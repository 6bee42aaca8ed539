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
      says: 'Двадцать один год сюда никто не доползал. Воняешь как живой. Чай горячий. Пей. Убивать потом будем.',
      answers: [
        { text: 'Ты кто такой?', to: 'who' },
        { text: 'Мне за ту дверь.', to: 'door' },
        ...(knowsPhoto ? [{ text: 'На стене карточка. Это ты машешь.', to: 'coat' }] : []),
        { text: 'Куртка-то гаванская.', to: 'coat', needs: perception },
        { text: 'С дороги, старик.', to: 'threat' },
      ],
    },
    who: {
      says: 'Привратник. Сам поставил, сам кормлю. За дверь не ходит никто. Кто спорил, тот в углу. Шучу. В углу алоэ.',
      answers: [
        { text: 'Что за дверью?', to: 'beyond' },
        { text: 'Гавань без света. Нужна лампа.', to: 'light' },
        { text: 'Решим по обычаю.', to: 'threat' },
      ],
    },
    door: {
      says: 'Всем туда. Дверь не открывают, её рвут. Заряд один, и я на нём сижу. Торгуйся.',
      answers: [
        { text: 'Давай заряд.', to: 'light' },
        { text: 'Что за дверью?', to: 'beyond' },
        { text: 'Сам возьму.', to: 'threat' },
      ],
    },
    beyond: {
      says: 'Последнее испытание. Оно меня сожрало. Значит, подавится и тобой.',
      answers: [
        { text: 'Сожрало? Так это тебя послали. До меня.', to: 'first', needs: speech(45) },
        { text: 'Гавань без света. Нужна лампа.', to: 'light' },
        { text: 'Решим по обычаю.', to: 'threat' },
      ],
    },
    light: {
      says: 'Опять сдох. Знаешь, почём лампа? Одного дурака. Выберут, кого не жалко, хлопнут по спине, а воды дадут на полдороги.',
      answers: [
        { text: 'Тебе тоже на полдороги дали?', to: 'first', needs: speech(40) },
        { text: 'Мне хватит. Заряд давай.', to: 'refuse' },
        { text: 'Хватит болтать.', to: 'threat' },
      ],
    },
    refuse: {
      says: 'Нет. Насмотрелся я на спины. Дай мне причину, сопля. Или острогу подыми.',
      answers: [
        {
          text: 'Они ночью не спят. Сидят на песке, смотрят на тёмную башню. Дети тоже.',
          to: 'first',
          needs: speech(50),
        },
        { text: 'Уже поднята.', to: 'threat' },
        { text: 'Подумаю.', to: 'leave' },
      ],
    },
    coat: {
      says: 'Глафирина. Карман не там, на себе мерила... Руки убери! Не лапай. Шьёт она ещё?',
      answers: [
        { text: 'Шьёт. А ты тот, кого она двадцать один год ждёт.', to: 'first' },
        { text: 'Не виляй. Где заряд?', to: 'refuse' },
      ],
    },
    first: {
      says: 'Ну я. Дошёл. Положил заряд, завёл часы. На четвёртой секунде остановил. Там ветер воет, а тут вода кипит. Минуту, думаю, постою. Соль мне в глотку. Стою.',
      answers: [
        { text: 'В Гавани твоё имя на барже.', to: 'barge' },
        { text: 'Пойдём вместе. Дверь одна, нас двое.', to: 'together', needs: speech(66) },
        { text: 'Струсил, значит.', to: 'coward' },
      ],
    },
    barge: {
      says: 'На какой? На большой? Врёшь... И что в ней? Школа?! Песок и ржа. И что там мелюзге про меня врут?',
      answers: [
        { text: 'Что ты дошёл.', to: 'arrived' },
        { text: 'Что лампу бить нельзя.', to: 'laugh' },
      ],
    },
    arrived: {
      says: '...Отвернись. Отвернись, сказал! Песок в глаз попал... На заряд. Пятнадцать секунд, не меньше. И не торчи рядом. Я вот торчал.',
      answers: [
        { text: 'Пойдём вместе. Пусть на живого посмотрят.', to: 'together', needs: speech(58) },
        { text: 'Спасибо. Чай за мной.', act: () => deeds.yield('talked') },
      ],
    },
    laugh: {
      says: 'Ха! Не дураки растут! На заряд, сопля. Пять шагов от двери. На плакате написано. Одни плакаты тут и не врут.',
      answers: [{ text: 'Спасибо. Чай за мной.', act: () => deeds.yield('talked') }],
    },
    together: {
      says: 'Вместе... А если там никого? А если там все?.. Заткнись. Чайник возьму. Рви дверь. Пойду сзади. Встану столбом, обернись. Не зови. Обернись, и всё.',
      answers: [{ text: 'Обернусь.', act: () => deeds.yield('together') }],
    },
    coward: {
      says: 'Струсил. Двадцать один год я это слово по углам гонял, а ты взял и харкнул им мне в рожу... Хорошо. Подымай острогу.',
      answers: [
        { text: 'Поднял.', act: deeds.duel },
        { text: 'Я тоже боюсь. И иду.', to: 'arrived', needs: speech(55) },
      ],
    },
    threat: {
      says: 'Наконец-то! А то чай, разговоры. До первой крови. Дальше как пойдёт.',
      answers: [
        { text: 'К бою!', act: deeds.duel },
        { text: 'Стой. Давай сначала.', to: 'start' },
      ],
    },
    leave: { says: 'Думай. Дверь стоит. Я сижу. Море ждём.', answers: [{ text: 'Отойти.' }] },
  },
});

/** He has had enough of the duel. */
export const beaten = (deeds: VossleyDeeds, finish: () => void): Meeting => ({
  name: 'Воссли, привратник',
  portrait: 'vossley',
  start: 'start',
  pages: {
    start: {
      says: 'Хватит! Хватит... Тьфу. Зуб. Локоть ниже держи, бестолочь. А так годишься. Прошёл.',
      answers: [
        { text: 'Заряд. И живи.', to: 'charge' },
        { text: 'Ты наш. Пошли домой.', to: 'home', needs: speech(62) },
        { text: 'Я не закончил.', act: finish },
      ],
    },
    charge: {
      says: 'На. Пятнадцать секунд, пять шагов. Повтори... Иди уже. Меня двадцать один год никто не бил. Соскучился.',
      answers: [{ text: 'Взять заряд.', act: () => deeds.yield('spared') }],
    },
    home: {
      says: 'Домой. К ней. С битой рожей... Самое то. С целой не поверит. Рви дверь, чайник заверну.',
      answers: [{ text: 'Взять заряд.', act: () => deeds.yield('together') }],
    },
  },
});
