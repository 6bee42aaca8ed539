/** Whoever drives against you. Skill is a share of what a car can do; habits make each beatable. */
export interface Person {
  id: string;
  name: string;
  car: string;
  /** What the radio says of them. */
  told: string;
  /** Said when you have passed them, and when they pass you. The voice does not speak of herself. */
  behind: string;
  ahead: string;
  skill: number;
  /** Seconds between mistakes, and how long one lasts. */
  errs: readonly [number, number];
  /** Uses the yard. */
  knowsYards?: boolean;
  /** How much of the street's width he takes in bends. */
  line: number;
}

export const people: readonly Person[] = [
  {
    id: 'sonya',
    name: 'Соня Помеха',
    car: 'spark',
    told: 'Она тормозит поздно. Иногда слишком.',
    behind: 'Соня остаётся сзади. Тормозит она всё равно раньше, чем думает.',
    ahead: 'Соня проходит мимо. Жди: сейчас она вспомнит про тормоз.',
    skill: 0.9,
    errs: [11, 1],
    line: 0.3,
  },
  {
    id: 'gvozd',
    name: 'Гвоздь',
    car: 'volna',
    told: 'Он держит середину и думает, что это его середина.',
    behind: 'Гвоздь остаётся в середине. Просто уже не твоей.',
    ahead: 'Гвоздь забивается вперёд. Обходи с любой стороны: он не смотрит.',
    skill: 0.915,
    errs: [17, 0.9],
    line: 0,
  },
  {
    id: 'taksa',
    name: 'Такса',
    car: 'kometa',
    told: 'Двадцать лет за рулём. Десять из них ждёт зелёного.',
    behind: 'Такса зажигает зелёный огонёк. Ты не остановился.',
    ahead: 'Такса обходит тебя. Счётчик включён.',
    skill: 0.925,
    errs: [16, 0.8],
    line: 0.4,
  },
  {
    id: 'brat',
    name: 'Младший Брат',
    car: 'vandal',
    told: 'Ему есть что доказать. Не помогай.',
    behind: 'Младший Брат сзади. Утром он скажет, что берёг мотор.',
    ahead: 'Младший Брат впереди и машет. Не отвечай. Догоняй.',
    skill: 0.935,
    errs: [12, 1],
    line: 0.5,
  },
  {
    id: 'flora',
    name: 'Флора',
    car: 'shalash',
    told: 'В кузове у неё розы. Шипы впереди.',
    behind: 'Лепесток на стекле. Остальной букет позади.',
    ahead: 'Флора проходит вплотную. Пахнет розами и резиной.',
    skill: 0.945,
    errs: [19, 0.8],
    line: 0.35,
  },
  {
    id: 'priliv',
    name: 'Прилив',
    car: 'lunohod',
    told: 'Он любит дождь. Дождь любит его.',
    behind: 'Прилив уходит. Так делают все приливы.',
    ahead: 'Прилив поднимается мимо тебя. Без брызг.',
    skill: 0.95,
    errs: [20, 0.8],
    line: 0.45,
  },
  {
    id: 'dvor',
    name: 'Дворник',
    car: 'kometa',
    told: 'Он знает все дворы. Он их мёл.',
    behind: 'Дворник в зеркале. Не верь зеркалу: все дворы у него в кармане.',
    ahead: 'Дворник выезжает из-за угла, которого не было.',
    skill: 0.935,
    errs: [22, 0.7],
    line: 0.3,
    knowsYards: true,
  },
  {
    id: 'shpilka',
    name: 'Шпилька',
    car: 'igla',
    told: 'На прямой её нет. Только красные точки.',
    behind: 'Шпилька сзади. Поворот твой. Прямая ещё впереди.',
    ahead: 'Красные точки уходят вперёд. Держись за ними: там нет ветра.',
    skill: 0.955,
    errs: [18, 0.9],
    line: 0.5,
  },
  {
    id: 'ona',
    name: 'Она',
    car: 'dusk',
    told: 'Ты знаешь её голос. Ты слушаешь его каждую ночь.',
    behind: '',
    ahead: '',
    skill: 0.975,
    errs: [40, 0.6],
    line: 0.5,
  },
];
export const personOf = (id: string): Person => people.find((person) => person.id === id) ?? people[0]!;
