/*
 * Runs ranged fighting from choosing a weapon to recovering what was shot. `press` starts a draw
 * or a reload, `tick` advances the timers, and `release` turns a draw into an entry in
 * `S.missiles`. `flight` moves the missiles until they meet something, after which they go on as
 * an entry in `S.stuck`, as an item on the ground, or not at all. `gear` turns flying and stuck
 * missiles into meshes with frames, while `unload` and `pullOut` take stuck ones out again. Stuck
 * missiles are kept in the space of the part they hit, so they follow their host.
 */
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import type { Vector } from '#lib/vector.ts';
import { segDist } from '../../kit/segments.ts';
import { SIZE } from '../core.ts';
import { away } from '../move/world.ts';
import { LAUNCHERS, MISSILES } from '../tables/weapons.ts';
import type { Beast, Fighter, GameEvent, Missile, Mode, Place, Stack, State, Stuck } from '../types.ts';
import { add, handOf, sum, view } from './blade.ts';
import type { Ring } from './blows.ts';
import { hurt } from './blows.ts';
import { drop, stash } from './body.ts';
import { caps } from './caps.ts';
import { canAct, material } from './combat.ts';
import { capsules } from './figure.ts';
import { FRAME, pointOf } from './frames.ts';
import { shieldDisc } from './shield.ts';
import { bagOf, idOf, isPlayer, isStraw, type Soul, soulOf } from './souls.ts';

/**
 * The wait after a shot in each mode; `press` refuses until `tick` has counted it down.
 */
export const COOL = { melee: 0, bow: 0.45, crossbow: 0.5, javelin: 0.7, taxe: 0.6 } as const;
export const SWITCH = 0.7;
export const PULL = 2.4;
/**
 * `modes` keeps this order in its answer.
 */
export const MODES: readonly Mode[] = ['melee', 'bow', 'crossbow', 'javelin', 'taxe'];
/** What is in the hand in each mode. */
export const MESH: Readonly<Partial<Record<Mode, string>>> = {
  bow: 'w.bow',
  crossbow: 'w.crossbow',
  javelin: 'w.javelin',
  taxe: 'w.taxe',
};
const reloadTime = 3.4;

export const ranged = ({ mode }: Pick<Fighter, 'mode'>): boolean => mode !== 'melee';
/**
 * Adds up all stacks with this id, since a bag may hold more than one.
 */
export const count = (soul: Soul, id: string): number =>
  bagOf(soul).reduce((all, stack) => all + (stack.id === id ? stack.n : 0), 0);

/**
 * Whether a mode could be used right now, with the weapon, the ammunition and the hands for it.
 * `setMode` asks before a change, and `tick` asks again to leave a mode that has run out.
 */
export function usable(soul: Soul, mode: Mode): boolean {
  if (mode === 'melee') return true;
  const launcher = LAUNCHERS[mode];
  if (!launcher) return false;
  const can = caps(soul.kit);
  const ammo = MISSILES[launcher.missile]!.ammo;
  // A bow cannot be used along with a shield; the other modes do not ask about one.
  if (mode === 'bow') return count(soul, 'bow') > 0 && count(soul, ammo) > 0 && can.bow && !soul.fight.shield;
  // A loaded crossbow stays usable without bolts in the bag, because its bolt was taken out when
  // it was loaded.
  if (mode === 'crossbow')
    return count(soul, 'crossbow') > 0 && (soul.fight.loaded || count(soul, ammo) > 0) && can.weapon;
  return count(soul, ammo) > 0 && can.weapon;
}
export const modes = (soul: Soul): Mode[] => MODES.filter((mode) => usable(soul, mode));

export function setMode(soul: Soul, mode: Mode): boolean {
  const { fight } = soul;
  if (fight.mode === mode || fight.switching > 0 || fight.act || !usable(soul, mode)) return false;
  // A draw or reload under way is lost, but `loaded` is left alone, so a loaded crossbow is still
  // loaded when it is taken up again.
  Object.assign(fight, { mode, switching: SWITCH, draw: null, reload: null });
  if (mode !== 'melee') fight.guard = null;
  return true;
}

