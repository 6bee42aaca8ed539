import type { Battle, BattleCell, BattleStack } from '../rules/types.ts';
import { BT, cellOf, Hex, isInside, placeOf } from './hex.ts';
import { cells, cellsAt, foesOf, gap, isMachine, speedOf, unitOf } from './stacks.ts';

// Who may stand where, and how one gets there.

export type Occupancy = Int16Array;
const count = BT.cols * BT.rows;
export const CLOSED = -2;
export const FREE = -1;

/** Rows of the wall that let nobody through. The gate opens for those who live behind it. */
export function wallRows(battle: Battle, side: number | null): number[] {
  const { siege } = battle;
  if (!siege) return [];
  const rows = siege.pieces.filter(({ hp, gate }) => hp > 0 && !(gate && side === 1)).flatMap((piece) => piece.rows);
  return siege.towers > 0 ? [0, ...rows, BT.rows - 1] : rows;
}

const isPlank = (battle: Battle, r: number) =>
  battle.round >= BT.deckPlanks && r >= BT.plankRows[0] && r <= BT.plankRows[1];
const swims = (stack: BattleStack) => unitOf(stack).sea || unitOf(stack).faction === 'tide';

/** For each cell: free, closed, or the id of who stands there. `skip` is whoever wants to know. */
export function occupancy(battle: Battle, skip: BattleStack | null = null): Occupancy {
  const taken = new Int16Array(count).fill(FREE);
  for (const [c, r] of battle.obstacles) taken[cellOf(c, r)] = CLOSED;
  if (battle.deck && !(skip && swims(skip))) {
    for (let r = 0; r < BT.rows; r++)
      for (let c = BT.deckGap[0]; c <= BT.deckGap[1]; c++) if (!isPlank(battle, r)) taken[cellOf(c, r)] = CLOSED;
  }
  for (const { c, r, brush, wall } of battle.temp) if (wall || brush !== skip?.side) taken[cellOf(c, r)] = CLOSED;
  for (const r of wallRows(battle, skip?.side ?? null)) taken[cellOf(battle.siege!.col, r)] = CLOSED;
  for (const stack of battle.stacks) {
    if (stack.count <= 0 || stack === skip) continue;
    for (const [c, r] of cells(stack)) if (isInside(c, r)) taken[cellOf(c, r)] = stack.id;
  }
  return taken;
}

export function fits(taken: Occupancy, stack: Pick<BattleStack, 'unit' | 'side'>, c: number, r: number): boolean {
  return cellsAt(stack, c, r).every(([x, y]) => isInside(x, y) && taken[cellOf(x, y)] === FREE);
}

export const stacksIn = (battle: Battle, list: readonly BattleCell[]): BattleStack[] =>
  battle.stacks.filter(
    (stack) =>
      stack.count > 0 &&
      !unitOf(stack).fixed &&
      cells(stack).some(([c, r]) => list.some((cell) => cell[0] === c && cell[1] === r)),
  );

export const stackAt = (battle: Battle, c: number, r: number): BattleStack | undefined => stacksIn(battle, [[c, r]])[0];

/** The free cell nearest to the wanted one. */
function nearestFit(taken: Occupancy, stack: BattleStack, column: number, row: number): [number, number] | null {
  let best: [number, number] | null = null;
  let least = Number.POSITIVE_INFINITY;
  for (let r = 0; r < BT.rows; r++) {
    for (let c = 0; c < BT.cols; c++) {
      const apart = Hex.dist(c, r, column, row);
      if (apart >= least || !fits(taken, stack, c, r)) continue;
      least = apart;
      best = [c, r];
    }
  }
  return best;
}
export const freeCellNear = (battle: Battle, stack: BattleStack, column: number, row: number) =>
  nearestFit(occupancy(battle), stack, column, row);
export function raiseSpot(battle: Battle, stack: BattleStack): [number, number] | null {
  const taken = occupancy(battle, stack);
  return fits(taken, stack, stack.c, stack.r) ? [stack.c, stack.r] : nearestFit(taken, stack, stack.c, stack.r);
}

// ── Ways ──

export interface Reach {
  /** Steps to each cell, −1 where it cannot stand in this turn. */
  steps: Int16Array;
  /** The cells that can be reached, nearest first; its own is the first. */
  order: number[];
  from: Int16Array;
  fly: boolean;
}

/** The column before a wall with a moat: whoever enters it stops there. */
const isMoat = (battle: Battle, stack: BattleStack, c: number) =>
  battle.siege?.moat === true && stack.side === 0 && c === battle.siege.col - 1;

/** Some step over what stands in the way; walls and creatures stop them, too. */
const stepsOver = (stack: BattleStack) => {
  const { leap, brush, faction } = unitOf(stack);
  return Boolean(leap || brush || faction === 'thicket');
};

