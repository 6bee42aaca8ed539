/*
 * Works out where weapons, hands and arms go, both for a whole figure and for the view through
 * one's own eyes. For a figure, poseHuman first sets the whole body from a Way, then gunPlace
 * gives the weapon's matrix, gunFrame turns each grip into a hand frame, and holds bends the arms
 * until the wrists meet those frames. The weapon therefore leads and the hands follow. The
 * own-eyes part builds hand and arm meshes around the origin and gives the offset for drawing a
 * weapon. Matrices are stored column by column, with the translation at 12 to 14.
 */
import { clamp, smooth } from '../rules/core.ts';
import type { ItemDef, Triple3 } from '../rules/records.ts';
import { type Grip, GUNS } from './guns.ts';
import {
  buildHand,
  graspFrame,
  HAND_POSES,
  type HandFrame,
  type HandPose,
  handBasis,
  moved,
  paintSkin,
  thumbWay,
} from './hands.ts';
import { M4, type Matrix, vec } from './m4.ts';
import { material } from './materials.ts';
import { basis, type Pose, RigDef, SkinBuilder, solveIK2, unturned } from './skin.ts';

export type WieldKind = 'rifle' | 'pistol' | 'melee' | 'unarmed' | 'throw';
/**
 * An id of 'fist' or no weapon at all means bare hands. Any other item of the type 'unarmed' is
 * still held, so it counts as melee, as does an item without a type.
 */
export const wieldKind = (weapon: ItemDef | undefined): WieldKind =>
  !weapon || weapon.id === 'fist' ? 'unarmed' : weapon.wtype === 'unarmed' ? 'melee' : (weapon.wtype ?? 'melee');

/**
 * The axis may have any length, since it is normalised first. A quarter turn about [0, 0, 1] takes
 * x to y.
 */
export function rotAxis(axis: Triple3, angle: number, pivot?: Triple3): Matrix {
  const [x, y, z] = vec.norm(axis);
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  const t = 1 - c;
  // biome-ignore format: a column to a row
  const m = new Float32Array([
    t * x * x + c, t * x * y + s * z, t * x * z - s * y, 0,
    t * x * y - s * z, t * y * y + c, t * y * z + s * x, 0,
    t * x * z + s * y, t * y * z - s * x, t * z * z + c, 0,
    0, 0, 0, 1,
  ]);
  // The matrix has no translation yet, so the pivot is only turned here, and the difference brings
  // it back to its place. With pivot [1, 0, 0] and a quarter turn about z, it lands on [0, 1, 0];
  // adding [1, -1, 0] restores it.
  if (pivot) {
    const turned = M4.transform(m, pivot);
    for (let k = 0; k < 3; k++) m[12 + k] = pivot[k]! - turned[k]!;
  }
  return m;
}

/** The hand that closes around a grip. */
export function gunFrame(side: number, grip: Grip, k: number): HandFrame {
  const { s, c, R, a = 0, t, ro, trig } = grip;
  if (s === 'fore') return graspFrame(side, c, [0, 0, -1], [0, 1, 0], R, k, -0.006);
  if (s === 'handle') return graspFrame(side, c, t ?? [0, 0, -1], [-side, 0, 0], R, k, -0.006);
  // Without a direction of its own the grip stands upright and leans by a in the y-z plane.
  const axis: Triple3 = t ?? [0, Math.cos(a), -Math.sin(a)];
  let palm: Triple3 = [-side, 0, 0];
  // A palm nearly parallel to the axis leaves no clear direction across the grip, so it faces -z
  // instead. The extra turn ro comes after this choice and applies to either palm.
  if (Math.abs(vec.dot(palm, axis)) > 0.9) palm = [0, 0, -1];
  if (ro) palm = M4.dir(rotAxis(axis, ro), palm);
  return graspFrame(side, c, axis, palm, R, k, trig ? -0.012 : -0.006);
}

/**
 * Each pair is position, then angles, at full distance from the resting place.
 */
