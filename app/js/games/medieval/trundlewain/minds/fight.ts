import type { Game } from '../rules/game.ts';
import { hostile } from '../rules/hostility.ts';
import { WEAPONS } from '../rules/items.ts';
import { armUse, distance, weaponOf } from '../rules/people.ts';
import type { Actor } from '../rules/records.ts';
import { missileSpeed, shoot, startMelee, turnTo } from '../rules/strike.ts';
import { damagePart } from '../rules/wounds.ts';
import { seesHim } from './senses.ts';
import { face, moveTo, stand } from './steer.ts';

const near: Actor[] = [];

/** Ahead of whoever runs, and above him by what an arrow drops. */
export function aimAt(a: Actor, t: Actor): void {
  const speed = missileSpeed(weaponOf(a).kind);
  const [dx, dz] = [t.x + t.vx * 0.3 - a.x, t.z + t.vz * 0.3 - a.z];
  const away = Math.hypot(dx, dz);
  const time = away / speed;
  const height = t.y + (t.quad ? 0.8 : 1.3);
  const pitch = Math.atan2(height - (a.y + 1.45) + 0.5 * 9.8 * time * time, away);
  a.aimAt = { yaw: Math.atan2(dx, -dz), pitch };
  a.pitch = pitch;
}

/** Whether somebody wants to go on with this fight. */
function holdsOn(g: Game, a: Actor, t: Actor | undefined): t is Actor {
  if (!t || t.dead || !hostile(g, a, t)) return false;
  const { post, center } = a.ai;
  const home = post ?? center;
  const isFree = a.ai.squad !== undefined || a.ai.follow !== undefined || a.ai.wagon !== undefined || a.tags.size > 0;
  const leash = a.quad ? 46 : 70;
  if (home && !isFree && Math.hypot(a.x - home.x, a.z - home.z) > leash) return false;
  return distance(a, t) < 75;
}

/** Behind a wall for so long that the search is given up; he has to be noticed anew. */
function hasLost(g: Game, a: Actor, t: Actor, dt: number): boolean {
  const { ai } = a;
  if (ai.squad !== undefined || ai.follow !== undefined || ai.wagon !== undefined || a.tags.size > 0) return false;
  ai.blind = seesHim(g, a, t) ? 0 : (ai.blind ?? 0) + dt;
  if (ai.blind < 9) return false;
  ai.blind = 0;
  a.aware.delete(t.id);
  return true;
}

/** Seconds between two blows at the hero, whoever strikes them: he must be able to answer. */
const breath = [2.6, 2, 0] as const;

/** Whoever fights the hero lets his comrade finish first, and the hero draw breath; the angriest do not. */
function isCrowded(g: Game, a: Actor, hero: Actor): boolean {
  if (g.time < g.nextBlow) return true;
  const striking = g.near(hero.x, hero.z, 5, near).filter((one) => one !== a && one.atk && one.ai.target === hero.id);
  return striking.length >= [1, 1, 2][g.hardness]!;
}

function shootAt(g: Game, a: Actor, t: Actor, dt: number): void {
  a.slot = 'ranged';
  a.drawn = true;
  a.block = false;
  aimAt(a, t);
  face(a, a.aimAt!.yaw, dt, 9);
  const w = weaponOf(a);
  const isClear = seesHim(g, a, t);
  if (distance(a, t) > 46 || !isClear) {
    a.draw = 0;
    moveTo(g, a, t.x, t.z, { runs: true, near: 6 });
    return;
  }
  stand(a);
  a.draw += dt / (w.time * 1.9);
  if (a.draw < 1) return;
  if (t.player) {
    // Nobody can hold up his shield against all at once.
    if (g.time < g.nextShot) return;
    g.nextShot = g.time + [3.2, 2, 0.8][g.hardness]!;
  }
  a.yaw = a.aimAt!.yaw;
  shoot(g, a);
  a.draw = -g.R.range(0.1, 0.9);
}

/** One step of a fight; answers false when it is over. */
export function fight(g: Game, a: Actor, dt: number): boolean {
  const target = a.ai.target === undefined ? undefined : g.byId.get(a.ai.target);
  if (!holdsOn(g, a, target) || hasLost(g, a, target, dt)) {
    a.ai.target = undefined;
    a.block = false;
    a.draw = 0;
    return false;
  }
  const away = distance(a, target);
  const skill = a.skills.melee ?? 20;
  if ((a.dist2p ?? 0) > 115 ** 2) return farFight(g, a, target, dt);
  if (a.equip.ranged && away > 6.5 && armUse(a, 'L') === 'full' && armUse(a, 'R') === 'full') {
    shootAt(g, a, target, dt);
    return true;
  }
  a.slot = 'melee';
  a.drawn = true;
  a.draw = 0;
  const weapon = WEAPONS[a.equip.main ?? 'fists'] ?? WEAPONS.fists!;
  const reach = (a.quad ? 1.35 * a.look.size : weapon.len + 0.95) + 0.1;
  a.ai.wait -= dt;
  if (a.stun > 0) {
    stand(a);
    return true;
  }
  face(a, turnTo(a, target), dt, a.atk ? 3 : 9);
  if (a.atk) {
    if (a.quad && away > 0.9) a.want = { x: Math.sin(a.yaw) * 3.4, z: -Math.cos(a.yaw) * 3.4 };
    else stand(a);
    return true;
  }
  const isThreatened = target.atk !== null && target.atk.t / target.atk.dur < 0.6 && away < 3;
  if (isThreatened && !a.block && !a.quad && g.R() < dt * (1 + skill / 9)) [a.block, a.blockT] = [true, 0];
  else if (a.block && !isThreatened && g.R() < dt * 4) a.block = false;
  if (away > reach) {
    a.block = false;
    moveTo(g, a, target.x, target.z, { runs: true, near: reach * 0.8 });
    return true;
  }
  if (a.ai.wait > 0 || a.block) {
    // It circles, and waits for its chance.
    const side = a.id % 2 ? 1 : -1;
    const back = away < reach * 0.55 ? -0.9 : 0;
    a.want = {
      x: Math.cos(a.yaw) * side * 0.7 + Math.sin(a.yaw) * back,
      z: Math.sin(a.yaw) * side * 0.7 - Math.cos(a.yaw) * back,
    };
    return true;
  }
  if (target.player && isCrowded(g, a, target)) {
    a.ai.wait = 0.3;
    return true;
  }
  stand(a);
  startMelee(g, a, weapon);
  if (target.player) g.nextBlow = g.time + breath[g.hardness]!;
  a.ai.wait = a.atk!.dur + g.R.range(0.35, 1.5) * (1.5 - skill / 110) * [1.5, 1.1, 0.8][g.hardness]!;
  return true;
}

/** A fight that nobody sees is told by its numbers. */
function farFight(g: Game, a: Actor, t: Actor, dt: number): boolean {
  const reach = a.equip.ranged ? 24 : 2.4;
  if (distance(a, t) > reach) {
    moveTo(g, a, t.x, t.z, { runs: true, near: reach * 0.7 });
    return true;
  }
  stand(a);
  a.drawn = true;
  a.ai.wait -= dt;
  if (a.ai.wait > 0) return true;
  a.ai.wait = 2.2;
  const w = WEAPONS[a.equip.ranged ?? a.equip.main ?? 'fists'] ?? WEAPONS.fists!;
  if (g.R() < 0.4 + (a.skills.melee ?? 20) / 200)
    damagePart(g, t, a, 'torso', false, w.dmg * (t.role === 'boss' ? 0.15 : 0.9)); // Those whom one knows by name do not fall unseen.
  return true;
}
