/**
 * Describes a channel as plain data and holds the records of two channels, with the list of
 * categories beside them. Nothing is computed here: the texts are in Russian, dates are written
 * day first, and no code sorts the lists, so a new note has to be put at the top of its list by
 * hand.
 */
export interface Channel {
  /** Its account, and the end of its address. */
  user: string;
  /**
   * Free text for people to read. It may hold spaces and quotation marks, so the records are keyed
   * by `user` instead.
   */
  name: string;
  about?: string;
  subs: number;
  /** Since when it is there. */
  since: string;
  /** What its page tells of it. */
  story: string;
  /** Short news by its author, the newest first. */
  notes: readonly (readonly [date: string, text: string])[];
  /**
   * A whole path with its ending, since one banner is an `svg` and the other a `png`.
   */
  banner: string;
}

/** In the order in which they are shown. */
export const categories: readonly (readonly [id: string, name: string])[] = [
  ['animals', 'Животные и природа'],
  ['cinema', 'Кино и пародии'],
  ['humour', 'Юмор'],
  ['games', 'Игры'],
  ['people', 'Люди и дневники'],
];

/**
 * Each key repeats the `user` of its record, so the two have to change together.
 */
export const channels: Readonly<Record<string, Channel>> = {
  harnel: {
    user: 'harnel',
    name: 'Харнел',
    about: 'Один из тех троих, кто придумал Zevvo. Снимаю, что под рукой.',
    subs: 1204,
    since: 'октября 1999',
    banner: 'content/Zevvo/banners/harnel.svg',
    story:
      'Здравствуйте. Днём я чиню сервер Zevvo, а по субботам хожу в зоопарк. Камеру одолжил у сестры, обещал вернуть до Нового года. Она не уточнила, до какого.',
    notes: [
      [
        '11.12.1999',
        'Сестра спросила про камеру. Сказал, что она участвует в важном научном проекте. Слоны подтвердят.',
      ],
      ['28.11.1999', 'Достал кассету плоскогубцами. Кассета цела, плоскогубцы тоже. Камера думает.'],
      [
        '13.11.1999',
        'Меня узнали в трамвае! Женщина сказала: «Это вы стоите перед слоном?» Я сказал: «Да». Она сказала: «Отойдите, не видно».',
      ],
    ],
  },
  kinoklub9b: {
    user: 'kinoklub9b',
    name: 'Киноклуб 9 «Б»',
    about: 'Снимаем после шестого урока, монтируем на двух видеомагнитофонах.',
    subs: 873,
    since: 'ноября 1999',
    banner: 'content/Zevvo/banners/kinoklub9b.png',
    story:
      'Нас пятеро, камера одна, ключ от кабинета химии до четырёх. Сценарий пишет Рита, мантии шьёт бабушка Жоры, Тёмного Властелина играет тот, кто последним пришёл на репетицию.',
    notes: [
      ['19.12.1999', 'Вторая серия будет! Сценарий готов, мантии постираны, одна села. Теперь это мантия Риты.'],
      ['12.12.1999', 'Просят продать дневник. Дневник не продаётся, он реквизит, и в нём контрольная по алгебре.'],
      ['06.12.1999', 'Спасибо химичке Нине Петровне за кабинет. Пятно на потолке было до нас.'],
    ],
  },
};
