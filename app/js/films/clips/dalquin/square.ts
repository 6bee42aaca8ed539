import { lerp, rise } from '#kits/films/frame.ts';
import type { Batches } from '#kits/films/textures.ts';
import { hash } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { strut } from '../kit/pieces.ts';
import { AGAIN, bar, beatAt, LAST_STROKE, MIDNIGHT, SHOTS } from './shots.ts';

const { sin, cos, PI, round } = Math;

// ── Where things stand ──

export const FLOOR_R = 4.5;
export const TOWN_FLOOR = -1.3;
export const WALL_Z = -5.7;
export const CLOCK: V = [0, 7.2, WALL_Z + 0.12];
export const DIAL = { glass: 1.72, ring: 2 };
export const IRON = 0x2a2634;
export const FOG = [0.13, 0.1, 0.2] as const;

/** Angle and distance from the stage, width, depth, height of the walls, of the roof. */
export const HOUSES = [
  [-1.78, 17, 6, 5, 5.6, 2.4],
  [-1.32, 17.6, 6.2, 5, 6.8, 2],
  [-0.88, 17, 5.8, 5, 5.4, 2.8],
  [-0.44, 18, 6.2, 5, 7.4, 2.2],
  [0, 17.4, 5.6, 5, 5.8, 2.6],
  [0.44, 17.8, 6, 5, 6.9, 2.2],
  [0.88, 17, 6, 5, 5.6, 2.8],
  [1.32, 17.6, 6, 5, 7, 2],
  [1.78, 17, 6, 5, 5.8, 2.4],
] as const;
/** A house with its front to the stage. */
export const houseFrame = ([angle, far]: readonly number[]): Matrix =>
  M4.chain(M4.translate(sin(angle!) * far!, 0, cos(angle!) * far!), M4.rotY(angle! + PI));

/** In which house each of them lives; the last one, who does not sleep, has the highest window. */
export const LIVES = [2, 6, 1, 7, 3, 8, 4, 0, 5] as const;
export const WIDE = 1.5;
export const HIGH = 2.25;
export interface Pane {
  place: Matrix;
  at: V;
  /** Out of the house. */
  out: V;
}
const paneAt = (house: number, x: number, y: number, wide: number, high: number): Pane => {
  const own = HOUSES[house]!;
  const frame = houseFrame(own);
  const z = own[3] / 2 + 0.05;
  return {
    place: M4.chain(frame, M4.translate(x, y, z), M4.scale(wide, high, 1)),
    at: M4.point(frame, [x, y, z]),
    out: M4.dir(frame, [0, 0, 1]),
  };
};
export const PANES: readonly Pane[] = LIVES.map((house) => paneAt(house, 0, HOUSES[house]![4] - 2.1, WIDE, HIGH));
/** When their light goes out, with the last word about them. */
export const OUT = [22.4, 29.7, 37, 44.3, 87.9, 95.2, 102.4, 109.8, LAST_STROKE + 0.15] as const;

/** Everybody else, who goes to bed with one refrain or the other. */
export const SMALL: readonly (Pane & { dark: number })[] = HOUSES.flatMap(([, , w, , top], house) =>
  [-1, 1].flatMap((side) =>
    [top - 1.6, top - 3.9].map((y, row) => {
      const index = house * 4 + (side + 1) + row;
      const count = 24 + round(hash(index, 4) * 14) + (hash(index, 6) < 0.45 ? 36 : 0);
      const late = hash(index, 6) > 0.8 ? 34 : 0;
      return { ...paneAt(house, side * w * 0.34, y, 0.72, 1.08), dark: bar(Math.min(106, count + late)) };
    }),
  ),
);

/** 1 while there is light; a lamp glimmers a moment longer. */
export const lampAt = (t: number, out: number): number => (t < out ? 1 : Math.max(0, 1 - (t - out) / 0.16));
export const lampOf = (t: number, index: number): number =>
  index === 8 && t >= AGAIN ? (t - AGAIN < 0.12 ? 0.5 : 1) : lampAt(t, OUT[index]!);
