/*
 * Checks the timetable of the clip against its bars and seconds, then samples the world at chosen
 * moments, and tests the pose helpers on their own. Nothing is drawn; the tests read plain values
 * from worldFor, robot and dancers.
 */
import { expect, test } from 'vitest';
import { shotIn } from '#kits/films/frame.ts';
import { dancers, robot } from './poses.ts';
import { BEAT0, BPM, bar, DURATION, SHOTS } from './shots.ts';
import { THOUGHTS } from './thoughts.ts';
import { worldFor } from './world.ts';

/**
 * Takes the first shot with this camera name and does not check that t falls within it.
 */
const at = (cam: string, t: number) => worldFor(t, SHOTS.find((shot) => shot.cam === cam)!);

test('shots follow each other without a gap, and end on beats', () => {
  for (const [index, { start }] of SHOTS.entries()) {
    // The first shot has no predecessor and must start at 0. It is left out of the beat check
    // below.
    expect(start).toBeCloseTo(SHOTS[index - 1]?.end ?? 0, 6);
    if (index) expect(((start - BEAT0) * BPM) / 60).toBeCloseTo(Math.round(((start - BEAT0) * BPM) / 60), 4);
  }
  expect(SHOTS.at(-1)!.end).toBe(DURATION);
});

test.each([
  [10, 18.49, 'corvella'],
  [23, 42.49, 'lean'],
  [36, 66.49, 'standoff'],
  [75, 138.49, 'bed'],
  [88, 162.49, 'night'],
])('bar %i begins at %f s with %s', (count, seconds, cam) => {
  // Thirteen bars from 10 to 23 take 24 seconds: 52 beats at 130 a minute.
  expect(bar(count)).toBeCloseTo(seconds, 2);
  expect(SHOTS.find(({ start }) => Math.abs(start - bar(count)) < 1e-6)?.cam).toBe(cam);
});

test('what happens, happens at its time', () => {
  expect([28.5, 29].map((t) => at('arrive', t).bus!.door)).toEqual([0, 1]);
  expect(at('arrive', 28.6).bus!.x).toBeCloseTo(0.6);
  expect(at('knock', 33.9).room!.door).toBeCloseTo(1.55);
  expect([109, 109.4].map((t) => at('holo', t).cast[0]!.pose.hatch)).toEqual([0, 1]);
  expect([176.1, 176.3, 176.6].map((t) => at('coda', t).room!.gorillaBlink)).toEqual([0, 1, 0]);
  expect(at('coda', 180.7).fx!.dark).toBeCloseTo(0.85);
  expect([138.6, 139.2].map((t) => at('bed', t).up)).toEqual([
    [0, 1, 0],
    [0, 0, 1],
  ]);
  expect(at('rissan', 22.8).led!.on).toBe((22.8 * 2.2) % 1 < 0.5);
});

test('a robot has four positions, and its knees bend on two of them', () => {
  // The added 0.4 keeps clear of the edge where floor jumps.
  const poses = [0, 1, 2, 3, 4].map((beat) => robot({}, beat + 0.4, 0));
  expect(poses[4]).toEqual(poses[0]);
  // Joined into strings because a Set compares arrays by identity.
  expect(new Set(poses.map(({ shL, elL }) => `${shL} ${elL}`)).size).toBe(4);
  expect(poses.slice(0, 4).map(({ knL }) => knL![0])).toEqual([0, 0.3, 0, 0.3]);
});

test('dancers keep their distance, and nobody is there twice', () => {
  const found = dancers(14, [-4, 4, -3.4, 1.8], 2, 90, { avoid: [[0, 0]] });
  // Fourteen are asked for, but dancers may find fewer places.
  expect(found.length).toBeGreaterThan(9);
  expect(new Set(found.map(({ form }) => form)).size).toBe(found.length);
  for (const [index, { pose: a }] of found.entries()) {
    expect(Math.hypot(a.x!, a.z!)).toBeGreaterThanOrEqual(0.9);
    for (const { pose: b } of found.slice(index + 1))
      expect(Math.hypot(a.x! - b.x!, a.z! - b.z!)).toBeGreaterThanOrEqual(0.8);
  }
});

test('whoever thinks is there to be seen', () => {
  // Looks just inside both ends of the span, where a cut could lose the thinker.
  for (const [from, to, who] of THOUGHTS)
    for (const t of [bar(from) + 0.01, bar(to) - 0.01])
      expect(worldFor(t, shotIn(SHOTS, t)).cast.map(({ id }) => id)).toContain(who);
});
