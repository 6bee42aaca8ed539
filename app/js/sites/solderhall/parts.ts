/**
 * Holds the price list of a computer market as plain constants. A part sits in one slot and has a
 * dollar price under either market key, and the same two keys, mit and sav, name the markets. The
 * site's calculateRig walks the slots, finds the chosen part for a slot and adds up the prices
 * from the column of one market. The estimate that documentOf writes takes its labels from slots
 * and markets.
 */
export type Slot = 'cpu' | 'mb' | 'ram' | 'video' | 'hdd' | 'extra';

export interface Part {
  id: string;
  slot: Slot;
  name: string;
  /** Dollars at each of the two markets. */
  mit: number;
  sav: number;
  remark: string;
}

/**
 * The order of the keys counts: calculateRig goes through them with Object.keys, so they also set
 * the order of rows in the estimate. The form of the rig is read by the same keys, as names of its
 * fields.
 */
export const slots: Readonly<Record<Slot, string>> = {
  cpu: 'Процессор',
  mb: 'Плата',
  ram: 'Память',
  video: 'Видеокарта',
  hdd: 'Диск',
  extra: 'Остальное',
};

export const markets = { mit: 'Митино, ряд 14', sav: 'Савёловский, подвал' };

/** Roubles for a dollar on the site's day. */
export const roublesForDollar = 17.12;

/**
 * Within a slot the first part is the fallback: a missing id, an unknown one or one from another
 * slot is priced as that part. A visitor's saved rig refers to parts by id, so a renamed id drops
 * him back to the first of the slot. The first ones add up to $678 at mit: 92 + 128 + 74 + 124 +
 * 212 + 48.
 */
export const priceCatalog: readonly Part[] = [
  {
    id: 'cindrel300a',
    slot: 'cpu',
    name: 'Cindrel 300A',
    mit: 92,
    sav: 96,
    remark: 'Куплен как 300, работает как 450.',
  },
  {
    id: 'marrock350',
    slot: 'cpu',
    name: 'Marrock M2-350',
    mit: 118,
    sav: 112,
    remark: 'Честный. Греется тоже честно.',
  },
  {
    id: 'cindrel400',
    slot: 'cpu',
    name: 'Cindrel II 400',
    mit: 334,
    sav: 340,
    remark: 'Для тех, кому скотч не к лицу.',
  },
  {
    id: 'cindrel233',
    slot: 'cpu',
    name: 'Cindrel 233, б/у',
    mit: 41,
    sav: 38,
    remark: 'Был у студента. Студент сдал.',
  },
  {
    id: 'harrow-bx',
    slot: 'mb',
    name: 'Harrowmere BX-6',
    mit: 128,
    sav: 131,
    remark: 'Перемычки там, где написано. Редкость.',
  },
  {
    id: 'harrow-lx',
    slot: 'mb',
    name: 'Harrowmere LX-4',
    mit: 84,
    sav: 79,
    remark: 'Сотой шины не знает и знать не хочет.',
  },
  {
    id: 'noname-bx',
    slot: 'mb',
    name: 'Плата BX без имени',
    mit: 71,
    sav: 68,
    remark: 'Инструкция на языке, которого нет.',
  },
  {
    id: 'ram64',
    slot: 'ram',
    name: '64 МБ, 100 МГц',
    mit: 74,
    sav: 78,
    remark: 'Восемь микросхем, все одинаковые. Проверили лупой.',
  },
  { id: 'ram32', slot: 'ram', name: '32 МБ', mit: 36, sav: 35, remark: 'Хватает. Всем. Пока.' },
  { id: 'ram128', slot: 'ram', name: '128 МБ', mit: 162, sav: 158, remark: 'Зачем? Продавец тоже спросил.' },
  {
    id: 'vividane',
    slot: 'video',
    name: 'Vividane X2, 16 МБ',
    mit: 124,
    sav: 129,
    remark: 'Плоское и объёмное одной картой, 32 бита.',
  },
  {
    id: 'blazecard2',
    slot: 'video',
    name: 'Blazecard 2, 12 МБ',
    mit: 158,
    sav: 151,
    remark: 'Только объёмное и только 16 бит. Зато как.',
  },
  { id: 'video2', slot: 'video', name: 'Видеокарта 2 МБ', mit: 14, sav: 12, remark: 'Показывает.' },
  {
    id: 'hdd10',
    slot: 'hdd',
    name: 'Диск 10 ГБ',
    mit: 212,
    sav: 205,
    remark: 'Заполнить невозможно. Принимаем ставки.',
  },
  { id: 'hdd4', slot: 'hdd', name: 'Диск 4,3 ГБ', mit: 124, sav: 127, remark: 'Поёт на фа-диез.' },
  {
    id: 'soundmodem',
    slot: 'extra',
    name: 'Звук и модем 33600',
    mit: 48,
    sav: 52,
    remark: 'Сидят в соседних слотах, здороваются треском.',
  },
  {
    id: 'sound',
    slot: 'extra',
    name: 'Только звук',
    mit: 17,
    sav: 16,
    remark: 'Для тех, у кого нет телефона или есть бабушка.',
  },
  { id: 'nothing', slot: 'extra', name: 'Коврик', mit: 1, sav: 1, remark: 'Без коврика мышь не хочет.' },
];
