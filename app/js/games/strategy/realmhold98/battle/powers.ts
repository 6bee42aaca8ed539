/*
 * Carries out the special abilities of peoples and creatures, and the orders a hero gives in
 * battle. Checks such as plantOkay, mirrorOkay, canCharm and canOrder tell whether a deed is
 * possible, and the functions that act ask them again before changing anything. What has been used
 * up is kept in the battle itself: plantLeft, mirrorLeft, used and acted on a side, charmed, shots
 * and ready on a stack. Outcomes go into the events list in the order they happen, so a step moved
 * earlier or later is also told in another place.
 */
import type { Battle, BattleCell, BattleStack, OrderKind } from '../rules/types.ts';
import { HERO } from '../tables/constants.ts';
import { SPELLS } from '../tables/spells.ts';
import { dragTo, occupancy, raiseSpot } from './field.ts';
import { type Events, healStack, moveTo, roll, setFx, strike, summonStack } from './harm.ts';
import { BT, cellOf, Hex } from './hex.ts';
import { applySpell, concealed, fireMul, push, resists, scorch } from './spells.ts';
import {
  alive,
  fail,
  foesOf,
  gap,
  heatCap,
  heroOf,
  hpOf,
  isBeside,
  isHot,
  isMachine,
  onSide,
  total,
  unitOf,
} from './stacks.ts';

// What only one people can do, and what heroes order.

// ── Bushes of the thicket ──

export const plantOkay = (battle: Battle, side: number, c: number, r: number): boolean => {
  // Side 0 may plant in columns 0 to 6 and side 1 in columns 8 to 14, so the middle column 7
  // belongs to neither.
  const isOwnHalf = side === 0 ? c < 7 : c > BT.cols - 8;
  return (
    isOwnHalf &&
    occupancy(battle)[cellOf(c, r)] === -1 &&
    !battle.temp.some((one) => one.c === c && one.r === r) &&
    c !== battle.siege?.col
  );
};

/**
 * A missing plantLeft is refused just like zero, so a side without this ability needs no separate
 * test. The refusal comes before the count or the field is touched.
 */
export function plant(battle: Battle, side: 0 | 1, c: number, r: number): void {
  const owner = battle.sides[side];
  if (!owner.plantLeft || !plantOkay(battle, side, c, r)) {
    fail('cannot plant there');
    return;
  }
  owner.plantLeft--;
  // The end round of 999 lies far past BT.lastRound, which is 200, so the bush does not run out by
  // its round.
  battle.temp.push({ c, r, brush: side, until: 999 });
}

/**
 * Spends the remaining bushes one at a time, scoring the whole half anew for each, because a bush
 * just planted takes its cell out of the choice.
 */
export function plantRest(battle: Battle, side: 0 | 1): void {
  // Column 5 for side 0 and column 9 for side 1, the same distance from the middle column 7.
  const front = side === 0 ? 5 : BT.cols - 6;
  const owner = battle.sides[side];
  const own = onSide(battle, side).filter((stack) => !isMachine(stack));
  // Each pass must either lower plantLeft through plant or set it to zero, otherwise the loop
  // would not end.
  while ((owner.plantLeft ?? 0) > 0) {
    let best: [number, number] | undefined;
    let most = Number.NEGATIVE_INFINITY;
    for (let r = 0; r < BT.rows; r++) {
      for (let c = 0; c < BT.cols; c++) {
        if (!plantOkay(battle, side, c, r)) continue;
        const near = own.filter((stack) => Hex.dist(stack.c, stack.r, c, r) <= 2).length;
        // Each column away from the front costs 1, each own stack within two cells gives 0.5, and
        // chance adds up to 0.8. A front cell near two stacks scores 1 plus chance, while a cell
        // two columns off with the same company scores -1 plus chance and cannot win against it.
        // The roll is drawn for every permitted cell, so a change in the scan or in plantOkay also
        // changes how many rolls are used.
        const score = -Math.abs(c - front) + 0.5 * near + roll(battle) * 0.8;
        if (score > most) {
          most = score;
          best = [c, r];
        }
      }
    }
    // With no permitted cell left the unused bushes are forfeited, which ends the loop.
    if (!best) owner.plantLeft = 0;
    else plant(battle, side, ...best);
  }
}

// ── Reflections of the throne ──

export const mirrorOkay = (battle: Battle, side: number, stack: BattleStack | undefined): boolean =>
  Boolean(
    stack &&
      (battle.sides[side]?.mirrorLeft ?? 0) > 0 &&
      stack.side === side &&
      stack.count > 0 &&
      !stack.mirrored &&
      !stack.reflection &&
      !isMachine(stack),
  );

