/*
 * Turns one frame of a fight into steering for a person. fightStep aims at the foe, picks a weapon
 * mode by distance, and then either shoots or closes in, guards, strikes and places the feet.
 * Blows and guards go straight into the fight state, while the wished movement is handed back as a
 * Steering. Deadlines on the brain, compared with S.time, and a map of readings carry decisions
 * from frame to frame. aimAt has to run before shoot, which starts from the eye and yaw left in
 * fight.aim.
 */
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { apart, easeTo, turnTo, wrapAngle } from '../core.ts';
import { view, windVec } from '../flesh/blade.ts';
import { kick, loose, wind } from '../flesh/blows.ts';
import { canAct, guard, hookShield, PARRY, sidesOf } from '../flesh/combat.ts';
import { figure } from '../flesh/figure.ts';
import * as Missile from '../flesh/missile.ts';
import type { Soul } from '../flesh/souls.ts';
import type { World } from '../move/world.ts';
import { EXP, MISSILES, weaponOf } from '../tables/weapons.ts';
import type { GuardDir, Mode, Person, Place, State, Steering } from '../types.ts';
import { steer } from './steer.ts';

export const TOO_CLOSE = 5;

/** Whoever has one eye turns his head. */
const eyeTurn = ({ kit }: Soul): number => (kit.eyes.l && !kit.eyes.r ? -0.12 : kit.eyes.r && !kit.eyes.l ? 0.12 : 0);

/** Turns towards somebody and looks at his chest, or into his face. */
export function aimAt(who: Soul, target: Soul, dt: number, rate = 6, face = false): { yaw: number; d: number } {
  const { mv, fight } = who;
  const to = target.mv.pos;
  const d = apart(mv.pos, to);
  // Yaw 0 looks towards negative z and grows towards positive x, hence the order and signs: a
  // target straight ahead at smaller z gives atan2(0, positive) = 0.
  const wanted = Math.atan2(to[0] - mv.pos[0], mv.pos[2] - to[2]) + eyeTurn(who);
  const yaw = turnTo(fight.aim.yaw, wanted, rate * dt);
  const high = to[1] + (face ? target.mv.eye : 1.25 * figure(target.kit).sy * (target.mv.crouch ? 0.62 : 1));
  const eye: Place = [mv.pos[0], mv.pos[1] + mv.eye, mv.pos[2]];
  // The floor of 0.3 on the distance keeps the pitch from tipping to the vertical when both stand
  // almost on one spot.
  fight.aim = { eye, yaw, pitch: Math.atan2(high - eye[1], Math.max(0.3, d)) };
  return { yaw, d };
}

/** How to throw or shoot so that it arrives; 45 degrees for what is too far. */
export function ballistic(
  eye: ArrayLike<number>,
  to: ArrayLike<number>,
  speed: number,
): { yaw: number; pitch: number; dh: number } {
  const [dx, dy, dz] = [to[0]! - eye[0]!, to[1]! - eye[1]!, to[2]! - eye[2]!];
  const dh = Math.max(0.1, Math.hypot(dx, dz));
  const [g, k] = [9.81, speed * speed];
  // A negative discriminant means that this speed cannot reach the target. Otherwise the smaller
  // root gives the flatter of two arcs: speed 20 over 30 of level ground leaves about 73400, and a
  // pitch of about 24 degrees.
  const disc = k * k - g * (g * dh * dh + 2 * dy * k);
  return { yaw: Math.atan2(dx, -dz), pitch: disc < 0 ? Math.PI / 4 : Math.atan((k - Math.sqrt(disc)) / (g * dh)), dh };
}

