// He repairs a toaster. What his hands do, what the toaster does, and what is left of the bench afterwards.
import { pulse, span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp, ease, freeHand, type Hands, mixHands, steps } from '../kit/stage.ts';
import type { Hand, Side } from '../kit/types.ts';
import { type Grennik, grennikState, stand } from './moves.ts';
import { speech } from './script.ts';
import type { TapeState, ToasterState } from './things.ts';

/** Where the bench stands, and what stands on it. */
export const BENCH_AT = M4.translate(0, 0, 0.6);
/**
 * The turn is applied before the move, so yaw spins a thing about its own upright axis and leaves
 * its place alone. The one shared height keeps toaster and tape on the same surface.
 */
const onBench = (x: number, z: number, yaw: number): Matrix => M4.mul(M4.translate(x, 0.903, z), M4.rotY(yaw));
export const TOASTER_AT = onBench(0.02, 0.5, 0);
export const TAPE_AT = onBench(-0.6, 0.66, 0.2);

// ── Hands ──

type Place =
  | 'rest'
  | 'toaster'
  | 'little'
  | 'sweepFrom'
  | 'sweepTo'
  | 'sack'
  | 'lever'
  | 'eye'
  | 'patch'
  | 'slot'
  | 'bite'
  | 'bitten'
  | 'hang';

const air = (target: V, fingers: V, palm: V, pose: string): Hand => ({
  target,
  fingers: V3.norm(fingers),
  palm: V3.norm(palm),
  pose,
});
/**
 * Places use the same coordinates as TOASTER_AT: the 'toaster' hands rest at x 0.02 plus or minus
 * 0.19, around a toaster at x 0.02. If the toaster moves, 'toaster', 'lever' and 'slot' must move
 * with it. k mirrors left and right; places without k, such as 'sack' or 'patch', fit one hand,
 * and the lists below give each of them to that hand alone.
 */
function handAt(side: Side, place: Place, t: number): Hand {
  const k = side === 'L' ? 1 : -1;
  switch (place) {
    case 'toaster':
      return air([0.02 + 0.19 * k, 1.0, 0.4], [-0.1 * k, -0.1, 1], [-k, 0, 0], 'flat');
    case 'little':
      // The hand trembles by 0.006 up and down, a little more than once a second.
      return air([0.27 * k, 1.42 + 0.006 * Math.sin(t * 7), 0.2], [-0.05 * k, 1, 0.1], [k, 0, 0.25], 'little');
    case 'sweepFrom':
      // k * k is 1 on either side, so only the 0.12 is mirrored. The right hand starts at x -0.42
      // and 'sweepTo' ends it at 0.3.
      return air([-0.3 * k * k + 0.12 * k, 0.975, 0.42], [0.5, -0.05, 1], [0.9, -0.3, 0], 'flat');
    case 'sweepTo':
      return air([0.4 + 0.1 * k, 0.985, 0.4], [0.8, -0.05, 0.7], [0.9, -0.3, -0.4], 'flat');
    case 'sack':
      return air([0.17, 1.36, 0.32], [-0.7, 0.1, 0.7], [-0.5, 0.1, -0.5], 'hold');
    case 'lever':
      return air([0.24, 1.12, 0.42], [-0.3, -0.5, 0.8], [-0.4, -1, 0], 'press');
    case 'eye':
      return air([0.22, 1.46, 0.17], [-0.7, 0.75, -0.2], [-0.5, -0.4, -0.7], 'point');
    case 'patch':
      return air([-0.16, 1.44, 0.22], [0.45, 0.85, -0.45], [0.6, 0.1, -0.8], 'point');
    case 'slot':
      return air([-0.03, 1.22, 0.36], [0.1, -0.8, 0.6], [0.2, -0.4, -1], 'pinch');
    case 'bite':
      return air([-0.12, 1.34, 0.26], [0.5, 0.8, -0.1], [0.6, -0.2, -0.8], 'pinch');
    case 'bitten':
      return air([-0.27, 1.16, 0.3], [0.4, 0.8, 0.3], [0.6, -0.2, -0.8], 'pinch');
    case 'hang':
      return freeHand([0.33 * k, 0.86, 0.02]);
    // This serves 'rest', but a new place without a case of its own would land here too, without
    // an error.
    default:
      return air([0.31 * k, 0.96, 0.27], [-0.2 * k, -0.08, 1], [0, -1, 0], 'relax');
  }
}

