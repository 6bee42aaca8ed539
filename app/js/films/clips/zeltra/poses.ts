/*
 * Turns a time, a beat count or a progress value into joint angles for one figure. Each function
 * in `poses` writes straight into the pose it is given and returns that same object, so calls can
 * be layered and the later one wins wherever both set a joint. Joints that a function leaves alone
 * keep their earlier values. `dance` and `run` also add to `x` and `lift`, so they need a pose
 * made anew for each frame, which `base` provides, or the offsets pile up.
 */
import { type Joint, type Pose, restPose } from '#kits/films/figure/bones.ts';
import { clamp } from '#lib/numbers.ts';

const { abs, cos, floor, max, PI, sin } = Math;
/**
 * Extra parameters typed `never` let functions with boolean or mixed arguments pass the
 * `satisfies` check below, while callers still see each function's own signature.
 */
type Make = (p: Pose, ...more: never[]) => Pose;

/** Sets joints of both sides, then whatever else is given. */
function both(p: Pose, joint: 'sh' | 'el' | 'hip' | 'kn', angles: Joint): void {
  // Each side gets its own copy, so changing one arm or leg in place later does not move the
  // other.
  p[`${joint}L`] = [...angles];
  p[`${joint}R`] = [...angles];
}
/**
 * Takes the figure off the ground and places it at `y`. Without a third argument the pivot stays
 * as it was.
 */
function float(p: Pose, y: number, pivot = p.pivot): Pose {
  return Object.assign(p, { ground: false, y, pivot });
}

/**
 * `Object.assign` writes into what `restPose` returns, so this relies on a separate object from
 * each call.
 */
export function base(x: number, z: number, yaw: number): Pose {
  return Object.assign(restPose(), { x, z, ry: yaw });
}

