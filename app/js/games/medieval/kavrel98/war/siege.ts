/*
 * Plays the storming of the palace from the army's arrival to its outcome. Each siegeStep first
 * matches the gate's box to the record, then either begins a siege or moves the running one on:
 * ladders, ram, reserves, next wave, and at last the verdict. Attackers are people whose stormed
 * holds the group's id, and stormDuty steers them one by one to a ladder, the gate or the tower.
 * Gate, ladders and reserve live in the guard record, while the group holds the numbers and those
 * still waiting. The last two functions bring the player along with a marching group.
 */
import type { Random } from '#lib/random.ts';
import { farFrom } from '../core.ts';
import { member } from '../flesh/body.ts';
import { bleed } from '../flesh/combat-record.ts';
import { body as movement } from '../move/move.ts';
import { resolveBox, type World } from '../move/world.ts';
import type { GameEvent, Person, Player, Spot, State, Steering } from '../types.ts';
import { state as guardOf } from './guard.ts';
import { roomAt } from './roster.ts';
import type { Group, GuardRecord, SiegeLadder } from './types.ts';
import * as War from './world.ts';

/** The wall that looks west: where ladders are leant against it. */
const WALL = 1151.5;
/**
 * Used from the front: with two ladders they stand at z 664 and 678, and more than four find no
 * place.
 */
const places: readonly number[] = [664, 678, 722, 736];
const GATE: Spot = [1151.5, 700];
const TOWER: Spot = [1224, 700];
/** So many fight at once; the others wait behind the hill. */
const WAVE = 30;
const HOLD = 30;

/**
 * A group that is done no longer counts, and siegeStep then closes the siege without a verdict.
 */
const army = (S: State): Group | undefined =>
  S.world?.groups.find(({ id, state: now }) => id === S.world?.assault?.group && now !== 'done');

/**
 * Counts everybody still on his feet, also those who flee or are badly hurt; isSpent sorts these
 * out where the outcome is judged.
 */
export const stormers = (S: State, id: string): Person[] => S.people.filter((p) => p.stormed === id && !p.fight.down);
/** Where the wounded of the army gather. */
const OUTSIDE: Spot = [1118, 704];
const isHurt = ({ fight }: Person): boolean => fight.life < 20;
/** Whoever runs away or carries a friend out storms nothing any more. */
const isSpent = (p: Person): boolean => p.brain?.plan === 'flee' || Boolean(p.carry) || isHurt(p);

/** An army before the gate, and somebody there to see it. */
function begin(S: State, group: Group, W: World, events: GameEvent[]): void {
  const record = guardOf(S);
  const { villain, guard } = War.state(S).sides;
  Object.assign(record, { siege: true, gate: { broken: false, life: 100 } });
  record.ladders = places
    .slice(0, Math.min(places.length, villain.ladders))
    .map((z): SiegeLadder => ({ up: true, top: [WALL, z], at: [WALL - 3.4, z], back: 0, t: 0 }));
  guard.alarm = 3;
  const named = record.people.filter(({ alive }) => alive).length;
  // Half of the guards without a living row of their own, from 0 to 15. With 50 men and 24 named
  // it is 13.
  record.reserve = Math.max(0, Math.min(15, Math.floor((guard.men - named) / 2)));
  const rest = Math.max(0, group.n - WAVE);
  group.wait = rest;
  if (!group.live) {
    // Only the first wave is woken, so the number is lowered for the call and raised again after
    // it. Of 45 men 30 appear, 15 wait, and n is 45 again.
    group.n -= rest;
    War.wake(S, group, W);
    group.n += rest;
  }
  for (const p of S.people)
    if (p.march?.id === group.id) {
      // From here on they belong to the storm and not to the march, which is how stormers finds
      // them.
      p.stormed = group.id;
      delete p.march;
      p.home = [...OUTSIDE];
    }
  record.hourSet = '';
  events.push({ kind: 'siege', at: [GATE[0], W.terrain.heightAt(...GATE), GATE[1]] });
  events.push({ kind: 'sound', name: 'horn', at: [1180, 44, 700] });
  S.version++;
}

