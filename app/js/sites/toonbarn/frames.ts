import { formatClock } from '#lib/clock-text.ts';
import type { Pose } from './art/actors.ts';
import type { Background, Prop } from './art/scenery.ts';
import type { CastId } from './cast.ts';

export interface Actor {
  who: CastId;
  pose: Pose;
  /** Its place on a stage 480 wide. */
  x: number;
  /** Looks to the left. */
  left?: boolean;
}

export interface Frame {
  bg: Background;
  props: readonly Prop[];
  chars: readonly Actor[];
  /** Who speaks, if anybody. */
  who?: CastId;
  text: string;
}

export interface Episode {
  id: string;
  num: number;
  title: string;
  date: string;
  duration: string;
  frames: readonly Frame[];
}

export const on = (who: CastId, pose: Pose, x: number): Actor => ({ who, pose, x });
export const to = (who: CastId, pose: Pose, x: number): Actor => ({ who, pose, x, left: true });

/** Pictures that share a place: each line is who speaks, what is said, and who stands how. */
type Line = [who: CastId | undefined, text: string, ...chars: Actor[]];
export const scene = (bg: Background, props: readonly Prop[], ...lines: Line[]): Frame[] =>
  lines.map(([who, text, ...chars]) => ({ bg, props, chars, text, ...(who && { who }) }));

/** How long a picture stays: long enough to read it aloud, or to look. */
export const secondsOf = ({ text }: Frame): number => (text ? 1.1 + text.length * 0.068 : 1.7);

/** Its number is its place in the list. */
export const episode = (id: string, title: string, date: string, ...scenes: Frame[][]): Omit<Episode, 'num'> => {
  const frames = scenes.flat();
  const seconds = Math.round(frames.reduce((sum, frame) => sum + secondsOf(frame), 0));
  const duration = formatClock(seconds);
  return { id, title, date, duration, frames };
};
