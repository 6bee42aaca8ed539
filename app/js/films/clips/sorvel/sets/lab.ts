/*
 * A workshop with a great glass valve in its middle is assembled here. buildLab lays down room,
 * shelves and machine, and leaves out what moves or is seen through: the reels, the television
 * picture and the glass itself, which draw and glow add. TUBE, LAB_KEYS and LAB_TV give both
 * halves their places, so foot, glass, mist and light stay on one axis. The stage's lamp value
 * sets the strength of the light around the valve and the colour of the mist within.
 */
import type { Batches } from '#kits/films/textures.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import { glow } from '../../kit/cast/head.ts';
import { keyDir } from '../../kit/key-light.ts';
import { KEYBED, LAB_KEYS, LAB_TV, TUBE } from '../people.ts';

import { before, board, floorTiles, type Place, ringMesh, type Screens, stageOf, tvCabinet, xStand } from './pieces.ts';

const { sin, cos, PI } = Math;

export const reelThing = (b: Builder) => {
  ringMesh(b, 0.05, 0.22, 0.03, 0x5a4030);
  ringMesh(b, 0.22, 0.235, 0.04, 0xc8ccd4);
  // Three spokes, 120 degrees apart, make the turning visible; a plain ring would seem to stand
  // still.
  for (let arm = 0; arm < 3; arm++) {
    b.push(M4.translate(0, 0, 0.022), M4.rotZ((arm * 2 * PI) / 3));
    b.at(0, 0.12, 0, () => b.box(0.05, 0.2, 0.006, 0xd8dce4));
    b.pop();
  }
};
function buildLab(room: Batches): void {
  const b = room.on('');
  floorTiles(b, -4, -4, 4.2, 4, 0.8, 0, 0x8a9a94);
  // The whole floor is already laid, so only tiles with an odd x + z are added, 0.002 higher so
  // that they do not flicker against it.
  for (let x = 0; x < 10; x++)
    for (let z = 0; z < 10; z++)
      if ((x + z) % 2) floorTiles(b, -4 + x * 0.8, -4 + z * 0.8, -3.2 + x * 0.8, -3.2 + z * 0.8, 0.8, 0.002, 0x6a7c78);
  const back = room.on('labWall');
  back.grid(10, 5, (u, v) => back.vertex([-4 + 8.2 * u, 5 * v, -4], [0, 0, 1], [1, 1, 1, 0], u * 2, v));
  for (const s of [-1, 1])
    back.grid(8, 5, (u, v) =>
      back.vertex([s < 0 ? -4 : 4.2, 5 * v, -4 + 8 * u], [-s, 0, 0], [0.86, 0.88, 0.9, 0], u * 2, v),
    );
  const front = room.on('');
  // Here x runs from right to left, so that the wall by the camera's side faces into the room like
  // the others.
  front.grid(6, 4, (u, v) => front.vertex([4.2 - 8.2 * u, 5 * v, 4], [0, 0, -1], [0.44, 0.56, 0.54, 0]));
  front.grid(6, 6, (u, v) => front.vertex([-4 + 8.2 * u, 5, -4 + 8 * v], [0, -1, 0], [0.5, 0.56, 0.54, 0]));
  // The words to be painted travel in the batch key, after the colon. The board hangs 0.03 before
  // the back wall.
  const sign = room.on('sign:РЕМОНТ ЛАМП. НЕ СТУЧАТЬ');
  sign.quad([-3.9, 2.35, -3.97], [-2, 2.35, -3.97], [-2, 2.71, -3.97], [-3.9, 2.71, -3.97], [1, 1, 1, 0.3]);
  // The machine with the reels.
  b.at(2.7, 0, -3.62, () => {
    b.box(1.15, 2.05, 0.5, 0x5a6470, { base: true });
    b.at(0, 1.35, 0.255, () => b.box(1.05, 0.95, 0.01, 0x8a949e));
    b.at(0, 0.6, 0.255, () => b.box(1.02, 0.36, 0.012, 0x30363e));
    for (let at = 0; at < 6; at++)
      b.at(-0.42 + at * 0.165, 0.6, 0.27, () =>
        b.box(0.05, 0.05, 0.02, glow([0xf04a3a, 0xf8c840, 0x40e0a0][at % 3]!, 0.8)),
      );
  });
  // Shelves of valves that wait for their radios.
  const g = rand(9);
  for (const y of [1.15, 1.65, 2.15]) {
    b.at(0.25, y, -3.86, () => b.box(1.7, 0.04, 0.24, 0x7a5a3c));
    for (let at = 0; at < 9; at++) {
      const x = -0.5 + at * 0.19;
      b.at(x, y + 0.02, -3.84, () => {
        b.prism(8, 0.032, 0.032, 0, 0.032, 0.032, 0.05, 0x2a2420);
        const isLit = g() < 0.25;
        b.at(0, 0.12, 0, () =>
          b.ellipsoid(0.036, 0.075, 0.036, 8, 6, isLit ? glow(0xffc070, 0.9) : [0.72, 0.8, 0.84, -0.5]),
        );
      });
    }
  }
  // Under and over the glass.
  const { x, z, base, h } = TUBE;
  b.at(x, 0, z, () => {
    // Foot and collar end exactly at base, where glow sets the glass. Its radius is 0.5, so the
    // collar at 0.52 and the upper ring from 0.46 to 0.54 enclose its edges.
    b.prism(20, 0.66, 0.66, 0, 0.6, 0.6, base - 0.08, 0x2a2420);
    b.prism(20, 0.56, 0.56, base - 0.08, 0.52, 0.52, base, 0xc8a050);
    for (let pin = 0; pin < 8; pin++) {
      const angle = (pin * PI) / 4;
      b.at(0.58 * cos(angle), base, 0.58 * sin(angle), () =>
        b.prism(6, 0.016, 0.016, -0.06, 0.016, 0.016, 0.05, 0xd8dce4),
      );
    }
    b.at(0, base + h, 0, () => {
      // ringMesh makes a ring that faces along z; the quarter turn lays it flat on the rim.
      b.push(M4.rotX(PI / 2));
      ringMesh(b, 0.46, 0.54, 0.07, 0xc8a050);
      b.pop();
    });
  });
  // One post only: on the other side the singer leans.
  b.at(x - 0.72, 0, z - 0.25, () => b.prism(8, 0.035, 0.035, 0, 0.035, 0.035, base + h + 0.2, 0x8a949e));
  b.push(before(LAB_KEYS));
  board(b, 0.9, 0xd8dce0, 0x2a6a5a);
  b.pop();
  b.push(
    M4.translate(LAB_KEYS.x + KEYBED.z * sin(LAB_KEYS.ry), 0, LAB_KEYS.z + KEYBED.z * cos(LAB_KEYS.ry)),
    M4.rotY(LAB_KEYS.ry),
  );
  xStand(b, 0.95, KEYBED.y - 0.07);
  b.pop();
  b.at(LAB_TV.x, 0, LAB_TV.z - 0.2, () => b.box(0.9, 0.76, 0.5, 0x8a6a48, { base: true }));
  // The chest is 0.76 high and half the set is 0.31, so a centre at 1.08 rests it just on top.
  b.at(LAB_TV.x, 1.08, LAB_TV.z, () => tvCabinet(b, 0.8, 0.62, true));
}
export const tubeThing = (b: Builder) =>
  b.prism(22, 0.5, 0.5, 0, 0.5, 0.5, TUBE.h, 0xffffff, { capTop: false, capBottom: false });