/**
 * The copy stands beside the original as a phantom and starts with the same gauge. The mirrored
 * mark keeps a stack from being copied twice, and the reflection flag keeps copies from being
 * copied in turn.
 */
export function mirror(battle: Battle, side: 0 | 1, id: number, events: Events): void {
  const stack = battle.stacks[id];
  if (!mirrorOkay(battle, side, stack) || !stack) {
    fail('cannot mirror that');
    return;
  }
  const hero = heroOf(battle, side);
  battle.sides[side].mirrorLeft!--;
  stack.mirrored = true;
  // A share of zero falls back to the table value, because || is used here and not ??. The lower
  // bound matters for small stacks: 3 creatures at a share of 0.1 round to 0, and one is made all
  // the same.
  const count = Math.max(1, Math.round(stack.count * (hero.mirrorShare || HERO.throne.share)));
  // The current round counts as the first, so a reflection of 2 rounds made in round 3 expires
  // with round 4.
  const expire = battle.round + (hero.mirrorRounds || HERO.throne.rounds) - 1;
  const flags = { phantom: true, reflection: true, expire, ready: stack.ready };
  const made = summonStack(battle, side, { unit: stack.unit, count }, flags, [stack.c, stack.r], events);
  if (made) events.push({ t: 'trait', id: made.id, name: 'Отражение' });
}

/**
 * Uses up the reflections that are left, starting with the stack worth most in gold. Equal worth
 * is settled by the lower id, so the result does not depend on the order of the list.
 */
export function mirrorRest(battle: Battle, side: 0 | 1, events: Events): void {
  const worth = (stack: BattleStack) => stack.count * unitOf(stack).cost;
  const chosen = onSide(battle, side)
    .filter((stack) => mirrorOkay(battle, side, stack))
    .sort((a, b) => worth(b) - worth(a) || a.id - b.id);
  // The list was made before the first copy, so mirrorLeft has to be looked at again before each
  // one.
  for (const stack of chosen) if ((battle.sides[side].mirrorLeft ?? 0) > 0) mirror(battle, side, stack.id, events);
  // Reflections beyond the number of suitable stacks are dropped.
  battle.sides[side].mirrorLeft = 0;
}

// ── Heat of the forge ──

export function overheat(battle: Battle, stack: BattleStack, events: Events): void {
  // Nothing happens until heat has reached the cap of this stack, and units marked noOverheat are
  // exempt even then.
  if (!isHot(stack) || unitOf(stack).noOverheat || stack.heat < heatCap(battle, stack)) return;
  const { slag } = heroOf(battle, stack.side);
  // Measured once, so both the slag and the stack's own burn are shares of the health it had
  // before overheating.
  const whole = total(stack);
  events.push({ t: 'trait', id: stack.id, name: 'Перегрев' });
  // Slag passes through fireMul, so a fireproof neighbour takes 0.4 of it and one of the thicket
  // 1.25. A share that rounds down to zero is ignored by scorch.
  if (slag) {
    for (const foe of foesOf(battle, stack))
      if (isBeside(stack, foe)) scorch(battle, foe, Math.floor(whole * HERO.forge.slag * fireMul(foe)), 'fire', events);
  }
  // Half the heat stays, rounded down: 9 becomes 4.
  stack.heat = Math.floor(stack.heat / 2);
  // The stack's own burn is at least 1 and skips fireMul, so being fireproof does not lessen it at
  // this point.
  scorch(battle, stack, Math.max(1, Math.floor(whole * HERO.forge.burn)), 'heat', events);
}

// ── Shallows and songs of the tide ──

export function shoalOn(battle: Battle, stack: BattleStack): void {
  const { shallow } = battle;
  // The old mark goes first, whatever follows. Repeated calls therefore do not pile up slowness,
  // and a stack that has left the water loses it.
  stack.fx = stack.fx.filter((fx) => fx.trait !== 'Мелководье');
  if (!shallow || shallow.side === stack.side || battle.round > shallow.until || unitOf(stack).fly) return;
  if (!shallow.cells.some(([c, r]) => c === stack.c && r === stack.r)) return;
  // The mark ends with the current round, so a stack still in the water needs another call in the
  // next one. The round named in shallow.until still counts as flooded.
  stack.fx.push({ trait: 'Мелководье', until: battle.round, bad: true, initPct: -HERO.tide.floodInit });
}

