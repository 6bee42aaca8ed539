/*
 * Asks the film's timeline functions for their state at chosen seconds and compares cameras, poses
 * and cards with fixed values. These functions take the time as a plain argument, so a test can
 * jump to a second without playing what comes before it. The first test draws with a real renderer
 * on a tiny canvas, while the tests of sets and props pass a mocked draw function and read its
 * calls. Whoever moves a cut or a walk in the timeline has to move the seconds here too.
 */
import { expect, test, vi } from 'vitest';
import { V3 } from '#lib/gpu/matrices.ts';
import type { Mesh } from '#lib/gpu/renderer.ts';
import { Renderer } from '#lib/gpu/renderer.ts';
import { cylFrame, ZippetProps } from '../kit/zippet-props.ts';
import { shotLedge, zoomAt } from './action.ts';
import { encore } from './encore.ts';
import { film } from './film.ts';
import { SPOT } from './gaps.ts';
import { INSIDE, LOCO, railingPosts, type SetMeshes, ZippetSets } from './sets.ts';
import { cutTimes, stage } from './stage.ts';
import { face, posterCam, shotCards, shotLineup, shotPoster, WALK } from './talk.ts';

/**
 * An empty object will do, because the mocked draw functions merely record the mesh they are
 * given.
 */
const mesh = {} as Mesh;

test('every shot can be drawn, and asks only for pictures that somebody paints', () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const r = new Renderer(Object.assign(document.createElement('canvas'), { width: 64, height: 36 }));
  const scene = film.create(r);
  // Warming up does its work while it is iterated, so the empty loop has to drain it. A film
  // without it counts as an empty list.
  for (const _ of (scene.warm?.() as Iterable<number>) ?? []);
  // A quarter of a second past the cut lies inside the new shot, not on its border.
  for (const from of cutTimes) scene.render(from + 0.25);
  r.dispose();
  expect(warned).not.toHaveBeenCalled();
  warned.mockRestore();
});

test('cameras are where the timeline wants them', () => {
  for (const [at, wanted] of [-2.9, 1.82, 1.25].entries()) expect(posterCam(31.488).at[at]).toBeCloseTo(wanted);
  expect([zoomAt(10.6), zoomAt(11.3)]).toEqual([10.5, 20]);
  expect(shotLedge(30.7)).toMatchObject({ zippet: null, blur: 0.9, dark: 0.75 });
  expect(shotLedge(30.5)).toMatchObject({ zippet: expect.anything(), blur: 0.2 });
});

test('he comes, stands, and is nowhere twice', () => {
  expect(shotPoster(34).zippet).toBeNull();
  expect(shotPoster(34.15).zippet!.m.pts.pelvis[0]).toBeCloseTo(WALK[0], 1);
  for (const t of [35.3, 45, 50, 57.6, 64.3]) {
    const st = stage(t);
    if (st.kind !== '3d') throw new Error('he should be in the room');
    const { pts } = st.zippet!.m;
    for (const side of ['L', 'R'] as const) {
      // Two decimals allow an error below 0.005, so a foot that sinks or floats shows up; sideways
      // there is 0.2 of room for the stance.
      expect(pts[`ankle${side}`][1], `${side} at ${t}`).toBeCloseTo(0.075, 2);
      expect(Math.abs(pts[`ankle${side}`][0] - SPOT[0])).toBeLessThan(0.2);
    }
  }
  expect(shotLineup(73, 'endB').actors.some(({ cls }) => cls === 'zippet')).toBe(false);
  expect(shotLineup(73, 'endB').face).toEqual(shotLineup(79, 'logoB').face);
  expect(face(44.9).jaw).not.toEqual(face(45).jaw);
});

test('his hands stay on his gun while he runs and leaps', () => {
  for (let t = 3; t < 31; t += 0.17) {
    const st = stage(t);
    if (st.kind !== '3d' || !st.zippet) continue;
    const runner = st.zippet;
    for (const side of ['L', 'R'] as const) {
      const wanted = runner.pose[`h${side}w`];
      if (!wanted) continue; // It swings.
      // How far the solved wrist is from the point the pose asked for. It grows when the target is
      // out of the arm's reach.
      const missed = V3.len(V3.sub(runner.m.pts[`wrist${side}`], wanted));
      expect(missed, `${side} at ${t.toFixed(2)}`).toBeLessThan(0.07);
    }
  }
});

test('cards follow each other', () => {
  expect(shotCards(87.9).cards).toEqual([{ tex: 'retail', alpha: 1 }]);
  expect(shotCards(88)).toMatchObject({ shot: 'boxes', cards: [{ tex: 'retail' }, { tex: 'boxes', alpha: 0 }] });
  expect(shotCards(91.46).cards).toEqual([{ tex: 'ostler', alpha: 1 }]);
});

test('before the cards he runs off without the parcel, and passes its owner with another', () => {
  const has = (t: number) => [encore(t)?.zippet?.parcel !== undefined, Boolean(encore(t)?.hulmar)];
  expect([87.9, 90.8].map(has)).toEqual([
    [false, false],
    [true, true],
  ]);
  expect([encore(89.5)?.zippet, encore(92)]).toEqual([null, null]);
});

test('a set is drawn whole, in two halves, or in another colour', () => {
  const layers = new Map(['sky', 'loco', ...INSIDE].map((layer) => [layer, mesh]));
  const W = { base: layers, yard: layers } as unknown as SetMeshes;
  const drawn = vi.fn();
  const T = () => null;
  ZippetSets.draw({ draw: drawn }, W, 'base', T, { skip: INSIDE });
  ZippetSets.draw({ draw: drawn }, W, 'base', T, { only: INSIDE });
  // Skipping the inner layers and then drawing just those must add up to one call per layer: a
  // layer left out or drawn twice changes the count.
  expect(drawn).toHaveBeenCalledTimes(layers.size);
  const tintOf = (options: object) => {
    // The same mock serves several draws, so old calls are cleared to make the first recorded one
    // belong to this draw.
    drawn.mockClear();
    ZippetSets.draw({ draw: drawn }, W, 'yard', T, { only: ['loco'], ...options });
    return drawn.mock.calls[0]![2].tint;
  };
  expect([tintOf({}), tintOf({ tint: [1, 0, 0] })]).toEqual([LOCO, [1, 0, 0]]);
  expect([railingPosts(0, 2), railingPosts(0, 7), railingPosts(0, 7, 3)]).toEqual([2, 5, 3]);
});

test('a sentry unfolds, and a tube may stand upright', () => {
  const parts = { sentryBase: mesh, sentryGun: mesh };
  for (const [build, pieces, height] of [
    [0.5, 1, 0.7],
    [0.51, 2, 0.706],
  ] as const) {
    const draw = vi.fn();
    ZippetProps.drawSentry({ draw }, parts, [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1], { build });
    expect(draw).toHaveBeenCalledTimes(pieces);
    // Element 5 of the matrix scales the height. With the identity as the place, 0.7 and 0.706
    // both lie on 0.4 + 0.6 * build, and the gun joins the base just after the half.
    expect(draw.mock.calls[0]![1][5]).toBeCloseTo(height);
  }
  // A tube parallel to the vertical axis is the awkward case: a cross product with that axis is
  // zero, so the side vector is checked for its length.
  const frame = cylFrame([0, 0, 0], [0, 2, 0]);
  expect([...frame.subarray(4, 7)]).toEqual([0, 1, 0]);
  expect(V3.len([...frame.subarray(0, 3)])).toBeCloseTo(1);
});
