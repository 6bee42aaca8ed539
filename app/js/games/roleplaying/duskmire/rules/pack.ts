/*
 * Moves items between the floor, the pack, the belt, the worn slots and the hand, and applies what
 * they do when used. The hand is hero.cursor, and the click functions share it: they put down what
 * it holds and take up what was there. Most functions answer whether the deed was done, and refuse
 * both tells the player why not and supplies the false. Reading and drinking only apply the
 * effect; the item itself is removed through takeAway.
 */
import { type Entry, ItemGrid } from '#kits/games/item-grid.ts';
import { short } from '../../kit/endings.ts';
import { longestSpell, SPELLS } from '../tables/spells.ts';
import { recalc } from './character.ts';
import type { Game } from './game.ts';
import { baseOf, bookNeeds, itemName, meetsReq, slotFor } from './items.ts';
import type { Level } from './level.ts';
import type { FloorItem, Hero, Item, Slot, StatKey } from './types.ts';

export const INV_W = 10;
export const INV_H = 4;
export const beltSlots = 8;

/**
 * The grid is built over hero.inv at each call and never kept, so a new array put in hero.inv is
 * picked up at once.
 */
export const grid = (hero: Hero): ItemGrid<Item> =>
  new ItemGrid<Item>(INV_W, INV_H, { size: (item) => [baseOf(item).w, baseOf(item).h] }, hero.inv);

// ── The pack ──

export const invAt = ({ hero }: Game, x: number, y: number): Entry<Item> | undefined => grid(hero).at(x, y);
export const invAdd = ({ hero }: Game, item: Item): boolean => grid(hero).add(item);
export const invRemove = ({ hero }: Game, item: Item): boolean => grid(hero).remove(item);

export function invClick(game: Game, cx: number, cy: number): boolean {
  const { hero } = game;
  const held = hero.cursor;
  if (!held) {
    const entry = invAt(game, cx, cy);
    if (!entry) return false;
    invRemove(game, entry.item);
    hero.cursor = entry.item;
    game.sfx('pickup');
    return true;
  }
  const pack = grid(hero);
  // The clicked cell is not used as the item's corner directly; around turns it into the position
  // given to put.
  const { x, y } = pack.around(held, cx, cy);
  const { isPut, held: swapped } = pack.put(held, x, y);
  if (!isPut) return false;
  // An item that had to make way comes into the hand; otherwise the hand is emptied.
  hero.cursor = swapped ?? null;
  game.sfx('place');
  return true;
}

/** Into the belt, when it belongs there, else into the pack; gold into the purse. */
export function giveItem(game: Game, item: Item): boolean {
  const { hero } = game;
  if (baseOf(item).id === 'gold') {
    // Gold takes no room, so it is accepted even when the pack is full.
    hero.gold += item.qty ?? 0;
    return true;
  }
  // A full belt yields -1 just as an unsuitable item does, and both go to the pack. The
  // first_scroll goes there in any case.
  const slot = baseOf(item).belt && item.base !== 'first_scroll' ? hero.belt.indexOf(null) : -1;
  if (slot < 0) return invAdd(game, item);
  hero.belt[slot] = item;
  return true;
}

export function beltClick(game: Game, slot: number): boolean {
  const { hero } = game;
  const there = hero.belt[slot] ?? null;
  // An empty hand may take from the belt, but a held item must be of a kind that belongs there.
  if (hero.cursor && !baseOf(hero.cursor).belt) return false;
  if (!hero.cursor && !there) return false;
  game.sfx(hero.cursor ? 'place' : 'pickup');
  hero.belt[slot] = hero.cursor;
  hero.cursor = there;
  return true;
}

// ── What is worn ──

const fitsInto = (item: Item, slot: Slot) => slotFor(baseOf(item)) === slot.replace('ring2', 'ring1');

/** Puts the held item on; what was worn there comes into the hand. */
export function equipClick(game: Game, slot: Slot): boolean {
  const { hero } = game;
  const held = hero.cursor;
  const old = hero.equip[slot];
  if (!held) {
    if (!old) return false;
    delete hero.equip[slot];
    hero.cursor = old;
  } else {
    if (!fitsInto(held, slot)) return false;
    if (!meetsReq(hero, held)) return refuse(game, 'Мне не хватает характеристик, чтобы это использовать.');
    // Two hands hold either one large thing or two small ones.
    const other: Slot | undefined =
      slot === 'weapon' && baseOf(held).twoHanded
        ? 'shield'
        : slot === 'shield' && hero.equip.weapon && baseOf(hero.equip.weapon).twoHanded
          ? 'weapon'
          : undefined;
    // The hand has room for one item only. If a large weapon replaces a small one while a shield
    // is worn, the old weapon comes into the hand and the shield must fit into the pack. If only
    // the shield was worn, it comes into the hand itself and needs no room.
    const second = other && hero.equip[other];
    // This is the last check that can fail, and it stands before any worn slot changes, so a
    // refusal leaves everything as it was.
    if (second && old && !invAdd(game, second)) return refuse(game, 'У тебя нет места для этого.');
    if (second) delete hero.equip[other];
    hero.equip[slot] = held;
    hero.cursor = old ?? second ?? null;
  }
  recalc(game);
  game.sfx(held ? 'place' : 'pickup');
  return true;
}

