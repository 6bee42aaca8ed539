/*
 * Moves things and gold in and out of what an actor carries, and puts them to use. give adds to a
 * stack that is already there, so an id keeps to one stack, and count, has and take rely on
 * finding it first. The slots in equip hold only ids: a worn thing stays in inv too, and take
 * empties its slots when the last one goes. Healing has two halves, as consume only sets an action
 * on the actor and the effect comes when that action's done is called.
 */
import type { Game } from './game.ts';
import { ITEMS, type Item, WEAPONS } from './items.ts';
import type { Actor, Drop, Equip, Limb } from './records.ts';

const good = '#c8e0a0';
const bad = '#ff8060';

export const count = (a: Actor, id: string): number => a.inv.find((stack) => stack.id === id)?.n ?? 0;
export const has = (a: Actor, id: string): boolean => count(a, id) > 0;

export function give(g: Game, a: Actor, id: string, n = 1, isSilent = false): void {
  const stack = a.inv.find((one) => one.id === id);
  if (stack) stack.n += n;
  else a.inv.push({ id, n });
  if (a.player && !isSilent) g.msg(`${ITEMS[id]?.name ?? id}${n > 1 ? `, ${n}` : ''}.`, '#e0d8b0');
}

/** Nothing changes when there are fewer. */
export function take(a: Actor, id: string, n = 1): boolean {
  const stack = a.inv.find((one) => one.id === id);
  if (!stack || stack.n < n) return false;
  stack.n -= n;
  if (stack.n > 0) return true;
  a.inv.splice(a.inv.indexOf(stack), 1);
  // The stack is gone here, so no slot may go on naming it. With one of two swords taken, the
  // function has already returned and the other stays in hand.
  for (const slot of Object.keys(a.equip) as (keyof Equip)[]) if (a.equip[slot] === id) a.equip[slot] = null;
  if (id === 'torch') a.torch = false;
  return true;
}

export function addGold(g: Game, a: Actor, amount: number): void {
  // A negative amount is a payment; one larger than the purse leaves 0 instead of a debt.
  a.gold = Math.max(0, a.gold + amount);
  if (a.player && amount > 0) g.emit('sfx', { s: 'coins', x: a.x, z: a.z });
}

export function dropItem(g: Game, id: string, x: number, z: number, n = 1): void {
  const y = g.world.floorAt(x, z, (g.player?.y ?? 0) + 1);
  g.drops.push({ id, n, x, z, y, yaw: g.R.range(0, 6.28) });
}

/** Takes up what lies on the ground. */
export function pickUp(g: Game, a: Actor, drop: Drop): void {
  g.drops = g.drops.filter((one) => one !== drop);
  give(g, a, drop.id, drop.n);
}

/** Puts a thing to use where it belongs; a second time takes it off. */
export function equip(g: Game, a: Actor, id: string): boolean {
  const item: Item | undefined = ITEMS[id];
  if (!item || !has(a, id)) return false;
  const { equip: worn } = a;
  const weapon = WEAPONS[id];
  if (weapon && (weapon.kind === 'bow' || weapon.kind === 'xbow')) worn.ranged = id;
  else if (weapon) {
    worn.main = id;
    // A two-handed weapon empties the off hand, and the shield branch below refuses a shield while
    // one is held, so the two never meet here.
    if (weapon.hand === 2) worn.off = null;
    a.slot = 'melee';
  } else if (item.type === 'shield') {
    if (WEAPONS[worn.main ?? '']?.hand === 2) {
      if (a.player) g.msg('С двуручным оружием щит не надеть.', bad);
      return false;
    }
    worn.off = id;
  } else if (item.slot) worn[item.slot] = id;
  else return false;
  return true;
}

export const isWorn = (a: Actor, id: string): boolean => Object.values(a.equip).includes(id);

export function unequip(a: Actor, id: string): void {
  for (const slot of Object.keys(a.equip) as (keyof Equip)[]) if (a.equip[slot] === id) a.equip[slot] = null;
}

/** Potions first; one is used up when it has been drunk. */
export function usePotion(g: Game, a: Actor): boolean {
  const id = ['potion', 'herbs'].find((one) => has(a, one));
  if (!id) {
    if (a.player) g.msg('Нет зелий.', '#e0a080');
    return false;
  }
  return consume(g, a, id);
}

/** A broken bone holds again when it has got most of its strength back. */
function mend(limb: Limb, by: number): void {
  if (limb.state === 'lost') return;
  // Strength below zero counts as zero first. With max 50, hp -5 and by 20 the limb gets 20, still
  // under the 30 it needs to hold; a second dose brings 40 and sets it to ok.
  limb.hp = Math.min(limb.max, Math.max(0, limb.hp) + by);
  if (limb.hp >= limb.max * 0.6) limb.state = 'ok';
}

/** Drinks, eats or ties on something. */
export function consume(g: Game, a: Actor, id: string): boolean {
  const item = ITEMS[id];
  if (a.action || !item?.heal || !has(a, id)) return false;
  const done = () => {
    // The thing is paid for only now, after 1.2 seconds. Whoever died or lost it meanwhile gets
    // nothing, and nothing is taken.
    if (a.dead || !take(a, id)) return;
    const heal = item.heal!;
    a.hp = Math.min(a.maxHp, a.hp + heal);
    if (id === 'potion' || id === 'bandage') {
      a.bleed = 0;
      for (const stump of a.stumps) stump.bandaged = true;
    } else if (id === 'herbs') a.bleed = Math.max(0, a.bleed - 0.4);
    if (item.type === 'remedy') for (const limb of Object.values(a.limbs)) mend(limb, heal / 2);
    if (a.player) g.msg(`${item.name}: полегчало.`, good);
    g.emit('sfx', { s: 'drink', x: a.x, z: a.z });
  };
  a.action = { kind: 'drink', t: 0, dur: 1.2, lock: false, done };
  return true;
}