const offsets: Readonly<Record<string, readonly [Triple3, Triple3]>> = {
  rifle: [
    [0.12, -0.42, 0.12],
    [0.5, -0.7, 1],
  ],
  pistol: [
    [0.06, -0.4, 0.15],
    [0.2, -1.2, -0.3],
  ],
  melee: [
    [0.12, -0.45, 0.25],
    [-0.3, 1, 0.4],
  ],
  unarmed: [
    [0, -0.42, 0.15],
    [0, -0.6, 0],
  ],
  throw: [
    [0.04, -0.42, 0.1],
    [0, -0.5, 0],
  ],
};
/** How far a weapon is still from its place while it is drawn or put away. */
export function wieldDrawOffset(kind: string, progress: number, direction: number): { pos: Triple3; ang: Triple3 } {
  const p = clamp(progress, 0, 1);
  // Progress means the same both ways: 0 is fully away, 1 is in place. Drawing starts fast and
  // runs slightly past its goal: at 0.9, e is about 1.009, so the offset changes sign for a
  // moment. Putting away uses the square, so at 0.5 three quarters of the offset remain.
  const e = direction > 0 ? 1 - (1 - p) ** 2 + 0.07 * Math.sin(Math.PI * p) * p : p * p;
  const [pos, ang] = offsets[kind] ?? [
    [0, -0.4, 0.1],
    [0, -0.6, 0],
  ];
  const q = p === 1 ? 0 : 1 - e;
  return { pos: vec.mul(pos, q), ang: vec.mul(ang, q) };
}

// ── Hands seen out of one's own eyes ──

const handRig = new RigDef([{ name: 'root', pos: [0, 0, 0] }]);
/**
 * The same builder goes to everyone who asks with the same key, so a change to one shows
 * everywhere. Poses enter the key only through pose.key, which must differ between poses.
 */
const hands = new Map<string, SkinBuilder>();
/** A hand at the origin, its arm pointing up; it is placed by its frame. */
export function fpHand(side: number, pose: HandPose, name: string, tint: Triple3, hasSleeve: boolean): SkinBuilder {
  const key = [side, pose.key, name, tint.join(','), hasSleeve].join('|');
  const known = hands.get(key);
  if (known) return known;
  const mb = new SkinBuilder(handRig);
  const frame = handBasis(side, [0, -1, 0], [-side, 0, 0], [0, 0, 0], 1);
  buildHand(mb, { frame, sides: 8, pose, skin: () => paintSkin(mb, [206, 162, 134]) });
  mb.setMat(material('skin'));
  // Clearing only drops the map's references; builders already handed out live on.
  if (hands.size > 500) hands.clear();
  hands.set(key, mb);
  return mb;
}

/** The arm behind a hand: from the wrist up, a metre long at most, in whatever somebody wears. */
export function fpArm(name: string, tint: Triple3, hasSleeve: boolean): SkinBuilder {
  const mb = new SkinBuilder(handRig);
  paintSkin(mb, [206, 162, 134]);
  const ring = (y: number, r: number) => ({ c: [0, y, 0] as Triple3, rx: r, rz: r * 1.08 });
  // The first rings lie below the origin, inside the hand, so no gap shows at the wrist.
  mb.loft([ring(-0.02, 0.016), ring(-0.008, 0.025), ring(0.02, 0.0265), ring(0.12, 0.034), ring(0.3, 0.042)], {
    b: 'root',
    sides: 12,
    n: 2,
  });
  if (!hasSleeve) return mb;
  mb.setMat(material(name));
  mb.setTint(...tint);
  // The sleeve must stay wider than the skin at equal height. Its first two rings almost share a
  // height, which makes the edge of the cuff.
  mb.loft([ring(0.045, 0.034), ring(0.048, 0.041), ring(0.075, 0.043), ring(0.2, 0.05), ring(0.5, 0.062)], {
    b: 'root',
    sides: 14,
    n: 2,
  });
  return mb;
}

/**
 * Reduces a full hand pose to three joints. Bends are measured from the relaxed pose, so that pose
 * itself gives zero everywhere, and the sign of side mirrors left and right.
 */
export function setFingers(pose: Pose, side: number, bent: HandPose): void {
  const letter = side < 0 ? 'l' : 'r';
  let [c1, c2] = [0, 0];
  for (const [i, row] of bent.f.entries()) {
    const rest = HAND_POSES.relax.f[i]!;
    c1 += row[0] - rest[0];
    // The figure has no third finger joint, so 0.6 of that bend goes into the tip: 0.5 more on
    // both outer joints adds 0.8.
    c2 += row[1] - rest[1] + 0.6 * (row[2] - rest[2]);
  }
  pose.set(`${letter}fing`, 0, 0, (-side * c1) / 4);
  pose.set(`${letter}tip`, 0, 0, (-side * c2) / 4);
  const frame = handBasis(side, [0, -1, 0], [-side, 0, 0], [0, 0, 0]);
  const [rest, now] = [thumbWay(frame, HAND_POSES.relax.th[0]!)[0], thumbWay(frame, bent.th[0]!)[0]];
  const axis = vec.cross(rest, now);
  const length = vec.len(axis);
  // Equal directions leave no axis to turn about.
  if (length < 0.0001) {
    pose.set(`${letter}thumb`, 0, 0, 0);
    return;
  }
  const m = rotAxis(axis, Math.atan2(length, vec.dot(rest, now)));
  // Reads the angles of a turn about z, then x, then y, back out of the matrix. The clamp keeps a
  // rounding error from making asin return NaN.
  pose.set(`${letter}thumb`, Math.asin(clamp(-m[9]!, -1, 1)), Math.atan2(m[8]!, m[10]!), Math.atan2(m[1]!, m[5]!));
}

