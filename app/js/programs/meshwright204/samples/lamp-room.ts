/*
 * Builds a room whose light is computed beforehand and stored as vertex colours. The furnished
 * room is first made of ordinary meshes, which are cut into patches and lit by the radiosity
 * solver. Then those objects are thrown away and the patches are welded into a single shadeless
 * mesh that shows the result. The order matters: the patches must be taken and solved before the
 * objects are cleared, and the new mesh made afterwards.
 */
import { idUser } from '../data/defaults.ts';
import type { Main } from '../data/main.ts';
import type { Material, Mesh } from '../data/types.ts';
import { add, scale, type Vec3 } from '../math.ts';
import { patchesOf, subdivide } from '../radiosity/patches.ts';
import { solve } from '../radiosity/solve.ts';
import { box, SceneBuilder, type Shape } from './build.ts';

/** A room without a single lamp of the renderer: its light was spread by radiosity and painted onto the walls. */
export function lampRoom(): Main {
  const s = new SceneBuilder({ xsch: 320, ysch: 240 }, { horr: 0, horg: 0, horb: 0 });
  const paint = (name: string, r: number, g: number, b: number, emit = 0) => s.material(name, { r, g, b, emit });
  const white = paint('White', 0.82, 0.8, 0.76);
  // The coloured walls stand at 2.99, just inside the white shell at 3, so they cover its sides.
  // The boxes likewise float 0.01 above the floor, and the lamp panel hangs a little below the
  // ceiling.
  const things: [Shape, Material, Vec3, turn?: number][] = [
    [inside(6, 6, 5), white, [0, 0, 2.5]],
    [wall(5.98, 4.98, 1), paint('Brick', 0.85, 0.2, 0.12), [-2.99, 0, 2.5]],
    [wall(5.98, 4.98, -1), paint('Leaf', 0.2, 0.5, 0.72), [2.99, 0, 2.5]],
    [box(2, 1.6, 0.1), paint('Lamp', 1, 0.9, 0.72, 9), [0, 0, 4.9]],
    [box(1.5, 1.5, 2.9), white, [-1, 1.1, 1.46], 0.35],
    [box(1.5, 1.5, 1.4), white, [1.1, -0.7, 0.71], -0.3],
  ];
  const solids = things.flatMap(([shape, material, loc, turn = 0]) => {
    const object = s.mesh('Thing', shape, material, { loc, rot: [0, 0, turn] });
    return patchesOf(object, object.data as unknown as Mesh, () => material);
  });
  const patches = subdivide(solids, 0.62, 2200);
  // The solver works step by step as an iterator; the empty loop only drives it to its end. The
  // light is then read from the patches.
  for (const _left of solve(patches, solids, { rest: 0.06, steps: 260 }));

  // One mesh with the light in its vertex colours; the things themselves have served their turn.
  s.scene.bases.length = 0;
  for (const code of ['OB', 'ME']) s.main.list(code).length = 0;
  const known = new Map<string, number>();
  const sums: { colour: Vec3; count: number }[] = [];
  const points: Vec3[] = [];
  const faces = patches.map(({ pts, n, rad }) =>
    pts.map((point) => {
      // Corners within about 1/200 of each other share a point, but only if their normals agree as
      // well. Without the normal, floor and wall would blend their light along the edge they
      // share.
      const key = [...point, ...n].map((part) => Math.round(part * 200)).join();
      // The push returns the new length, so one less is the new index. It needs ?? here, as index
      // 0 is a valid find.
      const at = known.get(key) ?? points.push(point) - 1;
      known.set(key, at);
      const { colour, count } = sums[at] ?? { colour: [0, 0, 0] as Vec3, count: 0 };
      sums[at] = { colour: add(colour, rad), count: count + 1 };
      return at;
    }),
  );
  const light = s.material('Light', { modes: ['vcolPaint', 'shadeless'] });
  const room = s.mesh('Room', { points, faces }, light);
  const mesh = room.data as unknown as Mesh;
  // Averages the light of the patches that meet in a point, clamps it and then brightens the dark
  // tones: 0.5 becomes 0.475 and then about 0.63, while 2 ends at 1. The colours run parallel to
  // the points.
  mesh.vcols = sums.map(
    ({ colour, count }) => scale(colour, 1 / count).map((part) => Math.min(1, part * 0.95) ** 0.62) as Vec3,
  );
  mesh.mats = [idUser(light)];
  s.camera([0, -10.6, 2.6], [0, 0, 2.4], { lens: 42 });
  return s.file(room);
}

/** A box that is looked at from within; its front is open. */
function inside(w: number, d: number, h: number): Shape {
  const { points, faces } = box(w, d, h);
  // Reversing the corner order turns the faces inwards; each face is copied first because reverse
  // changes the array in place.
  return { points, faces: faces.filter((_, at) => at !== 2).map((face) => [...face].reverse()) };
}

/** An upright wall along y that looks to one side. */
function wall(d: number, h: number, side: 1 | -1): Shape {
  const [y, z] = [d / 2, h / 2];
  const points: Vec3[] = [
    [0, -y, -z],
    [0, y, -z],
    [0, y, z],
    [0, -y, z],
  ];
  // Counter-clockwise order gives side 1 a normal along +x, which is why the wall at -2.99 uses
  // it.
  return { points, faces: [side > 0 ? [0, 1, 2, 3] : [3, 2, 1, 0]] };
}
