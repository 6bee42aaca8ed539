/*
 * Builds the shapes of street, park and garden props out of boxes, cylinders, beams and flat
 * faces, and adds them to a batch. An entry of PROPS is picked by name and gets the batch, the
 * prop's record and a random source. It works in the prop's own frame with the foot at y = 0, so
 * no build moves or turns its shape to the prop's position. Pictures pass through uv into vq and
 * on to oq, which settles the corner order before the batch receives the face. Position hashes, or
 * in one case the random source, choose between colour variants.
 */
import { hash2, type Rng } from '../core/math.ts';
import { KIOSK, SIGN_ID, streetAtlas } from '../pictures/street.ts';
import type { Prop } from '../world/records.ts';
import { type Batch, type Colour, col, MAT, type Place, shade, WHITE } from './batch.ts';

/** Coordinates of a picture, or of a part of it, from its lower left corner round. */
export const uv = (id: string, part?: readonly [number, number, number, number]): number[] => {
  // An id that the atlas lacks falls back to the white picture, so a missing picture leaves a
  // plain face instead of failing.
  const places = streetAtlas.uv(streetAtlas.regions[id] ? id : 'white', part);
  // Odd places hold v, which is turned over here; u passes unchanged. Code that asks streetAtlas
  // directly has to make the same turn, as blank does.
  return places.map((value, at) => (at % 2 ? 1 - value : value));
};
/**
 * One point in the middle of the white picture, worked out once at load. Given to all four corners
 * of a face, it keeps neighbouring pictures from bleeding in at the edges.
 */
export const blank: readonly [number, number] = (() => {
  const [u, v] = streetAtlas.at('white', 0.5, 0.5);
  return [u, 1 - v];
})();

/** Seen from where its normal points, in whichever order the corners came. */
export function oq(
  b: Batch,
  q: readonly [Place, Place, Place, Place],
  colour: Colour,
  mat: number,
  uvs: readonly number[],
  normal: Place,
): void {
  const [q0, q1, q2, q3] = q;
  // The diagonals' cross product gives the side that the corner order faces. For a unit square in
  // x and y, taken from the origin along x first, the diagonals are [1, 1, 0] and [-1, 1, 0] and
  // the product points to +z with length 2. Asked for normal +z, d is 2 and the order stays; asked
  // for −z, d is −2 and it is reversed.
  const [a, c] = [
    [q2[0] - q0[0], q2[1] - q0[1], q2[2] - q0[2]],
    [q3[0] - q1[0], q3[1] - q1[1], q3[2] - q1[2]],
  ] as [Place, Place];
  const d =
    (a[1] * c[2] - a[2] * c[1]) * normal[0] +
    (a[2] * c[0] - a[0] * c[2]) * normal[1] +
    (a[0] * c[1] - a[1] * c[0]) * normal[2];
  // The reversed order keeps q0 first and swaps q1 with q3, so the second and fourth uv pairs must
  // swap as well, or the picture would slide to the wrong corners. A d of zero, as from a face
  // without area, keeps the given order.
  if (d >= 0) b.quad(q0, q1, q2, q3, colour, mat, uvs, normal);
  else
    b.quad(
      q0,
      q3,
      q2,
      q1,
      colour,
      mat,
      [uvs[0]!, uvs[1]!, uvs[6]!, uvs[7]!, uvs[4]!, uvs[5]!, uvs[2]!, uvs[3]!],
      normal,
    );
}
/** An upright board; letters can be read by whoever faces it. */
export function vq(
  b: Batch,
  L: readonly [number, number],
  R: readonly [number, number],
  [y0, y1]: readonly [number, number],
  normal: Place,
  colour: Colour,
  mat: number,
  uvs: readonly number[],
): void {
  // Left for whoever looks against the normal.
  const isTurned = (R[0] - L[0]) * normal[2] - (R[1] - L[1]) * normal[0] < 0;
  // L and R may come in either order, since the ends are swapped to suit the viewer. With normal
  // [0, 0, -1], L at x = -1 and R at x = 1, the test gives 2 · -1 = -2, so the end at x = 1
  // becomes the left one. That is why one picture reads properly on both faces of a sign.
  const [l, r] = isTurned ? [R, L] : [L, R];
  oq(
    b,
    [
      [l[0], y0, l[1]],
      [r[0], y0, r[1]],
      [r[0], y1, r[1]],
      [l[0], y1, l[1]],
    ],
    colour,
    mat,
    uvs,
    normal,
  );
}
export function hq(
  b: Batch,
  corners: readonly [Place, Place, Place, Place],
  colour: Colour,
  mat: number,
  uvs: readonly number[],
): void {
  // The fixed normal makes the face look upwards whichever way round its corners run.
  oq(b, corners, colour, mat, uvs, [0, 1, 0]);
}

