/**
 * Holds the texts behind the Brightwork pages: a fixed table of programs, shelf by shelf, and a
 * list of news. Each shelf is written as short rows, and one helper turns these into full records
 * when the module loads. Nothing here checks whether a program is present; site.ts reads the
 * records, adds games found in the catalogue and decides what a press on a button does. Both lists
 * are read in the order written, so moving an entry moves it on the page.
 */
export interface ProgramRecord {
  /**
   * Compared exactly by getProgram, which returns the first match, so a second record with the
   * same id could not be reached. It is also written into the card's link and its data-launch
   * attribute.
   */
  id: string;
  /** Its entry in the game catalogue; most programs come with the system and have none. */
  gm: string;
  /** Name of the page-wide object that opens it. Left out, the catalogue's entry does. */
  app?: string;
  /**
   * Handed to the page-wide object's open, spread out as separate arguments. The rows below leave
   * it out, and launch then calls open with none.
   */
  args?: readonly unknown[];
  /**
   * For display only: the module view and the dialog of a failed launch print it. It does not
   * identify a program, since both office packs carry LAUNCHER.EXE.
   */
  exe: string;
  /**
   * Decides two things: 'games' goes to the games page and every other value to the software page,
   * and within a page each value gets its own panel.
   */
  cat: string;
  /**
   * A key of Icons, which may differ from the id: image-viewer uses 'imaging'. A key that Icons
   * lacks falls back to the icon 'file-exe'.
   */
  icon: string;
  /**
   * Plain text; the card escapes it before it goes into the markup. It also stands in the page
   * title when the program's own address is open.
   */
  title: string;
  /**
   * Plain text as well, escaped by the card, so tags written here would show up as characters.
   */
  about: string;
}

/**
 * All six places are strings, so the compiler will not notice two of them swapped; the labels are
 * the guide to the order.
 */
type Row = [id: string, app: string, exe: string, icon: string, title: string, about: string];
/**
 * Stamps one shelf name on a whole group and uses the id as the catalogue key too. For example,
 * the 'paint' row under 'picture' becomes a record with id and gm 'paint', app 'appPaint' and cat
 * 'picture'.
 */
const rows = (cat: string, list: readonly Row[]): ProgramRecord[] =>
  list.map(([id, app, exe, icon, title, about]) => ({ id, gm: id, app, exe, cat, icon, title, about }));

/**
 * The order counts: shelves are numbered by first appearance among the records shown, so on the
 * software page text is 1, picture 2, sound 3, net 4 and system 5. The position of a row also
 * decides on which day of the month the home page features it. A new shelf needs a heading in
 * shelves in site.ts, or it is headed OTHER.MODULES.
 */