export function joySong(battle: Battle, stack: BattleStack, events: Events): void {
  const { joy } = unitOf(stack);
  if (!joy) return;
  // The singer does not hear its own song, and if nobody else is in range the song is not even
  // announced.
  const ends = onSide(battle, stack.side).filter(
    (other) => other !== stack && !isMachine(other) && gap(stack, stack.c, stack.r, other) <= joy.range,
  );
  if (ends.length === 0) return;
  events.push({ t: 'trait', id: stack.id, name: 'Радостная песнь' });
  for (const other of ends) {
    // The healing rests on the full health of a creature, not on the singers' wounds: 10 singers
    // of 8 health with a heal of 0.1 give 8. Each listener gets that whole amount, it is not
    // shared out. The false forbids raising the dead.
    healStack(battle, other, stack.count * hpOf(stack) * joy.heal, false, events);
    setFx(other, { trait: 'Радостная песнь', until: battle.round, bad: false, morale: joy.morale }, events);
  }
}

// ── What one stack can do ──

const charmSpells = (stack: BattleStack): readonly string[] => {
  // A spellOnce takes precedence, so charms are not looked at when a unit has both.
  const { spellOnce, charms } = unitOf(stack);
  return spellOnce ? [spellOnce] : (charms ?? []);
};
/**
 * The charmed mark is one shared allowance: a charm, an alarm or a pull without a saddle each set
 * it, and any of them closes the others.
 */
export const canCharm = (stack: BattleStack): boolean => !stack.charmed && charmSpells(stack).length > 0;

/**
 * A foe qualifies as soon as one of the known spells can work on it. With several spells the one
 * drawn later may still be resisted.
 */
export const charmTargets = (battle: Battle, stack: BattleStack): BattleStack[] =>
  foesOf(battle, stack).filter(
    (foe) =>
      !isMachine(foe) &&
      !concealed(battle, foe, stack.side) &&
      charmSpells(stack).some((spell) => !resists(foe, SPELLS[spell]!)),
  );

export function charm(battle: Battle, stack: BattleStack, { target }: { target: number }, events: Events): void {
  const foe = battle.stacks[target];
  if (!canCharm(stack) || !foe || !charmTargets(battle, stack).includes(foe)) {
    fail('no charm left');
    return;
  }
  // The turn and the charm are spent before the spell is drawn, so a resisted spell costs as much
  // as a successful one.
  stack.ready = 0;
  stack.charmed = true;
  const known = charmSpells(stack);
  // With a single known spell no roll is drawn.
  const spell = SPELLS[known.length === 1 ? known[0]! : known[Math.floor(roll(battle) * known.length)]!]!;
  events.push({ t: 'cast', spell: spell.id, side: stack.side, by: stack.id, target });
  // The creature's tier stands in for the hero's power, and everything else about a hero is
  // absent. A creature of tier 4 thus gives effects of 3 + 1 = 4 rounds, with no bonus from rank
  // or sorcery.
  if (!resists(foe, spell))
    applySpell(battle, spell, { hero: { power: unitOf(stack).tier }, side: stack.side, target: foe }, events);
}

/** The bell wakes whoever is near: their gauges rise by a quarter. */
export const canAlarm = (stack: BattleStack): boolean => Boolean(unitOf(stack).alarm) && !stack.charmed;

export const dragTargets = (battle: Battle, stack: BattleStack): BattleStack[] => {
  const { drag = 0, saddle } = unitOf(stack);
  // A saddled creature pays for a pull with a shot and any other with its charmed mark, so each is
  // tested for its own means. pull charges by the same distinction, and the two have to agree.
  if (!drag || (saddle && stack.shots === 0) || (!saddle && stack.charmed)) return [];
  return foesOf(battle, stack).filter((foe) => {
    const apart = gap(stack, stack.c, stack.r, foe);
    // Neighbours are left out because there is nothing to pull, and the reach counts the cells
    // travelled: a drag of 3 allows a gap of 2 to 4. dragTo must also find a place to land.
    return apart > 1 && apart <= drag + 1 && !isMachine(foe) && dragTo(battle, stack, foe, drag) !== null;
  });
};

