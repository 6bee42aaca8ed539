/*
 * Describes three rooms of the clip, a long hall with doors, a club and a concert. In each, build
 * lays down the fixed geometry, while light, draw and glow work out lamps, moving pieces and light
 * effects from the time and the world they are handed. Draw calls name their meshes by string, and
 * hallThings and showThings hold shapes under those names, so a key must change in both places.
 * Moods and optional world fields such as mainDoors choose between variants, and the song's beat
 * and punch drive the pulsing.
 */
import { hash } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import { clamp } from '#lib/numbers.ts';
import type { CastMoment, CastPlace, CastTools } from '../../kit/cast/stage.ts';
import { buildCrowd, type CrowdRow, drawCrowd } from '../../kit/crowd.ts';
import { discoMesh } from '../../kit/mirror-ball.ts';
import { sheet, strut } from '../../kit/pieces.ts';
import { drawAfterCast } from '../after.ts';
import { bar, beatAt, music, song } from '../shots.ts';
import type { World } from '../views/view.ts';

const { abs, cos, PI, sin } = Math;

// ── The convention ──

export const DOORS = -15;
/**
 * The hall runs from z = 8 back to DOORS, 18 wide and 5 high. The two edges of a floor, ceiling or
 * wall sheet are ordered so that their cross product points into the room, which is why the left
 * and right walls start at opposite ends.
 */
