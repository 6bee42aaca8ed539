/*
 * Makes soldiers, medics and marksmen fight, using the enemy and the last sighting that lookFor()
 * has noted. For soldiers the time since that sighting picks the conduct: below 0.6 s they circle
 * and shoot, up to 9 s they go to the last known place, and then they search or follow again. The
 * fields wcd and burst pace the shots, but the marksman gathers seconds of aiming in burst, where
 * the others count the shots left. Grenades and healing are rationed through game.flags, so one
 * man's act holds back the others too.
 */
import { damagePlayer, noise } from '../rules/damage.ts';
import type { Game } from '../rules/game.ts';
import {
  clamp,
  dist,
  distXZ,
  forward,
  rightOf,
  type Vec,
  vadd,
  vec,
  vnorm,
  vscale,
  vsub,
  yawTo,
} from '../rules/math.ts';
import type { Npc, Player } from '../rules/records.ts';
import { GRAVITY, NPCS } from '../rules/tables.ts';
import { fireBullet } from '../rules/weapons.ts';
import { LINES } from '../texts/barks.ts';
import { followPlayer, peace } from './company.ts';
import { canSee, chest, eyeOf, faceTo, isCovered, pathTo, targetPos, walk } from './moves.ts';

interface Arm {
  /**
   * Damage counts for each pellet: a shotgun that hits with all five does 20, before the factor
   * for rebels.
   */
  damage: number;
  spread: number;
  /** Shots in a row, the time between them, and the rest after them. */
  burst: number;
  /**
   * Both are seconds and go into wcd, the gap within a burst and the rest after its last shot.
   */
  gap: number;
  rest: number;
  pellets?: number;
  sound: string;
}
const arms: Readonly<Record<string, Arm>> = {
  pistol: { damage: 4, spread: 0.055, burst: 2, gap: 0.28, rest: 1.1, sound: 'fire_pistol' },
  pulsar: { damage: 3.5, spread: 0.06, burst: 6, gap: 0.1, rest: 1.3, sound: 'fire_pulsar' },
  shotgun: { damage: 4, spread: 0.09, burst: 1, gap: 0, rest: 1.6, pellets: 5, sound: 'fire_shotgun' },
};

/** Soldiers, patrolmen and rebels fight alike; what tells them apart is whom they follow. */
export function soldier(game: Game, npc: Npc, dt: number): void {
  const { enemy } = npc;
  // While the knock lasts he only slides: no aiming, no healing, no change of state.
  if (npc.knockT > 0) {
    walk(game, npc, vec(), dt);
    return;
  }
  if (npc.type === 'medic') heal(game, npc);
  if (!enemy) {
    // Followers do not search; they fall through to peace and stay with the player.
    if (npc.state === 'search' && npc.lastSeenPos && !npc.follow) {
      search(game, npc, dt);
      return;
    }
    npc.state = 'idle';
    peace(game, npc, dt);
    return;
  }
  const since = game.time - npc.lastSeenT;
  // Who is called comes, whatever he shoots at.
  if (npc.follow && distXZ(npc.pos, game.player.pos) > 14) {
    npc.enemy = undefined;
    followPlayer(game, npc, dt);
    return;
  }
  // The time of the last sighting is left alone here, so a search that gives up after 14 s has at
  // most 5 more to run.
  if (since > 9) {
    npc.enemy = undefined;
    npc.state = npc.follow ? 'idle' : 'search';
    return;
  }
  // Looks are 0.22 to 0.32 s apart, so 0.6 s lets about one look fail before he stops fighting and
  // goes after his foe.
  if (since < 0.6) fight(game, npc, enemy, dt);
  else hunt(game, npc, enemy, since, dt);
}

function fight(game: Game, npc: Npc, enemy: Npc | Player, dt: number): void {
  const { speed, hp } = NPCS[npc.type];
  const at = targetPos(enemy);
  const far = distXZ(at, npc.pos);
  faceTo(npc, at, dt, 9);
  shoot(game, npc, enemy);
  const ahead = vnorm(vec(at.x - npc.pos.x, 0, at.z - npc.pos.z));
  const side = rightOf(yawTo(npc.pos, at));
  // Each of a squad goes his own way round: the fan opens by itself.
  const turn = Math.sin(game.time * 0.7 + (npc.id.charCodeAt(npc.id.length - 1) % 7)) > 0 ? 1 : -1;
  // A wounded dominion soldier backs off when his foe is nearer than 12 metres; the others do so
  // only within 5.
  const isWeak = npc.hp < hp * 0.4 && npc.team === 'dominion';
  // He closes in beyond 17 metres, retreats when too near, and in between only moves sideways.
  const press = far > 17 ? 1 : far < (isWeak ? 12 : 5) ? -1 : 0;
  const isReloading = npc.act === 'reload';
  const pace = speed * (npc.burst > 0 ? 0.35 : isReloading ? 0.2 : 0.6);
  // Somebody who holds his post never circles, but still comes or goes when the distance demands
  // it. The sideways part changes its sign about every 4.5 s, at a moment that depends on the id.
  const wish = vscale(
    vnorm(vadd(vscale(ahead, press), side, npc.hold ? 0 : turn * 0.8)),
    npc.hold && !press ? 0 : pace,
  );
  // Nobody steps over an edge while he aims.
  const next = vadd(npc.pos, vnorm(wish), 0.8);
  const isSafe = game.world.surfaceAt(next.x, next.z, npc.pos.y + 0.5, 0.1) > npc.pos.y - 1;
  walk(game, npc, isSafe ? wish : vec(), dt);
}

