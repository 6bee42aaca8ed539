/** Somebody whose machine stands in the network. */
export interface Friend {
  uid: string;
  /** The name by which others see the machine. */
  name: string;
  /** Who sits there. */
  person: string;
  city: string;
  mail: string;
  /** What the profile tells. */
  about: string;
  /** First and last hour of the day with the machine switched on; the last may lie after midnight. */
  hours: readonly [from: number, to: number];
  /** What is written beside the name, one after the other. */
  statuses: readonly string[];
  /** A table that stands open while the machine is on. */
  table?: { code: string; sim: string; diff: 'easy' | 'normal' | 'hard'; seats: number };
}

export const friends: readonly Friend[] = [
  {
    uid: '318-047',
    name: 'OTVERTKA',
    person: 'Мишка',
    city: 'Москва, этажом выше',
    mail: 'mishka@mail98.nom',
    about:
      'Корпус снят в августе, крышка потеряна в сентябре. Общий доступ открыт ко всему, кроме папки «Курсовая»: там пусто, а стыдно.',
    hours: [11, 3],
    statuses: [
      'Меняю вентилятор на ходу',
      'Ищу вторую отвёртку',
      'Не трогать, горячее',
      'Ем над клавиатурой. Да, опять',
    ],
    table: { code: 'M47K', sim: 'rubezh', diff: 'hard', seats: 3 },
  },
  {
    uid: '470-812',
    name: 'NEVA',
    person: 'Дима Соколов',
    city: 'Санкт-Петербург',
    mail: 'sokolov@mail98.nom',
    about: 'Машина занята дипломом. Хозяин занят машиной. Кто чем занят на самом деле, покажет июнь.',
    hours: [9, 2],
    statuses: ['Пишу диплом', 'Пишу, что пишу диплом', 'Компилирую. Двадцать минут я свободен', 'Мосты развели'],
  },
  {
    uid: '211-042',
    name: 'OWLNEST',
    person: 'Оля',
    city: 'Москва',
    mail: 'owlya@mail98.nom',
    about: 'Здесь живут овца, сова (на обоях) и конспекты. Конспекты можно брать, овцу нельзя, сову нужно гладить.',
    hours: [14, 5],
    statuses: ['Не сплю', 'Тоже не сплю', 'Овца опять на панели задач', 'Тихо. Слушаю линию'],
    table: { code: 'OWL2', sim: 'rubezh', diff: 'easy', seats: 2 },
  },
  {
    uid: '130-898',
    name: 'BAJT',
    person: 'Алексей и Катя',
    city: 'Москва, тот же стол',
    mail: 'ivanovy@mail98.nom',
    about: 'Новый компьютер Ивановых. Монитор тоньше, и коту негде лежать. Кот подал жалобу.',
    hours: [7, 24],
    statuses: ['Моя очередь (Лёша)', 'МОЯ ОЧЕРЕДЬ!! (Катя)', 'Мяу (кто-то лёг на клавиши)', 'Роман, глава 4'],
  },
  {
    uid: '268-500',
    name: 'BRENNHOLD-1',
    person: 'Клуб «Brennhold»',
    city: 'Москва, подвал за булочной',
    mail: 'club@brennhold-club.rec',
    about:
      'Первая машина клуба, у окна. Окна нет, но его нарисовали. Работает, пока не уйдёт последний игрок. Последний игрок не уходит с октября.',
    hours: [0, 24],
    statuses: ['Есть свободные места', 'Турнир, просьба не дышать', 'Чайник занят, столы свободны'],
    table: { code: 'BR98', sim: 'rubezh', diff: 'normal', seats: 4 },
  },
  {
    uid: '021-001',
    name: 'TEAPOT',
    person: 'Галина',
    city: 'Калуга',
    mail: 'galina@echomoss.rec',
    about: 'Чайник со свистком и модем со свистком. По звуку уже не отличаю, иду на оба.',
    hours: [21, 10],
    statuses: ['Чай', 'Чай, второй', 'Без четверти четыре'],
  },
];

/** Whether a machine is switched on at a moment. */
export function isOn({ hours: [from, to] }: Friend, moment: Date): boolean {
  const hour = moment.getHours();
  return from < to ? hour >= from && hour < to : hour >= from || hour < to;
}

/** Statuses change every two hours, and not with everybody the same way. */
export function statusAt({ uid, statuses }: Friend, moment: Date): string {
  const turn = moment.getDate() * 12 + Math.floor(moment.getHours() / 2) + Number(uid.slice(-2));
  return statuses[turn % statuses.length] ?? '';
}
