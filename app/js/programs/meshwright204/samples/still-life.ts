/*
 * Builds a still scene of a cup, fruit and books, lit by a sun that shines through a window frame.
 * Shapes come from turned profiles, tubes along a path and boxes joined into one mesh, each placed
 * with its material. Two things are derived from what was built before: the blue parts of the cup
 * are found in its finished mesh, and the window is set on the line from the sun to its target.
 * The scene is handed over with the cup.
 */
import type { Main } from '../data/main.ts';
import type { Vec3 } from '../math.ts';
import { box, join, lathe, SceneBuilder, tube } from './build.ts';

/**
 * Spreads points evenly over an angle in degrees, both ends included, and passes radians to place.
 * The division by count - 1 needs at least two points. The handle's nine points from 98 to -98 lie
 * 24.5 degrees apart, with the fifth at 0.
 */
const arc = (count: number, from: number, to: number, place: (angle: number) => Vec3): Vec3[] =>
  Array.from({ length: count }, (_, at) => place(((from + ((to - from) * at) / (count - 1)) * Math.PI) / 180));

/** A cup of tea, fruit and two books on a table in the afternoon. */
export function stillLife(): Main {
  const s = new SceneBuilder(
    { xsch: 640, ysch: 480, imtype: 'jpeg' },
    { horr: 0.2, horg: 0.17, horb: 0.15, ambr: 0.16, ambg: 0.15, ambb: 0.2 },
  );

  const grain = s.texture(
    'Grain',
    { type: 'wood', stype: 2, turbul: 14, noisesize: 0.7, contrast: 0.9 },
    { size: [0.35, 1.5, 1], r: 0.24, g: 0.1, b: 0.04, colfac: 0.75 },
  );
  const fibres = s.texture(
    'Fibres',
    { type: 'clouds', noisesize: 0.12, noisedepth: 3, contrast: 1.4 },
    { size: [0.5, 9, 1], r: 0.62, g: 0.38, b: 0.18, colfac: 0.45 },
  );
  const table = s.material('Table', { r: 0.5, g: 0.28, b: 0.13, spec: 0.35, hard: 60, textures: [grain, fibres] });
  const stains = s.texture(
    'Plaster',
    { type: 'clouds', noisesize: 0.4, noisedepth: 4 },
    { r: 0.34, g: 0.37, b: 0.34, colfac: 0.5 },
  );
  const wall = s.material('Wall', { r: 0.46, g: 0.47, b: 0.4, spec: 0.02, textures: [stains] });
  s.ground('Table', 22, 16, table, { loc: [0, 1, 0] });
  s.ground('Wall', 40, 24, wall, { loc: [0, 8, 6], rot: [Math.PI / 2, 0, 0] });

  const china = s.material('China', { r: 0.92, g: 0.9, b: 0.84, spec: 0.9, hard: 130, amb: 0.7 });
  const glaze = s.material('Glaze', { r: 0.12, g: 0.24, b: 0.5, spec: 0.9, hard: 130 });
  const tea = s.material('Tea', { r: 0.42, g: 0.16, b: 0.03, spec: 1, hard: 180 });
  const cup = join(
    lathe(
      [
        [0, 0.08],
        [0.5, 0.08],
        [0.56, 0],
        [0.62, 0.02],
        [0.62, 0.16],
        [0.98, 0.5],
        [1.12, 1.1],
        [1.2, 1.72],
        [1.25, 1.76],
        [1.14, 1.74],
        [1.04, 1.1],
        [0.9, 0.56],
        [0.5, 0.26],
        [0, 0.24],
      ],
      16,
    ),
    tube(
      arc(9, 98, -98, (angle) => [1.2 + 0.55 * Math.cos(angle), 0, 0.98 + 0.46 * Math.sin(angle)]),
      0.1,
      6,
    ),
  );
  // Cup and handle are one mesh with two materials; a face picks china with 0 and glaze with 1.
  const cupObject = s.mesh('Cup', cup, [china, glaze], { loc: [-0.5, -0.6, 0.17], rot: [0, 0, -0.7] }, 1);
  // The rim and the handle are blue.
  const { faces, verts } = cupObject.data as unknown as {
    faces: { v: number[]; mat: number }[];
    verts: { co: Vec3 }[];
  };
  // The handle was joined last, so its vertices are the final ones: 9 points along the arc times 6
  // around the tube make 54. Changing either number above means changing this one.
  const first = verts.length - 54;
  for (const face of faces) {
    const low = Math.min(...face.v.map((at) => verts[at]!.co[2]));
    // A face belongs wholly to the cup or to the handle, so its first vertex tells which. For the
    // rim the lowest vertex counts: the outer wall reaches up to 1.72 but starts at 1.1 and so
    // stays white.
    if (face.v[0]! >= first || low > 1.6) face.mat = 1;
  }
  s.mesh(
    'Tea',
    lathe(
      [
        [0, 0],
        [1.11, 0],
      ],
      24,
    ),
    tea,
    { loc: [-0.5, -0.6, 1.6] },
  );
  s.mesh(
    'Saucer',
    lathe(
      [
        [0, 0.02],
        [0.9, 0.02],
        [1.0, 0],
        [1.1, 0.04],
        [1.9, 0.3],
        [1.98, 0.36],
        [1.88, 0.37],
        [1.1, 0.14],
        [0.7, 0.12],
        [0, 0.12],
      ],
      24,
    ),
    [china],
    { loc: [-0.5, -0.6, 0] },
    1,
  );

  const pores = s.texture('Pores', { type: 'stucci', noisesize: 0.06, turbul: 5 }, { to: ['nor'], norfac: 0.1 });
  const peel = s.material('Peel', { r: 0.95, g: 0.42, b: 0.04, spec: 0.45, hard: 28, textures: [pores] });
  const orange = lathe(
    [
      [0, -0.84],
      [0.42, -0.8],
      [0.8, -0.44],
      [0.92, 0],
      [0.8, 0.46],
      [0.42, 0.78],
      [0.1, 0.79],
      [0, 0.76],
    ],
    10,
  );
  s.mesh('Orange', orange, peel, { loc: [2.35, 0.3, 0.8], rot: [0.3, 0.2, 0] }, 2);
  s.mesh('Orange', orange, peel, { loc: [3.6, 1.7, 0.8], rot: [-0.5, 0.6, 1], size: [0.96, 0.96, 0.96] }, 2);

  const blush = s.texture(
    'Blush',
    { type: 'clouds', noisesize: 0.9, noisedepth: 2, contrast: 2 },
    { r: 0.75, g: 0.2, b: 0.06, colfac: 0.8 },
  );
  const pear = s.material('Pear', { r: 0.72, g: 0.66, b: 0.16, spec: 0.5, hard: 45, textures: [blush] });
  const stalk = s.material('Stalk', { r: 0.2, g: 0.12, b: 0.05, spec: 0.1 });
  s.mesh(
    'Pear',
    lathe(
      [
        [0, 0.06],
        [0.36, 0],
        [0.86, 0.4],
        [0.9, 0.92],
        [0.55, 1.55],
        [0.42, 1.95],
        [0.2, 2.2],
        [0, 2.15],
      ],
      10,
    ),
    pear,
    { loc: [2.1, 2.35, 0], rot: [0.06, -0.08, 0] },
    2,
  );
  s.mesh(
    'Stalk',
    tube(
      [
        [0, 0, 2.1],
        [0.03, 0, 2.4],
        [0.12, 0.02, 2.7],
      ],
      0.05,
      5,
    ),
    stalk,
    { loc: [2.1, 2.35, 0], rot: [0.06, -0.08, 0] },
    1,
  );

  const cloth = s.texture('Cloth', { type: 'stucci', noisesize: 0.05 }, { to: ['nor'], norfac: 0.08 });
  const paper = s.material('Paper', { r: 0.85, g: 0.8, b: 0.66, spec: 0.05 });
  // Makes a book of two boards, a spine at the back and a block of pages. loc is the middle of its
  // thickness, so a book has to be lifted by half of that and half a board.
  const book = (name: string, colour: Vec3, loc: Vec3, turn: number, thick: number) => {
    const [r, g, b] = colour;
    const cover = s.material(name, { r, g, b, spec: 0.25, hard: 20, textures: [cloth] });
    const [wide, deep] = [4.2, 3];
    const covers = join(
      shifted(box(wide, deep, 0.09), [0, 0, -thick / 2]),
      shifted(box(wide, deep, 0.09), [0, 0, thick / 2]),
      shifted(box(wide, 0.09, thick), [0, deep / 2 - 0.045, 0]),
    );
    s.mesh(name, covers, cover, { loc, rot: [0, 0, turn] });
    // The block is 0.08 shorter than the boards on each side, yet thick enough to reach 0.005 into
    // them, which leaves no gap.
    s.mesh('Pages', box(wide - 0.16, deep - 0.16, thick - 0.08), paper, { loc, rot: [0, 0, turn] });
  };
  book('Red book', [0.42, 0.06, 0.05], [-3.4, 2.6, 0.36], 0.24, 0.6);
  // The red book ends at 0.36 + 0.3 + 0.045 = 0.705 and this one begins at 0.725, so they do not
  // cut into each other.
  book('Green book', [0.07, 0.22, 0.16], [-3.5, 2.7, 1.02], -0.06, 0.5);

  // A window stands between the sun and the table: only its shadow is seen.
  const sun: Vec3 = [-8.5, -6.5, 10.5];
  const towards: Vec3 = [0.4, 1.4, 0.9];
  const key = { type: 'spot', spotsize: 60, spotblend: 0.3, dist: 30, energy: 1.75, r: 1, g: 0.9, b: 0.72 } as const;
  // The window hangs about 5.5 from the lamp, so clipsta must stay below that, or the frame would
  // drop out of the shadow.
  const light = s.lamp('Sun', { ...key, bufsize: 1024, soft: 7, samp: 6, clipsta: 4 }, sun, towards);
  // Two thin bars cross inside four broad panels, which leave an opening of 3.2 by 3.8. The panels
  // keep the sun from passing beside the window.
  const frame = join(
    box(0.16, 6, 0.05),
    shifted(box(6, 0.16, 0.05), [0, 0.35, 0]),
    ...[-1, 1].flatMap((side) => [
      shifted(box(2, 9, 0.05), [side * 2.6, 0, 0]),
      shifted(box(9, 2, 0.05), [0, side * 2.9, 0]),
    ]),
  );
  // A point 36 percent of the way from the sun to its target, about (-5.3, -3.66, 7.04). With the
  // lamp's own rotation the frame stands square to the light.
  const place = sun.map((value, i) => value + (towards[i]! - value) * 0.36) as Vec3;
  s.mesh('Window', frame, stalk, { loc: place, rot: light.rot });
  s.lamp('Room', { type: 'lamp', energy: 0.7, dist: 30, r: 0.6, g: 0.72, b: 1 }, [9, -8, 6]);
  s.camera([1.1, -9.4, 5.2], [0.1, 0.75, 0.85], { lens: 42 });
  return s.file(cupObject);
}

/**
 * Makes new points and leaves the given shape alone, but hands on the same faces, whose indices
 * still fit.
 */
const shifted = ({ points, faces }: ReturnType<typeof box>, [x, y, z]: Vec3) => ({
  points: points.map(([px, py, pz]): Vec3 => [px + x, py + y, pz + z]),
  faces,
});
