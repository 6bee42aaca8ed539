/*
 * Moves a figure's bones and skins its mesh on the CPU. figureOf shares one rest mesh among equal
 * looks but gives each figure its own vertex bytes and bone numbers. animate advances springs,
 * gesture timers and hand states in figure.anim, while cue only nudges them; pose reads that state
 * for somebody at the wheel, and stand ignores it for somebody on foot. Both write bones through
 * frame and finish with skinTo, which must come last because it reads what frame wrote. Forward is
 * −z, so +z leans back.
 */
import type { Cockpit } from '../cars/cockpit.ts';
import { approach, clamp, lerp } from '../core/math.ts';
import { cross, type Place, STRIDE, unit } from '../scene/batch.ts';
import { type Look, rigKey, texKey } from './look.ts';
import { BONE, BONES, type Bone, buildRig, type Rig } from './rig.ts';
import { SIZE } from './size.ts';

/** Numbers of a bone: three axes, its origin, and how normals follow it. */
const MS = 13;
const NB = BONES.length;
/**
 * Angle of a resting hand above the wheel's horizontal, in radians: the right hand sits at 0.32
 * and the left at π − 0.32.
 */
const GRIP = 0.32;
/**
 * How far a held hand may travel with the rim before it lets go. leanFor tests the arms at this
 * same angle, so raising it also changes how far drivers lean forward.
 */
const TURN = 1.05;

interface Spring {
  x: number;
  v: number;
}
/**
 * One hand on the rim. While held, its angle is worked out from how far the wheel has turned since
 * rot0; while free, it runs from one angle to another as t goes from 0 to 1.
 */
interface Hand {
  ang: number;
  rot0: number;
  held: boolean;
  t: number;
  from: number;
  to: number;
}
const springs = ['yaw', 'pitch', 'roll', 'side', 'fwd', 'bob', 'twist'] as const;
export type Anim = Record<(typeof springs)[number], Spring> & {
  hands: [Hand, Hand];
  rot: number | undefined;
  /**
   * The heave of the last step, undefined until the first one, so that the starting height does
   * not count as a bump.
   */
  heave: number | undefined;
  /**
   * Gesture progress: 1 means over, and cue sets 0 to start it. The same holds for horn, fist and
   * look.
   */
  gear: number;
  horn: number;
  fist: number;
  look: number;
  lookSide: number;
  idle: number;
  time: number;
  key: number;
};
export interface Figure {
  rig: Rig;
  data: Uint8Array<ArrayBuffer>;
  tex: string;
  look: Look;
  anim: Anim | undefined;
  /** Where somebody looks, in the frame of the car. */
  gaze: Place | null;
  /**
   * MS numbers for each bone, laid out as frame writes them; skinTo reads them with the same
   * offsets.
   */
  bones: Float32Array;
}

const rigs = new Map<string, Rig>();
export function figureOf(look: Look): Figure {
  const key = rigKey(look);
  let rig = rigs.get(key);
  if (!rig) {
    // The whole cache is dropped once it has grown past 60 rigs. Figures already made hold their
    // own reference and go on working; a later figure with the same look simply gets a newly built
    // rig.
    if (rigs.size > 60) rigs.clear();
    rigs.set(key, (rig = buildRig(look)));
  }
  return {
    rig,
    data: rig.data.slice(),
    tex: texKey(look),
    look,
    anim: undefined,
    gaze: null,
    bones: new Float32Array(NB * MS),
  };
}

export function newAnim(): Anim {
  const hand = (): Hand => ({ ang: 0, rot0: 0, held: true, t: 1, from: 0, to: 0 });
  // The cast covers an object that is still incomplete: the springs come from the loop below and
  // the plain numbers from Object.assign.
  const anim = { hands: [hand(), hand()], rot: undefined, heave: undefined } as unknown as Anim;
  for (const name of springs) anim[name] = { x: 0, v: 0 };
  return Object.assign(anim, { gear: 1, horn: 1, fist: 1, look: 1, lookSide: 0, idle: 0, time: 0, key: 0 });
}

// ── Bones ──

