/*
 * Keeps the account of wounds: blows add bleeding, drain turns it into lost life and pools on the
 * ground, and a bandage ends it. Bandaging takes two stages: bind checks and notes the work on the
 * fighter, then bindStep counts the time and calls tie at the end. Life comes back through recover
 * only once no bleeding is left. The heavy wound counts its seconds upwards, the medium and light
 * ones count down what remains.
 */
import { clamp } from '#lib/numbers.ts';
import { apart, cm } from '../core.ts';
import type { Bleed, Body, CutState, Fighter, GameEvent, Kit, PartName, Pool, Stack, State } from '../types.ts';
import { anchorOf } from './body.ts';
import { caps } from './caps.ts';
import { bleed } from './combat-record.ts';
import { bagOf, idOf, isPlayer, type Soul, soulOf } from './souls.ts';

export { bleed, caps };

/** Seconds for somebody else, and how near one must be. */
export const BIND = { other: 3, reach: 1.9 };
export const POOL_CAP = 160;
/** Seconds until a knocked-out person dies. */
export const KO = 20;

/**
 * A heavy value of 0 already bleeds, as it has only just begun; a negative one means no such
 * wound.
 */
export const bleeding = ({ bleed: b }: Pick<Fighter, 'bleed'>): boolean => b.heavy >= 0 || b.medium > 0 || b.light > 0;

/**
 * Serves legs as well, so a missing thigh is also told as shoulder. A cut of the lower part goes
 * before a replacement, and own is left when neither is there.
 */
const armOf = ({ cut, pros }: Kit, upper: PartName, lower: PartName) =>
  cut[upper] ? 'shoulder' : (cut[lower] ?? pros[lower] ?? 'own');
const eyeOf = ({ eyes }: Kit, side: 'l' | 'r') => eyes[side] ?? 'own';

/** What is left of arms, legs and eyes, as one tells it. */
export const limbs = (kit: Kit) => ({
  arms: { l: armOf(kit, 'lArm', 'lFore'), r: armOf(kit, 'rArm', 'rFore') },
  legs: { l: armOf(kit, 'lThigh', 'lShin'), r: armOf(kit, 'rThigh', 'rShin') },
  eyes: { l: eyeOf(kit, 'l'), r: eyeOf(kit, 'r') },
  fresh: Object.values(kit.cut).filter((state) => state === 'fresh').length,
});

/** Adds a wound of an edge or a point. */
export function wound(b: Bleed, harm: number): void {
  // A new wound prolongs the bleeding but does not add its time to the old: harm 30 makes medium
  // at least 41 seconds, harm 10 makes light at least 22. Light wounds are also counted, and harm
  // up to 7 does not bleed.
  if (harm > 22) b.medium = Math.max(b.medium, 26 + harm * 0.5);
  else if (harm > 7) {
    b.light = Math.max(b.light, 12 + harm);
    b.lightN++;
  }
}

/** Life that runs out, and what it leaves on the ground. */
export function drain(S: State, soul: Soul, dt: number): void {
  const { fight, mv } = soul;
  const { bleed: b } = fight;
  if (!bleeding(fight)) return;
  // Life lost in a second. Light wounds count up to three, so the most is 2.6 + 0.85 + 0.66 =
  // 4.11.
  const loss = (b.heavy >= 0 ? 2.6 : 0) + (b.medium > 0 ? 0.85 : 0) + (b.light > 0 ? 0.22 * Math.min(3, b.lightN) : 0);
  // Endless life stays endless, though the wounds still run on and drip.
  if (Number.isFinite(fight.life)) fight.life = Math.max(-100, fight.life - loss * dt);
  if (b.heavy >= 0) b.heavy += dt;
  b.medium = Math.max(0, b.medium - dt);
  b.light = Math.max(0, b.light - dt);
  if (b.light === 0) b.lightN = 0;
  b.drip += dt * loss;
  // Heavier bleeding drips more often: at a loss of 2.6 a pool comes about every 0.54 seconds, at
  // 0.22 about every 6.4.
  if (b.drip < 1.4) return;
  b.drip = 0;
  const [x, y, z] = mv.pos;
  pool(S, x + Math.sin(S.time * 7) * 0.12, z + Math.cos(S.time * 5) * 0.12, 0.05 + 0.05 * loss, S.time, y);
}

