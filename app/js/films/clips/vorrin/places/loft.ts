/*
 * Makes the big room under the roof: brick walls around a wide window, a bar in the corner, chairs
 * for a concert and a neon sign of two words. The state of the sign is asked for in the lighting
 * and again in the drawing, so the glass tubes and the light they throw go on and off together.
 * Dawn colours the town outside and the air inside. Everything at the bar is placed through one
 * matrix, which also gives points in the room to whoever has to stand or reach there.
 */
import { K } from '#kits/films/kit.ts';
import type { Batches } from '#kits/films/textures.ts';
import { block, put, rod, sheet, turned } from '#kits/films/things/build.ts';
import { chair, lamp, potPlant, rug, sofa, table } from '#kits/films/things/furniture.ts';
import { bottle } from '#kits/films/things/household.ts';
import { amplifier, keyboard } from '#kits/films/things/instruments.ts';
import { doorway } from '#kits/films/things/street.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import { discoMesh } from '../../kit/mirror-ball.ts';
import { level, wall } from '../../kit/places.ts';
import { dawnAt, signAt } from '../neon.ts';
import type { Place } from './place.ts';
import { drawTown, townThings } from './town.ts';

/**
 * All walls, beams and the floor are reckoned from these bounds. The furniture has numbers of its
 * own and does not follow them.
 */
const [left, right, back, front, high] = [-5.4, 5.4, -6.8, 3.2, 4.1];
const window = { x0: -4, x1: 1.9, y0: 0.75, y1: 3.6 };

/** The bar stands aslant in the corner; a place at it, seen from the middle of its counter. */
const barYaw = -0.5;
/**
 * Turned first, then moved, so the bar keeps its corner when only `barYaw` changes.
 */
const barAt = M4.chain(M4.translate(3.35, 0, -4.7), M4.rotY(barYaw));
export const atBar = (x: number, y: number, z: number): V => M4.point(barAt, [x, y, z]);
/**
 * Stands 0.62 behind the middle of the counter, in the gap between the counter and the shelves,
 * and has the same turn as the bar.
 */
export const barman = { x: atBar(0, 0, -0.62)[0], z: atBar(0, 0, -0.62)[2], yaw: barYaw };

function buildBar(b: Builder): void {
  block(b, 2.5, 1.02, 0.34, 0x4a2c22, 0.02);
  // The board begins at 1.02 and is 0.06 thick, so things on the bar stand at 1.08.
  put(b, [0, 0.04, 0, 1.02], () => block(b, 2.7, 0.06, 0.56, 0x8a5230, 0.02));
  for (let panel = -2; panel <= 2; panel++)
    put(b, [panel * 0.48, 0.175, 0, 0.16], () => block(b, 0.4, 0.72, 0.02, 0x6a3e2a, 0.02));
  b.at(0, 0.14, 0.3, () => b.box(2.5, 0.035, 0.035, [0.85, 0.66, 0.3, -0.7]));
  // A fixed seed gives the same bottles at every build. Each bottle takes four numbers, for place,
  // colour, height and label; one more or less would change all the bottles after it.
  const g = rand(9);
  for (const y of [1.18, 1.62, 2.06]) {
    put(b, [0, -1.45, 0, y], () => block(b, 2.5, 0.035, 0.24, 0x5a3424, 0.01));
    // A thin strip of light under the front edge of each shelf.
    b.at(0, y - 0.02, -1.36, () => b.box(2.4, 0.012, 0.012, [1, 0.72, 0.36, 1]));
    for (let at = 0; at < 13; at++)
      put(b, [(at - 6) * 0.185 + (g() - 0.5) * 0.05, -1.45, 0, y + 0.035], () =>
        bottle(b, {
          colour: [0x2f6a44, 0x8a4a1c, 0x3a5a9a, 0xa83030, 0xd8c070, 0x5a3a7a][Math.floor(g() * 6)]!,
          height: 0.25 + g() * 0.1,
          label: [0xf2e8cc, 0xe8c050, 0xffffff][Math.floor(g() * 3)]!,
        }),
      );
  }
  b.at(0, 1.1, -1.6, () => b.box(2.6, 2.3, 0.05, 0x3a241c, { base: false }));
  for (const x of [-0.8, 0.05, 0.85])
    put(b, [x, 0.75], () => {
      // The pairs are radius and height: a flat foot, then a thin pole up to 0.68, where the seat
      // begins.
      turned(
        b,
        [
          [0.17, 0],
          [0.17, 0.02],
          [0.025, 0.05],
          [0.025, 0.68],
        ],
        [0.7, 0.72, 0.76, -0.6],
        14,
      );
      turned(
        b,
        [
          [0.16, 0.68],
          [0.17, 0.72],
          [0.15, 0.77],
        ],
        0xa82838,
        16,
      );
    });
}

