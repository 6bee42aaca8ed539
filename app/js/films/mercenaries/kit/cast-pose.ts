/*
 * Computes whole-body poses as plain records from a cast id, a place, a heading and options, with
 * no state kept between calls. The upright, sitting and crouching poses start from base, the lying
 * and flying ones from arms, and each then adds its feet. Feet are given either as world points
 * (fLw, fRw) or relative to the body (fL, fR). blend mixes two finished records, and seq picks or
 * blends poses by time.
 */
import { ease } from '#kits/films/frame.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { holdFor } from './cast-hold.ts';
import { D, standY } from './cast-measures.ts';
import type { CastId, MercenaryPoses, Point, PoseOptions, PoseRecord } from './types.ts';

/** Ankles stand this high above the floor. */
const ankle = 0.075;
/**
 * blend interpolates the keys named here as points; the cast lets one loop index them all with a
 * vector type. A key that is neither here nor in angles, such as gunM, stays as the first pose has
 * it until the blend is complete.
 */
const vectors = [
  ...['p', 'up', 'fwd', 'sp', 'nk', 'hL', 'hR', 'eL', 'eR', 'fLw', 'fRw', 'fL', 'fR', 'kL', 'kR'],
  ...['hLw', 'hRw', 'eLw', 'eRw', 'kLw', 'kRw', 'wL', 'wR'],
] as 'p'[];
const angles = ['aL', 'aR'] as const;

/**
 * Yaw 0 looks along +z and a quarter turn looks along +x. leftOf must keep to the same convention,
 * with +x on the left at yaw 0.
 */
const ahead = (yaw: number): V => [Math.sin(yaw), 0, Math.cos(yaw)];
const leftOf = (yaw: number): V => [Math.cos(yaw), 0, -Math.sin(yaw)];
const legOf = (cls: CastId): number => D[cls].thigh + D[cls].shin;

/** A place beside (to the left) and before somebody, as x and z of the world. */
export function local(x: number, z: number, yaw: number, aside: number, forward: number): [x: number, z: number] {
  // With x and z 0, a yaw of a quarter turn, aside 0.1 and forward 0.5, s is 1 and c is 0, so the
  // result is [0.5, -0.1].
  const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
  return [x + aside * c + forward * s, z - aside * s + forward * c];
}

/** Arms that hang; whatever the options say goes before. */
function arms(cls: CastId, { hL, hR, eL, eR }: PoseOptions): PoseRecord {
  const { shX, shY = 0.34, upper, fore } = D[cls];
  // The drop is 96.5 percent of the arm's length, which leaves some slack for the hand's offsets
  // to the side and forward.
  const down = shY - (upper + fore) * 0.965;
  return {
    hL: hL ?? [shX + 0.075, down, 0.07],
    hR: hR ?? [-shX - 0.085, down, 0.05],
    eL: eL ?? [0.55, -0.2, -0.75],
    eR: eR ?? [-0.55, -0.2, -0.75],
  };
}

/**
 * Keys written after this spread replace its values, so a pose that sets nk or a hand again must
 * look at the options again, as run does.
 */
const base = (cls: CastId, p: Point, yaw: number, options: PoseOptions, sp: Point, nk: Point = [0, 0, 0]) => ({
  p,
  up: [0, 1, 0],
  fwd: ahead(yaw),
  sp: options.sp ?? sp,
  nk: options.nk ?? nk,
  ...arms(cls, options),
});

const stand: MercenaryPoses['stand'] = (cls, x, z, yaw, options = {}) => {
  // y lifts hips and ankles together, dy moves the hips alone, and liftL and liftR each move one
  // ankle. A negative dy therefore lowers the body over feet that stay planted.
  const { y = 0, dy = 0, spread = 0.04, fl = 0.03, fr = -0.01, liftL = 0, liftR = 0 } = options;
  const aside = D[cls].hipX + spread;
  const left = local(x, z, yaw, aside, fl);
  const right = local(x, z, yaw, -aside, fr);
  return {
    ...base(cls, [x, standY(cls) + y + dy, z], yaw, options, [0.02, 0, 0]),
    fLw: [left[0], y + ankle + liftL, left[1]],
    fRw: [right[0], y + ankle + liftR, right[1]],
  };
};

