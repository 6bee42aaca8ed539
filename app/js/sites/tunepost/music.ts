/**
 * Holds the magazine's music as plain data: a chart of songs, a list of clips and a list of
 * reviews, with the types that describe them. Nothing here changes or computes anything; the one
 * function, `chart`, only fills an address into some of the sources. The three lists are not
 * linked by reference. Chart and clips carry ids of their own, reviews have none, and a song that
 * appears in several lists repeats its artist and title as text.
 */
export interface ChartTrack {
  /**
   * Unique within the chart only. Clips reuse some of the same ids, and not always for the same
   * song: `ants` is `Ants In The Mains` here and `Sugar Route` among the clips, so the two lists
   * need separate keys wherever something is stored by id.
   */
  id: string;
  artist: string;
  title: string;
  /** An audio file: below `content/`, at the site itself, or a tune of the sound card. */
  src: string;
  /**
   * The count a song starts with. The list is written in falling order, from 412 down to 141, so
   * its order already agrees with these numbers; a changed count may call for moving the entry.
   */
  votes: number;
  /** Its place last week; 0 for a new one. */
  was: number;
  /**
   * A remark of the editors in plain text, without markup.
   */
  note: string;
}

/**
 * A function because six of the songs lie under an address that only the caller knows. `mp3` comes
 * without a slash at the end, as each source adds its own: `/music` would give
 * `/music/ShovelRave.mp3`. The others have fixed sources. The bracketed one of `harbour` is a name
 * for a tune of the sound card and not a path, and it is spelt exactly as in the Tunebarrel
 * archive, where a queued track is recognised by this string. Each call builds a new list.
 */
export const chart = (mp3: string): readonly ChartTrack[] => [
  {
    id: 'till',
    artist: 'Оррин Таббет',
    title: 'Tillrattle',
    src: 'content/music/Tillrattle.mp3',
    votes: 412,
    was: 1,
    note: 'Шестая неделя. Кассиры просят пощады.',
  },
  {
    id: 'july',
    artist: 'Neonbrass',
    title: 'Почти июль',
    src: 'content/neonbrass/pochti-iyul.mp3',
    votes: 398,
    was: 4,
    note: 'В ноябре особенно больно.',
  },
  {
    id: 'roofs',
    artist: 'Зелтра',
    title: 'Выше крыш',
    src: 'content/poligon/zeltra.mp3',
    votes: 371,
    was: 2,
    note: 'Робот просил передать маме.',
  },
  {
    id: 'blizzard',
    artist: 'Grimtavern',
    title: 'Дед купил метель',
    src: 'content/grimtavern/metel.mp3',
    votes: 340,
    was: 7,
    note: 'Минута одиннадцать, одышка двадцать минут.',
  },
  {
    id: 'ants',
    artist: 'Thumpdrome',
    title: 'Ants In The Mains',
    src: `${mp3}/AntsInTheMains.mp3`,
    votes: 322,
    was: 3,
    note: 'Соседи голосовали против, но ритмично.',
  },
  {
    id: 'sixforty',
    artist: 'Neonbrass',
    title: 'Шесть сорок',
    src: `${mp3}/ShestSorok.mp3`,
    votes: 287,
    was: 6,
    note: 'Лучшая песня, под которую опаздывают.',
  },
  {
    id: 'moon',
    artist: 'Grimtavern',
    title: 'Ведро луны',
    src: 'content/grimtavern/vedro-luny.mp3',
    votes: 266,
    was: 0,
    note: 'Новая. Принёс Пауза, сказал: «Слушать молча».',
  },
  {
    id: 'shovel',
    artist: 'Кислотный Дворник',
    title: 'Лопата и ночь',
    src: `${mp3}/ShovelRave.mp3`,
    votes: 231,
    was: 5,
    note: 'Ремикс обещан с первым снегом.',
  },
  {
    id: 'ice',
    artist: 'Вероника Полдень',
    title: 'Лёд без лимонада',
    src: `${mp3}/LoungeIce.mp3`,
    votes: 204,
    was: 9,
    note: 'Аккорды у нас, лимонад ваш.',
  },
  {
    id: 'exhaust',
    artist: 'Синий Клапан',
    title: 'Выхлоп',
    src: `${mp3}/RockExhaust.mp3`,
    votes: 187,
    was: 8,
    note: 'Записано в автобусе, слышно «проходим в салон».',
  },
  {
    id: 'harbour',
    artist: 'Неизвестные из Quorvex',
    title: 'Утро в порту',
    src: '[Standard MIDI File: ORVANE98\\HARBOUR.MID]',
    votes: 160,
    was: 11,
    note: 'Прилагается к компьютеру. Никто не знает их в лицо.',
  },
  {
    id: 'busy',
    artist: 'Лёва Обрыв',
    title: 'Гудок занят',
    src: `${mp3}/SongBusy.mp3`,
    votes: 141,
    was: 10,
    note: 'Он до сих пор не дозвонился.',
  },
];

