/*
 * Decides what a bot champion does next, in rounds set by its pace. think works through its
 * concerns by urgency: channels, the shop, dodging, fleeing, fighting, going home, helping,
 * defending, team calls, the jungle and at last a lane. A stage that has settled the matter ends
 * the round, so the order of the checks is the order of priority. The stages share the Scene made
 * in that round, and unit.brain carries timers, build progress and the current activity from one
 * round to the next.
 */
import { ITEMS } from '../../tables/items.ts';
import { MINIONS } from '../../tables/units.ts';
import { useSpell } from '../casting.ts';
import { attackRange } from '../fights.ts';
import type { Game } from '../game.ts';
import { buy, buyPlan } from '../shop.ts';
import { tagged } from '../statuses.ts';
import type { LaneName, Unit } from '../types.ts';
import { distance, near } from '../units.ts';
import { farmWith, type Scene, useAbilities, useSpells } from './abilities.ts';
import {
  advantage,
  affordableComponent,
  attack,
  dodge,
  enemyTowerNear,
  fountain,
  kite,
  makeRoom,
  maybeWard,
  moveTo,
  nextBuild,
  objective,
  pickTarget,
  retreatPoint,
  smiteAt,
  useItems,
} from './blocks.ts';
import { pushKey, threatened } from './plans.ts';
import { laneOf, skillOf } from './skill.ts';
import { say } from './talk.ts';

/** A bot looks around and gives its champion one order. */
export function think(game: Game, unit: Unit): void {
  const brain = unit.brain!;
  if (game.time < brain.next) return;
  // Varies each pause between 0.8 and 1.2 of the pace, so bots of equal skill drift out of step. A
  // pace of 0.5 gives 0.4 to 0.6.
  brain.next = game.time + skillOf(game, unit).pace * (0.8 + game.rng() * 0.4);
  // Stops at the first slot that game.learn accepts, so at most one rank is taken per round.
  for (const slot of learnOrder(unit)) if (game.learn(unit, slot)) break;
  const enemies = game.champs.filter(
    (one) => one.team !== unit.team && game.targetable(one, unit.team) && distance(unit, one) < 1400,
  );
  // Any order could disturb a channel, so the round ends here. The exception is a recall with an
  // enemy within 900: it is broken off and the bot thinks on.
  if (unit.k.channel) {
    if (unit.k.channel.type === 'recall' && enemies.some((one) => distance(unit, one) < 900))
      game.interruptRecall(unit);
    else return;
  }
  if (game.inShop(unit)) {
    shopping(game, unit);
    // Waits beside the fountain until health and mana are nearly full. Without this the bot would
    // walk out as hurt as it came in.
    if (unit.hp < unit.maxHp * 0.92 || unit.mp < unit.maxMp * 0.8) {
      moveTo(game, unit, ...besideFountain(game, unit));
      return;
    }
    leaveHome(game, unit);
  }
  // Must come before the other orders, because a later move or attack would replace the sidestep.
  if (dodge(game, unit)) return;
  useItems(game, unit, { enemies });
  maybeWard(game, unit);
  const odds = advantage(game, unit, unit.x, unit.y);
  const target = pickTarget(game, unit, enemies);
  const isFleeing = mustFlee(game, unit, enemies, odds);
  const scene: Scene = { enemies, target, odds, isFleeing };
  useSpells(game, unit, scene);
  if (isFleeing) {
    brain.doing = 'flees';
    // The answer is ignored on purpose of the flight: whether or not something was cast, the bot
    // goes on towards the retreat point.
    useAbilities(game, unit, scene);
    moveTo(game, unit, ...retreatPoint(game, unit));
    return;
  }
  if (target && fight(game, unit, scene)) return;
  if (mayGoHome(game, unit, enemies)) return;
  // With the target taken out, shot and nuke refuse at once, so they are not spent on an enemy the
  // bot has just declined to fight.
  if (useAbilities(game, unit, { ...scene, target: undefined })) return; // Somebody far away may want help.
  const call = game.calls[unit.team];
  const alarm = threatened(game, unit);
  // A jungler answers an alarm only within 4000. Once within 700 of the place there is no early
  // return, and the bot goes on to farm its lane there.
  if (alarm && (brain.lane !== 'jungle' || distance(unit, alarm) < 4000)) {
    brain.doing = 'defends';
    if (distance(unit, alarm) > 700) {
      moveTo(game, unit, alarm.x, alarm.y);
      return;
    }
  } else if (call && call.until > game.time && !call.kind.startsWith('push:')) {
    brain.doing = call.kind;
    if (objective(game, unit, call)) return;
  } else if (brain.lane === 'jungle' && !(call && game.time > 1080)) {
    if (jungle(game, unit)) return;
  }
  // The prefix 'push:' has five characters, so slice(5) leaves the lane name. Without a running
  // push the bot takes its own lane.
  const lane =
    call?.kind.startsWith('push:') && call.until > game.time ? (call.kind.slice(5) as LaneName) : laneOf(unit);
  farm(game, unit, lane, call?.kind === pushKey(lane));
}

