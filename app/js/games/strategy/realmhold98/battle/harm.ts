/*
 * Works out the damage of blows and carries the results into the battle: losses, lasting effects,
 * deaths, the winner, pushes and summoned stacks. `melee` and `shoot` decide how many blows fall
 * and hand them to `strike`, which rolls raw damage, multiplies it and passes a settled number to
 * `dealDamage`. From there `hurt`, `afterHit` and `died` change the stack in place and append to
 * the caller's `events` in the order things happen. Draws go through `roll`, which keeps its state
 * in `battle.chance`, so adding, dropping or reordering a draw changes the later ones.
 */
import { savedRandom } from '#lib/random.ts';
import type { Battle, BattleEvent, BattleStack, Fx, HitKind } from '../rules/types.ts';
import { HERO } from '../tables/constants.ts';
import { cellsBehind, fits, freeCellNear, occupancy, stacksIn } from './field.ts';
import { BT } from './hex.ts';
import {
  attackOf,
  canStrike,
  defenceOf,
  fxHas,
  fxSum,
  gap,
  heroOf,
  hitMode,
  hpOf,
  isBeside,
  isHot,
  isMachine,
  luckOf,
  total,
  unitOf,
} from './stacks.ts';

// Blows: how much they do, and what becomes of those who are struck.

export type Events = BattleEvent[];

/** The battle's own generator: what is rolled depends on nothing but the set-up and the deeds. */
export function roll(battle: Battle): number {
  const random = savedRandom(battle.chance);
  const value = random();
  // The advanced state has to be written back, or the next call would draw the same value again.
  battle.chance = random.state;
  return value;
}

// ── How much ──

export function baseRoll(battle: Battle, stack: BattleStack): number {
  const [lowest, highest] = unitOf(stack).dmg;
  const { count } = stack;
  const mode = hitMode(stack);
  // A fixed mode takes one end of the range for the whole stack and uses up no draw.
  if (mode !== null) return (mode ? highest : lowest) * count;
  // Small stacks draw once per creature: with damage 2 to 4, a draw of 0.5 gives 2 + floor(1.5) =
  // 3. Larger ones make a single draw that moves the mean by at most `BT.spread` either way, and
  // that result may be a fraction; `strike` rounds it down later.
  if (count <= BT.rollCount) {
    let sum = 0;
    for (let each = 0; each < count; each++) sum += lowest + Math.floor(roll(battle) * (highest - lowest + 1));
    return sum;
  }
  return ((lowest + highest) / 2) * count * (1 - BT.spread + roll(battle) * 2 * BT.spread);
}

export type AttackKind = 'melee' | 'shot' | 'back' | 'support';
/**
 * An empty approach means a blow from the attacker's present cell without moving, which is what
 * gives a `still` unit its second melee blow.
 */
export interface Approach {
  /** Cells that were run, or flown, before the blow. */
  run?: number;
  flown?: number;
  /** The attacker stands there instead. */
  c?: number;
  r?: number;
}

/**
 * The wall protects side 1 from side 0 and not the reverse. The two must stand on opposite sides
 * of the wall column, and a piece that covers the defender's row must still have hp, so a breach
 * opens the rows of its own piece.
 */
const isBehindWall = (battle: Battle, attacker: BattleStack, defender: BattleStack) => {
  const { siege } = battle;
  if (!siege || attacker.side !== 0 || defender.side !== 1) return false;
  return (
    defender.c > siege.col &&
    attacker.c < siege.col &&
    siege.pieces.some(({ hp, rows }) => hp > 0 && rows.includes(defender.r))
  );
};

