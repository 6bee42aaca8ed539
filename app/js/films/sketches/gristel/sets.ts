// Sixteen places. The player comes from +z and looks along −z.
import { K } from '#kits/films/kit.ts';
import { Batches } from '#kits/films/textures.ts';
import { block, lit, put, rod, sheet } from '#kits/films/things/build.ts';
import { chair, potPlant, table } from '#kits/films/things/furniture.ts';
import { computer, telephone } from '#kits/films/things/household.ts';
import { lantern, house as streetHouse } from '#kits/films/things/street.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import {
  barrel,
  box,
  bush,
  deadTree,
  fence,
  flat,
  ground,
  oak,
  pole,
  road,
  tufts,
  wallQuad,
  wireFence,
} from '../kit/village.ts';
import { excavator, guardrail, jeep, lorry, ringOfTrees, type SetName } from './world.ts';

type XZ = readonly [x: number, z: number];
const white = 0xffffff;

/** Walls of a room, seen from within, its floor and ceiling. Openings are left out: [wall from x or z, to]. */
function hall(
  B: Batches,
  [x0, x1]: XZ,
  [z0, z1]: XZ,
  high: number,
  surfaces: { wall: string; floor: string; ceiling?: string; tile?: number },
): void {
  // Without a ceiling of its own the room repeats the wall's surface overhead, as the factory
  // does.
  const { wall, floor, ceiling = wall, tile = 2 } = surfaces;
  const walls = B.on(wall);
  // Three walls only: the side at z1 stays open towards the player. Each wall runs from left to
  // right as seen from inside, and a new one should keep that direction.
  for (const [ax, az, bx, bz] of [
    [x0, z0, x1, z0],
    [x1, z0, x1, z1],
    [x0, z1, x0, z0],
  ] as const)
    wallQuad(walls, ax, az, bx, bz, 0, high, white, tile);
  plane(B.on(floor), [x0, x1], [z0, z1], 0, 1, tile);
  plane(B.on(ceiling), [x0, x1], [z0, z1], high, -1, tile);
}

/** A floor or a ceiling, in pieces, so that lamps can light its middle. */
function plane(b: Builder, [x0, x1]: XZ, [z0, z1]: XZ, y: number, facing: 1 | -1, tile = 2): void {
  // Pieces are at most 1.5 wide and deep. The cellar, 4.4 by 11, gets 3 columns and 8 rows.
  const [columns, rows] = [Math.ceil((x1 - x0) / 1.5), Math.ceil((z1 - z0) / 1.5)];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      // Both edges come from the same formula, so one piece's right edge is its neighbour's left
      // and no seam opens.
      const [left, right] = [column, column + 1].map((at) => x0 + ((x1 - x0) * at) / columns) as [number, number];
      const [back, front] = [row, row + 1].map((at) => z0 + ((z1 - z0) * at) / rows) as [number, number];
      const corners = [
        [left, y, front],
        [right, y, front],
        [right, y, back],
        [left, y, back],
      ] as const;
      // Texture places are taken from the position in the room and not from the piece, so the
      // pattern runs on across all pieces and `tile` is its size in metres.
      const places = corners.map(([x, , z]) => [x / tile, z / tile]);
      b.quad(...corners, white, places, Array(4).fill([0, facing, 0]));
    }
  }
}

/** A picture on a plate that faces +z, with its lower edge at y. */
const plate = (B: Batches, key: string, x: number, y: number, z: number, w: number, h: number): void =>
  sheet(B.on(key), w, h, white, y, z, x);

const posts = (b: Builder, xs: readonly number[], z: number, high: number, colour = 0x6a6c68) => {
  for (const x of xs) box(b, x, 0, z, 0.09, high, 0.09, colour);
};
/**
 * A straight path along z at one x, for roads and guardrails that take a list of points.
 */
const wide = (x: number, z0: number, z1: number): readonly XZ[] => [
  [x, z0],
  [x, z1],
];

const far = ['dead', 'leavesGreen', 'poplar', 'leavesBrown', 'bush'];

