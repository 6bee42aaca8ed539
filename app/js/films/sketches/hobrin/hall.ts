/*
 * Builds the scenery that does not move: the hall, the hole in its ceiling with the boards below,
 * and the suit of armour in its three states. Each builder returns its own `Batches`, with the
 * geometry sorted by surface, so the film can draw or leave out each of them by shot. Heights
 * start from the floor at y = 0, and z grows from the back wall towards the open front. Pieces are
 * modelled around their own origin and put in place by matrices pushed onto a batch, so each
 * `push` needs its `pop` before the next piece.
 */
import { K } from '#kits/films/kit.ts';
import { Batches } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Surface } from './art.ts';

const white = [1, 1, 1, 0] as const;
/** The wall behind them, the side walls, and where the floor ends. */
export const HALL = { back: 0.9, side: 3.7, front: 8.6, high: 4.1 } as const;
/** Where both stand. */
export const KNIGHT_AT = [-1.15, 0, 3.4] as const;
export const BARD_AT = [1.15, 0, 3.4] as const;
/** In the ceiling, afterwards. */
export const holeAt = [0, HALL.high, 3.2] as const;

type On = (key: Surface | '') => ReturnType<Batches['on']>;

/** A wall or a floor in small squares, whose picture repeats every so many metres. */
function sheet(
  on: On,
  key: Surface,
  width: number,
  height: number,
  every: readonly [number, number],
  place: readonly ArrayLike<number>[],
  colour: Colour = white,
): void {
  const b = on(key);
  b.push(...place);
  // Rounding up keeps a square at 0.55 or less: a width of 7.4 gives 14 columns of about 0.53.
  const [columns, rows] = [Math.ceil(width / 0.55), Math.ceil(height / 0.55)];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      // The sheet is centred in x but starts at 0 in y, so `place` says where the middle of its
      // lower edge goes.
      const corners = [
        [column, row],
        [column + 1, row],
        [column + 1, row + 1],
        [column, row + 1],
      ].map(([x, y]) => [(x! / columns) * width - width / 2, (y! / rows) * height]) as [number, number][];
      const [p, q, r, s] = corners.map(([x, y]) => [x, y, 0]) as [number[], number[], number[], number[]];
      // The picture's coordinates come from metres and not from the squares, so the squares can
      // change in size without stretching it. A width of 7.4 with a repeat of 1.5 shows the
      // picture almost five times.
      b.quad(
        p,
        q,
        r,
        s,
        colour,
        corners.map(([x, y]) => [x / every[0], y / every[1]]),
      );
    }
  }
  b.pop();
}

/** Heavy cloth that hangs in folds. */
function curtain(on: On, x: number, z: number, width: number, low: number, high: number, turn = 0): void {
  const b = on('velvet');
  b.push(M4.translate(x, 0, z), M4.rotY(turn));
  // `u` runs across and `v` upwards. 34 radians make about five and a half folds, and 30 columns
  // leave some five or six steps for each; more folds need more columns.
  b.grid(30, 5, (u, v) => {
    const [wave, slope] = [Math.sin(u * 34), Math.cos(u * 34)];
    const place = [(u - 0.5) * width, low + (high - low) * v, 0.07 * wave];
    // The normal leans against the slope of the wave, so the sides of a fold catch the light
    // differently.
    return b.vertex(place, [-slope * 0.8, 0, 1], [2.2, 0.72, 0.92, 0], u * 3, v * 2);
  });
  b.pop();
  const rod = on('');
  // A prism stands along y, so a quarter turn about z lays it along the top of the cloth. It
  // sticks out 0.1 at either end.
  rod.push(M4.translate(x, high + 0.03, z), M4.rotY(turn), M4.rotZ(Math.PI / 2));
  rod.prism(8, 0.025, 0.025, -width / 2 - 0.1, 0.025, 0.025, width / 2 + 0.1, 0xb08a3c);
  rod.pop();
}

