/*
 * Makes a cellar full of game machines and lets it flash with the song. What stands still is laid
 * into batches by material, while the floor tiles, the screens, the titles and the claw are small
 * things drawn anew for each moment. Both halves find the cabinets through the same list and the
 * same placing function, so a machine that is moved takes its screen and title along. Lamps,
 * tiles, titles and the glow in the air all swell with the punch of the song.
 */
import type { Batches } from '#kits/films/textures.ts';
import { block, put, rod, sheet } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { level, wall } from '../../kit/places.ts';
import { beatAt, song } from '../shots.ts';
import type { Place } from './place.ts';

const back = -4.6;
const games = ['rocket', 'snake', 'race'] as const;
const machines = [
  { x: -3.9, yaw: 0.25, colour: 0xd8304a },
  { x: -2.35, yaw: 0.12, colour: 0x2a6ac8 },
  { x: -0.8, yaw: 0.03, colour: 0xe8a020 },
  { x: 0.8, yaw: -0.03, colour: 0x2aa070 },
  { x: 2.35, yaw: -0.12, colour: 0x8a40c0 },
] as const;
const crane = { x: 3.95, yaw: -0.25 };
/**
 * Turned about its own foot first and moved afterwards; the other way round, the yaw would swing
 * it around the middle of the room. The yaws grow towards the ends of the row, so the outer
 * machines look inwards.
 */
const placeOf = ({ x, yaw }: { x: number; yaw: number }) => M4.chain(M4.translate(x, 0, back + 0.75), M4.rotY(yaw));

function machine(b: Builder, colour: number): void {
  const dark = shade(colour, 0.55);
  // The front edge of the cabinet from the floor up, as pairs of height and depth. The last pair
  // goes to the back at the same height, and so the loop over the front closes the roof as well.
  const side: [number, number][] = [
    [0, 0.34],
    [0.86, 0.34],
    [0.94, 0.46],
    [1.02, 0.46],
    [1.1, 0.26],
    [1.62, 0.12],
    [1.7, 0.3],
    [1.95, 0.3],
    [1.95, -0.36],
  ];
  for (const x of [-0.4, 0.4]) {
    // `at` counts from the shortened list, so `side[at]` is the point before this one, and each
    // strip reaches from there to here.
    side.slice(1).forEach(([y, z], at) => {
      const [low, near] = side[at]!;
      b.quad([x, low, -0.36], [x, low, near], [x, y, z], [x, y, -0.36], dark);
    });
  }
  side.slice(1).forEach(([y, z], at) => {
    const [low, near] = side[at]!;
    if (at === 4) return; // There the screen is.
    // Strip 6, from 1.7 to 1.95, is dark because the glowing title hangs 0.005 before it.
    b.quad([-0.4, low, near], [0.4, low, near], [0.4, y, z], [-0.4, y, z], at === 6 ? 0x16161e : colour);
  });
  // The dark ground of the screen lies a little deeper than the edge of the cabinet. The `screen`
  // thing floats about 0.01 before it; keep that gap, or the two will fight for the same depth.
  b.quad([-0.4, 1.1, 0.2], [0.4, 1.1, 0.2], [0.4, 1.62, 0.08], [-0.4, 1.62, 0.08], 0x0a0a10);
  // The panel slopes from 1.02 at the front to 1.1 at the back, so at depth 0.36 it is 1.06 high.
  // There the stick has its foot.
  b.at(-0.2, 1.06, 0.36, () => {
    rod(
      b,
      [
        [0, 0, 0],
        [0, 0.09, 0.02],
      ],
      0.012,
      0x2a2a30,
    );
    b.at(0, 0.1, 0.02, () => b.ellipsoid(0.03, 0.03, 0.03, 10, 7, 0xe82828));
  });
  for (let key = 0; key < 3; key++)
    b.at(0.02 + key * 0.1, 1.07, 0.36, () =>
      b.ellipsoid(
        0.028,
        0.016,
        0.028,
        10,
        5,
        [
          [1, 0.8, 0.2, 0.6],
          [0.3, 0.9, 1, 0.6],
          [1, 0.4, 0.7, 0.6],
        ][key]!,
      ),
    );
  b.at(0, 0.55, 0.345, () => b.box(0.26, 0.3, 0.01, 0x24242c));
  for (const x of [-0.05, 0.05]) b.at(x, 0.6, 0.352, () => b.box(0.03, 0.05, 0.006, [1, 0.6, 0.2, 0.9]));
}

