/*
 * Moves stacks of items between the inventory, the armour, the crafting grid, an open chest or
 * furnace and the cursor, all of it held on the shared game object. A click enters at clickSlot,
 * which gets the array behind an area from slotArea and edits it in place; shift clicks go on
 * through sendOver to fill. The crafting result is kept apart from the slots and derived from the
 * grid, so updateCraftResult has to run after the grid changes. openAt chooses the container and
 * the grid size, and closeScreen hands back what is still loose and resets both.
 */
import { earned } from './achievements.ts';
import { ITEMS, idOf, matchRecipe } from './blocks.ts';
import type { Game } from './game.ts';
import { FUEL } from './recipes.ts';
import type { BlockEntity } from './world.ts';
import { key3 } from './world.ts';

export interface Stack {
  id: number;
  count: number;
  /** Uses worn off. */
  dmg: number;
}
export type Slots = (Stack | null)[];
export type Area = 'inv' | 'armor' | 'craft' | 'result' | 'chest' | 'furnace' | 'creative';

export const stackOf = (id: number, count = 1, dmg = 0): Stack => ({ id, count, dmg });
/**
 * An id without an entry, or an entry without a limit of its own, counts as stacking to 64.
 */
export const largest = (id: number): number => ITEMS[id]?.stack ?? 64;
/**
 * Wear is part of the comparison, so two tools of one kind with different wear do not merge; a
 * missing dmg counts as 0.
 */
const isAlike = (one: Stack, other: Stack) => one.id === other.id && (one.dmg || 0) === (other.dmg || 0);

/** Lays as much as fits into these slots, first where some of it lies; answers what is left. */
function fill(slots: Slots, places: readonly number[], stack: Stack): number {
  // The given stack is only read here. The caller has to take the answer and lower its own count,
  // as sendOver does.
  let left = stack.count;
  const most = largest(stack.id);
  // Started piles are topped up before an empty slot is used. With a limit of 64, laying down 50
  // where 40 already lie moves 24 here, and the other 26 go to the first empty place in the second
  // pass.
  for (const place of places) {
    const there = slots[place];
    if (left <= 0 || !there || !isAlike(there, stack) || there.count >= most) continue;
    const moved = Math.min(left, most - there.count);
    there.count += moved;
    left -= moved;
  }
  for (const place of places) {
    if (left <= 0 || slots[place]) continue;
    const moved = Math.min(left, most);
    slots[place] = stackOf(stack.id, moved, stack.dmg || 0);
    left -= moved;
  }
  return left;
}
/**
 * Numbers from `from` up to but not including `count`: upTo(36, 9) gives 9 to 35.
 */
const upTo = (count: number, from = 0) => Array.from({ length: count - from }, (_, at) => from + at);

/** Whoever holds a thing for the first time has done its deed, wherever he has it from. */
function noteHeld(game: Game, stacks: Slots): void {
  // clickSlot passes the whole inventory after a click, so achieve is called again and again for
  // things that were noted before.
  if (game.mode === 'creative') return;
  for (const stack of stacks) {
    const achievement = stack && earned[ITEMS[stack.id]!.key];
    if (achievement) game.achieve(achievement);
  }
}

/**
 * Answers what found no room as a new stack, or null when nothing is left over or nothing was
 * given.
 */
export function addToInventory(game: Game, stack: Stack | null): Stack | null {
  if (!stack || stack.count <= 0) return null;
  noteHeld(game, [stack]);
  const left = fill(game.inventory, upTo(36), stack);
  return left > 0 ? stackOf(stack.id, left, stack.dmg || 0) : null;
}

export function damageHeld(game: Game, uses = 1): void {
  const stack = game.held();
  const { durability } = (stack && ITEMS[stack.id]) ?? {};
  if (!stack || game.mode === 'creative' || !durability) return;
  stack.dmg = (stack.dmg || 0) + uses;
  // A tool breaks on the use that brings its wear up to its durability: with 60 uses, the 60th
  // empties the slot.
  if (stack.dmg < durability) return;
  game.inventory[game.selected] = null;
  const { x, y, z } = game.player;
  game.sound('break_tool', x, y, z);
}

/**
 * Answers the live array, so writing to it changes the game. A chest or furnace area counts only
 * while a container of that same type is open; otherwise the answer is null and clickSlot does
 * nothing.
 */
