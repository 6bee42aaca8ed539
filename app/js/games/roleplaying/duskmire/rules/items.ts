/*
 * Makes the game's items and works out what they are worth, what they demand of the hero and what
 * the player reads about them. Loot starts in randomItem, which goes over to randomConsumable or
 * builds a plain item with newItem and may then turn it magic; uniques are built from their own
 * table. Making an item stores rolled numbers and ids on it, while names, prices and armour are
 * worked out from those and the tables at every call. The identified flag decides what the reading
 * half shows, so it has to be settled after the magic is added. Both halves read bonuses through
 * propsOf.
 */
import { adj } from '../../kit/endings.ts';
import { AFFIXES, type Affix, PREFIXES, PROP_COST, propText, SUFFIXES } from '../tables/affixes.ts';
import { BASES, type Base, baseList, type ItemClass } from '../tables/bases.ts';
import { SPELLS, spellList } from '../tables/spells.ts';
import { UNIQUES } from '../tables/uniques.ts';
import type { Game } from './game.ts';
import type { Hero, Item, PropKey, Props, Slot, StatKey } from './types.ts';

export const baseOf = (item: Item): Base => BASES[item.base]!;

const slots: Partial<Record<ItemClass, Slot>> = {
  sword: 'weapon',
  axe: 'weapon',
  mace: 'weapon',
  bow: 'weapon',
  staff: 'weapon',
  shield: 'shield',
  helm: 'head',
  armor: 'body',
  ring: 'ring1',
  amulet: 'neck',
};
/**
 * A class without an entry above gives undefined, and that is how the rest of the code tells
 * things that can be worn from things that cannot.
 */
export const slotFor = (base: Base): Slot | undefined => slots[base.cls];
const worn = baseList.filter(slotFor);
const scrolls = baseList.filter(({ cls, qlvl }) => cls === 'scroll' && qlvl > 1);

export function newItem(game: Game, id: string, { ilvl = 1, spell }: { ilvl?: number; spell?: string } = {}): Item {
  const base = BASES[id]!;
  // Each item takes the next uid, and armourOf derives its armour from it, so an item must keep
  // its uid for life. The spell and durability keys are left out altogether when there is nothing
  // to put in them; isBroken relies on a missing maxDur.
  return {
    uid: game.uid++,
    base: id,
    quality: 'normal',
    identified: true,
    ilvl,
    ...(spell && { spell }),
    ...(base.dur && { dur: base.dur, maxDur: base.dur }),
  };
}

export function makeUnique(game: Game, id: string): Item {
  const unique = UNIQUES[id]!;
  const item = newItem(game, unique.base, { ilvl: unique.qlvl });
  Object.assign(item, { quality: 'unique', unique: id, identified: false });
  // Half as much durability again, and the item starts whole: a base of 25 gives 37.5, rounded to
  // 38.
  if (item.maxDur) item.dur = item.maxDur = Math.round(item.maxDur * 1.5);
  return item;
}

/** Gives a prefix, a suffix or both; a staff may get a spell as well. */
export function makeMagic(game: Game, item: Item, ilvl: number): Item {
  const { rng } = game;
  const { cls } = baseOf(item);
  const props: Props = {};
  const fitting = (list: readonly Affix[]) =>
    list.filter((affix) => affix.for.includes(cls) && affix.qlvl <= Math.max(1, ilvl) && affix.qlvl >= ilvl - 11);
  const add = (affix: Affix | undefined) => {
    // Prefix and suffix may raise the same property, so the amounts are summed. The id goes back
    // to the caller, since itemName needs it later.
    if (affix) props[affix.key] = (props[affix.key] ?? 0) + rng.int(affix.range[0], affix.range[1]);
    return affix?.id;
  };
  // 1 gives a prefix alone, 2 a suffix alone, any other roll both. If the chosen list is empty
  // that part is left out, and the item still becomes magic.
  const which = rng.int(1, 4);
  const [prefixes, suffixes] = [fitting(PREFIXES), fitting(SUFFIXES)];
  const prefix = which !== 2 && prefixes.length > 0 ? add(rng.pick(prefixes)) : undefined;
  const suffix = which !== 1 && suffixes.length > 0 ? add(rng.pick(suffixes)) : undefined;
  Object.assign(item, {
    quality: 'magic',
    identified: false,
    props,
    ...(prefix && { prefix }),
    ...(suffix && { suffix }),
  });
  if (cls === 'staff') enchant(game, item, ilvl);
  return item;
}

function enchant({ rng }: Game, item: Item, ilvl: number): void {
  // At least one staff spell must be open at level 1, as the pick below needs something to choose
  // from.
  const known = spellList.filter(({ staff, qlvl }) => staff && qlvl <= Math.max(1, ilvl));
  // The upper bound grows with depth: 34 at ilvl 10.
  const charges = rng.int(12, 24 + ilvl);
  Object.assign(item, { staffSpell: rng.pick(known).id, charges, maxCharges: charges });
}

