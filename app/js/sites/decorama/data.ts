export interface Item {
  id: string;
  /** The file that is downloaded. */
  file: string;
  /** How often it has been fetched. */
  downloads: number;
  /** What it weighs at 1024 × 768, in kilobytes. */
  size: number;
  title: string;
  about: string;
  /** It comes with the system. */
  builtin?: boolean;
  /** It comes with the system's add-on pack. */
  official?: boolean;
}

export interface Pack {
  id: string;
  file: string;
  downloads: number;
  title: string;
  about: string;
  wallpapers: readonly string[];
  screensavers: readonly string[];
  themes: readonly string[];
}

export interface Modem {
  id: string;
  name: string;
  bytesPerSec: number;
}

export const site = { day: '29.12.1998' };

export const wallpapers: readonly Item[] = [
  {
    id: 'nebulon',
    file: 'NEBULON.BMP',
    downloads: 41_207,
    size: 92,
    title: 'Nebulon',
    about:
      'Планета с кольцами и блик от объектива, которого в космосе нет. Паша рисовал три ночи. Блик он рисовал две.',
  },
  {
    id: 'fractal',
    file: 'FRACTAL.BMP',
    downloads: 23_118,
    size: 174,
    title: 'Фрактал',
    about: 'Можно приближать бесконечно. Кира приближала до четверга. Там то же самое, но уютнее.',
  },
  {
    id: 'mercury',
    file: 'MERCURY.BMP',
    downloads: 12_960,
    size: 70,
    title: 'Ртуть',
    about: 'Единственная ртуть, которую можно разлить по столу и не вызывать никого.',
  },
  {
    id: 'gridsun',
    file: 'ZAKAT2K.BMP',
    downloads: 30_644,
    size: 66,
    title: 'Закат 2000',
    about: 'Так будет выглядеть 2000 год. Осталось совсем чуть-чуть, заодно и проверим.',
  },
  {
    id: 'pool',
    file: 'BASSEIN.BMP',
    downloads: 17_302,
    size: 118,
    title: 'Бассейн',
    about: 'Вода 26 градусов. Пользователь из Норильска пишет, что повесил и снял свитер.',
  },
  {
    id: 'jeans',
    file: 'JEANS.BMP',
    downloads: 26_871,
    size: 190,
    title: 'Джинсы',
    about: 'Отсканированы с Паши. Паша просил уточнить: снял он их заранее.',
  },
  {
    id: 'clouds',
    file: 'CLOUDS.BMP',
    downloads: 9114,
    size: 58,
    title: 'Облака',
    about: 'Начальник видит небо и думает, что вы мечтаете. Начальник прав.',
    builtin: true,
  },
  {
    id: 'meadow',
    file: 'MEADOW.BMP',
    downloads: 8840,
    size: 120,
    title: 'Летний луг',
    about: 'Аллергикам смотреть одним глазом.',
    builtin: true,
  },
  {
    id: 'sunset',
    file: 'SUNSET.BMP',
    downloads: 7702,
    size: 64,
    title: 'Закат на море',
    about: 'Солнце садится с 1995 года. Скоро сядет.',
    builtin: true,
  },
  {
    id: 'firs',
    file: 'FIRS.BMP',
    downloads: 5127,
    size: 76,
    title: 'Ельник в тумане',
    about: 'Если долго смотреть, между третьей и четвёртой ёлкой кто-то ищет грибы.',
    builtin: true,
  },
  {
    id: 'aurora',
    file: 'AURORA.BMP',
    downloads: 6215,
    size: 71,
    title: 'Северное сияние',
    about: 'Житель Мурманска прислал отзыв: «Похоже. У меня такое же за окном. Можно мне джунгли?»',
    builtin: true,
  },
  {
    id: 'winter',
    file: 'WINTER.BMP',
    downloads: 11_031,
    size: 88,
    title: 'Зимний вечер',
    about: 'В окошке горит свет. Вас там ждут, просто ещё не знают, что вы придёте.',
    builtin: true,
  },
  {
    id: 'flats',
    file: 'KVARTAL.BMP',
    downloads: 4950,
    size: 82,
    title: 'Ночной квартал',
    about: 'Двадцать два окна не спят. Одно из них ваше, помашите.',
    builtin: true,
  },
  {
    id: 'rain',
    file: 'DOZHD.BMP',
    downloads: 7316,
    size: 85,
    title: 'Дождь за окном',
    about: 'Подходит к любому чаю.',
    builtin: true,
  },
  {
    id: 'nebula',
    file: 'NEBULA.BMP',
    downloads: 5980,
    size: 96,
    title: 'Туманность',
    about: 'Официальная. Красивая, но без колец. Паша спокоен.',
    builtin: true,
  },
  {
    id: 'orbit',
    file: 'ORBIT.BMP',
    downloads: 6604,
    size: 67,
    title: 'На орбите',
    about: 'Если присмотреться, виден ваш дом. Если присмотреться ещё, видно, что вы не помыли чашку.',
    builtin: true,
  },
  {
    id: 'reef',
    file: 'REEF.BMP',
    downloads: 5333,
    size: 110,
    title: 'Коралловый риф',
    about: 'Рыбы не двигаются. Они тоже на вас смотрят.',
    builtin: true,
  },
  {
    id: 'spheres',
    file: 'SPHERES.BMP',
    downloads: 8207,
    size: 61,
    title: 'Зеркальные шары',
    about: 'Считались всю ночь в пяти институтах. В шаре справа отражается дежурный.',
    builtin: true,
  },
  {
    id: 'carpet',
    file: 'KOVER.BMP',
    downloads: 10_488,
    size: 133,
    title: 'Ковёр на стене',
    about: 'Бабушка Паши подошла к монитору, потрогала и сказала: «Надо выбить».',
    builtin: true,
  },
  {
    id: 'parquet',
    file: 'PARKET.BMP',
    downloads: 3071,
    size: 104,
    title: 'Паркет',
    about: 'Соседи снизу просят не двигать ярлыки после одиннадцати.',
    builtin: true,
  },
  {
    id: 'board',
    file: 'PLATA.BMP',
    downloads: 4402,
    size: 126,
    title: 'Системная плата',
    about: 'Компьютер, который видит себя изнутри. Сначала он расстроился, потом привык.',
    builtin: true,
  },
  {
    id: 'glyphfall',
    file: 'GLYPHS.BMP',
    downloads: 9921,
    size: 108,
    title: 'Падающие знаки',
    about: 'Зелёные. Что написано, неизвестно, но выглядит так, будто вы заняты.',
    builtin: true,
  },
];

