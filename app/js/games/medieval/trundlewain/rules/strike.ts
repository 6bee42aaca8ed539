/*
 * Turns blows and arrows into wounds, lost stamina and broken gates. startMelee puts a blow into
 * a.atk, stepAttack moves it on with time and sweeps the blade through the bodies near, and land
 * settles block, stun and damage for whoever it meets. Arrows take a like road: shoot adds one to
 * g.missiles, stepMissiles flies it, and strikeWith settles the hit. A blow lives in a.atk until
 * its time runs out or a hit clears it, and land relies on a.atk being set when stepAttack calls
 * it.
 */
import { clamp } from '#lib/numbers.ts';
import { sweepHit } from '../../kit/segments.ts';
import type { Gate } from '../places/records.ts';
import { count, take } from './bag.ts';
import type { Game } from './game.ts';
import { aggro, hostile } from './hostility.ts';
import type { Weapon } from './items.ts';
import { armUse, distance, mobility, shieldOf, weaponOf } from './people.ts';
import type { Actor } from './records.ts';
import { bladeOf, capsOf, strikeFrom, strikeTo } from './skeleton.ts';
import { xp } from './skills.ts';
import { damagePart } from './wounds.ts';

/**
 * Lent to every g.near call here, so one search has to be done with before the next begins.
 * stepAttack filters its result into a list of its own before land runs.
 */
const near: Actor[] = [];

/**
 * Yaw 0 looks along -z and grows towards +x: with b one step along +x from a, atan2(1, 0) gives
 * about 1.57.
 */
export const turnTo = (a: Pick<Actor, 'x' | 'z'>, b: Pick<Actor, 'x' | 'z'>): number =>
  Math.atan2(b.x - a.x, a.z - b.z);

/** The short way round from one angle to another. */
export const turnBetween = (from: number, to: number): number => {
  // The remainder keeps the sign of its left side, so it lies within one full turn either way and
  // a single correction is enough. From 3 to -3 the difference is -6, which becomes about 0.28.
  const way = (to - from) % (2 * Math.PI);
  return way > Math.PI ? way - 2 * Math.PI : way < -Math.PI ? way + 2 * Math.PI : way;
};

/** Whom a blow is meant for: the nearest enemy ahead, so that nobody strikes over a wolf. */
function meantFor(g: Game, a: Actor, reach: number): Actor | undefined {
  let best: Actor | undefined;
  let least = reach;
  for (const one of g.near(a.x, a.z, reach, near)) {
    if (one === a || one.dead || Math.abs(turnBetween(a.yaw, turnTo(a, one))) > 0.9) continue;
    // A being that is not hostile counts as 1.2 further off: one at 1.0 weighs 2.2 and loses to an
    // enemy at 2.1. Since least begins at reach, it must also stand nearer than reach - 1.2 to be
    // chosen.
    const away = distance(a, one) + (hostile(g, a, one) ? 0 : 1.2);
    if (away < least) [best, least] = [one, away];
  }
  return best;
}

/** Somebody near wants to fight him. */
const fights = (g: Game, a: Actor): boolean =>
  g
    .near(a.x, a.z, 12, near)
    .some((one) => !one.dead && one !== a && (one.ai.target === a.id || (one.drawn && hostile(g, one, a))));

