/*
 * Builds the standing scenery of the four places, paints the village's signs, and makes the leaf
 * of a gate. `buildSet` picks a builder by name, and that builder lays ground, road, fences,
 * houses and plants into a `Batches`, where geometry is gathered under the key of its texture.
 * Because things with the same key share one builder, whatever pushes a matrix has to pop it
 * again, or later geometry lands in the wrong place. Roads run from +z towards −z, with y up and
 * the ground at 0. Scatter comes from seeded chance or from arithmetic on the index, so a set
 * comes out the same at each build.
 */
import { K } from '#kits/films/kit.ts';
import { letters } from '#kits/films/painters.ts';
import { Batches, type TextureEntries } from '#kits/films/textures.ts';
import { put, rod } from '#kits/films/things/build.ts';
import { doorway, pane } from '#kits/films/things/street.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import {
  barrel,
  box,
  bush,
  cistern,
  cross,
  deadTree,
  fence,
  flat,
  ground,
  oak,
  type Polyline,
  pole,
  poplar,
  road,
  tufts,
  wallQuad,
  wireFence,
} from '../kit/village.ts';
import { gateAt } from './tables.ts';
import type { SetName } from './track.ts';

/**
 * Returns a painter, so that a sign can be described as data and drawn later at the size of its
 * texture. In a row, `y` and `size` are shares of the sign's height: on the 128 pixel high village
 * sign, 0.5 and 0.42 put letters of about 54 pixels at 64.
 */
const board =
  (rows: readonly (readonly [text: string, y: number, size: number, colour: string])[], paper: string, edge: string) =>
  (pen: CanvasRenderingContext2D, w: number, h: number): void => {
    pen.fillStyle = edge;
    pen.fillRect(0, 0, w, h);
    pen.fillStyle = paper;
    // The paper goes over the edge colour and leaves a frame. Both insets are taken from the
    // height, so the frame is equally thick on all four sides however long the sign is: 512 by 128
    // gives 6.4 pixels.
    pen.fillRect(h * 0.05, h * 0.05, w - h * 0.1, h * 0.9);
    for (const [text, y, size, colour] of rows)
      letters(pen, text, w / 2, h * y, h * size, colour, { width: w * 0.88, weight: 'bold' });
  };

/** Signs that only this village has. */
export const signs: TextureEntries = {
  village: [512, 128, board([['МАЛЫЕ СКВОЗНЯКИ', 0.5, 0.42, '#16181c']], '#f2f2ec', '#16181c'), { clamp: true }],
  honour: [
    512,
    96,
    board([['ОНИ НЕ ДАЮТ ДЕРЕВНЕ ЗАСТОЯТЬСЯ', 0.52, 0.4, '#f2e6b8']], '#9a2a24', '#c8a040'),
    { clamp: true },
  ],
  notice: [
    256,
    256,
    board(
      [
        ['УХОДЯ,', 0.2, 0.15, '#8a2a20'],
        ['ДЕРЖИТЕСЬ', 0.4, 0.15, '#8a2a20'],
        ['за поручень,', 0.6, 0.1, '#3a3a3a'],
        ['забор, соседа', 0.74, 0.1, '#3a3a3a'],
      ],
      '#efe9d4',
      '#a89a78',
    ),
    { clamp: true },
  ],
};

/** A picture on a plate that faces +z; `y` is its lower edge. */
function plate(b: Builder, x: number, y: number, z: number, width: number, height: number): void {
  // The corners run counter-clockwise as seen from +z, starting at the lower left. Another order
  // would turn the plate away or tip its picture over.
  b.quad(
    [x - width / 2, y, z],
    [x + width / 2, y, z],
    [x + width / 2, y + height, z],
    [x - width / 2, y + height, z],
    0xffffff,
  );
}

/**
 * `at` is the middle of the house on the ground, with the yaw in radians. `size` holds full
 * measures, the width across the front and the depth along the ridge. `wall` and `roof` are
 * texture keys, while `trim` is a colour.
 */
interface House {
  at: readonly [x: number, z: number, yaw?: number];
  size: readonly [width: number, depth: number];
  high?: number;
  wall: string;
  roof?: string;
  trim?: number;
}