export const programs: readonly ProgramRecord[] = [
  ...rows('text', [
    [
      'notepad',
      'appNotepad',
      'NOTEPAD.EXE',
      'notepad',
      'Блокнот',
      'Ввод букв. Вывод тех же букв. Потерь не обнаружено.',
    ],
    [
      'quilldesk',
      'appQuilldesk',
      'QUILLDESK.EXE',
      'quilldesk',
      'Quilldesk',
      'Буквы с наклоном. Наклон регулируется, автор нет.',
    ],
    [
      'cellwright',
      'appCellwright',
      'CELLWRT.EXE',
      'cellwright',
      'Cellwright',
      'Числа держатся за руки. Отпустили одно, покраснели все.',
    ],
    ['pagelantern', 'appPagelantern', 'PGLANT.EXE', 'pagelantern', 'Pagelantern', 'Чтение при свете программы.'],
    [
      'stepbasic',
      'appStepbasic',
      'STPBASIC.EXE',
      'stepbasic',
      'Stepbasic',
      'Машина делает, что велено. Проблема в том, что велено.',
    ],
    ['calculator', 'appCalculator', 'CALC.EXE', 'calculator', 'Калькулятор', 'Считает. В людях не разбирается.'],
  ]),
  ...rows('picture', [
    ['paint', 'appPaint', 'PAINT.EXE', 'paint', 'Paint', 'Распылитель. Остальное сделает вдохновение.'],
    [
      'tintforge',
      'appTintforge',
      'TINTFORGE.EXE',
      'tintforge',
      'Tintforge',
      'Слои. Под каждым слоем ещё один и немного сомнения.',
    ],
    [
      'meshwright',
      'appMeshwright204',
      'MW204.EXE',
      'meshwright204',
      'Meshwright 2.04',
      'Третье измерение. Вход свободный, выход на F10.',
    ],
    [
      'image-viewer',
      'appImageViewer',
      'IMAGING.EXE',
      'imaging',
      'Просмотр рисунков',
      'Смотрит. Если отойти подальше, тоже смотрит.',
    ],
    ['snapvale', 'appSnapvale', 'SNVW32.EXE', 'snapvale', 'Snapvale 32', 'Смотрит фотографии и вежливо молчит.'],
  ]),
  ...rows('sound', [
    ['tunebarrel', 'appTunebarrel', 'TUNEBARREL.EXE', 'tunebarrel', 'Tunebarrel 98', 'Бочка музыки. Краник справа.'],
    [
      'patternmill',
      'appPatternmill',
      'PTMILL.EXE',
      'patternmill',
      'Patternmill',
      'Мелодия в виде таблицы. Бухгалтеры плачут и подпевают.',
    ],
    [
      'sound-recorder',
      'appSoundRecorder',
      'SNDREC.EXE',
      'sound-recorder',
      'Звукозапись',
      'Записывает ваш голос. Вы спросите, чей это.',
    ],
    [
      'cd-player',
      'appCDPlayer',
      'CDPLAYER.EXE',
      'cd-player',
      'Лазерный проигрыватель',
      'Лазер применяется в мирных целях.',
    ],
    ['ripwell', 'appRipwell', 'RIPWELL.EXE', 'ripwell', 'Ripwell', 'Переливает диск в файлы. Диск ничего не замечает.'],
    [
      'video-player',
      'appVideoPlayer',
      'MPLAYER.EXE',
      'video-player',
      'Видеопроигрыватель',
      'Кино размером с открытку. Зато с открытку целиком.',
    ],
  ]),
  ...rows('net', [
    ['skyglass', 'appSkyglass', 'SKYGLASS.EXE', 'skyglass', 'Skyglass 6', 'Показывает то, чего ещё нет.'],
    [
      'postvane',
      'appPostvane',
      'POSTVANE.EXE',
      'postvane',
      'Postvane Express',
      'Флюгер для писем. Иногда дует прямо в ящик.',
    ],
    ['pingle', 'appPingle', 'PINGLE.EXE', 'pingle', 'Pingle', 'Короткие слова, длинные паузы.'],
    [
      'relaycove',
      'appRelaycove',
      'RELAYCOVE.EXE',
      'relaycove',
      'Relaycove32',
      'Бухта, где все говорят сразу. Вода тёплая.',
    ],
    ['dialup', 'appDialUp', 'DIALUP.EXE', 'dialup', 'Удалённый доступ', 'Связь с провайдером. Отношения сложные.'],
    ['dialmere', 'appDialmere', 'DIALMERE.EXE', 'dialmere', 'Dialmere', 'Разговор с модемом без посредников.'],
  ]),
  ...rows('system', [
    ['sentrel', 'appSentrel', 'SENTREL.EXE', 'sentrel', 'Sentrel 3.0', 'Ищет вирусы. Найденных называет по имени.'],
    [
      'defrag',
      'appDefrag',
      'DEFRAG.EXE',
      'defrag',
      'Дефрагментация',
      'Квадратики становятся рядом. Пульс замедляется.',
    ],
    [
      'benchmoor',
      'appBenchmoor',
      'BENCHMR.EXE',
      'benchmoor',
      'Benchmoor 98',
      'Скорость в попугаях. Попугаи предупреждены.',
    ],
    [
      'sysmon',
      'appSysMon',
      'SYSMON.EXE',
      'sysmon',
      'Системный монитор',
      'Кардиограмма. Один из графиков никто не заказывал.',
    ],
    [
      'task-manager',
      'appTaskManager',
      'TASKMGR.EXE',
      'task-manager',
      'Диспетчер задач',
      'Кнопка «Снять задачу». Смотреть задаче в глаза необязательно.',
    ],
    [
      'cratewise',
      'appCratewise',
      'CRATEWISE.EXE',
      'cratewise',
      'Cratewise',
      'Складывает вещи в ящик. Ящик становится меньше вещей.',
    ],
    ['regedit', 'appRegEdit', 'REGEDIT.EXE', 'regedit', 'Редактор реестра', 'Память системы. Входить в бахилах.'],
    [
      'montest',
      'appMonTest',
      'MONTEST.EXE',
      'montest',
      'Проверка монитора',
      'Сетка, круг, ещё сетка. Дизайнер плачет от счастья.',
    ],
    [
      'clipboard-viewer',
      'appClipboardViewer',
      'CLIPBRD.EXE',
      'clipboard-viewer',
      'Буфер обмена',
      'Карман. Внутри то, о чём вы забыли.',
    ],
    ['paneward', 'appPaneward', 'PANEWARD.EXE', 'paneward', 'Paneward', 'Две панели. Спор решает Tab.'],
    ['backup', 'appBackup', 'BACKUP.EXE', 'backup', 'Архивация данных', 'Хранит вас таким, каким вы были во вторник.'],
  ]),
  ...rows('games', [
    ['minesweeper', 'appMinesweeper', 'MINES.EXE', 'minesweeper', 'Сапёр', 'Девять клеток тишины.'],
    [
      'solitaire',
      'appSolitaire',
      'KLONDIKE.EXE',
      'solitaire',
      'Косынка',
      'Карты прыгают в конце. Ради этого всё и затевалось.',
    ],
    ['freecell', 'appFreeCell', 'FREECELL.EXE', 'freecell', 'FreeCell', '32 000 раскладов. Король следит.'],
    ['hearts', 'appHearts', 'HEARTS.EXE', 'hearts', 'Червы', 'Три соперника. Все трое улыбаются.'],
    ['pinball', 'appPinball', 'PINBALL.EXE', 'pinball', 'Пинбол', 'Шарик умнее, чем кажется.'],
    ['emulator', 'appEmulator', 'ROMSTEAD.EXE', 'emulator', 'Romstead 98', 'Приставка без приставки. Продувать экран.'],
    [
      'office_launcher',
      'appOfficeLauncher',
      'LAUNCHER.EXE',
      'office-games',
      'Офисные игры',
      'Восемь модулей продуктивности. Отчёт формируется кнопкой F12.',
    ],
    [
      'og2',
      'appOg2Launcher',
      'LAUNCHER.EXE',
      'office-games-2',
      'Офисные игры 2',
      'Восемь способов дождаться шести часов.',
    ],
  ]),
];

