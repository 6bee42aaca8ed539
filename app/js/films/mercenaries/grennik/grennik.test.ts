/*
 * Checks the film as a whole and its settled moments, often by asking for the stage at a time `t`
 * and looking at what it holds. The first test draws just after each cut and fails on a console
 * warning; the others work on plain data from the stage, the script, the sound and the moves.
 * Times are written in film seconds, so moving a cut or a cue can call for new numbers here.
 */
import { expect, test, vi } from 'vitest';
import { V3 } from '#lib/gpu/matrices.ts';
import { Renderer } from '#lib/gpu/renderer.ts';
import { beardTop } from '../kit/head-forms.ts';
import { VossikGrennik } from '../kit/heroes/grennik.ts';
import { film } from './film.ts';
import { faceAt, gibRain, rollPipes, tarqTeam } from './moves.ts';
import { bangs, speech } from './script.ts';
import { GrennikSets } from './sets.ts';
import type { GrennikStage } from './shot.ts';
import { shanty, sound, tempo } from './sound.ts';
import { cutTimes, stage } from './stage.ts';

const at = (t: number) => stage(t) as GrennikStage;

test('every shot can be drawn, and asks only for pictures that somebody paints', () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const r = new Renderer(Object.assign(document.createElement('canvas'), { width: 64, height: 36 }));
  const scene = film.create(r);
  // A little past the cut, so that rounding cannot pick the shot before it.
  for (const from of cutTimes) scene.render(from + 0.06);
  const drawn: object[] = [];
  // Takes the place of a drawing pass and merely collects the meshes: a set with an unknown name
  // and a sky must draw one thing.
  const none = { cam: {}, draw: (mesh: object) => void drawn.push(mesh) };
  GrennikSets.draw(none, GrennikSets.build(r), 'nowhere', () => null, { sky: true });
  expect(drawn).toHaveLength(1);
  r.dispose();
  expect(warned).not.toHaveBeenCalled();
  warned.mockRestore();
  expect(cutTimes.length).toBeGreaterThan(50);
});

test('he has one answer, and nobody can ask while he gives it', () => {
  const answers = speech.filter(({ who }) => who === 'grennik');
  expect(answers.every(({ text }) => text.startsWith('Чуть-чу'))).toBe(true);
  // The last line has no follower and is left out. Neighbours may overlap by 0.05 seconds.
  for (const [index, { end, text }] of speech.slice(0, -1).entries())
    expect(end, text).toBeLessThanOrEqual(speech[index + 1]!.at + 0.05);
  expect(faceAt(7.1).jaw).toBeGreaterThan(0.1);
  expect(faceAt(39).jaw).toBe(0);
});

test('each bang stops the tune in its seventh bar, until the last one ends it', () => {
  const played = sound.music!.filter(([song]) => song === shanty);
  // Bars from the start of a piece to its bang; 6 means that six whole bars have passed and the
  // bang opens the seventh.
  const bars = played.map(([, from], index) => (bangs[index]! - from) / tempo.bar);
  expect(bars.map((bar) => Math.round(bar * 100) / 100)).toEqual([6, 6, 6, 8]);
  expect(played.slice(0, 3).map(([, , to]) => to)).toEqual(bangs.slice(0, 3));
});

test('hands are where the weapon is', () => {
  for (let t = 2.3; t < 95; t += 0.61) {
    const { grennik, shot } = at(t);
    if (!grennik) continue;
    for (const side of ['L', 'R'] as const) {
      const wanted = grennik.pose[`h${side}w`];
      if (!wanted) continue;
      // Distance between the wrist after solving and the place the pose asked for; anything below
      // 0.07 passes.
      const missed = V3.len(V3.sub(grennik.m.pts[`wrist${side}`], wanted));
      expect(missed, `${shot} ${side} at ${t.toFixed(2)}`).toBeLessThan(0.07);
    }
  }
});

test('what rolls and what rains is the same whenever one looks', () => {
  const [first] = rollPipes(45.4 + 0.8, 45.4, [-2.6, 0, 5.4], [0.6, 0, 3.9], 1.6);
  expect(first!.M[13]).toBeCloseTo(0.235);
  expect(rollPipes(40, 45.4, [0, 0, 0], [1, 0, 1]).every(({ M }) => Math.abs(M[13]! - 0.035) < 1e-6)).toBe(true);
  expect([gibRain(88.4), gibRain(95.1)]).toEqual([[], []]);
  // A scrap keeps falling on its own way when others begin or land.
  for (let t = 88.6; t < 94.8; t += 0.05)
    for (const { p, kind } of gibRain(t)) {
      // After 0.01 seconds a scrap has to be found again within 0.2, which allows speeds up to 20
      // a second. Those at -10 or below are exempt.
      const near = gibRain(t + 0.01).filter((gib) => gib.kind === kind && V3.len(V3.sub(gib.p, p)) < 0.2);
      if (p[1]! > -10) expect(near.length, t.toFixed(2)).toBeGreaterThan(0);
    }
});

test('shots that are settled', () => {
  // The pairs of times here lie on either side of a change, so a cue that moves past one of them
  // fails.
  expect(at(41.9).actors![0]!.pose!.fwd).not.toEqual([0, -1, 0]);
  expect(at(41.95).actors![0]!.pose!.fwd).toEqual([0, -1, 0]);
  expect([at(41).sentryFire, at(41.2).sentryFire]).toEqual([null, { tracers: true, s: 0.8 }]);
  expect([at(82.7).tarqHulmar, at(82.9).tarqHulmar].map(Boolean)).toEqual([false, true]);
  expect([at(87.9).fullFlash, at(88.05).fullFlash]).toEqual([0, 0.5]);
  expect(at(32.4).trails!.map(({ k }) => k > 0)).toEqual([true, false, false]);
  expect(tarqTeam(0, 0, 0).map(({ cls }) => cls)).toEqual([
    'salvik',
    'slinque',
    'korvash',
    'farsel',
    'tinkrel',
    'zippet',
  ]);
  expect([beardTop(0.1), beardTop(1.42)].map((p) => Math.round(p * 1000) / 1000)).toEqual([-0.345, 0.05]);
  expect(VossikGrennik.HAND_POSES).toHaveProperty('bottle');
});