export function startMelee(g: Game, a: Actor, w: Weapon): void {
  const isShooter = w.kind === 'bow' || w.kind === 'xbow';
  // Skill 30 is the neutral point: 100 gives a factor of 0.86 and 0 gives 1.06. The hindrances
  // below multiply, so a weak arm (1.2) and low stamina (1.25) together make the blow 1.5 times as
  // long.
  let dur = w.time * (1 - ((a.skills.melee ?? 30) - 30) / 500);
  if (a.leftMain) dur *= 1.18;
  if (armUse(a, a.leftMain ? 'L' : 'R') === 'weak') dur *= 1.2;
  if (a.stamina < 25) dur *= 1.25;
  if (mobility(a).mode === 'crawl') dur *= 1.3;
  const kind = isShooter ? 'swing' : a.quad ? 'bite' : w.kind;
  const target = meantFor(g, a, w.len + 2.2);
  if (target) {
    // Height from the attacker's 1.24 to the target's middle, each scaled by its owner's size. For
    // an attacker of size 1 and a wolf of 0.8 on level ground it is 0.56 - 1.24 = -0.68, so the
    // blow is aimed down.
    const middle = target.y + (target.quad ? 0.7 : 1.2) * target.look.size - (a.y + 1.24 * a.look.size);
    a.aim =
      a.player && !target.quad
        ? clamp(a.pitch + 0.12, -0.5, 0.45)
        : clamp(Math.atan2(middle, Math.max(0.8, distance(a, target))), -0.75, 0.6);
  } else a.aim = clamp(a.pitch, -0.5, 0.5);
  // isMeant is settled once, as the blow starts, and stepAttack keeps to it even if the fight
  // around changes. The empty hit set lets this blow strike bodies that an earlier one has struck.
  a.atk = {
    kind,
    t: 0,
    dur: dur * 1.15,
    weapon: w,
    hit: new Set(),
    melee: true,
    aim: a.aim,
    isMeant: a.player && fights(g, a),
  };
  // Paid after the duration was worked out, so this blow is slowed by the stamina he had before
  // it. A weapon of dmg 20 costs 13.
  a.stamina = Math.max(0, a.stamina - 6 - 0.35 * w.dmg);
  g.emit('sfx', {
    s: w.id === 'kick' || w.id === 'fists' ? 'whoosh_s' : w.dmg > 25 ? 'whoosh_h' : 'whoosh',
    x: a.x,
    z: a.z,
  });
}

/** Whoever holds something before himself, and looks at the blow, takes little of it. */
function isBlocked(a: Actor, by: Pick<Actor, 'x' | 'z'>): boolean {
  return a.block && a.stamina > 4 && Math.abs(turnBetween(a.yaw, turnTo(a, by))) < 1.15;
}

function land(g: Game, a: Actor, target: Actor, part: ReturnType<typeof capsOf>[number]['part']): void {
  const { weapon } = a.atk!;
  const skill = a.skills.melee ?? 20;
  let dmg = weapon.dmg * g.R.range(0.85, 1.15) * (0.8 + skill / 160) * (a.stamina < 12 ? 0.7 : 1);
  if (!a.player && target.player) dmg *= [0.4, 0.55, 1.1][g.hardness]!;
  const isSharp = ['swing', 'thrust', 'bite'].includes(weapon.kind) || weapon.look === 'axe';
  // Must stand before isBlocked is asked, so that the boot itself already meets a lowered shield.
  if (weapon.id === 'kick' && target.block && !target.player) {
    // A boot goes under every shield.
    target.block = false;
    target.stamina = Math.max(0, target.stamina - 20);
  }
  if (isBlocked(target, a)) {
    const held = shieldOf(target)?.armor ?? 0.55;
    // With dmg 20 and no shield, a timely block costs 4 stamina and lets nothing through, while a
    // later one costs 15 and lets 9 through. The timely one also ends the attacker's blow, which
    // stops the loops in stepAttack.
    const isTimely = target.blockT < 0.28;
    target.stamina = Math.max(0, target.stamina - dmg * (isTimely ? 0.2 : 0.75));
    dmg *= isTimely ? 0 : 1 - held;
    g.emit('blocked', { id: target.id, x: target.x, y: target.y + 1.2, z: target.z });
    g.emit('sfx', { s: shieldOf(target) ? 'shield' : 'clang', x: target.x, z: target.z });
    if (isTimely) {
      a.stun = 0.75;
      a.atk = null;
    }
    xp(g, target, 'block', 1.5);
    aggro(g, a, target);
    if (dmg < 1) return;
  } else {
    const sound = weapon.id === 'teeth' ? 'wolf_bite' : isSharp ? 'cut' : 'thud';
    g.emit('sfx', { s: sound, x: target.x, z: target.z });
    target.stun = Math.max(target.stun, weapon.id === 'kick' ? 0.9 : dmg > 14 ? 0.3 : 0.12);
    // A stun above 0.25 breaks off a blow still in its wind-up; one already past strikeFrom goes
    // on.
    if (target.stun > 0.25 && target.atk && target.atk.t / target.atk.dur < strikeFrom) target.atk = null;
  }
  damagePart(g, target, a, part, false, dmg, { isSharp });
  xp(g, a, 'melee', target.dead ? 3 : 1);
}

