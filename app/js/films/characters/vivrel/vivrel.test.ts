import { expect, test } from 'vitest';
import { solve } from '#kits/films/rig.ts';
import { readSong } from '#lib/music/notation.ts';
import { D } from './cast.ts';
import { BAR, beats, DANCE_LEGS, danceAt, moveNames } from './dance.ts';
import { score } from './music.ts';
import { DURATION, sceneAt, timeline, walk } from './script.ts';

test('the legs of the dance: a quarter of the way the left foot is up, the right one stands', () => {
  const still = DANCE_LEGS(0);
  expect([still.fL[1], still.fR[1]]).toEqual([-0.68, -0.68]);
  const { fL, fR } = DANCE_LEGS(0.374);
  expect(fL[1]! + 0.68).toBeCloseTo(0.14, 4);
  expect([fL[0], fL[2], fR[1], fR[2]].map((part) => Number(part!.toFixed(3)))).toEqual([0.17, 0.12, -0.68, -0.04]);
});

test('whichever foot stands in the dance stays where it is', () => {
  const places = Array.from({ length: 9 }, (_, at) => solve(danceAt(0.52 + at * 0.05), D).pts.ankleL);
  for (const [x, y, z] of places) {
    expect(x).toBeCloseTo(places[0]![0], 2);
    expect(y).toBeCloseTo(0.05, 1);
    expect(z).toBeCloseTo(places[0]![2], 2);
  }
});

test('the dance has eight bars, the film forty, and no hand is farther than its arm is long', () => {
  expect([moveNames.length, beats.length]).toEqual([8, 32]);
  expect(40 * BAR).toBeCloseTo(DURATION, 1);
  expect(readSong(score.song).seconds).toBeCloseTo(DURATION, 1);
  expect(timeline.length).toBeGreaterThan(30);
  for (let bar = 0; bar < 8; bar += 0.25) {
    const { pts } = solve(danceAt(bar), D);
    for (const side of ['L', 'R'] as const)
      expect(Math.hypot(...pts[`wrist${side}`].map((part, at) => part - pts.chest[at]!))).toBeLessThan(0.62);
  }
});

test('her shadow is half a bar late, until the last refrain', () => {
  const lateBy = (bar: number) => {
    const { girl, flat, shadow } = sceneAt(bar * BAR);
    const other = flat ?? shadow!;
    return [0, 0.5].find((late) => {
      const was = sceneAt((bar - late) * BAR).girl!.pose.hR!;
      return girl && Math.hypot(...was.map((part, at) => part - other.pose.hR![at]!)) < 1e-3;
    });
  };
  expect([lateBy(13.6), lateBy(16.9), lateBy(33.6)]).toEqual([0.5, 0.5, 0]);
});

test('whoever walks puts one foot before the other and does not slide', () => {
  const steps = Array.from({ length: 40 }, (_, at) => walk([0, 0], [3, 0], at / 39));
  const standing = steps.filter(({ fLw, fRw }) => fLw![1]! < 0.051 || fRw![1]! < 0.051);
  expect(standing).toHaveLength(40);
});
