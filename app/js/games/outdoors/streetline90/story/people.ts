/*
 * Describes four people of the story as plain data: a name, a few words about each, and the type
 * and colours they have in the street. Two are marked as women; one is of the type student, the
 * others are civ.
 */
import type { Character } from '../rules/game.ts';

export const CHARACTERS: readonly Character[] = [
  {
    name: 'Рената Вихрь',
    fem: true,
    about: 'Водила трамвай. Трамвай продали. Ушла с ключом и с чувством, что ещё не всё.',
    type: 'civ',
    shirt: '#c8402e',
    hair: '#2a1c18',
  },
  {
    name: 'Коля Жук',
    fem: false,
    about: 'Чинит то, что ездит. То, что не ездит, чинит тоже, но дороже.',
    type: 'civ',
    shirt: '#3a6a94',
    hair: '#6a4a2c',
  },
  {
    name: 'Тамара Игоревна',
    fem: true,
    about: 'Тридцать лет на телефонной станции. Знает все голоса. Теперь пусть они узнают её.',
    type: 'civ',
    shirt: '#7a8a3c',
    hair: '#8a8884',
  },
  {
    name: 'Студент Ложкин',
    fem: false,
    about: 'Должен университету физкультуру, соседу утюг и судьбе объяснения.',
    type: 'student',
    shirt: '#e0b040',
    hair: '#3a2a20',
  },
];
