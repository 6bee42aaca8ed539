/*
 * Builds a studio room with a curved paper sweep at -z and a tape machine by the opposite wall.
 * `build` lays down what stands still, while `things` holds small models that `draw` places anew
 * from the time and the energy of the song. Both go through `recorderAt`, so the moving reels and
 * needles stay on the machine. The light changes its direction with the camera of the shot.
 */
import type { Batches } from '#kits/films/textures.ts';
import { block, put, rod, sheet, turned } from '#kits/films/things/build.ts';
import { officeChair } from '#kits/films/things/household.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { level, wall } from '../../kit/places.ts';
import { song } from '../shots.ts';
import { micStand } from './loft.ts';
import type { Place } from './place.ts';

/** Paper that comes down the wall and goes on over the floor, so that a singer stands nowhere. */
function backdrop(b: Builder): void {
  // Height and depth, from the top of the wall to the front edge on the floor; the rows lie closer
  // together in the bend, so that it looks round. The last height, 0.012, keeps the paper just
  // above the boards at 0, and `floor` below repeats it, so the two change together.
  const rows: [number, number][] = [
    [3.6, -2.9],
    [1.2, -2.9],
    [0.55, -2.8],
    [0.18, -2.5],
    [0.03, -2],
    [0.012, 1.6],
  ];
  // `slice(1)` drops the first row, so `rows[at]` is the row above the current one: six rows make
  // five strips. Neighbouring strips compute the same tone for the row they share, which hides the
  // seam.
  rows.slice(1).forEach(([y, z], at) => {
    const [high, far] = rows[at]!;
    const tone = (height: number) => [0.34 + height * 0.015, 0.47 + height * 0.01, 0.52];
    b.quad([-3.1, y, z], [3.1, y, z], [3.1, high, far], [-3.1, high, far], [tone(y), tone(y), tone(high), tone(high)]);
  });
}

function softbox(b: Builder, x: number, z: number, yaw: number): void {
  for (const angle of [0.4, 2.5, 4.6])
    rod(
      b,
      [
        [x, 0.9, z],
        [x + 0.45 * Math.sin(angle), 0, z + 0.45 * Math.cos(angle)],
      ],
      0.014,
      0x24242a,
    );
  rod(
    b,
    [
      [x, 0.5, z],
      [x, 2.35, z],
    ],
    0.016,
    0x24242a,
  );
  // From here on +z points out of the lamp, turned by `yaw` and tipped by 0.35 rad. The case is
  // 0.3 deep, so its front is at 0.15, and the bright pane centred at 0.16 stands just proud of
  // it.
  b.push(M4.translate(x, 2.4, z), M4.rotY(yaw), M4.rotX(0.35));
  b.box(0.95, 0.75, 0.3, 0x1c1c22);
  b.at(0, 0, 0.16, () => b.box(0.88, 0.68, 0.02, [1, 0.94, 0.84, 1]));
  b.pop();
}

/** Two reels of tape on a machine as tall as a child. */
function recorder(b: Builder): void {
  block(b, 1.5, 0.9, 0.6, 0x7a828c, 0.02);
  // `draw` repeats this shift and tilt in `panel`; if only one of them changes, reels and dials
  // leave the sloping front.
  b.push(M4.translate(0, 0.9, -0.05), M4.rotX(-0.5));
  block(b, 1.5, 0.85, 0.12, 0xa8b0b8, 0.02);
  b.pop();
}

/** One reel, around +z. */
function reel(b: Builder): void {
  b.push(M4.rotX(Math.PI / 2));
  b.prism(26, 0.27, 0.27, 0, 0.27, 0.27, 0.015, 0x4a3428);
  b.prism(26, 0.29, 0.29, 0.016, 0.29, 0.29, 0.022, [0.8, 0.82, 0.86, -0.6]);
  // The holes are dark discs laid on top: they end at 0.026, above the flange at 0.022. Steps of
  // 2.1 rad come close to a third of a turn.
  for (let hole = 0; hole < 3; hole++)
    b.at(0.16 * Math.sin(hole * 2.1), 0, 0.16 * Math.cos(hole * 2.1), () =>
      b.prism(12, 0.065, 0.065, 0.02, 0.065, 0.065, 0.026, 0x3a2820),
    );
  b.prism(12, 0.05, 0.05, 0.02, 0.05, 0.05, 0.05, 0x24242a);
  b.pop();
}

const recorderAt = M4.chain(M4.translate(-2.7, 0, 3.9), M4.rotY(Math.PI));

