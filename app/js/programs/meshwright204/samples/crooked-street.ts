/*
 * Builds a row of houses, then bends it with a lattice. Each house is made upright from walls, a
 * stepped gable, windows and a door, all of which go into `parts`. After that the lattice points
 * are shifted and the parts become children of the lattice, so that they lean together. The quay
 * and the canal are not in `parts` and stay straight.
 */
import type { Main } from '../data/main.ts';
import type { ObjectData, SceneObject } from '../data/types.ts';
import { newLattice, regularPoints } from '../lattice/lattice-data.ts';
import type { Vec3 } from '../math.ts';
import { reparentKeep } from '../object/parent.ts';
import { box, join, plane, SceneBuilder, type Shape } from './build.ts';

/**
 * The points are new, but the faces are the same array as in the given shape; treat them as
 * read-only.
 */
const moved = ({ points, faces }: Shape, by: Vec3): Shape => ({
  points: points.map((point) => point.map((part, axis) => part + by[axis]!) as Vec3),
  faces,
});

/** A roof with steps, as warehouses by the water have them. */
function gable(w: number, d: number): Shape {
  const steps = [1, 0.72, 0.44, 0.2];
  // Each step is 0.34 high and its centre lies 0.17 above its foot, so the gable stands on 0 and
  // reaches 4 * 0.34 = 1.36.
  return join(...steps.map((share, at) => moved(box(w * share, d, 0.34), [0, 0, 0.17 + at * 0.34])));
}

/** Cuts the long sides of a box, so that it can bend. */
function tall(w: number, d: number, h: number): Shape {
  const levels = 6;
  const { points, faces } = box(w, d, h / levels);
  // A lattice moves points, and a plain box has none between foot and top. Six stacked boxes
  // supply them, and the inner ones keep just their walls, because their floors and ceilings would
  // lie hidden inside the house.
  const walls = faces.slice(2);
  return join(
    ...Array.from({ length: levels }, (_, at) =>
      moved({ points, faces: at === 0 || at === levels - 1 ? faces : walls }, [0, 0, (at + 0.5) * (h / levels)]),
    ),
  );
}

const houses: [w: number, h: number, r: number, g: number, b: number][] = [
  [1.7, 3.6, 0.62, 0.24, 0.16],
  [1.4, 4.3, 0.86, 0.68, 0.36],
  [1.9, 3.3, 0.3, 0.44, 0.5],
  [1.5, 4.7, 0.74, 0.42, 0.3],
  [1.8, 3.9, 0.5, 0.56, 0.36],
];

/** Five upright houses by a canal; the lattice around them has been at the fair. */
export function crookedStreet(): Main {
  const s = new SceneBuilder(
    { xsch: 320, ysch: 240 },
    { horr: 0.98, horg: 0.74, horb: 0.5, zenr: 0.24, zeng: 0.34, zenb: 0.6, ambr: 0.24, ambg: 0.24, ambb: 0.3 },
  );
  s.scene.world!.skytype.blend = true;
  const white = s.material('White', { r: 0.8, g: 0.76, b: 0.68, spec: 0.1 });
  const glass = s.material('Glass', { r: 0.95, g: 0.66, b: 0.22, emit: 0.35, spec: 0.6 });
  const wood = s.material('Door', { r: 0.16, g: 0.24, b: 0.2, spec: 0.3 });
  const parts: SceneObject[] = [];
  // Half the total width to the left centres the row. The widths add up to 8.3, so x begins at
  // -4.15 and the first house has its middle at -3.3.
  let x = -houses.reduce((sum, [w]) => sum + w, 0) / 2;
  for (const [w, h, r, g, b] of houses) {
    const middle = x + w / 2;
    const bricks = s.texture(
      'Bricks',
      { type: 'clouds', noisesize: 0.12, noisedepth: 2 },
      { texco: 'orco', r: r * 0.6, g: g * 0.6, b: b * 0.6, colfac: 0.5 },
    );
    const wall = s.material('Wall', { r, g, b, spec: 0.08, textures: [bricks] });
    parts.push(s.mesh('House', tall(w * 0.98, 2, h), wall, { loc: [middle, 0, 0] }));
    parts.push(s.mesh('Gable', gable(w * 0.98, 0.5), white, { loc: [middle, -0.76, h] }));
    const panes: Shape[] = [];
    // Rows begin above the door and end below the gable. A house 3.3 high gets rows at 1.5 and
    // 2.45; the next, at 3.4, would pass the limit of 3.
    for (let floor = 1.5; floor < h - 0.3; floor += 0.95)
      for (const side of [-0.24, 0.24]) panes.push(moved(box(w * 0.24, 0.06, 0.55), [side * w, 0, floor]));
    parts.push(s.mesh('Windows', join(...panes), glass, { loc: [middle, -1.02, 0] }));
    parts.push(s.mesh('Door', box(0.42, 0.08, 0.85), wood, { loc: [middle + w * 0.2, -1.02, 0.44] }));
    x += w;
  }

  const lattice = Object.assign(newLattice(s.main, 'Fair'), {
    pntsu: 4,
    pntsv: 2,
    pntsw: 3,
    typeu: 'card',
    typew: 'card',
  });
  lattice.def = regularPoints(lattice);
  for (const { co } of lattice.def) {
    const [u, , w] = co;
    // The lowest layer stays where it is, so the houses keep their feet on the quay.
    if (w === -0.5) continue;
    // The higher, the merrier.
    const swing = w + 0.5;
    // The shift grows with height: `swing` is 0.5 in the middle layer and 1 at the top. A top
    // point with u 0.5 goes to 0.5 * 1.22 + 0.11 * sin(4.5), about 0.502. `u` and `w` were read
    // beforehand, so the next line still works from the old place.
    co[0] = u * (1 + 0.22 * swing) + 0.11 * swing * Math.sin(u * 9);
    co[2] = w + 0.13 * swing * Math.cos(u * 8 + 1);
  }
  // The points span 1 in each direction, so the size is that of the cage: 6 high around a centre
  // at 3, it reaches from the ground to above the tallest gable, and at 8.6 it is a little wider
  // than the row.
  const cage = s.put('lattice', 'Fair', lattice as unknown as ObjectData, { loc: [0, 0, 3], size: [8.6, 3, 6] });
  for (const part of parts) reparentKeep(part, cage);

  s.mesh('Quay', box(30, 4, 0.4), s.material('Stone', { r: 0.5, g: 0.46, b: 0.42, spec: 0.1 }), { loc: [0, 0, -0.2] });
  const ripples = s.texture(
    'Ripples',
    { type: 'stucci', noisesize: 0.3 },
    { texco: 'glob', size: [0.5, 1.4, 1], to: ['nor'], norfac: 0.6 },
  );
  s.mesh(
    'Canal',
    plane(80),
    s.material('Water', { r: 0.2, g: 0.26, b: 0.34, spec: 1.6, hard: 40, textures: [ripples] }),
    {
      loc: [0, 0, -0.7],
    },
  );
  s.lamp(
    'Sun',
    { type: 'spot', energy: 1.5, r: 1, g: 0.84, b: 0.66, spotsize: 60, spotblend: 0.4, dist: 60 },
    [-9, -12, 9],
    [0, 0, 2],
  );
  s.lamp('Sky', { type: 'hemi', energy: 0.35, r: 0.7, g: 0.8, b: 1 }, [0, -4, 12]);
  s.camera([1.1, -12, 2.2], [0.1, 0, 2.5], { lens: 34 });
  return s.file(cage);
}
