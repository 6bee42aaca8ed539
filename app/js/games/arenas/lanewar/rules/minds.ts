/*
 * Decides, step by step, what creeps, towers, neutrals, Grothak, summons and the courier do. The
 * fighters pick a target and hand it to doAttack; where that answers false, those that can walk
 * fall back on moveToward. Looking around is costly, so it happens only when tickN and the unit's
 * id together hit a multiple, which also spreads the work over the steps. Between those steps a
 * unit lives on what it remembers: its target, goal, order or load.
 */
import { damage } from './damage.ts';
import { toInventory } from './economy.ts';
import type { Game } from './game.ts';
import { secretShops } from './map.ts';
import { canMove, doAttack, moveToward } from './moving.ts';
import { DT, type LaneName } from './numbers.ts';
import { acquire, atkRange, canAttack, canSee, dist, enemiesIn, isInvuln, unitsIn } from './query.ts';
import { recalc } from './stats.ts';
import { stun } from './status.ts';
import type { Unit } from './types.ts';

/** A creep walks its lane, is easily distracted, and comes back. */
export function tickCreep(game: Game, unit: Unit): void {
  const { forced } = unit;
  // A forced target goes before the creep's own choice. Once it has run out or can no longer be
  // attacked, the target is forgotten as well, so that the creep looks around afresh.
  if (forced) {
    if (forced.until > game.time && doAttack(game, unit, forced.target)) return;
    unit.forced = undefined;
    unit.target = undefined;
  }
  if ((game.tickN + unit.id) % 9 === 0) {
    // A target slightly out of reach is kept, with 40 units to spare, so that the creep does not
    // keep changing its mind at the border.
    const isBusy =
      unit.target && canAttack(game, unit, unit.target) && dist(unit, unit.target) < atkRange(unit, unit.target) + 40;
    if (!isBusy) unit.target = acquire(game, unit, unit.stats.range < 200 ? 420 : 120);
  }
  if (unit.target && !unit.target.dead && doAttack(game, unit, unit.target)) return;
  if (!canMove(unit)) {
    unit.anim.moving = false;
    return;
  }
  const lane = unit.lane as LaneName;
  // doAttack clears the goal in a fight, so a creep that comes out of one gets a new goal here at
  // once.
  if (
    !unit.goal ||
    Math.hypot(unit.goal[0] - unit.x, unit.goal[1] - unit.y) < 130 ||
    (game.tickN + unit.id) % 45 === 0
  ) {
    const [t] = game.map.laneProgress(lane, unit.x, unit.y);
    // The goal lies 420 units further along from the spot on the lane nearest to the creep, so one
    // that was drawn away rejoins ahead instead of turning back. On a lane of 10,000 units that is
    // a share of 0.042, added for team 0 and taken off for team 1.
    const ahead = 420 / game.map.laneLen[lane];
    unit.goal = game.map.lanePoint(lane, unit.team === 0 ? Math.min(1, t + ahead) : Math.max(0, t - ahead));
  }
  // At the end of the road stands the ancient.
  const end = unit.team === 0 ? 1 : 0;
  const [endX, endY] = game.map.lanePoint(lane, end);
  // The last stretch leaves the lane: within 220 of its end the goal no longer counts, and the
  // creep makes for the other team's ancient.
  if (Math.hypot(endX - unit.x, endY - unit.y) < 220) {
    const ancient = game.structs.find((one) => one.kind === 'ancient' && one.team !== unit.team);
    if (ancient) moveToward(game, unit, ancient.x, ancient.y, ancient.r + 40);
    return;
  }
  moveToward(game, unit, unit.goal[0], unit.goal[1], 30);
}

