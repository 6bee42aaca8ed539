/*
 * Checks the film's tables and shots with plain numbers, without drawing a picture. A shot is a
 * function of film time that hands out a record, so most checks ask for moments on either side of
 * a change and compare one field. Texture names, figures and written texts are gathered from the
 * whole film and held against what can be drawn, so a name added at one end and forgotten at the
 * other fails here.
 */
import { expect, test } from 'vitest';
import { CARDS, castleGate, townNight } from './act1.ts';
import { barn, bubbleChest, footstep, garvelleStreet, nimbethSpin } from './act2.ts';
import { blast, garvelleCharge, golemHead, morgrel, nimbethShout } from './act3.ts';
import { ART, copyrightText, episodeTitle, hasStrokes, ridge } from './art.ts';
import { figureNames } from './cast.ts';
import { creditCanvas } from './film.ts';
import { burst, circleStack, debrisField } from './fx.ts';
import { glyphsAt, LOGO } from './logo.ts';
import { lieDown, solve, walkLegs } from './poses.ts';
import { CREDITS, DURATION, stage, timeline } from './script.ts';
import { beat } from './stage.ts';

/**
 * Within 0.0005. Unlike `toBeCloseTo`, it can stand inside an expected array or object.
 */
const near = (value: number) => expect.closeTo(value, 3);

test('shots follow each other, on the beat wherever they are free', () => {
  expect(timeline.length).toBeGreaterThanOrEqual(70);
  const starts = timeline.map(([from]) => from);
  // The set drops doubles and the sort puts the rest in order, so the list equals it only if the
  // starts rise strictly. `stage` relies on that when it looks for the last start that has passed.
  expect(starts).toEqual([...new Set(starts)].toSorted((one, other) => one - other));
  expect(CARDS.map(({ t0 }) => t0)).toEqual([12.5, 13.25, 14, 14.75].map(beat));
});

test('everything that is shown has a painter, and everything written has strokes', () => {
  const names = new Set<string>();
  const people = new Set<string>();
  // The step has to be shorter than the shortest shot, `tobiruReach1` from 9.175 to 9.342, or a
  // shot could slip through unasked.
  for (let t = 0; t < DURATION; t += 0.1) {
    const { backdrop, front, lines, world, cast } = stage(t);
    for (const { tex } of [...backdrop, ...front, ...lines]) if (tex) names.add(tex);
    for (const key of [world.sky, world.pano, world.ground]) if (key) names.add(key);
    for (const { who } of cast) people.add(who);
  }
  expect([...names].filter((name) => !(name in ART))).toEqual([]);
  // Equal both ways: a figure that comes on in no shot fails as well as one that is not in the
  // list.
  expect(people).toEqual(new Set(figureNames));
  const texts = [
    copyrightText,
    episodeTitle,
    ...LOGO.map(({ key }) => key),
    ...CREDITS.flatMap(({ lines }) => lines.map(([text]) => text)),
  ];
  expect(texts.filter((text) => !hasStrokes(text))).toEqual([]);
});

test('shots move as they should', () => {
  expect([0, 1.25].map((t) => townNight(t).grade)).toEqual([
    [0.5, 0.6, 0.92, 0.08],
    [0.78, 0.86, 1.04, 0.08].map(near),
  ]);
  expect([1.8, 1.9].map((t) => castleGate(t).env)).toEqual(['townNight', 'day']);
  expect([30.7, 30.9].map((t) => barn(t).cast[1]!.pose.pos![1]! > 0.8)).toEqual([false, true]);
  expect(garvelleStreet(37.653).camera.at[1]).toEqual(near(1.225));
  expect([44.6, 44.7].map((t) => footstep(t).sprites.length)).toEqual([0, 48]);
  expect([0.3, 0.34].map((tt) => nimbethSpin(48.756 + tt).cast[0]!.pose.eyes)).toEqual(['open', 'half']);
  expect([50, 50.7].map((t) => bubbleChest(t).sprites[0]!.alpha)).toEqual([0.9, near(0)]);
  expect([53.62, 53.64].map((t) => nimbethShout(t).cast[0]!.pose.mouth)).toEqual(['smile', 'scream']);
  expect([56.4, 56.88].map((t) => golemHead(t).speed)).toEqual([0, near(1)]);
  expect([0.1, 0.11, 0.4].map((tt) => garvelleCharge(56.681 + tt).camera.eye[2])).toEqual([1.92, 1.17, 0.48].map(near));
  // Fields that are not named here may be anything, but the length of an array counts: no circles
  // and exactly two domes.
  expect(blast(71.1)).toMatchObject({ flash: 1, circles: [], domes: [{ r: 130 }, { r: 80 }] });
  expect([82.21, 82.3].map((t) => morgrel(t).foes.length)).toEqual([0, 1]);
});

