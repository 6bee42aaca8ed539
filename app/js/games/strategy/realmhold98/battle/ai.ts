/*
 * Chooses actions for a side played by the computer by pricing what they gain and lose in gold,
 * and foretells fights that have not begun. choose handles machines apart, then tries retreat,
 * spell and order, then compares shot, skill and blow, and at last falls back to holding or
 * approaching. These functions hand back an action and leave carrying it out to act; fightOut
 * joins the two in a loop. estimate goes another way: it builds a battle of its own and applies
 * average damage straight to the stacks, without looking at cells.
 */
import type { Battle, BattleAction, BattleHero, BattleSide, BattleStack, MoonId, SiegePlan } from '../rules/types.ts';
import type { Spell } from '../tables/records.ts';
import { SPELLS } from '../tables/spells.ts';
import { act, begin, canRetreat, canShoot, create, ransomPrice } from './battle.ts';
import { type Reach, reach, type Spot, spots, stacksIn, walkField } from './field.ts';
import { forecast, hurt, supporters } from './harm.ts';
import { BT, cellOf, Hex, placeOf } from './hex.ts';
import { canAlarm, canCharm, canOrder, charmTargets, dragTargets, fallen } from './powers.ts';
import { MACHINE, tendList } from './siege.ts';
import {
  areaCells,
  type CastOption,
  castBlock,
  castOptions,
  concealed,
  resists,
  spellAmount,
  spellCost,
  spellDamage,
} from './spells.ts';
import { canStrike, foesOf, fxHas, gap, hpOf, isMachine, isPressed, onSide, speedOf, total, unitOf } from './stacks.ts';

// What the computer does when it is its turn, and what it thinks of a fight that has not begun.

/** Gold that a point of mana should be worth. */
const AI_MANA_WORTH = 14;
/**
 * Factor on the gain of a unit with the still trait when it strikes without taking a step.
 */
const STILL_WORTH = 1.4;
/**
 * Last round in which holdBack may keep a stack out of reach.
 */
const HOLD_ROUNDS = 3;
/**
 * The foe's shooters may be worth up to this many times the own ones before holding back stops
 * paying.
 */
const HOLD_SHOOTERS = 1.1;

// ── Worth ──

export const avg = ({ lowest, highest }: { lowest: number; highest: number }): number => (lowest + highest) / 2;

/** Damage as gold: no more than there is to lose. */
export const worth = (target: BattleStack, damage: number): number =>
  (Math.min(damage, total(target)) / hpOf(target)) * unitOf(target).cost * (target.phantom ? 0.15 : 1);

/**
 * Counts a wounded creature by its share: 25 hit points in a stack of 10 each, at a cost of 100,
 * make 250. Unlike worth, this gives a phantom its full price, so callers who care must filter it
 * out.
 */
export const stackValue = (stack: BattleStack): number => (total(stack) / hpOf(stack)) * unitOf(stack).cost;

/** Who is struck first when the blow costs both the same. */
export function prio(target: BattleStack): number {
  // A plain weight whose factors multiply: a shooter that also has joy gets 1.25 * 1.1 = 1.375,
  // and half of that while asleep, since hitting a sleeper is less urgent.
  const { joy, spellOnce, charms } = unitOf(target);
  const shooter = target.shots > 0 ? 1.25 : 1;
  const singer = joy || spellOnce || charms ? 1.1 : 1;
  const sleeper = fxHas(target, 'sleep') || fxHas(target, 'blind') ? 0.5 : 1;
  return shooter * singer * sleeper * (isMachine(target) ? 0.6 : 1);
}

/**
 * The measure of who is ahead, used for retreat and for estimate. A side left with only machines
 * and phantoms counts as zero, which estimate takes as beaten.
 */
export const realValue = (battle: Battle, side: number): number =>
  onSide(battle, side)
    .filter((stack) => !isMachine(stack) && !stack.phantom)
    .reduce((sum, stack) => sum + stackValue(stack), 0);

/**
 * Goes by shots still left, so a shooter that has run dry no longer counts. Machines are not
 * filtered out here.
 */
export const shootersWorth = (battle: Battle, side: number): number =>
  onSide(battle, side)
    .filter((stack) => stack.shots > 0)
    .reduce((sum, stack) => sum + stackValue(stack), 0);

