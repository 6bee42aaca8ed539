/*
 * Builds the key poses of a kick from the order of a move. kick() turns reach and height into the
 * few numbers of a Kick and hands them to the recipe for that kind, which answers changes for
 * winding up, striking and, for some kinds, passing through and following after. The right leg
 * does the kicking, and the left one carries him except in the hop. Recipes spread stand and guard
 * first, so that their own values win over both.
 */
import type { Change, Point } from './pose.ts';
import type { Order, Strike } from './strike.ts';

/** How high the hip is, how far the foot goes, and where the pelvis follows it. */
interface Kick {
  hip: number;
  far: number;
  p: Point;
  height: number;
}

const guard: Change = { lh: [0.26, 0.42, -0.16], rh: [-0.04, 0.26, 0.3], re: [-0.6, -0.6, 1] };
const stand: Change = { lf: [0.04, 0, -0.05], lfy: -0.7, lk: [1, 0, -0.3] };
/**
 * The height is lowered by 0.08 but does not go under 0.03: 1.2 becomes 1.12, and 0.1 becomes
 * 0.03. That limit matters, because plant() in limbs.ts treats a foot at 0.03 as standing and lets
 * a higher one go.
 */
const foot = (x: number, y: number, z: number): Point => [x, Math.max(0.03, y - 0.08), z];

/**
 * Low kicks and those under 0.5 sink the hip to 0.72, or lower if the base is already there. The
 * foot reaches 0.74 of r up to 1.05, and beyond r 1.25 the pelvis goes further along: r 1.5 gives
 * far 1.05 and the pelvis 0.16 ahead.
 */
function kickOf({ r, height, base, isLow }: Order): Kick {
  const hip = isLow || height < 0.5 ? Math.min(base.p[1], 0.72) : 0.91;
  return { hip, height, far: Math.min(1.05, r * 0.74), p: [0.06 + Math.max(0, r - 1.25) * 0.4, hip, 0] };
}

