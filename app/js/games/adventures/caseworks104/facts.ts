/** What stands on the dial of the booth on the lawn. */
export const NUMBER = '555-04-98';

/** The days of April on which nobody governs. */
export const HOLIDAYS: readonly number[] = [1, 7, 12, 17, 24, 30];
/** Friendship with Kseldor: whoever forgets it has one friend less, and one front more. */
export const FRIENDS = 17;

/** What can lie on the statue's stand: card id, and what is written on it. */
export const CARDS: Readonly<Record<string, string>> = {
  oath: 'Я ГЭВЕЛТОН. ШЕСТЬ МЕТРОВ ХАРАКТЕРА',
  taxes: 'НАЛОГИ ПЛАТИТЬ. УЛЫБАТЬСЯ БЕСПЛАТНО',
  poster: 'ВЫ МНЕ НУЖНЫ. СЕГОДНЯ ЖЕ',
  delivery: 'ЖДУ НА КРЫЛЬЦЕ. ДОСТАВКА ВКЛЮЧЕНА',
  flyer: 'РАЗ И НАВСЕГДА',
};

export interface Topic {
  id: string;
  /** How the detective asks. */
  ask: string;
  /** How the candidate begins; the card has to finish it. */
  begins: string;
  /** The card that makes a declaration of it, and the flag that says so. */
  card: string;
  flag: string;
}

export const TOPICS: readonly Topic[] = [
  { id: 'who', ask: 'Представьтесь избирателям.', begins: 'Отвечу коротко:', card: 'oath', flag: 'saidWho' },
  { id: 'army', ask: 'Что вы скажете армии?', begins: 'Скажу прямо:', card: 'poster', flag: 'saidArmy' },
  { id: 'roads', ask: 'Что будет с дорогами?', begins: 'Все дороги ведут сюда.', card: 'delivery', flag: 'saidRoads' },
  { id: 'term', ask: 'Надолго вы к нам?', begins: 'Я подумал и решил:', card: 'flyer', flag: 'saidTerm' },
];

/** A card as one says it. */
export const spoken = (card: string): string =>
  `${(CARDS[card] ?? '')
    .toLowerCase()
    .replace('гэвелтон', 'Гэвелтон')
    .replace(/(^|\. )(\p{L})/gu, (_, before: string, letter: string) => before + letter.toUpperCase())}.`;

/** What he says when he begins with a topic and ends with a card. */
export const phrase = ({ begins }: Topic, card: string): string => {
  const end = spoken(card);
  const isNewSentence = !begins.endsWith(':');
  return `${begins} ${isNewSentence ? end : end[0]!.toLowerCase() + end.slice(1)}`;
};

/** Headlines, as long as the country has no better ones. */
export const PAPER_Y: readonly string[] = [
  '«ПРЕЗИДЕНТ ПОДПИСАЛ САЛФЕТКУ». Ниже: «Салфетка вступает в силу в четверг».',
  '«КСЕЛДОР ЖДЁТ 17 АПРЕЛЯ». Ниже: «Кто забудет про день дружбы, тот нам не друг. У нас и танк есть».',
  '«ПАМЯТНИК НЕ ИСКЛЮЧАЕТ, ЧТО СОЙДЁТ». Фото: памятник ничего не исключает.',
  '«ОПРОС: 98 % ЗА». За что, спросить забыли.',
  '«ПОГОДА: СОГЛАСНА». Синоптик кивал всю передачу.',
  '«ОБЪЯВЛЕНИЕ. Ищу каменную стену для серьёзных отношений». Телефон нашей улицы.',
  '«СПОРТ. КИВОК НА ДЛИННУЮ ДИСТАНЦИЮ». Победил президент. Судьи согласны.',
  '«НАЙДЕН ЦЕНТ». Ниже: «Просьба не присылать бухгалтеров».',
];