// ── Blows ──

export function meleeScore(
  battle: Battle,
  stack: BattleStack,
  target: BattleStack,
  spot: Spot,
  foes = foesOf(battle, stack),
): number {
  // The gain is the damage in gold times prio; from it go the expected answers, the danger of the
  // chosen place and a trifle for each step. A gain of 500 at prio 1.25 with a loss of 200 gives
  // 625 - 160 = 465, before the smaller deductions.
  const unit = unitOf(stack);
  // The forecast needs the place the blow would be struck from and the run up to it, because the
  // stack itself has not moved yet.
  const approach = { run: spot.steps, flown: unit.fly ? spot.steps : 0, c: spot.c, r: spot.r };
  const blow = forecast(battle, stack, target, 'melee', approach);
  let loss = 0;
  // No answer is counted against a quiet attacker, nor from a target that has already struck back
  // this round, unless that target has backs.
  const answers = !unit.quiet && canStrike(target) && (unitOf(target).backs || target.struckBack !== battle.round);
  if (answers) {
    // Only the survivors strike back: a target of 100 hit points that loses 40 answers with 0.6 of
    // its forecast. The lower limit of 1 guards the division.
    const left = Math.max(0, total(target) - blow.average) / Math.max(1, total(target));
    loss += worth(stack, forecast(battle, target, stack, 'back').average * left);
  }
  if (!unit.quiet)
    for (const helper of supporters(battle, stack, target, spot.c, spot.r))
      loss += worth(stack, forecast(battle, helper, stack, 'support').average);
  // Other foes right beside the place may strike the stack later, so each costs 5 percent of one
  // creature's price.
  const crowd = foes.filter((foe) => foe !== target && !isMachine(foe) && gap(stack, spot.c, spot.r, foe) === 1).length;
  const still = unit.still && spot.steps === 0 ? STILL_WORTH : 1;
  return worth(target, blow.average) * prio(target) * still - 0.8 * loss - 0.05 * crowd * unit.cost - 0.01 * spot.steps;
}

interface Attack {
  action: BattleAction;
  score: number;
}

function bestMelee(battle: Battle, stack: BattleStack, ways: Reach): Attack | undefined {
  const foes = foesOf(battle, stack);
  let best: Attack | undefined;
  for (const target of foes) {
    // The nearest places tell enough; a runner also looks at the farthest, where his blow is hardest.
    const places = spots(stack, target, ways);
    const charge = unitOf(stack).charge || unitOf(stack).dive;
    // Relies on spots being listed from near to far. With exactly four places the third is tried
    // twice, which does no harm, because an equal score does not replace the best.
    const tried = charge && places.length > 3 ? [...places.slice(0, 3), ...places.slice(-2)] : places.slice(0, 4);
    for (const spot of tried) {
      const score = meleeScore(battle, stack, target, spot, foes);
      if (!best || score > best.score)
        best = { score, action: { type: 'attack', target: target.id, c: spot.c, r: spot.r } };
    }
  }
  return best;
}

/**
 * Undefined means either that the stack cannot shoot or that every foe is concealed from its side.
 */
function bestShot(battle: Battle, stack: BattleStack): Attack | undefined {
  if (!canShoot(battle, stack)) return undefined;
  let best: Attack | undefined;
  for (const target of foesOf(battle, stack)) {
    if (concealed(battle, target, stack.side)) continue;
    const score = worth(target, forecast(battle, stack, target, 'shot').average) * prio(target);
    if (!best || score > best.score) best = { score, action: { type: 'shoot', target: target.id } };
  }
  return best;
}

// ── Spells ──

