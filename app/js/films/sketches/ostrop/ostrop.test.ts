/*
 * Checks the film by its numbers, without drawing a picture. Sets and props are built into plain
 * batches to see which surfaces they ask for, and `stage` and the pose functions are sampled at
 * chosen seconds. Those seconds are tied to the script: if it is retimed, they have to move along.
 */
import { expect, test } from 'vitest';
import { Batches } from '#kits/films/textures.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { CLAMP, DRAW, entriesOf } from '../kit/village-art.ts';
import { camera } from './cam.ts';
import { SHADOW } from './drawing.ts';
import { genaAt, ogrePose1 } from './people.ts';
import { type Entry, procession, thingMatrix } from './procession.ts';
import { type Kind, X } from './props.ts';
import { duration, moments } from './script.ts';
import { buildSet, signs } from './sets.ts';
import { aloftAt, gateAngle, shotAt, stage } from './stage.ts';
import { aloft, tables } from './tables.ts';
import { shots } from './track.ts';

/** Surfaces that somebody has built on. */
function surfacesOf(build: (B: Batches) => unknown): string[] {
  const asked = new Set<string>();
  const B = new Batches();
  const { on } = B;
  // Replaces `on` for this one object, to note each key before passing the call on. The original
  // was taken out beforehand and needs `B` handed back as its `this`.
  B.on = (key) => {
    asked.add(key);
    return on.call(B, key);
  };
  build(B);
  return [...asked].filter(Boolean);
}

test('there is a painter for every surface of sets, things, people and what lies over the picture', () => {
  const known = { ...entriesOf(DRAW, CLAMP), ...signs };
  const sets = shots.flatMap(({ set }) => surfacesOf((B) => buildSet(set, B)));
  const props = Object.values(X).flatMap(({ build }) => surfacesOf(build));
  // Named by hand, because these are not gathered by building a set or a prop.
  const rest = ['skinGreen', 'loin', 'glove', 'sleeve', 'wood', 'flash', 'crosshair', 'label', 'hint', 'hit', 'pda'];
  for (const key of [...sets, ...props, ...rest]) expect(known, key).toHaveProperty(key);
});

test('a thing is there from its first to its last moment, and hops and turns at its own rate', () => {
  const entry: Entry = {
    kind: 'fridge',
    from: 1,
    to: 2,
    pos: () => [3, 0, 4],
    hop: 0.5,
    pitch: 0.2,
    tilt: 0.1,
    yaw: 1,
  };
  // The first entry ends before it begins and so never appears. It is there to show that `i` is
  // the place in the table, 1, and not the place in the result.
  const table = [{ ...entry, to: 0 }, entry];
  expect([0.99, 1, 2, 2.01].map((t) => procession(table, t).length)).toEqual([0, 1, 1, 0]);
  // The rate times the time, plus 1.7 for each place in the table, so neighbours do not hop in
  // step. Here it is 6.35, which gives a hop of about 0.03.
  const phase = 3.1 * 1.5 + 1.7;
  const [thing] = procession(table, 1.5);
  expect(thing).toMatchObject({ i: 1, yaw: 1, roll: 0.1, rolling: false });
  expect(thing!.p[1]).toBeCloseTo(Math.abs(Math.sin(phase)) * 0.5);
  expect(thing!.pitch).toBeCloseTo(0.2 * Math.sin(phase));
});

test('nothing sinks into the ground, however it lies', () => {
  for (const t of [41, 47, 54.4, 60, 72, 88, 98, 106, moments.drop + 0.5, 117, 136]) {
    for (const thing of stage(t).things) {
      const [w, h, d] = X[thing.kind].size;
      const m = thingMatrix(thing);
      if (thing.kind === 'horn') continue;
      // The eight corners of the box, which is centred in x and z and stands on height 0. After
      // the thing's own turning, the lowest may be at most a centimetre under.
      const corners = [-w / 2, w / 2].flatMap((x) =>
        [0, h].flatMap((y) => [-d / 2, d / 2].map((z) => M4.point(m, [x, y, z])[1])),
      );
      expect(Math.min(...corners), `${thing.kind} at ${t}`).toBeGreaterThan(-0.01);
    }
  }
});

test('a long procession of many kinds', () => {
  const kinds = [...Object.values(tables).flat(), ...aloft].map(({ kind }) => kind);
  expect(kinds.length).toBeGreaterThan(40);
  const wanted: Kind[] = ['washer', 'can', 'car', 'btr', 'ybtr', 'heliTree'];
  expect([...new Set(kinds)]).toEqual(expect.arrayContaining(wanted));
  expect(SHADOW.heliTree).toBeUndefined();
});

test('the ogre looks at the player, unless he runs', () => {
  const ahead = (t: number) => {
    const { face } = ogrePose1(t);
    return [Math.sin(face), -Math.cos(face)] as const;
  };
  const way = (t: number) => {
    const [{ pos }, { eye }] = [ogrePose1(t), camera(t)];
    const [x, z] = [eye[0] - pos[0]!, eye[2] - pos[2]!];
    return [x / Math.hypot(x, z), z / Math.hypot(x, z)] as const;
  };
  // The dot product of two unit vectors is 1 when they agree. Two decimals of closeness allow the
  // gaze to be off by just under 6 degrees. Height is left out of both.
  for (const t of [26, 31.5, 37]) expect(ahead(t)[0] * way(t)[0] + ahead(t)[1] * way(t)[1]).toBeCloseTo(1);
  expect(ogrePose1(34).run).toBe(1);
  expect(ogrePose1(35.3).run).toBe(0);
  // He runs to the gate, to the right.
  expect(ahead(34)[0]).toBeGreaterThan(0.9);
});

test('feet of the ogre stand on the ground', () => {
  for (const t of [26, 31.6, 37, 90, 126]) {
    // The ogre must be present at each of these times, or the test fails here.
    const { pts } = genaAt(stage(t).set, t)!.m;
    for (const ankle of [pts.ankleL, pts.ankleR]) expect(ankle[1]).toBeGreaterThan(0.05);
    // Only the lower ankle has to be near the ground, so one foot may be lifted in a step.
    expect(Math.min(pts.ankleL[1], pts.ankleR[1])).toBeLessThan(0.1);
  }
});

test('with the gate shut, everything comes down and lies; with the gate open, it flies', () => {
  // The mean height. It divides by the length of the table, so a thing that went missing would
  // pull the mean down.
  const high = (t: number) => aloftAt(t).reduce((sum, { p }) => sum + p[1], 0) / aloft.length;
  expect(high(moments.drop - 0.05)).toBeGreaterThan(2);
  expect(high(117.5)).toBeLessThan(0.05);
  expect(high(138)).toBeGreaterThan(2);
  expect(gateAngle('field', 115)).toBe(0);
  expect(gateAngle('field', 136)).toBeGreaterThan(1);
});

test('nobody has a weapon light between bursts, and the picture is black at both ends', () => {
  expect(shotAt(45)).toBeNull();
  expect(stage(45).gun.flash).toBe(false);
  // A flash is brief, so this second has to fall right within one.
  expect(stage(41.42).gun.flash).toBe(true);
  // At 1 the black cover of the overlay is opaque.
  expect([stage(0).fadeIn, stage(duration).fadeOut]).toEqual([1, 1]);
});
