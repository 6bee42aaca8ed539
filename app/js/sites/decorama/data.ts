/**
 * Holds the site's catalogue and its fixed texts: wallpapers, screen savers, themes, packs, modem
 * speeds, guestbook entries, the help text and the news. It is plain data without functions, and
 * importers read the lists through readonly array types. files.ts looks items up by kind and id,
 * works out sizes and builds what is saved, while pages.ts turns the same records into HTML. Packs
 * refer to their contents by id, so an id changed in one list must be changed in the packs too.
 * Order matters in several lists, because pages take entries by position.
 */
export interface Item {
  /**
   * Unique only within its own list: 'nebulon' is both a wallpaper and a theme, 'flats' both a
   * wallpaper and a screen saver, so a lookup needs the kind as well. It also goes into page
   * addresses such as /wallpaper?id=nebulon.
   */
  id: string;
  /** The file that is downloaded. */
  file: string;
  /** How often it has been fetched. */
  downloads: number;
  /** What it weighs at 1024 × 768, in kilobytes. */
  size: number;
  /**
   * The title and the text below go into the page as markup, so a literal < or & has to be written
   * as an entity in them.
   */
  title: string;
  about: string;
  /** It comes with the system. */
  builtin?: boolean;
  /** It comes with the system's add-on pack. */
  official?: boolean;
}

/**
 * A pack has no size field, and that is how sizeOf and saveFile tell it from an Item: they test
 * for 'size' in the object. With such a field a pack would take the path of a single file, and its
 * .ZIP would hold the text 'pack:cosmos' instead of an archive.
 */
export interface Pack {
  id: string;
  file: string;
  downloads: number;
  title: string;
  about: string;
  /**
   * Ids from the list of the same name. contentsOf skips an id it cannot find without an error, so
   * a misspelt one shows just as a missing file and a smaller total. An empty list is fine, as the
   * screen savers of 'future' show.
   */
  wallpapers: readonly string[];
  screensavers: readonly string[];
  themes: readonly string[];
}

export interface Modem {
  id: string;
  name: string;
  /**
   * Divides the size in seconds(), so it must be above zero. It counts bytes while item sizes are
   * kilobytes: the 92 KB of nebulon at 3360 are 94,208 / 3360, rounded to 28 seconds.
   */
  bytesPerSec: number;
}

/**
 * The day at which the site stands still: the test expects a new guestbook entry to carry it,
 * whatever the real clock says. The newest line of the news has the same day.
 */
export const site = { day: '29.12.1998' };

/**
 * Position counts here. The first item is the wallpaper of the week on the home page, where the
 * link on its title names nebulon outright, so the two change together. The first six are the
 * site's own, without the builtin mark, and wallpapersPage states that number in its text. The
 * link to the next wallpaper follows this order too.
 */