export const screensavers: readonly Item[] = [
  {
    id: 'hearth',
    file: 'KAMIN.SCR',
    downloads: 33_560,
    size: 64,
    title: 'Камин',
    about: 'Для квартир с центральным отоплением и без него. Кот грелся сорок минут и ушёл довольный.',
  },
  {
    id: 'plasma',
    file: 'PLASMA.SCR',
    downloads: 15_209,
    size: 48,
    title: 'Плазма',
    about: 'Кира говорит «лава», Паша говорит «синусы». Они вместе четыре года.',
  },
  {
    id: 'snowdrift',
    file: 'SNEG.SCR',
    downloads: 28_014,
    size: 57,
    title: 'Снег до утра',
    about:
      'Идёт, пока вас нет. Чем дольше обед, тем выше сугроб. Отдел кадров уже интересовался, нельзя ли это измерять.',
  },
  {
    id: 'glyphrain',
    file: 'GLYPHRN.SCR',
    downloads: 38_777,
    size: 90,
    title: 'The Glyphrain Code',
    about:
      'Зелёный дождь. Через десять минут кажется, что начинаешь понимать. Через пятнадцать лучше пошевелить мышью.',
    builtin: true,
  },
  {
    id: 'pipes',
    file: 'PIPES.SCR',
    downloads: 12_345,
    size: 80,
    title: 'Объёмные трубы',
    about: 'Сантехник Борис посмотрел до конца и сказал: «Кто вам так делал?»',
    builtin: true,
  },
  {
    id: 'maze',
    file: 'MAZE.SCR',
    downloads: 11_804,
    size: 95,
    title: 'Объёмный лабиринт',
    about: 'Он ищет выход с 1995 года. Находит. Заходит обратно.',
    builtin: true,
  },
  {
    id: 'clock',
    file: 'CLOCK3D.SCR',
    downloads: 4301,
    size: 52,
    title: 'Объёмные часы',
    about: 'Опоздание видно с трёх сторон.',
    builtin: true,
  },
  {
    id: 'aquarium',
    file: 'AQUA.SCR',
    downloads: 19_630,
    size: 120,
    title: 'Аквариум',
    about: 'Кормить не надо. Но одна всё равно смотрит.',
    builtin: true,
  },
  {
    id: 'flats',
    file: 'DOM.SCR',
    downloads: 8125,
    size: 70,
    title: 'Дом напротив',
    about: 'Окна гаснут и загораются. На четвёртом опять забыли чайник.',
    builtin: true,
  },
  {
    id: 'stars',
    file: 'STARS.SCR',
    downloads: 9540,
    size: 36,
    title: 'Полёт к звёздам',
    about: 'Ещё никто не долетел: всегда кто-нибудь трогает мышь.',
    builtin: true,
  },
  {
    id: 'flags',
    file: 'FLAGS.SCR',
    downloads: 3218,
    size: 40,
    title: 'Летящие флаги',
    about: 'Куда они летят, мы спрашивали. Молчат и реют.',
    builtin: true,
  },
  {
    id: 'ribbons',
    file: 'RIBBONS.SCR',
    downloads: 4077,
    size: 33,
    title: 'Ленты',
    about: 'Художественная гимнастика без судей.',
    builtin: true,
  },
  {
    id: 'sheep',
    file: 'OVTSY.SCR',
    downloads: 16_903,
    size: 61,
    title: 'Считаем овец',
    about: 'Для тех, кто остался работать ночью. После сорок седьмой овцы не остаётся никто.',
    builtin: true,
  },
];

