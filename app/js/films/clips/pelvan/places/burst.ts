/*
 * Builds and lights the shop, the clinic, the fair and a bare place made of coloured rays. In
 * each, build puts the fixed geometry into batches chosen by texture key, light gives the lamps
 * for a moment, and draw, where there is one, places what moves. The fair's moving pieces are
 * modelled round their own origin in fairThings and set by matrices in draw. towerHeight ties the
 * tower to the gong and to the path of the weight.
 */
import type { Batches } from '#kits/films/textures.ts';
import { block, put, rod, sheet, turned } from '#kits/films/things/build.ts';
import { cabinet } from '#kits/films/things/household.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { level, wall } from '../../kit/places.ts';
import type { Place } from '../../kit/theatre.ts';
import type { Shot } from '../shots.ts';
import { song } from '../shots.ts';

const soft = { ambTop: [0.56, 0.58, 0.62], ambBottom: [0.46, 0.45, 0.44] } as const;

/** Where the cheapest packs stand lowest. */
export const shop: Place<Shot> = {
  bloom: 0.35,
  build(room: Batches) {
    level(room.on('whiteTiles'), [-6, -3.4], [6, 4], 0, 0xe8dcc8, 0.8);
    const packs = room.on('packs');
    const bank = (x0: number, z0: number, x1: number, z1: number) => {
      // Each pack is as large as one can carry: 32 rows of the picture are half a metre.
      wall(packs, [x0, z0], [x1, z1], 0.05, 2.3, [1, 1, 1, 0.1], 0.27);
    };
    // The three runs go round the room in one turn: up the left side, along the back, down the
    // right. So the room lies on the same hand of every run; swapping the ends of one would face
    // it the other way.
    bank(-3.4, -1.6, 3.4, -1.6);
    bank(-3.4, 3, -3.4, -1.6);
    bank(3.4, -1.6, 3.4, 3);
    const b = room.on('');
    level(b, [-6, -3.4], [6, 4], 3, 0xf4f4ee);
    wall(b, [-3.4, -1.61], [3.4, -1.61], 2.3, 3, 0x7ab8a8);
    wall(b, [-3.4, 3], [-3.4, -1.61], 2.3, 3, 0x6aa898);
    wall(b, [3.4, -1.61], [3.4, 3], 2.3, 3, 0x6aa898);
    for (const z of [-0.6, 1]) b.at(0, 2.94, z, () => b.box(4, 0.05, 0.16, [1, 1, 0.96, 1]));
    // put takes x, z, turn and height. The heights stack: the counter is 0.86 high, its top starts
    // there and is 0.05 thick, and the box on it starts at 0.91.
    put(b, [2.5, 0.55, -1.1], () => {
      block(b, 1.3, 0.86, 0.6, 0x3a7ab8, 0.02);
      put(b, [0, 0, 0, 0.86], () => block(b, 1.34, 0.05, 0.64, 0x2a2c34, 0.01));
      put(b, [0.3, 0, 0, 0.91], () => block(b, 0.4, 0.26, 0.34, 0xd8d4c8, 0.03));
    });
    // The slash splits the text into two rows. The board hangs 0.04 in front of the packs, which
    // stand at z = -1.6, and its sheet starts just above their upper end at 2.3.
    const sign = room.on('board:СЕГОДНЯ ДЕШЕВЛЕ/НАГНИСЬ');
    sign.at(-0.7, 2.34, -1.56, () => sheet(sign, 1.9, 0.6, 0xffffff));
  },
  surface: (key) => (key === 'packs' ? {} : {}),
  light: () => ({
    sunDir: [-0.3, -0.85, -0.45],
    sunColor: [0.46, 0.46, 0.43],
    ...soft,
    points: [{ pos: [0, 2.5, 1.2], color: [1, 1, 0.95], k: 0.3, fall: 0.3 }],
    clear: [0.6, 0.66, 0.66],
  }),
};

