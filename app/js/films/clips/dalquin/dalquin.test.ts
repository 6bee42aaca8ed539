/*
 * Checks the clip without a renderer: it calls functions of time at chosen moments and compares
 * plain numbers, keys and index counts. Several tests guard agreements between modules, such as
 * costume names against forms, lamp times against shots, and shot times against the beat.
 */
import { expect, test } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { Cast } from '../kit/cast/cast.ts';
import { COSTUME_FORMS, HAIRS } from './cast.ts';
import { COSTUMES, CUT_TIMES, costumeAt, MIX } from './costumes.ts';
import { bowShape } from './makers.ts';
import { AGAIN, BEAT0, BPM, DURATION, MIDNIGHT, music, SHOTS } from './shots.ts';
import { MIC_LEN, PATH, pushOut, rootAt, singerAt } from './singer.ts';
import { handsAt, lampOf, OUT, PANES } from './square.ts';

test('costumes fade into each other around their times, or change at once', () => {
  const wardrobe = [
    [0, 'a'],
    [10, 'b'],
    [20, 'c'],
  ] as const;
  // A mix of 1 second means a fade from 9.5 to 10.5 around the change at 10, so it is half done at
  // 10 and over at 10.5. The time 20 is listed as a cut and switches with no fade.
  const at = (t: number) => costumeAt(t, wardrobe, new Set([20]), 1);
  expect(at(3)).toEqual({ form: 'a', prev: null, mix: 1 });
  expect(at(10)).toEqual({ form: 'b', prev: 'a', mix: 0.5 });
  expect(at(10.5)).toEqual({ form: 'b', prev: null, mix: 1 });
  expect([at(19.99), at(20)]).toEqual([
    { form: 'b', prev: null, mix: 1 },
    { form: 'c', prev: null, mix: 1 },
  ]);
});

test('she wears nine costumes and changes at least twelve times, four times at once', () => {
  expect(new Set(COSTUMES.map(([, form]) => form))).toEqual(new Set(Object.keys(COSTUME_FORMS)));
  expect(Object.keys(COSTUME_FORMS)).toHaveLength(9);
  expect(COSTUMES.length).toBeGreaterThan(12);
  // Looks times up by exact equality, which holds because both lists get them from `bar` with the
  // same counts.
  expect(COSTUMES.filter(([time]) => CUT_TIMES.has(time)).length).toBeGreaterThanOrEqual(4);
  // Changes must lie farther apart than a fade lasts, or two fades would overlap. The -9 gives the
  // first entry, which has no neighbour before it, a gap of 9.
  for (const [at, [time]] of COSTUMES.entries()) expect(time - (COSTUMES[at - 1]?.[0] ?? -9)).toBeGreaterThan(MIX);
  for (const { tails } of Object.values(COSTUME_FORMS)) expect(HAIRS[tails!.hair]).toBeDefined();
});

test('she jumps between marks of one moment, glides between others and stays on the last one', () => {
  const path = [
    [0, 0, 0, 0],
    [4, 2, 0, 0],
    [4.01, -3, 1, 2],
  ] as const;
  expect(rootAt(2, path)).toEqual({ x: 1, z: 0, ry: 0 });
  // Marks 0.01 seconds apart count as a jump: between them she holds the earlier place instead of
  // sliding.
  expect(rootAt(4.005, path).x).toBe(2);
  expect(rootAt(99, path)).toEqual({ x: -3, z: 1, ry: 2 });
  for (const [at, [time]] of PATH.entries()) expect(time).toBeGreaterThanOrEqual(PATH[at - 1]?.[0] ?? 0);
});

test('the microphone keeps its length, and the hair stays out of body and floor', () => {
  for (let t = 3; t < DURATION; t += 3.7) {
    const { mic, tails, actor } = singerAt(t);
    expect(V3.len(V3.sub(mic.top, mic.bottom)), `at ${t}`).toBeCloseTo(MIC_LEN, 4);
    for (const point of tails.curves.flat()) {
      expect(point[1]).toBeGreaterThan(0);
      expect(V3.len(V3.sub(point, actor.head!)), `hair in her head at ${t}`).toBeGreaterThan(0.12);
    }
  }
  // A point on the axis itself has no direction to be pushed in and comes back as it was; the one
  // beside the far end is moved out to the radius given for that end.
  expect(pushOut([0, 1, 0], [0, 0, 0], [0, 2, 0], 0.3)).toEqual([0, 1, 0]);
  expect(pushOut([0.1, 2, 0], [0, 0, 0], [0, 2, 0], 0.3, 0.5)[0]).toBeCloseTo(0.5);
});

test('the clock strikes twelve with the last chord, and the windows go out before it, but for one', () => {
  const [hour, minute] = handsAt(MIDNIGHT);
  // The sine is zero after whole turns, however many the hands have made.
  expect([hour, minute].map((turn) => Math.abs(Math.sin(turn)) < 1e-6)).toEqual([true, true]);
  expect(MIDNIGHT).toBeCloseTo(music.sections.at(-1)!.at, 3);
  expect(PANES.map((_, index) => lampOf(MIDNIGHT, index))).toEqual([0, 0, 0, 0, 0, 0, 0, 0, 1]);
  expect([lampOf(AGAIN - 0.5, 8), lampOf(AGAIN + 0.5, 8)]).toEqual([0, 1]);
  // One sees each of them go out.
  for (const [index, out] of OUT.slice(0, 8).entries())
    expect(SHOTS.find(({ start, end }) => start < out && out < end)!.cam).toBe(`window${index}`);
});

test('shots follow each other on the beat of the song', () => {
  for (const [at, { start }] of SHOTS.entries()) {
    expect(start).toBeCloseTo(SHOTS[at - 1]?.end ?? 0, 6);
    const beat = ((start - BEAT0) * BPM) / 60;
    // The first shot and those that start after midnight are exempt from the beat.
    if (at && start <= MIDNIGHT) expect(beat).toBeCloseTo(Math.round(beat), 4);
  }
  expect(SHOTS.at(-1)!.end).toBe(DURATION);
});

test('a bow without tails has loops and a knot only, and a torso ends in its neck', () => {
  const [plain, tailed] = [new Builder(), new Builder()];
  bowShape(plain, 0.1, 0xff0000);
  bowShape(tailed, 0.1, 0xff0000, 0.2);
  // Two tails, each a quad of two triangles, make 2 × 6 = 12 indices.
  expect(tailed.indexCount - plain.indexCount).toBe(12);
  const d = Cast.dimsOf('lirraScarlet');
  expect(Cast.profile(d, d.torso).map((part) => Math.round(part * 1000) / 1000)).toEqual([0.085, 0.06]);
});
