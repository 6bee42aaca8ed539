/*
 * Checks by geometry that hands stay where they hold something: the arm angles go through handAt,
 * and the palm is compared with the instrument or the grip. Both tests step through time, so that
 * poses between solved places count too.
 */
import { expect, test } from 'vitest';
import { handAt } from '#kits/films/figure/arm.ts';
import { DIM, type Pose, solve } from '#kits/films/figure/bones.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { mounts, playStrings } from './hands.ts';
import { bar } from './shots.ts';
import { WORLDS } from './world.ts';

test('a guitarist keeps one hand on the neck also between two places, and the other arm before the body', () => {
  const { at, rot } = mounts.guitar;
  // Undoes the mount, last step first: back by the offset, then turned back. One turn about z is
  // enough, as the guitar's rot has no other part.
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

test('whoever steers the glider holds its bar, however it rocks', () => {
  for (let t = bar(40); t < bar(48) - 0.01; t += 0.31) {
    const { cast, vehicles } = WORLDS.glide!(t, t, { scene: 'glide', cam: 'side', start: bar(40), end: bar(48) });
    const { pose } = cast.find(({ id }) => id === 'lev')!;
    const chest = solve({ d: DIM.m! }, pose).torso;
    for (const [side, x] of [
      ['L', 0.26],
      ['R', -0.26],
    ] as const) {
      // Palm and grip are both brought into world coordinates, and the distance between them must
      // stay below 0.03.
      const palm = M4.point(chest, handAt(DIM.m!, side, [...pose[`sh${side}`], pose[`el${side}`][0]]));
      const grip = M4.point(vehicles[0]!.place, [x, -0.6, 0.2]);
      expect(Math.hypot(...palm.map((part, at) => part - grip[at]!)), `${side} at ${t}`).toBeLessThan(0.03);
    }
  }
});
