/*
 * Lists the ten missions in playing order and wraps them so that their areas come out furnished.
 * dressed swaps the area functions for ones that build the area and then pass it to dress with a
 * chosen look. The list can call it ahead of its declaration because function declarations are
 * hoisted. missionAt is the checked way into the list, and names turns speaker ids into display
 * names.
 */
import type { Mission } from '../rules/records.ts';
import { ball } from './ball.ts';
import { boardGame } from './board.ts';
import { dress, looks } from './dress.ts';
import { ferry } from './ferry.ts';
import { foundry } from './foundry.ts';
import { quarry } from './quarry.ts';
import { spa } from './spa.ts';
import { tower } from './tower.ts';
import { vineyard } from './vineyard.ts';
import { wall } from './wall.ts';
import { wood } from './wood.ts';

/** In the order in which they are played. */
export const MISSIONS: readonly Mission[] = [
  dressed(vineyard, { court: 'town', press: 'chapel', cellar: 'chapel', nave: 'chapel', crypt: 'chapel' }, 'garden'),
  dressed(quarry, { crusher: 'works' }, 'quarry'),
  dressed(foundry, {}, 'works'),
  dressed(wood, {}, 'wood'),
  dressed(spa, {}, 'spa'),
  dressed(ball, { garden: 'garden' }, 'ball'),
  dressed(boardGame, {}, 'table'),
  dressed(tower, {}, 'tower'),
  dressed(ferry, { saloon: 'ball' }, 'ship'),
  dressed(wall, { home: 'garden' }, 'town'),
];

/** The places of a mission, with all that lies about there. */
function dressed(
  mission: Mission,
  own: Readonly<Record<string, keyof typeof looks>>,
  usual: keyof typeof looks,
): Mission {
  // Nothing is built yet: make runs when the new function is called. The look is own[id] if given,
  // else usual, so in the ferry the saloon gets ball and the pier gets ship.
  const areas = Object.entries(mission.areas).map(([id, make]) => [id, () => dress(make(), looks[own[id] ?? usual])]);
  return { ...mission, areas: Object.fromEntries(areas) as Mission['areas'] };
}

/**
 * Indexes count from 0, so the foundry, m3, is 2; -1 or 10 finds nothing and throws.
 */
export function missionAt(index: number): Mission {
  const mission = MISSIONS[index];
  if (!mission) throw new Error(`There is no mission ${index}`);
  return mission;
}

/** Who speaks in the scenes. */
export const names: Readonly<Record<string, string>> = {
  tarven: 'Тарвен',
  hand: 'Рука',
  vesta: 'Веста, соседка сверху',
  choir: 'Хор',
  sheaf: 'Большой Сноп',
  keeper: 'Ключник',
  crow: 'Ворона',
  idol: 'Каменный прадед',
  weigh: 'Весовщик',
  pyrrak: 'Пиррак',
  la: 'Правая артистка',
  lb: 'Левая артистка',
  glauven: 'Глаувен',
  nurse: 'Сестра',
  patient: 'Больной с зубом',
  doktor: 'Доктор Вальс',
  porter: 'Швейцар',
  lyustra: 'Мадам Люстра',
  a: 'Первый из хора',
  b: 'Вторая из хора',
  c: 'Третий из хора',
  zvonar: 'Гур, звонарь',
  clerk: 'Кассир',
  kaldor: 'Калдор',
  morvash: 'Морваш',
};
