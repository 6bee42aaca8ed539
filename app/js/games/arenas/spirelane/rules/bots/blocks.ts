/*
 * Supplies the estimates and single actions from which the bots' decisions are put together. dps
 * and power rate one unit, and advantage sums those ratings around a point into the odds that
 * steer fleeing and fighting. The shopping helpers work out what to buy next and what to give up
 * for it. The action helpers give an order, cast or use an item, and several report whether they
 * did, so that the caller can try something else. Progress and waiting times are kept in
 * unit.brain between calls.
 */
import { ITEMS } from '../../tables/items.ts';
import { cast, useSpell, valueOf } from '../casting.ts';
import type { Game } from '../game.ts';
import { SpireMap } from '../map.ts';
import { buyPlan, useItem, worth } from '../shop.ts';
import { has, recalc, tagged } from '../statuses.ts';
import type { Target, Unit } from '../types.ts';
import { distance, near } from '../units.ts';
import { laneOf, skillOf, WARD_SPOTS } from './skill.ts';

/**
 * On the scale of power(): as much as a unit with 250 damage per second, 3000 health and no
 * armour.
 */
const towerPower = 250 * 3000;

/** What an ability would do, without armour. */
export function spellDmg(unit: Unit, slot: number): number {
  const rank = unit.ranks[slot]!;
  const v = unit.def.abilities[slot]?.v;
  if (!rank || !v) return 0;
  // Scalings that are absent or not plain numbers count as 0, so an ability needs to list only
  // those it has.
  const share = (key: string) => (typeof v[key] === 'number' ? v[key] : 0);
  const base = Array.isArray(v.d) ? valueOf(v.d, rank) : 0;
  const sum =
    base +
    share('ap') * unit.st.ap +
    share('adr') * unit.st.ad +
    share('bad') * unit.bonusAd +
    share('mana') * unit.maxMp;
  return unit.cid === 'hollund' && slot === 2 ? sum * 6 : sum; // He turns six times.
}

export function dps(unit: Unit): number {
  const { ad, as, crit, critMul } = unit.st;
  // Average blow with critical hits included: 100 attack damage, one blow per second, crit 0.5 and
  // critMul 2 give 150.
  const blows = ad * as * (1 + crit * (critMul - 1));
  if (unit.kind !== 'champ') return blows;
  let spells = 0;
  // Only learned abilities that are ready within 1 count. Their sum is spread over five, so 600
  // spell damage adds 120.
  for (let slot = 0; slot < 4; slot++) if (unit.ranks[slot] && unit.cds[slot]! <= 1) spells += spellDmg(unit, slot);
  return blows + spells / 5;
}

/**
 * Uses present health, so a wounded champion weighs less. 200 dps, 1000 health and 80 armour give
 * 200 * 1000 * 1.5 = 300000.
 */
export const power = (_: Game, unit: Unit): number => dps(unit) * unit.hp * (1 + unit.st.armor / 160);

const towerNear = (game: Game, team: number, x: number, y: number, margin: number): Unit | undefined =>
  game.structs.find(
    (one) =>
      one.kind === 'tower' &&
      one.team === team &&
      !one.dead &&
      Math.hypot(one.x - x, one.y - y) < one.st.range + margin,
  );
/**
 * Teams are 0 and 1, so 1 - team is the opponent. The margin is added to the tower's own attack
 * range.
 */
export const enemyTowerNear = (game: Game, team: number, x: number, y: number, margin: number) =>
  towerNear(game, 1 - team, x, y, margin);
/**
 * Here the margin is the whole distance from the tower; its attack range is not added as it is for
 * enemy towers.
 */
export const ownTowerNear = (game: Game, team: number, x: number, y: number, margin: number) =>
  game.structs.find(
    (one) => one.kind === 'tower' && one.team === team && !one.dead && Math.hypot(one.x - x, one.y - y) < margin,
  );

/** Above 1 a fight there is worth it. */
export function advantage(game: Game, unit: Unit, x: number, y: number): number {
  // The bot counts only if it stands within 1300 of the point, and enemies only if its team sees
  // them. Example: 600000 of its own against 300000 and an outer tower of 750000 * 0.8 gives
  // 600000 / 900000, about 0.67.
  let own = 0;
  let enemy = 0;
  for (const one of game.champs) {
    if (one.dead || Math.hypot(one.x - x, one.y - y) > 1300) continue;
    if (one.team === unit.team) own += power(game, one);
    else if (one.vis[unit.team]) enemy += power(game, one);
  }
  const theirs = enemyTowerNear(game, unit.team, x, y, 100);
  if (theirs) enemy += towerPower * (theirs.tier === 'outer' ? 0.8 : 1.2);
  if (ownTowerNear(game, unit.team, x, y, 850)) own += towerPower;
  // Avoids a division by zero. 99 passes every lower limit the bots compare odds with.
  return enemy === 0 ? 99 : own / enemy;
}

