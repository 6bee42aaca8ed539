/*
 * Checks the film at chosen moments, without a screen. Since pictures are worked out from the time
 * alone, most tests ask for a few times around a change and compare the numbers. Those that reach
 * the drawing code pass in a small fake renderer which counts or records its calls. The last test
 * goes through the whole film.
 */
import { expect, test } from 'vitest';
import type { Renderer } from '#lib/gpu/renderer.ts';
import { stepFoot, strut } from './body.ts';
import { castIds, drawFree, drawProp, faceTex, LOOKS, solve } from './cast.ts';
import { beam, billboard, COUNTER, draw, jars, jukeTints, type SetResources, SHELF, SLOT } from './diner.ts';
import { fandroCurls, headPt, tarrunBand } from './head.ts';
import { envOf, LIGHTS } from './light.ts';
import { duration } from './lines.ts';
import { coinAt, coinM, dictM, shotStool, shotWide, smearOfDrovik, WISTEL_T } from './script.ts';
import { shotAt, timeline } from './shots.ts';

/**
 * This is a matcher, not a check, so it can stand inside the arrays given to toEqual; 4 digits
 * allow a difference below 0.00005.
 */
const near = (value: number, digits = 4) => expect.closeTo(value, digits);
/**
 * The place of a matrix is in its elements 12 to 14.
 */
const at = (m: ArrayLike<number>) => [m[12]!, m[13]!, m[14]!];

// The flight takes from 8.33 to 8.47, so 8.4 is the middle. At 8.7 the coin has long stopped. Its
// size is read as the length of the first matrix column, which turning does not alter.
test('the coin hangs, flies half way in half its time, and lies in the slot', () => {
  const start = [-2.6, 0.98, -4.76];
  const end = [SLOT[0], SLOT[1] + 0.04, SLOT[2] + 0.02];
  expect(coinAt(8.33)).toEqual(start.map((part) => near(part)));
  expect(coinAt(8.4)).toEqual(start.map((part, axis) => near((part + end[axis]!) / 2)));
  expect(coinAt(8.7)).toEqual([near(SLOT[0]), near(SLOT[1] - 0.01), near(SLOT[2] - 0.02)]);
  const size = (t: number) => Math.hypot(...coinM(t).slice(0, 3));
  expect([7.5, 8.33, 8.6].map(size)).toEqual([near(3.2), near(2.2), near(1.6)]);
});

// The throw lasts from 35.62 to 35.82: nothing has moved at 35, half the way is done at 35.72, and
// any later time gives the same resting place.
test('the dictionary is lifted and tipped', () => {
  const base = [WISTEL_T[0] - 0.24, 0.83, WISTEL_T[1] - 0.02];
  expect(
    [at(dictM(35)), at(dictM(35.72)), at(dictM(36))].map((place) => place.map((part, axis) => part - base[axis]!)),
  ).toEqual([
    [near(0), near(0), near(0)],
    [near(-0.025), near(0.175), near(0.35)],
    [near(-0.05), near(0.35), near(0.7)],
  ]);
  expect(at(dictM(40))).toEqual(at(dictM(35.83)));
});

// The times sit on both sides of each switch, and some right on it: at 2.17 and at 3 the smear is
// already gone, and at 6.64 and 6.74 there is no glow.
test('shots change at their moments', () => {
  const mouth = (t: number) => shotWide(t).cast[0]!.pose.mouth;
  expect(mouth(1.91)).toBe('smile');
  const smears = [2.033, 2.1, 2.17, 2.9, 3, 3.5].map((t) => smearOfDrovik(t)?.[2]);
  expect(smears).toEqual([near(0.85), near(0.443, 3), undefined, 0.5, undefined, 0.5]);
  const thumb = (t: number) => shotStool(t).cast[1]!.pose.handR;
  expect([4.99, 5].map(thumb)).toEqual(['thumb', 'open']);
  expect([6.64, 6.7, 6.74].map((t) => shotStool(t).glows?.length ?? 0)).toEqual([0, 1, 0]);
  expect(timeline.length).toBeGreaterThanOrEqual(25);
});

test('light is blended within its ends, and lamps are those of the shot', () => {
  expect(envOf({})).toEqual({ ...LIGHTS.day, points: [] });
  expect(envOf({ light: { to: 'haze', k: 1.5 } }).sunColor).toEqual(LIGHTS.haze.sunColor.map((part) => near(part)));
  expect(envOf({ light: { to: 'haze', k: -0.2, sun: 0 } }).sunColor).toEqual(LIGHTS.day.sunColor);
});

