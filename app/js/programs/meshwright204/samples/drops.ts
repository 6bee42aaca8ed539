/*
 * Builds a still scene, a shining metaball puddle on a marbled table, and returns it as a Main.
 * Each row of the drops table becomes one element of a single metaball object, so neighbouring
 * drops flow together into one surface. Textures are made before the materials that carry them,
 * and materials before the objects that wear them; the finished scene is then closed around the
 * puddle.
 */
import type { Main } from '../data/main.ts';
import type { ObjectData } from '../data/types.ts';
import type { Vec3 } from '../math.ts';
import { newData, newElem } from '../metaball/meta-data.ts';
import { plane, SceneBuilder } from './build.ts';

/**
 * Five drops lie low around the middle, three stand above it at heights 1.5, 2.5 and 3.9, and the
 * last three lie apart at height 0.
 */
const drops: [at: Vec3, reach: number][] = [
  [[0, 0, 0.2], 2.6],
  [[1.5, 0.4, 0.1], 2],
  [[-1.3, -0.5, 0.1], 1.8],
  [[0.5, -1.2, 0.1], 1.6],
  [[-0.6, 1.2, 0.1], 1.5],
  [[0.1, 0, 1.5], 1.5],
  [[0.15, 0, 2.5], 1.15],
  [[0.2, 0, 3.9], 1.3],
  [[3, -1.2, 0], 1.1],
  [[-2.9, 0.8, 0], 1.2],
  [[2.3, 1.9, 0], 0.9],
];

/** A drop leaves a puddle of quicksilver: elements of one metaball object. */
export function quicksilver(): Main {
  const s = new SceneBuilder(
    { xsch: 320, ysch: 240 },
    { horr: 0.75, horg: 0.72, horb: 0.66, zenr: 0.2, zeng: 0.26, zenb: 0.36, ambr: 0.2, ambg: 0.2, ambb: 0.22 },
  );
  s.scene.world!.skytype.blend = true;
  const tiles = s.texture(
    'Tiles',
    { type: 'marble', noisesize: 0.5, turbul: 8 },
    { texco: 'glob', size: [0.4, 0.4, 0.4], r: 0.16, g: 0.2, b: 0.24, colfac: 0.7 },
  );
  s.mesh(
    'Table',
    plane(60),
    s.material('Marble', { r: 0.44, g: 0.47, b: 0.47, spec: 0.6, hard: 90, textures: [tiles] }),
  );
  const sky = s.texture(
    'Room',
    { type: 'blend' },
    { texco: 'refl', to: ['cmir'], r: 0.95, g: 0.95, b: 1, colfac: 0.65, proj: [3, 2, 1] },
  );
  const silver = s.material('Quicksilver', { r: 0.3, g: 0.32, b: 0.35, spec: 1.8, hard: 110, textures: [sky] });
  const meta = Object.assign(newData(s.main, 'Meta'), { rendersize: 0.14 });
  // The spread comes first, so the radius from the table and the cleared selection win over what
  // newElem sets.
  meta.elems = drops.map(([at, rad]) => ({ ...newElem(at), rad, sel: false }));
  meta.mats = [silver];
  // The material list is filled by hand, so the user count is raised by hand too.
  silver.us++;
  const puddle = s.put('mball', 'Meta', meta as unknown as ObjectData, { size: [1, 1, 0.9] });
  s.lamp('Lamp', { type: 'spot', energy: 1.7, spotsize: 60, spotblend: 0.5, dist: 40 }, [-5, -5, 9], [0, 0, 1]);
  s.lamp('Fill', { energy: 0.6, r: 1, g: 0.8, b: 0.6, dist: 20 }, [7, -3, 3], [0, 0, 0], { shadow: false });
  s.camera([3.4, -9, 4], [0.1, 0, 1.4], { lens: 36 });
  return s.file(puddle);
}
