/*
 * Builds the classroom once, as a list of meshes in room coordinates, and draws that list whenever
 * asked. buildClassroom paints the textures, runs the build functions and pairs each mesh with its
 * texture, if it has one; drawClassroom takes the list from there. A part has a single texture,
 * which is why desk tops and desk frames, or pots and leaves, are kept apart. The positions in
 * `room`, `desks` and `windows` are shared, and windowLight uses the same windows to paint the
 * pattern of sunlight that belongs to these walls.
 */
import { K } from '#kits/films/kit.ts';
import { softShape } from '#kits/films/painters.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import { boardTex, grain } from './painters.ts';

/** Metres: the windows are in the wall of −x, the blackboard hangs on the wall of −z. */
export const room = { left: -4.6, right: 3.6, front: -4.6, back: 4, height: 3.3 };
/**
 * The boards are centred 0.02 below this and are 0.035 thick, so the wood ends at 0.7575, just
 * under it.
 */
export const deskTop = 0.76;
/**
 * Twelve desks, one column after another: 0 to 3 stand at x -2.3, and index 5 is [-0.05, -0.5].
 * Whoever picks a desk by index relies on this order.
 */
export const desks: readonly (readonly [x: number, z: number])[] = [-2.3, -0.05, 2.2].flatMap((x) =>
  [-2, -0.5, 1, 2.5].map((z) => [x, z] as const),
);

interface Part {
  mesh: Mesh;
  texture?: Texture;
}

/** A plant in its pot, as large as `s`. Its leaves are cards for a picture of a leaf, and may go to a builder of their own. */
export function buildPlant(b: Builder, x: number, y: number, z: number, s: number, seed: number, leaves = b): void {
  // The draws come in a fixed order: pot, number of leaves, then three for each leaf. One more
  // draw in between changes everything after it.
  const g = rand(seed);
  // This scale holds for the pot alone. The leaves may go to another builder, which knows nothing
  // of it, so their sizes are multiplied by `s` by hand.
  b.push(M4.translate(x, y, z), M4.scale(s));
  const pot = g() < 0.5 ? 0xb8643a : 0xe6e2da;
  b.prism(8, 0.07, 0.07, 0, 0.09, 0.09, 0.13, pot, { capTop: false });
  b.disc(0.085, 8, 0x3a2a1c, 0.125);
  b.pop();
  // Five to seven leaves, as g() stays below 1.
  const count = 5 + Math.floor(3 * g());
  for (let leaf = 0; leaf < count; leaf++) {
    // Evenly spread round the pot, then each turned by up to one radian more so that the ring
    // looks grown.
    const angle = (2 * Math.PI * leaf) / count + g();
    const lean = 0.25 + 0.5 * g();
    const height = (0.3 + 0.25 * g()) * s;
    const half = 0.13 * s;
    leaves.push(M4.translate(x, y + 0.12 * s, z), M4.rotY(angle), M4.rotX(lean));
    // The lower edge has v = 0, which is the bottom of the picture, where paintLeaf puts the stem.
    leaves.quad(
      [-half, 0, 0],
      [half, 0, 0],
      [half, height, 0],
      [-half, height, 0],
      [0.75, 0.85, 0.65, 0],
      [
        [0, 0],
        [1, 0],
        [1, 1],
        [0, 1],
      ],
    );
    leaves.pop();
  }
}

/** A leaf on nothing. */
function paintLeaf(pen: CanvasRenderingContext2D, w: number, h: number): void {
  pen.fillStyle = '#4f8a3c';
  pen.beginPath();
  pen.moveTo(w / 2, h);
  // The control points lie beyond the canvas, but the curve itself keeps about 0.12 of the width
  // away from the edge, so the leaf is not cut off.
  pen.bezierCurveTo(-w * 0.15, h * 0.6, w * 0.15, h * 0.1, w / 2, 0);
  pen.bezierCurveTo(w * 0.85, h * 0.1, w * 1.15, h * 0.6, w / 2, h);
  pen.fill();
  pen.strokeStyle = '#a8d080';
  pen.lineWidth = w * 0.04;
  pen.beginPath();
  pen.moveTo(w / 2, h);
  pen.lineTo(w / 2, h * 0.08);
  for (const y of [0.3, 0.45, 0.6, 0.75]) {
    pen.moveTo(w * 0.24, h * (y - 0.1));
    pen.lineTo(w / 2, h * y);
    pen.lineTo(w * 0.76, h * (y - 0.1));
  }
  pen.stroke();
}

