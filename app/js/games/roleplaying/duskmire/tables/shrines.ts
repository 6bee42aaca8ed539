export interface Shrine {
  id: string;
  name: string;
  /** What the hero reads afterwards. */
  text: string;
}

const rows: readonly (readonly [id: string, name: string, text: string])[] = [
  ['tea', 'Алтарь Милосердия', 'Тепло идёт по жилам. Здоровье и мана возвращены тебе.'],
  ['bookkeeping', 'Алтарь Сребреников', 'Золото. Не спрашивай, за кого заплачено.'],
  ['draught', 'Алтарь Изгнания', 'Вихрь подхватил тебя и бросил в иной конец яруса.'],
  ['hedgehog', 'Алтарь Терний', 'Терние взошло из плит и пронзило стоявших рядом.'],
  ['lending', 'Алтарь Откровения', 'Одно заклинание открылось тебе глубже.'],
  ['grindstone', 'Алтарь Святого Кузнеца', 'Всё, что на тебе надето, снова цело.'],
  ['lamp', 'Алтарь Зрячей Лампады', 'Тьма расступилась. Ты видишь весь ярус.'],
  ['quiet', 'Алтарь Безмолвия', 'Чудовища окрест окаменели. Торопись.'],
  ['postbox', 'Алтарь Приношений', 'Рука из-под плиты подаёт тебе дар. Не пожимай её.'],
  ['lottery', 'Алтарь Слепой Судьбы', 'Одно качество возросло, иное умалилось.'],
];

export const SHRINES: Readonly<Record<string, Shrine>> = Object.fromEntries(
  rows.map(([id, name, text]) => [id, { id, name, text }]),
);
export const shrineIds = Object.keys(SHRINES);