export function frame(m: Float32Array, k: number, o: Place, direction: Place, hint: Place, s: number, sy = s): void {
  // y runs along the bone. The hint loses its share along y, so that x stands square to the bone
  // while still pointing as near to the hint as it can.
  const y = unit(direction);
  const along = hint[0] * y[0] + hint[1] * y[1] + hint[2] * y[2];
  const side: Place = [hint[0] - y[0] * along, hint[1] - y[1] * along, hint[2] - y[2] * along];
  const x: Place = Math.hypot(...side) < 1e-6 ? [1, 0, 0] : unit(side);
  const z = cross(x, y);
  // The last number corrects normals when the length is scaled differently from the width. Normals
  // must shrink where the shape stretches: with sy = 1.003 s it is about 0.994, and with sy = s it
  // is 1.
  m.set(
    [x[0] * s, x[1] * s, x[2] * s, y[0] * sy, y[1] * sy, y[2] * sy, z[0] * s, z[1] * s, z[2] * s, ...o, (s / sy) ** 2],
    k * MS,
  );
}

/** Two bones of given lengths reach for something; the joint bends towards the pole. */
export function ik(a: Place, t: Place, la: number, lb: number, pole: Place): { mid: Place; end: Place } {
  let d: Place = [t[0] - a[0], t[1] - a[1], t[2] - a[2]];
  // Slightly less than the full length, so that the joint keeps a small bend and does not snap
  // straight.
  const reach = (la + lb) * 0.999;
  const away = Math.hypot(...d);
  let end = t;
  // A target too far away is pulled back along the same line. The returned end then differs from
  // t, so callers must hang the next bone on end and not on their own target.
  if (away > reach) {
    d = [(d[0] * reach) / away, (d[1] * reach) / away, (d[2] * reach) / away];
    end = [a[0] + d[0], a[1] + d[1], a[2] + d[2]];
  }
  // Keeps the triangle possible when the target is too near as well: no closer than the difference
  // of the two lengths. This only shapes the bend; end itself stays on the target.
  const dist = Math.max(Math.min(away, reach), Math.abs(la - lb) + 0.001);
  const dir = away > 1e-9 ? unit(d) : ([0, -1, 0] as Place);
  // Law of cosines for the angle at the first joint. With la = 3, lb = 4 and dist = 5, ca is 0.6
  // and sa 0.8, so the middle joint lies 1.8 along the line and 2.4 towards the pole.
  const ca = clamp((la * la + dist * dist - lb * lb) / (2 * la * dist), -1, 1);
  const sa = Math.sqrt(1 - ca * ca);
  const along = pole[0] * dir[0] + pole[1] * dir[1] + pole[2] * dir[2];
  const side: Place = [pole[0] - dir[0] * along, pole[1] - dir[1] * along, pole[2] - dir[2] * along];
  // A pole that lies on the line gives no direction to bend in, so the joint falls back to bending
  // down.
  const bend = Math.hypot(...side) < 1e-6 ? ([0, -1, 0] as Place) : unit(side);
  const mid: Place = [0, 1, 2].map(
    (axis) => a[axis]! + dir[axis]! * la * ca + bend[axis]! * la * sa,
  ) as unknown as Place;
  return { mid, end };
}

/** The wheel in the car's frame. */
interface Steering {
  wc: Place;
  X: Place;
  Y: Place;
  Z: Place;
  R: number;
  s: number;
}
const steering = ({ wheelPos, tilt }: Cockpit, s: number): Steering => {
  const [ct, st] = [Math.cos(tilt), Math.sin(tilt)];
  // X points right and Y up the face of the wheel; Z stands out of it towards the driver. The rim
  // radius is the same for every cockpit.
  return { wc: wheelPos, X: [1, 0, 0], Y: [0, ct, st], Z: [0, -st, ct], R: 0.185, s };
};

export function grip({ wc, X, Y, Z, R, s }: Steering, side: number, turn: number, lift = 0) {
  // A positive turn goes anticlockwise as the driver sees it. The left hand starts from the
  // mirrored angle but turns the same way, as both follow one rim.
  const th = side > 0 ? GRIP + turn : Math.PI - GRIP + turn;
  const rad = [0, 1, 2].map((axis) => X[axis]! * Math.cos(th) + Y[axis]! * Math.sin(th)) as unknown as Place;
  // lift takes the hand off the rim towards the driver, by 0.07 at most when lift is 1.
  const at = [0, 1, 2].map((axis) => wc[axis]! + rad[axis]! * R + Z[axis]! * lift * 0.07) as unknown as Place;
  const hand = unit([0, 1, 2].map((axis) => -0.8 * Z[axis]! + 0.42 * rad[axis]!) as unknown as Place);
  // The wrist sits back from the rim by part of the hand's length, so that the palm and not the
  // wrist meets it.
  const wrist = [0, 1, 2].map((axis) => at[axis]! - hand[axis]! * SIZE.hand * 0.62 * s) as unknown as Place;
  return { rad, hand, wrist };
}