/** How many are awake, as a share: the square grows darker with them. */
export const awakeAt = (t: number): number =>
  (SMALL.filter(({ dark }) => t < dark).length / SMALL.length) * 0.5 + (OUT.filter((out) => t < out).length / 9) * 0.5;

export const stateAt = (t: number): string => {
  const isOdd = Math.floor(beatAt(t)) % 2 === 1;
  if (t >= AGAIN) return t < AGAIN + 0.9 ? 'listens' : 'despairs';
  if (t >= MIDNIGHT + 3.9) return 'listens';
  if (t >= MIDNIGHT + 2.2) return 'throws';
  if (t >= MIDNIGHT) return 'ears';
  if (t >= bar(90)) return 'ears';
  if (t >= bar(85)) return isOdd ? 'jumps' : 'counts';
  if (t >= 145.4 && t < 147) return 'throws';
  if (t >= 126.1 && t < 128) return 'throws';
  if (t >= bar(60)) return isOdd ? 'shakes' : 'fist';
  if (t >= bar(32)) return 'ears';
  return 'sits';
};

export const glassAt = (t: number): number => {
  const at = Math.max(
    0,
    SHOTS.findLastIndex(({ start }) => start <= t),
  );
  const { start, glass } = SHOTS[at]!;
  return lerp(SHOTS[Math.max(0, at - 1)]!.glass, glass, rise(t, start, start + 0.5));
};

// ── What is built ──

export function buildFloor(b: Builder): void {
  const rings = [0, 0.8, 1.6, 2.4, 3.2, 3.9, FLOOR_R];
  b.grid(32, rings.length - 1, (u, v) => {
    const [a, r] = [u * 2 * PI, rings[round((1 - v) * (rings.length - 1))]!];
    const [x, z] = [r * sin(a), r * cos(a)];
    return b.vertex([x, 0, z], [0, 1, 0], [1, 1, 1, 0], 0.5 + x / (2 * FLOOR_R), 0.5 + z / (2 * FLOOR_R));
  });
}

const walls = [0xa29eb4, 0x928ea6, 0x9a96ae];
export function buildHouseWalls(b: Builder): void {
  for (const [index, house] of HOUSES.entries()) {
    const [, , w, d, top, roof] = house;
    const colour = walls[index % 3]!;
    b.push(houseFrame(house));
    b.at(0, (TOWN_FLOOR + top) / 2, 0, () => b.box(w, top - TOWN_FLOOR, d, colour, { uvScale: 0.625 }));
    for (const side of [1, -1]) {
      const z = (side * d) / 2;
      const uv = [
        [0, 0],
        [0.625 * w, 0],
        [0.31 * w, 0.625 * roof],
      ] as const;
      b.tri([(-side * w) / 2, top, z], [(side * w) / 2, top, z], [0, top + roof, z], colour, uv as never);
    }
    b.at(0, top - 0.05, d / 2 + 0.05, () => b.box(w + 0.2, 0.18, 0.12, colour));
    b.pop();
  }
}
function roofs(b: Builder): void {
  for (const [index, house] of HOUSES.entries()) {
    const [, , w, d, top, roof] = house;
    const tone = [0x4a3a5c, 0x3c3458, 0x5a3a50][index % 3]!;
    b.push(houseFrame(house));
    const z = d / 2 + 0.35;
    for (const side of [-1, 1]) {
      const edge = [side * (w / 2 + 0.3), top - (0.6 * roof) / w, 0] as const;
      const corners = [
        [edge[0], edge[1], -side * z],
        [edge[0], edge[1], side * z],
        [0, top + roof + 0.06, side * z],
        [0, top + roof + 0.06, -side * z],
      ] as const;
      b.quad(corners[1], corners[0], corners[3], corners[2], side > 0 ? tone : shade(tone, 0.82));
    }
    b.at(w * 0.25, top + roof * 0.7, -0.8, () => b.box(0.6, 1.5, 0.6, 0x6a5a68));
    // Sills and shutters of the large window, and a pot on it.
    const y = top - 2.1;
    b.at(0, y - HIGH / 2 - 0.06, d / 2 + 0.16, () => b.box(WIDE + 0.5, 0.12, 0.32, 0x6a6280));
    for (const side of [-1, 1]) {
      b.push(M4.translate(side * (WIDE / 2 + 0.28), y - 0.12, d / 2 + 0.14), M4.rotY(side * -0.35));
      b.box(0.5, HIGH - 0.2, 0.05, [0x5a3050, 0x2c4a5c, 0x4a4a30][index % 3]!);
      for (let slat = 0; slat < 6; slat++) b.at(0, -0.85 + slat * 0.33, 0.03, () => b.box(0.4, 0.05, 0.02, 0x8a7a90));
      b.pop();
    }
    if (index % 2) {
      b.at(0.5, y - HIGH / 2 + 0.1, d / 2 + 0.2, () => {
        b.prism(8, 0.07, 0.07, -0.1, 0.1, 0.1, 0.1, 0x9a4a34);
        for (let leaf = 0; leaf < 5; leaf++)
          b.at(0.07 * sin(leaf * 1.3), 0.17 + 0.03 * (leaf % 2), 0.07 * cos(leaf * 1.3), () =>
            b.ellipsoid(0.07, 0.06, 0.07, 7, 4, leaf % 2 ? 0x3a6a4a : 0xc84a6a),
          );
      });
    }
    b.at(-w * 0.1, TOWN_FLOOR + 1.05, d / 2 + 0.04, () => b.box(1, 2.1, 0.1, 0x3a2430));
    b.pop();
  }
}

