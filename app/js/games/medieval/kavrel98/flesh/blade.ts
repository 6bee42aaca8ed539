import { clamp, ease, mix } from '#lib/numbers.ts';
import type { Vector } from '#lib/vector.ts';
import { CHOKE, weaponOf } from '../tables/weapons.ts';
import type { Fighter, GuardDir, Place } from '../types.ts';

export interface View {
  fwd: Place;
  right: Place;
  up: Place;
}

/** Where a fighter looks, and what is right and up for him. */
export function view({ aim: { yaw, pitch } }: Pick<Fighter, 'aim'>): View {
  const s = Math.sin(yaw);
  const c = Math.cos(yaw);
  const high = Math.sin(pitch);
  const flat = Math.cos(pitch);
  return { fwd: [s * flat, high, -c * flat], right: [c, 0, s], up: [-s * high, flat, c * high] };
}

const eighth = Math.PI / 4;
/** The side from which a blow comes, for who strikes it: 0 from his right, 2 from above. */
export function windVec({ right, up }: View, dir: number): Place {
  const [c, s] = [Math.cos(dir * eighth), Math.sin(dir * eighth)];
  return [right[0] * c + up[0] * s, right[1] * c + up[1] * s, right[2] * c + up[2] * s];
}

const sideways: Readonly<Record<GuardDir, number>> = { right: 0, up: 2, left: 4, down: 6 };
export const guardVec = (basis: View, dir: GuardDir): Place => windVec(basis, sideways[dir]);

/** A weapon in the world: where it is held, where it points, and where its edge looks. */
export interface Hold {
  grip: Place;
  way: Place;
  edge: Place;
}

export const unit = ([x, y, z]: Vector): Place => {
  const long = Math.hypot(x, y, z) || 1;
  return [x / long, y / long, z / long];
};
/** A place before the eye, in shares of the view's directions. */
export const sum = ({ fwd, right, up }: View, f: number, r: number, u: number): Place => [
  fwd[0] * f + right[0] * r + up[0] * u,
  fwd[1] * f + right[1] * r + up[1] * u,
  fwd[2] * f + right[2] * r + up[2] * u,
];
export const add = (a: Vector, b: Vector): Place => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const blend = (a: Vector, b: Vector, share: number): Place => [
  mix(a[0], b[0], share),
  mix(a[1], b[1], share),
  mix(a[2], b[2], share),
];
const between = (a: Hold, b: Hold, share: number): Hold => ({
  grip: blend(a.grip, b.grip, share),
  way: unit(blend(a.way, b.way, share)),
  edge: unit(blend(a.edge, b.edge, share)),
});

export const handOf = ({ hand }: Pick<Fighter, 'hand'>): 1 | -1 => (hand === 'l' ? -1 : 1);

/** Ready, before the eye. */
function ready(f: Fighter, basis: View): Hold {
  const k = handOf(f);
  const isLong = weaponOf(f.weapon).hands === 2;
  const grip = add(f.aim.eye, isLong ? sum(basis, 0.36, 0.16 * k, -0.5) : sum(basis, 0.42, 0.28 * k, -0.42));
  const way = unit(isLong ? sum(basis, 0.62, -0.2 * k, 0.75) : sum(basis, 0.5, -0.12 * k, 0.86));
  return { grip, way, edge: unit(sum(basis, 0.86, 0, -0.5)) };
}

/** Drawn back to the side from which the blow will come: there one sees it. */
function wound(f: Fighter, basis: View, dir: number, isThrust: boolean): Hold {
  const k = handOf(f);
  if (isThrust)
    return {
      grip: add(f.aim.eye, sum(basis, 0.05, 0.3 * k, -0.28)),
      way: unit(sum(basis, 1, -0.12 * k, 0.02)),
      edge: unit(sum(basis, 0, 0, -1)),
    };
  const w = windVec(basis, dir);
  const grip = add(add(f.aim.eye, sum(basis, 0.2, 0.08 * k, -0.16)), [w[0] * 0.42, w[1] * 0.42, w[2] * 0.42]);
  const back = sum(basis, -0.55, 0, 0.25);
  return {
    grip,
    way: unit([w[0] * 0.85 + back[0], w[1] * 0.85 + back[1], w[2] * 0.85 + back[2]]),
    edge: unit(sum(basis, 1, 0, 0)),
  };
}

