// Where the hero stands, who stands there, and how heavy the bag is.
import type { GameState, RoadNode } from './records.ts';
import { NODES } from './tables/road.ts';

export const here = ({ road }: Pick<GameState, 'road'>): RoadNode => NODES[road.currentNodeId] ?? NODES.gate!;
export const isFighting = ({ combat }: GameState): boolean => combat !== null && !combat.finished;
/** Somebody stands there and lets nobody through. */
export const isHostile = ({ road }: GameState, { id, enemyPool = [] }: RoadNode): boolean =>
  enemyPool.length > 0 && !road.clearedNodes[id];

/** What the bag may weigh before it hinders. */
export const strongBack = ({ hero }: Pick<GameState, 'hero'>): number =>
  (14 + hero.grit * 2 + hero.level * 3) * (hero.orderId === 'coach' ? 1.5 : 1);
export const bagWeight = ({ road }: Pick<GameState, 'road'>): number => road.lootBag.groshi / 8 + road.lootBag.iron;
export const isHeavy = (state: GameState): boolean => bagWeight(state) > strongBack(state);
