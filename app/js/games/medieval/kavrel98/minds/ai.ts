/*
 * Decides what people do and turns it into steering. From time to time mind lets decide choose a
 * plan, kept in the person's brain, and in each call the step for that plan gives the steering.
 * Captives and people on a ladder are handled before any thinking. The rest deals with the fallen:
 * toBody makes a body, lift and holdBody keep it with a carrier, putDown frees it, and deliver
 * leaves it with a healer, where revive makes a person of it again. S.version goes up when these
 * steps change what lies, stands or is carried.
 */
import type { Random } from '#lib/random.ts';
import { apart, farFrom, turnTo, yawTo } from '../core.ts';
import { anchorOf, drive, fall, stash } from '../flesh/body.ts';
import { caps } from '../flesh/caps.ts';
import { fighter } from '../flesh/combat-record.ts';
import { figure, PARTS, particles } from '../flesh/figure.ts';
import { FRAME, hang } from '../flesh/frames.ts';
import * as Missile from '../flesh/missile.ts';
import { idOf, isPlayer, isStraw, type Soul, soulOf, teamOf } from '../flesh/souls.ts';
import { bind, bleeding } from '../flesh/wounds.ts';
import { HEALERS, inTown } from '../land/places.ts';
import { body as movement } from '../move/move.ts';
import * as Senses from '../move/senses.ts';
import type { World } from '../move/world.ts';
import { later } from '../play/later.ts';
import { STANDING } from '../tables/people.ts';
import { MISSILES } from '../tables/weapons.ts';
import type { Body, Brain, GameEvent, PartName, Person, Place, Side, Spot, State, Steering } from '../types.ts';
import { fightStep } from './fight.ts';
import { steer } from './steer.ts';

export { aimAt, arrivalSides, arrivalSidesFor, ballistic, pickRanged, TOO_CLOSE } from './fight.ts';
export { steer };

/** Beyond this many metres from the player people decide more rarely. */
export const FAR = 45;
/**
 * Seconds between decisions near the player. foeOf adds the same amount to lostT at each decision
 * without sight.
 */
export const NEAR_TICK = 0.22;
/** How far from home somebody chases a foe. */
export const LEASH = 110;
export const FAR_TICK = 1.1;

export const brain = (): Brain => ({ tick: 0, path: null });
export const captive = (q: Pick<Person, 'state'>): boolean => q.state !== null && q.state !== undefined;

const feuds: readonly (readonly [Side, Side])[] = [
  ['elf', 'villain'],
  ['guard', 'villain'],
  ['robber', 'town'],
  ['robber', 'watch'],
  ['robber', 'guard'],
  ['robber', 'elf'],
  ['robber', 'merc'],
];
export const enemies = (a: Side | undefined, b: Side | undefined): boolean =>
  feuds.some(([one, other]) => (one === a && other === b) || (one === b && other === a));

// ── Whom one has reason to fight ──

function isFoe(p: Person, q: Soul, S: State): boolean {
  // Straw figures and captives are not taken for foes here, whatever the rules below say.
  if (isStraw(q) || ('state' in q && captive(q))) return false;
  // A personal grudge comes before squad membership, so a squad member who has turned on the
  // player keeps him as a foe.
  if (p.fight.hostile === idOf(q)) return true;
  if (p.squad === 'player' && isPlayer(q)) return false;
  // 0 is the player's id. Whoever is after the player is at odds with his whole squad, and the
  // next line makes that mutual.
  if ('squad' in q && q.squad === 'player' && p.fight.hostile === 0) return true;
  if (p.squad === 'player' && q.fight.hostile === 0) return true;
  // At a fault of 20 the watch attacks; for townspeople the answer is no, and the rules below are
  // not reached.
  if (isPlayer(q) && (p.team === 'watch' || p.team === 'town') && (S.law?.fault ?? 0) >= 20) return p.team === 'watch';
  if (isPlayer(q) && p.team === 'robber') return true;
  // The palace does not forget whose hands were in its treasury.
  if (isPlayer(q) && p.team === 'guard' && q.team !== 'guard' && (S.relations.guard ?? 0) <= -20) return true;
  const other = teamOf(q);
  if (p.march?.foe && p.march.foe === other) return true;
  if ('march' in q && q.march?.foe && q.march.foe === p.team) return true;
  return enemies(p.team, other);
}

