/*
 * Holds two read-only tables, one of clothes and one of pets, each keyed by the id under which
 * other code asks for an entry. Nothing is computed here: `engine.ts` hands the tables on and
 * looks up a pet by its key before painting it. Clothes and pets name characters by id in plain
 * strings, so the type checker won't notice a misspelt one. A price is optional in both shapes,
 * and an entry without one has no `jade` at all, not a zero.
 */
import type { Look } from '../../kit/lumeway/people.ts';

/**
 * One set of clothes for one character. The owner stands in the entry, not in the key, so a
 * character may have several: `driver` and `pyjama` both belong to `trail`.
 */
export interface Outfit {
  name: string;
  /** Whose it is. */
  who: string;
  about: string;
  /** What it costs, in starry jade; none for those that are given. */
  jade?: number;
  /**
   * Only the parts of a Look that these clothes settle, so an entry alone is not enough to draw
   * somebody. `sailor` leaves out `wears`, while `civilian` adds `holds`.
   */
  look: Partial<Look>;
}

/**
 * The keys are the outfit ids. Looking up a key that isn't here gives undefined, so check an id
 * that comes from elsewhere first.
 */
export const OUTFITS: Readonly<Record<string, Outfit>> = {
  driver: {
    name: 'Китель машиниста',
    who: 'trail',
    jade: 120,
    about: 'Пуговицы настоящие. Права нет.',
    look: { coat: '#1c3a5a', trim: '#f0d060', legs: '#142838', wears: ['cap', 'scarf'] },
  },
  pyjama: {
    name: 'Пижама с поездами',
    who: 'trail',
    jade: 80,
    about: 'Поезда едут вверх. Поэтому снится хорошее.',
    look: { coat: '#a8d0e8', trim: '#f8f8ff', legs: '#88b0d0', wears: ['nightcap'] },
  },
  rain: {
    name: 'Прозрачный плащ',
    who: 'sabrel',
    jade: 160,
    about: 'Дождь внутри, плащ снаружи.',
    look: { coat: '#c8e0f8', trim: '#ff5ab4', legs: '#5a2a6e', wears: ['choker', 'raincoat'] },
  },
  ballroom: {
    name: 'Бальное платье',
    who: 'sabrel',
    jade: 200,
    about: 'Рассчитано на сорок кавалеров.',
    look: { coat: '#c82a5a', trim: '#ffd8e8', legs: '#7a1c3c', wears: ['choker', 'flower'] },
  },
  sailor: {
    name: 'Матроска',
    who: 'pellin',
    jade: 80,
    about: 'До моря не доехала, но готова.',
    look: { coat: '#f8f8ff', trim: '#3a68b8', legs: '#3a68b8' },
  },
  holiday: {
    name: 'Отпускное',
    who: 'ilyena',
    jade: 120,
    about: 'Куплено в 1989 году. Ждёт отпуска.',
    look: { coat: '#f0a058', trim: '#fff0c8', legs: '#8a5a3a', wears: ['flower'] },
  },
  stagecoat: {
    name: 'Концертное',
    who: 'lutessa',
    jade: 120,
    about: 'Блёстки отпадают в такт.',
    look: { coat: '#f0d040', trim: '#f05aa0', legs: '#2a2a3a' },
  },
  chefwhite: {
    name: 'Парадный колпак',
    who: 'galdo',
    jade: 90,
    about: 'Надевается к супу.',
    look: { coat: '#e8e8f8', trim: '#3a8a5a', legs: '#3a4a5a' },
  },
  springcoat: {
    name: 'Весеннее пальто',
    who: 'kestrin',
    jade: 90,
    about: 'Всё зелёное. Наконец-то.',
    look: { coat: '#58b868', trim: '#f8f0a0', legs: '#3a6a48' },
  },
  civilian: {
    name: 'Штатское',
    who: 'dorrin',
    jade: 100,
    about: 'Первый костюм, в котором его не сорок.',
    look: { coat: '#7a6a5a', trim: '#e0d0a8', legs: '#4a4038', wears: ['scarf'], holds: 'flags' },
  },
  winterlace: {
    name: 'Кружево',
    who: 'silvette',
    jade: 140,
    about: 'Белые начинают.',
    look: { coat: '#f4f4ff', trim: '#b8a0e8', legs: '#b8b8d8' },
  },
  goldwatch: {
    name: 'Юбилейный фрак',
    who: 'thevessmark',
    jade: 140,
    about: 'Сто лет станции. Или двадцать минут.',
    look: { coat: '#2c2440', trim: '#f0c850', legs: '#1c182c' },
  },
};

