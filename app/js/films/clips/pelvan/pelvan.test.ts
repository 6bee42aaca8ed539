/*
 * Checks the shots against the cameras and worlds without drawing anything. Each shot is sampled
 * at 10, 50 and 90 percent of its length, so a slip between those moments goes unnoticed.
 */
import { expect, test } from 'vitest';
import { bonesOf } from '../kit/company.ts';
import { CAMS } from './cameras.ts';
import { LOOKS } from './cast.ts';
import { SHOTS, song } from './shots.ts';
import { WORLDS } from './world.ts';

test('every shot has a camera, and whoever holds something has his hand on it', () => {
  for (const shot of SHOTS) {
    if (shot.cam !== 'split') expect(CAMS[shot.scene]?.[shot.cam], `${shot.scene} ${shot.cam}`).toBeDefined();
    for (const share of [0.1, 0.5, 0.9]) {
      const t = shot.start + (shot.end - shot.start) * share;
      for (const one of WORLDS[shot.scene]!(t, song.beatAt(t), shot)) {
        if (one.isHidden) continue;
        const m = bonesOf(one, LOOKS);
        for (const side of ['L', 'R'] as const) {
          const held = one.holds?.[side];
          if (!held) continue;
          const place = typeof held === 'function' ? held(m) : held;
          const hand = m[`hand${side}`];
          // The hand is a matrix stored by columns: 12 to 14 hold its place, 4 to 6 its y axis.
          // The grip therefore lies 0.075 down the hand's own y axis, and may miss the held point
          // by less than 0.12.
          const away = place.map((part, at) => hand[12 + at]! - 0.075 * hand[4 + at]! - part);
          expect(Math.hypot(...away), `${shot.cam} ${one.look} ${side}`).toBeLessThan(0.12);
        }
      }
    }
  }
});
