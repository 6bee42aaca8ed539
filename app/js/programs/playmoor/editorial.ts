/*
 * Holds the editors' jokes as plain data: a note for a program, one-line verdicts for games, and a
 * list of patches. No code runs here beyond building these constants. Notes and verdicts are pairs
 * with the Russian text first and the English second, and that order has to be kept, since nothing
 * in a pair of strings tells the languages apart. The keys of programNotes must equal registered
 * program ids, such as playmoor; its type accepts any string as a key, so a misspelt id compiles
 * and its note is simply not found.
 */
import type { TextPair } from '#shell/texts.ts';

/** What the editors say about a program of their disc, by program id. */
export const programNotes: Record<string, TextPair> = {
  playmoor: [
    'Программа, которую вы сейчас читаете. Запускать её отсюда можно, но зачем.',
    'The program you are reading. You can start it from here, but why.',
  ],
  pingle: [
    'Пейджер для компьютера. Пищит, когда друзья в сети, и молчит, когда они нужны.',
    'A pager for the computer. Beeps when friends are on line, is silent when you need them.',
  ],
  relaycove: [
    'Чат на всю страну. Заходите за советом, выходите в четыре утра с прозвищем.',
    'A chat for the whole country. Come for advice, leave at four in the morning with a nickname.',
  ],
  dialmere: [
    'Терминал для станций. Буквы приходят по одной, зато каждую успеваешь полюбить.',
    'A terminal for bulletin boards. Letters come one at a time, but you grow fond of each.',
  ],
  snapvale: [
    'Смотрит картинки быстрее, чем вы их перелистываете. Проверено на 1200 фотографиях кота.',
    'Shows pictures faster than you can leaf. Tested on 1200 photographs of a cat.',
  ],
  pagelantern: [
    'Читает документы, которые больше никто не открывает. Не задаёт вопросов.',
    'Reads documents that nothing else opens. Asks no questions.',
  ],
  cratewise: [
    'Распаковывает архивы. Запаковывает тоже, но это уже не так приятно.',
    'Unpacks archives. Packs them, too, but that is less of a pleasure.',
  ],
  patternmill: [
    'Трекер. Музыка столбиком. Первый хит обычно готов к утру, соседи предупреждены.',
    'A tracker: music in columns. The first hit is usually done by morning, the neighbours know.',
  ],
  benchmoor: [
    'Меряет скорость компьютера в попугаях редакции. Попугая зовут Гигагерц.',
    'Measures the computer’s speed in parrots. The editors’ parrot is called Gigahertz.',
  ],
};

/** One line under a game, in turn: the reviewers draw lots. */
export const verdicts: readonly TextPair[] = [
  [
    'Рецензент просил передать, что вернётся, как только дойдёт до сохранения.',
    'The reviewer asked us to say that he will be back at the next save point.',
  ],
  ['Играли вчетвером по очереди. Очередь не двигалась.', 'Four of us took turns. The queue did not move.'],
  [
    'Оценку поставим, когда отберём мышь у главного редактора.',
    'There will be a score as soon as somebody takes the mouse from the editor in chief.',
  ],
  [
    'Художник сказал «красиво». За одиннадцать лет это третий раз.',
    'The artist said "nice". That is the third time in eleven years.',
  ],
  [
    'Кот Патч 1.02 смотрел на экран семнадцать минут. Это рекорд.',
    'The cat Patch 1.02 looked at the screen for seventeen minutes. A record.',
  ],
  ['Верстальщик прошёл до половины и стал задумчив.', 'The typesetter got half way and became thoughtful.'],
  [
    'Корректор не нашёл ошибок и попросил ещё один уровень.',
    'The proof-reader found no mistakes and asked for another level.',
  ],
];

/**
 * One archive and what it changes. The fields are ready for display: game holds the title together
 * with its version or purpose, and size is text with its unit, as in 38 КБ, so it can be shown but
 * not added up or sorted as a number. Each entry of lines is one remark of its own. Unlike the
 * verdicts, these are single strings and not pairs, so there is no place here for a second
 * language.
 */
export interface PatchNote {
  file: string;
  game: string;
  size: string;
  lines: readonly string[];
}

/**
 * The names keep to the old DOS form of at most eight characters, a dot and three more:
 * OVCA_103.ZIP uses all eight. Where a name carries a version, it agrees with the title beside it,
 * so 103 stands for 1.03, 11 for 1.1 and KRESLA_2 for 2.0; a new version means changing both. The
 * readonly types stop other modules from altering the list when they are compiled, but do not
 * freeze it at run time.
 */
export const patches: readonly PatchNote[] = [
  {
    file: 'OVCA_103.ZIP',
    game: 'Овца и третий уровень, 1.03',
    size: '38 КБ',
    lines: [
      'Цветок на третьем уровне теперь растёт, даже если на него не смотреть.',
      'Овца больше не проваливается сквозь слово «ПАУЗА».',
      'Исправлена подсказка «идите направо». Направо идти не надо.',
      'Бабушка в конце шестого уровня узнаёт игрока.',
    ],
  },
  {
    file: 'SKULL_11.ZIP',
    game: 'Skullhunt, 1.1',
    size: '212 КБ',
    lines: [
      'Черепа перестали здороваться с торговцем: он пугался и закрывал лавку.',
      'Дробовик перезаряжается. Да, раньше он просто делал вид.',
      'Коридор семь теперь действительно седьмой.',
      'Снижены требования к соседям снизу.',
    ],
  },
  {
    file: 'FERN2_FX.ZIP',
    game: 'Fernhunt 2, заплатка для ускорителей',
    size: '96 КБ',
    lines: [
      'Папоротники стали зелёными на всех картах, а не только на дорогих.',
      'Ящер больше не застревает в закате.',
      'Бур шумит тише. Игроки всё равно слышат его во сне, это мы не исправляем.',
    ],
  },
  {
    file: 'KRESLA_2.ZIP',
    game: 'Гонки на креслах, колёсико 2.0',
    size: '14 КБ',
    lines: [
      'Левое заднее колёсико крутится вместе с остальными.',
      'Начальник выходит из лифта на полсекунды позже. Тренируйтесь.',
      'Степлер с наклейкой возвращён на место. Кротова, проверьте.',
    ],
  },
  {
    file: 'Y2K_LITE.ZIP',
    game: 'Всё остальное, 2000 год',
    size: '2 КБ',
    lines: [
      'После 31 декабря 1999 года игры показывают 1 января, а не извиняются.',
      'Если ваша игра показывает 1900 год, оденьтесь теплее и ищите извозчика.',
    ],
  },
];
