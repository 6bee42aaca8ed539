import type { Game } from '../game.ts';
import type { LaneName, Unit } from '../types.ts';

export interface Skill {
  /** Radians by which a shot may miss. */
  aim: number;
  dodge: number;
  kite: boolean;
  /** Seconds between two thoughts. */
  pace: number;
  /** How often a last blow comes in time. */
  timing: number;
  /** How often an ability is used when it could be. */
  eager: number;
}

export const DIFF: readonly Skill[] = [
  { aim: 0.34, dodge: 0, kite: false, pace: 0.55, timing: 0.35, eager: 0.25 },
  { aim: 0.18, dodge: 0.2, kite: false, pace: 0.38, timing: 0.65, eager: 0.5 },
  { aim: 0.09, dodge: 0.45, kite: true, pace: 0.28, timing: 0.85, eager: 0.75 },
  { aim: 0.03, dodge: 0.75, kite: true, pace: 0.2, timing: 0.97, eager: 0.95 },
];

const spots: Readonly<Record<LaneName, readonly [number, number][]>> = {
  top: [
    [2300, 2500],
    [1620, 3700],
    [2900, 4900],
  ],
  mid: [
    [5400, 5700],
    [8600, 8300],
    [6150, 6350],
  ],
  bot: [
    [11500, 11700],
    [9100, 11100],
    [10300, 12380],
  ],
};
const turned = (list: readonly [number, number][]) => list.map(([x, y]): [number, number] => [14000 - x, 14000 - y]);
/** Where bots plant wards, by team and lane. */
export const WARD_SPOTS: readonly Readonly<Record<LaneName, readonly [number, number][]>>[] = [
  spots,
  { top: turned(spots.bot), mid: turned(spots.mid), bot: turned(spots.top) },
];

/** The difficulty says how well the opponents play: whoever begins has friends who know what they do. */
export const skillOf = ({ diff, pupil, isLesson }: Game, { team }: Unit): Skill =>
  DIFF[pupil?.team === team && !isLesson ? Math.max(diff, 2) : diff]!;
export const laneOf = (unit: Unit): LaneName => {
  const lane = unit.brain?.lane;
  return !lane || lane === 'jungle' ? 'mid' : lane;
};