/** Walls, a roof that stands over them, windows with frames in the village's colours, and a chimney. */
function house(B: Batches, { at: [x, z, yaw = 0], size, high = 2.7, wall, roof = 'slate', trim = 0x5a8aa8 }: House) {
  // Halves are handier here, since the house is built around its own middle: a size of 5.6 by 7
  // gives `w` 2.8 and `d` 3.5.
  const [w, d] = size.map((side) => side / 2) as [number, number];
  const place = M4.mul(M4.translate(x, 0, z), M4.rotY(yaw));
  // Draws one part in the house's own coordinates on the builder of its texture. The push and pop
  // stay together here, because the next house with the same walls uses that builder too.
  const on = (key: string, build: (b: Builder) => void) => {
    const b = B.on(key);
    b.push(place);
    build(b);
    b.pop();
  };
  // The rise depends on the half width, so houses of different widths have gables of the same
  // slope. With `w` 2.8 and walls of 2.7 the ridge is at 4.716.
  const ridge = high + w * 0.72;
  on(wall, (b) => {
    // The first corner comes again at the end, so that neighbours in the list make four closed
    // walls. They go front, right, back, left, which keeps the outer face of each wall on the same
    // side of its line.
    const corners = [
      [-w, d],
      [w, d],
      [w, -d],
      [-w, -d],
      [-w, d],
    ] as const;
    corners.slice(1).forEach(([x1, z1], side) => {
      // `slice(1)` has dropped the first corner, so the index `side` points at the corner before
      // the current one.
      const [x0, z0] = corners[side]!;
      wallQuad(b, x0, z0, x1, z1, 0, high, 0xffffff, 2.7);
    });
    // x is mirrored along with z. Mirroring z alone would reverse the order of the corners and
    // make the back gable face inwards.
    for (const side of [1, -1])
      b.tri([-w * side, high, d * side], [w * side, high, d * side], [0, ridge, d * side], [0.92, 0.92, 0.92]);
  });
  on(roof, (b) => {
    // The eaves reach 0.42 past the wall and 0.3 below its top. For `w` 2.8 the slope runs from
    // 4.776 at the ridge to 2.4 at 3.22, and passes the wall's edge at about 2.71, just above the
    // wall's 2.7. Changing one of these numbers alone can let the walls poke through the roof.
    const [out, low] = [w + 0.42, high - 0.3];
    for (const side of [-1, 1]) {
      const points = [
        [side * out, low, d + 0.4],
        [side * out, low, -d - 0.4],
        [0, ridge + 0.06, -d - 0.4],
        [0, ridge + 0.06, d + 0.4],
      ];
      // The left slope is a mirror image, so its corners are swapped in pairs to keep it facing
      // up. Eaves still come first and ridge last, so the texture coordinates below fit both
      // slopes.
      const [p, q, r, s] = side > 0 ? points : [points[1], points[0], points[3], points[2]];
      const long = (2 * d) / 3;
      b.quad(p!, q!, r!, s!, 0xffffff, [
        [0, 0],
        [long, 0],
        [long, 1.2],
        [0, 1.2],
      ]);
    }
  });
  on(flat, (b) => {
    for (const side of [-1, 1]) {
      for (const share of [-0.5, 0.5]) {
        // A pane is made facing +z, so a quarter turn to the left or right points it out of its
        // side wall. The extra 0.01 holds it clear of the wall, since surfaces in one plane would
        // flicker.
        b.push(M4.translate(side * (w + 0.01), 1.05, share * d), M4.rotY((side * Math.PI) / 2));
        pane(b, 0.9, 1.1, trim);
        b.pop();
      }
    }
    b.push(M4.translate(-w * 0.5, 1.05, d + 0.01));
    pane(b, 0.9, 1.1, trim);
    b.pop();
    b.push(M4.translate(w * 0.45, 0, d + 0.01));
    doorway(b, 0.95, 2, 0x6a5a44, 0xd8d4c8);
    b.pop();
  });
  // The foot is sunk under the slope so that no gap shows. The chimney starts 0.9 below the ridge
  // and is 1.5 high, so it ends 0.6 above it.
  on('brick', (b) => b.at(w * 0.3, ridge - 0.9, -d * 0.4, () => b.box(0.5, 1.5, 0.5, 0xffffff, { base: true })));
}

