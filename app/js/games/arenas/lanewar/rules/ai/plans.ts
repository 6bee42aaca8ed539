/*
 * Sends a bot about the map: to its lane, to a siege, into the wood, to a defence, to the boss, to
 * runes and drops, or to a human's side in a lesson. Each plan works out a goal from the current
 * game and mostly hands it to cmd, so that thinking the same thing again does not renew the order.
 * The plans that answer false had nothing to do, and the caller may try another. Staying in lane
 * and pushing answer nothing and choose among their own steps in order of urgency. For long ways
 * some of them try a teleport before walking.
 */
import { tpDest } from '../economy.ts';
import type { Game } from '../game.ts';
import { behindTower } from '../lesson.ts';
import type { LaneName } from '../numbers.ts';
import { order } from '../orders.ts';
import { atkRange, canAttack, canDeny, canSee, dist, slotVisible, truePlayers, unitsIn } from '../query.ts';
import type { Unit } from '../types.ts';
import {
  type Brain,
  cmd,
  creepsNear,
  habit,
  laneFront,
  nextEnemyObjective,
  type Situation,
  skillOf,
  type TeamMind,
} from './know.ts';

/**
 * Teleports towards a place if that is worth it: at least 4200 away and four seconds after the
 * last damage from a hero.
 */
export function tpNear(game: Game, hero: Unit, x: number, y: number): boolean {
  if (hero.tp.charges === 0 || hero.tp.cd > 0 || hero.channel) return false;
  if (game.time - hero.lastHeroDmgT < 4 || Math.hypot(hero.x - x, hero.y - y) < 4200) return false;
  const to = tpDest(game, hero, x, y);
  // The landing point may be far from the wish; more than 2600 away the charge is kept.
  if (!to || Math.hypot(to[0] - x, to[1] - y) > 2600) return false;
  return order(game, hero, { type: 'item', slot: 'tp', x, y });
}

export function runes(game: Game, hero: Unit): boolean {
  for (const rune of game.runes) {
    const d = dist(hero, rune);
    // Positions 3 and above go further for bounty runes, position 2 goes furthest for the others.
    const reach = rune.kind === 'bounty' ? (hero.pos >= 3 ? 1500 : 800) : hero.pos === 2 ? 2600 : 1000;
    if (d > reach) continue;
    // Beyond 700 the bot goes only if his team sees the place.
    if (d < 700 || slotVisible(game, hero.team, rune.x, rune.y)) return cmd(game, hero, { type: 'pickup', rune });
  }
  // Position 2 leaves early for the next rune, in the last eight seconds of each two minutes. At
  // time 473 there are 7 seconds left, so he goes; at 470 there are 10 and he does not.
  if (hero.pos !== 2 || game.time <= 355 || 120 - (game.time % 120) >= 8) return false;
  // Sorting works in place, so the map's own list is copied first.
  const spot = [...game.map.powerRunes].sort(
    (a, b) => Math.hypot(a[0] - hero.x, a[1] - hero.y) - Math.hypot(b[0] - hero.x, b[1] - hero.y),
  )[0]!;
  if (Math.hypot(spot[0] - hero.x, spot[1] - hero.y) > 2500) return false;
  return cmd(game, hero, { type: 'move', x: spot[0] + 100, y: spot[1] + 100 });
}

export function pickDrops(game: Game, hero: Unit): boolean {
  // A drop needs a free place in the items or the backpack. The vowstone is left alone while
  // somebody holds it, and by positions 4 and 5.
  const drop = game.drops.find(
    (one) =>
      dist(one, hero) < 900 &&
      !(one.item.id === 'vowstone' && (game.vowstoneHolder || hero.pos > 3)) &&
      (hero.items.includes(undefined) || hero.backpack.includes(undefined)),
  );
  return drop !== undefined && cmd(game, hero, { type: 'pickup', drop });
}

