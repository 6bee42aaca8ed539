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
  ['identify', 'Опознание', 1, 0, 6, 0, 0, 'o', '#e8dcb0', 'Говорит, что вы нашли'],
  ['portal', 'Портал', 3, 800, 26, 2, 20, '', '#70a8f0', 'Домой, к чаю, и обратно'],
  ['heal', 'Исцеление', 1, 350, 9, 0.5, 16, 's', '#f08080', 'Возвращает здоровье'],
  ['firebolt', 'Огненная стрела', 1, 300, 6, 0.4, 15, 'sa', '#f08040', 'Летит прямо и горит'],
  ['lightning', 'Молния', 3, 700, 11, 0.5, 20, 'sa', '#a0c0ff', 'Бьёт всех, кто стоит в ряд'],
  ['flash', 'Вспышка', 4, 900, 14, 0.8, 30, 's', '#fff8c0', 'Бьёт всех вокруг'],
  ['goose', 'Гусиный крик', 4, 700, 10, 0.5, 22, '', '#f8f8f0', 'Кто слышит, уходит'],
  ['glow', 'Светлячок', 3, 500, 8, 0.5, 18, '', '#d8e888', 'Показывает этаж и долго светит'],
  ['phase', 'Шаг вбок', 2, 500, 7, 0.5, 18, 's', '#c0a0e0', 'Переносит неподалёку'],
  ['stone', 'Окаменение', 6, 1500, 20, 1, 36, 'sa', '#b0b0a8', 'Чудовище ненадолго становится памятником'],
  ['fireball', 'Огненный шар', 7, 1600, 18, 0.7, 42, 'sa', '#f06020', 'Долетает и разрывается'],
  ['haste', 'Спешка', 7, 1400, 18, 1, 34, '', '#80e0a0', 'Ноги идут сами'],
  ['chainlightning', 'Цепная молния', 8, 2600, 32, 1, 50, 'sa', '#80a0ff', 'По молнии каждому, кого видно'],
  ['manashield', 'Щит маны', 6, 1500, 24, 1.5, 30, 's', '#6080f0', 'Вместо здоровья уходит мана'],
  ['teleport', 'Скачок', 10, 3200, 24, 1.5, 60, 'sa', '#9080f0', 'Туда, куда показали'],
  ['nova', 'Кольцо бури', 12, 4200, 32, 1.5, 76, 's', '#c0e0ff', 'Во все стороны сразу'],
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