const kicks: Readonly<Record<string, (kick: Kick) => Strike>> = {
  front: ({ hip, far, p, height }) => ({
    wind: {
      ...stand,
      ...guard,
      p: [0, hip, 0],
      cp: -0.04,
      py: 0,
      cy: 0.2,
      rf: foot(0.3, 0.62, 0.08),
      rk: [1, 0.8, 0.1],
    },
    hit: { ...stand, ...guard, p, cp: -0.3, py: -0.35, cy: -0.05, rf: foot(far, height, 0.02), rk: [0.6, 1, 0.2] },
  }),
  knee: () => ({
    wind: { '+p': [-0.04, -0.03, 0], ...guard, rf: foot(-0.3, 0.1, 0.12) },
    hit: {
      ...stand,
      p: [0.22, 0.93, 0],
      cp: -0.22,
      py: -0.4,
      cy: -0.1,
      rf: foot(0.3, 0.56, 0.05),
      rk: [1, 0.9, 0],
      lh: [0.36, 0.3, -0.12],
      rh: [0.3, 0.26, 0.14],
    },
  }),
  // The foot comes from the right at z 0.5, strikes near the middle at -0.02 and ends on the left
  // at -0.4, with py turning along from 0.2 to -1.5.
  round: ({ hip, far, p, height }) => ({
    wind: { ...stand, ...guard, p: [0, hip, 0], py: 0.2, cy: 0.5, rf: foot(-0.2, 0.5, 0.5), rk: [0.6, 0.4, 1] },
    mid: {
      ...stand,
      ...guard,
      p,
      py: -0.5,
      cy: 0.1,
      cr: -0.2,
      rf: foot(0.42, height * 0.85, 0.55),
      rk: [0.6, 0.3, 1],
    },
    hit: {
      ...stand,
      ...guard,
      p,
      py: -1.2,
      cy: -0.35,
      cr: -0.34,
      cp: -0.1,
      rf: foot(far * 0.94, height, -0.02),
      rk: [0.5, 0.3, 1],
      lfy: -1.6,
    },
    after: {
      ...stand,
      ...guard,
      p,
      py: -1.5,
      cy: -0.6,
      cr: -0.2,
      rf: foot(far * 0.6, height * 0.8, -0.4),
      rk: [0.6, 0.2, 0.8],
      lfy: -1.7,
    },
  }),
  side: ({ hip, far, p, height }) => ({
    wind: {
      ...stand,
      ...guard,
      p: [-0.02, hip, 0],
      py: -0.9,
      cy: -0.4,
      rf: foot(0.22, 0.6, 0.05),
      rk: [0.4, 0.8, 1],
      cr: -0.1,
    },
    hit: {
      ...stand,
      ...guard,
      p,
      py: -1.5,
      cy: -1.1,
      cr: -0.2,
      cp: -0.3,
      rf: foot(far, height, 0),
      rk: [0.1, 0.6, 1],
      lfy: -1.9,
    },
  }),
  // The pelvis stays near 0.6 whatever the hip says. A foot given as 0.12 ends at 0.04, just high
  // enough for plant() to let it go round; the 0.1 of wind and after counts as standing.
  sweep: ({ far }) => ({
    wind: {
      ...guard,
      p: [-0.04, 0.62, 0],
      cp: 0.25,
      py: 0.2,
      cy: 0.4,
      rf: foot(-0.26, 0.1, 0.45),
      lf: [0.06, 0, -0.1],
      lk: [1, 0, -0.4],
    },
    mid: {
      ...guard,
      p: [0, 0.58, 0],
      cp: 0.2,
      py: -0.4,
      rf: foot(0.5, 0.12, 0.55),
      rk: [0.5, 0.6, 0.8],
      lf: [0.06, 0, -0.1],
      lk: [1, 0, -0.4],
    },
    hit: {
      ...guard,
      p: [0.04, 0.58, 0],
      cp: 0.15,
      py: -1,
      cy: -0.2,
      rf: foot(far, 0.12, 0),
      rk: [0.3, 1, 0.6],
      lf: [0.06, 0, -0.1],
      lk: [1, 0, -0.4],
      lfy: -1,
    },
    after: {
      ...guard,
      p: [0.04, 0.6, 0],
      cp: 0.15,
      py: -1.3,
      cy: -0.4,
      rf: foot(far * 0.7, 0.1, -0.42),
      rk: [0.4, 1, 0.4],
      lf: [0.06, 0, -0.1],
      lfy: -1.3,
    },
  }),
  axe: ({ far, height }) => ({
    wind: { ...stand, ...guard, p: [0, 0.92, 0], cp: -0.35, py: -0.3, rf: foot(0.46, 1.62, 0.16), rk: [0.4, 1, 0.3] },
    hit: { ...stand, ...guard, p: [0.12, 0.88, 0], cp: 0.05, py: -0.4, rf: foot(far, height, 0), rk: [0.3, 1, 0.2] },
    after: { ...stand, ...guard, p: [0.16, 0.8, 0], cp: 0.2, rf: foot(far * 0.8, 0.3, 0.02) },
  }),
  // The foot swings the other way than in round: it strikes near the middle and goes on to the
  // right, to z 0.5.
  heel: ({ hip, far, p, height }) => ({
    wind: { ...stand, ...guard, p: [0, hip, 0], py: -0.7, cy: -0.8, rf: foot(0.1, 0.5, 0.2), rk: [0.8, 0.6, 0.4] },
    hit: {
      ...stand,
      ...guard,
      p,
      py: -1.4,
      cy: -0.7,
      cr: -0.3,
      cp: -0.1,
      rf: foot(far, height, 0.04),
      rk: [0.2, 0.6, 1],
      lfy: -1.6,
    },
    after: {
      ...stand,
      ...guard,
      p,
      py: -0.7,
      cy: 0.1,
      cr: -0.1,
      rf: foot(far * 0.5, height * 0.7, 0.5),
      rk: [0.5, 0.4, 1],
    },
  }),
  stomp: () => ({
    wind: {
      ...stand,
      p: [0, 0.94, 0],
      cp: 0.1,
      rf: foot(0.35, 0.7, 0.08),
      rk: [1, 1, 0.1],
      lh: [0, 0.5, -0.4],
      rh: [0, 0.5, 0.4],
    },
    hit: {
      ...stand,
      p: [0.2, 0.78, 0],
      cp: 0.35,
      hp: 0.3,
      rf: foot(0.6, 0.16, 0.05),
      rk: [1, 0.6, 0.1],
      lh: [-0.1, 0.3, -0.4],
      rh: [-0.1, 0.3, 0.4],
    },
  }),
  // Both feet leave the floor in mid and hit, so lf has a height there and plant() holds neither.
  hop: ({ far, height }) => ({
    wind: { '+p': [0, -0.16, 0], ...guard, cp: 0.25 },
    mid: { ...guard, p: [0.05, 0.95, 0], lf: [0.1, 0.2, -0.1], rf: foot(0.2, 0.6, 0.1), rk: [1, 0.8, 0.1] },
    hit: {
      ...guard,
      p: [0.12, 0.96, 0],
      cp: -0.2,
      lf: [-0.1, 0.3, -0.12],
      lk: [1, 0.4, -0.2],
      rf: foot(far, height + 0.1, 0),
      rk: [0.6, 1, 0.2],
    },
  }),
};

/**
 * An unknown kind becomes a front kick.
 */
export const kick = (kind: string, order: Order): Strike => (kicks[kind] ?? kicks.front!)(kickOf(order));
