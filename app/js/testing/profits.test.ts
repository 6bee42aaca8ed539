import { expect, test } from 'vitest';
import { type Deal, profits } from './profits.ts';

const buy = (thing: string, silver: number, where = ''): Deal => ({
  name: `buy ${thing}${where}`,
  give: { silver },
  get: { [thing]: 1 },
});
const sell = (thing: string, silver: number): Deal => ({
  name: `sell ${thing}`,
  give: { [thing]: 1 },
  get: { silver },
});
const forge: Deal = { name: 'forge', give: { iron: 3, wood: 1 }, get: { sword: 1 } };
const melt: Deal = { name: 'melt', give: { sword: 1 }, get: { iron: 2, wood: 1 } };
const store: Deal[] = [
  { name: 'hand in bread', give: { bread: 1 }, get: { food: 1.5 } },
  { name: 'take out honey', give: { food: 3 }, get: { honey: 1 } },
];

test.each<[string, Deal[], string[]]>([
  ['fair prices', [buy('iron', 5), buy('wood', 2), forge, melt, sell('sword', 17), sell('iron', 5)], []],
  [
    'a town that pays more',
    [buy('bread', 4, ' dear'), buy('bread', 2), sell('bread', 3)],
    ['buy bread, sell bread: +1'],
  ],
  [
    'a smith',
    [buy('iron', 5), buy('wood', 2), forge, sell('sword', 18)],
    ['3 × buy iron, buy wood, forge, sell sword: +1'],
  ],
  [
    'what is left of a thing',
    [buy('sword', 9), melt, sell('iron', 4), sell('wood', 2)],
    ['buy sword, melt, 2 × sell iron, sell wood: +1'],
  ],
  [
    'a storehouse',
    [buy('bread', 4), ...store, sell('honey', 9)],
    ['2 × buy bread, 2 × hand in bread, take out honey, sell honey: +1'],
  ],
  ['what costs nothing', [{ name: 'take', get: { herbs: 2 } }, sell('herbs', 1)], ['take, 2 × sell herbs: +2']],
  [
    'two prices',
    [buy('bread', 2), sell('bread', 3), buy('salt', 2), sell('salt', 4)],
    ['buy salt, sell salt: +2', 'buy bread, sell bread: +1'],
  ],
])('%s', (_, deals, rounds) => {
  expect(profits(deals, 'silver')).toEqual(rounds);
});