/** Three doctors, and nobody has seen that before. */
export const clinic: Place<Shot> = {
  bloom: 0.4,
  build(room: Batches) {
    level(room.on('whiteTiles'), [-5, -3], [5, 4], 0, 0xa8d0c8, 0.8);
    const tiled = room.on('whiteTiles');
    wall(tiled, [-3.2, -1.9], [3.2, -1.9], 0, 1.5, 0xbfe8dc, 0.8);
    wall(tiled, [-3.2, 3], [-3.2, -1.9], 0, 1.5, 0xb4dcd0, 0.8);
    wall(tiled, [3.2, -1.9], [3.2, 3], 0, 1.5, 0xb4dcd0, 0.8);
    const b = room.on('');
    wall(b, [-3.2, -1.9], [3.2, -1.9], 1.5, 3, 0xf2efe2);
    wall(b, [-3.2, 3], [-3.2, -1.9], 1.5, 3, 0xe8e4d6);
    wall(b, [3.2, -1.9], [3.2, 3], 1.5, 3, 0xe8e4d6);
    level(b, [-5, -3], [5, 4], 3, 0xf4f4ee);
    // The dark box reaches forward to -1.82 and the picture hangs at -1.81, so it stays just in
    // front. The box spans 1.11 to 2.33 in height and leaves a narrow frame round the sheet. The
    // bluish point light below is placed before it.
    b.at(0.95, 1.72, -1.86, () => b.box(0.86, 1.22, 0.08, 0x3a4048));
    const picture = room.on('xray');
    picture.at(0.95, 1.14, -1.81, () => sheet(picture, 0.76, 1.14, [1, 1, 1, 1]));
    const letters = room.on('chart');
    letters.at(-1.9, 1.2, -1.88, () => sheet(letters, 0.66, 1.1, [1, 1, 1, 0.5]));
    put(b, [-2.5, -1.5, 0.1], () => cabinet(b, 0xd8e4e0, 3));
    put(b, [2.4, -1.2, -0.5], () => {
      block(b, 0.7, 0.55, 1.7, 0x8a9a9c, 0.02);
      put(b, [0, 0, 0, 0.55], () => block(b, 0.74, 0.1, 1.74, 0x4a8a80, 0.04));
    });
    // A door, which by the end will not be enough.
    b.at(-0.55, 1.05, -1.88, () => b.box(0.92, 2.1, 0.05, 0xe8f0ec));
    b.at(-0.2, 1, -1.83, () => b.ellipsoid(0.03, 0.03, 0.03, 10, 7, [0.8, 0.8, 0.8, -0.7]));
  },
  light: () => ({
    sunDir: [0.35, -0.8, -0.5],
    sunColor: [0.42, 0.47, 0.5],
    ambTop: [0.54, 0.6, 0.64],
    ambBottom: [0.44, 0.48, 0.47],
    points: [{ pos: [0.95, 1.7, -1.2], color: [0.5, 0.8, 1], k: 0.6, fall: 0.8 }],
    clear: [0.7, 0.8, 0.78],
  }),
};

/**
 * The gong, the tower and the weight's travel follow this number. The strength marks, their words
 * and the lamp at 4.6 have fixed heights and must be moved by hand.
 */
export const towerHeight = 4.4;
/** How high the weight has flown: up with the blow, and a little back. */
export function weightAt(shot: Shot, t: number): number {
  if (shot.cam === 'bzdyn' || shot.cam === 'bzdyn2') return 1;
  if (shot.cam !== 'hammer') return 0;
  // The flight fills the last 0.9 beat of the shot and ends at 1, the value the two bzdyn shots
  // hold. The power of 0.7 makes the start quick: halfway through the time it is already at 0.62.
  // The lower limit must come before the power, since a negative number to 0.7 is NaN.
  const since = t - (shot.end - song.beat * 0.9);
  return Math.min(1, Math.max(0, since / (song.beat * 0.9)) ** 0.7);
}

const bulbs = (b: Builder, points: readonly (readonly number[])[]) => {
  const colours = [
    [1, 0.82, 0.4, 1],
    [1, 0.4, 0.34, 1],
    [0.5, 0.9, 1, 1],
  ];
  for (const [at, [x = 0, y = 0, z = 0]] of points.entries())
    b.at(x, y, z, () => b.ellipsoid(0.045, 0.055, 0.045, 8, 6, colours[at % 3]!));
};