interface Torso {
  hips: Place;
  up: Place;
  right: Place;
  /**
   * Left first, then right, in the same order as anim.hands; pose uses one index for both.
   */
  shoulders: [Place, Place];
  neck: Place;
}
/** Hips stay where the seat is; the rest leans forward from them. */
function torso(hips: Place, lean: number, side: number, s: number, turn = 0): Torso {
  // With no lean the back is tilted 0.3 radians behind the vertical; a lean of 0.3 brings it
  // upright, and more than that tips it forward.
  const up = unit([side, Math.cos(0.3 - lean), Math.sin(0.3 - lean)]);
  const right = unit([Math.cos(turn), -side, Math.sin(turn)]);
  const at = (along: number, across: number): Place => [
    hips[0] + up[0] * along * s + right[0] * across * s,
    hips[1] + up[1] * along * s + right[1] * across * s,
    hips[2] + up[2] * along * s + right[2] * across * s,
  ];
  return {
    hips,
    up,
    right,
    shoulders: [at(SIZE.spine * 0.86, -SIZE.shoulder), at(SIZE.spine * 0.86, SIZE.shoulder)],
    neck: at(SIZE.spine + SIZE.neck * 0.6, 0),
  };
}
/**
 * Works down from the cockpit's eye point, so a bigger figure gets lower hips rather than a higher
 * head.
 */
const seatOf = ({ eye }: Cockpit, s: number): Place => [eye[0], eye[1] - 0.655 * s, eye[2] - 0.13 * s];

/** As far forward as the arms need it. */
export function leanFor(st: Steering, hips: Place): number {
  const reach = (SIZE.arm + SIZE.fore) * st.s;
  // Takes the first lean, in steps of 0.03, at which both arms reach the rim at rest and at either
  // end of their travel.
  for (let lean = 0; lean < 0.45; lean += 0.03) {
    const { shoulders } = torso(hips, lean, 0, st.s);
    let worst = 0;
    for (const side of [-1, 1])
      for (const [turn, tolerance] of [
        [0, 0.93],
        [TURN, 0.985],
        [-TURN, 0.985],
      ] as const) {
        const { wrist } = grip(st, side, turn);
        const from = shoulders[side > 0 ? 1 : 0];
        // Dividing by the tolerance asks for slack. With an arm of 0.6, the wrist may be 0.558
        // away at rest, which keeps the elbow bent, but 0.591 at the ends of the travel.
        worst = Math.max(worst, Math.hypot(wrist[0] - from[0], wrist[1] - from[1], wrist[2] - from[2]) / tolerance);
      }
    if (worst <= reach) return lean;
  }
  // No lean was enough, so the largest one is used; ik then stops the hands short of the rim.
  return 0.45;
}

// ── Movement ──

interface Motion {
  steer: number;
  speed: number;
  latG: number;
  lonG: number;
  yawRate: number;
  heave?: number;
  back?: boolean;
  simple?: boolean;
}
const pull = (spring: Spring, to: number, w: number, damp: number, dt: number) => {
  // A damped spring. The velocity is updated first and the position uses the new value, which is
  // steadier than the other order. A damp below 1 lets it overshoot. From rest, with to = 1, w = 6
  // and dt = 1/60, v becomes 0.6 and x 0.01.
  spring.v += (w * w * (to - spring.x) - 2 * damp * w * spring.v) * dt;
  spring.x += spring.v * dt;
};