type Move = readonly [at: number, place: Place, seconds?: number];
/**
 * Times must rise within each list, because handNow takes the last entry that has begun. Leave
 * each move time to end before the next starts: a blend sets out from the full previous place, not
 * from where the hand happens to be. Zero seconds makes a cut, used at 23.8, 43.4 and 50, where
 * the trunk changes almost at once as well.
 */
const moves: Readonly<Record<Side, readonly Move[]>> = {
  L: [
    [0, 'toaster'],
    [10.1, 'rest', 0.3],
    [12.9, 'sack', 0.4],
    [16.25, 'lever', 0.3],
    [23.8, 'toaster', 0],
    [25.3, 'eye', 0.4],
    [26.5, 'rest', 0.4],
    [27.95, 'toaster', 0.3],
    [29.15, 'lever', 0.25],
    [29.8, 'rest', 0.5],
    [43.4, 'rest', 0],
    [44.75, 'lever', 0.25],
    [50, 'rest', 0],
    [53.2, 'little', 0.25],
    [54.7, 'rest', 0.4],
    [58.95, 'little', 0.3],
    [60.2, 'rest', 0.4],
    [61.95, 'hang', 0.2],
  ],
  R: [
    [0, 'toaster'],
    [6.65, 'little', 0.28],
    [7.9, 'toaster', 0.4],
    [10.1, 'sweepFrom', 0.32],
    [10.5, 'sweepTo', 0.26],
    [10.95, 'little', 0.3],
    [12, 'toaster', 0.4],
    [14.7, 'little', 0.3],
    [16.35, 'rest', 0.4],
    [23.8, 'rest', 0],
    [26.55, 'little', 0.3],
    [27.9, 'rest', 0.3],
    [29.85, 'little', 0.28],
    [43.4, 'rest', 0],
    [43.55, 'little', 0.3],
    [44.7, 'rest', 0.3],
    [50, 'rest', 0],
    [52.4, 'patch', 0.35],
    [54.7, 'rest', 0.4],
    [56.9, 'slot', 0.35],
    [57.5, 'bite', 0.45],
    [58.62, 'bitten', 0.3],
    [60.2, 'rest', 0.4],
    [61.95, 'hang', 0.2],
    [62.65, 'little', 0.3],
  ],
};
function handNow(side: Side, t: number): Hand {
  const list = moves[side];
  // Before the first entry findLastIndex gives -1; the floor of 0 then picks the opening place.
  const at = Math.max(
    0,
    list.findLastIndex(([from]) => from <= t),
  );
  const [from, place, seconds = 0.35] = list[at]!;
  const now = handAt(side, place, t);
  // Zero seconds must skip the division, which would be 0 / 0 at the very start of the move. For a
  // real one, the left hand at 10.25 is 0.15 into 0.3 seconds, so ease gets 0.5.
  const k = seconds ? ease((t - from) / seconds) : 1;
  if (at === 0 || k >= 1) return now;
  // Both ends are worked out for the same t, so a trembling finger goes on trembling through the
  // blend.
  const before = handAt(side, list[at - 1]![1], t);
  const mixed = mixHands({ [side]: before } as Hands, { [side]: now } as Hands, k)[side]!;
  // The hand travels in an arc, 0.07 higher and 0.021 further forward at its middle, instead of
  // sliding through things. Sweeps stay flat, to keep the hand down at the bench.
  const arc = place.startsWith('sweep') ? 0 : 0.07 * Math.sin(Math.PI * k);
  return { ...mixed, target: V3.add(mixed.target, [0, arc, 0.3 * arc]) };
}