function craneBox(b: Builder): void {
  block(b, 1, 0.8, 0.9, 0xf04a90, 0.02);
  // `put` takes x, z, turn and then height, so this lid hangs at 1.85. The four posts reach from
  // 0.78 to 1.86 and sink a little into both blocks.
  put(b, [0, 0, 0, 1.85], () => block(b, 1, 0.3, 0.9, 0xf04a90, 0.02));
  for (const x of [-0.47, 0.47])
    for (const z of [-0.42, 0.42]) b.at(x, 1.32, z, () => b.box(0.05, 1.08, 0.05, 0xf8d0e0));
  for (let toy = 0; toy < 22; toy++) {
    // Scattered without chance, so the heap is the same each time. Toy 3 gets 21 % 10 = 1 and 9 %
    // 8 = 1, which puts it at -0.295, -0.23. A pair of remainders comes back only after 40 toys,
    // so these 22 all have places of their own.
    const [x, z] = [((toy * 7) % 10) * 0.085 - 0.38, ((toy * 3) % 8) * 0.09 - 0.32];
    b.at(x, 0.86 + (toy % 3) * 0.05, z, () => {
      const colour = [0xffd23a, 0x5ad0f0, 0xff7a5a, 0x8ae05a, 0xd08af0][toy % 5]!;
      b.ellipsoid(0.075, 0.07, 0.07, 10, 7, colour);
      for (const ear of [-1, 1]) b.at(ear * 0.045, 0.065, 0, () => b.ellipsoid(0.025, 0.03, 0.018, 7, 5, colour));
    });
  }
}

/** Half a round of bricks over two pillars. */
function arch(b: Builder, x: number, z: number, half: number, foot: number): void {
  const steps = 14;
  const round = (at: number, radius: number) => {
    // Step 0 is the left foot, step 7 the top and step 14 the right foot.
    const angle = Math.PI * (1 - at / steps);
    return [x + Math.cos(angle) * radius, foot + Math.sin(angle) * radius] as const;
  };
  for (let at = 0; at < steps; at++) {
    const [[ax, ay], [bx, by], [cx, cy], [dx, dy]] = [
      round(at, half),
      round(at + 1, half),
      round(at + 1, half + 0.28),
      round(at, half + 0.28),
    ];
    const tone = at % 2 ? 0x7a5a80 : 0x6a4a72;
    b.quad([ax, ay, z + 0.25], [bx, by, z + 0.25], [cx, cy, z + 0.25], [dx, dy, z + 0.25], tone);
    // The underside, darker than the front, gives the bricks their thickness.
    b.quad([ax, ay, z - 0.2], [bx, by, z - 0.2], [bx, by, z + 0.25], [ax, ay, z + 0.25], shade(tone, 0.6));
  }
}

const tiles = { columns: 10, rows: 6, size: 1 };

