/**
 * Holds the fixed tables from which the site draws its quarters, page states, designs and plates.
 * Their keys serve as ids in addresses, form values, class names and stored pages, so renaming one
 * cuts off the houses saved with it, while the Russian text is only shown. Hood and Arc are
 * derived from the keys and follow the tables by themselves.
 */
export const hoods = {
  attic: { name: 'Чердак', about: 'Коллекции, странности, личное', icon: 'ghost', colour: '#c9b4dd' },
  garage: { name: 'Гаражи', about: 'Моторы и паяльники', icon: 'tools', colour: '#c4c8cc' },
  kitchen: { name: 'Кухни', about: 'Едим, что нашли', icon: 'coffee', colour: '#f3c99a' },
  meadow: { name: 'Луговая', about: 'Огороды и звери', icon: 'rose', colour: '#b9dc9a' },
  stage: { name: 'Клубная', about: 'Поют и просят не уходить', icon: 'mic', colour: '#f0a8b8' },
  library: { name: 'Книжный переулок', about: 'Стихи, проза, опечатки', icon: 'book', colour: '#e4d6ae' },
  arcade: { name: 'Игровой двор', about: 'Кланы и рекорды', icon: 'joystick', colour: '#9cc0ee' },
  harbour: { name: 'Дальняя пристань', about: 'Кто далеко живёт', icon: 'globe', colour: '#a4dcdc' },
  orbit: { name: 'Орбита', about: 'Смотрят вверх', icon: 'moon', colour: '#a9aede' },
  school: { name: 'Школьная', about: 'Тише, идёт урок', icon: 'bell', colour: '#f2e27c' },
} as const;
export type Hood = keyof typeof hoods;

/**
 * The key 'building' is also tested in renderList, which adds a construction picture to such a
 * page.
 */
export const arcs = {
  fresh: 'обновляется',
  building: 'в разработке',
  asleep: 'заколочена',
} as const;
export type Arc = keyof typeof arcs;

/** What the wizard can dress a page in. */
export const designs = {
  notebook: { name: 'Тетрадка', tone: 'light' },
  hay: { name: 'Сеновал', tone: 'light' },
  blueprint: { name: 'Чертёж', tone: 'dark' },
  night: { name: 'Ночь с фонарём', tone: 'dark' },
  candy: { name: 'Карамель', tone: 'loud' },
  fire: { name: 'Пожар в клубе', tone: 'loud' },
} as const;
/**
 * The tone of a design should be a key here, since the themes page builds its filter from these.
 */
export const tones = { light: 'светлые', dark: 'тёмные', loud: 'громкие' } as const;

/** Small plates of 88 by 31 pixels that hang at the foot of a page. */
export const plates = {
  voyant: ['Лучше всего', 'в Voyant'],
  notepad: ['Сделано', 'в Блокноте'],
  tea: ['Автор пьёт', 'ЧАЙ'],
  modem: ['28 800', 'и не стыдно'],
  neighbour: ['Мои соседи', 'хорошие'],
} as const;