/** Those who were waiting behind the hill. */
function nextWave(S: State, group: Group, W: World): void {
  const n = Math.min(group.wait, WAVE - stormers(S, group.id).length);
  // Comes in groups of at least six, or all the rest if fewer wait. With 27 on their feet and 15
  // waiting nobody comes; at 24 six do. The second test covers nobody waiting and a full field.
  if (n < Math.min(6, group.wait) || n <= 0) return;
  group.wait -= n;
  const before = { n: group.n, s: group.s };
  const known = new Set(S.people.map(({ soldier }) => soldier));
  // Leaves out the dead and those already on the map, so that no soldier stands there twice.
  const who = group.who?.filter((i) => S.army?.people[i]?.alive && !known.has(i));
  const own = group.who;
  // wake works on the group, so the group stands for this wave alone during the call. Its full
  // number, its place on the road and its list are put back below.
  Object.assign(group, { n, crew: [], ...(who && { who }) });
  War.wake(S, group, W);
  for (const p of S.people)
    if (p.march?.id === group.id) {
      p.stormed = group.id;
      p.home = [...OUTSIDE];
      delete p.march;
    }
  Object.assign(group, before, { ...(own && { who: own }) });
}

/** From the houses under the hill others come through the postern, three at a time. */
function reinforce(S: State, record: GuardRecord, W: World): void {
  const n = Math.min(3, record.reserve ?? 0);
  const here = S.people.filter((p) => p.team === 'guard' && !p.fight.down && farFrom(p.mv.pos, TOWER) < 90).length;
  // At 27 guards three more make 30, and beyond that none come, so the reserve is spent only as
  // others fall.
  if (!n || here > 27) return;
  record.reserve! -= n;
  for (let k = 0; k < n; k++) {
    const [x, z] = roomAt(W, [1184 + k * 1.4, 676]);
    const p = member(S.nextId++, 'guard', x, z, -Math.PI / 2, W, {
      kind: 'stand',
      post: [1164 + k, 696 + k * 3],
      face: -1.57,
    });
    S.people.push(Object.assign(p, { role: 'reserve' }));
  }
  S.version++;
}

function end(S: State, group: Group, isTaken: boolean, W: World, events: GameEvent[]): void {
  const record = guardOf(S);
  // Must be gathered before the marks are deleted below, because stormers finds people by them.
  const left = stormers(S, group.id);
  record.siege = false;
  record.ladders = [];
  War.settleAssault(S, isTaken);
  const { villain } = War.state(S).sides;
  Object.assign(villain, { ladders: 0, ram: 0 });
  // Those who never came down from the hill belong to the survivors too; with 12 standing and 5
  // waiting the group goes on as 17.
  group.n = left.length + group.wait;
  group.wait = 0;
  War.lostOnRoad(S, group);
  for (const [slot, p] of left.entries()) {
    delete p.stormed;
    delete p.climb;
    // Slots are numbered anew from 0, without gaps for the fallen.
    p.march = { id: group.id, slot };
    p.fight.hostile = null;
  }
  if (isTaken) for (const p of left) p.act = { kind: 'stand', post: [p.mv.pos[0], p.mv.pos[2]], face: p.mv.yaw };
  // Whoever has won looks among those who lie there first.
  const { fight, team } = S.player;
  if (fight.down === 'ko' && team === (isTaken ? 'villain' : 'guard'))
    Object.assign(fight, { stable: true, bleed: bleed() });
  group.at = [1130, 0, 704];
  War.home(S, group, W);
  events.push({ kind: 'siegeOver', taken: isTaken, at: [GATE[0], 40, GATE[1]] });
  S.version++;
}

