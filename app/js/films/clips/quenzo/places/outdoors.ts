/*
 * Builds and lights two sets: the inside of a moving bus and the street before the hotel. The bus
 * itself never moves; its draw and glow shift a street picture past the windows by gone(t). On the
 * street, the coach is placed from world.bus on each draw, while clouds drift and evening falls by
 * the time t. As indoors, build lays the fixed geometry, and streetThings holds the pieces that
 * draw and glow place by name, so their origins and sizes must fit the gaps that build leaves.
 */
import type { Lights } from '#kits/films/lights.ts';
import { put } from '#kits/films/things/build.ts';
import { flowers, tree } from '#kits/films/things/nature.ts';
import { bench, lantern } from '#kits/films/things/street.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import type { CastPlace } from '../../kit/cast/stage.ts';
import { sheet } from '../../kit/pieces.ts';
import { drawAfterCast, drawGorilla } from '../after.ts';
import type { World } from '../views/view.ts';

// ── In the bus ──

/** Middles of the seats: at the aisle and at the window, in five rows. */
export const ROWS = [-3.3, -2.3, -1.3, -0.3, 0.7, 1.7] as const;

/** How much of the town has passed. */
const gone = (t: number): number => 0.085 * Math.min(t, 27);

export const bus: CastPlace<World> = {
  build(room) {
    const b = room.on('');
    sheet(b, [-1.35, 0, 2.8], [2.7, 0, 0], [0, 0, -7.4], [10, 20], [0.34, 0.34, 0.38, 0]);
    sheet(b, [-1.35, 2.15, -4.6], [2.7, 0, 0], [0, 0, 7.4], [8, 16], [0.86, 0.86, 0.84, 0]);
    for (const side of [-1, 1]) {
      // Both sides run in opposite directions along the bus so that each faces inwards. The two
      // strips leave 0.82 to 1.72 open for the windows, the same 0.9 that wallQuad is high.
      const wall = (low: number, high: number, colour: readonly number[]) =>
        side < 0
          ? sheet(b, [-1.35, low, 2.8], [0, 0, -7.4], [0, high - low, 0], [20, 2], colour)
          : sheet(b, [1.35, low, -4.6], [0, 0, 7.4], [0, high - low, 0], [20, 2], colour);
      wall(0, 0.82, [0.66, 0.34, 0.3, 0]);
      wall(1.72, 2.15, [0.84, 0.84, 0.8, 0]);
      for (let post = 0; post < 6; post++)
        b.at(1.33 * side, 1.27, -4.6 + post * 1.48, () => b.box(0.05, 0.92, 0.09, 0xe0dcd0));
      b.at(1.14 * side, 1.78, -0.9, () => b.box(0.36, 0.04, 7.2, 0x9aa0a8));
      for (const x of [0.58, 1.02])
        for (const z of ROWS) {
          b.at(x * side, 0.4, z, () => b.box(0.42, 0.12, 0.44, 0x3a5a8a));
          // Back and headrest share one tilted frame, so the headrest leans along with the back.
          // The back stands on the +z side of the seat: passengers look towards -z, where the
          // driver sits.
          b.push(M4.translate(x * side, 0.78, z + 0.25), M4.rotX(0.14));
          b.box(0.42, 0.72, 0.09, 0x44669a);
          b.at(0, 0.3, 0, () => b.box(0.36, 0.14, 0.1, 0xe8e0d0));
          b.pop();
          b.at(x * side, 0.17, z, () => b.box(0.08, 0.34, 0.3, 0x2a2c34));
        }
    }
    // The driver's back, and the window before him.
    b.at(0, 0.4, -4.58, () => b.box(2.7, 0.8, 0.06, 0x5a3a34));
    b.at(-0.75, 0.95, -4.1, () => b.ellipsoid(0.22, 0.3, 0.16, 12, 8, 0x2c3a5a));
    b.at(-0.75, 1.38, -4.1, () => b.ellipsoid(0.11, 0.13, 0.12, 12, 8, 0x30241c));
    b.at(-0.75, 1.46, -4.12, () => b.ellipsoid(0.13, 0.05, 0.15, 12, 6, 0x2c3a5a));
    for (const x of [-1.3, 0, 1.3]) b.at(x, 1.45, -4.58, () => b.box(0.07, 1.4, 0.06, 0xe0dcd0));
    // Three bundles on the racks: a rack's top is at 1.8, and a half height of 0.1 puts the middle
    // at 1.9. The colour picks the place, as two of them share nearly the same x and would overlap
    // at one z.
    for (const [x, colour] of [
      [1.12, 0x8a3a3a],
      [-1.12, 0x3a6a4a],
      [1.1, 0xc8a040],
    ] as const)
      b.at(x, 1.9, colour === 0xc8a040 ? -2.2 : -0.9, () => b.ellipsoid(0.16, 0.1, 0.22, 12, 8, colour));
  },
  bloom: 0.35,
  light: () => ({
    sunDir: V3.norm([0.62, -0.62, -0.35]),
    sunColor: [0.55, 0.5, 0.42],
    ambTop: [0.66, 0.68, 0.72],
    ambBottom: [0.44, 0.44, 0.5],
    clear: [0.7, 0.76, 0.8],
  }),
  draw({ t, world }, { draw, T }) {
    // The side boards are turned opposite ways to face the bus, so their pictures run in opposite
    // directions too. Giving the scroll the sign of side makes both pass the same way. From t = 27
    // it rests at 0.085 * 27 = 2.295; the board in front does not scroll at all.
    const texture = T.get('street');
    // The town passes, and slows down before the hotel.
    for (const side of [-1, 1])
      draw('town', M4.chain(M4.translate(3.4 * side, 1.35, -1), M4.rotY((-side * Math.PI) / 2)), {
        texture,
        glows: true,
        uvScroll: [gone(t) * side, 0],
      });
    draw('town', M4.chain(M4.translate(0, 1.4, -9), M4.scale(0.7)), { texture, glows: true });
    // The bag stands on the window seat of the row at z = -0.3. Its bottom is at its origin, so
    // 0.46 is the top of the cushion, 0.4 + 0.06.
    draw('bag', M4.chain(M4.translate(-1.02, 0.46, -0.3), M4.rotY(0.9)));
    const { look = [0, 0], blink = 0 } = world.bag ?? {};
    drawGorilla({ draw }, M4.chain(M4.translate(-1.0, 0.62, -0.27), M4.rotY(2.05)), look as [number, number], blink);
  },
  // The minus gives each pane the scroll that draw gives the board across the aisle. A pane begins
  // at 0.82 and is 7.4 long, centred on z = -0.9, which fills the gap between the wall strips.
  glow(now, tools) {
    // In the panes of one side the town passes that lies on the other.
    for (const side of [-1, 1])
      tools.draw('wallQuad', M4.chain(M4.translate(1.34 * side, 0.82, -0.9), M4.scale(side, 1, 1)), {
        texture: tools.T.get('street'),
        blend: true,
        alpha: 0.15,
        uvScroll: [-gone(now.t) * side, 0],
      });
    drawAfterCast(now, tools);
  },
};