export function wallTiles(b: Builder, x0: number, x1: number, y0: number, y1: number, z: number, step: number): void {
  for (let x = x0; x < x1; x += step)
    for (let y = y0; y < y1; y += step) {
      const [right, top] = [Math.min(x1, x + step), Math.min(y1, y + step)];
      const corners = [
        [x, y],
        [right, y],
        [right, top],
        [x, top],
      ] as const;
      const [a, c, d, e] = corners.map(([px, py]) => [px, py, z]) as [V, V, V, V];
      b.quad(a, c, d, e, [1, 1, 1, 0], corners.map(([px, py]) => [px / 1.6, py / 1.6]) as never);
    }
}

export const PURPLE = [
  [-5.1, 6.3, 0.13, 1, 2],
  [5.1, 6.3, 0.13, 1, 2],
  [-2.6, 9.6, 0.08, 0.55, 1],
  [2.6, 9.6, 0.08, 0.55, 1],
  [0, 10.45, 0.08, 0.6, 0.95],
] as const;
export function buildPurplePanes(b: Builder): void {
  for (const [x, y, z, w, h] of PURPLE) {
    const at = (dx: number, dy: number) => [x + dx * w, y + dy * h, WALL_Z + z];
    b.quad(at(-0.5, -0.5), at(0.5, -0.5), at(0.5, 0.5), at(-0.5, 0.5), [1, 1, 1, 0.97]);
  }
}

const BUNTING = [
  [[-6.4, 5, -4.8], [-4.9, 3.9, 4.6], 0.9],
  [[6.4, 5, -4.8], [4.9, 3.9, 4.6], 0.9],
  [[-4.9, 3.9, 4.6], [-9.4, 5, 9.6], 0.6],
  [[4.9, 3.9, 4.6], [9.6, 5, 9.4], 0.6],
] as const;
export function buildBunting(b: Builder): void {
  for (const [j, [p0, p1, sag]] of BUNTING.entries()) {
    const n = round(V3.len(V3.sub(p1, p0)) / 0.7);
    const point = (u: number) => V3.sub(V3.lerp(p0, p1, u), [0, sag * 4 * u * (1 - u), 0]);
    for (let i = 0; i < n; i++) {
      const [from, to] = [point(i / n), point((i + 1) / n)];
      b.quad(V3.sub(from, [0, 0.024, 0]), V3.sub(to, [0, 0.024, 0]), to, from, IRON);
      const way = V3.mul(V3.norm(V3.sub(to, from)), 0.22);
      const middle = V3.lerp(from, to, 0.5);
      const colour = [0x8a7a2a, 0x6a5a1e, 0x9a3a2a][(i + j) % 3]!;
      b.tri(V3.sub(middle, [0, 0.42, 0]), V3.add(middle, way), V3.sub(middle, way), colour);
    }
  }
}