export function slotArea(game: Game, area: Area): Slots | null {
  if (area === 'inv') return game.inventory;
  if (area === 'armor') return game.armor;
  if (area === 'craft') return game.craft;
  const open = game.container?.be;
  return open && open.type !== 'sign' && open.type === area ? open.slots : null;
}

export function blockEntityAt(game: Game, x: number, y: number, z: number, create?: string): BlockEntity | null {
  const { blockEntities } = game.world;
  const key = key3(x, y, z);
  const known = blockEntities.get(key);
  // Whatever is already stored at this place wins, even if `create` names another type. Only an
  // empty place gets a new entry, and only for a chest or a furnace.
  if (known) return known;
  const empty = (count: number): Slots => Array.from({ length: count }, () => null);
  const made: BlockEntity | null =
    create === 'chest'
      ? { type: 'chest', slots: empty(27) }
      : create === 'furnace'
        ? { type: 'furnace', slots: empty(3), burn: 0, burnMax: 0, cook: 0 }
        : null;
  if (made) blockEntities.set(key, made);
  return made;
}

/** Whether a thing may lie there: armour where it is worn, fuel below the fire, nothing where the furnace puts its own. */
function fits(area: Area, place: number, { id }: Stack): boolean {
  if (area === 'armor') return ITEMS[id]!.wears === place;
  // Place 0 takes anything to be smelted, place 1 only fuel, and place 2 refuses everything
  // because the finished goods appear there.
  if (area === 'furnace') return place === 0 || (place === 1 && FUEL.has(id));
  return true;
}

/** Moves a stack to the other half of what is open. */
function sendOver(game: Game, area: Area, slots: Slots, place: number): void {
  const stack = slots[place]!;
  let left: number;
  const { wears } = ITEMS[stack.id]!;
  const open = game.container?.be;
  // The order of these cases decides. Something that both smelts and burns goes to place 0 of a
  // furnace, not to the fire. What an open furnace cannot use is worn if that armour slot is free,
  // or else changes between the first nine slots and the other 27.
  if (area !== 'inv') left = fill(game.inventory, upTo(36), stack);
  else if (open?.type === 'chest') left = fill(open.slots, upTo(27), stack);
  else if (open?.type === 'furnace' && (game.smelts(stack.id) || FUEL.has(stack.id)))
    left = fill(open.slots, [game.smelts(stack.id) ? 0 : 1], stack);
  else if (wears !== undefined && !game.armor[wears]) left = fill(game.armor, [wears], stack);
  else left = fill(game.inventory, place < 9 ? upTo(36, 9) : upTo(9), stack);
  stack.count = left;
  if (left <= 0) slots[place] = null;
}

/** Left takes, lays down or swaps whole stacks; right takes half and lays down one. */
export function clickSlot(game: Game, area: Area, i: number, button: number, shift: boolean): void {
  const slots = slotArea(game, area);
  if (!slots) return;
  // The grid is stored three wide even when only two by two is shown. With craftSize 2, slot 2 is
  // the start of the second row and becomes place 3, and slot 3 becomes place 4.
  const place = area === 'craft' ? Math.floor(i / game.craftSize) * 3 + (i % game.craftSize) : i;
  const there = slots[place] ?? null;
  const { cursor } = game;
  if (shift && there) sendOver(game, area, slots, place);
  else if (!cursor && there) {
    // The right button takes the larger half: of 5 it lifts 3 and leaves 2.
    const taken = button === 2 ? Math.ceil(there.count / 2) : there.count;
    game.cursor = stackOf(there.id, taken, there.dmg);
    there.count -= taken;
    if (there.count <= 0) slots[place] = null;
  } else if (cursor && fits(area, place, cursor)) {
    const wanted = button === 2 ? 1 : cursor.count;
    if (!there || isAlike(there, cursor)) {
      // An armour slot holds one piece, whatever the item's own limit. If the slot is full,
      // nothing moves and the cursor keeps its stack.
      const most = area === 'armor' ? 1 : largest(cursor.id);
      const moved = Math.min(wanted, most - (there?.count ?? 0));
      if (there) there.count += moved;
      else slots[place] = stackOf(cursor.id, moved, cursor.dmg);
      cursor.count -= moved;
      if (cursor.count <= 0) game.cursor = null;
    } else if (button !== 2 && (area !== 'armor' || cursor.count === 1)) {
      // Different things change places whole. Armour demands a single piece on the cursor, since a
      // larger stack would break the limit of one.
      slots[place] = cursor;
      game.cursor = there;
    }
  } else if (cursor && area === 'furnace' && place === 2 && there && isAlike(there, cursor)) {
    // The output of a furnace refuses being laid into, so a matching cursor gathers from it
    // instead: holding 60 of 64 with 10 waiting, it takes 4 and leaves 6.
    const moved = Math.min(there.count, largest(there.id) - cursor.count);
    cursor.count += moved;
    there.count -= moved;
    if (there.count <= 0) slots[place] = null;
  }
  if (area === 'craft') updateCraftResult(game);
  noteHeld(game, [game.cursor, ...game.inventory]);
}

