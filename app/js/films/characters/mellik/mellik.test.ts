/*
 * Checks the parts of the film that can be tested as plain numbers: the timeline against the beat
 * and the song, the ramps, the moving cards, the cameras and poses, and the curves of heads. The
 * functions are called directly and nothing is drawn. Many expected values are exact results of
 * the present constants, so changing a look on purpose may mean changing them here too.
 */
import { expect, test } from 'vitest';
import { strokesOf } from '#kits/films/signs.ts';
import { readSong } from '#lib/music/notation.ts';
import { headPoint, spline } from '../kit/heads.ts';
import { heartPts, isSigned } from './art.ts';
import { CREDITS, kanaTitle, kumoX, popScale, puddleY, RAINBOW, rainbowAt, TITLE } from './cards.ts';
import { who } from './cast.ts';
import { rampOf } from './fx.ts';
import { score } from './music.ts';
import { BEAT, DURATION, timeline } from './script.ts';
import { keyed, look, walkLegs } from './shots.ts';

/**
 * Walks over the first list, so `wanted` needs an entry for each of its numbers. Three digits
 * allow a difference under 0.0005.
 */
const close = (numbers: readonly number[], wanted: readonly number[], digits = 3) =>
  numbers.forEach((number, at) => {
    expect(number).toBeCloseTo(wanted[at]!, digits);
  });

test('every cut lies on a beat, and the song lasts as long as the film', () => {
  expect(timeline.length).toBeGreaterThan(45);
  for (const { from, to } of timeline) {
    // Measures how far a cut is from the nearest whole beat, with room for rounding.
    expect(Math.abs(from / BEAT - Math.round(from / BEAT))).toBeLessThan(1e-6);
    expect(to).toBeGreaterThan(from);
  }
  expect(timeline.at(-1)!.to).toBe(DURATION);
  expect(readSong(score.song).seconds).toBeCloseTo(DURATION, 5);
});

test('what is written has strokes, for no font may have its signs', () => {
  const jobs = '原作協力制作統括アニメーションプロデューサー音響監督音響効果';
  // The sign is passed as the message, so a failure tells which one has no strokes.
  for (const sign of TITLE + jobs + Object.values(CREDITS).join('')) expect(strokesOf(sign), sign).not.toBeNull();
  expect(isSigned('SIT')).toBe(false);
});

test('a ramp gives each brightness its colour, and two stops at one place a hard step', () => {
  const greys = rampOf([
    [0, '#000000'],
    [1, '#ffffff'],
  ]);
  // Entry 77 stands for 77/255, so a straight ramp from black to white gives 77 back.
  expect([greys[0], greys[4 * 77], greys[4 * 255]]).toEqual([0, 77, 255]);
  // Bytes 400 to 403 are entry 100. One stop gives its colour wherever one looks.
  expect([...rampOf([[0.4, '#102030']]).slice(400, 404)]).toEqual([16, 32, 48, 255]);
  const hard = rampOf([
    [0, '#000000'],
    [0.5, '#000000'],
    [0.5, '#ffffff'],
    [1, '#ffffff'],
  ]);
  // 127/255 is just below 0.5 and 128/255 just above it.
  expect([hard[4 * 127], hard[4 * 128]]).toEqual([0, 255]);
});

test('cards show what belongs to their moment', () => {
  expect([rainbowAt(0.5), rainbowAt(0.999)]).toEqual([RAINBOW[4], RAINBOW[7]]);
  expect(kanaTitle(0, 0.5).bg).toBe('#000000');
  expect(kumoX(0.2)).toBe(330);
  expect([popScale(0), popScale(0.12)]).toEqual([1.25, 1]);
  expect(puddleY(4, 0)).toBe(180);
  expect(puddleY(4, 2 / 3)).toBeCloseTo(180, 5);
});

test('cameras, keys and steps', () => {
  // Seen from straight above, the usual upward axis lies along the view, so another one must be
  // chosen.
  close(look([0, 2, 0], [0, 0, 0]).up, [0, 0, -1]);
  const keys = [
    [1, 2],
    [3, 6],
  ] as const;
  // Holds the first value before its key and the last one after it; halfway between 2 and 6 it
  // gives 4.
  expect([0, 1, 2, 3, 9].map((time) => keyed<number>(keys, time))).toEqual([2, 2, 4, 6, 6]);
  close(walkLegs(0).fL, [0.1, -0.76, 0]);
  close(walkLegs(0.25).fR, [-0.1, -0.84, -0.22]);
});

test('heads have a chin, and curves go through their points', () => {
  close(headPoint(1, 0, 0), [0, 0, 0.96]);
  close(headPoint(1, Math.PI, 0), [0, 0, -0.95]);
  close(headPoint(1, 0, -1.35), [0, -1.083, 0.197]);
  const points = [
    [0, 0, 0],
    [1, 2, 0],
    [3, 1, 1],
  ];
  const curve = spline(points, 4);
  // Three points with 4 steps between neighbours make 2 * 4 + 1 = 9, and the given points sit at
  // 0, 4 and 8.
  expect([curve.length, curve[0], curve[4], curve[8]]).toEqual([9, ...points]);
  expect(heartPts(0, 0, 10)).toHaveLength(29);
});

test('whoever is asked for stands where he should, so that cameras find his head', () => {
  const { head } = who('senpai', { p: [0, 0.8, 0] }).bones.pts;
  close(head, [0, 1.335, 0], 2);
});
