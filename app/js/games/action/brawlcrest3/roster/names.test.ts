/*
 * Checks that the names written as plain strings in fighters, stages, floors and throws exist in
 * the tables they point to. The first two tests gather the names a definition uses, subtract the
 * known ones and expect nothing left. The third solves the poses of the roster's moves into joints
 * and bounds them, and the last pins down the tune builder.
 */
import { expect, test } from 'vitest';
import { crouchOf } from '../anim/pose.ts';
import { buildTrack as movement, orderFor } from '../anim/recipes.ts';
import { solve } from '../anim/skeleton.ts';
import { STANCES, winPoses } from '../anim/styles.ts';
import { throwPoseNames } from '../anim/throw-poses.ts';
import { BODY } from '../rules/core.ts';
import { movesOf } from '../rules/fighter.ts';
import { FLOORS } from '../rules/force.ts';
import { GOON_KINDS, goonDef } from '../rules/goons.ts';
import { HIDDEN } from '../rules/save.ts';
import { THROWS } from '../rules/throws.ts';
import { buildTrack, VOICES } from '../sound/audio.ts';
import { TRACKS } from '../sound/tracks.ts';
import { FLOOR } from '../view/floors.ts';
import { PATTERNS } from '../view/paint.ts';
import { PANO } from '../view/panoramas.ts';
import { PROPS } from '../view/props.ts';
import { STAGE, STAGE_IDS } from '../view/stage-table.ts';
import { CUTS, PIECES } from '../view/wardrobe.ts';
import { endings } from './endings.ts';
import { ROSTER } from './roster.ts';

/**
 * The default covers a costume without cloth; the filter is needed because splitting an empty text
 * gives one empty word, which would be reported as missing.
 */
const words = (text = '') => text.split(' ').filter(Boolean);
/** What is named, and is not there. */
const missing = (names: readonly string[], known: readonly string[]) => names.filter((name) => !known.includes(name));

test('behind every name of a fighter there is a pose, a sound, a text and a picture', () => {
  const all = [...ROSTER, ...GOON_KINDS.map(goonDef)];
  const wins = Object.keys(winPoses(STANCES.karate!.stand));
  const lacks = all.flatMap((def) => {
    const { id, stance = 'karate', voice, stage, costumes, backThrow = 'back', moves } = def;
    const throws = moves.flatMap((move) => (move.throw ? [move.throw] : []));
    return [
      ...missing([stance], Object.keys(STANCES)),
      ...missing(def.wins ?? [], wins),
      ...missing([voice], VOICES),
      ...missing([stage], STAGE_IDS),
      ...missing([backThrow, ...throws], Object.keys(THROWS)),
      ...costumes.flatMap(({ cut, cloth }) => [
        ...missing(words(cut), [...CUTS, ...PIECES, 'bald']),
        ...missing(words(cloth), PATTERNS),
      ]),
    ].map((name) => `${id}: ${name}`);
  });
  // Comparing with an empty list, not a length, makes a failure print entries such as "mirra:
  // waltz".
  expect(lacks).toEqual([]);
  for (const { id, bio, costumes } of ROSTER) {
    expect(bio.length, id).toBeGreaterThan(120);
    expect(costumes.length, id).toBeGreaterThan(1);
    // A fighter with no endings yields undefined here, which also fails toBe(true).
    expect(
      endings[id]?.parts.every((part) => part.length > 15),
      id,
    ).toBe(true);
  }
  // Total first, then those not in HIDDEN; a new fighter changes the first number, and the second
  // too unless hidden.
  expect([ROSTER.length, ROSTER.filter(({ id }) => !HIDDEN.has(id)).length]).toEqual([20, 10]);
});

test('behind every name of a stage, too, and no two have the same light', () => {
  const lacks = STAGE_IDS.flatMap((id) => {
    const { track, pano, floor, props } = STAGE[id]!;
    return [
      ...missing([track], Object.keys(TRACKS)),
      ...missing(
        pano.map(({ k }) => k),
        Object.keys(PANO),
      ),
      ...missing([floor.k], Object.keys(FLOOR)),
      ...missing(
        props.map(({ k }) => k),
        Object.keys(PROPS),
      ),
    ].map((name) => `${id}: ${name}`);
  });
  expect(lacks).toEqual([]);
  expect(STAGE_IDS).toHaveLength(16); // Fifteen, and the room for practice.
  // Turned into text because a Set compares arrays by identity, so two equal colours held in
  // separate arrays would count as different.
  expect(new Set(STAGE_IDS.map((id) => String(STAGE[id]!.env.lightCol))).size).toBe(16);
  for (const { stage } of FLOORS) expect(STAGE).toHaveProperty(stage);
  for (const { a, v } of Object.values(THROWS)) {
    expect(
      missing(
        a.map(([, pose]) => pose),
        throwPoseNames.a,
      ),
    ).toEqual([]);
    expect(
      missing(
        v.map((key) => key[6]),
        throwPoseNames.v,
      ),
    ).toEqual([]);
  }
});

test('every move can be solved into joints that lie somewhere', () => {
  for (const def of ROSTER) {
    const stand = STANCES[def.stance!]!.stand;
    const body = { ...BODY, ...def.body };
    for (const move of movesOf(def).list) {
      // Grabs are not solved here; the poses of throws are checked by name in the test above.
      if (move.anim?.arch === 'grab') continue;
      for (const { pose } of movement(orderFor(move, stand, crouchOf(stand), body))) {
        const { head, anL, anR, waL, waR } = solve(pose, body);
        // NaN fails as well, since NaN < 3 is false, so a broken angle cannot slip through.
        const isSound = [head, anL, anR, waL, waR].flat().every((part) => Math.abs(part) < 3);
        if (!isSound) expect.fail(`${def.id}: ${move.id}`);
      }
    }
  }
});

test('the same description always gives the same tune', () => {
  expect(buildTrack(TRACKS.title!)).toEqual(buildTrack(TRACKS.title!));
  // At 120 bpm a beat lasts 0.5 s, and spb is a quarter of it, 0.125. An unknown scale name must
  // still give these eight notes, not throw.
  expect(buildTrack({ seed: 1, scale: 'nobody knows it', bpm: 120 })).toMatchObject({
    spb: 0.125,
    scaleN: [0, 2, 3, 5, 7, 8, 10, 12],
  });
});
