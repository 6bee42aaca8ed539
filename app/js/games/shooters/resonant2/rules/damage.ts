/*
 * Takes health from the player and from NPCs, and carries out what follows: armour, alarm, knocks,
 * death, corpses. A blast works out a share for each body from distance and cover and passes it to
 * the same two damage functions, so their exemptions hold for it, too. NPC deaths go through one
 * function that sets flags, calls the death handler and limits the corpses. Noise hurts nobody but
 * sends idle foes to search.
 */
import { alert, tipTurret } from '../minds/alarm.ts';
import { onDeath } from '../minds/npcs.ts';
import { chestOf } from './bodies.ts';
import type { Game } from './game.ts';
import { dropHeld } from './held.ts';
import { dist, type Vec, vadd, vcopy, vec } from './math.ts';
import type { DamageInfo, Npc, Player, Vehicle } from './records.ts';
import { areFoes, NPCS, PR } from './tables.ts';

/**
 * Indexed by skill: the factor on damage that others do to the player.
 */
const harshness = [0.36, 0.55, 1.2];

/**
 * A vehicle counts as the player only while he drives it.
 */
const isPlayers = (game: Game, attacker: DamageInfo['attacker']): boolean =>
  attacker !== undefined &&
  (attacker === game.player || (attacker.kind === 'vehicle' && attacker.driver === game.player));

export function damagePlayer(game: Game, amount: number, info: DamageInfo): void {
  const { player } = game;
  if (player.dead || game.menu || amount <= 0 || game.flag('safe')) return;
  const isOwn = info.type === 'drown' || info.type === 'fall';
  const inVehicle = player.vehicle ? 0.55 : 1;
  // Whoever hardly stands is spared a little, unless he has asked for it.
  const mercy = player.hp < 30 && game.skill < 2 ? 0.6 : 1;
  // Drowning and falls count in full. Otherwise 20 points at skill 0, on foot with 25 health,
  // become 20 × 0.36 × 0.6 = 4.32.
  let left = amount * (isOwn ? 1 : (harshness[game.skill] ?? 1) * inVehicle * mercy);
  if (!isOwn && player.armour > 0) {
    // Armour takes 70 % but no more than it has. Of 27.5 points it would take 19.25; with 10 left
    // it takes 10, and 17.5 go to health.
    const kept = Math.min(player.armour, left * 0.7);
    player.armour -= kept;
    left -= kept;
  }
  player.hp -= left;
  player.punch = Math.min(0.2, player.punch + 0.02 + left * 0.002);
  game.emit({ type: 'hurt', amount: left, ...(info.dir && { dir: vcopy(info.dir) }) });
  game.sound(info.type === 'drown' ? 'drown' : 'hurt', undefined, 0.7);
  if (player.hp > 0) return;
  player.hp = 0;
  player.dead = true;
  // Done after the player is marked dead, and before the event, so listeners find empty hands and
  // a vehicle without a driver.
  if (player.held) dropHeld(game, false);
  if (player.vehicle) player.vehicle.driver = undefined;
  game.sound('player_dies');
  game.emit({ type: 'dead' });
}

export function damageNpc(game: Game, npc: Npc, amount: number, info: DamageInfo): void {
  if (!npc.alive || amount <= 0) return;
  const row = NPCS[npc.type];
  const { attacker } = info;
  // This comes before the exemptions below, so even someone who cannot be hurt notices who
  // attacks.
  if (
    attacker &&
    attacker.kind !== 'vehicle' &&
    attacker !== npc &&
    !npc.enemy &&
    (npc.team === 'dominion' || areFoes(npc.team, attacker.team))
  )
    alert(game, npc, attacker);
  npc.sleep = false;
  // Three legs: whatever pushes it lays it down.
  if (
    row.turret &&
    info.dir &&
    (info.type === 'club' || info.type === 'impact' || info.type === 'slash' || info.type === 'crush')
  )
    tipTurret(game, npc, info.dir);
  // Energy is the one thing that gets through to an invulnerable turret.
  const isUndone = row.turret && info.type === 'energy';
  if ((row.invulnerable && !isUndone) || (npc.essential && info.type !== 'drown')) {
    if (row.blood === 'sparks') game.fx.sparks(info.point ?? chestOf(npc), 4);
    return;
  }
  if (isPlayers(game, attacker) && (npc.team === 'rebel' || npc.team === 'pet')) return; // One cannot bring oneself to do it.
  if (row.rocketOnly) {
    if (info.type !== 'blast' || info.weapon !== 'rpg') {
      game.fx.sparks(info.point ?? chestOf(npc), 5);
      game.sound('ricochet', npc.pos, 0.5);
      return;
    }
    // A rocket counts as one point, whatever the amount was after distance.
    npc.hp -= 1;
  } else npc.hp -= amount * (info.type === 'bullet' ? (row.bulletMult ?? 1) : 1);
  const at = info.point ?? chestOf(npc);
  if (row.blood === 'sparks') game.fx.sparks(at, 6);
  else if (info.type !== 'drown') game.fx.blood(at, info.dir, row.blood === 'yellow' ? 'yellow' : 'red');
  if (info.dir && info.force && !row.boss) {
    npc.vel.x += info.dir.x * info.force;
    npc.vel.z += info.dir.z * info.force;
  }
  if (npc.hp <= 0) killNpc(game, npc, info);
  else if (amount >= 20 && row.cat === 'zombie') npc.knockT = Math.max(npc.knockT, 0.35);
}

