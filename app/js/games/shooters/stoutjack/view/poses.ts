/*
 * Turns an enemy's state into joint angles, returning fresh objects and leaving the enemy as it
 * was. The table at the end picks a function by kind, and many of these start from `humanPose` and
 * spread its result, so that whatever is written after the spread wins. `walk` is the phase of the
 * stride and `move` scales how far the limbs go, so a `move` of 0 stops the leg swing at any
 * phase. `attack` blends arms, guns or torso from their walking angle towards the strike.
 */
import type { Enemy } from '../rules/records.ts';

/**
 * Only the three required numbers must be there; `humanPose` reads a missing `aim` as 0.
 */
type Anim = Partial<Enemy['anim']> & Pick<Enemy['anim'], 'walk' | 'move' | 'attack'>;
/** Three angles; the hips have a shift as well. */
export type Turn = readonly [rx: number, ry: number, rz: number, tx?: number, ty?: number, tz?: number];
/**
 * Any string is allowed as a part name, so the compiler does not catch a misspelt one. `blow`
 * relies on both arms being present.
 */
export type Pose = Readonly<Record<string, Turn>>;

interface HumanOptions {
  /** Both arms over the head, with a load. */
  bombs?: boolean;
  aim?: boolean;
  tail?: boolean;
}

/** Limbs swing forward with angles below 0; the torso leans into the run with them. */
export function humanPose(anim: Anim, { bombs, aim, tail }: HumanOptions = {}): Pose {
  const { walk, move: m, attack } = anim;
  const [s, c] = [Math.sin(walk), Math.cos(walk)];
  // Share of aiming in the right arm: 0 leaves it swinging, 1 holds it at -1.5. An attack raises
  // the arm even without `aim`, and at `attack` 1 it ends at -1.5 - 0.3 = -1.8.
  const k = aim ? Math.max(attack, anim.aim ?? 0) : 0;
  const right = -0.6 * s * m;
  return {
    hips: [0, 0, 0, 0, Math.abs(c) * 0.06 * m, 0],
    legL: [-0.75 * s * m, 0, 0],
    legR: [0.75 * s * m, 0, 0],
    shinL: [Math.max(0, s) * m, 0, 0],
    shinR: [Math.max(0, -s) * m, 0, 0],
    torso: [bombs ? -0.25 : -0.12 * m, 0, 0],
    armL: bombs ? [-2.5 + 0.2 * s, 0, 0.25] : [0.6 * s * m, 0, 0.08],
    armR: bombs ? [-2.5 - 0.2 * s, 0, -0.25] : [aim ? -1.5 * k + right * (1 - k) - 0.3 * attack : right, 0, -0.08],
    ...(tail && { tail: [-1.2 + 0.15 * Math.sin(walk / 2), 0.3 * s, 0] }),
  };
}

/** Two legs with two guns. */
export function bioPose({ walk, move: m, attack }: Anim): Pose {
  const s = Math.sin(walk);
  return {
    hips: [0, 0, 0, 0, Math.abs(Math.cos(walk)) * 0.1 * m, 0],
    legL: [-0.5 * s * m, 0, 0],
    legR: [0.5 * s * m, 0, 0],
    legLb: [0.6 * Math.max(0, s) * m, 0, 0],
    legRb: [0.6 * Math.max(0, -s) * m, 0, 0],
    torso: [0, 0.1 * s * m, 0],
    gunL: [-0.2 * attack, 0, 0],
    gunR: [-0.2 * attack, 0, 0],
  };
}

/** Both arms strike together. */
const blow = (pose: Pose, attack: number, reach = 1.6): Pose => ({
  ...pose,
  armL: [pose.armL![0] * (1 - attack) - reach * attack, 0, 0.08],
  armR: [pose.armR![0] * (1 - attack) - reach * attack, 0, -0.08],
});

/** Four legs, a head that goes down for a charge, and stars after it. */
function ramPose({ anim, state, t }: Enemy): Pose {
  const [s, c] = [Math.sin(anim.walk), Math.cos(anim.walk)];
  const m = anim.move;
  const isStunned = state === 'stun';
  // Pawing with one front leg before the charge; it is added to the stride, which may be 0 then.
  const paw = state === 'wind' ? Math.sin(t * 16) * 0.6 : 0;
  // Diagonal legs share a phase with opposite signs, and the two pairs are a quarter of a stride
  // apart (sine and cosine).
  return {
    hips: [0, 0, isStunned ? Math.sin(t * 3) * 0.06 : 0, 0, Math.abs(s) * 0.12 * m - (isStunned ? 0.12 : 0), 0],
    legFL: [-0.7 * s * m, 0, 0],
    legFR: [-0.7 * c * m + paw, 0, 0],
    legBL: [0.7 * c * m, 0, 0],
    legBR: [0.7 * s * m, 0, 0],
    head: [
      state === 'rush' || state === 'wind' ? 0.6 : isStunned ? 0.5 + Math.sin(t * 5) * 0.2 : 0,
      isStunned ? Math.sin(t * 4) * 0.5 : 0,
      0,
    ],
  };
}