/** By how much the rolled damage is multiplied. */
export function multiplier(
  battle: Battle,
  attacker: BattleStack,
  defender: BattleStack,
  kind: AttackKind,
  { run = 0, flown = 0, c = attacker.c, r = attacker.r }: Approach = {},
): number {
  const unit = unitOf(attacker);
  const hero = heroOf(battle, attacker.side);
  const against = heroOf(battle, defender.side);
  const difference = attackOf(attacker) - defenceOf(defender);
  // An advantage adds 5% a point and stops counting at 40, so the factor is at most 3. A
  // disadvantage divides instead and never reaches zero: 20 points short gives 1 / (1 + 1) = 0.5.
  let factor = difference >= 0 ? 1 + 0.05 * Math.min(difference, 40) : 1 / (1 - 0.05 * difference);
  // The floor of a tenth keeps piled-up penalties from making the damage zero or negative.
  factor *= Math.max(0.1, 1 + fxSum(attacker, 'dmgPct'));
  if (isHot(attacker)) factor *= 1 + HERO.forge.dmg * attacker.heat;
  // `hurtRound` is 0 until `afterHit` first sets it, so this bonus is for targets that have not
  // been hit yet.
  if (hero.kings && defender.hurtRound === 0) factor *= 1 + hero.kings;
  // A hero of level 5 adds 1% × (5 + 5) = 10%; a missing level counts as 1 and adds 6%.
  if (hero.specUnit === unit.base) factor *= 1 + 0.01 * (5 + (hero.level ?? 1));
  if (kind === 'shot') {
    factor *= Math.max(0.1, 1 + (hero.archery ?? 0) + fxSum(attacker, 'shotPct'));
    factor *= 1 - (unitOf(defender).shield ?? 0);
    if (gap(attacker, c, r, defender) > BT.farShot) factor *= 0.5;
    if (isBehindWall(battle, attacker, defender)) factor *= 0.5;
    if (battle.field === 'windfield') factor *= 0.75;
    // This is the price of one shot; `blows` grants two, so a full double shot comes to 1.2 of a
    // plain one.
    if (unit.double) factor *= 0.6;
  } else {
    factor *= 1 + (hero.offence ?? 0);
    // `unit.shots` is the unit's own figure, not what the stack has left, so a shooter with
    // nothing left to shoot is still halved in close fight.
    if (unit.shots > 0 && !unit.closeFire && !unit.saddle) factor *= 0.5;
    factor *= 1 + (unit.charge ?? 0) * run + (unit.dive ?? 0) * flown;
    if (unit.twice) factor *= 0.62;
    // The condition must match the one in `blows`: a unit that has not moved strikes twice at 0.7,
    // 1.4 together, and one that has moved strikes once in full.
    if (unit.still && run + flown === 0) factor *= 0.7;
  }
  if (kind === 'support') factor *= 0.5;
  if (isMachine(attacker)) factor *= attacker.crew;
  return factor * (1 - (against.armour ?? 0));
}

export interface Forecast {
  /** Damage of all blows together. */
  lowest: number;
  highest: number;
  average: number;
  kills: readonly [number, number];
}

/**
 * Answers and support are single blows whatever the unit can do; doubling applies to a shot or to
 * a melee attack of its own.
 */
const blows = (attacker: BattleStack, kind: AttackKind, { run = 0, flown = 0 }: Approach = {}) => {
  const { double, twice, still } = unitOf(attacker);
  if (kind === 'shot') return double ? 2 : 1;
  return kind === 'melee' && (twice || (still && run + flown === 0)) ? 2 : 1;
};

/**
 * Rounds the survivors up, because a wounded creature still counts. Four creatures of 10 hp with
 * 35 in total that take 12 keep 23, which is 3 creatures, so 1 dies.
 */
const killsOf = (defender: BattleStack, damage: number) => {
  const left = total(defender) - damage;
  return left <= 0 ? defender.count : defender.count - Math.ceil(left / hpOf(defender));
};