/** Trees all around, so that the world does not end behind the last fence. */
function horizon(B: Batches, cx: number, cz: number, near: number, far: number, count: number, seed: number): void {
  // Four numbers are drawn for a tree, whichever kind it becomes: angle, distance, kind and
  // height. An extra draw in one branch would shift all the trees after it.
  const g = rand(seed);
  for (let at = 0; at < count; at++) {
    const [angle, away, kind] = [2 * Math.PI * g(), near + g() * (far - near), g()];
    // Angle 0 lies straight ahead, towards −z, and a quarter turn lies towards +x.
    const [x, z] = [cx + Math.sin(angle) * away, cz - Math.cos(angle) * away];
    // About four in ten are poplars, three in ten oaks and the rest bare. A `kind` of 0.5 gives a
    // brown oak, 0.6 a green one.
    if (kind < 0.4) poplar(B, x, z, 11 + 6 * g(), seed + at, 'leavesBrown');
    else if (kind < 0.7) oak(B, x, z, 8 + 4 * g(), seed + at, kind < 0.55 ? 'leavesBrown' : 'leavesGreen');
    else deadTree(B, x, z, 8 + 4 * g(), seed + at);
  }
}

/** Wires from pole to pole, hanging. */
function wires(b: Builder, line: Polyline, high: number): void {
  for (let at = 1; at < line.length; at++) {
    const [[x0, z0], [x1, z1]] = [line[at - 1]!, line[at]!];
    for (const side of [-0.55, 0.55]) {
      // Seven points make six straight pieces. The sag 2k(1 − k) is 0 at both poles and 0.5
      // halfway, so with `high` 6.4 a wire leaves the pole at 5.72 and hangs down to 5.22.
      const points = Array.from({ length: 7 }, (_, step) => {
        const k = step / 6;
        return [x0 + (x1 - x0) * k + side, high - 0.68 - 2 * k * (1 - k), z0 + (z1 - z0) * k];
      });
      rod(b, points, 0.014, 0x24221f, 0.014, 4);
    }
  }
}

/**
 * Poles and wires take the same line and height, so the wires end where the poles stand. `high`
 * has to be passed to both.
 */
const poles = (B: Batches, line: Polyline, high = 6.4) => {
  line.forEach(([x, z], at) => {
    pole(B, x, z, high, at % 2 === 0);
  });
  wires(B.on(flat), line, high);
};

function buildRoad(B: Batches): void {
  ground(B, 0, -20, 160, 3);
  road(
    B,
    [
      [0.6, 34],
      [0, 12],
      [-0.4, -4],
      [0.4, -24],
      [6, -60],
    ],
    4.4,
  );
  // The fence that everybody remembers.
  fence(
    B,
    [
      [3.8, 26],
      [3.6, 14],
      [4.2, 5.4],
    ],
    { tex: 'boards', h: 1.9, posts: true },
  );
  fence(
    B,
    [
      [4.4, -2],
      [4.2, -14],
      [5, -26],
    ],
    { tex: 'boards', h: 1.7, posts: true },
  );
  wireFence(B, [
    [-4.4, 26],
    [-4.6, 20],
    [-4.4, 14],
    [-4.8, 8],
    [-4.6, 2],
    [-4.8, -4],
    [-4.6, -10],
  ]);
  house(B, { at: [9, 2, -0.25], size: [5.6, 7], wall: 'plaster', trim: 0x4a8a9a });
  house(B, { at: [-11, -5, 0.3], size: [5.4, 7.4], wall: 'boards', trim: 0xd8d8d0 });
  house(B, { at: [9.4, -18, 0.1], size: [6, 7], wall: 'brickWhite', trim: 0x7a9a5a });
  house(B, { at: [-10, -26, -0.2], size: [6, 8], wall: 'plaster', trim: 0x9a5a4a });
  poles(B, [
    [-3.4, 28],
    [-3.4, 10.6],
    [-3.6, -8],
    [-3.4, -28],
    [0, -50],
  ]);
  const b = B.on(flat);
  // The two posts carry the village sign. Its plate is centred between them at 2.8 and lies at z
  // 4.66, just in front of their faces, while their tops at 2.5 stand 0.1 above its upper edge.
  for (const x of [2.05, 3.55]) box(b, x, 0, 4.6, 0.08, 2.5, 0.08, 0x8a8c88);
  plate(B.on('village'), 2.8, 1.85, 4.66, 2.2, 0.55);
  put(b, [3.3, 1.2], () => barrel(b));
  deadTree(B, -6.4, 12, 7, 3);
  oak(B, 6.6, 12, 8.4, 5, 'leavesBrown');
  oak(B, -8, 2, 7.4, 6);
  for (const [x, z, size] of [
    [-5.6, 16, 1.1],
    [-5.4, 5, 1.3],
    [5, 3.4, 1],
    [2.9, -6, 1.2],
    [-3.2, -8, 1],
  ] as const)
    bush(B, x, z, size, x * 7);
  tufts(B, -4, 14, 3.4, 90, 1);
  tufts(B, 3, 12, 1.6, 46, 2);
  tufts(B, -3.6, 4, 2.6, 70, 4);
  tufts(B, 3, -4, 2.4, 50, 5);
  horizon(B, 0, -20, 44, 74, 40, 70);
}