/** A blow on its way: whatever the weapon passes through is struck once. */
export function stepAttack(g: Game, a: Actor, dt: number): void {
  const { atk } = a;
  if (!atk?.melee) return;
  const before = atk.t / atk.dur;
  atk.t += dt;
  const now = atk.t / atk.dur;
  if (now >= 1) a.atk = null;
  if (now < strikeFrom || before > strikeTo) return;
  const { weapon } = atk;
  const reach = a.quad ? 0.5 : weapon.len + 0.25;
  const victims = g
    .near(a.x, a.z, weapon.len + 2.6, near)
    .filter((one) => one !== a && !one.dead && !atk.hit.has(one.id) && one.wagonSeat !== a.id);
  // Four places of the blade are tried within one time step, so that a long step does not carry it
  // past a body: from 0.40 to 0.48 these are 0.42, 0.44, 0.46 and 0.48.
  const steps = 4;
  for (let step = 1; step <= steps && a.atk; step++) {
    const share = before + ((now - before) * step) / steps;
    if (share < strikeFrom || share > strikeTo) continue;
    const { hand, dir } = bladeOf(a, share);
    const tip = [hand[0] + dir[0] * reach, hand[1] + dir[1] * reach, hand[2] + dir[2] * reach] as const;
    for (const victim of victims) {
      if (atk.hit.has(victim.id) || Math.abs(victim.y - a.y) > 2.2) continue;
      // Comrades do not wound each other in a crowd, and the hero means whom he fights.
      if ((!a.player || atk.isMeant) && !hostile(g, a, victim)) continue;
      const hit = sweepHit(capsOf(victim), hand, tip, 0.1);
      if (!hit) continue;
      atk.hit.add(victim.id);
      land(g, a, victim, hit.cap.part);
      if (!a.atk) break;
    }
  }
  // -1 in the hit set stands for a gate, so one blow damages a gate once at most.
  if (!atk.hit.has(-1)) {
    const gate = gateNear(g, a, weapon.len + 1.4);
    const mayStrike = gate && (a.player || a.ai.squad !== undefined || a.tags.has('army'));
    if (gate && mayStrike) {
      atk.hit.add(-1);
      damageGate(g, gate, weapon.dmg * (weapon.id === 'maul' ? 2.2 : weapon.look === 'axe' ? 1.4 : 0.8), a);
    }
  }
}

export function gateNear(g: Game, a: Actor, r: number): Gate | undefined {
  const { world } = g;
  const [x, z] = [a.x + Math.sin(a.yaw) * 0.7 * r, a.z - Math.cos(a.yaw) * 0.7 * r];
  for (const c of world.colliders) {
    const gate = c.gate ? world.gates[c.gate] : undefined;
    if (!gate?.closed || gate.hp <= 0) continue;
    const [dx, dz] = [x - c.x, z - c.z];
    // The offset is turned into the collider's own axes first, so the bounds, widened by 0.8, also
    // hold for a gate set askew.
    if (Math.abs(dx * c.c + dz * c.s) < c.hw + 0.8 && Math.abs(dz * c.c - dx * c.s) < c.hd + 0.8) return gate;
  }
  return undefined;
}

