import { HERO } from '../tables/constants.ts';
import { UNITS } from '../tables/units.ts';
import type { Army, BattleStack, Stack, StackPlan } from './types.ts';

// Stacks in armies of seven slots.

export const emptyArmy = (): Army => [null, null, null, null, null, null, null];
export const stackOf = ({ unit, count, stars = 0, vet = 0 }: StackPlan): Stack => ({ unit, count, stars, vet });
export const armyOf = (plans: readonly (StackPlan | null)[] = []): Army =>
  emptyArmy().map((_, slot) => (plans[slot] ? stackOf(plans[slot]) : null));
export const filled = (army: readonly (Stack | null)[]): Stack[] => army.filter((stack) => stack !== null);
export const slotsOf = (army: readonly (Stack | null)[]): number[] =>
  army.flatMap((stack, slot) => (stack ? [slot] : []));

/** The worth of all its creatures in gold. */
export const armyValue = (army: readonly (StackPlan | null)[]): number =>
  army.reduce((sum, stack) => sum + (stack ? stack.count * UNITS[stack.unit]!.cost : 0), 0);

/** The slot of that creature, else an empty one, else −1. */
export function slotFor(army: Army, unit: string): number {
  const same = army.findIndex((stack) => stack?.unit === unit);
  return same >= 0 ? same : army.indexOf(null);
}

/** Stars are shared out among all: a few veterans do not make heroes of many recruits. */
function mixed(one: Stack, other: StackPlan): Pick<Stack, 'stars' | 'vet'> {
  const count = one.count + other.count;
  const points = (stack: StackPlan) => ((stack.stars ?? 0) * HERO.starAfter + (stack.vet ?? 0)) * stack.count;
  const all = Math.floor((points(one) + points(other)) / Math.max(1, count));
  const stars = Math.min(HERO.maxStars, Math.floor(all / HERO.starAfter));
  return { stars, vet: stars === HERO.maxStars ? 0 : all % HERO.starAfter };
}

export function addTo(army: Army, slot: number, stack: StackPlan): void {
  const there = army[slot];
  if (!there) army[slot] = stackOf(stack);
  else army[slot] = { ...there, ...mixed(there, stack), count: there.count + stack.count };
}

export interface MoveOptions {
  n?: number | undefined;
  /** The army must keep a stack. */
  keep?: boolean;
}
export function moveStack(
  from: Army,
  slot: number,
  to: Army,
  target: number,
  { n, keep = false }: MoveOptions = {},
): boolean {
  const stack = from[slot];
  if (!stack || (from === to && slot === target)) return false;
  const count = n === undefined || n >= stack.count ? stack.count : Math.floor(n);
  if (count < 1) return false;
  const there = to[target];
  const isWhole = count === stack.count;
  if (there && there.unit !== stack.unit) {
    if (!isWhole) return false;
    to[target] = stack;
    from[slot] = there;
    return true;
  }
  if (keep && isWhole && from !== to && filled(from).length === 1) return false;
  addTo(to, target, { ...stack, count });
  from[slot] = isWhole ? null : { ...stack, count: stack.count - count };
  return true;
}

/** Pours one army into another, the best first; the last stack leaves one creature behind. */
export function giveArmy(from: Army, to: Army): boolean {
  const slots = slotsOf(from).sort((a, b) => UNITS[from[b]!.unit]!.tier - UNITS[from[a]!.unit]!.tier);
  let moved = false;
  for (const slot of slots) {
    const stack = from[slot]!;
    const target = slotFor(to, stack.unit);
    if (target < 0) continue;
    const isLast = filled(from).length === 1;
    if (isLast && stack.count === 1) continue;
    if (moveStack(from, slot, to, target, isLast ? { n: stack.count - 1 } : {})) moved = true;
  }
  return moved;
}

/** What is left of a stack after a fight, and whether it has won a star. */
export function afterFight(
  before: Stack,
  { count, borrowed, dealt }: Pick<BattleStack, 'count' | 'borrowed' | 'dealt'>,
): { stack: Stack | null; star: boolean } {
  const left = count - borrowed;
  if (left <= 0) return { stack: null, star: false };
  let { stars, vet } = before;
  if (dealt) vet++;
  const star = vet >= HERO.starAfter && stars < HERO.maxStars;
  if (star) {
    stars++;
    vet = 0;
  }
  return { stack: { unit: before.unit, count: left, stars, vet }, star };
}
