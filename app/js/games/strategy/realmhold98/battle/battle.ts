/*
 * Runs a battle from set-up to outcome on one Battle record, which is changed in place. `create`
 * copies the set-up and places obstacles, armies and machines; `begin` ends the deployment and
 * looks for the first turn. From then on `act` carries out one deed of the active stack, asks
 * `decide` for a winner and, unless the turn goes on, lets `nextTurn` run time forward to the next
 * stack that can act. Chance comes from the state kept in the battle, so the number and order of
 * rolls are part of the rules. `result` reads the losses off the stacks.
 */
import { savedRandom } from '#lib/random.ts';
import type {
  Battle,
  BattleAction,
  BattleCell,
  BattleEvent,
  BattleResult,
  BattleSetup,
  BattleSide,
  BattleStack,
  Fx,
  LossRow,
} from '../rules/types.ts';
import { HERO } from '../tables/constants.ts';
import { FIELDS } from '../tables/grounds.ts';
import { fits, freeCellNear, occupancy, reach, spots, wayTo } from './field.ts';
import { addStack, decide, type Events, melee, moveTo, roll, shoot } from './harm.ts';
import { BT, cellOf, Hex, isInside, placeOf } from './hex.ts';
import { alarm, charm, fighter, joySong, mirrorRest, order, overheat, plantRest, pull, shoalOn } from './powers.ts';
import { addMachine, breakWall, buildSiege, hurl, tend, towerFire } from './siege.ts';
import { burnAt, cast, concealed, isAsleep, scorch } from './spells.ts';
import {
  alive,
  cellsAt,
  fail,
  foesOf,
  fxHas,
  fxSum,
  gap,
  hpOf,
  initOf,
  isHot,
  isMachine,
  isPressed,
  moraleOf,
  onSide,
  total,
  unitOf,
} from './stacks.ts';

// A fight from its set-up to its end. Whoever draws or thinks calls `act` and reads the events.

// ── Setting up ──

/** A record of its own: the same set-up can be fought again. */
const copySide = ({ hero, stacks, ...rest }: BattleSide): BattleSide => ({
  ...rest,
  hero: hero ? { ...hero, spells: [...(hero.spells ?? [])] } : null,
  stacks: stacks.map((plan) => ({ ...plan })),
  used: {},
  acted: 0,
  plantLeft: hero?.plant ?? 0,
  mirrorLeft: hero?.mirror ?? 0,
});

/** Rows for so many stacks, spread over the whole side. */
const rowsFor = (count: number): number[] =>
  count === 1 ? [5] : Array.from({ length: count }, (_, at) => Math.round((at * (BT.rows - 1)) / (count - 1)));

/**
 * Sets the stacks in two ranks: side 0 in columns 1 and 3, side 1 in the mirrored ones. A plan's
 * own `at` goes before the rank's column and row, but either is only a wish, and the nearest free
 * cell is taken.
 */
function placeArmy(battle: Battle, side: 0 | 1): void {
  const { stacks, front } = battle.sides[side];
  // `front` tells how many stand in the first rank. Without it the first ten do, so a smaller army
  // leaves the second rank empty.
  const ranks = front ? [stacks.slice(0, front), stacks.slice(front)] : [stacks.slice(0, 10), stacks.slice(10)];
  let slot = 0;
  ranks.forEach((rank, at) => {
    const rows = rowsFor(rank.length);
    rank.forEach((plan, index) => {
      const stack = addStack(battle, side, plan.unit, plan.count);
      stack.slot = slot++;
      stack.stars = plan.stars ?? 0;
      stack.vet = plan.vet ?? 0;
      stack.guard = plan.guard ?? 0;
      stack.hpPlus = (plan.hpPlus ?? 0) + (battle.sides[side].hero?.hpPlus ?? 0);
      stack.atkPlus += stack.stars * HERO.star;
      stack.defPlus += stack.stars * HERO.star;
      stack.speedPlus = battle.sides[side].hero?.speedPlus ?? 0;
      const init = battle.sides[side].hero?.initPct;
      // `nextRound` drops effects by their last round, and this one is so late that it lasts the
      // whole fight.
      if (init) stack.fx.push({ trait: 'Выучка', until: 9999, bad: false, initPct: init });
      // Read after the bonuses are on the stack, so that the first creature starts with whatever
      // they add.
      stack.hp = hpOf(stack);
      stack.ready = BT.full / 2; // Everybody has a turn in the first round.
      const column = 1 + at * 2;
      const count = stack.count;
      // The stack counts as empty while its own cell is being sought.
      stack.count = 0;
      const wanted = plan.at ?? [side === 0 ? column : BT.cols - 1 - column, rows[index]!];
      const place = freeCellNear(battle, stack, wanted[0], wanted[1]);
      // A stack that finds no cell stays in `battle.stacks` with nobody in it. Taking it out would
      // shift the others, and ids serve as indices there.
      stack.count = place ? count : 0;
      if (place) [stack.c, stack.r] = place;
    });
  });
}

