/*
 * Checks the rules that the timetable, the world builders, the poses, the meshes and the picture
 * effects must keep, by calling them with plain numbers and without drawing anything. Most views
 * are made up on the spot, so those cases do not depend on the cut list.
 */
import { expect, test } from 'vitest';
import { base, dj, eating } from './girl.ts';
import { bowlStep, crowdSpots, gateParts } from './meshes.ts';
import { colorMatrix, flareBoost, timecode } from './post.ts';
import { effectsAt, FX, SHOTS } from './shots.ts';
import { bowlsOf, cam, worldEat, worldHud, worldRoom } from './world.ts';

test('shots follow each other without a gap', () => {
  // The first shot has none before it, so the fallback 0 also demands that the clip begins at 0.
  for (const [at, { start }] of SHOTS.entries()) expect(start).toBeCloseTo(SHOTS[at - 1]?.end ?? 0, 6);
});

test('a bowl is added every half second, and a grey shot shows its last count throughout', () => {
  const view = { scene: 'eat', cam: 'front', start: 10, end: 14 };
  expect([10, 10.4, 10.5, 12, 13.9].map((t) => bowlsOf(view, t))).toEqual([2, 2, 3, 6, 6]);
  // A grey shot counts up to its end: one second gives 2 + 2 = 4, and four seconds give 10, which
  // is held at 7.
  expect(bowlsOf({ ...view, end: 11, gray: true }, 10)).toBe(4);
  expect(bowlsOf({ ...view, gray: true }, 10)).toBe(7);
  expect(worldEat(10, { ...view, gray: true }).cast[0]!.props).toEqual([]);
});

test('a short title does not fly, a long one does', () => {
  const view = { scene: 'hud', cam: 'split', start: 0, end: 1 };
  expect(worldHud(1, view).extras.fly).toBe(0);
  // Flying starts 0.75 seconds before the end, here at 3.25, and takes 0.6, so at 4 it is
  // complete.
  expect(worldHud(4, { ...view, end: 4 }).extras.fly).toBe(1);
});

test('the left arm rises once in eight beats, and the sticks go up in steps', () => {
  expect(dj(base(0, 0, 0), 4, 0).shL).toEqual([0.68, -0.29, 0.9]);
  expect(dj(base(0, 0, 0), 7.2, 0).shL[0]).toBeCloseTo(1.44, 3);
  const bends = [0, 0.1, 0.17, 0.33].map((t) => eating(base(0, 0, 0), t).elR[0]);
  // Times 0 and 0.1 share one step, while 0.17 and 0.33 each fall into another, hence three values
  // from four times.
  expect(bends[0]).toBe(bends[1]);
  expect(new Set(bends).size).toBe(3);
  const party = { scene: 'room', cam: 'party', start: 41, end: 45 };
  expect(worldRoom(41.1, party).cast[0]!.pose.mood).toBe('wide|o');
});

test('gates break one after the other, and each part always flies the same way', () => {
  const parts = [[{} as never, [1, 0, 0]]] as const;
  const place = (i: number, crack: number) => [...gateParts(parts, i, 5, { wobble: 0, crack })[0]!];
  // The first gate has finished by 1 / 1.7, about 0.59, while gate 12 has not yet moved at 0.2.
  expect(place(0, 1 / 1.7)).toEqual(place(0, 1));
  expect(place(12, 0.2)).toEqual(place(12, 0));
  // Two separate calls must agree, which a fresh random number in each call would break.
  expect(place(12, 1)).toEqual(place(12, 1));
});

test('whoever is left out of a crowd moves nobody else', () => {
  const all = crowdSpots(5, [1, 2], 3, 0.3, 0.5);
  const some = crowdSpots(5, [1, 2], 3, 0.3, 0.5, ({ x }) => x < 0);
  expect(some).toEqual(all.filter(({ x }) => x >= 0));
  expect(bowlStep).toBeGreaterThan(0);
});

test('a camera that looks straight down has a right side', () => {
  expect(cam([0, 5, 0], [0, 0, 0], 40, 0).up?.every(Number.isFinite)).toBe(true);
});

test('effects end when they say, and the strongest flare counts', () => {
  const [from, to, kind] = FX[0]!;
  expect(effectsAt(from).map(([, , name]) => name)).toContain(kind);
  // toContain compares by identity, which works because effectsAt hands out the very entries of
  // FX.
  expect(effectsAt(to)).not.toContain(FX[0]);
  expect(
    flareBoost(0, [
      [0, 1, 'whiteIn'],
      [0, 1, 'whiteout'],
    ]),
  ).toBe(1.8);
  expect(
    flareBoost(0.9, [
      [0, 1, 'whiteIn'],
      [0, 1, 'whiteout'],
    ]),
  ).toBe(1.2);
});

test('timecodes count pictures, and colours turn all the way round', () => {
  // The last field counts 25ths of a second: 0.6 gives 15 and 0.04 gives 1.
  expect([timecode(0), timecode(12.6), timecode(61.04)]).toEqual(['00:00:00:00', '00:00:12:15', '00:01:01:01']);
  colorMatrix(0, 1).forEach((part, at) => void expect(part).toBeCloseTo(at % 4 === 0 ? 1 : 0, 6));
});