export function tickTower(game: Game, unit: Unit): void {
  // Without damage there is nothing to decide.
  if (unit.base.dmg[1] <= 0) return;
  // The 20 units beyond its range keep a tower from dropping a target that sways at the border.
  const inReach = (target: Unit) => dist(unit, target) <= atkRange(unit, target) + 20;
  const { forced } = unit;
  if (forced && forced.until > game.time && canAttack(game, unit, forced.target) && inReach(forced.target))
    unit.target = forced.target;
  else if (forced) {
    unit.forced = undefined;
    unit.target = undefined;
  }
  // A target is kept until it is lost; a nearer one does not draw the tower away. Only without a
  // target does it look around, on every fifth count.
  if (unit.target && (!canAttack(game, unit, unit.target) || !inReach(unit.target))) unit.target = undefined;
  if (!unit.target && (game.tickN + unit.id) % 5 === 0) unit.target = acquire(game, unit, 0, true);
  if (unit.target) doAttack(game, unit, unit.target);
}

/** Those of the wood are angry for a while, and then want to go home. */
export function tickNeutral(game: Game, unit: Unit): void {
  const [homeX, homeY] = unit.home;
  const away = Math.hypot(unit.x - homeX, unit.y - homeY);
  // Below 0 means nobody has made it angry.
  if (unit.aggroTeam < 0) {
    // It sets out beyond 30 units but walks to within 25, so it does not start and stop on one
    // spot.
    if (away > 30) moveToward(game, unit, homeX, homeY, 25);
    else unit.anim.moving = false;
    // Back home it heals a tenth of its health in a second: with 600 at most, 2 in each step.
    if (away < 40 && unit.hp < unit.maxHp) unit.hp = Math.min(unit.maxHp, unit.hp + unit.maxHp * 0.1 * DT);
    return;
  }
  if ((game.tickN + unit.id) % 10 === 0) {
    const isLost = !unit.target || !canAttack(game, unit, unit.target) || dist(unit, unit.target) > 900;
    if (isLost) {
      // Only the team that angered it counts, nearest first; the 2 is the side that asks, the
      // neutrals' own.
      unit.target = enemiesIn(game, 2, unit.x, unit.y, 550)
        .filter(({ team }) => team === unit.aggroTeam)
        .sort((a, b) => dist(unit, a) - dist(unit, b))[0];
    }
    // Too far from home, or nobody left to chase: it calms down, and the next step starts the way
    // back.
    if (away > 850 || !unit.target) {
      unit.aggroTeam = -1;
      unit.target = undefined;
      return;
    }
  }
  // Here stompCd is the time from which the next stomp is allowed, unlike slamCd below, which
  // counts down. The stomp hits both teams within 250, not just the one it is angry with.
  if (unit.stomp && unit.target && game.time > unit.stompCd && dist(unit, unit.target) < 230) {
    unit.stompCd = game.time + 9;
    game.fx('quake', { x: unit.x, y: unit.y, r: 250 });
    for (const one of enemiesIn(game, 2, unit.x, unit.y, 250)) {
      stun(game, unit, one, 0.8);
      damage(game, unit, one, 50, 'mag');
    }
  }
  if (unit.target) doAttack(game, unit, unit.target);
}

/** Grothak does not leave his pit: there is a draught outside. */
export function tickGrothak(game: Game, unit: Unit): void {
  const [homeX, homeY] = unit.home;
  // Measured from the pit and not from Grothak, so whoever steps out of the 620 is let go.
  // Bystanders count only when they come within 260 of him.
  const near = enemiesIn(game, 2, homeX, homeY, 620).filter(
    (one) => one.team === unit.aggroTeam || dist(one, unit) < 260,
  );
  if ((game.tickN + unit.id) % 12 === 0) {
    if (!unit.target || unit.target.dead || !near.includes(unit.target)) unit.target = near[0];
    if (!unit.target) unit.aggroTeam = -1;
  }
  if (!unit.target) {
    moveToward(game, unit, homeX, homeY, 30);
    return;
  }
  // Runs down only while he has a target, since without one the function has already returned.
  unit.slamCd -= DT;
  if (unit.slamCd <= 0 && near.length > 0) {
    unit.slamCd = 11;
    game.fx('quake', { x: unit.x, y: unit.y, r: 420 });
    game.sfx('slam', unit.x, unit.y);
    for (const one of near) {
      // The list reaches across the pit, so those too far from him are left out of the blow.
      if (dist(one, unit) > 450) continue;
      stun(game, unit, one, 1);
      damage(game, unit, one, 160, 'mag');
    }
  }
  doAttack(game, unit, unit.target);
}