export function pushLadder(S: State, P: Player, W: World, events: GameEvent[]): SiegeLadder | null {
  // The pusher has to be within 3 m of the top of a ladder that is up. If there is none the index
  // is -1, no ladder is found, and null comes back.
  const which = S.guard?.ladders.findIndex(({ up, top }) => up && farFrom(P.mv.pos, top) <= 3) ?? -1;
  const ladder = S.guard?.ladders[which];
  if (!ladder) return null;
  Object.assign(ladder, { up: false, back: 0, t: 0 });
  for (const p of S.people) {
    // After the rise the climber is past the top and the fall of the ladder no longer touches him.
    // Those standing within 3 m of its foot are hit as well.
    const isOnIt = p.climb?.ladder === which && p.climb.t < rise;
    if (p.team !== 'villain' || p.fight.down || (!isOnIt && farFrom(p.mv.pos, ladder.at) > 3)) continue;
    p.fight.life -= 30;
    p.fight.stun = Math.max(p.fight.stun, 3);
    if (!isOnIt) continue;
    delete p.climb;
    // The climb is removed before the body is set on the ground, or climbStep would lift it back
    // onto the ladder.
    p.mv.pos = [ladder.at[0] - 2, W.terrain.heightAt(ladder.at[0] - 2, ladder.at[1]), ladder.at[1]];
  }
  events.push({ kind: 'ladder', up: false, at: [ladder.at[0], P.mv.pos[1], ladder.at[1]] });
  return ladder;
}

export function gateSync(S: State, W: World): void {
  const id = 'palace-gate-door';
  const isShut = S.guard?.siege === true && !S.guard.gate.broken;
  const has = W.dyn.some((box) => box.id === id);
  // The box is there exactly while a siege runs and the gate holds. Comparing first keeps the list
  // untouched in steps where nothing changes.
  if (isShut === has) return;
  const y = W.terrain.heightAt(...GATE);
  W.dyn = W.dyn.filter((box) => box.id !== id);
  if (isShut)
    W.dyn.push(resolveBox({ id, x: GATE[0], z: GATE[1], w: 3, d: 6.2, y0: y - 0.6, y1: y + 6, kind: 'gate' }));
}

/** Over the wall: up in four seconds, down inside in one and a half. */
const rise = 4;
const down = 1.5;
/**
 * Owns the position while it returns true, so the caller must not steer then. False means there is
 * no climb, it has been broken off, or it has just ended inside.
 */
export function climbStep(p: Person, S: State, dt: number, W: World): boolean {
  if (p.climb === undefined) return false;
  const ladder = S.guard?.ladders[p.climb.ladder];
  p.climb.t += dt;
  const { t } = p.climb;
  // If the ladder's entry is gone, the wall at the climber's own z takes its place, so that
  // somebody already over the top can still finish.
  const [top, foot] = ladder ? [ladder.top, ladder.at] : [[WALL, p.mv.pos[2]] as Spot, [WALL - 3, p.mv.pos[2]] as Spot];
  const [low, high] = [W.terrain.heightAt(...foot), W.terrain.heightAt(...top) + 7.2];
  // A ladder lost during the rise drops him at its foot; later he no longer needs it.
  if (!ladder?.up && t < rise) {
    delete p.climb;
    p.mv.pos = [foot[0], low, foot[1]];
    return false;
  }
  const k = Math.min(1, t / rise);
  // Even speed: after 2 of the 4 seconds he is halfway, at x 1149.8 between 1148.1 and 1151.5.
  if (t < rise) p.mv.pos = [foot[0] + (top[0] - foot[0]) * k, low + (high - low) * k, top[1]];
  else {
    const d = Math.min(1, (t - rise) / down);
    // The square makes the way down start slowly and end fast. At t of 4.75, d is 0.5: he is 1.5 m
    // inside and has lost a quarter of the height.
    p.mv.pos = [top[0] + 3 * d, high + (low - high) * d * d, top[1]];
  }
  p.mv.vel = [0, 0, 0];
  p.mv.yaw = Math.PI / 2;
  if (t < rise + down) return true;
  // Set on the real ground at the end, since low was measured at the foot outside.
  p.mv.pos = [WALL + 3, W.groundAt(WALL + 3, top[1], low + 0.6), top[1]];
  delete p.climb;
  return false;
}

/** Where the nearest of some people stands inside the walls. */
function nearest(p: Person, people: readonly Person[], isWanted: (q: Person) => boolean): Spot | undefined {
  let [best, least]: [Spot | undefined, number] = [undefined, 70];
  for (const q of people) {
    // Passes over the fallen, those still climbing, and whoever is not at least 1.5 m inside the
    // wall. The search ends at 70 m.
    if (q.fight.down || q.climb || q.mv.pos[0] < WALL + 1.5 || !isWanted(q)) continue;
    const d = farFrom(p.mv.pos, [q.mv.pos[0], q.mv.pos[2]]);
    if (d < least) [best, least] = [[q.mv.pos[0], q.mv.pos[2]], d];
  }
  return best;
}