export function nearestFoe(p: Person, S: State, r: number): Soul | undefined {
  let best: Soul | undefined;
  // Starting from r makes it the range as well: a foe exactly at r is not taken. Sight is not
  // tested here; foeOf does that.
  let least = r;
  for (const q of [...S.people, S.player] as Soul[]) {
    if (q === p || q.fight.down || !isFoe(p, q, S)) continue;
    const d = apart(p.mv.pos, q.mv.pos);
    if (d < least) [best, least] = [q, d];
  }
  return best;
}

/** Whom somebody fights now: his old foe as long as he knows where he is, or the nearest he sees. */
export function foeOf(p: Person, S: State, W: World): Soul | undefined {
  const mind = p.brain!;
  if (S.time < (mind.ignoreUntil ?? 0)) return undefined;
  const old = soulOf(S, p.fight.hostile);
  // Nobody runs across the whole country after somebody: at home there is work.
  const isLed = p.home && !p.squad && farFrom(p.mv.pos, p.home) > LEASH && p.fight.hitTime < S.time - 4;
  if (old && isLed && apart(old.mv.pos, p.mv.pos) > 4) {
    // The pause covers other foes too, so that he gets time to go home before he looks for a fight
    // again.
    mind.ignoreUntil = S.time + 25;
    p.fight.hostile = null;
    return undefined;
  }
  if (old && !old.fight.down && apart(old.mv.pos, p.mv.pos) < 45) {
    const sees = apart(old.mv.pos, p.mv.pos) < 5 || Senses.clear(W, Senses.eyeOf(p), Senses.chest(old));
    // Sight resets the count. Farther than 5 metres and out of sight, the old foe is dropped after
    // 41 decisions in a row, as 41 * 0.22 = 9.02 passes the limit of 9.
    if (sees) mind.lostT = 0;
    else mind.lostT = (mind.lostT ?? 0) + NEAR_TICK;
    if ((mind.lostT ?? 0) < 9) return old;
  }
  p.fight.hostile = null;
  // Metres. Somebody crouching looks 20 far by day and night; others 30 by day, and 15 before 5:30
  // or after 20:30.
  const sight = p.mv.crouch ? 20 : S.hour < 5.5 || S.hour > 20.5 ? 15 : 30;
  const near = nearestFoe(p, S, sight);
  if (!near) return undefined;
  const d = apart(p.mv.pos, near.mv.pos);
  // Only the nearest foe is tested: when he is hidden, one farther off in plain view is not looked
  // for in this decision.
  const isHidden = near.mv.crouch && d > 9 && !near.fight.torch;
  if (isHidden || (d > 4 && !Senses.clear(W, Senses.eyeOf(p), Senses.chest(near)))) return undefined;
  return near;
}

const fightsBack = (p: Person): boolean =>
  p.fight.weapon !== null || Missile.modes(p).length > 1 || (p.team !== 'town' && p.villager === undefined);