function takeOne(bag: Stack[], id: string): boolean {
  const stack = bag.find((one) => one.id === id && one.n > 0);
  if (!stack) return false;
  stack.n--;
  // Empty stacks are removed, so the bag keeps no entry with a count of 0 from here.
  if (stack.n === 0) bag.splice(bag.indexOf(stack), 1);
  return true;
}

/**
 * Only starts the clock. The bolt leaves the bag when `tick` finishes the reload, so breaking off
 * costs nothing.
 */
function reload(soul: Soul): boolean {
  if (count(soul, 'bolt') === 0) return false;
  soul.fight.reload = { t: 0, time: reloadTime };
  return true;
}

/**
 * Anything but two hands makes drawing slower: a draw of 1 takes 1.6.
 */
export const drawTime = (soul: Soul, mode: Mode): number =>
  (LAUNCHERS[mode]?.draw ?? 1) * (caps(soul.kit).hands === 2 ? 1 : 1.6);

/**
 * True when something has begun. A draw or reload under way blocks a second press, which would
 * otherwise set its time back to 0.
 */
export function press(soul: Soul): boolean {
  const { fight } = soul;
  if (!ranged(fight) || !canAct(fight) || fight.switching > 0 || fight.cool > 0 || fight.draw || fight.reload)
    return false;
  if (fight.mode === 'crossbow') {
    // The same press serves both steps of a crossbow: unloaded it begins the reload, loaded it
    // begins the shot.
    if (!fight.loaded) return reload(soul);
    fight.draw = { t: 0, fire: true };
    return true;
  }
  fight.draw = { t: 0 };
  return true;
}

export interface Shot {
  mode: Mode;
  power: number;
}
/**
 * Ends the draw and shoots if it was long enough. Null means that nothing flew, and then neither
 * ammunition nor stamina is spent.
 */
export function release(soul: Soul, S: State, rnd: Random): Shot | null {
  const { fight, mv } = soul;
  const { mode, draw } = fight;
  if (!ranged(fight) || !draw) return null;
  // Cleared before the checks below, so a draw that is too short ends as well.
  fight.draw = null;
  const launcher = LAUNCHERS[mode]!;
  // The share of the full draw time that was held; a crossbow does not depend on it. With a draw
  // time of 1, letting go at 0.1 gives 0.1, which is under the 0.15 needed.
  const power = mode === 'crossbow' ? 1 : clamp(draw.t / drawTime(soul, mode));
  if (power < 0.15) return null;
  const { ammo } = MISSILES[launcher.missile]!;
  // The crossbow's bolt left the bag on reloading, so only the mark is cleared; the other modes
  // pay now.
  if (mode === 'crossbow') fight.loaded = false;
  else if (!takeOne(bagOf(soul), ammo)) return null;
  mv.stamina = Math.max(0, mv.stamina - launcher.cost);
  if (mv.stamina === 0) mv.tired = true;
  fight.cool = COOL[mode];
  launch(S, soul, launcher.missile, power, rnd);
  const isThrown = mode === 'javelin' || mode === 'taxe';
  // With the last one thrown the hand is empty, so the change to melee comes at once, with its
  // delay. A bow without arrows keeps its mode until `tick` sees that the wait is over.
  if (isThrown && count(soul, ammo) === 0) Object.assign(fight, { mode: 'melee', switching: SWITCH });
  return { mode, power };
}

function launch(S: State, soul: Soul, kind: string, power: number, rnd: Random): void {
  const { fight } = soul;
  const basis = view(fight);
  const { speed } = MISSILES[kind]!;
  // Base spread: the player has a fixed one, others have theirs by experience, with 0.05 for an
  // unknown grade.
  const steady = isPlayer(soul)
    ? 0.004
    : ({ recruit: 0.08, soldier: 0.05, veteran: 0.028, master: 0.014 }[fight.exp] ?? 0.05);
  // Two random numbers added make small errors likelier than large ones. A weak draw and the
  // shooter's own movement widen the spread: a standing player at half power has 0.004 + 0.015 =
  // 0.019.
  const off = () => (rnd() + rnd() - 1) * (steady + (1 - power) * 0.03 + soul.mv.speed * 0.006);
  const way = sum(basis, 1, off(), off());
  // Even the weakest draw keeps 0.35 of the speed; half power gives 0.35 + 0.325 = 0.675 of it.
  const v = speed * (0.35 + 0.65 * power);
  // `by` travels with the missile so that `hitsSomebody` can leave out whoever shot it.
  S.missiles.push({
    id: S.nextId++,
    kind,
    pos: add(fight.aim.eye, sum(basis, 0.5, 0.12 * handOf(fight), -0.06)),
    vel: [way[0] * v, way[1] * v, way[2] * v],
    spin: 0,
    by: idOf(soul),
  });
}

