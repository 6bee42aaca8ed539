/*
 * Turns a model, an animation name and a phase into joint positions, measured ahead, to the right
 * and up. poseOf starts from nine resting numbers for hands and weapon, lets the animation shift
 * or replace them, and collects lean, twist, crouch and fall alongside. The trunk is placed first,
 * then each side hangs from it, then the weapon tip follows the holding hand. The fall comes last
 * because it acts on the finished set of joints. Nothing is kept between calls.
 */
import type { Animation } from '../rules/types.ts';
import { applyFall, bend, type Joint, type Joints } from './body.ts';
import type { FigureModel } from './models.ts';

export interface Side extends Joints {
  hip: Joint;
  knee: Joint;
  foot: Joint;
  toe: Joint;
  shoulder: Joint;
  elbow: Joint;
  hand: Joint;
}
export interface Pose extends Joints {
  pelvis: Joint;
  chest: Joint;
  neck: Joint;
  head: Joint;
  left: Side;
  right: Side;
  /** From the hand that holds the weapon toward its point. */
  tip: Joint;
}
export interface Posed {
  joints: Pose;
  /**
   * Vertical shift of the trunk and hands with the crouch already taken off, so idle at phase 0
   * gives -0.03.
   */
  bob: number;
  /** How far a bow is drawn. */
  drawn: number;
}

/**
 * Frames in a list must rise in time, since along takes the first later one as its target.
 */
type Frame = readonly [at: number, values: readonly number[]];
/** Between the frames, softly. */
function along(phase: number, frames: readonly Frame[]): number[] {
  // A phase before the first frame or past the last holds that end's values, copied so that
  // callers can change them without touching the tables.
  const next = frames.findIndex(([at]) => at > phase);
  if (next <= 0) return [...(next === 0 ? frames[0]! : frames[frames.length - 1]!)[1]];
  const [[from, first], [to, last]] = [frames[next - 1]!, frames[next]!];
  const share = (phase - from) / (to - from);
  // Eases in and out: a share of 0.25 becomes 0.156, while 0.5 stays 0.5.
  const soft = share * share * (3 - 2 * share);
  return first.map((value, index) => value + (last[index]! - value) * soft);
}

/** Right hand, left hand, and the weapon's direction: ahead, to the right, up. */
const rests: Readonly<Record<string, readonly number[]>> = {
  swing: [0.24, 0.32, 0.98, 0.26, -0.26, 1.06, 0.62, 0.12, 0.78],
  twohand: [0.3, 0.16, 0.98, 0.3, 0.02, 0.9, 0.5, 0.1, 0.86],
  pole: [0.22, 0.3, 1.12, 0.24, 0.06, 0.95, 0.34, 0.05, 0.94],
  staff: [0.26, 0.34, 1.1, 0.16, -0.28, 1.0, 0.04, 0.04, 1],
  bow: [0.12, 0.3, 0.98, 0.34, -0.22, 1.08, 0.12, 0.1, 0.98],
  xbow: [0.2, 0.16, 1.04, 0.42, 0, 1.02, 0.95, 0, 0.2],
  hand: [0.26, 0.26, 1.1, 0.26, -0.26, 1.1, 0.6, 0, 0.8],
  calm: [0.04, 0.29, 0.84, 0.04, -0.29, 0.84, 0.45, 0.1, -0.88],
  calmstaff: [0.22, 0.36, 1.08, 0.04, -0.29, 0.84, 0.02, 0.02, 1],
};
const swing: readonly Frame[] = [
  [0.32, [-0.12, 0.42, 1.56, 0.2, -0.3, 1.15, -0.7, 0.25, 0.68]],
  [0.52, [0.56, 0.02, 1.0, 0.02, -0.34, 1.05, 0.9, -0.3, -0.3]],
  [0.68, [0.42, -0.14, 0.88, 0, -0.34, 1.05, 0.66, -0.65, -0.36]],
];
/**
 * Each row has the same nine numbers as rests. Times stay strictly between 0 and 1 because poseOf
 * adds the resting pose at both ends.
 */