export function buildHall(): Batches {
  const batches = new Batches();
  const on: On = (key) => batches.on(key);
  const { back, side, front, high } = HALL;
  const deep = front - back;
  const middle = (front + back) / 2;
  // A sheet stands upright, so it is tipped over. The floor starts at the front and runs to the
  // back, facing up; the ceiling is turned the other way, starts at the back and faces down.
  sheet(on, 'planks', 2 * side, deep, [1.5, 2.4], [M4.translate(0, 0, front), M4.rotX(-Math.PI / 2)]);
  sheet(
    on,
    'planks',
    2 * side,
    deep,
    [1.5, 2.4],
    [M4.translate(0, high, back), M4.rotX(Math.PI / 2)],
    [0.42, 0.38, 0.4, 0],
  );
  // Panelling below, stone above it, on three sides.
  for (const [x, z, turn, width] of [
    [0, back, 0, 2 * side],
    [-side, middle, Math.PI / 2, deep],
    [side, middle, -Math.PI / 2, deep],
  ] as const) {
    // The turns make each wall face into the room. Only the foot changes with `y`: panels from 0
    // to 1.5, stone from there to the ceiling at 4.1.
    const place = (y: number) => [M4.translate(x, y, z), M4.rotY(turn)];
    sheet(on, 'panels', width, 1.5, [1.7, 1.5], place(0), [1.45, 1.7, 1.75, 0]);
    sheet(on, 'stone', width, high - 1.5, [1.9, 1.9], place(1.5), [1.75, 2.3, 2.3, 0]);
    const b = on('');
    b.push(M4.translate(x, 1.5, z), M4.rotY(turn));
    // This rail covers the seam where the panels meet the stone.
    b.at(0, 0, 0.03, () => b.box(width, 0.09, 0.07, 0x5a2a22));
    b.pop();
  }
  // The window that lights the knight, and a narrower one for the bard.
  for (const [x, width] of [
    [-2.35, 1.15],
    [2.95, 0.7],
  ] as const) {
    const b = on('glass');
    // A little in front of the wall, as two surfaces at the same depth would flicker.
    b.push(M4.translate(x, 2.05, back + 0.03));
    b.quad(
      [-width / 2, -0.95, 0],
      [width / 2, -0.95, 0],
      [width / 2, 0.95, 0],
      [-width / 2, 0.95, 0],
      [1.04, 0.9, 0.66, 1],
    );
    b.pop();
    const frame = on('');
    for (const [dx, dy, w, h] of [
      [-width / 2, 0, 0.09, 2.02],
      [width / 2, 0, 0.09, 2.02],
      [0, 0.99, width + 0.2, 0.1],
      [0, -0.99, width + 0.3, 0.12],
    ] as const)
      frame.at(x + dx, 2.05 + dy, back + 0.05, () => frame.box(w, h, 0.14, 0x4a2a24));
  }
  // The folds are 0.07 deep, so at 0.16 from the wall the cloth keeps 0.09 clear of it. The first
  // two hang on either side of the knight's window, the third beside the bard's.
  curtain(on, -3.2, back + 0.16, 0.5, 0.05, 3.2);
  curtain(on, -1.5, back + 0.16, 0.46, 0.05, 3.2);
  curtain(on, 1.75, back + 0.16, 1.5, 0.05, 3.2);
  for (const [key, x, y, tilt] of [
    ['asleep', -0.55, 2.1, 0.03],
    ['noSongs', 0.62, 2.2, -0.05],
  ] as const) {
    const b = on(key);
    b.push(M4.translate(x, y, back + 0.05), M4.rotZ(tilt));
    b.quad([-0.42, -0.21, 0], [0.42, -0.21, 0], [0.42, 0.21, 0], [-0.42, 0.21, 0], white);
    b.pop();
  }
  const b = on('');
  // Each beam is 2.8 long around x = 2.3 or -2.3, so it reaches from the side wall to 0.9 and
  // leaves the middle of the ceiling open.
  for (const z of [1.6, 3.2, 4.8, 6.4])
    for (const x of [-2.3, 2.3]) b.at(x, high - 0.12, z, () => b.box(2.8, 0.22, 0.2, 0x3a2018));
  // Candlesticks.
  for (const x of [-3.2, 3.2]) {
    b.at(x, 0, 2.1, () => b.prism(8, 0.14, 0.14, 0, 0.03, 0.03, 0.1, 0x8a6c38));
    b.at(x, 0.1, 2.1, () => b.prism(8, 0.022, 0.022, 0, 0.022, 0.022, 1.3, 0xb08a3c));
    for (const dx of [-0.16, 0, 0.16]) {
      // The candle in the middle, where `dx` is 0, stands 0.08 higher; its flame needs the same
      // lift to stay on top of it.
      b.at(x + dx, 1.4 + (dx ? 0 : 0.08), 2.1, () => b.prism(7, 0.018, 0.018, 0, 0.016, 0.016, 0.16, 0xf2e8d0));
      b.at(x + dx, 1.6 + (dx ? 0 : 0.08), 2.1, () => b.ellipsoid(0.014, 0.036, 0.014, 7, 6, [1, 0.82, 0.4, 1]));
    }
    b.at(x, 1.38, 2.1, () => b.box(0.4, 0.024, 0.03, 0xb08a3c));
  }
  return batches;
}