export function damageGate(g: Game, gate: Gate, dmg: number, by: Actor): void {
  gate.hp = Math.max(0, gate.hp - dmg);
  g.emit('sfx', { s: 'wood', x: by.x, z: by.z });
  g.emit('gatehit', { id: gate.id, hp: gate.hp });
  // The rebuild and the news come with the blow that brings hp to 0. gateNear passes over a gate
  // at 0, so stepAttack does not announce it twice.
  if (gate.hp > 0) return;
  g.world.rebuildNavColliders();
  g.emit('gatebroken', { id: gate.id });
  g.msg(`${gate.name} разбиты!`, '#ffd080');
}

/** Opens or shuts a gate, mended where it was broken. */
export function setGate(g: Game, id: string, closed: boolean): void {
  const gate = g.world.gates[id]!;
  if (closed) gate.hp = gate.max;
  gate.closed = closed;
  g.world.rebuildNavColliders();
}

// ── Arrows ──

export const missileSpeed = (kind: string): number => (kind === 'xbow' ? 72 : 60);

/** How far beside and above the hero's feet the line lies along which his player looks while he aims. */
export const sightline = { aside: 0.74, up: 2.02 } as const;

/** Where the hero must hold his bow so that the arrow goes to what he sees in the middle of the picture. */
function heroAim(g: Game, a: Actor, speed: number): { yaw: number; pitch: number } {
  const flat = Math.cos(a.pitch);
  const way = [Math.sin(a.yaw) * flat, Math.sin(a.pitch), -Math.cos(a.yaw) * flat] as const;
  const { aside: right, up } = sightline;
  const eye = [a.x + Math.cos(a.yaw) * right, a.y + up, a.z + Math.sin(a.yaw) * right] as const;
  let far = 45;
  for (const one of g.near(a.x, a.z, 60, near)) {
    if (one.dead || one === a) continue;
    const [dx, dy, dz] = [one.x - eye[0], one.y + (one.quad ? 0.7 : 1.1) - eye[1], one.z - eye[2]];
    const along = dx * way[0] + dy * way[1] + dz * way[2];
    const aside = Math.hypot(dx - way[0] * along, dy - way[1] * along, dz - way[2] * along);
    // Takes the nearest body that lies within 1.3 of the line of sight and more than 2 ahead; with
    // none, far stays 45.
    if (along > 2 && along < far && aside < 1.3) far = along;
  }
  const [dx, dy, dz] = [eye[0] + way[0] * far - a.x, eye[1] + way[1] * far - a.y - 1.45, eye[2] + way[2] * far - a.z];
  const away = Math.hypot(dx, dz);
  // Raises the aim by what the arrow falls on its way, half of the 9.8 used in stepMissiles times
  // the flight time squared: at distance 45 and speed 60 that is 0.75 seconds and about 2.76.
  return { yaw: Math.atan2(dx, -dz), pitch: Math.atan2(dy + 4.9 * (away / speed) ** 2, away) };
}

/** Lets an arrow go; the hero's quiver has a bottom. */
export function shoot(g: Game, a: Actor, draw = 1): boolean {
  const w = weaponOf(a);
  if (a.player && !take(a, 'arrows')) {
    g.msg('Стрелы кончились.', '#e0a080');
    return false;
  }
  const skill = a.skills.ranged ?? 20;
  const spread = (a.player ? 0.004 : 0.045) * (1.3 - skill / 100);
  // draw weakens a bow but not a crossbow: at draw 0 a bow sends its arrow at 33 instead of 60.
  const speed = missileSpeed(w.kind) * (w.kind === 'bow' ? 0.55 + 0.45 * draw : 1);
  const aim = a.player ? heroAim(g, a, speed) : a;
  const [yaw, pitch] = [aim.yaw + g.R.range(-spread, spread), aim.pitch + g.R.range(-spread, spread) * 0.7];
  const flat = Math.cos(pitch) * speed;
  const dmg = w.dmg * (w.kind === 'bow' ? 0.4 + 0.6 * draw : 1) * (0.85 + skill / 200);
  g.missiles.push({
    x: a.x + Math.sin(a.yaw) * 0.6,
    y: a.y + 1.45,
    z: a.z - Math.cos(a.yaw) * 0.6,
    vx: Math.sin(yaw) * flat,
    vy: Math.sin(pitch) * speed,
    vz: -Math.cos(yaw) * flat,
    by: a.id,
    dmg,
    t: 0,
    stuck: false,
  });
  g.emit('sfx', { s: w.kind === 'xbow' ? 'xbow' : 'bow', x: a.x, z: a.z });
  return true;
}