export function creativeTake(game: Game, id: number, button: number): void {
  const { cursor } = game;
  // Clicking another item only empties the hand; it takes a second click to pick up the new one.
  if (cursor && cursor.id !== id) game.cursor = null;
  else if (cursor) cursor.count = Math.min(largest(id), cursor.count + 1);
  else game.cursor = stackOf(id, button === 2 ? 1 : largest(id));
}

export function updateCraftResult(game: Game): void {
  // The width is 3 even for the small grid, to agree with the places clickSlot writes to.
  const recipe = matchRecipe(game.craft, 3);
  game.craftResult = recipe ? stackOf(recipe.result, recipe.count) : null;
}

/** What stays when its content is used up. */
const leftOver: Record<string, string> = { milk_bucket: 'bucket', water_bucket: 'bucket', lava_bucket: 'bucket' };

export function takeResult(game: Game, shift: boolean): void {
  updateCraftResult(game);
  const first = game.craftResult;
  // A plain click returns after one round. With shift it goes on for at most 64 rounds and stops
  // once the grid yields something else.
  for (let round = 0; round < 64 && game.craftResult?.id === first?.id; round++) {
    const made = game.craftResult;
    if (!made) return;
    const most = largest(made.id);
    const { cursor } = game;
    if (shift) {
      // Room is added up before anything is spent. If a recipe makes 4 and only 3 more fit, the
      // round ends with the ingredients untouched.
      const free = game.inventory.reduce(
        (sum, slot) => sum + (!slot ? most : isAlike(slot, made) ? most - slot.count : 0),
        0,
      );
      if (free < made.count) return;
      addToInventory(game, made);
    } else if (!cursor) game.cursor = { ...made };
    else if (isAlike(cursor, made) && cursor.count + made.count <= most) cursor.count += made.count;
    else return;
    const achievement = earned[ITEMS[made.id]!.key];
    if (achievement) game.achieve(achievement);
    game.stats.crafted += made.count;
    for (const [place, stack] of game.craft.entries()) {
      if (!stack) continue;
      const rest = leftOver[ITEMS[stack.id]!.key];
      // One of each ingredient is used up. The empty bucket can take the place only once its stack
      // is gone, which works because the full buckets stack to 1.
      if (--stack.count <= 0) game.craft[place] = rest ? stackOf(idOf(rest)) : null;
    }
    // The next round compares against this result, so it has to reflect the grid after the
    // ingredients were taken.
    updateCraftResult(game);
    if (!shift) return;
  }
}

/** What lay in the grid and in the hand comes back; what does not fit falls to the ground. */
export function closeScreen(game: Game): void {
  const { x, y, z } = game.player;
  for (const stack of [...game.craft, game.cursor]) {
    const left = addToInventory(game, stack);
    if (left) game.dropItem(x, y + 1.2, z, left);
  }
  // Cleared only after the loop has handed everything back; clearing earlier would lose the items,
  // and not clearing would double them.
  game.craft.fill(null);
  game.cursor = null;
  game.craftResult = null;
  game.container = null;
  game.craftSize = 2;
}

/** Somebody stands at a table, a furnace or a chest: what lies there is within his reach. */
export function openAt(game: Game, what: 'table' | 'furnace' | 'chest', x: number, y: number, z: number): void {
  // A chest or furnace gets its slots the first time it is opened. A table stores nothing, so its
  // container stays null and only the grid grows to three by three.
  const be = what === 'table' ? null : blockEntityAt(game, x, y, z, what);
  game.container = be && { be };
  game.craftSize = what === 'table' ? 3 : 2;
}