// ── Trunk ──

type Bends = readonly [lean: number, twist: number, side: number, nod: number, turn: number, tilt: number];
/**
 * Each row needs six numbers in the order of Bends. The cast in benchGrennik hides a short row
 * from the type checker, and the gap would turn into NaN in the pose.
 */
const bends = steps<readonly number[]>(
  [
    [0, [0.26, 0, 0, 0.2, 0.05, 0.04]],
    [4.9, [0.14, 0.05, 0, -0.02, -0.45, -0.05], 0.35],
    [6.55, [0.06, 0, 0, -0.06, -0.05, 0.08], 0.3],
    [8, [0.28, 0, 0, 0.22, 0, -0.06], 0.4],
    [10.05, [0.3, -0.35, 0, 0, 0.2, 0], 0.3],
    [10.5, [0.3, 0.4, 0.04, 0, -0.1, 0], 0.26],
    [10.95, [0.08, 0, 0, -0.04, 0, 0.06], 0.3],
    [12.9, [0.1, 0, 0, 0.22, 0, 0], 0.4],
    [14.7, [0.05, -0.05, 0, -0.05, -0.05, 0.12], 0.3],
    [16.2, [0.36, 0, 0.06, 0.06, 0.3, 0.3], 0.4],
    [23.8, [0.12, 0, 0, 0.1, -0.3, 0], 0.01],
    [25.3, [0.04, 0, 0, -0.06, 0, 0.06], 0.4],
    [26.55, [0.1, 0, 0, 0.12, 0, -0.1], 0.3],
    [28, [0.26, 0, 0, 0.2, 0, 0], 0.3],
    [29.65, [0, 0, 0, -0.5, 0, 0], 0.14],
    [43.4, [0.06, 0, 0, 0, 0, 0.05], 0.01],
    [44.7, [0.22, 0.05, 0, 0.12, 0.2, 0], 0.3],
    [50, [0.2, 0, 0, 0.12, -0.35, 0.06], 0.01],
    [52.4, [0.05, 0, 0, -0.06, 0.05, 0.05], 0.35],
    [55.1, [0.24, 0, 0, 0.24, 0, 0], 0.35],
    [57.4, [0.08, 0, 0, 0.05, 0, 0], 0.35],
    [60.3, [0.14, 0.1, 0, 0.08, 0.5, 0], 0.35],
    [61.1, [0.14, -0.1, 0, 0.08, -0.5, 0], 0.35],
    [61.95, [-0.04, 0, 0, 0.25, 0, 0], 0.14],
    [62.7, [0.04, 0, 0, 0.02, 0, 0.1], 0.35],
  ],
  0.4,
);
/**
 * Trunk and hands come from separate lists that share nothing but t, so a shifted moment has to be
 * changed in both. Small sines add a slow breath, about 3.3 seconds long, and quick nods while he
 * chews.
 */
export function benchGrennik(t: number): Grennik {
  const [lean, twist, side, nod, turn, tilt] = bends(t) as unknown as Bends;
  const chews = t > 58.4 && t < 59 ? 0.04 * Math.sin(t * 24) : 0;
  const pose = stand({
    p: [0, -0.08],
    sp: [lean + 0.008 * Math.sin(t * 1.9), twist, side],
    nk: [nod + chews, turn, tilt],
    eL: [0.9, -0.55, -0.2],
    eR: [-0.9, -0.55, -0.2],
  });
  return grennikState(pose, { L: handNow('L', t), R: handNow('R', t) });
}

// ── The patient ──

const sootAt = steps<number>([
  [0, 0],
  [23.8, 0.35, 0.001],
  [50, 0.62, 0.001],
]);
/**
 * Toaster and tape both read this, so they blacken together. The soot jumps at 23.8 and 50 and
 * holds in between.
 */
export const visitSoot = (t: number): number => sootAt(t);

