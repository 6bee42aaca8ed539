// The way out and the way home.
import { startRoadCombat } from './fight.ts';
import { advanceContract } from './growth.ts';
import { arriveAtGate, bankBag } from './homecoming.ts';
import { here, isFighting, isHostile } from './places.ts';
import type { GameState, RoadNode } from './records.ts';
import { heroStats, journal, nextRandom, oneOf, refuse, saveState, setFlash, succeed } from './state.ts';
import { SHORTCUTS } from './tables/road.ts';

/**
 * An opened shortcut works in both directions: from either end it yields the other end. A closed
 * one, or one that touches nodeId at neither end, adds nothing.
 */
export function shortcutLinks({ road }: GameState, nodeId: string): string[] {
  return Object.entries(SHORTCUTS).flatMap(([key, { from, to }]) => {
    if (!road.shortcuts[key]) return [];
    return from === nodeId ? [to] : to === nodeId ? [from] : [];
  });
}

/**
 * The Set drops a place that is linked by both a road and an opened shortcut. On a hostile place
 * only the last but one entry of the trail stays open, and only if it is linked to here. With a
 * trail of gate, a, b and enemies at b, the hero can go back to a and nowhere else.
 */
export function reachableIds(state: GameState): string[] {
  const node = here(state);
  const ways = [...new Set([...node.connections, ...shortcutLinks(state, node.id)])];
  if (!isHostile(state, node)) return ways;
  const back = state.road.trail.at(-2);
  return ways.filter((id) => id === back);
}

/** Each point of heat makes it likelier that those who wait strike first. */
const ambushPerHeat = 0.05;

export function move(state: GameState, nodeId: string): boolean {
  if (isFighting(state)) return refuse(state, 'Сначала бой.');
  if (!reachableIds(state).includes(nodeId)) return refuse(state, 'Отсюда туда не пройти.');
  const { road, hero } = state;
  road.currentNodeId = nodeId;
  road.trail.push(nodeId);
  hero.stam = Math.min(heroStats(state).maxStam, hero.stam + 10);
  // This has to be read after currentNodeId changes, since here() looks the place up from it.
  const node = here(state);
  if (node.type === 'gate') return arriveAtGate(state, 'Вы дома!!!');
  // Arriving among enemies does not count as a visit, and without an ambush no fight begins until
  // patrol is called.
  if (isHostile(state, node)) {
    // Heat 4 gives a chance of 0.2. Heat 0 never brings an ambush, and from heat 20 on it is
    // certain, because the drawn number stays below 1.
    if (nextRandom(state) < road.heat * ambushPerHeat) {
      startRoadCombat(state, pickEnemyForNode(state, node), true);
      setFlash(state, 'Засада!!! Вас тут уже ждали.', true);
    }
  } else advanceContract(state, 'visit', nodeId);
  return succeed(state);
}

/**
 * An empty pool would yield undefined despite the return type, so callers must check first, as
 * move and patrol do.
 */
export const pickEnemyForNode = (state: GameState, { enemyPool = [] }: RoadNode): string => oneOf(state, enemyPool);

export function patrol(state: GameState): 'none' | 'quiet' | 'combat' {
  const node = here(state);
  if (isFighting(state)) return 'combat';
  if (!node.enemyPool?.length) {
    refuse(state, 'Здесь не с кем драться.');
    return 'none';
  }
  if (state.road.clearedNodes[node.id]) {
    succeed(state, 'В секторе тихо: до следующей вылазки сюда никто не сунется.');
    return 'quiet';
  }
  startRoadCombat(state, pickEnemyForNode(state, node));
  // The other branches save through refuse or succeed; this one sets no message of its own and
  // saves directly.
  saveState(state);
  return 'combat';
}

// ── The bag ──

export function sendCourier(state: GameState): boolean {
  if (isFighting(state) || here(state).type !== 'breather') return refuse(state, 'Гонцы ждут только у костров.');
  const { groshi, iron } = state.road.lootBag;
  if (groshi + iron === 0) return refuse(state, 'Мешок пуст, гонцу нечего нести.');
  // The message below needs what actually reached the treasury, so it uses the result of bankBag
  // and not the amounts read above.
  const banked = bankBag(state, true);
  advanceContract(state, 'courier', 'any');
  const told = `Гонец унёс мешок на Заставу. В казну дошло ${banked.groshi} гр. и ${banked.iron} жел. (гонцу 15%). Жар тракта остыл.`;
  journal(state, told);
  return succeed(state, told);
}

export function escortHome(state: GameState): boolean {
  const node = here(state);
  if (isFighting(state) || node.type !== 'breather') return refuse(state, 'Дозор провожает домой только от костров.');
  return arriveAtGate(state, `Дозор проводил вас от костра «${node.name}» до Заставы.`);
}

// ── Camp fires and shortcuts ──

export function rest(state: GameState): boolean {
  const node = here(state);
  if (isFighting(state) || node.type !== 'breather') return false;
  if (state.road.clearedNodes[node.id]) return refuse(state, 'Тут вы уже сидели. Остальные тоже хотят.');
  // At a fire this mark means that the rest has been used up, so a second call is refused until
  // the mark is gone.
  state.road.clearedNodes[node.id] = true;
  const { maxHp, maxStam } = heroStats(state);
  const share = state.hero.originId === 'cook' ? 0.9 : 0.45;
  // With maxHp 65 and 20 left, the usual share gives 20 + 29.25, rounded to 49; a cook would reach
  // 79 and is held at 65.
  state.hero.hp = Math.min(maxHp, Math.round(state.hero.hp + maxHp * share));
  state.hero.stam = maxStam;
  return succeed(state, 'Посидели, погрелись. Стало лучше!!!');
}

/** Shortcuts that can be cleared from here. */
export const closedShortcuts = ({ road }: GameState): [string, (typeof SHORTCUTS)[string]][] =>
  Object.entries(SHORTCUTS).filter(
    ([key, { from, to }]) => !road.shortcuts[key] && [from, to].includes(road.currentNodeId),
  );

/**
 * A key that is unknown, already opened or not at this place ends in a silent false. The price
 * comes from the hero's own iron, not from the loot bag, and is taken only after every check has
 * passed.
 */
export function openShortcut(state: GameState, key: string): boolean {
  const [, shortcut] = closedShortcuts(state).find(([id]) => id === key) ?? [];
  if (!shortcut || isFighting(state)) return false;
  if (isHostile(state, here(state))) return refuse(state, 'Сначала разберитесь с теми, кто тут стоит.');
  if (state.hero.iron < shortcut.iron) return refuse(state, `На тропу нужно ${shortcut.iron} жел. из казны.`);
  state.hero.iron -= shortcut.iron;
  state.road.shortcuts[key] = true;
  advanceContract(state, 'shortcut', key);
  return succeed(state, `Тропа «${shortcut.name}» открыта навсегда!!!`);
}
