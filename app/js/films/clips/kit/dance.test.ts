/*
 * Checks the cast's dances against a short song at 120 beats a minute: how often arms are solved,
 * where a scaled reach ends, which way a sidestep goes, and which face a silent dancer has.
 */
import { expect, test, vi } from 'vitest';
import { SongTime } from '#kits/films/song.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { arrange } from '#lib/music/arrange.ts';
import { Ferrask, handAt } from './cast/arm.ts';
import { Cast } from './cast/cast.ts';
import { castDance, castPose, danceFace } from './dance.ts';

const song = new SongTime(
  arrange({
    title: 'Test',
    style: 'disco',
    bpm: 120,
    offset: 0,
    parts: { verse: { chords: 'C F G C' } },
    form: 'verse',
  }),
);

test('a dancer reaches for a place with both arms, solved once each, and larger bodies reach further', () => {
  // The spy still runs the real solver, so the hand's position below is a true result.
  const solve = vi.spyOn(Ferrask, 'ik');
  const place = [0.12, 0.5, 0.2];
  const dance = castDance({ song, form: 'rissanSchool', scale: 1.1, arms: { there: { ik: place } } });
  for (const beat of [0, 1, 2]) for (const side of ['L', 'R'] as const) dance.armOf('there', side, beat);
  dance.armOf('up', 'L', 0);
  // Two solves are for `there`, left and right; later beats reuse them, and `up` is given as
  // angles and needs none.
  expect(solve).toHaveBeenCalledTimes(2);
  const d = Cast.dimsOf('rissanSchool');
  const { hand } = handAt(d, 'R', dance.armOf('there', 'R', 0));
  // The place times 1.1 is 0.132, 0.55, 0.22, and x changes sign for the right hand.
  expect(V3.len(V3.sub(hand, [-0.132, 0.55, 0.22]))).toBeLessThan(0.005);
});

test('a step aside goes to the left of whoever dances, and the face takes its mood where nobody sings', () => {
  const dance = castDance({ song, form: 'rissanSchool' });
  const danced = dance.keyPose({ dx: 0.5, mood: 'kiss', eyes: 'happy' }, 0);
  const { x, z } = castPose(danced, { x: 1, z: 2, ry: Math.PI / 2 });
  // Turned a quarter, the step of 0.5 leaves x at 1 and takes z from 2 to 1.5; rounding hides the
  // tiny remainder of the cosine.
  expect([x, z].map((part) => Math.round(part! * 100) / 100)).toEqual([1, 1.5]);
  expect(danceFace(song, 'nobody', 3, danced)).toBe('happy|oh');
});
