/**
 * Holds the catalogue behind the band's site: readonly lists of plain data, with no behaviour
 * beyond some reshaping of rows once at load. Entries are found by their id, as in site.ts, where
 * docFor looks up an album or a sample and sendToTunebarrel a chart track. Ids are local to their
 * list: 'kettle' names both an album and a chart track, and nothing joins the two. The ids of the
 * fakes also end up in the visitor's stored record, so renaming one loses what was unmasked under
 * the old id.
 */
export interface Album {
  /**
   * Goes into the album's address and, in capitals, into the name of its text file: 'basson' gives
   * /album?id=basson and BSQ_MC_BASSON.TXT. It has to stay unique within the list, since a lookup
   * takes the first match.
   */
  id: string;
  title: string;
  /**
   * Kept as text, so comparing or subtracting years needs a conversion first.
   */
  year: string;
  label: string;
  /**
   * The site joins this with the track titles to make the album's searchable text, so a word added
   * here becomes part of what a search can match.
   */
  about: string;
  /**
   * The num starts at 1 and follows the order of the rows. The duration is a ready label in
   * minutes and seconds, such as '5:12', and would need parsing before lengths could be added up.
   */
  tracks: readonly { num: number; title: string; duration: string }[];
  /**
   * Each entry is a whole sentence with its own full stop, so a new one should end the same way.
   */
  credits: readonly string[];
}

/**
 * Takes the track number from the row's place, so the rows below carry no numbers that could
 * drift: 'The Hum' at index 0 becomes 1 and 'Fuse' at index 6 becomes 7. Inserting a row renumbers
 * those after it.
 */
const numbered = (rows: readonly (readonly [title: string, duration: string])[]): Album['tracks'] =>
  rows.map(([title, duration], index) => ({ num: index + 1, title, duration }));

/**
 * Newest first, from 1999 down to 1993. The order is written by hand and carries over to whatever
 * maps the list, such as favAlbums and the search entries in site.ts, so a new album belongs at
 * the place where it should appear.
 */
export const albums: readonly Album[] = [
  {
    id: 'basson',
    title: 'Who Left The Bass On',
    year: '1999',
    label: 'Pilchard Audio',
    about:
      'Дом, в котором кто-то забыл выключить бас. По квартире на песню. Шестая квартира просила передать, что она не сердится.',
    tracks: numbered([
      ['The Hum', '1:04'],
      ['Who Left The Bass On', '5:12'],
      ['No Stairs', '4:40'],
      ['Lift (Going Sideways)', '3:33'],
      ['Mrs. Flat Four Knows', '4:21'],
      ['Sorry, Number Six', '3:58'],
      ['Fuse', '0:02'],
    ]),
    credits: ['Выключатель: Рон Свиттак.', 'Последняя песня длится, сколько живёт пробка.'],
  },
  {
    id: 'neighbour',
    title: 'Loud Neighbour',
    year: '1997',
    label: 'Pilchard Audio',
    about:
      'С этим альбомом они приехали к нам. Половина песен начинается со стука в стену. Стучит настоящий сосед, с третьей песни он в такт, с шестой в соавторах.',
    tracks: numbered([
      ['Loud Neighbour', '4:44'],
      ['Broom Handle', '3:51'],
      ['Through The Wall', '5:20'],
      ['Borrow Your Drill', '4:02'],
      ['Tuesday Is Bin Day', '3:17'],
      ['Cup Against The Plaster', '6:06'],
      ['Come In Then', '4:29'],
    ]),
    credits: ['Стена: мистер Хопли, дом 12.', 'Мистер Хопли просил процент и получил диван.'],
  },
  {
    id: 'mains',
    title: 'Ants In The Mains',
    year: '1995',
    label: 'Pilchard Audio',
    about: 'Самый быстрый. Написан с натуры: Рон поставил микрофон у розетки и насыпал сахару.',
    tracks: numbered([
      ['Ants In The Mains', '4:10'],
      ['Sugar Route', '3:38'],
      ['Geoffrey Is Lost', '5:01'],
      ['Queen On Line One', '4:15'],
      ['Very Small Boots', '3:26'],
      ['Crumb', '0:48'],
    ]),
    credits: ['Шаги: около 400 исполнителей.', 'Кругами ходил Джеффри.'],
  },
  {
    id: 'kettle',
    title: 'Kettle Logic',
    year: '1993',
    label: 'своими руками',
    about: 'Первый. Чайник, дверь автобуса № 14 и сэмплер без крышки. Обложку рисовал Рон, это не туча, это пар.',
    tracks: numbered([
      ['Kettle Logic', '4:55'],
      ['Two Sugars', '3:44'],
      ['Doors Closing Please', '4:12'],
      ['Depot', '5:35'],
      ['My Mother Needs It Back', '2:59'],
    ]),
    credits: ['Чайник: миссис Э. Свиттак.', 'Чайник возвращён 4 мая.'],
  },
];