/** Anger, fear, and those who come to help. */
function decide(p: Person, S: State, W: World, out: GameEvent[]): void {
  const mind = p.brain!;
  const can = caps(p.kit);
  const wasPeaceful = mind.plan !== 'fight';
  const foe = foeOf(p, S, W);
  mind.foe = foe ? idOf(foe) : null;
  // A flight once begun lasts its 7 seconds, even if no foe is in sight any more.
  if (S.time < (mind.fleeUntil ?? 0)) {
    mind.plan = 'flee';
    return;
  }
  if (foe) {
    // The limit of life is 10 for a master, 34 for a recruit and 20 for others. Somebody whose
    // can.weapon is false counts as weak at any life, though at 100 he still stays. Robbers and
    // the player's squad do not flee for weakness.
    const isWeak = p.fight.life < (p.fight.exp === 'master' ? 10 : p.fight.exp === 'recruit' ? 34 : 20) || !can.weapon;
    if (!fightsBack(p) || (isWeak && p.squad !== 'player' && p.team !== 'robber' ? p.fight.life < 100 : false)) {
      mind.plan = 'flee';
      mind.foePos = [...foe.mv.pos];
      mind.fleeUntil = S.time + 7;
      if (wasPeaceful) out.push({ kind: 'cry', who: p.id, at: [...p.mv.pos], what: 'flee' });
      return;
    }
    if (p.fight.hostile === null) {
      p.fight.hostile = idOf(foe);
      out.push({ kind: 'cry', who: p.id, at: [...p.mv.pos], what: 'fight', to: idOf(foe) });
    }
    mind.plan = 'fight';
    return;
  }
  p.fight.guard = null;
  // His own wounds come before anybody else's. bind begins the work, and later decisions keep the
  // plan 'bind' while p.fight.binding is set.
  if (bleeding(p.fight) && !p.fight.binding && p.sack.some(({ id, n }) => id === 'bandage' && n > 0)) {
    if (bind(p, p).ok) mind.plan = 'bind';
    return;
  }
  // The order is the priority: a bandage under way, then the fallen, then following the player,
  // then a load, then daily life.
  mind.plan = p.fight.binding
    ? 'bind'
    : helpFor(p, S)
      ? 'help'
      : p.squad === 'player'
        ? 'follow'
        : p.carry
          ? 'carry'
          : 'idle';
  // wasPeaceful is false in the first decision after a fight, so the mode changes back one
  // decision later.
  if (p.fight.mode !== 'melee' && wasPeaceful) Missile.setMode(p, 'melee');
}

/** Somebody of one's own who lies there and can still be saved. */
function helpFor(p: Person, S: State): boolean {
  // The choice is left in mind.bodyId for helpStep: 0 for the player, a body's id, or null when
  // none is found.
  const mind = p.brain!;
  if (p.carry) return false;
  if (!caps(p.kit).bindOther || !p.sack.some(({ id, n }) => id === 'bandage' && n > 0) || p.role === 'keeper')
    return false;
  const isOwn = (team: Side | undefined) =>
    team === p.team || ((p.team === 'watch' || p.team === 'town') && (team === 'town' || team === 'watch'));
  if (
    S.player.fight.down === 'ko' &&
    !S.player.fight.stable &&
    isFriendly(p, S) &&
    apart(p.mv.pos, S.player.mv.pos) < 24
  ) {
    mind.bodyId = 0;
    return true;
  }
  const body = S.bodies.find(
    (one) =>
      (one.ko ?? 0) > 0 &&
      !one.stable &&
      !one.carrier &&
      !one.who.noAid &&
      isOwn(one.who.team ?? one.kit.side) &&
      apart(anchorOf(one), p.mv.pos) < 24 &&
      // One pair of hands is enough for him.
      !S.people.some(({ id, brain: other }) => id !== p.id && other?.plan === 'help' && other.bodyId === one.id),
  );
  mind.bodyId = body ? body.id : null;
  return body !== undefined;
}

/** Whoever would help the player. */
export const isFriendly = (p: Person, S: State): boolean =>
  p.squad === 'player' ||
  p.team === S.player.team ||
  ((p.team === 'watch' || p.team === 'town') && (S.law?.fault ?? 0) < 10 && S.player.team !== 'villain');

// ── What is done ──

