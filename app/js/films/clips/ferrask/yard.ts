/*
 * Builds the schoolyard in the rain and keeps it alive from frame to frame. buildRainSchool lays
 * down what stands still, sorted into batches by texture key; yardThings holds the small meshes
 * that draw places anew from the time t; light and glow add lamps, rings, sparks and smoke. PLUG,
 * JAR and puddles are shared by these steps, so that effects land where the things are. What moves
 * is worked out from t alone, so a frame doesn't depend on the one before it.
 */
import type { Batches } from '#kits/films/textures.ts';
import { rod } from '#kits/films/things/build.ts';
import { bench } from '#kits/films/things/street.ts';
import { hash } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import { clamp } from '#lib/numbers.ts';
import type { CastPlace } from '../kit/cast/stage.ts';
import { sheet, strut } from '../kit/pieces.ts';
import { powerAt } from './band.ts';
import { tiles } from './hall.ts';
import { bar, DARK } from './shots.ts';
import type { World } from './views/view.ts';

/**
 * The origin is the middle of the foot, with w along x and d along z. Windows and ledges are put
 * on the positive z side alone, so ry has to turn that side to the viewer.
 */
export function building(
  b: Builder,
  x: number,
  z: number,
  w: number,
  h: number,
  d: number,
  ry: number,
  floors = 4,
): void {
  b.push(M4.translate(x, 0, z), M4.rotY(ry));
  b.at(0, h / 2, 0, () => b.box(w, h, d, 0xc4c8c6));
  b.at(0, h + 0.15, 0, () => b.box(w + 0.3, 0.3, d + 0.3, 0xa8acaa));
  // One column of windows per full 2.2 of width: 26 gives 11 columns, spaced 2.36 apart. A house
  // narrower than 2.2 gets none.
  const count = Math.floor(w / 2.2);
  for (let f = 0; f < floors; f++) {
    // With h 13 and four floors the rows start at 1.4, 4.25, 7.1 and 9.95, which leaves room under
    // the roof.
    const y = 1.4 + (f * (h - 1.6)) / floors;
    b.at(0, y - 0.55, d / 2 + 0.06, () => b.box(w, 0.14, 0.12, 0xb0b6b4));
    for (let at = 0; at < count; at++) {
      // Somebody has to write a test even today.
      const isLit = hash(at * 7 + f, x) < 0.12;
      // The column offset is centred, so 11 columns run from -5 to 5 spacings. The pane is 0.02
      // thick and its middle lies 0.012 before the wall, so its back stays 0.002 clear and the two
      // faces don't flicker.
      b.at((at + 0.5 - count / 2) * (w / count), y + 0.35, d / 2 + 0.012, () =>
        b.box((w / count) * 0.72, 1.1, 0.02, isLit ? [0.95, 0.85, 0.55, 0.7] : [0.32, 0.4, 0.44, 0.15]),
      );
    }
  }
  b.pop();
}

/**
 * s scales sizes and heights alike, from the foot up. The crown begins at about 1.5 * s, below the
 * trunk's end at 2.2 * s, so the cut top of the trunk is hidden.
 */
export function tree(b: Builder, x: number, z: number, s: number, col = 0x2e4a3e): void {
  b.at(x, 0, z, () => {
    b.prism(6, 0.14 * s, 0.14 * s, 0, 0.1 * s, 0.1 * s, 2.2 * s, 0x4a3a2c);
    for (const [cx, cy, cz, r] of [
      [0, 2.6, 0, 1.3],
      [0.6, 2.2, 0.3, 0.9],
      [-0.5, 2.3, -0.2, 1],
      [0.1, 3.3, 0.1, 0.9],
    ] as const)
      b.at(cx * s, cy * s, cz * s, () => b.ellipsoid(r * s, 0.85 * r * s, r * s, 8, 5, col));
  });
}

/**
 * Expects x0 < x1 and z0 < z1. The ridge runs along x, halfway between z0 and z1 and 0.5 above the
 * eaves.
 */
