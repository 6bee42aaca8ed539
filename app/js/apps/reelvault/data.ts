/**
 * Holds the fixed content of a small film site: its date, navigation, modem speeds, poll and first
 * guest book entries. Nothing is computed here. The clip names in the guest book also occur as ids
 * of poll options, so renaming one means looking at both.
 */
export const siteDay = '25.11.1998';

export const navItems = [
  { id: 'home', label: 'Прокат', path: '/' },
  { id: 'calc', label: 'Сколько качать', path: '/calc' },
  { id: 'poll', label: 'Голосование', path: '/poll' },
  { id: 'book', label: 'Книга зрителей', path: '/book' },
  { id: 'about', label: 'Хранитель', path: '/about' },
] as const;

/** Bytes a second. */
export const modems = [
  { id: 'm14', name: 'Модем 14 400', bps: 1600 },
  { id: 'm28', name: 'Модем 28 800', bps: 3200 },
  { id: 'm33', name: 'Модем 33 600', bps: 3600 },
  { id: 'm56', name: 'Модем 56K', bps: 5000 },
  { id: 'isdn', name: 'ISDN 128', bps: 15000 },
  { id: 'cable', name: 'Сеть соседа', bps: 120000 },
] as const;

/**
 * The starting votes add up to 640, of which the first option holds 214, about 33 percent.
 */
export const poll = {
  question: 'Что показать в декабре на большом экране в красном уголке?',
  options: [
    { id: 'piano', text: 'Хор грузчиков, целиком, с лестницей', votes: 214 },
    { id: 'gull', text: '«Стальную чайку», а потом молчать', votes: 187 },
    { id: 'fernhunt', text: 'Fernhunt 2, но чтобы победил ящер', votes: 96 },
    { id: 'leader', text: 'Просто заставку с цифрами. Она красивая', votes: 143 },
  ],
} as const;

export interface BookEntry {
  /**
   * Both `nick` and `modem` are texts to show: the seeds hold a modem's `name`, such as "Модем 14
   * 400", not its `id`.
   */
  nick: string;
  modem: string;
  /**
   * Null for an entry that is about no clip in particular.
   */
  clip: string | null;
  /**
   * Day, month, year as plain text, which does not sort by time as it stands.
   */
  date: string;
  text: string;
  reply: string;
}

/**
 * Oldest first, and none later than `siteDay`.
 */
export const bookSeeds: readonly BookEntry[] = [
  {
    nick: 'Ночной качальщик',
    modem: 'Модем 14 400',
    clip: 'gull',
    date: '19.11.1998',
    text: 'Ставил «Чайку» на ночь. В 5:40 мама сняла трубку позвонить тёте. Осталось два процента.',
    reply: 'Два процента вышлем письмом, дискетой. Маме и тёте привет.',
  },
  {
    nick: 'Тамара Ильинична',
    modem: 'Сеть соседа',
    clip: 'piano',
    date: '21.11.1998',
    text: 'На восьмой секунде открывается дверь. Это я. Не знала, что снимают, надела бы другой халат.',
    reply: 'Халат прекрасный. Мы проверили: на этом кадре чаще всего нажимают паузу.',
  },
  {
    nick: 'Фёдор, 9 лет',
    modem: 'Модем 33 600',
    clip: 'fernhunt',
    date: '23.11.1998',
    text: 'а ящер потом встал?',
    reply: 'Встал, отряхнулся и пошёл домой. Мы звонили создателям.',
  },
];