/** Whoever defends the palace goes where somebody has come over the wall. */
export function defendDuty(p: Person, S: State, go: (to: Spot, options: { reach: number }) => Steering | null) {
  const foe = nearest(p, S.people, ({ stormed }) => stormed !== undefined);
  // Undefined when there is no foe inside or go gives no steering.
  return foe ? (go(foe, { reach: 3 }) ?? undefined) : undefined;
}

/** What somebody does who storms the palace and has nobody before him. */
export function stormDuty(
  p: Person,
  S: State,
  dt: number,
  W: World,
  steer: (to: Spot, options: { walk?: boolean; sprint?: boolean; reach?: number }) => Steering | null,
): Steering | undefined {
  const record = S.guard;
  if (!record?.siege) return undefined;
  const still = { fwd: 0, side: 0, yaw: Math.PI / 2 };
  // Comes before all other duties: on the wall climbStep sets the position, and steering would
  // work against it.
  if (climbStep(p, S, dt, W)) return still;
  if (isHurt(p)) return steer([OUTSIDE[0] - (p.id % 5), OUTSIDE[1] + (p.id % 7)], { reach: 1.5 }) ?? still;
  const isInside = p.mv.pos[0] > WALL + 1.5;
  if (isInside) {
    const foe = nearest(p, S.people, ({ team }) => team === 'guard');
    return steer(foe ?? [TOWER[0] - (p.id % 5), TOWER[1] + (p.id % 7) - 3], { reach: 3 }) ?? still;
  }
  const up = record.ladders.flatMap(({ up: isUp }, at) => (isUp ? [at] : []));
  // Once the gate is down, everybody still outside runs through it and no new climb begins.
  if (record.gate.broken) return steer([WALL + 8, 700 + (p.id % 3) - 1], { sprint: true, reach: 2 }) ?? still;
  // Two of three ids go to the ladders, the rest to the gate. With ladders 0 and 2 up, id 7 gives
  // 7 % 3 = 1 and takes up[1], ladder 2; id 9 goes to the gate, as everybody does when no ladder
  // is up.
  const at = up.length && p.id % 3 ? up[p.id % up.length] : undefined;
  if (at === undefined) {
    const way = steer([WALL - 4.4 - (p.id % 4), 697 + (p.id % 6)], { reach: 1.2 });
    if (way) return way;
    // Reached when steer has no more way to give, that is at the gate: there he hammers.
    p.act = { kind: 'work', post: [p.mv.pos[0], p.mv.pos[2]], face: Math.PI / 2, job: 'hammer' };
    return still;
  }
  const ladder = record.ladders[at]!;
  const way = steer([ladder.at[0] - 0.6, ladder.at[1]], { reach: 1.1 });
  if (way) return way;
  // One after the other.
  const isFree = !S.people.some(({ climb }) => climb?.ladder === at && climb.t < 1.6);
  if (isFree) p.climb = { ladder: at, t: 0 };
  return still;
}

function ramStep(S: State, record: GuardRecord, group: Group, dt: number, events: GameEvent[]): void {
  const { gate } = record;
  if (gate.broken) return;
  const hands = stormers(S, group.id).filter((p) => farFrom(p.mv.pos, GATE) < 9 && p.mv.pos[0] < WALL).length;
  const before = gate.life;
  // More than eight hands do not help. With a ram eight take 2.24 a second and need about 45
  // seconds for 100; without one it is 0.72 and about 139 seconds.
  gate.life -= dt * Math.min(8, hands) * (War.state(S).sides.villain.ram ? 0.28 : 0.09);
  // One blow is heard each time the gate's life passes a multiple of five, whatever the length of
  // a step.
  if (Math.floor(before / 5) !== Math.floor(gate.life / 5))
    events.push({ kind: 'sound', name: 'hitWood', at: [GATE[0] - 2, 38, GATE[1]] });
  if (gate.life > 0) return;
  Object.assign(gate, { broken: true, life: 0 });
  events.push({ kind: 'gateBroken', at: [GATE[0], 38, GATE[1]] });
  S.version++;
}

