/*
 * Two heaps of receivers take shape here, each handed out as a Place whose build lays down
 * standing geometry and whose draw and glow follow the stage that stageOf reads from the moment.
 * PILE is worked out once from a seeded generator; pileCards makes its meshes and pile.draw moves
 * the same entries apart, joined only by the index in names such as card0. cardMesh serves both
 * these loose pieces and the wall behind the televisions. tvpile repeats one transform in build
 * and draw, which keeps cabinets and screens together.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import { heightField } from '#lib/gpu/shapes.ts';
import { keyDir } from '../../kit/key-light.ts';
import { strut } from '../../kit/pieces.ts';
import { TVS } from '../world.ts';

import { floorTiles, type Place, type Screens, stageOf, tvCabinet } from './pieces.ts';

const { sin, cos, PI, floor } = Math;

/** A painted sky, bent around whoever looks. */
function horizon(b: Builder, tone: readonly number[]): void {
  b.grid(16, 4, (u, v) => {
    // The sweep covers 234 degrees: u = 0 gives -27, u = 0.5 gives 90 and u = 1 gives 207. The
    // middle stands at z = -8.5 and the ends come round to about z = 5.3, leaving a gap only
    // towards +z.
    const angle = PI * (0.5 + 1.3 * (u - 0.5));
    return b.vertex([-9.5 * cos(angle), -0.4 + 9 * v, 1 - 9.5 * sin(angle)], [0, 0, 1], tone, u, v);
  });
}

interface Card {
  at: V;
  size: readonly [number, number];
  turn: V;
  cell: number;
  velocity: V;
  spin: V;
}
/**
 * One generator serves all 24 cards, twelve draws apiece in the order written. A draw added,
 * dropped or moved changes every later card and so the shape of the heap.
 */
