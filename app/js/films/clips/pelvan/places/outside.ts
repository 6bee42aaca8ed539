/*
 * Builds three outdoor settings and the named models that are drawn in them. What stands still
 * goes into batches in build, while light and draw answer from the shot or the time alone and keep
 * no state between frames. Draw asks for models by name, and those names are keys of the table at
 * the end. Movement over the town is worked out afresh from t, so a given moment looks the same
 * however it is reached. Scattered things take their numbers from a generator with a fixed start,
 * which makes the order of the g() calls part of the layout.
 */
import type { Batches } from '#kits/films/textures.ts';
import { block, put, rod, sheet } from '#kits/films/things/build.ts';
import { tree } from '#kits/films/things/nature.ts';
import { clouds, sky as dome } from '#kits/films/things/sky.ts';
import { bench, doorway, house, lantern, street as road } from '#kits/films/things/street.ts';
import { car } from '#kits/films/things/vehicles.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import { level } from '../../kit/places.ts';
import type { Place } from '../../kit/theatre.ts';
import type { Shot } from '../shots.ts';

/** The door of his house, out of which the band comes. */
export const doorSlit: V = [0.42, 0.2, -11.85];

/** A yard between houses; everybody who is in it looks to +z, where he wants to go. */
export const street: Place<Shot> = {
  bloom: 0.4,
  build(room: Batches) {
    const b = room.on('');
    // The ground lies 0.01 under height zero, so that a surface laid at zero does not share its
    // plane and flicker.
    level(b, [-12, -14], [12, 9], -0.01, 0x8a9a62);
    // The turn holds for whatever is built until the pop; without the pop the houses would swing
    // round by a quarter too.
    b.push(M4.rotY(Math.PI / 2));
    road(b, { length: 26, width: 0.5, pavement: 1.7, asphalt: 0xb4b0a6 });
    b.pop();
    put(b, [0, -12], () => house(b, { width: 9, floors: 3, colour: 0xe0b070, seed: 3 }));
    put(b, [-8.6, -6.5, Math.PI / 2], () => house(b, { width: 8, floors: 2, colour: 0xc87a64, seed: 5 }));
    put(b, [8.6, -6.5, -Math.PI / 2], () => house(b, { width: 8, floors: 2, colour: 0x8ab0a8, seed: 6 }));
    // doorSlit lies 0.07 in front of this z (-11.85 against -11.92), so the two have to be moved
    // together.
    put(b, [0, -11.92], () => {
      b.at(0, 1.1, -0.04, () => b.box(1.3, 2.3, 0.12, 0x8a5a3a));
      doorway(b, 1, 2.1, 0x3a6a5a);
    });
    // The seed also serves as the turn in radians, so tree 2 stands turned by 2 and no two show
    // the same side.
    for (const [x, z, height, seed] of [
      [-4.6, -8.4, 4.6, 1],
      [4.8, -9.2, 5, 2],
      [-5.2, -2, 4.2, 3],
      [5.3, -3.4, 4.6, 4],
    ] as const)
      put(b, [x, z, seed], () => tree(b, { height, seed }));
    put(b, [3.1, -6.4, -Math.PI / 2], () => bench(b));
    put(b, [-2.6, -9.6], () => lantern(b, 3.3, false));
    put(b, [-5.1, -5.4, 0.3], () => car(b, { colour: 0x4a88b8 }));
    // Two poles for the washing, which nobody uses today.
    for (const z of [-4.4, -7.8])
      rod(
        b,
        [
          [2.4, 0, z],
          [2.4, 1.9, z],
        ],
        0.03,
        0x6a7a8a,
      );
  },
  light: ({ shot }) => {
    // The same three cams choose the evening sky in draw. Change both lists together, or a late
    // sky hangs over daylight.
    const isLate = shot.cam === 'granny' || shot.cam === 'end' || shot.cam === 'sheet';
    return {
      sunDir: [-0.45, -0.72, -0.52],
      sunColor: isLate ? [0.84, 0.56, 0.38] : [0.78, 0.74, 0.64],
      ambTop: isLate ? [0.5, 0.44, 0.56] : [0.5, 0.56, 0.66],
      ambBottom: [0.38, 0.38, 0.33],
      fogColor: isLate ? [0.94, 0.72, 0.6] : [0.76, 0.84, 0.92],
      fogNear: 16,
      fogFar: 70,
      clear: [0.7, 0.82, 0.94],
    };
  },
  draw({ shot }, { draw }) {
    // Fog is off for the sky: the evening clouds stand 160 away, far past fogFar at 70, and would
    // drown in the fog colour.
    draw(shot.cam === 'granny' || shot.cam === 'end' || shot.cam === 'sheet' ? 'evening' : 'day', null, {
      glows: true,
      noFog: true,
    });
  },
};

/** The lamp post that holds him. */
export const post = [0.75, 1.35] as const;
/**
 * Twenty slabs at 2.3 make 46, and so do the 92 bars at 0.5 below; a longer bridge needs all three
 * changed.
 */
const long = 46;

