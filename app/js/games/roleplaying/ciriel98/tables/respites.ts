/**
 * Describes the stops of the story and what there is to do at them: people to meet, trainings,
 * goods, scenes of friendship, reading and pastimes. The tables are joined by strings alone. The
 * keys of RESPITES come back in the at of BONDS and PASTIMES, those of ROOMS in rooms, near and
 * room, and chapter ids in chapter and from. The compiler does not check these links, so renaming
 * a stop or a room means changing it in each table that mentions it.
 */
export interface RespiteDef {
  name: string;
  chapter: string;
  bg: string;
  time: string;
  /** Rooms that look out on something else. */
  views?: Readonly<Record<string, readonly [bg: string, time: string]>>;
  /** Who is there, and in which room. */
  near: Readonly<Record<string, string>>;
  /** Who is elsewhere, and when. */
  away?: Readonly<Record<string, string>>;
  /**
   * Rooms named in near and views must be in this list too: olma stands in 'net' at shore_hut, and
   * 'net' is listed there.
   */
  rooms: readonly string[];
  /** Where the story goes on when one leaves. */
  leave: string;
  leaveText: string;
}

/**
 * One label serves several stops: 'yard' reads the same at water_house and at bakery, though views
 * shows a different background for each.
 */
export const ROOMS: Readonly<Record<string, string>> = {
  kitchen: 'Кухня',
  yard: 'Двор',
  archive: 'Полка с тетрадями',
  quiet: 'Тихий угол',
  shop: 'Чемодан Пиммо',
  door: 'Дверь',
  stove: 'У печи',
  net: 'Под сетями',
  oven: 'У большой печи',
  roof: 'Крыша',
};

/**
 * A room missing from views keeps the stop's own bg and time: at water_house the kitchen stays
 * 'house' by day, while the door already shows 'gate' in the evening. Dremm is in both near and
 * away at water_house and lamp_attic, so near alone does not tell whether he is there.
 */
export const RESPITES: Readonly<Record<string, RespiteDef>> = {
  water_house: {
    name: 'Дом у воды',
    chapter: 'ch2',
    bg: 'house',
    time: 'day',
    views: { yard: ['yard', 'day'], quiet: ['garden', 'day'], door: ['gate', 'evening'] },
    near: {
      haldi: 'kitchen',
      yunna: 'kitchen',
      kestor: 'yard',
      brannock: 'yard',
      niarel: 'archive',
      dremm: 'yard',
      pimmo: 'shop',
    },
    away: { dremm: '!dremm_walks' },
    rooms: ['kitchen', 'yard', 'archive', 'quiet', 'shop', 'door'],
    leave: 'ch2_evening',
    leaveText: 'Сесть ужинать. Стемнеет само',
  },
  lamp_attic: {
    name: 'Чердак над ламповой лавкой',
    chapter: 'ch3',
    bg: 'attic',
    time: 'night',
    views: { door: ['market', 'night'] },
    near: { pimmo: 'shop', dremm: 'stove', kestor: 'stove' },
    away: { dremm: '!dremm_walks' },
    rooms: ['stove', 'archive', 'quiet', 'shop', 'door'],
    leave: 'ch3_ball',
    leaveText: 'Надеть чужое платье и идти',
  },
  shore_hut: {
    name: 'Дом Ольмы',
    chapter: 'ch5',
    bg: 'hut',
    time: 'evening',
    views: { net: ['shore', 'evening'], quiet: ['shore', 'evening'], door: ['shore', 'night'] },
    near: { olma: 'net', pimmo: 'shop', haldi: 'stove' },
    rooms: ['net', 'stove', 'archive', 'quiet', 'shop', 'door'],
    leave: 'ch5_leave',
    leaveText: 'Обуться',
  },
  bakery: {
    name: 'Пекарня на Хлебной',
    chapter: 'ch6',
    bg: 'bakery',
    time: 'evening',
    views: {
      roof: ['city', 'evening'],
      yard: ['city', 'evening'],
      quiet: ['bakery', 'night'],
      door: ['city', 'night'],
    },
    near: { haldi: 'oven', yunna: 'oven', kestor: 'roof', mirval: 'roof', dremm: 'yard', pimmo: 'shop', sorro: 'yard' },
    rooms: ['oven', 'roof', 'yard', 'archive', 'quiet', 'shop', 'door'],
    leave: 'ch6_siege',
    leaveText: 'Открыть ставни',
  },
};