export function stepMissiles(g: Game, dt: number): void {
  const { world } = g;
  for (const m of g.missiles) {
    m.t += dt;
    if (m.stuck) continue;
    const from = [m.x, m.y, m.z] as const;
    m.vy -= 9.8 * dt;
    m.x += m.vx * dt;
    m.y += m.vy * dt;
    m.z += m.vz * dt;
    const shooter = g.byId.get(m.by);
    const middle = [(from[0] + m.x) / 2, (from[2] + m.z) / 2] as const;
    let struck: { victim: Actor; part: ReturnType<typeof capsOf>[number]['part']; s: number } | undefined;
    for (const victim of g.near(middle[0], middle[1], 3.4, near)) {
      if (victim.dead || victim.id === m.by || (shooter && !shooter.player && !hostile(g, shooter, victim))) continue;
      const hit = sweepHit(capsOf(victim), from, [m.x, m.y, m.z], 0.06);
      if (hit && (!struck || hit.s < struck.s)) struck = { victim, part: hit.cap.part, s: hit.s };
    }
    if (struck) {
      strikeWith(g, m, shooter, struck.victim, struck.part);
      // Puts the arrow past the limit of 6 for those in flight, so the filter at the end drops it.
      m.t = 99;
      continue;
    }
    const floor = world.height(m.x, m.z);
    const isInWall =
      world.opaque[world.navCell(m.x, m.z)] === 1 && m.y < world.floorAt(m.x, m.z, m.y + 30, 0) && m.y < floor + 12;
    if (m.y > floor && !isInWall) continue;
    m.stuck = true;
    m.t = 0;
    if (m.y < floor) m.y = floor;
    g.emit('sfx', { s: 'arrow', x: m.x, z: m.z });
  }
  g.missiles = g.missiles.filter(({ t, stuck }) => t < (stuck ? 25 : 6));
}

function strikeWith(
  g: Game,
  m: Game['missiles'][number],
  shooter: Actor | undefined,
  victim: Actor,
  part: ReturnType<typeof capsOf>[number]['part'],
): void {
  let { dmg } = m;
  if (victim.player && shooter) dmg *= [0.4, 0.6, 1][g.hardness]!;
  // Looks back along the flight rather than to the shooter, who may have moved or be gone. A
  // raised weapon without a shield does not stop an arrow.
  if (isBlocked(victim, { x: m.x - m.vx, z: m.z - m.vz }) && shieldOf(victim)) {
    g.emit('sfx', { s: 'shield', x: victim.x, z: victim.z });
    g.emit('blocked', { id: victim.id, x: victim.x, y: victim.y + 1.2, z: victim.z });
    if (shooter) aggro(g, shooter, victim);
    return;
  }
  g.emit('sfx', { s: 'arrowhit', x: victim.x, z: victim.z });
  damagePart(g, victim, shooter, part, false, dmg, { isSharp: true });
  if (shooter) xp(g, shooter, 'ranged', 1.6);
}

/**
 * A fixed 99 for others, since shoot takes arrows from the hero alone.
 */
export const arrowsOf = (a: Actor): number => (a.player ? count(a, 'arrows') : 99);