/**
 * The prop's x and z serve merely as input for choosing variants. A build that needs no variation
 * can ignore both the prop and the random source.
 */
type Build = (b: Batch, prop: Prop, random: Rng) => void;
const steel = col('#5a5e62');
const wood = col('#a87a4a');
/**
 * An upright picture across x at depth z, facing +z for way 1 and −z for way -1. Callers set z
 * slightly outside the body behind it, because two faces at the same depth would flicker.
 */
const board = (
  b: Batch,
  x0: number,
  x1: number,
  y0: number,
  y1: number,
  z: number,
  way: 1 | -1,
  id: string,
  colour = WHITE,
) => vq(b, [x0, z], [x1, z], [y0, y1], [0, 0, way], colour, 0, uv(id));
/**
 * Picks a whole number below count from the rounded position, so a prop keeps its variant whenever
 * it is built again. The seed separates the kinds of prop, so that a shed and a fence on one spot
 * choose independently.
 */
const hashed = ({ x, z }: Prop, seed: number, count: number) =>
  Math.floor(hash2(Math.round(x), Math.round(z), seed) * count);

/**
 * Runs a fence along z, centred on the origin, repeating the picture every 1.3 for chain and every
 * 3 for the others. The count may be fractional: a picket fence of length 7 gives 2.33, so two
 * full panels and a last one of length 1.
 */
function panels(b: Batch, len: number, id: string, high: number, colour: Colour): void {
  const half = len / 2;
  const count = len / (id === 'chain' ? 1.3 : 3);
  const [u0, v0, u1, , , v1] = uv(id) as [number, number, number, number, number, number];
  for (let k = 0; k < count; k++) {
    const [a, c] = [-half + (len * k) / count, Math.min(half, -half + (len * (k + 1)) / count)];
    // Cuts the picture along with the last panel instead of squeezing it. At length 7 and k = 2,
    // count - k is 0.33, so the panel of length 1 shows the first third of the picture.
    const end = u0 + (u1 - u0) * Math.min(1, count - k);
    // The same corners go in twice with opposite normals, so the fence can be seen from either
    // side; on one of them the picture is mirrored.
    for (const way of [1, -1] as const)
      oq(
        b,
        [
          [0, 0, a],
          [0, 0, c],
          [0, high, c],
          [0, high, a],
        ],
        colour,
        0,
        [u0, v0, end, v0, end, v1, u0, v1],
        [way, 0, 0],
      );
  }
  // Posts stand at the two outer ends alone, not between panels, and rise 0.05 above them.
  for (const z of [-half, half]) b.box(0, high / 2, z, 0.04, high / 2 + 0.05, 0.04, shade(colour, 0.7));
}

