/*
 * Checks the film as a whole and in its parts: shots are rendered, and speech, steps, grips and
 * poses are measured at chosen moments. Only the first test needs a canvas and a renderer; the
 * others call functions with plain numbers and compare what comes back. Two tests walk through
 * cutTimes, so a cut added there is covered here without further work. Other moments are written
 * out, and have to move along when a shot does.
 */
import { expect, test, vi } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { Renderer } from '#lib/gpu/renderer.ts';
import { handBasis } from '../kit/body.ts';
import { hoodN, hoodRaw, maskFrame } from '../kit/heroes/torchel.ts';
import { headPos } from '../kit/stage.ts';
import { holding, standPose, track } from './acting.ts';
import { aim, headFace } from './babies.ts';
import { film } from './film.ts';
import { shotGiftBack, shotMeadow, shotPath, shotTown, sparkTrail } from './land.ts';
import { shotDralk, shotLensGlow, walkerAt } from './real.ts';
import { speech } from './script.ts';
import { cutTimes, rows, stage } from './stage.ts';
import { buildDebris, buildDisc } from './things.ts';

test('every shot can be drawn, and asks only for pictures that somebody paints', () => {
  // The warnings are caught and kept silent, and a single one in any shot makes the test fail.
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const r = new Renderer(Object.assign(document.createElement('canvas'), { width: 64, height: 36 }));
  const scene = film.create(r);
  for (const from of cutTimes) scene.render(from + 0.2);
  r.dispose();
  expect(warned).not.toHaveBeenCalled();
  warned.mockRestore();
});

test('he has at least 55 shots, and everybody lets the others finish', () => {
  expect(rows.length).toBeGreaterThanOrEqual(55);
  // Each line may run 0.05 seconds into the next one; the last is held against 147.7. Offenders
  // are collected with their text, so a failure names them all.
  const late = speech.flatMap(({ end, text }, at) =>
    end > (speech[at + 1]?.at ?? 147.7) + 0.05 ? [`${text} ${end}`] : [],
  );
  expect(late).toEqual([]);
});

test('he walks without sliding', () => {
  expect(walkerAt(8.675).m.pts.pelvis[2]).toBeCloseTo(-0.1, 2);
  for (const side of ['L', 'R'] as const) {
    const places = Array.from({ length: 120 }, (_, at) => walkerAt(6.4 + 0.03 * at).m.pts[`ankle${side}`]);
    const standing = places.flatMap((place, at) => {
      // A foot counts as standing when its ankle is below 0.078 in two samples running, 0.03
      // seconds apart. In that time it may move less than 0.012.
      const next = places[at + 1];
      return next && place[1] < 0.078 && next[1] < 0.078 ? [Math.abs(next[2] - place[2])] : [];
    });
    // Guards the next line: the maximum of an empty list is -Infinity and would pass.
    expect(standing.length).toBeGreaterThan(30);
    expect(Math.max(...standing)).toBeLessThan(0.012);
  }
});

test('shots stand where they were measured', () => {
  expect(shotTown(95.991).torchel!.m.pts.pelvis[2]).toBeCloseTo(3.7, 1);
  expect([shotMeadow(72.5).torchel, shotPath(63.43).blur, shotPath(63.45).blur]).toEqual([null, 0.7, 0]);
  expect(shotGiftBack(90.73).blur).toBe(0);
  expect(shotLensGlow(52).sweeps![0]).toEqual({ x: 462, y: 96, w: 30, h: 30, a: 0.35 });
  expect(shotDralk(147.72)).toMatchObject({ cards: [{ alpha: 0 }], sweeps: [] });
  // Asking twice for one moment must give the same picture, so nothing may be carried over between
  // calls.
  expect(stage(99.5)).toEqual(stage(99.5));
  expect(
    sparkTrail(
      [
        [0, 0, 0],
        [1, 0, 0],
      ],
      3,
      5,
      1,
    ),
  ).toHaveLength(5);
});

test('hands are on what they hold', () => {
  for (const from of cutTimes) {
    const { torchel } = stage(from + 0.3);
    if (!torchel?.weapon) continue;
    for (const side of ['L', 'R'] as const) {
      // A side without a target of its own is not measured.
      const target = torchel.pose[`h${side}w`];
      if (target)
        expect(V3.len(V3.sub(torchel.m.pts[`wrist${side}`], target)), `${stage(from).shot} ${side}`).toBeLessThan(0.05);
    }
  }
  const alone = holding(standPose(), M4.translate(-0.2, 1.2, 0.4), 'lolli');
  expect(alone.hands.L).toBeUndefined();
});

test('hood, mask and hands have a way up everywhere', () => {
  // The last angle is just short of a right angle, where a normal is most likely to collapse.
  for (const p of [-1.35, 0, 1.5699]) expect(V3.len(hoodN(0.4, p))).toBeCloseTo(1);
  expect(maskFrame(0, 0.1).n[2]).toBeGreaterThan(0.9);
  expect(hoodRaw(0, -0.2)[2]).toBeGreaterThan(0.13);
  expect([...handBasis([0, 0, 0], [0, 0, 1], [0, 0, 1])].slice(8, 11).map(Math.abs)).not.toContain(Number.NaN);
  expect([...aim([0, 0, 0], [0, 0, 1])].slice(0, 3)).toEqual([1, 0, 0]);
  expect(headFace('hulmar')).toMatchObject({ smileL: 0.9, smileR: 0.9, jaw: 0.35, frown: 0 });
  expect(headPos(walkerAt(7))[1]).toBeGreaterThan(1.3);
});

test('what is missing in a feeling counts as none; things are built alike each time', () => {
  const mood = track<{ look?: readonly number[] }>([
    [0, { look: [0.4, 0.1] }],
    [1, {}, 1],
  ]);
  // Halfway through the change, the look is half of [0.4, 0.1], as the second key has none and
  // counts as zero.
  expect(mood(1.5).look).toEqual([expect.closeTo(0.2), expect.closeTo(0.05)]);
  const built = (make: (b: Builder) => void) => {
    const b = new Builder();
    make(b);
    return [...b.vertexData];
  };
  expect(built(buildDebris)).toEqual(built(buildDebris));
  // Twelve numbers make a vertex: 32 quads of four, and two triangles of three for each side.
  expect(built((b) => buildDisc(b, 1, 0.2, 0xffffff)).length / 12).toBe(32 * 4 + 32 * 6);
});