function hunt(game: Game, npc: Npc, enemy: Npc | Player, since: number, dt: number): void {
  const { speed } = NPCS[npc.type];
  const goal = npc.lastSeenPos ?? npc.pos;
  const far = distXZ(goal, npc.pos);
  // The window is about a tenth of a second wide and opens 1.6 s after losing sight, so each loss
  // gives a short chance and no more. On the easiest level nobody throws.
  if (
    since > 1.6 &&
    since < 1.7 + dt * 2 &&
    npc.grenades > 0 &&
    far > 7 &&
    far < 24 &&
    game.skill > 0 &&
    enemy === game.player &&
    // They lose sight of somebody all at once; one of them throws, and the others wait and see.
    game.time - (game.flags.enemyGrenade ?? -99) > (game.skill === 1 ? 9 : 7)
  ) {
    game.flags.enemyGrenade = game.time;
    throwGrenadeAt(game, npc, goal);
  }
  // Those with a post watch the last known place instead of walking to it.
  if (npc.hold || npc.opts.hold) {
    faceTo(npc, goal, dt, 5);
    walk(game, npc, vec(), dt);
    return;
  }
  pathTo(game, npc, goal, dt, speed * 0.8, 1.2);
}

function search(game: Game, npc: Npc, dt: number): void {
  // After 14 s the right side is not evaluated, so he takes no further step. The place is certain
  // to exist, as soldier() checks it before calling.
  const isDone =
    game.time - npc.lastSeenT > 14 || pathTo(game, npc, npc.lastSeenPos!, dt, NPCS[npc.type].speed * 0.6, 1.6);
  if (!isDone) return;
  npc.state = 'idle';
  npc.lastSeenPos = undefined;
  if (npc.team === 'dominion' && game.rng() < 0.6)
    game.bark('dominion', npc.type === 'patrolhelm' ? 'patrolhelm' : 'soldier', game.pick(LINES.lost), npc.pos, 6);
}

function shoot(game: Game, npc: Npc, enemy: Npc | Player): void {
  if (npc.wcd > 0) return;
  const arm = arms[npc.weapon ?? 'pistol'] ?? arms.pistol!;
  if (npc.burst <= 0) {
    // After three bursts the magazine is empty: this is the moment.
    if (npc.reach >= 3) {
      // For soldiers reach counts the bursts since the last reload. The pause is a little longer
      // than the act, so the movement is over before he fires again.
      npc.reach = 0;
      npc.wcd = 2.1;
      Object.assign(npc, { act: 'reload', actT: 2 });
      game.sound('reload_pulsar', npc.pos, 0.6);
      return;
    }
    // Sight is tested when a burst begins and not for each shot, so a burst once started goes on
    // after a target that slips away.
    if (!canSee(game, npc, enemy)) return;
    npc.burst = arm.burst;
    npc.reach++;
  }
  const from = eyeOf(npc);
  const to = chest(enemy);
  const friend = game.npcs.some(
    (other) => other !== npc && other.alive && other.team === npc.team && isBetween(from, to, chest(other)),
  );
  if (friend) {
    // With a friend in the line he waits a moment; the burst keeps its remaining shots.
    npc.wcd = 0.3;
    return;
  }
  // Whoever runs across is harder to hit.
  const { vel } = enemy.kind === 'player' && enemy.vehicle ? enemy.vehicle : enemy;
  // Full effect comes at 7 metres a second: a pistol's 0.055 then becomes 0.1045, and on the
  // easiest level half as much again, about 0.157.
  const quick = clamp(Math.hypot(vel.x, vel.z) / 7, 0, 1);
  const spread = arm.spread * (1 + quick * 0.9) * (game.skill === 0 ? 1.5 : game.skill === 2 ? 0.75 : 1);
  const dir = vnorm(vsub(to, from));
  const muzzle = vadd(vadd(npc.pos, vec(0, 1.35, 0)), forward(npc.yaw), 0.65);
  // Rebels hit harder than the same weapon does in other hands: a pulsar shot does 7.7 instead of
  // 3.5.
  const damage = arm.damage * (npc.team === 'rebel' ? 2.2 : 1);
  const bullet = { attacker: npc, weapon: npc.weapon ?? '', damage, from, dir, spread, muzzle, range: 90 };
  for (let count = arm.pellets ?? 1; count > 0; count--) fireBullet(game, bullet);
  game.addDynLight(muzzle, npc.weapon === 'pulsar' ? [0.5, 0.8, 1] : [1, 0.8, 0.4], 5, 0.05);
  game.sound(arm.sound, npc.pos, 0.8);
  Object.assign(npc, { act: 'shoot', actT: 0.15 });
  npc.burst--;
  // After the last shot the rest varies between 0.8 and 1.3 times its length, for a pistol 0.88 to
  // 1.43 s, so that a squad does not fire in time.
  npc.wcd = npc.burst > 0 ? arm.gap : arm.rest * (0.8 + game.rng() * 0.5);
}

