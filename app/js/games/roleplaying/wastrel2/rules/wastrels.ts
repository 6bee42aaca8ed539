import type { Skill, Stat } from './character.ts';

export interface Wastrel {
  id: string;
  name: string;
  about: string;
  stats: Record<Stat, number>;
  skills: Record<Skill, number>;
  items: Record<string, number>;
  weapon: string;
  clothes: string;
}

const common = { items: { spear: 1, jacket: 1, kelp: 2 }, weapon: 'spear', clothes: 'jacket' };

/** The three whom the harbour can spare. */
export const wastrels: readonly Wastrel[] = [
  {
    ...common,
    id: 'motya',
    name: 'Мотя Крюк',
    about: 'Докер. Кулак с якорь, голова тоже. Бьёт раз. В ловушки лезет всей ступнёй.',
    stats: { strength: 8, perception: 4, endurance: 8, charisma: 4, wits: 4, agility: 6 },
    skills: { melee: 74, ranged: 45, traps: 21, speech: 25, medicine: 20 },
  },
  {
    ...common,
    id: 'tonya',
    name: 'Тоня Сорока',
    about: 'Воровка. Плиту чует пяткой, кошелёк носом. Пересчитай пальцы, когда простишься.',
    stats: { strength: 5, perception: 8, endurance: 5, charisma: 5, wits: 6, agility: 8 },
    skills: { melee: 62, ranged: 66, traps: 57, speech: 35, medicine: 30 },
  },
  {
    ...common,
    id: 'zhora',
    name: 'Жора Балабол',
    about: 'Должен всем. До сих пор жив. Вот так он треплется.',
    stats: { strength: 5, perception: 6, endurance: 6, charisma: 9, wits: 7, agility: 6 },
    skills: { melee: 60, ranged: 55, traps: 37, speech: 72, medicine: 40 },
  },
];
