/*
 * Lists the war machines as rows in the same shape as creatures, for the table of units to turn
 * into full entries. That table gives each of them tier 4, joins lowest and highest into one
 * damage pair and fills in 0 where shots is absent.
 */
import type { Row } from './row.ts';

/**
 * Each id is repeated in traits.machine, so the two change together. All have speed 0, and only
 * the ballista has damage and shots.
 */
export const machineUnits: readonly Row[] = [
  {
    id: 'catapult',
    name: 'Катапульта',
    many: 'Катапульты',
    numbers: { atk: 10, def: 10, lowest: 0, highest: 0, hp: 200, speed: 0, init: 8 },
    traits: { machine: 'catapult', mech: true, fixed: true },
    about: 'Бросает камни в стены. В людей не умеет: гордая.',
  },
  {
    id: 'tent',
    name: 'Лекарская палатка',
    many: 'Лекарские палатки',
    numbers: { atk: 0, def: 5, lowest: 0, highest: 0, hp: 80, speed: 0, init: 9 },
    traits: { machine: 'tent', mech: true },
    about: 'Лечит переднего в строю. Мёртвым сочувствует.',
  },
  {
    id: 'ballista',
    name: 'Баллиста',
    many: 'Баллисты',
    numbers: { atk: 10, def: 8, lowest: 12, highest: 18, hp: 120, speed: 0, init: 9, shots: 24 },
    traits: { machine: 'ballista', mech: true },
    about: 'Стрела с оглоблю. Целится долго, зато извиняться не приходится.',
  },
  {
    id: 'cart',
    name: 'Возок с припасом',
    many: 'Возки с припасом',
    numbers: { atk: 0, def: 5, lowest: 0, highest: 0, hp: 90, speed: 0, init: 8 },
    traits: { machine: 'cart', mech: true, passive: true },
    about: 'Пока он цел, стрелы у своих не кончаются.',
  },
];