export interface Pet {
  name: string;
  about: string;
  /** Furs and eyes. */
  colours: readonly [string, string, string];
  /**
   * The shape of the animal, apart from its key in PETS: `crow` is a 'bird' and `minicase` a
   * 'case'. The union is closed, so a new shape has to be added here before an entry can use it.
   */
  kind: 'rabbit' | 'cat' | 'dog' | 'goat' | 'bird' | 'case';
  /**
   * Ids of leaders, as in the two lists below. Within one pet no id stands in more than one of the
   * three lists, which keeps its opinion of a leader clear; keep it so when adding names.
   */
  likes: readonly string[];
  fears: readonly string[];
  lazy: readonly string[];
  /**
   * Left out for `rabbit`, the one pet without a price, so code that reads it must allow for
   * undefined.
   */
  jade?: number;
}

/** Pets have opinions of whoever leads the crew. */
export const PETS: Readonly<Record<string, Pet>> = {
  rabbit: {
    name: 'Кролик',
    about: 'Независимый грузчик. Идёт рядом, потому что по пути.',
    colours: ['#f8f8fa', '#f0b0c0', '#c83a5a'],
    kind: 'rabbit',
    likes: ['pellin', 'lirra', 'tibbet'],
    fears: ['galdo', 'mirabo'],
    lazy: ['ludvig'],
  },
  cat: {
    name: 'Кот-стрелочник',
    about: 'Числится в штате. Зарплату получает сливками.',
    colours: ['#e09040', '#f8e8d0', '#58a868'],
    kind: 'cat',
    jade: 60,
    likes: ['ilyena', 'vessmark', 'zelna'],
    fears: ['basko', 'dorrin'],
    lazy: ['ludvig', 'emmerly'],
  },
  dog: {
    name: 'Собака дежурного',
    about: 'Внештатно. Поезда провожает лаем, людей взглядом.',
    colours: ['#a87a4a', '#e8d8b0', '#2a1c14'],
    kind: 'dog',
    jade: 60,
    likes: ['vessmark', 'kestrin', 'trail'],
    fears: ['rhaniel'],
    lazy: ['brosk'],
  },
  goat: {
    name: 'Раиса',
    about: 'Коза. Смотрит так, будто вы ей должны за квартиру.',
    colours: ['#e8e4dc', '#c8b8a0', '#c8a030'],
    kind: 'goat',
    jade: 90,
    likes: ['maelor', 'mirrel'],
    fears: ['sabrel', 'vostrik'],
    lazy: ['grevald'],
  },
  crow: {
    name: 'Ворона с билетом',
    about: 'Билет настоящий. Едет до конечной.',
    colours: ['#2c2c3c', '#4a4a68', '#f0d060'],
    kind: 'bird',
    jade: 70,
    likes: ['silvette', 'ysmene'],
    fears: ['vostrik', 'lirra'],
    lazy: ['nerinna'],
  },
  minicase: {
    name: 'Чемоданчик',
    about: 'Родился на багажной полке. Ходит за большим.',
    colours: ['#a87048', '#d8b050', '#3a2418'],
    kind: 'case',
    jade: 120,
    likes: ['trail', 'zelna'],
    fears: ['dravick'],
    lazy: ['halfsleep', 'ludvig'],
  },
};