/**
 * Middles of the windows along z. Walls, light and plants all read them; they must stay in rising
 * order and at least 1.7 apart, or the wall pieces between them turn inside out.
 */
const windows = [-2.9, -0.5, 1.9];

/** The sun comes in by the windows only, past their bars. `toPattern` takes the room to the light's pattern. */
export const windowLight =
  (toPattern: Matrix): TexturePainter =>
  (pen, w, h) => {
    // Where a point of the window wall falls on the canvas. The pattern's v runs upwards and the
    // canvas downwards, hence 1 - v.
    const corner = (y: number, z: number): [number, number] => {
      const [u, v] = M4.point(toPattern, [room.left, y, z]);
      return [u * w, (1 - v) * h];
    };
    // Black is no sun. It has to go down first, as the panes are painted white over it.
    pen.fillStyle = '#000';
    pen.fillRect(0, 0, w, h);
    pen.fillStyle = '#fff';
    for (const z of windows) {
      // Two panes side by side and two above each other, leaving out the bars that buildWalls puts
      // up. The crossbar at 2.2 is 0.07 thick and covers 2.165 to 2.235, so the panes stop at 2.16
      // and go on at 2.24. Move a bar and these numbers must follow.
      for (const [near, far] of [
        [-0.79, -0.04],
        [0.04, 0.79],
      ] as const) {
        for (const [low, high] of [
          [1.02, 2.16],
          [2.24, 2.7],
        ] as const) {
          const pane = [corner(low, z + near), corner(low, z + far), corner(high, z + far), corner(high, z + near)];
          softShape(pen, 3, pane); // The sun is no point.
        }
      }
    }
  };

function buildWalls(b: Builder): void {
  const { left, right, front, back, height } = room;
  const [low, paint, panel] = [1.05, 0xd9d3b8, 0x7c9a86];
  // Give the ends from left to right as seen from inside the room. That order makes the wall face
  // inwards, and it is why the back wall runs from `right` to `left`.
  const wall = (x0: number, z0: number, x1: number, z1: number) => {
    b.quad([x0, 0, z0], [x1, 0, z1], [x1, low, z1], [x0, low, z0], panel);
    b.quad([x0, low, z0], [x1, low, z1], [x1, height, z1], [x0, height, z0], paint);
  };
  wall(left, front, right, front);
  wall(right, back, left, back);
  wall(right, front, right, back);
  // The wall with the windows stands around them.
  const edges = [front, ...windows.flatMap((z) => [z - 0.85, z + 0.85]), back];
  // The edges pair up as stretches of solid wall: -4.6 to -3.75, -2.05 to -1.35, 0.35 to 1.05 and
  // 2.75 to 4. What lies between two pairs is a window, filled below and above by the next loop.
  for (let at = 0; at < edges.length; at += 2) wall(left, edges[at + 1]!, left, edges[at]!);
  for (const z of windows) {
    b.quad([left, 0, z + 0.85], [left, 0, z - 0.85], [left, 0.95, z - 0.85], [left, 0.95, z + 0.85], panel);
    b.quad([left, 2.75, z + 0.85], [left, 2.75, z - 0.85], [left, height, z - 0.85], [left, height, z + 0.85], paint);
    // The sill's upper side is at 0.95 + 0.025 = 0.975, the height at which buildClassroom sets
    // the plants.
    b.at(left + 0.1, 0.95, z, () => b.box(0.36, 0.05, 1.9, 0xece8dc));
    for (const side of [-0.83, 0, 0.83]) b.at(left - 0.03, 1.85, z + side, () => b.box(0.07, 1.8, 0.07, 0xf2efe6));
    for (const y of [0.98, 2.2, 2.74]) b.at(left - 0.03, y, z, () => b.box(0.07, 0.07, 1.7, 0xf2efe6));
    // Radiators, as in every school.
    for (let rib = -0.6; rib <= 0.6; rib += 0.1)
      b.at(left + 0.1, 0.45, z + rib, () => b.box(0.09, 0.55, 0.065, 0xdcd8cc));
  }
  b.quad(
    [left, height, back],
    [right, height, back],
    [right, height, front],
    [left, height, front],
    [0.86, 0.86, 0.82, 0.35],
  );
  for (const [x, z] of [
    [-2.4, -1.6],
    [1.2, -1.6],
    [-2.4, 1.8],
    [1.2, 1.8],
  ] as const)
    b.at(x, height - 0.06, z, () => b.box(0.28, 0.08, 1.3, [0.98, 0.99, 0.94, 0.85]));
}