// ── Figures that hold something ──

export interface Way {
  /**
   * Phase of the stride in radians; the two legs are half a circle apart.
   */
  ph: number;
  run: number;
  t: number;
  sneak: number;
  weapon: ItemDef | undefined;
  /** Raised to shoot or strike. */
  aim: number;
  pitch: number;
  /** From 1, when a blow begins, to 0. */
  swing: number;
  /**
   * From 0.2 on, the left hand lets go of the weapon.
   */
  reload: number;
  /**
   * Anything above 0 already takes the weapon away.
   */
  dead: number;
  swim: number;
  sit?: number;
  talk?: number;
}

const holds = (pose: Pose, side: number, frame: HandFrame, pole: Triple3, fingers: HandPose): void => {
  const letter = side < 0 ? 'l' : 'r';
  const second = solveIK2(pose, [`${letter}uarm`, `${letter}farm`, `${letter}hand`], frame.wrist, pole);
  // Palm [-side, 0, 0] with fingers [0, -1, 0] gives the identity here. The forearm's own turn is
  // taken out first, because the hand inherits it.
  const x = vec.mul(frame.P, -side);
  const y = vec.mul(frame.D, -1);
  pose.turn(`${letter}hand`, M4.mul(unturned(second), basis(x, y, vec.cross(x, y))));
  setFingers(pose, side, fingers);
};

/** Where somebody holds a weapon, in his own space. */
function gunPlace(kind: WieldKind, { aim, pitch, swing, run, ph, reload }: Way): Matrix {
  const bob = Math.sin(ph * 2) * 0.012 * run;
  if (kind === 'rifle') {
    // Raising the weapon moves it from (0.115, 1.14, -0.26) to (0.08, 1.38, -0.3), while the slant
    // of the carrying pose fades out and the pitch fades in.
    const at: Triple3 = [0.115 - 0.035 * aim, 1.14 + 0.24 * aim + bob, -0.26 - 0.04 * aim];
    return M4.trs(
      at[0],
      at[1],
      at[2],
      (1 - aim) * 0.7,
      pitch * aim - (1 - aim) * 0.42 + reload * 0.4 + swing * 0.05,
      (1 - aim) * 0.3,
    );
  }
  if (kind === 'pistol')
    return M4.trs(
      0.19 - 0.13 * aim,
      1.02 + 0.4 * aim + bob,
      -0.3 - 0.16 * aim,
      (1 - aim) * 0.25,
      pitch * aim - (1 - aim) * 0.8 + swing * 0.12,
    );
  if (kind === 'throw') return M4.trs(0.26, 1.02 + 0.62 * swing, -0.18 + 0.36 * Math.sin(swing * 3.1));
  // A blow comes from behind the shoulder, down and across.
  const k = smooth(0, 1, swing);
  // The lift fades as k grows, so the two movements do not add up.
  const raise = aim * (1 - k);
  return M4.trs(
    0.26 - 0.2 * k,
    0.98 + 0.3 * raise + 0.16 * k + bob,
    -0.22 - 0.3 * k,
    0.15 + 0.9 * k - 0.3 * raise,
    0.35 + 0.9 * raise - 0.5 * k,
    -0.5 * k,
  );
}