export function defend(game: Game, hero: Unit, { defend: call }: TeamMind): boolean {
  if (!call) return false;
  const { s, n } = call;
  // Each bot works out the same list of the n nearest and looks whether he is on it, so they agree
  // without telling one another.
  const helpers = truePlayers(game, hero.team)
    .filter(({ bot, dead }) => bot && !dead)
    .sort((a, b) => dist(a, s) - dist(b, s))
    .slice(0, n);
  if (!helpers.includes(hero)) return false;
  if (tpNear(game, hero, s.x, s.y)) return true;
  // One stands behind the wall, not before it.
  const [homeX, homeY] = game.map.fountain[hero.team]!;
  // The 1 guards against dividing by zero if the defended unit stands on the fountain itself.
  const away = Math.hypot(homeX - s.x, homeY - s.y) || 1;
  const [x, y] = [s.x + ((homeX - s.x) / away) * 260, s.y + ((homeY - s.y) / away) * 260];
  return cmd(game, hero, { type: 'amove', x, y });
}

export function grothak(game: Game, hero: Unit): boolean {
  const [x, y] = game.map.grothak;
  const away = Math.hypot(hero.x - x, hero.y - y);
  // Gathering comes first: until he is within 1200 the bot walks to a point beside the pit.
  if (away > 1200) return cmd(game, hero, { type: 'move', x: x + 300, y: y + 300 });
  const here = truePlayers(game, hero.team).filter((one) => !one.dead && Math.hypot(one.x - x, one.y - y) <= 1200);
  const boss = game.grothak;
  // Three living players must be within 1200 before anybody attacks. Fewer, or a dead boss, means
  // waiting at the side.
  if (here.length >= 3 && boss && !boss.dead) {
    // Unseen from further than 500 the boss cannot be picked yet, so the line after this walks in
    // to find him.
    if (canSee(game, hero.team, boss) || away < 500) return cmd(game, hero, { type: 'attack', target: boss });
    return cmd(game, hero, { type: 'move', x, y });
  }
  return cmd(game, hero, { type: 'move', x: x + 250, y: y + 250 });
}

/** A blow that ends a creep is worth its gold; one that comes too early is worth nothing. */
function lastHit(game: Game, hero: Unit): boolean {
  const { dmgMin, dmgBonus, range } = hero.stats;
  const { aim } = skillOf(game, hero);
  // The lowest roll is used, so that the blow suffices even with bad luck.
  const own = dmgMin + dmgBonus;
  const near = unitsIn(
    game,
    hero.x,
    hero.y,
    range + 260,
    (one) => one.kind === 'creep' && canSee(game, hero.team, one),
  );
  const isRipe = (one: Unit) => {
    // Each hostile creep within 200 of the prey is taken to cost it 14 health a second.
    const pace = creepsNear(game, one.x, one.y, 200, 1 - one.team).length * 14;
    // The time until the blow lands: the wind-up, and the flight for those who throw something.
    const wait = hero.base.windUp + (hero.base.missileSpeed ? dist(hero, one) / hero.base.missileSpeed : 0);
    // With own 50, pace 28, wait 0.5 and aim 1 the limit is 64 * 0.94, about 60 health. With aim
    // 0.35 the factor wanders between about 0.75 and 1.4, so the bot strikes too early or too
    // late.
    return one.hp < (own + pace * wait * aim) * (0.94 + (1 - aim) * (game.rng() - 0.3));
  };
  const prey = near.filter((one) => one.team !== hero.team && isRipe(one)).sort((a, b) => a.hp - b.hp)[0];
  if (prey) return cmd(game, hero, { type: 'attack', target: prey });
  // Denying comes after prey, and each ripe creep must also win a roll, at aim 0.65 a chance of
  // about 0.46.
  const own2 = near.find(
    (one) => one.team === hero.team && canDeny(hero, one) && isRipe(one) && game.rng() < aim * 0.7,
  );
  return own2 !== undefined && cmd(game, hero, { type: 'attack', target: own2 });
}

/** Until somebody has learned what a last hit is, his friend takes none. */
const isPatient = (game: Game) => game.heroes.some((one) => !one.bot && !one.illusion && one.lastHits < 3);

/** Whoever has said "I am beside you" is found there, and behind the tower when it hurts. */
export function accompany(game: Game, hero: Unit): boolean {
  const pupil = game.heroes.find((one) => !one.bot && !one.illusion);
  // Applies to lessons, and there to bots on the side of a living pupil.
  if (!game.isLesson || !pupil || pupil.dead || hero.team !== pupil.team) return false;
  const shelter = behindTower(game);
  if (shelter && pupil.hp < pupil.maxHp * 0.35) return cmd(game, hero, { type: 'move', x: shelter[0], y: shelter[1] });
  const away = dist(hero, pupil);
  // Who has fallen finds him where he left him.
  if (!isPatient(game) || away > 2000) return false;
  if (away < 260) return cmd(game, hero, { type: 'hold' });
  // Leads to a point 150 from the pupil on the side the bot comes from. At distance 600 the share
  // is 0.25. The check above has ruled out a distance of zero.
  const share = 150 / away;
  return cmd(game, hero, {
    type: 'move',
    x: pupil.x + (hero.x - pupil.x) * share,
    y: pupil.y + (hero.y - pupil.y) * share,
  });
}

