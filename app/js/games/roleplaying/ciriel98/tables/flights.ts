/*
 * Describes the air stages as plain data. FLIGHT holds the numbers of the field, the shots and the
 * player's ship, FOES the stats of what is met in the air, and FLIGHTS the script and the goal of
 * each stage. A timeline names its foes by their FOES key, such as 'kite', and since these are
 * plain strings the two tables must be kept in agreement by hand. Nothing here runs or changes;
 * the import brings in a type alone and is gone after compilation.
 */
import type { Line } from '../rules/flight.ts';

export interface Pass {
  /**
   * Falls from pass to pass and ends at 0: gorge has 0.6, 0.3 and 0. Its three passes match the
   * 'boss' entries 1, 2 and 3 of the timeline, which count from one while the array counts from
   * zero.
   */
  until: number;
  dive: number;
  cadence: number;
  spread: number;
}
export interface StageDef {
  name: string;
  ship: string;
  ground: string;
  /**
   * The entries are not in order of time: gorge starts with 22 and has its 0.5 in fifth place, so
   * a reader must not stop at the first entry that is still to come. What follows op is unknown to
   * the compiler and depends on op: 'radio' carries a speaker with a text, 'wave' a FOES key, a
   * number, a formation and an object, 'end' nothing. A wrong argument therefore still compiles.
   */
  timeline: readonly (readonly [at: number, op: string, ...args: unknown[]])[];
  /**
   * The type does not bind the other fields, so the data of a goal has to be added by hand: 'boss'
   * goes with boss, 'base' with base, and 'hold' in bread with leakMax. Bread and river, which
   * have neither boss nor base, close with an 'end' entry, at 80 and 82.
   */
  goal: { type: 'boss' | 'hold' | 'survive' | 'base'; text: string };
  /**
   * Bread allows 8, while its waves add up to 5+6+4+2+6+3+5+2+8+6 = 47. One more wave makes the
   * same limit stricter.
   */
  leakMax?: number;
  /**
   * An object with a function called then would be taken for a promise when awaited. Here then is
   * a number, so the object passes through a promise unchanged.
   */
  assist?: { after: number; then: number; every: number };
  boss?: { hp: number; passes: readonly Pass[]; down: Line };
  base?: {
    dome: { dy: number; rx: number; ry: number };
    /**
     * In dome the x values mirror each other about 160, half of FLIGHT.w: 70 and 250 add up to
     * 320, and so do 125 and 195. Another field width needs other values to keep them centred.
     */
    cannons: readonly (readonly [x: number, dy: number])[];
    down: Line;
    done: Line;
  };
  /**
   * Kept apart from ground, because the two do not follow each other: dome has a storm over the
   * ground 'citadel'.
   */
  storm?: boolean;
}

export const FLIGHT = {
  w: 320,
  h: 240,
  speed: 36,
  shot: { speed: 260, every: 0.13 },
  closing: 2.2,
  ship: { speed: 118, shield: 100, inv: 1.1, dash: 0.28, dashSpeed: 330, dashCool: 1.1 },
};

export interface FoeKind {
  hp: number;
  r: number;
  fighter?: boolean;
  /**
   * In FOES a row has fire, cadence and bolt together or none of the three.
   */
  fire?: 'burst' | 'spread' | 'single';
  cadence?: number;
  bolt?: 'ion' | 'heavy' | 'plain';
  speed?: number;
  /** What a collision takes from the shield. */
  crash?: number;
}
/**
 * The four kinds that the waves call up, kite, wasp, barge and jammer, are the ones with fighter
 * and speed; a new kind for a wave should have both. A crash of 0, as for cannon, wing and ally,
 * is written out and differs from leaving the field away. The 150 of grusk stands apart from the
 * 260 that gorge gives in its boss block.
 */