// ── Before the hotel ──

export const BENCH = [-3.4, 1.2] as const;
/** Over the lawn, each with its size in metres. */
const CLOUDS = [
  [-13, 38, -9, 9],
  [9, 42, -16, 12],
  [14, 36, 10, 8],
  [-9, 44, 13, 11],
] as const;

/** Six puffs that the wind moves together. */
function drawCloud(lights: Lights, [x, y, z, size]: readonly [number, number, number, number], t: number): void {
  // The puffs lie evenly around the middle, from -2.5 to 2.5 steps, and shrink outwards from 1.24
  // to 1 times the size. The sine shifts them sideways so they form no straight row. The wind adds
  // half a metre per unit of t, and at t = 42 a cloud is exactly where CLOUDS puts it.
  for (let puff = 0; puff < 6; puff++) {
    const [along, aside] = [(puff - 2.5) * 0.42 * size, 0.25 * size * Math.sin(puff * 2.4)];
    lights.glow(
      [x + along + 0.5 * (t - 42), y, z + aside],
      size * (1.3 - 0.12 * Math.abs(puff - 2.5)),
      [1, 1, 1],
      0.13,
    );
  }
}
export const campus: CastPlace<World> = {
  build(room) {
    const b = room.on('');
    sheet(b, [-40, 0, 30], [80, 0, 0], [0, 0, -50], [40, 25], [0.4, 0.58, 0.32, 0]);
    // Road and path lie 0.01 and 0.012 above the lawn. At equal height the surfaces would flicker
    // through each other.
    sheet(b, [-20, 0.01, 2.2], [40, 0, 0], [0, 0, -3.6], [40, 4], [0.52, 0.52, 0.55, 0]);
    sheet(b, [-1.6, 0.012, 8], [3.2, 0, 0], [0, 0, -6], [4, 6], [0.72, 0.68, 0.6, 0]);
    for (const z of [2.22, -1.42]) b.at(0, 0.05, z, () => b.box(40, 0.1, 0.12, 0xb8b4ac));
    sheet(room.on('facade'), [-11, 0, -7], [22, 0, 0], [0, 10, 0], [8, 5]);
    b.at(0, 2.7, -6.3, () => b.box(4.4, 0.14, 1.5, 0x8a2c4a));
    // The sign stands on the canopy, whose top is at 2.77, and 0.01 before its front edge at
    // -5.55.
    sheet(room.on('sign:ОТЕЛЬ «ПАМЯТЬ»'), [-2.1, 2.78, -5.54], [4.2, 0, 0], [0, 0.62, 0], [4, 1], [1, 1, 1, 0.7]);
    b.at(0, 1.15, -6.95, () => b.box(2.2, 2.3, 0.08, [0.95, 0.8, 0.5, 0.7]));
    for (const [x, z, seed] of [
      [-7, -3.6, 1],
      [-10, 4, 2],
      [7.5, -3.8, 3],
      [11, 3.6, 4],
      [-5.6, 7, 5],
    ] as const)
      put(b, [x, z], () => tree(b, { seed }), 1.2);
    // BENCH is a spot 2.2 before the bench, not its middle: the bench itself comes to z = 3.4. The
    // lantern counts from BENCH as well, so moving it moves both.
    put(b, [BENCH[0], BENCH[1] + 2.2, 0], () => {
      bench(b, 1.7);
    });
    put(b, [BENCH[0] - 1.5, BENCH[1] + 1.4], () => lantern(b, 3, true));
    flowers(b, 2.6, 4.2, 0.8, 18);
    flowers(b, -2.2, 5.4, 0.7, 14, undefined, 6);
  },
  bloom: 0.45,
  // Evening comes as a cut right after t = 80, with nearer fog. The exposure then scales the sun,
  // the light from above and the clear colour; the light from below and the fog keep their values,
  // so at 0.5 the sun halves while the fog stays as bright as before.
  light({ t, world }) {
    const isEvening = t > 80;
    const light = isEvening
      ? {
          sunDir: V3.norm([0.6, -0.45, -0.5]),
          sunColor: [0.75, 0.46, 0.34],
          ambTop: [0.6, 0.53, 0.66],
          ambBottom: [0.54, 0.44, 0.46],
          clear: [0.96, 0.66, 0.56],
          fogColor: [0.94, 0.66, 0.58],
          fogNear: 14,
          fogFar: 60,
        }
      : {
          sunDir: V3.norm([0.4, -0.75, -0.5]),
          sunColor: [0.62, 0.58, 0.5],
          ambTop: [0.62, 0.68, 0.76],
          ambBottom: [0.42, 0.46, 0.4],
          clear: [0.66, 0.82, 0.94],
          fogColor: [0.7, 0.82, 0.9],
          fogNear: 16,
          fogFar: 70,
        };
    const expo = world.light?.expo ?? 1;
    const [sunColor, ambTop, clear] = [light.sunColor, light.ambTop, light.clear].map((one) => V3.mul(one, expo));
    return { ...light, sunColor, ambTop, clear };
  },
  // The shadow plane lies above the road at 0.01 and the path at 0.012; lower, they would hide it.
  shadows: () => [[floorAt(0.014), 0.3]],
  draw({ t, world }, { draw, lights }) {
    if (world.light?.clouds) for (const cloud of CLOUDS) drawCloud(lights, cloud, t);
    // The clouds come before this return because they do not depend on the bus.
    if (!world.bus) return;
    const { x, door } = world.bus;
    draw('coach', M4.translate(x, 0, 0.2));
    // door runs from 0, shut over the dark opening at -1.95, to 1, moved by the opening's full
    // width of 0.86. At z = 1.34 the leaf slides outside the body and passes before the first
    // window.
    draw('coachDoor', M4.translate(x - 1.95 + 0.86 * door, 0, 0.2 + 1.34));
  },
  glow: drawAfterCast,
};

