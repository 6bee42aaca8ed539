/*
 * Describes two places, a white studio full of keyboards and a pink stage for dancers. In both,
 * build makes the mesh, with room.on choosing the material that the next shapes go to, while light
 * works out sun and ambient colours for a given moment. The pink one also pulses with bob and
 * throws sparks at fixed times in the film, which have to agree with the scene called four in
 * world.ts.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import { keyDir } from '../../kit/key-light.ts';
import { WHITE_KEYS } from '../people.ts';
import { bob } from '../shots.ts';

import { before, board, floorTiles, type Place, ringMesh, xStand } from './pieces.ts';

const { sin, cos, PI } = Math;

export function whiteRig(b: Builder): void {
  b.push(before(WHITE_KEYS));
  board(b, 0.86, 0x101012);
  b.at(0, -0.48, -0.03, () => b.box(0.98, 0.8, 0.34, [0.05, 0.05, 0.06, 0.04]));
  b.pop();
  b.push(M4.translate(-1.05, 0, -0.75), M4.rotY(0.6));
  xStand(b, 0.9, 0.78);
  // The body of a board reaches 0.075 below its origin, so at 0.86 it rests just above a stand of
  // 0.78. The pair of 0.88 and 0.8 further down works the same way.
  b.at(0, 0.86, 0, () => board(b, 0.72, 0x6a4428, 0xc8c8c0, true));
  b.push(M4.translate(0, 1.08, -0.12), M4.rotX(0.25));
  board(b, 0.62, 0x6a4428, 0x2a2a30, true);
  // The upper board was pushed inside the stand's own space, so two pops are needed to get back
  // out.
  b.pop().pop();
  b.push(M4.translate(1.05, 0, -0.65), M4.rotY(-0.55));
  xStand(b, 0.9, 0.8);
  b.at(0, 0.88, 0, () => board(b, 0.8, 0x202024, 0xe83a80));
  b.pop();
}
export const white: Place = {
  build(room) {
    floorTiles(room.on('planks'), -5, -3.2, 5, 4, 0.8, 0, 0xffffff, 1.25);
    const b = room.on('');
    // No corner between floor and wall: light has nothing to hold on to.
    b.grid(16, 8, (u, v) => {
      // A quarter circle of radius 1.4: at v = 0 it meets the floor's edge at z -3.2 with its
      // normal up, at v = 1 the wall at y 1.4 and z -4.6 with its normal forward.
      const angle = (v * PI) / 2;
      const [y, z] = [1.4 - 1.4 * cos(angle), -3.2 - 1.4 * sin(angle)];
      return b.vertex([-5 + 10 * u, y, z], [0, cos(angle), sin(angle)], [0.95, 0.96, 0.98, 0.25]);
    });
    b.quad([-5, 1.4, -4.6], [5, 1.4, -4.6], [5, 5, -4.6], [-5, 5, -4.6], [0.95, 0.96, 0.98, 0.3]);
    for (const s of [-1, 1])
      b.quad([5 * s, 0, 4], [5 * s, 0, -4.6], [5 * s, 5, -4.6], [5 * s, 5, 4], [0.9, 0.92, 0.95, 0.3]);
    whiteRig(b);
    for (const [at, colour] of [0xe8384a, 0xf8d440, 0x3a90e0].entries())
      b.at(-0.9 + at * 0.9, 2.35 + 0.2 * (at % 2), -3.9, () => ringMesh(b, 0.32, 0.42, 0.1, colour));
  },
  light: ({ camera }) => ({
    sunDir: keyDir(camera),
    sunColor: [0.42, 0.41, 0.4],
    ambTop: [0.66, 0.67, 0.7],
    ambBottom: [0.5, 0.5, 0.53],
    clear: [0.9, 0.91, 0.94],
  }),
  shadows: () => [[floorAt(0), 0.22]],
  bloom: 0.25,
};

export const pink: Place = {
  build(room) {
    const b = room.on('pink');
    b.quad([-7, -2.6, -2.6], [7, -2.6, -2.6], [7, 5.2, -2.6], [-7, 5.2, -2.6], [1, 1, 1, 1]);
    floorTiles(room.on(''), -6, -2.6, 6, 5, 0.9, 0, [0.72, 0.2, 0.5, 0.2]);
  },
  surface: (key) => (key ? { glows: true, noFog: true } : { spec: [0.5, 20] }),
  light: ({ camera, t }) => ({
    sunDir: keyDir(camera),
    sunColor: [0.58, 0.53, 0.52],
    ambTop: [0.54, 0.47, 0.52],
    ambBottom: [0.44, 0.3, 0.38],
    points: [{ pos: [0, 2.4, -1.6], color: V3.mul([1, 0.3, 0.75], 0.4 + 0.4 * bob(t)), fall: 0.3 }],
  }),
  glow(now, { lights }) {
    lights.glow([0, 1.2, -1.5], 4.5 + 0.6 * bob(now.t), [1, 0.5, 0.85], 0.22);
    // Where somebody was.
    for (const [x, gone] of [
      [1.2, 134],
      [-1.2, 136],
    ] as const) {
      const since = now.t - gone;
      // The sparks need four in the cast, which is why the scene hides a vanished twin instead of
      // taking her out.
      if (since > 0 && since < 0.7 && now.world.cast.length === 4)
        for (let at = 0; at < 12; at++) {
          // Twelve sparks, 30 degrees apart. After 0.35 seconds they are 0.385 from the centre and
          // half as bright.
          const angle = (at * PI) / 6;
          lights.glow(
            [x + since * 1.1 * cos(angle), 1.1 + since * 1.1 * sin(angle), 0.1],
            0.22,
            [1, 0.85, 0.95],
            1 - since / 0.7,
          );
        }
    }
  },
  shadows: () => [[floorAt(0), 0.3]],
  bloom: 0.45,
};