type Slots = NonNullable<ToasterState['slots']>;
/** What flies out of it, and how high: the same spring each time, only stronger. */
export const pops = { pipe: 29.72, volley: 44.98, coal: 56.5 } as const;
/**
 * Each test relies on the earlier ones having failed, so their order matters. Null is an empty
 * slot, and a smaller out sits deeper. Before the pipe flies, the bread sinks from 1 to 0.1 and
 * the pipe from 1.5 to 0.
 */
function slotsAt(t: number): Slots {
  const inserted = 1.5 - 1.5 * ease(span(t, 28.5, 29.1));
  if (t < 8.5) return [{ kind: 'bread', out: 0.5 }, null];
  if (t < 23.8) return [null, null];
  if (t < pops.pipe)
    return [
      { kind: 'bread', out: 0.9 * (1 - ease(span(t, 28.2, 28.7))) + 0.1 },
      { kind: 'pipe', out: inserted },
    ];
  if (t < 50) return [t < 43.4 ? { kind: 'bread', out: 0.5 } : null, null];
  if (t < pops.coal) return [null, null];
  // It comes up, and stays until he takes it.
  return [t < 57.35 ? { kind: 'black', out: 0.75 * ease(span(t, pops.coal, pops.coal + 0.08)) } : null, null];
}
export function toasterAt(t: number): ToasterState {
  // Down in 0.18 seconds, held, and up again within 0.05 after its end. The volley's press is so
  // short that release begins at 44.98, 0.13 seconds in, before the lever has reached the bottom.
  const pressed = (from: number, to: number) => ease(span(t, from, from + 0.18)) * (1 - ease(span(t, to, to + 0.05)));
  const lever = pressed(16.5, 20) + pressed(29.3, pops.pipe) + pressed(44.85, pops.volley) + pressed(50, pops.coal);
  const ticks = (from: number, to: number) => (t > from && t < to ? 0.008 * Math.sin(t * 70) : 0);
  // An entry added to pops makes the toaster jump by itself, but its lever and slots must be
  // written separately.
  const jumps = Object.values(pops).reduce((sum, at) => sum + 0.05 * pulse(t, at, at + 0.22), 0);
  const shaken = ticks(16.7, 17.4) + ticks(29.3, pops.pipe);
  return {
    M: M4.chain(M4.translate(0, jumps, 0), TOASTER_AT, M4.rotZ(shaken + 0.9 * jumps)),
    lever: clamp(lever),
    slots: slotsAt(t),
    soot: visitSoot(t),
  };
}

/** The tape turns, whatever happens; while she speaks it hops a little. */
export function tapeAt(t: number, M: Matrix = TAPE_AT): TapeState {
  // Both ends are strict, and only lines spoken by 'office' count. The hop is put outside M, so it
  // goes straight up however the tape lies.
  const speaks = speech.some(({ who, at, end }) => who === 'office' && t > at && t < end);
  const hop = speaks ? 0.004 * Math.abs(Math.sin(t * 19)) : 0;
  return { M: M4.mul(M4.translate(0, hop, 0), M), turned: 2.2 * t, soot: visitSoot(t) };
}

/** When the bench gives up: first one leg, then the rest. */
export const benchFalls = 61.95;
export function fallenBench(t: number): Matrix {
  // Squaring makes the fall start slowly and gather speed over 0.24 seconds. The hands and trunk
  // change at 61.95 through numbers of their own, so moving benchFalls means moving those too.
  // Until then this equals BENCH_AT, which onFallen cancels with its -0.6, leaving things where
  // they stood.
  const k = ease(span(t, benchFalls, benchFalls + 0.24)) ** 2;
  return M4.chain(M4.translate(0, -0.5 * k, 0.1 * k), BENCH_AT, M4.rotZ(-0.22 * k), M4.rotX(0.06 * k));
}
/** What stood on it has slid down with it. */
export const onFallen = (t: number, M: Matrix): Matrix => M4.chain(fallenBench(t), M4.translate(0, 0, -0.6), M);