export function tent(b: Builder, x0: number, x1: number, z0: number, z1: number, h: number): void {
  const middle = (z0 + z1) / 2;
  const top = h + 0.5;
  b.quad([x0, h, z1], [x1, h, z1], [x1, top, middle], [x0, top, middle], 0xe8eef0);
  // The corners go the other way along x than on the first slope, so that both slopes face
  // outwards. The gables below swap z for the same reason.
  b.quad([x1, h, z0], [x0, h, z0], [x0, top, middle], [x1, top, middle], 0xdce4e6);
  for (const [x, from, to] of [
    [x0, z0, z1],
    [x1, z1, z0],
  ] as const)
    b.tri([x, h, from], [x, h, to], [x, top, middle], 0xd4dcde);
  // The fringe is cut into pieces of about 0.4: a tent 4.4 long gets 11. At least one piece is
  // kept, so a very narrow tent doesn't divide by zero.
  const count = Math.max(1, Math.round((x1 - x0) / 0.4));
  const wide = (x1 - x0) / count;
  for (let at = 0; at < count; at++) {
    const x = x0 + at * wide;
    b.quad([x, h - 0.18, z1], [x + wide, h - 0.18, z1], [x + wide, h, z1], [x, h, z1], 0xe8eef0);
    b.tri([x, h - 0.18, z1], [x + wide / 2, h - 0.3, z1], [x + wide, h - 0.18, z1], 0xe8eef0);
  }
  for (const x of [x0, x1]) for (const z of [z0, z1]) b.at(x, h / 2, z, () => b.box(0.05, h, 0.05, 0xb8bcbe));
}

/** The plug that everything hangs on, and the puddle that it lies in. */
export const PLUG = [1.25, 0.03, 1.5] as const;
/** What fills itself. */
export const JAR = [-2.12, 0.805, -0.72] as const;
/**
 * POSTER and BENCH hold x and z, while PLUG and JAR hold x, y and z; index 1 means something else
 * in each pair.
 */
export const POSTER = [4.6, 2.6] as const;
export const BENCH = [2.5, -1.9] as const;

/**
 * Sixteen bulbs have 15 gaps, hence the 15. The string hangs in three arcs that sag by up to 0.15,
 * so bulbs 0, 5, 10 and 15 are at the full height of 2.02 and bulb 2 is at about 1.88.
 */
const bulbs = Array.from({ length: 16 }, (_, at) => {
  const k = at / 15;
  return [-5.8 + 7.4 * k, 2.02 - 0.5 * Math.sin(Math.PI * ((k * 3) % 1)) * 0.3, -0.42] as const;
});

/**
 * The board is 0.05 thick around 0.78, so its top is at 0.805. The cups and JAR use that height;
 * change them together.
 */
function counter(b: Builder, x: number, z: number, wide: number, cloth: number): void {
  b.at(x, 0.78, z, () => b.box(wide, 0.05, 0.6, 0xb08850));
  b.at(x, 0.42, z + 0.29, () => b.box(wide + 0.02, 0.7, 0.012, cloth));
}
/**
 * x, z and size. draw squeezes a puddle to 0.7 of its size along z, and glow drops its rings by
 * the same list. The first is taken from PLUG, so the plug stays in the water when it moves.
 */
const puddles = [
  [PLUG[0] - 0.1, PLUG[2], 0.75],
  [-1.6, 1.7, 1.1],
  [4.3, 0.6, 0.8],
  [-4.4, 2.9, 1.3],
  [5.6, 4.6, 1],
  [0.2, 4, 0.9],
] as const;