export const themes: readonly Item[] = [
  {
    id: 'nebulon',
    file: 'NEBULON.THEME',
    downloads: 21_440,
    size: 140,
    title: 'Nebulon',
    about: 'Обои, заголовки и немного одиночества. Орбита в подарок.',
  },
  {
    id: 'year2000',
    file: 'YEAR2000.THEME',
    downloads: 24_001,
    size: 122,
    title: 'Двухтысячный',
    about: 'Розовое с голубым. Через год все окна будут такие, мы просто раньше начали.',
  },
  {
    id: 'quicksilver',
    file: 'METALL.THEME',
    downloads: 9382,
    size: 118,
    title: 'Жидкий металл',
    about: 'Строго, холодно, как в приёмной очень богатого зубного врача.',
  },
  {
    id: 'denim',
    file: 'DENIM.THEME',
    downloads: 18_216,
    size: 205,
    title: 'Любимые джинсы',
    about: 'Со временем протирается на коленях. Шутка. Но вы проверили.',
  },
  {
    id: 'wintertale',
    file: 'WINTER.THEME',
    downloads: 7705,
    size: 110,
    title: 'Зимняя сказка',
    about: 'Ставят в октябре. Снимают в мае, с трудом.',
    official: true,
  },
  {
    id: 'seabed',
    file: 'SEABED.THEME',
    downloads: 5210,
    size: 115,
    title: 'Подводный мир',
    about: 'Дышать носом.',
    official: true,
  },
  {
    id: 'granny',
    file: 'BABUSHKA.THEME',
    downloads: 13_377,
    size: 150,
    title: 'У бабушки',
    about: 'Пахнет пирогами. Мы не знаем, как они это сделали.',
    official: true,
  },
  {
    id: 'radio',
    file: 'RADIO.THEME',
    downloads: 3960,
    size: 130,
    title: 'Радиолюбитель',
    about: 'Зелёная плата, золотые дорожки. Паяльник не входит.',
    official: true,
  },
  {
    id: 'glyphs',
    file: 'GLYPHS.THEME',
    downloads: 8809,
    size: 125,
    title: 'Зелёные знаки',
    about: 'Бухгалтерия в этой теме сдаёт отчёт с лицом, будто спасает человечество.',
    official: true,
  },
];

export const packs: readonly Pack[] = [
  {
    id: 'cosmos',
    file: 'KOSMOS98.ZIP',
    downloads: 19_805,
    title: 'Космос, не выходя',
    about: 'Планета, плазма и полная тишина. Скафандр не обязателен, но располагает.',
    wallpapers: ['nebulon', 'fractal'],
    screensavers: ['plasma'],
    themes: ['nebulon'],
  },
  {
    id: 'cosy',
    file: 'UYUT.ZIP',
    downloads: 31_152,
    title: 'Уют',
    about: 'Камин, снег и джинсы. Не хватает только кота, но кот придёт сам, когда увидит камин.',
    wallpapers: ['jeans', 'pool'],
    screensavers: ['hearth', 'snowdrift'],
    themes: ['denim'],
  },
  {
    id: 'future',
    file: 'BUDUSCHE.ZIP',
    downloads: 16_480,
    title: 'Будущее, комплект',
    about: 'Распаковать до 31 декабря 1999 года. После полуночи станет настоящим, а это уже другой сборник.',
    wallpapers: ['gridsun', 'mercury'],
    screensavers: [],
    themes: ['year2000', 'quicksilver'],
  },
];

export const modems: readonly Modem[] = [
  { id: '144', name: '14.4K', bytesPerSec: 1440 },
  { id: '288', name: '28.8K', bytesPerSec: 2880 },
  { id: '336', name: '33.6K', bytesPerSec: 3360 },
  { id: '56', name: '56K', bytesPerSec: 5200 },
  { id: 'isdn', name: 'ISDN, два провода', bytesPerSec: 14_000 },
  { id: 'lan', name: 'Сеть общежития (тсс)', bytesPerSec: 110_000 },
];

export interface GuestbookEntry {
  name: string;
  from: string;
  date: string;
  text: string;
}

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

export const news: readonly (readonly [date: string, text: string])[] = [
  ['29.12', 'Ёлка! Для неё пришлось подвинуть три ярлыка.'],
  ['22.12', '«Снег до утра» теперь не тает при выключении монитора.'],
  ['14.12', 'Блик на Nebulon передвинут на два пикселя. Паша уснул.'],
  ['02.11', 'В 3:47 «Снег до утра» намёл сугробы: один, один, два, три, пять. Паша опять не спит.'],
];
