/*
 * Answers questions about a battle stack from its unit record, its own bonuses and the effects
 * lying on it: strength, speed, morale, luck, the cells it covers and who stands next to it.
 * Values are worked out anew on every call and nothing is written back, so a changed effect counts
 * at once. Stacks of both sides share one array, which may also hold dead ones with a count of 0,
 * so the searches over it test the count first. The cell helpers feed the distance helper, and
 * adjacency for auras and for blocked shooting rests on that.
 */
import type { Battle, BattleHero, BattleStack, Fx, FxKey } from '../rules/types.ts';
import { HERO } from '../tables/constants.ts';
import type { Unit } from '../tables/records.ts';
import { UNITS } from '../tables/units.ts';
import { BT, cellOf, Hex } from './hex.ts';

// What a stack is worth at this moment, with all that lies on it.

export const fail = (why: string): never => {
  throw new Error(why);
};

/**
 * Needs no whole stack: a bare { unit } will do. The unit must be a key of UNITS, since the result
 * is taken as present.
 */
export const unitOf = (stack: Pick<BattleStack, 'unit'>): Unit => UNITS[stack.unit]!;
export const isMachine = (stack: BattleStack): boolean => unitOf(stack).machine !== undefined;
export const alive = (battle: Battle): BattleStack[] => battle.stacks.filter(({ count }) => count > 0);
export const onSide = (battle: Battle, side: number): BattleStack[] =>
  battle.stacks.filter((stack) => stack.count > 0 && stack.side === side);
/** Living creatures of the other side that stand on the field. */
export const foesOf = (battle: Battle, stack: Pick<BattleStack, 'side'>): BattleStack[] =>
  battle.stacks.filter((other) => other.count > 0 && other.side !== stack.side && !unitOf(other).fixed);

/**
 * One object shared by all sides without a hero, so nobody may write to what heroOf returns.
 */
const nobody: BattleHero = {};
export const heroOf = (battle: Battle, side: number): BattleHero => battle.sides[side]?.hero ?? nobody;

/**
 * A stored 0 counts as having the effect; just undefined and false do not.
 */
export const fxHas = (stack: BattleStack, key: FxKey): boolean =>
  stack.fx.some((fx) => fx[key] !== undefined && fx[key] !== false);
/**
 * Picks the keys of Fx whose values are numbers. The end mark 'until' is one too, so fxSum has to
 * exclude it by name.
 */
type NumberKey = { [Key in keyof Fx]-?: NonNullable<Fx[Key]> extends number ? Key : never }[keyof Fx];
export const fxSum = (stack: BattleStack, key: Exclude<NumberKey, 'until'>): number => {
  let sum = 0;
  for (const fx of stack.fx) sum += fx[key] ?? 0;
  return sum;
};

export const hpOf = (stack: BattleStack): number => unitOf(stack).hp + stack.hpPlus;
/**
 * Only the top creature can be wounded: 5 creatures of 10 health with 3 left on the top one make 4
 * * 10 + 3 = 43.
 */
export const total = (stack: BattleStack): number => (stack.count > 0 ? (stack.count - 1) * hpOf(stack) + stack.hp : 0);

/** Never 0, or somebody who was slowed often enough would wait for ever. */
export const initOf = (stack: BattleStack): number => Math.max(1, unitOf(stack).init * (1 + fxSum(stack, 'initPct')));

export const speedOf = (stack: BattleStack): number => {
  const { speed, machine } = unitOf(stack);
  // Machines and rooted stacks get a true 0; the floor of 1 below keeps mere slowing from doing
  // the same.
  if (machine || fxHas(stack, 'root')) return 0;
  return Math.max(1, speed + stack.speedPlus + fxSum(stack, 'speed'));
};

/**
 * Percentages are fractions that add up before they multiply. Effects of -0.8 and -0.4 would give
 * -0.2, so the floor leaves a tenth of the attack.
 */
export const attackOf = (stack: BattleStack): number =>
  (unitOf(stack).atk + stack.atkPlus) * Math.max(0.1, 1 + fxSum(stack, 'atkPct'));
export const defenceOf = (stack: BattleStack): number =>
  (unitOf(stack).def + stack.defPlus + stack.guard) * Math.max(0.1, 1 + fxSum(stack, 'defPct'));

/** Whether nothing frightens or cheers it. */
const isCalm = ({ mech, spirit, stone }: Unit) => Boolean(mech || spirit || stone);