function buildRainSchool(room: Batches): void {
  const b = room.on('');
  sheet(b, [-60, 0, 60], [120, 0, 0], [0, 0, -120], [6, 6], [0.369, 0.416, 0.337, 0]);
  tiles(b, -30, -2, 30, 30, 6, 6, 0.01, 0x7a7a62, 0x76765e);
  building(b, -9, -16, 26, 13, 11, 0.12, 4);
  building(b, 14, -22, 22, 12, 10, -0.1, 4);
  for (let i = 0; i < 12; i++) tree(b, -20 + 3.6 * i, -7 + 2 * hash(i, 4), 1.3 + 0.5 * hash(i, 5));
  b.at(0, 0.6, -3.5, () => b.box(50, 1.2, 0.08, 0x8a9690));
  b.push(M4.translate(7, 0, 8), M4.rotY(-0.3));
  for (const x of [-1.8, 1.8]) b.at(x, 1.1, 0, () => b.box(0.08, 2.2, 0.08, 0xf2f2f2));
  b.at(0, 2.2, 0, () => b.box(3.7, 0.08, 0.08, 0xf2f2f2));
  b.pop();
  // A sheet is given in world coordinates, outside the push above, so the beam's direction is
  // worked out again here. The angle has to stay equal to that rotY(-0.3), or the banner leaves
  // the beam.
  const gate = V3.mul([Math.cos(-0.3), 0, -Math.sin(-0.3)], 3.5);
  sheet(room.on('banner'), V3.sub([7.01, 2.26, 8.04], V3.mul(gate, 0.5)), gate, [0, 0.5, 0], [6, 1], [1, 1, 1, 0.15]);
  tent(b, -5.9, -1.5, -2.9, -0.45, 2.1);
  tent(b, -1.3, 1.5, -2.9, -0.45, 2.1);
  counter(b, -3.72, -0.8, 4.2, 0x3a8ac0);
  counter(b, 0.1, -0.8, 2.5, 0xd85a4a);
  // Waffles swim, cups wait, and the first prize of the lottery is dry.
  for (let waffle = 0; waffle < 7; waffle++) {
    // Four waffles lie below and three on top, 0.03 higher. Turning each by its index keeps them
    // from lying in line.
    b.push(
      M4.translate(-3.95 + (waffle % 4) * 0.17, 0.82 + 0.03 * Math.floor(waffle / 4), -0.72 + 0.1 * (waffle % 2)),
      M4.rotY(waffle),
    );
    b.box(0.15, 0.025, 0.11, 0xd8a04c);
    for (let line = -2; line < 3; line++) b.at(line * 0.028, 0.014, 0, () => b.box(0.006, 0.006, 0.11, 0xa86c2c));
    b.pop();
  }
  b.at(-3.7, 0.807, -0.68, () => b.box(0.85, 0.02, 0.36, [0.6, 0.75, 0.8, -0.8]));
  for (let cup = 0; cup < 12; cup++)
    b.at(-2.7 + (cup % 6) * 0.08, 0.805, -0.85 + Math.floor(cup / 6) * 0.1, () =>
      b.prism(8, 0.022, 0.022, 0, 0.03, 0.03, 0.085, 0xf6f6f2),
    );
  for (const [x, what] of [
    [-4.75, 'menu'],
    [0.1, 'lotto'],
  ] as const)
    sheet(room.on(what), [x - 0.4, 0.2, -0.49], [0.8, 0, 0], [0, 0.56, 0], [2, 2]);
  sheet(room.on('drink'), [-1.66, 0.75, -0.36], [0.52, 0, 0], [0, 1.15, 0], [2, 2]);
  for (const x of [-1.66, -1.14]) b.at(x, 0, -0.38, () => b.box(0.03, 1.9, 0.03, 0xb8bcbe, { base: true }));
  b.push(M4.translate(POSTER[0], 0, POSTER[1]), M4.rotY(0.25));
  for (const x of [-0.5, 0.5]) b.at(x, 0, -0.03, () => b.box(0.05, 1.85, 0.05, 0x8a6a48, { base: true }));
  b.at(0, 1.15, -0.01, () => b.box(1.02, 1.42, 0.03, 0x9a7a54));
  b.pop();
  const side = V3.mul([Math.cos(0.25), 0, -Math.sin(0.25)], 0.94);
  // Half the width is taken off, so the sheet is centred on the board. The small offsets bring it
  // about 0.026 forward, clear of the board's face at 0.005.
  const low = V3.sub([POSTER[0] + 0.012, 0.49, POSTER[1] + 0.024], V3.mul(side, 0.5));
  sheet(room.on('poster'), low, side, [0, 1.32, 0], [4, 4]);
  b.push(M4.translate(BENCH[0], 0, BENCH[1]), M4.rotY(0.2));
  bench(b, 1.7, 0x8a5a34);
  b.pop();
  // The lead from the stalls into the hall, with a joint in the middle.
  const lead = [
    [-1.4, -0.4],
    [-0.9, 0.5],
    [0.2, 1.1],
    [PLUG[0], PLUG[2]],
    [2.6, 2.1],
    [4.6, 3.4],
    [9, 4.4],
  ] as const;
  // The last point has no next one to join, so seven points give six pieces. The lead bends at
  // PLUG and follows it.
  for (const [at, [x0, z0]] of lead.slice(0, -1).entries()) {
    const [x1, z1] = lead[at + 1]!;
    strut(b, [x0, 0.022, z0], [x1, 0.022, z1], 0.022, 0xe86a20);
  }
  b.push(M4.translate(PLUG[0], 0.035, PLUG[2]), M4.rotY(-0.5));
  b.box(0.34, 0.055, 0.075, 0xf4f4f0);
  for (const x of [-0.1, 0, 0.1]) b.at(x, 0.029, 0, () => b.prism(10, 0.024, 0.024, 0, 0.024, 0.024, 0.002, 0x2a2a2e));
  b.at(-0.1, 0.05, 0, () => b.box(0.06, 0.06, 0.05, 0x2a2a2e));
  b.at(0.1, 0.05, 0, () => b.box(0.06, 0.06, 0.05, 0xd83028));
  b.pop();
}