/**
 * Follows the recipe down through all its levels. Every id must exist in ITEMS, and a recipe must
 * not contain itself, or this would not end.
 */
export const contains = (id: string, part: string): boolean =>
  (ITEMS[id]!.from ?? []).some((one) => one === part || contains(one, part));
const holds = (unit: Unit, id: string) => unit.items.some((item) => item && (item.id === id || contains(item.id, id)));

/**
 * Moves brain.buildIdx past items that are held or already built into a bigger one. Consumables
 * are returned even when held, so the caller must advance the index after dealing with one, or it
 * would get the same id again.
 */
export function nextBuild(unit: Unit): string | undefined {
  const { build } = unit.def;
  const brain = unit.brain!;
  for (; brain.buildIdx < build.length; brain.buildIdx++) {
    const id = build[brain.buildIdx]!;
    if (ITEMS[id]!.cat === 'cons' || !holds(unit, id)) return id;
  }
  return undefined;
}

/**
 * Finds the dearest part of a recipe that the gold covers now. Parts already held are skipped with
 * everything below them. Affordability goes by the price from buyPlan, while the choice between
 * candidates goes by the listed cost.
 */
export function affordableComponent(_: Game, unit: Unit, id: string): string | undefined {
  let best: string | undefined;
  const walk = (whole: string) => {
    for (const part of ITEMS[whole]!.from ?? []) {
      if (holds(unit, part)) continue;
      if (buyPlan(unit, part).price > unit.gold) {
        walk(part);
        continue;
      }
      if (!best || ITEMS[part]!.cost > ITEMS[best]!.cost) best = part;
      walk(part);
    }
  };
  walk(id);
  return best;
}

/**
 * The order matters: makeRoom gives up the first id in this list that the unit holds.
 */
const cheapest = [
  'hpPot',
  'manaPot',
  'ward',
  'briselRing',
  'briselBlade',
  'briselShield',
  'sapphire',
  'ruby',
  'longSword',
  'dagger',
  'clothArmor',
  'tome',
];

/**
 * Frees one slot per call, so a caller that needs more must call again. False means that nothing
 * from the list is held. The recalc has to follow the removal so that the stats no longer include
 * the item.
 */
export function makeRoom(game: Game, unit: Unit): boolean {
  for (const id of cheapest) {
    const slot = unit.items.findIndex((item) => item?.id === id);
    if (slot < 0) continue;
    unit.gold += worth(id);
    unit.items[slot] = undefined;
    recalc(game, unit);
    return true;
  }
  return false;
}

export const fountain = (game: Game, unit: Unit): readonly [number, number] => game.map.fountain[unit.team]!;

export function retreatPoint(game: Game, unit: Unit): [number, number] {
  const [homeX, homeY] = fountain(game, unit);
  const away = Math.hypot(unit.x - homeX, unit.y - homeY);
  let best: Unit | undefined;
  for (const one of game.structs) {
    if (one.kind !== 'tower' || one.team !== unit.team || one.dead) continue;
    // A tower must be at least 400 nearer to home than the bot, otherwise the retreat could lead
    // forward.
    if (Math.hypot(one.x - homeX, one.y - homeY) > away - 400) continue;
    if (!best || distance(one, unit) < distance(best, unit)) best = one;
  }
  if (!best || distance(best, unit) >= 3500) return [homeX, homeY];
  const length = Math.hypot(homeX - best.x, homeY - best.y) || 1;
  // A point 350 behind the tower, seen from the enemy. With home at x 0 and the tower at x 3000
  // this is x 2650.
  return [best.x + ((homeX - best.x) / length) * 350, best.y + ((homeY - best.y) / length) * 350];
}

/**
 * Extends the last step in a straight line, at 30 steps per second: a step of 10 units looked at
 * 0.5 seconds ahead gives 150 units. A unit that is not moving is expected to stay where it is.
 */