/** How things that stand in the way look on each ground: 0 a rock, 1 and 2 trees. */
const looks: Readonly<Record<string, readonly number[]>> = {
  forest: [1, 1, 2],
  meadow: [2, 0, 2],
  swamp: [1, 2],
  palegrass: [2, 0],
  fungal: [1, 0],
};

/**
 * Wants 3 to 7 obstacles: a roll of 0.5 gives 3 + 2 = 5. After 60 tries it makes do with what it
 * has. A deck has none and throws no dice.
 */
function scatter(battle: Battle): BattleCell[] {
  // A kind named twice comes twice as often, and a ground without an entry has only rocks.
  const kinds = looks[battle.ground] ?? [0];
  const found: BattleCell[] = [];
  if (battle.deck) return found;
  // Keeps three columns free at either edge, or only columns 3 to 7 in a siege.
  const [first, last] = battle.siege ? [3, 7] : [3, BT.cols - 4];
  const wanted = 3 + Math.floor(roll(battle) * 5);
  for (let tries = 0; found.length < wanted && tries < 60; tries++) {
    const c = first + Math.floor(roll(battle) * (last - first + 1));
    const r = Math.floor(roll(battle) * BT.rows);
    // Two obstacles never touch, so there is always a cell between them.
    if (found.some(([x, y]) => Hex.dist(x, y, c, r) < 2)) continue;
    found.push([c, r, kinds[Math.floor(roll(battle) * kinds.length)]!]);
  }
  return found;
}

export function create(setup: BattleSetup): Battle {
  const { seed, sides, moon = null, siege, deck = false, field = null, ground, obstacles } = setup;
  // A siege named in the set-up goes before the one that side 1 brings, and a fort of 0 means an
  // open field.
  const plan = siege ?? sides[1].siege;
  const battle: Battle = {
    sides: [copySide(sides[0]), copySide(sides[1])],
    stacks: [],
    obstacles: [],
    siege: plan && plan.fort > 0 ? buildSiege(plan) : null,
    zones: [],
    temp: [],
    shallow: null,
    moon,
    field: FIELDS.some(({ id }) => id && id === field) ? field : null,
    ground: ground ?? 'meadow',
    deck,
    round: 1,
    tick: 0,
    active: -1,
    winner: -1,
    fled: null,
    started: false,
    chance: savedRandom(seed).state,
  };
  // The value is not used, but the roll moves `battle.chance` on. Without it each later roll from
  // the same seed would come out differently.
  roll(battle);
  // A given list, even an empty one, replaces the scattering and its rolls, so the same seed then
  // leads to another fight.
  battle.obstacles = obstacles ? [...obstacles] : scatter(battle);
  // Obstacles have to lie before armies look for free cells. Machines come after both armies, so
  // they get the highest ids.
  for (const side of [0, 1] as const) placeArmy(battle, side);
  for (const side of [0, 1] as const) {
    const { hero } = battle.sides[side];
    const train = new Set(hero?.train ?? []);
    // Whoever storms a fort gets a catapult without owning one; the defender, and anybody in the
    // open, goes without even if the train lists it.
    if (battle.siege && side === 0) train.add('catapult');
    if (!battle.siege || side === 1) train.delete('catapult');
    for (const machine of train) addMachine(battle, side, machine, hero ?? {});
  }
  decide(battle);
  return battle;
}

/** Whether the side may still place its stacks, bushes or reflections. */
export const isDeploying = (battle: Battle, side: number): boolean => {
  const { hero, plantLeft, mirrorLeft } = battle.sides[side]!;
  return (
    !battle.started &&
    battle.winner === -1 &&
    ((hero?.tactics ?? 0) > 0 || (plantLeft ?? 0) > 0 || (mirrorLeft ?? 0) > 0)
  );
};