export const arcade: Place = {
  floor: 0.004,
  bloom: 0.9,
  build(room: Batches) {
    const vault = room.on('vault');
    wall(vault, [-6, back - 0.35], [6, back - 0.35], 0, 4.4);
    wall(vault, [-6, 3.5], [-6, back], 0, 4.4);
    wall(vault, [6, back], [6, 3.5], 0, 4.4);
    const b = room.on('');
    level(b, [-6, back], [6, 3.5], 0, 0x14121e);
    level(b, [-6, back], [6, 3.5], 4.4, 0x1a1424);
    // The bricks begin at 2.2 and the pillars end at 2.25, so no gap shows between them.
    for (const x of [-3.1, 0, 3.1]) arch(b, x, back, 1.32, 2.2);
    for (const x of [-4.65, -1.55, 1.55, 4.65])
      b.at(x, 0, back + 0.02, () => b.box(0.34, 2.25, 0.46, 0x6a4a72, { base: true }));
    for (const one of machines) {
      b.push(placeOf(one));
      machine(b, one.colour);
      b.pop();
    }
    b.push(placeOf(crane));
    craneBox(b);
    b.pop();
    // Behind the wire lie those machines that play no more.
    const fence = room.on('fence');
    // The ends change places with the side, in the same order as for the vault's own side walls,
    // so that both fences turn the same face to the room.
    for (const side of [-1, 1])
      wall(fence, side < 0 ? [-5, 2.4] : [5, back], side < 0 ? [-5, back] : [5, 2.4], 0.05, 2.9, 0x9a9aa8, 4);
    for (const x of [-5, 5])
      for (const z of [back + 0.2, -2.2, 0, 2.3])
        rod(
          b,
          [
            [x, 0, z],
            [x, 2.95, z],
          ],
          0.025,
          0x8a8a96,
        );
    // These use the same cabinet in grey, but they are not in `machines`, so no screen or title is
    // drawn for them.
    for (const [x, z, turn] of [
      [-5.5, -3, 1.4],
      [-5.5, -1.2, 1.7],
      [5.5, -2, -1.5],
    ] as const)
      put(b, [x, z, turn], () => machine(b, 0x4a4656));
  },
  things: {
    // Slightly smaller than its field of 1 by 1, which leaves a dark joint of 0.04. It is white so
    // that the tint alone decides the colour.
    tile: (b) => level(b, [-0.48, -0.48], [0.48, 0.48], 0, [1, 1, 1, 1]),
    plate: (b) => sheet(b, 1, 1, 0xffffff, -0.5),
    screen: (b) =>
      b.quad([-0.34, 1.14, 0.2], [0.34, 1.14, 0.2], [0.34, 1.58, 0.099], [-0.34, 1.58, 0.099], [1, 1, 1, 1]),
    title: (b) => sheet(b, 0.76, 0.2, [1, 1, 1, 1], 1.725, 0.305),
    // Its origin is the hub and the cable goes up from there. At the deepest dip the hub is at 1,
    // so the cable ends at 1.9, inside the lid of the box.
    claw: (b) => {
      rod(
        b,
        [
          [0, 0, 0],
          [0, 0.9, 0],
        ],
        0.006,
        0xc0c4cc,
      );
      b.ellipsoid(0.05, 0.035, 0.05, 10, 6, 0xc0c4cc);
      for (let finger = 0; finger < 3; finger++) {
        // A step of 2.1 radians is close to a third of a circle.
        const [s, c] = [Math.sin(finger * 2.1), Math.cos(finger * 2.1)];
        rod(
          b,
          [
            [0.03 * s, -0.01, 0.03 * c],
            [0.09 * s, -0.06, 0.09 * c],
            [0.05 * s, -0.14, 0.05 * c],
          ],
          0.008,
          0xe0e4ec,
        );
      }
    },
  },
  light({ t, beat }) {
    const k = song.punch(t);
    // The colours move on by one every two beats, and `& 3` brings them round. On beat 6 the three
    // lamps have the colours 3, 0 and 1, so they differ from each other.
    const turn = Math.floor(beat / 2);
    const colours = [
      [1, 0.25, 0.6],
      [0.2, 0.7, 1],
      [1, 0.7, 0.2],
      [0.5, 0.35, 1],
    ];
    return {
      sunDir: [0.2, -0.7, -0.68],
      sunColor: [1.35, 1.15, 1.15],
      ambTop: [0.4, 0.34, 0.52],
      ambBottom: [0.34, 0.2, 0.4],
      points: [
        { pos: [-3.4, 2.9, -1.2], color: colours[turn & 3]!, k: 0.9 + 0.7 * k, fall: 0.35 },
        { pos: [3.4, 2.9, -1.2], color: colours[(turn + 1) & 3]!, k: 0.9 + 0.7 * k, fall: 0.35 },
        { pos: [0, 0.4, -1], color: colours[(turn + 2) & 3]!, k: 0.5 + 0.5 * k, fall: 0.5 },
        { pos: [0, 1.5, back + 1.6], color: [0.6, 0.7, 1], k: 0.7, fall: 0.8 },
      ],
      clear: [0.05, 0.03, 0.09],
    };
  },
  draw({ t, beat }, { draw, T }) {
    const step = Math.floor(beat * 2);
    const k = song.punch(t);
    const colours = [
      [1, 0.22, 0.55],
      [0.15, 0.62, 1],
      [1, 0.72, 0.15],
      [0.35, 0.95, 0.5],
    ];
    for (let row = 0; row < tiles.rows; row++)
      for (let column = 0; column < tiles.columns; column++) {
        // Lights about four fields in eleven and picks others with each whole beat. Column 2, row
        // 1 on beat 5 gives 6 + 5 + 35 = 46, and 46 % 11 = 2, so it is on.
        const index = (column * 3 + row * 5 + Math.floor(beat) * 7) % 11;
        const isOn = index < 4;
        const colour = colours[(column + row + Math.floor(beat)) & 3]!;
        const strength = isOn ? 0.3 + 0.45 * k : 0.07;
        // Lies at 0.003, between the bare floor at 0 and the height 0.004 that the place gives as
        // its floor.
        draw('tile', M4.translate(column - 4.5, 0.003, row - 3.5), {
          glows: true,
          tint: colour.map((part) => part * strength),
        });
      }
    machines.forEach((one, at) => {
      const place = placeOf(one);
      const game = games[at % 3]!;
      // There are four pictures for each game, changed every half beat. Adding `at` keeps
      // neighbouring machines out of step. The games repeat after three, and the words beside them
      // must follow: the fourth machine is the rocket again.
      draw('screen', place, { texture: T.get(`game:${game} ${(step + at) & 3}`), glows: true });
      const word = ['РАКЕТА', 'УДАВ', 'ГОНКИ', 'РАКЕТА 2', 'УДАВ 2'][at]!;
      draw('title', place, {
        texture: T.get(`note:${word}`),
        glows: true,
        tint: [1, 0.9, 0.6].map((part) => part * (0.7 + 0.3 * k)),
      });
    });
    // The claw has been trying for years, and has never caught anything.
    const round = (beatAt(t) / 16) % 1;
    // One dip in each sixteen beats, from 0.4 to 0.65 of the round, deepest at 0.525. The sine has
    // other positive halves within the round, and the condition at the end keeps those out.
    const dip = Math.max(0, Math.sin((round - 0.4) * Math.PI * 4)) * (round > 0.4 && round < 0.65 ? 1 : 0);
    draw(
      'claw',
      M4.chain(
        placeOf(crane),
        M4.translate(0.3 * Math.sin(round * 2 * Math.PI), 1.42 - 0.42 * dip, 0.2 * Math.cos(round * 4 * Math.PI)),
      ),
      { spec: [0.6, 20] },
    );
  },
  glow({ t }, { lights }) {
    const k = song.punch(t);
    lights.glow([0, 2.5, back + 0.6], 5, [0.8, 0.3, 0.9], 0.12 + 0.1 * k);
  },
};