export function buildDome(b: Builder): void {
  b.grid(32, 10, (u, v) => {
    const [a, e] = [u * 2 * PI, -0.25 + v * (PI / 2 + 0.25)];
    const place = [200 * sin(a) * cos(e), 200 * sin(e) - 30, 200 * cos(a) * cos(e)];
    return b.vertex(place, V3.mul(V3.norm(place), -1), [1, 1, 1, 0.98], 3 * u, v);
  });
}

// ── The clock ──

export function annulus(
  b: Builder,
  r0: number,
  r1: number,
  z: number,
  n: number,
  colour: number | readonly number[],
  a0 = 0,
  a1 = 2 * PI,
): void {
  const at = (r: number, u: number) => [r * sin(u), r * cos(u), z];
  for (let i = 0; i < n; i++) {
    const [from, to] = [i, i + 1].map((side) => lerp(a0, a1, side / n)) as [number, number];
    b.quad(at(r0, from), at(r0, to), at(r1, to), at(r1, from), colour, null, Array(4).fill([0, 0, 1]));
  }
}
export function tube(b: Builder, r: number, z0: number, z1: number, n: number, colour: number, inward = false): void {
  const sign = inward ? -1 : 1;
  for (let i = 0; i < n; i++) {
    const [from, to] = [i, i + 1].map((side) => (side / n) * 2 * PI) as [number, number];
    const at = (u: number, z: number) => [r * sin(u), r * cos(u), z];
    const [one, other] = [from, to].map((u) => [sign * sin(u), sign * cos(u), 0]);
    b.quad(at(from, z0), at(to, z0), at(to, z1), at(from, z1), colour, null, [one!, other!, other!, one!]);
  }
}
export function glassDisc(b: Builder): void {
  b.push(M4.translate(CLOCK[0], CLOCK[1], CLOCK[2] + 0.04));
  b.grid(40, 3, (u, v) => {
    const [a, r] = [u * 2 * PI, (1 - v) * DIAL.glass];
    return b.vertex(
      [r * sin(a), r * cos(a), 0],
      [0, 0, 1],
      [1, 1, 1, 0.96],
      0.5 + (0.5 * r * sin(a)) / DIAL.glass,
      0.5 + (0.5 * r * cos(a)) / DIAL.glass,
    );
  });
  b.pop();
}
const disc = (b: Builder, r: number, deep: number, colour: number) => {
  b.push(M4.rotX(PI / 2));
  b.prism(18, r, r, -deep / 2, r, r, deep / 2, colour);
  b.pop();
};
export const clockHand =
  (len: number, w: number) =>
  (b: Builder): void => {
    b.at(0, 0.42 * len, 0, () => b.box(0.42 * w, len, 0.035, IRON));
    b.push(M4.translate(0, 0.9 * len, 0), M4.rotZ(PI / 4));
    b.box(1.3 * w, 1.3 * w, 0.035, IRON);
    b.pop();
    b.at(0, -0.08 * len, 0, () => disc(b, 0.9 * w, 0.036, IRON));
    b.at(0, 0.55 * len, 0, () => {
      disc(b, 0.7 * w, 0.036, IRON);
      disc(b, 0.45 * w, 0.04, 0x4a4658);
    });
  };
/** Hours, minutes and seconds of a clock that strikes twelve with the last chord. */
export function handsAt(t: number): readonly [hour: number, minute: number] {
  const minutes = 24 * 60 - (MIDNIGHT - t) / 60;
  return [(minutes / 720) * 2 * PI, (minutes / 60) * 2 * PI];
}

