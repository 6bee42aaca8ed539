/*
 * Checks the film's geometry, timing and staging with small inputs whose answers can be worked out
 * by hand. The first tests take the shared rig, motion and mesh tools on their own, and the later
 * ones the rules of this film: mouths, cameras, props and the distance between people. The last
 * one walks through the acted film itself, so a change to anybody's path can break it.
 */
import { expect, test } from 'vitest';
import { angOf, headPt } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { motionAt, packMotion } from '#kits/films/motion.ts';
import { rowAt } from '#kits/films/person/cloth.ts';
import { applyMotion, ik, type Pose, solve } from '#kits/films/rig.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { castAt } from './acting.ts';
import { aimCamera, hermite, pushOut } from './looking.ts';
import { propsAt, speechAt } from './script.ts';

/**
 * Rounds to three places. Adding 0 turns −0 into 0, which toEqual would otherwise tell apart.
 */
const near = (numbers: readonly number[]) => numbers.map((part) => Math.round(part * 1000) / 1000 + 0);

const body = {
  upper: 0.3,
  fore: 0.25,
  thigh: 0.42,
  shin: 0.42,
  hipX: 0.09,
  chestY: 0.15,
  shX: 0.17,
  neckY: 0.33,
  headY: 0.15,
};

test('a body reaches what it can, turned whichever way', () => {
  const stand: Pose = { p: [1, 1, 2], fwd: [1, 0, 0], up: [0, 1, 0], hLw: [1.3, 1.2, 2], fLw: [1, 0.2, 1.9] };
  const { pts, pelvis } = solve(stand, body);
  expect(near(M4.point(pelvis, [0, 0, 1]))).toEqual([2, 1, 2]);
  expect(pts.shoulderL[2]).toBeLessThan(pts.shoulderR[2]); // Facing +x, its left is −z.
  expect(near(pts.wristL)).toEqual([1.3, 1.2, 2]);
  expect(near(pts.ankleL)).toEqual([1, 0.2, 1.9]);
  // The goal is 9 away but the two bones measure 0.3 + 0.2, so the limb ends stretched at 0.5.
  const far = ik([0, 0, 0], [9, 0, 0], 0.3, 0.2, [0, -1, 0]);
  expect(near(far.end)).toEqual([0.5, 0, 0]);
  // Bones of 0.3 over a distance of 0.3 make an equilateral triangle, whose corner lies 0.26 off
  // the line. The last argument decides that it bends downwards.
  const bent = ik([0, 0, 0], [0.3, 0, 0], 0.3, 0.3, [0, -1, 0]);
  expect(bent.mid[1]).toBeLessThan(-0.2);
  expect(V3.len(bent.mid)).toBeCloseTo(0.3);
});

test('recorded movements come back as they were', () => {
  const frames = [0, 1, 2].map((step) => Array.from({ length: 39 }, (_, at) => step * 0.5 - at * 0.1));
  const take = { channels: 39, segs: [{ t0: 1, t1: 2, data: packMotion(frames) }] };
  expect(motionAt(take, 0.9)).toBeUndefined();
  // Three frames over one second stand 0.5 apart, so 1.75 is halfway between the second and the
  // third: 0.5 and 1 give 0.75 in the first channel, and each further channel is 0.1 less.
  const frame = motionAt(take, 1.75)!;
  expect(near(frame.slice(0, 3))).toEqual([0.75, 0.65, 0.55]);
  expect(Object.keys(applyMotion({}, frame, (key) => key !== 'p'))).toHaveLength(12);
});

test('shapes look outwards', () => {
  const b = new Builder();
  K.tube(
    b,
    [
      [0, 0, 0],
      [0, 1, 0],
      [1, 1.5, 0],
    ],
    [0.1, 0.2, 0.1],
    7,
    0xffffff,
  );
  K.discXY(b, 0, 0, 3, 1, 8, 0xffffff);
  b.at(5, 0, 0, () => K.spherePatch(b, 1, 2, 1, -1, 1, -0.5, 1, 5, 4, 0xffffff));
  const { vertexData: data, indexData } = b;
  // A vertex takes 12 numbers, of which the first three are its place and the next three its
  // normal.
  const vertex = (at: number) => [...data.subarray(indexData[at]! * 12, indexData[at]! * 12 + 6)];
  for (let at = 0; at < indexData.length; at += 3) {
    const [p, q, r] = [vertex(at), vertex(at + 1), vertex(at + 2)] as [number[], number[], number[]];
    const face = V3.cross(V3.sub(q, p), V3.sub(r, p));
    // The order of the corners must agree with the stored normal. Triangles shrunk to a line or
    // point have no direction and are passed over.
    if (V3.len(face) > 1e-9) expect(V3.dot(face, p.slice(3)), `triangle ${at / 3}`).toBeGreaterThan(0);
  }
  expect([K.ease(-2), K.ease(0.5), K.ease(7)]).toEqual([0, 0.5, 1]);
  expect(K.wobble(3, 0, 5).map(Math.abs)).toEqual([0, 0, 0]);
});