export function predict(unit: Unit, seconds: number): [number, number] {
  const speed = unit.anim.moving ? 30 * seconds : 0;
  return [unit.x + (unit.x - unit.px) * speed, unit.y + (unit.y - unit.py) * speed];
}

export const castAt = (game: Game, unit: Unit, slot: number, target: Target) => cast(game, unit, slot, target);
export const moveTo = (game: Game, unit: Unit, x: number, y: number): void => {
  const { order } = unit;
  // The same way again would only be looked for anew.
  if (order?.type === 'move' && Math.hypot(order.x - x, order.y - y) < 90) return;
  game.order(unit, { type: 'move', x, y });
};
export const attack = (game: Game, unit: Unit, target: Unit): void => {
  if (unit.order?.type === 'attack' && unit.order.unit === target) return;
  game.order(unit, { type: 'attack', unit: target });
};

export interface Hint {
  speed?: number;
  delay?: number;
  width?: number;
  stopsOnUnit?: boolean;
}

/** Answers false when somebody stands in the way. */
export function aimSkillshot(
  game: Game,
  unit: Unit,
  slot: number,
  target: Unit,
  hint: Hint = {},
): string | undefined | false {
  const { speed = 1500, delay = 0, width = 60, stopsOnUnit } = hint;
  const { aim } = skillOf(game, unit);
  // Flight time plus delay and a small reserve: 900 units at the default speed of 1500 give 0.7.
  const flight = distance(unit, target) / speed + delay + 0.1;
  // aim is an error, so smaller is better. At 0 the full lead is taken and the angle is exact; at
  // 0.1 the lead shrinks to 0.92 and the angle strays by up to 0.1 radians to either side.
  const [aheadX, aheadY] = predict(target, flight * (0.6 + 0.4 * (1 - 2 * aim)));
  const length = Math.hypot(aheadX - unit.x, aheadY - unit.y);
  const angle = Math.atan2(aheadY - unit.y, aheadX - unit.x) + (game.rng() * 2 - 1) * aim;
  const [x, y] = [unit.x + Math.cos(angle) * length, unit.y + Math.sin(angle) * length];
  if (stopsOnUnit) {
    // The circle around the middle of the path gathers candidates cheaply, and segDist then checks
    // the real distance to the line. Champions do not count as obstacles.
    const isBlocked = near(game, (unit.x + x) / 2, (unit.y + y) / 2, length / 2 + 60).some(
      (one) =>
        one.team !== unit.team &&
        (one.kind === 'minion' || one.kind === 'monster') &&
        one !== target &&
        SpireMap.segDist(one.x, one.y, unit.x, unit.y, x, y) < width + one.r,
    );
    if (isBlocked) return false;
  }
  return castAt(game, unit, slot, { x, y });
}

export function useItems(game: Game, unit: Unit, { enemies }: { enemies: readonly Unit[] }): void {
  const share = unit.hp / unit.maxHp;
  for (let slot = 0; slot < unit.items.length; slot++) {
    const item = unit.items[slot];
    // tagged keeps a second potion from being used while the first still works, and none is used
    // in the shop. One item at most is used per call.
    const isDue =
      (item?.id === 'hpPot' && share < 0.55 && !tagged(unit, 'hpPot') && !game.inShop(unit)) ||
      (item?.id === 'manaPot' && unit.mp < unit.maxMp * 0.3 && !tagged(unit, 'manaPot') && !game.inShop(unit)) ||
      (item?.id === 'sandrel' && share < 0.2 && enemies.length > 0 && item.cd <= 0) ||
      (item?.id === 'locket' && share < 0.5 && enemies.length > 0 && item.cd <= 0) ||
      item?.id === 'tonic';
    if (!isDue) continue;
    useItem(game, unit, slot);
    return;
  }
}

export function maybeWard(game: Game, unit: Unit): void {
  const brain = unit.brain!;
  if (game.time < brain.wardT) return;
  const slot = unit.items.findIndex((item) => item?.id === 'ward' || item?.id === 'pinkWard');
  if (slot < 0) return;
  // The bot does not walk to a spot; it uses one it happens to be within 600 of, if no ward of its
  // team stands within 800 of that spot. Without such a spot the timer stays as it is.
  const spot = WARD_SPOTS[unit.team]![laneOf(unit)].find(
    ([x, y]) =>
      Math.hypot(unit.x - x, unit.y - y) < 600 &&
      !game.units.some(
        (one) => one.kind === 'ward' && !one.dead && one.team === unit.team && Math.hypot(one.x - x, one.y - y) < 800,
      ),
  );
  if (!spot) return;
  useItem(game, unit, slot, { x: spot[0], y: spot[1] });
  brain.wardT = game.time + 60 + game.rng() * 60;
}