/** What an attack would do, without a roll. */
export function forecast(
  battle: Battle,
  attacker: BattleStack,
  defender: BattleStack,
  kind: AttackKind,
  approach: Approach = {},
): Forecast {
  const [low, high] = unitOf(attacker).dmg;
  const mode = hitMode(attacker);
  const factor =
    multiplier(battle, attacker, defender, kind, approach) * attacker.count * blows(attacker, kind, approach);
  // In mode 1 both ends use the high figure and in mode 0 both use the low one, so the range
  // closes to a point. Otherwise 10 creatures with damage 2 to 4 and a multiplier of 1.5 give 30
  // to 60 for one blow. Luck is not counted in.
  const lowest = Math.max(1, Math.floor((mode === 1 ? high : low) * factor));
  const highest = Math.max(1, Math.floor((mode === 0 ? low : high) * factor));
  return {
    lowest,
    highest,
    average: (lowest + highest) / 2,
    kills: [killsOf(defender, lowest), killsOf(defender, highest)],
  };
}

// ── What becomes of them ──

/** Takes the damage from a stack; answers how many died. */
export function hurt(stack: BattleStack, damage: number): number {
  const before = stack.count;
  const left = total(stack) - damage;
  // The last stand works once: `stood` is set here, and the next deadly blow falls through to the
  // branch below. A phantom gets no such chance and vanishes at any hit, however small.
  if (left <= 0 && unitOf(stack).lastStand && !stack.stood && !stack.phantom) {
    stack.stood = true;
    stack.count = 1;
    stack.hp = 1;
  } else if (left <= 0 || stack.phantom) {
    stack.count = 0;
    stack.hp = 0;
  } else {
    const hp = hpOf(stack);
    stack.count = Math.ceil(left / hp);
    // `hp` belongs to the last, wounded creature and the others are whole. With 23 left at 10 hp
    // each, the count is 3 and this is 23 − 20 = 3.
    stack.hp = left - (stack.count - 1) * hp;
  }
  const killed = before - stack.count;
  // Borrowed creatures are counted off first when some die, and the number cannot fall below zero.
  if (stack.borrowed > 0) stack.borrowed = Math.max(0, stack.borrowed - killed);
  return killed;
}

/** A new effect takes the place of an older one of the same name. */
export function setFx(stack: BattleStack, fx: Fx, events: Events): void {
  // Spells are matched by `spell` and other effects by `trait`, so a new trait leaves running
  // spells alone.
  stack.fx = stack.fx.filter((old) => (fx.spell ? old.spell !== fx.spell : old.trait !== fx.trait));
  stack.fx.push(fx);
  if (fx.spell) events.push({ t: 'fx', id: stack.id, spell: fx.spell, bad: fx.bad });
}

/**
 * Runs after every settled hit, even one that kills nobody: it marks the round, reports a last
 * stand once, and wakes the sleeping and the blinded.
 */
export function afterHit(battle: Battle, stack: BattleStack, killed: number, events: Events): void {
  stack.hurtRound = battle.round;
  if (stack.stood && !stack.standSeen) {
    stack.standSeen = true;
    events.push({ t: 'trait', id: stack.id, name: 'Стоят насмерть' });
  }
  stack.fx = stack.fx.filter((fx) => !fx.sleep && !fx.blind);
  // The curse spreads only when a cursed stack loses creatures and survives.
  if (killed === 0 || stack.count === 0 || !stack.fx.some((fx) => fx.curse)) return;
  for (const other of battle.stacks) {
    if (other.count === 0 || other.side !== stack.side || other === stack || !isBeside(stack, other)) continue;
    // Neighbours get `cursed`, not `curse`, so it does not pass on from them. Removing the old
    // mark first keeps the morale loss at −1 however many hits follow.
    other.fx = other.fx.filter((fx) => !fx.cursed);
    other.fx.push({ spell: 'kurgancurse', cursed: true, morale: -1, until: battle.round, bad: true });
    events.push({ t: 'fx', id: other.id, spell: 'kurgancurse', bad: true });
  }
}

/**
 * May be called after any damage, since it returns at once while somebody is left. The dead stack
 * stays in `battle.stacks` with a count of 0.
 */