export function mind(p: Person, S: State, dt: number, W: World, rnd: Random, out: GameEvent[]): Steering {
  const { mv, fight } = p;
  // Both are cleared in each call, so a step that wants them has to set them again.
  mv.kneel = false;
  mv.tied = false;
  const thoughts = (p.brain ??= brain());
  if (captive(p)) return captiveStep(p, S, dt, W);
  // On a ladder one thinks of nothing but the next rung.
  const rung = p.climb && later.duty?.(p, S, dt, W);
  if (rung) return rung;
  // tick starts at 0, so a new brain decides the first time it gets here.
  thoughts.tick -= dt;
  if (thoughts.tick <= 0) {
    thoughts.tick = S.player && apart(mv.pos, S.player.mv.pos) > FAR ? FAR_TICK : NEAR_TICK;
    decide(p, S, W, out);
  }
  const still: Steering = { fwd: 0, side: 0, yaw: mv.yaw };
  // Looked up anew in each call, since the foe may have fallen or gone since the last decision;
  // the fighter then stands still.
  const foe = soulOf(S, thoughts.foe);
  switch (thoughts.plan) {
    case 'fight':
      return foe && !foe.fight.down ? fightStep(p, foe, S, dt, W, rnd) : still;
    case 'flee':
      return fleeStep(p, S, dt, W);
    case 'bind':
      mv.kneel = fight.binding !== null;
      return still;
    case 'help':
      return helpStep(p, S, dt, W, out);
    case 'carry':
      return carryStep(p, S, dt, W, out);
    case 'follow':
      return followStep(p, S, dt, W);
    default:
      return idle(p, S, dt, W);
  }
}

export function idle(p: Person, S: State, dt: number, W: World): Steering {
  // The order matters: a duty outranks the way back to a post, that outranks the way to a distant
  // stop of the route, and drive plays the act itself when nothing before it applies.
  const duty = later.duty?.(p, S, dt, W);
  if (duty) return duty;
  const { act, mv } = p;
  if (
    (act?.kind === 'stand' || act?.kind === 'work' || act?.kind === 'sit' || act?.kind === 'lie') &&
    act.post &&
    farFrom(mv.pos, act.post) > 3
  ) {
    const way = steer(p, act.post, dt, S, W, { walk: true, reach: 0.4 });
    if (way) return way;
  }
  if (act?.route?.length) {
    // leg may exceed the route and wraps round: leg 5 of a route of 4 is stop 1. Beyond 12 metres
    // he walks there first; nearer, this step is skipped.
    const to = act.route[p.leg % act.route.length]!;
    if (farFrom(mv.pos, to) > 12) {
      const way = steer(p, to, dt, S, W, { walk: true, reach: 1 });
      if (way) return way;
    }
  }
  // Whoever stands about looks at whoever comes up to him.
  const { player } = S;
  if (act?.kind === 'stand' && !player.fight.down && apart(mv.pos, player.mv.pos) < 3.2)
    if (!act.post || farFrom(mv.pos, act.post) < 0.8)
      return { fwd: 0, side: 0, yaw: turnTo(mv.yaw, yawTo(mv.pos, player.mv.pos), 3 * dt) };
  if (act) return drive(p, dt);
  return { fwd: 0, side: 0, yaw: mv.yaw };
}

function fleeStep(p: Person, S: State, dt: number, W: World): Steering {
  const from = p.brain!.foePos ?? p.mv.pos;
  const home = p.home;
  if (p.fight.act?.kind === 'wind') p.fight.act = null;
  p.fight.guard = null;
  // Home is a refuge only if the danger is more than 12 metres from it and he is not there
  // already.
  if (home && farFrom(from, home) > 12 && farFrom(p.mv.pos, home) > 2) {
    const way = steer(p, home, dt, S, W, { sprint: true });
    if (way) return way;
  }
  // Forward is (sin yaw, -cos yaw), hence the swapped difference in z. With the foe due -x of him
  // this gives π/2, which is straight towards +x.
  const yaw = Math.atan2(p.mv.pos[0] - from[0], from[2] - p.mv.pos[2]);
  return { fwd: 1, side: 0, yaw: turnTo(p.mv.yaw, yaw, 6 * dt), sprint: true };
}