export const hall: CastPlace<World> = {
  build(room) {
    const b = room.on('');
    sheet(room.on('tiles'), [-9, 0, 8], [18, 0, 0], [0, 0, DOORS - 8], [26, 32], [1, 1, 1, 0], [9, 11]);
    sheet(b, [-9, 5, DOORS], [18, 0, 0], [0, 0, 8 - DOORS], [8, 10], [0.22, 0.2, 0.28, 0]);
    for (const side of [-1, 1]) {
      sheet(
        b,
        side < 0 ? [-9, 0, 8] : [9, 0, DOORS],
        [0, 0, side < 0 ? DOORS - 8 : 8 - DOORS],
        [0, 5, 0],
        [20, 5],
        [0.66, 0.6, 0.7, 0],
      );
      // The end wall comes in two halves of 7.5 each, which leaves an opening 3 wide between x =
      // -1.5 and 1.5 for the door leaves.
      sheet(b, side < 0 ? [-9, 0, DOORS] : [1.5, 0, DOORS], [7.5, 0, 0], [0, 5, 0], [8, 5], [0.66, 0.6, 0.7, 0]);
      // Pillars stand at z = 4, -0.5, -5, -9.5 and -14; the next step, -18.5, would lie beyond the
      // doors.
      for (let z = 4; z > DOORS; z -= 4.5) {
        b.at(side * 5.2, 0, z, () => {
          b.prism(14, 0.32, 0.32, 0, 0.32, 0.32, 5, 0x8a84a0);
          b.prism(14, 0.35, 0.35, 1.1, 0.35, 0.35, 1.16, [1, 0.5, 0.85, 1], { capTop: false, capBottom: false });
        });
      }
      // Stalls with everything that nobody needs before he has seen it.
      for (const [index, z] of [1.6, -2.9, -7.4, -11.8].entries()) {
        // The right side is shifted by two colours, so stalls that face each other differ: the
        // first pair takes entries 0 and 2.
        const colour = [0xd83a7a, 0x2a6a8a, 0xe0a030, 0x5a3a9a][(index + (side > 0 ? 2 : 0)) % 4]!;
        b.at(side * 7.4, 0, z, () => {
          // Multiplying by -side moves a part from the stall's middle towards the aisle on both
          // sides of the hall.
          b.at(-side * 0.5, 0.45, 0, () => b.box(0.7, 0.9, 2.8, colour));
          b.at(-side * 0.5, 0.92, 0, () => b.box(0.84, 0.04, 2.9, 0xf4f0f8));
          b.at(0, 2.7, 0, () => b.box(2.2, 0.12, 3.1, colour));
          for (const end of [-1.45, 1.45]) b.at(-side * 0.95, 1.35, end, () => b.box(0.05, 2.7, 0.05, 0xd0d0dc));
          for (let thing = 0; thing < 9; thing++) {
            // Kind repeats after three things and tone after four, so a pair comes back only after
            // twelve and the nine things on one counter all differ.
            const [kind, tone] = [thing % 3, [0x40c0a0, 0xf8c84c, 0xf06aa0, 0x6a8ae0][(thing + index) % 4]!];
            b.at(-side * (0.36 + 0.22 * (thing % 2)), 0.94, -1.2 + thing * 0.3, () => {
              if (kind === 0) b.at(0, 0.08, 0, () => b.ellipsoid(0.07, 0.09, 0.07, 10, 7, tone));
              else if (kind === 1) b.at(0, 0.1, 0, () => b.box(0.13, 0.2, 0.05, tone));
              else b.prism(8, 0.05, 0.05, 0, 0.015, 0.015, 0.2, tone);
            });
          }
        });
        const poster = ['cats', 'knights', 'lift'][(index + (side > 0 ? 1 : 0)) % 3]!;
        // The two walls are run along in opposite directions, so the corner is offset by 0.6 the
        // other way. Either way the poster is centred on z and hangs 0.05 in front of the wall.
        const low = side < 0 ? [-8.95, 1.15, z + 0.6] : [8.95, 1.15, z - 0.6];
        sheet(room.on(poster), low, [0, 0, side < 0 ? -1.2 : 1.2], [0, 1.5, 0], [2, 2], [1, 1, 1, 0.15]);
      }
    }
    // Closes the wall above the opening, from the top of the leaves at 2.9 up to the ceiling at 5.
    sheet(b, [-1.5, 2.9, DOORS], [3, 0, 0], [0, 2.1, 0], [3, 2], [0.66, 0.6, 0.7, 0]);
    sheet(
      room.on('sign:СЛЁТ ВСЕХ, КТО НЕ ОТСЮДА'),
      [-3.4, 3.1, DOORS + 0.05],
      [6.8, 0, 0],
      [0, 0.9, 0],
      [6, 1],
      [1, 1, 1, 0.6],
    );
    // The way to the doors, and flags of countries that nobody has found yet.
    sheet(b, [-1.5, 0.008, 8], [3, 0, 0], [0, 0, DOORS - 8], [4, 24], [0.62, 0.2, 0.42, 0]);
    for (let z = 3; z > DOORS; z -= 3.6)
      for (let flag = 0; flag < 17; flag++) {
        const x = -6 + flag * 0.75;
        // The line sags as half a sine wave: 4.35 at both ends, 3.85 at the ninth flag in the
        // middle.
        const y = 4.35 - 0.5 * Math.sin((flag / 16) * PI);
        // The mask keeps the index within 0 to 3 for negative z as well. At z = -0.6 the rounded
        // value is -1, and -1 & 3 gives 3, where % would give -1 and find no colour.
        const colour = [0xff5aa0, 0x40c8c0, 0xf8c84c, 0x8a6ae0][(flag + Math.round(z)) & 3]!;
        // The same triangle is built twice with opposite winding, so that a flag has a face
        // towards either end of the hall.
        b.tri([x - 0.26, y, z], [x, y - 0.5, z], [x + 0.26, y, z], colour);
        b.tri([x + 0.26, y, z], [x, y - 0.5, z], [x - 0.26, y, z], colour);
      }
    for (let z = 4; z > DOORS; z -= 3)
      for (const x of [-2.6, 2.6]) b.at(x, 4.94, z, () => b.box(1.6, 0.05, 0.25, [1, 0.96, 0.9, 0.9]));
  },
  bloom: 0.5,
  // Only the sign is dimmed, and only in the dark; other keys get an empty object and so no
  // change.
  surface: (key, { world }) => (key.startsWith('sign') && world.hall?.mood === 'dark' ? { tint: [0.3, 0.3, 0.4] } : {}),
  light({ world, t }) {
    // Without mainDoors the glow counts as 0, which leaves the bright hall without point lights.
    const glow = world.mainDoors?.glow ?? 0;
    // This narrower case has to come before the plain dark one, which would otherwise catch it.
    // The lamp in front of the doors grows with the glow and gives nothing at 0.
    if (world.hall?.mood === 'dark' && world.mainDoors)
      return {
        sunDir: V3.norm([0.2, -0.8, -0.5]),
        sunColor: [0.2, 0.2, 0.32],
        ambTop: [0.34, 0.32, 0.5],
        ambBottom: [0.22, 0.2, 0.34],
        clear: [0.05, 0.05, 0.1],
        fogColor: [0.1, 0.09, 0.17],
        fogNear: 9,
        fogFar: 34,
        points: [{ pos: [0, 1.6, DOORS + 0.8], color: [1, 0.95, 0.85], k: 5 * glow, fall: 0.12, radius: 14 }],
      };
    // Reached only when the hall is dark and there are no mainDoors. Two small lamps carry the
    // scene, and the red one swings between 1.2 and 1.8 about every 1.26 seconds.
    if (world.hall?.mood === 'dark')
      return {
        sunDir: V3.norm([0.2, -0.9, -0.3]),
        sunColor: [0.05, 0.05, 0.1],
        ambTop: [0.16, 0.15, 0.26],
        ambBottom: [0.1, 0.09, 0.16],
        clear: [0.02, 0.02, 0.05],
        fogColor: [0.03, 0.03, 0.07],
        fogNear: 5,
        fogFar: 22,
        points: [
          { pos: [0.15, 1.1, -1.2], color: [1, 0.25, 0.3], k: 1.5 + 0.3 * sin(t * 5), fall: 0.8, radius: 3.5 },
          { pos: [-0.6, 1.5, -2.4], color: [0.45, 0.85, 1], k: 0.9, fall: 0.7, radius: 3 },
        ],
      };
    return {
      sunDir: V3.norm([0.3, -0.85, -0.45]),
      sunColor: [0.56, 0.53, 0.52],
      ambTop: [0.74, 0.71, 0.78],
      ambBottom: [0.55, 0.51, 0.58],
      clear: [0.2, 0.18, 0.26],
      fogColor: [0.34, 0.3, 0.42],
      fogNear: 10,
      fogFar: 40,
      points: glow ? [{ pos: [0, 1.6, DOORS + 0.6], color: [1, 0.95, 0.85], k: 4 * glow, fall: 0.2, radius: 9 }] : [],
    };
  },
  // One shadow plane on the floor, weaker in the dark.
  shadows: ({ world }) => [[floorAt(0), world.hall?.mood === 'dark' ? 0.1 : 0.24]],
  draw({ world }, { draw }) {
    // A world without mainDoors still gets its two leaves, shut and with no light behind them.
    const { open = 0, glow = 0 } = world.mainDoors ?? {};
    if (glow > 0) draw('beyond', M4.translate(0, 1.45, DOORS - 0.3), { glows: true, tint: [glow, glow, glow] });
    // Both leaves share one mesh whose hinge is at x = 0. It is mirrored for the right side,
    // turned about the hinge and only then moved to x = -1.5 or 1.5; in another order it would
    // swing about the wrong line. Fully open is 1.5 radians, about 86 degrees.
    for (const side of [-1, 1])
      draw('leaf', M4.chain(M4.translate(1.5 * side, 0, DOORS), M4.rotY(side * 1.5 * open), M4.scale(-side, 1, 1)));
  },
  glow: drawAfterCast,
};