function isBetween(a: Vec, b: Vec, p: Vec): boolean {
  const way = vsub(b, a);
  const far = dist(a, b);
  // Metres along the line from a to the point nearest p.
  const along = ((p.x - a.x) * way.x + (p.y - a.y) * way.y + (p.z - a.z) * way.z) / (far || 1);
  // The first 0.6 and the last 0.8 metres do not count, so neither somebody at the shooter's side
  // nor one right at the target blocks the shot. If a and b coincide, the range is empty and the
  // division by zero is never reached.
  return along > 0.6 && along < far - 0.8 && dist(vadd(a, way, along / far), p) < 0.45;
}

export function throwGrenadeAt(game: Game, npc: Npc, target: Vec): void {
  const from = eyeOf(npc);
  const far = distXZ(target, from);
  // Flight time grows with distance at 12 metres a second, but is at least 0.6 s, so that a short
  // throw still makes an arc.
  const t = Math.max(0.6, far / 12);
  // The added half of gravity times t makes up for the fall, so without obstacles it arrives just
  // at t. From 24 metres, the farthest that hunt() allows, that is 2 s, before the fuse of 2.8
  // runs out.
  const vel = vec((target.x - from.x) / t, (target.y - from.y) / t + (GRAVITY * t) / 2, (target.z - from.z) / t);
  game.projectiles.push({ kind: 'grenade', pos: from, vel, owner: npc, t: 0, fuse: 2.8, dead: false, guided: false });
  npc.grenades--;
  Object.assign(npc, { act: 'throw', actT: 0.6 });
  game.bark('dominion', 'soldier', game.pick(LINES.grenade), npc.pos, 3);
}

function heal(game: Game, npc: Npc): void {
  const { player } = game;
  // He helps from 60 health downwards and within 3.2 metres. The 25 s lie in a shared flag, so
  // several medics cannot take turns.
  if (player.hp > 60 || player.dead || distXZ(npc.pos, player.pos) > 3.2 || game.time - (game.flags.healed ?? -99) < 25)
    return;
  game.flags.healed = game.time;
  player.hp = Math.min(100, player.hp + 25);
  game.sound('pickup_health');
  game.say('medic', game.pick(LINES.heal), 2.2);
  Object.assign(npc, { act: 'throw', actT: 0.8 });
}

/** Two seconds of a blue line, then a shot that goes where the line went. What is large enough to hide behind stops it. */
export function sniper(game: Game, npc: Npc, dt: number): void {
  const { enemy } = npc;
  // A second without a sighting throws away the aim, and the full wait starts again.
  if (!enemy || game.time - npc.lastSeenT > 1) {
    npc.burst = 0;
    return;
  }
  const [from, to] = [eyeOf(npc), chest(enemy)];
  faceTo(npc, to, dt, 3);
  // During the pause after a shot he keeps turning towards his target, but gathers no aim.
  if (npc.wcd > 0) return;
  npc.burst += dt;
  // Each piece of the line lasts one and a half steps, so it overlaps the next and does not
  // flicker.
  game.fx.tracer(from, to, [0.3, 0.6, 1], 0.008, dt * 1.5);
  const wait = game.skill === 0 ? 2.6 : 1.9;
  if (npc.burst < wait) return;
  npc.burst = 0;
  npc.wcd = 2.4;
  game.sound('fire_sniper', npc.pos);
  noise(game, npc.pos, 30, npc);
  game.fx.tracer(from, to, [0.8, 0.9, 1], 0.04, 0.2);
  // Cover is asked for only now, at the moment of the shot, so there is time to get behind
  // something while the line is showing.
  if (isCovered(game, from, to)) {
    // The sparks appear 0.8 metres in front of the target, on the marksman's side, where the cover
    // is roughly taken to be.
    game.fx.sparks(vadd(to, vnorm(vsub(from, to)), 0.8), 12);
    game.sound('clank', to);
    game.flags.sniperFooled = game.flag('sniperFooled') + 1;
    return;
  }
  const dir = vnorm(vsub(to, from));
  // On the hardest level all hurts more than twice as much; four of these are enough for anybody.
  const hurts = game.skill === 2 ? 24 : 45;
  // The player is hurt directly, so once he is not covered the shot cannot miss; against others an
  // ordinary bullet flies.
  if (enemy === game.player) damagePlayer(game, hurts, { type: 'bullet', attacker: npc, dir });
  else fireBullet(game, { attacker: npc, weapon: 'sniper', damage: 45, from, dir });
}