/**
 * A clip as the magazine presents it. The two counts are kept apart instead of as a balance, so
 * 512 against 38 still shows how many people had an opinion.
 */
export interface Clip {
  /**
   * Unique among the clips. It says nothing certain about the chart, where the same id can stand
   * for another song.
   */
  id: string;
  artist: string;
  title: string;
  /**
   * A free line of credits and not just a name, so it can't be used to group clips by director.
   */
  maker: string;
  about: string;
  /**
   * The clips are written in falling order of this number, from 512 to 49.
   */
  baseHits: number;
  /**
   * Can be larger than `baseHits`: `askold` has 466 against 49, so a difference of the two may be
   * negative.
   */
  baseTrash: number;
  /** Where it can be seen. */
  watch?: 'zeltra' | 'vorrin' | 'trondel';
}

/**
 * The first three clips have `watch`, the rest leave it out, so code that offers a place to see a
 * clip has to cope with its absence. A new place must first be added to the union in `Clip`.
 */
export const clips: readonly Clip[] = [
  {
    id: 'roofs',
    artist: 'Зелтра',
    title: 'Выше крыш',
    maker: 'реж. Тео, робот настоящий',
    about:
      'Клип о том, как снимают клип, с дельтапланом из палатки. Потрачены все деньги, потом все чужие. На 1:53 робот понимает, что он в кино, и поправляет причёску. Причёски нет. Шедевр.',
    baseHits: 512,
    baseTrash: 38,
    watch: 'zeltra',
  },
  {
    id: 'sleepless',
    artist: 'Воррин',
    title: 'Не спи со мной',
    maker: 'реж. Воррин, поза Воррина',
    about:
      'Певец вежливо просит не спать. Редакция поняла буквально и сдала номер в шесть утра. Бармен трёт один стакан три минуты, и мы за него болеем. Лучше всех танцует сосед снизу, который пришёл жаловаться.',
    baseHits: 431,
    baseTrash: 57,
    watch: 'vorrin',
  },
  {
    id: 'bowls',
    artist: 'Трондель',
    title: 'Ещё тарелку',
    maker: 'снимала дыня',
    about:
      'Девушка ест лапшу со скоростью сто двадцать ударов в минуту. Посуду никто не моет. К третьей минуте посуда выше телебашни. Корректор пересчитал тарелки, сбился на сорока и ушёл обедать.',
    baseHits: 402,
    baseTrash: 96,
    watch: 'trondel',
  },
  {
    id: 'july',
    artist: 'Neonbrass',
    title: 'Почти июль',
    maker: 'реж. практикант М. Лопух',
    about:
      'Три минуты группа бежит за поездом. Поезд на самом деле стоит, бежит перрон. Как это сняли, практикант не помнит и очень просит не спрашивать при начальнике станции.',
    baseHits: 377,
    baseTrash: 61,
  },
  {
    id: 'moon',
    artist: 'Grimtavern',
    title: 'Ведро луны',
    maker: 'реж. сторож клуба',
    about:
      'Один кадр. Ведро. Через две минуты в нём загорается свет, и больше ничего не происходит. В редакции плакали трое, один из них оператор телемагазина.',
    baseHits: 298,
    baseTrash: 104,
  },
  {
    id: 'ants',
    artist: 'Thumpdrome',
    title: 'Sugar Route',
    maker: 'снято муравьями',
    about:
      'Камеру привязали к сахару. Четыре минуты темноты, шагов и принципиальности. Телевидение показывает после полуночи, с субтитрами «идут», «идут», «всё ещё идут».',
    baseHits: 244,
    baseTrash: 187,
  },
  {
    id: 'askold',
    artist: 'Аскольд Лунный',
    title: 'Я парю над тобой',
    maker: 'реж. брат Аскольда',
    about:
      'Певец летит над городом на верёвке. Верёвку закрасили по кадру, но забыли про тень. Тень летит на верёвке. Тень играет лучше.',
    baseHits: 49,
    baseTrash: 466,
  },
];