export function died(battle: Battle, stack: BattleStack, events: Events): void {
  if (stack.count > 0) return;
  stack.fx = [];
  stack.ready = 0;
  events.push({ t: 'death', id: stack.id });
  decide(battle);
}

/** A side without creatures on the field has lost; machines do not hold it. */
export function decide(battle: Battle): void {
  // A winner, once set, is never changed here; −1 means undecided.
  if (battle.winner !== -1) return;
  const stands = [0, 1].map((side) =>
    battle.stacks.some((stack) => stack.count > 0 && stack.side === side && !isMachine(stack) && !stack.phantom),
  );
  if (stands[0] && stands[1]) return;
  // If neither side has creatures left, side 1 wins.
  battle.winner = stands[0] ? 0 : 1;
  battle.active = -1;
}

/** Damage that is settled already, with all that follows from it. Answers how many died. */
export function dealDamage(
  battle: Battle,
  stack: BattleStack,
  damage: number,
  hit: { by: number; kind: HitKind; spell?: string; luck?: number },
  events: Events,
): number {
  const kills = hurt(stack, damage);
  const { by, kind, spell, luck = 0 } = hit;
  // The hit is reported before its consequences, so a `death` event follows the `hit` that caused
  // it. `dmg` is the full blow, even where it exceeds the health that was left.
  events.push({
    t: 'hit',
    by,
    to: stack.id,
    kind,
    ...(spell && { spell }),
    dmg: damage,
    kills,
    left: stack.count,
    hp: stack.hp,
    luck,
  });
  afterHit(battle, stack, kills, events);
  died(battle, stack, events);
  return kills;
}

/**
 * Returns the health really restored and may raise the fallen, but not above the starting count,
 * and a stack that is wholly dead stays dead. With 43 health in 5 creatures of 10 hp, healing 20
 * gives 63: 7 creatures, the last with 3, so 2 are raised. Unless `keep` is set, those are noted
 * as borrowed.
 */
export function healStack(_battle: Battle, stack: BattleStack, amount: number, keep: boolean, events: Events): number {
  if (stack.count === 0 || unitOf(stack).noHeal || amount <= 0) return 0;
  const hp = hpOf(stack);
  const before = total(stack);
  const next = Math.min(stack.start * hp, before + Math.round(amount));
  if (next <= before) return 0;
  const count = Math.ceil(next / hp);
  const raised = count - stack.count;
  stack.count = count;
  stack.hp = next - (count - 1) * hp;
  if (!keep) stack.borrowed += raised;
  events.push({ t: 'heal', id: stack.id, n: next - before, left: count, raised });
  return next - before;
}

// ── Blows ──

/** Neighbours of a defender who strike whoever strikes him. */
export const supporters = (
  battle: Battle,
  attacker: BattleStack,
  defender: BattleStack,
  c = attacker.c,
  r = attacker.r,
) =>
  battle.stacks.filter(
    (other) =>
      other !== defender &&
      other.side === defender.side &&
      unitOf(other).support &&
      canStrike(other) &&
      other.struckBack !== battle.round &&
      isBeside(other, defender) &&
      gap(attacker, c, r, other) <= 2,
  );

/**
 * Each point of luck, good or bad, is a 10% chance: at −2, a draw below 0.2 gives −1. Zero luck
 * uses up no draw.
 */
const luckRoll = (battle: Battle, attacker: BattleStack): number => {
  const luck = luckOf(battle, attacker);
  return luck !== 0 && roll(battle) < Math.abs(luck) * 0.1 ? Math.sign(luck) : 0;
};