// Both feet may be down, but two may never be up. The [9, 9, 9] shows that strut puts its own step
// over a foot place handed to it.
test('whoever walks sets down one foot after the other', () => {
  const path = (t: number) => [0, t];
  const gait = { t0: 0, T: 0.4, width: 0.1, lift: 0.1, dip: 0, bob: 0, twist: 0 };
  for (let t = 0; t < 2; t += 0.05) {
    const feet = (['L', 'R'] as const).map((side) => stepFoot(path, t, gait, side));
    expect(feet.filter(({ lift }) => lift > 1e-6).length).toBeLessThan(2);
    expect(strut('fandro', path, t, gait, { fLw: [9, 9, 9] }).fLw).toEqual(feet[0]!.p);
  }
});

test('heads and hair', () => {
  const { head } = LOOKS.tarrun;
  expect(headPt(head, 0, -Math.PI / 2)).toEqual([near(0), near(-head.ry - 0.4 * head.chin), near(0.16 * head.chinFwd)]);
  expect(tarrunBand(head)[6]).toEqual([near(0), near(1.13 * head.ry + 0.005), near(0.035)]);
  expect(fandroCurls()).toHaveLength(25);
  expect(fandroCurls().some(({ i }) => i === 12)).toBe(false);
});

// The fake texture is a new object on every call, so toBe holds only if the second request gets
// the first one's texture back. It also shows that a missing last argument means 0.
test('a face is painted once for each state', () => {
  const r = { texture: () => ({}) } as unknown as Renderer;
  const faces = { r, faces: new Map() };
  expect(faceTex(faces, 'vesmi', 'mouth', 'open')).toBe(faceTex(faces, 'vesmi', 'mouth', 'open', 0));
  expect(faceTex(faces, 'vesmi', 'eyes', 'open')).not.toBe(faceTex(faces, 'fandro', 'eyes', 'open'));
});

// Meshes and textures are empty here, and the counter must stay at 0 for both kinds.
test('nobody holds the dictionary, and no tube flies', () => {
  let drawn = 0;
  const res = { r: { draw: () => drawn++ }, meshes: {}, textures: {} } as unknown as Parameters<typeof drawFree>[0];
  drawProp(res, solve('wistel', {}), { kind: 'dict' });
  drawFree(res, 'tube', dictM(0));
  expect(drawn).toBe(0);
});

test('the same jars stand on the shelves every day', () => {
  expect(jars()).toEqual(jars());
  for (const {
    at: [x, y],
  } of jars())
    expect(x).toBeLessThan(y > 1 ? SHELF.x1 : COUNTER.x1);
});

// The tints are compared in the order of drawing: the fifth call alone keeps full white, so a
// change in that order breaks this test.
test('the jukebox shines in a dark room, and the window keeps its day', () => {
  const tints: unknown[] = [];
  const r = { draw: (_mesh: unknown, _m: unknown, { tint }: { tint?: unknown }) => tints.push(tint) };
  draw(r as unknown as Renderer, { T: {}, V: {} } as SetResources, { roomTint: [0.5, 0.5, 0.5], jukeLit: 1 });
  const room = [0.5, 0.5, 0.5];
  expect(tints.slice(0, 6)).toEqual([room, room, room, room, [1, 1, 1], room]);
  expect(jukeTints(1).jukeGrille).toEqual([near(1.7), near(1.5), near(1.1)]);
});

// Looking straight along the up axis, or along the beam, leaves no sideways direction to be had
// from a cross product. Both must still give a first column of full width along x.
test('light that is seen along its own line has a side all the same', () => {
  const above = billboard({ eye: [0, 5, 0] }, [0, 1, 0], 2, 2);
  const along = beam({ eye: [0, 0, 5] }, [0, 0, 0], [0, 0, -3], 1);
  expect([...above.slice(0, 3)]).toEqual([2, 0, 0]);
  expect([...along.slice(0, 3)]).toEqual([1, 0, 0]);
});

// Half-second steps give 120 pictures. The message names the person, the shot and the time, so a
// failure can be looked up.
test('nobody stands in the floor', () => {
  for (let t = 0; t < duration; t += 0.5) {
    const { name, frame } = shotAt(t);
    for (const { who, pose } of frame.cast) {
      const { pts } = solve(who, pose);
      expect(castIds).toContain(who);
      for (const ankle of [pts.ankleL, pts.ankleR]) expect(ankle[1], `${who} in ${name} at ${t}`).toBeGreaterThan(0.06);
    }
  }
});