export const LANTERNS: readonly V[] = [-2.35, -1.55, -0.75, 0.75, 1.55, 2.35].map((a) => [
  sin(a) * (FLOOR_R + 0.35),
  1.42,
  cos(a) * (FLOOR_R + 0.35),
]);

export const things = {
  mic: (b: Builder) => {
    b.prism(10, 0.008, 0.008, 0, 0.008, 0.008, 0.86, 0x2c2838);
    for (const y of [0.1, 0.34, 0.58]) b.at(0, y, 0, () => b.prism(10, 0.011, 0.011, 0, 0.011, 0.011, 0.014, 0xe8b840));
    b.prism(12, 0.01, 0.01, 0.84, 0.02, 0.02, 0.93, 0x3a3448, { capTop: false });
    b.prism(12, 0.021, 0.021, 0.925, 0.021, 0.021, 0.94, 0xe8b840);
    b.at(0, 0.975, 0, () => b.ellipsoid(0.027, 0.037, 0.027, 12, 8, [0.72, 0.72, 0.8, -0.9]));
    b.at(0, 0.004, 0, () => b.ellipsoid(0.016, 0.012, 0.016, 8, 5, 0x8a2040));
  },
  hour: clockHand(0.95, 0.15),
  minute: clockHand(1.38, 0.11),
  flame: (b: Builder) => {
    b.prism(6, 0.07, 0.07, -0.2, 0.11, 0.11, 0.08, [1, 0.82, 0.5, 1]);
  },
  slipper: (b: Builder) => {
    b.ellipsoid(0.055, 0.018, 0.14, 12, 5, 0x8a3a2a);
    b.at(0, 0.03, 0.05, () => b.ellipsoid(0.06, 0.045, 0.08, 12, 6, [0.75, 0.3, 0.2, 0]));
    b.at(0, 0.08, 0.07, () => b.ellipsoid(0.024, 0.022, 0.024, 8, 5, 0xf4ecd8));
  },
  alarm: (b: Builder) => {
    disc(b, 0.1, 0.07, 0xc8283c);
    b.at(0, 0, 0.037, () => disc(b, 0.08, 0.004, 0xfaf4e4));
    b.at(0, 0.02, 0.042, () => b.box(0.008, 0.05, 0.004, IRON));
    for (const side of [-1, 1]) {
      b.at(0.06 * side, 0.1, 0, () => b.ellipsoid(0.036, 0.03, 0.036, 10, 6, 0xe8b840));
      b.at(0.05 * side, -0.1, 0, () => b.box(0.014, 0.04, 0.014, 0x8a1c2c));
    }
  },
  pillow: (b: Builder) => {
    b.ellipsoid(0.34, 0.075, 0.23, 18, 8, 0xf4f0fa);
    for (const [x, z] of [
      [-0.3, -0.2],
      [0.3, -0.2],
      [-0.3, 0.2],
      [0.3, 0.2],
    ] as const)
      b.at(x, 0, z, () => b.ellipsoid(0.05, 0.03, 0.05, 8, 5, 0xd8c8f0));
  },
};