/** Each stands at its foot, and its front looks towards −z unless it says otherwise. */
export const PROPS: Record<string, Build> = {
  lamp(b, { kind }) {
    if (kind === 'old') {
      const iron = col('#20302a');
      b.cyl(0, 0, 0, 0.11, 0.5, 6, iron);
      b.cyl(0, 0.5, 0, 0.05, 3.2, 6, iron);
      // The lamp glass starts where the post ends, at 0.5 + 3.2 = 3.7, and the cap sits on it at
      // 3.7 + 0.42 = 4.12. A change to one height has to be carried up the stack.
      b.cyl(0, 3.7, 0, 0.14, 0.42, 6, col('#ffe2b0'), MAT.LAMP, { r2: 0.2 });
      b.cone(0, 4.12, 0, 0.24, 0.2, 6, iron);
    } else {
      b.cyl(0, 0, 0, 0.09, 7.6, 6, col('#7e8488'), 0, { r2: 0.05, top: false });
      b.beam([0, 7.5, 0], [0, 8, -1.8], 0.07, col('#7e8488'));
      b.box(0, 7.98, -2.1, 0.13, 0.06, 0.34, col('#6a7074'));
      // The glowing face lies 0.02 below the housing, whose underside is at 7.98 - 0.06 = 7.92. It
      // bypasses oq, so its corners must stay in this order, which already faces down.
      b.quad(
        [-0.1, 7.9, -2.4],
        [0.1, 7.9, -2.4],
        [0.1, 7.9, -1.82],
        [-0.1, 7.9, -1.82],
        col('#ffd49a'),
        MAT.LAMP,
        null,
        [0, -1, 0],
      );
    }
  },
  pole: (b) => b.cyl(0, 0, 0, 0.1, 7.2, 6, col('#8a8e88')),
  sign(b, { sign = '' }) {
    const pole = col('#8c9094');
    if (sign === 'bus' || sign === 'tram') {
      b.cyl(0, 0, 0, 0.05, 2.9, 5, pole);
      b.box(0, 2.5, -0.02, 0.24, 0.36, 0.015, col('#9a9ea2'));
      // The plate spans z from -0.035 to -0.005, so both pictures clear it by 0.006.
      board(b, -0.22, 0.22, 2.16, 2.84, 0.001, 1, `sign_${sign}`);
      board(b, -0.22, 0.22, 2.16, 2.84, -0.041, -1, `sign_${sign}`);
      return;
    }
    const s = sign === 'main' ? 0.42 : 0.36;
    b.cyl(0, 0, 0, 0.045, 2.45 + 0.2 * s, 5, pole);
    // A plain grey back, a tenth smaller than the sign, so that it doesn't show round the edge
    // from the front.
    vq(b, [-0.9 * s, 0.005], [0.9 * s, 0.005], [2.45 - s, 2.45 + s], [0, 0, -1], pole, 0, [
      ...blank,
      ...blank,
      ...blank,
      ...blank,
    ]);
    // These signs face +z, against the rule for most props. A sign without an entry in SIGN_ID
    // shows sign_v50.
    board(b, -s, s, 2.45 - s, 2.45 + s, 0.02, 1, SIGN_ID[sign] ?? 'sign_v50');
  },
  tlight(b, { go }) {
    b.cyl(0, 0, 0, 0.07, 3.1, 6, steel);
    b.box(0, 3.55, -0.02, 0.17, 0.52, 0.13, col('#2a2c2e'));
    b.box(0, 3.55, -0.17, 0.24, 0.58, 0.02, col('#1a1a1a'));
    // Any value of go other than 'g' lights red, a missing one included, and amber stays dark. The
    // lenses face +z, with the dark plate behind the housing.
    for (const [y, colour, isLit] of [
      [3.88, '#ff2a1a', go !== 'g'],
      [3.55, '#ffb020', false],
      [3.22, '#30e070', go === 'g'],
    ] as const) {
      b.box(0, y, 0.12, 0.1, 0.1, 0.02, isLit ? col(colour) : shade(col(colour), 0.25), isLit ? MAT.LAMP : 0);
      b.box(0, y + 0.12, 0.16, 0.12, 0.015, 0.06, col('#1a1a1a'));
    }
  },
  kiosk(b, { kind = '', x, z }) {
    const kinds = Object.keys(KIOSK);
    // An unknown or missing kind is replaced by one chosen from the position. The factor 8 is
    // independent of the list, so KIOSK must hold at least eight kinds for each index to find one.
    const own = KIOSK[kind] ? kind : kinds[Math.floor(hash2(Math.trunc(x), Math.trunc(z), 7) * 8)]!;
    const body = col(KIOSK[own]!.body);
    b.box(0, 1.3, 0.05, 1.3, 1.3, 1.05, body);
    b.box(0, 2.66, 0, 1.5, 0.08, 1.25, col('#e8e8e4'));
    b.box(0, 2.52, -1.24, 1.5, 0.06, 0.02, shade(body, 0.8));
    board(b, -1.3, 1.3, 0.05, 2.6, -1.02, -1, `k_${own}`);
    b.box(0, 1.08, -1.2, 1.2, 0.03, 0.18, col('#d8d4c8'));
  },
  table(b, _prop, random) {
    b.cyl(0, 0, 0, 0.05, 0.74, 5, steel);
    b.cyl(0, 0.74, 0, 0.4, 0.03, 10, col('#f0ece4'));
    for (const side of [-1, 1]) {
      b.box(0.7 * side, 0.45, 0, 0.2, 0.03, 0.2, col('#3a3a3a'));
      b.box(0.88 * side, 0.7, 0, 0.02, 0.25, 0.2, col('#3a3a3a'));
      for (const [dx, dz] of [
        [-1, -1],
        [1, -1],
        [1, 1],
        [-1, 1],
      ] as const)
        b.box(0.7 * side + 0.16 * dx, 0.22, 0.16 * dz, 0.015, 0.22, 0.015, col('#2a2a2a'));
    }
    b.cyl(0, 0.77, 0, 0.025, 1.6, 5, col('#e8e8e8'));
    // The one draw from the random source among these builds. Another draw here would shift
    // whatever is later taken from the same source.
    const canopy = col(random.pick(['#e6146e', '#ffc81e', '#30b4ff', '#f4f4f0', '#3aa84a', '#c8202e']));
    b.cone(0, 2.05, 0, 1.3, 0.45, 8, canopy);
    // Closes the parasol from below; radius and sides match the cone so that the two outlines line
    // up.
    under(b, 1.95, 1.3, 8, shade(canopy, 0.7));
  },
  phone(b) {
    b.box(0, 0.05, 0, 0.55, 0.05, 0.55, col('#8a8a8a'));
    const frame = col('#3a4a5a');
    for (const [dx, dz] of [
      [-1, -1],
      [1, -1],
      [1, 1],
      [-1, 1],
    ] as const)
      b.box(0.5 * dx, 1.2, 0.5 * dz, 0.04, 1.15, 0.04, frame);
    b.box(0, 2.38, 0, 0.58, 0.08, 0.58, frame);
    const pane = col('#8ab0c8', 128);
    // Glass closes the back and both sides, while the front towards −z stays open.
    b.box(0, 1.25, 0.49, 0.46, 1, 0.005, pane, MAT.GLASS);
    for (const side of [-1, 1]) b.box(0.49 * side, 1.25, 0, 0.005, 1, 0.46, pane, MAT.GLASS);
    b.box(0, 1.35, 0.4, 0.14, 0.22, 0.08, col('#c8c8c0'));
    for (const way of [-1, 1] as const) board(b, -0.5, 0.5, 2.18, 2.36, 0.525 * way, way, 'phone');
  },
  bench(b) {
    for (const z of [-0.16, 0, 0.16]) b.box(0, 0.45, z, 0.85, 0.02, 0.065, wood);
    for (const y of [0.62, 0.78]) b.box(0, y, 0.27, 0.85, 0.06, 0.02, wood);
    for (const x of [-0.7, 0.7]) b.box(x, 0.24, 0.03, 0.03, 0.24, 0.24, col('#26302c'));
  },
  bin(b) {
    b.cyl(0, 0.06, 0, 0.19, 0.7, 8, col('#3a4a40'), 0, { r2: 0.23, topCol: col('#14181a') });
  },
  shelter(b) {
    for (const x of [-1.9, 1.9]) for (const z of [-0.5, 0.55]) b.box(x, 1.2, z, 0.035, 1.2, 0.035, steel);
    b.box(0, 2.44, 0, 2.1, 0.05, 0.78, col('#4a6a7a'));
    b.box(0, 1.2, 0.56, 1.86, 0.95, 0.01, col('#a8c0cc', 90), MAT.GLASS);
    b.box(0, 0.46, 0.34, 1.4, 0.03, 0.17, wood);
    // The timetable hangs 0.01 in front of the rear glass and faces −z, into the shelter.
    vq(b, [1.15, 0.54], [1.65, 0.54], [1, 1.8], [0, 0, -1], WHITE, 0, uv('timetable'));
  },
  fence(b, { kind, len = 3, x, z }) {
    if (kind === 'mesh') panels(b, len, 'chain', 1.5, col('#e0e4e6'));
    else if (kind === 'boards')
      panels(
        b,
        len,
        'boards',
        1.4,
        col(['#d8b890', '#a8b0a0', '#c0c8b8'][hashed({ type: '', x, z, y: 0, yaw: 0 }, 31, 3)]!),
      );
    else panels(b, len, 'picket', 1, WHITE);
  },
  swing(b) {
    const blue = col('#3a6ab8');
    for (const x of [-1.6, 1.6]) for (const z of [-0.7, 0.7]) b.beam([x, 0, z], [x, 2.3, 0], 0.05, blue);
    b.beam([-1.65, 2.3, 0], [1.65, 2.3, 0], 0.06, blue);
    for (const x of [-0.7, 0.7]) {
      for (const side of [-0.2, 0.2]) b.beam([x + side, 2.28, 0], [x + side, 0.5, 0], 0.012, col('#8a8a8a'));
      b.box(x, 0.48, 0, 0.24, 0.03, 0.14, col('#e8a020'));
    }
  },
  sandbox(b) {
    const plank = col('#b88a58');
    for (const side of [-1.2, 1.2]) {
      b.box(0, 0.15, side, 1.25, 0.15, 0.06, plank);
      b.box(side, 0.15, 0, 0.06, 0.15, 1.2, plank);
    }
    b.box(0, 0.05, 0, 1.15, 0.05, 1.15, col('#e0c890'));
    b.cyl(0, 0.1, 0, 0.04, 1.7, 5, col('#3a6ab8'));
    b.cone(0, 1.8, 0, 1.05, 0.45, 6, col('#3aa84a'));
  },
  beds(b, prop) {
    for (const [i, x] of [-1.45, 0, 1.45].entries()) {
      b.box(x, 0.08, 0, 0.55, 0.08, 2.5, col('#4a3828'));
      const green = ['#4a8a3a', '#6aa84a', '#3a7a4a', '#8ab04a', '#5a9a5a'][hashed({ ...prop, z: prop.z + i }, 33, 5)]!;
      for (const side of [-0.24, 0.24]) b.box(x + side, 0.24, 0, 0.11, 0.1, 2.3, col(green));
    }
  },
  ghouse(b) {
    const arc = [
      [-1.3, 0],
      [-1.22, 1],
      [-0.75, 1.75],
      [0, 2],
      [0.75, 1.75],
      [1.22, 1],
      [1.3, 0],
    ] as const;
    const film = col('#dfe9e6');
    const slant = (sum: number) => (sum > 3 ? 0.3 : sum > 2 ? 0.6 : 0.95);
    for (let k = 0; k < 6; k++) {
      const [[x0, y0], [x1, y1]] = [arc[k]!, arc[k + 1]!];
      oq(
        b,
        [
          [x0, y0, -2.5],
          [x0, y0, 2.5],
          [x1, y1, 2.5],
          [x1, y1, -2.5],
        ],
        film,
        0,
        [...blank, ...blank, ...blank, ...blank],
        [Math.sign(x0 + x1) * slant(y0 + y1), 1 - slant(y0 + y1), 0],
      );
    }
    for (const way of [-1, 1])
      for (let k = 0; k < 3; k++) {
        const [[x0, y0], [x1, y1]] = [arc[k]!, arc[k + 1]!];
        oq(
          b,
          [
            [x0, y0, 2.5 * way],
            [-x0, y0, 2.5 * way],
            [-x1, y1, 2.5 * way],
            [x1, y1, 2.5 * way],
          ],
          shade(film, 0.92),
          0,
          [...blank, ...blank, ...blank, ...blank],
          [0, 0, way],
        );
      }
    for (const x of [-1.24, 0, 1.24]) b.beam([x, x ? 1 : 2.02, -2.5], [x, x ? 1 : 2.02, 2.5], 0.05, col('#8a8e86'));
    b.box(0, 0.85, -2.52, 0.4, 0.85, 0.02, col('#b8c0bc'));
  },
  shed(b, prop) {
    const body = col(['#8a6a48', '#6a7a5a', '#9a8a6a', '#5a6a7a'][hashed(prop, 35, 4)]!);
    b.box(0, 1.05, 0, 0.7, 1.05, 0.7, body);
    b.box(0, 2.16, 0, 0.84, 0.06, 0.84, col('#4a4642'));
    b.box(0, 0.9, -0.71, 0.32, 0.9, 0.015, shade(body, 0.62));
    b.box(0.2, 1, -0.735, 0.03, 0.015, 0.015, col('#c8c8c0'));
  },
  picnic(b) {
    b.box(0, 0.75, 0, 0.95, 0.03, 0.4, wood);
    for (const side of [-1, 1]) {
      b.box(0, 0.45, 0.72 * side, 0.95, 0.025, 0.14, wood);
      for (const x of [-0.7, 0.7]) b.beam([x, 0, 0.85 * side], [x, 0.74, 0.18 * side], 0.05, shade(wood, 0.75));
      b.beam([0.7 * side, 0.43, -0.8], [0.7 * side, 0.43, 0.8], 0.05, shade(wood, 0.75));
    }
  },
  goal(b) {
    for (const x of [-2.5, 2.5]) {
      b.cyl(x, 0, 0, 0.06, 2, 6, WHITE);
      b.beam([x, 2, 0], [x, 0, 1.1], 0.03, WHITE);
      for (const way of [-1, 1])
        b.triangle(
          [x, 0, 0],
          way > 0 ? [x, 2, 0] : [x, 0, 1.1],
          way > 0 ? [x, 0, 1.1] : [x, 2, 0],
          WHITE,
          0,
          uv('chain').slice(0, 6),
        );
    }
    b.beam([-2.5, 2, 0], [2.5, 2, 0], 0.06, WHITE);
    for (const way of [-1, 1])
      oq(
        b,
        [
          [-2.5, 0, 1.1],
          [2.5, 0, 1.1],
          [2.5, 2, 0],
          [-2.5, 2, 0],
        ],
        WHITE,
        0,
        uv('chain'),
        [0, 0.48 * way, 0.88 * way],
      );
  },
  hoop(b) {
    b.cyl(0, 0, 0.75, 0.07, 3.1, 6, steel);
    b.beam([0, 3.05, 0.75], [0, 3.05, 0.05], 0.07, steel);
    b.box(0, 3.1, 0, 0.9, 0.55, 0.025, col('#f0f0ea'));
    b.box(0, 2.95, -0.027, 0.3, 0.22, 0.004, col('#c8202e'));
    b.box(0, 2.95, -0.032, 0.25, 0.17, 0.004, WHITE);
    for (let k = 0; k < 8; k++) {
      const at = (n: number): Place => [
        Math.cos((n / 8) * 6.283) * 0.23,
        2.75,
        -0.28 + Math.sin((n / 8) * 6.283) * 0.23,
      ];
      b.beam(at(k), at(k + 1), 0.02, col('#e85a1a'));
    }
  },
  rotunda(b) {
    const white = col('#ecebe4');
    b.cyl(0, 0, 0, 3.5, 0.3, 12, col('#c8c4ba'));
    const at = (k: number, r = 3.2): [number, number] => [
      Math.cos(((k + 0.5) / 8) * 6.2832) * r,
      Math.sin(((k + 0.5) / 8) * 6.2832) * r,
    ];
    for (let k = 0; k < 8; k++) {
      const [x, z] = at(k);
      const [nx, nz] = at(k + 1);
      b.cyl(x, 0.3, z, 0.13, 2.9, 8, white);
      if (k === 5) continue;
      b.beam([x, 1.15, z], [nx, 1.15, nz], 0.05, white);
      b.beam([x, 0.72, z], [nx, 0.72, nz], 0.035, white);
    }
    b.cyl(0, 3.2, 0, 3.55, 0.25, 12, white);
    b.cone(0, 3.45, 0, 3.9, 1.6, 12, col('#3a6a5c'));
    under(b, 3.33, 3.9, 12, shade(col('#3a6a5c'), 0.6));
    b.cyl(0, 5, 0, 0.05, 0.7, 5, white);
  },
  totem(b) {
    for (const x of [-1.5, 1.5]) b.cyl(x, 0, 0, 0.1, 4.2, 6, steel);
    for (const way of [-1, 1] as const) board(b, -2.56, 2.56, 3, 5.4, 0.06 * way, way, 'totem');
  },
  pgate(b) {
    const green = col('#2a5a44');
    for (const x of [-3.4, 3.4]) {
      b.box(x, 2.8, 0, 0.18, 2.8, 0.18, green);
      b.box(x, 5.67, 0, 0.25, 0.07, 0.25, shade(green, 0.7));
      b.box(x, 0.2, 0, 0.24, 0.2, 0.24, shade(green, 0.7));
    }
    b.box(0, 4.85, 0, 3.4, 0.68, 0.06, green);
    for (const way of [-1, 1] as const) board(b, -3.3, 3.3, 4.23, 5.47, 0.07 * way, way, 'parkgate');
  },
};

/** A round ceiling, seen from below. */
function under(b: Batch, y: number, r: number, sides: number, colour: Colour): void {
  for (let k = 0; k < sides; k++) {
    const [a, c] = [(k / sides) * 2 * Math.PI, ((k + 1) / sides) * 2 * Math.PI];
    b.triangle([0, y, 0], [Math.cos(a) * r, y, Math.sin(a) * r], [Math.cos(c) * r, y, Math.sin(c) * r], colour);
  }
}