/**
 * The best aura counts, not the sum, and negative ones are ignored because the search starts at 0.
 * The bearer is let in by identity, as its distance to itself is 0 and touching() wants exactly 1.
 */
const aura = (battle: Battle, stack: BattleStack, key: 'morale' | 'luck'): number => {
  let best = 0;
  for (const other of battle.stacks) {
    const value = other.count > 0 && other.side === stack.side ? (unitOf(other).aura?.[key] ?? 0) : 0;
    if (value > best && (other === stack || touching(other, other.c, other.r, stack))) best = value;
  }
  return best;
};

/**
 * Drops the fraction towards zero, then clamps: -1.5 becomes -1 and 5 becomes 3.
 */
const within = (value: number) => Math.max(-3, Math.min(3, Math.trunc(value)));
export const moraleOf = (battle: Battle, stack: BattleStack): number => {
  if (isCalm(unitOf(stack)) || stack.phantom) return 0;
  const ground = battle.field === 'bonefield' ? -1 : 0;
  return within(
    (battle.sides[stack.side].morale ?? 0) + fxSum(stack, 'morale') + aura(battle, stack, 'morale') + ground,
  );
};
/**
 * Unlike morale, luck has no exception for calm units or phantoms.
 */
export const luckOf = (battle: Battle, stack: BattleStack): number => {
  const ground = battle.field === 'clover' ? 1 : 0;
  return within((battle.sides[stack.side].luck ?? 0) + fxSum(stack, 'luck') + aura(battle, stack, 'luck') + ground);
};

/** 0 for the lowest damage, 1 for the highest, nothing for a roll. */
export const hitMode = (stack: BattleStack): 0 | 1 | null =>
  stack.fx.findLast((fx) => fx.hitMode !== undefined)?.hitMode ?? null;

export const heatCap = (battle: Battle, stack: BattleStack): number =>
  HERO.forge.cap + (heroOf(battle, stack.side).perks?.includes('forge-4') ? 1 : 0);
export const isHot = (stack: BattleStack): boolean => unitOf(stack).faction === 'forge' && !isMachine(stack);

// ── Cells ──

/** A creature of two cells looks ahead: the second one lies behind it. */
export function cellsAt(stack: Pick<BattleStack, 'unit' | 'side'>, c: number, r: number): [number, number][] {
  // Fixed units cover no cells, so a search by cell cannot find them and no highlight falls on
  // them.
  if (unitOf(stack).fixed) return [];
  return unitOf(stack).wide
    ? [
        [c, r],
        [stack.side === 0 ? c - 1 : c + 1, r],
      ]
    : [[c, r]];
}
export const cells = (stack: BattleStack): [number, number][] => cellsAt(stack, stack.c, stack.r);

const numbers = (stack: BattleStack, c: number, r: number): number[] => {
  const first = cellOf(c, r);
  if (!unitOf(stack).wide) return [first];
  const back = stack.side === 0 ? c - 1 : c + 1;
  // A back cell beyond the edge is left out: a wide stack of side 0 in column 0 would have its
  // back in column -1.
  return back < 0 || back >= BT.cols ? [first] : [first, cellOf(back, r)];
};

/** The distance between the nearest cells of a stack that stands there, and another one. */
export function gap(stack: BattleStack, c: number, r: number, other: BattleStack): number {
  let least = 99;
  for (const own of numbers(stack, c, r))
    for (const their of numbers(other, other.c, other.r)) {
      const apart = Hex.apart(own, their);
      if (apart < least) least = apart;
    }
  return least;
}
export function touching(stack: BattleStack, c: number, r: number, other: BattleStack): boolean {
  return gap(stack, c, r, other) === 1;
}
export const isBeside = (stack: BattleStack, other: BattleStack): boolean => touching(stack, stack.c, stack.r, other);

/** An enemy at its side keeps it from shooting. */
export const isPressed = (battle: Battle, stack: BattleStack): boolean =>
  battle.stacks.some(
    (other) => other.count > 0 && other.side !== stack.side && !isMachine(other) && isBeside(stack, other),
  );

const isDazed = (stack: BattleStack) => fxHas(stack, 'sleep') || fxHas(stack, 'blind');
/**
 * Also decides whether a defender can strike back.
 */
export const canStrike = (stack: BattleStack): boolean => stack.count > 0 && !isMachine(stack) && !isDazed(stack);