/** What a wound brings beside damage. */
function consequences(
  battle: Battle,
  attacker: BattleStack,
  defender: BattleStack,
  damage: number,
  events: Events,
): void {
  const unit = unitOf(attacker);
  const victim = unitOf(defender);
  const isAlive = !victim.mech && !victim.stone && !victim.spirit;
  // Draining comes before the check for a dead defender, so a killing blow feeds the attacker as
  // well.
  if (unit.drain) healStack(battle, attacker, damage * unit.drain, false, events);
  if (defender.count === 0) return;
  const until = battle.round + 1;
  if (unit.poison && isAlive)
    setFx(
      defender,
      { trait: 'Яд', until: battle.round + 2, bad: true, bleed: Math.ceil((damage * unit.poison) / 3) },
      events,
    );
  if (unit.curse && !victim.spirit && !victim.mech)
    setFx(defender, { spell: 'kurgancurse', until: battle.round + 2, bad: true, curse: true, morale: -1 }, events);
  // The chance is tested before the draw, so units without the gift leave the generator untouched.
  if (unit.root && roll(battle) < unit.root) {
    setFx(defender, { trait: 'Схвачен', until, bad: true, root: true }, events);
    events.push({ t: 'trait', id: defender.id, name: 'Не сойти с места' });
  }
  if (unit.blinds && isAlive && roll(battle) < unit.blinds) {
    setFx(defender, { trait: 'Ослеплён', until, bad: true, blind: true }, events);
    events.push({ t: 'trait', id: defender.id, name: 'Ничего не видит' });
  }
  if (unit.dread && isAlive && roll(battle) < unit.dread) {
    setFx(defender, { trait: 'Страх', until, bad: true, fear: true }, events);
    events.push({ t: 'trait', id: defender.id, name: 'В страхе' });
  }
}

/** Whom the same blow reaches, too. */
export function blastTargets(
  battle: Battle,
  attacker: BattleStack,
  defender: BattleStack,
): [stack: BattleStack, kind: 'splash' | 'through'][] {
  const { splash, line } = unitOf(attacker);
  const others = (stack: BattleStack) => stack.side === defender.side && stack !== defender;
  const found: [BattleStack, 'splash' | 'through'][] = [];
  if (splash) {
    for (const stack of battle.stacks)
      if (stack.count > 0 && others(stack) && !unitOf(stack).fixed && isBeside(stack, defender))
        found.push([stack, 'splash']);
  }
  if (line) {
    const behind = stacksIn(battle, cellsBehind(battle, attacker, defender, line.cells)).filter(others);
    // Sorted by distance from the defender, so that the cut at `line.max` drops the farthest.
    behind.sort((a, b) => gap(a, a.c, a.r, defender) - gap(b, b.c, b.r, defender));
    for (const stack of behind.slice(0, line.max)) found.push([stack, 'through']);
  }
  return found;
}

/** One blow of somebody who can strike. Answers its damage. */
export function strike(
  battle: Battle,
  attacker: BattleStack,
  defender: BattleStack,
  kind: AttackKind,
  approach: Approach,
  events: Events,
): number {
  const luck = luckRoll(battle, attacker);
  const raw = baseRoll(battle, attacker) * (luck > 0 ? 1.5 : luck < 0 ? 0.5 : 1);
  // Answers and support strike one stack alone, without splash or a line behind.
  const blast = kind === 'back' || kind === 'support' ? [] : blastTargets(battle, attacker, defender);
  const damage = Math.max(1, Math.floor(raw * multiplier(battle, attacker, defender, kind, approach)));
  attacker.dealt = true;
  const before = total(defender);
  dealDamage(battle, defender, damage, { by: attacker.id, kind, luck }, events);
  // Health really lost, not the damage dealt: a blow of 50 on a stack with 30 left gives 30.
  // Souls, draining, poison and thorns are reckoned from this.
  const done = before - total(defender);
  if (unitOf(attacker).souls && isFlesh(defender)) attacker.souls += done;
  for (const [stack, how] of blast) {
    if (stack.count === 0) continue;
    const part = how === 'splash' ? 0.35 : 0.5;
    // The same roll and luck serve the whole blast, but the multiplier is worked out anew against
    // each stack's own defence.
    const share = Math.max(1, Math.floor(raw * part * multiplier(battle, attacker, stack, kind, approach)));
    dealDamage(battle, stack, share, { by: attacker.id, kind: how }, events);
  }
  // Must come after `dealDamage`: `afterHit` clears blindness, and would wipe out what this very
  // blow brings.
  consequences(battle, attacker, defender, done, events);
  if (kind !== 'shot') burnHands(battle, attacker, defender, done, events);
  return done;
}
const isFlesh = (stack: BattleStack) => {
  const { mech, spirit, stone } = unitOf(stack);
  return !mech && !spirit && !stone && !stack.phantom;
};

