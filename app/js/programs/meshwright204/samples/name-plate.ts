/*
 * Builds a still scene of two lines of raised lettering on a nailed wooden board. The texts are
 * curve data of the font kind, filled in by hand and given to the builder as objects, while board,
 * wall and nails are plain meshes. The first line is the object that the finished scene is handed
 * over with.
 */
import { newCurveData } from '../curve/curve-data.ts';
import type { Main } from '../data/main.ts';
import type { ObjectData } from '../data/types.ts';
import { box, plane, SceneBuilder } from './build.ts';

/** Letters of brass on a board of dark wood: a text with depth and bevel. */
export function namePlate(): Main {
  const s = new SceneBuilder(
    { xsch: 320, ysch: 240 },
    { horr: 0.05, horg: 0.05, horb: 0.07, zenr: 0.2, zeng: 0.22, zenb: 0.28, ambr: 0.12, ambg: 0.12, ambb: 0.14 },
  );
  const grain = s.texture(
    'Grain',
    { type: 'wood', stype: 2, noisesize: 0.3, turbul: 9 },
    { texco: 'glob', size: [0.5, 3, 1], r: 0.1, g: 0.04, b: 0.02, colfac: 0.8 },
  );
  const wood = s.material('Wood', { r: 0.32, g: 0.15, b: 0.07, spec: 0.5, hard: 40, textures: [grain] });
  s.mesh('Board', box(9.2, 0.5, 3.9), wood, { loc: [0, 0.45, 0.25] });
  s.mesh('Wall', plane(40), s.material('Plaster', { r: 0.56, g: 0.54, b: 0.48, spec: 0 }), {
    loc: [0, 0.75, 0],
    rot: [Math.PI / 2, 0, 0],
  });
  const brass = s.material('Brass', {
    r: 0.86,
    g: 0.62,
    b: 0.22,
    spec: 1.6,
    hard: 60,
    specr: 1,
    specg: 0.9,
    specb: 0.6,
  });
  const lines = [
    { str: 'Meshwright', size: 1.35, z: 0.25 },
    { str: 'Версия 2.04', size: 0.72, z: -0.95 },
  ];
  // Both lines are built by this map, though only the first object is kept by name; lines must
  // therefore not be empty.
  const [first] = lines.map(({ str, size, z }) => {
    const data = Object.assign(newCurveData(s.main, 'Text', 'font'), {
      str,
      pos: str.length,
      fsize: size,
      ext1: 0.1,
      ext2: 0.025,
      bevresol: 1,
      spacemode: 'middle',
    });
    data.mats = [brass];
    // Raised once for each line of text, as each puts brass into its own material list.
    brass.us++;
    // Text lies flat by nature, and the quarter turn about x stands it up to face the camera.
    return s.put('font', 'Text', data as unknown as ObjectData, { loc: [0, 0.1, z], rot: [Math.PI / 2, 0, 0] });
  });
  for (const x of [-4.2, 4.2])
    for (const z of [-1.35, 1.85])
      s.mesh('Nail', box(0.22, 0.2, 0.22), brass, { loc: [x, 0.15, z], rot: [0, 0.78, 0] });
  const spot = { type: 'spot', spotsize: 70, spotblend: 0.6, dist: 30 } as const;
  s.lamp('Window', { ...spot, energy: 1.9 }, [-5, -6, 5], [0, 0, 0]);
  s.lamp('Room', { energy: 0.5, r: 0.7, g: 0.8, b: 1, dist: 20 }, [6, -7, 1], [0, 0, 0], { shadow: false });
  s.camera([1.6, -9.4, 0.9], [0.1, 0, 0.2], { lens: 38 });
  return s.file(first!);
}
