export interface Shrine {
  id: string;
  name: string;
  /** What the hero reads afterwards. */
  text: string;
}

const rows: readonly (readonly [id: string, name: string, text: string])[] = [
  ['tea', 'Алтарь чаепития', 'Тепло. Здоровье и мана возвращаются, печенья не было.'],
  ['bookkeeping', 'Алтарь бухгалтерии', 'Здесь вам были должны. Распишитесь.'],
  ['draught', 'Алтарь сквозняка', 'Вас вынесло в другой конец этажа.'],
  ['hedgehog', 'Алтарь ежа', 'Все, кто рядом, укололись.'],
  ['lending', 'Алтарь абонемента', 'Одно заклинание теперь помнится лучше.'],
  ['grindstone', 'Алтарь точильщика', 'Всё надетое снова целое.'],
  ['lamp', 'Алтарь лампадки', 'Этаж виден весь. Лучше не стало.'],
  ['quiet', 'Алтарь тихого часа', 'Чудовища неподалёку замерли. Говорите шёпотом.'],
  ['postbox', 'Алтарь до востребования', 'Вам посылка. Отправитель неизвестен, обратный адрес — «ниже».'],
  ['lottery', 'Алтарь лотереи', 'Один случайный навык подрос, другой обиделся.'],
];

export const SHRINES: Readonly<Record<string, Shrine>> = Object.fromEntries(
  rows.map(([id, name, text]) => [id, { id, name, text }]),
);
export const shrineIds = Object.keys(SHRINES);
