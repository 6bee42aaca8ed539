/*
 * Checks the film from outside: that a frame of each shot can be drawn without a console warning,
 * that his body meets the heights and wrist targets of the timeline, and that the flash freezes
 * the battle.
 */
import { expect, test, vi } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { Renderer } from '#lib/gpu/renderer.ts';
import { film } from './film.ts';
import { flashAt } from './outside.ts';
import { deadTree, SEAT } from './sets.ts';
import { cutTimes, stage } from './stage.ts';

test('every shot can be drawn, and asks only for pictures that somebody paints', () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const r = new Renderer(Object.assign(document.createElement('canvas'), { width: 64, height: 36 }));
  const scene = film.create(r);
  // A little after each cut, so that the frame belongs to the new shot.
  for (const from of cutTimes) scene.render(from + 0.3);
  r.dispose();
  expect(warned).not.toHaveBeenCalled();
  warned.mockRestore();
});

test('he sits on his box with his feet on the floor and his hands where the timeline wants them', () => {
  // The odd step keeps the samples from falling on the same phase of a regular movement.
  for (let t = 2.7; t < 76; t += 0.37) {
    const { hulmar, set } = stage(t);
    if (!hulmar || set !== 'warehouse') continue;
    const { pts } = hulmar.m;
    expect(pts.pelvis[1]).toBeCloseTo(SEAT[1], 1);
    for (const side of ['L', 'R'] as const) {
      expect(pts[`ankle${side}`][1]).toBeCloseTo(0.08, 2);
      const wanted = hulmar.pose[`h${side}w`]!;
      const missed = Math.hypot(...pts[`wrist${side}`].map((part, at) => part - wanted[at]!));
      expect(missed, `${side} at ${t.toFixed(2)}`).toBeLessThan(0.09);
    }
  }
});

test('the flash stands before the picture of the battle', () => {
  const { kind, hulmar, set, u } = stage(flashAt + 0.2);
  expect({ kind, set }).toEqual({ kind: 'flash', set: 'battle' });
  // The time is 69.18 s, yet the spin is that of flashAt, 2759.2: the gun stands still while the
  // flash lasts.
  expect(hulmar!.gun!.spin).toBeCloseTo(40 * flashAt);
  expect(u).toBeCloseTo(0.18);
});

test('a dead tree has forty branches', () => {
  expect(deadTree(new Builder(), 0, 0, 5, rand(1))).toBe(40);
});