/**
 * Moves a stack before the fight, within as many columns from its own edge as the hero has
 * `tactics`: with 3, columns 0 to 2 for side 0.
 */
export function place(battle: Battle, id: number, column: number, row: number): void {
  const stack = battle.stacks[id];
  const tactics = stack ? (battle.sides[stack.side].hero?.tactics ?? 0) : 0;
  if (!stack || battle.started || tactics <= 0) {
    fail('no deployment');
    return;
  }
  // A creature on several cells must have all of them in the band.
  const isInBand = cellsAt(stack, column, row).every(([c]) =>
    stack.side === 0 ? c < tactics : c >= BT.cols - tactics,
  );
  if (!isInBand || !fits(occupancy(battle, stack), stack, column, row)) {
    fail('cannot stand there');
    return;
  }
  stack.c = column;
  stack.r = row;
}

/** Ends the deployment: what a side has left is placed for it, and the first turn begins. */
export function begin(battle: Battle): BattleEvent[] {
  const events: Events = [];
  // A second call changes nothing and tells nothing.
  if (battle.started) return events;
  for (const side of [0, 1] as const) {
    plantRest(battle, side);
    mirrorRest(battle, side, events);
  }
  // Raised only after the bushes and reflections are placed, since `isDeploying` says no from here
  // on.
  battle.started = true;
  nextTurn(battle, events);
  return events;
}

// ── Whose turn it is ──

interface Waiting {
  id: number;
  side: number;
  init: number;
  /**
   * Grows by `init` each tick, and at BT.full a turn is due.
   */
  ready: number;
}
/** Higher gauge, higher initiative, side 1, lower id. */
const sooner = (a: Waiting, b: Waiting) => b.ready - a.ready || b.init - a.init || b.side - a.side || a.id - b.id;

/**
 * Makes new records, so `queue` can play with the gauges while the stacks keep theirs. Passive
 * units are left out and never get a turn.
 */
const waitingOf = (battle: Battle): Waiting[] =>
  alive(battle)
    .filter((stack) => !unitOf(stack).passive)
    .map((stack) => ({ id: stack.id, side: stack.side, init: initOf(stack), ready: stack.ready }));

/** Ticks until somebody is due, or until the round ends. */
const ticksLeft = (tick: number, list: readonly Waiting[]): number => {
  // If 500 is lacking at an initiative of 8, that takes 63 ticks. An empty list gives Infinity,
  // and the end of the round decides.
  const due = Math.min(...list.map(({ ready, init }) => Math.ceil((BT.full - ready) / init)));
  // Time never jumps over the end of a round, which callers find by the remainder alone. At least
  // one tick passes, so their loops always move on.
  return Math.max(1, Math.min(due, BT.roundTicks - (tick % BT.roundTicks)));
};

/** The next turns, for the strip. With `override`, as if the active stack waited with that much left in its gauge. */
export function queue(battle: Battle, n: number, override: number | null = null): { id: number; round: number }[] {
  const list = waitingOf(battle);
  // With nobody to take turns the loop below would never fill the list.
  if (list.length === 0 || battle.winner !== -1) return [];
  const turns: { id: number; round: number }[] = [];
  let { tick, round } = battle;
  const active = list.find(({ id }) => id === battle.active);
  // A waiting stack goes back among the others with the gauge that is left to it. Otherwise its
  // present turn is the first in the strip and empties the gauge.
  if (active && override !== null) active.ready = override;
  else if (active) {
    turns.push({ id: active.id, round });
    active.ready = 0;
  }
  // The same steps as in `nextTurn`, but without dice, deaths, sleep or morale, so these can still
  // upset the forecast.
  while (turns.length < n) {
    const due = list.filter(({ ready }) => ready >= BT.full).sort(sooner)[0];
    if (due) {
      turns.push({ id: due.id, round });
      due.ready = 0;
      continue;
    }
    const ticks = ticksLeft(tick, list);
    tick += ticks;
    for (const one of list) one.ready += one.init * ticks;
    if (tick % BT.roundTicks === 0) round++;
  }
  return turns;
}

/**
 * Clears what has run out before anything burns, and settles the deaths before the towers fire.
 */
