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
    about: 'Докер. Поднимает якорь, роняет якорь. Роняет чаще. Сильный и живучий, в ловушки наступает от души.',
    stats: { strength: 8, perception: 4, endurance: 8, charisma: 4, wits: 4, agility: 6 },
    skills: { melee: 74, ranged: 45, traps: 21, speech: 25, medicine: 20 },
  },
  {
    ...common,
    id: 'tonya',
    name: 'Тоня Сорока',
    about: 'Найдёт всё, что плохо лежит, и всё, что хорошо спрятано. Видит плиту в полу и кошелёк в темноте.',
    stats: { strength: 5, perception: 8, endurance: 5, charisma: 5, wits: 6, agility: 8 },
    skills: { melee: 62, ranged: 66, traps: 57, speech: 35, medicine: 30 },
  },
  {
    ...common,
    id: 'zhora',
    name: 'Жора Балабол',
    about: 'Должен всему посёлку и со всеми в хороших отношениях. Дерётся неохотно, зато договорится и с дверью.',
    stats: { strength: 5, perception: 6, endurance: 6, charisma: 9, wits: 7, agility: 6 },
    skills: { melee: 60, ranged: 55, traps: 37, speech: 72, medicine: 40 },
  },
];
