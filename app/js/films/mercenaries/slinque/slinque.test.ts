/*
 * Checks the film by asking for its pictures at chosen times and looking at the records that come
 * back; only the first test really draws. This works because a shot is a function of time, which
 * can be asked for any moment and in any order. The numbers are tied to the cuts and the sets, so
 * moving either means working them out again.
 */
import { expect, test, vi } from 'vitest';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { Renderer } from '#lib/gpu/renderer.ts';
import { skirtPoint } from '../kit/slinque-coat.ts';
import { polyDist } from '../kit/slinque-head.ts';
import { bellShot } from './act1.ts';
import { photoCardShot, photosOnTable } from './act2.ts';
import { sapperM } from './act3.ts';
import { cardsShot, lyingSlinque } from './act4.ts';
import { film } from './film.ts';
import { knifeMs } from './props.ts';
import { wallCells } from './sets.ts';
import { ENV, flicker, guestFace, korvashFace } from './shots.ts';
import { cutTimes, SlinqueScript } from './stage.ts';

test('every shot can be drawn, and asks only for pictures that somebody paints', () => {
  // Warnings are caught and kept quiet, because a warning is the sign of a picture that could not
  // be found.
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const r = new Renderer(Object.assign(document.createElement('canvas'), { width: 64, height: 36 }));
  const scene = film.create(r);
  // The warming up is done in steps, and the empty loop runs them all before anything is drawn.
  for (const _ of (scene.warm?.() as Iterable<number>) ?? []);
  // One moment shortly after each cut, so that every entry of the list is drawn once.
  for (const from of cutTimes) scene.render(from + 0.25);
  r.dispose();
  expect(warned).not.toHaveBeenCalled();
  warned.mockRestore();
});

test('feet stand on the floor', () => {
  for (const from of cutTimes) {
    const { heroes = [], set, shot } = SlinqueScript.stage(from + 0.3);
    // The check takes the floor to be at y 0, which does not suit steps. Elsewhere an ankle at
    // rest is at 0.075, so 0.05 leaves some room.
    if (set === 'stairs') continue;
    for (const { who, st } of heroes)
      for (const side of ['L', 'R'] as const)
        expect(st.m.pts[`ankle${side}`][1], `${who} in ${shot}`).toBeGreaterThan(0.05);
  }
});

test('only one of them throws a shadow that is not his', () => {
  const thrown = (t: number) => SlinqueScript.stage(t).floorShadow?.heroes.map(({ who }) => who);
  expect(thrown(79)).toEqual(['korvash', 'zippet', 'slinque']);
  expect(thrown(137)).toEqual(['slinque']);
  expect(thrown(174.5)).toBeUndefined();
});

test('bell, lamps and cards keep to their times', () => {
  expect(bellShot(1.451).motion).toBeCloseTo(0.75);
  expect(bellShot(1.3).motion).toBe(0);
  // At a rate of 3.2 the lamp changes at 0.3125: 0.3 is still lit and, without a tint, unchanged,
  // while 0.32 is dark and keeps 0.55.
  expect(flicker(ENV.alarm, 0.3, 3.2, 0.45).key).toEqual(ENV.alarm.key);
  expect(flicker(ENV.alarm, 0.32, 3.2, 0.45).key!.col[0]).toBeCloseTo(0.55 * ENV.alarm.key.col[0]);
  expect(photoCardShot(75.1)).toMatchObject({ white: 1, cards: [{ tex: 'photo1', zoom: 1.4 }] });
  expect(photoCardShot(77.5)).toMatchObject({ white: 0, cards: [{ tex: 'photo3' }] });
  // Asked directly, a shot also answers for times before its cut at 192.541.
  expect(cardsShot(192).dark).toBe(1);
  expect(cardsShot(199.4).dark).toBe(1);
  // A share of 0.12 of the picture's height.
  expect(540 * SlinqueScript.stage(108).letterbox!).toBeCloseTo(64.8);
});

test('things lie where they should', () => {
  // Element 12 of a matrix is its shift along x.
  expect(sapperM(100)[12]).toBeCloseTo(1.75);
  expect(photosOnTable(0).map(({ M }) => M[12])).toEqual([4.05, 4.05, 4.05].map((x) => expect.closeTo(x)));
  expect(wallCells(0, 4, 0, 3, [])).toEqual([[0, 4, 0, 3]]);
  // The hole cuts the wall into three columns and two rows; of these six cells the one in the hole
  // is left out.
  expect(wallCells(0, 4, 0, 3, [[1, 2, 0, 2]])).toHaveLength(5);
  const closed = knifeMs(M4.ident(), 0);
  expect(M4.point(closed.blade, [0, 0.1, 0])[1]).toBeCloseTo(-0.048);
  expect(knifeMs(M4.ident())).toEqual(knifeMs(M4.ident(), 1));
  const { pts } = lyingSlinque(150, [0, 0, 0], 0).st.m;
  expect(pts.ankleL[0]).toBeLessThan(pts.ankleR[0]); // Face up, left is the other side.
});

test('faces, hoods and skirts', () => {
  expect(guestFace({ eyes: 'wide', brows: 'angry' })).toMatchObject({ lidU: 0.4, browUp: 0.8, browDown: 0.9 });
  expect(Object.values(korvashFace(0, {})).every((value) => value === 0)).toBe(true);
  const square = [
    [0, 0],
    [1, 0],
    [1, 1],
    [0, 1],
  ] as const;
  // A point on the edge has distance 0; the next one is nearest to the lower side, 0.4 away.
  expect(polyDist(square, 1, 0.4)).toBe(0);
  expect(polyDist(square, 0.5, 0.4)).toBeCloseTo(0.4);
  // Legs that are moved to their places but not turned: the hem must then be a plain ellipse of
  // 0.17 by 0.135.
  const pelvis = M4.ident();
  const hip = (x: number) => M4.translate(x, -0.03, 0);
  const m = { pelvis, thighL: hip(0.078), thighR: hip(-0.078) };
  expect(
    V3.len(V3.sub(skirtPoint(m, 0.6, 1), [0.17 * Math.sin(0.6), -0.2, 0.135 * Math.cos(0.6) + 0.01])),
  ).toBeLessThan(1e-6);
});