export function tickSummon(game: Game, unit: Unit): void {
  if (unit.channel) return;
  const { order, ownerU } = unit;
  // If the attack is refused, the order stays and the summon acts on its own below.
  if (order?.type === 'attack' && order.target && doAttack(game, unit, order.target)) return;
  if (order?.type === 'move') {
    if (moveToward(game, unit, order.x!, order.y!, 30)) unit.order = undefined;
    return;
  }
  // Fights whatever it meets on the way and walks on when nothing is left; a plain move looks at
  // nobody.
  if (order?.type === 'amove') {
    const target = seek(game, unit, 600);
    if (target && doAttack(game, unit, target)) return;
    if (moveToward(game, unit, order.x!, order.y!, 60)) unit.order = undefined;
    return;
  }
  const target = seek(game, unit, 500);
  const isOnItsOwn = !ownerU || ownerU.dead;
  // With a living owner it takes only targets within 1200 of that owner, so it is not lured across
  // the map. It follows from 300 units and stops at 200, which leaves it room to stand still.
  if (target && (isOnItsOwn || dist(target, ownerU) < 1200) && doAttack(game, unit, target)) return;
  if (!isOnItsOwn && dist(unit, ownerU) > 300) moveToward(game, unit, ownerU.x, ownerU.y, 200);
  else unit.anim.moving = false;
}

/** Looks around only now and then. */
function seek(game: Game, unit: Unit, extra: number): Unit | undefined {
  // The 200 beyond the search distance keep a chase from breaking off at once. A lost target is
  // cleared even on steps when no new one is sought.
  const isLost =
    !unit.target || !canAttack(game, unit, unit.target) || dist(unit, unit.target) > unit.stats.range + extra + 200;
  if (isLost && (game.tickN + unit.id) % 6 === 0) unit.target = acquire(game, unit, extra);
  else if (isLost) unit.target = undefined;
  return unit.target;
}

/** Philip goes to the fountain, to the secret shop and to whoever waits, in this order, and never hurries. */
export function tickCourier(game: Game, unit: Unit): void {
  const { fountain } = game.map;
  const [baseX, baseY] = fountain[unit.team]!;
  unit.flying = game.time > 240;
  if ((game.tickN + unit.id) % 45 === 0) beg(game, unit);
  const heroes = game.heroes.filter((hero) => hero.team === unit.team && !hero.illusion);
  const hasRoom = (hero: Unit) => hero.items.includes(undefined) || hero.backpack.includes(undefined);
  // The waiting place below is about 286 units from the fountain, so a courier resting there still
  // counts as home.
  const isHome = Math.hypot(unit.x - baseX, unit.y - baseY) < 450;
  if (isHome) {
    for (const hero of heroes) {
      if (!hero.awaits || !hasRoom(hero)) continue;
      // Takes the whole stash, even if the hero has room for less; what does not fit stays in the
      // load.
      hero.stash.forEach((item, at) => {
        if (!item) return;
        unit.carry.push({ item, hero });
        hero.stash[at] = undefined;
      });
      // A hero with goods still to come from the secret shop goes on waiting.
      hero.awaits = hero.secretQueue.length > 0;
    }
  }
  if (heroes.some(({ secretQueue }) => secretQueue.length > 0)) {
    const [x, y] = secretShops[unit.team]!;
    if (!moveToward(game, unit, x, y, 300)) return;
    // One visit empties the lists of all the team's heroes. Goods are taken only here, after
    // arriving, so a journey cut short loses nothing.
    for (const hero of heroes) for (const item of hero.secretQueue.splice(0)) unit.carry.push({ item, hero });
    return;
  }
  const next = unit.carry.find(({ hero }) => !hero.dead && hasRoom(hero));
  if (!next) {
    // What nobody can take now, because the hero is dead or full, goes back to the stash once the
    // courier is home.
    if (unit.carry.length && isHome) for (const { item, hero } of unit.carry.splice(0)) game.toStash(hero, item);
    moveToward(game, unit, baseX + (unit.team ? -260 : 260), baseY + (unit.team ? 120 : -120), 60);
    return;
  }
  if (!moveToward(game, unit, next.hero.x, next.hero.y, 200)) return;
  // The filter makes a list of its own, so taking loads out of carry does not skip any. What the
  // hero has no room for stays on board.
  for (const load of unit.carry.filter(({ hero }) => hero === next.hero))
    if (toInventory(game, load.hero, load.item)) unit.carry.splice(unit.carry.indexOf(load), 1);
  game.emit({ type: 'delivered', unit: next.hero });
  game.sfx('donkey', unit.x, unit.y, { unit: next.hero, local: true });
}

