/*
 * Checks the clip's timetable and the functions that answer for a moment of it, with plain calls
 * and no renderer. Solved arms are kept between calls, so the test that counts solutions can only
 * set an upper limit.
 */
import { expect, test, vi } from 'vitest';
import { Ferrask } from '../kit/cast/arm.ts';
import { clearColor, holding, SPOTS } from './arena.ts';
import { flashAt } from './film.ts';
import { dance, GUARD, guard, nerra, placed } from './people.ts';
import { BACK, BEAT0, BPM, bar, DARK, DURATION, music, SHOTS, TORCH } from './shots.ts';
import { worldFor } from './world.ts';

test('shots follow each other and cut on whole bars of the song', () => {
  for (const [at, { start }] of SHOTS.entries()) {
    expect(start).toBeCloseTo(SHOTS[at - 1]?.end ?? 0, 6);
    // Seconds turned into bars, four beats of 60 / BPM each. The first shot is left out: it starts
    // at 0, while bars are counted from BEAT0.
    if (at) expect(((start - BEAT0) * BPM) / 240).toBeCloseTo(Math.round(((start - BEAT0) * BPM) / 240), 4);
  }
  expect(SHOTS.at(-1)!.end).toBe(DURATION);
  expect(bar(120)).toBeCloseTo(DURATION, 1);
  expect(BACK).toBeCloseTo(music.start('last!'), 3);
});

test('the day clears to cream, and half a day to half of it', () => {
  const clear = (up: number, dark = 0) =>
    clearColor({ light: 'day', up, dark }).map((part) => Math.round(part * 100) / 100);
  // Midway between the dark colour and the full one expected below: (0.04 + 1) / 2 = 0.52.
  expect(clear(0.5)).toEqual([0.52, 0.48, 0.38]);
  expect(clear(1)).toEqual([1, 0.93, 0.74]);
  expect(clear(1, 1)).toEqual([0.04, 0.03, 0.02]);
  expect(clearColor({ light: 'arena', up: 1, dark: 1 })).toEqual([0.2, 0.17, 0.13]);
});

test('arms by angles ask nobody, arms by places are solved once for each side', () => {
  const solve = vi.spyOn(Ferrask, 'ik');
  for (const beat of [0, 0.3, 7]) for (const side of ['L', 'R'] as const) dance.armOf('call', side, beat);
  expect(solve).not.toHaveBeenCalled();
  for (const beat of [0, 0.3, 7]) for (const side of ['L', 'R'] as const) dance.armOf('roof', side, beat);
  // Six calls, yet one solution for each side at most, because `roof` has no movement of its own.
  expect(solve.mock.calls.length).toBeLessThanOrEqual(2);
  solve.mockRestore();
});

test('a flash is white at its moment, fades, and then draws nothing', () => {
  expect(flashAt(BACK)).toBeGreaterThan(0.7);
  expect(flashAt(BACK + 0.3)).toBeLessThan(0.2);
  expect(flashAt(BACK + 1.5)).toBe(0);
});

test('while there is no current only the hall moves, until she learns from it', () => {
  // The hall's third lesson starts at bar 96 with two bars of `roof`, so 97.9 finds the arms up;
  // bar 93 falls into the bounce before it.
  const roofs = SPOTS.map((spot, index) => holding(bar(97.9))(spot, 1, index));
  const down = SPOTS.map((spot, index) => holding(bar(93))(spot, 1, index));
  expect(down.every(({ y }) => y < 1)).toBe(true);
  expect(roofs.filter(({ y }) => y > 1.9).length).toBeGreaterThan(SPOTS.length * 0.4);
  const { stage, cast } = worldFor(DARK + 1, SHOTS.find(({ end }) => end > DARK + 1)!);
  expect([stage.light, cast.length]).toEqual(['night', 1]);
});

test('the guard turns to the stage only for his torch, and stands on it in the end', () => {
  for (const t of [20, 70, 130, DARK]) expect(guard(t).pose.ry).toBeCloseTo(0, 5);
  // One second is past the 0.8 s that his turn takes.
  expect(guard(TORCH + 1).pose.ry).toBeCloseTo(Math.PI, 5);
  expect(guard(BACK + 1).pose.lift).toBeGreaterThanOrEqual(0);
  expect([guard(20).pose.x, guard(20).pose.z]).toEqual([...GUARD]);
  expect(placed(nerra(20)).head![1]).toBeGreaterThan(1.2);
});