export const hallThings = {
  // The leaf must extend from x = 0 towards positive x, because draw turns it about its origin.
  // The handle at 1.36 is therefore near the free edge.
  leaf: (b: Builder) => {
    b.at(0.75, 1.45, 0, () => b.box(1.49, 2.9, 0.08, 0x8a3a6a));
    for (const y of [0.8, 2.1]) b.at(0.75, y, 0.03, () => b.box(1.1, 0.9, 0.05, 0x7a3060));
    b.at(1.36, 1.2, 0.08, () => b.box(0.03, 0.5, 0.05, [0.9, 0.8, 0.45, -0.7]));
  },
  // Slightly wider than the opening of 3, so that no edge of it shows straight on when the leaves
  // swing apart.
  beyond: (b: Builder) => b.box(3.2, 2.9, 0.02, [1, 0.98, 0.92, 1]),
} satisfies Record<string, (b: Builder) => unknown>;

// ── The club ──

const floorSize = 8;
/**
 * The club spans x from -7 to 7 and z from -6 to 6. Walls are built at the back and on both sides,
 * not at z = 6.
 */
export const club: CastPlace<World> = {
  build(room) {
    const b = room.on('');
    sheet(b, [-7, 0, 6], [14, 0, 0], [0, 0, -12], [20, 18], [0.16, 0.13, 0.22, -0.3]);
    for (const [from, across] of [
      [
        [-7, 0, -6],
        [14, 0, 0],
      ],
      [
        [-7, 0, 6],
        [0, 0, -12],
      ],
      [
        [7, 0, -6],
        [0, 0, 12],
      ],
    ] as const)
      sheet(b, from, across, [0, 4.4, 0], [16, 5], [0.24, 0.16, 0.34, 0]);
    // Tubes of light along the walls, as high as the record that was on last night was loud.
    for (let tube = 0; tube < 19; tube++) {
      const colour = [
        [1, 0.3, 0.75, 0.9],
        [0.35, 0.6, 1, 0.9],
        [0.6, 0.35, 1, 0.9],
      ][tube % 3]!;
      // With a hash between 0 and 1 the tubes are 0.7 to 2.6 high. They are centred at 1.5, so
      // even the tallest ends 0.2 above the floor. The same height serves the back wall and both
      // side walls.
      const high = 0.7 + 1.9 * hash(tube, 11);
      b.at(-6.3 + tube * 0.7, 1.5, -5.96, () => b.box(0.07, high, 0.03, colour, { base: true }));
      for (const x of [-6.96, 6.96])
        b.at(x, 1.5, -5.6 + tube * 0.62, () => b.box(0.03, high, 0.07, colour, { base: true }));
    }
    // Behind the desk somebody who has never been seen to put on a record.
    b.at(0, 0.6, -5, () => b.box(3, 1.2, 0.8, 0x241c34));
    for (const x of [-0.8, 0.8]) b.at(x, 1.22, -5, () => b.prism(20, 0.26, 0.26, 0, 0.26, 0.26, 0.03, 0x18161e));
    // The front of the desk lies at z = -4.6. The strips are centred at -4.59 and 0.01 deep, which
    // keeps their back 0.005 clear of it.
    for (let strip = 0; strip < 9; strip++)
      b.at(-1.32 + strip * 0.33, 0.6, -4.59, () =>
        b.box(
          0.07,
          0.9,
          0.01,
          [
            [1, 0.3, 0.8, 1],
            [0.3, 0.9, 1, 1],
            [1, 0.8, 0.3, 1],
          ][strip % 3]!,
        ),
      );
    for (const x of [-4.6, 4.6])
      b.at(x, 0, -5, () => {
        b.at(0, 1, 0, () => b.box(1.1, 2, 0.8, 0x18161e));
        for (const y of [0.5, 1.35]) {
          // Turns the prism's upright axis towards the room, just in front of the cabinet face at
          // 0.4. The pop below must match this push, or the second cone would be placed inside the
          // turned frame of the first.
          b.push(M4.translate(0, y, 0.41), M4.rotX(PI / 2));
          b.prism(16, 0.34, 0.34, 0, 0.3, 0.3, 0.02, 0x3c3648, { topColor: 0x2a2634 });
          b.pop();
        }
      });
  },
  bloom: 0.8,
  light({ t }) {
    // The beat's punch is scaled by the energy of the music, so the lamps hardly pulse in quiet
    // passages.
    const punch = song.punch(t) * music.energyAt(t);
    // One round takes about 4.8 seconds. The four lamps follow it 1.57 radians apart, a quarter
    // circle, on an ellipse of 3.4 by 3.
    const turn = t * 1.3;
    return {
      sunDir: V3.norm([0.2, -0.85, -0.4]),
      sunColor: [0.48 + 0.14 * punch, 0.42, 0.52],
      ambTop: [0.6, 0.5, 0.72],
      ambBottom: [0.54, 0.41, 0.6],
      clear: [0.05, 0.03, 0.09],
      fogColor: [0.1, 0.05, 0.18],
      fogNear: 6,
      fogFar: 20,
      points: [
        { pos: [0, 2.3, 2.6], color: [1, 0.9, 0.9], k: 1.7, fall: 0.24, radius: 6 },
        ...[0, 1, 2, 3].map((lamp) => ({
          pos: [3.4 * cos(turn + lamp * 1.57), 2.6, 3 * sin(turn + lamp * 1.57)],
          color: [
            [1, 0.3, 0.7],
            [0.3, 0.8, 1],
            [1, 0.75, 0.3],
            [0.6, 0.4, 1],
          ][lamp]!,
          k: 1.7 + 0.8 * punch,
          fall: 0.35,
          radius: 5,
        })),
      ],
    };
  },
  draw({ t, world }, { draw, lights }) {
    // So many people only darken the floor under them.
    for (const { pose } of world.cast) lights.shade([pose.x ?? 0, 0.01, pose.z ?? 0], 1, 0.7);
    // Whole beats only, so the pattern of lit tiles holds still within a beat and jumps at the
    // next one.
    const step = Math.floor(beatAt(t));
    for (let x = 0; x < floorSize; x++)
      for (let z = 0; z < floorSize; z++) {
        // For x and z from 0 to 7 the sum 9x + 31z is different for each tile, so no two tiles
        // share a key within a beat.
        const lit = hash(x * 9 + z * 31, step);
        if (lit < 0.45) continue;
        // The colour comes from the same number that lit the tile: 0.5 gives 20 and entry 0, 0.53
        // gives 21 and entry 1.
        const colour = [
          [1, 0.25, 0.7],
          [0.25, 0.7, 1],
          [1, 0.7, 0.2],
          [0.5, 0.3, 1],
        ][Math.floor(lit * 40) % 4]!;
        // Tiles are 1.14 wide on a grid of 1.2, which leaves dark joints of 0.06. They float 0.008
        // above the floor so as not to share its plane.
        draw('tile', M4.translate(-4.2 + x * 1.2, 0.008, -3.9 + z * 1.2), {
          glows: true,
          tint: V3.mul(colour, 0.4 + 0.45 * song.punch(t)),
        });
      }
    draw('ball', M4.chain(M4.translate(0, 3.4, -0.6), M4.rotY(t * 0.8)), { spec: [1, 20] });
  },
  glow(now, tools) {
    const { t } = now;
    for (let spot = 0; spot < 26; spot++) {
      // The spots circle at 0.8 radians a second, the rate at which draw turns the ball.
      const angle = t * 0.8 + spot * 2.39;
      // Distances run from 1 to 6. With depth flattened to 0.8 and the centre at z = -0.6 under
      // the ball, the spot centres stay inside the walls.
      const far = 1 + 5 * hash(spot, 3);
      tools.lights.pool([far * cos(angle), 0.01, far * sin(angle) * 0.8 - 0.6], 0.3, [1, 0.95, 0.9], 0.5);
    }
    for (let lamp = 0; lamp < 4; lamp++) {
      const from = [-4.5 + 3 * lamp, 4.2, -3.4];
      const to = [from[0]! + 2.4 * sin(t * 0.9 + lamp * 2), 0, 0.6 + 1.6 * cos(t * 0.7 + lamp)];
      const colour = [
        [1, 0.3, 0.7],
        [0.3, 0.8, 1],
        [1, 0.75, 0.3],
        [0.6, 0.4, 1],
      ][lamp]!;
      tools.lights.beam(from, to, 1.8, colour, 0.14);
    }
    // The hall hands over drawAfterCast itself as its glow. A place with a glow of its own has to
    // call it, or that pass is lost.
    drawAfterCast(now, tools);
  },
};