// ── Each frame ──

export function tick(S: State, dt: number): void {
  for (const soul of [S.player, ...S.people]) {
    const { fight } = soul;
    if (!fight) continue;
    if (fight.switching > 0) fight.switching = Math.max(0, fight.switching - dt);
    if (fight.cool > 0) fight.cool = Math.max(0, fight.cool - dt);
    // Grows without limit while held; `release` does the capping.
    if (fight.draw) fight.draw.t += dt;
    if (fight.reload) {
      fight.reload.t += dt;
      if (fight.reload.t >= fight.reload.time) {
        fight.reload = null;
        // The bag may have changed during the reload. If no bolt is left, the reload still ends,
        // but the crossbow stays unloaded.
        if (takeOne(bagOf(soul), 'bolt')) fight.loaded = true;
      }
    }
    if (fight.pulling) {
      fight.pulling.t += dt;
      if (fight.pulling.t >= PULL) {
        // Cleared before unloading, so the pull is carried out once.
        fight.pulling = null;
        unload(S, soul);
      }
    }
    // Waits for the draw and the cooling to end, then falls back to melee without the delay of
    // `setMode`.
    if (ranged(fight) && !fight.draw && fight.cool <= 0 && !usable(soul, fight.mode)) fight.mode = 'melee';
  }
}

type Aimed = { soul: Soul } | { beast: Beast };
/** What a missile could meet: whoever sees a beast's body from outside tells it here. */
export interface Range extends Ring {
  hitBeast(beast: Beast, missile: Missile, at: Place, harm: number): void;
}

/**
 * Moves every missile and keeps those still in the air.
 */
export function flight(range: Range, dt: number): void {
  const { S, W } = range;
  S.missiles = S.missiles.filter((missile) => {
    // Long ways are cut into steps of about 0.8, so that a fast missile does not jump over a thin
    // obstacle. At speed 60 and a `dt` of 1/60 it covers 1, which makes two steps.
    const steps = Math.max(1, Math.ceil((Math.hypot(...missile.vel) * dt) / 0.8));
    for (let step = 0; step < steps; step++) if (!fly(range, missile, dt / steps)) return false;
    const [x, , z] = missile.pos;
    // Missiles may leave the map by up to 60 and sink to −30; beyond that they vanish and leave
    // nothing behind.
    return x > -60 && z > -60 && x < SIZE + 60 && z < SIZE + 60 && missile.pos[1] > -30 && W !== undefined;
  });
}

/** False when it has arrived. */
function fly(range: Range, missile: Missile, dt: number): boolean {
  const { W } = range;
  const { pos, vel } = missile;
  const spec = MISSILES[missile.kind]!;
  // Gravity changes the speed first, and the step then uses the new speed.
  vel[1] -= 9.81 * dt;
  missile.spin += dt * 11;
  const next: Place = [pos[0] + vel[0] * dt, pos[1] + vel[1] * dt, pos[2] + vel[2] * dt];
  const speed = Math.hypot(...vel);
  const dir: Place = [vel[0] / speed, vel[1] / speed, vel[2] / speed];
  // Bodies come before ground, trunks and boxes, so somebody standing at a wall is hit rather than
  // the wall.
  if (hitsSomebody(range, missile, next, dir, speed)) return false;
  const ground = W.terrain.meshHeightAt(next[0], next[2]);
  let isIn = next[1] < ground || W.flora.nearTrunk(next[0], next[2], -0.02);
  W.each(next[0], next[2], 0.01, (box) => {
    // Inside a box means between its bottom and top and at distance 0 from its outline.
    isIn ||= next[1] > box.y0 && next[1] < box.y1 && away(box, next[0], next[2]) === 0;
  });
  if (isIn) {
    // Where water stands above the ground there is a splash, and nothing is left to pick up.
    if (W.terrain.waterAt(next[0], next[2]) > ground) range.events.push({ kind: 'splash', at: next });
    else land(range.S, missile, [next[0], Math.max(next[1], ground), next[2]], dir, speed);
    // Reported after a splash too. Having stopped above the ground means that a trunk or a box was
    // in the way.
    range.events.push({ kind: 'landed', at: next, missile: missile.kind, isInWood: next[1] > ground });
    return false;
  }
  if (spec) missile.pos = next;
  return true;
}

