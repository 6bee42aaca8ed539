/*
 * Works out where a two-handed gun or guitar sits before the chest and where both wrists go.
 * Handles are written in the gun's own space and turned into wrist points once, at loading; a hold
 * then carries gun and wrists through one matrix, so the hands stay on the gun however it is moved
 * or pitched. One entry point gives the resting pose, the other the aimed pose fitted to
 * somebody's shoulders.
 */
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { type Handle, wristOf } from './cast-hands.ts';
import { D } from './cast-measures.ts';
import type { CastId, Hold, HoldOptions, MercenaryCast, Point, Side } from './types.ts';

interface TwoHands {
  at: Point;
  rot: Point;
  /** Held ready to shoot: where it then is, and how it is turned. */
  aim?: { at: Point; rot: Point };
  R: Handle;
  L: Handle;
}

/** A pistol grip, and a barrel that lies on a palm. */
const behind = (y: number, z: number): Handle => ({ at: [0, y, z], fingers: [0.12, -0.1, 1], palm: [1, 0.1, -0.1] });
const below = (y: number, z: number): Handle => ({ at: [0, y, z], fingers: [-1, 0.25, 0.3], palm: [0.1, 1, 0] });
const ready = { at: [-0.05, 0.1, 0.27], rot: [0.12, 0.42, 0] };
const shoulder = { at: [-0.12, 0.3, 0.26], rot: [0, 0.12, 0] };
const strings = { at: [-0.05, 0.05, 0.215], rot: [0, 0, -0.98] };
const strum = (z: number): Handle => ({ at: [-0.01, -0.08, z], fingers: [1, -0.15, -0.35], palm: [-0.25, 0, -1] });
const neck: Handle = { at: [0.004, 0.52, 0.024], fingers: [0.25, 0, 1], palm: [-1, 0, 0.2] };

/**
 * Guns without `aim` are fired from their resting place. In the two-handed guns with a barrel
 * along z, the left hand is further forward than the right.
 */
const named: Readonly<Record<string, TwoHands>> = {
  rifle: { ...ready, aim: shoulder, R: behind(-0.04, -0.2), L: below(-0.03, 0.16) },
  shotgun: { ...ready, aim: shoulder, R: behind(-0.03, -0.09), L: below(-0.022, 0.13) },
  scatter: { ...ready, aim: shoulder, R: behind(-0.035, -0.11), L: below(-0.022, 0.14) },
  flamer: { at: [-0.06, 0.1, 0.21], rot: [0.05, 0.3, 0], R: behind(-0.1, -0.06), L: below(-0.03, 0.28) },
  grenade: { ...ready, aim: shoulder, R: behind(-0.06, -0.1), L: below(-0.025, 0.17) },
  mendrel: { at: [-0.05, 0.06, 0.2], rot: [0, 0.25, 0], R: behind(-0.07, -0.12), L: below(-0.06, 0.14) },
  minigun: {
    at: [-0.08, -0.06, 0.42],
    rot: [0.04, 0.22, 0],
    R: { at: [0, -0.02, -0.3], fingers: [0.9, -0.1, 0.5], palm: [0.5, 0, -1] },
    L: { at: [0, 0.145, -0.02], fingers: [-1, -0.2, 0.1], palm: [0, -1, 0] },
  },
  rocket: {
    at: [-0.15, 0.14, 0.15],
    rot: [0.06, 0.34, 0],
    aim: { at: [-0.215, 0.47, 0.08], rot: [0, 0.04, 0] },
    R: { at: [0, -0.1, 0.05], fingers: [0.3, 0.25, 1], palm: [1, 0, -0.2] },
    L: { at: [0, -0.09, 0.3], fingers: [-1, 0.3, 0.5], palm: [-0.3, 0, -1] },
  },
  guitar: { ...strings, R: strum(0.068), L: neck },
  eguitar: { ...strings, R: strum(0.058), L: neck },
  eguitar2: { ...strings, R: strum(0.046), L: neck },
};

/** Films call the healer's gun by three names. */
export const otherNames = { mender: 'mendrel', mendray: 'mendrel' } as const;
/**
 * The extra names point at the same object, so a change to mendrel reaches them too.
 */
const holds: typeof named = { ...named, mender: named.mendrel!, mendray: named.mendrel! };

/**
 * `aim` is left out here on purpose of the table's type: whoever needs it must read `holds`.
 */
export const TWO: MercenaryCast['TWO'] = Object.fromEntries(
  Object.entries(holds).map(([gun, { at, rot, R, L }]) => [gun, { at, rot, hR: wristOf(R), hL: wristOf(L) }]),
);

/**
 * Gives undefined for an unknown gun, where twoHanded and holdFor throw.
 */
export const handleOf = (gun: string, side: Side): Handle | undefined => holds[gun]?.[side];

const none = [0, 0, 0];

/** A gun in two hands, seen from the chest. */
export function twoHanded(gun: string, options: HoldOptions = {}): Hold {
  const hold = TWO[gun];
  if (!hold) throw new Error(`nobody holds "${gun}" with two hands`);
  return place(gun, hold.at, hold.rot, options);
}

/**
 * Callers have already checked that the gun exists.
 */
function place(gun: string, at: Point, rot: Point, options: HoldOptions): Hold {
  const { off = none, pitch = 0, yaw = 0, roll = 0, hROff = none, hLOff = none } = options;
  const { hR, hL } = TWO[gun]!;
  const [x, y, z] = V3.add(at, off);
  // Angles add to the hold's own: pitch to rot[0], yaw to rot[1], roll to rot[2].
  const M = M4.chain(M4.translate(x, y, z), M4.rotY(yaw + rot[1]!), M4.rotX(pitch + rot[0]!), M4.rotZ(roll + rot[2]!));
  // Hand offsets are added before the matrix, so they are measured along the gun, while `off` is
  // measured along the chest.
  return { M, hR: M4.point(M, V3.add(hR, hROff)), hL: M4.point(M, V3.add(hL, hLOff)) };
}

/** Aimed by somebody: at the height of his own shoulder and before his own chest. */
export function holdFor(cls: CastId, gun: string, pitch: number): Hold {
  const hold = holds[gun];
  if (!hold) throw new Error(`nobody holds "${gun}" with two hands`);
  const { shX, shY = 0.34 } = D[cls];
  const { at, rot } = hold.aim ?? hold;
  // The poses fit man, whose shoulders at 0.178 and 0.335 give no shift at all. Hulmar, with 0.305
  // and 0.41, moves a rifle by about -0.07 sideways, 0.075 up and 0.0735 forward, out of the way
  // of his bigger chest.
  const off: V = [-(shX - 0.178) * (gun === 'rocket' ? 0.9 : 0.55), shY - 0.335, Math.max(0, shX - 0.2) * 0.7];
  return place(gun, at, rot, { off, pitch });
}