/**
 * The number of ranks already taken is the index into the learning list: after three ranks,
 * learn[3] is next. Slot 3 is tried before it, and the others serve as fallbacks if both are
 * refused. Past the end of the list nothing is tried.
 */
function learnOrder(unit: Unit): readonly number[] {
  const spent = unit.ranks.reduce((sum, rank) => sum + rank, 0);
  const wanted = unit.def.learn[spent];
  return wanted === undefined ? [] : [3, wanted, 0, 1, 2];
}

const besideFountain = (game: Game, unit: Unit): [number, number] => {
  const [x, y] = fountain(game, unit);
  // Mirrored for the two teams: team 0 stands at (+180, -180) from the fountain, team 1 at (-180,
  // +180).
  const aside = unit.team ? -180 : 180;
  return [x + aside, y - aside];
};

// ── Home ──

function shopping(game: Game, unit: Unit): void {
  const brain = unit.brain!;
  // The limit ends the loop even if selling and buying keep alternating.
  for (let tries = 0; tries < 12; tries++) {
    const id = nextBuild(unit);
    if (!id) {
      if (unit.gold > 2500 && !unit.items.some((item) => item?.id === 'tonic') && !tagged(unit, 'tonic'))
        buy(game, unit, 'tonic');
      return;
    }
    const refusal = buy(game, unit, id);
    if (ITEMS[id]!.cat === 'cons') {
      brain.buildIdx++; // It may be drunk before the next visit.
      continue;
    }
    // No refusal means the item was bought, and nextBuild will step past it in the next turn.
    if (!refusal) continue;
    // One item is sold and the same purchase is tried again, since nextBuild still returns the
    // same id.
    if (refusal === 'full' && makeRoom(game, unit)) continue;
    // Parts are considered only when gold was the obstacle. After a part is bought the loop asks
    // again, so the remaining gold can go into further parts.
    const part = refusal === 'gold' ? affordableComponent(game, unit, id) : undefined;
    if (!part) break;
    const again = buy(game, unit, part);
    if (again === 'full' && makeRoom(game, unit)) continue;
    if (again) break;
  }
  const count = (id: string) => unit.items.find((item) => item?.id === id)?.n ?? 0;
  // These extras need a free slot, so they push out nothing from the build. One ward in five is a
  // pinkWard.
  if (game.time > 200 && count('ward') < 1 && unit.gold >= 75 && unit.items.includes(undefined))
    buy(game, unit, game.rng() < 0.2 ? 'pinkWard' : 'ward');
  if (game.time < 900 && count('hpPot') < 2 && unit.gold >= 35 && unit.items.includes(undefined))
    buy(game, unit, 'hpPot');
}

function leaveHome(game: Game, unit: Unit): void {
  const index = unit.spells.indexOf('teleport');
  if (index < 0 || unit.spellCds[index]! > 0 || game.time < 240 || unit.brain!.lane === 'jungle') return;
  // Looks for a standing tower of the bot's own lane. Within 4500 it walks and keeps the spell.
  const tower = game.structs.find(
    (one) => one.kind === 'tower' && one.team === unit.team && !one.dead && one.lane === laneOf(unit),
  );
  if (tower && distance(unit, tower) > 4500) useSpell(game, unit, index, { x: tower.x, y: tower.y });
}