export function pickRanged(who: Soul, d: number): Mode {
  const { fight } = who;
  const isElf = who.kit.side === 'elf';
  for (const mode of ['crossbow', 'bow'] as const) {
    // An elf takes up the bow beyond 3.2 but keeps it down to 2.5, so that a distance wavering
    // around 3 does not make him swap weapons again and again.
    const least = mode === 'bow' && isElf ? (fight.mode === 'bow' ? 2.5 : 3.2) : TOO_CLOSE;
    if (d <= least || !Missile.usable(who, mode)) continue;
    if (mode === 'crossbow' && !fight.loaded && d <= 9) continue;
    return mode;
  }
  if (d > 4.5 && d < 22 && Missile.usable(who, 'javelin')) return 'javelin';
  if (d > 3.5 && d < 11 && Missile.usable(who, 'taxe')) return 'taxe';
  const modes = Missile.modes(who);
  // Without a weapon in hand, the first mode other than melee is taken whatever the distance.
  return !fight.weapon && modes.length > 1 ? modes.find((mode) => mode !== 'melee')! : 'melee';
}

export const arrivalSidesFor = (att: Soul, def: Soul, dir: number): GuardDir[] =>
  sidesOf(windVec(view(att.fight), dir), def.fight);
export function arrivalSides(att: Soul, def: Soul): GuardDir[] {
  const sides = arrivalSidesFor(att, def, att.fight.act?.dir ?? att.fight.lastDir);
  // The fallback keeps the list from being empty, which defend relies on when it takes the first
  // side.
  return sides.length ? sides : ['right'];
}

const guards: readonly GuardDir[] = ['right', 'up', 'left', 'down'];

/** What somebody has made of the blow that he sees coming. */
interface Reading {
  key: number;
  at: number;
  dir: GuardDir;
}
const readings = new WeakMap<Soul, Reading>();

/** Guards against a blow once it is seen, rightly or not. Answers whether he does. */
function defend(p: Person, foe: Soul, S: State, d: number, rnd: Random): boolean {
  const { fight } = p;
  const exp = EXP[fight.exp] ?? EXP.soldier!;
  const act = foe.fight.act;
  const isComing =
    (act?.kind === 'wind' || act?.kind === 'swing' || act?.kind === 'thrust') &&
    d < weaponOf(foe.fight.weapon).reach + 0.9;
  if (!isComing) {
    // Forgetting the reading makes the next blow be judged afresh, even if it comes from the same
    // direction.
    readings.delete(p);
    const isWary = fight.shield && d < 3.4 && (p.brain?.guardFor ?? 0) > S.time;
    if (!isWary) guard(fight, false);
    return isWary;
  }
  let reading = readings.get(p);
  // Directions run from 0 to 7, so adding 10 keeps a thrust apart from a swing: direction 3 gives
  // 3 or 13.
  const key = act.dir + (act.isThrust ? 10 : 0);
  // One blow is judged once. Rolling again in each frame would sooner or later turn every
  // misreading into a right one.
  if (!reading || reading.key !== key) {
    const sides = arrivalSides(foe, p);
    const isRight = rnd() < exp.reads;
    const dir = isRight ? sides[0]! : guards[Math.floor(rnd() * 4)]!;
    // A thrust comes from no side: whoever misreads it is late.
    const late = act.isThrust && !isRight ? 0.6 : 0;
    reading = { key, at: S.time + exp.react * (0.7 + 0.6 * rnd()) + late, dir };
    readings.set(p, reading);
  }
  // Rather strikes on than stops halfway.
  if (fight.act && fight.act.kind !== 'wind') return false;
  if (fight.act?.kind === 'wind' && rnd() < 0.5) return false;
  // Until his reaction time is over he keeps whatever guard he already had.
  if (S.time < reading.at) return fight.guard !== null;
  const isNew = !fight.guard;
  guard(fight, true, reading.dir);
  // Rolled only in the frame in which the guard goes up; a failed roll starts its clock at PARRY.
  if (isNew && fight.guard && rnd() > exp.parries) fight.guard.t = PARRY;
  // Keeps a shield up for half a second after the last blow seen, through the wary case above.
  if (p.brain) p.brain.guardFor = S.time + 0.5;
  return true;
}

