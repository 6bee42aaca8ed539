/*
 * A static table holds the texts, ids and loader of each game, and a `map` over it builds the
 * records that are handed out, adding names derived from `id` and `file`. No game is imported when
 * this module loads: calling `open` on a record imports the game, puts its object on `window` and
 * then opens it. Texts stay as pairs of Russian and English here, and a title is chosen from its
 * pair when it is read. `gameOf` takes the first record with the given `id`, so ids have to be
 * unique.
 */
import { inLanguage, type TextPair } from '#shell/texts.ts';

interface Described {
  /** The name under which its best score is kept and the assistant knows it. */
  id: string;
  /** Where the game stands on the page. */
  global: string;
  /**
   * Spelt out for each game and not derived from `id`: `beadrow` has `app_og_lines`. Code that
   * needs the window id has to read it here instead of building it.
   */
  winId: `app_og_${string}`;
  /**
   * Russian comes first and English second, as in the other text pairs of the table.
   */
  titles: TextPair;
  /** Its program on the disc. */
  file: string;
  about: TextPair;
  /** The controls: `'← →  ракетка'`. */
  keys: readonly TextPair[];
  /**
   * Imports the game's module on demand. The module must export an object named `game` that has an
   * `open` method.
   */
  load(): Promise<{ game: { open(): unknown } }>;
}

/** What the launcher shows, and the assistant is told, of a game. */
export interface GameRecord extends Described {
  /**
   * Computed at each read, so keep the record and not a copy of the string if the text is to
   * follow the language.
   */
  readonly title: string;
  icon: string;
  /** The program that opens a shortcut to it. */
  appId: string;
  /**
   * The backslash is doubled only for the template string: `GEMS.EXE` becomes `D:\GEMS.EXE`.
   */
  exePath: string;
  open(): Promise<unknown>;
}

/**
 * Shared by the entries that list a pause key; `hunt`, `gems` and `beadrow` leave it out of their
 * controls.
 */
const pause: TextPair = ['P  пауза', 'P  pause'];

/**
 * The order of the entries matters, because `map` carries it over into `games`.
 */
