/*
 * Checks the clip by numbers instead of pictures: joint angles of the poses, the up vector of a
 * camera, the shot list against seconds of the song, and hands against the things they hold. The
 * last test ties the parts together: it takes each shot, builds its world at a moment within it,
 * turns the cast into bone matrices and measures there.
 */
import { expect, test } from 'vitest';
import { bonesOf } from '../kit/company.ts';
import { LOOKS } from './cast.ts';
import { base, cossack, kickStep } from './poses.ts';
import { bar, beatAt, mouthFor, SHOTS } from './shots.ts';
import { worldAt } from './stage.ts';
import { cam, worlds } from './worlds.ts';

test('moves are where the beat wants them', () => {
  const squat = cossack(base(0, 0), 2.25);
  const bends = [squat.hipL[0], squat.knL[0], squat.hipR[0], squat.knR[0]];
  for (const [at, angle] of [1.15, 0.15, 1.75, 2.3].entries()) expect(bends[at]).toBeCloseTo(angle);
  for (const beat of [3, 4]) expect(kickStep(base(0, 0), beat).hipL[0]).toBeLessThan(0.06);
});

test('a camera that looks straight down knows what is up', () => {
  const { up } = cam([0, 3, 0], [0, 0, 0], 50);
  expect(Math.hypot(...up!)).toBeCloseTo(1);
  expect(up![1]).toBeCloseTo(0);
});

test('what belongs to a moment of the song is filmed then', () => {
  const moments = {
    wDeskPresident: 5.3,
    wShelfClose: 31.1,
    wNutcracker: 36.6,
    wWarWide: 74,
    wWarTilt: 75.95,
    wMonkey: 145.65,
    wFinal: 162,
  };
  for (const [name, t] of Object.entries(moments))
    expect(SHOTS.find(({ start, end }) => start <= t && t < end)?.cam, `${t} s`).toBe(name);
  const order = SHOTS.map(({ cam: name }) => name).filter((name) => name in worlds);
  expect(order).toHaveLength(20);
  // Four beats make a bar, so bar 26 begins on beat 26 * 4 = 104.
  expect(beatAt(bar(26))).toBeCloseTo(104);
  expect(mouthFor('president', 3)).toBeGreaterThan(0);
  expect(mouthFor('agent', 3)).toBe(0);
});

test('whoever holds something has his hand on it', () => {
  for (const shot of SHOTS)
    for (const share of [0.1, 0.5, 0.9]) {
      const t = shot.start + (shot.end - shot.start) * share;
      for (const one of worldAt(t, shot).cast) {
        const m = bonesOf(one, LOOKS);
        for (const side of ['L', 'R'] as const) {
          const held = one.holds?.[side];
          if (!held) continue;
          const place = typeof held === 'function' ? held(m) : held;
          const hand = m[`hand${side}`];
          // Elements 12 to 14 of the matrix are the position of the hand, 4 to 6 its y axis. The
          // grip lies 0.075 down that axis, and its distance from the held point must stay below
          // 0.1.
          const away = place.map((part, at) => hand[12 + at]! - 0.075 * hand[4 + at]! - part);
          expect(Math.hypot(...away), `${shot.cam} ${one.look} ${side}`).toBeLessThan(0.1);
        }
      }
    }
});
