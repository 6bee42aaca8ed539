/*
 * The studio inside the radio is built here and then run from the clock: draw, light and glow work
 * out the pot, the rolling keyboard, the drum and the lamps from t alone, so a moment can be drawn
 * without those before it. build lays down what stands still, while studioThings holds the meshes
 * that draw and glow ask for by name. PORT and STOVE tie both halves together, since fixed parts
 * and moving ones are placed from the same numbers. The moments at which one thing replaces
 * another recur in several methods and have to agree.
 */
import { lerp } from '#kits/films/frame.ts';
import type { Batches } from '#kits/films/textures.ts';
import { pot } from '#kits/films/things/household.ts';
import { drums } from '#kits/films/things/instruments.ts';
import { span } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import { glow } from '../../kit/cast/head.ts';
import { keyDir } from '../../kit/key-light.ts';
import { KEYBED, rolledAt, STUDIO } from '../people.ts';
import { bob, energyAt } from '../shots.ts';

import { annulus, before, board, floorTiles, type Place, ringMesh, type Screens, stageOf, xStand } from './pieces.ts';

const { sin, cos, PI } = Math;

/** The window through which one looks in from the meadow. */
export const PORT = { x: -1.7, y: 2.35, z: -14.72, r: 1.28 };
export const STOVE = { x: -0.36, z: -11.62 };
/** The pot slides off when the floor leans for the second time; a new one stands there later. */
function potAt(t: number): Matrix | null {
  const { x, z } = STOVE;
  // This test must come first, because the later one for t > 60 would also catch these times and
  // the new pot would never appear. Between 60 and 163.3 there is none.
  if (t >= 163.3) return M4.translate(x, 0.845, z);
  const k = span(t, 36, 36.75);
  if (t > 60) return null;
  // The first 45 percent of the move slides the pot along the stove, the rest tips it over the
  // edge. At k = 0.5 the slide is complete and falls is about 0.09; squared, that lowers the pot
  // by only some 6 millimetres if a unit is a metre, so the drop starts gently.
  const slides = Math.min(1, k / 0.45);
  const falls = Math.max(0, (k - 0.45) / 0.55);
  return M4.chain(
    M4.translate(x + 0.36 * slides + 0.22 * falls, lerp(0.845, 0.13, falls ** 2), z + 0.1 * slides),
    M4.rotZ(-1.9 * falls),
  );
}
export function buildModular(b: Builder, panel: Builder): void {
  // Both builders get the same transform, since the panel goes into a batch of its own but must
  // lie on the cabinet. Each needs its pop at the end, or whatever is built next would be shifted
  // as well.
  for (const each of [b, panel]) each.push(M4.translate(2.15, 0, -13.75));
  b.at(0, 1.15, 0, () => b.box(3.2, 2.3, 0.5, 0x121216));
  // The face lies 0.002 before the cabinet's front at 0.25, so the two surfaces do not fight.
  // Coordinates up to 3 and 2 repeat the picture three times across and twice up.
  panel.quad(
    [-1.55, 0.25, 0.252],
    [1.55, 0.25, 0.252],
    [1.55, 2.2, 0.252],
    [-1.55, 2.2, 0.252],
    [1, 1, 1, 0.25],
    [
      [0, 0],
      [3, 0],
      [3, 2],
      [0, 2],
    ],
  );
  for (const x of [-1.1, -0.3, 0.5, 1.2])
    b.at(x, 2.45, 0, () => {
      b.box(0.5, 0.32, 0.4, 0x16161a);
      b.at(0, 0, 0.203, () => b.box(0.4, 0.22, 0.004, glow(0x30d060, 0.95)));
    });
  for (const each of [b, panel]) each.pop();
}
function buildStudio(room: Batches): void {
  floorTiles(room.on('planks'), -5, -15, 5.2, -4, 1, 0, [0.72, 0.52, 0.36, 0], 1);
  const b = room.on('');
  // The wood of the radio, from within.
  const wood = (at: number): Colour => [0.42 + 0.05 * (at % 2), 0.25 + 0.03 * (at % 2), 0.15, 0];
  // Twelve boards of 0.85 fill the 10.2 from -5 to 5.2. Each is a grid of its own, so the tone
  // changes sharply at the joint instead of blending across it.
  for (let at = 0; at < 12; at++) {
    const [x0, x1] = [-5 + at * 0.85, -4.15 + at * 0.85];
    b.grid(1, 6, (u, v) => b.vertex([lerp(x0, x1, u), 5 * v, -15], [0, 0, 1], wood(at) as number[]));
  }
  for (const s of [-1, 1])
    for (let at = 0; at < 11; at++)
      b.grid(1, 5, (u, v) => b.vertex([s < 0 ? -5 : 5.2, 5 * v, -15 + at + u], [-s, 0, 0], wood(at) as number[]));
  b.at(PORT.x, PORT.y, PORT.z - 0.05, () => {
    ringMesh(b, PORT.r, PORT.r + 0.2, 0.16, 0xc8a050);
    for (let bolt = 0; bolt < 12; bolt++) {
      const angle = (bolt * PI) / 6;
      b.at((PORT.r + 0.1) * cos(angle), (PORT.r + 0.1) * sin(angle), 0.09, () =>
        b.ellipsoid(0.035, 0.035, 0.02, 8, 4, 0xf0d080),
      );
    }
  });
  buildModular(b, room.on('modular'));
  const { synth } = STUDIO;
  b.push(before(synth, KEYBED.y - 0.035));
  board(b, 0.95, 0xf4f0ea, 0x2a8a7a);
  b.pop();
  // The spot in STUDIO is the player's, so the stand moves forward by KEYBED.z along the direction
  // ry faces. With ry = 0 the whole distance goes into z.
  b.push(M4.translate(synth.x + KEYBED.z * sin(synth.ry), 0, synth.z + KEYBED.z * cos(synth.ry)), M4.rotY(synth.ry));
  xStand(b, 0.95, KEYBED.y - 0.105);
  b.pop();
  b.push(M4.translate(-2.9, 0, -12.1), M4.rotY(0.5));
  drums(b, 0xe83a80);
  b.pop();
  b.at(STOVE.x, 0, STOVE.z, () => {
    b.box(0.46, 0.82, 0.4, 0xf0f2f0, { base: true });
    b.at(0, 0.45, 0.202, () => b.box(0.34, 0.36, 0.006, 0x30343a));
    for (const x of [-0.14, -0.05, 0.05, 0.14]) b.at(x, 0.72, 0.21, () => b.box(0.03, 0.03, 0.02, 0x30343a));
    b.at(0, 0.825, 0, () => b.prism(14, 0.13, 0.13, 0, 0.13, 0.13, 0.015, glow(0xf05a30, 0.6)));
  });
  for (const [x, z] of [
    [3.9, -11.6],
    [-4.2, -13],
  ] as const)
    b.at(x, 0, z, () => {
      b.box(0.85, 1.3, 0.5, 0x2a2c34, { base: true });
      for (const y of [0.36, 0.93]) annulus(b, 0, y, 0.256, 0, 0.22, 18, 0x4a4e5a);
    });
  // Lamps as large as trees.
  for (const [x, z] of [
    [-3.9, -14.1],
    [4.5, -13.4],
    [0.2, -14.4],
  ] as const)
    b.at(x, 0, z, () => {
      b.prism(14, 0.36, 0.36, 0, 0.34, 0.34, 0.5, 0x2a2420);
      // The shade stays open at the top because the dome below closes it. glow lists the same
      // three places again for the light around them.
      b.prism(14, 0.3, 0.3, 0.5, 0.33, 0.33, 2.3, [1, 0.72, 0.38, 0.75], { capTop: false });
      b.at(0, 2.3, 0, () => b.ellipsoid(0.33, 0.4, 0.33, 14, 8, [1, 0.78, 0.46, 0.75]));
      for (const s of [-1, 1]) b.at(0.16 * s, 1.3, 0.24, () => b.box(0.03, 1.5, 0.03, 0x8a4a20));
    });
}
export const studioThings = {
  rollKeys(b: Builder) {
    board(b, 0.95, 0x30343e, 0xe8384a);
    // The board's origin is at key height, so the stand is let down to the floor and raised by
    // 0.06 for the wheels. Their lowest point, -0.02 - 0.04, then just touches the ground.
    b.push(M4.translate(0, -KEYBED.y + 0.06, 0));
    xStand(b, 0.95, KEYBED.y - 0.13);
    for (const x of [-0.38, 0.38])
      for (const z of [-0.2, 0.2]) b.at(x, -0.02, z, () => b.ellipsoid(0.035, 0.04, 0.035, 10, 6, 0x8a8e96));
    b.pop();
  },
  pot: (b: Builder) => pot(b, { radius: 0.15, colour: 0xd83a34 }),
  puddle(b: Builder) {
    b.prism(18, 0.46, 0.3, 0, 0.42, 0.27, 0.012, [0.94, 0.5, 0.2, 0.1]);
    for (const [x, z] of [
      [0.1, 0.05],
      [-0.2, -0.06],
      [0.22, -0.1],
    ] as const)
      b.at(x, 0.02, z, () => b.ellipsoid(0.035, 0.02, 0.035, 8, 5, 0xf0c040));
  },
  // The drum is centred on its origin, from -0.17 to 0.17, so that it tumbles about its middle
  // when draw turns it.
  drum(b: Builder) {
    b.prism(18, 0.3, 0.3, -0.17, 0.3, 0.3, 0.17, 0xe83a80, { topColor: 0xf4f0e4 });
    for (const y of [-0.17, 0.17])
      b.at(0, y, 0, () =>
        b.prism(18, 0.315, 0.315, -0.02, 0.315, 0.315, 0.02, 0xd8dce4, { capTop: false, capBottom: false }),
      );
  },
  glass: (b: Builder) => b.box(1.5, 2.5, 0.03, 0xffffff, { base: true }),
  port(b: Builder) {
    const white = [1, 1, 1, 1];
    const centre = b.vertex([0, 0, 0], [0, 0, 1], white, 0.5, 0.5);
    // The rim has 33 points, the last on top of the first, so the fan below closes without
    // wrapping its indices. It counts on the builder numbering vertices in a row after centre.
    for (let at = 0; at <= 32; at++) {
      const [c, s] = [cos((at * PI) / 16), sin((at * PI) / 16)];
      b.vertex([PORT.r * c, PORT.r * s, 0], [0, 0, 1], white, 0.5 + 0.28 * c, 0.5 + 0.5 * s);
    }
    for (let at = 1; at <= 32; at++) b.triangle(centre, centre + at, centre + at + 1);
  },
};
/**
 * With full energy the value swings between 0.6 and 0.8 as bob goes from 0 to 1; with none it
 * rests at 0.3.
 */
