/*
 * Holds the texts of the statement reference as plain data, with one small function that picks the
 * wording. The reference window lists the entries in the order in which they stand here, shows the
 * form, explanation and example of the chosen one, and hands the example to the editor as program
 * text. Nothing here is tied to the code that runs the statements, so a change to what a statement
 * does has to be repeated in these texts by hand. Where the languages differ, a text is a pair
 * with Russian first and English second.
 */
import { inLanguage, type TextPair } from '#shell/texts.ts';

/** Most of it is the same in both languages. */
type Text = string | TextPair;
/**
 * A plain string is returned as it is, so keywords and most listings need no second copy; a pair
 * goes through inLanguage. The choice is made at each call and not kept. Whoever shows the result
 * has to call again after a change of language, as the reference window does for its list and its
 * article.
 */
export const wording = (text: Text): string => (typeof text === 'string' ? text : inLanguage(text));

/**
 * One row of the reference list and the article that belongs to it. Name, form and example may be
 * single strings, because BASIC words are the same in both languages. The explanation has to be a
 * pair, so the type does not let an entry through with prose in one language only.
 */
export interface Entry {
  /**
   * Stands in the narrow column of the list, so it has to be short. Mostly it is the keyword
   * itself; the two entries that gather functions for numbers and for texts have a heading in both
   * languages instead.
   */
  name: Text;
  /**
   * How the statement is written. Square brackets enclose what may be left out, and they can be
   * nested: CIRCLE takes a colour, after it two angles, and only after those the aspect. In the
   * two gathering entries it is a plain row of function names. It becomes a pair when words such
   * as radius or line stand in it.
   */
  form: Text;
  /**
   * Prose for the user. Numbers in it repeat what other code decides, such as the colours 0 to 15
   * and the sizes of the screen modes in raster.ts, or the -1 that POINT gives beyond the edge;
   * they have to be changed together.
   */
  about: TextPair;
  /** Runs by itself. */
  example: Text;
}

/**
 * The statements come in alphabetical order, then the two groups of functions, then INKEY$ and
 * POINT. The first entry is the one chosen when the window is filled. Examples are numbered from
 * 10 in steps that leave room, with \n between the lines and none at the end, as the editor adds a
 * break in front when it needs one. Their numbers are fitted to the screen: in SCREEN 13 the 256
 * lines stand at C + 32, from 32 to 287 of 320, and the circles of SCREEN 7 reach from 10 to 190
 * of 200 in height.
 */