export const wallpapers: readonly Item[] = [
  {
    id: 'nebulon',
    file: 'NEBULON.BMP',
    downloads: 41_207,
    size: 92,
    title: 'Nebulon',
    about: 'ЛЮБИМКА!!! Планета, колечки и блик, ну космос же! (Паша: планету рисовал ночь, блик две.)',
  },
  {
    id: 'fractal',
    file: 'FRACTAL.BMP',
    downloads: 23_118,
    size: 174,
    title: 'Фрактал',
    about:
      'Ой, девочки, в него можно ПРОВАЛИТЬСЯ! Я приближала до четверга, там внутри такой же, только масенький! (Паша: там бесконечность. Обедать будешь?)',
  },
  {
    id: 'mercury',
    file: 'MERCURY.BMP',
    downloads: 12_960,
    size: 70,
    title: 'Ртуть',
    about: 'Блестященькая! Прямо капелька на капельке! (Паша: настоящую руками не трогать.)',
  },
  {
    id: 'gridsun',
    file: 'ZAKAT2K.BMP',
    downloads: 30_644,
    size: 66,
    title: 'Закат 2000',
    about: 'Это будущее!!! Розовенькое! Уже через год мы все будем там жить! (Паша: нас не спросили.)',
  },
  {
    id: 'pool',
    file: 'BASSEIN.BMP',
    downloads: 17_302,
    size: 118,
    title: 'Бассейн',
    about:
      'Водичка!!! Двадцать шесть градусов, я сама выбирала! В Норильске мальчик повесил и снял свитер! (Паша: зря.)',
  },
  {
    id: 'jeans',
    file: 'JEANS.BMP',
    downloads: 26_871,
    size: 190,
    title: 'Джинсы',
    about: 'Джинсики! Со строчечкой! Это Пашины! (Паша: я снял их заранее. Просил же это написать крупно.)',
  },
  {
    id: 'clouds',
    file: 'CLOUDS.BMP',
    downloads: 9114,
    size: 58,
    title: 'Облака',
    about: 'Облачка, облачка! Видите слева зайчика? (Паша: кучевые. Зайчика нет.)',
    builtin: true,
  },
  {
    id: 'meadow',
    file: 'MEADOW.BMP',
    downloads: 8840,
    size: 120,
    title: 'Летний луг',
    about: 'Лужок! Я бы там лежала и лежала! (Паша: у неё аллергия. Она лежала.)',
    builtin: true,
  },
  {
    id: 'sunset',
    file: 'SUNSET.BMP',
    downloads: 7702,
    size: 64,
    title: 'Закат на море',
    about: 'Солнышко уже почти село, успевайте!!! (Паша: оно так с 1995 года.)',
    builtin: true,
  },
  {
    id: 'firs',
    file: 'FIRS.BMP',
    downloads: 5127,
    size: 76,
    title: 'Ельник в тумане',
    about: 'Ёлочки в тумане, ТА-И-НСТВЕН-НО! Между третьей и четвёртой кто-то ходит, я видела! (Паша: это пиксель.)',
    builtin: true,
  },
  {
    id: 'aurora',
    file: 'AURORA.BMP',
    downloads: 6215,
    size: 71,
    title: 'Северное сияние',
    about: 'Сияние!!! Я плакала! (Паша: человек из Мурманска спрашивает, можно ли ему джунгли.)',
    builtin: true,
  },
  {
    id: 'winter',
    file: 'WINTER.BMP',
    downloads: 11_031,
    size: 88,
    title: 'Зимний вечер',
    about:
      'Домик! В домике свет! Кто там живёт? Я придумала, что почтальон с семьёй! (Паша: площадь окна 40 точек, семья не войдёт.)',
    builtin: true,
  },
  {
    id: 'flats',
    file: 'KVARTAL.BMP',
    downloads: 4950,
    size: 82,
    title: 'Ночной квартал',
    about: 'Вечерний квартальчик! Я всем окошкам дала имена! (Паша: их двадцать два. Моё зовут «Окно».)',
    builtin: true,
  },
  {
    id: 'rain',
    file: 'DOZHD.BMP',
    downloads: 7316,
    size: 85,
    title: 'Дождь за окном',
    about: 'Дождик... Ставьте, берите плед и ГРУСТИТЕ с удовольствием! (Паша: 85 килобайт.)',
    builtin: true,
  },
  {
    id: 'nebula',
    file: 'NEBULA.BMP',
    downloads: 5980,
    size: 96,
    title: 'Туманность',
    about: 'Туманность хорошенькая, но наша лучше! (Паша: Кира, не надо. Это официальная.)',
    builtin: true,
  },
  {
    id: 'orbit',
    file: 'ORBIT.BMP',
    downloads: 6604,
    size: 67,
    title: 'На орбите',
    about: 'Видно ВСЮ Землю!!! Я нашла наш дом! (Паша: это Антарктида.)',
    builtin: true,
  },
  {
    id: 'reef',
    file: 'REEF.BMP',
    downloads: 5333,
    size: 110,
    title: 'Коралловый риф',
    about: 'Рыбулечки!!! Стоят и смотрят! (Паша: BMP не двигается. Я объяснял.)',
    builtin: true,
  },
  {
    id: 'spheres',
    file: 'SPHERES.BMP',
    downloads: 8207,
    size: 61,
    title: 'Зеркальные шары',
    about:
      'Шарики, а в шариках отражаются шарики, а в них Я! (Паша: не ты, а дежурный по институту. Его не успели убрать.)',
    builtin: true,
  },
  {
    id: 'carpet',
    file: 'KOVER.BMP',
    downloads: 10_488,
    size: 133,
    title: 'Ковёр на стене',
    about:
      'Бабушкин коврик!!! Можно водить пальчиком по узорам перед сном! (Паша: бабушка потрогала экран и пошла за выбивалкой.)',
    builtin: true,
  },
  {
    id: 'parquet',
    file: 'PARKET.BMP',
    downloads: 3071,
    size: 104,
    title: 'Паркет',
    about: 'Ёлочкой! Хочется надеть носочки и РАЗБЕЖАТЬСЯ! (Паша: ярлыки после одиннадцати не двигать, внизу люди.)',
    builtin: true,
  },
  {
    id: 'board',
    file: 'PLATA.BMP',
    downloads: 4402,
    size: 126,
    title: 'Системная плата',
    about: 'Городок! С домиками и дорожками! (Паша: это системная плата.) Ну и что, а я вижу городок!',
    builtin: true,
  },
  {
    id: 'glyphfall',
    file: 'GLYPHS.BMP',
    downloads: 9921,
    size: 108,
    title: 'Падающие знаки',
    about: 'Зелёненькие буковки сыпятся, ничего не понятно, ОЧЕНЬ УМНО! (Паша: понятно. Там рецепт.)',
    builtin: true,
  },
];