const pinkAt = (t: number) => 0.3 + 0.5 * energyAt(t) * (0.6 + 0.4 * bob(t));

export const studio = (screens: Screens): Place => ({
  build: buildStudio,
  surface: (key) => (key === 'planks' ? { spec: [0.3, 24] } : {}),
  light(now) {
    const { t, camera } = now;
    // The port goes dark in the same span, so these limits are to be changed together with those
    // in draw.
    const dark = t > 193.5 && t < 195.3 ? 0.72 : 1;
    const pink = pinkAt(t) * dark;
    return {
      sunDir: keyDir(camera),
      sunColor: V3.mul([0.62, 0.56, 0.5], dark),
      ambTop: V3.mul([0.46, 0.4, 0.42], dark),
      ambBottom: V3.mul([0.36, 0.28, 0.28], dark),
      fogColor: [0.3, 0.17, 0.14],
      clear: [0.24, 0.13, 0.1],
      fogNear: 9,
      fogFar: 30,
      points: [
        { pos: [0.3, 2.6, -12.9], color: [0.7 * pink, 0.2 * pink, 0.5 * pink], fall: 0.25 },
        { pos: [-3.4, 1.8, -12.8], color: [0.6, 0.36, 0.14], fall: 0.5 },
        { pos: [4.1, 1.8, -12.4], color: [0.6, 0.36, 0.14], fall: 0.5 },
      ],
    };
  },
  draw(now, { draw }) {
    const { t } = now;
    const { eye } = stageOf(now);
    draw(
      'port',
      M4.translate(PORT.x, PORT.y, PORT.z),
      eye
        ? { texture: screens.feed('eye'), glows: true, noFog: true }
        : { tint: t > 193.5 && t < 195.3 ? [0.05, 0.05, 0.08] : [0.16, 0.26, 0.5], glows: true, noFog: true },
    );
    const { keys: spot } = STUDIO;
    if (t < 48.7 || t > 174.4) draw('rollKeys', before({ ...spot, x: spot.x + rolledAt(t) }));
    const pan = potAt(t);
    if (pan) draw('pot', pan, { spec: [0.4, 20] });
    // The puddle shows just before the pot has finished falling at 36.75 and goes when the new pot
    // arrives at 163.3.
    if (t > 36.7 && t < 163.3) draw('puddle', M4.translate(STOVE.x + 0.85, 0.004, STOVE.z + 0.25));
    // The drum has made up its mind.
    const k = span(t, 86.95, 88.4);
    // Outside its flight the drum is not drawn at all. The arc starts and ends at 0.6 and peaks at
    // k = 0.5 with 0.6 + 6 * 0.25 = 2.1, while x runs past the side wall at 5.2.
    if (k > 0 && k < 1)
      draw(
        'drum',
        M4.chain(
          M4.translate(lerp(-3, 5.6, k), 0.6 + 6 * k * (1 - k), lerp(-11.4, -10.2, k)),
          M4.rotZ(-9 * k),
          M4.rotX(1.2),
        ),
      );
  },
  glow(now, { draw, lights, fx }) {
    const { t } = now;
    for (const [x, z] of [
      [-0.2, -11.85],
      [1.6, -11.75],
      [3.4, -11.9],
    ] as const)
      if (x > 0)
        draw('glass', M4.translate(x, 0, z - 0.35), { blend: true, alpha: 0.12, tint: [0.8, 0.9, 1], spec: [0.8, 30] });
    const pink = pinkAt(t);
    if (pink > 0.01) lights.glow([0.3, 2.2, -13.5], 9, [1, 0.3, 0.75], 0.32 * pink);
    for (const [x, z] of [
      [-3.9, -14.1],
      [4.5, -13.4],
      [0.2, -14.4],
    ] as const)
      lights.glow([x, 1.6, z + 0.4], 2.6, [1, 0.6, 0.26], 0.3 + 0.2 * bob(t) * energyAt(t));
    if (t >= 163.3 && t < 193.5)
      fx.smoke([STOVE.x, 1.1, STOVE.z], 0.22, { dense: 0.35, height: 0.8, colour: [0.8, 0.78, 0.76] });
  },
  shadows: () => [[floorAt(0), 0.36]],
  bloom: 0.5,
});