export const lab = (screens: Screens): Place => ({
  build: buildLab,
  light(now) {
    const { lamp } = stageOf(now);
    return {
      sunDir: keyDir(now.camera),
      sunColor: [0.56, 0.54, 0.46],
      ambTop: [0.46, 0.5, 0.48],
      ambBottom: [0.32, 0.34, 0.36],
      fogColor: [0.3, 0.4, 0.4],
      fogNear: 8,
      fogFar: 40,
      points: [
        { pos: [TUBE.x - 0.1, 1.6, TUBE.z + 0.75], color: [0.26 * lamp, 0.32 * lamp, 0.56 * lamp], fall: 0.7 },
        { pos: [-3.4, 3.4, 1], color: [0.08, 0.3, 0.16], fall: 0.2 },
        { pos: [3.2, 3.4, 1], color: [0.12, 0.2, 0.42], fall: 0.2 },
      ],
    };
  },
  draw(now, { draw }) {
    const { t } = now;
    const { tv } = stageOf(now);
    for (const [at, y] of [
      [-0.26, 1.42],
      [0.26, 1.42],
    ] as const)
      draw('reel', M4.chain(M4.translate(2.7 + at, y, -3.33), M4.rotZ(-t * (at < 0 ? 2.2 : 2.9))));
    // The picture sits 0.04 above the cabinet's centre and a little before it; both heights have
    // to move together.
    const place = M4.translate(LAB_TV.x, 1.12, LAB_TV.z + 0.02);
    draw(
      'labScreen',
      place,
      tv
        ? { texture: screens.feed(tv), glows: true, tint: [0.92, 1, 1.06] }
        : { tint: [0.12, 0.16, 0.16], glows: true },
    );
  },
  glow(now, { r, T, lights, draw }) {
    const { t } = now;
    const { lamp } = stageOf(now);
    const { x, z, base, h } = TUBE;
    // Nine faint plates share the height evenly, from base + 0.2 to base + h - 0.4, and each bobs
    // by 0.08. The step of 1.7 radians spreads them around the axis, so the mist has no visible
    // seam as it turns.
    for (let i = 0; i < 9; i++) {
      const angle = 0.3 * t + 1.7 * i;
      const at = [
        x + 0.18 * cos(angle),
        base + 0.2 + (i / 8) * (h - 0.6) + 0.08 * sin(0.5 * t + i),
        z + 0.18 * sin(angle),
      ];
      r.draw(lights.plate, lights.facing(at, 0.75), {
        texture: T.get('puff'),
        blend: true,
        glows: true,
        alpha: 0.07,
        tint: V3.lerp([0.5, 0.56, 0.56], [0.75, 0.86, 1], Math.min(1, lamp)),
      });
    }
    // The glass comes after the mist, because a blended surface only tints what is already drawn
    // behind it.
    draw('tube', M4.translate(x, base, z), { blend: true, alpha: 0.2, tint: [0.9, 0.95, 1], spec: [0.9, 30] });
    const silver = now.world.cast.find(({ id }) => id === 'silver');
    if (silver) lights.glow(V3.add(silver.hips!, [0, 0.3, 0]), 2.4, [0.62, 0.76, 1], 0.1 * lamp);
  },
  shadows: () => [[floorAt(0), 0.34]],
  bloom: 0.5,
});
