/*
 * Decides how blows are met and what they meet, and carries out guards, shield hooks, kicks at
 * bodies and dropped gear. Guarding sets a direction and a timer on the fighter, and blockedBy
 * later reads both, together with the attacker's swing, to choose between shield, parry, block and
 * nothing. Material and cut threshold are worked out from the kit alone. The functions that act
 * change the game state directly and report through events or a version count.
 */
import { clamp } from '#lib/numbers.ts';
import type { Vector } from '#lib/vector.ts';
import { segDist } from '../../kit/segments.ts';
import { apart, wrapAngle } from '../core.ts';
import { ARMOR, CHOKE, CUT, EXP, WEAPONS, weaponOf } from '../tables/weapons.ts';
import type { Fighter, GameEvent, Guard, GuardDir, Kit, PartName, Place, ProsKind, State } from '../types.ts';
import { handOf, view, windVec } from './blade.ts';
import { drop, nudge } from './body.ts';
import { figure, PARTS } from './figure.ts';
import { worldOf } from './frames.ts';
import { riseTime, SHIELD_R, SHIELD_UP } from './shield.ts';
import { eyePoints, idOf, isStraw, type Soul } from './souls.ts';

export { fighter } from './combat-record.ts';
export { SHIELD_GUARDS, shieldDisc } from './shield.ts';
export { EXP, eyePoints, SHIELD_R, SHIELD_UP, segDist, view, WEAPONS, windVec };

/** Seconds within which a guard turns a blow back on whoever struck it. */
export const PARRY = 0.18;
/**
 * Set on the victim's fighter when a shield is hooked. While it is above zero that shield stops
 * nothing.
 */
export const HOOKED = 1.1;
export const KICK = 1.25;
export const KICK_BODY = 3.4;
export const EYE_R = 0.028;
/**
 * The head is cut at the neck. Parts that are not listed have no threshold and cannot be taken
 * off, unless the blow is tagged as one to the neck.
 */
export const PART_KIND: Readonly<Partial<Record<PartName, string>>> = {
  head: 'neck',
  lArm: 'arm',
  rArm: 'arm',
  lFore: 'fore',
  rFore: 'fore',
  lThigh: 'thigh',
  rThigh: 'thigh',
  lShin: 'shin',
  rShin: 'shin',
};
export const WOODEN: ReadonlySet<ProsKind> = new Set(['carved', 'peg', 'willow']);
/**
 * These give an infinite cut threshold, while the wooden kinds can still be struck off.
 */
export const UNCUT: ReadonlySet<ProsKind> = new Set(['iron', 'hinge', 'hook']);
export type Material = 'straw' | 'wood' | 'iron' | 'plate' | 'mail' | 'flesh';

/**
 * Being down, stunned, binding a wound or pulling something each rules out action.
 */
export const canAct = (f: Fighter): boolean => !f.down && f.stun <= 0 && !f.binding && !f.pulling;
/**
 * Small movements of the hand give no clear direction, so dirOf keeps the last one inside this
 * circle.
 */
export const centred = ([x, y]: readonly [number, number]): boolean => Math.hypot(x, y) < 0.28;
/** Which of eight sides a movement of the hand means. */
export const dirOf = (x: number, y: number, last: number): number =>
  centred([x, y]) ? last : (Math.round(Math.atan2(y, x) / (Math.PI / 4)) + 8) % 8;

/** An iron forearm stops a blade. */
export const ironArm = ({ pros }: Kit): boolean => pros.lFore === 'iron' || pros.rFore === 'iron';

// ── Guarding ──

export function guard(f: Fighter, on: boolean, dir: GuardDir = 'right'): void {
  if (!on) {
    f.guard = null;
    return;
  }
  // Away from melee a shield can still be raised, but a weapon alone cannot guard.
  if ((f.mode !== 'melee' && !f.shield) || !canAct(f)) return;
  // A blow still being wound up is given up for the guard, while any other act has to finish
  // first.
  if (f.act?.kind === 'wind') f.act = null;
  if (f.act) return;
  // Asking again for the same side changes nothing, so holding the guard lets its timer run on.
  if (!f.guard) {
    f.guard = { dir, prev: null, t: 0, sw: 0 };
    f.steer = [0, 0];
  } else if (f.guard.dir !== dir) turnGuard(f.guard, dir);
}

export function turnGuard(held: Guard, dir: GuardDir): void {
  // The old side has to be saved before it is overwritten.
  held.prev = held.dir;
  held.dir = dir;
  held.sw = 0;
  // Whoever turns his guard has to hold it anew before it turns a blow back.
  held.t = Math.max(held.t, PARRY);
}

/** From which sides a swing comes for who is struck at. */
export function arrival(att: Soul, def: Soul): GuardDir[] | null {
  // Null means that no swing is under way, which is different from a swing that comes from no
  // clear side.
  if (att.fight.act?.kind !== 'swing') return null;
  return sidesOf(windVec(view(att.fight), att.fight.act.dir), def.fight);
}

