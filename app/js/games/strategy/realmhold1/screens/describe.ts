/*
 * Puts into one line what the 'blue' player may know of a map tile. After the edge of the map and
 * the fog, it looks for a hero, a town, a mine, an object and a free boat, and the first one found
 * gives the text; bare ground is what remains. Strength is told in rough words against the
 * selected hero, and a guard standing near is added where it has been seen.
 */
import type { GameUI } from '../game-ui.ts';
import { findGuardMonsterAtOrAdjacent, terrainAt } from '../rules/path.ts';
import { isSpent } from '../rules/places.ts';
import { armyTotalPower, heroPower, inBounds, isEmpty, tileIndex, unitPower } from '../rules/rules.ts';
import type { MapObject, ObjectType } from '../rules/types.ts';
import { RESOURCES, TERRAINS } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import { UNITS } from '../tables/units.ts';
import { fogOf } from './map-view.ts';

/**
 * Must run from the largest number down, since crowd takes the first row that fits: 30 passes over
 * 50 and stops at 20.
 */
const crowds: readonly (readonly [number, string])[] = [
  [250, 'без счёта'],
  [100, 'тьма'],
  [50, 'толпа'],
  [20, 'отряд'],
  [8, 'кучка'],
  [0, 'несколько'],
];
/**
 * The last row starts at 0, so a count of zero or more finds its word; a negative one would find
 * no row and fail.
 */
export const crowd = (count: number) => crowds.find(([from]) => count >= from)![1];

/**
 * Monsters and piles get their names in nameOfObject. Any other new ObjectType fails the type
 * check until it has a line here.
 */
const objectNames: Readonly<Record<Exclude<ObjectType, 'monster' | 'pile'>, string>> = {
  chest: 'Сундук',
  artifact: 'Что-то блестит',
  demon_cave: 'Пещера демона',
  sphinx: 'Сфинкс. Спрашивает',
  well: 'Колодец: +400 шагов и полная книга',
  temple: 'Храм: дух войска до боя',
  fountain: 'Фонтан: удача до боя',
  wreck: 'Разбитый корабль',
  obelisk: 'Обелиск: кусок карты клада',
  lighthouse: 'Маяк: +500 шагов в море',
  mill: 'Мельница: раз в неделю что-нибудь ценное',
  stone: 'Мудрый камень: +600 опыта',
  shrine: 'Святилище: учит заклинанию',
  camp: 'Лагерь: раз в неделю новобранцы',
  signpost: 'Указатель',
  flotsam: 'Обломки на волнах',
};

/** How a fight would probably end, in the words of a careful scout. */
function odds(ui: GameUI, power: number): string {
  const hero = ui.selectedHero;
  if (!hero) return '';
  // The floor of 1 prevents a division by zero for a hero without power. A foe of 300 against a
  // hero of 500 gives 0.6, a hard fight; a share of exactly 0.25 already belongs to the second
  // answer.
  const share = power / Math.max(1, heroPower(hero));
  return share < 0.25
    ? ' — разбегутся'
    : share < 0.55
      ? ' — справимся'
      : share < 0.9
        ? ' — будет тяжело'
        : ' — не сегодня';
}

/**
 * Monsters and piles must be dealt with first, as objectNames has no entry for them.
 */
function nameOfObject(ui: GameUI, object: MapObject): string {
  if (object.type === 'monster')
    return `${UNITS[object.unit!]!.name}, ${crowd(object.count!)}${odds(ui, unitPower(object.unit!) * object.count!)}`;
  if (object.type === 'pile') return RESOURCES[object.res!].name;
  return objectNames[object.type] + (isSpent(ui.world!, object) ? ' (на этой неделе пусто)' : '');
}

/** Whoever stands beside a place falls upon those who come there, and is named before they do. */
function guardOf(ui: GameUI, x: number, y: number): string {
  const guard = findGuardMonsterAtOrAdjacent(ui.world!, 'blue', x, y);
  // A guard still under fog is not mentioned, so the line does not betray what the player has not
  // seen.
  if (!guard || !fogOf(ui.world!)[tileIndex(ui.world!.map, guard.x, guard.y)]) return '';
  return `, рядом ${UNITS[guard.unit!]!.name}${odds(ui, unitPower(guard.unit!) * guard.count!)}`;
}

export function describe(ui: GameUI, x: number, y: number): string {
  const world = ui.world!;
  // The edge is tested before the fog, because a tile index has a meaning only inside the map.
  if (!inBounds(world.map, x, y)) return '';
  if (!fogOf(world)[tileIndex(world.map, x, y)]) return 'Здесь ещё никто не был';
  const hero = world.getHeroAt(x, y);
  const isOwn = (owner: string | null) => owner === 'blue';
  const lord = (owner: string | null) => world.getPlayer(owner)?.rulerName ?? 'ничей';
  // A hero hides the town or mine he stands on. Odds are added for strangers and left out for
  // one's own.
  if (hero) return isOwn(hero.owner) ? hero.name : `${hero.name} (${lord(hero.owner)})${odds(ui, heroPower(hero))}`;
  const town = world.getTownAt(x, y);
  if (town) {
    // A castle makes the garrison count a quarter more: 400 is weighed as 500. The result is shown
    // for towns that are not the player's.
    const guard = isEmpty(town.garrison)
      ? ', никого'
      : odds(ui, armyTotalPower(town.garrison) * (town.buildings.castle ? 1.25 : 1));
    return `${town.name}: ${FACTIONS[town.faction]!.name} (${isOwn(town.owner) ? 'ваш' : lord(town.owner)})${isOwn(town.owner) ? '' : guard}`;
  }
  const mine = world.mines.find((one) => one.x === x && one.y === y);
  if (mine)
    return `Рудник: ${RESOURCES[mine.res].name.toLowerCase()} (${isOwn(mine.owner) ? 'ваш' : lord(mine.owner)})${guardOf(ui, x, y)}`;
  const object = world.getObjectAt(x, y);
  // A monster's name already carries its own odds, so no guard is added to it.
  if (object) return nameOfObject(ui, object) + (object.type === 'monster' ? '' : guardOf(ui, x, y));
  if (world.map.boats.some((boat) => boat.x === x && boat.y === y && !boat.occupied))
    return 'Лодка. Посадка займёт остаток дня';
  return TERRAINS[terrainAt(world.map, x, y)].name + guardOf(ui, x, y);
}