/**
 * One piece of news, printed by the home page and by the archive.
 */
export interface Update {
  /**
   * Printed as it stands; nothing parses it or sorts by it.
   */
  date: string;
  /**
   * Plain text, escaped on both pages that show it.
   */
  text: string;
}

/**
 * Newest first, kept so by hand. The home page takes the first three entries, now 2001.03.14,
 * 2001.02.02 and 2000.11.30, and the archive prints the whole list in this order, so a new entry
 * belongs at the top.
 */
export const updates: readonly Update[] = [
  { date: '2001.03.14', text: 'Интерфейс версии 4. Шрифт уменьшен до 9 пикселей. Читателей стало меньше, но какие!' },
  { date: '2001.02.02', text: 'Добавлено кольцо справа. Потом ещё два. Останавливаться трудно.' },
  {
    date: '2000.11.30',
    text: 'Полоса загрузки теперь грузится дольше. Пользователи жаловались, что не успевают ею полюбоваться.',
  },
  { date: '2000.09.09', text: 'Слово «программа» заменено на «модуль». Программы не возражали.' },
  { date: '2000.05.21', text: 'Дизайнеру подарили лупу. Дизайнер спросил, зачем.' },
  { date: '2000.01.01', text: 'Ничего не случилось. Весь отдел смотрел на часы, потом пошёл спать в 00:01:30.' },
  { date: '1999.12.24', text: 'Снежинка на главной. Одна. Размещена по сетке.' },
  { date: '1999.08.17', text: 'Кнопка «О нас» переименована в PROFILE. Мы сразу почувствовали себя выше.' },
];
