// One's own arms before the lens: gloves without fingertips, sleeves, and what a weapon's parts are turned from. Drawn within
// `frame.hands(light, camera, …)`, where the camera looks along -z.
import { K } from '#kits/films/kit.ts';
import { boneM } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';

type Point = readonly number[];
type Table = { get(key: string): Texture | null };

/** Bare fingers. */
export const SKIN: DrawOptions = { tint: [0.86, 0.66, 0.52], spec: [0.08, 14], rim: 0.2 };

export interface ArmMeshes {
  palm: Mesh;
  knuckles: Mesh;
  finger: Mesh;
  thumb: Mesh;
  /** 0.34 long, hanging down from the elbow. */
  fore: Mesh;
  cuff: Mesh;
}

/** A finger that hangs from its joint and bends a little towards +z, with a nail on its outer side. */
function finger(b: Builder, length: number, radius: number): void {
  const points = [
    [0, 0.006, 0],
    [0, -length * 0.42, 0.001],
    [0, -length * 0.72, 0.011],
    [0, -length * 0.96, 0.028],
  ];
  K.tube(b, points, [radius, radius * 0.98, radius * 0.9, radius * 0.78], 7, 0xffffff);
  for (const [at, size] of [
    [1, 1.04],
    [2, 0.95],
    [3, 0.8],
  ] as const)
    b.at(points[at]![0]!, points[at]![1]!, points[at]![2]!, () =>
      b.ellipsoid(radius * size, radius * size, radius * size, 7, 5, 0xffffff),
    );
}

export const armMeshes = (r: Renderer): ArmMeshes => ({
  palm: r.build((b) => {
    b.at(0, -0.004, 0.01, () => b.ellipsoid(0.043, 0.02, 0.054, 12, 8, 0xffffff));
    b.at(0, -0.002, -0.028, () => b.ellipsoid(0.034, 0.021, 0.03, 10, 6, 0xffffff));
    // The glove ends with a seam on each finger.
    for (let at = 0; at < 4; at++)
      b.at(-0.03 + 0.02 * at, -0.001, 0.052, () => b.ellipsoid(0.0125, 0.013, 0.013, 8, 6, [0.8, 0.8, 0.8]));
  }),
  knuckles: r.build((b) => {
    for (let at = 0; at < 4; at++)
      b.at(-0.03 + 0.02 * at, 0.01, 0.046, () => b.ellipsoid(0.008, 0.006, 0.011, 7, 5, 0x4a4e54));
    b.push(M4.translate(0, 0.0165, 0.008), M4.rotX(-0.05))
      .box(0.05, 0.004, 0.022, 0x3a3d42)
      .pop();
  }),
  finger: r.build((b) => finger(b, 0.078, 0.0098)),
  thumb: r.build((b) => finger(b, 0.072, 0.0118)),
  fore: r.build((b) => {
    const rows = [
      [0.02, 0.058],
      [-0.06, 0.056],
      [-0.17, 0.05],
      [-0.27, 0.042],
      [-0.34, 0.037],
    ] as const;
    K.tube(
      b,
      rows.map(([y]) => [0, y, 0]),
      rows.map(([, radius]) => radius),
      12,
      0xffffff,
    );
  }),
  cuff: r.build((b) =>
    b.prism(12, 0.034, 0.03, -0.03, 0.04, 0.036, 0.03, 0xffffff, { capTop: false, capBottom: false }),
  ),
});

/** A hand whose fingers lie along +z and close downwards; `curl` 0 is flat, 1 a fist. */
export function hand(r: Renderer, T: Table, G: ArmMeshes, M: Matrix, curl: number, side: 'L' | 'R'): void {
  const s = side === 'L' ? -1 : 1;
  const { palm, knuckles, finger: long, thumb } = G;
  r.draw(palm, M, { texture: T.get('glove') });
  r.draw(knuckles, M);
  for (let at = 0; at < 4; at++) {
    const place = M4.translate((-0.03 + 0.02 * at) * s, 0, 0.05);
    r.draw(long, M4.chain(M, place, M4.rotX(-Math.PI / 2 + 1.3 * curl)), SKIN);
  }
  const bent = [M4.rotY(0.6 * s), M4.rotX(-Math.PI / 2 + 0.7 * curl), M4.rotZ(-0.4 * s)] as const;
  r.draw(thumb, M4.chain(M, M4.translate(0.045 * s, -0.005, 0), ...bent), SKIN);
}

/** The forearm between two places, and the end of the glove. */
export function armTo(
  r: Renderer,
  T: Table,
  G: ArmMeshes,
  wrist: Point,
  elbow: Point,
  hasCuff = false,
  sleeve = 'sleeve',
): void {
  const stretch = V3.len(V3.sub(wrist, elbow)) / 0.34;
  r.draw(G.fore, M4.mul(boneM(elbow, wrist, [0, 0, 1]), M4.scale(1, stretch, 1)), { texture: T.get(sleeve) });
  if (!hasCuff) return;
  const place = M4.chain(boneM(wrist, elbow, [0, 0, 1]), M4.rotX(Math.PI), M4.translate(0, 0.015, 0));
  r.draw(G.cuff, place, { texture: T.get('glove') });
}

/** A tube along z without ends; its picture runs along it once and around it `repeat` times. */
export function zCyl(
  b: Builder,
  radius: number,
  z0: number,
  z1: number,
  y = 0,
  colour: Colour = 0xffffff,
  sides = 12,
  repeat = 1,
): void {
  const paint = readColour(colour);
  for (let side = 0; side < sides; side++) {
    const [a0, a1] = [side, side + 1].map((at) => (2 * Math.PI * at) / sides) as [number, number];
    const at = (angle: number, z: number) => [radius * Math.sin(angle), y + radius * Math.cos(angle), z];
    const out = (angle: number) => [Math.sin(angle), Math.cos(angle), 0];
    const [v0, v1] = [(side / sides) * repeat, ((side + 1) / sides) * repeat];
    const places = [
      [0, v0],
      [0, v1],
      [1, v1],
      [1, v0],
    ];
    const normals = [out(a0), out(a1), out(a1), out(a0)];
    b.quad(at(a0, z0), at(a1, z0), at(a1, z1), at(a0, z1), paint, places, normals);
  }
}