/** Chairs have been put up for a concert. One guest has come, and he is in a pot. */
function audience(b: Builder): void {
  // The half turn makes the chairs look to the back of the room. The small extra angle, different
  // for three seats in a row, keeps them from standing like soldiers.
  for (let seat = 0; seat < 6; seat++)
    put(b, [(seat - 2.5) * 0.78, 2.72, Math.PI + (seat % 3) * 0.06], () =>
      chair(b, { colour: 0x5a3a2c, seat: 0xa83a44 }),
    );
  // Its x is that of seat 3, (3 - 2.5) * 0.78 = 0.39, and 0.47 is the height at which the pot
  // stands. Move it along with the chairs.
  put(b, [0.39, 2.72, 0, 0.47], () => potPlant(b, 0.75, 0x5aa04a, 5));
  put(b, [-3.6, 2.9, Math.PI], () => table(b));
  b.at(3.6, 1.5, front - 0.03, () => b.box(1.2, 1.6, 0.03, 0xe8c060));
}

export const loft: Place = {
  floor: 0,
  bloom: 0.75,
  build(room: Batches) {
    level(room.on('wood'), [left, back], [right, front], 0, 0xd8c0b0);
    const brick = room.on('brick');
    const red = 0xa89498;
    // The back wall is made of four pieces, left, right, below and above, which leave the window
    // open. Going on around the room, the ends of each wall follow the same direction, so that all
    // of them face inwards.
    wall(brick, [left, back], [window.x0, back], 0, high, red);
    wall(brick, [window.x1, back], [right, back], 0, high, red);
    wall(brick, [window.x0, back], [window.x1, back], 0, window.y0, red);
    wall(brick, [window.x0, back], [window.x1, back], window.y1, high, red);
    wall(brick, [left, front], [left, back], 0, high, red);
    wall(brick, [right, back], [right, front], 0, high, red);
    wall(brick, [right, front], [left, front], 0, high, red);
    const b = room.on('');
    level(b, [left, back], [right, front], high, 0x3a2c30);
    audience(b);
    // From -5.8 in steps of 1.7 this makes six beams.
    for (let z = back + 1; z < front; z += 1.7) b.at(0, high - 0.12, z, () => b.box(right - left, 0.2, 0.18, 0x4a3026));
    // The window, with iron bars as in a factory.
    const iron = 0x2a2c34;
    // Seven uprights, of which the first, the middle and the last are thick. Of the five bars
    // across, only the lowest and the highest are.
    for (let at = 0; at <= 6; at++)
      b.at(window.x0 + ((window.x1 - window.x0) * at) / 6, (window.y0 + window.y1) / 2, back + 0.02, () =>
        b.box(at % 3 ? 0.035 : 0.08, window.y1 - window.y0, 0.06, iron),
      );
    for (let at = 0; at <= 4; at++)
      b.at((window.x0 + window.x1) / 2, window.y0 + ((window.y1 - window.y0) * at) / 4, back + 0.02, () =>
        b.box(window.x1 - window.x0, at % 4 ? 0.035 : 0.08, 0.06, iron),
      );
    b.at((window.x0 + window.x1) / 2, window.y0 - 0.03, back + 0.12, () =>
      b.box(window.x1 - window.x0 + 0.2, 0.05, 0.28, 0x5a3a2c),
    );
    // Must be the same matrix that `atBar` uses, or hands and glasses would miss the counter.
    b.push(barAt);
    buildBar(b);
    b.pop();
    put(b, [-4.5, -4.9, 0.7], () => sofa(b, { width: 1.7, colour: 0x2a6a6a }));
    put(b, [-4.75, -2.9, 1.2], () => potPlant(b, 1.35, 0x4a8a4a, 3));
    put(b, [2.5, -6.3, -0.1], () => amplifier(b));
    put(b, [-2.9, -5.9, 0.25], () => keyboard(b, { width: 1.05 }));
    put(b, [0, -3.5], () => rug(b, { width: 4.4, depth: 2.3, colour: 0x6a2440 }));
    put(b, [-4.9, -6.2], () => lamp(b));
    // The door through which, sooner or later, somebody comes.
    b.push(M4.translate(left + 0.03, 0, -0.9), M4.rotY(Math.PI / 2));
    doorway(b, 1.05, 2.2, 0x8a3a34, 0x3a2820);
    b.pop();
    for (const [x, z] of [
      [-2.4, -1.6],
      [2.2, -1.9],
    ] as const) {
      // The cable ends at 3.1, inside the shade, which reaches from 2.95 to 3.15.
      rod(
        b,
        [
          [x, high, z],
          [x, 3.1, z],
        ],
        0.01,
        0x1c1a20,
      );
      put(b, [x, z, 0, 2.95], () =>
        turned(
          b,
          [
            [0.2, 0],
            [0.05, 0.16],
            [0.03, 0.2],
          ],
          0x2a5a4a,
          14,
        ),
      );
      b.at(x, 2.97, z, () => b.ellipsoid(0.06, 0.06, 0.06, 10, 6, [1, 0.85, 0.6, 1]));
    }
  },
  things: {
    ...townThings,
    // Only the ball itself; the spots it seems to throw come from the cookie in `light`.
    ball: () => discoMesh(0.3),
    stand: (b) => micStand(b, 0, 0, 1.41),
    plate: (b) => sheet(b, 1, 1, 0xffffff, -0.5),
    glass,
    cloth,
    // Around the ring finger of a left hand.
    ring: (b) =>
      b.at(0, -0.1, -0.01, () =>
        b.prism(12, 0.019, 0.019, -0.009, 0.019, 0.019, 0.009, [1, 0.8, 0.3, 0.5], {
          capTop: false,
          capBottom: false,
        }),
      ),
    lens: (b) =>
      b.at(0, 0.075, 0, () => K.spherePatch(b, 0.036, 0.07, 0.036, -1.45, 1.45, -1, 1, 14, 10, [1, 1, 1, 1])),
  },
  light({ t, beat }, { T }) {
    const { no, sleep } = signAt(t);
    const dawn = dawnAt(t);
    // When the first word goes dark the room keeps 62 per cent of its light, so the flicker is
    // felt without losing the people.
    const dim = 0.62 + 0.38 * no;
    // The spots wander on a circle of radius 1 and need about 52 seconds for one round.
    const shift = t * 0.12;
    const dir = [0.28, -0.5, -0.82];
    // The sun and the cookie share `dir`, so the spots fall the same way as the main light.
    return {
      sunDir: dir,
      sunColor: [1.12 * dim, 0.94 * dim, 0.8 * dim],
      ambTop: [0.42 + 0.16 * dawn, 0.38 + 0.08 * dawn, 0.54],
      ambBottom: [0.42, 0.3, 0.34],
      points: [
        { pos: [-1.9, 2.9, -5.6], color: [1, 0.22, 0.42], k: 1.5 * no, fall: 0.4 },
        { pos: [0.2, 2.9, -5.6], color: [0.2, 0.75, 1], k: 1.3 * sleep, fall: 0.4 },
        { pos: atBar(0, 1.7, -0.9), color: [1, 0.66, 0.34], k: 0.5, fall: 0.8 },
        {
          pos: [-0.4, 3, -1.4],
          color: [1, 0.82, 0.68],
          k: 0.8 * dim + 0.12 * Math.cos(2 * Math.PI * beat) * no,
          fall: 0.25,
        },
      ],
      clear: [0.05, 0.05, 0.12],
      cookie: {
        tex: T.get('spots')!,
        dir,
        center: [Math.sin(shift), 1.5, -3.5 + Math.cos(shift)],
        half: 3.4,
        strength: 0.8,
      },
    };
  },
  draw(now, tools) {
    const { draw, T } = tools;
    const { t, shot } = now;
    // The town comes first because the tubes of the sign are blended over what is already there.
    drawTown(tools, t, dawnAt(t));
    draw('ball', M4.chain(M4.translate(-0.4, 3.25, -2.6), M4.rotY(t * 0.5)));
    const { no, sleep } = signAt(t);
    for (const [word, x, wide, bright] of [
      ['НЕ', -1.85, 1.25, no],
      ['СПИ', -0.15, 1.85, sleep],
    ] as const) {
      // The dark tube is drawn whether the word is lit or not. The glow is added 0.01 before it,
      // and left out when there is nothing to add.
      const place = M4.chain(M4.translate(x, 2.78, back + 0.35), M4.scale(wide, 0.9, 1));
      draw('plate', place, { texture: T.get(`tube:${word}`), blend: true, glows: true });
      if (bright > 0)
        draw('plate', M4.mul(place, M4.translate(0, 0, 0.01)), {
          texture: T.get(`neon:${word}`),
          additive: true,
          glows: true,
          tint: [bright, bright, bright],
        });
    }
    // He puts it aside when he needs both hands.
    const isHeld = ['micClose', 'micClose2', 'trio', 'asleep', 'back', 'end'].includes(shot.cam);
    // In the bar there is no stand at all. Elsewhere it is either at -0.02 or 0.6 further to the
    // left, as the camera's name decides.
    if (shot.scene !== 'bar') draw('stand', M4.translate(isHeld ? -0.02 : -0.62, 0, -3.08), { spec: [0.7, 24] });
  },
};

