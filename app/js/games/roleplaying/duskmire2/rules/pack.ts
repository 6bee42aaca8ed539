/** Pack, stash, belt, clothes; points of growth; drinks and scrolls. */
import { ItemGrid } from '#kits/games/item-grid.ts';
import { SKILL_LIST } from '../tables/skills.ts';
import {
  activeHands,
  beltAccept,
  beltAdd,
  beltCompact,
  beltRows,
  equipSwapOut,
  goldMax,
  invGrid,
  packSize,
  skillById,
  skillLevel,
  slotAccepts,
} from './character.ts';
import { STASH_H, STASH_W } from './core.ts';
import { msg, overhead, sfx } from './events.ts';
import { baseOf, type ItemContext, requirements, socketInto } from './items.ts';
import { nearestWalkable } from './land/area.ts';
import { castTownPortal } from './quests.ts';
import { recalc } from './recalc.ts';
import { imbue } from './services.ts';
import type { Character, ClassId, FloorItem, Game, Item, Skill, SkillKind, Slot, StatKey } from './types.ts';

export type Where = 'inv' | 'stash' | 'belt' | Slot;

export const gridOf = (game: Game, where: 'inv' | 'stash'): ItemGrid<Item> =>
  where === 'inv' ? invGrid(game.char) : new ItemGrid(STASH_W, STASH_H, { size: packSize }, game.char.stash.items);

export const itemCtx = ({ char, hero }: Game): ItemContext => ({
  cls: char.cls,
  level: char.level,
  str: hero.st.str,
  dex: hero.st.dex,
  equip: char.equip,
});

/* The ground */

export function dropItem(game: Game, item: Item, x: number, y: number): FloorItem {
  const at = nearestWalkable(game.area, x, y, 3) ?? { x, y };
  const lying: FloorItem = { id: `i${++game.nid}`, item, x: at.x, y: at.y, t: 0, fromX: x, fromY: y };
  game.area.items.push(lying);
  const base = baseOf(item);
  sfx(game, base.cat === 'misc' && base.type.endsWith('pot') ? 'drop_potion' : 'drop', at.x, at.y);
  return lying;
}
export function dropHeld(game: Game): boolean {
  if (!game.held) return false;
  dropItem(game, game.held, game.hero.x, game.hero.y);
  game.held = null;
  return true;
}

/** Called thirty times a second. */
export function pickupGoldNear(game: Game): void {
  const { area, char, hero } = game;
  if (hero.dead) return;
  for (let at = area.items.length - 1; at >= 0; at--) {
    const lying = area.items[at]!;
    if (!lying.gold || lying.t < 0.3 || Math.hypot(lying.x - hero.x, lying.y - hero.y) > 0.9) continue;
    const taken = Math.min(lying.gold, goldMax(char) - char.gold);
    if (taken <= 0) continue;
    char.gold += taken;
    lying.gold -= taken;
    if (lying.gold <= 0) area.items.splice(at, 1);
    sfx(game, 'gold', hero.x, hero.y);
  }
  for (const lying of area.items) lying.t += 1 / 30;
}

/** Keys with keys, arrows with arrows, scrolls into their tome. */
function stack(char: Character, item: Item): boolean {
  const base = baseOf(item);
  const things = [...char.inv.map((entry) => entry.item), ...Object.values(char.equip)];
  for (const other of things) {
    if (!other || other === item) continue;
    const host = baseOf(other);
    const isTome = base.type === 'scroll' && host.type === 'tome' && host.spell === base.spell;
    const isSame =
      other.base === item.base &&
      Boolean(base.maxQty || base.qty) &&
      base.type !== 'tome' &&
      other.q === item.q &&
      item.q === 'normal';
    const most = host.maxQty ?? host.qty ?? 0;
    const room = most - (other.qty ?? 0);
    if ((!isTome && !isSame) || room <= 0) continue;
    const moved = isTome ? 1 : Math.min(room, item.qty ?? 0);
    other.qty = (other.qty ?? 0) + moved;
    if (isTome) return true;
    item.qty = (item.qty ?? 0) - moved;
    if (item.qty <= 0) return true;
  }
  return false;
}

