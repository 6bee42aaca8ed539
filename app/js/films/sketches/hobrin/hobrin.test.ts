/*
 * Pins the film's timing and shapes to worked numbers without a screen. The first test draws the
 * hall with a renderer that does nothing and collects the texture keys it asks for; the others
 * call the functions of time in stage.ts and the height functions in cast.ts. Times such as 22.772
 * repeat literals of stage.ts, so a cut moved there has to be moved here too.
 */
import { expect, test } from 'vitest';
import type { Renderer } from '#lib/gpu/renderer.ts';
import { ART } from './art.ts';
import { noseH, STACHE_W, stacheH } from './cast.ts';
import { buildArmour, buildHall, buildHole } from './hall.ts';
import { CAPTIONS, duration, speech } from './script.ts';
import { bossAt, cameraAt, dustAt, hermite, shotAt, stage, talkAt, WHO } from './stage.ts';

test('every surface of the hall has its painter', () => {
  const asked = new Set<string>();
  const nobody = { mesh: () => ({}), draw() {} } as unknown as Renderer;
  // `Set.add` returns the set, which is truthy, so `&& null` notes the key and still hands back no
  // texture.
  const table = { get: (key: string) => asked.add(key) && null };
  for (const batches of [buildHall(), buildHole(), buildArmour('suffers')]) batches.draw(nobody, table);
  // Without this floor the next check would also pass on an empty set.
  expect(asked.size).toBeGreaterThan(6);
  expect([...asked].filter((key) => !(key in ART))).toEqual([]);
});

test.each([
  [22.686, 9, 2.4525],
  [22.772, 9, 1.95],
  [22.772, 10, 0.55],
  [22.882, 10, 0],
])('at %s, in shot %s, the boss hangs at %s', (t, shot, height) => {
  // 22.686 is halfway through 0.172 s of falling: 2.62 - 0.67 × 0.25 = 2.4525. The two rows at
  // 22.772 hold both sides of the cut.
  expect(bossAt(t, shot)!.drop).toBeCloseTo(height, 2);
});

test('he comes only in the last two shots, dips once, and is sharp afterwards', () => {
  expect(bossAt(22.5, 9)).toBeNull();
  expect(bossAt(5, 2)).toBeNull();
  expect(bossAt(23.005, 10)!.drop).toBeCloseTo(-0.012, 4);
  expect(bossAt(23.27, 10)).toMatchObject({ blur: 0 });
});

test('whoever is seen speaks, and each line opens the mouth and shuts it', () => {
  for (const { at, end, who } of speech.filter((line) => line.end < 21)) {
    expect(WHO[shotAt((at + end) / 2)]).toBe(who);
    expect(talkAt(who, at)).toBe(0);
    expect(talkAt(who, end)).toBeCloseTo(0);
  }
  expect(talkAt('knight', 1)).toBe(0);
  expect(CAPTIONS).toHaveLength(8);
});

test('the camera goes through its keys, and holds its aim at the singer', () => {
  expect(hermite(0, 1, 3, 9, 0, 1, 2, 5, 1)).toBe(1);
  expect(hermite(0, 1, 3, 9, 0, 1, 2, 5, 2)).toBe(3);
  expect(cameraAt(10.3, 4)).toMatchObject({ fov: 36 });
  expect(cameraAt(10.3, 4).at[2]).toBe(3.4);
});

test('nose and moustache stand out where they should', () => {
  expect(noseH(0, -0.0208)).toBeGreaterThan(0.019);
  expect(noseH(0.02, 0.02)).toBeCloseTo(0);
  expect(stacheH(STACHE_W, 0.5)).toBeCloseTo(0);
  expect(stacheH(0, 0.1)).toBeLessThan(stacheH(0.01, 0.1));
});

test('the ceiling gives notice', () => {
  expect(dustAt(5).crumbs).toBe(0);
  expect(dustAt(21).crumbs).toBeGreaterThan(0.5);
  expect(stage(duration + 5)).toEqual(stage(duration));
});