/**
 * Keyed by the kind itself, so a new kind does not compile until it has a pose here.
 */
export const poses: Readonly<Record<Enemy['kind'], (e: Enemy) => Pose>> = {
  // The stride is full from a `move` of about 0.87 on; the limit keeps the legs from swinging
  // wider than that.
  runner: ({ anim }) => blow(humanPose({ ...anim, move: Math.min(1, anim.move * 1.15) }), anim.attack),
  urn: ({ anim }) => humanPose(anim, { bombs: true }),
  slinger: ({ anim }) => humanPose(anim, { aim: true }),
  hopper(e) {
    const pose = humanPose(e.anim, { tail: true });
    if (e.onGround && e.state !== 'wind') return blow(pose, e.anim.attack);
    // Positive while it crouches, reaching 1 when `t` is 0.3, and -0.6 in the air. The sign
    // chooses the parts: a crouch lowers the hips and bends the shins, a leap stretches the legs
    // back and lifts the arms to -1.2.
    const k = e.onGround ? Math.min(1, e.t / 0.3) : -0.6;
    return {
      ...pose,
      hips: [0, 0, 0, 0, -0.3 * Math.max(0, k), 0],
      legL: [-1.1 * k, 0, 0],
      legR: [-1.1 * k, 0, 0],
      shinL: [1.7 * Math.max(0, k), 0, 0],
      shinR: [1.7 * Math.max(0, k), 0, 0],
      armL: [-2 * Math.max(0, -k), 0, 0.2],
      armR: [-2 * Math.max(0, -k), 0, -0.2],
    };
  },
  ram: ramPose,
  bellwether: ramPose,
  scarab({ count, uid }) {
    // `uid` shifts the beat, so that several of them do not flap in step.
    const beat = Math.sin(count * 46 + uid);
    return { wingL: [0, 0, 0.5 + beat * 0.7], wingR: [0, 0, -0.5 - beat * 0.7] };
  },
  brazier: ({ anim }) => bioPose(anim),
  herald({ anim }) {
    const pose = humanPose(anim);
    return {
      ...pose,
      armR: [-1.5 - 0.5 * anim.attack, 0, 0.3],
      armL: [-1.2 - 0.5 * anim.attack, 0, -0.3],
      torso: [0.25 * anim.attack, 0, 0],
    };
  },
  shield({ anim, state }) {
    const pose = humanPose({ ...anim, move: anim.move * 0.7 });
    // Stunned, it turns the left arm 1.4 aside.
    const open = state === 'stun' ? 1 : 0;
    return { ...pose, armL: [-1.45 + 0.5 * anim.attack, open * 1.4, 0], armR: [-1.35 - 0.8 * anim.attack, 0, 0.2] };
  },
  hush({ anim, state }): Pose {
    if (state === 'idle') return { armR: [-2.3, 0, 0.55], armL: [0, 0, 0.1] }; // As long as somebody looks.
    return { ...blow(humanPose(anim), 0.85), torso: [-0.3, 0, 0] };
  },
  mason({ anim, state, t }) {
    const pose = humanPose({ ...anim, move: anim.move * 0.8 });
    // Winding up lifts both arms, to -1.45 at `t` 0.35 and -2.9 from 0.7 on. `undefined` means
    // that the walking pose stays whole.
    const up = state === 'wind' ? -2.9 * Math.min(1, t / 0.7) : state === 'stun' ? -0.7 : undefined;
    return up === undefined
      ? pose
      : { ...pose, armL: [up, 0, -0.2], armR: [up, 0, 0.2], torso: [state === 'wind' ? 0.25 : -0.5, 0, 0] };
  },
  steward({ anim }) {
    const pose = humanPose({ ...anim, move: anim.move * 0.6 });
    return { ...pose, armL: [-1.4, 0, 0.5], armR: [-1.5 - 1.1 * anim.attack, 0.6 * anim.attack, -0.1] };
  },
  host({ anim, state, t }) {
    const pose = humanPose({ ...anim, move: anim.move * 0.7 });
    if (state === 'open')
      return {
        ...pose,
        mask: [-1.3, 0, 0],
        torso: [-0.2, 0, Math.sin(t * 3) * 0.08],
        armL: [-0.4, 0, 0.7],
        armR: [-0.4, 0, -0.7],
      };
    // The blow is added to the swing here, whereas `blow` fades the swing out.
    return {
      ...pose,
      armL: [pose.armL![0] - 1.8 * anim.attack, 0, 0.3],
      armR: [pose.armR![0] - 1.8 * anim.attack, 0, -0.3],
    };
  },
};