/** Somebody who is hurt or rich goes home while nobody looks. */
function mayGoHome(game: Game, unit: Unit, enemies: readonly Unit[]): boolean {
  if (enemies.length || game.time - unit.lastDmgT < 4 || game.inShop(unit)) return false;
  const id = nextBuild(unit);
  // With the build complete the price is set so high that the cap of 1700 below decides.
  const wanted = id ? buyPlan(unit, id).price : 99999;
  // Rich means more gold than the next item costs, or more than 1700 if it costs more: for an item
  // at 2600, 1800 gold is enough. If the next item is a consumable, gold alone is no reason to go.
  const isRich = unit.gold > Math.min(wanted, 1700) && ITEMS[id ?? 'tome']!.cat !== 'cons';
  const isHurt = unit.hp < unit.maxHp * 0.38 || (unit.maxMp > 0 && unit.mp < unit.maxMp * 0.12);
  const call = game.calls[unit.team];
  // Who is hurt goes even during a team call; who is merely rich waits until it has run out.
  if (!isHurt && (!isRich || (call && call.until > game.time))) return false;
  // Near an enemy tower the bot first moves back, and the recall has to wait for a later round.
  if (enemyTowerNear(game, unit.team, unit.x, unit.y, 300)) {
    moveTo(game, unit, ...retreatPoint(game, unit));
    return true;
  }
  unit.brain!.doing = 'home';
  game.recall(unit);
  return true;
}

// ── Fights ──

function mustFlee(game: Game, unit: Unit, enemies: readonly Unit[], odds: number): boolean {
  const brain = unit.brain!;
  const share = unit.hp / unit.maxHp;
  if (game.inShop(unit)) return false;
  const tower = enemyTowerNear(game, unit.team, unit.x, unit.y, 60);
  if (tower) {
    const shields = near(
      game,
      tower.x,
      tower.y,
      tower.st.range,
      (one) => one.team === unit.team && (one.kind === 'minion' || one.kind === 'pet'),
    ).length;
    const isMine = tower.target === unit;
    const isPrey = enemies.some((one) => one.hp < one.maxHp * 0.15 && distance(unit, one) < 500);
    // Under a tower the bot leaves if the tower aims at it or fewer than two minions or pets stand
    // there. An almost dead enemy within 500 is worth staying for while health is above 55
    // percent; that answer also skips the checks below.
    if ((isMine && !(isPrey && share > 0.6)) || shields < 2) return !(isPrey && share > 0.55);
  }
  // Keeps up a flight once begun for 1.4, so the bot does not turn round as soon as the odds shift
  // a little.
  if (game.time < brain.retreatT) return true;
  const close = enemies.filter((one) => distance(unit, one) < 950);
  // With an enemy within 950, low odds are enough to flee. Below 30 percent health it takes odds
  // of 2.2 to stay, so a bot at 25 percent flees at 1.5 but holds at 2.5. Below 16 percent no odds
  // help.
  const isBad =
    close.length > 0 && (odds < (unit.cid === 'shivelle' ? 0.85 : 0.55) || (share < 0.3 && odds < 2.2) || share < 0.16);
  if (isBad) {
    brain.retreatT = game.time + 1.4;
    if (share < 0.35) say(game, unit, 'help');
  }
  return isBad;
}

/**
 * The caller must make sure that scene.target is set. False means the bot has no wish to fight and
 * may do something else.
 */
function fight(game: Game, unit: Unit, scene: Scene): boolean {
  const { target, odds } = scene;
  const away = distance(unit, target!);
  const isTogether = game.champs.some(
    (one) =>
      one.team === unit.team &&
      one !== unit &&
      !one.dead &&
      distance(one, target!) < 800 &&
      game.time - one.lastChampDmgT < 2,
  );
  const isWeak = target!.hp < target!.maxHp * 0.45;
  // A weakened target, or a friend already fighting near it, lowers the odds needed from 1.15 to
  // 0.8.
  const isWorthIt = odds > (isWeak || isTogether ? 0.8 : 1.15);
  // Comes before the odds are looked at, so the bot may cast at an enemy it would not go after.
  if (useAbilities(game, unit, scene)) return true;
  const isUnderTower =
    enemyTowerNear(game, unit.team, target!.x, target!.y, 40) && !(isWeak && odds > 1.4 && unit.hp > unit.maxHp * 0.6);
  // A target under its tower is not followed, but one already within reach may still be attacked.
  if (isUnderTower && away > unit.st.range + 60) return false;
  if (isWorthIt && away < (isWeak ? 1100 : 800)) {
    unit.brain!.doing = 'fights';
    if (!kite(game, unit, target!)) attack(game, unit, target!);
    return true;
  }
  if (away < unit.st.range + 60 && game.rng() < 0.3) {
    attack(game, unit, target!); // One for the road.
    return true;
  }
  return false;
}

