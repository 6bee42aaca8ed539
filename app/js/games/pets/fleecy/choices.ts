/*
 * Draws the next motion of an idle sheep by weight, with the rarer events in the draw only when
 * the caller allows them.
 */
import type { Random } from '#lib/random.ts';
import type { MotionName } from './motions.ts';

type Choice = readonly [motion: MotionName, weight: number];

const habits: readonly Choice[] = [
  ['walk', 46],
  ['stand', 20],
  ['watch', 7],
  ['front', 6],
  ['graze', 6],
  ['yawn', 5],
  ['run', 3],
  ['jump', 3],
  ['baa', 2],
  ['hello', 1],
  ['roll', 1],
  ['sad', 0.5],
  ['shy', 0.5],
];
const events: readonly Choice[] = [
  ['bath', 1.2],
  ['sneeze', 1],
  ['knit', 1],
  ['dance', 1],
  ['chase', 1.5],
  ['saucer', 0.4],
];

/** What a sheep does next when nothing calls it. */
export function chooseMotion(random: Random, withEvents: boolean): MotionName {
  const choices = withEvents ? [...habits, ...events] : habits;
  const sum = choices.reduce((total, [, weight]) => total + weight, 0);
  // The habits add up to 101: a random 0.6 gives 60.6, walk takes off 46, and stand takes it below
  // 0 and wins.
  let drawn = random() * sum;
  for (const [motion, weight] of choices) if ((drawn -= weight) < 0) return motion;
  return 'walk';
}