export function dodge(game: Game, unit: Unit): boolean {
  const brain = unit.brain!;
  const chance = skillOf(game, unit).dodge;
  if (!chance || game.time < brain.dodgeT) return false;
  for (const { kind, team, x, y, dx, dy, width } of game.projectiles) {
    if (kind !== 'line' || team === unit.team) continue;
    const [offX, offY] = [unit.x - x, unit.y - y];
    // Splits the offset into a part along the flight and a signed part across it, which needs (dx,
    // dy) to have length one. A shot flying along x from the origin and a unit at (500, 30) give
    // 500 and 30, so the unit steps 260 further towards positive y.
    const ahead = offX * dx + offY * dy;
    const aside = offX * -dy + offY * dx;
    if (ahead < 0 || ahead > 900 || Math.abs(aside) > width + unit.r + 20) continue;
    // Set before the roll, so a failed roll holds for 0.6. Otherwise a quick thinker would roll
    // for the same shot again and again.
    brain.dodgeT = game.time + 0.6;
    if (game.rng() > chance) return false;
    const side = aside < 0 ? -1 : 1;
    const [toX, toY] = [unit.x - dy * 260 * side, unit.y + dx * 260 * side];
    if (!game.map.walkable(toX, toY)) continue;
    game.order(unit, { type: 'move', x: toX, y: toY });
    return true;
  }
  return false;
}

const helpless = ['stun', 'root', 'knockup'];

export function pickTarget(_: Game, unit: Unit, enemies: readonly Unit[]): Unit | undefined {
  let best: Unit | undefined;
  // Scores are often negative, so the search cannot start at 0. A full enemy with 1000 health and
  // 200 dps at 500 units scores -900, while one with 250 of 1000 at 800 units scores 135 and is
  // taken.
  let most = Number.NEGATIVE_INFINITY;
  for (const enemy of enemies) {
    const away = distance(unit, enemy);
    if (away > 1300) continue;
    const score =
      -0.8 * away -
      0.9 * enemy.hp +
      (enemy.hp < enemy.maxHp * 0.3 ? 600 : 0) +
      2 * dps(enemy) +
      (helpless.some((type) => has(enemy, type)) ? 300 : 0);
    if (score > most) [best, most] = [enemy, score];
  }
  return best;
}

export function kite(game: Game, unit: Unit, target: Unit): boolean {
  if (!skillOf(game, unit).kite || !unit.def.ranged || (target.kind === 'champ' && target.def.ranged)) return false;
  const away = distance(unit, target);
  // Steps back only between two blows: the next is not due yet, none is being wound up, and the
  // target is inside 60 percent of the range. The lower limit of 1 keeps the division below sound.
  if (unit.atkCd <= 0.15 || unit.windup > 0 || away >= 0.6 * unit.st.range || away < 1) return false;
  const [x, y] = [unit.x + ((unit.x - target.x) / away) * 200, unit.y + ((unit.y - target.y) / away) * 200];
  if (!game.map.walkable(x, y)) return false;
  game.order(unit, { type: 'move', x, y });
  return true;
}

/**
 * Answers false when no camp has that key or none of its beasts lives, so the caller can turn to
 * other work.
 */
export function objective(game: Game, unit: Unit, { kind }: { kind: string }): boolean {
  const camp = game.camps.find((one) => one.def.key === kind);
  const beast = camp?.alive.find(({ dead }) => !dead);
  if (!beast) return false;
  if (distance(unit, beast) > 900) {
    moveTo(game, unit, beast.x, beast.y);
    return true;
  }
  if (!smiteAt(game, unit, beast)) attack(game, unit, beast);
  return true;
}

export function smiteAt(game: Game, unit: Unit, beast: Unit): boolean {
  const index = unit.spells.indexOf('smite');
  // Waits until the beast is below the limit, which is 590 at level 10, so the spell is not spent
  // on one that would survive by far.
  if (index < 0 || unit.spellCds[index]! > 0 || beast.hp >= 390 + 20 * unit.level || distance(unit, beast) > 650)
    return false;
  return useSpell(game, unit, index, { unit: beast }) === undefined;
}
