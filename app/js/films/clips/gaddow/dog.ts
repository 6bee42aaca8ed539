/*
 * Builds a small dog from seven meshes and poses it by a handful of numbers. At each draw the
 * state of the dog becomes a set of matrices, with head, tail and legs hung from the body, so
 * whatever moves the body carries them along. Nothing is remembered between draws: whoever owns
 * the `Dog` advances its phases and keeps the meshes. The matrices go back to the caller, who can
 * fasten things to them.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';

const { sin, max, PI } = Math;

export interface Dog {
  x: number;
  z: number;
  ry: number;
  /**
   * Strength of the gait, a factor on each swing, bend and bob: at 0 the legs rest, whatever
   * `phase` says.
   */
  walk: number;
  phase: number;
  wag: number;
  tailUp: number;
  tongue?: number;
  /** Sits and waits. */
  sits?: boolean;
  /** Its head, turned aside and up. */
  look?: number;
  up?: number;
  tint?: readonly number[];
}
const pieces = ['body', 'chest', 'head', 'tongue', 'tail', 'upper', 'lower'] as const;
export type DogMeshes = Record<(typeof pieces)[number], Mesh>;

const [fur, light, dark] = [0xb8834a, 0xf0e2c4, 0x2a1c16];
/** Short legs, long back, one ear that does not obey. */
const shapes: Record<(typeof pieces)[number], (b: Builder) => unknown> = {
  body: (b) => {
    b.ellipsoid(0.105, 0.11, 0.26, 14, 9, fur);
    b.at(0, 0.02, -0.16, () => b.ellipsoid(0.11, 0.11, 0.13, 12, 8, fur));
    b.at(0, 0.075, -0.02, () => b.ellipsoid(0.07, 0.045, 0.2, 10, 5, 0x8a5a2e));
  },
  chest: (b) => {
    b.at(0, 0, 0.17, () => b.ellipsoid(0.095, 0.115, 0.1, 12, 8, light));
    b.push(M4.translate(0, 0.085, 0.22), M4.rotX(0.6));
    b.prism(10, 0.07, 0.07, -0.05, 0.055, 0.055, 0.1, fur, { capTop: false });
    b.prism(12, 0.066, 0.066, 0.045, 0.063, 0.063, 0.072, 0xd8383c, { capTop: false, capBottom: false });
    b.pop();
  },
  head: (b) => {
    b.ellipsoid(0.078, 0.08, 0.085, 14, 9, fur);
    b.at(0, -0.022, 0.085, () => b.ellipsoid(0.042, 0.036, 0.07, 12, 7, light));
    b.at(0, 0.002, 0.152, () => b.ellipsoid(0.018, 0.014, 0.013, 8, 5, dark));
    for (const s of [-1, 1]) {
      b.at(0.034 * s, 0.025, 0.066, () => b.ellipsoid(0.013, 0.016, 0.01, 8, 5, dark));
      b.at(0.03 * s, 0.031, 0.076, () => b.ellipsoid(0.004, 0.005, 0.003, 6, 4, [1, 1, 1, 0.6]));
      b.push(M4.translate(0.058 * s, 0.058, -0.01), M4.rotZ(s > 0 ? -0.35 : 1.9), M4.rotX(s > 0 ? 0 : 0.3));
      b.prism(6, 0.034, 0.012, -0.005, 0.008, 0.006, 0.1, 0x8a5a2e);
      b.pop();
    }
  },
  tongue: (b) => b.at(0, -0.056, 0.13, () => b.ellipsoid(0.016, 0.006, 0.035, 8, 4, 0xf0708a)),
  tail: (b) => {
    b.prism(7, 0.024, 0.024, 0, 0.02, 0.02, 0.16, fur);
    b.at(0, 0.17, 0, () => b.ellipsoid(0.026, 0.045, 0.026, 8, 5, light));
  },
  // Both leg pieces hang down from their own origin, which is the joint, so turning the matrix
  // bends the leg in the right spot.
  upper: (b) => b.prism(8, 0.03, 0.034, -0.12, 0.042, 0.05, 0.03, fur),
  lower: (b) => {
    b.prism(8, 0.022, 0.024, -0.105, 0.03, 0.032, 0.01, light);
    b.at(0, -0.108, 0.014, () => b.ellipsoid(0.03, 0.018, 0.042, 8, 4, light));
  },
};
export const dogMeshes = (r: Renderer): DogMeshes =>
  Object.fromEntries(pieces.map((piece) => [piece, r.build(shapes[piece])])) as DogMeshes;