export const PILE: readonly Card[] = (() => {
  const r = rand(57);
  return [
    [0, 9, 1.1, 0],
    [1, 7, 0.72, 0.42],
    [2, 5, 0.4, 0.84],
    [3, 3, 0.14, 1.18],
  ].flatMap(([layer, n, radius, low]) =>
    Array.from({ length: n! }, (_, i): Card => {
      const a = (2 * PI * i) / n! + 0.7 * layer! + 0.3 * r();
      const w = 0.8 + 0.55 * r();
      const h = w * (0.55 + 0.3 * r());
      // One angle drives place, heading and flight: PI / 2 - a turns the face outward, and
      // velocity pushes the same way. Both flatten depth to 0.8; the added 0.6 sends the pieces
      // towards +z.
      const speed = 1.4 + 1.2 * r();
      return {
        at: [cos(a) * radius!, low! + 0.35 * h, 0.8 * sin(a) * radius!],
        size: [w, h],
        turn: [-0.3 - 0.5 * r(), PI / 2 - a + 0.6 * (r() - 0.5), 0.6 * (r() - 0.5)],
        cell: floor(8 * r()),
        velocity: [cos(a) * speed, 0.5 + 1.2 * r() + 0.2 * layer!, 0.8 * sin(a) * speed + 0.6],
        spin: [3 * (r() - 0.5), 3 * (r() - 0.5), 3 * (r() - 0.5)],
      };
    }),
  );
})();
/** A radio of the heap: its picture before, its sides and its back dark. */
export function cardMesh(b: Builder, [w, h]: readonly [number, number], cell: number): void {
  const [x, y, z] = [w / 2, h / 2, 0.035];
  // The picture is an atlas of four columns and two rows, cells 0 to 3 in the half that starts at
  // v = 0.5. Cell 6 gives u = 2 / 4 = 0.5 and v = 0.
  const [u, v] = [(cell % 4) / 4, cell < 4 ? 0.5 : 0];
  b.quad(
    [-x, -y, z],
    [x, -y, z],
    [x, y, z],
    [-x, y, z],
    [1, 1, 1, 0.38],
    [
      [u, v],
      [u + 0.25, v],
      [u + 0.25, v + 0.5],
      [u, v + 0.5],
    ],
  );
  // All four corners point at one spot of the atlas, so no picture is stretched over the sides and
  // the back.
  const dot = Array.from({ length: 4 }, () => [0.002, 0.002]);
  const dark = [3, 2.6, 2.2, 0.25];
  const back = -0.26;
  b.quad([x, -y, back], [-x, -y, back], [-x, y, back], [x, y, back], dark, dot);
  const wood = [2.2, 1.35, 0.9, 0.1];
  for (const s of [-1, 1]) {
    b.quad([s * x, -y, z], [s * x, -y, back], [s * x, y, back], [s * x, y, z], wood, dot);
    b.quad([-x, s * y, z], [x, s * y, z], [x, s * y, back], [-x, s * y, back], wood, dot);
  }
}
export const pileCards = Object.fromEntries(
  PILE.map(({ size, cell }, at) => [`card${at}`, (b: Builder) => cardMesh(b, size, cell)]),
);
export const pile: Place = {
  build(room) {
    const b = room.on('');
    // The last factor calms the ripples under the heap: the origin lies at exactly -0.01, at
    // distance 1.5 the waves have half their height, and from 3 outwards they have all of it.
    heightField(
      b,
      [-8, -7, 8, 6],
      (x, z) => 0.05 * sin(x * 1.3) * cos(z * 1.1) * Math.min(1, Math.hypot(x, z) / 3) - 0.01,
      {
        columns: 20,
        rows: 16,
        colour: (x, z) => [0.66 + 0.04 * sin(3 * x + z), 0.5 + 0.03 * sin(2 * z), 0.36, 0],
      },
    );
    // Crates on her way up: whoever climbs needs something under each foot.
    for (let step = 1; step <= 5; step++) {
      const k = step / 5.6;
      const [x, z, high] = [lerp(-1, -0.42, k), lerp(0.72, 0.14, k), 1.42 * ease(k)];
      b.push(M4.translate(x, 0, z), M4.rotY(0.5 + 0.35 * sin(step * 2.1)));
      b.box(0.56, high, 0.5, step % 2 ? 0x8a6238 : 0x74502e, { base: true });
      for (let plank = 0.16; plank < high; plank += 0.2)
        b.at(0, plank, 0, () => b.box(0.575, 0.02, 0.515, 0x4a3018, { base: true }));
      b.pop();
    }
    horizon(room.on('backdrop'), [1, 1, 1, 1]);
    // Masts on which nothing is heard any more.
    for (const [x, z, high] of [
      [-4.2, -5.4, 4.2],
      [3.6, -6, 5.2],
      [5.6, -4.6, 3.4],
    ] as const) {
      for (const s of [-1, 1]) strut(b, [x + 0.35 * s, 0, z], [x, high, z], 0.05, 0x5a3a44);
      for (let y = 0.5; y < high; y += 0.6)
        strut(b, [x - 0.35 * (1 - y / high), y, z], [x + 0.35 * (1 - y / high), y + 0.25, z], 0.03, 0x5a3a44);
    }
  },
  surface: (key) => (key ? { glows: true, noFog: true } : {}),
  light: ({ camera }) => ({
    sunDir: keyDir(camera),
    sunColor: [0.86, 0.66, 0.48],
    ambTop: [0.5, 0.52, 0.62],
    ambBottom: [0.42, 0.34, 0.3],
    fogColor: [0.9, 0.6, 0.4],
    fogNear: 8,
    fogFar: 40,
  }),
  draw(now, { draw, T }) {
    const { shatter, pileGone } = stageOf(now);
    if (pileGone) return;
    const far = 1.8 * shatter;
    for (const [at, { at: place, velocity, turn, spin }] of PILE.entries()) {
      const [x, y, z] = V3.add(place, V3.mul(velocity, far));
      const [rx, ry, rz] = V3.add(turn, V3.mul(spin, far));
      // Shatter plays the part of time: flight is linear, the fall grows with the square. From y =
      // 1 with upward speed 1, shatter 0.5 gives 1 + 0.9 - 0.55 = 1.35 and shatter 1 gives 0.6.
      // The limit of 0.1 keeps pieces from sinking into the ground.
      draw(
        `card${at}`,
        M4.chain(M4.translate(x, Math.max(0.1, y - 2.2 * shatter ** 2), z), M4.rotY(ry), M4.rotX(rx), M4.rotZ(rz)),
        {
          texture: T.get('radios'),
        },
      );
    }
  },
  glow(now, { lights, fx }) {
    const { lamp, shatter } = stageOf(now);
    const one = now.world.cast[0]!;
    if (one.props?.length) {
      const hand = M4.point(one.m!.foreR, [0, -0.4, 0.02]);
      lights.glow(hand, 0.9 * lamp, [1, 0.8, 0.45], 0.7 * lamp);
    }
    if (shatter > 0) fx.blast([0, 0.5, 0], 140.6, 0.3);
  },
  shadows: () => [[floorAt(0.02), 0.34]],
  bloom: 0.4,
};