function buildSky(b: Builder): void {
  const x = room.left - 2.6;
  const [high, low] = [
    [0.66, 0.82, 0.95, 1],
    [0.9, 0.95, 0.97, 1],
  ];
  // Stands 2.6 beyond the windows and reaches past both ends of the room, so that a slanting look
  // outside still meets sky. The corner colours fade from pale at the ground to blue at the top.
  b.quad([x, 0, 8], [x, 0, -8], [x, 5, -8], [x, 5, 8], [low, low, high, high]);
  const g = rand(4);
  for (let tree = 0; tree < 10; tree++) {
    const green = [0.34 + g() * 0.14, 0.52 + g() * 0.14, 0.34, 0.8];
    // The trees are squashed to 0.1 in x, as they are seen only from the room. They stand 1.5
    // apart, each moved by up to 1.
    b.at(x + 0.3 + g() * 0.5, 0.4 + g() * 0.8, -7 + tree * 1.5 + g(), () =>
      b.ellipsoid(0.1, 0.8 + g() * 0.5, 0.9, 10, 7, green),
    );
  }
}

/**
 * Only what wears the wood texture belongs here; legs and chairs are plain steel and colour, and
 * go to buildFrames.
 */
function buildDesks(b: Builder): void {
  for (const [x, z] of desks) {
    b.at(x, deskTop - 0.02, z, () => b.box(1.2, 0.035, 0.52, 0xffffff, { uvScale: 0.9 }));
    b.at(x, deskTop - 0.24, z - 0.22, () => b.box(1.1, 0.32, 0.02, 0xd8d0c0, { uvScale: 0.9 }));
  }
}

function buildFrames(b: Builder): void {
  const steel = 0x6a7478;
  for (const [x, z] of desks) {
    for (const side of [-0.54, 0.54]) {
      K.tube(
        b,
        [
          [x + side, 0.02, z - 0.2],
          [x + side, deskTop - 0.04, z - 0.2],
        ],
        [0.014, 0.014],
        6,
        steel,
      );
      K.tube(
        b,
        [
          [x + side, 0.02, z + 0.2],
          [x + side, deskTop - 0.04, z + 0.2],
        ],
        [0.014, 0.014],
        6,
        steel,
      );
    }
    // Two seats to a desk, on the side away from the blackboard.
    for (const side of [-0.3, 0.3]) buildChair(b, x + side, z + 0.55);
  }
}

function buildChair(b: Builder, x: number, z: number): void {
  b.at(x, 0.44, z, () => b.box(0.36, 0.03, 0.36, 0xb98a54));
  b.push(M4.translate(x, 0.74, z + 0.19), M4.rotX(0.12));
  b.box(0.36, 0.18, 0.02, 0xb98a54);
  b.pop();
  for (const side of [-0.16, 0.16]) {
    K.tube(
      b,
      [
        [x + side, 0, z - 0.16],
        [x + side, 0.43, z - 0.15],
      ],
      [0.011, 0.011],
      5,
      0x6a7478,
    );
    // The rear legs run on past the seat to 0.82 and carry the backrest, while the front ones end
    // beneath the seat at 0.43.
    K.tube(
      b,
      [
        [x + side, 0, z + 0.2],
        [x + side, 0.43, z + 0.17],
        [x + side, 0.82, z + 0.2],
      ],
      [0.011, 0.011, 0.011],
      5,
      0x6a7478,
    );
  }
}