/** Along its arc, from the side where it was wound up to the other one. */
function swung(f: Fighter, basis: View, dir: number, share: number): Hold {
  const w = windVec(basis, dir);
  const q = share * share * (1.7 - 0.7 * share);
  const angle = mix(1.85, -1.35, q);
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  const out = 0.3 + 0.42 * Math.sin(Math.PI * clamp(q * 1.06));
  const side = 0.4 * Math.cos(Math.PI * q);
  const low = sum(basis, out, 0.05 * handOf(f), -0.26);
  const grip = add(f.aim.eye, [low[0] + w[0] * side, low[1] + w[1] * side, low[2] + w[2] * side]);
  const { fwd } = basis;
  const way = unit([fwd[0] * c + w[0] * s, fwd[1] * c + w[1] * s, fwd[2] * c + w[2] * s]);
  return { grip, way, edge: unit([fwd[0] * s - w[0] * c, fwd[1] * s - w[1] * c, fwd[2] * s - w[2] * c]) };
}

function thrust(f: Fighter, basis: View, share: number): Hold {
  const k = handOf(f);
  const out = Math.sin(Math.PI * Math.min(1, share * 1.1) * 0.55) / Math.sin(Math.PI * 0.55);
  const grip = add(f.aim.eye, sum(basis, mix(0.05, 0.86, out), mix(0.3, 0.06, out) * k, mix(-0.28, -0.14, out)));
  return { grip, way: unit(sum(basis, 1, -0.05 * k, 0.03)), edge: unit(sum(basis, 0, 0, -1)) };
}

/** Across the side from which a blow is expected. */
function guarding(f: Fighter, basis: View, dir: GuardDir): Hold {
  const k = handOf(f);
  const [fwd, edge] = [0.46, unit(guardVec(basis, dir))];
  const grips: Readonly<Record<GuardDir, readonly [number, number, number]>> = {
    up: [fwd, 0.3 * k, 0.1],
    down: [fwd, 0.2 * k, -0.36],
    right: [fwd, 0.36, -0.42],
    left: [fwd, -0.34, -0.42],
  };
  const ways: Readonly<Record<GuardDir, readonly [number, number, number]>> = {
    up: [0.12, -0.98 * k, 0.14],
    down: [0.2, -0.5 * k, -0.85],
    right: [0.1, -0.08, 1],
    left: [0.1, 0.08, 1],
  };
  return { grip: add(f.aim.eye, sum(basis, ...grips[dir])), way: unit(sum(basis, ...ways[dir])), edge };
}

/** How a fighter holds his weapon now. What one sees is what strikes. */
export function holdOf(f: Fighter, basis: View = view(f)): Hold {
  const rest = ready(f, basis);
  const { act, guard } = f;
  if (act && act.kind !== 'kick' && act.kind !== 'hook') {
    const { wind, swing, back } = weaponOf(f.weapon);
    const isThrust = act.isThrust === true;
    if (act.kind === 'wind') return between(rest, wound(f, basis, act.dir, isThrust), ease(clamp(act.t / wind)));
    if (act.kind === 'swing') return swung(f, basis, act.dir, clamp(act.t / swing));
    if (act.kind === 'thrust') return thrust(f, basis, clamp(act.t / swing));
    const last = isThrust ? thrust(f, basis, 1) : swung(f, basis, act.dir, 1);
    return between(last, rest, ease(clamp(act.t / back)));
  }
  if (guard && !f.shield) {
    const now = guarding(f, basis, guard.dir);
    const from = guard.prev ? guarding(f, basis, guard.prev) : rest;
    return between(from, now, ease(clamp(guard.prev ? guard.sw : guard.t / 0.12)));
  }
  return rest;
}

/** How long the weapon is beyond the hand; close by, long ones are held shorter. */
export const lengthOf = (f: Fighter, choke = 0): number =>
  weaponOf(f.weapon).reach - 0.72 - Math.min(choke, CHOKE[f.weapon ?? ''] ?? 0);