/**
 * The front fence stops at x 1.95 and goes on at 3.25. That gap of 1.3 is for the gate, which is
 * not part of the standing scenery because its leaf moves. If the gap shifts, the two posts and
 * the hinge that `gatePoint` reads have to shift too.
 */
function buildYard(B: Batches): void {
  ground(B, 0, -10, 150, 5);
  road(
    B,
    [
      [0.6, 16],
      [0.4, 4],
      [2.4, -3],
      [2.6, -14],
      [0, -60],
    ],
    2.6,
  );
  fence(
    B,
    [
      [-11, -5],
      [1.95, -5],
    ],
    { tex: 'boards', h: 2, posts: true },
  );
  fence(
    B,
    [
      [3.25, -5],
      [11.4, -5],
    ],
    { tex: 'boards', h: 2, posts: true },
  );
  fence(
    B,
    [
      [11.4, -5],
      [11.4, 9],
    ],
    { tex: 'boards', h: 2 },
  );
  const b = B.on(flat);
  for (const x of [1.95, 3.25]) box(b, x, 0, -5, 0.14, 2.25, 0.14, 0x4a4038);
  house(B, { at: [-7.6, 0.4, 0], size: [5.6, 6.6], wall: 'plaster', trim: 0x4a8a9a });
  // The shed: planks, a roof that leans, a door that has given up.
  const shed = B.on('boards');
  shed.at(7.6, 0, -0.9, () => {
    // The walls run in the same direction as those of a house, so that they face outwards.
    for (const [x0, z0, x1, z1] of [
      [-2.6, 2.4, 2.6, 2.4],
      [2.6, 2.4, 2.6, -2.4],
      [2.6, -2.4, -2.6, -2.4],
      [-2.6, -2.4, -2.6, 2.4],
    ] as const)
      wallQuad(shed, x0, z0, x1, z1, 0, 2.5, [0.9, 0.86, 0.8]);
  });
  const roof = B.on('slate');
  // Both matrices go on with one push and come off with one pop. The turn lowers the right edge,
  // so the roof falls by about 0.53 over its width of 5.9.
  roof.push(M4.translate(7.6, 2.72, -0.9), M4.rotZ(-0.09));
  roof.box(5.9, 0.1, 5.6, 0xffffff, { uvScale: 0.4 }).pop();
  // The shed's left wall is at x 5, so the door stands 0.04 in front of it, and the quarter turn
  // makes it look into the yard.
  put(b, [4.96, 0.1, -Math.PI / 2], () => {
    doorway(b, 1.1, 1.9, 0x5a4a3a, 0x4a4038);
  });
  put(b, [4.4, 2], () => barrel(b));
  // `put` moves the builder that it is given, so the cistern has to be drawn on that same one,
  // under the same key.
  put(B.on('rust'), [-2.6, 7.2, 0.9], () => cistern(B.on('rust')));
  buildWell(B, -3.2, 1.6);
  buildHonours(B, -1.9, -4.86);
  plate(B.on('notice'), 1.2, 1.05, -4.93, 0.62, 0.62);
  oak(B, -9.4, -8.4, 8, 9, 'leavesBrown');
  deadTree(B, 6.4, -9, 8, 4);
  oak(B, 12.6, -7, 9, 8);
  for (const [x, z, size] of [
    [4.2, -4.4, 0.8],
    [-4.4, 4.4, 1],
    [9, 3.2, 1.2],
    [4.6, 5.4, 1],
  ] as const)
    bush(B, x, z, size, x * 3);
  tufts(B, -3, -3.8, 1.6, 40, 1);
  tufts(B, 4, 3, 2.2, 60, 2);
  tufts(B, 1, -9, 6, 110, 3);
  tufts(B, -2.4, 4.6, 1.2, 26, 4);
  poles(B, [
    [-12, -9],
    [2, -10.4],
    [16, -11],
  ]);
  house(B, { at: [-6, -24, 0.5], size: [6, 7], wall: 'brickWhite', trim: 0x7a9a5a });
  house(B, { at: [12, -26, -0.4], size: [6, 7], wall: 'boards' });
  horizon(B, 0, -10, 40, 66, 40, 90);
}