/**
 * Bonuses of a unique stay in its table and are not copied to the item, so editing the table
 * changes uniques that already exist.
 */
export function propsOf(item: Item): Props {
  return item.unique ? UNIQUES[item.unique]!.props : (item.props ?? {});
}

interface LootOptions {
  consumable?: boolean;
  equip?: boolean;
  uniqueChance?: number;
  cls?: readonly ItemClass[];
  magicBonus?: number;
  identify?: boolean;
}

export function randomItem(game: Game, ilvl: number, options: LootOptions = {}): Item {
  const { rng } = game;
  if (options.consumable || (!options.equip && rng.chance(0.45))) return randomConsumable(game, ilvl);
  // Runs last because makeUnique and makeMagic both set identified to false.
  const finish = (item: Item) => {
    if (options.identify) item.identified = true;
    return item;
  };
  // At ilvl 10 the default chance is 0.027. When no unique is open yet, the roll is not lost but
  // goes on to an ordinary item.
  if (rng.chance(options.uniqueChance ?? 0.012 + ilvl * 0.0015)) {
    const known = Object.values(UNIQUES).filter(({ qlvl, isGift }) => qlvl <= ilvl && !isGift);
    if (known.length > 0) return finish(makeUnique(game, rng.pick(known).id));
  }
  const fitting = worn.filter(
    ({ qlvl, cls }) => qlvl <= Math.max(1, ilvl) && (!options.cls || options.cls.includes(cls)),
  );
  // If nothing fits both level and class, any worn base of level 1 is taken, so the pick has a
  // list to draw from.
  const base = rng.pick(fitting.length > 0 ? fitting : worn.filter(({ qlvl }) => qlvl <= 1));
  const item = newItem(game, base.id, { ilvl });
  // Jewels have a chance of 1. For the rest it grows with depth: 0.37 at ilvl 10 without a bonus,
  // and never above 0.9.
  const magic = base.jewel ? 1 : Math.min(0.9, 0.12 + ilvl * 0.025 + (options.magicBonus ?? 0));
  if (rng.chance(magic)) makeMagic(game, item, ilvl);
  return finish(item);
}

export function randomConsumable(game: Game, ilvl: number): Item {
  const books = spellList.filter(({ scrollOnly, qlvl }) => !scrollOnly && qlvl <= ilvl);
  // Weights are relative, so every entry that opens with depth thins out the others. The first
  // five add up to 88; while nothing else is open, potion_heal comes up 40 times in 88, about 45%.
  // The book entry appears only if there is a spell to put in it.
  const id = game.rng.weighted<string>([
    ['potion_heal', 40],
    ['potion_mana', 30],
    ['scroll_identify', 8],
    ['scroll_portal', 6],
    ['scroll_heal', 4],
    ...(ilvl >= 3 ? ([['potion_rejuv', 8]] as const) : []),
    ...(ilvl >= 6
      ? ([
          ['potion_fullheal', 6],
          ['potion_fullmana', 5],
        ] as const)
      : []),
    ...scrolls.filter(({ qlvl }) => qlvl <= ilvl).map((base) => [base.id, 3] as const),
    ...(ilvl >= 15
      ? ([
          ['elixir_str', 1],
          ['elixir_mag', 1],
          ['elixir_dex', 1],
          ['elixir_vit', 0.5],
        ] as const)
      : []),
    ...(books.length > 0 ? ([['book', 3]] as const) : []),
  ]);
  return id === 'book' ? newItem(game, 'book', { ilvl, spell: game.rng.pick(books).id }) : newItem(game, id, { ilvl });
}

export function itemValue(item: Item): number {
  const base = baseOf(item);
  if (base.id === 'book') return SPELLS[item.spell!]!.bookValue;
  if (base.id === 'gold') return item.qty ?? 0;
  let value = base.value;
  if (item.quality !== 'normal')
    for (const [key, amount] of Object.entries(propsOf(item)) as [PropKey, number][])
      value += (PROP_COST[key] ?? 50) * amount * 10;
  // Charges left count, not the maximum: a bookValue of 400 with 10 charges adds 100 + 200.
  if (item.staffSpell) value += SPELLS[item.staffSpell]!.bookValue / 4 + (item.charges ?? 0) * 20;
  if (item.quality === 'unique') value = Math.max(value, base.value * 3);
  return Math.max(1, Math.round(value));
}

export const isBroken = (item: Item): boolean => item.maxDur !== undefined && !item.indestructible && item.dur === 0;

// ── What the player reads ──

const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

export function itemName(item: Item): string {
  const base = baseOf(item);
  if (base.id === 'gold') return `${item.qty} золота`;
  if (base.id === 'book') return `Книга: ${SPELLS[item.spell!]!.name}`;
  if (item.unique && item.identified) return UNIQUES[item.unique]!.name;
  // An unidentified unique ends up here too, so its name gives nothing away.
  if (!item.identified || item.quality === 'normal') return capital(base.name);
  // The adjective must agree with the grammatical gender of the base's noun.
  const prefix = item.prefix && adj(AFFIXES[item.prefix]!.name)[base.gender];
  const suffix = item.suffix && AFFIXES[item.suffix]!.name;
  return capital([prefix, base.name, suffix].filter(Boolean).join(' '));
}