export interface Training {
  name: string;
  about: string;
  from: string;
  restraint?: boolean;
  /**
   * The key of another training, not of a chapter: thread and loaf both name window, so renaming
   * window breaks both.
   */
  after?: string;
  /**
   * A skill from Ciriel's list in HEROES. It works beside from and after: thread opens with ch2
   * and follows window, but 'pull' is learnt only at level 3.
   */
  needs?: string;
}
export const TRAININGS: Readonly<Record<string, Training>> = {
  kettle: {
    name: 'Полный чайник',
    about: 'Нести через двор и думать о другом. Вессил учится молчать.',
    from: 'ch2',
    restraint: true,
  },
  window: { name: 'Форточка', about: 'Толчок, которым закрывают окно, а не выбивают.', from: 'ch2', needs: 'push' },
  thread: {
    name: 'Нитка в иголку',
    about: 'Притяжение за полшага до узла.',
    from: 'ch2',
    needs: 'pull',
    after: 'window',
  },
  wall: { name: 'Буквы через стену', about: 'Стучать умеет и дятел. Весь секрет в паузах.', from: 'ch2' },
  pot: { name: 'Кастрюля', about: 'Широко, низко и с горячим лицом.', from: 'ch2' },
  rainwalk: {
    name: 'Под дождём, не мокнув',
    about: 'Отражение для тех, кто забыл зонт.',
    from: 'ch3',
    needs: 'deflect',
  },
  silence: { name: 'Тишина на троих', about: 'Сидеть рядом и не спрашивать.', from: 'ch5', needs: 'hush' },
  loaf: { name: 'Тяжёлое тесто', about: 'Месить, пока не перестанешь считать.', from: 'ch6', after: 'window' },
};

/** Item, price, and how many there are to a hand. */
export const SHOP: { items: readonly (readonly [id: string, price: number])[] } = {
  items: [
    ['balm', 8],
    ['cloth', 12],
    ['tea', 14],
    ['salts', 18],
    ['pie', 22],
    ['whistle', 25],
  ],
};

/**
 * The place in the list matters, because isSameNight speaks of the scene before. In each list the
 * points rise, 2, 5, 8 for most friends and 1, 3, 6 for Pimmo; a new scene should keep to that
 * order.
 */
export interface BondScene {
  label: string;
  /** The hubs where it can happen. */
  at: readonly string[];
  /**
   * Somebody else who leads to the scene. Mirval is not in near at shore_hut, yet her first scene
   * may happen there; olma, named here, is in that hut.
   */
  via?: string;
  /**
   * A whole sentence for the player and not a name, despite the field. It is given wherever via
   * is.
   */
  viaName?: string;
  /** It follows on the one before, without another evening between them. */
  isSameNight?: boolean;
  /** How many points it takes: friends come closer by what one has answered them. */
  pts: number;
}
/**
 * Mirval's second and third scenes have bakery as their only place, and isSameNight is what spares
 * the third another evening. Without it both would have to fit into evenings at one stop.
 */
export const BONDS: Readonly<Record<string, readonly BondScene[]>> = {
  haldi: [
    { label: 'bond_haldi_1', pts: 2, at: ['water_house'] },
    { label: 'bond_haldi_2', pts: 5, at: ['shore_hut', 'bakery'] },
    { label: 'bond_haldi_3', pts: 8, at: ['bakery'] },
  ],
  dremm: [
    { label: 'bond_dremm_1', pts: 2, at: ['water_house', 'lamp_attic'], via: 'haldi', viaName: 'Халди носит ему обед' },
    { label: 'bond_dremm_2', pts: 5, at: ['lamp_attic', 'bakery'] },
    { label: 'bond_dremm_3', pts: 8, at: ['bakery'] },
  ],
  kestor: [
    { label: 'bond_kestor_1', pts: 2, at: ['water_house'] },
    { label: 'bond_kestor_2', pts: 5, at: ['lamp_attic', 'bakery'] },
    { label: 'bond_kestor_3', pts: 8, at: ['bakery'] },
  ],
  pimmo: [
    { label: 'bond_pimmo_1', pts: 1, at: ['water_house', 'lamp_attic'] },
    { label: 'bond_pimmo_2', pts: 3, at: ['water_house', 'lamp_attic', 'shore_hut'] },
    { label: 'bond_pimmo_3', pts: 6, at: ['shore_hut', 'bakery'] },
  ],
  mirval: [
    {
      label: 'bond_mirval_1',
      pts: 2,
      at: ['shore_hut', 'bakery'],
      via: 'olma',
      viaName: 'Ольма знает, чей это ранец на крыше',
    },
    { label: 'bond_mirval_2', pts: 5, at: ['bakery'] },
    { label: 'bond_mirval_3', pts: 8, at: ['bakery'], isSameNight: true },
  ],
};

