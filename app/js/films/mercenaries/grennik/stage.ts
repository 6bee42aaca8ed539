// Which moment belongs to which shot. The shots stand in `opening`, `battle` and `finale`.
import { span } from '#kits/films/tracks.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { LINEUP_ENV, type LineupStage, lineupAt } from '../kit/lineup.ts';
import { cam, headPos } from '../kit/stage.ts';
import type { Actor } from '../kit/types.ts';
import { battle } from './battle.ts';
import { finale } from './finale.ts';
import { armed, faceAt, type Grennik, stand } from './moves.ts';
import { repairs } from './repairs.ts';
import type { GrennikStage, ShotRow } from './shot.ts';

/**
 * The three tables are merged and sorted by start time because `stage` takes the last row that has
 * begun as the current one, and the next row's start as its end. A table may therefore list its
 * shots in any order.
 */
const rows: readonly ShotRow[] = [...repairs, ...battle, ...finale].sort((a, c) => a.from - c.from);

/** Added to a time of his, it is one of the brute's film. */
const ROW = -19;
export const rowGrennik = (t: number): Grennik => {
  const pose = stand({
    p: [0.98, 0.62],
    yaw: -0.12,
    sp: [0.04 + 0.006 * Math.sin(t * 2), -0.05, 0],
    nk: [-0.04, 0.05, 0.06],
    spread: 0.07,
  });
  return armed(pose, 'launcher', { at: [-0.04, 0.02, 0.27], yaw: 0.75, pitch: -0.45 });
};
/** The runner takes the place that he has left free. */
const aside = (actor: Actor): Actor => {
  // Only this one actor moves; the others pass through as they are. The pose is spread into a new
  // object first, so the shift does not pile up on the pose that came in.
  if (actor.cls !== 'zippet') return actor;
  const pose = { ...actor.pose! };
  for (const key of ['p', 'fLw', 'fRw'] as const) pose[key] = V3.add(pose[key]!, [1.5, 0, -0.1]);
  return { ...actor, pose };
};
const ends: readonly (readonly [from: number, shot: string])[] = [
  [95, 'endA'],
  [96.5, 'endB'],
  [97.9, 'row'],
  [100.6, 'endC'],
  [101.375, 'logo'],
];
export interface RowStage extends GrennikStage {
  row: LineupStage;
}
function lineup(t: number): RowStage {
  const grennik = rowGrennik(t);
  const h = headPos(grennik);
  // `ends` must stay in ascending order for this search. At 97 it finds 96.5, 'endB', and `u`
  // becomes 0.5.
  const [from, shot] = ends.findLast(([at]) => at <= t) ?? ends[0]!;
  const row = lineupAt(t + ROW, ['grennik']);
  const camera =
    shot === 'endA'
      ? cam(V3.add(h, [0.14, -0.03, 0.78]), V3.add(h, [-0.03, -0.03, 0]), 32)
      : shot === 'endB'
        ? cam(V3.add(h, [-0.5, -0.1, 1.5]), V3.add(h, [-0.12, -0.25, 0]), 42)
        : shot === 'endC'
          ? cam([0.8, 1.05, 2.7], [0.7, 1.3, 0], 50)
          : row.camera;
  return {
    shot,
    kind: 'lineup',
    t,
    u: t - from,
    env: LINEUP_ENV,
    camera,
    grennik,
    face: faceAt(t),
    row: {
      ...row,
      actors: row.actors.map(aside),
      camera,
      blur: shot === 'endA' ? 0.45 : shot === 'endB' ? 0.25 : row.blur!,
    },
  };
}

const cards: readonly (readonly [from: number, tex: string])[] = [
  [106, 'plumtin'],
  [109.4, 'ostler'],
];
export const cutTimes = [
  ...rows.map(({ from }) => from),
  ...ends.map(([from]) => from),
  ...cards.map(([from]) => from),
];

export function stage(t: number): GrennikStage | RowStage {
  if (t >= 106) {
    const [from, tex] = cards.findLast(([at]) => at <= t)!;
    return {
      shot: tex,
      kind: 'card',
      t,
      tex,
      fade: Math.min(1, span(t, from, from + 0.35), 1 - span(t, 111.2, 111.9)),
    };
  }
  if (t >= 95) return lineup(t);
  // Before the first start the search gives -1, which is raised to 0, so the first shot also
  // covers earlier times, with a negative `u`.
  const at = Math.max(
    0,
    rows.findLastIndex(({ from }) => from <= t),
  );
  const { from, shot, make } = rows[at]!;
  // The last row has no successor and ends at 95, where `lineup` takes over. `f` runs from 0 to 1
  // across the shot.
  const to = rows[at + 1]?.from ?? 95;
  // `shot` and `t` come after the spread and win over whatever `make` returns; `kind` comes before
  // it and can be replaced.
  return { kind: '3d', ...make({ t, u: t - from, f: (t - from) / (to - from) }), shot, t };
}
