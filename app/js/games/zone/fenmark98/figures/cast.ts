import type { ActorPose, BodyKind, MutantKind } from '../types.ts';
import { beast } from './beasts.ts';
import { type Figure, paintLimbs, withHalves } from './limbs.ts';
import { person } from './people.ts';

/** Pictures of everybody, painted when somebody is first seen from that side, and kept. */

const people: ReadonlySet<string> = new Set<BodyKind>([
  'loner',
  'blightrun',
  'bandit',
  'merc',
  'military',
  'scientist',
  'trader',
  'barkeep',
  'woman',
  'zombie',
]);
/** Metres of one whole step of both feet. */
const strides: Partial<Record<MutantKind, number>> = {
  dog: 0.9,
  boar: 1,
  flesh: 0.8,
  chimera: 1.6,
  rat: 0.35,
  wader: 2,
  toad: 1.2,
};
const sides = 8;

/** How many pictures each movement has, and how many seconds one round of it takes where nobody walks. */
const movements: Record<ActorPose['anim'], readonly [frames: number, seconds: number]> = {
  idle: [1, 1],
  walk: [6, 0],
  run: [6, 0],
  aim: [1, 1],
  hurt: [1, 1],
  sit: [2, 3],
  sleep: [1, 1],
  talk: [4, 1.8],
  attack: [4, 0.6],
  dead: [1, 1],
  guitar: [3, 0.7],
  wave: [4, 1.5],
};

const kept = new Map<string, Figure>();

/** Metres of a gun by the cells it takes in a bag; 0 without one. */
export const gunLength = (cells: number): number => (cells ? Math.min(1.05, 0.12 + cells * 0.16) : 0);

/** How many more may be painted for one picture of the land. */
export interface Budget {
  left: number;
}

/**
 * `from` is the direction in which the eye looks at him. When the budget is used up, he is shown in another moment of his
 * movement; when that is not known either, he may come a few pictures later.
 */
export function figureOf(pose: ActorPose, from: number, cells: number, budget: Budget): Figure | undefined {
  const [frames, seconds] = movements[pose.anim];
  const isHuman = people.has(pose.kind);
  const round =
    seconds ||
    (isHuman
      ? pose.anim === 'run'
        ? 2.3
        : 1.5
      : (strides[pose.kind as MutantKind] ?? 1.4) * (pose.anim === 'run' ? 1.7 : 1));
  const frame = Math.floor((((pose.phase / round) % 1) + 1) * frames) % frames;
  const turn = (pose.yaw - from) / (2 * Math.PI);
  const side = ((Math.round(turn * sides) % sides) + sides) % sides;
  const look = Math.abs(pose.look ?? pose.id) % 6;
  const who = `${pose.kind}|${isHuman ? look : 0}|${cells}|${pose.anim}`;
  const key = `${who}|${frame}|${side}`;
  const known = kept.get(key);
  if (known) return known;
  if (budget.left <= 0) {
    for (let k = 0; k < frames; k++) {
      const other = kept.get(`${who}|${k}|${side}`);
      if (other) return other;
    }
    if (budget.left <= -4) return undefined;
  }
  budget.left--;
  const part = (frame + 0.5) / frames;
  const limbs = isHuman
    ? person(pose.kind as BodyKind, { anim: pose.anim, turn: part, weapon: gunLength(cells), look })
    : beast(pose.kind as MutantKind, { anim: pose.anim, turn: part, look });
  const figure = withHalves(paintLimbs(limbs, (side / sides) * 2 * Math.PI, pose.kind === 'rat' ? 130 : 78));
  if (kept.size > 900) kept.delete(kept.keys().next().value!);
  kept.set(key, figure);
  return figure;
}