/**
 * Looks along one step for the body part or beast met first, and deals out the harm. True means
 * that the missile is used up.
 */
function hitsSomebody(range: Range, missile: Missile, next: Place, dir: Place, speed: number): boolean {
  const { S, events } = range;
  const spec = MISSILES[missile.kind]!;
  let best: { who: Aimed; part: number; s: number; at: Place } | undefined;
  for (const soul of [S.player, ...S.people] as Soul[]) {
    if (idOf(soul) === missile.by || !soul.frames || soul.fight.down) continue;
    // A cheap test on the ground plane spares the capsule tests for anybody farther off than 2.2.
    if (Math.hypot(soul.mv.pos[0] - next[0], soul.mv.pos[2] - next[2]) > 2.2) continue;
    const { c, n, r } = shieldDisc(soul.fight);
    if (soul.fight.shield && soul.fight.hooked <= 0) {
      const { d, s } = segDist(missile.pos, next, c, c);
      // A negative product means that the missile flies against the shield's front; from behind it
      // passes through to the body. A hooked shield does not cover at all.
      if (d < r && dir[0] * n[0] + dir[1] * n[1] + dir[2] * n[2] < 0) {
        inShield(range, soul, missile, c, dir);
        return s >= 0;
      }
    }
    for (const { part, a, b, r: thick } of capsules(soul.kit, soul.frames)) {
      const { d, s, at } = segDist(missile.pos, next, a, b);
      // `s` tells how far along the step the contact lies; the smallest wins, so of two people in
      // line the nearer one is hit.
      if (d < thick && (!best || s < best.s)) best = { who: { soul }, part, s, at: [...at] as Place };
    }
  }
  for (const beast of S.beasts) {
    if (beast.fight.down || Math.hypot(beast.mv.pos[0] - next[0], beast.mv.pos[2] - next[2]) > 2.5 || !beast.frames)
      continue;
    // For missiles a beast is a single stick along part 2, as thick as its `size`.
    const [a, b] = [pointOf(beast.frames, 2, 0, 0, -0.3), pointOf(beast.frames, 2, 0, 0, 0.3)];
    const { d, s, at } = segDist(missile.pos, next, a, b);
    if (d < beast.kit.size && (!best || s < best.s)) best = { who: { beast }, part: 2, s, at: [...at] as Place };
  }
  if (!best) return false;
  // Harm follows the speed on arrival: at 0.675 of the nominal speed it is 0.675 of the nominal
  // harm.
  const harm = (spec.harm * speed) / spec.speed;
  if ('beast' in best.who) {
    range.hitBeast(best.who.beast, missile, best.at, harm);
    if (spec.stick) attach(S, missile, best.who.beast, best.part, best.at, dir);
    return true;
  }
  const { soul } = best.who;
  const stuff = material(soul.kit, best.part);
  const share = { flesh: 1, mail: 0.62, plate: 0.2, wood: 0, iron: 0, straw: 0 }[stuff];
  // The head counts double, chest and belly 1.1, limbs 0.6. A harm of 20 on a mailed head gives 20
  // · 0.62 · 2 = 24.8 for `hurt`, while the event reports 12.4, without this factor.
  const tender = best.part === 0 ? 2 : best.part <= 2 ? 1.1 : 0.6;
  hurt(range, soul, { harm: harm * share * tender, part: best.part, by: missile.by, isSharp: true, at: best.at });
  events.push({
    kind: 'hit',
    who: missile.by,
    to: idOf(soul),
    at: best.at,
    part: best.part,
    material: stuff,
    harm: harm * share,
    missile: missile.kind,
    weapon: missile.kind,
  });
  // Plate and iron do not hold a missile, so it goes to `land` instead of `attach`.
  const sticks = spec.stick && (stuff === 'flesh' || stuff === 'straw' || stuff === 'wood' || stuff === 'mail');
  if (sticks) attach(S, missile, soul, best.part, best.at, dir);
  else land(S, missile, best.at, dir, 2);
  return true;
}