export function siegeStep(S: State, dt: number, W: World, _rnd: Random, events: GameEvent[]): void {
  const record = guardOf(S);
  const world = War.state(S);
  const group = army(S);
  // Runs on the record as the last step left it, so the box comes or goes one step after the siege
  // begins or the gate breaks.
  gateSync(S, W);
  if (!record.siege) {
    if (!group || group.back || !world.assault || world.assault.result) return;
    const isThere = farFrom(group.at, War.POSTS.palace!.gate!) < 60;
    if (isThere && farFrom(S.player.mv.pos, GATE) < 260) begin(S, group, W, events);
    return;
  }
  if (!group) {
    Object.assign(record, { siege: false, ladders: [] });
    return;
  }
  for (const ladder of record.ladders) {
    if (ladder.up) continue;
    // While a ladder is down, t counts the seconds since the push; back runs from 0 to 1 in the
    // first 1.2 of them.
    ladder.t += dt;
    ladder.back = Math.min(1, ladder.t / 1.2);
    // Somebody below raises it again, if there is somebody.
    if (ladder.t > 26 && stormers(S, group.id).some((p) => farFrom(p.mv.pos, ladder.at) < 8))
      Object.assign(ladder, { up: true, t: 0, back: 0 });
  }
  ramStep(S, record, group, dt, events);
  // True in the one step that crosses a multiple of nine seconds, such as from 26.9 to 27.1.
  if (Math.floor(S.time / 9) !== Math.floor((S.time - dt) / 9)) reinforce(S, record, W);
  nextWave(S, group, W);
  const men = stormers(S, group.id).filter((p) => !isSpent(p));
  const inside = men.filter((p) => farFrom(p.mv.pos, TOWER) < 16).length;
  const guards = S.people.filter((p) => p.team === 'guard' && !p.fight.down && farFrom(p.mv.pos, TOWER) < 55).length;
  // Needs at least four men near the tower and no more guards than that around it. A single step
  // without this sets the count back to zero, so HOLD has to pass without a break.
  group.quiet = inside >= 4 && guards <= inside ? group.quiet + dt : 0;
  // The siege begins with the player within 260 m and is cut short beyond 330, so walking about at
  // the edge does not end it at once. Against 17 guards 25 men win, since 17 * 1.4 is 23.8;
  // against 18 they lose to 25.2. For a player who stays, an army that started with 45 gives up at
  // 9, and a small one at 3.
  if (farFrom(S.player.mv.pos, GATE) > 330) {
    // Who has left hears how it went.
    end(S, group, men.length + group.wait > guards * 1.4, W, events);
  } else if (men.length + group.wait <= Math.max(3, group.start * 0.22)) end(S, group, false, W, events);
  else if (group.quiet > HOLD && S.player.team !== 'villain') end(S, group, true, W, events);
}

/** Walks on with the others, without each step of it. */
export function marchOn(S: State, W: World): { group: Group; hours: number } | null {
  const group = S.world?.groups.find(({ hero, state: now, back }) => hero && now === 'go' && !back);
  if (!group || farFrom(S.player.mv.pos, [group.at[0], group.at[2]]) > 60) return null;
  const line = War.wayOf(group, W);
  const left = line.length - 110 - group.s;
  // An hour covers 1.9 * 75 = 142.5 m, so 285 m take two. With 60 m or less to go there is nothing
  // worth skipping, and null comes back.
  return left > 60 ? { group, hours: left / 1.9 / 75 } : null;
}

export function arriveWith(S: State, group: Group, W: World): void {
  const line = War.wayOf(group, W);
  // The same 110 m before the end that marchOn reckoned with. The road has to be longer than that,
  // or no segment starts at or before this point.
  group.s = line.length - 110;
  const seg = line.segs.findLast(({ s0 }) => s0 <= group.s)!;
  const [x, z] = [seg.ax + seg.tx * (group.s - seg.s0), seg.az + seg.tz * (group.s - seg.s0)];
  group.at = [x, 0, z];
  // The player stands 3 m to the side of the group, square to the road, and looks the way it runs.
  S.player.mv = movement(W, x - seg.tz * 3, z + seg.tx * 3, Math.atan2(seg.tx, -seg.tz));
}