export const fair: Place<Shot> = {
  bloom: 0.8,
  build(room: Batches) {
    const b = room.on('');
    level(b, [-14, -14], [14, 8], 0, 0x6a7a4a);
    for (const [x, z, size, yaw] of [
      [-4.4, -5.5, 1.25, 0.3],
      [4.6, -6, 1.4, -0.3],
      [0.4, -9, 1.8, 0],
    ] as const) {
      const cloth = room.on('tent');
      // Scale stands last, so a tent grows about its own foot before it is turned and moved.
      cloth.push(M4.translate(x, 0, z), M4.rotY(yaw), M4.scale(size));
      cloth.prism(16, 1.8, 1.8, 0, 1.8, 1.8, 1.7, 0xffffff, { capTop: false, capBottom: false });
      cloth.prism(16, 2, 2, 1.7, 0.06, 0.06, 3, 0xffffff, { capTop: false, capBottom: false });
      cloth.pop();
      // The pole is built after the pop and doesn't share the tent's scale, so the height of the
      // tip is multiplied here: 3 * 1.25 = 3.75 for the first one.
      put(b, [x, z, yaw, 3 * size], () => {
        rod(
          b,
          [
            [0, 0, 0],
            [0, 0.7, 0],
          ],
          0.025,
          0xd8c080,
        );
        b.tri([0, 0.7, 0], [0, 0.4, 0], [0.5, 0.55, 0], 0xf0c030);
      });
    }
    // The machine that tells a man how strong he is.
    put(b, [0.9, -1.5], () => {
      block(b, 0.9, 0.24, 0.9, 0xa8322a, 0.04);
      b.at(0, 0.26, 0.52, () => b.prism(18, 0.16, 0.16, -0.06, 0.16, 0.16, 0.03, 0xf0c030));
      b.at(0, towerHeight / 2, -0.1, () => b.box(0.5, towerHeight, 0.12, 0xf4ecd4));
      for (const side of [-1, 1])
        b.at(side * 0.27, towerHeight / 2, -0.08, () => b.box(0.05, towerHeight, 0.2, 0xc83a2c));
      // Marks sit at 0.7, 1.32 and so on, every 0.62. The words below use the same step, so each
      // falls between two marks: the first covers 0.83 to 1.03. Change both steps together.
      for (let mark = 0; mark < 6; mark++)
        b.at(0, 0.7 + mark * 0.62, -0.03, () => b.box(0.42, 0.035, 0.02, [0xe03a2c, 0xf0a030, 0x4a9a54][mark % 3]!));
    });
    [
      ['КАША', 1],
      ['ТАК СЕБЕ', 1.62],
      ['НИЧЕГО', 2.24],
      ['ОГО', 2.86],
      ['БАБУШКА', 3.48],
    ].forEach(([text, y]) => {
      const words = room.on(`board:${text}`);
      // The pairs mix text and numbers, so y is typed as either, and Number settles that for the
      // subtraction.
      words.at(0.9, Number(y) - 0.17, -1.52, () => sheet(words, 0.46, 0.2, [1, 1, 1, 0.3]));
    });
    for (const [x0, x1, z, high] of [
      [-5.5, 5.5, -3.6, 3.6],
      [-6, 6, -5.2, 4.3],
    ] as const) {
      // Dividing by 21 puts the first and last of the 22 points on the ends. The sine makes three
      // sags of up to 0.8, and as 21 divides by 3 the inner hanging points, 7 and 14, also land
      // exactly at full height.
      const points = Array.from({ length: 22 }, (_, at) => {
        const k = at / 21;
        return [x0 + (x1 - x0) * k, high - 0.8 * Math.abs(Math.sin(k * 3 * Math.PI)), z];
      });
      rod(b, points, 0.008, 0x2a2a30);
      bulbs(
        b,
        points.map(([x, y, at]) => [x!, y! - 0.06, at!]),
      );
    }
  },
  light: ({ t }) => ({
    sunDir: [-0.4, -0.6, -0.7],
    sunColor: [0.72, 0.48, 0.36],
    ambTop: [0.4, 0.37, 0.56],
    ambBottom: [0.36, 0.3, 0.32],
    points: [
      { pos: [0.9, 4.6, -1], color: [1, 0.8, 0.4], k: 0.5 + 0.3 * song.punch(t), fall: 0.25 },
      { pos: [-0.4, 2.2, 2], color: [1, 0.8, 0.66], k: 0.45, fall: 0.3 },
    ],
    fogColor: [0.4, 0.32, 0.5],
    fogNear: 14,
    fogFar: 60,
    clear: [0.42, 0.34, 0.54],
  }),
  draw({ shot, t, since }, { draw }) {
    draw('evening', M4.translate(0, 0, 0), { glows: true, noFog: true });
    // The gong swings about seven times a second, at first by up to 0.25 radians, and after one
    // second a fifth of that is left. Both bzdyn shots match the prefix; elsewhere it hangs still.
    const rings = shot.cam.startsWith('bzdyn') ? 0.25 * Math.sin(since * 44) * Math.exp(-since * 1.6) : 0;
    const large = shot.cam === 'bzdyn2' ? 2.4 : 1;
    draw('gong', M4.chain(M4.translate(0.9, towerHeight + 0.2, -1.5), M4.rotZ(rings), M4.scale(large)), {
      spec: [0.8, 30],
    });
    // The weight travels from 0.5 to 0.5 + 4.4 - 0.75 = 4.15, which keeps it below the gong's
    // origin at 4.6.
    draw('weight', M4.translate(0.9, 0.5 + weightAt(shot, t) * (towerHeight - 0.75), -1.46));
  },
};