export const studio: Place = {
  floor: 0.012,
  bloom: 0.5,
  build(room: Batches) {
    level(room.on('wood'), [-5, -3.2], [5, 4.6], 0, 0xa89088);
    wall(room.on('plaster'), [-5, -3.2], [5, -3.2], 0, 4, 0x6a5a70, 0.7);
    wall(room.on('plaster'), [5, 4.6], [-5, 4.6], 0, 4, 0x4a6a72, 0.7);
    wall(room.on('plaster'), [-5, 4.6], [-5, -3.2], 0, 4, 0x50505e, 0.7);
    wall(room.on('plaster'), [5, -3.2], [5, 4.6], 0, 4, 0x50505e, 0.7);
    const b = room.on('');
    level(b, [-5, -3.2], [5, 4.6], 4, 0x1c1a22);
    backdrop(b);
    rod(
      b,
      [
        [-3.3, 3.62, -2.9],
        [3.3, 3.62, -2.9],
      ],
      0.05,
      0x8a8478,
    );
    softbox(b, -3.4, 0.7, 1.9);
    softbox(b, 3.4, 1.1, -1.95);
    // Egg boxes, which swallow the sound.
    for (let row = 0; row < 5; row++)
      for (let column = 0; column < 11; column++)
        put(b, [(column - 5) * 0.62, 4.5, Math.PI, 1.5 + row * 0.48], () =>
          b.prism(4, 0.3, 0.3, 0, 0.05, 0.05, 0.1, (row + column) % 2 ? 0x3a5a64 : 0x45666e),
        );
    b.push(recorderAt);
    recorder(b);
    b.pop();
    put(b, [-1.3, 4, 2.7], () => officeChair(b, 0xb84a3a));
    put(b, [3.2, 4.1, Math.PI], () => {
      block(b, 1.3, 0.8, 0.5, 0x5a4034, 0.02);
      put(b, [0, 0, 0, 0.8], () => block(b, 1.1, 0.5, 0.4, 0x2a2c34, 0.02));
    });
  },
  things: {
    reel,
    stand: (b) => micStand(b, 0, 0, 1.41),
    plate: (b) => sheet(b, 1, 1, 0xffffff, -0.5),
    needle: (b) => b.at(0, 0.06, 0, () => b.box(0.008, 0.12, 0.004, 0xd83028)),
    dial: (b) => {
      sheet(b, 0.26, 0.16, [1, 0.92, 0.66, 0.8], 0);
      b.at(0, 0.01, 0.001, () =>
        turned(
          b,
          [
            [0.012, 0],
            [0.012, 0.004],
          ],
          0x24242a,
          8,
        ),
      );
    },
  },
  light({ t, shot }, { T }) {
    const isGirl = shot.cam === 'girl';
    // The leaf shadows below take the same `dir`, so that they fall the way the light does in
    // either shot.
    const dir = isGirl ? [-0.35, -0.6, 0.72] : [0.5, -0.58, -0.64];
    return {
      sunDir: dir,
      sunColor: isGirl ? [0.95, 0.75, 0.62] : [1.05, 0.9, 0.74],
      ambTop: [0.36, 0.3, 0.4],
      ambBottom: [0.34, 0.24, 0.24],
      points: [
        { pos: [-2.3, 2.2, -1.4], color: [0.36, 0.5, 1], k: 0.8, fall: 0.5 },
        { pos: [2.3, 0.8, -1.6], color: [1, 0.36, 0.5], k: 0.7, fall: 0.5 },
      ],
      clear: [0.06, 0.05, 0.08],
      // Somebody has put a pot plant before the lamp, and it moves in the draught.
      cookie: {
        tex: T.get('leaves')!,
        dir,
        center: [0.05 * Math.sin(t * 0.9), 1.4 + 0.03 * Math.sin(t * 1.7), -1],
        half: 3.2,
        strength: 0.85,
      },
    };
  },
  draw({ t, energy, shot }, { draw }) {
    if (shot.cam !== 'girl') draw('stand', M4.translate(-0.02, 0, 0.32), { spec: [0.7, 24] });
    const panel = M4.chain(recorderAt, M4.translate(0, 0.9, -0.05), M4.rotX(-0.5));
    // Dividing by `size` gives both rims the same speed, as one tape demands: the large reel turns
    // at 2.2 rad a second, the small one at 2.2 / 0.82, about 2.68.
    for (const [x, size] of [
      [-0.36, 1],
      [0.36, 0.82],
    ] as const)
      draw('reel', M4.chain(panel, M4.translate(x, 0.5, 0.07), M4.rotZ(-t * (2.2 / size)), M4.scale(size, size, 1)), {
        spec: [0.5, 20],
      });
    for (const [x, phase] of [
      [-0.18, 0],
      [0.18, 0.3],
    ] as const) {
      const place = M4.chain(panel, M4.translate(x, 0.02, 0.065));
      draw('dial', place);
      const swing = energy * (0.5 + 0.5 * song.bob(t, phase));
      // Without energy the needle rests at 0.8 rad; a swing of 1 takes it to 0.8 - 1.5 = -0.7,
      // almost as far to the other side.
      draw('needle', M4.chain(place, M4.translate(0, 0.015, 0.004), M4.rotZ(0.8 - 1.5 * swing)));
    }
  },
  glow(_now, { lights }) {
    // The halos are placed by hand at the heads of the two softboxes, so a lamp that moves in
    // `build` needs its halo moved here.
    lights.glow([-3.3, 2.4, 0.75], 1.6, [1, 0.85, 0.66], 0.35);
    lights.glow([3.3, 2.4, 1.15], 1.6, [1, 0.85, 0.66], 0.35);
  },
};
