import { expect, test } from 'vitest';
import { Builder, vertexSize } from '#lib/gpu/builder.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { posture, solve, tilt } from '../rig.ts';
import { hairStyles } from './hair.ts';
import { hatKinds } from './hats.ts';
import { faceOf, mixFaces, moods } from './moods.ts';
import { type Acting, type AnyPose, Person, type PersonLook } from './person.ts';
import { sizes } from './sizes.ts';
import { skinOver } from './surface.ts';

/** Keeps the vertices of moving meshes, and what is drawn. */
function stage() {
  const moved: Float32Array[] = [];
  const drawn: { mesh: Mesh; options?: DrawOptions | null | undefined }[] = [];
  const mesh = () => ({}) as Mesh;
  // Has no isDepthPass, so a draw counts as a shadow only if its options hold both pre and flat.
  const r = {
    mesh,
    movingMesh: mesh,
    // Runs the builder for real, so that an error in any piece surfaces although the mesh stays
    // empty.
    build(fill: (b: Builder) => unknown) {
      fill(new Builder());
      return mesh();
    },
    texture: () => ({}),
    // Copies the data, so that a record stays as it was even if the caller writes to its buffer
    // again.
    move: (_mesh: Mesh, data: Float32Array) => moved.push(new Float32Array(data)),
    draw: (drawnMesh: Mesh, _matrix: unknown, options?: DrawOptions) => drawn.push({ mesh: drawnMesh, options }),
  } as unknown as Renderer;
  return { r, moved, drawn };
}
const skin = 0xecb890;

test('a body of any size in any pose has no vertex astray, and its feet are on the floor', () => {
  // In turn: at rest, bent by joint angles, lying down without ground, and reaching for places.
  const poses: AnyPose[] = [
    {},
    { shL: [3, 0, 0.1], elR: [2.4, 0, 0], hipL: [1.6, 0, 0.2], knL: [2, 0, 0], spine: [0.6, 0.5, 0.2] },
    { x: 0, rx: -Math.PI / 2, pivot: 0, ground: false, y: 0.2 },
    { p: [0, 0.9, 0], hL: [0.1, 0.4, 0.3], hRw: [0.2, 1.9, 0.4], sp: [0.4, 0, 0] },
  ];
  for (const size of Object.keys(sizes) as (keyof typeof sizes)[]) {
    const { r, moved } = stage();
    const person = new Person(r, { size, skin, legs: { kind: 'skirt', colour: 0 }, over: { kind: 'coat', colour: 0 } });
    for (const pose of poses) {
      const bones = person.solve(pose);
      // The person is reused for all poses. Emptying the list makes its first entry the body in
      // this pose.
      moved.length = 0;
      person.draw(bones);
      const data = moved[0]!;
      let [far, low] = [0, 9];
      for (let at = 0; at < data.length; at += vertexSize) {
        far = Math.max(far, V3.len(V3.sub([data[at]!, data[at + 1]!, data[at + 2]!], bones.pts.pelvis)));
        low = Math.min(low, data[at + 1]!);
      }
      expect(far, `${size} ${JSON.stringify(pose)}`).toBeLessThan(1.5);
      // Only the resting pose has to touch the floor, within 0.012 above or below.
      if (pose === poses[0]) expect(Math.abs(low), size).toBeLessThan(0.012);
    }
  }
});

test('a film replaces pieces, hides them, and its draw options reach all others', () => {
  const count = (look: Partial<PersonLook>, acting?: Acting, options?: DrawOptions) => {
    const { r, drawn } = stage();
    const person = new Person(r, { skin, ...look });
    person.draw(person.solve({}), acting, options);
    // Matches a part of the options only, because pieces add a shine of their own.
    if (options) for (const each of drawn) expect(each.options).toMatchObject(options);
    return drawn.length;
  };
  const whole = count({}, {}, { alpha: 0.5, tint: [1, 0, 0] });
  expect(whole, 'body, two hands, head and face').toBe(5);
  expect(count({ pieces: { hands: null } })).toBe(3);
  // Hiding the head takes the face along, which leaves the body and two hands.
  expect(count({}, { hide: ['head'] })).toBe(3);
  expect(count({}, {}, { flat: [0, 0, 0, 1] }), 'a shadow has no face').toBe(4);
  let built = 0;
  // Three callbacks, each expected to run once: a skipped or a repeated one changes the sum.
  count({ pieces: { torso: { chest: () => built++ } }, extras: { head: () => built++, footL: () => built++ } });
  expect(built).toBe(3);
});

test('every style of hair and every hat can be worn together', () => {
  for (const [at, hat] of hatKinds.entries()) {
    // Starts again with the first style when there are more hats than styles.
    const hair = hairStyles[at % hairStyles.length]!;
    expect(() => new Person(stage().r, { skin, hair, hat, beard: 'full' }), `${hair} ${hat}`).not.toThrow();
  }
});

test('faces have names, pairs and a resting one', () => {
  // Compares identity: another name gives the very same record, and an unknown one the calm face.
  expect(faceOf('furious')).toBe(moods.angry);
  expect(faceOf('nobody knows this')).toBe(moods.calm);
  const pair = faceOf('shut|smile');
  expect([pair.lids, pair.smile, pair.open]).toEqual([1, 0.75, undefined]);
  expect(mixFaces(moods.calm, moods.surprised, 0.5)).toMatchObject({ smile: 0.09, open: 0.375, pupils: 0.85 });
});

test('postures tip forward and aside; a tilted look ahead takes the body along', () => {
  // Adding 0 turns -0 into 0, which toEqual tells apart.
  const near = (point: readonly number[]) => point.map((part) => Math.round(part * 100) / 100 + 0);
  expect(near(posture({ lean: Math.PI / 2 }).up)).toEqual([0, 0, 1]);
  expect(near(posture({ yaw: Math.PI / 2 }).fwd)).toEqual([1, 0, 0]);
  const { pelvis } = solve(tilt({ p: [0, 1, 0], fwd: [0, -1, 1] }), sizes.man);
  // Elements 8 to 10 are the forward axis of the pelvis. Looking down by 45 degrees gives 0.71,
  // half the root of two.
  expect(near([pelvis[8]!, pelvis[9]!, pelvis[10]!])).toEqual([0, -0.71, 0.71]);
});

test('a skin over a surface looks outwards and leaves out what has no scale', () => {
  const b = new Builder();
  const ball = (yaw: number, pitch: number) => [
    Math.sin(yaw) * Math.cos(pitch),
    Math.sin(pitch),
    Math.cos(yaw) * Math.cos(pitch),
  ];
  skinOver(b, ball, {
    yaw: [-1, 1],
    pitch: [-0.5, () => 0.5],
    cells: [4, 2],
    // Of the five yaw values from -1 to 1 only the last gets no scale.
    scale: (yaw) => (yaw > 0.9 ? 0 : 1.1),
    colour: 0xffffff,
  });
  // The last of four columns drops out: 3 columns of 2 cells, each with 2 triangles of 3 corners,
  // make 36.
  expect(b.indexCount).toBe(3 * 2 * 2 * 3);
  for (let at = 0; at < b.vertexCount; at++) {
    const [x, y, z, nx, ny, nz] = b.vertexData.subarray(at * vertexSize, at * vertexSize + 6);
    // On a unit ball the normal equals the direction, so the product is the scale. A vertex
    // without scale would give 0 and fail.
    expect(V3.dot([x!, y!, z!], [nx!, ny!, nz!])).toBeCloseTo(1.1);
  }
});