/** The chemistry room does as a school of magic, if one puts the right things on its shelves. */
function buildDressing(b: Builder): void {
  // One generator serves all the bottles in turn, so a change to one shelf reshuffles those filled
  // after it.
  const g = rand(52);
  const { right, back, front } = room;
  // Shelves along the back, full of potions.
  for (const x of [-3.4, -1.9, -0.4, 1.1, 2.6]) {
    b.at(x, 0, back - 0.22, () => {
      b.box(1.42, 2.3, 0.04, 0x6c4a30, { base: true });
      for (const side of [-0.7, 0.7]) b.at(side, 0, -0.17, () => b.box(0.04, 2.3, 0.36, 0x7c5838, { base: true }));
      for (const y of [0.06, 0.62, 1.14, 1.66, 2.28]) b.at(0, y, -0.17, () => b.box(1.42, 0.035, 0.36, 0x8a6440));
      // Just above the tops of the three middle boards, for example 0.62 + 0.0175 = 0.6375. The
      // lowest board stays empty.
      for (const y of [0.64, 1.16, 1.68]) {
        // Steps of 0.15 to 0.23 give six to eight bottles a shelf. The widest is under 0.13
        // across, so neighbours cannot touch.
        for (let at = -0.58; at < 0.6; at += 0.15 + g() * 0.08)
          buildBottle(b, at, y, -0.2 + g() * 0.08, 0.09 + g() * 0.09, g());
      }
    });
  }
  // A cauldron on the teacher's desk, a hat on the skeleton, a broom by the door.
  b.at(1.6, 0, -3.85, () => {
    b.at(0, 0.72, 0, () => b.box(1.7, 0.05, 0.72, 0x7c5434));
    b.at(0, 0, 0.3, () => b.box(1.6, 0.7, 0.03, 0x8c6240, { base: true }));
    for (const side of [-0.8, 0.8]) b.at(side, 0, 0, () => b.box(0.05, 0.7, 0.6, 0x7c5434, { base: true }));
    b.at(0.45, 0.92, 0, () => {
      b.ellipsoid(0.2, 0.18, 0.2, 16, 10, 0x24262a);
      // The rim is left open at the top, and the brew lies 0.025 below its edge, where it can be
      // seen.
      b.at(0, 0.14, 0, () => b.prism(16, 0.15, 0.15, 0, 0.18, 0.18, 0.05, 0x30343a, { capTop: false }));
      b.disc(0.15, 16, [0.45, 0.95, 0.3, 0.8], 0.165);
    });
    b.at(-0.45, 0.76, 0.05, () => {
      for (const [at, colour] of [0x8a3a3a, 0x3a6a5a, 0xc8a050].entries())
        b.at(0, at * 0.045, 0, () => b.box(0.3, 0.042, 0.22, colour));
    });
  });
  buildSkeleton(b, 3, front + 0.55);
  K.tube(
    b,
    [
      [right - 0.12, 0.3, -2.5],
      [right - 0.3, 1.6, -2.42],
    ],
    [0.014, 0.014],
    6,
    0x9a7040,
  );
  // Tilted to go with the stick, which moves 0.18 sideways over a height of 1.3, about 0.14
  // radians.
  b.push(M4.translate(right - 0.1, 0.2, -2.5), M4.rotZ(0.13));
  b.ellipsoid(0.1, 0.24, 0.08, 10, 7, 0xc8a050);
  b.pop();
  // The door, and posters.
  b.at(right - 0.03, 0, -3.5, () => {
    b.box(0.05, 2.1, 0.95, 0xf0ece0, { base: true });
    b.at(-0.03, 0, 0, () => b.box(0.03, 2.02, 0.85, 0x7a5a3c, { base: true }));
    b.at(-0.06, 1, 0.34, () => b.ellipsoid(0.03, 0.03, 0.03, 8, 6, 0xd8b850));
  });
  for (const [z, colour] of [
    [-0.9, 0x7a3a5c],
    [0.3, 0x35618a],
    [1.6, 0xc08a30],
  ] as const) {
    b.at(right - 0.02, 1.9, z, () => {
      b.box(0.015, 0.85, 0.62, 0xf0e8d0);
      b.at(-0.01, 0.06, 0, () => b.box(0.01, 0.58, 0.5, colour));
      // Flattens the ball to 0.008 either way, so that it looks like a disc lying on the poster.
      b.push(M4.translate(-0.02, 0.08, 0), M4.scale(0.05, 1, 1));
      b.ellipsoid(0.16, 0.16, 0.16, 12, 8, 0xf6e6a8);
      b.pop();
    });
  }
}

