/*
 * Turns a move of the rules into timed key poses. `orderFor` gathers the look, the poses and the
 * frame counts of a move, with `defaultAnim` choosing a look where the move names none.
 * `buildTrack` then asks the builder for a strike and lays its changes on the base pose at frames
 * reckoned from `st`, `act` and `rec`.
 */
import type { Body } from '../rules/core.ts';
import type { Move, Recipe } from '../rules/moves.ts';
import { whole } from './feats.ts';
import { kick } from './kicks.ts';
import { type Change, crouchOf, type Key, mirrorPose, mod, type Pose } from './pose.ts';
import { punch } from './punches.ts';
import type { Order, Strike } from './strike.ts';

/** How high a blow of a level goes. */
export const LV_Y: Readonly<Record<string, number>> = { h: 1.46, m: 1.1, sm: 0.8, l: 0.22, u: 1.15, t: 1.1, x: 1.1 };

const turn = Math.PI * 2;
const builders: Readonly<Record<string, (kind: string, order: Order) => Strike>> = { punch, kick, whole };

/** The keys of a move: the coil, the blow itself, what it swings on to, and the way back. */
export function buildTrack(order: Order): Key[] {
  const { arch, kind, side, st, act, rec, spin = 0 } = order;
  const isLeft = side === 'L';
  // Builders know right-handed blows only, so a left one is built on a mirrored base and mirrored
  // back below.
  const base = isLeft ? mirrorPose(order.base) : order.base;
  const strike = (builders[arch] ?? punch)(kind, { ...order, base });
  const whirl = (share: number): Change => (spin ? { by: -turn * spin * share } : {});
  // With `st` 10, `act` 3 and `rec` 20 the keys fall on frames 5, 7, 10, 13, 18 and 33. The hit
  // stands twice so that the pose holds while the blow is active.
  const keys: Key[] = [
    { f: Math.max(1, Math.round(st * 0.5)), pose: mod(base, { ...strike.wind, ...whirl(0.35) }), e: 'out' },
    ...(strike.mid
      ? [{ f: Math.max(2, st - 3), pose: mod(base, { ...strike.mid, ...whirl(0.75) }), e: 'in' as const }]
      : []),
    { f: st, pose: mod(base, { ...strike.hit, ...whirl(1) }), e: 'in' },
    { f: st + act, pose: mod(base, { ...strike.hit, ...whirl(1) }) },
  ];
  if (strike.after)
    keys.push({ f: st + act + Math.round(rec * 0.25), pose: mod(base, { ...strike.after, ...whirl(1) }), e: 'out' });
  const last = keys.map((key) => (isLeft ? { ...key, pose: mirrorPose(key.pose) } : key));
  const { by, bp, br } = last.at(-1)!.pose;
  // Whole turns are not taken back.
  const settled = (angle: number) => Math.round(angle / turn) * turn;
  // Added after the mirroring, because `end` was never mirrored. A spin of 1 ends at a full turn,
  // which looks like 0; going back to 0 would unwind it during the recovery.
  last.push({ f: st + act + rec, pose: { ...order.end, by: settled(by), bp: settled(bp), br: settled(br) } });
  return last;
}

/** For a move that does not say how it looks: by the last button of its command. */
export function defaultAnim({ c, id, l }: Pick<Move, 'c' | 'id' | 'l'>): Recipe {
  const text = c || id;
  // `df+1,2` gives `2`, a right straight.
  const token = text.split(/[,+ ]/).at(-1) ?? '';
  const isLow = l === 'l';
  if (token === '1') return { arch: 'punch', kind: isLow ? 'poke' : 'jab', side: 'L' };
  if (token === '2') return { arch: 'punch', kind: isLow ? 'poke' : 'straight', side: 'R' };
  if (token === '3' || token === '4')
    return { arch: 'kick', kind: isLow ? 'sweep' : l === 'h' ? 'round' : 'front', side: token === '3' ? 'L' : 'R' };
  // Reached when the last part is no single button: `df+3~4` ends in `3~4`, which holds a 3 and so
  // becomes a front kick.
  return /[34]/.test(text.replace(/^[a-z ]*\+?/, ''))
    ? { arch: 'kick', kind: 'front', side: 'R' }
    : { arch: 'punch', kind: 'straight', side: 'R' };
}

/**
 * The height comes from the look first, then from the move, then from its level, and is 1.1 if
 * none of them knows.
 */
export const orderFor = (move: Move, S: Pose, C: Pose, B: Body): Order => {
  const recipe = move.anim ?? defaultAnim(move);
  const isLow = move.crouch || move.p.req === 'fc';
  return {
    ...recipe,
    B,
    base: isLow ? C : S,
    end: move.fc ? crouchOf(S) : S,
    st: move.st,
    act: move.act,
    rec: move.rec,
    r: move.r,
    height: recipe.y ?? move.y ?? LV_Y[move.l] ?? 1.1,
    isLow,
  };
};