/** What a spell is worth in gold when it is cast so. */
export function spellValue(battle: Battle, hero: BattleHero, spell: Spell, side: number, option: CastOption): number {
  const amount = spellAmount(battle, hero, spell);
  // Harm to the own side weighs 1.3 times as much as harm to the foe, so burning 100 gold of each
  // comes out at -30, before prio.
  const hits = (target: BattleStack, raw: number) =>
    (target.side === side ? -1.3 : 1) * worth(target, spellDamage(battle, hero, spell, target, raw)) * prio(target);
  // A target is an index into battle.stacks.
  const target = option.target === undefined ? undefined : battle.stacks[option.target];
  if (option.c !== undefined && option.r !== undefined) {
    // Spells laid on a cell are priced by everyone standing in the area, friend or foe, except
    // those who resist.
    const reached = stacksIn(battle, areaCells(spell.area, option.c, option.r, side)).filter(
      (one) => !resists(one, spell),
    );
    // In this branch blinding is the only effect that counts beside damage, at a quarter of the
    // stack's value, and it is subtracted for own stacks.
    const blinds = spell.fx?.blind ? 0.25 : 0;
    return reached.reduce((sum, one) => {
      const sign = one.side === side ? -1 : 1;
      return sum + hits(one, amount) + sign * blinds * stackValue(one);
    }, 0);
  }
  // Spells on a whole side have neither cell nor target in the option, so they must be handled
  // before the check for a missing target.
  if (spell.aim === 'foes' || spell.aim === 'owns') {
    const list = onSide(battle, spell.aim === 'owns' ? side : 1 - side).filter(
      (one) => !isMachine(one) && !resists(one, spell),
    );
    return list.reduce((sum, one) => sum + (spell.dmg ? hits(one, amount) : 0) + effectWorth(spell, one), 0);
  }
  if (!target) return 0;
  let value = effectWorth(spell, target);
  // Several strikes are discounted: three count as 2.1 hits, not three.
  if (spell.dmg) value += hits(target, amount) * (spell.strikes ? 0.7 * spell.strikes : 1);
  if (spell.heal) {
    // Measured from the size at the start, so healing beyond what was lost brings nothing. A stack
    // of 10 with 10 hit points each and 70 left lacks 30; a raising spell that restores them is
    // worth three creatures, any other heal 0.6 of that.
    const missing = target.start * hpOf(target) - total(target);
    const healed = Math.min(missing, spellAmount(battle, hero, spell, spell.heal));
    value += (healed / hpOf(target)) * unitOf(target).cost * (spell.raise ? 1 : 0.6);
  }
  if (spell.phantom) value += stackValue(target) * 0.2;
  return value;
}

/** Effects as a share of what the stack is worth. What lies on it already is worth nothing. */
function effectWorth({ id, fx = {} }: Spell, target: BattleStack): number {
  // Without this check the same blessing would look just as good on a stack that already has it,
  // round after round.
  if (target.fx.some((one) => one.spell === id) || target.phantom) return 0;
  const weights: Readonly<Record<string, number>> = {
    morale: 0.03,
    luck: 0.03,
    speed: 0.01,
    initPct: 0.5,
    atkPct: 0.3,
    defPct: 0.3,
    dmgPct: 0.45,
    thorns: 0.2,
    burn: 2,
  };
  let share = 0;
  for (const [key, value] of Object.entries(fx)) {
    // The sign is dropped, so a curse weighs as much as a blessing of the same size; an atkPct of
    // -0.5 adds 0.15. Numbers without a weight add nothing at this step.
    if (typeof value === 'number') share += Math.abs(value) * (weights[key] ?? 0);
    if (key === 'hitMode') share += 0.12;
    if (key === 'shotPct') share += target.shots > 0 ? 0.35 : 0;
    if (key === 'sleep' || key === 'blind') share += 0.35;
    if (key === 'wild') share += 0.4;
    if (key === 'fear') share += 0.25;
    if (key === 'root') share += target.shots > 0 ? 0 : 0.25;
    if (key === 'ward') share += 0.03;
  }
  // The cap keeps a spell with many effects from being priced above 60 percent of the stack it
  // lies on.
  return Math.min(0.6, share) * stackValue(target);
}

/**
 * Leaves out spells whose use lies in moving, blocking or undoing things, since spellValue has no
 * price for that. The computer does not cast them through chooseSpell.
 */
const isSimple = ({ aim, push, swap, bush, wall, zone, dispel, rewind, order }: Spell) =>
  aim !== 'road' && !push && !swap && !bush && !wall && !zone && !dispel && !rewind && !order;