export function refuse(game: Game, text: string): false {
  game.message(text);
  game.sfx('cant');
  return false;
}

export function autoEquip(game: Game, item: Item): boolean {
  const { hero } = game;
  let slot = slotFor(baseOf(item));
  if (!slot) return false;
  // A second ring goes to the free finger; with both taken, the one in ring1 is exchanged.
  if (slot === 'ring1' && hero.equip.ring1 && !hero.equip.ring2) slot = 'ring2';
  if (!meetsReq(hero, item)) return refuse(game, 'Мне не хватает характеристик, чтобы это использовать.');
  // Only an item lying in the pack can be put on this way. The entry is kept because it remembers
  // the position to which a refused item returns.
  const entry = hero.inv.find((one) => one.item === item);
  if (!entry) return false;
  // equipClick works through the hand, so whatever the hand holds is set aside and given back at
  // the end. Taking the new item out of the pack first also frees its room for the one that comes
  // off.
  const aside = hero.cursor;
  invRemove(game, item);
  hero.cursor = item;
  const isOn = equipClick(game, slot);
  // The cast is for the type checker, which still takes the cursor for the item assigned above,
  // although equipClick may have emptied it.
  const off = hero.cursor as Item | null;
  if (!isOn) hero.inv.push(entry);
  else if (off && !invAdd(game, off)) dropItem(game.level, off, hero.tx, hero.ty);
  hero.cursor = aside;
  return isOn;
}

export function wear(game: Game, slot: Slot, n: number): void {
  const item = game.hero.equip[slot];
  // Items without durability, indestructible ones and those already broken do not wear.
  if (!item?.maxDur || item.indestructible || !item.dur) return;
  // On average one call in n costs a point; with n at 1 every call does.
  if (game.rng.int(1, n) !== 1) return;
  item.dur--;
  // A broken item stays in its slot with durability 0, and recalc lets the stats take account of
  // it. The warning comes once on the way down, at the step from 4 to 3.
  if (item.dur === 0) {
    game.message(`${itemName(item)} ${short('сломан', baseOf(item).gender)}!`);
    recalc(game);
    game.sfx('break');
  } else if (item.dur === 3) game.message(`${itemName(item)}: предмет почти сломан!`);
}

// ── The floor ──

export function dropItem(level: Level, item: Item, x: number, y: number): void {
  const isFree = (column: number, row: number) =>
    !level.blocked(column, row) &&
    level.objectAt(column, row)?.type !== 'portal' &&
    !level.items.some((other) => other.x === column && other.y === row);
  // The first search wants a tile without another item or a portal, the second only one that is
  // not blocked. If both fail, the item lands on the given tile, so it is never lost.
  const place = level.near(x, y, isFree, 4) ?? level.near(x, y, (column, row) => !level.blocked(column, row), 4);
  level.items.push({ item, x: place?.x ?? x, y: place?.y ?? y, t: 0 });
}

export function dropHeld(game: Game): void {
  const { hero } = game;
  if (!hero.cursor) return;
  dropItem(game.level, hero.cursor, hero.tx, hero.ty);
  hero.cursor = null;
  game.sfx('place');
}

export function pickUp(game: Game, floor: FloorItem): boolean {
  const { item } = floor;
  const isGold = baseOf(item).id === 'gold';
  if (!giveItem(game, item)) {
    game.say('Сума полна, а душа пуста.');
    return refuse(game, 'Мне некуда это положить.');
  }
  game.level.items = game.level.items.filter((other) => other !== floor);
  game.sfx(isGold ? 'gold' : 'pickup');
  // Only a quest state of 0 or none becomes 1; a later state is not set back.
  if (item.base === 'magicrock' || item.base === 'anvil') game.quests[item.base] ||= 1;
  game.emit('pickup', { item });
  return true;
}

// ── Use ──

/** Where a thing lies, so that it can be used up. */
export function takeAway(game: Game, item: Item): void {
  const { hero } = game;
  const slot = hero.belt.indexOf(item);
  if (slot >= 0) {
    hero.belt[slot] = null;
    // The next one of its kind moves up from the pack.
    const next = hero.inv.find((entry) => entry.item.base === item.base);
    // The refill goes into the same belt slot, so the slot keeps offering the same kind until the
    // pack has no more.
    if (next) {
      invRemove(game, next.item);
      hero.belt[slot] = next.item;
    }
  } else invRemove(game, item);
}