/**
 * A review of a record, which is not the same as a song in the chart even where the titles agree,
 * as with `Tillrattle`.
 */
export interface Review {
  artist: string;
  title: string;
  /**
   * Free text with jokes in it, not a fixed set of carriers, so it is fit for showing but not for
   * comparing.
   */
  carrier: string;
  /** Headphones out of five. */
  score: number;
  /**
   * Repeated as text in each review; the same writer has to be spelt the same way each time for
   * the reviews to be matched by author.
   */
  author: string;
  text: string;
}

/**
 * There is no id, so a review can be told from the others only by its artist and title, a pair
 * that occurs once in this list. Scores run from 1 to 5 in whole numbers, and the order follows
 * neither score nor author.
 */
export const reviews: readonly Review[] = [
  {
    artist: 'Grimtavern',
    title: 'Ведро луны',
    carrier: 'кассета, CD нет и не просите',
    score: 5,
    author: 'Вениамин Пауза',
    text: 'Между пятой и шестой песней пауза четыре секунды. Я слушал её отдельно. В ней кто-то далеко закрывает калитку. За одно это пять. Песни тоже хорошие.',
  },
  {
    artist: 'Neonbrass',
    title: 'Нижняя боковая',
    carrier: 'CD и кассета',
    score: 4,
    author: 'Инга Дорожкина',
    text: 'Танцевать под это в плацкарте нельзя, сидеть невозможно. Минус один наушник за «Стоп-кран»: послушалась, и теперь у меня штраф.',
  },
  {
    artist: 'Thumpdrome',
    title: 'Loud Neighbour',
    carrier: 'CD, тяжёлый',
    score: 4,
    author: 'Рэм Кабельный',
    text: 'Проверил на трёх усилителях. Первый загудел, второй согрел комнату, третий попросил политического убежища у соседей. Записано честно, провод рекомендую толще.',
  },
  {
    artist: 'Аскольд Лунный',
    title: 'Золотые миражи',
    carrier: 'CD с голограммой',
    score: 1,
    author: 'Вениамин Пауза',
    text: 'Голограмма красивая. Если наклонить, Аскольд подмигивает. Если поставить диск, перестаёшь понимать зачем.',
  },
  {
    artist: 'Сборник',
    title: 'Звуки офиса, том 3',
    carrier: 'два CD',
    score: 3,
    author: 'Инга Дорожкина',
    text: 'Принтер на первом диске убедителен. Степлер заигрывает с публикой. «Совещание» (22:40) слушать невозможно, всё как в жизни, поэтому тройка, а не двойка.',
  },
  {
    artist: 'Вероника Полдень',
    title: 'Дачный секретарь',
    carrier: 'минидиск!!!',
    score: 5,
    author: 'Инга Дорожкина',
    text: 'ОНА ВЫПУСТИЛА МИНИДИСК. Тираж двенадцать. У меня номер три. О чём альбом, расскажу, когда перестану щёлкать шторкой.',
  },
  {
    artist: 'Оррин Таббет',
    title: 'Tillrattle',
    carrier: 'CD-сингл, одна песня, но какая длинная',
    score: 4,
    author: 'Рэм Кабельный',
    text: 'Ритм записан с кассового аппарата, и это слышно: на 2:10 пробивают лишнее. Позвонил в магазин, где писали. Сказали, сдачу отдали.',
  },
  {
    artist: 'Лёва Обрыв',
    title: 'Гудок занят',
    carrier: 'кассета, записана с автоответчика',
    score: 3,
    author: 'Инга Дорожкина',
    text: 'Двенадцать песен одному человеку, который не берёт трубку. На последней трубку берут, и плёнка кончается. Лёва, это нарочно? Лёва? Сторона Б пустая, мы все слушали её до конца.',
  },
  {
    artist: 'Кислотный Дворник',
    title: 'Лопата и ночь',
    carrier: 'CD, сыплется песок',
    score: 4,
    author: 'Вениамин Пауза',
    text: 'Альбом начинается в 5:40 утра и кончается, когда чисто. Соло на ломе по льду я бы сократил вдвое, но мне под ним ходить.',
  },
];