export function pickUp(game: Game, lying: FloorItem): boolean {
  const { area, char, hero } = game;
  const at = area.items.indexOf(lying);
  if (at < 0) return false;
  if (lying.gold) {
    lying.t = Math.max(lying.t, 0.3);
    pickupGoldNear(game);
    return !area.items.includes(lying);
  }
  const { item } = lying;
  const isIn =
    stack(char, item) || (baseOf(item).type.endsWith('pot') && beltAdd(char, item)) || invGrid(char).add(item);
  if (!isIn) {
    overhead(game, 'Больше не влезет');
    return false;
  }
  area.items.splice(area.items.indexOf(lying), 1);
  if (baseOf(item).cat === 'charm') recalc(game);
  sfx(game, 'pickup', hero.x, hero.y);
  return true;
}

export function removeItem(game: Game, base: string): boolean {
  const { char } = game;
  const entry = char.inv.find(({ item }) => item.base === base);
  if (entry) return invGrid(char).remove(entry.item);
  if (game.held?.base === base) {
    game.held = null;
    return true;
  }
  for (const [slot, item] of Object.entries(char.equip)) {
    if (item?.base !== base) continue;
    delete char.equip[slot as Slot];
    recalc(game);
    return true;
  }
  return false;
}
export const hasItem = ({ char, held }: Game, base: string): boolean =>
  held?.base === base ||
  char.inv.some(({ item }) => item.base === base) ||
  Object.values(char.equip).some((item) => item?.base === base);

/* The hand */

export function take(game: Game, item: Item, where: Where): boolean {
  if (game.held) return false;
  if (where === 'inv' || where === 'stash') {
    if (!gridOf(game, where).remove(item)) return false;
    game.held = item;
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
  const real = slot === 'rh' ? right : slot === 'lh' ? left : slot;
  const item = char.equip[real];
  if (game.held || !item) return false;
  delete char.equip[real];
  game.held = item;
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
  if (below && fillSocket(game, below, held)) return true;
  if (below && where === 'inv' && stack({ ...game.char, inv: [{ x: 0, y: 0, item: below }], equip: {} }, held)) {
    game.held = null;
    sfx(game, 'item_down');
    return true;
  }
  const corner = grid.around(held, x, y);
  const { isPut, held: lifted } = grid.put(held, corner.x, corner.y);
  if (!isPut) return false;
  game.held = lifted ?? null;
  if ([held, lifted].some((item) => item && baseOf(item).cat === 'charm')) recalc(game);
  sfx(game, 'item_down');
  return true;
}

function fillSocket(game: Game, host: Item, filler: Item): boolean {
  if (!baseOf(filler).sw || host.socketed.length >= host.sockets) return false;
  const word = socketInto(host, filler);
  game.held = null;
  if (word) msg(game, `Металл вспомнил, кем был: «${word.name}»`, 'gold');
  sfx(game, word ? 'runeword' : 'socket');
  recalc(game);
  return true;
}

export function mayWear(game: Game, item: Item): boolean {
  const { str, dex, level } = requirements(item);
  const { cls } = baseOf(item);
  const { st, lvl } = game.hero;
  return item.idf && st.str >= str && st.dex >= dex && lvl >= level && (!cls || cls === game.char.cls);
}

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
  const rightItem = real === 'lh' || real === 'lh2' ? char.equip[real === 'lh' ? 'rh' : 'rh2'] : undefined;
  if (!mayWear(game, held) || !canPair(rightItem, held)) {
    overhead(game, held.idf ? 'Так не получится' : 'Сначала опознать');
    return false;
  }
  const [first, ...others] = equipSwapOut(char, held, real);
  const out = char.equip[real] ? first : undefined;
  const rest = char.equip[real] ? others : first ? [first, ...others] : others;
  const grid = invGrid(char);
  for (const item of rest) {
    for (const one of ['lh', 'lh2'] as const) if (char.equip[one] === item) delete char.equip[one];
    if (!grid.add(item)) dropItem(game, item, game.hero.x, game.hero.y);
  }
  char.equip[real] = held;
  game.held = out ?? null;
  if (real === 'belt') fixBelt(game);
  recalc(game);
  sfx(game, 'equip');
  return true;
}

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
    if (!invGrid(char).add(item)) return false;
    char.belt[char.belt.indexOf(item)] = undefined;
    beltCompact(char);
  } else {
    const [old, next] =
      from === 'inv' ? [gridOf(game, 'inv'), gridOf(game, 'stash')] : [gridOf(game, 'stash'), gridOf(game, 'inv')];
    const isMoved = from === 'inv' && to === 'belt' ? beltAdd(char, item) : next.add(item);
    if (!isMoved || !old.remove(item)) return false;
  }
  if (baseOf(item).cat === 'charm') recalc(game);
  sfx(game, 'item_down');
  return true;
}