const sitFloor: MercenaryPoses['sitFloor'] = (cls, x, z, yaw, options = {}) => {
  const { y = 0, splay = 0.35 } = options;
  const leg = legOf(cls);
  // splay is the angle in radians of each leg from straight ahead. For a leg of 0.8 and a splay of
  // 0.35 each foot lies about 0.27 outside the hip and 0.69 forward; the factor 0.92 shortens the
  // forward reach.
  const aside = D[cls].hipX + leg * Math.sin(splay);
  const forward = 0.92 * leg * Math.cos(splay);
  const left = local(x, z, yaw, aside, forward);
  const right = local(x, z, yaw, -aside, forward);
  const { shX } = D[cls];
  // The hands' places lie under the options, so a caller's own win. A key that is present but
  // undefined falls through to the hanging arms.
  return {
    ...base(cls, [x, 0.2 + y, z], yaw, { hL: [shX, -0.06, 0.24], hR: [-shX, -0.06, 0.24], ...options }, [-0.1, 0, 0]),
    fLw: [left[0], 0.08, left[1]],
    fRw: [right[0], 0.08, right[1]],
    kL: [0.3, 1, 0.3],
    kR: [-0.3, 1, 0.3],
  };
};

const prone: MercenaryPoses['prone'] = (cls, x, z, yaw, options = {}) => {
  const { y = 0, tilt } = options;
  const d = ahead(yaw);
  const side = leftOf(yaw);
  const p: V = [x, 0.17 + y, z];
  const { shX, hipX } = D[cls];
  // One full leg behind the hips; sign 1 is the left foot. The 0.06 taken off puts the ankles at
  // 0.11 when y is 0.
  const foot = (sign: 1 | -1) =>
    V3.add(V3.add(V3.sub(p, V3.mul(d, legOf(cls))), V3.mul(side, sign * (hipX + 0.06))), [0, -0.06, 0]);
  // Lying down means that up runs along the heading and fwd points at the floor. Because of the
  // ||, a tilt of 0 also gives 0.12.
  return {
    p,
    up: V3.norm([d[0], tilt || 0.12, d[2]]),
    fwd: [0, -1, 0],
    sp: options.sp ?? [0, 0, 0],
    nk: options.nk ?? [-0.9, 0, 0],
    ...arms(cls, { hL: [shX + 0.1, 0.3, 0.2], hR: [-(shX + 0.1), 0.3, 0.2], ...options }),
    fLw: foot(1),
    fRw: foot(-1),
    kL: [0.2, -0.2, 1],
    kR: [-0.2, -0.2, 1],
  };
};

const supine: MercenaryPoses['supine'] = (cls, x, z, yaw, options = {}) => {
  const { y = 0, tilt } = options;
  const d = ahead(yaw);
  // Face up with the head towards the heading, the body's left is on the opposite side from
  // somebody standing, hence the -1. Without it the legs would cross.
  const side = V3.mul(leftOf(yaw), -1);
  const p: V = [x, 0.16 + y, z];
  const { shX, hipX } = D[cls];
  const foot = (sign: 1 | -1): V => {
    const [fx, , fz] = V3.add(V3.sub(p, V3.mul(d, legOf(cls))), V3.mul(side, sign * (hipX + 0.1)));
    return [fx, 0.08, fz];
  };
  return {
    p,
    up: V3.norm([d[0], tilt || 0.05, d[2]]),
    fwd: [0, 1, 0],
    sp: options.sp ?? [0, 0, 0],
    nk: options.nk ?? [0.2, 0, 0],
    ...arms(cls, { hL: [shX + 0.25, -0.1, -0.05], hR: [-(shX + 0.25), -0.1, -0.05], ...options }),
    fLw: foot(1),
    fRw: foot(-1),
    kL: [0.3, 0, 1],
    kR: [-0.3, 0, 1],
  };
};

/**
 * The caller gives the whole frame of the body, so up and fwd are only brought to unit length. The
 * feet go into fL and fR, measured from the body, and turn with it.
 */
const airborne: MercenaryPoses['airborne'] = (cls, p, up, fwd, options = {}) => {
  const { shX, hipX } = D[cls];
  const leg = legOf(cls);
  return {
    p,
    up: V3.norm(up),
    fwd: V3.norm(fwd),
    sp: options.sp ?? [0, 0, 0],
    nk: options.nk ?? [0, 0, 0],
    ...arms(cls, { hL: [shX + 0.3, 0.1, 0.1], hR: [-(shX + 0.3), 0.15, 0.05], ...options }),
    fL: options.fL ?? [hipX + 0.08, -0.85 * leg, 0.12],
    fR: options.fR ?? [-(hipX + 0.08), -0.75 * leg, -0.2],
  };
};