const attacks: Record<string, readonly Frame[]> = {
  swing,
  twohand: [
    [0.34, [-0.1, 0.24, 1.66, -0.04, 0.06, 1.6, -0.75, 0.1, 0.65]],
    [0.54, [0.55, 0.06, 0.95, 0.5, -0.04, 1.02, 0.9, -0.1, -0.42]],
    [0.7, [0.44, -0.04, 0.85, 0.4, -0.12, 0.92, 0.8, -0.2, -0.55]],
  ],
  pole: [
    [0.34, [-0.2, 0.34, 1.18, 0.16, 0.1, 1.2, 0.98, -0.05, 0.08]],
    [0.52, [0.48, 0.14, 1.14, 0.66, 0, 1.16, 1, -0.04, 0.02]],
    [0.68, [0.36, 0.18, 1.12, 0.56, 0, 1.14, 1, -0.04, 0.04]],
  ],
  hand: [
    [0.3, [-0.08, 0.34, 1.2, 0.3, -0.2, 1.24, 0.7, 0, 0.6]],
    [0.5, [0.62, 0.06, 1.3, 0.1, -0.28, 1.15, 1, 0, 0.05]],
    [0.66, [0.5, 0.08, 1.2, 0.14, -0.28, 1.15, 1, 0, 0]],
  ],
  bow: [
    [0.28, [0.34, -0.02, 1.38, 0.6, -0.06, 1.4, 0.04, 0, 1]],
    [0.52, [0.02, 0.12, 1.42, 0.62, -0.06, 1.4, 0.04, 0, 1]],
    [0.6, [-0.08, 0.2, 1.42, 0.62, -0.06, 1.4, 0.04, 0, 1]],
  ],
  xbow: [
    [0.35, [0.24, 0.1, 1.36, 0.5, 0, 1.36, 1, 0, 0]],
    [0.56, [0.18, 0.1, 1.42, 0.42, 0, 1.44, 0.97, 0, 0.24]],
  ],
  cast: [
    [0.35, [0.02, 0.36, 1.5, 0.04, -0.34, 1.48, 0, 0.1, 1]],
    [0.52, [0.5, 0.2, 1.52, 0.52, -0.18, 1.5, 0.5, 0, 0.86]],
    [0.72, [0.46, 0.2, 1.42, 0.46, -0.18, 1.4, 0.4, 0, 0.9]],
  ],
};
attacks.staff = swing;
const families: Readonly<Record<string, string>> = { thrust: 'pole', claw: 'hand' };