function nextRound(battle: Battle, events: Events): void {
  battle.round++;
  events.push({ t: 'round', round: battle.round });
  for (const stack of battle.stacks) {
    stack.waited = false;
    // The last round is included: an effect until 4 still works in round 4 and goes as round 5
    // begins.
    stack.fx = stack.fx.filter(({ until }) => until >= battle.round);
    // An `expire` of 0 means no limit, while with 3 the stack vanishes on entering round 4.
    if (stack.expire > 0 && stack.expire < battle.round && stack.count > 0) {
      stack.count = stack.hp = 0;
      events.push({ t: 'death', id: stack.id });
    }
  }
  // Counted before the clearing, so that one 'field' event is enough however many zones and
  // obstacles go.
  const before = battle.zones.length + battle.temp.length;
  battle.zones = battle.zones.filter(({ until }) => until >= battle.round);
  battle.temp = battle.temp.filter(({ until }) => until >= battle.round);
  if (battle.shallow && battle.shallow.until < battle.round) battle.shallow = null;
  if (battle.zones.length + battle.temp.length !== before || (battle.deck && battle.round === BT.deckPlanks))
    events.push({ t: 'field' });
  for (const stack of alive(battle)) {
    // With a total of 200, a burn of 0.05 and a bleed of 3 the loss is 10 + 3 = 13. A loss below
    // one point does nothing.
    const loss = Math.floor(total(stack) * fxSum(stack, 'burn') + fxSum(stack, 'bleed'));
    if (loss > 0) scorch(battle, stack, loss, 'fire', events);
  }
  decide(battle);
  towerFire(battle, events);
}

/** Lets time go on until somebody can act, and does all that happens by itself in between. */
export function nextTurn(battle: Battle, events: Events): void {
  // Nobody is active while time runs, and if the fight ends here it stays that way, so `act`
  // refuses any further deed.
  battle.active = -1;
  while (battle.winner === -1) {
    const list = waitingOf(battle);
    const due = list.filter(({ ready }) => ready >= BT.full).sort(sooner)[0];
    if (due) {
      // When a stack cannot act, the list is made anew, since others may have died or moved.
      // `beginTurn` must have lowered that stack's gauge, or it would be due again for ever.
      if (beginTurn(battle, battle.stacks[due.id]!, events)) return;
      continue;
    }
    const ticks = ticksLeft(battle.tick, list);
    battle.tick += ticks;
    for (const { id, init } of list) battle.stacks[id]!.ready += init * ticks;
    if (battle.tick % BT.roundTicks === 0) nextRound(battle, events);
  }
  battle.active = -1;
  // `retreat` has told of the end already, and it should be told once.
  if (!events.some(({ t }) => t === 'end')) events.push({ t: 'end', winner: battle.winner });
}

/** Whether the stack can really act. */
function beginTurn(battle: Battle, stack: BattleStack, events: Events): boolean {
  // Defending lasts until the stack's own next turn, which usually comes before the round set in
  // the effect.
  stack.fx = stack.fx.filter(({ trait }) => trait !== 'Оборона');
  // Keeps the state at the start of its last three turns, the newest first.
  stack.was = [{ count: stack.count, hp: stack.hp }, ...stack.was].slice(0, 3);
  burnAt(battle, stack, events);
  if (stack.count > 0) overheat(battle, stack, events);
  // Fire or heat may have killed the stack, or ended the battle, before it could do anything.
  if (stack.count === 0 || battle.winner !== -1) {
    stack.ready = 0;
    return false;
  }
  shoalOn(battle, stack);
  const { regen } = unitOf(stack);
  if (regen && stack.hp < hpOf(stack)) mendFirst(stack, regen, events);
  joySong(battle, stack, events);
  if (isAsleep(stack)) {
    stack.ready = 0;
    events.push({ t: 'trait', id: stack.id, name: fxHas(stack, 'sleep') ? 'Спят' : 'Не видят' });
    // Blindness in its last round goes with the turn it has cost; one that lasts longer stays.
    stack.fx = stack.fx.filter((fx) => !fx.blind || fx.until > battle.round);
    return false;
  }
  const wild = stack.fx.find((fx) => fx.wild);
  // `forced` plays this turn out at once, so nobody is asked for a deed.
  if (wild) {
    forced(battle, stack, wild, events);
    return false;
  }
  if (fxHas(stack, 'fear')) {
    // Fear costs one turn: it is gone before the stack runs.
    stack.fx = stack.fx.filter((fx) => !fx.fear);
    fleeFrom(battle, stack, events);
    return false;
  }
  const morale = moraleOf(battle, stack);
  // A morale of -2 loses the turn with a chance of 0.16. The dice are thrown only when morale is
  // below zero, and an extra throw would change all that follow.
  if (morale < 0 && roll(battle) < -morale * 0.08) {
    stack.ready = BT.cheerReady;
    events.push({ t: 'trait', id: stack.id, name: 'Робеют' });
    return false;
  }
  battle.active = stack.id;
  events.push({ t: 'turn', id: stack.id });
  return true;
}