/**
 * Finds the hero's place in the lane, gets him there, and once he is near looks for something to
 * do: a last hit, a rival, a building, creeps. The first that applies ends the thought; otherwise
 * he returns to his place.
 */
export function stayInLane(game: Game, hero: Unit, lane: LaneName, s: Situation): void {
  const { map } = game;
  const sign = hero.team === 0 ? 1 : -1;
  const front = laneFront(game, hero.team, lane);
  const tower = game.structs
    .filter((one) => one.kind === 'tower' && one.team === hero.team && !one.dead && one.lane === lane)
    .sort((a, b) => a.tier - b.tier)[0];
  // With the lane's towers gone a point near the own end of the lane takes their part.
  const towerT = tower ? map.laneProgress(lane, tower.x, tower.y)[0] : hero.team === 0 ? 0.06 : 0.94;
  // Creeps that have fallen more than 0.03 behind the tower are not followed; the hero waits at
  // the tower instead.
  const isAhead = front !== undefined && (hero.team === 0 ? front > towerT - 0.03 : front < towerT + 0.03);
  // He stands behind the front by 72% of his range, between 40 and 420 units: range 150 gives 108,
  // range 600 gives 420. Dividing by the lane's length turns units into progress.
  const behind = Math.max(40, Math.min(420, hero.stats.range * 0.72)) / map.laneLen[lane];
  const t = isAhead ? front - sign * behind : towerT - sign * 0.008;
  const [x, y] = map.lanePoint(lane, Math.max(0, Math.min(1, t)));
  // The shift depends on the hero and not on the moment, so bots do not crowd on one point, nor
  // wander at each thought.
  const spot = map.nearestWalkable(x + (habit(hero, 3) - 0.5) * 220, y + (habit(hero, 4) - 0.5) * 220);
  const away = Math.hypot(hero.x - spot[0], hero.y - spot[1]);
  if (away > 4500 && game.time > 150 && tpNear(game, hero, ...spot)) return;
  if (away > 900) {
    cmd(game, hero, { type: 'move', x: spot[0], y: spot[1] });
    return;
  }
  if (game.isLesson && hero.team === game.humanTeam && isPatient(game)) {
    // He stands beside the pupil and leaves every coin to him.
    cmd(game, hero, away > 160 ? { type: 'move', x: spot[0], y: spot[1] } : { type: 'hold' });
    return;
  }
  // With a position below 4 nearby a support leaves the last hits to him, and troubles the rival
  // more often.
  const isSupport = hero.pos > 3 && s.allies.some((one) => one.pos < 4);
  if (!isSupport && lastHit(game, hero)) return;
  const rival = s.enemies.find((one) => dist(hero, one) < atkRange(hero, one) + 40 && canAttack(game, hero, one));
  const isFree = !s.towerThreat && hero.hp > hero.maxHp * 0.55;
  const guards = creepsNear(game, hero.x, hero.y, 500, 1 - hero.team).length;
  // Four hostile creeps close by are too many to trade blows among. With harass 0.25 a support
  // attacks in 45% of the thoughts that get this far.
  if (rival && isFree && guards < 4 && game.rng() < skillOf(game, hero).harass + (isSupport ? 0.2 : 0)) {
    cmd(game, hero, { type: 'attack', target: rival });
    return;
  }
  // Nobody defends: to the walls.
  const objective = nextEnemyObjective(game, hero.team, lane);
  if (
    isFree &&
    objective &&
    dist(hero, objective) < 1100 &&
    s.enemies.length === 0 &&
    canAttack(game, hero, objective)
  ) {
    cmd(game, hero, { type: 'attack', target: objective });
    return;
  }
  // Later nobody has time for courtesies with creeps.
  if (game.time > 540 && guards > 0 && isFree) {
    // A short step towards the enemy's side is enough, since the attack move takes on what is
    // near.
    cmd(game, hero, { type: 'amove', x: hero.x + sign * 60, y: hero.y - sign * 60 });
    return;
  }
  cmd(game, hero, { type: 'move', x: spot[0], y: spot[1] });
}