/**
 * The ids are separate from the names, which are display text and may be reworded without touching
 * a lookup by id.
 */
export const members: readonly { id: string; name: string; plays: string; about: string }[] = [
  {
    id: 'ron',
    name: 'Рон Свиттак',
    plays: 'сэмплеры, провода, вежливость',
    about:
      'Работал в автобусном депо, записывал двери. Может отличить автобус № 14 от № 22 с закрытыми глазами, однажды доказал, приехал не туда. На концертах стоит спиной к залу, потому что стесняется. Зал стесняется в ответ.',
  },
  {
    id: 'dot',
    name: 'Дот Малкин',
    plays: 'голос, мегафон',
    about:
      'Была вожатой в детском лагере. Мегафон оттуда же. Когда она кричит «построились», строится стадион. После концерта проверяет, все ли в куртках.',
  },
  {
    id: 'clive',
    name: 'Длинный Клайв',
    plays: 'танцует',
    about:
      'Бухгалтер. Пришёл в студию с налоговой проверкой в 1994 году, услышал бас и не смог остановиться. Налоги группы с тех пор в порядке, а Клайв два метра ноль четыре и весь в движении.',
  },
  {
    id: 'mum',
    name: 'Миссис Свиттак',
    plays: 'фургон, чай, график',
    about:
      'Мотор группы, потому что за рулём она. Сцену видит в зеркало заднего вида. Говорит, так даже лучше: всё хорошее остаётся с тобой.',
  },
];

/** What is really on the cassettes that a market sells under the band's name. */
interface Fake {
  /**
   * The key that unmask in site.ts checks against this list and then stores for the visitor. It is
   * the cassette place in small letters, 'a1' for 'A1', but the two are written out separately and
   * nothing derives one from the other.
   */
  id: string;
  /** Its place on the cassette. */
  cassettePos: string;
  /**
   * The title as printed on the pirate cassette; the three real fields after it say what the
   * recording is instead.
   */
  fakeTitle: string;
  realArtist: string;
  realTitle: string;
  realAlbum: string;
  /**
   * A finished label and not a number: one row gives '50 герц' and another adds a remark after its
   * zero, so it can be shown but not calculated with.
   */
  bpm: string;
}

/**
 * Rows are bare tuples that the map at the end turns into named fields purely by position: id,
 * place, fake title, artist, title, album, tempo. All seven cells are strings, so two swapped
 * cells still compile and only show up on the page. The '' defaults keep each field a string when
 * a row is too short. The rows run A1 to A5, then B1 to B5; the report's total of ten is checked
 * by a test.
 */
export const pirateFakes: readonly Fake[] = [
  [
    'a1',
    'A1',
    'ANTS ATTACK 2000',
    'Ансамбль ложкарей «Веретено»',
    'Полька „Бабочка“',
    'Поёт и стучит Кинешма',
    '172 уд/мин',
  ],
  ['a2', 'A2', 'ACID TORNADO', 'Стиральная машина «Волна-9»', 'Отжим', 'Ванная, дубль второй', '148 уд/мин'],
  ['a3', 'A3', 'RON IS ANGRY', 'Неизвестный сосед', 'Дрель', 'Квартира 48, суббота, 8:05', '96 уд/мин'],
  [
    'a4',
    'A4',
    'TECHNO GYM',
    'Радио, утренняя гимнастика',
    'Упражнение седьмое. Наклоны',
    'Ежедневно, 6:10',
    '120 уд/мин',
  ],
  ['a5', 'A5', 'SECRET LONDON MIX', 'Модем, 33 600', 'Соединение установлено', 'Межгород', '288 уд/мин'],
  [
    'b1',
    'B1',
    'RAVE FIRE (feat. МЧС)',
    'Хор пожарной части № 12',
    'Гори, гори ясно',
    'Смотр-98, второе место',
    '126 уд/мин',
  ],
  ['b2', 'B2', 'NOISE OF THE CITY', 'Оррин Таббет', 'Tillrattle', 'та же песня, но задом наперёд', '135 уд/мин'],
  ['b3', 'B3', 'HYPNO BASS', 'Холодильник «Тюлень»', 'Ночью включился', 'Кухня', '50 герц'],
  [
    'b4',
    'B4',
    'BUNKER ALERT',
    'Лектор Круглов В. П.',
    'Что делать, если вы услышали сирену',
    'Гражданская оборона и вы',
    '60 уд/мин',
  ],
  ['b5', 'B5', 'THE END OF THE WORLD', 'Плёнка', 'Чистая', 'К-60', '0 уд/мин, и это лучшее на кассете'],
].map(([id = '', cassettePos = '', fakeTitle = '', realArtist = '', realTitle = '', realAlbum = '', bpm = '']) => ({
  id,
  cassettePos,
  fakeTitle,
  realArtist,
  realTitle,
  realAlbum,
  bpm,
}));

