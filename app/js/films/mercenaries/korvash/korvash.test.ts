/*
 * Checks the film by asking for single moments and looking at what comes back, from whole frames
 * down to the place of one rocket. Most tests read the records of `stage`, `speech` and `sound`
 * without drawing; the first one renders a frame of each shot with a real renderer on a small
 * canvas. Several numbers here repeat times and places set in the film's own modules, so whoever
 * moves a cut or a spike has to change them here too.
 */
import { expect, test, vi } from 'vitest';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { Renderer } from '#lib/gpu/renderer.ts';
import { rocketFx } from './crowd.ts';
import { film, lights } from './film.ts';
import { headMatrix, pupils } from './gate.ts';
import { flung } from './moves.ts';
import { speech } from './script.ts';
import { fence } from './sets.ts';
import { sound } from './sound.ts';
import { cutTimes, stage } from './stage.ts';
import { drumless } from './visits.ts';

test('every shot can be drawn, and asks only for pictures that somebody paints', () => {
  // Kept quiet and counted at once: one warning during drawing is enough to fail the test.
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const r = new Renderer(Object.assign(document.createElement('canvas'), { width: 64, height: 36 }));
  const scene = film.create(r);
  for (const from of cutTimes) scene.render(from + 0.06);
  r.dispose();
  expect(warned).not.toHaveBeenCalled();
  warned.mockRestore();
  // Without this an empty list of cuts would pass, since the loop would draw nothing.
  expect(cutTimes.length).toBeGreaterThan(50);
});

test('hands are where the weapon is, feet are on the ground', () => {
  // The odd step lands at ever different points within the shots instead of keeping time with
  // them.
  for (let t = 2.1; t < 83; t += 0.37) {
    const { korvash, shot, set } = stage(t);
    if (!korvash) continue;
    for (const side of ['L', 'R'] as const) {
      const wanted = korvash.pose[`h${side}w`];
      const name = `${shot} ${side} at ${t.toFixed(2)}`;
      // Compares where the pose wants the wrist with where the solved body has it; an arm that
      // cannot reach shows up as a gap.
      if (wanted && korvash.weapon)
        expect(V3.len(V3.sub(korvash.m.pts[`wrist${side}`], wanted)), name).toBeLessThan(0.09);
      if (set === 'yard') expect(korvash.m.pts[`ankle${side}`][1], name).toBeGreaterThan(0.05);
    }
  }
});

test('nobody talks while somebody else does, and the drummer has the last word', () => {
  // The last line has no follower and is left out; an overlap of 0.05 seconds is allowed.
  for (const [at, { end, text }] of speech.slice(0, -1).entries())
    expect(end, text).toBeLessThanOrEqual(speech[at + 1]!.at + 0.05);
  expect(speech.at(-1)!.who).toBe('drummer');
  expect(speech.filter(({ who }) => who === 'drummer')).toHaveLength(1);
  expect(stage(89).heads!.at(-1)!.cls).toBe('man');
});

test('no drum is played after its drummer has left', () => {
  const drums = ['snare', 'kick', 'softKick', 'crash', 'tom'];
  for (const [song, from, to] of sound.music!) {
    const hasDrums = Object.values(song.sections).some((section) => drums.some((drum) => drum in section));
    // Works both ways: a song that ends by `drumless` must have drums, and one that goes on longer
    // must have none.
    expect(hasDrums, `${song.title} ${from}`).toBe(to <= drumless);
  }
});

test('moments that are settled', () => {
  expect(stage(79.075).logo).toMatchObject({ y: expect.closeTo(-0.2), flip: expect.closeTo(0.5) });
  expect(stage(80.33).logo).toMatchObject({ emblem: 1, emblemFly: false });
  expect([59.9, 59.95].map((t) => stage(t).korvash !== null)).toEqual([false, true]);
  expect([78.1, 78.2, 78.8, 79.5].map((t) => stage(t).shot)).toEqual(['lineupA', 'lineupB', 'lineupC', 'logo']);
  // The two moments lie 0.0001 seconds apart, so the camera must not jump at 79.42.
  const eyes = [79.4199, 79.42].map((t) => stage(t).camera!.eye);
  expect(V3.len(V3.sub(eyes[0]!, eyes[1]!))).toBeLessThan(1e-3);
});

test('rockets, those whom they throw, and their light', () => {
  const [a, b] = [
    [0, 1, 0],
    [10, 1, 0],
  ];
  expect([rocketFx(a!, b!, 2, 4, 1.99), rocketFx(a!, b!, 2, 4, 4.01)]).toEqual([[], []]);
  // On arrival the trail still reaches back 0.45 of the way, from 10 to 5.5.
  expect(rocketFx(a!, b!, 2, 4, 4)).toMatchObject([{ p: b }, { a: [5.5, 1, 0], b }]);
  const start = flung('hulmar', [3, 2, 1], 5, 5, 9).pose!.p!;
  expect([...start]).toEqual([3, 3, 1]);
  expect(flung('hulmar', [3, 2, 1], 5, 60, 9).pose!.p![1]).toBe(0.35);
  // The age is also used as x, so the result tells which blasts gave light: 0.9 is too old, and
  // 0.3 comes third.
  const boom = (u: number) => ({ kind: 'boom' as const, p: [u, 0, 0], u, s: 1 });
  expect(lights({ env: {}, fx: [boom(0.9)] }).points).toBeUndefined();
  expect(
    lights({ env: {}, fx: [boom(0.9), boom(0.1), boom(0.2), boom(0.3)] }).points!.map(({ pos }) => pos[0]),
  ).toEqual([0.1, 0.2]);
});

test('a fence has a post for each bay, and one more', () => {
  const boxes = (length: number) => {
    let count = 0;
    // Stands in for the mesh builder: `at` runs its callback straight away, so boxes inside it are
    // counted too.
    const b = {
      at: (_x: number, _y: number, _z: number, build: () => void) => build(),
      box: () => (count++, b),
      push: () => b,
      pop: () => b,
    };
    fence(b as never, [0, 0, 0], [length, 0, 0], 1, 0, []);
    return count;
  };
  // A length of 3.2 is still one bay with two posts, 3.4 makes two bays, and 11 makes five.
  expect([1, 3.2, 3.4, 11].map(boxes)).toEqual([2, 2, 3, 6]);
});

test('heads stand on their spikes in a row, with one place free', () => {
  // The point [0, 0, 0] sent through the matrix gives the middle of the head.
  const places = pupils.map(({ x }) => M4.point(headMatrix({ cls: 'man', x }), [0, 0, 0]));
  expect(places.every(([, y, z]) => Math.abs(y - 1.36) < 1e-6 && z === 0)).toBe(true);
  expect(places.some(([x]) => Math.abs(x - 0.16) < 0.3)).toBe(false);
});
