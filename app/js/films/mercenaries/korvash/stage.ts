// Which moment belongs to which shot, and the row at the end.
import { V3 } from '#lib/gpu/matrices.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { LINEUP_ENV } from '../kit/lineup.ts';
import { cam, clamp, ease, headPos, type Shot } from '../kit/stage.ts';
import type { Actor, CastFace, ClassId } from '../kit/types.ts';
import { evening, opening, revelation } from './lesson.ts';
import { body, faceAt, type Korvash, withLauncher } from './moves.ts';
import { duration } from './script.ts';
import type { KorvashStage, Made, ShotRow } from './shot.ts';
import { visits } from './visits.ts';

// ── The row ──

interface Place {
  cls: ClassId;
  x: number;
  z: number;
  yaw: number;
  crouch?: boolean;
  gun?: string;
  item?: string;
  /**
   * With a gun this is how far the aim is pitched up; with an item any value but zero puts the
   * hand into one fixed raised pose.
   */
  raise?: number;
  face: CastFace;
}
/**
 * Ordered by x, with yaw of the opposite sign to x. The gap between -0.78 and 0.86 is kept for
 * Korvash, who stands at x 0.04 and, with z 0.2, nearer the camera than the others.
 */
const LINE: readonly Place[] = [
  { cls: 'salvik', x: -2.75, z: -0.5, yaw: 0.35, gun: 'mendray', face: { mouth: 'smile', brows: 'sad' } },
  { cls: 'tinkrel', x: -2.05, z: 0.1, yaw: 0.25, gun: 'shotgun', raise: 0.25, face: { mouth: 'smirk' } },
  { cls: 'slinque', x: -1.45, z: -0.4, yaw: 0.2, item: 'revolver', raise: 1, face: { mouth: 'smirk', eyes: 'half' } },
  { cls: 'hulmar', x: -0.78, z: -0.72, yaw: 0.1, gun: 'minigun', face: { mouth: 'grin', open: 0.2 } },
  { cls: 'torchel', x: 0.86, z: -0.6, yaw: -0.12, gun: 'flamer', face: {} },
  { cls: 'zippet', x: 1.42, z: 0.08, yaw: -0.2, item: 'sodaCup', raise: 1, face: { mouth: 'grin', brows: 'up' } },
  { cls: 'farsel', x: 2.05, z: -0.62, yaw: -0.24, gun: 'rifle', face: { mouth: 'shut', eyes: 'half' } },
  {
    cls: 'grennik',
    x: 2.7,
    z: -0.05,
    yaw: -0.35,
    crouch: true,
    gun: 'grenade',
    face: { mouth: 'grin', eyes: 'crazy' },
  },
];
/**
 * Made once on load, as nothing here depends on time. A gun wins over an item: the item is looked
 * at only when there is no gun.
 */
const row = LINE.map(({ cls, x, z, yaw, crouch, gun, item, raise, face }): Actor => {
  const pose = crouch ? GlimmetPose.crouch(cls, x, z, yaw, { depth: 0.45 }) : GlimmetPose.stand(cls, x, z, yaw);
  const actor: Actor = { cls, team: 'red', pose, face };
  if (gun) {
    const { hR, hL, gunM } = GlimmetPose.aimGun(cls, gun, raise ? { pitch: -raise } : {});
    return { ...actor, pose: { ...pose, hR, hL }, gun, gunM };
  }
  if (!item) return actor;
  return { ...actor, itemR: item, pose: raise ? { ...pose, hR: [-0.2, 0.42, 0.12], eR: [-0.8, -0.3, 0.2] } : pose };
});

export function lineupKorvash(t: number): Korvash {
  const breath = 0.006 * Math.sin(2 * t);
  const pose = body({
    p: [0.04, 0.97, 0.2],
    yaw: 0.05,
    spread: 0.04,
    sp: [0.03 + breath, 0, 0],
    nk: [-0.05, -0.04, 0],
  });
  return withLauncher(pose);
}
function lineup(t: number): Made & { shot: string } {
  const korvash = lineupKorvash(t);
  const h = headPos(korvash);
  const shots: readonly (readonly [from: number, shot: string, camera: Shot])[] = [
    [77.547, 'lineupA', cam(V3.add(h, [0.35, -0.42, 0.9 + 0.1 * (t - 77.547)]), V3.add(h, [-0.15, -0.12, 0]), 40)],
    [78.171, 'lineupB', cam([1.35 - 0.3 * (t - 78.171), 0.95, 1.55], [0.55, 1.75, 0], 46)],
    [78.796, 'lineupC', cam([0.1, 1, 3.2], [0.1, 1.45, 0], 52)],
    [79.42, 'logo', cam([0.1, 1, 3.2 - 0.03 * (t - 79.42)], [0.1, 1.45, 0], 52)],
  ];
  // The last start not after t wins, so the list must stay in ascending order. These starts are
  // repeated in row0 and cutTimes and have to change together with them.
  const [, shot, camera] = shots.findLast(([from]) => from <= t) ?? shots[0]!;
  // The logo's turn runs from 78.8 to 79.35, so it is finished before the cut at 79.42, where the
  // fixed values 1 and 0 take over without a jump.
  const k = ease(clamp((t - 78.8) / 0.55));
  const isLogo = shot === 'logo';
  // The test for the logo compares names as strings: 'logo' sorts after 'lineupC', while 'lineupA'
  // and 'lineupB' sort before it. A renamed shot can gain or lose the logo.
  return {
    shot,
    set: 'lineup',
    env: LINEUP_ENV,
    camera,
    korvash,
    face: faceAt(t),
    actors: row,
    ...(shot === 'lineupA' && { blur: 0.3 }),
    ...(shot >= 'lineupC' && {
      logo: {
        flip: isLogo ? 1 : k,
        y: isLogo ? 0 : -0.4 * (1 - k),
        emblem: t < 80 ? 0 : clamp((t - 80) / 0.32),
        emblemFly: t >= 80 && t < 80.32,
      },
    }),
    fade: clamp((t - 83.1) / 0.28),
  };
}

// ── The whole ──

const rows: readonly ShotRow[] = [...opening, ...visits, ...revelation, ...evening].sort((a, b) => a.from - b.from);
const row0 = 77.547;
const row1 = 83.4;
export const cutTimes = [0, ...rows.map(({ from }) => from), row0, 78.171, 78.796, 79.42].sort((a, b) => a - b);

export function stage(t: number): KorvashStage {
  if (t < 2) return { kind: 'title', shot: 'title', t, zoom: 1 + 0.03 * t, fade: clamp(1 - t / 0.25) };
  if (t >= row0 && t < row1) return { ...lineup(t), t };
  // Needs an entry that starts no later than t; with none the index is -1 and the destructuring
  // below throws.
  const at = rows.findLastIndex(({ from }) => from <= t);
  const { from, shot, make } = rows[at]!;
  const to = rows[at + 1]?.from ?? duration;
  // Since shot and t come last, make cannot override them, though it may replace kind. For a shot
  // from 20 to 24, t = 21 gives u = 1 and f = 0.25.
  return { kind: '3d', ...make({ t, u: t - from, f: (t - from) / (to - from) }), shot, t };
}
