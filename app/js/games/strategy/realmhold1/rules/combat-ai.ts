/*
 * Chooses what a computer-led stack does on its turn. planAction tries things in a fixed order: a
 * hero's spell, a shot, a blow, breaking the gate, waiting behind the wall, walking closer, and at
 * last defending. Blows and spells are weighed on one scale, the unitPower they take away or add,
 * and best picks the highest. Nothing is remembered between calls: all is read from the Combat and
 * changed through its methods, and an attempt counts only when they return true.
 */
import { BF_COLS, BF_ROWS } from '../tables/constants.ts';
import { SPELLS } from '../tables/spells.ts';
import { type Cell, type Combat, type CombatStack, GATE_ROW, otherSide, WALL_COL } from './combat.ts';
import { aimOf } from './combat-spells.ts';
import { spellEffectValue, unitPower } from './rules.ts';
import type { Spell } from './types.ts';

/**
 * Only the top one can be wounded: 4 of 10 hit points with 3 left on top make 3 * 10 + 3 = 33.
 */
const lifeOf = ({ count, maxHp, topHp }: CombatStack) => (count - 1) * maxHp + topHp;
/**
 * Power per hit point, which turns damage into power lost: a unit of power 50 with 10 hit points
 * gives 5.
 */
const worthOfLife = ({ unit, maxHp }: CombatStack) => unitPower(unit) / maxHp;
const powerOf = ({ unit, count }: CombatStack) => unitPower(unit) * count;
const sumOf = (stacks: readonly CombatStack[]) => stacks.reduce((sum, stack) => sum + powerOf(stack), 0);

/** What a blow is worth: the life that it takes, by what that life can do. */
function blowWorth(combat: Combat, stack: CombatStack, target: CombatStack, isRanged: boolean): number {
  // Bless goes before curse when both are on the stack; with neither, the middle of the range is
  // taken.
  const average = stack.buffs.bless
    ? stack.maxDmg
    : stack.debuffs.curse
      ? stack.minDmg
      : (stack.minDmg + stack.maxDmg) / 2;
  const damage = average * stack.count * combat.blowFactor(stack, target, isRanged);
  const twice = stack.def.doubleStrike || (isRanged && stack.def.doubleShot) ? 1.8 : 1;
  // Damage beyond the target's life earns nothing. A blow of 50 that lands twice counts 90, but
  // against 33 life only 33 are taken; at 5 a point that is 165, or 214.5 if the target shoots.
  return Math.min(damage * twice, lifeOf(target)) * worthOfLife(target) * (target.ranged ? 1.3 : 1);
}

/** One action of the computer for the stack whose turn it is. It always ends the turn or changes something. */
export function planAction(combat: Combat, stack: CombatStack): void {
  // A cast uses up this call, not the stack's turn. castBest refuses once castUsed is set for the
  // side, so the next call goes on to the stack's own action.
  if (castBest(combat, stack)) return;
  const foes = combat.aliveStacks(otherSide(stack.side));
  if (combat.canShoot(stack)) {
    const target = best(foes, (foe) => blowWorth(combat, stack, foe, true));
    if (target && combat.rangedAttack(stack, target)) return;
  }
  // Worked out once and used for both the blow and the walk.
  const reachable = combat.getReachableCells(stack);
  const strike = bestStrike(combat, stack, foes, reachable);
  if (strike && combat.meleeAttack(stack, strike.target, strike.cell)) return;
  if (stack.side === 'attacker' && smash(combat, stack)) return;
  if (staysHome(combat, stack, foes)) {
    combat.defendStack();
    return;
  }
  const step = approach(combat, stack, foes, reachable);
  if (step && combat.moveStackTo(stack, step.col, step.row)) return;
  // The last resort: without it a stack that can neither strike nor get closer would leave its
  // turn open.
  combat.defendStack();
}

function best<Item>(items: readonly Item[], worth: (item: Item) => number): Item | undefined {
  let found: Item | undefined;
  // Starting below every number means that the best of bad choices is still found. Only an empty
  // list gives undefined, and on a tie the earlier item stays.
  let most = Number.NEGATIVE_INFINITY;
  for (const item of items) {
    const value = worth(item);
    if (value > most) [found, most] = [item, value];
  }
  return found;
}