/** Heads go where the car does not; hands let go of the rim and take it again further on. */
export function animate(figure: Figure, dt: number, motion: Motion): void {
  const anim = (figure.anim ??= newAnim());
  const { steer, speed, latG, lonG, yawRate, heave = 0, back, simple } = motion;
  // Springs are stepped in slices of at most 1/60, since one long step could make them blow up.
  // Anything beyond 0.1 is dropped for them, while the timers below still take the whole dt.
  for (let left = Math.min(dt, 0.1); left > 1e-6; ) {
    const h = Math.min(left, 1 / 60);
    // The body lags behind the car, hence the minus sign. The clamp holds hard cornering to a
    // believable lean: latG = 10 aims at −0.06, and from about 12 on it stays at −0.07.
    pull(anim.side, clamp(-latG * 0.006, -0.07, 0.07), 7, 0.5, h);
    pull(anim.roll, clamp(latG * 0.012, -0.16, 0.16), 8, 0.5, h);
    pull(anim.fwd, clamp(-lonG * 0.004, -0.05, 0.06), 8, 0.55, h);
    pull(anim.pitch, clamp(-lonG * 0.012, -0.14, 0.2), 9, 0.5, h);
    // A glance goes out and back along half a sine, 0.9 radians to one side at its middle, and
    // adds nothing once look is 1.
    const glance = anim.look < 1 ? Math.sin(Math.min(1, anim.look) * Math.PI) * 0.9 * anim.lookSide : 0;
    // Looking about while the car stands. The slower sine is cut off below zero, so half of the
    // time he looks ahead.
    const idle = speed < 0.5 ? Math.sin(anim.time * 0.5) * Math.max(0, Math.sin(anim.time * 0.17)) * 0.7 : 0;
    pull(anim.yaw, back ? 2.1 : clamp(yawRate * 0.55 + steer * 0.5, -0.7, 0.7) + glance + idle, 6, 0.8, h);
    pull(anim.twist, back ? 0.5 : clamp(steer * 0.22, -0.14, 0.14), 6, 0.8, h);
    anim.heave ??= heave;
    // Only a change of heave kicks the spring. It is stored right after, so the later slices of
    // the same call add no further kick.
    anim.bob.v -= (heave - anim.heave) * 0.03;
    anim.heave = heave;
    pull(anim.bob, 0, 12, 0.35, h);
    left -= h;
  }
  anim.time += dt;
  // The divisors are the lengths of the gestures: 0.55 for a gear change, 0.4 for the horn, 2.4
  // for the fist and 0.9 for a glance.
  anim.gear = Math.min(1, anim.gear + dt / 0.55);
  anim.horn = Math.min(1, anim.horn + dt / 0.4);
  anim.fist = Math.min(1, anim.fist + dt / 2.4);
  anim.look = Math.min(1, anim.look + dt / 0.9);
  const rot = steer * 7.5;
  anim.rot = rot;
  for (const hand of anim.hands) {
    // The cheap way: both hands slide to a limited angle and skip the letting go and reaching
    // below.
    if (simple) {
      hand.ang = clamp(rot, -0.9, 0.9);
      continue;
    }
    if (hand.held) {
      // A held hand moves with the wheel. Taken at rot0 = 0 and to = 0, it passes TURN when rot
      // reaches 1.1, lets go, and heads for −0.5 on the other side. If both hands pass the limit
      // together, the left goes first and the right stays until the left holds again.
      hand.ang = hand.to + rot - hand.rot0;
      const isFar = Math.abs(hand.ang) > TURN;
      const other = anim.hands[hand === anim.hands[0] ? 1 : 0];
      // Never both at once.
      if (isFar && other.held)
        Object.assign(hand, { held: false, t: 0, from: hand.ang, to: -Math.sign(hand.ang) * 0.5 });
    } else {
      hand.t = approach(hand.t, 1, dt / 0.22);
      hand.ang = lerp(hand.from, hand.to, hand.t);
      // Remembers the wheel's rotation at the moment of the catch; from the next call on the hand
      // follows the rim from here without a jump.
      if (hand.t >= 1) Object.assign(hand, { held: true, rot0: rot });
    }
  }
}