function mendFirst(stack: BattleStack, share: number, events: Events): void {
  // Heals the first creature only and never raises anybody: with 15 of 20 points and a share of
  // 0.5, ten are offered and five used.
  const n = Math.min(hpOf(stack) - stack.hp, Math.ceil(hpOf(stack) * share));
  stack.hp += n;
  events.push({ t: 'heal', id: stack.id, n, left: stack.count, raised: 0 });
}

/** Somebody out of his mind attacks whoever is nearest, or nearest among his own. */
export function forced(battle: Battle, stack: BattleStack, wild: Fx, events: Events): void {
  // Taken off first, so the madness lasts for this one attack, even if nobody can be reached.
  stack.fx = stack.fx.filter((fx) => fx !== wild);
  stack.ready = 0;
  const betray = wild.betray === true;
  events.push({ t: 'wild', id: stack.id, betray });
  const candidates = alive(battle)
    .filter((other) => other !== stack && !unitOf(other).fixed && (!betray || other.side === stack.side))
    .sort((a, b) => gap(stack, stack.c, stack.r, a) - gap(stack, stack.c, stack.r, b) || a.id - b.id);
  const ways = reach(battle, stack);
  for (const target of candidates) {
    // The nearest may be out of reach, so the next nearest is tried. If none can be reached, the
    // turn is simply lost.
    const spot = spots(stack, target, ways)[0];
    if (!spot) continue;
    walk(battle, stack, spot.c, spot.r, events, ways);
    // The walk may end in fire, and the dead do not strike.
    if (stack.count > 0) melee(battle, stack, target, { flown: 0, run: spot.steps }, events);
    return;
  }
}

/**
 * Picks the reachable cell whose nearest foe is farthest away. Of cells with nearest foes at 3, 5
 * and 5 it takes the first 5, because only a greater gap replaces the best.
 */
export function fleeFrom(battle: Battle, stack: BattleStack, events: Events): void {
  stack.ready = 0;
  const ways = reach(battle, stack);
  const foes = foesOf(battle, stack);
  let best = ways.order[0]!;
  let most = -1;
  for (const cell of ways.order) {
    const least = Math.min(...foes.map((foe) => gap(stack, ...placeOf(cell), foe)));
    if (least > most) {
      most = least;
      best = cell;
    }
  }
  if (ways.steps[best]! >= 1) walk(battle, stack, ...placeOf(best), events, ways);
}

function walk(
  battle: Battle,
  stack: BattleStack,
  c: number,
  r: number,
  events: Events,
  ways = reach(battle, stack),
): void {
  const start = cellOf(stack.c, stack.r);
  // Staying put is no move, so the ground does not burn the stack a second time.
  if (start === cellOf(c, r)) return;
  moveTo(stack, wayTo(ways, start, cellOf(c, r)), events, { fly: ways.fly });
  // The stack may die on arrival. Callers that go on to strike have to look at its count.
  burnAt(battle, stack, events);
  shoalOn(battle, stack);
}

// ── Deeds ──

type Deed<Type extends BattleAction['type']> = (
  battle: Battle,
  stack: BattleStack,
  action: Extract<BattleAction, { type: Type }>,
  events: Events,
) => unknown;

/**
 * Refuses the dead, the stack's own side and fixed units alike.
 */
const enemyOf = (battle: Battle, stack: BattleStack, id: number): BattleStack => {
  const target = battle.stacks[id];
  return target && target.count > 0 && target.side !== stack.side && !unitOf(target).fixed
    ? target
    : fail('no such target');
};

