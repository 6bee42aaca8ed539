/** Pack, stash, belt, clothes; points of growth; drinks and scrolls. */
import { ItemGrid } from '#kits/games/item-grid.ts';
import { activeHands, beltAdd, beltCompact, equipSwapOut, invGrid, packSize, slotAccepts } from './character.ts';
import { STASH_H, STASH_W } from './core.ts';
import { msg, overhead, sfx } from './events.ts';
import { dropItem, stack } from './ground.ts';
import type { ItemContext } from './item-lines.ts';
import { baseOf, requirements, socketInto } from './items.ts';
import { recalc } from './recalc.ts';
import type { Game, Item, Slot } from './types.ts';

/**
 * A place an item can be lifted from. Apart from inv, stash and belt each value is an equipment
 * slot, which is why take passes the remainder on to unequip.
 */
export type Where = 'inv' | 'stash' | 'belt' | Slot;

/**
 * The stash grid is built anew on each call over game.char.stash.items, so two calls give two grid
 * objects; keep no state on the grid itself.
 */
export const gridOf = (game: Game, where: 'inv' | 'stash'): ItemGrid<Item> =>
  where === 'inv' ? invGrid(game.char) : new ItemGrid(STASH_W, STASH_H, { size: packSize }, game.char.stash.items);

/**
 * Strength and dexterity are the totals from the last recalc, gear bonuses included, while level
 * comes straight from the character.
 */
export const itemCtx = ({ char, hero }: Game): ItemContext => ({
  cls: char.cls,
  level: char.level,
  str: hero.st.str,
  dex: hero.st.dex,
  equip: char.equip,
});

/**
 * Moves an item into game.held, which has room for one thing. The item must first leave its old
 * place; when it isn't found there, the result is false and the hand stays empty.
 */
export function take(game: Game, item: Item, where: Where): boolean {
  if (game.held) return false;
  if (where === 'inv' || where === 'stash') {
    if (!gridOf(game, where).remove(item)) return false;
    game.held = item;
    // An identified charm works just by lying in the pack, so lifting one changes the hero's
    // numbers. In the stash it counts for nothing, and no recalc is needed.
    if (where === 'inv' && baseOf(item).cat === 'charm') recalc(game);
    sfx(game, 'item_up');
    return true;
  }
  if (where !== 'belt') return unequip(game, where);
  const cell = game.char.belt.indexOf(item);
  if (cell < 0) return false;
  game.char.belt[cell] = undefined;
  beltCompact(game.char);
  game.held = item;
  return true;
}

export function unequip(game: Game, slot: Slot): boolean {
  const { char } = game;
  const [right, left] = activeHands(char);
  // The plain hand names mean whichever weapon pair is in use, so rh and lh are translated through
  // activeHands; other slots pass unchanged.
  const real = slot === 'rh' ? right : slot === 'lh' ? left : slot;
  const item = char.equip[real];
  if (game.held || !item) return false;
  delete char.equip[real];
  game.held = item;
  // The belt has already left its slot here, so the potions are measured against what the hero has
  // without it.
  if (real === 'belt') fixBelt(game);
  recalc(game);
  sfx(game, 'item_up');
  return true;
}

/** Potions that a smaller belt does not hold go into the pack, or to the ground. */
export function fixBelt(game: Game): void {
  const grid = invGrid(game.char);
  for (const item of beltCompact(game.char)) if (!grid.add(item)) dropItem(game, item, game.hero.x, game.hero.y);
}

/** Lays the held thing there: into a free socket, onto its like, or in place of one other. */
export function putInGrid(game: Game, where: 'inv' | 'stash', x: number, y: number): boolean {
  const { held } = game;
  if (!held) return false;
  const grid = gridOf(game, where);
  const below = grid.at(x, y)?.item;
  // Sockets come first: a filler laid on an item with a free socket goes in and is used up, before
  // any stacking or swapping is tried.
  if (below && fillSocket(game, below, held)) return true;
  // stack is given a makeshift character who wears nothing and carries just the item below, so the
  // held pile can't join some other pile. The spread is shallow and the item is the same object,
  // so a merge changes the real one.
  if (below && where === 'inv' && stack({ ...game.char, inv: [{ x: 0, y: 0, item: below }], equip: {} }, held)) {
    game.held = null;
    sfx(game, 'item_down');
    return true;
  }
  const corner = grid.around(held, x, y);
  const { isPut, held: lifted } = grid.put(held, corner.x, corner.y);
  if (!isPut) return false;
  // An item pushed out by the placement becomes the held one; with nothing pushed out the hand is
  // emptied.
  game.held = lifted ?? null;
  // Either side of a swap may be a charm, so both the item laid down and the one lifted are
  // checked.
  if ([held, lifted].some((item) => item && baseOf(item).cat === 'charm')) recalc(game);
  sfx(game, 'item_down');
  return true;
}