/** Something has happened, and he shows it. */
export function cue(
  figure: Figure,
  kind: string,
  { side = 1, power = 0, dx = 0, dz = 1 }: { side?: number; power?: number; dx?: number; dz?: number } = {},
): void {
  // Made here if missing, so that an event before the first animate is not lost. An unknown kind
  // changes nothing else.
  const anim = (figure.anim ??= newAnim());
  if (kind === 'shift') anim.gear = 0;
  else if (kind === 'horn') anim.horn = 0;
  else if (kind === 'win') anim.fist = 0;
  else if (kind === 'near') {
    anim.look = 0;
    anim.lookSide = side < 0 ? -1 : 1;
  } else if (kind === 'land') {
    const p = clamp(power, 0, 12);
    // Kicks go into velocities and not into positions, so the springs in animate carry the body
    // out and bring it back by themselves. The clamp on power limits the throw.
    anim.bob.v -= 0.05 * p;
    anim.pitch.v += 0.25 * p;
  } else if (kind === 'hit') {
    const p = clamp(power, 0, 30);
    anim.side.v += 0.05 * dx * p;
    anim.fwd.v += 0.05 * dz * p;
    anim.pitch.v += 0.18 * dz * p;
    anim.roll.v += 0.16 * dx * p;
    anim.yaw.v -= 0.08 * dx * p;
  }
}

// ── Poses ──

const leans = new WeakMap<Cockpit, Map<number, number>>();

/** In the seat, with the hands where the wheel is. */
export function pose(figure: Figure, cockpit: Cockpit, steer: number, isOwnView = false): void {
  const { rig, bones } = figure;
  const { s } = rig;
  // Without animate the figure gets a resting state for this call only. It is not stored, so the
  // hands below take their angle straight from steer.
  const anim = figure.anim ?? newAnim();
  const st = steering(cockpit, s);
  const seat = seatOf(cockpit, s);
  // The lean is searched once for each cockpit and body scale. It is tied to the cockpit object,
  // so a cockpit changed in place would keep its old lean. The weak map lets unused cockpits be
  // collected.
  let known = leans.get(cockpit);
  if (!known) leans.set(cockpit, (known = new Map()));
  let lean = known.get(s);
  if (lean === undefined) known.set(s, (lean = leanFor(st, seat)));
  const hips: Place = [seat[0], seat[1] + anim.bob.x * 0.4, seat[2]];
  const body = torso(hips, lean + anim.fwd.x * 1.6, anim.side.x * 1.5, s, anim.twist.x);
  frame(bones, BONE.hips, hips, [0, 1, 0.25], [1, 0, 0], s);
  // Whoever looks out of his own eyes has no neck before them, however far he leans to the wheel.
  if (isOwnView) frame(bones, BONE.chest, [hips[0], hips[1] - 0.12, hips[2] + 0.1], [0, 1, 0.3], [1, 0, 0], s);
  else frame(bones, BONE.chest, hips, body.up, body.right, s);
  headBone(figure, anim, body, isOwnView);
  const free = figure.anim ? 0 : steer * 7.5;
  for (const [at, side] of [-1, 1].entries()) {
    const hand = anim.hands[at]!;
    // The angle changes sign because grip counts anticlockwise, while a positive steer turns the
    // wheel clockwise. A hand on its way to a new hold arcs off the rim and is farthest out
    // halfway.
    const g = grip(
      st,
      side,
      -(figure.anim ? hand.ang : clamp(free, -0.9, 0.9)),
      hand.held ? 0 : Math.sin(hand.t * Math.PI),
    );
    let { wrist, hand: way } = g;
    // The right hand changes gears and thanks the crowd; the left one sounds the horn.
    const blend = (to: Place, toWay: Place, k: number) => {
      wrist = [0, 1, 2].map((axis) => lerp(wrist[axis]!, to[axis]!, k)) as unknown as Place;
      way = unit([0, 1, 2].map((axis) => lerp(way[axis]!, toWay[axis]!, k)) as unknown as Place);
    };
    if (side > 0 && anim.gear < 1) {
      // The power below 1 takes the hand away quickly and keeps it near the lever for longer: a
      // tenth of the way through the gesture, k is already about 0.49.
      const k = Math.sin(anim.gear * Math.PI) ** 0.6;
      blend([0.02, seat[1] + 0.2, st.wc[2] + 0.12], [-0.1, -0.5, -0.8], k);
    }
    if (side < 0 && anim.horn < 1)
      blend([st.wc[0], st.wc[1], st.wc[2] + 0.09], [0, 0.1, -1], Math.sin(anim.horn * Math.PI));
    if (side > 0 && anim.fist < 1) {
      // Up within the first seventh, down within the last fifth, and fully raised between. It
      // comes after the gear change, so a raised fist wins when both are running.
      const k = clamp(Math.min(anim.fist * 7, (1 - anim.fist) * 5), 0, 1);
      blend(
        [hips[0] + 0.26, body.neck[1] + 0.06 + Math.sin(anim.fist * 26) * 0.05, body.neck[2] - 0.2],
        [0, 1, -0.1],
        k,
      );
    }
    // The elbows bend outwards, down and back, away from the wheel.
    armBones(bones, side, body.shoulders[at]!, wrist, way, s, [side * 0.6, -1, 0.5]);
  }
  // Feet on the pedals; knees never touch the wheel.
  for (const side of [-1, 1]) {
    const hip: Place = [hips[0] + side * SIZE.hip * s, hips[1], hips[2]];
    // Ankles are measured from the hips, so the feet ride along when the seat bobs.
    const ankle: Place = [hips[0] + side * 0.13, hips[1] - 0.14, hips[2] - 0.76 * s];
    legBones(bones, side, hip, ankle, s, [side * 0.25, 1, -0.1], [0, 0.75, -0.66]);
  }
  skinTo(figure);
}

