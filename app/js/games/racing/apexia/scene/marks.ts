/*
 * Builds landmarks whose walls and roofs carry pictures, all of them into the batch `m`. Each
 * builder stacks parts from mark-shapes upwards by hand-written heights, so the top of one part is
 * the foot of the next and a change low down has to be carried on to the tip. nave and helm hold
 * what the churches share. The height a builder returns is a number of its own, not measured from
 * the shapes, and has to be changed with them. Only a type comes from landmarks.ts, so the two
 * modules don't import each other at run time.
 */
import { type Batch, type Colour, col, MAT, type Place, shade } from './batch.ts';
import type { LandmarkBuilder } from './landmarks.ts';
import {
  bands,
  clockFace,
  cross,
  dish,
  face,
  gallery,
  lathe,
  roofX,
  roofZ,
  rooster,
  stepGable,
  tbox,
  tiled,
  tq,
  WIN,
  walls4,
} from './mark-shapes.ts';

/**
 * Goes together with colours from WIN, whose fourth number holds the brightness of the windows.
 */
const W = MAT.WINDOWS;
const copper = col('#7fa893');
const dark = col('#2a2420');
const gold = col('#e2b640');
const white = col('#ffffff');
const redRoof = col('#c8745a');
const stone = col('#d2cfc6');

/** A hall of a church: aisles, a higher nave with windows of its own, and roofs over both. */
function nave(m: Batch, [x0, x1, z0, z1]: readonly [number, number, number, number]): void {
  // The aisles take 27 percent of the width on each side: for 26 that is 7.02, which leaves 11.96
  // for the nave between them.
  const [inner, wall, top] = [0.27 * (x1 - x0), 11.2, 17];
  // From −1 to 11.2 is 12.2, exactly one tile, and the upper walls from 11.2 to 17 are exactly one
  // tile of 5.8. Changing a height without its tile would cut the windows.
  walls4(m, 'dom_aisle', [x0, z0, x1, z1], [-1, wall], [6, 12.2], WIN(0.7), W);
  const [a, c] = [x0 + inner, x1 - inner];
  walls4(m, 'clere', [a, z0, c, z1], [wall, top], [6, 5.8], WIN(0.7), W);
  for (const [from, to, out] of [
    [a, x0, x0 - 0.5],
    [c, x1, x1 + 0.5],
  ] as const) {
    const p = (x: number, y: number, z: number): Place => [x, y, z];
    const isLeft = to < from;
    // The aisle roof leans against the nave at 14.6 and hangs 0.5 over the outer wall, where it
    // comes down to 10.9, a little under the wall's upper edge, so no gap shows.
    const quad = [
      p(out, wall - 0.3, z0),
      p(from, wall + 3.4, z0),
      p(from, wall + 3.4, z1),
      p(out, wall - 0.3, z1),
    ] as const;
    // The corners are listed for the right side; on the left the same order would look down into
    // the aisle, so it is reversed.
    if (isLeft) m.quad(quad[0], quad[3], quad[2], quad[1], redRoof);
    else m.quad(...quad, redRoof);
  }
  roofZ(m, 'tiles', [a - 0.5, c + 0.5, z0 - 0.4, z1 + 0.4], [top, top + 9], redRoof);
  for (const [z, way] of [
    [z0, -1],
    [z1, 1],
  ] as const) {
    // The gable ends at 8.6 and the ridge at 9, so that the wall stays under the roof.
    const [l, r, t]: Place[] = [
      [a, top, z],
      [c, top, z],
      [(a + c) / 2, top + 8.6, z],
    ];
    if (way > 0) m.triangle(l!, r!, t!, col('#9a5a46'));
    else m.triangle(r!, l!, t!, col('#9a5a46'));
  }
}

/** Rooms for bells, one upon the other, and then only copper and air. */
function helm(
  m: Batch,
  z: number,
  y: number,
  tiers: readonly (readonly [r: number, h: number, next: number])[],
  top: number,
): void {
  // Carries the height from part to part. For peter it goes from 39.8 through 52.2 and 65.1 to
  // 77.5, where the last spire begins.
  let base = y;
  // Each storey narrows from r to next, and the gallery above it is sized by next. The following
  // storey should start a little wider than that, as 4.1 after 3.5 does, to cover the posts.
  for (const [r, h, next] of tiers) {
    lathe(
      m,
      [0, z],
      [
        [r, base],
        [r * 1.02, base + h * 0.3],
        [next + 0.5, base + h * 0.86],
        [next, base + h],
      ],
      8,
      copper,
      0,
      { region: 'copper', from: Math.PI / 8 },
    );
    base += h;
    gallery(m, [0, z], [base, base + 4.4], [next * 0.86, next + 0.7], col('#b9c4b4'), dark);
    base += 4.4;
  }
  // There has to be at least one storey, or this throws. `top` must also lie more than 3 above
  // base, since the profile passes base + 2 and then top − 1.
  const last = tiers.at(-1)![2];
  lathe(
    m,
    [0, z],
    [
      [last, base],
      [last * 0.86, base + 2],
      [0.35, top - 1],
      [0.08, top],
    ],
    8,
    copper,
    0,
    { region: 'copper', from: Math.PI / 8 },
  );
  // The ball ends at top + 0.3, just where the rooster stands.
  m.cyl(0, top - 0.4, z, 0.34, 0.7, 8, gold, MAT.TRIM);
  rooster(m, 0, top + 0.3, z, 2, gold);
}