function inShield({ S, events }: Range, soul: Soul, missile: Missile, at: Place, dir: Place): void {
  events.push({ kind: 'blocked', by: 'shield', who: missile.by, to: idOf(soul), at, missile: missile.kind, power: 1 });
  if (!MISSILES[missile.kind]!.stick) {
    land(S, missile, at, dir, 3);
    return;
  }
  // The shield has no part of its own, so the missile is tied to the forearm that bears it: 5 or
  // 6, opposite the weapon hand. `unload` must choose in the same way to find it again.
  attach(S, missile, soul, handOf(soul.fight) > 0 ? 5 : 6, at, dir);
  // Only javelins weigh on a shield; `unload` sets the count back to 0.
  if (missile.kind === 'javelin') soul.fight.shieldLoad++;
}

// ── What sticks ──

type Host = { frames?: Float32Array | undefined; id?: number };

/**
 * Records a hit in the space of the part, so that `placeStuck` can find it again however the host
 * moves. The host must have frames.
 */
export function attach(
  S: State,
  missile: Pick<Missile, 'kind'>,
  host: Host | Soul,
  part: number,
  at: Vector,
  dir: Vector,
): void {
  const frames = host.frames!;
  const o = part * FRAME;
  const rel = [at[0] - frames[o + 9]!, at[1] - frames[o + 10]!, at[2] - frames[o + 11]!];
  // The dot products with the part's three axes undo its rotation, which works because the axes
  // are at right angles and of length 1. The point is first taken relative to the part's origin;
  // the direction needs no such shift.
  const local = (v: ArrayLike<number>): Place =>
    [0, 3, 6].map(
      (axis) => v[0]! * frames[o + axis]! + v[1]! * frames[o + axis + 1]! + v[2]! * frames[o + axis + 2]!,
    ) as Place;
  // A host without an id is the player.
  S.stuck.push({
    id: S.nextId++,
    kind: missile.kind,
    host: 'id' in host && host.id !== undefined ? host.id : 'player',
    part,
    l: local(rel),
    d: local(dir),
    born: S.time,
  });
}

/**
 * Leaves a missile in the world without a host: kinds that stick keep their direction, others
 * become an item that slides on a little.
 */
export function land(S: State, missile: Pick<Missile, 'kind'>, at: Vector, dir: Vector, speed: number): void {
  const { stick, len, ammo } = MISSILES[missile.kind]!;
  if (stick) {
    // `pos` lies behind the contact by 0.65 of the length: with a length of 1 it is 0.65 back, and
    // the rest reaches past the contact.
    const back = len * 0.65;
    S.stuck.push({
      id: S.nextId++,
      kind: missile.kind,
      host: null,
      pos: [at[0] - dir[0] * back, at[1] - dir[1] * back, at[2] - dir[2] * back],
      dir: [...dir] as Place,
      born: S.time,
    });
    return;
  }
  const flat = Math.hypot(dir[0], dir[2]) || 1;
  // The x axis lies level and across the flight. Close to vertical the level part is too short to
  // give a direction, so a fixed axis is used.
  const x: Place = Math.abs(dir[1]) > 0.9 ? [1, 0, 0] : [-dir[2] / flat, 0, dir[0] / flat];
  const z: Place = [x[1] * dir[2] - x[2] * dir[1], x[2] * dir[0] - x[0] * dir[2], x[0] * dir[1] - x[1] * dir[0]];
  const frame = [...x, ...dir, ...z, at[0] - dir[0] * 0.2, at[1] - dir[1] * 0.2 + 0.05, at[2] - dir[2] * 0.2];
  // What remains of the speed: 10 leaves 1.5, and from 20 upwards it stays at 3.
  const on = Math.min(3, 0.15 * speed);
  S.items.push(drop(ammo, frame, { uid: S.nextId++, vel: [dir[0] * on, dir[1] * on, dir[2] * on], born: S.time }));
  S.version++;
}

/**
 * Looks among the living, the bodies, the beasts and the carcasses, so a missile stays with its
 * host through death as long as the id stays the same.
 */
