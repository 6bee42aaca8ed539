import { CLASSES } from '../tables/classes.ts';
import { SET_ITEMS, SETS } from '../tables/uniques.ts';
import {
  armourOf,
  baseOf,
  effectiveStats,
  isBroken,
  itemName,
  nameColor,
  requirements,
  weaponDamage,
} from './items.ts';
import { statLines } from './stats.ts';
import type { ClassId, Colour, Equipment, Item } from './types.ts';

export interface ItemContext {
  cls: ClassId;
  level: number;
  str: number;
  dex: number;
  equip: Equipment;
}

export interface Line {
  t: string;
  c: Colour;
}

export const setPiecesWorn = (equip: Equipment, set: string): number =>
  new Set(
    Object.values(equip).flatMap((item) => (item?.setItem && SET_ITEMS[item.setItem]?.set === set ? item.setItem : [])),
  ).size;

export function describe(item: Item, context: ItemContext): Line[] {
  const base = baseOf(item);
  const lines: Line[] = [];
  const say = (t: string, c: Colour = 'white') => lines.push({ t, c });
  const hasName = !['normal', 'superior', 'socketed', 'magic'].includes(item.q);
  say(item.idf ? itemName(item) : base.name, nameColor(item));
  if (item.idf && hasName) say(base.name, nameColor(item));
  if (item.q === 'runeword')
    say(`«${item.socketed.map((rune) => baseOf(rune).name.replace('Руна ', '')).join(' ')}»`, 'gold');
  const damage = weaponDamage(item);
  if (damage) say(`Урон: ${damage.min}–${damage.max}`);
  if (damage?.t) say(`Урон в броске: ${damage.t[0]}–${damage.t[1]}`);
  if (item.def) say(`Защита: ${armourOf(item)}`);
  if (base.block) say(`Отражает удары: ${base.block}%`);
  if (item.maxDur) say(`Прочность: ${item.dur} из ${item.maxDur}`, isBroken(item) ? 'red' : 'white');
  if (item.qty !== undefined) say(`Количество: ${item.qty}`);
  if (base.rows) say(`Рядов для зелий: ${base.rows}`);
  if (base.heal) say(`Возвращает ${base.heal} здоровья`);
  if (base.mana) say(`Возвращает ${base.mana} маны`);
  if (base.rejuv) say(`Сразу возвращает ${Math.round(base.rejuv * 100)}% здоровья и маны`);
  if (base.cls) say(`Только ${CLASSES[base.cls].name.toLowerCase()}`, context.cls === base.cls ? 'white' : 'red');
  const asks = requirements(item);
  if (asks.str) say(`Нужна сила: ${asks.str}`, context.str < asks.str ? 'red' : 'white');
  if (asks.dex) say(`Нужна ловкость: ${asks.dex}`, context.dex < asks.dex ? 'red' : 'white');
  if (asks.level > 1) say(`Нужен уровень: ${asks.level}`, context.level < asks.level ? 'red' : 'white');
  if (base.sw) {
    say(`В оружии: ${statLines(base.sw).join(', ')}`);
    say(`В доспехе: ${statLines(base.sa!).join(', ')}`);
    say(`В щите: ${statLines(base.ss!).join(', ')}`);
  }
  if (!item.idf) {
    say('Не опознано', 'red');
    return lines;
  }
  for (const line of statLines({ ...effectiveStats(item), ...(isBroken(item) && item.stats) })) say(line, 'blue');
  if (item.sockets) say(`Гнёзд: ${item.sockets}, занято ${item.socketed.length}`, 'gray');
  const piece = item.setItem ? SET_ITEMS[item.setItem] : undefined;
  const set = SETS.find(({ id }) => id === piece?.set);
  if (set) {
    const worn = setPiecesWorn(context.equip, set.id);
    say(`Набор «${set.name}»`, 'tan');
    set.bonus.forEach((bonus, at) => {
      say(`${at + 2}: ${statLines(bonus).join(', ')}`, worn >= at + 2 ? 'green' : 'dim');
    });
  }
  return lines;
}