/** What a place is built of. */
const builders: Readonly<Record<SetName, (B: Batches) => void>> = {
  /** A door, and behind it whatever has been loaded so far. */
  bunker(B) {
    ground(B, 0, -30, 90, 3, 'fieldDry');
    const tile = { wall: 'concrete', floor: 'tiles' } as const;
    const walls = B.on(tile.wall);
    // Built by hand instead of with `hall`, because the end wall needs a doorway: two strips leave
    // x −1.05 to 1.05 free.
    for (const [ax, az, bx, bz] of [
      [-1.5, 7, -1.5, 0],
      [1.5, 0, 1.5, 7],
      [-1.5, 0, -1.05, 0],
      [1.05, 0, 1.5, 0],
    ] as const)
      wallQuad(walls, ax, az, bx, bz, 0, 2.7, white, 2.4);
    // The piece above the doorway, from 2.25 up to the ceiling at 2.7.
    wallQuad(walls, -1.05, 0, 1.05, 0, 2.25, 2.7, white, 2.4);
    // Raised by 0.01 so that the tiles do not share a plane with the ground laid beneath them.
    plane(B.on(tile.floor), [-1.5, 1.5], [0, 7], 0.01, 1, 1.6);
    plane(walls, [-1.5, 1.5], [0, 7], 2.7, -1, 2.4);
    const b = B.on(flat);
    for (const x of [-1.38, 1.38])
      rod(
        b,
        [
          [x, 2.3, 7],
          [x, 2.3, 0.1],
        ],
        0.05,
        x < 0 ? 0xa8463a : 0x5a7a8a,
      );
    b.at(0, 2.62, 2.6, () => b.box(0.9, 0.05, 0.16, lit(0xfff0c8)));
    box(b, -1.28, 0, 1.6, 0.4, 0.9, 0.5, 0x5a6248);
    // Hangs on the strip right of the doorway, which is 0.45 wide, and 0.02 before it so that the
    // two surfaces do not flicker.
    plate(B, 'alert', 1.26, 1.3, 0.02, 0.3, 0.3);
  },

  /** An open world has opening hours. */
  road(B) {
    ground(B, 0, -20, 150, 4, 'fieldDry');
    // The middle line of the road. The rails reuse its first four points, moved 3 to either side,
    // half a metre beyond the edge of a road 5 wide; a bend changed here therefore moves them too.
    const way = [
      [0.4, 26],
      [0, 8],
      [-0.4, -12],
      [2, -34],
      [8, -60],
    ] as const;
    road(B, way, 5, 'asphalt');
    for (const side of [-3, 3])
      guardrail(
        B,
        way.slice(0, 4).map(([x, z]) => [x + side, z] as const),
      );
    const b = B.on(flat);
    // They stand 0.06 behind the sign, which spans x 1.15 to 3.45 and so covers both.
    posts(b, [1.35, 3.25], -0.06, 3.2);
    plate(B, 'hours', 2.3, 1.25, 0, 2.3, 1.45);
    for (const x of [-3.6, -3.6]) pole(B, x, -9, 7);
    pole(B, -3.8, 9, 7, true);
    deadTree(B, -6, 1, 7, 4);
    for (const [x, z] of [
      [4.6, 3],
      [-4.4, 4.4],
      [5, -6],
    ] as const)
      bush(B, x, z, 1.2, x);
    tufts(B, 4.2, 2, 1.6, 50, 2);
    tufts(B, -4.4, 6, 1.6, 50, 3);
    ringOfTrees(B, 0, -16, 26, 56, 40, 70, far);
  },

  /** They are so well trained that nobody has to shoot. */
  army(B) {
    ground(B, 0, -16, 120, 6, 'fieldGreen');
    road(B, wide(0.6, 16, -40), 7, 'dirt');
    put(B.on('green'), [-5.6, -5.4, 0.5], () => lorry(B.on('green')));
    put(B.on('green'), [5.6, -6, -0.45], () => jeep(B.on('green')));
    for (const [x, z] of [
      [-2.4, -10],
      [3, -11.5],
    ] as const) {
      // A tent of two slopes that meet at a height of 2.2. Only the end towards the player is
      // closed by a triangle; the far end stays open.
      const b = B.on('tarpaulin');
      b.at(x, 0, z, () => {
        for (const side of [-1, 1])
          b.quad([side * 1.9, 0, 1.8], [side * 1.9, 0, -1.8], [0, 2.2, -1.8], [0, 2.2, 1.8], [0.95, 0.95, 0.9]);
        b.tri([-1.9, 0, 1.8], [1.9, 0, 1.8], [0, 2.2, 1.8], [0.7, 0.7, 0.66]);
      });
    }
    const b = B.on(flat);
    put(b, [-3.9, 0.6], () => barrel(b));
    // Sandbags in rows of five, five and four, each row 0.2 higher and moved on by 0.26. Bag 12 is
    // the third of the top row: x is 3.5 + 1.04 + 0.52 = 5.06, y is 0.13 + 0.4 = 0.53.
    for (let bag = 0; bag < 14; bag++)
      b.at(
        3.5 + (bag % 5) * 0.52 + (bag > 4 ? 0.26 : 0) * (bag > 9 ? 2 : 1),
        0.13 + Math.floor(bag / 5) * 0.2,
        0.9,
        () => b.ellipsoid(0.29, 0.13, 0.2, 9, 6, bag % 2 ? 0xa89a70 : 0x9a8c64),
      );
    wireFence(B, [
      [-14, -14],
      [-7, -15],
      [0, -15.4],
      [7, -15],
      [14, -14],
    ]);
    tufts(B, -3.6, 3.4, 1.4, 50, 4);
    tufts(B, 4, 3, 1.4, 50, 5);
    ringOfTrees(B, 0, -10, 26, 50, 36, 90, far);
  },

  /** A barrier, and nothing else for three kilometres. */
  gate(B) {
    ground(B, 0, -20, 170, 8, 'fieldGreen');
    road(B, wide(0, 26, -70), 3.6, 'dirt');
    // Lies straight across the road, 0.1 beyond its edge on both sides.
    guardrail(B, [
      [-1.9, 0],
      [1.9, 0],
    ]);
    const hut = B.on('booth');
    // With `base` the given height is the underside of a box and not its middle, so the roof below
    // starts at exactly the hut's 2.3.
    hut.at(3.3, 0, -0.3, () => hut.box(1.5, 2.3, 1.5, white, { base: true }));
    const b = B.on(flat);
    b.at(3.3, 2.3, -0.3, () => b.box(1.8, 0.12, 1.8, 0x4a4a46, { base: true }));
    plate(B, 'alert', 0, 0.95, 0.06, 0.42, 0.42);
    put(b, [4.7, 0.6], () => barrel(b));
    tufts(B, -2.8, 1.6, 1.3, 70, 6);
    tufts(B, -3.4, -3, 2, 90, 7);
    tufts(B, 2.6, 3.4, 1.2, 50, 8);
    ringOfTrees(B, 0, -20, 52, 80, 34, 120, far);
  },

  /** Twelve people who are easily remembered. */
  village(B) {
    ground(B, 0, -14, 130, 5, 'fieldGreen');
    road(B, wide(0, 20, -8), 4.4, 'dirt');
    const b = B.on(flat);
    // Place, turn and colour of each house; the index only varies the seed. The outer two are
    // turned by opposite angles.
    [
      [-8.4, -6, 0.4, 0xd8c49a],
      [-0.4, -9, 0, 0x9ab0a8],
      [8, -6.4, -0.4, 0xc89a80],
    ].forEach(([x, z, yaw, colour], seed) => {
      put(b, [x!, z!, yaw!], () =>
        streetHouse(b, {
          width: 6.4,
          floors: 1,
          depth: 6,
          colour: colour!,
          roof: 'gable',
          roofColour: 0x6a5a50,
          seed: seed + 2,
        }),
      );
    });
    fence(
      B,
      [
        [-5, -5.6],
        [-3.8, -5.9],
      ],
      { tex: 'boards', h: 1.3 },
    );
    oak(B, -4.6, -10, 9, 4);
    oak(B, 4.2, -11, 8, 5, 'leavesBrown');
    pole(B, 4.6, -5, 6.4, true);
    tufts(B, -4.4, 2.4, 1.6, 60, 1);
    tufts(B, 4.4, 2.4, 1.6, 60, 2);
    ringOfTrees(B, 0, -14, 30, 54, 34, 140, far);
  },

  /** The fastest pursuit that this machine has ever seen. */
  ctrlOut(B) {
    ground(B, 0, -30, 170, 9, 'fieldGreen');
    road(B, wide(0, 30, -90), 6.4, 'asphalt');
    for (const x of [-3.7, 3.7]) guardrail(B, wide(x, 8, -40));
    // The tower is stacked by hand: shaft up to 7.4, cabin to 9.5, roof to 9.7, and the aerial
    // starts at 9.6 inside the roof. Changing one height means moving all that rests on it.
    const tower = B.on('plasterGrey');
    tower.at(-14, 0, -30, () => tower.box(3, 7.4, 3, white, { base: true, uvScale: 0.3 }));
    const top = B.on('cabin');
    top.at(-14, 7.4, -30, () => top.box(4.6, 2.1, 4.6, white, { base: true }));
    const b = B.on(flat);
    b.at(-14, 9.5, -30, () => b.box(5, 0.2, 5, 0x5a5c58, { base: true }));
    rod(
      b,
      [
        [-14, 9.6, -30],
        [-14, 13, -30],
      ],
      0.06,
      0xb84a3a,
    );
    const shed = B.on('corrBlue');
    shed.at(9, 0, -18, () => shed.box(7, 3.6, 10, white, { base: true }));
    for (const z of [6, -8, -22, -36]) pole(B, 4.6, z, 6.6);
    tufts(B, -4.6, 0, 1.2, 60, 1);
    tufts(B, 5, -4, 1.4, 60, 2);
    ringOfTrees(B, 0, -30, 34, 66, 40, 160, far);
  },

  /** It lacks one bolt. */
  wheel(B) {
    ground(B, 0, -20, 150, 7, 'fieldDry');
    road(B, wide(0, 20, -12), 3.4, 'asphalt');
    // Two pairs of legs lean together from x ±5 to ±0.2 and overlap at the top, 9.4 up. Between
    // the pairs are 3.2 metres, room enough for the hub that bigWheel makes 2.4 long. The wheel is
    // not part of this place's batches, as it has its own origin to turn about.
    const mast = B.on('lattice');
    for (const z of [-20.4, -23.6])
      for (const side of [-1, 1]) {
        mast.quad(
          [side * 5 - 0.45, 0, z],
          [side * 5 + 0.45, 0, z],
          [side * 0.2 + 0.3, 9.4, z],
          [side * 0.2 - 0.3, 9.4, z],
          white,
        );
      }
    const b = B.on(flat);
    put(b, [-5.4, -11, 0.5], () => {
      block(b, 2, 2.3, 1.8, 0x4a8a92);
      // The window's middle lies at 0.92 and the wall's surface at 0.9, so half of its thickness
      // shows on either side of that line plus a little.
      b.at(0, 1.3, 0.92, () => b.box(1.2, 0.8, 0.04, 0x26343a));
      b.at(0, 2.4, 0.2, () => b.box(2.4, 0.14, 2.4, 0xd86a4a));
    });
    for (const x of [-2.4, 4.4]) put(b, [x, -4], () => lantern(b, 3.4));
    guardrail(B, [
      [-7, -17],
      [7, -17],
    ]);
    tufts(B, -2.6, 1.6, 1.3, 50, 1);
    tufts(B, 2.8, 0, 1.4, 50, 2);
    ringOfTrees(B, 0, -20, 34, 60, 40, 180, far);
  },

  /** Fear has its price, and somebody has it with him. */
  cellar(B) {
    hall(B, [-2.2, 2.2], [-7, 4], 2.5, { wall: 'bricks', floor: 'asphalt', ceiling: 'concrete', tile: 2.2 });
    const b = B.on(flat);
    // Pipes run the whole length of the room, z 4 to −7, and have to be changed together with the
    // hall above.
    for (const [x, y, radius] of [
      [-1.9, 2.2, 0.08],
      [-1.9, 1.98, 0.05],
      [1.95, 2.1, 0.09],
    ] as const)
      rod(
        b,
        [
          [x, y, 4],
          [x, y, -7],
        ],
        radius,
        0x8a5a44,
      );
    // Jars that somebody has kept for bad times.
    for (const y of [0.7, 1.25]) {
      // The board is 0.04 thick about y, so its top is at y + 0.02, where the jars stand. Eight
      // jars 0.31 apart reach from z −3.7 to −1.53, within the board's −3.9 to −1.3.
      b.at(-1.9, y, -2.6, () => b.box(0.5, 0.04, 2.6, 0x7a5c3c));
      for (let jar = 0; jar < 8; jar++)
        b.at(-1.9 + 0.08 * (jar % 2), y + 0.02, -3.7 + jar * 0.31, () => {
          // Three colours against two depths: the same combination returns only after six jars.
          // The second prism is the lid.
          b.prism(10, 0.085, 0.085, 0, 0.085, 0.085, 0.2, [0x8aa84a, 0xc86a3a, 0xa83a3a][jar % 3]!);
          b.prism(10, 0.07, 0.07, 0.2, 0.07, 0.07, 0.235, 0xd8d4c4);
        });
    }
    // Its upper end is the ceiling height given to the hall.
    rod(
      b,
      [
        [0, 2.5, -1.4],
        [0, 2.12, -1.4],
      ],
      0.008,
      0x1c1a18,
    );
    put(b, [1.75, -4.4], () => barrel(b));
    box(b, 1.6, 0, -2.2, 0.7, 0.5, 0.9, 0x6a5238);
  },

  factory(B) {
    // The hall's numbers return below: pillars are 8 high like the walls, lamps hang at 7.6 just
    // beneath the ceiling, and the row of lit windows sits 0.04 before the back wall at −16.
    hall(B, [-8, 8], [-16, 9], 8, { wall: 'corrDark', floor: 'asphalt', tile: 4 });
    const machine = B.on('machine');
    for (const [x, z, w, h, d] of [
      [-5.6, -5, 2.4, 2.6, 3],
      [-5.4, -10, 2.6, 3.6, 3.4],
      [5.8, -3.4, 2, 1.5, 2.4],
    ] as const)
      machine.at(x, 0, z, () => machine.box(w, h, d, white, { base: true }));
    put(B.on('yellow'), [5, -10, -0.5], () => excavator(B.on('yellow')));
    const b = B.on(flat);
    for (const [y, colour] of [
      [6, 0xa8563a],
      [6.6, 0x4a7a86],
    ] as const)
      rod(
        b,
        [
          [-7.4, y, -15],
          [-7.4, y, 6],
        ],
        0.22,
        colour,
      );
    for (const x of [-4, 4]) for (const z of [-12, -4]) b.at(x, 7.6, z, () => b.box(0.5, 0.1, 2.4, lit(0xf4ffe8)));
    for (const [x, z] of [
      [-3.2, 1.4],
      [3.4, 0.6],
      [2.9, 1.4],
    ] as const)
      put(b, [x, z], () => barrel(b));
    for (const x of [-4, 4]) box(b, x, 0, -7, 0.36, 8, 0.36, 0x5a5e5c);
    // The first machine is 3 deep around z −5, so its front is at −3.5 and the plate hangs 0.02
    // before it.
    plate(B, 'alert', -5.6, 1, -3.48, 0.9, 0.9);
    // Windows that were bought in bulk.
    for (let at = 0; at < 7; at++) b.at(-6 + at * 2, 5.6, -15.96, () => b.box(1.4, 1.6, 0.05, lit(0xd8e8e0, 0.9)));
  },

  /** A room for the sound, which also has a budget. */
  ctrlIn(B) {
    hall(B, [-3.4, 3.4], [-3.6, 4], 2.9, { wall: 'plasterGrey', floor: 'tiles', ceiling: 'concrete', tile: 2 });
    const b = B.on(flat);
    // The desk with all that can be turned.
    put(b, [1.35, -0.55, -0.35], () => {
      block(b, 2.1, 0.78, 0.8, 0x4c5a60, 0.03);
      // From here to the pop everything is laid out on the sloping panel, where y is the distance
      // from its surface's middle; the controls need no tilt of their own.
      b.push(M4.translate(0, 0.86, -0.08), M4.rotX(0.35));
      b.box(2.04, 0.06, 0.7, 0x2e3638);
      // Four rows of ten. Row 3, at the highest z, has plain sliders that ignore the colour chosen
      // above.
      for (let at = 0; at < 40; at++) {
        const [column, row] = [at % 10, Math.floor(at / 10)];
        // Stepping by 7 through four colours gives the order 0, 3, 2, 1. Ten columns are no
        // multiple of four, so the next row starts two further on and no straight stripes appear.
        const colour = [lit(0xff5a3a), lit(0x6ae05a), lit(0xffc83a), 0xd8d4c8][(at * 7) % 4]!;
        b.at(-0.9 + column * 0.2, 0.045, -0.24 + row * 0.15, () =>
          row === 3 ? b.box(0.05, 0.03, 0.1, 0xd8d4c8) : b.box(0.07, 0.03, 0.05, colour),
        );
      }
      b.pop();
    });
    // The fourth number of a place is its height: inside the table's own space the computer stands
    // at 0.76, and so turns with the table.
    put(b, [2.7, -2.9, -0.5], () => {
      table(b);
      put(b, [0, 0, 0, 0.76], () => computer(b));
    });
    put(b, [-2.7, -3], () => potPlant(b, 1.1));
    put(b, [-1.9, -2.6, 0.7], () => chair(b));
    put(b, [2.1, -0.55, -0.3, 0.94], () => telephone(b));
    // Boxes for eggs keep the echo away.
    for (let row = 0; row < 5; row++)
      for (let column = 0; column < 8; column++)
        b.at(-2.9 + column * 0.36, 0.55 + row * 0.36, -3.56, () =>
          b.ellipsoid(0.15, 0.15, 0.06, 8, 5, (row + column) % 2 ? 0xb8aa90 : 0xa89a82),
        );
    b.at(0.32, 1.66, -3.56, () => b.box(1.62, 0.87, 0.08, 0x2a2e30, { base: true }));
    for (const x of [-1.4, 1.4]) b.at(x, 2.86, -0.6, () => b.box(0.3, 0.05, 1.6, lit(0xfff6e0)));
  },

  /** Nothing is wrong here. */
  bugs(B) {
    ground(B, 0, -14, 130, 12, 'fieldGreen');
    const upended = B.on('green');
    // Builders are shared by all parts with the same texture, so the tilt must be popped again or
    // later green things would lie on their side too.
    upended.push(M4.translate(-3.6, 0.9, -4.6), M4.rotY(0.5), M4.rotX(-1.3));
    jeep(upended);
    upended.pop();
    // A house has come down with its door up.
    const door = B.on('outDoor');
    const planks = B.on('boards');
    // Nearly half a turn about z sets the house on its roof.
    planks.push(M4.translate(3.1, 1.02, -3.4), M4.rotY(-0.4), M4.rotZ(Math.PI - 0.12));
    planks.box(1.1, 2.1, 1.1, white);
    planks.pop();
    // The door has another texture and therefore another builder, which knows nothing of the turn
    // above. The three matrices must stay equal to those of the house, or the door comes off it.
    door.push(M4.translate(3.1, 1.02, -3.4), M4.rotY(-0.4), M4.rotZ(Math.PI - 0.12));
    // Half the house's depth is 0.55, so the door lies 0.02 before the wall.
    sheet(door, 1, 2, white, -1, 0.57);
    door.pop();
    // The road goes up for a while.
    for (let piece = 0; piece < 9; piece++) {
      const b = B.on('asphalt');
      // Height grows with the square of the piece's number, while the tilt grows evenly. Piece 0
      // lies at 0.06, piece 3 at 1.05 and piece 8 at 7.1, tilted by 1.12 radians.
      const [y, z] = [0.06 + 0.11 * piece * piece, -8 - piece * 1.5];
      b.push(M4.translate(0.4 + piece * 0.5, y, z), M4.rotX(0.14 * piece), M4.rotZ(0.03 * piece));
      b.box(3, 0.1, 1.4, white).pop();
    }
    // The soldier in people.ts walks against this pole from x 1.2, z −1.38; the two places belong
    // together.
    pole(B, 1.2, -1.9, 5, true);
    tufts(B, -2, 1.4, 1.6, 60, 1);
    tufts(B, 2.6, 1, 1.6, 60, 2);
    bush(B, -5.4, -2, 1.4, 3);
    ringOfTrees(B, 0, -12, 26, 50, 36, 200, far);
  },

  /** Small, but his own. */
  barrel(B) {
    ground(B, 0, -14, 120, 13, 'fieldDry');
    const b = B.on(flat);
    // The same z as the tenant in people.ts, who stands in this barrel.
    b.at(0, 0, -0.6, () => {
      // Both caps are left off so that he can look out of it. An inner wall with a radius of 0.41
      // gives the rim its thickness, and the disc at 0.2 closes the bottom.
      const open = { capTop: false, capBottom: false } as const;
      b.prism(20, 0.44, 0.44, 0, 0.44, 0.44, 1, 0x3f7a86, open);
      b.prism(20, 0.41, 0.41, 0.2, 0.41, 0.41, 1, 0x24464e, open);
      for (const y of [0.06, 0.36, 0.66, 0.95]) b.prism(20, 0.46, 0.46, y, 0.46, 0.46, y + 0.045, 0x356a74);
      b.disc(0.4, 18, 0x182e34, 0.2);
      // A number, a letterbox, a bell.
      b.at(0.16, 0.52, 0.425, () => b.box(0.16, 0.12, 0.04, 0xf0ece0));
      b.at(-0.14, 0.5, 0.44, () => b.box(0.2, 0.07, 0.05, 0xd8a83a));
    });
    b.at(0, 0.005, 0.35, () => b.box(0.9, 0.03, 0.5, 0xa8563a, { base: true }));
    put(b, [0.95, -0.5], () => potPlant(b, 0.7));
    posts(b, [-1.75, -0.95], -0.9, 1.9);
    // Just in front of the two posts, whose faces are at z −0.855; the sheet is at −0.84.
    plate(B, 'mortgage', -1.35, 1.15, -0.84, 1.1, 0.69);
    for (const [x, z] of [
      [2.4, -3],
      [3.4, -4.2],
      [-3, -4],
    ] as const)
      put(b, [x, z], () => {
        b.prism(16, 0.44, 0.44, 0, 0.44, 0.44, 1, x > 3 ? 0x9a4a3a : 0x8a8a5a);
      });
    fence(
      B,
      [
        [-7, -6],
        [7, -6.4],
      ],
      { tex: 'boards', h: 1.7, posts: true },
    );
    deadTree(B, -4.6, -8, 8, 4);
    tufts(B, 1.6, 1, 1, 40, 1);
    tufts(B, -1.8, 0.8, 1, 40, 2);
    ringOfTrees(B, 0, -12, 24, 46, 34, 220, far);
  },

  /** Nobody stands on it yet. */
  monument(B) {
    ground(B, 0, -16, 140, 14, 'fieldGreen');
    // Lies 0.015 above the ground sheet to keep the two from flickering through each other.
    plane(B.on('asphalt'), [-6, 6], [-13, 0], 0.015, 1, 3);
    pedestal(B, 0, -8);
    const b = B.on(flat);
    for (const x of [-5.2, 5.2]) {
      put(b, [x, -3], () => lantern(b, 3.6));
      for (const z of [-1, -6, -11]) put(b, [x, z], () => potPlant(b, 0.9, 0x4f7f48, z));
    }
    ringOfTrees(B, 0, -12, 34, 58, 40, 240, far);
  },

  /** Everybody drives past it; nobody knows who he was. */
  sign(B) {
    ground(B, 0, -16, 130, 15, 'fieldDry');
    road(B, wide(-3.6, 20, -60), 4.4, 'asphalt');
    const stone = B.on('concrete');
    // The upright slab is placed inside the footing's space, so both move together. Its front
    // comes out at z −3, and the lettering below, placed in the world's space, is 0.05 before that
    // and has to be moved separately.
    stone.at(1.1, 0, -3, () => {
      stone.box(5.6, 0.7, 1.4, white, { base: true });
      stone.at(0, 0.7, -0.2, () => stone.box(4.9, 2.75, 0.4, [0.56, 0.58, 0.6], { base: true }));
    });
    plate(B, 'signBoard', 1.1, 1.12, -2.95, 4.3, 0.54);
    guardrail(B, wide(-1.1, 12, -24));
    bush(B, 4.8, -2.4, 1.5, 2);
    bush(B, -0.2, -4.4, 1.4, 4);
    pole(B, -6.6, -3, 7);
    tufts(B, 1, -1.2, 1.6, 60, 3);
    ringOfTrees(B, 0, -16, 28, 54, 40, 260, far);
  },

  plant(B) {
    ground(B, 0, -40, 220, 16, 'fieldDry');
    road(B, wide(0, 30, -30), 6, 'asphalt');
    const shell = B.on('sarcophagus');
    // Starts at 13, the height of the block below it.
    shell.at(9, 0, -46, () => shell.box(22, 13, 14, white, { base: true }));
    // A roof that steps up to the chimney.
    shell.at(13, 13, -46, () => shell.box(12, 6, 12, [0.92, 0.92, 0.94], { base: true }));
    const body = B.on('plasterGrey');
    // The front is at z −37 and the roof at 9.5. Windows stick out 0.04 from that front, and the
    // big letters stand on the roof at z −37.4 with their short posts 0.1 behind.
    body.at(-13, 0, -44, () => body.box(24, 9.5, 14, white, { base: true, uvScale: 0.16 }));
    for (const [x, z, high, radius] of [
      [3.4, -48, 31, 1.5],
      [-19, -50, 24, 1.3],
    ] as const) {
      const stack = B.on('stack');
      // The foot is 1.3 times as wide as the top: the taller stack narrows from 1.95 to 1.5.
      stack.at(x, 0, z, () => stack.prism(18, radius * 1.3, radius * 1.3, 0, radius, radius, high, white));
    }
    plate(B, 'letters', -12.6, 9.8, -37.4, 17, 4.3);
    const b = B.on(flat);
    for (let at = 0; at < 11; at++)
      for (const y of [2, 5.4]) b.at(-23.6 + at * 2.1, y, -36.96, () => b.box(1.3, 2, 0.05, 0x3a4648, { base: true }));
    for (let at = 0; at < 7; at++) box(b, -19.4 + at * 2.3, 9.5, -37.5, 0.12, 0.8, 0.12, 0x5a5e60);
    const mast = B.on('lattice');
    for (const x of [-27, 25]) sheet(mast, 3, 18, white, 0, -40, x);
    guardrail(B, [
      [-20, -16],
      [20, -16],
    ]);
    tufts(B, -4, -2, 2, 60, 3);
    tufts(B, 4.4, -3, 2, 60, 4);
    ringOfTrees(B, 0, -30, 58, 84, 30, 280, far);
  },

  /** The end of the tour: everybody is here. */
  hill(B) {
    ground(B, 0, -30, 210, 17, 'fieldGreen');
    road(B, wide(0.2, 12, -60), 2.6, 'dirt');
    const b = B.on(flat);
    posts(b, [1.05, 3.95], -2.62, 3.7, 0x6a5240);
    // Its middle, about 2.8 high at x 2.5, is where the host looks in people.ts when he comes to
    // the price.
    b.at(2.5, 1.86, -2.62, () => b.box(3.16, 1.86, 0.08, 0x4a3a2c, { base: true }));
    pedestal(B, -9.4, -38);
    wireFence(B, [
      [-9, -8],
      [-6, -8.4],
      [-3, -8.6],
    ]);
    oak(B, -9.6, -7, 8, 6, 'leavesBrown');
    bush(B, 4.9, -2.8, 1.3, 5);
    tufts(B, -3, 0, 1.5, 60, 1);
    tufts(B, 3.4, -0.4, 1.4, 50, 2);
    ringOfTrees(B, 0, -40, 46, 80, 40, 300, far);
  },
};