function hostOf(S: State, host: Stuck['host']): { frames?: Float32Array | undefined } | undefined {
  if (host === 'player') return S.player;
  return (
    soulOf(S, host) ??
    S.bodies.find(({ id }) => id === host) ??
    S.beasts.find(({ id }) => id === host) ??
    S.carcasses.find(({ id }) => id === host)
  );
}

/**
 * The reverse of `attach`: from the part's space back into the world. Null when the host has no
 * frames at the moment; without a host the stored place holds as it is.
 */
export function placeStuck(S: State, stuck: Stuck): { pos: Place; dir: Place } | null {
  if (stuck.host === null) return { pos: stuck.pos!, dir: stuck.dir! };
  const frames = hostOf(S, stuck.host)?.frames;
  if (!frames || frames.length === 0) return null;
  const o = stuck.part! * FRAME;
  const turn = (v: Place): Place =>
    [0, 1, 2].map(
      (axis) => v[0] * frames[o + axis]! + v[1] * frames[o + 3 + axis]! + v[2] * frames[o + 6 + axis]!,
    ) as Place;
  // The tip is a place and needs the part's origin added; the direction is only turned.
  const tip = turn(stuck.l!).map((value, axis) => value + frames[o + 9 + axis]!) as Place;
  const d = turn(stuck.d!);
  const long = Math.hypot(...d) || 1;
  const dir: Place = [d[0] / long, d[1] / long, d[2] / long];
  // The tip is what was stored, but the mesh is placed by a point farther back on the shaft.
  const back = MISSILES[stuck.kind]!.len * 0.7;
  return { pos: [tip[0] - dir[0] * back, tip[1] - dir[1] * back, tip[2] - dir[2] * back], dir };
}

/**
 * Builds a frame whose y axis runs along `dir`, turned about it by `roll`. A given `out` is
 * overwritten and returned, which lets callers use one array again and again.
 */
export function frameOf(pos: Vector, dir: Vector, roll = 0, out: Float32Array = new Float32Array(12)): Float32Array {
  const long = Math.hypot(...dir) || 1;
  const y = [dir[0] / long, dir[1] / long, dir[2] / long] as const;
  // Close to vertical, up would be almost parallel to y and the cross product would vanish, so x
  // takes its place.
  const ref = Math.abs(y[1]) > 0.95 ? ([1, 0, 0] as const) : ([0, 1, 0] as const);
  let z: Place = [ref[1] * y[2] - ref[2] * y[1], ref[2] * y[0] - ref[0] * y[2], ref[0] * y[1] - ref[1] * y[0]];
  const far = Math.hypot(...z) || 1;
  z = [z[0] / far, z[1] / far, z[2] / far];
  // This is what is left of `ref` across y: flying along (0, 0, −1), x becomes (0, 1, 0) and z
  // becomes (−1, 0, 0).
  const x: Place = [y[1] * z[2] - y[2] * z[1], y[2] * z[0] - y[0] * z[2], y[0] * z[1] - y[1] * z[0]];
  const [c, s] = [Math.cos(roll), Math.sin(roll)];
  for (let axis = 0; axis < 3; axis++) {
    out[axis] = x[axis]! * c + z[axis]! * s;
    out[3 + axis] = y[axis]!;
    out[6 + axis] = z[axis]! * c - x[axis]! * s;
    out[9 + axis] = pos[axis]!;
  }
  return out;
}

/** Everything that flies or sticks, as meshes and their frames. */
export function gear(S: State): [mesh: string, frame: Float32Array][] {
  const list: [string, Float32Array][] = S.missiles.map((missile) => {
    const { vel, pos, kind, spin } = missile;
    let dir: Vector = vel;
    if (kind === 'taxe') {
      const long = Math.hypot(...vel) || 1;
      const d = [vel[0] / long, vel[1] / long, vel[2] / long] as const;
      const up = [-d[1] * d[0], 1 - d[1] * d[1], -d[1] * d[2]] as const;
      const high = Math.hypot(...up) || 1;
      const [c, s] = [Math.cos(spin), Math.sin(spin)];
      // The axe turns end over end in the upright plane of its flight: at spin 0 it points up, a
      // quarter turn later along its way.
      dir = [(up[0] / high) * c + d[0] * s, (up[1] / high) * c + d[1] * s, (up[2] / high) * c + d[2] * s];
    }
    // The array stays with the missile and is filled anew on each call, so a frame from an earlier
    // list changes too.
    missile.frame = frameOf(pos, dir, 0, missile.frame);
    return [`w.${kind}`, missile.frame];
  });
  // Drops missiles whose host is gone from every list. A host that only lacks frames keeps its
  // missiles; they are just not shown.
  S.stuck = S.stuck.filter(({ host }) => host === null || hostOf(S, host) !== undefined);
  for (const stuck of S.stuck) {
    const placed = placeStuck(S, stuck);
    if (!placed) continue;
    stuck.frame = frameOf(placed.pos, placed.dir, 0, stuck.frame);
    list.push([`w.${stuck.kind}`, stuck.frame]);
  }
  return list;
}

