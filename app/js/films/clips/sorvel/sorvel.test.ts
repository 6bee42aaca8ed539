/*
 * Checks that the timetable, the scenes and the poses of the film fit together. The first tests
 * walk through SHOTS and build worlds from it with worldFor; the later ones call single pose
 * functions and compare points on the body with the things they should touch. Many of the numbers
 * are film times, so moving a shot may mean moving them too.
 */
import { expect, test } from 'vitest';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { handAt } from '../kit/cast/arm.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { CastActor } from '../kit/cast/types.ts';
import { catEye, FORMS } from './cast.ts';
import { flashAt } from './film.ts';
import {
  blendActor,
  girlKneels,
  KEY_SPEC,
  KNOB,
  keyChain,
  pianist,
  placed,
  singerPoster,
  studioBand,
} from './people.ts';
import { PILE } from './sets/heaps.ts';
import { DURATION, SHOTS } from './shots.ts';
import { SCENES, worldFor } from './world.ts';

test('every shot has a scene, and one follows the other', () => {
  for (const [at, { start, end, cam }] of SHOTS.entries()) {
    // The cam is passed as the message, so a failure names its shot. Before the first shot the end
    // counts as 0.
    expect(start, cam).toBe(SHOTS[at - 1]?.end ?? 0);
    expect(end, cam).toBeGreaterThan(start + 1);
    expect(SCENES[cam], cam).toBeDefined();
  }
  expect(SHOTS.at(-1)!.end).toBe(DURATION);
  // With the check above, equal counts mean that no scene is left without a shot. The Set is
  // needed since 'tunes' is used twice.
  expect(new Set(SHOTS.map(({ cam }) => cam)).size).toBe(Object.keys(SCENES).length);
});

test('nobody stands in the floor, whatever he does', () => {
  for (const shot of SHOTS)
    for (const k of [0.1, 0.6]) {
      const { cast } = worldFor(shot.start + (shot.end - shot.start) * k, shot);
      for (const { id, form, m, pose } of cast) {
        // Whoever is lifted or floats has no floor to stand on.
        if (pose.lift || pose.ground === false) continue;
        const { shin } = Cast.dimsOf(form);
        // The ankle is the lower end of the shin, carried into the world by that part's matrix;
        // index 1 is its height.
        const ankles = [m!.shinL, m!.shinR].map((part) => M4.point(part, [0, -shin, 0])[1]);
        expect(Math.min(...ankles), `${id} in ${shot.cam}`).toBeGreaterThan(0.02);
      }
    }
});

test('a blend of one who stands and one who floats begins on the floor', () => {
  const stands: CastActor = { id: 'a', form: FORMS[0]!, pose: { x: 0, ry: 0 } };
  const floats: CastActor = { id: 'b', form: FORMS[1]!, pose: { x: 2, ry: 1, ground: false, y: 3 } };
  expect(blendActor(stands, floats, 0)).toBe(stands);
  expect(blendActor(stands, floats, 1)).toBe(floats);
  const mixed = blendActor(stands, floats, 0.25);
  // A missing y counts as 0, so a quarter of the way to 3 is 0.75. The id comes from the first
  // actor, the floating from the second.
  expect([mixed.id, mixed.pose.x, mixed.pose.y, mixed.pose.ground]).toEqual(['a', 0.5, 0.75, false]);
});

test('hands press the keys, and are found only once', () => {
  const d = Cast.dimsOf('sorvelSynth');
  const chain = keyChain('sorvelSynth', 'R', KEY_SPEC);
  // toBe asks for the very same object, so the chain must be stored and not worked out again.
  expect(keyChain('sorvelSynth', 'R', KEY_SPEC)).toBe(chain);
  for (const [at, { press }] of chain.entries()) {
    // Entry 2 is the middle one; its neighbours lie 0.05 apart.
    const target = [-KEY_SPEC.cx + (at - 2) * 0.05, KEY_SPEC.y, KEY_SPEC.z];
    expect(V3.len(V3.sub(handAt(d, 'R', press).hand, target))).toBeLessThan(0.01);
  }
});

test('her hand comes to the knob', () => {
  // 33.5 is just before the first turn of the knob, at 33.6.
  const { m } = placed(girlKneels(33.5, undefined, 1));
  const palm = M4.point(m!.foreR, [0, -Cast.dimsOf('sorvelGirl').fore - 0.1, 0]);
  expect(V3.len(V3.sub(palm, KNOB))).toBeLessThan(0.12);
});

test('the pianist is gone until he is found', () => {
  // 47 falls into the shot in which he rolls away, 180 comes after the one that brings him back.
  expect([30, 47, 100, 170, 180].map((t) => pianist(t) !== null)).toEqual([true, true, false, false, true]);
  expect(studioBand(180).length).toBe(6);
});

test('the wing of the glasses is outside and above', () => {
  for (const side of [-1, 1]) {
    const highest = catEye(side, 1).reduce((a, b) => (b[1] > a[1] ? b : a));
    expect(highest[0] * side).toBeGreaterThan(0);
  }
});

test('flashes fade, the heap has twenty-four radios, and the poster holds its microphone', () => {
  expect(flashAt(50.1)).toBeGreaterThan(0.9);
  expect(flashAt(52)).toBe(0);
  expect(PILE).toHaveLength(24);
  // The flag has to change the right shoulder, or both posters would show one pose.
  expect(singerPoster(20, false).pose.shR).not.toEqual(singerPoster(20, true).pose.shR);
});