/** Each deed ends the stack's turn, unless it answers 'goes on'. */
const deeds: { [Type in BattleAction['type']]: Deed<Type> } = {
  move: (battle, stack, { c, r }, events) => {
    const ways = reach(battle, stack);
    // The bounds come first: a cell off the field could have no step count, and a missing number
    // would pass the second check. The stack's own cell, at 0 steps, is refused too.
    if (!isInside(c, r) || ways.steps[cellOf(c, r)]! < 1) return fail('cannot go there');
    walk(battle, stack, c, r, events, ways);
    if (isHot(stack) && stack.heat > 0) stack.heat--;
    breakWall(battle, stack, events);
  },
  attack: (battle, stack, { target, c, r }, events) => {
    const foe = enemyOf(battle, stack, target);
    if (isMachine(stack)) return fail('it cannot strike');
    const ways = reach(battle, stack);
    // Without a cell in the action the first spot will do; with one, exactly that spot must be
    // within reach.
    const spot = spots(stack, foe, ways).find((one) => c === undefined || (one.c === c && one.r === r));
    if (!spot) return fail('cannot reach that');
    walk(battle, stack, spot.c, spot.r, events, ways);
    // The way there may have killed either of them. The turn is spent all the same.
    if (stack.count === 0 || foe.count === 0) return;
    melee(battle, stack, foe, { run: spot.steps, flown: ways.fly ? spot.steps : 0 }, events);
    breakWall(battle, stack, events);
  },
  shoot: (battle, stack, { target }, events) => {
    const foe = enemyOf(battle, stack, target);
    if (!canShoot(battle, stack) || concealed(battle, foe, stack.side)) return fail('cannot shoot that');
    shoot(battle, stack, foe, events);
  },
  // Allowed once a round, as `nextRound` clears the mark. The gauge set here is kept, because
  // `act` does not empty it after a wait.
  wait: (_battle, stack) => {
    if (stack.waited) return fail('it has waited already');
    stack.waited = true;
    stack.ready = BT.waitReady;
  },
  defend: (battle, stack) => {
    stack.fx.push({ trait: 'Оборона', until: battle.round + 2, bad: false, defPct: 0.3 });
    stack.heat = Math.max(0, stack.heat - 2);
  },
  // Magic and orders belong to the hero, so the active stack still has its own deed afterwards.
  cast: (battle, _stack, action, events) => {
    cast(battle, action, events);
    return 'goes on';
  },
  order: (battle, _stack, action, events) => {
    order(battle, action.order, events);
    return 'goes on';
  },
  alarm: (battle, stack, { target }, events) => alarm(battle, stack, target, events),
  skill: (battle, stack, { target = -1 }, events) => pull(battle, stack, target, events),
  hurl,
  tend,
  charm,
  // `void` keeps the answer empty, so the deed counts as finished.
  flee: (battle, stack, _action, events) => void events.push(...retreat(battle, stack, 'flee')),
  ransom: (battle, stack, _action, events) => void events.push(...retreat(battle, stack, 'ransom')),
};

/**
 * A foe close by stops ordinary shooters but not machines. Units with a saddle are refused here
 * even if they have shots.
 */
export const canShoot = (battle: Battle, stack: BattleStack): boolean =>
  stack.shots > 0 && !unitOf(stack).saddle && (isMachine(stack) || !isPressed(battle, stack));

/** Carries out what the active stack, or its hero, does. What is not allowed is refused and changes nothing. */
export function act(battle: Battle, action: BattleAction): BattleEvent[] {
  const stack = battle.stacks[battle.active] ?? fail('nobody acts');
  const events: Events = [];
  const deed = deeds[action.type] as Deed<BattleAction['type']>;
  const goesOn = deed(battle, stack, action as never, events) === 'goes on';
  decide(battle);
  // The hero's own magic may have decided the fight, or killed or put to sleep the active stack;
  // then the turn ends after all.
  if (goesOn && battle.winner === -1 && stack.count > 0 && !isAsleep(stack)) return events;
  if (action.type !== 'wait') {
    // Emptied before `cheer`, which may fill it again in part. The other way round the gift would
    // be lost.
    stack.ready = 0;
    cheer(battle, stack, events);
  }
  nextTurn(battle, events);
  return events;
}

