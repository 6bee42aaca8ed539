/*
 * Checks the film's rules on real data: keys, lips, walking legs, soles on the ground, footholds,
 * the door and parts of the set. Small helpers are called directly with made-up values, while the
 * pose tests go through `stage` or `poseFor` and so record the take on first use. Several expected
 * numbers repeat times and places from the keys and shots, and a recut has to update them.
 */
import { expect, test } from 'vitest';
import { solve } from '#kits/films/rig.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { buildFoot, LOOK, soleOf, ZindleCast } from './cast.ts';
import { compile } from './keys.ts';
import { bunting, DASHES } from './set.ts';
import { SHOTS } from './shots.ts';
import { bodyFromKeys, finish, mouthFor, poseFor, stage, WOMAN, walkPose } from './stage.ts';

const { D } = ZindleCast;

test('each field of a track goes its own way; of two keys of one time the later one wins', () => {
  const track = compile<{ yaw: number; pos: readonly number[]; mouth: string }>([
    [2, { yaw: 0, mouth: 'grin' }],
    [5, { pos: [1, 0, 0] }],
    [8, { yaw: 1, mouth: 'shut' }],
    [8, { mouth: 'o' }],
  ]);
  // The key at 5 has no yaw, so yaw runs straight from 2 to 8 and is halfway there. Outside its
  // keys a field holds its nearest value.
  expect([0, 2, 5, 8, 20].map((t) => track(t).yaw)).toEqual([0, 0, 0.5, 1, 1]);
  expect([7.99, 8].map((t) => track(t).mouth)).toEqual(['grin', 'o']);
  expect(track(0).pos).toEqual([1, 0, 0]);
});

test.each([
  ['dad', 'dad', 'smile', 0.05, 'smile'],
  ['dad', 'dad', 'o', 0.15, 'talk'],
  ['dad', 'dad', 'o', 0.3, 'o'],
  ['dad', 'dad', 'grin', 0.6, 'wide'],
  ['dad', 'dad', 'shut', 0.7, 'open'],
  ['boy', 'dad', 'grin', 0.9, 'grin'],
] as const)('%s while %s speaks, from %s with a voice of %s', (who, speaker, base, voice, mouth) =>
  expect(mouthFor(who, 0, base, speaker, voice)).toBe(mouth),
);

test('whoever has no neck angles yet can nod', () => expect(finish('dad', {}, {}, 4.2).nk).toHaveLength(3));

test('her legs walk at her own pace, and stand while she stands', () => {
  const legs = (t: number) => stage(t).cast.find(({ who }) => who === 'woman')!.pose;
  // Both moments, 21.1 and 21.9, lie between her place keys of 8.85 and 42.9, where her step clock
  // stands still.
  expect(legs(30 - 8.9).fL).toEqual(legs(21.9).fL);
  expect(legs(7.3).fL).not.toEqual(legs(7.5).fL);
  const key = WOMAN(6);
  // A quarter period in, the left foot is at its furthest: half of 0.6, plus the fixed 0.03.
  expect(walkPose('woman', key, 4.21 + 1.05 / 4, 4.21, 0.6, 1.05).fL![2]).toBeCloseTo(0.33);
});

test('soles stand on the pavement, nobody stands in a wall', () => {
  for (const { start, end } of SHOTS)
    for (const t of [start, (start + end) / 2, end - 0.02])
      for (const { who, pose } of stage(t).cast) {
        const { pts } = solve(pose, D[who]);
        const isSeated = t >= 58 && who !== 'girl';
        if (isSeated) continue;
        // The lower ankle counts, because the other foot may be in the air.
        const low = Math.min(pts.ankleL[1], pts.ankleR[1]);
        expect(low, `${who} at ${t}`).toBeGreaterThan(0.045);
        expect(low, `${who} at ${t}`).toBeLessThan(0.11);
      }
  const b = new Builder();
  buildFoot(b, LOOK.dad, D.dad);
  // A vertex takes twelve numbers, and the second is its height.
  const heights = Array.from({ length: b.vertexCount }, (_, at) => b.vertexData[at * 12 + 1]!);
  expect(Math.min(...heights)).toBeCloseTo(-soleOf(D.dad));
});

test('footholds follow a body that its keys lead elsewhere', () => {
  const shot = SHOTS[1]!;
  const own = poseFor('dad', { pos: [-2.55, 0.9, 1.65], keep: 'p' }, 4.5, shot);
  // Starts from `own.p`, not from the key: `keep: 'p'` has put the recorded place there, and the
  // shift is measured from that.
  const led = poseFor('dad', { pos: [own.p![0]! + 1, 0.9, own.p![2]!] }, 4.5, shot);
  expect(led.fLw![0]! - own.fLw![0]!).toBeCloseTo(1, 2);
});

test('time is kept within the film, and the door opens for whoever comes out', () => {
  expect(stage(-5).t).toBe(0);
  expect(stage(500).t).toBe(70);
  expect(stage(18).props.door).toBe(1);
  expect(bodyFromKeys({ yaw: Math.PI / 2 }).fwd![0]).toBeCloseTo(1);
});

test('the road has thirty dashes; pennants begin with the colour of their seed', () => {
  expect([DASHES.length, DASHES[0], DASHES.at(-1)! + 3]).toEqual([30, -140, 37]);
  const b = new Builder();
  expect(bunting(b, [0, 5, 0], [4, 5, 0], 0.5, 8, 2.7)).toEqual(V3.norm([1, 0, 0]));
  // Numbers 6 to 8 of the first vertex are its colour, from 0 to 1, scaled here to bytes.
  expect([...b.vertexData.slice(6, 9)].map((part) => Math.round(part * 255))).toEqual([0x2f, 0xa2, 0x4a]);
});
