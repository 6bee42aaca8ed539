/** The war table: who can be sent for what, and where. */
export const ORDERS: Readonly<Record<string, { name: string; about: string; to: readonly string[] }>> = {
  raid: { name: 'Налёт на дорогу', about: 'Ждать трандлвейн и облегчить', to: ['tract', 'forest'] },
  punish: { name: 'Жечь', about: 'С факелами, к вечеру. Кому-то из них жить там же', to: ['korni'] },
  storm: { name: 'Взять', about: 'И сидеть там', to: ['outpost'] },
  logging: { name: 'Рубить лес', about: 'Двенадцать брёвен за ходку, если спины целы', to: ['camp'] },
  mine: { name: 'В рудник', about: 'Железо. Кашляют потом неделю', to: ['mine'] },
  recruit: { name: 'Вербовать', about: 'Десять серебра за рот, зубы считать до сделки', to: ['town'] },
  spy: { name: 'Послать лазутчика', about: 'Один, в чужой шапке', to: ['palace'] },
  ambush: { name: 'Засада на лесных', about: 'Лежать в кустах. Спина мокрая, зато не видно', to: ['forest'] },
  guard: { name: 'Стеречь форт', about: 'Стоять, где стоят', to: ['fort'] },
  rest: { name: 'Лежать', about: 'Раны зарастают вдвое быстрее', to: ['fort'] },
};
/**
 * The keys are what the `to` lists in ORDERS name, and each place listed there has its entry here.
 * A new destination needs both, because the lists hold plain strings and a misspelt one compiles.
 */
export const TARGETS: Readonly<Record<string, { name: string; at: readonly [number, number] }>> = {
  fort: { name: 'форт', at: [229, 196] },
  camp: { name: 'лагерь рубщиков', at: [562, 470] },
  mine: { name: 'рудник', at: [309, 148] },
  korni: { name: 'Корни', at: [440, 866] },
  outpost: { name: 'застава', at: [984, 312] },
  palace: { name: 'дворец', at: [1120, 706] },
  town: { name: 'Мостовица', at: [800, 953] },
  tract: { name: 'тракт', at: [990, 876] },
  forest: { name: 'лесная дорога', at: [612, 762] },
};
/**
 * The ranges of `from` and `n` join without gaps: 1 to 18, 19 to 32, 33 to 46. Raising one `n`
 * means moving each later `from`, or two squads claim the same numbers. The last squad has none.
 */
export const SQUADS: readonly { id: string; name: string; from: number; n: number }[] = [
  { id: 'garrison', name: 'Стенные', from: 1, n: 18 },
  { id: 'krivoy', name: 'Отряд Кривого', from: 19, n: 14 },
  { id: 'gorb', name: 'Горбы', from: 33, n: 14 },
  { id: 'last', name: 'Последние', from: 0, n: 0 },
];
/**
 * Each of these is also an id of kind weapon in the item table, so a rename there has to be made
 * here.
 */
export const WEAPONS = ['axe', 'cleaver', 'club', 'flail', 'spear', 'poleaxe', 'mace'] as const;
export const WAGE = 2;
export const HEAL = 8;
export const LADDER = 20;
/**
 * At the twelve logs a trip that the logging order speaks of, 60 logs are five trips.
 */
export const RAM = { logs: 60, iron: 20 };
/** How ready one has to be for the walls. */
export const READY = 60;
