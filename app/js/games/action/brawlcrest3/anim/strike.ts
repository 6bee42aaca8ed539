import type { Body } from '../rules/core.ts';
import type { Recipe } from '../rules/moves.ts';
import type { Change, Pose } from './pose.ts';

/** What a builder knows of a move: the poses are those of a right-handed blow, mirrored for a left one. */
export interface Order extends Recipe {
  B: Body;
  base: Pose;
  end: Pose;
  st: number;
  act: number;
  rec: number;
  r: number;
  height: number;
  isLow: boolean;
}

/** Changes of the pose in which somebody stands: the coil, the blow, what it swings through, and on to. */
export interface Strike {
  wind: Change;
  mid?: Change;
  hit: Change;
  after?: Change;
}