test('letters come and go in their order', () => {
  const seen = (t: number) => glyphsAt(t).map(({ alpha }) => alpha);
  expect(LOGO).toHaveLength(11);
  expect(seen(13)[10]).toBe(0);
  expect(glyphsAt(13)[2]!.p).toEqual([near(LOGO[2]!.x), near(LOGO[2]!.y), near(0)]);
  expect(glyphsAt(24.95).every(({ p }) => p[2]! > 10.9)).toBe(true);
  // At 24.9 the hill is already on, since 24.62, so the letters have to outlast the cut from the
  // last land.
  expect(stage(24.9).logo).toHaveLength(11);
});

test('what flies apart begins in one place and stays within its reach', () => {
  expect(burst(1, 3, [1, 2, 3], 4, 0, { grav: 1 }).map(({ p }) => p)).toEqual([
    [1, 2, 3],
    [1, 2, 3],
    [1, 2, 3],
  ]);
  const far = burst(1, 50, [0, 0, 0], 4, 1).map(({ p }) => Math.hypot(...p));
  expect([Math.min(...far) >= 1.2, Math.max(...far) <= 4]).toEqual([true, true]);
  expect([0, 0.1, 1].map((k) => circleStack(k, [0, 0, 0]).length)).toEqual([0, 2, 5]);
  expect(circleStack(1, [0, 0, 0]).map(({ r }) => r)).toEqual([30, 26, 22, 18, 14]);
  expect(debrisField(1, 4, [0, 0, 0], [2, 2, 2], 0).every(({ yaw, pos }) => yaw === 0 && Math.abs(pos[0]!) <= 1)).toBe(
    true,
  );
  expect(ridge(() => 0.5, 8, 10, 0, 2)).toEqual([
    [0, 10],
    [4, 10],
    [8, 10],
  ]);
});

test('bodies lie, lean and walk the right way round', () => {
  // Whoever lies on the back has the left foot on the other side than whoever lies on the face.
  const feet = [false, true].map((faceUp) => lieDown('tobiru', 0, 0, 0, { faceUp }).pose.fLw![0]);
  expect(feet).toEqual([near(0.1), near(-0.1)]);
  const up = solve('tobiru', { lean: 0.3 }).pelvis;
  // `lean` is a slope, not an angle: up is [0, 1, 0.3] before it is normed, and atan(0.3) is
  // 0.291.
  expect(Math.atan2(up[6]!, up[5]!)).toBeCloseTo(0.291, 2);
  const [left, right] = [0, Math.PI].map((phase) => walkLegs('tobiru', phase));
  expect(left!.fL![1]! - left!.fR![1]!).toBeCloseTo(0.07);
  expect(right!.fR![1]! - right!.fL![1]!).toBeCloseTo(0.07);
});

test('a block of credits has room around it', () => {
  const { box, w, h } = creditCanvas({ lines: [['ア', 100, 200, 200, 240]], col: '#fff', edge: '#000' });
  // The text is 100 by 40; 32 are added each way, and the canvas has half the size of the box.
  expect([box[2] - box[0], box[3] - box[1], w, h]).toEqual([132, 72, 66, 36]);
});