// ── The concert ──

/** The people stand so far below the stage. */
export const PIT = -0.7;
/**
 * Centre of the round door. Both the fixed ring in build and the moving blades in drawShip are
 * placed from it, so they move together.
 */
export const SHIP = [0, 1.6, -12.03] as const;

/** Six blades that turn away from each other, and green light behind them. */
function drawShip(k: number, { draw, lights }: CastTools): void {
  // At k = 0 the blades are closed, at 1 fully open; the whole set turns by half a radian on the
  // way.
  const turn = M4.rotZ(0.5 * k);
  for (let blade = 0; blade < 6; blade++) {
    const angle = (blade * PI) / 3;
    // Each blade slides outward along its own direction while it tilts by up to 0.9 radians. The
    // small step in z per blade keeps overlapping blades from lying in one plane.
    const far = 1.7 * k;
    draw(
      'blade',
      M4.chain(
        M4.translate(...SHIP),
        turn,
        M4.rotZ(angle),
        M4.translate(0, far, 0.03 + 0.004 * blade),
        M4.rotZ(0.9 * k),
      ),
      { spec: [0.7, 24] },
    );
  }
  // A door that is shut or barely open shows neither disc nor glow. The disc lies at 0.01, behind
  // the blades that start at 0.03.
  if (k > 0.05) {
    draw('disc', M4.chain(M4.translate(SHIP[0], SHIP[1], SHIP[2] + 0.01), M4.scale(1.7 * k)), {
      additive: true,
      glows: true,
      tint: [0.1, 0.46, 0.3],
      alpha: 0.85,
    });
    lights.glow([SHIP[0], SHIP[1], SHIP[2] + 0.6], 4.4 * k, [0.3, 0.9, 0.55], 0.3 * k);
  }
}