/** A pool on the ground; none where a larger one is already. */
export function pool(
  S: Pick<State, 'blood' | 'bloodVersion'>,
  x: number,
  z: number,
  r: number,
  time: number,
  y?: number,
): Pool {
  // A pool at least as large whose middle is within 0.6 of its radius is given back unchanged, and
  // the version stays as it was.
  const there = S.blood.find((one) => one.r >= r && Math.hypot(one.x - x, one.z - z) < 0.6 * Math.max(one.r, r));
  if (there) return there;
  const made: Pool = { x: cm(x), z: cm(z), r: cm(r), born: cm(time), ...(y !== undefined && { y: cm(y) }) };
  S.blood.push(made);
  // New pools are added at the end, so the oldest go first.
  if (S.blood.length > POOL_CAP) S.blood.splice(0, S.blood.length - POOL_CAP);
  S.bloodVersion++;
  return made;
}

// ── Bandages ──

export type BindResult = { ok: true; time: number } | { ok: false; why: 'busy' | 'hands' | 'bandage' | 'far' };

export function bind(by: Soul, target: Soul | Body, bag?: Stack[]): BindResult {
  const { fight, kit, mv } = by;
  if (!fight || fight.down || fight.binding) return { ok: false, why: 'busy' };
  const can = caps(kit);
  const isSelf = target === by;
  // Somebody else takes 3 seconds with two hands and 5.1 with one. No time at all means that the
  // hands cannot do it.
  const time = isSelf ? can.bindSelf : can.bindOther ? BIND.other * (can.hands === 2 ? 1 : 1.7) : null;
  if (!time) return { ok: false, why: 'hands' };
  const stock = bag ?? bagOf(by);
  if (!stock.some(({ id, n }) => id === 'bandage' && n > 0)) return { ok: false, why: 'bandage' };
  if (!isSelf && apart(mv.pos, 'pts' in target ? anchorOf(target) : target.mv.pos) > BIND.reach)
    return { ok: false, why: 'far' };
  // Nothing is used up yet. The stock is the list itself, not a copy, so that bindStep takes the
  // bandage from the same place.
  fight.binding = { t: 0, time, target: 'pts' in target ? target.id : idOf(target), stock };
  fight.guard = null;
  fight.act = null;
  return { ok: true, time };
}

/** What a finished bandage does. */
export function tie(target: Soul | Body): void {
  // Builds a new object instead of changing the old one, so others that hold the old one do not
  // see the change.
  const cut: Partial<Record<PartName, CutState>> = {};
  for (const [part, state] of Object.entries(target.kit.cut))
    cut[part as PartName] = state === 'fresh' ? 'bandaged' : state;
  target.kit.cut = cut;
  for (const eye of ['l', 'r'] as const)
    if (target.kit.eyes[eye] === 'fresh') target.kit.eyes = { ...target.kit.eyes, [eye]: 'bandaged' };
  if ('fight' in target) {
    target.fight.bleed = bleed();
    if (target.fight.down === 'ko') target.fight.stable = true;
  }
  if ('ko' in target && (target.ko ?? 0) > 0) target.stable = true;
}

/** Goes on with a bandage; whoever moves or is struck breaks it off. */
export function bindStep(S: State, soul: Soul, dt: number, events: GameEvent[]): void {
  const { fight, mv } = soul;
  const { binding } = fight;
  if (!binding) return;
  // Breaking off costs no bandage, but the time spent is lost.
  if (fight.down || mv.speed > 1 || S.time - fight.hitTime < 0.2) {
    fight.binding = null;
    events.push({ kind: 'unbound', who: idOf(soul) });
    return;
  }
  binding.t += dt;
  if (binding.t < binding.time) return;
  fight.binding = null;
  // Looked up again, as the bandage or the target may have gone in the meantime; then the work
  // ends without an event.
  const stack = binding.stock.find(({ id, n }) => id === 'bandage' && n > 0);
  const target = soulOf(S, binding.target) ?? S.bodies.find(({ id }) => id === binding.target);
  if (!stack || !target) return;
  stack.n--;
  if (stack.n === 0) binding.stock.splice(binding.stock.indexOf(stack), 1);
  tie(target);
  S.version++;
  events.push({ kind: 'bound', who: idOf(soul), to: binding.target, at: [...mv.pos] });
}

/** Slowly, and only for who does not bleed. */
export function recover(soul: Soul, dt: number): void {
  const { fight } = soul;
  if (fight.down || bleeding(fight) || !Number.isFinite(fight.life)) return;
  // The player regains life only up to 60. At 0.12 a second, going from 48 to 60 takes 100
  // seconds, and life already above the limit is left alone.
  const most = isPlayer(soul) ? 60 : 100;
  if (fight.life < most) fight.life = clamp(fight.life + 0.12 * dt, 0, most);
}