function headBone(figure: Figure, anim: Anim, body: Torso, isOwnView: boolean): void {
  const { s } = figure.rig;
  let yaw = anim.yaw.x;
  let nod = anim.pitch.x;
  const { neck } = body;
  // A gaze replaces the sprung yaw and pitch altogether. A gaze of (1, 0, −1) gives a yaw of 0.785
  // to the right; the clamp stops the neck at 1.25.
  if (figure.gaze) {
    const [gx, gy, gz] = figure.gaze;
    yaw = clamp(Math.atan2(gx, -gz), -1.25, 1.25);
    nod = clamp(-Math.atan2(gy, Math.hypot(gx, gz)), -0.5, 0.5);
  }
  // Only part of the torso's sideways lean is passed on, so the head stays more upright than the
  // body.
  const up = unit([anim.roll.x * 0.7 + body.up[0] * 0.4, 1, nod * 0.7]);
  // Its x axis points to the right of whoever looks there.
  const right: Place = [Math.cos(yaw), 0, Math.sin(yaw)];
  const high = 0.115 * s;
  frame(
    figure.bones,
    BONE.head,
    [
      neck[0] + up[0] * high,
      neck[1] + up[1] * high + anim.bob.x * 0.5,
      neck[2] + up[2] * high - 0.018 - (isOwnView ? 0 : 0),
    ],
    up,
    right,
    s,
  );
}

function armBones(
  m: Float32Array,
  side: number,
  shoulder: Place,
  wrist: Place,
  way: Place,
  s: number,
  pole: Place,
): void {
  const end = side < 0 ? 'L' : 'R';
  const { mid, end: reached } = ik(shoulder, wrist, SIZE.arm * s, SIZE.fore * s, pole);
  const bone = (name: string) => BONE[`${name}${end}` as Bone];
  frame(m, bone('arm'), shoulder, minus(mid, shoulder), [1, 0, 0], s);
  frame(m, bone('fore'), mid, minus(reached, mid), [1, 0, 0], s);
  // The hand hangs on the point the forearm really reached, not on the wrist asked for, so it
  // stays joined when the target is too far.
  frame(m, bone('hand'), reached, way, [1, 0.15 * side, 0], s);
}
function legBones(m: Float32Array, side: number, hip: Place, ankle: Place, s: number, pole: Place, toes: Place): void {
  const end = side < 0 ? 'L' : 'R';
  const { mid, end: reached } = ik(hip, ankle, SIZE.thigh * s, SIZE.shin * s, pole);
  const bone = (name: string) => BONE[`${name}${end}` as Bone];
  frame(m, bone('thigh'), hip, minus(mid, hip), [1, 0, 0], s);
  frame(m, bone('shin'), mid, minus(reached, mid), [1, 0, 0], s);
  // Its y axis goes down through the heel, and its toes look forward.
  const down = cross([1, 0, 0], toes);
  // Whichever way the cross product came out, y must point down. The hint is −x because turning y
  // over alone would leave the toes pointing back.
  frame(m, bone('foot'), reached, down[1] > 0 ? [-down[0], -down[1], -down[2]] : down, [-1, 0, 0], s);
}
const minus = (a: Place, b: Place): Place => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];