/** Thorns, hot shells and braziers answer by themselves. */
function burnHands(battle: Battle, attacker: BattleStack, defender: BattleStack, damage: number, events: Events): void {
  const share = (unitOf(defender).thorns ?? 0) + fxSum(defender, 'thorns');
  const back = Math.floor(damage * share);
  // Goes straight to `dealDamage`, so thorns never set off further thorns or an answer. A share
  // under one point is dropped.
  if (back > 0 && attacker.count > 0) dealDamage(battle, attacker, back, { by: -1, kind: 'thorns' }, events);
}

/**
 * One answer a round, unless the unit has `backs`. Help given as a supporter uses the same
 * `struckBack` mark and so costs that answer.
 */
const strikesBack = (battle: Battle, attacker: BattleStack, defender: BattleStack) =>
  attacker.count > 0 &&
  canStrike(defender) &&
  !unitOf(attacker).quiet &&
  !fxHas(defender, 'fear') &&
  (unitOf(defender).backs || defender.struckBack !== battle.round) &&
  isBeside(attacker, defender);

/** An attack in close fight: blows, neighbours' help, the answer, and whoever is pushed away. */
export function melee(
  battle: Battle,
  attacker: BattleStack,
  defender: BattleStack,
  approach: Approach,
  events: Events,
): void {
  // Support and the answer are measured from the attacker's own `c` and `r`, not from `approach`,
  // so it must already stand beside the defender when this is called.
  const { ram } = unitOf(attacker);
  const number = blows(attacker, 'melee', approach);
  for (let blow = 0; blow < number && attacker.count > 0 && defender.count > 0; blow++) {
    strike(battle, attacker, defender, 'melee', approach, events);
    if (isHot(attacker)) attacker.heat++;
    // Help and the answer belong to the first blow; a second one goes unanswered.
    if (blow > 0) continue;
    if (!unitOf(attacker).quiet) {
      for (const helper of supporters(battle, attacker, defender)) {
        // An earlier helper or the defender's thorns may have killed the attacker already.
        if (attacker.count === 0) break;
        helper.struckBack = battle.round;
        events.push({ t: 'trait', id: helper.id, name: 'Прикрывают' });
        strike(battle, helper, attacker, 'support', {}, events);
      }
    }
    if (defender.count > 0 && strikesBack(battle, attacker, defender)) {
      defender.struckBack = battle.round;
      strike(battle, defender, attacker, 'back', {}, events);
      if (isHot(defender)) defender.heat++;
    }
  }
  if (ram && attacker.count > 0 && defender.count > 0) shove(battle, attacker, defender, ram, events);
}

export function shoot(battle: Battle, attacker: BattleStack, defender: BattleStack, events: Events): void {
  const number = blows(attacker, 'shot');
  // A double shot with one shot left ends after the first, unless a cart on the same side spares
  // the supply. Even with a cart, a stack at zero cannot shoot.
  for (let blow = 0; blow < number && defender.count > 0 && attacker.shots > 0; blow++) {
    if (!hasCart(battle, attacker)) attacker.shots--;
    strike(battle, attacker, defender, 'shot', {}, events);
  }
  // Heat rises once for the whole volley, while `melee` adds it after each blow.
  if (isHot(attacker)) attacker.heat++;
}
const hasCart = (battle: Battle, { side }: BattleStack) =>
  battle.stacks.some((other) => other.count > 0 && other.side === side && unitOf(other).machine === 'cart');

