/*
 * Checks the show's data and geometry without drawing anything. Some tests sample the timeline at
 * chosen moments and compare the stage they get with what the film relies on; others feed small
 * inputs to the helpers for posture, colour, cameras and clipping. The first one ties the parts
 * together, by collecting the names of surfaces and cards that are asked for and looking each up
 * among the painters.
 */
import { expect, test } from 'vitest';
import { Batches } from '#kits/films/textures.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { TITLES } from './art.ts';
import { PEOPLE, posture, tieEnd, ties } from './cast.ts';
import { DURATION } from './lines.ts';
import { hueM, type Kind, radarStage, remap, stage, studioStage, TIMELINE } from './script.ts';
import { roomBuilders } from './sets.ts';
import { TEX } from './textures.ts';
import { camMatrices, clipPoly } from './view.ts';

/**
 * Adding 0 turns a rounded -0 into 0, which toEqual would otherwise tell apart.
 */
const round = (numbers: readonly number[]) => numbers.map((part) => Math.round(part * 100) / 100 + 0);

test('every surface, tie and card has a painter', () => {
  const asked = new Set<string>(Object.values(ties));
  // The batch's own `on` is wrapped to note each key before passing it on. It has been taken off
  // its object, so it is called with B as `this`.
  const B = new Batches();
  const { on } = B;
  B.on = (key) => {
    asked.add(key);
    return on.call(B, key);
  };
  for (const build of Object.values(roomBuilders)) build(B);
  for (const key of asked) if (key) expect(TEX).toHaveProperty(key);
  for (let t = 0; t < DURATION; t += 0.1) {
    const { title } = stage(t);
    if (title) expect(TITLES, `at ${t}`).toHaveProperty(title);
  }
});

test('the show has all its kinds of pictures, each at its time', () => {
  // Each entry is sampled 0.01 after its start, clear of the boundary with the one before.
  const kinds: Kind[] = TIMELINE.map(([from]) => stage(from + 0.01).kind);
  expect(new Set(kinds).size).toBe(13);
  // The film fades a title into the picture of 22.4, so that moment must be a scene and not
  // another fade.
  expect(stage(22.4)).toMatchObject({ kind: 'office' });
  expect(stage(22.4).mix).toBeUndefined();
  // At 83.98 stands the old picture over which the new one tilts in from 84.
  expect([stage(83.98).kind, stage(84).tiltIn]).toEqual(['truck', 0]);
  const { camera } = stage(41.6);
  expect([round(camera!.eye), round(camera!.at)]).toEqual([
    [0, 1.2, 0.6],
    [2.33, 5, 0.91],
  ]);
  expect(studioStage(46, { swoop: [45, 47] }).camera!.eye[1]).toBeCloseTo(2.45);
});

test('whoever is before the radar is gone at two minutes, and its screen obeys the last rule', () => {
  expect(stage(119.99).cast).toHaveProperty('radar');
  expect(stage(120).cast).toEqual({});
  const both = { face: [110, 115], guy: [112, 114] } as const;
  // At 113 both spans are running and the guy wins; shattering beats both. At 114.5 he is over,
  // and the face is 4.5 of its 5 seconds in, so k is 0.9.
  expect(radarStage(113, both).screen).toEqual({ kind: 'guy', u: 1 });
  expect(radarStage(113, { ...both, shatter: true }).screen).toEqual({ kind: 'shatter' });
  expect(radarStage(114.5, both).screen).toEqual({ kind: 'scared', k: 0.9 });
});

test.each([
  [[10, 14, 0], 11, 10.05],
  [[10, 14, 0], 13, 11.15],
  [[10, 14, 0], 14.1, 14.1],
  [[10, 14, 1], 12.5, 11.2],
] as const)('a picture that hangs by %j shows at %s what was at %s', (stutter, t, shown) =>
  expect(remap(t, stutter)).toBeCloseTo(shown),
);

test('colours turn, pale, and stay when nothing is asked', () => {
  expect(round(hueM(0))).toEqual([1, 0, 0, 0, 1, 0, 0, 0, 1]);
  // Without saturation the 70 degrees no longer matter. The three weights add up to 1, so white
  // stays white.
  expect(hueM(70, 0)).toEqual([0.213, 0.213, 0.213, 0.715, 0.715, 0.715, 0.072, 0.072, 0.072]);
});

test('cameras look straight up, in mirrors, and upside down', () => {
  const up = { eye: [0, 0, 0] as [number, number, number], at: [0, 5, 0] as [number, number, number], fov: 40 };
  // A gaze parallel to the usual up direction is where a view matrix easily fills with NaN.
  expect(Array.from(camMatrices(up, 4, 3).view).every(Number.isFinite)).toBe(true);
  const ahead = { ...up, at: [0, 0, -1] as [number, number, number] };
  const side = (cam: typeof ahead & { mirror?: boolean }, extra = {}) => {
    const { proj, view } = camMatrices(cam, 4, 3, extra);
    const [x, y] = M4.point(M4.mul(proj, view), [1, 1, -4]);
    return [Math.sign(x), Math.sign(y)];
  };
  expect([side(ahead), side({ ...ahead, mirror: true }), side(ahead, { flip: true })]).toEqual([
    [1, 1],
    [-1, 1],
    [-1, -1],
  ]);
});

test('a line cuts a corner off', () => {
  const square = [
    [0, 0],
    [1, 0],
    [1, 1],
    [0, 1],
  ];
  expect(clipPoly(square, [1, 0], 0.5)).toEqual([
    [0.5, 0],
    [1, 0],
    [1, 1],
    [0.5, 1],
  ]);
  // The line lies beyond the square, so nothing is kept.
  expect(clipPoly(square, [1, 0], 2)).toEqual([]);
});

test('who leans, leans where he faces; a tie knows what is worn over it', () => {
  expect(round(posture({ yaw: Math.PI / 2, lean: 0.5 }).up)).toEqual([0.48, 0.88, 0]);
  expect([PEOPLE.host, PEOPLE.clerk, PEOPLE.radar].map(tieEnd)).toEqual([-0.17, 0.04, -0.1]);
});