/**
 * The first item is the one shown when the page is opened without a chosen screen saver. What gets
 * saved for an item is a short text such as 'screensaver:plasma', so its size serves the figures
 * on the page and the waiting time, and is not the length of the saved content. An id must not
 * contain a colon, because openLook splits that text there.
 */
export const screensavers: readonly Item[] = [
  {
    id: 'hearth',
    file: 'KAMIN.SCR',
    downloads: 33_560,
    size: 64,
    title: 'Камин',
    about:
      'Огонёк!!! Пиксель грелся сорок минут и ушёл довольненький! (Паша: температура экрана не изменилась, я мерил.)',
  },
  {
    id: 'plasma',
    file: 'PLASMA.SCR',
    downloads: 15_209,
    size: 48,
    title: 'Плазма',
    about: 'ЛАВА!!! (Паша: синусы.) ЛАВА!!! (Паша: хорошо.)',
  },
  {
    id: 'snowdrift',
    file: 'SNEG.SCR',
    downloads: 28_014,
    size: 57,
    title: 'Снег до утра',
    about:
      'Снежочек идёт, пока вас нет! Сходили на обед, а там СУГРОБ! (Паша: один отдел кадров спросил, нельзя ли этим измерять обед. Я не ответил.)',
  },
  {
    id: 'glyphrain',
    file: 'GLYPHRN.SCR',
    downloads: 38_777,
    size: 90,
    title: 'The Glyphrain Code',
    about: 'Зелёный дождик, МУРАШКИ! (Паша: если начали понимать, пошевелите мышью.)',
    builtin: true,
  },
  {
    id: 'pipes',
    file: 'PIPES.SCR',
    downloads: 12_345,
    size: 80,
    title: 'Объёмные трубы',
    about:
      'Трубочки растут! Спорим, следующая жёлтенькая? (Паша: сантехник Борис досмотрел до конца и спросил фамилию мастера.)',
    builtin: true,
  },
  {
    id: 'maze',
    file: 'MAZE.SCR',
    downloads: 11_804,
    size: 95,
    title: 'Объёмный лабиринт',
    about: 'Лабиринтик! Я всегда кричу: «НАЛЕВО!» (Паша: он не слышит. С 1995 года.)',
    builtin: true,
  },
  {
    id: 'clock',
    file: 'CLOCK3D.SCR',
    downloads: 4301,
    size: 52,
    title: 'Объёмные часы',
    about: 'Часики кружатся! (Паша: опаздывает она теперь в трёх измерениях.)',
    builtin: true,
  },
  {
    id: 'aquarium',
    file: 'AQUA.SCR',
    downloads: 19_630,
    size: 120,
    title: 'Аквариум',
    about: 'У меня там любимица, полосатенькая, она меня УЗНАЁТ! (Паша: она узнаёт мышь.)',
    builtin: true,
  },
  {
    id: 'flats',
    file: 'DOM.SCR',
    downloads: 8125,
    size: 70,
    title: 'Дом напротив',
    about:
      'Окошки гаснут, окошки зажигаются, на четвёртом опять забыли чайничек! (Паша: я дважды выходил на улицу проверять.)',
    builtin: true,
  },
  {
    id: 'stars',
    file: 'STARS.SCR',
    downloads: 9540,
    size: 36,
    title: 'Полёт к звёздам',
    about: 'ЛЕТИМ!!! Я один раз почти долетела! (Паша: это я задел стол. Извинился.)',
    builtin: true,
  },
  {
    id: 'flags',
    file: 'FLAGS.SCR',
    downloads: 3218,
    size: 40,
    title: 'Летящие флаги',
    about: 'Флажочки! Куда они, миленькие? (Паша: вправо.)',
    builtin: true,
  },
  {
    id: 'ribbons',
    file: 'RIBBONS.SCR',
    downloads: 4077,
    size: 33,
    title: 'Ленты',
    about: 'Ленточки! Я под них танцую! (Паша: подтверждаю.)',
    builtin: true,
  },
  {
    id: 'sheep',
    file: 'OVTSY.SCR',
    downloads: 16_903,
    size: 61,
    title: 'Считаем овец',
    about: 'Овечечки прыг-прыг! Я досчитала до... (Паша: до сорока семи. Унёс, накрыл.)',
    builtin: true,
  },
];