export function chooseSpell(battle: Battle, side: 0 | 1): BattleAction | undefined {
  const hero = battle.sides[side].hero;
  // One spell for each side in a round: acted holds the round in which the hero last did
  // something.
  if (!hero?.spells?.length || battle.sides[side].acted === battle.round) return undefined;
  let best: BattleAction | undefined;
  let most = 0;
  for (const id of hero.spells) {
    const spell = SPELLS[id];
    if (!spell || !isSimple(spell) || castBlock(battle, id, side)) continue;
    const mana = spellCost(battle, hero, spell);
    for (const option of castOptions(battle, spell, side)) {
      if (option.c !== undefined && !reachesFoe(battle, spell, side, option)) continue;
      // Compared per point of mana, so a cheap spell can beat a stronger one. At 20 mana, 300 gold
      // gives 15 and passes the threshold at the end, while 260 gives 13 and the mana is saved.
      const value = spellValue(battle, hero, spell, side, option) / mana;
      if (value <= most) continue;
      most = value;
      best = { type: 'cast', spell: id, ...option };
    }
  }
  return most >= AI_MANA_WORTH ? best : undefined;
}
const reachesFoe = (battle: Battle, spell: Spell, side: number, { c = 0, r = 0 }: CastOption) =>
  stacksIn(battle, areaCells(spell.area, c, r, side)).some((stack) => stack.side !== side);

// ── Leaving, orders, machines ──

export function chooseRetreat(battle: Battle, side: 0 | 1): BattleAction | undefined {
  const own = battle.sides[side];
  if (!own.aiFlees || battle.round < MACHINE.fleeRound) return undefined;
  // Stays while its own army, multiplied by the ratio, is still worth more than the foe's.
  if (realValue(battle, side) * MACHINE.fleeRatio > realValue(battle, 1 - side)) return undefined;
  // Ransom is taken only by the rich: at a price of 500 the side must own more than 1500.
  // Otherwise it flees if that is allowed, and fights on if not.
  if (canRetreat(battle, side, 'ransom') && (own.gold ?? 0) > 3 * ransomPrice(battle, side)) return { type: 'ransom' };
  return canRetreat(battle, side, 'flee') ? { type: 'flee' } : undefined;
}

function chooseOrder(battle: Battle, stack: BattleStack): BattleAction | undefined {
  const { hero } = battle.sides[stack.side];
  if (battle.round >= 2 && canOrder(battle, 'warcry')) return { type: 'order', order: 'warcry' };
  if (battle.round >= 2 && canOrder(battle, 'flood')) return { type: 'order', order: 'flood' };
  if (!canOrder(battle, 'high')) return undefined;
  // The right moment depends on the hero's high order: for kurgan the first of the fallen must
  // have been worth over 12 percent of the army still standing, for forest a foe must be in or
  // beside the own brush, and for others round 2 is enough.
  const isTime =
    hero?.high === 'kurgan'
      ? stackValueOf(fallen(battle, stack.side)[0]) > 0.12 * realValue(battle, stack.side)
      : hero?.high === 'forest'
        ? foesOf(battle, stack).some((foe) =>
            battle.temp.some(({ brush, c, r }) => brush === stack.side && Hex.dist(c, r, foe.c, foe.r) <= 1),
          )
        : battle.round >= 2;
  return isTime ? { type: 'order', order: 'high' } : undefined;
}
/**
 * Uses the number at the start because a fallen stack has nothing left that stackValue could
 * count.
 */
const stackValueOf = (stack: BattleStack | undefined) => (stack ? stack.start * unitOf(stack).cost : 0);

function machineTurn(battle: Battle, stack: BattleStack): BattleAction {
  const { machine } = unitOf(stack);
  if (machine === 'catapult' && battle.siege) {
    // The index is noted before the fallen pieces are filtered out, since the action must name the
    // piece by its place in the full list.
    const standing = battle.siege.pieces.map((piece, at) => ({ ...piece, at })).filter(({ hp }) => hp > 0);
    // One hole is enough: the gate first, for it is the weakest.
    standing.sort((a, b) => a.hp - b.hp || Number(b.gate) - Number(a.gate));
    if (standing[0]) return { type: 'hurl', piece: standing[0].at };
  }
  if (machine === 'tent') {
    // Heals where the wound of the leading creature costs most: 30 of 100 hit points missing at a
    // cost of 500 makes 150, which goes before 8 of 10 at a cost of 100, which makes 80.
    const patient = tendList(battle, stack).sort(
      (a, b) => ((hpOf(b) - b.hp) * unitOf(b).cost) / hpOf(b) - ((hpOf(a) - a.hp) * unitOf(a).cost) / hpOf(a),
    )[0];
    if (patient) return { type: 'tend', target: patient.id };
  }
  // Also serves the catapult when no wall piece stands and the tent when nobody needs care.
  return bestShot(battle, stack)?.action ?? { type: 'defend' };
}