/** On the feet, breathing. Answers how tall he is. */
export function stand(figure: Figure, time: number): number {
  const { rig, bones } = figure;
  const { s } = rig;
  const sway = Math.sin(time * 0.7) * 0.012;
  // The origin is on the ground between the feet; only the hips and what hangs on them sway.
  const hips: Place = [sway, SIZE.hips * s, 0];
  const breath = Math.sin(time * 1.6) * 0.006;
  frame(bones, BONE.hips, hips, [0, 1, 0], [1, 0, 0], s);
  const up = unit([-sway * 1.4, 1, 0.02 + breath]);
  // Breathing stretches the chest along its length only, so sy differs from s and the correction
  // for normals comes into play.
  frame(bones, BONE.chest, hips, up, [1, 0, 0], s, s * (1 + breath * 0.5));
  const at = (along: number, across: number): Place => [
    hips[0] + up[0] * along * s + across * s,
    hips[1] + up[1] * along * s,
    hips[2] + up[2] * along * s,
  ];
  const look = Math.sin(time * 0.43) * 0.34;
  const neck = at(SIZE.spine + SIZE.neck * 0.6, 0);
  frame(
    bones,
    BONE.head,
    [neck[0], neck[1] + 0.115 * s, neck[2] - 0.014],
    [Math.sin(time * 0.31) * 0.05, 1, 0.03],
    [Math.cos(look), 0, Math.sin(look)],
    s,
  );
  for (const side of [-1, 1]) {
    const shoulder = at(SIZE.spine * 0.86, SIZE.shoulder * side);
    const wrist: Place = [
      shoulder[0] + side * 0.075,
      shoulder[1] - 0.515 * s + breath,
      -0.05 + Math.sin(time * 0.7 + side) * 0.01,
    ];
    armBones(bones, side, shoulder, wrist, [side * 0.04, -1, -0.12], s, [side * 0.5, 0, 1]);
    const hip: Place = [hips[0] + side * SIZE.hip * s, hips[1] - 0.02, 0];
    // Ankles stay put on the ground, the left a little ahead, and the knees take up the sway of
    // the hips.
    const ankle: Place = [side * 0.125 * s, 0.088 * s, side < 0 ? -0.03 : 0.05];
    legBones(bones, side, hip, ankle, s, [side * 0.2, 0, -1], [side * 0.12, 0, -1]);
  }
  skinTo(figure);
  return 1.78 * s;
}

/** Every vertex goes where its bone is. */
function skinTo({ rig, data, bones: m }: Figure): void {
  // Reads the rest mesh and writes the figure's own copy, so errors do not pile up from one pose
  // to the next. Both views start at byte 0 of their buffers, which needs vertex data that starts
  // there too.
  const from = new Float32Array(rig.data.buffer, 0, rig.data.byteLength >> 2);
  const to = new Float32Array(data.buffer, 0, data.byteLength >> 2);
  const normals = new Int8Array(rig.data.buffer);
  const out = new Int8Array(data.buffer);
  const words = STRIDE / 4;
  for (let at = 0; at < rig.bones.length; at++) {
    // Each vertex follows exactly one bone; there is no blending between neighbours.
    const k = rig.bones[at]! * MS;
    const [x, y, z] = [from[at * words]!, from[at * words + 1]!, from[at * words + 2]!];
    for (let axis = 0; axis < 3; axis++)
      to[at * words + axis] = m[k + axis]! * x + m[k + 3 + axis]! * y + m[k + 6 + axis]! * z + m[k + 9 + axis]!;
    const byte = at * STRIDE + 20;
    const [nx, ny, nz] = [normals[byte]!, normals[byte + 1]! * m[k + 12]!, normals[byte + 2]!];
    // The length of the x axis is the bone's scale, and dividing by it keeps normals at their old
    // length. A bone still full of zeros divides by 1 instead of 0.
    const by = 1 / (Math.hypot(m[k]!, m[k + 1]!, m[k + 2]!) || 1);
    // The clamp matters because an Int8Array wraps round: 130 would be stored as −126 and the
    // normal would flip.
    for (let axis = 0; axis < 3; axis++)
      out[byte + axis] = clamp((m[k + axis]! * nx + m[k + 3 + axis]! * ny + m[k + 6 + axis]! * nz) * by, -127, 127);
  }
}