/** How somebody runs: length of his steps, how much he bounces, how far his arms swing, how high his heels fly. */
interface Gait {
  stride: number;
  bounce: number;
  arms: number;
  heels: number;
}
const usual: Gait = { stride: 1, bounce: 1, arms: 1, heels: 1 };
/**
 * Factors on the usual gait; whatever is missing here, or a whole missing entry, counts as 1.
 */
const GAITS: Partial<Record<CastId, Partial<Gait>>> = {
  zippet: { stride: 1.12, arms: 1.15, heels: 1.2 },
  korvash: { stride: 0.95, arms: 1.2, heels: 0.9 },
  torchel: { stride: 0.86, bounce: 1.7, arms: 0.9 },
  hulmar: { stride: 0.8, bounce: 1.5, arms: 0.8, heels: 0.62 },
  tinkrel: { bounce: 1.3, heels: 0.85 },
  salvik: { stride: 1.08, bounce: 0.6, arms: 0.8 },
  farsel: { stride: 1.05, heels: 0.9, bounce: 0.7 },
  slinque: { bounce: 0.35, arms: 0.55, heels: 0.75 },
};

/** Where a running foot is at a share of its double step: forward, above the floor, and how far its toes point down. */
function strideAt(step: number): [forward: number, lift: number, toes: number] {
  // Only the fraction counts, so any phase works: -0.25 becomes 0.75.
  const k = step - Math.floor(step);
  const onGround = 0.4;
  if (k < onGround) {
    // The foot slides back from 0.5 to -0.52 while it carries the body. The heel starts to rise in
    // the last quarter and the toes turn down in the last third, so a step of 0.2 gives [-0.01, 0,
    // 0].
    const u = k / onGround;
    return [0.5 - 1.02 * u, 0.05 * Math.max(0, u * 4 - 3), 0.7 * Math.max(0, u * 3 - 2)];
  }
  // The flight begins with the lift of 0.05 and toes of 0.7 with which the ground part ends, so
  // nothing jumps at push-off. The exponent 0.72 brings the top of the sine forward to u of about
  // 0.38.
  const u = (k - onGround) / (1 - onGround);
  return [-0.52 + 1.02 * ease(u), 0.05 * (1 - u) + 0.5 * Math.sin(Math.PI * u ** 0.72), 0.7 * (1 - u) - 0.25 * u];
}

const run: MercenaryPoses['run'] = (cls, x, z, yaw, phase, options = {}) => {
  const { y = 0, lean = 0.22, hL, hR } = options;
  const { hipX, shX } = D[cls];
  const leg = legOf(cls);
  const gait = { ...usual, ...GAITS[cls] };
  const stride = leg * 0.85 * gait.stride;
  // The right foot is half a double step away from the left.
  const [left, right] = [strideAt(phase), strideAt(phase + 0.5)];
  const foot = ([forward, lift]: readonly number[], aside: number): V => {
    const [fx, fz] = local(x, z, yaw, aside, forward! * stride);
    return [fx, y + ankle + lift! * leg * 0.78 * gait.heels, fz];
  };
  const swing = Math.cos(2 * Math.PI * (phase - 0.02)); // The left leg is in front where it is 1.
  // Two waves in each double step. The value is 1 at phases 0.2 and 0.7, where one foot is in the
  // middle of its stance, and it is subtracted from the height, so the body is lowest there.
  const bounce = Math.cos(4 * Math.PI * (phase - 0.2));
  const d = ahead(yaw);
  const elbow = { eL: [0.6, -0.3, -0.9], eR: [-0.6, -0.3, -0.9] };
  const hand = (sign: 1 | -1): Point => {
    // Each hand swings against the leg of its own side. Where swing is 1 and arms is 1, the left
    // hand is back at z -0.06 and the right one forward at 0.32, drawn 0.09 inwards.
    const s = -swing * sign * gait.arms;
    return [sign * (shX + 0.03 - 0.09 * Math.max(0, s)), 0.08 + 0.13 * s, 0.13 + 0.19 * s];
  };
  return {
    ...base(cls, [x, standY(cls) + y - 0.07 * leg - 0.035 * gait.bounce * bounce, z], yaw, { ...elbow, ...options }, [
      lean * 0.9,
      swing * 0.22,
      0,
    ]),
    up: V3.norm([d[0] * lean * 0.5, 1, d[2] * lean * 0.5]),
    nk: options.nk ?? [-lean, -swing * 0.2, 0],
    hL: hL ?? hand(1),
    hR: hR ?? hand(-1),
    fLw: foot(left, hipX * 0.8),
    fRw: foot(right, -hipX * 0.8),
    aL: left[2],
    aR: right[2],
  };
};

