import { expect, test } from 'vitest';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { Ferrask, FRET_STEPS, handAt } from './arm.ts';
import { Cast } from './cast.ts';
import { instruments } from './instruments.ts';
import type { CastPose } from './types.ts';

const angles = (pose: CastPose, side: 'L' | 'R') => [...pose[`sh${side}`]!, pose[`el${side}`]![0]!];
const rounded = (numbers: ArrayLike<number>) => Array.from(numbers, (part) => Math.round(part * 1e4) / 1e4 + 0);

/** Notes what is drawn instead of drawing it. */
function recorder() {
  const drawn: { mesh: Mesh; matrix: Matrix; options?: DrawOptions }[] = [];
  let meshes = 0;
  const r = {
    build: () => ({ id: meshes++ }) as unknown as Mesh,
    mesh: () => ({ id: meshes++ }) as unknown as Mesh,
    movingMesh: () => ({ id: meshes++ }) as unknown as Mesh,
    move() {},
    texture: () => ({}),
    draw: (mesh: Mesh, matrix: Matrix, options?: DrawOptions) =>
      drawn.push({ mesh, matrix, ...(options && { options }) }),
  } as unknown as Renderer;
  return { r, X: Cast.partsFor(r), drawn, count: () => meshes };
}

test('hands meet the strings, on every instrument and with every body', () => {
  for (const form of ['wendrelHoodie', 'corvellaPink']) {
    for (const [id, { at, rot, strum, fret }] of Object.entries(instruments)) {
      const frame = M4.chain(M4.translate(...at), M4.rotY(rot[1]), M4.rotX(rot[0]), M4.rotZ(rot[2]));
      for (const [share, along] of [
        [0, fret[0]],
        [1, fret[1]],
      ] as const) {
        const pose: CastPose = {};
        Ferrask.play(pose, form, id, { strum: share, fret: share });
        const d = Cast.dimsOf(form);
        const miss = (side: 'L' | 'R', target: number[]) =>
          V3.len(V3.sub(handAt(d, side, angles(pose, side)).hand, M4.point(frame, target)));
        expect(miss('R', [strum[0], strum[1] + (share - 0.5) * 0.07, strum[2]]), `${form} strums ${id}`).toBeLessThan(
          0.004,
        );
        expect(miss('L', [along, -0.012, 0]), `${form} presses ${id}`).toBeLessThan(0.004);
        // What was solved is what is drawn.
        const m = Cast.solve(form, pose);
        const palm = M4.point(Ferrask.invRigid(m.torso), M4.point(m.foreL, [0, -d.fore - 0.035, 0.004]));
        expect(V3.len(V3.sub(palm, handAt(d, 'L', angles(pose, 'L')).hand))).toBeLessThan(1e-3);
      }
    }
  }
});

test('only what is left out of a strum takes its default', () => {
  const played = (options?: Parameters<typeof Ferrask.play>[3]) => {
    const pose: CastPose = {};
    Ferrask.play(pose, 'ondreaSuit', 'bass', options);
    return [rounded(angles(pose, 'R')), rounded(angles(pose, 'L'))];
  };
  expect(played()).toEqual(played({ strum: 0.5, fret: 0.3 }));
  expect(played({ strum: 7, fret: -3 })).toEqual(played({ strum: 1, fret: 0 }));
  expect(played({ strum: 0, range: 0 })[0]).toEqual(played({ strum: 1, range: 0 })[0]);
  expect(played({ fret: 1 })[1]).not.toEqual(played({ fret: 1 - 1 / FRET_STEPS })[1]);
});

test('the inverse of a matrix that moves, turns and sizes', () => {
  const m = M4.chain(M4.translate(3, -1, 2), M4.rotY(0.7), M4.rotX(-0.4), M4.scale(2));
  expect(rounded(M4.mul(Ferrask.invRigid(m), m))).toEqual(rounded(M4.ident()));
});

test('arms of the viewer share their meshes, and only a missing tilt is the usual one', () => {
  const { r, X, drawn } = recorder();
  const arm = { sleeve: 0x8a8e96, hand: 0xf2d2b6, prop: 'blaster' };
  const camera = { eye: [0, 1.6, 0], at: [0, 1.6, -1] };
  Cast.drawPov(r, X, camera, [
    { side: 'L', ...arm, propTilt: 0 },
    { side: 'R', ...arm },
  ]);
  expect(drawn[0]!.mesh).toBe(drawn[2]!.mesh);
  const tiltOf = (held: number) => M4.mul(Ferrask.invRigid(drawn[held - 1]!.matrix), drawn[held]!.matrix)[6]!;
  expect([tiltOf(1), tiltOf(3)].map((sine) => Math.round(Math.asin(sine) * 100) / 100 + 0)).toEqual([0, -0.2]);
  expect(rounded(Cast.viewFrame({ eye: [0, 5, 0], at: [0, 0, 0] }).slice(0, 3)), 'straight down').toEqual([1, 0, 0]);
});

test('an android shows its scanner only through an open hatch, and never in a shadow', () => {
  const parts = (hatch: number, options?: DrawOptions) => {
    const { r, X, drawn } = recorder();
    Cast.drawActor(r, X, { id: 'g1', form: 'gynoid', pose: { hatch } }, options);
    return drawn.length;
  };
  const closed = parts(0.1);
  expect([parts(0.5) - closed, parts(0.5, { flat: [0, 0, 0, 1] }) - closed]).toEqual([1, 0]);
});

test('a second renderer gets figures of its own', () => {
  const actor = { id: 'c', form: 'crowd3', pose: {} };
  const [first, second] = [recorder(), recorder()];
  for (const { r, X } of [first, first, second]) Cast.drawActor(r, X, actor);
  expect(second.count()).toBe(first.count());
  expect(second.count()).toBeGreaterThan(5);
});