/** Everything that stands on the square. */
export function build(room: Batches): void {
  buildDome(room.on('sky'));
  buildFloor(room.on('floor'));
  buildHouseWalls(room.on('brick'));
  const wall = room.on('brick');
  wallTiles(wall, -7.2, 7.2, TOWN_FLOOR, 9.2, WALL_Z, 1.2);
  wallTiles(wall, -4.4, 4.4, 9.2, 11.8, WALL_Z, 1.1);
  buildPurplePanes(room.on('purple'));
  glassDisc(room.on('dial'));
  const ground = room.on('cobbles');
  ground.grid(16, 16, (u, v) => {
    const [x, z] = [-40 + 80 * u, 40 - 80 * v];
    return ground.vertex([x, TOWN_FLOOR, z], [0, 1, 0], [1, 1, 1, 0], x / 2.4, z / 2.4);
  });

  const b = room.on('');
  buildBunting(b);
  roofs(b);
  // The edge of the stage, and steps down to the town.
  b.at(0, 0, 0, () =>
    b.prism(40, FLOOR_R, FLOOR_R, TOWN_FLOOR, FLOOR_R, FLOOR_R, -0.005, 0x4a4260, { capTop: false, capBottom: false }),
  );
  b.prism(40, FLOOR_R + 0.12, FLOOR_R + 0.12, -0.16, FLOOR_R + 0.12, FLOOR_R + 0.12, -0.012, 0x8a6a4a, {
    capTop: false,
  });
  for (const [at, low] of [-0.32, -0.64, -0.98].entries())
    b.at(0, low, FLOOR_R + 0.3 + at * 0.42, () => b.box(2.6 + at * 0.5, 0.3, 0.5, 0x6a6280));
  // Cornices, the porch and its door.
  for (const [y, w] of [
    [9.2, 14.8],
    [4.75, 14.8],
    [11.8, 9],
  ] as const)
    b.at(0, y, WALL_Z + 0.1, () => b.box(w, 0.22, 0.3, 0x6e6884));
  for (const side of [-1, 1]) {
    b.at(7.2 * side, 4, WALL_Z, () => b.box(0.7, 10.8, 0.7, 0x5c566e));
    b.push(M4.translate(7.2 * side, 9.4, WALL_Z));
    b.prism(4, 0.55, 0.55, 0, 0.02, 0.02, 2, 0x4a3a5c, { phase: PI / 4 });
    b.pop();
    b.at(1.5 * side, 1.6, WALL_Z + 0.25, () => b.prism(10, 0.17, 0.17, -1.7, 0.15, 0.15, 1.6, 0x7c7690));
  }
  b.tri([-4.6, 11.85, WALL_Z + 0.02], [4.6, 11.85, WALL_Z + 0.02], [0, 14.4, WALL_Z + 0.02], 0x5a5470);
  b.at(0, 3.35, WALL_Z + 0.28, () => b.box(3.7, 0.32, 0.6, 0x7c7690));
  b.quad(
    [-1.2, -0.1, WALL_Z + 0.05],
    [1.2, -0.1, WALL_Z + 0.05],
    [1.2, 3.2, WALL_Z + 0.05],
    [-1.2, 3.2, WALL_Z + 0.05],
    0x241a2c,
  );
  for (const side of [-1, 1]) b.at(0.58 * side, 1.5, WALL_Z + 0.1, () => b.box(1.06, 3.1, 0.06, 0x54303c));
  b.at(0, -0.1, (WALL_Z - 4.3) / 2, () => b.box(3.4, 0.18, 1.9, 0x6a6280));
  // The rim of the clock.
  b.push(M4.translate(...CLOCK));
  annulus(b, DIAL.glass, DIAL.ring, 0.16, 40, 0x5a4a3c);
  tube(b, DIAL.glass, 0, 0.16, 40, 0x3a2c30, true);
  tube(b, DIAL.ring, -0.1, 0.16, 40, 0x4a3c3a);
  annulus(b, DIAL.ring + 0.08, DIAL.ring + 0.16, 0.04, 40, 0x8a7a9a);
  b.pop();
  for (const [x, , z] of LANTERNS) {
    b.at(x, 0, z, () => {
      b.prism(8, 0.05, 0.05, TOWN_FLOOR, 0.035, 0.035, 1.2, IRON);
      b.prism(6, 0.15, 0.15, 1.5, 0.01, 0.01, 1.68, IRON);
      b.at(0, 1.2, 0, () => b.prism(6, 0.08, 0.08, -0.02, 0.08, 0.08, 0.02, IRON));
    });
  }
  for (const [p0, p1] of BUNTING)
    for (const p of [p0, p1]) if (p[2] > 0 && p[2] < 5) strut(b, [p[0], TOWN_FLOOR, p[2]], p as never, 0.07, IRON);
}