export function pull(battle: Battle, stack: BattleStack, target: number, events: Events): void {
  // Looking the target up in dragTargets repeats every condition, and that is what makes the
  // non-null place two lines below hold.
  const foe = dragTargets(battle, stack).find(({ id }) => id === target) ?? fail('nobody to pull there');
  const { drag = 0, saddle } = unitOf(stack);
  const place = dragTo(battle, stack, foe, drag)!;
  if (saddle) stack.shots--;
  else stack.charmed = true;
  stack.ready = 0;
  events.push({ t: 'trait', id: stack.id, name: saddle ? 'Аркан' : 'Язык' });
  moveTo(foe, [[foe.c, foe.r], place], events, { slide: true });
  // The hold lasts through the next round.
  setFx(foe, { trait: 'Схвачен', until: battle.round + 1, bad: true, root: true }, events);
  // Tested after the move, since the blow needs the foe to have ended up beside the puller.
  if (isBeside(stack, foe)) strike(battle, stack, foe, 'melee', {}, events);
}

/**
 * One action serves two abilities: a saddled unit given a target pulls it, and in every other case
 * the bell is rung.
 */
export function alarm(battle: Battle, stack: BattleStack, target: number | undefined, events: Events): void {
  if (unitOf(stack).saddle && target !== undefined) {
    pull(battle, stack, target, events);
    return;
  }
  if (!canAlarm(stack)) {
    fail('no alarm left');
    return;
  }
  stack.charmed = true;
  stack.ready = 0;
  events.push({ t: 'trait', id: stack.id, name: 'Набат' });
  // Adds 250 with no cap here, so a gauge of 900 becomes 1150. Passive units and the ringer itself
  // gain nothing.
  for (const other of onSide(battle, stack.side))
    if (other !== stack && !unitOf(other).passive) other.ready += BT.full / 4;
}

// ── Orders of the hero ──

/** Fighters of a side that fell and left no living stack, the dearest first. */
export const fallen = (battle: Battle, side: number): BattleStack[] =>
  battle.stacks
    .filter((stack) => stack.side === side && stack.count === 0 && stack.start > 0 && fighter(stack))
    .sort((a, b) => b.start * unitOf(b).cost - a.start * unitOf(a).cost || a.id - b.id);

/** Whether a stack came with its army. */
export const fighter = (stack: BattleStack): boolean => !isMachine(stack) && !stack.summoned;

/**
 * Each kind of order can be given once, as recorded in used, and the order belongs to the side
 * whose stack is acting.
 */
export function canOrder(battle: Battle, kind: OrderKind): boolean {
  const actor = battle.stacks[battle.active];
  if (!actor || battle.winner !== -1) return false;
  const side = battle.sides[actor.side];
  const { hero } = side;
  if (!hero?.[kind] || side.used?.[kind]) return false;
  // Answered before the test of acted, so a war cry is possible even in a round when the hero has
  // already cast or ordered something. It needs somebody other than the crier to hurry.
  if (kind === 'warcry') return onSide(battle, actor.side).some((stack) => stack !== actor && !isMachine(stack));
  // Casting a spell sets the same acted, so a spell and an order of this sort exclude each other
  // within a round.
  if (side.acted === battle.round) return false;
  // Orders that would find nothing to work on are refused, so that they are not wasted: the forest
  // needs a bush of this side, the kurgan a fallen stack.
  if (kind === 'high' && hero.high === 'forest') return battle.temp.some(({ brush }) => brush === actor.side);
  if (kind === 'high' && hero.high === 'kurgan') return fallen(battle, actor.side).length > 0;
  return true;
}