/**
 * Height of the body at which straight legs just reach the floor: 0.015 to the hip, 0.115 to the
 * knee and 0.126 to the sole make 0.256. Longer legs need a new value here.
 */
const HIGH = 0.255;
/** Where each part of a dog is: `body`, `head`, `tail`, and `up` and `lo` with the number of a leg. */
export function dogPlaces({ x, z, ry, walk, phase, wag, tailUp, sits, look = 0, up = 0 }: Dog): Record<string, Matrix> {
  // Sitting tips the body; the head takes the same lean off again, so it stays level until `up`
  // raises it.
  const lean = sits ? -0.55 : 0;
  const body = M4.chain(
    M4.translate(x, HIGH + (sits ? 0.03 : 0.012 * walk * sin(2 * phase)), z),
    M4.rotY(ry),
    M4.rotX(lean),
  );
  const places: Record<string, Matrix> = {
    body,
    head: M4.chain(
      body,
      M4.translate(0, 0.2, 0.29),
      M4.rotX(-lean - up + 0.05 * walk * sin(2 * phase)),
      M4.rotY(look + 0.06 * walk * sin(phase)),
    ),
    tail: M4.chain(body, M4.translate(0, 0.07, -0.25), M4.rotY(PI), M4.rotZ(0.55 * sin(wag)), M4.rotX(1.3 - tailUp)),
  };
  for (let leg = 0; leg < 4; leg++) {
    const [side, isFront] = [leg % 2 ? -1 : 1, leg < 2];
    // Diagonal legs go together: 0 (front) with 3 (rear, other side), then 1 with 2 half a turn
    // later. Hence the body bobs by twice the phase, once for each pair.
    const ph = phase + (leg === 0 || leg === 3 ? 0 : PI);
    // On a dog that sits still, the front legs turn by 0.55 and cancel the body's -0.55, so they
    // stand upright. The rear thighs end at -0.55 - 1.25 = -1.8, and the knee's 1 brings the shins
    // back to -0.8.
    const swing = walk * 0.55 * sin(ph) + (sits ? (isFront ? -0.55 : 1.25) : 0);
    const bend = walk * 0.6 * max(0, -sin(ph - 0.8)) + (sits && !isFront ? 1 : 0);
    const top = M4.chain(body, M4.translate(0.068 * side, -0.015, isFront ? 0.17 : -0.18), M4.rotX(-swing));
    places[`up${leg}`] = top;
    places[`lo${leg}`] = M4.chain(top, M4.translate(0, -0.115, 0), M4.rotX(bend));
  }
  return places;
}

/** Answers the places, of which the leash needs that of the head. */
export function drawDog(
  r: Pick<Renderer, 'draw'>,
  meshes: DogMeshes,
  dog: Dog,
  options?: DrawOptions,
): Record<string, Matrix> {
  const m = dogPlaces(dog);
  r.draw(meshes.body, m.body, options);
  r.draw(meshes.chest, m.body, options);
  r.draw(meshes.head, m.head, options);
  // Both 0 and undefined mean no tongue. The scale starts from the head's origin, so it pushes the
  // tongue forward as well as lengthening it: 0.5 gives its built size, 1 gives 1.4 times that.
  if (dog.tongue) r.draw(meshes.tongue, M4.chain(m.head!, M4.scale(1, 1, 0.6 + 0.8 * dog.tongue)), options);
  r.draw(meshes.tail, m.tail, options);
  for (let leg = 0; leg < 4; leg++) {
    r.draw(meshes.upper, m[`up${leg}`], options);
    r.draw(meshes.lower, m[`lo${leg}`], options);
  }
  return m;
}
