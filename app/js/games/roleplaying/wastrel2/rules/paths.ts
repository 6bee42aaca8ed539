import type { Allowed, Place } from '#lib/cells.ts';
import { GridWays } from '#lib/grid-ways.ts';
import { layout } from './layout.ts';

const { width, height } = layout;

/** The shortest way to the first place that is good enough. A diagonal step costs as much as a straight one. */
export const findPath = (from: Place, isGoal: Allowed, allowed: Allowed, longest = 60): Place[] | undefined =>
  new GridWays({ width, height, allowed, diagonal: 1 }).find(from, isGoal, { most: longest });