export const fairThings = {
  gong: (b: Builder) => {
    // The outline lists radius and height from the rim upwards, and the last radius of 0 closes
    // the top.
    turned(
      b,
      [
        [0.3, -0.12],
        [0.31, -0.08],
        [0.25, 0.06],
        [0.14, 0.16],
        [0, 0.19],
      ],
      [0.95, 0.74, 0.26, -0.5],
      24,
    );
    b.at(0, -0.1, 0, () => b.ellipsoid(0.05, 0.07, 0.05, 10, 7, 0x8a5a20));
  },
  weight: (b: Builder) => b.box(0.3, 0.14, 0.12, 0x2a2c34),
  hammer: (b: Builder) => {
    rod(
      b,
      [
        [0, -0.2, 0],
        [0, 0.78, 0],
      ],
      0.022,
      0x9a6238,
    );
    // A prism stands along y, so the quarter turn lays the head across the handle. With a radius
    // of 0.12 round 0.84 it reaches down to 0.72 and swallows the handle's end at 0.78.
    b.push(M4.translate(0, 0.84, 0), M4.rotX(Math.PI / 2));
    b.prism(18, 0.12, 0.12, -0.2, 0.12, 0.12, 0.2, 0xc83a2c, { topColor: 0xf0c030 });
    b.pop();
  },
  duck,
};

/** A prize nobody can carry. Its foot is at the origin. */
export function duck(b: Builder): void {
  const yellow = 0xffd430;
  // The centre height equals the vertical radius, which is what puts the foot at 0. The duck looks
  // along positive z.
  b.at(0, 0.3, 0, () => b.ellipsoid(0.34, 0.3, 0.42, 22, 14, yellow));
  b.at(0, 0.5, -0.4, () => b.ellipsoid(0.12, 0.16, 0.14, 12, 8, yellow));
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * 0.3, 0.34, -0.04), M4.rotZ(side * 0.3));
    b.ellipsoid(0.07, 0.16, 0.24, 12, 8, 0xf0c020);
    b.pop();
  }
  b.at(0, 0.72, 0.2, () => b.ellipsoid(0.24, 0.23, 0.23, 20, 14, yellow));
  b.at(0, 0.68, 0.44, () => b.ellipsoid(0.11, 0.045, 0.11, 14, 8, 0xf07a20));
  for (const side of [-1, 1]) {
    b.at(side * 0.11, 0.79, 0.38, () => b.ellipsoid(0.045, 0.06, 0.035, 12, 8, 0xffffff));
    // The pupil reaches 0.425 forward and the white 0.415, so the dark spot shows by a hair.
    b.at(side * 0.115, 0.79, 0.41, () => b.ellipsoid(0.022, 0.03, 0.015, 10, 6, 0x16181c));
  }
}

/** Nothing but colour, as in a comic: a shot there lasts two beats. */
export const rays: Place<Shot> = {
  bloom: 0.3,
  floor: 0,
  build() {},
  light: () => ({
    sunDir: [-0.4, -0.7, -0.6],
    sunColor: [0.6, 0.57, 0.53],
    ambTop: [0.6, 0.6, 0.64],
    ambBottom: [0.5, 0.46, 0.46],
    clear: [0.9, 0.5, 0.3],
  }),
  draw({ t, shot }, { draw, T }) {
    const tints = [
      [1, 0.42, 0.3],
      [0.3, 0.72, 0.95],
      [1, 0.8, 0.24],
      [0.55, 0.85, 0.42],
    ];
    // The colour comes from the number after the fourth letter of the camera name: no number
    // counts as 1 and picks blue, 4 wraps to 0 and picks red. Anything there that isn't a whole
    // number would find no tint.
    const tint = tints[Number(shot.cam.slice(4) || 1) % 4]!;
    draw('plate1', M4.chain(M4.translate(0, 1.1, -3), M4.rotZ(t * 0.9), M4.scale(17, 17, 1)), {
      texture: T.get('rays'),
      glows: true,
      tint,
    });
    // The same plate laid flat serves as the floor. Scaling comes first, so 5.9 becomes its depth
    // and it ends at z = -2.95, just before the backdrop at -3. The tint is darkened to 0.72 so
    // that the two can be told apart.
    draw('plate1', M4.chain(M4.translate(0, 0, 0), M4.rotX(-Math.PI / 2), M4.scale(16, 5.9, 1)), {
      glows: true,
      tint: tint.map((part) => part * 0.72),
    });
  },
};