const food = new Set(['pirog', 'mango', 'moonwax']);

/** In a siege everybody is nervous, and he takes what is offered: from both teams, for he cannot refuse. */
function beg(game: Game, donkey: Unit): void {
  // Only the inner structures count, towers above tier 2 and whatever is no tower, and only if hit
  // within the last five seconds.
  const isSiege = game.structs.some(
    (one) =>
      one.team === donkey.team && !one.dead && (one.tier > 2 || one.kind !== 'tower') && game.time - one.lastDmgT < 5,
  );
  if (!isSiege) return;
  for (const hero of unitsIn(game, donkey.x, donkey.y, 260, ({ kind, illusion }) => kind === 'hero' && !illusion)) {
    const at = hero.items.findIndex((item) => item && food.has(item.id));
    if (at < 0) continue;
    hero.items[at] = undefined;
    // The hero's values must be worked out again once the item is gone. One meal a visit is
    // enough: the function ends here.
    recalc(game, hero);
    donkey.hp = donkey.maxHp;
    game.emit({ type: 'fed', unit: hero });
    game.sfx('donkey', donkey.x, donkey.y);
    return;
  }
}

/** Units that stand in one another make room. */
export function makeRoom(game: Game, unit: Unit): void {
  if (unit.base.walkSpeed === 0 || unit.flying || unit.pushFx || unit.kind === 'grothak') return;
  // Wide enough for neighbours with a radius of up to about 24, as 46 is 1.9 times that.
  for (const one of unitsIn(game, unit.x, unit.y, unit.r * 1.9 + 46)) {
    if (one === unit || one.structure || one.flying || one.base.walkSpeed === 0) continue;
    const need = (unit.r + one.r) * 1.9; // A figure is broader than what it stands on.
    const away = dist(unit, one);
    if (away >= need) continue;
    // Almost on the same spot there is no useful direction, so the id picks one and the two drift
    // apart.
    const angle = away < 1 ? unit.id : Math.atan2(unit.y - one.y, unit.x - one.x);
    // Only this unit moves, by half of what is missing and at most 9; the other does its part on
    // its own turn. With two radii of 20 they need 76, so at a distance of 60 the step is 8.
    const step = Math.min(9, (need - away) * 0.5);
    const [x, y] = [unit.x + Math.cos(angle) * step, unit.y + Math.sin(angle) * step];
    if (game.map.walkable(x, y)) game.place(unit, x, y);
  }
}

export const isThreat = (game: Game, unit: Unit, team: number): boolean =>
  unit.team !== team && canSee(game, team, unit) && !isInvuln(game, unit);