const needNames: Record<StatKey, string> = { str: 'Сила', mag: 'Магия', dex: 'Ловкость', vit: 'Живучесть' };

export const colors = { normal: '#ffffff', magic: '#8088ff', unique: '#e0c070', bad: '#ff5040', dim: '#a09888' };

export function requirements(item: Item): Partial<Record<StatKey, number>> {
  const base = baseOf(item);
  // These two uniques ask nothing of the hero, whatever their base demands. Checks, colours and
  // descriptions all go through here.
  if (item.unique === 'founder' || item.unique === 'fork') return {};
  return base.req ?? {};
}

export function meetsReq(hero: Hero, item: Item): boolean {
  return Object.entries(requirements(item)).every(([key, least]) => hero.stats[key as StatKey] >= least);
}

/** Red when the hero cannot use it. */
export function itemColor(item: Item, hero?: Hero): string {
  if (baseOf(item).id === 'gold') return '#f0d060';
  // Comes before the quality colour, so red wins over blue and gold.
  if (hero && slotFor(baseOf(item)) && !meetsReq(hero, item)) return colors.bad;
  return colors[item.quality];
}

export interface Told {
  text: string;
  color?: string;
}

/** What magic adds counts only once it is known. */
export function describeItem(item: Item, hero?: Hero): Told[] {
  const base = baseOf(item);
  const lines: Told[] = [];
  const tell = (text: string, color?: string) => lines.push({ text, ...(color && { color }) });
  const props = propsOf(item);
  if (base.dmg) {
    // With 50 in dmgp a base of 2–6 reads 3–9; unidentified it still reads 2–6.
    const factor = item.identified ? 1 + (props.dmgp ?? 0) / 100 : 1;
    tell(
      `Урон: ${Math.round(base.dmg[0] * factor)}–${Math.round(base.dmg[1] * factor)}${base.twoHanded ? ' · двуручное' : ''}`,
    );
  }
  if (base.ac) tell(`Броня: ${armourOf(item)}`);
  if (item.maxDur && !item.indestructible)
    tell(`Прочность: ${item.dur} из ${item.maxDur}`, item.dur! <= 3 ? colors.bad : undefined);
  if (item.staffSpell)
    tell(`${SPELLS[item.staffSpell]!.name}: зарядов ${item.charges} из ${item.maxCharges}`, '#a0c0ff');
  if (item.spell) {
    const spell = SPELLS[item.spell]!;
    tell(spell.about);
    // Counts the volumes this hero has already read; without a hero it is the need of the first
    // one.
    const needs = bookNeeds(item.spell, hero?.spells[item.spell] ?? 0);
    tell(`Нужна магия: ${needs}`, hero && hero.stats.mag < needs ? colors.bad : undefined);
  }
  if (item.quality !== 'normal') {
    if (item.identified)
      for (const [key, amount] of Object.entries(props) as [PropKey, number][])
        tell(propText[key](amount), amount < 0 ? colors.bad : colors.magic);
    else tell('Не опознано', colors.bad);
  }
  for (const [key, least] of Object.entries(requirements(item)))
    tell(
      `${needNames[key as StatKey]}: не меньше ${least}`,
      hero && hero.stats[key as StatKey] < least ? colors.bad : colors.dim,
    );
  if (base.note) tell(base.note, colors.dim);
  if (item.unique && item.identified) tell(UNIQUES[item.unique]!.note, colors.dim);
  return lines;
}

/** Between the least and the most of its base, by its number: the same thing never changes. */
export function armourOf(item: Item): number {
  const [least, most] = baseOf(item).ac!;
  // The product is cut to its upper 24 bits as an unsigned number, which gives a share from 0 up
  // to but not including 1. For uid 1 it is about 0.618, so a base of 4–8 gets 4 + round(2.47) =
  // 6.
  const share = (Math.imul(item.uid, 0x9e3779b1) >>> 8) / 2 ** 24;
  const plain = least + Math.round((most - least) * share);
  return Math.round(plain * (1 + (item.identified ? (propsOf(item).acp ?? 0) : 0) / 100));
}

/** In a few words what a worn thing does, to set beside another one. */
export function inShort(item: Item): string {
  const { dmg } = baseOf(item);
  const factor = 1 + (item.identified ? (propsOf(item).dmgp ?? 0) : 0) / 100;
  if (dmg) return `${itemName(item)}, урон ${Math.round(dmg[0] * factor)}–${Math.round(dmg[1] * factor)}`;
  return baseOf(item).ac ? `${itemName(item)}, броня ${armourOf(item)}` : itemName(item);
}

/** Each further volume is harder to read. */
export const bookNeeds = (spell: string, known: number): number => SPELLS[spell]!.needs + known * 6;