export function buildTvPile(b: Builder): void {
  heightField(b, [-2.4, -1.6, 2.4, 2], (x, z) => 0.12 + 0.1 * sin(2.1 * x + 1.3 * z) * cos(1.7 * z) - 0.02 * z, {
    columns: 16,
    rows: 12,
    colour: [0.78, 0.64, 0.42, 0],
  });
  const r = rand(91);
  for (let at = 0; at < 26; at++) {
    b.push(
      M4.translate(-1.8 + 3.6 * r(), 0.2 + 0.08 * r(), -0.6 + 1.8 * r()),
      M4.rotY(r() * PI),
      M4.rotX(0.6 * (r() - 0.5)),
    );
    b.box(0.2, 0.06, 0.1, r() < 0.7 ? 0xa04a32 : 0xd8c8a8).pop();
  }
}
export function buildTvWall(b: Builder): void {
  const r = rand(17);
  for (let i = 0; i < 16; i++) {
    // Rows of six leave four pieces for the third. For i = 14 that means row 2, column 2, near x =
    // -0.46 and y = 1.79 before the jitter; odd rows shift by 0.3, as bricks do.
    const [row, column] = [floor(i / 6), i % 6];
    const w = 0.7 + 0.5 * r();
    const h = w * (0.6 + 0.3 * r());
    const x = -2.1 + 0.82 * column + 0.3 * (row % 2) + 0.2 * (r() - 0.5);
    b.push(
      M4.translate(x, 0.55 + 0.62 * row + 0.1 * r(), -1.25 - 0.12 * row - 0.15 * r()),
      M4.rotZ(0.7 * (r() - 0.5)),
      M4.rotY(0.5 * (r() - 0.5)),
    );
    cardMesh(b, [w, h], floor(8 * r()));
    b.pop();
  }
}
export const tvpile = (screens: Screens): Place => ({
  build(room) {
    const b = room.on('');
    buildTvPile(b);
    floorTiles(b, -9, -7, 9, 6, 1.5, 0.02, [0.7, 0.56, 0.36, 0]);
    buildTvWall(room.on('radios'));
    for (const [at, { at: place, ry, h }] of TVS.entries()) {
      // draw repeats these three matrices for the screens; an angle changed here alone would part
      // picture and cabinet.
      b.push(M4.translate(place[0], place[1], place[2]), M4.rotY(ry), M4.rotX(-0.08));
      tvCabinet(b, h * 1.25, h, at % 2 === 0);
      // The pop comes first so that the plinth stands upright. Its height reaches the underside of
      // the set: a centre at 1.2 with h = 0.6 gives 0.9.
      b.pop();
      // What stands above needs something to stand on.
      if (place[1] > 0.7)
        b.at(place[0], 0, place[2] - 0.2, () =>
          b.box(h * 1.15, place[1] - h / 2, 0.5, [0x5a4a3c, 0x3a4a5a, 0x6a3a3a][at % 3]!, { base: true }),
        );
    }
    horizon(room.on('backdrop'), [0.6, 0.5, 0.75, 1]);
  },
  surface: (key) => (key === 'backdrop' ? { glows: true, noFog: true } : {}),
  light: ({ camera }) => ({
    sunDir: keyDir(camera),
    sunColor: [0.5, 0.4, 0.44],
    ambTop: [0.36, 0.36, 0.5],
    ambBottom: [0.34, 0.27, 0.28],
    fogColor: [0.4, 0.3, 0.45],
    fogNear: 7,
    fogFar: 30,
    points: [{ pos: [0, 1, 1.6], color: [0.3, 0.42, 0.6], fall: 0.5 }],
  }),
  draw(now, { draw }) {
    const { swap } = stageOf(now);
    // The order of TVS matters twice: it names the screens, and index 1 is the set that changes to
    // keysZoom once swap passes 0.5.
    for (const [at, { at: place, ry, h, feed }] of TVS.entries())
      draw(
        `screen${at}`,
        M4.chain(
          M4.translate(place[0], place[1], place[2]),
          M4.rotY(ry),
          M4.rotX(-0.08),
          M4.translate(0, 0.06 * h, 0.03),
        ),
        {
          texture: screens.feed(at === 1 && swap > 0.5 ? 'keysZoom' : feed),
          tint: [0.8, 0.96, 1.1],
          glows: true,
          noFog: true,
        },
      );
  },
  glow(_now, { lights }) {
    for (const {
      at: [x, y, z],
      h,
    } of TVS)
      lights.glow([x, y, z + 0.2], h * 2.4, [0.4, 0.6, 0.9], 0.14);
  },
  bloom: 0.4,
});