const highOrders: Readonly<Record<string, (battle: Battle, side: 0 | 1, events: Events) => void>> = {
  /** Militia comes running. */
  levy: (battle, side, events) => {
    const level = heroOf(battle, side).level ?? 1;
    const near = [side === 0 ? 2 : BT.cols - 3, 5] as const;
    // A hero of level 5 brings 10 + 20 = 30 militia.
    const plan = { unit: 'militia', count: 10 + level * 4 };
    summonStack(battle, side, plan, { ready: BT.full / 2 }, near, events);
  },
  /** The dearest of the fallen rises with a third of its creatures. */
  kurgan: (battle, side, events) => {
    const stack = fallen(battle, side)[0];
    if (!stack) return;
    const place = raiseSpot(battle, stack);
    if (!place) return;
    [stack.c, stack.r] = place;
    // Rounded up, so a stack that began with 10 returns as 4. The foremost creature then gets full
    // health, since the fallen stack's own value is of no use.
    stack.count = Math.max(1, Math.ceil(stack.start / 3));
    stack.borrowed = stack.count;
    stack.hp = hpOf(stack);
    stack.ready = BT.full / 2;
    // Told here and not in order, because the event carries the cell and the number that are known
    // only after the rising.
    events.push({ t: 'order', order: 'kurgan', side, id: stack.id, c: stack.c, r: stack.r, count: stack.count });
  },
  /** Every bush seizes the enemies beside it. */
  forest: (battle, side, events) => {
    const level = heroOf(battle, side).level ?? 1;
    for (const foe of battle.stacks) {
      if (foe.count === 0 || foe.side === side || isMachine(foe)) continue;
      const near = battle.temp.some((one) => one.brush === side && Hex.dist(one.c, one.r, foe.c, foe.r) <= 1);
      if (!near) continue;
      setFx(foe, { trait: 'Схвачен', until: battle.round + 1, bad: true, root: true }, events);
      // At level 5 this is 20 + 60 = 80, the same for every foe caught, however many bushes stand
      // next to it.
      scorch(battle, foe, 20 + level * 12, 'fire', events);
    }
  },
  /** All of them glow. */
  blast: (battle, side) => {
    // One short of the cap, so the next point of heat makes the stack overheat. Taking the larger
    // value keeps a stack that is already hotter from cooling.
    for (const stack of onSide(battle, side))
      if (isHot(stack)) stack.heat = Math.max(stack.heat, heatCap(battle, stack) - 1);
  },
  /** Everybody is carried back by two cells. */
  ebb: (battle, side, events) => {
    for (const foe of alive(battle)) if (foe.side !== side) push(battle, 2, foe, side, events);
  },
  /** The strongest enemy loses its gauge. */
  decree: (battle, side, events) => {
    const foes = alive(battle).filter((stack) => stack.side !== side && !isMachine(stack));
    // Strength is the gold value of the creatures still standing, not of those the stack began
    // with.
    const strongest = foes.sort((a, b) => b.count * unitOf(b).cost - a.count * unitOf(a).cost)[0];
    if (!strongest) return;
    strongest.ready = 0;
    events.push({ t: 'trait', id: strongest.id, name: 'Повинуется' });
  },
};

/**
 * The keys must match those of highOrders, since hero.high picks the deed there by the same word.
 */
export const HIGH_ORDERS: Readonly<Record<string, { name: string; about: string }>> = {
  levy: { name: 'Ополчение', about: 'На поле выбегают ополченцы.' },
  kurgan: { name: 'Зов кургана', about: 'Самый ценный из павших отрядов встаёт, но не весь.' },
  forest: { name: 'Лес идёт', about: 'Кусты хватают и ранят врагов рядом с собой.' },
  blast: { name: 'Полный поддув', about: 'Все свои отряды раскаляются.' },
  ebb: { name: 'Отлив', about: 'Всех врагов относит на две клетки.' },
  decree: { name: 'Высочайший указ', about: 'Сильнейший враг начинает ждать хода сначала.' },
};

/**
 * Marks the order as used before carrying it out. A war cry leaves acted alone, which keeps the
 * hero free for a spell in the same round.
 */
export function order(battle: Battle, kind: OrderKind, events: Events): void {
  const actor = battle.stacks[battle.active];
  if (!actor || !canOrder(battle, kind)) {
    fail('cannot order that');
    return;
  }
  const side = battle.sides[actor.side];
  // The event and the lookup need the name of the particular high order. canOrder has already made
  // sure that the hero has one.
  const name = kind === 'high' ? side.hero!.high! : kind;
  side.used = { ...side.used, [kind]: true };
  if (kind !== 'warcry') side.acted = battle.round;
  if (name !== 'kurgan') events.push({ t: 'order', order: name, side: actor.side });
  if (kind === 'warcry') {
    // A fifth of the full gauge, 200, for everyone but the crier and the machines.
    for (const stack of onSide(battle, actor.side))
      if (stack !== actor && !isMachine(stack)) stack.ready += BT.full / 5;
  } else if (kind === 'flood') {
    const place: BattleCell[] = [];
    // Columns 6 to 8 over all ten rows, 30 cells in the middle of the field.
    for (let r = 0; r < BT.rows; r++) for (let c = 6; c <= 8; c++) place.push([c, r]);
    // Covers this round and the three after it.
    battle.shallow = { side: actor.side, cells: place, until: battle.round + 3 };
    // Those already standing in the water are slowed at once. shoalOn itself sorts out fliers and
    // the side that called the flood.
    for (const stack of alive(battle)) shoalOn(battle, stack);
  } else highOrders[name]?.(battle, actor.side, events);
}