const beams = [
  [1, 0.4, 0.8],
  [0.4, 0.75, 1],
  [1, 0.8, 0.4],
  [0.65, 0.45, 1],
] as const;
/**
 * Places lamp k, from 0 to 7, across the stage: even ones at the rear truss, odd ones at the
 * front, so k = 3 hangs at x = -0.8, z = -6.2. Build puts the lamp bodies here and drawConcert
 * starts the beams here.
 */
const headsAt = (k: number) => [-5.6 + 1.6 * k, 7.75, k % 2 ? -6.2 : -10.4] as const;

function drawConcert({ t, world }: CastMoment<World>, tools: CastTools): void {
  const { lights } = tools;
  const beat = beatAt(t);
  const isEmpty = world.hall?.mood === 'dark';
  for (let k = 0; k < 8; k++) {
    // In the empty hall a single lamp stays on, warm and fixed on one spot of the stage.
    if (isEmpty && k !== 3) continue;
    const from = headsAt(k);
    const to = isEmpty ? [0, 0, -8.8] : [from[0] + 2.6 * sin(t * 0.8 + k * 1.9), 0, -8 + 2.8 * cos(t * 0.6 + k)];
    // Colours move on by one every four beats: lamp 1 at beat 9 takes entry 1 + 2 = 3. Beats below
    // zero count as zero, since a negative index would find no colour.
    const colour = isEmpty ? ([1, 0.9, 0.7] as const) : beams[(k + Math.floor(Math.max(0, beat) / 4)) % 4]!;
    lights.beam(from, to, isEmpty ? 2 : 3, colour, 0.16);
    lights.glow(from, 0.9, colour, 0.8);
    lights.pool(to, 2, colour, 0.3);
  }
}

