import { GRAVITY } from './core.ts';
import type { Jumppad, Vec } from './records.ts';

/** The speed with which a pad throws somebody so that he comes down on its target. */
export function launchSpeed({ pos, target, over = 64 }: Pick<Jumppad, 'pos' | 'target' | 'over'>): Vec {
  const top = Math.max(pos[2], target[2]) + over;
  const up = Math.sqrt(2 * GRAVITY * (top - pos[2]));
  const seconds = up / GRAVITY + Math.sqrt((2 * (top - target[2])) / GRAVITY);
  return [(target[0] - pos[0]) / seconds, (target[1] - pos[1]) / seconds, up];
}
