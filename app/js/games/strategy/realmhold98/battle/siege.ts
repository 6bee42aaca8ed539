/*
 * Sets up the walls, towers and machines of a siege and lets them act. The attackers are side 0
 * and the towers shoot for side 1. Damage to walls goes through hitPiece, whether it comes from a
 * catapult through hurl or from creatures through breakWall, while tower shots go through
 * dealDamage. Pieces are named by their index in siege.pieces, so their order must not change
 * during a battle.
 */
import type { Battle, BattleHero, BattleStack, Siege, SiegePlan } from '../rules/types.ts';
import { fits, occupancy } from './field.ts';
import { addStack, dealDamage, type Events, roll } from './harm.ts';
import { BT } from './hex.ts';
import { concealed } from './spells.ts';
import { fail, hpOf, isMachine, onSide, total, unitOf } from './stacks.ts';

// Walls, towers, and the machines that come along.

export const SIEGE = {
  col: 10,
  wall: [0, 3, 4, 5],
  gate: [0, 2, 3, 4],
  towers: [0, 1, 2, 3],
  /** How surely a stone hits what it was aimed at. */
  catapultAim: 0.6,
} as const;

/**
 * The factor skilled applies from machine skill 2 upwards. crewLevel is added once for each level
 * of the hero.
 */
export const MACHINE = {
  crewLevel: 0.04,
  skilled: 1.3,
  /** What a tent heals, and how much more for each level of its hero. */
  tent: [14, 3],
  fleeRound: 3,
  fleeRatio: 3,
} as const;
/**
 * The row each machine would like to stand in; any other machine asks for row 5.
 */
const MACHINE_ROW: Readonly<Record<string, number>> = { ballista: 2, tent: 7, cart: 9 };

/**
 * The fort level is an index into the SIEGE tables, and a level outside them falls back to no
 * towers and pieces of 1 point.
 */
export function buildSiege({ fort, faction, dmg, wallMul = 1 }: SiegePlan): Siege {
  const towers = SIEGE.towers[fort] ?? 0;
  // Rounded and kept at 1 or more: 4 points with a wallMul of 1.25 make 5. The multiplier does not
  // touch the gate.
  const wall = Math.max(1, Math.round((SIEGE.wall[fort] ?? 1) * wallMul));
  const gate = Math.max(1, SIEGE.gate[fort] ?? 1);
  // With towers, rows 0 and 9 belong to no piece of wall. The gate on rows 4 and 5 is added last,
  // at index 4, and breakWall depends on that order.
  const rows = towers > 0 ? [[1, 2], [3], [6], [7, 8]] : [[0, 1, 2], [3], [6], [7, 8, 9]];
  return {
    fort,
    faction,
    col: SIEGE.col,
    dmg,
    towers,
    moat: fort >= 3,
    pieces: [
      ...rows.map((list) => ({ rows: list, hp: wall, max: wall, gate: false })),
      { rows: [4, 5], hp: gate, max: gate, gate: true },
    ],
  };
}

/**
 * Takes one point from a piece. A miss is not lost but falls on a random standing piece, possibly
 * the one aimed at: with all five standing the chance to hit the target is 0.6 + 0.4 / 5 = 0.68.
 */
export function hitPiece(battle: Battle, piece: number, isSure: boolean, events: Events): void {
  const pieces = battle.siege!.pieces;
  const aimed = pieces[piece];
  const standing = pieces.filter(({ hp }) => hp > 0);
  const hit = (isSure || roll(battle) < SIEGE.catapultAim) && aimed && aimed.hp > 0 ? aimed : undefined;
  // With nothing standing the index is 0 and the list is empty, so struck is undefined and the
  // call ends without an event.
  const struck = hit ?? standing[Math.floor(roll(battle) * standing.length)];
  if (!struck) return;
  struck.hp--;
  events.push({ t: 'wall', piece: pieces.indexOf(struck), hp: struck.hp, gate: struck.gate });
}

export function hurl(battle: Battle, stack: BattleStack, { piece }: { piece: number }, events: Events): void {
  const aimed = battle.siege?.pieces[piece];
  if (!aimed || aimed.hp <= 0 || unitOf(stack).machine !== 'catapult') {
    fail('nothing to hit there');
    return;
  }
  stack.ready = 0;
  const isMaster = (battle.sides[stack.side].hero?.machines ?? 0) >= 3;
  // A master throws two sure stones. If the first fells the piece, hitPiece sends the second to a
  // random one that still stands.
  for (let shot = 0; shot < (isMaster ? 2 : 1); shot++) hitPiece(battle, piece, isMaster, events);
}

/** How much a shot from a tower would take from a stack, in gold. */
const towerGain = (stack: BattleStack, damage: number) =>
  (Math.min(damage, total(stack)) / hpOf(stack)) * unitOf(stack).cost;

/**
 * Each tower picks its target afresh, because the shot before it may have killed or weakened the
 * best one. Gain counts only health that is really there: 30 damage on 20 remaining health of
 * creatures with 10 health and a cost of 50 is worth 100, not 150. On equal gain the earlier stack
 * stays chosen.
 */