function buildWell(B: Batches, x: number, z: number): void {
  const wood = B.on('wood');
  wood.at(x, 0, z, () => {
    // Even rows lie along x and odd rows along z, which crosses the beams at the corners. Four
    // rows of 0.17 make a rim 0.68 high.
    for (let row = 0; row < 4; row++)
      for (const side of [-1, 1]) {
        const [long, thick] = [1.24, 0.17];
        wood.at(row % 2 ? side * 0.5 : 0, row * thick, row % 2 ? 0 : side * 0.5, () =>
          wood.box(row % 2 ? thick : long, thick, row % 2 ? long : thick, [0.72, 0.66, 0.6], { base: true }),
        );
      }
    for (const side of [-1, 1])
      wood.at(side * 0.56, 0.6, 0, () => wood.box(0.1, 1.3, 0.1, [0.7, 0.64, 0.58], { base: true }));
  });
  const roof = B.on('slate');
  for (const side of [-1, 1]) {
    // Each half tilts its outer edge down by 0.7 radians. With a depth of 0.86 the inner edges
    // meet almost exactly over the middle, so tilt, depth and the offset of 0.32 belong together.
    roof.push(M4.translate(x, 2, z + side * 0.32), M4.rotX(side * 0.7));
    roof.box(1.5, 0.05, 0.86, 0xffffff).pop();
  }
  const b = B.on(flat);
  rod(
    b,
    [
      [x - 0.6, 1.35, z],
      [x + 0.78, 1.35, z],
    ],
    0.06,
    0x6a5a44,
  );
  rod(
    b,
    [
      [x + 0.1, 1.3, z],
      [x + 0.1, 0.95, z],
    ],
    0.012,
    0x8a8270,
  );
  // The rope ends at 0.95, where the rim of the bucket is: 0.68 plus a height of 0.26. The top is
  // left open.
  b.at(x + 0.1, 0.68, z, () => b.prism(12, 0.1, 0.1, 0, 0.14, 0.14, 0.26, 0x8a9296, { capTop: false }));
}

/** A board of honour: Fortochkin and Gena, both in their best clothes. */
function buildHonours(B: Batches, x: number, z: number): void {
  // The layers step towards the viewer by a few millimetres: background of a portrait, clothes or
  // skin at 0.045, face at 0.048, shirt or loin at 0.05. Two layers at one depth would flicker,
  // and another order would hide the shirt behind the suit.
  const b = B.on(flat);
  b.at(x, 0.85, z, () => b.box(1.6, 1.12, 0.05, 0x8a2a24, { base: true }));
  plate(B.on('honour'), x, 1.7, z + 0.035, 1.5, 0.24);
  for (const side of [-1, 1]) {
    const left = x + side * 0.37;
    b.at(left, 0.92, z + 0.03, () => b.box(0.58, 0.74, 0.02, 0xd8d0b4, { base: true }));
    plate(B.on(side < 0 ? 'suit' : 'skinGreen'), left, 0.97, z + 0.045, 0.48, 0.2);
    plate(B.on(side < 0 ? 'shirt' : 'loin'), left, 0.97, z + 0.05, side < 0 ? 0.14 : 0.3, side < 0 ? 0.2 : 0.05);
    plate(B.on(side < 0 ? 'manFace' : 'ogreFace'), left, 1.17, z + 0.048, 0.34, 0.42);
  }
}

/**
 * Each side of the lane changes its fence once and leaves a gap there: z −18 to −21 on the left,
 * −31 to −35 on the right.
 */
