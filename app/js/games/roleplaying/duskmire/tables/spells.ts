export interface Spell {
  id: string;
  name: string;
  qlvl: number;
  bookValue: number;
  /** Mana at spell level 1, and how much less with each further one. */
  mana: number;
  less: number;
  /** Magic that the book asks for; each further level asks for more. */
  needs: number;
  /** Never found as a book. */
  scrollOnly?: boolean;
  /** How a staff may carry it. */
  staff?: boolean;
  /** The place or foe it is cast at must be in sight. */
  aims?: boolean;
  color: string;
  about: string;
}

type Row = readonly [
  id: string,
  name: string,
  qlvl: number,
  bookValue: number,
  mana: number,
  less: number,
  needs: number,
  flags: string,
  color: string,
  about: string,
];

const rows: readonly Row[] = [
  ['identify', 'Опознание', 1, 0, 6, 0, 0, 'o', '#e8dcb0', 'Называет вещь её именем'],
  ['portal', 'Портал', 3, 800, 26, 2, 20, '', '#70a8f0', 'Отворяет врата в город и обратно'],
  ['heal', 'Исцеление', 1, 350, 9, 0.5, 16, 's', '#f08080', 'Затворяет раны'],
  ['firebolt', 'Огненная стрела', 1, 300, 6, 0.4, 15, 'sa', '#f08040', 'Летит прямо и жжёт одного'],
  ['lightning', 'Молния', 3, 700, 11, 0.5, 20, 'sa', '#a0c0ff', 'Пронзает всех, кто стоит в ряд'],
  ['flash', 'Вспышка', 4, 900, 14, 0.8, 30, 's', '#fff8c0', 'Опаляет всех, кто обступил тебя'],
  ['goose', 'Гусиный крик', 4, 700, 10, 0.5, 22, '', '#f8f8f0', 'Услышавший бежит'],
  ['glow', 'Зрячий огонь', 3, 500, 8, 0.5, 18, '', '#d8e888', 'Открывает весь ярус и долго светит'],
  ['phase', 'Шаг во мрак', 2, 500, 7, 0.5, 18, 's', '#c0a0e0', 'Уносит прочь, но недалеко'],
  ['stone', 'Окаменение', 6, 1500, 20, 1, 36, 'sa', '#b0b0a8', 'Обращает чудовище в камень на краткий срок'],
  ['fireball', 'Огненный шар', 7, 1600, 18, 0.7, 42, 'sa', '#f06020', 'Разрывается и жжёт всех окрест'],
  ['haste', 'Спешка', 7, 1400, 18, 1, 34, '', '#80e0a0', 'Ускоряет шаг и руку'],
  ['chainlightning', 'Цепная молния', 8, 2600, 32, 1, 50, 'sa', '#80a0ff', 'Разит каждого, кого ты видишь'],
  ['manashield', 'Щит маны', 6, 1500, 24, 1.5, 30, 's', '#6080f0', 'Раны твои платит мана'],
  ['teleport', 'Скачок', 10, 3200, 24, 1.5, 60, 'sa', '#9080f0', 'Переносит, куда укажешь'],
  ['nova', 'Кольцо бури', 12, 4200, 32, 1.5, 76, 's', '#c0e0ff', 'Буря расходится от тебя кругом'],
];

export const SPELLS: Readonly<Record<string, Spell>> = Object.fromEntries(
  rows.map(([id, name, qlvl, bookValue, mana, less, needs, flags, color, about]) => [
    id,
    {
      id,
      name,
      qlvl,
      bookValue,
      mana,
      less,
      needs,
      color,
      about,
      ...(flags.includes('o') && { scrollOnly: true }),
      ...(flags.includes('s') && { staff: true }),
      ...(flags.includes('a') && { aims: true }),
    },
  ]),
);
export const spellList = Object.values(SPELLS);
export const longestSpell = 15;
