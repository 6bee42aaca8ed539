/** What the list of scenarios tells of each; the first one is for beginners. */
export interface Title {
  /**
   * Key into DRAWS; an id without an entry there is passed over by texts() and by the trials. The
   * trials choose by beginning, so "fo" takes both ford and forty from this list.
   */
  id: string;
  /**
   * Goes to the drawing function together with about.
   */
  name: string;
  /**
   * The trials hand w and players on with the other words, while texts() passes only name and
   * about; a drawing function cannot count on getting them.
   */
  w: number;
  players: number;
  about: string;
  /** Everybody who is not a computer is a person. */
  hotseat?: boolean;
}

/**
 * Order counts: texts() and the trials walk the list from the top. Ids have to be unique, because
 * each one picks its drawing function and names the resulting text.
 */
export const TITLES: readonly Title[] = [
  {
    id: 'ford',
    name: 'Брод',
    w: 36,
    players: 2,
    about: 'Первая земля. В понедельник одна дорога, во вторник гуси, через неделю сосед. Сорок минут.',
  },
  { id: 'twins', name: 'Две смены', w: 48, players: 2, about: 'За горой точно такой же завод. Кто-то из вас лишний.' },
  {
    id: 'crown',
    name: 'Корона на виду',
    w: 48,
    players: 3,
    about: 'Она лежит посередине, и её видят все. Драконов тоже.',
  },
  { id: 'cellar', name: 'Подпол', w: 48, players: 2, about: 'Через гору хода нет. Есть под ней.' },
  {
    id: 'nowood',
    name: 'Острова без леса',
    w: 72,
    players: 3,
    about: 'Лодку строят из дерева. Дерево возят на лодке.',
  },
  {
    id: 'salt',
    name: 'Соль, которую не едят',
    w: 72,
    players: 3,
    about: 'Сто двадцать пудов, и вы победили. Пробовать не советуем.',
  },
  { id: 'moons', name: 'Лунные ворота', w: 72, players: 2, about: 'Шесть дней пути или один шаг, смотря какая луна.' },
  { id: 'heart', name: 'Что стучит', w: 72, players: 4, about: 'Менгиры знают, где копать. Каждый знает немного.' },
  {
    id: 'forty',
    name: 'Сорок два дня',
    w: 72,
    players: 4,
    about: 'Трое против Упрямова. Побеждать не надо, надо быть дома.',
  },
  {
    id: 'feast',
    name: 'Застолье',
    w: 72,
    players: 4,
    about: 'Четверо за одним экраном. Чай в стоимость не входит.',
    hotseat: true,
  },
  { id: 'highway', name: 'Большак', w: 96, players: 4, about: 'Одна дорога на четверых. Разъехаться не вышло.' },
  {
    id: 'sixfold',
    name: 'Шесть летописей',
    w: 96,
    players: 6,
    about: 'Все шесть народов решают, кто выиграл в прошлый раз.',
  },
  { id: 'yards', name: 'Парами', w: 96, players: 8, about: 'Восемь городов, четыре союза, ни одного привратника.' },
  { id: 'seven', name: 'Семеро', w: 128, players: 7, about: 'Шесть народов и один самозванец. На долгие выходные.' },
];