// ── Going ──

const nearest = (stack: BattleStack, c: number, r: number, foes: readonly BattleStack[]): number =>
  Math.min(...foes.map((foe) => gap(stack, c, r, foe)));
/** Whether somebody of the own side stands beside that cell. */
const inRanks = (battle: Battle, stack: BattleStack, c: number, r: number): number =>
  onSide(battle, stack.side).some((other) => other !== stack && !isMachine(other) && gap(stack, c, r, other) === 1)
    ? 1
    : 0;

/** Stays out of reach in the first rounds, so that the others come and are struck first. */
export function holdBack(
  battle: Battle,
  stack: BattleStack,
  ways: Reach,
  foes: readonly BattleStack[],
): BattleAction | undefined {
  // Undefined tells choose to go forward instead. Units that shoot by nature and all sieges are
  // excluded.
  if (battle.round > HOLD_ROUNDS || unitOf(stack).shots > 0 || battle.siege) return undefined;
  if (shootersWorth(battle, 1 - stack.side) > HOLD_SHOOTERS * shootersWorth(battle, stack.side)) return undefined;
  // Side 0 has to come forward when it has no shooters, or two armies without any could both stand
  // and wait.
  if (shootersWorth(battle, stack.side) === 0 && stack.side === 0) return undefined;
  const runners = foes.filter((foe) => !isMachine(foe) && foe.shots === 0);
  // One cell more than the foe's speed is kept as a margin: against speed 5 the gap must be at
  // least 7.
  const isSafe = (c: number, r: number) => runners.every((foe) => gap(stack, c, r, foe) > speedOf(foe) + 1);
  // Already within reach, so it does not walk: it waits first and defends when the turn comes
  // round again.
  if (!isSafe(stack.c, stack.r)) return stack.waited ? { type: 'defend' } : { type: 'wait' };
  // Lower is better: as near to the foe as is still out of reach, with one cell of credit for
  // standing beside a comrade.
  const rate = (c: number, r: number) => nearest(stack, c, r, foes) - inRanks(battle, stack, c, r);
  let best: [number, number] | undefined;
  // Starting from the present place means the stack moves only for a real improvement and does not
  // shuffle between equal cells.
  let least = rate(stack.c, stack.r);
  for (const cell of ways.order) {
    const [c, r] = placeOf(cell);
    if (ways.steps[cell] === 0 || !isSafe(c, r)) continue;
    const value = rate(c, r);
    if (value >= least) continue;
    least = value;
    best = [c, r];
  }
  if (best) return { type: 'move', c: best[0], r: best[1] };
  return stack.waited ? { type: 'defend' } : { type: 'wait' };
}

function approach(battle: Battle, stack: BattleStack, ways: Reach): BattleAction {
  const field = walkField(battle, stack);
  // A negative distance marks a cell without a way to the foe; 999 puts it behind every cell that
  // has a shorter one.
  const far = (cell: number) => (field[cell]! < 0 ? 999 : field[cell]!);
  let best = cellOf(stack.c, stack.r);
  for (const cell of ways.order) if (far(cell) < far(best)) best = cell;
  // Zero steps mean that no reachable cell is nearer than the present one, so there is nowhere
  // useful to go.
  if (ways.steps[best]! > 0) {
    const [c, r] = placeOf(best);
    return { type: 'move', c, r };
  }
  return stack.waited ? { type: 'defend' } : { type: 'wait' };
}

/** Behind a whole wall it is better to let them come. */
const staysInside = (battle: Battle, stack: BattleStack) =>
  battle.siege !== null && stack.side === 1 && battle.siege.pieces.every(({ hp }) => hp > 0) && battle.round < 12;

/**
 * Takes the first skill that applies, in the order charm, drag, alarm, without comparing them with
 * each other; choose then weighs that one against shot and blow.
 */