/** Broken boards around the place where he came through. */
export function buildHole(): Batches {
  const batches = new Batches();
  const [x, y, z] = holeAt;
  const b = batches.on('');
  // The seed is fixed, so the boards lie the same way at each build. They all draw on this one
  // sequence, and an extra call to `g` shifts whatever comes after it.
  const g = rand(8);
  const edge = Array.from({ length: 23 }, (_, at) => {
    const angle = (at / 22) * 2 * Math.PI;
    // Odd corners lie 0.24 further out than even ones, which gives the jagged edge; the factor 0.8
    // flattens the ring along z.
    const far = 1.05 + 0.24 * (at % 2) + 0.1 * g();
    // Just under the ceiling, so the planks do not cover it.
    return [x + Math.sin(angle) * far, y - 0.012, z + Math.cos(angle) * far * 0.8];
  });
  // The last corner has the same angle as the first but its own random distance. Using the first
  // one again closes the ring without a gap.
  edge[22] = edge[0]!;
  for (let at = 0; at < 22; at++) b.tri([x, y - 0.012, z], edge[at]!, edge[at + 1]!, [0.95, 0.82, 0.55, 1]);
  // Even corners are the inner ones, so the eleven boards hang from where the edge comes closest
  // to the middle.
  for (let at = 0; at < 22; at += 2) {
    const [px, py, pz] = edge[at]!;
    b.push(M4.translate(px!, py! - 0.1, pz!), M4.rotY(g() * 6), M4.rotZ(0.9 + 0.6 * g()));
    b.box(0.4, 0.03, 0.14, 0x6a3c32);
    b.pop();
  }
  // And what of them lies below.
  for (let at = 0; at < 26; at++) {
    // The distance starts at 1.5, which leaves the middle free for the one who lands there.
    const [angle, far] = [g() * 2 * Math.PI, 1.5 + g() * 1.2];
    b.push(M4.translate(Math.sin(angle) * far, 0.03, z + Math.cos(angle) * far), M4.rotY(g() * 6), M4.rotZ(g() * 0.3));
    b.box(0.12 + 0.4 * g(), 0.03, 0.07 + 0.08 * g(), at % 3 ? 0x7a4638 : 0x4a2620);
    b.pop();
  }
  return batches;
}