// ── Lanes ──

function farm(game: Game, unit: Unit, lane: LaneName, isPush: boolean): void {
  const { map } = game;
  const line = map.lanes[lane];
  // Positions along a lane grow from team 0 towards team 1. Multiplying by side turns "further
  // forward" into "greater" for both teams.
  const side = unit.team ? -1 : 1;
  unit.brain!.doing = isPush ? 'pushes' : 'lanes';
  const here = map.project(line, unit.x, unit.y);
  const beasts = near(
    game,
    unit.x,
    unit.y,
    Math.max(750, unit.st.range + 250),
    (one) => one.team === 1 - unit.team && one.kind === 'minion' && one.vis[unit.team]!,
  );
  const friends = game.units.filter(
    (one) => one.kind === 'minion' && one.team === unit.team && one.lane === lane && !one.dead,
  );
  // The position of the foremost own minion: the greatest for team 0, the smallest for team 1,
  // undefined if there is none.
  const front = friends.reduce<number | undefined>(
    (most, one) => (most === undefined || one.along * side > most * side ? one.along : most),
    undefined,
  );
  const structure = game.structs.find(
    (one) =>
      one.team !== unit.team &&
      !one.dead &&
      distance(unit, one) < unit.st.range + 700 &&
      game.isStructureVulnerable(one),
  );
  if (structure && here.d < 2500) {
    const helpers = near(
      game,
      structure.x,
      structure.y,
      800,
      (one) => one.team === unit.team && one.kind === 'minion',
    ).length;
    // A tower is attacked only with two own minions near it and while it aims at something other
    // than the bot. Other structures may also be attacked without minions if no enemy tower covers
    // the bot.
    if (
      (structure.kind !== 'tower' && !enemyTowerNear(game, unit.team, unit.x, unit.y, 0)) ||
      (helpers >= 2 && structure.target !== unit)
    ) {
      attack(game, unit, structure);
      return;
    }
  }
  const prey = lastHit(game, unit, beasts, friends, isPush);
  if (prey) {
    attack(game, unit, prey);
    return;
  }
  if (farmWith(game, unit, beasts, isPush ? 3 : 4)) return;
  const back = unit.def.ranged ? 230 : 60;
  const home = map.lengthOf(line);
  const tower = game.structs.find(
    (one) => one.kind === 'tower' && one.team === unit.team && one.lane === lane && !one.dead,
  );
  const safe = tower ? map.project(line, tower.x, tower.y).s : unit.team ? home - 2200 : 2200;
  // Stands behind the front minion but at most 600 behind the tower. For a ranged bot of team 0
  // with its tower at 4500, a front at 5000 gives 4770, while a front at 3000 gives 3900 instead
  // of 2770. Team 1 is mirrored.
  const along =
    front === undefined ? safe : side > 0 ? Math.max(front - back, safe - 600) : Math.min(front + back, safe + 600);
  const [x, y] = map.pointAt(line, along);
  // An offset from -130 to 129 that depends only on the id, so bots in one lane spread out and
  // each keeps its place between rounds. Id 5 gives 45 - 130 = -85.
  const aside = ((unit.id * 61) % 260) - 130;
  const [toX, toY] = map.nearestWalkable(x + aside, y + aside);
  const isReady = beasts.some((one) => distance(unit, one) < unit.st.range + 130);
  // With a beast in reach the bot tolerates a greater distance from its place, so small shifts of
  // the front do not pull it away.
  if (Math.hypot(unit.x - toX, unit.y - toY) > (isReady ? 420 : 140)) moveTo(game, unit, toX, toY);
}