/** Strikes from where the other does not guard, and not always from the same side. */
function attack(p: Person, foe: Soul, S: State, d: number, rnd: Random): void {
  const { fight, brain } = p;
  const exp = EXP[fight.exp] ?? EXP.soldier!;
  const weapon = weaponOf(fight.weapon);
  if (fight.act?.kind === 'wind') {
    // A feint needs more than half of the wind-up to be over. It steers three to five eighths of a
    // turn away, so direction 1 becomes 4, 5 or 6.
    if (exp.feints > 0 && !fight.act.isLoosed && fight.act.t > weapon.wind * 0.5 && rnd() < exp.feints * 0.2) {
      const dir = (fight.act.dir + 3 + Math.floor(rnd() * 3)) % 8;
      fight.steer = [Math.cos((dir * Math.PI) / 4), Math.sin((dir * Math.PI) / 4)];
    }
    if (fight.act.t >= weapon.wind * exp.power) loose(p);
    return;
  }
  if (fight.act || !canAct(fight) || !brain || S.time < (brain.strikeIn ?? 0) || d > weapon.reach + 0.1) return;
  // Set before the hook and the kick are tried, so that these use up the pause too. With a pause
  // of 1 and a wind of 0.5 the next strike may come after 1.1 to 2 seconds.
  brain.strikeIn = S.time + exp.pause * (0.6 + 0.9 * rnd()) + weapon.wind;
  if (foe.fight.guard && foe.fight.shield && weapon.hooks && rnd() < 0.3 && hookShield(S, p)) return;
  if (foe.fight.guard && d < 1.2 && rnd() < 0.35 && kick(p)) return;
  let dir = rnd() < exp.varies ? [0, 1, 3, 4, 2, 7, 5][Math.floor(rnd() * 7)]! : fight.lastDir;
  const held = foe.fight.guard?.dir;
  // Steps of three eighths visit all eight directions before repeating, and the limit of eight
  // ends the search when each of them meets the guard.
  if (held && rnd() < exp.reads)
    for (let turn = 0; turn < 8 && arrivalSidesFor(p, foe, dir).includes(held); turn++) dir = (dir + 3) % 8;
  // A weapon better at stabbing thrusts in seven cases of ten, and whenever the foe is inside 72%
  // of its reach.
  if (weapon.stab > weapon.edge && (rnd() < 0.7 || d < weapon.reach * 0.72)) {
    fight.steer = [0, 0];
    wind(p);
  } else wind(p, dir);
}

/** Where feet go in a fight: to the weapon's best distance, and around. */
function footwork(p: Person, _foe: Soul, S: State, d: number, yaw: number, rnd: Random): Steering {
  const exp = EXP[p.fight.exp] ?? EXP.soldier!;
  const { reach } = weaponOf(p.fight.weapon);
  const best = reach * 0.84;
  const brain = p.brain!;
  // Every 0.8 to 2.4 seconds a new way round is drawn, kept in lostT: 0 in three cases of ten,
  // otherwise either side equally often.
  if (S.time > (brain.circle ?? 0)) {
    brain.circle = S.time + 0.8 + rnd() * 1.6;
    brain.lostT = rnd() < 0.3 ? 0 : rnd() < 0.5 ? -1 : 1;
  }
  const { act } = p.fight;
  const isStriking = act !== null && act.kind !== 'back' && act.kind !== 'kick';
  // The rest ends 0.35 seconds before the next strike is allowed, which leaves time to step back
  // into distance.
  const isResting = S.time < (brain.strikeIn ?? 0) - 0.35;
  const wish = isResting ? best + 0.5 * exp.keeps : best;
  const off = d - wish;
  const isTired = p.mv.stamina < 18;
  // A cart or a trunk may stand between them: then around it, and not for ever against it.
  if (S.time < (brain.around ?? 0)) return { fwd: 0.3, side: p.id % 2 ? 1 : -1, yaw };
  const isHeld = off > 0.3 && p.mv.speed < 0.45 && !act && !isTired;
  // Keeps the moment when he was first held up; any frame in which he is not held clears it.
  brain.heldAt = isHeld ? brain.heldAt || S.time : 0;
  if (brain.heldAt && S.time - brain.heldAt > 0.9) Object.assign(brain, { around: S.time + 2, heldAt: 0 });
  // With reach 2 the best distance is 1.68, so at 2.0 somebody rested and ready walks in at 0.32 *
  // 1.8, about 0.58.
  const fwd = isStriking
    ? clamp((d - best * 0.92) * 4)
    : isTired
      ? -0.6
      : clamp(off * 1.8, exp.keeps > 0.5 ? -0.7 : -0.3, 1);

  return { fwd, side: d < reach + 1.2 ? (brain.lostT ?? 0) * 0.42 : 0, yaw };
}