/**
 * The official mark decides what counts as a download: after granny and denim have both been put
 * on, the test finds denim alone in the list of downloaded themes. The first four items are
 * without the mark. The ids are also looked up in window.appThemes.themes, where the small preview
 * finds the colour of its windows.
 */
export const themes: readonly Item[] = [
  {
    id: 'nebulon',
    file: 'NEBULON.THEME',
    downloads: 21_440,
    size: 140,
    title: 'Nebulon',
    about: 'Всё сразу космическое, даже корзиночка! (Паша: корзина не менялась.) Изменилась ВНУТРИ!',
  },
  {
    id: 'year2000',
    file: 'YEAR2000.THEME',
    downloads: 24_001,
    size: 122,
    title: 'Двухтысячный',
    about: 'Розовое с голубым!!! Через год такими будут ВСЕ окна, а мы уже! (Паша: запомню эту фразу.)',
  },
  {
    id: 'quicksilver',
    file: 'METALL.THEME',
    downloads: 9382,
    size: 118,
    title: 'Жидкий металл',
    about: 'Строгая, холодная, как красивая врачиха! (Паша: без комментариев.)',
  },
  {
    id: 'denim',
    file: 'DENIM.THEME',
    downloads: 18_216,
    size: 205,
    title: 'Любимые джинсы',
    about: 'Окошки в джинсиках! С кармашком! (Паша: карман не открывается. Спрашивали трижды.)',
  },
  {
    id: 'wintertale',
    file: 'WINTER.THEME',
    downloads: 7705,
    size: 110,
    title: 'Зимняя сказка',
    about: 'Поставила в октябре, не сниму НИКОГДА! (Паша: снимем в мае, с уговорами.)',
    official: true,
  },
  {
    id: 'seabed',
    file: 'SEABED.THEME',
    downloads: 5210,
    size: 115,
    title: 'Подводный мир',
    about: 'Буль!!! (Паша: дышать носом.)',
    official: true,
  },
  {
    id: 'granny',
    file: 'BABUSHKA.THEME',
    downloads: 13_377,
    size: 150,
    title: 'У бабушки',
    about: 'Пахнет пирожками, честно-честно! (Паша: пахнет. Причину ищу.)',
    official: true,
  },
  {
    id: 'radio',
    file: 'RADIO.THEME',
    downloads: 3960,
    size: 130,
    title: 'Радиолюбитель',
    about: 'Дорожечки золотые, платочка зелёная! (Паша: ПЛАТА. Но вообще спасибо, это для меня.)',
    official: true,
  },
  {
    id: 'glyphs',
    file: 'GLYPHS.THEME',
    downloads: 8809,
    size: 125,
    title: 'Зелёные знаки',
    about: 'Поставила подруге в бухгалтерии, она теперь ходит в тёмных очках! (Паша: отчёт сошёлся.)',
    official: true,
  },
];

