/*
 * Checks the film's script, pictures, poses and timing, mostly without drawing a frame. Most tests
 * compare a plain function with numbers worked out by hand, so a change to the timing or the
 * script may rightly need new numbers here. The painter test builds every set in order to learn
 * which textures it asks for, and the map test paints on a real canvas.
 */
import { describe, expect, test } from 'vitest';
import { Batches } from '#kits/films/textures.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { entriesOf, DRAW as villageDraw } from '../kit/village-art.ts';
import { TITLES } from './art/cards.ts';
import { CLAMP, DRAW, dynamic } from './art.ts';
import { type Actor, channelsAt, dimensionsOf, fallen, falling, legs } from './cast.ts';
import { duration, speech, wordsLeft } from './script.ts';
import { buildSet } from './sets.ts';
import { stage } from './stage.ts';
import { rateAt, shots, shownAt } from './track.ts';
import { ENV, guardrail, setNames } from './world.ts';

test('what is said about the words is true, and the last one is free', () => {
  // Finds Timur's line by a piece of its text and counts the words left when it begins. The match
  // is exact, stress mark included, so rewording a line can break the lookup.
  const after = (text: string) => {
    const line = speech.find((each) => each.who === 'timur' && each.text.includes(text))!;
    return wordsLeft(line.at);
  };
  expect(['де́вять', 'Семь', 'Шесть'].map(after)).toEqual([9, 7, 6]);
  const price = speech.find(({ who }) => who === 'ogre')!;
  expect(wordsLeft(price.at)).toBe(0);
  expect(wordsLeft(duration)).toBe(-1);
});

test('there is a painter for every surface, board, weapon and display', () => {
  const known = { ...entriesOf(villageDraw), ...DRAW };
  const asked = new Set<string>();
  for (const name of setNames) {
    const B = new Batches();
    const { on } = B;
    // `on` is wrapped to note each key before the real method runs. `call` hands the batches back
    // as `this`, which the bare function would have lost.
    B.on = (key) => {
      asked.add(key);
      return on.call(B, key);
    };
    buildSet(name, B);
  }
  // These names are asked for while drawing, not while building a set, so the loop above cannot
  // find them. A new one has to be added by hand.
  const lying = [
    'hudBattery',
    'hudBars',
    'hudBelt',
    'crossDot',
    'crossTicks',
    'drop',
    'redArc',
    'alert',
    'arrow',
    'rating',
  ];
  const rest = [
    'invFrame',
    'invBars',
    'inventory',
    'badge',
    'bill',
    'shut',
    'slow',
    'letters',
    'gunMetal',
    'chrome',
    'glove',
    'sleeve',
  ];
  const skies = Object.values(ENV).flatMap(({ sky }) => sky ?? []);
  for (const key of [...asked, ...lying, ...rest, ...skies].filter(Boolean)) expect(known, key).toHaveProperty(key);
  for (const key of CLAMP) expect(DRAW).toHaveProperty(key);
});

describe('keys with a parameter', () => {
  // `dynamic` gives width, height and painter, and only the two sizes are compared here.
  test.each([
    ['fps:12', [256, 192]],
    ['ammo:-1', [256, 128]],
    ['stance:walk', [128, 128]],
    ['title:end', [2 * TITLES.end!.w, 2 * TITLES.end!.h]],
  ])('%s', (key, size) => expect(dynamic(key)!.slice(0, 2)).toEqual(size));
  test('nobody knows others', () => expect([dynamic('fps'), dynamic('soup:1')]).toEqual([null, null]));
  test('a map without a number is map 5', () => {
    const painted = (key: string) => {
      const pen = Object.assign(document.createElement('canvas'), { width: 64, height: 64 }).getContext('2d')!;
      dynamic(key)![2](pen, 64, 64);
      return pen.canvas.toDataURL();
    };
    expect(painted('map:А|0')).toBe(painted('map:А|5'));
    expect(painted('map:А|сто')).toBe(painted('map:А|5'));
    expect(painted('map:А|6')).not.toBe(painted('map:А|5'));
  });
});

test.each([0, 1, 2.5])('whoever falls lies where he came down (he looked towards %f)', (face) => {
  const actor: Actor = { pos: [1, 0, -2], face, kind: 'arms', outfit: 'soldier', lie: true, fall: 0.9999 };
  // The last instant of the fall must agree with the lying pose to within 0.02 at each joint, or
  // the body would jump when one takes over from the other.
  const [before, after] = [falling(actor, 3), fallen(actor)];
  for (const joint of Object.keys(after.pts) as (keyof typeof after.pts)[])
    expect(V3.len(V3.sub(before.pts[joint], after.pts[joint])), joint).toBeLessThan(0.02);
  // Angle 0 looks along +z. A product below -1.2 means that the head lies behind the place where
  // he stood: he falls on his back.
  const ahead = [Math.sin(face), 0, Math.cos(face)];
  expect(V3.dot(V3.sub(after.pts.head, actor.pos), ahead)).toBeLessThan(-1.2);
});

test('who stands still has his feet beside each other on the ground', () => {
  const { fLw, fRw } = legs(dimensionsOf('villager'), [0, 0, 0], 0, 0, 4.2);
  expect([fLw![1], fRw![1], fLw![2], fRw![2]]).toEqual([0.07, 0.07, 0, 0]);
  expect(fLw![0]).toBeCloseTo(-fRw![0]!);
});

test('a channel that a key lacks rises from nothing; one that the next key lacks is gone', () => {
  const keys = [
    [0, { a: 1 }],
    [2, { b: [4, 2] }],
  ] as const;
  // Halfway between the keys `b` has half of 4 and 2, while `a` is already missing. Times before
  // the first key or after the last are held at the ends.
  expect(channelsAt(keys, 1)).toEqual({ b: [2, 1] });
  expect(channelsAt(keys, -1)).toEqual({ b: [0, 0] });
  expect(channelsAt(keys, 9)).toEqual({ b: [4, 2] });
});

test('three metres of guardrail have two posts', () => {
  const B = new Batches();
  guardrail(B, [
    [0, 0],
    [3, 0],
  ]);
  // A box has six faces with four corners of their own, so 24 vertices for each post.
  expect(B.on('').vertexCount).toBe(2 * 24);
});

test('speed is spoken of, and goes', () => {
  expect([33, 35.9, 39.9].map(rateAt)).toEqual([60, 7, 1]);
  // Two nearby times share one shown moment while the rate is low; by 41 time passes unchanged
  // again.
  expect(shownAt(38.2)).toBe(shownAt(38.9));
  expect(shownAt(41)).toBe(41);
});

test('sixteen places are seen, and nobody ever shoots', () => {
  expect(new Set(shots.filter(({ screen }) => screen === 'world').map(({ set }) => set)).size).toBe(16);
  // Looks at one moment in each shot, a second after its start.
  expect(shots.some(({ start }) => stage(start + 1).gun.flash)).toBe(false);
});
