/**
 * Holds two fixed tables of Russian text, one for the stops and rooms along the line and one for
 * the groups that make trouble there. Both are checked against this same pair of name and
 * description, so a change to its shape touches both. `satisfies` does the checking while the
 * exact keys stay known to the compiler. Nothing is computed here; other code looks entries up by
 * key.
 */
interface Place {
  /** As the signs say it. */
  name: string;
  /**
   * One or two short sentences, to be shown as they stand; no marks or placeholders are filled in.
   */
  about: string;
}

/** What has a name along the line. The first six lie on the station itself. */
export const places = {
  base: {
    name: 'Vessmark, перрон',
    about: 'Часы, скамейки и поезд, который стоит двадцать минут. Сколько уже прошло, часы не говорят.',
  },
  supply: {
    name: 'Склад снабжения',
    about: 'Ящики до потолка. В накладной сказано «и прочее», и прочее иногда шевелится.',
  },
  control: { name: 'Диспетчерская', about: 'Отсюда видно все поезда, кроме того, которого ждёшь.' },
  storage: {
    name: 'Камера хранения',
    about: 'Самое большое помещение станции. Здесь лежит всё, за чем обещали вернуться.',
  },
  storage2: { name: 'Камера хранения, дальняя', about: 'Вещи, которые старше своих квитанций.' },
  incubator: { name: 'Зал Инкубатора', about: 'Тепло, темно и кто-то дышит. Построен для забытых яиц.' },
  express: { name: 'Экспресс', about: 'Четырнадцать вагонов, из них два видели только проводники.' },
  whitmarrow: {
    name: 'Административный район Whitmarrow',
    about: 'Город из окошек. Каждое закрывается за минуту до вас.',
  },
  palace: { name: 'Дворец', about: 'Сорок человек караула и гардероб, который работает до шести.' },
  terminus: { name: 'Конечная', about: 'Её нет в расписании. Поезда туда приходят вовремя.' },
} as const satisfies Readonly<Record<string, Place>>;

/** Who makes trouble along the line, and what they are to each other. */
export const families = {
  dashkin: { name: 'Дашкины', about: 'Одна семья, все двоюродные. Бегают и уносят то, у чего есть ручка.' },
  clerk: { name: 'Контролёры', about: 'Автоматы старой службы. Билеты давно бумажные, а компостеры всё те же.' },
  coat: { name: 'Верхняя одежда', about: 'Шубы и пальто, за которыми не пришли. Охотятся парами, как перчатки.' },
  kettle: { name: 'Кипяток', about: 'Чайники, титаны, самовары. Обижаются, когда о них забывают, и свистят.' },
  spider: { name: 'Пауки', about: 'Живут в люстрах. Никто не видел, чтобы они кончались.' },
  guard: { name: 'Караул', about: 'Сорок человек в шлемах. Кричат одно и то же слово, и очень громко.' },
  paper: { name: 'Делопроизводство', about: 'Папки, формуляры, печати. Размножаются в трёх экземплярах.' },
  sleeper: { name: 'Попутчики', about: 'То, что снится тем, кто проехал свою станцию.' },
} as const satisfies Readonly<Record<string, Place>>;

/**
 * Derived from the keys, so adding a family above extends it. Renaming a key breaks typed uses of
 * the old name at compile time, but not names already stored as plain text.
 */
export type FamilyId = keyof typeof families;