const potions = [0x5ac060, 0xc04a8a, 0x4a8ad0, 0xe0a030, 0x8a5ac8, 0xc84030, 0x50c0b8];
/**
 * Body, neck and cork, all in proportion to `size`. `chance` picks the colour and must be at least
 * 0 and below 1: 0.5 gives 3.5 and so the fourth potion, while 1 would point past the end of the
 * list.
 */
function buildBottle(b: Builder, x: number, y: number, z: number, size: number, chance: number): void {
  const colour = potions[Math.floor(chance * potions.length)]!;
  b.at(x, y, z, () => {
    b.prism(8, size * 0.36, size * 0.36, 0, size * 0.36, size * 0.36, size, colour);
    b.prism(8, size * 0.34, size * 0.34, size, size * 0.13, size * 0.13, size * 1.25, 0xdce8e4, { capBottom: false });
    // The cork reaches from 1.24 to 1.4 times the size and so dips slightly into the neck, which
    // ends at 1.25.
    b.at(0, size * 1.32, 0, () => b.box(size * 0.2, size * 0.16, size * 0.2, 0xa87848));
  });
}

function buildSkeleton(b: Builder, x: number, z: number): void {
  const bone = 0xeae4d0;
  const tube = (points: number[][], radius: number) =>
    K.tube(
      b,
      points,
      points.map(() => radius),
      6,
      bone,
    );
  b.at(x, 0, z, () => {
    K.tube(
      b,
      [
        [0, 0, -0.08],
        [0, 1.9, -0.08],
      ],
      [0.012, 0.012],
      6,
      0x50565a,
    );
    b.at(0, 1.62, 0, () => {
      b.ellipsoid(0.072, 0.09, 0.086, 14, 9, bone);
      // Dark balls set into the front of the skull, standing out just enough to read as eye
      // sockets.
      for (const side of [-1, 1]) b.at(side * 0.028, 0, 0.074, () => b.ellipsoid(0.018, 0.02, 0.014, 8, 5, 0x1c1814));
      b.at(0, -0.088, 0.032, () => b.box(0.07, 0.034, 0.06, bone));
      // Somebody has lent it a wizard's hat.
      b.at(0, 0.06, 0, () => {
        b.disc(0.17, 18, 0x3a2c6c, 0);
        b.prism(12, 0.1, 0.1, 0, 0.008, 0.008, 0.3, 0x46368a, { phase: 0 });
        b.prism(12, 0.103, 0.103, 0, 0.094, 0.094, 0.03, 0xe8c040, { capTop: false });
      });
    });
    tube(
      [
        [0, 1.5, 0],
        [0, 1.25, -0.02],
        [0, 1, 0],
      ],
      0.02,
    );
    for (let rib = 0; rib < 6; rib++) {
      // Half the width swells and shrinks again on the way down: about 0.124 for the first rib,
      // 0.15 for the third and 0.095 for the last.
      const [y, w] = [1.44 - rib * 0.055, 0.1 + Math.sin(rib * 0.55 + 0.5) * 0.05];
      // A closed loop: it starts at the spine, goes round the front and comes back to the same
      // point.
      tube(
        [
          [0, y, -0.02],
          [w, y - 0.01, 0.02],
          [w * 0.6, y - 0.03, 0.1],
          [0, y - 0.03, 0.11],
          [-w * 0.6, y - 0.03, 0.1],
          [-w, y - 0.01, 0.02],
          [0, y, -0.02],
        ],
        0.009,
      );
    }
    b.at(0, 0.98, 0, () => b.ellipsoid(0.11, 0.05, 0.07, 10, 6, bone));
    for (const side of [-1, 1]) {
      tube(
        [
          [side * 0.05, 1.46, 0],
          [side * 0.17, 1.45, 0],
          [side * 0.2, 1.16, 0],
          [side * 0.21, 0.9, 0.05],
          [side * 0.21, 0.78, 0.06],
        ],
        0.014,
      );
      // The last stretch, forwards to z 0.12, is the foot.
      tube(
        [
          [side * 0.08, 0.96, 0],
          [side * 0.09, 0.52, 0.02],
          [side * 0.09, 0.1, 0],
          [side * 0.09, 0.07, 0.12],
        ],
        0.018,
      );
    }
  });
}

