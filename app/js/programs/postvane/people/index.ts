import type { Person } from '../types.ts';
import { boris, dimaWeb, galina, krohin, rustam, walter } from './acquaintances.ts';
import { dima } from './dima.ts';
import { everydayTopics } from './everyday.ts';
import { alexey, father, grandmother, mother } from './family.ts';
import { katya } from './katya.ts';
import { mishka } from './mishka.ts';
import { club, playmoor, quorvex, support } from './offices.ts';
import { olya } from './olya.ts';

const everybody: readonly Person[] = [
  mishka,
  dima,
  olya,
  katya,
  alexey,
  mother,
  father,
  grandmother,
  support,
  club,
  playmoor,
  quorvex,
  krohin,
  galina,
  boris,
  rustam,
  walter,
  dimaWeb,
];

export const people: readonly Person[] = everybody.map((person) => ({
  ...person,
  topics: [...person.topics, ...everydayTopics(person.key)],
}));
