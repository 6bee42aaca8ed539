import type { TextPair } from '#shell/texts.ts';

interface Person {
  name: TextPair;
  /** Who he is, in a sentence. */
  about: TextPair;
}

/** Whoever walks through more than one game of the zone. */
export const people = {
  barterov: {
    name: ['Бартеров', 'Barterov'],
    about: ['Торговец. Всегда немного беднее своего товара.', 'A trader, always a little poorer than his goods.'],
  },
  quillan: {
    name: ['Квиллан', 'Quillan'],
    about: [
      'Курьер и фотограф. Снимал дорогу к окну 4, пока не сняли его самого.',
      'Courier and photographer. He was taking the way to window 4 until he was taken himself.',
    ],
  },
  marrik: {
    name: ['Маррик', 'Marrik'],
    about: [
      'Ведёт реестр Свалки. Печать носит на шнурке, под рубашкой.',
      'Keeps the register of the Dump, and his stamp on a string under his shirt.',
    ],
  },
  borkalin: {
    name: ['Лейтенант Боркалин', 'Lieutenant Borkalin'],
    about: [
      'Охраняет мост с обеих сторон. Сам не помнит, какая из них его.',
      'Guards the bridge from both sides and forgets which of them is his.',
    ],
  },
  tariff: {
    name: ['Тариф', 'Tariff'],
    about: ['Главный на автобазе. Бесплатно только здоровается.', 'Runs the depot. Only his greeting is free.'],
  },
  shpala: {
    name: ['Шпала', 'Sleeper'],
    about: [
      'Старший команды у автобазы. Два метра осторожности.',
      'Leads the team at the depot: two metres of caution.',
    ],
  },
  kopeyka: {
    name: ['Копейка', 'Copeck'],
    about: ['Считает патроны вслух. Обычно до одного.', 'Counts rounds aloud, usually up to one.'],
  },
  vtoroy: {
    name: ['Саня Второй', 'Sanya the Second'],
    about: ['Первого никто не видел.', 'Nobody has met the First.'],
  },
  lopukh: {
    name: ['Лопух', 'Burdock'],
    about: ['Знает травы. Они его тоже.', 'Knows every herb, and they know him.'],
  },
  murashkin: {
    name: ['Мурашкин', 'Murashkin'],
    about: [
      'Играет на гитаре без двух струн песни, где их не было.',
      'Plays songs that never had the two missing strings.',
    ],
  },
  kesha: {
    name: ['Кеша Полтора', 'Kesha One-and-a-Half'],
    about: ['Меняет всё на всё. Куртка не закрывается.', 'Swaps anything for anything. His jacket does not close.'],
  },
  raya: {
    name: ['Тётя Рая', 'Aunt Raya'],
    about: ['Повар. Суп важнее.', 'The cook. Soup comes first.'],
  },
  post4: {
    name: ['Пост № 4', 'Post No. 4'],
    about: ['Сначала это была его должность.', 'At first it was only his job.'],
  },
  babushka: {
    name: ['Бабушка', 'Grandmother'],
    about: [
      'Сидит у моста, говорит «не ходи туда». Ошибок за одиннадцать лет: ноль.',
      'Sits by the bridge and says “don’t go there”. Mistakes in eleven years: none.',
    ],
  },
  pelka: {
    name: ['Пелька', 'Pelka'],
    about: ['Радист Свалки. Зовёт на помощь с выражением.', 'Radio operator of the Dump. Calls for help with feeling.'],
  },
} as const satisfies Record<string, Person>;
