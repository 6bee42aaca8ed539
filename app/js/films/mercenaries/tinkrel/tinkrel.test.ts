import { expect, test, vi } from 'vitest';
import { Renderer } from '#lib/gpu/renderer.ts';
import { headForms } from '../kit/head-forms.ts';
import { TinkrelProps } from '../kit/tinkrel-props.ts';
import { chordAt, playState, seatedPose } from './acting.ts';
import { arrivals, camp, counterValue, PLACES, runner } from './camp.ts';
import { film } from './film.ts';
import { BEATS, beatPhase, strokes, strumOffset } from './piece.ts';
import { speech } from './script.ts';
import { agaves, cliffH, rocks } from './sets.ts';
import { cutTimes, stage } from './stage.ts';
import { wheelAt } from './things/camp-things.ts';
import { GUITAR_HW } from './things/guitar.ts';

test('every shot can be drawn, and asks only for pictures that somebody paints', () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const r = new Renderer(Object.assign(document.createElement('canvas'), { width: 64, height: 36 }));
  const scene = film.create(r);
  for (const from of cutTimes) scene.render(from + 0.3);
  r.dispose();
  expect(warned).not.toHaveBeenCalled();
  warned.mockRestore();
  expect(agaves.every(([x, z]) => Math.abs(x) >= 4 || z >= 10)).toBe(true);
  expect(rocks.every(([x, z]) => cliffH(x, z) <= 0.05)).toBe(true);
});

test('he talks between his strokes, and his hand is on the strings when they sound', () => {
  for (const { who, at, end, text } of speech)
    if (who === 'tinkrel')
      expect(
        strokes.filter((stroke) => stroke.at > at && stroke.at < end),
        text,
      ).toEqual([]);
  for (const { at, down } of strokes) {
    expect(strumOffset(at)).toBeCloseTo(0);
    expect(Math.sign(strumOffset(at + 0.05))).toBe(down ? -1 : 1);
  }
  // In another place of the neck for another chord.
  expect(chordAt(6)).toBeGreaterThan(chordAt(10));
});

test('his beat ticks on when the piece is over', () => {
  const last = BEATS.length - 1;
  expect(beatPhase(BEATS[0]! - 0.01)).toEqual({ i: -1, u: 0, len: 0.37 });
  expect(beatPhase(BEATS[9]!)).toMatchObject({ i: 9, u: 0 });
  expect(beatPhase(BEATS[last]! + 0.185).u).toBeCloseTo(0.5);
});

test('both hands reach the guitar while he plays', () => {
  for (let t = 5; t < 69; t += 1.7) {
    const { m, pose } = playState(t);
    for (const side of ['L', 'R'] as const) {
      const [wrist, wanted] = [m.pts[`wrist${side}`], pose[`h${side}w`]!];
      const missed = Math.hypot(...wrist.map((part, at) => part - wanted[at]!));
      expect(missed, `${side} at ${t.toFixed(1)}`).toBeLessThan(0.04);
    }
  }
  expect(seatedPose({ spread: 0 }).fLw![0]).toBeCloseTo(0.15);
  expect(seatedPose().fLw![0]).toBeCloseTo(0.23);
});

test('wheels roll over only together, and everybody who comes is counted', () => {
  const wheels = (value: number) => [4, 3, 2, 1, 0].map((i) => wheelAt(value, i));
  expect(wheels(1234.5)).toEqual([0, 1, 2, 3, 4.5]);
  expect(wheels(1299.5)).toEqual([0, 1, 2.5, 9.5, 9.5]);
  expect(wheels(99999.5)).toEqual([9.5, 9.5, 9.5, 9.5, 9.5]);
  expect(wheels(-3)).toEqual([0, 0, 0, 0, 0]);
  expect(counterValue(60)).toBe(99999);
  expect(wheels(counterValue(66))).toEqual([0, 0, 0, 0, 0]);
});

test('whoever is hit stays where he was hit', () => {
  const { cls, from, to, t0, t1, die } = arrivals[1]!;
  const lies = (t: number) => runner(cls, from, to, t0, t1, t, die).pose!.p!;
  expect(lies(die + 1)).toEqual(lies(die + 5));
  expect(lies(die + 0.85)[1]).toBeGreaterThan(0.2);
});

test('guns look at whoever speaks, and know where their muzzles are', () => {
  const eye = [0.1, 1.1, 1.4];
  for (const { level, at, ...state } of camp(10.9, eye).sentries) {
    const { p, dir } = TinkrelProps.sentryMuzzles(level, at, state)[0]!;
    const way = eye.map((part, axis) => part - p[axis]!);
    const along = way.reduce((sum, part, axis) => sum + part * dir[axis]!, 0) / Math.hypot(...way);
    expect(along, `level ${level}`).toBeGreaterThan(0.9);
  }
  expect(TinkrelProps.sentryMuzzles(3, PLACES.s2).rocket).toBeDefined();
  expect(TinkrelProps.sentryMuzzles(1, PLACES.s1)).toHaveLength(1);
});

test('shots that are settled', () => {
  expect(stage(48.45).rockets).toHaveLength(0);
  expect(stage(49).rockets).toHaveLength(4);
  expect(stage(38.6).flashes).toBeNull();
  expect(stage(70).row!.actors.some(({ cls }) => cls === 'tinkrel')).toBe(false);
  expect(GUITAR_HW(-0.08)).toBeCloseTo(0.1875);
  expect(headForms.tinkrel.skin.stubble.top(0.55)).toBeCloseTo(-0.145);
});