// ── The school of magic ──

test('heads, garments and curves follow their rules', () => {
  const head = {
    rx: 0.08,
    ry: 0.11,
    rz: 0.1,
    jaw: 0.3,
    gonion: 0.1,
    chinIn: 0.2,
    chinDrop: 0.1,
    back: 1,
    brow: 0.01,
    cheek: 0.1,
  };
  expect(near(headPt(head, 0, 0))).toEqual([0, 0, 0.1]);
  const [yaw, pitch] = angOf(head, 0.03, -0.05);
  expect(near(headPt(head, yaw, pitch)).slice(0, 2)).toEqual([0.03, -0.05]);
  const rows = [
    [0, 1, 2, 0],
    [1, 3, 4, 1],
  ] as const;
  // Below the first row the asked height comes back with that row's values; above the last one,
  // the last row itself is returned.
  expect([-1, 0.5, 9].map((y) => rowAt(rows, y))).toEqual([
    [-1, 1, 2, 0],
    [0.5, 2, 3, 0.5],
    [1, 3, 4, 1],
  ]);
  expect([0, 3].map((t) => hermite(0, 5, 7, 9, 1, 1, 2, 2, t))).toEqual([5, 7]);
});

test('voices, cameras and things keep to their times', () => {
  const lines = [
    [1, 'lad', 'ZZZ'],
    [1.05, 'girl', 'ZZZZZ'],
    [2, 'pal', '0Z?Z'],
  ] as const;
  // Signs stand a twentieth of a second apart and the last is only a target, so three of them last
  // from 1 to 1.1, and at 1.12 the second speaker is heard. At 2.025 the voice is halfway from 0
  // to Z, which gives 0.5.
  const said = [0.9, 1.01, 1.12, 1.6, 2.025, 2.05].map((t) => speechAt(t, lines));
  expect(said.map(({ who }) => who)).toEqual(['', 'lad', 'girl', '', 'pal', 'pal']);
  expect(near(said.map(({ v }) => v))).toEqual([0, 1, 1, 0, 0.5, 1]);
  expect(near(aimCamera([0, 0, 0], [0, 0, 4], 0, 0, 0, 40).at)).toEqual([0, 0, 1]);
  const m = { pts: { pelvis: [0, 1, 0], chest: [0, 1.2, 0], head: [0, 1.6, 0] } } as never;
  // A camera standing inside a body is moved out to 0.21 from its axis; a hidden body pushes
  // nobody.
  expect(near(pushOut([0, 1.1, 0], { lad: { m } }))).toEqual([0, 1.1, 0.21]);
  expect(pushOut([0, 1.1, 0], { lad: { m, hidden: true } })).toEqual([0, 1.1, 0]);
  const things = (t: number) =>
    propsAt(t, { lad: { m: solve({}, body) }, warlock: { m: solve({}, body) } }).map(
      ({ item, letter }) => `${item}${letter ? '+' : ''}`,
    );
  // The times sit on the edges: a thing is there at its first moment and gone at its last. The
  // plus marks an owl that still has its letter.
  expect([40, 42, 42.95, 43.1, 61, 104, 107.6].map((t) => things(t).join())).toEqual([
    '',
    'owl+',
    'owl',
    '',
    'letter',
    'letter,diary',
    'letter',
  ]);
});

test('in the school of magic nobody walks through anybody', () => {
  for (let t = 0; t < 137.5; t += 0.2) {
    const cast = castAt(t);
    const bodies = Object.entries(cast.acts).map(([who]) => [who, cast[who as 'lad']!.m!.pts.pelvis] as const);
    bodies.forEach(([who, [x, , z]], at) => {
      // Compares each pair once, by distance over the floor alone.
      for (const [other, [otherX, , otherZ]] of bodies.slice(at + 1))
        expect(Math.hypot(x - otherX, z - otherZ), `${who} and ${other} at ${t.toFixed(1)}`).toBeGreaterThan(0.38);
    });
  }
});