function skillOf(battle: Battle, stack: BattleStack): Attack | undefined {
  if (canCharm(stack)) {
    const foe = charmTargets(battle, stack).sort((a, b) => stackValue(b) - stackValue(a))[0];
    if (foe) return { score: stackValue(foe) * 0.15, action: { type: 'charm', target: foe.id } };
  }
  const pulled = dragTargets(battle, stack).sort((a, b) => stackValue(b) * prio(b) - stackValue(a) * prio(a))[0];
  if (pulled) {
    const score = worth(pulled, forecast(battle, stack, pulled, 'melee').average) * prio(pulled) * 1.1;
    // The kind of action differs by unit, though targets and score are found the same way.
    return { score, action: { type: unitOf(stack).saddle ? 'alarm' : 'skill', target: pulled.id } };
  }
  const own = onSide(battle, stack.side).filter((one) => one !== stack && !isMachine(one));
  // An alarm without a target pays by the size of the company: 3 percent of what the other stacks
  // are worth, with at least two of them.
  if (canAlarm(stack) && battle.round >= 2 && own.length >= 2)
    return { score: 0.03 * own.reduce((sum, one) => sum + stackValue(one), 0), action: { type: 'alarm' } };
  return undefined;
}

/** What the active stack does, or what its hero does before it. */
export function choose(battle: Battle): BattleAction {
  const stack = battle.stacks[battle.active]!;
  const { side } = stack;
  if (isMachine(stack)) return machineTurn(battle, stack);
  const first = chooseRetreat(battle, side) ?? chooseSpell(battle, side) ?? chooseOrder(battle, stack);
  if (first) return first;
  const ways = reach(battle, stack);
  const shot = bestShot(battle, stack);
  const blow = bestMelee(battle, stack, ways);
  const skill = skillOf(battle, stack);
  // The sort keeps this order for equal scores, so a shot goes before a skill and a skill before a
  // blow.
  const attacks = [shot, skill, blow].filter((one) => one !== undefined);
  const best = attacks.sort((a, b) => b.score - a.score)[0];
  // A stack that can shoot takes its best attack even at a score of zero or less; it does not fall
  // through to walking.
  if (shot && best) return best.action;
  const foes = foesOf(battle, stack);
  // Others refuse a losing blow unless they are pressed or the fight has passed round 6, which
  // keeps both sides from putting it off for good.
  if (best && (best.score > 0 || isPressed(battle, stack) || battle.round > 6)) return best.action;
  // Comes after the attacks, so the defenders still strike whoever is in reach and worth it.
  if (staysInside(battle, stack)) return { type: 'defend' };
  const isHeld = battle.deck && battle.round < BT.deckPlanks;
  return (
    holdBack(battle, stack, ways, foes) ?? (isHeld && !stack.waited ? { type: 'wait' } : approach(battle, stack, ways))
  );
}

// ── Before a fight ──

/** The hero's strongest blow by magic, at once and untold. */
export function quickCast(battle: Battle, side: 0 | 1, stacks: readonly BattleStack[]): void {
  const { hero } = battle.sides[side];
  // Only the most valuable stack is considered. If it resists the strongest spell, nothing is cast
  // and no mana is spent.
  const target = stacks.toSorted((a, b) => stackValue(b) - stackValue(a))[0];
  if (!hero?.spells || !target) return;
  const strengths = hero.spells
    .map((id) => SPELLS[id])
    .filter((spell): spell is Spell => spell?.dmg !== undefined && spell.aim !== 'push')
    .filter((spell) => spellCost(battle, hero, spell) <= (hero.mana ?? 0))
    .map((spell) => ({ spell, raw: spellAmount(battle, hero, spell) * (spell.strikes ?? 1) * (spell.area ? 1.5 : 1) }));
  const best = strengths.sort((a, b) => b.raw - a.raw)[0];
  if (!best || resists(target, best.spell)) return;
  hero.mana = (hero.mana ?? 0) - spellCost(battle, hero, best.spell);
  hurt(target, spellDamage(battle, hero, best.spell, target, best.raw));
}

export interface Estimate {
  /**
   * Seen from side 0: true if it keeps more value than side 1, so a tie counts as false.
   */
  win: boolean;
  /** The share of each side's army that is lost. */
  lost: [number, number];
}