function bestStrike(combat: Combat, stack: CombatStack, foes: readonly CombatStack[], reachable: readonly Cell[]) {
  const strikes = foes.flatMap((target) => {
    const cells = combat.strikeCells(stack, target, [...reachable]);
    if (cells.length === 0) return [];
    // Made negative, so that best finds the nearest cell. A moat cell counts as five steps
    // farther: one 2 away scores -7 and loses to a dry one 6 away.
    const near = (cell: Cell) =>
      -Math.max(Math.abs(cell.col - stack.headCol), Math.abs(cell.row - stack.row)) -
      (combat.isMoatCell(cell.col, cell.row) ? 5 : 0);
    // Half of the blow that would come back is taken off, reckoned with the target's numbers
    // before it is hit. The sum may fall below zero, and the stack still strikes if no other foe
    // offers more.
    const answer =
      stack.def.noRetaliation || target.retaliationsLeft <= 0 ? 0 : 0.5 * blowWorth(combat, target, stack, false);
    return [{ target, cell: best(cells, near)!, worth: blowWorth(combat, stack, target, false) - answer }];
  });
  return best(strikes, ({ worth }) => worth);
}

/** Who can break walls does so, as long as nothing else is open. */
function smash(combat: Combat, stack: CombatStack): boolean {
  // Of use only while the gate is closed; once the bridge is down the way is open to everyone.
  if (!combat.siege || combat.bridgeDown || !stack.def.siegeSmasher) return false;
  return combat.attackWallSegment(GATE_ROW);
}

/** Behind a whole wall nobody hurries, unless the others shoot better. */
function staysHome(combat: Combat, stack: CombatStack, foes: readonly CombatStack[]): boolean {
  // Defenders belong on the far side of WALL_COL. One who stands on it or before it has already
  // come out and fights on in the open.
  if (!combat.siege || stack.side !== 'defender' || stack.headCol <= WALL_COL) return false;
  // A piece at 0 or less is a breach. The gate's row is left out, since bridgeDown speaks for it.
  const isOpen = combat.bridgeDown || combat.walls.some((piece, row) => row !== GATE_ROW && piece <= 0);
  if (isOpen) return false;
  const archers = (stacks: readonly CombatStack[]) => sumOf(stacks.filter(({ ranged, shots }) => ranged && shots > 0));
  // Only shooters with shots left count. With 250 of its own and turretPower 14, the castle sits
  // still against up to 250 + 70 = 320 of the enemy's.
  return archers(foes) <= archers(combat.aliveStacks('defender')) + combat.turretPower * 5;
}

/** The reachable cell from which the way to the nearest foe is shortest. */
function approach(
  combat: Combat,
  stack: CombatStack,
  foes: readonly CombatStack[],
  reachable: readonly Cell[],
): Cell | undefined {
  if (reachable.length === 0) return undefined;
  // Holds the steps from each cell to the nearest foe, spread outwards from all foes at once; 999
  // marks a cell that no way reaches.
  const far = new Int16Array(BF_COLS * BF_ROWS).fill(999);
  const queue: Cell[] = [];
  for (const foe of foes) {
    for (const cell of combat.stackCells(foe)) {
      far[cell.row * BF_COLS + cell.col] = 0;
      queue.push(cell);
    }
  }
  // The castle's own people may plan a way through their gate even where it counts as an obstacle
  // for the others.
  const isOwnGate = (col: number, row: number) => stack.side === 'defender' && col === WALL_COL && row === GATE_ROW;
  for (let at = 0; at < queue.length; at++) {
    const { col, row } = queue[at]!;
    const next = far[row * BF_COLS + col]! + 1;
    for (let side = 0; side < 9; side++) {
      // Side 0 to 8 runs over the 3 by 3 block around the cell: 5 gives one column right in the
      // same row. Side 4 is the cell itself, which drops out below because its distance is already
      // smaller.
      const [toCol, toRow] = [col + (side % 3) - 1, row + Math.floor(side / 3) - 1];
      // This is also the only bound on the search, so isObstacle has to hold off the field too:
      // column -1 would otherwise give the key of a cell in the row before.
      if (combat.isObstacle(toCol, toRow) && !isOwnGate(toCol, toRow)) continue;
      const key = toRow * BF_COLS + toCol;
      if (far[key]! <= next) continue;
      far[key] = next;
      queue.push({ col: toCol, row: toRow });
    }
  }
  // Outside a closed castle one gathers in front of the gate, out of the water.
  const distance = ({ col, row }: Cell) => {
    const way = far[row * BF_COLS + col]!;
    // A cell cut off from all foes is measured to the spot two columns before the gate. With 3
    // columns and 1 row to go it scores 103, so the 100 ranks it behind cells with a short real
    // way.
    return way < 999 ? way : 100 + Math.max(Math.abs(col - (WALL_COL - 2)), Math.abs(row - GATE_ROW));
  };
  const here = { col: stack.headCol, row: stack.row };
  // Half a step decides between equally distant cells in favour of the dry one, but never
  // outweighs a whole step.
  const cell = best(reachable, (one) => -distance(one) - (combat.isMoatCell(one.col, one.row) ? 0.5 : 0))!;
  // The stack moves only if that truly shortens the way; otherwise it would wander between equal
  // cells turn after turn.
  return distance(cell) < distance(here) ? cell : undefined;
}