export function sidesOf(w: Vector, def: Fighter): GuardDir[] {
  const { right, up } = view(def);
  // The swing's direction is measured against the defender's own right and up, so the sides are as
  // he sees them.
  const h = w[0] * right[0] + w[1] * right[1] + w[2] * right[2];
  const v = w[0] * up[0] + w[1] * up[1] + w[2] * up[2];
  const sides: GuardDir[] = [];
  // A slanting blow passes two limits at once: 0.7 up and 0.7 right can be met by either guard.
  if (v > 0.38) sides.push('up');
  if (v < -0.38) sides.push('down');
  if (h > 0.38) sides.push('right');
  if (h < -0.38) sides.push('left');
  return sides;
}

/** What stops the blow that is under way, if anything does. */
export function blockedBy(att: Soul, def: Soul): 'shield' | 'parry' | 'block' | null {
  const { fight, kit } = def;
  const held = fight.guard;
  if (!held || fight.act || !canAct(fight)) return null;
  const { eye } = att.fight.aim;
  const to = Math.atan2(eye[0] - def.mv.pos[0], def.mv.pos[2] - eye[2]);
  // Covers 80 degrees to each side of where the defender faces, measured to the attacker's eye.
  if (Math.abs(wrapAngle(to - def.mv.yaw)) > (80 * Math.PI) / 180) return null;
  // The shield is on the arm that does not hold the weapon.
  const [fore, upper] = fight.hand === 'l' ? (['rFore', 'rArm'] as const) : (['lFore', 'lArm'] as const);
  // With a usable shield the answer is settled here, and the weapon is not tried as a second
  // chance.
  if (fight.shield && !(fore in kit.cut) && !(upper in kit.cut)) {
    if (fight.hooked > 0) return null;
    if (held.t >= riseTime(fight)) return 'shield';
    return null;
  }
  // An iron forearm works as a shield once the guard has been held long enough, whatever side it
  // faces.
  if (ironArm(kit) && held.t >= SHIELD_UP) return 'shield';
  if (!fight.weapon) return null;
  const sides = arrival(att, def);
  // Blows that are not swings give null and can be met from any side. A swing with an empty list
  // gets past a weapon.
  if (sides && !sides.includes(held.dir)) return null;
  // A guard held for 0.1 seconds turns the blow back, one held for 0.3 merely stops it. Turning
  // the guard lifts the timer to the limit and so rules out a parry.
  return held.t < PARRY ? 'parry' : 'block';
}

// ── What is struck ──

export function material(kit: Kit, part: number): Material {
  if (kit.side === 'straw') return 'straw';
  // A prosthesis decides before armor does, as the blow meets it first.
  const pros = part >= 3 ? kit.pros[PARTS[part]!] : undefined;
  if (pros) return WOODEN.has(pros) ? 'wood' : 'iron';
  if (part === 0) return kit.head && ARMOR.helm[kit.head] ? 'plate' : 'flesh';
  // Plate is asked before mail. Somebody wearing both has plate on parts 1 and 2 and mail on 3 and
  // 4.
  if (part <= 2 && kit.armor.includes('plate')) return 'plate';
  return part <= 4 && kit.armor.includes('mail') ? 'mail' : 'flesh';
}

/** How hard a blow has to be to take a part off. */
export function cutThreshold(kit: Kit, part: number, tag = ''): number {
  // On straw figures parts 3 to 6 come off at 18, and the rest stay on.
  if (kit.side === 'straw') return part >= 3 && part <= 6 ? 18 : Number.POSITIVE_INFINITY;
  const name = PARTS[part]!;
  const kind = tag === 'neck' ? 'neck' : PART_KIND[name];
  const least = kind ? CUT[kind] : undefined;
  const pros = kit.pros[name];
  // Infinity stands for a part that no blow can take off.
  if (least === undefined || (pros && UNCUT.has(pros))) return Number.POSITIVE_INFINITY;
  const guards: Readonly<Record<string, string>> = { fore: 'bracers', shin: 'greaves', neck: 'collar' };
  const worn = guards[kind!];
  // Worn protection adds to the base: 30 with a guard worth 12 would need 42.
  return least + (worn && kit.armor.includes(worn) ? ARMOR.guard[worn]! : 0);
}

/** How much shorter a long weapon is held before somebody close. */
export function chokeFor(f: Fighter, others: readonly Soul[]): number {
  // Weapons without an entry are not shortened at all.
  const most = f.weapon ? CHOKE[f.weapon] : undefined;
  if (!most) return 0;
  const { eye, yaw } = f.aim;
  let d = Number.POSITIVE_INFINITY;
  for (const { mv } of others) {
    const to = Math.atan2(mv.pos[0] - eye[0], eye[2] - mv.pos[2]);
    // Only people within 60 degrees of the aim count, and the nearest of them decides.
    if (Math.abs(wrapAngle(to - yaw)) < Math.PI / 3) d = Math.min(d, apart(eye, mv.pos));
  }
  if (d === Number.POSITIVE_INFINITY) return 0;
  const reach = weaponOf(f.weapon).reach + (f.act?.kind === 'thrust' ? 0.28 : 0);
  // With a reach of 1.5 and somebody 1 away the weapon is drawn back 0.38, though not beyond its
  // own limit.
  return clamp(reach - (d + 0.12), 0, most);
}