/**
 * Between them the packs hold each of the site's own items once: six wallpapers, three screen
 * savers and four themes, none of them builtin or official. The size shown is the sum of the
 * contents. For cosmos that is 92 + 174 + 48 + 140 = 454 KB, not counting the README.TXT that
 * saveFile puts in.
 */
export const packs: readonly Pack[] = [
  {
    id: 'cosmos',
    file: 'KOSMOS98.ZIP',
    downloads: 19_805,
    title: 'Космос, не выходя',
    about: 'Планета, лава и ТИШИНА! Улетайте на выходные! (Паша: скафандр в архив не вошёл.)',
    wallpapers: ['nebulon', 'fractal'],
    screensavers: ['plasma'],
    themes: ['nebulon'],
  },
  {
    id: 'cosy',
    file: 'UYUT.ZIP',
    downloads: 31_152,
    title: 'Уют',
    about: 'Камин! Снег! Джинсики! Я собрала сюда всё, что обнимается! (Паша: меня не архивировала, места не хватило.)',
    wallpapers: ['jeans', 'pool'],
    screensavers: ['hearth', 'snowdrift'],
    themes: ['denim'],
  },
  {
    id: 'future',
    file: 'BUDUSCHE.ZIP',
    downloads: 16_480,
    title: 'Будущее, комплект',
    about:
      'Распаковать до 31 декабря 1999 года!!! Потом это будет уже не будущее! (Паша: формат ZIP, откроется и потом.)',
    wallpapers: ['gridsun', 'mercury'],
    screensavers: [],
    themes: ['year2000', 'quicksilver'],
  },
];

/**
 * The chosen modem is remembered by its id, so a renamed id loses the choice of whoever had it.
 * The test expects an unknown id to fall back to '336', which therefore has to stay in the list.
 * The first three speeds are the figure in the name times 100, but 56K has 5200, so a speed cannot
 * be worked out from its name.
 */
export const modems: readonly Modem[] = [
  { id: '144', name: '14.4K', bytesPerSec: 1440 },
  { id: '288', name: '28.8K', bytesPerSec: 2880 },
  { id: '336', name: '33.6K', bytesPerSec: 3360 },
  { id: '56', name: '56K', bytesPerSec: 5200 },
  { id: 'isdn', name: 'ISDN, два провода', bytesPerSec: 14_000 },
  { id: 'lan', name: 'Сеть общежития (тсс)', bytesPerSec: 110_000 },
];

/**
 * An older form of entry had a handle in place of the name and no place; the test expects such an
 * entry to come out with an empty from, and the page then leaves out the brackets. Dates are text
 * for display: '03.12.1998' and '1 Oct 1999' both occur, so entries cannot be sorted by them as
 * they stand.
 */
export interface GuestbookEntry {
  name: string;
  from: string;
  date: string;
  text: string;
}

/**
 * guestbookPage relies on these being at the head of site.guestbook(): whatever comes after the
 * first firstEntries.length entries it takes for visitors' own and looks up answers for. The
 * replies in this list are therefore written out as entries of their own, each placed after the
 * one it answers.
 */