/* Drinks and scrolls */

export function beltPut(game: Game, cell: number): boolean {
  const { char, held } = game;
  if (!held || !beltAccept(baseOf(held))) return false;
  const below = char.belt[cell];
  if (below) {
    char.belt[cell] = held;
    game.held = below;
    return true;
  }
  for (let row = 0; row < beltRows(char); row++) {
    const at = row * 4 + (cell % 4);
    if (char.belt[at]) continue;
    char.belt[at] = held;
    game.held = null;
    sfx(game, 'item_down');
    return true;
  }
  return false;
}

export function drink(game: Game, item: Item): void {
  const { hero } = game;
  const { rejuv, heal, mana } = baseOf(item);
  if (rejuv) {
    hero.hp = Math.min(hero.hpMax, hero.hp + rejuv * hero.hpMax);
    hero.mp = Math.min(hero.mpMax, hero.mp + rejuv * hero.mpMax);
  } else if (heal) hero.pots.push({ hp: heal, dur: 4, t: 4 });
  else if (mana) hero.pots.push({ mp: mana, dur: 3, t: 3 });
  sfx(game, 'potion', hero.x, hero.y);
}

/** A right click: drink, read, put on. */
export function useItem(game: Game, item: Item, where: 'inv' | 'belt' | 'stash'): boolean {
  const base = baseOf(item);
  const { char, hero } = game;
  if (hero.dead) return false;
  const spend = () => {
    if (where === 'belt') {
      char.belt[char.belt.indexOf(item)] = undefined;
      beltCompact(char);
    } else gridOf(game, where).remove(item);
  };
  if (base.type.endsWith('pot')) {
    drink(game, item);
    spend();
    return true;
  }
  if (base.type !== 'scroll' && base.type !== 'tome') return false;
  if (base.type === 'tome' && !item.qty) {
    overhead(game, 'Страницы кончились');
    return false;
  }
  if (base.spell === 'id') {
    game.cursorMode = { k: 'identify', item };
    return true;
  }
  if (!castTownPortal(game)) return false;
  if (base.type === 'tome') item.qty!--;
  else spend();
  return true;
}

export function useBelt(game: Game, column: number): boolean {
  const item = game.char.belt[column];
  return item !== undefined && useItem(game, item, 'belt');
}

export function identifyWith(game: Game, target: Item | undefined): boolean {
  const mode = game.cursorMode;
  if (mode?.k !== 'identify') return false;
  game.cursorMode = null;
  if (!target || target.idf) return false;
  target.idf = true;
  const { item } = mode;
  if (baseOf(item).type === 'tome') item.qty = (item.qty ?? 1) - 1;
  else if (!invGrid(game.char).remove(item)) {
    const cell = game.char.belt.indexOf(item);
    if (cell >= 0) game.char.belt[cell] = undefined;
    beltCompact(game.char);
  }
  sfx(game, 'identify');
  recalc(game);
  return true;
}