// ── Hooks and kicks ──

const facing = (soul: Soul, to: ArrayLike<number>): number =>
  Math.abs(wrapAngle(Math.atan2(to[0]! - soul.mv.pos[0], soul.mv.pos[2] - to[2]!) - soul.mv.yaw));

/** Pulls the nearest shield aside. */
export function hookShield(S: State, who: Soul): GameEvent | null {
  if (who.fight.act || !canAct(who.fight)) return null;
  let best: { soul: Soul; d: number } | undefined;
  for (const soul of [S.player, ...S.people]) {
    if (soul === who || soul.fight.down || !soul.fight.shield || isStraw(soul)) continue;
    const d = apart(who.mv.pos, soul.mv.pos);
    // Leaves out anybody on the same spot, farther than 1.4 away, or more than 45 degrees off to
    // the side.
    if (d < 0.05 || d > KICK + 0.15 || facing(who, soul.mv.pos) > Math.PI / 4) continue;
    if (!best || d < best.d) best = { soul, d };
  }
  if (!best) return null;
  const { fight, mv } = best.soul;
  fight.hooked = HOOKED;
  // The guard is dropped as well, so it has to be raised again from zero after the hook.
  fight.guard = null;
  // An enemy already chosen is kept, and the player is not given one.
  if (best.soul !== S.player && fight.hostile === null) fight.hostile = idOf(who);
  return { kind: 'hooked', who: idOf(who), to: idOf(best.soul), at: [mv.pos[0], mv.pos[1] + 1.1, mv.pos[2]] };
}

export function kickBody(S: State, who: Soul, events: GameEvent[]): void {
  const { pos, yaw } = who.mv;
  // A yaw of zero looks along negative z.
  const [fx, fz] = [Math.sin(yaw), -Math.cos(yaw)];
  const foot: Place = [pos[0] + fx * 0.75, pos[1] + 0.25, pos[2] + fz * 0.75];
  let best: { body: State['bodies'][number]; at: Place; d: number } | undefined;
  for (const body of S.bodies) {
    // Skips bodies far from the foot before going through their points.
    if (Math.hypot(body.frames[33]! - foot[0], body.frames[35]! - foot[2]) > 3) continue;
    for (let p = 0; p < body.pts.length; p += 3) {
      const at: Place = [body.pts[p]!, body.pts[p + 1]!, body.pts[p + 2]!];
      const d = Math.hypot(at[0] - foot[0], at[1] - foot[1], at[2] - foot[2]);
      // The nearest point within 0.6 takes the kick, so where the foot lands decides how the body
      // turns.
      if (d < 0.6 && (!best || d < best.d)) best = { body, at, d };
    }
  }
  if (!best) return;
  // The slight upward share lifts the body off the ground, and the wide radius moves more than the
  // one point that was hit.
  nudge(best.body, best.at, [fx, 0.25, fz], KICK_BODY, 1.2);
  events.push({ kind: 'kick', who: idOf(who), to: best.body.id, at: best.at, what: 'body' });
}

/** Weapon and shield fall where they were held. */
export function dropGear(S: State, who: Soul, which?: 'weapon' | 'shield'): void {
  const { fight, frames, gear, kit, mv } = who;
  const { sx, sy } = figure(kit);
  // The weapon hangs on the forearm of the leading hand and the shield on the other one.
  const [mainPart, offPart] = handOf(fight) > 0 ? [6, 5] : [5, 6];
  const loose = (name: 'weapon' | 'shield', kind: string, part: number) => {
    const held = gear?.[name];
    // Without frames or a filled-in grip there is no place to lay the thing, so no loose item is
    // made.
    if (!frames || !held || held.every((value) => value === 0)) return;
    const frame = worldOf(frames, part, held, new Float32Array(12), sx, sy);
    const item = drop(kind, frame, { uid: S.nextId++, vel: mv ? [...mv.vel] : [0, 0, 0], born: S.time });
    // The shield keeps the owner's kit along with it.
    S.items.push(kind === 'shield' ? { ...item, pal: kit } : item);
  };
  // With no choice given both are dropped. Losing the weapon also ends the act and the guard that
  // relied on it.
  if (which !== 'shield' && fight.weapon) {
    loose('weapon', fight.weapon, mainPart);
    fight.weapon = null;
    fight.act = null;
    fight.guard = null;
  }
  // A dropped shield ends the guard but leaves a blow under way alone.
  if (which !== 'weapon' && fight.shield) {
    loose('shield', 'shield', offPart);
    fight.shield = false;
    fight.guard = null;
  }
  S.version++;
}
