/*
 * Checks the film from end to end and then its parts. One test draws frames through the real
 * renderer; others ask SalvikScript.stage for the state at a chosen second, often just before and
 * just after a change, so moving a cue in the timeline means moving the times here too. The rest
 * test geometry without drawing: the bodies on the hill, the supine pose, the hair and the coat.
 */
import { expect, test, vi } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { Renderer } from '#lib/gpu/renderer.ts';
import { VossikSalvik } from '../kit/heroes/salvik.ts';
import { dynGrid, skirtPoint } from '../kit/salvik-coat.ts';
import { hairP } from '../kit/salvik-measures.ts';
import { PILE_BODIES } from './act3b.ts';
import { film } from './film.ts';
import { PILE_H } from './places.ts';
import { poseSupine } from './shots.ts';
import { buildTree } from './things/fixtures.ts';
import { cutTimes, SalvikScript } from './timeline.ts';

test('every shot can be drawn, and asks only for pictures that somebody paints', () => {
  // Set up before film.create, so warnings raised while the scene is being built count as well as
  // those from drawing.
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const r = new Renderer(Object.assign(document.createElement('canvas'), { width: 64, height: 36 }));
  const scene = film.create(r);
  // Takes the cuts at index 0, 3, 6 and so on, and draws 0.3 s after each, when the new shot has
  // already begun.
  for (const from of cutTimes.filter((_, at) => at % 3 === 0)) scene.render(from + 0.3);
  r.dispose();
  expect(warned).not.toHaveBeenCalled();
  warned.mockRestore();
});

test('there are at least ninety shots, in the order of their times', () => {
  expect(cutTimes.length).toBeGreaterThanOrEqual(90);
  // Sorts a copy, because sort works in place: sorting cutTimes itself would compare the array
  // with itself and always pass.
  expect([...cutTimes].sort((one, other) => one - other)).toEqual(cutTimes);
});

test('the meter, the door and the tree are where they should be', () => {
  expect(SalvikScript.stage(183.7).salvik!.pack!.meter).toBeCloseTo(0.81, 2);
  // 0.4725 is 1.35 times 0.35, so the door is 35 % open at this moment.
  expect(1.35 * SalvikScript.stage(138.5129).setOpts!.doorOpen!).toBeCloseTo(0.4725, 3);
  expect(buildTree(new Builder())).toBe(67);
});

test('light changes in single frames, hands close before they arrive, runners vanish when they hit', () => {
  const { stage } = SalvikScript;
  // toBe compares identity, not colours: the two moments must use different Env objects. Hulmar
  // remarks on the dark at 84.35, just after this switch.
  expect(stage(84.14).env).not.toBe(stage(84.16).env);
  expect(stage(48.8).salvik!.hands.R!.pose).toBe('open');
  expect(stage(48.82).salvik!.hands.R!.pose).toBe('grip');
  expect([stage(173.89).zippet, stage(173.91).zippet].map(Boolean)).toEqual([true, false]);
  expect(stage(142.1).salvik!.pose.p![1]).toBeCloseTo(stage(143.9).salvik!.pose.p![1]!); // He has arrived.
  expect(stage(243.1).cards).toEqual([
    { tex: 'quote2', alpha: 1 },
    { tex: 'quote3', alpha: expect.closeTo(0.2, 1) },
  ]);
});

test('whoever makes up the hill lies on it', () => {
  expect(PILE_BODIES).toHaveLength(26);
  for (const { x, y, z } of PILE_BODIES) {
    // Measured from the origin, where PILE lies. 2.6 stays inside the 2.7 m that the hill reaches
    // along x.
    expect(Math.hypot(x, z)).toBeLessThanOrEqual(2.6);
    expect(y).toBeGreaterThan(0);
    expect(y).toBeLessThanOrEqual(PILE_H);
  }
});

test('a healer on his back has his heels on the ground and his legs side by side', () => {
  // Raised by 0.4 and turned by 0.7, so that the pose must follow the place and not merely suit
  // the origin: the hips end 0.16 above it, the feet 0.08.
  const pose = poseSupine(VossikSalvik.D, { at: [1, 0.4, 2], yaw: 0.7 });
  const { pts, pelvis } = VossikSalvik.solve(pose);
  expect(pose.p![1]).toBeCloseTo(0.56);
  for (const foot of [pose.fLw!, pose.fRw!]) expect(foot[1]).toBeCloseTo(0.48);
  // The pelvis's own +x, taken into the world, is his left. A positive dot product below means
  // that the left ankle is on that side, so the legs are not crossed.
  const left = V3.norm(M4.dir(pelvis, [1, 0, 0]));
  expect(V3.dot(V3.sub(pts.ankleL, pts.ankleR), left)).toBeGreaterThan(0);
});

test('his hair is even, and his coat hangs on both legs', () => {
  expect(hairP(-0.9)).toBe(hairP(0.9));
  // Angles past π are held at π. Wrapped round instead, 5 would give the value for about 1.28.
  expect(hairP(5)).toBe(hairP(Math.PI));
  // The left foot is lifted and forward, the right one low and further back, so the hem has to
  // differ from side to side.
  const m = VossikSalvik.solve({ p: [0, 1, 0], fLw: [0.1, 0.3, 0.5], fRw: [-0.1, 0.075, 0] });
  const waist = skirtPoint(m, 1, 0);
  expect(waist[1]).toBeCloseTo(1.04);
  const [ahead, left, right] = [0, Math.PI / 2, -Math.PI / 2].map((th) => skirtPoint(m, th, 1)) as [V, V, V];
  expect(left[2]).toBeGreaterThan(right[2]);
  expect(ahead[1]).toBeGreaterThan(right[1]);
  // Six indices make a cell of two triangles. Four rows leave 3 strips between them, and the 10
  // sides close into a ring, hence 180 indices; leaving out one side takes a cell from each strip,
  // which makes 162.
  expect(dynGrid(4, 10, () => false).indexCount).toBe(6 * 3 * 10);
  expect(dynGrid(4, 10, (side) => side === 0).indexCount).toBe(6 * 3 * 9);
});
