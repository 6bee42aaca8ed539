/** Streets from west to east, each with the row where its pavement begins; all are six tiles wide. */
export const HROADS = [
  { name: 'Верхняя', y: 3 },
  { name: 'Садовая', y: 47 },
  { name: 'Школьная', y: 91 },
  { name: 'Нижняя', y: 135 },
] as const;
/** And those from north to south. */
export const VROADS = [
  { name: 'Холмы', x: 10 },
  { name: 'Рулеточная', x: 101 },
  { name: 'Морская', x: 192 },
] as const;
/**
 * The street positions above are built on this number. From one west-east street to the next is 44
 * rows: this 6 plus two lots of 19. Between north-south streets it is 91 tiles: 6 plus five lots
 * of 17. Changing the width, a lot size or a street alone leaves gaps or overlaps in the blocks.
 */
export const ROAD_W = 6;
/**
 * All in tiles. The lowest street covers rows 135 to 140, so five rows remain under it; past
 * Морская, columns 198 to 243 are left for the seaside.
 */
export const TOWN = { W: 244, H: 146, lotW: 17, lotH: 19 } as const;

/**
 * Six rows of lots, each fronting its street: `h` a house, `.` an empty plot, capitals what stands there; a letter twice
 * takes both places.
 */
export const ROWS = ['hh.Ph|hh.Oh', 'h.hDS|VTh.h', 'hhGGh|L.hh.', '.hCh.|EE.hh', 'h.WWh|M.hN.', '.h.A.|Y.h..'] as const;

/**
 * Looked up by the capitals of ROWS. The index is a plain string, so a capital without an entry
 * here still compiles. The 'rabbit' entries carry `ob` and the 'venue' ones do not. Wishes speak
 * of a place by `key`, not by letter: 'visit:park' means the entry under G.
 */
export const PLACES: Readonly<
  Record<string, { key: string; name: string; ob?: string; zone: 'rabbit' | 'venue'; about: string }>
> = {
  P: {
    key: 'police',
    name: 'Участок',
    ob: 'rb_police',
    zone: 'rabbit',
    about: 'Принимает заявления о коте. Папка уже толстая.',
  },
  O: {
    key: 'office',
    name: 'Контора «Дела»',
    ob: 'rb_office',
    zone: 'rabbit',
    about: 'Четыре этажа дел. Каких, охрана не знает.',
  },
  D: {
    key: 'diner',
    name: 'Ресторан «У Полины»',
    ob: 'rb_diner',
    zone: 'rabbit',
    about: 'Суп дня вчерашний, зато честно.',
  },
  S: { key: 'shop', name: 'Продукты', ob: 'rb_shop', zone: 'rabbit', about: 'Хлеб, соль, новости. Новости бесплатно.' },
  V: {
    key: 'hall',
    name: 'Мэрия',
    ob: 'rb_hall',
    zone: 'rabbit',
    about: 'Часы на башне спешат, чтобы успеть к обеду.',
  },
  T: { key: 'theatre', name: 'Театр', ob: 'rb_theatre', zone: 'rabbit', about: 'Сорок лет одна пьеса. Конец меняют.' },
  E: {
    key: 'school',
    name: 'Школа Duskmeadow',
    ob: 'rb_school',
    zone: 'rabbit',
    about: 'На парте вырезано «Лёва». Лёв в школе нет и не было.',
  },
  M: {
    key: 'hospital',
    name: 'Больница',
    ob: 'rb_hospital',
    zone: 'rabbit',
    about: 'Третий этаж закрыт на тихий час с прошлого года.',
  },
  N: {
    key: 'paper',
    name: 'Редакция «Вестника»',
    ob: 'rb_paper',
    zone: 'rabbit',
    about: 'Если что-то случилось, они уже стоят рядом.',
  },
  A: {
    key: 'stadium',
    name: 'Стадион',
    ob: 'rb_stadium',
    zone: 'rabbit',
    about: 'Трибуна Б видит ворота, трибуна А видит трибуну Б.',
  },
  G: { key: 'park', name: 'Парк Рулетки', zone: 'venue', about: 'Основатель отмерил его шагами. Шаги были широкие.' },
  L: { key: 'library', name: 'Библиотека', zone: 'venue', about: 'Пометки на полях интереснее книг.' },
  C: { key: 'club', name: 'Клуб «Выходной»', zone: 'venue', about: 'Танцы до одиннадцати. Потом танцы потише.' },
  W: { key: 'pool', name: 'Городской бассейн', zone: 'venue', about: 'Вода тёплая. Не спрашивайте.' },
  Y: { key: 'graveyard', name: 'Тихий угол', zone: 'venue', about: 'Здесь не перебивают.' },
};

/**
 * These stand outside the grid of ROWS, so each brings its own corner and size. x is 198 because
 * Морская begins at 192 and is 6 wide. Every one fits between two streets: the beach takes rows 10
 * to 36, and the next street starts at 47.
 */
export const SEASIDE = [
  {
    key: 'beach',
    name: 'Пляж',
    x: 198,
    y: 10,
    w: 12,
    h: 27,
    front: 'W',
    about: 'Песок возят домой в карманах. К осени пляж меньше.',
  },
  {
    key: 'pier',
    name: 'Пирс',
    x: 198,
    y: 55,
    w: 18,
    h: 25,
    front: 'W',
    about: 'Здесь видели чужую жену. Она ловила рыбу, но вы же понимаете.',
  },
  {
    key: 'lighthouse',
    name: 'Маяк',
    x: 198,
    y: 104,
    w: 18,
    h: 18,
    front: 'N',
    about: 'Светит кораблям. Кораблей нет, но привыкли.',
  },
] as const;

/**
 * Eighteen names, as many as there are dots in ROWS. Turn a house into a plot and there is one
 * name too few.
 */
export const EMPTY_NAMES = [
  'Пустырь с видом на Ткача',
  'Участок «Тут будет сад»',
  'Участок, где был пруд',
  'Бывший огород',
  'Участок с одной калиткой',
  'Место для качелей',
  'Участок над подвалом',
  'Где пасли козу',
  'Участок «Не копать»',
  'Две яблони и спор',
  'Участок, похожий на Италию',
  'Бугор',
  'Участок с эхом',
  'Футбольное поле, косое',
  'Участок от тёти',
  'Ничья земля, но платная',
  'Овраг, засыпан',
  'Последний у дороги',
] as const;
/**
 * Unlike the plots, houses outnumber their names here: ROWS has 24 `h`, and this list has six
 * entries.
 */
export const SALE_NAMES = [
  'Дом с заколоченной дверью',
  'Дом, где не спят',
  'Дом учителя пения',
  'Дом «Срочно»',
  'Дом на два окна в море',
  'Дом, из которого слышно',
] as const;