/**
 * Crowd rows are built once for each r and reused in later frames. The weak key lets them go
 * together with it.
 */
const crowds = new WeakMap<object, CrowdRow[]>();

export const concert: CastPlace<World> = {
  build(room) {
    const b = room.on('');
    // The stage floor is at y = 0 and its front edge at z = -6.4. The riser below drops from there
    // to PIT, where the floor of the audience begins.
    sheet(b, [-7.5, 0, -6.4], [15, 0, 0], [0, 0, -5.7], [24, 10], [0.2, 0.17, 0.28, -0.4]);
    sheet(b, [-7.5, PIT, -6.4], [15, 0, 0], [0, -PIT, 0], [16, 1], [0.12, 0.1, 0.18, 0]);
    for (let lamp = 0; lamp < 15; lamp++)
      b.at(-7 + lamp, -0.12, -6.38, () => b.ellipsoid(0.06, 0.06, 0.03, 8, 5, [1, 0.85, 0.5, 1]));
    sheet(b, [-12, PIT, 9], [24, 0, 0], [0, 0, -15.4], [20, 14], [0.12, 0.1, 0.17, 0]);
    sheet(b, [-12, PIT, -12.1], [24, 0, 0], [0, 9.4, 0], [20, 8], [0.13, 0.1, 0.2, 0]);
    sheet(b, [-12, PIT, 9], [0, 0, -21], [0, 9.4, 0], [16, 6], [0.12, 0.1, 0.18, 0]);
    sheet(b, [12, PIT, -12.1], [0, 0, 21], [0, 9.4, 0], [16, 6], [0.12, 0.1, 0.18, 0]);
    sheet(b, [12, PIT, 9], [-24, 0, 0], [0, 9.4, 0], [16, 6], [0.14, 0.12, 0.2, 0]);
    // The doors through which somebody is always late.
    for (const side of [-1, 1]) b.at(side * 1.7, 0.9, 8.95, () => b.box(0.2, 3.2, 0.1, 0xd8b060));
    b.at(0, 2.5, 8.95, () => b.box(3.6, 0.2, 0.1, 0xd8b060));
    // These two depths must agree with the ones in headsAt, or the lamps would hang beside the
    // trusses.
    for (const z of [-10.4, -6.2]) {
      strut(b, [-7.4, 7.95, z], [7.4, 7.95, z], 0.14, 0x5a5868);
      for (const x of [-7.4, 7.4]) strut(b, [x, PIT, z], [x, 8, z], 0.14, 0x5a5868);
    }
    for (let k = 0; k < 8; k++) b.at(...headsAt(k), () => b.ellipsoid(0.16, 0.2, 0.16, 10, 8, 0x16141c));
    b.push(M4.translate(SHIP[0], SHIP[1], SHIP[2]));
    // Twenty-four plates on a radius of 1.95 leave about 0.51 of arc for each, a little more than
    // their width of 0.48. Every third one carries a light.
    for (let plate = 0; plate < 24; plate++) {
      const angle = (plate / 24) * 2 * PI;
      b.push(M4.rotZ(angle), M4.translate(0, 1.95, 0.04));
      b.box(0.48, 0.4, 0.12, plate % 2 ? 0x6a7088 : 0x565c74);
      if (plate % 3 === 0) b.at(0, 0, 0.07, () => b.ellipsoid(0.05, 0.05, 0.03, 8, 5, [0.4, 1, 0.7, 1]));
      b.pop();
    }
    b.pop();
    for (const side of [-1, 1])
      for (let box = 0; box < 4; box++)
        b.at(side * 6.6, 0.6 + box * 1.15, -7.2, () => b.box(1.2, 1.1, 0.8, box % 2 ? 0x1c1a24 : 0x24212e));
  },
  bloom: 0.6,
  light({ t, world }) {
    // Towards the door one sees faces.
    const isBack = world.at[2]! > world.eye[2]!;
    const isEmpty = world.hall?.mood === 'dark';
    const punch = song.punch(t) * music.energyAt(t);
    // Counts groups of four beats, as drawConcert does for its beams. The right lamp is two
    // entries ahead of the left, so their colours differ.
    const turn = Math.floor(Math.max(0, beatAt(t)) / 4);
    const k = isEmpty ? 0.3 : 1;
    return {
      sunDir: V3.norm([0.2, -0.75, -0.6]),
      sunColor: V3.mul([0.3, 0.26, 0.36], k),
      ambTop: V3.mul([0.36, 0.3, 0.46], isEmpty ? 0.45 : isBack ? 1.5 : 1),
      ambBottom: V3.mul([0.3, 0.22, 0.36], isEmpty ? 0.45 : isBack ? 1.5 : 1),
      clear: [0.04, 0.02, 0.08],
      fogColor: [0.1, 0.06, 0.18],
      fogNear: 12,
      fogFar: 44,
      points: [
        { pos: [0, 2.9, -6.7], color: [1, 0.88, 0.76], k: 1.5, fall: 0.28, radius: 6.5 },
        { pos: [-3.6, 3, -7], color: beams[turn % 4]!, k: (0.9 + 0.6 * punch) * k, fall: 0.25, radius: 7 },
        { pos: [3.6, 3, -7], color: beams[(turn + 2) % 4]!, k: (0.9 + 0.6 * punch) * k, fall: 0.25, radius: 7 },
        { pos: [0, 2.4, -4], color: [1, 0.76, 0.86], k: (isBack ? 2 : 0.8) * k, fall: 0.14, radius: 10 },
        { pos: [0, 1.6, -11], color: [0.4, 1, 0.65], k: 2 * clamp(world.iris ?? 0), fall: 0.3, radius: 6 },
        { pos: [0, 2.2, 0.9], color: [1, 0.85, 0.9], k: 0.9 * k, fall: 0.25, radius: 6 },
        // Who comes in by the door brings light along.
        { pos: [0, 1.4, 7.6], color: [1, 0.95, 0.85], k: 3 * (world.mainDoors?.glow ?? 0), fall: 0.2, radius: 8 },
      ],
    };
  },
  // The plane lies just above the stage, not on the pit floor. With the hall lit it is used only
  // when the eye is beyond z = -5, near or over the stage.
  shadows: ({ world }) =>
    world.hall?.mood === 'dark' || (world.eye[2] ?? 0) < -5 ? [[floorAt(0.004), 0.25] as const] : [],
  draw({ t, world }, { r, draw, T }) {
    if (world.crowd) {
      let rows = crowds.get(r);
      if (!rows) crowds.set(r, (rows = buildCrowd(r, { seed: 8, rows: [2, 2.9, 3.8, 4.7, 5.6], half: 7, gap: 0.8 })));
      // The world's crowd settings are spread last, so a floor given there would win over PIT.
      drawCrowd(r, rows, song, t, { floor: PIT, ...world.crowd });
    }
    // Brightest on the beat and lowest halfway between: 1 at beat 2, 0.65 at beat 2.5. In the dark
    // hall it stays at 0.12.
    const bright = world.hall?.mood === 'dark' ? 0.12 : 0.65 + 0.35 * abs(cos(PI * beatAt(t)));
    draw('screen', M4.translate(0, 5.4, -12), {
      texture: T.get('screen'),
      glows: true,
      tint: [bright, bright, bright],
    });
    if (world.mainDoors)
      draw('light', M4.translate(0, 0.9, 8.9), { glows: true, tint: V3.mul([1, 0.97, 0.9], world.mainDoors.glow) });
  },
  glow(now, tools) {
    // A missing iris means a closed door, and clamping keeps the blades within their travel.
    drawShip(clamp(now.world.iris ?? 0), tools);
    drawConcert(now, tools);
    // Nothing is thrown before bar 80. The floor is passed so that the pieces know the pit and not
    // the stage as their ground.
    if (now.t > bar(80)) tools.fx.confetti([0, 1, -4.4], bar(83), { wide: 9, height: 6, count: 220, floor: PIT });
    drawAfterCast(now, tools);
  },
};