const described: readonly Described[] = [
  {
    id: 'brickwen',
    global: 'appOgBrickwen',
    winId: 'app_og_brickwen',
    titles: ['Brickwen', 'Brickwen'],
    file: 'BRICKWEN.EXE',
    about: [
      'Стена мешает перепланировке. Разберите её мячом, ловите капсулы и не уроните последний мяч.',
      'A wall is in the way of the new floor plan. Take it down with a ball, catch capsules, keep the last ball up.',
    ],
    keys: [['← →, мышь  ракетка', '← →, mouse  paddle'], ['Пробел  подача, лазер', 'Space  serve, laser'], pause],
    // The path is a literal in each entry, so a bundler can find the module and split it off; a
    // path put together from `id` would hide it.
    load: () => import('./brickwen/brickwen.ts'),
  },
  {
    id: 'snake3d',
    global: 'appOgSnake3d',
    winId: 'app_og_snake3d',
    titles: ['Змейка 3D', 'Snake 3D'],
    file: 'SNAKE3D.EXE',
    about: [
      'По столу ползёт змейка и ест дискеты. Край стола высоко, а степлеров всё больше.',
      'A snake crawls over the desk and eats floppy disks. The edge is a long way up, and staplers keep coming.',
    ],
    keys: [['Стрелки или W A S D  поворот', 'Arrows or W A S D  turn'], ['Пробел  начать', 'Space  start'], pause],
    load: () => import('./snake3d/snake3d.ts'),
  },
  {
    id: 'hunt',
    global: 'appOgHunt',
    winId: 'app_og_hunt',
    titles: ['Охота', 'Hunt'],
    file: 'HUNT.EXE',
    about: [
      'Полторы минуты обеда, шесть резинок в обойме. Самолётики и голуби не ждут, будильник даёт время.',
      'Ninety seconds of lunch, six rubber bands. Paper planes and pigeons will not wait; the alarm clock gives time.',
    ],
    keys: [
      ['Мышь  целиться, стрелять', 'Mouse  aim, shoot'],
      ['Пробел  перезарядить', 'Space  reload'],
    ],
    load: () => import('./hunt/hunt.ts'),
  },
  {
    id: 'gems',
    global: 'appOgGems',
    winId: 'app_og_gems',
    titles: ['Самоцветы', 'Gems'],
    file: 'GEMS.EXE',
    about: [
      'Меняйте соседние камни местами, чтобы сложить три одинаковых. Ходов тридцать; новый уровень и пять камней разом их прибавляют.',
      'Swap neighbors to line up three of a kind. You have thirty moves; a new level, or five stones at once, bring more.',
    ],
    keys: [
      ['Щелчок  выбрать, поменять', 'Click  choose, swap'],
      ['Стрелки, пробел  то же', 'Arrows, Space  the same'],
    ],
    load: () => import('./gems/gems.ts'),
  },
  {
    id: 'rush',
    global: 'appOgRush',
    winId: 'app_og_rush',
    titles: ['Спешка', 'Rush'],
    file: 'RUSH.EXE',
    about: [
      'Рабочий день окончен. С третьего этажа на улицу, через вёдра, кактусы и чужие кресла.',
      'The working day is over. From the third floor to the street, over buckets, cactuses and other people’s chairs.',
    ],
    keys: [
      ['← →, мышь  бежать', '← →, mouse  run'],
      ['Пробел, ↑, щелчок  прыжок', 'Space, ↑, click  jump'],
      ['Держать ↑  прыгнуть выше', 'Hold ↑  jump higher'],
      pause,
    ],
    load: () => import('./rush/rush.ts'),
  },
  {
    id: 'beadrow',
    global: 'appOgPebblerun',
    winId: 'app_og_lines',
    titles: ['Beadrow', 'Beadrow'],
    file: 'BEADROW.EXE',
    about: [
      'Пять бусин одного цвета в ряд исчезают. Бусина катится только по свободным клеткам, а новые прибывают.',
      'Five beads of one color in a row vanish. A bead rolls only over free cells, and new ones keep arriving.',
    ],
    keys: [
      ['Щелчок  взять, поставить', 'Click  take, put down'],
      ['Стрелки, пробел  то же', 'Arrows, Space  the same'],
    ],
    load: () => import('./beadrow/beadrow.ts'),
  },
  {
    id: 'fallgrid',
    global: 'appOgFallgrid',
    winId: 'app_og_fallgrid',
    titles: ['Fallgrid', 'Fallgrid'],
    file: 'FALLGRID.EXE',
    about: [
      'Коробки падают в шахту склада. Полный ряд увозят, пустоты остаются вам.',
      'Boxes drop down the shaft of the store room. A full row is taken away, the gaps are yours to keep.',
    ],
    keys: [
      ['← → ↓, ↑  сдвинуть, повернуть', '← → ↓, ↑  move, turn'],
      ['Пробел  уронить', 'Space  drop'],
      ['Щелчок  рядом сдвинет, по фигуре повернёт', 'Click  beside it to move, on it to turn'],
      pause,
    ],
    load: () => import('./fallgrid/fallgrid.ts'),
  },
  {
    id: 'chairs',
    global: 'appOgChairs',
    winId: 'app_og_chairs',
    titles: ['Кресла', 'Chairs'],
    file: 'CHAIRS.EXE',
    about: [
      'Коридор длинный, кресло на колёсиках. Объезжайте мебель, ловите кофе и держитесь подальше от луж.',
      'The corridor is long and the chair has wheels. Dodge the furniture, catch coffee, keep out of the puddles.',
    ],
    keys: [
      ['← →, A D, мышь  рулить', '← →, A D, mouse  steer'],
      ['↑  гнать: метры впятеро дороже', '↑  race: meters count five times'],
      ['↓  красться: метры не в счёт', '↓  creep: meters do not count'],
      pause,
    ],
    load: () => import('./chairs/chairs.ts'),
  },
];

/** The games of the disc in the order of the launcher. */
export const games: readonly GameRecord[] = described.map((game) => ({
  ...game,
  // A getter placed after the spread. Spreading a finished record into another object would run it
  // once and freeze the title in the language of that moment.
  get title() {
    return inLanguage(game.titles);
  },
  icon: `og-${game.id}`,
  appId: `og_${game.id}`,
  exePath: `D:\\${game.file}`,
  // For `gems` this imports `./gems/gems.ts`, stores its `game` as `window.appOgGems` and returns
  // what its `open` returns. A module is evaluated once, so a second call gets the same game
  // object with its state. If the import fails, the promise rejects before `window` is touched.
  async open() {
    const loaded = (await game.load()).game;
    // Done before `open`, so that whatever looks the game up on the page while it opens already
    // finds the loaded one.
    Object.assign(window, { [game.global]: loaded }); // The whole game takes the place of its doorman.
    return loaded.open();
  },
}));

/**
 * The `id` must be one from the table. The `!` only quiets the type checker: an unknown id still
 * gives `undefined`.
 */
export const gameOf = (id: string): GameRecord => games.find((game) => game.id === id)!;