/** Poses one figure and answers where its weapon is. */
export function poseHuman(pose: Pose, way: Way): Matrix | undefined {
  const { ph, run, t, sneak, weapon, aim, dead, swim, sit = 0, talk = 0 } = way;
  const breath = Math.sin(t * 1.6) * 0.02;
  for (const [s, letter] of [
    [0, 'l'],
    [Math.PI, 'r'],
  ] as const) {
    const [sin, cos] = [Math.sin(ph + s), Math.cos(ph + s)];
    const stride = 0.3 + 0.34 * run;
    // Thigh, shin and foot take 1, -1.45 and 0.45 times this value. They add up to zero, so the
    // sole stays level however deep the crouch.
    const bent = sneak * 0.95 + sit * 1.5;
    pose.set(
      `${letter}thigh`,
      sin * stride * Math.min(1, run * 2.2) + bent + swim * Math.sin(t * 4 + s) * 0.4,
      0,
      (letter === 'l' ? -1 : 1) * (0.03 + 0.12 * sneak),
    );
    pose.set(
      `${letter}shin`,
      -Math.max(0, cos) * (0.5 + 0.8 * run) * Math.min(1, run * 2.2) - bent * 1.45 - 0.04 - swim * 0.4,
      0,
      0,
    );
    pose.set(`${letter}foot`, Math.max(0, sin) * 0.2 * run + bent * 0.45 + swim * -0.8, 0, 0);
    const gesture = talk * Math.max(0, Math.sin(t * 2.3 + s)) * (letter === 'r' ? 0.9 : 0.5);
    pose.set(
      `${letter}uarm`,
      -sin * (0.16 + 0.5 * run) * Math.min(1, run * 2) + gesture * 0.5 + sit * 0.3 + swim * (1.4 + Math.sin(t * 3 + s)),
      0,
      (letter === 'l' ? -1 : 1) * (0.07 + breath + 0.12 * gesture),
    );
    pose.set(`${letter}farm`, 0.14 + 0.5 * run + gesture * 1.2 + sit * 0.6, 0, 0);
    // Clears a turn that holds may have left on a pose used before.
    pose.turn(`${letter}hand`, M4.ident());
    setFingers(pose, letter === 'l' ? -1 : 1, HAND_POSES.relax);
  }
  pose.set('spine', -0.05 * run - sneak * 0.36, 0, Math.sin(ph) * 0.02 * run);
  pose.set('chest', -0.03 * run - sneak * 0.2 + breath * 0.4, Math.sin(ph) * 0.06 * run, 0);
  pose.set('neck', 0.04 * run + sneak * 0.3, 0, 0);
  pose.set(
    'head',
    sneak * 0.25 + way.pitch * 0.5 + talk * Math.sin(t * 5.1) * 0.05,
    Math.sin(t * 0.53) * 0.16 * (1 - aim) * (1 - run),
    talk * Math.sin(t * 1.9) * 0.07,
  );
  pose.set('hips', dead * 1.5 - swim * 1.2, dead * 0.3, Math.sin(ph) * 0.03 * run);
  pose.shift(
    0,
    Math.abs(Math.cos(ph)) * 0.035 * run - 0.02 * run - sneak * 0.28 - sit * 0.46 - dead * 0.83 + swim * 0.2,
    0,
  );
  // Comes after the walking pose, so these values replace it.
  if (dead > 0) {
    for (const [letter, s] of [
      ['l', -1],
      ['r', 1],
    ] as const)
      pose.set(`${letter}uarm`, dead * 0.5 * s, 0, s * dead * 0.9);
    pose.set('rthigh', dead * 0.3, 0, 0.1);
    pose.set('rshin', -dead * 0.5, 0, 0);
    return undefined;
  }
  const kind = wieldKind(weapon);
  if (swim > 0.5 || sit > 0.5) return undefined;
  if (kind === 'unarmed') {
    if (aim > 0.3) {
      const { swing } = way;
      for (const [s, letter] of [
        [-1, 'l'],
        [1, 'r'],
      ] as const) {
        // Only the right fist strikes: its forearm goes from 1.7 to 0.1 and straightens.
        const hits = s > 0 ? swing : 0;
        pose.set(`${letter}uarm`, 0.9 + hits * 0.7, 0, s * -0.12);
        pose.set(`${letter}farm`, 1.7 - hits * 1.6, 0, 0);
        setFingers(pose, s, HAND_POSES.fist);
      }
    }
    return undefined;
  }
  const model = weapon && GUNS[weapon.model ?? weapon.id];
  if (!model) return undefined;
  const place = gunPlace(kind, way);
  const bend = sneak * -0.24;
  // Must happen before the hands are placed, or they would miss the lowered weapon.
  place[13] = place[13]! + bend - (1 - smooth(0, 1, 1 - sneak)) * 0.02;
  const k = 0.82;
  const shooting = kind === 'rifle' || kind === 'pistol';
  holds(
    pose,
    1,
    moved(gunFrame(1, model.r, k), place),
    [0.7, -1, 0.5],
    shooting ? HAND_POSES.trigger : HAND_POSES.grip,
  );
  // A pistol without a second grip gets one once it is raised past 0.6: the right hand's, slightly
  // shifted.
  const second =
    model.l ??
    (kind === 'pistol' && aim > 0.6
      ? ({ ...model.r, trig: false, c: vec.add(model.r.c, [0, -0.012, -0.012]) } as Grip)
      : undefined);
  if (second && way.reload < 0.2)
    holds(pose, -1, moved(gunFrame(-1, second, k), place), [-0.8, -1, 0.2], HAND_POSES.fore);
  return place;
}