export function buildClassroom(r: Renderer): Part[] {
  // The floor's uv run to 7 and 5, so this picture repeats, and its four planks become 28 across
  // the room, each about 0.29 wide. The seam at x = 0 also parts one repeat from the next.
  const floor = r.texture(256, (pen, w, h) => {
    grain(pen, w, h, '#9a7450', '#5c4028', '#c49a6c', 61, true);
    pen.fillStyle = 'rgba(40,26,14,0.6)';
    for (let plank = 0; plank < 4; plank++) pen.fillRect((plank * w) / 4, 0, 2, h);
  });
  const wood = r.texture(256, (pen, w, h) => grain(pen, w, h, '#c8a06c', '#8c6238', '#e8c898', 62, false));
  // 1024 by 384 is close to the shape of the board, 3.6 by 1.32, so the writing is hardly
  // stretched.
  const board = r.texture(1024, boardTex, { height: 384, clamp: true });
  const leaf = r.texture(64, paintLeaf, { height: 128, clamp: true });
  const { left, right, front, back } = room;
  const [pots, leaves] = [new Builder(), new Builder()];
  // Three plants to a window, and `at * 3` gives each its own seed, 10 to 18, so no two need look
  // alike.
  windows.forEach((z, at) => {
    buildPlant(pots, left + 0.14, 0.975, z - 0.5, 1.1, 10 + at * 3, leaves);
    buildPlant(pots, left + 0.14, 0.975, z + 0.1, 0.85, 11 + at * 3, leaves);
    buildPlant(pots, left + 0.14, 0.975, z + 0.58, 1.2, 12 + at * 3, leaves);
  });
  // On the teacher's desk, whose top is at 0.72 + 0.025 = 0.745.
  buildPlant(pots, 0.9, 0.745, -3.8, 0.9, 40, leaves);
  return [
    { mesh: r.mesh(pots) },
    { mesh: r.mesh(leaves), texture: leaf },
    { mesh: K.mesh(r, buildSky) },
    { mesh: K.mesh(r, buildWalls) },
    {
      mesh: K.mesh(r, (b) =>
        b.quad([left, 0, back], [right, 0, back], [right, 0, front], [left, 0, front], 0xffffff, [
          [0, 0],
          [7, 0],
          [7, 5],
          [0, 5],
        ]),
      ),
      texture: floor,
    },
    { mesh: K.mesh(r, buildDesks), texture: wood },
    { mesh: K.mesh(r, buildFrames) },
    { mesh: K.mesh(r, buildDressing) },
    {
      mesh: K.mesh(r, (b) => {
        // The frame's face ends at front + 0.055. The written board hangs at front + 0.06, a
        // little before it, so that the two do not flicker through each other.
        b.at(-1, 1.72, front + 0.03, () => b.box(3.7, 1.42, 0.05, 0x8a6440));
        b.at(-1, 0.98, front + 0.09, () => b.box(3.5, 0.03, 0.12, 0x8a6440));
        for (const x of [-1.6, -0.4, 0.3]) b.at(x, 1.005, front + 0.1, () => b.box(0.08, 0.018, 0.018, 0xf8f8f0));
      }),
    },
    {
      mesh: K.mesh(r, (b) =>
        b.quad(
          [-2.8, 1.06, front + 0.06],
          [0.8, 1.06, front + 0.06],
          [0.8, 2.38, front + 0.06],
          [-2.8, 2.38, front + 0.06],
          0xffffff,
        ),
      ),
      texture: board,
    },
  ];
}

/**
 * The vertices are already where they belong in the room, so no matrix goes along. A part without
 * a texture passes null and shows its vertex colours.
 */
export function drawClassroom(r: Renderer, parts: readonly Part[]): void {
  for (const { mesh, texture } of parts) r.draw(mesh, null, { texture: texture ?? null });
}