function lastHit(
  game: Game,
  unit: Unit,
  beasts: readonly Unit[],
  friends: readonly Unit[],
  isPush: boolean,
): Unit | undefined {
  if (!beasts.length) return undefined;
  const { timing } = skillOf(game, unit);
  const blow = unit.st.ad;
  const ripe = beasts.filter((one) => {
    const walk = Math.max(0, distance(unit, one) - attackRange(unit, one)) / unit.st.ms;
    // Time until the blow lands: wind-up, walk, flight of the shot for ranged units, and what is
    // left of the cooldown.
    const wait = 0.3 / unit.st.as + walk + (unit.def.ranged ? distance(unit, one) / 1700 : 0) + Math.max(0, unit.atkCd);
    const others = friends.reduce(
      (sum, friend) => (friend.target === one ? sum + friend.st.ad * friend.st.as : sum),
      0,
    );
    const left = one.hp - others * wait;
    // The minion must outlive the blows of friends and then fall to one hit. With 120 health, 40
    // damage per second from friends and a wait of 1.5, 60 are left; a blow of 65 counts as 63, so
    // it is ripe.
    return left > 0 && left < blow * 0.97;
  });
  ripe.sort((one, other) => MINIONS[other.mtype]!.gold - MINIONS[one.mtype]!.gold);
  // timing is the chance to take the opportunity. A failed roll goes on to the ordinary choice
  // below.
  if (ripe.length && game.rng() < timing) return ripe[0];
  const isAlone = !game.champs.some(
    (one) => one.team !== unit.team && !one.dead && one.vis[unit.team] && distance(unit, one) < 1500,
  );
  const current = unit.order?.type === 'attack' ? unit.order.unit : undefined;
  // Mostly stays with the minion already under attack, so the bot does not switch between similar
  // ones each round.
  if (current?.kind === 'minion' && !current.dead && beasts.includes(current) && game.rng() < 0.8) return current;
  // Early on, with an enemy champion in view and no push, the bot leaves the wave alone in 65
  // percent of the cases.
  if (!isPush && !isAlone && game.time < 840 && game.rng() > 0.35) return undefined;
  // Weighs health against the way: 200 health at 500 units counts 350 and beats 300 health at 200
  // units, which counts 360.
  return [...beasts].sort(
    (one, other) => one.hp + distance(unit, one) * 0.3 - other.hp - distance(unit, other) * 0.3,
  )[0];
}

// ── The wardrobes between the lanes ──

function jungle(game: Game, unit: Unit): boolean {
  const brain = unit.brain!;
  if (game.time > brain.gankT && unit.hp > unit.maxHp * 0.6) {
    const guest = game.champs.find(
      (one) =>
        one.team !== unit.team &&
        game.targetable(one, unit.team) &&
        distance(unit, one) < 4200 &&
        !enemyTowerNear(game, unit.team, one.x, one.y, 150) &&
        advantage(game, unit, one.x, one.y) > 0.7,
    );
    if (guest) {
      brain.doing = 'visits';
      // The pause of 35 starts only on arrival within 1000, so the bot keeps walking towards its
      // guest until then.
      if (distance(unit, guest) < 1000) brain.gankT = game.time + 35;
      moveTo(game, unit, guest.x, guest.y);
      return true;
    }
  }
  const camps = game.camps.filter(({ alive, side }) => side === unit.team && alive.length > 0);
  if (!camps.length) {
    // Before 88 the bot waits at its blue camp. Later, with no camp alive, false sends it on to a
    // lane.
    if (game.time > 88) return false;
    const blue = game.camps.find(({ side, def }) => side === unit.team && def.key === 'blue')!;
    moveTo(game, unit, blue.x, blue.y);
    return true;
  }
  brain.doing = 'jungle';
  // The filter above made a new array, so this sort does not change the order of game.camps.
  const near1 = camps.sort(
    (one, other) => Math.hypot(one.x - unit.x, one.y - unit.y) - Math.hypot(other.x - unit.x, other.y - unit.y),
  )[0]!;
  const beast = near1.alive[0]!;
  if (distance(unit, beast) > 500) {
    moveTo(game, unit, near1.x, near1.y);
    return true;
  }
  // Kept for camps that give something. The attack below follows whether or not the spell was
  // used.
  if (near1.def.gives) smiteAt(game, unit, beast);
  if (!farmWith(game, unit, near1.alive, 1)) attack(game, unit, beast);
  return true;
}
