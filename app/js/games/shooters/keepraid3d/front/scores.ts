import { readStored, writeStored } from '#lib/stored.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { STORAGE } from './options.ts';

export interface Score {
  name: string;
  score: number;
  /** Counted from 1. */
  ep: number;
  floor: number;
}

const MOST_SCORES = 7;
const KEY = `${STORAGE}scores`;

/** Who stands in the table before anybody has played. */
const residents: readonly (Omit<Score, 'name'> & { name: TextPair })[] = [
  { name: ['Боцман Гром', 'Bosun Thunder'], score: 160000, ep: 1, floor: 8 },
  { name: ['Одноглазая Бет', 'One-Eyed Bet'], score: 120000, ep: 1, floor: 7 },
  { name: ['Седьмая камера', 'Cell Seven'], score: 80000, ep: 1, floor: 5 },
  { name: ['Рыжий Фин', 'Red Finn'], score: 55000, ep: 1, floor: 4 },
  { name: ['Кок Пудинг', 'Pudding, Cook'], score: 35000, ep: 1, floor: 3 },
  { name: ['Пёс Туман', 'Fog the Dog'], score: 20000, ep: 1, floor: 2 },
  { name: ['Кот Адмирал', 'Admiral Cat'], score: 8000, ep: 1, floor: 1 },
];

const isScore = (entry: unknown): entry is Score => {
  const { name, score, ep, floor } = Object(entry) as Score;
  return typeof name === 'string' && [score, ep, floor].every(Number.isFinite);
};

export function loadScores(): Score[] {
  const merge = (defaults: { list: Score[] }, stored: unknown) => {
    const list = Object(stored).list as unknown;
    return { list: Array.isArray(list) ? list.filter(isScore).slice(0, MOST_SCORES) : defaults.list };
  };
  const list = residents.map((entry) => ({ ...entry, name: inLanguage(entry.name) }));
  return readStored(KEY, { list }, merge).list;
}

export const saveScores = (list: readonly Score[]): boolean => writeStored(KEY, { list });

/** The table with a new entry, which goes below equal ones; the highest stay. */
export const withScore = (list: readonly Score[], entry: Score): Score[] =>
  [...list, entry].sort((one, other) => other.score - one.score).slice(0, MOST_SCORES);
