/**
 * Describes small puzzles as plain data: how many things there are to press or turn, what counts
 * as solved, what to say and what to do afterwards. The kind decides how the numbers in goal are
 * read, as a sequence of positions for order and as the final state of each position for lights
 * and dial. Positions count from 0 throughout and also index the names. Once solved, done is the
 * message and acts are the commands to carry out. Nothing here plays the puzzle or checks an
 * answer.
 */
export interface Puzzle {
  name: string;
  /** Press in the right order; each one turns its neighbours, too; or each has several states. */
  kind: 'order' | 'lights' | 'dial';
  /**
   * Must agree with the length of goal, and of start and names where they are given. The types do
   * not enforce it.
   */
  count: number;
  /**
   * For order, bags has 2, 0, 3, 1: the yellow case first, then the checked one, the one with
   * stickers and the leather one. For a dial the same numbers are indexes into states, so in
   * signals they mean green, red, lunar and yellow.
   */
  goal: readonly number[];
  /**
   * Given for lights only, where it decides whether and how fast the goal can be reached. Changing
   * it may make a puzzle unsolvable or spoil the number of moves its description promises.
   */
  start?: readonly number[];
  /** What each can show, and what each is called. */
  states?: readonly string[];
  /**
   * Left out in steam and mirror, so a reader needs its own label for a position without a name.
   */
  names?: readonly string[];
  /**
   * Filled in for the order puzzles, where a wrong press has something to undo. It is an empty
   * string for lights and dials, which simply stay as they were turned.
   */
  wrong: string;
  done: string;
  /**
   * Commands as words separated by spaces: set with a flag, or give with an id and an amount. They
   * stand in an array because one puzzle may do several things, as signals sets a flag and then
   * gives jade and a book.
   */
  acts: readonly string[];
  /** Where one finds out. */
  hint: string;
  about: string;
}

/**
 * The promised move counts hold if neighbours do not wrap from last to first. In steam, pressing
 * positions 0 and 3 flips 0, 1 and then 2, 3, 4, which clears all five. In candles, 0, 2, 3 and 6
 * do it in four. The mirror entry has no positions and an empty goal, so a test that every
 * position matches would hold for it at once.
 */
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
  snores: {
    name: 'Колыбельная',
    kind: 'order',
    count: 5,
    goal: [3, 4, 0, 1, 2],
    names: ['Храпит солидно', 'Свистит носом', 'Причмокивает', 'Храпит басом', 'Говорит «тсс» во сне'],
    wrong: 'Все проснулись, извинились и захрапели заново.',
    done: 'Вагон захрапел колыбельную. На третьем такте кто-то всхлипнул.',
    acts: ['give book1 3', 'give jade 30'],
    hint: 'lullaby',
    about: 'Пятеро храпят вразнобой. Если переворачивать их по порядку, они сами удивятся, как красиво.',
  },
  candles: {
    name: 'Семь свечей',
    kind: 'lights',
    count: 7,
    goal: [0, 0, 0, 0, 0, 0, 0],
    start: [1, 0, 0, 0, 1, 1, 1],
    names: ['Первая', 'Вторая', 'Третья', 'Четвёртая', 'Пятая', 'Шестая', 'Последняя'],
    wrong: '',
    done: 'Погасли все сразу. Громкоговоритель сказал шёпотом: «Загадала».',
    acts: ['give book2 2', 'give jade 60'],
    hint: 'birthday',
    about: 'Дунешь на одну, и соседние передумают. Хватает четырёх вдохов, если знать, на кого.',
  },
  alarms: {
    name: 'Четыре будильника',
    kind: 'dial',
    count: 4,
    goal: [2, 1, 0, 3],
    states: ['3:10', '4:06', '6:02', '23:42'],
    names: ['Будильник с петелькой', 'Будильник с фарой', 'Будильник на колёсиках', 'Будильник в рамке'],
    wrong: '',
    done: 'Зазвонили все четыре. Станции нет, а проснулась.',
    acts: ['give book3 1', 'give jade 50'],
    hint: 'alarmtag',
    about: 'Каждый звонит в минуту, когда у кого-то на дороге всё случилось. Кто слушал, тот помнит.',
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