function followStep(p: Person, S: State, dt: number, W: World): Steering {
  const order = S.squad?.order ?? 'follow';
  const { player } = S;
  const rank = S.people.filter(({ squad }) => squad === 'player').indexOf(p);
  const still: Steering = { fwd: 0, side: 0, yaw: turnTo(p.mv.yaw, S.squad?.face ?? player.mv.yaw, 3 * dt) };
  if (order === 'hold' && S.squad?.at) {
    const [x, z] = S.squad.at;
    // Ranks 0 to 3 stand at -1.95, -0.65, 0.65 and 1.95 along x, a row with the ordered spot in
    // its middle.
    return steer(p, [x + (rank - 1.5) * 1.3, z], dt, S, W, { reach: 0.7 }) ?? still;
  }
  // Rank 1 stands straight behind the player and ranks 0 and 2 half a radian to either side, 2.6
  // metres away.
  const angle = player.mv.yaw + Math.PI + (rank - 1) * 0.5;
  const goal: Spot = [player.mv.pos[0] + Math.sin(angle) * 2.6, player.mv.pos[2] - Math.cos(angle) * 2.6];
  const d = farFrom(p.mv.pos, goal);
  p.mv.crouch = player.mv.crouch;
  return d > 1.6
    ? (steer(p, goal, dt, S, W, { sprint: d > 8, walk: d < 3 && player.mv.speed < 2, reach: 1.2 }) ?? still)
    : still;
}

function helpStep(p: Person, S: State, dt: number, W: World, out: GameEvent[]): Steering {
  const id = p.brain!.bodyId;
  const still: Steering = { fwd: 0, side: 0, yaw: p.mv.yaw };
  if (id === 0) {
    const to = S.player.mv.pos;
    const way = steer(p, [to[0], to[2]], dt, S, W, { sprint: true, reach: 1.3 });
    if (way) return way;
    p.mv.kneel = true;
    // While a bandage is being tied nothing new begins. After that either the rescue is reported,
    // if the player is stable, or bind is called.
    if (!p.fight.binding) {
      if (S.player.fight.stable)
        out.push({
          kind: 'rescued',
          by: p.name ?? 'Свой',
          who: p.id,
          healer: HEALERS[p.team === 'town' || p.team === 'watch' ? 'town' : (p.team ?? 'town')] ?? HEALERS.town,
        });
      else bind(p, S.player);
    }
    return still;
  }
  const body = S.bodies.find((one) => one.id === id);
  if (!body) return still;
  const to = anchorOf(body);
  const way = steer(p, [to[0], to[2]], dt, S, W, { reach: 1.3 });
  if (way) return way;
  p.mv.kneel = true;
  // lift sets p.carry, and for those outside the player's squad the next decision can then become
  // 'carry'.
  if (body.stable && caps(p.kit).carry) lift(S, body, p);
  else if (!p.fight.binding) bind(p, body);
  return still;
}

function carryStep(p: Person, S: State, dt: number, W: World, out: GameEvent[]): Steering {
  const body = S.bodies.find(({ id }) => id === p.carry);
  if (!body) {
    p.carry = null;
    p.mv.load = null;
    return { fwd: 0, side: 0, yaw: p.mv.yaw };
  }
  // The side of the body chooses the healer, not the side of the carrier; without a healer of its
  // own it goes to the town's.
  const healer = HEALERS[body.who.team ?? ''] ?? HEALERS.town!;
  const way = steer(p, healer.at, dt, S, W, { walk: true, reach: 2.2 });
  if (way) return way;
  deliver(S, body, W, p, out);
  return { fwd: 0, side: 0, yaw: p.mv.yaw };
}

// ── Captives ──

function captiveStep(p: Person, S: State, dt: number, W: World): Steering {
  p.mv.tied = p.state !== 'jailed';
  const leader = soulOf(S, p.leader);
  if (p.state === 'led' && leader) {
    const way = steer(p, [leader.mv.pos[0], leader.mv.pos[2]], dt, S, W, { walk: true, reach: 1.8 });
    if (way) return way;
  }
  if (p.state === 'jailed' && p.act?.post && farFrom(p.mv.pos, p.act.post) > 0.6) {
    const way = steer(p, p.act.post, dt, S, W, { walk: true, reach: 0.5 });
    if (way) return way;
  }
  return { fwd: 0, side: 0, yaw: p.mv.yaw };
}