/** Lays the held thing where another one lay, or wherever there is room: it pushes nothing out. */
export function layAside(game: Game, where: 'inv' | 'stash', x: number, y: number): void {
  const { held } = game;
  if (!held) return;
  const grid = gridOf(game, where);
  // Tries the exact cell, then any room in the same grid, then the pack. If all three fail, the
  // item stays in the hand rather than being lost.
  if (grid.fits(held, x, y)) grid.put(held, x, y);
  else if (!grid.add(held) && !gridOf(game, 'inv').add(held)) return;
  game.held = null;
  sfx(game, 'item_down');
}

function fillSocket(game: Game, host: Item, filler: Item): boolean {
  // A host with 2 sockets and 1 filler takes one more; after that 2 >= 2 refuses, and putInGrid
  // goes on to stacking or swapping.
  if (!baseOf(filler).sw || host.socketed.length >= host.sockets) return false;
  const word = socketInto(host, filler);
  game.held = null;
  if (word) msg(game, `И вспомнил металл имя своё: «${word.name}»!`, 'gold');
  sfx(game, word ? 'runeword' : 'socket');
  recalc(game);
  return true;
}

/**
 * Compares the item's needs with the hero's current totals, so bonuses from gear already worn help
 * to meet them. An unidentified item is refused whatever its needs, and a base without cls suits
 * every class.
 */
export function mayWear(game: Game, item: Item): boolean {
  const { str, dex, level } = requirements(item);
  const { cls } = baseOf(item);
  const { st, lvl } = game.hero;
  return item.idf && st.str >= str && st.dex >= dex && lvl >= level && (!cls || cls === game.char.cls);
}

/**
 * Decides whether a left-hand item may join the right-hand one. A quiver goes with anything,
 * two-handed bows included; other things are refused beside a two-handed weapon.
 */
const canPair = (right: Item | undefined, left: Item) => {
  if (!right || baseOf(left).type === 'quiver') return true;
  return baseOf(right).hands !== 2;
};

export function equipHeld(game: Game, slot: Slot): boolean {
  const { char, held } = game;
  if (!held) return false;
  const [right, left] = activeHands(char);
  const real = slot === 'rh' ? right : slot === 'lh' ? left : slot;
  if (!slotAccepts(real, baseOf(held))) return false;
  // Looks up the partner from the same weapon pair: rh for lh, rh2 for lh2. For other slots it
  // stays undefined, and canPair then agrees at once.
  const rightItem = real === 'lh' || real === 'lh2' ? char.equip[real === 'lh' ? 'rh' : 'rh2'] : undefined;
  if (!mayWear(game, held) || !canPair(rightItem, held)) {
    overhead(game, held.idf ? 'Не бывать сему' : 'Прежде опознай');
    return false;
  }
  const [first, ...others] = equipSwapOut(char, held, real);
  // If the slot is occupied, the first item coming off goes to the hand and the others to the
  // pack. If it is empty, all go to the pack: when equipSwapOut names only a shield for an empty
  // right hand, out is undefined and rest is [shield].
  const out = char.equip[real] ? first : undefined;
  const rest = char.equip[real] ? others : first ? [first, ...others] : others;
  const grid = invGrid(char);
  for (const item of rest) {
    // The item must leave its left slot before it goes into the pack or onto the ground, or it
    // would be in two places at once.
    for (const one of ['lh', 'lh2'] as const) if (char.equip[one] === item) delete char.equip[one];
    if (!grid.add(item)) dropItem(game, item, game.hero.x, game.hero.y);
  }
  char.equip[real] = held;
  game.held = out ?? null;
  // Runs after the new belt is in its slot, so the potions are fitted to that one.
  if (real === 'belt') fixBelt(game);
  recalc(game);
  sfx(game, 'equip');
  return true;
}

/**
 * Flips a flag and moves no items: both weapon pairs stay in their slots, and recalc reads the
 * other one. Refused in the middle of an action and after death.
 */
export function swapWeapons(game: Game): boolean {
  if (game.hero.act || game.hero.dead) return false;
  game.char.swap = !game.char.swap;
  recalc(game);
  sfx(game, 'swap');
  return true;
}

/** Shift and a click: from the pack to the stash, from anywhere else to the pack. */
export function moveItem(
  game: Game,
  item: Item,
  from: 'inv' | 'stash' | 'belt',
  to: 'stash' | 'belt' = 'stash',
): boolean {
  const { char } = game;
  if (from === 'belt') {
    // The pack takes the potion before the belt lets it go, so a full pack leaves the belt as it
    // was.
    if (!invGrid(char).add(item)) return false;
    char.belt[char.belt.indexOf(item)] = undefined;
    beltCompact(char);
  } else {
    const [old, next] =
      from === 'inv' ? [gridOf(game, 'inv'), gridOf(game, 'stash')] : [gridOf(game, 'stash'), gridOf(game, 'inv')];
    // The target is filled first and the source cleared after, so an item that finds no room stays
    // put. The to argument matters only for things leaving the pack.
    const isMoved = from === 'inv' && to === 'belt' ? beltAdd(char, item) : next.add(item);
    if (!isMoved || !old.remove(item)) return false;
  }
  if (baseOf(item).cat === 'charm') recalc(game);
  sfx(game, 'item_down');
  return true;
}