// ── Who is moved, and who comes ──

/** Puts a stack somewhere else; a way of one step that nobody walked is a slide. */
export function moveTo(
  stack: BattleStack,
  path: [number, number][],
  events: Events,
  how: { fly?: boolean; slide?: boolean } = {},
): void {
  // The path must not be empty, and its last cell is taken without a check; finding out whether
  // the stack fits is up to the caller.
  const [c, r] = path.at(-1)!;
  stack.c = c;
  stack.r = r;
  events.push({ t: 'move', id: stack.id, path, ...how });
}

export function shove(battle: Battle, attacker: BattleStack, defender: BattleStack, n: number, events: Events): void {
  if (isMachine(defender)) return;
  const taken = occupancy(battle, defender);
  let goal: [number, number] | undefined;
  for (const cell of cellsBehind(battle, attacker, defender, n)) {
    // The push ends at the first cell where the defender does not fit, so nobody is shoved through
    // an obstacle or another stack.
    if (!fits(taken, defender, ...cell)) break;
    goal = cell;
  }
  if (!goal) return;
  events.push({ t: 'trait', id: attacker.id, name: unitOf(attacker).ramName ?? 'Таран' });
  moveTo(defender, [[defender.c, defender.r], goal], events, { slide: true });
}

/**
 * The id is the present length of the list, so a stack has to be added before the next is made, or
 * two would share an id. `start` also sets the limit for healing.
 */
export const newStack = (battle: Battle, side: 0 | 1, unit: string, count: number): BattleStack => ({
  id: battle.stacks.length,
  side,
  unit,
  count,
  hp: 0,
  start: count,
  borrowed: 0,
  c: side === 0 ? 0 : BT.cols - 1,
  r: 0,
  ready: 0,
  fx: [],
  stars: 0,
  vet: 0,
  guard: 0,
  hpPlus: 0,
  atkPlus: 0,
  defPlus: 0,
  speedPlus: 0,
  shots: 0,
  waited: false,
  dealt: false,
  hurtRound: 0,
  struckBack: 0,
  stood: false,
  standSeen: false,
  phantom: false,
  reflection: false,
  summoned: false,
  expire: 0,
  mirrored: false,
  charmed: false,
  crew: 1,
  heat: 0,
  souls: 0,
  was: [],
  slot: -1,
});

/** A stack with all that its hero gives it; it stands nowhere yet. */
export function addStack(battle: Battle, side: 0 | 1, unit: string, count: number): BattleStack {
  const stack = newStack(battle, side, unit, count);
  const hero = heroOf(battle, side);
  stack.atkPlus = hero.atk ?? 0;
  stack.defPlus = hero.def ?? 0;
  stack.shots = unitOf(stack).shots * (hero.perks?.includes('quiver') ? 2 : 1);
  stack.heat = isHot(stack) ? (hero.heatStart ?? 0) : 0;
  stack.hp = hpOf(stack);
  battle.stacks.push(stack);
  return stack;
}

export function summonStack(
  battle: Battle,
  side: 0 | 1,
  plan: { unit: string; count: number },
  flags: Partial<BattleStack>,
  near: readonly [number, number],
  events: Events,
): BattleStack | undefined {
  // The stack joins the battle before a place is known. If none is found it remains in the list
  // with no count and no hp, and the caller gets `undefined`.
  const stack = addStack(battle, side, plan.unit, plan.count);
  Object.assign(stack, flags, { summoned: true });
  stack.count = 0; // It does not stand in its own way.
  const place = freeCellNear(battle, stack, ...near);
  if (!place) {
    stack.hp = 0;
    return undefined;
  }
  [stack.c, stack.r] = place;
  stack.count = plan.count;
  // Taken afresh, because `flags` were laid over the stack after `addStack` had set its hp.
  stack.hp = hpOf(stack);
  events.push({ t: 'summon', id: stack.id, c: stack.c, r: stack.r, count: stack.count });
  return stack;
}