/** A click on a thing while the cursor bears a question mark. */
export function chooseItem(game: Game, item: Item | undefined): boolean {
  if (game.cursorMode?.k === 'identify') return identifyWith(game, item);
  if (game.cursorMode?.k !== 'imbue') return false;
  game.cursorMode = null;
  return item !== undefined && imbue(game, item);
}

/* Growth */

const rowLevels = [1, 6, 12, 18, 24, 30];
export const skillNeeds = (skill: Skill): number => rowLevels[skill.row] ?? 1;
export const MOST_POINTS = 20;

export function canLearn({ char }: Game, id: string): boolean {
  const skill = skillById(id);
  if (!skill || skill.cls !== char.cls || (char.skills[id] ?? 0) >= MOST_POINTS) return false;
  const least = skillNeeds(skill) + (char.skills[id] ?? 0);
  return char.level >= least && (skill.needs ?? []).every((other) => (char.skills[other] ?? 0) > 0);
}

export function learnSkill(game: Game, id: string): boolean {
  const { char } = game;
  if (char.skillPts <= 0 || !canLearn(game, id)) return false;
  const skill = skillById(id)!;
  const isFirst = !char.skills[id];
  char.skills[id] = (char.skills[id] ?? 0) + 1;
  char.skillPts--;
  if (isFirst && skill.kind !== 'passive') {
    if (char.right === 'attack' && skill.kind !== 'strike') char.right = id;
    else if (char.left === 'attack' && (skill.kind === 'strike' || skill.kind === 'shot')) char.left = id;
  }
  recalc(game);
  sfx(game, 'learn');
  return true;
}

export const LEFT_OK: readonly SkillKind[] = ['strike', 'shot', 'throw', 'bolt', 'stream'];
export const classSkills = (cls: ClassId): readonly Skill[] => SKILL_LIST.filter((skill) => skill.cls === cls);

export function skillChoices(game: Game, side: 'left' | 'right'): string[] {
  const { char, hero } = game;
  const mayBe = (skill: Skill) => skill.kind !== 'passive' && (side === 'right' || LEFT_OK.includes(skill.kind));
  const list = ['attack'];
  if (hero.st.throwable) list.push('throw');
  for (const skill of classSkills(char.cls)) if (mayBe(skill) && skillLevel(hero, skill.id) > 0) list.push(skill.id);
  for (const key of Object.keys(hero.st.sums)) {
    const skill = key.startsWith('sk:') ? skillById(key.slice(3)) : undefined;
    if (skill && mayBe(skill) && !list.includes(skill.id)) list.push(skill.id);
  }
  if (side === 'left') return list;
  for (const [id, tome] of [
    ['tp', 'tp_tome'],
    ['id', 'id_tome'],
  ] as const)
    if (char.inv.some(({ item }) => item.base === tome && (item.qty ?? 0) > 0)) list.push(id);
  return list;
}

/** Binds a skill to a button; auras shine while they are bound to the right one. */
export function bindSkill(game: Game, side: 'left' | 'right', id: string): boolean {
  if (!skillChoices(game, side).includes(id)) return false;
  game.char[side] = id;
  recalc(game);
  return true;
}

export function addStatPoint(game: Game, key: StatKey): boolean {
  if (game.char.statPts <= 0) return false;
  game.char.statPts--;
  game.char[key]++;
  recalc(game);
  sfx(game, 'learn');
  return true;
}

/* Money */

export function stashGold({ char }: Game, sum: number): void {
  const moved = Math.max(0, Math.min(sum, char.gold));
  char.gold -= moved;
  char.stash.gold += moved;
}
export function withdrawGold({ char }: Game, sum: number): void {
  const moved = Math.max(0, Math.min(sum, char.stash.gold, goldMax(char) - char.gold));
  char.stash.gold -= moved;
  char.gold += moved;
}