export const FOES: Readonly<Record<string, FoeKind>> = {
  kite: { hp: 2, r: 8, fighter: true, speed: 62, crash: 20, fire: 'single', cadence: 2.6, bolt: 'plain' },
  wasp: { hp: 3, r: 8, fighter: true, speed: 78, crash: 20, fire: 'burst', cadence: 3, bolt: 'plain' },
  barge: { hp: 12, r: 14, fighter: true, speed: 30, crash: 35, fire: 'spread', cadence: 2.4, bolt: 'heavy' },
  jammer: { hp: 6, r: 9, fighter: true, speed: 46, crash: 20, fire: 'single', cadence: 2.2, bolt: 'ion' },
  spire: { hp: 999, r: 10, crash: 26 },
  geyser: { hp: 999, r: 9, crash: 16 },
  orb: { hp: 3, r: 6, crash: 12 },
  grusk: { hp: 150, r: 15, fire: 'spread', cadence: 1.3, bolt: 'heavy', crash: 35 },
  cannon: { hp: 16, r: 9, fire: 'spread', cadence: 2.1, bolt: 'heavy', crash: 0 },
  wing: { hp: 999, r: 9, crash: 0 },
  ally: { hp: 999, r: 8, crash: 0 },
};

export const FLIGHTS: Readonly<Record<string, StageDef>> = {
  gorge: {
    name: 'Ущелье Кессан',
    ship: 'wedge',
    ground: 'gorge',
    goal: { type: 'boss', text: 'Стряхнуть Груска' },
    timeline: [
      [22, 'radio', ['brannock', 'Налево не надо, там гнездо. Вот, молодец, направо.']],
      [33, 'radio', ['grusk', 'Вы бы пристегнулись! Оба!']],
      [46, 'radio', ['ciriel', 'Он отстал. Кажется, шарф ищет.']],
      [72, 'radio', ['brannock', 'Я тут бутерброд нашёл. Половина тебе. Потом.']],
      [0.5, 'radio', ['brannock', 'Ты пристёгнута? Я нет. Тут ремень на два размера меньше меня.']],
      [3, 'spires', 6, 9],
      [6, 'wave', 'kite', 4, 'line', {}],
      [12, 'radio', ['ciriel', 'Сзади кто-то.']],
      [13, 'radio', ['brannock', 'Это Груск. У него шарф дома забыт, вот и злой.']],
      [15, 'boss', 1],
      [28, 'spires', 5, 8],
      [32, 'wave', 'kite', 5, 'vee', {}],
      [38, 'boss', 2],
      [52, 'orbs', 3, 8],
      [54, 'wave', 'wasp', 4, 'cross', {}],
      [62, 'radio', ['brannock', 'Ты ела с утра? Я спрашиваю, потому что он пикирует.']],
      [64, 'boss', 3],
    ],
    boss: {
      hp: 260,
      passes: [
        { until: 0.6, dive: 0, cadence: 1.5, spread: 3 },
        { until: 0.3, dive: 5, cadence: 1.3, spread: 3 },
        { until: 0, dive: 4, cadence: 1.1, spread: 5 },
      ],
      down: ['grusk', 'Двигатель. Ничего, тут пешком два дня. Сапоги крепкие.'],
    },
  },
  bread: {
    name: 'Над Хлебной площадью',
    ship: 'wedge',
    ground: 'city',
    goal: { type: 'hold', text: 'Не пустить их к пекарне' },
    leakMax: 8,
    // biome-ignore lint/suspicious/noThenProperty: the pause between friends, then and before.
    assist: { after: 34, then: 4, every: 7 },
    timeline: [
      [12, 'radio', ['kestor', 'Я на крыше! Я машу! Это я!']],
      [20, 'radio', ['yunna', 'Одиннадцать, двенадцать... ой, это не мошки!']],
      [36, 'radio', ['sorro', 'Вся улица в окна смотрит. Кто с подушкой, кто с половником.']],
      [47, 'radio', ['mirval', 'Пункт первый: не задеть бельё. Там мои чулки.']],
      [57, 'radio', ['haldi', 'Не хлопайте там дверцами! Сядет!']],
      [0.5, 'radio', ['haldi', 'Хлеб в печи. Сорок минут, и никаких сквозняков.']],
      [3, 'wave', 'kite', 5, 'line', {}],
      [10, 'wave', 'kite', 6, 'vee', {}],
      [17, 'wave', 'wasp', 4, 'cross', {}],
      [24, 'radio', ['mirval', 'Я слева. Не смотрите на меня, у меня волосы после сна.']],
      [26, 'wave', 'barge', 2, 'line', {}],
      [30, 'wave', 'kite', 6, 'cross', {}],
      [38, 'wave', 'jammer', 3, 'vee', {}],
      [44, 'wave', 'wasp', 5, 'line', {}],
      [51, 'wave', 'barge', 2, 'cross', {}],
      [54, 'wave', 'kite', 8, 'vee', {}],
      [62, 'radio', ['haldi', 'Подрумянился. Ещё один заход, и можно за стол.']],
      [64, 'wave', 'wasp', 6, 'cross', {}],
      [76, 'retreat'],
      [80, 'end'],
    ],
  },
  river: {
    name: 'Дорога к реке',
    ship: 'barque',
    ground: 'storm',
    storm: true,
    goal: { type: 'survive', text: 'Дотянуть до реки' },
    timeline: [
      [14, 'radio', ['haldi', 'Держитесь! Кто не держится, тот держит суп!']],
      [25, 'radio', ['kestor', 'Меня укачивает красиво!']],
      [44, 'radio', ['pimmo', 'Пуговицы просят передать, что им лучше. Пуговицы врут.']],
      [54, 'radio', ['yunna', 'Клетка поёт! Клетке нравится!']],
      [64, 'radio', ['haldi', 'Фикус упал. Поднял себя сам. Вот у кого учиться.']],
      [0.5, 'radio', ['pimmo', 'В трюме сорок два человека и моя коробка с пуговицами. Пуговицы укачивает.']],
      [3, 'spires', 8, 12],
      [8, 'orbs', 4, 10],
      [16, 'geysers', 7, 12],
      [20, 'wave', 'kite', 5, 'vee', {}],
      [29, 'wave', 'jammer', 3, 'line', {}],
      [34, 'radio', ['dremm', 'Правый подшипник. Я его попросил потерпеть.']],
      [36, 'spires', 10, 12],
      [44, 'geysers', 8, 12],
      [48, 'wave', 'wasp', 5, 'cross', {}],
      [57, 'orbs', 4, 8],
      [60, 'wave', 'barge', 2, 'line', {}],
      [66, 'spires', 8, 10],
      [72, 'radio', ['yunna', 'Вижу воду! Или это опять крыша мокрая.']],
      [82, 'end'],
    ],
  },
  dome: {
    name: 'Цитадель',
    ship: 'wedge',
    ground: 'citadel',
    storm: true,
    goal: { type: 'base', text: 'Снять пушки с плотины' },
    // biome-ignore lint/suspicious/noThenProperty: the pause between friends, then and before.
    assist: { after: 40, then: 5, every: 8 },
    timeline: [
      [10, 'radio', ['dremm', 'Слева брат. В окне. Он машет, что закрыто, но без замка.']],
      [18, 'radio', ['haldi', 'Я вас на кухонном приёмнике слышу. Вы шапку надели?']],
      [30, 'radio', ['kestor', 'Стена красивая. Жаль, что такая одинокая.']],
      [60, 'radio', ['grusk', 'Это Груск. Я снизу. Левее берите, там зениток нет, там огород.']],
      [74, 'radio', ['yunna', 'Полдесятого! Я подлила! Видно вам?']],
      [0.5, 'radio', ['mirval', 'Напоминаю: мне заплатили за один конец. Обратно я уже по-соседски.']],
      [3, 'wave', 'wasp', 5, 'vee', {}],
      [9, 'spires', 7, 10],
      [13, 'wave', 'jammer', 3, 'cross', {}],
      [20, 'wave', 'barge', 2, 'line', {}],
      [25, 'wave', 'kite', 8, 'cross', {}],
      [33, 'base'],
      [40, 'radio', ['dremm', 'Купол держит. Нужен кто-то тяжёлый и глупый. Я вызвал автопилот.']],
      [46, 'kamikaze'],
      [54, 'wave', 'wasp', 4, 'vee', {}],
      [66, 'wave', 'kite', 5, 'line', {}],
      [80, 'wave', 'wasp', 4, 'cross', {}],
      [95, 'wave', 'kite', 5, 'vee', {}],
    ],
    base: {
      dome: { dy: 4, rx: 118, ry: 46 },
      cannons: [
        [70, 8],
        [125, 20],
        [195, 20],
        [250, 8],
      ],
      down: ['dremm', 'Купол снят. Автопилот просил передать, что был рад.'],
      done: ['ciriel', 'Пушки молчат. Садимся, там внизу кто-то держит фонарь.'],
    },
  },
};