export const firstEntries: readonly GuestbookEntry[] = [
  {
    name: 'Норильск_Андрей',
    from: 'Норильск',
    date: '03.12.1998',
    text: 'Поставил «Бассейн». Жена спросила, чего я сижу в ластах. А как объяснить.',
  },
  {
    name: 'Ржавый',
    from: 'не твоё дело',
    date: '04.12.1998',
    text: 'Уродские обои. Скачал все двадцать две. Все уродские.',
  },
  {
    name: 'Бухгалтер Тамара',
    from: '3 этаж',
    date: '11.12.1998',
    text: 'Мальчики поставили мне «Камин». Сижу, отчёт не сдаю, смотрю. Кто у вас отвечает за премию?',
  },
  {
    name: 'dezzign',
    from: 'интернет',
    date: '14.12.1998',
    text: 'Блик на Nebulon расположен физически неверно!!!',
  },
  {
    name: 'Паша',
    from: 'этот сайт',
    date: '14.12.1998',
    text: 'dezzign, спасибо, я теперь тоже это вижу. Не сплю.',
  },
  {
    name: 'Лёша, 9 лет',
    from: 'Тверь',
    date: '20.12.1998',
    text: 'а можно обои где танк едет через космос а из танка машет мама',
  },
  {
    name: 'Кира',
    from: 'этот сайт',
    date: '20.12.1998',
    text: 'Лёша, Паша сел рисовать. Мама машет уже почти как живая.',
  },
  {
    name: 'Системный администратор',
    from: 'не скажу',
    date: '25.12.1998',
    text: 'У меня на двухстах машинах за ночь появился ковёр. Я вас найду. P. S. Красивый.',
  },
];

/** Handle and date of the entries that an older guestbook had from the start. */
export const olderSeeds: readonly string[] = [
  'CyberGirl98|15 Sep 1999',
  'Kot_Tver|16 Sep 1999',
  'WallMaster|16 Sep 1999',
  'Marinka_K|18 Sep 1999',
];

/**
 * One string for each line, because the two users join them differently: saveFile with \r\n for
 * the text file in a pack, helpPage with \n inside a pre element. The spaces at the start of a
 * line survive in both and make the layout. The help page puts the lines in as markup, so they
 * must not contain a bare < sign.
 */
export const readme: readonly string[] = [
  'DECORAMA README.TXT                         читать до установки',
  '================================================================',
  '',
  '1. КАК ПОСТАВИТЬ ОБОИ?',
  '   Скачать, нажать «Поставить». Свернуть окна. Ахнуть.',
  '',
  '2. ОКНА МЕШАЮТ СМОТРЕТЬ НА ОБОИ.',
  '   Это не к нам. Это к работе.',
  '',
  '3. ЗАСТАВКА НЕ ВКЛЮЧАЕТСЯ.',
  '   Не трогайте мышь. Да, и вы тоже, кот.',
  '',
  '4. ГДЕ ЛЕЖАТ ФАЙЛЫ?',
  '   В «Мои документы\\Downloads». Двойной щелчок по .SCR покажет',
  '   заставку, по .THEME наденет тему. Сборник .ZIP распаковать.',
  '',
  '5. ПОЧЕМУ КАЧАЕТСЯ ДОЛГО?',
  '   Выше есть «Мой модем». Выберите честно. Или нечестно: сайт',
  '   доверчивый, поверит и сделает быстрее.',
  '',
  '6. КАК ВЕРНУТЬ БИРЮЗУ?',
  '   Свойства экрана, Фон, «Нет». Мы не обидимся. Мы поймём.',
  '   Мы будем вспоминать вас по вечерам.',
  '',
  '7. МОЖНО ПРИСЛАТЬ СВОИ ОБОИ?',
  '   Можно. Просьба не присылать фотографии тигров. У нас 4100',
  '   тигров. Паша боится открывать папку.',
  '',
  '                                   Кира (выбирает), Паша (рисует)',
];

/**
 * Newest first, because the home page prints the pairs in the order given and does not sort them.
 * The date has no year and is never parsed there.
 */
export const news: readonly (readonly [date: string, text: string])[] = [
  ['29.12', 'Ёлка! Для неё пришлось подвинуть три ярлыка.'],
  ['22.12', '«Снег до утра» теперь не тает при выключении монитора.'],
  ['14.12', 'Блик на Nebulon передвинут на два пикселя. Паша уснул.'],
  ['02.11', 'В 3:47 «Снег до утра» намёл сугробы: один, один, два, три, пять. Паша опять не спит.'],
];