export const yardThings = {
  puddle: (b: Builder) => b.disc(1, 22, [0.5, 0.58, 0.6, -0.9], 0),
  jar: (b: Builder) => {
    b.prism(16, 0.1, 0.1, 0, 0.11, 0.11, 0.3, [0.82, 0.92, 0.95, 0.25, 0.28], { capTop: false });
    b.prism(16, 0.113, 0.113, 0.285, 0.113, 0.113, 0.3, [0.95, 1, 1, 0.5, 0.8], { capTop: false, capBottom: false });
  },
  // One unit high on purpose: draw scales y, so the scale is the level of the lemonade.
  lemonade: (b: Builder) =>
    b.prism(16, 0.095, 0.095, 0, 0.1, 0.1, 1, [0.98, 0.86, 0.35, 0.2], { topColor: [1, 0.94, 0.6, 0.2] }),
  slice: (b: Builder) => {
    b.push(M4.rotX(0.3));
    b.prism(14, 0.045, 0.045, 0, 0.045, 0.045, 0.012, 0xf0c020, { topColor: 0xfff0a0 });
    b.pop();
  },
  /** Stands in the lemonade since the second verse. */
  duck: (b: Builder) => {
    b.ellipsoid(0.05, 0.034, 0.04, 12, 8, 0xf8d030);
    b.at(0.03, 0.042, 0, () => b.ellipsoid(0.026, 0.026, 0.026, 12, 8, 0xf8d030));
    b.at(0.058, 0.038, 0, () => b.ellipsoid(0.014, 0.006, 0.012, 8, 5, 0xe86a20));
    for (const side of [-1, 1]) b.at(0.045, 0.05, 0.018 * side, () => b.ellipsoid(0.004, 0.005, 0.004, 6, 4, 0x18181c));
  },
  drip: (b: Builder) =>
    rod(
      b,
      [
        [0, 0, 0],
        [0, 0.12, 0],
      ],
      0.003,
      0xd8e8f0,
      0.001,
    ),
} satisfies Record<string, (b: Builder) => unknown>;