export const stats = { jailed: 0 };
export function jail(p: Person, S: State, prison: { id?: string; at: Spot; face: number }, out: GameEvent[]): void {
  // Counted before this person is marked as jailed, so the first captive gets k = 0.
  const k = S.people.filter(({ state }) => state === 'jailed').length;
  p.state = 'jailed';
  p.leader = null;
  // Four to a row, 1.1 apart: k = 5 stands at -0.55 in x and 1.1 in z from the prison's spot.
  const post: Spot = [prison.at[0] + ((k % 4) - 1.5) * 1.1, prison.at[1] + Math.floor(k / 4) * 1.1];
  p.act = { kind: 'stand', post, face: prison.face };
  if (p.brain) p.brain.path = null;
  stats.jailed++;
  out.push({ kind: 'jailed', who: p.id, prison: prison.id });
}

export function release(p: Person, S: State): void {
  p.state = null;
  p.leader = null;
  p.captor = null;
  p.fight.hostile = null;
  p.witness = true;
  const thoughts = (p.brain ??= brain());
  // A minute without foes, so that he does not start a fight the moment he is free.
  thoughts.ignoreUntil = S.time + 60;
  thoughts.path = null;
  const healer = HEALERS[p.team ?? ''] ?? HEALERS.town!;
  p.act = { kind: 'stand', post: [...healer.at], face: healer.face };
}

// ── Bodies on shoulders ──

type Carrier = Soul;
/** Somebody limp, as a parent for his limbs: how trunk, arms and legs hang. */
interface Slack {
  lean: number;
  roll: number;
  arms: number;
  legs: number;
  /**
   * slack does not read this; holdBody adds it to the height.
   */
  lift: number;
}
export const DRAGGED: Slack = { lean: 1.42, roll: 0, arms: 2.9, legs: 0.1, lift: 0.14 };
export const SLEEPING: Slack = { lean: 1.53, roll: 0, arms: 0.16, legs: 0.04, lift: 0 };
export const CARRIED: Slack = { lean: -1.5, roll: 0, arms: 0.2, legs: -1.2, lift: 0.1 };

/** Frames of a limp figure whose middle is at a place. */
export function slack(
  kit: Body['kit'],
  { lean, roll, arms, legs }: Slack,
  at: Place,
  yaw: number,
  frames: Float32Array,
): Float32Array {
  const { origin } = figure(kit);
  const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
  // Frame 2 is the root: nine numbers for the turn by yaw, then three for the place. A parent has
  // to be written before what hangs on it, so the order is 2, 1, 0, then the arms on 1 and the
  // legs on 2.
  frames.set([c, 0, s, 0, 1, 0, -s, 0, c, ...at], 2 * FRAME);
  hang(frames, 2, 2, [0, 0, 0], lean, 0, roll);
  hang(frames, 1, 2, origin[1]!, -lean * 0.12, 0, 0);
  hang(frames, 0, 1, origin[0]!, -lean * 0.25, 0, 0.1);
  for (const part of [3, 4]) {
    hang(frames, part, 1, origin[part]!, arms, 0, part === 3 ? -0.15 : 0.15);
    hang(frames, part + 2, part, origin[part + 2]!, 0.2, 0, 0);
  }
  for (const part of [7, 8]) {
    hang(frames, part, 2, origin[part]!, legs, 0, 0);
    hang(frames, part + 2, part, origin[part + 2]!, -0.2, 0, 0);
  }
  return frames;
}

/** Keeps a carried body where its carrier has it. */
export function holdBody(b: Body, c: Carrier, W: World): void {
  const { pos, yaw, load } = c.mv;
  const [s, z] = [Math.sin(yaw), -Math.cos(yaw)];
  if (load === 'drag') {
    // x and y are the ground plane here, so y holds a z coordinate. The body lies 1.55 behind the
    // carrier, at the height of the ground there.
    const [x, y] = [pos[0] - s * 1.55, pos[2] - z * 1.55];
    const ground = W.groundAt(x, y, pos[1] + 0.5);
    slack(b.kit, DRAGGED, [x, ground + DRAGGED.lift, y], yaw + Math.PI, b.frames);
  } else {
    const shoulder = pos[1] + 1.43 * figure(c.kit).sy;
    slack(b.kit, CARRIED, [pos[0] - s * 0.06, shoulder + CARRIED.lift, pos[2] - z * 0.06], yaw + Math.PI / 2, b.frames);
  }
  particles(figure(b.kit), b.frames, b.pts);
}