/** Made of a foot, a pole, a clamp, and a head with seven bars, as singers of the old school want it. */
export function micStand(b: Builder, x: number, z: number, height: number): void {
  const steel = [0.78, 0.8, 0.84, -0.7];
  b.at(x, 0, z, () => {
    b.prism(18, 0.16, 0.16, 0, 0.14, 0.14, 0.03, 0x24242a);
    b.prism(8, 0.013, 0.013, 0.03, 0.013, 0.013, height, steel);
    b.at(0, height, 0, () => b.box(0.035, 0.05, 0.035, 0x2a2a30));
    // The head has its middle 0.085 above the pole and is 0.075 high each way, so a stand of 1.41
    // ends at 1.57.
    b.at(0, height + 0.085, 0, () => {
      b.ellipsoid(0.042, 0.075, 0.03, 16, 12, steel);
      for (let grille = -3; grille <= 3; grille++) {
        const y = grille * 0.018;
        // Follows the outline of the head, but reckons with 0.078 instead of 0.075 so that the
        // bars stand out a little. The outermost, at 0.054, is about 0.032 wide to each side,
        // where the head has 0.029.
        const wide = 0.042 * Math.sqrt(1 - (y / 0.078) ** 2);
        b.at(0, y, 0, () => b.prism(14, wide * 1.06, 0.032, -0.003, wide * 1.06, 0.032, 0.003, 0x3a3c44));
      }
    });
  });
}

