import type { Place } from './format.ts';

/** What the journal keeps of people and beasts. */
export const CODEX: Readonly<Record<string, readonly [name: string, text: string]>> = {
  velm: [
    'Вельм',
    'Король-Змей. Тысячу лет назад ему поставили миску, а ложки не хватило. Он подождал за дверью, пока найдут. Ещё ждёт.',
  ],
  mimic: ['Мимик', 'Был сундуком, был дверью, теперь табуретка. Говорит, в разговорах главное посадка.'],
  toller: [
    'Подмостный',
    'Живёт под каждым третьим мостом. Загадки от бабки, отгадки от деда, а дед ушёл. Плачет, если ответить.',
  ],
  cow: ['Овражная корова', 'Идёшь оврагом, темно, сыро, и вот она. И стоишь ты, и она стоит.'],
  dragonling: ['Драконёнок-сирота', 'Ростом с телегу, умом с воробья. Ходит за похожими плащами. Плащ ему мал.'],
  whale: ['Кит Солёного Угла', 'Приплыл подземной водой и остался. Знает, что это озеро. Никому не говорит.'],
  scribe: ['Болотный писарь', 'Пишет, кто утонул да в чём был. Позовёт по имени, имя до утра забудь.'],
};

/** Where the road leads; places of the studio's own map, at the same points. */
export const WORLD: Readonly<Record<string, Place>> = {
  karnhold: {
    name: 'Карнхолд',
    area: 'karnhold',
    spot: 'start',
    x: 0.55,
    y: 0.88,
    about: 'Крепость костровых. Ворот нет лет триста, зато место, где они были, охраняют вдвоём.',
  },
  camp: {
    name: 'Привал',
    area: 'camp',
    spot: 'start',
    x: 0.42,
    y: 0.72,
    about: 'Костёр, палатки и все, кто сегодня не идёт. Спорят, кто мыл котелок.',
  },
  hexmira: {
    name: 'Избушка Хексмиры',
    area: 'hexmira',
    spot: 'start',
    x: 0.68,
    y: 0.9,
    about:
      'Болото, кот Подожди и хозяйка, которая всем говорит, что они умрут. Пока ни разу не ошиблась, но и не торопит.',
  },
  brod: {
    name: 'Три Брода',
    area: 'brevarth',
    spot: 'start',
    x: 0.47,
    y: 0.5,
    about: 'Три брода у реки, а четвёртый в трактире. Говорят шёпотом: слово стоит грош.',
  },
  garden: {
    name: 'Башня магов',
    area: 'garden',
    spot: 'gate',
    x: 0.33,
    y: 0.38,
    about: 'Башня, которая не может замолчать. Слышно с дороги.',
  },
  tolsha: {
    name: 'Толща',
    area: 'dunvelk',
    spot: 'start',
    x: 0.77,
    y: 0.23,
    about: 'Город под тремя горами. Неба не видели, третью неделю не обедали.',
  },
  vetka: {
    name: 'Ветка',
    area: 'tanglerow',
    spot: 'start',
    x: 0.18,
    y: 0.28,
    about: 'Город на одном дереве. Кто живёт выше, роняет, кто ниже, ловит.',
  },
  pepel: {
    name: 'Пепельный тракт',
    area: 'ashroad',
    spot: 'start',
    x: 0.63,
    y: 0.72,
    about: 'Дракон чихнул сто лет назад. С тех пор пепел красят в зелёное: обещали короля.',
  },
  sol: {
    name: 'Солёный Угол',
    area: 'saltcorner',
    spot: 'start',
    x: 0.86,
    y: 0.79,
    about: 'Озеро, которое захотело быть морем. Посолили всем миром.',
  },
  pusto: {
    name: 'Пустошь Без Названия',
    area: 'nameless',
    spot: 'start',
    x: 0.25,
    y: 0.77,
    about: 'Было у неё имя. Хозяин проиграл его в кости.',
  },
  aspen: {
    name: 'Осиновая',
    area: 'aspen',
    spot: 'start',
    x: 0.73,
    y: 0.52,
    if: 'quest.ilda>=1',
    about: 'Крепость, которую держали трое суток. Говорят, туда до сих пор носят молоко.',
  },
  clinic: {
    name: 'Лавка «Батя»',
    area: 'clinic',
    spot: 'start',
    x: 0.27,
    y: 0.62,
    if: 'has.rogned',
    about: 'Была мясная. Говорят, там теперь лечат. Говорят шёпотом и показывают синяк.',
  },
  notary: {
    name: 'Контора',
    area: 'notary',
    spot: 'start',
    x: 0.62,
    y: 0.33,
    if: 'quest.gamza>=1',
    about: 'Приём с девяти до пяти, перерыв на сомнения. Начальство вышло двадцать лет назад.',
  },
  nightmarket: {
    name: 'Ночной рынок',
    area: 'nightmarket',
    spot: 'start',
    x: 0.17,
    y: 0.53,
    if: 'quest.soroka>=1',
    about: 'Здесь продают то, что само упало. Руки держать на виду, не обязательно свои.',
  },
  ravine: {
    name: 'Овраг',
    area: 'ravine',
    spot: 'start',
    x: 0.4,
    y: 0.93,
    if: 'visited_ravine',
    about: 'Темно, сыро, корова.',
  },
  wyrmhall: {
    name: 'Пустой Чертог',
    area: 'wyrmhall',
    spot: 'start',
    x: 0.925,
    y: 0.42,
    if: 'quest.main>=15',
    about: 'На восток, куда уходят молчащие. Там накрыто на одного.',
  },
};

/** Who has taken to the party and trots behind it under the open sky. */
export const FOLLOWERS: readonly (readonly [person: string, flag: string])[] = [
  ['a_dragon', 'met_dragonchild'],
  ['r_cow', 'cow_home'],
];

/** What the party has called them, by the mark that keeps it. */
export const GIVEN_NAMES: readonly (readonly [person: string, flag: string, name: string])[] = [
  ['a_dragon', 'dragon_pie', 'Пирожок'],
  ['a_dragon', 'dragon_coal', 'Уголёк'],
  ['a_dragon', 'dragon_mr', 'Мр'],
];

/** What may lie between two places, in this order. */
export const ENCOUNTERS: readonly { id: string; area: string; spot: string; req?: string }[] = [
  { id: 'ravine', area: 'ravine', spot: 'start' },
  { id: 'court', area: 'court', spot: 'start' },
  { id: 'clan', area: 'sylvar', spot: 'road' },
  { id: 'wedding', area: 'weddingroad', spot: 'start' },
  { id: 'queue', area: 'queue', spot: 'start' },
  { id: 'ash', area: 'ashroad', spot: 'east', req: '!visited_pepel' },
];