/**
 * Tells what one track was built from: each source pairs a part of the track with the recording it
 * was taken from. The track and album titles are copied text, not ids, so renaming an album in the
 * albums list does not carry over to here.
 */
export interface Sample {
  id: string;
  trackTitle: string;
  albumTitle: string;
  samplerGear: string;
  sources: readonly { part: string; original: string }[];
}

/**
 * Each id starts with 'smp-', which docFor strips before it builds a file name: 'smp-kettle'
 * becomes BSQ_SMP_KETTLE.TXT. An id without the prefix would work as well, because the replacement
 * then changes nothing. The sources are listed in the order in which they should be read.
 */
export const samples: readonly Sample[] = [
  {
    id: 'smp-kettle',
    trackTitle: 'Kettle Logic',
    albumTitle: 'Kettle Logic',
    samplerGear: 'Fernley S-8 без крышки, память 0,9 секунды',
    sources: [
      { part: 'Свист', original: 'чайник миссис Свиттак, кухня, 07:15' },
      { part: 'Бас', original: 'тот же чайник, но упал' },
      { part: 'Голос «ta-a»', original: 'миссис Свиттак: «Рональд, что ты делаешь?», оставлено «что»' },
    ],
  },
  {
    id: 'smp-doors',
    trackTitle: 'Doors Closing Please',
    albumTitle: 'Kettle Logic',
    samplerGear: 'Fernley S-8 и диктофон в кармане',
    sources: [
      { part: 'Барабан', original: 'задняя дверь автобуса № 14, маршрут до кладбища и обратно' },
      { part: 'Тарелка', original: 'мелочь за проезд, два по десять' },
      { part: 'Струнные', original: 'Оркестр «Голден Пирс», «Танго для опоздавших», 1958' },
    ],
  },
  {
    id: 'smp-ants',
    trackTitle: 'Ants In The Mains',
    albumTitle: 'Ants In The Mains',
    samplerGear: 'Fernley S-8 и сахар-песок',
    sources: [
      { part: 'Шорох', original: 'колония под плинтусом, полевая запись, 1994' },
      { part: 'Брейк', original: 'The Plumtree Four, «Mind The Baby», 1966, четыре такта в начале' },
      { part: 'Сбой на 2:14', original: 'Джеффри' },
    ],
  },
  {
    id: 'smp-neighbour',
    trackTitle: 'Loud Neighbour',
    albumTitle: 'Loud Neighbour',
    samplerGear: 'Gromley 2000, стена кирпичная',
    sources: [
      { part: 'Удар', original: 'мистер Хопли, ручка от швабры' },
      { part: 'Рифф', original: 'Winnie Boll Trio, «Not In My Kitchen», 1971, замедлено' },
      { part: '«Hey!»', original: 'мистер Хопли, из окна' },
    ],
  },
  {
    id: 'smp-stairs',
    trackTitle: 'No Stairs',
    albumTitle: 'Who Left The Bass On',
    samplerGear: 'Gromley 2000 в шахте лифта',
    sources: [
      { part: 'Сирена', original: 'лифт между вторым и третьим' },
      { part: 'Хор', original: 'жильцы, которые были в лифте' },
      { part: 'Тишина перед басом', original: 'жильцы поняли' },
    ],
  },
];

/** Tracks of the chart; the files lie on the site itself unless they came with the machine. */
export const raveBoard: readonly { id: string; artist: string; title: string; file: string; note: string }[] = [
  {
    id: 'basson',
    artist: 'Thumpdrome',
    title: 'Who Left The Bass On',
    file: 'WhoLeftTheBassOn.mp3',
    note: 'девять стаканов',
  },
  { id: 'ants', artist: 'Thumpdrome', title: 'Ants In The Mains', file: 'AntsInTheMains.mp3', note: 'топать мелко' },
  {
    id: 'potato',
    artist: 'DJ Погреб',
    title: 'Картошка (перебор)',
    file: 'PotatoRave.mp3',
    note: 'наш, живой, из бункера',
  },
  { id: 'neighbour', artist: 'Thumpdrome', title: 'Loud Neighbour', file: 'LoudNeighbour.mp3', note: 'сосед в такт' },
  {
    id: 'shovel',
    artist: 'Кислотный Дворник',
    title: 'Лопата и ночь',
    file: 'ShovelRave.mp3',
    note: 'писано в январе',
  },
  {
    id: 'till',
    artist: 'Orrin Tabbet',
    title: 'Tillrattle',
    file: 'content/music/Tillrattle.mp3',
    note: 'в правильную сторону!',
  },
  { id: 'kettle', artist: 'Thumpdrome', title: 'Kettle Logic', file: 'KettleLogic.mp3', note: 'снимать вовремя' },
  {
    id: 'washer',
    artist: 'Тенгиз и стиралка',
    title: 'Отжим (официальный ремикс)',
    file: 'WasherRave.mp3',
    note: 'амнистия',
  },
];
