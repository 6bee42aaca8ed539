/*
 * Steps through eight beats of the playing pose, carries both hands into the guitar's own frame
 * and measures them there. The left hand is held to the neck's axis but may slide along it.
 */
import { expect, test } from 'vitest';
import { handAt } from '../../../../lib/film/figure/arm.ts';
import { DIM, type Pose } from '../../../../lib/film/figure/bones.ts';
import { M4 } from '../../../../lib/film/matrices.ts';
import { mounts, playStrings } from './hands.ts';

test('a guitarist keeps one hand on the neck also between two places, and the other arm before the body', () => {
  const { at, rot } = mounts.guitar;
  // Undoes the mount in reverse order, first the shift and then the turn about z.
  const toGuitar = M4.chain(M4.rotZ(-rot[2]), M4.translate(-at[0], -at[1], -at[2]));
  for (let beat = 0; beat < 8; beat += 0.07) {
    const pose = playStrings({} as Pose, 'lev', 'guitar', beat);
    const hand = (side: 'L' | 'R') =>
      M4.point(toGuitar, handAt(DIM.m!, side, [...pose[`sh${side}`]!, pose[`el${side}`]![0]]));
    const [, up, front] = hand('L');
    expect(Math.hypot(up + 0.012, front - 0.045), `neck at ${beat}`).toBeLessThan(0.01);
    expect(hand('R')[2], `strings at ${beat}`).toBeGreaterThan(0.08);
    expect(pose.shR[1], `elbow at ${beat}`).toBeGreaterThan(1.2);
  }
});