/** Good spirits may give half a turn back. */
function cheer(battle: Battle, stack: BattleStack, events: Events): void {
  const morale = stack.count > 0 && battle.winner === -1 && !isMachine(stack) ? moraleOf(battle, stack) : 0;
  // A morale of 3 works with a chance of 0.24. Without good morale no dice are thrown.
  if (morale <= 0 || roll(battle) >= morale * 0.08) return;
  stack.ready = BT.cheerReady;
  events.push({ t: 'trait', id: stack.id, name: 'Воодушевлены' });
}

// ── Leaving ──

const worthOf = (battle: Battle, side: number): number =>
  onSide(battle, side)
    .filter(fighter)
    .reduce((sum, stack) => sum + stack.count * unitOf(stack).cost, 0);

export function ransomPrice(battle: Battle, side: number): number {
  const half = battle.sides[side]!.hero?.perks?.includes('halfransom') ? 0.5 : 1;
  // Three tenths of the army's worth, rounded to 50 and at least 100: 5230 gives 1550, or 800 with
  // the perk.
  return Math.max(100, Math.round((worthOf(battle, side) * 0.3 * half) / 50) * 50);
}

/** Besieged heroes have nowhere to go, and only a hero takes a ransom. */
export function canRetreat(battle: Battle, side: number, kind: 'flee' | 'ransom'): boolean {
  const { hero, gold = 0 } = battle.sides[side]!;
  if (!hero || battle.winner !== -1 || !battle.started || (battle.siege && side === 1)) return false;
  // Fleeing is free. A ransom needs a hero on the other side and gold for the whole price.
  return kind === 'flee' || (Boolean(battle.sides[1 - side]!.hero) && gold >= ransomPrice(battle, side));
}

/**
 * Ends the battle in favour of the other side. The price is only recorded; the side's gold stays
 * as it was.
 */
export function retreat(battle: Battle, active: BattleStack, kind: 'flee' | 'ransom'): BattleEvent[] {
  const { side } = active;
  if (!canRetreat(battle, side, kind)) return fail('cannot retreat');
  const price = kind === 'ransom' ? ransomPrice(battle, side) : 0;
  for (const stack of battle.stacks) {
    if (stack.side !== side) continue;
    // Nobody is borrowed any more, so `result` counts all who still stand in a ransomed army as
    // left. An army that flees has its counts set to zero instead.
    stack.borrowed = 0;
    if (kind === 'flee') stack.count = stack.hp = 0;
  }
  battle.fled = { side, kind, price };
  battle.winner = side === 0 ? 1 : 0;
  battle.active = -1;
  return [
    { t: 'fled', side, kind, price },
    { t: 'end', winner: battle.winner },
  ];
}

// ── The outcome ──

export function result(battle: Battle): BattleResult {
  const of = <T>(tell: (own: BattleStack[]) => T): [T, T] => [
    tell(battle.stacks.filter(({ side }) => side === 0)),
    tell(battle.stacks.filter(({ side }) => side === 1)),
  ];
  const lost = of((own) =>
    own.filter(fighter).map((stack): LossRow => {
      // Borrowed creatures go back to the dead after the fight: of 10 at the start, 9 standing
      // with 3 borrowed leave 6, and 4 are lost.
      const left = Math.max(0, stack.count - stack.borrowed);
      return { unit: stack.unit, lost: stack.start - left, left };
    }),
  );
  // Lost creatures times their unit's hit points: 4 lost at 10 each give 40. Each side earns what
  // the other has lost, so the two rows are crossed below.
  const worth = (rows: readonly LossRow[]) => rows.reduce((sum, row) => sum + row.lost * unitOf(row).hp, 0);
  // Reports only and changes no stack. A star is due to fighters still standing that have dealt
  // damage, have room for another star and reach HERO.starAfter with this battle counted in.
  return {
    winner: battle.winner,
    round: battle.round,
    lost,
    xp: [worth(lost[1]), worth(lost[0])],
    stars: of((own) =>
      own
        .filter(
          (stack) =>
            fighter(stack) &&
            stack.count > 0 &&
            stack.dealt &&
            stack.stars < HERO.maxStars &&
            stack.vet + 1 >= HERO.starAfter,
        )
        .map(({ unit }) => unit),
    ),
    fled: battle.fled,
    souls: of((own) => own.reduce((sum, stack) => sum + stack.souls, 0)),
  };
}