/** Empties the wood, one camp after the other. */
export function farmWood(game: Game, hero: Unit, brain: Brain): boolean {
  // The halves overlap by design of the numbers: at (1000, 0) the differences are -1000 and 1000,
  // both above -1200, so either team may farm there.
  const isOwn = (x: number, y: number) => (hero.team === 0 ? y - x > -1200 : x - y > -1200);
  const camp = game.camps[brain.camp];
  // The chosen camp is kept until it is empty, which stops the bot from turning back halfway. An
  // index of -1 finds no camp and leads to a new search too.
  if (!camp?.units.some(({ dead }) => !dead)) {
    const open = game.camps
      .map((one, index) => ({ one, index, away: Math.hypot(one.def.p[0] - hero.x, one.def.p[1] - hero.y) }))
      .filter(
        ({ one, away }) =>
          one.units.length > 0 && away < 3800 && isOwn(...one.def.p) && (one.def.type !== 'ancient' || hero.level > 11),
      )
      .sort((a, b) => a.away - b.away);
    brain.camp = open[0]?.index ?? -1;
    if (brain.camp < 0) return false;
  }
  const { def, units } = game.camps[brain.camp]!;
  // The weakest falls first. Below 45% health he gives up for now, but the camp stays remembered.
  const target = units.filter(({ dead }) => !dead).sort((a, b) => a.hp - b.hp)[0];
  if (!target || hero.hp < hero.maxHp * 0.45) return false;
  if (canSee(game, hero.team, target) && dist(hero, target) < 900) return cmd(game, hero, { type: 'attack', target });
  return cmd(game, hero, { type: 'move', x: def.p[0], y: def.p[1] });
}

/**
 * Takes the hero to the next enemy building behind his creeps, and attacks it when the conditions
 * for a siege are met. With no building left no order is given.
 */
export function push(game: Game, hero: Unit, lane: LaneName, s: Situation): void {
  const { map } = game;
  const objective = nextEnemyObjective(game, hero.team, lane);
  const front = laneFront(game, hero.team, lane);
  const sign = hero.team === 0 ? 1 : -1;
  if (!objective) return;
  const friends = truePlayers(game, hero.team).filter((one) => !one.dead && dist(one, hero) < 1500).length;
  const isCovered = creepsNear(game, objective.x, objective.y, 800, hero.team).length > 0;
  const isNear = dist(hero, objective) < 1300;
  // A siege needs creeps at the building, or a building nearly down, or four friends and a level
  // above 16. A hero under half health whom the tower has chosen draws back to the point behind
  // the front.
  if (
    isNear &&
    (isCovered || objective.hp < objective.maxHp * 0.2 || (friends >= 4 && hero.level > 16)) &&
    !(s.tower?.target === hero && hero.hp < hero.maxHp * 0.5)
  ) {
    // In 15% of the thoughts, and with four or more creeps about him, he attack-moves instead and
    // clears the ground.
    if (canAttack(game, hero, objective) && game.rng() < 0.85) {
      const pest = creepsNear(game, hero.x, hero.y, 450, 1 - hero.team).length;
      if (pest < 4) {
        cmd(game, hero, { type: 'attack', target: objective });
        return;
      }
    }
    cmd(game, hero, { type: 'amove', x: objective.x, y: objective.y });
    return;
  }
  // The hero stays 0.014 behind the front: at 0.5 team 0 goes to 0.486 and team 1 to 0.514.
  // Without creeps 0.3 or 0.7 is assumed.
  const t = Math.max(0.02, Math.min(0.98, (front ?? (hero.team === 0 ? 0.3 : 0.7)) - sign * 0.014));
  const [x, y] = map.lanePoint(lane, t);
  if (Math.hypot(hero.x - x, hero.y - y) > 5000 && tpNear(game, hero, x, y)) return;
  // Far from the place he walks without stopping for creeps; within 1200 he fights on the way.
  cmd(game, hero, { type: Math.hypot(hero.x - x, hero.y - y) > 1200 ? 'move' : 'amove', x, y });
}