const crouch: MercenaryPoses['crouch'] = (cls, x, z, yaw, options = {}) => {
  const { y = 0, depth = 0.5 } = options;
  const { hipX, shX } = D[cls];
  const leg = legOf(cls);
  // At the usual depth of 0.5 the left foot is 0.29 ahead and the right one 0.27 behind, while the
  // hips sink by 0.45 of a leg.
  const left = local(x, z, yaw, hipX + 0.08, 0.14 + depth * 0.3);
  const right = local(x, z, yaw, -(hipX + 0.06), -0.02 - depth * 0.5);
  const reach = { hL: [shX - 0.02, 0, 0.3], hR: [-(shX - 0.02), -0.02, 0.28] };
  return {
    ...base(
      cls,
      [x, standY(cls) + y - depth * leg * 0.9, z],
      yaw,
      { ...reach, ...options },
      [0.25 + depth * 0.45, 0, 0],
      [-0.2 - depth * 0.35, 0, 0],
    ),
    fLw: [left[0], y + ankle, left[1]],
    // The heel behind leaves the floor.
    fRw: [right[0], y + ankle + depth * 0.1, right[1]],
    aR: depth * 1.1,
    kL: [0.3, 0.3, 1],
    kR: [-0.2, -0.5, 1],
  };
};

/**
 * Only the hands and the gun's matrix come back; body and feet have to come from another pose.
 */
const aimGun: MercenaryPoses['aimGun'] = (cls, gun, { pitch = 0 } = {}) => {
  const { M, hL, hR } = holdFor(cls, gun, pitch);
  return { hR, hL, gunM: M };
};

const blend: MercenaryPoses['blend'] = (a, b, k) => {
  // At the ends the given record itself is returned, not a copy, so changing the result would
  // change the source.
  if (k <= 0) return a;
  if (k >= 1) return b;
  const pose: PoseRecord = { ...a };
  for (const key of vectors) {
    const [from, to] = [a[key], b[key]];
    // A point that only the second pose has appears past the halfway mark; one that only the first
    // has stays until k reaches 1.
    if (from && to) pose[key] = V3.lerp(from, to, k);
    else if (to && k > 0.5) pose[key] = to;
  }
  // A missing angle counts as 0 and so fades in or out: from none to 0.55 at k 0.4 gives 0.22.
  for (const key of angles)
    if (a[key] !== undefined || b[key] !== undefined) pose[key] = (a[key] ?? 0) * (1 - k) + (b[key] ?? 0) * k;
  // A foot is either in the air with its body or on the ground: halfway it would be nowhere.
  for (const side of ['L', 'R'] as const) {
    const [air, ground] = [`f${side}`, `f${side}w`] as ['fL', 'fLw'];
    // The foot takes the second pose's place as soon as k is above 0, and the other key is deleted
    // so that a record does not hold both.
    if (a[ground] && !b[ground] && b[air]) {
      delete pose[ground];
      pose[air] = b[air];
    } else if (a[air] && !a[ground] && b[ground]) {
      delete pose[air];
      pose[ground] = b[ground];
    }
  }
  return pose;
};

const seq: MercenaryPoses['seq'] = (list, t) => {
  // Starts must rise, since this finds the first entry that has not begun. The list needs at least
  // one entry. Before the first start the first pose is used, after the last start the last one.
  const at = list.findIndex(([start]) => t < start);
  if (at === 0) return list[0]![1](t);
  if (at < 0) return list.at(-1)![1](t);
  const [, pose, duration] = list[at - 1]!;
  const [next, following] = list[at]!;
  // The duration belongs to the entry that is ending, and the blend finishes exactly when the next
  // one starts. With a next start of 4 and a duration of 0.5, t 3.75 gives ease(0.5). Without a
  // duration it is a hard cut.
  const k = duration ? ease(clamp((t - (next - duration)) / duration)) : 0;
  return k > 0 ? blend(pose(t), following(t), k) : pose(t);
};

/** Whole-body poses of the cast; heroes take them, too. */
export const GlimmetPose: MercenaryPoses = {
  stand,
  sitFloor,
  prone,
  supine,
  airborne,
  run,
  crouch,
  aimGun,
  blend,
  seq,
};