export const showThings = {
  tile: (b: Builder) => b.quad([-0.57, 0, 0.57], [0.57, 0, 0.57], [0.57, 0, -0.57], [-0.57, 0, -0.57], [1, 1, 1, 1]),
  ball: () => discoMesh(0.45),
  blade: (b: Builder) => {
    // A sixth of the round door, with its point in the middle.
    const at = (angle: number) => [1.78 * sin(angle), 1.78 * cos(angle), 0];
    // Five narrow triangles approximate the arc from -0.56 to 0.56. That is 1.12 radians against
    // 1.05 for an exact sixth, so neighbouring blades overlap a little and leave no slit.
    for (let part = 0; part < 5; part++) {
      const [from, to] = [-0.56 + part * 0.224, -0.56 + (part + 1) * 0.224];
      b.tri([0, -0.02, 0], at(to), at(from), 0x7a8098);
    }
    b.at(0, 1.1, 0.01, () => b.box(0.06, 0.9, 0.01, 0x565c74));
  },
  // Stood upright to face along z. The radius is 1, so drawShip can scale it straight to the size
  // of the opening.
  disc: (b: Builder) => {
    b.push(M4.rotX(PI / 2));
    b.disc(1, 32, [1, 1, 1, 1]);
    b.pop();
  },
  screen: (b: Builder) => sheet(b, [-4.6, -1.45, 0], [9.2, 0, 0], [0, 3, 0], [2, 2], [1, 1, 1, 1]),
  light: (b: Builder) => {
    b.push(M4.rotY(PI));
    b.box(3.2, 3.1, 0.02, [1, 1, 1, 1]);
    b.pop();
  },
} satisfies Record<string, (b: Builder) => unknown>;