export function reach(battle: Battle, stack: BattleStack, speed = speedOf(stack)): Reach {
  const taken = occupancy(battle, stack);
  const steps = new Int16Array(count).fill(-1);
  const from = new Int16Array(count).fill(-1);
  const start = cellOf(stack.c, stack.r);
  const order = [start];
  steps[start] = 0;
  if (unitOf(stack).fly) {
    const near: number[] = [];
    for (let cell = 0; cell < count; cell++) {
      const apart = Hex.apart(start, cell);
      if (apart === 0 || apart > speed || !fits(taken, stack, ...placeOf(cell))) continue;
      steps[cell] = apart;
      from[cell] = start;
      near.push(cell);
    }
    near.sort((a, b) => steps[a]! - steps[b]! || a - b);
    return { steps, order: [...order, ...near], from, fly: true };
  }
  const overs = stepsOver(stack);
  const walls = new Set(wallRows(battle, stack.side).map((r) => cellOf(battle.siege!.col, r)));
  const passed = new Int16Array(count).fill(-1);
  passed[start] = 0;
  const queue = [start];
  for (let at = 0; at < queue.length; at++) {
    const cell = queue[at]!;
    const so = passed[cell]!;
    if (so >= speed || (so > 0 && isMoat(battle, stack, cell % BT.cols))) continue;
    for (const next of Hex.around(cell)) {
      if (passed[next]! >= 0) continue;
      const stands = fits(taken, stack, ...placeOf(next));
      if (!stands && !(overs && isPassable(taken, stack, next, walls))) continue;
      passed[next] = so + 1;
      from[next] = cell;
      queue.push(next);
      if (!stands) continue;
      steps[next] = so + 1;
      order.push(next);
    }
  }
  return { steps, order, from, fly: false };
}

const isPassable = (taken: Occupancy, stack: BattleStack, cell: number, walls: ReadonlySet<number>) =>
  cellsAt(stack, ...placeOf(cell)).every(([c, r]) => {
    if (!isInside(c, r)) return false;
    const place = cellOf(c, r);
    return taken[place]! < 0 && !walls.has(place);
  });

/** The way to a cell that can be reached, with the cell where it begins. */
export function wayTo({ from, fly }: Reach, start: number, cell: number): [number, number][] {
  if (fly) return start === cell ? [placeOf(cell)] : [placeOf(start), placeOf(cell)];
  const way = [cell];
  for (let at = cell; at !== start && from[at]! >= 0; at = from[at]!) way.push(from[at]!);
  return way.reverse().map(placeOf);
}

export interface Spot {
  c: number;
  r: number;
  steps: number;
}
/** From where a target can be struck in this turn, fewest steps first. */
export function spots(stack: BattleStack, target: BattleStack, { order, steps }: Reach): Spot[] {
  const found: Spot[] = [];
  for (const cell of order) {
    const [c, r] = placeOf(cell);
    if (gap(stack, c, r, target) === 1) found.push({ c, r, steps: steps[cell]! });
  }
  return found;
}

/** Whom a side wants to reach: creatures first, machines when nothing else is left. */
export function targets(battle: Battle, stack: BattleStack): BattleStack[] {
  const foes = foesOf(battle, stack);
  const creatures = foes.filter((foe) => !isMachine(foe));
  return creatures.length > 0 ? creatures : foes;
}

/** How far each cell is from the nearest target, past everybody who stands about. */
export function walkField(battle: Battle, stack: BattleStack): Int16Array {
  const taken = occupancy(battle, stack);
  const walls = new Set(wallRows(battle, stack.side).map((r) => cellOf(battle.siege!.col, r)));
  const overs = stepsOver(stack) || unitOf(stack).fly;
  const field = new Int16Array(count).fill(-1);
  const queue: number[] = [];
  for (const target of targets(battle, stack))
    for (const [c, r] of cells(target)) {
      field[cellOf(c, r)] = 0;
      queue.push(cellOf(c, r));
    }
  for (let at = 0; at < queue.length; at++) {
    for (const next of Hex.around(queue[at]!)) {
      if (field[next]! >= 0 || (walls.has(next) && !unitOf(stack).fly)) continue;
      if (taken[next] === CLOSED && !overs) continue;
      field[next] = field[queue[at]!]! + 1;
      queue.push(next);
    }
  }
  return field;
}

// ── Lines ──

/** The cells behind a defender, as its attacker sees it. */
export function cellsBehind(
  _battle: Battle,
  attacker: BattleStack,
  defender: BattleStack,
  n: number,
): [number, number][] {
  const found: [number, number][] = [];
  const forward = attacker.c < defender.c ? 1 : -1;
  let [c, r] = [defender.c, defender.r];
  for (let step = 0; step < n; step++) {
    const apart = Hex.dist(attacker.c, attacker.r, c, r);
    const farther = Hex.near(c, r).filter(([x, y]) => Hex.dist(attacker.c, attacker.r, x, y) > apart);
    farther.sort((a, b) => Math.abs(a[1] - r) - Math.abs(b[1] - r) || (b[0] - a[0]) * forward);
    const next = farther[0];
    if (!next) break;
    found.push(next);
    [c, r] = next;
  }
  return found;
}

/** Where somebody ends who is pulled nearer; nothing when there is no nearer place. */
export function dragTo(battle: Battle, puller: BattleStack, target: BattleStack, n: number): [number, number] | null {
  const taken = occupancy(battle, target);
  let here: [number, number] = [target.c, target.r];
  let moved = false;
  for (let step = 0; step < n; step++) {
    const apart = gap(target, ...here, puller);
    const nearer = Hex.near(...here)
      .filter(([c, r]) => fits(taken, target, c, r))
      .map((cell) => [cell, gap(target, ...cell, puller)] as const)
      .filter(([, left]) => left >= 1 && left < apart)
      .sort((a, b) => a[1] - b[1]);
    if (!nearer[0]) break;
    here = nearer[0][0];
    moved = true;
  }
  return moved ? here : null;
}