/** Armour that stands there empty. It has ears all the same, and in the end it has feet. */
export type ArmourMood = 'stands' | 'suffers' | 'gone';
export function buildArmour(mood: ArmourMood): Batches {
  // The steel and the visor with its plume go into two batches. Legs, trunk and arms are placed
  // from the floor point pushed below, while the mood decides how much is built and how it is
  // bent.
  const batches = new Batches();
  const b = batches.on('steel');
  const limb = (points: readonly (readonly number[])[], radii: readonly number[]) =>
    K.tube(b, points, radii, 10, white);
  b.push(M4.translate(0.05, 0, 1.35));
  for (const x of [-0.11, 0.11]) {
    b.at(x, 0.05, 0.04, () => b.ellipsoid(0.07, 0.055, 0.13, 12, 8, white));
    // When it is gone, the shin ends at 0.2 instead of 0.5 and the loop goes on to the next foot,
    // so a pair of empty boots remains.
    limb(
      [
        [x, 0.06, 0],
        [x, mood === 'gone' ? 0.16 : 0.3, 0],
        [x, mood === 'gone' ? 0.2 : 0.5, 0.01],
      ],
      [0.05, 0.068, 0.062],
    );
    if (mood === 'gone') continue;
    b.at(x, 0.52, 0.03, () => b.ellipsoid(0.07, 0.06, 0.07, 10, 8, white));
    limb(
      [
        [x, 0.54, 0],
        [x, 0.75, 0],
        [x * 0.9, 0.95, 0],
      ],
      [0.065, 0.085, 0.09],
    );
  }
  if (mood !== 'gone') {
    const suffers = mood === 'suffers';
    b.at(0, 1.0, 0, () => b.ellipsoid(0.17, 0.1, 0.13, 14, 8, white));
    b.at(0, 1.24, 0, () => b.ellipsoid(0.2, 0.22, 0.15, 16, 12, white));
    b.push(M4.translate(0, 1.6, 0), M4.rotZ(suffers ? 0.14 : 0), M4.rotX(suffers ? 0.2 : 0));
    b.ellipsoid(0.115, 0.15, 0.13, 16, 12, white);
    const visor = batches.on('');
    // This batch does not share the matrices pushed onto the steel, so the foot point (0.05, 1.35)
    // is added to the head's height here. Position and tilt have to match those of the head, or
    // the visor slides off it.
    visor.push(M4.translate(0.05, 1.6, 1.35), M4.rotZ(suffers ? 0.14 : 0), M4.rotX(suffers ? 0.2 : 0));
    visor.at(0, 0.022, 0.124, () => visor.box(0.15, 0.017, 0.02, 0x0c0a0c));
    for (const y of [-0.035, -0.065]) visor.at(0, y, 0.118, () => visor.box(0.06, 0.008, 0.02, 0x0c0a0c));
    K.tube(
      visor,
      [
        [0, 0.14, -0.02],
        [0, 0.26, -0.06],
        [0, 0.24, -0.17],
        [0, 0.12, -0.21],
      ],
      [0.014, 0.04, 0.045, 0.012],
      8,
      0xb02c3a,
    );
    visor.pop();
    b.pop();
    for (const x of [-1, 1]) {
      b.at(x * 0.24, 1.38, 0, () => b.ellipsoid(0.1, 0.085, 0.1, 12, 8, white));
      // Suffering, the arms bend up and end at 1.63, beside the head at 1.6, where ears would be.
      // Otherwise they hang down to 0.8. `x` is -1 or 1 and mirrors the same points.
      const arm = suffers
        ? [
            [x * 0.27, 1.38, 0],
            [x * 0.44, 1.46, 0.06],
            [x * 0.29, 1.6, 0.05],
            [x * 0.15, 1.63, 0.02],
          ]
        : [
            [x * 0.27, 1.36, 0],
            [x * 0.32, 1.1, 0],
            [x * 0.31, 0.9, 0.03],
            [x * 0.3, 0.8, 0.05],
          ];
      limb(arm, [0.055, 0.058, 0.048, 0.05]);
    }
  }
  b.pop();
  return batches;
}