export const yard: CastPlace<World> = {
  build: buildRainSchool,
  bloom: 0.45,
  surface: (key) => (key ? {} : { spec: [0.35, 20] }),
  light: ({ t }) => ({
    sunDir: V3.norm([0.3, -0.85, -0.42]),
    sunColor: [0.36, 0.38, 0.42],
    ambTop: [0.62, 0.68, 0.74],
    ambBottom: [0.4, 0.42, 0.4],
    fogColor: [0.6, 0.66, 0.7],
    fogNear: 8,
    fogFar: 46,
    clear: [0.62, 0.68, 0.72],
    points: powerAt(t)
      ? [
          { pos: [-4.6, 1.9, -1], color: [1, 0.8, 0.5], k: 0.7 * powerAt(t), fall: 0.7, radius: 3 },
          { pos: [-2.4, 1.9, -1], color: [1, 0.8, 0.5], k: 0.7 * powerAt(t), fall: 0.7, radius: 3 },
          { pos: [0.1, 1.9, -1], color: [1, 0.8, 0.5], k: 0.7 * powerAt(t), fall: 0.7, radius: 3 },
        ]
      : [],
  }),
  shadows: () => [[floorAt(0.012), 0.16]],
  draw({ t }, { draw }) {
    for (const [x, z, size] of puddles)
      draw('puddle', M4.chain(M4.translate(x, 0.014, z), M4.scale(size, 1, size * 0.7)), { spec: [1, 30] });
    // The jar fills between t 13 and t 93. At t 53 full is 0.5 and the level 0.1725; at the end it
    // is 0.285, just under the jar's rim at 0.3. The slice and the duck use the same sum and rise
    // with it.
    const full = clamp((t - 13) / 80);
    const [x, y, z] = JAR;
    draw('lemonade', M4.chain(M4.translate(x, y, z), M4.scale(1, 0.06 + 0.225 * full, 1)));
    draw('slice', M4.chain(M4.translate(x + 0.05, y + 0.06 + 0.225 * full, z + 0.03), M4.rotY(t * 0.6)));
    if (t > bar(44))
      draw(
        'duck',
        M4.chain(M4.translate(x - 0.02, y + 0.075 + 0.225 * full + 0.004 * Math.sin(t * 5), z), M4.rotY(t * 0.9)),
      );
    // The jar blends with what is already in the picture, so it comes after its contents.
    draw('jar', M4.translate(x, y, z), { blend: true, spec: [1, 40] });
  },
  glow({ t }, { lights, fx }) {
    const power = powerAt(t);
    if (power)
      for (const [at, place] of bulbs.entries())
        lights.glow(place, 0.26, at % 2 ? [1, 0.75, 0.4] : [1, 0.5, 0.45], 0.7 * power);
    // Rings where drops fall.
    for (let drop = 0; drop < 46; drop++) {
      // life runs from 0 to 1 and round counts the falls. For t 1 and a hash of 0.3 the sum is
      // 2.2: life 0.2, round 2. Both come from the same sum, so the ring takes its new place just
      // when the old one has faded to nothing.
      const life = (t * 1.9 + hash(drop, 1)) % 1;
      const round = Math.floor(t * 1.9 + hash(drop, 1));
      const [px, pz, size] = puddles[drop % puddles.length]!;
      const turn = 6.28 * hash(drop, round);
      // The square root spreads the drops evenly over the area; without it they would crowd in the
      // middle. 0.85 keeps them off the edge.
      const far = Math.sqrt(hash(round, drop)) * 0.85 * size;
      lights.pool(
        [px + far * Math.cos(turn), 0.004, pz + far * 0.7 * Math.sin(turn)],
        0.05 + 0.24 * life,
        [0.8, 0.9, 1],
        0.4 * (1 - life),
      );
    }
    // The gaps between the bursts shrink from 1.8 to 0.55 as DARK comes near. Each burst uses its
    // own start as seed, so its sparks stay the same from frame to frame.
    for (const from of [DARK - 6.2, DARK - 4.4, DARK - 2.9, DARK - 2.1, DARK - 1.3, DARK - 0.6, DARK - 0.05])
      fx.sparks([PLUG[0], 0.09, PLUG[2]], from, { count: 34, speed: 2.6, size: 0.02, seed: from, floor: 0.02 });
    // Smoke thickens over 3 from bar(57) on and is cut off at bar(87).
    const hot = clamp((t - bar(57)) / 3) * (t < bar(87) ? 1 : 0);
    if (hot > 0) fx.smoke([PLUG[0], 0.06, PLUG[2]], 0.3, { dense: 0.5 * hot, colour: [0.85, 0.87, 0.9], height: 3 });
  },
};