export function lift(S: State, b: Body, c: Carrier): Body {
  const before = b.carrier === 'player' ? S.player : soulOf(S, b.carrier);
  if (before && before !== c) {
    before.carry = null;
    before.mv.load = null;
  }
  // The player keeps the body itself in carry, others its id. This link and the body's carrier
  // have to change together.
  b.carrier = isPlayer(c) ? 'player' : c.id;
  b.frozen = true;
  b.prev = null;
  b.near = undefined;
  if (isPlayer(c)) c.carry = b;
  else c.carry = b.id;
  // Keeps a load that is already set, such as 'drag'.
  c.mv.load ??= 'carry';
  S.version++;
  return b;
}

export function putDown(S: State, b: Body): Body {
  const carrier = b.carrier === 'player' ? S.player : soulOf(S, b.carrier);
  if (carrier) {
    carrier.carry = null;
    carrier.mv.load = null;
  }
  // prev becomes a copy of pts so that the carrying leaves no movement behind.
  Object.assign(b, { carrier: null, frozen: false, prev: b.pts.slice(), t: 1, still: 0, near: undefined });
  S.version++;
  return b;
}

export const isAlive = (b: Body): boolean => b.cause === 'ko' && ((b.ko ?? 0) > 0 || b.stable === true);

/** Stands up again, with what is left. */
export function revive(S: State, b: Body, W: World, at: Spot, life = 45): Person {
  // noAid is taken out so that rest does not bring it back; other marks, such as villager, pass on
  // to the new person.
  const { name, team, role, squad, home, exp, noAid: _helped, ...rest } = b.who;
  const post: Spot = [...at];
  // The id stays the same, so links by id still hold. He rises at the given spot, but his post is
  // his home if he has one, and idle walks him there.
  const person: Person = {
    id: b.id,
    kit: b.kit,
    mv: movement(W, at[0], at[1], 0),
    act: { kind: 'stand', post: home ?? post, face: 0 },
    leg: 0,
    wait: 0,
    sack: b.sack,
    fight: { ...fighter({ exp: exp ?? 'soldier' }), life },
    ...rest,
    ...(name && { name }),
    ...(team && { team }),
    ...(role && { role }),
    ...(squad && { squad }),
    ...(home && { home }),
    brain: { ...brain(), ignoreUntil: S.time + 30 },
  };
  for (const part of Object.keys(person.kit.cut) as PartName[])
    person.kit.cut = { ...person.kit.cut, [part]: 'healed' };
  S.bodies = S.bodies.filter((one) => one !== b);
  S.people.push(person);
  S.version++;
  return person;
}

export function healerNear(
  _S: State,
  pos: ArrayLike<number>,
  team: string | undefined,
  r: number,
): { at: Spot; name: string; place: string; face: number } | undefined {
  const healer = HEALERS[team ?? ''] ?? HEALERS.town!;
  return farFrom(pos, healer.at) <= r ? healer : undefined;
}

export function deliver(S: State, b: Body, W: World, by: Soul, out: GameEvent[]): Person | undefined {
  const healer = HEALERS[b.who.team ?? ''] ?? HEALERS.town!;
  if (!isAlive(b)) {
    putDown(S, b);
    out.push({ kind: 'healed', dead: true, body: b.id, by: idOf(by), healer: healer.name });
    return undefined;
  }
  // This has to come before revive, which removes the body: the carrier would otherwise keep a
  // link to it.
  putDown(S, b);
  const person = revive(S, b, W, [healer.at[0] + 1, healer.at[1] + 1]);
  out.push({ kind: 'healed', dead: false, who: person.id, by: idOf(by), healer: healer.name, at: [...person.mv.pos] });
  return person;
}