export const reference: readonly Entry[] = [
  {
    name: 'BEEP',
    form: 'BEEP',
    about: ['Гудок. Короткий, но все оборачиваются.', 'A short beep. Everybody turns round.'],
    example: '10 BEEP',
  },
  {
    name: 'CIRCLE',
    form: [
      'CIRCLE (x, y), радиус [, цвет [, от, до [, сжатие]]]',
      'CIRCLE (x, y), radius [, color [, from, to [, aspect]]]',
    ],
    about: [
      'Окружность. «От» и «до» задают дугу в радианах, против часовой стрелки от направления вправо. Сжатие 0.5 даёт лежачий овал.',
      'Draws a circle: center, radius, color. Two angles in radians make it an arc, counted against the clock from the right. A last number of 0.5 makes it a flat oval.',
    ],
    example: '10 SCREEN 7\n20 FOR R = 10 TO 90 STEP 10\n30 CIRCLE (160, 100), R, R / 10\n40 NEXT R',
  },
  {
    name: 'CLS',
    form: 'CLS',
    about: ['Стирает экран. Текст программы остаётся.', 'Clears the screen. Your program stays where it is.'],
    example: '10 CLS',
  },
  {
    name: 'COLOR',
    form: ['COLOR цвет [, фон]', 'COLOR color [, background]'],
    about: [
      'Цвет букв и линий. 0 чёрный, 1 синий, 2 зелёный, 3 голубой, 4 красный, 5 лиловый, 6 коричневый, 7 серый; от 8 до 15 те же, но ярче. В режиме SCREEN 13 цветов 256.',
      'The color of letters and lines, then that of the background. 0 black, 1 blue, 2 green, 3 cyan, 4 red, 5 purple, 6 brown, 7 gray; 8 to 15 are the same, only brighter. SCREEN 13 has 256 colors.',
    ],
    example: '10 FOR C = 1 TO 15\n20 COLOR C\n30 PRINT C; "##########"\n40 NEXT C',
  },
  {
    name: 'END',
    form: 'END',
    about: ['Конец программы, даже если ниже есть ещё строки.', 'Ends the program, even if more lines follow.'],
    example: [
      '10 PRINT "КОНЕЦ"\n20 END\n30 PRINT "ЭТОГО НИКТО НЕ УВИДИТ"',
      '10 PRINT "THE END"\n20 END\n30 PRINT "NEVER SEEN"',
    ],
  },
  {
    name: 'FOR',
    form: ['FOR I = первое TO последнее [STEP шаг]', 'FOR I = first TO last [STEP step]'],
    about: [
      'Повторяет всё до своего NEXT, а переменная при этом считает. Шаг бывает дробным и отрицательным.',
      'Repeats everything up to its NEXT while the variable counts from the first value to the last. The step may be a fraction or negative.',
    ],
    example: '10 FOR I = 10 TO 0 STEP -1\n20 PRINT I\n30 NEXT I\n40 PRINT "START!"',
  },
  {
    name: 'GOSUB',
    form: ['GOSUB строка', 'GOSUB line'],
    about: [
      'Уходит на строку и возвращается по RETURN туда, откуда ушёл.',
      'Goes to a line and comes back here with RETURN.',
    ],
    example: [
      '10 GOSUB 100\n20 GOSUB 100\n30 END\n100 PRINT "ДВА РАЗА"\n110 RETURN',
      '10 GOSUB 100\n20 GOSUB 100\n30 END\n100 PRINT "TWICE"\n110 RETURN',
    ],
  },
  {
    name: 'GOTO',
    form: ['GOTO строка', 'GOTO line'],
    about: [
      'Переход на строку. Программу, которая ходит по кругу, останавливает Esc.',
      'Goes to a line. Esc stops a program that goes round in circles.',
    ],
    example: ['10 PRINT "ОПЯТЬ ";\n20 GOTO 10', '10 PRINT "AGAIN ";\n20 GOTO 10'],
  },
  {
    name: 'IF',
    form: ['IF условие THEN операторы [ELSE операторы]', 'IF condition THEN statements [ELSE statements]'],
    about: [
      'Выбор. Сравнивают знаками = <> < > <= >=, соединяют словами AND, OR, NOT. После THEN можно написать просто номер строки.',
      'A choice. Compare with = <> < > <= >= and join with AND, OR, NOT. THEN may be followed by just a line number.',
    ],
    example: [
      '10 INPUT "ВАШЕ ЧИСЛО"; N\n20 IF N > 100 THEN PRINT "МНОГО" ELSE PRINT "МАЛО"',
      '10 INPUT "YOUR NUMBER"; N\n20 IF N > 100 THEN PRINT "MUCH" ELSE PRINT "LITTLE"',
    ],
  },
  {
    name: 'INPUT',
    form: ['INPUT ["вопрос";] переменная [, переменная]', 'INPUT ["question";] variable [, variable]'],
    about: [
      'Ждёт ответа с клавиатуры. Переменная со знаком $ берёт любой текст, без него только число.',
      'Waits for an answer. A variable with a $ takes any text, one without it only a number.',
    ],
    example: ['10 INPUT "ИМЯ"; N$\n20 PRINT "ПРИВЕТ, "; N$', '10 INPUT "NAME"; N$\n20 PRINT "HELLO, "; N$'],
  },
  {
    name: 'LET',
    form: ['[LET] переменная = значение', '[LET] variable = value'],
    about: [
      'Запоминает значение. Слово LET можно не писать. A(5) и B(2, 3) работают как таблицы сами собой.',
      'Remembers a value. You may leave out the word LET. A(5) and B(2, 3) work as tables by themselves.',
    ],
    example: '10 LET A = 2\n20 B$ = "TWO"\n30 PRINT A; B$',
  },
  {
    name: 'LINE',
    form: ['LINE (x, y)-(x, y) [, цвет [, B или BF]]', 'LINE (x, y)-(x, y) [, color [, B or BF]]'],
    about: [
      'Линия. С буквой B рамка, с BF закрашенный прямоугольник. LINE -(x, y) продолжает с того места, где остановилось перо.',
      'Draws a line; with B a frame, with BF a filled box. LINE -(x, y) goes on from where the pen stopped.',
    ],
    example: '10 SCREEN 7\n20 LINE (20, 20)-(300, 180), 1, BF\n30 LINE (20, 20)-(300, 180), 14',
  },
  {
    name: 'NEXT',
    form: ['NEXT [переменная]', 'NEXT [variable]'],
    about: ['Конец того, что повторяет FOR.', 'Ends what FOR repeats.'],
    example: '10 FOR I = 1 TO 3\n20 PRINT I\n30 NEXT I',
  },
  {
    name: 'PLAY',
    form: ['PLAY "ноты"', 'PLAY "notes"'],
    about: [
      'Ноты от A до G (A это ля, C это до), + и - меняют их на полтона, число после ноты её длина: 4 четверть. P4 пауза. O3 октава, > и < выше и ниже, L8 длина для всех, T120 темп. С MB музыка идёт, пока программа работает дальше.',
      'Notes from A to G, + and - for sharps and flats, a number for the length: 4 is a quarter. P4 is a rest, O3 an octave, > and < go up and down, L8 sets the length of all, T120 the tempo. With MB the program goes on while the music plays.',
    ],
    example: '10 PLAY "T140 O3 L8 C D E F G4 G4 A A A A G2"',
  },
  {
    name: 'PRINT',
    form: ['PRINT что угодно [; ещё]', 'PRINT anything [; more]'],
    about: [
      'Пишет на экране. Точка с запятой ставит дальше вплотную, запятая в следующую колонку, TAB(20) в двадцатую позицию. В конце строки точка с запятой не даёт перейти на новую.',
      'Writes on the screen. After a semicolon the next thing follows at once, after a comma in the next column, after TAB(20) at place 20. A semicolon at the end keeps the line open.',
    ],
    example: '10 PRINT "2 + 2 = "; 2 + 2',
  },
  {
    name: 'PSET',
    form: 'PSET (x, y) [, цвет]',
    about: ['Одна точка.', 'One dot.'],
    example: '10 SCREEN 7\n20 FOR I = 1 TO 2000\n30 PSET (RND * 320, RND * 200), RND * 15\n40 NEXT I',
  },
  {
    name: 'REM',
    form: ['REM что угодно', 'REM anything'],
    about: [
      'Заметка для людей. Машина её не читает. Вместо REM годится апостроф.',
      'A note for people. The machine does not read it. An apostrophe does the same.',
    ],
    example: [
      "10 REM ЛУЧШАЯ ПРОГРАММА В МИРЕ\n20 PRINT 1 ' ПОКА ЧТО",
      "10 REM THE BEST PROGRAM IN THE WORLD\n20 PRINT 1 ' SO FAR",
    ],
  },
  {
    name: 'RETURN',
    form: 'RETURN',
    about: ['Назад, к месту после GOSUB.', 'Back to where GOSUB was.'],
    example: [
      '10 GOSUB 100\n20 END\n100 PRINT "ТУТ"\n110 RETURN',
      '10 GOSUB 100\n20 END\n100 PRINT "HERE"\n110 RETURN',
    ],
  },
  {
    name: 'SCREEN',
    form: ['SCREEN режим', 'SCREEN mode'],
    about: [
      '0: текст, 640 × 400. 7: 320 × 200. 9: 640 × 350. 12: 640 × 480. 13: 320 × 200 и 256 цветов. Рисовать можно в любом.',
      '0: text, 640 × 400. 7: 320 × 200. 9: 640 × 350. 12: 640 × 480. 13: 320 × 200 with 256 colors. You can draw in all of them.',
    ],
    example: '10 SCREEN 13\n20 FOR C = 0 TO 255\n30 LINE (C + 32, 0)-(C + 32, 199), C\n40 NEXT C',
  },
  {
    name: 'SOUND',
    form: ['SOUND частота, длина', 'SOUND pitch, length'],
    about: [
      'Звук такой частоты в герцах. Длина 18.2 это секунда. SOUND 0, 9 просто ждёт полсекунды.',
      'A tone of so many hertz. A length of 18.2 is one second. SOUND 0, 9 just waits for half a second.',
    ],
    example: '10 FOR F = 200 TO 900 STEP 50\n20 SOUND F, 1\n30 NEXT F',
  },
  {
    name: ['Числа', 'Numbers'],
    form: 'ABS INT FIX SGN SQR SIN COS TAN ATN EXP LOG RND TIMER',
    about: [
      'INT(X) отбрасывает дробь вниз, SQR(X) корень, RND случайное число от 0 до 1, TIMER секунды с полуночи. Считают знаками + - * / ^, \\ делит нацело, MOD даёт остаток.',
      'INT(X) rounds down, SQR(X) is the root, RND a random number from 0 to 1, TIMER the seconds since midnight. Count with + - * / ^; \\ divides without a fraction, MOD gives the remainder.',
    ],
    example: [
      '10 PRINT "КОСТИ: "; INT(RND * 6) + 1; INT(RND * 6) + 1',
      '10 PRINT "DICE: "; INT(RND * 6) + 1; INT(RND * 6) + 1',
    ],
  },
  {
    name: ['Тексты', 'Texts'],
    form: 'LEN LEFT$ RIGHT$ MID$ INSTR ASC CHR$ STR$ VAL UCASE$ LCASE$ SPACE$ STRING$ DATE$ TIME$',
    about: [
      'LEN(A$) длина, LEFT$(A$, 3) первые три буквы, MID$(A$, 2, 1) вторая, INSTR(A$, B$) где B$ внутри A$. Тексты складывают плюсом. CHR$(11) ставит курсор в левый верхний угол.',
      'LEN(A$) is the length, LEFT$(A$, 3) the first three letters, MID$(A$, 2, 1) the second one, INSTR(A$, B$) where B$ stands in A$. Join texts with a plus. CHR$(11) puts the cursor into the upper left corner.',
    ],
    example: '10 A$ = "BASIC"\n20 FOR I = 1 TO LEN(A$)\n30 PRINT LEFT$(A$, I)\n40 NEXT I',
  },
  {
    name: 'INKEY$',
    form: 'INKEY$',
    about: [
      'Клавиша, которую нажали, или пустой текст. Ничего не ждёт, поэтому годится для игр. Стрелки: CHR$(0) и буква H вверх, P вниз, K влево, M вправо.',
      'The key that was pressed, or an empty text. It does not wait, so games like it. Arrows are CHR$(0) and a letter: H up, P down, K left, M right.',
    ],
    example: [
      '10 K$ = INKEY$\n20 IF K$ = "" THEN 10\n30 PRINT "КЛАВИША: "; K$',
      '10 K$ = INKEY$\n20 IF K$ = "" THEN 10\n30 PRINT "KEY: "; K$',
    ],
  },
  {
    name: 'POINT',
    form: 'POINT(x, y)',
    about: ['Цвет точки на экране; за его краем -1.', 'The color of a dot on the screen; beyond its edge -1.'],
    example: '10 SCREEN 7\n20 PSET (5, 5), 4\n30 PRINT POINT(5, 5)',
  },
];