export function killNpc(game: Game, npc: Npc, info: Partial<DamageInfo> = {}): void {
  if (!npc.alive) return;
  Object.assign(npc, {
    alive: false,
    hp: 0,
    state: 'dead',
    deadT: game.time,
    script: undefined,
    way: undefined,
  });
  npc.deadDir = info.dir ? vcopy(info.dir) : vec(0, 0, 1);
  if (info.type === 'energy') game.fx.dissolve(npc.pos);
  if (npc.held) dropHeld(game, false);
  const byPlayer = isPlayers(game, info.attacker);
  // One flag marks this NPC, the other counts the dead under a shared tag: the third one to die
  // with it raises it from 2 to 3.
  game.flags[`killed:${npc.id}`] = 1;
  if (npc.tag) game.flags[`dead:${npc.tag}`] = game.flag(`dead:${npc.tag}`) + 1;
  // The enemy is cleared only afterwards, so the death handler can still see whom the NPC was
  // fighting.
  onDeath(game, npc, info);
  npc.enemy = undefined;
  game.emit({ type: 'kill', npc: npc.type, byPlayer });
  // Flying types neither count towards the 24 nor are removed here.
  const corpses = game.npcs.filter(({ alive, type }) => !alive && !NPCS[type].flying);
  if (corpses.length > 24) {
    const oldest = corpses.reduce((one, other) => (other.deadT < one.deadT ? other : one));
    // The list is replaced, not changed, so a loop already running over the old one is not
    // disturbed.
    game.npcs = game.npcs.filter((other) => other !== oldest);
  }
}

/** Whoever hears it and is an enemy comes to look. */
export function noise(game: Game, pos: Vec, radius: number, source: Npc | Player | Vehicle | undefined): void {
  if (radius <= 0) return;
  if (source === game.player) {
    // The loudest noise wins; a quieter one does not lower the value.
    game.loud = Math.max(game.loud, radius);
    game.flags.heard = game.time;
  }
  // Noise from a vehicle or from no known source counts as the player's, so his foes react to it.
  const team = source && source.kind !== 'vehicle' ? source.team : 'player';
  for (const npc of game.npcs) {
    if (
      !npc.alive ||
      npc.enemy ||
      npc.passive ||
      npc.state === 'combat' ||
      !areFoes(npc.team, team) ||
      dist(npc.pos, pos) > radius
    )
      continue;
    npc.sleep = false;
    npc.state = 'search';
    npc.lastSeenPos = vcopy(pos);
    npc.lastSeenT = game.time;
  }
}

/**
 * A blast: it pushes, hurts less with the distance, and not at all behind a wall. Rockets name their weapon, since some
 * machines mind nothing else.
 */
export function blastBodies(
  game: Game,
  centre: Vec,
  damage: number,
  radius: number,
  attacker: DamageInfo['attacker'],
  weapon = '',
): void {
  // Distance is measured from the body's surface. With radius 4, distance 2.34 and size 0.34, far
  // is 2 and the share is 1 − 0.5 ** 1.4, about 0.62. The sight line starts a little higher, so
  // that a blast on the floor is not stopped by the floor.
  const share = (at: Vec, size: number) => {
    const far = Math.max(0, dist(at, centre) - size);
    return far >= radius || !game.world.lineClear(vadd(centre, vec(0, 0.15, 0)), at) ? 0 : 1 - (far / radius) ** 1.4;
  };
  const away = (at: Vec): Vec => {
    const way = vec(at.x - centre.x, 0, at.z - centre.z);
    // A body exactly at the centre has length 0; dividing by 1 then gives no direction instead of
    // NaN.
    const length = Math.hypot(way.x, way.z) || 1;
    return vec(way.x / length, 0, way.z / length);
  };
  // The copy fixes who is hit: NPCs added while others die are not caught by the same blast.
  for (const npc of [...game.npcs]) {
    if (!npc.alive) continue;
    const at = chestOf(npc);
    const strength = share(at, NPCS[npc.type].radius ?? 0.34);
    if (strength <= 0) continue;
    const dir = away(at);
    damageNpc(game, npc, damage * strength, { type: 'blast', attacker, dir, force: 6 * strength, weapon });
    // A blast is not among the types that tip turrets in the damage function, so it is done here,
    // above a quarter of full strength.
    if (NPCS[npc.type].turret && strength > 0.25) npc.tipped = true;
  }
  const { player } = game;
  if (player.dead || game.menu) return;
  const at = vadd(player.vehicle ? player.vehicle.pos : player.pos, vec(0, 0.9, 0));
  const strength = share(at, PR);
  if (strength <= 0) return;
  const dir = away(at);
  damagePlayer(game, damage * 0.7 * strength, { type: 'blast', attacker, dir });
  // The push comes from the share alone, so armour and skill do not soften it.
  player.vel = vadd(player.vel, dir, 7 * strength);
  player.vel.y += 3 * strength;
}