export function readBook(game: Game, item: Item): boolean {
  const { hero } = game;
  // A spell not yet known counts as level 0, so the first book brings it to 1.
  const known = hero.spells[item.spell!] ?? 0;
  if (known >= longestSpell) return refuse(game, 'Эта книга мне более ничего не скажет.');
  if (hero.stats.mag < bookNeeds(item.spell!, known))
    return refuse(game, 'Буквы расползаются от взгляда моего. Нужно больше магии.');
  hero.spells[item.spell!] = known + 1;
  // Only a readied skill gives way to the new spell; a spell already chosen stays ready.
  if (hero.ready.src === 'skill') hero.ready = { id: item.spell!, src: 'spell' };
  game.sfx('learn');
  game.message(`${SPELLS[item.spell!]!.name}: уровень ${known + 1}.`);
  return true;
}

export function readFirst(game: Game): boolean {
  const { hero } = game;
  hero.spells.firebolt = (hero.spells.firebolt ?? 0) + 1;
  if (hero.ready.src === 'skill') hero.ready = { id: 'firebolt', src: 'spell' };
  game.sfx('learn');
  game.message('«Прочитавший меня да воспламенит врага своего». Выучена огненная стрела! Правая кнопка мыши.');
  return true;
}

export function drink(game: Game, item: Item): boolean {
  const { hero, rng } = game;
  const { maxLife, maxMana } = hero.stats;
  // Gives 35 to 55 percent of the maximum plus 5: with a maximum of 80 and a roll of 40 that is 32
  // + 5 = 37.
  const some = (most: number) => Math.round((most * rng.int(35, 55)) / 100) + 5;
  // The base picks the formula, and a base missing from a table leaves that value alone. A
  // potion_rejuv is in both tables and rolls twice, first for life and then for mana.
  const life = { potion_heal: some, potion_rejuv: some, potion_fullheal: () => maxLife }[item.base];
  const mana = { potion_mana: some, potion_rejuv: some, potion_fullmana: () => maxMana }[item.base];
  if (life) hero.life = Math.min(maxLife, hero.life + life(maxLife));
  if (mana) hero.mana = Math.min(maxMana, hero.mana + mana(maxMana));
  if (item.base.startsWith('elixir_')) {
    // The stat is named by what follows the seven characters of the prefix, so elixir_str would
    // raise str.
    hero.base[item.base.slice(7) as StatKey]++;
    recalc(game);
    game.sfx('learn');
  } else game.sfx('potion');
  return true;
}

/** Of several the one in the pack comes first. */
export function findScroll({ hero }: Game, spell: string): Item | undefined {
  const isIt = (item: Item | null): item is Item => item !== null && baseOf(item).spell === spell;
  return hero.inv.map((entry) => entry.item).find(isIt) ?? hero.belt.find(isIt);
}

export function takeScroll(game: Game, spell: string): boolean {
  const item = findScroll(game, spell);
  if (item) takeAway(game, item);
  return item !== undefined;
}

/** A click on an item while the hero looks for one to repair, to charge or to name. */
export function applyMode(game: Game, item: Item): boolean {
  const { hero, rng } = game;
  const { mode } = hero;
  if (mode === null || mode === 'disarm') return false;
  // The mode ends before the checks, so a refused click ends it as well.
  hero.mode = null;
  if (mode === 'identify') {
    if (item.identified) return refuse(game, 'Имя этой вещи мне ведомо.');
    // The scroll is spent only after the item has proved to be unidentified.
    if (!takeScroll(game, 'identify')) return refuse(game, 'Нет свитка опознания.');
    item.identified = true;
    recalc(game);
    game.sfx('learn');
    game.message(`Это ${itemName(item)}.`);
    return true;
  }
  if (mode === 'repair') {
    if (!item.maxDur || item.dur === item.maxDur) return refuse(game, 'Железо это цело.');
    // Each repair costs some of the maximum: at 40 it loses 1 to 4 points, leaving 36 to 39. It
    // never falls below 1.
    item.maxDur = Math.max(1, item.maxDur - rng.int(1, Math.max(1, Math.ceil(item.maxDur / 12))));
    item.dur = item.maxDur;
    recalc(game);
    game.sfx('repair');
    return true;
  }
  if (!item.staffSpell || item.charges === item.maxCharges) return refuse(game, 'Сила этого посоха полна.');
  // Recharging likewise costs 1 or 2 of the maximum charges, but always leaves at least one.
  item.maxCharges = Math.max(1, item.maxCharges! - rng.int(1, 2));
  item.charges = item.maxCharges;
  game.sfx('learn');
  return true;
}