function buildLane(B: Batches): void {
  ground(B, 0, -24, 170, 8);
  road(
    B,
    [
      [0, 14],
      [0, -10],
      [0.2, -40],
      [-0.6, -80],
    ],
    4.6,
  );
  fence(
    B,
    [
      [-3.6, 10],
      [-3.5, -4],
      [-3.7, -18],
    ],
    { tex: 'boards', h: 2.1, posts: true },
  );
  fence(
    B,
    [
      [-3.7, -21],
      [-3.6, -44],
      [-4, -70],
    ],
    { tex: 'brickWhite', h: 1.9 },
  );
  fence(
    B,
    [
      [3.6, 10],
      [3.8, -14],
      [3.8, -31],
    ],
    { tex: 'brick', h: 2.2 },
  );
  wireFence(B, [
    [3.8, -35],
    [3.9, -41],
    [4, -47],
    [3.9, -53],
    [4, -59],
    [4, -65],
  ]);
  house(B, { at: [-8.6, -2, 0], size: [6, 8], wall: 'brickWhite', trim: 0x4a8a9a });
  house(B, { at: [8.8, -7, 0], size: [6, 7.4], wall: 'plaster', trim: 0x9a5a4a });
  house(B, { at: [-9, -27, 0], size: [6, 8], wall: 'plaster', trim: 0x7a9a5a });
  house(B, { at: [9, -25, 0.1], size: [6, 7], wall: 'boards', trim: 0xd8d8d0 });
  house(B, { at: [-9.4, -47, 0.1], size: [6, 8], wall: 'boards', trim: 0x4a8a9a });
  house(B, { at: [10, -44, 0], size: [6, 7], wall: 'brickWhite' });
  poles(B, [
    [-2.9, 6],
    [-2.9, -9],
    [-2.1, -27],
    [-2.9, -45],
    [-2.9, -64],
  ]);
  const b = B.on(flat);
  for (const [x, z] of [
    [2.9, -12.4],
    [2.9, -30],
    [-2.9, -15],
  ] as const)
    put(b, [x, z], () => barrel(b));
  oak(B, -6, -13, 8, 12, 'leavesBrown');
  oak(B, 6.4, -16, 8, 13);
  deadTree(B, 6, -36, 8, 14);
  // Bushes alternate from left to right, starting on the left, and go down to z −50.8. The size
  // cycles through 0.7, 0.9 and 1.1.
  for (let at = 0; at < 9; at++) bush(B, at % 2 ? 3.1 : -3.1, -2 - at * 6.1, 0.7 + (at % 3) * 0.2, at + 3);
  for (let at = 0; at < 6; at++) tufts(B, at % 2 ? 2.8 : -2.8, 2 - at * 9, 1.1, 26, at + 20);
  horizon(B, 0, -34, 46, 78, 44, 110);
}