export const bridge: Place<Shot> = {
  bloom: 0.7,
  build(room: Batches) {
    const b = room.on('');
    // A slab is 2.27 deep on a step of 2.3, which leaves a joint of 0.03. Centred at -0.1 and 0.2
    // thick, its top is at height zero, where feet stand.
    for (let slab = 0; slab < 20; slab++)
      b.at(0, -0.1, 4 - slab * 2.3, () => b.box(4.4, 0.2, 2.27, slab % 2 ? 0x9a8c88 : 0x938682));
    for (const side of [-1, 1]) {
      b.at(side * 2.1, 0.06, 4 - long / 2, () => b.box(0.3, 0.2, long, 0xb8a8a0));
      for (const y of [0.5, 1.05]) b.at(side * 2.15, y, 4 - long / 2, () => b.box(0.07, 0.07, long, 0x3a5a6a));
      for (let bar = 0; bar < 92; bar++) b.at(side * 2.15, 0.55, 4.2 - bar * 0.5, () => b.box(0.03, 1, 0.03, 0x3a5a6a));
      for (let arch = 0; arch < 4; arch++) {
        const from = 2 - arch * 11;
        // Half a sine wave: the ends are at 1.1, about the upper rail, and point 6 reaches 1.1 +
        // 3.2 = 4.3. Twelve steps of 0.9 cover 10.8 of the 11 between arches, so neighbours stay
        // 0.2 apart.
        const points = Array.from({ length: 13 }, (_, at) => [
          side * 2.3,
          1.1 + 3.2 * Math.sin((at / 12) * Math.PI),
          from - at * 0.9,
        ]);
        rod(b, points, 0.1, 0x4a7a8a);
        // Hangers drop straight down from every second point; the two ends get none, as the arch
        // has already come down to the rail there.
        for (const at of [2, 4, 6, 8, 10]) rod(b, [points[at]!, [side * 2.3, 0, from - at * 0.9]], 0.025, 0x4a7a8a);
      }
    }
    // This lantern alone has a point light to match, placed in light from the same post, so moving
    // post moves both.
    put(b, [post[0], post[1]], () => lantern(b, 3.2, true, 0x2e4a54));
    put(b, [-1.9, -6], () => lantern(b, 3.2, true, 0x2e4a54));
    put(b, [1.9, -14], () => lantern(b, 3.2, true, 0x2e4a54));
    // The river, and the town from which he wanted to go away.
    b.quad([-90, -6, 30], [90, -6, 30], [90, -6, -90], [-90, -6, -90], [0.42, 0.4, 0.6, -0.5]);
    // One generator feeds the whole town in call order, so an extra g() in the loop alters the
    // buildings that follow.
    const g = rand(11);
    for (let at = 0; at < 44; at++) {
      const [x, z] = [(at - 21.5) * 3.4, -46 - g() * 14];
      // The skyline swells in the middle: a house near x 0 may be almost 13 high, one at x 73
      // hardly more than 4.3.
      const [wide, high] = [2.4 + g() * 2, 4 + g() * 9 * Math.exp(-((x / 40) ** 2))];
      b.at(x, -5, z, () => b.box(wide, high, 3, [0.36 + 0.06 * g(), 0.28, 0.42, 0.25], { base: true }));
      // Nine tries at 0.6 light five or six windows. At z + 1.52 they stand just clear of the
      // front, which is at 1.5, and high - 1.4 keeps them under the roof.
      for (let window = 0; window < 9; window++)
        if (g() < 0.6)
          b.at(x + (g() - 0.5) * wide * 0.8, -4 + g() * (high - 1.4), z + 1.52, () =>
            b.box(0.3, 0.42, 0.02, [1, 0.8, 0.44, 1]),
          );
    }
    b.at(0, -3, -48, () => b.box(170, 4.2, 3, [0.34, 0.28, 0.4, 0.2]));
    const words = room.on('board:ТЫ ЗДЕСЬ/ДЕРЖИСЬ ПРАВОЙ СТОРОНЫ');
    words.at(-2.1, 1.5, -1.6, () => sheet(words, 1.1, 0.36, [1, 1, 1, 0.2]));
  },
  light: () => ({
    sunDir: [0.5, -0.42, -0.72],
    sunColor: [0.96, 0.6, 0.42],
    ambTop: [0.46, 0.43, 0.64],
    ambBottom: [0.44, 0.36, 0.42],
    points: [{ pos: [post[0], 3, post[1] + 0.2], color: [1, 0.82, 0.5], k: 0.9, fall: 0.3 }],
    fogColor: [0.9, 0.6, 0.56],
    fogNear: 20,
    fogFar: 130,
    clear: [0.9, 0.6, 0.5],
  }),
  draw(_now, { draw }) {
    draw('evening', null, { glows: true, noFog: true });
  },
};