/** What the city is known by. */
export const MARKS: Record<string, LandmarkBuilder> = {
  powder({ m }) {
    const brick = col('#c27a60');
    lathe(
      m,
      [0, 0],
      [
        [6.8, -1],
        [6.8, 1.2],
        [6.5, 1.2],
      ],
      16,
      brick,
      0,
      { region: 'brick' },
    );
    // Cut into bands of 3.9 because lathe would stretch one picture of bricks over the whole
    // height.
    lathe(m, [0, 0], bands(6.5, 1.2, 24.5, 3.9), 16, brick, 0, { region: 'brick' });
    for (let i = 0; i < 8; i++)
      for (const y of [8, 15, 21]) {
        // The turn of 0.2 is close to π / 16, so the windows sit in the middle of every second one
        // of the 16 sides. There the wall is only about 6.38 from the axis, and the windows at
        // 6.53 stand clear of it.
        const a = (i / 8) * 2 * Math.PI + 0.2;
        const [x, z, tx, tz] = [Math.cos(a) * 6.53, Math.sin(a) * 6.53, -Math.sin(a) * 0.2, Math.cos(a) * 0.2];
        m.quad([x + tx, y, z + tz], [x - tx, y, z - tz], [x - tx, y + 1.6, z - tz], [x + tx, y + 1.6, z + tz], dark);
      }
    lathe(
      m,
      [0, 0],
      [
        [7, 24.5],
        [7, 25],
        [6.8, 25],
        [0.4, 32.5],
        [0.05, 34],
      ],
      16,
      col('#b86a50'),
      0,
      { region: 'tiles' },
    );
    return 34;
  },
  peter({ m }) {
    nave(m, [-13, 13, -8, 22]);
    // The tile is as large as a whole side, 11 by 40, so each side shows the picture exactly once.
    walls4(m, 'peter_tower', [-5.5, -19.5, 5.5, -8.5], [-1, 39], [11, 40], WIN(0.6), W);
    m.box(0, 39.4, -14, 6.3, 0.45, 6.3, col('#d8cfbd'));
    for (const [nx, nz] of [
      [0, -1],
      [1, 0],
      [-1, 0],
    ] as const)
      clockFace(m, nx * 5.6, 36.4, -14 + nz * 5.6, nx, nz, 1.5);
    helm(
      m,
      -14,
      39.8,
      [
        [5.9, 8, 3.5],
        [4.1, 8.5, 2.6],
        [3.1, 8, 1.8],
      ],
      120,
    );
    return 123;
  },
  dom({ m }) {
    nave(m, [-17, 17, -12, 30]);
    // One picture per side here too, 12 wide and 44 high, the full way from −1 to 43.
    walls4(m, 'dom_tower', [-6, -24, 6, -12], [-1, 43], [12, 44], WIN(0.6), W);
    m.box(0, 43.3, -18, 6.8, 0.4, 6.8, col('#d8c4aa'));
    // Broad and round, where the other one is thin.
    lathe(
      m,
      [0, -18],
      [
        [7, 43.7],
        [7.4, 46],
        [6.6, 51],
        [4.2, 54],
        [3.6, 56],
      ],
      8,
      copper,
      0,
      { region: 'copper', from: Math.PI / 8 },
    );
    // It fills the gap between the two copper bodies, of which the lower ends at 56 and the upper
    // starts at 61.
    gallery(m, [0, -18], [56, 61], [3.1, 4.1], col('#b9c4b4'), dark);
    lathe(
      m,
      [0, -18],
      [
        [3.9, 61],
        [4.2, 63],
        [3, 67],
        [1.2, 70],
        [0.5, 82],
        [0.1, 90],
      ],
      8,
      copper,
      0,
      { region: 'copper', from: Math.PI / 8 },
    );
    rooster(m, 0, 90.2, -18, 2, gold);
    return 93;
  },
  bh({ m }) {
    const [w, d, high] = [17, 24, 15];
    walls4(m, 'bh_side', [-w / 2, -d / 2, w / 2, d / 2], [-1, high], [4, 7.2], WIN(0.7), W);
    roofZ(m, 'tiles', [-w / 2, w / 2, -d / 2, d / 2], [high, high + 12], redRoof);
    // A face runs to the right as one looks at it from outside, so the front starts at +w / 2 and
    // goes towards −x, and the back does the opposite.
    const front = face(m, [w / 2, high, -d / 2 - 0.2], [-1, 0, 0], [0, 0, -1], 'brick');
    // At 13.5 the gable rises above the roof's 12. With the face 0.2 in front of the wall, a depth
    // of 0.7 reaches 0.5 back into the building.
    stepGable(m, front, [w, 13.5], 7, { wall: col('#c0503a'), steps: col('#a84430'), cap: col('#ece5d6') }, 0.7);
    const back = face(m, [-w / 2, high, d / 2 + 0.2], [1, 0, 0], [0, 0, 1], 'brick');
    stepGable(m, back, [w, 13.5], 7, { wall: col('#c0503a'), steps: col('#a84430'), cap: col('#ece5d6') }, 0.7);
    // Saints, merchants and a clock that knows the moon.
    for (let k = 0; k < 4; k++) m.box(-6 + k * 4, 9, -d / 2 - 0.35, 0.5, 1.4, 0.3, col('#e8dcc4'));
    clockFace(m, 0, high + 4, -d / 2 - 0.35, 0, -1, 1.5);
    // One pin near each end of every step of the front gable. The 7 and the 13.5 repeat the
    // numbers given to stepGable and have to follow them: for k = 0 a pin stands at x = 8.2 and a
    // height of about 16.93.
    for (let k = 0; k < 7; k++)
      for (const side of [-1, 1])
        m.cyl(
          ((w / 2) * (1 - k / 7) - 0.3) * side,
          high + ((k + 1) * 13.5) / 7,
          -d / 2 - 0.5,
          0.16,
          1,
          5,
          gold,
          MAT.TRIM,
          { r2: 0.03 },
        );
    rooster(m, 0, high + 14, -d / 2 - 0.5, 1.6, gold);
    return 31;
  },
  monument({ m }) {
    lathe(
      m,
      [0, 0],
      [
        [11, 0],
        [11, 0.5],
        [8.6, 0.5],
        [8.6, 1],
      ],
      24,
      stone,
      0,
      { region: 'granite' },
    );
    // Sides of 8.4 and a height of 6.4 match the tile, so each side shows the picture once.
    walls4(m, 'fm_base', [-4.2, -4.2, 4.2, 4.2], [1, 7.4], [8.4, 6.4], white);
    m.box(0, 7.6, 0, 4.5, 0.25, 4.5, col('#d6ccb6'));
    walls4(m, 'granite', [-2.9, -2.9, 2.9, 2.9], [7.8, 12], [4, 4], white);
    // Four sides turned by π / 4 make a square shaft in line with the base. The radius goes to the
    // corners, so 2.4 means a half width of about 1.7.
    lathe(
      m,
      [0, 0],
      [
        [2.4, 12],
        [1.9, 18],
        [1.6, 31],
      ],
      4,
      white,
      0,
      { region: 'trav', from: Math.PI / 4 },
    );
    // She holds three stars, and has never put them down.
    lathe(
      m,
      [0, 0],
      [
        [0.9, 31],
        [0.75, 33],
        [0.5, 35.2],
        [0.55, 36.2],
        [0.2, 36.9],
        [0.3, 37.3],
        [0.05, 37.9],
      ],
      8,
      copper,
      0,
      { region: 'copper' },
    );
    for (const side of [-1, 1]) m.beam([0.45 * side, 36, 0], [0.75 * side, 39.4, 0], 0.26, copper);
    for (const x of [-0.8, 0, 0.8]) {
      // x is 0 only for the middle star, which is lifted by 0.35.
      m.box(x, 39.8 + (x ? 0 : 0.35), 0, 0.3, 0.3, 0.07, gold, MAT.LAMP);
    }
    return 42;
  },
  opera({ m }) {
    walls4(m, 'opera', [-20, -16, 20, 28], [-1, 15], [8, 16], WIN(0.75), W);
    roofZ(m, 'copper', [-20.6, 20.6, -16, 28], [15, 19], col('#a8b4ac'));
    // Only 8 of the tile's 16 are used, so this upper part shows the lower half of the picture.
    walls4(m, 'opera', [-11, 4, 11, 26], [15, 23], [8, 16], WIN(0.4), W);
    roofX(m, 'copper', [-11.4, 11.4, 3.6, 26.4], [23, 26], col('#a8b4ac'));
    const marble = col('#f4eee0');
    tbox(m, 'stone', [-13, -1, -23], [13, 1.1, -16], 4, marble);
    // Six columns from −10.5 to 10.5, standing on the steps at 1.1 and ending at 12, where the
    // beam above them begins.
    for (let k = 0; k < 6; k++)
      lathe(
        m,
        [-10.5 + k * 4.2, -21],
        [
          [0.95, 1.1],
          [0.8, 1.6],
          [0.7, 11.4],
          [1, 12],
        ],
        12,
        marble,
      );
    m.box(0, 12.8, -19.5, 12.6, 0.8, 3.4, marble);
    // Starts on the +x side and runs towards −x, because it is seen from −z. Its 24.8 by 4.6 have
    // to match the little roof behind it, which rises from 13.6 to 18.2 over the same width.
    const front = face(m, [12.4, 13.6, -22.9], [-1, 0, 0], [0, 0, -1]);
    front.tri([0, 0], [24.8, 0], [12.4, 4.6], marble);
    roofZ(m, 'copper', [-12.4, 12.4, -22.9, -16], [13.6, 18.2], col('#a8b4ac'));
    for (const x of [-4, -1.4, 1.4, 4]) m.box(x, 15, -23.1, 0.5, 1, 0.2, col('#dcd2bc'));
    return 27;
  },
  nativity({ m }) {
    walls4(m, 'nativity', [-13, -16, 13, 16], [-1, 14.6], [4, 7.8], WIN(0.7), W);
    m.box(0, 15, 0, 13.8, 0.4, 16.8, col('#f4e8cf'));
    const cream = col('#f0dfb8');
    // A drum with eight windows under a golden dome. r sets all the proportions of the dome and h
    // only the height of the drum, which starts at 15.4, the top of the cornice.
    const domed = (x: number, z: number, r: number, h: number) => {
      lathe(
        m,
        [x, z],
        [
          [r, 15.4],
          [r, 15.4 + h],
        ],
        12,
        cream,
      );
      for (let k = 0; k < 8; k++) {
        const a = (k / 8) * 2 * Math.PI;
        m.box(x + Math.cos(a) * r, 15.4 + h * 0.55, z + Math.sin(a) * r, r * 0.1, h * 0.26, r * 0.1, col('#3a4a56'), W);
      }
      const y = 15.4 + h;
      // The dome swells to 1.22 · r before it closes, so it hangs over the drum on every side.
      lathe(
        m,
        [x, z],
        [
          [r * 1.1, y],
          [r * 1.22, y + r * 0.5],
          [r, y + r],
          [r * 0.42, y + r * 1.45],
          [0.1, y + r * 1.75],
        ],
        14,
        gold,
        MAT.CHROME,
      );
      // The cross starts at 1.7 · r while the dome ends at 1.75 · r, so its foot is sunk in the
      // tip. Small domes still get one of 2.2.
      cross(m, x, y + r * 1.7, z, Math.max(2.2, r * 0.62), gold);
    };
    domed(0, 1, 6.4, 9.5);
    for (const x of [-9, 9]) for (const z of [-11, 11]) domed(x, z, 2.7, 6);
    domed(0, -14.6, 2.6, 12);
    return 44;
  },
  academy({ m }) {
    const [sand, ornament] = [col('#efe4c8'), col('#d6c49a')];
    // Half width, half depth, lower and upper edge of each block. Every block starts where the
    // last one ends, and the slab on top, 0.6 thick, hides the foot of the next.
    for (const [at, [hw, hd, from, to]] of (
      [
        [22, 20, -1, 22],
        [15, 13, 22, 46],
        [10, 9, 46, 64],
        [6.5, 6, 64, 76],
        [4, 4, 76, 82],
      ] as const
    ).entries()) {
      walls4(m, 'academy', [-hw, -hd, hw, hd], [from, to], [4, 8], WIN(0.6), W);
      m.box(0, to + 0.3, 0, hw + 0.4, 0.3, hd + 0.4, sand);
      // The two uppermost blocks get no pinnacles at their corners.
      if (at > 2) continue;
      for (const x of [-1, 1])
        for (const z of [-1, 1]) {
          // The post goes from the top of the slab, to + 0.6, up to to + 3, where the cone takes
          // over.
          m.box(x * (hw - 0.6), to + 1.8, z * (hd - 0.6), 0.5, 1.2, 0.5, ornament);
          m.cone(x * (hw - 0.6), to + 3, z * (hd - 0.6), 0.6, 2.4, 4, ornament);
        }
    }
    // Starts at 82.6, the top of the last slab, and is turned by π / 4 to line up with the square
    // blocks.
    lathe(
      m,
      [0, 0],
      [
        [3.4, 82.6],
        [0.25, 99],
        [0.05, 101],
      ],
      4,
      ornament,
      0,
      { from: Math.PI / 4 },
    );
    return 101;
  },
  latvija({ m }) {
    // The tile is 12 high and the wall only 8, so the upper third of the picture is left out.
    walls4(m, 'station', [-17, -11, 17, 11], [-1, 7], [8, 12], WIN(0.7), W);
    m.box(0, 7.2, 0, 17.2, 0.2, 11.2, col('#9a9e9e'));
    walls4(m, 'latvija', [-15, -9, 15, 9], [7.4, 86], [4, 6.5], WIN(0.7), W);
    m.box(0, 86.3, 0, 15.3, 0.3, 9.3, col('#8e9292'));
    m.box(0, 88.6, 0, 7, 2, 4, col('#6e7274'));
    // The sign is 0.1 thick and begins exactly at the front of the box behind it, at −4.
    m.box(0, 88.6, -4.05, 5.5, 1.2, 0.05, col('#1f4ea0'), MAT.LAMP);
    return 91;
  },
  station({ m }) {
    const steel = col('#5a5e62');
    walls4(m, 'station', [-48, -12, 48, 17], [-1, 11], [8, 12], WIN(0.85), W);
    m.box(0, 11.3, 2.5, 48.4, 0.3, 14.9, stone);
    m.box(0, 5, -14.5, 46, 0.2, 2.6, stone);
    for (let x = -44; x <= 44; x += 8) m.cyl(x, 0, -16.6, 0.18, 4.8, 6, steel);
    // The clock tower is centred on (44, −14) with a half width of 2.4; the clocks below use that
    // centre and stand 0.06 in front of the stone.
    tbox(m, 'stone', [41.6, -1, -16.4], [46.4, 40, -11.6], 4, stone);
    for (const [nx, nz] of [
      [0, -1],
      [0, 1],
      [-1, 0],
      [1, 0],
    ] as const)
      clockFace(m, 44 + nx * 2.46, 37.4, -14 + nz * 2.46, nx, nz, 1.6);
    m.box(44, 40.3, -14, 2.7, 0.3, 2.7, steel);
    return 41;
  },
  riflemen({ m }) {
    tbox(m, 'granite', [-3.4, -0.5, -2.6], [3.4, 0.8, 2.6], 3.4, col('#f4d0c4'));
    for (let k = 0; k < 3; k++) {
      // Angles of −90, 30 and 150 degrees, so one figure looks to the front. At 0.75 from the
      // middle, coats with a radius of 0.8 run into one another, and the three stand back to back.
      const a = ((-90 + 120 * k) * Math.PI) / 180;
      const coat = [
        [0.8, 0.8],
        [0.74, 2.5],
        [0.62, 4.6],
        [0.66, 5.4],
        [0.3, 5.7],
        [0.22, 5.75],
        [0.28, 6.1],
        [0.3, 6.4],
        [0.33, 6.45],
        [0.05, 6.62],
      ] as const;
      lathe(m, [Math.cos(a) * 0.75, Math.sin(a) * 0.75], coat, 8, col('#d8988a'), 0, { region: 'granite' });
    }
    return 7;
  },
  majori({ m }) {
    const [wall, roof, concrete, steel] = [col('#f3e6c4'), col('#c8806a'), col('#bcb8b0'), col('#6a6e72')];
    walls4(m, 'castle', [-9, -7, 9, 1], [-0.6, 4.6], [3.6, 5.2], WIN(0.6), W);
    // The eaves lie at 4.4, below the wall's 4.6, but 0.5 further out; by the time the slope
    // reaches the wall it is at about 4.76 and covers its edge.
    roofX(m, 'tiles', [-9.5, 9.5, -7.5, 1.5], [4.4, 7.6], roof);
    m.triangle([-9, 4.6, -7], [-9, 4.6, 1], [-9, 7.4, -3], wall);
    m.triangle([9, 4.6, 1], [9, 4.6, -7], [9, 7.4, -3], wall);
    // The corners start at +x, because that is the left for somebody in front, and the name would
    // be mirrored otherwise.
    tq(
      m,
      'majori',
      [
        [3, 3.65, -7.06],
        [-3, 3.65, -7.06],
        [-3, 4.4, -7.06],
        [3, 4.4, -7.06],
      ],
      WIN(1),
    );
    tbox(m, 'stone', [-20, -0.5, 2.5], [20, 0.9, 7.5], 4, concrete);
    for (const x of [-12, -6, 0, 6, 12]) m.cyl(x, 0.9, 5, 0.12, 2.6, 6, steel);
    m.box(0, 3.6, 5, 13, 0.12, 2.6, col('#d8dcdc'));
    for (const x of [-15, -6, 6, 15]) m.box(x, 1.3, 4.2, 0.9, 0.05, 0.25, col('#8a5a30'));
    return 8;
  },
  saldra({ m }) {
    const [iron, light, base] = [col('#4e4c48'), col('#e2ddd0'), col('#bdb6a8')];
    m.box(0, 0.15, 0, 0.75, 0.15, 0.75, base);
    m.box(0, 0.9, 0, 0.42, 0.6, 0.42, iron);
    m.box(0, 2.35, 0, 0.36, 0.85, 0.36, light);
    const [H0, H1, R] = [3.2, 4.5, 0.62];
    m.box(0, H0 - 0.05, 0, R + 0.04, 0.05, R + 0.04, base);
    for (const [nx, nz] of [
      [0, -1],
      [0, 1],
      [-1, 0],
      [1, 0],
    ] as const) {
      const [rx, rz] = [nz, -nx];
      // side goes from −1 to 1 across the face and, with the quarter turn of the normal, from left
      // to right as one looks at it. Each picture is 1.24 wide and 1.3 high.
      const at = (side: number, y: number): Place => [nx * R + rx * R * side, y, nz * R + rz * R * side];
      tq(m, 'saldra', [at(-1, H0), at(1, H0), at(1, H1), at(-1, H1)], WIN(1), MAT.LAMP);
    }
    m.box(0, H1 + 0.08, 0, R + 0.08, 0.08, R + 0.08, base);
    lathe(
      m,
      [0, 0],
      [
        [0.85, H1 + 0.16],
        [0.05, H1 + 0.8],
      ],
      4,
      iron,
      0,
      { from: Math.PI / 4 },
    );
    return 5.5;
  },
  /** Five halls that were made for airships, and smell of fish. */
  market({ m }) {
    const M = { wing: 7, eaves: 12.5, ridge: 20.5, gate: 4.5, portal: 5.2 };
    const names = ['mk_names'] as const;
    [-72, -36, 0, 36, 72].forEach((x, k) => {
      const [hw, hz] = [13.5, k === 4 ? 48 : 38];
      const top = (s: number) => {
        const t = Math.min(1, Math.abs(s - hw) / hw);
        // Half an ellipse: 8.5 at both edges and 20.5 in the middle. The two clamps keep rounding
        // from taking the root of a negative number.
        return M.wing + 1.5 + (M.ridge - M.wing - 1.5) * Math.sqrt(Math.max(0, 1 - t * t));
      };
      walls4(m, 'mk_wing', [x - hw, -hz, x + hw, hz], [-1, M.wing], [8, 8], WIN(0.6), W);
      // The roof: round, with a step of glass along it.
      const n = 10;
      for (let i = 0; i < n; i++) {
        // Ten strips of equal width, but not of equal slope. The first rises from 8.5 to 15.7 over
        // 2.7, so it is about 7.7 long and needs a second, cut tile; hence the measured span.
        const [s0, s1] = [(2 * hw * i) / n, (2 * hw * (i + 1)) / n];
        // The third strip from either edge, so the glass lies evenly on both sides of the ridge.
        const isGlass = i === 2 || i === 7;
        const colour: Colour = isGlass ? WIN(0.5) : col('#c4c0b4');
        const p = (s: number, z: number): Place => [x - hw + s, top(s), z];
        tiled(
          m,
          isGlass ? 'air_glass' : 'copper',
          {
            from: p(s0, hz),
            along: [0, 0, -1],
            up: towards(p(s0, hz), p(s1, hz)),
            length: 2 * hz,
            height: span(p(s0, hz), p(s1, hz)),
          },
          [6, 6],
          colour,
          isGlass ? W : 0,
        );
      }
      // These must contain both edges of the gate and the middle: 0, 3, 6, 9, 13.5, 18, 21, 24 and
      // 27. Without the cut at 13.5 the glass would be level across the gate instead of peaking.
      const cuts = [0, 3, 6, hw - M.gate, hw, hw + M.gate, 2 * hw - 6, 2 * hw - 3, 2 * hw];
      for (const way of [-1, 1]) {
        const f = face(m, [x - hw * -way, 0, hz * way], [way, 0, 0], [0, 0, way]);
        // Glazed up to the roof, and open where one walks in.
        for (let i = 0; i + 1 < cuts.length; i++) {
          const [sa, sb] = [cuts[i]!, cuts[i + 1]!];
          // The small allowance absorbs rounding, as the edges are worked out anew. Strips that
          // belong to the gate begin at 5.2, above the opening.
          const isGate = sa >= hw - M.gate - 1e-6 && sb <= hw + M.gate + 1e-6;
          const y0 = isGate ? M.portal : 0;
          const pane: Colour = i % 2 ? [118, 138, 150, 200] : [104, 124, 138, 200];
          f.tri([sa, y0], [sb, y0], [sb, top(sb)], pane, W);
          f.tri([sa, y0], [sb, top(sb)], [sa, top(sa)], pane, W);
          m.beam(f.P(sb, 0, 0.1), f.P(sb, top(sb), 0.1), 0.24, col('#d2c6a0'));
        }
        // One picture holds five names in rows of 0.2. The first hall takes the lowest row, from
        // 0.8 to 1, and the last one the top row, so a sixth would fall outside the picture.
        const row = 1 - k / 5;
        tq(
          m,
          names[0],
          [
            f.P(hw - 5.5, M.portal + 0.2, 0.2),
            f.P(hw + 5.5, M.portal + 0.2, 0.2),
            f.P(hw + 5.5, M.portal + 1.2, 0.2),
            f.P(hw - 5.5, M.portal + 1.2, 0.2),
          ],
          white,
          0,
          [0, row - 0.2, 1, row],
        );
        f.rect(hw - M.gate, 0, hw + M.gate, M.portal, col('#2a2622'));
      }
    });
    return 21;
  },
  tvtower({ m }) {
    const red = white;
    // Three legs that meet where the clouds begin.
    for (let k = 0; k < 3; k++) {
      const a = (k / 3) * 2 * Math.PI;
      const [ox, oz] = [Math.cos(a), Math.sin(a)];
      // Each leg leans in from 24 to 4 away from the axis, where at 90 it ends inside the shaft,
      // which is about 6 thick there.
      m.beam([ox * 24, -1, oz * 24], [ox * 4, 90, oz * 4], 5.2, col('#a85a58'));
    }
    // The steps are more than 40 long, and isTall gives each one the full picture instead of a
    // share of it.
    lathe(
      m,
      [0, 0],
      [
        [4.6, 47],
        [6, 88],
        [5, 130],
        [3.8, 176],
      ],
      6,
      red,
      0,
      { region: 'tv_panel', isTall: true },
    );
    lathe(
      m,
      [0, 0],
      [
        [6, 88],
        [12, 92],
        [12.6, 98],
        [8, 102],
        [5.4, 104],
      ],
      16,
      WIN(0.8),
      W,
      { region: 'air_glass' },
    );
    lathe(
      m,
      [0, 0],
      [
        [3.4, 176],
        [2.4, 250],
        [1.2, 252],
        [0.9, 320],
        [0.1, 330],
      ],
      6,
      col('#e8e4dc'),
    );
    for (const y of [196, 226, 262, 296]) m.cyl(0, y, 0, 3, 8, 6, col('#b8463a'), 0, { r2: 2.6 });
    // The position and the direction come from the same angle, so each dish looks straight away
    // from the tower. Steps of 2 radians spread them round it.
    for (const [at, y] of [112, 124, 138].entries())
      dish(
        m,
        [Math.cos(at * 2) * 6.4, y, Math.sin(at * 2) * 6.4],
        [Math.cos(at * 2), Math.sin(at * 2)],
        1.8,
        col('#f0f0ea'),
        col('#9aa0a4'),
      );
    m.cyl(0, 330, 0, 0.8, 1.6, 6, col('#ff3020'), MAT.LAMP);
    return 332;
  },
  terminal({ m }) {
    walls4(m, 'air_facade', [-72, -18, 72, 18], [-1, 12], [8, 13], WIN(0.85), W);
    m.box(0, 12.5, -2, 75, 0.5, 22, col('#eceeef'));
    for (let x = -64; x <= 64; x += 16) m.cyl(x, 0, -21.5, 0.35, 12, 8, col('#c8ccd0'));
    lathe(
      m,
      [58, 8],
      [
        [3.6, -1],
        [3, 30],
        [5.6, 33],
        [6, 37.4],
        [5.4, 37.4],
      ],
      12,
      col('#e4e6e8'),
    );
    // A ring of glass about 0.1 outside the cabin's wall. It follows the same slant, so the wall
    // doesn't come through.
    lathe(
      m,
      [58, 8],
      [
        [5.75, 33.6],
        [6.1, 37],
      ],
      12,
      WIN(1),
      W,
      { region: 'air_glass' },
    );
    m.box(58, 38, 8, 6.2, 0.3, 6.2, col('#8a8e92'));
    m.beam([58, 38, 8], [58, 46, 8], 0.14, col('#c8202e'));
    tq(m, 'flags', [
      [-10, 13, -22.1],
      [-22, 13, -22.1],
      [-22, 17, -22.1],
      [-10, 17, -22.1],
    ]);
    return 46;
  },
  manor({ m }) {
    // The front is 37.5 long, five tiles of 7.5, and the height of 8.8 is two rows of 4.4, so no
    // window is cut there.
    walls4(m, 'bisu_wall', [-18.75, -8, 18.75, 8], [-0.6, 8.2], [7.5, 4.4], WIN(0.7), W);
    roofX(m, 'tiles', [-19.3, 19.3, -8.6, 8.6], [8.2, 13.4], redRoof);
    for (const [x, way] of [
      [-18.75, -1],
      [18.75, 1],
    ] as const)
      m.triangle([x, 8.2, 8 * -way], [x, 8.2, 8 * way * -1 * -1], [x, 13.2, 0], col('#ecdca4'));
    const trim = col('#f6f2e4');
    m.box(0, 0.2, -10.2, 5.6, 0.4, 2.4, col('#c8c4b4'));
    for (const x of [-4.4, -1.5, 1.5, 4.4])
      lathe(
        m,
        [x, -11.6],
        [
          [0.5, 0.6],
          [0.4, 1],
          [0.34, 7],
          [0.52, 7.4],
        ],
        10,
        trim,
      );
    m.box(0, 7.7, -10.4, 5.4, 0.35, 1.9, trim);
    // The picture stands 0.1 in front of the roof below and has the same half width of 5.4 and the
    // same heights, 8 and 11.4; these belong together.
    tq(
      m,
      'bisu_ped',
      [
        [5.4, 8, -12.2],
        [-5.4, 8, -12.2],
        [-5.4, 11.4, -12.2],
        [5.4, 11.4, -12.2],
      ],
      WIN(0.6),
      W,
    );
    roofZ(m, 'tiles', [-5.4, 5.4, -12.1, -7], [8, 11.4], redRoof);
    return 14;
  },
  /** White boards, a rose of glass, and music when the wind is right. */
  dz({ m }) {
    walls4(m, 'dz_lattice', [-12, -18, 12, 18], [-0.6, 7], [4, 7.6], WIN(0.8), W);
    roofZ(m, 'tiles', [-12.8, 12.8, -18.6, 18.6], [7, 14.6], col('#9aa8a0'));
    for (const way of [-1, 1]) {
      const z = 18.05 * way;
      // The factor comes to x · way, so the list of corners is mirrored for the front, and one
      // order of points looks outwards at both ends.
      const at = (x: number, y: number): Place => [x * -way * -1, y, z];
      const [l, r, t] = way > 0 ? [at(-12, 7), at(12, 7), at(0, 14.4)] : [at(-12, 7), at(12, 7), at(0, 14.4)];
      const uv = [0, 0, 1, 0, 0.5, 1];
      void uv;
      m.triangle(l, r, t, col('#f5f4ef'));
      const half = 5.4;
      const q = [at(-half, 7.2), at(half, 7.2), at(half, 10.8), at(-half, 10.8)] as const;
      const out = (p: Place): Place => [p[0], p[1], z + 0.06 * way];
      // Shows only a window of the picture, from 0.3 to 0.7 across and from 0.1 to 0.95 down, set
      // 0.06 in front of the boards.
      tq(m, 'dz_gable', [out(q[0]), out(q[1]), out(q[2]), out(q[3])], WIN(0.9), W, [0.3, 0.1, 0.7, 0.95]);
    }
    for (const x of [-10, -5, 0, 5, 10]) m.cyl(x, 0, -21, 0.2, 4.4, 8, white);
    m.box(0, 4.6, -20.4, 12.4, 0.2, 2.6, col('#f5f4ef'));
    return 15;
  },
  kovtel({ m }) {
    walls4(m, 'kovtel_band', [-22, -14, 22, 14], [-1, 6], [16, 7], WIN(0.7), W);
    m.box(0, 6.2, 0, 22.3, 0.2, 14.3, col('#4e4138'));
    walls4(m, 'kovtel_tower', [-8, -8, 12, 8], [6.4, 58], [12, 13], WIN(0.7), W);
    m.box(2, 58.3, 0, 10.3, 0.3, 8.3, col('#3e332c'));
    // Centred on x = 2 like the tower, which reaches from −8 to 12, and 0.1 in front of its wall.
    tq(
      m,
      'kovtel_sign',
      [
        [9.5, 54, -8.1],
        [-5.5, 54, -8.1],
        [-5.5, 57.7, -8.1],
        [9.5, 57.7, -8.1],
      ],
      WIN(1),
      MAT.LAMP,
    );
    for (const [x, z, r] of [
      [-14, 6, 2.4],
      [-14, -6, 1.8],
      [6, 3, 2],
    ] as const)
      dish(m, [x, (x > 0 ? 61 : 9) + r * 0.4, z], [0.4, -0.92], r, col('#f0f0ea'), col('#9aa0a4'));
    m.beam([2, 58, 0], [2, 74, 0], 0.3, col('#c8202e'));
    return 75;
  },
  dovrel({ m }) {
    walls4(m, 'dovrel_wall', [-20, -12, 20, 12], [-0.5, 11], [8, 5.5], WIN(0.7), W);
    m.box(0, 11.2, 0, 20.3, 0.2, 12.3, col('#b0aca0'));
    tq(
      m,
      'dovrel_sign',
      [
        [7, 11.6, -12.1],
        [-7, 11.6, -12.1],
        [-7, 15.1, -12.1],
        [7, 15.1, -12.1],
      ],
      WIN(1),
      MAT.LAMP,
    );
    // Milk stands in towers here.
    for (const x of [-15, -10.5, -6]) {
      // The tank is 14 high and its lid sits at 14; with a radius of 1.9 at z = 15.5 it stays
      // clear of the rear wall at 12.
      m.cyl(x, 0, 15.5, 1.9, 14, 14, col('#eef0f0'), MAT.TRIM);
      m.cone(x, 14, 15.5, 2, 1.2, 14, col('#d0d4d6'));
    }
    m.cyl(16, 0, 9, 0.9, 26, 10, col('#c07a60'), 0, { r2: 0.7 });
    return 27;
  },
};
/**
 * Declared after MARKS, which works because the builders only run once the module has loaded.
 * Calling market while it loads would throw.
 */
const span = (a: Place, b: Place) => Math.hypot(b[0] - a[0], b[1] - a[1], b[2] - a[2]);
const towards = (a: Place, b: Place): Place => {
  // Two equal points have no direction; dividing by 1 then gives a zero vector instead of NaN.
  const length = span(a, b) || 1;
  return [(b[0] - a[0]) / length, (b[1] - a[1]) / length, (b[2] - a[2]) / length];
};

export { shade };