// ── Magic ──

function castBest(combat: Combat, stack: CombatStack): boolean {
  const { side } = stack;
  const hero = combat.heroFor(side);
  if (!hero?.hasSpellbook || combat.castUsed[side]) return false;
  const [own, foes] = [combat.aliveStacks(side), combat.aliveStacks(otherSide(side))];
  const [strength, threat] = [sumOf(own), sumOf(foes)];
  // With 1000 of its own power, a side keeps its spells while the foes have less than 200.
  if (threat < strength * 0.2) return false; // Not worth a breath.
  let choice: { spell: Spell; target?: CombatStack | undefined; worth: number } | undefined;
  for (const [id, charges] of Object.entries(hero.spells)) {
    const spell = SPELLS[id];
    if (!spell || charges <= 0 || !combat.canHeroCast(side, id)) continue;
    // A spell without a target still needs one pass through the loop, hence the list with a single
    // undefined.
    const targets = aimOf(spell) === 'none' ? [undefined] : aimOf(spell) === 'own' ? own : foes;
    for (const target of targets) {
      if (target && combat.isTargetSpellImmune(target, spell)) continue;
      const worth = spellWorth(combat, spell, target, own, foes, hero.ref.stats.power);
      // The first choice must beat 3% of the side's own strength, 30 out of 1000, so weak spells
      // are saved; later ones must beat the best so far.
      if (worth > (choice?.worth ?? strength * 0.03)) choice = { spell, target, worth };
    }
  }
  return choice !== undefined && combat.castSpell(side, choice.spell.id, choice.target);
}

/** A share of what a stack can do, by the effect that is laid on it. */
const effectShares: Readonly<Record<string, number>> = {
  bless: 0.2,
  curse: 0.18,
  haste: 0.08,
  slow: 0.14,
  bark: 0.15,
  fury: 0.15,
  sleep: 0.3,
  shield: 0.04,
};

function spellWorth(
  combat: Combat,
  spell: Spell,
  target: CombatStack | undefined,
  own: readonly CombatStack[],
  foes: readonly CombatStack[],
  power: number,
): number {
  const value = spellEffectValue(spell.id, power);
  // Immune stacks count nothing, which matters for spells that hit all foes, where no target was
  // sifted out beforehand.
  const hurt = (stack: CombatStack) =>
    combat.isTargetSpellImmune(stack, spell) ? 0 : Math.min(value, lifeOf(stack)) * worthOfLife(stack);
  switch (spell.kind) {
    case 'damage':
    case 'damage_undead':
      return hurt(target!);
    case 'damage_all':
      return foes.reduce((sum, foe) => sum + hurt(foe), 0);
    case 'raise':
      // Only the fallen of a stack that still lives can be raised, and no more than fell: 3 lost
      // of 10 hit points cap the value at 30.
      return Math.min(value, (target!.startCount - target!.count) * target!.maxHp) * worthOfLife(target!);
    case 'buff':
    case 'debuff': {
      // An effect missing from the table is worth 0, and so is never chosen.
      const share = effectShares[spell.effect!] ?? 0;
      const stacks = target ? [target] : spell.kind === 'buff' ? own : foes;
      const isNew = (stack: CombatStack) => !stack.buffs[spell.effect!] && !stack.debuffs[spell.effect!];
      const isOpen = (stack: CombatStack) => isNew(stack) && !combat.isTargetSpellImmune(stack, spell);
      // Stacks that already bear the effect add nothing. Bless with a value of 1.5 on 400 power
      // gives 0.2 * 400 * 0.75 = 60; from a value of 3 upwards the last factor stays at 1.
      return share * sumOf(stacks.filter(isOpen)) * Math.min(1, 0.5 + value / 6);
    }
    case 'quake':
      // Only attackers before a closed gate gain from it, and it is rated at a tenth of their
      // strength.
      return combat.siege && !combat.bridgeDown && own[0]?.side === 'attacker' ? sumOf(own) * 0.1 : 0;
    default:
      return 0;
  }
}
