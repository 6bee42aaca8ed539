/*
 * Holds the film's timeline, poses and foe geometry to fixed numbers without drawing a picture.
 * Time goes in as seconds, stage turns it into a description of the scene, and the tests read
 * fields of it or pass its figure on to solveFizzora. The sweeps step through the film, so a bad
 * moment between two shots can show up as well as one at a cut.
 */
import { expect, test } from 'vitest';
import { CARDS, cardAt } from './credits.ts';
import { EYE_PATCH } from './faces.ts';
import { billboard, slimePlace } from './foes.ts';
import { DURATION, translation, VISUAL_END } from './lines.ts';
import { panels } from './panels.ts';
import { runPose, solveFizzora } from './poses.ts';
import { surfaces } from './textures.ts';
import { SHOTS, stage } from './timeline.ts';

test('shots follow each other without a gap, from the last card to the logo', () => {
  expect(SHOTS.length).toBeGreaterThanOrEqual(50);
  expect([SHOTS[0]![0], SHOTS.at(-1)![1]]).toEqual([14.23, VISUAL_END]);
  // After slice(1) the index counts from 0 again, so SHOTS[at] is the shot before the one in hand.
  for (const [at, [start]] of SHOTS.slice(1).entries()) expect(start).toBe(SHOTS[at]![1]);
});

test.each([
  [-5, 'black'],
  [4.56, 'black'],
  [4.57, 'cards'],
  [14.23, 'scene'],
  [VISUAL_END, 'logo'],
  [DURATION + 9, 'logo'],
])('at %s s one sees: %s', (t, kind) => expect(stage(t).kind).toBe(kind));

test('what was given for single moments', () => {
  // Nine seconds past the end, logoK is still what it was at DURATION: the logo's clock stops
  // there.
  expect(stage(DURATION + 9).logoK).toBeCloseTo(DURATION - VISUAL_END);
  expect(stage(35.3).poffels[0]!.pos[1]).toBeCloseTo(0.56);
  expect([stage(35.05).flames, stage(35.85).flames]).toEqual([[], []]);
  expect([56.48, 60.86].map((t) => stage(t).sigil)).toEqual([0, 1]);
  expect([75.62, 75.9, 76.2].map((t) => stage(t).flash)).toEqual([1, 1, expect.closeTo(0.4)]);
  expect([stage(45.18), stage(45.2)].map(({ fizzora }) => fizzora!.eyes)).toEqual(['open', 'happy']);
  expect([stage(48.5).harlune!.mouth, stage(52).flash]).toEqual(['shut', 1]);
  expect(stage(42).slimes[0]!.t).toBe(42); // Or it would not breathe.
});

test('every picture that a shot asks for has a painter', () => {
  for (let t = 0; t < DURATION; t += 0.1) {
    const { tod, card, sigil } = stage(t);
    expect(surfaces).toHaveProperty(`sky:${tod}`);
    if (card !== undefined) expect(panels).toHaveProperty(`card${card}`);
    if (sigil >= 0) expect(panels).toHaveProperty(`sigil${sigil}`);
  }
  expect([cardAt(0), cardAt(50)]).toEqual([0, CARDS.length - 1]);
});

test('whoever stands or runs touches the ground with a foot, and has none in it', () => {
  // Both bounds concern the ankle, which stays above the sole: the lower one must be near the
  // ground, the higher one may be lifted, but below 0.26.
  for (let t = 14.3; t < VISUAL_END; t += 0.05) {
    const { fizzora, set } = stage(t);
    if (!fizzora || set === 'none') continue;
    const { ankleL, ankleR } = solveFizzora(fizzora).pts;
    const [low, high] = [ankleL[1], ankleR[1]].sort((a, b) => a - b) as [number, number];
    expect(low, `${t}`).toBeGreaterThan(0.055);
    expect(low, `${t}`).toBeLessThan(0.11);
    expect(high, `${t}`).toBeLessThan(0.26);
  }
});

test('feet lift by turns, slimes keep their size, squares face the camera', () => {
  // At a pace of 14, PI / 14 seconds is half a cycle, so the two feet must swap heights.
  const [one, other] = [runPose(0, 14), runPose(Math.PI / 14, 14)];
  expect([one.fL[1], one.fR[1], other.fL[1], other.fR[1]]).toEqual(
    [-0.305, -0.405, -0.405, -0.305].map((y) => expect.closeTo(y)),
  );
  // Entries 0 and 5 are the scales of x and y, as there is no yaw to mix them.
  const [wide, high] = [0, 5].map((at) => slimePlace({ pos: [0, 0, 0], t: 0.3, seed: 1 })[at]!) as [number, number];
  expect(wide * high).toBeCloseTo(1);
  expect([...billboard([1, 2, 3], { eye: [0, 0, 5], at: [0, 0, 0] }, 2, 1, 0)].slice(0, 6)).toEqual([2, 0, 0, 0, 0, 1]);
  expect(EYE_PATCH.yaw[0]).toBe(-EYE_PATCH.yaw[1]);
});

test('the translator never speaks over himself', () => {
  // The index again points to the line before; starting exactly at its end is allowed.
  for (const [index, { at, text }] of translation.slice(1).entries())
    expect(at, text).toBeGreaterThanOrEqual(translation[index]!.end);
});