/**
 * Four blocks on top of each other, each starting where the last one ends: 0.4, 0.8, 2.7, with the
 * top at 2.95. Depth is 0.8 of the width, so the main block's front is 1.16 from the middle and
 * the plate at 1.18 lies just before it.
 */
function pedestal(B: Batches, x: number, z: number): void {
  const stone = B.on('concrete');
  for (const [w, y, h] of [
    [4.6, 0, 0.4],
    [3.8, 0.4, 0.4],
    [2.9, 0.8, 1.9],
    [3.3, 2.7, 0.25],
  ] as const)
    stone.at(x, y, z, () => stone.box(w, h, w * 0.8, white, { base: true }));
  plate(B, 'buyer', x, 1.35, z + 1.18, 2.5, 0.7);
}

/**
 * Adds to the batches it is given, so several things can share them; without any, each call starts
 * with new ones.
 */
export function buildSet(name: SetName, B = new Batches()): Batches {
  builders[name](B);
  return B;
}

/** The big wheel: its middle is the origin, and it faces +z. */
export const wheelRadius = 7.6;
export function bigWheel(b: Builder): void {
  const ring = (radius: number, z: number, colour: number) => {
    // The 25th point falls on the first again and closes the ring.
    const points = Array.from({ length: 25 }, (_, at) => {
      const angle = (at / 24) * 2 * Math.PI;
      return [radius * Math.sin(angle), radius * Math.cos(angle), z];
    });
    rod(b, points, 0.13, colour, 0.13, 5);
  };
  // Two equal wheels side by side. The spokes start at 0.4, hidden in the hub with its radius of
  // 0.5, and end at 7.4, just short of the rim's centre line at 7.46.
  for (const z of [-0.8, 0.8]) {
    ring(wheelRadius - 0.14, z, 0xd8d0bc);
    ring(4.2, z, 0xb8b4a4);
    for (let spoke = 0; spoke < 12; spoke++) {
      const angle = (spoke / 12) * 2 * Math.PI;
      const [s, c] = [Math.sin(angle), Math.cos(angle)];
      rod(
        b,
        [
          [0.4 * s, 0.4 * c, z],
          [7.4 * s, 7.4 * c, z],
        ],
        0.07,
        0xc8c2b0,
        0.07,
        4,
      );
    }
  }
  K.tube(
    b,
    [
      [0, 0, -1.2],
      [0, 0, 1.2],
    ],
    [0.5, 0.5],
    12,
    0xb84a3a,
  );
  const colours = [0xd86a3a, 0xe0b03a, 0x4a8aa8, 0x6a9a5a];
  for (let cabin = 0; cabin < 12; cabin++) {
    // The half step puts each cabin between two spokes: the first at 15 degrees, with spokes at 0
    // and 30.
    const angle = ((cabin + 0.5) / 12) * 2 * Math.PI;
    // The cabin is moved out to a radius of 6.6 and then swung round, so its roof points away from
    // the hub. Being part of the wheel's mesh, it does not hang level when the wheel turns.
    b.push(M4.rotZ(-angle), M4.translate(0, wheelRadius - 1, 0));
    b.box(1.15, 0.85, 1.2, colours[cabin % 4]!);
    b.pop();
  }
}
