export interface Puzzle {
  name: string;
  /** Press in the right order; each one turns its neighbours, too; or each has several states. */
  kind: 'order' | 'lights' | 'dial';
  count: number;
  goal: readonly number[];
  start?: readonly number[];
  /** What each can show, and what each is called. */
  states?: readonly string[];
  names?: readonly string[];
  wrong: string;
  done: string;
  acts: readonly string[];
  /** Where one finds out. */
  hint: string;
  about: string;
}

export const PUZZLES: Readonly<Record<string, Puzzle>> = {
  bags: {
    name: 'Четыре чемодана',
    kind: 'order',
    count: 4,
    goal: [2, 0, 3, 1],
    names: ['Клетчатый', 'Кожаный', 'Жёлтый', 'С наклейками'],
    wrong: 'Полка накренилась. Все чемоданы съехали обратно.',
    done: 'Полка стоит ровно. За ней что-то было.',
    acts: ['set bags_done'],
    hint: 'bags',
    about:
      'Чемоданы ставят на полку от лёгкого к тяжёлому. Вес записан в багажной книге, но книга стеснительная и говорит намёками.',
  },
  steam: {
    name: 'Пять вентилей',
    kind: 'lights',
    count: 5,
    goal: [0, 0, 0, 0, 0],
    start: [1, 1, 1, 1, 1],
    wrong: '',
    done: 'Пар ушёл. Стало слышно, как капает.',
    acts: ['set steam_done'],
    hint: 'steam',
    about:
      'Каждый вентиль поворачивает и соседей. Хватает двух поворотов, но чтобы в это поверить, нужно не меньше десяти.',
  },
  signals: {
    name: 'Четыре семафора',
    kind: 'dial',
    count: 4,
    goal: [2, 0, 3, 1],
    states: ['красный', 'жёлтый', 'зелёный', 'лунный'],
    names: ['Первый путь', 'Второй путь', 'Третий путь', 'Путь, которого нет'],
    wrong: '',
    done: 'Где-то очень далеко поезд вздохнул и поехал.',
    acts: ['set signals_done', 'give jade 30', 'give book2 1'],
    hint: 'timetable',
    about: 'Цвета названы в расписании, только не словами, а намёками.',
  },
  hangers: {
    name: 'Пять пальто',
    kind: 'order',
    count: 5,
    goal: [3, 0, 4, 1, 2],
    names: ['Драповое', 'Детское', 'Морское', 'С заплатой', 'Без пуговиц'],
    wrong: 'Вешалки звякнули и перемешались.',
    done: 'Пальто висят по порядку. Одно из них вздохнуло.',
    acts: ['set hangers_done'],
    hint: 'receipts',
    about: 'По годам сдачи, от самого старого. Квитанции лежат тут же, под стеклом.',
  },
  queue: {
    name: 'Пять окошек',
    kind: 'order',
    count: 5,
    goal: [4, 1, 3, 0, 2],
    names: ['Окно № 1', 'Окно № 2', 'Окно № 3', 'Окно № 4', 'Окно № 5'],
    wrong: '«Вы не оттуда пришли». Начинайте сначала.',
    done: 'Пять печатей стоят. Шестую ставить некому, и это признано достаточным.',
    acts: ['set queue_done', 'give stampday 1'],
    hint: 'rules13',
    about: 'Каждое окно посылает к другому. Если записать, кто к кому, получится дорога без единой петли.',
  },
  mirror: {
    name: 'Левая стена',
    kind: 'dial',
    count: 0,
    goal: [],
    states: [],
    wrong: '',
    done: '',
    acts: [],
    hint: 'leftwall',
    about:
      'На парадной лестнице дворца пауки не кончаются. Кто идёт вдоль левой стены и не наступает на ковёр, не встречает ни одного.',
  },
};