function buildField(B: Batches): void {
  ground(B, 0, -12, 200, 11);
  road(
    B,
    [
      [0, 44],
      [0.3, 14],
      [-0.3, -14],
      [0, -38],
      [0, -60],
    ],
    2.2,
  );
  // The place of the gate comes from the tables and not from a number here, so the posts follow
  // when it is moved. The height is skipped because posts stand on the ground.
  const [gx, , gz] = gateAt;
  const b = B.on(flat);
  // What Friday has left of the fence.
  for (const side of [-1, 1]) {
    box(b, gx! + side * 0.66, 0, gz!, 0.14, 2.1, 0.14, 0x4a4038);
    // Six posts are left on each side, 2.5 apart. Remainders of the index make them uneven without
    // chance: post 1 is 1.58 high and leans by 0.03, post 3 is 1.44 high and leans by 0.19.
    for (let post = 1; post < 7; post++) {
      b.push(M4.translate(gx! + side * (0.66 + post * 2.5), 0, gz!), M4.rotX(0.08 * ((post * 5) % 4) - 0.05));
      b.box(0.1, 1.3 + ((post * 7) % 5) * 0.14, 0.1, 0x3a322a, { base: true }).pop();
    }
  }
  // One board has stayed.
  b.push(M4.translate(-5.6, 1, gz! + 0.08), M4.rotZ(0.5))
    .box(0.16, 1.5, 0.03, 0x6a5c4a)
    .pop();
  // The tree that has caught a helicopter.
  const bark = B.on('bark');
  K.tube(
    bark,
    [
      [-9.2, 0, -4.4],
      [-8.9, 2.4, -4.2],
      [-8.5, 4.9, -4],
    ],
    [0.52, 0.4, 0.3],
    8,
    [0.85, 0.82, 0.8],
  );
  // Each branch starts inside the trunk at the same point. Its middle is halfway to the tip in x
  // and z, but at 0.78 of the tip's height, a little above the straight line, so the branch
  // arches.
  for (const [x, y, z] of [
    [-11.6, 6.8, -3],
    [-5.8, 6.4, -5.6],
    [-9.6, 7.2, -7.2],
    [-7, 6.6, -1.2],
  ] as const)
    K.tube(
      bark,
      [
        [-8.8, 3.4, -4.2],
        [(x - 8.8) / 2, y * 0.78, (z - 4.2) / 2],
        [x, y, z],
      ],
      [0.26, 0.18, 0.05],
      6,
      [0.85, 0.82, 0.8],
    );
  cross(B.on('branches'), -8.8, 2.2, -4.2, 8.6, 7.6, 3, 0.4, [0.9, 0.85, 0.8]);
  poles(B, [
    [14, 34],
    [14, 12],
    [15, -12],
    [16, -36],
    [17, -60],
  ]);
  for (const [x, z, h] of [
    [-18, -24, 9],
    [11, -24, 7],
    [-14, 12, 8],
    [20, 4, 9],
    [-22, -46, 9],
    [10, -50, 8],
  ] as const)
    deadTree(B, x, z, h, x + 40);
  for (let at = 0; at < 14; at++) {
    // A bush has its own seed, so leaving one out does not move the others. Those within 3.4 of
    // the middle are dropped to keep the path free, which means that fewer than 14 may stand.
    const g = rand(at + 200);
    const [x, z] = [(g() - 0.5) * 30, 22 - g() * 66];
    if (Math.abs(x) > 3.4) bush(B, x, z, 0.8 + 0.7 * g(), at);
  }
  for (let at = 0; at < 11; at++) tufts(B, (at % 2 ? 4.4 : -4.4) + ((at * 5) % 3), 20 - at * 6, 3.6, 46, at + 40);
  house(B, { at: [-24, 22, 0.4], size: [6, 8], wall: 'plaster' });
  house(B, { at: [26, 16, -0.3], size: [6, 8], wall: 'boards' });
  horizon(B, 0, -12, 62, 92, 52, 130);
}

/**
 * The record is keyed by `SetName`, so a new name without a builder does not compile.
 */
const builders: Readonly<Record<SetName, (B: Batches) => void>> = {
  road: buildRoad,
  yard: buildYard,
  lane: buildLane,
  field: buildField,
};
/**
 * Without a second argument the set gets batches of its own. With one, its geometry is added to
 * what is already there, and the same object comes back.
 */
export function buildSet(name: SetName, B = new Batches()): Batches {
  builders[name](B);
  return B;
}

/** The leaf of a gate, from its hinge to −x: planks, a brace, and a latch. */
export function gateLeaf(b: Builder, width: number): void {
  // The fixed seed gives the planks the same tones, between 0.86 and 1.1, each time that a leaf is
  // built.
  const g = rand(9);
  const planks = 7;
  for (let at = 0; at < planks; at++) {
    // Planks differ in height between 1.62 and 1.725. Each is drawn at nine tenths of its share of
    // the width, which leaves slits between them.
    const [wide, high] = [width / planks, 1.62 + ((at * 3) % 4) * 0.035];
    const tone = 0.86 + 0.24 * g();
    b.at(-wide * (at + 0.5), 0.12, 0, () =>
      b.box(wide * 0.9, high, 0.03, [0.34 * tone, 0.5 * tone, 0.52 * tone], { base: true }),
    );
  }
  for (const y of [0.42, 1.42]) b.at(-width / 2, y, -0.03, () => b.box(width * 0.98, 0.11, 0.04, 0x4a5c5c));
  // The brace is longer than the leaf is wide because it lies aslant. For a width of 1.3 it is
  // about 1.59 long and spans heights from 0.36 to 1.48, enough to reach both crossbars.
  b.push(M4.translate(-width / 2, 0.92, -0.03), M4.rotZ(-0.78))
    .box(width * 1.22, 0.1, 0.035, 0x4a5c5c)
    .pop();
  b.at(-width + 0.1, 1.02, 0.045, () => b.box(0.06, 0.2, 0.05, [0.6, 0.6, 0.58, -0.6]));
  // The bolt is 0.2 long and centred 0.04 inside the free edge, so it sticks out by 0.06 towards
  // the post.
  b.at(-width + 0.04, 1.08, 0.05, () => b.box(0.2, 0.04, 0.03, [0.5, 0.5, 0.48, -0.6]));
}