/** Where all joints are in a moment of an animation. */
export function poseOf(model: FigureModel, anim: Animation['n'], phase: number): Posed {
  const wclass = model.wclass;
  // In combat a claw rests like a bare hand and thrust like swing, although thrust attacks with
  // the pole frames. A class without a row falls back to swing.
  const rest =
    rests[
      model.combat
        ? families[wclass] === 'hand'
          ? 'hand'
          : wclass === 'thrust'
            ? 'swing'
            : wclass
        : wclass === 'staff'
          ? 'calmstaff'
          : 'calm'
    ] ?? rests.swing!;
  const turn = phase * Math.PI * 2;
  const isWalking = anim === 'walk' || anim === 'run';
  const isRunning = anim === 'run';
  // Copied because walking adds to these numbers in place, and rests is shared by all figures.
  let hands = [...rest];
  let lean = 0;
  let twist = 0;
  let crouch = 0.03;
  let fall = 0;
  let drawn = 0;
  const [stride, lift] = isRunning ? [0.4, 0.24] : isWalking ? [0.26, 0.11] : [0, 0];
  const step = Math.sin(turn);
  let bob = anim === 'idle' ? Math.sin(turn) * 0.012 : isWalking ? Math.abs(Math.cos(turn)) * 0.035 : 0;
  if (isWalking) {
    const sway = isRunning ? 0.24 : 0.13;
    // The right hand goes forward while the right foot goes back, as the foot uses -step.
    hands[0]! += step * sway;
    hands[3]! -= step * sway;
    lean = isRunning ? 0.14 : 0.04;
    twist = step * 0.06;
  }
  if (anim === 'attack' || anim === 'cast') {
    const family = anim === 'cast' ? 'cast' : (families[wclass] ?? wclass);
    const frames = attacks[family] ?? swing;
    hands = along(phase, [[0, rest], ...frames, [1, rest]]);
    // Body effort over the attack: -1 at the wind-up, 1 at the strike. At 1 a weapon attack leans
    // 0.12 ahead, brings the right shoulder 0.1 forward and deepens the crouch to 0.08.
    const [blow] = along(phase, [
      [0, [0]],
      [0.32, [-1]],
      [0.52, [1]],
      [0.7, [0.8]],
      [1, [0]],
    ]);
    lean = blow! * (anim === 'cast' ? 0.06 : 0.12);
    twist = blow! * -0.1;
    crouch = 0.03 + Math.max(0, blow!) * 0.05;
    // The draw grows from phase 0.28 to 0.52 and is gone by 0.56, after which along holds it at 0.
    if (wclass === 'bow')
      drawn = along(phase, [
        [0.28, [0]],
        [0.52, [1]],
        [0.56, [0]],
      ])[0]!;
  } else if (anim === 'hit') {
    // Half a sine wave, so the recoil is zero at both ends and strongest at phase 0.5.
    lean = -0.16 * Math.sin(phase * Math.PI);
    hands[2]! += 0.12 * Math.sin(phase * Math.PI);
  } else if (anim === 'block') {
    hands = [0.1, 0.34, 1.05, 0.44, -0.04, 1.3, 0.3, 0.3, 0.9];
    crouch = 0.08;
  } else if (anim === 'spin') {
    hands = [0.14, 0.6, 1.2, 0.14, -0.6, 1.2, 0.16, 0.98, 0.06];
    // Death is fully down at phase 0.8 and stays there; appear runs the other way, from down to
    // upright.
    crouch = 0.1;
  } else if (anim === 'death') fall = Math.min(1, phase * 1.25) ** 1.6;
  else if (anim === 'appear') fall = (1 - phase) ** 1.4;
  // Only half of the model's extra width reaches hips, feet and hands: 1.4 gives 1.2.
  const wide = 0.5 + model.wide * 0.5;
  const hunch = model.hunch ?? 0;
  bob -= crouch;
  const pelvis: Joint = [-lean * 0.2, 0, 0.95 + bob];
  const chest: Joint = [lean + hunch * 0.6, 0, 1.34 + bob - hunch * 0.2];
  const head: Joint = [lean * 1.3 + hunch * 1.5, 0, 1.68 + bob - hunch * 0.7];
  const neck: Joint = [(chest[0] + head[0]) / 2, 0, (chest[2] + head[2]) / 2 + 0.04];
  const side = (sign: 1 | -1): Side => {
    const isRight = sign === 1;
    const moves = isRight ? -step : step;
    // A foot is raised only while it swings forward. For the right one that is when the cosine is
    // negative, highest at phase 0.5.
    const raised = isWalking ? Math.max(0, (isRight ? -1 : 1) * Math.cos(turn)) * lift : 0;
    const stance = isWalking ? 0 : model.combat ? (isRight ? -0.1 : 0.1) : 0;
    const foot: Joint = [moves * stride + stance, sign * (0.1 * wide + 0.03), 0.06 + raised];
    const hip: Joint = [pelvis[0], sign * 0.1 * wide, pelvis[2] - 0.03];
    const shoulder: Joint = [chest[0] - sign * twist, sign * 0.23 * model.wide ** 0.8, chest[2] + 0.1];
    const at = isRight ? 0 : 3;
    const hand: Joint = [hands[at]! + chest[0] * 0.7, hands[at + 1]! * wide, hands[at + 2]! + bob - hunch * 0.25];
    const reach = Math.hypot(hand[0] - shoulder[0], hand[1] - shoulder[1], hand[2] - shoulder[2]);
    const most = 0.66;
    // Pulls a hand that is too far away back along its line from the shoulder; at a reach of 0.88
    // the offset shrinks to three quarters. This must precede the elbow, which is bent from the
    // final hand. The limit is just under twice 0.335, so the arm never straightens fully.
    if (reach > most)
      for (const axis of [0, 1, 2] as const)
        hand[axis] = shoulder[axis] + ((hand[axis] - shoulder[axis]) * most) / reach;
    return {
      hip,
      knee: bend(hip, foot, 0.455, [1, 0, 0.1]),
      foot,
      toe: [foot[0] + 0.15, foot[1] + sign * 0.02, foot[2] - 0.02 - raised * 0.3],
      shoulder,
      elbow: bend(shoulder, hand, 0.335, [-0.5, sign * 0.45, -0.72]),
      hand,
    };
  };
  const [left, right] = [side(-1), side(1)];
  // The bow is held in the left hand, and the tip starts from the hand after its reach was
  // limited, so the weapon stays attached.
  const holder = wclass === 'bow' ? left.hand : right.hand;
  const tip: Joint = [holder[0] + hands[6]!, holder[1] + hands[7]!, holder[2] + hands[8]!];
  const joints: Pose = { pelvis, chest, neck, head, left, right, tip };
  // Called for its effect on joints, since its result is not used; bob and drawn do not reflect
  // the fall.
  applyFall(joints, fall, 1);
  return { joints, bob, drawn };
}