/**
 * Finds the free missile nearest to the eye along the view, without taking it. Those in a body or
 * a shield are passed over.
 */
export function pickNear(S: State, eye: Vector, dir: Vector, reach: number): Stuck | null {
  let best: { stuck: Stuck; s: number } | undefined;
  for (const stuck of S.stuck) {
    if (stuck.host !== null) continue;
    const [pos, way] = [stuck.pos!, stuck.dir!];
    const long = MISSILES[stuck.kind]!.len * 0.6;
    const to: Place = [eye[0] + dir[0] * reach, eye[1] + dir[1] * reach, eye[2] + dir[2] * reach];
    // Measures against the front 0.6 of the shaft rather than one point, so aiming anywhere near
    // it, within 0.15, is enough.
    const { d, s } = segDist(eye, to, pos, [pos[0] + way[0] * long, pos[1] + way[1] * long, pos[2] + way[2] * long]);
    if (d < 0.15 && (!best || s < best.s)) best = { stuck, s };
  }
  return best?.stuck ?? null;
}

/** Takes the javelins out of a shield; they fall before it. */
export function unload(S: State, soul: Soul): number {
  const part = handOf(soul.fight) > 0 ? 5 : 6;
  const host = isPlayer(soul) ? 'player' : soul.id;
  const pulled = S.stuck.filter((stuck) => stuck.kind === 'javelin' && stuck.host === host && stuck.part === part);
  for (const stuck of pulled) {
    const placed = placeStuck(S, stuck);
    // Without frames there is no place to drop it, so the javelin goes without leaving an item,
    // though it still counts in the result.
    if (!placed) continue;
    const { pos, dir } = placed;
    // Starts 0.8 farther along its own direction and moves back against it.
    const at: Place = [pos[0] + dir[0] * 0.8, pos[1] + dir[1] * 0.8, pos[2] + dir[2] * 0.8];
    S.items.push(
      drop('javelin', frameOf(at, dir), {
        uid: S.nextId++,
        vel: [-dir[0] * 2, -dir[1] * 2, -dir[2] * 2],
        born: S.time,
      }),
    );
  }
  S.stuck = S.stuck.filter((stuck) => !pulled.includes(stuck));
  soul.fight.shieldLoad = 0;
  S.version++;
  return pulled.length;
}

/** Pulls a missile out of oneself or another: it goes into the bag, and the wound bleeds again. */
export function pullOut(S: State, soul: Soul, bag: Stack[], events: GameEvent[]): Stuck | null {
  const host = isPlayer(soul) ? 'player' : soul.id;
  // Takes the one that has been in the list longest; call again for the next.
  const stuck = S.stuck.find((one) => one.host === host);
  if (!stuck) return null;
  S.stuck = S.stuck.filter((one) => one !== stuck);
  stash(bag, MISSILES[stuck.kind]!.ammo, 1);
  if (!isStraw(soul)) {
    // Raises the bleeding to at least 14 but never lowers it: 5 becomes 14, 20 stays 20. Straw
    // neither bleeds nor loses life.
    soul.fight.bleed.light = Math.max(soul.fight.bleed.light, 14);
    soul.fight.bleed.lightN++;
    soul.fight.life -= 3;
  }
  // The position is copied, so the event keeps the place even when the soul moves on.
  events.push({ kind: 'pulled', to: idOf(soul), at: [...soul.mv.pos] });
  S.version++;
  return stuck;
}