/** A tall one, its foot at the origin; light gathers at its rim. */
export function glass(b: Builder): void {
  // The last number is larger at rim and foot than in the wall, and that sets them off.
  const clear = (share: number) => [0.82, 0.92, 1, 0.25, share];
  b.prism(20, 0.032, 0.032, 0, 0.042, 0.042, 0.15, clear(0.3), { capTop: false });
  // Half a millimetre wider than the wall, so that the two surfaces do not coincide.
  b.prism(20, 0.0425, 0.0425, 0.145, 0.0425, 0.0425, 0.15, clear(0.9), { capTop: false, capBottom: false });
  b.prism(20, 0.033, 0.033, 0, 0.033, 0.033, 0.016, clear(0.8));
  // A streak of light held just outside the wall on one side; it turns with the glass.
  b.quad([0.018, 0.02, 0.034], [0.024, 0.02, 0.032], [0.031, 0.135, 0.037], [0.025, 0.135, 0.04], [1, 1, 1, 1, 0.8]);
}
export function cloth(b: Builder): void {
  // The origin is a little above the middle, where a hand would hold it. The side edges hang 0.03
  // lower than the middle, and the slant of the normals follows the folds across the width only.
  b.grid(6, 6, (u, v) =>
    b.vertex(
      [(u - 0.5) * 0.17, (v - 0.6) * 0.19 - 0.03 * (2 * u - 1) ** 2, 0.025 * Math.sin(u * 9 + v * 4)],
      [0.3 * Math.cos(u * 9), 0, 1],
      [0.95, 0.94, 0.9, 0.1],
    ),
  );
}