/** Over the town, on the way home. */
export const air: Place<Shot> = {
  floor: null,
  bloom: 0.5,
  // Nothing stands still up here; what one sees is placed anew by draw for each frame.
  build() {},
  light: () => ({
    sunDir: [0.4, -0.5, -0.76],
    sunColor: [0.84, 0.62, 0.46],
    ambTop: [0.52, 0.5, 0.64],
    ambBottom: [0.5, 0.42, 0.42],
    fogColor: [0.9, 0.72, 0.68],
    fogNear: 30,
    fogFar: 120,
    clear: [0.8, 0.7, 0.8],
  }),
  draw({ t }, { draw }) {
    draw('evening', null, { glows: true, noFog: true });
    // The town rushes away under him.
    const rush = (t * 34) % 30;
    // One tile of town is 30 deep and rush wraps at 30, so at the jump each row lands where the
    // one before it was. At t = 1 rush is 34 % 30 = 4 and row 0 stands at z 38.
    for (let row = 0; row < 5; row++) draw('roofs', M4.translate(0, -14, 34 - row * 30 + rush));
    for (let cloud = 0; cloud < 9; cloud++) {
      // Nine clouds 9.3 apart nearly fill the loop of 84, from z -62 to 22. They pass at 40
      // against 34 for the town, so they seem nearer.
      const z = ((cloud * 9.3 + t * 40) % 84) - 62;
      const x = Math.sin(cloud * 2.4) * 11;
      // Clouds are pushed 3.4 outward to leave the middle free. Cloud 0 has x 0 and sign 0, so it
      // stays in the middle, but up at 4.5.
      draw('puff', M4.chain(M4.translate(x + Math.sign(x) * 3.4, Math.cos(cloud * 3.1) * 5 - 0.5, z), M4.scale(1.6)), {
        glows: true,
        noFog: true,
      });
    }
  },
};

export const outsideThings = {
  day: (b: Builder) => {
    dome(b, 'noon');
    clouds(b, 'noon', 4);
  },
  evening: (b: Builder) => {
    dome(b, [
      [-0.1, 0xf0a878],
      [0.03, 0xf8c08c],
      [0.16, 0xe89a94],
      [0.4, 0x8a78a8],
      [1, 0x4a4a80],
    ]);
    const g = rand(8);
    for (let at = 0; at < 16; at++) {
      // The turn comes before the shift, so clouds land on a ring of radius 160 about the origin
      // instead of spinning in place.
      b.push(M4.rotY(g() * 7), M4.translate(0, 14 + g() * 40, 160), M4.scale(1 + g(), 0.35, 1));
      for (const ball of [-1, 0, 1, 2])
        b.at(ball * 9, g() * 2, 0, () => b.ellipsoid(9, 6, 3, 12, 6, [1, 0.76, 0.66, 1]));
      b.pop();
    }
  },
  roofs: (b: Builder) => {
    const g = rand(21);
    b.quad([-60, 0, 0], [60, 0, 0], [60, 0, -30], [-60, 0, -30], 0x7a8a5a);
    for (let x = -6; x <= 6; x++)
      for (let z = 0; z < 4; z++) {
        // The middle column keeps only rows 0 and 2. Skipping before the first g() means that a
        // gap uses up no random numbers.
        if (x === 0 && z % 2) continue;
        const [wide, high] = [4 + g() * 3, 3 + g() * 4];
        put(b, [x * 8.4 + g(), -3 - z * 7.4, g() * 0.2], () => {
          block(b, wide, high, 4.4, [0xd8a070, 0xc87a64, 0x9ab0a8, 0xe0c890][Math.floor(g() * 4)]!, 0.1);
          b.push(M4.translate(0, high, 0));
          for (const side of [-1, 1])
            b.quad(
              [-wide / 2, 0, side * 2.4],
              [wide / 2, 0, side * 2.4],
              [wide / 2, 1.6, 0],
              [-wide / 2, 1.6, 0],
              side > 0 ? 0xb85040 : 0x9a4034,
            );
          b.pop();
        });
      }
  },
  puff: (b: Builder) => {
    for (const [x, y, r] of [
      [-0.9, 0, 0.8],
      [0, 0.3, 1.1],
      [1, 0, 0.85],
      [0.4, -0.2, 0.9],
    ] as const)
      b.at(x, y, 0, () =>
        b.ellipsoid(r, r * 0.7, r * 0.7, 14, 9, 0, { colorAt: ([, at]) => [1, 0.88 + 0.1 * at, 0.84 + 0.12 * at, 1] }),
      );
  },
  /** Hung up to dry on whatever hangs there. */
  sock: (b: Builder) => {
    b.at(0, -0.1, 0, () => b.box(0.07, 0.2, 0.02, 0xe84a6a));
    // Shifted by 0.035, the foot has its heel flush with the leg at x -0.035 and its toe out at
    // 0.105.
    b.at(0.035, -0.2, 0, () => b.box(0.14, 0.07, 0.02, 0xe84a6a));
    b.at(0, 0.01, 0, () => b.box(0.016, 0.05, 0.03, 0xe8c080));
  },
  sheet: (b: Builder) => {
    b.grid(8, 6, (u, v) =>
      b.vertex(
        [(u - 0.5) * 1.2, -v * 0.95, 0.03 * Math.sin(u * 12)],
        [-Math.cos(u * 12) * 0.4, 0, 1],
        [0.96, 0.95, 0.98, 0.25],
      ),
    );
  },
};