function shoot(p: Person, foe: Soul, S: State, dt: number, d: number, rnd: Random): Steering {
  const { fight } = p;
  const kind = { bow: 'arrow', crossbow: 'bolt', javelin: 'javelin', taxe: 'taxe', melee: 'arrow' }[fight.mode];
  const { speed } = MISSILES[kind]!;
  // Flight time is taken as straight distance over speed: at 20 away and speed 40, a foe moving at
  // 3 is aimed at 1.5 ahead.
  const lead = d / speed;
  const to: Place = [foe.mv.pos[0] + foe.mv.vel[0] * lead, foe.mv.pos[1] + 1.1, foe.mv.pos[2] + foe.mv.vel[2] * lead];
  const { yaw, pitch } = ballistic(fight.aim.eye, to, speed);
  // Easing towards the wrapped difference takes the short way round where the angle jumps from pi
  // to -pi.
  fight.aim.yaw = easeTo(fight.aim.yaw, fight.aim.yaw + wrapAngle(yaw - fight.aim.yaw), 9, 0.05);
  fight.aim.pitch = pitch;
  if (fight.draw) {
    if (
      fight.draw.t >= Missile.drawTime(p, fight.mode) * (1.02 + 0.3 * rnd()) &&
      Math.abs(wrapAngle(yaw - fight.aim.yaw)) < 0.05
    )
      Missile.release(p, S, rnd);
    // Between two arrows somebody looks where the last one went.
  } else if (fight.cool <= 0 && rnd() < 1.1 * dt) Missile.press(p);
  return { fwd: d > 24 ? 0.5 : d < TOO_CLOSE ? -0.8 : 0, side: 0, yaw: fight.aim.yaw };
}

/** One frame of a fight. */
export function fightStep(p: Person, foe: Soul, S: State, dt: number, W: World, rnd: Random): Steering {
  const { fight, mv } = p;
  const { yaw, d } = aimAt(p, foe, dt, 7);
  mv.walk = false;
  if (fight.pulling || fight.binding) return { fwd: 0, side: 0, yaw };
  if (fight.shieldLoad > 0 && d > 6 && !fight.pulling) {
    fight.pulling = { t: 0 };
    return { fwd: 0, side: 0, yaw };
  }
  const mode = pickRanged(p, d);
  // The mode stays while something is drawn, so that a change of distance does not break off a
  // shot.
  if (mode !== fight.mode && !fight.draw) Missile.setMode(p, mode);
  if (fight.mode !== 'melee' && fight.switching <= 0) return shoot(p, foe, S, dt, d, rnd);
  if (d > 4.2) {
    // Towards somebody who shoots one walks behind one's shield.
    guard(fight, fight.shield && foe.fight.mode !== 'melee' && d < 30, 'left');
    const way = steer(p, [foe.mv.pos[0], foe.mv.pos[2]], dt, S, W, { sprint: d > 9, reach: 1 });
    if (way) return way;
  }
  const isGuarding = defend(p, foe, S, d, rnd);
  // An act under way needs attack even while he guards, because that is where a finished wind-up
  // is let loose.
  if (!isGuarding || fight.act) attack(p, foe, S, d, rnd);
  return footwork(p, foe, S, d, yaw, rnd);
}