/** Times are counted in beats `b`, unless a name says otherwise. */
export const poses = {
  bounce(p: Pose, b: number, amp = 1): Pose {
    // `k` is 1 on whole beats and 0 halfway between, so the knees bend deepest on the beat: 0.15 +
    // 0.22 = 0.37 at `amp` 1. The spine twist takes two beats for a full swing and the neck takes
    // four.
    const k = 0.5 + 0.5 * cos(2 * PI * b);
    both(p, 'kn', [0.15 + 0.22 * k * amp, 0, 0]);
    both(p, 'hip', [0.1 + 0.11 * k * amp, 0, 0.1]);
    p.spine = [0.08 + 0.05 * k, 0.15 * sin(PI * b) * amp, 0];
    p.neck = [0.1 * k - 0.05, 0.12 * sin((PI * b) / 2), 0];
    both(p, 'sh', [0.25, 0.1, 0.25 + 0.1 * k]);
    both(p, 'el', [0.9, 0, 0]);
    return p;
  },
  dance(p: Pose, b: number, mirror = false): Pose {
    // This has to come first, because the lines below replace its arms and spine and keep its
    // knees, hips and neck. At `b` = 0.5 without `mirror`, `s` is 1: the left shoulder goes to 1.8
    // and its elbow opens to 0.4, while the right arm stays at 0.6 and 1.5.
    poses.bounce(p, b, 1.2);
    const s = sin(PI * b) * (mirror ? -1 : 1);
    p.x += 0.16 * s;
    p.rz = -0.05 * s;
    p.shL = [0.6 + 1.2 * max(0, s), 0.5, 0.3];
    p.elL = [1.5 - 1.1 * max(0, s), 0, 0];
    p.shR = [0.6 + 1.2 * max(0, -s), 0.5, 0.3];
    p.elR = [1.5 - 1.1 * max(0, -s), 0, 0];
    p.spine = [0.1, 0.3 * s, 0.08 * s];
    return p;
  },
  sneak(p: Pose, b: number): Pose {
    const [s, c] = [sin(PI * b), cos(PI * b)];
    p.hipL = [0.9 + 0.35 * s, 0, 0.1];
    p.hipR = [0.9 - 0.35 * s, 0, 0.1];
    // The cosine runs a quarter cycle ahead of the hips, so a knee bends further while its own
    // thigh is on the way up.
    p.knL = [1.15 + 0.3 * max(0, c), 0, 0];
    p.knR = [1.15 + 0.3 * max(0, -c), 0, 0];
    p.spine = [0.55, 0.1 * s, 0];
    p.neck = [-0.45, 0.2 * sin((PI * b) / 2), 0];
    both(p, 'sh', [0.7, 0.3, 0.2]);
    both(p, 'el', [1.2, 0, 0]);
    return p;
  },
  run(p: Pose, b: number): Pose {
    const [s, c] = [sin(PI * b), cos(PI * b)];
    p.hipL = [0.2 + 0.85 * s, 0, 0.05];
    p.hipR = [0.2 - 0.85 * s, 0, 0.05];
    // Here a knee folds while its thigh swings back, the reverse of `sneak`. Each arm swings
    // against the leg of its own side, and `lift` peaks on every whole beat, twice per full
    // stride.
    p.knL = [0.3 + 1.2 * max(0, -c), 0, 0];
    p.knR = [0.3 + 1.2 * max(0, c), 0, 0];
    p.shL = [-0.9 * s, 0, 0.15];
    p.shR = [0.9 * s, 0, 0.15];
    both(p, 'el', [1.4, 0, 0]);
    p.spine = [0.28, -0.15 * s, 0];
    p.neck = [-0.18, 0.1 * s, 0];
    p.lift += 0.08 * abs(c);
    return p;
  },
  sit(p: Pose, seatY: number, drive = false): Pose {
    // `y` is an offset and not the seat's height: a seat at 0.925 gives 0.
    float(p, seatY - 0.925);
    both(p, 'hip', [1.45, 0, 0.12]);
    both(p, 'kn', [1.4, 0, 0]);
    p.spine = [-0.05, 0, 0];
    both(p, 'sh', drive ? [1.1, 0.25, 0.1] : [0.35, 0, 0.25]);
    both(p, 'el', drive ? [0.6, 0, 0] : [1, 0, 0]);
    return p;
  },
  /** `t` in seconds. */
  swim(p: Pose, t: number, y: number, reach = false): Pose {
    float(p, y, 1);
    p.rx = 1.35;
    // One stroke takes 2π / 2.4, about 2.6 seconds. `reach` holds the right arm still while the
    // left arm and both legs keep moving.
    const s = sin(2.4 * t);
    p.shL = [2.6 + 0.6 * s, 0, 0.4];
    p.shR = reach ? [3, 0, 0.1] : [2.6 - 0.6 * s, 0, 0.4];
    p.elL = [0.3, 0, 0];
    p.elR = [reach ? 0.05 : 0.3, 0, 0];
    p.hipL = [0.3 * s, 0, 0.1];
    p.hipR = [-0.3 * s, 0, 0.1];
    p.knL = [0.2 + 0.25 * max(0, s), 0, 0];
    p.knR = [0.2 + 0.25 * max(0, -s), 0, 0];
    p.neck = [-0.7, 0, 0];
    return p;
  },
  fly(p: Pose, y: number): Pose {
    float(p, y, 1);
    p.rx = 1.3;
    p.shR = [3, 0, 0.1];
    p.elR = [0.05, 0, 0];
    p.shL = [0.2, 0, 0.35];
    p.elL = [0.3, 0, 0];
    p.hipL = [0.05, 0, 0.05];
    p.hipR = [-0.25, 0, 0.05];
    // The left knee is not set here, so it keeps the bend it came with.
    p.knR = [0.6, 0, 0];
    p.neck = [-0.6, 0, 0];
    return p;
  },
  fight(p: Pose, b: number): Pose {
    both(p, 'kn', [0.35, 0, 0]);
    p.hipL = [0.35, 0, 0.18];
    p.hipR = [0.05, 0, 0.18];
    p.spine = [0.15, 0.2, 0];
    p.neck = [-0.1, -0.2, 0];
    both(p, 'sh', [1.1, 0.5, 0.1]);
    both(p, 'el', [2, 0, 0]);
    // Two punches go out per beat, each in the first 35% of its half beat; the guard set above
    // holds for the rest. At `b` = 0.0875, `f` is 0.175 and `k` is 1, so the left elbow opens from
    // 2 to 0.1. Odd half beats use the right arm and turn the spine too.
    const f = 2 * b - floor(2 * b);
    if (f >= 0.35) return p;
    const k = sin((PI * f) / 0.35);
    const side = floor(2 * b) % 2 === 0 ? 'L' : 'R';
    p[`sh${side}`] = [1.1 + 0.45 * k, 0.5 - 0.4 * k, 0.1];
    p[`el${side}`] = [2 - 1.9 * k, 0, 0];
    if (side === 'R') p.spine = [0.15, 0.2 - 0.5 * k, 0];
    return p;
  },
  robotSwing(p: Pose, b: number, amp = 1): Pose {
    const s = sin(PI * b);
    // The arms swing in opposition, and the one in the lower half of its swing spreads sideways.
    // `amp` scales the swing but neither the spread nor the spine.
    p.shR = [1.1 + 0.9 * s * amp, -0.2, 0.35 + 0.4 * max(0, -s)];
    p.shL = [1.1 - 0.9 * s * amp, -0.2, 0.35 + 0.4 * max(0, s)];
    both(p, 'el', [0.5, 0, 0]);
    both(p, 'kn', [0.35, 0, 0]);
    both(p, 'hip', [0.2, 0, 0.25]);
    p.spine = [0.2, 0.35 * s, 0];
    p.neck = [0.1, -0.2 * s, 0];
    return p;
  },
  /** `f` is how far the jump has come, 0 to 1. */
  jumpArc(p: Pose, f: number, height: number): Pose {
    // The sine is 0 at both ends and 1 in the middle, so the legs tuck and open again with the
    // height. The figure counts as off the ground even at the ends.
    const k = sin(PI * clamp(f));
    float(p, height * k);
    p.hipL = [1.1 * k, 0, 0.15];
    p.hipR = [0.3 * k, 0, 0.15];
    p.knL = [1.4 * k, 0, 0];
    p.knR = [0.6 * k, 0, 0];
    both(p, 'sh', [2.8, 0, 0.5]);
    return p;
  },
  /** `t` in seconds. */
  climb(p: Pose, t: number, y: number): Pose {
    float(p, y);
    // The arm and leg of one side rise together, and the elbow on the lower side bends. A full
    // cycle takes about 1.26 seconds.
    const s = sin(5 * t);
    p.shL = [2.8 + 0.25 * s, 0, 0.25];
    p.elL = [0.4 + 0.8 * max(0, -s), 0, 0];
    p.shR = [2.8 - 0.25 * s, 0, 0.25];
    p.elR = [0.4 + 0.8 * max(0, s), 0, 0];
    p.hipL = [0.7 + 0.4 * s, 0, 0.1];
    p.hipR = [0.7 - 0.4 * s, 0, 0.1];
    both(p, 'kn', [1.1, 0, 0]);
    return p;
  },
  cheer(p: Pose, b = 0): Pose {
    const k = 0.5 + 0.5 * cos(2 * PI * b);
    both(p, 'sh', [2.75, -0.1, 0.35 + 0.15 * k]);
    both(p, 'el', [0.25 + 0.3 * k, 0, 0]);
    // The neck keeps the turn it already had, and spine and legs are untouched, so this goes on
    // after a body pose such as `bounce`.
    p.neck = [-0.2, p.neck[1], 0];
    return p;
  },
  /** `k` is how high the foot goes, 0 to 1. */
  kick(p: Pose, k = 1): Pose {
    // At `k` = 0 the leg is already raised to 0.6, so this does not start from rest.
    p.hipR = [0.6 + 1.5 * k, 0, 0.1];
    p.knR = [0.25, 0, 0];
    p.hipL = [-0.1, 0, 0.08];
    p.knL = [0.3, 0, 0];
    p.spine = [-0.3 - 0.3 * k, 0.2, 0.05];
    p.neck = [0.3, 0, 0];
    p.shL = [1.3, 0.2, 0.3];
    p.elL = [1.3, 0, 0];
    p.shR = [0.5, -0.4, 0.9];
    p.elR = [0.5, 0, 0];
    return p;
  },
  poseCool(p: Pose): Pose {
    p.hipL = [0.05, 0, 0.22];
    p.hipR = [0.02, 0, 0.06];
    both(p, 'kn', [0.08, 0, 0]);
    p.spine = [-0.06, 0.18, -0.05];
    p.neck = [0.05, -0.2, 0.12];
    both(p, 'sh', [0.72, 0.85, 0.28]);
    both(p, 'el', [1.95, 0, 0]);
    // The mood stays on the pose until something else sets it.
    p.mood = 'cool';
    return p;
  },
} satisfies Record<string, Make | ((p: Pose, ...more: number[]) => Pose)>;