export const streetThings = {
  bag: (b: Builder) => {
    b.at(0, 0.12, 0, () => b.prism(14, 0.14, 0.1, -0.12, 0.165, 0.125, 0.13, 0x7a3ac0, { capTop: false }));
    b.at(0, 0.25, 0, () =>
      b.prism(14, 0.168, 0.128, -0.02, 0.168, 0.128, 0.01, 0x5a2a9a, { capTop: false, capBottom: false }),
    );
    b.at(0, 0.08, 0.11, () => b.box(0.17, 0.12, 0.05, 0x8a4ad0));
    b.at(0.04, 0.12, 0.14, () => b.ellipsoid(0.02, 0.02, 0.006, 10, 6, 0xffd050));
  },
  /** A pane as long as the bus, from its lower edge. */
  wallQuad: (b: Builder) => sheet(b, [0, 0, 3.7], [0, 0, -7.4], [0, 0.9, 0], [1, 1], [1, 1, 1, 1], [1.2, 1]),
  town: (b: Builder) => {
    b.quad(
      [-9, -1.6, 0],
      [9, -1.6, 0],
      [9, 1.7, 0],
      [-9, 1.7, 0],
      [1, 1, 1, 1],
      [
        [0, 0],
        [1.6, 0],
        [1.6, 1],
        [0, 1],
      ],
    );
  },
  /** It comes from the right and stands with its door to the hotel's guests. */
  coach: (b: Builder) => {
    // The front is at -x, where the windscreen sits. Windows, door and wheels exist on the +z side
    // only, so the coach has to be seen from there.
    b.at(0, 1.42, 0, () => b.box(7, 2.1, 2.5, 0xa83c38));
    b.at(0, 2.5, 0, () => b.box(6.9, 0.1, 2.4, 0xf0e8d8));
    b.at(0, 0.86, 1.262, () => b.box(7, 0.16, 0.02, 0xf0e8d8));
    for (let window = 0; window < 5; window++)
      b.at(-0.95 + window * 1.0, 1.78, 1.262, () => b.box(0.86, 0.76, 0.02, [0.42, 0.56, 0.66, 0.2]));
    b.at(-3.51, 1.75, 0, () => b.box(0.03, 0.95, 2.2, [0.42, 0.56, 0.66, 0.2]));
    b.at(-1.95, 1.36, 1.25, () => b.box(0.86, 1.86, 0.04, 0x2a2024));
    for (const x of [-2.75, 2.3]) {
      // The turn lays the upright prism on its side to make a wheel, and the radius of 0.44 equals
      // its height, so it just touches the ground. The hub begins where the tyre ends, at 0.14.
      b.push(M4.translate(x, 0.44, 1.12), M4.rotX(Math.PI / 2));
      b.prism(20, 0.44, 0.44, -0.14, 0.44, 0.44, 0.14, 0x1c1c20);
      b.prism(14, 0.22, 0.22, 0.14, 0.2, 0.2, 0.16, 0xc8ccd4);
      b.pop();
    }
  },
  coachDoor: (b: Builder) => {
    b.at(0, 1.36, 0, () => b.box(0.84, 1.84, 0.05, 0xa83c38));
    b.at(0, 1.6, 0.03, () => b.box(0.6, 1.1, 0.01, [0.42, 0.56, 0.66, 0.25]));
  },
} satisfies Record<string, (b: Builder) => unknown>;