// ── Loot, and straw that grows again ──

export function loot(p: Person, b: Body, S: State): void {
  const wanted = ['bandage', 'silver'];
  if (Missile.count(p, 'bow') > 0) wanted.push('arrow');
  if (Missile.count(p, 'crossbow') > 0) wanted.push('bolt');
  for (const id of wanted) {
    const stack = b.sack.find((one) => one.id === id);
    if (!stack) continue;
    stash(p.sack, id, stack.n);
    b.sack = b.sack.filter((one) => one !== stack);
  }
  // The filter also does the taking: missiles stuck in this body go into the sack when their ammo
  // is wanted.
  S.stuck = S.stuck.filter((stuck) => {
    const { ammo } = MISSILES[stuck.kind]!;
    if (stuck.host !== b.id || !wanted.includes(ammo)) return true;
    stash(p.sack, ammo, 1);
    return false;
  });
  b.looted = true;
  b.version = (b.version ?? 0) + 1;
}

export function regrow(S: State, p: Person): boolean {
  let hasGrown = false;
  // Object.entries makes a list of its own, so parts can be deleted from p.regrow inside the loop.
  for (const [part, time] of Object.entries(p.regrow ?? {}) as [PartName, number][]) {
    if (time > S.time) continue;
    delete p.regrow![part];
    const lower = ({ lArm: 'lFore', rArm: 'rFore' } as Partial<Record<PartName, PartName>>)[part];
    const cut = { ...p.kit.cut };
    for (const one of [part, lower]) if (one) delete cut[one];
    p.kit.cut = cut;
    const index = PARTS.indexOf(part);
    // Clears away this person's loose pieces that contain the part, so that it is not there twice.
    S.parts = S.parts.filter((piece) => piece.straw !== p.id || !piece.keep.includes(index));
    hasGrown = true;
  }
  if (hasGrown) S.version++;
  return hasGrown;
}

// ── Orders ──

export const standingOf = (S: State): number => S.standing[STANDING[S.player.team]?.key ?? 'respect'];

export function canCommand(S: State): { ok: true; most: number } | { ok: false; why: string } {
  const rule = STANDING[S.player.team];
  if (!rule) return { ok: false, why: 'Здесь командовать некем' };
  const hasOwn = S.people.some((p) => p.squad === 'player' && apart(p.mv.pos, S.player.mv.pos) < 60);
  // A hired companion waives the demand for standing at whatever distance; hasOwn still needs
  // somebody of the squad within 60 metres.
  const hasHired = S.people.some((p) => p.squad === 'player' && p.merc);
  if (standingOf(S) < rule.command && !hasHired)
    return { ok: false, why: `Командовать можно, когда ${rule.name} не ниже ${rule.command}` };
  return hasOwn ? { ok: true, most: rule.most } : { ok: false, why: 'Рядом нет вашего отряда' };
}

/** A person becomes a body on the ground. */
export function toBody(S: State, p: Person, push: Place): Body {
  const { fight } = p;
  // Only the body is made here: p stays in S.people and S.bodies is unchanged, so the exchange is
  // left to the caller. p.frames must be set by now.
  const body = fall(p.kit, p.frames!, { id: p.id, vel: [...p.mv.vel], push, sack: p.sack, born: S.time });
  const { name, team, role, squad, home, villager, guardman, soldier, debt, merc, noAid } = p;
  const extra = { villager, guardman, soldier, debt, merc, noAid };
  // Undefined marks are left out, since revive spreads what remains over the new person.
  body.who = {
    name,
    team,
    role,
    squad,
    home,
    exp: fight.exp,
    ...Object.fromEntries(Object.entries(extra).filter(([, value]) => value !== undefined)),
  };
  return body;
}

export const isSafeTown = (pos: ArrayLike<number>): boolean => inTown(pos[0]!, pos[2]!);