/** A fight without a field: everybody strikes whom it pays most to strike, later the farther he has to go. */
export function estimate(
  sides: readonly [BattleSide, BattleSide],
  moon: { id: MoonId } | null = null,
  siege: SiegePlan | null = null,
): Estimate {
  // The fixed seed, the bare field and the average damage keep luck out of the answer.
  const battle = create({ seed: 1, sides: [sides[0], sides[1]], moon, siege, obstacles: [] });
  battle.started = true;
  const before = [realValue(battle, 0), realValue(battle, 1)];
  // Rounds that the walls cost attackers on foot; a fort of 2 makes it 4.
  const hold = battle.siege ? 2 + battle.siege.fort : 0;
  for (let round = 1; round <= 40 && battle.winner === -1; round++) {
    battle.round = round;
    for (const side of [0, 1] as const)
      quickCast(
        battle,
        side,
        onSide(battle, 1 - side).filter((one) => !isMachine(one)),
      );
    // The towers shoot from the first round on, at whoever costs most.
    for (let tower = 0; tower < (battle.siege?.towers ?? 0); tower++) {
      const { dmg } = battle.siege!;
      const [struck] = onSide(battle, 0)
        .filter((one) => !isMachine(one))
        .sort((a, b) => worth(b, dmg) - worth(a, dmg));
      if (struck) hurt(struck, dmg);
    }
    // The order is set once for the round, so a stack may fall before its turn; the count is
    // therefore checked again in the loop. At equal init side 1 goes first.
    const order = battle.stacks
      .filter((stack) => stack.count > 0 && !unitOf(stack).passive && !unitOf(stack).fixed)
      .sort((a, b) => unitOf(b).init - unitOf(a).init || b.side - a.side);
    for (const stack of order) {
      const { shots, speed, fly } = unitOf(stack);
      // Stands in for the way across the field. Speed 4 arrives in round 3, since 12 is at least
      // 9; with a hold of 4 it needs 25 and arrives in round 7. From round 5 + hold on even the
      // slowest are there. Fliers and defenders ignore the walls.
      const isNear = round * speed >= 9 + (stack.side === 0 && !fly ? hold * speed : 0) || round > 4 + hold;
      if (stack.count === 0 || (shots === 0 && !isNear)) continue;
      // Shooters shoot through round 5 and then fight hand to hand, so they too begin to suffer
      // answers.
      const kind = shots > 0 && round < 6 ? 'shot' : 'melee';
      let target: BattleStack | undefined;
      let most = 0;
      for (const foe of foesOf(battle, stack)) {
        const value = worth(foe, forecast(battle, stack, foe, kind).average);
        if (value > most) {
          most = value;
          target = foe;
        }
      }
      if (!target) break;
      hurt(target, forecast(battle, stack, target, kind).average);
      // The answer comes after the blow has been dealt, so only the survivors give it, and each
      // stack answers once in a round.
      if (kind === 'melee' && target.count > 0 && !unitOf(stack).quiet && target.struckBack !== round) {
        target.struckBack = round;
        hurt(stack, forecast(battle, target, stack, 'back').average);
      }
    }
    const left = [realValue(battle, 0), realValue(battle, 1)];
    if (left[0] === 0 || left[1] === 0) battle.winner = left[0] === 0 ? 1 : 0;
  }
  const left = [realValue(battle, 0), realValue(battle, 1)];
  // An army worth 1000 that keeps 250 has lost 0.75. A side worth nothing at the start has lost 0,
  // which also avoids dividing by zero.
  const share = (side: 0 | 1) => (before[side]! > 0 ? 1 - left[side]! / before[side]! : 0);
  return { win: left[0]! > left[1]!, lost: [share(0), share(1)] };
}

/** Somebody has won, or nobody ever will. */
export const isOver = ({ winner, round }: Battle): boolean => winner !== -1 || round > BT.lastRound;

/** Lets the computer fight for both until somebody has won; `tell` hears every event. */
export function fightOut(battle: Battle, tell: (events: ReturnType<typeof begin>) => void = () => {}): void {
  // A battle already under way is carried on from where it stands; begin runs only for a fresh
  // one.
  if (!battle.started) tell(begin(battle));
  // Ends even without a winner once BT.lastRound is passed, as long as the actions keep the rounds
  // moving.
  while (!isOver(battle)) tell(act(battle, choose(battle)));
}
