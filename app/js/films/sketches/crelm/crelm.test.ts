import { expect, test } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import type { Renderer } from '#lib/gpu/renderer.ts';
import { painters } from './art.ts';
import { cropOf, frame, type Rect } from './camera.ts';
import { solve } from './cast.ts';
import { CUTS } from './cuts.ts';
import { MOVES } from './moves.ts';
import { BODIES, LOOKS, type LookId } from './people.ts';
import { duration, speech } from './score.ts';
import { type Art, BUILD } from './sets.ts';
import { SHOTS, shotsAt } from './shots.ts';
import { LAYOUTS } from './takes.ts';
import { surfaceAt } from './torso.ts';

test('somebody paints every picture that a set asks for', () => {
  const asked = new Set<string>();
  // `build` runs the mesh code with a real `Builder`, so a set that throws while being built fails
  // here, too.
  const r = { build: (fill: (b: Builder) => unknown) => fill(new Builder()), draw() {} } as unknown as Renderer;
  const art = { tex: (key: string) => asked.add(key), card() {}, cardAlpha() {}, drawCard() {} } as unknown as Art;
  // The first call builds a set, the second draws it; a picture may be asked for in either.
  for (const build of Object.values(BUILD)) build(r, art)();
  // Without this, an empty list of keys would pass the loop below.
  expect(asked.size).toBeGreaterThan(20);
  // What people wear, hold and write on.
  for (const key of [...asked, 'paper', 'board', 'chest', 'tie']) expect(painters[key], key).toBeTypeOf('function');
});

// Expected are middle and size of the window. A panel a quarter wide and of full height sees a
// quarter of the width, so a wanted middle of 0 is pushed to 0.125. In the third row the panel's
// own crop beats `any`, and a zoom of 0 counts as 1.
test.each<[Rect, object, number, readonly number[]]>([
  [[0, 0, 1, 1], {}, 0, [0.5, 0.5, 1, 1]],
  [[0, 0, 0.25, 1], { crop: { any: [0, 0.5] } }, 0, [0.125, 0.5, 0.25, 1]],
  [[0, 0, 0.25, 1], { crop: { any: [0, 0.5], 2: [1, 0.5, 0] } }, 2, [0.875, 0.5, 0.25, 1]],
  [[0, 0, 1, 0.5], { crop: { 0: [0.5, 0.1] } }, 0, [0.5, 0.25, 1, 0.5]],
  [[0, 0, 0.5, 0.5], { crop: { 0: [0.1, 0.9, 0.5] } }, 0, [0.25, 0.75, 0.5, 0.5]],
])('a panel %j of %j shows its window of the picture', (rect, shot, panel, wanted) => {
  // `toEqual` compares exactly, so the last digits of the floating point results are cut off
  // first.
  const rounded = cropOf(rect, shot, panel).map((value) => Number(value.toFixed(9)));
  expect(rounded).toEqual(wanted);
});

test('a camera stands before a head so that it fills its share of the picture', () => {
  const head = [1, 1.6, -2] as const;
  const { eye, at, fov } = frame([...head], { f: 0.5 });
  // 0.24 / (0.5 · 2 · tan 16°) is about 0.837.
  expect(eye[2] - head[2]).toBeCloseTo(0.837, 3);
  expect([at, fov]).toEqual([[...head], 32]);
  // A head at the left edge: the camera looks to the right of it. An explicit 0 is not the middle.
  expect(frame([...head], { f: 0.5, x: 0 }).at[0]).toBeGreaterThan(head[0] + 0.3);
});

test('every second has its panels, and they fill the frame without covering each other', () => {
  // One take may serve several panels, so a cut may have fewer takes than panels, but not more.
  expect(SHOTS.length).toBeGreaterThan(60);
  for (const { bar, beat, layout, takes } of CUTS)
    expect(takes.length, `${bar}.${beat}`).toBeLessThanOrEqual(LAYOUTS[layout].length);
  for (let t = 0; t < duration; t += 0.1) {
    // Rects are shares of the frame, so the areas of panels that tile it add up to 1.
    const size = shotsAt(t)
      .flatMap(({ rects }) => rects)
      .reduce((sum, [, , w, h]) => sum + w * h, 0);
    expect(size, `at ${t}`).toBeCloseTo(1, 6);
  }
  const seen = <T>(list: readonly T[]) => new Set(list).size;
  expect(seen(SHOTS.map(({ set }) => set))).toBe(Object.keys(BUILD).length);
  // Looks are gathered at the start of each shot; one that no shot shows makes the counts differ.
  const looks = SHOTS.flatMap((shot) => shot.actors(shot.start).map(({ look }) => look));
  expect(seen(looks)).toBe(Object.keys(LOOKS).length);
});

test('whoever lunges has left the picture before he jumps back', () => {
  // A lunge is known by its lean of exactly 0.6, looked for in the first actor only.
  const isLunging = (t: number) =>
    SHOTS.some((shot) => shot.start <= t && t < shot.end && shot.actors(t)[0]?.pose.lean === 0.6);
  // Just before and just after the cuts at 112.1 and 126 seconds.
  expect([112.08, 112.11, 125.97, 126.01].map(isLunging)).toEqual([true, false, true, false]);
  const leap = (t: number) => MOVES.jump(t).pos![1]!;
  expect([leap(32.5), leap(33.05), leap(33.6)].map((y) => Number(y.toFixed(3)))).toEqual([1, 1.35, 1]);
  expect(MOVES.write(113.9).hRw).toEqual([-0.2, 0.95, 0.2]);
  expect(MOVES.write(112.7).hRw).toEqual([-0.12, 1.45, 0.25]);
});

test('bodies tilt to where they lean, and their sections hold beyond the ends', () => {
  // Taking off the default position leaves how far the head is from it.
  const head = (pose: object) => V3.sub(solve('tessomNavy' as LookId, pose).pts.head, [0, 1, 0]);
  expect(head({ lean: 0.4 })[2]).toBeGreaterThan(0.2);
  expect(head({ roll: 0.4 })[0]).toBeGreaterThan(0.2);
  const { rings } = BODIES.plain;
  const section = ([, rx, rz, cz]: readonly number[]) => ({ rx, rz, cz });
  expect([surfaceAt(rings, -9), surfaceAt(rings, 9)]).toEqual([section(rings[0]!), section(rings.at(-1)!)]);
});

test('whoever says something is in the picture for some of it', () => {
  const exceptions: string[] = [];
  for (const { who, at, end, text } of speech) {
    // A line from 10 to 12 seconds is looked at from 10.2 to 11.8, clear of its very ends.
    const times = [0.1, 0.3, 0.5, 0.7, 0.9].map((k) => at + (end - at) * k);
    const isSeen = times.some((t) =>
      shotsAt(t).some((shot) => shot.actors(t).some(({ look }) => LOOKS[look].who === who)),
    );
    if (!isSeen) exceptions.push(`${at.toFixed(1)} ${who}: ${text}`);
  }
  // Collecting the misses first makes a failure list them together.
  expect(exceptions).toEqual([]);
});