export function towerFire(battle: Battle, events: Events): void {
  const { siege } = battle;
  if (!siege) return;
  // A shot may decide the battle, and the remaining towers then hold their fire.
  for (let tower = 0; tower < siege.towers && battle.winner === -1; tower++) {
    let best: BattleStack | undefined;
    for (const stack of onSide(battle, 0)) {
      if (unitOf(stack).fixed || concealed(battle, stack, 1)) continue;
      if (!best || towerGain(stack, siege.dmg) > towerGain(best, siege.dmg)) best = stack;
    }
    if (best) dealDamage(battle, best, siege.dmg, { by: -1, kind: 'tower' }, events);
  }
}

// ── Machines ──

export function addMachine(battle: Battle, side: 0 | 1, machine: string, hero: BattleHero): BattleStack {
  const stack = addStack(battle, side, machine, 1);
  const skill = (hero.machines ?? 0) >= 2 ? MACHINE.skilled : 1;
  // A hero of level 5 with machine skill 2 and no machinePct gives 1.2 * 1.3 = 1.56.
  stack.crew = (1 + (hero.level ?? 1) * MACHINE.crewLevel) * skill * (1 + (hero.machinePct ?? 0));
  stack.ready = BT.full / 2;
  const { fixed } = unitOf(stack);
  const column = side === 0 ? 0 : BT.cols - 1;
  // A fixed machine takes row 5 of its edge column without asking whether the cell is free.
  if (fixed) {
    [stack.c, stack.r] = [column, 5];
    return stack;
  }
  const wanted = MACHINE_ROW[machine] ?? 5;
  // The machine itself is left out, so its provisional place does not block the search.
  const taken = occupancy(battle, stack);
  // Free rows by distance from the wanted one, the smaller number first on a tie: a tent whose row
  // 7 is taken tries 6, then 8.
  const rows = Array.from({ length: BT.rows }, (_, r) => r)
    .filter((r) => fits(taken, stack, column, r))
    .sort((a, b) => Math.abs(a - wanted) - Math.abs(b - wanted) || a - b);
  // Without a free row the machine stays a stack but has nothing left in it, and the caller still
  // gets it back.
  if (rows[0] === undefined) {
    stack.count = stack.hp = 0;
    return stack;
  }
  [stack.c, stack.r] = [column, rows[0]];
  return stack;
}

/** Whom a tent can treat: living creatures of its side whose foremost one is wounded. */
export const tendList = (battle: Battle, stack: BattleStack): BattleStack[] =>
  onSide(battle, stack.side).filter(
    (one) => !isMachine(one) && one.hp < hpOf(one) && !unitOf(one).noHeal && !unitOf(one).mech && !one.phantom,
  );

export function tend(battle: Battle, stack: BattleStack, { target }: { target: number }, events: Events): void {
  // Anything but a tent gets an empty list and so fails on the next line.
  const list = unitOf(stack).machine === 'tent' ? tendList(battle, stack) : [];
  const patient = list.find(({ id }) => id === target) ?? fail('nobody to tend there');
  const hero = battle.sides[stack.side].hero ?? {};
  const skill = (hero.machines ?? 0) >= 2 ? MACHINE.skilled : 1;
  // Level 5 with machine skill 2 gives (14 + 15) * 1.3 = 37.7, rounded to 38.
  const amount = Math.round(
    (MACHINE.tent[0] + MACHINE.tent[1] * (hero.level ?? 1)) * skill * (1 + (hero.machinePct ?? 0)),
  );
  stack.ready = 0;
  const treat = (one: BattleStack) => {
    // Stops at the full health of the foremost creature, so the rest is lost and no dead are
    // raised.
    const n = Math.min(amount, hpOf(one) - one.hp);
    one.hp += n;
    events.push({ t: 'heal', id: one.id, n, left: one.count, raised: 0 });
  };
  treat(patient);
  if (!hero.fieldmedic) return;
  // A hero with fieldmedic treats a second stack as well, the one whose foremost creature lacks
  // most health. It receives the full amount again.
  const second = list.filter((one) => one !== patient).sort((a, b) => hpOf(b) - b.hp - (hpOf(a) - a.hp))[0];
  if (second) treat(second);
}

/** Creatures that break walls do so when they stand before one. */
export function breakWall(battle: Battle, stack: BattleStack, events: Events): void {
  const { siege } = battle;
  const { breaks } = unitOf(stack);
  // Only attackers standing in the column just before the wall, column 9, can do this.
  if (!siege || !breaks || stack.side !== 0 || stack.count === 0 || stack.c !== siege.col - 1) return;
  // The first match wins and the gate is last in the list. A stack on row 4 therefore breaks the
  // wall piece of row 3 while it stands, and turns to the gate afterwards.
  const piece = siege.pieces.findIndex(({ hp, rows }) => hp > 0 && rows.some((r) => Math.abs(r - stack.r) <= 1));
  if (piece < 0) return;
  events.push({ t: 'trait', id: stack.id, name: 'Ломают стену' });
  // Ends when this piece falls; otherwise hitPiece would pass the remaining blows on to random
  // pieces.
  for (let blow = 0; blow < breaks && siege.pieces[piece]!.hp > 0; blow++) hitPiece(battle, piece, true, events);
}