/** What stands written on the shelf about what comes. */
export const ARCHIVE: Readonly<Record<string, { title: string; respites?: readonly string[] }>> = {
  inter: { title: 'Тетрадь дежурств' },
  ch4: { title: 'Погода на Пепельной' },
  ch6: { title: 'Что пишут на мешках с мукой' },
  ch7: { title: 'Чертёж, прижатый башмаком', respites: ['bakery'] },
};

export interface Pastime {
  name: string;
  about: string;
  at: string;
  /**
   * Must be among the rooms of the stop in at: fun_hats is played in 'net', which shore_hut has
   * and bakery has not.
   */
  room: string;
  /** What is noted when it is over. */
  over?: string;
}

/**
 * For scenes one only listens to. It differs from a plain row by setting over to 'послушали'; the
 * fun_ rows leave over out, so a reader needs a wording of its own for them.
 */
const heard = (name: string, about: string, at: string, room: string): Pastime => ({
  name,
  about,
  at,
  room,
  over: 'послушали',
});
/** By their labels, which are also the flags that they have been played. */
export const PASTIMES: Readonly<Record<string, Pastime>> = {
  fun_boats: { name: 'Пускать корабли', about: 'Воды полведра.', at: 'water_house', room: 'yard' },
  fun_forfeits: { name: 'Сыграть в фанты', about: 'Юнна уже держит шапку.', at: 'water_house', room: 'kitchen' },
  fun_cities: {
    name: 'Сыграть в города',
    about: 'Без карты. Карта внизу, под чайником.',
    at: 'lamp_attic',
    room: 'stove',
  },
  fun_shadows: {
    name: 'Театр теней',
    about: 'Лампа светит в стену, остальное зависит от рук.',
    at: 'lamp_attic',
    room: 'stove',
  },
  fun_soup: { name: 'Сварить уху', about: 'Руки знают.', at: 'shore_hut', room: 'stove' },
  fun_hats: { name: 'Мерить шляпы', about: 'Сундук принесло вчера.', at: 'shore_hut', room: 'net' },
  fun_dough: { name: 'Лепить из обрезков', about: 'Только не шары.', at: 'bakery', room: 'oven' },
  fun_kite: { name: 'Запустить змея', about: 'Ветер сегодня в ту сторону.', at: 'bakery', room: 'roof' },
  fun_wash: { name: 'Стирать', about: 'В корыте шесть лет.', at: 'water_house', room: 'yard' },
  fun_steps: { name: 'Угадывать шаги', about: 'Кто идёт по лестнице, тот товар.', at: 'lamp_attic', room: 'stove' },
  fun_stars: {
    name: 'Называть звёзды',
    about: 'Настоящие имена всё равно никто не помнит.',
    at: 'shore_hut',
    room: 'net',
  },
  fun_band: { name: 'Оркестр', about: 'Шёпотом.', at: 'bakery', room: 'oven' },
  duo_dishes: heard('Халди и Браннок у таза', 'Одна тарелка, четвёртый круг.', 'water_house', 'kitchen'),
  duo_ears: heard('Кестор и Ниарель', 'У Кестора нет вессила. Зато уши.', 'water_house', 'yard'),
  duo_haggle: heard('Пиммо учит Кестора торговаться', 'Кестор уже достал семь.', 'lamp_attic', 'stove'),
  duo_stoves: heard('Ольма и Халди у одной печи', 'Котла два.', 'shore_hut', 'stove'),
  duo_wings: heard('Дремм и сопло', 'Мирваль оглядывается.', 'bakery', 'roof'),
  duo_trade: heard('Юнна выбирает, кем быть', 'Работы кончаются.', 'bakery', 'oven'),
  fun_hide: { name: 'Прятки с очередью', about: 'Прячутся сорок, считает один.', at: 'bakery', room: 'yard' },
};
